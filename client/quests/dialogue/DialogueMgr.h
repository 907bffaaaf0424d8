// Dialogues that are played out on the map when the player walks into their area, each once an account.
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
    // False: it may not be played now, and never ends.
    static bool F_Start(int dialogueId, Callback<> ended = {});
    static bool F_Start(const std::string& context, Callback<> ended = {});
    static void F_Exit();  // ends all at once and takes back what they did: the Skip button
    static void F_SetHaveUnlockId(const rec::List<int32_t>& ids) { Instance->m_HaveUnlockId = ids; }  // played
    static bool IsPlaying() { return !Instance->m_AllDialogueControl.empty(); }

    // What the commands of all scripts share.
    std::map<std::string, Ref<XwCharacterControllerBase>> v_AllCloneEntity;  // created by scripts, by name
    std::vector<Vec3> v_RecordPos;                                           // of the camera
    Refs<KitCamera> m_SetCameraList;                                         // switched off: the interface is hidden
    Refs<Object> m_otherNpcs;                                                // hidden

private:
    friend DialogueControl;
    void FinishDialogue(DialogueControl& ended);
    static void GoOn();

    Refs<DialogueControl> m_AllDialogueControl;  // running
    rec::List<int32_t> m_HaveUnlockId;
};

// One that runs: each command begins a frame after the one before has ended.
class DialogueControl : public Component {
public:
    static Ref<DialogueControl> Play(DialogueMode script, Callback<> ended);
    Callback<> m_ended;
    void F_Exit();

private:
    Routine Run();
    DialogueMode m_Mode;
    std::vector<std::unique_ptr<ActionControl>> m_HaveExecute;  // the latest last, ended ones too

    XW_TEMPLATE(DialogueControl, Component)
};

}  // namespace CoreDialogue

using CoreDialogue::DialogueMgr;
