#pragma once

/// Answers for the messenger platform, which isn't there: the player is logged in and has friends of every kind, and
/// invitations go out.
void standInForMessenger();

/// The same for the streaming platform: the player is logged in, and keeps his clan.
void standInForStreaming();
