#include "Replies.h"

#include "Format.h"
#include "ShowType.h"
#include "XwBattleDataMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwComeResourceWindow.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "backpack.h"
#include "chests.h"

namespace {

void UpdateItems(const rec::List<ItemMsg>& items) {
    XwPlayer::Instance->UpdatePlayerData(items);  // currencies first: listeners to new items may read them
    XwItemDataMgr::Instance->UpdatePbItemList(items);
    XwCharacterDataMgr::Instance->ProcessCharacterSummonList();
}

void OnItemsChanged(const UpdataItemMsgSC& reply) {
    UpdateItems(reply.itemList);
    const bool isFighting = XwBattleDataMgr::IsInBattleScene();
    if (reply.showType == SHOWN_ELSEWHERE || (reply.showType == SHOW_NOW && isFighting)) return;
    for (const ItemMsg& item : reply.itemList)
        if (item.itemCount >= 1)
            XwComeResourceWindow::AddTipContent(
                Format("{0} {1}", XwItemDataMgr::GetItemNameByQuality(item.itemId), item.itemCount), item.itemId);
}

}  // namespace

REPLIES(items) {
    OnReplyFirst([](const GetBackpackSC& reply) {
        XwItemDataMgr::ClearPbItemList();  // the reply lists all items
        UpdateItems(reply.itemList);
    });
    OnReplyFirst(&OnItemsChanged);
    OnReplyFirst([](const ChestListSC& chests) { XwItemDataMgr::Instance->UpdateDynamicChestList(chests); });
}
