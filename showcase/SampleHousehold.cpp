#include "SampleHousehold.h"

#include "Creatures.h"
#include "Driver.h"
#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "item_tables.h"

void MakeAdvancedPlayer(Driver& game) {
    Player& player = game.server.player;
    player.info.level = 60;
    int count = 0;
    std::string team;
    for (const auto& species : XwCharacterDataMgr::GetLocalCharacterList()) {
        Card card = MakeCreature(game.server, species.m_id, 4 + count * 7 % 50);
        card.quality = 1 + count * 5 % 12;
        card.star = 1 + count % 5;
        card.personalityId = 1 + count % 10;
        card.locked = count % 9 == 7;
        if (count == 2) card.equipments = {{.itemId = 100601000, .strengthenExp = 40, .pos = 2}};
        if (count < 6) team += (team.empty() ? "" : ",") + std::to_string(card.id);
        player.cards.push_back(card);
        if (++count == 45) break;
    }
    player.formations = {{.type = TeamType::E_TYPE_PVE, .info = team}};
    for (const XwLocalItemInfo& item : XwItemDataMgr::GetLocalItemList()) {
        const bool isSingle = item.m_type == XwItem::ItemType::E_BATTLE_EQUIPMENT;
        for (int i = 0; i < 3; ++i)
            if (isSingle) player.AddItem({.itemId = item.m_id, .itemCount = 1, .id = game.server.NewId()});
            else if (item.m_id != Player::EXPERIENCE)
                player.AddItem({.itemId = item.m_id, .itemCount = item.m_equipmentStar ? 1 : 7 + item.m_id % 61});
    }
    player.AddItem({.itemId = Player::GOLD, .itemCount = 1'000'000});
    player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 20'000});
    XwItemDataMgr::ClearPbItemList();
    game.LogIn();
    XwPlayer::Instance->m_avatarName = player.model;
}
