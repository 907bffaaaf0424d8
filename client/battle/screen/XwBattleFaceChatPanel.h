// Chat phrases in live fights: the speech bubble on a creature's HP panel, and the fan of phrases to choose from.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;
class KitTweenAlpha;
class KitTweenPosition;
class KitTweenScale;

class XwBattleFaceChatPanel : public Component {
public:
    void Init(const PVPChatSC& chat);  // does nothing for an unknown phrase

private:
    Ref<KitSprite> FaceUIIcon;
    Ref<KitLabel> ChatContent;
    Ref<KitTweenAlpha> ChatAlpha;
    XW_TEMPLATE(XwBattleFaceChatPanel, Component, FaceUIIcon, ChatContent, ChatAlpha)
};

// The fan of phrases. The chosen one is sent to the server, which sends it to all players of the fight.
class XwBattleSeleFaceMgr : public Component {
public:
    void Init(const std::vector<const XwFightChatIdInfo*>& phrases);  // does nothing with fewer than five

protected:
    void Created() override;
    void OnClickBase();
    void OnClickPhrase(int phraseId);

private:
    void OnChat(const PVPChatSC& chat);
    void HideWhenClosed();
    void AllowAgain() { m_canOpt = true; }

    Refs<KitTweenPosition> FaceTweenPositions;  // the phrases' buttons
    Ref<KitTweenScale> FaceMainBg;
    bool m_isOpen = false, m_canOpt = true;
    int m_time = 3;  // seconds between two phrases
    XW_TEMPLATE(XwBattleSeleFaceMgr, Component, FaceTweenPositions, FaceMainBg, OnClickBase, OnClickPhrase)
};
