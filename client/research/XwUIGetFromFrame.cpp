#include "XwUIGetFromFrame.h"

#include "GameTimeMgr.h"
#include "OpenUIStyle.h"
#include "Travel.h"
#include "WindowKit.h"
#include "XwDebrisExchange.h"
#include "XwFunctionOpen.h"
#include "XwGlobalConst.h"
#include "XwLightTempleMgr.h"
#include "XwMainPlayerController.h"
#include "XwSceneDataMgr.h"
#include "XwUIDataMgr.h"
#include "XwUtils.h"
#include "species_tables.h"

XW_COMPONENT(XwUIGetFromFrame)

using Self = XwUIGetFromFrame;

namespace {

enum Way { EVOLUTION, FIELD, WHEEL, POINTS, SUMMON, EXCHANGE, WAYS };
constexpr struct {
    const char *text, *icon;
} WAY_LOOKS[WAYS] = {{"GET_EVO", "arrow_up"}, {"GET_FIE", "pin"},  {"GET_ANI", "refresh"},
                     {"GET_STO", "star"},     {"GET_TOY", "bell"}, {"Synthesis_Exchange", "swap"}};

std::vector<int> GetWays(const std::string& text) {
    std::vector<int> ways;
    for (size_t begin = 0; begin < text.size();) {
        const size_t end = std::min(text.find_first_of(",;", begin), text.size());
        const std::string word = text.substr(begin, end - begin);
        const int way = XwUtils::ParseInt(word);
        if (!word.empty() && way >= 0 && way < EXCHANGE) ways.push_back(way);
        begin = end + 1;
    }
    if (!ways.empty()) ways.push_back(EXCHANGE);  // works for every species
    return ways;
}

// Says when the way is open, if it isn't now.
std::string GetLimit(int way, const XwLocalCharacterInfo& species) {
    if (way == SUMMON) return XwUISystem::Mgr<XwLightTempleMgr>().GetLimit(species.m_id);
    if (way == EXCHANGE) return Text("GET_FROM_PIECES");
    if (way != FIELD) return "";
    const auto wild = XwMainPlayerController::FindCreature(species.m_id, species.m_belongGrassId);
    return wild ? GameTimeMgr::DescribeTimes(*wild) : "";
}

}  // namespace

void Self::F_Create(const XwLocalCharacterInfo& species) {
    const std::vector<int> ways = GetWays(species.m_activityGetWay);
    if (ways.empty()) return XwPopupWindow::ShowPopupWindow(Text("NULL_GET_LEVEL"));
    const Ref<Object> made = Make("Research/Sources");
    if (!made) return;
    const auto self = made->Get<Self>();
    self->m_currCharacterInfo = &species;
    self->m_Grid->Fill<KitSprite>("Research/Source", ways, [self, &species](KitSprite& row, int way) {
        row.GetObject().Find("Icon")->Get<KitSprite>()->SetSpriteName(WAY_LOOKS[way].icon);
        row.GetObject().Find("Texts/Label")->Get<KitLabel>()->SetText(Text(WAY_LOOKS[way].text));
        const std::string limit = GetLimit(way, species);
        row.GetObject().Find("Texts/Limit")->Get<KitLabel>()->SetText(limit);
        SetActive(row.GetObject().Find("Texts/Limit"), !limit.empty());
        KitBox::On(row.GetObject()).onClick = [self, way](Object&) {
            switch (way) {
                case EVOLUTION: return XwPopupWindow::ShowPopupWindow(Text("PLEASE_EVOLUTION"));
                case FIELD: return self->OpenField();
                case WHEEL:
                    if (XwFunctionOpen::CheckLevel(OpenUIStyle::OPENUI_SSLQ))
                        XwUISystem::Instance->ShowUI("XwluckWheel");
                    return;
                case POINTS: return XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_EGG_INTEGRALPET);
                case EXCHANGE: return XwDebrisExchange::F_Create(self->m_currCharacterInfo->m_id);
                default: return XwUISystem::Instance->ShowUI("XwLightTemple");
            }
        };
    });
}

void Self::OpenField() const {
    const auto& player = XwMainPlayerController::SharedInstance();
    const int grass = m_currCharacterInfo->m_belongGrassId;
    const auto field = XwSceneDataMgr::GetGrassInfo(grass);
    if (field && !Travel::ShowLockConditionForCheckPoint(field->m_belongCheckPoint)) return;
    if (!player || !player->SeekCreature(m_currCharacterInfo->m_id, grass))
        XwPopupWindow::ShowPopupWindow(Text("Synthesis_NoWay"));
}
void Self::CloseWindow() { Destroy(GetObject()); }
