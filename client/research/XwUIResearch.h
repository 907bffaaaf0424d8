// The research window: what can be done about creatures and about oneself, a page each.
//
//     XwUIResearch::OpenPage(XwUIResearch::SYNTHESIS, speciesId);
//
// Opened by its name, it shows the page that was asked for last.
#pragma once
#include <set>
#include <vector>

#include "Component.h"

class KitGrid;
class XwUIResearchBase;

class XwUIResearch : public Component {
public:
    enum Page : int {
        RESET,            // a creature starts over
        SYNTHESIS,        // a species from its pieces
        RELEASE,          // creatures go home
        PERSONALITY,      // a creature changes its mind
        FIGURES = 5,      // of the player
        TALENTS,          // of the player
        EQUIPMENT,        // of the player
        PEAK,             // beyond the last level
        STUDY,            // chests
        TAKE_ITEM,        // the smith of carried things
        ULTRA_SYNTHESIS,  // one creature from several
    };
    using Species = std::vector<const XwLocalCharacterInfo*>;
    // The species, item, owned piece or owned creature that it is about. The page of pieces may be limited to some
    // species. False: the player's level forbids it.
    static bool OpenPage(int openPage, int64_t id = 0, const Species& list = {});
    static const Ref<XwUIResearch>& GetInstance() { return m_self; }

    static int64_t TakeAskedId() { return std::exchange(m_askedId, 0); }  // for the page that opens; 0: nothing special
    static const Species& GetAskedSpecies() { return m_self->m_synthesisCharacterList; }
    static inline std::set<int> m_PetFind;  // species that the player has had

    void OnClickTitle(int page);  // turns to it, unless the player's level forbids it

protected:
    void Created() override;
    void Started() override;

private:
    void OnFound(const GetPetIllustrationsSC& reply);
    void OnCreatures(const GetCardsSC& reply);
    void ShowRedPoints();
    void OnRule();
    void OnClickCloseButton();

    static inline Ref<XwUIResearch> m_self;
    static inline int m_OpenPage = SYNTHESIS;
    static inline int64_t m_askedId = 0;

    Species m_synthesisCharacterList;
    Ref<XwUIResearchBase> m_LastClickUI;  // the page shown
    Ref<KitGrid> m_Grid;                  // the tabs, named like their pages
    Ref<Object> m_content, m_ruleBtn, m_nothing;
    XW_TEMPLATE(XwUIResearch, Component, m_Grid, m_content, m_ruleBtn, m_nothing, OnRule, OnClickCloseButton)
};
