// Numbers and words that rise above a creature in battle: damage, healing, how effective a move was.
//
//     creature.CurHudText->ShowCurText("-23", 0, XwBattleHudText::F_RED_FONT);
//     creature.CurHudText->ShowCurText("i", 0, XwBattleHudText::F_OTHER_FONT);    // shows the text BATTLE_MARK_i
#pragma once
#include "Component.h"

class KitFloatingText;

class XwBattleHudText : public Component {
public:
    enum BattleFontType : int { F_GREEN_FONT = 1, F_RED_FONT, F_OTHER_FONT };
    void ShowCurText(const std::string& text, float stayDuration, int fontType);  // invalid types keep the last one
    void AddInfo();                                                               // shows the last text again
    void SetFontSize(int size) { m_fontSize = size; }

protected:
    void Started() override;
    void Destroyed() override;

private:
    void BattleOver(bool lost);

    int m_fontSize = 34, m_fontType = F_OTHER_FONT;
    std::string m_tempObj;
    float m_tempStayDuration = 0;
    Ref<KitFloatingText> m_texts;  // not below this object, but in the window above the stage
    XW_TEMPLATE(XwBattleHudText, Component, m_fontSize)
};
