// One entry of an atlas. An empty or unknown name draws nothing and raises nothing.
#pragma once
#include <functional>

#include "KitAtlas.h"
#include "KitWidget.h"

// "Common/btn_blue" in templates: the atlas and its entry.
struct SpriteName {
    std::string atlas, entry;
    bool operator==(const SpriteName&) const = default;
};
bool FromText(const std::string& text, SpriteName& name);

class KitSprite : public KitWidget {
public:
    KitSprite() { size = {}; }  // until it has one, it takes the picture's
    enum Kind : int { Simple, Sliced, Tiled, Filled };
    enum Fill : int { Horizontal, Vertical, Radial90, Radial180, Radial360 };

    const std::string& GetSpriteName() const { return sprite.entry; }
    void SetSpriteName(const std::string& name);  // never resizes
    const std::string& GetAtlasName() const { return sprite.atlas; }
    KitAtlas* GetAtlas() const;  // none when it has no atlas
    void SetSprite(const std::string& atlasName, const std::string& name);
    void MakePixelPerfect();         // takes the picture's own size
    void SetGray(bool gray = true);  // survives later name changes
    bool IsGray() const { return gray; }
    Kind GetKind() const { return kind; }
    void SetKind(Kind newKind) { kind = newKind; }
    float GetFillAmount() const { return fill; }  // 0 to 1
    void SetFillAmount(float amount) { fill = Clamp01(amount); }

    // The client's rule for names: what to show instead, or the name itself. Asked at every change of a name.
    static inline std::function<std::string(const KitAtlas&, const std::string&)> nameRule;
    // What stands for a grey picture of that name; empty: its own shades.
    static inline std::function<std::string(const std::string&)> grayRule;

protected:
    void Created() override;
    void Draw(Painter& painter) override;

    SpriteName sprite;
    Kind kind = Simple;  // sliced by itself when the atlas knows borders
    Fill fillKind = Horizontal;
    float fill = 1;
    bool gray = false, flipX = false, flipY = false, m_isAutoSnap = false;
    bool invert = false;  // fills from the other end

    XW_TEMPLATE(KitSprite, KitWidget, sprite, kind, fillKind, fill, gray, flipX, flipY, invert, m_isAutoSnap)
};
