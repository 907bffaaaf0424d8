#include "XwEnterWinInfo.h"

#include "WindowKit.h"

XW_COMPONENT(XwEnterWinInfo)

void XwEnterWinInfo::Show(const std::string& name, const std::string& about, const std::string& picture,
                          const std::string& ground) {
    m_name->SetText(name);
    m_about->SetText(about);
    m_picture->Load(picture);
    m_ground->Load("vnp_battleMap_" + ground);
}
void XwEnterWinInfo::F_Init(bool isOpen, int level) {
    SetActive(m_Lock, !isOpen);
    SetActive(m_go, isOpen);
    SetActive(m_note->GetObject(), isOpen);
    m_LocklLabel->SetText(Text("NEEDS_LEVEL", level));
}
void XwEnterWinInfo::F_SetSurplusTime(int left) { SetNote(Text("PVP_LEFT_TODAY", left)); }
void XwEnterWinInfo::SetNote(const std::string& text) { m_note->SetText(text); }
void XwEnterWinInfo::SetWaiting(const std::string& why) {
    SetNote(why);
    SetActive(m_redPoint, !why.empty());
}

void XwEnterWinInfo::F_SetDoubleDrop(Double what) {
    constexpr float TURN = 2;  // seconds
    SetActive(m_Double, what != SINGLE);
    m_doubleLabel->SetText(Text(what == EXPERIENCE ? "PVP_DOUBLE_EXP" : "PVP_DOUBLE_DROP"));
    CancelInvoke(&XwEnterWinInfo::F_Twinkle);
    if (what == BOTH) Invoke(&XwEnterWinInfo::F_Twinkle, TURN, TURN);
}
void XwEnterWinInfo::F_Twinkle() {
    m_IsTwinkle = !m_IsTwinkle;
    m_doubleLabel->SetText(Text(m_IsTwinkle ? "PVP_DOUBLE_EXP" : "PVP_DOUBLE_DROP"));
}
