/*
 * Turns the words and chords of a boss into a score that can be sung. `Audio.prepare` looks for
 * the boss in `singing`, has the score of `scoreOf` recorded aside, and puts the recording in
 * place of the tune of the same name. The keys here must therefore be the keys of the bosses in
 * `tunes`.
 */
import { arrange } from '#lib/music/arrange.ts';
import type { Score } from '#lib/music/score.ts';

interface Refrain {
  title: string;
  chords: string;
  words: string;
  bpm: number;
  /**
   * A low voice is shifted down by 12 semitones, an octave; without this the singer keeps the
   * pitch and gets a `size` of 1.14 instead.
   */
  isLow?: boolean;
}

/** What the bosses really sing. The stressed vowels carry their signs, or nobody would understand them. */
const refrains: Readonly<Record<string, Refrain>> = {
  pyrrak: {
    title: 'Ария горна',
    bpm: 138,
    chords: 'Dm Bb C A Dm Bb A Dm',
    words: 'Го́рн гори́т не для тебя́ / кова́ли мы всю но́чь / не тро́гай мо́й ковшо́к, дитя́ / а то́ тебе́ не помо́чь',
    isLow: true,
  },
  glauven: {
    title: 'Болотный дуэт',
    bpm: 116,
    chords: 'Gm Eb F D Gm Eb D Gm',
    words: 'Подойди́ побли́же, ми́лый / мы споём тебе́ вдвоём / у меня́ боло́то бы́ло / а тепе́рь ещё и до́м',
  },
  doktor: {
    title: 'Вальс осмотра',
    bpm: 144,
    chords: 'Am E F C Am E E Am',
    words:
      'Ды́шим, не ды́шим, ды́шим опя́ть / до́ктор вели́т вам споко́йно стоя́ть / ка́пли от го́ря, ка́пли от сна́ / ка́пля оста́лась у на́с одна́',
    isLow: true,
  },
  lyustra: {
    title: 'Романс двенадцати свечей',
    bpm: 140,
    chords: 'Bm G Em F# Bm G F# Bm',
    words: 'Гори́те, све́чи, до утра́ / игра́йте, скрипачи́ / домо́й уже́ давно́ пора́ / но у меня́ ключи́',
  },
  zvonar: {
    title: 'Набат',
    bpm: 108,
    chords: 'Cm Ab Fm G Cm Ab G Cm',
    words: 'Не слы́шу я́, не слы́шу я́ / заче́м же вы́ пришли́ / звони́т больша́я до́чь моя́ / до кра́ешка земли́',
    isLow: true,
  },
  kaldor: {
    title: 'Баркарола',
    bpm: 148,
    chords: 'Em C D B Em C B Em',
    words: 'Плыви́, паро́м, вези́ их все́х / туда́, где све́т в окне́ / я слы́шал ва́ше «ля» и сме́х / но две́рь закры́та мне́',
    isLow: true,
  },
  morvash: {
    title: 'Хорал кирпича',
    bpm: 128,
    chords: 'Am F Dm E Am F E Am',
    words: 'Стоя́ла я́, стоя́ла я́ / и вста́ла наконе́ц / откро́йся, две́рь, впусти́ меня́ / туда́, где спи́т жиле́ц',
    isLow: true,
  },
};

export const singing: readonly string[] = Object.keys(refrains);

/**
 * Takes only names from `singing`; for any other, `refrains[boss]` is undefined and taking it
 * apart throws.
 */
export function scoreOf(boss: string): Score {
  const { title, chords, words, bpm, isLow } = refrains[boss]!;
  // The solo between the two refrains goes over the first half of the chords: `Dm Bb C A Dm Bb A
  // Dm` gives `Dm Bb C A`.
  return arrange({
    title,
    style: 'rock',
    bpm,
    singers: { solo: isLow ? { shift: -12 } : { size: 1.14 } },
    parts: { refrain: { chords, singer: 'solo', words }, solo: { chords: chords.split(' ').slice(0, 4).join(' ') } },
    form: 'refrain solo refrain',
  });
}
