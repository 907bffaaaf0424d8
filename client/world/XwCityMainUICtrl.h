// The main screen: what the player is and has, and the ways to everything else. One stands in the world's scene.
//
//     if (XwCityMainUICtrl::m_self) XwCityMainUICtrl::m_self->ShowTeamInviteFlag();
//
// Places, looks and clicks stand in the template Windows/CityMainUI. What lights a button's red dot: XwSetRedPoint.h.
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

    // ---- Its parts
    void HidebuttonsNode(bool hide);
    void UpdateInteractionBtn(SceneObjInteractType type, bool visible, const SceneObjInteractTarget& target);
    void OnClickInteractionBtn();
    void ActiveSurfingEff(bool active);
    void upDataCityBtnPos();  // of the activities, after one has come or gone
    Ref<KitSprite> m_foldBtnBgSprite, m_portrait;
    Ref<KitLabel> m_nameLabel;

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
    void HandleEveryGiftBtn();  // the bags of the day
    void OpenTeamPvpPanel();
    static void PetRecover();  // asks for health for the team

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
    void ShowRedPoints();
    void InitButton();
    void SetUiBySceneType();
    void CheckAcitityBtns(const ActSwitchSC& switches);
    void LayOutSoon();
    std::vector<Object*> GetShownActivities() const;
    void OpenFair(bool open);
    void HideForTalk(bool talking);
    void OfferAgain();
    void ShowFoldBtnList(bool show);
    void HideCityFoldBtn();
    void FoldForNow();  // until he stands again and looks at no board
    void UnfoldAgain();
    void ShowFoldBtnSign(bool isOn);
    void HomeLandShowUI(bool enter);
    void UseHomeLand(const Ref<Object>& object);

    // Figures and times
    void UpdatePlayerData();
    void UpdatePowerNumPve();
    void UpdateTired();
    void UIWindowEmpty();
    void TeamInviteAppears();
    Routine BeiJingTimeRun();
    Routine CountDownShopTime();
    Routine CountDownTiredTime();
    Routine CreateThreeBall();
    Routine _CreatePetCenterBalls(Vec3 counter);

    // Replies
    void ListenToReplies();
    void OnPickUp(const PickupItemSC& reply);
    void OnBarrier();
    void OnInviteGone();
    void OnPortrait();
    void OnEveryGift(const DdGiftPackSC& packs);
    void OnFirstPay();

    // Clicks
    void GoSystemSetting();
    void GoAdventure();      // a fight for nothing but practice
    void StretchBtnClick();  // sees the world from as far as at first
    void GoMapWindow();
    void OnClickOpenEmoticon();
    void TeamInviteClick();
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
    Refs<Object> m_newActivities;  // shown while the rest is folded, by their places; some may be free
    bool m_foldBtnIsOn = true, m_topFoldBtnIsOn = false;
    bool m_isDupFormatOn = true;  // in a dungeon the same button folds its creatures

    SceneObjInteractType m_currInterateType = SceneObjInteractType::E_PICKUP_ITEM;
    bool m_isOfferHidden = false;  // while somebody talks
    bool m_isWalking = false, m_isFoldedForNow = false;
    double m_unfolded = -1;  // by itself; real time
    SceneObjInteractTarget m_iteratedObjItemInfo;
    PixelMapObjectInfo m_pickUpPlace;  // of what is being picked up; the map may have gone when the server answers
    const XwLocalBarrierInfo* m_barrier = nullptr;  // being cleared; something else may be at hand by then
    Refs<Object> mTaskBallList, mPetCenterBallList;

    XW_TEMPLATE(XwCityMainUICtrl, Component, m_foldBtnBgSprite, m_portrait, m_nameLabel, m_lvLabel, m_vipLabel,
                m_powerLabel, m_playerExpLabel, m_tiredLabel, m_remainTiredLabel, m_beiJingTimeLab, m_palyerExpSprite,
                m_buttonsNode, m_rightFunsPanel, m_topFunsPanel, m_topLeftObj, m_topRightObj, m_foldBtnNodeBG, m_beside,
                m_fair, m_board, m_waysGround, m_InteractionBtn, m_surfingEff, TmInviteBtn, m_interactionIcon,
                m_leftBtnList, m_upBtnList, m_topDownBtnsList, GoSystemSetting, GoMapWindow, OnClickOpenEmoticon,
                TeamInviteClick, EnterBBS, OnClickInteractionBtn, FoldBtnOnClick, TopBtnsHideListen, HandleEveryGiftBtn,
                GoAdventure, StretchBtnClick)
};
