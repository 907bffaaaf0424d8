// The guild window with its pages, the guild's yard, and the guild war.
#include "Guilds.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "UnionHallWindow.h"
#include "XwGuild.h"
#include "XwGulidWarGo.h"
#include "XwGulidWarHall.h"
#include "XwMapWindow.h"
#include "named_currencies.h"
#include "named_places.h"

namespace {

Guild& EnterGuild(Show& show, int post = Guild::PRESIDENT) {
    Guild& guild = GetGuilds(show.server).front();
    if (post == Guild::PRESIDENT) guild.members.front().post = Guild::DEPUTY;
    JoinGuild(show.server, guild, show.player.info.id, post);
    int week = 0;
    for (Guild::Member& member : guild.members) member.week = week += 35;
    guild.Find(show.player.info.id)->merit = 350;
    guild.sciences.tecs = {{.tecId = GuildScience::HALL, .level = 3},
                           {.tecId = GuildScience::MANURE, .level = 2},
                           {.tecId = GuildScience::INSOLES, .level = 1}};
    guild.studies.attrs = {{.attrId = 500400001, .level = 2, .exp = 130},
                           {.attrId = 500400002, .level = 4, .exp = 70},
                           {.attrId = 500400003, .level = 3, .exp = 95}};
    guild.bossHealth = {{1, 640}, {2, 910}};
    guild.bossDamage = {{1, {{guild.members[1].id, 3380}, {guild.members[2].id, 5210}}},
                        {2, {{show.player.info.id, 1470}}}};
    Today(show.player).skills = {{1, 3}, {2, 1}, {3, 4}};
    Today(show.player).watered = 2;
    show.player.info.level = 34;
    for (const int item : {Named::JAM, Named::GOLD, Named::DEW, MERIT})
        show.player.AddItem({.itemId = item, .itemCount = 5000});
    show.LogIn();
    return guild;
}
void OpenTab(Show& show, const char* tab) {
    EnterGuild(show);
    OwnCreatures(40);
    XwGuild::Open();
    show.Settle();
    show.TapText(tab);
}

}  // namespace

SHOWCASE("guild-joining", "the list of guilds to join") { show.Open("XwGuild"); }
SHOWCASE("guild-founding", "founding a guild") {
    show.Open("XwGuild");
    show.TapText("GUILD_FOUND");
}
SHOWCASE("guild-signs", "choosing the emblem of a new guild") {
    show.Open("XwGuild");
    show.TapText("GUILD_FOUND");
    show.TapText("GUILD_OTHER_SIGN");
}
SHOWCASE("guild", "the guild window with its main page") {
    EnterGuild(show);
    show.Open("XwGuild");
}
SHOWCASE("guild-leaving", "the question before leaving the guild, with what the player would lose") {
    Guild& guild = EnterGuild(show, Guild::MEMBER);
    guild.lanterns = 100;
    guild.treeStage = 3;
    guild.fruit = 5;
    show.Open("XwGuild");
    show.Poll();
    show.TapText("GUILD_LEAVE");
}
SHOWCASE("guild-member", "a member of the guild, with the president's options") {
    EnterGuild(show);
    show.Open("XwGuild");
    show.Tap("石头说话");
}
SHOWCASE("guild-applications", "applications to join the guild") {
    Guild& guild = EnterGuild(show);
    guild.applicants = {900004, 900007, 900012};
    show.Open("XwGuild");
    show.TapText("GUILD_APPLICATIONS");
}
SHOWCASE("guild-notice", "editing the guild's notice") {
    EnterGuild(show);
    show.Open("XwGuild");
    show.TapAt("Home/Notice");
}
SHOWCASE("guild-log", "the guild's log") {
    EnterGuild(show);
    show.Open("XwGuild");
    show.TapText("GUILD_LOG");
}
SHOWCASE("guild-ranking", "the ranking of guilds") {
    EnterGuild(show);
    show.Open("XwGuildRank");
}
SHOWCASE("guild-ranking-arena", "the ranking of guilds by their scores in the arena") {
    EnterGuild(show);
    show.Open("XwGuildRank");
    show.TapText("GUILD_RANK_ARENA");
}
SHOWCASE("guild-lanterns", "the guild's lanterns") { OpenTab(show, "GUILD_LANTERNS"); }
SHOWCASE("guild-shop", "the guild's shop") { OpenTab(show, "GUILD_SHOP"); }
SHOWCASE("guild-bosses", "the list of guild bosses") { OpenTab(show, "GUILD_BOSSES"); }
SHOWCASE("guild-boss", "a guild boss") {
    OpenTab(show, "GUILD_BOSSES");
    show.TapText("GUILD_BOSS_GO");
}
SHOWCASE("guild-boss-rewards", "the rewards for a guild boss") {
    OpenTab(show, "GUILD_BOSSES");
    show.TapText("GUILD_BOSS_GO");
    show.TapText("GUILD_BOSS_REWARDS");
}
SHOWCASE("guild-skills", "the guild's skills; the second one is selected") {
    OpenTab(show, "GUILD_SKILLS");
    show.Tap("抡锤子");
}
SHOWCASE("guild-skills-sum", "the total bonus of the learned guild skills") {
    OpenTab(show, "GUILD_SKILLS");
    show.TapText("GUILD_SKILL_RAISE");
    show.TapText("GUILD_SKILL_SUM");
}
SHOWCASE("guild-gifts", "giving creatures to the guild") { OpenTab(show, "GUILD_GIFTS"); }
SHOWCASE("guild-science", "the guild's sciences; the second one is selected") {
    OpenTab(show, "GUILD_SCIENCE");
    show.Tap("好肥料");
}
SHOWCASE("guild-study", "the guild's studies of creatures") { OpenTab(show, "GUILD_STUDY"); }
SHOWCASE("guild-study-book", "a book of the guild's studies") {
    OpenTab(show, "GUILD_STUDY");
    show.TapText("GUILD_STUDY_OPEN");
}
SHOWCASE("guild-activities", "the activities in the guild's yard") { OpenTab(show, "GUILD_ACTIVITIES"); }
SHOWCASE("guild-tree", "the guild's fruit tree with ripe fruit") {
    Guild& guild = EnterGuild(show);
    guild.treeStage = 3;
    guild.fruit = 2;
    show.Open("XwGuildFruittree");
}
SHOWCASE("guild-tree-flowers", "the guild's fruit tree in flower") {
    EnterGuild(show, Guild::MEMBER).treeStage = 2;
    show.Open("XwGuildFruittree");
}
SHOWCASE("guild-task", "the guild task") {
    EnterGuild(show);
    show.Open("XwGuildTask");
}
SHOWCASE("guild-merit", "the ranking of guild members by merit") {
    EnterGuild(show);
    show.Open("XwGuildGxRank");
    show.TapText("GUILD_MERIT_ALL");
}
SHOWCASE("guild-shelf", "the guild's shelf, on which members put creatures as guardians") {
    EnterGuild(show);
    OwnCreatures(20);
    show.Open("XwGuildPutPet");
}
SHOWCASE("guild-shelf-empty", "the shelf of a guild whose members haven't put any creature there") {
    Guild& guild = EnterGuild(show);
    std::erase_if(guild.members, [&](const Guild::Member& member) { return member.id != show.player.info.id; });
    show.Open("XwGuildPutPet");
}
SHOWCASE("guild-shelf-put", "choosing a creature for the guild's shelf") {
    EnterGuild(show);
    OwnCreatures(20);
    show.Open("XwGuildPutPet");
    show.TapText("GUILD_SHELF_PUT");
}
SHOWCASE("guild-war", "the guild war: the places to fight for") {
    EnterGuild(show);
    XwGulidWarHall::CreatWindow();
}
SHOWCASE("guild-war-place", "the guild war: a place, opened from the map") {
    EnterGuild(show);
    XwGulidWarGo::CreatWindow(XwMapWindow::GuildWarCreate()->GetObject(), Named::SOFT_SLOPE);
}
SHOWCASE("guild-war-deeds", "the guild war: the guilds' damage at each place") {
    EnterGuild(show);
    XwGulidWarHall::CreatWindow();
    show.Settle();
    show.TapText("GUILD_WAR_DEEDS");
}
SHOWCASE("guild-war-tiers", "the guild war: the rewards for each rank") {
    EnterGuild(show);
    XwGulidWarHall::CreatWindow();
    show.Settle();
    show.TapText("GUILD_WAR_TIERS");
}
