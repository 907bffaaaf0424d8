// Numbers, texts and lists that no server of ours sends. A friend's server may have been modified to stop the game.
#include <climits>

#include "Awakening.h"
#include "CombatPlatformRoomWindow.h"
#include "Fighter.h"
#include "KitQuad.h"
#include "KitSprite.h"
#include "MountWindow.h"
#include "PixelSceneMgr.h"
#include "ProtocolId.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "Test.h"
#include "UnionWar.h"
#include "Watchdog.h"
#include "World.h"
#include "XwChampionLoadMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwFaceText.h"
#include "XwInteractionDataMgr.h"
#include "XwMailbox.h"
#include "XwPlayer.h"
#include "XwSceneNpcInfo.h"
#include "XwTaskDataMgr.h"
#include "XwTaskItem.h"
#include "XwUserAccountUpgradeWindow.h"
#include "ZSkillWin.h"
#include "backpack.h"
#include "combat_platform.h"
#include "friend_fights.h"
#include "guild.h"
#include "guild_guardians.h"
#include "guild_skills.h"
#include "guild_war.h"
#include "item_tables.h"
#include "long_stairs.h"
#include "mounts.h"
#include "named_creatures.h"
#include "named_places.h"
#include "player_account.h"
#include "task_tables.h"
#include "theme_creatures.h"
#include "valley_for_two.h"

namespace {

struct Trick {
    const char* name;
    void (*play)(Show& show);
};

// Sends the player this creature.
Card& Own(Show& show, Card card) {
    card.id = 1;
    show.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {card}});
    show.Poll();
    return *XwCharacterDataMgr::GetPbCard(1);
}

const Trick TRICKS[] = {
    {"thousands of players in the valley for two",
     [](Show& show) {
         constexpr int BOSS = 110380001;
         DoubleZoneChallengeSC fight{.id = BOSS, .diff = 5, .sharedFight = 7};
         fight.players.resize(rec::MAX_ROWS);
         fight.players[0] = {.playerId = show.player.info.id};
         show.player.Push(fight);
         show.Poll();
         CHECK(show.Until([] { return FightingGame::InBattle(); }));
         show.Frames(10);
     }},
    {"a great move of a negative grade",
     [](Show& show) {
         Card fox = SampleCreature(Named::BONFIRE_FOX, 40);
         fox.zSkillGrade = INT_MIN;
         Own(show, fox);
         ZSkillWin::CreatWindow(XwCharacterDataMgr::GetPbCard(1));
         show.ExpectTextShown("ZSKILL_NOT_YET");
     }},
    {"a mount of the highest number",
     [](Show& show) {
         show.player.Push(MountListSC{.mounts = {{.mountId = 1, .level = INT_MAX}}});
         show.Poll();
         CHECK(!MountWindow::GetAllMountAttr().empty());
     }},
    {"a ring for two billion creatures",
     [](Show& show) {
         PVPRing ring{.petsNumLimit = INT_MAX};
         ring.players = {{.player = PVPPlayer{.playerId = show.player.info.id}}};
         CombatPlatformRoomWindow::Create(ring, "", false);
         CHECK_EQ(CombatPlatformRoomWindow::GetCombatPlatformFormation(), "0,0,0,0,0,0");
     }},
    {"a creature far below the first level",
     [](Show& show) {
         Card fox = SampleCreature(Named::BONFIRE_FOX, 40);
         fox.level = INT_MIN;
         Own(show, fox);
         CHECK(XwCharacterDataMgr::NewLevelUp(*XwCharacterDataMgr::GetPbCard(1), 10) < 100);
     }},
    {"a negative awakening, with breakfasts for two billion days",
     [](Show& show) {
         Card fox = SampleCreature(Named::BONFIRE_FOX, 40);
         UpdataItemMsgSC gifts;
         for (const auto* breakfast : Awakening::GetBreakfasts(fox))
             gifts.itemList.push_back({.itemId = breakfast->m_id, .itemCount = INT_MAX});
         show.player.Push(gifts);
         for (const auto& [level, experience] : {std::pair(-1, 0), {0, INT_MIN}}) {
             fox.awakenLevel = level;
             fox.awakenExp = experience;
             Card owned = Own(show, fox);
             CHECK(!Awakening::EatAll(owned).empty());
         }
     }},
    {"guild skills far above the guild's level",
     [](Show& show) {
         ShowcaseRow::Find("guild-skills")->open(show);
         show.player.Push(AllianceInfoCS::MESSAGE, AllianceInfoSC{.level = INT_MIN});
         GuildTrickInfoSC skills;
         for (int id = 1; id <= 6; ++id)
             skills.guildTrickData.push_back({.guildTrickId = id, .guildTrickLevel = INT_MAX});
         show.player.Push(skills);
         show.Poll();
         show.ExpectTextShown("GUILD_SKILLS");
     }},
    {"the highest number as the player's level",
     [](Show& show) {
         show.player.Push(PlayerSC{.id = show.player.info.id, .level = INT_MAX});
         show.Poll();
         XwPlayer::Instance->m_announcedLv = 1;
         XwUserAccountUpgradeWindow::Create();
         show.Frames(2);
         CHECK(show.Visible("Opened/Grid/*"));
     }},
    {"a picture whose name only consists of separators",
     [](Show&) { CHECK(!KitQuad::LoadAsset(std::string(100'000, '_'))); }},
    {"a message that only consists of faces",
     [](Show&) {
         const Ref<Object> line = Make("Chat/Line");
         std::string faces;
         while (faces.size() < 100'000) faces += Text("FACE_4");
         line->GetBelow<XwFaceText>(true)->SetText(faces, 400);
         CHECK(line->GetAllBelow<KitSprite>(true).size() > 90);
     }},
    {"a team that repeats one creature with a long name",
     [](Show& show) {
         GetChampionInfoSC stairs{.alivePet = {{.id = 1, .name = std::string(100'000, 'x')}}};
         std::string& team = stairs.formation.make().info;
         while (team.size() < 100'000) team += "1,";
         show.player.Push(GetChampionInfoCS::MESSAGE, stairs);
         show.Poll();
         CHECK_EQ(XwChampionLoadMgr::GetLineUp().size(), 1u);
     }},
    {"a creature that the player is looking at, as often as it fits into a reply",
     [](Show& show) {
         ShowcaseRow::Find("creature-quality-top")->open(show);
         GetCardsSC others;  // the window takes longer for players with many creatures
         for (int i = 1; i <= 10'000; ++i) others.cards.push_back({.id = CreatureId(1000 + i), .cardId = 1});
         show.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, others);
         show.Poll();
         const Card& shown = *XwCharacterWindow::GetInstance()->GetCard();
         GetCardsSC changes;
         changes.cards.resize(rec::MAX_ROWS, {.id = shown.id, .cardId = shown.cardId, .level = 6});
         changes.cards.back().level = 7;
         show.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, changes);
         show.Poll();
         CHECK_EQ(shown.level, 7);
     }},
    {"thousands of guardians of one member of the guild",
     [](Show& show) {
         constexpr int MANY = 6000;
         ShowcaseRow::Find("guild-shelf")->open(show);
         ListGuardianCardSC shelf;
         shelf.guardians.resize(MANY, {.playerId = 1, .guardian = SampleCreature(Named::BONFIRE_FOX, 40)});
         show.player.Push(shelf);
         show.Poll();
         CHECK_EQ(show.Count("Owner"), MANY);
     }},
    {"thousands of shining creatures of one species",
     [](Show& show) {
         constexpr int MANY = rec::MAX_ROWS;
         ShowcaseRow::Find("theme")->open(show);
         ThemespriteInfoSC event;
         event.themesprites.resize(MANY, {.petId = Named::BONFIRE_FOX});
         show.player.Push(event);
         show.Poll();
         CHECK_EQ(show.Count("ThemeCreature(Clone)"), MANY);
     }},
    {"a guild war for thousands of places with the same number",
     [](Show& show) {
         constexpr int MANY = 15'000;
         ShowcaseRow::Find("guild-war")->open(show);
         show.Settle();
         GuildWarPointInfoSC war;
         war.info.resize(MANY, {.checkPointId = Named::SOFT_SLOPE});
         show.server.NextReply(war, GuildWarPointInfoCS::MESSAGE);
         UnionWar::Request();
         show.Settle();
         CHECK_EQ(show.Count("First"), MANY);
     }},
    {"as many changed champions as fit into a reply",
     [](Show& show) {
         GetChampionInfoSC stairs;
         stairs.tartgets.make().targets.resize(rec::MAX_ROWS, {.playerId = 1, .name = "champion"});
         show.player.Push(EndChampionBattleCS::MESSAGE, stairs);
         show.Poll();
         CHECK_EQ(XwChampionLoadMgr::m_info.tartgets->targets.size(), rec::MAX_ROWS);
     }},
    {"as many creatures as fit into a reply",
     [](Show& show) {
         GetCardsSC all;
         for (int i = 1; i <= int(rec::MAX_ROWS); ++i)
             all.cards.push_back({.id = CreatureId(i), .cardId = SpeciesId(i)});
         show.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, all);
         show.Poll();
         const auto& owned = XwCharacterDataMgr::Instance->m_pbCharacterList;
         CHECK_EQ(XwCharacterDataMgr::SortCardListByLv(owned).size(), owned.size());
     }},
    {"thousands of tasks to hand in at the same person",
     [](Show& show) {
         show.player.Get<World>().isAway = false;  // on the map
         show.StartAgain(Show::IN_THE_WORLD);
         show.Wait(3);
         const auto& rows = XwTaskDataMgr::m_questCntx->m_taskList;
         const auto getReceiver = [](const XwLocalTaskInfo& row) {
             return PixelSceneMgr::Instance->GetSceneNpcInfo(row.completeNpc);
         };
         const auto row = std::ranges::find_if(rows, getReceiver);
         for (int id = 1; id < 100'000;) {
             GetTaskListSC tasks;
             for (size_t i = 0; i < rec::MAX_ROWS; ++i)
                 tasks.taskList.push_back({.id = id++, .type = XwTaskItem::TASK_TYPE_SIDE, .taskId = row->questId});
             show.player.Push(ProtocolId::E_UPDATE_TASKLIST_8003, tasks);
             show.Poll();
         }
         CHECK(getReceiver(*row)->GetTaskMapShow());
     }},
    {"thousands of fights that each open a window",
     [](Show& show) {
         FriendFightStatusSC fights;
         for (int i = 0; i < int(rec::MAX_ROWS); ++i)
             fights.askMsg.push_back({.attackeId = show.player.info.id,
                                      .status = XwInteractionDataMgr::ReplyType::EnterBattle,
                                      .indexId = i,
                                      .pvpInfo = PVPPlayer()});
         show.player.Push(fights);
         show.Poll();
         show.Open("XwMailbox");
         CHECK(Engine::FindOne<XwMailbox>());
     }},
};

}  // namespace

TEST_EACH("Absurd numbers and texts of a modified server neither crash the game nor keep it busy", TRICKS,
          const Trick& trick) {
    Watchdog doing;
    doing("starting");
    Show show;
    show.player.info.level = 60;
    show.LogIn();
    show.Settle();
    doing(trick.name);
    trick.play(show);
}
