// Leads the player to where a task continues, or opens the window in which it is done.
#include "Messenger.h"
#include "OpenUIStyle.h"
#include "TaskKind.h"
#include "Texts.h"
#include "Travel.h"
#include "UnionHallWindow.h"
#include "WorldMapWindow.h"
#include "XwAddTiredBtn.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwFunctionOpen.h"
#include "XwInscenseWin.h"
#include "XwMainPlayerController.h"
#include "XwPetMeetComPanel.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwStoryChatDataMgr.h"
#include "XwSystemSettingWindow.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwTaskItem.h"
#include "XwTaskSubmitWindow.h"
#include "XwUIDataMgr.h"
#include "XwUIExpPotionSlot.h"
#include "XwUISystem.h"
#include "XwUIWindowMgr.h"
#include "task_tables.h"

using Main = XwMainPlayerController;

bool Main::TaskPathFinding(const TaskData& task) {
    const char* busy = nullptr;
    if (CheckState(CharacterState::ASTAR_PATH_FINDING)) busy = "SEEK_ON_THE_WAY";
    if (CheckState(CharacterState::JOYSTICKRUN)) busy = "SEEK_STOP_FIRST";
    if (CheckState(CharacterState::DIALOG) || CheckState(CharacterState::BATTLE)) busy = "SEEK_BUSY";
    if (busy) {
        XwPopupWindow::ShowPopupWindow(Text(busy));
        return true;
    }
    if (!HandleTask(task)) return false;
    XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_TASK);
    return true;
}

// Leads the player to an NPC, into grass or to an item, or else opens a window. Returns true if the player is on the
// way or a team window has opened.
bool Main::HandleTask(const TaskData& task) {
    const auto row = XwTaskDataMgr::GetTaskItemInfo(task.taskId);
    if (!row || task.state == XwTaskItem::TASK_STATE_LOCK) return false;
    if (task.type == XwTaskItem::TASK_TYPE_SIDE && task.state == XwTaskItem::TASK_STATE_NOTRECEIVE)
        return SeekNpc(row->completeNpc);
    if (XwTaskItem::CheckTaskComponent(task)) {
        if (row->completeNpc) return SeekNpc(row->completeNpc);
        XwTaskController::CompleteTask(task);
        return false;
    }
    if (const auto area = XwSceneDataMgr::GetAreaInfo(row->questBlockId); area && !Travel::ShowLockConditionTips(*area))
        return false;
    if (XwSceneDataMgr::GetNpcInfo(row->conditionArgs)) return SeekNpc(row->conditionArgs);
    if (XwSceneDataMgr::GetGrassInfo(row->conditionArgs2)) {
        const bool hasSetOut = SeekCreature(SpeciesId(row->conditionArgs), row->conditionArgs2);
        XwTaskSubmitWindow::ExplainTeam(task);  // replaces a message about the grass
        return hasSetOut;
    }
    if (XwTaskDataMgr::GetConditionType(*row) == TaskKind::GATHER)
        return MoveToInteractiveObject(row->questBlockId, row->conditionArgs);
    return JumpToTaskTarget(*row);
}

// ---- Windows in which tasks are done

namespace {

bool IsOpen(int function) { return XwFunctionOpen::Instance->IsCheckFunctionOpen(function, true); }

// Returns false, and shows the required level, if the player hasn't reached it.
bool OpenFromLevel(OpenUIStyle place) {
    const bool isOpen = XwFunctionOpen::CheckLevel(place);
    if (isOpen) XwUIDataMgr::OpenUI(place);
    return isOpen;
}

void GoToCreatures(const XwLocalTaskInfo& task, XwCharacterWindow::EnterType page) {
    XwCharacterWindow::Create(page);
    if (const auto& player = XwMainPlayerController::m_self; player && task.questTips)
        player->DelayShowPopupTips(XwStoryChatDataMgr::GetContent(task.questTips), 0.4f);
}

// Shows a creature that can still gain a level. All creatures of the team may have reached the limit that the player's
// level sets, so the others are tried, too.
void GoToCreatureToFeed(const XwLocalTaskInfo& task) {
    GoToCreatures(task, XwCharacterWindow::E_LV_UP_PANEL);
    const auto& window = XwCharacterWindow::GetInstance();
    if (!window) return;
    XwCharacterWindow::Cards all = window->GetTeam();
    std::ranges::copy(XwCharacterDataMgr::Instance->m_pbCharacterList, std::back_inserter(all));
    const auto hungry =
        std::ranges::find_if(all, [](const CardPtr& card) { return XwUIExpPotionSlot::CanGainExperience(*card); });
    if (hungry != all.end()) window->Show(*hungry);
}

}  // namespace

// The game has no tasks of the kinds that are plain numbers here.
bool Main::JumpToTaskTarget(const XwLocalTaskInfo& task) {
    const auto& player = XwMainPlayerController::m_self;
    const auto showUi = [](const char* name) { XwUISystem::Instance->ShowUI(name); };
    using Function = XwFunctionOpen;
    using enum TaskKind_::Type;
    using enum OpenUIStyle;
    switch (XwTaskDataMgr::GetConditionType(task)) {
        case LOOK_IN_GRASS:
        case 49:
            return player && (player->SeekNpc(task.conditionArgs) ||
                              player->SeekCreature(SpeciesId(task.conditionArgs), task.conditionArgs2));
        case 8:
            if (IsOpen(Function::E_CHARACTER_BREAK_BTN)) GoToCreatures(task, XwCharacterWindow::E_BREAK_UP_PANEL);
            break;
        case FEED: GoToCreatureToFeed(task); break;
        case FIGHT:
        case 14:
        case 94:
        case 97: XwUIDataMgr::OpenUI(OPENUI_TRAINING); break;
        case MASTER: XwUIDataMgr::OpenUI(OPENUI_FOURKINGS); break;
        case 15:
        case STAIRS:
            if (IsOpen(Function::E_CHAMPION_ROAD)) XwUIDataMgr::OpenUI(OPENUI_STAIRS);
            break;
        case ARENA:
        case 74: OpenFromLevel(OPENUI_DZZX); break;
        case 19:
        case ARRIVE: WorldMapWindow::Create(0); break;
        case 20: break;  // XwSevenTaskItem only closes its window
        case 21: XwUIDataMgr::OpenUI(OPENUI_ELF_TUJIAN); break;
        case 28: {
            const auto npcs = XwSceneDataMgr::GetChapterNpcList(task.conditionArgs);
            XwUIDataMgr::OpenUI(OPENUI_OPPONENT, npcs.empty() ? 0 : npcs[0]->m_id);
            break;
        }
        case LIVE_FIGHT: OpenFromLevel(OPENUI_LMDS); break;
        case SUMMON:
        case 47:
        case 62:
        case 63: XwUIDataMgr::OpenUI(OPENUI_EGG); break;
        case BUY_GOLD: XwUIDataMgr::OpenUI(OPENUI_GETGOLD); break;
        case BUY: XwUIDataMgr::OpenUI(OPENUI_SHOP); break;
        case BADGES: XwSystemSettingWindow::CreateBadgerPanel(); break;
        case 48: XwUIDataMgr::OpenUI(OPENUI_ELF_GT); break;
        case BOUNTY:
            if (IsOpen(Function::E_BOUNTY_MISSION)) XwUIDataMgr::OpenUI(OPENUI_TASK_REWARD);
            break;
        case ROYAL_FIGHT:
        case 73:
        case 75:
        case 76: OpenFromLevel(OPENUI_ROYAL); break;
        case 64:
        case 100: showUi("XwShop"); break;
        case SEND_HOME: XwUIDataMgr::OpenUI(OPENUI_RESEARCH_RELEASE); break;
        case SEW:
        case 68:
        case 98: XwUIDataMgr::OpenUI(OPENUI_ROLE_EQUIP); break;
        case LEARN: XwUIDataMgr::OpenUI(OPENUI_ROLE_POTENCY); break;
        case 103: XwUIDataMgr::OpenUI(OPENUI_ELF_JLCZ); break;
        case RAISE:  // stars count, and quality, which opens earlier
        case 101:
        case 102:
            XwUIDataMgr::OpenUI(Function::Instance->IsFunctionOpen(Function::E_CHARACTER_UPGRADE_BTN)
                                    ? OPENUI_ELF_TUPO
                                    : OPENUI_ELF_BREAK);
            break;
        case 71: showUi("XwEnterWinPVE"); break;
        case VALLEY: return OpenFromLevel(OPENUI_TEAM_PVE);
        case 78: return OpenFromLevel(OPENUI_TEAM_PVP);
        case CHOOSE:
            if (player) player->DoSelectPet();
            break;
        case BURN_INCENSE:  // incense only works where there is grass
            if (const auto& grass = XwPetMeetComPanel::GetCurGrassInfo(); !grass.empty()) XwInscenseWin::Create(grass);
            else XwUIDataMgr::OpenUI(OPENUI_WILD_CATCH);
            break;
        case WHOLE_DAY:
            if (IsOpen(Function::E_DAYTASK)) XwUIDataMgr::OpenUI(OPENUI_TASK_EVERYDAY);
            break;
        case 104: Messenger::Broadcast(XwMacro::CST_SHOW_BUY_AP_WINDOW); break;
        case 105: XwAddTiredBtn::AddTiredClick(); break;
        case HELP_GUILD:
            if (IsOpen(Function::E_GUILD)) UnionHallWindow::CreateJS();
            break;
        case GIVE_GUILD:
            if (IsOpen(Function::E_GUILD)) UnionHallWindow::CreateUpPet();
            break;
        default:
            if (task.questTips) XwPopupWindow::ShowPopupWindow(XwStoryChatDataMgr::GetContent(task.questTips));
    }
    return false;
}

bool Main::ChechJump(const XwLocalTaskInfo& task) {
    using enum TaskKind_::Type;
    constexpr int KINDS[] = {LOOK_IN_GRASS, FIGHT,       MASTER,     14,        ARENA, 25, 37, LIVE_FIGHT,
                             SUMMON,        BUY_GOLD,    41,         BUY,       46,    47, 49, 50,
                             BOUNTY,        ROYAL_FIGHT, HELP_GUILD, GIVE_GUILD};
    return std::ranges::count(KINDS, XwTaskDataMgr::GetConditionType(task)) > 0;
}
