// The chat in the hall of the rings. Messages go to all players there, or only to those in the player's own room.
#pragma once
#include <deque>
#include <string>

#include "Component.h"
#include "combat_platform.h"

class KitInput;
class KitLabel;
class KitScroll;

class CombatPlatformChat : public Component {
public:
    enum ChatContextType { E_Public = 1, E_Private };
    static void Create(bool isInRoom);
    static bool IsOpen() { return bool(m_self); }
    static std::string GetServerName(int serverId);  // "" if unknown

protected:
    void Created() override;

private:
    void OnLines(const PVPRingGetChatListSC& list);
    void Show();
    void Choose(int type);
    void OnClickAll() { Choose(E_Public); }
    void OnClickRoom() { Choose(E_Private); }
    void OnSend();
    void OnSent();
    void OnClose();

    static inline Ref<CombatPlatformChat> m_self;
    std::deque<std::string> m_lines[2];  // public and private ones, oldest first
    int m_shown = E_Public;
    std::string m_sentText;
    Ref<KitLabel> m_text;
    Ref<KitScroll> m_scroll;
    Ref<KitInput> m_input;
    Ref<Object> m_tabs, m_silence;
    XW_TEMPLATE(CombatPlatformChat, Component, m_text, m_scroll, m_input, m_tabs, m_silence, OnClickAll, OnClickRoom,
                OnSend, OnClose)
};
