// The main screen: what the player is and has, and the ways to everything else. One stands in the world's scene.
//
//     if (XwCityMainUICtrl::m_self) XwCityMainUICtrl::m_self->SetFoldBtnRedPoint();
//
// Places, looks and clicks stand in the template Windows/CityMainUI. Each button there has a red dot, its RedPoint.
#pragma once
#include <vector>

#include "Component.h"
#include "SceneObjInteractType.h"
#include "activities.h"
#include "creature.h"
#include "first_pay_cumulative_pay_daily_packs.h"
#include "tile_map.h"

class KitLabel;
class KitProgress;
class KitSprite;
class XwHudButton;
struct RspMsgCntx;

class XwCityMainUICtrl : public Component {
public:
    static inline Ref<XwCityMainUICtrl> m_self;  // none outside the world
    static Ref<XwCityMainUICtrl> GetInstance() { return m_self; }
    static inline bool m_isHaveTeamInvite = false;
    static inline rec::List<int32_t> m_waiting;  // WaitsFor, as the server told it last
    static bool Waits(int what) { return std::ranges::count(m_waiting, what) > 0; }
    enum RedPointType : int { E_TYPE_FRIEND, E_TYPE_TASK, E_TYPE_HEROS, E_TYPE_FETTER, E_MAX };

    // ---- Its parts
    void HidebuttonsNode(bool hide);  // while the chat is open
    void HideFoldBtn();               // the buttons at the left edge
    void UpdateInteractionBtn(SceneObjInteractType type, bool visible, const SceneObjInteractTarget& target);
    void OnClickInteractionBtn();
    void ActiveSurfingEff(bool active);
    void upDataCityBtnPos();  // closes the gaps in the rows of activities
    Ref<KitSprite> m_foldBtnBgSprite, m_portrait;
    Ref<KitLabel> m_nameLabel;

    // ---- Red dots
    void SetMailboxRed();
    void SetMountRedPoint();
    void SetFoldBtnRedPoint();  // of the button that unfolds the others: something waits behind one of them
    void F_SetEveryGiftRed(bool on) { SetRed("EveryGiftBtn", on); }
    static bool IsShowEveryGiftRed(const DdGiftPackSC& packs);  // one can be collected
    void ShowTeamInviteFlag();

    // ---- Times
    void CountTiredTime();                        // to the next point of stamina
    void CountDownMysticalShopTime();             // until the travelling shop goes
    static std::string TimeLabel(float seconds);  // "02:05", without the hours

    // ---- Bells on the map: those of the first choice, those of a nap pavilion
    void CreateSelectBall();
    void ClearSelectBall();
    void CreatePetCenterBall(Vec3 counter);
    void ClearPetCenterBall();

    // ---- Ways, also from other features
    void GoHeroWindow();  // the creatures of the team, in their order
    void GoElfExpUI() { GoHeroWindow(); }
    void GoEvolutionUI() { GoHeroWindow(); }
    void GoTupoUI() { GoHeroWindow(); }
    void GoBreakUI() { GoHeroWindow(); }
    void GoAwakeUI() { GoHeroWindow(); }
    void OpenAblityUI() { GoHeroWindow(); }
    void GoElfNLUI();  // its page of effort
    void GoResearchUI(int page);
    void GoElfXgczUI();  // page 3, on the first of the team
    void GoElfTujianUI() { GoResearchUI(1); }
    void GoRoleSelectUI() { GoResearchUI(5); }
    void GoRolePotencyUI() { GoResearchUI(6); }
    void GoRoleEquipUI() { GoResearchUI(7); }
    void GoMysticalShopWindow();
    void MiracleStoreClick();
    void HandleEveryGiftBtn();
    void OpenTeamPvpPanel();
    void HomeLandBtnClick();
    void PetRecover();  // asks for health for the team

    // ---- What is shown one after the other
    void DelayShowCard();  // the creatures that came with a first purchase
    void ShowUpdateRechargePanel();
    GetCardsSC m_rechargeInstance;

protected:
    void Created() override;
    void Enabled() override;
    void Started() override;
    void LateUpdate() override;
    void Destroyed() override;
    void Update() override;

private:
    // Parts
    Ref<Object> Button(std::string_view name) const;
    void Show(std::string_view button, bool on) const;
    void SetRed(std::string_view button, bool on) const;
    static bool IsLit(const Object& button);
    void InitButton();
    void SetUiBySceneType();
    void CheckAcitityBtns(const ActSwitchSC& switches);
    void LayOutSoon();
    std::vector<Object*> GetShownActivities() const;
    void LayOutActivities(bool atOnce);
    void HideForTalk(bool talking);
    void OfferAgain();
    void ShowFoldBtnList(bool show);
    void HideCityFoldBtn();
    void ShowFoldBtnSign(bool isOn);
    void HomeLandShowUI(bool enter);
    void UseHomeLand(const Ref<Object>& object);

    // Figures and times
    void UpdatePlayerData();
    void UpdatePowerNumPve();
    void UpdateTired();
    void UpdateUnionRedPoint();
    void UIWindowEmpty();
    void TeamInviteAppears();
    void AskEveryGift();
    Routine BeiJingTimeRun();
    Routine CountDownShopTime();
    Routine CountDownTiredTime();
    Routine CreateThreeBall();
    Routine _CreatePetCenterBalls(Vec3 counter);

    // Replies
    void ListenToReplies();
    void OnPickUp(const PickupItemSC& reply);
    void OnBarrier();
    void OnFriends(const GetFriendListSC& friends);
    void OnInviteGone(const ErrSC& error);
    void OnPortrait();
    void OnSwitches(const ActSwitchSC& switches);
    void OnEveryGift(const DdGiftPackSC& packs);
    void OnGroupBuy(const ServerGiftInfoSC& info);
    void OnSevenTarget(const TargetActivityRedPointSC& dot);
    void OnStageActivity(const TargetActivityRedPointSC& dot);
    void OnInviteReward(const InviteRewardRedPointSC& dot);
    void OnFirstPay();

    // Clicks
    void GoSystemSetting();
    void GoBackpackWindow();
    void GoAdventure();      // a fight for nothing but practice
    void StretchBtnClick();  // sees the world from as far as at first
    void GoFetterWindow();
    void GoGuildWindow();
    void GoRiskerShopWindow();
    void GoTaskWindow();
    void GoChatting();
    void GoFriendWindow();
    void HandleMountBtn();
    void GoMapWindow();
    void GoWearWindow();
    void GoFirstRechargeWindow();
    void GoVipGiftWindow();
    void OnClickVIPCentreBtn();
    void MythicalAnimalsListen();
    void GoGodWindow();
    void GoLuckyWindow();
    void GoFlickerThemeWindow();
    void OpenRechargeShop();
    void GoRechargeRankWindow();
    void GoDiamondRankWindow();
    void GoAllRechargeRankWindow();
    void GoyysticgGiftWindow();
    void GoSevenTarget();
    void GoStageActivity();
    void GoLuckRewardBtn();
    void GoQuarterlyPass();
    void GroupBuyClick();
    void GoInviteRewardBtn();
    void DoGiftBagBtnEvent();
    void OnClickOpenEmoticon();
    void HideChatListen();
    void TeamInviteClick();
    void EnterBBS();
    void FoldBtnOnClick();
    void FoldLeftBtn();
    void TopBtnsHideListen();

    Ref<KitLabel> m_lvLabel, m_vipLabel, m_powerLabel, m_playerExpLabel, m_tiredLabel, m_remainTiredLabel,
        m_beiJingTimeLab;
    Ref<KitProgress> m_palyerExpSprite;
    Ref<Object> m_buttonsNode, m_rightFunsPanel, m_topFunsPanel, m_leftFunsPanel, m_topLeftObj, m_topRightObj;
    Ref<Object> m_foldBtnNodeBG, m_leftFoldbtn, m_topBtnsHideBtn, m_InteractionBtn, m_surfingEff, TmInviteBtn;
    Ref<KitSprite> m_interactionIcon;
    Refs<Object> m_leftBtnList, m_upBtnList, m_dynamicBtnList, m_topDownBtnsList;
    Refs<XwHudButton> m_hudButtons;
    Refs<Object> m_newActivities;  // shown while the rest is folded
    Refs<Object> PointTran;        // where XwUISystem hangs its red dots
    bool m_foldBtnIsOn = true, m_topFoldBtnIsOn = false, m_isShowDefaultBottomRightBtn = false;
    bool m_isDupFormatOn = true;  // in a dungeon the same button folds its creatures

    SceneObjInteractType m_currInterateType = SceneObjInteractType::E_PICKUP_ITEM;
    bool m_isOfferHidden = false;  // while somebody talks
    bool m_isWalking = false;
    SceneObjInteractTarget m_iteratedObjItemInfo;
    PixelMapObjectInfo m_pickUpPlace;  // of what is being picked up; the map may have gone when the server answers
    const XwLocalBarrierInfo* m_barrier = nullptr;  // being cleared; something else may be at hand by then
    bool m_everyGiftData = false;                   // the bags of the day were asked for by their button
    Refs<Object> mTaskBallList, mPetCenterBallList;

    XW_TEMPLATE(XwCityMainUICtrl, Component, m_foldBtnBgSprite, m_portrait, m_nameLabel, m_lvLabel, m_vipLabel,
                m_powerLabel, m_playerExpLabel, m_tiredLabel, m_remainTiredLabel, m_beiJingTimeLab, m_palyerExpSprite,
                m_buttonsNode, m_rightFunsPanel, m_topFunsPanel, m_leftFunsPanel, m_topLeftObj, m_topRightObj,
                m_foldBtnNodeBG, m_leftFoldbtn, m_topBtnsHideBtn, m_InteractionBtn, m_surfingEff, TmInviteBtn,
                m_interactionIcon, m_leftBtnList, m_upBtnList, m_dynamicBtnList, m_topDownBtnsList, PointTran,
                GoHeroWindow, GoSystemSetting, GoBackpackWindow, GoFetterWindow, GoGuildWindow, GoRiskerShopWindow,
                GoTaskWindow, GoChatting, GoFriendWindow, HandleMountBtn, GoMapWindow, GoWearWindow,
                GoFirstRechargeWindow, GoVipGiftWindow, OnClickVIPCentreBtn, MythicalAnimalsListen, GoGodWindow,
                GoLuckyWindow, GoFlickerThemeWindow, OpenRechargeShop, GoRechargeRankWindow, GoDiamondRankWindow,
                GoAllRechargeRankWindow, GoyysticgGiftWindow, GoSevenTarget, GoStageActivity, GoLuckRewardBtn,
                GoQuarterlyPass, GroupBuyClick, GoInviteRewardBtn, DoGiftBagBtnEvent, OnClickOpenEmoticon,
                HideChatListen, TeamInviteClick, EnterBBS, OnClickInteractionBtn, FoldBtnOnClick, FoldLeftBtn,
                TopBtnsHideListen, GoMysticalShopWindow, MiracleStoreClick, HandleEveryGiftBtn, HomeLandBtnClick,
                GoAdventure, StretchBtnClick)
};
