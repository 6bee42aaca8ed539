/*
 * Holds the cartoon's episodes as plain data, together with the small builders that keep the
 * scripts short. An actor is placed by on or to, a scene spreads one background and one set of
 * props over its lines to make frames, and an episode joins its scenes into one run of frames and
 * works out its running time from their texts. The list is built once, while the module loads, so
 * the builders have to stand above it. The wallpapers at the end point back into that list by
 * episode id and frame index, so changes to a script can move what they show.
 */
import { formatClock } from '../../lib/clock-text.ts';
import type { Pose } from './art/actors.ts';
import type { Background, Prop } from './art/scenery.ts';
import type { CastId } from './cast.ts';

/**
 * One character as it stands in one picture. Nothing carries over between frames, so a character
 * who stays on stage is named again in each line, as the boss and pufka are through the whole
 * second scene of the first episode; one who is left out is not part of that frame.
 */
export interface Actor {
  who: CastId;
  pose: Pose;
  /** Its place on a stage 480 wide. */
  x: number;
  /** Looks to the left. */
  left?: boolean;
}

/**
 * One picture with all it needs to be shown without its neighbours. The speaker is optional apart
 * from the text: the bang heard in the kitchen at the end of the fifth episode has words but
 * nobody who says them.
 */
export interface Frame {
  bg: Background;
  /**
   * The frames of a scene share one array here, not copies of it, so it must not be changed in
   * place.
   */
  props: readonly Prop[];
  chars: readonly Actor[];
  /** Who speaks, if anybody. */
  who?: CastId;
  text: string;
}

/**
 * One finished cartoon. The episode builder derives duration from frames; an object written by
 * hand would have to keep the two in step itself.
 */
export interface Episode {
  id: string;
  num: number;
  title: string;
  date: string;
  duration: string;
  /**
   * One flat run through the scenes, without a mark where one scene ends; a frame's index counts
   * from 0 across the whole episode.
   */
  frames: readonly Frame[];
}

const on = (who: CastId, pose: Pose, x: number): Actor => ({ who, pose, x });
/**
 * The mirrored twin of on: the place means the same, only the look is turned. Two who face each
 * other take on at the smaller x and to at the larger, like the boss at 110 and pufka at 274 in
 * the first picture.
 */
const to = (who: CastId, pose: Pose, x: number): Actor => ({ who, pose, x, left: true });

/** Pictures that share a place: each line is who speaks, what is said, and who stands how. */
type Line = [who: CastId | undefined, text: string, ...chars: Actor[]];
/**
 * Each line becomes one frame, and whatever follows the text in it becomes the cast of that
 * picture. Background and props can't change inside a scene, so a prop that shows for one picture
 * needs a scene of its own, like the bang in the fifth episode, which stands between two office
 * scenes. When nobody speaks, who is undefined and spreading it adds nothing: a line that starts
 * with 'boss' gives a frame with who, one that starts with undefined gives a frame that lacks the
 * key.
 */
const scene = (bg: Background, props: readonly Prop[], ...lines: Line[]): Frame[] =>
  lines.map(([who, text, ...chars]) => ({ bg, props, chars, text, ...(who && { who }) }));

/** How long a picture stays: long enough to read it aloud, or to look. */
export const secondsOf = ({ text }: Frame): number => (text ? 1.1 + text.length * 0.068 : 1.7);

/**
 * The duration is worked out here and not passed in, so editing a line of a script changes the
 * running time without any other edit. With no scenes the sum stays at 0.
 */
const episode = (num: number, id: string, title: string, date: string, ...scenes: Frame[][]): Episode => {
  const frames = scenes.flat();
  // Rounds once, after adding up. 'Съел.' has 5 characters and lasts 1.1 + 5 * 0.068 = 1.44
  // seconds; two such frames make 2.88 and round to 3, where rounding each first would give 2.
  const seconds = Math.round(frames.reduce((sum, frame) => sum + secondsOf(frame), 0));
  const duration = formatClock(seconds);
  return { id, num, title, date, duration, frames };
};

/**
 * The list follows the episode numbers, 1 to 6. The ids are unique and the wallpapers refer to
 * them, so renaming one means a change below as well. Adding or removing a line shifts the index
 * of every later frame in that episode: one more line at the start of 'modem' would move the frame
 * at 7 to 8, and the wallpaper that names 7 would point at 'Погладь его.' instead.
 */
export const episodes: readonly Episode[] = [
  episode(
    1,
    'report',
    'Отчёт к вечеру',
    '07.09.1998',
    scene(
      'office',
      ['computer'],
      ['boss', 'Пуфка! Где отчёт?', on('boss', 'angry', 110), to('pufka', 'type', 274)],
      ['pufka', 'Почти готов.', on('boss', 'stand', 110), to('pufka', 'calm', 274)],
      ['boss', 'Сколько осталось?', on('boss', 'point', 110), to('pufka', 'calm', 274)],
      ['pufka', 'Начать и закончить.', on('boss', 'shock', 110), to('pufka', 'happy', 274)],
      ['boss', 'Чтобы к вечеру лежал на столе!', on('boss', 'angry', 110), to('pufka', 'shock', 274)],
      [undefined, '', on('pufka', 'think', 190), to('tobrik', 'think', 270)],
      ['tobrik', 'Слышала? Чтобы лежал.', on('pufka', 'think', 190), to('tobrik', 'point', 270)],
    ),
    scene(
      'evening',
      ['report'],
      [undefined, '', on('pufka', 'hush', 120), to('boss', 'stand', 400)],
      ['boss', 'Это что?!', on('pufka', 'hush', 120), to('boss', 'angry', 400)],
      ['pufka', 'Тшшш. Лежит.', on('pufka', 'hush', 120), to('boss', 'shock', 400)],
      ['boss', 'А почему под одеялом?', on('pufka', 'hush', 120), to('boss', 'hush', 400)],
      ['pufka', 'Вы же сказали, к вечеру.', on('pufka', 'calm', 120), to('boss', 'think', 400)],
      [undefined, '', on('pufka', 'calm', 120), to('boss', 'think', 400)],
      ['boss', 'Ну... спокойной ночи.', on('pufka', 'wave', 120), to('boss', 'wave', 400)],
    ),
  ),
  episode(
    2,
    'printer',
    'Принтер проголодался',
    '21.09.1998',
    scene(
      'office',
      ['printer'],
      ['tobrik', 'Принтер зажевал бумагу.', on('tobrik', 'point', 240), on('pufka', 'stand', 130)],
      ['pufka', 'Значит, голодный.', on('tobrik', 'think', 240), on('pufka', 'point', 130)],
    ),
    scene(
      'office',
      ['printer', 'napkin'],
      ['pufka', 'За маму. За папу. За бухгалтерию.', on('pufka', 'feed', 250), on('tobrik', 'calm', 130)],
      [undefined, '', on('pufka', 'read', 250), on('tobrik', 'shock', 130)],
      ['tobrik', 'Что пишет?', on('pufka', 'read', 250), on('tobrik', 'point', 130)],
      ['pufka', 'Пишет: «Ещё».', on('pufka', 'read', 250), on('tobrik', 'shock', 130)],
      ['boss', 'Почему принтер в салфетке?!', on('boss', 'angry', 100), to('pufka', 'stand', 250)],
      ['pufka', 'Обедает.', on('boss', 'shock', 100), to('pufka', 'calm', 250)],
      ['boss', 'А где мой приказ?', on('boss', 'point', 100), to('pufka', 'think', 250)],
      ['pufka', 'Съел.', on('boss', 'shock', 100), to('pufka', 'sad', 250)],
      ['boss', 'Весь? И что сказал?', on('boss', 'think', 100), to('pufka', 'stand', 250)],
      ['pufka', '«Суховато».', on('boss', 'sad', 100), to('pufka', 'read', 250)],
    ),
  ),
  episode(
    3,
    'modem',
    'Модем',
    '12.10.1998',
    scene(
      'room',
      ['computer'],
      [
        'pufka',
        'Модем, соедини нас с Интернетом!',
        on('pufka', 'point', 90),
        on('tobrik', 'stand', 170),
        to('modem', 'stand', 268),
      ],
      [
        'modem',
        'Пииии! Кхрррр! Тю-тю-тю!',
        on('pufka', 'shock', 90),
        on('tobrik', 'shock', 170),
        to('modem', 'stand', 268),
      ],
      ['pufka', 'Это он поёт?', on('pufka', 'think', 90), on('tobrik', 'calm', 170), to('modem', 'stand', 268)],
      [
        'tobrik',
        'Это он рассказывает, как прошёл день.',
        on('pufka', 'think', 90),
        to('tobrik', 'point', 170),
        to('modem', 'stand', 268),
      ],
      ['modem', 'Бдыыынь! Шшшшш... пи.', on('pufka', 'sad', 90), on('tobrik', 'sad', 170), to('modem', 'stand', 268)],
      ['pufka', 'Ой. Тяжёлый был день.', on('pufka', 'sad', 90), on('tobrik', 'sad', 170), to('modem', 'calm', 268)],
      ['tobrik', 'Погладь его.', on('pufka', 'stand', 90), to('tobrik', 'hush', 170), to('modem', 'calm', 268)],
      [undefined, '', on('tobrik', 'calm', 110), on('pufka', 'point', 196), to('modem', 'calm', 268)],
      [
        'modem',
        'Мррррр. Соединение установлено.',
        on('tobrik', 'happy', 110),
        on('pufka', 'point', 196),
        to('modem', 'calm', 268),
      ],
      [
        'pufka',
        'И что там, в Интернете?',
        on('pufka', 'wave', 100),
        on('tobrik', 'read', 250),
        to('modem', 'calm', 172),
      ],
      [
        'tobrik',
        'Пишут: «Страница в разработке».',
        on('pufka', 'stand', 100),
        on('tobrik', 'read', 250),
        to('modem', 'calm', 172),
      ],
      [
        'pufka',
        'Какие молодцы. Тоже ночью работают.',
        on('pufka', 'calm', 100),
        to('tobrik', 'calm', 250),
        to('modem', 'calm', 172),
      ],
      ['modem', 'Тшшшшш.', on('pufka', 'hush', 100), to('tobrik', 'hush', 250), to('modem', 'stand', 172)],
      [
        'tobrik',
        'Говорит, не будем им мешать.',
        on('pufka', 'hush', 100),
        to('tobrik', 'hush', 250),
        to('modem', 'stand', 172),
      ],
    ),
  ),
  episode(
    4,
    'shop',
    'Компьютер с запасом',
    '26.10.1998',
    scene(
      'shop',
      [],
      [
        'seller',
        'Берите этот! Он с запасом.',
        on('pufka', 'stand', 130),
        on('tobrik', 'stand', 60),
        to('seller', 'point', 330),
      ],
      ['pufka', 'С запасом чего?', on('pufka', 'think', 130), on('tobrik', 'stand', 60), to('seller', 'stand', 330)],
      [
        'seller',
        'Тридцать два мегабайта! Вам столько не съесть.',
        on('pufka', 'stand', 130),
        on('tobrik', 'calm', 60),
        to('seller', 'happy', 330),
      ],
      ['tobrik', 'Она съест.', on('pufka', 'happy', 130), on('tobrik', 'point', 60), to('seller', 'shock', 330)],
      ['pufka', 'А он танцует?', on('pufka', 'happy', 130), on('tobrik', 'stand', 60), to('seller', 'stand', 330)],
      [undefined, '', on('pufka', 'happy', 130), on('tobrik', 'stand', 60), to('seller', 'think', 330)],
      [
        'seller',
        'Если поставить на стиральную машину...',
        on('pufka', 'stand', 130),
        on('tobrik', 'shock', 60),
        to('seller', 'think', 330),
      ],
      [
        'pufka',
        'Заверните. Вместе с машиной!',
        on('pufka', 'happy', 130),
        on('tobrik', 'shock', 60),
        to('seller', 'happy', 330),
      ],
    ),
    scene(
      'street',
      [],
      ['tobrik', 'Пуфка. Мы же за хлебом вышли.', on('pufka', 'carry', 300), on('tobrik', 'carry', 150)],
      ['pufka', 'Зато с запасом.', on('pufka', 'carry', 320), on('tobrik', 'carry', 170)],
    ),
    scene(
      'kitchen',
      ['washer'],
      [undefined, '', on('pufka', 'calm', 140), to('tobrik', 'think', 350)],
      ['tobrik', 'Танцует.', on('pufka', 'calm', 140), to('tobrik', 'shock', 350)],
      ['pufka', 'А ты говорил, хлеб.', on('pufka', 'happy', 140), to('tobrik', 'happy', 350)],
    ),
  ),
  episode(
    5,
    'monday',
    'Начальник при деле',
    '16.11.1998',
    scene(
      'office',
      ['computer'],
      [
        'boss',
        'Понедельник! Все за работу!',
        on('boss', 'angry', 100),
        to('pufka', 'sad', 210),
        to('tobrik', 'sad', 274),
      ],
      [
        'pufka',
        'Шеф, а вы сапёром работали?',
        on('boss', 'stand', 100),
        to('pufka', 'point', 210),
        to('tobrik', 'stand', 274),
      ],
      ['boss', 'Каким ещё сапёром?', on('boss', 'think', 100), to('pufka', 'stand', 210), to('tobrik', 'stand', 274)],
      [
        'pufka',
        'Вот поле. Вот мины. Молодёжь боится.',
        on('boss', 'think', 100),
        on('pufka', 'point', 210),
        to('tobrik', 'sad', 270),
      ],
    ),
    scene(
      'office',
      ['clock', 'mines'],
      ['boss', 'Хм. Единица...', on('boss', 'type', 270), on('pufka', 'hush', 150), on('tobrik', 'hush', 70)],
      ['boss', 'Двойка. Двойка. ФЛАЖОК!', on('boss', 'happy', 270), on('pufka', 'hush', 150), on('tobrik', 'hush', 70)],
    ),
    scene(
      'office',
      ['clock', 'mines', 'bang'],
      [undefined, '', on('boss', 'shock', 240), on('pufka', 'shock', 130), on('tobrik', 'shock', 60)],
    ),
    scene(
      'office',
      ['clock', 'mines'],
      ['boss', 'Ещё раз. Последний.', on('boss', 'type', 270), on('pufka', 'calm', 150), on('tobrik', 'think', 70)],
      [
        'pufka',
        'Всё, начальник при деле. Пошли пить чай.',
        on('boss', 'type', 270),
        to('pufka', 'point', 150),
        on('tobrik', 'happy', 70),
      ],
    ),
    scene(
      'kitchen',
      ['table'],
      [undefined, '', on('pufka', 'sip', 160), to('tobrik', 'sip', 340)],
      ['tobrik', 'А вдруг он выиграет?', on('pufka', 'tea', 160), to('tobrik', 'tea', 340)],
      ['pufka', 'Там ещё уровень «Профи».', on('pufka', 'tea', 160), to('tobrik', 'sip', 340)],
      [undefined, 'БА-БАХ!', on('pufka', 'sip', 160), to('tobrik', 'sip', 340)],
    ),
  ),
  episode(
    6,
    'snow',
    'Первый снег',
    '28.11.1998',
    scene(
      'evening',
      ['computer'],
      ['tobrik', 'Пуфка, у нас помехи на окне.', on('tobrik', 'wave', 170), on('pufka', 'type', 266)],
      ['pufka', 'Это снег.', on('tobrik', 'shock', 170), to('pufka', 'stand', 266)],
      ['tobrik', 'А как его выключить?', on('tobrik', 'think', 170), to('pufka', 'stand', 266)],
      ['pufka', 'До марта никак.', on('tobrik', 'happy', 170), to('pufka', 'happy', 266)],
    ),
    scene(
      'winter',
      ['snow'],
      ['pufka', 'Смотри, какое разрешение!', on('pufka', 'snowy', 150), on('tobrik', 'scarf', 240)],
      ['tobrik', 'И не тормозит.', on('pufka', 'snowy', 150), to('tobrik', 'snowy', 240)],
      [
        'boss',
        'Почему не на рабочих местах?!',
        on('pufka', 'scarf', 120),
        on('tobrik', 'scarf', 200),
        to('boss', 'angry', 360),
      ],
    ),
    scene(
      'winter',
      ['snowball', 'snow'],
      [
        undefined,
        '',
        on('modem', 'scarf', 60),
        on('pufka', 'scarf', 120),
        on('tobrik', 'scarf', 200),
        to('boss', 'angry', 360),
      ],
    ),
    scene(
      'winter',
      ['snow'],
      [
        'boss',
        'Кто бросил?!',
        on('modem', 'scarf', 60),
        to('pufka', 'scarf', 130),
        to('tobrik', 'scarf', 210),
        to('boss', 'shock', 360),
      ],
      [
        'modem',
        'Пик.',
        on('modem', 'scarf', 60),
        to('pufka', 'scarf', 130),
        to('tobrik', 'scarf', 210),
        to('boss', 'angry', 360),
      ],
      [
        undefined,
        '',
        on('modem', 'scarf', 60),
        on('pufka', 'scarf', 130),
        on('tobrik', 'scarf', 210),
        to('boss', 'think', 360),
      ],
      [
        'boss',
        '...Модему можно.',
        on('modem', 'scarf', 60),
        on('pufka', 'snowy', 130),
        on('tobrik', 'snowy', 210),
        to('boss', 'calm', 360),
      ],
    ),
    scene(
      'winter',
      ['snowman', 'snow'],
      [
        'boss',
        'Никому ни слова. Я на совещании.',
        on('modem', 'scarf', 50),
        on('pufka', 'scarf', 112),
        on('tobrik', 'scarf', 176),
        to('boss', 'snowy', 350),
      ],
      [
        'tobrik',
        'Он при деле. Пошли пить чай?',
        on('modem', 'scarf', 50),
        on('pufka', 'scarf', 112),
        to('tobrik', 'scarf', 176),
        to('boss', 'snowy', 350),
      ],
      [
        'pufka',
        'Нет. Пошли в снег.',
        on('modem', 'scarf', 50),
        on('pufka', 'snowy', 112),
        on('tobrik', 'snowy', 176),
        to('boss', 'snowy', 350),
      ],
      [
        undefined,
        '',
        on('modem', 'scarf', 50),
        on('pufka', 'snowy', 112),
        on('tobrik', 'snowy', 176),
        to('boss', 'happy', 350),
      ],
    ),
  ),
];

/**
 * Points at one frame of an episode without copying it: ep holds the id of an episode and frame an
 * index into its frames. Both are plain values, so the compiler won't notice when they match
 * nothing.
 */
export interface Wallpaper {
  id: string;
  ep: string;
  frame: number;
  title: string;
}

/**
 * The frame numbers run on across scenes. For 'kitchen', the scenes of 'monday' before the tea
 * have 4, 2, 1 and 2 frames, so 9 is the first one at the table; 'report' has 7 frames in the
 * office, so its 9 is the third of the evening. The 15 of 'winter' is the last frame of 'snow', so
 * dropping a line from that script would leave this entry pointing past the end. The ids are a set
 * of their own, though 'modem' and 'report' also name episodes.
 */
export const wallpapers: readonly Wallpaper[] = [
  { id: 'kitchen', ep: 'monday', frame: 9, title: 'Чай на кухне' },
  { id: 'winter', ep: 'snow', frame: 15, title: 'Совещание в снегу' },
  { id: 'modem', ep: 'modem', frame: 7, title: 'Погладить модем' },
  { id: 'dance', ep: 'shop', frame: 10, title: 'Танцующий компьютер' },
  { id: 'report', ep: 'report', frame: 9, title: 'Отчёт спит' },
  { id: 'boss', ep: 'monday', frame: 5, title: 'Флажок!' },
];
