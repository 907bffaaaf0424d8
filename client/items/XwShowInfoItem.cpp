#include "XwShowInfoItem.h"

#include "ItemSource.h"
#include "OpenUIStyle.h"
#include "SystemType.h"
#include "WindowKit.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwInstanceDataMgr.h"
#include "XwSceneDataMgr.h"
#include "XwUIDataMgr.h"
#include "npc_tables.h"

XW_COMPONENT(XwShowInfoItem)

namespace {

using enum ItemSource;
using enum OpenUIStyle;
using enum SystemType;

struct Feature {
    ItemSource source;
    const char *name, *icon;
    int system;  // SystemType that must be open; 0 if none
    OpenUIStyle place{};
};
constexpr Feature FEATURES[] = {
    {MASTERS, "RAID_TITLE", "crown", E_KING, OPENUI_FOURKINGS},
    {SUMMON_HALL, "CAPSULE_EGG", "bell", E_VN_CAPSULE_EGG, OPENUI_EGG},
    {LONG_STAIRS, "TOWER_TITLE", "arrow_up", E_CHAMPION_ROAD, OPENUI_STAIRS},
    {ROAD_MUSEUM, "ROAD_MUSEUM_TITLE", "medal_2", 0, OPENUI_SXDG},
    {RARE_CREATURES, "SUPER_PET_COMING", "star", 0},
    {ARENA, "ARENA_TITLE", "medal_1", E_BATTLE_CENTER, OPENUI_DZZX},
    {LIVE_FIGHTS, "REAL_PVP_TITLE", "medal_3", E_PVP, OPENUI_LMDS},
    {SHOP, "SHOP", "coin", E_VNSHOP, OPENUI_SHOP},
    {CHESTS, "BACKPACK_CHEST_GET", "unlock", 0, OPENUI_CHESTS},
    {TEAMS, "DUP_BATTLE_NAME", "person", 0, OPENUI_TEAM_PVE},
    {FIGHTS, "PVE_TITLE", "flag", 0, OPENUI_TRAINING},
    {GUILD, "HUD_GUILD", "pin", E_GUILD, OPENUI_GH},
    {TRAVELLER_SHOP, "RISKER_SHOP", "coin", E_VNSHOP, OPENUI_SHOP},
    {VIP_SHOP, "VIP_SHOP", "dew", E_VNSHOP, OPENUI_SHOP_VIP},
    {ARENA_SHOP, "HONOR_SHOP", "coin", E_VNSHOP, OPENUI_SHOP_RY},
    {LIVE_FIGHT_SHOP, "REAL_PVP_SHOP", "coin", E_VNSHOP, OPENUI_SHOP_LM},
    {OLD_DOOR, "OLD_DOOR", "swap", E_OLD_DOOR, OPENUI_ANIMALTRIAL},
    {VALLEY_FOR_TWO, "DUP_BATTLE_NAME", "person", E_DOUBLE_DUP, OPENUI_TEAM_PVE},
    {DAILY_TASKS, "TASK_DAILY", "book", E_DAYTASK, OPENUI_TASK_EVERYDAY},
    {NOTICE_BOARD, "TASK_REWARD", "book", E_BOUNTY_MISSION, OPENUI_TASK_REWARD},
    {EXCHANGE, "ExChange_Title", "swap", 0, OPENUI_EXCHANGE},
    {TALL_GRASS, "GET_FIE", "pin", 0, OPENUI_WILD_CATCH},
    {ERRANDS, "SEND_TASK_TITLE", "hud_run", E_ERRANDS, OPENUI_SEND_TASK},
    {RESEARCH, "RESEARCH_TITLE", "unlock", 0, OPENUI_ELF_ELFGET},
    {SCRAP_SHOP, "WILD_SHOP", "coin", E_VNSHOP, OPENUI_SHOP_SCRAP},
    {SET_DEW_MORTAR, "ZCRYSTAL_MORTAR", "dew", 0, OPENUI_MORTAR},
    {MINE, "MINE_TITLE", "strength", E_SHAFTS, OPENUI_JMSH},
    {SIGN_IN, "HUD_SIGN_IN", "book", 0, OPENUI_SIGN_IN},
    {ABILITY_STONES, "STONE_MAKE", "swap", 0, OPENUI_TX_HE},
    {STONE_MELTING, "PET_STONE_SMELT", "swap", E_System_PetStone, OPENUI_STONE_MELTING},
    {PATCHES, "EMBLEM_GET", "plus", E_EMBLEMS, OPENUI_FEED},
    {CATCHING_ZONE_SHOP, "SAFARI_SHOP", "coin", E_HUNTING, OPENUI_SHOP_SAFARI},
    {PEDLAR, "HUD_MYSTIC_SHOP", "coin", 0, OPENUI_BLOCK_SHOP},
    {HOME_LAND, "HUD_HOME", "hud_home", E_System_HomeLand, OPENUI_HOMELAND},
    {FRIENDS, "HUD_FRIENDS", "person", E_VNFRIEND, OPENUI_FRIENDS},
    {LAMP_SHOP, "HUD_LAMP_SHOP", "coin", 0, OPENUI_LAMP},
    {TREASURE_HUNT, "TREASURE_HUNT", "pin", E_TREASURE_HUNT, OPENUI_MBKT},
    {AREA_TASKS, "TASK_CITY", "book", E_AREA_TASKS, OPENUI_AREA_TASK},
    {CATCHING_ZONE, "SAFARI_TITLE", "flag", E_HUNTING, OPENUI_SAFARI},
    {WORKSHOP, "COMPOUND_SPACE", "swap", 0, OPENUI_WORKSHOP},
    {TILE_SHOP, "TILE_SHOP", "coin", E_System_HomeLand, OPENUI_SHOP_GH},
    {EVENTS, "HUD_EVENTS", "star", 0, OPENUI_ACTIVITY_HAPPLY},
    {ABILITY_STUDY, "STONE_STUDY", "strength", 0, OPENUI_ABILITY_STUDY},
    {ABILITY_BREAKING, "STONE_BREAK", "swap", 0, OPENUI_ABILITY_BREAKING},
};

const Feature* GetFeature(int source) {
    const auto found = std::ranges::find(FEATURES, source, &Feature::source);
    return found == std::end(FEATURES) ? nullptr : found;
}

}  // namespace

void XwShowInfoItem::Create(int source, int itemId) {
    m_source = source;
    m_itemId = itemId;
    if (const Feature* feature = GetFeature(source)) {
        m_areaIcon->SetSpriteName(feature->icon);
        m_areaNameLabel->SetText(Text(feature->name));
    } else if (const auto npc = XwSceneDataMgr::GetNpcInfo(source)) {
        XwCommon::ShowPortrait(m_portrait, npc->m_NpcResName);
        m_areaNameLabel->SetText(npc->m_name);
    }
    SetActive(m_Gray, !GetLock().empty());
}

std::string XwShowInfoItem::GetLock() const {
    const Feature* feature = GetFeature(m_source);
    if (!feature) return XwInstanceDataMgr::IsPassLevel(m_source) ? "" : Text("LOCK_CHAPTER");
    return feature->system ? XwFunctionOpenDataMgr::GetLevelHint(feature->system) : "";
}

void XwShowInfoItem::OnClick() {
    if (const std::string lock = GetLock(); !lock.empty()) return XwPopupWindow::ShowPopupWindow(lock);
    const Feature* feature = GetFeature(m_source);
    Messenger::Broadcast(XwMacro::CloseBack_Compound);  // closes windows that would cover the destination
    if (feature) XwUIDataMgr::OpenUI(feature->place, m_itemId);
    else XwUIDataMgr::OpenUI(OPENUI_OPPONENT, m_source);
}
