#pragma once

// Three families of names, each seeing the ones below it and never the one above.
namespace engine {}
namespace KRT { using namespace engine; }
namespace QDZ { using namespace KRT; }
namespace Tessaron { using namespace QDZ; }
