/*
 * Shows news rows in the scroll view of a popup that someone else has opened. showNoticeList picks
 * the request by source, and draw then reads NoticeList whichever request was made. The second
 * mailbox tab is one user of this path and opens its own popup first.
 */
#include "Classes/Scene/Home/Notices.h"

#include "Classes/Data/NoticeList.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Util/Device.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Timeline.h"

namespace RV {

namespace {

// Type 1 has a layout of its own and every other type shares the second one. A notice without a
// link loses both the button and its label.
Node* noticeRow(const NoticeInfo& notice) {
    Node* row = playCSNode(format("Node/list_mailbox_notice_%d.csb", notice.type == 1 ? 1 : 2));
    setTextOfChildNode(row, "Text_TIME_DATE", notice.time);
    setTextOfChildNode(row, "Text_message_subject", notice.msg);
    setTextOfChildNode(row, "Text_SUPERTESSEL_GM", notice.title);
    setTextWithUI(row, "f_Text_MORE\n", "Setting_Lang", "MORE_VIEW");
    for (const char* more : {"Button_more", "f_Text_MORE\n"}) setChildVisible(row, more, !notice.link.empty());
    // The address is built now and kept by the callback, since the row outlives this call. The
    // link is expected without a scheme, which is put in front here.
    bind(row, {{"Button_more", [link = "http://" + notice.link] { openUrl(link); }}});
    return row;
}

void draw(Node* popup) {
    RowFlow rows(getChild(popup, "ScrollView_1"));
    for (const NoticeInfo& notice : NoticeList::getInstance()->notices) {
        // Notices of type 0 are left out, and take up no gap either.
        if (notice.type != 0) rows.row(noticeRow(notice)).gap(10);
    }
}

}  // namespace

void showNoticeList(MainMenuScene& screen, Node* popup, NoticeSource source) {
    const auto& request = source == NoticeSource::All ? Http::Req::Notice::getMoreRead : Http::Req::Notice::getList;
    // The popup turns weak here because the answer arrives later, when it may be closed.
    request(screen.then([popup = Weak<Node>(popup)] { draw(popup); }));
}

void showMailbox2(MainMenuScene& screen) {
    Node* popup = screen.openPopup({.layout = "Scene/mail_box_2.csb", .name = "mailBoxPopup", .close = "Button_close"});
    setLabels(popup, "Mail_box_Lang",
              {{"f_Text_MAILBOX_TAB\n", "MAILBOX_TAB", 157},
               {"Text_MAIL_BOX", "MAILBOX_TAB", 430},
               {"f_Text_NOTICE_TAB\n", "NOTICE_TAB", 157},
               {"Text_NOTICE_ILLEGAL_USE\n", "NOTICE_ILLEGAL_USE"}});
    bind(popup, {{"Button_tab_mailbox", [&screen] { goMailbox(screen); }}});
    showNoticeList(screen, popup, NoticeSource::Current);
}

}  // namespace RV
