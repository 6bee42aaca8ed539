/*
 * Holds the sounds and tunes of the game and the one object that plays them at the player's chosen
 * volumes. The two tables go into a sound card when `GameAudio` is made, and their keys become the
 * types of the names it accepts. Levels are kept as whole steps in the settings, and the card gets
 * them as fractions, so a change of level has to be followed by `setVolumes`. Muting is a separate
 * switch that leaves the levels alone.
 */
import { Settings } from '#kits/games/saves.ts';
import { createSoundCard, type Recipe, type SoundCard } from '#kits/games/sound-card.ts';
import type { Tune } from '#kits/games/tunes.ts';

/**
 * A recipe takes one of three shapes: the name of a ready sound, such a name with changes like a
 * pitch, or a list of tones and noises of its own. In a list `at` sets a later start: the hammer
 * blows of `build` come at 0, 0.16 and 0.32. `satisfies` checks the recipes yet keeps the exact
 * keys, which a plain type annotation would widen to any string.
 */
const sounds = {
  // The road.
  hoof: [{ noise: true, f: 420, q: 2, dur: 0.03, vol: 0.25, r: 0.04 }],
  splash: ['stepWater', { pitch: 1.2 }],
  board: ['doorCreak', { pitch: 1.3 }],
  land: 'stepGravel',
  pickup: [
    { f: 660, dur: 0.05, wave: 'triangle', vol: 0.2 },
    { f: 990, dur: 0.09, wave: 'triangle', vol: 0.2, at: 0.06 },
  ],
  gold: 'coin',
  mine: ['clang', { pitch: 0.8 }],
  artifact: 'sparkle',
  chest: 'doorCreak',
  well: 'drip',
  fountain: 'splash',
  temple: 'churchBell',
  obelisk: 'suspense',
  lighthouse: 'horn',
  mill: ['doorCreak', { pitch: 0.7 }],
  stone: 'magic',
  shrine: ['magic', { pitch: 1.4 }],
  camp: 'crowdCheers',
  wreck: ['crash', { pitch: 0.7 }],
  dig: 'stepGravel',
  found: 'tada',
  // Towns.
  build: [
    { noise: true, f: 900, q: 3, dur: 0.03, vol: 0.5 },
    { noise: true, f: 800, q: 3, dur: 0.03, vol: 0.5, at: 0.16 },
    { noise: true, f: 1000, q: 3, dur: 0.03, vol: 0.5, at: 0.32 },
  ],
  recruit: 'drumroll',
  town: 'bell',
  // Battle.
  sword: 'sword',
  arrow: 'arrow',
  hurt: ['punch', { pitch: 0.9 }],
  fall: 'bodyFall',
  march: ['stepGravel', { pitch: 0.9 }],
  wings: 'swish',
  catapult: 'cannon',
  wall: 'crash',
  bridge: ['doorSlam', { pitch: 0.6 }],
  spell: 'magic',
  zap: 'zap',
  curse: 'curse',
  cheer: 'crowdCheers',
  // Signs.
  click: 'click',
  refuse: 'cancel',
  day: [
    { f: 392, dur: 0.12, wave: 'triangle', vol: 0.2 },
    { f: 523, dur: 0.2, wave: 'triangle', vol: 0.2, at: 0.13 },
  ],
  level: 'powerUp',
  victory: 'victory',
  defeat: 'gameOver',
} satisfies Record<string, Recipe>;

/**
 * A misspelt sound is thus refused by the compiler, and removing a recipe shows every typed place
 * that still plays it.
 */
export type SoundName = keyof typeof sounds;

/**
 * The bars of a melody, parted by `|`, match the chords in number, and the lengths in each bar add
 * up to 16: the first of `menu` is 6 + 2 + 4 + 4. The figures have 16 signs to a bar as well; the
 * drum of `battle` has two such groups. Keep these sums when changing a tune, or its parts drift
 * from each other.
 */
const tunes = {
  menu: {
    bpm: 96,
    chords: 'Dm Dm Bb C Dm F C A7',
    parts: [
      {
        by: 'brass',
        vol: 0.1,
        tune: 'd4:6 a4:2 a4:4 g4:4 | f4:6 e4:2 d4:8 | bb4:6 a4:2 g4:4 f4:4 | e4:6 g4:2 c5:8 | d5:6 c5:2 a4:4 f4:4 | a4:8 c5:8 | g4:6 e4:2 c4:4 e4:4 | a4:8 c#5:8',
      },
      { by: 'bass', vol: 0.14, figure: '1---1-5-1---5---', octave: 2 },
      { by: 'strings', vol: 0.035, figure: '3---------------', octave: 4 },
      { by: 'drum', vol: 0.1, figure: 'k...h...k.k.s...' },
    ],
  },
  land: {
    bpm: 104,
    chords: 'G C G D Em C D G',
    parts: [
      {
        by: 'flute',
        vol: 0.1,
        tune: 'g4:4 b4:4 d5:6 b4:2 | c5:4 e5:4 d5:8 | b4:4 g4:4 a4:4 b4:4 | a4:12 .:4 | e5:6 d5:2 b4:4 g4:4 | c5:4 b4:4 a4:4 g4:4 | f#4:4 a4:4 d5:4 c5:4 | b4:4 a4:4 g4:8',
      },
      { by: 'pluck', vol: 0.07, figure: '1.5.3.5.8.5.3.5.', octave: 3 },
      { by: 'bass', vol: 0.11, figure: '1-------5-------', octave: 2 },
    ],
  },
  sea: {
    bpm: 88,
    chords: 'Am G F E7 Am C G Am',
    parts: [
      {
        by: 'flute',
        vol: 0.09,
        tune: 'a4:6 b4:2 c5:8 | b4:6 a4:2 g4:8 | f4:4 a4:4 c5:4 a4:4 | g#4:8 e4:8 | a4:6 c5:2 e5:8 | g5:6 e5:2 c5:8 | b4:4 d5:4 b4:4 g4:4 | a4:16',
      },
      { by: 'strings', vol: 0.04, figure: '1-------3-------', octave: 4 },
      { by: 'pluck', vol: 0.06, figure: '1..5..8..5..3.5.', octave: 3 },
    ],
  },
  town: {
    bpm: 112,
    chords: 'F Bb C F Dm Gm C F',
    parts: [
      {
        by: 'lead',
        vol: 0.05,
        tune: 'f4:2 a4:2 c5:4 a4:2 c5:2 f5:4 | d5:4 bb4:4 f4:8 | e4:2 g4:2 c5:4 bb4:2 g4:2 e4:4 | f4:4 a4:4 c5:8 | d5:4 a4:4 f4:4 a4:4 | g4:4 bb4:4 d5:8 | c5:2 bb4:2 a4:2 g4:2 e4:4 g4:4 | f4:16',
      },
      { by: 'pluck', vol: 0.08, figure: '1...5.3.1...5.3.', octave: 3 },
      { by: 'drum', vol: 0.05, figure: 'h...h.h.h...h.h.' },
    ],
  },
  night: {
    bpm: 76,
    chords: 'Em C Am B7',
    parts: [
      { by: 'bell', vol: 0.08, tune: 'e5:8 b4:8 | g4:8 e4:8 | a4:8 c5:4 b4:4 | d#5:8 b4:8' },
      { by: 'organ', vol: 0.04, figure: '1---------------', octave: 3 },
      { by: 'strings', vol: 0.035, figure: '5-------3-------', octave: 3 },
    ],
  },
  battle: {
    bpm: 138,
    chords: 'Em Em D C Em G D B7',
    parts: [
      {
        by: 'brass',
        vol: 0.085,
        tune: 'e4:4 e4:2 g4:2 b4:8 | a4:2 g4:2 f#4:2 g4:2 e4:8 | d4:4 f#4:4 a4:8 | g4:2 e4:2 c4:4 e4:8 | b4:4 b4:2 d5:2 e5:8 | d5:2 b4:2 g4:4 b4:8 | a4:4 f#4:4 d4:8 | d#4:4 f#4:4 b4:8',
      },
      { by: 'bass', vol: 0.15, figure: '1.1.1.5.1.1.8.5.', octave: 2 },
      { by: 'drum', vol: 0.14, figure: 'k.h.s.h.k.k.s.h. k.h.s.h.k.ttsttt' },
    ],
  },
  siege: {
    bpm: 120,
    chords: 'Cm Ab Fm G7 Cm Eb Bb G7',
    parts: [
      {
        by: 'brass',
        vol: 0.09,
        tune: 'c4:8 eb4:4 g4:4 | ab4:8 g4:4 eb4:4 | f4:6 g4:2 ab4:8 | g4:8 b4:8 | c5:6 bb4:2 g4:8 | g4:4 eb4:4 bb4:8 | d5:4 bb4:4 f4:8 | g4:4 b4:4 d5:8',
      },
      { by: 'bass', vol: 0.16, figure: '1---1---1-1-5---', octave: 2 },
      { by: 'drum', vol: 0.16, figure: 'k...t...k.k.t.tt' },
    ],
  },
  glory: {
    bpm: 100,
    chords: 'C F G C Am F G C',
    parts: [
      {
        by: 'brass',
        vol: 0.1,
        tune: 'c4:4 e4:4 g4:4 c5:4 | a4:8 f4:8 | g4:4 b4:4 d5:8 | e5:8 c5:8 | e5:6 d5:2 c5:4 a4:4 | f4:4 a4:4 c5:8 | d5:4 c5:4 b4:4 g4:4 | c5:16',
      },
      { by: 'strings', vol: 0.045, figure: '3-------5-------', octave: 4 },
      { by: 'bass', vol: 0.12, figure: '1---5---1---5---', octave: 2 },
    ],
  },
} satisfies Record<string, Tune>;

export type TuneName = keyof typeof tunes;

/** What is heard: one tune at a time, and many short sounds. */
export class GameAudio {
  /**
   * Public, because callers play through it directly, as the town screen does with `card.play`.
   */
  readonly card: SoundCard<SoundName, TuneName> = createSoundCard<SoundName, TuneName>({
    sounds,
    music: tunes,
  });
  /**
   * Steps from 0 to 10; 8 and 6 are the defaults.
   */
  private readonly settings = new Settings('realmhold1', { effects: 8, music: 6 });
  /**
   * Not part of the settings, so a new object starts unmuted whatever the levels are.
   */
  isQuiet = false;

  constructor() {
    // The fields are set before the constructor's body runs, so card and settings are both ready
    // here. Without this call the card would not hear of the kept levels until the first `raise`.
    this.setVolumes();
  }

  get levels(): Readonly<{ effects: number; music: number }> {
    return this.settings.values;
  }

  /** One of ten steps louder; after the loudest comes silence. */
  raise(what: 'effects' | 'music'): void {
    // While muted, the first press only brings the sound back and leaves the level as it was.
    // Otherwise the remainder by 11 gives eleven values: 8 becomes 9, and 10 becomes 0.
    if (this.isQuiet) this.toggle();
    else this.settings.change({ [what]: (this.levels[what] + 1) % 11 });
    this.setVolumes();
  }

  private setVolumes(): void {
    const { effects, music } = this.levels;
    // Steps become fractions of one: the default effects level of 8 is passed as 0.8.
    this.card.setVolumes({ effects: effects / 10, music: music / 10 });
  }

  toggle(): void {
    // Flipped first, so that the card is told the new state.
    this.isQuiet = !this.isQuiet;
    this.card.mute(this.isQuiet);
  }
}
