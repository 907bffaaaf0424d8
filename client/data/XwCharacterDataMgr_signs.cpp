// How windows show creatures: names, colours, icons.
#include "KitWidgets.h"
#include "Log.h"
#include "RarityColor.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"

namespace {

using Mgr = XwCharacterDataMgr;

struct Rarity {
    const char *name, *rank;
    Color color;
};
const Rarity RARITIES[] = {{"COMMON", "pet_common", {0.015f, 0.909f, 0.015f}},
                           {"RARE", "pet_rare", {0, 0.658f, 1}},
                           {"RARITY", "pet_epic", {0.721f, 0.2f, 0.964f}},
                           {"HIGHEST", "pet_legend", {0.945f, 0.619f, 0.047f}},
                           {"GOD_PET", "pet_extreme", {0.89f, 0.16f, 0.015f}}};

const Rarity* GetRarity(int rarity) { return rarity >= 1 && rarity <= 5 ? &RARITIES[rarity - 1] : nullptr; }

// The colours of qualities, each for a range of them. The letters are dark, for light backgrounds, as for most items.
// Markup is only used up to quality 13.
struct QualityColour {
    int first, last;
    const char* word;
    Color letters;
    const char* markup;
};
const QualityColour BANDS[] = {
    {1, 1, "WHITE", Color::Rgb(0x2E2242), "ffffff"},    {2, 3, "GREEN", Color::Rgb(0x0B852E), "50ff48"},
    {4, 6, "BLUE", Color::Rgb(0x134DA5), "004BFFFF"},   {7, 10, "PURPLE", Color::Rgb(0x7724C4), "fc57fa"},
    {11, 15, "ORANGE", Color::Rgb(0xC43E1A), "ffc954"}, {16, 21, "RED", Color::Rgb(0xC43E1A), nullptr}};

const QualityColour* GetBand(int quality) {
    for (const QualityColour& band : BANDS)
        if (quality >= band.first && quality <= band.last) return &band;
    return nullptr;
}

void ShowHealth(const Ref<KitProgress>& bar, float share, const std::string& prefix) {
    if (!bar) return;
    bar->SetValue(share);
    if (const Ref<KitSprite> sprite = bar->GetBar() ? bar->GetBar()->Get<KitSprite>() : nullptr)
        sprite->SetSpriteName(prefix + (share >= 0.45f ? "green" : share < 0.15f ? "red" : "yellow"));
}

}  // namespace

// ---- Names

std::string Mgr::GetNameByCard(const Card& card) {
    if (!card.name.empty()) return card.name;
    const auto species = GetLocalCharacter(card.cardId);
    return species ? species->m_name : "";
}

std::string Mgr::GetNameByQuality(const Species& species) {
    return GetNameByQuality(species.m_name, species.m_quality);
}
std::string Mgr::GetNameByQuality(const std::string& name, int quality) {
    constexpr int LAST = 13;
    const QualityColour* band = quality <= LAST ? GetBand(quality) : nullptr;
    return band ? "[" + std::string(band->markup) + "]" + name + "[-]" : name;
}

void Mgr::SetNameByQuality(const Card& card, const Ref<KitLabel>& label) {
    SetNameByQuality(GetNameByCard(card), card.quality, label);
}
void Mgr::SetNameByQuality(const std::string& name, int quality, const Ref<KitLabel>& label) {
    if (!label) return;
    const QualityColour* band = GetBand(quality);
    if (band) {
        label->SetEffect(KitLabel::None, {});
        label->SetColor(band->letters);
    }
    const std::string shown = name.empty() && band ? Text(band->word) : name;
    const int step = quality - (band ? band->first : 0);
    label->SetText(step >= 1 ? shown + "+" + std::to_string(step) : shown);
}

int Mgr::GetQualityFrameIndex(int quality) {
    const QualityColour* band = GetBand(quality);
    return band && band->first > 1 ? band->first : 0;
}
std::string Mgr::GetQualityName(int quality) { return Text("PET_QUALITY_" + std::to_string(quality)); }

// ---- Rarity and kind

Color GetRarityColor(int rarity) {
    const Rarity* row = GetRarity(rarity);
    return row ? row->color : Color::Rgb(0xFAC454);
}

std::string Mgr::SetPetRareLabel(int rarity) {
    if (const Rarity* row = GetRarity(rarity)) return Text(row->name);
    Log::Error("Wrong rate val=" + std::to_string(rarity));
    return "";
}
void Mgr::SetPetRareLabel(int rarity, const Ref<KitLabel>& label) {
    const std::string name = SetPetRareLabel(rarity);
    if (!label || name.empty()) return;
    // For a dark outline. Without it, white letters would be unreadable on light backgrounds.
    constexpr Color DARKER{0.45f, 0.45f, 0.45f, 1};
    label->SetEffect(KitLabel::Outline, GetRarity(rarity)->color * DARKER, {2, 2});
    label->SetColor({});
    label->SetText(name);
    const Object* below = label->GetObject().GetParent();
    const Ref<KitSprite> badge = below ? below->Get<KitSprite>() : nullptr;
    if (badge && badge->GetSpriteName().starts_with("rare_")) badge->SetSpriteName(GetPetBGByRare(rarity));
}
void Mgr::SetPetRareLabel(const Card& card, const Ref<KitLabel>& label) {
    if (const auto species = GetLocalCharacter(card.cardId)) SetPetRareLabel(species->m_rare, label);
}
void Mgr::SetPixelPetRareLabel(const Species& species, const Ref<KitLabel>& label, const Ref<KitSprite>& sprite) {
    SetPetRareLabel(species.m_rare, label);
    if (sprite) sprite->SetSpriteName(GetPetBGByRare(species.m_rare));
}
void Mgr::SetPixelPetRareLabel(const Card& card, const Ref<KitLabel>& label, const Ref<KitSprite>& sprite) {
    if (const auto species = GetLocalCharacter(card.cardId)) SetPixelPetRareLabel(*species, label, sprite);
}
std::string Mgr::GetPetBGByRare(int rarity) { return "rare_0" + std::to_string(rarity); }

std::string Mgr::GetPetRankName(int rarity) {
    const Rarity* row = GetRarity(rarity);
    return row ? row->rank : rarity == 0 ? "pet_familiar" : "";
}
std::string Mgr::GetPetRankNameByLocalInfo(const Species& species) {
    const Rarity* row = GetRarity(species.m_rare);
    return row ? row->rank : "";
}
std::string Mgr::GetPetRankName(const Card& card) {
    if (card.hp < 1 || !card.buff.empty()) return "pet_000";
    const auto species = GetLocalCharacter(card.cardId);
    return species ? GetPetRankNameByLocalInfo(*species) : "";
}
std::string Mgr::GetPetRankName(const XwLocalEnemyInfo& enemy) {
    const auto species = GetLocalCharacter(enemy.m_petId);
    return species ? GetPetRankNameByLocalInfo(*species) : "";
}

std::string Mgr::GetAttrTypeSpriteName(int attrType) {
    switch (attrType) {
        case AttrType::E_TYPE_PHYSICAL_ATK: return "type_physical";
        case AttrType::E_TYPE_MAGICAL_ATK: return "type_magical";
        case AttrType::E_TYPE_DEFENCE: return "type_defence";
        default: return "type_special";
    }
}
std::string Mgr::GetAttrTypeText(int attrType) {
    switch (attrType) {
        case AttrType::E_TYPE_PHYSICAL_ATK: return Text("PHYSICAL_ATK_TYPE");
        case AttrType::E_TYPE_MAGICAL_ATK: return Text("MAGICAL_ATK_TYPE");
        case AttrType::E_TYPE_DEFENCE: return Text("DEFENCE_TYPE");
        case AttrType::E_TYPE_SPECIAL: return Text("SPECIAL_TYPE");
        default: return Text("WRONG_TYPE");
    }
}

// ---- Sex, element, ailments, health

int Mgr::GetSex(const Card& card) {
    const auto species = GetLocalCharacter(card.cardId);
    return species && species->m_isNullSex ? int(SexType::E_NULL) : card.gender;
}
void Mgr::SetSexSprite(const Ref<KitSprite>& sprite, int gender, bool isNullSex) {
    if (!sprite) return;
    sprite->SetSpriteName(isNullSex ? "sex_null" : gender == SexType::E_MALE ? "male" : "female");
    sprite->MakePixelPerfect();
}

void Mgr::SetElementSet(const Ref<KitSprite>& sprite, const Ref<KitLabel>& label, int element) {
    if (sprite) sprite->SetSpriteName("element_type_" + std::to_string(element));
    if (label) label->SetText(Text("ELEMENT_TYPE_EX_" + std::to_string(element)));
}
void Mgr::SetElementSet(const Ref<Object>& badge, int element) {
    if (badge) SetElementSet(badge->GetBelow<KitSprite>(true), badge->GetBelow<KitLabel>(true), element);
}

void Mgr::SetStatusSet(const Ref<KitSprite>& sprite, int buffId) {
    constexpr int IN_BATTLE = 99999;
    if (!sprite) return;
    SetActive(sprite, true);
    sprite->SetSpriteName("spe_status_" + (buffId == IN_BATTLE ? "battle" : std::to_string(buffId)));
}
void Mgr::SetDebuffBgSpriteName(const Ref<KitSprite>& sprite, int buffId) {
    if (sprite) sprite->SetSpriteName("spe_status_" + std::to_string(buffId >= 3001 && buffId <= 3005 ? buffId : 3002));
}

void Mgr::SetHpSlider(const Ref<KitProgress>& bar, float share) { ShowHealth(bar, share, "hp_bar_"); }
void Mgr::SetSmallHpSlider(const Ref<KitProgress>& bar, float share) { ShowHealth(bar, share, "small_hp_bar_"); }

float Mgr::F_GetScaleByCardIdAndUI(SpeciesId petId, enScaleUI place) {
    constexpr float XwLocalScaleController::*SCALES[] = {
        &XwLocalScaleController::m_scalePetSynthesis,  &XwLocalScaleController::m_scalePetReset,
        &XwLocalScaleController::m_scalePetRelease,    &XwLocalScaleController::m_scalePetAttribute,
        &XwLocalScaleController::m_scalePetEvolution,  &XwLocalScaleController::m_scaleGashaponShop,
        &XwLocalScaleController::m_scaleRankingList,   &XwLocalScaleController::scaleRoadMuseum,
        &XwLocalScaleController::m_scaleMainInterface, &XwLocalScaleController::m_scaleHonorFight,
        &XwLocalScaleController::m_scalePetMap,        &XwLocalScaleController::m_scaleTwistedEggShow};
    const auto species = GetLocalCharacter(petId);
    const auto row = species ? FindRow(m_data->m_scaleControlList, &XwLocalScaleController::m_scaleControllerId,
                                       species->m_petUIScaleController)
                             : nullptr;
    const float scale = row ? row->*SCALES[place] : 0;
    return scale == 0 ? 1 : scale;
}
