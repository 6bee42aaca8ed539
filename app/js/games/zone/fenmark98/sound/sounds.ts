/*
 * Gathers what the game can play: recipes under their names, and a few tunes for the music. The
 * makers above the table are mostly called with plain numbers while the module loads and hand back
 * a function, so those samples are worked out only when that function is given a sampler. Beside
 * such functions the table holds names, names with a changed pitch or length, and short lists of
 * notes. In the tables passed to `mix`, a layer is its samples, the second it starts at and its
 * loudness; `norm` then sets the final level, so the loudnesses matter only against one another.
 */
import { speech } from '#kits/games/babble.ts';
import type { Recipe } from '#kits/games/sound-card.ts';
import type { Tune } from '#kits/games/tunes.ts';
import { fading, type Sampler, type Samples, sliding, swelling } from '#lib/music/samples.ts';
import { guitar } from './guitar.ts';
import { gunshot } from './synth.ts';

/**
 * Left out, `bass` goes on as undefined and `gunshot` falls back to its own 0.6, as for
 * `fire_baken`. The sampler has to be passed on, or `gunshot` would make one at `SR`, whatever
 * rate the caller works at.
 */
const fire = (seed: number, body: number, crack: number, tail: number, bass?: number) => (s: Sampler) =>
  gunshot(seed, body, crack, tail, bass, s);
/**
 * Without the crack and the thump of `gunshot`: 0.16 seconds of noise in a band around `at` hertz,
 * levelled to 0.35.
 */
const hushed = (seed: number, at: number) => (s: Sampler) =>
  s.norm(s.biquad(s.noise(0.16, fading(0.035), seed), { type: 'bandpass', at, quality: 0.8 }), 0.35);

/** One throat: a voice that slides, breath, and two hollows that it sounds in. */
const throat =
  (pitch: number, fall: number, seconds: number, first: number, second: number, breath: number, seed = 1) =>
  (s: Sampler): Samples => {
    // The pitch is multiplied by `fall` over the whole length, not each second: `human_die` begins
    // near 150 hertz and ends near 150 * 0.4 = 60. Above 1 it rises, as in `toad_swell`, from 70
    // to 126. The wobble of 4 percent comes about 7.5 times a second, and `seed` shifts where it
    // begins.
    const voice = s.tone(
      seconds,
      (time) => pitch * fall ** (time / seconds) * (1 + 0.04 * Math.sin(time * 47 + seed)),
      swelling(seconds, 0.6),
      'saw',
    );
    // `breath` is the share of noise against the voice and may exceed 1, as the 3 in
    // `bloodsucker_breath` does; levelling comes last, so more breath makes a hoarser sound, not a
    // louder one.
    return s.norm(
      s.formants(s.mix(voice, [s.noise(seconds, swelling(seconds), seed), 0, breath]), [
        [first, first / 3, 1],
        [second, second / 4, 0.6],
      ]),
      0.8,
    );
  };

/** Five sounds of each beast. */
const beast = (
  kind: string,
  pitch: number,
  seconds: number,
  first: number,
  second: number,
  breath = 0.4,
): Record<string, Recipe> => ({
  [`${kind}_idle`]: throat(pitch, 0.9, seconds * 1.2, first * 0.8, second * 0.8, breath * 1.5, 3),
  [`${kind}_alert`]: throat(pitch * 1.15, 0.75, seconds, first, second, breath, 5),
  [`${kind}_attack`]: throat(pitch * 1.4, 0.5, seconds * 0.8, first * 1.2, second, breath * 2, 7),
  [`${kind}_hurt`]: throat(pitch * 1.8, 0.7, seconds * 0.7, first * 1.4, second * 1.2, breath * 0.6, 9),
  [`${kind}_die`]: throat(pitch * 1.3, 0.25, seconds * 2.6, first, second * 0.8, breath, 11),
});

/**
 * Names follow the place in the list: `voice_2` is pitch 92 with 1.14 and seed 67. A pitch put in
 * the middle would hand the later names to other voices, so new ones belong at the end.
 */
const voices = Object.fromEntries(
  [112, 138, 92, 215].map((pitch, at) => [
    `voice_${at}`,
    (s: Sampler) => speech(s, pitch, 0.9 + at * 0.12, at * 31 + 5),
  ]),
);

/** Children who sing low, so as not to disturb a driver. */
const choir = (s: Sampler): Samples => {
  // Semitones over 330 hertz, and seconds until the next note; the whole line takes 5.6 seconds.
  const tune = [
    [0, 0.7],
    [2, 0.35],
    [4, 0.35],
    [5, 0.7],
    [4, 0.7],
    [2, 0.7],
    [0, 0.35],
    [-1, 0.35],
    [0, 1.4],
  ] as const;
  const layers: [Samples, number, number?][] = [];
  // The second and third voices are a little sharp and flat of the first, which makes one line
  // sound like several singers; the fourth is about an octave higher. The index also sets delay,
  // wobble and loudness.
  for (const [voice, tuning] of [1, 1.006, 0.993, 2.004].entries()) {
    // Voices come in 0, 0.03, 0.06 and 0.09 seconds late, so their notes never start together.
    let at = 0.03 * voice;
    for (const [note, long] of tune) {
      // Twelve semitones double the pitch: note 5 in the first voice is about 440 hertz, note -1
      // about 311.
      const pitch = 330 * tuning * 2 ** (note / 12);
      // Each note lasts 5 percent longer than its place and runs into the next one: 0.7 becomes
      // 0.735. Tone and swell must be given the same length.
      const sung = s.tone(
        long * 1.05,
        (time) => pitch * (1 + 0.006 * Math.sin(time * 33 + voice)),
        swelling(long * 1.05, 0.3),
        'saw',
      );
      layers.push([
        s.formants(sung, [
          [620, 130, 1],
          [1150, 200, 0.5],
        ]),
        at,
        voice === 3 ? 0.3 : 0.8,
      ]);
      // Moves on by the written length, not the sung one; otherwise the overlap would be lost and
      // the line would stretch from 5.6 to 5.88 seconds.
      at += long;
    }
  }
  return s.norm(s.biquad(s.mix(...layers), { type: 'lowpass', at: 1500 }), 0.4);
};

/** A fen in the evening: three frogs that answer one another. */
const frogs = (s: Sampler): Samples => {
  const one = (pitch: number, seed: number): Samples => {
    // The negative half of the 38 hertz sine is cut to zero, which leaves about thirteen separate
    // pulses in 0.34 seconds. The slower half sine brings the croak in and out from nothing; its
    // 0.34 must equal the length of the tone.
    const pulses = s.tone(
      0.34,
      pitch,
      (time) => Math.max(0, Math.sin(time * 2 * Math.PI * 38)) * Math.sin((Math.PI * time) / 0.34),
      'triangle',
    );
    // The hollows move with the pitch, 441 and 840 hertz for the low frog, so a smaller frog
    // sounds smaller all through. The choir's hollows stay put.
    return s.formants(s.mix(pulses, [s.noise(0.34, 0.04, seed), 0]), [
      [pitch * 2.1, 90, 1],
      [pitch * 4, 160, 0.5],
    ]);
  };
  const [low, middle, high] = [one(210, 2), one(290, 3), one(380, 4)];
  // The last layer is silence and only adds length: the last croak ends at 4.94 seconds, and quiet
  // follows up to 5.6.
  return s.norm(
    s.mix(
      [low, 0, 1],
      [low, 0.5, 0.9],
      [high, 1.2, 0.5],
      [middle, 1.7, 0.7],
      [middle, 2.1, 0.7],
      [high, 2.5, 0.4],
      [low, 3.3, 0.9],
      [high, 3.9, 0.5],
      [middle, 4.6, 0.6],
      [s.gen(5.6, () => 0), 0],
    ),
    0.5,
  );
};

/**
 * The filter opens from 140 to 420 hertz over whatever length is asked for, while the tone beneath
 * drifts between 33 and 43.
 */
const roar =
  (seconds: number) =>
  (s: Sampler): Samples =>
    s.norm(
      s.mix(
        s.biquad(s.noise(seconds, swelling(seconds, 0.4), 3), { type: 'lowpass', at: sliding(140, 420, seconds) }),
        [s.tone(seconds, (time) => 38 + 5 * Math.sin(time * 1.7), swelling(seconds, 0.4), 'saw'), 0, 0.5],
      ),
      0.9,
    );

const hum =
  (pitch: number, seconds: number, wave: 'sine' | 'saw' | 'triangle' = 'saw') =>
  (s: Sampler) =>
    s.norm(
      s.tone(seconds, (time) => pitch * (1 + 0.01 * Math.sin(time * 23)), swelling(seconds, 0.4), wave),
      0.5,
    );

/** The siren of the «Тавровск» goes up, holds, and thinks better of it. */
const siren = (s: Sampler): Samples => {
  // Climbs from 190 to 520 hertz at 3.5 seconds, sinks to about 374 at 6 and stays there for the
  // last 0.4. The power applies to the sine alone; past 7 seconds that sine would be negative and
  // the power no number, which the limit of 6 also prevents.
  const rise = (time: number) => 190 + 330 * Math.sin((Math.PI * Math.min(time, 6)) / 7) ** 0.7;
  return s.norm(s.biquad(s.tone(6.4, rise, swelling(6.4, 0.35), 'square'), { type: 'lowpass', at: 1500 }), 0.6);
};

/**
 * Names must differ across the spreads as well: a later entry silently replaces an earlier one.
 * Each `beast` call adds five names, from `dog_idle` to `dog_die`.
 */
export const sounds: Readonly<Record<string, Recipe>> = {
  // ── Weapons ──
  fire_baken: fire(3, 2100, 0.9, 0.5),
  fire_baken_s: hushed(4, 900),
  fire_lotsman: fire(5, 1600, 1, 0.9, 0.9),
  fire_shurup: fire(7, 2300, 0.8, 0.36, 0.5),
  fire_obrez: fire(9, 1100, 0.8, 1.1, 1.1),
  fire_twin: fire(11, 1250, 0.9, 1.2, 1),
  fire_pump: fire(13, 1400, 0.9, 0.95, 0.9),
  fire_kamysh: fire(15, 2500, 1.1, 0.55, 0.55),
  fire_osoka: fire(17, 2300, 1.2, 0.7, 0.6),
  fire_sazan: fire(19, 1700, 1.2, 0.85, 0.9),
  fire_vydra: hushed(21, 620),
  fire_heronry: fire(23, 1500, 1.4, 1.7, 1),
  reload_pistol: ['reload', { pitch: 1.3 }],
  reload_rifle: 'reload',
  reload_shotgun: ['reload', { pitch: 0.75 }],
  empty: ['click', { pitch: 0.8 }],
  jam: ['clang', { pitch: 1.9 }],
  knife: 'swish',
  pin: ['coin', { pitch: 1.7 }],
  throw: 'whoosh',
  blast: 'blast',
  bolt_ground: ['stepGravel', { pitch: 1.6 }],
  bolt_metal: ['coin', { pitch: 0.8 }],
  grenade_ground: ['stepGravel', { pitch: 0.8 }],
  grenade_metal: ['clang', { pitch: 1.4 }],
  hit_metal: 'ricochet',
  hit_ground: ['stepGravel', { pitch: 1.2 }],
  plop: ['splash', { pitch: 1.4 }],

  // ── Hands and pockets ──
  equip: 'cloth',
  take: 'pickUp',
  drop: ['bodyFall', { pitch: 1.5 }],
  search: 'zip',
  open: 'doorCreak',
  locked: 'lock',
  unlock: ['lock', { pitch: 1.3 }],
  money: 'coin',
  medkit: 'zip',
  eat: 'bite',
  drink: 'gulp',
  repair: 'drill',
  pickup_art: 'sparkle',
  shutter: 'camera',
  knock: 'knock',
  pump: 'lift',
  bell: 'churchBell',
  choir,
  oars: 'splash',
  detector: [{ f: 1350, dur: 0.04, vol: 0.11, wave: 'square' }],
  detector_warn: [{ f: 520, dur: 0.05, vol: 0.12, wave: 'square' }],
  geiger: [{ noise: true, f: 3200, q: 3, dur: 0.006, vol: 0.3, r: 0.01 }],

  // ── The hero ──
  hurt: 'hurt',
  breath: 'gasp',
  heart: 'heartbeat',
  jump: ['cloth', { pitch: 1.2 }],
  land: ['bodyFall', { pitch: 1.3 }],
  splash: 'splash',
  death: 'bodyFall',
  step_grass: 'stepGrass',
  step_mud: ['stepWater', { pitch: 0.7 }],
  step_water: 'stepWater',
  step_deep: ['splash', { pitch: 0.8 }],
  step_wood: 'stepWood',
  step_metal: 'stepMetal',
  step_stone: 'stepStone',

  // ── People and beasts ──
  ...voices,
  human_hurt: throat(170, 0.7, 0.25, 650, 1200, 0.4, 2),
  human_die: throat(150, 0.4, 0.8, 600, 1100, 0.5, 4),
  ...beast('dog', 400, 0.16, 620, 1300),
  ...beast('boar', 105, 0.36, 360, 880, 0.7),
  ...beast('flesh', 240, 0.42, 500, 1400),
  ...beast('chimera', 82, 0.75, 300, 900, 0.9),
  ...beast('bloodsucker', 130, 0.7, 420, 1900, 1.3),
  ...beast('rat', 1150, 0.08, 1800, 3100, 0.3),
  ...beast('heron', 580, 0.34, 1250, 2500, 0.8),
  ...beast('toad', 88, 0.34, 300, 740, 0.3),
  ...beast('wader', 330, 0.5, 900, 2800, 0.9),
  /** In through the nose, out through the mouth, and quite near. */
  bloodsucker_breath: (s) =>
    s.norm(
      s.mix(
        [throat(88, 1.25, 0.5, 520, 2300, 3, 13)(s), 0, 0.7],
        [throat(74, 0.6, 0.75, 340, 1300, 2.6, 17)(s), 0.55, 1],
      ),
      0.85,
    ),
  toad_spit: 'splat',
  toad_swell: throat(70, 1.8, 0.7, 260, 600, 0.3, 6),

  // ── What the ground does ──
  anom_electra: 'zap',
  anom_draught: 'whoosh',
  anom_stove: 'fuse',
  anom_orchard: 'bubbles',
  anom_echo: (s) => speech(s, 150, 1.6, 77),
  anom_clock: 'rewind',
  anom_lift: hum(262, 2.4, 'triangle'),
  hum_electra: hum(100, 1.5),
  hum_orchard: ['bubbles', { seconds: 2 }],

  // ── The sky ──
  thunder: 'thunder',
  siren,
  emission: roar(6),
  emission_blow: roar(2.6),
  emission_loop: roar(5),
  rain: 'rain',
  // The chance is taken for each sample, so at 22,050 a second some 265 drops fall every second,
  // and more at a higher rate. A drop is one lone sample; the band filter makes it ring.
  roof: (s) =>
    s.norm(
      s.biquad(
        s.gen(3, (_, random) => (random() < 0.012 ? random() * 2 - 1 : 0), 8),
        { type: 'bandpass', at: 780, quality: 0.9 },
      ),
      0.6,
    ),
  wind: 'wind',
  frogs,
  crickets: 'crickets',
  river: 'stream',
  campfire: 'fire',
  guitar4: guitar(false),
  guitar6: guitar(true),

  // ── The PDA ──
  click: 'click',
  hover: 'hover',
  pda: 'message',
  task: [
    { f: 494, dur: 0.1, vol: 0.14 },
    { at: 0.11, f: 587, dur: 0.1, vol: 0.14 },
    { at: 0.22, f: 740, dur: 0.34, vol: 0.14, r: 0.3 },
  ],
  location: [
    { f: 370, dur: 0.2, vol: 0.08, r: 0.3 },
    { at: 0.18, f: 494, dur: 0.5, vol: 0.08, r: 0.5 },
  ],
};

/**
 * `satisfies` checks each tune yet keeps its exact keys. In `menu` the flute has eight bars of
 * sixteen steps, one for each chord; a chord added there needs a bar as well.
 */
export const music = {
  /** A barge song without a barge. */
  menu: {
    bpm: 66,
    chords: 'Em G Am Em C G B7 Em',
    parts: [
      { by: 'pluck', vol: 0.06, figure: '1..5..8.3..5..3.', octave: 3 },
      { by: 'strings', vol: 0.026, figure: '1--------------- 5---------------', octave: 3 },
      {
        by: 'flute',
        vol: 0.05,
        tune: 'b4:12 e5:4 | d5:10 b4:6 | c5:8 a4:8 | b4:16 | g4:8 e5:8 | d5:12 b4:4 | a4:8 f#4:8 | e4:16',
      },
      { by: 'bass', vol: 0.08, figure: '1-------5-------', octave: 2 },
    ],
  },
  /** Hardly there: for long walks. */
  fen: {
    bpm: 44,
    chords: 'Em Em C Am Em Bm C Em',
    parts: [
      { by: 'strings', vol: 0.016, figure: '1--------------- 3--------------- 5---------------', octave: 3 },
      {
        by: 'bell',
        vol: 0.01,
        figure: '................ ....5........... ................ ..........8.....',
        octave: 4,
      },
      { by: 'bass', vol: 0.045, figure: '1............... ................', octave: 2 },
    ],
  },
  /** When somebody shoots. */
  fight: {
    bpm: 108,
    chords: 'Em Em F Em',
    parts: [
      { by: 'bass', vol: 0.07, figure: '1.1.1..11.1.1.3.', octave: 2 },
      { by: 'strings', vol: 0.022, figure: '1-------5-------', octave: 3 },
    ],
  },
} as const satisfies Record<string, Tune>;
