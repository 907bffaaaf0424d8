// Other players: the chat and friends; and the player's own profile, settings, badges and mounts.
#include "Battles.h"
#include "Bots.h"
#include "Clock.h"
#include "MountWindow.h"
#include "PlayTime.h"
#include "PlayerInfoPanel.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "XwChatPanel.h"
#include "XwFriendListWindow.h"
#include "XwPlayer.h"
#include "XwSystemSettingWindow.h"
#include "XwTaskBadgeDataMgr.h"
#include "XwTaskWindow.h"
#include "XwUIGetBadgeAnimationPanel.h"
#include "XwUserAccountUpgradeWindow.h"
#include "chat.h"
#include "invitations.h"
#include "mounts.h"
#include "named_creatures.h"
#include "named_people.h"

namespace {

ChatMsg Say(size_t bot, const char* text) {
    const PlayerInfo who = Summary(Bots()[bot]);
    return {.chatTime = uint64_t(Clock::UnixMs()), .chatStr = text, .sendID = who.id, .playerInfo = who};
}

void LogIn(Show& show, int level) {
    show.player.info.level = level;
    show.player.AddItem({.itemId = Player::EXPERIENCE, .itemCount = 70});
    show.player.Get<PlayTime>().played = 37 * 3'600'000;
    show.LogIn();
    XwPlayer::Instance->m_avatarName = "VN2_Hero_Du";
}

void Talk(Show& show) {
    LogIn(show, 20);
    show.player.Push(
        GetChatSC{.worldChatList = {Say(0, "谁家在蒸包子，整条街都香。"), Say(8, "钓了一天，钓上来我自己的鞋。{汗}"),
                                    Say(3,
                                        "麦子是给人吃的，也是给鸟吃的，就是不给脚吃的。响麦地中间那条小路是我踩的，我认"
                                        "错，明天就去把它扶起来，"
                                        "扶不起来的我也认。"),
                                    Say(7, "……嗯。")},
                  .playerChatList = {Say(4, "三更了，灯还亮着一盏。{困}"), Say(9, "石桥渡有人对练吗？输的洗碗。")}});
    show.Poll();
    XwChatPanel::Create();
    show.Settle();
}

void Befriend(Show& show, std::initializer_list<size_t> bots) {
    auto& list = show.player.Get<GetFriendListSC>();
    list.vitGainCount = 17;
    list.vitGiveCount = 12;
    int hours = 0;
    for (const size_t i : bots)
        list.friendList.push_back({.friendId = Bots()[i].id,
                                   .friendInfo = Summary(Bots()[i]),
                                   .vitGiveSurplus = hours % 2 ? 0 : 1,
                                   .vitGainSurplus = hours % 3 ? 0 : 1,
                                   .offtime = 3600 * hours++});
}
void OpenFriends(Show& show) {
    XwFriendListWindow::Create();
    show.Settle();
}

}  // namespace

SHOWCASE("chat", "the chat of the server") {
    Talk(show);
    show.Type("Say", "我也想吃包子");
    show.TapText("CHAT_SEND");
    show.Settle();
}
SHOWCASE("chat-faces", "the chat with the list of emoticons") {
    Talk(show);
    show.TapAt("Faces");
}
SHOWCASE("chat-private", "private chats with two players") {
    Talk(show);
    show.TapText("CHAT_PRIVATE");
}
SHOWCASE("chat-horn", "the chat channel for all servers") {
    Talk(show);
    show.TapText("CHAT_ALL");
}

SHOWCASE("friends", "the friend list; some are online") {
    Befriend(show, {0, 8, 9, 2, 5});
    OpenFriends(show);
}
SHOWCASE("friends-invitation", "the invitation page; one player has entered the code") {
    show.player.Get<InvCodeSC>() = {.info1 = {{.name = "风很大", .lv = 21, .icon = "VN2_Hero_Shi"}}, .myId = "BELL7"};
    OpenFriends(show);
    show.TapText("HUD_INVITE");
    show.Settle();
}
SHOWCASE("friends-grown", "the levels of the invited players, which give rewards") {
    show.player.Get<InvCodeSC>() = {.info1 = {{.name = "风很大", .lv = 21, .icon = "VN2_Hero_Shi"},
                                              {.name = "铃不离手", .lv = 46, .icon = "VN2_Hero_He"}},
                                    .myId = "BELL7"};
    OpenFriends(show);
    show.TapText("HUD_INVITE");
    show.TapText("INVITE_TAB_GROWTH");
}
SHOWCASE("friends-to-tell", "choosing friends to send the invitation code to") {
    Befriend(show, {0, 8, 9});
    OpenFriends(show);
    show.TapText("HUD_INVITE");
    show.TapText("INVITE_FRIENDS");
    show.Settle();
}
SHOWCASE("friends-none", "the friend list without friends") { OpenFriends(show); }
SHOWCASE("friends-search", "searching for new friends") {
    OpenFriends(show);
    show.TapText("FRIENDS_SEARCH");
    show.Settle();
    show.Tap(show.Texts("Add/Label").at(0));
    show.Settle();
}
SHOWCASE("friends-applicants", "two friend requests") {
    for (const size_t i : {3, 6})
        show.player.Get<GetFriendMsgSC>().msgList.push_back(
            {.msgId = int(i), .friendId = Bots()[i].id, .friendInfo = Summary(Bots()[i])});
    show.player.Push(GetFriendMsgSC::MESSAGE, show.player.Get<GetFriendMsgSC>());
    show.Poll();
    OpenFriends(show);
    show.TapText("FRIENDS_APPLY");
}
SHOWCASE("player-info", "another player's profile") {
    PlayerInfoPanel::Look(Bots()[9].id);
    show.Settle();
}

SHOWCASE("settings", "the player's profile") {
    show.player.cards = {SampleCreature(Named::LEAFWRAP, 16), SampleCreature(Named::SAILEAR, 17),
                         SampleCreature(Named::RINGSTONE, 15)};
    for (size_t i = 0; i < 3; ++i) show.player.cards[i].id = CreatureId(int64_t(i) + 1);
    show.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = "1,2,0,0,0,0"}};
    show.player.Get<Battles>().wins[Named::SHEN_DU] = 1;
    LogIn(show, 18);
    XwSystemSettingWindow::Create();
    show.Settle();
}
SHOWCASE("settings-choices", "the settings") {
    XwSystemSettingWindow::CreateSettingPanel();
    show.Settle();
}
SHOWCASE("settings-titles", "the player's titles; one is worn") {
    LogIn(show, 18);
    XwSystemSettingWindow::CreateCharacterPanel();
    show.Settle();
}
SHOWCASE("settings-badges", "all badges; one is worn") {
    show.player.Get<Battles>().wins[Named::SHEN_DU] = 1;
    LogIn(show, 18);
    XwSystemSettingWindow::CreateBadgerPanel();
    show.Settle();
    show.TapText("听铃");
    show.TapText("BADGE_PUT_ON");
    show.Settle();
}
SHOWCASE("settings-portraits", "choosing a portrait") {
    LogIn(show, 18);
    XwSystemSettingWindow::Create();
    show.Settle();
    show.TapText("SETTING_PORTRAIT");
}
SHOWCASE("settings-rename", "changing the player's name") {
    LogIn(show, 18);
    XwSystemSettingWindow::Create();
    show.Settle();
    show.TapAt("Rename");
}
SHOWCASE("settings-blacklist", "the blacklist with two players") {
    LogIn(show, 18);
    show.player.Get<GetBlacklistListSC>().list = {Summary(Bots()[1]), Summary(Bots()[2])};
    XwSystemSettingWindow::Create();
    show.TapText("BLACKLIST");
    show.Settle();
}
SHOWCASE("settings-complaint", "reporting a bug") {
    LogIn(show, 18);
    XwSystemSettingWindow::Create();
    show.TapText("BUG_TITLE");
}
SHOWCASE("badge-won", "the animation of a new badge") {
    XwTaskBadgeDataMgr::GetBadgeDataInfo(
        {.badgeInfo = {{.badgeId = 3, .progress = 10, .needCount = 10}}, .badgeInfoSync = 1});
    XwUIGetBadgeAnimationPanel::Create();
    show.Wait(1);
}
SHOWCASE("task-badges", "the badges page of the task window") {
    LogIn(show, 18);
    XwTaskWindow::Open(XwTaskWindow::BADGE_TASK_TAB);
    show.Settle();
}
SHOWCASE("level-up", "a new level of the player, with the features that it opens") {
    XwPlayer::Instance->m_announcedLv = 27;
    XwPlayer::Instance->m_lv = 29;
    XwUserAccountUpgradeWindow::Create();
}
SHOWCASE("level-up-bare", "a new level of the player that opens nothing") {
    XwPlayer::Instance->m_announcedLv = 13;
    XwPlayer::Instance->m_lv = 14;
    XwUserAccountUpgradeWindow::Create();
}

SHOWCASE("mounts", "the mounts; two are unlocked, and the second one is in use") {
    show.player.Get<MountListSC>().mounts = {{.mountId = 1, .level = 3}, {.mountId = 2, .level = 5, .mounting = true}};
    LogIn(show, 40);
    MountWindow::CreateMountWindow();
    show.Settle();
    show.Tap("带轮子的木鸭");
}
SHOWCASE("mounts-none", "the mounts before the first one is unlocked, with its requirements") {
    show.player.cards = {SampleCreature(Named::SAILEAR, 12, 3)};
    LogIn(show, 40);
    MountWindow::CreateMountWindow();
    show.Settle();
}
