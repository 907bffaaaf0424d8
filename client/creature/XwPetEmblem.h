// A page of the creature window: the creature's scarf, with nine places for patches that are opened one after the
// other.
#pragma once
#include "XwCharacterPage.h"
#include "patches.h"

class KitGrid;
class KitLabel;
class XwEmblemChooser;
class XwUIBreakMatSlot;

class XwPetEmblem : public XwCharacterPage {
public:
    void Show(const CardPtr& card) override;

protected:
    void Created() override;

private:
    static constexpr int HOLES = 9;
    void OnBoard(const PetEmblemInfoSC& reply);
    void OnBag(const EmblemListSC& reply);
    void OnInlaid();
    void OnSmelted();
    void OnUpgraded(const PetEmblemUpgradeSC& reply);
    void ShowResult(const char* text, const char* effect, const Ref<Object>& place);
    void ShowResultText();
    void SetEmblemData();
    void SetHoleData();
    void ShowEffects(const std::vector<int>& qualities);
    void ShowNextPlace();
    PetEmblem GetPatch(int position) const;  // position is 0 if the place isn't open yet, id is 0 if it's empty
    void OnClickHoleButton(int position);
    void OnClickHatchButton();
    void OnClickRlButton();
    void OnRule();

    CardPtr m_card;
    PetEmblemInfoSC m_board;
    EmblemListSC m_bag;
    int m_oldPower = 0;
    const char* m_resultText = "";
    Ref<XwEmblemChooser> m_chooser;
    Ref<KitGrid> m_holes, m_sxShow, m_tsShow;
    Ref<KitLabel> m_lv;
    Ref<Object> m_noTsTip, m_hatchUI, m_maxHatchUI;
    Ref<XwUIBreakMatSlot> m_itemShow;
    XW_TEMPLATE(XwPetEmblem, XwCharacterPage, m_holes, m_sxShow, m_tsShow, m_lv, m_noTsTip, m_hatchUI, m_maxHatchUI,
                m_itemShow, OnClickHoleButton, OnClickHatchButton, OnClickRlButton, OnRule)
};
