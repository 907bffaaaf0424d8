// The windows to which the signposts lead.
#include "MountWindow.h"
#include "MythicalAnimalTrial.h"
#include "OpenUIStyle.h"
#include "SafariWin.h"
#include "UnionHallWindow.h"
#include "XwCharacterWindow.h"
#include "XwCreateTeamPanel.h"
#include "XwLearningMachine.h"
#include "XwPhantomTowerWindow.h"
#include "XwPvePrePareWindow.h"
#include "XwTreasure.h"
#include "XwUIDataMgr.h"

using enum OpenUIStyle;

namespace {

template <OpenUIStyle style>
void Jump() {
    XwUIDataMgr::OpenUI(style);
}
struct Destination {
    std::initializer_list<int> posts;
    void (*go)();
};
// clang-format off
const Destination DESTINATIONS[] = {
    {{101}, &Jump<OPENUI_GETGOLD>}, {{102, 503, 513}, &Jump<OPENUI_TASK_EVERYDAY>}, {{103, 509}, &Jump<OPENUI_FOURKINGS>},
    {{104, 107, 402, 512}, &XwPhantomTowerWindow::Create}, {{105, 507, 510}, &MythicalAnimalTrial::CreatWindow},
    {{106, 504}, &Jump<OPENUI_TASK_REWARD>}, {{108}, &Jump<OPENUI_LMDS>},
    {{201}, [] { XwCharacterWindow::Create(XwCharacterWindow::E_LV_UP_PANEL); }}, {{202}, &Jump<OPENUI_ELF_EVOLUTION>}, {{203}, &Jump<OPENUI_ELF_TUPO>},
    {{204}, &Jump<OPENUI_ELF_BREAK>}, {{205, 505}, &Jump<OPENUI_ELF_AWAKE>}, {{206}, &Jump<OPENUI_ELF_GT>},
    {{207}, &Jump<OPENUI_ELF_NL>}, {{208}, &Jump<OPENUI_ELF_XGCZ>}, {{209}, &Jump<OPENUI_ROLE_POTENCY>},
    {{210}, &Jump<OPENUI_ROLE_SELECT>}, {{211}, &Jump<OPENUI_ELF_FETTER>},
    {{301}, &Jump<OPENUI_ELF_TUJIAN>}, {{302}, &Jump<OPENUI_WILD_CATCH>}, {{303, 401}, &Jump<OPENUI_EGG>},
    {{304}, &Jump<OPENUI_SHOP_RY>}, {{305}, &Jump<OPENUI_SHOP_LM>}, {{306, 515}, &UnionHallWindow::CreateShop},
    {{403}, &Jump<OPENUI_JDLS>},
    {{501, 511, 514}, &XwCreateTeamPanel::CreateWin}, {{502, 506, 508}, &XwPvePrePareWindow::Create},
    {{601}, &Jump<OPENUI_SEND_TASK>}, {{602}, &Jump<OPENUI_AREA_TASK>}, {{603}, &SafariWin::Create}, {{604}, &MountWindow::CreateMountWindow},
    {{605}, &XwTreasure::CreatWindow}, {{606}, &Jump<OPENUI_HOMELAND>}, {{607}, &Jump<OPENUI_ROLE_EQUIP>}, {{608}, &Jump<OPENUI_FRUITTREE>},
    {{609}, &Jump<OPENUI_SPCOATY_TASK>}, {{610}, &Jump<OPENUI_SXDG>}, {{611}, &Jump<OPENUI_ROYAL>}, {{612}, &Jump<OPENUI_GULID_YJ>},
};
// clang-format on

}  // namespace

void XwGuidePost::GoThere() const {
    constexpr int POSTS = 190200000;
    for (const Destination& way : DESTINATIONS)
        if (std::ranges::count(way.posts, m_guideId - POSTS)) return way.go();
}
