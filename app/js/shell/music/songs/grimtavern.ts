import type { Song } from '../../../lib/music/notation.ts';
import { grooves } from './grooves.ts';

/** A band that plays fairy tales: a door for a guitar, a violin from the weddings, and a washtub. */
const players = {
  door: { like: 'guitar', unison: 16, cutoff: 2600, decay: 0.5, level: 0.1, echo: 0, room: 0.1, pan: -0.35 },
  violin: { like: 'strings', unison: 4, attack: 0.05, vibrato: 20, cutoff: 2800, level: 0.15, pan: 0.3, room: 0.3 },
  voice: { like: 'accordion', level: 0.2, vibrato: 10, room: 0.2 },
} as const satisfies Song['players'];
const crash = (bars: number, bar = 16) => 'x'.padEnd(bars * bar, '.');

const rush = {
  kick: 'X.....x.....',
  snare: '....x...x...',
  hat: 'x.x.x.x.x.x.',
  door: 'x.x.x.x.x.x.',
  bass: 'r...f...o...',
};
const knockVerse = 'Am Am Dm Dm E7 E7 Am Am Am Am Dm Dm E7 E7 Am Am';
const knock: Song = {
  title: 'Кто стучал',
  bpm: 212,
  bar: 12,
  players,
  sections: {
    door: { chords: 'Am Am Am Am', tom: 'x...x...x...............', violin: 'z6 | z6 | z6 | z4 E2' },
    verse: {
      chords: knockVerse,
      softKick: 'x...........',
      brush: '....x...x...',
      nylon: '....x...x...',
      bass: 'r.......f...',
      voice:
        'A2 A2 A2 | c2 c2 B2 | d2 d2 c2 | A4 A2 | B2 B2 B2 | e2 e2 d2 | c2 c2 B2 | A4 E2 | A2 A2 A2 | c2 c2 e2 | f2 f2 e2 | d4 d2 | e2 e2 d2 | B2 ^G2 B2 | c2 B2 A2 | A6',
    },
    verse2: {
      chords: knockVerse,
      ...rush,
      voice:
        'A2 A2 A2 | c2 c2 B2 | d2 d2 c2 | A4 A2 | B2 B2 B2 | e2 e2 d2 | c2 c2 B2 | A4 E2 | A2 A2 A2 | c2 c2 e2 | f2 f2 e2 | d4 d2 | e2 e2 d2 | B2 ^G2 B2 | c2 B2 A2 | A6',
      violin: 'e6 | e6 | f6 | f6 | ^g6 | b6 | a6 | a6 | e6 | e6 | f6 | a6 | b6 | ^g6 | a6 | a4 z2',
    },
    chorus: {
      chords: 'C C G G Am Am E7 E7 C C G G E7 E7 Am Am',
      ...rush,
      crash: crash(8, 12),
      voice:
        'g4 e2 | g6 | d4 B2 | d6 | c4 e2 | a4 g2 | e4 d2 | B6 | c4 e2 | g4 g2 | g4 f2 | d6 | e4 ^g2 | b4 ^g2 | a4 e2 | a6',
      violin:
        "c' g e c' g e | c' g e c' g e | b g d b g d | b g d b g d | c' a e c' a e | c' a e c' a e | b ^g e b ^g e | b2 ^g2 e2 | c' g e c' g e | c' g e c' g e | b g d b g d | b g d b g d | b ^g e b ^g e | b ^g e b ^g e | c' a e c' a e | a6",
    },
    end: { chords: 'Am Am', crash: crash(2, 12), door: 'x-----------', bass: 'r-----------', violin: 'a6 | a6' },
  },
  form: 'door verse chorus verse2 chorus chorus end',
};

const hutLine = 'e2 e/e/ e d2 B2 | c2 c/c/ c A2 z2 |';
const hut: Song = {
  title: 'Избушка ушла',
  bpm: 126,
  players,
  sections: {
    feet: { chords: 'Am Am', softKick: 'x.......x.......', cowbell: '........x.......', pizzicato: 'r.......f.......' },
    verse: {
      chords: 'Am G F E7 Am G F,E7 Am',
      ...grooves.march,
      bass: 'r.......f.......',
      pizzicato: '....x.......x...',
      voice:
        'A2 A B c2 c B | B2 A G B2 G z | A2 c d f2 e d | e2 d c B2 z2 | A2 c e a2 g e | g2 f e d2 B z | c2 B A c2 B ^G | A2 B c A2 z2',
      violin: 'z8 | z4 g/z/ g/z/ g d | z8 | z4 b/z/ b/z/ b ^g | z8 | z4 g/z/ g/z/ g d | z8 | z4 a/z/ a/z/ a2',
    },
    chorus: {
      chords: 'C G Am E7 C G Am,E7 Am',
      ...grooves.rock,
      crash: crash(4),
      door: 'x.x.x.x.x.x.x.x.',
      bass: 'r.r.r.r.f.f.f.a.',
      voice:
        "g2 e2 g2 e2 | d g f e d3 z | c2 e2 a2 e2 | e b a ^g b2 ^g2 | c'2 g2 c'2 g2 | b a g d g3 z | c'2 a2 b2 ^g2 | a c' b ^g a2 a2",
      violin: `${hutLine} ${hutLine} ${hutLine} ${hutLine}`.replace(/\|\s*$/, ''),
    },
    hens: {
      chords: 'Am Am',
      kick: 'x...x...x...x...',
      violin: "e'/z/ e'/z/ e'/z/ a'2 z2 z | e'/z/ e'/z/ e'/z/ a'2 z2 z",
      pizzicato: 'r...f...r...f...',
    },
  },
  form: 'feet verse chorus hens verse chorus chorus feet',
};

const blizzard: Song = {
  title: 'Дед купил метель',
  bpm: 186,
  players,
  sections: {
    snow: {
      chords: 'Am Am E E',
      hat: 'xoxoxoxoxoxoxoxo',
      violin: Array(4).fill('a/b/ a/e/ a/b/ a/e/ a/b/ a/e/ a/b/ a/e/').join(' | '),
    },
    verse: {
      chords: 'Am E Am E Am E F,E7 Am',
      kick: 'X...x...X...x...',
      snare: '..x...x...x...x.',
      door: 'x.x.x.x.x.x.x.x.',
      bass: 'r.r.r.r.r.r.r.a.',
      voice: 'A2 A2 c2 c2 | B2 B2 ^G4 | A2 A2 c2 e2 | e2 d2 B4 | e2 e2 a2 a2 | ^g2 e2 b4 | a2 f2 e2 ^g2 | a6 z2',
    },
    chorus: {
      chords: 'F C G Am F C E7 Am',
      kick: 'X.x.x.x.X.x.x.x.',
      snare: '..x...x...x...x.',
      crash: crash(2),
      door: 'x.x.x.x.x.x.x.x.',
      bass: 'r.r.r.r.r.r.r.a.',
      voice:
        "a2 a2 c'2 a2 | g2 e2 g4 | b2 b2 d'2 b2 | a2 c'2 e'4 | f'2 f'2 e'2 d'2 | c'2 g2 c'4 | b2 ^g2 e2 ^g2 | a6 z2",
      violin: Array(8).fill("e'/c'/ a/c'/ e'/c'/ a/c'/ e'/c'/ a/c'/ e'/c'/ a/c'/").join(' | '),
    },
    faster: {
      chords: 'Am,E Am,E Am,E F,F,E7,Am',
      kick: 'X.X.X.X.X.X.X.X.',
      snare: '..x...x...x...x.',
      door: 'xxxxxxxxxxxxxxxx',
      bass: 'r.r.r.r.r.r.r.r.',
      voice: 'A A c c B B ^G2 | A A c e e d B2 | e e a a ^g e b2 | a f e ^g a2 z2',
    },
    closed: { chords: 'Am', crash: 'X...............', door: 'x-----..........', triangle: '............x...' },
  },
  form: 'snow verse faster chorus snow verse faster chorus faster closed',
};

const moon: Song = {
  title: 'Ведро луны',
  bpm: 84,
  players,
  sections: {
    well: { chords: 'C G Am E7', nylon: '1...2...3...4...', triangle: 'x'.padEnd(64, '.') },
    verse: {
      chords: 'C G Am E7 F C Dm,G C',
      nylon: '1.3.2.3.4.3.2.3.',
      upright: 'r.......f.......',
      voice:
        "z g e g e3 d | z d B d g4 | z c e a a3 g | z e d B e4 | z f a c' a3 f | z e g e c4 | z d f d d B G B | c6 z2",
    },
    chorus: {
      chords: 'Am F C G Am F C,G C',
      ...grooves.slow,
      nylon: 'x...x.x.x...x.x.',
      upright: 'r.......f.....a.',
      violin: "a4 e'4 | c'4 a4 | g4 c'4 | b6 d'2 | c'4 e'4 | f'4 c'4 | e'2 c'2 d'2 b2 | c'6 z2",
      voice:
        "e2 a a c'2 a a | a2 c' a f3 z | e2 g g c'2 e e | d2 g g b3 z | e2 a a c'2 a a | a2 c' a f3 z | g2 e c d2 d B | c6 z2",
    },
    pools: {
      chords: 'C G Am E7 C C',
      musicBox: '8.6.5.3.4.3.2.1.',
      violin: "e'4 c'4 | d'4 b4 | c'4 a4 | b4 ^g4 | c'8 | c'8",
    },
  },
  form: 'well verse chorus well verse chorus pools',
};

const salt: Song = {
  title: 'Водяной просит соли',
  bpm: 138,
  bar: 12,
  players,
  sections: {
    drip: { chords: 'Em Em Em Em', rim: 'x.......o..............o', upright: 'r...........' },
    verse: {
      chords: 'Em Em Am Am D7 D7 G G Em Em Am Am B7 B7 Em Em',
      ...grooves.waltz,
      nylon: '....x...x...',
      upright: 'r.......f...',
      voice:
        "e2 ^d2 e2 | g2 ^f2 e2 | a2 ^g2 a2 | c'4 z2 | d'2 c'2 a2 | ^f2 g2 a2 | b6 | z6 | e2 ^d2 e2 | g2 ^f2 e2 | a2 b2 c'2 | a4 z2 | b2 a2 ^f2 | ^d2 e2 ^f2 | e6 | z6",
    },
    chorus: {
      chords: 'G G D D C C G G G G D D B7 B7 Em Em',
      ...grooves.waltz,
      nylon: 'x...x...x...',
      upright: 'r...f...o...',
      strings: 'x-----------',
      voice:
        "d'4 b2 | g4 b2 | d'4 a2 | ^f6 | e'4 c'2 | g4 c'2 | b4 g2 | d6 | d'4 b2 | g4 b2 | a4 d'2 | ^f'6 | ^d'4 b2 | a4 b2 | g4 ^f2 | e6",
      violin: 'g6 | b6 | a6 | d6 | c6 | e6 | d6 | b6 | g6 | b6 | a6 | d6 | ^d6 | ^f6 | e6 | e6',
    },
    sea: {
      chords: 'Em G C Em',
      shaker: 'oooxxxxxooo.',
      strings: 'x-----------',
      whistle: "b6 | d'4 b2 | c'4 g2 | e6",
    },
  },
  form: 'drip verse chorus verse chorus sea sea',
};

export const grimtavernSongs = {
  ktoStuchal: knock,
  izbushkaUshla: hut,
  metel: blizzard,
  vedroLuny: moon,
  vodyanoy: salt,
};
