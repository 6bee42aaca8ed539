import { makeEffect } from './effects.ts';
import { master } from './loudness.ts';
import { Performance } from './performance.ts';
import { Echo, Room } from './room.ts';
import { type Score, ScoreReader } from './score.ts';
import { sing, type Throat } from './singer.ts';
import type { SungNote } from './singing.ts';
import { blockSize } from './voices.ts';

const strengthOf = (sound: Float32Array): number => {
  let [sum, count] = [0, 0];
  for (const sample of sound) {
    if (Math.abs(sample) < 0.01) continue;
    sum += sample * sample;
    count++;
  }
  return Math.sqrt(sum / Math.max(1, count));
};

/** Everybody sings one line: a few throats of different sizes, none quite in tune or in time. */
function choir(notes: readonly SungNote[], throat: Throat, seconds: number, rate: number): Float32Array {
  const [first, second, third] = [-0.09, 0.04, 0.11].map((shift, index) => {
    const late = notes.map((note) => ({ ...note, at: note.at + (index - 1) * 0.012 }));
    const size = (throat.size ?? 1) * (1 + (index - 1) * 0.1);
    return sing(late, { ...throat, size, shift: (throat.shift ?? 0) + shift }, seconds, rate);
  }) as [Float32Array, Float32Array, Float32Array];
  for (let at = 0; at < first.length; at++) first[at] = (first[at]! + second[at]! + third[at]!) / 2;
  return first;
}

/** Evens out a voice, so that its loud vowels do not stand before the soft ones. */
function level(sound: Float32Array, wanted: number, sampleRate: number): void {
  const gain = wanted / Math.max(1e-4, strengthOf(sound));
  let envelope = 0;
  const [up, down] = [1 - Math.exp(-1 / (0.004 * sampleRate)), 1 - Math.exp(-1 / (0.12 * sampleRate))];
  for (let at = 0; at < sound.length; at++) {
    const sample = sound[at]! * gain;
    const size = Math.abs(sample);
    envelope += (size - envelope) * (size > envelope ? up : down);
    sound[at] = sample / (1 + Math.max(0, envelope - wanted * 0.8) / (wanted * 1.6));
  }
}

/** Players are softer by so many decibels while somebody sings, or nobody understands the words. */
const givesWay = 4;

function stepBack(sides: readonly Float32Array[], reader: ScoreReader, sampleRate: number): void {
  const lines = reader.lines;
  const pace = 1 - Math.exp(-1 / (sampleRate * 0.12));
  let line = 0;
  let gain = 1;
  for (let at = 0; at < sides[0]!.length; at++) {
    const time = at / sampleRate;
    while (line < lines.length && lines[line]!.end < time) line++;
    const isSung = line < lines.length && lines[line]!.at - 0.15 < time;
    gain += ((isSung ? 10 ** (-givesWay / 20) : 1) - gain) * pace;
    for (const side of sides) side[at]! *= gain;
  }
}

/** How much of the work is done when the band has played, and when everybody has sung. */
const [played, sung] = [0.45, 0.85];

/** The whole sound of a film, as long as the film. `told` hears how much is done, from 0 to 1. */
export function performScore(
  score: Score,
  sampleRate: number,
  told: (share: number) => void = () => {},
): [Float32Array<ArrayBuffer>, Float32Array<ArrayBuffer>] {
  const reader = new ScoreReader(score);
  const frames = Math.round(score.duration * sampleRate);
  const sides: ReturnType<typeof performScore> = [new Float32Array(frames), new Float32Array(frames)];
  const start = Math.round(score.offset * sampleRate);
  const band = new Performance(score.song, sampleRate);
  for (let from = start, to = from; from < frames; from = to) {
    to += sampleRate * 5; // Often enough to tell of.
    band.render(sides[0].subarray(from, to), sides[1].subarray(from, to));
    told(Math.min(1, to / frames) * played);
  }
  stepBack(sides, reader, sampleRate);
  const room = new Room(sampleRate);
  const echo = new Echo(reader.beat * 0.75, sampleRate);
  const send = new Float32Array(frames + blockSize);
  for (const [index, name] of reader.singers.entries()) {
    const { level: loud = 1, pan = 0, ...throat } = score.singers[name] ?? {};
    const notes = reader.notesOf(name);
    const voice = (name === 'all' ? choir : sing)(notes, throat, score.duration, sampleRate);
    level(voice, 0.16 * loud, sampleRate);
    const angle = ((pan + 1) * Math.PI) / 4;
    const gains = [Math.cos(angle) * Math.SQRT2, Math.sin(angle) * Math.SQRT2];
    for (let at = 0; at < frames; at++) {
      sides[0][at]! += voice[at]! * gains[0]!;
      sides[1][at]! += voice[at]! * gains[1]!;
      send[at]! += voice[at]!;
    }
    told(played + ((index + 1) / reader.singers.length) * (sung - played));
  }
  for (const [time, name, { level: loud = 1, pan = 0, ...options } = {}] of score.effects ?? []) {
    const sound = makeEffect(name, sampleRate, options);
    const [angle, first] = [((pan + 1) * Math.PI) / 4, Math.round(time * sampleRate)];
    const gains = [Math.cos(angle) * Math.SQRT2 * loud, Math.sin(angle) * Math.SQRT2 * loud];
    sides.forEach((side, index) => {
      const end = Math.min(sound.length, frames - first);
      for (let at = 0; at < end; at++) side[first + at]! += sound[at]! * gains[index]!;
    });
  }
  const [left, right, soft] = [0, 1, 2].map(() => new Float32Array(blockSize)) as [
    Float32Array,
    Float32Array,
    Float32Array,
  ];
  for (let from = 0; from + blockSize <= frames; from += blockSize) {
    left.fill(0);
    right.fill(0);
    const part = send.subarray(from, from + blockSize);
    for (let at = 0; at < blockSize; at++) soft[at] = part[at]! * 0.22;
    room.add(soft, left, right);
    for (let at = 0; at < blockSize; at++) soft[at] = part[at]! * 0.16;
    echo.add(soft, left, right);
    for (let at = 0; at < blockSize; at++) {
      sides[0][from + at]! += left[at]!;
      sides[1][from + at]! += right[at]!;
    }
  }
  master(sides, sampleRate);
  const fade = Math.round(0.4 * sampleRate);
  for (const side of sides) for (let at = 0; at < fade; at++) side[frames - 1 - at]! *= at / fade;
  return sides;
}
