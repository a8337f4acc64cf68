#pragma once

#include "platform/base/families.h"

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace KRT {

// One element of a document. Stays good as long as the document.
class XmlElement {
public:
    std::string Name() const;       // without a prefix
    std::string Namespace() const;  // empty for none
    std::string Text() const;       // of it and all below
    std::optional<std::string> Attribute(const std::string& argName) const;

    std::optional<XmlElement> FirstChild() const;
    std::optional<XmlElement> FirstChild(std::string_view argName, std::string_view argNamespace) const;
    std::optional<XmlElement> Next() const;  // on the same level

private:
    friend class XmlDocument;
    explicit XmlElement(const void* argNode) : node(argNode) {}

    const void* node;
};

// An XML text, read with its document type. Nothing outside the text is ever fetched, and entities that would grow it
// without bounds are refused.
class XmlDocument {
public:
    // Throws std::runtime_error, naming the line, for a text that is not well formed.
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
