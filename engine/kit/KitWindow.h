// Which window something stands in: what is chosen in one leaves those below and above it alone.
#pragma once

class Component;
class Object;

namespace KitWindow {

const Object& Of(const Object& object);
bool AreTogether(const Component& one, const Component& other);

}  // namespace KitWindow
