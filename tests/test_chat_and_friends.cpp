// Chat, friends, and what players see of each other.
#include "Bots.h"
#include "ChatType.h"
#include "Clock.h"
#include "CombatPlatformChat.h"
#include "CombatPlatformWindow.h"
#include "Engine.h"
#include "FakeClock.h"
#include "Game.h"
#include "Guilds.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitBounds.h"
#include "KitInput.h"
#include "KitLabel.h"
#include "KitScroll.h"
#include "Letters.h"
#include "Messenger.h"
#include "PlayerInfoPanel.h"
#include "PlayerLevels.h"
#include "RequestTest.h"
#include "SampleHouse.h"
#include "SecondClient.h"
#include "Settings.h"
#include "Tasks.h"
#include "TestClient.h"
#include "TestLog.h"
#include "Trips.h"
#include "UIDialoguePopup.h"
#include "World.h"
#include "XwChatPanel.h"
#include "XwChattingDataMgr.h"
#include "XwCityMainUICtrl.h"
#include "XwFriendDataManager.h"
#include "XwFriendListWindow.h"
#include "XwGlobalConst.h"
#include "XwHomeLandRanking.h"
#include "XwInteractionDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwOtherPlayerController.h"
#include "XwPlayer.h"
#include "XwProtocol.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwShowNameController.h"
#include "XwSystemSettingWindow.h"
#include "XwTaskBadgeDataMgr.h"
#include "XwTeamDataMgr.h"
#include "XwTeamLists.h"
#include "XwTopDialog.h"
#include "XwUIFlash.h"
#include "XwUserDataMgr.h"
#include "benches.h"
#include "chat.h"
#include "combat_platform.h"
#include "friend_tables.h"
#include "friends.h"
#include "game_session.h"
#include "invitations.h"
#include "item_tables.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "named_places.h"
#include "player_account.h"
#include "scene_players.h"
#include "team_party.h"
#include "user_data_root.h"

namespace {

ChatMsg Say(size_t bot, const std::string& text) {
    const PlayerInfo who = Summary(Bots()[bot]);
    return {.chatTime = uint64_t(Clock::UnixMs()), .chatStr = text, .sendID = who.id, .playerInfo = who};
}
struct SavedLines {  // as the chat saves unread lines
    rec::List<ChatMsg> lines;
    SAVED("unread", lines)
};
void OpenFriends(Game& game) {
    XwFriendListWindow::Create();
    game.Settle();
}

}  // namespace

TEST("Chat lines appear in their channel as typed; the player's own as the server returns them") {
    Game game;
    game.server.player.Push(GetChatSC{.worldChatList = {Say(0, "[FF0000]red[-]")}, .playerChatList = {Say(1, "psst")}});
    game.Poll();
    const auto chat = XwChatPanel::Create();
    game.Settle();
    CHECK_EQ(game.Texts("Back/Words"), Strings{"[FF0000]red[-]"});

    game.Type("Say", " ");
    game.TapText("CHAT_SEND");
    game.ExpectTextShown("INPUT_CHAT_TEXT");
    CHECK(KitInput::GetFocused());
    CHECK_EQ(game.server.Count(SendChatCS::MESSAGE), 0);
    game.Type("Say", "早");
    game.TapAt("Faces");
    game.TapAt("FacePicker/*/Grid/*");
    Keys::Press("Tab");
    KitInput::TypeText("啊");
    const std::string& said = KitInput::GetFocused()->GetText();
    CHECK(said.starts_with("早") && said.ends_with("啊"), said);

    game.TapText("CHAT_PRIVATE");
    CHECK_EQ(game.Texts("Back/Words"), Strings{"psst"});
    game.server.NextReply(SendChatSC{.chatStr = "h**lo"});
    game.Type("Say", "hello");
    game.TapText("CHAT_SEND");
    game.TapText("CHAT_WORLD");  // the reply comes while another channel is open
    game.Settle();
    CHECK_EQ(game.server.Last<SendChatCS>().toplayerId, Bots()[1].id);
    CHECK_EQ(XwChattingDataMgr::Instance->GetLines(XwChattingDataMgr::E_WORLD).size(), 1u);
    game.TapText("CHAT_PRIVATE");
    CHECK_EQ(game.Texts("Back/Words"), (Strings{"psst", "h**lo"}));
    const Ref<Object> touched = game.Find("Back/Words").at(0);
    game.server.player.Push(GetChatSC{.worldChatList = {Say(0, "早")}});
    game.Poll();
    CHECK(bool(touched));  // must stay the same object, or a tap on an invitation gets lost

    game.TapText("CHAT_WORLD");
    const auto hear = [&](int line) {
        game.server.player.Push(GetChatSC{.worldChatList = {Say(0, std::to_string(line))}});
        game.Poll();
        game.Frames(3);
    };
    for (int i = 0; i < XwChattingDataMgr::CST_MAX_CHATTING_COUNT; ++i) hear(i);
    const auto read = game.Find("Lines/*").at(0)->GetAbove<KitScroll>();
    CHECK_EQ(read->GetProgress(), 1.0f);  // it has followed the talk since everything fitted
    const auto getPlace = [&] {           // of line 15 on the screen
        for (const auto& words : game.Find("Back/Words"))
            if (words->Get<KitLabel>()->GetText() == "15") return words->GetPosition().y;
        return NAN;
    };
    read->SetProgress(0.5f);
    game.Frames();
    const float before = getPlace();
    hear(99);
    CHECK(std::abs(getPlace() - before) < 0.01f);  // new lines don't scroll older ones away
}

TEST("The ring hall's chat follows the talk, unless the player reads older lines") {
    Game game;
    CombatPlatformChat::Create(false);
    game.Wait(0.5f);
    game.Settle();
    const auto& window = Engine::FindOne<CombatPlatformChat>()->GetObject();
    KitScroll& lines = *window.GetBelow<KitScroll>();
    const auto hear = [&] {
        game.server.player.Push(PVPRingGetChatListSC{
            .msgs = {{.senderName = "阿麦", .content = "早", .type = CombatPlatformChat::E_Public}}});
        game.Poll();
        game.Frames(3);
    };
    for (int i = 0; i < 20; ++i) hear();
    CHECK_EQ(lines.GetProgress(), 1.0f);
    lines.SetProgress(0.5f);
    game.Frames();
    const float place = lines.GetObject().GetPosition().y;
    hear();
    CHECK_EQ(lines.GetObject().GetPosition().y, place);
    game.Type("Words", "早");
    game.TapText("CHAT_SEND");
    game.Settle();
    CHECK_EQ(lines.GetProgress(), 1.0f);
}

TEST("The player's own line to all servers is shown once, even if it also comes with another time") {
    Game game;
    XwChatPanel::Create();
    game.TapText("CHAT_ALL");
    game.Type("Say", "早");
    game.TapText("CHAT_SEND");
    game.Settle();
    ChatMsg line = XwChattingDataMgr::Instance->GetLines(XwChattingDataMgr::E_ALLSERVE).back();
    ChatMsg nextDay = line;
    line.chatTime += 1500;
    nextDay.chatTime += 86'400'000;
    game.server.player.Push(SendWordChatSC{.worldChatList = {line, Say(0, "早"), nextDay}});
    game.Poll();
    CHECK_EQ(game.Texts("Back/Words"), (Strings{"早", "早", "早"}));
}

TEST("Chat lines that are sent at the same moment all arrive, each once") {
    const FakeClock now(DateTime(2026, 5, 1, 9));
    TestServer server;
    TestClient speaker{server, server.GetPlayer("speaker")}, listener{server, server.player};
    server.CreateAvatar(speaker.player, "小满", "VN2_Hero_Mai");
    speaker.LogIn();
    listener.LogIn();
    Strings heard;
    for (const char* words : {"早", "早啊", "都早", "昨天见"}) {
        if (heard.size() == 3) {  // the clock was ahead, and is corrected during a restart
            FakeClock::Set(DateTime(2026, 4, 30, 9));
            server.FeatureData::Load(server.FeatureData::Save());
        }
        speaker.Ask(SendChatCS{.chatStr = words, .chatType = ChatType::TO_WORLD});
        for (const Frames::Record& reply : listener.Ask(HeartBeatCS{}))
            if (reply.msgId == GetChatSC::MESSAGE)
                for (const ChatMsg& line : rec::Decode<GetChatSC>(reply.body).worldChatList)
                    if (line.sendID == speaker.player.info.id) heard.push_back(line.chatStr);
    }
    CHECK_EQ(heard, (Strings{"早", "早啊", "都早", "昨天见"}));
}

TEST("The latest chat lines of a player arrive, however many players have talked before") {
    const FakeClock now(DateTime(2026, 5, 1, 9));
    TestServer server;
    TestClient listener{server, server.player};
    listener.LogIn();
    Strings heard;
    for (int i = 0; i < 40; ++i) {
        TestClient speaker{server, server.GetPlayer(std::to_string(i))};
        server.CreateAvatar(speaker.player, "小满" + std::to_string(i), "VN2_Hero_Mai");
        speaker.LogIn();
        for (const char* words : {"早", "早啊", "都早"}) {
            speaker.Ask(SendChatCS{.chatStr = words, .chatType = ChatType::TO_WORLD});
            if (i < 38) break;
        }
    }
    for (const Frames::Record& reply : listener.Ask(HeartBeatCS{}))
        if (reply.msgId == GetChatSC::MESSAGE)
            for (const ChatMsg& line : rec::Decode<GetChatSC>(reply.body).worldChatList) heard.push_back(line.chatStr);
    heard.erase(heard.begin(), heard.end() - 6);
    CHECK_EQ(heard, (Strings{"早", "早啊", "都早", "早", "早啊", "都早"}));
}

TEST("Flooding the chat doesn't push out what other players have said") {
    for (const auto& [accounts, machine] : {std::pair(2, ""), {10, "192.0.2.1"}}) {
        TestServer server;
        std::vector<TestClient> clients{{server, server.GetPlayer("speaker")}, {server, server.player}};
        server.CreateAvatar(clients[0].player, "小满", "VN2_Hero_Mai");
        for (int i = 0; i < accounts; ++i) {
            Player& talker = server.GetPlayer("talker " + std::to_string(i));
            server.CreateAvatar(talker, "大满", "VN2_Hero_Mai");
            talker.AddItem({.itemId = Named::LOUD_HORN, .itemCount = 100});
            clients.push_back({.server = server, .player = talker, .machine = machine});
        }
        for (TestClient& client : clients) {
            client.LogIn();
            JoinGuild(server, GetGuilds(server).front(), client.player.info.id);
        }
        const auto talkers = std::span(clients).subspan(2);
        int shouts = 0;
        for (const int channel : {1, 2, 4})  // world, guild, all servers
            for (const auto& [said, least] : {std::pair(20, 20), {100, 10}}) {
                clients[0].Ask(SendChatCS{.chatStr = "早", .chatType = channel});
                for (int i = 0; i < said; ++i)
                    talkers[size_t(i % accounts)].Ask(SendChatCS{.chatStr = "喂", .chatType = channel});
                Strings heard;
                const auto hear = [&](const rec::List<ChatMsg>& lines) {
                    for (const ChatMsg& line : lines) heard.push_back(line.chatStr);
                };
                for (const Frames::Record& reply : clients[1].Ask(HeartBeatCS{}))
                    if (reply.msgId == GetChatSC::MESSAGE) {
                        const GetChatSC news = rec::Decode<GetChatSC>(reply.body);
                        hear(news.worldChatList);
                        hear(news.guidChatList);
                    }
                for (const Frames::Record& reply : clients[1].Ask(SendWordChatCS{.lastRead = shouts}))
                    if (reply.msgId == SendWordChatCS::MESSAGE) {
                        const SendWordChatSC news = rec::Decode<SendWordChatSC>(reply.body);
                        hear(news.worldChatList);
                        shouts = news.lastRead;
                    }
                CHECK(std::ranges::count(heard, "早") == 1 && std::ranges::count(heard, "喂") >= least, accounts,
                      channel, heard);
            }
    }
}

TEST("Floods of private messages neither keep a player out nor push out what friends have written") {
    constexpr int FRIENDS = 30, STRANGERS = 100, FIRST_ID = 2'000'000;
    constexpr size_t MAX_LOGIN = 1 << 19;  // bytes of the reply that is sent when the player enters
    TestServer server;
    Player& player = server.player;
    TestClient client{server, player};
    std::string words;
    while (words.size() < 300) words += "麦";
    const auto write = [&](int sender) {
        ChatMsg line = Say(1, words);
        line.sendID = line.playerInfo->id = PlayerId(sender);
        line.recvID = player.info.id;
        return line;
    };
    for (int i = 0; i < FRIENDS; ++i)
        player.Get<GetFriendListSC>().friendList.push_back({.friendId = PlayerId(FIRST_ID + i)});
    for (int i = 0; i < 20 * STRANGERS; ++i)  // saved by an earlier version, which kept more
        player.Get<SavedLines>().lines.push_back(write(FIRST_ID + FRIENDS + i % STRANGERS));
    player.Load(player.Save());
    for (int login = 0; login < 3; ++login) {
        for (int i = 0; i < 5 * FRIENDS; ++i) Whisper(player, write(FIRST_ID + i % FRIENDS));
        for (int i = 0; i < 50 * STRANGERS; ++i) Whisper(player, write(FIRST_ID + FRIENDS + i % STRANGERS));
        size_t size = 0;
        std::map<int, int> heard;
        for (const Frames::Record& reply : client.LogIn()) {
            size += reply.body.size();
            if (reply.msgId == GetChatSC::MESSAGE)
                for (const ChatMsg& line : rec::Decode<GetChatSC>(reply.body).playerChatList) ++heard[line.sendID];
        }
        CHECK(size < MAX_LOGIN, login, size);
        for (int i = 0; i < FRIENDS; ++i) CHECK(heard[FIRST_ID + i] >= std::min(5 * (login + 1), 10), login, i);
    }
}

TEST("Answers of bots don't push what players have said out of the guild chat") {
    const DateTime morning(2026, 5, 1, 9);
    const FakeClock now(morning);
    TestServer server;
    TestClient speaker{server, server.GetPlayer("speaker")}, listener{server, server.player};
    server.CreateAvatar(speaker.player, "小满", "VN2_Hero_Mai");
    for (TestClient* client : {&speaker, &listener}) {
        client->LogIn();
        JoinGuild(server, GetGuilds(server).front(), client->player.info.id);
    }
    for (int i = 1; i <= 40; ++i) {
        FakeClock::Set(morning.AddSeconds(20 * i));
        speaker.Ask(SendChatCS{.chatStr = "早", .chatType = ChatType::TO_GUILD});
    }
    long heard = 0;
    for (const Frames::Record& reply : listener.Ask(HeartBeatCS{}))
        if (reply.msgId == GetChatSC::MESSAGE)
            heard += std::ranges::count(rec::Decode<GetChatSC>(reply.body).guidChatList, speaker.player.info.id,
                                        &ChatMsg::sendID);
    CHECK(heard >= 20, heard);
}

TEST("Floods of emoticons or private messages are limited before they slow down the receiver") {
    constexpr int MANY = 3000;
    Game game;
    TestClient other{game.server, game.server.GetPlayer("other")};
    game.server.CreateAvatar(other.player, "阿禾", "VN2_Hero_Du");
    other.LogIn();
    other.player.Get<World>().area = game.server.player.Get<World>().area;
    for (int i = 0; i < MANY / 10; ++i) other.Ask(BubblingCS{.bubblingStr = "3"});
    const size_t faces = game.server.player.outbox.size();
    CHECK(faces > 0 && faces < MANY / 20, faces);
    auto& chat = *XwChattingDataMgr::Instance;
    for (int i = 0; i < MANY; ++i) {
        ChatMsg line = Say(1, "在吗？");
        line.chatTime = uint64_t(i);
        line.recvID = game.server.player.info.id;
        chat.AddLine(line, XwChattingDataMgr::E_PRIVATE);
    }
    const auto& lines = chat.GetPartners().at(0).chatmsglist;
    CHECK(lines.size() < MANY / 2 && lines.back().chatTime == MANY - 1, lines.size());
}

TEST("Setting back the clock while the server runs neither silences bots nor stops their walks") {
    const FakeClock ahead(DateTime(2026, 5, 1, 17));
    TestServer server;
    TestClient player{server, server.player};
    server.CreateAvatar(player.player, "小满", "VN2_Hero_Mai");
    player.LogIn();
    const auto look = [&] {
        std::map<int, std::string> news;
        for (const Frames::Record& reply : player.Ask(ScenePosInfoCS{})) news[reply.msgId] = reply.body;
        return news;
    };
    auto before = look();
    CHECK(!before.contains(GetChatSC::MESSAGE));  // the bots have just talked, and pause
    FakeClock::Set(DateTime(2026, 5, 1, 9));
    auto now = look();
    CHECK(now.contains(GetChatSC::MESSAGE));
    CHECK(now[ScenePosInfoCS::MESSAGE] != before[ScenePosInfoCS::MESSAGE]);
}

TEST("A private message reaches its receiver even if tabs are changed and others write meanwhile") {
    constexpr int RECEIVER = 1, MAX_PARTNERS = XwChattingDataMgr::CST_MAX_PRIVATE_COUNT;
    Game game;
    const auto hear = [&](int who) {
        ChatMsg line = Say(1, "在吗？");
        line.chatTime += uint64_t(who);
        line.sendID = line.playerInfo->id = PlayerId(who);
        line.recvID = game.server.player.info.id;
        line.playerInfo->name = "n" + std::to_string(who);
        game.server.player.Push(GetChatSC{.playerChatList = {line}});
        game.Poll();
    };
    for (int who = RECEIVER; who <= MAX_PARTNERS; ++who) hear(who);
    XwChatPanel::Create();
    game.TapText("CHAT_PRIVATE");
    const auto partners = game.Find("Partners").at(0)->GetAbove<KitScroll>();
    partners->SetProgress(1);
    game.Frames();
    game.Tap("n" + std::to_string(RECEIVER));
    const auto field = game.Find("Say").at(0)->Get<KitInput>();
    game.Type("Say", "只跟你说");
    game.TapText("CHAT_WORLD");
    CHECK_EQ(field->GetText(), "");
    game.TapText("CHAT_PRIVATE");
    CHECK_EQ(field->GetText(), "只跟你说");
    hear(MAX_PARTNERS + 1);
    game.server.NextReply(SendChatSC{});
    game.TapText("CHAT_SEND");
    CHECK_EQ(game.server.Last<SendChatCS>().toplayerId, RECEIVER);
    CHECK_EQ(partners->GetProgress(), 0.0f);  // the receiver is the first in the list now

    const PlayerInfo me = game.server.player.Summary();  // other servers may return the player's lines with it
    game.server.player.Push(GetChatSC{
        .playerChatList = {{.chatTime = 9, .chatStr = "好", .sendID = me.id, .recvID = RECEIVER, .playerInfo = me}}});
    game.Poll();
    game.ExpectShown("好");
    game.ExpectShown(Text("CHAT_WITH", "n" + std::to_string(RECEIVER)));
}

TEST("A private line that was typed before a partner was chosen is kept for the chosen one") {
    Game game;
    XwChatPanel::Create();
    game.TapText("CHAT_PRIVATE");
    game.Type("Say", "早");
    game.TapText("CHAT_SEND");
    game.ExpectTextShown("CHOOSE_CHAT_TARGET");
    game.Type("Whom", Bots()[0].name);
    game.TapAt("Private/Add");
    game.TapText("CHAT_SEND");
    CHECK_EQ(game.server.Last<SendChatCS>().chatStr, "早");
}

TEST("An unsent chat line is still there when the chat was closed and is opened again") {
    Game game;
    const auto reopen = [&] {
        Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);  // as when the captain of the player's team travels
        XwChatPanel::Create();
        return game.Find("Say").at(0)->Get<KitInput>()->GetText();
    };
    reopen();
    game.Type("Say", "早");
    CHECK_EQ(reopen(), "早");
    game.TapText("CHAT_SEND");
    CHECK_EQ(reopen(), "");
}

TEST("A chat line that was sent just before a fight appears in the chat") {
    Game game;
    XwChatPanel::Create();
    game.server.Next(TestServer::HANGING, SendChatCS::MESSAGE);
    game.Type("Say", "早");
    game.TapText("CHAT_SEND");
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_HIDE_TOP_WINDOW, true);  // as when the fight begins
    game.server.Release();
    game.Settle();
    CHECK_EQ(XwChattingDataMgr::Instance->GetLines(XwChattingDataMgr::E_WORLD).size(), 1u);
}

TEST("The ring hall's chat can be closed by a tap while it contains an unsent line") {
    Game game;
    CombatPlatformChat::Create(false);
    game.Wait(0.5f);
    game.Settle();
    game.Type("Words", "早");
    game.TapAt("CloseButton");
    CHECK(!Engine::FindOne<CombatPlatformChat>());
}

TEST("A chat line is sent once, and words typed while it is under way are kept") {
    Game game;
    const auto talk = [&](Object& chat, int message) {
        const auto field = chat.GetBelow<KitInput>();
        field->SetText("早");
        field->Focus();
        game.server.Next(TestServer::HANGING, message);
        Keys::Press("Enter");
        game.Settle();
        Keys::Press("Enter");
        KitInput::TypeText("啊");
        game.server.Release();
        game.Settle();
        CHECK_EQ(game.server.Count(message), 1);
        CHECK_EQ(field->GetText(), "啊");
    };
    XwChatPanel::Create();
    talk(XwChatPanel::m_self->GetObject(), SendChatCS::MESSAGE);
    CombatPlatformChat::Create(false);
    game.Wait(0.5f);
    game.Settle();
    talk(Engine::FindOne<CombatPlatformChat>()->GetObject(), PVPRingTalkCS::MESSAGE);
}

TEST("Chat messages must be a single line, and not longer than their input field allows") {
    RequestTest asker;
    for (const auto& [words, isHeard] : {std::pair<std::string, bool>{"麦子熟了。", true},
                                         {std::string(100, 'x'), true},
                                         {std::string(101, 'x'), false},
                                         {"x\ny", false}}) {
        asker.Ask(SendChatCS{.chatStr = words, .chatType = ChatType::TO_WORLD});
        CHECK(asker.Refusal().empty() == isHeard, words);
    }
}

TEST("The latest line that a player on the map has said to all is shown over their head") {
    Game game;
    game.server.player.Get<World>() = {.area = Named::TOWN};
    game.LogIn();
    game.Wait(6);  // until the bots in town have appeared
    game.Settle();
    for (const char* words : {"第一句", "第二句{微笑}"}) {
        game.server.player.Push(GetChatSC{.worldChatList = {Say(3, words)}});
        game.Poll();
    }
    const auto bubbles = game.Texts("UIDialoguePopup(Clone)/Sprite/Label");
    CHECK_EQ(std::ranges::count(bubbles, "第一句"), 0);
    const auto isLatest = [](const std::string& text) { return text.starts_with("第二句"); };
    CHECK_EQ(std::ranges::count_if(bubbles, isLatest), 1);
    game.server.player.Push(BubblingSC{.bubblingStr = "1", .playerId = Say(3, "").sendID});  // would be covered
    game.Poll();
    CHECK(std::ranges::none_of(game.Texts("UIDialoguePopup(Clone)/Sprite/Label"), isLatest));

    for (const std::string letter : {"麦", "W"}) {
        std::string longest;
        for (int i = 0; i < 100; ++i) longest += letter;
        game.server.player.Push(GetChatSC{.worldChatList = {Say(3, longest)}});
        game.Poll();
        for (const auto& text : game.Find("UIDialoguePopup(Clone)/Sprite/Label"))
            CHECK(text->Get<KitLabel>()->GetLineCount() <= 3, text->Get<KitLabel>()->GetText());
    }
}

TEST("Speech bubbles and emoticons end in time, even while a dialogue hides them") {
    Game game(Game::IN_THE_WORLD);
    const PlayerId own = XwPlayer::Instance->GetId();
    const auto bar = XwMainPlayerController::m_self->GetNameController();
    ChatMsg line = Say(0, "早");
    line.sendID = line.playerInfo->id = own;
    const auto speak = [&](bool inWords) {
        if (inWords) game.server.player.Push(GetChatSC{.worldChatList = {line}});
        else game.server.player.Push(BubblingSC{.bubblingStr = "1", .playerId = own});
        game.Poll();
        ++line.chatTime;
    };
    const auto isSpeaking = [&] {
        return bar->GetObject().GetBelow<UIDialoguePopup>() || bar->GetObject().GetBelow<XwUIFlash>();
    };
    for (const bool inWords : {true, false})
        for (const bool isFirst : {true, false}) {
            if (isFirst) speak(inWords);
            CHECK_EQ(isSpeaking(), isFirst);
            XwTopDialog::Show({}, {"嘘。"});
            if (!isFirst) speak(inWords);
            game.Wait(8);
            XwTopDialog::SharedInstance()->CloseDialogWindow();
            CHECK(IsActive(bar) && !isSpeaking(), inWords, isFirst);
        }
}

TEST("The latest chat line on the main screen stays on its strip, even with the widest letters") {
    Game game(Game::IN_THE_WORLD);
    ChatMsg line = Say(0, "");
    const std::string letters(98, 'W'), longestName(16, 'W');
    for (const auto& [name, text] :
         {std::pair(std::string("A"), letters), {longestName, letters}, {"A", "{" + letters + "}"}}) {
        line.playerInfo->name = name;
        line.chatStr = text;
        ++line.chatTime;
        game.server.player.Push(GetChatSC{.worldChatList = {line}});
        game.Poll();
        game.Frames(2);
        const Ref<Object> strip = game.Find("LastChat/Strip").at(0);
        const Rect words = GetBounds(*strip->Find("Row"));
        CHECK(words.x + words.width + 14 < float(strip->Get<KitWidget>()->GetWidth()), words.x + words.width);
    }
}

TEST("In a dialogue, other players keep away; if names overlap, only one is shown") {
    Game game;
    game.skipsSyncCheck = true;
    game.server.player.Get<World>() = {.area = Named::FERRY, .column = 20, .row = 20};
    game.LogIn();
    game.Wait(3);
    game.Settle();
    // A name of four Chinese characters.
    const auto hasLongName = [](const Bot& one) { return std::string_view(one.name).size() == 12; };
    const Bot& who = *std::ranges::find_if(Bots(), hasLongName);
    const auto come = [&](int away) {
        const auto& me = *XwMainPlayerController::m_self;
        XwSceneDataMgr::isShowAll = true;
        XwSceneMgr::Instance->UpdateOtherPlayerInfo(
            {{.id = who.id, .x = float(me.GetCurrCol() + away), .y = float(me.GetCurrRow())}});
        game.Settle();
        XwSceneDataMgr::isShowAll = false;  // ignores the place that the server sends
        game.Wait(12);                      // until the avatar has arrived
        return XwSceneMgr::Instance->GetControllerById(who.id);
    };
    const auto hasOwnName = [] {
        return bool(XwMainPlayerController::m_self->GetNameController()->GetObject().GetBelow<KitLabel>());
    };
    come(1);
    CHECK(game.Shows(who.name) && !hasOwnName());
    const auto figure = come(3);
    CHECK(game.Shows(who.name) && hasOwnName());
    figure->GetNameController()->ChangeName("石榴");
    come(1);
    CHECK(hasOwnName());
    figure->SetMark(1);
    game.Wait(1);
    CHECK(!hasOwnName());  // the friend's heart beside the name takes up the space
    come(3);
    XwTopDialog::Show({}, {"嘘。"});
    come(1);
    CHECK(IsActive(figure) && figure->GetCurrCol() == XwMainPlayerController::m_self->GetCurrCol() + 3);
    XwTopDialog::SharedInstance()->CloseDialogWindow();
    come(1);
    XwTopDialog::Show({}, {"嘘。"});
    CHECK(!IsActive(figure));
    XwTopDialog::SharedInstance()->CloseDialogWindow();
    CHECK(IsActive(figure));
    XwSceneDataMgr::isShowAll = true;
}

TEST("Bots accept friend requests, and then exchange stamina with the player once a day") {
    Game game;
    OpenFriends(game);
    CHECK(game.ShowsText("FRIENDS_NONE"));
    game.TapText("FRIENDS_GIVE_ALL");
    CHECK(!game.ShowsText("PHY_POWER_SEND_COMPLETE"));  // the player has no friends yet
    game.TapText("FRIENDS_SEARCH");
    game.Settle();
    const std::string name = game.Texts("Found/*/Name").at(0);
    CHECK_EQ(game.Texts("Found/*/Seen"), Strings(5, Text("ONLINE")));  // bots are always online
    game.Tap(game.Texts("Add/Label").at(0));
    game.Settle();
    CHECK_EQ(game.server.player.Get<GetSendFriendMsgSC>().msgList.size(), 1u);

    auto& waiting = game.server.player.Get<GetSendFriendMsgSC>().msgList;
    waiting[0].msgTime -= 60'000;  // a minute ago
    game.Poll();
    game.ExpectTextShown("FRIENDS_ASKED_NONE");
    game.TapText("FRIENDS_MINE");
    game.Settle();
    game.ExpectShown(name);
    game.TapText("SEND");
    game.Settle();
    game.ExpectTextShown("HAD_SEND");
    CHECK(game.server.player.Get<GetSendFriendMsgSC>().msgList.empty());
}

TEST("A new friend lights a red dot until the player looks, but not for other accounts") {
    const auto isLit = [] { return Settings::GetInt(XwPerferKeys::SocalKeyRedPoint) != 0; };
    Game game;
    HttpMgr::HttpCmdRequest(ApplyFriendCS{.friendId = Bots()[0].id});
    game.Settle();
    game.server.player.Get<GetSendFriendMsgSC>().msgList.at(0).msgTime -= 60'000;  // a minute ago
    CHECK(!isLit());
    HttpMgr::HttpCmdRequest(GetFriendListCS{});
    game.Settle();
    CHECK(isLit());
    Player& otherAccount = game.server.GetPlayer("sister");
    game.server.CreateAvatar(otherAccount, "石榴", "VN2_Hero_Du");
    game.LogIn(game.server.MakeLoginCode(otherAccount));
    OpenFriends(game);
    CHECK(!isLit());
    game.LogIn();
    CHECK(isLit());
    OpenFriends(game);
    CHECK(!isLit());
}

TEST("Stamina for a friend waits in the friend's list, and either can end the friendship") {
    Game game;
    Player &me = game.server.player, &other = game.server.GetPlayer("other");
    game.server.CreateAvatar(other, "阿禾", "VN2_Hero_Du");
    const auto ask = [&](const AnyRequest& request) {
        HttpMgr::HttpCmdRequest(request);
        game.Settle();
    };
    auto &mine = me.Get<GetFriendListSC>(), &theirs = other.Get<GetFriendListSC>();
    mine = {.friendList = {{.friendId = other.info.id, .vitGiveSurplus = 1}}, .vitGiveCount = 1};
    theirs.friendList = {{.friendId = me.info.id, .vitGainSurplus = -1}};
    ask(FriendVitGiveCS{.friendId = other.info.id});
    CHECK_EQ(theirs.friendList.at(0).vitGainSurplus, 1);

    ask(RemoveFriendCS{.friendId = other.info.id});
    CHECK(mine.friendList.empty() && theirs.friendList.empty());
}

TEST("An open list of friends shows that a friend has come online and given stamina, and keeps its order") {
    Game game;
    Player &me = game.server.player, &other = game.server.GetPlayer("other");
    game.server.CreateAvatar(other, "阿禾", "VN2_Hero_Du");
    me.Get<GetFriendListSC>() = {.friendList = {{.friendId = other.info.id}, {.friendId = Bots()[0].id}},
                                 .vitGainCount = 1};
    other.Get<GetFriendListSC>() = {.friendList = {{.friendId = me.info.id, .vitGiveSurplus = 1}}, .vitGiveCount = 1};
    OpenFriends(game);
    const auto names = game.Texts("FriendItem(Clone)/Name");
    CHECK(names.size() == 2 && names[1] == other.info.name);
    TestClient client{game.server, other};
    client.LogIn();
    client.Ask(FriendVitGiveCS{.friendId = me.info.id});
    game.Poll();
    game.ExpectTextShown("PHY_RECEIVE");
    CHECK_EQ(game.Texts("FriendItem(Clone)/Name"), names);
}

TEST("A player with as many friends as possible can greet all of them at once") {
    Game game;
    auto& friends = game.server.player.Get<GetFriendListSC>().friendList;
    const int most = XwUserDataMgr::m_data->m_localfriendInfo->m_maxFriend;
    for (int i = 0; i < most; ++i)
        friends.push_back({.friendId = game.server.GetPlayer("friend" + std::to_string(i)).info.id});
    OpenFriends(game);
    game.TapText("FRIENDS_FAVOUR");
    game.Settle();
    CHECK_EQ(game.server.Count(FriendGiveCS::MESSAGE), most);
    game.ExpectTextShown("FAVOURS_SENT");
}

TEST("The number of friends is limited, and creatures of the team can't sit on a bench") {
    FightRequestTest fighter;
    Player& player = fighter.player;
    player.Get<GetFriendListSC>().friendList.resize(50);
    CHECK(fighter.IsRefused(ApplyFriendCS{.friendId = Bots()[0].id}));
    player.Get<GroupsInfoSC>().groups = {{.groupId = 1, .info = std::to_string(player.cards[0].id) + ",7"}};
    fighter.Ask(GetFriendListCS{});
    CHECK_EQ(player.Get<GroupsInfoSC>().groups.at(0).info, "0,7");
}

TEST("Other clients see which friends got stamina if the day's gifts aren't enough for all") {
    TestServer server;
    TestClient client{server, server.player};
    client.LogIn();
    server.player.Get<GetFriendListSC>() = {.friendList = {{.friendId = Bots()[0].id, .vitGiveSurplus = 1},
                                                           {.friendId = Bots()[1].id, .vitGiveSurplus = 1}},
                                            .vitGiveCount = 1};
    const auto list = Read<GetFriendListSC>(client.Ask(FriendVitGiveOneKeyCS{}), GetFriendListSC::MESSAGE).friendList;
    CHECK(!list[0].vitGiveSurplus && list[1].vitGiveSurplus);
}

TEST("Ending and renewing a friendship doesn't allow giving stamina twice a day") {
    Game game;
    const auto& bots = Bots();
    Player &me = game.server.player, &other = game.server.GetPlayer("other");
    game.server.CreateAvatar(other, "阿禾", "VN2_Hero_Du");
    const auto ask = [&](const AnyRequest& request) {
        HttpMgr::HttpCmdRequest(request);
        game.Settle();
    };
    const auto exchange = [&] {  // returns whether stamina was taken, and to how many friends it was given
        for (const PlayerId id : {bots[0].id, other.info.id}) {
            me.Get<GetFriendMsgSC>().msgList = {{.friendId = id}};
            ask(ConfirmFriendMsgCS{.friendId = id});
        }
        const int before = me.CountItem(Player::TIRED), left = me.Get<GetFriendListSC>().vitGiveCount;
        ask(FriendVitGainOneKeyCS{});
        ask(FriendVitGiveOneKeyCS{});
        return std::pair(me.CountItem(Player::TIRED) > before, left - me.Get<GetFriendListSC>().vitGiveCount);
    };
    CHECK(exchange() == std::pair(true, 2));
    for (const PlayerId id : {bots[0].id, other.info.id}) ask(RemoveFriendCS{.friendId = id});
    CHECK(exchange() == std::pair(false, 0));
    CHECK_EQ(other.Get<GetFriendListSC>().friendList.at(0).vitGainSurplus, 1);  // still waits to be taken
}

TEST("Stamina of friends only lights red dots while the player may take some today") {
    Game game;
    auto& friends = game.server.player.Get<GetFriendListSC>();
    for (const int i : {0, 1})
        friends.friendList.push_back(
            {.friendId = Bots()[size_t(i)].id, .friendInfo = Summary(Bots()[size_t(i)]), .vitGainSurplus = 1});
    friends.vitGainCount = 1;
    OpenFriends(game);
    CHECK(game.Visible("FriendItem(Clone)/Take/RedPoint"));
    game.TapText("PHY_RECEIVE");
    game.Settle();
    CHECK(!game.Visible("FriendItem(Clone)/Take/RedPoint"));
    game.TapText("FRIENDS_TAKE_ALL");  // that of the other friend waits until tomorrow
    game.ExpectTextShown("PHY_POWER_GET_COMPLETE");

    friends.vitGainCount = 1;
    XwFriendListWindow::GetFriendsMsg();
    game.Settle();
    XwChatPanel::Create();
    game.Settle();
    CHECK(XwFriendDataManager::Instance->m_hasStamina);
    for (const int i : {0, 1}) {  // not by the window of friends
        HttpMgr::HttpCmdRequest(RemoveFriendCS{.friendId = Bots()[size_t(i)].id});
        game.Settle();
        CHECK(!XwFriendDataManager::Instance->m_friends.contains(Bots()[size_t(i)].id));
    }
    CHECK(!XwFriendDataManager::Instance->m_hasStamina);
}

TEST("Confirming the end of a friendship works even if the list was redrawn meanwhile") {
    Game game;
    auto& friends = game.server.player.Get<GetFriendListSC>();
    friends.friendList = {{.friendId = Bots()[0].id, .friendInfo = Summary(Bots()[0])}};
    OpenFriends(game);
    game.TapAt("FriendItem(Clone)/Delete");
    game.server.player.Push(GetFriendListSC::MESSAGE, friends);  // as if another friend had accepted
    game.Poll();
    game.TapText("CONFIRM");
    game.ExpectTextShown("FRIENDS_NONE");
}

TEST("Private messages stay unread until they are seen, and those of blocked players don't arrive") {
    Game game(Game::IN_THE_WORLD);
    const Bot &heard = Bots()[1], &blocked = Bots()[2];
    game.server.player.Get<GetBlacklistListSC>().list = {Summary(blocked)};
    {
        const FakeClock ahead(DateTime(2099, 1, 1, 9));  // the server's clock, until the player comes back
        for (const Bot* bot : {&heard, &blocked}) Whisper(game.server.player, *bot, "在吗？");
    }
    game.StartAgain(Game::IN_THE_WORLD);
    game.Wait(3);
    game.Settle();
    CHECK(game.Visible("LastChat/Private"));  // the main screen's dot
    const auto& chat = *XwChattingDataMgr::Instance;
    CHECK(chat.IsUnread(XwChattingDataMgr::E_PRIVATE));
    CHECK_EQ(chat.GetPartners().size(), 1u);
    if (!chat.GetPartners().empty()) CHECK_EQ(chat.GetPartners()[0].targetId, heard.id);

    XwChatPanel::Create();
    game.TapText("CHAT_PRIVATE");
    CHECK(!chat.IsUnread(XwChattingDataMgr::E_PRIVATE));
    OpenFriends(game);  // which covers the chat
    Whisper(game.server.player, heard, "我先走了。");
    game.Poll();
    CHECK(chat.IsUnread(XwChattingDataMgr::E_PRIVATE));
    game.TapAt("CloseButton");
    game.Settle();
    game.ExpectShown("我先走了。");
    CHECK(!chat.IsUnread(XwChattingDataMgr::E_PRIVATE));
}

TEST("Unread messages come again with each login until they are read, even if one sender floods") {
    constexpr int GUILD = 0;
    Game game;
    Player& player = game.server.player;
    const auto write = [&](int who, int lines) {
        for (int i = 0; i < lines; ++i) Whisper(player, Bots()[size_t(who)], "在吗？");
    };
    const auto getUnread = [&] {  // restarts the server, logs in again, and returns whose messages are unread
        player.Load(player.Save());
        game.StartAgain(Game::IN_THE_GAME);
        game.Wait(3);
        game.Settle();
        std::set<int> people;
        if (XwChattingDataMgr::Instance->IsUnread(XwChattingDataMgr::E_GUILD)) people.insert(GUILD);
        for (const PrivateMsgInfo& talk : XwChattingDataMgr::Instance->GetPartners())
            if (talk.isUnread) people.insert(talk.targetId - Bots()[0].id);
        return people;
    };
    JoinGuild(game.server, GetGuilds(game.server).front(), player.info.id);
    for (const int who : {1, 2, 3}) write(who, 1);
    ChatMsg earlier = Say(5, "晚饭见");
    earlier.chatTime -= 1000;
    Whisper(player, Say(6, "我也来"));  // stored before an earlier line, like a bot's delayed answer
    Whisper(player, earlier);
    game.Poll();
    write(4, 60);
    CHECK_EQ(getUnread(), (std::set{GUILD, 1, 2, 3, 4}));
    CHECK_EQ(getUnread(), (std::set{GUILD, 1, 2, 3, 4}));
    XwChatPanel::Create();
    game.TapText("CHAT_GUILD");
    game.TapText("CHAT_PRIVATE");  // opens the latest conversation
    game.Tap(Bots()[1].name);
    HttpMgr::HttpCmdRequest(SetBlacklistCS{.playerId = Bots()[2].id, .enable = 1});
    game.Settle();
    CHECK_EQ(getUnread(), std::set{3});
    XwChatPanel::Create();
    game.TapText("CHAT_PRIVATE");
    CHECK_EQ(getUnread(), std::set<int>());
    CHECK(XwChattingDataMgr::Instance->GetPartners().empty());
    for (int who = 1; who <= XwChattingDataMgr::CST_MAX_PRIVATE_COUNT; ++who) {
        ChatMsg line = Say(1, "在吗？");
        line.sendID = line.playerInfo->id = PlayerId(who);
        line.recvID = player.info.id;
        Whisper(player, line);
    }
    game.Poll();
    XwChattingDataMgr::Instance->ForgetPartners();
    game.Settle();
    CHECK_EQ(getUnread(), std::set<int>());
}

TEST("Other clients don't confirm private messages as read, so only those since the last login are new to them") {
    const FakeClock now(DateTime(2026, 5, 1, 9));
    TestServer server;
    TestClient client{server, server.player};
    const auto logIn = [&] {  // returns the number of messages, and whether any is new
        for (const Frames::Record& record : client.LogIn()) {
            if (record.msgId != GetChatSC::MESSAGE) continue;
            const auto chat = rec::Decode<GetChatSC>(record.body);
            const auto& lines = chat.playerChatList;
            if (!lines.empty()) return std::pair(int(lines.size()), lines.back().chatTime > chat.prevChatTime);
        }
        return std::pair(0, false);
    };
    Whisper(server.player, Bots()[1], "在吗？");
    CHECK_EQ(logIn(), std::pair(1, true));
    CHECK_EQ(logIn(), std::pair(1, false));
    FakeClock::Set(DateTime(2026, 5, 1, 10));
    Whisper(server.player, Bots()[1], "我先走了。");
    CHECK_EQ(logIn(), std::pair(2, true));
}

TEST("An empty chat line, which other clients also send, costs none of the day's free lines to all servers") {
    TestServer server;
    TestClient client{server, server.player};
    client.LogIn();
    const auto say = [&](const char* words) {
        return client.Ask(SendChatCS{.chatStr = words, .chatType = ChatType::TO_ALL});
    };
    say("");
    CHECK_EQ(Read<SendChatSC>(say("早"), SendChatSC::MESSAGE).allSrvChatSurplus, 2);
}

TEST("Blocking a player removes their friend requests, chat lines and suggestions as a friend") {
    Game game;
    const auto& bots = Bots();
    game.server.player.Push(GetChatSC{.worldChatList = {Say(0, "早"), Say(1, "吵")}});
    game.Poll();
    auto& asking = game.server.player.Get<GetFriendMsgSC>().msgList;
    asking = {{.msgId = 3, .friendId = bots[1].id, .friendInfo = Summary(bots[1])}};
    Player& other = game.server.GetPlayer("other");
    game.server.CreateAvatar(other, "阿禾", "VN2_Hero_Du");
    HttpMgr::HttpCmdRequest(ApplyFriendCS{.friendId = other.info.id});
    game.Settle();
    CHECK(!other.Get<GetFriendMsgSC>().msgList.empty());
    HttpMgr::HttpCmdRequest(SetBlacklistCS{.playerId = other.info.id, .enable = 1});
    game.Settle();
    CHECK(other.Get<GetFriendMsgSC>().msgList.empty());  // accepting it would make them friends
    for (size_t i = 1; i < bots.size(); ++i) {
        HttpMgr::HttpCmdRequest(SetBlacklistCS{.playerId = bots[i].id, .enable = 1});
        game.Settle();
    }
    CHECK(asking.empty());
    CHECK_EQ(XwChattingDataMgr::Instance->GetLines(XwChattingDataMgr::E_WORLD).size(), 1u);
    OpenFriends(game);
    game.TapText("FRIENDS_SEARCH");
    game.Settle();
    CHECK_EQ(game.Texts("Found/*/Name"), Strings{bots[0].name});
    HttpMgr::HttpCmdRequest(ApplyFriendCS{.friendId = bots[1].id});
    game.Settle();
    CHECK(!IsBlocked(game.server.player, bots[1].id));  // asking for a friendship unblocks the player
}

TEST("Blocked players don't show up in the ring hall's chat, over heads or as team applicants") {
    Game game;
    TestServer& server = game.server;
    TestClient other{server, server.GetPlayer("other")};
    server.CreateAvatar(other.player, "阿禾", "VN2_Hero_Du");
    other.LogIn();
    HttpMgr::HttpCmdRequest(SetBlacklistCS{.playerId = other.player.info.id, .enable = 1});
    game.Settle();
    HttpMgr::HttpCmdRequest(TeamCreateCS{.diff = 1});
    game.Settle();
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    game.Settle();
    other.Ask(BubblingCS{.bubblingStr = "3"});
    other.Ask(PVPRingTalkCS{.content = "吵", .type = 1});
    CHECK(server.player.outbox.empty());
    other.Ask(TeamApplyCS{.id = FindParty<Trip>(server, server.player.info.id)->id});
    XwApplyForWin::CreateWin();
    game.Settle();
    CHECK(!game.Shows("阿禾"));
}

TEST("Asking for other suggestions of friends shows different players") {
    Game game;
    XwChatPanel::Create();
    OpenFriends(game);
    game.TapText("FRIENDS_SEARCH");
    const Strings before = game.Texts("Found/*/Name");
    game.TapText("FRIENDS_OTHERS");
    const Strings after = game.Texts("Found/*/Name");
    for (const std::string& name : after) CHECK(!std::ranges::count(before, name), name);
    XwChatPanel::Create();
    game.TapText("CHAT_PRIVATE");
    game.Type("Whom", Bots()[0].name);
    game.TapAt("Private/Add");
    CHECK_EQ(XwChattingDataMgr::Instance->GetPartners().size(), 1u);  // only the one that the chat has searched for
    game.TapAt("CloseButton");
    CHECK_EQ(game.Texts("Found/*/Name"), after);
    for (const Bot& bot : Bots()) game.server.player.Get<GetFriendListSC>().friendList.push_back({.friendId = bot.id});
    game.TapText("FRIENDS_OTHERS");
    game.ExpectTextShown("FRIENDS_NOBODY_NEW");
}

TEST("Searching for friends or codes doesn't touch the data of all players, which would be saved") {
    constexpr int MANY = 20, SUGGESTED = 5;
    TestServer server;
    TestClient client{server, server.player};
    client.LogIn();
    for (int i = 0; i < MANY; ++i)
        server.CreateAvatar(server.GetPlayer(std::to_string(i)), "小满" + std::to_string(i), "VN2_Hero_Mai");
    for (const AnyRequest& request :
         {AnyRequest(FindFriendCS{}), AnyRequest(FindFriendCS{.findStr = "x"}), AnyRequest(InCodeCS{.code = "x"})}) {
        for (Player* player : server.GetPlayers()) {
            player->Update();
            player->SetSaved();
        }
        client.Ask(request);
        const auto touched = std::ranges::count_if(server.GetPlayers(), &Player::IsTouched);
        CHECK(touched <= 1 + SUGGESTED, request.msgId, touched);
    }
}

TEST("Searching the chat for a number finds the player with that id, not with that name") {
    Game game;
    const Bot& who = Bots()[0];
    game.server.CreateAvatar(game.server.GetPlayer("other"), std::to_string(who.id), "VN2_Hero_Du");
    XwChatPanel::Create();
    game.TapText("CHAT_PRIVATE");
    game.Type("Whom", std::to_string(who.id));
    game.TapAt("Private/Add");
    game.ExpectShown(Text("CHAT_WITH", who.name));
}

TEST("Friends send no friend requests, and becoming friends removes an open one") {
    Game game(Game::IN_THE_WORLD);
    Player& player = game.server.player;
    const auto& knocking = player.Get<GetFriendMsgSC>().msgList;
    const auto befriend = [&](PlayerId id) {
        HttpMgr::HttpCmdRequest(ApplyFriendCS{.friendId = id});
        game.Settle();
        for (FriendMsg& one : player.Get<GetSendFriendMsgSC>().msgList) one.msgTime -= 60'000;  // a minute ago
        game.Poll();
    };
    befriend(Bots()[3].id);
    player.info.level = 7;  // at this level, a bot sends a friend request
    game.LogIn();
    const PlayerId who = knocking.at(0).friendId;
    CHECK(who != Bots()[3].id);
    befriend(who);  // with an own request, instead of accepting the other one
    CHECK(knocking.empty());
    CHECK_EQ(player.Get<GetFriendListSC>().friendList.size(), 2u);
    game.ExpectTextShown("ADD_FRIEND_MUTUAL");
}

TEST("The player has the new name, even if the server confirms it without repeating it") {
    Game game(Game::IN_THE_WORLD);
    game.server.edit = [](Frames::Record& record) {
        if (record.msgId != ResetNameSC::MESSAGE) return;
        auto renamed = rec::Decode<ResetNameSC>(record.body);
        renamed.resetName = "";
        record.body = rec::Encode(renamed);
    };
    XwSystemSettingWindow::Create();
    game.Settle();
    HttpMgr::HttpCmdWaitingRequest(ResetNameCS{.resetName = "小寒"});
    game.Settle();
    game.server.edit = {};
    CHECK_EQ(XwPlayer::Instance->m_name, "小寒");
    game.ExpectShown("小寒");
}

TEST("All windows show the new name of a player who has changed it") {
    Game game;
    TestServer& server = game.server;
    Player &player = server.player, &other = server.GetPlayer("other");
    server.CreateAvatar(other, "阿禾", "VN2_Hero_Du");
    player.info.level = 50;
    for (Player* one : {&player, &other}) JoinGuild(server, GetGuilds(server).front(), one->info.id);
    GiveHouse(server, 1, 1, other);
    const FriendMsg question{.msgId = 3, .friendId = other.info.id, .friendInfo = other.Summary()};
    player.Get<GetFriendMsgSC>().msgList = player.Get<GetSendFriendMsgSC>().msgList = {question};
    player.Get<GetBlacklistListSC>().list = {other.Summary()};
    player.Get<GetFriendListSC>().friendList = {{.friendId = other.info.id, .friendInfo = other.Summary()}};
    game.LogIn();
    XwChattingDataMgr::Instance->OpenPrivateChat(other.Summary());
    const std::function<void()> opens[] = {
        [&] { PlayerInfoPanel::Look(other.info.id); },
        [&] {
            OpenFriends(game);
            game.TapText("FRIENDS_APPLY");
        },
        [&] {
            OpenFriends(game);
            game.TapText("FRIENDS_SEARCH");
        },
        [&] {
            XwSystemSettingWindow::Create();
            game.TapText("BLACKLIST");
        },
        [&] {
            XwChatPanel::Create()->PrivateBTnListen();
            game.Settle();
            game.ExpectShown(Text("CHAT_WITH", other.info.name));
        },
        [&] { game.Open("XwArenaChart"); },
        [&] { game.Open("XwGuild"); },
        [&] { game.Open("XwGuildGxRank"); },
        &XwHomeLandRanking::CreatHomeRankWindow,
    };
    for (const char* name : {"阿禾", "核桃"}) {
        other.info.name = name;
        for (const auto& open : opens) {
            open();
            game.Settle();
            CHECK(game.Shows(name) && game.Shows("阿禾") == (other.info.name == "阿禾"), &open - opens);
            for (int i = 0; i < 3; ++i) {
                Keys::Press("Escape");
                game.Wait(1);
            }
        }
    }
}

TEST("Players learn at once when another one is too new for a friend request or has no creature to fight") {
    Game game(Game::IN_THE_WORLD);
    Player &player = game.server.player, &other = game.server.GetPlayer("other");
    game.server.CreateAvatar(other, "阿禾", "VN2_Hero_Du");
    TestClient(game.server, other).LogIn();
    HttpMgr::HttpCmdRequest(ApplyFriendCS{.friendId = other.info.id});
    game.Settle();
    game.ExpectShown(Text("ADD_FRIEND_EARLY", GetOpeningLevel(SystemType::E_VNFRIEND)));
    const auto challenge = [&] {
        XwInteractionDataMgr::SendFriendFightMessage(other.info.id);
        game.Settle();
    };
    challenge();
    game.ExpectShown("总得有谁上场，先去领一只。");
    GiveTeam(game.server, player, 5);
    game.LogIn();
    challenge();
    game.ExpectShown("他还没有能上场的，过会儿再约。");
    GiveTeam(game.server, other, 5);
    challenge();
    game.ExpectTextShown("FIGHT_CALLING");
}

TEST("Other clients get the player's own friend requests only when they ask, as they would show them twice") {
    TestServer server;
    TestClient client{server, server.player};
    client.LogIn();
    client.Ask(ApplyFriendCS{.friendId = Bots()[0].id});
    server.player.Get<GetSendFriendMsgSC>().msgList.at(0).msgTime -= 60'000;  // a minute ago
    const auto news = client.Ask(HeartBeatCS{});
    CHECK(FindRow(news, &Frames::Record::msgId, GetFriendListSC::MESSAGE));  // the bot has accepted
    CHECK(!FindRow(news, &Frames::Record::msgId, GetSendFriendMsgSC::MESSAGE));
}

TEST("The list of friends brings friend requests only if they have changed, since other clients then ask again") {
    TestServer server;
    TestClient client{server, server.player};
    client.LogIn();
    server.player.Get<GetFriendMsgSC>().msgList = {{.friendId = Bots()[0].id}};
    const auto bringsRequests = [&] {
        return bool(FindRow(client.Ask(GetFriendListCS{}), &Frames::Record::msgId, GetFriendMsgSC::MESSAGE));
    };
    CHECK(bringsRequests());  // now with the name
    CHECK(!bringsRequests());
}

TEST("Friend requests leave the list when they are accepted or refused, even if the server doesn't send it again") {
    Game game;
    auto& list = game.server.player.Get<GetFriendMsgSC>();
    for (const int i : {3, 6}) {
        const Bot& bot = Bots()[size_t(i)];
        list.msgList.push_back({.msgId = i, .friendId = bot.id, .friendInfo = Summary(bot)});
    }
    game.server.player.Push(GetFriendMsgSC::MESSAGE, list);
    game.Poll();
    game.server.Withhold(GetFriendMsgSC::MESSAGE);
    OpenFriends(game);
    game.TapText("FRIENDS_APPLY");
    game.server.NextError("他已经不问了。", RejectFriendMsgCS::MESSAGE);  // the sender has withdrawn the request
    game.TapText("FRIENDS_REFUSE");
    game.Settle();
    CHECK_EQ(game.server.Last<RejectFriendMsgCS>().msgId, 3);
    game.server.NextError("他的朋友满了。", ConfirmFriendMsgCS::MESSAGE);
    game.TapText("FRIENDS_ACCEPT");
    game.Settle();
    game.TapText("FRIENDS_ACCEPT");  // the request is still there
    game.Settle();
    game.ExpectTextShown("FRIENDS_APPLY_NONE");
    game.TapText("FRIENDS_MINE");
    game.Settle();
    game.ExpectShown(Bots()[6].name);
}

TEST("The details of a player open for the right one, return after each creature, and stay closed if refused") {
    Game game;
    game.server.player.Get<GetFriendListSC>().friendList = {{.friendId = Bots()[2].id}};
    HttpMgr::HttpCmdRequest(GetFriendListCS{});
    PlayerInfoPanel::Look(Bots()[2].id);
    game.Settle();
    game.ExpectTextShown("PLAYER_REMOVE");
    for (int i = 0; i < 2; ++i) {
        game.TapAt("Pets/UICharacterReviewSlot(Clone)");
        CHECK(!game.ShowsText("PLAYER_INFO_TITLE"));
        game.TapAt("XwShowElf/CloseButton");
        game.ExpectTextShown("PLAYER_INFO_TITLE");
    }
    game.TapText("PLAYER_TALK");
    game.Settle();
    game.ExpectShown(Text("CHAT_WITH", Bots()[2].name));
    KitInput::TypeText("在吗");
    game.ExpectShown("在吗");

    game.server.NextError("gone");
    PlayerInfoPanel::Look(1);
    game.Settle();
    game.ExpectShown("gone");
    CHECK(!game.ShowsText("PLAYER_POWER"));

    PlayerInfoPanel::CreatePlayerInfoWin({.playerId = Bots()[1].id});
    Destroy(Engine::FindOne<PlayerInfoPanel>()->GetObject());  // before the reply has come
    PlayerInfoPanel::Look(Bots()[2].id);
    game.Settle();
    game.ExpectShown(Bots()[2].name);
    game.Open("XwMailbox");
    CHECK(!Engine::FindOne<PlayerInfoPanel>());  // destroyed, not only hidden
}

TEST("The server logs complaints of players without the control characters in them") {
    TestLog log;
    Game game;
    game.LogIn();
    HttpMgr::HttpCmdRequest(SendBugMsgCS{.bugStr = "门\x1b[2J卡\xc2\x9b住了"});
    game.Settle();
    const Strings lines = log.Take();
    CHECK(std::ranges::any_of(lines, [](auto& line) { return line.ends_with("): 门 [2J卡  住了"); }), lines);
}

TEST("Badges of other players don't change the player's own") {
    Game game;
    const auto count = XwTaskBadgeDataMgr::GetBadges().size();
    XwTaskBadgeDataMgr::GetBadgeDataInfo({.useBadgeId = 1, .playerId = 7});
    CHECK(count > 0 && XwTaskBadgeDataMgr::GetBadges().size() == count);
}

TEST("Starting a private chat scrolls the list of partners to the new one") {
    Game game;
    const auto talkWith = [](size_t bot) { XwChatPanel::Create()->PrivateChatting(Summary(Bots()[bot])); };
    for (size_t bot = 0; bot < 8; ++bot) talkWith(bot);
    game.Settle();
    const auto partners = game.Find("Partners").at(0)->GetAbove<KitScroll>();
    partners->SetProgress(1);
    talkWith(8);
    game.Frames();
    CHECK_EQ(partners->GetProgress(), 0.0f);
}

TEST("Showing an item to others opens the chat with it; if it is refused, nothing opens") {
    Game game;
    game.server.player.Get<World>() = {.area = Named::TOWN};
    EndStory(game.server.player);
    game.LogIn();
    game.Wait(2);
    game.Settle();
    const auto show = [&](int item) {
        XwChattingDataMgr::Share({.itemType = 1, .itemId = item});
        game.Settle();
        game.server.player.Push(GetChatSC{.worldChatList = {Say(0, "psst")}});
        game.Poll();
        return !game.Texts("Back/Words").empty();
    };
    CHECK(!show(Named::COPPER_BELL));
    CHECK(show(Named::DEW));
    const std::string name = XwItemDataMgr::GetLocalItemInfo(Named::DEW)->m_name;
    const Strings lines = game.Texts("Back/Words");
    CHECK(std::ranges::any_of(lines, [&](const std::string& line) { return line.find(name) != line.npos; }), lines);
}

TEST("A gift code gives its creature once, and doesn't replace the first creature") {
    Game game;
    const auto enter = [&] {
        HttpMgr::HttpCmdWaitingRequest(SendCDKeyCS{.cdkey = "帽子往东"});
        game.Settle();
    };
    XwSystemSettingWindow::Create();
    game.Settle();
    enter();
    HttpMgr::HttpCmdRequest(SelectRoleCS{.selectedFormationIds = {Named::LEAFWRAP}});
    enter();
    CHECK_EQ(game.server.player.cards.size(), 2u);
    CHECK_EQ(game.server.player.GetTeam().at(0)->cardId, Named::LEAFWRAP);
    game.ExpectShown("这个你换过了。");
}

TEST("A friend who is sent the player's invitation code enters it once; other players don't") {
    Game game;
    const Bot &friendly = Bots()[0], &stranger = Bots()[1];
    auto& codes = game.server.player.Get<InvCodeSC>();
    game.server.player.Get<GetFriendListSC>().friendList = {{.friendId = friendly.id, .friendInfo = Summary(friendly)}};
    XwChatPanel::Create();
    OpenFriends(game);
    game.TapText("HUD_INVITE");
    for (int i = 0; i < 2; ++i) {
        game.TapText("INVITE_FRIENDS");
        if (i == 0) {
            game.Tap(friendly.name);
            game.server.player.Push(GetFriendListSC::MESSAGE, game.server.player.Get<GetFriendListSC>());
            game.Poll();  // as if another friend had accepted
        }
        game.TapText("CONFIRM");
        CHECK_EQ(codes.info1.size(), 1u);
    }
    const auto& talk = XwChattingDataMgr::Instance->GetPrivateMsgInfo(friendly.id)->chatmsglist;
    CHECK_EQ(talk.at(0).sendID, game.server.player.info.id);  // the code, before the friend's answer
    CHECK(XwChattingDataMgr::Instance->GetLines(XwChattingDataMgr::E_ALLSERVE).empty());
    HttpMgr::HttpCmdRequest(SendChatCS{.chatStr = codes.myId, .chatType = ChatType::TO_ONE, .toplayerId = stranger.id});
    game.Settle();
    CHECK_EQ(codes.info1.size(), 1u);
    game.TapText("INVITE_TAB_GROWTH");
    game.ExpectShown(friendly.name);

    auto& friends = game.server.player.Get<GetFriendListSC>().friendList;
    friends.clear();
    for (const Bot& bot : Bots()) friends.push_back({.friendId = bot.id, .friendInfo = Summary(bot)});
    for (const char* next : {"INVITE_TAB_GIFTS", "INVITE_FRIENDS", "INVITE_ALL", "CONFIRM", "INVITE_TAB_GROWTH"})
        game.TapText(next);
    CHECK_EQ(game.Count("InvitationGrowUp(Clone)"), int(Bots().size()));  // even if they answer in another order

    TestClient player{game.server, game.server.GetPlayer("石榴")};
    game.server.CreateAvatar(player.player, "石榴", "VN2_Hero_Du");
    player.LogIn();
    player.Ask(InCodeCS{.code = codes.myId});
    game.Poll();
    CHECK_EQ(game.Count("InvitationGrowUp(Clone)"), int(Bots().size()) + 1);
}

TEST("A bot that looks for a teammate in the valley for two writes, and its message leads there") {
    Clock::Set(DateTime(2026, 5, 1, 9));
    Game game;
    game.server.player.info.level = 40;
    game.server.player.Get<World>() = {.area = Named::TOWN};
    EndStory(game.server.player);
    Clock::Set(DateTime(2026, 5, 1, 10));
    game.LogIn();
    game.Wait(5);
    CHECK(XwCityMainUICtrl::m_isHaveTeamInvite);
    XwChattingDataMgr::Instance->AddLine(Say(1, "早"), XwChattingDataMgr::E_PRIVATE);  // the latest chat, but read
    game.TapAt("TmInviteBtn");
    game.ExpectShown("去同行谷，缺个伴，来吗？私语里点这句就来。");
    Keys::Press("Escape");
    game.Settle();
    game.TapAt("TmInviteBtn");  // still there, and leads to where the player can also refuse
    game.ExpectTextShown("REFUSE");
    Keys::Press("Escape");
    XwChatPanel::Create();
    XwChatPanel::PrivateBTnListen(XwChattingDataMgr::Instance->GetPartners().back().targetId);
    game.Tap("去同行谷，缺个伴，来吗？私语里点这句就来。");
    CHECK(XwTeamDataMgr::GetTeammate());
    CHECK(!XwCityMainUICtrl::m_isHaveTeamInvite);
    game.ExpectTextShown("TEAM_ADVEN_BEGIN");
    Keys::Press("Escape");
    game.Settle();
    game.Tap("去同行谷，缺个伴，来吗？私语里点这句就来。");
    game.ExpectShown("先和眼下的伴说一声。");
}

TEST("Only a limited number of other players is shown on a map") {
    constexpr int MANY = 3000;
    Game game(Game::IN_THE_WORLD);
    rec::List<PlayerPosInfo> others;
    for (int i = 0; i < MANY; ++i) others.push_back({.id = PlayerId(1'000'000 + i)});
    XwSceneMgr::Instance->UpdateOtherPlayerInfo(others);
    CHECK(XwSceneMgr::Instance->GetOtherPlayers().size() < MANY / 2);
}
