// An image of an atlas. An empty or unknown name shows nothing, and is no error.
#pragma once
#include <functional>

#include "KitAtlas.h"
#include "KitWidget.h"

// An atlas and its entry. In templates "Common/btn_blue".
struct SpriteName {
    std::string atlas, entry;
    bool operator==(const SpriteName&) const = default;
};
bool FromText(const std::string& text, SpriteName& name);

class KitSprite : public KitWidget {
public:
    KitSprite() { size = {}; }  // replaced by the size of the image
    enum Kind : int { Simple, Sliced, Tiled, Filled };
    enum Fill : int { Horizontal, Vertical, Radial90, Radial180, Radial360 };

    const std::string& GetSpriteName() const { return sprite.entry; }
    // Keeps the size, unless m_isAutoSnap is set and nameRule has replaced the name.
    void SetSpriteName(const std::string& name);
    const std::string& GetAtlasName() const { return sprite.atlas; }
    KitAtlas* GetAtlas() const;  // null if there is no such atlas
    void SetSprite(const std::string& atlasName, const std::string& name);
    void MakePixelPerfect();         // resizes it to the size of the image
    void SetGray(bool gray = true);  // also for sprites that are set later
    bool IsGray() const { return gray; }
    Kind GetKind() const { return kind; }
    void SetKind(Kind newKind) { kind = newKind; }
    float GetFillAmount() const { return fill; }  // 0 to 1
    void SetFillAmount(float amount) { fill = Clamp01(amount); }

    // Set by the client. Called for each new sprite name; returns the name to show, usually the same.
    static inline std::function<std::string(const KitAtlas&, const std::string&)> nameRule;
    // Set by the client. Returns the sprite to show instead of a gray one; empty: the image itself in shades of gray.
    static inline std::function<std::string(const std::string&)> grayRule;

protected:
    void Created() override;
    void Draw(Painter& painter) override;

    SpriteName sprite;
    Kind kind = Simple;  // Simple means sliced if the atlas has borders for the image
    Fill fillKind = Horizontal;
    float fill = 1;
    bool gray = false, flipX = false, flipY = false, m_isAutoSnap = false;
    bool invert = false;  // fills from the other end

    XW_TEMPLATE(KitSprite, KitWidget, sprite, kind, fillKind, fill, gray, flipX, flipY, invert, m_isAutoSnap)
};
