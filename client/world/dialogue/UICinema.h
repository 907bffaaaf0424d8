// The bars above and below the world during a scripted dialogue, with the Skip button.
#pragma once
#include "Callback.h"
#include "Component.h"

class UICinema : public Component {
public:
    static void F_Create(Callback<> onSkip);
    static void F_Close();
    static Ref<Object> GetPlace();  // parent for the lines of speakers who can't be seen; null if there are no bars

private:
    void OnSkip() { m_OnSkip(); }
    static inline Ref<UICinema> m_Instance;
    Callback<> m_OnSkip;
    Ref<Object> m_place;

    XW_TEMPLATE(UICinema, Component, m_place, OnSkip)
};
