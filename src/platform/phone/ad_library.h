#pragma once

namespace engine::phone {

// Starts the phone's advertising library, which also provides the values that the publisher changes remotely. Its ads
// are for invented products. The values, such as how often ads appear, come from the settings "remote.NAME". The file
// remote.txt in the data folder takes precedence over them and may be changed at any time.
void StartAdLibrary();

}  // namespace engine::phone
