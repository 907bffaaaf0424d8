// Fills the bag with some of every item, as a reply of the server would.
#pragma once
void OwnItems();
