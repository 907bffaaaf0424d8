#include "XwMoveHint.h"

#include <optional>

#include "BattleRules.h"
#include "Engine.h"
#include "KitLabel.h"
#include "KitSprite.h"
#include "Texts.h"
#include "XwBattleDataMgr.h"
#include "XwCharacterEntity.h"
#include "XwVNElementCntx.h"

// Returns whether the move only causes ailments to which the target's element is immune.
static bool IsTargetImmune(const XwSkillInfo& move, const XwCharacterEntity& target) {
    bool leavesAny = false;
    for (const auto& bullet : move.m_bulletList)
        for (const auto& status : bullet.m_buffInfoList) {
            if (!BattleRules::IsImmune(target, status.m_buffType)) return false;
            leavesAny = true;
        }
    return leavesAny;
}

float XwMoveHint::GetFactor(const XwSkillInfo& move, const Ref<XwCharacterEntity>& target,
                            const Ref<XwCharacterEntity>& user) {
    if (!target) return 1;
    if (!XwSkillInfo::IsNeedToCalcStab(move)) return IsTargetImmune(move, *target) ? 0 : 1;
    return XwVNElementCntx::GetElementFactor(move.m_elementType, target->m_element1, target->m_element2, target, user,
                                             user ? &move : nullptr);
}

float XwMoveHint::GetBestFactor(const XwCharacterEntity& who, const Ref<XwCharacterEntity>& target, float harmless) {
    std::optional<float> best;
    for (const SkillPtr& move : who.m_activeSkillInfoList)
        if (XwSkillInfo::IsNeedToCalcStab(*move)) best = std::max(best.value_or(0), GetFactor(*move, target));
    return target ? best.value_or(harmless) : 1;
}

bool XwMoveHint::IsInDanger(XwCharacterEntity& who) {
    if (who.IsDead()) return false;
    for (const auto& opponent : XwBattleDataMgr::GetFightingEnemyList(who.GetBattleIndex(), false))
        for (const SkillPtr& move : opponent->m_activeSkillInfoList)
            if (move->m_skillPower > 0 && move->IsCanBeUsed() &&
                (!XwBattleDataMgr::IsRealPvp() || opponent->IsInUsedSkillList(move->m_id)) &&
                2 * XwBattleDataMgr::EstimateDamage(*opponent, *move, who) >= float(who.GetCurrHp()))
                return true;
    return false;
}

void XwMoveHint::Show(float factor, const Ref<KitSprite>& arrow, const Ref<KitLabel>& word) {
    struct Look {
        const char *arrow, *word;
        uint32_t top, bottom;
    };
    static constexpr Look STRONG{"arrow_up", "MOVE_HINT_STRONG", 0xE8FFD8, 0x9CF494},
        NORMAL{"", "MOVE_HINT_USUAL", 0xFFFFFF, 0xFFFFFF}, WEAK{"arrow_down", "MOVE_HINT_WEAK", 0xFFEAE0, 0xFFB0A0},
        NONE{"none_effect", "MOVE_HINT_NONE", 0xE2E2E2, 0xBEBEBE};
    const Look& look = factor > 1 ? STRONG : factor == 1 ? NORMAL : factor > 0 ? WEAK : NONE;
    SetActive(arrow, *look.arrow);
    if (arrow && *look.arrow) arrow->SetSpriteName(look.arrow);
    if (!word) return;
    word->SetText(Text(look.word));
    const auto color = [](uint32_t rgb) {
        return Color{float(rgb >> 16) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255};
    };
    word->SetGradient(color(look.top), color(look.bottom));
    word->SetGradient(factor != 1);
}
void XwMoveHint::Show(const XwSkillInfo& move, const Ref<XwCharacterEntity>& target, const Ref<XwCharacterEntity>& user,
                      const Ref<KitSprite>& arrow, const Ref<KitLabel>& word) {
    const float factor = GetFactor(move, target, user);
    Show(factor, arrow, word);
    if (word && factor == 1 && !XwSkillInfo::IsNeedToCalcStab(move)) word->SetText("");
}
