#include "XwAreaMapView.h"

#include <algorithm>

#include "KitBounds.h"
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

void XwAreaMapView::SetWidth(float width) {
    Rect view = m_panel->GetClip();
    view.width = width;
    m_panel->SetClip(view);
    ShowMap();
}

void XwAreaMapView::ShowMap() {
    if (!IsActive(GetObject()) || !PixelSceneDataMgr::Instance->GetCurrMapContext()) return;
    m_follows = true;
    m_picture->SetMainTexture(nullptr);
    ShowTasks();
}

// Renders the ground and the houses with a camera. The picture is larger than the visible part, so that it needn't be
// rendered in every frame.
void XwAreaMapView::DrawPicture() {
    constexpr int PIXELS_PER_TILE = 16, EXTRA_TILES = 8;  // extra tiles, both sides together
    const Rect view = m_panel->GetClip();
    const int columns = int(view.width / m_unitsPerTile) + EXTRA_TILES,
              rows = int(view.height / m_unitsPerTile) + EXTRA_TILES;
    const Vec2 place = m_picture->GetObject().GetLocalPosition().Flat(), way = m_middle - place;
    const float least = m_unitsPerTile * (EXTRA_TILES / 2 - 1);
    if (m_picture->GetMainTexture() && std::abs(way.x) < least && std::abs(way.y) < least) return;
    m_camera = Object::Create("MapEye");
    m_camera->SetPosition(Vec3(m_middle.x / m_unitsPerTile, m_middle.y / m_unitsPerTile, -10));
    KitCamera& camera = m_camera->Add<KitCamera>();
    camera.SetMask(1u << XwTagLayer::Layer_Map);
    camera.SetOrthoSize(float(rows) / 2);
    camera.SetTarget(Image::Target({columns * PIXELS_PER_TILE, rows * PIXELS_PER_TILE}));
    m_picture->SetMainTexture(camera.GetTarget());
    m_picture->SetSize(float(columns) * m_unitsPerTile, float(rows) * m_unitsPerTile);
    m_picture->GetObject().SetLocalPosition(m_middle);
}

void XwAreaMapView::ShowTasks() {
    m_tasks->DestroyChildren();
    for (const auto& npc : PixelSceneDataMgr::Instance->m_currNpcList)
        if (const TaskData* task = npc->GetTaskMapShow())
            XwTaskMapItem::Create(*task, m_tasks, GetPlace(npc->GetBasePosition()), m_touchable);
}

// Keeps the names of visible items completely within the view, and hides the names of the others.
static void KeepNamesInView(const Object& ground, float left, float right) {
    for (const Object* layer : ground.GetChildren())
        for (Object* item : layer->GetChildren())
            if (const Ref<Object> name = item->Find("Name")) {
                const float at = item->GetLocalPosition().x, half = std::max(GetBounds(*name).width / 2, 0.0f);
                SetActive(name, at > left && at < right);
                const float place = std::max(std::min(at, right - half), left + half);
                name->SetLocalPosition({place - at, name->GetLocalPosition().y});
            }
}

void XwAreaMapView::LateUpdate() {
    Destroy(m_camera);
    const auto& maps = PixelSceneDataMgr::Instance;
    if (!maps->GetCurrMapContext()) return;
    m_marksShown = 0;
    for (const auto& npc : maps->m_currNpcList)
        if (const Ref<Object> figure = npc->GetNpcGo(); IsActive(figure)) AddMark("npc", figure->GetPosition());
    if (const auto& scene = XwSceneMgr::Instance) {
        for (const auto& [id, player] : scene->GetOtherPlayers())
            if (player) AddMark("other_player", player->GetObject().GetPosition());
        for (const Vec3& flag : scene->m_flags) AddMark("flag", flag);
    }
    if (const auto& player = XwMainPlayerController::m_self) {
        AddMark("self", player->GetObject().GetPosition());
        if (m_follows) m_middle = GetPlace(player->GetObject().GetPosition()).Flat();
    }
    const Rect view = m_panel->GetClip();
    const auto within = [](float at, float size, float shown) {
        return size <= shown ? size / 2 : std::clamp(at, shown / 2, size - shown / 2);
    };
    m_middle = {within(m_middle.x, float(maps->GetCurrMapMaxCol()) * m_unitsPerTile, view.width),
                -within(-m_middle.y, float(maps->GetCurrMapMaxRow()) * m_unitsPerTile, view.height)};
    m_ground->SetLocalPosition(m_middle * -1);
    if (m_touchable) KeepNamesInView(*m_ground, m_middle.x - view.width / 2 + 4, m_middle.x + view.width / 2 - 4);
    DrawPicture();
    for (size_t i = 0; i < m_marks.size(); ++i) SetActive(m_marks[i], i < m_marksShown);
}

void XwAreaMapView::AddMark(const std::string& sprite, Vec3 position) {
    if (m_marksShown == m_marks.size()) m_marks.push_back(Object::Create("Mark", m_ground).Add<KitSprite>());
    const auto& mark = m_marks[m_marksShown++];
    mark->SetSprite("Common", sprite);
    mark->MakePixelPerfect();
    mark->SetDepth(1);  // below the names
    mark->GetObject().SetLocalPosition(GetPlace(position));
}
