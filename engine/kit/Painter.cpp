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
    place = {view.right * place.right.Length(), view.up * place.up.Length(), view.forward * place.forward.Length(),
             place.origin};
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
    // Draws the world of a camera with `pixels` at low resolution. The destructor draws the result, enlarged. Positions
    // are rounded to whole pixels, so that objects don't flicker while the camera moves.
    class SmallWorld {
    public:
        explicit SmallWorld(KitCamera& camera)
            : m_camera(camera), m_shown(camera.GetPixels()), m_factor(camera.GetScale() / float(camera.pixels)) {
            const auto even = [&](float length) { return 2 * int(std::ceil(length / m_factor / 2)); };
            const Size size{even(m_shown.width), even(m_shown.height)};
            if (!camera.m_small || !(camera.m_small->GetSize() == size))
                camera.m_small = Image::Target(size, Image::Nearest);
            m_middle = {float(size.width / 2), float(size.height / 2)};
            Canvas::Get().SetTarget(camera.m_small);
            Canvas::Get().Clear({0, 0, 0, 1});
        }
        ~SmallWorld() {
            Canvas& canvas = Canvas::Get();
            canvas.SetTarget(m_camera.GetTarget());
            canvas.SetClip(m_shown);
            const Vec2 size = m_middle * (2 * m_factor), from = GetCenter() - size * 0.5f;
            Shape{.rect = {from.x, from.y, size.x, size.y}, .color = m_camera.tint}.Draw({}, m_camera.m_small);
            canvas.SetClip({0, 0, -1, -1});
        }
        Affine Shrink(const Affine& frame) const {
            const Vec2 origin = (frame.origin - GetCenter()) * (1 / m_factor) + m_middle;
            return {
                frame.right * (1 / m_factor), frame.up * (1 / m_factor), {std::round(origin.x), std::round(origin.y)}};
        }

    private:
        Vec2 GetCenter() const { return {m_shown.x + m_shown.width / 2, m_shown.y + m_shown.height / 2}; }

        KitCamera& m_camera;
        Rect m_shown;
        float m_factor;
        Vec2 m_middle;
    };

public:
    static void Draw(KitCamera& camera) {
        Canvas& canvas = Canvas::Get();
        const SceneView view(camera, SceneView::Drawn);
        std::optional<Space3D> space;
        if (view.HasPerspective()) space.emplace(view.GetSpace());
        std::optional<SmallWorld> small;
        if (camera.pixels > 0 && !space) small.emplace(camera);
        const Rect shown = camera.GetPixels();
        Rect clip{0, 0, -1, -1};
        constexpr float FADED_OUT = 0.01f;  // hidden panels may keep this alpha, which would leave faint traces
        for (const SceneItem& item : view.GetItems()) {
            if (small && std::get<0>(item.key) >= 0) small.reset();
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
                if (small) painter.frame = small->Shrink(painter.frame);
            }
            const Rect region = item.clip.width < 0 ? shown : item.clip;
            if (!(region == clip) && !small) canvas.SetClip(clip = region);
            SetFade(clip, item.fade);
            if (clip.width == 0 || clip.height == 0 || item.alpha <= FADED_OUT) continue;
            item.component->DrawWith(painter);
        }
        SetFade({}, {});
        if (space) space->Draw();
        small.reset();
        canvas.SetClip({0, 0, -1, -1});
    }
};

void DrawScene() {
    Canvas& canvas = Canvas::Get();
    if (!canvas.IsDrawing()) return;
    Screen::SetSize(canvas.GetScreenSize());
    canvas.Begin();
    const Refs<KitCamera> cameras = KitCamera::All();
    for (const bool target : {true, false})  // targets first, because windows show them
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

[[maybe_unused]] static const bool s_registered = (Engine::RunEveryFrame(Engine::Phase::Draw, DrawScene), true);
