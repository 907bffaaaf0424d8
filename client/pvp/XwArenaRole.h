// An opponent in the arena's list.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitLabel;
class KitSprite;

class XwArenaRole : public Component {
public:
    void Show(const ChallengeTarget& rival);
    Callback<> onLook, onChallenge;

private:
    void OnClickRivaIcon() { onLook(); }
    void OnClickChallenge() { onChallenge(); }
    Ref<KitSprite> m_icon;
    Ref<KitLabel> m_name, m_level, m_vip, m_fighting, m_winScore;
    XW_TEMPLATE(XwArenaRole, Component, m_icon, m_name, m_level, m_vip, m_fighting, m_winScore, OnClickRivaIcon,
                OnClickChallenge)
};
