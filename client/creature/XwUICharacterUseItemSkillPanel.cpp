#include "XwUICharacterUseItemSkillPanel.h"

#include "KitWidgets.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwCommon.h"
#include "XwMoveHint.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfoShortcutShowWindow.h"
#include "XwVNElementType.h"

XW_COMPONENT(XwUICharacterUseItemSkillItem)
XW_COMPONENT(XwUICharacterUseItemSkillPanel)

void XwUICharacterUseItemSkillItem::Show(const SkillPtr& move, const Ref<XwCharacterEntity>& opponent,
                                         Callback<const SkillPtr&> chosen) {
    m_skillInfo = move;
    m_chosen = std::move(chosen);
    const int element = move->m_elementType <= XwVNElementType::E_FAIRY ? move->m_elementType : 0;
    m_skillNameLabel->SetText(move->m_name);
    XwCharacterDataMgr::SetElementSet(m_elementSprite, m_elementLabel, element);
    m_bgSprite->SetSpriteName("skill_ele_type_" + std::to_string(element));
    m_skillTypeSprite->SetSpriteName("skill_class_" + std::to_string(move->m_classType));
    const std::string none = "--";
    const int power = XwSkillInfoShortcutShowWindow::GetPower(*move);
    m_powerLabel->SetText(Text("SKILL_SHORTCUT_POWER", power > 0 ? std::to_string(power) : none));
    m_hitRateLabel->SetText(
        Text("SKILL_SHORTCUT_HITRATE", move->m_hitRate > 0 ? std::to_string(int(move->m_hitRate * 100)) : none));
    m_ppValLabel->SetText(Format("{0}/{1}", move->m_currPPVal, move->m_maxPPVal));
    SetActive(m_stabTipLabel, bool(opponent));
    SetActive(m_upDownSprite, false);
    if (opponent) XwMoveHint::Show(*move, opponent, {}, m_upDownSprite, m_stabTipLabel);
}

void XwUICharacterUseItemSkillItem::OpenSkillInfoShowWindow() { XwSkillInfoShortcutShowWindow::Create(*m_skillInfo); }

void XwUICharacterUseItemSkillPanel::Show(const Ref<XwCharacterEntity>& entity, const Ref<XwCharacterEntity>& opponent,
                                          const Callback<const SkillPtr&>& chosen) {
    m_currEntity = entity;
    if (entity->m_localCharacter) XwCommon::ShowCreature(m_petHeadSpt, entity->m_localCharacter->m_id);
    m_skillDes->SetText(Text("KEEP_SKILL_LIST", entity->m_characterName));
    std::vector<SkillPtr> moves = entity->m_activeSkillInfoList;
    moves.resize(std::min(moves.size(), size_t(XwSkillDataMgr::CST_MAX_USABLE_SKILL_AMOUNT)));
    m_gridCS->Fill<XwUICharacterUseItemSkillItem>(
        "Battle/SkillItem", moves,
        [&](XwUICharacterUseItemSkillItem& item, const SkillPtr& move) { item.Show(move, opponent, chosen); });
}
