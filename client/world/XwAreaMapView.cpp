#include "XwAreaMapView.h"

#include <algorithm>

#include "KitCamera.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "PixelSceneDataMgr.h"
#include "Template.h"
#include "XwMainPlayerController.h"
#include "XwOtherPlayerController.h"
#include "XwSceneMgr.h"
#include "XwSceneNpcInfo.h"
#include "XwTagLayer.h"
#include "XwTaskMapItem.h"

XW_COMPONENT(XwAreaMapView)

void XwAreaMapView::Created() {
    Messenger::AddListener(XwMacro::E_PIXEL_MAP_LOAD_PREFAB_FIN, this, &XwAreaMapView::ShowMap);
    Messenger::AddListener(XwMacro::CST_MAP_SHOW_TASK_ITEM, this, &XwAreaMapView::ShowTasks);
    if (!m_touchable) return;
    KitBox& box = KitBox::On(GetObject());
    box.onDrag = [this](Object&, Vec2 delta) {
        m_follows = false;
        m_middle = m_middle - delta;
    };
}
void XwAreaMapView::Enabled() { ShowMap(); }

Vec3 XwAreaMapView::GetPlace(Vec3 position) const { return position.Flat() * m_unitsPerTile; }

void XwAreaMapView::ShowMap() {
    const auto& maps = PixelSceneDataMgr::Instance;
    if (!IsActive(GetObject()) || !maps->GetCurrMapContext()) return;
    m_follows = true;
    m_picture->SetSize(float(maps->GetCurrMapMaxCol()) * m_unitsPerTile,
                       float(maps->GetCurrMapMaxRow()) * m_unitsPerTile);
    DrawPicture();
    ShowTasks();
}

// A camera looks at the ground and its houses for a moment.
void XwAreaMapView::DrawPicture() {
    constexpr int PIXELS_PER_TILE = 16, LONGEST = 2048;
    const int columns = PixelSceneDataMgr::Instance->GetCurrMapMaxCol(),
              rows = PixelSceneDataMgr::Instance->GetCurrMapMaxRow();
    const int pixels = std::clamp(LONGEST / std::max(columns, rows), 1, PIXELS_PER_TILE);
    const Ref<Object> eye = Object::Create("MapEye");
    eye->SetPosition({float(columns) / 2, float(rows) / -2, -10});
    KitCamera& camera = eye->Add<KitCamera>();
    camera.SetMask(1u << XwTagLayer::Layer_Map);
    camera.SetOrthoSize(float(rows) / 2);
    camera.SetTarget(Image::Target({columns * pixels, rows * pixels}));
    m_picture->SetMainTexture(camera.GetTarget());
    Destroy(eye, 0.1f);
}

void XwAreaMapView::ShowTasks() {
    m_tasks->DestroyChildren();
    for (const auto& npc : PixelSceneDataMgr::Instance->m_currNpcList)
        if (const TaskData* task = npc->GetTaskMapShow())
            XwTaskMapItem::Create(*task, m_tasks, GetPlace(npc->GetBasePosition()), m_touchable);
}

void XwAreaMapView::LateUpdate() {
    m_marksShown = 0;
    for (const auto& npc : PixelSceneDataMgr::Instance->m_currNpcList)
        if (const Ref<Object> figure = npc->GetNpcGo(); IsActive(figure)) AddMark("npc", figure->GetPosition());
    if (XwSceneMgr::Instance)
        for (const auto& [id, player] : XwSceneMgr::Instance->GetOtherPlayers())
            if (player) AddMark("other_player", player->GetObject().GetPosition());
    if (const auto& player = XwMainPlayerController::m_self) {
        AddMark("self", player->GetObject().GetPosition());
        if (m_follows) m_middle = GetPlace(player->GetObject().GetPosition()).Flat();
    }
    const Rect view = m_panel->GetClip();
    const auto within = [](float at, float size, float shown) {
        return size <= shown ? size / 2 : std::clamp(at, shown / 2, size - shown / 2);
    };
    m_middle = {within(m_middle.x, float(m_picture->GetWidth()), view.width),
                -within(-m_middle.y, float(m_picture->GetHeight()), view.height)};
    m_picture->GetObject().SetLocalPosition(m_middle * -1);
    for (size_t i = 0; i < m_marks.size(); ++i) SetActive(m_marks[i], i < m_marksShown);
}

void XwAreaMapView::AddMark(const std::string& sprite, Vec3 position) {
    if (m_marksShown == m_marks.size()) m_marks.push_back(Object::Create("Mark", m_picture).Add<KitSprite>());
    const auto& mark = m_marks[m_marksShown++];
    mark->SetSprite("Common", sprite);
    mark->MakePixelPerfect();
    mark->SetDepth(2);
    mark->GetObject().SetLocalPosition(GetPlace(position));
}
