// Features that open at a certain player level or are switched by the server: the types in content/world/features.txt.
#pragma once
#include "Enum.h"

// clang-format off
XW_ENUM(SystemType,
    E_TRAINING = 1, E_ACHTASK, E_DAYTASK, E_VNFRIEND, E_HUNTING, E_KING, E_BATTLE_CENTER, E_PVP, E_VNSHOP, E_FIXED_EXCHANGE,
    E_FLICKER_EXCHANGE, E_WONDER_EXCHANGE, E_VN_CAPSULE_EGG, E_HALFWAY_TOWER,
    E_BOUNTY_MISSION, E_CHAMPION_ROAD, E_GUILD, E_DAOGUANG_ID, E_SHARE_CREATURE, E_SHINNING_EXCHANGE, E_FETTER,
    E_CHALLENGE_HALL, E_PET_COMING_ID, E_HUANGJIA_ID, E_DOUBLE_DUP, E_SHINING_CREATURES, E_MAKE_CREATURES,
    E_Infinite, E_AREA_TASKS = 28, E_FETTER_NEW, E_TEAM_PVP, E_LAST_STANDING, E_OLD_DOOR, E_BALANCE_BATTLE,
    E_SEND_TASKS, E_CHARACTER_SKILL_BTN, E_CHARACTER_BREAK_BTN, E_CHARACTER_UPGRADE_BTN, E_CHARACTER_AWAKE_BTN,
    E_CHARACTER_ABILITY_BTN, E_System_CityHegemony, E_System_Badge, E_System_Evolution, E_System_RankList, E_System_Potency,
    E_System_CarryEquipment, E_System_Personality, E_System_StudyMachine, E_System_Reset, E_System_Equipment,
    E_System_Handbook, E_System_Role, E_System_Guide, E_System_EffortValue, E_System_Mount,
    E_System_HomeLand = 57, E_System_PetStone, E_ROOF = 60, E_QUIZ, E_SHAFTS, E_ERRANDS, E_ULTRA_SYNTHESIS, E_INTIMACY,
    E_MAX, E_EMBLEMS = 66, E_PEAK_PVP, E_KNACKS,
    E_BASTION = 1001, E_SMITHY, E_SCHOOL, E_ARENA, E_TEMPLE, E_MSHOP, E_MINE, E_TREASURE_HUNT = 1007, E_TRADE, E_TOWER,
    E_PLAYER = 2001, E_RINGS = 2001, E_PACKSACK = 2003, E_FRIEND = 2005, E_SHOP = 2007, E_TASK, E_SPEEDUP = 3001,
    E_DOUBLE_SPEED, E_THREE_SPEED, E_DARGON = 4001, E_START, E_PLUNDER_WAR);
// clang-format on
