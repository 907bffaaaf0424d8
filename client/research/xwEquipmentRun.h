// What the player wears. Six places, each with a level of its own that stays when something else is put there; up to
// three sets of them, one of which is worn.
#pragma once
#include "CostList.h"
#include "XwUIResearchBase.h"
#include "equipment.h"

class KitGrid;
class KitLabel;
class KitTexture;
class KitToggle;
class XwEndlessScrollView;
class XwUIItemBaseSlot;

// The rules of such things. Levels are those of places.
namespace TrainerEquipment {
constexpr int PLACES = 6;
int GetBody(int itemId);                    // its place, from 1
std::string GetEffect(int itemId, int lv);  // "力气+12"
std::string GetDescription(int itemId);
int GetValue(int itemId, int lv);
int GetMaxLv();
bool IsBreakthrough(int lv);  // the next level changes its colour
std::string GetFrame(int lv);
std::string GetName(int itemId, int lv);  // in the same colour
CostList GetCosts(int lv);                // of the next level
bool CanLevel(int lv);                    // the player has all that it takes
std::vector<int> GetOwned();              // one entry a piece, the plainest first
}  // namespace TrainerEquipment

class xwEquipmentRun : public XwUIResearchBase {
public:
    void F_Open() override;
    const char* GetRuleKey() const override { return "Wear_Rule"; }
    void ShowRule() override;

    const PlayerEquipment* GetWorn(int place) const;  // of the set that is worn; none: nothing is known of it
    int GetLevel(int itemId) const;                   // of the place where it belongs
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
    void ShowWorn();
    void SetEqBackPack();
    Ref<Object> MakePiece(Object& row, int itemId);
    void SetLuckEqiumentUI();
    void OnClickPage(int page);
    void skillTime();
    void OnPowerChanged() { UpdataPlayerFright(); }
    void OnLook();
    void OnSmelt();
    void OfferAsked();

    EquipmentSC m_data;                // as the server told it, place by place
    int m_asked = 0;                   // an item that he wants to put on, once it is known what is worn
    int m_lockpageNum = 0;             // the set that is being bought
    int m_equipMentChangeNowTime = 0;  // seconds until the next change of sets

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
