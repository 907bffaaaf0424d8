#include "XwChampionLoadMgr.h"

#include "XwSceneDataMgr.h"

static constexpr int STAIRS = 110001098, FOOT_OF_THEM = 110600005;

void XwChampionLoadMgr::EnterScene() { XwSceneDataMgr::SendTransmitMessage(STAIRS, {}, FOOT_OF_THEM); }
bool XwChampionLoadMgr::IsHavePetIn() { return !cardList.empty(); }
bool XwChampionLoadMgr::IsAllPetIsDeath() {
    return std::ranges::none_of(cardList, [](const CardPtr& card) { return card->hp > 0; });
}
