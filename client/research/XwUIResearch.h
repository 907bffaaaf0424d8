// The research window. Its pages are about creatures, items, and the player.
//
//     XwUIResearch::OpenPage(XwUIResearch::SYNTHESIS, speciesId);
//
// If the window is opened by its name, it shows the page that was open last.
#pragma once
#include <vector>

#include "Component.h"

class KitGrid;
class XwUIResearchBase;

class XwUIResearch : public Component {
public:
    enum Page : int {
        RESET,            // takes back the development of a creature
        SYNTHESIS,        // the handbook of species; makes creatures from fragments
        RELEASE,          // releases creatures
        PERSONALITY,      // changes a creature's personality
        FIGURES = 5,      // the avatar's looks
        TALENTS,          // the player's talents
        EQUIPMENT,        // the player's clothes
        PEAK,             // the roof: levels after the last normal one
        STUDY,            // treasure boxes
        TAKE_ITEM,        // the smith, for items that creatures carry
        ULTRA_SYNTHESIS,  // merges several creatures into one
    };
    using Species = std::vector<const XwLocalCharacterInfo*>;
    // `id` is what the page is opened for: a species, an item, or the serial id of an item or creature. `list` limits
    // SYNTHESIS to some species at first. If the page isn't unlocked yet, shows the reason and returns false.
    static bool OpenPage(int openPage, int64_t id = 0, const Species& list = {});
    static const Ref<XwUIResearch>& GetInstance() { return m_self; }

    static int64_t TakeAskedId() { return std::exchange(m_askedId, 0); }  // `id` of OpenPage, only once; 0 if none
    static Species TakeAskedSpecies() { return std::exchange(m_self->m_synthesisCharacterList, {}); }
    static inline int m_OpenPage = SYNTHESIS;
    static inline int64_t m_askedId = 0;

    void OnClickTitle(int page);  // shows the page; if it isn't unlocked yet, shows the reason

protected:
    void Created() override;
    void Enabled() override;
    void Started() override;

private:
    void ShowNewSpecies();
    void OnRule();
    void OnClickCloseButton();

    static inline Ref<XwUIResearch> m_self;

    Species m_synthesisCharacterList;
    size_t m_shownSpecies = 0;            // number of KnownSpecies
    Ref<XwUIResearchBase> m_LastClickUI;  // the current page
    Ref<KitGrid> m_Grid;                  // the tabs, with the same names as their pages
    Ref<Object> m_content, m_ruleBtn, m_nothing;
    XW_TEMPLATE(XwUIResearch, Component, m_Grid, m_content, m_ruleBtn, m_nothing, OnClickTitle, OnRule,
                OnClickCloseButton)
};
