#include "Game.h"
#include "KitCamera.h"
#include "KitClips.h"
#include "KitQuad.h"
#include "SceneView.h"
#include "Template.h"
#include "WindowKit.h"

TEST("A bystander below a list is hidden when the rows need its place") {
    Game game;
    Templates::Add("Windows/Looked", R"(<Node><KitRoot/><Camera><Panel>
        <Scroll size="400 600"><Grid name="Rows" columns="1" cell="400 100"/></Scroll><Bystander at="0 -300"/></Panel></Camera></Node>)");
    Templates::Add("Windows/LookedRow", R"(<Sprite size="400 100" sprite="Common/row"/>)");
    const Ref<Object> window = Make("Windows/Looked");
    const auto shows = [&](int rows) {
        window->FindDeep("Rows")->Get<KitGrid>()->Fill<Object>("Windows/LookedRow", std::vector<int>(size_t(rows)),
                                                               [](Object&, int) {});
        game.Frames(3);
        return bool(window->GetBelow<KitClips>());
    };
    CHECK(!shows(0));  // an empty list has a text instead
    CHECK(shows(3));
    CHECK(!shows(5));
    CHECK(shows(1));
}

TEST("A bystander in a popup is drawn in front of it") {
    Game game;
    Templates::Add("Windows/Peeked", R"(<Node><KitRoot/><Camera><Popup><Bystander/></Popup></Camera></Node>)");
    const Ref<Object> window = Make("Windows/Peeked");
    const SceneView drawn(*window->GetBelow<KitCamera>(), SceneView::Drawn);
    CHECK(dynamic_cast<const KitQuad*>(drawn.GetItems().back().component));
}
