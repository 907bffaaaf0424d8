#include "XwUICharacterBattleResultSlot.h"

#include "KitWidgets.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwPlayer.h"
#include "XwUserDataMgr.h"

XW_COMPONENT(XwUICharacterBattleResultSlot)

// The bar is full if the level needs no more experience.
static float ExpShare(const Card& card) {
    const int need = XwCharacterDataMgr::GetCurrLvNeedExp(card.level);
    return need > 0 ? std::min(1.0f, float(card.exp) / float(need)) : 1;
}

void XwUICharacterBattleResultSlot::Show(const Card& info, const Card* oldInfo, bool isShowExp) {
    Create(info);
    HideNameLabel(true);
    SetActive(m_expGroup, isShowExp);
    if (!isShowExp) return;
    const Card& old = oldInfo ? *oldInfo : info;
    int gain = info.exp - old.exp;
    for (int level = old.level; level < info.level; ++level) {
        const int need = XwCharacterDataMgr::GetCurrLvNeedExp(level);
        if (need < 0) break;  // no such level
        gain += need;
    }
    SetActive(m_expLb, gain != 0);
    m_expLb->SetText(Text("CREATURE_EXP") + "+" + std::to_string(gain));
    // No creature gets past the player's level.
    const int own = XwPlayer::Instance->m_lv;
    const bool waits = info.level > own || (info.level == own && ExpShare(info) == 1);
    SetActive(m_waits, gain == 0 && waits && own < XwUserDataMgr::CST_MAX_USER_ACCOUNT_LV);
    m_newExpSlider->SetValue(ExpShare(old));
    StartRoutine(&XwUICharacterBattleResultSlot::ExpIncreaseAnimation, info.level - old.level, ExpShare(old),
                 ExpShare(info));
}

Routine XwUICharacterBattleResultSlot::ExpIncreaseAnimation(int levels, float from, float to) {
    constexpr float SPEED = 1.8f;  // levels per second
    co_await Seconds(1);
    for (float value = from; levels > 0 || value < to; co_await NextFrame()) {
        value += SPEED * Time::Delta();
        if (levels > 0 && value >= 1) {
            value = 0;
            --levels;
            SetActive(m_effect, false);
            SetActive(m_effect, true);
        }
        m_newExpSlider->SetValue(levels > 0 ? value : std::min(value, to));
    }
}
