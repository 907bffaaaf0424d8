// Items as they are shown everywhere.
#include "items.h"

#include "KitWidgets.h"
#include "SampleItems.h"
#include "Show.h"
#include "Showcase.h"
#include "XwFunctionOpenWindow.h"
#include "XwItemDataMgr.h"
#include "XwUIItemRewardSlot.h"

namespace {

constexpr int GRASS_BELL = 100200001, VALLEY_BELL = 100200004, STRING = 100600008, JUICE = 100300001, GOLD = 100000001;

XwUIItemBaseSlot& Add(const Ref<KitGrid>& grid, const std::string& caption,
                      const std::string& kind = "Windows/XwItemIcon") {
    const Ref<Object> cell = grid->AddRow("Showcase/CreatureCell");
    cell->GetBelow<KitLabel>()->SetText(caption);
    return *Make(kind, cell)->Get<XwUIItemBaseSlot>();
}

// What the tables have no item for yet.
XwUIItemBaseSlot& AddMadeUp(const Ref<KitGrid>& grid, const std::string& caption, const XwLocalItemInfo& item) {
    XwUIItemBaseSlot& slot = Add(grid, caption);
    slot.Create(item.m_id);
    XwUIItemBaseItem shown = slot.GetItem();
    shown.m_localItem = &item;
    slot.GetIconSetCS()->SetInfo(shown);
    return slot;
}

}  // namespace

SHOWCASE("item-slots", "every kind and state of an item slot") {
    const Ref<KitGrid> grid = show.Window("Showcase/Items")->GetBelow<KitGrid>();
    Add(grid, "一个数").Create({.itemId = GRASS_BELL, .itemCount = 12});
    Add(grid, "很多钱").Create({.itemId = GOLD, .itemCount = 123456789});
    Add(grid, "光是东西").Create(VALLEY_BELL);
    XwUIItemBaseSlot& price = Add(grid, "不够");
    price.Create(JUICE);
    price.SetAmountLabelText("[ff6a5a]1[-]/3");
    price.GreyIconSet(true);
    XwUIItemBaseSlot& named = Add(grid, "");
    named.Create({.itemId = STRING, .itemCount = 1});
    named.HideNameLabel(false);
    XwUIItemBaseSlot& fresh = Add(grid, "新来的");
    fresh.Create({.itemId = JUICE, .itemCount = 3});
    fresh.HideIsNewSprite(false);
    XwUIItemBaseSlot& chosen = Add(grid, "看着的");
    chosen.Create({.itemId = JUICE, .itemCount = 3});
    chosen.Select();

    Add(grid, "空的");
    Add(grid, "锁着的").SetMaskSprite("lock");
    XwUIItemBaseSlot& gray = Add(grid, "灰的");
    gray.Create({.itemId = VALLEY_BELL, .itemCount = 1});
    gray.SetIconToBW(true);
    XwUIItemBaseSlot& reward = Add(grid, "挑中的", "Backpack/UIItemRewardSlot");
    reward.Create({.itemId = STRING, .itemCount = 1});
    KitBox::On(reward.GetObject()).Click();

    static XwLocalItemInfo piece = *XwItemDataMgr::GetLocalItemInfo(VALLEY_BELL), worn = piece;
    piece.m_isPiece = true;
    AddMadeUp(grid, "碎片", piece);
    worn = *XwItemDataMgr::GetLocalItemInfo(STRING);
    worn.m_equipEffectInfo->m_strengtheningGrade = 3;
    worn.m_equipmentStar = 4;
    AddMadeUp(grid, "练过的", worn);
    XwUIItemBaseSlot& gift = Add(grid, "礼物");
    gift.Create({.itemId = STRING, .itemCount = 1});
    gift.GetIconSetCS()->StartEffect(gift.GetItem());
    grid->Layout();
}

SHOWCASE("items", "a bag with something of everything") {
    OwnItems();
    const Ref<KitGrid> grid = show.Window("Showcase/Bag")->GetBelow<KitGrid>();
    grid->Fill<XwUIItemBaseSlot>("Windows/XwItemIcon", XwItemDataMgr::GetPbItemList(),
                                 [](XwUIItemBaseSlot& slot, const ItemPtr& item) {
                                     slot.Create(item);
                                     slot.HideNameLabel(false);
                                 });
}

SHOWCASE("feature-opened", "a feature that has just opened") { XwFunctionOpenWindow::Create(13); }
