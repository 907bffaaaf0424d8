// A flat image in the world or in a window: figures, creatures, balls, backgrounds. Each has its own texture, offset,
// colour and effects.
#pragma once
#include "Image.h"
#include "SceneView.h"

class KitQuad : public KitVisual {
public:
    const ImagePtr& GetTexture() const { return m_image; }
    void SetTexture(ImagePtr image) { m_image = std::move(image); }
    // Shows the image of a model ("vnp_monster_1011_00_front"), a background ("map_01_01") or an atlas entry
    // ("World/tree"). If it is missing, nothing is shown.
    void Load(const std::string& asset);
    // The visible part of the texture, from the bottom left. For a sheet of 4 x 4 frames, the scale is 0.25.
    void SetOffset(Vec2 offset) {
        part.x = offset.x;
        part.y = offset.y;
    }
    Vec2 GetOffset() const { return {part.x, part.y}; }
    void SetScale(Vec2 scale) {
        part.width = scale.x;
        part.height = scale.y;
    }
    Color GetColor() const { return color; }
    void SetColor(Color newColor) { color = newColor; }  // values above 1 flash, alpha 0 hides
    void SetHue(float degrees) { hue = degrees; }        // 0 to 360
    void SetShine(float location) { shine = location; }  // band of light, 0 to 1 across the image; negative: none
    void SetSize(Vec2 newSize) { size = newSize; }
    Vec2 GetSize() const { return size; }

    // Returns null if the image is missing. Images of models are in /AssetBundles/AllBundles, in a folder whose name is
    // the beginning of the asset's name.
    static ImagePtr LoadAsset(const std::string& asset);

protected:
    void Created() override;
    void Draw(Painter& painter) override;

    std::string texture, material;
    Vec2 size{1, 1}, pivot{0.5f, 0.5f};  // 0.5 0 is the middle of the lower edge
    Rect part{0, 0, 1, 1};
    Color color;
    float hue = 0, shine = -1;
    bool billboard = false;  // always faces the camera
    bool additive = false, white = false;
    ImagePtr m_image;

    XW_TEMPLATE(KitQuad, KitVisual, texture, material, size, pivot, part, color, hue, shine, billboard, additive, white,
                m_image)
};
