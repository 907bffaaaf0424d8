// A single image: a file, a download, the target of a camera, or pixels set by code. Null shows nothing.
#pragma once
#include "Image.h"
#include "KitWidget.h"

class KitTexture : public KitWidget {
public:
    KitTexture() { size = {}; }  // replaced by the size of the image
    const ImagePtr& GetMainTexture() const { return m_image; }
    void SetMainTexture(ImagePtr image) { m_image = std::move(image); }
    void Load(const std::string& path);  // in /AssetBundles/Textures/; ignores the first dot and what follows
    void MakePixelPerfect();
    Rect GetUvRect() const { return part; }           // 0 to 1 from the bottom left
    void SetUvRect(Rect newPart) { part = newPart; }  // keeps the widget's size
    void SetGray(bool gray) { look = gray ? Image::Gray : Image::Plain; }
    // "Unlit/Transparent Colored", "Unlit/Transparent Colored_White" or "Xw/UI/Transparent GrayColored".
    void SetShader(const std::string& name);
    void SetFillAmount(float amount) { fill = Clamp01(amount); }
    float GetFillAmount() const { return fill; }

protected:
    void Created() override;
    void Draw(Painter& painter) override;

    std::string texture;  // loaded when created
    Rect part{0, 0, 1, 1};
    Image::Look look = Image::Plain;
    float fill = 1;
    bool flipX = false;
    ImagePtr m_image;

    XW_TEMPLATE(KitTexture, KitWidget, texture, part, look, fill, flipX, m_image)
};
