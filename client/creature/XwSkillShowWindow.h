// What a species learns, to look at.
#pragma once

class XwSkillShowWindow {
public:
    static void ShowSkill(int petId);
};
