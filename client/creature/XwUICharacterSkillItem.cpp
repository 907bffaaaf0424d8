#include "XwUICharacterSkillItem.h"

#include "BonusType.h"
#include "KitWidgets.h"
#include "KitWindow.h"
#include "Messenger.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwSkillDataMgr.h"
#include "XwVNElementType.h"
#include "move_tables.h"

XW_COMPONENT(XwUICharacterSkillItem)
XW_COMPONENT(XwGetCharacterSkillInfo)

void XwUICharacterSkillItem::ShowAll(const Ref<KitGrid>& grid, const Card& card) {
    struct Row {
        Skill skill;
        int lockLv;
    };
    std::vector<Row> rows;
    for (const Skill& skill : XwCharacterDataMgr::SortSkill(card.skills)) rows.push_back({skill, 0});
    if (const auto species = XwCharacterDataMgr::GetLocalCharacter(card.cardId))
        for (const auto* next : XwCharacterDataMgr::GetLockGrowSkillList(species->m_growSkillReference, card.level)) {
            if (rows.size() >= XwSkillDataMgr::CST_MAX_USABLE_SKILL_AMOUNT) break;
            rows.push_back({{.skillId = next->m_skillId}, next->m_demandLevel});
        }
    int chosen = 0;
    for (const auto& item : grid->GetObject().GetOfChildren<XwUICharacterSkillItem>())
        if (item->m_ownerId == card.id && IsActive(item->Select)) chosen = item->m_skill.skillId;
    grid->Fill<XwUICharacterSkillItem>("Characters/SkillItem", rows, [&](auto& item, const Row& row) {
        item.Create(row.skill, row.lockLv);
        item.SetOwner(card);
    });
    Choose(grid, chosen);
}
void XwUICharacterSkillItem::Choose(const Ref<KitGrid>& grid, int skillId) {
    const auto items = grid->GetObject().GetOfChildren<XwUICharacterSkillItem>();
    const auto wanted = std::ranges::find(items, skillId, [](const auto& item) { return item->m_skill.skillId; });
    if (!items.empty()) (wanted == items.end() ? items.front() : *wanted)->CurItemClick();
}

void XwUICharacterSkillItem::Create(const Skill& skill, int lockLv, bool isLocked) {
    m_skill = skill;
    const auto row = XwSkillDataMgr::GetActiveSkillInfo(skill.skillId);
    if (!row) return;
    m_power = row->m_power;
    m_skillBg->SetSpriteName("skill_ele_type_" + std::to_string(row->m_elementType));
    m_selfdomBg->SetSpriteName("element_type_" + std::to_string(row->m_elementType));
    m_skillTypeSp->SetSpriteName("skill_class_" + std::to_string(row->m_classType));
    for (const Ref<KitSprite>& sprite : {m_skillBg, m_selfdomBg, m_skillTypeSp}) sprite->SetGray(lockLv && isLocked);
    m_skillNameLab->SetText(row->m_name);
    m_ppValueLabel->SetText(lockLv == LAST_FORM ? Text("LOCK_LAST_FORM")
                            : lockLv > 0        ? Text("LOCK_SKILL", lockLv)
                                                : Format("{0}/{1}", skill.pp, row->m_ppVal));
}

void XwUICharacterSkillItem::SetOwner(const Card& card) {
    m_ownerId = card.id;
    if (const auto row = XwSkillDataMgr::GetActiveSkillInfo(m_skill.skillId)) m_power = GetPower(*row, card);
}
int XwUICharacterSkillItem::GetPower(const XwLocalActiveSkillInfo& move, const Card& card) {
    if (move.m_power <= 0) return int(move.m_power);
    float factor = card.skillStrengthAdd > 0 ? card.skillStrengthAdd : 1;
    factor *= XwSkillDataMgr::GetPractice(move.m_id, card);
    const auto bond = std::ranges::find_if(card.fettersbattleAttributeAdd, [&move](const auto& add) {
        return add.type == BonusType::POWER &&
               (add.vorlElement == move.m_elementType || add.vorlElement == XwVNElementType::E_ALL);
    });
    if (bond != card.fettersbattleAttributeAdd.end() && bond->value > 0) factor *= bond->value;
    return int(move.m_power * factor + 0.5f) + card.skillStrengthAddValue;
}
int XwUICharacterSkillItem::GetPower(const XwLocalActiveSkillInfo& move) {
    return CurSelectItem && CurSelectItem->m_skill.skillId == move.m_id ? CurSelectItem->m_power : move.m_power;
}

void XwUICharacterSkillItem::CurItemClick() {
    for (const auto& item : KitWindow::Of(GetObject()).GetAllBelow<XwUICharacterSkillItem>(true))
        SetActive(item->Select, item == this);
    CurSelectItem = this;
    Messenger::Broadcast(XwMacro::CST_GET_CHARACTER_SLILL_INFO, m_skill);
}

bool XwUICharacterSkillItem::IsChosenInSameWindow(const Component& listener) {
    return CurSelectItem && KitWindow::AreInSameWindow(*CurSelectItem, listener);
}

void XwGetCharacterSkillInfo::Created() {
    Messenger::AddListener(XwMacro::CST_GET_CHARACTER_SLILL_INFO, this, &XwGetCharacterSkillInfo::OnChosen);
}
void XwGetCharacterSkillInfo::OnChosen(const Skill& skill) {
    if (XwUICharacterSkillItem::IsChosenInSameWindow(*this)) Init(skill);
}

void XwGetCharacterSkillInfo::Init(const Skill& skill) {
    const auto row = XwSkillDataMgr::GetActiveSkillInfo(skill.skillId);
    if (!row) return;
    const auto number = [](float value, const char* pattern) { return value > 0 ? Format(pattern, value) : "--"; };
    SkillName->SetText(row->m_name);
    FengLei->SetText(Text("VN_MOVE_SKILL_MODE" + std::to_string(row->m_classType)));
    WeiLi->SetText(number(float(XwUICharacterSkillItem::GetPower(*row)), "{0}"));
    MingZhong->SetText(number(row->m_hitRate * 100, "{0}%"));
    MiaoShu->SetText(row->m_desc);
}
