import { createSoundCard } from '#kits/games/sound-card.ts';

/** Which events of the town are heard, and how. */
const sounds = {
  tick: 'click',
  hover: 'hover',
  door: ['doorOpen', { pitch: 1.1 }],
  ring: 'telephone',
  dial: 'dialTone',
  kiss: 'kiss',
  huff: [{ f: 220, to: 120, dur: 0.18, wave: 'sawtooth', vol: 0.2 }],
  alarm: 'alarmClock',
  note: [
    { f: 880, dur: 0.06 },
    { f: 1175, dur: 0.09, at: 0.06 },
  ],
  bad: [
    { f: 330, dur: 0.09 },
    { f: 247, dur: 0.14, at: 0.08 },
  ],
  money: 'coin',
  fire: 'fire',
  siren: 'siren',
  wish: 'sparkle',
  dream: 'tada',
  skill: 'bonus',
  promoted: 'drumroll',
  paper: 'paper',
  mail: 'paper',
  crash: 'crash',
  splash: 'splash',
  pick: 'pickUp',
  knock: 'knock',
  cheer: 'crowdCheers',
  laugh: 'laughWoman',
  save: 'accept',
  typing: 'typing',
  shower: ['rain', { seconds: 3 }],
  pan: ['fire', { seconds: 3, pitch: 1.5 }],
  snore: 'snore',
  tv: 'crowdTalks',
  step: 'stepWood',
  birds: ['birds', { seconds: 12 }],
  crickets: ['crickets', { seconds: 10 }],
  sea: ['sea', { seconds: 12 }],
  // A house at work.
  flush: ['pour', { pitch: 0.7 }],
  tap: 'pour',
  tub: 'bubbles',
  chop: ['knock', { pitch: 1.8 }],
  stir: ['plate', { pitch: 0.8 }],
  plate: 'plate',
  gulp: 'gulp',
  bite: 'bite',
  can: 'can',
  drip: 'drip',
  broom: 'swish',
  scrub: ['scratch', { pitch: 0.7 }],
  hammer: ['knock', { pitch: 0.6 }],
  drill: 'drill',
  servo: 'servo',
  glass: 'glass',
  clock: 'clock',
  modem: 'modem',
  pages: ['paper', { pitch: 1.3 }],
  pencil: 'writing',
  brush: ['swish', { pitch: 1.6 }],
  match: 'match',
  // People.
  laughMan: 'laughMan',
  evil: 'laughEvil',
  claps: 'crowdClaps',
  boos: 'crowdBoos',
  sighs: 'crowdSighs',
  hums: [
    { f: 392, to: 440, dur: 0.3, wave: 'triangle', vol: 0.16 },
    { f: 440, to: 330, dur: 0.5, wave: 'triangle', vol: 0.16, at: 0.34 },
  ],
  slap: 'slap',
  punch: 'punch',
  thud: 'bodyFall',
  heart: 'heartbeat',
  sneeze: 'sneeze',
  bounce: 'boing',
  cloth: 'cloth',
  stone: 'stepStone',
  grass: 'stepGrass',
  dig: 'stepGravel',
  ball: 'pop',
  cue: 'click',
  strings: [
    { f: 196, dur: 0.5, wave: 'triangle', vol: 0.3 },
    { f: 247, dur: 0.5, wave: 'triangle', vol: 0.26, at: 0.14 },
    { f: 294, dur: 0.6, wave: 'triangle', vol: 0.26, at: 0.28 },
  ],
  keys: [
    { f: 523, dur: 0.35, wave: 'sine', vol: 0.3 },
    { f: 659, dur: 0.35, wave: 'sine', vol: 0.26, at: 0.2 },
    { f: 784, dur: 0.5, wave: 'sine', vol: 0.26, at: 0.4 },
  ],
  // The town.
  carPasses: 'carPasses',
  horn: 'horn',
  rooster: 'rooster',
  schoolBell: 'schoolBell',
  churchBell: 'churchBell',
  dog: 'dog',
  cat: 'cat',
  crow: 'crow',
  duck: 'duck',
  frog: 'frog',
  owl: 'owl',
} as const;

/** Six tunes: the title, morning, noon, evening, night, and a party. */
const music = {
  title: {
    bpm: 104,
    chords: 'C Am Dm G C Am F G Em Am Dm G C F G C',
    parts: [
      { by: 'pluck', vol: 0.3, figure: '1.3.5.3.8.5.3.5.', octave: 4 },
      { by: 'bass', vol: 0.34, figure: '1...5...1..1.5..', octave: 2 },
      {
        by: 'flute',
        vol: 0.24,
        tune: 'e5:4 g5:4 c6:6 b5:2 | a5:4 c6:4 e5:8 | f5:4 a5:4 d6:6 c6:2 | b5:12 .:4 | e5:4 g5:4 c6:6 d6:2 | e6:4 c6:4 a5:8 | a5:4 c6:4 f5:4 a5:4 | g5:12 .:4 | g5:4 b5:4 e6:8 | c6:4 b5:4 a5:8 | d6:4 c6:4 a5:4 f5:4 | g5:8 b5:8 | c6:6 d6:2 e6:8 | f6:4 e6:4 d6:4 c6:4 | b5:4 d6:4 g5:8 | c6:12 .:4',
      },
      { by: 'drum', vol: 0.16, figure: 'k..hs.h.k.khs.h.' },
    ],
  },
  morning: {
    bpm: 88,
    chords: 'F C Dm Bb F C Bb C',
    parts: [
      { by: 'pluck', vol: 0.26, figure: '1..5..8..5..3...', octave: 4 },
      {
        by: 'flute',
        vol: 0.18,
        tune: 'a5:6 c6:2 f5:8 | g5:6 e5:2 c5:8 | f5:4 a5:4 d6:8 | bb5:8 f5:8 | a5:4 c6:4 f6:8 | e6:4 c6:4 g5:8 | bb5:4 d6:4 f5:8 | g5:12 .:4',
      },
      { by: 'bass', vol: 0.24, figure: '1.......5.......', octave: 2 },
    ],
  },
  noon: {
    bpm: 112,
    chords: 'G C G D Em C Am D',
    parts: [
      { by: 'organ', vol: 0.15, figure: '..3...3...3...5.', octave: 4 },
      { by: 'bass', vol: 0.28, figure: '1...5...1...5.3.', octave: 2 },
      {
        by: 'bell',
        vol: 0.16,
        tune: 'd5:2 g5:2 b5:4 a5:2 g5:6 | e5:2 g5:2 c6:4 b5:8 | d6:4 b5:4 g5:4 a5:4 | a5:12 .:4 | e5:2 g5:2 b5:4 e6:8 | c6:4 e6:4 g5:8 | a5:4 c6:4 e5:4 g5:4 | f#5:12 .:4',
      },
      { by: 'drum', vol: 0.1, figure: 'k...h...k...h...' },
    ],
  },
  evening: {
    bpm: 80,
    chords: 'Am F C G Am F Dm E',
    parts: [
      { by: 'pluck', vol: 0.24, figure: '1.5.8.5.3.5.8.5.', octave: 3 },
      { by: 'strings', vol: 0.14, figure: '3---------------', octave: 4 },
      {
        by: 'flute',
        vol: 0.16,
        tune: 'e5:8 a5:8 | c6:8 a5:8 | g5:8 e5:8 | d5:12 .:4 | e5:4 a5:4 c6:8 | f5:4 a5:4 c6:8 | d6:8 a5:8 | g#5:12 .:4',
      },
    ],
  },
  night: {
    bpm: 62,
    chords: 'Dm Bb F C',
    parts: [
      { by: 'strings', vol: 0.12, figure: '1---------------', octave: 4 },
      { by: 'bell', vol: 0.1, figure: '8.......5.....3.', octave: 4 },
    ],
  },
  party: {
    bpm: 126,
    chords: 'Em C G D Em C Am B7',
    parts: [
      { by: 'bass', vol: 0.34, figure: '1.1.5.1.1.1.5.3.', octave: 2 },
      { by: 'brass', vol: 0.18, figure: '..8...5...8.5.3.', octave: 4 },
      {
        by: 'lead',
        vol: 0.14,
        tune: 'b4:2 e5:2 g5:4 b5:4 a5:4 | g5:4 e5:4 c5:8 | d5:2 g5:2 b5:4 d6:8 | a5:8 f#5:8 | b5:4 g5:4 e5:4 g5:4 | c6:4 b5:4 g5:8 | a5:4 c6:4 e6:8 | d#6:8 b5:8',
      },
      { by: 'drum', vol: 0.24, figure: 'k.h.s.h.k.khs.h.' },
    ],
  },
} as const;

export type SoundName = keyof typeof sounds;
export const hasSound = (name: string): boolean => name in sounds;
export type Title = keyof typeof music;
export const createSound = (volumes: { all: number; effects: number; music: number }) =>
  createSoundCard<SoundName, Title>({ sounds, music, volumes, apart: 0.05 });
