// A text with markup: [rrggbb] starts a colour, [-] ends it, [u] and [/u] underline. Other brackets are plain text.
#pragma once
#include "KitWidget.h"

struct TextFormat;
struct TextLayout;

class KitLabel : public KitWidget {
public:
    KitLabel() { size = {}; }
    // Shrink reduces the font size until the text fits. Free grows. Height wraps and grows in height. Clamp truncates,
    // with dots. Auto is Free if the size has no width, Height if it has no height, and Shrink otherwise.
    enum Overflow : int { Shrink, Free, Height, Clamp, Auto };
    enum Effect : int { None, Shadow, Outline, Outline8 };

    const std::string& GetText() const { return text; }  // exactly as set
    void SetText(std::string newText) { text = std::move(newText); }
    int GetWidth() const override;  // of the text, unless the size is fixed
    int GetHeight() const override;
    int GetLineCount() const;
    int GetFontSize() const { return font; }
    void SetFontSize(int size) { font = size; }
    enum Align : int { AlignByPivot = -1, AlignLeft, AlignCenter, AlignRight };
    void SetAlign(Align how) { align = how; }
    void SetFontName(const std::string& name) { fontName = name; }  // as registered in Font
    void SetMarkup(bool on) { markup = on; }
    void SetOverflow(Overflow how) { overflow = how; }
    void SetGradient(bool on) { gradient = on; }
    void SetGradient(Color topColor, Color bottomColor) {
        gradient = true;
        top = topColor;
        bottom = bottomColor;
    }
    void SetEffect(Effect how, Color newColor, Vec2 distance = {1, 1});
    void SetVisibleLetters(int count) { m_visible = count; }  // for KitTypewriter; negative shows all
    int GetLetterCount() const;
    Vec2 GetLetterPosition(int index) const;  // for carets; the number of letters gives the end

protected:
    void Draw(Painter& painter) override;
    const TextLayout& GetLayout() const;
    Size GetBox() const;     // 0 means no limit
    Vec2 GetCorner() const;  // lower left corner of the text

    std::string text, fontName;
    int font = 24, spacing = 0;
    Align align = AlignByPivot;
    int inside = -1;  // if not negative: use the parent widget's size, with this margin at both sides
    Overflow overflow = Auto;
    Effect effect = None;
    Color effectColor{0, 0, 0, 1}, top, bottom;
    Vec2 effectDistance{1, 1};
    bool gradient = false;
    bool markup = true;  // false shows markup as plain text

    XW_TEMPLATE(KitLabel, KitWidget, text, fontName, font, align, spacing, inside, overflow, effect, effectColor,
                effectDistance, gradient, top, bottom, markup)

private:
    int m_visible = -1;
    mutable std::shared_ptr<const TextLayout> m_layout;  // cache, with the format and text that it was made for
    mutable std::shared_ptr<const TextFormat> m_format;
    mutable std::string m_laidOut;
};
