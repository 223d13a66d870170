#pragma once

#include "model/messages/shops.h"
#include "screens/shops/CountDialog.h"
#include "tables/Mall.h"

// How many of the mall's goods the player buys.
class MallDialog : public CountDialog {
protected:
    MallDialog(const MallRow& goods, std::int64_t price, int most);
    virtual int left() const = 0; // that may still be bought today
    virtual void bought() = 0;    // the dialog has closed

    const MallRow& goods() const { return goods_; }

private:
    void confirm();

    const MallRow& goods_;
};
