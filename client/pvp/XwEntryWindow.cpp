#include "XwEntryWindow.h"

#include "WindowKit.h"
#include "XwActivityMgr.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwPersonalityDataMgr.h"
#include "XwSingleton.h"
#include "feature_opening_tables.h"
#include "personality_root.h"

static const Singletons::ResetAtLogin s_reset(XwEntryWindow::m_MoveType);

XW_COMPONENT(XwEntryWindow)

static std::string GetName(int system) {
    const auto row = FindRow(XwPersonalityDataMgr::m_data->m_localSystemActiveInfoList,
                             &XwLocalSystemActiveInfo::m_systemId, system);
    return row ? row->m_systemName : "";
}
static bool IsOpen(int system) { return !system || XwFunctionOpenDataMgr::IsLevelReachedById(system); }

void XwEntryWindow::ShowModes(std::vector<Mode> modes, enEnterWinStyle otherwise) {
    m_AllActivity = std::move(modes);
    m_Grid->Fill<XwEnterWinInfo>("Windows/ModeCard", m_AllActivity, [this](XwEnterWinInfo& card, const Mode& mode) {
        card.Show(mode.name ? Text(mode.name) : GetName(mode.system), Text(mode.about), mode.picture, mode.ground);
        card.m_Callback = {this, [this, &mode] { OnClickActivity(mode); }};
    });
    ShowLocks();
    const bool isAsked = m_MoveType != enEnterWinStyle::None && GetEnterWin(m_MoveType);
    const enEnterWinStyle first = isAsked ? std::exchange(m_MoveType, enEnterWinStyle::None) : otherwise;
    for (size_t i = 0; i < m_AllActivity.size(); ++i)
        if (first != enEnterWinStyle::None && m_AllActivity[i].type == first)
            m_scroll->SetProgress(float(i) / float(m_AllActivity.size() - 1));
}

void XwEntryWindow::Enabled() { ShowLocks(); }
void XwEntryWindow::ShowLocks() {
    for (size_t i = 0; i < m_AllActivity.size(); ++i) {
        const int system = m_AllActivity[i].system;
        m_Grid->GetObject().GetChildren()[i]->Get<XwEnterWinInfo>()->F_Init(
            IsOpen(system), XwFunctionOpenDataMgr::GetRequiredLevelById(system));
    }
}

Ref<XwEnterWinInfo> XwEntryWindow::GetEnterWin(enEnterWinStyle type) const {
    for (size_t i = 0; i < m_AllActivity.size(); ++i)
        if (m_AllActivity[i].type == type) return m_Grid->GetObject().GetChildren()[i]->Get<XwEnterWinInfo>();
    return nullptr;
}
void XwEntryWindow::SetSurplusTime(enEnterWinStyle type, int left) {
    if (const auto card = GetEnterWin(type)) card->F_SetSurplusTime(left);
}

void XwEntryWindow::OnClickActivity(const Mode& mode) {
    if (mode.system && !XwFunctionOpen::CheckLevel(mode.system)) return;
    mode.open();
    XwUISystem::Mgr<XwActivityMgr>().LeaveEntry();
}
