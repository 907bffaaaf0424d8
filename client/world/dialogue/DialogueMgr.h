// Scripted dialogues between figures on the map. They start when the player enters an area or talks to an NPC, and each
// one is played only once per player.
#pragma once
#include <map>
#include <memory>

#include "Callback.h"
#include "Component.h"
#include "DialogueScript.h"
#include "XwSingleton.h"
#include "rec.h"

class KitCamera;
class XwCharacterControllerBase;

namespace CoreDialogue {

class ActionControl;
class DialogueControl;

class DialogueMgr : public XwSingleton<DialogueMgr> {
public:
    ~DialogueMgr();
    // False if the dialogue can't be played now; `ended` isn't called then.
    static bool F_Start(int dialogueId, Callback<> ended = {});
    static bool F_Start(const std::string& context, Callback<> ended = {});
    static void F_Exit();  // the Skip button: ends all dialogues and undoes their commands
    static void F_SetHaveUnlockId(const rec::List<int32_t>& ids) { Instance->m_HaveUnlockId = ids; }
    static bool IsPlaying() { return !Instance->m_AllDialogueControl.empty(); }

    // State that the commands of all scripts share.
    std::map<std::string, Ref<XwCharacterControllerBase>> v_AllCloneEntity;  // figures created by scripts, by name
    std::vector<Vec3> v_RecordPos;                                           // recorded positions of the camera
    Refs<KitCamera> m_SetCameraList;                                         // disabled while the interface is hidden
    Refs<Object> m_otherNpcs;                                                // hidden by scripts

private:
    friend DialogueControl;
    void FinishDialogue(DialogueControl& ended);
    static void ReturnToPlayer();

    Refs<DialogueControl> m_AllDialogueControl;  // running
    rec::List<int32_t> m_HaveUnlockId;           // ids of those already played
};

// A running dialogue. Its commands run one after another, each starting in a new frame.
class DialogueControl : public Component {
public:
    static Ref<DialogueControl> Play(DialogueMode script, Callback<> ended);
    Callback<> m_ended;
    void F_Exit();

private:
    Routine Run();
    DialogueMode m_Mode;
    std::vector<std::unique_ptr<ActionControl>> m_HaveExecute;  // all commands so far, in order; finished ones, too

    XW_TEMPLATE(DialogueControl, Component)
};

}  // namespace CoreDialogue

using CoreDialogue::DialogueMgr;
