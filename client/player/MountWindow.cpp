#include "MountWindow.h"

#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwFunctionOpen.h"
#include "XwLockScreenWindow.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwSetRedPoint.h"
#include "XwUIBreakMatSlot.h"
#include "XwUICharacterBaseSlot.h"
#include "XwUIWindowMgr.h"
#include "creature.h"
#include "mount_tables.h"

XW_COMPONENT(MountWindow)
XW_COMPONENT(MountItem)

namespace {

enum AttributeType { HEALTH = 1, SPEED = 6, SKILL_POWER };

std::string Percent(float factor) { return std::to_string(int(std::lround(factor * 100))) + "%"; }
std::string GetName(const XwMountInfo& mount) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(mount.m_petId);
    return species ? species->m_name : mount.m_mountName;
}

// A condition that a creature must meet to unlock a mount, and whether it does.
struct Wish {
    std::string text;
    bool isMet;
};
std::vector<Wish> GetConditions(const XwMountConditionInfo& c, const Card* card) {
    constexpr int FIRST_AWAKENING_STARS = 9;  // added to the stars of a creature that has awakened a second time
    const bool woken = card && card->awakenAgain;
    const int level = card ? card->level : 0, star = card ? card->star + (woken ? FIRST_AWAKENING_STARS : 0) : 0;
    const int awake =
        card ? card->awakenLevel + (woken ? XwCharacterDataMgr::GetCardMaxAwakeLv(card->cardId, false) : 0) : 0;
    std::vector<Wish> wishes;
    if (c.m_petLevelRequire)
        wishes.push_back({Text("MOUNT_NEEDS_LEVEL", c.m_petLevelRequire, level), level >= c.m_petLevelRequire});
    if (c.m_petQualityRequire)
        wishes.push_back({Text("MOUNT_NEEDS_QUALITY", XwCharacterDataMgr::GetQualityName(c.m_petQualityRequire)),
                          card && card->quality >= c.m_petQualityRequire});
    if (c.m_petStarRequire)
        wishes.push_back({Text("MOUNT_NEEDS_STARS", c.m_petStarRequire, star), star >= c.m_petStarRequire});
    if (c.m_petAwakenRequire)
        wishes.push_back({Text("MOUNT_NEEDS_AWAKENING", c.m_petAwakenRequire, awake), awake >= c.m_petAwakenRequire});
    return wishes;
}

std::string Describe(const MountWindow::Attributes& attributes) {
    std::string text;
    for (const auto& [kind, value] : attributes) {
        const auto& [type, isPercent] = kind;
        text += "\n" + Text(type == SKILL_POWER ? "PERSON_12" : "PERSON_" + std::to_string(type)) +
                Format("  +{0}", value) + (isPercent ? "%" : "");
    }
    return text.empty() ? "\n" + Text("NONE") : text;
}

}  // namespace

void MountWindow::CreateMountWindow() {
    if (XwFunctionOpen::Instance->IsCheckFunctionOpen(XwFunctionOpen::E_System_Mount, true))
        XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_MOUNT_WINDOW, Make("Windows/MountWindow"));
}

void MountWindow::Created() {
    OnReply(MountListSC::MESSAGE, &MountWindow::ShowList);
    OnReply(MountSC::MESSAGE, &MountWindow::ShowMount, QUIET);
    OnReply(&MountWindow::OnUnlocked);
    OnReply(&MountWindow::OnUpgraded);
    if (XwPersonalityDataMgr::ServerMountData().empty()) HttpMgr::HttpCmdWaitingRequest(MountListCS{});
}

// ---- The list. Unlocked mounts come first, unless it is sorted by quality.

std::vector<MountWindow::Row> MountWindow::GetRows() const {
    std::vector<Row> rows;
    for (const XwMountInfo* info : XwPersonalityDataMgr::MountLocalInfos()) {
        if (m_kind && info->m_mountTpye != m_kind) continue;
        rows.push_back({info, FindRow(XwPersonalityDataMgr::ServerMountData(), &Mount::mountId, info->m_mountId)});
    }
    std::ranges::sort(rows, {}, [this](const Row& row) {
        const int level = row.owned ? row.owned->level : 0;
        return std::tuple(m_sort == SORT_QUALITY ? -row.info->m_mountQuality : !row.owned,
                          m_sort == SORT_LEVEL ? -level : 0, row.info->m_mountId);
    });
    return rows;
}

static void Reveal(const Ref<KitGrid>& mounts, int chosen) {
    for (const auto& item : mounts->GetObject().GetOfChildren<MountItem>())
        if (item->m_mountId == chosen) mounts->GetObject().GetAbove<KitScroll>()->Reveal(item->GetObject());
}
void MountWindow::ShowList() {
    const std::vector<Row> rows = GetRows();
    const bool isListed =
        std::ranges::any_of(rows, [this](const Row& row) { return row.info->m_mountId == m_chosenId; });
    if (!isListed) m_chosenId = rows.empty() ? 0 : rows[0].info->m_mountId;
    m_mounts->Fill<MountItem>("Mount/MountItem", rows, [this](MountItem& item, const Row& row) {
        item.Show(*row.info, row.owned, row.info->m_mountId == m_chosenId);
    });
    const char* sorts[] = {"MOUNT_SORT_OWN", "MOUNT_SORT_QUALITY", "MOUNT_SORT_LEVEL"};
    m_sortLabel->SetText(Text(sorts[m_sort]));
    if (m_levelEffect) Reveal(m_mounts, m_chosenId);  // after unlocking, it has moved to the player's other mounts
    ShowMount();
}

void MountItem::Show(const XwMountInfo& info, RowPtr<Mount> owned, bool isChosen) {
    m_mountId = info.m_mountId;
    m_toggle->SetValue(isChosen);
    XwCommon::ShowPortrait(mPetHeadSpt, info.m_headName);
    mQuality->SetSpriteName(XwCharacterDataMgr::GetPetRankName(info.m_mountQuality));
    mMountNameLbl->SetText(GetName(info));
    const auto level =
        owned ? XwPersonalityDataMgr::GetMountAttrByLevel(info.m_mountAttributeId, owned->level) : nullptr;
    mMountLevelLbl->SetText(level ? level->m_mountLevelText : Text("MOUNT_NOT_YET"));
    SetActive(mLockObj, !owned);
    SetActive(mRedPoint, !owned && XwPersonalityDataMgr::MountRedContainId(info.m_mountId));
}

void MountWindow::OnClickItem(Object& item) {
    m_chosenId = item.GetAbove<MountItem>()->m_mountId;
    ShowMount();
}
void MountWindow::OnClickKind(int kind) {
    m_kind = kind;
    ShowList();
    Reveal(m_mounts, m_chosenId);
}
void MountWindow::OnClickSort() {
    m_sort = (m_sort + 1) % 3;
    ShowList();
    Reveal(m_mounts, m_chosenId);
}

// ---- The selected mount

void MountWindow::ShowMount() {
    const std::vector<Row> rows = GetRows();
    const auto row = std::ranges::find_if(rows, [this](const Row& r) { return r.info->m_mountId == m_chosenId; });
    SetActive(m_empty, row == rows.end());
    if (row == rows.end()) return;
    const XwMountInfo& info = *row->info;
    XwAvatarMgr::CreateHeroUiWithMount(XwPlayer::Instance->m_avatarName, info.m_mountId, m_model);
    m_name->SetText(GetName(info));
    m_speed->SetText(Text("MOUNT_SPEED", Percent(info.m_moveArgs)));
    m_meet->SetText(Text("MOUNT_MEET_MONSTER", info.m_meetArgs == 1   ? Text("FUN_STATE_NORMAL")
                                               : info.m_meetArgs == 0 ? Text("MOUNT_MEET_NOMONSTER")
                                                                      : Percent(info.m_meetArgs)));
    SetActive(m_wanted, false);
    SetActive(m_ownedPart, bool(row->owned));
    SetActive(m_conditions, !row->owned);
    if (row->owned) ShowOwned(*row);
    else ShowLocked(*row);
}

void MountWindow::ShowOwned(const Row& row) {
    const int id = row.info->m_mountAttributeId;
    const auto level = XwPersonalityDataMgr::GetMountAttrByLevel(id, row.owned->level);
    const bool isFull = !XwPersonalityDataMgr::GetMountAttrByLevel(id, row.owned->level + 1);
    std::vector<std::pair<int, int>> costs;
    if (level && !isFull)
        for (const auto& cost : {std::pair(level->m_Item1Id, level->m_Item1Amount),
                                 {level->m_Item2Id, level->m_Item2Amount},
                                 {level->m_Item3Id, level->m_Item3Amount}})
            if (cost.first > 0) costs.push_back(cost);
    m_costs->Fill<XwUIBreakMatSlot>("Backpack/UIBreakMatSlot", costs, [](XwUIBreakMatSlot& slot, const auto& cost) {
        slot.Create(cost.first, cost.second);
    });
    SetActive(m_full, isFull);
    SetActive(m_upgradeBtn, !isFull);
    XwCommon::SetButtonState(m_upgradeBtn, XwCommon::BTN_STATE_CONFIRM, Text("MOUNT_UPGRADE"));
    XwCommon::SetButtonState(m_rideBtn, row.owned->mounting ? XwCommon::BTN_STATE_CANCEL : XwCommon::BTN_STATE_CONFIRM,
                             Text(row.owned->mounting ? "MOUNT_UN_MOUNT" : "MOUNT_MOUNT"));
    ShowStage(row);
}

// Shows the levels of the current stage, one node for each.
void MountWindow::ShowStage(const Row& row) {
    const int id = row.info->m_mountAttributeId;
    const auto level = XwPersonalityDataMgr::GetMountAttrByLevel(id, row.owned->level);
    m_level->SetText(level ? level->m_mountLevelText : "");
    const auto stage = level ? XwPersonalityDataMgr::GetMountAttrStageData(id, level->m_stage)
                             : std::vector<const XwMountAttributeInfo*>();
    m_nodes->Fill<Object>("Mount/MountNode", stage, [&](Object& node, const XwMountAttributeInfo* step) {
        node.Find("Dot")->Get<KitSprite>()->SetSpriteName(step->m_mountLevel <= row.owned->level ? "star_big"
                                                                                                 : "star_big_empty");
        node.Find("Text")->Get<KitLabel>()->SetText(
            step->m_attributeDes + Format(step->m_isFixation ? " +{0}" : " +{0}%", step->m_attributeValue));
    });
    SetActive(m_effect, false);
    SetActive(m_effect, std::exchange(m_levelEffect, false));
}

void MountWindow::ShowLocked(const Row& row) {
    const auto condition = XwPersonalityDataMgr::GetMountConditionInfo(row.info->m_mountCondition);
    if (!condition) return;
    std::vector<Wish> wishes;
    if (const auto species = XwCharacterDataMgr::GetLocalCharacter(condition->m_petId)) {
        const CardPtr card = GetShowUnLockPetCard(*condition);
        wishes = GetConditions(*condition, card.get());
        wishes.insert(wishes.begin(), {Text("MOUNT_UNLOCK_PET", species->m_name), bool(card)});
        SetActive(m_wanted, true);
        // With this type, a tap shows the creature, or where to get one.
        m_wanted->m_eSlotType = XwUICharacterBaseSlot::SlotType::E_TYPE_FETTER;
        if (card) m_wanted->Create(card);
        else m_wanted->Create(species->m_id);
        m_wanted->GreyIconSet(!card);
        m_wanted->HideNameLabel(true);
    }
    m_conditions->Fill<Object>("Mount/MountConditionItem", wishes, [](Object& line, const Wish& wish) {
        line.Find("Mark")->Get<KitSprite>()->SetSpriteName(wish.isMet ? "check" : "cross");
        line.Find("Text")->Get<KitLabel>()->SetText(wish.text);
    });
    const std::pair<int, int> costs[] = {{condition->m_itemId, condition->m_itemAmount}};
    m_costs->Fill<XwUIBreakMatSlot>("Backpack/UIBreakMatSlot", costs, [](XwUIBreakMatSlot& slot, const auto& cost) {
        slot.Create(cost.first, cost.second);
    });
    SetActive(m_full, false);
    SetActive(m_upgradeBtn, true);
    XwCommon::SetButtonState(m_upgradeBtn, XwCommon::BTN_STATE_CONFIRM, Text("MOUNT_UNLOCK"));
}

// ---- Buttons

void MountWindow::OnClickUpgrade() {
    const auto info = XwPersonalityDataMgr::GetLocalMountInfo(m_chosenId);
    if (!info) return;
    if (IsActive(m_ownedPart)) return HttpMgr::HttpCmdWaitingRequest(MountUpgradeCS{.mountId = m_chosenId});
    const auto condition = XwPersonalityDataMgr::GetMountConditionInfo(info->m_mountCondition);
    const CardPtr card = condition ? GetCanUnlockCard(*condition) : CardPtr();
    if (condition && condition->m_petId && !card) return XwPopupWindow::ShowPopupWindow(Text("MOUNT_CANT_UNLOCK"));
    HttpMgr::HttpCmdWaitingRequest(MountUnlockCS{.mountId = m_chosenId, .cardId = card ? card->id : CreatureId()});
}
RED_POINT_UNTIL_SEEN(MountBtn) {
    return XwPersonalityDataMgr::ShowMountRedPoint() &&
           XwFunctionOpen::Instance->IsFunctionOpen(XwFunctionOpen::E_System_Mount);
}
void MountWindow::OnUnlocked(const MountUnlockSC& mount) {
    constexpr float LOCK_TIME = 0.5f;
    XwPersonalityDataMgr::DeleteMountRedPoint(mount.mountId);
    m_levelEffect = true;
    XwLockScreenWindow::Create(LOCK_TIME);  // the same button now pays for an upgrade
}
void MountWindow::OnUpgraded(const MountUpgradeSC& reply) {
    constexpr float EFFECT_TIME = 1.5f;
    m_levelEffect = true;  // shown when the new list of mounts arrives
    if (reply.isUpdateState) Destroy(Make("Effects/UI/Breakthrough", m_model->GetObject()), EFFECT_TIME);
}

void MountWindow::OnClickRide() {
    const auto& owned = XwPersonalityDataMgr::ServerMountData();
    const auto mount = std::ranges::find(owned, m_chosenId, &Mount::mountId);
    if (mount == owned.end()) return;
    HttpMgr::HttpCmdWaitingRequest(MountCS{.mountId = mount->mounting ? 0 : m_chosenId});
}

void MountWindow::OnClickAttributes() {
    const auto& owned = XwPersonalityDataMgr::ServerMountData();
    const auto mount = std::ranges::find(owned, m_chosenId, &Mount::mountId);
    RuleWindow::Create(Text("MOUNT_ATTRIBUTES"),
                       Text("MOUNT_ATTR_THIS") +
                           Describe(mount == owned.end() ? Attributes() : GetOneMountAttr(*mount)) + "\n\n" +
                           Text("MOUNT_ATTR_ALL") + Describe(GetAllMountAttr()));
}

// ---- Rules

CardPtr MountWindow::GetCanUnlockCard(const XwMountConditionInfo& condition) {
    for (const CardPtr& card : XwCharacterDataMgr::GetMountSameSerisePetCard(condition.m_petId)) {
        const bool isAwake = card->awakenAgain || (card->awakenLevel >= condition.m_petAwakenRequire &&
                                                   card->star >= condition.m_petStarRequire);
        if (card->level >= condition.m_petLevelRequire && card->quality >= condition.m_petQualityRequire && isAwake)
            return card;
    }
    return {};
}
CardPtr MountWindow::GetShowUnLockPetCard(const XwMountConditionInfo& condition) {
    if (const CardPtr card = GetCanUnlockCard(condition)) return card;
    const auto family = XwCharacterDataMgr::GetMountSameSerisePetCard(condition.m_petId);
    const auto best = std::ranges::max_element(
        family, {}, [](const CardPtr& card) { return XwCharacterDataMgr::GetPetPowerNum(*card); });
    return best == family.end() ? CardPtr() : *best;
}

MountWindow::Attributes MountWindow::GetOneMountAttr(const Mount& mount) {
    Attributes sum;
    const auto info = XwPersonalityDataMgr::GetLocalMountInfo(mount.mountId);
    for (int level = 0; info && level <= mount.level; ++level) {
        const auto row = XwPersonalityDataMgr::GetMountAttrByLevel(info->m_mountAttributeId, level);
        if (!row || row->m_attributeValue == 0) continue;
        const bool isPercent = row->m_isFixation == 0,
                   isStat = row->m_attributeType >= HEALTH && row->m_attributeType <= SPEED;
        if (isStat || (row->m_attributeType == SKILL_POWER && isPercent))
            sum[{row->m_attributeType, isPercent}] += row->m_attributeValue;
    }
    return sum;
}
MountWindow::Attributes MountWindow::GetAllMountAttr() {
    Attributes sum;
    for (const Mount& mount : XwPersonalityDataMgr::ServerMountData())
        for (const auto& [kind, value] : GetOneMountAttr(mount)) sum[kind] += value;
    return sum;
}
