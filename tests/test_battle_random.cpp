// Battles of creatures with random moves, abilities and items.
#include <cstdlib>
#include <random>

#include "BattleLine.h"
#include "BattleSim.h"
#include "Files.h"
#include "Format.h"
#include "SampleCreatures.h"
#include "Scramble.h"
#include "Test.h"
#include "XwCharacterDataMgr.h"
#include "XwConfig.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"
#include "battle_profile.h"
#include "item_tables.h"
#include "items_root.h"
#include "property_root.h"
#include "skill_root.h"

static void Write(const std::string& path, const auto& table) {
    std::string bytes = rec::Encode(table);
    Scramble(bytes, TABLE_SCRAMBLE);
    Files::Write(path, bytes);
}

// Adds all moves, abilities and kinds of equipment that have rules to the tables, also those that the content doesn't
// use. The added moves copy the data of others.
static void WriteAll() {
    XwLocalSkillList rows = *XwSkillDataMgr::m_data;
    XwCharacterProfile profiles = *XwSkillDataMgr::m_skillProperty;
    auto worlds = rows.m_activeSkillList;
    std::erase_if(worlds, [](const auto& move) {  // their statuses belong to a side, never to a creature
        return move.m_id == XwSkillInfo::SkillId::FutureSight || move.m_id == XwSkillInfo::SkillId::DoomDesire;
    });
    for (const auto& [first, last] : {std::pair(400100001, 400100467), {400110468, 400110700}, {400120004, 400120030}})
        for (int id = first; id <= last; ++id) {
            if (XwSkillDataMgr::GetActiveSkillInfo(id)) continue;
            auto row = worlds[size_t(id) * 7919 % worlds.size()];
            auto profile = *XwSkillDataMgr::GetProfSkillInfo(row.m_id);
            row.m_id = profile.m_id = id;
            row.m_name += std::to_string(id);
            rows.m_activeSkillList.push_back(row);
            profiles.m_skillInfoList.push_back(profile);
        }
    Write("/Xml/RC2/skill.pb", rows);
    Write("/Xml/Characters/ProfilesPb/VN_Monster_Common.pb", profiles);

    XwPropertyInfo abilities = *XwConfig<XwPropertyInfo>("/Xml/RC2/Property.pb");
    abilities.m_VnAbilityList.clear();
    for (const auto& [first, last] : {std::pair(400500001, 400500232), {400501001, 400501300}})
        for (int id = first; id <= last; ++id)
            abilities.m_VnAbilityList.push_back(
                {.m_vnAbilityId = id, .m_speArgs = {0.5f, 0.25f, 0.125f, 0.0625f, 0.75f, 0.375f}});
    Write("/Xml/RC2/Property.pb", abilities);

    XwLocalItemList items = *XwItemDataMgr::m_data;
    const auto isWorn = [](const XwLocalItemInfo& item) { return bool(item.m_equipEffectInfo); };
    XwLocalItemInfo thing = *std::ranges::find_if(items.m_itemList, isWorn);
    thing.m_id = 900000000;
    for (int kind = 1; kind < XwItem::EquipmentType::E_MAX; ++kind) {
        ++thing.m_id;
        thing.m_equipEffectInfo->m_equipmentType = kind;
        thing.m_equipEffectInfo->m_speParaList = {0.25f, 2, 0.5f, 1};
        thing.m_equipEffectInfo->m_buffHitRate = 0.5f;
        items.m_itemList.push_back(thing);
    }
    Write("/Xml/RC2/items.pb", items);
    ConfigTables::InvalidateAll();
}

TEST("Battles with random moves, abilities and items end") {
    ConfigTables::InvalidateAll();
    WriteAll();
    // Don't check the report: most of this can't happen in the game, and some lines appear too early.
    BattleLine::onShown = nullptr;
    const auto& species = XwCharacterDataMgr::GetLocalCharacterList();
    const auto& moves = XwSkillDataMgr::m_data->m_activeSkillList;
    std::vector<int> worn = {0}, eaten = {0};
    for (const auto& item : XwItemDataMgr::GetLocalItemList()) {
        if (item.m_equipEffectInfo) worn.push_back(item.m_id);
        if (item.m_medicineEffectInfo && item.m_medicineEffectInfo->m_effectId >= 4012) eaten.push_back(item.m_id);
    }
    const char* told = std::getenv("BOUTS");  // BOUTS=5000 ./test battle_random
    const int count = told ? std::atoi(told) : 200;
    for (int seed = 1; seed <= count; ++seed) {
        std::mt19937 random(seed);
        const auto pick = [&](const auto& from) -> const auto& { return from[random() % from.size()]; };
        const auto team = [&] {
            std::vector<Card> cards;
            for (int i = 0; i < 3; ++i) {
                Card card = SampleCreature(pick(species).m_id, 15 + int(random() % 30));
                card.skills.clear();
                for (int k = 0; k < 4; ++k)
                    card.skills.push_back(
                        {.skillId = pick(moves).m_id, .level = 1, .pp = 20, .using_ = true, .order = k});
                card.characteristicId =
                    random() % 3 ? 400500001 + int(random() % 232) : 400501001 + int(random() % 210);
                card.equipments = {{.itemId = pick(eaten), .pos = 1}, {.itemId = pick(worn), .pos = 2}};
                cards.push_back(card);
            }
            return cards;
        };
        const auto own = team(), others = team();
        BattleSim sim(own, others, seed);
        if (seed % 2) sim.play = BattleSim::AT_RANDOM;  // which also exchanges creatures
        const BattleSim::End end = sim.Run();
        if (end != BattleSim::WON && end != BattleSim::LOST && sim.turns < 300) {  // healing without end is no bug
            test::Fail(__FILE__, __LINE__, Format("seed {0} ends as {1} after {2} turns", seed, int(end), sim.turns));
            for (size_t i = sim.log.size() > 14 ? sim.log.size() - 14 : 0; i < sim.log.size(); ++i)
                printf("    %s\n", sim.log[i].c_str());
        }
    }
}
