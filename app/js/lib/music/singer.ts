import { mulberry32 } from '../random.ts';
import { Biquad } from './samples.ts';
import type { SungNote } from './singing.ts';
import { pitchOf } from './voices.ts';

/** A throat that sings: a pulse of air through the resonances of a mouth, and noise at its narrow places. */
export interface Throat {
  /** How short the mouth is: 1 a man, 1.17 a woman, 1.4 a child or something smaller. */
  size?: number;
  /** Whole octaves or half tones by which the notes are moved. */
  shift?: number;
  /** Breath in the tone, 0 to 1. */
  breath?: number;
  /** Roughness of rock and roll, 0 to 1. */
  growl?: number;
  /** Depth in half tones. */
  vibrato?: number;
  /** Half tones by which each syllable falls, for speaking and rapping. */
  fall?: number;
  /** An old voice shakes, 0 to 1. */
  shake?: number;
  /** Air in place of the tone, 0 to 1. */
  whisper?: number;
  /** Through the nose, 0 to 1. */
  nose?: number;
  /** How clearly consonants are spoken, 1 when left out. */
  clear?: number;
}

/** Resonances of a mouth in hertz. */
type Formants = readonly [number, number, number];
const vowelFormants: Record<string, Formants> = {
  а: [740, 1220, 2550],
  о: [500, 830, 2450],
  у: [310, 640, 2300],
  э: [500, 1800, 2550],
  и: [280, 2300, 3050],
  ы: [320, 1580, 2400],
  ə: [540, 1380, 2480],
};

interface Consonant {
  /** Seconds. */
  length: number;
  formants: Formants;
  /** Loudness of the voice and of the breath through the mouth; that of the hiss at the narrow place, 1 like a vowel. */
  voice?: number;
  breath?: number;
  hiss?: number;
  /** Middle and width of the hiss in hertz. */
  at?: readonly [number, number];
  /** The mouth is shut for this share of the length, and opens with a small explosion. */
  stop?: number;
  isNasal?: boolean;
  isTrill?: boolean;
}

const lips: Formants = [280, 800, 2250];
const teeth: Formants = [280, 1700, 2650];
const palate: Formants = [300, 1500, 2050];
const consonants: Record<string, Consonant> = {
  п: { length: 0.09, formants: lips, stop: 0.78, hiss: 0.3, at: [1100, 1500] },
  б: { length: 0.075, formants: lips, stop: 0.85, voice: 0.22, hiss: 0.2, at: [900, 1200] },
  т: { length: 0.09, formants: teeth, stop: 0.72, hiss: 0.55, at: [4300, 2600] },
  д: { length: 0.07, formants: teeth, stop: 0.8, voice: 0.22, hiss: 0.32, at: [3700, 2400] },
  к: { length: 0.095, formants: palate, stop: 0.68, hiss: 0.5, at: [2000, 800] },
  г: { length: 0.075, formants: palate, stop: 0.78, voice: 0.22, hiss: 0.3, at: [1900, 800] },
  с: { length: 0.115, formants: teeth, hiss: 0.42, at: [6300, 3000] },
  ц: { length: 0.125, formants: teeth, stop: 0.4, hiss: 0.48, at: [6000, 3000] },
  з: { length: 0.085, formants: teeth, voice: 0.35, hiss: 0.26, at: [5900, 2800] },
  ш: { length: 0.115, formants: palate, hiss: 0.5, at: [2800, 1500] },
  щ: { length: 0.135, formants: [290, 2100, 2900], hiss: 0.5, at: [3700, 1700] },
  ч: { length: 0.115, formants: [290, 2050, 2900], stop: 0.42, hiss: 0.55, at: [3500, 1700] },
  ж: { length: 0.09, formants: palate, voice: 0.4, hiss: 0.28, at: [2700, 1400] },
  ф: { length: 0.095, formants: lips, hiss: 0.2, at: [5200, 6000] },
  в: { length: 0.065, formants: lips, voice: 0.5, hiss: 0.07, at: [4200, 4000] },
  х: { length: 0.095, formants: [500, 1350, 2350], breath: 0.5, hiss: 0.24, at: [1800, 1100] },
  м: { length: 0.08, formants: [260, 950, 2200], voice: 0.55, isNasal: true },
  н: { length: 0.075, formants: [270, 1600, 2550], voice: 0.55, isNasal: true },
  л: { length: 0.07, formants: [360, 900, 2650], voice: 0.62 },
  р: { length: 0.08, formants: [440, 1350, 1950], voice: 0.75, isTrill: true },
  й: { length: 0.065, formants: [270, 2300, 3050], voice: 0.72 },
};
/** A soft consonant lifts the tongue as an и does; that glide tells it from a hard one. */
const soften = ([first, second]: Formants): Formants => [first, Math.max(2150, second), 2900];

/** One stretch of sound with the same settings; what lies between two is a glide. */
interface Stretch {
  from: number;
  to: number;
  formants: Formants;
  voice: number;
  breath: number;
  hiss: number;
  at: readonly [number, number];
  key: number;
  isNasal: boolean;
  isTrill: boolean;
  /** How much of the upper sounds gets out of the mouth: nothing behind closed lips. */
  open: number;
}

const silent = { voice: 0, breath: 0, hiss: 0, at: [3000, 2000] as const, isNasal: false, isTrill: false, open: 1 };

/** Puts the sounds of a melody one after the other; consonants take their time from the note before. */
function layOut(notes: readonly SungNote[], fall: number): Stretch[] {
  const stretches: Stretch[] = [];
  let vowel = 'а';
  notes.forEach((note, index) => {
    const next = notes[index + 1];
    const before = notes[index - 1];
    const room = before ? Math.max(0.03, (note.at - before.at) * 0.55) : 0.4;
    const asked = note.onset.reduce((sum, sign) => sum + (consonants[sign[0]!]?.length ?? 0), 0);
    const pace = Math.min(1, room / Math.max(0.001, asked));
    let at = note.at - asked * pace;
    const last = stretches.at(-1);
    if (last && last.to > at) last.to = at;
    const add = (sign: string, pace: number) => {
      const sound = consonants[sign[0]!];
      if (!sound) return;
      const { length, formants, stop = 0, voice = 0, breath = 0, hiss = 0, at: place = silent.at } = sound;
      const soft = sign.endsWith("'") ? soften(formants) : formants;
      const whole = length * pace;
      const open = sound.isNasal ? 0.4 : 1;
      const common = {
        formants: soft,
        key: note.key,
        isNasal: !!sound.isNasal,
        isTrill: !!sound.isTrill,
        at: place,
        open,
      };
      if (stop > 0) {
        const shut = at + whole * stop;
        stretches.push({ ...common, from: at, to: shut, voice, breath: 0, hiss: 0, open: 0.05 });
        stretches.push({ ...common, from: shut, to: at + whole, voice, breath: voice ? 0 : 0.25, hiss });
      } else stretches.push({ ...common, from: at, to: at + whole, voice, breath, hiss });
      at += whole;
    };
    for (const sign of note.onset) add(sign, pace);
    if (note.vowel) vowel = note.vowel;
    const ending = note.coda.reduce((sum, sign) => sum + (consonants[sign[0]!]?.length ?? 0), 0);
    const end = Math.min(note.at + note.length, next?.at ?? Number.POSITIVE_INFINITY);
    const codaPace = Math.min(1, ((end - note.at) * 0.5) / Math.max(0.001, ending));
    const to = Math.max(note.at + 0.03, end - ending * codaPace);
    const common = { ...silent, formants: vowelFormants[vowel]!, voice: 1 };
    // A falling syllable is a row of short ones.
    const pieces = fall ? 4 : 1;
    for (let piece = 0; piece < pieces; piece++) {
      const part = (to - note.at) / pieces;
      const key = note.key + (fall ? fall * (0.4 - (piece / (pieces - 1)) ** 1.3) : 0);
      stretches.push({ ...common, from: note.at + part * piece, to: note.at + part * (piece + 1), key });
    }
    at = to;
    for (const sign of note.coda) add(sign, codaPace);
  });
  return stretches;
}

/** A resonance; its middle may move while it sounds. */
class Resonator {
  private a = 1;
  private b = 0;
  private c = 0;
  private last = 0;
  private older = 0;

  tune(frequency: number, width: number, sampleRate: number): void {
    this.c = -Math.exp((-2 * Math.PI * width) / sampleRate);
    this.b = 2 * Math.exp((-Math.PI * width) / sampleRate) * Math.cos((2 * Math.PI * frequency) / sampleRate);
    this.a = 1 - this.b - this.c;
  }

  pass(sample: number): number {
    const sound = this.a * sample + this.b * this.last + this.c * this.older;
    this.older = this.last;
    this.last = sound;
    return sound;
  }
}

/** Frames between two settings of the mouth. */
const tick = 64;
/** A mouth begins to move just before the sound that it moves for, and most of its way is heard after it. */
const ahead = 0.005;
/** How far the upper resonances of a voice are lifted: by them one vowel is told from another. */
const presence = 2.6;
/** How loud a vowel leaves the mouth: hisses are measured by it. */
const vowelLevel = 0.45;

/** Sings notes into one channel of so many seconds. */
export function sing(notes: readonly SungNote[], throat: Throat, seconds: number, sampleRate: number): Float32Array {
  const { size = 1, shift = 0, breath = 0.06, growl = 0, vibrato = 0.35, fall = 0 } = throat;
  const { shake = 0, whisper = 0, nose = 0, clear = 1 } = throat;
  const sound = new Float32Array(Math.ceil(seconds * sampleRate));
  const stretches = layOut(notes, fall);
  const random = mulberry32(notes.length * 31 + 5);
  const mouth = [0, 1, 2, 3, 4].map(() => new Resonator());
  const hissers = [new Biquad(), new Biquad()] as const;
  const glide = (time: number) => 1 - Math.exp(-tick / sampleRate / time);
  const [quick, slow, lips] = [glide(0.005), glide(0.016), glide(0.018)];
  const now = { voice: 0, breath: 0, hiss: 0, key: notes[0]?.key ?? 60, nose: 0, open: 1 };
  // Two steps one after the other: a soft way from each shape to the next, some 60 milliseconds long.
  const shape = [500, 1500, 2500];
  const moving = [500, 1500, 2500];
  let index = 0;
  let coming = 0;
  let turn = 0;
  let held = 0;
  let dark = 0;
  let low = 0;
  const lowPace = 1 - Math.exp((-2 * Math.PI * 1500) / sampleRate);
  let wobble = 0;
  let pulseCount = 0;
  let pulse = 1;
  let hissGain = 0;

  for (let start = 0; start < sound.length; start += tick) {
    const time = start / sampleRate;
    while (index < stretches.length && time >= stretches[index]!.to) index++;
    while (coming < stretches.length - 1 && time + ahead >= stretches[coming]!.to) coming++;
    const next = stretches[index];
    const stretch = next && time >= next.from ? next : undefined;
    const wanted = stretches[coming]?.formants;
    if (!stretch && now.voice < 1e-4 && now.hiss < 1e-4 && now.breath < 1e-4) {
      // Nobody sings; the mouth takes the shape of what comes.
      wanted?.forEach((frequency, at) => {
        shape[at] = moving[at] = frequency;
      });
      if (next) now.key = next.key;
      held = 0;
      continue;
    }
    const aim = stretch ?? { ...silent, key: now.key };
    wanted?.forEach((frequency, at) => {
      moving[at]! += (frequency - moving[at]!) * lips;
      shape[at]! += (moving[at]! - shape[at]!) * lips;
    });
    const trill = aim.isTrill && (time * 26) % 1 < 0.42 ? 0.12 : 1;
    now.voice += (aim.voice * trill - now.voice) * (aim.voice * trill < now.voice ? quick : slow * 1.6);
    now.breath += (aim.breath - now.breath) * quick;
    now.hiss += (aim.hiss - now.hiss) * Math.min(1, quick * 1.6);
    now.nose += (Math.max(nose, aim.isNasal ? 1 : 0) - now.nose) * quick;
    now.open += (aim.open - now.open) * quick;
    now.key += (aim.key - now.key) * slow * 0.8;
    held = aim.voice === 1 ? held + tick / sampleRate : 0;
    wobble += (random() - 0.5 - wobble * 0.1) * 0.4;
    const sway = Math.sin(time * 2 * Math.PI * 5.6) * vibrato * Math.min(1, Math.max(0, (held - 0.18) * 4));
    const shaking = shake * Math.sin(time * 2 * Math.PI * 7.3);
    const pitch = pitchOf(now.key + shift + sway * 0.5 + wobble * (0.04 + shake * 0.12) + shaking * 0.5);
    const step = pitch / sampleRate;
    const loud = 1 + shaking * 0.25;

    // A high note opens the mouth until its first resonance reaches it.
    const first = Math.max(shape[0]! * size, pitch * 1.02);
    const wide = pitch * 0.16; // Or single overtones of high notes whistle.
    mouth[0]!.tune(first, 30 + wide + first * 0.04 + now.nose * 60, sampleRate);
    mouth[1]!.tune(Math.max(shape[1]! * size, first + 150), 45 + wide + now.nose * 200, sampleRate);
    mouth[2]!.tune(shape[2]! * size, 75 + wide + now.nose * 150, sampleRate);
    mouth[3]!.tune(3500 * Math.min(1.2, size), 190, sampleRate);
    mouth[4]!.tune(4400 * Math.min(1.2, size), 320, sampleRate);
    if (aim.hiss > 0) {
      const [middle, width] = [Math.min(aim.at[0] * (0.6 + size * 0.4), sampleRate * 0.42), aim.at[1]];
      for (const hisser of hissers) hisser.tune('bandpass', middle, (middle / width) * 0.75, 0, sampleRate);
      // As loud as a vowel, however narrow it is.
      hissGain = (vowelLevel * clear) / (0.577 * Math.sqrt((Math.PI * width) / sampleRate));
    }

    // A dark vowel swallows its upper resonances, and with them what tells it from others.
    const bright = (1 + presence * Math.min(2, Math.max(1, 1500 / shape[1]!))) * now.open;
    // An open mouth would be three times as loud as a narrow one.
    const evened = (500 / Math.max(250, shape[0]!)) ** 0.6 * 0.5;
    const end = Math.min(start + tick, sound.length);
    for (let at = start; at < end; at++) {
      turn += step;
      if (turn >= 1) {
        turn -= 1;
        pulseCount++;
        // Every second pulse of a rough voice is weaker, and none is quite like the one before.
        pulse = 1 - growl * (pulseCount % 2 ? 0.55 : 0) - growl * random() * 0.5;
      }
      const noise = random() * 2 - 1;
      const open = turn / 0.62;
      const flow = open < 1 ? (2 * open - 3 * open * open) * pulse : 0;
      dark += (flow - dark) * 0.62; // The voice is softer than its edges.
      const air = noise * (open < 1 ? 1 : 0.4);
      let sample =
        (dark * now.voice * (1 - whisper) + noise * whisper * now.voice * 0.4) * loud +
        air * (breath * now.voice * 0.5 + now.breath * 0.35);
      for (const resonator of mouth) sample = resonator.pass(sample);
      low += (sample - low) * lowPace;
      sample = (low + (sample - low) * bright) * (1 - now.nose * 0.35) * evened;
      if (growl > 0) sample = Math.tanh(sample * (1 + growl * 3)) / (1 + growl * 0.8);
      sound[at] = sample + hissers[1].next(hissers[0].next(noise)) * now.hiss * hissGain;
    }
  }
  return sound;
}
