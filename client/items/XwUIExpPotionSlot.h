// Something to eat that gives a creature experience. Each click, and every moment while it is held, asks the window
// whether one more may be eaten; what is eaten is sent by the window.
#pragma once
#include "CardPtr.h"
#include "XwUIHoldSlot.h"

class XwUIExpPotionSlot : public XwUIHoldSlot {
public:
    // Without a creature everything may be eaten.
    static Ref<XwUIExpPotionSlot> CreateByInfo(const ItemMsg& item, const CardPtr& card, const Ref<Object>& parent);
    static int GetExperience(int itemId);                         // of one piece; 0: it isn't food
    static std::string GetRefusal(int itemId, const Card& card);  // why it can't eat that now; empty: it can
    static bool MustWakeAgain(const Card& card);                  // before it learns from food any more
    static bool IsHungry(const Card& card);                       // it would learn from some food
    static std::string GetWhyFull(const Card& card);              // it has learned all that it can for now

    int m_eatingCount = 0;
    std::function<bool(XwUIExpPotionSlot&)> m_eatingCallBack;

protected:
    bool Use() override;

private:
    CardPtr m_cardInfo;
    XW_TEMPLATE(XwUIExpPotionSlot, XwUIHoldSlot)
};
