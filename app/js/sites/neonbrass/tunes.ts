/*
 * Ties the ids used on the band's site to songs of the shell. The name of a song is typed as
 * SongName, so a misspelt one fails to compile, and site.ts resolves it with songNamed.
 */
import type { SongName } from '#shell/music/songs.ts';

export interface Tune {
  id: string;
  song: SongName;
  title: string;
  note: string;
  /** A recording with its words. */
  sung?: string;
}

/**
 * Sung is set on two entries only; code that offers a recording has to allow for its absence.
 */
export const tunes: readonly Tune[] = [
  {
    id: 'july',
    song: 'pochtiIyul',
    title: 'Почти июль',
    note: 'Открыть окно. Если окна нет, представить окно.',
    sung: 'content/neonbrass/pochti-iyul.mp3',
  },
  {
    id: 'sixforty',
    song: 'shestSorok',
    title: 'Шесть сорок',
    note: 'Под неё хорошо просыпаться. Рита поставила на будильник и теперь боится Гошу.',
  },
  {
    id: 'nina',
    song: 'provodnicaNina',
    title: 'Проводница Нина',
    note: 'Ложечка звенит на каждом стыке.',
    sung: 'content/neonbrass/provodnitsa-nina.mp3',
  },
  {
    id: 'time',
    song: 'raznitsa',
    title: 'Разница во времени',
    note: 'В конце туба. Не выключайте раньше, она старалась.',
  },
  { id: 'lean', song: 'neprislonyatsya', title: 'Не прислоняться', note: 'Можно пустить по кругу.' },
];
