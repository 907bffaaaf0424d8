// The opposing NPC at the beginning of a battle, with picture, name and dialogue. Leaves the screen when the NPC throws
// the first bell.
#pragma once
#include "Component.h"

class KitLabel;
class KitTexture;
class KitTweenPosition;
class KitTypewriter;

class XwBattleNpcIllustration : public Component {
public:
    using Lines = std::vector<const XwLocalStoryChatInfo*>;
    void DoBattleEndDialog(const Lines& lines);  // the NPC returns and says these lines
    bool IsDialogEnd() const { return m_isDialogFinished; }
    bool IsTalking() const { return m_panelRoot && m_panelRoot->IsActive() && !m_isDialogFinished; }

protected:
    void Created() override;
    void OnClickArrow();

private:
    void Greet();
    void ShowLines(const Lines& lines);
    void ShowLine();
    void LineWritten();
    void BellThrown(int animation, int);
    void Leave();
    void Left();

    Ref<KitTexture> m_illustrationTex, m_echo;
    Ref<KitTweenPosition> m_way;
    Ref<KitLabel> m_nameLabel, m_contentLabel;
    Ref<KitTypewriter> m_twEffect;
    Ref<Object> m_panelRoot, m_arrowGo;
    std::vector<std::string> m_lines;  // not shown yet
    bool m_isDialogFinished = false;

    XW_TEMPLATE(XwBattleNpcIllustration, Component, m_illustrationTex, m_echo, m_way, m_nameLabel, m_contentLabel,
                m_twEffect, m_panelRoot, m_arrowGo, OnClickArrow)
};
