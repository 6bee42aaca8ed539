/*
 * Names what can be heard on the station and picks the music for the moment. The sounds table maps
 * each name used by the game to a recipe of the sound card: a bare recipe name, or a pair with its
 * pitch and length changed. The tunes are written out as text, a chord line and a few parts each.
 * Both tables go into one sound card, and their keys become the types of the names, so table and
 * callers cannot drift apart unnoticed.
 */
import { hearing } from '#kits/games/hearing.ts';
import { createSoundCard, type Recipe } from '#kits/games/sound-card.ts';
import type { Tune } from '#kits/games/tunes.ts';
import type { World } from './rules/world.ts';

export const STEP_EVERY = 0.36;
/** A burst of noise: how long, how loud, and from which pitch to which. */
export const STEP_SOUND = { dur: 0.07, vol: 0.1, from: 900, to: 260 } as const;

/** Everything one hears on the station. */
export const sounds = {
  // Windows
  open: ['click', { pitch: 1.2 }],
  close: ['click', { pitch: 0.8 }],
  press: 'click',
  shuffle: ['writing', { pitch: 1.5, seconds: 0.15 }],
  page: ['tear', { pitch: 1.7, seconds: 0.16 }],
  deny: ['error', { pitch: 1.2 }],
  tick: 'tick',
  chat: ['beep', { pitch: 1.7 }],
  join: ['modem', { seconds: 0.5, pitch: 1.4 }],
  leave: 'hangUp',
  typing: ['typing', { seconds: 0.25 }],
  // Things
  coin: 'coin',
  buy: 'till',
  sell: ['coin', { pitch: 0.8 }],
  equip: 'cloth',
  unequip: ['zip', { pitch: 1.1 }],
  cone: ['switch', { pitch: 1.3 }],
  loot: 'pickUp',
  rare: ['bonus', { pitch: 1.1 }],
  repair: 'clang',
  eat: 'bite',
  drink: 'gulp',
  discard: 'paper',
  take: ['pop', { pitch: 0.9 }],
  chest: 'doorCreak',
  treasure: 'tada',
  // Errands
  accept: 'accept',
  progress: ['message', { pitch: 1.3 }],
  ready: ['ding', { pitch: 1.2 }],
  done: 'victory',
  anchor: 'sparkle',
  arrive: ['bell', { pitch: 1.4 }],
  level: 'powerUp',
  learn: ['magic', { pitch: 1.3 }],
  xp: ['tick', { pitch: 1.8 }],
  // Ways
  lift: ['lift', { seconds: 1.4 }],
  door: 'doorOpen',
  gate: 'lock',
  teleport: 'teleport',
  jump: ['whoosh', { pitch: 1.5 }],
  land: 'stepMetal',
  sit: 'cloth',
  bed: ['snore', { seconds: 0.8 }],
  ghost: ['curse', { pitch: 0.7 }],
  revive: ['magic', { pitch: 0.8 }],
  // Fights
  swing: 'swish',
  bump: 'punch',
  thrown: ['swish', { pitch: 1.6 }],
  hurt: 'hurt',
  heavy: ['punch', { pitch: 0.6 }],
  crit: ['slap', { pitch: 0.7 }],
  fallen: 'bodyFall',
  aggro: 'growl',
  flees: ['boing', { pitch: 1.4 }],
  evade: ['whoosh', { pitch: 0.7 }],
  foeDown: 'poof',
  broken: 'glass',
  mended: ['lock', { pitch: 1.5 }],
  warn: ['alarm', { seconds: 0.5, pitch: 1.2 }],
  blast: ['blast', { pitch: 1.2 }],
  lesson: 'squeak',
  taunt: ['horn', { seconds: 0.3, pitch: 1.1 }],
  summon: ['bubbles', { seconds: 0.5 }],
  phase: 'gong',
  crumble: 'crash',
  // Abilities
  gather: ['charge', { seconds: 0.6 }],
  fizzle: ['steamWhistle', { seconds: 0.2, pitch: 1.6 }],
  push: ['clang', { pitch: 0.7 }],
  sweep: ['splash', { pitch: 1.1 }],
  brace: ['doorClose', { pitch: 0.8 }],
  helmet: ['bell', { pitch: 0.8 }],
  charge: ['engineStart', { seconds: 0.5, pitch: 1.5 }],
  train: ['train', { seconds: 1.1 }],
  rip: 'tear',
  volt: ['zap', { pitch: 1 }],
  snap: ['zap', { pitch: 1.7 }],
  heat: ['match', { pitch: 0.9 }],
  cable: ['scratch', { pitch: 1.2 }],
  arc: ['laser', { pitch: 0.8 }],
  ground: ['fuse', { seconds: 0.4 }],
  storm: ['thunder', { seconds: 1.2 }],
  socket: ['disk', { seconds: 0.3 }],
  needle: ['arrow', { pitch: 1.5 }],
  stitch: ['sparkle', { pitch: 1.2 }],
  tea: ['pour', { seconds: 0.5 }],
  patch: ['magic', { pitch: 1.5 }],
  thread: ['slideUp', { pitch: 1.3 }],
  quilt: ['sparkle', { pitch: 0.7 }],
  wash: ['bubbles', { seconds: 0.4, pitch: 1.3 }],
  wake: ['alarmClock', { seconds: 0.4 }],
  dash: ['whoosh', { pitch: 1.3 }],
  focus: ['suspense', { seconds: 0.4, pitch: 1.6 }],
  // The station by itself
  train2: ['train', { seconds: 2, pitch: 0.7 }],
  kettle: ['steamWhistle', { seconds: 0.5 }],
  dog: 'dog',
  robot: ['robotStep', { pitch: 1.2 }],
  machine: ['servo', { seconds: 0.4 }],
  clock: 'clock',
  glass: ['plate', { pitch: 1.3 }],
  hum: ['vacuum', { seconds: 0.6, pitch: 0.6 }],
  egg: ['knock', { pitch: 1.5 }],
} as const satisfies Record<string, Recipe>;
/**
 * Works because the table is checked with satisfies and not declared as a Record: its own keys
 * survive as a union, and a mistyped name fails to compile. Whoever renames a key is led to its
 * uses the same way. One recipe may serve several names, as train and train2 do with different
 * length and pitch.
 */
export type SoundName = keyof typeof sounds;

/**
 * Fills in the player, so a tune gives only loudness and figure. The const keeps 'drum' as that
 * very word; without it the type would widen to any string.
 */
const drums = (vol: number, figure: string) => ({ by: 'drum', vol, figure }) as const;
/**
 * All of them keep one measure. There are eight chords to a tune, and each figure has sixteen
 * characters. A written melody has eight bars parted by strokes, and the lengths in a bar add up
 * to sixteen: 'a5:12 g5:4' is 12 and 4, 'e5:6 g5:2 a5:8' is 6, 2 and 8. Whoever changes a note has
 * to make up the difference within its bar, or the melody no longer matches the chords. A part has
 * either a figure or a tune of its own.
 */
export const tunes = {
  menu: {
    bpm: 76,
    chords: 'F Em7 Dm7 C F Em7 Am7 Am7',
    parts: [
      { by: 'strings', vol: 0.2, figure: '1---------------' },
      { by: 'pluck', vol: 0.26, figure: '1.3.5.7.8.7.5.3.' },
      { by: 'bass', vol: 0.28, figure: '1-------5-------', octave: 2 },
      { by: 'bell', vol: 0.16, tune: 'a5:12 g5:4 | e5:16 | d5:8 f5:8 | e5:16 | c6:12 b5:4 | g5:16 | a5:16 | .:16' },
    ],
  },
  station: {
    bpm: 88,
    chords: 'C Am F G C Em F G',
    parts: [
      { by: 'organ', vol: 0.13, figure: '1-------3-------' },
      { by: 'pluck', vol: 0.22, figure: '1..5..3.1..5.8..' },
      { by: 'bass', vol: 0.26, figure: '1-----5---1-5---', octave: 2 },
      {
        by: 'flute',
        vol: 0.15,
        tune: 'e5:6 g5:2 a5:8 | g5:8 e5:8 | f5:6 a5:2 c6:8 | b5:16 | e5:6 g5:2 c6:8 | b5:8 g5:8 | a5:6 g5:2 f5:4 a5:4 | g5:16',
      },
      drums(0.08, '....h.......h...'),
    ],
  },
  store: {
    bpm: 96,
    chords: 'Am F C G Am F Dm E',
    parts: [
      { by: 'pluck', vol: 0.24, figure: '1.5.8.5.3.5.8.5.' },
      { by: 'bass', vol: 0.28, figure: '1---1-..5---5-..', octave: 2 },
      {
        by: 'bell',
        vol: 0.13,
        tune: 'e5:4 c5:4 a4:8 | f5:4 c5:4 a4:8 | g5:4 e5:4 c5:8 | d5:16 | e5:4 a5:4 c6:8 | a5:4 f5:4 c5:8 | f5:8 a5:8 | g#5:16',
      },
      drums(0.1, 'k...h...s...h...'),
    ],
  },
  control: {
    bpm: 92,
    chords: 'Dm Bb F C Dm Bb Gm A',
    parts: [
      { by: 'strings', vol: 0.16, figure: '1---------------' },
      { by: 'pluck', vol: 0.2, figure: '8.5.3.1.8.5.3.1.' },
      { by: 'bass', vol: 0.26, figure: '1-------1-5-----', octave: 2 },
      {
        by: 'lead',
        vol: 0.08,
        tune: 'a5:12 f5:4 | d5:16 | c6:12 a5:4 | g5:16 | a5:12 f5:4 | d5:8 f5:8 | g5:8 bb5:8 | a5:16',
      },
      drums(0.07, 'k.....h.s.....h.'),
    ],
  },
  storage: {
    bpm: 70,
    chords: 'Em C G D Em C Am B',
    parts: [
      { by: 'strings', vol: 0.18, figure: '1---------------' },
      { by: 'organ', vol: 0.1, figure: '5-------3-------' },
      {
        by: 'bell',
        vol: 0.16,
        tune: 'b5:6 g5:2 e5:8 | g5:16 | b5:6 d6:2 g5:8 | f#5:16 | e5:6 g5:2 b5:8 | c6:8 g5:8 | a5:8 c6:8 | b5:16',
      },
      { by: 'bass', vol: 0.24, figure: '1---------------', octave: 2 },
    ],
  },
  night: {
    bpm: 60,
    chords: 'Am Em F C Am Em F E',
    parts: [
      { by: 'strings', vol: 0.14, figure: '1---------------' },
      {
        by: 'flute',
        vol: 0.17,
        tune: 'a4:8 c5:4 e5:4 | b4:16 | a4:8 c5:4 f5:4 | e5:16 | a4:8 c5:4 e5:4 | g5:8 e5:8 | f5:8 d5:8 | e5:16',
      },
      { by: 'bell', vol: 0.09, figure: '....8.......5...' },
    ],
  },
  warm: {
    bpm: 66,
    chords: 'Dm Dm Bb Bb Gm Gm A A',
    parts: [
      { by: 'strings', vol: 0.2, figure: '1---------------' },
      { by: 'bass', vol: 0.3, figure: '1.......1.......', octave: 2 },
      drums(0.1, 'k..k............'),
    ],
  },
  crises: {
    bpm: 132,
    chords: 'Em Em C D Em Em Am B',
    parts: [
      { by: 'bass', vol: 0.32, figure: '1.1.1.5.1.1.8.5.', octave: 2 },
      { by: 'brass', vol: 0.13, figure: '1---..3.5---....' },
      { by: 'pluck', vol: 0.17, figure: '1358135813581358' },
      drums(0.2, 'k.h.s.h.k.k.s.h.'),
    ],
  },
  boss: {
    bpm: 146,
    chords: 'Dm Dm Bb C Dm F Gm A',
    parts: [
      { by: 'bass', vol: 0.34, figure: '1.11.1.11.11.5.8', octave: 2 },
      {
        by: 'brass',
        vol: 0.17,
        tune: 'd5:6 e5:2 f5:8 | a5:8 f5:4 d5:4 | bb4:6 c5:2 d5:8 | e5:8 g5:8 | a5:6 g5:2 f5:8 | c6:8 a5:8 | bb5:6 a5:2 g5:8 | a5:16',
      },
      { by: 'strings', vol: 0.15, figure: '1-------5-------' },
      { by: 'lead', vol: 0.07, figure: '8.7.5.3.8.7.5.3.' },
      drums(0.24, 'k.hsk.h.k.hsk.ss'),
    ],
  },
} as const satisfies Record<string, Tune>;
/**
 * A new tune joins this type by its key alone, and a zone can then name it as its music.
 */
export type MusicName = keyof typeof tunes;

/** What fits the moment: the zone's own tune, a crisis, or somebody very large. */
export function musicFor(world: World, isBossy: boolean): MusicName {
  // The first that fits wins: a boss drowns out a common fight, and a fight drowns out the zone.
  // Only the hero at seat 0 is asked, so companions fighting without him change nothing, and with
  // nobody at that seat the zone's tune plays.
  const hero = world.heroAt(0);
  if (isBossy) return 'boss';
  if (hero?.inCombat) return 'crises';
  // The zone's music is looked up in the table while the game runs; a name that is not there, say
  // 'cellar', gives 'station' instead of asking the card for a tune it lacks.
  return (world.zone.music in tunes ? world.zone.music : 'station') as MusicName;
}

/**
 * Each call makes a card of its own, so whoever wants to share one has to keep it. Both name types
 * are spelled out to hold callers to the keys of the two tables.
 */
export const createSound = () =>
  createSoundCard<SoundName, MusicName>({ sounds, music: tunes, hears: hearing.natural(0.09, 45), apart: 0.05 });
