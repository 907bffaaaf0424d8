// The page of the roof, as the levels after the last normal one are called: the player's level there, points to
// distribute, rewards, titles and a ranking. All of it is stored on the server.
#pragma once
#include "XwUIResearchBase.h"
#include "peak_level.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSprite;
class KitToggle;
class XwTopAttriPanel;

class XwTopGradeWin : public XwUIResearchBase {
public:
    void F_Open() override;
    const char* GetRuleKey() const override { return "Peak_Rule"; }
    static int GetNeededExp(int level);  // experience for the next level; 0 at the last one
    static void ShowExp(int level, int exp, KitLabel& text, KitProgress& bar);
    static std::string GetBadge(int level);  // name of its sprite
    static bool IsUnlocked();  // whether the player's normal level is high enough; if not, shows a message

protected:
    void Created() override;

private:
    static void Request();
    void Init(const PeakLevelSC& reply);
    void ResetAddPoint(const PeakRestSC& reply);
    void SaveBack(const AddPointSC& reply);
    void OnSaveRefused();
    void UpgradeBack(const PeakUpSC& reply);
    void RewardBack(const PeakRewardSC& reply);
    void Change(const PeakLevelChangeData& now, bool arePointsNew);
    void OnBadges();

    void ShowTab();
    void ShowRewards();
    void ShowTier(int index);
    void ShowTitles();
    void ShowTitle(int id);
    void ShowRanking();

    void UpgradeBtnClick();
    void LinQuBtnClick();
    void OnClickSelectNameBtn();

    PeakLevelSC m_data;
    int m_notAddPower = 0;  // the team's power without the bonus of the roof
    int m_tier = 0, m_nowSelectId = 0;
    bool m_isSelectName = false;  // the player has asked to wear a title

    Ref<KitLabel> LvLb, ExpLb, PowerAdd, Tip, MyRankLb, m_tierLabel;
    Ref<KitSprite> LvSpri;
    Ref<KitProgress> ExpSlider;
    Refs<KitToggle> FunTags;
    Ref<XwTopAttriPanel> TopAttriPanel;
    Ref<KitGrid> RewardRoot, DropGrid, TitleGride, RankItemGrid;
    Ref<Object> RewardRed, LinQuBtn, m_selectName, m_hasSelectName, m_noLockName, NullRankTip;
    XW_TEMPLATE(XwTopGradeWin, XwUIResearchBase, LvLb, ExpLb, PowerAdd, Tip, MyRankLb, m_tierLabel, LvSpri, ExpSlider,
                FunTags, TopAttriPanel, RewardRoot, DropGrid, TitleGride, RankItemGrid, RewardRed, LinQuBtn,
                m_selectName, m_hasSelectName, m_noLockName, NullRankTip, UpgradeBtnClick, LinQuBtnClick,
                OnClickSelectNameBtn, ShowTitle)
};
