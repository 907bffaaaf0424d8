// Random fights against the NPCs and wild creatures that players meet. TrueLines.h checks each line of their reports.
//     FIGHTS=100 SEED=7 ./test reports    a hundred times as many fights, with other random values
//     FIGHT=7000012 ./test reports        only the fight with this seed, and prints its report
#include <cstdlib>
#include <random>

#include "BattleSim.h"
#include "SampleCreatures.h"
#include "Tables.h"
#include "Test.h"
#include "WeatherMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwConfig.h"
#include "XwInstanceItem.h"
#include "XwItemDataMgr.h"
#include "item_tables.h"
#include "property_root.h"
#include "scene_root.h"

static int ReadEnvironment(const char* name) { return std::getenv(name) ? std::atoi(std::getenv(name)) : 1; }

TEST("Each line of a battle report is true") {
    ConfigTables::InvalidateAll();
    struct Opponents {
        RowPtr<XwLocalNpc> person;  // null for wild creatures
        rec::List<int> team;
    };
    std::vector<Opponents> all;
    const auto& scene = GetTable<XwLocalSceneInfo>("scene");
    for (const XwLocalNpc& person : scene.m_NpcList)
        if (!person.m_petList.empty()) all.push_back({&person, person.m_petList});
    for (const XwLocalAppearPet& wild : scene.m_AppearPetList) all.push_back({nullptr, {wild.m_id}});

    std::vector<int> worn = {0}, eaten = {0}, abilities = {0};
    for (const auto& item : XwItemDataMgr::GetLocalItemList()) {
        if (item.m_equipEffectInfo) worn.push_back(item.m_id);
        if (item.m_medicineEffectInfo && item.m_medicineEffectInfo->m_effectId >= 4012) eaten.push_back(item.m_id);
    }
    for (const auto& ability : GetTable<XwPropertyInfo>("Property").m_VnAbilityList)
        abilities.push_back(ability.m_vnAbilityId);

    constexpr int DEFAULT_FIGHTS = 800;
    const bool isOne = std::getenv("FIGHT");
    for (int n = 0; n < (isOne ? 1 : DEFAULT_FIGHTS * ReadEnvironment("FIGHTS")); ++n) {
        const int seed = isOne ? ReadEnvironment("FIGHT") : ReadEnvironment("SEED") * 1'000'000 + n;
        std::mt19937 random(seed);
        const auto pick = [&](const auto& from) -> const auto& { return from[random() % from.size()]; };
        const Opponents& others = pick(all);
        XwInstanceItem::Info info;
        info.m_type = others.person ? XwInstanceType::E_TYPE_NPC : XwInstanceType::E_TYPE_NORMAL;
        info.m_npcInfo = others.person;
        if (others.person) info.m_targetName = others.person->m_name;
        for (const int enemy : others.team) info.AddEnemy(enemy);
        if (info.m_enemyList.empty()) continue;

        // About the opponents' level, with moves that it can have learnt by then, and any ability and items.
        for (int i = 0; i < 3; ++i) {
            const auto& species = pick(XwCharacterDataMgr::GetLocalCharacterList());
            Card card = SampleCreature(species.m_id, std::max(5, info.m_enemyList[0]->level + int(random() % 7) - 3));
            card.id = CreatureId(1 + i);  // so that a fight doesn't depend on earlier ones
            card.personalityId = 1 + int(random() % 10);
            for (Ability& value : card.individualAbility) value.value = int(random() % 32);
            card.hp = XwCharacterDataMgr::GetCharacterAbility(card).m_hp;
            std::vector<int> moves;
            for (const auto* row : XwCharacterDataMgr::GetUnLockGrowSkillList(species.m_growSkillReference, card.level))
                moves.push_back(row->m_skillId);
            for (const auto* row : XwCharacterDataMgr::GetStudySkillList(species.m_studySkillReference, card.level))
                moves.push_back(row->m_skillId);
            std::ranges::shuffle(moves, random);
            if (moves.size() > 4) moves.resize(4);
            card.skills.clear();
            for (const int move : moves)
                card.skills.push_back(
                    {.skillId = move, .level = 1, .pp = 20, .using_ = true, .order = int(card.skills.size())});
            card.characteristicId = pick(abilities);
            card.equipments = {{.itemId = pick(eaten), .pos = 1}, {.itemId = pick(worn), .pos = 2}};
            info.m_playerCardList.push_back(std::make_shared<Card>(card));
        }
        BattleSim sim(std::move(info), seed);
        sim.play = BattleSim::AT_RANDOM;
        sim.keepsLog = isOne;
        using enum WeatherMgr::BattleWeatherType;
        constexpr int WEATHERS[] = {BWNONE, BWNONE, BWIntenseSunlight, BWRain, BWSandstorm, BWHail, BWFog};
        WeatherMgr::Instance->SetFiledBattleInitWeather(WEATHERS[random() % std::size(WEATHERS)]);
        sim.Run();
        for (const std::string& line : sim.log) printf("%s\n", line.c_str());
    }
}
