// Names and numbers that several features share. Other item ids are in XwItem.h.
#pragma once

// clang-format off
struct XwGlobalConst {
    using Name = const char*;

    // Named UIs, which XwUISystem opens
    static constexpr Name
        UI_NAME_SHOP = "XwShop", UI_NAME_REGNMGR = "XwRegn", UI_NAME_ACTIVITYING = "XwActivityIng", UI_NAME_RESEARCH = "XwResearch";

    enum : int { UI_ITEM_ID_GOLD = 100000001 };

    // Settings on the device
    static constexpr Name
        CST_CARDS_SORT_TYPE = "CardsSortType",        // int: the last chosen order of creature lists
        MOBA_PLYER_PHONENUMBER = "plyerPhoneNumber";  // text

    // Unused: no source mentions these, but they are part of the game's design.

    // Named UIs and other templates in Windows/
    static constexpr Name
        UI_DIR_PREFABS = "Windows/",
        UI_NAME_TIP = "XwTip", UI_NAME_TIPNEW = "XwTipNew", UI_NAME_UISYSTEM = "XwUISystem", UI_NAME_CARDITEM = "XwCardItem",
        UI_NAME_SCROLLVIEWVERTICAL = "XwScrollViewVertical", UI_NAME_SCROLLVIEWHORIZONTAL = "XwScrollViewHorizontal",
        UI_NAME_XwSCROLVIEWY = "XwScrollViewY", UI_NAME_XwSCROLVIEWY_TX = "XwScrollViewY_TX", UI_NAME_XwSCROLVIEWX = "XwScrollViewX",
        UI_NAME_XwITEMICON = "XwItemIcon", UI_NAME_XwCALLION = "XwCallIcon", UI_NAME_XwREDTIP = "XwRedTip", UI_NAME_XwRULE = "XwRule",
        UI_NAME_SHOPSUBKEY = "XwShopSubkey", UI_NAME_SHOPSUBKEYNEW = "XwShopSubkeyNew",
        UI_NAME_XwSHOPVIPTIP = "XwShopVipTip", UI_NAME_XwSHOPVIPTIPSUB = "XwShopVipSub",
        UI_NAME_LOTTERYRESULT = "XwLotteryResult", UI_NAME_LOTTERYRESULTICON = "XwLotteryResultIcon", UI_NAME_LOTTERYSUBKEY = "XwLotterySubkey",
        UI_NAME_XwLOTTERYLOOK = "XwLotteryLook", UI_NAME_XwLOTTERYLOOKICON = "XwLotteryLookIcon", UI_NAME_XwLOTTERYLOOKICON1 = "XwLotteryLookIcon1",
        UI_NAME_REGNMGRSUBKEY = "XwRegnSubkey",
        UI_NAME_MAILBOX = "XwMailbox", UI_NAME_MAILBOXSUBKEY = "XwMailboxSubkey", UI_NAME_MAILBOXITEMICON = "XwMailboxItemIcon",
        UI_NAME_MAILBOXATTACK = "XwMailboxAttack", UI_NAME_XwMAILATTACKCITY = "XwMailboxAttackCity",
        UI_NAME_LIGHTTOWER = "XwLightTower", UI_NAME_LIGHTTEMPLE = "XwLightTemple", UI_NAME_LIGHTTEMPLEICON = "XwLightTempleIcon",
        UI_NAME_ACTIVITY = "XwEnterWinPVE", UI_NAME_ACTIVITYPVP = "XwEnterWinPVP", UI_NAME_ACTIVITYENTER = "XwActivityEnter",
        UI_NAME_ACTIVITYLV = "XwActivityLv", UI_NAME_ACTIVITYSTART = "XwActivityStart", UI_NAME_ACTIVITYTIP = "XwActivityTip",
        UI_NAME_ACTIVITYINGGET = "XwActivityIngGet", UI_NAME_ACTIVITYINGLIST = "XwActivityIngList",
        UI_NAME_ACTIVITYINGPROGRESS = "XwActivityIngProgresst", UI_NAME_ACTIVITYINGGETSHOW = "XwActivityIngShow",
        UI_NAME_ARENA = "XwArena", UI_NAME_ARENAROLE = "XwArenaRole", UI_NAME_ARENAROLEDETAILED = "XwArenaRoleDetailed",
        UI_NAME_ARENAROLEDETAILED2 = "XwArenaRoleDetailed2", UI_NAME_ARENABATTLERECORD = "XwArenaBattleRecord",
        UI_NAME_ARENABATTLEREWARD = "XwArenaReward", UI_NAME_ARENABATTLERECORDSUB = "XwArenaBattleRecordSub",
        UI_NAME_ARENABATTLERECORDSUB_1 = "XwArenaBattleRecordSub_1", UI_NAME_ARENABACHART = "XwArenaChart", UI_NAME_ARENABACHARTSUB = "XwArenaChartSub",
        UI_NAME_ARENARECORD = "XwArenaRecord", UI_NAME_ARENARECORDSUB = "XwArenaRecordSub",
        UI_NAME_XwSTAR = "XwStar", UI_NAME_XwSTARPOS = "XwStarPos", UI_NAME_XwSTARPLV = "XwStarLv", UI_NAME_XwSTARPREWARD = "XwStarReward",
        UI_NAME_XwSERVERSCLECT = "XwServerSelect", UI_NAME_XwSERVERSCLECTSUB = "XwServerSelectSub",
        UI_NAME_XwSERVERSCLECTAGESUB = "XwServerSelectAgeSub", UI_NAME_XwSERVERSCLECTAGELISTSUB = "XwServerSelectListSub",
        UI_NAME_ELFCENTER = "ElfCenter", UI_NAME_ELFCENTERICON = "ElfCenterIcon", UI_NAME_ELFCENTERMAPICON = "ElfCenterMapIcon",
        UI_NAME_ELFCENTERMAPSCROLL = "ElfCenterMapScroll", UI_NAME_ELFCENTERTRAININGICON = "ElfCenterTrainingIcon",
        UI_NAME_FOURKINGS = "XwFourkings", UI_NAME_HUNTWIN = "XwHunt", UI_NAEM_BEASTFIND = "XwBeastDetect", UI_NAME_BEASTCOMPOUND = "XwBeastCompound",
        UI_NAEM_ENTERGAMEUI = "XwEnterGameUI", UI_NAEM_GUILD = "XwGuild", UI_NAEM_GUILDRank = "XwGuildRank", UI_NAEM_GUILDADDLIST = "XwGuildApplication",
        UI_NAEM_GUILDFRUITTER = "XwGuildFruittree", UI_NAEM_GUILDGXRANK = "XwGuildGxRank", UI_NAEM_GUILDPUTPET = "XwGuildPutPet",
        UI_NAEM_GUILDTASK = "XwGuildTask", UI_NAEM_GUILDSTUDY = "XwGuildStudy", UI_NAEM_GUILDSTUDYElf = "XwGuildStudyUpElf",
        UI_NAEM_LUCKWHEEL = "XwluckWheel", UI_NAEM_SHOWELF = "XwShowElf", UI_NAEM_PROPERTY = "XwProperty", UI_NAEM_PROPERTYBREAK = "XwPropertyBreak",
        UI_NAEM_PROPERTYHE = "XwPropertyHe", UI_NAEM_FETTERS = "XwFetters", UI_NAEM_LEARNMACHINE = "XwLearningMachine",
        UI_NAEM_ROYALMATCH = "XwRoyalMatch", UI_NAEM_PVPEXPLAIN = "XwPvpExplain",
        UI_NAEM_RECHARGESHOP = "XwRechargeShop", UI_NAEM_RECHARGERANK = "XwRechargeRank", UI_NAEM_BOXSHOW = "XwBoxShow",
        UI_NAEM_PETSHOW = "XwPetShow", UI_NAEM_DEFENDCRYSTAL = "XwDefendCrystal";
    static constexpr Name UI_DIR_TEXTUREACRIVITY = "Texture/Activity/";

    enum : int {
        // Items
        UI_ITEM_ID_DIAMOND = 100000002, UI_ITEM_ID_SHUIJING = 100400011,
        E_GOLD_NUM = UI_ITEM_ID_GOLD, E_DIAMOND_NUM = UI_ITEM_ID_DIAMOND, E_TF_NUM = 100400024, E_PET_PACK_NUM = 100000006,
        ITEM_GUILA_MU = 100000016, ITEM_GUILA_FEI, ITEM_GUILA_SHI, ITEM_GUILA_GUO,  // the last: guild currency
        E_ITEMSTYLE_ANIMAT = 33, E_ITEMSTYLE_TRAFFIC = 36,
        // Creatures, NPCs, buildings and scenes
        E_PET_OPENANIMATION_CARDID = 170100002,
        ACTIVITY_SLC_NPC_ID = 119900001, ACTIVITY_LMDS_NPC_ID, ACTIVITY_DZZX_NPC_ID, ACTIVITY_SDTW_NPC_ID,
        GULID_FRUITTREE_ID = 110303801, GULID_GXRANK_ID = 110303803, GULID_SHELF_ID, GULID_TASK_ID,
        CJ_GULID_ID = 110010000, CJ_GJZL_ID = 110600005,
        // Limits
        E_USERNAME_NUM = 18, E_PASSWORD_NUM = 16, CST_MAX_ACITIVE_REWARD_COUNT = 20, E_GULID_KJ_MAX_LV = 20, E_PVP_LV = 10,
        // Activities
        E_GET_ACTIVITY_101 = 101, E_GET_ACTIVITY_102, E_GET_ACTIVITY_103, E_GET_ACTIVITY_104, E_GET_ACTIVITY_105,
        E_GET_BACKATTACK_SUCCESS_201 = 201, E_GET_BACKATTACK_FAIL_202,
    };
    static constexpr Name CST_ACTIVITYMGR_DATA = "ActivityMgrData", CST_BACKATTACK_DATA = "BackAttack";

    // Sprites
    static constexpr Name
        STAR_LOCKED_EASY = "Star_Locked_Easy", STAR_OPENED_EASY = "Star_Opened_Easy", STAR_OPENED_NORMAL = "Star_Opened_Normal",
        STAR_OPENED_HARD = "Star_Opened_Hard", STAR_PASSED_EASY = "Star_Passed_Easy", STAR_PASSED_NORMAL = "Star_Passed_Normal",
        STAR_PASSED_HARD = "Star_Passed_Hard",
        LIGHTTEMLE_PETCHOSE = "LightTemple_PetChoose", LIGHTTEMLE_PETDISAPPEAR = "LightTemple_PetDisappear",
        LIGHTTOWER_YELLOW = "TowerYellow", LIGHTTOWER_RED = "TowerRed", LIGHTTOWER_GREEN = "TowerGreen", LIGHTTOWER_BLUE = "TowerBlue",
        LIGHTTOWER_PURPLE = "TowerPurple", LIGHTTOWER_SELECT = "TowerSelect",
        // the pictures of the two currencies are swapped
        SHOP_DIAMOND_1 = "Gold_01", SHOP_DIAMOND_2 = "Gold_02", SHOP_DIAMOND_3 = "Gold_03", SHOP_DIAMOND_4 = "Gold_04",
        SHOP_DIAMOND_5 = "Gold_05", SHOP_DIAMOND_6 = "Gold_06", SHOP_GolD_1 = "Diamond_01", SHOP_GolD_2 = "Diamond_02",
        SHOP_GolD_3 = "Diamond_03", SHOP_GolD_4 = "Diamond_04", SHOP_GolD_5 = "Diamond_05", SHOP_GolD_6 = "Diamond_06";
};

struct XwPerferKeys {
    static constexpr const char* SocalKeyRedPoint = "scoalkey";  // int: if not 0, the friends button has a red dot
    static constexpr const char* IsCheckNo = "Isheck";           // int: 1 exchanges points without asking
};
// clang-format on
