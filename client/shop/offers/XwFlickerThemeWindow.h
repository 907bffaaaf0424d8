// The window of an event with a few shining creatures. The player gets one after paying a certain amount.
#pragma once
#include "XwUIWindow.h"
#include "creature.h"
#include "theme_creatures.h"

class KitGrid;
class KitLabel;
class KitSprite;
class KitTexture;
class KitToggle;
class XwComePetShow;
class XwCountdown;
class XwGift;

class XwThemeCreature : public Component {
public:
    void Show(const Themesprite& creature);

    SpeciesId m_petId;
    Ref<KitToggle> m_toggle;

private:
    Ref<KitSprite> m_portrait;
    Ref<KitLabel> m_name;
    Ref<Object> m_redPoint;
    XW_TEMPLATE(XwThemeCreature, Component, m_toggle, m_portrait, m_name, m_redPoint)
};

class XwFlickerThemeWindow : public XwUIWindow {
public:
    static void Create();

protected:
    void Created() override;

private:
    void Ask();
    void OnEvent(const ThemespriteInfoSC& event);
    void OnClaimed(const GetThemespriteSC& reply);
    void OnNewCreatures(const GetCardsSC& reply);
    void OnCreature(Object& row);
    void ShowCreature();
    void Claim();
    void Send();

    ThemespriteInfoSC m_event;
    SpeciesId m_shown;
    Ref<KitGrid> m_creatures;
    Ref<KitTexture> m_banner;
    Ref<KitLabel> m_text;
    Ref<XwCountdown> m_time;
    Ref<XwComePetShow> m_pet;
    Ref<XwGift> m_gift;
    XW_TEMPLATE(XwFlickerThemeWindow, XwUIWindow, m_creatures, m_banner, m_text, m_time, m_pet, m_gift, OnCreature)
};
