// Transformations, substitutes, and leaving the field.
#include "BattleRules.h"
#include "XwBuffers.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;

bool XwCharacterEntity::IsHaveSubstitute() const { return IsExistBuffer(Status::Substitute); }
bool XwCharacterEntity::IsTransformStatus() const { return IsExistBuffer(Status::Transform); }

void XwCharacterEntity::CheckAndResetSubstitute() {
    if (!IsHaveSubstitute() || m_substituteHp >= 1) return;
    RemoveBuffer(Status::Substitute);
    m_view->RecoverSubstituteAvatar();
}

// ---- Illusion and transformation

void XwCharacterEntity::CreateNewAvatarForIllusion(const std::string& modelName) {
    m_isNewAvatarByIllusion = true;
    m_view->CreateNewAvatar(modelName);
}
void XwCharacterEntity::RecoverAvatarForIllusion() {
    if (m_isNewAvatarByIllusion) RecoverAvatar();
}
void XwCharacterEntity::RecoverAvatar() {
    m_isNewAvatarByIllusion = false;
    m_view->RecoverAvatar();
}

void XwCharacterEntity::SetPropertyByTransform(Creature& target) {
    m_currPhysicalDamage = target.m_currPhysicalDamage;
    m_currMagicalDamage = target.m_currMagicalDamage;
    m_currPhysicalDefend = target.m_currPhysicalDefend;
    m_currMagicalDefend = target.m_currMagicalDefend;
    m_speed = target.m_speed;
    for (const Stat stat : {Atk, Def, SpA, SpD, Spe}) SetStage(stat, target.GetStage(stat));
    m_activeSkillInfoList.clear();
    for (const SkillPtr& move : target.m_activeSkillInfoList) {
        const SkillPtr copy = move->SkillRealClone();
        copy->m_maxPPVal = copy->m_currPPVal = 5;
        m_activeSkillInfoList.push_back(copy);
    }
    m_element1 = target.m_element1;
    m_element2 = target.m_element2;
    m_element3 = target.m_element3;
    m_currCharacteristicId = target.GetCharacteristicId();
}

void XwCharacterEntity::ResetToSelfFromTransform() {
    m_currPhysicalDamage = m_defaultPhysicalDamage;
    m_currMagicalDamage = m_defaultMagicalDamage;
    m_currPhysicalDefend = m_defaultPhysicalDefend;
    m_currMagicalDefend = m_defaultMagicalDefend;
    m_speed = m_defaultSpeed;
    ResetElement();
    DoActiveSkillToDefault();
    ResetAblityLv();
    RecoverAvatar();
    m_currCharacteristicId = m_defaultCharacteristicId;
}

void XwCharacterEntity::ChangeCurrCharacteristicIdByTrace(int ability) {
    m_currCharacteristicId = ability;
    if (ability == Intimidate) XwCharacteristicMgr::IntimidateProc(*this);
}
void XwCharacterEntity::ChangeCurrCharacteristicIdByMummy() {
    if (!OneOf(GetCharacteristicId(), Multiscale, StanceChange)) m_currCharacteristicId = Mummy;
}
bool XwCharacterEntity::IsNeedToTrace() const { return !m_isCharacteristicTraced && GetCharacteristicId() == Trace; }

// ---- Leaving

// Returns the reason why the creature can't be called back, or an empty text.
std::string XwCharacterEntity::CanLeaveBattle() {
    if (XwBattleDataMgr::IsAskingForNext() || IsDead() || GetCharacteristicId() == FlexibleJump) return {};
    for (const int trap : {Status::PartiallyTrapped, Status::MeanLook, Status::Ingrain, Status::CantEscape})
        if (IsExistBuffer(trap)) return Text("BATTLE_HELD_ENTANGLED");

    const auto enemies = XwBattleDataMgr::GetFightingEnemyList(GetBattleIndex(), true);
    const auto heldBy = [&](int ability, const char* key, auto holds) -> std::string {
        for (const auto& enemy : enemies)
            if (enemy->GetCharacteristicId() == ability && holds(*enemy)) return Text(key, enemy->m_characterName);
        return {};
    };
    const auto always = [](const Creature&) { return true; };
    const auto isNotPartner = [&](const Creature& enemy) {
        return enemy.m_playerEntity->m_teamMatePlayerEntity != m_playerEntity;
    };
    std::string why;
    if (GetCharacteristicId() != ShadowTag && !IsContainElementType(E_GHOST))
        why = heldBy(ShadowTag, "BATTLE_HELD_BY_SHADOW", isNotPartner);
    if (why.empty() && IsContainElementType(E_STEEL)) why = heldBy(MagnetPull, "BATTLE_HELD_BY_MAGNET", always);
    if (why.empty() && IsInGround()) why = heldBy(ArenaTrap, "BATTLE_HELD_BY_PIT", always);
    if (!why.empty()) return why;
    for (const auto& opponent : Enemies(*this))
        if (opponent->GetCharacteristicId() == StrategicBlockade) return Text("BATTLE_NO_WAY_OUT");
    return Count(GhostDetection) ? Text("BATTLE_HELD_BY_EYES", m_characterName) : std::string();
}

void XwCharacterEntity::DoActionBeChange() {
    EndDisguises();
    ResetAblityLv();
    m_isPursuited = false;
    Count(StrategicBlockade) = 0;
    DoActiveSkillToDefault();
    m_currUseSkillInfo = nullptr;
    ResetProtectBufferRate();
    ResetElement();
    m_historySkillList.clear();
    XwCharacteristicMgr::HandleStrategicBlockadeLevelProc(*this);
}

void XwCharacterEntity::EndDisguises() {
    if (IsHaveSubstitute()) m_view->RecoverSubstituteAvatar();
    if (IsTransformStatus()) ResetToSelfFromTransform();
}

// The newcomer takes over this creature's Leech Seed. The statuses by which this creature held opponents end.
void XwCharacterEntity::ChangePetHandleBuff(const Ref<Creature>& newcomer, const Creatures& enemies) {
    for (const auto& enemy : newcomer ? enemies : Creatures()) {
        if (const auto seed = enemy->FindBuffer(Status::LeechSeed); seed && seed->m_creator == this)
            seed->m_creator = newcomer;
        enemy->RemoveBuffersBy(*this, {Status::PartiallyTrapped, Status::MeanLook});
    }
    if (!IsDead() && GetCharacteristicId() == Regenerator)
        AddCurrHp(0.333f * float(GetDefaultHp()), {.checkHealBlock = false});
}

void XwCharacterEntity::PassStatusByBatonPassSkill(Creature& leaving) {
    const auto pass = [&](int type) {
        const auto status = leaving.FindBuffer(type);
        if (!status) return;
        const int turns = status->m_turnCount;
        if (const auto copy = AddBufferInner(XwCharacterBuffer::Info::Create(status->m_info), status->m_creator))
            copy->m_turnCount = turns;
    };
    for (const int type :
         {Status::Confused, Status::FocusEnergy, Status::Ingrain, Status::LeechSeed, Status::PerishSong, Status::Curse,
          Status::GastroAcid, Status::MindReader, Status::AquaRing, Status::Embargo, Status::MagnetRise,
          Status::PowerTrick, Status::HealBlock, Status::Foresight})
        pass(type);
    if (IsExistBuffer(Status::Sleep)) pass(Status::BadDreams);
    if (leaving.IsHaveSubstitute()) {
        pass(Status::Substitute);
        m_view->CreateSubstituteAvatar();
        m_substituteHp = leaving.m_substituteHp;
    }
    pass(Status::Minimize);
    if (const auto wish = leaving.FindBuffer(Status::Wish); wish && !leaving.IsDead()) {
        static_cast<XwWishBuffer&>(*wish).m_isAddHp = false;
        AddBufferDynamic(Status::Wish, 0, leaving);
    }
    SetAblityByOtherPlayer(leaving);
}
