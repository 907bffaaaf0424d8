// Where items come from: the values of m_droppingLevelList. tools/pack/economy.txt says which items come from which
// source, client/items/XwShowInfoItem.cpp where each of them leads the player. Other values are NPCs who give the item.
#pragma once
#include "Enum.h"

// clang-format off
XW_ENUM(ItemSource,
    MASTERS = 400000001, SUMMON_HALL, LONG_STAIRS, ROAD_MUSEUM, RARE_CREATURES, ARENA, LIVE_FIGHTS, SHOP, CHESTS,
    TEAMS, FIGHTS, GUILD, TRAVELLER_SHOP = 400000014, VIP_SHOP, ARENA_SHOP, LIVE_FIGHT_SHOP, OLD_DOOR, VALLEY_FOR_TWO,
    DAILY_TASKS, NOTICE_BOARD, EXCHANGE, TALL_GRASS, ERRANDS, RESEARCH, SCRAP_SHOP, SET_DEW_MORTAR, MINE, SIGN_IN,
    ABILITY_STONES, STONE_MELTING, PATCHES, CATCHING_ZONE_SHOP, PEDLAR, HOME_LAND, FRIENDS, LAMP_SHOP, TREASURE_HUNT,
    AREA_TASKS, CATCHING_ZONE, WORKSHOP, TILE_SHOP, EVENTS, ABILITY_STUDY, ABILITY_BREAKING);
// clang-format on
