// Where the features are, for their announcements.
#include "OpenUIStyle.h"
#include "XwCharacterPage.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenWindow.h"
#include "XwUIDataMgr.h"

using enum SystemType;
using enum OpenUIStyle;

namespace {

constexpr bool IN_RESEARCH = true;

// Features that aren't a page of the creature window.
// clang-format off
constexpr struct Way {
    int feature;
    OpenUIStyle place;
    bool isInResearch = false;
} WAYS[] = {
    {E_TRAINING, OPENUI_TRAINING}, {E_DAYTASK, OPENUI_TASK_EVERYDAY}, {E_VNFRIEND, OPENUI_FRIENDS},
    {E_HUNTING, OPENUI_SAFARI}, {E_KING, OPENUI_FOURKINGS}, {E_BATTLE_CENTER, OPENUI_DZZX}, {E_PVP, OPENUI_LMDS},
    {E_VNSHOP, OPENUI_SHOP}, {E_VN_CAPSULE_EGG, OPENUI_EGG}, {E_BOUNTY_MISSION, OPENUI_TASK_REWARD},
    {E_CHAMPION_ROAD, OPENUI_STAIRS}, {E_GUILD, OPENUI_GH}, {E_DAOGUANG_ID, OPENUI_SXDG},
    {E_SHARE_CREATURE, OPENUI_TAKE}, {E_FETTER, OPENUI_BENCHES}, {E_CHALLENGE_HALL, OPENUI_TZLT},
    {E_PET_COMING_ID, OPENUI_SSLQ}, {E_HUANGJIA_ID, OPENUI_ROYAL}, {E_DOUBLE_DUP, OPENUI_TEAM_PVE},
    {E_AREA_TASKS, OPENUI_AREA_TASK}, {E_FETTER_NEW, OPENUI_ELF_FETTER}, {E_TEAM_PVP, OPENUI_TEAM_PVP},
    {E_LAST_STANDING, OPENUI_XZDD}, {E_OLD_DOOR, OPENUI_ANIMALTRIAL}, {E_BALANCE_BATTLE, OPENUI_JDLS},
    {E_System_Badge, OPENUI_BUY_XZ}, {E_System_RankList, OPENUI_RANKINGS}, {E_System_Mount, OPENUI_BUY_ZQ},
    {E_System_HomeLand, OPENUI_HOMELAND}, {E_SHAFTS, OPENUI_JMSH}, {E_ERRANDS, OPENUI_SEND_TASK},
    {E_PEAK_PVP, OPENUI_DFDJ}, {E_TREASURE_HUNT, OPENUI_MBKT}, {E_RINGS, OPENUI_JDLT},
    {E_System_Handbook, OPENUI_ELF_TUJIAN},
    {E_System_Reset, OPENUI_ELF_JLCZ, IN_RESEARCH}, {E_System_Personality, OPENUI_ELF_XGJS, IN_RESEARCH},
    {E_ULTRA_SYNTHESIS, OPENUI_RESEARCH_ULTRA, IN_RESEARCH}, {E_System_CarryEquipment, OPENUI_RESEARCH_SMITH, IN_RESEARCH},
    {E_System_StudyMachine, OPENUI_RESEARCH_STUDY, IN_RESEARCH}, {E_System_Equipment, OPENUI_ROLE_EQUIP, IN_RESEARCH},
    {E_System_Potency, OPENUI_ROLE_POTENCY, IN_RESEARCH}, {E_ROOF, OPENUI_SECRET, IN_RESEARCH},
    {E_System_Role, OPENUI_ROLE_SELECT, IN_RESEARCH},
};
// clang-format on

const Way* FindWay(int type) {
    const auto way = std::ranges::find(WAYS, type, &Way::feature);
    return way == std::end(WAYS) ? nullptr : way;
}

}  // namespace

void XwFunctionOpenWindow::GoTo(int type) {
    XwFunctionOpen::SetKnown(type);
    if (const Way* way = FindWay(type)) return XwUIDataMgr::OpenUI(way->place);
    const auto page = std::ranges::find(CHARACTER_PAGES, type, &CharacterPageInfo::system);
    if (page != std::end(CHARACTER_PAGES)) XwCharacterWindow::OpenAt(page->name);
}
bool XwFunctionOpenWindow::IsInResearch(int type) {
    const Way* way = FindWay(type);
    return way && way->isInResearch;
}
