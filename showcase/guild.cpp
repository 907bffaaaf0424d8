// The guild window with its pages, the guild's yard, and the guild war.
#include "Guilds.h"
#include "Named.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "UnionHallWindow.h"
#include "XwGuild.h"
#include "XwGulidWarGo.h"
#include "XwMapWindow.h"

namespace {

Guild& Belong(Show& show, int post = Guild::PRESIDENT) {
    Guild& guild = GetGuilds(show.server).front();
    if (post == Guild::PRESIDENT) guild.members.front().post = Guild::DEPUTY;
    JoinGuild(show.server, guild, show.player.info.id, post);
    for (const int item : {Named::JAM, Named::GOLD, Named::DEW, MERIT})
        show.player.AddItem({.itemId = item, .itemCount = 5000});
    show.Poll();
    return guild;
}
void OpenRoom(Show& show, const char* tab) {
    Belong(show);
    OwnCreatures(40);
    XwGuild::Open();
    show.Settle();
    show.TapText(tab);
}

}  // namespace

SHOWCASE("guild-joining", "the way into a guild") { show.Open("XwGuild"); }
SHOWCASE("guild-founding", "a guild of one's own") {
    show.Open("XwGuild");
    show.TapText("GUILD_FOUND");
}
SHOWCASE("guild-signs", "the signs that a guild can have") {
    show.Open("XwGuild");
    show.TapText("GUILD_FOUND");
    show.TapText("GUILD_OTHER_SIGN");
}
SHOWCASE("guild", "the guild's hall") {
    Belong(show);
    show.Open("XwGuild");
}
SHOWCASE("guild-member", "a member, with what the president may do") {
    Belong(show);
    show.Open("XwGuild");
    show.Tap("石头说话");
}
SHOWCASE("guild-applications", "who wants to join") {
    Guild& guild = Belong(show);
    guild.applicants = {900004, 900007, 900012};
    show.Open("XwGuild");
    show.TapText("GUILD_APPLICATIONS");
}
SHOWCASE("guild-notice", "the notice") {
    Belong(show);
    show.Open("XwGuild");
    show.TapAt("Home/Notice");
}
SHOWCASE("guild-log", "the guild's log") {
    Belong(show);
    show.Open("XwGuild");
    show.TapText("GUILD_LOG");
}
SHOWCASE("guild-ranking", "the ranking of guilds") {
    Belong(show);
    show.Open("XwGuildRank");
}
SHOWCASE("guild-lanterns", "lanterns for the guild") { OpenRoom(show, "GUILD_LANTERNS"); }
SHOWCASE("guild-shop", "the guild's shop") { OpenRoom(show, "GUILD_SHOP"); }
SHOWCASE("guild-bosses", "the big ones of the guild") { OpenRoom(show, "GUILD_BOSSES"); }
SHOWCASE("guild-boss", "one of them") {
    OpenRoom(show, "GUILD_BOSSES");
    show.TapText("GUILD_BOSS_GO");
}
SHOWCASE("guild-boss-rewards", "what it brings") {
    OpenRoom(show, "GUILD_BOSSES");
    show.TapText("GUILD_BOSS_GO");
    show.TapText("GUILD_BOSS_REWARDS");
}
SHOWCASE("guild-skills", "what the guild teaches") { OpenRoom(show, "GUILD_SKILLS"); }
SHOWCASE("guild-skills-sum", "what the player has learned there") {
    OpenRoom(show, "GUILD_SKILLS");
    show.TapText("GUILD_SKILL_RAISE");
    show.TapText("GUILD_SKILL_SUM");
}
SHOWCASE("guild-gifts", "creatures for the guild") { OpenRoom(show, "GUILD_GIFTS"); }
SHOWCASE("guild-science", "the sciences of the guild") { OpenRoom(show, "GUILD_SCIENCE"); }
SHOWCASE("guild-study", "its notes on creatures") { OpenRoom(show, "GUILD_STUDY"); }
SHOWCASE("guild-study-book", "one of its books") {
    OpenRoom(show, "GUILD_STUDY");
    show.TapText("GUILD_STUDY_OPEN");
}
SHOWCASE("guild-activities", "what there is to do in the yard") { OpenRoom(show, "GUILD_ACTIVITIES"); }
SHOWCASE("guild-tree", "the fruit tree, ripe") {
    Guild& guild = Belong(show);
    guild.treeStage = 3, guild.fruit = 2;
    show.Open("XwGuildFruittree");
}
SHOWCASE("guild-tree-flowers", "the fruit tree in flower") {
    Belong(show, Guild::MEMBER).treeStage = 2;
    show.Open("XwGuildFruittree");
}
SHOWCASE("guild-task", "the errand that the guild shares") {
    Belong(show);
    show.Open("XwGuildTask");
}
SHOWCASE("guild-merit", "who has done how much for the guild") {
    Belong(show);
    show.Open("XwGuildGxRank");
}
SHOWCASE("guild-shelf", "the guardians of the guild") {
    Belong(show);
    OwnCreatures(20);
    show.Open("XwGuildPutPet");
}
SHOWCASE("guild-shelf-put", "one of the player's own for it") {
    Belong(show);
    OwnCreatures(20);
    show.Open("XwGuildPutPet");
    show.TapText("GUILD_SHELF_PUT");
}
SHOWCASE("guild-war", "the places that guilds fight for") {
    Belong(show);
    XwGulidWarHall::CreatWindow();
}
SHOWCASE("guild-war-place", "one of them, from the map") {
    Belong(show);
    XwGulidWarGo::CreatWindow(XwMapWindow::GuildWarCreate()->GetObject(), Named::SOFT_SLOPE);
}
SHOWCASE("guild-war-deeds", "who did what there") {
    Belong(show);
    XwGulidWarHall::CreatWindow();
    show.Settle();
    show.TapText("GUILD_WAR_DEEDS");
}
SHOWCASE("guild-war-tiers", "what each rank there brings") {
    Belong(show);
    XwGulidWarHall::CreatWindow();
    show.Settle();
    show.TapText("GUILD_WAR_TIERS");
}
