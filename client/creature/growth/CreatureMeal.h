// A list of creatures that can be used up to make another one (the eater) stronger. The player ticks them and sees
// their effect.
//
//     <Use template="Characters/CreatureMeal" ref="m_meal"/>
//     m_meal->Begin(card, {.isOffered = ..., .after = ..., .eat = ...});
#pragma once
#include <functional>
#include <vector>

#include "CardPtr.h"
#include "Component.h"

class KitLabel;
class KitProgress;
class KitToggle;
class XwCardTicks;

class CreatureMeal : public Component {
public:
    struct State {
        int level = 0, exp = 0, needed = 0;  // `needed` is 0 at the highest level
        bool isFull = false;                 // no further creatures can be used
    };
    struct Rules {
        std::function<bool(const Card&)> isOffered;
        std::function<State(const std::vector<CardPtr>& eaten)> after;
        std::function<void(const std::vector<CreatureId>& eaten)> eat;
        const char *level = "", *full = "", *nobody = "";  // text keys: level; refusals: it's full, none is ticked
        const char* ask = "";                              // text key of the question
    };
    void Begin(const CardPtr& eater, Rules rules);  // for the same eater, keeps ticks and scroll position
    void RemoveEaten();                             // call it when the server has accepted

protected:
    void Created() override;

private:
    void Clear();
    State GetAfter(const std::vector<CreatureId>& eaten) const;
    bool MayTick(const Card& card);
    void OnLeftTeam(const Card& card);
    void TickIdle(const std::function<bool(const Card&)>& isMeant);
    void ShowState();
    void OnQuality();
    void OnAll();
    void OnEat();

    CreatureId m_eater;
    Rules m_rules;
    std::vector<CreatureId> m_eaten;  // of the last request
    Ref<XwCardTicks> m_ticks;
    Refs<KitToggle> m_qualities;  // white, green, blue
    Ref<KitLabel> m_currLvLabel, m_reachLvLabel, m_expLabel;
    Ref<KitProgress> m_expSlider, m_afterSlider;
    XW_TEMPLATE(CreatureMeal, Component, m_ticks, m_qualities, m_currLvLabel, m_reachLvLabel, m_expLabel, m_expSlider,
                m_afterSlider, OnQuality, OnAll, OnEat)
};
