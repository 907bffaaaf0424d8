#include "BattleSim.h"

#include "BattleRules.h"
#include "Engine.h"
#include "Format.h"
#include "Messenger.h"
#include "RandomStream.h"
#include "WeatherMgr.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwGameUtils.h"
#include "XwInstanceItem.h"
#include "XwSkillInfo_SkillId.h"
#include "XwVNElementCntx.h"

using namespace BattleRules;
using Data = XwBattleDataMgr;

static uint64_t Mix(uint64_t hash, std::string_view text) {
    for (const char letter : text) hash = (hash ^ uint8_t(letter)) * 0x100000001b3;
    return hash;
}

// Everything about a creature that influences the next turn.
static std::string Describe(const Creature& who) {
    std::string text = Format("{0}:{1}/{2} {3} {4}", who.m_characterName, who.GetCurrHp(), who.GetDefaultHp(),
                              who.GetCharacteristicId(), who.m_battleState);
    for (const Stat stat : {Atk, Def, SpA, SpD, Spe, Crit, Acc, Eva}) text += Format(" {0}", who.GetStage(stat));
    for (const auto& status : who.m_buffList)
        text += Format(" b{0}-{1}", status->m_info.m_buffType, status->m_turnCount);
    for (const SkillPtr& move : who.m_activeSkillInfoList) text += Format(" m{0}-{1}", move->m_id, move->m_currPPVal);
    return text;
}

struct Blow {
    SkillPtr move;    // null if no move does any damage
    float power = 0;  // only comparable with that of other blows
};

// Returns the move that should do the most damage, as a sensible player would choose.
static Blow FindBest(Creature& who, Creature& target) {
    Blow best;
    std::string why;
    for (const SkillPtr& move : who.m_activeSkillInfoList) {
        const bool isPhysical = move->m_classType == XwSkillInfo::ClassType::E_PHYSICAL;
        if (move->m_skillPower <= 0 || !move->IsCanBeUsed() || !who.ChooseSkillIsOk(*move, why)) continue;
        const float guard = float(isPhysical ? target.GetCurrPhysicalDefend() : target.GetCurrMagicalDefend());
        const float hurt = move->m_skillPower * move->m_hitRate * float(who.GetCurrDamage(isPhysical)) / guard *
                           XwVNElementCntx::GetElementFactor(who, *move, target) *
                           (who.IsContainElementType(move->m_elementType) ? 1.5f : 1);
        if (hurt > best.power) best = {move, hurt};
    }
    return best;
}

// Returns how well a creature suits against an opponent: more than 1 if it should win.
static float Rate(Creature& who, Creature& opponent) {
    const auto level = [](const Creature& one) { return float(one.m_cardInfo->level + 5); };
    const auto endures = [](const Creature& one, const Blow& blow) {
        return float(one.GetCurrHp()) / (blow.power + 1);
    };
    return level(who) / level(opponent) * endures(who, FindBest(opponent, who)) /
           std::max(endures(opponent, FindBest(who, opponent)), 0.001f);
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
        if (sim->play != BattleSim::AT_RANDOM) return FindBest(who, target).move;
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
        if (!command && sim->play == BattleSim::AT_RANDOM && m_dice.Range(0, 6) == 0 && who->CanLeaveBattle().empty())
            if (const Ref<Creature> other = AnyOther())
                return Messenger::Broadcast(XwMacro::CST_BATTLE_CHANGE_VN, *other);
        if (!command && sim->play == BattleSim::THOUGHTFUL &&
            (UseMedicine(*who) || MakeWay(*who, *XwBattleEntityManager::m_staCurrEnemyEntity)))
            return;
        if (command && command->move >= 0)
            who->SetBattleActionInfo(XwBattleActionType::USE_SKILL,
                                     who->m_activeSkillInfoList.at(size_t(command->move)));
        else if (const SkillPtr move = Pick(*who, *XwBattleEntityManager::m_staCurrEnemyEntity))
            who->SetBattleActionInfo(XwBattleActionType::USE_SKILL, move);
        else who->SelectSkillByAuto(XwBattleEntityManager::m_staCurrEnemyEntity);
        Messenger::Broadcast(XwMacro::CST_BATTLE_DO_MANUAL_SKILL, *who);
        Messenger::Broadcast(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL);
    }

    // ---- A thoughtful player
    // The opponent can't be hit in this turn: it is on a roof or in a cellar, or will hide under the table again.
    static bool IsOutOfReach(const Creature& opponent) {
        constexpr int HIDE = XwSkillInfo::SkillId::Protect;
        const auto& used = opponent.m_historySkillList;
        return opponent.IsExistBuffer(Status::Fly) || opponent.IsExistBuffer(Status::Dig) ||
               (opponent.GetSkillInfoById(HIDE) && (used.empty() || used.back().UseSkillId != HIDE));
    }
    bool UseMedicine(Creature& who) {
        constexpr float LOW = 0.35f, LOW_IN_A_PAUSE = 0.6f, HEALS = 0.5f, WORTH_A_CURE = 0.5f;  // shares of full health
        const Creature& opponent = *XwBattleEntityManager::m_staCurrEnemyEntity;
        const float health = who.HpPercent();
        const int ailment = who.FindExpceptionDebufferType();
        if (sim->medicine < 1) return false;
        if (ailment && m_cures > 0 && (health > WORTH_A_CURE || OneOf(ailment, Status::Sleep, Status::Freeze))) {
            --m_cures;
            who.RemoveBuffer(ailment);
        } else if (health < (IsOutOfReach(opponent) ? LOW_IN_A_PAUSE : LOW)) {
            who.AddCurrHp(double(who.GetDefaultHp()) * HEALS);
        } else return false;
        --sim->medicine;
        who.m_playerEntity->SetBattleCmdInfo(XwBattleActionType::USE_ITEM, -1, who, {});
        Messenger::Broadcast(XwMacro::BATTLE_PLAYER_SKIP_THIS_TURN);
        Messenger::Broadcast(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL);
        return true;
    }
    // Switches if another creature suits much better, or if leaving ends a status.
    bool MakeWay(Creature& who, Creature& opponent) {
        constexpr float MUCH_BETTER = 1.8f, BETTER = 1.2f, GOOD_ENOUGH = 0.6f;
        const auto song = who.FindBuffer(Status::PerishSong);
        const bool isNew = m_opponent != Ref<Creature>(opponent);
        const bool isLastTurn = song && song->m_durationTurn - song->m_turnCount <= 1;
        const bool mustLeave =
            isLastTurn ||
            (!m_hasMadeWay && (who.IsExistBuffer(Status::LeechSeed) || who.IsExistBuffer(Status::Confused)));
        m_opponent = opponent;
        m_hasMadeWay = false;
        if (!isNew && !mustLeave && !IsOutOfReach(opponent)) return false;
        const float least = isLastTurn  ? 0
                            : mustLeave ? GOOD_ENOUGH
                                        : std::max(GOOD_ENOUGH, Rate(who, opponent) * (isNew ? MUCH_BETTER : BETTER));
        const Ref<Creature> other = FindSuited(opponent, who, least);
        if (!other || !who.CanLeaveBattle().empty()) return false;
        m_hasMadeWay = true;
        Messenger::Broadcast(XwMacro::CST_BATTLE_CHANGE_VN, *other);
        return true;
    }
    static Ref<Creature> FindSuited(Creature& opponent, const Ref<Creature>& except, float least) {
        Ref<Creature> best;
        for (const auto& who : Data::GetLeftEntityListByCamp(Creature::CampType::E_PLAYER)) {
            if (who == except) continue;
            if (const float rate = Rate(*who, opponent); rate > least) {
                least = rate;
                best = who;
            }
        }
        return best;
    }
    int m_cures = 3;  // so that some of the medicine is left to heal
    Ref<Creature> m_opponent;
    bool m_hasMadeWay = false;  // in the last turn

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
        if (sim->play == BattleSim::THOUGHTFUL)
            if (const auto other = FindSuited(*XwBattleEntityManager::m_staCurrEnemyEntity, {}, 0)) return other;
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
    Data::m_staIsAutoPlay = false;         // may be on since a fight on the screen; here, BattleSimPlayer chooses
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
