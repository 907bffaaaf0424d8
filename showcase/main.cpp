// bellwild_look --list | --shot NAME FILE.png [SECONDS]: pictures of the showcase, without a window.
#include <cstdio>

#include "Canvas.h"
#include "Engine.h"
#include "Files.h"
#include "Log.h"
#include "Show.h"
#include "Showcase.h"
#include "Texts.h"

static int Shot(const char* name, const char* file, double seconds) {
    const ShowcaseRow* row = ShowcaseRow::Find(name);
    if (!row) return std::printf("There is no \"%s\"; --list tells what there is.\n", name), 1;
    if (!Canvas::Get().Open({.kind = Canvas::Hidden})) return 1;
    Show show;
    row->open(show);
    for (double t = 0; t < seconds; t += 1.0 / 60) Engine::Frame(1.0f / 60);
    return Canvas::Get().SavePicture(file) ? 0 : 1;
}

int main(int argc, char** argv) {
    const std::string package = std::string(argv[0]).substr(0, std::string(argv[0]).rfind('/') + 1) + "package";
    Files::SetRoots("/tmp/bellwild-look", package);
    Templates::SetFolder(package + "/Templates");
    Texts::Replace(Files::Read("/Xml/RC2/Chinese.rc2").value_or(""));
    const std::string what = argc > 1 ? argv[1] : "--list";
    if (what == "--shot" && argc > 3) return Shot(argv[2], argv[3], argc > 4 ? std::atof(argv[4]) : 1);
    for (const ShowcaseRow& row : ShowcaseRow::All()) std::printf("%-24s %s\n", row.name.c_str(), row.what.c_str());
    return 0;
}
