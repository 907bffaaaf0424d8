#include "XwMapBoard.h"

#include "KitCamera.h"
#include "Messenger.h"

XW_COMPONENT(XwMapBoard)

void XwMapBoard::Created() {
    const auto show = [this] {
        GetObject().GetBelow<KitCamera>(true)->SetEnabled(!m_isTalk && !m_isBattle && !m_isStage);
    };
    Messenger::AddListener(XwMacro::SHOW_TOP_DIALOG, Callback<bool>(this, [=, this](bool isTalk) {
                               m_isTalk = isTalk;
                               show();
                           }));
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, Callback<>(this, [=, this] {
                               m_isBattle = true;
                               show();
                           }));
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, Callback<>(this, [=, this] {
                               m_isBattle = false;
                               show();
                           }));
    Messenger::AddListener(XwMacro::CST_CITY_HIDE_CAMERA, Callback<bool>(this, [=, this](bool isStage) {
                               m_isStage = isStage;
                               show();
                           }));
}
