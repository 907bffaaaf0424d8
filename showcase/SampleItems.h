// A bag with something of everything, as the small server would tell it.
#pragma once
void OwnItems();
