#include "XwCharacterShowPanel.h"

#include "ConditionPanel.h"
#include "Engine.h"
#include "OpenUIStyle.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterModelPanel.h"
#include "XwCharacterPage.h"
#include "XwCharacterWindow.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwLegendWin.h"
#include "XwPlayer.h"
#include "XwUIDataMgr.h"
#include "XwUIPetNameFixed.h"
#include "XwUtils.h"
#include "creature.h"
#include "scene_players.h"

XW_COMPONENT(XwCharacterShowPanel)

void XwCharacterShowPanel::Created() { OnReply(CardLockCS::MESSAGE, &XwCharacterShowPanel::OnLocked); }

void XwCharacterShowPanel::MakeButtons() {
    using FuncType = XwFunctionOpenDataMgr::FuncType;
    SetActive(m_followBtn, !XwFunctionOpenDataMgr::IsFuncOpen(FuncType::E_CLOSE_FOLLOWER) &&
                               XwPlayer::Instance->m_lv >= XwUtils::ParseInt(Text("FOLLOW_OPEN_LV")));
    // Number of buttons next to the creature; the other ones are on the foldout panel.
    constexpr size_t VISIBLE_BUTTONS = 2;
    std::vector<const CharacterPageInfo*> pages, more;
    for (const CharacterPageInfo& page : CHARACTER_PAGES)
        if (*page.icon && page.IsVisible()) (pages.size() < VISIBLE_BUTTONS ? pages : more).push_back(&page);
    const auto show = [](Object& button, const CharacterPageInfo* page) {
        button.SetName(page->name);
        button.Find("Icon")->Get<KitSprite>()->SetSpriteName(page->icon);
        button.GetBelow<KitLabel>()->SetText(Text(page->text));
        if (page->IsOpen()) return;
        button.Get<KitSprite>()->SetGray(true);
        button.Find("Icon")->Get<KitSprite>()->SetSpriteName("lock");
    };
    m_pageButtons->Fill<Object>("Characters/PageButton", pages, show);
    m_morePages->Fill<Object>("Characters/PageButton", more, show);
}

void XwCharacterShowPanel::Show(const CardPtr& card) {
    const bool isSame = m_card == card;
    m_card = card;
    m_model->Show(*card);
    UpdateRedDots();
    m_condition->Show(card);
    const int power = XwCharacterDataMgr::GetPetPowerNum(*card), before = std::exchange(m_power, power);
    if (isSame && power > before) AddAvatarEff();
    m_lockSprite->SetSpriteName(card->locked ? "lock" : "unlock");
    m_lockLabel->SetText(Text(card->locked ? "CREATURE_LOCKED" : "CREATURE_UNLOCKED"));
    SetActive(m_wishBtn, XwLegendWin::HasTasks(*card));
    SetActive(m_wishRedPoint, XwLegendWin::HasReward(*card));
    SetFollow();
}

void XwCharacterShowPanel::UpdateRedDots() {
    for (const auto& button : m_pageButtons->GetObject().GetChildren())
        CharacterPageInfo::UpdateRedDot(*button, *m_card);
}

// The effect for a creature that has become stronger.
void XwCharacterShowPanel::AddAvatarEff() {
    constexpr float EFFECT_TIME = 2;
    Destroy(std::exchange(m_avatarEff, Make("Effects/UI/Grown", m_model->GetObject())));
    Destroy(m_avatarEff, EFFECT_TIME);
}

void XwCharacterShowPanel::SetFollow() {
    const bool follows = m_card->following;
    m_followSprite->SetSpriteName(follows ? "bell" : "bell_empty");
    m_followLabel->SetText(Text(follows ? "FUNCOLLECT_TYPE_FOLLOW" : "FUNCOLLECT_TYPE_FOLLOW_NONE"));
}

// ---- Buttons

void XwCharacterShowPanel::LeftChangeBtnListen() { XwCharacterWindow::GetInstance()->ShowNeighbour(-1); }
void XwCharacterShowPanel::RightChangeBtnListen() { XwCharacterWindow::GetInstance()->ShowNeighbour(1); }
void XwCharacterShowPanel::OnPageButton(Object& button) {
    if (!CharacterPageInfo::Of(button.GetName()).CheckOpen()) return;
    ShowMore(false);
    XwCharacterWindow::GetInstance()->OpenPage(button.GetName());
}
void XwCharacterShowPanel::OnMore() { ShowMore(!IsActive(m_more)); }
void XwCharacterShowPanel::ShowArrows(bool hasOthers) {
    m_hasOthers = hasOthers;
    ShowMore(m_more->IsSelfActive());  // not IsActive: the window itself may still be hidden
}
void XwCharacterShowPanel::ShowMore(bool on) {
    SetActive(m_more, on);
    SetActive(m_others, !on && m_hasOthers);
    SetActive(m_pageButtons, !on);
}

void XwCharacterShowPanel::OnWishes() { XwLegendWin::CreatWindow(m_card); }

void XwCharacterShowPanel::LockListen() {  // the same request locks and unlocks
    m_lockingId = m_card->id;
    HttpMgr::HttpCmdWaitingRequest(CardLockCS{.cardId = {m_card->id}});
}
void XwCharacterShowPanel::OnLocked() {
    if (const CardPtr card = XwCharacterDataMgr::GetPbCard(std::exchange(m_lockingId, {})))
        card->locked = !card->locked;
    Show(m_card);
}

void XwCharacterShowPanel::CheckPetFollow() {
    const bool follows = !m_card->following;
    if (follows && !XwCharacterWindow::GetInstance()->IsInFormation(m_card->id))
        return XwPopupWindow::ShowPopupWindow(Text("FOLLOW_NO_FORMATION"));
    SetPetFollow(follows ? m_card->id : CreatureId());
    SetFollow();
}
void XwCharacterShowPanel::SetPetFollow(CreatureId serId) {
    for (const CardPtr& card : XwCharacterDataMgr::Instance->m_pbCharacterList) card->following = card->id == serId;
    HttpMgr::HttpCmdWaitingRequest(ChangeFollowingPetCS{.cardId = serId});
}

void XwCharacterShowPanel::SharePetListen() { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_SHOW_CREATURE, m_card->id); }
void XwCharacterShowPanel::ModifyNameBtnListen() {
    XwUIPetNameFixed::F_Create(m_card->id, XwCharacterDataMgr::GetNameByCard(*m_card), "", "",
                               Text("CREATURE_NAME_YES"));
}

// The button that shares a creature is on the foldout panel.
UI_ROUTE(OPENUI_TAKE) {
    XwCharacterWindow::Create();
    if (const auto panel = Engine::FindOne<XwCharacterShowPanel>()) panel->ShowMore(true);
}
