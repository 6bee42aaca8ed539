import { Biquad, Sampler } from './samples.ts';
import { sing, type Throat } from './singer.ts';
import { readWords, type SungNote } from './singing.ts';

/**
 * Russian speech out of a throat: `say('Приве́т! Ты кто?', speakers.girl, 44100)`. Stressed vowels carry an acute, or are
 * the only one of their word.
 */
export interface Manner {
  /** Key around which the voice moves; 69 is the a of 440 hertz. */
  key: number;
  /** How fast, 1 when left out. */
  pace?: number;
  /** How far the voice rises and falls, 1 when left out. */
  range?: number;
}

/** What a voice goes through before it is heard. */
export type Passage = 'telephone' | 'radio' | 'television' | 'megaphone' | 'helmet' | 'wall' | 'robot' | 'demon';

export interface Speaker extends Manner, Throat {
  through?: Passage;
}

/** How a line is said; the signs at its end do the rest. */
export type Way = 'shout' | 'whisper' | 'sad' | 'excited' | 'bored' | 'tearful' | 'solemn' | 'sly';

/** A syllable; stressed ones are louder, and hands move with them. */
export interface SpokenNote extends SungNote {
  loud: number;
  isStressed: boolean;
}

/** Voices that one can tell apart. Take one and change it: `{ ...speakers.man, key: 42 }`. */
export const speakers = {
  man: { key: 46, size: 1 },
  bass: { key: 40, size: 0.92, pace: 0.92, breath: 0.08, growl: 0.08 },
  youth: { key: 51, size: 1.07, breath: 0.1, pace: 1.03, range: 1.1 },
  woman: { key: 57, size: 1.16, breath: 0.1, range: 1.15 },
  lady: { key: 54, size: 1.12, breath: 0.14, pace: 0.92, range: 1.3 },
  girl: { key: 61, size: 1.22, breath: 0.1, pace: 1.04, range: 1.3 },
  child: { key: 63, size: 1.28, breath: 0.1, pace: 0.98, range: 1.4 },
  grandfather: { key: 48, size: 0.98, breath: 0.22, growl: 0.22, shake: 0.55, pace: 0.84, range: 1.1 },
  grandmother: { key: 58, size: 1.13, breath: 0.2, growl: 0.12, shake: 0.6, pace: 0.88, range: 1.2 },
  announcer: { key: 43, size: 0.97, pace: 0.95, range: 0.9, breath: 0.05 },
  sergeant: { key: 50, size: 0.97, growl: 0.4, pace: 1.04, range: 0.8 },
  nerd: { key: 54, size: 1.1, nose: 0.6, pace: 1.1, range: 0.9 },
  robot: { key: 45, size: 1, range: 0, pace: 0.9, breath: 0.02, through: 'robot' },
  monster: { key: 33, size: 0.78, growl: 0.75, pace: 0.78, breath: 0.25, range: 0.8, through: 'demon' },
  ghost: { key: 52, size: 1.02, whisper: 0.75, shake: 0.5, pace: 0.75, range: 1.4 },
  imp: { key: 70, size: 1.5, growl: 0.12, pace: 1.12, range: 1.5 },
  giant: { key: 34, size: 0.74, pace: 0.72, breath: 0.12 },
} as const satisfies Record<string, Speaker>;
export type SpeakerName = keyof typeof speakers;

const ways: Record<Way, { key: number; pace: number; range: number; loud: number; throat?: Partial<Throat> }> = {
  shout: { key: 5, pace: 0.92, range: 1.3, loud: 1.35, throat: { growl: 0.18 } },
  whisper: { key: -2, pace: 0.92, range: 0.6, loud: 0.55, throat: { whisper: 0.92 } },
  sad: { key: -1.5, pace: 0.84, range: 0.6, loud: 0.85, throat: { breath: 0.2 } },
  excited: { key: 2.5, pace: 1.12, range: 1.45, loud: 1.1 },
  bored: { key: -1, pace: 0.86, range: 0.25, loud: 0.85 },
  tearful: { key: 2, pace: 0.86, range: 1.1, loud: 0.95, throat: { shake: 0.8, breath: 0.22 } },
  solemn: { key: -1, pace: 0.78, range: 0.9, loud: 1.1 },
  sly: { key: 0, pace: 0.88, range: 1.5, loud: 0.9, throat: { breath: 0.18 } },
};

const acute = '\u0301';
const vowel = /[аеёиоуыэюя]/;
const unstressed =
  /^(и|а|в|во|к|ко|с|со|на|по|за|из|от|до|об|не|ни|но|же|бы|ли|у|о|для|как|что|это|то|или|да|мы|ты|я|он|вы|их|его)$/;
const asking =
  /^(кто|что|где|куда|откуда|когда|почему|зачем|как|какой|какая|какие|какое|сколько|чей|чья|чьё|чьи|кого|чего|кому)$/;

/** The text as it is read. */
export const withoutStress = (text: string): string => text.replaceAll(acute, '');

interface Word {
  letters: string;
  /** Which of its vowels is stressed; −1 none. */
  stress: number;
}

/** Sounds that nobody says though everybody writes them. */
const silent: readonly [RegExp, string][] = [
  [/^что/, 'што'],
  [/^конечн/, 'канешн'],
  [/^сегодн/, 'севодн'],
  [/^сч|^зч|^жч|сч/, 'щ'],
  [/ться$|тся$/, 'ца'],
  [/стн/, 'сн'],
  [/здн/, 'зн'],
  [/лнц/, 'нц'],
  [/вств/, 'ств'],
  [/(?<=[а-я]{2})(?<!мн)([ое])го$/, '$1во'],
  [/(?<=л[её])г(?=к)|(?<=мя)г(?=к)/, 'х'],
  [/([бвгджзклмнпрстфц])\1/g, '$1'],
];

/** A word as it sounds: what is written and what is said differ most in vowels without stress. */
export function soundOf(written: string): Word {
  const plain = withoutStress(written);
  const vowelsOf = (text: string) => [...text].filter((letter) => vowel.test(letter)).length;
  const vowels = vowelsOf(plain);
  const marked = written.indexOf(acute);
  const yo = plain.indexOf('ё');
  let stress = -1;
  if (marked > 0) stress = vowelsOf(written.slice(0, marked)) - 1;
  else if (yo >= 0) stress = vowelsOf(plain.slice(0, yo + 1)) - 1;
  else if (vowels === 1 && !unstressed.test(plain)) stress = 0;
  let count = -1;
  const letters = silent
    .reduce((word, [sound, said]) => word.replace(sound, said), plain)
    .replace(/[аеёиоуыэюя]/g, (letter, at: number) => {
      count++;
      if (count === stress || vowels === 1) return letter;
      // Right before the stress and at the start an o is a clear a, elsewhere hardly anything.
      if (letter === 'о' || letter === 'а') return count === stress - 1 || at === 0 || stress < 0 ? 'а' : 'ə';
      return letter === 'е' || (letter === 'я' && count < vowels - 1) ? 'и' : letter;
    });
  return { letters, stress };
}

const pauses: Record<string, number> = {
  ',': 0.16,
  '—': 0.26,
  ':': 0.28,
  ';': 0.28,
  '.': 0.42,
  '!': 0.42,
  '?': 0.45,
  '…': 0.7,
};

/** The syllables of a text from a time on. */
export function pronounce(text: string, manner: Manner, at = 0, way?: Way): SpokenNote[] {
  const how = way && ways[way];
  const { key, pace: ownPace = 1, range: ownRange = 1 } = manner;
  const [pace, range] = [ownPace * (how?.pace ?? 1), ownRange * (how?.range ?? 1)];
  const notes: SpokenNote[] = [];
  let time = at;
  for (const [, phrase = '', signs = '.'] of text.toLowerCase().matchAll(/([^.,!?…:;—]+)([.,!?…:;—]*)/g)) {
    const sign = signs.includes('?') ? '?' : signs.charAt(0) || '.';
    const written = phrase.match(/(?:[а-яё]|\u0301)+/g) ?? [];
    const words = written.map(soundOf);
    const syllables = readWords(words.map(({ letters }) => letters).join(' '));
    const stresses = words.flatMap(({ letters, stress }) =>
      [...letters].filter((letter) => letter === 'ə' || vowel.test(letter)).map((_, index) => index === stress),
    );
    const asksWith = written.findIndex((word) => asking.test(withoutStress(word)));
    const kind = sign === '?' && asksWith >= 0 ? 'which' : sign;
    // The word that a question asks with carries it, even where it has no stress of its own.
    const heart = kind === 'which' ? vowelsBefore(words, asksWith) : stresses.lastIndexOf(true);
    if (kind === 'which' && !stresses[heart] && !stresses[heart + 1]) stresses[heart] = true;
    syllables.forEach((syllable, index) => {
      const isStressed = stresses[index] === true;
      const isLast = index === syllables.length - 1;
      // Consonants need their time, or nobody understands a word.
      const length = ((isStressed ? 0.145 : 0.082) + syllable.coda.length * 0.07 + (isLast ? 0.07 : 0)) / pace;
      time += (syllable.onset.length * 0.064) / pace;
      const share = index / Math.max(1, syllables.length - 1);
      const loud = (isStressed ? 1 : 0.73) * (1.08 - share * 0.22);
      const pitch = key + (how?.key ?? 0) + range * melody(kind, share, index - heart, isStressed);
      notes.push({ at: time, length, key: pitch, loud, isStressed, ...syllable });
      time += length;
    });
    if (syllables.length > 0) time += (pauses[sign] ?? 0.05) / pace;
  }
  return notes;
}

const vowelsBefore = (words: readonly Word[], end: number): number =>
  words
    .slice(0, end)
    .reduce((sum, { letters }) => sum + [...letters].filter((sign) => /[аеёиоуыэюяə]/.test(sign)).length, 0);

/** Half tones above the speaker's own key. `after` counts from the syllable that carries the phrase. */
function melody(sign: string, share: number, after: number, isStressed: boolean): number {
  const course = 2 - share * 3 + (isStressed ? 1.8 : 0);
  // "Where is it?" begins high and falls; "Is it here?" leaps on the word that it asks for.
  if (sign === 'which') return after <= 0 ? 6 : 2.5 - share * 5 + (isStressed ? 1.5 : 0);
  if (after < 0) return sign === '!' ? course + 2 : course;
  if (sign === '?') return after === 0 ? 8 : 1;
  if (sign === ',' || sign === '—') return after === 0 ? 3.5 : 3;
  if (sign === '…') return -0.5;
  if (sign === '!') return after === 0 ? 6 : -1;
  return after === 0 ? 0.5 : -4;
}

/** Lets somebody say these syllables. The sound begins `lead` seconds before time 0 and is as loud for all speakers. */
export function utter(
  notes: readonly SpokenNote[],
  speaker: Speaker,
  rate: number,
  way?: Way,
  lead = 0.4,
): Float32Array {
  const last = notes.at(-1);
  if (!last) return new Float32Array(1);
  const { through, ...throat } = speaker;
  const moved = notes.map((note) => ({ ...note, at: note.at + lead }));
  const how = way && ways[way];
  const sound = sing(
    moved,
    { fall: speaker.range === 0 ? 0 : 1.3, vibrato: 0, ...throat, ...how?.throat },
    last.at + last.length + lead + 0.4,
    rate,
  );
  stress(sound, moved, rate);
  const clear = even(brighten(sound, rate), rate, 0.12 * Math.min(1.3, how?.loud ?? 1));
  return through ? passages[through](clear, rate) : clear;
}

/** A text as sound. */
export const say = (text: string, speaker: Speaker, rate: number, way?: Way): Float32Array =>
  utter(pronounce(text, speaker, 0, way), speaker, rate, way, 0.15);

/** Louder on stressed syllables. */
function stress(sound: Float32Array, notes: readonly { at: number; loud: number }[], rate: number): void {
  let index = 0;
  let gain = notes[0]?.loud ?? 1;
  const pace = 1 - Math.exp(-1 / (0.025 * rate));
  for (let at = 0; at < sound.length; at++) {
    while (index + 1 < notes.length && at / rate > notes[index + 1]!.at - 0.06) index++;
    gain += ((notes[index]?.loud ?? 1) - gain) * pace;
    sound[at]! *= gain;
  }
}

/** Lifts what lies above the first resonance of a mouth: words are understood by it. */
function brighten(sound: Float32Array, rate: number): Float32Array {
  const filters = [
    ['highpass', 95, 0.7, 0],
    ['peak', 350, 0.8, -3],
    ['peak', 3000, 0.8, 4.5],
    ['highshelf', 1500, 0.7, 2],
  ] as const;
  const passes = filters.map(([type, at, quality, gain]) => {
    const filter = new Biquad();
    filter.tune(type, at, quality, gain, rate);
    return filter;
  });
  return sound.map((sample) => passes.reduce((value, filter) => filter.next(value), sample));
}

/** Brings a voice to a loudness, whatever its vowels are like; its soft sounds come nearer to the loud ones. */
function even(sound: Float32Array, rate: number, wanted: number): Float32Array {
  let [sum, count] = [0, 1];
  for (const sample of sound) {
    if (Math.abs(sample) < 0.01) continue;
    sum += sample * sample;
    count++;
  }
  const level = Math.max(1e-3, Math.sqrt(sum / count));
  const [up, down] = [1 - Math.exp(-1 / (0.003 * rate)), 1 - Math.exp(-1 / (0.05 * rate))];
  let envelope = 0;
  return sound.map((raw) => {
    const sample = raw / level;
    const size = Math.abs(sample);
    envelope += (size - envelope) * (size > envelope ? up : down);
    const gain = envelope > 0.3 ? (0.3 / envelope) ** 0.45 : 1;
    return Math.tanh(sample * gain * wanted * 1.7) / 1.15;
  });
}

const band = (s: Sampler, sound: Float32Array, low: number, high: number, times = 2) => {
  let heard = sound;
  for (let pass = 0; pass < times; pass++)
    heard = s.biquad(s.biquad(heard, { type: 'highpass', at: low }), { type: 'lowpass', at: high });
  return heard;
};
const crush = (sound: Float32Array, drive: number, level: number) =>
  sound.map((sample) => (Math.tanh(sample * drive) / Math.tanh(drive * 0.4)) * level);

const passages: Record<Passage, (sound: Float32Array, rate: number) => Float32Array> = {
  telephone: (sound, rate) => crush(band(new Sampler(rate), sound, 420, 3300), 6, 0.2),
  radio: (sound, rate) => {
    const s = new Sampler(rate);
    const voice = crush(band(s, sound, 380, 3800), 14, 0.2);
    const air = band(s, s.noise(sound.length / rate, 0.05), 900, 4500, 1);
    return voice.map((sample, at) => sample + air[at]!);
  },
  television: (sound, rate) => crush(band(new Sampler(rate), sound, 220, 6000, 1), 3, 0.22),
  megaphone: (sound, rate) => {
    const s = new Sampler(rate);
    const horn = s.biquad(band(s, sound, 500, 4200), { type: 'peak', at: 1700, gain: 8, quality: 2 });
    return crush(horn, 16, 0.24);
  },
  helmet: (sound, rate) => {
    const s = new Sampler(rate);
    const near = s.biquad(sound, { type: 'peak', at: 700, gain: 7, quality: 2.5 });
    return s.mix(s.biquad(near, { type: 'lowpass', at: 3600 }), [near, 0.004, 0.4]).subarray(0, sound.length);
  },
  wall: (sound, rate) => new Sampler(rate).biquad(sound, { type: 'lowpass', at: 650 }),
  robot: (sound, rate) => {
    const s = new Sampler(rate);
    // A comb as short as the pipe he speaks through, and a little of a wave that cuts his voice into slices.
    const pipe = s.mix([sound, 0, 0.75], [sound, 0.0062, 0.55], [sound, 0.0124, 0.35]).subarray(0, sound.length);
    return pipe.map((sample, at) => sample * (0.72 + 0.28 * Math.sign(Math.sin((2 * Math.PI * 62 * at) / rate))));
  },
  demon: (sound, rate) => {
    const s = new Sampler(rate);
    const deep = s.biquad(sound, { type: 'lowshelf', at: 260, gain: 7 });
    return s.mix([deep, 0, 0.8], [deep, 0.019, 0.4], [deep, 0.043, 0.25]).subarray(0, sound.length);
  },
};
