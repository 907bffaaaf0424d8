#include "KitWidgets.h"
#include "TestLog.h"
#include "TestWindow.h"

namespace {

std::vector<Vec2> Places(Object& parent) {
    std::vector<Vec2> places;
    for (Object* child : parent.GetChildren()) places.push_back(child->GetLocalPosition().Flat());
    return places;
}
Strings Names(Object& parent) {
    Strings names;
    for (Object* child : parent.GetChildren()) names.push_back(child->GetName());
    return names;
}

class TestRow : public Component {
public:
    int m_number = 0;
    XW_TEMPLATE(TestRow, Component, m_number)
};
XW_COMPONENT(TestRow)

}  // namespace

TEST("A grid places cells by line length, direction and pivot") {
    struct Case {
        const char* attributes;
        std::vector<Vec2> places;
    };
    for (const Case& c : {
             Case{"columns='1'", {{0, 0}, {0, -10}, {0, -20}, {0, -30}, {0, -40}}},
             Case{"columns='1' down='1'", {{0, 0}, {30, 0}, {60, 0}, {90, 0}, {120, 0}}},
             Case{"", {{0, 0}, {30, 0}, {60, 0}, {90, 0}, {120, 0}}},
             Case{"columns='3'", {{0, 0}, {30, 0}, {60, 0}, {0, -10}, {30, -10}}},
             Case{"columns='3' down='1'", {{0, 0}, {0, -10}, {0, -20}, {30, 0}, {30, -10}}},
             Case{"columns='3' pivot='1'", {{-30, 0}, {0, 0}, {30, 0}, {-15, -10}, {15, -10}}},
             Case{"columns='3' pivot='8'", {{-60, 10}, {-30, 10}, {0, 10}, {-30, 0}, {0, 0}}},
         }) {
        TestWindow w(std::string("<Grid cell='30 10' ") + c.attributes +
                     "><Repeat count='5'><Node at='7 7 5'/></Repeat></Grid>");
        w.Frames();
        CHECK_EQ(Places(w.Find("Grid")), c.places, c.attributes);
        CHECK_EQ(w.Find("Grid").GetChild(4).GetLocalPosition().z, 5.0f);
    }
}

TEST("A grid lays itself out once, later only on request, and skips hidden and destroyed children") {
    TestWindow w(
        "<Grid cell='10 10'><Node name='a'/><Node name='b' hidden='1'/><Node name='c'/><Node name='d'/></Grid>");
    Object& grid = w.Find("Grid");
    auto& kit = w.Get<KitGrid>();
    CHECK_EQ(grid.GetChild(3).GetLocalPosition().x, 0.0f);
    w.Frames();
    CHECK_EQ(grid.GetChild(3).GetLocalPosition().x, 20.0f);
    grid.GetChild(0).SetLocalPosition({99, 0});
    w.Frames();
    CHECK_EQ(grid.GetChild(0).GetLocalPosition().x, 99.0f);
    Destroy(grid.GetChild(0));
    kit.LayoutLater();
    CHECK_EQ(grid.GetChild(2).GetLocalPosition().x, 20.0f);
    w.Frames();
    CHECK_EQ(grid.GetChild(2).GetLocalPosition().x, 10.0f);
}

TEST("Sorting a grid reorders its child objects") {
    TestWindow w("<Grid cell='10 10'><Node name='2'/><Node name='10'/><Node name='1'/></Grid>");
    auto& grid = w.Get<KitGrid>();
    w.Frames();
    grid.SetOrder(KitGrid::ByName);
    grid.Layout();
    CHECK_EQ(Names(grid.GetObject()), (Strings{"1", "10", "2"}));
    grid.GetObject().GetChild(0).SetLocalPosition({15, 0});  // as if dragged to the right
    grid.SetOrder(KitGrid::Across);
    grid.SetSmooth(true);
    grid.Layout();
    CHECK_EQ(Names(grid.GetObject()), (Strings{"10", "1", "2"}));
    CHECK_EQ(grid.GetObject().GetChild(1).GetLocalPosition().x, 15.0f);
    w.Frames(60);
    CHECK_EQ(Places(grid.GetObject()), (std::vector<Vec2>{{0, 0}, {10, 0}, {20, 0}}));
    grid.SetOrder([](const Object& a, const Object& b) { return std::stoi(a.GetName()) > std::stoi(b.GetName()); });
    grid.Layout();
    CHECK_EQ(Names(grid.GetObject()), (Strings{"10", "2", "1"}));
}

TEST("Fill creates a row for each record, from a template or from a hidden row of the grid itself") {
    TestWindow w(
        "<Grid cell='10 10' columns='1'><Node name='Pattern' hidden='1'><TestRow m_number='7'/></Node><Node "
        "name='old'/></Grid>");
    auto& grid = w.Get<KitGrid>();
    const Ref<Object> pattern = w.Find("Pattern");
    const std::vector<int> records{4, 5, 6};
    for (int round = 0; round < 2; ++round) {
        grid.Fill<TestRow>(pattern, records, [](TestRow& row, int record, int index) {
            CHECK(row.IsActiveAndEnabled());
            row.m_number = record * 10 + index;
        });
        Object& object = grid.GetObject();
        CHECK_EQ(object.GetChildCount(), 4);
        CHECK_EQ(object.GetChild(3).Get<TestRow>()->m_number, 62);
        CHECK_EQ(object.GetChild(3).GetLocalPosition().y, -20.0f);
    }
    Templates::Add("Windows/TestRow", "<Node><TestRow m_number='1'/></Node>");
    grid.Fill<TestRow>("Windows/TestRow", records, [](TestRow& row, const int&) { row.m_number += 1; });
    CHECK_EQ(grid.GetObject().GetChildCount(), 3);
    TestLog log;
    grid.Fill<TestRow>("Windows/Missing", records, [](TestRow&, int) {});
    CHECK_EQ(grid.GetObject().GetChildCount(), 0);
    CHECK_EQ(log.Errors(), 1);
}

TEST("Rows and columns place children by their sizes, and again when a size changes") {
    TestWindow w(
        R"(<Row gap="10"><Node name="a" size="40 20"/><Node name="b" size="60 20" pivot="3"/><Node name="hidden" hidden="1" size="9 9"/>
                    <Column name="Inner" gap="5"><Node size="20 30"/><Node size="20 30"/></Column></Row>)");
    w.Frames();
    Object& row = w.Find("Row");
    CHECK_EQ(Places(row), (std::vector<Vec2>{{20, 0}, {50, 0}, {0, 0}, {130, 0}}));
    CHECK_EQ(Places(w.Find("Inner")), (std::vector<Vec2>{{0, -15}, {0, -50}}));
    w.Find("a").SetLocalScale(0.9f);  // like a pressed button, which must not move its neighbours
    w.Frames();
    CHECK_EQ(w.Find("b").GetLocalPosition().x, 50.0f);
    w.Find("a").SetLocalScale(1);
    w.Get<KitWidget>("a").SetWidth(50);
    w.Get<KitRow>().Layout();
    CHECK_EQ(w.Find("b").GetLocalPosition().x, 60.0f);
}
