#include "foundation/xml.h"

#include <libxml/parser.h>
#include <libxml/tree.h>

#include <stdexcept>

namespace KRT {

namespace {

const xmlNode* Node(const void* argNode) {
    return static_cast<const xmlNode*>(argNode);
}

std::string Text(const xmlChar* argText) {
    return argText ? reinterpret_cast<const char*>(argText) : "";
}

std::string TakeText(xmlChar* argText) {
    std::string text = Text(argText);
    xmlFree(argText);
    return text;
}

const xmlNode* ElementFrom(const xmlNode* argNode) {
    while (argNode && argNode->type != XML_ELEMENT_NODE) argNode = argNode->next;
    return argNode;
}

// Called for external files, which count as missing.
xmlParserInputPtr RejectExternalFile(const char*, const char*, xmlParserCtxtPtr) {
    return nullptr;
}

struct ContextDeleter {
    void operator()(xmlParserCtxt* argContext) const { xmlFreeParserCtxt(argContext); }
};

}  // namespace

struct XmlDocument::Content {
    explicit Content(xmlDoc* argDocument) : document(argDocument) {}
    ~Content() { xmlFreeDoc(document); }
    xmlDoc* document;
};

XmlDocument::XmlDocument(const std::string& argText) {
    static const bool isSetUp = [] {
        xmlInitParser();
        xmlSetExternalEntityLoader(RejectExternalFile);
        return true;
    }();
    static_cast<void>(isSetUp);
    const std::unique_ptr<xmlParserCtxt, ContextDeleter> context(xmlNewParserCtxt());
    if (!context) throw std::runtime_error("No memory for an XML document");
    constexpr int kOptions =
        XML_PARSE_NOENT | XML_PARSE_NONET | XML_PARSE_NOERROR | XML_PARSE_NOWARNING | XML_PARSE_NOCDATA;
    xmlDoc* document =
        xmlCtxtReadMemory(context.get(), argText.data(), static_cast<int>(argText.size()), nullptr, nullptr, kOptions);
    if (!document || !xmlDocGetRootElement(document)) {
        xmlFreeDoc(document);
        const xmlError* error = xmlCtxtGetLastError(context.get());
        throw std::runtime_error(error && error->message
                                     ? "XML, line " + std::to_string(error->line) + ": " + error->message
                                     : "The text is not an XML document");
    }
    content = std::make_unique<Content>(document);
}

XmlDocument::~XmlDocument() = default;

XmlElement XmlDocument::Root() const {
    return XmlElement(xmlDocGetRootElement(content->document));
}

std::string XmlElement::Name() const {
    return KRT::Text(Node(node)->name);
}

std::string XmlElement::Namespace() const {
    return Node(node)->ns ? KRT::Text(Node(node)->ns->href) : "";
}

std::string XmlElement::Text() const {
    return TakeText(xmlNodeGetContent(Node(node)));
}

std::optional<std::string> XmlElement::Attribute(const std::string& argName) const {
    xmlChar* value = xmlGetNoNsProp(Node(node), reinterpret_cast<const xmlChar*>(argName.c_str()));
    return value ? std::optional(TakeText(value)) : std::nullopt;
}

std::optional<XmlElement> XmlElement::FirstChild() const {
    const xmlNode* child = ElementFrom(Node(node)->children);
    return child ? std::optional(XmlElement(child)) : std::nullopt;
}

std::optional<XmlElement> XmlElement::FirstChild(std::string_view argName, std::string_view argNamespace) const {
    for (std::optional<XmlElement> child = FirstChild(); child; child = child->Next()) {
        if (child->Name() == argName && child->Namespace() == argNamespace) return child;
    }
    return std::nullopt;
}

std::optional<XmlElement> XmlElement::Next() const {
    const xmlNode* next = ElementFrom(Node(node)->next);
    return next ? std::optional(XmlElement(next)) : std::nullopt;
}

}  // namespace KRT
