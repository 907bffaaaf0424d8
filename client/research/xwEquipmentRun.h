// The page of the player's clothes. There are six places to wear them. Each place has a level, which stays when the
// piece is replaced. The player can have up to three sets of places, and wears one of them.
#pragma once
#include "RowPtr.h"
#include "XwUIResearchBase.h"
#include "player_equipment.h"

class KitGrid;
class KitLabel;
class KitTexture;
class KitToggle;
class XwEndlessScrollView;
class XwUIItemBaseSlot;

class xwEquipmentRun : public XwUIResearchBase {
public:
    void F_Open() override;
    const char* GetRuleKey() const override { return "Wear_Rule"; }
    void ShowRule() override;

    RowPtr<PlayerEquipment> GetWorn(int place) const;  // in the current set; null if the server hasn't sent the place
    int GetLevel(int itemId) const;                    // level of the place where the piece is worn
    int GetPage() const { return m_data.page; }
    int GetLuck() const { return m_data.luck; }
    void Send(int type, int itemId) const;
    enum Request : int { FETCH, PUT_ON, REPLACE, LEVEL_UP };

protected:
    void Created() override;
    void Enabled() override { ShowAll(); }

private:
    void OnEquipmentResp(const EquipmentSC& reply);
    void OnSmelted(const EquipmentExchangeSC& reply);
    void OnPage(const EquipmentPageSC& reply);
    void ShowAll();
    bool IsWanted(int itemId) const;  // whether nothing is worn in the place of this piece
    bool CanImprove() const;          // whether the player can wear another piece, or raise the level of a place
    void ShowWorn();
    void SetEqBackPack();
    Ref<Object> MakePiece(Object& row, int itemId);
    void SetLuckEqiumentUI();
    void OnClickPage(int page);
    void skillTime();
    void OnPowerChanged() { UpdataPlayerFright(); }
    void OnLook();
    void OnSmelt();
    void OfferRequestedPiece();

    EquipmentSC m_data;                // from the server; contains all places that it has sent so far
    int m_asked = 0;                   // the piece for which the page was opened, until m_data has arrived; 0 if none
    int m_lockpageNum = 0;             // the set that is being bought; 0 if none
    int m_equipMentChangeNowTime = 0;  // seconds until the player can change sets again

    Ref<KitTexture> m_playerTexture;
    Ref<KitLabel> m_playerName, m_fright;
    Refs<XwUIItemBaseSlot> m_EquipmentBtn;
    Refs<KitLabel> m_eqDataShow;
    std::vector<int> m_owned;  // item ids
    Ref<XwEndlessScrollView> m_bag;
    Ref<KitGrid> m_pages;
    Ref<Object> m_equipmentTran, m_noEquipmenTip;
    XW_TEMPLATE(xwEquipmentRun, XwUIResearchBase, m_playerTexture, m_playerName, m_fright, m_EquipmentBtn, m_eqDataShow,
                m_equipmentTran, m_pages, m_noEquipmenTip, OnLook, OnSmelt)
};
