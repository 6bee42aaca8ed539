/*
 * Lists the tunes of the tavern's MIDI page as plain data. Each entry names its song by a key,
 * which site.ts resolves through songNamed, and may add the path of a sung recording.
 */
import type { SongName } from '#shell/music/songs.ts';

export interface Tune {
  id: string;
  /**
   * Typed as SongName, so a misspelled key fails the type check instead of going unnoticed until
   * the tune is played.
   */
  song: SongName;
  title: string;
  /** Who has picked it out by ear. */
  by: string;
  note: string;
  /** A recording with its words. */
  sung?: string;
}

/**
 * Not each tune has been sung: hut has no recording, so readers of the list must handle an absent
 * path.
 */
export const tunes: readonly Tune[] = [
  {
    id: 'knock',
    song: 'ktoStuchal',
    title: 'Кто стучал',
    by: 'подобрал Трактирщик',
    note: 'Медведь на низких, хозяин на высоких. Дверь хлопает сама.',
    sung: 'content/grimtavern/kto-stuchal.mp3',
  },
  {
    id: 'hut',
    song: 'izbushkaUshla',
    title: 'Избушка ушла',
    by: 'подобрала Нюра Гаврош',
    note: 'В перерыве кудахчет скрипка. Кур просим не волновать.',
  },
  {
    id: 'salt',
    song: 'vodyanoy',
    title: 'Водяной просит соли',
    by: 'подобрал Костя Арифметика',
    note: 'Считать до трёх. Капает тоже на три.',
    sung: 'content/grimtavern/vodyanoy.mp3',
  },
  {
    id: 'blizzard',
    song: 'metel',
    title: 'Дед купил метель',
    by: 'подобрал кто-то в валенках',
    note: 'Второй куплет вдвое быстрее. Так и задумано, звуковая карта цела.',
    sung: 'content/grimtavern/metel.mp3',
  },
  {
    id: 'moon',
    song: 'vedroLuny',
    title: 'Ведро луны',
    by: 'подобрала мама Трактирщика',
    note: 'Мам, спасибо. Правда здорово.',
    sung: 'content/grimtavern/vedro-luny.mp3',
  },
];
