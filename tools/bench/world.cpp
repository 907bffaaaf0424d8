// A map of 512 x 512 tiles: pathfinding, entering it, and a frame with 200 figures around the player, 30 of them
// visible.
#include "Bench.h"
#include "Canvas.h"
#include "Driver.h"
#include "Engine.h"
#include "Files.h"
#include "Format.h"
#include "GridManager.h"
#include "PixelSceneMgr.h"
#include "Scramble.h"
#include "Straight.h"
#include "Template.h"
#include "XwCharacterControllerMgr.h"
#include "XwOtherPlayerController.h"

namespace {

constexpr int AREA = 110600003, SIZE = 512, MIDDLE = SIZE / 2;

// Horizontal walls, each with one gap, alternately at the left and the right end, and a meadow in the middle.
PixelMapContext Maze() {
    PixelMapContext map{.m_id = AREA, .m_maxRow = SIZE, .m_maxCol = SIZE};
    map.m_bornPoint = PixelMapObjectInfo{.m_x = MIDDLE + 0.5f, .m_y = -MIDDLE - 0.5f, .m_row = MIDDLE, .m_col = MIDDLE};
    PixelMapGrassAreaInfo meadow{.m_grassAreaInfo = PixelMapObjectInfo{.m_id = 301,
                                                                       .m_x = MIDDLE,
                                                                       .m_y = -MIDDLE,
                                                                       .m_row = MIDDLE,
                                                                       .m_col = MIDDLE,
                                                                       .m_width = 60,
                                                                       .m_height = 60}};
    for (int row = 0; row < SIZE; ++row)
        for (int col = 0; col < SIZE; ++col) {
            const int gap = row % 4 == 1 ? 0 : SIZE - 1;
            map.m_walkableInfoList.push_back(
                {.m_row = row, .m_col = col, .m_type = 1, .m_value = row % 2 == 0 || col == gap});
            if (std::abs(row - MIDDLE) < 30 && std::abs(col - MIDDLE) < 30)
                meadow.m_grassInfoList.push_back({.m_row = row, .m_col = col});
        }
    map.m_grassAreaInfoList.push_back(meadow);
    return map;
}

Driver& Valley() {
    static Driver* game = [] {
        if (!Canvas::Get().IsDrawing()) Canvas::Get().Open({.kind = Canvas::Hidden});
        auto* valley = new Driver(Driver::IN_THE_WORLD);
        valley->Wait(3);
        std::string bytes = rec::Encode(Maze());
        Scramble(bytes, TABLE_SCRAMBLE);
        Files::Write("/Xml/MapsPb/" + std::to_string(AREA) + ".pb", bytes);
        std::string cells = "0", trees;
        for (int i = 1; i < SIZE * SIZE; ++i) cells += i % 3 ? ",2" : ",4";
        for (int i = 0; i < 4000; ++i)
            trees += Format(R"(<Quad texture="World/tree_small" size="2 3" at="{0} -{1}" order="-{2}"/>)",
                            i * 37 % SIZE, i * 101 % SIZE, 100 + i % 1900);
        Templates::Add(
            "Maps/" + std::to_string(AREA),
            Format(R"(<Node><Tiles texture="Tiles/world" order="-2500" columns="{0}" cells="{1}"/>{2}</Node>)", SIZE,
                   cells, trees));
        return valley;
    }();
    return *game;
}

}  // namespace

MEASURE("map of 512 x 512 tiles: finding a path", 15) {
    Valley();
    PixelSceneDataMgr::Instance->SetCurrEnterMapData(std::make_shared<PixelMapContext>(Maze()));
    PixelSceneDataMgr::Instance->m_currNpcList.clear();  // they would block the path
    return {[] {
        bench::Keep(GridManager::FindPathByIndex(0, 0, SIZE - 2, SIZE - 1,
                                                 PixelSceneDataMgr::AStarIgnoreType::E_MAIN_PLAYER, {})
                        .size());
    }};
}

MEASURE("map of 512 x 512 tiles: entering it", 150) {
    Valley();
    return {[] {
        PixelSceneDataMgr::Instance->SwitchMap(110600001, "");
        PixelSceneDataMgr::Instance->SwitchMap(AREA, "");
        Engine::Frame(1.0f / 60);
    }};
}

MEASURE("map of 512 x 512 tiles: 200 avatars, a frame", 2.5) {
    Driver& game = Valley();
    PixelSceneDataMgr::Instance->SwitchMap(AREA, "");
    Refs<XwOtherPlayerController> figures;
    const auto place = [](int i, int turn) {
        return PlayerPosInfo{.id = PlayerId(1000 + i),
                             .x = float(MIDDLE - 20 + (i + turn) % 20 * 2),
                             .y = float(MIDDLE - 20 + i / 20 * 4)};
    };
    for (int i = 0; i < 200; ++i) {
        const auto figure = XwCharacterControllerMgr::CreateOtherPlayerEntity(place(i, 0));
        figure->Init({.id = PlayerId(1000 + i),
                      .name = "过路人" + std::to_string(i),
                      .modelName = i % 2 ? "VN2_Hero_Du" : "VN2_Hero_He",
                      .x = place(i, 0).x,
                      .y = place(i, 0).y});
        figures.push_back(figure);
    }
    game.Wait(3);  // until the map's name has disappeared
    return {[=, turn = 0]() mutable {
                if (turn++ % 30 == 0)  // new targets, so that the figures walk most of the time
                    for (int i = 0; i < 200; ++i) figures[size_t(i)]->UpdatePosition(place(i, 1 + turn / 30));
                Engine::Frame(1.0f / 60);
                Straight::Finish();
            },
            [straight = Straight()] { straight.Draw(); }};
}
