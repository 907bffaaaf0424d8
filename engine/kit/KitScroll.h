// A list that the player can scroll. The object moves, and its panel's clip offset moves in the other direction, so
// that the visible area stays.
//
//     <Scroll at="-413 10" size="430 542"><Grid ref="m_rows" columns="1" cell="430 120"/></Scroll>
//
// The content doesn't need a position in the direction of the list: it is aligned with the start of the visible area.
#pragma once
#include <functional>

#include "Component.h"

class KitBox;
class KitCenterOnChild;
class KitPanel;

class KitScroll : public Component {
public:
    void ResetPosition();  // scrolls to the start
    void SpringBack();     // springs back if it was scrolled beyond the ends
    void Fit();            // the same without animation; called automatically when the content has changed
    std::function<void()> onDragStart, onDragEnd;

    static constexpr float ENDLESS = 1e6f;  // longer content has no start and no end

    // For scroll bars. GetShare returns which part of the content is visible; 1 means everything.
    float GetProgress() const;  // 0 at the start, 1 at the end
    void SetProgress(float progress);
    float GetShare() const;
    bool IsAtEnd() const;  // also if everything fits

    bool IsHorizontal() const { return across || both; }
    bool IsVertical() const { return !across || both; }
    KitPanel& GetPanel() const;
    void MoveView(Vec2 way);          // scrolls by a distance in the object's units
    void Reveal(const Object& part);  // scrolls as far as needed to show this part of the content
    Vec2 Along(Vec2 way) const { return {IsHorizontal() ? way.x : 0, IsVertical() ? way.y : 0}; }
    // Whether a drag in this direction scrolls this list.
    bool ScrollsInDirection(Vec2 way) const { return Along(way).Length() >= 0.7f * way.Length() && GetShare() < 1; }

    // Called by the touch areas in the list.
    void Press(bool down);
    void StartDrag(const Ref<KitBox>& by);
    void Drag(Vec2 delta);
    void EndDrag();

protected:
    void Created() override { GetPanel(); }
    void Started() override { Fit(); }
    void Update() override;

    Size size;            // of the visible area, unless the panel has a `clip`
    bool across = false;  // scrolls horizontally
    bool both = false;
    int margin = 0;       // free space around the content
    bool middle = false;  // content that fits is centred instead of aligned with the start

private:
    Rect GetContent() const;
    Vec2 GetExcess(bool start) const;
    void RememberPosition();
    Ref<KitCenterOnChild> GetPages() const;
    void Settle();

    Vec2 m_speed, m_moved;  // in the parent's units: per second; since the last frame
    Ref<KitBox> m_by;
    bool m_dragging = false, m_wasPulled = false;
    bool m_atStart = true;  // if so, it stays at the start when the content changes
    Vec2 m_offset;          // clip offset for which m_atStart was determined
    Rect m_content;
    XW_TEMPLATE(KitScroll, Component, size, across, both, margin, middle)
};
