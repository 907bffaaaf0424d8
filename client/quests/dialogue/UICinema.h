// Bars above and below the world while a dialogue is played out, and a way to end it.
#pragma once
#include "Callback.h"
#include "Component.h"

class UICinema : public Component {
public:
    static void F_Create(Callback<> onSkip);
    static void F_Close();

private:
    void OnSkip() { m_OnSkip(); }
    static inline Ref<UICinema> m_Instance;
    Callback<> m_OnSkip;

    XW_TEMPLATE(UICinema, Component, OnSkip)
};
