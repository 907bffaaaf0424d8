// Opens rows of the showcase or takes pictures of them, and plays the tour. Several SECONDS, such as "1,1.5,2", make
// several pictures: FILE.png_1.png and so on.
//
//     bellwild_look --list | --open NAME | --buttons NAME | --shot NAME FILE.png [SECONDS [WIDTH HEIGHT]] | --tour DIR
#include <cstdio>
#include <sstream>

#include "Canvas.h"
#include "Engine.h"
#include "KitWidgets.h"
#include "MainLoop.h"
#include "Package.h"
#include "Show.h"
#include "Showcase.h"
#include "StartClock.h"
#include "Tour.h"

static const ShowcaseRow* Find(const char* name) {
    const ShowcaseRow* row = ShowcaseRow::Find(name);
    if (!row) std::printf("There is no \"%s\". --list prints all names.\n", name);
    return row;
}

static int Shot(const char* name, const std::string& file, const std::string& seconds, Size size) {
    const ShowcaseRow* row = Find(name);
    if (!row || !Canvas::Get().Open({.kind = Canvas::Hidden, .size = size, .onlyWhenRead = true})) return 1;
    Driver::fail = [](const std::string& what) { std::printf("%s\n", what.c_str()); };
    Show show;
    row->open(show);
    const bool isFilm = seconds.find(',') != std::string::npos;
    int frames = 0;
    std::istringstream moments(seconds);
    for (std::string moment; std::getline(moments, moment, ',');) {
        for (; frames < std::atof(moment.c_str()) * 60; ++frames) Engine::Frame(1.0f / 60);
        if (!Canvas::Get().SavePicture(isFilm ? file + "_" + moment + ".png" : file)) return 1;
    }
    return 0;
}

// Opens a row in a window, to be played with.
static int Open(const char* name) {
    const ShowcaseRow* row = Find(name);
    if (!row || !Canvas::Get().Open({.title = name})) return 1;
    Show show;
    row->open(show);
    MainLoop::Run();
    return 0;
}

// Prints the text, the sprite, the click handler and the path of each button in a row.
static int Buttons(const char* name) {
    const ShowcaseRow* row = Find(name);
    if (!row) return 1;
    Show show;
    row->open(show);
    for (const auto& object : show.Find("*")) {
        const auto box = object->Get<KitBox>();
        if (!box) continue;
        const auto& click = *static_cast<MethodName*>(box->GetType().FindMember("click")->In(*box));
        if (click.name.empty() && !box->onClick) continue;
        std::string hears = "code";
        for (Object* above = object.get(); above && hears == "code"; above = above->GetParent())
            for (const auto& component : above->GetComponents())
                if (component->GetType().FindMethod(click.name)) hears = component->GetType().name + "::" + click.name;
        const auto label = object->GetBelow<KitLabel>();
        const auto sprite = object->Get<KitSprite>();
        std::printf("%s  %s  %s  %s\n", label ? label->GetText().c_str() : "-",
                    sprite ? sprite->GetSpriteName().c_str() : "-", hears.c_str(), object->GetPath().c_str());
    }
    return 0;
}

int main(int argc, char** argv) {
    UsePackage();
    StartClock();
    const std::string what = argc > 1 ? argv[1] : "--list";
    const Size size = argc > 6 ? Size{std::atoi(argv[5]), std::atoi(argv[6])} : Size{1280, 720};
    if (what == "--open" && argc > 2) return Open(argv[2]);
    if (what == "--buttons" && argc > 2) return Buttons(argv[2]);
    if (what == "--shot" && argc > 3) return Shot(argv[2], argv[3], argc > 4 ? argv[4] : "1", size);
    if (what == "--tour" && argc > 2)
        return Canvas::Get().Open({.kind = Canvas::Hidden, .onlyWhenRead = true}) && Tour::Play(argv[2]) ? 0 : 1;
    for (const ShowcaseRow& row : ShowcaseRow::All()) std::printf("%-24s %s\n", row.name.c_str(), row.what.c_str());
    return 0;
}
