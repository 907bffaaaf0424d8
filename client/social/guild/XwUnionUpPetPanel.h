// The page for giving creatures to the guild. It accepts other elements each day, and only up to a total value.
#pragma once
#include "Component.h"
#include "guild_skills.h"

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
    int GetWorth() const;  // of the creatures given today and those selected
    void ShowWorth();
    void OnAll();
    void OnGive();
    void OnRule();

    GuildPetElementSC m_terms;
    Ref<XwGuildPicker> m_picker;
    Ref<KitLabel> m_nowSxShow, m_allAyShow;
    XW_TEMPLATE(XwUnionUpPetPanel, Component, m_picker, m_nowSxShow, m_allAyShow, OnAll, OnGive, OnRule)
};
