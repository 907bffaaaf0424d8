#include "XwUIItemIconSet.h"

#include "KitWidgets.h"
#include "XwCharacterDataMgr.h"
#include "XwCommon.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwUIItemBaseItem.h"
#include "XwUIWindowMgr.h"
#include "item_tables.h"

XW_COMPONENT(XwUIItemIconSet)

namespace {

std::string GetFlag(const XwLocalItemInfo& item) {
    using Kind = XwItem::ItemType;
    if (item.m_type == Kind::E_CONTRACT) return "contract_flag";
    if (item.m_type == Kind::E_REIN) return "rein_flag";
    if (item.m_type == Kind::E_Forge_Drawing) return "Forge_Drawing";
    if (item.m_bookType > 0) return "book_flag";
    return item.m_isPiece ? "piece_flag" : "";
}

std::string GetRank(const XwLocalItemInfo& item) {
    const auto creature =
        item.m_type == XwItem::ItemType::E_CARD ? XwCharacterDataMgr::GetLocalCharacter(item.m_characterId) : nullptr;
    return XwCharacterDataMgr::GetPetRankName(creature ? creature->m_rare : item.m_qulity - 1);
}

// Whether a window is open in which players collect rewards. There, items glow.
bool IsRewardWindowOpen() {
    const auto windows = XwUIWindowMgr::SharedInstance();
    return windows &&
           (windows->IsExist(XwWindowID::E_WINDOW_ID_ACTIVITYING) || windows->IsExist(XwWindowID::E_WINDOW_ID_WEAL));
}

}  // namespace

void XwUIItemIconSet::SetInfo(const XwUIItemBaseItem& shown) {
    const XwLocalItemInfo& item = *shown.m_localItem;
    XwCommon::ShowItem(m_iconSprite, item.m_id);
    m_itemFlagSprite->SetSpriteName(GetFlag(item));
    const int stars = int(std::ceil(item.m_equipmentStar));
    m_starSprite->SetSpriteName(stars > 0 ? "star_07" : "");
    m_starLabel->SetText(stars > 0 ? std::to_string(stars) : "");
    const int grade = item.m_type == XwItem::ItemType::E_BATTLE_EQUIPMENT && item.m_equipEffectInfo
                          ? item.m_equipEffectInfo->m_strengtheningGrade
                          : 0;
    m_strengthenLabel->SetText(grade > 0 ? "+" + std::to_string(grade) : "");
    m_nameLabel->SetText(XwItemDataMgr::GetItemNameByQuality(item.m_name, item.m_qulity));
    m_amountLabel->SetText(std::to_string(shown.m_pbItem->itemCount));

    m_rankIcon->SetSpriteName("");
    SetActive(m_petEffects, false);
    if (IsRewardWindowOpen()) StartEffect(shown);
}

void XwUIItemIconSet::StartEffect(const XwUIItemBaseItem& shown) {
    m_rankIcon->SetSpriteName(GetRank(*shown.m_localItem));
    SetActive(m_petEffects, true);
}
