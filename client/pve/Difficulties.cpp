#include "Difficulties.h"

#include "DiffucultyType.h"
#include "WindowKit.h"

std::string Difficulties::GetName(int difficulty) { return Text("DUP_PATTERN_STR_" + std::to_string(difficulty)); }

void Difficulties::Offer(const Ref<KitDropDown>& choice, int chosen, std::function<void(int)> choose) {
    std::vector<std::string> names;
    for (int i = DiffucultyType::EASY; i <= DiffucultyType::EMENG; ++i) names.push_back(GetName(i));
    choice->SetItems(names);
    choice->SetText(GetName(chosen));
    choice->onChange = [names, choose = std::move(choose)](const std::string& name) {
        choose(DiffucultyType::EASY + int(std::ranges::find(names, name) - names.begin()));
    };
}
