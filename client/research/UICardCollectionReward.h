// The window of collections. A collection is a set of species, with a chest for players who have owned all of them.
#pragma once
#include "Component.h"
#include "handbook.h"

class KitGrid;
class KitLabel;
class KitSprite;

class UICardCollectionReward : public Component {
public:
    enum State : int { DontGet, CanGet, HaveGet };  // of a chest; values of Illustrations::reward
    static void F_Create();

protected:
    void Created() override;

private:
    void Create(GetIllustrationsRewardSC reply);
    void CloseWindow();

    Ref<KitGrid> m_TermGrid;
    XW_TEMPLATE(UICardCollectionReward, Component, m_TermGrid, CloseWindow)
};

class UICollectionTerm : public Component {  // a collection
public:
    void F_SetMode(const Illustrations& set);

private:
    void OnClickWatchReward();

    Illustrations m_Data;
    Ref<KitGrid> m_CardParent;
    Ref<KitSprite> m_RewardIcon;
    Ref<KitLabel> m_collectionName;
    Ref<Object> m_RedPointObj;
    XW_TEMPLATE(UICollectionTerm, Component, m_CardParent, m_RewardIcon, m_collectionName, m_RedPointObj,
                OnClickWatchReward)
};

class UIWatchRewardPopup : public Component {  // shows what is in a chest, and opens it
public:
    static void F_Create(const Illustrations& set);

private:
    void OnClickGet();
    void CloseWindow();

    Illustrations m_set;
    Ref<KitGrid> m_Grid;
    Ref<KitLabel> m_ButtonLabel;
    Ref<Object> m_button;
    XW_TEMPLATE(UIWatchRewardPopup, Component, m_Grid, m_ButtonLabel, m_button, OnClickGet, CloseWindow)
};
