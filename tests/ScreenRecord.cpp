#include "ScreenRecord.h"

#include <filesystem>
#include <fstream>
#include <regex>

#include "KitAtlas.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "KitGrid.h"
#include "KitLabel.h"
#include "KitRoot.h"
#include "KitSprite.h"
#include "KitWrap.h"
#include "SceneView.h"
#include "Screen.h"
#include "Showcase.h"
#include "Test.h"

namespace {

namespace fs = std::filesystem;

const fs::path FOLDER = "tests/screens";
fs::path GetPath(const fs::path& file) {
    return fs::read_symlink("/proc/self/exe").parent_path().parent_path() / FOLDER / file;
}

// Returns the text of a label or the name of a picture; empty for backgrounds and everything else.
std::string Describe(const KitWidget& widget) {
    if (const auto* label = dynamic_cast<const KitLabel*>(&widget)) {
        static const std::regex markup(R"(\[([0-9a-fA-F]{6}|[0-9a-fA-F]{8}|-|/?u)\])"), checksum("-[0-9a-f]{7}"),
            lineFeed("\n");
        std::string text = std::regex_replace(label->GetText(), markup, "");
        text = std::regex_replace(text, checksum, "");  // in the game's version
        return std::regex_replace(text, lineFeed, "\\n");
    }
    // Decoration, and the marks of people on maps, who may walk out of the view.
    static const std::set<std::string> IGNORED{
        "btn_close",        "circle",           "npc",    "other_player", "portrait_frame", "rays",
        "risker_white_bg3", "risker_white_bg4", "shadow", "wallpaper",    "white"};
    const auto* sprite = dynamic_cast<const KitSprite*>(&widget);
    KitAtlas* atlas = sprite && !sprite->GetSpriteName().empty() ? sprite->GetAtlas() : nullptr;
    const KitAtlas::Entry* entry = atlas ? atlas->Get(sprite->GetSpriteName()) : nullptr;
    const bool isStretched = entry && (entry->border.left || entry->border.top);
    if (!entry || isStretched || IGNORED.contains(sprite->GetSpriteName())) return "";
    return '[' + sprite->GetSpriteName() + (sprite->IsGray() ? " gray]" : "]");
}

struct Shown {
    const Object* object;
    std::string text;
    int position;  // in the tree, in which the entries of a list are in order
};

// Returns what the top window shows, or the windows that are open side by side.
std::vector<Shown> FindShown(bool withMainScreen) {
    static const std::set<std::string> MAIN_SCREEN{"CityMainUI", "Tutorial UI Root(Weak)(Clone)"};
    const Rect screen{0, 0, float(Screen::GetSize().width), float(Screen::GetSize().height)};
    std::vector<Shown> all;
    for (const auto& camera : KitCamera::All()) {
        if (!camera->IsInWindow()) continue;
        if (!withMainScreen && MAIN_SCREEN.contains(camera->GetWindowRoot()->GetName())) continue;
        const SceneView drawn(*camera, SceneView::Drawn), touchable(*camera, SceneView::Touchable);
        std::vector<Shown> own;
        bool isCovered = false;
        auto box = touchable.GetItems().begin();
        for (const SceneItem& item : drawn.GetItems()) {
            for (; box != touchable.GetItems().end() && box->key < item.key; ++box)
                isCovered |= static_cast<const KitBox&>(*box->component).GetArea().width > KitRoot::WIDTH;
            const auto* widget = dynamic_cast<const KitWidget*>(item.component);
            const std::string text = widget ? Describe(*widget) : "";
            if (text.empty() || widget->GetAlpha() * item.alpha < 0.3f) continue;
            const Rect r = widget->GetRect();
            const Vec2 middle = drawn.ToPixels(item.frame * Vec3(r.x + r.width / 2, r.y + r.height / 2)).Flat();
            if (!(item.clip.width >= 0 ? item.clip : screen).Contains(middle)) continue;
            if (std::exchange(isCovered, false)) {  // everything so far is below a dialog
                all.clear();
                own.clear();
            }
            own.push_back({&widget->GetObject(), text, std::get<5>(item.key)});
        }
        std::ranges::stable_sort(own, {}, &Shown::position);
        all.insert(all.end(), own.begin(), own.end());
    }
    return all;
}

Strings ReadLines(const fs::path& path) {
    std::ifstream in(path);
    Strings lines;
    for (std::string line; std::getline(in, line);) lines.push_back(line);
    return lines;
}

// Returns the lines that the others lack.
Strings Subtract(const Strings& lines, Strings others) {
    Strings only;
    for (const std::string& line : lines)
        if (const auto same = std::ranges::find(others, line); same != others.end()) others.erase(same);
        else only.push_back(line);
    return only;
}

bool IsConfirmed() { return std::getenv("CONFIRM"); }

}  // namespace

const Object* FindEntry(const Object* object) {
    for (; object && object->GetParent(); object = object->GetParent())
        if (object->GetParent()->Get<KitGrid>() || object->GetParent()->Get<KitWrap>()) return object;
    return nullptr;
}

Strings ReadScreen(bool withMainScreen) {
    const std::vector<Shown> all = FindShown(withMainScreen);
    std::set<const Object*> entries;  // that show something themselves; others only arrange the lists in them
    for (const Shown& shown : all) entries.insert(FindEntry(shown.object));
    Strings lines;
    const Object* last = nullptr;
    for (const Shown& shown : all) {
        const Object* line = shown.object->GetChildCount() ? shown.object : shown.object->GetParent();
        for (const Object* entry = FindEntry(shown.object); entry; entry = FindEntry(entry->GetParent()))
            if (entries.contains(entry)) line = entry;
        if (line == last) lines.back() += "  " + shown.text;
        else lines.push_back(shown.text);
        last = line;
    }
    return lines;
}

void CompareScreen(const std::string& name) {
    const fs::path path = GetPath(name + ".txt");
    const Strings before = ReadLines(path), now = ReadScreen(name.starts_with("main-screen"));
    if (before == now) return;
    if (IsConfirmed()) {
        fs::remove(path);
        if (now.empty()) return;
        fs::create_directories(path.parent_path());
        std::ofstream out(path);
        for (const std::string& line : now) out << line << '\n';
        return;
    }
    const auto [old, changed] = std::ranges::mismatch(before, now);
    Strings gone = Subtract(before, now), added = Subtract(now, before);
    if (gone.empty() && added.empty()) {  // only the order differs
        gone = {*old};
        added = {*changed};
    }
    std::string what = name + " shows something else:\n";
    for (const std::string& line : gone) what += "    - " + line + '\n';
    for (const std::string& line : added) what += "    + " + line + '\n';
    test::Fail((FOLDER / path.filename()).c_str(), int(old - before.begin()) + 1,
               what + "    If this is right, run: CONFIRM=1 ./test showcase");
}

void FindUnusedScreens() {
    for (const auto& file : fs::directory_iterator(GetPath(""))) {
        if (ShowcaseRow::Find(file.path().stem())) continue;
        if (IsConfirmed()) fs::remove(file);
        else
            test::Fail(file.path().filename().c_str(), 0,
                       "has no showcase row. To delete it, run: CONFIRM=1 ./test showcase");
    }
}
