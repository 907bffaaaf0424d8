// Three-dimensional places.
#include "SceneScan.h"
#include "Show.h"
#include "Showcase.h"
#include "VnSpace.h"
#include "VnVisitor.h"
#include "XwEntityAppearence.h"
#include "XwPetController.h"
#include "named_creatures.h"

SHOWCASE("space", "a three-dimensional place with NPCs, and a visitor with a creature") {
    const Ref<VnSpace> place = VnSpace::LoadVnMapDataFromPb("old_yard", Make("Showcase/OldYard"));
    place->CreateCheckPointGrass(901);
    const Ref<VnVisitor> visitor = VnVisitor::Create(place, "VN2_Hero_Mai", {0, 0, 0});
    using Look = XwEntityAppearence;
    visitor->Get<Look>()->UpdatePart(Look::EquipMent_Fish, "basket", "Hand");
    XwPetController::Create(Named::LEAFWRAP, visitor->GetObject().Find("PetPos"));
}
SHOWCASE("space-board", "a map that consists of many sprites") { show.Window("Showcase/ValleyBoard"); }
