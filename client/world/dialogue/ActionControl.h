// A running command of a scripted dialogue. It starts when it is constructed; F_Cancel undoes it.
#pragma once
#include <memory>

#include "DialogueScript.h"
#include "Ref.h"

class XwCharacterControllerBase;

namespace CoreDialogue {

class ActionControl : public RefTarget {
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

// Finds a figure by name. "Self" is the player; figures created by scripts come before others on the map. Returns null
// and logs an error if there is none.
Ref<XwCharacterControllerBase> F_GetEntityControl(const std::string& npcName);

void ShowInterface(bool visible);  // shows or hides everything except the world

}  // namespace CoreDialogue
