#include "XwBattleResultCharacterItem.h"

#include "KitWidgets.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwUICharacterSlots.h"

XW_COMPONENT(XwBattleResultCharacterItem)

void XwBattleResultCharacterItem::SetInfo(const Card& before, const Card& now, int exp, int intimacy) {
    m_currSlot = XwUICharacterReviewSlot::CreateByCardInfo(now, true, m_place);
    m_expLabel->SetText("Exp +" + std::to_string(exp));
    if (intimacy > 0) m_intimacyLabel->SetText(Format("{0}+{1}", Text("INTIMACY_VALUE"), intimacy));
    if (intimacy == INTIMACY_IS_FULL) m_intimacyLabel->SetText(Text("INTIMACY_IS_FULL"));

    const auto need = [](const Card& card) { return float(XwCharacterDataMgr::GetCurrLvNeedExp(card.level)); };
    m_oldLv = before.level;
    if (need(now) <= 0) {
        m_expLabel->SetText(Text("MAX_LEVEL"));
        return m_expSlider->SetValue(1);
    }
    const float from = float(before.exp) / std::max(1.0f, need(before));
    m_expSlider->SetValue(from);
    StartRoutine(&XwBattleResultCharacterItem::Run, from, float(now.exp) / need(now) + float(now.level - m_oldLv));
}

Routine XwBattleResultCharacterItem::Run(float from, float to) {
    constexpr float SPEED = 3;  // levels per second
    SetActive(m_spark, true);
    for (float value = from; value < to; co_await NextFrame()) {
        const float next = std::min(to, value + SPEED * Time::Delta());
        if (std::floor(next) > std::floor(value)) {
            m_currSlot->SetLvLabelText(++m_oldLv);
            SetActive(m_levelUp, false);
            SetActive(m_levelUp, true);
        }
        m_expSlider->SetValue(next - std::floor(next));
        value = next;
    }
    SetActive(m_spark, false);
}
