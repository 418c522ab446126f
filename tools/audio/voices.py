"""Murmured voices: nobody says a word, but each person hums the melody of the line, syllable by syllable."""
import hashlib
import re

import numpy as np

import synth

# Heard are first meetings, what comes of the squire's trainings and before his battles, the steps of each heroine's story, those of two
# hearts, the fair, and all that ends a year. A step sets a variable "arc_...", and two hearts set "jealousy_...".
MEETINGS = {"Nurse/last_hour", "Warrior/small_talk", "Princess/first_meeting", "Handmaiden/first_count", "Farmer/rozera_jobs", "Town/three_stalls"}
WORK = {"Town/under_the_table", "Town/volume_nine", "Town/what_squire", "Town/two_of_us"}
ENDINGS, FOLDERS = {"ending", "epilogue"}, {"Fair", "Special"}
MERCHANT = "SerenaShop"     # greets and thanks in her stalls

# Pitch (Hz), size of the throat (below 1 is a smaller person), seconds a syllable, liveliness of the melody.
PEOPLE = {
    "Squire": (148, 1.0, 0.150, 0.8),
    "Rozera": (232, 0.86, 0.132, 1.2),
    "Beatrice": (222, 0.88, 0.158, 0.8),
    "Giselle": (206, 0.90, 0.156, 1.0),
    "Vel": (184, 0.94, 0.142, 0.8),
    "Ruzaru": (214, 0.89, 0.146, 0.6),
    "Dizi": (104, 1.14, 0.168, 0.7),
    "Serena": (196, 0.95, 0.136, 1.1),
    "King": (112, 1.10, 0.172, 0.9),
    "Aunt": (188, 0.96, 0.128, 0.9),
    "Hob": (156, 0.98, 0.146, 1.2),
    "Miller": (98, 1.16, 0.176, 0.5),
    "Osric": (132, 1.04, 0.150, 1.0),
    "Herald": (166, 0.97, 0.160, 1.3),
    "Pamu": (262, 0.82, 0.124, 1.3),
}

SEPARATORS = {".tsv": "\t", ".txt": "#"}    # of stories, and of the merchant's table

# The first three resonances of the mouth.
VOWELS = {"a": (740, 1180, 2500), "e": (500, 1750, 2450), "i": (330, 2150, 2900), "o": (480, 860, 2400), "u": (350, 760, 2300), "y": (360, 1900, 2600)}
PARTIALS = [1 / number ** 1.5 for number in range(1, 19)]

# What comes before a vowel: the mouth closes for a moment, or lets some air through.
STOPPING, HISSING, CLOSED = "pbtdkgcqm", "sfzxhv", 0.028


def scenes(story):
    """The name before "_" in the ids of their lines, and the script."""
    for script in sorted(story.glob("*/*.tsv")):
        folder, name = script.parent.name, script.stem
        if f"{folder}/{name}" in MEETINGS | WORK or name in ENDINGS or folder in FOLDERS or any(row[0] == "setVariable" and row[1].startswith(("arc_", "jealousy_")) for row in rows(script)):
            yield next(lines(script))[0].rpartition("_")[0], script


def rows(table):
    """As the game reads them: table programs put some cells into quotation marks, and double those inside."""
    text = table.read_text(encoding="utf-16" if table.read_bytes()[:2] in (b"\xff\xfe", b"\xfe\xff") else "utf-8-sig")
    for row in text.split("\n"):
        yield [cell[1:-1].replace('""', '"') if re.fullmatch('"([^"]|"")*"', cell) else cell for cell in row.split(SEPARATORS[table.suffix])]


def lines(script):
    """Id, speaker and words of every spoken line."""
    for cells in rows(script):
        if script.suffix == ".txt":
            if cells[-1].startswith(MERCHANT):
                yield cells[3], "Serena", cells[2]
        elif cells[0] == "say" and len(cells) > 5 and cells[1] in PEOPLE and cells[5] and re.search(r"\w", cells[3]):
            yield cells[5], cells[1], re.sub(r"{.*?}|<.*?>", "Tom", cells[3])


def digest(name, script):
    """Of all rows with a speaker, whether or not a table program has filled them up. The build makes the same one, and tells when they differ."""
    separator = SEPARATORS[script.suffix]
    spoken = [separator.join(row).rstrip(separator) for row in rows(script) if row[0] == "say" and any(row[1:2]) or row[-1].startswith(f"{name}_") and script.suffix == ".txt"]
    return hashlib.sha256("\n".join(spoken).encode()).hexdigest()[:16].upper()


def speak(person, words):
    pitch, size, pace, lively = PEOPLE[person]
    random = np.random.default_rng(sum(words.encode()))     # the same words sound the same each time
    pieces, melody, at = [], [], 0.03
    for sentence in re.findall(r"[^.!?…]+[.!?…”]*", words):
        syllables = [(onset[-1:], vowel[0], word) for word in sentence.split()
                     for onset, vowel in re.findall(r"([b-df-hj-np-tv-xz]*)([aeiouy]+)", word.lower()) or [("", "u")]]
        for number, (onset, vowel, word) in enumerate(syllables):
            last = number == len(syllables) - 1
            length = pace * (1.5 if last else random.uniform(0.85, 1.15))
            fall = 1.08 - 0.16 * number / max(1, len(syllables) - 1)
            height = fall + lively * random.choice([-0.05, 0, 0.03, 0.09])
            if "?" in sentence and number >= len(syllables) - 2:
                height += 0.12 if last else 0.04
            if "!" in sentence:
                height += 0.07
            pieces.append((at, length, onset, vowel, 1 if number == 0 or last else random.uniform(0.7, 0.95)))
            melody.append((at, pitch * height))
            at += length
            if word.endswith((",", ";", "–")) and (last or syllables[number + 1][2] is not word):
                at += pace
        at += 2 * pace
    return _sing(at, pieces, melody, size)


def _sing(seconds, pieces, melody, size):
    """One breath of the throat for the whole line; each syllable is a window on it with the mouth in another shape."""
    count = round(seconds * synth.RATE)
    time = np.arange(count) / synth.RATE
    pitch = np.interp(time, *zip(*melody))
    pitch = pitch * (1 + 0.012 * np.sin(2 * np.pi * 5.2 * time))
    phase = 2 * np.pi * np.cumsum(pitch) / synth.RATE
    throat = sum(loudness * np.sin(phase * number) for number, loudness in enumerate(PARTIALS, 1))
    throat = throat + 0.05 * np.random.default_rng(5).uniform(-1, 1, count)
    hiss = synth.band(np.random.default_rng(7).uniform(-1, 1, count), 2200, 5200)
    line = np.zeros(count)
    for start, length, onset, vowel, loudness in pieces:
        if onset in HISSING:
            puff = hiss[round(start * synth.RATE):][:round(0.05 * synth.RATE)]
            line[round(start * synth.RATE):][:len(puff)] += 0.35 * puff * np.hanning(len(puff))
        start += CLOSED if onset in STOPPING + HISSING else 0
        first, last = round(start * synth.RATE), min(count, round((start + length) * synth.RATE))
        part = synth.vowel(throat[first:last], *(formant / size for formant in VOWELS[vowel]), width=130)
        time = np.arange(last - first) / synth.RATE
        end = time[-1] - time
        shape = np.minimum(1, time / 0.022) * np.minimum(1, end / 0.035) * 0.3 ** (time / length)
        line[first:last] += part / (np.sqrt(np.mean(part ** 2)) + 1e-9) * shape * loudness
    line = synth.room(synth.band(line, 120, 4200), 0.25, 0.12)
    return line / abs(line).max()
