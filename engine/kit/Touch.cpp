#include "Touch.h"

#include "Engine.h"
#include "Keys.h"
#include "KitCamera.h"
#include "KitGrid.h"
#include "KitInput.h"
#include "SceneView.h"
#include "Screen.h"

namespace {

constexpr float DRAG_THRESHOLD = 10;  // interface units
constexpr float DOUBLE_CLICK_TIME = 0.25f, TIME_TO_SEE = 0.5f, TIME_TO_STOP = 2;
constexpr float SAME_PLACE = 24;  // interface units
constexpr int FINGERS = 5;

struct TouchEvent {
    enum Kind { Down, Move, Up } kind;
    Vec2 at;
    bool isKey = false;
};

struct Finger {
    std::vector<TouchEvent> waiting;
    Vec2 position, pressedAt, clickedAt;
    bool down = false, wentDown = false, wentUp = false, dragging = false, isAccidental = false, isKey = false;
    Ref<KitBox> pressed;
    Ref<KitBox> lastClicked;
    std::string button;  // Keys::GetButtonIdentity of the last click
    Ref<KitGrid> list;   // the grid that contains lastClicked
    double lastClick = -1;
    bool wasDoubleClick = false, wasMashing = false;
};
Finger s_fingers[FINGERS];
int s_finger = 0;
double s_answered = -1, s_unfolded = -1, s_collected = -1;  // times of the last calls, in real seconds
bool s_keys[2], s_keysWaiting[2];

bool IsWithin(float seconds, double since) { return since >= 0 && Time::Real() - since < seconds; }

// Whether this is the accidental second tap at the same place. It is ignored if the first tap has changed something
// that the player can't have seen yet: its request has been answered, or there is now another touch area or another
// text on the same button. Since buttons act immediately, taps on a new one are ignored for longer. The exception is
// the same button of the next row, because players collect one thing after the other while the list moves up. Keys
// always act on the topmost window, whichever it is; Keys.cpp handles a double Enter.
bool IsAccidental(const Finger& f, Vec2 at, const Ref<KitBox>& box, bool isKey) {
    const std::string button = box ? Keys::GetButtonIdentity(*box) : "";
    const bool isNew = !isKey && (!(box == f.lastClicked) || button != f.button);
    const bool isInList = f.list && box && box->GetObject().GetAbove<KitGrid>() == f.list;
    const bool isNextRow = isInList && button == f.button;
    const bool acts = (!button.empty() && !isNextRow) || s_unfolded >= f.lastClick;
    const float time = !isNew || !acts                          ? DOUBLE_CLICK_TIME
                       : isInList && s_collected >= f.lastClick ? TIME_TO_STOP
                                                                : TIME_TO_SEE;
    const bool isSecond = IsWithin(time, f.lastClick) && (at - f.clickedAt).Length() < SAME_PLACE * Screen::GetUnit();
    if (!isSecond || (f.wasMashing && box && box->IsForMashing())) return false;
    return isNew || s_answered >= f.lastClick;
}

void Press(Finger& f, Vec2 at, bool isKey) {
    f.pressed = Touch::FindAt(at);
    f.isAccidental = IsAccidental(f, at, f.pressed, isKey);
    f.isKey = isKey;
    f.down = f.wentDown = true;
    f.dragging = false;
    f.pressedAt = f.position = at;
    const Ref<KitInput> field = isKey ? Ref<KitInput>() : KitInput::GetFocused();
    // Before the click is handled.
    if (field && !(f.pressed && &f.pressed->GetObject() == &field->GetObject())) field->LoseFocus();
    if (f.pressed) f.pressed->Press(true);
}

void Drag(Finger& f, Vec2 at) {
    const Vec2 delta = (at - f.position) * (1 / Screen::GetUnit());
    f.position = at;
    if (!f.down || !f.pressed) return;
    if (!f.dragging && (at - f.pressedAt).Length() > DRAG_THRESHOLD * Screen::GetUnit()) {
        f.dragging = true;
        f.pressed->StartDrag(at - f.pressedAt);
    }
    if (f.dragging && f.pressed) f.pressed->Drag(delta);
}

void Release(Finger& f, Vec2 at) {
    Drag(f, at);
    f.down = false;
    f.wentUp = true;
    const Ref<KitBox> box = std::exchange(f.pressed, {});
    if (!box) return;
    box->Press(false);
    if (f.dragging) {
        // Passes the dragged object itself, even if a copy of it follows the finger.
        if (const Ref<KitBox> under = Touch::FindAt(at); under && under != box && box) under->Drop(box->GetObject());
        if (box) box->EndDrag();
        return;
    }
    if (!box || f.isAccidental) return;
    f.wasMashing = box->IsForMashing();
    f.button = Keys::GetButtonIdentity(*box);
    f.list = box->GetObject().GetAbove<KitGrid>();
    const bool twice = !f.wasDoubleClick && f.lastClicked == box && IsWithin(DOUBLE_CLICK_TIME, f.lastClick);
    f.lastClicked = box;
    f.lastClick = Time::Real();
    f.clickedAt = at;
    f.wasDoubleClick = twice;
    if (f.isKey || !Keys::IsBesideTypedText(*box)) {
        box->Click();
        if (box && !box->HasListener()) Keys::OnTapOutside(*box);
        if (twice && box) box->DoubleClick();
    }
    if (Touch::afterClick) Guarded("after a click", Touch::afterClick);
}

void StepFinger(Finger& f) {
    f.wentDown = f.wentUp = false;
    const std::vector<TouchEvent> happened = std::exchange(f.waiting, {});
    for (const TouchEvent& h : happened) {
        if (h.kind == TouchEvent::Down) Press(f, h.at, h.isKey);
        else if (h.kind == TouchEvent::Move) Drag(f, h.at);
        else if (f.down) Release(f, h.at);
    }
}

[[maybe_unused]] const bool s_registered = (Engine::RunEveryFrame(Engine::Phase::Touch,
                                                                  [] {
                                                                      for (s_finger = 0; s_finger < FINGERS; ++s_finger)
                                                                          StepFinger(s_fingers[s_finger]);
                                                                      s_finger = 0;
                                                                      for (int i = 0; i < 2; ++i)
                                                                          s_keys[i] =
                                                                              std::exchange(s_keysWaiting[i], false);
                                                                  }),
                                            true);

}  // namespace

void Touch::Down(Vec2 pixel, int finger) { s_fingers[finger % FINGERS].waiting.push_back({TouchEvent::Down, pixel}); }
void Touch::Tap(Vec2 pixel, int finger) {
    s_fingers[finger % FINGERS].waiting.push_back({TouchEvent::Down, pixel, true});
    Up(pixel, finger);
}
void Touch::Move(Vec2 pixel, int finger) { s_fingers[finger % FINGERS].waiting.push_back({TouchEvent::Move, pixel}); }
void Touch::Up(Vec2 pixel, int finger) { s_fingers[finger % FINGERS].waiting.push_back({TouchEvent::Up, pixel}); }

bool Touch::IsDown(int finger) { return s_fingers[finger % FINGERS].down || s_fingers[finger % FINGERS].wentDown; }
bool Touch::WentDown(int finger) { return s_fingers[finger % FINGERS].wentDown; }
bool Touch::WentUp(int finger) { return s_fingers[finger % FINGERS].wentUp; }
Vec2 Touch::GetPosition(int finger) { return s_fingers[finger % FINGERS].position; }
Vec2 Touch::GetPositionOn(const Object& object, int finger) {
    return KitCamera::ScreenToObject(GetPosition(finger), object);
}
int Touch::GetFinger() { return s_finger; }
void Touch::OnRequestAnswered() { s_answered = Time::Real(); }
void Touch::OnMenuOpened() { s_unfolded = Time::Real(); }
void Touch::OnCollected() { s_collected = Time::Real(); }
void Touch::KeyDown(Key key) { s_keysWaiting[key] = true; }
bool Touch::WentDown(Key key) { return s_keys[key]; }

Ref<KitBox> Touch::FindInMiddle() {
    const Size screen = Screen::GetSize();
    return FindAt({float(screen.width) / 2, float(screen.height) / 2});
}

Ref<KitBox> Touch::FindAt(Vec2 pixel) {
    const Refs<KitCamera> cameras = KitCamera::All();
    for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
        // Only cameras of windows receive touches.
        if (!(*camera)->IsInWindow() || !(*camera)->GetPixels().Contains(pixel)) continue;
        const SceneView view(**camera, SceneView::Touchable);
        const auto& items = view.GetItems();
        for (auto item = items.rbegin(); item != items.rend(); ++item)
            if ((item->clip.width < 0 || item->clip.Contains(pixel)) &&
                static_cast<KitBox*>(item->component)->GetArea().Contains(view.ToItem(*item, pixel)))
                return static_cast<KitBox*>(item->component);
    }
    return {};
}
