// Awakens a creature by giving away other ones, which "move in with it". Lists those that can, and shows how far the
// chosen ones bring it.
#pragma once
#include "CardPtr.h"
#include "Component.h"

class CreatureMeal;
class KitLabel;

class XwCharacterExpendSlotPanel : public Component {
public:
    // `eat` sends the request. If the creature needs more stars first, or there are no others for it, the window
    // doesn't open and the player is told why.
    static void Create(const CardPtr& card, std::function<void(const std::vector<CreatureId>& eaten)> eat);

protected:
    void Created() override;

private:
    void Show();
    void SuccessEatPet();
    void CloseWindow();

    CardPtr m_curCard;
    std::function<void(const std::vector<CreatureId>&)> m_eat;
    Ref<CreatureMeal> m_meal;
    Ref<KitLabel> m_rate;
    XW_TEMPLATE(XwCharacterExpendSlotPanel, Component, m_meal, m_rate, CloseWindow)
};
