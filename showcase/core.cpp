// The start of the game, and flying objects, each shown at several moments of its path.
#include "KitMotion.h"
#include "KitQuad.h"
#include "SampleBattle.h"
#include "Show.h"
#include "Showcase.h"
#include "XwMoveTowards.h"
#include "XwParabolaMove.h"

// Shows a path as a row of balls: starts them at the same time and stops them one after another.
static void Trail(const std::function<void(Object&)>& start) {
    constexpr int MOMENTS = 12;
    Refs<Object> balls;
    for (int i = 0; i < MOMENTS; ++i) {
        Object& ball = Object::Create("Ball");
        KitQuad& quad = ball.Add<KitQuad>();
        quad.Load("Effects/glow");
        quad.SetSize({0.3f, 0.3f});
        start(ball);
        balls.push_back(ball);
    }
    for (const auto& ball : balls) {
        Engine::Frame(1.0f / MOMENTS);
        KitMotion::Stop(ball);
        Object::Remove(ball->Get<XwMoveTowards>());
    }
}

SHOWCASE("start-cover", "the first screen while the login server doesn't respond") {
    const Ref<Object> cover = Make("Windows/StartCover");
    SetActive(cover->FindDeep("RetryButton"), true);
}

SHOWCASE("flight", "objects that fly along an arc, around a curve, and straight with acceleration") {
    const Ref<Object> battle = Make("Showcase/Duel", SampleStage());
    const Vec3 from = battle->Find("Own")->GetPosition() + Vec3(0, 0.8f), to = battle->Find("Enemy")->GetPosition();
    Trail([&](Object& ball) { XwParabolaMove::Create(ball, from, to + Vec3(0, 0.8f), 1); });
    Trail([&](Object& ball) {
        ball.SetPosition(from);
        KitMotion::Path(ball, {from + Vec3(0.5f, 0, 2), to + Vec3(0, 0.5f, 2), to + Vec3(1, 1, 0), to + Vec3(0, 2)}, 1);
    });
    Trail([&](Object& ball) {
        ball.SetPosition(from);
        XwMoveTowards::Create(ball, 0.5f, 9, to);
    });
}
