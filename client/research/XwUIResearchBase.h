// Base class of the pages of the research window. A page is created when the player first opens it, and hidden while
// another one is shown.
//
// A page is a template in Research/Pages/ with a component of such a class. The table in XwUIResearch.cpp gives it a
// tab, which is shown if the template exists and the player's level is high enough. A page has 1000 x 570 units around
// its origin.
#pragma once
#include "Component.h"

class XwUIResearchBase : public Component {
public:
    virtual void F_Open();  // called when the page is shown, or has to start over
    virtual void F_Close();
    virtual void OnSpeciesFound() {}                       // KnownSpecies has changed
    virtual void ShowRule();                               // called by the help button
    virtual const char* GetRuleKey() const { return ""; }  // key of the rules; "" hides the help button

protected:
    // To be called after changes that affect the team's power. Shows the difference since the last call, unless `tell`
    // is false.
    void UpdataPlayerFright(bool tell = true);

private:
    int m_oldFight = 0;
    XW_TEMPLATE(XwUIResearchBase, Component)
};
