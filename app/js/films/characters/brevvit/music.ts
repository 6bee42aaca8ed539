/*
 * The whole score of the film is one data object: players, named sections and the order in which
 * they are played. A section's chords are written bar by bar, drum and bass patterns take sixteen
 * characters to a bar, and the trumpet's bars are parted by strokes and add up to eight units. The
 * tempo comes from `stairs.ts`, which also supplies the beat the figures move to, so music and
 * steps change together.
 */
import type { Song } from '#lib/music/notation.ts';
import { BPM } from './stairs.ts';

/**
 * Brass and a bass, 54 bars and a chord. The bass walks down as he does; the brass comments. Bars 27 and 28 are the spin, with
 * bar 43 the two set out, and from then on there is a second bass, between the beats.
 */
const drums = {
  kick: 'X...X...X...X...',
  clap: '....x.......x...',
  hat: 'x.o.x.o.x.o.x.oo',
  openHat: '..x...x...x...x.',
};
/**
 * A note falls on every second of the sixteen steps, eight to the bar, which gives `down` its
 * steady tread between the longer scenes.
 */
const walking = 'r.r.o.r.t.t.f.a.';

/**
 * `...drums` lends the same four patterns to seven sections, so a change there is heard in all of
 * them; a key written after it would win over the shared one. In `duty` the second bass plays the
 * first one's notes two steps later, on 2, 6, 10 and 14 against 0, 4, 8 and 12. Eighteen bars come
 * before `traffic` and thirty-two before `gull`, the very numbers `neighbour.ts` hands to
 * `barTime`; lengthen anything earlier in `form` and her entrances must move too.
 */
export const song: Song = {
  title: 'Вниз',
  bpm: BPM,
  swing16: 0.12,
  players: {
    slap: { like: 'bass', level: 0.4, cutoff: 1500 },
    slap2: { like: 'synthBass', level: 0.12, pan: 0.35 },
    horns: { like: 'brass', level: 0.15, pan: -0.2 },
    trumpet: { like: 'brass', level: 0.17, pan: 0.15 },
    bone: { like: 'tuba', level: 0.24, pan: -0.35 },
    clav: { like: 'arp', level: 0.07, echo: 0.05, pan: -0.4 },
  },
  sections: {
    keys: {
      chords: 'Gm Gm Cm D7',
      slap: 'r..r..o...f.r.a.',
      rim: '....x.......x...',
      kick: 'X.......X.......',
      shaker: 'x.o.x.o.x.o.x.o.',
      trumpet: 'z8 | z4 d/d/ z/ g/ z2 | z8 | z4 ^f/a/ z/ d/ z2',
    },
    down: {
      ...drums,
      chords: 'Gm F,Eb',
      slap: walking,
      horns: 'x..x..x.........x.x...x.x.x.x...',
      trumpet: "d' c' _b a g f _e d | c d _e f g2 ^f2",
    },
    wipers: {
      ...drums,
      chords: 'Gm Cm Gm D7',
      slap: 'r.o.r.o.r.o.f.a.',
      clav: 'x..x..x...x..xx.',
      trumpet: "g2 z g _b g z2 | g2 z g c' g z2 | g2 z g d' c' _b g | a4 ^f2 d2",
      bone: 'r...f...r...f...',
    },
    sand: {
      kick: 'X..x..X...X..x..',
      snare: '....X.......X..o',
      hat: 'xxxxxxxxxxxxxxxx',
      chords: 'Cm Cm Gm D7',
      slap: 'rrr.o.r.rrr.f.a.',
      trumpet:
        "c'/c'/ z/ c'/ _b/ g/ z g/g/ z/ g/ _b/ g/ z | c'/c'/ z/ c'/ _b/ g/ z _e2 z2 | _b/_b/ z/ _b/ a/ g/ z d/d/ z/ d/ g/ d/ z | ^f2 a2 d'2 z2",
      horns: '....x.......x...',
    },
    traffic: {
      ...drums,
      snare: 'x.xxx.x.x.xxx.x.',
      chords: 'Eb Bb F D7',
      slap: 'r...f...r...f...',
      trumpet: "_b2 _b2 g2 _b2 | d'4 _b4 | c'2 c'2 a2 c'2 | d'4 ^f4",
      bone: 'r...f...r...f...',
      horns: 'x-..x-..x-..x-..',
    },
    record: {
      ...drums,
      chords: 'Gm C7 Gm',
      level: '0.75>1',
      slap: 'r.or..o.r.f.o.a.',
      wow: 'x-----x-..x-----',
      horns: '........x.......',
      trumpet: "g6 _b a | g4 e4 | d e f g a _b c' ^c'",
    },
    spin: {
      chords: 'Eb D7 Gm',
      kick: 'X.......X.......X...............X...X...X...X...',
      crash: 'X...............................X...............',
      snare: 'xxxxxxxxxxxxxxxx................x.x.x.x.xxxxXXXX',
      slap: 'r---------------r...............r...o...r...a...',
      horns: 'x---------------x...............x.x.x.x.x-x-x---',
      trumpet: "d'/_e'/ d'/_e'/ d'/_e'/ d'/_e'/ d'/_e'/ d'/_e'/ d'/_e'/ d'/_e'/ | d'2 z6 | g a _b c' d' c' _b a",
    },
    gull: {
      ...drums,
      chords: 'Eb F Gm',
      slap: 'r-----o-f-----a-',
      strings: 'x---------------',
      trumpet: "g4 _b4 | a4 c'4 | d'6 z2",
      bone: 'r-------f-------',
    },
    horse: {
      kick: 'X...X...X...X...',
      snare: 'x.xxx.xxx.xxx.xx',
      rim: 'x..xx..xx..xx..x',
      chords: 'Gm F D7',
      slap: 'r.rrf.ffr.rrf.ff',
      trumpet: "d/d/ g g/a/ _b _b/a/ g a _b | c'/c'/ a a/_b/ c' c'/_b/ a f2 | ^f/^f/ a a/c'/ d' d'/c'/ a2 d2",
    },
    duty: {
      ...drums,
      chords: 'Gm Gm Cm D7',
      slap: 'r...f...r...a...',
      slap2: '..r...f...r...a.',
      bone: 'r...f...r...f...',
      trumpet: 'z8 | z4 d g _b g | z8 | z4 ^f a ^f d',
      horns: '................x.....x.........',
    },
    all: {
      ...drums,
      shaker: 'xoxoxoxoxoxoxoxo',
      crash: 'X...............................................................',
      chords: 'Gm Cm F D7',
      slap: 'r.or..o.r.f.o.a.',
      slap2: '..r...f...r...a.',
      clav: 'x..x..x...x..xx.',
      horns: 'x..x..x...x.x...',
      trumpet: "d'2 _b g d'2 _b g | _e'2 c' g _e'2 c' g | c'2 a f c'2 a f | d' c' _b a ^f a d'2",
      bone: 'r...f...r...f...',
    },
    chord: {
      chords: 'G6',
      horns: 'x---------------',
      trumpet: "[gbd']8",
      bone: 'r---------------',
      slap: 'r---------------',
      crash: 'X...............',
      kick: 'X...............',
    },
  },
  // In bars: 4, 2, 4, 2, 4, 2, 4, 2, 3 + 3, 2, 3, 2, 3, 2, then the street: 12.
  form: 'keys down wipers down sand down traffic down record spin down gull down horse down duty duty all chord',
};
