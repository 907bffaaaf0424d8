// The window of the daily bags: each day on which the player pays enough real money opens the next one.
#pragma once
#include "XwUIWindow.h"
#include "daily_packs.h"

class KitLabel;
class XwComePetShow;
class XwPages;

class XwEveryPackageWindow : public XwUIWindow {
public:
    static void Open();  // requests the bags; the reply opens the window
    static void CreateWindow(const DdGiftPackSC& packs);
    static bool IsOpen();
    static inline bool m_everyGiftData = false;  // whether Open() is waiting for the reply

protected:
    void Created() override;

private:
    void Show(const DdGiftPackSC& packs);
    void ShowBags();
    void OnCollected(const DdGiftPackCollectSC& reply);
    std::string GetWaitingText(int day) const;
    void OnRecharge();

    DdGiftPackSC m_data;
    Ref<XwPages> m_bags;
    Ref<XwComePetShow> m_pet;
    Ref<KitLabel> m_daysDes, m_allCharageDes, m_activityTimeDes, m_detailDes;
    XW_TEMPLATE(XwEveryPackageWindow, XwUIWindow, m_bags, m_pet, m_daysDes, m_allCharageDes, m_activityTimeDes,
                m_detailDes, OnRecharge)
};
