// The events of the game. An event id includes the types of its arguments: listeners and senders with other types don't
// compile.
//     Messenger::AddListener(XwMacro::CST_BATTLE_TURN_START, this, &XwWeather::OnTurnStart);
//     Messenger::Broadcast(XwMacro::CST_BATTLE_TURN_START, turn);
// Enumerations of other classes are passed as int; the comment names them. A line-up is a string of serial ids by
// position, "12,0,34,0,0,0" (Formationinfo.h).
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "AbilityLevelType.h"
#include "CardPtr.h"
#include "CurShopType.h"
#include "Ref.h"
#include "SceneObjInteractType.h"
#include "XwWindowID.h"

template <class... Args>
struct EventId {
    int number;
    const char* name;
};

// clang-format off
enum class LoginDialogType;
enum class SwitchKind;
template <class... Args> class Callback;
struct MsgNode; struct PositionInfo; struct RspMsgCntx; struct Vec3;
class Object; class TitleTypeBtn; class XwAwakeSeleType; class XwBattlePlayerEntity; class XwBelongItem;
class XwBossItem; class XwCharacterEntity; class XwDupItem; class XwFetterListItem; class XwFlickerTypeBtn;
class XwLegendTaskItem; class XwMainTaskItem; class XwSceneNpcInfo; class XwSelectMapItem; class XwSevenTagItem;
class XwTopGradeAttItem; class XwUIBackpackSlot; class XwUIBattleUsingItemSlot; class XwUICharacterBaseItem;
class XwUICharacterEatingSlot; class XwUIChooseCardItem; class XwUIItemBaseSlot; class XwUIItemRewardSlot;

namespace XwMacro {

#define EVENT(NUMBER, NAME, ...) inline constexpr EventId<__VA_ARGS__> NAME{NUMBER, #NAME};
// Replies of the servers
EVENT(0, CST_NETWORK_CMD, const RspMsgCntx&)  // every record of a reply, after CST_NETWORK_CMD_GLOBAL
EVENT(1, CST_NETWORK_CMD_GLOBAL, const RspMsgCntx&)  // the same records, for the stores that all windows read

// Scenes and tasks
EVENT(12, CST_SWITCH_SCENE) EVENT(13, CST_SWITCH_SCENE_FINISH) EVENT(18, CST_UPDATE_ACH_INFO)
EVENT(20, CST_CLICK_CITY_TASK_ITEM, int)  // task id, 0 for none
EVENT(21, CST_DO_MAIN_TASK_GO)
EVENT(23, CST_MAP_SHOW_TASK_ITEM, XwSceneNpcInfo&)
EVENT(437, TASK_CHANGED, const TaskData*, const TaskData&)  // before, null if new; now
EVENT(24, CST_MAP_CLOSE_TREASURE_BTN) EVENT(25, CST_MAP_UPDATA_TREASURE_COLLIDER)

// Battles
EVENT(30, CST_BATTLE_FINISHED, bool)  // lost
EVENT(31, CST_BATTLE_WAVE_CLEAR, int)  // wave
EVENT(32, CST_BATTLE_CLEAR_DROPPING_ITEM, bool)  // with the flying animation
EVENT(33, CST_BATTLE_REWARD_ITEM, int, int)  // XwBattleDroppingItem::DroppingType, amount
EVENT(34, CST_BATTLE_FINISHED_IS_RECORD) EVENT(35, CST_BATTLE_SHOW_LOST_PANEL) EVENT(36, CST_BATTLE_FORCE_FAILED)
EVENT(39, CST_BATTLE_UPDATE_CURR_ENTITY, XwCharacterEntity&)  // the creature to command
EVENT(40, CST_BATTLE_SHOW_HP_BAR, XwCharacterEntity&, bool)
EVENT(42, CST_BATTLE_UPDATE_PP, int64_t)  // entity id
EVENT(43, CST_BATTLE_UPDATE_DIALOG, const std::string&, Ref<XwCharacterEntity>)  // text, creature it is about or null
EVENT(44, CST_BATTLE_INIT_VN_LIST, XwBattlePlayerEntity&, int)  // a side that is ready, its position on the screen
EVENT(45, CST_BATTLE_UPDATE_VN_SLOT_STATE, int64_t, int)  // serial id, XwBattleSlotState
EVENT(46, CST_BATTLE_TURN_START, int)  // number of the turn that begins
EVENT(47, CST_BATTLE_TURN_END, int)  // number of the next turn
EVENT(48, CST_BATTLE_RESET_COUNT_DOWN, int)  // seconds
EVENT(49, CST_BATTLE_SHOW_SKILL_PANEL) EVENT(50, CST_BATTLE_HIDE_SKILL_PANEL)
EVENT(51, CST_BATTLE_CHANGE_VN, XwCharacterEntity&)  // the creature to bring in
EVENT(52, CST_BATTLE_PRE_USING_ITEM, XwUIBattleUsingItemSlot&)
EVENT(53, CST_BATTLE_OPEN_SCENE) EVENT(54, CST_BATTLE_CLOSE_SCENE)
EVENT(56, CST_BATTLE_ACTIVE_UI_CAMERA, bool)
EVENT(57, CST_BATTLE_DO_MANUAL_SKILL, XwCharacterEntity&)
EVENT(58, CST_BATTLE_UPDATE_PET_EXP, XwCharacterEntity&, int, float)  // old level; the number is not used
EVENT(59, CST_BATTLE_UPDATE_SPE_EXC_DEBUFF, XwCharacterEntity&, int)  // XwCharacterBuffer::BuffType
EVENT(60, CST_BATTLE_CLEAR_SPE_EXC_DEBUFF, XwCharacterEntity&, int)  // XwCharacterBuffer::BuffType
EVENT(61, BATTLE_PLAYER_SKIP_THIS_TURN)
EVENT(62, BATTLE_SHOW_CHARACTER, XwCharacterEntity&)  // it has just appeared
EVENT(63, BATTLE_DO_CAMERA_ANIM, int, int)  // XwMainCameraController::AnimationType, its detail
EVENT(64, BATTLE_CHANGE_CHARACTER_FIN, XwCharacterEntity&)
EVENT(65, BATTLE_CAMERA_SWITCH_POSITION_MODE, int, const std::string&)  // XwMainCameraController::PositionMode
EVENT(66, BATTLE_PRE_CHANGE_CHARACTER, XwCharacterEntity&, XwCharacterEntity&, SwitchKind)  // old, new
EVENT(69, BATTLE_SELECT_TARGET, XwCharacterEntity&)
EVENT(70, BATTLE_SELECT_TARGET_VISIBLE, Ref<XwCharacterEntity>, bool)  // chooser, null at the end; visible
EVENT(72, BATTLE_FORCE_OPEN_CHARACTER_CHANGE_WINDOW, XwCharacterEntity&)
EVENT(73, BATTLE_REMOVE_BUFFER_IN_BATTLING, int)  // XwCharacterBuffer::BuffType
EVENT(74, BATTLE_SELECT_TARGET_VISIBLE_BYTEAM, Ref<XwCharacterEntity>, bool)  // as BATTLE_SELECT_TARGET_VISIBLE
EVENT(76, CST_ONCLICK_EXT_PROC)
EVENT(77, CST_I_AM_DEAD, XwCharacterEntity&)
EVENT(79, CST_UPDATE_COMBINE_SKILL_FURY, int64_t, int)  // entity id, XwBattleCombineGroupItem::AddFuryType
EVENT(80, CST_SET_CURR_COMBINE_SKILL_FURY, int64_t, float)  // entity id
EVENT(81, CST_UPDATE_HP, int64_t)  // entity id
EVENT(83, CST_COMBINATION_SKILL_ADD_ENTITY, XwCharacterEntity&)
EVENT(87, CST_HIDE_BATTLE_UI, bool, bool)  // hide the interface, hide dropped items
EVENT(88, CST_HIDE_BATTLE_UI_AND_MAP, bool, bool)  // the same
EVENT(92, CST_UI_ADD_COMBINE_GROUP, int, const Refs<XwCharacterEntity>&, bool)  // group id, members, visible
EVENT(93, CST_BATTLE_AUTO_PLAY, bool)
EVENT(96, CST_BATTLE_READY_START, int)  // BattleInfo::m_id; broadcast before the creatures are made
EVENT(98, CST_BATTLE_SHAKE_SCREEN_BY_TIME, float, float, const std::string&)  // seconds, delay, strength as "x,y,z"
EVENT(99, CST_BATTLE_DO_ESCAPE, int)  // number of the attempt
EVENT(100, CST_BATTLE_ESCAPE_IMMEDIATLY)
EVENT(101, CST_BATTLE_BIG_SKILL_SHOW, float, float)  // delay, seconds

// The window stack
EVENT(102, CST_UIWINDOW_CLOSE_ALL)
EVENT(103, CST_UIWINDOW_VISABLE, bool)
EVENT(105, CST_UIWINDOW_HIDE_TOP_WINDOW, bool)  // hide
EVENT(106, CST_UIWINDOW_EMPTY_BY_CLOSE) EVENT(107, CST_UIWINDOW_CREATE)
EVENT(108, CST_UIWINDOW_CREATE_STOP, XwWindowID)

// Creatures and their windows
EVENT(109, CST_GREY_CHARACTER_ICON_SET, CreatureId, bool)  // serial id, grey
EVENT(115, CST_CHARACTER_IMPROVE_LV_UP, CreatureId)  // serial id
EVENT(117, CST_UPDATE_TEAM_FORMATION) EVENT(119, CST_CHARACTER_UPDATE_RED_POINT)
EVENT(121, CST_CHARACTER_INFO_IS_UPDATED, const Card&)
EVENT(124, CST_CHARACTER_CHANGE_SUCC, CreatureId)  // serial id
EVENT(130, CAST_WEAR_ITEM, int)  // item id
EVENT(132, CAST_GOGAME_VlANE_FORMATION, const std::string&)  // the line-up
EVENT(133, CAST_GOGAME_SAFARI_FORMATION, const std::string&)  // the line-up
EVENT(134, CAST_GOGAME_MUSEUM_FORMATION, const std::string&)  // the line-up
EVENT(135, CAST_TEAM_PVE_FORMATION, const std::string&)  // the line-up
EVENT(138, CST_UPDATE_FIELD_STATE)
EVENT(142, OPEN_SHINNING_MAT_SELECT_PANEL, int)  // slot
EVENT(143, DO_SHINNING_MAT_SELECTING, const Card&)
EVENT(145, CST_GET_CHARACTER_SLILL_INFO, const Skill&)

// The main screen
EVENT(154, CST_CITY_CHANGE_DYNAMIC_BTN_LIST)  // the button of an offer has appeared or gone
EVENT(161, CST_HIDE_CURRENCY_PANEL, bool)  // true hides it
EVENT(163, CST_CITY_HIDE_CAMERA, bool)  // true hides the main screen

// Items, stages and shops
EVENT(168, CST_BACKPACK_HIDE_SELECTED_FRAME, XwUIItemBaseSlot&)  // every other slot loses its frame
EVENT(169, CST_BACKPACK_ITEMS_UPDATE)
EVENT(170, CST_BACKPACK_REWARD_ITEM_ON_CHECK, XwUIItemRewardSlot&, bool)  // ticked
EVENT(171, CST_BACKPACK_REWARD_CLOSE, bool)
EVENT(198, CST_HIDE_PETMEETCOM) EVENT(200, CST_UPDATE_HAVE_NUM)

// The player, currencies and titles
EVENT(205, CST_UPDATE_CURRENCY, int, int)  // XwItem::ID; don't use the amount: it may be the old or the new one
EVENT(206, CST_SHOW_HONOR_CURRENCY, bool)  // true shows this currency in the bar
EVENT(207, CST_SHOW_STAR_CLASTIC_CURRENCY, bool)
EVENT(208, CST_SHOW_FRIENDSHIP_CURRENCY, bool)
EVENT(209, CST_UPDATE_VIP_LV) EVENT(210, CST_SHOW_BUY_AP_WINDOW)
EVENT(212, CST_SHOW_PVP_CURRENCY, bool)
EVENT(213, CAST_SHOW_REAL_PVP_SHOP, bool)
EVENT(214, CAST_SHOW_GULID_GX_SHOP, bool)
EVENT(215, CAST_SHOW_GULID_AY_SHOW, bool)
EVENT(216, CAST_SHOW_INTEGRAL, bool)
EVENT(217, CAST_SHOW_NIUDAN_QUAN, bool)
EVENT(218, CAST_SHOW_INTEGRAL_AND_QUAN, bool)
EVENT(219, SHOW_SHINNING_EXCHANGE, bool)
EVENT(220, CAST_SHOW_SUPPLICATION, bool)
EVENT(221, CAST_SHOW_TIRED, bool)
EVENT(222, CAST_SHOW_SAFARI_COIN, bool)
EVENT(223, CAST_SHOW_TREASURE_COIN, bool)
EVENT(227, CAST_SHOW_HOMELAND_COIN, bool)
EVENT(228, CAST_SHOE_HOME, bool)
EVENT(229, CST_UPDATE_PLAYER_DATA)
EVENT(230, CST_PLAYER_LEVEL_UP, int)  // the new level
EVENT(231, CST_UPDATE_TIRED) EVENT(232, CST_UPDATE_TITLE)
EVENT(235, CST_BACK_DIR, float)  // degrees
EVENT(241, CST_FRIEND_FIGHT_UPDATE)

// Tutorials, sound and login
EVENT(249, CST_START_TUTORIAL)
EVENT(250, CST_FINISHED_TUTORIAL, const XwTutorialInfo*)  // null if something other than a tutorial has ended
EVENT(251, CST_FINISHED_WEAK_TUTORIAL, bool)  // whether to look for the next one
EVENT(252, CST_CLEAR_CURR_WEAK_TUTORIAL) EVENT(255, CST_CLEAR_AUDIO_AB) EVENT(256, DISABLE_GAME_SOUND)
EVENT(257, CST_DOWNLOAD_FINISHED) EVENT(258, CST_3RD_PARTY_LOGIN_SUCC) EVENT(259, CST_3RD_PARTY_LOGIN_FAIL)
EVENT(261, CST_3RD_PARTY_LOGOUT_FAIL) EVENT(262, CST_3RD_PARTY_CHARGING_SUCC) EVENT(263, CST_3RD_PARTY_CHARGING_FAIL)
EVENT(265, CST_LOGIN_DIALOG_SHOW, LoginDialogType, int, bool)  // line, the last one
EVENT(266, CST_LOGIN_NEXT_DIALOG)
EVENT(267, CST_LOGIN_NEXT_INDEX, int)  // step
EVENT(268, CST_PLAYER_ON_TOUCH_SCREEN, Vec3, bool)  // place on the screen, long press

// The world and its NPCs
EVENT(269, CST_ACTIVITYMGR_DATA, int)
EVENT(270, CST_BACKATTACK_DATA, int)
EVENT(273, BATTLE_USE_ITEM_SUCC, XwCharacterEntity&)
EVENT(276, CST_RESET_CAMERA, bool)
EVENT(278, ON_CLICK_TARGET, Object&)
EVENT(280, DIALOG_START_OR_END, bool)  // a dialogue began or ended
EVENT(438, SHOW_SURFING_WAVES, bool)  // cover the screen while the player steps into the water
EVENT(282, CST_CLICK_TASK_DESC_ITEM, const TaskData&)
EVENT(283, CST_DISPATCH_TASK, int, const TaskData&)  // NPC id

// Training, fight server, weather
EVENT(289, TCPLC_NETWORK_CMD, const MsgNode&)  // all messages of the fight server, and the loss of the connection
EVENT(290, RTP_SHOW_SELF_COUNT_DOWN, bool)
EVENT(291, RTP_SHOW_OPPONENT_COUNT_DOWN, bool)
EVENT(292, RTP_OP_TIME_OUT) EVENT(293, RTP_HIDE_COUNT_DOWN)
EVENT(295, BATTLE_CHANGE_TYPE, int, int, XwCharacterEntity&)  // slot 1 to 3, XwVNElementType
EVENT(297, DOWN_FORMATION_TEAM, const Card&)
EVENT(298, WEATHER_CHANGE, int, int, int, int)  // WeatherMgr::BattleWeatherType: in force, effective, before; turns
EVENT(299, WEATHER_TURN_UPDATE, int, int)  // WeatherMgr::BattleWeatherType, turns left or -1

// Live fights
EVENT(311, E_REAL_PVP_FORCE_CHANGE_VN, XwCharacterEntity&)
EVENT(312, E_REAL_PVP_UP_TEAM, const std::vector<PositionInfo>&)

// Activities, teams, guild, and others
EVENT(318, E_ACTIVE_UPDATE_STATE, int)  // activity type
EVENT(324, E_GET_CHARACTER_SUCC_IN_SHOW_WINDOW, const Card&, bool)  // caught or kept creature; always true
EVENT(329, E_ACTIVE_SCENE_CAMERA, bool)
EVENT(330, E_SCENE_SWITCH_BG_MUSIC, bool, bool)  // loop, play again
EVENT(331, CST_SCENE_CLEAR_BGM_RES) EVENT(336, E_TEAM_EXIST_STATE) EVENT(337, E_TEAM_OUT_STATE)
EVENT(338, E_TEAM_CLOSE_ADVENWIN)
EVENT(339, E_TEAM_PVE_BATTLE_FINISH, int, bool)  // NPC id, won
EVENT(342, E_DUP_FORMAT, bool)
EVENT(343, E_DUP_PRI_CHAT, const std::vector<ChatMsg>&)
EVENT(344, SHOW_TOP_DIALOG, bool)
EVENT(345, E_ROYAL_PLAYER_OFFLINE, XwCharacterEntity&)
EVENT(348, E_BATTLE_CHAT_SHOW, const PVPChatSC&)
EVENT(349, CAST_GOGAME_ANIMAT_FORMATION, const std::string&)  // the line-up
EVENT(351, CAST_GOGAME_SEND_TASK, const std::string&)  // the line-up
EVENT(354, CAST_GOGAME_SEND_TASK_TEAM, CreatureId)  // serial id
EVENT(355, CAST_GOGAME_SEND_TASK_TEAM_CLOSE, bool)
EVENT(356, CAST_GOGAME_GULIDWAR_FORMATION, const std::string&)  // the line-up
EVENT(363, E_BATTLE_DOWN_OR_DEAD, XwCharacterEntity&)
EVENT(364, E_GULID_WAR_OPEN, int)
EVENT(365, E_GULID_WAR_TIME, int)  // seconds left
EVENT(374, E_LEGEND_TASK_SELECT, XwLegendTaskItem&)
EVENT(377, E_LEGEND_UPDATA_POWER, int)  // combat power before
EVENT(378, E_SEEK_TO_PVP_NPC, int, bool)  // NPC id; whether the way back to the previous position is offered
EVENT(386, E_Skill_IonDeluge_Change, bool)
EVENT(387, E_PIXEL_MAP_LOAD_DATA_FIN, const std::string&, int, int)  // map id, SwitchMapType, BornPointType
EVENT(388, E_PIXEL_MAP_LOAD_PREFAB_FIN, const std::string&, int, int)  // the same
EVENT(389, E_GAME_TIME_REFRESH, int, int)  // hour, minute
EVENT(390, E_WEATHER_CHANGE, int)  // weather id
EVENT(391, E_AWAKE_DOWN_FORMATION, const std::vector<CreatureId>&)  // serial ids
EVENT(396, Msg_Update_Union_Pve_Data)
EVENT(401, MSG_PLAYER_CHANGE_PET, bool)
EVENT(402, MSG_PLAYER_CHNAGE_PET_END)
EVENT(404, Main_Interaction_Btn, SceneObjInteractType, bool, const SceneObjInteractTarget&)  // visible
EVENT(405, Update_ScenePickUp, const PixelMapObjectInfo&)
EVENT(406, Destory_PickUpSecene, const PixelMapObjectInfo&)
EVENT(407, PetTeam_ExpUpdate, const std::vector<Card>&)  // as sent by the server
EVENT(408, UNLOCK_BARRIER_SUCC, const XwLocalBarrierInfo&)
EVENT(409, Finding_PickUpItem, int)  // its id
EVENT(410, EnterOrLeave_GrassAear, int, bool)  // area id, entered
EVENT(412, CloseBack_Compound)
EVENT(414, Update_ScenePlayer_HeadTitle, PlayerId, int)  // 0: the local player; badge id
EVENT(415, Update_BadgeItem_Btn)
EVENT(417, CAST_GOGAME_MINE_FORMATION, const std::string&)  // the line-up
EVENT(420, UPDATE_CUSTOMER_SERVICE_RP)
EVENT(421, CAST_CITY_SHOW_HOMELAND, bool)
EVENT(422, CAST_HOMELAND_AREA_UPDATE)
EVENT(423, BIND_ACCOUNT, const std::string&)  // old and new account, separated by "|"
EVENT(425, E_PET_COMMENT_EQUIP_REPLACE, int)  // item id
EVENT(427, E_CHARACTER_ABILITY_LEVEL_CHANGE, AbilityLevelType, int, XwCharacterEntity&)  // change before limiting
EVENT(432, E_PREAK_FORMATION, const std::string&)  // the line-up
EVENT(435, CST_BACKPACK_ITEMS_UPDATE_DH)
EVENT(439, SESSION_ENDED)  // the player has logged out, or can't go on; XwGame returns to the login scene

// Unused: the client calls functions instead, or lacks the feature. The game's design assigns these numbers, so don't
// give them to new events.
EVENT(2, CST_UPDATE_QUEUE_PORTRAIT) EVENT(3, CST_CLEAR_QUEUE_PORTRAIT) EVENT(4, CST_SHOW_QUEUE_PORTRAIT_FLAG)
EVENT(5, CST_UPDATE_ATB_PORTRAIT)
EVENT(6, CST_ATB_PAUSE, bool, int)  // paused, id
EVENT(7, CST_ATB_DO_SKILL_EVENT) EVENT(8, CST_ATB_PRE_SUPER_SKILL) EVENT(9, CST_BATTLE_PAUSE_TIME_COUNTER)
EVENT(10, CST_ATB_ITEM_UPDATE_EFF_STATE, XwCharacterEntity&)
EVENT(11, CST_SHOW_NEXT_MAP) EVENT(14, CST_UPDATE_REWARD_TASK)
EVENT(15, CST_CITY_TASK_WINDOW, bool)  // show the task window
EVENT(16, CST_SHRINK_TASK_ITEM)
EVENT(17, CST_SHOW_TASK_INFO, XwMainTaskItem&, int)  // the row, the open tab
EVENT(19, CST_UODATE_ACH_REWARD_INFO)
EVENT(22, CST_SHOW_TASK_RED_POINT, bool)
EVENT(26, CST_CREATE_HEROES_PORTRAIT) EVENT(27, CST_UPDATE_HEROES_PORTRAIT) EVENT(28, CST_CLEAR_HEROES_PORTRAIT)
EVENT(29, CST_RESTART_BATTLE) EVENT(37, CST_BATTLE_UPDATE_TURN_COUNT) EVENT(38, CST_BATTLE_DO_SKILL)
EVENT(41, CST_BATTLE_SHOW_TEAM_LEADER) EVENT(55, CST_BATTLE_CAMERA_MOVE_BACK)
EVENT(67, CST_BACKPACK_REWARD_JDLS_CLOSE, bool)
EVENT(68, CST_JDLS_SKILLCLOSE_BACK) EVENT(71, BATTLE_SHOW_WAVE_POOL) EVENT(75, CST_BTN_ONCLICK_BY_TIMESCALE_0)
EVENT(78, CST_UPDATE_FURY) EVENT(82, CST_DO_COMBINATION_SKILL) EVENT(84, CST_COMBINATION_SKILL_REMOVE_ENTITY)
EVENT(85, CST_COMBINATION_SKILL_CG_START) EVENT(86, CST_COMBINATION_SKILL_CG_END)
EVENT(89, CST_HIDE_UNSELECTED_ENTITY, const Refs<XwCharacterEntity>&, bool)
EVENT(90, CST_SHOW_SUPER_SKILL_ILLUSTRATION, XwCharacterEntity&, bool)
EVENT(91, CST_UPDATE_WAVE_COUNT, int, int)  // wave, number of waves
EVENT(94, CST_BATTLE_SHOW_ATK_FLAG) EVENT(95, CST_BATTLE_HIDE_ATK_FLAG)
EVENT(97, CST_BATTLE_END_ILLUSTRATION) EVENT(104, CST_UIWINDOW_HIDE_INSTANCE_DESC) EVENT(110, CST_CHARACTER_ON_TEAM)
EVENT(111, CST_CHARACTER_OFF_TEAM)
EVENT(112, CST_CHARACTER_UPGRADE_SUCC, CreatureId)  // serial id
EVENT(113, CST_CHARACTER_ADD_EATING_ITEM, XwUICharacterEatingSlot&, bool)  // true: chosen, false: returned
EVENT(114, CST_CHARACTER_DO_IMPROVE_LV_UP_ANIM, int)  // improvement level
EVENT(116, CST_CHARACTER_STAR_LV_UP) EVENT(118, CST_EQUIP_SUCC)
EVENT(120, CST_EQUIP_ONE_SUCC, int)  // slot
EVENT(122, CST_CHARACTER_NEW_COMING)
EVENT(123, CST_CHANGE_CHOOSE_STATE, CreatureId)  // serial id
EVENT(125, CST_CHARACTER_FOLLOW_PET, CreatureId, bool)  // serial id, follows
EVENT(126, CST_CHARACTER_RECOVER, const std::vector<CardPtr>&)  // the team
EVENT(127, CST_CHARACTER_EAT_EXP, const Card&)
EVENT(128, CST_SORT_SKILL, const Card&)
EVENT(129, CST_CHOOSEiTEM_SORT_SKILL, XwUIChooseCardItem&)
EVENT(137, CST_UPDATE_CHOOSECARDITEM_REDPOINT, const Card&)
EVENT(139, CST_RECOVER_FIELD, const std::vector<CardPtr>&)  // the team
EVENT(140, CST_UPDATE_SPRITE_BTN_RED)
EVENT(141, CST_UPDATE_FIELD_CARD_RED, const Card&)
EVENT(144, CHARACTER_PANEL_SHOW, bool)
EVENT(146, CST_OPEN_MY_COMPUTER, bool, Ref<XwUIChooseCardItem>)  // open; the chosen creature or null
EVENT(147, CST_CHECK_CARD_ITEM, bool, XwUIChooseCardItem&)  // ticked
EVENT(148, CST_ENROL_CHOOSE, const Refs<XwUIChooseCardItem>&)
EVENT(149, CST_DEQUEUE_CHOOSE, const Refs<XwUIChooseCardItem>&)
EVENT(150, CST_SHOW_SKILL_INFO, const XwLocalActiveSkillInfo&)
EVENT(151, CST_CLICK_SKILL_ITEM, const XwLocalActiveSkillInfo&, int, int)  // move id, state of its row
EVENT(152, CHARACTER_AVATAR_HIDE, bool)  // false hides the model
EVENT(153, CHARACTER_CHOOSE_CARD_HIDE, bool)  // true locks the team list
EVENT(155, CST_CITY_SHOW_DEFAULT_BTN) EVENT(156, CST_CITY_SHOW_BUILDING_DETAIL) EVENT(157, CST_CITY_UPDATE_BUILDING)
EVENT(158, CST_CITY_UPGRADE_BUILDING_SUCC) EVENT(159, CST_CITY_DELETE_UPDATE_BUTTON)
EVENT(160, CST_CITY_UPDATE_HEROES_BTN_RED_POINT) EVENT(162, CST_CITY_FOCUS_BUIDING)
EVENT(164, CST_CITY_FAWER_BUTTONS)
EVENT(165, CST_BACKPACK_SHOW_ITEM, XwUIItemBaseSlot&)
EVENT(166, CST_BACKPACK_UPDATE_SLOT, int64_t)  // item id
EVENT(167, CST_BACKPACK_UPDATE_SLOT_ITEM_AMOUNT, int64_t, int)  // item id, remaining amount
EVENT(172, CST_BACKPACK_CHEST_PANEL_SLOT_CLICK, XwUIBackpackSlot&)
EVENT(173, CST_BACKPACK_CHEST_ITEM_SHOW, const XwLocalItemInfo&)
EVENT(174, CST_BACKPACK_CHEST_UPDATE_ITEM)
EVENT(175, CST_BACKPACK_SELL_BATTLE_EQUIPMENT, int64_t, int)  // serial id, remaining amount
EVENT(176, CST_TRADE_SHOW_ITEM_ON, XwUIItemBaseSlot&)
EVENT(177, CST_TRADE_SHOW_ITEM_OFF) EVENT(178, CST_TRAINING_SHOW_ITEM_ON) EVENT(179, CST_TRAININGCHARACTER_OFF)
EVENT(180, CST_TRAINING_SHOW_ITEM_OFF) EVENT(181, CST_EQUIPMENT_SHOW_ITEM_ON) EVENT(182, CST_EQUIPMENT_SHOW_ITEM_OFF)
EVENT(183, CST_MATERAL_NUM_SUBTRACT, int64_t)  // item id
EVENT(184, CST_ENTER_EQ_IMPROVE_BY_CHARACTER, const XwUICharacterBaseItem&)
EVENT(185, CST_PUT_ON_EQUIPMENT_TO_IMPROVE) EVENT(186, CST_UPDATE_EQUIPMENT_IMPROVE_LV)
EVENT(187, CST_EATING_CHARACTER, CreatureId)  // serial id
EVENT(188, CST_NEED_COMPOUND_EQUIPMENTCLICK, XwUIItemBaseSlot&)
EVENT(189, CST_COMPOUND_SUCC, int)  // item id
EVENT(190, CST_INSTANCE_SHOW_INFO) EVENT(191, CST_SHOW_CHAPTER_CHEST_REWARDS)
EVENT(192, CST_INSTANCE_DIFFICULTY_ON_CHANGE) EVENT(193, CST_UPDATE_MAP_PAGE_INDEX) EVENT(194, CST_CLICK_NPC)
EVENT(195, CST_PETMEETCOM_SHOW) EVENT(196, CST_PETMEETCOM_COM_SHOW) EVENT(197, CST_HIDE_GULIDWAR_SHOW)
EVENT(199, CST_SHOW_ITEM_ATTR, CurShopType, const ShopItem&, XwUIItemBaseSlot&, const Callback<>&)  // the callback buys
EVENT(201, CST_EGG_SHOWPET_BACK, bool)  // true shows the model again
EVENT(202, CST_CLOSE_TASKAVATAR_BACK, bool)  // true shows the model again
EVENT(203, CST_CLICK_SENDTASK_BTN)
EVENT(204, CST_MIRACLE_BUY, const ShopItem&, XwUIItemBaseSlot&, const Callback<>&)  // the callback buys
EVENT(211, CST_SHOW_BUY_ORE_WINDOW)
EVENT(224, CAST_SHOW_QUARTERLY_COIN, int)
EVENT(225, CAST_SHOW_QUARTERLY_RED, bool)
EVENT(226, CAST_SHOW_PET_LOCK, int)
EVENT(233, CST_ROLE_CREATE, Object&, int)  // XwSceneDataMgr::TargetType
EVENT(234, CST_ROLE_DESTROY, Object&, int)  // its id
EVENT(236, CST_Beast_Compound_Choose) EVENT(237, CST_DEBRIS_ITEM_CLICK)
EVENT(238, CST_CHARACTER_TITLE_TYPE, TitleTypeBtn&)
EVENT(239, CST_CHARCTER_TITLE_ITEM, const XwTitleInfo&, const TitleInfo*, bool)  // null if not owned; whether worn
EVENT(240, CST_MOUNT_ITEM) EVENT(242, CST_HAVE_NEW_INVITE) EVENT(243, CST_CLOSE_FIGHT_WINDOW)
EVENT(244, CST_UPDATE_RING_DATA)
EVENT(245, CST_CLICK_EMOTICON_ITEM, const std::string&)
EVENT(246, CST_FUNCTION_COLLECT_TYPE, int)  // FunCollectTypeBtns
EVENT(247, CST_FLICTER_SELECT_ITEM, XwFlickerTypeBtn&)
EVENT(248, CST_CLOSE_MIANUI_ICON) EVENT(253, CST_CURR_STEP_ON_CLICK)
EVENT(254, CST_UPDATE_FOLDBTN_RED_POINT, int, bool)
EVENT(260, CST_3RD_PARTY_LOGOUT_SUCC) EVENT(264, CST_LOGIN_GAME_SERVER_SUCC) EVENT(271, ATB_QUEUE_PAUSE)
EVENT(272, CST_UPDATE_SWEEP_MORE_NUM)
EVENT(274, SCENE_MAP_LOAD_FINISHED, const std::string&)  // map name
EVENT(275, SCENE_ENTER_ROOM)
EVENT(277, CST_ENTER_CHECK_POINT, int, bool)  // area id, entered
EVENT(279, INTERACTION_TRIGGER_NPC, Object&)
EVENT(281, DIALOG_TOUCH_SCENE) EVENT(284, CST_AFTER_TASK_DIALOG)
EVENT(285, PLUS_EFFORT_VALUE, int, int, bool)  // kind of value, points left, added
EVENT(286, UP_LOAD_PLUS_CALUE) EVENT(287, UPDATA_EFFORT_VALUE)
EVENT(288, TCPLC_GLOBAL_NETWORK_CMD, const MsgNode&)
EVENT(294, CST_PURCHASE_FINISHED)
EVENT(296, SOCIAL_RED_POINT, int)  // 0 switches it off
EVENT(300, E_REAL_PVP_MATCH_1901)
EVENT(301, E_REAL_PVP_BATTLE_RESULT_1905, const PVPBattleResult2&)
EVENT(302, E_REAL_PVP_GET_INFO_1911, const PVPBattleSC&)
EVENT(303, E_REAL_PVP_GET_ROYAL_INFO_1921)
EVENT(304, E_REAL_PVP_TEAMS_INFO_10011, const PVPGetBattleSC&)
EVENT(305, E_REAL_PVP_READY_TO_PLAY_10012)
EVENT(306, E_REAL_PVP_ACTION_LIST_10014, const PVPRoundActionsSC&)
EVENT(307, E_REAL_PVP_BATTLE_END_10021, const PVPBattleEndCS&)
EVENT(308, E_REAL_PVP_RANKING_10031, const PVPBattleScoreRankingsSC&)
EVENT(309, E_REAL_PVP_OFFLINE_10022, const PVPOfflineSC&)
EVENT(310, E_REAL_PVP_CLOSE_ROYALWIN) EVENT(313, E_REAL_PVP_EXIT_MATCH)
EVENT(314, E_REAL_PVP_CLICK_LEVEL, int)  // page
EVENT(315, E_CLOSE_MATCH_TIMEOUT)
EVENT(316, E_ACTIVE_SELECT_BIG_TYPE, bool)  // the first tab
EVENT(317, E_HIDE_CITY_LAST_CHAT, bool)  // true hides it
EVENT(319, E_GET_STAR_REWARD) EVENT(320, E_UPDATE_AREA_STAR) EVENT(321, E_UPDATE_REWARD_PANEL_STAR)
EVENT(322, E_UPDATE_STAR_CHAPTER)
EVENT(323, E_UPDATE_ENEMY_LIST, const std::vector<Enemy>&, bool, bool)  // add, remove all others
EVENT(325, E_UPDATE_PRIVATE_CHAT_MSG, PlayerId)
EVENT(326, E_UPDATE_PRIVATE_ISCHAT_MSG, PlayerId)
EVENT(327, E_ENEMY_ENTER_BATTLE) EVENT(328, E_UPDATE_MINIMAP_POS) EVENT(332, E_REMOVE_PETBREAK)
EVENT(333, E_LET_IT_DEAD, const std::vector<CreatureId>&)  // serial ids
EVENT(334, E_FOCUS, bool)
EVENT(335, E_TEAM_MAP_SELECT, XwSelectMapItem&)
EVENT(340, E_TEAM_DUP_SELECT, XwDupItem&)
EVENT(341, E_TEAM_CUR_BOSS_SELECT, XwBossItem&)
EVENT(346, BUY_GOLD_OVER, bool)
EVENT(347, E_DEBRIS_EXCHANGE, bool)
EVENT(350, CAST_GOGAME_ANIMAT_LV) EVENT(352, CAST_GOGAME_SEND_TASK_GO) EVENT(353, CAST_GOGAME_SEND_TASK_REWARD)
EVENT(357, CAST_GOGAME_GULIDWAR_RED, bool)
EVENT(358, CAST_GUILD_SKILL_RED, bool)
EVENT(359, E_SEVEN_TARGET_DAY_SELECT, const TargetActivityTask&)
EVENT(360, E_SEVEN_TARGET_TAG_SELECT, XwSevenTagItem&)
EVENT(361, E_FETTER_ITEM_SELECT, XwFetterListItem&)
EVENT(362, E_AWAKE_EAT_TYPE_SELECT, XwAwakeSeleType&)
EVENT(366, E_GULID_WAR_CLOSE_REWARD, int)
EVENT(367, E_STAGE_ITEM_SELECT, const StageAcItemInfo&)
EVENT(368, E_BELONGING_SELECT, int)  // BelongItemType
EVENT(369, E_BELONGING_ITEM_SELECT, int, XwBelongItem&)  // BelongItemType
EVENT(370, E_ATB_INIT_PORTRAIT_ITEM_LIST) EVENT(371, E_ATB_BATTLE_START) EVENT(372, E_ATB_SKILL_ACTION_FIN)
EVENT(373, E_ATB_SHOW_NEXT_WAVE)
EVENT(375, E_LEGEND_ADD_TASK, int)  // kind of value
EVENT(376, E_LEGEND_UPDATA_TASK, int)
EVENT(379, Msg_Pet_UnLoad_ZCrystal, int, int)  // colour, place
EVENT(380, Msg_Pet_Put_On_ZCrystal, int, int, int)  // colour, place, item id
EVENT(381, Msg_Pet_Compound_ZCrystal, int, int)  // item id, count
EVENT(382, Msg_Pet_Smelt_ZCrystal, int, int)  // item id, count
EVENT(383, Msg_Pet_ZCrystalType_RedPoint) EVENT(384, E_SECRET_OPEN_UI) EVENT(385, E_XO_ASKER_GET)
EVENT(392, Msg_Apply_Guild, const ApplyForAllianceSC&, bool)  // applied or withdrawn
EVENT(393, Msg_Reset_PveItem, int)  // boss id
EVENT(394, Msg_Update_Pve_Formation) EVENT(395, Msg_Update_RedPoint) EVENT(397, SkipEquipmentResolve)
EVENT(398, UpdatePveChapterItemSelect)
EVENT(399, CAST_GOGAME_FOURKING_FORMATION, const std::string&)  // the line-up
EVENT(400, Update_Research_RoleItem) EVENT(403, JUDGE_PRICKUP_LOCATION) EVENT(411, EnterOrLeave_Grass)
EVENT(413, HideAvatarNode, bool)  // true shows the model
EVENT(416, CrystalEvent, int)  // XwDefendCrystalMgr::MineEventType
EVENT(418, PetBall_UpdateItem)
EVENT(419, Msg_CombatPlatform_Chat, bool)
EVENT(424, E_PET_COMMENT_SKILL_REPLACE)
EVENT(426, E_PET_EMBLEM_CLOSE, bool)  // true when it closes
EVENT(428, E_LAST_EVO_DATA, int)
EVENT(429, E_LAST_EVO_DATA_OTHER, int)
EVENT(430, E_TOP_GRADE_ADD_POINT, XwTopGradeAttItem&)
EVENT(431, E_TOP_GRADE_REWARD_INFO, Object&)
EVENT(433, E_TIANZI_LOCK, int, int)  // 1 locked, 2 open; row
EVENT(434, E_GETPATH_CLOSE_OTHER_WIN)
EVENT(436, E_HIDE_FOSTER_AVATAR, bool)  // true hides the model
#undef EVENT
inline constexpr int E_MAX = 440;
// clang-format on

}  // namespace XwMacro
