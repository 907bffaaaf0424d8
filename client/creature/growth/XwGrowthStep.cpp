#include "XwGrowthStep.h"

#include "KitWidgets.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwUIBreakMatSlot.h"
#include "XwUICharacterAbilityItem.h"

XW_COMPONENT(XwGrowthStep)

void XwGrowthStep::Show(const Card& card, const Card& next, const std::vector<Cost>& costs, int needLv,
                        bool isPossible) {
    SetActive(m_next, true);
    SetActive(m_top, false);
    SetActive(m_redPoint, isPossible);
    XwUICharacterAbilityChangeItem::ShowAll(m_changes, XwCharacterDataMgr::GetCharacterAbility(card),
                                            XwCharacterDataMgr::GetCharacterAbility(next));
    m_costs->Fill<XwUIBreakMatSlot>("Backpack/UIBreakMatSlot", costs, [](XwUIBreakMatSlot& slot, const Cost& cost) {
        slot.Create(cost.itemId, cost.count);
    });
    ShowNeed(needLv > card.level ? Text("UPGRADE_NEED_LV", needLv) : "");
}
void XwGrowthStep::ShowNeed(const std::string& text) { m_needLabel->SetText(text); }

void XwGrowthStep::ShowTop(const std::string& text) {
    SetActive(m_next, false);
    SetActive(m_top, true);
    m_topLabel->SetText(text);
}
