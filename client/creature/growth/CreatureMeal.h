// Others whom a creature takes in: the player ticks them, sees how far they bring it, and they stay with it for good.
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
        int level = 0, exp = 0, needed = 0;  // needed is 0 at the top
        bool isFull = false;                 // takes nobody more in
    };
    struct Rules {
        std::function<bool(const Card&)> isOffered;
        std::function<State(const std::vector<CardPtr>& eaten)> after;
        std::function<void(const std::vector<int64_t>& eaten)> eat;
        const char *level = "", *full = "", *nobody = "";  // texts: its level; it is full; none is ticked
        const char* ask = "";                              // shall they go?
    };
    void Begin(const CardPtr& eater, Rules rules);  // the same one once more: ticks and list stay
    void Eaten();                                   // they are gone

protected:
    void Created() override;

private:
    void Clear();
    State GetAfter(const std::vector<int64_t>& eaten) const;
    bool MayTick(const Card& card);
    void OnLeftTeam(const Card& card);
    void Pick(const std::function<bool(const Card&)>& isMeant);
    void ShowState();
    void OnQuality();
    void OnAll();
    void OnEat();

    int64_t m_eater = 0;
    Rules m_rules;
    std::vector<int64_t> m_eaten;  // of the last request
    Ref<XwCardTicks> m_ticks;
    Refs<KitToggle> m_qualities;  // white, green, blue
    Ref<KitLabel> m_currLvLabel, m_reachLvLabel, m_expLabel;
    Ref<KitProgress> m_expSlider, m_afterSlider;
    XW_TEMPLATE(CreatureMeal, Component, m_ticks, m_qualities, m_currLvLabel, m_reachLvLabel, m_expLabel, m_expSlider,
                m_afterSlider, OnQuality, OnAll, OnEat)
};
