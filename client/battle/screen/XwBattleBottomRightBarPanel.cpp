#include "XwBattleBottomRightBarPanel.h"

#include "FightKind.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "Texts.h"
#include "Touch.h"
#include "XwAppManager.h"
#include "XwBattleBackpackPanel.h"
#include "XwBattleDataMgr.h"
#include "XwBattleSkillBtn.h"
#include "XwBattleVnListPanel.h"
#include "XwBattleZSkillPanel.h"
#include "XwLockScreenWindow.h"
#include "XwMoveTowards.h"
#include "XwPopupWindow.h"
#include "item_tables.h"

XW_COMPONENT(XwBattleBottomRightBarPanel)

using Bar = XwBattleBottomRightBarPanel;

namespace {

// During automatic play, shows the reason and returns true.
bool RefuseInAutoPlay(const char* reason) {
    if (XwBattleDataMgr::GetIsAutoPlay()) XwPopupWindow::ShowPopupWindow(Text(reason));
    return XwBattleDataMgr::GetIsAutoPlay();
}

}  // namespace

void Bar::Created() {
    m_staIsShown = true;
    GetObject().SetLocalPosition(m_endpos);
    Messenger::AddListener(XwMacro::CST_BATTLE_SHOW_SKILL_PANEL, this, &Bar::ShowPanel);
    Messenger::AddListener(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL, this, &Bar::HidePanel);
    Messenger::AddListener(XwMacro::CST_BATTLE_INIT_VN_LIST, m_vnListPanel.get(), &XwBattleVnListPanel::InitVnList);
    Messenger::AddListener(XwMacro::CST_BATTLE_UPDATE_VN_SLOT_STATE, m_vnListPanel.get(),
                           &XwBattleVnListPanel::UpdateState);
    Messenger::AddListener(XwMacro::MSG_PLAYER_CHANGE_PET, this, &Bar::HandleDeadChangePet);
    Messenger::AddListener(XwMacro::MSG_PLAYER_CHNAGE_PET_END,
                           Callback<>(this, [this] { m_changePetLockOtherBtn = false; }));
    Messenger::AddListener(XwMacro::CST_BATTLE_UPDATE_CURR_ENTITY, this, &Bar::UpdateOwner);
    if (XwAppManager::IsApCheck()) SetActive(m_zSkillBtn, false);
    m_bagPanel->m_itemBackBtn = m_backpackBackBtn;
    m_skillPanel->Show();
    ShowPage(SKILLS, m_skillPanel, m_skillBtn, "", "battle_icon_skill");
}

void Bar::Destroyed() { m_staIsShown = true; }

// ---- Sliding in and out

void Bar::Slide(Vec3 to, bool shown) {
    constexpr float SPEED = 1000, GROWTH = 300;
    SetActive(m_root, true);
    m_panelTitleTips->delay = 0;
    m_panelTitleTips->Play(shown);
    XwMoveTowards::Create(GetObject(), SPEED, GROWTH, to, {this, [this, shown] {
                                                               if (shown) m_staIsShown = true;
                                                               if (shown) XwLockScreenWindow::Hide();
                                                               SetActive(m_root, shown);
                                                           }});
    XwLockScreenWindow::CreateListening(1);  // the player may also tap the buttons above, such as automatic play
}

void Bar::ShowPanel() {
    m_skillPanel->UpdateSkillsSTAB();
    if (m_currentBtnType == SKILLS) m_functionPanelWord->SetText(Text("BATTLE_PANEL_SKILL", GetOwnerName()));
    HandleSkillBtn();
    Slide(m_starPos, true);
    if (XwBattleDataMgr::now.m_isLastTimeUsePetball) HandleBagBtn();
}

void Bar::HidePanel() {
    m_staIsShown = false;
    Slide(m_endpos, false);
}

void Bar::HandleDeadChangePet(bool lock) {
    m_changePetLockOtherBtn = lock;
    ShowPanel();
    m_currentBtnType = NONE;  // the list may be open for another purpose and must be set up again
    HandlePetBtn();
}

void Bar::UpdateOwner(XwCharacterEntity& who) {
    if (who.m_eCamp == XwCharacterEntity::CampType::E_ENEMY ||
        (m_owner && m_owner->GetBattleIndex() != who.GetBattleIndex()))
        return;
    m_owner = who;
    m_zSkillSpt->SetGray(!who.m_zSkillInfo);
    if (who.m_zSkillInfo) m_zSkillPanel->Init(who.m_zSkillInfo, who);
}

// ---- Pages

void Bar::ResetPanel() {
    for (const Ref<Object>& panel :
         {Ref<Object>(m_skillPanel), Ref<Object>(m_bagPanel), Ref<Object>(m_vnListPanel), Ref<Object>(m_zSkillPanel)})
        SetActive(panel, false);
}

void Bar::ShowPage(int page, const Ref<Object>& panel, const Ref<Object>& button, const std::string& title,
                   const char* icon) {
    ResetPanel();
    SetActive(m_backpackBackBtn, false);
    m_currentBtnType = page;
    SetActive(panel, true);
    m_functionPanelWord->SetText(title);
    m_functionPanelSpt->SetSpriteName(icon);
    m_focusSpt->SetParent(button, false);
    m_focusSpt->SetLocalPosition({});
}

void Bar::HandleSkillBtn() {
    if (m_currentBtnType == SKILLS || m_changePetLockOtherBtn || RefuseInAutoPlay("AUTO_BATTLE_CANT_USE")) return;
    ShowPage(SKILLS, m_skillPanel, m_skillBtn, Text("BATTLE_PANEL_SKILL", GetOwnerName()), "battle_icon_skill");
}

void Bar::HandleBagBtn() {
    if (!XwBattleDataMgr::GetKind().mayUseBag) return XwPopupWindow::ShowPopupWindow(Text("BAG_NOT_USE_IN_BATTLE"));
    if (m_currentBtnType == BAG || m_changePetLockOtherBtn || RefuseInAutoPlay("AUTO_BATTLE_CANT_USE")) return;
    ShowPage(BAG, m_bagPanel, m_bagBtn, Text("BATTLE_PANEL_BAG"), "battle_icon_bag");
    XwBattleDataMgr::now.m_isLastTimeUsePetball = false;
}

void Bar::HandlePetBtn() {
    if (m_currentBtnType == PETS || RefuseInAutoPlay("AUTO_BATTLE_CANT_USE")) return;
    ShowPage(PETS, m_vnListPanel, m_petBtn,
             Text(m_changePetLockOtherBtn ? "BATTLE_PANEL_PET_MUST" : "BATTLE_PANEL_PET"), "battle_icon_sprite");
    m_vnListPanel->SetClickState(XwUICharacterBattleSlot::SEND_IN, {});
}

void Bar::HandleZSkillBtn() {
    if (m_currentBtnType == Z_SKILL || m_changePetLockOtherBtn) return;
    if (!m_owner || !m_owner->m_zSkillInfo) return XwPopupWindow::ShowPopupWindow(Text("ZSKILL_NOT_HAVE"));
    if (!XwBattleDataMgr::m_currInstanceInfo.m_mayUseZ || !XwBattleDataMgr::GetKind().mayUseZ)
        return XwPopupWindow::ShowPopupWindow(Text("ZSKILL_NOT_SUPPORT"));
    if (RefuseInAutoPlay("AUTO_BATTLE_CANT_USE")) return;
    ShowPage(Z_SKILL, m_zSkillPanel, m_zSkillBtn, Text("BATTLE_PANEL_Z", GetOwnerName()), "battle_icon_skill");
}

// Back from the choice of the creature that gets an item to the items, or from the items to the menu of types.
void Bar::HandleBackpackBackBtn() {
    if (m_changePetLockOtherBtn) return;
    if (!IsActive(m_vnListPanel)) return m_bagPanel->BackToMenu();
    ResetPanel();
    m_bagPanel->SetBackToTop(false);
    SetActive(m_bagPanel, true);
    m_functionPanelWord->SetText(Text("BATTLE_PANEL_BAG"));
}

void Bar::SetVnListToUsingItem(const XwUIItemBaseItem& itemInfo) {
    ResetPanel();
    SetActive(m_vnListPanel, true);
    m_functionPanelWord->SetText(Text("BATTLE_PANEL_GIVE", itemInfo.m_localItem ? itemInfo.m_localItem->m_name : ""));
    m_vnListPanel->SetClickState(XwUICharacterBattleSlot::USE_ITEM, itemInfo);
    Touch::OnMenuOpened();
}
