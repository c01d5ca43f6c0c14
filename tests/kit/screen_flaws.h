#pragma once

#include <string>
#include <vector>

namespace quarrytide {

// What no player should get to see, one line each, with the path of the object:
//  - a placeholder in place of a picture;
//  - a text that is cut off, unless its label's style is Overflow::Clamp, or shrunk below 60% of its size;
//  - a text that is larger than its label, or comes too close to the rim of the plate behind it;
//  - a text, an icon or a button of the topmost pop-up that lies under a lesson's message or arrow;
//  - a button or a text of the HUD or of a pop-up that isn't wholly on the screen. Rows of a scroll view may lie
//    outside, and so may whatever a moving camera shows, such as the board.
// Only active widgets that aren't transparent count.
std::vector<std::string> screenFlaws();

// The flaws that the English texts on the screen would have in another language.
std::vector<std::string> textFlawsIn(const std::string& language);

// The visible texts with a word in Latin letters, apart from names and from what all languages write alike.
std::vector<std::string> latinTexts();

}
