// The wishing well of a house: it likes company. For creatures that go and live there it gives things back, and once
// enough have come one may draw.
#pragma once
#include "Component.h"
#include "home_land_well_workshop_decoration.h"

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
    void OnWell(const WishingWellInfoSC& reply);
    void SetWebData();
    void OnGiven(const WishingWellDonateSC& reply);
    void OnDrawn(const WishingWellLotterySC& reply);
    void GoUpPet();

    void OnClickAllSelecButton();
    void OnClickUpPetButton();
    void OnClickGetRewatdButton();
    void OnClickPetShowButton();  // shows and hides what can be drawn
    void OnClickOpenRuleButton();
    void OnClickCloseButton();

    int m_areaId = 0, m_houseId = 0, m_type = 0;
    WishingWellInfo m_wishingInfo;  // id 0: not told yet
    Ref<XwCardTicks> m_ticks;
    Ref<KitLabel> m_expShow, m_nowTimes;
    Ref<KitProgress> m_progressBar;
    Ref<KitGrid> m_rewards;
    Ref<Object> m_petShowUI, m_getRewardBtn;
    XW_TEMPLATE(PetHomeWishingPool, Component, m_ticks, m_expShow, m_nowTimes, m_progressBar, m_rewards, m_petShowUI,
                m_getRewardBtn, OnClickAllSelecButton, OnClickUpPetButton, OnClickGetRewatdButton, OnClickPetShowButton,
                OnClickOpenRuleButton, OnClickCloseButton)
};
