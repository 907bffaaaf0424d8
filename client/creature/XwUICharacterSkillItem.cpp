#include "XwUICharacterSkillItem.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwSkillDataMgr.h"
#include "skill_table.h"

XW_COMPONENT(XwUICharacterSkillItem)
XW_COMPONENT(XwGetCharacterSkillInfo)

void XwUICharacterSkillItem::ShowAll(const Ref<KitGrid>& grid, const Card& card) {
    struct Row {
        Skill skill;
        int lockLv;
    };
    std::vector<Row> rows;
    for (const Skill& skill : XwCharacterDataMgr::SortSkill(card.skills)) rows.push_back({skill, 0});
    if (const auto* species = XwCharacterDataMgr::GetLocalCharacter(card.cardId))
        for (const auto* next : XwCharacterDataMgr::GetLockGrowSkillList(species->m_growSkillReference, card.level)) {
            if (rows.size() >= XwSkillDataMgr::CST_MAX_USABLE_SKILL_AMOUNT) break;
            rows.push_back({{.skillId = next->m_skillId}, next->m_demandLevel});
        }
    Ref<XwUICharacterSkillItem> first;
    grid->Fill<XwUICharacterSkillItem>("Characters/SkillItem", rows, [&](auto& item, const Row& row) {
        item.Create(row.skill, row.lockLv);
        if (!first) first = item;
    });
    if (first) first->CurItemClick();
}

void XwUICharacterSkillItem::Create(const Skill& skill, int lockLv, bool isLocked) {
    m_skill = skill;
    const XwLocalActiveSkillInfo* row = XwSkillDataMgr::GetActiveSkillInfo(skill.skillId);
    if (!row) return;
    m_skillBg->SetSpriteName("skill_ele_type_" + std::to_string(row->m_elementType));
    m_selfdomBg->SetSpriteName("element_type_" + std::to_string(row->m_elementType));
    m_skillTypeSp->SetSpriteName("skill_class_" + std::to_string(row->m_classType));
    for (const Ref<KitSprite>& sprite : {m_skillBg, m_selfdomBg, m_skillTypeSp})
        sprite->SetGray(lockLv && isLocked);
    m_skillNameLab->SetText(row->m_name);
    m_ppValueLabel->SetText(lockLv == LAST_FORM ? Text("LOCK_LAST_FORM")
                            : lockLv > 0        ? Text("LOCK_SKILL", lockLv)
                                                : Format("{0}/{1}", skill.pp, row->m_ppVal));
}

void XwUICharacterSkillItem::CurItemClick() {
    if (CurSelectItem) SetActive(CurSelectItem->Select, false);
    CurSelectItem = this;
    SetActive(Select, true);
    Messenger::Broadcast(XwMacro::CST_GET_CHARACTER_SLILL_INFO, m_skill);
}

void XwGetCharacterSkillInfo::Created() {
    Messenger::AddListener(XwMacro::CST_GET_CHARACTER_SLILL_INFO, this, &XwGetCharacterSkillInfo::Init);
}

void XwGetCharacterSkillInfo::Init(const Skill& skill) {
    const XwLocalActiveSkillInfo* row = XwSkillDataMgr::GetActiveSkillInfo(skill.skillId);
    if (!row) return;
    const auto number = [](float value, const char* pattern) { return value > 0 ? Format(pattern, value) : "--"; };
    SkillName->SetText(row->m_name);
    FengLei->SetText(Text("VN_MOVE_SKILL_MODE" + std::to_string(row->m_classType)));
    WeiLi->SetText(number(float(row->m_power), "{0}"));
    MingZhong->SetText(number(row->m_hitRate * 100, "{0}%"));
    MiaoShu->SetText(row->m_desc);
}
