// Moves that only work under certain conditions, and moves that start other moves.
#include "BattleRules.h"
#include "XwBattlePlayerEntity.h"
#include "XwFieldBufferMgr.h"
#include "XwItemDataMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"
#include "species_tables.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;
using Field = XwFieldBufferMgr::XwFieldBufferType;
using Move = XwSkillInfo::SkillId;

static constexpr int STATUS = XwSkillInfo::ClassType::E_STATUS;
static constexpr int MOVE_IDS = 750;  // number of ids from which Metronome draws

// ---- Moves that start other moves. Only the first move is paid for.

static SkillPtr MakeMove(int id) {
    const SkillPtr move = XwSkillInfo::CreateSkillInfo(id);
    return move ? move : XwSkillInfo::CreateSkillInfo(Move::Ember);
}

void XwCharacterEntity::StartOtherMove(const SkillPtr& move, bool isPaid) {
    if (!move) return;
    m_currUseSkillInfo->ConsumePP(*this, m_targetList);
    m_view->ShowMoveEffects(false);
    m_view->HideOtherEffects();
    move->StartByOtherSKill = true;
    move->m_noComsumePPValue = isPaid;
    SetCurrUseSkillInfo(move);
}

void XwCharacterEntity::HandleMetronome() {
    if (m_currUseSkillInfo->m_id != Move::Metronome) return;
    int id;
    do id = XwGameUtils::Random(MOVE_IDS) + Move::ThunderShock;
    while (XwSkillInfo::IsNotCopyByMetronome(id) || GetSkillInfoById(id));
    const SkillPtr move = MakeMove(id);
    if (move) move->m_isCopyByMetronome = true;
    StartOtherMove(move, false);
}

bool XwCharacterEntity::HandleAssistSkill() {
    if (m_currUseSkillInfo->m_id != Move::Assist) return true;
    std::vector<int> known;
    for (const auto& partner : m_playerEntity->GetAllEntities())
        for (const SkillPtr& move : partner == this ? std::vector<SkillPtr>() : partner->m_activeSkillInfoList)
            if (std::ranges::find(known, move->m_id) == known.end()) known.push_back(move->m_id);
    while (!known.empty()) {
        const int at = XwGameUtils::Random(int(known.size()));
        const int id = known[at];
        known.erase(known.begin() + at);
        if (XwSkillInfo::IsNotUseByAssist(id)) continue;
        const SkillPtr move = MakeMove(id);
        if (move) move->m_isCopyByMetronome = true;
        StartOtherMove(move, false);
        FindTargetList(m_currUseSkillInfo, true);
        return true;
    }
    return false;
}

static int LastMove(const Creature& who) {
    return who.m_historySkillList.empty() ? 0 : who.m_historySkillList.back().UseSkillId;
}

bool XwCharacterEntity::DoMirrorMove(const Creature& target) {
    const int id = LastMove(target);
    if (!id || XwSkillInfo::SkillNotUseByMirrorMove(id)) return false;
    const SkillPtr theirs = target.GetSkillInfoById(id);
    StartOtherMove(theirs ? theirs->Clone() : MakeMove(id), true);
    FindTargetList(m_currUseSkillInfo, false);
    return true;
}

bool XwCharacterEntity::DoSleepTalk() {
    std::vector<SkillPtr> all = m_activeSkillInfoList;
    std::erase_if(all, [](const SkillPtr& move) { return XwSkillInfo::IsNotCopyBySleepTalk(move->m_id); });
    if (!IsExistBuffer(Status::Sleep) || all.empty()) return false;
    // Otherwise nobody would know why a sleeping creature uses the next move.
    TipAt(*this, "BATTLE_USES_MOVE", *this, m_currUseSkillInfo->m_name);
    StartOtherMove(all[XwGameUtils::Random(int(all.size()))], true);
    FindTargetList(m_currUseSkillInfo, true);
    return true;
}

// Replaces Mimic by the target's last move until the creature leaves the field.
bool XwCharacterEntity::DoMimic(const Creature& target) {
    const int id = LastMove(target);
    if (!id || XwSkillInfo::SkillNotUseByMimic(id) || GetSkillInfoById(id)) return false;
    const SkillPtr theirs = target.GetSkillInfoById(id);
    const auto place = std::ranges::find(m_activeSkillInfoList, int(Move::Mimic), &XwSkillInfo::m_id);
    if (!theirs || place == m_activeSkillInfoList.end()) return true;
    *place = theirs->Clone();
    (*place)->m_currPPVal = (*place)->m_maxPPVal;
    return true;
}

static bool HasChosenAndWaits(const Creature& who) {
    return !who.m_playerEntity->m_hadDoThisAction && who.m_currUseSkillInfo;
}

bool XwCharacterEntity::DoMeFirst(const Creature& target) {
    if (!HasChosenAndWaits(target) || target.m_currUseSkillInfo->m_skillPower <= 0) return false;
    const SkillPtr move = MakeMove(target.m_currUseSkillInfo->m_id);
    if (move) move->m_skillPower *= 1.5f;
    StartOtherMove(move, false);
    return true;
}

// ---- Conditions

bool XwCharacterEntity::PreHandleSpeSkill(std::string& reason) {
    const Ref<Creature> target = m_targetList.First();
    if (!target) return false;
    if (!MeetsCondition(*target)) {
        // A failed move costs nothing, unless the previous one failed, too. Otherwise a battle between creatures whose
        // moves can only fail would never end.
        const size_t tried = m_historySkillList.size();
        if (tried > 1 && m_historySkillList[tried - 2].IsFaild) m_currUseSkillInfo->ConsumePP(*this, m_targetList);
        reason = "BATTLE_MOVE_FAILED";
        return false;
    }
    const XwSkillInfo& move = *m_currUseSkillInfo;
    if (!move.HasMode(XwSkillInfo::MoveMode::E_FORCE_ESCAPE) || !target->IsHaveNotInFieldBuffer()) return true;
    reason = "BATTLE_MISSED";
    m_currUseSkillInfo->ConsumePP(*this, m_targetList);
    return false;
}

bool XwCharacterEntity::MeetsCondition(Creature& target) {
    const XwSkillInfo& move = *m_currUseSkillInfo;
    const auto has = [&](int status) { return IsExistBuffer(status); };
    const auto targetHas = [&](int status) { return target.IsExistBuffer(status); };
    const int turn = XwBattleDataMgr::now.m_staTurnCount;
    XwFieldBufferMgr& field = *XwFieldBufferMgr::Instance;
    switch (move.m_id) {
        // Each protection halves the probability of the next one.
        case Move::Protect:
        case Move::Detect:
        case Move::KingShield:
        case Move::SpikyShield:
            if (m_isLastAttacker || !Chance(m_LastProtectBufferRate)) return false;
            m_LastProtectBufferRate *= 0.5f;
            return true;
        case Move::Endure: {
            if (m_historySkillList.size() < 2) return true;
            const UsedSkill& before = m_historySkillList[m_historySkillList.size() - 2];
            if (!OneOf(before.UseSkillId, Move::Protect, Move::Detect, Move::Endure, Move::KingShield,
                       Move::SpikyShield))
                return true;
            return Chance(before.IsFaild ? 1 : 0.5f);
        }

        // Moves that depend on another move
        case Move::MirrorMove: return DoMirrorMove(target);
        case Move::SleepTalk: return DoSleepTalk();
        case Move::Mimic: return DoMimic(target);
        case Move::MeFirst: return DoMeFirst(target);
        case Move::Encore:
            return LastMove(target) && !targetHas(Status::Encore) &&
                   move.m_skillType != XwSkillInfo::SkillType1::E_Z_SKILL &&
                   !XwSkillInfo::SkillLoseBySkillEncore(LastMove(target));
        case Move::Spite: {
            const int id = LastMove(target);
            const SkillPtr theirs = target.GetSkillInfoById(id);
            return id && !OneOf(id, Move::Struggle, Move::NoPropertySkill) && (!theirs || theirs->IsCanBeUsed());
        }
        case Move::Conversion2: {
            const int id = LastMove(target);
            const SkillPtr last = id ? XwSkillInfo::CreateSkillInfo(id) : nullptr;
            return id && (!last || XwGameUtils::FindTypeOppressive(last->m_elementType) != E_NONE);
        }
        case Move::SuckerPunch: return HasChosenAndWaits(target) && target.m_currUseSkillInfo->m_classType != STATUS;

        // Health
        case Move::Absorb:
        case Move::MegaDrain:
        case Move::LeechLife:
        case Move::GigaDrain:
        case Move::DrainPunch:
        case Move::HornLeech:
        case Move::ParabolicCharge:
        case Move::DrainingKiss:
        case Move::OblivionWing: return !has(Status::HealBlock);
        case Move::Rest:
            return !has(Status::HealBlock) && !field.IsFindBuffer(GetBattleIndex(), Field::XwFieldBuffer_Uproar);
        case Move::Substitute: return !IsHaveSubstitute() && GetDefaultHp() / 4 < GetCurrHp();
        case Move::BellyDrum: return GetCurrHp() > GetDefaultHp() / 2 && CanRise(Atk);
        case Move::PainSplit: return !target.IsHaveSubstitute();
        case Move::Endeavor: return GetCurrHp() < target.GetCurrHp();

        // Sleep, poison and Foresight
        case Move::DreamEater:
        case Move::Nightmare: return targetHas(Status::Sleep);
        case Move::Snore: return has(Status::Sleep);
        case Move::VenomDrench: return targetHas(Status::Poison);
        case Move::Foresight:
        case Move::MiracleEye: return !targetHas(Status::Foresight) && !targetHas(Status::MiracleEye);

        // Weather
        case Move::Sandstorm:
            return !OneOf(WeatherNow(), BWSandstorm, BWExtremelyHarshSunlight, BWHeavyRain, BWStrongWinds);
        case Move::SunnyDay:
            return !OneOf(WeatherNow(), BWIntenseSunlight, BWExtremelyHarshSunlight, BWHeavyRain, BWStrongWinds);
        case Move::Hail: return !OneOf(WeatherNow(), BWHail, BWExtremelyHarshSunlight, BWHeavyRain, BWStrongWinds);

        // Turns and earlier moves
        case Move::FakeOut:
        case Move::MatBlock: return IsFirstBattleTurn();
        case Move::Stockpile: return Count(Move::Stockpile) < MAX_STOCKPILE;
        case Move::SpitUp:
        case Move::Swallow: return Count(Move::Stockpile) > 0;
        case Move::FocusPunch: {
            const auto hit = std::ranges::find(m_injuryList, turn, &Injury::Round);
            return hit == m_injuryList.end() || hit->InjuryValue <= 0;
        }
        case Move::LastResort:
            return m_activeSkillInfoList.size() != 1 &&
                   std::ranges::all_of(m_activeSkillInfoList, [&](const SkillPtr& other) {
                       return other->m_id == Move::LastResort || IsInUsedSkillList(other->m_id);
                   });

        // Level, gender, elements and the like
        case Move::Fissure: return m_cardInfo->level >= target.m_cardInfo->level;
        case Move::Teleport: return !has(Status::PartiallyTrapped) && !has(Status::Ingrain);
        case Move::MagnetRise:
            return GetCharacteristicId() != Levitate && !field.IsExistBuffer(Field::XwFieldBuffer_Gravity) &&
                   !has(Status::Fly) && !has(Status::SmackDown) && !has(Status::Ingrain);
        case Move::Captivate: return GetGender() != target.GetGender() && GetGender() && target.GetGender();
        case Move::Telekinesis: return !OneOf(target.m_localCharacter->m_id, 170100057, 170100058);
        case Move::Entrainment:
            if (OneOf(GetCharacteristicId(), Illusion, Trace, FlowerGift, Imposter, PowerofAlchemy, Receiver, Disguise,
                      PowerConstruct))
                return false;
            target.m_currCharacteristicId = GetCharacteristicId();
            return true;
        case Move::ReflectType:
            if (m_element1 != E_NONE && m_element2 != E_NONE) return false;
            ChangeElement1(target.m_element1);
            return true;
        case Move::Belch:
            return std::ranges::any_of(m_cardInfo->equipments, [](const Equipment& worn) {
                return XwItemDataMgr::GetItemType(worn.itemId) == XwItem::ItemType::E_FRUIT;
            });
        case Move::Powder: return !target.IsContainElementType(E_GRASS) && target.GetCharacteristicId() != Overcoat;
        default: return true;
    }
}
