"""What a place sounds like in the evening: loops of half a minute, rendered by tools/audio/render. The music of the night is heard with them."""
import numpy as np

from synth import RATE, band, curve, fade, mix, noise, room, tone, vowel, wrap

SECONDS = 30


def now_and_then(every, sound, seed):
    """About every so many seconds. The sound is made anew each time, out of a source of chance."""
    chance = np.random.default_rng(seed)
    count = round(SECONDS / every)
    return wrap(mix((0, np.zeros(SECONDS * RATE)), *[((number + chance.uniform(0, 0.9)) * every, sound(chance)) for number in range(count)]), SECONDS)


def swell(times, seed):
    """Rises and falls so often in a loop, never quite to nothing."""
    time = np.arange(SECONDS * RATE) / (SECONDS * RATE) * 2 * np.pi
    return 0.6 + 0.25 * np.sin(times * time + seed) + 0.15 * np.sin((2 * times + 1) * time)


def hiss(low, high, seed=1):
    """Noise without a seam, as loud as all others."""
    sound = band(noise(SECONDS, seed), low, high)
    return sound / np.sqrt(np.mean(sound ** 2))


def puff(chance, seconds, low, high):
    return fade(band(noise(seconds, chance.integers(1 << 30)), low, high), 0.002, seconds)


def fire(size):
    """Wood that burns, and says so."""
    crackle = now_and_then(0.13, lambda chance: puff(chance, 0.03, 1200, 6500) * min(1.5, chance.exponential(0.5)), 3)
    snap = now_and_then(2.7, lambda chance: puff(chance, 0.09, 500, 4500) * chance.uniform(0.8, 1.6), 4)
    return hiss(60, 260) * swell(5, 0) * 0.16 * size + hiss(300, 1400, 2) * swell(7, 2) * 0.03 + (crackle + snap) * 1.3


def words(chance, pitches=(105, 118, 190, 215)):
    """Half a sentence across the room. Nobody can be understood, which is the charm of it."""
    pitch, near, at, pieces = chance.choice(pitches) * chance.uniform(0.92, 1.08), chance.uniform(0.25, 1), 0, []
    for syllable in range(chance.integers(3, 11)):
        length = chance.uniform(0.11, 0.21)
        voice = tone(length, *pitch * chance.uniform(0.92, 1.22, 2), partials=[1 / n for n in range(1, 16)])
        pieces.append((at, vowel(voice, chance.uniform(320, 720), chance.uniform(900, 1900), 2500, width=120) * curve(length, 0, 1, 0.8, 0)))
        at += length * chance.choice([1, 1.05, 1.3])
    talk = mix(*pieces)
    return talk / np.sqrt(np.mean(talk ** 2)) * near


def ring(pitch, seconds=0.5):
    return fade(tone(seconds, pitch, partials={1: 1, 1.6: 0.6, 2.7: 0.4}), 0.001, seconds * 0.8)


def mugs(chance):
    return mix((0, ring(1500 * chance.uniform(0.9, 1.2), 0.25)), (0, puff(chance, 0.05, 200, 1500) * 2)) * chance.uniform(0.4, 1)


def steps(chance, count=7, pace=0.56):
    """Somebody walks by, nearer and away again."""
    return mix(*[(number * pace, (puff(chance, 0.12, 90, 420) * 2.4 + puff(chance, 0.12, 900, 3500) * 0.5) * np.sin(np.pi * (number + 1) / (count + 1)))
                 for number in range(count)])


def creak(chance):
    seconds, pitch = chance.uniform(0.5, 1.1), chance.uniform(40, 70)
    rub = tone(seconds, pitch, pitch * 1.7, pitch * 1.2, partials=[1] * 30)
    return vowel(rub, 380, 900, 1800, width=110) * curve(seconds, 0, 0.5, 1, 0.3, 0) * chance.uniform(0.3, 0.8)


def drop(chance):
    pitch = chance.uniform(600, 1500)
    return tone(0.05, pitch, pitch * 1.6) * curve(0.05, 0, 1, 0) * chance.uniform(0.2, 1)


def frog(chance):
    pitch = chance.uniform(300, 420)
    croak = tone(0.16, pitch, pitch * 1.15, partials=[1, 0.6, 0.3]) * (1 + 0.9 * tone(0.16, 55)) * curve(0.16, 0, 1, 0.7, 0)
    return mix(*[(0.27 * number, croak) for number in range(chance.integers(2, 6))]) * chance.uniform(0.2, 1)


def chewing(chance):
    """A cow has time."""
    return mix(*[(0.75 * number, band(noise(0.32, chance.integers(1 << 30)), 250, 1300) * curve(0.32, 0, 1, 0.4, 0.7, 0)) for number in range(6)])


def goose(chance):
    """Asleep, and still of an opinion."""
    seconds, pitch = 0.2, chance.uniform(210, 260)
    reed = tone(seconds, pitch, pitch * 1.2, pitch * 0.9, partials=[1 / n ** 0.6 for n in range(1, 18)])
    mutter = vowel(reed, 700, 1400, width=160) * curve(seconds, 0, 1, 0.7, 0)
    mutter = mutter / abs(mutter).max()
    return mix((0, mutter), (0.26, mutter * 0.7), (0.5, mutter * 0.5)) * chance.uniform(0.3, 0.9)


def quill(chance):
    """Some words, then a thought."""
    return mix(*[(0.14 * number + chance.uniform(0, 0.04), band(noise(0.1, chance.integers(1 << 30)), 2200, 6500) * curve(0.1, 0, 1, 0.5, 0) * chance.uniform(0.4, 1))
                 for number in range(chance.integers(6, 16))])


def leaf(chance):
    """Of a book."""
    return band(noise(0.4, chance.integers(1 << 30)), 1500, 6000) * curve(0.4, 0, 0.3, 1, 0.2, 0) * 1.4


def practice(chance):
    """One who will not go home before it is right: wood on wood, at the far end."""
    return mix(*[(at, mix((0, fade(tone(0.12, 420 * chance.uniform(0.9, 1.1), 260), 0.001, 0.1)), (0, puff(chance, 0.04, 900, 4000) * 0.7)))
                 for at in (0, 0.42, 1.1)])


def howl(chance):
    pitch, seconds = chance.uniform(300, 380), 2.2
    return tone(seconds, pitch, pitch * 1.6, pitch * 1.55, pitch * 1.1, partials=[1, 0.35, 0.12]) * curve(seconds, 0, 0.7, 1, 0.5, 0) * 0.5


def far(sound, seconds=1.2, share=0.7):
    """Through a wide space, which has no seam either."""
    return wrap(room(sound, seconds, share), SECONDS)


def tavern():
    talk = now_and_then(0.42, words, 11)
    return fire(1) * 0.9 + far(band(talk, 150, 2600) * 0.5 + now_and_then(4.3, mugs, 12) * 0.5, 0.5, 0.35)


def clinic():
    """The stove keeps the kettle warm."""
    return fire(0.6) * 0.5 + hiss(2200, 6000, 5) * swell(3, 1) * 0.05 + now_and_then(0.6, drop, 6) * 0.12 + now_and_then(10, leaf, 7) * 0.12


def castle():
    return hiss(120, 330) * swell(2, 0) * 0.12 + far(now_and_then(15, steps, 21) * 0.5 + now_and_then(10, creak, 22) * 0.08, 2.2, 0.8)


def gate():
    """Two torches, and a guard who may walk as far as the corner."""
    flames = hiss(90, 600, 3) * (0.6 + 0.4 * np.sin(np.cumsum(2 * np.pi * (7 + 3 * swell(9, 1)) / RATE))) * swell(6, 2)
    return flames * 0.22 + fire(0.2) * 0.25 + far(now_and_then(10, steps, 31) * 0.6, 0.9, 0.3)


def yard():
    return hiss(140, 500, 4) * swell(3, 1) * 0.1 + far(now_and_then(5, practice, 41) * 0.5 + now_and_then(7.5, words, 42) * 0.12, 1.0, 0.5)


def plaza():
    """The fountain does not close."""
    water = hiss(500, 3800, 6) * swell(8, 1) * 0.14 + now_and_then(0.05, drop, 51) * 0.22
    return water + far(now_and_then(6, words, 52) * 0.1 + now_and_then(15, steps, 53) * 0.2, 0.9, 0.4)


def market():
    """Awnings in the wind, and geese who have not been sold."""
    cloth = now_and_then(3.3, lambda chance: band(noise(0.7, chance.integers(1 << 30)), 150, 900) * curve(0.7, 0, 1, 0.3, 0.8, 0), 61)
    return hiss(160, 600, 7) * swell(4, 0) * 0.1 + cloth * 0.5 + now_and_then(6, creak, 62) * 0.25 + far(now_and_then(5, goose, 63) * 0.25, 0.6, 0.3)


def farm():
    return hiss(200, 900, 8) * swell(3, 2) * 0.05 + now_and_then(10, chewing, 71) * 0.5 + far(now_and_then(1.7, frog, 72) * 0.2 + now_and_then(7.5, lambda chance: ring(620, 0.9), 73) * 0.08, 1.3, 0.6)


def house():
    """The stove is warm, and the beams remember being trees."""
    return fire(0.5) * 0.45 + now_and_then(7.5, creak, 81) * 0.09


def archives():
    return hiss(100, 300, 9) * 0.04 + now_and_then(3.75, quill, 91) * 0.4 + now_and_then(10, leaf, 92) * 0.5


def forest():
    leaves = hiss(700, 4200, 10) * swell(2, 1) ** 2 * 0.14 + hiss(120, 500, 11) * swell(3, 0) * 0.14
    return leaves + now_and_then(7.5, lambda chance: puff(chance, 0.06, 600, 3500), 101) * 0.3 + far(now_and_then(30, howl, 102) * 0.25, 2.5, 0.8)


# Name, and loudness in LUFS.
EVENINGS = {"TavernEvening": (-25, tavern), "ClinicEvening": (-26, clinic), "CastleEvening": (-27, castle), "GateEvening": (-26, gate), "YardEvening": (-26, yard),
            "PlazaEvening": (-26, plaza), "MarketEvening": (-27, market), "FarmEvening": (-26, farm), "HouseEvening": (-26, house), "ArchivesEvening": (-28, archives),
            "ForestEvening": (-26, forest)}
