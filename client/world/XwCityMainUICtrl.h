// The main screen: its buttons, and the ways that lead from it.
#pragma once
#include "Component.h"

class XwCityMainUICtrl : public Component {
public:
    static inline Ref<XwCityMainUICtrl> m_self;  // none outside the world
    static inline bool m_isHaveTeamInvite = false;

    void SetMailboxRed();
    void SetMountRedPoint();
    void ShowTeamInviteFlag();
    void CountDownMysticalShopTime();
    void ClearPetCenterBall();

    // To a page of the creature window.
    void GoElfExpUI();
    void GoElfNLUI();
    void OpenAblityUI();
    void GoAwakeUI();
    void GoEvolutionUI();
    void GoTupoUI();
    void GoBreakUI();
    // To a page of the research window.
    void GoElfXgczUI();
    void GoElfTujianUI();
    void GoRoleSelectUI();
    void GoRolePotencyUI();
    void GoRoleEquipUI();

    XW_TEMPLATE(XwCityMainUICtrl, Component)
};
