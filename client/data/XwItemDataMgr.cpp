// The config tables of items.
#include "XwItemDataMgr.h"

#include "Format.h"
#include "KitLabel.h"
#include "XwPlatformDataMgr.h"
#include "item_tables.h"
#include "items_root.h"
#include "set_dew_tables.h"

namespace {

using Kind = XwItem::ItemType;

void Rename(XwLocalItemList& table) {
    if (!XwPlatformDataMgr::IsFakeModel()) return;
    const auto replace = [](std::string& text, const std::string& fake) {
        if (!fake.empty()) text = fake;
    };
    for (XwLocalItemInfo& item : table.m_itemList) {
        replace(item.m_name, item.m_nameFake);
        replace(item.m_desc, item.m_descFake);
        if (item.m_equipEffectInfo) replace(item.m_equipEffectInfo->m_describe, item.m_equipEffectInfo->m_describeFake);
    }
}

template <class... T>
bool IsOneOf(int type, T... types) {
    return ((type == int(types)) || ...);
}

struct QualityLook {
    const char* markup;
    Color color, outline;
};
const QualityLook s_looks[] = {
    {"58637d", Color::Rgb(0x58637D), Color::Rgb(0x58637D)}, {"0b852e", Color::Rgb(0x0B852E), Color::Rgb(0x0B852E)},
    {"134da5", Color::Rgb(0x134DA5), Color::Rgb(0x134DA5)}, {"7724b0", Color::Rgb(0x7724B0), Color::Rgb(0x7724C4)},
    {"C43E1A", Color::Rgb(0xC43E1A), Color::Rgb(0xC43E1A)}, {"ff4040", Color::Rgb(0xFF0000), Color::Rgb(0xFF3D3D)}};
const QualityLook* GetLook(int quality) { return quality < 1 || quality > 6 ? nullptr : &s_looks[quality - 1]; }

}  // namespace

const XwConfig<XwLocalItemList> XwItemDataMgr::m_data("/Xml/RC2/items.pb", &Rename);
static const XwModelManager s_items(XwItemDataMgr::m_data, &XwLocalItemList::m_itemList, &XwLocalItemInfo::m_id, true);
static const XwModelManager s_drops(XwItemDataMgr::m_data, &XwLocalItemList::m_dropList, &XwLocalItemDrop::m_dropId);

const rec::List<XwLocalItemInfo>& XwItemDataMgr::GetLocalItemList() { return m_data->m_itemList; }
RowPtr<XwLocalItemDrop> XwItemDataMgr::GetDropInfo(int dropId) { return s_drops.Get(dropId); }
RowPtr<XwLocalItemInfo> XwItemDataMgr::GetLocalItemInfo(int id) {
    const auto item = s_items.Get(id);
    return item ? item : GetDynamicChestItem(id);
}

std::vector<const XwLocalItemInfo*> XwItemDataMgr::GetLocalItemByType(int type) {
    return FindRows(GetLocalItemList(), [=](const XwLocalItemInfo& item) { return item.m_type == type; });
}
int XwItemDataMgr::GetItemType(int id) {
    const auto item = GetLocalItemInfo(id);
    return item ? item->m_type : 0;
}
std::string XwItemDataMgr::GetItemName(int id) {
    const auto item = GetLocalItemInfo(id);
    return item ? item->m_name : "";
}

SpeciesId XwItemDataMgr::GetCharacterPetId(int id) {
    const auto item = FindRow(GetLocalItemList(), &XwLocalItemInfo::m_id, id);
    return item ? item->m_characterId : SpeciesId(-1);
}
int XwItemDataMgr::GetLocalItemIdByCardId(SpeciesId cardId) {
    const auto item = FindRow(GetLocalItemList(), &XwLocalItemInfo::m_characterId, cardId);
    return item ? item->m_id : -1;
}
std::vector<const XwlocalZCrystalEffInfo*> XwItemDataMgr::GetlocalFeatherEffInfoList(
    const XwLocalItemZCrystalEffect& effect) {
    return FindRows(m_data->m_ZCrystalEffInfoList, [&](const XwlocalZCrystalEffInfo& row) {
        return std::ranges::count(effect.m_ZCrystalEffList, row.m_ZCrystalEffId) > 0;
    });
}

// ---- Quality

std::string XwItemDataMgr::GetItemNameByQuality(const std::string& name, int quality) {
    const QualityLook* look = GetLook(quality);
    return look ? Format("[{0}]{1}[-]", look->markup, name) : name;
}
std::string XwItemDataMgr::GetItemNameByQuality(int itemId) {
    const auto item = GetLocalItemInfo(itemId);
    return item ? GetItemNameByQuality(item->m_name, item->m_qulity) : "";
}
void XwItemDataMgr::GetItemNameByQuality(const Ref<KitLabel>& label, int quality) {
    if (const QualityLook* look = GetLook(quality)) label->SetEffect(KitLabel::Outline, look->outline, {2, 1});
}
Color XwItemDataMgr::GetItemQualityColor(int quality) {
    const QualityLook* look = GetLook(quality);
    return look ? look->color : Color{0, 0, 0, 0};
}

// ---- Kinds

bool XwItemDataMgr::IsExpendItem(int id) {
    return IsOneOf(GetItemType(id), Kind::E_BATTLE_EXPEND, Kind::E_CHEST, Kind::E_EXP_POTION, Kind::E_FRUIT);
}
bool XwItemDataMgr::IsMaterialType(int id) {
    return IsOneOf(GetItemType(id), Kind::E_DEVELOP_EXPEND, Kind::E_TASK_PROP);
}
bool XwItemDataMgr::IsOtherItem(int id) {
    const int type = GetItemType(id);
    return type && !IsOneOf(type, Kind::E_STUDY_MACHINE, Kind::E_ZCRYSTAL_ITEM, Kind::E_PETBALL) && !IsExpendItem(id) &&
           !IsMaterialType(id);
}
bool XwItemDataMgr::CheckIfCanUse(int type) {
    return IsOneOf(type, Kind::E_CHEST, Kind::E_CONSUMABLE_ITEM, Kind::E_DYNAMIC_CHEST);
}
bool XwItemDataMgr::IsRecoverAssignSkillItem(int id) {
    const auto item = GetLocalItemInfo(id);
    return item && item->m_medicineEffectInfo &&
           item->m_medicineEffectInfo->m_ppCoverType == XwItem::PPRecoverType::E_ONE_SKILL;
}
