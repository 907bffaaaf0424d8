#include "XwCharacteristicMgr.h"

#include "BattleRules.h"
#include "Log.h"
#include "SharedTables.h"
#include "XwConfig.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"
#include "ability_tables.h"
#include "property_root.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;

static RowPtr<XwVnAbilityData> FindAbility(int id) {
    static const XwModelManager s_rows(SharedTables::Property, &XwPropertyInfo::m_VnAbilityList,
                                       &XwVnAbilityData::m_vnAbilityId);
    return s_rows.Get(id);
}

const rec::List<float>* XwCharacteristicMgr::GetCharacteristicSpeArgs(int id) {
    const auto row = FindAbility(id);
    if (id && !row) Log::Error("找不到该特性的数据, cid=" + std::to_string(id));
    return row ? &row->m_speArgs : nullptr;
}

std::string XwCharacteristicMgr::GetCharacteristicName(int id) {
    const auto row = FindAbility(id);
    return row ? row->m_vnAbilityName : Text("NONE");
}

void XwCharacteristicMgr::ShowCharacteristicTip(XwCharacterEntity& who, const std::string& extra) {
    const std::string ability = GetCharacteristicName(who.GetCharacteristicId());
    if (extra.empty()) return void(TipAt(who, "BATTLE_ABILITY_WORKS", who, ability));
    const BattleLine line("BATTLE_DLG_TRIG_CHARACTERISTIC", who, ability);
    BattleLine combined(extra, who);
    combined.text = line.text + ", " + combined.text;
    Say(who, combined);
}

static std::vector<int> AbilitiesOf(const Refs<Creature>& creatures) {
    std::vector<int> all;
    for (const auto& creature : creatures)
        if (creature && !creature->IsDead()) all.push_back(creature->GetCharacteristicId());
    return all;
}

std::vector<int> XwCharacteristicMgr::GetCurrCharacteristicsInBattle() {
    return AbilitiesOf(XwBattleDataMgr::GetFightingEntityList());
}

std::vector<int> XwCharacteristicMgr::GetEnemyCharacteristicsInBattle(const Ref<XwCharacterEntity>& who) {
    return who ? AbilitiesOf(Enemies(*who)) : std::vector<int>();
}

bool XwCharacteristicMgr::IsIgnoreBeHitterCharacteristic(int id) {
    return OneOf(id, MoldBreaker, Turboblaze, Teravolt);
}
bool XwCharacteristicMgr::IsIgnoreBeHitterCharacteristic(const Ref<XwCharacterEntity>& who) {
    return IsIgnoreBeHitterCharacteristic(AbilityOf(who));
}
bool XwCharacteristicMgr::IsUserExistMoldBreakerType(const XwCharacterEntity& who) {
    return IsIgnoreBeHitterCharacteristic(who.GetCharacteristicId());
}

bool XwCharacteristicMgr::SelectSkillByAutoProc(int moveId, const XwCharacterEntity& who) {
    return moveId == XwSkillInfo::SkillId::Rest && who.GetCharacteristicId() == Insomnia;
}

bool XwCharacteristicMgr::IsTriggerParentalBond(XwCharacterEntity& who) {
    using Mode = XwSkillInfo::MoveMode;
    using Class = XwSkillInfo::ClassType;
    if (!who.m_currUseSkillInfo || who.GetCharacteristicId() != ParentalBond) return false;
    const XwSkillInfo& move = *who.m_currUseSkillInfo;
    if (!OneOf(move.m_classType, Class::E_PHYSICAL, Class::E_SPECIAL) || move.HasMode(Mode::E_COMBO_ATK) ||
        move.HasMode(Mode::E_FOCUS_ENERGY_ATK) || who.IsCurZSkill(move.m_id) ||
        XwSkillInfo::ParentalBondNoEffect(move.m_id))
        return false;
    if (!XwBattleDataMgr::IsMultySide()) return true;
    const auto row = XwSkillDataMgr::GetActiveSkillInfo(move.m_id);
    return !row || !OneOf(who.GetCurrUseSkillTargetType(row), 3, 4, 5);  // have several targets
}

bool XwCharacteristicMgr::IsTriggerGalvanize(const XwCharacterEntity& who) {
    return who.GetCharacteristicId() == Galvanize && who.IsContainElementType(XwVNElementType::E_ELECTRIC) &&
           who.m_currUseSkillInfo && who.m_currUseSkillInfo->m_elementType == XwVNElementType::E_NORMAL;
}

bool XwCharacteristicMgr::TimeKeyCharacteristicProc(XwCharacterEntity& who) {
    return who.GetCharacteristicId() == TimeKey && Row([] { return Chance(Arg(TimeKey, 0)); }) &&
           TipAt(who, "BATTLE_HIDES_IN_THE_PAST");
}

void XwCharacteristicMgr::HandleForceTractionCharacteristicProc(XwCharacterEntity& who) {
    if (who.IsDead()) return;
    for (const auto& enemy : Enemies(who)) {
        if (AbilityOf(enemy) != ForceTraction) continue;
        Tip("BATTLE_CHANGE_CHEERS", enemy);
        Raise(enemy, XwGameUtils::Random(2) ? SpA : Atk, 1, who);
    }
}

void XwCharacteristicMgr::HandleStrategicBlockadeLevelProc(XwCharacterEntity& who) {
    if (who.GetCharacteristicId() != StrategicBlockade) return;
    for (const auto& enemy : Enemies(who)) {
        if (!enemy->Count(StrategicBlockade)) continue;
        Raise(enemy, Spe, 1, who);
        enemy->Count(StrategicBlockade) = 0;
    }
}
