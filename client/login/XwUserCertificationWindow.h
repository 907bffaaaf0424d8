// Asks for the player's real name and identity number, which the login server checks.
#pragma once
#include "Component.h"

class KitInput;

class XwUserCertificationWindow : public Component {
public:
    static void Create();
    static inline bool m_haveCertificated = false, m_isNoTime = false;  // from the login's reply

    void OnCancel();  // returns to the login scene
    void OnCertification();

protected:
    void Created() override;

private:
    void OnAnswer(const RealNameAuthenticationWSC& reply);

    Ref<KitInput> m_nameInput, m_idInput;
    XW_TEMPLATE(XwUserCertificationWindow, Component, m_nameInput, m_idInput, OnCancel, OnCertification)
};
