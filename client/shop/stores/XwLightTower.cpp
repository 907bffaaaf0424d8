#include "XwLightTower.h"

#include "WindowKit.h"
#include "XwCountdown.h"
#include "XwUIDataMgr.h"
#include "light_tower.h"
#include "nap_pavilions.h"

XW_COMPONENT(XwLightTower)

void XwLightTower::Created() {
    OnReply(GetLightTowerCS::MESSAGE, &XwLightTower::Show);
    OnReply(SetLightTowerCS::MESSAGE, &XwLightTower::Show);
    m_Time->onOver = {this, &XwLightTower::Ask};
    Ask();
}
void XwLightTower::Ask() { HttpMgr::HttpCmdWaitingRequest(GetLightTowerCS{}); }

void XwLightTower::Show(const VorlCenterBuff& light) {
    const bool burns = light.buffTime > 0;
    for (size_t i = 0; i < m_lights.size(); ++i)
        m_lights[i]->GetObject().Find("Lamp")->Get<KitSprite>()->SetGray(!burns || int(i) != light.buffId - 1);
    if (burns) m_lights.at(size_t(light.buffId) - 1)->SetValue(true);
    SetActive(m_Time, burns);
    if (burns) m_Time->SetLeft(light.buffTime);
    XwCommon::SetButtonState(m_PutButton, burns ? XwCommon::BTN_STATE_GRAY : XwCommon::BTN_STATE_CONFIRM,
                             Text(burns ? "LIGHTTOWER_BURNS" : "LIGHTTOWER_PUT"), false);
    KitButton::SetUIButtonUsable(&m_PutButton->GetObject(), !burns);
    OnLamp();
}

int XwLightTower::GetChosen() const {
    const auto chosen = std::ranges::find_if(m_lights, [](const auto& light) { return light->GetValue(); });
    return chosen == m_lights.end() ? 1 : int(chosen - m_lights.begin()) + 1;
}
void XwLightTower::OnLamp() { m_Tip->SetText(Text("LIGHTTOWER_TIP_" + std::to_string(GetChosen()))); }
void XwLightTower::OnLight() { HttpMgr::HttpCmdWaitingRequest(SetLightTowerCS{.buffId = GetChosen()}); }

UI_ROUTE(OPENUI_LIGHTTOWER) { XwUISystem::Instance->ShowUI("XwLightTower"); }
