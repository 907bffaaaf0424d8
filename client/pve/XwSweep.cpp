#include "XwSweep.h"

#include "WindowKit.h"
#include "XwItemDataMgr.h"
#include "XwPvePrePareWindow.h"
#include "XwUserAccountUpgradeWindow.h"
#include "items.h"

XW_COMPONENT(XwSweep)
XW_COMPONENT(XwSweepItem)

void XwSweep::Create(const StartWipeSC& result) {
    const Ref<Object> made = Make("Windows/Sweep");
    if (!made) return;
    const auto window = made->Get<XwSweep>();
    auto runs = result.wipeResults;
    const int count = int(runs.size());
    window->m_isSeveral = count > 1;
    if (count > 1) {
        WipeResult sum;
        for (const WipeResult& run : result.wipeResults)
            for (const ItemMsg& item : run.reward) {
                const auto known = std::ranges::find(sum.reward, item.itemId, &ItemMsg::itemId);
                if (known == sum.reward.end()) sum.reward.push_back(item);
                else XwItemDataMgr::AddCount(*known, item.itemCount);
            }
        runs.push_back(sum);
    }
    window->m_sweepGrid->Fill<XwSweepItem>(
        "Windows/SweepItem", runs, [count](XwSweepItem& row, const WipeResult& run, int index) {
            row.Show(run, index < count ? Text("SWEEP_COUNT", index + 1) : Text("SWEEP_TOTAL", count));
            SetActive(row.GetObject(), false);
        });
    window->StartRoutine(&XwSweep::Play);
}

Routine XwSweep::Play() {
    constexpr float SECONDS_PER_ROW = 0.35f;
    for (const auto& row : m_sweepGrid->GetObject().GetOfChildren<XwSweepItem>(true)) {
        SetActive(row, true);
        m_sweepGrid->Layout();
        m_sweepScrollView->SetProgress(1);
        KitTweenScale::Start(row->GetObject(), Vec3{1.1f, 1.1f, 1}, Vec3{1, 1, 1}, 0.2f);
        co_await Seconds(SECONDS_PER_ROW);
    }
    ShowAll();
}

void XwSweep::ShowAll() {
    m_isOver = true;
    for (const auto& row : m_sweepGrid->GetObject().GetOfChildren<XwSweepItem>(true)) SetActive(row, true);
    m_sweepGrid->Layout();
    SetActive(m_confirmBtn, true);
    SetActive(m_sweepAgainBtn, true);
    XwUserAccountUpgradeWindow::Create();
}

void XwSweep::CoverListen() {
    if (m_isOver) return ConfirmListen();
    StopRoutine(&XwSweep::Play);
    ShowAll();
}
void XwSweep::ConfirmListen() { Destroy(GetObject()); }
void XwSweep::SweepAgainListen() {
    ConfirmListen();
    if (const auto& window = XwPvePrePareWindow::GetInstance())
        m_isSeveral ? window->SweepSeveral() : window->SweepbtnListen();
}

void XwSweepItem::Show(const WipeResult& result, const std::string& title) {
    int gold = 0, experience = 0;
    rec::List<ItemMsg> items;
    for (const ItemMsg& item : result.reward) {
        if (item.itemId == XwItem::ID::E_GOLD) gold += item.itemCount;
        else if (item.itemId == XwItem::ID::E_PLAYER_EXP) experience += item.itemCount;
        else items.push_back(item);
    }
    m_sweepNumLabel->SetText(title);
    m_goldLabel->SetText(std::to_string(gold));
    m_expLabel->SetText(std::to_string(experience));
    XwCommon::ShowRewards(m_sweepRewardNode, items, 0.8f);
    SetActive(m_nullItemSate, items.empty());
}
