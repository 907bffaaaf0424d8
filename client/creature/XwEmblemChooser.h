// Windows to choose patches: one to sew on a creature's scarf, or several to unpick for their thread.
//
//     <EmblemChooser title="#EMBLEM_SEW" yes="#EMBLEM_SEW_ON"><XwChangeEmblemPanel/></EmblemChooser>
#pragma once
#include "Component.h"
#include "RowPtr.h"
#include "patch_tables.h"
#include "patches.h"

class KitGrid;
class KitLabel;
class KitScroll;
class KitToggle;
class XwUIItemRewardSlot;

class XwEmblemChooser : public Component {
public:
    static RowPtr<XwPetEmblemData> GetEmbleInfo(int itemId);
    static std::string Describe(int stat, float value);  // "力气 +3"

    void CloseWindow();
    void SetBag(const rec::List<Emblem>& bag);  // keeps what is chosen and still there

protected:
    void Created() override;
    virtual void ShowChosen() = 0;
    void Show(const rec::List<Emblem>& bag, int colour);  // colour: index into m_colours
    void ChooseAll();

    bool m_allowsSeveral = false;  // several can be chosen, and the worst are listed first
    std::vector<Emblem> m_chosen;

private:
    void SetEmbleData();
    void OnClickEmbleButton(int colour);
    void OnClickItemButton(XwUIItemRewardSlot& slot, const Emblem& emblem);

    int m_embleStyle = 0;
    rec::List<Emblem> m_allEmblemItem;
    std::vector<Emblem> m_needEmblemItem;
    Ref<Object> m_noEmblemTip;
    Ref<KitGrid> m_list;
    Ref<KitScroll> m_scroll;
    Refs<KitToggle> m_colours;  // all, red, blue, yellow
    XW_TEMPLATE(XwEmblemChooser, Component, m_noEmblemTip, m_list, m_scroll, m_colours, OnClickEmbleButton, CloseWindow)
};

// Chooses the patch for one place of the scarf.
class XwChangeEmblemPanel : public XwEmblemChooser {
public:
    static Ref<XwChangeEmblemPanel> Create(int holePos, const rec::List<Emblem>& bag, const PetEmblem& current,
                                           CreatureId cardId);

private:
    void ShowChosen() override;
    void OnClickSelectButton();

    int m_nowHolePos = 1;
    CreatureId m_cardId;
    bool m_isFilled = false;
    Ref<KitLabel> m_oldSxNum, m_selectItemName, m_sxNum;
    XW_TEMPLATE(XwChangeEmblemPanel, XwEmblemChooser, m_oldSxNum, m_selectItemName, m_sxNum, OnClickSelectButton)
};

// Chooses patches to unpick.
class XwEmblemMothPanel : public XwEmblemChooser {
public:
    static Ref<XwEmblemMothPanel> Create(const rec::List<Emblem>& bag);

private:
    void ShowChosen() override;
    void OnClickYesButton();
    void OnClickAllSelectButton();

    Ref<KitGrid> m_itemShow;  // the thread that they yield
    XW_TEMPLATE(XwEmblemMothPanel, XwEmblemChooser, m_itemShow, OnClickYesButton, OnClickAllSelectButton)
};
