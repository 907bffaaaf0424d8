// A yardstick for drawing: passes the draw calls of the last frame directly to SDL again.
#pragma once
#include "Graphics.h"

class Straight {
public:
    void Draw() const {
        SDL_Renderer* const renderer = Graphics::device.renderer;
        for (const Graphics::Step& step : m_steps) {
            SDL_SetRenderTarget(renderer, step.target);
            SDL_RenderSetClipRect(renderer, step.clip.w < 0 ? nullptr : &step.clip);
            if (step.texture)
                SDL_RenderGeometry(renderer, step.texture, step.vertices.data(), int(step.vertices.size()),
                                   step.indices.data(), int(step.indices.size()));
            else SDL_RenderClear(renderer);
        }
        Finish();
    }
    // Waits until the GPU has finished.
    static void Finish() {
        uint32_t pixel;
        const SDL_Rect corner{0, 0, 1, 1};
        SDL_RenderReadPixels(Graphics::device.renderer, &corner, SDL_PIXELFORMAT_ABGR8888, &pixel, 4);
    }

private:
    std::vector<Graphics::Step> m_steps = Graphics::device.lastSteps;
};
