// Two years, two manners: 1986 hums in synthesizers, 1931 strides with a band.
import type { Theme } from '../kit/sound/score.ts';

/**
 * Sixteen characters make one bar, and a dot is silence. The kick falls on steps 0, 4, 8 and 12,
 * the clap on 4 and 12, and the hat halfway between the kicks, on 2, 6, 10 and 14. Bass and
 * arpeggio play on every even step, with letters or digits where the drums have an x. Themes that
 * want a change spread this band and put their own pattern after it, as sale does with clap and
 * kick; before the spread it would be overwritten.
 */
const electric = {
  kick: 'x...x...x...x...',
  clap: '....x.......x...',
  hat: '..x...x...x...x.',
  synthBass: 'r.r.r.r.r.r.o.r.',
  arp: '1.3.2.4.1.3.2.4.',
};
/**
 * The lighter band of 1931, on the same grid of sixteen: soft kick on 0 and 8, piano between them
 * on 4 and 12, the bass on all four. The brush strikes on 4, 7, 12 and 15, and those late strokes
 * give the stride. The square plays it as it is; alley, night31 and postman replace a pattern or
 * two and keep the bass.
 */
const strut = {
  softKick: 'x.......x.......',
  brush: '....x..x....x..x',
  upright: 'r...f...r...a...',
  piano: '....x.......x...',
};
/**
 * What a theme is written from. The five fields below must be given, and anything else that a
 * Theme has, such as players or swing, may be added. The song is normally left out, because
 * theme() builds it from chords, lead and horn.
 */
interface Piece extends Partial<Theme> {
  /**
   * Sets how long a piece lasts. With four beats to a bar, the 24 bars that theme() lays out are
   * 96 beats: 80 seconds at the 72 of farewell, about 34 at the 168 of chase.
   */
  bpm: number;
  /**
   * Instrument names as keys, one bar of pattern as the value. The same bar serves all three
   * sections, so changes within a piece come from lead and horn.
   */
  band: Theme['band'];
  /**
   * Chord and length, parted by a colon, with the length in sixteenths. The lengths must add up to
   * 128, which is eight bars of 16. In yard, seven chords of 16 and two of 8 make 112 + 16 = 128.
   */
  chords: string;
  /**
   * Note with octave, then length in sixteenths; r is a rest. The strokes part the bars, and the
   * lengths between two of them add up to 16, as in the first bar of town: 2 + 2 + 4 + 4 + 4. A
   * final note of 12 with a rest of 4 leaves a breath before the next section.
   */
  lead: string;
  /**
   * The second voice, in the notation of the lead. It is silent in the first section, accompanies
   * the lead in the second and stands alone in the third, so it has to hold up without the melody.
   */
  horn: string;
}
/**
 * Turns eight written bars into twenty-four: melody, melody with second voice, second voice alone,
 * over the same chords. The rest of the piece is spread last, so a level given there would win
 * over 0.6. There players also passes through, naming the instruments for lead and horn: bells and
 * flute in sale, for instance.
 */
const theme = ({ bpm, band, chords, lead, horn, ...more }: Piece): Theme => ({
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
const town = {
  chords: 'F:16 D7:16 G7:16 C7:16 F:16 D7:16 G7:8 C7:8 F:16',
  lead: 'C5:2 F5:2 A5:4 C6:4 A5:4 | F#5:4 A5:4 C6:8 | B5:2 A5:2 G5:4 F5:4 D5:4 | E5:4 G5:4 Bb5:8 | A5:2 C6:2 F6:4 C6:4 A5:4 | D6:4 C6:4 A5:8 | B5:4 D6:4 C6:4 E5:4 | F5:12 r:4',
  horn: 'A4:12 r:4 | C5:12 r:4 | B4:12 r:4 | Bb4:12 r:4 | A4:12 r:4 | F#4:12 r:4 | G4:8 E4:8 | F4:12 r:4',
};
/**
 * One tune for three themes: title at 118, highway at 152 and farewell at 72, with other bands and
 * players. A changed note is heard in all of them. It closes on E7, which pulls back to the A
 * minor of its beginning.
 */
const journey = {
  chords: 'Am:16 F:16 C:16 G:16 Am:16 F:16 Dm:16 E7:16',
  lead: 'E5:4 A5:4 C6:6 B5:2 | A5:8 F5:4 A5:4 | G5:4 E5:4 C5:4 E5:4 | D5:8 G5:8 | E5:4 A5:4 C6:4 D6:4 | C6:8 A5:8 | F5:4 A5:4 D6:4 C6:4 | B5:8 G#5:8',
  horn: 'A4:8 C5:8 | A4:8 F4:8 | G4:8 E4:8 | D4:8 G4:8 | A4:8 C5:8 | F4:8 A4:8 | D5:8 F5:8 | E5:12 r:4',
};
/** He does not come. */
const postman = {
  chords: 'Am:16 Dm:16 G:16 C:16 F:16 Dm:16 E7:16 Am:16',
  lead: 'E5:6 D5:2 C5:8 | F5:6 E5:2 D5:8 | G5:4 F5:4 E5:4 D5:4 | E5:12 r:4 | A5:6 G5:2 F5:8 | F5:4 E5:4 D5:8 | B4:4 D5:4 G#4:8 | A4:12 r:4',
  horn: 'A4:16 | D5:16 | B4:16 | C5:16 | C5:16 | A4:16 | G#4:16 | A4:16',
};

/**
 * Rooms and scripts ask for music by these keys: the yard names 'home' or 'yard', and depart names
 * 'highway'. The record is keyed by any string, so the compiler does not notice when a renamed key
 * is still used here by its old name. Pieces that share a tune spread it in; the others write
 * their own chords, lead and horn in place.
 */
export const THEMES: Readonly<Record<string, Theme>> = {
  title: theme({ bpm: 118, band: electric, ...journey, players: { lead: 'lead', horn: 'brass' } }),
  dream: theme({
    bpm: 84,
    band: { pad: 'x---------------', harp: '1.2.3.4.3.2.1.2.' },
    chords: 'Dm7:16 Bb:16 Gm7:16 A7:16 Dm7:16 F:16 Gm7:16 A7:16',
    lead: 'A5:8 F5:4 D5:4 | F5:12 r:4 | Bb5:8 G5:4 D5:4 | C#5:12 r:4 | D5:4 F5:4 A5:8 | C6:8 A5:8 | Bb5:4 A5:4 G5:4 F5:4 | E5:12 r:4',
    horn: 'D4:16 | F4:16 | G4:16 | E4:16 | D4:16 | A4:16 | G4:16 | E4:16',
    players: { lead: 'vibes', horn: 'choir' },
  }),
  sale: theme({
    bpm: 112,
    band: { ...electric, clap: '............x...', kick: 'x.....x.x.......' },
    chords: 'C:16 Am:16 F:16 G:16 C:16 Am:16 Dm:8 G:8 C:16',
    lead: 'G5:2 E5:2 G5:4 C6:4 r:4 | A5:2 E5:2 A5:4 C6:4 r:4 | A5:4 F5:4 C5:4 F5:4 | G5:4 D5:4 B4:8 | G5:2 E5:2 G5:4 C6:4 E6:4 | C6:4 A5:4 E5:8 | F5:4 A5:4 G5:4 B5:4 | C6:12 r:4',
    horn: 'E4:8 G4:8 | C5:8 A4:8 | F4:8 A4:8 | G4:8 B4:8 | E4:8 G4:8 | A4:8 C5:8 | D5:8 B4:8 | C5:12 r:4',
    players: { lead: 'bells', horn: 'flute' },
  }),
  yard: theme({
    bpm: 100,
    band: { pad: 'x---------------', synthBass: 'r.......r...o...', hat: '..x...x...x...x.' },
    chords: 'Am:16 G:16 F:16 E7:16 Am:16 G:16 F:8 G:8 Am:16',
    lead: 'C6:6 B5:2 A5:8 | B5:6 A5:2 G5:8 | A5:6 G5:2 F5:8 | G#5:8 E5:8 | C6:6 D6:2 E6:8 | D6:6 C6:2 B5:8 | A5:8 B5:8 | A5:12 r:4',
    horn: 'A4:16 | G4:16 | F4:16 | E4:16 | A4:16 | G4:16 | F4:8 G4:8 | A4:16',
    players: { lead: 'whistle', horn: 'strings' },
  }),
  archive: theme({
    bpm: 76,
    band: { upright: 'r.......f.......', musicBox: '1...3...4...3...' },
    chords: 'Em:16 Am:16 B7:16 Em:16 C:16 Am:16 B7:16 Em:16',
    lead: 'B4:8 E5:8 | C5:8 A4:8 | D#5:8 F#5:8 | E5:12 r:4 | G5:8 E5:8 | C5:8 E5:8 | D#5:4 F#5:4 B5:8 | E5:12 r:4',
    horn: 'E4:16 | A4:16 | B4:16 | G4:16 | C5:16 | A4:16 | B4:16 | E4:16',
    players: { lead: 'clarinet', horn: 'strings' },
  }),
  square: theme({ bpm: 126, band: strut, ...town, players: { lead: 'clarinet', horn: 'brass' }, swing: 0.3 }),
  alley: theme({
    bpm: 92,
    band: { ...strut, piano: '..x.......x.....' },
    chords: 'Gm:16 Cm:16 D7:16 Gm:16 Eb:16 Cm:16 D7:16 Gm:16',
    lead: 'D5:6 Bb4:2 G4:8 | Eb5:6 D5:2 C5:8 | F#5:4 A5:4 C6:8 | Bb5:12 r:4 | G5:6 Eb5:2 Bb4:8 | C5:4 Eb5:4 G5:8 | F#5:4 D5:4 C5:4 A4:4 | G4:12 r:4',
    horn: 'G4:16 | C5:16 | A4:16 | Bb4:16 | Eb5:16 | C5:16 | A4:16 | G4:16',
    players: { lead: 'brass', horn: 'vibes' },
    swing: 0.34,
  }),
  kitchen: theme({
    bpm: 140,
    band: {
      softKick: 'x...x...x...x...',
      rim: '..x...x...x.x.x.',
      tuba: 'r...f...r...f...',
      pizzicato: '..x...x...x...x.',
    },
    chords: 'Bb:16 Bb:16 F7:16 Bb:16 Eb:16 Bb:16 F7:16 Bb:16',
    lead: 'D5:2 F5:2 Bb5:4 F5:4 D5:4 | D5:2 F5:2 Bb5:4 D6:8 | C6:2 A5:2 F5:4 Eb5:4 C5:4 | D5:12 r:4 | G5:2 Bb5:2 Eb6:4 Bb5:4 G5:4 | F5:2 Bb5:2 D6:4 Bb5:8 | A5:4 C6:4 Eb6:4 C6:4 | Bb5:12 r:4',
    horn: 'Bb4:4 r:4 D5:4 r:4 | Bb4:4 r:4 D5:4 r:4 | A4:4 r:4 C5:4 r:4 | Bb4:12 r:4 | G4:4 r:4 Bb4:4 r:4 | F4:4 r:4 Bb4:4 r:4 | A4:4 r:4 F4:4 r:4 | Bb4:12 r:4',
    players: { lead: 'accordion', horn: 'clarinet' },
  }),
  chase: theme({
    bpm: 168,
    band: {
      snare: '..x...x...x...xx',
      softKick: 'x...x...x...x...',
      tuba: 'r.f.r.f.r.f.r.f.',
      piano: '..x...x...x...x.',
    },
    chords: 'Am:16 E7:16 Am:16 E7:16 Dm:16 Am:16 E7:16 Am:16',
    lead: 'A5:2 C6:2 B5:2 A5:2 E5:4 A5:4 | G#5:2 B5:2 A5:2 G#5:2 E5:8 | A5:2 C6:2 E6:2 C6:2 A5:8 | B5:4 G#5:4 E5:8 | F5:2 A5:2 D6:2 A5:2 F5:8 | E5:2 A5:2 C6:2 A5:2 E5:8 | D5:2 E5:2 G#5:2 B5:2 D6:8 | A5:12 r:4',
    horn: 'A4:8 E4:8 | B4:8 E4:8 | C5:8 A4:8 | B4:8 G#4:8 | D5:8 A4:8 | C5:8 A4:8 | B4:8 E4:8 | A4:12 r:4',
    players: { lead: 'clarinet', horn: 'brass' },
  }),
  mansion: theme({
    bpm: 88,
    band: { harp: '1.3.4.3.1.3.4.3.', softKick: 'x.......x.......' },
    chords: 'D:16 Bm:16 G:16 A7:16 D:16 F#m:16 Em:8 A7:8 D:16',
    lead: 'F#5:8 D5:4 A5:4 | B5:8 F#5:8 | G5:4 B5:4 D6:8 | C#6:8 E5:8 | F#5:4 A5:4 D6:8 | C#6:8 A5:8 | G5:4 E5:4 C#5:4 E5:4 | D5:12 r:4',
    horn: 'D4:16 | B4:16 | G4:16 | E4:16 | D4:16 | A4:16 | G4:8 E4:8 | D4:16',
    players: { lead: 'strings', horn: 'flute' },
  }),
  night31: theme({
    bpm: 80,
    band: { ...strut, brush: '....x.......x...', piano: '........x.......' },
    chords: 'Cm7:16 F7:16 Bb:16 Eb:16 Am7b5:16 D7:16 Gm:16 Gm:16',
    lead: 'G5:8 Eb5:4 C5:4 | A5:8 F5:8 | D5:4 F5:4 Bb5:8 | G5:12 r:4 | C6:8 A5:4 Eb5:4 | F#5:8 A5:8 | G5:8 D5:8 | G4:12 r:4',
    horn: 'C5:16 | A4:16 | F4:16 | G4:16 | Eb5:16 | C5:16 | Bb4:16 | G4:16',
    players: { lead: 'vibes', horn: 'clarinet' },
    swing: 0.3,
  }),
  wagon: theme({
    bpm: 152,
    band: {
      kick: 'x...x...x...x...',
      snare: '....x.......x..x',
      synthBass: 'r.r.r.f.r.r.o.a.',
      guitar: 'x.x.x.x.x.x.x.x.',
    },
    chords: 'Em:16 Em:16 C:16 D:16 Em:16 G:16 Am:16 B7:16',
    lead: 'E5:4 G5:4 B5:8 | A5:2 G5:2 E5:4 B4:8 | C5:4 E5:4 G5:8 | F#5:4 A5:4 D6:8 | E6:4 D6:4 B5:8 | G5:4 B5:4 D6:8 | C6:4 A5:4 E5:8 | D#5:4 F#5:4 B5:8',
    horn: 'E4:8 B4:8 | E4:8 G4:8 | C5:8 G4:8 | D5:8 A4:8 | E5:8 B4:8 | D5:8 G4:8 | A4:8 C5:8 | B4:12 r:4',
    players: { lead: 'brass', horn: 'lead' },
  }),
  credits: theme({
    bpm: 128,
    band: { ...electric, upright: 'r...f...r...f...' },
    chords: 'F:16 C:16 Dm:16 Bb:16 F:16 C:16 Bb:8 C:8 F:16',
    lead: 'A5:4 C6:4 F6:4 C6:4 | G5:4 C6:4 E6:8 | F6:4 D6:4 A5:8 | Bb5:4 D6:4 F6:8 | A5:4 C6:4 F6:4 A6:4 | G6:4 E6:4 C6:8 | D6:4 F6:4 E6:4 G6:4 | F6:12 r:4',
    horn: 'F4:8 A4:8 | E4:8 G4:8 | D4:8 A4:8 | D4:8 F4:8 | F4:8 C5:8 | E4:8 G4:8 | F4:8 E4:8 | F4:12 r:4',
    players: { lead: 'lead', horn: 'clarinet' },
  }),
  back: theme({
    bpm: 96,
    band: {
      kick: 'x.......x.......',
      clap: '........x.......',
      pad: 'x---------------',
      synthBass: 'r.......r...f...',
    },
    chords: 'Dm:16 Bb:16 C:16 Am:16 Dm:16 Bb:16 C:8 A7:8 Dm:16',
    lead: 'A4:4 D5:4 F5:8 | D5:4 F5:4 Bb5:8 | G5:6 E5:2 C5:8 | E5:12 r:4 | F5:4 A5:4 D6:8 | Bb5:6 A5:2 F5:8 | G5:4 E5:4 C#5:8 | D5:12 r:4',
    horn: 'D4:16 | F4:16 | E4:16 | C5:16 | A4:16 | D5:16 | C5:8 A4:8 | D4:16',
    players: { lead: 'vibes', horn: 'lead' },
  }),
  jail: theme({
    bpm: 84,
    band: { brush: '....x..x....x..x', upright: 'r.......f.......' },
    chords: 'Dm:16 A7:16 Dm:16 Gm:16 Dm:16 Bb:16 A7:16 Dm:16',
    lead: 'D5:4 r:4 F5:4 r:4 | E5:4 C#5:4 A4:8 | D5:4 r:4 A5:4 r:4 | Bb5:6 A5:2 G5:8 | F5:4 r:4 D5:4 r:4 | D5:2 F5:2 Bb5:4 A5:8 | G5:4 E5:4 C#5:8 | D5:12 r:4',
    horn: 'A4:16 | G4:16 | F4:16 | G4:16 | A4:16 | F4:16 | E4:16 | D4:16',
    players: { lead: 'clarinet', horn: 'accordion' },
    swing: 0.32,
  }),
  highway: theme({
    bpm: 152,
    band: { ...electric, synthBass: 'r.r.r.r.r.r.r.o.' },
    ...journey,
    players: { lead: 'brass', horn: 'lead' },
  }),
  farewell: theme({
    bpm: 72,
    band: { harp: '1.3.4.3.1.3.4.3.', upright: 'r.......r.......' },
    ...journey,
    players: { lead: 'clarinet', horn: 'strings' },
  }),
  fuel: theme({
    bpm: 132,
    band: { pizzicato: 'x.x.x.x.x.x.x.x.', tuba: 'r...r...f...f...', rim: '....x.......x...' },
    chords: 'Am:16 Am:16 Dm:16 E7:16 Am:16 F:16 E7:16 Am:16',
    lead: 'A4:2 r:2 C5:2 r:2 E5:8 | A4:2 r:2 C5:2 r:2 F5:8 | D5:2 r:2 F5:2 r:2 A5:8 | G#5:4 E5:4 B4:8 | A4:2 C5:2 E5:2 A5:2 E5:8 | F5:2 A5:2 C6:4 A5:8 | B5:4 G#5:4 E5:4 D5:4 | A4:12 r:4',
    horn: 'E4:8 r:8 | F4:8 r:8 | A4:8 r:8 | B4:8 r:8 | C5:8 r:8 | A4:8 r:8 | G#4:8 r:8 | A4:8 r:8',
    players: { lead: 'clarinet', horn: 'brass' },
  }),
  postman: theme({
    bpm: 78,
    band: { ...strut, softKick: 'x...............' },
    ...postman,
    players: { lead: 'accordion', horn: 'strings' },
  }),
  home: theme({ bpm: 112, band: electric, ...town, players: { lead: 'bells', horn: 'lead' } }),
  /** What stood in the archive in minor. */
  tea: theme({
    bpm: 84,
    band: { upright: 'r.......f.......', musicBox: '1...3...4...3...', pad: 'x---------------' },
    chords: 'E:16 A:16 B7:16 E:16 C#m:16 A:16 B7:16 E:16',
    lead: 'B4:8 E5:8 | C#5:8 A4:8 | D#5:8 F#5:8 | E5:12 r:4 | G#5:8 E5:8 | C#5:8 E5:8 | D#5:4 F#5:4 B5:8 | E5:12 r:4',
    horn: 'E4:16 | A4:16 | B4:16 | G#4:16 | C#5:16 | A4:16 | B4:16 | E4:16',
    players: { lead: 'clarinet', horn: 'strings' },
  }),
};
