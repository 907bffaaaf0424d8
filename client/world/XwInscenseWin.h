// The incense window: the creatures that the incense has lured out of the grass, buttons that chase away all of them or
// catch all common ones at once (wire/Incense.h), and the other creatures that live there.
//
//     XwInscenseWin::Create(XwPetMeetComPanel::GetCurGrassInfo());
#pragma once
#include "XwUIWindow.h"
#include "incense_lures.h"

class KitGrid;
class KitLabel;
class KitSprite;
class UIOneCatchInfoPanel;
class XwInsItem;
class XwInsPetItem;

class XwInscenseWin : public XwUIWindow {
public:
    static void Create(const rec::List<GrassInfo>& grassInfos);
    static void CloseTrue();  // also sends the creatures away
    static inline Ref<XwInscenseWin> instance;
    static constexpr int MAX_CREATURES = 6;  // number of places around the incense
    bool MayBurn() const;                    // if not, a notice says why
    static std::string GetQuestion();        // before incense is lit
    bool HasCreatures() const;               // whether some of those that it has attracted are still there

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    void Ask();
    void AskUnlessTold();
    void OnInfo(const IncenseInfoSC& info);
    void OnInfoFirst() { m_isTold = true; }
    void InsPetInit(const IncenseInfoSC& info);
    Ref<XwInsPetItem> FindSlot(int enemyId) const;  // null if there is none
    void ShowLured(const rec::List<Enemy>& enemies);
    void UpdateLured(const rec::List<Enemy>& enemies);
    void ShowResult() const;
    void ShowPrices();
    void ShowSpeciesInGrass();
    void ShowTime();
    void OnOneKill();
    void OnOneCatch();
    void OnOneMeet();
    void OnClickCloseButton();

    // Set before the window opens, so they may outlive the session.
    static inline rec::List<GrassInfo> m_GrassInfo;         // the grass in which it burns
    static inline bool m_isInGrass = false;                 // some servers don't name the grass before it burns
    bool m_isTold = false;                                  // the present reply contains the creatures
    std::optional<IncenseInfoSC> m_CurInfo, m_waitingInfo;  // the second one was received while a fight hid the window
    Refs<XwInsPetItem> m_CurPetList;
    Ref<KitGrid> InsPetList, MeetPetGrid;
    Ref<Object> NullMeetPetTip, NullTipObj, m_tapHint;
    Ref<KitLabel> LbOneMeetCatch, LbOneCatch, LbOneKill, LbAreaName, m_TimeAndWeather;
    Ref<KitSprite> SprCatchConsume, SprOneCatch, OneKillSprite, m_WeatherIcon;
    Ref<UIOneCatchInfoPanel> m_CostBallInfoPanel;
    Ref<XwInsItem> m_incense;
    XW_TEMPLATE(XwInscenseWin, XwUIWindow, InsPetList, MeetPetGrid, NullMeetPetTip, NullTipObj, m_tapHint,
                LbOneMeetCatch, LbOneCatch, LbOneKill, LbAreaName, m_TimeAndWeather, SprCatchConsume, SprOneCatch,
                OneKillSprite, m_WeatherIcon, m_CostBallInfoPanel, m_incense, OnOneKill, OnOneCatch, OnOneMeet,
                OnClickCloseButton)
};
