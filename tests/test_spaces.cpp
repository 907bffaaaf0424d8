// 3D places: their files, the objects that are built from them, and the visitors that walk there.
#include "Game.h"
#include "GamePool.h"
#include "SceneScan.h"
#include "VnMapDataMgr.h"
#include "VnSpace.h"
#include "VnVisitor.h"
#include "XwEntityAppearence.h"
#include "XwPetController.h"
#include "incense_lures.h"
#include "named_creatures.h"

namespace {

struct PlaceTest : Game {
    Ref<VnSpace> yard = VnSpace::LoadVnMapDataFromPb("old_yard");
    std::vector<Vec3> Placed(const std::string& name) {
        std::vector<Vec3> all;
        for (const auto& tile : yard->Get<SceneScan>()->GetTiles())
            if (tile.placed && tile.name == name) all.push_back(tile.placed->GetLocalPosition());
        return all;
    }
};

}  // namespace

TEST("A 3D place can be saved and read, and its points can be looked up without building it") {
    VnLocalMap map{.m_centerX = 3, .m_centerY = 4};
    map.m_bornList.push_back({.m_localPosition = "1,2,3"});
    map.m_portalList.push_back({.m_portalName = "gate", .m_subLocalPostion = "4,0,5"});
    map.m_mapNpcList.push_back(
        {.m_npcId = 7, .m_localPosition = "4,0,4", .m_localScale = "1,1,1", .m_localEulerAngle = "0,90,0"});
    CHECK(VnMapDataMgr::SaveVnMapData("tried", map));
    CHECK_EQ(*VnMapDataMgr::ReadBpMapInfo("tried"), map);
    CHECK_EQ(VnMapDataMgr::GetMapCenter("tried"), Vec2(3, 4));
    CHECK_EQ(VnMapDataMgr::GetBornPoint("tried"), Vec3(1, 2, 3));
    CHECK_EQ(VnMapDataMgr::GetPortalSubPoint("tried", "gate"), Vec3(4, 0, 5));
    CHECK_EQ(VnMapDataMgr::GetNpcQuickPos(7, "tried"), Vec3(5, 0, 4));
    CHECK(!VnMapDataMgr::ReadBpMapInfo("never"));
    CHECK_EQ(VnMapDataMgr::GetBornPoint("never"), Vec3());
}

TEST("Tiles of a 3D place exist only near the visitor, and at most ten of each kind") {
    PlaceTest game;
    const Ref<VnVisitor> visitor = VnVisitor::Create(game.yard, "VN2_Hero_Mai", {0, 0, 0});
    CHECK_EQ(game.Placed("great_bell"), std::vector{Vec3(2, 0, 5)});
    visitor->GetObject().SetLocalPosition({40, 0, 0});
    visitor->GoTo({40, 0, 0});
    game.Wait(1);
    CHECK(game.Placed("great_bell").empty());

    const Ref<SceneScan> scan = Object::Create("scan").Add<SceneScan>();
    CHECK(scan->InDis({7, 5, 0}, {}));  // the height doesn't count
    CHECK(!scan->InDis({7.1f, 0, 0}, {}));

    GamePool pool(Object::Create("stone"), 10);
    Refs<Object> taken;
    for (int i = 0; i < 10; ++i) taken.push_back(pool.Pop());
    CHECK(taken.back() && !pool.Pop());
    pool.Recycle(taken.front());
    CHECK_EQ(pool.Pop(), taken.front());
}

TEST("A visitor to a 3D place walks between patrols with a creature, and the grass sways") {
    PlaceTest game;
    game.yard->CreateCheckPointGrass(901);
    const Ref<VnVisitor> visitor = VnVisitor::Create(game.yard, "VN2_Hero_Mai", {0, 0, 0});
    const Ref<XwPetController> pet = XwPetController::Create(Named::LEAFWRAP, visitor->GetObject().Find("PetPos"));
    for (int i = 0; i < 40; ++i) {
        game.Wait(1);
        const Vec3 at = visitor->GetObject().GetLocalPosition();
        CHECK(at.x >= -3.5f && at.x <= 4.5f && at.z >= -0.5f && at.z <= 2.5f);
        CHECK(Distance(at, pet->GetObject().GetPosition()) < 4);
    }
    const Ref<Object> grass = game.yard->GetObject().Find("CaoChong_01");
    visitor->GoTo({-4.6f, 0, -0.6f});
    bool swayed = false;
    for (int i = 0; i < 50 && !swayed; ++i) {
        game.Wait(0.1f);
        swayed = IsActive(grass->Find("Sway"));
    }
    CHECK(swayed);
    visitor->GoTo({-4, 0, 12});  // behind an invisible wall
    game.Wait(8);
    CHECK(visitor->GetObject().GetLocalPosition().z < 6);

    using Look = XwEntityAppearence;
    const Ref<Look> look = visitor->Get<Look>();
    const Ref<Object> hand = visitor->GetObject().FindDeep("Hand");
    look->UpdatePart(Look::EquipMent_Fish, "basket", "Back");
    const Ref<Object> basket = look->GetPart(Look::EquipMent_Fish);
    look->UpdatePart(Look::EquipMent_Fish, "basket", "Hand");
    CHECK_EQ(basket->GetParent(), hand.get());
    look->UpdatePart(Look::EquipMent_Fish, "lamp", "Hand");
    CHECK_EQ(hand->GetChildCount(), 1);
    look->RemovePart(Look::EquipMent_Fish);
    CHECK(!look->GetPart(Look::EquipMent_Fish) && hand->GetChildCount() == 0);
}

TEST("A 3D place lists the grass areas near a point, with the distance to their centres") {
    PlaceTest game;
    const Vec3 beside{-0.1f, 0.5f, -1};
    const auto near = game.yard->GetGrassAreaListByDist(beside, 3);
    CHECK_EQ(near.size(), 1u);
    CHECK(near[0].grassId == 901 && near[0].distance == 3);  // 3.9, rounded down
    CHECK(game.yard->GetGrassAreaListByDist(beside, 2).empty());
    CHECK(game.yard->GetInteractiveObject(7) && !game.yard->GetInteractiveObject(901));
}

TEST("An outline with five corners is filled with three triangles") {
    CHECK_EQ(VnSpace::DrawPlane(5), std::vector({0, 1, 4, 1, 3, 4, 1, 2, 3}));
}
