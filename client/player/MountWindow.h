// The window with all mounts: their speed and bonuses, and what it takes to unlock or upgrade them.
#pragma once
#include "CardPtr.h"
#include "Component.h"
#include "RowPtr.h"
#include "mounts.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitScroll;
class KitSprite;
class KitTexture;
class KitToggle;
class XwUICharacterBaseSlot;

class MountWindow : public Component {
public:
    static void CreateMountWindow();

    // Returns an owned creature that can unlock the mount, null if there is none.
    static CardPtr GetCanUnlockCard(const XwMountConditionInfo& condition);
    // The same, but if there is none, returns the strongest owned creature of the required family.
    static CardPtr GetShowUnLockPetCard(const XwMountConditionInfo& condition);

    // The bonuses of all levels that a mount has reached. Key: type of stat, and whether the value is in percent.
    using Attributes = std::map<std::pair<int, bool>, float>;
    static Attributes GetOneMountAttr(const Mount& mount);
    static Attributes GetAllMountAttr();

protected:
    void Created() override;
    void Enabled() override { ShowList(); }  // the creature that a mount requires may have been trained meanwhile

private:
    enum Sort { SORT_DEFAULT, SORT_QUALITY, SORT_LEVEL };
    struct Row {
        RowPtr<XwMountInfo> info;
        RowPtr<Mount> owned;  // null: still locked
    };
    std::vector<Row> GetRows() const;
    void ShowList();
    void ShowMount();
    void ShowOwned(const Row& row);
    void ShowLocked(const Row& row);
    void ShowStage(const Row& row);

    void OnClickItem(Object& item);
    void OnClickKind(int kind);
    void OnClickSort();
    void OnClickUpgrade();
    void OnClickRide();
    void OnClickAttributes();
    void OnUnlocked(const MountUnlockSC& mount);
    void OnUpgraded(const MountUpgradeSC& reply);

    int m_kind = 0, m_sort = SORT_DEFAULT, m_chosenId = 0;
    bool m_levelEffect = false;  // ShowStage has to play the effect for a new level
    Ref<KitGrid> m_mounts, m_costs, m_conditions, m_nodes;
    Ref<KitTexture> m_model;
    Ref<KitLabel> m_name, m_speed, m_meet, m_level, m_sortLabel;
    Ref<KitSprite> m_upgradeBtn, m_rideBtn;
    Ref<Object> m_ownedPart, m_full, m_empty, m_effect;
    Ref<XwUICharacterBaseSlot> m_wanted;  // creature that a locked mount requires; a tap shows it, or where to get it
    XW_TEMPLATE(MountWindow, Component, m_mounts, m_costs, m_conditions, m_nodes, m_model, m_name, m_speed, m_meet,
                m_level, m_sortLabel, m_upgradeBtn, m_rideBtn, m_ownedPart, m_full, m_empty, m_effect, m_wanted,
                OnClickItem, OnClickKind, OnClickSort, OnClickUpgrade, OnClickRide, OnClickAttributes)
};

class MountItem : public Component {
public:
    void Show(const XwMountInfo& info, RowPtr<Mount> owned, bool isChosen);
    int m_mountId = 0;

private:
    Ref<KitToggle> m_toggle;
    Ref<KitSprite> mPetHeadSpt, mQuality;
    Ref<KitLabel> mMountNameLbl, mMountLevelLbl;
    Ref<Object> mLockObj, mRedPoint;
    XW_TEMPLATE(MountItem, Component, m_toggle, mPetHeadSpt, mQuality, mMountNameLbl, mMountLevelLbl, mLockObj,
                mRedPoint)
};
