// The statue of a player at the top of a ranking. Players who come near can like it and look at that player's
// creatures.
#pragma once
#include "XwPlayerControllerBase.h"
#include "statues.h"

struct RspMsgCntx;

class XwStatueController : public XwPlayerControllerBase {
public:
    using XwPlayerControllerBase::Init;
    virtual void Init(const StatueInfo& data);

protected:
    void OnAwake() override;
    void ContactEnter(Component& other) override;
    void ContactLeave(Component& other) override;

private:
    void ShowButtons();
    void OnClicked(Object& clicked);
    void MakePoint();
    void CheckInfo();
    void StatueNetworkProc(const RspMsgCntx& reply);

    StatueInfo m_data;
    bool m_isLikePending = false;
    Ref<Object> m_pointEff;

    XW_TEMPLATE(XwStatueController, XwPlayerControllerBase, m_pointEff)
};
