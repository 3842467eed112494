#pragma once

/// Answers for the messenger platform, which isn't there: the player is logged in and has friends of every kind, and
/// invitations go out.
void standInForMessenger();
