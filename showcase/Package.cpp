#include "Package.h"

#include <filesystem>

#include "Files.h"
#include "Template.h"
#include "Texts.h"

void UsePackage() {
    namespace fs = std::filesystem;
    static const fs::path package = fs::read_symlink("/proc/self/exe").parent_path() / "package";
    const fs::path data = fs::temp_directory_path() / ("bellwild-" + std::to_string(getpid()));
    fs::remove_all(data);
    Files::SetRoots(data, package);
    Templates::SetFolder(package / "Templates");
    Texts::Replace(Files::Read("/Xml/RC2/Chinese.rc2").value_or(""));
}
