#include "MainCityGameTime.h"

#include "GameTimeMgr.h"
#include "KitLabel.h"
#include "Messenger.h"
#include "Texts.h"

XW_COMPONENT(MainCityGameTime)

void MainCityGameTime::Created() {
    Messenger::AddListener(XwMacro::E_GAME_TIME_REFRESH, this, &MainCityGameTime::ShowTime);
    ShowTime(GameTimeMgr::Instance->GetCurrentHour(), GameTimeMgr::Instance->GetCurrentMinute());
}

void MainCityGameTime::ShowTime(int hour, int minute) {
    mTimeShow->SetText(Text("MAIN_CITY_TIME_SHOW", Text(GameTimeMgr::IsNight(hour) ? "TIME_PM" : "TIME_AM"),
                            Format("{0:d2}:{1:d2}", hour, minute)));
}
