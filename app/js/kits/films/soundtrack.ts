import { type EffectName, type EffectOptions, effectOf, makeEffect } from '#lib/music/effects.ts';
import { master } from '#lib/music/loudness.ts';
import type { Song } from '#lib/music/notation.ts';
import { renderSong } from '#lib/music/performance.ts';
import { Room } from '#lib/music/room.ts';
import { fading, Sampler, type Samples } from '#lib/music/samples.ts';
import type { Throat } from '#lib/music/singer.ts';
import { type Speaker, utter } from '#lib/music/speaking.ts';
import { blockSize } from '#lib/music/voices.ts';
import type { Random } from '#lib/random.ts';
import type { Cast, Spoken } from './speech.ts';

/**
 * Everything that a film lets hear. Its `sound.ts` exports it as `sound`, and `node tools/render-sound.mjs FILM` makes
 * the file. Times are seconds, places −1 left to 1 right. Music gives way while somebody speaks, and all films come out
 * equally loud: levels only say how sounds of one film stand to each other.
 *
 *     export const sound: FilmSound = {
 *       duration, cast, speech,
 *       beds: [['rain', 0, 40], ['room', 0, duration]],
 *       music: [[drama, 0, 41.2], [chase, 52, 76, 0.7]],
 *       effects: [[3.1, 'doorOpen', { pan: -0.6 }], ...steps('stepWood', [3.4, 3.9, 4.4]), [5, 'crowdLaughs', { seconds: 2 }]],
 *     };
 */
export interface FilmSound {
  duration: number;
  cast?: Cast;
  speech?: readonly Spoken[];
  /** What goes on behind everything. */
  beds?: readonly Bed[];
  music?: readonly MusicCue[];
  effects?: readonly EffectCue[];
  /** How much of the place is heard in effects and voices: 0 a meadow, 1 a room, 3 a church. */
  room?: number;
  /** What only this film has. */
  more?(track: Soundtrack): void;
}
export type Bed = readonly [sound: EffectName, from: number, to: number, level?: number, pan?: number];
/** `soft` are the seconds in which it comes and goes. */
export type MusicCue = readonly [song: Song, from: number, to: number, level?: number, soft?: number];
export interface EffectPlace extends EffectOptions {
  level?: number;
  pan?: number;
  room?: number;
}
export type EffectCue = readonly [at: number, sound: EffectName, place?: EffectPlace];

/** The same sound at several times, a little different each time. */
export const steps = (sound: EffectName, times: readonly number[], place: EffectPlace = {}): EffectCue[] =>
  times.map((at, index) => [at, sound, { seed: index + 1, pitch: 1 + (((index * 7) % 5) - 2) * 0.03, ...place }]);

/** Music and beds that somebody speaks over are softer by so many decibels. */
const givesWay = { music: 10, beds: 5 };

type Sides = [Float32Array, Float32Array];

/** The layers of a film's sound, put together before it is shown. */
export class Soundtrack {
  readonly rate: number;
  readonly seconds: number;
  readonly sampler: Sampler;
  private readonly frames: number;
  private readonly layers: { voices: Sides; effects: Sides; beds: Sides; music: Sides };
  private readonly echoing: Float32Array;

  constructor(seconds: number, rate: number) {
    this.seconds = seconds;
    this.rate = rate;
    this.sampler = new Sampler(rate);
    this.frames = Math.ceil((seconds * rate) / blockSize) * blockSize;
    const sides = (): Sides => [new Float32Array(this.frames), new Float32Array(this.frames)];
    this.layers = { voices: sides(), effects: sides(), beds: sides(), music: sides() };
    this.echoing = new Float32Array(this.frames);
  }

  /** Lays a sound over what is there; `room` is the share that comes back from the walls. */
  add(sound: Samples, at: number, level = 1, pan = 0, room = 0, layer: keyof Soundtrack['layers'] = 'effects'): void {
    const start = Math.round(at * this.rate);
    const angle = ((pan + 1) * Math.PI) / 4;
    const [left, right] = [Math.cos(angle) * Math.SQRT2 * level, Math.sin(angle) * Math.SQRT2 * level];
    const [one, other] = this.layers[layer];
    const end = Math.min(sound.length, this.frames - start);
    for (let index = Math.max(0, -start); index < end; index++) {
      const sample = sound[index]!;
      one[start + index]! += sample * left;
      other[start + index]! += sample * right;
      this.echoing[start + index]! += sample * level * room;
    }
  }

  /** A named sound. */
  effect(name: EffectName, at: number, { level = 1, pan = 0, room = 1, ...options }: EffectPlace = {}): void {
    this.add(makeEffect(name, this.rate, options), at, level, pan, (effectOf(name).room ?? 0) * room);
  }

  /** A sound that goes on from one time to another; a quarter of a minute of it goes round. */
  bed(name: EffectName, from: number, to: number, level = 1, pan = 0): void {
    const seconds = to - from;
    const soft = Math.round(Math.min(1, seconds / 4) * this.rate);
    for (const side of [0, 1]) {
      const made = makeEffect(name, this.rate, { seconds: Math.min(seconds, 15 + side * 2), seed: side + 1 });
      const sound = seconds > 15 ? this.sampler.loop(made, seconds) : made;
      for (let at = 0; at < soft; at++) {
        sound[at]! *= at / soft;
        sound[sound.length - 1 - at]! *= at / soft;
      }
      this.add(sound, from, level * 0.7, pan + side - 0.5, 0, 'beds');
    }
  }

  /** A piece of music with two sides; it fades at its ends. */
  addMusic(sides: readonly Float32Array[], at: number, level: number, from: number, to: number, soft = 1): void {
    const start = Math.round(at * this.rate);
    sides.forEach((side, index) => {
      const target = this.layers.music[index]!;
      const last = Math.min(target.length, Math.round(to * this.rate));
      for (let frame = Math.max(0, Math.round(from * this.rate)); frame < last; frame++) {
        const time = frame / this.rate;
        const gain = Math.max(0, Math.min(1, (time - from) / soft, (to - time) / soft));
        target[frame]! += (side[frame - start] ?? 0) * level * gain;
      }
    });
  }

  /** Lets somebody say his lines. */
  speak(
    lines: readonly Spoken[],
    who: string,
    throat: Throat & Partial<Speaker>,
    level = 1,
    pan = 0,
    room = 0.05,
  ): void {
    for (const line of lines) {
      if (line.who !== who) continue;
      const notes = line.notes.map((note) => ({ ...note, at: note.at - line.at }));
      const sound = utter(notes, { key: 0, ...throat }, this.rate, line.way);
      this.add(sound, line.at - 0.4, level, pan, room, 'voices');
    }
  }

  /** The whole sound at the loudness of all films, with its last moment fading. */
  finish(): Sides {
    const { rate, layers, echoing } = this;
    const speaks = this.speaking();
    const back = (decibels: number) => speaks.map((share) => 10 ** ((-decibels * share) / 20));
    const [musicBack, bedsBack] = [back(givesWay.music), back(givesWay.beds)];
    const sides = [0, 1].map((side) => {
      const [effects, beds, music] = [layers.effects[side]!, layers.beds[side]!, layers.music[side]!];
      const whole = layers.voices[side]!.slice();
      for (let at = 0; at < whole.length; at++)
        whole[at]! += effects[at]! + beds[at]! * bedsBack[at >> 6]! + music[at]! * musicBack[at >> 6]!;
      return whole;
    }) as Sides;
    const room = new Room(rate);
    for (let from = 0; from < echoing.length; from += blockSize) {
      const block = (side: Float32Array) => side.subarray(from, from + blockSize);
      room.add(block(echoing), block(sides[0]), block(sides[1]));
    }
    const whole = sides.map((side) => side.subarray(0, Math.round(this.seconds * rate))) as Sides;
    master(whole, rate);
    const fade = Math.round(0.25 * rate);
    for (const side of whole) for (let at = 0; at < fade; at++) side[side.length - 1 - at]! *= at / fade;
    return whole;
  }

  /** How far others step back for the voices, 0 to 1, for each 64 frames: a moment before a word, until well after it. */
  private speaking(): Float32Array {
    const [left, right] = this.layers.voices;
    const blocks = Math.ceil(this.frames / 64);
    const perSecond = this.rate / 64;
    const heard = new Uint8Array(blocks);
    for (let at = 0; at < this.frames; at += 4)
      if (Math.abs(left[at]!) + Math.abs(right[at]!) > 0.03) heard[at >> 6] = 1;
    const [before, after] = [Math.round(perSecond * 0.2), Math.round(perSecond * 0.35)];
    const wanted = new Float32Array(blocks);
    heard.forEach((isHeard, at) => {
      if (isHeard) wanted.fill(1, Math.max(0, at - before), at + after);
    });
    const [down, up] = [1 - Math.exp(-1 / (perSecond * 0.07)), 1 - Math.exp(-1 / (perSecond * 0.3))];
    let share = 0;
    return wanted.map((aim) => {
      share += (aim - share) * (aim > share ? down : up);
      return share;
    });
  }
}

/** A film's sound from what its `sound.ts` says. */
export function renderFilmSound(film: FilmSound, rate: number): Sides {
  const { duration, cast = {}, speech = [], beds = [], music = [], effects = [], room = 1 } = film;
  const track = new Soundtrack(duration, rate);
  const songs = new Map<Song, Sides>();
  for (const [song, from, to, level = 0.6, soft = 0.5] of music) {
    if (!songs.has(song)) {
      const longest = music.reduce(
        (most, [other, start, end]) => (other === song ? Math.max(most, end - start) : most),
        0,
      );
      songs.set(song, renderSong(song, rate, { seconds: longest }));
    }
    track.addMusic(songs.get(song)!, from, level, from, to, soft);
  }
  for (const [name, from, to, level, pan] of beds) track.bed(name, from, to, level, pan);
  for (const [at, name, place = {}] of effects) track.effect(name, at, { ...place, room: (place.room ?? 1) * room });
  for (const [who, { level = 1, pan = 0, room: own = 0.08, ...speaker }] of Object.entries(cast))
    track.speak(speech, who, speaker, level, pan, own * room);
  film.more?.(track);
  return track.finish();
}

// ── For sounds that only one film has ──

/** `make(seconds, rate, time => sample)` */
export const make = (seconds: number, rate: number, sample: (time: number, random: Random) => number, seed = 1) =>
  new Sampler(rate).gen(seconds, sample, seed);

/** Noise through two soft filters: what lies between two frequencies stays. */
export function rustle(
  seconds: number,
  rate: number,
  low: number,
  high: number,
  level: (time: number) => number,
  seed = 1,
) {
  let [dark, deep] = [0, 0];
  const [a, b] = [high, low].map((frequency) => 1 - Math.exp((-2 * Math.PI * frequency) / rate)) as [number, number];
  return make(
    seconds,
    rate,
    (time, random) => {
      dark += (random() * 2 - 1 - dark) * a;
      deep += (dark - deep) * b;
      return (dark - deep) * level(time);
    },
    seed,
  );
}

/** A tone whose pitch follows a course. */
export const whistle = (
  seconds: number,
  rate: number,
  pitch: (time: number) => number,
  level: (time: number) => number,
) => new Sampler(rate).tone(seconds, pitch, level);

/** A dull knock. */
export const thump = (rate: number, pitch = 90, length = 0.12) =>
  make(length * 3, rate, (time, random) => {
    const knock = Math.sin(2 * Math.PI * pitch * time * (1 - time));
    return (knock + (random() - 0.5) * 0.8 * Math.exp(-time / 0.012)) * fading(length)(time);
  });
