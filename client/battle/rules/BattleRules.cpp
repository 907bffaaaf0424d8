#include "BattleRules.h"

#include <set>

#include "Log.h"
#include "XwBattlePlayerEntity.h"

namespace BattleRules {

bool EveryNth(int count, float n) {
    const int whole = XwGameUtils::ToInt(n);
    return whole != 0 && count % whole == 0;
}

float Arg(int ability, int index) {
    const rec::List<float>* all = XwCharacteristicMgr::GetCharacteristicSpeArgs(ability);
    if (all && size_t(index) < all->size()) return (*all)[index];
    static std::set<std::pair<int, int>> told;
    if (told.insert({ability, index}).second)
        Log::Error(Format("Ability {0} lacks argument {1} in the config table", ability, index));
    throw MissingArgument();
}

// `steps` is positive for raising statuses and negative for lowering ones.
static void Step(Who who, int status, int steps, Who by, float rate) {
    if (who) who->AddBufferDynamic(status, -1, by, {.rate = rate, .value = float(steps)});
}
void Raise(Who who, Stat stat, int steps, Who by, float rate) {
    Step(who, int(Status::IncreasePhysicalAtkLv) + stat, steps, by, rate);
}
void Lower(Who who, Stat stat, int steps, Who by, float rate) {
    Step(who, int(Status::DecreasePhysicalAtkLv) + stat, -steps, by, rate);
}

Ref<XwCharacterBuffer> Give(Who who, int status, Who by, int turns, float value, float rate) {
    return who ? who->AddBufferDynamic(status, turns, by, {.rate = rate, .value = value}) : nullptr;
}

bool CanHeal(const Creature& who) {
    return !who.IsDead() && who.GetCurrHp() < who.GetDefaultHp() && !who.IsExistBuffer(Status::HealBlock);
}
void AddHp(Who who, double amount) {
    if (who) who->AddCurrHp(amount);
}
void Heal(Who who, float share) {
    if (who) who->AddCurrHpByPercent(share);
}

bool HealAndReport(Creature& who, double amount, const char* line) {
    const int64_t healed = CanHeal(who) ? who.AddCurrHp(amount) : 0;
    return healed > 0 && TipAt(who, line, who, healed);
}

void BlessingBonus(Who healed) {
    using XwCharacteristicMgr::Characteristic::BlessingVoice;
    if (AbilityOf(healed) != BlessingVoice) return;
    Row([&] {
        if (!Chance(Arg(BlessingVoice, 0))) return;
        Tip("BATTLE_HUMS_AS_IT_HEALS", healed);
        Raise(healed, SpA);
    });
}

void HurtByStatus(Creature& who, double damage, const char* line, Who creator) {
    if (AbilityOf(who) == XwCharacteristicMgr::Characteristic::MagicGuard)
        return void(TipAt(who, "BATTLE_ONLY_BLOWS_HURT"));
    TipAt(who, line);
    if (damage < double(who.GetCurrHp())) {
        AddHp(who, -damage);
        if (who.IsAutoAddHpBerries()) who.BerriesAutoAddHp();
    } else {
        who.SetCurrHp(0);
        BraveReward(creator);
    }
}

void BraveReward(Who by) {
    using XwCharacteristicMgr::Characteristic::MoreBrave;
    if (AbilityOf(by) != MoreBrave || by->IsDead() || by->Count(MoreBrave) >= BRAVE_REWARDS) return;
    const Refs<Creature> fighting = XwBattleDataMgr::GetFightingEntityList();
    if (std::find(fighting.begin(), fighting.end(), by) == fighting.end()) return;
    Row([&] {
        const float amount = Arg(MoreBrave, 0) * float(by->GetDefaultHp());
        ++by->Count(MoreBrave);
        HealAndReport(*by, amount, "BATTLE_STANDS_UP_FOR_OTHERS");
    });
}

bool Say(Who at, BattleLine line) {
    line.portraitOf = at;
    if (BattleLine::onShown) BattleLine::onShown(line);
    XwGameUtils::ShowBattleTips(line.text, at);
    return true;
}

bool TriggerTip(Who who, const char* extraKey) {
    if (who) XwCharacteristicMgr::ShowCharacteristicTip(*who, extraKey ? extraKey : "");
    return true;
}

Refs<Creature> Allies(Who who) { return XwBattleDataMgr::GetFightingListWithPartner(who); }
Refs<Creature> Waiting(const Creature& who) {
    Refs<Creature> waiting;
    for (const auto& pool : who.m_playerEntity->m_wavePoolList)
        if (pool->m_state == XwBattleWavesPool::State::E_IDLE)
            std::ranges::copy(pool->m_characterList, std::back_inserter(waiting));
    return waiting;
}
Refs<Creature> Enemies(const Creature& who) {
    return XwBattleDataMgr::GetFightingEnemyList(who.GetBattleIndex(), false);
}
Refs<Creature> Opponents(const Creature& who) { return XwBattleDataMgr::GetCurrOpponentEntityList(who); }
int AbilityOf(Who who) { return who ? who->GetCharacteristicId() : 0; }
bool HasElement(const Creature& who, int element) { return who.m_element1 == element || who.m_element2 == element; }
bool IsImmune(const Creature& who, int ailment) {
    using enum XwVNElementType;
    switch (ailment) {
        case Status::Burn: return who.IsContainElementType(E_FIRE);
        case Status::Freeze: return who.IsContainElementType(E_ICE);
        case Status::Paralysis: return who.IsContainElementType(E_ELECTRIC);
        case Status::Poison: return HasElement(who, E_POISON) || HasElement(who, E_STEEL);
        default: return false;
    }
}

}  // namespace BattleRules
