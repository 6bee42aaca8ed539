// Four people in a cellar: piano, vibes, brushes, and a double bass that stops whenever somebody lies.
import type { MusicCue } from '#kits/films/soundtrack.ts';
import type { Song } from '#lib/music/notation.ts';
import { lies } from './script.ts';

export const chase: Song = {
  title: 'Как я',
  bpm: 188,
  level: 0.9,
  players: { horn: { like: 'brass', level: 0.2 } },
  sections: {
    a: {
      chords: 'Cm Cm Ab G7',
      upright: 'r.5.3.5.r.5.a.a.',
      brush: 'x.x.x.x.x.x.x.x.',
      rim: '....x.......x..x',
      horn: 'z4 c2 z2 | _e2 c2 z4 | z4 c2 _e2 | g4 z4',
    },
    b: {
      chords: 'Fm Fm Cm G7',
      upright: 'r.5.3.5.r.5.a.a.',
      brush: 'x.x.x.x.x.x.x.x.',
      snare: '....x.......x.xx',
      horn: 'z4 f2 z2 | _a2 f2 z4 | z4 _e2 c2 | d4 B4',
    },
  },
  form: 'a a b a a b',
};

// ── The cellar ──

const bpm = 114;
const bar = 240 / bpm;
const chords = ['Cm7', 'Fm7', 'Cm7', 'G7', 'AbM7', 'Fm7', 'Dm7b5', 'G7'] as const;
const turned = (from: number) => [...chords.slice(from), ...chords.slice(0, from)].join(' ');
const basses = chords.map(
  (_, from): Song => ({
    title: `Контрабас с такта ${from + 1}`,
    bpm,
    swing: 0.32,
    sections: { a: { chords: turned(from), upright: 'r---t---f---a-a-' } },
    form: 'a a a a a a a a',
  }),
);
/** `size` 1: somebody has died. 2: somebody will. 3: everybody knew it. */
const combo = (size: 1 | 2 | 3): Song => ({
  title: ['Подвал', 'Подвал, ночью', 'Подвал, все свои'][size - 1]!,
  bpm,
  swing: 0.32,
  level: [0.85, 0.7, 0.95][size - 1]!,
  players: {
    tune: size === 2 ? { like: 'vibes', level: 0.2 } : { like: 'piano', level: 0.15 },
    reed: { like: 'clarinet', level: 0.12 },
  },
  sections: {
    a: {
      chords: chords.join(' '),
      brush: size === 2 ? 'o...o...o...o...' : 'x..ox..ox..ox..o',
      ...(size > 1 && { ride: 'o...x..xo...x..x' }),
      ...(size < 3 && { vibes: size === 1 ? '......x.........' : 'x...............' }),
      tune:
        size === 2
          ? 'g4 z4 | z8 | _e4 d2 c2 | B8 | z2 c2 _e4 | _a4 g4 | f4 z4 | z8'
          : 'z2 g _e z c z2 | z8 | z2 g _b z g f _e | d2 z2 B2 z2 | z2 c _e z g z2 | _a2 g f z4 | z2 f d z _a z2 | g4 z4',
      ...(size === 3 && {
        reed: "c'2 _b g z4 | _a2 f2 z4 | g2 _e c z4 | d2 f2 z4 | c'4 _b2 g2 | _a4 z4 | f2 _a2 d2 z2 | g6 z2",
        rim: '....x.......x...',
      }),
    },
  },
  form: 'a a a a a a a a',
});

/** A place to play from one time to another; the bass comes in again on the beat after a lie. */
function session(song: Song, from: number, to: number, level: number): MusicCue[] {
  const cues: MusicCue[] = [[song, from, to, level, 0.15]];
  const beat = bar / 4;
  let begins = 0;
  for (const [at, end] of [...lies.filter(([lie]) => lie > from && lie < to), [to, to] as const]) {
    const start = from + begins * beat;
    if (at - start > 0.2) cues.push([basses[Math.floor(begins / 4) % basses.length]!, start, at, level * 1.15, 0.03]);
    begins = Math.ceil((end + 0.1 - from) / beat);
  }
  return cues;
}

/** What one hears when a briefcase is opened by somebody who has waited since March. */
export const gold: Song = {
  title: 'С марта',
  bpm: 92,
  sections: {
    a: {
      chords: 'C F C G',
      choir: 'x---------------',
      harp: '1.2.3.4.5.6.7.8.',
      strings: 'x---------------',
      bells: 'x.......x.......',
    },
  },
  form: 'a',
};
/** Bass alone: it is no lie when one says nothing. */
const alone: Song = {
  title: 'Тень закурила',
  bpm: 100,
  players: { deep: { like: 'upright', level: 0.9 } },
  sections: { a: { chords: 'Cm Cm', deep: 'C,2 _E,2 ^F,2 G,2 | C4 z4' } },
  form: 'a',
};

export const music: readonly MusicCue[] = [
  [chase, 7, 21.95, 0.5, 0.02],
  ...session(combo(1), 28.5, 75, 0.5),
  ...session(combo(1), 77.5, 95.6, 0.5),
  ...session(combo(2), 95.8, 134.3, 0.55),
  ...session(combo(1), 134.4, 142.6, 0.45),
  ...session(combo(3), 147.7, 165.6, 0.5),
  [gold, 166.1, 173.4, 0.5, 0.1],
  [alone, 176.1, 180, 0.9, 0.02],
  ...session(combo(1), 191, 198.3, 0.5),
];
