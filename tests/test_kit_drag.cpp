#include "KitWidgets.h"
#include "TestWindow.h"

namespace {

Strings s_steps;

class DragCard : public KitDragItem {
protected:
    void OnDragDropStart() override {
        s_steps.push_back("start");
        KitDragItem::OnDragDropStart();
    }
    void OnDragDropMove(Vec2 delta) override {
        if (s_steps.back() != "move") s_steps.push_back("move");
        KitDragItem::OnDragDropMove({delta.x, 0});  // horizontally only
    }
    void OnDragDropRelease(const Ref<Object>& surface) override {
        s_steps.push_back("release on " + (surface ? surface->GetName() : "nothing"));
        KitDragItem::OnDragDropRelease(surface);
    }
    void OnDragDropEnd() override { s_steps.push_back("end below " + GetObject().GetParent()->GetName()); }
    XW_TEMPLATE(DragCard, KitDragItem)
};
XW_COMPONENT(DragCard)

constexpr const char* TEAM = R"(<Scroll at="0 0" size="600 100" across="1"><Grid name="Team" cell="100 100" order="2">
        <Repeat count="4"><Node name="{n}" size="90 90"><KitBox/><DragCard/></Node></Repeat></Grid></Scroll>
    <Sprite name="Bag" at="0 -200" size="600 100"><KitBox/><KitDragTarget into="none"/></Sprite>)";

Strings Names(Object& parent) {
    Strings names;
    for (Object* child : parent.GetChildren()) names.push_back(child->GetName());
    return names;
}
Strings Steps() { return std::exchange(s_steps, {}); }

}  // namespace

TEST("An item that is dragged along its list takes the new place") {
    TestWindow w(TEAM);
    w.Frames();
    const Vec2 first{-255, 0};  // position of item 0
    Ref<Object> under;
    w.Get<KitBox>("3").onDrop = [&](Object&, Object& dragged) { under = dragged; };
    Touch::Down(w.Pixel(first));
    Touch::Move(w.Pixel(first + Vec2{100, 30}));
    w.Frames();
    CHECK_EQ(w.Find("0").GetParent()->GetName(), "Drag and Drop Root");
    CHECK_EQ(Names(w.Find("Team")), (Strings{"1", "2", "3"}));
    Touch::Move(w.Pixel(first + Vec2{215, 0}));
    Touch::Up(w.Pixel(first + Vec2{215, 0}));
    w.Frames();
    CHECK_EQ(Names(w.Find("Team")), (Strings{"1", "2", "3", "0"}));
    CHECK_EQ(Steps(), (Strings{"start", "move", "release on 3", "end below Team"}));
    CHECK(under == &w.Find("0"));
    w.Drag({-255, 0}, {-255, -200});  // into the bag
    CHECK_EQ(w.Find("1").GetParent()->GetName(), "Bag");
    CHECK_EQ(Steps().back(), "end below Bag");
    CHECK(w.Get<KitBox>("1").IsEnabled());
}

TEST("An item dropped outside all targets returns to its place, even if its window was hidden meanwhile") {
    TestWindow w(TEAM);
    w.Get<KitGrid>().SetOrder(KitGrid::ByTree);
    w.Frames();
    for (const bool hide : {false, true}) {
        Touch::Down(w.Pixel({-155, 0}));
        Touch::Move(w.Pixel({-155, 100}));
        w.Frames();
        if (hide) w.root->SetActive(false);
        Touch::Up(w.Pixel({-155, 300}));
        w.Frames();
        w.root->SetActive(true);
        w.Frames(2);
        CHECK_EQ(Names(w.Find("Team")), (Strings{"0", "1", "2", "3"}));
        CHECK_EQ(w.Find("1").GetLocalPosition().x, 100.0f);
    }
    Steps();
}

TEST("Dragging a locked item scrolls the list; dragging a copy leaves the original in place") {
    TestWindow w(TEAM);
    w.Frames();
    w.Get<DragCard>("0").SetInteractable(false);
    w.Drag({-255, 0}, {-155, 0});
    CHECK_EQ(Steps(), Strings{});
    auto& card = w.Get<DragCard>("1");
    card.SetCloneOnDrag(true);
    Ref<Object> got;
    w.Get<KitBox>("Bag").onDrop = [&](Object&, Object& dragged) { got = dragged; };
    Touch::Down(w.Pixel({-155, 0}));
    Touch::Move(w.Pixel({-155, -100}));
    w.Frames();
    CHECK_EQ(w.Find("Drag and Drop Root").GetChildCount(), 1);
    CHECK_EQ(w.Find("Team").GetChildCount(), 4);
    Touch::Up(w.Pixel({-155, -200}));
    w.Frames();
    CHECK(got == &card.GetObject());  // the original, not the copy
    CHECK_EQ(w.Find("Drag and Drop Root").GetChildCount(), 0);
    CHECK_EQ(Names(w.Find("Team")), (Strings{"0", "1", "2", "3"}));
}
