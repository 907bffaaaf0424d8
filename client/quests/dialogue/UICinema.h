// Bars above and below the world while a dialogue is played out, and a way to end it.
#pragma once
#include "Callback.h"
#include "Component.h"

class UICinema : public Component {
public:
    static void F_Create(Callback<> onSkip);
    static void F_Close();
    static Ref<Object> GetPlace();  // for a line that nobody on the map says; none where there are no bars

private:
    void OnSkip() { m_OnSkip(); }
    static inline Ref<UICinema> m_Instance;
    Callback<> m_OnSkip;
    Ref<Object> m_place;

    XW_TEMPLATE(UICinema, Component, m_place, OnSkip)
};
