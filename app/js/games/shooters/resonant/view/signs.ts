/*
 * Paints the signs of a level, each into a square picture. A sign is drawn in units of its own
 * height: 100 down and 100 times its shape across, and signPainter scales that to pixels. It looks
 * for the name among the boards, which are only text for letters to set, and then among the
 * functions in `drawn`, which paint freely. Both languages are kept side by side, and the choice
 * is made while painting, so another language needs new pictures.
 */
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { mulberry32 } from '#lib/random.ts';

type Pen = CanvasRenderingContext2D;
/**
 * The size of a line is in hundredths of the sign's height and counts as 20 if left out. Without
 * an edge there is no frame.
 */
interface Board {
  back: string;
  ink: string;
  edge?: string;
  /** A large line and smaller ones, Russian and English. */
  lines: readonly (readonly [ru: string, en: string, size?: number])[];
}

const enamel = { back: '#f2efe2', ink: '#1d3550', edge: '#1d3550' };
const warning = { back: '#f0b91e', ink: '#16130c', edge: '#16130c' };
const danger = { back: '#b3261c', ink: '#fff4e0', edge: '#fff4e0' };
const chalk = { back: '#23443a', ink: '#e9efe4', edge: '#7a5530' };

/**
 * The keys are the picture names that levels use. A name found here wins over the same name in
 * `drawn`.
 */
const boards: Readonly<Record<string, Board>> = {
  lab41: {
    ...enamel,
    lines: [
      ['41', '41', 46],
      ['Лаборатория', 'Laboratory', 20],
    ],
  },
  cloakroom: {
    ...enamel,
    lines: [
      ['Гардероб', 'Cloakroom', 30],
      ['халаты сдавать под счёт', 'coats will be counted', 15],
    ],
  },
  buffet: {
    ...enamel,
    lines: [
      ['Буфет', 'Buffet', 36],
      ['чай: 4 минуты', 'tea: 4 minutes', 18],
    ],
  },
  store: {
    ...enamel,
    lines: [
      ['Склад', 'Store', 34],
      ['образцов', 'samples', 22],
    ],
  },
  office12: {
    ...enamel,
    lines: [
      ['12', '12', 46],
      ['идёт расчёт', 'calculation in progress', 15],
    ],
  },
  watch: {
    ...enamel,
    lines: [
      ['Вахта', 'Watchman', 34],
      ['круглые сутки', 'day and night', 15],
    ],
  },
  washup: {
    ...enamel,
    lines: [
      ['Мойка', 'Wash-up', 34],
      ['ртуть мыть отдельно', 'wash mercury apart', 15],
    ],
  },
  fire: {
    ...danger,
    lines: [
      ['При пожаре', 'In case of fire', 26],
      ['разбить стекло', 'break the glass', 20],
    ],
  },
  sample: {
    ...warning,
    lines: [
      ['Образец руками не трогать.', 'Do not touch the sample.', 20],
      ['Сергей, это тебе', 'Sergei, this means you', 26],
    ],
  },
  glows: {
    ...warning,
    lines: [
      ['Осторожно:', 'Warning:', 24],
      ['светится!', 'radiation', 36],
    ],
  },
  tired: { ...enamel, lines: [['Лифт устал', 'Elevator out of order', 26]] },
  liftname: { ...danger, lines: [['Аварийный лифт', 'Emergency elevator', 36]] },
  lamp: {
    ...enamel,
    lines: [
      ['Лампа мигает', 'The lamp blinks', 15],
      ['3 коротких, пауза', '3 short, a pause', 12],
      ['3 длинных, пауза', '3 long, a pause', 12],
      ['не чинить!', 'do not mend it!', 12],
      ['читаем', 'we are reading it', 12],
    ],
  },
  sectorC: {
    ...danger,
    lines: [
      ['Сектор C', 'Sector C', 40],
      ['установка под током', 'apparatus is live', 15],
    ],
  },
  crawl: {
    ...warning,
    lines: [
      ['Кабельная ↑', 'Cable room ↑', 26],
      ['дальше ползком (Ctrl)', 'on all fours (Ctrl)', 17],
    ],
  },
  volts: {
    ...warning,
    lines: [
      ['Не влезай', 'Keep out', 32],
      ['6000 вольт', '6000 volts', 15],
    ],
  },
  cable: { ...enamel, lines: [['Кабельная', 'Cable room', 32]] },
  pump: {
    ...enamel,
    lines: [
      ['Насосная', 'Pump room', 32],
      ['качаем с 1958', 'pumping since 1958', 16],
    ],
  },
  sleep: {
    ...enamel,
    lines: [
      ['Халаты спят', 'The coats are asleep', 26],
      ['не светить, не бегать', 'no light, no running', 17],
    ],
  },
  news: {
    ...chalk,
    lines: [
      ['Стенгазета «Реторта»', 'The Retort, our paper', 17],
      ['Фаза держится девятую ночь!', 'Phase held for nine nights!', 12],
      ['Пропал образец № 42. Увидите,', 'Sample 42 is missing. If seen,', 12],
      ['не зовите его вслух', 'do not call it aloud', 12],
    ],
  },
  power: {
    ...danger,
    lines: [
      ['Аварийное питание', 'Auxiliary power', 30],
      ['два предохранителя, рукоятка, отойти', 'two fuses, the handle, stand back', 11],
    ],
  },
};

/**
 * Paints the board and sets its lines as one centred block. With no lines it leaves just the board
 * and its frame, which plan and honour build upon; they also rely on the middle baseline that it
 * leaves set.
 */
function letters(pen: Pen, { back, ink, edge, lines }: Board, width: number, isEnglish: boolean): void {
  pen.fillStyle = back;
  pen.fillRect(0, 0, width, 100);
  if (edge) {
    pen.strokeStyle = edge;
    pen.lineWidth = 3;
    // Inset by 4, so a thin rim of the back colour stays visible outside the frame.
    pen.strokeRect(4, 4, width - 8, 92);
  }
  pen.fillStyle = ink;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  const height = lines.reduce((sum, [, , size = 20]) => sum + size * 1.12, 0);
  // The block is centred on 51. Sizes 46 and 20 make a height of 66 * 1.12 = 73.92, so y starts at
  // 14.04 and the two lines have their middles at 39.8 and 76.76.
  let y = 51 - height / 2;
  for (const [ru, en, size = 20] of lines) {
    pen.font = `bold ${size}px "Arial Narrow", Arial, sans-serif`;
    // The last argument is the greatest width: a longer line is squeezed to leave 8 free on either
    // side.
    pen.fillText(isEnglish ? en : ru, width / 2, y + size * 0.56, width - 16);
    y += size * 1.12;
  }
}

/** Water came through the ceiling, and somebody from Tomsk found a donkey among the stains. */
function stains(pen: Pen): void {
  // A fixed seed gives the same stains at every repaint. The calls share one sequence, so one more
  // call to random moves every stain after it.
  const random = mulberry32(11);
  // These are the two colours of the `ceiling` surface, for the panels and for their joints, so
  // that the sign passes for a part of it. The layout fills a square of 100 and ignores any other
  // width.
  pen.fillStyle = '#c9c8bc';
  pen.fillRect(0, 0, 100, 100);
  pen.fillStyle = '#8f8e84';
  for (const at of [0, 24.6, 49.2, 73.8]) {
    pen.fillRect(at, 0, 0.8, 100);
    pen.fillRect(0, at, 100, 0.8);
  }
  // Ears, head, neck, back, tail, four legs and the sack.
  const stars = [
    [14, 16],
    [21, 14],
    [22, 28],
    [10, 36],
    [34, 42],
    [58, 40],
    [80, 42],
    [89, 54],
    [40, 62],
    [38, 84],
    [73, 62],
    [76, 84],
    [57, 28],
    [66, 30],
  ];
  // Three shrinking ellipses lie almost on top of each other, so a blot is darkest inside: a
  // strength of 0.3 covers 1 - 0.7 ** 3, about 66 percent, where all three meet.
  const blot = (x: number, y: number, size: number, strength: number) => {
    for (let ring = 0; ring < 3; ring++) {
      pen.fillStyle = `rgb(122 84 30 / ${strength})`;
      pen.beginPath();
      pen.ellipse(
        x + random() * 2,
        y + random() * 2,
        size * (1 - ring * 0.22),
        size * (0.8 - ring * 0.18),
        random() * 3,
        0,
        7,
      );
      pen.fill();
    }
  };
  // Faint random spots first, then the stronger ones that make the figure.
  for (let spot = 0; spot < 16; spot++) blot(random() * 100, random() * 100, 1 + random() * 2, 0.1);
  for (const [x, y] of stars) blot(x!, y!, 4.4, 0.3);
}

/**
 * Rooms, route and marker have fixed coordinates that reach 130 across, so a narrower sign would
 * cut them off; only the two lines of text follow the width.
 */
function plan(pen: Pen, width: number, isEnglish: boolean): void {
  letters(pen, { back: '#f4f1e4', ink: '#17313f', edge: '#2e7d43', lines: [] }, width, isEnglish);
  pen.strokeStyle = '#17313f';
  pen.lineWidth = 1.6;
  for (const [x, y, w, h] of [
    [14, 42, 116, 9],
    [14, 20, 24, 21],
    [42, 24, 20, 17],
    [66, 26, 20, 15],
    [36, 52, 30, 20],
    [14, 52, 19, 15],
    [80, 52, 20, 13],
  ] as const)
    pen.strokeRect(x, y, w, h);
  // The route leaves the upper left room, drops to the middle of the corridor at 46 and follows it
  // to the right. The red dot is put on that same line.
  pen.strokeStyle = '#2e7d43';
  pen.setLineDash([4, 3]);
  pen.beginPath();
  pen.moveTo(26, 32);
  pen.lineTo(26, 46);
  pen.lineTo(126, 46);
  pen.stroke();
  // Dashes would otherwise stay on for whatever this pen strokes next.
  pen.setLineDash([]);
  pen.fillStyle = '#c32a1c';
  pen.beginPath();
  // An end angle of 7 is more than a full turn, which closes the circle; the ellipses here use the
  // same.
  pen.arc(76, 46, 3, 0, 7);
  pen.fill();
  pen.fillStyle = '#17313f';
  pen.font = 'bold 10px Arial, sans-serif';
  pen.textAlign = 'center';
  pen.fillText(isEnglish ? 'EVACUATION PLAN' : 'ПЛАН ЭВАКУАЦИИ', width / 2, 14);
  pen.font = '8px Arial, sans-serif';
  pen.fillText(isEnglish ? 'You are here. 03:56' : 'Вы здесь. 03:56', width / 2, 88);
}

function honour(pen: Pen, width: number, isEnglish: boolean): void {
  letters(pen, { ...chalk, lines: [] }, width, isEnglish);
  pen.fillStyle = chalk.ink;
  pen.font = 'italic 15px Georgia, serif';
  pen.textAlign = 'left';
  const rows = isEnglish
    ? ['f = 220 Hz, exactly!', 'f (04:00) = ?', 'do not wipe! F. I.', 'it was not me. S.']
    : ['f = 220 Гц, точно!', 'f (04:00) = ?', 'не стирать! Ф. И.', 'это не я стёр. С.'];
  // Every other row is moved in by 10, as if written by hand. Rows are 19 apart, so four of them
  // end at 83, inside the frame; a fifth would not fit.
  for (const [at, row] of rows.entries()) pen.fillText(row, 14 + (at % 2) * 10, 26 + at * 19, width - 24);
}

/**
 * Does without letters and therefore fills its own background. The cup moves with the width, while
 * both lines of text have to stay within the red strip that begins at 70.
 */
function poster(pen: Pen, width: number, isEnglish: boolean): void {
  pen.fillStyle = '#e7d9b0';
  pen.fillRect(0, 0, width, 100);
  pen.fillStyle = '#b3261c';
  pen.fillRect(0, 70, width, 30);
  pen.beginPath();
  pen.ellipse(width * 0.45, 44, 17, 13, 0, 0, 7);
  pen.fill();
  pen.fillRect(width * 0.45 + 14, 34, 11, 4);
  pen.fillRect(width * 0.45 - 6, 27, 12, 5);
  pen.fillStyle = '#fff4e0';
  pen.font = 'bold 11px Arial, sans-serif';
  pen.textAlign = 'center';
  pen.fillText(isEnglish ? 'DRINK UP, COME BACK' : 'ВЫПИЛ — ВЕРНИСЬ', width / 2, 82, width - 6);
  pen.font = '8px Arial, sans-serif';
  pen.fillText(isEnglish ? 'the device waits 4 minutes' : 'прибор ждёт 4 минуты', width / 2, 93, width - 6);
}

/** A landscape with a donkey who has been everywhere. */
function painting(pen: Pen, width: number): void {
  const sky = pen.createLinearGradient(0, 0, 0, 60);
  sky.addColorStop(0, '#7fb2d8');
  sky.addColorStop(1, '#f4dfae');
  pen.fillStyle = sky;
  pen.fillRect(0, 0, width, 100);
  pen.fillStyle = '#6f9a4c';
  pen.fillRect(0, 58, width, 42);
  pen.fillStyle = '#4d7a3a';
  pen.beginPath();
  pen.ellipse(width * 0.75, 64, 50, 18, 0, 0, 7);
  pen.fill();
  pen.fillStyle = '#6d6157';
  pen.fillRect(48, 56, 28, 13);
  for (const x of [49, 55, 67, 72]) pen.fillRect(x, 66, 3, 15);
  pen.fillRect(40, 48, 12, 8);
  pen.fillRect(46, 38, 2, 11);
  pen.fillRect(50, 38, 2, 11);
  pen.fillStyle = '#c9a25e';
  pen.fillRect(58, 50, 12, 12);
  pen.strokeStyle = '#7b5430';
  pen.lineWidth = 8;
  // Comes last to cover the ends of the landscape. The line is centred on the border, so 4 of its
  // 8 units lie inside.
  pen.strokeRect(0, 0, width, 100);
}

/**
 * Painters may take fewer arguments than they are given, as stains and painting do.
 */
const drawn: Readonly<Record<string, (pen: Pen, width: number, isEnglish: boolean) => void>> = {
  stains,
  plan,
  honour,
  tea: poster,
  picture: painting,
};

/**
 * How much of the square picture a sign of this shape uses, across and down. Its letters are as dense in both directions;
 * a picture that is squeezed in one of them would be blurred in the other.
 */
export const signPart = (shape: number): readonly [across: number, down: number] => [
  Math.min(1, shape),
  Math.min(1, 1 / shape),
];

/**
 * Nothing is painted yet when this is called: the inner function does the work, and an unknown
 * name fails only then.
 */
export const signPainter =
  (name: string, shape: number, isEnglish: boolean): TexturePainter =>
  (pen, side) => {
    const board = boards[name];
    const [across] = signPart(shape);
    // What lies beside the sign is mixed into its edges when it is seen from afar.
    pen.fillStyle = board?.edge ?? '#5c5040';
    pen.fillRect(0, 0, side, side);
    // One factor for both directions keeps letters in proportion. With a side of 256, a shape of 2
    // gives 256 / 200 = 1.28 and fills the full width and half the height; a shape of 0.5 gives
    // 128 / 50 = 2.56 and fills half the width and the full height.
    pen.scale((side * across) / (100 * shape), (side * across) / (100 * shape));
    if (board) letters(pen, board, 100 * shape, isEnglish);
    else if (drawn[name]) drawn[name](pen, 100 * shape, isEnglish);
    else throw new Error(`Nobody has painted the sign ${name}`);
  };
