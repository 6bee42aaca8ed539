/*
 * Builds the noises of everyday objects, from door latches to cannons, as recipes that compute
 * their samples only when asked. An entry layers short noise bursts, falling thuds and ringing
 * tones, each placed at its own second and strength, or strews many small grains over a stretch of
 * time. `once` and `lasting` wrap the recipes, so that callers meet one shape whether a sound has
 * a fixed length or takes the length asked for. Chance comes from the seed handed down through the
 * helpers, and nothing is remembered between two sounds.
 */
import { fading, type Sampler, type Samples, sliding, swelling } from '../samples.ts';
import { bubble, sweep } from './people.ts';
import { band, burst, drift, lasting, once, repeat, ring, scatter, thud } from './strokes.ts';

/** A key that strikes a bell twenty times a second. */
const rattle = (s: Sampler, seconds: number, pitch: number, perSecond: number): Samples =>
  repeat(
    s,
    Array.from({ length: Math.floor(seconds * perSecond) }, (_, index) => index / perSecond),
    (index) =>
      ring(s, [
        [pitch * (index % 2 ? 1.19 : 1), 0.5, 0.05],
        [pitch * 2.7, 0.3, 0.025],
        [pitch * 4.1, 0.15, 0.012],
      ]),
  );
/**
 * `from` and `to` are slips a second, not the pitch of the wood: doorCreak starts near 22 a second
 * and ends near 110 after 1.5 seconds. The result is a train of single-sample knocks, spaced by a
 * running count and then coloured by fixed resonances.
 */
const creak = (s: Sampler, seconds: number, from: number, to: number, seed: number) => {
  // Moves softly between 0 and 1, nine new values a second, and so bends the pace by a factor
  // between 0.6 and 1.4. Without it the slips would come evenly and sound like a motor. It is made
  // once out here because it keeps the values it has drawn; made inside the callback, it would
  // draw them again for each sample.
  const uneven = drift(9, seed);
  // The part of the way to the next slip already covered. It lives outside the callback because it
  // must carry over from sample to sample, so the count is right only if the samples are asked for
  // once each and in order of time.
  let turn = 0;
  // Wood that sticks and slips: each slip is a knock that rings in the board.
  const slips = s.gen(seconds, (time) => {
    // Adds this sample's share of a slip. At 30 slips a second, a drift of 0.5 (factor 1) and a
    // rate of 48000, that is 30 / 48000, so a slip falls due after 1600 samples. Summing is needed
    // since the pace changes all the time: multiplying the present pace by the time would make the
    // count jump whenever the pace moved.
    turn += (sliding(from, to, seconds)(time) * (0.6 + uneven(time) * 0.8)) / s.rate;
    // Nothing sounds between slips; the zeros leave room for each knock to ring out in the
    // resonances below.
    if (turn < 1) return 0;
    // Takes off one whole slip and keeps the rest, so a count of 1.0004 goes on from 0.0004.
    // Setting it to zero would lose a little each time and slow the creak. Once is enough: even
    // 110 slips a second times 1.4 adds far less than one per sample.
    turn -= 1;
    // The slip is one sample high, as high as the swell stands at this moment. The swell thus
    // shapes how strong the knocks are over the whole creak, not how often they come.
    return swelling(seconds, 0.5)(time);
  });
  // These rows give the board its colour and stay the same for every door, while `from`, `to` and
  // `seconds` set only the movement. A bare train of slips would be mere clicks.
  return s.formants(slips, [
    [620, 90, 1],
    [1240, 140, 0.8],
    [2300, 260, 0.5],
  ]);
};
/**
 * `count` is how many shards fall per second at the very start, not how many there are. The rate
 * dies away to about 3% of that by the end, so some 0.27 × count × seconds are to be expected:
 * about 34 for the glass (140 over 0.9 seconds) and about 7 for the plate (50 over 0.5).
 */
const shards = (s: Sampler, seconds: number, count: number, seed: number) =>
  scatter(
    s,
    seconds,
    (time) => count * Math.exp(-time / (seconds * 0.28)),
    (random) => {
      // Between 2400 and 7600 hertz. `random` is the same generator that `scatter` draws its
      // moments and strengths from, so one draw more or less in this grain shifts all the shards
      // that follow, even with the same seed.
      const pitch = 2400 + random() * 5200;
      // The main tone fades in 0.02 to 0.08 seconds and `ring` writes five fades of it, so a shard
      // lasts up to 0.4 seconds. `scatter` cuts everything at `seconds`, tails of late shards
      // included. The factor 1.53 is no whole multiple, which keeps the pair from melting into one
      // musical note.
      return ring(s, [
        [pitch, 0.6, 0.02 + random() * 0.06],
        [pitch * 1.53, 0.35, 0.03],
      ]);
    },
    seed,
  );
/**
 * One tick, about 0.03 seconds long: two tones that are gone almost at once, and a click of noise
 * at half strength for the hard edge. The burst keeps its default seed, so ticks of one pitch are
 * all alike; the clock below gets its tick and tock by changing the pitch. The entry of the same
 * name in `things` is only a property, so inside it `clock` still means this function.
 */
const clock = (s: Sampler, pitch: number) =>
  s.mix(
    [
      ring(s, [
        [pitch, 0.8, 0.006],
        [pitch * 1.8, 0.4, 0.004],
      ]),
      0,
    ],
    [burst(s, 2000, 8000, 0.002), 0, 0.5],
  );

/**
 * A layer reads [sound, start in seconds, strength]. Where one recipe holds several bursts, `seed
 * + 1` or `seed + index` gives them different noise; with one seed they would be the same noise
 * filtered twice. Recipes under `once` never see the seconds asked for, so their lengths are
 * written into them, while those under `lasting` must fill `seconds` themselves: the machine gun
 * plans ceil(seconds × 10) shots, 10 for its usual one second. `as const` keeps the exact names in
 * the type, so renaming an entry changes what callers can ask for.
 */
export const things = {
  doorOpen: once(0.3, (s, seed) => s.mix([latch(s, seed), 0, 0.8], [creak(s, 0.6, 30, 75, seed), 0.12, 0.5]), 0.25),
  doorClose: once(
    0.45,
    (s, seed) =>
      s.mix([thud(s, 130, 62, 0.06), 0.02], [burst(s, 150, 1300, 0.035, seed), 0.02, 0.9], [latch(s, seed), 0.07, 0.4]),
    0.3,
  ),
  doorSlam: once(
    0.95,
    (s, seed) =>
      s.mix(
        [thud(s, 110, 42, 0.12), 0],
        [burst(s, 100, 2600, 0.06, seed), 0, 1],
        [burst(s, 200, 900, 0.2, seed + 1), 0.01, 0.4],
      ),
    0.5,
  ),
  doorCreak: once(0.4, (s, seed) => creak(s, 1.5, 22, 110, seed), 0.35),
  knock: once(
    0.42,
    (s, seed) =>
      repeat(s, [0, 0.17, 0.34], (index) =>
        s.mix(thud(s, 230, 170, 0.025), [burst(s, 400, 2200, 0.01, seed + index), 0, 0.7]),
      ),
    0.25,
  ),
  doorbell: once(
    0.45,
    (s) =>
      repeat(s, [0, 0.55], (index) =>
        ring(s, [
          [index ? 523 : 659, 0.7, 0.5],
          [(index ? 523 : 659) * 2.76, 0.2, 0.15],
          [(index ? 523 : 659) * 5.4, 0.1, 0.05],
        ]),
      ),
    0.2,
  ),
  lock: once(0.22, (s, seed) => s.mix([latch(s, seed), 0], [latch(s, seed + 3), 0.16, 1.2])),
  glass: once(
    0.75,
    (s, seed) => s.mix([burst(s, 1800, 9000, 0.03, seed), 0], [shards(s, 0.9, 140, seed), 0.01, 0.9]),
    0.2,
  ),
  plate: once(
    0.6,
    (s, seed) =>
      s.mix(
        [
          ring(s, [
            [1850, 0.6, 0.04],
            [3120, 0.5, 0.03],
            [4480, 0.3, 0.02],
          ]),
          0,
        ],
        [burst(s, 1200, 6000, 0.02, seed), 0],
        [shards(s, 0.5, 50, seed), 0.02, 0.7],
      ),
    0.2,
  ),
  crash: once(
    0.9,
    (s, seed) =>
      s.mix(
        [thud(s, 120, 45, 0.12), 0],
        [
          scatter(
            s,
            1.3,
            (t) => 55 * Math.exp(-t / 0.35),
            (random) =>
              s.mix(
                [thud(s, 120 + random() * 500, 90, 0.03), 0],
                [burst(s, 300, 2000 + random() * 5000, 0.02 + random() * 0.04, Math.floor(random() * 99)), 0],
              ),
            seed,
          ),
          0,
        ],
      ),
    0.3,
  ),
  clang: once(
    0.6,
    (s) =>
      ring(s, [
        [327, 0.6, 0.35],
        [811, 0.5, 0.3],
        [1380, 0.4, 0.22],
        [2290, 0.3, 0.12],
        [3710, 0.25, 0.06],
      ]),
    0.35,
  ),
  bucket: once(
    0.6,
    (s, seed) =>
      repeat(s, [0, 0.21, 0.34, 0.42, 0.47], (index) =>
        ring(s, [
          [290 + index * 22, 0.6 / (index + 1), 0.1],
          [760 + seed, 0.5 / (index + 1), 0.07],
          [1830, 0.3 / (index + 1), 0.03],
        ]),
      ),
    0.25,
  ),
  coin: once(0.35, (s) =>
    repeat(s, [0, 0.13, 0.22, 0.28, 0.32, 0.35], (index) =>
      ring(s, [
        [4180, 0.5 / (index + 1), 0.09],
        [6630, 0.4 / (index + 1), 0.06],
      ]),
    ),
  ),
  paper: once(0.25, (s, seed) =>
    band(
      s,
      s.noise(0.4, (t) => swelling(0.4)(t) * drift(70, seed)(t) ** 2, seed),
      1800,
      9500,
    ),
  ),
  tear: once(0.45, (s, seed) =>
    band(
      s,
      s.noise(0.45, (t) => swelling(0.45, 0.4)(t) * (0.3 + 0.7 * drift(160, seed)(t)), seed),
      1200,
      8500,
    ),
  ),
  writing: lasting(0.16, 2, (s, seconds, seed) =>
    band(
      s,
      s.noise(seconds, (t) => drift(7, seed)(t) ** 2 * (0.5 + drift(90, seed + 1)(t)), seed),
      2200,
      7500,
    ),
  ),
  zip: once(0.3, (s, seed) =>
    band(
      s,
      s.noise(0.35, (t) => ((t * (170 + t * 300)) % 1 < 0.4 ? swelling(0.35, 0.5)(t) : 0), seed),
      1500,
      8000,
    ),
  ),
  match: once(0.35, (s, seed) =>
    s.mix(
      [band(s, s.noise(0.18, swelling(0.18), seed), 3000, 9000), 0, 0.7],
      [burst(s, 700, 6500, 0.14, seed + 1, 0.03), 0.16],
    ),
  ),
  switch: once(0.2, (s, seed) => s.mix([burst(s, 1500, 7000, 0.004, seed), 0], [thud(s, 420, 300, 0.008), 0, 0.7])),
  typing: lasting(
    0.3,
    2,
    (s, seconds, seed) =>
      scatter(
        s,
        seconds,
        8,
        (random) =>
          s.mix(
            [burst(s, 900, 5000 + random() * 2500, 0.005, Math.floor(random() * 99)), 0],
            [thud(s, 260 + random() * 90, 190, 0.01), 0.003, 0.6],
          ),
        seed,
      ),
    0.02,
  ),
  camera: once(0.28, (s, seed) =>
    s.mix(
      [burst(s, 1500, 8000, 0.006, seed), 0],
      [burst(s, 900, 5500, 0.012, seed + 1), 0.07, 0.9],
      [s.tone(0.3, 620, (t) => 0.12 * swelling(0.3)(t), 'saw'), 0.12],
    ),
  ),
  tick: once(0.2, (s) => clock(s, 2300)),
  clock: lasting(
    0.16,
    5,
    (s, seconds) =>
      repeat(
        s,
        Array.from({ length: Math.ceil(seconds * 2) }, (_, at) => at / 2),
        (index) => clock(s, index % 2 ? 1750 : 2300),
      ),
    0.02,
  ),
  alarmClock: lasting(0.5, 2, (s, seconds) => rattle(s, seconds, 1850, 21), 0.02),
  schoolBell: lasting(0.5, 2.2, (s, seconds) => rattle(s, seconds, 1180, 24), 0.05),
  telephone: once(0.45, (s) => repeat(s, [0, 0.55], () => rattle(s, 0.42, 1320, 22)), 0.2),
  mobile: once(0.35, (s) =>
    repeat(s, [0, 0.14, 0.28, 0.42, 0.7, 0.84, 0.98, 1.12], (index) =>
      s.tone(0.12, [1319, 1175, 740, 831, 1109, 988, 587, 659][index]!, fading(0.07), 'square'),
    ),
  ),
  dialTone: lasting(0.14, 2, (s, seconds) => s.tone(seconds, 425), 0.01),
  busyTone: lasting(0.16, 2.4, (s, seconds) => s.tone(seconds, 425, (t) => (t % 0.7 < 0.35 ? 1 : 0)), 0.01),
  hangUp: once(0.25, (s, seed) =>
    s.mix(
      [burst(s, 500, 4000, 0.012, seed), 0],
      [thud(s, 240, 150, 0.03), 0],
      [ring(s, [[1320, 0.3, 0.08]]), 0.01, 0.4],
    ),
  ),
  bell: once(
    0.5,
    (s) =>
      ring(s, [
        [523, 0.5, 1.1],
        [1046, 0.4, 0.8],
        [1256, 0.35, 0.6],
        [1568, 0.2, 0.5],
        [2093, 0.2, 0.3],
        [2780, 0.15, 0.15],
      ]),
    0.4,
  ),
  churchBell: once(
    0.6,
    (s) =>
      ring(s, [
        [110, 0.5, 2],
        [220, 0.6, 1.5],
        [262, 0.45, 1.2],
        [330, 0.3, 0.9],
        [440, 0.35, 0.7],
        [587, 0.2, 0.4],
        [880, 0.15, 0.25],
      ]),
    0.5,
  ),
  gong: once(
    0.7,
    (s, seed) =>
      s.mix(
        [
          ring(s, [
            [82, 0.8, 1.4],
            [131, 0.6, 1.2],
            [203, 0.6, 1],
            [318, 0.4, 0.9],
            [467, 0.3, 0.8],
            [691, 0.25, 0.6],
          ]),
          0,
        ],
        [
          band(
            s,
            s.noise(2.5, (t) => Math.min(1, t / 0.25) * Math.exp(-t / 0.6), seed),
            700,
            4500,
          ),
          0,
          0.15,
        ],
      ),
    0.4,
  ),
  ding: once(
    0.4,
    (s) =>
      ring(s, [
        [2093, 0.7, 0.35],
        [5580, 0.2, 0.1],
        [4186, 0.15, 0.15],
      ]),
    0.25,
  ),
  pour: lasting(0.3, 2, (s, seconds, seed) =>
    scatter(
      s,
      seconds,
      95,
      (random, time) =>
        bubble(
          s,
          420 + random() * 700 + (time / seconds) * 500,
          900 + random() * 900 + (time / seconds) * 900,
          0.02 + random() * 0.04,
        ),
      seed,
    ),
  ),
  drip: once(0.3, (s) => bubble(s, 720, 1900, 0.055), 0.4),
  splash: once(
    0.7,
    (s, seed) =>
      s.mix(
        [burst(s, 300, 5500, 0.13, seed, 0.015), 0],
        [
          scatter(
            s,
            0.9,
            (t) => 75 * Math.exp(-t / 0.3),
            (random) => bubble(s, 350 + random() * 900, 900 + random() * 1500, 0.03 + random() * 0.03),
            seed,
          ),
          0.06,
          0.5,
        ],
      ),
    0.2,
  ),
  bubbles: lasting(0.3, 3, (s, seconds, seed) =>
    scatter(
      s,
      seconds,
      13,
      (random) => bubble(s, 180 + random() * 350, 450 + random() * 800, 0.05 + random() * 0.07),
      seed,
    ),
  ),
  cork: once(0.6, (s, seed) =>
    s.mix([s.tone(0.06, sliding(380, 900, 0.04), fading(0.014)), 0], [burst(s, 900, 6500, 0.1, seed, 0.01), 0.03, 0.3]),
  ),
  can: once(0.4, (s, seed) =>
    s.mix(
      [
        ring(s, [
          [2600, 0.5, 0.01],
          [3900, 0.4, 0.01],
        ]),
        0,
      ],
      [burst(s, 2500, 10000, 0.13, seed, 0.006), 0.02, 0.8],
    ),
  ),
  sword: once(
    0.5,
    (s, seed) =>
      s.mix(
        [
          ring(s, [
            [2870, 0.5, 0.3],
            [4310, 0.5, 0.24],
            [5820, 0.4, 0.16],
            [1490, 0.3, 0.12],
          ]),
          0,
        ],
        [burst(s, 2200, 9500, 0.02, seed), 0],
      ),
    0.3,
  ),
  arrow: once(0.45, (s, seed) =>
    s.mix(
      [thud(s, 320, 120, 0.03), 0, 0.7],
      [sweep(s, 0.28, 1500, 4800, seed), 0.02],
      [burst(s, 250, 1800, 0.02, seed), 0.34, 0.9],
    ),
  ),
  shot: once(
    1,
    (s, seed) =>
      s.mix(
        [burst(s, 180, 7500, 0.03, seed), 0, 1.2],
        [thud(s, 190, 46, 0.05), 0, 0.9],
        [burst(s, 150, 1600, 0.16, seed + 1), 0.005, 0.45],
      ),
    0.45,
  ),
  rifle: once(
    1,
    (s, seed) =>
      s.mix(
        [burst(s, 500, 9500, 0.016, seed), 0, 1.3],
        [thud(s, 240, 60, 0.04), 0, 0.8],
        [burst(s, 250, 2600, 0.3, seed + 1), 0.01, 0.35],
      ),
    0.6,
  ),
  machineGun: lasting(
    0.9,
    1,
    (s, seconds, seed) =>
      repeat(
        s,
        Array.from({ length: Math.ceil(seconds * 10) }, (_, at) => at / 10),
        (index) => s.mix([burst(s, 250, 6000, 0.02, seed + index), 0], [thud(s, 170, 55, 0.03), 0, 0.8]),
      ),
    0.02,
  ),
  reload: once(0.3, (s, seed) =>
    repeat(s, [0, 0.16, 0.3], (index) =>
      s.mix([burst(s, 900, 6500, 0.009, seed + index), 0], [ring(s, [[1450 + index * 350, 0.4, 0.02]]), 0]),
    ),
  ),
  ricochet: once(
    0.45,
    (s, seed) =>
      s.mix([s.tone(0.5, sliding(3300, 900, 0.5), fading(0.16)), 0, 0.7], [burst(s, 1500, 9000, 0.01, seed), 0]),
    0.4,
  ),
  blast: once(
    1,
    (s, seed) =>
      s.mix(
        [thud(s, 95, 26, 0.26), 0, 1.1],
        [s.biquad(s.noise(2.2, fading(0.42, 0.004), seed), { type: 'lowpass', at: sliding(5200, 170, 1.1) }), 0, 1.3],
        [
          scatter(
            s,
            1.6,
            (t) => 45 * Math.exp(-t / 0.5),
            (random) => burst(s, 500, 3500, 0.01 + random() * 0.02, Math.floor(random() * 99)),
            seed,
          ),
          0.2,
          0.25,
        ],
      ),
    0.5,
  ),
  fuse: lasting(0.2, 2, (s, seconds, seed) =>
    band(
      s,
      s.noise(seconds, (t) => 0.4 + 0.6 * drift(45, seed)(t), seed),
      3200,
      10000,
    ),
  ),
  cannon: once(1, (s, seed) => s.mix([thud(s, 80, 30, 0.22), 0], [burst(s, 60, 1500, 0.18, seed), 0, 1.2]), 0.6),
} as const;

/**
 * Two clicks 45 milliseconds apart, the second duller, softer and with a touch of metal. It uses
 * up both `seed` and `seed + 1`, so a caller that wants another latch must step further: `lock`
 * adds 3, which gives noise from seeds 0, 1, 3 and 4 above its own, none of them twice.
 */
function latch(s: Sampler, seed: number): Samples {
  // The ring starts together with the second burst, so that both are heard as one piece of metal
  // falling home; moved apart, they would make a third click.
  return s.mix(
    [burst(s, 1100, 5500, 0.006, seed), 0],
    [burst(s, 800, 3600, 0.009, seed + 1), 0.045, 0.8],
    [ring(s, [[1720, 0.3, 0.012]]), 0.045],
  );
}
