// Asks the player for a text. The caller must close the window, so that the player can change a refused text.
//
//     m_input = XwInputWindow::Create({.title = Text("RING_NUMBER"), .limit = 9}, [](const auto& number) { ... });
//     if (m_input) m_input->CloseWindow();
#pragma once
#include <functional>

#include "Callback.h"
#include "Component.h"

class KitInput;
class KitLabel;

class XwInputWindow : public Component {
public:
    struct Question {
        std::string title, text, note;
        int limit = 0;
        bool isLong = false;                   // several lines
        std::function<std::string()> suggest;  // optional: adds a button that fills in a suggestion
    };
    static Ref<XwInputWindow> Create(const Question& question, Callback<const std::string&> onConfirm);
    void SetNote(const std::string& note);
    void CloseWindow();

private:
    void OnConfirm();
    void OnSuggest();

    std::function<std::string()> m_suggest;
    Callback<const std::string&> m_onConfirm;
    Ref<KitLabel> m_title, m_note;
    Ref<KitInput> m_input;
    Ref<Object> m_suggestBtn;
    XW_TEMPLATE(XwInputWindow, Component, m_title, m_note, m_input, m_suggestBtn, OnConfirm, OnSuggest, CloseWindow)
};
