#include "XwButtonRedMgr.h"

#include "Engine.h"
#include "Messenger.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterRedPointDataMgr.h"
#include "XwCityMainUICtrl.h"

XW_COMPONENT(XwButtonRedMgr)

void XwButtonRedMgr::Created() {
    Messenger::AddListener(XwMacro::CST_UPDATE_SPRITE_BTN_RED, this, &XwButtonRedMgr::UpdateRedPoint);
    Messenger::AddListener(XwMacro::CST_CHARACTER_UPDATE_RED_POINT, this, &XwButtonRedMgr::UpdateRedPoint);
    Messenger::AddListener(XwMacro::CST_CITY_UPDATE_HEROES_BTN_RED_POINT, this, &XwButtonRedMgr::UpdateRedPoint);
}

void XwButtonRedMgr::UpdateRedPoint() {
    SetActive(GetObject().Find("RedPoint"), XwCharacterRedPointDataMgr::CheckSpriteBtnRedPoint() ||
                                                XwCharacterDataMgr::CheckIfHeroesBtnNeedShowRedPoint());
    if (XwCityMainUICtrl::m_self) XwCityMainUICtrl::m_self->SetFoldBtnRedPoint();
}
