// Enumerations that several classes of the battle use.
#pragma once
#include "AbilityLevelType.h"
#include "Enum.h"
#include "XwInstanceType.h"

// clang-format off
// What a side does in its turn.
XW_ENUM(XwBattleActionType,
    NONE, USE_SKILL, CHANGE_VN, TURN_END, USE_ITEM, USE_NULL, ENTER_SCENE, DO_NOTHING = 999, MAX);

// What the player's list of creatures shows about one of them.
XW_ENUM(XwBattleSlotState, E_NORMAL, E_BATTLE, E_DEAD, E_MAX);

// Why a creature is replaced.
XW_ENUM(ChangeVnType, E_NONE, E_BATTLE_ING = -1, E_WAVE_END = -2);

// How a creature is replaced.
enum class SwitchKind {
    NORMAL,
    FORCED,      // an opponent's move drives it off
    BATON_PASS,  // the next creature takes over some of its stages and statuses
};

// The state of a creature in battle.
XW_ENUM(XwEntityBattleState,
    E_START, E_IDLE, E_RUNNING_TO_TARGET, E_RUNNING_BACK, E_PREPARE_TO_ATTACK, E_MOVE_AHEAD, E_VICTORY, E_APPEAR,
    E_CHANGE_VN, E_NORMAL_ATTACK = 100, E_CRITICAL_ATTACK, E_NORMAL_SKILL_ATTACK, E_SUPER_SKILL_ATTACK,
    E_COMBINATION_SKILL_ATTACK, E_SUPER_SKILL_PRE_QTE, E_BE_HITTED = 201, E_BE_CATCHING, E_STUN = 1001, E_SLEEP,
    E_STONE, E_FROZEN, E_CHAOS, E_SILENCE, E_NUMB, E_DEAD = 44444444, E_MAX);

// Messages between creatures in battle.
XW_ENUM(XwBattleMsgID,
    E_BT_START = 10000, E_BT_IDLE, E_BT_MOVE, E_BT_START_ATTACKING = 11110, E_BT_ATTACK, E_BT_SOMEONE_ATTACK_YOU,
    E_BT_ATTACK_FINISHED, E_BT_STONE = 21001, E_BT_FROZEN, E_BT_STUN, E_BT_SILENCE, E_BT_SLEEP,
    E_BT_RECOVER_STONE = 31001, E_BT_RECOVER_SILENCE, E_BT_RECOVER_FROZEN, E_BT_RECOVER_STUN, E_BT_RECOVER_SLEEP,
    E_BT_RECOVER_ALL, E_BT_HEALING_ONCE = 32001, E_BT_HEALING_ALL, E_BT_BUFF_CMDER_INSPIRE = 33001,
    E_BT_ATT_CMDER_SUPER_SKILL = 41001, E_BT_ATT_DIRECT_HURT = 44444, E_BT_SHOW_NORMAL_SKILL_FLAG = 50001,
    E_BT_SHOW_SUPER_SKILL_FLAG, E_BT_HIDE_SKILL_FLAG, E_BT_BATTLE_MOVE_TO_STAGE = 90000, E_BT_BATTLE_START,
    E_BT_CURR_WAVE_CLEAR, E_BT_GOTO_NEXT_STAGE, E_BT_BATTLE_END, E_BT_GO_SUPER_SKILL = 100001,
    E_BT_GO_COMBINATION_SKILL, E_BT_COMBINATION_SKILL_CALL_PARTNER = 81000001, E_BT_COMBINATION_SKILL_STARTED,
    E_BT_COMBINATION_SKILL_FINISHED, E_BT_CS_DOUBLEBLADE_WHITEMAGE_STEP_1 = 82000001, E_BT_MAX);

// Stats with stages, in the order of the statuses that raise and lower them.
namespace BattleRules {
enum Stat { Atk, Def, SpA, SpD, Spe, Crit, Eva, Acc };
}

// The targets of a move.
struct XwBattlePriority {
    XW_ENUM(AttackPriority,
        E_START, E_FRONT, E_FRONT_RAND, E_FRONT_ALL, E_BACK_REVERSE, E_BACK_RAND, E_BACK_ALL, E_ALL_RAND,
        E_ALL_RAND_TWO, E_ALL_RAND_THREE, E_ALL_WITHOUT_SELF, E_ALLS, E_SELF, E_LESS_LIFE, E_MOST_LIFE, E_MAX);
};
// clang-format on
