// The player's own record: level, purses, name. Replies fill it; changes are told on the event bus.
#pragma once
#include <string>
#include <vector>

#include "XwSingleton.h"
#include "fetters_abilities_crystals_stones.h"
#include "vip.h"

class XwPlayer : public XwSingleton<XwPlayer> {
public:
    int m_id = 0;
    std::string m_name = "PlayerXX";
    int m_lv = 0, m_currExp = 0;
    int m_gold = 0, m_crystal = 0;  // crystals are the diamonds
    int m_ap = 0, m_tired = 0;      // action points, stamina
    int m_gulidAY = 0, m_gulidGx = 0, m_pvpBook = 0, m_realPvpMedal = 0, m_friendShip = 0, m_homeLandCoin = 0,
        m_safariCoin = 0;
    int m_cityOre = 0, m_honorEle = 0, m_starClastic = 0, m_lostKey = 0, m_shinningRoll = 0, m_supplication = 0;
    int m_integral = 0, m_niudanQuan = 0, m_treasureCoin = 0;
    int m_characterCapacity = 0;
    GetVipInfoSC m_vipInfo;
    ZCrystallistSC m_zCrystalInfoList;
    std::string m_guildName;
    int64_t m_createTime = 0;  // as the server sent it

    int GetVipLv() const { return m_vipInfo.vipLv; }
    int GetId() const;  // another one in scenes that players of several servers share
    std::string GetPortrait() const;
    PlayerInfoVerify CreatePlayerInfoVerify() const;

    void SetPlayerData(const PlayerSC& data);
    void UpdatePlayerData(const std::vector<ItemMsg>& items);  // currencies among them
    void SetVipInfo(const GetVipInfoSC& info);
    void SetVipInfo(const PrepaidSC& recharge);
    void SetGuildInfo(const AllianceInfo& info);
    void SetLv(int lv);
    void LevelUp(int exp);
    void SetAp(int ap);
    void AddAp(int ap);

    static inline std::string m_staAccountName;  // as the login server told it
};
