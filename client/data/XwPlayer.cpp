#include "XwPlayer.h"

#include "Messenger.h"
#include "Settings.h"
#include "XwAppManager.h"
#include "XwItem.h"
#include "XwSingleton.h"
#include "XwUserAccount.h"
#include "XwUserDataMgr.h"
#include "battle_common.h"
#include "guild.h"
#include "payment_orders.h"
#include "player_account.h"
#include "user_data_root.h"

static const Singletons::ResetAtLogin s_reset(XwPlayer::m_staAccountName, Settings::player);

namespace {

using ID = XwItem::ID;

struct Currency {
    int itemId;
    int XwPlayer::*amount;
    bool canBeNegative = false;  // may be negative
};
const Currency s_purses[] = {{ID::E_GOLD, &XwPlayer::m_gold, true},
                             {ID::E_CHARACTER_CAPACITY, &XwPlayer::m_characterCapacity, true},
                             {ID::E_INTEGRAL, &XwPlayer::m_integral, true},
                             {ID::E_NIUDAN_QUAN, &XwPlayer::m_niudanQuan, true},
                             {ID::E_TIRED, &XwPlayer::m_tired},
                             {ID::E_PVP_BOOK, &XwPlayer::m_pvpBook},
                             {ID::E_FRINDSHIP, &XwPlayer::m_friendShip},
                             {ID::E_REAL_PVP_REWARD, &XwPlayer::m_realPvpMedal},
                             {ID::E_STAR_CLASTIC, &XwPlayer::m_starClastic},
                             {ID::E_HOMELAND_COIN, &XwPlayer::m_homeLandCoin},
                             {ID::E_GULID_AY, &XwPlayer::m_guildAY},
                             {ID::E_SHINNING_ROLL, &XwPlayer::m_shinningRoll},
                             {ID::E_SUPPLICATION, &XwPlayer::m_supplication},
                             {ID::E_SAFARI_COIN, &XwPlayer::m_safariCoin},
                             {ID::E_GULID_GX, &XwPlayer::m_guildGx},
                             {ID::E_TREASURE_COIN, &XwPlayer::m_treasureCoin},
                             {ID::E_CITY_ORE, &XwPlayer::m_cityOre},
                             {ID::E_LOST_KEY, &XwPlayer::m_lostKey},
                             {ID::E_HONOR_ELEMENT, &XwPlayer::m_honorEle}};

void Set(int& purse, int amount, int itemId) {
    const int before = std::exchange(purse, amount);
    if (itemId == ID::E_TIRED) Messenger::Broadcast(XwMacro::CST_UPDATE_TIRED);
    else if (itemId != ID::E_LOST_KEY) Messenger::Broadcast(XwMacro::CST_UPDATE_CURRENCY, itemId, before);
}

// At the highest level, the bar is full.
void FillLastLevel(XwPlayer& player) {
    const auto& levels = XwUserDataMgr::m_data->m_expInfoList;
    if (!levels.empty() && player.m_lv >= int(levels.size())) player.m_currExp = levels.back().m_exp;
}

}  // namespace

// ---- Messages of the server

void XwPlayer::SetPlayerData(const PlayerSC& data) {
    // The server sends these and the experience as items.
    for (const Currency& purse : s_purses) this->*purse.amount = 0;
    m_currExp = 0;
    m_id = data.id;
    m_lv = m_announcedLv = data.level;
    FillLastLevel(*this);
    m_name = data.name;
    m_portrait = data.iconId;
    m_iconFrame = data.iconFrameId;
    m_createTime = data.createTime;
    m_guildName = data.allianceName;
    // A friend's server chooses the player ids, so it could fill the settings with keys that contain them.
    Settings::player = XwUserAccount::friendsServer.empty() ? std::to_string(m_id) : "";
}

void XwPlayer::UpdatePlayerData(const std::vector<ItemMsg>& items) {
    for (const ItemMsg& item : items) {
        if (item.itemId == ID::E_CRYSTAL) Set(m_crystal, std::max(item.itemRemain, 0), item.itemId);
        if (item.itemId == ID::E_PLAYER_EXP) LevelUp(item.itemCount);
        const auto purse = std::ranges::find(s_purses, item.itemId, &Currency::itemId);
        if (purse == std::end(s_purses)) continue;
        const int64_t amount = int64_t(this->*purse->amount) + item.itemCount;
        Set(this->*purse->amount, int(std::clamp<int64_t>(amount, purse->canBeNegative ? INT_MIN : 0, INT_MAX)),
            item.itemId);
    }
}

int XwPlayer::GetCurrency(int itemId) const {
    const auto purse = std::ranges::find(s_purses, itemId, &Currency::itemId);
    return purse == std::end(s_purses) ? 0 : this->*purse->amount;
}

void XwPlayer::SetAp(int ap) { Set(m_ap, ap, ID::E_ACTION_POWER); }

void XwPlayer::LevelUp(int exp) {
    const auto& levels = XwUserDataMgr::m_data->m_expInfoList;  // the first row is for level 1 to 2
    const int before = m_lv;
    while (m_lv >= 1 && m_lv < int(levels.size())) {
        const int missing = levels[size_t(m_lv - 1)].m_exp - m_currExp;
        if (exp < missing) {
            m_currExp += exp;
            break;
        }
        exp -= missing;
        m_currExp = 0;
        ++m_lv;
    }
    FillLastLevel(*this);
    Messenger::Broadcast(XwMacro::CST_UPDATE_PLAYER_DATA);
    if (m_lv == before) return;
    Messenger::Broadcast(XwMacro::CST_PLAYER_LEVEL_UP, m_lv);
}

void XwPlayer::SetVipInfo(const GetVipInfoSC& info) {
    m_vipInfo = info;
    Messenger::Broadcast(XwMacro::CST_UPDATE_VIP_LV);
}
void XwPlayer::SetVipInfo(const PrepaidSC& recharge) {
    m_vipInfo.vipLv = recharge.vipLv;
    m_vipInfo.vipNeedCrystal = recharge.vipNeedCrystal;
    m_vipInfo.vipRate = recharge.vipRate;
    Messenger::Broadcast(XwMacro::CST_UPDATE_VIP_LV);
}
void XwPlayer::SetGuildInfo(const AllianceInfo& info) { m_guildName = info.allianceName; }

// ---- Queries

std::string XwPlayer::GetPortrait() const {
    return XwAppManager::IsApCheck() ? XwAppManager::GetReviewPortrait() : m_portrait;
}
bool XwPlayer::IsEnoughTiredTrigVN() const { return XwUserDataMgr::IsEnoughTiredTrigVN(m_tired); }
PlayerInfoVerify XwPlayer::CreatePlayerInfoVerify() const { return {.playerLv = m_lv, .playerVipLv = GetVipLv()}; }

std::vector<const ZCrystalInfo*> XwPlayer::GetAllZCrystalInfo() const {
    std::vector<const ZCrystalInfo*> all;
    for (const ZCrystalListInfo& list : m_zCrystalInfoList.zCrystalLists)
        for (const ZCrystalInfo& crystal : list.crystals) all.push_back(&crystal);
    return all;
}
const rec::List<ZCrystalInfo>* XwPlayer::GetZCrystalByType(int type) const {
    const auto list = FindRow(m_zCrystalInfoList.zCrystalLists, &ZCrystalListInfo::type, type);
    return list ? &list->crystals : nullptr;
}
RowPtr<ZCrystalInfo> XwPlayer::GetZCrystalInfoBtyID(int type, int pos) const {
    const auto* crystals = GetZCrystalByType(type);
    return crystals ? FindRow(*crystals, &ZCrystalInfo::index, pos) : nullptr;
}
