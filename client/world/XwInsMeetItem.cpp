#include "XwInsMeetItem.h"

#include "GameTimeMgr.h"
#include "KitWidgets.h"
#include "PropertyItem.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwCommon.h"
#include "XwInscenseWin.h"
#include "XwMainPlayerController.h"
#include "XwSceneDataMgr.h"
#include "XwUICharacterBaseSlot.h"
#include "weather_tables.h"

XW_COMPONENT(XwInsMeetItem)

void XwInsMeetItem::Init(const XwLocalAppearPet& appear) {
    m_appear = &appear;
    const auto enemy = XwCharacterDataMgr::GetLocalEnemyInfo(appear.m_id);
    const auto species = enemy ? XwCharacterDataMgr::GetLocalCharacter(enemy->m_petId) : nullptr;
    if (!species) return;
    IconItem->Create(*enemy);
    IconItem->HideLvLabel(true);  // levels within a species vary
    XwCommon::F_SetColliderState(&IconItem->GetObject(), false);
    LbName->SetText(species->m_name);
    PropertyItem::CreateBoth(m_elements, *species, 0.6f);
    ShowTips();
}

void XwInsMeetItem::ShowTips() {
    const auto weight = XwSceneDataMgr::GetAppearWeightById(m_appear->m_appearWeight);
    if (!weight) return;
    const int day = weight->m_dayWeight, night = weight->m_nightWeight;
    const bool isNight = GameTimeMgr::Instance->IsNightForCreatures();
    struct {
        const char* text;
        bool isNow;
    } hour{"INCENSE_MORE_BY_NIGHT", isNight};
    if (day && day == night) hour = {"INCENSE_DAY_AND_NIGHT", false};
    else if (!night) hour = {"INCENSE_ONLY_BY_DAY", !isNight};
    else if (!day) hour = {"INCENSE_ONLY_BY_NIGHT", isNight};
    else if (day > night) hour = {"INCENSE_MORE_BY_DAY", !isNight};
    m_Tip0->SetText(Text(hour.text));
    SetActive(m_TipsState0, hour.isNow);

    const int wanted = weight->m_weatherType;
    m_Tip1->SetText(GameTimeMgr::DescribeWeather(*weight));
    SetActive(m_TipsState1, wanted && GameTimeMgr::Instance->GetCurrentWeatherId() == wanted);
}

void XwInsMeetItem::OnClick() {
    const auto& window = XwInscenseWin::instance;
    const bool isAnyLured = window && window->HasCreatures();
    XwCommon::Ask(Text(isAnyLured ? "INCENSE_GO_ASK" : "INCENSE_GO_ALONE_ASK"), Callback<>([appear = m_appear] {
                      XwInscenseWin::CloseTrue();
                      if (const auto& player = XwMainPlayerController::m_self) player->MoveToAppearGrassArea(*appear);
                  }));
}
