// A command of a dialogue under way. It begins when it is made, and can be taken back later.
#pragma once
#include <memory>

#include "DialogueScript.h"
#include "Ref.h"

class XwCharacterControllerBase;

namespace CoreDialogue {

class ActionControl : public Living {
public:
    virtual ~ActionControl() = default;
    static std::unique_ptr<ActionControl> Begin(const IActionMode& mode);
    bool IsFinished() const { return m_isFinished; }
    virtual void F_Cancel() {}

protected:
    void Finish() { m_isFinished = true; }

private:
    bool m_isFinished = false;
};

// "Self" is the player; then come those that scripts have created, then whoever is on the map. None: the log tells.
Ref<XwCharacterControllerBase> F_GetEntityControl(const std::string& npcName);

void ShowInterface(bool visible);  // all but the world

}  // namespace CoreDialogue
