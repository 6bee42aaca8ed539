/*
 * Computes the game's sounds from noise, tones and voices instead of loading recordings. Small
 * helpers combine the makers in samples.ts into recurring pieces such as a burst, a struck clang
 * or a growl, and the EFFECTS table layers these into named sounds. Lengths and start times are in
 * seconds, pitches in hertz. Nothing is computed on load: samplesOf runs a sound's function on
 * first request and keeps the result, so later requests get the same buffer. Calling a table entry
 * directly passes by that store and computes the sound afresh.
 */
import {
  type Buffer,
  biquad,
  envLin,
  type Formant,
  fade,
  loud,
  mix,
  noise,
  stairwell,
  sweepFilter,
  tone,
  type VoiceOptions,
  voice,
  type Wave,
} from './samples.ts';

/** Mouths: open, round, narrow, and those that no dentist has seen. */
const open: readonly Formant[] = [
  [730, 6, 1],
  [1090, 8, 0.6],
  [2440, 9, 0.3],
];
/**
 * Each row holds a centre frequency, a sharpness and a gain. Here the weight sits at 420 Hz, and
 * the band at 2300 Hz adds only 0.15 of its strength.
 */
const round: readonly Formant[] = [
  [420, 6, 1],
  [800, 8, 0.5],
  [2300, 9, 0.15],
];
const narrow: readonly Formant[] = [
  [300, 7, 1],
  [2100, 9, 0.6],
  [3000, 9, 0.3],
];
/**
 * Low sharpness means wide bands: 210 Hz at 4 is about 52 Hz wide. The gain of 1.2 cannot overload
 * a growl, since loud scales by the peak afterwards.
 */
const maw: readonly Formant[] = [
  [210, 4, 1.2],
  [520, 5, 0.9],
  [1300, 6, 0.3],
];
const tin: readonly Formant[] = [
  [900, 9, 1],
  [1700, 12, 1],
  [2900, 10, 0.6],
];

/**
 * The filter glides from one cutoff to the other over the whole length, while `half` sets how fast
 * the level drops. A short half therefore leaves little of the later cutoffs to hear.
 */
const burst = (seconds: number, from: number, to: number, half: number): Buffer =>
  fade(sweepFilter(noise(seconds), 'lp', from, to, 0.8), half);
const thump = (seconds: number, from: number, to: number, half = 0.06): Buffer => fade(tone(seconds, from, to), half);
/** Struck iron: partials that belong to no chord. */
const clang = (base: number, seconds: number, half: number): Buffer =>
  mix(
    ...[1, 1.51, 2.37, 3.13, 4.29, 5.71].map(
      (ratio, at) =>
        [fade(tone(seconds, base * ratio, base * ratio * 0.995), half / (1 + at * 0.3)), 0.5 / (1 + at * 0.6)] as const,
    ),
  );
/**
 * Without `to` the pitch stays level. The 4 ms rise avoids a click at the start, and the fall
 * takes up the last 60 percent of the length.
 */
const beep = (frequency: number, seconds: number, wave: Wave = 'sq', to = frequency): Buffer =>
  envLin(tone(seconds, frequency, to, wave), 0.004, seconds * 0.6);
/**
 * The options are spread last, so a caller replaces single defaults and keeps the others: `{
 * noise: 0.5 }` still has the jitter of 0.25.
 */
const growl = (seconds: number, from: number, to: number, mouth = maw, options: VoiceOptions = {}): Buffer =>
  loud(voice(seconds, from, to, mouth, { jitter: 0.25, noise: 0.35, vib: 0.05, ...options }), 2);
const cry = (seconds: number, from: number, to: number, mouth = open, options: VoiceOptions = {}): Buffer =>
  loud(voice(seconds, from, to, mouth, { jitter: 0.08, ...options }), 1.8);
/**
 * The second tone is 1 percent sharp, so the two drift in and out of step: at 58 Hz they beat
 * about 0.6 times a second. `gap` serves as both rise and fall.
 */
const hum = (seconds: number, frequency: number, gap = 0.2): Buffer =>
  envLin(
    mix(
      [tone(seconds, frequency, frequency, 'saw'), 0.3],
      [tone(seconds, frequency * 1.01, frequency * 1.01, 'sq'), 0.2],
      [biquad(noise(seconds), 'bp', frequency * 6, 2), 0.3],
    ),
    gap,
    gap,
  );
/**
 * The square wave runs an octave below the saw through the whole glide, because both of its ends
 * are halved. Filtering comes before loud, which then brings the peak back to full level.
 */
const motor = (seconds: number, from: number, to: number): Buffer =>
  loud(
    biquad(
      mix(
        [tone(seconds, from, to, 'saw'), 0.7],
        [tone(seconds, from * 0.5, to * 0.5, 'sq'), 0.4],
        [noise(seconds), 0.25],
      ),
      'bp',
      900,
      0.5,
    ),
    2.2,
  );

/** The door of an apartment house at night: spring, slam, latch, nine floors. */
const frontDoor = (): Buffer => {
  // The impact is layered first and echoed as one sound, so the latch at 0.05 s repeats together
  // with the slam.
  const slam = mix(
    [burst(0.18, 7000, 300, 0.03), 1.3],
    [thump(0.35, 120, 38, 0.09), 1.3],
    [clang(184, 0.5, 0.07), 0.55],
    [burst(0.05, 9000, 2000, 0.01), 0.6, 0.05],
  );
  // Loud comes after the echoes and lifts their quiet tail: with a drive of 2.6, a sample at a
  // tenth of the peak comes out at about 0.26.
  return loud(stairwell(slam, 0.75), 2.6);
};

/**
 * The clang and thump are timed back from the end of the movement, so `seconds` must be at least
 * 0.12. For 0.75 they start at 0.63 and 0.65, and the clang rings on until 0.93.
 */
const doorMoves = (from: number, to: number, seconds: number): Buffer =>
  loud(
    mix(
      [envLin(biquad(mix([tone(seconds, from, to, 'saw'), 0.5], [noise(seconds), 0.4]), 'bp', 420, 1.2), 0.04, 0.1), 1],
      [clang(150, 0.3, 0.05), 0.5, seconds - 0.12],
      [thump(0.2, 90, 40), 0.8, seconds - 0.1],
    ),
    1.5,
  );

/** Two notes of a telephone that nobody should answer, then somebody does. */
const allo = (): Buffer => {
  // Slices of 480 samples, about 22 ms, alternate between a fifth of the level and full level,
  // which gives the bell its rattle. The first slice is a soft one.
  const ring = envLin(mix([tone(0.5, 1180, 1180, 'tri'), 0.5], [tone(0.5, 1420, 1420, 'tri'), 0.5]), 0.01, 0.05).map(
    (sample, at) => sample * (Math.floor(at / 480) % 2 ? 1 : 0.2),
  );
  // The second syllable starts at 0.23 s, before the first ends at 0.26, so the two run into each
  // other without a hole.
  const word = mix(
    [voice(0.26, 118, 150, open, { noise: 0.15, rel: 0.06 }), 1],
    [
      voice(
        0.42,
        165,
        128,
        [
          [450, 7, 1],
          [1500, 9, 0.7],
          [2500, 9, 0.3],
        ],
        { noise: 0.12, rel: 0.2 },
      ),
      1,
      0.23,
    ],
  );
  // The ring ends at 0.5 s, the click comes at 0.62 and the word at 0.85. Cutting the word below
  // 350 Hz makes it thin, as through an earpiece.
  return mix([ring, 0.4], [clang(700, 0.12, 0.02), 0.3, 0.62], [loud(biquad(word, 'hp', 350), 2.4), 0.9, 0.85]);
};

/**
 * Functions, not buffers: each call draws fresh noise and returns samples of its own, which the
 * in-place helpers may then change.
 */
export const EFFECTS: Readonly<Record<string, () => Buffer>> = {
  // ── Weapons ──
  pistol: () =>
    loud(stairwell(mix([burst(0.12, 8000, 500, 0.02), 1], [thump(0.1, 190, 60, 0.03), 0.9]), 0.25, 0.05, 0.4), 2.2),
  shotgun: frontDoor,
  // frontDoor is called twice on purpose: the second slam, 28 ms later, has its own noise and is
  // not an exact copy of the first.
  dshtgn: () => mix([frontDoor(), 1], [frontDoor(), 0.8, 0.028], [thump(0.5, 80, 26, 0.14), 1]),
  dbopn: () => mix([clang(620, 0.12, 0.02), 0.6], [burst(0.06, 5000, 1500, 0.015), 0.5, 0.05]),
  dbload: () =>
    mix(
      [thump(0.06, 260, 140, 0.02), 0.6],
      [thump(0.06, 240, 130, 0.02), 0.6, 0.11],
      [burst(0.04, 4000, 1500, 0.01), 0.3, 0.11],
    ),
  dbcls: () => mix([clang(410, 0.2, 0.03), 0.8], [thump(0.1, 170, 70, 0.03), 0.7]),
  punch: () => loud(mix([burst(0.08, 1600, 200, 0.02), 1], [thump(0.14, 130, 50, 0.04), 1.2]), 1.6),
  sawup: () => motor(0.8, 45, 120),
  // motor already peaks at full level, so the closing factor sets the idle at no more than half.
  sawidl: () => envLin(motor(0.24, 62, 58), 0.02, 0.05).map((sample) => sample * 0.5),
  sawful: () => envLin(motor(0.3, 128, 134), 0.02, 0.05),
  sawhit: () => envLin(mix([motor(0.3, 96, 74), 1], [burst(0.3, 2600, 900, 0.2), 0.6]), 0.01, 0.05),
  plasma: () =>
    loud(
      mix(
        [fade(tone(0.2, 1500, 240, 'saw'), 0.05), 0.6],
        [fade(tone(0.2, 760, 120, 'sq'), 0.05), 0.4],
        [burst(0.12, 7000, 1800, 0.03), 0.4],
      ),
      1.5,
    ),
  launch: () => loud(mix([burst(0.7, 900, 3600, 0.16), 1], [thump(0.3, 110, 40, 0.08), 1]), 1.8),
  // Both tones climb by the same ratio, 60 to 520 and 90 to 780, so they stay a fifth apart. The
  // long rises keep the sound swelling until shortly before it stops.
  bfg: () =>
    loud(
      mix(
        [envLin(tone(0.9, 60, 520, 'saw'), 0.5, 0.15), 0.6],
        [envLin(tone(0.9, 90, 780, 'sq'), 0.6, 0.1), 0.3],
        [envLin(biquad(noise(0.9), 'bp', 1200, 3), 0.8, 0.05), 0.7],
      ),
      1.6,
    ),
  bigburst: () =>
    loud(
      stairwell(
        mix([burst(1, 5000, 120, 0.2), 1], [thump(1.1, 70, 22, 0.3), 1.4], [fade(tone(0.8, 600, 90, 'saw'), 0.2), 0.4]),
        0.6,
      ),
      2.2,
    ),
  // With a keep of 0.5 the sixth pass has a volume of 0.031 and a seventh would fall under the
  // limit in stairwell, so the last echo starts at 0.45 s.
  barexp: () =>
    loud(stairwell(mix([burst(0.8, 4200, 90, 0.14), 1.2], [thump(0.9, 82, 24, 0.2), 1.4]), 0.6, 0.09, 0.5), 2.6),

  // ── What flies ──
  hurl: () => envLin(sweepFilter(noise(0.5), 'bp', 300, 1500, 1.4), 0.05, 0.3).map((sample) => sample * 1.6),
  burst: () => loud(mix([burst(0.5, 2400, 140, 0.1), 1], [thump(0.3, 110, 45, 0.08), 0.7]), 1.5),
  steam: () => envLin(sweepFilter(noise(0.7), 'hp', 900, 4200, 1), 0.02, 0.5),
  dumpling: () => mix([voice(0.2, 190, 90, round, { noise: 0.6 }), 1.4], [burst(0.1, 1400, 300, 0.03), 0.7]),
  splat: () =>
    loud(
      mix(
        [burst(0.22, 1900, 260, 0.04), 1],
        [thump(0.12, 210, 70, 0.03), 0.6],
        [burst(0.1, 3200, 700, 0.02), 0.5, 0.06],
      ),
      1.4,
    ),
  // The sine's absolute value dips about every 1160 samples, so the hiss flutters some 19 times a
  // second between 0.4 and full strength.
  paper: () =>
    envLin(
      biquad(noise(0.4), 'hp', 2600, 0.8).map((sample, at) => sample * (0.4 + 0.6 * Math.abs(Math.sin(at / 370)))),
      0.04,
      0.2,
    ),
  bead: () => mix([clang(1500, 0.08, 0.012), 0.7], [thump(0.05, 900, 500, 0.015), 0.6]),
  beadx: () => loud(mix([fade(tone(0.2, 1900, 300, 'tri'), 0.04), 0.7], [burst(0.16, 6000, 900, 0.03), 0.7]), 1.3),

  // ── The last shift ──
  wtsee: () => cry(0.5, 135, 178, open),
  wtact: () => growl(0.6, 96, 82, round, { noise: 0.5 }),
  wtdie: () => cry(0.8, 210, 84, open, { vib: 0.04 }),
  manpain: () => cry(0.28, 190, 140, open),
  // The narrow band around 700 Hz muffles the voice and takes away much of its level, so loud has
  // to follow the filter.
  ftsee: () => loud(biquad(voice(0.55, 104, 132, round, { jitter: 0.1 }), 'bp', 700, 1.3), 2.2),
  ftdie: () =>
    mix(
      [loud(biquad(voice(0.8, 150, 60, round, { jitter: 0.12 }), 'bp', 650, 1.2), 2.2), 0.9],
      [clang(330, 0.5, 0.08), 0.5, 0.5],
    ),
  spksee: () =>
    loud(
      mix(
        [beep(880, 0.14, 'tri'), 0.5],
        [beep(660, 0.18, 'tri'), 0.5, 0.15],
        [voice(0.6, 150, 170, tin, { noise: 0.15 }), 1.3, 0.32],
      ),
      2.4,
    ),
  spkact: () => loud(biquad(voice(0.5, 140, 155, tin, { noise: 0.25 }), 'hp', 600), 2.6),
  spkdie: () =>
    loud(
      mix(
        [voice(0.7, 170, 60, tin, { noise: 0.2 }), 1],
        [sweepFilter(tone(0.9, 1700, 90, 'saw'), 'bp', 2400, 300, 3), 0.7],
      ),
      2,
    ),
  impsee: () => growl(0.7, 92, 142, open),
  impact: () => growl(0.55, 74, 88, maw, { noise: 0.5 }),
  impdie: () => growl(0.95, 170, 56, open),
  claw: () =>
    mix(
      [envLin(sweepFilter(noise(0.16), 'bp', 3600, 900, 1.4), 0.01, 0.1), 1.4],
      [thump(0.1, 150, 70, 0.03), 0.6, 0.05],
    ),
  jawsee: () => growl(0.75, 64, 98, maw, { noise: 0.25 }),
  // The clang and the burst share the start at 0.14 s, so the teeth meet in one snap while the
  // growl still sounds.
  jawbite: () =>
    mix([growl(0.25, 82, 60), 0.7], [clang(520, 0.08, 0.012), 0.5, 0.14], [burst(0.06, 3000, 500, 0.02), 0.8, 0.14]),
  jawdie: () => growl(1.1, 116, 34, maw),
  beastpain: () => growl(0.32, 128, 86, maw),
  beastact: () => growl(0.7, 58, 50, maw, { noise: 0.55 }),
  oversee: () =>
    envLin(biquad(voice(1.1, 240, 205, narrow, { noise: 0.75, vib: 0.03 }), 'hp', 300), 0.3, 0.5).map(
      (sample) => sample * 3,
    ),
  overact: () => envLin(biquad(noise(0.9), 'bp', 1500, 5), 0.4, 0.4).map((sample) => sample * 2),
  overdie: () => cry(1.3, 420, 70, narrow, { noise: 0.6, vib: 0.08 }),
  lampsee: () =>
    mix([envLin(sweepFilter(noise(0.5), 'bp', 500, 1700, 2), 0.1, 0.2), 1.6], [beep(1960, 0.3, 'sin'), 0.16]),
  lampfly: () =>
    mix(
      [cry(0.7, 330, 620, narrow, { noise: 0.4, vib: 0.06 }), 0.8],
      [envLin(sweepFilter(noise(0.7), 'bp', 600, 2600, 1.5), 0.1, 0.3), 1],
    ),
  boilsee: () =>
    mix(
      [hum(0.9, 58, 0.15), 1],
      [envLin(sweepFilter(noise(0.5), 'hp', 1500, 5000), 0.05, 0.3), 0.6, 0.4],
      [clang(140, 0.6, 0.12), 0.5],
    ),
  boilact: () => mix([hum(0.8, 46), 0.8], [envLin(biquad(noise(0.8), 'bp', 300, 6), 0.3, 0.3), 1.2]),
  boilpain: () =>
    mix([clang(210, 0.35, 0.06), 0.9], [envLin(sweepFilter(noise(0.3), 'hp', 1200, 4200), 0.01, 0.2), 0.7]),
  // The sharp band moves with the tone, both from 2100 to 3100 Hz. With a sharpness of 9, changing
  // only one of them would leave the whistle outside the band and much quieter.
  boildie: () =>
    loud(
      mix(
        [sweepFilter(tone(1.2, 2100, 3100, 'saw'), 'bp', 2100, 3100, 9), 0.8],
        [burst(0.9, 4000, 100, 0.2), 1.2, 0.5],
        [clang(96, 1, 0.2), 0.8, 0.5],
      ),
      1.8,
    ),
  cooksee: () => growl(0.9, 118, 74, round, { noise: 0.15, vib: 0.12 }),
  cookact: () => growl(0.5, 66, 60, round, { noise: 0.3 }),
  cookpain: () => cry(0.4, 250, 190, round, { vib: 0.1 }),
  cookdie: () => mix([growl(1.2, 150, 40, round, { vib: 0.1 }), 1], [clang(740, 0.7, 0.12), 0.4, 0.9]),
  ladle: () => mix([clang(880, 0.4, 0.08), 0.6], [clang(900, 0.4, 0.08), 0.5, 0.14]),
  foresee: () => growl(1, 52, 84, open, { noise: 0.2 }),
  foredie: () => growl(1.5, 104, 28, open, { vib: 0.08 }),
  acctsee: () =>
    mix(
      [cry(0.4, 290, 340, narrow), 0.7],
      ...[0, 1, 2, 3, 4].map((at) => [clang(1300 + at * 90, 0.05, 0.01), 0.5, 0.2 + at * 0.06] as const),
    ),
  // The remainder gives 1500, 1370 and 1240 Hz, then the same three again, one click every 55 ms.
  acctact: () =>
    mix(...[0, 1, 2, 3, 4, 5].map((at) => [clang(1500 - (at % 3) * 130, 0.04, 0.009), 0.5, at * 0.055] as const)),
  // Multiplying by 7 and taking the remainder by 5 shuffles the pitches without chance: 1100,
  // 1380, 1660, 1240, 1520, then from the start again. The clicks run from 0.4 to 0.95 s under the
  // falling cry.
  acctdie: () =>
    mix(
      [cry(1, 360, 80, narrow, { vib: 0.1 }), 0.9],
      ...Array.from(
        { length: 12 },
        (_, at) => [clang(1100 + ((at * 7) % 5) * 140, 0.05, 0.01), 0.35, 0.4 + at * 0.05] as const,
      ),
    ),
  mechsee: () =>
    mix([growl(1.3, 40, 62, maw, { noise: 0.2 }), 1], [clang(82, 1.2, 0.25), 0.7], [motor(1.1, 30, 52), 0.5]),
  mechdie: () =>
    loud(
      mix(
        [growl(2, 70, 20, maw), 1],
        [motor(1.8, 70, 12), 0.7],
        [burst(1.2, 3600, 80, 0.3), 1.2, 0.9],
        [clang(60, 1.4, 0.3), 0.9, 0.9],
      ),
      1.7,
    ),
  tread: () => loud(mix([thump(0.3, 70, 30, 0.07), 1.2], [clang(118, 0.25, 0.04), 0.6]), 1.5),
  chiefsee: () => growl(1.4, 60, 92, open, { vib: 0.05, noise: 0.15 }),
  // A sigh on two notes, down. He has had a long day.
  chiefact: () =>
    mix(
      [voice(0.7, 128, 110, round, { noise: 0.25, vib: 0.05, att: 0.15, rel: 0.3 }), 2.2],
      [voice(1, 96, 68, open, { noise: 0.4, vib: 0.06, att: 0.1, rel: 0.7 }), 2.2, 0.6],
    ),
  chiefcall: () => growl(0.7, 84, 120, open, { vib: 0.08 }),
  chiefpain: () => growl(0.6, 110, 72, round, { vib: 0.12 }),
  // The growl starts to fall at 1.3 s, half its length by default, and the last breath comes in at
  // 1.4 to take over until 3 s.
  chiefdie: () =>
    mix(
      [growl(2.6, 120, 24, open, { vib: 0.1 }), 1],
      [envLin(voice(1.6, 90, 54, round, { noise: 0.5 }), 0.4, 1), 1.8, 1.4],
    ),
  /** A boot on concrete. One counts them. */
  step: () => mix([burst(0.07, 1500, 220, 0.014), 0.55], [thump(0.09, 120, 60, 0.02), 0.5]),
  slop: () =>
    loud(
      mix(
        [burst(0.4, 1500, 180, 0.07), 1],
        [burst(0.2, 2600, 500, 0.03), 0.7, 0.09],
        [burst(0.2, 2000, 300, 0.04), 0.6, 0.2],
      ),
      1.5,
    ),

  // ── The works ──
  doropn: () => doorMoves(58, 92, 0.75),
  dorcls: () => doorMoves(92, 54, 0.75),
  bdopn: () => doorMoves(110, 210, 0.35),
  bdcls: () => doorMoves(210, 96, 0.3),
  pstart: () => loud(mix([envLin(motor(0.5, 34, 62), 0.05, 0.2), 0.8], [clang(128, 0.35, 0.06), 0.7]), 1.4),
  pstop: () => mix([clang(98, 0.4, 0.07), 0.8], [thump(0.25, 80, 34), 0.9]),
  stnmov: () => envLin(biquad(noise(0.22), 'lp', 420, 1.6), 0.03, 0.1).map((sample) => sample * 1.5),
  swtchn: () => mix([clang(540, 0.09, 0.015), 0.7], [thump(0.07, 240, 110, 0.02), 0.8]),
  swtchx: () =>
    mix([clang(540, 0.09, 0.015), 0.7], [hum(0.5, 110, 0.08), 0.6, 0.06], [beep(880, 0.25, 'tri'), 0.35, 0.12]),
  // The hiss climbs four octaves and the tone three in the same 0.8 s, so they spread apart as
  // they rise.
  telept: () =>
    mix(
      [envLin(sweepFilter(noise(0.8), 'bp', 300, 4800, 3), 0.05, 0.4), 2],
      [envLin(tone(0.8, 180, 1440, 'tri'), 0.1, 0.5), 0.3],
    ),
  /** One stroke of a compressor: nobody hears his own steps beside it. */
  stroke: () =>
    loud(
      mix(
        [thump(0.5, 74, 30, 0.1), 1.3],
        [clang(92, 0.4, 0.06), 0.5],
        [envLin(sweepFilter(noise(0.4), 'bp', 500, 1400, 1), 0.15, 0.2), 0.5, 0.12],
      ),
      1.6,
    ),
  allo,
  whistle: () =>
    envLin(
      mix(
        [tone(1.4, 580, 600, 'saw'), 0.3],
        [tone(1.4, 728, 752, 'saw'), 0.25],
        [biquad(noise(1.4), 'bp', 1300, 1), 0.4],
      ),
      0.1,
      0.3,
    ),

  // ── The player ──
  oof: () => cry(0.18, 130, 96, round),
  noway: () => cry(0.2, 118, 102, round, { noise: 0.2 }),
  mypain: () => cry(0.38, 205, 150, open, { vib: 0.03 }),
  mydeath: () => cry(1.2, 230, 58, open, { vib: 0.07 }),
  itemup: () => mix([beep(660, 0.06, 'tri'), 0.5], [beep(990, 0.09, 'tri'), 0.5, 0.06]),
  wpnup: () =>
    mix([clang(470, 0.1, 0.02), 0.5], [burst(0.05, 4000, 1500, 0.015), 0.5, 0.08], [clang(620, 0.12, 0.02), 0.6, 0.13]),
  // The highest partial of a clang is 5.71 times its base: 1750 gives about 9990 Hz, just below
  // the 11,025 that this sample rate can carry. A base above roughly 1930 would fold back as a
  // false lower tone.
  keyup: () => mix([clang(1400, 0.25, 0.05), 0.5], [clang(1750, 0.3, 0.06), 0.5, 0.09]),
  // A G major chord from the bottom up. Each note lasts 0.22 s and the next starts after 0.08, so
  // they ring together.
  getpow: () =>
    mix(...[392, 494, 587, 784].map((frequency, at) => [beep(frequency, 0.22, 'tri'), 0.4, at * 0.08] as const)),
};

/**
 * Holds finished buffers only. An unknown name throws before anything is stored, so asking again
 * throws again.
 */
const made = new Map<string, Buffer>();

/** A sound by its name, made once for this page. */
export function samplesOf(name: string): Buffer {
  let samples = made.get(name);
  if (!samples) {
    const make = EFFECTS[name];
    if (!make) throw new Error(`No sound is called ${name}`);
    samples = make();
    made.set(name, samples);
  }
  // Every caller gets the stored buffer itself, not a copy. Passing it to envLin, fade or biquad
  // would change the sound for all later requests.
  return samples;
}
