// The list of game servers over the login screen: a tab for the recommended ones and the player's own roles, and one a
// section.
#pragma once
#include "Component.h"
#include "login_server.h"

class KitGrid;
class KitLabel;

class xwServerSelect : public Component {
public:
    enum ServerState { E_NORMAL = 1, E_MAINTAINING, E_BUSY, E_HOT };  // of ServerItem::state

    void InitDateHttp();  // opens it
    void OnClickCloseServer();

    rec::List<ServerItem> m_XwServerSelectData;
    rec::List<ServerSection> m_XwServerData;
    std::string m_DengRuServer;  // the line that tells where one was last

protected:
    void Created() override;

private:
    void SetServerSclectShow(int section);
    void OnClickServerSubBtn(const ServerItem& server);

    Ref<Object> m_window;
    XW_TEMPLATE(xwServerSelect, Component)
};
