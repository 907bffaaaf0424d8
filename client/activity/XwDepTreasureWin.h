// The treasure ring: a ring of sixteen prizes, and buttons for one or ten draws. The player can exclude prizes, which
// makes each draw more expensive.
#pragma once
#include "XwUIWindow.h"
#include "deposit_treasure_lottery.h"

class KitGrid;
class KitLabel;
class XwCountdown;
class XwLampRing;
class XwUIItemBaseSlot;

class XwDepTreasureItem : public Component {
public:
    void Init(const DepTreasureItem& item);
    void SetClosed(bool closed);
    bool IsClosed() const { return m_data.close; }

private:
    DepTreasureItem m_data;
    Ref<XwUIItemBaseSlot> m_slot;
    Ref<Object> CloseFlag;
    XW_TEMPLATE(XwDepTreasureItem, Component, m_slot, CloseFlag)
};

class XwDepTreasureWin : public XwUIWindow {
public:
    static void CreatWindow();

protected:
    void Created() override;

private:
    void Init(DepTreasureSC data);
    void ShowNumbers();
    void ShowRecords();
    void OnDrawn(const DepTreasureLotterySC& reply);
    void OnLog(const DepTreasureLotteryLogSC& log);
    void OnClosed(const DepTreasureCloseOrOpenSC& reply);
    void OnRecharge(const DepTreasureRechargeUpdateSC& update);
    void ShowPrizes();
    void Draw(int count);
    void Send(int count);

    void LotteryOneBtnClick() { Draw(1); }
    void LotteryTenBtnClick() { Draw(10); }
    void RuleBtnClick();
    void RechargeBtnClick();

    DepTreasureSC m_data;
    rec::List<DepTreasureItem> m_prizes;  // of the last draw
    Refs<XwDepTreasureItem> depTreatureItems;
    Ref<XwLampRing> m_lamps;
    Ref<XwCountdown> m_time;
    Ref<KitLabel> LeftNum, ConsumeNum, LochargeUpLimit, NextRechargeNum, TotalRecharge;
    Ref<KitGrid> RecordGrid;
    Ref<Object> m_nobody, m_payments;
    XW_TEMPLATE(XwDepTreasureWin, XwUIWindow, depTreatureItems, m_lamps, m_time, LeftNum, ConsumeNum, LochargeUpLimit,
                NextRechargeNum, TotalRecharge, RecordGrid, m_nobody, m_payments, LotteryOneBtnClick,
                LotteryTenBtnClick, RuleBtnClick, RechargeBtnClick)
};
