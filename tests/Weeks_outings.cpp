// The chores of Weeks.h that lead away from home: to champions, wild creatures, and fights with other players, which
// are played in the game's own windows.
#include "CombatPlatformWindow.h"
#include "KitWidgets.h"
#include "Limits.h"
#include "OldDoor.h"
#include "OpenUIStyle.h"
#include "Pvp.h"
#include "Weeks.h"
#include "XwChampionLoadMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCreateTeamPanel.h"
#include "XwDupMgr.h"
#include "XwInstanceDataMgr.h"
#include "XwInstanceItem.h"
#include "XwJdlsWindow.h"
#include "XwPVPRoadMuseumWindow.h"
#include "XwPeakPvpWindow.h"
#include "XwRealPvpWindow.h"
#include "XwUIDataMgr.h"
#include "XwUITeamPvpWindow.h"
#include "XwUIWindowMgr.h"
#include "balance_battle.h"
#include "errand.h"
#include "long_stairs.h"
#include "named_currencies.h"
#include "named_items.h"
#include "named_places.h"
#include "old_door.h"
#include "old_door_tables.h"
#include "property_root.h"
#include "road_museum_tables.h"
#include "send_task_root.h"
#include "treasure_hunt.h"
#include "treasure_hunt_tables.h"
#include "two_player_team_pvp.h"
#include "valley_for_two.h"

namespace {

std::string List(const std::vector<Card>& creatures) {  // in the format of line-ups
    std::string ids;
    for (size_t i = 0; i < std::max<size_t>(6, creatures.size()); ++i)
        ids += (i ? "," : "") + std::to_string(i < creatures.size() ? creatures[i].id : CreatureId());
    return ids;
}

// ---- Against NPCs and wild creatures. Not every day, to keep the test short.

void CatchInTheZone(Weeks& w) {
    if (w.day % 2) return;
    if (!w.me.CountItem(Named::ZONE_TICKET) && w.me.CountItem(Player::CRYSTAL) > 300)
        w.Ask(HuntingTicketBuyCS{.id = Named::ZONE_TICKET, .num = 1});
    if (w.me.CountItem(Named::ZONE_TICKET)) w.LookInGrass(6, CatchingZone::ZONE);
    w.Ask(ExitHuntingCS{});
    w.Ask(EnterSceneCS{});
    w.Shop<HuntingShopCS, HuntingShopSC, HuntingShopBuyCS>(Named::ZONE_BEAN, 3);
}

// Starts at the first floor, and uses the six strongest creatures that still have health.
void Climb(Weeks& w) {
    using Expedition = XwChampionLoadMgr;
    constexpr size_t TEAM = 6;
    if (w.day % 4) return;
    w.Ask(GetChampionInfoCS{});
    if (Expedition::m_info.lastPassId) w.Ask(ResetChampionCS{});
    for (bool isWon = true; isWon && !Expedition::mChampionTarget.defCards.empty();) {
        std::vector<Card> fit;
        for (const Card& card : Expedition::m_info.alivePet)
            if (card.hp > 0) fit.push_back(card);
        std::ranges::stable_sort(fit, std::greater(), &Card::level);
        fit.resize(std::min(fit.size(), TEAM));
        const int floor = Expedition::m_info.lastPassId + 1;
        w.Ask(UpdateMyChampionFormationCS{.formation = Formation{.info = List(fit)}});
        if (!w.Ask(EnterChampionBattleCS{.enterId = floor})) return;
        XwInstanceItem::Info info{
            .m_id = floor, .m_type = XwInstanceType::E_CHAMPION, .m_playerCardList = Expedition::GetLineUp()};
        for (const Card& card : Expedition::mChampionTarget.defCards) info.AddEnemy(card);
        isWon = w.Win(std::move(info));
        if (isWon) w.Use(ChampionOpenBoxCS{.boxId = floor});
    }
}
void WalkUpTheStairs(Weeks& w) {
    w.Go(Named::LONG_STAIRS);
    Climb(w);
    const auto chests = w.Get<GetChampionInfoSC>(GetChampionInfoCS{}).rewardStatus;
    for (size_t i = 0; i < chests.size(); ++i)
        if (!chests[i]) w.Use(GetChampionChestsCS{.chestId = int(i) + 1});
    w.Shop<ChampionShopCS, ChampionShopSC, ChampionShopBuyItemCS>(0);
}

// Goes down to the deepest floors so far, or a little deeper.
void OpenTheOldDoor(Weeks& w) {
    enum { LOOK, REWARD };
    if (w.day % 2) return;
    const auto& keys = GetTable<XwPropertyInfo>("Property").m_KeyUpgradeList;
    const int deepest = w.Get<DogzTrialInfoSC>(DogzTrialInfoCS{}).historyMaxFloor / Limits::FLOORS_PER_DOOR_KEY + 1;
    if (w.me.CountItem(keys[0].m_keyId) && w.me.CountItem(Player::CRYSTAL) > 500)
        w.Ask(DogzTrialKeyCS{.itemId = keys[0].m_keyId, .floor = deepest, .num = 1});
    int best = 0;
    for (const XwKeyUpgradeData& key : keys)
        if (w.me.CountItem(key.m_keyId)) best = key.m_keyId;
    if (!best || !w.Ask(DogzTrialStartBattleCS{.itemId = best})) return;
    const auto trial = w.answer.Read<DogzTrialStartBattleSC>();
    XwInstanceItem::Info info{.m_type = XwInstanceType::E_TYPE_MYTHICAL};
    info.m_isFullHpAndState = true;
    for (const Enemy& enemy : trial.enemy)
        info.AddEnemy(
            XwCharacterDataMgr::CreateAniamlTrialCardInfo(enemy, XwCharacterDataMgr::GetLocalEnemyInfo(enemy.enemyId)));
    if (!w.Win(std::move(info))) return;
    w.Ask(DogzTrialAwardCS{.type = LOOK});
    w.Use(DogzTrialAwardCS{.type = REWARD});
}

void OpenChestsForStars(Weeks& w) {
    for (const Chapter& chapter : rec::List<Chapter>(XwInstanceDataMgr::m_pbChapterList.chapters)) {
        const bool taken[] = {chapter.receivedReward1, chapter.receivedReward2, chapter.receivedReward3};
        for (int i = 0; i < 3; ++i)
            if (!taken[i] && !w.Use(ReceiveChapterRewardCS{.chapterId = chapter.id, .step = i + 1})) break;
    }
}

// ---- Errands and beans

void SendOnErrands(Weeks& w) {
    enum { AWAY, BACK, FAILED, OPEN, DONE };
    constexpr size_t PARTY = 3;
    w.Ask(requestSendTaskInfoCS{});
    const auto look = [&] { return w.GetLatest<requestSendTaskInfoSC>().sendTaskInfos; };
    for (const SendTaskInfo& errand : look())
        if (errand.state == BACK) w.Use(getSendTaskRewardCS{.sendTaskId = errand.sendTaskId});
    for (const SendTaskInfo& errand : look())
        if (errand.state == FAILED || errand.state == DONE) w.Ask(refreshSendTaskCS{.sendTaskId = errand.sendTaskId});
    w.onErrands.clear();
    for (const SendTaskInfo& errand : look()) {
        startSendTaskCS start{.sendTaskId = errand.sendTaskId};
        for (const Card& card : w.Strongest())
            if (errand.state == OPEN && start.cardIdList.size() < PARTY && w.IsIdle(card))
                start.cardIdList.push_back(card.id);
        if (!start.cardIdList.empty() && !w.Ask(start)) break;
        for (const Card& card : errand.cards) w.onErrands.insert(card.id);
        w.onErrands.insert(start.cardIdList.begin(), start.cardIdList.end());
    }
}

void DigForTreasures(Weeks& w) {
    enum { CHEST = 1, BATTLE, SHOP };
    constexpr int SPARE = 6;
    const auto& rules = *GetTable<XwLocalSceneInfo>("scene").m_treasureCntx;
    const auto& beans = GetTable<XwSendInfo>("SendTask").m_TreasureLevelList;
    if (w.me.CountItem(beans[0].m_itemId) >= SPARE) w.Ask(TreasureUpgradeCS{.itemId = beans[0].m_itemId});
    for (const XwTreasureLevelData& bean : beans | std::views::reverse)
        while (w.me.CountItem(bean.m_itemId)) {
            if (w.Get<GetTreasureInfoSC>(GetTreasureInfoCS{}).info->processNum >= Limits::FINDS_PER_BOX)
                w.Use(TreasureRewardBoxCS{});
            if (!w.Ask(UseTreasureInfoCS{.itemId = bean.m_itemId})) return;
            const auto place = w.answer.Read<UseTreasureInfoSC>();
            w.Go(FindRow(rules.m_areaInfoList, &XwLocalTreasureCntx::AreaInfo::m_pointId, place.treasurePointPosId)
                     ->m_mapId);
            if (!w.Use(TreasureEventCS{})) return;
            const auto event =
                FindRow(rules.m_eventInfoList, &XwLocalTreasureCntx::EventInfo::m_eventId, place.eventId);
            if (event->m_eventType == BATTLE) {
                XwInstanceItem::Info info{.m_type = XwInstanceType::E_TREASURE_BATTLE};
                info.AddEnemy(event->m_enemyId, {.personalityId = 1, .gender = 1});
                if (w.Win(std::move(info))) w.CountSuccess();
            }
            if (event->m_eventType == SHOP)
                for (const ShopItem& goods : w.answer.Read<TreasureEventSC>().items)
                    if (goods.discountPrice * 4 < w.me.CountItem(Player::GOLD)) {
                        w.Use(TreasureShopCS{.itemId = goods.itemId, .itemNum = 1});
                        break;
                    }
        }
}

// ---- With other players, in the game's windows. That is slow, so each kind of fight is played on one day only, soon
// after it opens.

void Press(Weeks& w, const std::string& text) {  // even if something covers the button
    for (const auto& object : w.Find("*"))
        if (const auto label = object->Get<KitLabel>(); label && label->GetText() == text)
            if (const auto button = label->GetObject().GetAbove<KitBox>()) {
                button->Click();
                return w.Settle();
            }
    test::Fail(__FILE__, __LINE__, "no label shows \"" + text + "\"");
}
void Open(Weeks& w, void (*window)()) {
    XwUIWindowMgr::SharedInstance()->CloseAll();
    window();
    w.Settle();
}
void FightOn(Weeks& w, const std::function<bool()>& isOver) {
    w.FightUntil(isOver);
    w.Poll();
    w.WaitFor([&] { return w.ShowsText("BATTLE_RS_BACK"); });
    Press(w, Text("BATTLE_RS_BACK"));
    w.WaitFor([] { return !Weeks::InBattle(); });
    ++w.fights;
    w.CountSuccess();
}
void Search(Weeks& w, PvpKind kind, const char* button = "PVP_SEARCH") {
    Press(w, Text(button));
    w.Poll();
    const auto count = [&] { return GetSeason(w.server.player, kind).fights; };
    FightOn(w, [&, before = count()] {  // friendly fights aren't counted
        return kind == FRIENDLY ? w.ShowsText("BATTLE_RS_BACK") : count() > before;
    });
}

void LineUp(Weeks& w, TeamType type, size_t creatures, const rec::List<int>& elements = {}) {
    const auto suits = [&](const Card& card) {
        const auto& species = w.Species(card);
        return elements.empty() || std::ranges::count(elements, species.m_elementType1) ||
               std::ranges::count(elements, species.m_elementType2);
    };
    auto team = w.Strongest();
    std::erase_if(team, std::not_fn(suits));
    team.resize(std::min(team.size(), creatures));
    w.Ask(UpdateFormationCS{.formations = {{.type = type, .info = List(team)}}});
}
template <PvpKind KIND, int AFTER, TeamType LINE_UP, int CREATURES, void (*WINDOW)()>
void FightOthers(Weeks& w) {
    if (!w.IsDay(AFTER)) return;
    LineUp(w, LINE_UP, CREATURES);
    Open(w, WINDOW);
    Search(w, KIND);
}
template <OpenUIStyle PLACE>
void GoTo() {
    XwUIDataMgr::OpenUI(PLACE);
}

void FightInYard(Weeks& w) {
    if (!w.IsDay(3)) return;
    const int today = w.Get<GetGymInfo>(GetGymInfoCS{}).gymId;
    LineUp(
        w, TeamType::E_TYPE_ROAD_MUSEUM_PVP, 3,
        FindRow(GetTable<XwLocalRoadMuseumInfo>("roadMuseum").m_RoadMuseum, &XwLocalRoadMuseum::m_RoadMuseumId, today)
            ->m_Element);
    Open(w, &XwPVPRoadMuseumWindow::Create);
    Press(w, Text("ROAD_MUSEUM_JOIN"));
    Search(w, GYM);
}
void FightInRing(Weeks& w) {
    if (!w.IsDay(1)) return;
    LineUp(w, TeamType::E_TYPE_REAL_PVP, 3);
    Open(w, &CombatPlatformWindow::CreateCombatPlatformHallWin);
    Press(w, "晒谷场");
    Search(w, FRIENDLY, "TEAM_PVP_READY");
}
void FightAsTwo(Weeks& w) {
    constexpr int FRIEND = 900003;
    if (!w.IsDay(6)) return;
    LineUp(w, TeamType::E_TYPE_TEAM_PVP, 4);
    Open(w, &XwUITeamPvpWindow::OpenWindowReq);
    w.Ask(Team2PInviteCS{.id = FRIEND});
    w.Poll();
    w.Poll();
    Search(w, TEAM);
}
void FightWithBorrowed(Weeks& w) {
    constexpr int PLACES = 6, OPENS = 10;
    if (!w.IsDay(5) || !w.Ask(BuyBalanceBattleCS{})) return;
    w.WaitUntil(OPENS);
    w.Ask(GetRandomCardListInfoCS{});
    for (int place = 0; place < PLACES; ++place) w.Ask(SelectCardCS{.groupId = place, .cardIndex = w.day % 3});
    Open(w, &XwJdlsWindow::CreatWindow);
    Press(w, Text("PVP_SEARCH"));
    w.Poll();
    FightOn(w, [&] {
        const BalanceBattleInfo& run = *w.server.player.Get<BalanceBattleInfoSC>().info;
        return run.winNum + run.defeatNum > 0;
    });
    w.Ask(EndBalanceBattleCS{});
    w.Use(GetBalanceBattleRewardCS{});
}

// Fights at the highest open difficulty once a week; on other days skips through the one below.
void GoToTheValley(Weeks& w) {
    const auto look = [&] { return w.Get<DoubleZoneInfoSC>(DoubleZoneInfoCS{}).infos.at(0); };
    LineUp(w, TeamType::E_TYPE_TEAM_PVE, 3);
    const int open = look().diff;
    if (open > 1 && w.day % 7) w.Use(DoubleZoneSweepCS{.checkPointId = Named::VALLEY_FOR_TWO, .diff = open - 1});
    else
        for (const XwLocalNpc* boss : XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO)) {
            const auto isBeaten = [&] { return std::ranges::count(look().npcIds, boss->m_id) > 0; };
            if (isBeaten()) continue;
            Open(w, &XwCreateTeamPanel::CreateWin);
            XwDupMgr::OnDupPVEBattle(boss->m_id, open);
            w.WaitFor([] { return Weeks::InBattle(); });
            FightOn(w, [&] { return w.ShowsText("BATTLE_RS_BACK"); });
            if (!isBeaten()) break;
        }
    for (const int boss : look().npcIds) w.Use(DoubleZoneBoxRewardCS{.id = boss});
    w.Use(DoubleZoneBoxRewardCS{.id = Named::VALLEY_FOR_TWO});
}

}  // namespace

std::vector<Chore> GetChoresAwayFromHome() {
    using enum OpenUIStyle;
    return {
        {SystemType::E_HUNTING, "", &CatchInTheZone},
        {SystemType::E_CHAMPION_ROAD, "", &WalkUpTheStairs},
        {SystemType::E_OLD_DOOR, "", &OpenTheOldDoor},
        {SystemType::E_TRAINING, "chests for stars", &OpenChestsForStars},
        {SystemType::E_ERRANDS, "", &SendOnErrands, true},
        {SystemType::E_TREASURE_HUNT, "", &DigForTreasures},
        {SystemType::E_DOUBLE_DUP, "", &GoToTheValley, true},
        {SystemType::E_PVP, "", &FightOthers<REAL, 0, TeamType::E_TYPE_REAL_PVP, 3, &XwRealPvpWindow::Create>},
        {SystemType::E_HUANGJIA_ID, "", &FightOthers<ROYAL, 2, TeamType::E_TYPE_RoYAL, 3, &GoTo<OPENUI_ROYAL>>},
        {SystemType::E_LAST_STANDING, "",
         &FightOthers<LAST_STANDING, 3, TeamType::E_TYPE_RoYAL_SD, 3, &GoTo<OPENUI_XZDD>>},
        {SystemType::E_PEAK_PVP, "", &FightOthers<PEAK, 4, TeamType::E_TYPE_PREAK, 9, &XwPeakPvpWindow::CreatWindow>},
        {SystemType::E_DAOGUANG_ID, "", &FightInYard},
        {SystemType::E_CHALLENGE_HALL, "", &FightInRing},
        {SystemType::E_TEAM_PVP, "", &FightAsTwo},
        {SystemType::E_BALANCE_BATTLE, "", &FightWithBorrowed},
        {SystemType::E_PVP, "medals' shop",
         [](Weeks& w) { w.Shop<PvpShopCS, PvpShopSC, PvpShopBuyItemCS>(Named::SPARRING_TOKEN, 3); }},
    };
}
