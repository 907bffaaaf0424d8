#include "Package.h"

#include <filesystem>

#include "Files.h"
#include "Template.h"
#include "Texts.h"

namespace fs = std::filesystem;

namespace {

// A temporary folder that is deleted at the end.
struct Data {
    std::string folder = fs::temp_directory_path() / "bellwild-XXXXXX";
    std::error_code error;
    Data() {
        if (!mkdtemp(folder.data())) folder.clear();
    }
    ~Data() { fs::remove_all(folder, error); }
};

}  // namespace

std::string PackageFolder() { return fs::read_symlink("/proc/self/exe").parent_path() / "package"; }

void UseNewFolder() {
    static const std::string package = PackageFolder();
    static std::unique_ptr<Data> data;
    data.reset();
    data = std::make_unique<Data>();
    Files::SetRoots(data->folder, package);
}

void UsePackage() {
    UseNewFolder();
    Templates::SetFolder(Files::GetPackageRoot() + "/Templates");
    Texts::Replace(Files::Read("/Xml/RC2/Chinese.rc2").value_or(""));
}
