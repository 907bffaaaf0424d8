// Tags and layers of objects in the world. The spelling is that of the maps.
#pragma once

namespace XwTagLayer {

// clang-format off
inline constexpr const char
    *GroundTag = "Ground", *SlopeTag = "Slope", *GrassGroundTag = "GrassGround", *GrassTag = "Grass", *HouseTag = "House",
    *TreeTag = "Tree", *BarrierTag = TreeTag, *LikeGrassTrigTag = GrassGroundTag, *NpcTag = "Npc", *NpcInteractionTag = "NpcInteration", *BornTag = "Born",
    *PortalTag = "Portal", *MainCamera = "MainCamera", *AirWallTag = "AirWall", *NpcEvent = "NpcEvent",
    *SceneEffectTag = "SceneEffect", *DoorTag = "Door", *BuildingShadow = "BuildingShadow", *FishTag = "Fish",
    *PatrolTag = "Patrol", *GrassArea = "GrassArea", *AreaTrigger = "AreaTrigger", *GrassAreaTrigger = "GrassAreaTrigger",
    *PlayerTag = "Player", *PetTag = "Pet", *OtherPlayerTag = "OtherPlayer", *EmenyTag = "Enemy",
    *NpcCreateTriggerTag = "NpcCreateTrigger", *PickUpTag = "PickUp", *InteractiveTitle = "InteractiveTitle",
    *InteractiveObject = "InteractiveObject", *ChestPickUpTag = "ChestPickUp", *CameraBlockLayer = "CameraBlock",
    *Dialogue = "Dialogue", *TreasureArea = "TreasureArea", *BillBoard = "BillBoard", *Furniture = "Furniture",
    *Farm = "Farm", *WishingWell = "WishingWell", *Trainingroom = "Trainingroom", *Workshop = "Workshop",
    *HomelandBoss = "HomelandBoss";

enum Layer : int {
    Layer_Default = 0, Layer_UI = 5, Layer_Map = 8, Layer_Player = 11, Layer_OtherPlayer = 12, Layer_Npc = 13,
    Layer_Enemy = 14, Layer_Pet = 15, Layer_PickUpItem = 16, Layer_Ground = 17, Layer_Statue = 18,
};
// clang-format on

}  // namespace XwTagLayer
