// An input field. The main loop and the driver of the tests send keys and text to the field that has the focus.
//
//     <InputField ref="m_name" size="300 52" limit="8" placeholder="#PLEASE_INPUT" submit="OnConfirm"/>
#pragma once
#include <functional>
#include <string>

#include "KitBox.h"

class KitLabel;

class KitInput : public KitTouched {
public:
    const std::string& GetText() const { return text; }
    void SetText(const std::string& newText);  // truncated to the limit
    // Whether there is a text that wasn't there when the field appeared.
    bool HasNewText() const { return !text.empty() && text != m_firstText; }
    void Append(const std::string& more) { SetText(text + more); }
    void Focus();
    void SelectAll();  // sets the focus and selects the text, so that typing replaces it
    void LoseFocus();
    bool HasFocus() const { return GetFocused() == this; }
    void SetLimit(int characters) { limit = characters; }
    std::function<void(const std::string&)> onChange;  // when the text changes, also by code
    std::function<void(const std::string&)> onSubmit;  // for Enter in a field with a single line

    enum EditKey { Backspace, Delete, Left, Right, Home, End, Enter, Cut, Copy, Paste };
    static Ref<KitInput> GetFocused();  // null if no field has the focus
    static void TypeText(const std::string& utf8);
    static void Key(EditKey key, bool withShift = false);  // with Shift, movements select the text on the way
    static void Compose(const std::string& utf8);          // unfinished input, shown at the caret until TypeText

protected:
    void Created() override { Show(); }
    void Started() override { m_firstText = text; }
    void Update() override;
    void Disabled() override { LoseFocus(); }
    void Draw(Painter& painter) override;  // the selection and the caret
    void Pressed(bool down) override;
    void DoubleClicked() override {
        if (!lines) SelectAll();  // a long text would be lost with the next letter
    }
    bool TakesDrags() const override { return true; }  // they select text
    void Dragged(Vec2 delta) override;

    std::string text, placeholder;
    int limit = 0;                       // UTF-16 units; 0 means no limit
    bool lines = false, secret = false;  // allows line feeds; shows dots
    MethodName change, submit;
    Ref<KitLabel> label;  // must have a size or `inside`

private:
    void Replace(size_t from, size_t to, const std::string& with);
    void Press(EditKey key, bool withShift);
    std::pair<size_t, size_t> GetSelection() const { return std::minmax(m_caret, m_anchor); }
    size_t GetTouchedPlace() const;
    std::u32string GetShown() const;
    void Show();

    // In characters: position of the caret; other end of the selection, the same if nothing is selected; first visible
    // one.
    size_t m_caret = 0, m_anchor = 0, m_first = 0;
    std::string m_composed, m_firstText;
    bool m_touched = false;
    float m_blink = 0;
    XW_TEMPLATE(KitInput, KitTouched, text, placeholder, limit, lines, secret, change, submit, label)
};
