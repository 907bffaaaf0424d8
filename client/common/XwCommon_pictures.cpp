#include "KitWidgets.h"
#include "Template.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwAtlasResMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCommon.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "drop_tables.h"
#include "item_tables.h"
#include "player_account.h"

namespace {

std::vector<ItemMsg> ItemsOf(const XwLocalItemDrop& drop) {
    std::vector<ItemMsg> items;
    for (const auto& entry : drop.m_dropInfoList)
        items.push_back({.itemId = entry.m_itemId, .itemCount = entry.m_amount});
    return items;
}

bool ShowsCreature(const XwLocalItemInfo& item) {
    return item.m_bookType > 0 || item.m_type == XwItem::ItemType::E_CHARACTER_PIECE ||
           item.m_type == XwItem::ItemType::E_CARD || item.m_type == XwItem::ItemType::E_CONTRACT ||
           item.m_type == XwItem::ItemType::E_REIN;
}

}  // namespace

// The parent or a sibling of the picture, named Portrait, shows the frame that the player has chosen.
void XwCommon::ShowPortrait(const Ref<KitSprite>& sprite, const PlayerInfo& player) {
    ShowPortrait(sprite, player.iconUrl);
    const Ref<Object> parent = sprite ? sprite->GetObject().GetParent() : Ref<Object>();
    const Ref<Object> frame = parent && parent->GetName() != "Portrait" ? parent->Find("Portrait") : parent;
    if (frame) ShowFrame(frame->Get<KitSprite>(), player.iconFrame);
}
void XwCommon::ShowFrame(const Ref<KitSprite>& sprite, int frame) {
    if (sprite)
        sprite->SetSpriteName(frame > 1 && frame <= 4 ? "portrait_frame_" + std::to_string(frame) : "portrait_frame");
}

void XwCommon::ShowPortrait(const Ref<KitSprite>& sprite, const std::string& iconUrl) {
    const std::string name = XwAppManager::IsApCheck() ? XwAppManager::GetReviewPortrait() : iconUrl;
    if (sprite && !name.empty() && name != "0") sprite->SetSprite(XwAtlasResMgr::GetCharacterPortraitAtlas(name), name);
}

void XwCommon::ShowCreature(const Ref<KitSprite>& sprite, SpeciesId cardId) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(cardId);
    if (sprite && species)
        sprite->SetSprite(XwAtlasResMgr::GetCharacterPortraitAtlas(species->m_modelName), species->m_modelName);
}

void XwCommon::ShowItem(const Ref<KitSprite>& sprite, int itemId) {
    const auto item = XwItemDataMgr::GetLocalItemInfo(itemId);
    if (!sprite || !item) return;
    if (ShowsCreature(*item)) return ShowCreature(sprite, SpeciesId(item->m_iconName));
    sprite->SetSprite(XwAtlasResMgr::GetItemAtlas(), std::to_string(item->m_iconName > 0 ? item->m_iconName : itemId));
}

void XwCommon::ShowQuality(const Ref<KitSprite>& frame, int quality) {
    if (frame) frame->SetSprite("Common", "slot_" + std::to_string(std::clamp(quality, 1, 6)));
}

void XwCommon::ShowElement(const Ref<KitSprite>& badge, int element) {
    if (badge) badge->SetSprite("Signs", "element_type_" + std::to_string(element));
}

void XwCommon::SetStarIcons(int starLv, const Ref<Object>& parent, bool awakeAgain) {
    constexpr int MAX_STARS = 10;  // limits wrong numbers from the server
    if (!parent) return;
    for (int i = 0; i < std::min(starLv, MAX_STARS); ++i) {
        const Ref<Object> star = Make("Characters/StarSprite", parent);
        star->SetName("Star" + std::to_string(i));
        star->Get<KitSprite>()->SetSpriteName(awakeAgain ? "star_08" : "star_07");
    }
    if (const auto grid = parent->Get<KitGrid>()) grid->Layout();
}

Ref<Object> XwCommon::CreateAwardIcon(const Ref<Object>& parent, int itemId, int itemCount) {
    const auto slot = XwUIItemBaseSlot::Create({.itemId = itemId, .itemCount = itemCount}, parent);
    return slot ? slot->GetObject() : Ref<Object>();
}

void XwCommon::ShowRewards(const Ref<KitGrid>& grid, const std::vector<ItemMsg>& items, float itemScale,
                           bool isShowBottom) {
    if (!grid) return;
    grid->DestroyChildren();
    for (const ItemMsg& item : items) {
        const auto slot = XwUIItemBaseSlot::Create(item, grid);
        slot->GetObject().SetLocalScale(itemScale);
        slot->HideNameLabel(!isShowBottom);
    }
    grid->Layout();
}

void XwCommon::CreateRewardItem(int dropId, const Ref<KitGrid>& rewardGrid, float itemScale, bool isShowBottom) {
    if (const auto drop = XwItemDataMgr::GetDropInfo(dropId))
        ShowRewards(rewardGrid, ItemsOf(*drop), itemScale, isShowBottom);
}

Ref<Object> XwCommon::CreateAwardView(int dropId, int iconWidth, int type, const Ref<Object>& parent) {
    Object& view = Object::Create("awardView", parent);
    const auto drop = XwItemDataMgr::GetDropInfo(dropId);
    if (!drop) return view;
    const std::vector<ItemMsg> items = ItemsOf(*drop);
    float place = type == 0 ? 0.5f - float(items.size()) / 2 : 0.5f;
    for (const ItemMsg& item : items) {
        const Ref<Object> icon = CreateAwardIcon(view, item.itemId, item.itemCount);
        icon->SetLocalPosition({place++ * float(iconWidth), 0});
    }
    return view;
}
