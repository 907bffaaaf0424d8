// What players see on the maps: figures and things must not hide each other.
#include "Engine.h"
#include "Game.h"
#include "KitQuad.h"
#include "PixelSceneDataMgr.h"
#include "Tables.h"
#include "Template.h"
#include "World.h"
#include "scene_root.h"

TEST("Trees and houses hide no person, chest or thing to gather") {
    constexpr int PIXELS = 16, WIDTH = 10, HEIGHT = 12;  // per tile; of the part that is checked
    Game game;
    std::map<ImagePtr, Pixels> pictures;
    for (const XwLocalVNAreaInfo& area : GetTable<XwLocalSceneInfo>("scene").m_VNAreaInfoList) {
        const Ref<Object> picture = Make("Maps/" + std::to_string(area.m_id));
        const auto quads = picture->GetOfChildren<KitQuad>();
        const auto isHidden = [&](int row, int column) {
            const auto isCovered = [&](int x, int y) {
                return std::ranges::any_of(quads, [&](const Ref<KitQuad>& quad) {
                    if (quad->GetOrder() <= PixelSceneDataMgr::CST_CHARACTER_ORDER_MIN + 10 * row) return false;
                    const Vec3 foot = quad->GetObject().GetLocalPosition();
                    const Vec2 size = quad->GetSize();
                    const int right = x - int(std::lround((foot.x - size.x / 2) * PIXELS)),
                              down = y - int(std::lround((-foot.y - size.y) * PIXELS));
                    if (right < 0 || down < 0 || right >= int(size.x * PIXELS) || down >= int(size.y * PIXELS))
                        return false;
                    Pixels& pixels = pictures[quad->GetTexture()];
                    if (pixels.rgba.empty()) pixels = quad->GetTexture()->Read();
                    return pixels.At(right, down)[3] > 0;
                });
            };
            int covered = 0;
            for (int i = 0; i < WIDTH * HEIGHT; ++i)
                covered += isCovered(column * PIXELS + (PIXELS - WIDTH) / 2 + i % WIDTH,
                                     row * PIXELS + (PIXELS - HEIGHT) / 2 + i / WIDTH);
            return covered * 2 > WIDTH * HEIGHT;
        };
        const auto check = [&](const PixelMapObjectInfo& thing) {
            CHECK(!isHidden(thing.m_row, thing.m_col), area.m_areaName, thing.m_row, thing.m_col);
        };
        const PixelMapContext& map = GetMap(area.m_id);
        for (const auto& npc : map.m_npcInfoList) check(*npc.m_npcInfo);
        std::ranges::for_each(map.m_PickUpItemInfoList, check);
        std::ranges::for_each(map.m_gatherItemInfoList, check);
        Destroy(picture);
    }
}
