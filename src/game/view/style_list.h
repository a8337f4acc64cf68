#pragma once

#include "foundation/config_reader.h"
#include "foundation/logger.h"
#include "meta/customization/customization_option.h"
#include "platform/base/log_sink.h"
#include "platform/files/asset_folder.h"

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

namespace Tessaron {

// The styles of one kind that a configuration file contains. The first one is the default.
template <typename Option>
class StyleList {
public:
    StyleList(const std::string& argFile, void (*argRead)(ConfigReader&, Option&)) {
        const std::string error = ReadConfigFile(Resources().Find(argFile), [&](ConfigReader& argList) {
            argList.ForEach("styles", [&](ConfigReader& argStyle) {
                auto option = std::make_shared<Option>();
                argStyle.Read("name", option->name);
                argStyle.Read("uniqueId", option->uniqueId);
                option->sortNumber = static_cast<int>(options.size());
                argRead(argStyle, *option);
                options.push_back(std::move(option));
            });
        });
        CheckConfig(error);
        if (options.empty()) options.push_back(std::make_shared<Option>());
    }

    // Returns the default and logs a warning if the name is unknown. Never returns null.
    std::shared_ptr<const Option> Find(const std::string& argName) const {
        const auto found = std::ranges::find(options, argName, &Option::name);
        if (found != options.end()) return *found;
        Warn("No style is called " + argName + "; the table shows " + options.front()->name);
        return options.front();
    }

private:
    std::vector<std::shared_ptr<Option>> options;
};

}  // namespace Tessaron
