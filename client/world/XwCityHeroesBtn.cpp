#include "XwCityHeroesBtn.h"

#include "Engine.h"
#include "Messenger.h"
#include "XwCharacterDataMgr.h"
#include "XwCityMainUICtrl.h"

XW_COMPONENT(XwCityHeroesBtn)

void XwCityHeroesBtn::Created() {
    Messenger::AddListener(XwMacro::CST_CITY_UPDATE_HEROES_BTN_RED_POINT, this, &XwCityHeroesBtn::UpdateRedPoint);
    Messenger::AddListener(XwMacro::CST_CHARACTER_UPDATE_RED_POINT, this, &XwCityHeroesBtn::UpdateRedPoint);
    UpdateRedPoint();
}

void XwCityHeroesBtn::UpdateRedPoint() {
    const bool waits = XwCharacterDataMgr::CheckIfHeroesBtnNeedShowRedPoint();
    SetActive(GetObject().Find("RedPoint"), waits);
    Messenger::Broadcast(XwMacro::CST_UPDATE_FOLDBTN_RED_POINT, XwCityMainUICtrl::E_TYPE_FETTER, waits);
}
