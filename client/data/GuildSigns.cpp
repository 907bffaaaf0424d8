#include "GuildSigns.h"

#include "Engine.h"
#include "Texts.h"

void GuildSigns::ShowRank(Object& row, int rank) {
    const bool hasMedal = rank >= 1 && rank <= 3;
    const Ref<Object> medal = row.Find("Medal"), number = row.Find("Rank");
    SetActive(medal, hasMedal);
    SetActive(number, !hasMedal);
    if (hasMedal) medal->Get<KitSprite>()->SetSpriteName("medal_" + std::to_string(rank));
    else number->Get<KitLabel>()->SetText(rank > 0 ? std::to_string(rank) : Text("GUILD_NOT_RANKED"));
}
