#pragma once

namespace quarrytide {

// In which worlds an offer's pop-up has shown itself during this run.
struct SaleShowSaver {
    bool isShowedMain = false;
    bool isShowedSecond = false;
};

}
