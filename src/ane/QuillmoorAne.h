#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

/// Information about the device and its user, from a native extension. The functions return nothing if the device
/// doesn't have the extension.
class QuillmoorAne {
public:
    static constexpr const char* extension_id = "com.quillmoor.ane.QuillmoorAne";
    using Answer = std::optional<std::string>;

    static QuillmoorAne& getInstance();

    /// The functions that the device provides, by name.
    std::map<std::string, std::function<Answer()>> functions;

    Answer util_getUDID() const { return call("util.getUDID"); }
    Answer util_getIMEI() const { return call("util.getIMEI"); }
    Answer util_getAccount() const { return call("util.getAccount"); }
    Answer util_getModel() const { return call("util.getModel"); }
    Answer util_getVersion() const { return call("util.getVersion"); }

private:
    Answer call(const std::string& function) const;
};
