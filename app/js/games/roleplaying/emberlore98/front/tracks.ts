interface Note {
  by: string;
  f: number;
  d: number;
  vol: number;
}
interface Track {
  bpm: number;
  length: number;
  at(step: number): readonly Note[];
}

const steps: Readonly<Record<string, number>> = { c: 0, d: 2, e: 4, f: 5, g: 7, a: 9, b: 11 };
function hertz(name: string): number {
  const [, letter = 'c', sign, octave = '4'] = /^([a-g])([#b]?)(\d)$/.exec(name) ?? [];
  const half = steps[letter]! + (sign === '#' ? 1 : sign === 'b' ? -1 : 0) + 12 * Number(octave);
  return 440 * 2 ** ((half - 57) / 12);
}
const drums: Readonly<Record<string, number>> = { k: 92, t: 150, s: 210 };

/** A part: who plays, how loud, and its notes with their lengths in sixteenths: `d4:4 f4:2 .:2`; `x3` repeats what stands in brackets. */
function track(bpm: number, ...parts: readonly { by: string; vol: number; notes: string }[]): Track {
  const all: Note[][] = [];
  let length = 0;
  const lines = parts.map(({ by, vol, notes }) => {
    const open = notes.replace(/\(([^)]*)\)x(\d+)/g, (_, inner: string, times: string) =>
      `${inner} `.repeat(Number(times)),
    );
    let at = 0;
    const line = open
      .split(/[\s|]+/)
      .filter(Boolean)
      .map((word) => {
        const [name = '', d = '4'] = word.split(':');
        const start = at;
        at += Number(d);
        return { start, name, d: Number(d) };
      });
    length = Math.max(length, at);
    return { by, vol, line, own: at };
  });
  for (const { by, vol, line, own } of lines)
    for (let from = 0; from < length; from += own)
      for (const { start, name, d } of line) {
        if (name === '.' || from + start >= length) continue;
        const by2 = name === 'h' ? 'hat' : by;
        const f = by === 'drum' ? (drums[name] ?? 92) : hertz(name);
        (all[from + start] ??= []).push({ by: by2, f, d, vol });
      }
  return { bpm, length, at: (step) => all[step] ?? [] };
}

/** Six pieces: the table at home, the road, the town, the deep, the fight, the farewell. */
export const tracks: Readonly<Record<string, Track>> = {
  title: track(
    76,
    {
      by: 'pluck',
      vol: 0.13,
      notes:
        'd3:2 a3:2 d4:2 f4:2 a4:2 f4:2 d4:2 a3:2 | a#2:2 f3:2 a#3:2 d4:2 f4:2 d4:2 a#3:2 f3:2 | f3:2 c4:2 f4:2 a4:2 c5:2 a4:2 f4:2 c4:2 | c3:2 g3:2 c4:2 e4:2 g4:2 e4:2 c4:2 g3:2',
    },
    {
      by: 'flute',
      vol: 0.11,
      notes:
        '.:32 .:32 | a4:6 g4:2 f4:4 e4:4 | d4:10 .:2 d4:2 e4:2 | f4:6 g4:2 a4:4 c5:4 | g4:12 .:4 | d5:6 c5:2 a4:4 f4:4 | g4:6 f4:2 d4:8 | f4:4 e4:4 f4:4 a4:4 | g4:6 e4:2 c4:8 .:192',
    },
    {
      by: 'reed',
      vol: 0.08,
      notes:
        '.:192 .:64 | f4:6 e4:2 d4:8 | d4:4 f4:4 a#4:8 | a4:6 g4:2 f4:4 c4:4 | e4:4 g4:4 c5:8 | d5:4 c5:2 a4:2 f4:8 | a#4:4 a4:4 g4:4 f4:4 | a4:4 c5:4 f4:8 | g4:4 e4:4 d4:4 c4:4',
    },
    { by: 'strings', vol: 0.07, notes: 'd3:16 a#2:16 f3:16 c3:16' },
    { by: 'bell', vol: 0.05, notes: '.:28 a5:4 .:60 e5:4 .:96' },
  ),
  road: track(
    104,
    {
      by: 'pluck',
      vol: 0.11,
      notes:
        'g3:2 d4:2 b3:2 d4:2 g3:2 d4:2 b3:2 d4:2 | e3:2 b3:2 g3:2 b3:2 e3:2 b3:2 g3:2 b3:2 | c3:2 g3:2 e4:2 g3:2 c3:2 g3:2 e4:2 g3:2 | d3:2 a3:2 f#4:2 a3:2 d3:2 a3:2 c4:2 a3:2',
    },
    {
      by: 'flute',
      vol: 0.1,
      notes:
        'b4:4 d5:4 g5:6 f#5:2 | e5:4 d5:4 b4:8 | c5:4 e5:4 d5:4 c5:4 | a4:12 .:4 | b4:4 d5:2 e5:2 d5:4 b4:4 | g4:4 a4:4 b4:8 | c5:3 b4:1 a4:4 g4:4 f#4:4 | g4:12 .:4 .:192',
    },
    {
      by: 'reed',
      vol: 0.09,
      notes:
        '.:128 | d4:4 g4:4 a4:2 b4:2 g4:4 | e4:6 g4:2 b4:8 | c5:4 b4:2 a4:2 g4:4 e4:4 | f#4:4 a4:4 d4:8 | b4:2 a4:2 b4:4 d5:4 b4:4 | g4:4 b4:4 e5:8 | e5:4 d5:2 c5:2 a4:4 c5:4 | d5:4 a4:4 d4:8 | .:64',
    },
    { by: 'bass', vol: 0.15, notes: 'g2:8 d3:8 e2:8 b2:8 c3:8 g2:8 d3:8 d2:8' },
    { by: 'drum', vol: 0.1, notes: 'k:4 h:2 h:2 t:4 h:4' },
  ),
  town: track(
    92,
    {
      by: 'reed',
      vol: 0.09,
      notes:
        'a4:3 b4:1 c5:4 b4:2 a4:2 e4:4 | f4:3 g4:1 a4:4 g4:2 f4:2 c4:4 | d4:3 e4:1 f4:4 a4:4 d5:4 | c5:2 b4:2 a4:2 g#4:2 a4:8 | e5:3 d5:1 c5:4 b4:2 c5:2 a4:4 | d5:3 c5:1 a4:4 f4:4 a4:4 | g4:2 a4:2 b4:2 g4:2 c5:4 e5:4 | a4:12 .:4 .:192',
    },
    {
      by: 'flute',
      vol: 0.09,
      notes:
        '.:128 | a4:2 c5:2 e5:4 d5:2 c5:2 b4:4 | c5:4 a4:4 f4:8 | d5:2 e5:2 f5:4 e5:2 d5:2 a4:4 | g#4:4 b4:4 a4:8 | e5:4 e5:2 d5:2 c5:4 a4:4 | a4:2 c5:2 f5:4 e5:4 c5:4 | d5:4 f5:4 a5:4 f5:4 | e5:4 b4:4 a4:8 | .:64',
    },
    {
      by: 'pluck',
      vol: 0.1,
      notes:
        'a2:4 e3:2 c4:2 e3:4 c4:4 | f2:4 c3:2 a3:2 c3:4 a3:4 | d3:4 a3:2 f4:2 a3:4 f4:4 | e2:4 b2:2 g#3:2 a2:4 e3:4',
    },
    { by: 'drum', vol: 0.08, notes: 'k:4 h:4 t:2 h:2 h:4' },
  ),
  deep: track(
    62,
    { by: 'strings', vol: 0.09, notes: 'e2:16 e2:16 c2:16 d2:16 e2:16 g2:16 a2:16 b1:16' },
    { by: 'bell', vol: 0.06, notes: '.:8 b4:8 .:4 e5:12 .:12 g4:4 .:8 f#4:8 .:16 b4:6 a4:10 .:8 e4:8 .:16 .:128' },
    {
      by: 'flute',
      vol: 0.07,
      notes: '.:128 | e3:12 g3:4 | b3:16 | g3:8 e3:8 | f#3:16 | e3:12 b3:4 | d4:16 | c4:8 a3:8 | b3:16',
    },
    { by: 'bass', vol: 0.12, notes: 'e2:12 .:4 e2:4 .:12 c2:12 .:4 d2:4 .:12' },
    { by: 'drum', vol: 0.09, notes: 'k:16 .:8 t:4 t:4' },
  ),
  fight: track(
    138,
    {
      by: 'bass',
      vol: 0.17,
      notes:
        '(d2:2 d2:2 d3:2 d2:2 f2:2 d2:2 a2:2 g2:2)x2 (a#1:2 a#1:2 a#2:2 a#1:2 d2:2 a#1:2 f2:2 e2:2)x1 (c2:2 c2:2 c3:2 c2:2 e2:2 c2:2 g2:2 a2:2)x1',
    },
    {
      by: 'reed',
      vol: 0.1,
      notes:
        'd4:6 e4:2 f4:4 a4:4 | g4:6 f4:2 e4:4 c4:4 | d4:4 f4:4 a#4:4 a4:4 | g4:12 .:4 | a4:6 g4:2 f4:4 d4:4 | f4:6 g4:2 a4:8 | a#4:4 a4:4 g4:4 f4:4 | e4:8 c#4:8 | .:128 | d4:8 f4:4 e4:4 | d4:12 .:4 | a#3:8 d4:4 f4:4 | e4:12 .:4 | d4:4 a4:4 g4:4 f4:4 | e4:4 f4:4 d4:8 | f4:4 d4:4 a#3:8 | c4:8 c#4:8',
    },
    // The fife of those who march in front.
    {
      by: 'flute',
      vol: 0.08,
      notes:
        '.:128 | d5:2 f5:2 a5:4 g5:2 f5:2 e5:4 | d5:4 a4:4 d5:8 | d5:2 f5:2 a#5:4 a5:2 g5:2 f5:4 | e5:4 g5:4 c5:8 | a5:3 g5:1 f5:4 e5:2 f5:2 d5:4 | f5:4 e5:2 d5:2 a4:8 | a#4:2 d5:2 f5:4 g5:4 f5:4 | e5:6 c5:2 e5:8 | .:128',
    },
    { by: 'drum', vol: 0.17, notes: 'k:2 h:2 t:2 h:2 k:2 k:2 s:2 h:2' },
    { by: 'strings', vol: 0.06, notes: 'd3:16 c3:16 a#2:16 c3:16' },
  ),
  sad: track(
    58,
    {
      by: 'pluck',
      vol: 0.11,
      notes: 'a2:4 e3:4 a3:4 c4:4 | f2:4 c3:4 f3:4 a3:4 | d3:4 a3:4 d4:4 f4:4 | e2:4 b2:4 e3:4 g#3:4',
    },
    {
      by: 'flute',
      vol: 0.1,
      notes:
        '.:16 .:16 | e5:8 d5:4 c5:4 | b4:12 .:4 | c5:8 b4:4 a4:4 | a4:4 g4:4 f4:8 | f4:6 e4:2 d4:4 f4:4 | e4:16 .:128',
    },
    {
      by: 'bell',
      vol: 0.05,
      notes: '.:128 | a5:8 e5:8 | c5:12 .:4 | f5:8 d5:8 | b4:16 | e5:8 c5:8 | a4:12 .:4 | d5:8 f5:8 | e5:16',
    },
    { by: 'strings', vol: 0.05, notes: 'a2:16 f2:16 d3:16 e2:16' },
  ),
};
