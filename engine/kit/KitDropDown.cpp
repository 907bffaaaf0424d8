#include "KitDropDown.h"

#include "Engine.h"
#include "KitGrid.h"
#include "KitLabel.h"
#include "Template.h"
#include "Touch.h"

XW_COMPONENT(KitDropDown)
static const Templates::Tag s_dropDown("Choice", "KitSprite KitBox KitButton KitDropDown");

void KitDropDown::Created() {
    if (text.empty() && !items.empty()) text = items.front();
    if (label) label->SetText(text);
    Open(false);
}

void KitDropDown::SetItems(std::vector<std::string> texts) {
    items = std::move(texts);
    if (std::find(items.begin(), items.end(), text) == items.end()) SetText(items.empty() ? "" : items.front());
}

void KitDropDown::SetText(const std::string& newText) {
    if (newText == text) return;
    text = newText;
    if (label) label->SetText(text);
    if (const auto handler = onChange) Guard(*this, "onChange", [&] { handler(text); });
}

void KitDropDown::Open(bool open) {
    if (!list) return;
    list->GetObject().SetActive(open);
    GetObject().SetTag(open ? "Escape" : "");  // the key closes only the list, not the window
    if (!open) return;
    list->Fill<Object>(row, items, [this](Object& made, const std::string& item) {
        if (const Ref<KitLabel> name = made.GetBelow<KitLabel>()) name->SetText(item);
        KitBox::On(made).onClick = [self = Ref<KitDropDown>(this), item](Object&) {
            self->Open(false);
            self->SetText(item);
        };
    });
}

void KitDropDown::Clicked() {
    m_touched = true;
    Open(list && !list->GetObject().IsSelfActive());
}

// A touch anywhere else closes the list.
void KitDropDown::Update() {
    const bool touched = std::exchange(m_touched, false);
    if (!list || !list->GetObject().IsSelfActive() || touched || !Touch::WentUp()) return;
    Open(false);
}
