#include "Bots.h"
#include "Canvas.h"
#include "Clock.h"
#include "Contrast.h"
#include "Format.h"
#include "Guilds.h"
#include "Keys.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "KitLabel.h"
#include "KitNumber.h"
#include "KitRoot.h"
#include "KitScroll.h"
#include "KitSprite.h"
#include "Limits.h"
#include "Log.h"
#include "SampleCreatures.h"
#include "SceneView.h"
#include "Screen.h"
#include "ScreenRecord.h"
#include "Show.h"
#include "Showcase.h"
#include "Test.h"
#include "TextLayout.h"
#include "Touch.h"
#include "XwGameUtils.h"

namespace {

constexpr const char* NOTHING = "shows nothing";

constexpr struct Exception {
    const char *where, *what, *why;
} EXCEPTIONS[] = {
    {"/CityMainUI/Camera/Panel/FoldBtns/", "is off the screen", "the main screen folds its rows away"},
    {"/CityMainUI/Camera/Panel/Node/Node/", "is off the screen", "this row folds, too"},
    {"/PetMeetComPanel/", "is off the screen", "the panel of nearby creatures slides in"},
    {"/CheckPointTips/", "is off the screen", "the name of the area slides in"},
    {"/TaskFinishTips/", "is off the screen", "the rewards of a finished task slide in"},
    {"/BattlePanel/", "is off the screen", "the panels of a battle slide in and out"},
    {"/Seat(Clone)/", "is covered by", "a creature covers its seat; both open the same window"},
    {"/TouchScreen/", "lets touches through", "this is the ground itself"},
    {"/Tutorial UI Root(Weak)", "lets touches through", "a hint may cover what it explains"},
    {"/WorkBar/", "lets touches through", "it covers the creature that works there"},
    {"/XwluckWheel/Text", "is partly covered", "the picture of the arrow is empty there"},
    {"/VN_Eff_UIEff_Surf/", "lets touches through", "spray"},
    {"/TiredTime", "lets touches through", "text without a background"},
    {"/Moves/Grid/skillBtn0", "is empty", "no creature is choosing a move"},
    {"/ZCrystalPlace(Clone)/", "is empty", "a place without set dew"},
    {"/ZSkillNode(Clone)/", "is empty", "a place without a great move"},
    {"/GiftItem(Clone)/", "is empty", "a medal stands for the first places"},
    {"/ResolvePanel(Clone)/", "is an empty list", "no creature has been selected yet"},
    {"/StudyApart(Clone)/", "is an empty list", "no book has been selected yet"},
    {"/BattlePanel/Report/", "is an empty list", "the fight has just begun"},
    {"/RoleInfo_0/", "leaves", "this is the name of a figure, not of a player"},
    {"/Figures/Figure(Clone)/", "leaves", "this one, too"},
    {"/Figures/Figure(Clone)/", "touches", "this one, too"},
    {"/Owner", "shows only", "the panel beside the shelf has the whole name"},
    {"/GuildWar/Label", "touches", "a note covers a part of the map"},
    {"/PopupWindow_UI Root(Clone)/", "touches", "a message rises past other texts"},
};

// Rows that show something at random, which no seed controls: a tip, a name, the gender of an opponent.
const std::set<std::string> RANDOM{"loading", "login-role", "readme-battle"};

struct LabelPeek : KitLabel {
    static const TextLayout& Layout(const KitLabel& label) { return (label.*&LabelPeek::GetLayout)(); }
    static Rect GetTextRect(const KitLabel& label) {
        const Vec2 corner = (label.*&LabelPeek::GetCorner)();
        return {corner.x, corner.y, float(Layout(label).size.width), float(Layout(label).size.height)};
    }
    // Returns the lowest contrast of all letters, each with its outline or with the background, whichever is higher.
    static float GetContrast(const KitLabel& label, const std::optional<Color>& ground) {
        const auto& own = static_cast<const LabelPeek&>(label);
        const TextLook look{own.color, TextLook::Effect(own.effect)};
        std::vector<Color> colors;
        for (const Color& color : Layout(label).colors) colors.push_back(look.AdaptMarkupColor(color));
        if (std::ranges::any_of(Layout(label).letters, [](const auto& letter) { return letter.color < 0; }))
            colors.push_back(own.color);
        float least = 21;
        for (const Color& color : colors) {
            const float outline = own.effect >= Outline ? ::GetContrast(color, own.effectColor) : 1;
            least = std::min(least, std::max(outline, ground ? ::GetContrast(color, *ground) : outline > 1 ? 1 : 21));
        }
        return least;
    }
};

struct BoxPeek : KitBox {
    // Returns whether the object or one of its parents has the method that a click calls.
    static bool HasHandler(const KitBox& box) {
        const std::string& method = (box.*&BoxPeek::click).name;
        const auto has = [&](const auto& component) { return component->GetType().FindMethod(method); };
        for (const Object* o = &box.GetObject(); o; o = o->GetParent())
            if (std::ranges::any_of(o->GetComponents(), has)) return true;
        return method.empty();
    }
};

// Returns whether the sprite's name is missing in its atlas. Such a sprite draws nothing and logs no error.
bool LacksPicture(const KitSprite& sprite) {
    const KitAtlas* atlas = sprite.GetAtlas();
    return !sprite.GetSpriteName().empty() && !(atlas && atlas->Has(sprite.GetSpriteName()));
}

// Returns whether a touch at the widget's centre passes through to the ground, where the player would walk.
bool LetsThrough(const SceneView& view, const SceneItem& item) {
    const auto* widget = dynamic_cast<const KitWidget*>(item.component);
    const bool isFlat = Cross(item.frame.right, item.frame.up).Length() == 0;
    if (!widget || isFlat || widget->GetAlpha() * item.alpha < 0.5f) return false;
    const Rect r = widget->GetRect();
    const Vec2 middle = view.ToPixels(item.frame * Vec3(r.x + r.width / 2, r.y + r.height / 2)).Flat();
    const Ref<KitBox> touched = Touch::FindAt(middle);
    return (item.clip.width < 0 || item.clip.Contains(middle)) && touched &&
           touched->GetObject().GetTag() == Keys::NO_WINDOW;
}

// Returns where a part of an item is on the screen.
Rect GetPixels(const SceneView& drawn, const SceneItem& item, const Rect& part) {
    const Vec2 low = drawn.ToPixels(item.frame * Vec3(part.x, part.y)).Flat(),
               high = drawn.ToPixels(item.frame * Vec3(part.x + part.width, part.y + part.height)).Flat();
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// Returns whether a picture beside the text in the template covers one of its edges. Frames are drawn around the whole
// text, and a red dot may touch it.
bool IsCutOff(const SceneView& drawn, const SceneItem& text) {
    const Rect words = GetPixels(drawn, text, LabelPeek::GetTextRect(static_cast<const KitLabel&>(*text.component)));
    const Vec2 corner{words.x, words.y}, opposite{words.x + words.width, words.y + words.height};
    return std::ranges::any_of(drawn.GetItems(), [&](const SceneItem& item) {
        const auto* sprite = dynamic_cast<const KitSprite*>(item.component);
        if (!sprite || item.key < text.key || sprite->GetSpriteName() == "red_dot" ||
            item.component->GetObject().GetParent() != text.component->GetObject().GetParent())
            return false;
        const Rect over = GetPixels(drawn, item, sprite->GetRect());
        const bool isBeside = over.x >= opposite.x || over.y >= opposite.y - 1 || over.x + over.width <= corner.x ||
                              over.y + over.height <= corner.y + 1;
        return !isBeside && !(over.Contains(corner) && over.Contains(opposite));
    });
}

// Returns whether nothing is drawn in the area of a list, not even a text that explains why it is empty.
bool IsBlank(const SceneView& drawn, const SceneItem& list) {
    const Rect r = static_cast<const KitBox&>(*list.component).GetArea();
    const Vec2 low = drawn.ToPixels(list.frame * Vec3(r.x, r.y)).Flat(),
               high = drawn.ToPixels(list.frame * Vec3(r.x + r.width, r.y + r.height)).Flat();
    const Rect area{low.x, low.y, high.x - low.x, high.y - low.y};
    return std::ranges::none_of(drawn.GetItems(), [&](const SceneItem& item) {
        const auto* label = dynamic_cast<const KitLabel*>(item.component);
        const bool isText = label && !label->GetText().empty();
        const Vec2 place = drawn.ToPixels(item.frame.origin).Flat();
        return item.component->GetObject().IsChildOf(list.component->GetObject()) ||
               (isText && area.Contains(place) && !IsCovered(drawn, item, place));
    });
}

// Whether a touch area covers the whole screen, so that nothing below it is meant to be read or touched.
bool CoversAll(const SceneItem& item) {
    return static_cast<const KitBox&>(*item.component).GetArea().width > KitRoot::WIDTH;
}

bool IsMeant(const std::string& fault) {
    const auto has = [&](const char* part) { return fault.find(part) != std::string::npos; };
    return std::ranges::any_of(EXCEPTIONS, [&](const Exception& m) { return has(m.where) && has(m.what); });
}

// Returns everything on the screen that a player can't read, see or touch as intended.
Strings Faults() {
    Strings faults;
    const Rect SCREEN{0, 0, float(Screen::GetSize().width), float(Screen::GetSize().height)};
    const auto tell = [&](const Component& who, const std::string& what) {
        const std::string fault = who.GetObject().GetPath() + " " + what;
        if (!IsMeant(fault)) faults.push_back(fault);
    };
    // Windows below a full-screen cover aren't meant to be read or touched.
    const Refs<KitCamera> cameras = KitCamera::All();
    size_t first = 0;
    bool isEmpty = true;
    for (size_t i = 0; i < cameras.size(); ++i) {
        const SceneView touched(*cameras[i], SceneView::Touchable);
        if (cameras[i]->IsInWindow() && std::ranges::any_of(touched.GetItems(), CoversAll)) first = i;
    }
    for (size_t i = first; i < cameras.size(); ++i) {
        const auto& camera = cameras[i];
        const SceneView drawn(*camera, SceneView::Drawn);
        isEmpty = isEmpty && drawn.GetItems().empty();
        if (!camera->IsInWindow()) continue;
        std::map<const Object*, const KitLabel*> entries;  // of lists, with a label; null once a text was found
        for (const SceneItem& item : drawn.GetItems()) {
            if (LetsThrough(drawn, item)) tell(*item.component, "lets touches through to the ground");
            if (const auto* sprite = dynamic_cast<const KitSprite*>(item.component); sprite && LacksPicture(*sprite))
                tell(*sprite, "uses the missing picture " + sprite->GetAtlasName() + "/" + sprite->GetSpriteName());
            const auto* label = dynamic_cast<const KitLabel*>(item.component);
            const bool isNumber = dynamic_cast<const KitNumber*>(label);
            if (const Object* entry = label && !isNumber ? FindEntry(&label->GetObject()) : nullptr)
                if (const auto known = entries.emplace(entry, label).first; !label->GetText().empty())
                    known->second = nullptr;
            if (!label || label->GetText().empty()) continue;
            const TextLayout& layout = LabelPeek::Layout(*label);
            const float scale =
                (drawn.ToPixels(item.frame.origin + item.frame.right) - drawn.ToPixels(item.frame.origin)).Length() /
                Screen::GetUnit();
            if (scale < 0.3f) continue;  // still growing at the start of an animation
            if (IsCutOff(drawn, item)) tell(*label, "is partly covered by a picture: \"" + label->GetText() + "\"");
            if (!layout.fits) tell(*label, "cuts off \"" + label->GetText() + "\"");
            else if (float(layout.fontSize) * scale < 14 && !isNumber)
                tell(*label, "is too small to read: \"" + label->GetText() + "\"");
            const Rect r = label->GetRect();
            const Rect seen = item.clip.width >= 0 ? item.clip : camera->GetPixels();
            const Vec2 middle = drawn.ToPixels(item.frame * Vec3(r.x + r.width / 2, r.y + r.height / 2)).Flat();
            const float contrast = LabelPeek::GetContrast(*label, GetBackground(drawn, item, middle));
            if (contrast < 3 && seen.Contains(middle) && label->GetAlpha() * item.alpha > 0.5f)
                tell(*label,
                     Format("has a contrast of only {0}: \"{1}\"", std::round(contrast * 10) / 10, label->GetText()));
            if (item.clip.width >= 0) continue;  // lists may hold more than they show
            const Vec3 low = drawn.ToPixels(item.frame * Vec3(r.x, r.y)),
                       high = drawn.ToPixels(item.frame * Vec3(r.x + r.width, r.y + r.height));
            // Texts that lie outside completely are hidden on purpose, as in a closed drawer.
            const bool isAway = high.x <= 0 || high.y <= 0 || low.x >= SCREEN.width || low.y >= SCREEN.height;
            if (!isAway && !SCREEN.Contains(((low + high) * 0.5f).Flat())) tell(*label, "is off the screen");
        }
        for (const auto& [entry, label] : entries)
            if (label) tell(*label, "is empty, like every text of its list entry");
        const SceneView touched(*camera, SceneView::Touchable);
        for (const SceneItem& item : touched.GetItems()) {
            if (!BoxPeek::HasHandler(static_cast<const KitBox&>(*item.component)))
                tell(*item.component, "calls a handler that doesn't exist");
            if (item.component->Get<KitScroll>() && IsBlank(drawn, item)) tell(*item.component, "is an empty list");
        }
        const auto top = std::ranges::find_if(touched.GetItems().rbegin(), touched.GetItems().rend(), CoversAll).base();
        for (const SceneItem& item : std::ranges::subrange(top, touched.GetItems().end())) {
            const auto& box = static_cast<const KitBox&>(*item.component);
            const Rect area = box.GetArea();
            if (!Driver::ReactsToTouch(box)) continue;
            bool reached = false, shown = false;
            for (float x : {0.5f, 0.15f, 0.85f})
                for (float y : {0.5f, 0.15f, 0.85f}) {
                    if (reached) break;
                    const Vec2 pixel =
                        touched.ToPixels(item.frame * Vec3(area.x + area.width * x, area.y + area.height * y)).Flat();
                    if (!(item.clip.width >= 0 ? item.clip : camera->GetPixels()).Contains(pixel)) continue;
                    shown = true;
                    const Ref<KitBox> hit = Touch::FindAt(pixel);
                    if (!hit) continue;
                    // An open drop-down list is closed by any touch.
                    const bool closesFirst = hit->HasListener() && hit->GetArea().width > KitRoot::WIDTH;
                    const bool isHit = hit == &box || hit->GetObject().IsChildOf(box.GetObject());
                    const bool isInside = box.GetObject().IsChildOf(hit->GetObject());
                    if (x == 0.5f && y == 0.5f && !isHit && !isInside && !closesFirst)
                        tell(box, "is covered by " + hit->GetObject().GetPath());
                    reached = reached || closesFirst || isHit;
                }
            if (shown && !reached) tell(box, "can't be touched anywhere");
            if (!shown && item.clip.width < 0) tell(box, "is off the screen");
        }
    }
    if (isEmpty) faults.push_back(NOTHING);
    return faults;
}

struct Surroundings {
    std::set<const KitWidget*> touched;  // texts, and pictures above that cover a part
    std::set<const KitWidget*> ground;   // pictures on which the whole text is
};
// Returns the surroundings of each text in the top window.
std::map<KitLabel*, Surroundings> FindSurroundings() {
    struct Piece {
        KitWidget* widget;
        KitLabel* label;  // null if it is a picture
        Rect at;
    };
    std::vector<Piece> pieces;  // the highest last
    for (const auto& camera : KitCamera::All()) {
        if (!camera->IsInWindow()) continue;
        const SceneView drawn(*camera, SceneView::Drawn), touchable(*camera, SceneView::Touchable);
        const auto cover = std::find_if(touchable.GetItems().rbegin(), touchable.GetItems().rend(), CoversAll);
        const bool isCovered = cover != touchable.GetItems().rend();
        if (isCovered) pieces.clear();
        for (const SceneItem& item : drawn.GetItems()) {
            if (isCovered && item.key < cover->key) continue;
            auto* widget = dynamic_cast<KitWidget*>(item.component);
            auto* label = dynamic_cast<KitLabel*>(widget);
            if (label ? label->GetText().empty() : !dynamic_cast<KitSprite*>(widget)) continue;
            if (widget->GetAlpha() * item.alpha < 0.3f || item.frame.right.y != 0) continue;  // invisible, or rotating
            const Rect at = GetPixels(drawn, item, label ? LabelPeek::GetTextRect(*label) : widget->GetRect());
            if (item.clip.width < 0 || item.clip.Contains({at.x + at.width / 2, at.y + at.height / 2}))
                pieces.push_back({widget, label, at});
        }
    }
    std::map<KitLabel*, Surroundings> all;
    for (const Piece& text : pieces) {
        if (!text.label) continue;
        Surroundings& found = all[text.label];
        const Rect& a = text.at;
        for (const Piece& other : pieces) {
            const Rect& b = other.at;
            const float width = std::min(a.x + a.width, b.x + b.width) - std::max(a.x, b.x),
                        height = std::min(a.y + a.height, b.y + b.height) - std::max(a.y, b.y);
            if (&other == &text || width < 2 || height < std::min(a.height, b.height) / 3) continue;
            const bool isWhole = width > a.width - 1 && height > a.height - 1;
            if (other.label || (&other > &text && !isWhole)) found.touched.insert(other.widget);
            else if (&other < &text && isWhole) found.ground.insert(other.widget);
        }
    }
    return all;
}

// Gives all players and guilds in the top window the longest names, and returns the texts that lack room for them.
Strings FindNarrowPlaces(Show& show) {
    const std::string LONGEST = "一二三四五六七八", WIDEST(Limits::NAME, 'W');
    Strings names, faults;
    for (const Bot& bot : Bots()) names.push_back(bot.name);
    for (const Guild& guild : GetGuilds(show.server)) names.push_back(guild.name);
    names.push_back(show.player.info.name);  // last, since it is a part of a bot's name
    const auto tell = [&](const KitLabel& label, const std::string& what) {
        const std::string fault = label.GetObject().GetPath() + " " + what;
        if (!IsMeant(fault)) faults.push_back(fault);
    };
    auto before = FindSurroundings();
    for (const auto& [label, around] : before) {
        for (const Guild& guild : GetGuilds(show.server))
            if (label->GetText() == guild.notice) label->SetText(std::string(Limits::GUILD_NOTICE, 'W'));
        for (const std::string& name : names) {
            const std::string text = label->GetText();
            const size_t at = text.find(name);
            if (at == std::string::npos) continue;
            label->SetText(std::string(text).replace(at, name.size(), LONGEST));
            const TextLayout& layout = LabelPeek::Layout(*label);
            const bool isBroken = layout.lineCount > 1 && label->GetHeight() < 2 * label->GetFontSize();
            if (isBroken || layout.letters.back().character == U'…') tell(*label, "shows only a part of " + LONGEST);
            label->SetText(std::string(text).replace(at, name.size(), WIDEST));
        }
    }
    Engine::Frame(1.0f / 60);
    for (const auto& [label, now] : FindSurroundings()) {
        const Surroundings& old = before[label];
        for (const KitWidget* other : now.touched)
            if (!old.touched.contains(other)) tell(*label, "touches " + other->GetObject().GetPath());
        for (const KitWidget* other : old.ground)
            if (!now.ground.contains(other)) tell(*label, "leaves " + other->GetObject().GetPath());
    }
    return faults;
}

}  // namespace

TEST_MANY("Every showcase row opens without errors, and is readable and usable on all screen shapes",
          ShowcaseRow::All(), const ShowcaseRow& row) {
    int errors = 0;
    std::string first;
    Log::Listen([&](Log::Level level, const std::string& line) {
        if (level == Log::Level::Error && errors++ == 0) first = line;
    });
    // The screen is only compared at the usual time and with the usual dice. What earlier rows have left behind must
    // make no difference.
    const bool isUsual = !std::getenv("AT") && !std::getenv("SEED");
    if (isUsual) {
        setenv("TZ", "EST5EDT,M3.2.0,M11.1.0", 1);
        tzset();
        Clock::Set(DateTime(2026, 5, 1, 9));
        lastSampleId = 1000;
        XwGameUtils::CreateGameRandom(1);
    }
    {
        Show show;
        row.open(show);
        show.Frames(90);
        if (errors) test::Fail(row.name.c_str(), 0, "logs " + std::to_string(errors) + " errors: " + first);
        // A transition may still cover everything.
        for (int i = 0; i < 300 && Faults() == Strings{NOTHING}; ++i) show.Frames();
        if (isUsual && !RANDOM.contains(row.name)) CompareScreen(row.name);
        for (const Size& shape : {Size{1280, 720}, Size{960, 720}, Size{1600, 720}}) {
            Screen::SetSize(shape);
            for (int i = 0; i < 3; ++i) Engine::Frame(1.0f / 60);
            for (const std::string& fault : Faults()) test::Fail(row.name.c_str(), shape.width, fault);
        }
        Screen::SetSize({1280, 720});
        for (const std::string& fault : FindNarrowPlaces(show)) test::Fail(row.name.c_str(), 0, fault);
    }
    Engine::Reset();
    Log::Listen({});
}

TEST("Each recorded screen belongs to a showcase row") { FindUnusedScreens(); }
