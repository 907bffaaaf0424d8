// What a player of a real-time fight says, in a bubble on his creature's board; and the fan of phrases from which he
// chooses.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;
class KitTweenAlpha;
class KitTweenPosition;
class KitTweenScale;

class XwBattleFaceChatPanel : public Component {
public:
    void Init(const PVPChatSC& chat);  // an unknown phrase shows nothing

private:
    Ref<KitSprite> FaceUIIcon;
    Ref<KitLabel> ChatContent;
    Ref<KitTweenAlpha> ChatAlpha;
    XW_TEMPLATE(XwBattleFaceChatPanel, Component, FaceUIIcon, ChatContent, ChatAlpha)
};

// Message 10023 goes out with the phrase and comes back to all fighters.
class XwBattleSeleFaceMgr : public Component {
public:
    void Init(const std::vector<const XwFightChatIdInfo*>& phrases);  // fewer than five change nothing

protected:
    void Created() override;
    void OnClickBase();
    void OnClickPhrase(Object& button);

private:
    void OnChat(const PVPChatSC& chat);
    void HideWhenClosed();
    void AllowAgain() { m_canOpt = true; }

    Refs<KitTweenPosition> FaceTweenPositions;  // the buttons, called as their phrase's id
    Ref<KitTweenScale> FaceMainBg;
    bool m_isOpen = false, m_canOpt = true;
    int m_time = 3;  // seconds between two phrases
    XW_TEMPLATE(XwBattleSeleFaceMgr, Component, FaceTweenPositions, FaceMainBg, OnClickBase, OnClickPhrase)
};
