// The auction of a house in the home land.
#pragma once
#include "Component.h"
#include "home_land_houses.h"

class KitLabel;
class KitSprite;

class PetHomeTender : public Component {
public:
    static void CreatWindow(int areaId, int houseId);
    static std::string GetTimeText(int seconds);  // remaining days and time, or that the auction is over

protected:
    void Created() override;

private:
    void SetLocalData();
    void SetWebData(const GetHomelandHouseBidInfoSC& reply);
    void TimeGo();
    void OnBid();
    void ShowOffer(int price);
    void OnClicAddButton();
    void OnClicLoseButton();
    void OnClicTenderButton();
    void Bid();
    void Ask();
    void AskAgain();  // without the waiting window
    void OnClicCloseButton();

    int m_areaId = 0, m_houseId = 0;
    int m_nowOutPrice = 0, m_nextOutPrice = 0, m_addNumPrice = 0;  // highest bid, the player's offer, step for offers
    std::string tenderName;                                        // highest bidder; empty if there is none
    int64_t m_endsAt = 0;                                          // server time in ms
    bool m_firstGoGame = true;                                     // until the first reply
    Ref<Object> m_offer;
    Ref<KitSprite> m_houseName;
    Ref<KitLabel> m_step, m_houseStyle, m_houseDes, m_basePrice, m_nowPrice, m_nowPricePlayerName, m_delayCycle, m_time,
        m_outPric;
    XW_TEMPLATE(PetHomeTender, Component, m_step, m_houseName, m_houseStyle, m_houseDes, m_basePrice, m_nowPrice,
                m_nowPricePlayerName, m_delayCycle, m_time, m_outPric, m_offer, OnClicAddButton, OnClicLoseButton,
                OnClicTenderButton, OnClicCloseButton)
};
