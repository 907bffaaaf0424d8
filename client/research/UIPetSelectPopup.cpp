#include "UIPetSelectPopup.h"

#include "Template.h"
#include "UIVNBGFrame.h"

XW_COMPONENT(UIPetSelectPopup)

void UIPetSelectPopup::Create(const std::vector<CardPtr>& cards, Callback<const CardPtr&> chosen) {
    const Ref<Object> made = Make("Research/CreaturePicker");
    if (!made) return;
    const auto self = made->Get<UIPetSelectPopup>();
    self->m_OnClickConfirm = std::move(chosen);
    self->m_list->F_SetVNList(cards);
}

void UIPetSelectPopup::OnClickConfirm() {
    const auto chosen = m_list->F_GetSelectCardList();
    CloseWindow();
    if (!chosen.empty()) m_OnClickConfirm(chosen[0]);
}
void UIPetSelectPopup::CloseWindow() { Destroy(GetObject()); }
