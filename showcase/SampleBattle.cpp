#include "SampleBattle.h"

#include "Engine.h"
#include "KitPanel.h"
#include "KitTween.h"
#include "Messenger.h"
#include "SampleCreatures.h"
#include "SampleItems.h"
#include "Template.h"
#include "XwAvatarMgr.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattleUICtrl.h"
#include "XwCharacterDataMgr.h"
#include "XwGameUtils.h"
#include "XwMainCameraController.h"
#include "XwPlayer.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwUICharacterBattleSlot.h"
#include "move_tables.h"

namespace {

constexpr int SPECIES = 170100000;

SkillPtr MakeMove(const XwLocalActiveSkillInfo& row) {
    const auto move = std::make_shared<XwSkillInfo>();
    move->m_id = row.m_id;
    move->m_name = row.m_name;
    move->m_elementType = row.m_elementType;
    move->m_classType = row.m_classType;
    move->m_skillPower = row.m_power;
    move->m_hitRate = row.m_hitRate;
    move->m_modeList = row.m_modeList;
    move->m_maxPPVal = row.m_ppVal;
    move->m_currPPVal = std::max(0, row.m_ppVal - 3);
    return move;
}

void AddCreature(XwBattlePlayerEntity& side, const Ref<Object>& layer, int number, int level, float health) {
    const Card card = SampleCreature(SpeciesId(SPECIES + number), level);
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card.cardId);
    XwCharacterEntity& who = XwBattleDataMgr::CreateCharacter(1, species->m_modelName, side.m_campType, layer);
    who.m_characterName = species->m_name;
    who.m_cardInfo = std::make_shared<Card>(card);
    who.m_localCharacter = species;
    who.m_playerEntity = side;
    who.m_view->MakeMoveEffects();
    who.SetLv(level);
    who.SetDefaultHp(card.hp);
    who.SetCurrHp(int64_t(health * float(card.hp)), {.checkDead = false});
    const auto stats = XwCharacterDataMgr::GetCharacterAbility(card);
    who.m_currPhysicalDamage = stats.m_physicalDmg;
    who.m_currMagicalDamage = stats.m_magicalDmg;
    who.m_currPhysicalDefend = stats.m_physicalDef;
    who.m_currMagicalDefend = stats.m_magicalDef;
    who.m_element1 = species->m_elementType1;
    who.m_element2 = species->m_elementType2;
    for (const auto* learned : XwCharacterDataMgr::GetUnLockGrowSkillList(species->m_growSkillReference, level))
        if (const auto row = XwSkillDataMgr::GetActiveSkillInfo(learned->m_skillId))
            who.m_activeSkillInfoList.push_back(MakeMove(*row));
    if (who.m_activeSkillInfoList.size() > 4)
        who.m_activeSkillInfoList.erase(who.m_activeSkillInfoList.begin(), who.m_activeSkillInfoList.end() - 4);

    const auto pool = std::make_shared<XwBattleWavesPool>();
    pool->m_index = int(side.m_wavePoolList.size());
    pool->m_ownerPlayer = side;
    pool->m_characterList.push_back(who);
    side.m_wavePoolList.push_back(pool);
    if (pool->m_index > 0) return;
    side.m_currWavePool = pool;
    side.m_currCharacterEntity = who;
    side.m_currEntityList.push_back(who);
    who.GetObject().SetActive(true);
}

}  // namespace

Ref<Object> SampleStage() {
    const Ref<Object> stage = Make("Battle/Stage");
    SetActive(stage->FindDeep("Black"), false);
    XwMainCameraController::self->CancelInvokes();  // skips the opening
    return stage;
}

SampleBattle::SampleBattle(int type) {
    XwBattleDataMgr::m_currInstanceInfo = {.m_type = type};
    XwBattleDataMgr::now.m_staBattleStarted = true;
    XwPlayer::Instance->m_lv = XwPlayer::Instance->m_announcedLv = 12;
    OwnItems();
    root = Make("Battle/PixelBattleRoot");
    SetActive(root->FindDeep("Black"), false);
    XwMainCameraController::self->CancelInvokes();
    root->FindDeep("BattlePanel")->Get<KitTweenAlpha>()->delay = 0;
    // There must only be one battle at a time.
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, &*XwBattleUICtrl::SharedInstance(),
                           [root = root] { Destroy(root); });

    const Ref<Object> layer = XwBattleEntityManager::m_self ? XwBattleEntityManager::m_self->m_characterLayer
                                                            : root->FindDeep("CharacterLayer");
    own = XwBattlePlayerEntity::Create(XwCharacterEntity::CampType::E_PLAYER, 1, layer, "麦渡");
    enemy = XwBattlePlayerEntity::Create(XwCharacterEntity::CampType::E_ENEMY, 2, layer, "");
    XwBattleDataMgr::now.m_playerEntityList = {own, enemy};
    AddCreature(*own, layer, 1011, 12, 0.31f);
    AddCreature(*own, layer, 1041, 14, 1);
    AddCreature(*own, layer, 1023, 33, 0.6f);
    AddCreature(*own, layer, 1031, 9, 0);
    AddCreature(*enemy, layer, 1071, 14, 0.9f);
    AddCreature(*enemy, layer, 1021, 11, 1);
    int position = 0;
    for (const auto& side : {own, enemy}) {
        Messenger::Broadcast(XwMacro::CST_BATTLE_INIT_VN_LIST, *side, ++position);
        Messenger::Broadcast(XwMacro::CST_BATTLE_SHOW_HP_BAR, First(side), true);
    }
    Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_VN_SLOT_STATE, First(own).m_cardInfo->id,
                         int(XwUICharacterBattleSlot::State::E_BATTLE));
    XwBattleEntityManager::m_staCurrHeroEntity = First(own);
    XwBattleEntityManager::m_staCurrEnemyEntity = First(enemy);
}

void SampleBattle::Choose() {
    Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_CURR_ENTITY, First(own));
    Messenger::Broadcast(XwMacro::CST_BATTLE_SHOW_SKILL_PANEL);
}
