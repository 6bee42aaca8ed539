import { mulberry32 } from '../random.ts';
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
}

/** Resonances of a mouth in hertz. */
type Formants = readonly [number, number, number];
const vowelFormants: Record<string, Formants> = {
  а: [730, 1180, 2500],
  о: [510, 850, 2450],
  у: [310, 640, 2300],
  э: [500, 1750, 2500],
  и: [280, 2250, 2950],
  ы: [320, 1550, 2350],
};

interface Consonant {
  /** Seconds. */
  length: number;
  formants: Formants;
  /** Loudness of the voice, of the breath through the mouth, and of the hiss at the narrow place. */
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

const lips: Formants = [300, 850, 2300];
const teeth: Formants = [300, 1650, 2600];
const palate: Formants = [300, 1500, 2100];
const consonants: Record<string, Consonant> = {
  п: { length: 0.085, formants: lips, stop: 0.8, hiss: 0.5, at: [900, 900] },
  б: { length: 0.07, formants: lips, stop: 0.85, voice: 0.2, hiss: 0.3, at: [800, 900] },
  т: { length: 0.085, formants: teeth, stop: 0.75, hiss: 0.8, at: [4200, 2200] },
  д: { length: 0.065, formants: teeth, stop: 0.82, voice: 0.2, hiss: 0.45, at: [3600, 2200] },
  к: { length: 0.09, formants: palate, stop: 0.72, hiss: 0.75, at: [1900, 800] },
  г: { length: 0.07, formants: palate, stop: 0.8, voice: 0.2, hiss: 0.4, at: [1800, 800] },
  с: { length: 0.11, formants: teeth, hiss: 0.55, at: [6200, 2600] },
  ц: { length: 0.12, formants: teeth, stop: 0.4, hiss: 0.6, at: [6000, 2600] },
  з: { length: 0.08, formants: teeth, voice: 0.4, hiss: 0.3, at: [5800, 2600] },
  ш: { length: 0.11, formants: palate, hiss: 0.6, at: [2700, 1300] },
  щ: { length: 0.13, formants: [300, 2000, 2700], hiss: 0.6, at: [3700, 1500] },
  ч: { length: 0.11, formants: [300, 1950, 2700], stop: 0.4, hiss: 0.7, at: [3500, 1500] },
  ж: { length: 0.085, formants: palate, voice: 0.45, hiss: 0.32, at: [2500, 1200] },
  ф: { length: 0.09, formants: lips, hiss: 0.28, at: [5500, 5000] },
  в: { length: 0.06, formants: lips, voice: 0.55, hiss: 0.06, at: [4500, 4000] },
  х: { length: 0.09, formants: [500, 1300, 2300], breath: 0.9, hiss: 0.12, at: [1700, 900] },
  м: { length: 0.075, formants: [260, 1000, 2200], voice: 0.5, isNasal: true },
  н: { length: 0.07, formants: [270, 1450, 2400], voice: 0.5, isNasal: true },
  л: { length: 0.065, formants: [350, 950, 2600], voice: 0.6 },
  р: { length: 0.075, formants: [430, 1300, 1900], voice: 0.7, isTrill: true },
  й: { length: 0.06, formants: [280, 2200, 2950], voice: 0.7 },
};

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
}

const silent = { voice: 0, breath: 0, hiss: 0, at: [3000, 2000] as const, isNasal: false, isTrill: false };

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
      const soft: Formants = sign.endsWith("'") ? [formants[0], Math.max(1950, formants[1]), 2700] : formants;
      const whole = length * pace;
      const common = { formants: soft, key: note.key, isNasal: !!sound.isNasal, isTrill: !!sound.isTrill, at: place };
      if (stop > 0) {
        const shut = at + whole * stop;
        stretches.push({ ...common, from: at, to: shut, voice, breath: 0, hiss: 0 });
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

/** Sings notes into one channel of so many seconds. */
export function sing(notes: readonly SungNote[], throat: Throat, seconds: number, sampleRate: number): Float32Array {
  const { size = 1, shift = 0, breath = 0.06, growl = 0, vibrato = 0.35, fall = 0 } = throat;
  const sound = new Float32Array(Math.ceil(seconds * sampleRate));
  const stretches = layOut(notes, fall);
  const random = mulberry32(notes.length * 31 + 5);
  const mouth = [0, 1, 2, 3, 4].map(() => new Resonator());
  const hisser = new Resonator();
  const glide = (time: number) => 1 - Math.exp(-tick / sampleRate / time);
  const [quick, slow] = [glide(0.006), glide(0.016)];
  const now = { f1: 500, f2: 1500, f3: 2500, voice: 0, breath: 0, hiss: 0, key: notes[0]?.key ?? 60, nose: 0 };
  let index = 0;
  let turn = 0;
  let held = 0;
  let dark = 0;
  let wobble = 0;
  let pulseCount = 0;
  let pulse = 1;

  for (let start = 0; start < sound.length; start += tick) {
    const time = start / sampleRate;
    while (index < stretches.length && time >= stretches[index]!.to) index++;
    const next = stretches[index];
    const stretch = next && time >= next.from ? next : undefined;
    if (!stretch && now.voice < 1e-4 && now.hiss < 1e-4 && now.breath < 1e-4) {
      // Nobody sings; the mouth takes the shape of what comes.
      if (next) {
        [now.f1, now.f2, now.f3] = next.formants;
        now.key = next.key;
      }
      held = 0;
      continue;
    }
    const aim = stretch ?? { ...silent, formants: [now.f1, now.f2, now.f3] as const, key: now.key };
    now.f1 += (aim.formants[0] - now.f1) * slow;
    now.f2 += (aim.formants[1] - now.f2) * slow;
    now.f3 += (aim.formants[2] - now.f3) * slow;
    const trill = aim.isTrill && (time * 27) % 1 < 0.4 ? 0.15 : 1;
    now.voice += (aim.voice * trill - now.voice) * (aim.voice < now.voice ? quick : slow * 1.4);
    now.breath += (aim.breath - now.breath) * quick;
    now.hiss += (aim.hiss - now.hiss) * quick * 1.5;
    now.nose += ((aim.isNasal ? 1 : 0) - now.nose) * quick;
    now.key += (aim.key - now.key) * slow * 0.8;
    held = aim.voice === 1 ? held + tick / sampleRate : 0;
    wobble += (random() - 0.5 - wobble * 0.1) * 0.4;
    const sway = Math.sin(time * 2 * Math.PI * 5.6) * vibrato * Math.min(1, Math.max(0, (held - 0.18) * 4));
    const pitch = pitchOf(now.key + shift + sway * 0.5 + wobble * 0.04);
    const step = pitch / sampleRate;

    // A high note opens the mouth until its first resonance reaches it.
    const first = Math.max(now.f1 * size, pitch * 1.02);
    mouth[0]!.tune(first, 60 + first * 0.04 + now.nose * 60, sampleRate);
    mouth[1]!.tune(Math.max(now.f2 * size, first + 150), 90 + now.nose * 200, sampleRate);
    mouth[2]!.tune(now.f3 * size, 130 + now.nose * 150, sampleRate);
    mouth[3]!.tune(3400 * Math.min(1.2, size), 200, sampleRate);
    mouth[4]!.tune(4300 * Math.min(1.2, size), 350, sampleRate);
    if (aim.hiss > 0) hisser.tune(Math.min(aim.at[0] * (0.6 + size * 0.4), sampleRate * 0.42), aim.at[1], sampleRate);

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
      dark += (flow - dark) * 0.55; // The voice is softer than its edges.
      const air = noise * (open < 1 ? 1 : 0.4);
      let sample = dark * now.voice + air * (breath * now.voice * 0.5 + now.breath * 0.35);
      for (const resonator of mouth) sample = resonator.pass(sample);
      sample = sample * (1 - now.nose * 0.35) * 0.5 + hisser.pass(noise) * now.hiss * 0.22;
      if (growl > 0) sample = Math.tanh(sample * (1 + growl * 3)) / (1 + growl * 0.8);
      sound[at] = sample;
    }
  }
  return sound;
}
