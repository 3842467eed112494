#pragma once

/// Whether a row of rewards holds the rank. An end of -1 leaves it open.
template <class Tier>
bool rankWithin(const Tier& tier, int rank)
{
    return rank >= tier.rank_start && (tier.rank_end == -1 || rank <= tier.rank_end);
}
