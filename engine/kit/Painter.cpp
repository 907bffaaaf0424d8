#include "Painter.h"

#include "Engine.h"
#include "KitCamera.h"
#include "SceneView.h"
#include "Screen.h"

void Painter::Draw(Shape shape, const ImagePtr& image) const {
    shape.color.a *= alpha;
    if (shape.color.a <= 0 || !image) return;
    if (space) space->Quad(image, place, shape.rect, shape.uv, shape.color, order, shape.blend);
    else shape.Draw(frame, image);
}

void Painter::FaceCamera() {
    if (!space) return;
    place = {view.right * place.right.Length(), view.up * place.up.Length(), view.forward * place.forward.Length(), place.origin};
}

void Painter::Move(Vec3 to, float angle) {
    place = place * Frame::Make(to, {0, 0, angle}, {1, 1, 1});
    const float sine = std::sin(angle * 3.14159265f / 180), cosine = std::cos(angle * 3.14159265f / 180);
    frame = frame * Affine{{cosine, sine}, {-sine, cosine}, to.Flat()};
}

void Painter::Quad(const ImagePtr& image, Rect rect, Rect part, Color color, Canvas::Blend blend) const {
    Draw({.rect = rect, .uv = part, .color = color, .blend = blend}, image);
}

class SceneDrawing {
public:
    static void Draw(KitCamera& camera) {
        Canvas& canvas = Canvas::Get();
        const SceneView view(camera, SceneView::Drawn);
        std::optional<Space3D> space;
        if (view.HasPerspective()) space.emplace(view.GetSpace());
        Rect clip{0, 0, -1, -1};
        for (const Seen& item : view.GetItems()) {
            Painter painter;
            painter.place = item.frame;
            painter.alpha = item.alpha;
            painter.order = std::get<0>(item.key);
            painter.view = view.GetAxes();
            if (space) {
                painter.space = &*space;
            } else {
                const Vec2 origin = view.ToPixels(item.frame.origin).Flat();
                painter.frame = {view.ToPixels(item.frame.origin + item.frame.right).Flat() - origin,
                                 view.ToPixels(item.frame.origin + item.frame.up).Flat() - origin, origin};
            }
            if (!(item.clip == clip)) canvas.SetClip(clip = item.clip);
            if (clip.width == 0 || clip.height == 0) continue;
            item.component->DrawWith(painter);
        }
        if (space) space->Draw();
        canvas.SetClip({0, 0, -1, -1});
    }
};

void DrawScene() {
    Canvas& canvas = Canvas::Get();
    if (!canvas.IsDrawing()) return;
    Screen::SetSize(canvas.GetScreenSize());
    canvas.Begin();
    const Refs<KitCamera> cameras = KitCamera::All();
    for (const bool target : {true, false})  // pictures first: windows show them
        for (const auto& camera : cameras) {
            if (!camera || bool(camera->GetTarget()) != target) continue;
            if (target) {
                canvas.SetTarget(camera->GetTarget());
                canvas.Clear({0, 0, 0, 0});
            }
            SceneDrawing::Draw(*camera);
            if (target) canvas.SetTarget(nullptr);
        }
    canvas.Present();
}

[[maybe_unused]] static const bool s_registered = (Engine::Each(Engine::Phase::Draw, DrawScene), true);
