// A page of the creature window: evolves the creature. Shows the line of its forms, and the stats and the price of the
// next one. If there are several next forms, the player chooses one.
#pragma once
#include "XwCharacterPage.h"
#include "creature.h"

class KitGrid;
class KitLabel;
class KitScroll;
class KitTexture;

// A form in the line.
class XwEolutionShowItem : public Component {
public:
    struct Stage {
        SpeciesId petId;  // UNKNOWN_PET: not revealed yet
        bool isOwn = false, isLast = false, isBranch = false, hasLastEvolution = false;
    };
    void Show(const Stage& stage);

private:
    Ref<KitLabel> nameLabel;
    Ref<KitTexture> m_avatarTexture;
    Ref<Object> m_CurrentObj, m_NextSpriteObj, m_ShadowPetObj, m_SelectionObj, m_hasLastEvolutionObj, Mega2Btn;
    XW_TEMPLATE(XwEolutionShowItem, Component, nameLabel, m_avatarTexture, m_CurrentObj, m_NextSpriteObj,
                m_ShadowPetObj, m_SelectionObj, m_hasLastEvolutionObj, Mega2Btn)
};

class XwUIEvolution : public XwCharacterPage {
public:
    void Show(const CardPtr& card) override;
    void F_SelectionPet(SpeciesId branchId);  // shows the line to this form; 0: the creature's own

protected:
    void Created() override;

private:
    void ShowStages(SpeciesId branchId);
    SpeciesId GetNextId() const;  // in v_CurrentEvoList; 0: none
    void F_SetExpentProp();
    int GetAwake() const;
    void ShowNeeds();
    void SetAblity(SpeciesId nextId);
    void OnEvolved();
    void EvolutionPreviewListen();
    void ShowView();

    void OnClickSelection();
    void OnClickEvolution();
    void GoOnEvolution();
    void GoAwakePanel();
    void OnClickLastEvolution();
    void OnClickHasLastEvolution();
    void Mega2BtnClick(int petId);

    CardPtr m_card;
    std::vector<SpeciesId> v_CurrentEvoList;  // the forms that are shown
    int m_place = -1;                         // index of the creature's form in it
    Card m_before;                            // the creature before the requested evolution
    SpeciesId m_to;
    int m_oldPowerValue = 0;
    bool m_isModelShown = false;  // shows the next form's picture instead of its stats

    Ref<KitScroll> m_ScrollView;
    Ref<KitGrid> m_Grid, m_ablityNode, m_PropParent;
    Ref<KitLabel> m_needAwakeLabel, m_needLvLabel;
    Ref<KitLabel> m_previewLabel;
    Ref<Object> m_previewBtn, m_nextAvatarRoot, m_evolutionBtnRedPoint;
    Ref<Object> m_needConditionState, m_MaxEvolutionTips, m_lastEvolutionObj;  // one of them is visible
    XW_TEMPLATE(XwUIEvolution, XwCharacterPage, m_ScrollView, m_Grid, m_ablityNode, m_PropParent, m_needAwakeLabel,
                m_needLvLabel, m_needConditionState, m_MaxEvolutionTips, m_lastEvolutionObj, m_previewLabel,
                m_previewBtn, m_nextAvatarRoot, m_evolutionBtnRedPoint, EvolutionPreviewListen, OnClickSelection,
                OnClickEvolution, OnClickLastEvolution, OnClickHasLastEvolution, Mega2BtnClick)
};
