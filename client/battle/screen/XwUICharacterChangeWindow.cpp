#include "XwUICharacterChangeWindow.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "Template.h"
#include "Texts.h"
#include "Touch.h"
#include "XwBattleEntityManager.h"
#include "XwCharacterDataMgr.h"
#include "XwCommon.h"
#include "XwItem.h"
#include "XwMoveHint.h"
#include "XwPopupWindow.h"
#include "XwUICharacterUseItemSkillPanel.h"
#include "XwUIItemBaseItem.h"

XW_COMPONENT(XwUICharacterChangeWindow)
XW_COMPONENT(XwUICharacterItemUsingListItem)
XW_COMPONENT(XwUICharacterUseItemWindow)

using Window = XwUICharacterChangeWindow;

Ref<Window> Window::Make(const Creature& source, Confirm confirm, Cancel cancel, const Creature& enemy,
                         const Creature& batonPass) {
    const Ref<Object> made = ::Make("CommonWindows/CharacterChangeWindow_UIRoot");
    const Ref<Window> window = made ? made->GetBelow<Window>() : Ref<Window>();
    if (!window) return {};
    window->m_srcEntity = source;
    window->m_enemy = enemy;
    window->m_batonPassEntity = batonPass;
    window->m_confirmCallBack = std::move(confirm);
    window->m_cancelCallBack = std::move(cancel);
    return window;
}

void Window::Create(const Creature& source, const Creature& chosen, Confirm confirm, Cancel cancel,
                    const Creature& enemy) {
    const auto window = Make(source, std::move(confirm), std::move(cancel), enemy, source);
    if (!window) return;
    window->m_isShowSkillPanelOnly = true;
    window->ShowSkillPanel(chosen);
}

void Window::Create(const Creature& source, const Refs<XwCharacterEntity>& candidates, Confirm confirm, Cancel cancel,
                    const Creature& enemy, const Creature& batonPass) {
    const auto window = Make(source, std::move(confirm), std::move(cancel), enemy, batonPass);
    if (!window) return;
    SetActive(window->m_closeBtn, !batonPass);
    window->CloseSkillPanel();
    window->m_gridCS->Fill<XwUICharacterItemUsingListItem>(
        "Characters/UICharacterItemUsingListItem", candidates,
        [&](XwUICharacterItemUsingListItem& item, const Creature& who) { item.Show(who, enemy); });
}

void Window::Created() {
    Touch::OnMenuOpened();
    Messenger::AddListener(XwMacro::RTP_OP_TIME_OUT, this, &Window::TimeOut);
    XwCommon::CloseAfterFight(*this);
}
void Window::TimeOut() { Destroy(GetObject()); }

void Window::ShowSkillPanel(const Creature& entity) {
    if (entity->IsDead()) return XwPopupWindow::ShowPopupWindow(Text("BATTLE_LET_IT_REST"));
    SetActive(m_vnListPanel, false);
    SetActive(m_skillPanelCS, true);
    m_skillPanelCS->Show(entity, m_enemy);
    SetActive(m_danger, XwMoveHint::IsInDanger(*entity));
}

void Window::CloseSkillPanel() {
    if (m_isShowSkillPanelOnly) return CloseWindow();
    SetActive(m_skillPanelCS, false);
    SetActive(m_vnListPanel, true);
}

void Window::CloseWindow() {
    const Cancel cancel = m_cancelCallBack;
    const Creature source = m_srcEntity;
    Destroy(GetObject());
    cancel(source);
}

void Window::ReplaceEvent() {
    const Confirm confirm = m_confirmCallBack;
    const Creature source = m_srcEntity, chosen = m_skillPanelCS->m_currEntity, batonPass = m_batonPassEntity;
    Destroy(GetObject());
    confirm(source, chosen, batonPass);
}

// ---- A creature in the list

void XwUICharacterItemUsingListItem::Show(const Ref<XwCharacterEntity>& entity, const Ref<XwCharacterEntity>& enemy) {
    m_currEntity = entity;
    if (entity->m_localCharacter) XwCommon::ShowCreature(m_portrait, entity->m_localCharacter->m_id);
    m_nameLabel->SetText(entity->m_characterName);
    m_lvLabel->SetText(Text("LEVEL", entity->GetLv()));
    m_hpLabel->SetText(Format("{0}/{1}", entity->GetCurrHp(), entity->GetDefaultHp()));
    XwCharacterDataMgr::SetSmallHpSlider(m_hpBarSprite, entity->HpPercent());
    const int status = entity->IsDead() ? int(XwCharacterBuffer::BuffType::Dead) : entity->FindExpceptionDebufferType();
    SetActive(m_statusSprite, status > 0);
    if (status > 0) XwCharacterDataMgr::SetStatusSet(m_statusSprite, status);
    for (const auto& [badge, element] : {std::pair(m_element1, entity->m_element1), {m_element2, entity->m_element2}}) {
        SetActive(badge, element >= 0);
        if (element >= 0) XwCharacterDataMgr::SetElementSet(badge, {}, element);
    }
    SetActive(m_dangerSign, XwMoveHint::IsInDanger(*entity));
    SetActive(m_stabTipLabel, bool(enemy));
    SetActive(m_upDownSprite, false);
    constexpr float WEAK = 0.5f;
    if (enemy) XwMoveHint::Show(XwMoveHint::GetBestFactor(*entity, enemy, WEAK), m_upDownSprite, m_stabTipLabel);
}

void XwUICharacterItemUsingListItem::OnClickHandler() {
    if (m_currEntity == XwBattleEntityManager::m_staCurrHeroEntity)
        return XwPopupWindow::ShowPopupWindow(Text("BATTLE_ONE_TO_BE_CHANGED"));
    GetObject().GetAbove<Window>()->ShowSkillPanel(m_currEntity);
}

// ---- Choosing the move that an item restores

void XwUICharacterUseItemWindow::Create(const Ref<XwCharacterEntity>& entity, const XwUIItemBaseItem& item) {
    const Ref<Object> made = Make("CommonWindows/CharacterUseItemWindow_UIRoot");
    const auto window = made ? made->GetBelow<XwUICharacterUseItemWindow>() : Ref<XwUICharacterUseItemWindow>();
    if (!window) return;
    window->m_skillPanelCS->Show(entity, {}, {window.get(), [window, entity, item](const SkillPtr& move) {
                                                  Destroy(window);
                                                  entity->UseItem(item, XwItem::BattleUseType::E_HP_PP, move, true);
                                              }});
}
void XwUICharacterUseItemWindow::Created() {
    Messenger::AddListener(XwMacro::RTP_OP_TIME_OUT, this, &XwUICharacterUseItemWindow::CloseWindow);
    XwCommon::CloseAfterFight(*this);
}
void XwUICharacterUseItemWindow::CloseWindow() { Destroy(GetObject()); }
