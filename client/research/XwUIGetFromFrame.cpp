#include "XwUIGetFromFrame.h"

#include "OpenUIStyle.h"
#include "WindowKit.h"
#include "XwFunctionOpen.h"
#include "XwGlobalConst.h"
#include "XwMainPlayerController.h"
#include "XwSceneDataMgr.h"
#include "XwUIDataMgr.h"
#include "XwUtils.h"
#include "creature_species.h"
#include "scene_portals_places.h"

XW_COMPONENT(XwUIGetFromFrame)

using Self = XwUIGetFromFrame;

namespace {

enum Way { EVOLUTION, FIELD, WHEEL, POINTS, SUMMON, WAYS };
constexpr struct {
    const char *text, *icon;
} WAY_LOOKS[WAYS] = {
    {"GET_EVO", "arrow_up"}, {"GET_FIE", "pin"}, {"GET_ANI", "refresh"}, {"GET_STO", "star"}, {"GET_TOY", "bell"}};

std::vector<int> GetWays(const std::string& text) {
    std::vector<int> ways;
    for (size_t begin = 0; begin < text.size();) {
        const size_t end = std::min(text.find_first_of(",;", begin), text.size());
        const std::string word = text.substr(begin, end - begin);
        const int way = XwUtils::ParseInt(word);
        if (!word.empty() && way >= 0 && way < WAYS) ways.push_back(way);
        begin = end + 1;
    }
    return ways;
}

}  // namespace

void Self::F_Create(const XwLocalCharacterInfo& species) {
    const std::vector<int> ways = GetWays(species.m_activityGetWay);
    if (ways.empty()) return XwPopupWindow::ShowPopupWindow(Text("NULL_GET_LEVEL"));
    const Ref<Object> made = Make("Research/Sources");
    if (!made) return;
    const auto self = made->Get<Self>();
    self->m_currCharacterInfo = &species;
    self->m_Grid->Fill<KitSprite>("Research/Source", ways, [self](KitSprite& row, int way) {
        row.GetObject().Find("Icon")->Get<KitSprite>()->SetSpriteName(WAY_LOOKS[way].icon);
        row.GetObject().Find("Label")->Get<KitLabel>()->SetText(Text(WAY_LOOKS[way].text));
        KitBox::On(row.GetObject()).onClick = [self, way](Object&) {
            switch (way) {
                case EVOLUTION: return XwPopupWindow::ShowPopupWindow(Text("PLEASE_EVOLUTION"));
                case FIELD: return self->OpenField();
                case WHEEL:
                    if (XwFunctionOpen::CheckLevel(OpenUIStyle::OPENUI_SSLQ))
                        XwUISystem::Instance->ShowUI("XwluckWheel");
                    return;
                case POINTS: return XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_EGG_INTEGRALPET);
                default: return XwUISystem::Instance->ShowUI("XwLightTemple");
            }
        };
    });
}

void Self::OpenField() const {
    const auto& player = XwMainPlayerController::SharedInstance();
    const int grass = m_currCharacterInfo->m_belongGrassId;
    const auto field = XwSceneDataMgr::GetGrassInfo(grass);
    if (field && !XwSceneDataMgr::ShowLockConditionForCheckPoint(field->m_belongCheckPoint)) return;
    if (!player || !player->SeekCreature(m_currCharacterInfo->m_id, grass))
        XwPopupWindow::ShowPopupWindow(Text("Synthesis_NoWay"));
}
void Self::CloseWindow() { Destroy(GetObject()); }
