import { drumOf, drumSound } from './drums.ts';
import type { Instrument } from './instruments.ts';
import { type NoteEvent, readSong, type Sheet, type Song } from './notation.ts';
import { Echo, Room } from './room.ts';
import { blockSize, createVoice, type Voice } from './voices.ts';

interface Sounding {
  left: number;
  right: number;
  echo: number;
  room: number;
  duck: number;
  /** Frames until it begins. */
  wait: number;
  voice: Voice;
}

/** A drum stroke being played back. */
class Stroke implements Voice {
  private at = 0;
  private readonly sound: Float32Array;
  private readonly velocity: number;

  constructor(sound: Float32Array, velocity: number) {
    this.sound = sound;
    this.velocity = velocity;
  }

  render(block: Float32Array, from: number): boolean {
    const { sound, velocity } = this;
    for (let at = from; at < blockSize; at++) block[at] = (sound[this.at++] ?? 0) * velocity;
    return this.at < sound.length;
  }
}

/** What follows when a tune is over: the next one, or nothing. */
export type NextSong = () => Song | undefined;

/** Plays tunes into blocks of samples, as far as it is asked to. */
export class Performance {
  readonly sampleRate: number;
  private readonly next: NextSong;
  private readonly mixes = [0, 1, 2, 3].map(() => new Float32Array(blockSize)) as [
    Float32Array,
    Float32Array,
    Float32Array,
    Float32Array,
  ];
  private readonly block = new Float32Array(blockSize);
  private readonly room: Room;
  private echo!: Echo;
  private sheet!: Sheet;
  private loudness = 1;
  private sounding: Sounding[] = [];
  private position = 0;
  private upcoming = 0;
  private sinceKick = 1e9;
  private used = blockSize;
  private isOver = false;

  /** `from` is where it begins, in seconds. */
  constructor(song: Song, sampleRate: number, next: NextSong = () => undefined, from = 0) {
    this.sampleRate = sampleRate;
    this.next = next;
    this.room = new Room(sampleRate);
    this.begin(song);
    this.position = Math.round(from * sampleRate);
    this.upcoming = this.sheet.events.findIndex(({ at }) => at >= from);
    if (this.upcoming < 0) this.upcoming = this.sheet.events.length;
  }

  private begin(song: Song): void {
    this.sheet = readSong(song);
    this.loudness = song.level ?? 1;
    this.echo = new Echo(this.sheet.step * 3, this.sampleRate);
    this.position = 0;
    this.upcoming = 0;
  }

  /** Whether the last note has been written; echoes may still ring. */
  get ended(): boolean {
    return this.isOver && this.sounding.length === 0;
  }

  /** Fills two channels of the same length. */
  render(left: Float32Array, right: Float32Array): void {
    for (let at = 0; at < left.length; ) {
      if (this.used === blockSize) this.renderBlock();
      const count = Math.min(blockSize - this.used, left.length - at);
      left.set(this.mixes[0].subarray(this.used, this.used + count), at);
      right.set(this.mixes[1].subarray(this.used, this.used + count), at);
      this.used += count;
      at += count;
    }
  }

  private renderBlock(): void {
    const [left, right, echo, room] = this.mixes;
    for (const mix of this.mixes) mix.fill(0);
    this.startNotes();
    let kept = 0;
    for (const each of this.sounding) {
      const from = each.wait;
      if (from > 0) this.block.fill(0, 0, from);
      each.wait = 0;
      const goesOn = each.voice.render(this.block, from);
      this.mix(each, left, right, echo, room);
      if (goesOn) this.sounding[kept++] = each;
    }
    this.sounding.length = kept;
    this.echo.add(echo, left, right);
    this.room.add(room, left, right);
    for (const side of [left, right]) {
      for (let at = 0; at < blockSize; at++) side[at] = press(side[at]! * this.loudness);
    }
    this.position += blockSize;
    this.sinceKick += blockSize;
    this.used = 0;
  }

  private mix(each: Sounding, left: Float32Array, right: Float32Array, echo: Float32Array, room: Float32Array): void {
    const { block } = this;
    const beat = this.sinceKick / this.sampleRate;
    const back = each.duck > 0 && beat < 0.3 ? 1 - each.duck * (1 - beat / 0.3) : 1;
    const toLeft = each.left * back;
    const toRight = each.right * back;
    for (let at = 0; at < blockSize; at++) {
      const sample = block[at]!;
      left[at]! += sample * toLeft;
      right[at]! += sample * toRight;
    }
    if (each.echo > 0) for (let at = 0; at < blockSize; at++) echo[at]! += block[at]! * each.echo;
    if (each.room > 0) for (let at = 0; at < blockSize; at++) room[at]! += block[at]! * each.room;
  }

  private startNotes(): void {
    const { events, seconds } = this.sheet;
    const end = this.position + blockSize;
    for (; this.upcoming < events.length; this.upcoming++) {
      const event = events[this.upcoming]!;
      const start = Math.round(event.at * this.sampleRate);
      if (start >= end) return;
      this.start(event, Math.max(0, start - this.position));
    }
    if (this.position < seconds * this.sampleRate || this.isOver) return;
    const next = this.next();
    if (next) this.begin(next);
    else this.isOver = true;
  }

  private start({ drum, instrument, key, velocity, length }: NoteEvent, wait: number): void {
    if (drum) {
      if (drum === 'kick' || drum === 'softKick') this.sinceKick = -wait;
      this.sounding.push({
        ...placed(drumOf(drum)),
        wait,
        voice: new Stroke(drumSound(drum, this.sampleRate), velocity),
      });
    } else if (instrument) {
      const played = { key, velocity, held: Math.round(length * this.sampleRate) };
      this.sounding.push({ ...placed(instrument), wait, voice: createVoice(instrument, played, this.sampleRate) });
    }
  }
}

/** How much of a sound goes where. */
function placed({ pan = 0, echo = 0, room = 0, duck = 0 }: Partial<Instrument>) {
  const angle = ((pan + 1) * Math.PI) / 4;
  return { left: Math.cos(angle) * Math.SQRT2, right: Math.sin(angle) * Math.SQRT2, echo, room, duck };
}

/** Leaves soft sounds as they are and never lets a loud one break. */
const press = (sample: number): number => {
  const size = Math.abs(sample);
  if (size < 0.5) return sample;
  return Math.sign(sample) * (0.5 + 0.48 * (1 - 1 / (1 + (size - 0.5) / 0.48)));
};

/**
 * A whole tune, or no more than so many seconds of it. Looped, the echoes of its end sound over its beginning, so that
 * nobody hears the seam.
 */
export function renderSong(
  song: Song,
  sampleRate: number,
  { loop = false, seconds = Number.POSITIVE_INFINITY } = {},
): [Float32Array, Float32Array] {
  const performance = new Performance(song, sampleRate);
  const frames = Math.round(Math.min(seconds, readSong(song).seconds) * sampleRate);
  const tail = Math.round(sampleRate * 2.5);
  const sides = [new Float32Array(frames + tail), new Float32Array(frames + tail)] as const;
  performance.render(...sides);
  if (!loop) return [...sides];
  return sides.map((side) => {
    for (let at = 0; at < tail && at < frames; at++) side[at]! += side[frames + at]!;
    return side.subarray(0, frames);
  }) as [Float32Array, Float32Array];
}
