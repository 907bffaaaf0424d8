#include "XwUICharacterIconSet.h"

#include "KitWidgets.h"
#include "Texts.h"
#include "XwAtlasResMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwUICharacterBaseItem.h"

XW_COMPONENT(XwUICharacterIconSet)

namespace {

using Mgr = XwCharacterDataMgr;

// Whether slots of this type show if the creature is fit to fight.
bool ShowsState(XwUICharacterIconSet::SlotType type) {
    using enum XwUICharacterIconSet::SlotType_::Type;
    return type == E_TYPE_STORAGE || type == E_TYPE_COLLECTED || type == E_TYPE_REVIEW || type == E_TYPE_BATTLE;
}

// Returns the icon of the creature's last ailment, or the one for fainted creatures.
std::string GetState(const Card& card) {
    if (card.hp < 1) return "dead_icon";
    std::string sign;
    for (const Buff& buff : card.buff)
        if (buff.buffId >= 3001 && buff.buffId <= 3005) sign = "spe_status_" + std::to_string(buff.buffId);
    return sign;
}

std::string Number(int value) { return value > 0 ? std::to_string(value) : ""; }

}  // namespace

void XwUICharacterIconSet::SetData(const XwUICharacterBaseItem& item, SlotType slotType) {
    const Card& card = *item.m_pbCharacter;
    const auto enemy = item.m_localEnemyInfo;
    auto species = item.m_localCharacter;
    if (enemy) species = Mgr::GetLocalCharacter(enemy->m_petId);
    const std::string model = species ? species->m_modelName : "";
    m_iconSprite->SetSprite(XwAtlasResMgr::GetCharacterPortraitAtlas(model), model);

    const int type = species ? species->m_type : 0;  // not enemy->m_type, which says where it appears
    m_attrTypeSprite->SetSpriteName(!type || Mgr::IsImprMat(species) ? "" : Mgr::GetAttrTypeSpriteName(type));
    const bool isStateShown = ShowsState(slotType) && !enemy;
    m_rankIcon->SetSpriteName(slotType == SlotType::E_TYPE_BATTLE || !species ? ""
                              : isStateShown                                  ? Mgr::GetPetRankName(card)
                                             : Mgr::GetPetRankNameByLocalInfo(*species));
    SetStatusSprite(isStateShown ? GetState(card) : "");

    if (enemy) m_nameLabel->SetText("");
    else Mgr::SetNameByQuality(card, m_nameLabel);
    SetLvLabel(enemy ? enemy->m_lv : card.level);
    SetStar(card.star, card.awakenAgain);
    SetQuality(card.quality);
    SetAwaken(card.awakenLevel, card.awakenAgain);
    const int improved = std::min(card.strengthenLevel, int(Mgr::CST_MAX_IMPROVE_LV));
    m_imprSprite->SetSpriteName(improved > 0 ? "improve_lv_" + std::to_string(improved) : "");
}

void XwUICharacterIconSet::SetLvLabel(int lv) { m_lvLabel->SetText(lv > 0 ? Text("LEVEL", lv) : ""); }

void XwUICharacterIconSet::SetStar(int total, bool isReborn) {
    m_starSpt->SetSpriteName(total < 1 ? "" : isReborn ? "star_08" : "star_07");
    m_starLabel->SetText(Number(total));
}

void XwUICharacterIconSet::SetQuality(int qualityLv) {
    const int band = Mgr::GetQualityFrameIndex(qualityLv);
    m_qualityArrow->SetSpriteName(qualityLv > band && band ? "quality__arrow" + std::to_string(band) : "");
    m_qualityLvLabel->SetText(band ? Number(qualityLv - band) : "");
}

void XwUICharacterIconSet::SetAwaken(int awakenLevel, bool isAgain) {
    m_awakeSprite->SetSpriteName(awakenLevel > 0 ? "awaken" : "");
    m_awakeLabel->SetText(awakenLevel > 0 ? (isAgain ? "+" : "/") + std::to_string(awakenLevel) : "");
}

void XwUICharacterIconSet::SetStatusSprite(const std::string& spriteName) { m_statusSprite->SetSpriteName(spriteName); }
