#include "XwTeamPlaceWindow.h"

#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwUICharacterSlots.h"

XW_COMPONENT(XwTeamPlaceWindow)

void XwTeamPlaceWindow::Create(const std::vector<CardPtr>& team, const CardPtr& coming,
                               Callback<const CardPtr&> chosen) {
    const Ref<Object> made = Make("Characters/TeamPlace");
    if (!made) return;
    const auto window = made->Get<XwTeamPlaceWindow>();
    window->m_chosen = std::move(chosen);
    window->m_question->SetText(Text("TEAM_IS_FULL", XwCharacterDataMgr::GetNameByCard(*coming)));
    window->m_team->Fill<XwUICharacterReviewSlot>("Characters/UICharacterReviewSlot", team,
                                                  [&](XwUICharacterReviewSlot& slot, const CardPtr& card) {
                                                      slot.Create(card);
                                                      slot.m_OnClickCallback = {&*window, &XwTeamPlaceWindow::OnSlot};
                                                  });
}

void XwTeamPlaceWindow::OnSlot(const CardPtr& leaving, XwUICharacterBaseSlot&) {
    CloseWindow();
    m_chosen(leaving);
}
void XwTeamPlaceWindow::CloseWindow() { Destroy(GetObject()); }
