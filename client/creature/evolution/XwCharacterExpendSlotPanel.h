// Others of its kind move in with a creature that wakes up: who could, and how far that brings it.
#pragma once
#include "CardPtr.h"
#include "Component.h"

class CreatureMeal;
class KitLabel;

class XwCharacterExpendSlotPanel : public Component {
public:
    // `eat` asks the server. Nothing opens while it can take nobody in, or when nobody is there: the player reads why.
    static void Create(const CardPtr& card, std::function<void(const std::vector<int64_t>& eaten)> eat);

protected:
    void Created() override;

private:
    void Show();
    void SuccessEatPet();
    void CloseWindow();

    CardPtr m_curCard;
    std::function<void(const std::vector<int64_t>&)> m_eat;
    Ref<CreatureMeal> m_meal;
    Ref<KitLabel> m_rate;
    XW_TEMPLATE(XwCharacterExpendSlotPanel, Component, m_meal, m_rate, CloseWindow)
};
