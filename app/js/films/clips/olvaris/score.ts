/*
 * Writes down the whole song as text and data: chords, melodies and words for each section, then
 * the sound effects. The helpers pad a voice with bars of rest so that it enters at the right
 * place in its section. arrange turns the sections into a full score; the exported score copies
 * that result, replaces the ending with one written by hand, and adds its vocals, the duration and
 * the effects. Effects are timed in seconds, not in bars, so they do not move when a section or
 * the tempo changes.
 */
import { arrange } from '#lib/music/arrange.ts';
import type { Section } from '#lib/music/notation.ts';
import type { Score } from '#lib/music/score.ts';

/** Patterns one after the other, each for so many bars. */
const bars = (...parts: readonly (readonly [count: number, pattern: string])[]) =>
  parts
    .map(([count, pattern]) => pattern.repeat(Math.ceil((count * 16) / pattern.length)).slice(0, count * 16))
    .join('');
/**
 * A bar holds eight units, so z8 is one silent bar and rest(2) gives 'z8 | z8'. For 0 the result
 * is an empty string, which is why from leaves out the bar line when a voice starts at once.
 */
const rest = (count: number) => Array<string>(count).fill('z8').join(' | ');
/** What somebody sings from a bar on. */
const from = (bar: number, melody: string) => (bar > 0 ? `${rest(bar)} | ${melody}` : melody);

/** Four lines of a verse, eight and seven syllables by turns. */
const line1 = 'E2 G E2 G A2 | G c3 A2 z2';
/**
 * The lengths in each bar have to add up to eight: 2+1+2+1+2, then 1+4 and a rest of 3. Seven
 * notes carry the seven syllables.
 */
const line2 = 'A2 G A2 G E2 | D E4 z3';
/**
 * Opens with the same bar as line1 but climbs to e in the second, so the third line lifts before
 * the fourth comes home to c.
 */
const line3 = 'E2 G E2 G A2 | c e3 c2 z2';
/**
 * With this line the verse is complete: four lines of two bars make the eight bars that
 * verseChords covers.
 */
const line4 = 'd2 c A2 G A2 | B c4 z3';
/**
 * One entry for each bar; a comma puts two chords into the same bar, as in F6,G7. The entries
 * therefore count eight, not nine, and a melody over them needs eight bars as well.
 */
const verseChords = 'C6 Am7 Dm7 G7 C6 C7 F6,G7 C6';

/**
 * Six bars for three lines of seven syllables. The refrain adds a short line and a silent bar,
 * which makes half a refrain of eight bars.
 */
const listed = 'e2 d2 c3 A | c2 A2 G4 | e2 d2 c3 A | c2 d2 e4 | f2 e2 d3 B | d2 e2 f4';
/**
 * Differs from listed in the fifth bar alone, which lies one step higher, so that the second half
 * rises further than the first.
 */
const listed2 = 'e2 d2 c3 A | c2 A2 G4 | e2 d2 c3 A | c2 d2 e4 | g2 f2 e3 c | d2 e2 f4';
/**
 * Sixteen bars, two halves of eight, to match the two lists with their tails.
 */
const refrainChords = 'C6 Am7 Dm7 G7 Dm7 G7 C6 C6 C6 Am7 Dm7 G7 C7 F6 Dm7,G7 C6';
/**
 * The agents answer exactly where the crooner rests: seven silent bars, then one sung, twice over,
 * which puts them in bars 8 and 16. Changing the length of either voice would make them talk over
 * each other. The sections refrain and second share this array; in free the crooner fills the same
 * two bars himself.
 */
const refrain = [
  {
    singer: 'crooner',
    melody: `${listed} | e f g2 e4 | z8 | ${listed2} | d e f4 d2 | z8`,
    words:
      'Можно бал и можно бой, / можно памятник литой, / можно флаг над головой, / а выходной — / Можно пруд и можно сад, / можно собственный парад, / можно сразу всё подряд, / а в субботу —',
  },
  { singer: 'agents', melody: `${rest(7)} | z2 e2 c4 | ${rest(7)} | z2 B2 c4`, words: 'нельзя! / нельзя!' },
];

/**
 * The tempo is twice the BPM of the shots and the offset equals BEAT0 there, so two bars here last
 * as long as one bar of the cuts. The form adds up to 8+8+8+2+16+10+12+12+16+12+16+8 = 128 bars,
 * which is 64 of the slow ones. Section starts fall on the cuts: stop begins after 24 bars, the
 * refrain after 26, at slow bar 13. Adding or dropping a chord bar shifts all later sections away
 * from their pictures.
 */
const song = arrange({
  title: 'Выходной',
  style: 'swing',
  bpm: 177.44,
  offset: 2.263,
  singers: {
    crooner: { size: 0.97, shift: -12, vibrato: 0.5, breath: 0.09, level: 1.4 },
    scat: { size: 0.97, shift: -12, vibrato: 0.3, breath: 0.09, level: 0.9 },
    agents: { size: 1, shift: -12, vibrato: 0.15, breath: 0.06, level: 1.35, pan: -0.2 },
    president: { size: 1.04, shift: -12, vibrato: 0.1, breath: 0.16, level: 1.2 },
    partner: { size: 1.17, vibrato: 0.25, breath: 0.12, level: 1.05, pan: 0.2 },
    nut: { size: 1.34, growl: 0.6, shake: 0.35, level: 0.9 },
    general: { size: 0.94, shift: -12, nose: 0.8, growl: 0.35, level: 0.7, pan: 0.35 },
  },
  players: { saxes: { like: 'clarinet', level: 0.08, octave: -1, pan: 0.3 }, box: { like: 'musicBox', level: 0.15 } },
  parts: {
    intro: {
      chords: 'C6 G7 G7 C6 Am7 D7 Dm7 G7',
      vocals: [
        { singer: 'president', melody: 'E2 E2 E2 G2 | A3 G4 z', words: 'Можно мне выходной?' },
        { singer: 'crooner', melody: from(3, 'c2 A c2 A e2 | c6 z2'), words: 'Господин президент!' },
        { singer: 'scat', melody: from(5, 'A c e2 d c A2'), words: 'Та-ба-да-ба-да-ба' },
        { singer: 'partner', melody: from(6, 'G2 A B2 d c2 | B6 z2'), words: 'Он же мне обещал!' },
      ],
      plays: { clarinet: '', 'clarinet, leading': '' },
    },
    days: {
      chords: verseChords,
      vocals: [
        {
          singer: 'crooner',
          melody: `${line1} | ${line2} | ${line3} | z8 | B2 A2 c4`,
          words:
            'В понедельник — бал с послами, / вторник — вальс, среда — салют, / а в четверг вас пишут маслом… / Вас поют!',
        },
        { singer: 'partner', melody: from(6, 'd2 c2 A2 G2 | z8'), words: 'А в субботу?' },
      ],
    },
    books: {
      chords: verseChords,
      singer: 'crooner',
      melody: `${line1} | ${line2} | ${line3} | ${line4}`,
      words: 'Вот закон на каждой полке, / в каждом — сорок запятых, / и нигде про выходные / ни словечка. Нету их!',
    },
    stop: {
      chords: 'G7 G7',
      as: 'verse',
      vocals: [
        { singer: 'president', melody: 'E4 G2 z2 | z8', words: 'Можно?' },
        { singer: 'nut', melody: from(1, 'z g a6'), words: 'Нельзя!' },
      ],
    },
    refrain: { chords: refrainChords, vocals: refrain },
    river: {
      chords: `${verseChords} Dm7 G7`,
      as: 'verse',
      vocals: [
        { singer: 'president', melody: `${line1} | ${line2}`, words: 'Мне бы удочку и речку, / тишину и два ведра…' },
        {
          singer: 'partner',
          melody: from(4, `${line3} | ${line4}`),
          words: 'И червей! Они скучают / в банке с самого утра',
        },
        { singer: 'crooner', melody: from(8, 'd2 e d2 e f2 | g g4 z3'), words: 'Речка? Скучно. Есть игра!' },
      ],
      level: '0.6>0.9',
    },
    war: {
      chords: 'Am E7 Am E7 Am Dm E7 Am F6 C6 Dm7 G7',
      as: 'refrain',
      vocals: [
        {
          singer: 'agents',
          melody:
            'A2 A2 c2 A2 | d2 c2 B2 E2 | E2 E2 A2 E2 | c2 B2 ^G4 | A2 A2 c2 A2 | f2 e2 d2 A2 | E2 E2 ^G2 B2 | d2 B2 A4',
          words:
            'Вот война! Она в комплекте: / барабан и сапоги, / гимн, мундир и карта в клетку — / выбирайте, где враги!',
        },
        {
          singer: 'president',
          melody: from(8, 'A2 G A2 G F2 | E G3 E2 z2 | F2 A F2 A c2 | B d4 z3'),
          words: 'Не хочу. Я их не знаю. / Пусть живут. И я живу',
        },
      ],
    },
    toys: {
      chords: 'C6 Am7 Dm7 G7 C6 C7 F6,G7 C6 F6 C6 Dm7 G7',
      as: 'verse',
      vocals: [
        {
          singer: 'crooner',
          melody: `${line1} | ${line2} | ${line3} | ${line4} | z8 | E E G A3 G2 | d2 c A2 G A2 | B d4 z3`,
          words:
            'Вот портрет на всю планету: / подбородок — от орла. / В глобусе у нас купальня, / вся вода сюда стекла. / Она на службе. / Ей положено молчать',
        },
        { singer: 'president', melody: from(8, 'c2 A2 F4'), words: 'Рыба есть?' },
      ],
      level: '0.85>1',
    },
    second: { chords: refrainChords, as: 'refrain', vocals: refrain },
    night: {
      chords: 'Am7 Dm7 G7 C6 F6 Bm7b5 E7 Am7 F6 G7 C6 C6',
      as: 'bridge',
      vocals: [
        {
          singer: 'crooner',
          melody:
            'A2 c2 e3 d | c2 B2 A4 | F2 A2 d3 c | B2 A2 G4 | A2 c2 f3 e | d2 c2 B2 A2 | ^G2 A2 B3 c | d2 B2 A4 | z8 | z8 | c2 z d e2 c2',
          words:
            'Я пою здесь тридцать лет, / у меня кровати нет, / сплю я стоя в гардеробе / между шляп и эполет. / Я? А… можно?',
        },
        { singer: 'partner', melody: from(8, 'c c e2 d c d2 | g4 e2 z2'), words: 'Так поехали же с нами!' },
        { singer: 'president', melody: from(11, 'z4 G2 E2'), words: 'Можно' },
      ],
      level: '0.55>0.4',
    },
    free: {
      chords: refrainChords,
      as: 'refrain',
      singer: 'crooner',
      melody: `${listed} | e f g2 e4 | z2 e3 c3 | ${listed2} | d e f4 d2 | z2 e3 c3`,
      words:
        'Можно лодку, можно плот, / можно в банке бутерброд, / можно спать хоть целый год, / и выходной — можно! / Можно в шляпе, можно без, / можно в поле, можно в лес, / можно сон наперевес, / и в субботу — можно!',
    },
    ending: { chords: 'C6 Am7 Dm7 G7 G7 G7 C6 C6', as: 'ending' },
  },
  form: 'intro days books stop refrain river war toys second night free ending',
});

/**
 * Taken out so that the ending can be swapped while the other sections stay as arranged. Every
 * part of the new ending has to fill its eight bars: bars repeats a pattern and trims it to
 * sixteen steps a bar, so the brush with 1 + 4 + 3 is complete. In the fourth bar the crash and
 * the nut come in together. The form loses a trailing close, if it has one, so that the song stops
 * with the ending.
 */
const { sections, form } = song.song;
/** The office is empty; only a telephone does not know that yet. */
const ending: Section = {
  chords: 'C6 G7 G7 G7 C6 Am7 Dm7,G7 C6',
  level: '0.8',
  brush: bars([1, '....x.......x...'], [4, '.'], [3, '....x.......x...']),
  upright: bars([1, 'r...t...f...a...'], [4, '.'], [2, 'r.......f.......'], [1, 'r---............']),
  snare: bars([2, '.'], [1, 'o.o.oooooxxxxxXX'], [5, '.']),
  crash: bars([3, '.'], [1, 'X'.padEnd(16, '.')], [4, '.']),
  clap: bars([4, '.'], [1, 'x.x.x.x.x.x.x.x.'], [3, '.']),
  piano: bars([5, '.'], [2, 'x-------x-------'], [1, 'x-----..........']),
  box: `${rest(5)} | e2 d2 c3 A | c2 A2 G4 | B2 c6`,
};

/** "Day off": sixty-four slow bars, of which the band plays two for each. */
export const score: Score = {
  ...song,
  duration: 175.4,
  effects: [
    [0.3, 'clock', { level: 0.5, pan: 0.3 }],
    [4.85, 'slideUp', { seconds: 0.8, level: 0.45, pan: 0.3 }],
    [36.3, 'gasp', { level: 0.4 }],
    [71.3, 'doorCreak', { seconds: 0.8, level: 0.6 }],
    [87.05, 'crash', { level: 0.5, pan: -0.4 }],
    [87.47, 'crash', { level: 0.5, pitch: 0.9 }],
    [87.89, 'crash', { level: 0.5, pitch: 0.8, pan: 0.4 }],
    [101, 'splash', { level: 0.6 }],
    [103.1, 'bubbles', { seconds: 2, level: 0.3 }],
    [148.6, 'churchBell', { level: 0.4, pan: -0.3 }],
    [150.6, 'churchBell', { level: 0.35, pan: -0.3 }],
    [152.6, 'pop', { level: 0.6, pan: -0.5 }],
    [152.8, 'pop', { level: 0.6, pitch: 1.1, pan: -0.2 }],
    [153, 'pop', { level: 0.6, pitch: 1.2, pan: 0.2 }],
    [153.2, 'pop', { level: 0.6, pitch: 1.35, pan: 0.5 }],
    [154.4, 'alarm', { seconds: 4.7, level: 0.22 }],
    [164.7, 'telephone', { seconds: 1.2, level: 0.5 }],
    [171.4, 'birds', { seconds: 4, level: 0.4 }],
    [171.4, 'stream', { seconds: 4, level: 0.25 }],
    [172.9, 'splash', { level: 0.45, pan: -0.4 }],
  ],
  vocals: {
    ...song.vocals,
    ending: [
      { singer: 'general', melody: from(1, 'E E G G E E c2 | A4 z4'), words: 'Можно маленькую войну?' },
      { singer: 'nut', melody: from(3, 'g2 a6'), words: 'Нельзя!' },
    ],
  },
  song: { ...song.song, sections: { ...sections, ending }, form: form.replace(/ close$/, '') },
};
