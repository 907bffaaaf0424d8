// What players see on the maps: figures and things must not hide each other.
#include "Engine.h"
#include "FakeClock.h"
#include "Game.h"
#include "KitQuad.h"
#include "NpcType.h"
#include "PixelSceneDataMgr.h"
#include "RandomStream.h"
#include "Rarities.h"
#include "Tables.h"
#include "Template.h"
#include "TestClient.h"
#include "World.h"
#include "XwSceneDataMgr.h"
#include "guild_war.h"
#include "named_places.h"
#include "npc_tables.h"
#include "scene_players.h"
#include "scene_root.h"
#include "statues.h"

static const auto& GetAreas() { return GetTable<XwLocalSceneInfo>("scene").m_VNAreaInfoList; }

TEST("Bots and rare creatures hide nothing that stands on a map") {
    const FakeClock clock({2026, 5, 1});
    TestServer server;
    TestClient client{server, server.player};
    client.LogIn();
    const auto statues = Read<GetStatuesSC>(client.Ask(GetStatuesCS{}), GetStatuesCS::MESSAGE).infos;
    const auto war = Read<GuildWarPointInfoSC>(client.Ask(GuildWarPointInfoCS{}), GuildWarPointInfoSC::MESSAGE).info;
    const auto tileOf = [](const auto& figure) { return TilePos{int(-figure.y), int(figure.x)}; };
    for (const XwLocalVNAreaInfo& area : GetAreas()) {
        server.player.Get<World>().area = area.m_id;
        const PixelMapContext& map = GetMap(area.m_id);
        std::vector<TilePos> fixed;
        const auto add = [&](const PixelMapObjectInfo& thing) { fixed.push_back({thing.m_row, thing.m_col}); };
        for (const auto& npc : map.m_npcInfoList) add(*npc.m_npcInfo);
        for (const auto* things : {&map.m_portalInfoList, &map.m_PickUpItemInfoList, &map.m_gatherItemInfoList})
            std::ranges::for_each(*things, add);
        if (area.m_id == Named::TOWN) std::ranges::transform(statues, std::back_inserter(fixed), tileOf);
        for (const GuildWarPointInfo& place : war)
            if (place.checkPointId == area.m_id) std::ranges::transform(place.enemy, std::back_inserter(fixed), tileOf);
        for (int i = 0; i < 20; ++i) {
            Clock::Set(Clock::UtcNow().AddSeconds(8 * 60));  // other rare creatures come
            std::vector<TilePos> seen = fixed;
            const auto check = [&](const TilePos& at) {
                for (const TilePos& thing : seen)  // the figure, the creature beside it and its name need room
                    CHECK(std::abs(at.col - thing.col) > 1 || at.row < thing.row - 1 || at.row > thing.row + 2,
                          area.m_areaName, at.row, at.col);
            };
            for (const Enemy& creature : ListRarities(server, server.player)) {
                check(tileOf(creature));
                seen.push_back(tileOf(creature));
            }
            std::set<std::pair<float, float>> taken;
            for (const PlayerPosInfo& bot :
                 Read<ScenePosInfoSC>(client.Ask(ScenePosInfoCS{}), ScenePosInfoCS::MESSAGE).playerPosInfo) {
                check({int(bot.y), int(bot.x)});
                CHECK(taken.insert({bot.x, bot.y}).second, area.m_areaName, bot.y, bot.x);
            }
        }
    }
}

TEST("Trees and houses hide no person, chest or thing to gather, and hardly ever a rare creature") {
    constexpr int PIXELS = 16, WIDTH = 10, HEIGHT = 12;  // per tile; of the part that is checked
    Game game;
    std::map<ImagePtr, Pixels> pictures;
    RandomStream dice(1);
    int creatures = 0, hidden = 0;
    for (const XwLocalVNAreaInfo& area : GetAreas()) {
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
        for (int i = 0; i < 30; ++i, ++creatures) {
            const auto [column, row] = FindFreePlace(area.m_id, {}, dice);
            hidden += isHidden(row, column);
        }
        Destroy(picture);
    }
    CHECK(hidden * 50 < creatures, hidden, creatures);
}

TEST("The bells of a nap stand on the counter, since the NPC of each pavilion is in front of its middle") {
    Game game;
    KitQuad& sample = Object::Create("Sample").Add<KitQuad>();
    sample.Load("World/nap_pavilion");
    int pavilions = 0;
    for (const XwLocalVNAreaInfo& area : GetAreas())
        for (const auto& npc : GetMap(area.m_id).m_npcInfoList) {
            const auto row = XwSceneDataMgr::GetNpcInfo(npc.m_npcInfo->m_id);
            if (!row || row->m_type != NpcType::NpcType_PetCenter) continue;
            const auto quads = Make("Maps/" + std::to_string(area.m_id))->GetOfChildren<KitQuad>();
            const auto house = std::ranges::find(quads, sample.GetTexture(), &KitQuad::GetTexture);
            const Vec3 foot = (*house)->GetObject().GetLocalPosition();
            CHECK_EQ(TilePos({npc.m_npcInfo->m_row, npc.m_npcInfo->m_col}), PixelSceneDataMgr::GetTileRowCol(foot),
                     area.m_areaName);
            ++pavilions;
        }
    CHECK(pavilions > 1);
}
