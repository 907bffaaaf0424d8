#include "XwInputWindow.h"

#include "KitWidgets.h"
#include "Template.h"

XW_COMPONENT(XwInputWindow)

Ref<XwInputWindow> XwInputWindow::Create(const Question& question, Callback<const std::string&> onConfirm) {
    const Ref<Object> made = Make(question.isLong ? "CommonWindows/LongInputWindow" : "CommonWindows/InputWindow");
    if (!made) return {};
    const Ref<XwInputWindow> window = made->Get<XwInputWindow>();
    window->m_onConfirm = std::move(onConfirm);
    window->m_suggest = question.suggest;
    window->m_title->SetText(question.title);
    window->m_input->SetLimit(question.limit);
    window->m_input->SetText(question.text);
    window->SetNote(question.note);
    SetActive(window->m_suggestBtn, bool(question.suggest));
    window->m_input->Focus();
    return window;
}

void XwInputWindow::SetNote(const std::string& note) { m_note->SetText(note); }
void XwInputWindow::CloseWindow() { Destroy(GetObject()); }
void XwInputWindow::OnConfirm() { m_onConfirm(m_input->GetText()); }
void XwInputWindow::OnSuggest() { m_input->SetText(m_suggest()); }
