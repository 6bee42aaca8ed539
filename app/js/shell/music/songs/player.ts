/*
 * Collects six pieces, from a two-bar fanfare to a full dance record, and exports them as data.
 * The strings above `tillrattle` are its building blocks, shared by several sections so that tune,
 * chords and bass stay in step. Long patterns are built with `padEnd`, `repeat` and `concat` to
 * place a single hit: in `closed`, 80 dots and then `X` put till and crash on the first step of
 * bar six, under the last chord. In the clip's `end` section the parts after the groove replace
 * its own, and an `openHat` of nothing but dots keeps that part silent.
 */
import type { Song } from '../../../lib/music/notation.ts';
import { grooves } from './grooves.ts';

/** Four seconds of fanfare and one in which it rings out. */
const intro: Song = {
  title: 'Tunebarrel Intro',
  bpm: 120,
  level: 1.15,
  sections: {
    a: {
      chords: 'C,F G,C,C,C',
      brass: "c/e/ g/c'/ e'2 z/c'/ d'/e'/ f'2 | d'/d'/ g' [c'e'g']6",
      stab: 'x.......x.......x...x-----------',
      bells: '1.3.5.7.4.6.8.7.5.7.1-----------',
      synthBass: 'r..r..o.r..r..o.r.r.r-----------',
      kick: 'X...x...x...x...X...X...........',
      clap: '....x.......x...x.x.X...........',
      tom: '..............................o.',
      crash: '....................X...........',
    },
  },
  form: 'a',
};

/**
 * The chorus tune, eight bars written over `verse`. `hook` plays it in both choruses, and in
 * `chorus2` `double` plays it too, so an edit here keeps the pair together. The `closed` section
 * does not use this constant: it repeats bars one, two, seven and eight as text, over the matching
 * chords Am F Dm E7, and has to be changed by hand as well.
 */
const rattle =
  "a2 e/e/ e c2 A2 | c2 c/c/ c A2 F2 | g2 g/g/ g e2 c2 | d2 d/d/ e d2 B2 | a2 a/b/ c' b a e2 | f2 f/g/ a g f c2 | d e f d f a2 f | e2 ^g2 b2 e'/b/ ^g";
/**
 * The verse tune, played by `wow` in both verses. The first seven bars begin with `z2`, a rest of
 * four steps, which leaves the downbeat to the drums. Bars one to four also end with a rest, and
 * from bar five the line fills that gap and climbs to `d'2` in bar seven.
 */
const answer =
  "z2 A/A/ c e2 z2 | z2 A/A/ c f2 z2 | z2 G/G/ c e2 z2 | z2 G/B/ d g2 z2 | z2 A/A/ c e2 d c | z2 A/c/ f a2 g f | z2 d/f/ a d'2 c' a | b2 ^g2 e2 z2";
/**
 * Eight bars shared by `doors`, both verses and both choruses. Inside `sections` a field is also
 * called `verse`, but `chords: verse` there means this string. Both tunes have `^g` in bar eight,
 * which fits E7 alone, so moving or replacing that chord means rewriting them. The 128-step crash
 * and the 64-step till count on eight bars too.
 */
const verse = 'Am F C G Am F Dm E7';
/**
 * The spread copies the groove into a new object, so the bass set here stays with this song and
 * the shared groove is unchanged. `synthBass` comes last because the later of two equal keys wins.
 * It leaves the first two steps of each beat empty and plays on the third.
 */
const house = { ...grooves.house, synthBass: '..r...r...r...o.' };

/** A dance record about a shop with one cash desk open. */
const tillrattle: Song = {
  title: 'Tillrattle',
  bpm: 135,
  players: {
    hook: { like: 'accordion', level: 0.15, echo: 0.15, octave: 0 },
    double: { like: 'lead', level: 0.11, octave: 0 },
    high: { like: 'bells', octave: 1, level: 0.07 },
  },
  sections: {
    queue: {
      chords: 'Am Am Am Am Am Am Am E7',
      kick: 'X...x...x...x...',
      till: 'x...............|................',
      coins: '....x..x.x..x...',
      key: '..x.xx.x..x.xx.x',
    },
    doors: { chords: verse, ...house, stab: '..x...x...x...x.', till: 'x...............'.padEnd(64, '.') },
    verse: { chords: verse, ...house, wow: answer, arp: '1.3.2.4.1.3.2.4.', coins: '............x.xx' },
    verse2: {
      chords: verse,
      ...house,
      wow: answer,
      high: '4---....3---....',
      arp: '1.3.2.4.1.3.2.4.',
      coins: '............x.xx',
    },
    lift: {
      chords: 'F F G G Am Am E7 E7',
      pad: 'x---------------',
      kick: 'X...x...x...x...',
      snare: 'o...o...o...o...|o...o...o...o...|o.o.o.o.o.o.o.o.|xxxxxxxxxxxxxxxx'.replaceAll('|', ''),
      hook: "c'4 a4 | c'4 f'4 | b4 d'4 | g'4 d'4 | c'2 c'/c'/ c' e'4 | c'2 c'/c'/ c' a4 | b2 b/b/ b ^g4 | e'/e'/ e'/e'/ ^g'/^g'/ ^g'/^g'/ b'4",
    },
    chorus: {
      chords: verse,
      ...house,
      hook: rattle,
      stab: '..x...x...x...x.',
      pad: 'x---------------',
      till: 'x'.padEnd(64, '.'),
    },
    chorus2: {
      chords: verse,
      ...house,
      hook: rattle,
      double: rattle,
      stab: '..x...x...x...x.',
      pad: 'x---------------',
      crash: 'x'.padEnd(128, '.'),
      coins: '............x.xx',
    },
    night: {
      chords: 'Am Am F F Dm Dm E7 E7',
      pad: 'x---------------',
      musicBox: 'a2 e2 e2 c2 | A6 z2 | f2 c2 c2 A2 | F6 z2 | d2 f2 a3 f | d6 z2 | e2 ^g2 b3 ^g | e6 z2',
      key: '........x.......',
      till: '.'.repeat(112).concat('x...............'),
    },
    closed: {
      chords: 'Am F Dm E7 Am Am',
      ...house,
      hook: "a2 e/e/ e c2 A2 | c2 c/c/ c A2 F2 | d e f d f a2 f | e2 ^g2 b2 e'/b/ ^g | a2 z2 e2 z2 | [Ace]8",
      till: '.'.repeat(80).concat('X...............'),
      crash: '.'.repeat(80).concat('X...............'),
    },
  },
  form: 'queue doors verse verse2 lift chorus chorus2 doors verse verse2 lift chorus chorus2 night chorus2 closed',
};

/**
 * `quay` has the same groove, guitar and bass figures as `a`, so moving on to `a` mainly adds the
 * flute. `sea` drops all three for shaker, strings and harp. In `b` the vibes play `_e'` in the
 * last bar because the chord there is F7, not FM7. The form adds up to 64 bars, 4 + 4 + 8 + 8 + 8
 * + 8 + 4 + 8 + 8 + 4.
 */
const harbour: Song = {
  title: 'Утро в порту',
  bpm: 116,
  sections: {
    quay: { chords: 'FM7 Gm7 FM7 C9', ...grooves.bossa, nylon: 'x..x..x...x..x..', upright: 'r.....f.f.....r.' },
    a: {
      chords: 'FM7 FM7 Gm7 C9 FM7 Dm7 Gm7 C7',
      ...grooves.bossa,
      nylon: 'x..x..x...x..x..',
      upright: 'r.....f.f.....r.',
      flute: "a3 g a2 c'2 | a6 z2 | _b3 a _b2 d'2 | g6 z2 | a2 c'2 f'3 e' | d'3 c' a4 | _b2 a2 g3 d | e2 g2 _b2 c'2",
    },
    b: {
      chords: 'BbM7 C7 Am7 Dm7 Gm7 C7 FM7 F7',
      ...grooves.bossa,
      nylon: 'x..x..x...x..x..',
      upright: 'r.....f.f.....a.',
      strings: 'x---------------',
      vibes:
        "d'3 c' _b2 a2 | c'4 g4 | c'3 _b a2 g2 | a4 f4 | _b3 a g2 f2 | e2 g2 c'2 _b2 | a6 z2 | z2 c' d' _e' d' c' a",
    },
    sea: {
      chords: 'FM7 BbM7 FM7 BbM7',
      shaker: 'o..ox...o..ox...',
      strings: 'x---------------',
      harp: '1.2.3.4.5.6.5.4.',
      whistle: "z4 c'4 | z2 d'/c'/ a4 z | z4 f'4 | z2 e'/c'/ a4 z",
    },
  },
  form: 'sea quay a a b a sea b a quay',
};

/**
 * The `disk` rhythm runs unchanged through `wait`, `a` and `b` and ties them together, then thins
 * out in `c`, where the house groove stops and the bass holds long notes. `a` has no tune. `b`
 * sets the bells over the same eight chords and leaves out the pad. `c` ends on A7, which leads
 * into the Dm that opens the following `b`.
 */
const nightJob: Song = {
  title: 'Ночная дефрагментация',
  bpm: 112,
  sections: {
    wait: { chords: 'Dm Dm BbM7 BbM7', pad: 'x---------------', disk: 'x.xx..x.xx.x..x.', arp: '1.3.2.4.3.5.4.3.' },
    a: {
      chords: 'Dm BbM7 F C Dm BbM7 Gm A7',
      ...grooves.house,
      clap: '....o.......o...',
      disk: 'x.xx..x.xx.x..x.',
      synthBass: 'r..r..r.r..r.r..',
      arp: '1.3.2.4.3.5.4.3.',
      pad: 'x---------------',
    },
    b: {
      chords: 'Dm BbM7 F C Dm BbM7 Gm A7',
      ...grooves.house,
      disk: 'x.xx..x.xx.x..x.',
      synthBass: 'r..r..r.r..r.r..',
      arp: '1.3.2.4.3.5.4.3.',
      bells: "d'3 c' a4 | _b3 a f4 | a3 g f2 c2 | g6 z2 | f2 g2 a3 d' | f'3 e' d'4 | _b2 d'2 g'3 f' | e'4 ^c'4",
    },
    c: {
      chords: 'Gm7 Am7 BbM7 C Gm7 Am7 BbM7 A7',
      pad: 'x---------------',
      disk: 'x.......x...x.x.',
      kick: 'x.......x.......',
      synthBass: 'r-------r---f---',
      whistle: "d'6 c'2 | e'6 c'2 | d'4 f'4 | g'6 e'2 | _b'4 a'2 g'2 | a'4 e'4 | f'3 e' d'2 f'2 | e'4 a'4",
    },
  },
  form: 'wait a b a c b wait',
};

/** Two schoolboys, one guitar, a kitchen. The words and chords lie beside it in the music folder. */
const podyezd: Song = {
  title: 'Подъезд',
  bpm: 96,
  players: {
    voice: { like: 'clarinet', vibrato: 4, attack: 0.05, level: 0.2 },
    friend: { like: 'whistle', octave: 0, level: 0.1, vibrato: 45 },
  },
  sections: {
    start: { chords: 'Am E7', nylon: 'x..xx.x.x..xx.x.', rim: 'x...x...x...x...' },
    verse: {
      chords: 'Am Dm E7 Am Am Dm E7 Am',
      nylon: 'x..xx.x.x..xx.x.',
      rim: '....x.......x...',
      voice: 'E A A A c2 B A | d4 z4 | ^G B B B d2 c B | A2 c2 z4 | E A A A c2 B A | f4 z4 | E e e d c2 B ^G | A4 z4',
    },
    chorus: {
      chords: 'F C G Am F C G,E7 Am',
      nylon: 'x..xx.xxx..xx.xx',
      rim: '....x..x....x.x.',
      voice: 'c f2 c a2 g f | e2 g2 z4 | B d2 B g2 f d | c2 e2 z4 | c f2 c a2 g f | g4 e4 | d2 B2 e2 ^G2 | A6 z2',
      friend: "a4 f4 | g6 z2 | g4 d4 | e6 z2 | a4 c'4 | c'6 z2 | b4 ^g4 | a6 z2",
    },
    /** The kettle. */
    end: {
      chords: 'Am Am',
      nylon: 'x-------------------------------',
      friend: "z4 a2 e'2 | ^g'8",
      ding: '............................x...',
    },
  },
  form: 'start verse chorus verse chorus end',
};

/** Forty-five seconds under the demonstration clip; each section belongs to one of its scenes. */
const demoClip: Song = {
  title: 'DEMO_CLIP.AVI',
  bpm: 128,
  sections: {
    leader: {
      chords: 'C C',
      rim: 'x...x...x...x...',
      ding: '................x...............',
      pad: '................x---------------',
    },
    morning: {
      chords: 'C Am F G Em F',
      ...grooves.slow,
      softKick: 'x.......x.x.....',
      nylon: '1.3.4.3.5.3.4.3.',
      bass: 'r-----..f---a---',
      strings: 'x---------------',
      flute: "g2 c'2 e'3 d' | c'6 z2 | a2 c'2 f'3 e' | d'4 b2 g2 | g3 a b2 e'2 | c'4 a4",
    },
    deep: {
      chords: 'Am9 FM7 CM7 G Am9 FM7',
      harp: '1.3.5.7.8.7.5.3.',
      choir: 'x---------------',
      bass: 'r---------------',
      shaker: '..o...o...o...o.',
      vibes: "z2 e'4 c'2 | a6 z2 | z2 g4 b2 | d'6 z2 | z2 e'2 g'2 e'2 | c'6 z2",
    },
    night: {
      chords: 'Am F C G Dm E7',
      ...grooves.house,
      synthBass: 'r.r.r.r.r.r.r.r.',
      arp: '1.3.4.3.5.3.4.3.',
      pad: 'x---------------',
      lead: "a3 b c'2 e'2 | f'3 e' c'4 | g3 a c'2 e'2 | d'3 c' b4 | a2 d'2 f'3 e' | e'2 ^g'2 b'4",
    },
    end: {
      chords: 'F G C C',
      ...grooves.house,
      crash: 'X...............X...............X...............X...............',
      synthBass: 'r.r.r.r.r.r.r.r.r.r.r.r.r.r.r.r.r-------........................',
      brass: "a2 c'2 f'3 e' | d'2 g'2 b'4 | [c'e'g']8 | z8",
      bells: '1.3.5.7.1.3.5.7.1.3.5.7.1.3.5.7.1.3.5.7.8.......................',
      kick: 'X...x...x...x...X...x...x...x...X...............................',
      clap: '....x.......x.......x...x.x.x.x.................................',
      hat: '..x...x...x...x...x...x...x...x.................................',
      openHat: '................................................................',
    },
  },
  form: 'leader morning deep night end',
};

/**
 * The length of `demoClip` follows from its form: 2 + 6 + 6 + 6 + 4 = 24 bars of four beats, and
 * 96 beats at 128 a minute take 45 seconds. Adding a chord, changing `bpm` or reordering the form
 * moves the later sections away from their scenes. The names in this object are also the keys that
 * importers use.
 */
export const playerSongs = { intro, tillrattle, harbour, nightJob, podyezd, demoClip };
