#include "KitFloatingText.h"

#include "Engine.h"

XW_COMPONENT(KitFloatingText)

void KitFloatingText::Add(const std::string& text, Color color, float stay) {
    KitLabel& label = Object::Create("Text", GetObject()).Add<KitLabel>();
    label.SetText(text);
    label.SetFontName(fontName);
    label.SetFontSize(font);
    label.SetColor(color);
    if (fontName.empty()) label.SetEffect(KitLabel::Outline8, {0, 0, 0, 0.8f}, {2, 2});
    m_entries.push_back({label, stay});
}

// Uses game time: in a faster battle, texts are shown for a shorter time.
void KitFloatingText::Update() {
    constexpr float SPEED = 60, TIME = 0.8f, FADING = 0.3f;  // units per second; seconds
    const float seconds = Time::Delta();
    float minHeight = 0;  // keeps texts above the newer ones
    for (auto entry = m_entries.rbegin(); entry != m_entries.rend(); ++entry) {
        if (!entry->label) continue;
        entry->age += seconds;
        entry->height = std::max(entry->height + SPEED * seconds, minHeight);
        minHeight = entry->height + float(font);
        entry->label->GetObject().SetLocalPosition({0, entry->height});
        const float left = TIME + entry->stay - entry->age;
        entry->label->SetAlpha(Clamp01(left / FADING));
        if (left <= 0) Destroy(entry->label);
    }
    std::erase_if(m_entries, [](const Entry& e) { return !e.label; });
}

void KitFloatingText::Disabled() {
    for (const Entry& e : m_entries) Destroy(e.label);
    m_entries.clear();
}
