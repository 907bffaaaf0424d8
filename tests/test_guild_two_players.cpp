// What members of a guild learn at once from each other, each with their own client.
// test_stopped.cpp runs these tests, too.
#include "Bots.h"
#include "Clock.h"
#include "Engine.h"
#include "Guilds.h"
#include "HttpMgr.h"
#include "KitLabel.h"
#include "TwoPlayers.h"
#include "UnionDataLogic.h"
#include "UnionHallWindow.h"
#include "guild_boss.h"
#include "guild_prayer.h"
#include "named_currencies.h"

TEST("A lantern that one guild member lights is shown to the others at once") {
    TwoPlayers two;
    Guild& guild = GetGuilds(two.server).front();
    for (Player* player : {&two.own, &two.her}) JoinGuild(two.server, guild, player->info.id);
    Play(two.game, 1);
    two.game.Open("XwGuild");
    two.game.TapText("GUILD_LANTERNS");
    const int before = guild.lanterns;
    two.game.ExpectShown(Text("GUILD_LANTERNS_TONIGHT", before));
    two.other.Do([](Driver& hers) {
        HttpMgr::HttpCmdRequest(AllianceBlessOnceCS{.type = 1});
        hers.Settle();
    });
    two.WaitUntil([&] { return two.game.Shows(Text("GUILD_LANTERNS_TONIGHT", before + 1)); });
    two.other.Do([](Driver& hers) {  // just before this player lights one, too
        HttpMgr::HttpCmdRequest(AllianceBlessOnceCS{.type = 1});
        hers.Settle();
    });
    HttpMgr::HttpCmdRequest(AllianceBlessOnceCS{.type = 1});
    two.game.Settle();
    two.game.ExpectShown(Text("GUILD_LANTERNS_TONIGHT", before + 3));
}

TEST("A new guild deputy sees applications until they are answered, and which level they require") {
    TwoPlayers two;
    Guild& guild = GetGuilds(two.server).front();
    JoinGuild(two.server, guild, two.own.info.id, Guild::PRESIDENT);
    JoinGuild(two.server, guild, two.her.info.id);
    guild.applicants = {Bots().back().id};
    HttpMgr::HttpCmdRequest(
        AllianceOperationCS{.operType = UnionDataLogic::E_promote_vice_chairman, .targetId = two.her.info.id});
    two.game.Settle();
    two.other.Do([](Driver& hers) {
        Play(hers, 2);
        CHECK(UnionDataLogic::Instance->m_isShowUnionRedPoint);
        hers.Open("XwGuild");
    });
    HttpMgr::HttpCmdRequest(ApplyRequireSetCS{.requireLevel = 33});
    two.game.Settle();
    two.other.Do([](Driver& hers) {
        Play(hers, 2);
        hers.TapText("GUILD_APPLICATIONS");
        hers.ExpectShown(Text("GUILD_APPLY_FROM_LEVEL", 33));
        CHECK(!hers.ShowsText("GUILD_NO_APPLICATION"));
    });
    HttpMgr::HttpCmdRequest(ApplyForAllianceRetCS{.targetId = Bots().back().id, .accept = false});
    two.game.Settle();
    two.other.Do([](Driver& hers) {
        Play(hers, 2);
        hers.ExpectTextShown("GUILD_NO_APPLICATION");
        CHECK(!UnionDataLogic::Instance->m_isShowUnionRedPoint);
    });
}

TEST("The open card of a guild member shows a new post at once") {
    TwoPlayers two;
    Guild& guild = GetGuilds(two.server).front();
    JoinGuild(two.server, guild, two.own.info.id, Guild::PRESIDENT);
    JoinGuild(two.server, guild, two.her.info.id);
    const auto member = std::ranges::find(guild.members, int(Guild::MEMBER), &Guild::Member::post);
    const PlayerId id = member->id;
    const SecondClient::Action open = [](Driver& hers, const std::string& name) {
        Play(hers, 2);
        hers.Open("XwGuild");
        hers.Tap(name);
        return std::string();
    };
    two.other.Do(open, NameOf(two.server, id));
    UnionDataLogic::Instance->Handle(UnionDataLogic::E_promote_vice_chairman, id);
    two.game.Settle();
    two.other.Do([](Driver& hers) {
        Play(hers, 2);
        const std::string post = UnionDataLogic::GetPostName(UnionDataLogic::DEPUTY);
        const auto labels = Engine::FindOne<XwGuildTransfer>()->GetObject().GetAllBelow<KitLabel>();
        CHECK(std::ranges::any_of(labels, [&](const auto& label) { return label->GetText().starts_with(post); }));
    });
}

TEST("A player who is admitted to a guild by another player gets a mail about it") {
    TwoPlayers two;
    Guild& guild = GetGuilds(two.server).front();
    JoinGuild(two.server, guild, two.her.info.id, Guild::DEPUTY);
    guild.applicants = {two.own.info.id};
    const SecondClient::Action letIn = [](Driver& hers, const std::string& him) {
        HttpMgr::HttpCmdRequest(ApplyForAllianceRetCS{.targetId = PlayerId(std::stoi(him)), .accept = true});
        hers.Settle();
        return std::string();
    };
    two.other.Do(letIn, std::to_string(two.own.info.id));
    two.WaitUntil([] { return UnionDataLogic::IsJoinUnion(); });
    two.game.Open("XwMailbox");
    two.game.Tap(guild.name + "开门了");
}

TEST("A player who is removed from a guild gets a mail; a guild fight under way still counts") {
    Clock::Set(DateTime(2026, 5, 1, 9, 50));  // between two guild wars, as members can't leave during one
    TwoPlayers two;
    Guild& guild = GetGuilds(two.server).front();
    JoinGuild(two.server, guild, two.own.info.id);
    JoinGuild(two.server, guild, two.her.info.id, Guild::DEPUTY);
    Play(two.game, 1);
    const SecondClient::Action showOut = [](Driver& hers, const std::string& him) {
        HttpMgr::HttpCmdRequest(
            AllianceOperationCS{.operType = UnionDataLogic::E_kick_out, .targetId = PlayerId(std::stoi(him))});
        hers.Settle();
        return std::string();
    };
    two.other.Do(showOut, std::to_string(two.own.info.id));
    two.WaitUntil([] { return !UnionDataLogic::IsJoinUnion(); });
    const int merit = two.own.CountItem(Named::GUILD_MERIT);
    HttpMgr::HttpCmdRequest(endAllianceFightCS{.dungeonId = 1, .dmgCount = 7});  // this fight began before the removal
    two.game.Settle();
    CHECK(two.own.CountItem(Named::GUILD_MERIT) > merit);
    CHECK_EQ(guild.bossDamage[1][two.own.info.id], 7);
    two.game.Open("XwMailbox");
    two.game.Tap("椅子收走了");
    two.game.ExpectShown("石榴请你出了" + guild.name + "。学会的手艺先歇着，进了别家接着用。");
    Clock::Release();
}
