// A page of the creature window: the abilities that the species can have, one of which is active. Some species can
// unlock a second active ability. Changing an ability costs the stone of the new one.
#pragma once
#include "RowPtr.h"
#include "XwCharacterPage.h"

class KitGrid;
class KitLabel;
class KitScroll;
class KitToggle;

// The row of an ability.
class XwPropertySan : public Component {
public:
    enum State { CAN_LEARN, ACTIVE, ONLY_LAST_FORM, INBORN };
    void Show(const XwVnAbilityData& ability, State state);
    int GetAbilityId() const { return m_abilityId; }

private:
    int m_abilityId = 0;
    Ref<KitLabel> m_name, m_describe, m_stones;
    Ref<Object> JhBtn, Tip, Mega2Btn;
    XW_TEMPLATE(XwPropertySan, Component, m_name, m_describe, m_stones, JhBtn, Tip, Mega2Btn)
};

class XwPropertyRun : public XwCharacterPage {
public:
    void Show(const CardPtr& card) override;

protected:
    void Created() override;

private:
    void SetLocalUIData();
    RowPtr<XwVnAbilityData> GetExclusive() const;  // the last form's own ability; null if none
    void ChangeTeXing();
    void UnlockSecondCharacteristicReq();

    void OnClickFirst();
    void OnClickSecondCharacteristicBtn();
    void OnClickJihuoBtn(Object& button);
    void OnClickHeBtn();
    void OnClickBreakBtn();
    void OnClickFenBtn();
    void OnClickYanBtn();

    CardPtr m_card;
    bool m_isInSecondCharacteristicPanel = false;
    int m_featureId = 0;  // the ability to change to
    Ref<KitGrid> m_GridTrans;
    Ref<KitScroll> m_scroll;
    Ref<KitToggle> m_first, m_secondCharacteristicBtn;
    XW_TEMPLATE(XwPropertyRun, XwCharacterPage, m_GridTrans, m_scroll, m_first, m_secondCharacteristicBtn, OnClickFirst,
                OnClickSecondCharacteristicBtn, OnClickJihuoBtn, OnClickHeBtn, OnClickBreakBtn, OnClickFenBtn,
                OnClickYanBtn)
};
