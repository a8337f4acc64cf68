#pragma once

// The families of names. Each one sees the names of those listed before it, but not of those after it.
namespace engine {}
namespace KRT { using namespace engine; }
namespace QDZ { using namespace KRT; }
namespace Tessaron { using namespace QDZ; }
