#include "KitLabel.h"

#include "KitSprite.h"
#include "Painter.h"
#include "Template.h"
#include "TextLayout.h"

XW_COMPONENT(KitLabel)
static const Templates::Tag s_label("Label", "KitLabel");

void KitLabel::SetEffect(Effect how, Color newColor, Vec2 distance) {
    effect = how;
    effectColor = newColor;
    effectDistance = distance;
}

Size KitLabel::GetBox() const {
    const Object* parent = inside >= 0 ? GetObject().GetParent() : nullptr;
    const Ref<KitWidget> below = parent ? parent->Get<KitWidget>() : nullptr;
    return below ? Size{below->GetWidth() - 2 * inside, below->GetHeight()} : size;
}

const TextLayout& KitLabel::GetLayout() const {
    const Size box = GetBox();
    const Overflow how = overflow != Auto ? overflow : box.width == 0 ? Free : box.height == 0 ? Height : Shrink;
    const TextFormat format{fontName,
                            font,
                            spacing,
                            TextFormat::Align(align >= 0 ? align : pivot % 3),
                            TextFormat::Overflow(how),
                            how == Free     ? Size()
                            : how == Height ? Size{box.width, 0}
                                            : box,
                            markup,
                            true};
    if (!m_layout || !(m_format && *m_format == format) || m_laidOut != text) {
        m_layout = TextLayout::Make(text, format);
        m_format = std::make_shared<TextFormat>(format);
        m_laidOut = text;
    }
    return *m_layout;
}

int KitLabel::GetWidth() const {
    const Size box = GetBox();
    return box.width > 0 && overflow != Free ? box.width : GetLayout().size.width;
}
int KitLabel::GetHeight() const {
    const Size box = GetBox();
    return box.height > 0 && overflow != Free && overflow != Height ? box.height : GetLayout().size.height;
}
int KitLabel::GetLineCount() const { return GetLayout().lineCount; }
int KitLabel::GetLetterCount() const { return int(GetLayout().letters.size()); }

Vec2 KitLabel::GetCorner() const {
    const Rect rect = GetRect();
    const Size laid = GetLayout().size;
    const int across = align >= 0 ? align : pivot % 3, down = pivot / 3;
    return {rect.x + (rect.width - float(laid.width)) * float(across) / 2,
            rect.y + (rect.height - float(laid.height)) * float(2 - down) / 2};
}

Vec2 KitLabel::GetLetterPosition(int index) const { return GetLayout().GetPosition(index) + GetCorner(); }

void KitLabel::Draw(Painter& painter) {
    if (text.empty() || color.a <= 0 || painter.alpha <= 0 || painter.space) return;
    TextLook look{color, TextLook::Effect(effect), effectColor, effectDistance, gradient, top, bottom, m_visible};
    // The outline matches the colour of the button below, so it changes when that is gray.
    const Object* parent = effect == None ? nullptr : GetObject().GetParent();
    if (const Ref<KitSprite> below = parent ? parent->Get<KitSprite>() : Ref<KitSprite>(); below && below->IsGray())
        look.effectColor = Color::Rgb(0x5C4A42, effectColor.a);
    look.color.a *= painter.alpha;
    look.effectColor.a *= painter.alpha * color.a;
    GetLayout().Draw(painter.frame, GetCorner(), look);
}
