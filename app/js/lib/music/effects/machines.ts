/*
 * Builds the sounds of engines, vehicles, tools and devices as lists of samples. Cylinder engines
 * come from one pulse generator, the other sounds from filtered noise, tones and short strokes
 * laid over each other. Each entry pairs loudness and timing settings with a function that gets a
 * sampler, and where needed the seconds and the seed; no sound is computed until `makeEffect`
 * calls that function. Times inside these functions are in seconds, and the sampler's rate turns
 * them into sample positions.
 */
import { fading, type Sampler, type Samples, sliding, swelling } from '../samples.ts';
import { band, burst, drift, lasting, once, repeat, ring, scatter, thud } from './strokes.ts';

/** Explosions in cylinders, so many a second, in a pipe. */
function motor(s: Sampler, seconds: number, perSecond: (time: number) => number, pipe: number, seed: number): Samples {
  // These three outlive a single sample: the part of a turn done so far, the strokes fired, and
  // the seconds since the last stroke. The callback below therefore relies on being run once for
  // every sample, in order.
  let turn = 0;
  let count = 0;
  let since = 0;
  const strokes = s.gen(
    seconds,
    (time, random) => {
      // Adding up small steps instead of multiplying time by the pace keeps the pulses even while
      // the pace changes. At 27 strokes a second and a rate of 44100, a stroke comes about every
      // 1633 samples.
      turn += perSecond(time) / s.rate;
      since += 1 / s.rate;
      if (turn >= 1) {
        // Taking away 1 instead of setting 0 keeps the fraction that ran over, so rounding to
        // whole samples does not slow the motor down.
        turn -= 1;
        since = 0;
        count++;
      }
      // Strokes differ in strength between 0.6 and 1, without using up random numbers: count 0
      // gives 0.8, count 1 about 0.94 and count 2 about 0.6.
      const each = 0.8 + 0.2 * Math.sin(count * 2.4);
      // The decay is measured in turns, not seconds: at a steady pace each stroke has sunk to
      // exp(-3.5), about 3 percent, when the next one fires, whether the motor is slow or fast.
      // The last factor roughens it with noise.
      return Math.exp(-since * perSecond(time) * 3.5) * each * (0.75 + (random() - 0.5) * 0.8);
    },
    seed,
  );
  // The three resonances keep their ratio to the pipe, so one number sets the size of the machine:
  // 110 gives 110, 286 and 770.
  const heard = s.formants(strokes, [
    [pipe, pipe * 0.7, 1],
    [pipe * 2.6, pipe, 0.5],
    [pipe * 7, pipe * 4, 0.22],
  ]);
  // Squashes peaks softly and keeps the result between -1 and 1: 0.1 becomes about 0.29, while 1
  // stays just under 1.
  return heard.map((sample) => Math.tanh(sample * 3));
}
/**
 * The band stays fixed while the pitch moves, so a gliding siren and an alarm that jumps between
 * two pitches every quarter of a second share one tone colour.
 */
const siren = (s: Sampler, seconds: number, pitch: (time: number) => number) =>
  band(s, s.tone(seconds, pitch, 1, 'saw'), 500, 2600);

/**
 * The keys become part of `EffectName`, so renaming one changes what callers may ask for. They
 * must also differ from those in the other groups, because `effects` spreads the groups into one
 * object and a later group replaces an equal key.
 */
export const machines = {
  engine: lasting(0.4, 4, (s, seconds, seed) => motor(s, seconds, (t) => 27 + drift(2, seed)(t) * 2, 110, seed)),
  engineStart: once(0.5, (s, seed) => {
    // The pitch wobbles between 70 and 120 about seven times a second, as 44 is in radians.
    const starter = s.tone(
      0.9,
      (t) => 95 + 25 * Math.sin(t * 44),
      (t) => swelling(0.9, 0.4)(t) * 0.35,
      'saw',
    );
    // The motor starts at 0.8, a tenth of a second before the starter ends, so there is no hole
    // between them. Its pace jumps up to 62 at 0.35 of its own time and settles near 22.
    return s.mix([starter, 0], [motor(s, 1.5, (t) => 22 + 40 * Math.exp(-((t - 0.35) ** 2) / 0.04), 120, seed), 0.8]);
  }),
  carPasses: once(0.55, (s, seed) => {
    // Closeness peaks with 1 at 1.3 seconds and is below 0.003 at both ends, so the sound comes
    // from nothing and leaves again without a click.
    const near = (t: number) => Math.exp(-((t - 1.3) ** 2) / 0.28);
    // The pace falls from about 86 to 78 on the approach, drops to 62 at the moment of passing and
    // sinks on to 54, as a passing car's pitch does.
    const engine = motor(s, 2.8, (t) => (t < 1.3 ? 78 : 62) + 8 * Math.tanh((1.3 - t) * 5), 160, seed);
    const tyres = band(s, s.noise(2.8, near, seed), 300, 3500);
    // The engine is faded only after `motor` has squashed it; fading the strokes earlier would be
    // partly undone by that squashing.
    return s.mix([engine.map((sample, at) => sample * near(at / s.rate)), 0], [tyres, 0, 1.2]);
  }),
  brakes: once(
    0.6,
    (s, seed) =>
      s.mix(
        [
          s.tone(
            1.1,
            (t) => 1250 - t * 240 + 70 * drift(30, seed)(t),
            (t) => swelling(1.1, 0.4)(t),
            'saw',
          ),
          0,
          0.5,
        ],
        [band(s, s.noise(1.1, swelling(1.1, 0.4), seed), 900, 5000), 0, 0.6],
      ),
    0.3,
  ),
  horn: once(
    0.6,
    (s) =>
      band(
        s,
        s.mix(s.tone(0.5, 415, swelling(0.5, 0.15), 'saw'), s.tone(0.5, 523, swelling(0.5, 0.15), 'saw')),
        250,
        4200,
      ),
    0.3,
  ),
  motorbike: lasting(0.5, 3, (s, seconds, seed) => motor(s, seconds, (t) => 48 + 30 * drift(0.8, seed)(t), 190, seed)),
  siren: lasting(0.4, 3, (s, seconds) => siren(s, seconds, (t) => 720 + 330 * Math.sin(t * 2 * Math.PI * 0.45))),
  alarm: lasting(0.4, 2, (s, seconds) => siren(s, seconds, (t) => (t % 0.5 < 0.25 ? 880 : 660)), 0.02),
  helicopter: lasting(0.5, 4, (s, seconds, seed) =>
    s.mix(
      [
        band(
          s,
          s.noise(seconds, (t) => ((t * 11.5) % 1 < 0.35 ? 1 : 0.12), seed),
          45,
          800,
        ),
        0,
      ],
      [s.tone(seconds, 620, 0.05, 'saw'), 0],
    ),
  ),
  train: lasting(0.5, 5, (s, seconds, seed) =>
    s.mix(
      [band(s, s.noise(seconds, 0.4, seed), 50, 500), 0],
      [
        repeat(
          s,
          Array.from({ length: Math.ceil(seconds / 0.85) * 2 }, (_, at) => Math.floor(at / 2) * 0.85 + (at % 2) * 0.16),
          (index) => s.mix([thud(s, 120, 70, 0.04), 0], [burst(s, 700, 3800, 0.018, index + 1), 0, 0.7]),
        ),
        0,
      ],
    ),
  ),
  steamWhistle: once(
    0.5,
    (s, seed) =>
      s.mix(
        s.tone(1.3, 523, swelling(1.3, 0.3), 'triangle'),
        s.tone(1.3, 659, swelling(1.3, 0.3), 'triangle'),
        s.tone(1.3, 784, swelling(1.3, 0.3), 'triangle'),
        [band(s, s.noise(1.3, swelling(1.3, 0.3), seed), 900, 5000), 0, 0.7],
      ),
    0.5,
  ),
  plane: lasting(
    0.5,
    5,
    (s, seconds, seed) =>
      s.mix([band(s, s.noise(seconds, 1, seed), 90, 1600), 0], [s.tone(seconds, (t) => 2100 - t * 60, 0.06), 0]),
    1,
  ),
  drill: lasting(
    0.45,
    1.5,
    (s, seconds, seed) =>
      band(
        s,
        s.mix(
          s.tone(seconds, (t) => 190 + 25 * drift(7, seed)(t), 1, 'saw'),
          [s.noise(seconds, 0.4, seed), 0],
        ),
        400,
        5500,
      ),
    0.08,
  ),
  vacuum: lasting(0.35, 3, (s, seconds, seed) =>
    s.mix(
      [band(s, s.noise(seconds, 1, seed), 300, 4500), 0],
      [s.tone(seconds, (t) => 310 * Math.min(1, 0.4 + t), 0.25, 'saw'), 0],
    ),
  ),
  fan: lasting(0.12, 6, (s, seconds, seed) =>
    s.mix([band(s, s.noise(seconds, 1, seed), 120, 900), 0], [s.tone(seconds, 118, 0.25), 0]),
  ),
  disk: lasting(
    0.25,
    1.5,
    (s, seconds, seed) =>
      scatter(
        s,
        seconds,
        (t) => 3 + 34 * drift(3, seed)(t) ** 3,
        (random) => s.mix([thud(s, 330, 260, 0.006), 0], [burst(s, 700, 3800, 0.004, Math.floor(random() * 99)), 0]),
        seed,
      ),
    0.02,
  ),
  modem: once(0.35, (s, seed) => {
    // Each of the six digits is a pair of tones starting together. They last 0.08 of every 0.12
    // seconds, which leaves a short silence between digits.
    const dial = [941, 1336, 770, 1209, 852, 1477].flatMap((pitch, index) => [
      s.at(index * 0.12, s.tone(0.08, pitch)),
      s.at(index * 0.12, s.tone(0.08, 697 + index * 40)),
    ]);
    // The stages follow each other with gaps of a tenth of a second: a steady tone from 1 to 1.5,
    // a warble from 1.6 to 2, then noise from 2.1 to 3.2. Lengthening one stage means moving the
    // later ones.
    return s.mix(
      ...dial,
      [s.tone(0.5, 2100), 1],
      [s.tone(0.4, (t) => (t % 0.06 < 0.03 ? 1180 : 980), 0.8), 1.6],
      [band(s, s.noise(1.1, 1, seed), 700, 3300), 2.1, 0.9],
    );
  }),
  printer: lasting(
    0.35,
    2,
    (s, seconds, seed) =>
      band(
        s,
        s.noise(seconds, (t) => (t % 0.6 < 0.5 ? 0.3 + 0.7 * Number((t * 170) % 1 < 0.4) : 0.05), seed),
        900,
        6500,
      ),
    0.05,
  ),
  static: lasting(
    0.3,
    2,
    (s, seconds, seed) =>
      band(
        s,
        s.noise(seconds, (t) => 0.6 + 0.4 * drift(24, seed)(t), seed),
        400,
        8000,
      ),
    0.02,
  ),
  tapeStop: once(0.4, (s) => s.tone(0.9, sliding(330, 28, 0.9), swelling(0.9, 0.3), 'saw'), 0.05),
  rewind: lasting(
    0.3,
    1.2,
    (s, seconds, seed) =>
      s.tone(
        seconds,
        (t) => 900 + 1900 * drift(26, seed)(t),
        (t) => 0.4 + 0.6 * drift(31, seed + 1)(t),
        'triangle',
      ),
    0.03,
  ),
  scratch: once(0.5, (s, seed) =>
    s.biquad(
      s.noise(0.4, (t) => Math.abs(Math.sin(t * 15.7)) ** 0.6, seed),
      { type: 'bandpass', at: (t) => 500 + 2300 * Math.abs(Math.sin(t * 15.7)), quality: 2.6 },
    ),
  ),
  lift: once(
    0.35,
    (s) =>
      ring(s, [
        [988, 0.7, 0.5],
        [1976, 0.2, 0.2],
        [2700, 0.1, 0.1],
      ]),
    0.3,
  ),
  till: once(0.45, (s, seed) =>
    s.mix(
      [
        ring(s, [
          [2093, 0.6, 0.25],
          [3730, 0.3, 0.15],
        ]),
        0.08,
      ],
      [burst(s, 700, 5000, 0.02, seed), 0],
      [scatter(s, 0.4, 28, (random) => ring(s, [[4000 + random() * 3000, 0.4, 0.02]]), seed), 0.2, 0.6],
    ),
  ),
  laser: once(0.45, (s) => s.tone(0.28, sliding(2600, 190, 0.2), fading(0.09), 'saw')),
  robotStep: once(
    0.6,
    (s, seed) =>
      s.mix(
        [thud(s, 95, 45, 0.08), 0.16],
        [
          ring(s, [
            [340, 0.4, 0.09],
            [905, 0.3, 0.05],
            [2210, 0.15, 0.03],
          ]),
          0.16,
        ],
        [s.tone(0.16, (t) => 300 + t * 1100, 0.2, 'saw'), 0],
        [burst(s, 500, 3000, 0.02, seed), 0.16, 0.6],
      ),
    0.25,
  ),
  servo: once(0.25, (s) => s.tone(0.3, (t) => 420 + 300 * Math.sin(t * 10), swelling(0.3, 0.5), 'saw')),
} as const;
