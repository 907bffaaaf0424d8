// Scripts that people in the world play out: one command a line, see content/dialogues. Places are tiles, x to the
// right and y up, so that points of a map have a y of 0 or less.
//
//     UICinema(true)
//     NPCMove(Self,(14*-12*0),0)           the player; others are called by their NPC id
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
struct ActionMode_NPCMove { std::string v_NpcName; Vec3 v_TargetPos; PXDirection v_Dicretion; };  // faces there at the end
struct ActionMode_NPCDialogue { std::string v_NpcName, v_Context; };
struct ActionMode_NPCAct { std::string v_NpcName, v_Act; };
struct ActionMode_NPCCreate { std::string v_NpcName; Vec3 v_TargetPos; PXDirection v_Dicretion; };
struct ActionMode_NPCDestroy { std::string v_NpcName; };  // of those that a script has created
struct ActionMode_UISet { bool v_IsVisible; };
struct ActionMode_UICinema { bool v_IsOpen; };
struct ActionMode_CameraMove { Vec3 v_TargetPos; float v_SpendTime; };  // seconds
struct ActionMode_CameraReset {};                                      // to where it was recorded last
struct ActionMode_CameraRecord {};
struct ActionMode_CameraBind { std::string v_BindNpcName; };
struct ActionMode_EffectPlay { std::string v_EffectName; Vec3 v_Pos; float v_LiveTime; };  // 0: it stays
struct ActionMode_NPCVisible { bool v_OtherPlayerVisible, v_OtherNPCVisible; };
// clang-format on

using IActionMode = std::variant<ActionMode_NPCMove, ActionMode_NPCDialogue, ActionMode_NPCAct, ActionMode_NPCCreate,
                                 ActionMode_NPCDestroy, ActionMode_UISet, ActionMode_UICinema, ActionMode_CameraMove,
                                 ActionMode_CameraReset, ActionMode_CameraRecord, ActionMode_CameraBind,
                                 ActionMode_EffectPlay, ActionMode_NPCVisible>;

using DialogueMode = std::vector<IActionMode>;

// Lines that begin with anything but a letter are remarks. A line that can't be read is left out, and the log tells.
class ParseDialogueTxt {
public:
    static DialogueMode F_GetDialogue(std::string_view context);
};

}  // namespace CoreDialogue
