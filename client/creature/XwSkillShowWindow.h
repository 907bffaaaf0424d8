// The window of all moves that a species learns.
#pragma once

class XwSkillShowWindow {
public:
    static void ShowSkill(SpeciesId petId);
};
