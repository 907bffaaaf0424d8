// The buttons of the main screen while the player is in the home land. They replace the usual ones.
#pragma once
#include "Component.h"

class KitLabel;

class PetHomeLandCityUi : public Component {
protected:
    void Created() override;

private:
    void OnShow(bool isAtHome);
    void HandleAreaNumberUpdate();
    void ShrinkBtnClick();
    void MyHomeBtnClick();
    void RuleBtnClick();
    void SellBtnClick();
    void RankBtnClick();
    void ReturnBtnClick();

    Ref<Object> m_panel, m_buttons, m_shrinkBtn;
    Ref<KitLabel> m_numberDes;
    XW_TEMPLATE(PetHomeLandCityUi, Component, m_panel, m_buttons, m_shrinkBtn, m_numberDes, ShrinkBtnClick,
                MyHomeBtnClick, RuleBtnClick, SellBtnClick, RankBtnClick, ReturnBtnClick)
};
