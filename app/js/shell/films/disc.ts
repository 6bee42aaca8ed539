/*
 * Paints two pixel films and joins them, each with its song, to the clips of the magazine. A
 * painter works out the whole picture from `seconds` and keeps nothing between frames, so a film
 * can be shown from any moment. Both lay their scene down from back to front through `box`, and
 * both use the same sheep. The times inside the painters match the captions by hand, so a change
 * to one calls for a look at the other.
 */
import type { SongName } from '../music/songs.ts';
import { type Clip, clips, filmSize } from './magazine.ts';

type Pen = CanvasRenderingContext2D;
const { width, height } = filmSize;

/**
 * Rounding keeps edges hard while things move by fractions of a pixel. A width or height below a
 * half becomes 0 and draws nothing.
 */
const box = (pen: Pen, colour: string, x: number, y: number, w: number, h: number) => {
  pen.fillStyle = colour;
  pen.fillRect(Math.round(x), Math.round(y), Math.round(w), Math.round(h));
};

/** A sheep of few pixels; `step` moves its legs. */
function sheep(pen: Pen, x: number, y: number, facing: 1 | -1, step: number): void {
  // Offsets are written for a sheep facing right and mirrored for the other way. The head, 5 wide
  // at offset 5, covers x + 5 to x + 10; facing left, `x - dx - w` puts it at x - 10 to x - 5.
  const at = (dx: number, dy: number, w: number, h: number, colour: string) =>
    box(pen, colour, facing > 0 ? x + dx : x - dx - w, y + dy, w, h);
  const lift = Math.floor(step) % 2;
  at(-5, 4, 2, 4 - lift, '#201810');
  at(2, 4, 2, 3 + lift, '#201810');
  at(-7, -4, 13, 8, '#f8f8f8');
  at(-5, -6, 9, 2, '#ffffff');
  at(5, -6, 5, 6, '#302418');
  at(8, -5, 1, 1, '#ffffff');
}

/** A factory that presses discs, until a sheep gets onto the belt. */
function paintFactory(pen: Pen, seconds: number): void {
  box(pen, '#485868', 0, 0, width, 62);
  for (let pane = 0; pane < 5; pane++) box(pen, '#8ca8b8', 6 + pane * 32, 8, 24, 14);
  box(pen, '#384048', 0, 62, width, 38);
  // The negative half of the sine is cut to 0, so the head rests up for half of each cycle of
  // about 1.57 seconds. The fourth power makes the stroke sudden: a sine of 0.5 gives just 0.06.
  const press = Math.max(0, Math.sin(seconds * 4)) ** 4;
  box(pen, '#202428', 0, 74, width, 8);
  for (let roller = 0; roller < 11; roller++) {
    // Eleven rollers 16 apart fill exactly 176, so the gaps stay even when one wraps round from
    // the right edge to the left.
    const x = ((roller * 16 + seconds * 20) % 176) - 10;
    box(pen, '#788088', x, 76, 4, 4);
  }
  const isSheep = seconds > 9 && seconds < 15.5;
  for (let disc = 0; disc < 6; disc++) {
    // Six discs 30 apart fill 180 in the same way. They share the rollers' 20 pixels a second, or
    // they would seem to slide on the belt.
    const x = ((disc * 30 + seconds * 20) % 180) - 12;
    if (isSheep && disc === 3) continue;
    // The press is centred on x = 71, so a disc changes colour as its middle passes beneath.
    const isPressed = x > 70;
    box(pen, isPressed ? '#f08020' : '#d0d8e0', x - 9, 71, 18, 2);
    box(pen, isPressed ? '#ffd040' : '#f0f4f8', x - 6, 70, 12, 1);
  }
  if (isSheep) {
    // From x = -6 at nine seconds the sheep reaches 163 at 15.5, past the right edge, so it
    // neither appears nor vanishes in view.
    const x = (seconds - 9) * 26 - 6;
    const isUnder = x > 56 && x < 84;
    sheep(pen, x, isUnder ? 68 : 64, 1, isUnder ? 0 : seconds * 5);
    if (x > 84) box(pen, '#f08020', x - 6, 60, 8, 3);
  }
  box(pen, '#c0a020', 58, 18, 26, 22);
  box(pen, '#806810', 67, 40, 8, 6 + press * 16);
  box(pen, '#e8c840', 60, 46 + press * 16, 22, 6);
  for (let lamp = 0; lamp < 3; lamp++) {
    box(pen, Math.floor(seconds * 3) % 3 === lamp ? '#ff4030' : '#601810', 62 + lamp * 7, 22, 4, 4);
  }
  const worker = 124 + Math.sin(seconds) * 5;
  box(pen, '#3060a0', worker, 44, 11, 18);
  box(pen, '#e8b890', worker + 2, 35, 7, 8);
  box(pen, '#f0f0f0', worker + 1, 33, 9, 3);
  box(pen, '#e8b890', worker - 4, 50 + Math.sin(seconds * 7) * 2, 5, 3);
}

/** The third level, which everybody asks about. */
function paintThirdLevel(pen: Pen, seconds: number): void {
  box(pen, '#6898f8', 0, 0, width, height);
  for (const [x, y] of [
    [20, 12],
    [90, 20],
    [138, 9],
  ] as const) {
    box(pen, '#ffffff', x - ((seconds * 3) % 12), y, 18, 4);
    box(pen, '#ffffff', x + 4 - ((seconds * 3) % 12), y - 3, 9, 3);
  }
  const ground = (x: number, y: number, w: number) => {
    box(pen, '#a06030', x, y, w, height - y);
    box(pen, '#40b040', x, y, w, 4);
  };
  ground(0, 84, 66);
  ground(96, 84, 64);
  ground(0, 40, 16);
  box(pen, '#a06030', 16, 46, 60, 4);
  box(pen, '#40b040', 16, 44, 60, 3);
  box(pen, '#c03030', 66, 94, 30, 6);
  for (let spike = 0; spike < 6; spike++) box(pen, '#e0e0e0', 67 + spike * 5, 90, 2, 4);
  // First a try like everybody's, then the way along the ledge, then patience with the flower.
  if (seconds < 5) {
    // The ground ends at 66, reached after about 3.4 seconds. From there x stops at 80 while y
    // gains 3 for each further unit, which is 154 by the fifth second, well below the picture.
    const x = 12 + seconds * 16;
    const falls = x > 66;
    sheep(pen, Math.min(x, 80), falls ? 76 + (x - 66) * 3 : 76, 1, seconds * 8);
  } else if (seconds < 12) {
    const at = seconds - 5;
    // Left from 40 to 8 in two seconds, up 44 in one, then right at 24 a second. The last part
    // ends at 8 + 4 * 24 = 104, the x where the next branch starts. Feet are 8 below y, so 36
    // stands on the ledge at 44.
    const [x, y] = at < 2 ? [40 - at * 16, 76] : at < 3 ? [8, 76 - (at - 2) * 44] : [8 + (at - 3) * 24, 36];
    sheep(pen, x, Math.max(32, y), at < 2 ? -1 : 1, seconds * 8);
  } else {
    const x = Math.min(126, 104 + (seconds - 12) * 9);
    sheep(pen, x, 76, 1, x < 126 ? seconds * 8 : 0);
  }
  // Growth runs from 14 to 18 seconds. The clamp ends on exactly 1, which the test for the open
  // flower relies on.
  const grown = Math.min(1, Math.max(0, (seconds - 14) / 4));
  const isEaten = seconds > 19.4;
  box(pen, '#208020', 144, 84 - grown * 14, 2, grown * 14);
  if (grown === 1 && !isEaten) {
    box(pen, '#ff60a0', 141, 65, 8, 6);
    box(pen, '#ffe040', 144, 67, 2, 2);
  }
  box(pen, '#000000', 0, 0, width, 9);
  pen.font = '8px "Orvane Interface", Arial, sans-serif';
  pen.fillStyle = '#ffffff';
  pen.fillText(`LEVEL 3   WOOL ${isEaten ? 1100 : 100}   TIME ${Math.max(0, 99 - Math.floor(seconds))}`, 4, 7);
}

export interface DiscFilm extends Clip {
  song: SongName;
}

/**
 * Matched to `clips` by position, so both lists must keep the same order. A clip beyond the third
 * gets 'patch'.
 */
const ownSongs: SongName[] = ['skullhunt', 'fernhunt', 'deadline'];

/** Films of the magazine's disc, with their music. */
export const discFilms: readonly DiscFilm[] = [
  ...clips.map((clip, index) => ({ ...clip, song: ownSongs[index] ?? 'patch' })),
  {
    src: 'content/playmoor/LEVEL3.mp4',
    title: 'Как пройти третий уровень',
    about: 'Сто сорок писем за неделю, и в каждом третьем этот вопрос. Показываем. Последний раз.',
    seconds: 22,
    captions: [
      [0, 'Так делают все'],
      [4, 'И вот что из этого выходит'],
      [5.5, 'А надо налево, потом по карнизу'],
      [12.5, 'Теперь самое трудное: ждать'],
      [18, 'Цветок должен сперва вырасти'],
      [19.5, 'Приятного аппетита'],
    ],
    paint: paintThirdLevel,
    song: 'coverSheep',
  },
  {
    src: 'content/playmoor/ZAVOD.mp4',
    title: 'Как делают диск',
    about: 'Завод разрешил снимать двадцать секунд. На девятой на ленту вышла овца. Так появилась обложка.',
    seconds: 20,
    captions: [
      [0, 'Завод. Смена вторая. 650 мегабайт в минуту'],
      [5, 'Слева диски чистые, справа уже с душой'],
      [9, 'Внимание на ленту'],
      [13, 'Печать легла ровно'],
      [16, 'Ни одна овца не пострадала. Одна возгордилась'],
    ],
    paint: paintFactory,
    song: 'stapler',
  },
];
