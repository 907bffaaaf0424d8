// The red dot of a creature's button in the team panel of the map.
#pragma once
#include "CardPtr.h"
#include "Component.h"

class XwCheckFieldCardBtnMgr : public Component {
public:
    void UpdateRedPoint(const CardPtr& card);  // follows this one from now on; none hides the dot

protected:
    void Created() override;
    void Enabled() override { Refresh(); }

private:
    void OnCardChanged(const Card& card);
    void Refresh();

    Ref<Object> m_redPoint;
    CardPtr m_cardInfo;
    XW_TEMPLATE(XwCheckFieldCardBtnMgr, Component, m_redPoint)
};
