// The panel in which the player distributes points among attributes, which improve the whole team: see XwTopGradeWin.h.
// Points are saved all together, and can be taken back for a price.
#pragma once
#include <functional>

#include "Component.h"
#include "peak_level.h"

class KitGrid;
class KitLabel;
class KitSprite;

// An attribute. Holding its plus button keeps adding points.
class XwTopGradeAttItem : public Component {
public:
    void Create(const XwTopAttributeOnline& row, std::function<bool()> mayAdd);  // `mayAdd` shows why it refuses
    void SetSaved(int points);                                                   // discards unsaved points
    int GetAttrNum() const { return m_attriNum; }
    int GetCurPoint() const { return m_saved + m_added; }
    int GetCurAddPoint() const { return m_added; }
    bool IsSpecial() const { return m_isSpecial; }

private:
    void Press(bool down);
    void AutoPlus();
    void Show();

    int m_attriNum = 0, m_maxPoint = 0, m_saved = 0, m_added = 0;
    bool m_isSpecial = false;
    std::function<bool()> m_mayAdd;
    Ref<KitSprite> CurrIcon;
    Ref<KitLabel> CurName, CurPoint;
    Ref<Object> AddBtn;
    XW_TEMPLATE(XwTopGradeAttItem, Component, CurrIcon, CurName, CurPoint, AddBtn)
};

class XwTopAttriPanel : public Component {
public:
    void Init(const PeakLevelChangeData& data, const rec::List<PeakElement>& saved);
    void CancelClick();                        // discards unsaved points
    bool IsHaveSaveState();                    // if there are unsaved points, asks whether to save them
    rec::List<PeakElement> GetPoints() const;  // including unsaved ones
    void ShowLeft();

protected:
    void Created() override;

private:
    bool AddPoint(const XwTopGradeAttItem& item);
    int GetLeft(bool special) const;
    int GetAdded() const;
    int GetResetPrice() const;
    void SaveBtnClick();
    void ResetBtnClick();

    PeakLevelChangeData m_data;
    rec::List<PeakElement> m_saved;
    Refs<XwTopGradeAttItem> AttriItems;
    Ref<KitGrid> m_items;
    Ref<KitLabel> LeftPoint, SpecialPoint, ResetNum;
    Ref<Object> SaveBtn;
    XW_TEMPLATE(XwTopAttriPanel, Component, m_items, LeftPoint, SpecialPoint, ResetNum, SaveBtn, SaveBtnClick,
                ResetBtnClick)
};
