// Scripts of dialogues on the map, with one command per line; see content/dialogues. Positions are in tiles, x to the
// right and y up, so y is never positive on a map.
//
//     UICinema(true)
//     NPCMove(Self,(14*-12*0),0)           Self is the player; NPCs are named by their id
//     NPCDialogue(110300101,等等我。)       a comma ends the text, parentheses don't
#pragma once
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "Maths.h"
#include "PXDirection.h"

namespace CoreDialogue {

// clang-format off
struct ActionMode_NPCMove { std::string v_NpcName; Vec3 v_TargetPos; PXDirection v_Dicretion; };  // final direction
struct ActionMode_NPCDialogue { std::string v_NpcName, v_Context; };
struct ActionMode_NPCAct { std::string v_NpcName, v_Act; };
struct ActionMode_NPCCreate { std::string v_NpcName; Vec3 v_TargetPos; PXDirection v_Dicretion; };
struct ActionMode_NPCDestroy { std::string v_NpcName; };  // only NPCs that a script has created
struct ActionMode_UISet { bool v_IsVisible; };
struct ActionMode_UICinema { bool v_IsOpen; };
struct ActionMode_CameraMove { Vec3 v_TargetPos; float v_SpendTime; };  // seconds
struct ActionMode_CameraReset {};                                      // to the position recorded last
struct ActionMode_CameraRecord {};
struct ActionMode_CameraBind { std::string v_BindNpcName; };
struct ActionMode_EffectPlay { std::string v_EffectName; Vec3 v_Pos; float v_LiveTime; };  // seconds; 0 means forever
struct ActionMode_NPCVisible { bool v_OtherPlayerVisible, v_OtherNPCVisible; };
// clang-format on

using IActionMode = std::variant<ActionMode_NPCMove, ActionMode_NPCDialogue, ActionMode_NPCAct, ActionMode_NPCCreate,
                                 ActionMode_NPCDestroy, ActionMode_UISet, ActionMode_UICinema, ActionMode_CameraMove,
                                 ActionMode_CameraReset, ActionMode_CameraRecord, ActionMode_CameraBind,
                                 ActionMode_EffectPlay, ActionMode_NPCVisible>;

using DialogueMode = std::vector<IActionMode>;

// Lines that don't begin with a letter are comments. A line that can't be parsed is skipped and logged.
class ParseDialogueTxt {
public:
    static DialogueMode F_GetDialogue(std::string_view context);
};

}  // namespace CoreDialogue
