// Bosses of the home land and the guilds. The result of such a fight is the health that the boss has lost.
#include "BattleSim.h"
#include "Messenger.h"
#include "PetHomeLandDataMgr.h"
#include "SampleCreatures.h"
#include "SharedTables.h"
#include "Test.h"
#include "XwBattleDataMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwConfig.h"
#include "XwInstanceItem.h"
#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"
#include "elf_center_root.h"
#include "guild_boss_tables.h"
#include "named_creatures.h"

static std::vector<Card> Team(int first, int level) {
    constexpr int FAMILY = 10;
    std::vector<Card> team;
    for (int i = 0; i < 6; ++i) team.push_back(SampleCreature(SpeciesId(first + FAMILY * i), level));
    return team;
}

TEST("Bosses never regain health, and lose less than 5 % of it at once") {
    constexpr int BUMP = 400200001;
    ConfigTables::InvalidateAll();
    struct Toll {
        Toll() { Messenger::AddListener(XwMacro::CST_UPDATE_HP, this, &Toll::OnHp); }
        ~Toll() { Messenger::RemoveListener(XwMacro::CST_UPDATE_HP, this, &Toll::OnHp); }
        void OnHp(int64_t) {
            if (XwBattleDataMgr::now.m_playerEntityList.size() != 2) return;  // they are still entering
            const int64_t before = std::exchange(lost, XwBattleDataMgr::GetEnemyPlayerEntity()->GetAllHpLost());
            healed += std::max<int64_t>(0, before - lost);
            most = std::max(most, lost - before);
        }
        int64_t lost = 0, healed = 0, most = 0;
    };
    rec::List<int> all = PetHomeLandDataMgr::GetBossLocalInfo(1)->m_bossCardIdList;
    for (const XwLocalGuildPveData& boss : SharedTables::ElfCenter->m_guildPveDataList)
        all.insert(all.end(), boss.m_bossListId.begin(), boss.m_bossListId.end());
    for (const int id : all) {
        const auto row = XwCharacterDataMgr::GetLocalEnemyInfo(id);
        XwInstanceItem::Info info;
        info.m_type = XwInstanceType::E_TYPE_GUILD;
        for (Card& card : Team(Named::BURRBALL, row->m_lv)) {
            using enum XwSkillInfo::SkillId::Type;
            card.characteristicId = XwCharacteristicMgr::Characteristic::RoughSkin;
            card.skills.resize(3);
            card.skills.at(0).skillId = GrassyTerrain;
            card.skills.at(1).skillId = Encore;
            card.skills.at(2).skillId = BUMP;
            info.m_playerCardList.push_back(std::make_shared<Card>(card));
        }
        Card boss = XwCharacterDataMgr::CreateAniamlTrialCardInfo({.petId = row->m_petId, .level = row->m_lv}, row);
        boss.hpMaxAdd = 100;  // times the usual health
        info.AddEnemy(boss, row);
        const Toll toll;
        BattleSim sim(std::move(info), 11);
        // Effects that take or give a share of full health must not work on bosses: healing by GrassyTerrain, damage
        // from touching RoughSkin, and the recoil of Struggle, which Encore could force them to use.
        for (const int move : {0, 1, 2, 2, 1, 2, 2, 1, 2}) sim.commands.push_back({.tick = 0, .move = move});
        sim.Run();
        CHECK(toll.lost > 0, row->m_name);
        CHECK_EQ(toll.healed, 0, row->m_name);
        const Ref<XwCharacterEntity> who = XwBattleDataMgr::GetEnemyPlayerEntity()->GetAllEntities().at(0);
        CHECK(toll.most < who->GetDefaultHp() / 20, row->m_name, toll.most);
    }
}
