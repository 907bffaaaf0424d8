#include "XwRoyalPvpEntityMgr.h"

#include "Engine.h"
#include "Log.h"
#include "Messenger.h"
#include "OnReply.h"
#include "PvpKind.h"
#include "TcpLcMgr.h"
#include "Texts.h"
#include "XwBattleEntityManager.h"
#include "XwBullet.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwGameUtils.h"
#include "XwPvpExplain.h"
#include "XwUICharacterBattleSlot.h"
#include "XwUIRoyalSettlement.h"

XW_COMPONENT(XwRoyalPvpEntityMgr)

using Mgr = XwRoyalPvpEntityMgr;
using Data = XwBattleDataMgr;
using Action = XwBattleActionType;
using CampType = XwCharacterEntity::CampType;
using PoolState = XwBattleWavesPool::State;

static void CountDown(bool own) { Messenger::Broadcast(XwMacro::RTP_SHOW_SELF_COUNT_DOWN, own); }

void Mgr::Created() {
    using namespace XwMacro;
    m_self = this;
    GetObject().SetTicking(true);
    Messenger::AddListener(CST_BATTLE_DO_MANUAL_SKILL, this, &Mgr::OnManualSkill);
    Messenger::AddListener(BATTLE_SELECT_TARGET, this, &Mgr::OnSelectTarget);
    Messenger::AddListener(CST_BATTLE_CHANGE_VN, this, &Mgr::OnChangeVN);
    Messenger::AddListener(RTP_OP_TIME_OUT, this, &Mgr::OnTimeRoundOver);
    Messenger::AddListener(CST_BATTLE_AUTO_PLAY, this, &Mgr::OnAutoPlay);
    Messenger::AddListener(CST_BATTLE_DO_ESCAPE, this, &Mgr::Leave);
    Messenger::AddListener(CST_I_AM_DEAD, this, &Mgr::OnCharacterDead);
    Messenger::AddListener(E_REAL_PVP_FORCE_CHANGE_VN, this, &Mgr::OnForceChangeVN);
}

// Not in Created(): the battle screen is created after this component, and must receive the events of the set-up.
void Mgr::Started() {
    BattleInfo& info = Data::m_currInstanceInfo;
    // A fight in the valley has no seed without a teammate. Other servers may send 0 as that of a live fight.
    if (info.m_seed == 0 && Data::IsTeamPve()) info.m_seed = int64_t(Time::Real() * 1000);
    XwGameUtils::CreateGameRandom(info.m_seed);
    try {
        CreateSides();
    } catch (const std::exception& error) {  // a species that only a newer version of the game has
        Log::Error(error.what());
        return Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
    }
    GetReady();
    StartRoutine(&Mgr::Fight);
}

void Mgr::Destroyed() {
    Data::m_battleRewardList.clear();
    Data::now.m_playerEntityList.clear();
    Data::now.m_characterPriorityQ.clear();
    Messenger::Broadcast(XwMacro::CST_CLEAR_AUDIO_AB);
}

void Mgr::GetReady() {
    OnFightMessage(
        [](const PVPReadySC& ready) {
            Data::now.m_isWithOtherClient = !ready.countsPractice;
            m_self->m_isReady = true;
        },
        [] { Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE); });  // refused: the others have begun, or left
    OnFightMessage(&Mgr::OnActions);
    if (!Data::IsTeamPvp()) OnFightMessage(&Mgr::OnOffline);  // in team fights, the server replaces those who left
    TcpLcMgr::SendCmdWaitingRequest(PVPReadyCS{.isReady = true, .countsPractice = true});
}

// ---- The sides

std::vector<Mgr::Seat> Mgr::GetSeats() const {
    std::vector<Seat> seats;
    int team = 0;
    for (const PVPTeam& one : Data::m_currInstanceInfo.m_allPlayerList) {  // the player's own team is the first
        ++team;
        for (const PVPPlayer& player : one.players) seats.push_back({player, team, team});
    }
    return seats;
}

// The player is on the left, the others are in a row on the right.
Vec3 Mgr::GetPlace(int posIndex) const {
    constexpr Vec3 PLACES[] = {{-3.8f, -0.12f, -0.1f}, {3.37f, 0, 1.85f}, {3.77f, 0, 0.65f}, {4.13f, 0, -0.42f}};
    return PLACES[std::clamp(posIndex, 1, 4) - 1];
}

// Creates the sides in the order of their battle indices, so that events reach them in the same order on all clients.
void Mgr::CreateSides() {
    constexpr size_t MAX_SIDES = 4;  // a modified server may send any number
    std::vector<Seat> seats = GetSeats();
    if (seats.size() > MAX_SIDES) seats.resize(MAX_SIDES);
    std::ranges::sort(seats, {}, [](const Seat& seat) { return seat.player.battleIndex; });
    std::vector<Side> sides;
    for (const Seat& seat : seats) {
        const int camp = seat.posIndex == 1 ? CampType::E_PLAYER : CampType::E_ENEMY;
        sides.push_back(XwBattlePlayerEntity::Create(camp, seat.player.battleIndex, m_characterLayer, seat.player.name,
                                                     seat.posIndex));
        Data::AddAndSortPlayerEntity(*sides.back());
        for (size_t i = 0; i + 1 < sides.size(); ++i)
            if (seats[i].team == seat.team) {
                sides[i]->m_teamMatePlayerEntity = sides.back();
                sides.back()->m_teamMatePlayerEntity = sides[i];
            }
    }
    Data::now.m_SelfPos = Data::m_currInstanceInfo.m_teamPvpselfPosIndex = 1;
    Data::Listen();
    for (size_t i = 0; i < seats.size(); ++i) CreatePools(sides[i], seats[i]);
}

void Mgr::CreatePools(const Side& side, const Seat& seat) {
    for (const Card& card : seat.player.defCards) {
        const auto species = XwCharacterDataMgr::GetLocalCharacter(card.cardId);
        if (!species) throw std::runtime_error("there is no species " + std::to_string(card.cardId));
        auto property = XwBattleWaveInfo::Property::CreateFromMem(*species);
        const auto place = side->m_wavePoolList.size();
        if (place < seat.rows.size() && seat.rows[place])
            property.SetAbilityInfo(std::make_shared<Card>(card), *seat.rows[place]);
        else property.SetAbilityInfo(std::make_shared<Card>(card), *species);
        XwCharacterEntity& who =
            Data::CreateCharacter(seat.posIndex, property.m_modelName, side->m_campType, m_characterLayer);
        who.m_prepareCombatPos = GetPlace(seat.posIndex);
        who.GetObject().SetLocalPosition(who.m_prepareCombatPos);
        who.m_playerEntity = side;
        who.m_mastersName = seat.player.name;
        who.SetProperty(property, side->m_campType);

        const auto pool = std::make_shared<XwBattleWavesPool>();
        pool->m_index = int(place);
        pool->m_ownerPlayer = side;
        pool->m_characterList.push_back(who);
        if (who.IsDead()) pool->m_state = PoolState::E_ALL_DEAD;
        side->m_wavePoolList.push_back(pool);
    }
    if (!side->m_wavePoolList.empty()) side->m_currWavePool = side->m_wavePoolList[0];
    Messenger::Broadcast(XwMacro::CST_BATTLE_INIT_VN_LIST, *side, seat.posIndex);
}

Mgr::Creature Mgr::GetPresent(const Side& side) {
    return side && !side->m_currEntityList.empty() ? side->m_currEntityList[0] : Creature();
}
bool Mgr::IsOut(const Side& side) { return !GetPresent(side) && !Data::FindUsableWavePool(side->m_wavePoolList); }
bool Mgr::IsTeamOut(const Side& side) {
    return IsOut(side) && (!side->m_teamMatePlayerEntity || IsOut(side->m_teamMatePlayerEntity));
}

// ---- The fight

Routine Mgr::Fight() {
    co_await Until([this] { return m_isReady; });
    for (const Side& side : Data::Sides(Data::now.m_playerEntityList))
        if (const WavePoolPtr first = Data::FindUsableWavePool(side->m_wavePoolList))
            co_await Enter(first->m_characterList[0]);
    Data::BrocastMsgToAllEntities(XwBattleMsgID::E_BT_BATTLE_START);
    Data::now.m_staBattleStarted = true;
    while (!Data::now.m_staBattleFinished) {
        co_await PlayTurn();
        if (Data::now.m_staBattleFinished) co_return;
        co_await EndTurn();
        co_await ReplaceFallen();
    }
}

Routine Mgr::Enter(Creature who) {
    const Side side = who->m_playerEntity;
    const WavePoolPtr pool = Data::FindWavelPoolByEntity(who);
    side->m_currEntityList.clear();
    side->m_currWavePool = pool;
    pool->m_state = PoolState::E_IN_BATTLE;
    who->DoAppear();
    who->AddToEntityList();
    if (side == GetOwn()) {
        Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_CURR_ENTITY, *who);
        Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_VN_SLOT_STATE, who->m_cardInfo->id,
                             int(XwUICharacterBattleSlot::State::E_BATTLE));
    }
    co_await Until([&who] { return who->IsIdleOrDead(); });
}

Routine Mgr::PlayTurn() {
    if (std::exchange(Data::now.m_delayStartNextRound, false)) co_await Seconds(1.5f);
    for (const Creature& who : Data::GetFightingEntityList()) {
        who->CheckAndResetSubstitute();
        who->m_isSkipThisTurn = false;
        who->StautsNeedSkipRound();
        if (const auto going = who->FindBuffer(XwCharacterBuffer::BuffType::ContinuousSkill)) {
            const SkillPtr move = who->GetSkillInfoById(going->m_info.m_skillId);
            if (move && !move->IsCanBeUsed()) who->RemoveBuffer(XwCharacterBuffer::BuffType::ContinuousSkill);
        }
    }
    Ask();
    co_await Until([this] { return CanExecuteDecisions(); });
    StopAsking();  // the server may have gone on without the player
    Messenger::Broadcast(XwMacro::RTP_SHOW_OPPONENT_COUNT_DOWN, false);
    const PVPRoundActionsSC decisions = m_actions.front();
    m_actions.pop_front();
    if (RemovePlayers(decisions.indexes)) co_return;
    Run(decisions);
    Data::SortAttacksQueue();
    Data::TurnStartProc();
    co_await Seconds(0.1f);
    co_await RunQueue();
}

// Whether the decisions of all players are there, and all fainted creatures have disappeared. Until then, these still
// affect others, and since some clients receive the decisions earlier than others, the fights would differ.
bool Mgr::CanExecuteDecisions() const {
    const auto isFalling = [](const Creature& who) {
        return who->m_battleState == XwEntityBattleState::E_DEAD && who->GetObject().IsSelfActive();
    };
    return !m_actions.empty() && std::ranges::none_of(Data::now.m_playerEntityList, [&](const Side& side) {
        return std::ranges::any_of(side->GetAllEntities(), isFalling);
    });
}

void Mgr::Run(const PVPRoundActionsSC& decisions) {
    auto& queue = Data::now.m_characterPriorityQ;
    queue.clear();
    for (const PVPAction& action : decisions.actions) {
        const Side side = Data::GetPlayerEntityByBattleIndex(action.actionBattleIndex);
        const Creature who = GetPresent(side);
        if (!who) continue;
        Creature newcomer;
        if (action.type == Action::CHANGE_VN)
            for (const Creature& one : side->GetAllEntities())
                if (one->m_cardInfo->id == action.cardId && !one->IsDead() && one != who) newcomer = one;
        if (action.type != Action::USE_SKILL) who->SetCurrUseSkillInfo(nullptr);
        side->SetBattleCmdInfo(action.type, action.skillId, who, newcomer);
        if (action.type == Action::USE_SKILL) {
            const SkillPtr& move = who->m_currUseSkillInfo;  // another move if the chosen one can't be used now
            side->m_targetList =
                move && move->m_id != action.skillId ? ChooseTargets(*who) : action.targetBattleIndexes;
            who->SetTargetList(side->GetTargetEntityList());
        }
        // A modified server may send many decisions for one side, and sorting the queue compares each with all others.
        if (!who->m_isSkipThisTurn && !std::ranges::count(queue, side)) queue.push_back(side);
    }
}

Routine Mgr::RunQueue() {
    while (!Data::IsCharacterQueueEmpty()) {
        const Side side = Data::now.m_characterPriorityQ[0];
        side->m_isProcessingAction = side->m_hadDoThisAction = true;
        m_currOperation = side->m_battleIndex;
        Act(side);
        co_await Until([&, this] {
            const auto& queue = Data::now.m_characterPriorityQ;
            return m_switches == 0 && std::ranges::find(queue, side) == queue.end();
        });
    }
}

void Mgr::Act(const Side& side) {
    const Creature who = GetPresent(side), newcomer = side->m_changeCharacterEntity;
    if (side->m_battleActionType == Action::USE_SKILL && who && who->m_currUseSkillInfo) return who->DoBattleAction();
    if (side->m_battleActionType == Action::CHANGE_VN && newcomer)
        return void(StartRoutine(&Mgr::ChangeCharacter, who, newcomer, false));
    side->m_isChangeFinished = true;
    Data::RemoveAttackerQueueByEntity(side);
}

bool Mgr::IsIdle() const {
    return m_switches == 0 && !Data::now.m_waitingForTurnEnd && !m_characterLayer->GetBelow<XwBullet>() &&
           std::ranges::all_of(Data::GetFightingEntityList(), [](const Creature& who) { return who->IsIdle(); });
}

Routine Mgr::EndTurn() {
    co_await Until([this] { return IsIdle(); });
    Data::now.m_characterPriorityQ.clear();
    Messenger::Broadcast(XwMacro::CST_BATTLE_TURN_END, Data::now.m_staTurnCount);
    co_await Until([this] { return IsIdle(); });
    co_await Seconds(0.5f);
}

// All players choose replacements for their fainted creatures. This is repeated if a replacement faints immediately,
// for example in a trap.
Routine Mgr::ReplaceFallen() {
    bool isComplete = false;
    while (!isComplete) {
        for (const Side& side : Data::now.m_playerEntityList)
            if (!GetPresent(side) && side->m_currWavePool) side->m_currWavePool->m_state = PoolState::E_ALL_DEAD;
        const bool isOver = IsOver();
        PVPActionCS report{.type = Action::TURN_END, .killed = std::exchange(m_roundKilleds, {})};
        const Side own = GetOwn();
        if (!isOver && own && !GetPresent(own) && !IsOut(own)) {
            m_replacement = nullptr;
            m_asks = NEXT_ONE;
            if (!Data::GetIsAutoPlay()) Messenger::Broadcast(XwMacro::MSG_PLAYER_CHANGE_PET, true);
            CountDown(true);
            if (Data::GetIsAutoPlay()) OnTimeRoundOver();
            co_await Until([this] { return bool(m_replacement); });
            Messenger::Broadcast(XwMacro::MSG_PLAYER_CHNAGE_PET_END);
            report.cardId = m_replacement->m_cardInfo->id;
        }
        SendDecision(report);
        if (isOver) {
            End(!own || IsTeamOut(own));
            co_return;
        }
        if (!own || (IsOut(own) && Data::m_currInstanceInfo.m_IsSD)) {
            LoseEarly(report.killed);
            co_await Seconds(1);       // until the report is sent
            TcpLcMgr::CloseNetwork();  // other servers would go on waiting for this player's decisions
            co_return;
        }
        co_await Until([this] { return CanExecuteDecisions(); });
        const PVPRoundActionsSC decisions = m_actions.front();
        m_actions.pop_front();
        if (RemovePlayers(decisions.indexes)) co_return;
        for (const PVPAction& action : decisions.actions)
            if (const Side side = Data::GetPlayerEntityByBattleIndex(action.actionBattleIndex);
                side && !GetPresent(side))
                if (const WavePoolPtr next = Data::FindUsableWavePool(side->m_wavePoolList, action.cardId))
                    co_await Enter(next->m_characterList[0]);
        isComplete = std::ranges::none_of(Data::now.m_playerEntityList,
                                          [](const Side& side) { return !GetPresent(side) && !IsOut(side); });
    }
}

// ---- The end

bool Mgr::IsOver() const {
    const auto out = std::ranges::count_if(Data::now.m_playerEntityList, &Mgr::IsOut);
    const auto sides = std::ssize(Data::now.m_playerEntityList);
    return Data::m_currInstanceInfo.m_IsSD ? out + 1 >= sides : out > 0 || sides < 2;
}

void Mgr::End(bool lost) {
    Data::now.m_staBattleFinished = true;
    Data::now.m_staBattleStarted = false;
    Messenger::Broadcast(XwMacro::RTP_HIDE_COUNT_DOWN);
    Messenger::Broadcast(XwMacro::CST_BATTLE_FINISHED, lost);
    AskForResult(lost);
}
void Mgr::AskForResult(bool) { XwUIRoyalSettlement::Await(); }

// The player has lost, and the others go on. The player's place is certain by now: behind all sides that have creatures
// left, and behind those with a lower battle index that have lost their last creature in the same turn.
void Mgr::LoseEarly(const rec::List<PVPRoundKilled>& killed) {
    const auto& info = Data::m_currInstanceInfo;
    size_t place = 0;
    for (const Side& side : Data::now.m_playerEntityList)
        place += !IsOut(side) || (side->m_battleIndex < info.m_playerStandPos &&
                                  std::ranges::count(killed, side->m_battleIndex, &PVPRoundKilled::targetBattleIndex));
    const int gain = place < info.m_dmScores.size() ? info.m_dmScores[place] : 0;
    constexpr int POINTS_PER_KILL = 10;  // points per defeated creature, as on the server
    for (const PVPTeam& team : info.m_allPlayerList)
        for (const PVPPlayer& player : team.players)
            if (player.battleIndex == info.m_playerStandPos)
                XwUIRoyalSettlement::Show(
                    {{.playerId = player.playerId,
                      .name = player.name,
                      .level = player.level,
                      .iconUrl = player.iconUrl,
                      .gainScore = gain,
                      .score = player.score,
                      .index = player.battleIndex,
                      .result = PvpResult::LOST,
                      .killedNum = m_kills,
                      .dan = std::min(player.pvpLevel, XwPvpExplain::GetRankOf(player.score + gain)),
                      .battleScore = m_kills * POINTS_PER_KILL}});
    Data::now.m_staBattleFinished = true;
    Messenger::Broadcast(XwMacro::RTP_HIDE_COUNT_DOWN);
    Messenger::Broadcast(XwMacro::CST_BATTLE_FINISHED, true);
}

void Mgr::Leave(int) {
    TcpLcMgr::CloseNetwork();
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
}
