// Where the player is.
#include "Server.h"
#include "Table.h"
#include "scene_players.h"

SERVER_ROWS(scene) {
    table.OnEnter([](Session& session) {
        const Player& player = session.player;
        if (!player.scene) return;
        session.Push(ProtocolId::E_GetSceneCS_2001,
                     SceneSC{.sceneId = player.scene,
                             .playerSceneInfo = {{.id = player.info.id,
                                                  .name = player.info.name,
                                                  .lv = player.info.level,
                                                  .vipLv = player.vipLv,
                                                  .modelName = player.model,
                                                  .x = -1,  // where one arrives
                                                  .y = -1}}});
    });
}
