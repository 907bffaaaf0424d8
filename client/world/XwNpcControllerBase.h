// A person on the map.
#pragma once
#include "XwCharacterControllerBase.h"
#include "XwSceneNpcInfo.h"

class XwNpcControllerBase : public XwCharacterControllerBase {
public:
    int GetNpcId() const;
    const Ref<Object>& NpcGo() const { return m_npcGo; }
    virtual void CheckTaskTitleShow();  // the mark over the head
    virtual void FastSkillNpc();        // counts as beaten

protected:
    Ref<Object> m_npcGo;  // carries the picture

    XW_TEMPLATE(XwNpcControllerBase, XwCharacterControllerBase)
};
