import type { TextPair } from '#shell/texts.ts';
import type { Point, Raster } from '../figure/raster.ts';
import { paintWoofin } from './woofin.ts';

export interface Actor {
  id: string;
  name: TextPair;
  file: string;
  /** How it introduces itself in the gallery. */
  about: TextPair;
  /** What the assistant says when somebody would rather have this one. */
  remark: string;
  /** On a picture 64 pixels wide and high; the assistant's own is made by its wardrobe. */
  paint?: (raster: Raster) => void;
}

function eyes(raster: Raster, x: number, y: number, apart: number, size = 6): void {
  for (const side of [-1, 1]) {
    raster.oval(x + side * apart, y, size + 1.4, size + 2.4, '0');
    raster.oval(x + side * apart, y, size + 0.4, size + 1.4, '9');
    raster.oval(x + side * apart + 1, y + 1, size * 0.55, size * 0.6, '0');
    raster.dot(x + side * apart + 2, y - 1, '9');
  }
}

const smile = (raster: Raster, x: number, y: number, wide: number): void =>
  raster.line(
    [
      [x - wide, y - 2],
      [x - wide / 2, y],
      [x + wide / 2, y],
      [x + wide, y - 2],
    ],
    '0',
  );

function edged(raster: Raster, points: readonly Point[], colour: string): void {
  raster.polygon(points, colour);
  raster.line([...points, points[0] as Point], '0');
}

function paintBlott(raster: Raster): void {
  raster.oval(32, 36, 23.4, 19.4, '0');
  raster.oval(32, 36, 22.4, 18.4, (across, down) => (across + down < -0.9 ? 'v' : 'V'));
  for (const [x, y, size] of [
    [9, 24, 4],
    [55, 20, 5],
    [50, 57, 4],
    [16, 58, 3],
  ] as const) {
    raster.oval(x, y, size + 0.4, size + 0.4, '0');
    raster.oval(x, y, size - 0.6, size - 0.6, 'V');
  }
  eyes(raster, 32, 31, 9, 7);
  smile(raster, 32, 47, 7);
}

function paintStamp(raster: Raster): void {
  raster.oval(32, 13, 11.4, 9.4, '0');
  raster.oval(32, 13, 10.4, 8.4, (across, down) => (across + down < -0.4 ? 'u' : 'n'));
  edged(
    raster,
    [
      [27, 20],
      [37, 20],
      [42, 40],
      [22, 40],
    ],
    'n',
  );
  edged(
    raster,
    [
      [12, 38],
      [52, 38],
      [54, 54],
      [10, 54],
    ],
    'u',
  );
  edged(
    raster,
    [
      [10, 54],
      [54, 54],
      [54, 59],
      [10, 59],
    ],
    'X',
  );
  eyes(raster, 32, 32, 9, 6);
  raster.line(
    [
      [24, 49],
      [40, 49],
    ],
    '0',
  );
  raster.line(
    [
      [19, 21],
      [29, 25],
    ],
    '0',
  );
  raster.line(
    [
      [45, 21],
      [35, 25],
    ],
    '0',
  );
}

function paintEraser(raster: Raster): void {
  edged(
    raster,
    [
      [14, 18],
      [46, 10],
      [54, 46],
      [22, 56],
    ],
    'q',
  );
  edged(
    raster,
    [
      [18, 36],
      [51, 28],
      [54, 46],
      [22, 56],
    ],
    'S',
  );
  eyes(raster, 32, 26, 9, 6);
  smile(raster, 36, 44, 6);
  for (const [x, y] of [
    [10, 58],
    [15, 61],
    [58, 54],
    [49, 58],
  ] as const)
    raster.oval(x, y, 1.6, 1.2, 'Q');
}

function paintMug(raster: Raster): void {
  raster.wire(
    [
      [46, 28],
      [56, 28],
      [57, 42],
      [46, 46],
    ],
    4,
    ['0', 'A', 'A', 'a'],
  );
  edged(
    raster,
    [
      [12, 20],
      [48, 20],
      [45, 57],
      [15, 57],
    ],
    'A',
  );
  raster.line(
    [
      [16, 24],
      [18, 52],
    ],
    'a',
  );
  raster.oval(30, 20, 18.4, 5.4, '0');
  raster.oval(30, 20, 17.4, 4.4, 'N');
  for (const x of [22, 30, 38])
    raster.line(
      [
        [x, 13],
        [x + 2, 9],
        [x - 1, 6],
        [x + 1, 2],
      ],
      '9',
    );
  eyes(raster, 30, 36, 8, 6);
  smile(raster, 30, 51, 6);
}

export const actors: readonly Actor[] = [
  {
    id: 'pinnet',
    name: ['Pinnet', 'Pinnet'],
    file: 'PINNET.ACT',
    about: [
      'Держит бумаги, рабочий стол и себя в руках. Рот нарисован ручкой.',
      'Holds papers, the desktop and its own together. The mouth is drawn with a pen.',
    ],
    remark: '',
  },
  {
    id: 'woofin',
    name: ['Woofin', 'Woofin'],
    file: 'WOOFIN.ACS',
    about: [
      'Щенок-степлер. Дружелюбнее на 40 процентов. Скрепляет навсегда.',
      'A stapler puppy. Friendlier by 40 per cent. Joins things for good.',
    ],
    remark: 'Вы выбрали Woofin. Он хороший. Просто ещё не вышел. А я уже тут, могу полаять: гав?',
    paint: (raster) => paintWoofin(raster, { open: 0.15, stride: 0, sits: true, wag: 1 }),
  },
  {
    id: 'blott',
    name: ['Блотт', 'Blott'],
    file: 'BLOTT.ACT',
    about: [
      'Клякса с высшим образованием. Принимает любую форму, кроме заявления.',
      'An ink blot with a degree. Takes any shape, and fills in no form.',
    ],
    remark: 'Блотт? Прекрасный собеседник. Только не ставьте его на белое.',
    paint: paintBlott,
  },
  {
    id: 'stampel',
    name: ['Сэр Штампель', 'Sir Stampel'],
    file: 'STAMPEL.ACT',
    about: ['Одобряет. Что именно, не читает.', 'Approves. Does not read what.'],
    remark: 'Сэр Штампель человек слова. Слово всегда одно: «Утверждаю».',
    paint: paintStamp,
  },
  {
    id: 'rubbie',
    name: ['Рубби', 'Rubbie'],
    file: 'RUBBIE.ACT',
    about: [
      'Ластик. Поможет забыть всё, особенно то, что вы не сохранили.',
      'An eraser. Helps you forget everything, above all what you did not save.',
    ],
    remark: 'Рубби очень мягкая. После неё ничего не остаётся. Совсем ничего.',
    paint: paintEraser,
  },
  {
    id: 'mokka',
    name: ['Мокка', 'Mokka'],
    file: 'MOKKA.ACT',
    about: [
      'Кружка. Будит лучше любых напоминаний, но оставляет круги на документах.',
      'A mug. Wakes you better than any reminder, and leaves rings on documents.',
    ],
    remark: 'Мокка отличная. К трём часам дня она, правда, остывает к работе.',
    paint: paintMug,
  },
];
