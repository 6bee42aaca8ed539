// Two years, two manners: 1986 hums in synthesizers, 1931 strides with a band.
import type { Theme } from '../kit/sound/score.ts';

const electric = {
  kick: 'x...x...x...x...',
  clap: '....x.......x...',
  hat: '..x...x...x...x.',
  synthBass: 'r.r.r.r.r.r.o.r.',
  arp: '1.3.2.4.1.3.2.4.',
};
const strut = {
  softKick: 'x.......x.......',
  brush: '....x..x....x..x',
  upright: 'r...f...r...a...',
  piano: '....x.......x...',
};
const theme = (
  bpm: number,
  band: Theme['band'],
  chords: string,
  lead: string,
  horn: string,
  more: Partial<Theme> = {},
): Theme => ({
  bpm,
  level: 0.6,
  band,
  song: [
    { bars: 8, chords, lead },
    { bars: 8, chords, lead, horn },
    { bars: 8, chords, horn },
  ],
  ...more,
});

/** What the square whistles in 1931 is still hummed in 1986, by other instruments. */
const town = [
  'F:16 D7:16 G7:16 C7:16 F:16 D7:16 G7:8 C7:8 F:16',
  'C5:2 F5:2 A5:4 C6:4 A5:4 | F#5:4 A5:4 C6:8 | B5:2 A5:2 G5:4 F5:4 D5:4 | E5:4 G5:4 Bb5:8 | A5:2 C6:2 F6:4 C6:4 A5:4 | D6:4 C6:4 A5:8 | B5:4 D6:4 C6:4 E5:4 | F5:12 r:4',
  'A4:12 r:4 | C5:12 r:4 | B4:12 r:4 | Bb4:12 r:4 | A4:12 r:4 | F#4:12 r:4 | G4:8 E4:8 | F4:12 r:4',
] as const;
const journey = [
  'Am:16 F:16 C:16 G:16 Am:16 F:16 Dm:16 E7:16',
  'E5:4 A5:4 C6:6 B5:2 | A5:8 F5:4 A5:4 | G5:4 E5:4 C5:4 E5:4 | D5:8 G5:8 | E5:4 A5:4 C6:4 D6:4 | C6:8 A5:8 | F5:4 A5:4 D6:4 C6:4 | B5:8 G#5:8',
  'A4:8 C5:8 | A4:8 F4:8 | G4:8 E4:8 | D4:8 G4:8 | A4:8 C5:8 | F4:8 A4:8 | D5:8 F5:8 | E5:12 r:4',
] as const;
/** He does not come. */
const postman = [
  'Am:16 Dm:16 G:16 C:16 F:16 Dm:16 E7:16 Am:16',
  'E5:6 D5:2 C5:8 | F5:6 E5:2 D5:8 | G5:4 F5:4 E5:4 D5:4 | E5:12 r:4 | A5:6 G5:2 F5:8 | F5:4 E5:4 D5:8 | B4:4 D5:4 G#4:8 | A4:12 r:4',
  'A4:16 | D5:16 | B4:16 | C5:16 | C5:16 | A4:16 | G#4:16 | A4:16',
] as const;

export const THEMES: Readonly<Record<string, Theme>> = {
  title: theme(118, electric, ...journey, { players: { lead: 'lead', horn: 'brass' } }),
  dream: theme(
    84,
    { pad: 'x---------------', harp: '1.2.3.4.3.2.1.2.' },
    'Dm7:16 Bb:16 Gm7:16 A7:16 Dm7:16 F:16 Gm7:16 A7:16',
    'A5:8 F5:4 D5:4 | F5:12 r:4 | Bb5:8 G5:4 D5:4 | C#5:12 r:4 | D5:4 F5:4 A5:8 | C6:8 A5:8 | Bb5:4 A5:4 G5:4 F5:4 | E5:12 r:4',
    'D4:16 | F4:16 | G4:16 | E4:16 | D4:16 | A4:16 | G4:16 | E4:16',
    { players: { lead: 'vibes', horn: 'choir' } },
  ),
  sale: theme(
    112,
    { ...electric, clap: '............x...', kick: 'x.....x.x.......' },
    'C:16 Am:16 F:16 G:16 C:16 Am:16 Dm:8 G:8 C:16',
    'G5:2 E5:2 G5:4 C6:4 r:4 | A5:2 E5:2 A5:4 C6:4 r:4 | A5:4 F5:4 C5:4 F5:4 | G5:4 D5:4 B4:8 | G5:2 E5:2 G5:4 C6:4 E6:4 | C6:4 A5:4 E5:8 | F5:4 A5:4 G5:4 B5:4 | C6:12 r:4',
    'E4:8 G4:8 | C5:8 A4:8 | F4:8 A4:8 | G4:8 B4:8 | E4:8 G4:8 | A4:8 C5:8 | D5:8 B4:8 | C5:12 r:4',
    { players: { lead: 'bells', horn: 'flute' } },
  ),
  yard: theme(
    100,
    { pad: 'x---------------', synthBass: 'r.......r...o...', hat: '..x...x...x...x.' },
    'Am:16 G:16 F:16 E7:16 Am:16 G:16 F:8 G:8 Am:16',
    'C6:6 B5:2 A5:8 | B5:6 A5:2 G5:8 | A5:6 G5:2 F5:8 | G#5:8 E5:8 | C6:6 D6:2 E6:8 | D6:6 C6:2 B5:8 | A5:8 B5:8 | A5:12 r:4',
    'A4:16 | G4:16 | F4:16 | E4:16 | A4:16 | G4:16 | F4:8 G4:8 | A4:16',
    { players: { lead: 'whistle', horn: 'strings' } },
  ),
  archive: theme(
    76,
    { upright: 'r.......f.......', musicBox: '1...3...4...3...' },
    'Em:16 Am:16 B7:16 Em:16 C:16 Am:16 B7:16 Em:16',
    'B4:8 E5:8 | C5:8 A4:8 | D#5:8 F#5:8 | E5:12 r:4 | G5:8 E5:8 | C5:8 E5:8 | D#5:4 F#5:4 B5:8 | E5:12 r:4',
    'E4:16 | A4:16 | B4:16 | G4:16 | C5:16 | A4:16 | B4:16 | E4:16',
    { players: { lead: 'clarinet', horn: 'strings' } },
  ),
  square: theme(126, strut, ...town, { players: { lead: 'clarinet', horn: 'brass' }, swing: 0.3 }),
  alley: theme(
    92,
    { ...strut, piano: '..x.......x.....' },
    'Gm:16 Cm:16 D7:16 Gm:16 Eb:16 Cm:16 D7:16 Gm:16',
    'D5:6 Bb4:2 G4:8 | Eb5:6 D5:2 C5:8 | F#5:4 A5:4 C6:8 | Bb5:12 r:4 | G5:6 Eb5:2 Bb4:8 | C5:4 Eb5:4 G5:8 | F#5:4 D5:4 C5:4 A4:4 | G4:12 r:4',
    'G4:16 | C5:16 | A4:16 | Bb4:16 | Eb5:16 | C5:16 | A4:16 | G4:16',
    { players: { lead: 'brass', horn: 'vibes' }, swing: 0.34 },
  ),
  kitchen: theme(
    140,
    { softKick: 'x...x...x...x...', rim: '..x...x...x.x.x.', tuba: 'r...f...r...f...', pizzicato: '..x...x...x...x.' },
    'Bb:16 Bb:16 F7:16 Bb:16 Eb:16 Bb:16 F7:16 Bb:16',
    'D5:2 F5:2 Bb5:4 F5:4 D5:4 | D5:2 F5:2 Bb5:4 D6:8 | C6:2 A5:2 F5:4 Eb5:4 C5:4 | D5:12 r:4 | G5:2 Bb5:2 Eb6:4 Bb5:4 G5:4 | F5:2 Bb5:2 D6:4 Bb5:8 | A5:4 C6:4 Eb6:4 C6:4 | Bb5:12 r:4',
    'Bb4:4 r:4 D5:4 r:4 | Bb4:4 r:4 D5:4 r:4 | A4:4 r:4 C5:4 r:4 | Bb4:12 r:4 | G4:4 r:4 Bb4:4 r:4 | F4:4 r:4 Bb4:4 r:4 | A4:4 r:4 F4:4 r:4 | Bb4:12 r:4',
    { players: { lead: 'accordion', horn: 'clarinet' } },
  ),
  chase: theme(
    168,
    { snare: '..x...x...x...xx', softKick: 'x...x...x...x...', tuba: 'r.f.r.f.r.f.r.f.', piano: '..x...x...x...x.' },
    'Am:16 E7:16 Am:16 E7:16 Dm:16 Am:16 E7:16 Am:16',
    'A5:2 C6:2 B5:2 A5:2 E5:4 A5:4 | G#5:2 B5:2 A5:2 G#5:2 E5:8 | A5:2 C6:2 E6:2 C6:2 A5:8 | B5:4 G#5:4 E5:8 | F5:2 A5:2 D6:2 A5:2 F5:8 | E5:2 A5:2 C6:2 A5:2 E5:8 | D5:2 E5:2 G#5:2 B5:2 D6:8 | A5:12 r:4',
    'A4:8 E4:8 | B4:8 E4:8 | C5:8 A4:8 | B4:8 G#4:8 | D5:8 A4:8 | C5:8 A4:8 | B4:8 E4:8 | A4:12 r:4',
    { players: { lead: 'clarinet', horn: 'brass' } },
  ),
  mansion: theme(
    88,
    { harp: '1.3.4.3.1.3.4.3.', softKick: 'x.......x.......' },
    'D:16 Bm:16 G:16 A7:16 D:16 F#m:16 Em:8 A7:8 D:16',
    'F#5:8 D5:4 A5:4 | B5:8 F#5:8 | G5:4 B5:4 D6:8 | C#6:8 E5:8 | F#5:4 A5:4 D6:8 | C#6:8 A5:8 | G5:4 E5:4 C#5:4 E5:4 | D5:12 r:4',
    'D4:16 | B4:16 | G4:16 | E4:16 | D4:16 | A4:16 | G4:8 E4:8 | D4:16',
    { players: { lead: 'strings', horn: 'flute' } },
  ),
  night31: theme(
    80,
    { ...strut, brush: '....x.......x...', piano: '........x.......' },
    'Cm7:16 F7:16 Bb:16 Eb:16 Am7b5:16 D7:16 Gm:16 Gm:16',
    'G5:8 Eb5:4 C5:4 | A5:8 F5:8 | D5:4 F5:4 Bb5:8 | G5:12 r:4 | C6:8 A5:4 Eb5:4 | F#5:8 A5:8 | G5:8 D5:8 | G4:12 r:4',
    'C5:16 | A4:16 | F4:16 | G4:16 | Eb5:16 | C5:16 | Bb4:16 | G4:16',
    { players: { lead: 'vibes', horn: 'clarinet' }, swing: 0.3 },
  ),
  wagon: theme(
    152,
    { kick: 'x...x...x...x...', snare: '....x.......x..x', synthBass: 'r.r.r.f.r.r.o.a.', guitar: 'x.x.x.x.x.x.x.x.' },
    'Em:16 Em:16 C:16 D:16 Em:16 G:16 Am:16 B7:16',
    'E5:4 G5:4 B5:8 | A5:2 G5:2 E5:4 B4:8 | C5:4 E5:4 G5:8 | F#5:4 A5:4 D6:8 | E6:4 D6:4 B5:8 | G5:4 B5:4 D6:8 | C6:4 A5:4 E5:8 | D#5:4 F#5:4 B5:8',
    'E4:8 B4:8 | E4:8 G4:8 | C5:8 G4:8 | D5:8 A4:8 | E5:8 B4:8 | D5:8 G4:8 | A4:8 C5:8 | B4:12 r:4',
    { players: { lead: 'brass', horn: 'lead' } },
  ),
  credits: theme(
    128,
    { ...electric, upright: 'r...f...r...f...' },
    'F:16 C:16 Dm:16 Bb:16 F:16 C:16 Bb:8 C:8 F:16',
    'A5:4 C6:4 F6:4 C6:4 | G5:4 C6:4 E6:8 | F6:4 D6:4 A5:8 | Bb5:4 D6:4 F6:8 | A5:4 C6:4 F6:4 A6:4 | G6:4 E6:4 C6:8 | D6:4 F6:4 E6:4 G6:4 | F6:12 r:4',
    'F4:8 A4:8 | E4:8 G4:8 | D4:8 A4:8 | D4:8 F4:8 | F4:8 C5:8 | E4:8 G4:8 | F4:8 E4:8 | F4:12 r:4',
    { players: { lead: 'lead', horn: 'clarinet' } },
  ),
  back: theme(
    96,
    { kick: 'x.......x.......', clap: '........x.......', pad: 'x---------------', synthBass: 'r.......r...f...' },
    'Dm:16 Bb:16 C:16 Am:16 Dm:16 Bb:16 C:8 A7:8 Dm:16',
    'A4:4 D5:4 F5:8 | D5:4 F5:4 Bb5:8 | G5:6 E5:2 C5:8 | E5:12 r:4 | F5:4 A5:4 D6:8 | Bb5:6 A5:2 F5:8 | G5:4 E5:4 C#5:8 | D5:12 r:4',
    'D4:16 | F4:16 | E4:16 | C5:16 | A4:16 | D5:16 | C5:8 A4:8 | D4:16',
    { players: { lead: 'vibes', horn: 'lead' } },
  ),
  jail: theme(
    84,
    { brush: '....x..x....x..x', upright: 'r.......f.......' },
    'Dm:16 A7:16 Dm:16 Gm:16 Dm:16 Bb:16 A7:16 Dm:16',
    'D5:4 r:4 F5:4 r:4 | E5:4 C#5:4 A4:8 | D5:4 r:4 A5:4 r:4 | Bb5:6 A5:2 G5:8 | F5:4 r:4 D5:4 r:4 | D5:2 F5:2 Bb5:4 A5:8 | G5:4 E5:4 C#5:8 | D5:12 r:4',
    'A4:16 | G4:16 | F4:16 | G4:16 | A4:16 | F4:16 | E4:16 | D4:16',
    { players: { lead: 'clarinet', horn: 'accordion' }, swing: 0.32 },
  ),
  highway: theme(152, { ...electric, synthBass: 'r.r.r.r.r.r.r.o.' }, ...journey, {
    players: { lead: 'brass', horn: 'lead' },
  }),
  farewell: theme(72, { harp: '1.3.4.3.1.3.4.3.', upright: 'r.......r.......' }, ...journey, {
    players: { lead: 'clarinet', horn: 'strings' },
  }),
  fuel: theme(
    132,
    { pizzicato: 'x.x.x.x.x.x.x.x.', tuba: 'r...r...f...f...', rim: '....x.......x...' },
    'Am:16 Am:16 Dm:16 E7:16 Am:16 F:16 E7:16 Am:16',
    'A4:2 r:2 C5:2 r:2 E5:8 | A4:2 r:2 C5:2 r:2 F5:8 | D5:2 r:2 F5:2 r:2 A5:8 | G#5:4 E5:4 B4:8 | A4:2 C5:2 E5:2 A5:2 E5:8 | F5:2 A5:2 C6:4 A5:8 | B5:4 G#5:4 E5:4 D5:4 | A4:12 r:4',
    'E4:8 r:8 | F4:8 r:8 | A4:8 r:8 | B4:8 r:8 | C5:8 r:8 | A4:8 r:8 | G#4:8 r:8 | A4:8 r:8',
    { players: { lead: 'clarinet', horn: 'brass' } },
  ),
  postman: theme(78, { ...strut, softKick: 'x...............' }, ...postman, {
    players: { lead: 'accordion', horn: 'strings' },
  }),
  home: theme(112, electric, ...town, { players: { lead: 'bells', horn: 'lead' } }),
  /** What stood in the archive in minor. */
  tea: theme(
    84,
    { upright: 'r.......f.......', musicBox: '1...3...4...3...', pad: 'x---------------' },
    'E:16 A:16 B7:16 E:16 C#m:16 A:16 B7:16 E:16',
    'B4:8 E5:8 | C#5:8 A4:8 | D#5:8 F#5:8 | E5:12 r:4 | G#5:8 E5:8 | C#5:8 E5:8 | D#5:4 F#5:4 B5:8 | E5:12 r:4',
    'E4:16 | A4:16 | B4:16 | G#4:16 | C#5:16 | A4:16 | B4:16 | E4:16',
    { players: { lead: 'clarinet', horn: 'strings' } },
  ),
};
