#pragma once

#include <optional>
#include <string>

/// The client's identity, and the addresses of its servers. If `login_url` has no value, the client uses no login
/// server. If `dl_list_url` has no value, the client uses no download list. An empty text counts as a value.
struct ClientProperty {
    using Address = std::optional<std::string>;

    std::string uid1, uid2; ///< device id, and the player's account on the device if known; the login sends both
    std::string version, provider, build;
    std::string extra1, extra2, extra3, extra4; ///< `extra2`: device model, `extra3`: system version

    Address base_xml_url;               ///< the game server, if there is no login server
    Address base_res_url = "resource/"; ///< pictures
    Address base_swf_url = "";
    Address login_url = "";
    Address dl_url; ///< base address of downloads, if there is no download list
    Address dl_list_url = "";

    bool mobile() const;
};
