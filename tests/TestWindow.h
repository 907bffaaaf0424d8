// A window made from template text, with simulated touches. Positions are in pixels from the centre of the screen.
#pragma once
#include "Engine.h"
#include "Template.h"
#include "Test.h"
#include "Touch.h"

struct TestWindow {
    explicit TestWindow(const std::string& content) {
        Templates::Add("Windows/Test", "<Node><KitRoot/><Camera name='Camera'>" + content + "</Camera></Node>");
        for (const std::string& problem : Templates::Check("Windows/Test")) test::Fail("template", 0, problem);
        root = Make("Windows/Test");
        root->SetPosition({0, 30000, 0});
    }
    ~TestWindow() { Engine::Reset(); }

    Ref<Object> root;
    Object& Find(const std::string& name) { return *root->FindDeep(name); }
    template <class T>
    T& Get(const std::string& name) {
        return *Find(name).GetBelow<T>(true);
    }
    template <class T>
    T& Get() {
        return *root->GetBelow<T>(true);
    }

    static Vec2 Pixel(Vec2 at) { return at + Vec2{640, 360}; }
    static void Frames(int count = 1, float seconds = 0.02f) {
        while (count-- > 0) Engine::Frame(seconds);
    }
    static void Tap(Vec2 at) {
        Touch::Down(Pixel(at));
        Touch::Up(Pixel(at));
        Frames();
    }
    // Pauses before the release, so that lists don't keep scrolling.
    static void Drag(Vec2 from, Vec2 to) {
        Touch::Down(Pixel(from));
        Frames();
        for (int i = 1; i <= 5; ++i) {
            Touch::Move(Pixel(from + (to - from) * (float(i) / 5)));
            Frames();
        }
        Frames(20);
        Touch::Up(Pixel(to));
        Frames();
    }
};

inline std::ostream& operator<<(std::ostream& out, Vec2 v) { return out << v.x << ' ' << v.y; }
inline std::ostream& operator<<(std::ostream& out, Vec3 v) { return out << v.x << ' ' << v.y << ' ' << v.z; }
