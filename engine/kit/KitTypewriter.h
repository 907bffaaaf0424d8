// Shows the text of its label letter by letter. Switching it on begins at the first letter; switching it off shows all.
#pragma once
#include <functional>
#include <vector>

#include "Component.h"

class KitTypewriter : public Component {
public:
    void Clear();  // begins anew, also with a text that comes on the next line
    bool IsWriting() const { return m_running; }
    void SetSpeed(float lettersASecond) { speed = lettersASecond; }
    // The end is told once, whether the last letter came or somebody switched it off.
    int AddFinished(std::function<void()> handler);  // the number removes it
    void RemoveFinished(int number);

protected:
    void Enabled() override { Clear(); }
    void Update() override;
    void Disabled() override { Finish(); }

    float speed = 20;

private:
    void Show(int letters);
    void Finish();

    float m_shown = 0;
    bool m_running = false;
    int m_number = 0;
    std::vector<std::pair<int, std::function<void()>>> m_handlers;
    XW_TEMPLATE(KitTypewriter, Component, speed)
};
