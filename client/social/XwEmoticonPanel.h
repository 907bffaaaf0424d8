// Faces to show over the player's head.
#pragma once

class XwEmoticonPanel {
public:
    static void Show();
};
