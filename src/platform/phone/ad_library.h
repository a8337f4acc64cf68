#pragma once

namespace engine::phone {

// The phone's advertising library and the values that the makers change from afar. Its ads are for invented things; how
// often they come and which values it has say the settings "remote.NAME" and, over them, the file remote.txt in the
// data folder, which may be changed at any time.
void StartAdLibrary();

}  // namespace engine::phone
