// The bar above a figure's head: name, badge, team flag, buttons, and what the figure says.
//
//     m_titleController = XwShowNameController::ShowNpcName(npc.m_name, m_topShowPoint, npc.m_funcType, true);
#pragma once
#include <vector>

#include "Callback.h"
#include "Component.h"
#include "Enum.h"

class KitCamera;
class KitLabel;
class KitSprite;
class KitTween;

class XwShowNameController : public Component {
public:
    // Buttons, and marks for tasks: TriggerEvent and all names that begin with Task.
    // clang-format off
    XW_ENUM(InteractionType, None, Dialog, PickUpItem, TriggerEvent, Fishing, AddFriend, CheckPlayerInfo, InteractionVs, CheckPoint,
        TaskUnFinish, TaskSideFinish, TaskMainFinish, TaskSideReceive);
    // clang-format on

    // Create a new bar at `showPoint`, which is above the figure's head.
    static Ref<XwShowNameController> ShowPlayerName(const std::string& name, const Ref<Object>& showPoint, int badgeId,
                                                    bool isSelf, int playerType);
    static Ref<XwShowNameController> ShowNpcName(const std::string& name, const Ref<Object>& showPoint, int funcType,
                                                 bool isPass);

    void InitPlayerName(const std::string& name, int badgeId, bool isSelf, int playerType);
    void InitNpcName(const std::string& name, bool isPass, int funcType);  // red unless isPass
    void ChangeName(const std::string& name);
    void ChangeNameColor();  // to gold
    void ChangeNameColor(Color name, Color outline);
    void ChangeTitle(int titleType);            // 0 hides the badge
    void ShowPlayerTitle(int /*titleType*/) {}  // only badges are shown
    void ShowPlayerHeadTitle(int badgeId);      // 0 for none
    void SetMark(int type);                     // left of the name: friend, member of the same guild, or 0
    void ShowTeamFlag();
    void SetXOSeverName(bool show, int serverId);
    void ShowTopChat(const std::string& text);       // fades out
    void ShowEmoticon(const std::string& resource);  // for a moment

    // Show up to three buttons and a mark. The first type and action are those of the middle button. `isHide` hides all
    // of them after a click, `isAutoHide` after a second.
    void ShowInteractionBtn(int type2, Callback<> action2, int type1, Callback<> action1, int type3, Callback<> action3,
                            bool isHide, bool isAutoHide);
    void ShowInteractionTwo(int type, Callback<> action, int type2, Callback<> action2, bool isHide, bool isAutoHide);
    void ShowInteractionOne(int type, Callback<> action = {}, bool isHide = false, bool isAutoHide = false);
    void HideInteractionBtn(bool close);
    void ClickIntercationBtn(Object& button);

    static std::string GetInteractionSpriteName(int type);
    static InteractionType GetInteractionType(const TaskData* task);  // the mark for a task
    static bool IsTaskIntercation(int type) { return type == TriggerEvent || type >= TaskUnFinish; }

    static inline Ref<KitCamera> m_mainScreen;  // the buttons avoid its panels; null outside the world

protected:
    void Enabled() override { s_shown.push_back(this); }
    void Disabled() override { std::erase(s_shown, this); }
    void LateUpdate() override;

private:
    static Ref<XwShowNameController> _Create(const Ref<Object>& showPoint);
    void SetIcon(const std::string& spriteName);  // left of the name; empty for none
    void PlaceIcon();
    void SetButton(const Ref<KitSprite>& button, int type);
    void HideOverlappingNames();
    void HideExpression();
    void DelayHideIntercation();
    static inline Refs<XwShowNameController> s_shown;
    static constexpr auto TriggerEvent = InteractionType::TriggerEvent, TaskUnFinish = InteractionType::TaskUnFinish;

    Ref<KitLabel> m_NameLabel, m_xoShow;
    Ref<Object> m_who;      // contains the name, its icon and the badge
    Ref<Object> m_buttons;  // contains the buttons and the mark
    Ref<KitSprite> m_iconSprite, m_ExpressionSprite, m_TitleSprite, m_chatAlpha;
    Ref<KitSprite> IntercationBtn1, IntercationBtn2, IntercationBtn3, m_intercationFlagBtn;
    Callback<> m_Interaction1, m_Interaction2, m_Interaction3;
    int m_badgeId = 0;
    int m_rank = 0;  // priority of the name where several would overlap
    bool m_isHide = true;

    XW_TEMPLATE(XwShowNameController, Component, m_who, m_buttons, m_NameLabel, m_xoShow, m_chatAlpha, m_iconSprite,
                m_ExpressionSprite, m_TitleSprite, IntercationBtn1, IntercationBtn2, IntercationBtn3,
                m_intercationFlagBtn, ClickIntercationBtn)
};
