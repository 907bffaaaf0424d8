// What the interface itself shows.
#include "Show.h"
#include "Showcase.h"
#include "XwRedPoint.h"
#include "XwSetRedPoint.h"

SHOWCASE("red-dots", "a reward lights its button and what that lies below; the last one has nothing") {
    XwRedPoint::Register("taskDayBtn", "taskMainBtn", false);
    XwRedPoint::Register("taskDayGet", "taskDayBtn", true);
    const Ref<Object> window = show.Window("Showcase/RedDots");
    XwSetRedPoint::SetCityRedPoint(RenPointStyle::E_REDPOINT_MAILBOX, window->Find("Mail"), {92, 24});
}
