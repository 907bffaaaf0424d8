// Which creatures go home? They leave something for those who stay. The storage offers all of them, the page of
// awakening those that leave a certain breakfast.
//
//     XwComputerResolvePanel::Create(shown);                  // but the one shown
//     XwComputerResolvePanel::Create(shown, breakfastId);
#pragma once
#include <map>

#include "CardPtr.h"
#include "Component.h"
#include "XwUICharacterSlots.h"

class KitGrid;
class KitLabel;
class XwEndlessScrollView;

// One of them. Those that are busy can be ticked by hand, too.
class XwComputerResolveSlot : public XwUICharacterReviewSlot {
public:
    static const char* GetBusyText(const Card& card);  // a key of the text table; none for who has nothing to do
    void Show(const CardPtr& card, bool isTicked);

private:
    Ref<KitLabel> m_shaderTips;
    XW_TEMPLATE(XwComputerResolveSlot, XwUICharacterReviewSlot, m_shaderTips)
};

class XwComputerResolvePanel : public Component {
public:
    static void Create(const CardPtr& kept, int crystalId = 0);

protected:
    void Created() override;

private:
    bool IsOffered(const Card& card) const;
    void Fill();
    void OnSortEvent(int sortType);
    Ref<Object> OnCardItemUpdate(Object& row, int index);
    void OnSlot(const CardPtr& card, XwUICharacterBaseSlot& slot);
    void Tick(const std::vector<CardPtr>& cards, const char* nobody);
    void ShowMaterials();
    void GetRecommendPbInfo(const CardAwakenRecommendSC& reply);
    void Resolve();
    void OnResolved();

    void ScreenBtnListen();  // opens and closes the choice of elements
    void OnElement(Object& toggle);
    void RecommendAllBtnListen();
    void AllChooseBtnListen();
    void ResolveBtnListen();
    void GetCharacterBtnListen();
    void CloseWindow();

    CardPtr m_kept;
    int m_crystalId = 0, m_sortType = 0, m_recommendAddRatio = 0;
    std::vector<CardPtr> m_cards;
    std::vector<int64_t> m_checkCardSerdIdList;  // in the order of their ticks
    std::vector<int> m_finalPropertyList;        // elements; none: all
    std::vector<int> m_recommended;              // species

    Ref<XwEndlessScrollView> m_endlessView;
    Ref<Object> m_resolveSlotNode, m_screenPanel, m_getCharacterState, m_getCharacterBtn;
    Ref<KitGrid> m_itemSlotNode, m_propertyItemNode;
    Ref<KitLabel> m_maxResolveLabel, m_recommendLabel;
    XW_TEMPLATE(XwComputerResolvePanel, Component, m_resolveSlotNode, m_screenPanel, m_getCharacterState,
                m_getCharacterBtn, m_itemSlotNode, m_propertyItemNode, m_maxResolveLabel, m_recommendLabel,
                ScreenBtnListen, OnElement, RecommendAllBtnListen, AllChooseBtnListen, ResolveBtnListen,
                GetCharacterBtnListen, CloseWindow)
};
