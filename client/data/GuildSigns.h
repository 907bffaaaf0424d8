// Helpers for the guild windows: emblems, ranks, labels.
#pragma once
#include <string>

#include "KitLabel.h"
#include "KitSprite.h"
#include "Object.h"

namespace GuildSigns {

constexpr int COUNT = 16;  // emblems that a guild can choose from, numbered from 1
inline void Show(const Ref<KitSprite>& sprite, int icon) { sprite->SetSprite("GuildSigns", std::to_string(icon)); }

// Shows a medal for ranks 1 to 3, otherwise the number; 0 means not ranked.
void ShowRank(Object& row, int rank);  // its children "Medal" and "Rank"

// Sets the text of a label of `row`, given by the label's name.
inline void SetLabelText(Object& row, const char* label, const std::string& text) {
    row.Find(label)->Get<KitLabel>()->SetText(text);
}
inline void SetLabelText(Object& row, const char* label, int64_t number) {
    SetLabelText(row, label, std::to_string(number));
}

}  // namespace GuildSigns
