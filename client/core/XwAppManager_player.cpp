// What the player owns: purse, items, creatures, line-ups, mounts.
#include "HttpMgr.h"
#include "OnReply.h"
#include "Scenes.h"
#include "Texts.h"
#include "XwAndroidSdkMgr.h"
#include "XwAppManager.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterRecoverData.h"
#include "XwComeResourceWindow.h"
#include "XwFetterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwQueryWindow.h"
#include "XwTaskBadgeDataMgr.h"
#include "XwTeamsData.h"
#include "backpack_and_item_use.h"
#include "battle_common.h"
#include "chests_and_item_exchange.h"
#include "creature.h"
#include "creature_growth.h"
#include "gold_month_card_stamina_purchases.h"
#include "mounts.h"
#include "payment_orders.h"

namespace {

void Tell(const std::string& text) {
    XwQueryWindow::ShowQueryWindow(Text("TIP"), text, Text("CONFIRM"), "", {}, {}, true);
}

void UpdateItems(const rec::List<ItemMsg>& items) {
    XwPlayer::Instance->UpdatePlayerData(items);  // currencies first: whoever hears of new items may look at the purse
    XwItemDataMgr::Instance->UpdatePbItemList(items);
    XwCharacterDataMgr::Instance->ProcessCharacterSummonList();
}

void OnItemsChanged(const UpdataItemMsgSC& reply) {
    UpdateItems(reply.itemList);
    if (reply.showType != 0 || Scenes::GetActiveName() == "Battle") return;
    for (const ItemMsg& item : reply.itemList)
        if (item.itemCount >= 1)
            XwComeResourceWindow::AddTipContent(
                Format("{0} {1}", XwItemDataMgr::GetItemNameByQuality(item.itemId), item.itemCount), item.itemId);
}

}  // namespace

// clang-format off
void XwAppManager::ListenPlayer() {
    OnReplyFirst(ProtocolId::E_RECHARGE_DIAMOND_MSG_7101, [](const PrepaidSC& recharge) {
        XwPlayer::Instance->SetVipInfo(recharge);
        if (recharge.crystal >= 1) Tell(Text("CHARGING_SUCC_TIP_2", recharge.crystal));
        XwAndroidSdkMgr::SdkOnPurchaseSucc(recharge.crystal);
    });
    OnReplyFirst(ProtocolId::E_RECHARGE_MONTHCARD_MSG_7105, [](const BugMonthCardCS& card) {
        if (card.type >= 0 && card.type <= 2) Tell(Text("CHARGING_MONTH_CARD_TIP_" + std::to_string(card.type + 1)));
    }, QUIET);
    OnReplyFirst(ProtocolId::E_RECHARGE_Vip_MSG_7401, [](const GetVipInfoSC& info) {
        XwPlayer::Instance->SetVipInfo(info);
        if (std::exchange(m_self->isFirstEnterGame, false)) XwAndroidSdkMgr::SdkSubmitExtendData();
    }, QUIET);

    OnReplyFirst(ProtocolId::E_GET_BACKPACK_7001, [](const GetBackpackSC& reply) { UpdateItems(reply.itemList); });
    OnReplyFirst(ProtocolId::E_UPDATE_BACKPACK_7002, &OnItemsChanged);
    OnReplyFirst(ProtocolId::E_DYNAMIC_CHEST_LIST_7005, [](const ChestListSC& chests) {
        XwItemDataMgr::Instance->UpdateDynamicChestList(chests);
    });
    OnReplyFirst(ProtocolId::E_GET_ZCRYSTAL_DATA_251143, [](ZCrystallistSC crystals) {
        XwPlayer::Instance->m_zCrystalInfoList = std::move(crystals);
    }, QUIET);

    OnReplyFirst(ProtocolId::E_GET_CHARACTER_LIST_1401, [](const GetCardsSC& reply) {
        XwCharacterDataMgr::Instance->SetPbCharacterList(reply.cards);
    });
    OnReplyFirst(ProtocolId::E_FETTER_UPDATE_CHARACTER_LIST_251108, [](const GetCardsSC& reply) {
        XwCharacterDataMgr::Instance->UpdateCardByFetter(reply.cards);
    });
    OnReplyFirst(ProtocolId::E_FETTER_INTIMACY_1431, &XwCharacterDataMgr::UpdateFetterIntimacyList, QUIET);
    OnReplyFirst(ProtocolId::E_CHARACTER_RENAME_1424, [](const CardChangeNameSC& reply) {
        if (const CardPtr card = XwCharacterDataMgr::GetPbCard(reply.cardId)) card->name = reply.name;
    });
    OnReplyFirst(ProtocolId::E_CHARACTER_DATA_1400, &XwCharacterRecoverData::SetUseReciverTimes);
    OnReplyFirst(ProtocolId::E_FETTER_ALL_CARD_SC, [](VorldexAllCardIdSC cards) {
        XwFetterDataMgr::Instance->m_allFetterCards = std::move(cards);
    }, QUIET);
    OnReplyFirst(ProtocolId::E_GET_BADGE_INFO_2400, &XwTaskBadgeDataMgr::GetBadgeDataInfo);
    OnReplyFirst(ProtocolId::E_CHARACTER_TITLE_INFO,
                 [](const TitleInfoSyncS& titles) { XwPersonalityDataMgr::Instance->m_titles = titles; });

    OnReplyFirst(ProtocolId::E_GET_FORMATIONS_1501, &XwTeamsData::SetTeams, QUIET);
    OnReplyFirst(ProtocolId::E_UPDATE_FORMATION_1502, &XwTeamsData::UpdateAllRealData);

    OnReplyFirst(ProtocolId::E_MOUNT_GET_ALL_INFO_1440, [](const MountListSC& reply) {
        XwPersonalityDataMgr::UpdateMountServerData(reply.mounts);
    }, QUIET);
    OnReplyFirst(ProtocolId::E_MOUNT_RED_POINT_1444, [](const MountRedPointSC& reply) {
        XwPersonalityDataMgr::AddMountRedPoint(reply.mountId);
    }, QUIET);
}
// clang-format on
