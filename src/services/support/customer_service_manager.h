#pragma once

#include "app/singleton.h"

namespace KRT {

// Lets players write to the makers, as far as the application manager knows it.
class KRTCustomerServiceManager : public KRTSingletonManagerBehaviour<KRTCustomerServiceManager> {};

}  // namespace KRT
