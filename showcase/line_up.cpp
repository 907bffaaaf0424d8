// The window that lines up a team.
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "XwCharacterDataMgr.h"
#include "XwConfig.h"
#include "XwEnterGameUI.h"
#include "XwTeamsData.h"
#include "XwVNElementType.h"
#include "xwSendTaskMain.h"

namespace {
std::string Team(size_t count) {
    std::string team;
    for (size_t i = 0; i < 6; ++i)
        team += (i ? "," : "") +
                std::to_string(i < count ? XwCharacterDataMgr::Instance->m_pbCharacterList[3 * i + 1]->id : 0);
    return team;
}
void Open(Formationtype type, GoGameStyle style = GoGameStyle::GOGAME_DEFEND) {
    OwnCreatures(40);
    XwTeamsData::SetFormation(type, Team(4));
    XwEnterGameUI::OpenGoGameUI(style, GoGameOpenStyle::GOGAMEOPEN_YES, type);
}
}  // namespace

SHOWCASE("line-up", "four of six places are taken") { Open(Formationtype::FORMATION_PVP); }
SHOWCASE("line-up-empty", "nobody is old enough") {
    XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES,
                                Formationtype::FORMATION_PVP);
}
SHOWCASE("line-up-royal", "three places, and on to the fight") {
    Open(Formationtype::FORMATION_PVP_ROYAL, GoGameStyle::GOGAME_ATTACK);
}
SHOWCASE("line-up-water", "only one element may come") { Open(Formationtype::FORMATION_PVP_WATER); }
SHOWCASE("line-up-health", "creatures that have fought before") {
    OwnCreatures(20);
    auto cards = XwCharacterDataMgr::Instance->m_pbCharacterList;
    for (size_t i = 0; i < cards.size(); ++i) cards[i]->hp = cards[i]->hp * int(i % 5) / 4;
    XwEnterGameUI::OpenVictorylaneAttackUI(cards, Team(2));
}
SHOWCASE("line-up-errand", "what an errand wants") {
    xwSendTaskMain::CreatWindow();
    constexpr int FOR_THREE_TALENTS = 8;  // id of an errand; one talent has the icon of an element
    xwSendTaskMain::m_self->m_sendTaskinfo.sendTaskId = FOR_THREE_TALENTS;
    Open(Formationtype::FORMATION_SEND_TASK);
}
