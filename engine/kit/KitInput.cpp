#include "KitInput.h"

#include "Device.h"
#include "Engine.h"
#include "Keys.h"
#include "KitLabel.h"
#include "Painter.h"
#include "Template.h"
#include "Touch.h"
#include "Utf.h"

XW_COMPONENT(KitInput)
static const Templates::Tag s_input("Input", "KitSprite KitBox KitInput");

static Ref<KitInput> s_focused;
Ref<KitInput> KitInput::GetFocused() { return s_focused; }

void KitInput::TypeText(const std::string& utf8) {
    if (!s_focused) return;
    s_focused->m_composed.clear();
    const auto [from, to] = s_focused->GetSelection();
    s_focused->Replace(from, to, utf8);
}
void KitInput::Key(EditKey key, bool withShift) {
    if (s_focused) s_focused->Press(key, withShift);
}
void KitInput::Compose(const std::string& utf8) {
    if (!s_focused) return;
    if (s_focused->m_caret != s_focused->m_anchor && !utf8.empty()) TypeText("");  // removes the selected text
    if (!s_focused) return;
    s_focused->m_composed = utf8;
    s_focused->Show();
}

void KitInput::Focus() {
    if (!IsActiveAndEnabled()) return;
    m_touched = true;  // keeps Update from removing the focus because of the same touch
    if (HasFocus()) return;
    if (s_focused) s_focused->LoseFocus();
    s_focused = this;
    m_caret = m_anchor = Utf::Decode(text).size();
    m_blink = 0;
    Show();
}

void KitInput::SelectAll() {
    const bool continuesText = lines && !HasFocus();  // players continue long texts instead of replacing them
    Focus();
    if (!HasFocus() || continuesText) return;
    m_anchor = 0;
    m_caret = Utf::Decode(text).size();
    Show();
}

// Removes the blank that phone keyboards add after a word. Names and codes never begin or end with blanks, but
// passwords can.
static std::string WithoutBlanks(const std::string& typed) {
    const size_t first = typed.find_first_not_of(' ');
    return first == std::string::npos ? "" : typed.substr(first, typed.find_last_not_of(' ') + 1 - first);
}

void KitInput::LoseFocus() {
    if (!HasFocus()) return;
    s_focused = {};
    if (!secret && !lines) SetText(WithoutBlanks(text));
    m_composed.clear();
    m_first = 0;
    Show();
}

void KitInput::SetText(const std::string& newText) {
    m_caret = 0;
    Replace(0, Utf::Decode(text).size(), newText);
}

// Replaces the characters from `from` to `to`. The new text is truncated if it exceeds the limit.
void KitInput::Replace(size_t from, size_t to, const std::string& with) {
    const std::u32string old = Utf::Decode(text);
    const std::string before = Utf::Encode(old.substr(0, from)), after = Utf::Encode(old.substr(to));
    std::u32string typed;
    for (char32_t c : Utf::Decode(with))
        if (c >= ' ' ? c != 127 : c == '\n' && lines) typed += c;
    if (limit > 0)
        typed =
            Utf::Decode(Utf::Cut(Utf::Encode(typed), std::max(0, limit - Utf::Length(before) - Utf::Length(after))));
    std::string now = before + Utf::Encode(typed) + after;
    m_caret = m_anchor = from + typed.size();
    m_blink = 0;
    const bool changed = now != text;
    text = std::move(now);
    Show();
    if (!changed) return;
    if (const auto handler = onChange) Guard(*this, "onChange", [&] { handler(text); });
    if (IsAlive()) CallMethod(GetObject(), change);
}

void KitInput::Press(EditKey key, bool withShift) {
    constexpr int MAX_PASTED = 1000;  // UTF-16 units, for fields without a limit
    const size_t length = Utf::Decode(text).size();
    const auto [from, to] = GetSelection();
    const bool hasSelection = from < to;
    if (!m_composed.empty()) return;  // the input method uses the keys itself
    if (key == Enter && !lines) {
        if (!secret) SetText(WithoutBlanks(text));
        if (!onSubmit && submit.name.empty()) {
            m_touched = true;  // keeps the focus, so that a rejected text can be corrected
            return Keys::PressMainButton();
        }
        if (const auto handler = onSubmit) Guard(*this, "onSubmit", [&] { handler(text); });
        if (IsAlive()) CallMethod(GetObject(), submit);
        return;
    }
    switch (key) {
        case Enter: return Replace(from, to, "\n");
        case Backspace: return Replace(from - (!hasSelection && from > 0), to, "");
        case Delete: return Replace(from, to + (!hasSelection && to < length), "");
        case Cut:
        case Copy:
            if (!hasSelection || secret) return;
            Device::CopyToClipboard(Utf::Encode(Utf::Decode(text).substr(from, to - from)));
            return key == Cut ? Replace(from, to, "") : void();
        case Paste:
            if (const std::string copied = Device::GetClipboard(); !copied.empty())
                Replace(from, to, Utf::Cut(copied, MAX_PASTED));
            return;
        case Left: m_caret = hasSelection && !withShift ? from : m_caret - (m_caret > 0); break;
        case Right: m_caret = hasSelection && !withShift ? to : m_caret + (m_caret < length); break;
        case Home: m_caret = 0; break;
        case End: m_caret = length; break;
    }
    if (!withShift) m_anchor = m_caret;
    m_blink = 0;
    Show();
}

void KitInput::Pressed(bool down) {
    if (!down) return;
    const bool isWriting = HasFocus() && m_caret == m_anchor;
    m_touched = true;
    Focus();
    if (secret && !isWriting) return SelectAll();  // the dots don't show where the caret is
    m_caret = m_anchor = GetTouchedPlace();
    Show();
}
void KitInput::Dragged(Vec2 /*delta*/) {
    if (secret) return;  // the dots don't show what is selected; a finger that slips would select only some of them
    m_caret = GetTouchedPlace();
    Show();
}

// The place between the two characters that are nearest to the touch.
size_t KitInput::GetTouchedPlace() const {
    if (!m_composed.empty()) return m_caret;  // the unfinished input stays where it is
    if (!label || text.empty()) return 0;
    size_t place = 0;
    const Vec2 at = Touch::GetPositionOn(label->GetObject());
    const auto line = float(label->GetFontSize()) / 2;
    float least = 0;
    for (int i = 0; i <= label->GetLetterCount(); ++i) {
        const Vec2 way = label->GetLetterPosition(i) + Vec2{0, line} - at;
        const float distance = std::abs(way.x) + 100 * std::max(0.0f, std::abs(way.y) - line);
        if (i == 0 || distance < least) {
            place = m_first + size_t(i);
            least = distance;
        }
    }
    return place;
}

void KitInput::Update() {
    m_blink += Time::UnscaledDelta();
    if (HasFocus() && Touch::WentDown() && !m_touched) LoseFocus();
    m_touched = false;
}

std::u32string KitInput::GetShown() const {
    std::u32string shown = Utf::Decode(text);
    shown.insert(std::min(m_caret, shown.size()), Utf::Decode(m_composed));
    if (secret) shown.assign(shown.size(), U'•');
    return shown;
}

void KitInput::Show() {
    if (!label) return;
    const std::u32string shown = GetShown();
    const bool empty = shown.empty();
    label->SetMarkup(empty);
    label->SetAlpha(empty ? 0.5f : 1);
    if (empty || lines) return label->SetText(empty ? placeholder : Utf::Encode(shown));

    // A single line shows as much text as fits, but always the part with the caret.
    label->SetOverflow(KitLabel::Auto);
    const auto room = float(label->GetWidth());
    label->SetOverflow(KitLabel::Free);
    label->SetText(Utf::Encode(shown));
    const auto place = [&](size_t i) { return label->GetLetterPosition(int(i)).x; };
    const size_t caret = std::min(m_caret + Utf::Decode(m_composed).size(), shown.size());
    m_first = std::min(m_first, caret);
    while (m_first < caret && place(caret) - place(m_first) > room) ++m_first;
    size_t last = caret;
    while (last < shown.size() && place(last + 1) - place(m_first) <= room) ++last;
    while (m_first > 0 && place(last) - place(m_first - 1) <= room) --m_first;
    label->SetOverflow(KitLabel::Auto);
    label->SetText(Utf::Encode(shown.substr(m_first, last - m_first)));
}

void KitInput::Draw(Painter& painter) {
    constexpr float PERIOD = 1, WIDTH = 2;
    if (!HasFocus() || !label) return;
    const Object& child = label->GetObject();
    const Frame frame = Frame::Make(child.GetLocalPosition(), child.GetLocalAngles(), child.GetLocalScale());
    const auto height = float(label->GetFontSize());
    const auto [first, end] = GetSelection();
    for (int i = int(std::max(first, m_first) - m_first); i < std::min(int(end - m_first), label->GetLetterCount());
         ++i) {
        const Vec3 from = frame * Vec3(label->GetLetterPosition(i)), to = frame * Vec3(label->GetLetterPosition(i + 1));
        Color behind = label->GetColor();
        behind.a *= 0.3f;
        if (to.x > from.x)
            painter.Quad(Image::WhitePixel(), {from.x, from.y, to.x - from.x, height}, {0, 0, 1, 1}, behind);
    }
    if (std::fmod(m_blink, PERIOD) > PERIOD / 2) return;
    const size_t caret = m_caret + Utf::Decode(m_composed).size() - m_first;
    const Vec3 place = frame * Vec3(label->GetLetterPosition(GetShown().empty() ? 0 : int(caret)));
    painter.Quad(Image::WhitePixel(), {place.x, place.y, WIDTH, height}, {0, 0, 1, 1}, label->GetColor());
}
