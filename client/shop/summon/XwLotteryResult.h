// The window that shows the results of a summon, after an animation of the bell.
#pragma once
#include "Component.h"
#include "summon_hall.h"

class KitGrid;
class KitLabel;
class KitSprite;
class XwSummonButton;

// One of ten results.
class XwLotteryResultIcon : public Component {
public:
    void Show(const LotteryMsg& result);
    void ShowLarge(const LotteryMsg& result);

private:
    void OnLook();
    LotteryMsg m_result;
    bool m_isSeen = false;
    Ref<Object> m_place;
    Ref<KitLabel> m_name;
    XW_TEMPLATE(XwLotteryResultIcon, Component, m_place, m_name, OnLook)
};

class XwLotteryResult : public Component {
protected:
    void Enabled() override;
    void Disabled() override;
    void Destroyed() override;

private:
    Routine Play();
    bool IntroduceNext();
    void ShowResults();
    void Shine(const LotteryMsg& result);
    void ShowOne(const LotteryMsg& result);
    void ShowTen(const std::vector<LotteryMsg>& results);
    void OnClickCloseButton();

    size_t m_introduced = 0;       // number of results whose species is known or has been introduced
    bool m_isIntroducing = false;  // whether an introduction is open
    Ref<Object> m_bell, m_results, m_one, m_onePlace, m_ways;
    Ref<KitGrid> m_ten;
    Ref<XwLotteryResultIcon> m_best;
    Ref<KitSprite> m_rays;
    Ref<KitLabel> m_score, m_name, m_text;
    Ref<XwSummonButton> m_again;
    XW_TEMPLATE(XwLotteryResult, Component, m_bell, m_results, m_one, m_onePlace, m_ways, m_ten, m_best, m_rays,
                m_score, m_name, m_text, m_again, OnClickCloseButton)
};
