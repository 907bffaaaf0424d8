#include "XwPreakScorePanel.h"

#include "WindowKit.h"
#include "XwUICharacterBaseSlot.h"

XW_COMPONENT(XwPreakScorePanel)

// Teams that have fought are gray.
static void ShowTeams(const Ref<KitGrid>& grid, const std::vector<CardPtr>& cards, int rounds) {
    constexpr int TEAM = 3;
    grid->Fill<XwUICharacterBaseSlot>("Characters/UICharacterBaseSlot", cards,
                                      [&](XwUICharacterBaseSlot& slot, const CardPtr& card, int place) {
                                          slot.SetLongPressable(false);
                                          slot.HideNameLabel(true);
                                          if (card) slot.Create(card);
                                          slot.GrayIcon(place / TEAM < rounds);
                                      });
}

void XwPreakScorePanel::CreatWindow(const std::vector<CardPtr>& own, const std::vector<CardPtr>& enemies, int ownWins,
                                    int enemyWins, int rounds) {
    constexpr float DISPLAY_TIME = 4.5f;
    if (m_self) return;
    const Ref<Object> made = Make("Windows/XwPreakScorePanel");
    if (!made) return;
    m_self = made->GetBelow<XwPreakScorePanel>();
    m_self->m_round->SetText(Text("PEAK_PVP_ROUND", rounds + 1));
    m_self->m_score->SetText(Format("{0} : {1}", ownWins, enemyWins));
    ShowTeams(m_self->m_own, own, rounds);
    ShowTeams(m_self->m_enemies, enemies, rounds);
    Destroy(made, DISPLAY_TIME);
}
