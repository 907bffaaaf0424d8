#include "XwBattleSkillBtn.h"

#include "FightKind.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "SkillSelectEffectMgr.h"
#include "Texts.h"
#include "XwBattleEntityManager.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwMoveHint.h"
#include "XwPopupWindow.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfoShortcutShowWindow.h"
#include "XwSkillInfo_SkillId.h"
#include "XwVNElementType.h"

XW_COMPONENT(XwBattleSkillBtn)
XW_COMPONENT(XwBattleSkillPanel)

using Creature = XwCharacterEntity;
using SkillId = XwSkillInfo::SkillId;

void XwBattleSkillBtn::Created() {
    using Btn = XwBattleSkillBtn;
    Messenger::AddListener(XwMacro::CST_BATTLE_UPDATE_CURR_ENTITY, this, &Btn::UpdateOwner);
    Messenger::AddListener(XwMacro::CST_BATTLE_UPDATE_PP, this, &Btn::UpdatePPValue);
    Messenger::AddListener(XwMacro::CST_BATTLE_SHOW_HP_BAR, this, &Btn::ShowHpBarProc);
    Messenger::AddListener(XwMacro::BATTLE_CHANGE_CHARACTER_FIN, this, &Btn::UpdateElementInfo);
    Messenger::AddListener(XwMacro::E_Skill_IonDeluge_Change, this, &Btn::IonDelugeChange);
}

void XwBattleSkillBtn::Show(int index) {
    m_index = index;
    GetObject().SetTag(std::to_string(index + 1));  // keyboard shortcut
}

void XwBattleSkillBtn::SetZSkillBtn(const SkillPtr& zMove) {
    m_isZSkillBtn = true;
    m_skillInfo = zMove;
    if (zMove && zMove->GetOwner()) UpdateOwner(*zMove->GetOwner());
}

// ---- Display

void XwBattleSkillBtn::UpdateOwner(Creature& who) {
    if (who.m_eCamp == Creature::CampType::E_ENEMY || (m_owner && m_owner->GetBattleIndex() != who.GetBattleIndex()))
        return;
    m_owner = who;
    const auto& moves = who.m_activeSkillInfoList;
    if (!m_isZSkillBtn) {
        // Without any usable move, the first button shows Struggle and the others are empty.
        if (!who.IsExistUsableSkill())
            m_skillInfo = m_index == 0 ? who.FindSpecialSkillInfo(SkillId::Struggle) : nullptr;
        else m_skillInfo = m_index < int(moves.size()) ? moves[size_t(m_index)] : nullptr;
    }
    ShowMove();
}

void XwBattleSkillBtn::ShowMove() {
    const bool hasMove = bool(m_skillInfo), struggles = hasMove && m_skillInfo->m_id == SkillId::Struggle;
    const Ref<Creature> opponent = GetOnlyOpponent();
    const bool hints = hasMove && (opponent || !XwBattleDataMgr::IsMultySide());
    m_nameLabel->SetText(hasMove ? m_skillInfo->m_name : Text("NONE"));
    SetActive(m_eleTypeSprite, hasMove && !struggles);
    SetActive(m_descBtn, hasMove && !m_isZSkillBtn);  // the details of a great move are shown next to its button
    SetActive(m_upDownSprite, false);
    SetActive(m_stabTipLabel, hints);
    m_eleTypeLabel->SetText(struggles ? Text("NONE") : "");
    const int element = hasMove ? GetElement() : 0;
    m_bgSprite->SetSpriteName("skill_ele_type_" + std::to_string(element <= XwVNElementType::E_FAIRY ? element : 0));
    m_bgSprite->SetGray(!hasMove);
    if (hasMove && !struggles) XwCharacterDataMgr::SetElementSet(m_eleTypeSprite, m_eleTypeLabel, element);
    UpdatePPValue(0);
    if (hints && opponent) ShowHint(*opponent);
}

Ref<Creature> XwBattleSkillBtn::GetOnlyOpponent() const {
    if (!XwBattleDataMgr::IsMultySide())
        return XwBattleDataMgr::GetCharacterListByCamp(Creature::CampType::E_ENEMY).First();
    const auto opponents = XwBattleDataMgr::GetFightingEnemyList(m_owner ? m_owner->GetBattleIndex() : 0, false);
    return opponents.size() == 1 ? opponents.First() : nullptr;
}

void XwBattleSkillBtn::UpdatePPValue(int64_t) {
    const bool counts = m_skillInfo && m_skillInfo->m_id != SkillId::Struggle;
    m_ppValLabel->SetText(counts ? Format("{0}/{1}", m_skillInfo->m_currPPVal, m_skillInfo->m_maxPPVal) : "");
}

// Ion Deluge turns normal moves electric. The move itself only changes when it is used; the button already shows it.
int XwBattleSkillBtn::GetElement() const {
    const int element = m_skillInfo->m_elementType;
    return m_isIonDeluge && element == XwVNElementType::E_NORMAL ? XwVNElementType::E_ELECTRIC : element;
}
void XwBattleSkillBtn::IonDelugeChange(bool isChange) {
    m_isIonDeluge = isChange;
    if (m_skillInfo) ShowMove();
}

void XwBattleSkillBtn::ShowHpBarProc(Creature& who, bool isShow) {
    if (!isShow || m_owner.get() == &who || XwBattleDataMgr::IsMultySide()) return;
    if (const auto opponent = GetOnlyOpponent()) UpdateElementInfo(*opponent);
}

void XwBattleSkillBtn::UpdateElementInfo(Creature& target) {
    if (m_skillInfo && !XwBattleDataMgr::IsMultySide()) ShowHint(target);
}
void XwBattleSkillBtn::ShowHint(Creature& target) {
    XwSkillInfo shown = *m_skillInfo;
    shown.m_elementType = GetElement();
    XwMoveHint::Show(shown, target, m_owner, m_upDownSprite, m_stabTipLabel);
}

void XwBattleSkillBtn::OpenSkillInfoShowWindow() {
    if (m_skillInfo) XwSkillInfoShortcutShowWindow::Create(*m_skillInfo);
}

// ---- Choosing

std::string XwBattleSkillBtn::GetRefusalReason(const XwSkillInfo& move) const {
    using BuffType = XwCharacterBuffer::BuffType;
    const int waiting = move.m_id == SkillId::DoomDesire    ? BuffType::DoomDesire
                        : move.m_id == SkillId::FutureSight ? BuffType::FutureSight
                                                            : 0;
    if (waiting && m_owner->m_playerEntity && m_owner->m_playerEntity->IsExistBuffer(waiting))
        return Text("BATTLE_MOVE_ON_ITS_WAY", move.m_name);
    if (XwBattleDataMgr::IsRealPvp() && XwSkillDataMgr::IsSkillNotSupportInRealPvp(move.m_id))
        return Text("REAL_PVP_NOT_SUPPORT_SKILL");
    if (move.m_id != SkillId::Struggle && !move.IsCanBeUsed()) return Text("BATTLE_MOVE_USED_UP");
    if (move.m_id == SkillId::Teleport)  // ChooseSkillIsOk always refuses it, so that automatic play never chooses it
        return XwBattleDataMgr::GetKind().isWild ? "" : Text("BATTLE_CANT_LEAVE_HERE");
    std::string reason;
    return m_owner->ChooseSkillIsOk(move, reason) ? "" : reason.empty() ? Text("BATTLE_MOVE_USED_UP") : reason;
}

bool XwBattleSkillBtn::SelectSkillByManualProc(int moveId, const XwCharacterEntity& who) {
    if (!XwCharacteristicMgr::SelectSkillByAutoProc(moveId, who)) return false;
    XwPopupWindow::ShowPopupWindow(Text("BATTLE_CANT_NAP", who.m_characterName));
    return true;
}

void XwBattleSkillBtn::OnClickEvent() {
    const bool isMulty = XwBattleDataMgr::IsMultySide();
    if (isMulty) SkillSelectEffectMgr::F_SetLastSelectVisible(false);
    if (!m_owner || !m_skillInfo || !XwBattleDataMgr::now.m_staBattleStarted) return;
    const Ref<Creature> who = m_owner;
    SkillPtr move = m_skillInfo;
    const auto canChoose = [&](const SkillPtr& one) { return GetRefusalReason(*one).empty(); };
    if (!canChoose(move)) {
        const auto& moves = who->m_activeSkillInfoList;
        if (std::any_of(moves.begin(), moves.end(), canChoose)) {  // another move can be chosen
            if (!SelectSkillByManualProc(move->m_id, *who))        // shows the reason itself
                XwPopupWindow::ShowPopupWindow(GetRefusalReason(*move));
            return;
        }
        move = who->FindSpecialSkillInfo(SkillId::Struggle);
        if (!move) return;
    }
    if (move->m_id == SkillId::Teleport) {
        move->ConsumePP(*who, {});
        Messenger::Broadcast(XwMacro::CST_BATTLE_ESCAPE_IMMEDIATLY);
        return;
    }
    if (!XwBattleDataMgr::IsRealPvp()) m_owner = {};  // so that a second tap does nothing
    who->SetBattleActionInfo(XwBattleActionType::USE_SKILL, move);
    Messenger::Broadcast(XwMacro::CST_BATTLE_DO_MANUAL_SKILL, *who);
    if (isMulty) return;
    Messenger::Broadcast(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL);
    if (XwBattleDataMgr::IsRealPvp()) Messenger::Broadcast(XwMacro::RTP_SHOW_SELF_COUNT_DOWN, false);
}

// ---- The panel of the four buttons

void XwBattleSkillPanel::Show() {
    GetObject().SetActive(true);
    m_gridCS->DestroyChildren();
    for (int i = 0; i < XwSkillDataMgr::CST_MAX_USABLE_SKILL_AMOUNT; ++i) {
        const Ref<Object> button = m_gridCS->AddRow("Battle/BattleSkillBtnItem");
        button->SetName(Format("skillBtn{0:d2}", i));
        button->Get<XwBattleSkillBtn>()->Show(i);
    }
    m_gridCS->Layout();
}

void XwBattleSkillPanel::UpdateSkillsSTAB() {
    const auto& who = XwBattleEntityManager::m_staCurrHeroEntity;
    if (!XwBattleDataMgr::GetKind().isOnlineDuel || !who) return;
    const auto opponents = XwBattleDataMgr::GetCurrOpponentEntityList(*who);
    if (opponents.empty() || !opponents.front()) return;
    for (const auto& button : m_gridCS->GetObject().GetOfChildren<XwBattleSkillBtn>())
        button->UpdateElementInfo(*opponents.front());
}
