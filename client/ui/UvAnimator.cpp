#include "UvAnimator.h"

#include "Engine.h"
#include "KitQuad.h"

XW_COMPONENT(UvAnimator)

void UvAnimator::Update() {
    const auto quad = Get<KitQuad>();
    if (!quad) return;
    m_time += Time::Delta();
    const int cell = int(fps * m_time) % (tileX * tileY);
    const float width = 1 / float(tileX), height = 1 / float(tileY);
    quad->SetScale({width, height});
    quad->SetOffset({float(cell % tileX) * width, 1 - float(cell / tileX + 1) * height});
}
