/*
 * Holds the sound effects that scripts call by name, as recipes for the sound card. A recipe is
 * the name of a library effect, such a name with options, or a function that computes samples from
 * a sampler. The functions layer tones and filtered noise with `mix`, whose entries are samples, a
 * start in seconds and a gain, and several share the helpers at the top. On the way into `SOUNDS`
 * every function is wrapped by `even`, which turns down what is too loud, while named effects pass
 * through unchanged.
 */
import type { Recipe } from '#kits/games/sound-card.ts';
import { type EffectName, makeEffect } from '#lib/music/effects.ts';
import { loudestMoment } from '#lib/music/loudness.ts';
import { fading, type Sampler, type Samples, sliding, swelling } from '#lib/music/samples.ts';

/** Coins, chips, cans: small hard things that fall one after the other, each in its own way. */
const spilled = (s: Sampler, count: number, seconds: number, pitch: number): Samples =>
  s.mix(
    ...Array.from({ length: count }, (_, at) => {
      // Scatters the pitch between 0.85 and 1.2 times the given one without chance, so the effect
      // is the same each time. As 7 and 11 share no factor, eleven pieces pass before a pitch
      // returns: at 3600, piece 1 rings at 3600 * 1.095 = 3942.
      const own = pitch * (0.85 + ((at * 7) % 11) * 0.035);
      const ping = s.mix([s.tone(0.12, own, fading(0.025)), 0, 0.6], [s.tone(0.09, own * 1.51, fading(0.015)), 0, 0.4]);
      // The power of 1.4 crowds the first pieces together and lets the later ones straggle, while
      // the gain sinks from 0.9 towards 0.5. With 16 pieces in 0.7 seconds, piece 8 starts at
      // 0.265 + 0.03 = 0.295 with a gain of 0.7.
      return [ping, (at / count) ** 1.4 * seconds + ((at * 5) % 7) * 0.006, 0.9 - (at / count) * 0.4] as const;
    }),
  );

/** A bell of a till: struck metal, with its drawer behind it. */
const till = (s: Sampler): Samples =>
  s.norm(
    s.mix(
      [s.tone(0.9, 2093, fading(0.3)), 0, 0.5],
      [s.tone(0.6, 3951, fading(0.16)), 0, 0.25],
      [s.biquad(s.noise(0.12, fading(0.03)), { type: 'lowpass', at: 900 }), 0.13, 1.2],
      [spilled(s, 9, 0.25, 3600), 0.2, 0.4],
    ),
  );

/** A spiral for the ears: two tones that chase each other and never arrive. */
const spiral = (s: Sampler): Samples =>
  s.norm(
    s.mix(
      [
        s.tone(
          2.2,
          (t) => 320 * 2 ** ((t * 0.9) % 1),
          (t) => Math.sin(((t * 0.9) % 1) * Math.PI) * swelling(2.2)(t),
        ),
        0,
        0.6,
      ],
      [
        s.tone(
          2.2,
          (t) => 320 * 2 ** ((t * 0.9 + 0.5) % 1),
          (t) => Math.sin(((t * 0.9 + 0.5) % 1) * Math.PI) * swelling(2.2)(t),
        ),
        0,
        0.6,
      ],
      [s.tone(2.2, (t) => 82 + Math.sin(t * 11) * 9, swelling(2.2), 'triangle'), 0, 0.4],
    ),
  );

/**
 * Noise through a band whose middle slides from one frequency to the other, so a rising pair
 * sounds like drawing in and a falling one like letting go. Callers pass their own `level` where
 * it should swell instead of fade.
 */
const breath = (s: Sampler, seconds: number, from: number, to: number, level = fading(seconds * 0.5, 0.02)): Samples =>
  s.biquad(s.noise(seconds, level), { type: 'bandpass', at: sliding(from, to, seconds), quality: 1.4 });

/** A song for six rats, each of whom knows another one. */
const ratsing = (s: Sampler): Samples => {
  const tune = [0, 4, 7, 4, 5, 9, 7, 12];
  return s.norm(
    s.mix(
      ...tune.flatMap((step, at) =>
        [0, 3.9, 7.2].map((third, voice) => {
          // Steps are half tones above 780, so 12 gives 1560. The upper voices lie 3.9 and 7.2
          // above, not 4 and 7, which keeps the chord slightly sour.
          const pitch = 780 * 2 ** ((step + third) / 12);
          // The voice number shifts the phase of the wobble, or all three would waver in step.
          const squeak = s.tone(
            0.2,
            (t) => pitch * (1 + 0.05 * Math.sin(t * 50 + voice)),
            fading(0.09, 0.015),
            'triangle',
          );
          // Notes start 0.16 apart but last 0.2, so each runs into the next; the voices enter
          // 0.013 after one another.
          return [squeak, at * 0.16 + voice * 0.013, 0.4] as const;
        }),
      ),
    ),
  );
};

const rocket = (s: Sampler): Samples =>
  s.norm(
    s.mix(
      [
        s.biquad(s.noise(0.9, fading(0.35, 0.01)), { type: 'bandpass', at: sliding(2600, 320, 0.8), quality: 0.9 }),
        0,
        1,
      ],
      [s.tone(0.5, sliding(240, 60, 0.4), fading(0.16)), 0, 0.9],
    ),
  );

/**
 * The level drops to nothing 0.03 before the end: a buzz of 0.6 seconds stops at 0.57, and the
 * filter can settle in the silence that is left.
 */
const buzz = (s: Sampler, pitch: number, seconds: number): Samples =>
  s.biquad(
    s.tone(seconds, pitch, (t) => (t < seconds - 0.03 ? 0.8 : 0), 'square'),
    { type: 'lowpass', at: 2200 },
  );

/** Crowds take long to reckon, and nobody misses their treble: made of every third sample, then drawn out. */
const crowd =
  (name: EffectName, seconds: number) =>
  (s: Sampler): Samples => {
    const rough = makeEffect(name, s.rate / 3, { seconds });
    // Draws straight lines between neighbouring rough samples. The last three places are left out
    // because `from + 1` must exist: 4 rough samples give 9, and the ninth still reads numbers 2
    // and 3.
    return Float32Array.from({ length: rough.length * 3 - 3 }, (_, at) => {
      const [from, part] = [Math.floor(at / 3), (at % 3) / 3];
      return rough[from]! * (1 - part) + rough[from + 1]! * part;
    });
  };

/**
 * `satisfies` checks each entry yet keeps the exact keys, from which the type of `SOUNDS` is
 * taken.
 */
const made = {
  alarm: ['alarm', { seconds: 1.4 }],
  beep: 'beep',
  bell: ['telephone', { seconds: 0.9 }],
  boing: 'boing',
  busy: ['busyTone', { seconds: 1.3 }],
  buzzer: (s) => s.norm(s.mix([buzz(s, 98, 0.6), 0, 0.6], [buzz(s, 147, 0.6), 0, 0.4])),
  cash: till,
  cheer: ['crowdCheers', { seconds: 2 }],
  chime: 'ding',
  chips: (s) => s.norm(spilled(s, 16, 0.7, 2300)),
  clang: 'clang',
  click: 'click',
  crash: 'crash',
  // Each bite starts before the one before it has ended, at 0.07 and 0.15, so the crunch has no
  // gaps.
  crunch: (s) =>
    s.norm(
      s.mix(
        [breath(s, 0.09, 1800, 900), 0, 1],
        [breath(s, 0.1, 2600, 1100), 0.07, 0.9],
        [breath(s, 0.16, 1500, 500), 0.15, 1],
      ),
    ),
  cymbal: (s) => {
    const ring = s.biquad(s.noise(1.1, fading(0.32)), { type: 'highpass', at: 4800 });
    // The three pitches stand in no simple ratio, so they clash like metal instead of forming a
    // chord.
    const metal = s.mix(
      ...[3120, 4370, 5810].map((pitch) => [s.tone(0.8, pitch, fading(0.2), 'square'), 0, 0.12] as const),
    );
    return s.norm(s.mix([ring, 0, 1], [s.biquad(metal, { type: 'highpass', at: 3500 }), 0, 1]));
  },
  /** A dial that runs back, seven clicks for a seven. */
  dial: (s) =>
    s.norm(
      s.mix(
        ...Array.from(
          { length: 7 },
          (_, at) =>
            [
              s.mix([s.tone(0.02, 1400, fading(0.004)), 0, 1], [s.noise(0.015, fading(0.003)), 0, 0.6]),
              0.15 + at * 0.075,
            ] as const,
        ),
        [breath(s, 0.7, 700, 900, swelling(0.7)), 0, 0.12],
      ),
    ),
  door: 'doorOpen',
  // The second, weaker tone at 0.17 is the bounce.
  drop: (s) =>
    s.norm(
      s.mix(
        [s.tone(0.2, sliding(190, 80, 0.1), fading(0.06)), 0, 1],
        [breath(s, 0.08, 1200, 500), 0, 0.6],
        [s.tone(0.1, sliding(150, 90, 0.06), fading(0.03)), 0.17, 0.4],
      ),
    ),
  eat: ['bite', { pitch: 0.8 }],
  engine: ['engineStart', { seconds: 1.8 }],
  fanfare: 'tada',
  flip: (s) =>
    s.norm(
      s.mix(
        [breath(s, 0.9, 240, 1500, swelling(0.9)), 0, 1],
        [s.tone(0.9, sliding(90, 260, 0.8), swelling(0.9), 'triangle'), 0, 0.5],
      ),
    ),
  gate: ['doorCreak', { pitch: 0.6 }],
  glass: 'glass',
  gun: ['shot', { pitch: 1.15 }],
  hangup: 'hangUp',
  hiss: (s) =>
    s.norm(
      s.biquad(
        s.noise(1.6, (t) => Math.min(1, t * 30) * Math.exp(-t * 1.6)),
        { type: 'highpass', at: 3000 },
      ),
    ),
  horn: ['horn', { seconds: 0.6 }],
  hypno: spiral,
  // Seven notes climb two octaves from 660 to 2640, the last starting at 0.66, while the coins go
  // on falling to about two seconds.
  jackpot: (s) =>
    s.norm(
      s.mix(
        [spilled(s, 46, 1.9, 3100), 0.1, 0.8],
        ...[0, 4, 7, 12, 16, 19, 24].map(
          (step, at) => [s.tone(0.4, 660 * 2 ** (step / 12), fading(0.14), 'triangle'), at * 0.11, 0.35] as const,
        ),
      ),
    ),
  // The pitch rises from 180 to 370 and is back at about 0.91 seconds. `Math.min` holds it there;
  // without it the sine would turn negative and pull the pitch below 180.
  klaxon: (s) =>
    s.norm(
      s.biquad(
        s.tone(
          1.1,
          (t) => 180 + 190 * Math.sin(Math.min(1, t * 1.1) * Math.PI),
          (t) => (t < 1.02 ? 0.9 : 0),
          'saw',
        ),
        { type: 'peak', at: 900, gain: 9 },
      ),
    ),
  laughtrack: crowd('crowdLaughs', 2),
  /** It whistles before it speaks, as they all do. */
  megaphone: (s) =>
    s.norm(
      s.mix(
        [s.noise(0.02, fading(0.004)), 0, 0.8],
        [s.tone(0.42, (t) => 1650 + 240 * Math.min(1, t * 4), swelling(0.42, 0.6)), 0.04, 0.4],
        [s.biquad(s.noise(0.4, 0.25), { type: 'bandpass', at: 1500 }), 0.02, 0.5],
      ),
    ),
  missile: rocket,
  moo: 'cow',
  mumble: crowd('crowdTalks', 1.4),
  pickup: 'pickUp',
  pop: 'pop',
  pump: (s) =>
    s.norm(
      s.mix(
        [breath(s, 0.32, 500, 1900, swelling(0.32)), 0, 1],
        [s.tone(0.3, sliding(130, 240, 0.28), swelling(0.3), 'triangle'), 0, 0.35],
        [breath(s, 0.14, 2200, 1400), 0.32, 0.5],
      ),
    ),
  punch: 'punch',
  ratsing,
  rip: ['tear', { seconds: 0.5 }],
  servo: ['servo', { seconds: 0.6 }],
  slap: 'slap',
  slurp: (s) =>
    s.norm(
      s.formants(
        s.noise(0.7, (t) => swelling(0.7)(t) * (0.6 + 0.4 * Math.sin(t * 130))),
        [
          [sliding(420, 1500, 0.7), 160, 1],
          [sliding(1500, 2900, 0.7), 300, 0.5],
        ],
      ),
    ),
  splash: 'splash',
  splat: 'splat',
  // Full after a sixtieth of a second and steady until 0.6, where the exponential starts at
  // exactly 1, so the level does not jump as the nozzle closes.
  spray: (s) =>
    s.norm(
      s.biquad(
        s.noise(0.7, (t) => (t < 0.6 ? Math.min(1, t * 60) : Math.exp((0.6 - t) * 40))),
        { type: 'bandpass', at: 6200, quality: 0.8 },
      ),
    ),
  spring: ['boing', { pitch: 1.5 }],
  squeak: 'squeak',
  // An A major chord that grows with the square of time, a quarter of its level after one second
  // and all of it at the end, while the filter opens and brightens it.
  swell: (s) =>
    s.norm(
      s.mix(
        ...[110, 138.6, 164.8, 220, 277.2].map(
          (pitch) =>
            [
              s.biquad(
                s.tone(2, pitch, (t) => (t / 2) ** 2, 'saw'),
                { type: 'lowpass', at: sliding(300, 3200, 2) },
              ),
              0,
              0.3,
            ] as const,
        ),
      ),
    ),
  thud: (s) =>
    s.norm(s.mix([s.tone(0.35, sliding(120, 42, 0.14), fading(0.1)), 0, 1], [breath(s, 0.1, 600, 200), 0, 0.7])),
  thump: ['knock', { pitch: 0.7 }],
  tommy: ['machineGun', { seconds: 0.9 }],
  trapdoor: (s) =>
    s.norm(
      s.mix(
        [s.noise(0.02, fading(0.004)), 0, 0.6],
        [s.tone(0.3, sliding(170, 70, 0.1), fading(0.07)), 0.1, 1],
        [s.tone(0.8, sliding(900, 130, 0.75), swelling(0.8)), 0.2, 0.35],
      ),
    ),
  tvon: (s) =>
    s.norm(
      s.mix(
        [s.noise(0.012, fading(0.003)), 0, 1],
        [s.tone(0.7, sliding(60, 15000, 0.12), fading(0.18)), 0.01, 0.12],
        [s.biquad(s.noise(0.6, fading(0.2, 0.03)), { type: 'highpass', at: 1800 }), 0.03, 0.5],
      ),
    ),
  type: ['typing', { seconds: 0.9 }],
  // A clunk, a motor that runs up from 90 to 130 in a third of a second, and a heavier clunk at
  // 0.72, just before the motor ends at 0.78.
  vcr: (s) =>
    s.norm(
      s.mix(
        [s.tone(0.12, sliding(150, 90, 0.06), fading(0.03)), 0, 1],
        [
          s.biquad(
            s.tone(0.7, (t) => 90 + 40 * Math.min(1, t * 3), swelling(0.7, 0.4), 'saw'),
            { type: 'lowpass', at: 700 },
          ),
          0.08,
          0.35,
        ],
        [s.tone(0.14, sliding(190, 70, 0.07), fading(0.04)), 0.72, 1.1],
      ),
    ),
  whoosh: 'whoosh',
  zap: 'zap',
} satisfies Record<string, Recipe>;

/** As loud to the ear as the sounds that have a name: those were weighed already. */
const even =
  (make: (s: Sampler) => Samples) =>
  (s: Sampler): Samples => {
    const sound = make(s);
    // The loudest moment is brought down to -19: one of -13 gets 10 ** (-6 / 20), about 0.5. The
    // cap at 1 means a quieter sound stays as it is and is never raised.
    const gain = Math.min(1, 10 ** ((-19 - loudestMoment(sound, s.rate)) / 20));
    return sound.map((sample) => sample * gain);
  };

/** By the names that scripts call. */
export const SOUNDS = Object.fromEntries(
  Object.entries<Recipe>(made).map(([id, recipe]) => [id, typeof recipe === 'function' ? even(recipe) : recipe]),
) as Readonly<Record<keyof typeof made, Recipe>>;
