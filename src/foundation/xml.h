#pragma once

#include "platform/base/families.h"

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace KRT {

// An element of an XmlDocument. Valid as long as the document exists.
class XmlElement {
public:
    std::string Name() const;       // without a prefix
    std::string Namespace() const;  // empty if there is none
    std::string Text() const;       // including the text of all elements below
    std::optional<std::string> Attribute(const std::string& argName) const;

    std::optional<XmlElement> FirstChild() const;
    std::optional<XmlElement> FirstChild(std::string_view argName, std::string_view argNamespace) const;
    std::optional<XmlElement> Next() const;  // on the same level

private:
    friend class XmlDocument;
    explicit XmlElement(const void* argNode) : node(argNode) {}

    const void* node;
};

// A parsed XML text. Entities that it defines are expanded, unless they grow without limit, which is an error. External
// files are never loaded.
class XmlDocument {
public:
    // Throws std::runtime_error with the line number if the text is not well-formed.
    explicit XmlDocument(const std::string& argText);
    ~XmlDocument();
    XmlDocument(const XmlDocument&) = delete;
    XmlDocument& operator=(const XmlDocument&) = delete;

    XmlElement Root() const;

private:
    struct Content;
    std::unique_ptr<Content> content;
};

namespace KRTUtil {

inline std::unique_ptr<XmlDocument> LoadDocumentFromXmlString(const std::string& argXml) {
    return std::make_unique<XmlDocument>(argXml);
}

}  // namespace KRTUtil

}  // namespace KRT
