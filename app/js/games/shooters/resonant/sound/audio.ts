import { hearing } from '#kits/games/hearing.ts';
import { createSoundCard, type Music, type Recipe } from '#kits/games/sound-card.ts';
import type { Sampler } from '#lib/music/samples.ts';

/** A minor, as far as a fume cupboard can. */
const hum = (s: Sampler) => {
  const beat = (time: number) => 0.85 + 0.15 * Math.sin(time * Math.PI);
  const tones = [110, 130.81, 164.81, 220].map(
    (pitch, at) => [s.tone(4, pitch, beat, at % 2 ? 'triangle' : 'saw'), 0, [0.5, 0.22, 0.2, 0.12][at]!] as const,
  );
  return s.norm(s.biquad(s.mix(...tones, [s.noise(4), 0, 0.05]), { type: 'lowpass', at: 620 }), 0.6);
};

/** After lunch, recorded at the neighbours': a stove that cools down, and two sparrows. */
const afterLunch = (s: Sampler) => {
  const stove = s.biquad(s.noise(12, 0.05), { type: 'lowpass', at: 300 });
  const tick = (at: number) => [s.noise(0.012, (time) => 1 - time / 0.012), at, 0.09] as const;
  const chirp = (at: number, pitch: number) =>
    [
      s.tone(
        0.07,
        (time) => pitch + Math.sin(time * 90) * 500,
        (time) => Math.sin((time / 0.07) * Math.PI),
      ),
      at,
      0.07,
    ] as const;
  const lunch = s.mix(
    stove,
    tick(1.3),
    tick(3.9),
    tick(7.2),
    tick(9.6),
    chirp(2.1, 4100),
    chirp(2.25, 4300),
    chirp(5.6, 3700),
    chirp(5.72, 3900),
    chirp(10.4, 4200),
  );
  return s.norm(lunch, 0.34);
};

const recipes = {
  // Hands and feet.
  step: ['stepFloor', { pitch: 1 }],
  crawl: ['stepMetal', { pitch: 0.7 }],
  jump: 'cloth',
  lamp: 'switch',
  nothing: [{ f: 170, dur: 0.04, vol: 0.1 }],
  draw: 'cloth',
  swing: 'swish',
  clink: [{ f: 2300, to: 2150, dur: 0.05, index: 1.6, ratio: 2.7, vol: 0.2, r: 0.12 }],
  thud: 'punch',
  wood: 'knock',
  shot: 'shot',
  reload: 'reload',
  empty: 'click',
  hurt: 'hurt',
  dies: 'bodyFall',
  pickup: [
    { f: 660, dur: 0.06, vol: 0.16 },
    { at: 0.07, f: 990, dur: 0.12, vol: 0.16 },
  ],
  heal: [{ f: 620, to: 880, dur: 0.09, vol: 0.07 }],
  // Things.
  door: [
    { noise: true, f: 260, to: 900, dur: 0.42, vol: 0.4, a: 0.05 },
    { at: 0.4, f: 96, to: 52, dur: 0.12, vol: 0.3 },
  ],
  denied: 'error',
  accepted: 'accept',
  glass: 'glass',
  break: 'crash',
  cupboard: 'doorCreak',
  shut: 'doorClose',
  switch: 'switch',
  pour: 'pour',
  page: 'writing',
  button: 'switch',
  sip: 'gulp',
  click: 'click',
  boil: 'bubbles',
  ding: 'ding',
  lift: 'lift',
  duct: 'clang',
  spin: 'engineStart',
  explosion: 'blast',
  alarm: 'alarm',
  'power-down': [
    { f: 240, to: 32, dur: 1.5, wave: 'sawtooth', index: 0.6, vol: 0.26 },
    { noise: true, f: 900, to: 90, dur: 1.2, vol: 0.2 },
  ],
  'power-up': [
    { f: 40, to: 330, dur: 1.7, wave: 'sawtooth', index: 0.5, vol: 0.22 },
    { at: 1.7, f: 440, dur: 0.5, vol: 0.16 },
    { at: 1.7, f: 660, dur: 0.5, vol: 0.12 },
  ],
  // Each enemy is known by its voice.
  'leapmite-wakes': [
    { f: 1300, to: 2200, dur: 0.12, wave: 'square', vol: 0.1 },
    { at: 0.14, f: 1500, to: 2500, dur: 0.1, wave: 'square', vol: 0.1 },
  ],
  'leapmite-winds': [{ f: 700, to: 2600, dur: 0.4, wave: 'sawtooth', index: 3, ratio: 0.5, vol: 0.12 }],
  'leapmite-hurt': [{ f: 2400, to: 900, dur: 0.1, wave: 'square', vol: 0.12 }],
  'leapmite-dies': 'squeak',
  'coat-wakes': [
    { noise: true, f: 420, to: 160, dur: 0.9, vol: 0.5, a: 0.3 },
    { f: 74, to: 58, dur: 1, index: 2, ratio: 0.51, vol: 0.26 },
  ],
  'coat-winds': [{ noise: true, f: 200, to: 1300, dur: 0.55, vol: 0.45, a: 0.2 }],
  'coat-hurt': 'cloth',
  'coat-dies': [
    { noise: true, f: 900, to: 130, dur: 0.7, vol: 0.5 },
    { f: 130, to: 40, dur: 0.8, vol: 0.2 },
  ],
  'flask-wakes': 'bubbles',
  'flask-winds': [{ f: 260, to: 620, dur: 0.45, index: 3, ratio: 0.25, vol: 0.16 }],
  'flask-hurt': [{ f: 1900, to: 1700, dur: 0.12, index: 1.4, ratio: 2.76, vol: 0.16, r: 0.2 }],
  'flask-dies': 'glass',
  slap: 'slap',
  spit: 'cork',
  splash: 'splash',
  // What goes on.
  hum,
  'after-lunch': afterLunch,
  generator: 'engine',
} satisfies Record<string, Recipe>;

export type SoundName = keyof typeof recipes;
export const hasSound = (name: string): name is SoundName => Object.hasOwn(recipes, name);

const music = {
  title: {
    bpm: 76,
    chords: 'Am F Dm E7',
    parts: [
      { by: 'strings', vol: 0.07, figure: '1--------------- 1---------------', octave: 3 },
      { by: 'bell', vol: 0.09, figure: '8...5...3...5... 8...7...5...3...', octave: 4 },
      { by: 'bass', vol: 0.17, figure: '1-------..1.....', octave: 2 },
      { by: 'drum', vol: 0.06, figure: 'k.......h....... k.......h..h....' },
    ],
  },
  // The loudspeakers of corridor B.
  corridor: {
    bpm: 92,
    chords: 'C Am7 Dm7 G7 C Am7 F G7',
    parts: [
      { by: 'organ', vol: 0.035, figure: '..3...5.....3...', octave: 3 },
      { by: 'pluck', vol: 0.06, figure: '1.....5...8..... 1.....5...3.....', octave: 3 },
      {
        by: 'flute',
        vol: 0.035,
        tune: 'e5:6 g5:2 a5:4 g5:4 | e5:12 .:4 | f5:6 a5:2 g5:4 f5:4 | d5:12 .:4 | e5:6 g5:2 c6:4 b5:4 | a5:12 .:4 | a5:4 g5:4 f5:4 e5:4 | d5:12 .:4',
      },
    ],
  },
  alarm: {
    bpm: 104,
    chords: 'Am Am F E7',
    parts: [
      { by: 'bass', vol: 0.17, figure: '1.1.1..11.1.1.3.', octave: 2 },
      { by: 'strings', vol: 0.045, figure: '8-------7-------', octave: 3 },
      { by: 'drum', vol: 0.09, figure: 'k..hk..hs..hk.hh' },
    ],
  },
  sector: {
    bpm: 58,
    chords: 'Am Am Bb Am',
    parts: [
      { by: 'strings', vol: 0.05, figure: '1---------------', octave: 2 },
      { by: 'bell', vol: 0.045, figure: '....5........... ..........3..... .......8........', octave: 5 },
      { by: 'bass', vol: 0.11, figure: '1-----..........', octave: 1 },
    ],
  },
  fight: {
    bpm: 138,
    chords: 'Am Am C D Am Am F E7',
    parts: [
      { by: 'bass', vol: 0.2, figure: '1.11.1.11.11.3.5', octave: 2 },
      { by: 'brass', vol: 0.06, figure: '8..8..7.8....... 8..8..7.5.......', octave: 3 },
      { by: 'drum', vol: 0.12, figure: 'k.hks.hkk.hks.ht' },
    ],
  },
} satisfies Record<string, Music>;
export type Title = keyof typeof music;

export const createAudio = (volumes: { effects: number; music: number }) =>
  createSoundCard<SoundName, Title>({ sounds: recipes, music, hears: hearing.natural(0.16, 30), volumes });
