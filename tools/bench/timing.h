/*
 * Measures the elapsed time of a function in milliseconds and returns its fastest run, so that
 * chance interruptions of other runs don't count.
 */
#pragma once

#include <algorithm>
#include <chrono>

template <class F>
double milliseconds(F run, int runs)
{
    using namespace std::chrono;
    double best = 1e9;
    for (int i = 0; i < runs; ++i) {
        const auto start = steady_clock::now();
        run();
        best = std::min(best, duration<double, std::milli>(steady_clock::now() - start).count());
    }
    return best;
}
