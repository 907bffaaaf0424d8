// A slot for food that gives a creature experience. For each click, and repeatedly while the slot is held, it asks
// m_eatingCallBack whether the creature eats one more. The window sends the total to the server.
#pragma once
#include "CardPtr.h"
#include "XwUIHoldSlot.h"

class XwUIExpPotionSlot : public XwUIHoldSlot {
public:
    // If `card` is null, all food is allowed.
    static Ref<XwUIExpPotionSlot> CreateByInfo(const ItemMsg& item, const CardPtr& card, const Ref<Object>& parent);
    static int GetExperience(int itemId);                         // per piece; 0 if it isn't food
    static std::string GetRefusal(int itemId, const Card& card);  // why it can't eat that now; "" if it can
    static bool MustAwakenAgain(const Card& card);                // before it gains more experience from food
    static bool CanGainExperience(const Card& card);              // whether it can gain experience from food
    static std::string GetFullMessage(const Card& card);          // message if it isn't hungry

    int m_eatingCount = 0;
    std::function<bool(XwUIExpPotionSlot&)> m_eatingCallBack;

protected:
    bool Use() override;

private:
    CardPtr m_cardInfo;
    XW_TEMPLATE(XwUIExpPotionSlot, XwUIHoldSlot)
};
