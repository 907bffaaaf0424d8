// A picture of its own: a file, a download, what a camera draws, or pixels set by code. None leaves it empty.
#pragma once
#include "Image.h"
#include "KitWidget.h"

class KitTexture : public KitWidget {
public:
    KitTexture() { size = {}; }  // until it has one, it takes the picture's
    const ImagePtr& GetMainTexture() const { return m_image; }
    void SetMainTexture(ImagePtr image) { m_image = std::move(image); }
    void Load(const std::string& path);  // below /AssetBundles/Textures/; the name is cut at its first dot
    void MakePixelPerfect();
    Rect GetUvRect() const { return part; }           // counts from the bottom left; a 4 x 4 sheet has cells of 0.25
    void SetUvRect(Rect newPart) { part = newPart; }  // keeps the widget's size
    void SetGray(bool gray) { look = gray ? Image::Gray : Image::Plain; }
    void SetShader(
        const std::string& name);  // "Unlit/Transparent Colored", "..._White", "Xw/UI/Transparent GrayColored"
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
