/*
 * Three moods, which choose a doll's eyes, brows, mouth and free arm.
 */
#pragma once

namespace quarrytide {

enum class Mood { Happy, Worried, Surprised };

}
