import { createSoundCard, type Recipe } from '#kits/games/sound-card.ts';
import type { Tune } from '#kits/games/tunes.ts';

const tone = (f: number, to: number, dur: number, vol = 0.2, wave: OscillatorType = 'sine', at = 0) => ({
  f,
  to,
  dur,
  vol,
  wave,
  at,
});
const noise = (f: number, to: number, dur: number, vol = 0.25, at = 0) => ({
  noise: true as const,
  f,
  to,
  dur,
  vol,
  at,
});
const chime = (...notes: number[]) =>
  notes.map((f, index) => ({ f, dur: 0.12, at: index * 0.07, vol: 0.18, index: 1, ratio: 3, r: 0.2 }));

/** Abilities, by champion and slot. */
const casts = {
  cast_hollund_0: 'whoosh',
  cast_hollund_1: ['clang', { pitch: 1.3 }],
  cast_hollund_2: ['swish', { pitch: 0.8 }],
  cast_hollund_3: ['sword', { pitch: 0.7 }],
  cast_tessany_0: ['reload', { pitch: 1.2 }],
  cast_tessany_1: ['arrow', { pitch: 1.5 }],
  cast_tessany_2: ['fuse', { seconds: 0.5 }],
  cast_tessany_3: ['cannon', { pitch: 1.4 }],
  cast_grolith_0: ['knock', { pitch: 0.5 }],
  cast_grolith_1: ['drill', { seconds: 0.5 }],
  cast_grolith_2: ['doorSlam', { pitch: 0.6 }],
  cast_grolith_3: ['whoosh', { pitch: 0.5 }],
  cast_ozmer_0: ['paper', { pitch: 1.2 }],
  cast_ozmer_1: ['typing', { seconds: 0.3 }],
  cast_ozmer_2: ['sparkle', { pitch: 1.2 }],
  cast_ozmer_3: ['curse', { pitch: 1.3 }],
  cast_quillon_0: 'arrow',
  cast_quillon_1: ['tear', { pitch: 1.2 }],
  cast_quillon_2: ['swish', { pitch: 1.5 }],
  cast_quillon_3: ['writing', { seconds: 0.6 }],
  cast_pimbrel_0: ['squeak', { pitch: 1.2 }],
  cast_pimbrel_1: ['till', { pitch: 1.2 }],
  cast_pimbrel_2: ['zip', { pitch: 1 }],
  cast_pimbrel_3: ['doorbell', { pitch: 1.2 }],
  cast_vimmet_0: ['tear', { pitch: 1.7 }],
  cast_vimmet_1: ['pour', { seconds: 0.5 }],
  cast_vimmet_2: ['stepGrass', { pitch: 0.7 }],
  cast_vimmet_3: ['powerUp', { pitch: 0.8 }],
  cast_kelvor_0: ['hooves', { seconds: 0.6 }],
  cast_kelvor_1: ['tada', { pitch: 1.1 }],
  cast_kelvor_2: ['punch', { pitch: 0.8 }],
  cast_kelvor_3: ['horse', { pitch: 0.95 }],
  cast_gulbarra_0: ['kiss', { pitch: 0.7 }],
  cast_gulbarra_1: ['bubbles', { seconds: 0.7 }],
  cast_gulbarra_2: ['gulp', { pitch: 0.7 }],
  cast_gulbarra_3: ['frog', { pitch: 0.7 }],
  cast_shivelle_0: ['whoosh', { pitch: 1.6 }],
  cast_shivelle_1: ['poof', { pitch: 1.2 }],
  cast_shivelle_2: ['swish', { pitch: 1.2 }],
  cast_shivelle_3: ['crowdGasps', { seconds: 0.8 }],
  cast_zipko_0: ['slideUp', { pitch: 1.4 }],
  cast_zipko_1: ['zip', { pitch: 0.8 }],
  cast_zipko_2: ['honk', { pitch: 1.4 }],
  cast_zipko_3: ['doorbell', { pitch: 1 }],
  cast_mirabo_0: ['glass', { pitch: 1.8 }],
  cast_mirabo_1: ['camera', { pitch: 1 }],
  cast_mirabo_2: ['teleport', { pitch: 1.3 }],
  cast_mirabo_3: ['glass', { pitch: 0.9 }],
} as const satisfies Record<string, Recipe>;

const sounds = {
  ...casts,
  // Blows
  hit: [noise(900, 300, 0.05, 0.3), tone(180, 90, 0.06, 0.2)],
  hitStone: [noise(500, 200, 0.07, 0.3), tone(240, 200, 0.05, 0.12, 'square')],
  crit: [noise(2400, 500, 0.09, 0.35), tone(420, 90, 0.14, 0.3)],
  shot_sharp: [noise(3000, 900, 0.05, 0.14), tone(700, 300, 0.06, 0.08)],
  shot_soft: [tone(520, 880, 0.08, 0.1), noise(1800, 2600, 0.05, 0.06)],
  towerShot: [tone(1300, 320, 0.2, 0.18, 'sawtooth'), tone(650, 160, 0.2, 0.15)],
  boom: ['blast', { pitch: 1.5 }],
  stomp: ['bodyFall', { pitch: 0.7 }],
  slash: ['swish', { pitch: 1.3 }],
  spin: ['swish', { pitch: 0.95 }],
  gulp: 'gulp',
  horse: 'horse',
  // Falls and rises
  champDies: ['bodyFall', { pitch: 1 }],
  collapse: ['crash', { pitch: 0.6 }],
  revive: ['powerUp', { pitch: 1.2 }],
  levelup: chime(523, 659, 784, 1047),
  learn: chime(784, 1047),
  coin: [tone(1568, 2093, 0.07, 0.12, 'triangle'), tone(2093, 2093, 0.09, 0.1, 'triangle', 0.05)],
  // Personal spells and things
  spell_flash: 'camera',
  spell_heal: ['pour', { seconds: 0.4 }],
  spell_barrier: ['doorClose', { pitch: 1.4 }],
  spell_smite: ['slap', { pitch: 0.9 }],
  spell_ignite: ['crowdTalks', { seconds: 0.6 }],
  spell_exhaust: ['snore', { pitch: 1.1 }],
  spell_ghost: ['stepFloor', { pitch: 1.5 }],
  spell_cleanse: ['bubbles', { seconds: 0.4 }],
  spell_teleport: ['doorCreak', { pitch: 1.2 }],
  item_hpPot: 'gulp',
  item_manaPot: ['gulp', { pitch: 1.2 }],
  item_tonic: ['cork', { pitch: 1 }],
  item_sandrel: ['tick', { pitch: 0.7 }],
  item_locket: ['sparkle', { pitch: 1 }],
  ward: [tone(300, 600, 0.12, 0.2, 'triangle')],
  buy: 'till',
  sell: 'coin',
  recall: ['magic', { pitch: 0.9 }],
  recallDone: ['teleport', { pitch: 1 }],
  // The house
  click: [tone(900, 700, 0.03, 0.12, 'triangle')],
  refuse: [tone(220, 160, 0.12, 0.16, 'square')],
  chat: [tone(1100, 1300, 0.05, 0.07)],
  bell: ['ding', { pitch: 1 }],
  gong: 'gong',
  feat: chime(659, 784, 988, 1319, 1568),
  ourLoss: [tone(440, 220, 0.5, 0.16, 'triangle'), tone(330, 165, 0.5, 0.12, 'triangle', 0.15)],
  vote: ['telephone', { seconds: 0.5 }],
  victory: ['crowdCheers', { seconds: 3 }],
  defeat: ['crowdSighs', { seconds: 2 }],
  applause: ['crowdClaps', { seconds: 2.4 }],
  chest_shake: ['drumroll', { seconds: 1.3 }],
  chest_open: ['lock', { pitch: 0.8 }],
  skin_reveal: 'tada',
} as const satisfies Record<string, Recipe>;
export type SoundName = keyof typeof sounds;

/** A theatre that takes itself for an opera and has a dance band. */
const music = {
  hub: {
    bpm: 112,
    chords: 'F Dm Gm C7 F A7 Dm G7 Bb F C7 F',
    parts: [
      { by: 'bass', vol: 0.5, octave: 2, figure: '1---5---1---5---' },
      { by: 'pluck', vol: 0.22, octave: 4, figure: '..3...5...3...5.' },
      { by: 'strings', vol: 0.14, octave: 4, figure: '1-------3-------' },
      { by: 'drum', vol: 0.25, figure: 'k...h...s...h.h.' },
      {
        by: 'flute',
        vol: 0.3,
        tune: 'a5:3 c6:1 a5:4 f5:4 a5:4 | f5:3 a5:1 f5:4 d5:8 | g5:3 bb5:1 g5:4 d5:4 g5:4 | e5:6 c5:2 .:8 | a5:3 c6:1 a5:4 f5:4 a5:4 | c#6:3 a5:1 e5:4 a5:8 | f5:3 a5:1 d6:4 a5:4 f5:4 | b5:6 g5:2 .:8 | bb5:4 d6:4 f6:4 d6:4 | c6:4 a5:4 f5:8 | e5:4 g5:4 bb5:4 g5:4 | f5:12 .:4',
      },
    ],
  },
  select: {
    bpm: 126,
    chords: 'Dm Dm Gm A7 Dm Bb A7 Dm',
    parts: [
      { by: 'bass', vol: 0.5, octave: 2, figure: '1.1.5.1.1.1.5.3.' },
      { by: 'organ', vol: 0.14, octave: 4, figure: '..1...3...1...5.' },
      { by: 'drum', vol: 0.3, figure: 'k.h.s.h.k.hks.hh' },
      {
        by: 'brass',
        vol: 0.2,
        tune: '.:16 | d5:2 .:2 f5:2 .:2 a5:6 .:2 | bb5:2 .:2 a5:2 .:2 g5:6 .:2 | e5:2 g5:2 c#6:4 a5:8 | d6:2 .:2 a5:2 .:2 f5:6 .:2 | d5:2 f5:2 bb5:4 d6:8 | c#6:4 a5:4 g5:4 e5:4 | d5:8 .:8',
      },
    ],
  },
  match: {
    bpm: 104,
    chords: 'Am Am F G Am Am Dm E7 F G C Am Dm Am E7 Am',
    parts: [
      { by: 'bass', vol: 0.42, octave: 2, figure: '1---..5.1---..3. 1---..5.3---..1.' },
      { by: 'pluck', vol: 0.16, octave: 4, figure: '1.5.8.5.3.5.8.5.' },
      { by: 'strings', vol: 0.12, octave: 4, figure: '1--------------- 5---------------' },
      { by: 'drum', vol: 0.16, figure: 'k.....h.s.....h. k.....h.s..k..h.' },
      {
        by: 'bell',
        vol: 0.12,
        tune: '.:64 | e5:6 a5:2 c6:8 | b5:6 a5:2 e5:8 | f5:6 a5:2 d6:8 | b5:8 g#5:8 | c6:6 a5:2 f5:8 | d6:6 b5:2 g5:8 | e6:6 c6:2 g5:8 | a5:16 | f5:6 a5:2 d6:8 | c6:6 a5:2 e5:8 | g#5:6 b5:2 e6:8 | a5:16',
      },
    ],
  },
  victory: {
    bpm: 132,
    chords: 'C F G C Am F G7 C',
    parts: [
      { by: 'bass', vol: 0.5, octave: 2, figure: '1...5...1...5...' },
      { by: 'drum', vol: 0.32, figure: 'k.hhs.h.k.hhs.hh' },
      { by: 'pluck', vol: 0.2, octave: 4, figure: '..3.5.3...3.5.8.' },
      {
        by: 'brass',
        vol: 0.26,
        tune: 'c5:2 e5:2 g5:4 c6:8 | a5:4 c6:4 f5:8 | g5:2 a5:2 b5:4 d6:8 | c6:8 g5:8 | e5:4 a5:4 c6:8 | a5:4 f5:4 c6:8 | b5:4 d6:4 f6:4 d6:4 | c6:12 .:4',
      },
    ],
  },
  defeat: {
    bpm: 72,
    chords: 'Dm Gm A7 Dm Bb Gm A7 Dm',
    parts: [
      { by: 'strings', vol: 0.26, octave: 3, figure: '1-------5-------' },
      { by: 'pluck', vol: 0.16, octave: 4, figure: '1...3...5...3...' },
      {
        by: 'flute',
        vol: 0.22,
        tune: 'f5:8 d5:8 | g5:8 bb5:4 a5:4 | g5:8 e5:8 | f5:12 .:4 | d5:8 f5:8 | g5:4 f5:4 d5:8 | c#5:8 e5:8 | d5:16',
      },
    ],
  },
} as const satisfies Record<string, Tune>;

export const createAudio = (volumes: { effects: number; music: number }) =>
  createSoundCard({ sounds, music, volumes: { all: 0.9, ...volumes }, apart: 0.05 });
export type Audio = ReturnType<typeof createAudio>;
export const hasSound = (name: string): name is SoundName => Object.hasOwn(sounds, name);
