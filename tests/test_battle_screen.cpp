// The battle screen and its buttons. The player's creatures are those of SampleBattle: 粽芽兽 with four moves, 毛栗团,
// 云帆翁, and 石圈獾, which has fainted.
#include "BattleSim.h"
#include "CreatureFigure.h"
#include "Engine.h"
#include "Game.h"
#include "HttpMgr.h"
#include "KitBounds.h"
#include "KitClips.h"
#include "KitProgress.h"
#include "KitQuad.h"
#include "KitSprite.h"
#include "Messenger.h"
#include "SampleBattle.h"
#include "SampleCreatures.h"
#include "Settings.h"
#include "Template.h"
#include "TestLog.h"
#include "XwBattleDataMgr.h"
#include "XwBattleDroppingItem.h"
#include "XwCharacterBuffer.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwConfig.h"
#include "XwItemDataMgr.h"
#include "XwMainCameraController.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"
#include "XwUICharacterChangeWindow.h"
#include "XwVNElementType.h"
#include "item_tables.h"
#include "masters.h"
#include "named_creatures.h"
#include "named_items.h"
#include "npc_tables.h"

namespace {

using Status = XwCharacterBuffer::BuffType;

// Counts how often an event is broadcast.
template <class... A>
struct Listener {
    explicit Listener(const EventId<A...>& event) : event(event) {
        Messenger::AddListener(event, this, &Listener::Hear);
    }
    ~Listener() { Messenger::RemoveListener(event, this, &Listener::Hear); }
    void Hear(A...) { ++times; }
    const EventId<A...>& event;
    int times = 0;
};

// A battle at the player's turn, after the animations.
struct Turn : Game {
    SampleBattle battle;
    XwCharacterEntity &own = battle.First(battle.own), &enemy = battle.First(battle.enemy);
    explicit Turn(int type = XwInstanceType::E_TYPE_NPC) : battle(type) {
        skipsSyncCheck = true;
        battle.Choose();
        Wait(1.2f);
    }
};

}  // namespace

TEST("A battle runs the same with and without its screen") {
    ConfigTables::InvalidateAll();
    const std::vector<Card> own{SampleCreature(Named::LEAFWRAP, 20), SampleCreature(Named::SAILEAR, 20)},
        others{SampleCreature(Named::CONE_FOX, 19), SampleCreature(Named::DEWHOOK, 19)};
    const auto play = [&] {
        BattleSim sim(own, others, 5);
        sim.frame = 1 / 30.f;
        const auto end = sim.Run();
        CHECK(end == BattleSim::WON || end == BattleSim::LOST);
        return sim.log;
    };
    const auto unseen = play();
    Make("Battle/Stage");
    Make("Battle/Interface");
    Make("Battle/Trainer");
    CHECK(play() == unseen);
    Engine::Reset();
}

TEST("Every NPC that can be fought has a picture") {
    ConfigTables::InvalidateAll();
    TestLog log;
    for (const XwLocalNpc& who : XwSceneDataMgr::GetAllLocalNpcInfo()) {
        if (who.m_petList.empty()) continue;
        XwBattleDataMgr::m_currInstanceInfo = {.m_type = XwInstanceType::E_TYPE_NPC, .m_npcInfo = &who};
        Make("Battle/Trainer");
        CHECK_EQ(log.Errors(), 0, who.m_name);
    }
    XwBattleDataMgr::m_currInstanceInfo = {};
    Engine::Reset();
}

TEST("A creature's board shows its health and ailments") {
    Turn turn;
    const auto hp = [&] { return turn.own.GetCurrHp(); };
    const std::string full = "/" + std::to_string(turn.own.GetDefaultHp());
    turn.own.SetCurrHp(hp() - 10);
    turn.Wait(0.8f);  // the next turn may begin then
    turn.ExpectShown(std::to_string(hp()) + full);
    turn.own.SetCurrHp(hp());  // as if a knock-out move had left it 1 HP
    turn.own.SetCurrHp(1, {.updateView = false});
    turn.Wait(1);
    turn.ExpectShown("1" + full);

    Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_SPE_EXC_DEBUFF, turn.own, int(Status::Burn));
    turn.ExpectTextShown("BUFF_TYPE_3001");
    Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_SPE_EXC_DEBUFF, turn.own, int(Status::Sleep));  // replaces it
    turn.ExpectTextShown("BUFF_TYPE_3005");
    CHECK(!turn.ShowsText("BUFF_TYPE_3001"));
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLEAR_SPE_EXC_DEBUFF, turn.own, int(Status::Sleep));
    turn.Frames(2);
    CHECK(!turn.ShowsText("BUFF_TYPE_3005"));

    XwCharacterProfBuffInfo byMove;
    byMove.m_buffType = Status::Confused;
    byMove.m_id = 3;
    turn.own.AddBuffer(byMove, turn.enemy, 0);
    turn.own.AddBufferDynamic(Status::Confused, 3, turn.own);  // once more, as at the end of a rampage
    turn.Wait(1);
    for (const bool remains : {true, false}) {
        turn.own.RemoveBuffer(Status::Confused);
        turn.Frames(2);
        CHECK_EQ(turn.ShowsText("BUFF_TYPE_4001"), remains);
    }

    turn.own.AddBufferDynamic(Status::LeechSeed, -1, turn.own);
    turn.Wait(1);
    Messenger::Broadcast(XwMacro::CST_BATTLE_SHOW_HP_BAR, turn.own, true);  // as after a transformation
    turn.Frames(2);
    turn.ExpectTextShown("BUFF_TYPE_4014");

    turn.own.SetCurrHp(0, {.updateView = false});  // by a curse
    turn.Frames(2);
    turn.ExpectShown("0" + full);
}

TEST("A creature that is called back shrinks, and its HP panel leaves even high screens") {
    constexpr float HALF_A_HIGH_SCREEN = 480;
    Turn turn;
    const auto figure = CreatureFigure::Of(turn.enemy);
    const auto getSize = [&] { return figure->m_avatar->GetBelow<KitClips>(true)->GetObject().GetLocalScale().x; };
    const float size = getSize();
    figure->Hide(true);
    figure->DeadChangeColorAndScale();
    turn.Wait(0.2f);
    CHECK(IsActive(figure->m_avatar) && getSize() > 0 && getSize() < size);
    turn.Wait(0.3f);
    CHECK_EQ(getSize(), 0.0f);
    for (const auto& board : turn.Find("BattlePanel/HpBar")) {
        const float y = board->GetLocalPosition().y;
        CHECK(y < 0 || y + GetBounds(*board).y > HALF_A_HIGH_SCREEN);
    }
}

TEST("A move can be chosen once; an unusable one says why; without any, Struggle is used") {
    Turn turn;
    const auto& moves = turn.own.m_activeSkillInfoList;
    Listener chosen(XwMacro::CST_BATTLE_DO_MANUAL_SKILL);
    moves[0]->m_currPPVal = 0;
    turn.TapAt("skillBtn00");
    turn.ExpectTextShown("BATTLE_MOVE_USED_UP");
    moves[2]->m_id = XwSkillInfo::SkillId::Rest;
    turn.own.m_currCharacteristicId = XwCharacteristicMgr::Characteristic::Insomnia;
    turn.TapAt("skillBtn02");
    turn.ExpectShown(Text("BATTLE_CANT_NAP", turn.own.m_characterName));
    CHECK_EQ(chosen.times, 0);

    turn.TapAt("skillBtn01");
    CHECK_EQ(chosen.times, 1);
    CHECK(turn.own.m_currUseSkillInfo == moves[1]);

    turn.Wait(2);
    for (const SkillPtr& move : moves) move->m_currPPVal = 0;
    const auto struggle = std::make_shared<XwSkillInfo>();
    struggle->m_id = XwSkillInfo::SkillId::Struggle;
    turn.own.m_specialSkillInfoList = {struggle};
    turn.battle.Choose();
    turn.Wait(1.2f);
    turn.TapAt("skillBtn00");
    CHECK_EQ(chosen.times, 2);
    CHECK(turn.own.m_currUseSkillInfo == struggle);
}

TEST("The move Teleport ends fights with wild creatures, but no others") {
    for (const int kind : {XwInstanceType::E_TYPE_NORMAL, XwInstanceType::E_TYPE_NPC}) {
        Turn turn(kind);
        Listener left(XwMacro::CST_BATTLE_ESCAPE_IMMEDIATLY);
        const SkillPtr& move = turn.own.m_activeSkillInfoList[0];
        move->m_id = XwSkillInfo::SkillId::Teleport;
        turn.TapAt("skillBtn00");
        CHECK_EQ(left.times, kind == XwInstanceType::E_TYPE_NORMAL, kind);
        CHECK_EQ(turn.ShowsText("BATTLE_CANT_LEAVE_HERE"), kind != XwInstanceType::E_TYPE_NORMAL, kind);
    }
}

TEST("Before a creature comes in, its moves are shown; a fainted one can't be chosen") {
    Turn turn;
    Listener changed(XwMacro::CST_BATTLE_CHANGE_VN);
    turn.TapText("BATTLE_PET");
    turn.TapAt("石圈獾");
    turn.Frames(5);
    CHECK(!turn.ShowsText("BATTLE_CHANGE_GO"));
    turn.TapAt("毛栗团");
    turn.Frames(5);
    turn.TapText("BATTLE_CHANGE_GO");
    CHECK_EQ(changed.times, 1);
    turn.ExpectTextShown("BATTLE_PANEL_PET");
    Messenger::Broadcast(XwMacro::MSG_PLAYER_CHANGE_PET, true);  // it fainted at once
    turn.ExpectTextShown("BATTLE_PANEL_PET_MUST");
}

TEST("A creature whose moves do no damage is marked as weak, not as having no effect") {
    Turn turn;
    XwCharacterEntity& other = *turn.battle.own->m_wavePoolList.at(1)->m_characterList[0];
    other.m_activeSkillInfoList = {XwSkillInfo::CreateSkillInfo(XwSkillInfo::SkillId::Rest)};
    const auto marks = [](const char* name) {
        return std::ranges::count_if(Engine::FindAll<KitSprite>(false),
                                     [=](const auto& sprite) { return sprite->GetSpriteName().ends_with(name); });
    };
    turn.TapText("BATTLE_PET");
    turn.Frames(5);
    CHECK_EQ(marks("none_effect"), 0);
    XwUICharacterChangeWindow::Create(turn.own, Refs<XwCharacterEntity>{other}, {}, {}, turn.enemy);
    turn.Frames(5);
    turn.ExpectTextShown("MOVE_HINT_WEAK");
    CHECK_EQ(marks("none_effect"), 0);
}

TEST("Each possible target says how effective the chosen move would be against it") {
    Turn turn;
    turn.own.m_currUseSkillInfo = turn.own.m_activeSkillInfoList[0];
    turn.own.m_currUseSkillInfo->m_elementType = XwVNElementType::E_FIGHTING;
    turn.enemy.m_element2 = XwVNElementType::E_NONE;
    for (const auto& [element, hint] : {std::pair(XwVNElementType::E_ROCK, "MOVE_HINT_STRONG"),
                                        {XwVNElementType::E_WATER, "MOVE_HINT_USUAL"},
                                        {XwVNElementType::E_FLYING, "MOVE_HINT_WEAK"},
                                        {XwVNElementType::E_GHOST, "MOVE_HINT_NONE"}}) {
        turn.enemy.m_element1 = element;
        Messenger::Broadcast(XwMacro::BATTLE_SELECT_TARGET_VISIBLE, turn.own, true);
        turn.Frames(2);
        CHECK_EQ(turn.Texts("SelectTarget/Sprite/Row/Label").back(), Text(hint));
    }
}

TEST("Battle speed depends on the player's level and VIP level, and is fixed in live fights") {
    struct Case {
        int type, level, vip;
        float stored, expected;
    };
    for (const Case& c :
         {Case{XwInstanceType::E_TYPE_NPC, 1, 0, 2, 1}, Case{XwInstanceType::E_TYPE_NPC, 30, 2, 2, 1.5f},
          Case{XwInstanceType::E_TYPE_NPC, 30, 3, 2, 2}, Case{XwInstanceType::E_REAL_PVP, 30, 3, 2, 1.5f}}) {
        Game game;
        game.skipsSyncCheck = true;
        Settings::SetFloat("BattleSpeed", c.stored);
        XwBattleDataMgr::m_currInstanceInfo = {.m_type = c.type};
        XwPlayer::Instance->m_lv = c.level;
        XwPlayer::Instance->m_vipInfo.vipLv = c.vip;
        Make("Battle/Interface");
        game.Frames(2);
        CHECK_EQ(Time::GetScale(), c.expected);
    }
}

TEST("In a fight, the longest name of a creature doesn't cover its level") {
    Turn turn;
    turn.enemy.m_characterName = "一二三四五六七八";
    turn.enemy.m_cardInfo->quality = 15;  // adds "+4"
    turn.enemy.m_element2 = XwVNElementType::E_FIRE;
    Messenger::Broadcast(XwMacro::CST_BATTLE_SHOW_HP_BAR, turn.enemy, true);
    turn.Wait(1);
    const auto getBounds = [&](const char* part) {
        const Object& found = *turn.Find(part).at(0);
        Rect bounds = GetBounds(found);
        bounds.x += found.GetLocalPosition().x;
        return bounds;
    };
    const Rect name = getBounds("HpBar/Sprite/Row"), level = getBounds("HpBar/Sprite/Label");
    CHECK(name.x + name.width < level.x, name.x + name.width, level.x);
}

TEST("Details of creatures and moves are closed when the fight ends") {
    Turn turn;
    const std::string move = XwSkillDataMgr::GetActiveSkillInfo(turn.own.m_activeSkillInfoList[0]->m_id)->m_desc;
    for (const auto& [button, line] :
         {std::pair("BattlePanel/HpBar", Text("CREATURE_TRAINED")), std::pair("skillBtn00/About", move)}) {
        const auto reads = [&] {
            turn.TapAt(button);
            return turn.Shows(line);
        };
        CHECK(reads(), button);
        Messenger::Broadcast(XwMacro::CST_BATTLE_FINISHED, false);
        turn.Frames(2);
        CHECK(!turn.Shows(line), button);
        CHECK(reads(), button);
        Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);  // as when the connection is lost
        turn.Frames(2);
        CHECK(!turn.Shows(line), button);
    }
    turn.own.m_cardInfo->skillStrengthAddValue = 7;  // the creature's own page adds this, too
    turn.own.m_activeSkillInfoList[0]->SetOwner(turn.own);
    turn.TapAt("skillBtn00/About");
    turn.ExpectShown(Text("SKILL_SHORTCUT_POWER", turn.own.m_activeSkillInfoList[0]->m_skillPower + 7));
    Messenger::Broadcast(XwMacro::CST_BATTLE_FINISHED, false);
    turn.Frames(2);
    turn.TapText("BATTLE_PET");
    turn.TapAt("毛栗团");
    turn.Frames(5);
    turn.ExpectTextShown("BATTLE_CHANGE_GO");
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);  // as when the connection is lost
    turn.Frames(2);
    CHECK(!turn.ShowsText("BATTLE_CHANGE_GO"));
}

TEST("Automatic play, speed and folded buttons in fights are separate choices of each player on a machine") {
    Game game;
    game.skipsSyncCheck = true;
    Player& next = game.server.GetPlayer("next");
    game.server.CreateAvatar(next, "石头", "VN2_Hero_Du");
    // Opens the interface of a fight, lets the player change it, and returns what it showed at first.
    const auto fight = [&](Player& player, int level, const std::function<void()>& change = {}) {
        game.LogIn(game.server.MakeLoginCode(player));
        XwBattleDataMgr::m_currInstanceInfo = {.m_type = XwInstanceType::E_TYPE_NPC};
        XwPlayer::Instance->m_lv = level;
        const Ref<Object> screen = Make("Battle/Interface");
        game.Frames(2);
        const std::string found =
            Format("automatic: {0}, speed: {1}, unfolded: {2}", int(XwBattleDataMgr::m_staIsAutoPlay), Time::GetScale(),
                   int(game.ShowsText("BATTLE_RUN")));
        if (change) change();
        Destroy(screen);
        game.Frames();
        return found;
    };
    const std::string first = "automatic: 0, speed: 1, unfolded: 1", chosen = "automatic: 1, speed: 1.5, unfolded: 0";
    CHECK_EQ(fight(game.server.player, 30,
                   [&] {
                       game.Tap(Format("[fffad0]{0}[-]", Text("MANUAL")));
                       game.TapText("BATTLE_SPEED");
                       game.TapAt("Controls/Toggle");
                   }),
             first);
    CHECK_EQ(fight(next, 1), first);
    CHECK_EQ(fight(next, 30), first);
    CHECK_EQ(fight(game.server.player, 30), chosen);
}

TEST("Battle buttons that the player has folded away stay so in the next battle") {
    Game game;
    game.skipsSyncCheck = true;
    Settings::SetInt("BtPullOffFlag", 1);
    SampleBattle battle;
    game.Wait(2);
    CHECK(!game.ShowsText("BATTLE_RUN"));
    CHECK_EQ(Settings::GetInt("BtPullOffFlag"), 1);
    game.TapAt("Controls/Toggle");
    game.Wait(1);
    CHECK(game.ShowsText("BATTLE_RUN"));
    CHECK_EQ(Settings::GetInt("BtPullOffFlag"), 0);
}

TEST("The player can leave a battle whose result the server refuses") {
    Turn turn;
    Listener closed(XwMacro::CST_BATTLE_CLOSE_SCENE);
    turn.server.NextError("磨坊停电了", PassLevelCS::MESSAGE);
    HttpMgr::HttpCmdRequest(PassLevelCS());
    turn.Settle();
    turn.ExpectShown("磨坊停电了");
    turn.TapText("CONFIRM");
    CHECK_EQ(closed.times, 1);
}

TEST("A pair of families with a shared move is shown once, also in the next round, and a tap tells its bonus") {
    Turn turn;
    XwCharacterDataMgr::UpdateFetterIntimacyList({.csinfos = {{.groupId = 2, .value = 64, .level = 2}}});
    for (int round = 1; round <= 2; ++round) {
        Messenger::Broadcast(XwMacro::CST_BATTLE_INIT_VN_LIST, *turn.battle.enemy, 1);  // 松果狐 and 帆耳兔
        turn.Frames(2);
        CHECK_EQ(turn.Count("Pairs/*"), 1, round);
    }
    turn.TapAt("Pairs/*/*/Bg");
    turn.ExpectShown("顺风火不用喊，自己就管用：火招多4%，默契满了多7%。");
}

TEST("An item that is picked up in battle flies to the counter and counts once") {
    Turn turn;
    using Type = XwBattleDroppingItem::DroppingType;
    const auto counted = [&] { return turn.Texts("LootPanel/Row/*").back(); };
    for (const bool flies : {true, false}) {
        const auto drop = XwBattleDroppingItem::Create(Type::E_ITEM, {.itemId = Named::GRASS_BELL, .itemCount = 2}, 0,
                                                       turn.own.GetObject().GetParent());
        drop->DoPickUp(flies);
        drop->DoPickUp(flies);
        turn.Wait(0.4f);
        CHECK(turn.Visible("PickUps/*"));
        if (flies) CHECK(!turn.Visible("LootPanel"));
        turn.Wait(1);
        CHECK(!turn.Visible("PickUps/*"));
        CHECK_EQ(counted(), flies ? "1" : "2");
    }
}

TEST("Each bell that calls a wild creature is shown with its own picture") {
    using Camera = XwMainCameraController::AnimationType;
    Game game;
    SampleStage();
    for (const XwLocalItemInfo& item : XwItemDataMgr::GetLocalItemList()) {
        if (!item.m_petballEffectInfo) continue;
        const ImagePtr own = KitQuad::LoadAsset("Effects/bell_" + std::to_string(item.m_id));
        CHECK(own, item.m_name);
        for (const auto& [begins, ends] : {std::pair{Camera::E_CATCH_VN_SUCC_START, Camera::E_CATCH_VN_SUCC_END},
                                           {Camera::E_CATCH_VN_FAIL_START, Camera::E_CATCH_VN_FAIL_END}}) {
            Messenger::Broadcast(XwMacro::BATTLE_DO_CAMERA_ANIM, int(begins), item.m_id);
            const auto bells = game.Find("Bell/*/Bell");
            CHECK(bells.size() == 1 && bells[0]->Get<KitQuad>()->GetTexture() == own, item.m_name);
            Messenger::Broadcast(XwMacro::BATTLE_DO_CAMERA_ANIM, int(ends), item.m_id);
        }
    }
}
