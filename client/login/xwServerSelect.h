// The list of game servers on the login screen. The first tab has recommended servers and the player's own avatars, the
// others have one section each.
#pragma once
#include "Component.h"
#include "login_server.h"

class KitGrid;
class KitLabel;
class KitSprite;
class KitToggle;
class xwServerSelect;

// One server of the list, or the player's avatar on it.
class XwServerRow : public Component {
public:
    void SetServer(xwServerSelect& list, const ServerItem& server);
    void OnClick();

private:
    ServerItem m_server;
    Ref<xwServerSelect> m_list;
    Ref<KitLabel> m_name, m_section, m_level, m_role;
    Ref<KitSprite> m_state, m_portrait;
    XW_TEMPLATE(XwServerRow, Component, m_name, m_section, m_level, m_role, m_state, m_portrait, OnClick)
};

class xwServerSelect : public Component {
public:
    struct ServerState {  // colour and name of a state
        int state;
        const char *word, *color;
        static const ServerState* Find(int state);  // null if unknown: only the server's name is shown
    };
    static constexpr int NORMAL = 1, MAINTAINING = 2, BUSY = 3, HOT = 4;

    void InitDateHttp();  // opens the list and hides the rest of the login screen
    void OnClickCloseServer();
    void OnClickServerSubBtn(const ServerItem& server);

    rec::List<ServerItem> m_XwServerSelectData;
    rec::List<ServerSection> m_XwServerData;
    Ref<Object> m_screen;        // the rest of the login screen
    std::string m_DengRuServer;  // line with the server that the player used last

private:
    void SetServerSclectShow(int section);

    Ref<Object> m_window, m_roles;
    Ref<KitLabel> m_last;
    Ref<KitGrid> m_tabs, m_servers, m_roleList;
    XW_TEMPLATE(xwServerSelect, Component, m_window, m_roles, m_last, m_tabs, m_servers, m_roleList, OnClickCloseServer)
};
