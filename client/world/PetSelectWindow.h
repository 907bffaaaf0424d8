// The window in which a new player chooses the first creature out of three.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSprite;
class PropertyItem;

class PetSelectWindow : public Component {
public:
    static void CreatePetSelectWindow(Callback<> chosen);  // `chosen` is called once, when the window closes

protected:
    void Created() override;
    void Destroyed() override;

private:
    void HandleBallBtn(Object& button);
    void HandleConfirmBtn();
    void OnChosen();
    void OnRefused(const ErrSC& error);
    void ShowWindow();
    void ShowEvolution(const XwLocalCharacterInfo& species);
    SpeciesId GetPetId() const;  // species of the selected bell; 0 if unknown

    Callback<> m_selectFinishCallback;
    size_t m_currentIndex = 0;
    bool m_isAsking = false;  // the server has been sent the choice, and hasn't given the creature yet
    Refs<Object> m_petButtons, m_evolutionParents;
    Ref<Object> m_chooseBtnSpt, m_petAvatarParent;
    Refs<KitLabel> m_abilityLbls;  // health, speed, attack, defence, special attack, special defence
    Refs<KitProgress> m_abilitySliders;
    Ref<KitLabel> m_nameLbl, m_Illustration, m_raceTotalNumber, m_describe;
    Refs<PropertyItem> m_types;
    Ref<KitGrid> m_skillGrid;

    XW_TEMPLATE(PetSelectWindow, Component, m_petButtons, m_evolutionParents, m_chooseBtnSpt, m_petAvatarParent,
                m_abilityLbls, m_abilitySliders, m_nameLbl, m_Illustration, m_raceTotalNumber, m_describe, m_types,
                m_skillGrid, HandleBallBtn, HandleConfirmBtn)
};

// A row of the list with the creature's moves.
class PetSkillShowItem : public Component {
public:
    void Show(int skillId);

private:
    Ref<KitLabel> m_name, m_skillPP;
    Ref<KitSprite> m_skillElementTypeSpt, m_skillTypeBg;

    XW_TEMPLATE(PetSkillShowItem, Component, m_name, m_skillPP, m_skillElementTypeSpt, m_skillTypeBg)
};
