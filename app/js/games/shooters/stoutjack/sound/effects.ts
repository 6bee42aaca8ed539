/*
 * Synthesises the effects and maps each sound name to its recipe. Four factories, for shots,
 * throats, bells and stones, take a few numbers and return a function that renders with the
 * sampler it is handed; a recipe either is such a function or calls one on the spot and mixes the
 * result with more noise and tones. In a mix, a layer is its samples, the second at which it
 * enters and its strength. Other entries name a ready sound or list plain tones. The noises have
 * fixed seeds, so the recipe chooses their material and not chance.
 */
import type { Recipe } from '#kits/games/sound-card.ts';
import {
  type Course,
  fading,
  type Sampler,
  type Samples,
  sliding,
  swelling,
  valueAt,
  type Wave,
} from '#lib/music/samples.ts';
import { mulberry32 } from '#lib/random.ts';
import type { SoundName } from '../rules/records.ts';

interface Shot {
  /** Seconds until body and tail are gone, where the thump ends, and how bright the crack is. */
  body: number;
  tail: number;
  /**
   * Hertz at which the thump ends; smaller is deeper, from 62 for the tommy down to 25 for the
   * cannon.
   */
  low?: number;
  /**
   * Hertz at which the lowpass over the body begins before it closes to 420.
   */
  bright?: number;
  /**
   * Three noises use seed, seed + 1 and seed + 2, so shots with seeds closer than three apart
   * would share material. Those below are ten apart.
   */
  seed: number;
}

/** A crack, a thump that one feels, and the desert's answer a moment later. */
const shot =
  ({ body, tail, low = 46, bright = 5200, seed }: Shot) =>
  (s: Sampler) => {
    // Rendered once and used twice: as the answer at 0.03 seconds, and again, duller, at 0.19.
    const rest = s.biquad(s.noise(tail * 5, fading(tail), seed + 2), { type: 'bandpass', at: 620, quality: 0.5 });
    // For the colt, body 0.05 gives 0.35 seconds of noise whose lowpass falls from 5200 to 420
    // within 0.12, and tail 0.2 gives a full second of answer.
    return s.norm(
      s.mix(
        [
          s.biquad(s.noise(body * 7, fading(body), seed), { type: 'lowpass', at: sliding(bright, 420, body * 2.4) }),
          0,
          1,
        ],
        [s.biquad(s.noise(0.05, fading(0.009), seed + 1), { type: 'highpass', at: 2400 }), 0, 0.9],
        [s.tone(0.26, sliding(210, low, 0.11), fading(0.075)), 0, 1.25],
        [rest, 0.03, 0.3],
        [s.biquad(rest, { type: 'lowpass', at: 900 }), 0.19, 0.16],
      ),
      0.92,
    );
  };

/** A throat: its pitch, which trembles with its roughness, how it swells, and two or three resonances. */
const throat =
  (
    seconds: number,
    pitch: Course,
    formants: readonly (readonly [number, number, number])[],
    rough = 0.3,
    wave: Wave = 'saw',
    seed = 5,
  ) =>
  (s: Sampler): Samples => {
    // Made inside the renderer, so a second rendering starts the same sequence again instead of
    // going on where the first one stopped.
    const chance = mulberry32(seed);
    // A fresh draw with each call moves the pitch by up to rough either way: at 0.3 the factor
    // lies between 0.7 and 1.3, and 200 hertz wanders between 140 and 260.
    const trembling = (time: number) => valueAt(pitch, time) * (1 + (chance() * 2 - 1) * rough);
    // The breath under the voice follows half a sine, silent at both ends and as strong as rough
    // in the middle, so a rougher throat also hisses more.
    return s.norm(
      s.formants(
        s.mix(s.tone(seconds, trembling, swelling(seconds, 0.6), wave), [
          s.noise(seconds, (t) => rough * Math.sin((Math.PI * t) / seconds), seed),
          0,
          1,
        ]),
        formants,
      ),
      0.75,
    );
  };

/**
 * A strike is three tones, the upper two at 2.76 and 5.4 times the pitch; since these are no whole
 * multiples, it sounds of metal. They fade in a half and a quarter of the time, so a strike begins
 * bright and ends pure. With apart 0.28 the second pitch enters at 0.28.
 */
const bells = (pitches: readonly number[], apart: number, ring: number) => (s: Sampler) =>
  s.norm(
    s.mix(
      ...pitches.map((pitch, at): [Samples, number, number] => [
        s.mix(
          s.tone(ring * 4, pitch, fading(ring)),
          [s.tone(ring * 3, pitch * 2.76, fading(ring * 0.5)), 0, 0.5],
          [s.tone(ring * 2, pitch * 5.4, fading(ring * 0.25)), 0, 0.25],
        ),
        at * apart,
        1,
      ]),
    ),
    0.6,
  );

/**
 * Noise under one slow swell, cut up by a faster one: the second factor moves between 0.4 and 1
 * about 15 times a second, since 47 / π ≈ 15, and makes grains of what would be a steady hiss.
 */
const stones = (seconds: number, at: number, seed: number) => (s: Sampler) =>
  s.norm(
    s.biquad(
      s.noise(seconds, (t) => Math.sin((Math.PI * t) / seconds) * (0.4 + 0.6 * Math.abs(Math.sin(t * 47))), seed),
      { type: 'lowpass', at },
    ),
    0.8,
  );

/**
 * Typed over SoundName, so a new name without a recipe does not compile. The prefixes fire_ and
 * call_ matter: stoutjack.test.ts looks for one with each weapon and each breed.
 */
export const effects: Readonly<Record<SoundName, Recipe>> = {
  fire_shovel: 'swish',
  fire_colt: shot({ body: 0.05, tail: 0.2, seed: 3 }),
  fire_shotgun: shot({ body: 0.075, tail: 0.3, low: 40, seed: 13 }),
  fire_double: shot({ body: 0.12, tail: 0.44, low: 31, bright: 6400, seed: 23 }),
  fire_tommy: shot({ body: 0.03, tail: 0.08, low: 62, seed: 33 }),
  fire_launcher: (s) =>
    s.norm(
      s.mix(s.tone(0.3, sliding(320, 70, 0.16), fading(0.08)), [
        s.biquad(s.noise(0.3, fading(0.05), 4), { type: 'bandpass', at: 480 }),
        0,
        1.4,
      ]),
      0.85,
    ),
  // Two movements cross: the hiss opens upwards from 700 to 2400 while the tone drops from 150 to
  // 50 and is over after a quarter of a second.
  fire_rocket: (s) =>
    s.norm(
      s.mix(
        [
          s.biquad(s.noise(1.1, fading(0.34, 0.02), 7), {
            type: 'bandpass',
            at: sliding(700, 2400, 0.8),
            quality: 0.8,
          }),
          0,
          1,
        ],
        [s.tone(0.25, sliding(150, 50, 0.15), fading(0.09)), 0, 1],
      ),
      0.85,
    ),
  fire_flamer: (s) =>
    s.norm(s.biquad(s.noise(0.16, swelling(0.16, 0.5), 9), { type: 'bandpass', at: 420, quality: 0.6 }), 0.4),
  // The second tone starts an octave above the square wave, 3000 over 1500, and ends at 1290,
  // slightly off the exact octave of 1280.
  fire_laser: (s) =>
    s.norm(
      s.mix(s.tone(0.13, sliding(1500, 640, 0.12), fading(0.06), 'square'), [
        s.tone(0.13, sliding(3000, 1290, 0.12), fading(0.04)),
        0,
        0.6,
      ]),
      0.34,
    ),
  fire_cannon: shot({ body: 0.19, tail: 0.7, low: 25, bright: 3600, seed: 43 }),

  // Who comes is heard before he is seen, and each of them is known by it.
  call_runner: (s) =>
    s.norm(
      s.mix(
        throat(0.42, sliding(290, 430, 0.4), [
          [760, 90, 1],
          [1250, 120, 0.6],
        ])(s),
        [bells([1900, 2300, 1750], 0.07, 0.02)(s), 0.02, 0.35],
      ),
      0.6,
    ),
  // The rattle lies in the envelope, which dips to half strength about 29 times a second but not
  // to silence.
  call_urn: (s) =>
    s.norm(
      s.biquad(
        s.noise(0.6, (t) => 0.5 + 0.5 * Math.abs(Math.sin(t * 90)), 3),
        { type: 'highpass', at: 3800 },
      ),
      0.4,
    ),
  call_slinger: throat(
    0.3,
    sliding(520, 360, 0.28),
    [
      [1100, 120, 1],
      [2300, 200, 0.5],
    ],
    0.2,
    'triangle',
  ),
  call_hopper: throat(
    0.34,
    (t) => 170 + 70 * Math.sin(t * 70),
    [
      [520, 80, 1],
      [1500, 160, 0.5],
    ],
    0.5,
  ),
  call_ram: throat(
    0.9,
    (t) => 190 + 20 * Math.sin(t * 52),
    [
      [640, 90, 1],
      [1100, 130, 0.7],
      [2400, 200, 0.3],
    ],
    0.5,
  ),
  // The drone sways by 22 hertz around 205 some three times a second, slow enough to be heard as
  // wavering rather than as roughness.
  call_scarab: (s) =>
    s.norm(
      s.biquad(
        s.tone(0.8, (t) => 205 + 22 * Math.sin(t * 19), swelling(0.8), 'saw'),
        { type: 'bandpass', at: 1400, quality: 0.9 },
      ),
      0.35,
    ),
  call_brazier: (s) =>
    s.norm(
      s.mix(
        [s.biquad(s.noise(0.3, fading(0.05), 8), { type: 'lowpass', at: 300 }), 0, 1],
        [s.tone(0.3, 78, fading(0.08)), 0, 1],
        [s.tone(0.5, 640, fading(0.1)), 0.03, 0.2],
      ),
      0.85,
    ),
  // Two calls, the second a fourth higher. It enters at 0.4 while the first lasts until 0.5, so
  // they overlap by a tenth of a second. A throat is a renderer, hence the extra call with s
  // before its samples can be mixed.
  call_herald: (s) =>
    s.norm(
      s.mix(
        [
          throat(
            0.5,
            233,
            [
              [700, 120, 1],
              [1500, 200, 0.8],
            ],
            0.05,
          )(s),
          0,
          1,
        ],
        [
          throat(
            0.8,
            311,
            [
              [800, 120, 1],
              [1700, 200, 0.8],
            ],
            0.05,
          )(s),
          0.4,
          1,
        ],
      ),
      0.6,
    ),
  call_shield: bells([784, 622], 0.28, 0.16),
  call_hush: stones(0.5, 700, 31),
  call_mason: (s) =>
    s.norm(s.mix([stones(0.5, 260, 6)(s), 0, 1], [s.tone(0.4, sliding(70, 38, 0.3), fading(0.14)), 0, 1.3]), 0.9),
  // The voice enters at 0.1, between the strikes at 0 and 0.5, and lasts until 1.3; the second
  // bell rings on until 2.5.
  call_bellwether: (s) =>
    s.norm(
      s.mix(
        [bells([196, 147], 0.5, 0.5)(s), 0, 1],
        [
          throat(
            1.2,
            (t) => 88 + 8 * Math.sin(t * 44),
            [
              [420, 80, 1],
              [800, 110, 0.7],
            ],
            0.5,
          )(s),
          0.1,
          0.9,
        ],
      ),
      0.85,
    ),
  // The last of the three strikes falls at 0.24, so the voice at 0.3 comes after them.
  call_steward: (s) =>
    s.norm(
      s.mix(
        [bells([1568, 1318, 1568], 0.12, 0.06)(s), 0, 0.8],
        [
          throat(
            0.7,
            sliding(120, 96, 0.6),
            [
              [500, 70, 1],
              [1700, 160, 0.4],
            ],
            0.1,
          )(s),
          0.3,
          1,
        ],
      ),
      0.7,
    ),
  call_host: throat(
    1.7,
    (t) => 58 + 9 * Math.sin(t * 16),
    [
      [330, 60, 1],
      [640, 90, 0.9],
      [2200, 200, 0.2],
    ],
    0.35,
  ),

  step: (s) => s.norm(s.biquad(s.noise(0.12, swelling(0.12), 2), { type: 'bandpass', at: 1300, quality: 0.7 }), 0.4),
  swing: 'swish',
  // Five thousandths of a second between the two bells is too short to hear as two blows; they
  // make one clank.
  whack: (s) =>
    s.norm(
      s.mix(bells([420, 690], 0.005, 0.07)(s), [
        s.biquad(s.noise(0.1, fading(0.02), 4), { type: 'lowpass', at: 1200 }),
        0,
        1.6,
      ]),
      0.8,
    ),
  thud: 'punch',
  clang: 'clang',
  clink: ['coin', { pitch: 0.6 }],
  roll: (s) => s.norm(s.mix(s.tone(0.35, sliding(90, 52, 0.3), fading(0.12)), [stones(0.4, 400, 3)(s), 0, 0.7]), 0.8),
  boom: shot({ body: 0.26, tail: 0.6, low: 27, bright: 2600, seed: 53 }),
  // A sequence in time: a click at 0.14, six clinks from 0.36 to 0.535, a ratchet from 0.58 to
  // 0.92 and a last click at 1.02. The ratchet's envelope is a gate, open while the sine exceeds
  // 0.6, about 24 times a second, which gives eight short bursts. The offsets are fixed, so a
  // reload of another length needs them moved by hand.
  reload: (s) =>
    s.norm(
      s.mix(
        [s.biquad(s.noise(0.03, fading(0.008), 1), { type: 'bandpass', at: 2600 }), 0.14, 1],
        [bells([3100, 2700, 3400, 2500, 2900, 3250], 0.035, 0.02)(s), 0.36, 0.5],
        [
          s.biquad(
            s.noise(0.34, (t) => (Math.sin(t * 150) > 0.6 ? 0.6 : 0), 3),
            { type: 'bandpass', at: 3600 },
          ),
          0.58,
          0.7,
        ],
        [s.biquad(s.noise(0.05, fading(0.012), 5), { type: 'bandpass', at: 1500 }), 1.02, 1.4],
      ),
      0.62,
    ),
  empty: 'click',
  fuse: 'fuse',
  pain: throat(
    0.24,
    sliding(420, 260, 0.2),
    [
      [900, 120, 1],
      [1500, 160, 0.5],
    ],
    0.5,
  ),
  // The five clinks start 0.035 apart, from 0.01 to 0.15, close enough to run together over the
  // burst of noise.
  die: (s) =>
    s.norm(
      s.mix(
        [s.biquad(s.noise(0.28, fading(0.05), 6), { type: 'highpass', at: 1400 }), 0, 1],
        [bells([1240, 1720, 980, 2100, 1460], 0.035, 0.03)(s), 0.01, 0.8],
        [s.tone(0.12, sliding(260, 90, 0.1), fading(0.04)), 0, 0.9],
      ),
      0.72,
    ),
  // The falling tone starts at once and the stones 0.05 later, lasting until 1.45, so the blow
  // comes before the rubble.
  dieBig: (s) =>
    s.norm(
      s.mix(
        [stones(1.4, 520, 8)(s), 0.05, 1],
        [s.tone(0.7, sliding(90, 28, 0.5), fading(0.24)), 0, 1.4],
        [bells([420, 610, 350, 700], 0.11, 0.08)(s), 0.1, 0.4],
      ),
      0.92,
    ),
  phurt: throat(
    0.26,
    sliding(165, 118, 0.22),
    [
      [620, 80, 1],
      [1080, 110, 0.6],
    ],
    0.35,
  ),
  pdie: throat(
    1.1,
    sliding(190, 70, 1),
    [
      [640, 80, 1],
      [1050, 110, 0.6],
    ],
    0.35,
  ),
  sling: 'whoosh',
  leap: ['boing', { pitch: 0.7 }],
  charge: throat(
    0.7,
    (t) => 130 + 90 * t + 12 * Math.sin(t * 60),
    [
      [480, 80, 1],
      [1000, 120, 0.7],
    ],
    0.6,
  ),
  // The bells wait a tenth of a second, so they ring out of the impact instead of blurring its
  // start.
  crash: (s) =>
    s.norm(
      s.mix(
        [stones(0.7, 900, 4)(s), 0, 1],
        [s.tone(0.5, sliding(120, 34, 0.3), fading(0.16)), 0, 1.3],
        [bells([330, 247], 0.1, 0.3)(s), 0.1, 0.6],
      ),
      0.92,
    ),
  coal: (s) =>
    s.norm(
      s.mix(s.tone(0.3, sliding(300, 110, 0.25), fading(0.1), 'triangle'), [
        s.biquad(s.noise(0.4, fading(0.12), 6), { type: 'lowpass', at: 900 }),
        0,
        1,
      ]),
      0.7,
    ),
  // The first two notes last 0.2 and start 0.19 apart, so they join without a gap; the third, at
  // index 2, starts at 0.38 and is held for 0.9.
  horn: (s) =>
    s.norm(
      s.mix(
        ...[233, 311, 349].map((pitch, at): [Samples, number, number] => [
          throat(
            at === 2 ? 0.9 : 0.2,
            pitch,
            [
              [700, 130, 1],
              [1600, 220, 0.8],
            ],
            0.04,
          )(s),
          at * 0.19,
          1,
        ]),
      ),
      0.75,
    ),
  freeze: stones(0.18, 2400, 12),
  // A root, its fifth and its octave. With ring 0.6 a strike is 2.4 seconds long, so the chord
  // hangs on well after the stones end at 0.6.
  maskOpen: (s) => s.norm(s.mix([bells([98, 147, 196], 0.09, 0.6)(s), 0, 1], [stones(0.6, 800, 5)(s), 0, 0.7]), 0.9),
  plates: (s) =>
    s.norm(
      s.mix(
        [bells([2200, 2500, 2050, 2700, 2350], 0.03, 0.06)(s), 0, 1],
        [s.biquad(s.noise(0.3, swelling(0.3), 3), { type: 'bandpass', at: 2000 }), 0, 0.6],
      ),
      0.6,
    ),
  // Four syllables of 0.3 seconds, 0.31 apart, each lower than the one before: the first falls
  // from 105 to 76, the last from 84 to 61.
  laugh: (s) =>
    s.norm(
      s.mix(
        ...[0, 1, 2, 3].map((at): [Samples, number, number] => [
          throat(
            0.3,
            sliding(105 - at * 7, 76 - at * 5, 0.26),
            [
              [420, 70, 1],
              [900, 110, 0.7],
            ],
            0.3,
          )(s),
          at * 0.31,
          1,
        ]),
      ),
      0.9,
    ),
  stomp: (s) => s.norm(s.mix(s.tone(0.9, sliding(74, 24, 0.5), fading(0.3)), [stones(0.9, 340, 9)(s), 0, 0.8]), 0.95),
  takeGun: 'reload',
  takeAmmo: 'pickUp',
  eat: 'bite',
  secret: [
    { f: 587, dur: 0.1, vol: 0.2 },
    { at: 0.1, f: 622, dur: 0.1, vol: 0.2 },
    { at: 0.2, f: 740, dur: 0.1, vol: 0.2 },
    { at: 0.3, f: 880, dur: 0.45, vol: 0.22, r: 0.3 },
  ],
  gate: stones(2.4, 420, 17),
  switch: [{ f: 620, to: 420, dur: 0.035, vol: 0.14 }],
  cortexa: [
    { f: 988, dur: 0.06, vol: 0.12 },
    { at: 0.09, f: 1319, dur: 0.12, vol: 0.12, r: 0.08 },
  ],
};
