// A page with all titles: the player can choose one of those that they have earned.
#pragma once
#include "Component.h"
#include "title_tables.h"

class KitGrid;
class KitLabel;
class KitSprite;
class KitTexture;
class KitToggle;

class TitlePanel : public Component {
public:
    enum TitleTypeBtns : int {
        TITLE_TYPE_ALL,
        TITLE_TYPE_COLLECT,
        TITLE_TYPE_FIGHT,
        TITLE_TYPE_ACTIVE,
        TITLE_TYPE_TIMELIMIT,
        TITLE_TYPE_SYSTEM
    };
    static std::string Calculate(int64_t seconds);  // "3 days 2 hours", rounded up to hours

protected:
    void Created() override;

private:
    void ChangeType(int type);
    void SetTitleList();
    void CurItemClick(Object& button);
    void ShowTitle();
    void OnUse() { Choose(m_shownId); }
    void OnDischarge() { Choose(0); }
    static void Choose(int titleId);

    int m_type = TITLE_TYPE_ALL, m_shownId = 0;
    Ref<KitGrid> TitleTypeBtnGrid, TitleItemGrid;
    Ref<KitTexture> ModelHang;
    Ref<KitLabel> m_name, Desc, TimeShow;
    Ref<Object> UseBtn, DischargeBtn;
    XW_TEMPLATE(TitlePanel, Component, TitleTypeBtnGrid, TitleItemGrid, ModelHang, m_name, Desc, TimeShow, UseBtn,
                DischargeBtn, ChangeType, CurItemClick, OnUse, OnDischarge)
};

class XwTitleItem : public Component {
public:
    void Init(const XwTitleInfo& title, bool isOwned, bool isWorn, bool isChosen);
    int m_titleId = 0;

private:
    Ref<KitToggle> m_toggle;
    Ref<KitLabel> m_name;
    Ref<Object> UseIcon, m_lock;
    XW_TEMPLATE(XwTitleItem, Component, m_toggle, m_name, UseIcon, m_lock)
};
