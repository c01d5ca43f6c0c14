#pragma once

namespace quarrytide {

// The scenes and pop-ups of the shell, by their names.
struct ShellScenes {
    static void add();
};

}
