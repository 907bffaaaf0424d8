// A text or picture that pops up, stays for half a second, then rises and fades. It uses real time, so a fast battle
// doesn't shorten it. On the battle stage it is placed in the window above the stage.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;

class XwFloatingText : public Component {
public:
    // `pos` is a world position.
    static Ref<XwFloatingText> CreateFloatingText(const Ref<Object>& parent, const std::string& text, Vec3 pos,
                                                  float flyingTime);

    // Unused: never called, but part of the game's design.
    // `pos` is a world position in the first two, and relative to the parent in the others.
    static Ref<XwFloatingText> CreateNormalAttackText(const Ref<Object>& parent, const std::string& text, Vec3 pos,
                                                      float flyingTime);
    static Ref<XwFloatingText> CreateHealingText(const Ref<Object>& parent, const std::string& text, Vec3 pos,
                                                 float flyingTime);
    static Ref<XwFloatingText> CreateUiText(const Ref<Object>& parent, const std::string& text, Vec3 pos,
                                            float flyingTime, Color color);
    static Ref<XwFloatingText> CreateBattleStateText(const Ref<Object>& parent, const std::string& sprite, Vec3 pos,
                                                     float flyingTime);
    enum StateColor : int { Orange, Red, Green, Purple, Gray };
    static Ref<XwFloatingText> CreateBattleStateValueText(const Ref<Object>& parent, int sprite,
                                                          const std::string& value, Vec3 pos, float flyingTime,
                                                          int color);
    static Ref<XwFloatingText> CreateAttackModeText(const Ref<Object>& parent, const std::string& sprite, Vec3 pos);

protected:
    void Update() override;
    static Ref<XwFloatingText> Create(const std::string& pattern, const Ref<Object>& parent, Vec3 worldPos,
                                      float flyingTime);
    void SetText(const std::string& text, int font);
    void SetPicture(const std::string& sprite);

    Ref<KitLabel> m_textLabel;
    Ref<KitSprite> m_textSprite;
    // seconds; hundreds of units per second; increase of that speed per 1/60 s
    float m_flyingTime = 0.3f, m_floatSpeed = 3, m_aSpeed = 0.07f;
    bool m_needFlying = true;

private:
    float m_elapsedTime = 0, m_alpha = 1;
    XW_TEMPLATE(XwFloatingText, Component, m_textLabel, m_textSprite, m_flyingTime, m_aSpeed, m_needFlying)
};

// Also shows how much a shield has absorbed.
class XwSpeDmgFloatingText : public XwFloatingText {
public:
    static Ref<XwSpeDmgFloatingText> Create(const Ref<Object>& parent, const std::string& sprite,
                                            const std::string& damage, const std::string& value, Vec3 pos,
                                            float flyingTime);

private:
    Ref<KitLabel> m_buffValueLabel;
    XW_TEMPLATE(XwSpeDmgFloatingText, XwFloatingText, m_buffValueLabel)
};
