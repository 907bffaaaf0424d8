// The wishing well of a house. Players can give it creatures for good and get items in return. Once it has enough of
// them, the player may draw a prize.
#pragma once
#include "Component.h"
#include "home_land_well.h"

class KitGrid;
class KitLabel;
class KitProgress;
class XwCardTicks;

class PetHomeWishingPool : public Component {
public:
    static void CreatWindow(int areaId, int houseId, int poolId);

protected:
    void Created() override;

private:
    void Ask();
    void OnWell(const WishingWellInfoSC& reply);
    void SetWebData();
    void OnGiven(const WishingWellDonateSC& reply);
    void OnDrawn(const WishingWellLotterySC& reply);
    void GoUpPet();

    void OnClickAllSelecButton();
    void OnClickUpPetButton();
    void OnClickGetRewatdButton();
    void OnClickPetShowButton();  // shows or hides the prizes
    void OnClickOpenRuleButton();
    void OnClickCloseButton();

    int m_areaId = 0, m_houseId = 0, m_type = 0;
    WishingWellInfo m_wishingInfo;  // type 0: not received yet
    Ref<XwCardTicks> m_ticks;
    Ref<KitLabel> m_expShow, m_nowTimes;
    Ref<KitProgress> m_progressBar;
    Ref<KitGrid> m_rewards;
    Ref<Object> m_petShowUI, m_getRewardBtn;
    XW_TEMPLATE(PetHomeWishingPool, Component, m_ticks, m_expShow, m_nowTimes, m_progressBar, m_rewards, m_petShowUI,
                m_getRewardBtn, OnClickAllSelecButton, OnClickUpPetButton, OnClickGetRewatdButton, OnClickPetShowButton,
                OnClickOpenRuleButton, OnClickCloseButton)
};
