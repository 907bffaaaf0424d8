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
        team +=
            (i ? "," : "") +
            std::to_string(i < count ? XwCharacterDataMgr::Instance->m_pbCharacterList[3 * i + 1]->id : CreatureId());
    return team;
}
void Open(Formationtype type, GoGameStyle style = GoGameStyle::GOGAME_DEFEND) {
    OwnCreatures(40);
    XwTeamsData::SetFormation(type, Team(4));
    XwEnterGameUI::OpenGoGameUI(style, GoGameOpenStyle::GOGAMEOPEN_YES, type);
}
}  // namespace

SHOWCASE("line-up", "lining up a team; four of six places are taken") { Open(Formationtype::FORMATION_PVP); }
SHOWCASE("line-up-empty", "lining up a team while no creature has the required level") {
    XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES,
                                Formationtype::FORMATION_PVP);
}
SHOWCASE("line-up-royal", "lining up three creatures, with a button that starts the fight") {
    Open(Formationtype::FORMATION_PVP_ROYAL, GoGameStyle::GOGAME_ATTACK);
}
SHOWCASE("line-up-water", "lining up a team that only admits water creatures") {
    Open(Formationtype::FORMATION_PVP_WATER);
}
SHOWCASE("line-up-health", "lining up a team of creatures that keep their damage from earlier fights") {
    OwnCreatures(20);
    auto cards = XwCharacterDataMgr::Instance->m_pbCharacterList;
    for (size_t i = 0; i < cards.size(); ++i) cards[i]->hp = cards[i]->hp * int(i % 5) / 4;
    XwEnterGameUI::OpenVictorylaneAttackUI(cards, Team(2));
}
SHOWCASE("line-up-errand", "lining up a team for an errand, with its requirements") {
    xwSendTaskMain::CreatWindow();
    constexpr int FOR_THREE_TALENTS = 8;  // id of an errand; one talent has the icon of an element
    XwEnterGameUI::Parameters::Instance->m_errandId = FOR_THREE_TALENTS;
    Open(Formationtype::FORMATION_SEND_TASK);
}
