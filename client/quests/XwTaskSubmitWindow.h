// The player hands over creatures that somebody asked for: all of that species that are in no team, with a check mark
// for each that is to go.
#pragma once
#include "CardPtr.h"
#include "Component.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSprite;
class XwUICharacterBaseSlot;

class XwTaskSubmitWindow : public Component {
public:
    static void Create(int cardId, int count, int taskId);
    bool Choose(int64_t id, bool on);  // false: enough are chosen

private:
    void Show(int cardId);
    void OnClickConfirm();
    void Submit();
    void OnClickCancel();

    int m_taskId = 0, m_needCount = 0;
    std::vector<int64_t> m_cardSerdIdList;  // chosen
    Ref<KitGrid> m_cardItemNode;
    Ref<KitLabel> m_submitNumLabel;
    Ref<Object> m_empty, m_tipsEff;

    XW_TEMPLATE(XwTaskSubmitWindow, Component, m_cardItemNode, m_submitNumLabel, m_empty, m_tipsEff, OnClickConfirm,
                OnClickCancel)
};

class XwTaskSubmitCardItem : public Component {
public:
    void Create(const CardPtr& card);

private:
    void OnClick();

    int64_t m_cardSerdId = 0;
    bool m_isOnclick = false;  // it is to go
    Ref<KitLabel> m_nameLabel, m_progressLabel;
    Ref<KitProgress> m_progress;
    Ref<XwUICharacterBaseSlot> m_characterSlot;
    Ref<Object> m_checkSprite;
    Ref<KitSprite> m_cardItemBg;

    XW_TEMPLATE(XwTaskSubmitCardItem, Component, m_nameLabel, m_progressLabel, m_progress, m_characterSlot,
                m_checkSprite, m_cardItemBg, OnClick)
};
