/*
 * Holds the catalogue of the video archive: one record per clip, with its texts, its figures and
 * the function that draws it. Some films are drawn by painters from films.ts and carry their own
 * length and captions; others are borrowed from the magazine through a helper that looks them up
 * by src. Both kinds end up with the same shape, so a reader of the list need not know where a
 * film came from. The list is built once, when the module loads, and a film missing from the
 * magazine stops the loading there.
 */
import { clips as magazineClips } from '#shell/films/magazine.ts';
import type { SongName } from '#shell/music/songs.ts';
import { paintGarage, paintGull, paintKeepraid, paintPiano, paintWastrel } from './films.ts';

export interface VaultClip {
  id: string;
  /** The name under which it is saved. */
  file: string;
  /**
   * For borrowed films this is also the key by which the magazine's record is found, so it must
   * match that record exactly.
   */
  src: string;
  title: string;
  /**
   * The kind does not promise a game id: the borrowed films are of the kind 'games' and still have
   * an empty game.
   */
  kind: 'games' | 'music' | 'anime';
  /** Catalogue id of the game that it shows, or nothing. */
  game: string;
  about: string;
  note: string;
  year: number;
  sizeMB: number;
  /**
   * Length of the film. The stills and caption times of the clips written out below all lie within
   * it.
   */
  seconds: number;
  song: SongName;
  /**
   * Width and height in pixels; every clip here shares the one constant below.
   */
  frameSize: { w: number; h: number };
  /** Seconds at which the strip of stills is taken. */
  stills: readonly number[];
  /**
   * Each entry gives the second at which its text begins and no end. The lists written out here
   * start at 0 and rise.
   */
  captions: readonly (readonly [from: number, text: string])[];
  /** Saved before the visitor came. */
  saved: number;
  /**
   * Draws the whole picture for one moment. The time is passed in, so a still at 8.2 seconds needs
   * nothing drawn before it.
   */
  paint(pen: CanvasRenderingContext2D, seconds: number): void;
}

/**
 * Close to 1.6 to 1, the proportion of the 160 by 100 layout that the painters in films.ts are
 * drawn for.
 */
const frameSize = { w: 230, h: 144 };
/**
 * Supplies the part of a record that the magazine already knows, plus the values common to
 * borrowed films. The entry that spreads it must add the rest: id, file, title, texts, year, size,
 * song, stills and the saved count.
 */
const fromMagazine = (src: string) => {
  const clip = magazineClips.find((each) => each.src === src);
  // Runs while the list below is being built, so a mistyped src fails at once on import and not
  // later, when somebody plays the clip.
  if (!clip) throw new Error(`The magazine has no film ${src}`);
  // Length, captions and painter come from the magazine's own record, so a change there shows here
  // too. The captions are the same array, not a copy.
  const { seconds, captions, paint } = clip;
  // Without "as const" the kind would widen to a plain string and the record would no longer fit
  // VaultClip.
  return { src, seconds, captions, paint, frameSize, kind: 'games' as const, game: '' };
};

/**
 * Caption times are tied to the painters and have to move together with them. In Keepraid the
 * captions at 4.5 and 13 fall on the cuts into and out of the corridor; in the piano clip the
 * voice behind the door comes at 8, when paintPiano opens that door; in the gull clip the cry at 7
 * meets the change to flight. Stills depend on the same moments: Keepraid's 8.2 catches the guard
 * just before he disappears at 8.3.
 */
export const clips: readonly VaultClip[] = [
  {
    id: 'keepraid',
    file: 'KEEPRAID.MPG',
    src: 'content/reelvault/KEEPRAID.mp4',
    title: 'Keepraid 3D: ночной трейлер',
    kind: 'games',
    game: 'keepraid3d',
    about:
      'Замок, коридор, стрельба. Вы смотрите на факелы, а смотреть надо на свет от факелов: видите, как ползёт по камню? Вот это и есть работа, а стрелять каждый дурак умеет.',
    note: 'Прислали мне снятое камерой с монитора. С монитора! Полосы шли через весь кадр. Я две ночи подбирал скорость, чтобы их убрать. Хоть бы один заметил.',
    year: 1998,
    sizeMB: 6.2,
    seconds: 17,
    song: 'ktoStuchal',
    frameSize,
    stills: [2, 6, 8.2, 15],
    captions: [
      [0, 'Шесть эпизодов. Шестьдесят этажей'],
      [4.5, 'Стены здесь ездят'],
      [8, 'Охрана здесь ходит'],
      [10.5, 'Одна дверь точно не заперта'],
      [13, 'Уже в продаже. Ключи внутри'],
    ],
    saved: 418,
    paint: paintKeepraid,
  },
  {
    id: 'wastrel',
    file: 'WASTREL2.MPG',
    src: 'content/reelvault/WASTREL2.mp4',
    title: 'Wastrel 2: человек идёт к маяку',
    kind: 'games',
    game: 'wastrel2',
    about:
      'Тут не стреляют. Что, уже скучно? А вы потерпите восемнадцать секунд, молодой человек, я в ваши годы «Полустанок» смотрел стоя, две серии, и никуда не делся.',
    note: 'На 12-й секунде загорается лампа. Вот на этом месте разговаривать прекращаем. Совсем. Люди пишут, что встают, и правильно делают, я тоже встаю.',
    year: 1998,
    sizeMB: 5.8,
    seconds: 18,
    song: 'raznitsa',
    frameSize,
    stills: [1, 6, 10, 16],
    captions: [
      [0, 'Море ушло девяносто лет назад'],
      [4, 'И обещало вернуться'],
      [8, 'Позавчера на маяке перегорела лампа'],
      [12.5, 'Кто-то должен был пойти'],
    ],
    saved: 377,
    paint: paintWastrel,
  },
  {
    ...fromMagazine('content/playmoor/SKULLHUNT.mp4'),
    id: 'skullhunt',
    file: 'SKULLHUN.MPG',
    title: 'Skullhunt: альфа-версия',
    about:
      'Черепа летают, он по ним из дробовика. Ну и зачем? Кому они мешали? Но цвет какой, а! Красный держит до самого угла, и не плывёт. За красный я всё прощаю.',
    note: 'Прислали без адреса, в мятом конверте. Плёнку, в конверте! Сгибать! Узнаю, кто это сделал, руки оторву, а потом пожму: хорошее принёс.',
    year: 1998,
    sizeMB: 7.4,
    song: 'skullhunt',
    stills: [1.2, 5, 9.5, 14],
    saved: 902,
  },
  {
    ...fromMagazine('content/playmoor/FERNHUNT2.mp4'),
    id: 'fernhunt',
    file: 'FERNHNT2.MPG',
    title: 'Fernhunt 2: бур и ящер',
    about:
      'Ящер дерётся с буровой машиной. Вы спросите, кто победит. А вы досмотрите! Что за привычка такая, спрашивать конец, когда ещё начало не кончилось?',
    note: 'Задний план видели? Там папоротник качается отдельно от всех. Его человек рисовал, месяц, наверное. А вы семечки.',
    year: 1998,
    sizeMB: 7.1,
    song: 'fernhunt',
    stills: [1, 4.7, 8, 13],
    saved: 655,
  },
  {
    id: 'piano',
    file: 'ROYAL.MPG',
    src: 'content/reelvault/ROYAL.mp4',
    title: 'Хор грузчиков: рояль, пятый этаж',
    kind: 'music',
    game: '',
    about:
      'Двенадцать мужиков несут рояль на пятый этаж и поют, потому что иначе не донесёшь. Никто их не просил петь красиво. А поют так, что я эту часть на репетициях никому не показываю: реву, старый дурак.',
    note: 'Снимал жилец с шестого этажа, рука дрожит, горизонт завален. Я сперва ругался. Потом понял, что он камеру держал одной рукой, а другой перила, чтобы им пройти. Больше не ругаюсь.',
    year: 1996,
    sizeMB: 6.6,
    seconds: 16,
    song: 'provodnicaNina',
    frameSize,
    stills: [1, 5, 9, 14],
    captions: [
      [0, 'Раз-два'],
      [4, 'Угол, угол береги'],
      [8, '— Ещё! — сказали из-за двери'],
      [12, 'Так появился второй куплет'],
    ],
    saved: 1204,
    paint: paintPiano,
  },
  {
    id: 'garage',
    file: 'BOKS114.MPG',
    src: 'content/reelvault/BOKS114.mp4',
    title: '«Бокс 114»: концерт в гараже',
    kind: 'music',
    game: '',
    about:
      'Гараж, вместо прожекторов фары, сидят на покрышках. Орут так, что микрофон захлебнулся на второй секунде. Кто ставит микрофон возле барабана? Кто вас учил? Никто? Ну и сразу слышно, что никто, и не врёт ни одна нота.',
    note: 'В конце стучат в ворота, три раза коротко. Хотели вырезать. Я не дал. Это же правда была, там человеку домкрат понадобился, а вы вырезать.',
    year: 1998,
    sizeMB: 6.9,
    seconds: 16,
    song: 'loudNeighbour',
    frameSize,
    stills: [0.5, 4, 8.3, 12],
    captions: [
      [0, 'Гаражный кооператив «Искра», 30 октября'],
      [5, 'Песня называется «Шестерня»'],
      [10, 'Поют все, кто принёс свой инструмент. Ключ на 14 тоже'],
    ],
    saved: 588,
    paint: paintGarage,
  },
  {
    id: 'gull',
    file: 'CHAIKA.MPG',
    src: 'content/reelvault/CHAIKA.mp4',
    title: '«Стальная чайка», серия 0',
    kind: 'anime',
    game: '',
    about:
      'Девочка на крыше чинит железную птицу. Мультфильм, говорите? Для маленьких? Вы на ветер посмотрите! Ветер рисовали отдельно, девять дней, вручную. Покажите мне, кто из вас девять дней делал хоть что-нибудь.',
    note: 'Перевода нет, и не просите. Они там говорят «А!» и «Ах!». Кому это надо переводить, тому и перевод не поможет.',
    year: 1997,
    sizeMB: 7.7,
    seconds: 17,
    song: 'pochtiIyul',
    frameSize,
    stills: [1.5, 5.5, 8.5, 15],
    captions: [
      [0, 'Каждый вечер она ждала на крыше'],
      [4, '— А?'],
      [7, '— А-а-а-а-ах!'],
      [13, 'Продолжение есть. Мы его ищем'],
    ],
    saved: 1511,
    paint: paintGull,
  },
];
