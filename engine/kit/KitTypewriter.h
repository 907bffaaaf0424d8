// Shows the text of its label letter by letter. Enabling it starts at the first letter; disabling it shows everything.
#pragma once
#include <functional>
#include <vector>

#include "Component.h"

class KitTypewriter : public Component {
public:
    void Clear();  // restarts; the new text may also be set after this call
    bool IsWriting() const { return m_running; }
    void SetSpeed(float lettersASecond) { speed = lettersASecond; }
    // Handlers are called once for each text: when the last letter is shown or the component is disabled.
    int AddFinished(std::function<void()> handler);  // returns the number for RemoveFinished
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
