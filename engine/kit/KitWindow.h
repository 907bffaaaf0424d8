// Finds the window that an object belongs to, so that a selection in one window doesn't affect others.
#pragma once

class Component;
class Object;

namespace KitWindow {

const Object& Of(const Object& object);
bool AreInSameWindow(const Component& one, const Component& other);

}  // namespace KitWindow
