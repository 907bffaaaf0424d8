#include "XwGuildScienceRun.h"

#include "GuildSigns.h"
#include "SharedTables.h"
#include "UnionDataLogic.h"
#include "WindowKit.h"
#include "XwUIItemBaseSlot.h"
#include "elf_center_root.h"
#include "guild_science_tables.h"
#include "named_currencies.h"

XW_COMPONENT(XwGuildScienceRun)

namespace {

constexpr int TOP_LEVEL = 20;
constexpr int STORES[] = {Named::TIMBER, Named::FERTILIZER, Named::ROOF_TILE,
                          Named::JAM};  // in the order of AllianceTecInfoSC::resNums

using Science = XwGuildSUnlockData;
using Step = XwGuildScienceData;  // the values of all sciences at one level

const rec::List<Science>& GetSciences() { return SharedTables::ElfCenter->m_XwGuildSUnlockDataList; }
RowPtr<Science> FindScience(int id) { return FindRow(GetSciences(), &Science::m_scienceId, id); }

// The effect of a science at a level, and the id of the costs of the next level; 0 at the highest one.
struct Worth {
    std::string value;
    int cost = 0;
};
Worth GetWorth(int science, int level) {
    const auto row = FindRow(SharedTables::ElfCenter->m_GuildScienceList, &Step::m_scienceLv, level);
    if (!row) return {"0", 0};
    const auto number = [](auto value) { return std::to_string(value); };
    Worth worth;
    switch (science) {
        case GuildScience::HALL: worth = {number(row->m_guildHall), row->m_guildHallExperience}; break;
        case GuildScience::MANURE: worth = {number(row->m_fruitTreeNumber), row->m_fruitTreeExperience}; break;
        case GuildScience::INSOLES: worth = {number(row->m_fatigue), row->m_fatigueCondition}; break;
        case GuildScience::NOTES:
            worth = {number(std::lround(row->m_petResearch * 100 - 100)), row->m_petResearchCondition};
            break;
        case GuildScience::TEA: worth = {number(row->m_spirit), row->m_spiritCondition}; break;
        default: return {"0", 0};
    }
    if (level >= TOP_LEVEL) worth.cost = 0;
    return worth;
}

rec::List<ItemMsg> GetCosts(int id) {
    const auto row =
        FindRow(SharedTables::ElfCenter->m_XwGuildSConditionDataList, &XwGuildSConditionData::m_updataId, id);
    if (!row) return {};
    rec::List<ItemMsg> costs;
    for (const auto& [item, count] : {std::pair{row->m_unlockMaterial_1, row->m_item_1},
                                      {row->m_unlockMaterial_2, row->m_item_2},
                                      {row->m_unlockMaterial_3, row->m_item_3},
                                      {row->m_unlockMaterial_4, row->m_item_4}})
        if (std::ranges::count(STORES, item) && count > 0) costs.push_back({.itemId = item, .itemCount = count});
    return costs;
}

// Returns the guild level that unlocks the row of this science. The config table has it with the row's first science.
int GetLevelOfRow(const Science& science) {
    const auto first = FindRow(GetSciences(), [&](const Science& other) {
        return other.m_classify == science.m_classify && other.iconPosX == science.iconPosX;
    });
    const auto row = FindRow(SharedTables::ElfCenter->m_XwGuildSConditionDataList,
                             &XwGuildSConditionData::m_exclusiveScienceId, first->m_scienceId);
    return row ? row->m_unlockCondition : 1;
}

// Replaces the plus sign by the value, as in "Sits + more people".
std::string InsertValue(const std::string& describe, const std::string& value) {
    const size_t plus = describe.find('+');
    return plus == std::string::npos ? describe : describe.substr(0, plus) + value + describe.substr(plus + 1);
}

}  // namespace

void XwGuildScienceRun::Created() {
    OnReply(&XwGuildScienceRun::Show);
    OnReply(UnlockAllianceTecCS::MESSAGE, &XwGuildScienceRun::OnRaised);
    if (!GetSciences().empty()) m_chosen = GetSciences().front().m_scienceId;
}
void XwGuildScienceRun::Enabled() {
    UnionDataLogic::Instance->Request();  // the guild's level may have risen
    HttpMgr::HttpCmdWaitingRequest(AllianceTecInfoCS{});
}

int XwGuildScienceRun::GetLevel(int scienceId) const {
    const auto item = FindRow(m_info.tecs, &AllianceTecItem::tecId, scienceId);
    return item ? item->level : 0;
}

void XwGuildScienceRun::Show(AllianceTecInfoSC info) {
    m_info = std::move(info);
    m_stores->Fill<Object>("Guild/StoreCell", STORES, [&](Object& cell, int item, int place) {
        XwCommon::ShowItem(cell.Find("Icon")->Get<KitSprite>(), item);
        GuildSigns::SetLabelText(cell, "Count",
                                 size_t(place) < m_info.resNums.size() ? m_info.resNums[size_t(place)] : 0);
    });
    ShowTree();
    ShowChosen();
}

// Draws the rows from top to bottom, and lines from each science to those in the row above.
void XwGuildScienceRun::ShowTree() {
    constexpr float COLUMN = 170, ROW = 150, HALF = 75;
    m_tree->DestroyChildren();
    const auto placeOf = [](const Science& science) {
        return Vec3{float(science.iconPosY - 2) * COLUMN, float(1 - science.iconPosX) * ROW};
    };
    const auto line = [&](Vec3 from, Vec3 to) {
        const Ref<Object> drawn = Make("Guild/ScienceLine", m_tree);
        drawn->SetLocalPosition((from + to) * 0.5f);
        drawn->Get<KitSprite>()->SetSize(std::abs(from.x - to.x) + 6, std::abs(from.y - to.y) + 6);
    };
    for (const Science& science : GetSciences())
        for (const Science& above : GetSciences()) {
            if (above.m_classify != science.m_classify || above.iconPosX != science.iconPosX - 1) continue;
            if (above.iconPosY != science.iconPosY && above.iconPosY != 2 && science.iconPosY != 2) continue;
            const Vec3 start = placeOf(above), end = placeOf(science), middle{0, end.y + HALF};
            line(start, {start.x, middle.y});
            line({start.x, middle.y}, {end.x, middle.y});
            line({end.x, middle.y}, end);
        }
    int row = 0;
    for (const Science& science : GetSciences()) {
        if (std::exchange(row, science.iconPosX) != science.iconPosX) {
            const Ref<Object> heading = Make("Guild/ScienceRow", m_tree);
            heading->SetLocalPosition({-1.7f * COLUMN, placeOf(science).y});
            heading->Get<KitLabel>()->SetText(Text("GUILD_SCIENCE_FROM_LEVEL", GetLevelOfRow(science)));
        }
        const int level = GetLevel(science.m_scienceId);
        const Ref<Object> icon = Make("Guild/ScienceIcon", m_tree);
        icon->SetLocalPosition(placeOf(science));
        icon->SetId(science.m_scienceId);
        icon->Find("Icon")->Get<KitSprite>()->SetSpriteName(Format("science_{0}", science.m_scienceIconId % 10));
        GuildSigns::SetLabelText(*icon, "Name", science.m_scienceName);
        GuildSigns::SetLabelText(*icon, "Level", level > 0 ? std::to_string(level) : "");
        SetActive(icon->Find("Lock"), level == 0);
        icon->Get<KitToggle>()->SetStartsOn(science.m_scienceId == m_chosen);
    }
}
void XwGuildScienceRun::OnScience(int scienceId) {
    m_chosen = scienceId;
    ShowChosen();
}

void XwGuildScienceRun::ShowChosen() {
    const auto science = FindScience(m_chosen);
    if (!science) return;
    const int level = GetLevel(m_chosen);
    const Worth now = GetWorth(m_chosen, level), next = GetWorth(m_chosen, level + 1);
    const int cost = level == 0 ? science->m_scienceUnlockId : now.cost;
    m_name->SetText(science->m_scienceName + (level > 0 ? "  " + Text("LEVEL", level) : ""));
    if (level == 0) m_effect->SetText(science->m_unlockDescribe);
    else {
        const std::string& describe = science->m_updataDescribe;
        m_effect->SetText(
            Text("GUILD_SCIENCE_NOW") + "\n" + InsertValue(describe, now.value) + "\n\n" +
            (cost ? Text("NEXT_LEVEL_BRINGS", "\n" + InsertValue(describe, next.value)) : Text("GUILD_SCIENCE_TOP")));
    }
    m_costs->Fill<Object>("Guild/StoreCell", GetCosts(cost), [&](Object& cell, const ItemMsg& item) {
        XwCommon::ShowItem(cell.Find("Icon")->Get<KitSprite>(), item.itemId);
        const size_t place = size_t(std::ranges::find(STORES, item.itemId) - std::begin(STORES));
        const int owned = place < m_info.resNums.size() ? m_info.resNums[place] : 0;
        XwCommon::ShowPrice(cell.Find("Count")->Get<KitLabel>(), item.itemCount, owned);
    });
    const bool isAboveDone = std::ranges::none_of(GetSciences(), [&](const Science& above) {
        return above.iconPosX == science->iconPosX - 1 && GetLevel(above.m_scienceId) == 0;
    });
    const bool isGrown = level > 0 || UnionDataLogic::Instance->m_guild.level >= GetLevelOfRow(*science);
    if (!isAboveDone) m_effect->SetText(science->m_unlockDescribe + "\n\n" + Text("GUILD_SCIENCE_LATER"));
    m_raiseLabel->SetText(Text(level == 0 ? "GUILD_SCIENCE_BEGIN" : "GUILD_SCIENCE_GO_ON"));
    SetActive(m_raise, cost && isAboveDone && isGrown && UnionDataLogic::IsPresident());
    SetActive(m_onlyPresident, cost && !UnionDataLogic::IsPresident());
}

void XwGuildScienceRun::OnRaise() {
    const int level = GetLevel(m_chosen);
    m_isNew = level == 0;
    HttpMgr::HttpCmdWaitingRequest(
        UnlockAllianceTecCS{.allianceId = UnionDataLogic::GetUnionId(), .tecId = m_chosen, .level = level + 1});
}
void XwGuildScienceRun::OnRaised() {
    XwPopupWindow::ShowPopupWindow(Text(m_isNew ? "GUILD_SCIENCE_FOUND" : "GUILD_SCIENCE_RAISED"));
    Enabled();
}
