// The windows to which the signposts lead.
#include "OpenUIStyle.h"
#include "XwLearningMachine.h"
#include "XwUIDataMgr.h"

using enum OpenUIStyle;

namespace {

struct Destination {
    std::initializer_list<int> posts;
    OpenUIStyle place;
};
// clang-format off
const Destination DESTINATIONS[] = {
    {{101}, OPENUI_GETGOLD}, {{102, 503, 513}, OPENUI_TASK_EVERYDAY}, {{103, 509}, OPENUI_FOURKINGS},
    {{104, 107, 402, 512}, OPENUI_STAIRS}, {{105, 507, 510}, OPENUI_ANIMALTRIAL}, {{106, 504}, OPENUI_TASK_REWARD},
    {{108}, OPENUI_LMDS},
    {{201}, OPENUI_FEED}, {{202}, OPENUI_ELF_EVOLUTION}, {{203}, OPENUI_ELF_TUPO}, {{204}, OPENUI_ELF_BREAK},
    {{205, 505}, OPENUI_ELF_AWAKE}, {{206}, OPENUI_ELF_GT}, {{207}, OPENUI_ELF_NL}, {{208}, OPENUI_ELF_XGCZ},
    {{209}, OPENUI_ROLE_POTENCY}, {{210}, OPENUI_ROLE_SELECT}, {{211}, OPENUI_ELF_FETTER},
    {{301}, OPENUI_ELF_TUJIAN}, {{302}, OPENUI_WILD_CATCH}, {{303, 401}, OPENUI_EGG}, {{304}, OPENUI_SHOP_RY},
    {{305}, OPENUI_SHOP_LM}, {{306, 515}, OPENUI_GUILD_SHOP},
    {{403}, OPENUI_JDLS},
    {{501, 511, 514}, OPENUI_TEAM_PVE}, {{502, 506, 508}, OPENUI_TRAINING},
    {{601}, OPENUI_SEND_TASK}, {{602}, OPENUI_AREA_TASK}, {{603}, OPENUI_SAFARI}, {{604}, OPENUI_BUY_ZQ},
    {{605}, OPENUI_MBKT}, {{606}, OPENUI_HOMELAND}, {{607}, OPENUI_ROLE_EQUIP}, {{608}, OPENUI_FRUITTREE},
    {{609}, OPENUI_SPCOATY_TASK}, {{610}, OPENUI_SXDG}, {{611}, OPENUI_ROYAL}, {{612}, OPENUI_GULID_YJ},
};
// clang-format on

}  // namespace

void XwGuidePost::GoThere() const {
    constexpr int POSTS = 190200000;
    for (const Destination& way : DESTINATIONS)
        if (std::ranges::count(way.posts, m_guideId - POSTS)) return XwUIDataMgr::OpenUI(way.place);
}
