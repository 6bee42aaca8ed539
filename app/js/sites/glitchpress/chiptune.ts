import { playNoise, playNote } from '#lib/voice.ts';

const step = 60 / 138 / 4;
/** Three notes that run in a circle, for each half bar; a chip has no hands for chords. */
const chords = [
  [57, 60, 64],
  [57, 60, 64],
  [53, 57, 60],
  [53, 57, 60],
  [48, 52, 55],
  [48, 52, 55],
  [55, 59, 62],
  [52, 56, 59],
];
/** Sixteenths of the melody over two rounds; 0 lets the last note sound. */
const melody = (
  '76 0 0 74 72 0 69 0 72 0 74 0 76 0 0 0 77 0 0 76 74 0 72 0 69 0 0 0 65 0 67 0 ' +
  '67 0 0 69 72 0 76 0 79 0 76 0 72 0 0 0 74 0 71 0 67 0 71 0 68 0 0 0 71 0 76 0 ' +
  '81 0 79 0 76 0 72 0 76 0 0 72 69 0 0 0 77 0 76 0 72 0 69 0 72 0 0 69 65 0 0 0 ' +
  '79 0 76 0 72 0 67 0 72 0 76 0 79 0 84 0 83 0 0 79 74 0 0 0 76 0 74 0 71 0 68 0'
)
  .split(' ')
  .map(Number);

const pitch = (key: number): number => 440 * 2 ** ((key - 69) / 12);

/** Schedules one sixteenth of the tune at a time of the context's clock. */
function playStep(output: AudioNode, at: number, index: number): void {
  const chord = chords[Math.floor(index / 8) % chords.length]!;
  const short = step * 0.9;
  playNote(output, at, {
    wave: 'square',
    pitch: pitch(chord[index % 3]! + 12),
    level: [
      [0, 0.018],
      [short, 0.008],
    ],
    length: short,
  });
  const key = melody[index % melody.length]!;
  if (key) {
    let length = 1;
    while (melody[(index + length) % melody.length] === 0) length++;
    const seconds = step * length * 0.95;
    playNote(output, at, {
      wave: 'square',
      pitch: pitch(key),
      level: [
        [0, 0.045],
        [seconds, 0.012],
      ],
      length: seconds,
    });
  }
  if (index % 4 !== 1) {
    const bass = pitch(chord[0]! - (index % 4 === 2 ? 12 : 24));
    playNote(output, at, { wave: 'triangle', pitch: bass, level: [[0, 0.11]], length: step * 0.8 });
  }
  const isSnare = index % 8 === 4;
  if (index % 2 === 0 || isSnare)
    playNoise(output, at, {
      level: [
        [0, isSnare ? 0.05 : 0.014],
        [isSnare ? 0.09 : 0.03, 0.0008],
      ],
      length: isSnare ? 0.1 : 0.04,
      filter: { type: 'highpass', frequency: isSnare ? 1800 : 6000 },
    });
}

/** Plays until it is stopped. */
export class Chiptune {
  private readonly audio = new AudioContext();
  private readonly timer: ReturnType<typeof setInterval>;
  private next = 0;
  private at: number;

  constructor() {
    void this.audio.resume();
    this.at = this.audio.currentTime + 0.06;
    this.fill();
    this.timer = setInterval(() => this.fill(), 100);
  }

  /** Keeps half a second written ahead, so that a busy page makes no holes. */
  private fill(): void {
    if (this.at < this.audio.currentTime) this.at = this.audio.currentTime + 0.06;
    for (; this.at < this.audio.currentTime + 0.5; this.at += step) {
      playStep(this.audio.destination, this.at, this.next);
      this.next = (this.next + 1) % melody.length;
    }
  }

  stop(): void {
    clearInterval(this.timer);
    void this.audio.close();
  }
}
