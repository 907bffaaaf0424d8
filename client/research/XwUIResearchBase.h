// A page of the research window. It is made when the player first turns to it, and only hidden while another one is
// shown.
//
// A page is a template in Research/Pages/ with a component of this kind; the table in XwUIResearch.cpp gives it a tab,
// as soon as the template exists and the player's level allows it. It has 1000 x 570 units around its origin.
#pragma once
#include "Component.h"

class XwUIResearchBase : public Component {
public:
    virtual void F_Open();  // the player turns to it
    virtual void F_Close();
    virtual void OnSpeciesFound() {}                       // XwUIResearch::m_PetFind has changed
    virtual void ShowRule();                               // behind the question mark
    virtual const char* GetRuleKey() const { return ""; }  // of the text table; without one there is no question mark

protected:
    // What changes the player changes his team: tells how much stronger it is than at the last call.
    void UpdataPlayerFright(bool tell = true);

private:
    int m_oldFight = 0;
    XW_TEMPLATE(XwUIResearchBase, Component)
};
