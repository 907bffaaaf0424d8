// Beyond the last level: what the player has come to there, the points he spends on his creatures, rewards, titles and
// who else is up there. The server keeps all of it.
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
    static int GetNeededExp(int level);  // to the next one; 0: there is none
    static void ShowExp(int level, int exp, KitLabel& text, KitProgress& bar);
    static std::string GetBadge(int level);  // a sprite
    static bool MayChange();                 // the player's own level allows it; else he is told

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
    int m_notAddPower = 0;  // of the team, without what the peak gives
    int m_tier = 0, m_nowSelectId = 0;
    bool m_isSelectName = false;  // a title was asked for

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
                OnClickSelectNameBtn)
};
