/*
 * Keeps the counters that tell a Ref whether its object still exists, and the objects whose
 * release is put off. An object takes a slot when it is built and gives it back when it is freed;
 * the counter lives on in the slot for the next object.
 */
#include "engine/core/object.h"

#include <cstdlib>
#include <cxxabi.h>
#include <string_view>

namespace quarrytide {

namespace {
// Never freed, so objects that die while the program exits can still give back their slots.
std::vector<uint32_t>& freeSlots = *new std::vector<uint32_t>;
std::vector<std::shared_ptr<const Object>>& graves = *new std::vector<std::shared_ptr<const Object>>;
}

std::string readableName(const std::type_info& type)
{
    int status = 0;
    char* name = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
    std::string text = name ? name : type.name();
    // The demangler allocates the name with malloc; on failure it is null, which free() accepts.
    std::free(name);
    constexpr std::string_view space = "quarrytide::";
    for (size_t at = text.find(space); at != std::string::npos; at = text.find(space)) text.erase(at, space.size());
    return text;
}

NothingThere::NothingThere(const std::type_info& type)
    : std::logic_error("Access to nothing where " + readableName(type) + " was expected")
{
}

uint32_t Lives::take()
{
    if (freeSlots.empty()) {
        state.push_back(0);
        return static_cast<uint32_t>(state.size() - 1);
    }
    const uint32_t slot = freeSlots.back();
    freeSlots.pop_back();
    return slot;
}

void Lives::giveBack(uint32_t slot)
{
    freeSlots.push_back(slot);
}

Object::Object()
    : slot(Lives::take())
    , life(Lives::state[slot])
{
}

Object::~Object()
{
    // Set from life, so it comes out the same whether endLife() ran or not. In a new slot the
    // counter is 0 for the living object, 1 once destroyed and 2 once freed; the next object
    // starts at 2, and old Refs holding 0 don't match it.
    Lives::state[slot] = life + 2;
    Lives::giveBack(slot);
}

void Object::endLife()
{
    if (exists()) Lives::state[slot] = life + 1;
}

void Graveyard::bury(std::shared_ptr<const Object> object)
{
    // A count of one means that this parameter is the last owner. Otherwise somebody else still
    // keeps the object alive.
    if (object && object.use_count() == 1) graves.push_back(std::move(object));
}

// Freeing an object may bury others. They go into the fresh list that the exchange leaves behind,
// and the loop runs until none come.
void Graveyard::empty()
{
    while (!graves.empty()) std::exchange(graves, {}).clear();
}

}
