// Lets a window pop in, in real time; put on the object of its camera.
#pragma once
#include "Callback.h"
#include "Component.h"

class XwUIPopupAnimation : public Component {
public:
    static void Create(const Ref<Object>& object, Callback<> finished = {});
    static void Create(const Ref<Object>& object, Vec3 from, Vec3 to, Callback<> finished = {});

protected:
    void Enabled() override;
    void Update() override;

private:
    Vec3 m_scaleFrom{0.2f, 0.2f, 1}, m_scaleTo{1.05f, 1.05f, 1};
    Callback<> m_popupFinCB;
    bool m_growing = true;
    XW_TEMPLATE(XwUIPopupAnimation, Component, m_scaleFrom, m_scaleTo)
};
