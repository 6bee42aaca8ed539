/*
 * Plays tunes written as text. `startTune` turns the note strings of a score into one queue
 * ordered by time, and a timer hands its notes to the Web Audio clock a little ahead of their
 * moment. The `play` of a part is an instrument built on the shared voice helpers; it takes start
 * and length in seconds and the pitch in hertz. The returned handle ends the tune for good, so
 * playing it again takes a new call.
 */
import { course, glide, type Note, playNoise, playNote } from '../../lib/voice.ts';

export interface Tune {
  stop(): void;
}

/** A part of a tune: its instrument and its notes, `a4/3` for three eighths of a, `-` for silence. */
interface Part {
  play: (output: AudioNode, start: number, pitch: number, length: number) => void;
  notes: string;
}

interface Score {
  /** Seconds of an eighth. */
  eighth: number;
  /** How often the tune is played; endless when left out. */
  rounds?: number;
  parts: Part[];
}

/**
 * Half tones from the a of the same octave. Octaves begin at c, so c4 lies 9 below a4 and b4 lies
 * 2 above it.
 */
const steps = { c: -9, d: -7, e: -5, f: -4, g: -2, a: 0, b: 2 } as const;

/** Hertz of a note's name: `a4` is 440, `f#3` a half tone above `f3`. */
export function pitchOf(name: string): number {
  const [, letter, sharp, octave] = /^([a-g])(#?)(\d)$/.exec(name) ?? [];
  if (!letter) throw new Error(`No such note: ${name}`);
  // For `a#2` this is 0 + 1 + (2 - 4) * 12 = -23, about 116.5 Hz.
  const halfTones = steps[letter as keyof typeof steps] + (sharp ? 1 : 0) + (Number(octave) - 4) * 12;
  return 440 * 2 ** (halfTones / 12);
}

/** The notes of a part with their start and length in eighths. */
export function readNotes(notes: string): { name: string; at: number; length: number }[] {
  let at = 0;
  return notes
    .trim()
    .split(/\s+/)
    .map((word) => {
      const [name = '-', eighths = '1'] = word.split('/');
      const note = { name, at, length: Number(eighths) };
      // `a4/3 -/2 c5` starts at 0, 3 and 5: a rest moves the count on like a note, and a length
      // left out counts as 1.
      at += note.length;
      return note;
    });
}

const held =
  (wave: OscillatorType, peak: number) => (output: AudioNode, start: number, pitch: number, length: number) => {
    // Pairs of time and loudness, in rising time: up to the peak within 15 ms, down to 60 % of it
    // at 80 % of the length, then out.
    const level: Note['level'] = course([0, 0.001], [0.015, peak], [length * 0.8, peak * 0.6], [length, 0.001]);
    playNote(output, start, { wave, pitch, level, length });
  };
const plucked =
  (wave: OscillatorType, peak: number) => (output: AudioNode, start: number, pitch: number, length: number) => {
    const ringing = Math.max(length, 0.35);
    playNote(output, start, { wave, pitch, level: glide(peak, 0.001, ringing), length: ringing });
  };
/** Drums: a low name is the bass drum, a high one the cymbal. */
const drums = (output: AudioNode, start: number, pitch: number) => {
  // In the score c3 (131 Hz) comes here, g4 (392 Hz) gets the longer noise below and c6 (1047 Hz)
  // the short one. The written length has no effect on the sound.
  if (pitch < 200)
    playNote(output, start, { pitch: glide(150, 45, 0.1), level: glide(0.16, 0.001, 0.14), length: 0.14 });
  else {
    const length = pitch < 400 ? 0.12 : 0.035;
    const filter = { type: 'highpass', frequency: pitch < 400 ? 1800 : 7000 } as const;
    playNoise(output, start, { level: glide(pitch < 400 ? 0.1 : 0.05, 0.001, length), length, filter });
  }
};

/**
 * The parts of one score have to add up to the same number of eighths, since the first part alone
 * sets the length of a round. `homePage` has 128 in each part, 24.32 s; `adventure` has 192, 38.4
 * s.
 */
export const scores = {
  /** A crooked little waltz under a full moon. */
  adventure: {
    eighth: 0.2,
    rounds: 2,
    parts: [
      {
        play: held('triangle', 0.05),
        notes: `
          d5/4 f5/2 e5/4 c#5/2 d5/3 e5/1 f5/2 a5/6   g5/4 a#5/2 a5/4 f5/2 e5/3 f5/1 g5/2 e5/6
          d5/4 f5/2 e5/4 c#5/2 d5/3 e5/1 f5/2 d6/6   c6/2 a#5/2 a5/2 g5/2 f5/2 e5/2 d5/4 c#5/2 d5/6
          a5/4 a5/2 a#5/4 a5/2 g5/4 f5/2 g5/6        f5/4 f5/2 g5/4 f5/2 e5/4 d5/2 c#5/6
          d5/2 a4/2 f5/2 e5/2 a4/2 g5/2 f5/2 d5/2 a5/2 d6/6   a#5/2 g5/2 e5/2 a5/2 e5/2 c#5/2 d5/6 d5/6`,
      },
      {
        play: plucked('triangle', 0.07),
        notes: `
          d3/2 a3/2 a3/2 a2/2 g3/2 g3/2 d3/2 a3/2 a3/2 f3/2 a3/2 a3/2   g2/2 d3/2 a#3/2 f3/2 a3/2 a3/2 c3/2 g3/2 g3/2 a2/2 e3/2 g3/2
          d3/2 a3/2 a3/2 a2/2 g3/2 g3/2 d3/2 a3/2 a3/2 a#2/2 f3/2 a#3/2 g2/2 d3/2 g3/2 a2/2 e3/2 g3/2 d3/2 a3/2 a2/2 d3/2 a3/2 f3/2
          f3/2 c4/2 c4/2 g2/2 d3/2 a#3/2 c3/2 g3/2 g3/2 c3/2 e3/2 g3/2  a#2/2 f3/2 f3/2 g2/2 d3/2 d3/2 a2/2 e3/2 e3/2 a2/2 e3/2 g3/2
          d3/2 a3/2 a3/2 a2/2 g3/2 g3/2 d3/2 a3/2 a3/2 a#2/2 f3/2 a#3/2 g2/2 d3/2 a#3/2 a2/2 e3/2 g3/2 d3/2 a3/2 a3/2 d3/6`,
      },
    ],
  },
  /** What a proud webmaster lets his visitors hear. */
  homePage: {
    eighth: 0.19,
    parts: [
      {
        play: held('square', 0.03),
        notes: `
          g5/1 e5/1 g5/1 a5/2 g5/1 e5/2  c5/1 d5/1 e5/1 g5/2 e5/1 d5/2  a5/1 g5/1 a5/1 c6/2 a5/1 g5/2  e5/1 d5/1 e5/1 d5/2 b4/1 c5/2
          g5/1 e5/1 g5/1 a5/2 g5/1 e5/2  c5/1 d5/1 e5/1 g5/2 e5/1 a5/2  f5/1 a5/1 c6/1 b5/2 g5/1 d5/2  c6/1 g5/1 e5/1 c5/3 -/2
          a5/2 a5/1 e5/1 a5/1 b5/1 c6/2  b5/1 a5/1 g5/1 e5/3 -/2        f5/2 f5/1 c5/1 f5/1 g5/1 a5/2  g5/1 f5/1 e5/1 d5/3 -/2
          e5/1 g5/1 c6/1 e6/2 d6/1 c6/2  d6/1 c6/1 a5/1 g5/3 e5/2       f5/1 e5/1 f5/1 a5/2 g5/1 b5/2  c6/3 g5/1 c6/2 -/2`,
      },
      {
        play: plucked('triangle', 0.09),
        notes: `
          c3/2 g3/2 c3/2 g3/2 a2/2 e3/2 a2/2 e3/2 f2/2 c3/2 f2/2 c3/2 g2/2 d3/2 g2/2 b2/2
          c3/2 g3/2 c3/2 g3/2 a2/2 e3/2 a2/2 e3/2 f2/2 c3/2 g2/2 d3/2 c3/2 g2/2 c3/2 g2/2
          a2/2 e3/2 a2/2 e3/2 e2/2 b2/2 e3/2 b2/2 f2/2 c3/2 f2/2 c3/2 g2/2 d3/2 g2/2 b2/2
          c3/2 g3/2 c3/2 g3/2 a2/2 e3/2 a2/2 e3/2 f2/2 c3/2 g2/2 d3/2 c3/2 g2/2 c3/2 c3/2`,
      },
      { play: drums, notes: Array(16).fill('c3 c6 g4 c6 c3 c3 g4 c6').join(' ') },
    ],
  },
} satisfies Record<string, Score>;

/** Lays out each round of a tune shortly before it begins, so that it never waits for the page. */
export function startTune(output: AudioNode, name: keyof typeof scores): Tune {
  const { eighth, rounds = Number.POSITIVE_INFINITY, parts }: Score = scores[name];
  const { context } = output;
  const master = context.createGain();
  master.connect(output);

  const lines = parts.map(({ play, notes }) => ({ play, notes: readNotes(notes) }));
  const last = lines[0]!.notes.at(-1)!;
  // Taken from the notes before rests are dropped, so a closing `-/2` still counts.
  const lengthOfRound = (last.at + last.length) * eighth;
  const begin = context.currentTime + 0.05;
  // Rests go out because `pitchOf` would throw on `-`. The order by time lets `layOut` stop at the
  // first note that is too far ahead.
  const queue = lines
    .flatMap(({ play, notes }) => notes.filter((note) => note.name !== '-').map((note) => ({ play, ...note })))
    .sort((one, other) => one.at - other.at);
  let next = 0;

  const layOut = () => {
    for (;;) {
      // `next` counts on through the rounds: with 200 notes in the queue, 450 is note 50 of round
      // 2, both counted from 0.
      const round = Math.floor(next / queue.length);
      if (round >= rounds) return clearInterval(timer);
      const { play, name: note, at, length } = queue[next % queue.length]!;
      const start = begin + round * lengthOfRound + at * eighth;
      // The timer looks once a second, 2.5 s ahead, so a tick may come about 1.5 s late before a
      // note is missed.
      if (start > context.currentTime + 2.5) return;
      // After a longer delay the missed notes are passed over, not played in a heap, and the tune
      // stays in time.
      if (start >= context.currentTime) play(master, start, pitchOf(note), length * eighth);
      next++;
    }
  };
  const timer = setInterval(layOut, 1000);
  layOut();
  return {
    stop() {
      clearInterval(timer);
      // Notes up to 2.5 s ahead are already handed over; cutting off the gain they share silences
      // them too.
      master.disconnect();
    },
  };
}
