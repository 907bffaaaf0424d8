// Care for a single creature: closeness, patches, knacks, and advice by other players.
#include "Drops.h"
#include "Game.h"
#include "HttpMgr.h"
#include "KitBox.h"
#include "KitSprite.h"
#include "ProtocolId.h"
#include "Tasks.h"
#include "TeamType.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwEmblemChooser.h"
#include "XwGainAndComposeWindow.h"
#include "XwRecommendSkill.h"
#include "XwSkillDataMgr.h"
#include "XwTianziPanel.h"
#include "XwUIItemRewardSlot.h"
#include "closeness.h"
#include "creature.h"
#include "creature_comments.h"
#include "knacks.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_patches.h"
#include "patches.h"
#include "player_talents.h"

namespace {

constexpr int THREAD = Named::COLOURED_THREAD;

struct Care : Game {
    explicit Care(const char* page) {
        Player& player = server.player;
        GetDice(server).Seed(2);  // enough patches of each colour
        player.info.level = 60;
        player.cards = {{.id = 5, .cardId = Named::LEAFWRAP, .level = 50, .hp = 10},
                        {.id = 6, .cardId = Named::BURRBALL, .level = 4}};
        player.formations = {{.type = TeamType::E_TYPE_PVE, .info = "5"}};
        player.items = {{.itemId = Named::KEEPSAKE, .itemCount = 25},
                        {.itemId = THREAD, .itemCount = 6000},
                        {.itemId = Named::KNACK, .itemCount = 80},
                        {.itemId = Named::GOLD, .itemCount = 90000}};
        LogIn();
        XwCharacterWindow::Create(5);
        XwCharacterWindow::GetInstance()->OpenPage(page);
        Settle();
    }
    Card Shown() { return *XwCharacterDataMgr::GetPbCard(5); }
    void Do(const char* text) {
        TapText(text);
        Settle();
        Wait(3);
    }
};

}  // namespace

TEST("The steps of a creature's closeness open one by one, while there are items for them") {
    Care game("Intimacy");
    game.TapAt("Tree/4");
    game.ExpectTextShown("INTIMACY_LATER");
    game.TapAt("Tree/1");
    game.Do("INTIMACY_OPEN");
    CHECK_EQ(game.Shown().intimacyNodes, rec::List<int32_t>{1});
    CHECK(game.Shown().hpMaxAdd > 1);
    game.TapAt("Tree/4");
    game.TapText("INTIMACY_OPEN");
    CHECK(game.Visible("GainAndComposeWindow(Clone)"));
}

TEST("A patch goes on a place of its colour; replacing another needs a confirmation") {
    Care game("Emblem");
    game.server.NextReply(PetEmblemUpgradeSC{.success = false});
    game.TapText("EMBLEM_OPEN");
    game.WaitFor(Text("EMBLEM_OPEN_FAILED"));
    game.Wait(3);
    game.TapAt("Places/1");
    game.ExpectShown(Text("EMBLEM_PLACE_CLOSED", 1));
    while (game.Visible("Places/1/Lock")) game.Do("EMBLEM_OPEN");

    for (const bool isFilled : {false, true}) {
        game.TapAt("Places/1");
        game.TapText("EMBLEM_SEW_ON");
        game.ExpectTextShown("EMBLEM_CHOOSE_FIRST");
        game.Wait(3);
        game.TapAt("List/*");
        game.TapText("EMBLEM_SEW_ON");
        if (isFilled) game.TapText("CONFIRM");
        game.Settle();
        game.Wait(3);
        CHECK_EQ(game.server.Last<PetEmblemInlayCS>().position, 1);
        CHECK(game.Visible("Places/1/Icon"));
    }
}

TEST("A new place that completes a set of patches shows how the team's power has changed") {
    Care game("Emblem");
    game.skipsSyncCheck = true;
    Card stronger = game.server.player.cards[0];
    stronger.speedAdd = 3;
    game.server.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {stronger}});
    game.TapText("EMBLEM_OPEN");
    game.Settle();
    CHECK(game.Visible("CombatPowerUpdateWindow_UI Root(Clone)"));
}

TEST("Every fifth level of a creature brings a patch, but not again after others were released") {
    constexpr int THREAD_EACH = 3;
    Care game("Emblem");
    game.skipsSyncCheck = true;
    Player& player = game.server.player;
    const auto earn = [&] {
        const int before = player.CountItem(THREAD);
        HttpMgr::HttpCmdWaitingRequest(EmblemListCS{});
        game.Settle();
        return (player.CountItem(THREAD) - before) / THREAD_EACH;
    };
    const auto meet = [&](CreatureId id) {
        player.cards.push_back({.id = id, .cardId = Named::BURRBALL, .level = 50});
        return earn();
    };
    const auto letGo = [&](CreatureId id) {
        HttpMgr::HttpCmdWaitingRequest(FragmentConvertCS{.cardPIds = {id}});
        game.Settle();
        CHECK(!player.FindCard(id));
    };
    CHECK_EQ(meet(7), 10);
    letGo(7);
    player.cards[1].level += 10;
    CHECK_EQ(earn(), 2);
    CHECK_EQ(meet(8), 0);  // its levels only replace those of the released creature
    player.cards[1].level += 5;
    CHECK_EQ(earn(), 1);
    CHECK_EQ(CountDone(player, TaskKind::SEND_HOME), 1);
}

TEST("All patches of 500 creatures can be unpicked in one request") {
    Care game("Emblem");
    game.skipsSyncCheck = true;
    Player& player = game.server.player;
    for (int64_t id = 7; player.cards.size() < 500; ++id)
        player.cards.push_back({.id = CreatureId(id), .cardId = Named::BURRBALL, .level = 120});
    PetEmblemSmeltCS all;
    int64_t id = game.server.NewId();
    HttpMgr::HttpCmdWaitingRequest(EmblemListCS{});
    game.Settle();
    for (const int64_t last = game.server.NewId(); id < last; ++id) all.items.push_back({.itemCount = 1, .id = id});
    const int thread = player.CountItem(THREAD);
    HttpMgr::HttpCmdWaitingRequest(all);
    game.Settle();
    CHECK(player.CountItem(THREAD) > thread, all.items.size());
}

TEST("The window of patches works with those of 500 creatures, and doesn't unpick fine ones that it hides") {
    constexpr int PATCHES = 12'000, PLAIN = 101300001, FINE = 101300002;
    Care game("Emblem");
    rec::List<Emblem> bag{{.id = PATCHES, .itemId = FINE}};
    for (int id = 1; id < PATCHES; ++id) bag.push_back({.id = id, .itemId = PLAIN});
    const auto window = XwEmblemMothPanel::Create(bag);
    window->SetBag(bag);
    game.Frames(2);
    game.TapText("CHOOSE_ALL");
    game.TapText("EMBLEM_UNPICK_THEM");  // would ask first if a fine patch was chosen
    game.Settle();
    const auto& unpicked = game.server.Last<PetEmblemSmeltCS>().items;
    CHECK(unpicked.size() >= 1000, unpicked.size());
    CHECK_EQ(std::ranges::count(unpicked, PATCHES, &ItemMsg::id), 0);
}

TEST("The window of patches closes when the player goes to the source of thread") {
    Care game("Emblem");
    game.TapText("EMBLEM_UNPICK");
    game.TapText("CHOOSE_ALL");
    game.TapAt("Thread/*");
    game.TapText("EMBLEM_GET");
    CHECK(!game.Visible("Unpicking(Clone)"));
}

TEST("Selected patches stay selected when their creature's data changes") {
    Care game("Emblem");
    game.TapText("EMBLEM_UNPICK");
    game.TapAt("List/*");
    game.server.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {game.server.player.cards[0]}});
    game.Poll();
    game.Settle();
    CHECK_EQ(game.Count("Thread/*"), 1);
    CHECK(game.Find("List/*").at(0)->Get<XwUIItemRewardSlot>()->IsOnCheck());
    game.TapText("EMBLEM_UNPICK_THEM");
    game.Settle();
    CHECK_EQ(game.server.Last<PetEmblemSmeltCS>().items.size(), 1u);
    game.Wait(3);
    CHECK_EQ(game.Count("Thread/*"), 0);
}

TEST("Holding a patch only shows its details; a tap selects it and opens nothing") {
    Care game("Emblem");
    game.TapText("EMBLEM_UNPICK");
    game.Frames(3);
    const auto hold = [&](const Ref<Object>& slot, float seconds) {
        KitBox& box = KitBox::On(slot);
        box.Press(true);
        game.Wait(seconds);
        box.Press(false);
        box.Click();
        game.Frames(2);
    };
    const Ref<Object> patch = game.Find("List/*").at(0);
    for (const bool isChosen : {false, true}) {
        hold(patch, isChosen ? 0 : 0.4f);
        CHECK_EQ(patch->Get<XwUIItemRewardSlot>()->IsOnCheck(), isChosen);
        CHECK_EQ(game.Count("Thread/*"), isChosen ? 1 : 0);
    }

    int heard = 0;
    const auto slot = XwUIItemBaseSlot::Create({.itemId = Named::KEEPSAKE, .itemCount = 1}, patch->GetParent());
    slot->m_OnClickCallback = [&](XwUIItemBaseSlot&) { ++heard; };
    hold(slot->GetObject(), 0);
    CHECK(heard == 1 && !XwGainAndComposeWindow::IsOpen());
}

TEST("Locked knacks are kept when others are redrawn; not all can be locked") {
    Care game("Talent");
    game.Do("TALENT_OPEN");  // the first one is selected
    game.TapAt("Rows/2");
    game.Do("TALENT_OPEN");
    game.TapAt("Rows/2/Stays");
    CHECK_EQ(game.Find("Rows/2/Stays").at(0)->Get<KitSprite>()->GetSpriteName(), "lock");
    game.TapAt("Rows/1/Stays");
    game.ExpectTextShown("TALENT_LOCK_FEWER");
    game.Wait(3);
    game.Do("TALENT_THINK");
    CHECK_EQ(game.server.Last<PetTalentRefineCS>().posions, rec::List<int32_t>{2});
    CHECK(game.Visible("Rows/1/Arrow"));
    game.TapAt("Rows/3");
    game.Do("TALENT_OPEN");
    const std::string learnedSince = game.Text("Rows/3/Now");
    game.TapAt("Rows/6");
    game.Do("TALENT_OPEN");  // refused until level 80
    game.TapAt("Rows/1");
    game.TapText("TALENT_TAKE");
    game.TapText("CONFIRM");
    game.Settle();
    CHECK(!game.Visible("Better(Clone)"));  // only shown where a knack is taught
    CHECK(!game.Visible("Rows/1/Arrow"));
    CHECK_EQ(game.Text("Rows/3/Now"), learnedSince);

    // Some knacks don't change a stat, but act in fights.
    const auto& fights = game.server.player.cards[0].fettersbattleAttributeAdd;
    for (int i = 0; i < 30 && fights.empty(); ++i)
        for (const char* step : {"TALENT_THINK", "TALENT_TAKE", "CONFIRM"}) {
            game.TapText(step);
            game.Settle();
        }
    CHECK(!fights.empty() && fights[0].value > 1);

    CHECK_EQ(XwTianziPanel::GetValueShow({.addType = 3, .value = 1.05f, .valueType = 1}),
             Text("EQUIPMENT_STYLE_3") + " [3C8C2C]+5.00%[-]");
    CHECK_EQ(XwTianziPanel::GetValueShow({.addType = 3, .value = 1, .valueType = 1}), "");
}

TEST("The recommended moves of a creature say how it learns them") {
    Game game;
    XwRecommendSkill::CreatWindow(Named::LEAFWRAP, {});
    game.ExpectTextShown("MOVE_COMES_WITH_LEVELS");
}

TEST("Advice on a creature needs an item and a text; a vote counts once and can be changed") {
    Care game("Comments");
    const int before = game.Count("Board/*");
    game.TapText("COMMENT_WRITE");
    const int first = XwRecommendSkill::GetSkills(*XwCharacterDataMgr::GetLocalCharacter(Named::LEAFWRAP)).at(0);
    game.ExpectShown(XwSkillDataMgr::GetActiveSkillInfo(first)->m_desc);
    game.TapText("COMMENT_POST");
    game.ExpectTextShown("PET_COMMENT_EQUIP_NO_NULL");
    game.Wait(3);
    game.TapText("COMMENT_CHOOSE");
    game.TapAt("Items/*");
    game.TapText("WEAR_IT");
    game.Type("Words", "feed it");
    game.Do("COMMENT_POST");
    CHECK_EQ(game.Count("Board/*"), before + 1);
    game.ExpectShown("feed it");

    game.TapAt("Board/*/Like");
    game.Settle();
    game.ExpectTextShown("COMMENT_LIKED");
    CHECK_EQ(game.Texts("Board/*/Likes").at(0), "1");
    game.TapAt("Board/*/Like");
    game.ExpectTextShown("COMMENT_LIKED_BEFORE");
    game.TapAt("Board/*/Dislike");
    game.Settle();
    CHECK_EQ(game.Texts("Board/*/Likes").at(0), "0");
    game.TapAt("Board/*/Remove");
    game.Settle();
    CHECK_EQ(game.Count("Board/*"), before);
    HttpMgr::HttpCmdRequest(CommentCardCS{.cardId = Named::LEAFWRAP, .describe = "all", .skills = {1, 2, 3, 4, 5}});
    game.Settle();
    CHECK_EQ(game.Count("Board/*"), before);  // creatures have at most four moves

    game.Wait(3);
    game.server.NextError("gone", CardCommentOperationCS::MESSAGE);  // deleted in the meantime
    game.TapAt("Board/*/Like");
    game.Settle();
    game.ExpectShown("gone");
    CHECK(!game.ShowsText("COMMENT_LIKED"));
}

TEST("The longest recommended moves don't cover the votes beside them") {
    Care game("Comments");
    CommentCardCS advice{.cardId = Named::LEAFWRAP, .describe = "feed it"};
    size_t longest = 0;
    for (const auto& species : XwCharacterDataMgr::GetLocalCharacterList()) {
        const auto moves = XwRecommendSkill::GetSkills(species);
        size_t length = 0;
        for (const int id : moves) length += XwSkillDataMgr::GetActiveSkillInfo(id)->m_name.size();
        if (length > longest) advice.skills = {moves.begin(), moves.end()};
        longest = std::max(longest, length);
    }
    HttpMgr::HttpCmdRequest(advice);
    game.Settle();
    const auto getX = [&](const char* name, float side) {
        const Ref<Object> object = game.Find(name).at(0);
        const Rect rect = object->Get<KitWidget>()->GetRect();
        return object->ToWorld({rect.x + rect.width * side, 0, 0}).x;
    };
    CHECK(getX("Board/*/Moves", 1) < getX("Board/*/Like", 0));
}

TEST("Advice on a creature disappears at once when its author is blocked") {
    Care game("Comments");
    const std::string author = game.Texts("Board/*/Author").at(0);
    game.Tap(author);
    game.Settle();
    game.TapText("PLAYER_BLOCK");
    game.Do("CONFIRM");
    CHECK(!std::ranges::count(game.Texts("Board/*/Author"), author), author);
}
