#include "XwInsPetItem.h"

#include "Incense.h"
#include "KitTween.h"
#include "KitWidgets.h"
#include "Texts.h"
#include "XwBattleManager.h"
#include "XwCharacterDataMgr.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwUICharacterBaseSlot.h"

XW_COMPONENT(XwInsPetItem)

void XwInsPetItem::InitPetItem(const Enemy& enemy) {
    constexpr int RARE = 4;
    mEnemy = enemy;
    const auto species = XwCharacterDataMgr::GetLocalCharacter(enemy.petId);
    m_isRare = species && species->m_rare >= RARE;
    m_BaseSlot->Create(XwCharacterDataMgr::CreateCardInfo(enemy));
    m_BaseSlot->m_OnClickCallback = {this, [this](const CardPtr&, XwUICharacterBaseSlot&) { OnTap(); }};
    ShowState(0);
}
bool XwInsPetItem::IsComing(const Enemy& enemy) {
    return enemy.state == THERE &&
           ComesWhenCalled(XwSceneDataMgr::GetAllAppearPetList(), XwSceneDataMgr::Instance->m_CurrentSceneId, enemy);
}
void XwInsPetItem::UpdatePetItem(const Enemy& enemy, float delay) {
    if (!IsThere()) return;
    mEnemy = enemy;
    ShowState(delay);
}

void XwInsPetItem::ShowState(float delay) {
    constexpr float SECONDS = 0.2f;
    SetActive(m_State, !IsThere());
    SetActive(m_alone, IsThere() && !IsComing(mEnemy));
    m_BaseSlot->GrayIcon(!IsThere());
    if (IsThere()) return;
    m_State->SetSpriteName(mEnemy.state == BEATEN ? "HaveKill" : "HaveCatch");
    KitTweenScale::Start(&m_State->GetObject(), {}, {1, 1, 1}, SECONDS, delay);
}

void XwInsPetItem::OnTap() {
    if (IsThere()) return XwBattleManager::OnInscenseBattle(mEnemy);
    XwPopupWindow::ShowPopupWindow(Text(mEnemy.state == BEATEN ? "INCENSE_IS_BEATEN" : "INCENSE_IS_CAUGHT"));
}
