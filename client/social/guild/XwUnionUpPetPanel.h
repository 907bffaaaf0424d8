// Creatures for the guild: it wants some elements at a time, and takes only so much.
#pragma once
#include "Component.h"
#include "guild_task_guardian_pet.h"

class KitLabel;
class XwGuildPicker;

class XwUnionUpPetPanel : public Component {
protected:
    void Created() override;
    void Enabled() override;

private:
    void SetWebData(const GuildPetElementSC& terms);
    void OnGiven();
    bool HasRoom() const;
    int GetWorth() const;  // of what is given and chosen
    void ShowWorth();
    void OnAll();
    void OnGive();
    void OnRule();

    GuildPetElementSC m_terms;
    Ref<XwGuildPicker> m_picker;
    Ref<KitLabel> m_nowSxShow, m_allAyShow;
    XW_TEMPLATE(XwUnionUpPetPanel, Component, m_picker, m_nowSxShow, m_allAyShow, OnAll, OnGive, OnRule)
};
