// The player's own data: level, currencies, name. Replies update it, and events announce the changes. It is released on
// the way back to the login screen.
//
//     if (XwPlayer::Instance->m_lv >= 10) ...
//     Messenger::AddListener(XwMacro::CST_UPDATE_CURRENCY, this, &XwCoin::OnCurrency);  // item id, old amount
#pragma once
#include <string>
#include <vector>

#include "RowPtr.h"
#include "XwSingleton.h"
#include "set_dew.h"
#include "vip.h"

class XwPlayer : public XwSingleton<XwPlayer> {
public:
    PlayerId m_id;
    std::string m_name = "PlayerXX";
    std::string m_portrait, m_avatarName;  // name of a sprite; model name of the avatar
    int m_lv = 0, m_currExp = 0;           // experience within the current level
    int m_announcedLv = 0;                 // the player has been shown the rewards up to this level
    int m_gold = 0, m_crystal = 0;         // m_crystal is dew
    int m_ap = 0, m_tired = 0;             // action points, stamina
    int m_guildAY = 0, m_guildGx = 0, m_pvpBook = 0, m_realPvpMedal = 0, m_friendShip = 0, m_homeLandCoin = 0,
        m_safariCoin = 0;
    int m_cityOre = 0, m_honorEle = 0, m_starClastic = 0, m_lostKey = 0, m_shinningRoll = 0, m_supplication = 0;
    int m_integral = 0, m_niudanQuan = 0, m_treasureCoin = 0;
    int m_characterCapacity = 0;
    int m_iconFrame = 1;  // frame of the portrait
    GetVipInfoSC m_vipInfo;
    ZCrystallistSC m_zCrystalInfoList;
    std::string m_guildName;
    int64_t m_createTime = 0;  // as sent by the server
    SpeciesId m_petId;         // of the creature that follows on the map
    int m_mountPetId = 0;      // the mount

    int GetVipLv() const { return m_vipInfo.vipLv; }
    PlayerId GetId() const { return m_id; }
    std::string GetPortrait() const;   // name of a sprite
    bool IsEnoughTiredTrigVN() const;  // whether the stamina is enough for a wild encounter
    PlayerInfoVerify CreatePlayerInfoVerify() const;

    // Set dew by colour and slot; null if there is none.
    std::vector<const ZCrystalInfo*> GetAllZCrystalInfo() const;
    const rec::List<ZCrystalInfo>* GetZCrystalByType(int type) const;
    RowPtr<ZCrystalInfo> GetZCrystalInfoBtyID(int type, int pos) const;

    void SetPlayerData(const PlayerSC& data);
    void UpdatePlayerData(const std::vector<ItemMsg>& items);  // applies the currencies in the list
    void SetVipInfo(const GetVipInfoSC& info);
    void SetVipInfo(const PrepaidSC& recharge);
    void SetGuildInfo(const AllianceInfo& info);
    void LevelUp(int exp);              // adds experience
    int GetCurrency(int itemId) const;  // amount of a currency; 0 for other items
    void SetAp(int ap);
    void AddAp(int ap) { SetAp(m_ap + ap); }

    static inline std::string m_staAccountName;  // as sent by the login server
};
