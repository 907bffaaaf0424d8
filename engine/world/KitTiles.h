// Ground of tiles, each one unit wide, from the object's place to the right and down.
#pragma once
#include "Image.h"
#include "SceneView.h"

class KitTiles : public KitVisual {
public:
    Size GetSize() const { return {columns, int(cells.size()) / std::max(1, columns)}; }  // in tiles
    Color GetColor() const { return color; }
    void SetColor(Color newColor) { color = newColor; }  // the hour of the day

protected:
    void Created() override;
    void Draw(Painter& painter) override;

    std::string texture;     // an atlas entry with all tiles in rows: "Tiles/world"
    int pixels = 16;         // of a tile
    int columns = 1;         // of the ground
    std::vector<int> cells;  // from the top left, row by row: which tile lies there; -1 is none
    // What moves has three pictures: the first of its tiles, and how many kinds they are until the second pictures.
    std::vector<int> swaying, flowing;
    Color color;
    ImagePtr m_image;

    XW_TEMPLATE(KitTiles, KitVisual, texture, pixels, columns, cells, swaying, flowing, color, m_image)
};
