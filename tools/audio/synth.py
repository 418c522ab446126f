"""Sounds as arrays of samples: sources, filters and envelopes for the effects, and a player for written notes."""
import subprocess
import tempfile
from pathlib import Path

import numpy as np

RATE = 44100
SOUNDFONT = Path("/usr/share/sounds/sf2/FluidR3_GM.sf2")


def curve(seconds, *points):
    """A line through the points, evenly spaced in time. One point is a constant."""
    count = round(seconds * RATE)
    return np.interp(np.linspace(0, 1, count), np.linspace(0, 1, len(points)), points)


def tone(seconds, *pitch, partials=(1,)):
    """A tone that glides along the pitches (Hz). Partials: loudness of each multiple, or {multiple: loudness}."""
    phase = 2 * np.pi * np.cumsum(curve(seconds, *pitch)) / RATE
    if not isinstance(partials, dict):
        partials = {number + 1: loudness for number, loudness in enumerate(partials)}
    return sum(loudness * np.sin(phase * multiple) for multiple, loudness in partials.items())


def noise(seconds, seed=1):
    return np.random.default_rng(seed).uniform(-1, 1, round(seconds * RATE))


def fade(signal, attack, release):
    """Rises for some seconds, then dies away; release is the time to a thousandth."""
    time = np.arange(len(signal)) / RATE
    end = np.minimum(1, (len(signal) - 1 - np.arange(len(signal))) / (0.005 * RATE))    # no click where it is cut
    return signal * np.minimum(1, time / attack) * 0.001 ** (np.maximum(0, time - attack) / release) * end


def band(signal, low, high, slope=2):
    """Keeps what lies between two frequencies (Hz)."""
    return _filter(signal, lambda f: 1 / np.sqrt((1 + (low / f) ** (2 * slope)) * (1 + (f / high) ** (2 * slope))))


def sweep(signal, *bands):
    """A band-pass that moves through the (low, high) pairs."""
    steps = [band(signal, low, high) for low, high in bands]
    place = curve(len(signal) / RATE, 0, len(bands) - 1)
    return sum(step * np.clip(1 - abs(place - number), 0, 1) for number, step in enumerate(steps))


def vowel(signal, *formants, width=90):
    """The resonances (Hz) of a throat and mouth; each higher one is softer."""
    return _filter(signal, lambda f: sum(
        0.6 ** number / (1 + ((f - formant) / width) ** 2) for number, formant in enumerate(formants)))


def room(signal, seconds=0.6, share=0.3):
    """The same sound in a room whose echo lasts some seconds."""
    echo = band(fade(noise(seconds, 9), 0.004, seconds), 200, 5000)
    size = len(signal) + len(echo)
    wet = np.fft.irfft(np.fft.rfft(signal, size) * np.fft.rfft(echo, size), size)
    return mix((0, signal), (0, wet * share * abs(signal).max() / abs(wet).max()))


def mix(*layers):
    """Adds up (start in seconds, signal) pairs."""
    starts = [round(start * RATE) for start, _ in layers]
    total = np.zeros(max(start + len(signal) for start, (_, signal) in zip(starts, layers)))
    for start, (_, signal) in zip(starts, layers):
        total[start:start + len(signal)] += signal
    return total


def wrap(signal, seconds):
    """Makes a loop: what sounds on after its end is heard under its beginning."""
    count = round(seconds * RATE)
    parts = np.pad(signal, (0, -len(signal) % count)).reshape(-1, count)
    return parts.sum(axis=0)


def level(signal, peak):
    """Sets the loudest sample, in dB."""
    return signal * 10 ** (peak / 20) / abs(signal).max()


def cut(signal):
    """Without the silence at both ends."""
    heard = np.flatnonzero(abs(signal) > abs(signal).max() / 1000)
    return fade(signal[heard[0]:heard[-1] + 1], 0.001, 1e9)


def notes(program, tempo, tune):
    """A tune in ABC (a plain note is a sixteenth) on a General MIDI instrument counted from 0."""
    with tempfile.TemporaryDirectory() as folder:
        score = Path(folder, "tune.abc")
        score.write_text(f"X:1\nM:none\nL:1/16\nQ:1/4={tempo}\nK:C\n%%MIDI program {program}\n{tune}|\n")
        return play_score(score, folder).mean(axis=1)


def play_score(score, folder):
    """Plays an ABC file without any room around it. Stereo."""
    midi, wave = Path(folder, "score.mid"), Path(folder, "dry.wav")
    log = subprocess.run(["abc2midi", score, "-o", midi], check=True, capture_output=True, text=True).stdout
    if faults := [line for line in log.splitlines() if "error" in line.lower() or "warning" in line.lower()]:
        raise ValueError(f"{score}:\n" + "\n".join(faults))
    subprocess.run(["fluidsynth", "-niq", "-R0", "-C0", "-g0.5", f"-r{RATE}", "-Ofloat", "-Twav", f"-F{wave}", SOUNDFONT, midi],
                   check=True, capture_output=True)
    return _read(wave)


def sox(signal, folder, *effects):
    """Sends a stereo signal through sox effects."""
    raw = ["-t", "f32", "-r", str(RATE), "-c", "2"]
    source, target = Path(folder, "in.raw"), Path(folder, "out.raw")
    signal.astype("<f4").tofile(source)
    subprocess.run(["sox", *raw, source, *raw, target, *effects], check=True)
    return np.fromfile(target, "<f4").reshape(-1, 2)


def loudness(signal):
    """In LUFS (ITU-R BS.1770): the ear's weighting, quiet passages left out."""
    def weight(f):
        shelf = 1 + 0.585 / (1 + (1500 / f) ** 4)       # +4 dB in the treble
        return shelf / (1 + (38 / f) ** 2)              # and little below 38 Hz
    heard = np.stack([_filter(channel, weight) for channel in signal.T], axis=1)
    size = int(0.4 * RATE)
    power = (heard[:len(heard) // size * size] ** 2).reshape(-1, size, signal.shape[1]).mean(axis=1).sum(axis=1)
    power = power[power > 1e-7]
    return -0.691 + 10 * np.log10(power[power > power.mean() / 10].mean())


def write(target, signal, quality, rate=RATE):
    """Encodes and says what came out. A lower rate keeps less of the treble, and half the bytes."""
    if rate != RATE:
        count = round(len(signal) * rate / RATE)
        signal = np.fft.irfft(np.fft.rfft(signal)[:count // 2 + 1], count) * count / len(signal)
    samples = np.round(np.clip(signal, -1, 1) * 32767).astype("<i2")
    channels = 1 if signal.ndim == 1 else signal.shape[1]
    subprocess.run(["oggenc", "-Q", "-r", f"-R{rate}", f"-C{channels}", f"-q{quality}", "--serial", "1", "-o", target, "-"],
                   input=samples.tobytes(), check=True)
    peak = 20 * np.log10(abs(signal).max())
    print(f"{target.stem}: {len(signal) / rate:.2f} s, peak {peak:.1f} dB, {target.stat().st_size // 1000} kB", flush=True)


def _read(wave):
    """fluidsynth's float files, whose header other readers grumble about."""
    data = wave.read_bytes()
    return np.frombuffer(data, "<f4", offset=data.index(b"data") + 8).reshape(-1, 2).copy()


def _filter(signal, response):
    frequency = np.maximum(1, np.fft.rfftfreq(len(signal), 1 / RATE))
    return np.fft.irfft(np.fft.rfft(signal) * response(frequency), len(signal))
