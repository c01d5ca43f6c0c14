#pragma once

namespace quarrytide {

// The native side of the game's services: phones have it in the maker's own classes, a desktop has it here. Each class
// takes parcels and hands what they ask for on to the engine's device services.
void addNativeClasses(); // once a run, before the first call

// Each stands in the folder of its service.
void addNativeAds();
void addNativeAnalytics();

}
