#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

// Makes the button on its object close the pop-up around it, as the pop-up's own cross does.
class SaleCloseButton final : public Component {
public:
    void created() override;
};

}
