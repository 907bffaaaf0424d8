#include "Battles.h"
#include "Creatures.h"
#include "Engine.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitBox.h"
#include "KitLabel.h"
#include "KitSprite.h"
#include "KitToggle.h"
#include "OpenUIStyle.h"
#include "ProtocolId.h"
#include "SampleCreatures.h"
#include "Strength.h"
#include "Touch.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterShowAbilityWindow.h"
#include "XwCharacterWindow.h"
#include "XwComeResourceWindow.h"
#include "XwEffortValueDataMgr.h"
#include "XwGetCharacterWindow.h"
#include "XwLegendWin.h"
#include "XwMainPlayerController.h"
#include "XwPlayer.h"
#include "XwSkillDataMgr.h"
#include "XwTaskDataMgr.h"
#include "XwUICharacterResetPanel.h"
#include "XwUICharacterSkillItem.h"
#include "XwUICharacterSkillPanel.h"
#include "XwUIDataMgr.h"
#include "XwUIExpPotionSlot.h"
#include "XwWastageWindow.h"
#include "ZSkillWin.h"
#include "creature.h"
#include "creature_growth.h"
#include "creature_moves.h"
#include "effort_value_tables.h"
#include "effort_values.h"
#include "game_session.h"
#include "individual_values.h"
#include "masters.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_growth.h"
#include "named_items.h"
#include "named_people.h"
#include "set_dew.h"
#include "treasure_hunt.h"

namespace {

struct Fixture : Game {
    Card& onServer() { return *server.player.FindCard(1); }
    const Card& own() { return *XwCharacterDataMgr::GetPbCard(1); }
    void Begin(Card card, const char* page, const rec::List<ItemMsg>& items = {}) {
        card.id = 1;
        server.player.info.level = 60;
        server.player.cards = {card};
        server.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = "1,0,0,0,0,0"}};
        server.player.items = items;
        LogIn();
        XwCharacterWindow::Create();
        XwCharacterWindow::GetInstance()->OpenPage(page);
        Settle();
    }
    int Owned(int item) { return server.player.CountItem(item); }
};

}  // namespace

TEST("Feeding uses only the chosen food and brings the level that the page announced") {
    Fixture game;
    Card card = SampleCreature(Named::LEAFWRAP, 5);
    card.equipments = {{.itemId = Named::APPRENTICE_BAND, .pos = 2}};  // increases the experience gained
    game.Begin(card, "UseExp",
               {{.itemId = Named::BEAN_BUN, .itemCount = 3}, {.itemId = Named::MEAT_BUN, .itemCount = 5}});
    game.TapText("FEED");
    game.ExpectTextShown("FEED_CHOOSE");
    const auto food = game.Find("UIExpPotionSlot(Clone)");
    KitBox::On(food.at(0)).Click();
    KitBox::On(food.at(1)).Click();
    KitBox::On(food.at(1)).Click();
    CHECK_EQ(game.own().level, 5);  // choosing food doesn't feed it yet
    Card told = game.own();
    for (const int bite : {Named::BEAN_BUN, Named::MEAT_BUN, Named::MEAT_BUN})
        XwCharacterDataMgr::LevelUp(told, XwUIExpPotionSlot::GetExperience(bite));
    game.TapText("FEED");
    const auto& meals = game.server.Last<CardUpgradeCS>().datalist;
    CHECK_EQ(meals.size(), 2u);
    CHECK_EQ(meals[1].usingItems[0].num, 2);
    CHECK(game.own().level > 5);
    CHECK_EQ(game.own().level, told.level);
    CHECK_EQ(game.own().exp, told.exp);
    CHECK_EQ(game.Owned(Named::MEAT_BUN), 3);
    game.server.NextError("它饱了", CardUpgradeCS::MESSAGE);
    KitBox::On(game.Find("UIExpPotionSlot(Clone)").at(1)).Click();
    game.TapText("FEED");
    game.ExpectShown("它饱了");
    KitBox::On(game.Find("UIExpPotionSlot(Clone)").at(1)).Click();
    XwCharacterWindow::GetInstance()->OpenPage("Ability");  // leaving the page feeds what was chosen
    game.Settle();
    CHECK_EQ(game.Owned(Named::MEAT_BUN), 2);

    // A creature above the player's level, such as the first one, eats again when the player has reached its level.
    game.server.player.info.level = 7;
    game.LogIn();
    XwCharacterWindow::Create();
    XwCharacterWindow::GetInstance()->OpenPage("UseExp");
    for (int i = 0; i < 3; ++i) KitBox::On(game.Find("UIExpPotionSlot(Clone)").at(1)).Click();
    CHECK(game.own().level > 8);
    game.ExpectShown(Format("它吃不下了。等你长到{0}级吧。", game.own().level));

    // Above level 100 it needs the second awakening, not more food.
    game.server.player.info.level = game.onServer().level = 100;
    game.LogIn();
    XwCharacterWindow::Create();
    XwCharacterWindow::GetInstance()->OpenPage("UseExp");
    KitBox::On(game.Find("UIExpPotionSlot(Clone)").at(1)).Click();
    game.ExpectTextShown("EXP_POTION_WAKE_FIRST");

    // At the highest level of all, the page says that it is fully grown.
    Card& last = game.onServer();
    last.level = XwCharacterDataMgr::GetMaxLv();
    last.awakenAgain = true;
    last.exp = XwCharacterDataMgr::GetCurrLvNeedExp(last.level);
    game.LogIn();
    XwCharacterWindow::Create();
    XwCharacterWindow::GetInstance()->OpenPage("UseExp");
    game.ExpectTextShown("CREATURE_GROWN_UP");
}

TEST("The task to light a star opens a creature's stars; the signpost opens the training page") {
    constexpr int LIGHT_STAR_TASK = 200200014;
    Fixture game;
    game.Begin(SampleCreature(Named::LEAFWRAP, 20), "Ability");
    XwMainPlayerController::JumpToTaskTarget(*XwTaskDataMgr::GetTaskItemInfo(LIGHT_STAR_TASK));
    game.ExpectShown(Text("STAR_PATH", 1));
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_ELF_NL);
    game.ExpectTextShown("TRAINING_WHERE");
}

TEST("The feeding task opens a creature that can still eat and skips full ones") {
    constexpr int FEEDING_TASK = 200200002;
    Fixture game;
    Card full = SampleCreature(Named::LEAFWRAP, 60), young = SampleCreature(Named::LEAFWRAP, 5);
    full.exp = XwCharacterDataMgr::GetCurrLvNeedExp(full.level);
    young.id = 2;
    game.Begin(full, "Ability");
    game.server.player.cards.push_back(young);
    game.LogIn();
    XwMainPlayerController::JumpToTaskTarget(*XwTaskDataMgr::GetTaskItemInfo(FEEDING_TASK));
    CHECK_EQ(XwCharacterWindow::GetInstance()->GetCard()->id, 2);
    game.ExpectTextShown("FEED_TIP");
}

TEST("Renaming a creature also updates the name beside the open page") {
    Fixture game;
    game.Begin(SampleCreature(Named::LEAFWRAP, 20), "Upgrade");
    HttpMgr::HttpCmdRequest(CardChangeNameCS{.cardId = 1, .newName = "小团子"});
    game.Settle();
    CHECK_EQ(game.Text("Upgrade/Row/UICharacterReviewSlot/UICharacterIconSet/NameLabel"), "小团子");
}

TEST("Quality and stars are raised one step at a time, for materials") {
    Fixture game;
    Card card = SampleCreature(Named::LEAFWRAP, 20, 1, 2);
    card.starNode = 2;
    card.awakenLevel = 1;
    card.awakenExp = 250;  // enough for the next awakening level, which also needs a second star
    for (int place = 1; place <= 6; ++place) card.equipments.push_back({.itemId = 100610000 + place, .pos = place});
    Recover(card);
    const auto isWell = [&] { return game.own().hp == MaxHealth(game.onServer()); };  // its health has to stay full
    game.Begin(card, "Upgrade",
               {{.itemId = Named::CRYSTAL_GRAIN, .itemCount = 4},
                {.itemId = Named::BELL_CHIPS, .itemCount = 3},
                {.itemId = Player::GOLD, .itemCount = 700}});
    game.TapText("GROW");
    CHECK_EQ(game.own().quality, 3);
    CHECK(isWell());
    CHECK_EQ(game.Owned(Named::CRYSTAL_GRAIN), 0);
    game.TapText("GROW");  // not affordable a second time
    CHECK_EQ(game.own().quality, 3);
    game.Wait(0.6f);
    Keys::Press("Escape");  // closes the sources of what is missing
    game.Settle();

    XwCharacterWindow::GetInstance()->OpenPage("Break");
    game.TapText("GROW");  // the last step of the first star
    CHECK(game.own().star == 2 && game.own().starNode == 0);
    CHECK(isWell());
    CHECK(game.own().awakenLevel == 2 && game.own().awakenExp == 50);  // the awakening was waiting for the second star
    game.Wait(1);                                                      // the finished path stays visible for a moment
    game.ExpectShown(Text("STAR_PATH", 2));

    Card& top = game.onServer();
    top.star = 8;
    top.starNode = 9;
    game.LogIn();
    XwCharacterWindow::Create();
    XwCharacterWindow::GetInstance()->OpenPage("Break");
    game.ExpectTextShown("STAR_TOP");
    CHECK(!game.Shows(Text("STAR_PATH", 8)));
}

TEST("Rerolling a creature's individual values keeps the locked ones") {
    Fixture game;
    Card card = SampleCreature(Named::LEAFWRAP, 20);
    for (Ability& own : card.individualAbility) own.value = 3;
    game.Begin(card, "Reset",
               {{.itemId = Named::DEW_SPLINTERS, .itemCount = 9}, {.itemId = Player::CRYSTAL, .itemCount = 90}});
    for (const char* row : {"1", "0"}) game.TapAt(std::string("Values/") + row);
    game.TapText("RESET_AGAIN");
    CHECK_EQ(game.server.Last<CardResetIndividualAbilityCS>().lockAttrs, (rec::List<int>{4, 1}));
    CHECK_EQ(XwCharacterDataMgr::GetPbCardAblity(game.own(), 4), 3);
    CHECK_EQ(game.Owned(Player::CRYSTAL), 70);
    for (const char* row : {"2", "3", "4", "5"}) game.TapAt(std::string("Values/") + row);
    game.ExpectTextShown("RESET_LOCK_FEWER");

    // Values above the current stage's range are kept anyway, so locking them is free.
    for (Ability& own : game.onServer().individualAbility) own.value = own.type == 1 ? 3 : 28;
    const int dew = game.Owned(Player::CRYSTAL);
    HttpMgr::HttpCmdRequest(CardResetIndividualAbilityCS{.cardId = game.onServer().id, .lockAttrs = {4, 5}});
    game.Settle();
    CHECK_EQ(game.Owned(Player::CRYSTAL), dew);
    game.TapAt("Values/1");
    game.ExpectTextShown("RESET_KEPT");
    const auto drawn = game.onServer().individualAbility;
    for (Ability& own : game.onServer().individualAbility) own.value = 31;  // the most before the second awakening
    HttpMgr::HttpCmdRequest(CardResetIndividualAbilityCS{.cardId = game.onServer().id});
    game.Settle();
    game.ExpectShown("天分满了。");
    game.onServer().individualAbility = drawn;

    // Saves the individual values, rerolls and restores them.
    const auto kept = XwUICharacterResetPanel::GetValues(game.own().individualAbility);
    game.TapText("VALUE_COPY");
    game.ExpectTextShown("VALUE_NOTHING");
    game.TapText("VALUE_WRITE");
    game.TapText("CONFIRM");
    game.TapText("VALUE_WRITE");
    game.ExpectTextShown("COPYED");
    Card& changed = game.onServer();
    changed.individualAbility[0].value = 30;  // out of the range of this stage
    game.server.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {changed}});
    game.Poll();
    game.TapText("VALUE_RESTORE");
    game.TapText("CONFIRM");
    CHECK(XwUICharacterResetPanel::GetValues(game.own().individualAbility) == kept);
}

TEST("Restoring saved individual values of another stage clears the locks that were set in this one") {
    Fixture game;
    Card card = SampleCreature(Named::LEAFWRAP, 20);
    card.individualAbilitiesHistory = {{.ability = card.individualAbility}};
    for (Ability& own : card.individualAbilitiesHistory[0].ability) own.value = 3;
    for (Ability& own : card.individualAbility) own.value = 20;
    game.Begin(card, "Reset",
               {{.itemId = Named::DEW_SPLINTERS, .itemCount = 99}, {.itemId = Player::CRYSTAL, .itemCount = 900}});
    game.TapAt("Values/1");
    game.TapText("VALUE_COPY");
    game.TapText("VALUE_RESTORE");
    game.TapText("CONFIRM");
    game.TapText("BACK");
    game.TapText("RESET_AGAIN");
    CHECK(game.server.Last<CardResetIndividualAbilityCS>().lockAttrs.empty());
}

TEST("Moves keep the order into which they were dragged, also when the creature learns new ones") {
    Fixture game;
    game.Begin(SampleCreature(Named::LEAFWRAP, 20), "Skill", {{.itemId = Named::MEAT_BUN, .itemCount = 20}});
    const auto getOrder = [&] {
        std::vector<int> order;
        for (const Skill& skill : XwCharacterDataMgr::SortSkill(game.own().skills)) order.push_back(skill.skillId);
        return order;
    };
    std::vector<int> wanted = getOrder();
    std::ranges::rotate(wanted, wanted.end() - 1);
    KitBox& last = *game.Find("SkillItem(Clone)").at(wanted.size() - 1)->GetBelow<KitBox>();
    last.StartDrag();
    last.Drag({0, 500});
    last.EndDrag();
    game.Settle();
    CHECK(wanted.size() > 1 && getOrder() == wanted);
    KitBox& first = *game.Find("SkillItem(Clone)").at(0)->GetBelow<KitBox>();
    first.StartDrag();
    first.Drag({0, -40});  // by more than half a row
    first.EndDrag();
    game.Settle();
    std::swap(wanted[0], wanted[1]);
    CHECK(getOrder() == wanted);
    const auto getShown = [&] { return game.Texts("SkillItem(Clone)/Label"); };
    const auto shown = getShown();
    game.server.NextError("等一下", SwapSkillOrderCS::MESSAGE);
    KitBox& refused = *game.Find("SkillItem(Clone)").at(0)->GetBelow<KitBox>();
    refused.StartDrag();
    refused.Drag({0, -40});
    refused.EndDrag();
    game.Settle();
    CHECK(shown.size() > 1 && getShown() == shown);
    HttpMgr::HttpCmdRequest(SwapSkillOrderCS{.cardId = 1, .skillId = {wanted[0], wanted[0]}});
    game.Settle();
    CHECK(getOrder() == wanted);
    HttpMgr::HttpCmdRequest(
        CardUpgradeCS{.datalist = {{.cardId = 1, .usingItems = {{.itemId = Named::MEAT_BUN, .num = 20}}}}});
    game.Settle();
    CHECK(game.own().level > 20 && getOrder() == wanted);
}

TEST("A fifth move replaces one that the creature forgets, which can be recalled later") {
    Fixture game;
    Card card = SampleCreature(Named::LEAFWRAP, 20);
    card.skills.resize(3);
    game.Begin(card, "Skill",
               {{.itemId = Named::BOOK_OF_HIDING, .itemCount = 1},
                {.itemId = Named::BOOK_OF_WALLS, .itemCount = 1},
                {.itemId = Named::MEAT_BUN, .itemCount = 20},
                {.itemId = Player::GOLD, .itemCount = 600}});
    using Panel = XwUICharacterSkillPanel;
    CHECK(Panel::IsHaveSkillStudy(game.own()));
    game.TapText("SKILL_STUDY");
    CHECK(!Panel::IsHaveSkillStudy(game.own()));  // opening the list clears the red dot
    game.TapText("SKILL_LEARN");                  // a place is free, so nothing is replaced
    CHECK_EQ(game.server.Last<CardStudySkillCS>().replaceSkillId, 0);
    CHECK_EQ(XwCharacterDataMgr::SortSkill(game.own().skills).size(), 4u);
    CHECK_EQ(game.Owned(Named::BOOK_OF_HIDING), 0);

    const int first = XwCharacterDataMgr::SortSkill(game.own().skills)[0].skillId;
    game.TapText("SKILL_LEARN");
    const int learned = game.server.Count(CardStudySkillCS::MESSAGE);
    const Vec2 finger = Touch::GetPosition();
    // a quick second tap sends no request
    game.Wait(0.3f);
    Touch::Down(finger);
    Touch::Up(finger);
    game.Settle();
    CHECK_EQ(game.server.Count(CardStudySkillCS::MESSAGE), learned);
    game.TapText("BACK");
    game.Wait(1);
    game.TapText("SKILL_LEARN");
    game.Wait(1);
    Keys::Press("Enter");
    game.Settle();
    game.ExpectTextShown("SKILL_DO_FORGET");
    CHECK_EQ(game.server.Count(CardStudySkillCS::MESSAGE), learned);
    game.TapAt("Wanted/SkillItem/Sprite");  // shows the details of the new move
    game.TapText("SKILL_DO_FORGET");
    game.ExpectTextShown("PLEASE_REPLACE_SKILL");
    game.Find("SkillItem(Clone)").at(2)->GetBelow<KitBox>()->Click();  // selects a move to forget, then goes back
    game.TapText("BACK");
    game.Wait(1);
    game.TapText("SKILL_LEARN");
    game.Wait(1);
    game.TapText("SKILL_DO_FORGET");
    CHECK_EQ(game.server.Last<CardStudySkillCS>().replaceSkillId, first);
    const std::vector<Skill> chosen = XwCharacterDataMgr::SortSkill(game.own().skills);
    CHECK(chosen[0].skillId != first);
    HttpMgr::HttpCmdRequest(
        CardUpgradeCS{.datalist = {{.cardId = 1, .usingItems = {{.itemId = Named::MEAT_BUN, .num = 20}}}}});
    game.Settle();
    CHECK(game.own().level > 20);
    CHECK(std::ranges::equal(XwCharacterDataMgr::SortSkill(game.own().skills), chosen, {}, &Skill::skillId,
                             &Skill::skillId));

    // Recalling the forgotten move costs gold.
    game.TapText("BACK");
    game.TapText("SKILL_RECALL");
    const int gold = std::exchange(XwPlayer::Instance->m_gold, 0);
    game.TapText("SKILL_REMEMBER");
    game.ExpectTextShown("BUY_GOLD_TITLE");
    game.TapText("CANCEL");
    XwPlayer::Instance->m_gold = gold;
    game.TapText("SKILL_REMEMBER");
    game.TapText("CONFIRM");
    game.TapText("SKILL_DO_FORGET");
    CHECK_EQ(XwCharacterDataMgr::SortSkill(game.own().skills)[0].skillId, first);
    CHECK_EQ(game.Owned(Player::GOLD), 100);

    // A move learned from a book can be learned again without a second book.
    for (Skill& skill : game.onServer().skills) skill.using_ = skill.order < 4;
    game.server.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {game.onServer()}});
    game.Poll();
    game.TapText("BACK");
    game.TapText("SKILL_STUDY");
    const int taught = std::ranges::find(game.own().skills, 4, &Skill::order)->skillId;
    game.Tap(XwSkillDataMgr::GetActiveSkillInfo(taught)->m_name);
    game.ExpectTextShown("SKILL_REMEMBER");
}

TEST("A move learned early from a book is no longer listed among the moves of later levels") {
    constexpr int LEVEL_12_MOVE = 400100272;  // learned at level 12
    Fixture game;
    Card card = SampleCreature(Named::RINGSTONE, 4);
    const auto count = [&] {
        XwCharacterWindow::GetInstance()->OpenPage("Skill");
        game.TapText("SKILL_RECALL");
        const Strings names = game.Texts("SkillItem(Clone)/Label");
        return std::ranges::count(names, XwSkillDataMgr::GetActiveSkillInfo(LEVEL_12_MOVE)->m_name);
    };
    game.Begin(card, "Ability");
    CHECK_EQ(count(), 1);
    card.skills.push_back({.skillId = LEVEL_12_MOVE, .level = 1, .using_ = true, .order = 4});
    game.Begin(card, "Ability");
    CHECK_EQ(count(), 0);
}

TEST("A move that the creature's level has unlocked can be learned without a book") {
    constexpr int LEVEL_12_MOVE = 400100272;  // learned at level 12
    Fixture game;
    Card card = SampleCreature(Named::RINGSTONE, 30);
    CHECK(!std::ranges::count(card.skills, LEVEL_12_MOVE, &Skill::skillId));  // all of its places were taken
    game.Begin(card, "Skill");
    game.TapText("SKILL_STUDY");
    game.Tap(XwSkillDataMgr::GetActiveSkillInfo(LEVEL_12_MOVE)->m_name);
    game.TapText("SKILL_LEARN");
    game.TapText("SKILL_DO_FORGET");
    CHECK(std::ranges::count(XwCharacterDataMgr::SortSkill(game.own().skills), LEVEL_12_MOVE, &Skill::skillId));
}

TEST("Practising a move costs a booklet and gold and is limited by the creature's level") {
    Fixture game;
    Card card = SampleCreature(Named::LEAFWRAP, 2);
    std::erase_if(card.skills,
                  [](const Skill& skill) { return XwSkillDataMgr::GetActiveSkillInfo(skill.skillId)->m_power <= 0; });
    game.Begin(card, "Skill",
               {{.itemId = Named::THIN_BOOKLET, .itemCount = 3}, {.itemId = Player::GOLD, .itemCount = 900}});
    const int power = XwUICharacterSkillItem::GetPower(*XwSkillDataMgr::GetActiveSkillInfo(card.skills[0].skillId));
    const auto practise = [&] {
        game.TapText("SKILL_PRACTISE");
        if (game.ShowsText("CONFIRM")) game.TapText("CONFIRM");
        return game.onServer().skills[0].level;
    };
    CHECK_EQ(practise(), 2);
    CHECK_EQ(game.Owned(Named::THIN_BOOKLET), 2);
    CHECK_EQ(game.Owned(Player::GOLD), 600);
    CHECK(XwUICharacterSkillItem::GetPower(*XwSkillDataMgr::GetActiveSkillInfo(card.skills[0].skillId)) > power);
    CHECK_EQ(practise(), 2);
    game.ExpectTextShown("COMMON_SKILL_LV_FULL");
}

std::string ReadChosenMove() {
    return Engine::FindOne<XwGetCharacterSkillInfo>()->GetObject().GetBelow<KitLabel>()->GetText();
}

TEST("Returning from the study books still shows the move that was selected before") {
    Fixture game;
    game.Begin(SampleCreature(Named::LEAFWRAP, 20), "Skill");
    const std::string second = game.Find("SkillItem(Clone)").at(1)->GetBelow<KitLabel>()->GetText();
    game.Tap(second);
    game.TapText("SKILL_STUDY");
    game.TapText("BACK");
    CHECK_EQ(ReadChosenMove(), second);
}

TEST("Receiving a creature doesn't change the selected move of the creature on screen") {
    Fixture game;
    game.Begin(SampleCreature(Named::LEAFWRAP, 20), "Skill");
    const std::string chosen = ReadChosenMove();
    CHECK(!chosen.empty());
    XwGetCharacterWindow::Create(SampleCreature(Named::BONFIRE_FOX, 9), "", {});
    game.Wait(1);
    CHECK_EQ(ReadChosenMove(), chosen);
    game.ExpectTextShown("SKILL_PRACTISE");
}

TEST("A creature with four moves gets a red dot when its level unlocks another one") {
    Fixture game;
    game.skipsSyncCheck = true;
    Card card = SampleCreature(Named::LEAFWRAP, 12);
    game.Begin(card, "Skill");
    const CardPtr own = XwCharacterDataMgr::GetPbCard(1);
    const auto newest = XwCharacterDataMgr::GetUnLockCardLevelUpSkillList(11, *own);
    CHECK_EQ(newest.size(), 1u);
    std::erase_if(own->skills, [&](const Skill& skill) { return skill.skillId == newest.at(0)->m_skillId; });
    for (Skill& skill : own->skills) skill.using_ = true;
    while (own->skills.size() < 4)
        own->skills.push_back({.skillId = 400200001 + int(own->skills.size()), .using_ = true});
    while (own->skills.size() > 4) own->skills.pop_back();
    const auto rise = [&](int from) {
        own->level = from;
        Card risen = *own;
        risen.level = 12;
        game.server.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {risen}});
        game.Poll();
        game.Settle();
    };
    rise(12);
    CHECK(!own->skillRedPoint);
    rise(11);
    CHECK(own->skillRedPoint);
    CHECK(game.server.Last<SkillRedPointCS>().redPoint);
    game.TapText("SKILL_RECALL");
    CHECK(!own->skillRedPoint);
    CHECK(!game.server.Last<SkillRedPointCS>().redPoint);
}

TEST("Training phases: 50 points each, 100 in all") {
    Game game;
    using Mgr = XwEffortValueDataMgr;
    CHECK_EQ(Mgr::GetEffortValueIdByPhase(3, 0)->m_BaseStatId, 103);
    CHECK_EQ(Mgr::GetEffortValueIdByPhase(3, 50)->m_BaseStatId, 103);
    CHECK_EQ(Mgr::GetEffortValueIdByPhase(3, 51)->m_BaseStatId, 203);
    CHECK(!Mgr::GetEffortValueIdByPhase(3, 101));
    CHECK_EQ(Mgr::GetMaxEffortValueIdByPhase(3), 100);
    CHECK(Mgr::IsContainsCostItemId(Named::MIXED_RICE) && !Mgr::IsContainsCostItemId(Player::GOLD));
}

TEST("Every tap on food feeds at least one piece, however long it lasts") {
    Fixture game;
    game.Begin(SampleCreature(Named::LEAFWRAP, 5), "UseExp", {{.itemId = Named::BEAN_BUN, .itemCount = 99}});
    const auto bun = game.Find("UIExpPotionSlot(Clone)").at(0)->Get<XwUIExpPotionSlot>();
    KitBox& box = KitBox::On(bun->GetObject());
    for (int frames = 1; frames < 20; ++frames) {
        const int before = bun->m_eatingCount;
        box.Press(true);
        game.Frames(frames);
        box.Press(false);
        box.Click();
        CHECK(bun->m_eatingCount > before, frames);
    }
}

TEST("Training costs rice for each point, and a reset returns it") {
    constexpr int SACK = Named::SMALL_BAG;
    Fixture game;
    Card card = SampleCreature(Named::LEAFWRAP, 20);
    card.hardAbility = {{.type = 1, .value = 49, .baseStatId = 101}};
    game.Begin(card, "Training",
               {{.itemId = Named::MIXED_RICE, .itemCount = 5},
                {.itemId = SACK, .itemCount = 1},
                {.itemId = Player::GOLD, .itemCount = 2000},
                {.itemId = Player::CRYSTAL, .itemCount = 50}});
    for (int type = 1; type <= 6; ++type)  // other clients only offer training for stats that have an entry
        CHECK(FindRow(game.own().hardAbility, &Ability::type, type)->baseStatId > 0, type);
    const auto hold = [&](const char* stat, float seconds) {
        KitBox& box = KitBox::On(game.Find(std::string(stat) + "/Plus").at(0));
        box.Press(true);
        game.Wait(seconds);
        box.Press(false);
        game.Settle();
    };
    hold("EffortValueItem(Clone)", 0.35f);  // the first phase ends after one point
    CHECK_EQ(game.server.Last<AddBaseStatCS>().add[0].value, 1);
    CHECK_EQ(game.Owned(Named::MIXED_RICE), 4);
    game.TapText("TRAINING_UNLOCK");
    game.TapText("CONFIRM");
    CHECK_EQ(game.own().hardAbility[0].baseStatId, 201);
    hold("EffortValueItem(Clone)", 0.3f);  // a tap adds one point, even a slow one
    CHECK_EQ(game.own().hardAbility[0].value, 51);
    hold("EffortValueItem(Clone)", 1);  // in this phase a point costs two rice
    CHECK_EQ(game.own().hardAbility[0].value, 52);
    CHECK_EQ(game.Owned(Named::MIXED_RICE), 0);
    Recover(game.onServer());
    game.TapText("TRAINING_RESET");
    game.TapText("CONFIRM");
    CHECK_EQ(game.own().hp, MaxHealth(game.onServer()));  // clamped to the maximum, which is lower now
    CHECK_EQ(game.Owned(Named::SWEET_RICE), 54);          // returned as this stat's own rice, whatever was fed
    CHECK(game.own().hardAbility[0].value == 0 && game.own().hardAbility[0].baseStatId == 201);

    game.TapText("TRAINING_SACKS");
    game.TapAt("UIEffortValueSlot(Clone)");
    game.ExpectTextShown("TRAINING_NO_SACKS");  // that was the last sack
    game.TapText("TRAINING_OPEN");
    CHECK_EQ(game.Owned(Named::MIXED_RICE), 5);
}

TEST("A creature at its training limit can't unlock another phase") {
    Fixture game;
    Card card = SampleCreature(Named::LEAFWRAP, 20);
    card.hardAbility = {{.type = 1, .value = 50, .baseStatId = 101},
                        {.type = 2, .value = 100, .baseStatId = 202},
                        {.type = 3, .value = 100, .baseStatId = 203},
                        {.type = 4, .value = 50, .baseStatId = 204}};
    game.Begin(card, "Ability", {{.itemId = Player::GOLD, .itemCount = 2000}});
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_ELF_NL);  // as the signpost does
    game.TapText("TRAINING_UNLOCK");
    game.ExpectTextShown("EFFORT_VALUE_OUT");
}

TEST("Training by a held button stops when another creature is selected") {
    Fixture game;
    game.Begin(SampleCreature(Named::LEAFWRAP, 20), "Training", {{.itemId = Named::MIXED_RICE, .itemCount = 50}});
    Card other = SampleCreature(Named::SAILEAR, 20);
    other.id = 2;
    game.server.player.cards.push_back(other);
    game.LogIn();
    XwCharacterWindow::Create();
    XwCharacterWindow::GetInstance()->OpenPage("Training");
    game.Settle();
    KitBox::On(game.Find("EffortValueItem(Clone)/Plus").at(0)).Press(true);
    game.Wait(0.3f);
    XwCharacterWindow::GetInstance()->Show(XwCharacterDataMgr::GetPbCard(2));
    game.Wait(0.5f);
    XwCharacterWindow::GetInstance()->OpenPage("Ability");
    game.Settle();
    CHECK(game.own().hardAbility.at(0).value > 0);
    CHECK_EQ(game.server.player.FindCard(2)->hardAbility.at(0).value, 0);
}

TEST("The great move can be upgraded, and some grades offer a choice") {
    Fixture game;
    Card card = SampleCreature(Named::BONFIRE_FOX, 40);
    card.zSkillGrade = 1;
    game.Begin(card, "Skill", {{.itemId = Named::CRYSTAL_GRAIN, .itemCount = 200}});
    game.TapText("SKILL_GREAT");
    game.ExpectShown(Text("SKILL_SHORTCUT_CLASS", Text("VN_MOVE_SKILL_MODE2")));
    game.TapText("UPGRADE");
    CHECK_EQ(game.own().zSkillGrade, 2);
    game.ExpectTextShown("ZSKILL_NEXT");
    game.TapText("UPGRADE");  // this grade offers the first choice
    CHECK_EQ(game.own().zSkillBuffIds, rec::List<int>{400400101});
    game.TapAt("ZSkillNode(Clone)");  // a grade without a choice
    CHECK(!game.ShowsText("DUP_EXCHANGE") && !game.ShowsText("ZSKILL_NEXT"));
}

TEST("Each star makes a creature stronger, both before and after the second awakening") {
    Game game;
    Card card = SampleCreature(Named::LEAFWRAP + 2, 80);
    int power = 0;
    for (card.awakenAgain = false;; card.awakenAgain = true) {
        for (card.star = 1; const auto star = XwCharacterDataMgr::GetLocalStarContentInfo(card); ++card.star) {
            const int before = power;
            for (card.starNode = 0; card.starNode < int(star->mStarLvInfoList.size()); ++card.starNode) {
                const int last = std::exchange(power, XwCharacterDataMgr::GetPetPowerNum(card));
                const int least = last + !card.awakenAgain;  // after the second awakening, a single node may round to 0
                CHECK(power >= least, card.star, card.starNode, card.awakenAgain);
            }
            CHECK(power > before, card.star, card.awakenAgain);
        }
        if (card.awakenAgain) break;
    }
}

TEST("A legendary creature's fulfilled wish gives stat points, and closeness unlocks its next wish") {
    Fixture game;
    Card whale = SampleCreature(Named::BELLWHALE, 30);
    whale.legendQuest = {{.questId = 1, .questStatu = XwLegendWin::REWARD, .process = 3}, {.questId = 2}};
    game.Begin(whale, "Ability", {{.itemId = Player::CRYSTAL, .itemCount = 20}});
    CHECK(game.Visible("1/News"));  // the main screen's red dot leads here
    XwLegendWin::CreatWindow(XwCharacterDataMgr::GetPbCard(1));
    game.TapText("LEGEND_GET");
    CHECK(!IsActive(Engine::FindOne<XwComeResourceWindow>()), "the reward is shown twice");
    CHECK_EQ(game.own().legendQuest[0].questStatu, XwLegendWin::OVER);
    CHECK_EQ(game.own().legendQuest[1].questStatu, XwLegendWin::LOCKED);
    game.onServer().legendQuest.resize(1);  // saved before an update of the game added the second wish
    game.onServer().intimacyNodes = {1, 2, 3, 4, 5};
    HttpMgr::HttpCmdRequest(HeartBeatCS{});
    game.Settle();
    CHECK_EQ(XwCharacterDataMgr::GetPbCard(1)->legendQuest[1].questStatu, XwLegendWin::GOING);
    // Any kind of fight counts for this wish, but only if it is won.
    BeginBattle(game.server.player, {.kind = XwInstanceType::E_TYPE_NPC, .opponent = Named::SHEN_DU});
    HttpMgr::HttpCmdRequest(PassLevelCS{.remainCardNum = -1, .damageCount = 9999});
    game.Settle();
    CHECK_EQ(game.own().legendQuest[1].process, 0);
    BeginBattle(game.server.player, {.kind = XwInstanceType::E_TREASURE_BATTLE, .opponent = 1});
    HttpMgr::HttpCmdRequest(TreasureFightResultCS{.isWin = true});
    game.Settle();
    CHECK_EQ(game.own().legendQuest[1].process, 1);

    const CardPtr card = XwCharacterDataMgr::GetPbCard(1);
    XwCharacterShowAbilityWindow::Create(card, true);
    game.Frames();
    for (int i = 0; i < 2; ++i) game.TapAt("AttrNode(Clone)/Add");
    CHECK_EQ(card->remainAbilityNum, 1);
    CHECK_EQ(card->ability[0].value, 112);
    const int dew = std::exchange(XwPlayer::Instance->m_crystal, 0);
    game.TapText("STRENGTH_RESET");
    game.ExpectShown(Text("DEW_GET_MORE_ASK", 20));
    game.TapText("CANCEL");
    XwPlayer::Instance->m_crystal = dew;
    game.TapText("STRENGTH_RESET");
    game.TapText("CONFIRM");  // 10 dew per point
    CHECK_EQ(card->remainAbilityNum, 3);
    CHECK_EQ(card->ability.at(0).value, 110);  // other clients only change values that they receive
    CHECK_EQ(game.Owned(Player::CRYSTAL), 50);
}

TEST("Set dew strengthens all creatures while it is in its tray") {
    Fixture game;
    constexpr int RED = 1040000103, SPLINTERS = Named::DEW_SPLINTERS;
    Card fox = SampleCreature(Named::BONFIRE_FOX, 30);
    Strengthen(game.server.player, fox);  // applies the bonuses that exist already
    game.Begin(fox, "Skill", {{.itemId = RED, .itemCount = 2}, {.itemId = SPLINTERS, .itemCount = 25}});
    const int before = XwCharacterDataMgr::GetCharacterAbility(game.own()).m_physicalDmg;
    game.TapText("ZCRYSTAL_TITLE");
    game.TapAt("ZCrystal(Clone)");
    CHECK_EQ(game.Owned(RED), 1);
    CHECK(XwCharacterDataMgr::GetCharacterAbility(game.own()).m_physicalDmg > before);
    game.TapAt("ZCrystal(Clone)/XwItemIcon");  // a tap on its picture works, too
    CHECK_EQ(game.Owned(RED), 0);
    for (int on = 2; on > 0; --on) {
        game.TapAt("ZCrystalPlace(Clone)/UIItemIconSet");
        game.TapText("CONFIRM");
        game.server.Withhold(ZCrystallistSC::MESSAGE);
    }
    game.server.edit = {};
    CHECK_EQ(game.Owned(RED), 2);
    CHECK_EQ(XwCharacterDataMgr::GetCharacterAbility(game.own()).m_physicalDmg, before);

    // Two of level 1 cost 20 splinters; the remaining 5 aren't enough for a third.
    game.TapAt("Tray3");
    game.TapAt("CompoundStageShortcutItem(Clone)");  // an empty tray leads to the mortar, where new ones are made
    CHECK(game.Find("Tray3").at(0)->Get<KitToggle>()->GetValue());
    const auto ask = [&](int amount) {
        HttpMgr::HttpCmdRequest(ZCrystalCompositeCS{.item = 1040000201, .num = amount});
        game.Settle();
    };
    ask(2);
    CHECK_EQ(game.Owned(SPLINTERS), 5);
    ask(1);
    CHECK_EQ(game.Owned(1040000201), 2);
    game.Wait(0.6f);
    Keys::Press("Escape");
    game.Settle();
    game.TapText("ZCRYSTAL_SMELT_ALL");
    CHECK(game.Find("GreenButton").back()->Get<KitSprite>()->IsGray());
    game.TapText("ZCRYSTAL_SMELT");
    game.ExpectTextShown("ZCRYSTAL_CHOOSE_FIRST");
    HttpMgr::HttpCmdRequest(ZCrystalSmeltCS{.level = {1, 3}});
    game.Settle();
    CHECK_EQ(game.Owned(RED) + game.Owned(1040000201), 0);
    CHECK_EQ(game.Owned(SPLINTERS), 5 + 2 * 36 + 2 * 4);
    game.TapAt("ZCrystalKind(Clone)/XwItemIcon");
    game.ExpectTextShown("ITEM_SOURCES");
}
