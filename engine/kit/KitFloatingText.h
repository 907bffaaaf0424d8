// Texts that rise, push each other up and fade out. Add a KitFollow to show them above an object of the world.
#pragma once
#include <string>
#include <vector>

#include "KitLabel.h"

class KitFloatingText : public Component {
public:
    void Add(const std::string& text, Color color = {}, float stay = 0);  // `stay`: additional seconds
    void SetFontName(const std::string& name) { fontName = name; }
    void SetFontSize(int size) { font = size; }

protected:
    void Update() override;
    void Disabled() override;

    std::string fontName;
    int font = 40;

private:
    struct Entry {
        Ref<KitLabel> label;
        float stay, age = 0, height = 0;
    };
    std::vector<Entry> m_entries;  // newest last
    XW_TEMPLATE(KitFloatingText, Component, fontName, font)
};
