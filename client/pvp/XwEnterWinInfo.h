// The card of a mode in an entry window. A tap opens the mode.
#pragma once
#include <string>

#include "Callback.h"
#include "Component.h"

class KitLabel;
class KitTexture;

class XwEnterWinInfo : public Component {
public:
    void Show(const std::string& name, const std::string& about, const std::string& picture, const std::string& ground);
    void F_Init(bool isOpen, int level);  // shows the required level if the mode isn't open
    void F_SetSurplusTime(int left);      // tries left today
    void SetNote(const std::string& text);
    void SetWaiting(const std::string& why);  // a note with a red dot; "" removes both

    enum Double { SINGLE, DROPS, EXPERIENCE, BOTH };
    void F_SetDoubleDrop(Double what);  // what is doubled by a current activity

    Callback<> m_Callback;

private:
    void OnClickActivity() { m_Callback(); }
    void F_Twinkle();

    Ref<KitTexture> m_picture, m_ground;
    Ref<KitLabel> m_name, m_about, m_note, m_LocklLabel, m_doubleLabel;
    Ref<Object> m_Lock, m_Double, m_go, m_redPoint;
    bool m_IsTwinkle = false;
    XW_TEMPLATE(XwEnterWinInfo, Component, m_picture, m_ground, m_name, m_about, m_note, m_LocklLabel, m_doubleLabel,
                m_Lock, m_Double, m_go, m_redPoint, OnClickActivity)
};
