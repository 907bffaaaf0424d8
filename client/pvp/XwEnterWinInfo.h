// A mode in an entry window: a card with its picture, which opens it when touched.
#pragma once
#include <string>

#include "Callback.h"
#include "Component.h"

class KitLabel;
class KitTexture;

class XwEnterWinInfo : public Component {
public:
    void Show(const std::string& name, const std::string& about, const std::string& picture, const std::string& ground);
    void F_Init(bool isOpen, int level);  // and from which level on, where it isn't
    void F_SetSurplusTime(int left);      // today
    void SetNote(const std::string& text);
    void SetWaiting(const std::string& why);  // with a red dot, unless empty

    enum Double { SINGLE, DROPS, EXPERIENCE, BOTH };
    void F_SetDoubleDrop(Double what);  // what it brings twice of, these days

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
