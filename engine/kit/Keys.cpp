#include "Keys.h"

#include <set>

#include "Engine.h"
#include "KitBox.h"
#include "KitButton.h"
#include "KitCamera.h"
#include "KitCenterOnChild.h"
#include "KitInput.h"
#include "KitLabel.h"
#include "KitMotion.h"
#include "KitPanel.h"
#include "KitScroll.h"
#include "KitSprite.h"
#include "SceneView.h"
#include "Touch.h"

namespace {

struct TouchTarget {
    Ref<KitBox> box;
    Vec2 pixel;  // its centre
    bool IsFree() const { return Touch::FindAt(pixel) == box; }
    const std::string& GetTag() const { return box->GetObject().GetTag(); }
    std::string GetSprite() const {
        const auto sprite = box->Get<KitSprite>();
        return sprite ? sprite->GetSpriteName() : "";
    }
    std::string GetLook() const { return GetTag().empty() ? GetSprite() : ""; }
    bool IsGray() const { return box->Get<KitSprite>()->IsGray(); }
};

// All touch areas, topmost first, down to the background of the topmost window: an area that fills the screen.
struct TopWindow {
    std::vector<TouchTarget> things;
    Ref<KitBox> ground;  // null if no window is open
    Rect screen;

    TopWindow() {
        const Refs<KitCamera> cameras = KitCamera::All();
        for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
            if (!(*camera)->IsInWindow()) continue;
            screen = (*camera)->GetPixels();
            const SceneView view(**camera, SceneView::Touchable);
            for (auto item = view.GetItems().rbegin(); item != view.GetItems().rend(); ++item) {
                auto& box = static_cast<KitBox&>(*item->component);
                const Rect area = box.GetArea();
                const auto has = [&](Vec2 pixel) {
                    return (item->clip.width < 0 || item->clip.Contains(pixel)) &&
                           area.Contains(view.ToItem(*item, pixel));
                };
                if (has(At(0, 0)) && has(At(1, 1))) {
                    if (box.GetObject().GetTag() != Keys::NO_WINDOW) ground = &box;
                    return;
                }
                const Vec3 middle{area.x + area.width / 2, area.y + area.height / 2};
                things.push_back({&box, view.ToPixels(item->frame * middle).Flat()});
            }
        }
    }

    Vec2 At(float x, float y) const {  // 0 to 1 across the screen, but a pixel inside its edges
        return {screen.x + 1 + x * (screen.width - 2), screen.y + 1 + y * (screen.height - 2)};
    }
    const TouchTarget* Find(const std::function<bool(const TouchTarget&)>& wanted) const {
        for (const TouchTarget& thing : things)
            if (wanted(thing) && thing.IsFree()) return &thing;
        return nullptr;
    }
    const TouchTarget* FindTagged(const std::string& key) const {
        return Find([&](const TouchTarget& thing) { return thing.GetTag() == key; });
    }
    const TouchTarget* FindLook(const std::string& look) const {
        return Find([&](const TouchTarget& thing) { return thing.GetLook() == look; });
    }
    std::vector<const TouchTarget*> GetMain() const {
        std::vector<const TouchTarget*> found;
        for (const bool isGray : {false, true})  // gray buttons only show what is missing
            for (const std::string& look : Keys::looks.main) {
                for (const TouchTarget& thing : things)
                    if (thing.GetLook() == look && thing.IsGray() == isGray && thing.IsFree()) found.push_back(&thing);
                if (!found.empty()) return found;
            }
        return found;
    }
};

// Taps the background beside a small window. Returns false if that would do nothing.
bool TapGround(const TopWindow& top, const std::string& key) {
    if (!top.ground || !top.ground->HasListener()) return false;
    const std::string& tag = top.ground->GetObject().GetTag();
    if (!tag.empty() && tag != key) return false;
    for (const Vec2 at : {Vec2{0.5f, 0}, Vec2{0, 0.5f}, Vec2{1, 0.5f}, Vec2{0, 0}, Vec2{1, 1}})
        if (const Vec2 pixel = top.At(at.x, at.y); Touch::FindAt(pixel) == top.ground) {
            Touch::Tap(pixel);
            return true;
        }
    return false;
}

void Close() {
    const TopWindow top;
    const TouchTarget* close = top.FindTagged("Escape");
    if (close || (close = top.FindLook(Keys::looks.close))) return Touch::Tap(close->pixel);
    if (!top.ground) return Touch::KeyDown(Touch::Back);
    if (TapGround(top, "Escape")) return;
    // A window that only shows a message has a single button, which closes it.
    const auto main = top.GetMain();
    const auto isButton = [](const TouchTarget& thing) { return thing.GetSprite().starts_with("btn_"); };
    if (main.size() == 1 && std::ranges::count_if(top.things, isButton) == 1) Touch::Tap(main[0]->pixel);
}

// The button that Enter has pressed last, or the input field that has received it.
struct {
    Ref<KitBox> box;
    std::string words;
    double time = -1;
    Ref<KitInput> field = {};
} s_last;

// Whether Enter was pressed very recently. The second press of an accidental double press must not activate anything
// that the player can't have seen yet.
bool IsDoublePress() {
    constexpr float MIN_VISIBLE_TIME = 0.5f;
    return s_last.time >= 0 && Time::Real() - s_last.time < MIN_VISIBLE_TIME;
}
void TapButton(const TouchTarget& thing) {
    const std::string words = Keys::GetButtonIdentity(*thing.box);
    const bool isNew = !(thing.box == s_last.box) || words != s_last.words;
    if (isNew && IsDoublePress()) return;
    s_last = {thing.box, words, Time::Real()};
    Touch::Tap(thing.pixel);
}

// Shows that the keyboard works, but that one of these buttons must be tapped.
void Nod(const TopWindow& top) {
    for (const TouchTarget& thing : top.things)
        if (thing.GetTag() == "NoKey" && thing.box->Get<KitButton>())
            KitMotion::Shake(&thing.box->GetObject(), {0, 8, 0}, 0.3f);
}

void NextField(bool back) {
    const TopWindow top;
    std::vector<std::pair<Vec2, Ref<KitInput>>> found;
    for (const TouchTarget& thing : top.things)
        if (const auto field = thing.box->Get<KitInput>(); field && thing.IsFree())
            found.push_back({thing.pixel, field});
    if (found.empty()) return;
    // In reading order: from top to bottom, then from left to right.
    std::ranges::sort(found, [](const auto& a, const auto& b) {
        return std::pair(-std::round(a.first.y), a.first.x) < std::pair(-std::round(b.first.y), b.first.x);
    });
    const auto now = std::ranges::find(found, KitInput::GetFocused(), &std::pair<Vec2, Ref<KitInput>>::second);
    const size_t count = found.size(), at = size_t(now - found.begin());
    const size_t next = at == count ? (back ? count - 1 : 0) : (at + (back ? count - 1 : 1)) % count;
    if (found[next].second != KitInput::GetFocused()) found[next].second->SelectAll();
}

bool IsCovered(const Ref<KitInput>& field) {
    const TopWindow top;
    return !top.Find([&](const TouchTarget& thing) { return thing.box->Get<KitInput>() == field; });
}

std::set<std::string> s_held;

}  // namespace

void Keys::Press(const std::string& key) {
    static const std::map<std::string, KitInput::EditKey> EDITING = {
        {"Backspace", KitInput::Backspace}, {"Delete", KitInput::Delete}, {"Left", KitInput::Left},
        {"Right", KitInput::Right},         {"Home", KitInput::Home},     {"End", KitInput::End},
        {"Enter", KitInput::Enter},         {"Cut", KitInput::Cut},       {"Copy", KitInput::Copy},
        {"Paste", KitInput::Paste}};
    if (Touch::IsDown()) return;  // keys are ignored during a touch
    if (key == "Tab" || key == "BackTab") return NextField(key == "BackTab");
    if (const Ref<KitInput> field = KitInput::GetFocused()) {
        const bool isCovered = (key == "Enter" || key == "Escape") && IsCovered(field);
        if (isCovered) return key == "Enter" ? PressMainButton() : Close();  // by a question, or by the waiting window
        if (key == "Escape") return field->LoseFocus();
        if (key == "All") return field->SelectAll();
        // The first press has opened this field.
        if (key == "Enter" && !(s_last.field == field) && IsDoublePress()) return;
        if (const auto edit = EDITING.find(key); edit != EDITING.end())
            KitInput::Key(edit->second, s_held.contains("Shift"));
        if (key == "Enter") {
            s_last.time = Time::Real();
            s_last.field = field;
        }
        return;
    }
    if (key == "Escape") return Close();
    if (key == "Enter" || key == "Space") return PressMainButton();
    const TopWindow top;
    if (const TouchTarget* thing = top.FindTagged(key)) Touch::Tap(thing->pixel);
    else if (top.ground && top.ground->GetObject().GetTag() == LOCK && onLocked) onLocked(key);
}

void Keys::PressMainButton() {
    const TopWindow top;
    const auto isLit = [](const TouchTarget& thing) {
        return highlighted && &thing.box->GetObject() == &highlighted->GetObject();
    };
    const TouchTarget* thing = top.Find(isLit);
    if (thing || (thing = top.FindTagged("Enter"))) return TapButton(*thing);
    if (!top.ground) return onEnterInWorld ? onEnterInWorld() : void();
    if (top.ground->GetObject().GetTag() == PAGE) return;
    // Such a button must be tapped. Closing the window instead would look as if it had been pressed.
    if (top.FindTagged("NoKey")) return Nod(top);
    const auto main = top.GetMain();
    if (main.size() == 1) TapButton(*main[0]);
    if (!main.empty() || (!(top.ground == s_last.box) && IsDoublePress())) return;
    if (TapGround(top, "Enter")) s_last = {top.ground, "", Time::Real()};
}

std::string Keys::GetButtonIdentity(const KitBox& box) {
    const auto sprite = box.Get<KitSprite>();
    if (!sprite || !std::ranges::count(looks.main, sprite->GetSpriteName())) return "";
    const auto label = box.GetObject().GetBelow<KitLabel>();
    std::string words = sprite->GetSpriteName() + (label ? label->GetText() : "");
    std::erase_if(words, [](char c) { return c >= '0' && c <= '9'; });
    return words;
}

bool Keys::IsBesideTypedText(const KitBox& box) {
    const TopWindow top;
    return top.ground == &box && std::ranges::any_of(top.things, [](const TouchTarget& thing) {
               const auto field = thing.box->Get<KitInput>();
               return field && field->HasNewText();
           });
}

void Keys::OnTapOutside(KitBox& box) {
    const TopWindow top;
    if (!(top.ground == &box) || !box.GetObject().GetTag().empty()) return;
    // Close it only for taps beside its contents. Pictures and panels have no touch areas, but belong to the contents.
    const Ref<KitCamera> camera = box.GetObject().GetAbove<KitCamera>();
    if (!camera) return;
    const SceneView view(*camera, SceneView::Drawn);
    for (auto item = view.GetItems().rbegin(); item != view.GetItems().rend(); ++item) {
        if (&item->component->GetObject() == &box.GetObject()) break;
        const auto* widget = dynamic_cast<const KitWidget*>(item->component);
        if (widget && widget->GetRect().Contains(view.ToItem(*item, Touch::GetPosition()))) return;
    }
    if (const TouchTarget* close = top.FindLook(looks.close)) Touch::Tap(close->pixel);
}

void Keys::Hold(const std::string& key, bool isDown) {
    if (isDown) s_held.insert(key);
    else s_held.erase(key);
}
void Keys::ReleaseAll() { s_held.clear(); }

Vec2 Keys::GetDirection() {
    if (KitInput::GetFocused()) return {};
    const auto held = [](const char* key) { return float(s_held.contains(key)); };
    const Vec2 way{held("Right") - held("Left"), held("Up") - held("Down")};
    return way == Vec2() ? way : way * (1 / way.Length());
}

void Keys::Scroll(Vec2 pixel, float notches) {
    constexpr float STEP = 90;  // units per notch
    const Ref<KitBox> box = Touch::FindAt(pixel);
    Ref<KitScroll> list = box ? box->GetObject().GetAbove<KitScroll>() : nullptr;
    while (list && list->GetShare() >= 1) {  // a list that is completely visible leaves the wheel to the list around it
        const Object* parent = list->GetObject().GetParent();
        list = parent ? parent->GetAbove<KitScroll>() : nullptr;
    }
    if (!list && onWheelInWorld && box && box->GetObject().GetTag() == NO_WINDOW) return onWheelInWorld(notches);
    if (!list) return;
    const Rect view = list->GetPanel().GetClipRect();
    const float seen = list->IsVertical() ? view.height : view.width, whole = seen / list->GetShare();
    const auto along = [&](float way) { return list->IsVertical() ? Vec2{0, way} : Vec2{-way, 0}; };
    if (const auto pages = list->GetObject().GetBelow<KitCenterOnChild>())
        return pages->CenterNearest(along(notches > 0 ? -seen : seen));
    if (whole > KitScroll::ENDLESS) return list->MoveView(along(notches * STEP));
    list->SetProgress(list->GetProgress() - notches * STEP / (whole - seen));
}
