// The camera that shows the world map, with the weather effect in front of it. It survives scene loads. Battles and
// windows that cover the world disable it, so that nothing is drawn that can't be seen.
#pragma once
#include "Component.h"

class KitCamera;

class CameraMgr : public Component {
public:
    static Ref<CameraMgr> SharedInstance();  // created on the first call
    const Ref<KitCamera>& Camera() const { return m_camera; }
    void ActiveSceneCamera(bool isActive);
    void CreateWeatherEffect(const std::string& effect);  // an empty name removes the effect
    void LookAt(Vec3 position);                           // keeps its z
    void ChangeViewZoff(float steps);                     // one zoom step in if positive, else one out
    void Recover();                                       // resets the zoom
    Vec3 GetPlaceOnMap(Vec3 position) const;              // nearest position at which the camera stays within the map

protected:
    void Created() override;
    void Update() override;  // keeps the camera within the map when the window was resized

private:
    static inline Ref<CameraMgr> m_slef;
    void UpdateEnabled();

    int m_zoomStep = 0;  // zoom step, 0 to 3; set with the mouse wheel
    Size m_screen;
    bool m_isWanted = true, m_isCovered = false, m_isBattle = false;
    Ref<KitCamera> m_camera;
    Ref<Object> m_weatherEffect;

    XW_TEMPLATE(CameraMgr, Component, m_camera)
};
