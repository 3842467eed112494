#pragma once

#include <optional>
#include <string>

/// Who this client is, and where its servers are. An address without a value and an empty one differ: only the former
/// switches the login server and the download list off.
struct ClientProperty {
    using Address = std::optional<std::string>;

    std::string uid1, uid2; ///< device id and account: the guest's login
    std::string version, provider, build;
    std::string extra1, extra2, extra3, extra4; ///< device model and system version are the second and third

    Address base_xml_url;               ///< the game server, where there is no login server
    Address base_res_url = "resource/"; ///< pictures
    Address base_swf_url = "";
    Address login_url = "";
    Address dl_url; ///< downloads, where there is no list of them
    Address dl_list_url = "";

    bool mobile() const;
};
