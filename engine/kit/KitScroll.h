// A list under the finger: the object moves, its panel's clip offset moves the other way, and the region stays.
//
//     <Scroll at="-413 10" size="430 542"><Grid ref="m_rows" columns="1" cell="430 120"/></Scroll>
//
// What lies below needs no place of its own along the list: it begins at the start of the region.
#pragma once
#include <functional>

#include "Component.h"

class KitBox;
class KitCenterOnChild;
class KitPanel;

class KitScroll : public Component {
public:
    void ResetPosition();  // to the start of its content
    void PullBack();       // springs back within its content
    void Fit();            // the same at once, as by itself after every change of its content
    std::function<void()> onDragStart, onDragEnd;

    static constexpr float ENDLESS = 1e6f;  // content longer than this has no start and no end

    // For bars. A share of 1 means that everything is in sight.
    float GetProgress() const;  // 0 at the start, 1 at the end
    void SetProgress(float progress);
    float GetShare() const;

    bool IsAcross() const { return across || both; }
    bool IsDown() const { return !across || both; }
    KitPanel& GetPanel() const;
    void MoveView(Vec2 way);          // over the content, in the object's units
    void Reveal(const Object& part);  // brings this part of the content into sight, if it isn't there
    Vec2 Along(Vec2 way) const { return {IsAcross() ? way.x : 0, IsDown() ? way.y : 0}; }
    bool Follows(Vec2 way) const { return Along(way).Length() >= 0.7f * way.Length() && GetShare() < 1; }

    // What the touch areas below tell.
    void Press(bool down);
    void StartDrag(const Ref<KitBox>& by);
    void Drag(Vec2 delta);
    void EndDrag();

protected:
    void Created() override { GetPanel(); }
    void Started() override { Fit(); }
    void Update() override;

    Size size;            // of the region; `clip` of the panel wins
    bool across = false;  // to the sides instead of up and down
    bool both = false;
    int margin = 0;       // kept free around the content
    bool middle = false;  // what fits stands in the middle instead of at the start

private:
    Rect GetContent() const;
    Vec2 GetExcess(bool start) const;
    void Note();
    Ref<KitCenterOnChild> GetPages() const;
    void Settle();

    Vec2 m_speed, m_moved;  // units of the parent a second; since the last frame
    Ref<KitBox> m_by;
    bool m_dragging = false, m_wasPulled = false;
    bool m_atStart = true;  // and stays there when the content changes
    Vec2 m_offset;          // of the view, when this was so
    Rect m_content;
    XW_TEMPLATE(KitScroll, Component, size, across, both, margin, middle)
};
