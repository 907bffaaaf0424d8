// The daily sign-in: a calendar with a reward for each day. A tap on today's cell signs in and shows the reward. The
// calendar is also part of the welfare window: <RegnCalendar columns="7" size="1120 440"/>
#pragma once
#include "Component.h"
#include "RegnStatus.h"
#include "XwConfig.h"

class KitGrid;
class KitLabel;
class XwUIItemBaseSlot;

struct RengnXmlData {  // the reward of one day
    int signInItems = 0, signInItemCount = 0;
    int vipLvNeed = 0;  // VIP level from which the reward is doubled; 0: never
};

class XwRegnMgr : public Component {  // the UI "XwRegn"
public:
    static const XwModelManagerXml<RengnXmlData> m_RengnXmlData;
    static RowPtr<RengnXmlData> GetToday();
    static RegnStatus GetRegnStatus();  // of today
    static bool IsOver();               // no reward is left today
    static bool CanSignIn();            // the player can take today's reward, or its second half as a VIP

protected:
    void Created() override;

private:
    void ShowDays();
    void OnClickRule();

    Ref<KitLabel> m_fullDay, m_nowDay;
    XW_TEMPLATE(XwRegnMgr, Component, m_fullDay, m_nowDay, OnClickRule)
};

class XwRegnCalendar : public Component {
protected:
    void Created() override;

private:
    void Fill();
    void ShowToday();
    void OnSignedIn(const GetLoginAwardSC& reply);

    Ref<KitGrid> m_days;
    XW_TEMPLATE(XwRegnCalendar, Component, m_days)
};

class XwRegnSubkey : public Component {
public:
    void SetDay(int day, const RengnXmlData& gift);

private:
    void OnClickVip();

    Ref<KitLabel> m_num, m_vipNum;
    Ref<Object> m_open, m_again, m_done, m_vip;  // marks for the state of the day
    Ref<XwUIItemBaseSlot> m_slot;
    XW_TEMPLATE(XwRegnSubkey, Component, m_num, m_vipNum, m_open, m_again, m_done, m_vip, m_slot, OnClickVip)
};
