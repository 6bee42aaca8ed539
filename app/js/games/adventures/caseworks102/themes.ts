import type { Theme } from '../kit/sound/score.ts';

/** What this case brings to the band. */
export const themes: Readonly<Record<string, Theme>> = {
  /** So sweet that one forgets to leave: every phrase ends where it began. */
  tavra: {
    bpm: 92,
    swing: 0.2,
    level: 0.8,
    players: { lead: 'vibes', horn: 'choir' },
    band: {
      softKick: 'x.......x.......',
      brush: '....x.......x...',
      triangle: '..o...o...o...o.',
      upright: 'r.......f.......',
      rhodes: 'x-------x-------',
    },
    song: [
      {
        bars: 8,
        chords: 'FM7:16 Gm7:16 Am7:16 Gm7:16 BbM7:16 Bbm6:16 FM7:16 C7:16',
        lead: 'C5:4 A4:2 C5:2 F5:8 | D5:4 Bb4:2 D5:2 F5:8 | E5:4 C5:2 E5:2 A5:8 | D5:4 Bb4:2 D5:2 F5:8 | D5:4 F5:2 A5:2 D6:8 | Db5:4 F5:2 G5:2 Db6:8 | C6:4 A5:4 F5:4 C5:4 | E5:2 r:2 E5:2 r:2 C5:8',
      },
      {
        bars: 8,
        chords: 'Dm7:16 G7:16 Cm7:16 F7:16 BbM7:16 Bbm6:16 FM7:16 C7:16',
        horn: 'A4:8 F5:8 | B4:8 F5:8 | Bb4:8 Eb5:8 | A4:8 Eb5:8 | D5:16 | Db5:16 | C5:8 A4:8 | G4:8 E4:8',
        lead: 'r:8 A5:4 F5:4 | r:8 G5:4 F5:4 | r:8 G5:4 Eb5:4 | r:8 F5:4 Eb5:4 | r:4 F5:4 A5:4 D6:4 | r:4 F5:4 G5:4 Db6:4 | C6:8 A5:8 | r:16',
      },
    ],
  },

  /** Somebody looks for the salt, in time. */
  kitchen: {
    bpm: 148,
    swing: 0.2,
    level: 0.54,
    players: { lead: 'clarinet', horn: 'nylon' },
    band: {
      softKick: 'x.....x.x.....x.',
      rim: 'x..x..x...x..x..',
      shaker: 'x.o.x.o.x.o.x.o.',
      pizzicato: '..x...x...x...x.',
      upright: 'r.....f.f.....r.',
    },
    song: [
      {
        bars: 8,
        chords: 'G6:16 Em7:16 Am7:16 D7:16 G6:16 E7:16 Am7:8 D7:8 G6:16',
        lead: 'D5:2 r:2 B4:2 D5:2 G5:4 D5:4 | E5:2 r:2 B4:2 E5:2 G5:8 | C5:2 r:2 A4:2 C5:2 E5:4 C5:4 | F#5:2 E5:2 D5:2 C5:2 A4:8 | D5:2 r:2 B4:2 D5:2 B5:4 G5:4 | G#5:4 E5:4 D5:8 | C5:4 E5:4 D5:4 F#5:4 | G5:4 r:4 G5:2 r:6',
      },
      {
        bars: 8,
        chords: 'C6:16 G6:16 Am7:16 D7:16 C6:16 C#dim7:16 G6:8 E7:8 A7:8 D7:8',
        horn: 'E5:4 G5:4 C6:8 | D5:4 G5:4 B5:8 | C5:4 E5:4 A5:8 | C5:4 D5:4 F#5:8 | E5:4 G5:4 C6:8 | E5:4 G5:4 Bb5:8 | B5:4 G5:4 G#5:4 B5:4 | A5:4 G5:4 F#5:8',
        lead: 'r:12 G5:2 A5:2 | r:12 G5:2 F#5:2 | r:12 E5:2 F#5:2 | r:16 | r:12 G5:2 A5:2 | r:12 Bb5:2 A5:2 | r:16 | r:8 D5:2 E5:2 F#5:2 A5:2',
      },
    ],
  },

  /** Glitter from above, water from below. */
  talent: {
    bpm: 126,
    level: 0.6,
    players: { lead: { like: 'brass', level: 0.18 }, horn: 'bells' },
    band: {
      kick: 'X...X...X...X...',
      clap: '....x.......x...',
      openHat: '..x...x...x...x.',
      synthBass: 'r.o.r.o.r.o.r.o.',
      stab: '......x.......x.',
    },
    song: [
      {
        bars: 8,
        chords: 'Em:16 C:16 D:16 B7:16 Em:16 C:16 Am7:8 B7:8 Em:16',
        lead: 'E5:2 r:2 G5:2 r:2 B5:4 A5:2 G5:2 | E5:4 G5:4 C6:8 | F#5:2 r:2 A5:2 r:2 D6:4 C6:2 A5:2 | B5:4 A5:4 F#5:8 | E5:2 r:2 G5:2 r:2 B5:4 E6:4 | D6:4 C6:4 G5:8 | A5:4 C6:4 B5:4 D#6:4 | E6:8 r:8',
      },
      {
        bars: 8,
        chords: 'G:16 D:16 C:16 G:16 C:16 G:16 Am7:16 B7:16',
        horn: 'B5:8 G5:8 | A5:8 F#5:8 | G5:8 E5:8 | G5:16 | E5:4 G5:4 C6:8 | D5:4 G5:4 B5:8 | C6:8 A5:8 | B5:8 D#5:8',
        lead: 'r:12 B4:4 | r:12 A4:4 | r:12 G4:4 | r:4 D5:4 G5:4 B5:4 | r:16 | r:16 | r:8 E5:4 A5:4 | r:8 F#5:4 B5:4',
      },
    ],
  },
};
