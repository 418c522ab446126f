"""The game's sound effects: one recipe each, rendered by tools/audio/render. Volumes are peaks in dB."""
import numpy as np

from synth import RATE, band, curve, cut, fade, level, mix, noise, notes, room, sweep, tone, vowel, wrap

HARP, GLOCKENSPIEL, MUSIC_BOX, LUTE, TRUMPET, BRASS, BASSOON, RECORDER, TIMPANI = 46, 9, 10, 24, 56, 61, 70, 74, 47


# --- Things

def knock(pitch, seconds=0.07):
    """A knuckle on wood."""
    return mix((0, fade(tone(seconds, pitch, pitch * 0.4), 0.001, seconds)),
               (0, fade(band(noise(0.02), 1500, 9000), 0.001, 0.02) * 0.5))


def coin(pitch):
    return fade(tone(0.9, pitch, partials={1: 1, 1.57: 0.7, 2.43: 0.5, 3.9: 0.2}), 0.001, 0.8)


def coins(*falls):
    """(start, pitch) pairs."""
    return room(mix(*[(start, coin(pitch) * 0.8 ** number) for number, (start, pitch) in enumerate(falls)]), 0.4, 0.15)


def bell(pitch, seconds):
    """The high parts of a bell die first, its hum stays longest."""
    parts = {0.5: 0.5, 1: 0.8, 1.19: 0.6, 1.5: 0.35, 2: 0.9, 2.52: 0.3, 3.01: 0.25, 4.17: 0.2, 5.4: 0.12}
    return sum(fade(tone(seconds, pitch * part), 0.002, seconds / part ** 0.7) * share for part, share in parts.items())


def letter():
    """A soft pop, so that each speaker has a pitch, and the scratch of a quill, which is heard over any music."""
    return mix((0, fade(tone(0.045, 1000, 820, partials=[1, 0.3]), 0.003, 0.04)), (0, fade(band(noise(0.03), 2500, 6000), 0.002, 0.02) * 0.8))


def thud():
    return mix((0, fade(tone(0.4, 110, 48, 42), 0.002, 0.35)), (0, fade(band(noise(0.15), 80, 500), 0.001, 0.12)))


def step(weight, seed):
    """Heel, then toe, on a gravel road."""
    heel = fade(band(noise(0.12, seed), 90, 500), 0.003, 0.09) * 2.5
    toe = fade(band(noise(0.14, seed + 1), 900, 4500), 0.012, 0.11)
    return mix((0, heel), (0.045, toe)) * weight


def door():
    rub = tone(0.75, 38, 74, 55, 96, partials=[1] * 40)                 # wood that sticks and slips
    creak = vowel(rub, 420, 980, 1900, width=110) * curve(0.75, 0, 0.7, 0.3, 1, 0)
    return room(mix((0, knock(700) * 0.5), (0.1, creak / abs(creak).max() * 0.6), (0.95, thud()), (0.99, knock(420))), 0.5, 0.25)


def brass_knock():
    """A brass goose on an oak door: twice, and then once."""
    goose = fade(tone(0.5, 640, partials={1: 1, 1.62: 0.6, 2.74: 0.35}), 0.001, 0.3) * 0.25
    blow = mix((0, fade(tone(0.3, 170, 85), 0.002, 0.22)), (0, knock(520)), (0, goose))
    return room(mix((0, blow), (0.32, blow * 0.85), (1.15, blow)), 0.5, 0.25)


def page():
    rustle = band(noise(0.32), 1800, 6500) * curve(0.32, 0, 0.3, 1, 0.2) * (0.7 + 0.3 * tone(0.32, 23))
    return mix((0, rustle), (0.25, fade(band(noise(0.13, 2), 700, 3000), 0.004, 0.11) * 1.2))


def whoosh():
    return sweep(noise(0.5), (150, 500), (700, 2600), (1200, 4500), (200, 700)) * curve(0.5, 0, 0.4, 1, 0.3, 0) ** 1.5


def sword():
    scrape = sweep(noise(0.42), (1500, 4000), (2800, 7000), (4500, 12000)) * curve(0.42, 0, 0.5, 0.7, 1, 0)
    ring = fade(tone(1.2, 2870, partials={1: 1, 1.53: 0.6, 2.71: 0.5, 3.87: 0.3}), 0.004, 1.1)
    return room(mix((0, scrape), (0.36, ring * 0.25)), 0.6, 0.2)


# --- Living things

def honk(*pitch):
    reed = tone(0.27, *pitch, partials=[1 / n ** 0.4 for n in range(1, 24)])
    rough = reed * (1 + 0.35 * tone(0.27, 62)) + noise(0.27) * 0.4
    return vowel(rough, 950, 1750, 3100, width=170) * curve(0.27, 0, 1, 0.9, 0.8, 0)


def moo():
    seconds = 1.9
    pitch = curve(seconds, 98, 132, 142, 138, 128, 96) + 1.5 * tone(seconds, 5.2)
    voice = tone(seconds, *pitch, partials=[1 / n for n in range(1, 26)]) + noise(seconds) * 0.05
    mouth = curve(seconds, 0, 0.2, 1, 1, 0.8, 0.1)                      # from "m" to "oo" and back
    sound = vowel(voice, 240, 950, width=70) * (1 - mouth) * 0.7 + vowel(voice, 430, 860, 2300) * mouth
    return room(sound * curve(seconds, 0, 0.8, 1, 1, 0.9, 0.6, 0), 0.5, 0.15)


def chirp(pitch, seconds=0.09):
    return tone(seconds, pitch, pitch * 1.35, pitch * 1.1) * curve(seconds, 0, 1, 0.6, 0)


def wings(beats, seed):
    """A bird that leaves in a hurry: quick beats, fainter and fainter."""
    return mix(*[(beat * 0.062, band(noise(0.05, seed + beat), 300, 2500) * curve(0.05, 0, 1, 0) * 0.9 ** beat)
                 for beat in range(beats)])


def flock(birds):
    chance = np.random.default_rng(birds)
    starts = chance.uniform(0, 0.08 * birds, birds)
    calls = [(start + 0.1 * call, chirp(chance.uniform(2600, 3900)) * 0.35) for start in starts for call in range(3)]
    return room(mix(*[(start, wings(14, 20 * bird)) for bird, start in enumerate(starts)], *calls), 0.5, 0.15)


def crowd(people=36, seconds=5):
    """A market square: nobody can be understood, everybody has an opinion."""
    chance = np.random.default_rng(4)
    talk = []
    for _ in range(people):
        pitch, time = chance.choice([115, 205]) * chance.uniform(0.85, 1.2), chance.uniform(0, 0.6)
        near = chance.uniform(0.2, 1)
        while time < seconds - 0.4:
            length = chance.uniform(0.1, 0.24)
            melody = pitch * chance.uniform(0.9, 1.25, 2)
            voice = tone(length, *melody, partials=[1 / n for n in range(1, 18)]) + noise(length, int(time * 1000)) * 0.15
            talk.append((time, vowel(voice, chance.uniform(300, 800), chance.uniform(900, 2200), 2700) * curve(length, 0, 1, 0.8, 0) * near))
            time += length * chance.choice([1, 1.05, 1.1, 4])           # now and then a breath
    sound = room(mix(*talk), 0.7, 0.5)
    return sound * curve(len(sound) / RATE, 0, 1, 1, 1, 1, 0.7, 0)


def crickets(seconds, pitch, pause):
    """Evenly spaced over a loop, which therefore has no seam."""
    pulse = tone(0.016, pitch) * curve(0.016, 0, 1, 0)
    call = mix(*[(0.024 * number, pulse) for number in range(4)])
    count = round(seconds / pause)
    return wrap(mix((0, np.zeros(round(seconds * RATE))), *[(number * seconds / count, call) for number in range(count)]), seconds)


def night(seconds):
    """Wind, two crickets and an owl with little to say."""
    wind = band(noise(seconds), 120, 420) * (1 + 0.7 * np.sin(curve(seconds, 0, 8 * np.pi)))
    hoot = tone(0.4, 350, 375, 350, partials=[1, 0.15]) * curve(0.4, 0, 1, 0.8, 0)
    owl = room(mix((0, hoot * 0.6), (0.75, hoot), (1.15, hoot * 0.8)), 1.2, 0.4)
    return mix((0, wind * 0.15), (0, crickets(seconds, 4300, 0.62) * 0.035), (0, crickets(seconds, 3850, 0.83) * 0.024),
               (seconds * 0.2, owl * 0.08), (seconds * 0.78, owl * 0.05))


# --- Battles: blows that can be felt, and nobody who is truly hurt

def boing(*pitch, seconds=0.28):
    """Off the ground."""
    return tone(seconds, *pitch, partials=[1, 0.5, 0.25]) * curve(seconds, 0, 1, 0.6, 0)


def splash(weight, seed=3):
    """Jelly meets something harder."""
    wet = sweep(noise(0.3, seed), (200, 900), (500, 2600), (250, 1100)) * curve(0.3, 0, 1, 0.35, 0.12, 0)
    return mix((0, thud() * weight), (0.005, wet * 1.3), (0.03, boing(190, 95, 130, seconds=0.22) * 0.35))


def cut_through():
    swish = sweep(noise(0.22, 5), (900, 3000), (2600, 8000), (1200, 4500)) * curve(0.22, 0, 1, 0.3, 0)
    ring = fade(tone(0.5, 2300, partials={1: 1, 1.53: 0.6, 2.71: 0.4}), 0.002, 0.4)
    return mix((0, swish), (0.07, thud() * 0.7), (0.07, ring * 0.14))


def snap():
    return mix((0, knock(1500, 0.05)), (0.012, knock(980, 0.06) * 0.8), (0.015, thud() * 0.35))


def throat(*pitch, seconds, formants=(420, 900, 2300), rough=38, air=0.25):
    voice = tone(seconds, *pitch, partials=[1 / n ** 0.8 for n in range(1, 22)]) * (1 + 0.5 * tone(seconds, rough)) + noise(seconds) * air
    return vowel(voice, *formants, width=130) * curve(seconds, 0, 0.9, 1, 0.8, 0)


def howl():
    seconds = 1.5
    voice = tone(seconds, 260, 470, 520, 510, 480, 330, partials=[1, 0.45, 0.2, 0.1]) + noise(seconds) * 0.04
    return room(vowel(voice, 480, 1000, width=220) * curve(seconds, 0, 0.8, 1, 1, 0.7, 0), 1.1, 0.35)


def whistle():
    return mix(*[(start, tone(0.22, *pitch) * curve(0.22, 0, 1, 0.9, 0) + band(noise(0.22), 1500, 3500) * 0.06)
                 for start, pitch in [(0, (1500, 2300)), (0.26, (2300, 1700))]])


def run_away():
    return mix(*[(0.09 * number, step(0.9 ** number, 7 * number + 2)) for number in range(9)])


def bucket():
    clang = fade(tone(0.9, 610, partials={1: 1, 1.7: 0.8, 2.6: 0.6, 3.9: 0.4}), 0.001, 0.5)
    return room(mix((0, thud()), (0.01, clang * 0.5), (0.24, clang * 0.2)), 0.3, 0.15)


def shield(*pitch):
    glow = tone(0.8, *pitch, partials={1: 1, 1.5: 0.5, 2: 0.4}) * curve(0.8, 0, 1, 0.6, 0.2, 0)
    return room(glow * (1 + 0.3 * tone(0.8, 9)), 0.8, 0.3)


def shards():
    chance = np.random.default_rng(2)
    return room(mix((0, thud() * 0.5), *[(chance.uniform(0, 0.25), fade(tone(0.4, chance.uniform(1800, 5200)), 0.001, 0.25) * 0.3)
                                         for _ in range(16)]), 0.5, 0.2)


def heal():
    rise = tone(0.9, 420, 980, partials=[1, 0, 0.2]) * curve(0.9, 0, 1, 0.5, 0) * 0.1
    return room(mix((0, notes(HARP, 200, "cegc'e'g'4")), (0.05, rise), (0.3, notes(GLOCKENSPIEL, 200, "e'g'c''4") * 0.4)), 0.9, 0.3)


def power():
    swell = sweep(noise(0.9, 8), (80, 300), (200, 1200), (600, 3500)) * curve(0.9, 0, 0.4, 1, 0)
    return room(mix((0, swell * 0.6), (0.1, tone(0.8, 110, 440, partials=[1, 0.6, 0.4, 0.3]) * curve(0.8, 0, 1, 0) * 0.4),
                    (0.72, notes(BRASS, 150, "[Gdg]3") * 0.8)), 0.8, 0.25)


def alarm():
    return room(mix((0, notes(TIMPANI, 150, "C,,C,,C,,C,,C,,C,,C,,C,,") * 0.9), (0, notes(BRASS, 100, "[C_E]2 [C_E]2 [C_E^F]6")), (0.05, bell(196, 2) * 0.4)), 0.9, 0.25)


def snore():
    """In with a rattle, out with a sigh, twice."""
    def breath(wheeze):
        rattle = vowel(tone(1.0, 62, 74, 70, partials=[1 / n ** 0.5 for n in range(1, 24)]) * (1 + 0.8 * tone(1.0, 27)) + noise(1.0) * 0.5, 380, 900, 2200, width=160)
        sigh = band(noise(0.9, wheeze), 500, 2400) * curve(0.9, 0, 1, 0.6, 0.2, 0)
        return mix((0, rattle * curve(1.0, 0, 0.5, 1, 0.7, 0)), (1.15, sigh * 0.16))
    return room(mix((0, breath(3)), (2.3, breath(5) * 0.85)), 0.4, 0.12)


def yawn():
    seconds = 1.8
    pitch = curve(seconds, 150, 205, 190, 150, 105)
    voice = tone(seconds, *pitch, partials=[1 / n for n in range(1, 24)]) + noise(seconds) * 0.3
    mouth = curve(seconds, 0, 1, 1, 0.5, 0)
    return room((vowel(voice, 640, 1080, 2500) * mouth + vowel(voice, 300, 760, 2200) * (1 - mouth) * 0.5) * curve(seconds, 0, 0.5, 1, 0.7, 0.3, 0), 0.4, 0.12)


def squire(seconds, pitch, *mouth, breath=0.3):
    """A sound of effort or relief from somebody who says little."""
    voice = tone(seconds, *pitch, partials=[1 / n for n in range(1, 24)]) + noise(seconds, len(pitch)) * breath
    return vowel(voice, *mouth) * curve(seconds, 0, 1, 0.8, 0.5, 0)


def hup():
    return room(squire(0.26, (150, 190, 140), 620, 1050, 2500), 0.3, 0.12)


def hm():
    return room(mix((0, squire(0.34, (132, 128, 150), 260, 800, 2200, breath=0.05)), (0.42, squire(0.4, (150, 138, 120), 260, 800, 2200, breath=0.05) * 0.8)), 0.3, 0.12)


def ahem():
    """Before a speech."""
    cough = band(noise(0.1, 7), 400, 2600) * curve(0.1, 0, 1, 0)
    return room(mix((0, cough * 0.5), (0.07, squire(0.16, (138, 150, 130), 600, 1100, 2400)), (0.34, squire(0.34, (150, 140, 118), 260, 800, 2200, breath=0.05))), 0.3, 0.12)


def ha():
    """It has worked."""
    return room(mix((0, squire(0.16, (170, 215), 680, 1150, 2500)), (0.22, squire(0.42, (210, 260, 215), 700, 1200, 2600))), 0.4, 0.12)


def phew():
    return room(mix((0, band(noise(0.75, 11), 700, 3200) * curve(0.75, 0, 1, 0.5, 0.2, 0) * 0.35), (0, squire(0.6, (160, 128, 105), 420, 850, 2300, breath=0.6) * 0.6)), 0.3, 0.12)


def oof():
    """Somebody has run into him."""
    return room(squire(0.3, (165, 128, 104), 470, 880, 2350, breath=0.5), 0.3, 0.12)


def knight(seconds, pitch, *mouth, breath=0.25):
    """The same from a large chest, and through a beard."""
    return band(squire(seconds, pitch, *(formant / 1.14 for formant in mouth), breath=breath), 60, 3400)


def ho():
    """With the blow."""
    return room(knight(0.32, (96, 126, 88), 520, 900, 2400), 0.35, 0.14)


def hah():
    return room(knight(0.28, (104, 134, 100), 690, 1150, 2500, breath=0.4), 0.35, 0.14)


def ugh():
    """In the belly, where there is most of him."""
    return room(knight(0.36, (112, 88, 70), 400, 820, 2250, breath=0.5), 0.35, 0.14)


def hohoho():
    """It is over, and there will be a meal."""
    return room(mix(*[(0.24 * number, knight(0.26 if number < 2 else 0.5, pitch, 540, 920, 2400) * loudness)
                      for number, (pitch, loudness) in enumerate([((110, 128, 104), 0.8), ((116, 136, 108), 1), ((112, 122, 84), 0.9)])]), 0.45, 0.16)


def splash():
    drops = [(0.12 + 0.07 * number, tone(0.07, pitch, pitch * 1.9) * curve(0.07, 0, 1, 0) * 0.5) for number, pitch in enumerate([620, 900, 700, 1150, 840, 1300])]
    return room(mix((0, sweep(noise(0.5), (300, 1500), (900, 5000), (500, 2500)) * curve(0.5, 0, 1, 0.5, 0.2, 0)), *drops), 0.5, 0.2)


def waves():
    """Three, of which the second means it."""
    def wave(strength):
        return sweep(noise(3.4, round(strength * 10)), (100, 500), (250, 1800), (500, 5200), (900, 6500), (700, 4000)) * curve(3.4, 0, 0.25, 1, 0.45, 0.15, 0) * strength
    return mix((0, wave(0.7)), (2.3, wave(1)), (4.9, wave(0.6)))


def kettle():
    steam = band(noise(1.1), 2500, 8000) * curve(1.1, 0, 0.6, 1, 0.6, 0) * 0.5
    return room(mix((0, steam), (0.15, tone(0.8, 1650, 1950, 1900) * curve(0.8, 0, 0.7, 1, 0) * 0.12)), 0.4, 0.15)


def owl():
    hoot = tone(0.4, 350, 375, 350, partials=[1, 0.15]) * curve(0.4, 0, 1, 0.8, 0)
    return room(mix((0, hoot * 0.6), (0.6, hoot), (1.0, hoot * 0.8)), 0.9, 0.3)


# --- Clockwork

def clock():
    """Time passes: tick, tock, ever faster, and a small chime."""
    tick, tock = knock(2300, 0.05), knock(1500, 0.06)
    beats = [0, 0.3, 0.56, 0.78, 0.96, 1.1]
    return room(mix(*[(beat, (tick, tock)[number % 2]) for number, beat in enumerate(beats)], (1.25, bell(1046, 1.0) * 0.25)), 0.4, 0.15)


def walk():
    """A loop of four steps, no two alike."""
    return wrap(mix(*[(0.02 + 0.46 * number, step(weight, 10 * number + 1)) for number, weight in enumerate([1, 0.8, 0.95, 0.75])]), 1.84)


# --- Small tunes: most of them begin like the road to Fallowmere, G c d e g

def heart():
    return room(fade(mix((0, notes(HARP, 150, "Gce2")), (0.02, notes(MUSIC_BOX, 150, "gc'e'4") * 0.6)), 0.001, 1.8), 0.6, 0.2)


def heart_grows():
    tune = mix((0, notes(HARP, 132, "CEGceg c'6")), (0.02, notes(GLOCKENSPIEL, 132, "G2c2de [gc'e']8") * 0.7))
    return room(fade(tune, 0.001, 4), 0.9, 0.25)


def victory():
    return room(mix((0, notes(TRUMPET, 132, "G2 c3 d e2z g [c'8g8]")), (0, notes(BRASS, 132, "[E2G2] [E3G3] [F] [G2c2]z [GB] [C8G8e8]") * 0.8),
                    (0, notes(TIMPANI, 132, "z2 C,2 z2 z2 G,, G,, C,6") * 0.9), (1.15, notes(GLOCKENSPIEL, 132, "c'e'g'c''4") * 0.3)), 1.2, 0.25)


def defeat():
    return room(mix((0, notes(BASSOON, 84, "G,2 _E,2 D,2 C,6")), (0, notes(LUTE, 84, "z2 [C,_E,]2 [B,,F,]2 [C,G,]6") * 0.8)), 0.9, 0.2)


def morning():
    birds = [(1.0 + 0.13 * number, chirp(pitch) * 0.12) for number, pitch in enumerate([3100, 3500, 3100, 3900])]
    tune = mix((0, notes(HARP, 170, "CDEGAcdegac'd'e'g'6")), (0.85, notes(GLOCKENSPIEL, 120, "[g2e'2] [c'8g'8]") * 0.5), *birds)
    return room(fade(tune, 0.001, 5), 1.2, 0.3)


def magic():
    glow = tone(1.2, 500, 1900, partials=[1, 0, 0.3]) * curve(1.2, 0, 1, 0.5, 0) * 0.12
    return room(mix((0, notes(MUSIC_BOX, 190, "cegbd'^f'a'c''6")), (0, glow * (1 + 0.5 * tone(1.2, 11)))), 1.2, 0.35)


def reward():
    return mix((0, thud() * 0.5), (0.08, level(fade(notes(HARP, 150, "Gceg4"), 0.001, 2), -3)), (0.3, coins((0, 2670), (0.05, 3040), (0.13, 3410)) * 0.25))


def rattle():
    """Something in the chest would rather stay there."""
    blows = [0, 0.11, 0.24, 0.33, 0.75, 0.86, 0.97, 1.1, 1.5, 1.58, 1.66, 1.74, 1.82]
    return mix(*[(at, knock(150 + 60 * (i % 3), 0.1) * (0.5 + 0.5 * i / len(blows))) for i, at in enumerate(blows)],
               *[(at + 0.03, coins((0, 2300 + 170 * (i % 5))) * 0.16) for i, at in enumerate(blows)])


def chest_opens(special):
    lid = mix((0, thud() * 0.8), (0.04, fade(throat(70, 120, 90, seconds=0.5, rough=22, air=0.3), 0.02, 0.3) * 0.35))
    if special:
        return room(mix((0, lid), (0.25, notes(TRUMPET, 168, "GcegG[ceg]8")), (0.25, magic()), (0.3, coins((0, 2670), (0.05, 3040), (0.13, 3410), (0.2, 3800)) * 0.3)), 0.9, 0.25)
    return mix((0, lid), (0.25, notes(HARP, 150, "Gceg4")), (0.3, coins((0, 2670), (0.05, 3040), (0.13, 3410)) * 0.3))


EFFECTS = {name: lambda recipe=recipe, peak=peak: level(cut(recipe()), peak) for name, peak, recipe in [
    ("MouseButtonClick", -10, lambda: knock(1100)),
    ("MouseButtonHover", -22, lambda: fade(tone(0.045, 1500, 1250), 0.004, 0.04)),
    ("MouseButtonExit", -12, lambda: mix((0, knock(900)), (0.07, knock(620)))),
    ("MouseButtonError", -12, lambda: mix((0, knock(330, 0.1)), (0.1, knock(290, 0.12)))),
    ("TypeBlipSFX", -12, letter),
    ("PageTurnSFX", -12, page),
    ("TickTockSFX", -10, clock),
    ("GoldReceivedSFX", -10, lambda: coins((0, 2670), (0.035, 3040), (0.09, 3410))),
    ("SFX_cam_loot_cash", -9, lambda: mix((0, thud() * 0.7), (0.02, coins(
        (0, 2500), (0.04, 3100), (0.07, 2800), (0.13, 3500), (0.17, 3000), (0.26, 3300))))),
    ("SFX_cam_jump", -16, lambda: boing(180, 420)),
    ("SFX_cam_splat", -9, lambda: splash(0.5, 6)),
    ("SFX_cam_slime_impact", -7, lambda: splash(0.8)),
    ("SFX_cam_slimeboss_impact", -4, lambda: mix((0, splash(1.4, 4)), (0.02, fade(tone(0.7, 70, 34), 0.002, 0.6)))),
    ("SFX_cam_slimeslash_2", -6, cut_through),
    ("SFX_cam_bite", -7, snap),
    ("SFX_cam_growl", -13, lambda: throat(95, 120, 88, seconds=0.5)),
    ("SFX_cam_whine", -12, lambda: throat(520, 760, 430, seconds=0.4, formants=(700, 1500), rough=7, air=0.05)),
    ("SFX_cam_howl", -10, howl),
    ("SFX_cam_whistle", -14, whistle),
    ("SFX_cam_flee", -12, run_away),
    ("SFX_cam_bucket", -8, bucket),
    ("SFX_cam_cork", -10, lambda: mix((0, fade(tone(0.09, 420, 980), 0.002, 0.08)), (0.06, fade(band(noise(0.25), 2500, 8000), 0.005, 0.2) * 0.25))),
    ("SFX_cam_taunt", -9, lambda: room(mix((0, honk(330, 470, 310)), (0.3, honk(420, 560, 330))), 0.3, 0.12)),
    ("SFX_cam_heal", -10, heal),
    ("SFX_cam_cheer_dizipowerup", -8, power),
    ("SFX_cam_QTE_tick", -16, lambda: knock(1150)),
    ("SFX_cam_QTE_tock", -16, lambda: knock(820)),
    ("SFX_cam_QTE_successlv1", -10, lambda: mix((0, knock(900)), (0.04, fade(bell(1174, 0.7), 0.002, 0.6) * 0.6))),
    ("SFX_cam_QTE_fail", -10, lambda: mix((0, knock(330, 0.1)), (0.09, knock(250, 0.14)))),
    ("SFX_cam_QTE_powerup", -10, lambda: mix((0, magic()), (0, shield(180, 360) * 0.3))),
    ("LimitBreakNotifSFX-Test4", -7, lambda: room(notes(TRUMPET, 168, "GcegG[ceg]6"), 0.8, 0.25)),
    ("BarrierAppearSFX", -11, lambda: shield(330, 660, 620)),
    ("ShieldHitSFX", -10, lambda: mix((0, thud() * 0.4), (0, shield(880, 660) * 0.5))),
    ("BarrierBreakSFX", -8, shards),
    ("SFX_cam_wave", -7, lambda: room(mix((0, notes(BRASS, 150, "[DA]z [DA][DA] [A,D^Fd]6")), (0, notes(TIMPANI, 150, "D,,z D,,D,, D,,6"))), 0.8, 0.25)),
    ("SFX_Warning", -6, alarm),
    ("SFX_RelationshipIncrease", -10, heart),
    ("Relationship_LevelUp_SFX", -7, heart_grows),
    ("VictorySFX", -5, victory),
    ("LoseSFX", -7, defeat),
    ("MorningShimmerSFX", -9, morning),
    ("SFX_Training_Success", -7, lambda: room(notes(TRUMPET, 140, "[Gc]z[Gc][ce]6"), 0.7, 0.2)),
    ("SFX_Training_Fail", -8, lambda: room(notes(BASSOON, 110, "E,2 _E,2 D,2 _D,6"), 0.5, 0.15)),
    ("SFXError", -10, lambda: fade(notes(LUTE, 120, "E,2 [B,,^C,]4"), 0.001, 1.5)),
    ("SFXClaimRewards", -8, reward),
    ("SFXGachaChestRattle", -9, rattle),
    ("SFXGachaChestOpen", -8, lambda: chest_opens(special=False)),
    ("SFXGachaChestOpenSSR", -6, lambda: chest_opens(special=True)),
    ("MagicalSoundSFX", -10, magic),
    ("DoorSFX", -8, door),
    ("SwordDrawSFX", -9, sword),
    ("WhooshSFX", -11, whoosh),
    ("ThudSFX", -6, thud),
    ("BellSFX", -8, lambda: mix((0, bell(392, 3.5)), (1.5, bell(392, 3.5) * 0.85))),
    ("GooseHonkSFX", -7, lambda: room(mix((0, honk(330, 470, 450, 310)), (0.36, honk(350, 520, 480, 300))), 0.3, 0.12)),
    ("CowMooSFX", -8, moo),
    ("VA_Squire_SnoreNormalFast", -14, snore),
    ("VA_Squire_Yawn", -12, yawn),
    ("VA_Squire_Hup", -13, hup),
    ("VA_Squire_Hm", -14, hm),
    ("VA_Squire_Ahem", -14, ahem),
    ("VA_Squire_Ha", -13, ha),
    ("VA_Squire_Phew", -14, phew),
    ("VA_Squire_Oof", -12, oof),
    ("VA_Dizi_Ho", -10, ho),
    ("VA_Dizi_Hah", -10, hah),
    ("VA_Dizi_Ugh", -10, ugh),
    ("VA_Dizi_Hohoho", -10, hohoho),
    ("SplashSFX", -11, splash),
    ("KettleSFX", -14, kettle),
    ("BrassKnockSFX", -6, brass_knock),
    ("WavesSFX", -14, waves),
    ("OwlSFX", -12, owl),
    ("BirdsOneSFX", -16, lambda: flock(1)),
    ("BirdsManySFX", -13, lambda: flock(9)),
    ("CrowdSFX", -14, crowd),
]}
EFFECTS["MapWalkSFX"] = lambda: level(walk(), -11)     # a loop: its silences count

SURROUNDINGS = {"AmbienceForestNight": night}           # heard under the music of this name


def prologue():
    """The song of the road, and who has the last word."""
    way = notes(RECORDER, 120, "A4 d6 e2 ^f8 a4 b4 a4 g4 e8")
    strings = notes(HARP, 120, "D,4 A,4 ^F4 D,4 A,4 ^F4 G,4 D4 B4 A,4 E4 ^c4")
    sigh = mix((0, notes(RECORDER, 100, "^f4 e4 d12")), (0, notes(HARP, 100, "A,4 G,4 [D,A,^F]12") * 0.8))
    goose = level(mix((0, honk(330, 470, 450, 310)), (0.36, honk(350, 520, 480, 300))), -6)
    return room(mix((0.5, level(way, -7)), (0.5, level(strings, -11)), (6, goose), (7.2, level(sigh, -9))), 1.2, 0.2)


def hail():
    """Whatever is at hand, against a pot lid; then the squire's fighting spirit has its say."""
    lid = [mix((0, knock(pitch, 0.09)), (0, thud() * 0.5), (0, fade(tone(0.3, pitch * 1.9, partials={1: 1, 1.7: 0.5}), 0.001, 0.2) * 0.2)) for pitch in (430, 300, 620, 380, 270, 700, 340)]
    hits = [(0.4 + 0.11 * number, hit) for number, hit in enumerate(lid)]
    spirit = mix((0, notes(BRASS, 150, "[Gdg]4") * 0.8), (0.02, honk(330, 470, 450, 310) * 0.8))
    return room(mix((0, level(ha(), -9)), *hits, (1.12, level(spirit, -3))), 0.5, 0.2)


def good_bottle():
    """It gurgles, and then everybody is well."""
    gurgle = mix(*[(0.065 * number, tone(0.06, pitch, pitch * 1.7) * curve(0.06, 0, 1, 0)) for number, pitch in enumerate([420, 510, 390, 560, 450, 600, 480])])
    cure = mix((0, notes(HARP, 220, "cegc'e'g'4")), (0.05, notes(GLOCKENSPIEL, 220, "z2 e'g'c''4") * 0.4))
    return room(mix((0.05, level(knock(2300, 0.06), -14)), (0.42, level(gurgle, -11)), (0.85, level(cure, -2)), (1.0, level(honk(350, 520, 480, 300), -9))), 0.5, 0.2)


def pockets():
    """Cloth, eighteen small things, and one that does not want to be small."""
    cloth = sweep(noise(0.35), (300, 1200), (900, 4200), (400, 1800)) * curve(0.35, 0, 1, 0.5, 0)
    scale = [523, 587, 659, 784, 880, 1046, 1175, 1318, 1568]
    things = [(0.42 + 0.033 * number, mix((0, knock(scale[number // 2], 0.05)), (0, coin(scale[number // 2] * 2) * 0.12))) for number in range(18)]
    return room(mix((0.15, cloth * 0.6), *things, (1.25, level(honk(330, 470, 450, 310), -1))), 0.4, 0.15)


def old_school():
    """Ten strokes through the air, and a flourish under the drawing."""
    strokes = [(0.28 + 0.085 * number, sweep(noise(0.13, number), (700 + 90 * number, 2600), (2200 + 150 * number, 8000), (900, 3500)) * curve(0.13, 0, 1, 0.3, 0)) for number in range(10)]
    ring = fade(tone(0.6, 2870, partials={1: 1, 1.53: 0.6, 2.71: 0.5}), 0.002, 0.5) * 0.15
    return room(mix(*strokes, (1.13, ring), (1.14, level(notes(TRUMPET, 200, "G[ceg]6"), -2))), 0.6, 0.2)


def film(seconds, peak, recipe):
    """Ends with its picture."""
    return lambda: level(recipe()[:round(seconds * RATE)] * curve(seconds, *[1] * 9, 0), peak)


# content/clips, beside the picture of this name: the times are those of tools/art/films
FILMS = {
    "prologue": film(10, -4, prologue),
    "taunt": film(1.7, -6, hail),
    "heal": film(1.7, -8, good_bottle),
    "loot": film(1.7, -7, pockets),
    "cheer": film(1.8, -6, old_school),
}
