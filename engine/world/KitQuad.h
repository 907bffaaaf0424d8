// A flat picture standing in the world or among the widgets of a window: figures, creatures, balls, grounds. Each has
// its own material: texture, offset, colour and looks.
#pragma once
#include "Image.h"
#include "SceneView.h"

class KitQuad : public KitVisual {
public:
    const ImagePtr& GetTexture() const { return m_image; }
    void SetTexture(ImagePtr image) { m_image = std::move(image); }
    void Load(const std::string& asset);  // "vnp_monster_1011_00_front" a ground, "map_01_01", or an atlas entry,
                                          // "World/tree"; a missing one stays invisible
    // Part of the texture, counted from the bottom left. A sheet of 4 x 4 frames has a scale of 0.25.
    void SetOffset(Vec2 offset) { part.x = offset.x, part.y = offset.y; }
    Vec2 GetOffset() const { return {part.x, part.y}; }
    void SetScale(Vec2 scale) { part.width = scale.x, part.height = scale.y; }
    Color GetColor() const { return color; }
    void SetColor(Color newColor) { color = newColor; }  // above 1 flashes; alpha 0 hides
    void SetHue(float degrees) { hue = degrees; }        // 0 to 360
    void SetShine(float location) { shine = location; }  // 0 to 1 across the picture; below 0 is none
    void SetSize(Vec2 newSize) { size = newSize; }
    Vec2 GetSize() const { return size; }

    // A model's picture lies below /AssetBundles/AllBundles, in the folder that is called as the asset begins.
    static ImagePtr LoadAsset(const std::string& asset);

protected:
    void Created() override;
    void Draw(Painter& painter) override;

    std::string texture, material;
    Vec2 size{1, 1}, pivot{0.5f, 0.5f};  // 0.5 0 stands on its feet
    Rect part{0, 0, 1, 1};
    Color color;
    float hue = 0, shine = -1;
    bool billboard = false;  // always faces the camera
    bool additive = false, white = false;
    ImagePtr m_image;

    XW_TEMPLATE(KitQuad, KitVisual, texture, material, size, pivot, part, color, hue, shine, billboard, additive, white,
                m_image)
};
