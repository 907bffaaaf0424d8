// Releases creatures in exchange for items. The storage opens it for all creatures, the awakening page for those that
// leave a certain breakfast.
//
//     XwComputerResolvePanel::Create(shown);                  // all except this one
//     XwComputerResolvePanel::Create(shown, breakfastId);
#pragma once
#include "CardPtr.h"
#include "Component.h"
#include "releasing.h"

class KitGrid;
class KitLabel;
class XwCardTicks;

class XwComputerResolvePanel : public Component {
public:
    static void Create(const CardPtr& kept, int crystalId = 0);
    // Returns the items that the player gets for these creatures. Species that the server recommends today leave a
    // multiple, and creatures beyond the daily limit nothing.
    static std::vector<ItemMsg> GetRewards(const std::vector<CardPtr>& going, const CardDecompose& today);

protected:
    void Created() override;

private:
    void Ask();
    bool IsOffered(const Card& card) const;
    int GetRemainingReleases() const { return m_today.resolveMax - m_today.resolve; }
    void Tick(const std::function<bool(const Card&)>& isMeant, const char* nobody);
    void ShowMaterials();
    void GetRecommendPbInfo(const CardAwakenRecommendSC& reply);
    void Resolve();
    void OnResolved();

    void ScreenBtnListen();  // opens and closes the choice of elements
    void OnElement(int element);
    void RecommendAllBtnListen();
    void AllChooseBtnListen();
    void ResolveBtnListen();
    void GetCharacterBtnListen();
    void CloseWindow();

    CardPtr m_kept;
    int m_crystalId = 0;
    CardDecompose m_today;
    std::vector<int> m_finalPropertyList;  // chosen elements; empty: all

    Ref<XwCardTicks> m_ticks;
    Ref<Object> m_screenPanel, m_getCharacterBtn;
    Ref<KitGrid> m_itemSlotNode, m_propertyItemNode;
    Ref<KitLabel> m_maxResolveLabel, m_recommendLabel;
    XW_TEMPLATE(XwComputerResolvePanel, Component, m_ticks, m_screenPanel, m_getCharacterBtn, m_itemSlotNode,
                m_propertyItemNode, m_maxResolveLabel, m_recommendLabel, ScreenBtnListen, OnElement,
                RecommendAllBtnListen, AllChooseBtnListen, ResolveBtnListen, GetCharacterBtnListen, CloseWindow)
};
