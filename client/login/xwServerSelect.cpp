#include "xwServerSelect.h"

#include "KitWidgets.h"
#include "LoginServer.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwCommon.h"
#include "XwLoginWindow.h"
#include "XwPlatformDataMgr.h"
#include "XwQueryWindow.h"

XW_COMPONENT(XwServerRow)
XW_COMPONENT(xwServerSelect)

constexpr int RECOMMENDED = 1000000;  // id of the first tab, which isn't a section
constexpr int NEW = 2;                // state of a section

const xwServerSelect::ServerState* xwServerSelect::ServerState::Find(int state) {
    static const ServerState states[] = {{NORMAL, "SERVER_NORMAL", "68b85c"},
                                         {MAINTAINING, "SERVER_MAINTAINING", "a8a098"},
                                         {BUSY, "SERVER_BUSY", "f0942c"},
                                         {HOT, "SERVER_HOT", "e2463c"}};
    const auto found = std::ranges::find(states, state, &ServerState::state);
    return found == std::end(states) ? nullptr : found;
}

static std::string SectionName(int section) { return std::to_string(section) + Text("SERVER_SECTION"); }

void XwServerRow::SetServer(xwServerSelect& list, const ServerItem& server) {
    m_list = &list;
    m_server = server;
    m_name->SetText(server.srvName);
    m_section->SetText(SectionName(server.section));
    const auto state = xwServerSelect::ServerState::Find(server.state);
    Color color;
    if (state && FromText(state->color, color)) m_state->SetColor(color);
    SetActive(m_state, state && !XwAppManager::IsApCheck());
    if (!m_role || !server.playerInfo) return;
    const PlayerInfo& role = *server.playerInfo;
    m_role->SetText(role.name);
    m_level->SetText(Text("LEVEL", role.lv));
    XwCommon::ShowPortrait(m_portrait, role);
}
void XwServerRow::OnClick() { m_list->OnClickServerSubBtn(m_server); }

void xwServerSelect::InitDateHttp() {
    m_last->SetText(m_DengRuServer);
    std::vector<ServerSection> tabs(m_XwServerData.rbegin(), m_XwServerData.rend());  // newest section first
    tabs.insert(tabs.begin(), {.sectionId = RECOMMENDED, .name = Text("SERVER_RECOMMENDED")});
    m_tabs->Fill<KitToggle>("Common/SideTab", tabs, [&](KitToggle& tab, const ServerSection& section, int index) {
        std::string name = section.name;
        if (section.state == NEW) name += "[00ff00]" + Text("SERVER_MARK_NEW") + "[-]";
        else if (section.recommend) name += "[FF0000]" + Text("SERVER_MARK_RECOMMENDED") + "[-]";
        tab.GetObject().GetBelow<KitLabel>()->SetText(name);
        tab.SetGroup(1);
        tab.onChange = [this, id = section.sectionId](bool on) {
            if (on) SetServerSclectShow(id);
        };
        tab.SetStartsOn(index == 0);
    });
    SetServerSclectShow(RECOMMENDED);
    SetActive(m_window, true);
    SetActive(m_screen, false);
}

void xwServerSelect::SetServerSclectShow(int section) {
    constexpr size_t MAX_RECOMMENDED = 2;
    const bool isFirst = section == RECOMMENDED;
    std::vector<ServerItem> servers, roles;
    for (const ServerItem& server : m_XwServerSelectData) {
        if (isFirst ? server.recommend && servers.size() < MAX_RECOMMENDED : server.section == section)
            servers.push_back(server);
        if (isFirst && server.playerInfo) roles.push_back(server);
    }
    const auto fill = [this](XwServerRow& row, const ServerItem& server) { row.SetServer(*this, server); };
    m_servers->Fill<XwServerRow>("Windows/XwServerSelectSub", servers, fill);
    m_roleList->Fill<XwServerRow>("Windows/XwServerSelectAgeSub", roles, fill);
    m_servers->GetObject().GetAbove<KitScroll>()->ResetPosition();
    SetActive(m_roles, !roles.empty());
}

void xwServerSelect::OnClickServerSubBtn(const ServerItem& server) {
    if (server.state == MAINTAINING)
        return XwQueryWindow::ShowQueryWindow(Text("TIP"), server.maintainText, Text("CONFIRM"), "", {}, {}, true);
    GetObject().GetAbove<XwLoginWindow>()->ChooseServer(server);
    OnClickCloseServer();
}

void xwServerSelect::OnClickCloseServer() {
    if (!IsActive(m_window)) return;
    SetActive(m_window, false);
    SetActive(m_screen, true);
}

// ---- The selected server
void XwLoginWindow::UpdateGameServerItemList(const rec::List<ServerItem>& srvList,
                                             const rec::List<ServerSection>& sectionList, int prevSrvId) {
    LoginServer::m_staServerList = m_ServerSelectSpr->m_XwServerSelectData = srvList;
    m_ServerSelectSpr->m_XwServerData = sectionList;
    SetActive(m_serverButton, srvList.size() > 1 || !XwPlatformDataMgr::HasOwnServer());
    const auto find = [&](auto is) {
        const auto found = std::ranges::find_if(srvList, is);
        return found == srvList.end() ? nullptr : &*found;
    };
    const ServerItem* server = find([&](const ServerItem& s) { return prevSrvId && s.srvId == prevSrvId; });
    m_isPreserve = server && server->state == xwServerSelect::MAINTAINING;
    if (m_isPreserve) m_PreserveText = server->maintainText;
    if (!server) server = find([](const ServerItem& s) { return bool(s.recommend); });
    if (!server) return;
    if (prevSrvId)
        m_ServerSelectSpr->m_DengRuServer = Text("SERVER_LAST") + " " + SectionName(server->section) + server->srvName;
    // A server that the player has selected stays selected, but its data is updated.
    if (LoginServer::m_currSelectedServerInfo && LoginServer::m_currSelectedServerInfo->srvId != server->srvId) {
        m_isPreserve = false;
        const int chosen = LoginServer::m_currSelectedServerInfo->srvId;
        server = find([&](const ServerItem& s) { return s.srvId == chosen; });
    }
    if (server) ShowServer(*server);
}

void XwLoginWindow::ChooseServer(const ServerItem& server) {
    m_isPreserve = false;
    ShowServer(server);
}

void XwLoginWindow::ShowServer(const ServerItem& server) {
    LoginServer::m_currSelectedServerInfo = server;
    const auto state = xwServerSelect::ServerState::Find(server.state);
    m_serverLabel->SetText(server.srvName +
                           (state ? "  [" + std::string(state->color) + "]" + Text(state->word) + "[-]" : ""));
    const auto& avatar = server.playerInfo;
    SetActive(m_avatarPanel, bool(avatar));
    if (avatar) m_avatarLabel->SetText(avatar->name + "  " + Text("LEVEL", avatar->lv));
}
