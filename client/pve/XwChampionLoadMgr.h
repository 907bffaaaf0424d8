// The champion expedition: on every flight of the long stairs somebody bars the way. It belongs to the scene and ends
// with it.
#pragma once
#include <vector>

#include "CardPtr.h"
#include "Component.h"
#include "champion_expedition.h"

class XwChampionLoadMgr : public Component {
public:
    static void EnterScene();       // asks to be let in
    static Ref<Object> Begin();     // he is there
    static bool IsHavePetIn();      // creatures are in the team, as it is by now
    static bool IsAllPetIsDeath();  // and all of them sleep
    static inline std::vector<CardPtr> cardList;
    static inline ChampionTarget mChampionTarget;  // who is next

protected:
    void Created() override;

private:
    void Ask();
    void InitPlayerNpc(const GetChampionInfoSC& info);
    XW_TEMPLATE(XwChampionLoadMgr, Component)
};
