// Initializes a creature from the description of its side.
#include <ranges>

#include "BattleRules.h"
#include "FightKind.h"
#include "PetCenterBuffMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"
#include "XwUserDataMgr.h"
#include "nap_pavilion_tables.h"
#include "status_tables.h"

using namespace BattleRules;
using Move = XwSkillInfo::SkillId;

namespace {

const FightKind& Kind() { return XwBattleDataMgr::GetKind(); }

// Changes to the stats of one side: the statuses of the opponent's creatures, or what a nap has given to the player's.
// Naps don't count in fights together with other players, whose clients don't know about them.
class Modifiers {
public:
    Modifiers(const Creature& who, int camp) {
        if (camp == Creature::CampType::E_ENEMY) {
            for (const int id : XwBattleDataMgr::m_currInstanceInfo.m_enemyBuffs)
                if (const auto row = XwSkillDataMgr::GetBuffInfo(id)) buffRows.push_back(&*row);
        } else if (camp == Creature::CampType::E_PLAYER && PetCenterBuffMgr::Instance->HavePetCenterInfo() &&
                   Kind().hasNapBonus) {
            const auto row = XwUserDataMgr::GetPetCenterBuff(PetCenterBuffMgr::Instance->GetBuffId());
            if (row && OneOf(row->m_buffElement, int(XwVNElementType::E_ALL), who.m_element1, who.m_element2))
                m_nap = row;
        }
    }

    // Each status changes one stat and is then removed from the list.
    int Apply(int value, int buffType, int napEffect) {
        const auto row = std::ranges::find(buffRows, buffType, &XwLocalBuffInfo::m_buffType);
        if (row != buffRows.end()) {
            const float more = (*row)->m_propertyValue / 1000 + 1;
            buffRows.erase(row);
            return XwGameUtils::ToInt(more * float(value));
        }
        if (!m_nap || m_nap->m_buffEffect != napEffect) return value;
        return m_nap->m_buffEffectType == 0 ? XwGameUtils::ToInt((float(m_nap->m_buffValue) / 100 + 1) * float(value))
                                            : value + m_nap->m_buffValue;
    }

    std::vector<const XwLocalBuffInfo*> buffRows;

private:
    RowPtr<XwPetCenterBuff> m_nap;
};

enum NapEffect { HP = 1, ATTACK, DEFENCE, SPECIAL_ATTACK, SPECIAL_DEFENCE, SPEED };

}  // namespace

void XwCharacterEntity::SetProperty(const XwBattleWaveInfo::Property& property, int campType) {
    const XwCharacterAbility& ability = property.m_ability;
    const Card& card = *property.m_cardInfo;
    m_eCamp = campType;
    m_cardInfo = property.m_cardInfo;
    m_localCharacter = property.m_localCharacter;
    m_characterName = property.m_characterName;
    m_iconName = property.m_iconName;
    m_currCharacteristicId = m_defaultCharacteristicId = card.characteristicId;
    m_secondCharacteristicId = card.secondCharacteristicId;
    Row([&] {
        if (m_currCharacteristicId == XwCharacteristicMgr::Characteristic::MercuryArmor)
            Count(m_currCharacteristicId) = XwGameUtils::ToInt(Arg(m_currCharacteristicId, 0));
    });
    m_autoUseBerries = XwCharacterDataMgr::GetCardTakeExpendItemInfo(card);
    SetEquipmentItemInfo(XwCharacterDataMgr::GetCharacterEquipmentItemInfo(card));
    m_defaultElement1 = std::max(-1, m_localCharacter->m_elementType1);
    m_defaultElement2 = std::max(-1, m_localCharacter->m_elementType2);
    ResetElement();
    m_weight = m_localCharacter->m_weight;
    if (!(property.m_bodyHeight == Vec2())) {
        m_width = property.m_bodyHeight.x;
        m_height = std::min(property.m_bodyHeight.y, 3.0f);
    }

    Modifiers modifiers(*this, campType);
    const int cardHp = modifiers.Apply(card.hp, 0, HP);
    SetDefaultHp(modifiers.Apply(ability.m_hp, Status::FATE_FIGHT_ADD_HP, HP));
    m_defaultPhysicalDefend = m_currPhysicalDefend =
        modifiers.Apply(ability.m_physicalDef, Status::FATE_FIGHT_ADD_DEFENCE, DEFENCE);
    m_defaultMagicalDefend = m_currMagicalDefend =
        modifiers.Apply(ability.m_magicalDef, Status::FATE_FIGHT_ADD_SPE_DEFENCE, SPECIAL_DEFENCE);
    m_defaultPhysicalDamage = m_currPhysicalDamage =
        modifiers.Apply(ability.m_physicalDmg, Status::FATE_FIGHT_ADD_ATTCK, ATTACK);
    m_defaultMagicalDamage = m_currMagicalDamage =
        modifiers.Apply(ability.m_magicalDmg, Status::FATE_FIGHT_ADD_SPE_ATTACK, SPECIAL_ATTACK);
    m_defaultSpeed = m_speed = modifiers.Apply(ability.m_speed, Status::FATE_FIGHT_ADD_SPEED, SPEED);
    SetLv(ability.m_lv);
    m_ability = ability;

    // Some battles begin with full health and all uses of moves, others with what the creatures have left.
    const bool isFull = XwBattleDataMgr::m_currInstanceInfo.m_isFullHpAndState,
               isChampion = Kind().startsWithLastHealth;
    const bool asCard =
        isChampion || (XwBattleDataMgr::IsPveCurrInstance() && !isFull && campType == CampType::E_PLAYER);
    if (asCard) SetCurrHp(cardHp, {.updateView = false});
    else if (isFull && Kind().opponentStaysHurt && campType == CampType::E_ENEMY)
        SetCurrHp(card.hp, {.updateView = false});
    MakeMoves(card, asCard);

    // Creatures have a few statuses at most. Another server may send any number, and each is compared with all others.
    constexpr size_t MAX_STATUSES = 20;
    if (!isFull && !isChampion)
        for (const auto& buff : card.buff | std::views::take(MAX_STATUSES))
            if (buff.buffId > 0) AddBufferDynamic(buff.buffId, XwCharacterBuffer::WHOLE_BATTLE, {});
    for (const XwLocalBuffInfo* row : modifiers.buffRows) AddBufferDynamic(row->m_buffType, -2, *this);
    m_view->MakeMoveEffects();
    m_hpBeforeBattle = GetCurrHp();
}

void XwCharacterEntity::MakeMoves(const Card& card, bool usesAsCard) {
    const auto make = [&](int id) {
        const SkillPtr move = XwSkillInfo::CreateSkillInfo(id);
        if (!move) return move;
        move->m_isPhysicalAtk = true;  // regardless of its class
        move->SetOwner(*this);
        return move;
    };
    constexpr size_t MAX_MOVES = 20;  // creatures fight with four; another server may send any number
    for (const Skill& known : XwCharacterDataMgr::SortSkill(card.skills) | std::views::take(MAX_MOVES)) {
        const SkillPtr move = make(known.skillId);
        if (!move) continue;
        if (m_currCharacteristicId == XwCharacteristicMgr::Characteristic::Normalize)
            move->m_elementType = XwVNElementType::E_NORMAL;
        if (usesAsCard) move->m_currPPVal = known.pp;
        m_activeSkillInfoList.push_back(move);
    }
    m_defaultSkillInfoList = m_activeSkillInfoList;
    for (const int id : {Move::Struggle, Move::NoPropertySkill})
        if (const SkillPtr move = make(id)) {
            move->m_currPPVal = 0;
            move->m_elementType = XwVNElementType::E_NOT_ELEMENT;
            m_specialSkillInfoList.push_back(move);
        }
    for (const int id : m_localCharacter->m_passiveSkillList)
        if (const SkillPtr move = make(id))
            for (auto& status : move->m_buffInfoList) {
                status.m_isPassive = true;
                AddPassiveBuff(status);
            }
    if (m_localCharacter->m_zSkillId <= 0 || card.zSkillGrade <= 0) return;  // no great move yet
    m_zSkillInfo = make(m_localCharacter->m_zSkillId);
    if (!m_zSkillInfo) return;
    m_zSkillInfo->m_skillType = XwSkillInfo::SkillType1::E_Z_SKILL;
    m_zSkillInfo->SetOwner(*this);  // loads the values of its grade
    if (Kind().startsWithLastHealth) m_zSkillInfo->m_currPPVal = card.zSkillPP;
}

void XwCharacterEntity::LevelUpRecover(int cardLevel) {
    Card card = *m_cardInfo;
    card.level = cardLevel;
    SetDefaultHp(XwCharacterDataMgr::GetCharacterAbility(card, *m_localCharacter).m_hp);
    Messenger::Broadcast(XwMacro::CST_UPDATE_HP, mId);
    for (const SkillPtr& move : m_activeSkillInfoList) move->m_currPPVal = move->m_maxPPVal;
    Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_PP, mId);
}
