#include "XwBattleZSkillPanel.h"

#include "KitLabel.h"
#include "Texts.h"
#include "XwBattleSkillBtn.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "move_tables.h"

XW_COMPONENT(XwBattleZSkillPanel)

void XwBattleZSkillPanel::Init(const SkillPtr& move, XwCharacterEntity& owner) {
    if (!move) return;
    std::string buffs;  // names of the additional effects that the player has chosen
    if (owner.m_cardInfo)
        for (const int id : owner.m_cardInfo->zSkillBuffIds)
            if (const auto row = id ? XwSkillDataMgr::GetBuffInfo(id) : nullptr)
                buffs += (buffs.empty() ? " " : "; ") + row->m_name;
    const std::string description = move->m_curLocalZMoveInfo ? move->m_curLocalZMoveInfo->m_skillDesc : "";
    LbPower->SetText(Text("SKILL_SHORTCUT_POWER", move->m_skillPower));
    LbHitRate->SetText(Text("SKILL_SHORTCUT_HITRATE", int(move->m_hitRate * 100)));
    LbType->SetText(Text("VN_MOVE_SKILL_MODE" + std::to_string(move->m_classType)));
    LbDesc->SetText(buffs.empty() ? description : description + Text("ZSKILL_DES_TIPS") + buffs + ")");
    ZSkillBtn->SetZSkillBtn(move);
}
