// Renders the sounds described in a text file to Ogg Vorbis files: synth sounds.txt FOLDER. The head of sounds.txt
// explains the notation.

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <fstream>
#include <future>
#include <map>
#include <numbers>
#include <random>
#include <sstream>
#include <stdexcept>
#include <string>
#include <vector>

namespace {

constexpr int rate = 22050;
constexpr double bar = 4; ///< length of a bar, in beats

using Samples = std::vector<float>;

struct Instrument {
    std::vector<double> harmonics; ///< volumes of the fundamental and its overtones
    double noise;                  ///< volume of the added noise, which sounds higher for higher notes
    double attack, fade, release;  ///< seconds; `fade` is the time in which the volume halves
    double vibrato;
};

const std::map<std::string, Instrument> instruments = {
    {"harp", {{1, .5, .28, .16, .08}, 0, .004, .22, .25, 0}},
    {"flute", {{1, .22, .12, .03}, .012, .05, 3, .12, .006}},
    {"strings", {{1, .6, .4, .25, .18, .1}, 0, .18, 8, .4, .004}},
    {"horn", {{1, .8, .55, .3, .16, .08}, 0, .05, 2, .15, .003}},
    {"bass", {{1, .45, .12}, 0, .01, .5, .12, 0}},
    {"bell", {{1, 0, .55, 0, .3, .22}, 0, .002, .3, .6, 0}},
    {"tick", {{1, 0, .55, 0, .3, .22}, 0, .002, .08, .2, 0}},
    {"buzz", {{1, .9, .8, .7, .6, .5, .4, .3}, .2, .002, .1, .05, .05}},
    {"wind", {{0}, 1, .03, .3, .15, 0}},
    {"drum", {{1, .3}, .25, .002, .07, .08, 0}},
    {"snare", {{.4, .2}, 1, .001, .05, .06, 0}},
    {"hat", {{0}, 1, .001, .018, .02, 0}},
};

/// The tones that a voice plays at the same time. Each tone has two pitches in hertz: at its start and at its end.
struct Note {
    std::vector<std::pair<double, double>> pitches;
    double steps = 1;
};

struct Voice {
    const Instrument* instrument;
    double step, volume;
    std::vector<std::string> notes;
};

struct Piece {
    std::string name;
    double tempo = 60, decibels = 0;
    bool loops = false;
    std::vector<std::string> chords; ///< one chord per bar
    std::vector<Voice> voices;
};

/// A row of the loudness table: the loudness of all sounds whose names begin with one of `names`.
struct Loudness {
    double decibels;
    std::vector<std::string> names;
};

double decibelsOf(const std::string& name, const std::vector<Loudness>& table)
{
    for (const Loudness& row : table)
        for (const std::string& beginning : row.names)
            if (name.starts_with(beginning)) return row.decibels;
    throw std::runtime_error("nothing says how loud \"" + name + "\" is");
}

double pitchOf(int key)
{
    return 440 * std::exp2((key - 69) / 12.0);
}

/// Returns the MIDI number of a note such as "F#4"; C4 is 60. The default octave is 3.
int keyOf(const std::string& name)
{
    static const std::string letters = "C D EF G A B";
    const std::size_t letter = letters.find(name.at(0));
    if (letter == std::string::npos || name[0] == ' ') throw std::runtime_error("\"" + name + "\" is no note");
    int key = int(letter);
    std::size_t next = 1;
    if (next < name.size() && (name[next] == '#' || name[next] == 'b')) key += name[next++] == '#' ? 1 : -1;
    const int octave = next < name.size() && std::isdigit(name[next]) ? name[next] - '0' : 3;
    return key + 12 * (octave + 1);
}

/// Returns the MIDI number of a tone of a chord such as "Am". `number` is 1 for the root, 2 for the third, 3 for the
/// fifth, 4 for the root an octave higher, and so on.
int toneOf(const std::string& chord, int number)
{
    const bool is_minor = chord.back() == 'm';
    const int steps[] = {0, is_minor ? 3 : 4, 7}, index = number - 1;
    return keyOf(is_minor ? chord.substr(0, chord.size() - 1) : chord) + steps[index % 3] + 12 * (index / 3);
}

double pitchOf(const std::string& word, const std::string& chord)
{
    return pitchOf(std::isdigit(word.at(0)) ? toneOf(chord, std::stoi(word)) : word == "x" ? 45 : keyOf(word));
}

/// Reads a note such as "C4+E4:2", "C6>C4", "3" or "-". The head of sounds.txt explains the notation.
Note readNote(std::string word, const std::string& chord)
{
    Note note;
    if (const std::size_t colon = word.find(':'); colon != std::string::npos) {
        note.steps = std::stod(word.substr(colon + 1));
        word.resize(colon);
    }
    if (word == "-") return note;
    std::istringstream tones(word);
    for (std::string tone; std::getline(tones, tone, '+');) {
        const std::size_t glide = tone.find('>');
        const double from = pitchOf(tone.substr(0, glide), chord);
        note.pitches.emplace_back(from, glide == std::string::npos ? from : pitchOf(tone.substr(glide + 1), chord));
    }
    return note;
}

/// Noise, filtered around four times the note's frequency.
class Hiss {
public:
    double next(double pitch)
    {
        const double frequency = 2 * std::sin(std::numbers::pi * std::min(pitch * 4, rate / 6.0) / rate);
        const double white = std::uniform_real_distribution(-1.0, 1.0)(random_);
        low_ += frequency * band_;
        band_ += frequency * (white - low_ - .9 * band_);
        return band_ * 1.6;
    }

private:
    std::minstd_rand random_{7};
    double low_ = 0, band_ = 0;
};

void add(Samples& samples, double start, double seconds, std::pair<double, double> pitch, const Instrument& instrument,
         double volume)
{
    const int first = int(start * rate), held = int(seconds * rate), all = held + int(instrument.release * rate);
    Hiss hiss;
    double phase = 0;
    for (int i = 0; i < all; ++i) {
        const double time = double(i) / rate, way = std::min(1.0, double(i) / std::max(1, held));
        const double now =
            pitch.first * std::pow(pitch.second / pitch.first, way) * (1 + instrument.vibrato * std::sin(time * 34));
        phase += 2 * std::numbers::pi * now / rate;
        double tone = 0;
        for (std::size_t n = 0; n < instrument.harmonics.size() && now * double(n + 1) < rate / 2.2; ++n)
            if (instrument.harmonics[n] > 0) tone += instrument.harmonics[n] * std::sin(phase * double(n + 1));
        if (instrument.noise > 0) tone += instrument.noise * hiss.next(now);

        double loudness = std::min(1.0, time / instrument.attack) * std::exp2(-time / instrument.fade);
        if (i > held) loudness *= 1 - double(i - held) / (all - held);
        // If the piece loops, notes that sound beyond its end continue at its start.
        samples[std::size_t(first + i) % samples.size()] += float(tone * loudness * volume);
    }
}

double lengthOf(const Piece& piece)
{
    double beats = bar * double(piece.chords.size());
    if (beats > 0) return beats;
    for (const Voice& voice : piece.voices) {
        double steps = 0;
        for (const std::string& word : voice.notes) steps += readNote(word, "C").steps;
        beats = std::max(beats, steps * voice.step);
    }
    return beats;
}

Samples render(const Piece& piece)
{
    constexpr double tail = .7;
    const double beats = lengthOf(piece), beat = 60 / piece.tempo;
    Samples samples(std::size_t((beats * beat + (piece.loops ? 0 : tail)) * rate));
    for (const Voice& voice : piece.voices) {
        double at = 0;
        do // repeats a short voice until the chords end
            for (const std::string& word : voice.notes) {
                if (at >= beats - 1e-6) break;
                const Note note =
                    readNote(word, piece.chords.empty() ? "C" : piece.chords[std::size_t(at / bar + 1e-6)]);
                const double length = note.steps * voice.step;
                for (const auto& pitch : note.pitches)
                    add(samples, at * beat, length * beat, pitch, *voice.instrument, voice.volume);
                at += length;
            }
        while (!piece.chords.empty() && at < beats - 1e-6);
    }
    return samples;
}

void addEcho(Samples& samples)
{
    const Samples dry = samples;
    const std::size_t size = dry.size(), delay = std::size_t(.29 * rate);
    for (std::size_t i = 0; i < size; ++i)
        samples[i] += .24f * dry[(i + size - delay) % size] + .1f * dry[(i + 2 * size - 2 * delay) % size];
}

/// Scales a sound to the given loudness. The loudest 1/20 second is measured, with more weight on high frequencies,
/// because they sound louder.
void level(Samples& samples, double decibels)
{
    constexpr std::size_t moment = rate / 20;
    constexpr double highest = .95, treble = .35;

    double loudest = 1e-9, peak = 1e-6;
    for (std::size_t start = 0; start < samples.size(); start += moment / 2) {
        double power = 0;
        for (std::size_t i = start; i < std::min(start + moment, samples.size()); ++i) {
            const double heard = (samples[i] - treble * (i > 0 ? samples[i - 1] : 0)) / (1 - treble);
            power += heard * heard;
            peak = std::max(peak, double(std::abs(samples[i])));
        }
        loudest = std::max(loudest, std::sqrt(power / moment));
    }
    const double gain = std::min(std::pow(10, decibels / 20) / loudest, highest / peak);
    for (float& sample : samples) sample *= float(gain);
}

/// Removes the inaudible end. A short fade-out avoids a click.
void trim(Samples& samples)
{
    constexpr std::size_t fade = rate / 100;
    while (samples.size() > fade && std::abs(samples.back()) < .003f) samples.pop_back();
    for (std::size_t i = 0; i < std::min(fade, samples.size()); ++i) samples[samples.size() - 1 - i] *= float(i) / fade;
}

/// Writes a small file of low quality, because players have to download all sounds.
void write(const std::string& file, const Samples& samples)
{
    constexpr float quality = .2f;
    constexpr std::size_t at_once = 4096;

    std::ofstream out(file, std::ios::binary);
    vorbis_info info;
    vorbis_info_init(&info);
    if (vorbis_encode_init_vbr(&info, 1, rate, quality) != 0) throw std::runtime_error(file + " can't be compressed");
    vorbis_comment comment;
    vorbis_comment_init(&comment);
    vorbis_dsp_state state;
    vorbis_analysis_init(&state, &info);
    vorbis_block block;
    vorbis_block_init(&state, &block);
    ogg_stream_state stream;
    ogg_stream_init(&stream, 1);

    ogg_page page;
    const auto put = [&] {
        out.write(reinterpret_cast<const char*>(page.header), page.header_len);
        out.write(reinterpret_cast<const char*>(page.body), page.body_len);
    };
    ogg_packet heads[3];
    vorbis_analysis_headerout(&state, &comment, &heads[0], &heads[1], &heads[2]);
    for (ogg_packet& head : heads) ogg_stream_packetin(&stream, &head);
    while (ogg_stream_flush(&stream, &page)) put();

    for (std::size_t done = 0; done <= samples.size();) {
        const std::size_t count = std::min(at_once, samples.size() - done);
        if (count > 0) std::copy_n(&samples[done], count, vorbis_analysis_buffer(&state, int(count))[0]);
        vorbis_analysis_wrote(&state, int(count)); // a count of 0 marks the end
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&state, &packet);) {
                ogg_stream_packetin(&stream, &packet);
                while (ogg_stream_pageout(&stream, &page)) put();
            }
        }
        if (count == 0) break;
        done += count;
    }

    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
}

std::vector<Piece> read(const std::string& file)
{
    std::ifstream in(file);
    if (!in) throw std::runtime_error(file + " can't be read");
    std::vector<Piece> pieces;
    std::vector<Loudness> table;
    for (std::string line; std::getline(in, line);) {
        std::istringstream words(line);
        std::string word;
        if (!(words >> word) || word[0] == '#') continue;
        if (word == "loudness") {
            Loudness& row = table.emplace_back();
            words >> word >> row.decibels;
            while (words >> word) row.names.push_back(word);
        } else if (line[0] != ' ') {
            pieces.emplace_back().name = word;
            while (words >> word)
                if (word == "loop")
                    pieces.back().loops = true;
                else
                    pieces.back().tempo = std::stod(word);
        } else if (word == "chords") {
            while (words >> word) pieces.back().chords.push_back(word);
        } else {
            const auto instrument = instruments.find(word);
            if (instrument == instruments.end()) throw std::runtime_error("there is no instrument \"" + word + "\"");
            Voice voice{&instrument->second, 1, 1, {}};
            words >> voice.step >> voice.volume;
            while (words >> word) voice.notes.push_back(word);
            pieces.back().voices.push_back(std::move(voice));
        }
    }
    for (Piece& piece : pieces) piece.decibels = decibelsOf(piece.name, table);
    return pieces;
}

void make(const Piece& piece, const std::string& file)
{
    Samples samples = render(piece);
    if (piece.loops) addEcho(samples);
    level(samples, piece.decibels);
    if (!piece.loops) trim(samples);
    write(file + ".ogg", samples);
}

} // namespace

int main(int count, char** words)
{
    if (count != 3) return std::fprintf(stderr, "usage: synth NOTES FOLDER\n"), 1;
    try {
        std::vector<std::future<void>> jobs;
        for (const Piece& piece : read(words[1]))
            jobs.push_back(std::async(std::launch::async, make, piece, std::string(words[2]) + "/" + piece.name));
        for (auto& job : jobs) job.get();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", words[1], error.what());
        return 1;
    }
}
