#include "XwSkillInfoShortcutShowWindow.h"

#include "Engine.h"
#include "KitLabel.h"
#include "ResourceMgr.h"
#include "Texts.h"
#include "XwCharacterEntity.h"
#include "XwCommon.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwUICharacterSkillItem.h"
#include "move_tables.h"

XW_COMPONENT(XwSkillInfoShortcutShowWindow)

int XwSkillInfoShortcutShowWindow::GetPower(const XwSkillInfo& move) {
    const auto record = XwSkillDataMgr::GetActiveSkillInfo(move.m_id);
    const auto& owner = move.GetOwner();
    return record && owner && owner->m_cardInfo ? XwUICharacterSkillItem::GetPower(*record, *owner->m_cardInfo)
                                                : int(move.m_skillPower);
}

void XwSkillInfoShortcutShowWindow::Create(const XwSkillInfo& move) {
    const auto record = XwSkillDataMgr::GetActiveSkillInfo(move.m_id);
    if (!record) return;
    XwLocalActiveSkillInfo shown = *record;
    shown.m_power = float(GetPower(move));
    Create(shown);
}
void XwSkillInfoShortcutShowWindow::Create(const XwLocalActiveSkillInfo& record) {
    if (const Ref<Object> window = ResourceMgr::CreateUiPrefab("SkillShortcutShowWindow"))
        window->GetBelow<XwSkillInfoShortcutShowWindow>()->Show(record);
}

void XwSkillInfoShortcutShowWindow::Show(const XwLocalActiveSkillInfo& record) {
    XwCommon::CloseAfterFight(*this);
    const std::string none = "--";
    m_skillNameLabel->SetText(record.m_name);
    m_skillClassLabel->SetText(
        Text("SKILL_SHORTCUT_CLASS", Text("VN_MOVE_SKILL_MODE" + std::to_string(record.m_classType))));
    m_skillPowerLabel->SetText(Text("SKILL_SHORTCUT_POWER", record.m_power > 0 ? Format("{0}", record.m_power) : none));
    m_skillHitRateLabel->SetText(
        Text("SKILL_SHORTCUT_HITRATE",
             record.m_hitRate > 0 ? std::to_string(int(std::floor(record.m_hitRate * 100))) : none));
    m_skillDescLabel->SetText(Text("SKILL_SHORTCUT_DESC", record.m_desc));
}

void XwSkillInfoShortcutShowWindow::OnClickBg() { Destroy(GetObject()); }
