// Creatures as the windows of all features show them: slots, teams and figures.
#include "KitWidgets.h"
#include "PropertyItem.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "XwAvatarMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwTeamsData.h"
#include "XwUICharacterSlots.h"
#include "XwUITeamBaseSlot.h"
#include "named_creatures.h"

namespace {

using Slot = XwUICharacterBaseSlot;
Slot& Add(const Ref<KitGrid>& grid, const std::string& kind, const std::string& caption) {
    const Ref<Object> cell = grid->AddRow("Showcase/CreatureCell");
    cell->GetBelow<KitLabel>()->SetText(caption);
    return *Make("Characters/" + kind, cell)->Get<Slot>();
}

}  // namespace

SHOWCASE("creature-slots", "creature slots of all kinds and in all states") {
    const Ref<KitGrid> grid = show.Window("Showcase/Creatures")->GetBelow<KitGrid>();
    Add(grid, "UICharacterBaseSlot", "刚来的").Create(SampleCreature(Named::LEAFWRAP, 5));
    Card grown = SampleCreature(Named::BONFIRE_FOX, 48, 5, 9);
    grown.strengthenLevel = 3;
    grown.awakenLevel = 2;
    Add(grid, "UICharacterBaseSlot", "练过的").Create(grown);
    Card great = SampleCreature(Named::CASTLE_BADGER, 100, 8, 21);
    great.strengthenLevel = 5;
    great.awakenLevel = 7;
    great.awakenAgain = true;
    Add(grid, "UICharacterBaseSlot", "到顶的").Create(great);
    Card ill = SampleCreature(Named::GAUZEBALL, 12, 2, 4);
    ill.buff = {{.buffId = 3004}};
    Add(grid, "UICharacterCollectedSlot", "闹肚子").Create(ill);
    Card tired = SampleCreature(Named::GAUZEBALL, 12, 2, 12);
    tired.hp = 0;
    Add(grid, "UICharacterCollectedSlot", "打盹").Create(tired);
    Slot& fresh = Add(grid, "UICharacterCollectedSlot", "新来的");
    fresh.Create(SampleCreature(Named::DEWHOOK, 9, 1, 2));
    fresh.HideIsNewSprite(false);
    auto& chosen = static_cast<XwUICharacterReviewSlot&>(Add(grid, "UICharacterReviewSlot", "选中的"));
    chosen.Create(SampleCreature(Named::PARASOL_JELLY, 30, 3, 7));
    chosen.ActiveCheckSpr(true);
    chosen.ActiveMaskSpr(true);
    Add(grid, "UICharacterReviewSlot", "还没有的").Create(Named::BELLWHALE);
    Slot& gray = Add(grid, "UICharacterReviewSlot", "灰的");
    gray.Create(SampleCreature(Named::EAVES_LIZARD, 22, 2, 5));
    gray.GrayIcon(true);
    Add(grid, "UICharacterEnemySlot", "对手")
        .Create(*XwCharacterDataMgr::GetLocalEnemyInfo(XwCharacterDataMgr::GetEnemyIdByPetId(Named::BURRBALL).front()));
    Add(grid, "UICharacterShinningExcSlot", "空的");
    Add(grid, "UITeamSlot", "队里的").Create(SampleCreature(Named::FINCH, 14, 1, 3));
    grid->Layout();
}

SHOWCASE("creature-species", "all species, by family") {
    const Ref<KitGrid> grid = show.Window("Showcase/Species")->GetBelow<KitGrid>();
    grid->Fill<Slot>("Characters/UICharacterHandbookSlot", XwCharacterDataMgr::GetLocalCharacterList(),
                     [](Slot& slot, const XwLocalCharacterInfo& species) { slot.Create(species.m_id); });
}

SHOWCASE("creature-team", "a team of six, with its combat power and its elements") {
    OwnCreatures(6);
    const Ref<Object> window = show.Window("Showcase/Team");
    window->GetBelow<KitGrid>()->Fill<Slot>("Characters/UICharacterBaseSlot", XwTeamsData::GetPveTeamCardList(),
                                            [](Slot& slot, const CardPtr& card) { slot.Create(card); });
    window->FindDeep("Power")->Get<KitLabel>()->SetText(
        std::to_string(XwTeamsData::GetTeamsCombatPower(TeamType::E_TYPE_PVE)));
    float x = -375;
    for (const CardPtr& card : XwTeamsData::GetPveTeamCardList()) {
        PropertyItem::Create(window->FindDeep("Badges"), XwCharacterDataMgr::GetCharacterElement1(card->cardId))
            ->GetObject()
            .SetLocalPosition({x, 0, 0});
        x += 150;
    }
}

SHOWCASE("creature-figures", "animated creatures and people in a window, and a creature's shadow") {
    const Ref<Object> floor = show.Window("Showcase/Figures")->FindDeep("Floor");
    const Refs<Object> figures = {
        XwAvatarMgr::CreateUiAvatarWithAnimation(Named::LEAFWRAP, floor),
        XwAvatarMgr::CreateUiAvatar(Named::BONFIRE_FOX, floor), XwAvatarMgr::CreateBlackAvatar(Named::BELLWHALE, floor),
        XwAvatarMgr::CreateAppearence("VN2_Hero_Mai", floor), XwAvatarMgr::CreateAppearence("Npc_Xu", floor)};
    float x = -440;
    for (const Ref<Object>& figure : figures) {
        figure->SetLocalPosition({x, 0, 0});
        figure->SetLocalScale(192);
        x += 220;
    }
}
