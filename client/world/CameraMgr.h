// The eye on the world. It outlives scene loads; battles close it.
#pragma once
#include "Component.h"

class KitCamera;

class CameraMgr : public Component {
public:
    static Ref<CameraMgr> SharedInstance();  // made when first asked for
    const Ref<KitCamera>& Camera() const { return m_camera; }
    void ActiveSceneCamera(bool isActive);
    void CreateWeatherEffect(const std::string& effect);  // empty: none

private:
    Ref<KitCamera> m_camera;

    XW_TEMPLATE(CameraMgr, Component)
};
