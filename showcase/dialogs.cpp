#include "Show.h"
#include "Showcase.h"
#include "XwBigQueryWindow.h"
#include "XwPopupWindow.h"
#include "XwQueryWindow.h"
#include "XwWaitingWindow.h"

SHOWCASE("popup", "a one-line message that fades") { XwPopupWindow::ShowPopupWindow("少一钱我补你，多一钱我没看见。"); }

SHOWCASE("query", "a question with a check box") {
    XwQueryWindow::ShowQueryWindow("", "铃铛不退，除非它自己跑回来。还要买吗？", "", "", "下次不再问", {}, {}, {}, true,
                                   false);
}

SHOWCASE("query-one", "a question with one answer") {
    XwQueryWindow::ShowQueryWindow("", "屋里多一口气，茶都凉得慢。", "", "", {}, {}, true);
}

SHOWCASE("query-big", "a question with a long text") {
    std::string text;
    for (int i = 0; i < 9; ++i) text += "麦子响三声，就是有人来。输不丢人，晚饭凉了才丢人。\n";
    XwBigQueryWindow::ShowQueryWindow("", text, "", "", {}, {});
    XwBigQueryWindow::SetContentLeftAlign();
}

SHOWCASE("waiting", "the window that waits for the server's reply") { XwWaitingWindow::ShowWaitingWindow(); }
