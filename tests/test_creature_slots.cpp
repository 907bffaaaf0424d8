// Slots that show a creature: their reaction to touches and to changed data.
#include "KitWidgets.h"
#include "Messenger.h"
#include "TestLog.h"
#include "TestWindow.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwPlayer.h"
#include "XwUICharacterBattleResultSlot.h"
#include "XwUICharacterSlots.h"
#include "XwUICursor.h"
#include "named_creatures.h"

namespace {

Strings s_heard;
Strings Heard() { return std::exchange(s_heard, {}); }

class HearingSlot : public XwUIBaseSlot {
public:
    bool IsEmpty() const override { return empty; }
    bool empty = false;

protected:
    void Hear(const std::string& what) { s_heard.push_back(GetObject().GetName() + " " + what); }
    void ClickHandler() override { Hear("click"); }
    void LongPressed(bool begins) override { Hear(begins ? "held" : "let go"); }
    void Replace(XwUIBaseSlot& dropped) override { Hear("gets " + dropped.GetObject().GetName()); }
    XW_TEMPLATE(HearingSlot, XwUIBaseSlot, empty)
};
XW_COMPONENT(HearingSlot)

constexpr const char* TWO = R"(<Node name="A" at="-200 0" size="96 96"><KitBox/><HearingSlot/></Node>
    <Node name="B" at="200 0" size="96 96"><KitBox/><HearingSlot/></Node>)";
constexpr Vec2 A{-200, 0}, B{200, 0};

void Hold(TestWindow& w, float seconds) {
    Touch::Down(w.Pixel(A));
    w.Frames(int(seconds * 100 + .5f), .01f);
}
void LetGo(TestWindow& w, Vec2 at) {
    Touch::Move(w.Pixel(at));
    w.Frames();
    Touch::Up(w.Pixel(at));
    w.Frames();
}

}  // namespace

TEST("A slot distinguishes clicks, long presses and scrolling") {
    TestWindow w(TWO);
    Hold(w, .2f);
    LetGo(w, A);
    CHECK_EQ(Heard(), Strings{"A click"});
    Touch::Down(w.Pixel(A));
    w.Frames(1, .25f);  // a slow frame has passed before the tap
    LetGo(w, A);
    CHECK_EQ(Heard(), Strings{"A click"});
    Hold(w, .3f);
    CHECK_EQ(Heard(), Strings{"A held"});
    w.Frames(50);
    LetGo(w, A);
    CHECK_EQ(Heard(), Strings{"A let go"});
    w.Tap(B);  // the earlier long press is over
    CHECK_EQ(Heard(), Strings{"B click"});

    Hold(w, .1f);
    Touch::Move(w.Pixel(A + Vec2{60, 0}));  // scrolls
    w.Frames(50);
    LetGo(w, B);
    CHECK_EQ(Heard(), Strings{});
    Hold(w, .3f);
    LetGo(w, B);
    CHECK_EQ(Heard(), (Strings{"A held", "A let go", "B gets A"}));
}

TEST("Locked, empty and invisible slots only react to the touches that they should") {
    struct Case {
        bool locked, empty, emptyClicks, unseen;
        Strings tapped, held;
    };
    const Strings click{"A click"}, none;
    for (const Case& c : {Case{.locked = true, .tapped = click, .held = click},
                          {.empty = true},
                          {.empty = true, .emptyClicks = true, .tapped = click, .held = click},
                          {.locked = true, .empty = true, .emptyClicks = true},
                          {.unseen = true}}) {
        TestWindow w(TWO);
        auto& slot = w.Get<HearingSlot>("A");
        if (c.locked) slot.Lock();
        slot.empty = c.empty;
        slot.m_isEmptyCanClick = c.emptyClicks;
        slot.isInvisible = c.unseen;
        w.Tap(A);
        CHECK_EQ(Heard(), c.tapped);
        Hold(w, .4f);
        LetGo(w, A);
        CHECK_EQ(Heard(), c.held);
    }
    for (const bool locked : {true, false}) {
        TestWindow w(TWO);
        auto& target = w.Get<HearingSlot>("B");
        if (locked) target.Lock();
        else target.mCannotReplace = true;
        Hold(w, .3f);
        LetGo(w, B);
        CHECK_EQ(Heard(), (Strings{"A held", "A let go"}));
    }
}

TEST("A held creature follows the finger, and each click calls its callback") {
    TestWindow w("");
    const auto slot =
        XwUICharacterBaseSlot::Create(std::make_shared<Card>(Card{.id = 7, .cardId = Named::LEAFWRAP}), w.root);
    slot->GetObject().SetLocalPosition({A.x, A.y, 0});
    w.Frames();
    int clicks = 0;
    slot->m_OnClickCallback = [&](const CardPtr& card, XwUICharacterBaseSlot&) { clicks += int(card->id); };
    w.Tap(A);
    CHECK_EQ(clicks, 7);
    const auto copies = [] {
        const auto cursor = Engine::FindOne<XwUICursor>();
        return cursor ? cursor->GetObject().FindDeep("Copy")->GetChildCount() : 0;
    };
    Hold(w, .14f);
    CHECK_EQ(copies(), 0);
    w.Frames(2, .01f);
    CHECK_EQ(copies(), 1);
    LetGo(w, A);
    CHECK_EQ(copies(), 0);
    CHECK_EQ(clicks, 14);
    Hold(w, .3f);
    slot->GetObject().SetActive(false);  // another window has opened
    w.Frames();
    CHECK_EQ(copies(), 0);
    LetGo(w, A);
}

TEST("A creature slot shows its quality tier, a gray cover and a new level") {
    TestWindow w("");
    const auto slot = Make("Characters/UITrainingCharacterSlot", w.root)->Get<XwUICharacterBaseSlot>();
    const auto ground = [&] { return slot->GetObject().GetBelow<KitSprite>()->GetSpriteName(); };
    for (const auto& [quality, tier] : std::map<int, int>{{1, 1},
                                                          {2, 2},
                                                          {3, 2},
                                                          {4, 4},
                                                          {6, 4},
                                                          {7, 7},
                                                          {10, 7},
                                                          {11, 11},
                                                          {15, 11},
                                                          {16, 16},
                                                          {21, 16},
                                                          {22, 1}}) {
        slot->Create(Card{.id = 7, .cardId = Named::LEAFWRAP, .quality = quality});
        CHECK_EQ(ground(), "quality_bg_" + std::to_string(tier), quality);
    }
    const auto covered = [&] { return slot->GetIconSetCS()->m_maskSprite->GetObject().IsSelfActive(); };
    Messenger::Broadcast(XwMacro::CST_GREY_CHARACTER_ICON_SET, CreatureId(8), true);
    CHECK(!covered());
    Messenger::Broadcast(XwMacro::CST_GREY_CHARACTER_ICON_SET, CreatureId(7), true);
    CHECK(covered());

    const auto owned =
        std::make_shared<Card>(Card{.id = 9, .cardId = Named::LEAFWRAP, .level = 5, .strengthenLevel = 1});
    const auto collected = Make("Characters/UICharacterCollectedSlot", w.root)->Get<XwUICharacterBaseSlot>();
    collected->Create(owned);
    const auto level = [&] { return collected->GetIconSetCS()->m_lvLabel->GetText(); };
    const std::string before = level();
    owned->level = 6;
    Messenger::Broadcast(XwMacro::CST_CHARACTER_IMPROVE_LV_UP, CreatureId(8));
    CHECK_EQ(level(), before);
    Messenger::Broadcast(XwMacro::CST_CHARACTER_IMPROVE_LV_UP, CreatureId(9));
    CHECK(level() != before);

    slot->Clear();
    CHECK(slot->IsEmpty() && slot->GetItemSerId() == -1 && slot->GetCardId() == -1 && slot->GetLv() == 0);
    CHECK_EQ(ground(), "formation_empty_slot");
}

TEST("The result of a fight says which creatures have to wait for the player's next level") {
    TestWindow w("");
    const auto slot = Make("Characters/UICharacterBattleResultItem", w.root)->Get<XwUICharacterBattleResultSlot>();
    const auto waits = [&](int player, int level, bool isFull) {
        XwPlayer::Instance->m_lv = player;
        const int exp = isFull ? XwCharacterDataMgr::GetCurrLvNeedExp(level) : 0;
        slot->Show({.id = 7, .cardId = Named::LEAFWRAP, .exp = exp, .level = level}, nullptr);
        return std::ranges::any_of(slot->GetObject().GetAllBelow<KitLabel>(),
                                   [](const auto& label) { return label->GetText() == Text("BATTLE_RS_WAITS"); });
    };
    CHECK(waits(12, 12, true) && !waits(12, 12, false) && !waits(12, 11, true));
    CHECK(waits(8, 9, false));  // caught above the player's level
    TestLog log;
    CHECK(!waits(100, 100, true));
    CHECK_EQ(log.Errors(), 0);
}
