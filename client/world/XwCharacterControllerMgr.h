// Creates the figures on the map. These functions return null if a table row or a template is missing, which is logged.
#pragma once
#include "XwSceneNpcInfo.h"
#include "scene_players.h"
#include "statues.h"

class XwCharacterControllerBase;
class XwEnemyController;
class XwMainPlayerController;
class XwOtherPlayerController;
class XwPlayerControllerBase;
class XwStatueController;

class XwCharacterControllerMgr {
public:
    static Ref<XwMainPlayerController> CreateMainPlayerEntity(const PlayerSceneInfo& info);
    static Ref<XwOtherPlayerController> CreateOtherPlayerEntity(const PlayerPosInfo& info);
    static Ref<XwOtherPlayerController> CreateTeamMeberEntity(const Ref<XwPlayerControllerBase>& captain,
                                                              PlayerId playerId);
    static Ref<XwStatueController> CreateStatueEntity(const StatueInfo& info);
    static Ref<XwEnemyController> CreateEnemyEntity(const Enemy& enemy);
    static Ref<XwEnemyController> CreateGuildWarEnemyEntity(const Enemy& enemy);
    // An NPC. They block the way (XwBlockNpcController) if the map says so.
    static Ref<XwNpcControllerBase> CreateNpcEntity(const PixelMapNpcInfo& place, const Ref<Object>& parent,
                                                    const NpcTasks& tasks);
    // One of the avatars that a new player chooses from.
    static Ref<XwNpcControllerBase> CreateRoleEntity(const PixelMapNpcInfo& place, const Ref<Object>& parent,
                                                     const std::string& modelName);

    // Creatures that just stand there. Those in the home land block their tile.
    static Ref<Object> CreateBattlePetEntity(SpeciesId petId, int row, int col);
    static Ref<Object> CreateHomelandPetEntity(SpeciesId petId, Vec3 position);
    static Ref<Object> CreateHomelandBossEntity(SpeciesId petId, int row, int col);
};
