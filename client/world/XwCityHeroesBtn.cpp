#include "XwCityHeroesBtn.h"

#include "Engine.h"
#include "Messenger.h"
#include "XwCharacterDataMgr.h"

XW_COMPONENT(XwCityHeroesBtn)

void XwCityHeroesBtn::Created() {
    Messenger::AddListener(XwMacro::CST_CHARACTER_UPDATE_RED_POINT, this, &XwCityHeroesBtn::UpdateRedPoint);
    UpdateRedPoint();
}

void XwCityHeroesBtn::UpdateRedPoint() {
    SetActive(GetObject().Find("RedPoint"), XwCharacterDataMgr::CheckIfHeroesBtnNeedShowRedPoint());
}
