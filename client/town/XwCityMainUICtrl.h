// The main screen: the player's data, and buttons that lead to everything else. The world's scene has one instance.
//
//     if (XwCityMainUICtrl::m_self) XwCityMainUICtrl::m_self->ShowTeamInviteFlag();
//
// Positions, looks and click handlers are in the template Windows/CityMainUI. For the red dots of the buttons, see
// XwSetRedPoint.h.
#pragma once
#include <vector>

#include "Component.h"
#include "RowPtr.h"
#include "SceneObjInteractType.h"
#include "activity.h"
#include "tile_map.h"

class KitLabel;
class KitProgress;
class KitSprite;
class XwHudButton;
struct RspMsgCntx;

class XwCityMainUICtrl : public Component {
public:
    static inline Ref<XwCityMainUICtrl> m_self;  // null outside the world
    static Ref<XwCityMainUICtrl> GetInstance() { return m_self; }
    static inline bool m_isHaveTeamInvite = false;

    // ---- Parts of the screen
    void UpdateInteractionBtn(SceneObjInteractType type, bool visible, const SceneObjInteractTarget& target);
    void OnClickInteractionBtn();
    void ActiveSurfingEff(bool active);
    Ref<KitSprite> m_foldBtnBgSprite, m_portrait;
    Ref<KitLabel> m_nameLabel;

    void ShowTeamInviteFlag();

    // ---- Countdowns
    static std::string TimeLabel(float seconds);  // "02:05"; drops the hours

    // Unused: never called, but part of the game's design.
    void HidebuttonsNode(bool hide);
    void OpenTeamPvpPanel();

protected:
    void Created() override;
    void Enabled() override;
    void Started() override;
    void LateUpdate() override;
    void Update() override;

private:
    // Parts
    Ref<Object> Button(std::string_view name) const;
    void Show(std::string_view button, bool on) const;
    void SetRed(std::string_view button, bool on) const;
    void ShowRedPoints();
    void InitButton();
    void SetUiBySceneType();
    void CheckAcitityBtns(const ActSwitchSC& switches);
    void upDataCityBtnPos();  // lays out the buttons of activities after one has appeared or gone
    void ScheduleLayout();
    void LayOut();
    std::vector<Object*> GetShownActivities() const;
    void OpenFoldoutPanel(bool open);
    void HideForTalk(bool talking);
    void ShowInteractionBtnAgain();
    void ShowFoldBtnList(bool show);
    void HideCityFoldBtn();
    void FoldTemporarily();  // until the player stands still and the foldout panel is closed
    void UnfoldAgain();
    void ShowFoldBtnSign(bool isOn);
    void HomeLandShowUI(bool enter);

    // Player data and countdowns
    void UpdatePlayerData();
    void UpdatePowerNumPve();
    void UpdateTired();
    void CountTiredTime();             // until the next point of stamina
    void CountDownMysticalShopTime();  // until the travelling shop leaves
    void UIWindowEmpty();
    void TeamInviteAppears();
    Routine BeiJingTimeRun();
    Routine CountDownShopTime();
    Routine CountDownTiredTime();

    // Replies
    void ListenToReplies();
    void OnPickUp(const PickupItemSC& reply);
    void OnBarrier();
    void OnHomeLandReady(const HomelandLoadSC& load);
    void OnDistricts(const GetHomelandAreasSC& districts);
    void OnInviteGone();
    void OnPortrait();
    void OnTravellingShop(const GetBlackMarketStateSC& shop);
    void OnFirstPay();

    // Clicks
    void GoSystemSetting();
    void GoAdventure();      // a practice fight
    void StretchBtnClick();  // resets the zoom
    void GoMapWindow();
    void GoCreatures();
    void OnClickOpenEmoticon();
    void TeamInviteClick();
    void HandleEveryGiftBtn();  // the daily bags
    void EnterBBS();
    void FoldBtnOnClick();
    void TopBtnsHideListen();

    Ref<KitLabel> m_lvLabel, m_vipLabel, m_powerLabel, m_playerExpLabel, m_tiredLabel, m_remainTiredLabel,
        m_beiJingTimeLab;
    Ref<KitProgress> m_palyerExpSprite;
    Ref<Object> m_buttonsNode, m_rightFunsPanel, m_topFunsPanel, m_topLeftObj, m_topRightObj;
    Ref<Object> m_foldBtnNodeBG, m_beside, m_fair, m_InteractionBtn, m_surfingEff, TmInviteBtn;
    Ref<KitSprite> m_interactionIcon, m_board, m_waysGround;
    Refs<Object> m_leftBtnList, m_upBtnList, m_topDownBtnsList;
    Refs<XwHudButton> m_hudButtons;
    Ref<Object> m_activityAtTheTop;  // a button of the folded panel; null if none has had a red dot
    bool m_foldBtnIsOn = true, m_topFoldBtnIsOn = false;
    bool m_isDupFormatOn = true;  // in the valley for two, the same button shows and hides the team
    bool m_isGoingHome = false;   // the next GetHomelandAreasSC opens the list of streets

    SceneObjInteractType m_currInterateType = SceneObjInteractType::E_PICKUP_ITEM;
    bool m_isInteractionBtnHidden = false;  // m_InteractionBtn, during a talk
    bool m_isWalking = false, m_isSteering = false, m_isFoldedForNow = false;
    double m_unfolded = -1;  // real time at which the buttons unfolded by themselves; -1 if the player did it
    SceneObjInteractTarget m_iteratedObjItemInfo;
    // Of the item that is being picked up. A copy, since the map may be gone when the server replies.
    PixelMapObjectInfo m_pickUpPlace;
    // The barrier that is being cleared. The interaction button may offer something else when the server replies.
    RowPtr<XwLocalBarrierInfo> m_barrier;

    XW_TEMPLATE(XwCityMainUICtrl, Component, m_foldBtnBgSprite, m_portrait, m_nameLabel, m_lvLabel, m_vipLabel,
                m_powerLabel, m_playerExpLabel, m_tiredLabel, m_remainTiredLabel, m_beiJingTimeLab, m_palyerExpSprite,
                m_buttonsNode, m_rightFunsPanel, m_topFunsPanel, m_topLeftObj, m_topRightObj, m_foldBtnNodeBG, m_beside,
                m_fair, m_board, m_waysGround, m_InteractionBtn, m_surfingEff, TmInviteBtn, m_interactionIcon,
                m_leftBtnList, m_upBtnList, m_topDownBtnsList, GoSystemSetting, GoMapWindow, OnClickOpenEmoticon,
                TeamInviteClick, EnterBBS, OnClickInteractionBtn, FoldBtnOnClick, TopBtnsHideListen, HandleEveryGiftBtn,
                GoAdventure, GoCreatures, StretchBtnClick)
};
