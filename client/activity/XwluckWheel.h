// The lucky wheel, the UI "XwluckWheel": a wheel with 8, 10 or 12 prizes that the player spins for dew, a list of
// the latest wins of all players, and a ranking by number of spins.
#pragma once
#include "Component.h"
#include "XwSingleton.h"
#include "prize_wheels.h"

class KitGrid;
class KitLabel;
class KitSprite;
class KitTexture;
class KitToggle;
class XwCountdown;
class XwUIItemBaseSlot;

// A row of the ranking: a player, or the reward for a range of ranks.
class XwluckWheelIcon : public Component {
public:
    void SetPlayer(const TurntableRankInfo& player, int place);
    void SetAward(const TurntableRankAward& award);

private:
    void SetPlace(int place, const std::string& text);  // place: 0 for a range of ranks
    Ref<Object> m_player;
    Ref<KitSprite> m_medal, m_icon;
    Ref<KitLabel> m_place, m_name, m_num;
    Ref<KitGrid> m_items;
    XW_TEMPLATE(XwluckWheelIcon, Component, m_player, m_medal, m_icon, m_place, m_name, m_num, m_items)
};

class XwluckWheel : public Component {
public:
    // The server's data about the wheel, and the lines of the list of wins. The player's own wins wait in m_ownMesg
    // until the wheel has stopped.
    struct News : XwSingleton<News> {
        TurntableInfoSC m_TurntableInfoSC;
        std::vector<std::string> m_WheelMesg, m_ownMesg;
    };

protected:
    void Created() override;
    void Enabled() override;
    void LateUpdate() override;  // keeps the prizes upright

private:
    Routine ElfCenterRuning();
    void SetWebUIData();
    void MakeWheel();
    void OnSpin(const TurntableSC& reply);
    void OnRanking(TurntableRankSC reply);
    void OnNotices();
    void OnNewCreatures(const GetCardsSC& reply);
    void UpdataMyMesgUI();
    void SetChatUI();
    Routine GotoWheel(int slot);
    void ShowTeXiao(int slot);

    void OnClickGoButton();
    void OnClickCloseButton();

    bool m_bPause = false;    // the wheel is spinning
    SpeciesId m_newCreature;  // species that was won, shown once the wheel has stopped; 0: none
    ItemMsg m_won;
    TurntableRankSC m_ranking;
    Refs<XwUIItemBaseSlot> m_slots;
    Ref<KitTexture> m_face;
    Ref<Object> m_items, m_winMark, m_noWheel, m_ranks, m_noRanks;
    Ref<KitLabel> m_countSurplus, m_crystalNeed, m_rule, m_mesgs, m_shortMesgs, m_playerRank;
    Ref<XwCountdown> m_time;
    Refs<KitToggle> m_tabs;
    Ref<KitGrid> m_rankGrid;
    XW_TEMPLATE(XwluckWheel, Component, m_face, m_items, m_winMark, m_noWheel, m_ranks, m_noRanks, m_countSurplus,
                m_crystalNeed, m_rule, m_mesgs, m_shortMesgs, m_playerRank, m_time, m_tabs, m_rankGrid, OnClickGoButton,
                OnClickCloseButton, SetChatUI)
};
