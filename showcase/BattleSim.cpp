#include "BattleSim.h"

#include "Engine.h"
#include "Format.h"
#include "Messenger.h"
#include "RandomStream.h"
#include "WeatherMgr.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwGameUtils.h"
#include "XwInstanceItem.h"
#include "XwVNElementCntx.h"

using Data = XwBattleDataMgr;
using Creature = XwCharacterEntity;

static uint64_t Mix(uint64_t hash, std::string_view text) {
    for (const char letter : text) hash = (hash ^ uint8_t(letter)) * 0x100000001b3;
    return hash;
}

// Everything about a creature that influences the next turn.
static std::string Describe(const Creature& who) {
    std::string text = Format("{0}:{1}/{2} {3} {4}", who.m_characterName, who.GetCurrHp(), who.GetDefaultHp(),
                              who.GetCharacteristicId(), who.m_battleState);
    for (const int stage :
         {who.m_attackLevelValue, who.m_defenseLevelValue, who.m_speAttackLevelValue, who.m_speDefenseLevelValue,
          who.m_speedLevelValue, who.m_vitalLevelValue, who.m_accuracyLevelValue, who.m_evasionLevelValue})
        text += Format(" {0}", stage);
    for (const auto& status : who.m_buffList)
        text += Format(" b{0}-{1}", status->m_info.m_buffType, status->m_turnCount);
    for (const SkillPtr& move : who.m_activeSkillInfoList) text += Format(" m{0}-{1}", move->m_id, move->m_currPPVal);
    return text;
}

// Returns the move that should do the most damage, as a sensible player would choose; null if none does any.
static SkillPtr FindBest(Creature& who, Creature& target) {
    SkillPtr best;
    float most = 0;
    std::string why;
    for (const SkillPtr& move : who.m_activeSkillInfoList) {
        const bool isPhysical = move->m_classType == XwSkillInfo::ClassType::E_PHYSICAL;
        if (move->m_skillPower <= 0 || !move->IsCanBeUsed() || !who.ChooseSkillIsOk(*move, why)) continue;
        const float guard = float(isPhysical ? target.GetCurrPhysicalDefend() : target.GetCurrMagicalDefend());
        const float hurt = move->m_skillPower * move->m_hitRate * float(who.GetCurrDamage(isPhysical)) / guard *
                           XwVNElementCntx::GetElementFactor(who, *move, target) *
                           (who.IsContainElementType(move->m_elementType) ? 1.5f : 1);
        if (hurt > most) {
            most = hurt;
            best = move;
        }
    }
    return best;
}

// Makes the player's choices and writes the log.
class BattleSimPlayer : public Component {
public:
    BattleSim* sim = nullptr;
    Ref<XwBattleEntityManager> flow;
    int tick = 0;
    std::optional<BattleSim::End> end;

    void Listen() {
        using namespace XwMacro;
        Messenger::AddListener(CST_BATTLE_UPDATE_DIALOG, this, &BattleSimPlayer::OnTip);
        Messenger::AddListener(CST_UPDATE_HP, this, &BattleSimPlayer::OnHp);
        Messenger::AddListener(CST_BATTLE_TURN_END, this, &BattleSimPlayer::OnTurnEnd);
        Messenger::AddListener(CST_BATTLE_FINISHED, this, &BattleSimPlayer::OnFinished);
        Messenger::AddListener(CST_BATTLE_CLOSE_SCENE, this, &BattleSimPlayer::OnClosed);
    }

protected:
    void Update() override {
        ++tick;
        if (flow->m_isInSelectingSkill) Choose();
        else if (flow->m_changeVNQueryFlag) Replace();
        else if (Data::now.m_isBatonPass && !m_isPassing) PassOn();
        m_isPassing = Data::now.m_isBatonPass;
    }

private:
    friend class BattleSim;
    void OnTip(const std::string& line, const Ref<Creature>&) { sim->Write(line); }
    void OnHp(int64_t id) {
        for (const auto& who : Data::GetFightingEntityList())
            if (who->GetId() == id)
                sim->Write(Format("{0} {1}/{2}", who->m_characterName, who->GetCurrHp(), who->GetDefaultHp()));
    }
    void OnTurnEnd(int next) {
        sim->turns = next - 1;
        if (!sim->keepsLog) return;
        sim->Write(Format("turn {0} is over: {1}", next - 1, BattleSim::HashState()));
    }
    void OnFinished(bool lost) { end = lost ? BattleSim::LOST : BattleSim::WON; }
    void OnClosed() {
        if (!end) end = Data::now.m_isEscapeBattle ? BattleSim::ESCAPED : BattleSim::STUCK;
    }

    const BattleSim::Command* Next() {
        if (sim->commands.empty() || sim->commands.front().tick > tick) return nullptr;
        m_command = sim->commands.front();
        sim->commands.erase(sim->commands.begin());
        return &m_command;
    }
    static Ref<Creature> Member(int place) {
        return Data::GetSelfPlayerEntity()->m_wavePoolList.at(size_t(place))->m_characterList[0];
    }
    SkillPtr Pick(Creature& who, Creature& target) {
        if (sim->play == BattleSim::AUTOMATIC) return nullptr;
        if (sim->play == BattleSim::HIGHEST_DAMAGE) return FindBest(who, target);
        std::vector<SkillPtr> usable;
        std::string why;
        for (const SkillPtr& move : who.m_activeSkillInfoList)
            if (move->IsCanBeUsed() && who.ChooseSkillIsOk(*move, why)) usable.push_back(move);
        return usable.empty() ? nullptr : usable[size_t(m_dice.Range(0, int(usable.size())))];
    }
    void Choose() {
        const auto& who = XwBattleEntityManager::m_staCurrHeroEntity;
        const BattleSim::Command* command = Next();
        if (command && command->escape) return Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
        if (command && command->switchTo >= 0)
            return Messenger::Broadcast(XwMacro::CST_BATTLE_CHANGE_VN, *Member(command->switchTo));
        if (!command && sim->play == BattleSim::AT_RANDOM && m_dice.Range(0, 6) == 0 &&
            who->CanLeaveBattle(true).empty())
            if (const Ref<Creature> other = AnyOther())
                return Messenger::Broadcast(XwMacro::CST_BATTLE_CHANGE_VN, *other);
        if (command && command->move >= 0)
            who->SetBattleActionInfo(XwBattleActionType::USE_SKILL,
                                     who->m_activeSkillInfoList.at(size_t(command->move)));
        else if (const SkillPtr move = Pick(*who, *XwBattleEntityManager::m_staCurrEnemyEntity))
            who->SetBattleActionInfo(XwBattleActionType::USE_SKILL, move);
        else who->SelectSkillByAuto(XwBattleEntityManager::m_staCurrEnemyEntity);
        Messenger::Broadcast(XwMacro::CST_BATTLE_DO_MANUAL_SKILL, *who);
        Messenger::Broadcast(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL);
    }
    Ref<Creature> AnyOther() {
        const Refs<Creature> left = Data::GetLeftEntityListByCamp(Creature::CampType::E_PLAYER);
        std::vector<Ref<Creature>> others;
        for (const auto& who : left)
            if (who != XwBattleEntityManager::m_staCurrHeroEntity) others.push_back(who);
        return others.empty() ? Ref<Creature>() : others[size_t(m_dice.Range(0, int(others.size())))];
    }
    Ref<Creature> NextOne() {
        const BattleSim::Command* command = Next();
        if (command && command->switchTo >= 0) return Member(command->switchTo);
        if (const Ref<Creature> other = sim->play == BattleSim::AT_RANDOM ? AnyOther() : nullptr) return other;
        return Data::FindUsableWavePool(Data::GetSelfPlayerEntity()->m_wavePoolList)->m_characterList[0];
    }
    void Replace() { flow->ChangeVNQueryConfirmByEntity({}, NextOne(), {}); }
    void PassOn() { Data::ChangeVNByBatonPass(*XwBattleEntityManager::m_staCurrHeroEntity, *NextOne()); }

    RandomStream m_dice{1};
    bool m_isPassing = false;
    BattleSim::Command m_command;
    XW_TEMPLATE(BattleSimPlayer, Component)
};

XW_COMPONENT(BattleSimPlayer)

static XwInstanceItem::Info MakeInfo(const std::vector<Card>& own, const std::vector<Card>& others) {
    XwInstanceItem::Info info;
    info.m_type = XwInstanceType::E_TYPE_NPC;
    info.m_targetName = "对手";
    for (const Card& card : own) info.m_playerCardList.push_back(std::make_shared<Card>(card));
    for (const Card& card : others) info.AddEnemy(card);
    return info;
}
BattleSim::BattleSim(const std::vector<Card>& own, const std::vector<Card>& others, int64_t seed)
    : BattleSim(MakeInfo(own, others), seed) {}

BattleSim::BattleSim(XwInstanceItem::Info info, int64_t seed) {
    info.m_seed = seed;
    Data::m_currInstanceInfo = std::move(info);
    Data::now = {};
    WeatherMgr::Instance->ClearWeather();  // of the previous battle
    m_root = Object::Create("BattleSim");
    m_player = Object::Create("BattleSimPlayer", m_root).Add<BattleSimPlayer>();
    m_player->sim = this;
    m_player->flow = m_root->Add<XwBattleEntityManager>();
    m_player->flow->m_characterLayer = Object::Create("CharacterLayer", m_root);
}
BattleSim::~BattleSim() { Destroy(m_root); }

BattleSim::End BattleSim::Run() {
    m_player->Listen();
    m_player->m_dice = RandomStream(int(Data::m_currInstanceInfo.m_seed));
    m_player->flow->StartBattle();
    while (!m_player->end && m_player->tick < maxTicks) Engine::Frame(frame);
    return m_player->end.value_or(STUCK);
}

void BattleSim::Write(const std::string& line) {
    if (keepsLog) log.push_back(Format("{0} ", m_player->tick) + line);
}

uint64_t BattleSim::HashState() {
    uint64_t hash = 0xcbf29ce484222325;
    for (const auto& side : Data::now.m_playerEntityList)
        for (const auto& pool : side->m_wavePoolList)
            for (const auto& who : pool->m_characterList) hash = Mix(hash, Describe(*who));
    return Mix(hash, std::to_string(XwGameUtils::m_gameRandom->v_seed()));
}
