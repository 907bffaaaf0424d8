// A bag with 300 stacks of items.
#include "Bench.h"
#include "KitWidgets.h"
#include "Screen.h"
#include "XwItemDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "item_tables.h"

using Mgr = XwItemDataMgr;

namespace {

const std::vector<ItemPtr>& Bag() {
    constexpr size_t FULL = 300;
    if (Mgr::GetPbItemList().size() >= FULL) return Mgr::GetPbItemList();
    TheShow();
    std::vector<ItemMsg> items;  // one stack each
    const auto& rows = Mgr::GetLocalItemList();
    for (size_t i = 0; items.size() < FULL; ++i)
        if (const int id = rows[i % rows.size()].m_id; Mgr::IsBackpackItem(id))
            items.push_back({.itemId = id, .itemCount = 1, .id = int64_t(i) + 1});
    Mgr::UpdatePbItemList(items);
    return Mgr::GetPbItemList();
}

void Fill(const Ref<KitGrid>& grid) {
    grid->Fill<XwUIItemBaseSlot>("Windows/XwItemIcon", Bag(),
                                 [](XwUIItemBaseSlot& slot, const ItemPtr& item) { slot.Create(item); });
}
Ref<KitGrid> List() {
    Bag();
    static const Ref<KitGrid> grid = TheShow().Window("Showcase/Bag")->GetBelow<KitGrid>();
    Fill(grid);
    Engine::Frame(1.0f / 60);
    return grid;
}

}  // namespace

MEASURE("items: a frame that refills 300 slots", 16) {
    return {[grid = List()] {
        Fill(grid);
        Engine::Frame(1.0f / 60);
    }};
}
MEASURE("items: changing one while 300 are shown", 1) {
    List();
    return {[] {
        ItemMsg changed = *Bag()[0];
        changed.itemCount = 3 - changed.itemCount;
        Mgr::UpdatePbItemList({changed});
    }};
}
MEASURE("items: a frame while scrolling 300 slots", 16) {
    return {[list = List()->GetObject().GetAbove<KitScroll>()] {
        static int s_frame = 0;
        list->SetProgress(float(++s_frame % 200) / 200);
        Engine::Frame(1.0f / 60);
    }};
}
