// The auctions of all houses in a district. A second tab lists the finished ones.
#pragma once
#include "Component.h"
#include "home_land_houses.h"

class KitGrid;
class KitToggle;

class PetHomeTenderRank : public Component {
public:
    static void CreatWindow(int areaId);

protected:
    void Created() override;

private:
    void SetWebData(const GetHomelandHouseBidInfoSC& reply);
    void ShowRows();
    void TimeGo();
    void AskAgain();
    int GetSecondsLeft(const HomelandHouseBidInfo& bid) const;
    void OnClickNowTenderButton();
    void OnClickOverTebderButton();
    void OnClickCloseButton();
    void OnHouse(int house);

    rec::List<HomelandHouseBidInfo> m_houseData;  // sorted by house id
    int m_areaId = 0;
    int64_t m_receivedAt = 0;  // when m_houseData was received; server time in ms
    bool m_isOver = false;     // shows finished auctions
    Ref<KitGrid> m_rows;
    Ref<KitToggle> m_nowTenderBtn, m_overTenderBtn;
    Ref<Object> m_nothing, m_howTo;
    XW_TEMPLATE(PetHomeTenderRank, Component, m_rows, m_nowTenderBtn, m_overTenderBtn, m_nothing, m_howTo,
                OnClickNowTenderButton, OnClickOverTebderButton, OnClickCloseButton, OnHouse)
};
