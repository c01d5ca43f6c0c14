/*
 * Loads the shared protocol settings from the packaged text; without that text, an empty one is
 * parsed.
 */
#include "backend/protocol/protocol_settings.h"

#include "engine/files/packaged_text.h"

namespace quarrytide {

ProtocolSettings ProtocolSettings::read()
{
    const JSONObject settings(PackagedText::read("backend/settings").value_or(""));
    return JsonExtensions::readKey<ProtocolSettings>(settings, "protocol");
}

}
