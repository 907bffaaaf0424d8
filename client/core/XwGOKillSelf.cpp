#include "XwGOKillSelf.h"

#include "Engine.h"

XW_COMPONENT(XwGOKillSelf)
XW_COMPONENT(XwGODelayDeactive)

void XwGOKillSelf::Create(const Ref<Object>& object, float delay) {
    if (object) object->Add<XwGOKillSelf>().m_delay = delay;
}
void XwGOKillSelf::Started() { Destroy(GetObject(), m_delay); }

void XwGODelayDeactive::Create(const Ref<Object>& object, float delay) {
    if (object) object->Add<XwGODelayDeactive>().m_delay = delay;
}
void XwGODelayDeactive::Started() { Invoke(&XwGODelayDeactive::Hide, m_delay); }
void XwGODelayDeactive::Hide() { GetObject().SetActive(false); }
