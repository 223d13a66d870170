/*
 * Shows the chosen server above the full list; a tap on a row makes its id the new serverIndex,
 * announces the change and closes. Building the page can itself change serverIndex, because
 * chosenServer replaces an id that has left the list.
 */
#include "core/events/login.h"
#include "engine/ui/Layout.h"
#include "screens/login/loginState.h"
#include "widgets/Screen.h"

// The list of game servers, the chosen one on top.
class selectSevLayout : public Screen {
public:
    selectSevLayout() : Screen("res/gui/daochu/xuanqu.json") {
        button("btn_fanhuidenglu", [this] { close(); });
        get<Widget>("pl_xuanqu").add(cell(chosenServer()));
        ListView& list = get<ListView>("lvw_guanqialiebiao");
        for (const GetGameSeverList::Row& server : GetGameSeverListData->data) list.append(cell(server));
    }

private:
    Ref<Widget> cell(const GetGameSeverList::Row& server) {
        Ref<Widget> cell = buildLayout("res/gui/daochu/xuanqu_danwei01.json");
        cell->says("lbl_name", server.acName);
        // A status outside 1 to 4 leaves all four pictures hidden.
        for (int status = 1; status <= 4; ++status)
            cell->get<Widget>("img_status" + std::to_string(status)).setVisible(status == server.eStatus);
        // The id is copied because the row may be the temporary that chosenServer returned.
        cell->get<Widget>("btn_server").onTap([this, id = server.iSid] { choose(id); });
        return cell;
    }

    void choose(int id) {
        serverIndex = id;
        game.dispatch(UpdateSever{});
        close();
    }
};

PAGE(selectSevLayout)
