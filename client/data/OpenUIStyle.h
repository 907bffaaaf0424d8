// Destinations of buttons, tasks and item sources, for XwUIDataMgr::OpenUI. The large numbers are also the ids of
// features that open at certain player levels. Some entries are only used as such an id.
#pragma once
#include "Enum.h"

// clang-format off
XW_ENUM(OpenUIStyle,
    MAX = -1, OPENUI_ACTIVITY_HAPPLY = 1, OPENUI_EGG_INTEGRAL, OPENUI_EGG_INTEGRALPET,
    OPENUI_BAG, OPENUI_CHAT, OPENUI_FRIENDS, OPENUI_TASKS, OPENUI_SHOP, OPENUI_WELFARE,
    OPENUI_FIRST_GIFT,       // offers for the first purchase of dew
    OPENUI_MYSTERY,          // mystery bags
    OPENUI_PASS,             // the season pass
    OPENUI_REGULARS,         // VIP privileges
    OPENUI_INVITE, OPENUI_LIMITED, OPENUI_THEME, OPENUI_TARGETS, OPENUI_STAGES, OPENUI_TREASURE,
    OPENUI_LAMP, OPENUI_GROUP_BUY,
    OPENUI_RANK_COIN, OPENUI_RANK_DEW, OPENUI_RANK_ALL, // rankings: purchases, spent dew, purchases on all servers
    OPENUI_BOX,              // the possible contents of the given chest
    OPENUI_SPECIES,          // the species that the given item stands for
    OPENUI_NEWCOMER,         // the given creature, which has just joined the player
    OPENUI_MALL_DEW, OPENUI_MALL_GOLD, // pages of the mall
    OPENUI_GET_STAMINA,
    OPENUI_GET_ROOM,         // more room for creatures
    OPENUI_USE_ITEM,         // the choice of the creature that gets the given item
    OPENUI_SHOW_ITEM, OPENUI_SHOW_CREATURE, // shows it to all players
    OPENUI_PLAYER,           // details of the given player
    OPENUI_MOVES,            // the moves of the given species, as seen in fights
    OPENUI_FAMILY,           // the handbook's page about the family of the given species
    OPENUI_RESOLVE,          // releasing creatures for items, but not the given one
    OPENUI_BREAKFAST,        // releasing those that leave the given item, for the creature on the screen
    // Pages of the research window: releasing creatures, merging them, the smith, treasure boxes
    OPENUI_RESEARCH_RELEASE, OPENUI_RESEARCH_ULTRA, OPENUI_RESEARCH_SMITH, OPENUI_RESEARCH_STUDY,
    OPENUI_TRAINING,         // the opponents who can be fought again
    OPENUI_OPPONENT,         // the same window, at the NPC with the given id
    OPENUI_STAIRS,           // the floors of the long stairs
    OPENUI_YARDS,            // the yards of the road museum
    OPENUI_RANKINGS, OPENUI_SIGN_IN, OPENUI_BENCHES,
    OPENUI_FEED,             // feeding creatures
    OPENUI_GUILD_SHOP,       // in the guild's window
    OPENUI_SHOP_SCRAP, OPENUI_SHOP_VIP, OPENUI_SHOP_SAFARI,
    OPENUI_CHESTS,           // the player's chests that may contain the given item
    OPENUI_WORKSHOP,         // makes the given item
    OPENUI_EXCHANGE, OPENUI_MORTAR, OPENUI_STONE_MELTING, OPENUI_ABILITY_STUDY, OPENUI_ABILITY_BREAKING,
    OPENUI_GUILD_WAR_MAP,
    OPENUI_SETTINGS,
    OPENUI_LEVEL_UP,         // what the player's new levels give, unless it was shown already
    OPENUI_HELP_TOO_STRONG,  // signposts for a player who loses fights
    OPENUI_AREA,             // teleports the player to the given area
    OPENUI_TOWN,             // the same for the town that is nearest
    OPENUI_ELF_EXP = 10001,
    OPENUI_ELF_STUDY,
    OPENUI_TX_HE,            // combining ability stones
    OPENUI_TX_JH,            // awakening abilities
    OPENUI_TASK_EVERYDAY, OPENUI_TASK_REWARD, OPENUI_TASK_GULID,
    OPENUI_ELF_NL,           // training a creature's stats
    OPENUI_ELF_GT,           // a creature's individual values
    OPENUI_ELF_XGJS,         // a creature's personality
    OPENUI_ELF_XGCZ,         // changing a creature's personality
    OPENUI_ELF_ZY, OPENUI_ELF_WORDMAP, OPENUI_GETGOLD,
    OPENUI_SHOP_GH,          // the home land's shop
    OPENUI_SHOP_LM,          // the shop of live fights
    OPENUI_SHOP_RY,          // the arena's shop
    OPENUI_GULID_YJ,         // guild research
    OPENUI_GULID_TREES, OPENUI_BUY_HERO,
    OPENUI_BUY_ZQ,           // mounts
    OPENUI_BUY_XZ,           // badges
    OPENUI_ELF_JLJH,         // exchanging creatures
    OPENUI_ELF_JLCZ,         // resetting creatures
    OPENUI_ELF_SGJH,         // exchanging shining creatures
    OPENUI_ELF_XLJ,          // training
    OPENUI_ELF_AWAKE, OPENUI_ELF_ELFENTER,
    OPENUI_ELF_ELFGET,       // the research window, at the page that makes the given item
    OPENUI_ELF_HJDZ,         // the royal match, as OPENUI_ROYAL
    OPENUI_ELF_EVOLUTION,
    OPENUI_ELF_TUPO,         // more stars
    OPENUI_ELF_BREAK, OPENUI_ROLE_POTENCY, OPENUI_ROLE_EQUIP, OPENUI_ROLE_SELECT,
    OPENUI_ELF_TUJIAN,       // the handbook
    OPENUI_ELF_FETTER, OPENUI_WILD_CATCH,

    OPENUI_JDLT = 800200020, // the rings: rooms for fights among players
    OPENUI_MBKT = 800200022, // the treasure hunt
    OPENUI_PET_COMMENT = 800200025, OPENUI_PET_EMBLEM = 800200027,
    OPENUI_DFDJ,             // the peak: three teams of three
    OPENUI_PET_TIANZI,       // knacks of creatures
    OPENUI_HOMELAND = 800200157,
    OPENUI_ACH_TASK = 800300002, OPENUI_DAY_TASK,
    OPENUI_SLC = 800300005,  // the tower
    OPENUI_FOURKINGS,
    OPENUI_DZZX,             // the arena
    OPENUI_LMDS,             // live fights, one against one
    OPENUI_QJJH = 800300010, // exchanging creatures
    OPENUI_EGG = 800300013,
    OPENUI_TAKE,             // sharing a creature
    OPENUI_REWARD_TASK,
    OPENUI_GJZL,             // the long stairs
    OPENUI_GH,               // the guild
    OPENUI_SXDG,             // the road museum: a yard for each day
    OPENUI_TZLT,             // the way to the rings through the challenge hall
    OPENUI_SGJH,             // exchanging shining creatures
    OPENUI_JLZZ,             // making creatures from others
    OPENUI_AREA_TASK,
    OPENUI_SSLQ,             // the lucky wheel
    OPENUI_ROYAL, OPENUI_TEAM_PVE, OPENUI_TEAM_PVP,
    OPENUI_XZDD,             // the royal match that lasts until one player is left
    OPENUI_ANIMALTRIAL,
    OPENUI_JDLS = 800300030, // the balance battle, with borrowed creatures
    OPENUI_SEND_TASK, OPENUI_SAFARI,
    OPENUI_SECRET,           // the roof: levels after the last normal one
    OPENUI_XOASKER,
    OPENUI_JMSH,             // the mine
    OPENUI_JLTX,             // errands for creatures
    OPENUI_BLOCK_SHOP = 800300100, OPENUI_FRUITTREE, OPENUI_SOCIATY_FIGHT,
    OPENUI_GXRANK,           // ranking of contributions to the guild
    OPENUI_DEFEND_GUARDIAN, OPENUI_SPCOATY_TASK,
    OPENUI_LIGHTTOWER,       // the lamps of the long stairs
    OPENUI_REALPVPREWARD = 800300999, OPENUI_SHOP_VIPGift = 999999999);
// clang-format on
