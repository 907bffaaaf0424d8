// The main screen: what the player is and has, and the ways to everything else. One stands in the world's scene.
//
//     if (XwCityMainUICtrl::m_self) XwCityMainUICtrl::m_self->SetFoldBtnRedPoint();
//
// Its places, looks and most clicks stand in the template Windows/CityMainUI.
#pragma once
#include <optional>
#include <vector>

#include "Component.h"
#include "SceneObjInteractType.h"
#include "creature.h"

class KitCamera;
class KitLabel;
class KitPanel;
class KitSprite;

class XwCityMainUICtrl : public Component {
public:
    static inline Ref<XwCityMainUICtrl> m_self;  // none outside the world
    static Ref<XwCityMainUICtrl> GetInstance() { return m_self; }
    static inline bool m_isHaveTeamInvite = false;
    enum RedPointType : int { E_TYPE_FRIEND, E_TYPE_TASK, E_TYPE_HEROS, E_TYPE_FETTER, E_MAX };

    // ---- Its parts
    void HidebuttonsNode(bool hide);  // while the chat is open
    void HideFoldBtn();               // the buttons at the left edge
    void UpdateInteractionBtn(SceneObjInteractType type, bool visible, const SceneObjInteractTarget& target);
    void ActiveSurfingEff(bool active);
    void upDataCityBtnPos();  // closes the gaps in the rows of activities
    void ShowPortrait();

    // ---- Red dots
    void SetMailboxRed();
    void SetMountRedPoint();
    void SetFoldBtnRedPoint();  // of the button that unfolds the others: something waits behind one of them
    void F_SetEveryGiftRed(bool on);
    static bool IsShowEveryGiftRed(const DdGiftPackSC& packs);
    void ShowTeamInviteFlag();

    // ---- Times
    void CountTiredTime();                        // to the next point of stamina
    void CountDownMysticalShopTime();             // until the travelling shop goes
    float ShopLeftTime() const;                   // seconds
    static std::string TimeLabel(float seconds);  // "02:05", without the hours

    // ---- Bells on the map: those of the first choice, those of a nap pavilion
    void CreateSelectBall();
    void ClearSelectBall();
    void CreatePetCenterBall();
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
    void StartCreateOpenWindow();  // the next new feature
    Refs<Object> m_openPanelList;
    void DelayShowCard();  // the creatures that came with a first purchase
    void ShowUpdateRechargePanel();
    GetCardsSC m_rechargeInstance;

protected:
    void Created() override;
    void Enabled() override;
    void Started() override;
    void Update() override;
    void Disabled() override;
    void Destroyed() override;

private:
    // Clicks
    void GoSystemSetting();
    void GoBackpackWindow();
    void TrainingListen();
    void GoPvp();
    void OnClickEgeBtn();
    void GoFetterWindow();
    void GoGuildWindow();
    void GoRiskerShopWindow();
    void OnClickOpenStudy();
    void GoTaskWindow();
    void GoChatting();
    void GoFriendWindow();
    void OnClickMailboxNoBtn();
    void OnClickChartBtn();
    void OnClickPointBtn();
    void HandleMountBtn();
    void GoShopingWindow();
    void GoMapWindow();
    void GoAttendanceWindow();
    void GoActivityWindow();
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
    void SevenActivityListen();
    void DoGiftBagBtnEvent();
    void StretchBtnClick();
    void GoAdventure();
    void OnClickOpenEmoticon();
    void HideChatListen();
    void ShowChatListen();
    void TeamInviteClick();
    void EnterBBS();
    void OnClickInteractionBtn();
    void FoldBtnOnClick();
    void FoldLeftBtn();
    void TopBtnsHideListen();

    XW_TEMPLATE(XwCityMainUICtrl, Component)
};
