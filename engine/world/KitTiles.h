// A map of tiles. Each is one unit wide. The map extends to the right and down from the object's position.
#pragma once
#include "Image.h"
#include "SceneView.h"

class KitTiles : public KitVisual {
public:
    Size GetSize() const { return {columns, int(cells.size()) / std::max(1, columns)}; }  // in tiles
    Color GetColor() const { return color; }
    void SetColor(Color newColor) { color = newColor; }  // for the time of day

protected:
    void Created() override;
    void Draw(Painter& painter) override;

    std::string texture;     // atlas entry with all tiles in rows, such as "Tiles/world"
    int pixels = 16;         // width of a tile in the texture
    int columns = 1;         // of the map
    std::vector<int> cells;  // index of the tile for each cell, row by row from the top left; -1 means none
    // Animated tiles, which have three pictures each: the index of the first tile, and their number. The texture
    // contains the first pictures of all of them, then the second, then the third ones.
    std::vector<int> swaying, flowing;
    Color color;
    ImagePtr m_image;

    XW_TEMPLATE(KitTiles, KitVisual, texture, pixels, columns, cells, swaying, flowing, color, m_image)
};
