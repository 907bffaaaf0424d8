// The eye on the world, and the weather before it. It outlives scene loads; battles and windows that cover the world
// close it, so that nothing is drawn that nobody sees.
#pragma once
#include "Component.h"

class KitCamera;

class CameraMgr : public Component {
public:
    static Ref<CameraMgr> SharedInstance();  // made when first asked for
    const Ref<KitCamera>& Camera() const { return m_camera; }
    void ActiveSceneCamera(bool isActive);
    void CreateWeatherEffect(const std::string& effect);  // empty: none
    void LookAt(Vec3 position);                           // keeps its distance
    void ChangeViewZoff(float steps);                     // nearer, or back by less than 0
    void Recover();                                       // sees as much as at first
    Vec3 GetPlaceOnMap(Vec3 position) const;              // the next one that the eye may have

protected:
    void Created() override;
    void Update() override;  // whoever stands at the end of a map sees no more of it when the window changes its shape

private:
    static inline Ref<CameraMgr> m_slef;
    void Look();

    int m_nearer = 0;  // steps, by the wheel
    Size m_screen;
    bool m_isWanted = true, m_isCovered = false, m_isBattle = false;
    Ref<KitCamera> m_camera;
    Ref<Object> m_weatherEffect;

    XW_TEMPLATE(CameraMgr, Component, m_camera)
};
