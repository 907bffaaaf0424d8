// The places that a button, a task or an item source can lead to; XwUIDataMgr::OpenUI goes there. The large numbers are
// also the ids of the systems that open with the player's level. Places without a comment say what they are, and some
// are only such an id.
#pragma once
#include "Enum.h"

// clang-format off
XW_ENUM(OpenUIStyle,
    MAX = -1, OPENUI_ACTIVITY_HAPPLY = 1, OPENUI_EGG_INTEGRAL, OPENUI_EGG_INTEGRALPET,
    OPENUI_BAG, OPENUI_CHAT, OPENUI_FRIENDS, OPENUI_TASKS, OPENUI_SHOP, OPENUI_WELFARE,
    OPENUI_FIRST_GIFT,       // for who buys dewdrops for the first time
    OPENUI_MYSTERY,          // bags that nobody knows the inside of
    OPENUI_PASS,             // the season's steps
    OPENUI_REGULARS,         // what regular guests get
    OPENUI_INVITE, OPENUI_LIMITED, OPENUI_THEME, OPENUI_TARGETS, OPENUI_STAGES, OPENUI_TREASURE,
    OPENUI_LAMP, OPENUI_GROUP_BUY,
    OPENUI_RANK_COIN, OPENUI_RANK_DEW, OPENUI_RANK_ALL, // who has bought, spent, and bought anywhere
    OPENUI_ELF_EXP = 10001,
    OPENUI_ELF_STUDY,
    OPENUI_TX_HE,            // ability stones, put together
    OPENUI_TX_JH,            // abilities, woken
    OPENUI_TASK_EVERYDAY, OPENUI_TASK_REWARD, OPENUI_TASK_GULID,
    OPENUI_ELF_NL,           // a creature's strength
    OPENUI_ELF_GT,           // what it was born with
    OPENUI_ELF_XGJS,         // its personality
    OPENUI_ELF_XGCZ,         // its personality, changed
    OPENUI_ELF_ZY, OPENUI_ELF_WORDMAP, OPENUI_GETGOLD,
    OPENUI_SHOP_GH,          // the guild's shop
    OPENUI_SHOP_LM,          // the live matches' shop
    OPENUI_SHOP_RY,          // the arena's shop
    OPENUI_GULID_YJ,         // the guild's study
    OPENUI_GULID_TREES, OPENUI_BUY_HERO,
    OPENUI_BUY_ZQ,           // mounts
    OPENUI_BUY_XZ,           // badges
    OPENUI_ELF_JLJH,         // creatures, swapped
    OPENUI_ELF_JLCZ,         // creatures, begun anew
    OPENUI_ELF_SGJH,         // bright creatures, swapped
    OPENUI_ELF_XLJ,          // training
    OPENUI_ELF_AWAKE, OPENUI_ELF_ELFENTER, OPENUI_ELF_ELFGET,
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
    OPENUI_PET_TIANZI,       // talents of creatures
    OPENUI_HOMELAND = 800200157,
    OPENUI_ACH_TASK = 800300002, OPENUI_DAY_TASK,
    OPENUI_SLC = 800300005,  // the tower
    OPENUI_FOURKINGS,
    OPENUI_DZZX,             // the arena
    OPENUI_LMDS,             // live matches, one against one
    OPENUI_QJJH = 800300010, // creatures, swapped
    OPENUI_EGG = 800300013, OPENUI_TAKE, OPENUI_REWARD_TASK,
    OPENUI_GJZL,             // the champion's road
    OPENUI_GH,               // the guild
    OPENUI_SXDG,             // the road museum: a gym for each element
    OPENUI_TZLT,             // the way to the rings through the challenge hall
    OPENUI_SGJH,             // bright creatures, swapped
    OPENUI_JLZZ,             // creatures, made from others
    OPENUI_AREA_TASK,
    OPENUI_SSLQ,             // the lucky wheel
    OPENUI_ROYAL, OPENUI_TEAM_PVE, OPENUI_TEAM_PVP,
    OPENUI_XZDD,             // the royal match until nobody is left
    OPENUI_ANIMALTRIAL,
    OPENUI_JDLS = 800300030, // the balance battle, with lent creatures
    OPENUI_SEND_TASK, OPENUI_SAFARI, OPENUI_SECRET, OPENUI_XOASKER,
    OPENUI_JMSH,             // the crystals to be defended
    OPENUI_JLTX,             // errands for creatures
    OPENUI_BLOCK_SHOP = 800300100, OPENUI_FRUITTREE, OPENUI_SOCIATY_FIGHT,
    OPENUI_GXRANK,           // who has done most for the guild
    OPENUI_DEFEND_GUARDIAN, OPENUI_SPCOATY_TASK,
    OPENUI_LIGHTTOWER,       // the lamps of the long stairs
    OPENUI_REALPVPREWARD = 800300999, OPENUI_SHOP_VIPGift = 999999999);
// clang-format on
