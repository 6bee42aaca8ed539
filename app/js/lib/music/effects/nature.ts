/*
 * Builds animal calls, weather and the background sound of places. Calls with something like
 * vowels go through the singing voice with an altered throat, harsher ones through a sawtooth with
 * fixed resonances, and small birds and mice through short gliding tones. Weather and places are
 * filtered noise whose loudness drifts, often with random drops, crackles or calls scattered on
 * top. The longer backgrounds reuse the same pieces, so a change to the birdsong is heard in the
 * forest too.
 */
import { fading, type Sampler, type Samples, sliding, swelling } from '../samples.ts';
import { sing, type Throat } from '../singer.ts';
import { note } from './people.ts';
import { band, burst, drift, lasting, once, repeat, scatter, thud } from './strokes.ts';

/**
 * Sings the notes without vibrato, unless the throat asks for some. The length is taken from the
 * last note in the list plus 0.25 seconds to die away, so the list must not be empty and its last
 * note must also be the one that ends last. For the cat that is 0.62 + 0.28 + 0.25 = 1.15 seconds.
 * The sampler's own rate is passed on, so that the result can be mixed with its other sounds.
 */
const animal = (s: Sampler, notes: Parameters<typeof sing>[0], throat: Throat) =>
  sing(notes, { vibrato: 0, ...throat }, notes.at(-1)!.at + notes.at(-1)!.length + 0.25, s.rate);
/**
 * Glide and swell share one duration, so the end pitch is reached just as the tone ends. The start
 * may lie above the end: the first note of `bird` with seed 1 goes from 4030 down to 3800.
 */
const chirp = (s: Sampler, from: number, to: number, seconds: number): Samples =>
  s.tone(seconds, sliding(from, to, seconds), swelling(seconds));
/**
 * The resonances stay where they are while the pitch moves through them, which makes it sound like
 * a throat and not like a plain buzzer. Pitch and level must both be functions of time, so even
 * the frog's steady 95 is wrapped in one.
 */
const buzz = (s: Sampler, seconds: number, pitch: (time: number) => number, level: (time: number) => number) =>
  s.formants(s.tone(seconds, pitch, level, 'saw'), [
    [550, 160, 1],
    [1250, 260, 0.9],
    [2600, 500, 0.6],
  ]);

/**
 * Some entries work out their own strokes. `hooves` puts three beats 0.12 apart into every 0.48
 * seconds: beat 4 falls at 0.48 + 0.12 = 0.6, and 2 seconds hold four groups, or 12 beats. A
 * length under 0.48 gives no beats at all. `wolf` lays two howls over each other, based on 330 and
 * 333, and the small difference makes them beat slowly against each other.
 */
export const nature = {
  dog: once(0.6, (s) => s.mix([bark(s), 0], [bark(s), 0.34, 0.9]), 0.25),
  cat: once(0.4, (s) =>
    animal(s, [note(0.05, 0.22, 69, 'и', ['м']), note(0.28, 0.35, 73, 'а'), note(0.62, 0.28, 66, 'у')], {
      size: 1.5,
      breath: 0.1,
    }),
  ),
  catAngry: once(0.5, (s, seed) =>
    s.mix(
      [buzz(s, 0.9, (t) => 620 + 260 * drift(11, seed)(t), swelling(0.9, 0.4)), 0],
      [band(s, s.noise(0.7, swelling(0.7, 0.5), seed), 2500, 9000), 0.6, 0.5],
    ),
  ),
  purr: lasting(0.25, 2, (s, seconds, seed) =>
    band(
      s,
      s.noise(seconds, (t) => Math.max(0, Math.sin(2 * Math.PI * 25 * t)) * (0.6 + 0.4 * Math.sin(t * 5)), seed),
      60,
      900,
    ),
  ),
  cow: once(
    0.55,
    (s) =>
      animal(s, [note(0.1, 0.3, 43, 'у', ['м']), note(0.4, 0.9, 47, 'у')], {
        size: 0.72,
        growl: 0.25,
        nose: 0.4,
        fall: 2,
      }),
    0.2,
  ),
  sheep: once(0.45, (s) =>
    animal(s, [note(0.05, 0.8, 60, 'э', ['б'])], { size: 1.1, shake: 1, nose: 0.4, growl: 0.2 }),
  ),
  pig: once(0.5, (s) =>
    repeat(s, [0, 0.3, 0.52], () =>
      animal(s, [note(0.05, 0.13, 41, 'ы', ['х'])], { size: 1.05, growl: 1, nose: 1, breath: 0.8 }),
    ),
  ),
  horse: once(
    0.55,
    (s, seed) =>
      buzz(
        s,
        1.3,
        (t) => 1050 * Math.exp(-t * 0.7) * (1 + 0.13 * Math.sin(t * 75)) + 60 * drift(20, seed)(t),
        swelling(1.3, 0.4),
      ),
    0.25,
  ),
  hooves: lasting(
    0.45,
    2,
    (s, seconds, seed) =>
      repeat(
        s,
        Array.from({ length: Math.floor(seconds / 0.48) * 3 }, (_, at) => Math.floor(at / 3) * 0.48 + (at % 3) * 0.12),
        (index) =>
          s.mix([thud(s, 260 + (index % 3) * 40, 190, 0.02), 0], [burst(s, 700, 2800, 0.009, seed + index), 0, 0.7]),
      ),
    0.02,
  ),
  rooster: once(
    0.5,
    (s) =>
      animal(
        s,
        [
          note(0.05, 0.13, 66, 'у', ['к']),
          note(0.26, 0.12, 71, 'а', ['к']),
          note(0.46, 0.14, 74, 'э', ['р']),
          note(0.66, 0.75, 76, 'у', ['к']),
        ],
        { size: 1.4, growl: 0.35, fall: 5 },
      ),
    0.3,
  ),
  duck: once(0.45, (s) =>
    repeat(s, [0, 0.24, 0.44], () => buzz(s, 0.16, sliding(370, 290, 0.16), swelling(0.16, 0.5))),
  ),
  crow: once(
    0.45,
    (s, seed) =>
      repeat(s, [0, 0.5], () => buzz(s, 0.32, (t) => 480 - t * 260 + 150 * drift(95, seed)(t), swelling(0.32, 0.5))),
    0.35,
  ),
  bird: once(
    0.25,
    (s, seed) =>
      repeat(s, [0, 0.12, 0.22, 0.38], (index) =>
        chirp(s, 2700 + ((seed * 7 + index * 5) % 9) * 190, 4300 - ((seed + index) % 4) * 500, 0.08),
      ),
    0.3,
  ),
  owl: once(
    0.35,
    (s) =>
      repeat(s, [0, 0.62, 0.84], (index) =>
        s.tone(index ? 0.2 : 0.42, (t) => 390 - t * 60, swelling(index ? 0.2 : 0.42)),
      ),
    0.5,
  ),
  frog: once(0.35, (s) => repeat(s, [0, 0.3], () => buzz(s, 0.2, () => 95, swelling(0.2)))),
  wolf: once(
    0.45,
    (s) =>
      s.mix(
        ...[0, 3].map((shift) =>
          s.tone(
            2.6,
            (t) => (shift + 330) * (1 + 0.6 * Math.sin(Math.min(1.2, t) * 1.15)) * (t > 1.9 ? 1 - (t - 1.9) * 0.3 : 1),
            swelling(2.6, 0.7),
            'triangle',
          ),
        ),
      ),
    0.6,
  ),
  elephant: once(
    0.6,
    (s, seed) =>
      buzz(
        s,
        1.1,
        (t) => 400 * (0.72 + 0.42 * Math.sin((t / 1.1) * Math.PI)) + 40 * drift(50, seed)(t),
        swelling(1.1, 0.5),
      ),
    0.5,
  ),
  growl: once(0.6, (s) => animal(s, [note(0.1, 1.1, 31, 'о', ['р'])], { size: 0.75, growl: 1, breath: 0.5 })),
  roar: once(
    0.9,
    (s, seed) =>
      s.mix(
        [animal(s, [note(0.1, 1.5, 38, 'а', ['р'])], { size: 0.7, growl: 1, breath: 0.8, fall: 9 }), 0],
        [band(s, s.noise(1.7, swelling(1.7), seed), 120, 1600), 0, 0.5],
      ),
    0.5,
  ),
  mouse: once(0.25, (s) => repeat(s, [0, 0.1, 0.24], () => chirp(s, 4600, 5600, 0.05))),
  fly: lasting(0.18, 2, (s, seconds, seed) =>
    s.tone(
      seconds,
      (t) => 185 + 55 * drift(5, seed)(t),
      (t) => 0.2 + 0.8 * drift(2.2, seed + 1)(t),
      'saw',
    ),
  ),
  // ── What goes on behind everything ──
  rain: lasting(0.3, 8, (s, seconds, seed) =>
    s.mix(
      [band(s, s.noise(seconds, 0.6, seed), 1200, 8500), 0],
      [
        scatter(
          s,
          seconds,
          55,
          (random) => burst(s, 1400 + random() * 2500, 7000, 0.004, Math.floor(random() * 99)),
          seed,
        ),
        0,
        0.8,
      ],
    ),
  ),
  wind: lasting(0.35, 8, (s, seconds, seed) => {
    // One gust curve drives both layers, so loudness and pitch rise and fall together. Separate
    // curves would let the wind grow brighter while it gets weaker.
    const gust = drift(0.45, seed);
    // The first layer is broad and never falls below its share of 0.25; the second is narrow, with
    // quality 14, and whistles. As the gust is cubed there, the whistle comes out only in strong
    // wind: at a gust of 0.5 the broad layer has level 0.75 around 520, the whistle only 0.125
    // around 1000.
    return s.mix(
      [
        s.biquad(
          s.noise(seconds, (t) => 0.25 + gust(t), seed),
          { type: 'bandpass', at: (t) => 260 + gust(t) * 520, quality: 1.6 },
        ),
        0,
      ],
      [
        s.biquad(
          s.noise(seconds, (t) => gust(t) ** 3, seed + 1),
          { type: 'bandpass', at: (t) => 700 + gust(t) * 600, quality: 14 },
        ),
        0,
        0.9,
      ],
    );
  }),
  thunder: once(
    0.9,
    (s, seed) =>
      s.mix(
        [burst(s, 200, 5000, 0.05, seed), 0, 0.6],
        [
          s.biquad(
            s.noise(3.6, (t) => (0.3 + 0.7 * drift(7, seed)(t)) * Math.exp(-t / 1.1) * Math.min(1, t / 0.05), seed),
            { type: 'lowpass', at: sliding(900, 110, 2) },
          ),
          0.02,
          2.4,
        ],
      ),
    0.5,
  ),
  sea: lasting(0.35, 10, (s, seconds, seed) => {
    // Runs from 0.25 between waves to 1 at the crest, roughly one wave in seven seconds, with the
    // drift shifting the moment. The negative half of the sine has to be cut off before squaring,
    // or it would turn into a second wave.
    const wave = (t: number) => 0.25 + 0.75 * Math.max(0, Math.sin(t * 0.9 + drift(0.2, seed)(t) * 2)) ** 2;
    // The same curve opens the filter, from 1200 in the trough to 3300 at the crest, so a breaking
    // wave gets brighter as well as louder.
    return s.biquad(s.noise(seconds, wave, seed), { type: 'lowpass', at: (t) => 500 + 2800 * wave(t) });
  }),
  stream: lasting(0.25, 8, (s, seconds, seed) =>
    s.mix(
      [band(s, s.noise(seconds, 0.12, seed), 500, 4500), 0],
      [
        scatter(
          s,
          seconds,
          65,
          (random) => s.tone(0.06, sliding(500 + random() * 900, 900 + random() * 1500, 0.05), swelling(0.06)),
          seed,
        ),
        0,
        0.5,
      ],
    ),
  ),
  fire: lasting(0.3, 8, (s, seconds, seed) =>
    s.mix(
      [
        band(
          s,
          s.noise(seconds, (t) => 0.4 + 0.6 * drift(6, seed)(t), seed),
          80,
          900,
        ),
        0,
        0.7,
      ],
      [
        scatter(
          s,
          seconds,
          14,
          (random) => burst(s, 900 + random() * 2500, 8000, 0.002 + random() * 0.006, Math.floor(random() * 99)),
          seed,
        ),
        0,
        1.2,
      ],
    ),
  ),
  crickets: lasting(0.14, 8, (s, seconds, seed) =>
    s.mix(
      ...[0, 1, 2].map((one) =>
        s.tone(
          seconds,
          4300 + one * 380,
          (t) =>
            ((t * 1.55 + one * 0.31 + seed) % 1 < 0.36 ? Math.max(0, Math.sin(2 * Math.PI * 27 * t)) : 0) / (one + 1),
        ),
      ),
    ),
  ),
  birds: lasting(0.2, 10, birdsong),
  forest: lasting(0.2, 10, (s, seconds, seed) =>
    s.mix(
      [
        band(
          s,
          s.noise(seconds, (t) => 0.2 + 0.5 * drift(0.5, seed)(t), seed),
          500,
          4200,
        ),
        0,
        0.6,
      ],
      [birdsong(s, seconds, seed), 0, 0.8],
    ),
  ),
  city: lasting(0.22, 10, (s, seconds, seed) =>
    s.mix(
      [
        band(
          s,
          s.noise(seconds, (t) => 0.5 + 0.5 * drift(0.35, seed)(t), seed),
          60,
          700,
        ),
        0,
        1.4,
      ],
      [
        scatter(
          s,
          seconds,
          0.22,
          (random) => band(s, s.mix(s.tone(0.3, 340 + random() * 160, swelling(0.3, 0.3), 'saw')), 300, 1100),
          seed,
        ),
        0,
        0.25,
      ],
    ),
  ),
  room: lasting(0.035, 10, (s, seconds, seed) => band(s, s.noise(seconds, 1, seed), 90, 650)),
} as const;

/**
 * Takes no seed: the noise in it has the fixed seed 3, and the second bark of `dog` is the same
 * sound again, a little quieter.
 */
function bark(s: Sampler): Samples {
  // The pitch climbs from 340 to 600 at 0.08 seconds and is back at 340 by 0.16. The limit of 1
  // holds it there for the rest; without it the sine would turn negative and pull the pitch down
  // to about 156 at the end.
  const throat = s.tone(0.2, (t) => 340 + 260 * Math.sin(Math.min(1, t / 0.16) * Math.PI), fading(0.055, 0.012), 'saw');
  // The burst of noise gives the bark its hard beginning; the resonances shape only the tone.
  return s.mix(
    [
      s.formants(throat, [
        [650, 200, 1],
        [1250, 300, 0.9],
        [2600, 600, 0.4],
      ]),
      0,
    ],
    [burst(s, 500, 3500, 0.03, 3, 0.01), 0, 0.4],
  );
}

/**
 * Has to stay a function declaration: `birds` takes it as a value while the table above is being
 * built, and a `const` down here would not be ready by then.
 */
function birdsong(s: Sampler, seconds: number, seed: number): Samples {
  // Songs begin at random moments, about 0.9 a second, so ten seconds hold around nine of them and
  // some may overlap.
  return scatter(
    s,
    seconds,
    0.9,
    (random) => {
      // The chirps start between 2400 and 5000 and bend by -500 to 900, so more of them rise than
      // fall. These numbers are drawn once for each song, before the repeat, which makes its
      // chirps alike and lets the ear take them for one bird.
      const [pitch, bend] = [2400 + random() * 2600, random() * 1400 - 500];
      // Two to six chirps. Each lasts 0.08 of its 0.12 seconds, so they stay apart, and the
      // longest song takes 5 * 0.12 + 0.08 = 0.68 seconds.
      const times = Array.from({ length: 2 + Math.floor(random() * 5) }, (_, index) => index * 0.12);
      return repeat(s, times, () => chirp(s, pitch, pitch + bend, 0.08));
    },
    seed,
  );
}
