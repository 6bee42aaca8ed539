// The song: spoken lines, cut, repeated and tuned on the beat. Voices, mouths, subtitles and cuts come out of this table.
import { type Spoken, voice } from '#kits/films/speech.ts';
import type { Song } from '#lib/music/notation.ts';
import { readChord, readMelody } from '#lib/music/notation.ts';
import { pronounce, type SpokenNote, type Way } from '#lib/music/speaking.ts';

export const bpm = 118.2;
/**
 * In seconds: about 0.508, so a sixteenth takes 0.127.
 */
export const beat = 60 / bpm;
/**
 * Has to equal the number of chords that the form adds up to: 4 + 4 + 8 + 8 + 8 + 8 + 8 + 8 + 6 +
 * 2.
 */
export const bars = 64;
/** The time of a bar, and of a sixteenth within it. */
export const bar = (count: number, sixteenth = 0): number => (count * 4 + sixteenth / 4) * beat;
/**
 * Written out, not computed: 64 bars of four beats are 256 × 60 / 118.2 = 129.95 seconds. A new
 * tempo or number of bars needs a new value here.
 */
export const duration = 129.95;

export type Who = 'tessom' | 'pelgo' | 'kelbrant' | 'hadrek' | 'doctor';

/** Lowest key of the chords that each speaks on, and how much deeper than written he sings. */
const registers: Record<Who, { low: number; shift: number }> = {
  tessom: { low: 45, shift: -24 },
  pelgo: { low: 53, shift: -12 },
  kelbrant: { low: 50, shift: -12 },
  hadrek: { low: 40, shift: -24 },
  doctor: { low: 43, shift: -24 },
};
/**
 * Spread first into each voice, so a voice can override a value by naming it after the spread.
 */
const tuned = { fall: 0.35, vibrato: 0.12, clear: 1.15, level: 1.35 };
export const cast = {
  tessom: voice('man', { ...tuned, breath: 0.08, pan: -0.1 }),
  pelgo: voice('youth', { ...tuned, pan: 0.22 }),
  kelbrant: voice('nerd', { ...tuned, nose: 0.35, size: 1.04, pan: -0.3 }),
  hadrek: voice('bass', { ...tuned, pan: 0.12 }),
  doctor: voice('announcer', { ...tuned, breath: 0.14, pan: 0.3 }),
} as const;

/**
 * One chord to a bar. Speech and band both read this table, so a changed chord moves the spoken
 * notes along with the music.
 */
const chords: Record<string, string> = {
  dark: 'Am Am Am F',
  wake: 'Am F Am E7',
  verse: 'Am F C G Am F C E7',
  refrain: 'Am F C G F G Am E7',
  bridge: 'Am F Am F Dm Dm E7 E7',
  build: 'F G Am C F G E7 E7',
  last: 'Am Am F C G Am',
  end: 'Am Am',
};
/**
 * The sections start at bars 0, 4, 8, 16, 24, 32, 40, 48, 56 and 62. The rows below carry fixed
 * bar numbers, so a change of order or length here does not move them.
 */
const form = 'dark wake verse refrain verse refrain bridge build last end';
/**
 * The index is the bar of the whole song. A name in the form that has no chords fails right here,
 * when the module loads.
 */
const chordAt = form.split(' ').flatMap((name) => chords[name]!.split(' '));

/**
 * Bars and sixteenths count from 0. Several names, parted by spaces, say the same text together,
 * and each gets notes in his own register.
 */
type Row = readonly [
  bar: number,
  sixteenth: number,
  who: string,
  text: string,
  en: string,
  /** A melody, or the lengths of the syllables in sixteenths; then the chord gives the notes. */
  tune: string,
  way?: Way,
];

/**
 * Seven notes for the seven syllables of the line below; the rest at the end takes none. The other
 * version must keep that number as well.
 */
const hook = 'A2 A c e2 d2 | e2 c4 z2';
const higher = 'c2 c e g2 e2 | d2 B4 z2';
const fresh = ['Све́тится — зна́чит, све́жий!', 'If it glows, then it’s fresh!'] as const;

/**
 * Eight bars, counted from the one given. Another answer must have two syllables like the default,
 * because its melody has two notes.
 */
const refrain = (from: number, answer: readonly [string, string] = ['Стёрто!', 'Wiped off!']): Row[] => [
  [from, 0, 'tessom pelgo', ...fresh, hook],
  [from + 2, 0, 'tessom pelgo kelbrant', ...fresh, higher],
  [from + 4, 0, 'tessom', 'Лимо́н! Са́хар!', 'Lemon! Sugar!', 'A c3 c2 A2'],
  [from + 5, 0, 'tessom pelgo', 'Вода́!', 'Water!', 'B d5'],
  [from + 6, 0, 'pelgo kelbrant', 'А да́льше?', 'And then?', 'z2 c e2 a3'],
  [from + 7, 0, 'tessom', ...answer, '^g3 e3'],
];

/**
 * The order need not be that of time, since the speech is sorted later; the scraps follow a
 * refrain that they interrupt. A rhythm needs one number per syllable. In bar 8 the eight numbers
 * 1 1 2 1 3 2 2 4 add up to 16 and fill the bar exactly.
 */
const rows: readonly Row[] = [
  // A laboratory in the dark.
  [0, 4, 'pelgo', 'Темно́.', 'Dark.', '1 4'],
  [0, 12, 'tessom', 'Хи́мия.', 'Chemistry.', '2 2 4'],
  [1, 6, 'pelgo', 'А где́ стака́н?', 'Where’s the glass?', '1 2 1 4'],
  [2, 0, 'tessom', 'В руке́.', 'In your hand.', '1 3'],
  [2, 7, 'pelgo', 'О! Све́тится!', 'Oh! It glows!', '3 2 2 4'],
  [3, 3, 'tessom', 'Лимо́н. Са́хар. Вода́.', 'Lemon. Sugar. Water.', '1 3 2 2 1 4'],
  [4, 0, 'pelgo', 'А да́льше?', 'And then?', '1 3 4'],
  [4, 9, 'tessom', 'Стёрто.', 'Wiped off.', '3 4'],
  [5, 1, 'tessom', 'Тряхни́.', 'Shake it.', '1 3'],
  [5, 8, 'pelgo', 'Све́! Све́! Све́тится!', 'It gl— It gl— It glows!', '2 2 2 2 4'],
  // The lamp is out, and a door is shut.
  [7, 3, 'pelgo', 'О́й.', 'Ouch.', '4'],

  // Somebody has cleaned the board.
  [8, 0, 'tessom', 'На доске́ была́ фо́рмула!', 'The formula was on the board!', '1 1 2 1 3 2 2 4'],
  [9, 0, 'tessom', 'Кто́ её стёр?', 'Who wiped it off?', '3 1 2 4'],
  [9, 10, 'tessom', 'Кто́? Кто́? Кто́?', 'Who? Who? Who?', '2 2 2'],
  [10, 0, 'pelgo', 'Не я́!', 'Not me!', '1 3'],
  [10, 5, 'pelgo', 'Не, не, не, не я́!', 'N-n-n-not me!', '1 1 1 1 4'],
  [11, 0, 'tessom', 'Кто́ дежу́рный?', 'Who’s on board duty?', '2 1 3 2'],
  [11, 9, 'pelgo', 'Вто́рник!', 'Tuesday!', '3 4'],
  [12, 0, 'kelbrant', 'Вы име́ете пра́во храни́ть…', 'You have the right to remain…', '1 1 2 1 1 2 2 1 5'],
  [13, 0, 'kelbrant', 'В холоди́льнике!', '…refrigerated!', '1 1 3 2 4'],
  [14, 0, 'hadrek', 'Что́ в стака́не?', 'What is in the glass?', '2 1 3 2'],
  [14, 10, 'tessom', 'Уро́к.', 'A lesson.', '1 4'],
  [15, 0, 'hadrek', 'Я подожду́.', 'I can wait.', '1 1 1 5'],
  [15, 9, 'doctor', 'Я ду́маю…', 'I think…', '1 2 2 2'],
  ...refrain(16),
  // Scraps of what was said fill the rests.
  [17, 12, 'pelgo', 'Све́! Све́!', 'Glo! Glo!', '2 2'],
  [19, 12, 'kelbrant', 'Звони́!', 'Call!', '1 3'],

  // Business.
  [24, 0, 'kelbrant', 'Све́титесь? Звони́те!', 'Do you glow? Call me!', '2 1 3 1 3 2'],
  [
    25,
    0,
    'kelbrant',
    'Пять пять пять, ноль оди́н четы́ре де́вять!',
    'Five five five, oh one four nine!',
    '2 2 2 2 1 1 1 1 1 1 2',
  ],
  [26, 0, 'tessom', 'Шестьдеся́т ва́тт!', 'Sixty watts!', '2 1 3 4'],
  [27, 0, 'tessom', 'Без са́хара — со́рок.', 'Sugar-free: forty.', '1 2 1 2 3 3'],
  [28, 0, 'pelgo', 'Ру́ки вве́рх!', 'Hands up!', '2 1 4'],
  [28, 9, 'kelbrant', 'Я́ адвока́т!', 'I’m a lawyer!', '2 1 1 3'],
  [29, 0, 'pelgo', 'Он водяно́й!', 'It’s a water pistol!', '1 1 1 5'],
  [30, 0, 'hadrek', 'Я о́чень терпели́вый.', 'I am a very patient man.', '1 2 1 1 1 4 4'],
  [31, 0, 'doctor', 'Я ду́маю…', 'I think…', '1 2 2 2'],
  [31, 9, 'kelbrant', 'Не сейча́с!', 'Not now!', '1 1 4'],
  ...refrain(32),
  [33, 12, 'hadrek', 'Что́? Что́?', 'What? What?', '2 2'],
  [35, 12, 'doctor', 'Ду́! Ду́!', 'Thi! Thi!', '2 2'],

  // The doctor.
  [40, 4, 'doctor', 'Я ду́маю.', 'I think.', '1 3 2 4'],
  [41, 4, 'pelgo', 'Он ду́мает!', 'He thinks!', '1 3 2 4', 'whisper'],
  [42, 0, 'doctor', 'Я давно́ ду́маю.', 'I have been thinking for a while.', '1 1 3 3 2 4'],
  [43, 4, 'hadrek', 'Я подожду́.', 'I can wait.', '1 1 1 6'],
  [44, 4, 'doctor', 'У ва́с…', 'You have…', '1 6'],
  [45, 8, 'doctor', 'ме́л…', '…chalk…', '7'],
  [46, 0, 'doctor', 'На рукаве́.', '…on your sleeve.', '1 1 1 7'],
  [47, 8, 'pelgo', 'О́й.', 'Oops.', '5'],

  // The sleeve.
  [48, 0, 'tessom', 'Дежу́рный!', 'Board duty!', '1 4 3'],
  [48, 9, 'pelgo', 'Вто́рник…', 'Tuesday…', '3 4', 'sad'],
  [49, 0, 'pelgo', 'Я вы́тер рукаво́м.', 'I wiped it with my sleeve.', '1 3 2 1 1 5'],
  [50, 0, 'pelgo', 'И рукаво́м меша́л.', 'And stirred with my sleeve.', '1 1 1 4 1 5'],
  [51, 0, 'tessom', 'Что́? Что́? Что́?', 'What? What? What?', '2 2 4'],
  [52, 0, 'kelbrant', 'Э́то не ули́ка!', 'That is not evidence!', '2 1 1 1 3 4'],
  [53, 0, 'kelbrant', 'Э́то ингредие́нт!', 'That is an ingredient!', '2 2 1 1 1 5'],
  [54, 0, 'tessom', 'Лимо́н! Са́хар! Вода́! А да́льше?', 'Lemon! Sugar! Water! And then?', '1 2 1 2 1 2 1 2 4'],
  [55, 0, 'hadrek', 'ДА́ЛЬШЕ!', 'AND THEN?!', '4 9', 'shout'],

  // Everybody knows it.
  [56, 0, 'tessom pelgo kelbrant doctor', 'Ме́л!', 'Chalk!', 'e7'],
  [57, 0, 'kelbrant', ...fresh, 'c2 c e g2 f2 | a2 f4'],
  [57, 0, 'tessom pelgo doctor', ...fresh, hook],
  [59, 0, 'kelbrant', ...fresh, "e2 e g c'2 g2 | g2 d4"],
  [59, 0, 'tessom pelgo doctor', ...fresh, higher],
  // Even a patient man sings in the end.
  [58, 12, 'hadrek', 'Све́? Све́?', 'Fre? Fre?', '2 2'],
  [60, 12, 'hadrek', 'Све́! Све́!', 'Fre! Fre!', '2 2'],
  [61, 0, 'tessom pelgo kelbrant', 'Лимо́н! Са́хар! Вода́! Ме́л!', 'Lemon! Sugar! Water! Chalk!', '1 2 1 2 1 2 4'],
  [62, 1, 'pelgo', 'А где́ стака́н?', 'Where’s the glass?', '1 2 1 4', 'whisper'],
  [63, 0, 'hadrek', 'Све́жий.', 'Fresh.', 'e3 c5'],
];

/** Notes of a chord from a key upwards. */
function tonesFrom(low: number, count: number): number[] {
  const { root, tones } = readChord(chordAt[count] ?? 'Am');
  // Moves every tone into the octave that starts at the low key; the second remainder mends
  // negative ones. With root 9, tones 0, 3, 7 and low 45 the keys are 45, 48 and 52. After
  // sorting, the first is the lowest key and not necessarily the root.
  return tones.map((tone) => low + ((((root + tone - low) % 12) + 12) % 12)).sort((one, other) => one - other);
}

/** Puts the syllables of a text on the beat. */
function tune(row: Row, who: Who): SpokenNote[] {
  const [count, sixteenth, , text, , notes] = row;
  const from = bar(count, sixteenth);
  // The key 0 is a filler; the notes written below replace it.
  const syllables = pronounce(text, { key: 0 });
  const { low, shift } = registers[who];
  const step = beat / 4;
  // A single letter from a to g makes the row a melody; plain numbers are a rhythm.
  const isSung = /[a-gA-G]/.test(notes);
  // Rests have no keys and are dropped, as no syllable belongs to them, but the places of the
  // later notes still count them. Of several keys the first is sung. A rhythm takes the chord of
  // the bar where the row starts, even if the line runs on into the next.
  const written = isSung
    ? readMelody(notes)
        .filter(({ keys }) => keys.length > 0)
        .map(({ at, length, keys }) => ({ at, length, key: keys[0]! + shift }))
    : rhythm(notes, syllables, tonesFrom(low, count), text);
  // A wrong count would put syllables on the wrong notes. Since the speech is built while the
  // module loads, a mistake in the table stops it at once.
  if (written.length !== syllables.length)
    throw new Error(`${written.length} notes for ${syllables.length} syllables: ${text}`);
  // Place, length and key come after the spread and so replace those of the syllable. The factor
  // leaves a small gap: a note of four sixteenths sounds 0.477 of its 0.508 seconds.
  return written.map(({ at, length, key }, index) => ({
    ...syllables[index]!,
    at: from + at * step,
    length: length * step * 0.94,
    key,
  }));
}

/** Stressed syllables leap up the chord, the others fall back; a question ends above. */
function rhythm(lengths: string, syllables: readonly SpokenNote[], tones: readonly number[], text: string) {
  // Takes the three lowest tones and ignores a fourth. The defaults let a shorter chord repeat its
  // last tone.
  const [first = 45, second = first, third = second] = tones;
  let at = 0;
  let leaps = 0;
  return lengths.split(' ').map((word, index) => {
    const length = Number(word);
    const isLast = index === syllables.length - 1;
    // Read before the count goes up, so the first stressed syllable takes the third tone, the next
    // the second, and so on in turn.
    const up = leaps % 2 ? second : third;
    if (syllables[index]?.isStressed) leaps++;
    const end = text.endsWith('?') ? third + 2 : text.endsWith('…') ? second : first;
    // The ending outranks the stress, except in a text of one syllable. On the keys 57, 60 and 64,
    // a question of four syllables with stress on the second and last gives 57, 64, 57 and then
    // 66, two above the third tone.
    const key = isLast && syllables.length > 1 ? end : syllables[index]?.isStressed ? up : first;
    at += length;
    // The sum has already moved on, so the length is taken off again to give the start. Surplus
    // numbers pass through here and are caught by the comparison in tune.
    return { at: at - length, length, key };
  });
}

export const speech: readonly Spoken[] = rows
  .flatMap((row): Spoken[] => {
    const [count, sixteenth, names, text, en, , way] = row;
    // One entry per speaker, so voices in unison are separate items with the same start. The cast
    // to Who checks nothing: a misspelt name fails in tune, where it has no register.
    return names.split(' ').map((who) => {
      const notes = tune(row, who as Who);
      const last = notes.at(-1)!;
      // The end is that of the last sounding note, without the gap behind it. The way is added
      // only when the row has one, so otherwise the key is absent and not undefined.
      return { at: bar(count, sixteenth), who, text, en, ...(way && { way }), notes, end: last.at + last.length };
    });
  })
  .sort((one, other) => one.at - other.at);

/** Syllables that are played several times: bar, sixteenth, how long one lasts, how often it comes. */
const stutters = [
  [5, 8, 2, 3],
  [9, 10, 2, 3],
  [10, 5, 1, 4],
  [17, 12, 2, 2],
  [33, 12, 2, 2],
  [35, 12, 2, 2],
  [51, 0, 2, 2],
  [58, 12, 2, 2],
  [60, 12, 2, 2],
  [61, 0, 3, 3],
] as const;
/** With the sound the picture jumps back, too: the time of bodies, and how often it has jumped. */
export function jumped(time: number): { t: number; jumps: number } {
  for (const [count, sixteenth, length, times] of stutters) {
    const [from, each] = [bar(count, sixteenth), (length * beat) / 4];
    // The small addition keeps a time that falls just short of a boundary through rounding from
    // counting as the repeat before. Times ahead of the stutter give a negative number and are
    // passed over.
    const jumps = Math.floor((time - from) / each + 1e-6);
    // Within a repeat the picture runs at double speed and then falls back to the start. In the
    // first row a repeat lasts 0.254 seconds: 0.30 after the start one jump is done, and the
    // picture stands 0.092 past the start. Behind the last repeat it follows the plain time again.
    if (jumps >= 0 && jumps < times) return { t: from + (time - from - jumps * each) * 2, jumps };
  }
  return { t: time, jumps: 0 };
}

/** The glass in the dark laboratory: from when to when it shines. */
const shining = [
  [4.8, 10.1],
  [10.9, 13.3],
  [15.4, 16.3],
] as const;
/**
 * Rises within 0.35 seconds, stays at 1 and fades for 0.3 after the end: 0.5 at 4.975, and 0.5
 * again at 10.25. The brightest span counts, and outside them all the result is 0. These times are
 * seconds and do not follow the tempo.
 */
export const glassAt = (time: number): number =>
  Math.max(
    0,
    ...shining.map(([from, to]) =>
      Math.min(1, Math.max(0, (time - from) / 0.35), Math.max(0, (to + 0.3 - time) / 0.3)),
    ),
  );

const funk = {
  kick: 'X.....x.X..x....',
  snare: '....X.......X..o',
  hat: 'x.ooX.ooxoo.X.oo',
};
/**
 * Tempo, chords and form are shared with the speech, which keeps voices and band together. Sixteen
 * characters of a pattern are one bar, so the long ones must match their section: 128 for eight
 * bars, 96 for the six of the last. In the build the drums strike on the first sixteenth of its
 * eighth bar and then stop, leaving bar 55 to the shout. The melody of the last section waits one
 * bar, because the singers take up the hook at bar 57.
 */
export const song: Song = {
  title: 'Светится — значит, свежий',
  bpm,
  swing16: 0.12,
  players: {
    slap: { like: 'bass', level: 0.4, cutoff: 1100, sweep: 1.4 },
    sub: { like: 'synthBass', level: 0.3, cutoff: 380 },
    chop: { like: 'stab', level: 0.12, pan: -0.35, decay: 0.09 },
    organ2: { like: 'organ', level: 0.05, pan: 0.35 },
    glass: { like: 'bells', level: 0.1 },
    tune: { like: 'chip', level: 0.075, pan: 0.2 },
    horns: { like: 'brass', level: 0.1, pan: -0.2 },
    haze: { like: 'pad', level: 0.1 },
  },
  sections: {
    dark: {
      chords: chords.dark!,
      hat: 'o...o...o...o.o.',
      sub: 'r-------------..',
      glass: 'z8 | z8 | z3 a e2 a2 | z8',
    },
    wake: {
      chords: chords.wake!,
      kick: 'X.......X.......',
      rim: '....x.......x...',
      hat: 'o.x.o.x.o.x.o.x.',
      slap: 'r.....r...o...a.',
      glass: 'A2 A c e2 d2 | e2 c4 z2 | A2 A c e2 d2 | z8',
      level: '0.7>1',
    },
    verse: {
      chords: chords.verse!,
      ...funk,
      slap: 'r..r..o.r.f.r.a.',
      chop: '..x..x....x..x..',
      rhodes: 'x-----..x---....',
    },
    refrain: {
      chords: chords.refrain!,
      kick: 'X...X...X...X...',
      clap: '....X.......X...',
      hat: 'o.X.o.X.o.X.o.Xx',
      shaker: 'xoxoxoxoxoxoxoxo',
      slap: 'r.o.r.o.r.o.f.a.',
      chop: 'x..x..x...x..xx.',
      organ2: 'x---------------',
      tune: "a2 a c' e'2 d'2 | e'2 c'4 z2 | c'2 c' e' g'2 e'2 | d'2 b4 z2 | z8 | z8 | z8 | z8",
      horns: 'z8 | z8 | z8 | z4 z2 [Bd] [Bd] | [FAc]2 z2 [FAc] z3 | [GBd]2 z2 [GBd] z3 | z8 | [E^GB]2 z [E^GB] z4',
      crash: `X${'.'.repeat(127)}`,
    },
    bridge: {
      chords: chords.bridge!,
      softKick: 'x..x............',
      haze: 'x---------------',
      rhodes: 'x-------....x...',
      glass: 'z4 e2 c2 | z8 | z4 e2 d2 | z8 | z8 | z8 | z8 | z8',
    },
    build: {
      chords: chords.build!,
      kick: `${'X...X...X...X...'.repeat(6)}X.X.X.X.XXXXXXXXX...............`,
      snare: `${'....X.......X...'.repeat(6)}x.x.x.x.xxxxxxxxX...............`,
      hat: `${'o.x.o.x.o.x.o.x.'.repeat(7)}................`,
      slap: `${'r.r.r.r.r.r.r.a.'.repeat(7)}r...............`,
      chop: `${'..x...x...x...x.'.repeat(7)}................`,
      level: '0.75>1.1',
    },
    last: {
      chords: chords.last!,
      kick: 'X...X...X...X...',
      clap: '....X.......X...',
      hat: 'o.X.o.X.o.X.o.Xx',
      shaker: 'xoxoxoxoxoxoxoxo',
      slap: 'r.o.r.o.r.o.f.a.',
      chop: 'x..x..x...x..xx.',
      organ2: 'x---------------',
      tune: "z8 | a2 a c' e'2 d'2 | e'2 c'4 z2 | c'2 c' e' g'2 e'2 | d'2 b4 z2 | a a a a a a a2",
      horns: '[Ace]8 | z4 z2 [Ace] [Ace] | [FAc]2 z2 [FAc] z3 | z8 | [GBd]2 z [GBd] z4 | [Ace] [Ace] z [Ace] [Ace]2 z2',
      crash: `X${'.'.repeat(95)}`,
    },
    // The bells ask, and he has the last two notes.
    end: { chords: chords.end!, sub: 'r-------........................', glass: 'A2 A c e2 d2 | e3 c5' },
  },
  form,
};
