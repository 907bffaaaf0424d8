// Small things that the guild's windows share.
#pragma once
#include <string>

#include "KitLabel.h"
#include "KitSprite.h"
#include "Object.h"

namespace GuildSigns {

constexpr int COUNT = 16;  // signs that a guild can choose from, numbered from 1
inline void Show(const Ref<KitSprite>& sprite, int icon) { sprite->SetSprite("GuildSigns", std::to_string(icon)); }

// 1 to 3 are medals, all others numbers; below 1 there is no place.
void ShowRank(Object& row, int rank);  // its children "Medal" and "Rank"

// The labels of a row by their names.
inline void Say(Object& row, const char* label, const std::string& text) {
    row.Find(label)->Get<KitLabel>()->SetText(text);
}
inline void Say(Object& row, const char* label, int64_t number) { Say(row, label, std::to_string(number)); }

}  // namespace GuildSigns
