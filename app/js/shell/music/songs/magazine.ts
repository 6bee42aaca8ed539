import type { Song } from '../../../lib/music/notation.ts';
import { grooves } from './grooves.ts';

const pineModem: Song = {
  title: 'Утро в сосновом модеме',
  bpm: 84,
  sections: {
    i: {
      chords: 'Em CM7 Em CM7',
      harp: '1.3.5.6.8.6.5.3.',
      choir: 'x---------------',
      chip: "z4 b/e'/ b'/e'/ z2 | z8 | z6 g'/d'/ g'/b'/ | z8",
    },
    a: {
      chords: 'Em CM7 G D Em CM7 Am7 B7',
      ...grooves.slow,
      harp: '1.3.5.6.8.6.5.3.',
      bass: 'r-------..r-f---',
      flute: "e3 g b4 | b2 a g e3 z | d3 e g4 | a3 g ^f2 d2 | e3 g b2 e'2 | d'3 b g4 | a2 g2 e3 d | ^d4 ^f2 b2",
    },
    b: {
      chords: 'Am7 D G CM7 Am7 B7 Em Em',
      ...grooves.slow,
      rhodes: 'x-----x-----x---',
      bass: 'r-------..r-f---',
      strings: 'x---------------',
      clarinet: "c'3 b a2 e2 | ^f2 a2 d'3 c' | b3 a g2 d2 | e2 g2 b4 | c'2 b2 a2 c'2 | b2 ^d'2 ^f'4 | e'6 d'2 | b6 z2",
    },
  },
  form: 'i a b a',
};

const coverSheep: Song = {
  title: 'Овца на обложке',
  bpm: 126,
  players: { fiddle: { like: 'strings', level: 0.09, attack: 0.03, octave: 0 } },
  sections: {
    a: {
      chords: 'G G C G G Em Am D',
      ...grooves.polka,
      upright: 'r.......f.......',
      nylon: '....x.......x.x.',
      whistle:
        'D2 G2 G A B2 | B A G A B4 | c2 B2 A G E2 | D4 B,4 | D2 G2 G A B2 | G e d B G4 | A2 B2 c B A2 | ^F2 A2 d4',
    },
    b: {
      chords: 'Em Bm C G Am D G G',
      ...grooves.polka,
      upright: 'r.......f.......',
      nylon: '....x.......x.x.',
      fiddle:
        "e'2 e' d' b2 g2 | ^f'2 e' d' b4 | e'2 d' c' g2 e2 | d' b g b d'4 | c'2 c' b a2 c'2 | d'2 c' a ^f2 a2 | g2 b2 d' b g2 | g4 z4",
      cowbell: 'x...............',
    },
  },
  form: 'a a b b a',
};

const riff =
  'E,,/E,,/ E,, [E,B,]2 E,,/E,,/ E,, [G,D]2 | E,,/E,,/ E,, [_B,F]2 [A,E]2 [G,D]2 | G,,/G,,/ G,, [G,D]2 G,,/G,,/ G,, [A,E]2 | [A,E]2 [_B,F]2 [A,E]2 [G,D]2';
const skullhunt: Song = {
  title: 'Skullhunt: коридор семь',
  bpm: 132,
  players: { riff: { like: 'guitar', unison: 14, cutoff: 1500, decay: 0.6, level: 0.2, echo: 0, vibrato: 0 } },
  sections: {
    i: { chords: 'Em Em G5 A5', riff, hat: 'x...x...x...x...', choir: 'x---------------' },
    a: { chords: 'Em Em G5 A5', ...grooves.rock, kick: 'X.x...x.X.x...x.', riff, synthBass: 'r.r.r.r.r.r.r.r.' },
    b: {
      chords: 'Em C D B7 Em C Am B7',
      ...grooves.rock,
      synthBass: 'r.r.r.r.r.r.r.r.',
      choir: 'x---------------',
      hoover: "e4 b4 | c'4 g4 | a4 ^f4 | b4 ^d4 | e'4 b4 | g'4 e'4 | c'3 b a4 | b2 ^d'2 ^f'4",
      crash: 'x'.padEnd(64, '.'),
    },
  },
  form: 'i a a b a a b',
};

const fernhunt: Song = {
  title: 'Папоротник цветёт',
  bpm: 164,
  sections: {
    i: { chords: 'Am9 FM7 Dm9 E7', pad: 'x---------------', conga: 'x..x..x.x..x.xx.', shaker: 'xoxoxoxoxoxoxoxo' },
    a: {
      chords: 'Am9 FM7 Dm9 E7 Am9 FM7 Dm9 E7',
      ...grooves.jungle,
      conga: '..x..x.x..x..x.x',
      bass: 'r-----..r---f---',
      pad: 'x---------------',
      flute: "z2 e'4 d'2 | c'3 b a4 | z2 f'4 e'2 | e'3 d' b4 | z2 a'4 g'2 | e'3 d' c'4 | d'2 f'2 a'2 f'2 | e'3 ^g' b'4",
    },
    b: {
      chords: 'FM7 G Em7 Am7 FM7 G E7 E7',
      ...grooves.jungle,
      bass: 'r-----..o---f---',
      rhodes: 'x..x..x...x.x...',
      vibes: "a2 c'2 e'4 | d'2 b2 g4 | b2 d'2 g'4 | e'3 c' a4 | a2 c'2 f'4 | g'3 f' d'4 | e'2 b2 ^g2 b2 | e'6 z2",
    },
  },
  form: 'i i a b a b',
};

const patch: Song = {
  title: 'Патч 1.02',
  bpm: 104,
  swing16: 0.18,
  sections: {
    a: {
      chords: 'Em7 A7 Em7 A7',
      ...grooves.funk,
      bass: 'r..r..o.r.f.s.a.',
      stab: '..x.x..x..x.x...',
      organ: "e g/e/ a g e2 z2 | z e/g/ a _b a g e2 | e g/e/ a b d'2 z2 | b a/g/ e d e4",
    },
    b: {
      chords: 'C7 B7 Em7 Em7',
      ...grooves.funk,
      bass: 'r..r..o.r.f.s.a.',
      brass: "c'2 c'/b/ a g2 e2 | b2 a/g/ ^f ^d2 b2 | e'2 d' b a g e2 | [ebe']2 z [ebe'] z4",
      stab: '..x.x..x..x.x...',
      cowbell: 'x...x...x...x...',
    },
    /** The cat walks over the keyboard. */
    c: {
      chords: 'Em7 A7 Em7 A7',
      ...grooves.funk,
      bass: 'r..r..o.r.f.s.a.',
      wow: "z2 e'/_e'/ d' z4 | z2 g/^g/ a z3 e | z e'/_e'/ d'/b/ a2 z3 | z2 b'4 z2",
    },
  },
  form: 'a a b a c b a c',
};

const deadline: Song = {
  title: 'Сдача номера, 4:30',
  bpm: 92,
  swing: 0.3,
  sections: {
    a: {
      chords: 'Dm6 Dm7,Gm7 Gm7 A7 Dm6 F7 Em7b5,A7 Dm6',
      ...grooves.swing,
      upright: 'r...t...f...a...',
      rhodes: '......x---....x.',
      clarinet: "z2 a2 d'3 ^c' | c'3 b _b4 | a2 g2 _b3 a | ^c'6 z2 | z2 f'2 e'3 d' | c'2 a2 f4 | g2 _b a g2 e2 | d6 z2",
    },
    b: {
      chords: 'Gm7 C7 FM7 BbM7 Em7b5 A7 Dm6 A7',
      ...grooves.swing,
      upright: 'r...t...f...a...',
      rhodes: '......x---....x.',
      vibes:
        "_b2 d'2 f'3 d' | e'3 c' g4 | a2 c'2 e'3 c' | d'3 a f4 | g2 _b2 d'3 _b | ^c'2 e'2 g'2 e'2 | f'3 d' a4 | g2 e2 ^c2 z2",
      key: '..x.xx..x.xxx...',
    },
  },
  form: 'a a b a',
};

const noPointEight: Song = {
  title: 'Пункта восемь нет',
  bpm: 132,
  bar: 12,
  sections: {
    a: {
      chords: 'C Am F G C F G7 C',
      pizzicato: 'r...x...x...',
      musicBox: "e2 g2 c'2 | b2 a2 e2 | f2 a2 c'2 | b4 g2 | c'2 g2 e2 | a2 f2 d2 | g2 f2 d2 | c6",
    },
    b: {
      chords: 'Am Em F C Dm G7 C C',
      pizzicato: 'r...x...x...',
      ...grooves.waltz,
      flute: "c'2 b2 a2 | g2 b2 e'2 | f'2 e'2 c'2 | g4 e2 | f2 a2 d'2 | b2 g2 f2 | e4 g2 | c'6",
      strings: 'x-----------',
    },
  },
  form: 'a b a b',
};

export const magazineSongs = { pineModem, coverSheep, skullhunt, fernhunt, patch, deadline, noPointEight };
