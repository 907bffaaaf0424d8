#include "XwFunctionOpen.h"

#include "Texts.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwSingleton.h"
#include "feature_opening.h"

using enum SystemType;

static const Singletons::ResetAtLogin s_reset(XwFunctionOpen::m_isShowFunctionOpenPanel);

// IsFunctionOpen() returns false for these. Their buttons call IsLevelReached() instead, or they have no button.
static constexpr int NEVER_OPEN[] = {E_HALFWAY_TOWER,      E_SHARE_CREATURE, E_CHALLENGE_HALL, E_SHINING_CREATURES,
                                     E_MAKE_CREATURES,     E_AREA_TASKS,     E_TEAM_PVP,       E_LAST_STANDING,
                                     E_OLD_DOOR,           E_BALANCE_BATTLE, E_SEND_TASKS,     E_CHARACTER_SKILL_BTN,
                                     E_CHARACTER_AWAKE_BTN};

bool XwFunctionOpen::IsSwitchedByServer(int type) {
    return type >= E_TRAINING && type <= E_GUILD && type != E_HALFWAY_TOWER;
}

bool XwFunctionOpen::IsFunctionOpen(int type) const {
    if (IsSwitchedByServer(type)) return !m_closed[size_t(type)];
    return type >= E_TRAINING && type <= E_System_Mount && std::ranges::count(NEVER_OPEN, type) == 0 &&
           IsLevelReached(type);
}
bool XwFunctionOpen::IsCheckFunctionOpen(int type, bool isPopupTips) const {
    const bool isOpen = IsFunctionOpen(type);
    const std::string refusal = XwFunctionOpenDataMgr::GetLevelHint(type);
    if (!isOpen && isPopupTips) XwPopupWindow::ShowPopupWindow(refusal.empty() ? Text("FUNCTION_NOTOPEN") : refusal);
    return isOpen;
}
bool XwFunctionOpen::IsLevelReached(int type) {
    return XwPlayer::Instance->m_lv >= XwFunctionOpenDataMgr::GetOpenFunctionLv(type);
}
bool XwFunctionOpen::IsSystemActive(int systemId) const {
    const int type = XwFunctionOpenDataMgr::GetSystemType(systemId);
    return type >= 1 && IsFunctionOpen(type);
}

bool XwFunctionOpen::CheckLevel(int systemId) {
    const std::string refusal = XwFunctionOpenDataMgr::GetLevelHintById(systemId);
    if (!refusal.empty()) XwPopupWindow::ShowPopupWindow(refusal);
    return refusal.empty();
}

void XwFunctionOpen::SetKnown(int type) {
    if (IsSwitchedByServer(type)) Instance->m_known[size_t(type)] = true;
}
bool XwFunctionOpen::IsKnown(int type) { return IsSwitchedByServer(type) && Instance->m_known[size_t(type)]; }

void XwFunctionOpen::GetIsOpenParam(const GetModuleInfoSC& info) {
    // In the order of the types, which start at 1. The server has no switch for E_HALFWAY_TOWER.
    const int closed[] = {info.training,        info.achievement,
                          info.dayTask,         info.social,
                          info.hunting,         info.boss,
                          info.arena,           info.allianceCompetitive,
                          info.friendlyShop,    info.staticExchange,
                          info.shiningExchange, info.miracleExchagne,
                          info.summon,          0,
                          info.optionalTask,    info.champion,
                          info.alliance};
    m_closed.reset();
    for (size_t i = 0; i < std::size(closed); ++i) m_closed[i + 1] = closed[i] != 0;
    m_isOpenShop = info.shop;
    XwFunctionOpenDataMgr::m_kept = info.kept;
}
std::vector<int> XwFunctionOpen::StartFunctionOpen(const OpenModuleSC& opened) {
    std::vector<int> types(opened.moduleId.begin(), opened.moduleId.end());
    std::erase_if(types, [](int type) { return !IsSwitchedByServer(type); });
    for (const int type : types) m_closed[size_t(type)] = false;
    return types;
}
