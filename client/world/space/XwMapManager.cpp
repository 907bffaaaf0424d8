#include "XwMapManager.h"

#include "KitSprite.h"
#include "XwFileUtils.h"
#include "XwTagLayer.h"
#include "XwUtils.h"
#include "map_layouts.h"

XW_COMPONENT(XwMapManager)

constexpr const char* PIVOTS[] = {"TopLeft", "Top",        "TopRight", "Left",       "Center",
                                  "Right",   "BottomLeft", "Bottom",   "BottomRight"};

void XwMapManager::Started() {
    const auto map =
        XwFileUtils::ReadPbFile<XwLocalMapSceneInfo>("/AssetBundles/Maps/" + m_staMapName + "/" + m_staMapName + ".pb");
    if (!map) return;
    for (const XwLocalMapSpriteInfo& row : map->m_spriteList) {
        Object& object = Object::Create(row.m_goName, &GetObject());
        object.SetLayer(GetObject().GetLayer());
        object.SetLocalPosition(XwUtils::ParseVector3(row.m_position));
        object.SetAngles(XwUtils::ParseVector3(row.m_rotation));
        object.SetLocalScale(XwUtils::ParseVector3(row.m_scale));
        KitSprite& sprite = object.Add<KitSprite>();
        sprite.SetSprite("World", row.m_spriteName);
        sprite.SetKind(row.m_type == "Tiled" ? KitSprite::Tiled : KitSprite::Simple);
        sprite.SetDepth(row.m_depth);
        if (const auto pivot = std::ranges::find(PIVOTS, row.m_anchor); pivot != std::end(PIVOTS))
            sprite.SetPivot(Pivot(pivot - PIVOTS));
        const Vec2 size = XwUtils::ParseVector2(row.m_size);
        sprite.SetSize(int(size.x), int(size.y));
    }
}
