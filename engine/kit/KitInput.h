// A field to type in. The event loop and the tests' driver send keys and letters to the one that has the focus.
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
    void SetText(const std::string& newText);  // cut at the limit
    void Append(const std::string& more) { SetText(text + more); }
    void Focus();
    void ChooseAll();  // the focus, and what is typed next takes the place of the text
    void LoseFocus();
    bool HasFocus() const { return GetFocused() == this; }
    void SetLimit(int characters) { limit = characters; }
    std::function<void(const std::string&)> onChange;  // a real change, also by code
    std::function<void(const std::string&)> onSubmit;  // Enter in a field of one line

    enum EditKey { Backspace, Delete, Left, Right, Home, End, Enter };
    static Ref<KitInput> GetFocused();  // none: nobody wants a keyboard
    static void TypeText(const std::string& utf8);
    static void Key(EditKey key);
    static void Compose(const std::string& utf8);  // shown at the caret until TypeText brings what was meant

protected:
    void Created() override { Show(); }
    void Update() override;
    void Disabled() override { LoseFocus(); }
    void Draw(Painter& painter) override;  // the caret
    void Pressed(bool down) override;

    std::string text, placeholder;
    int limit = 0;                       // 16-bit units; 0 is none
    bool lines = false, secret = false;  // takes line feeds; shows dots
    MethodName change, submit;
    Ref<KitLabel> label;  // has a size, or lies `inside`

private:
    void Replace(size_t from, size_t to, const std::string& with);
    void Press(EditKey key);
    std::u32string GetShown() const;
    void Show();

    size_t m_caret = 0, m_first = 0;  // characters: before the caret; scrolled out to the left
    std::string m_composed;
    bool m_touched = false;
    float m_blink = 0;
    XW_TEMPLATE(KitInput, KitTouched, text, placeholder, limit, lines, secret, change, submit, label)
};
