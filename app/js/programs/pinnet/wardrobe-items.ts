/*
 * Draws the assistant's clothes by code: each item joins its menu texts to a `paint` that lays
 * polygons, lines, ovals and thick wires on a raster. The numbers in a `paint` are offsets from
 * the fastening point it is given, x growing to the right and y downwards, and `moved` turns them
 * into places on the raster. Within a `paint` the order of calls is the order of layers, since
 * later strokes cover earlier ones. The lists by slot are joined at the end into `items`.
 */
import type { Slot } from './figure/pose.ts';
import { arc, type Point, type Raster } from './figure/raster.ts';

/**
 * A piece of clothing with all that belongs to it. The items below keep no state and paint from
 * their arguments alone, so the same object can be painted again at another point.
 */
export interface Item {
  /**
   * Differs for each item over all four lists, not only within its slot.
   */
  id: string;
  slot: Slot;
  /**
   * In Russian, like the quip.
   */
  name: string;
  /** The name in English, for the menu. */
  english: string;
  /** The outfit file, as it lies on the disk after a download. */
  file: string;
  /** Said when it puts the item on. */
  quip: string;
  /**
   * Set on the graduation cap alone; the other items leave it out.
   */
  lock?: 'quiz';
  /** Paints it with its fastening at this point. */
  paint(raster: Raster, x: number, y: number): void;
}

/**
 * Stands in the same order as the lists are joined in `items`: head, eyes, neck, feet.
 */
export const slots: readonly { id: Slot; name: string; icon: string }[] = [
  { id: 'head', name: 'Голова', icon: 'gif-crown' },
  { id: 'eyes', name: 'Глаза', icon: 'gif-eye' },
  { id: 'neck', name: 'Шея', icon: 'gif-rose' },
  { id: 'feet', name: 'Ноги', icon: 'gif-box' },
];

/**
 * A distance from the fastening point; negative values go left and up.
 */
type Offset = readonly [dx: number, dy: number];
/**
 * Makes new points and leaves the offsets as they were. With the fastening at 50, 20 the offset
 * [-18, 4] becomes [32, 24].
 */
const moved = (points: readonly Offset[], x: number, y: number): Point[] => points.map(([dx, dy]) => [x + dx, y + dy]);

/** A filled shape with a black edge. */
function shape(raster: Raster, x: number, y: number, colour: string, points: readonly Offset[]): void {
  // Worked out once, so that the filling and the edge share exactly the same corners.
  const edge = moved(points, x, y);
  raster.polygon(edge, colour);
  // The first corner is repeated at the end to close the outline, and the line comes after the
  // filling, which would otherwise cover its inner half. The cast holds only while `points` is not
  // empty.
  raster.line([...edge, edge[0] as Point], '0');
}

/** A ball with a black edge, lit from the upper left. */
function ball(
  raster: Raster,
  x: number,
  y: number,
  radiusX: number,
  radiusY: number,
  [dark, light]: readonly [string, string],
): void {
  // The black oval is larger by 1 in both radii and goes first; what the coloured one leaves
  // uncovered is the edge. A ball therefore takes up one pixel more on each side than its radii
  // say.
  raster.oval(x, y, radiusX + 1, radiusY + 1, '0');
  // `across` and `down` are measured from the middle, negative to the left and above. At -0.5 and
  // -0.2 the sum is -0.7 and the light colour is taken; in the middle the sum is 0, which is
  // already dark.
  raster.oval(x, y, radiusX, radiusY, (across, down) => (across + down < -0.1 ? light : dark));
}

/**
 * Runs the left side first, then the right, so the right one lies on top where they meet. Only
 * what is multiplied by `side` is mirrored; a number merely added keeps its direction on both
 * sides.
 */
const both = (paint: (side: -1 | 1) => void): void => {
  paint(-1);
  paint(1);
};

/**
 * In these the brim, band or lower edge lies about 4 below the fastening point, and the crown
 * rises from there into negative y. A new hat has to keep to this to sit at the same height.
 */
const hats: readonly Item[] = [
  {
    id: 'propeller',
    slot: 'head',
    name: 'Кепка с пропеллером',
    english: 'Propeller cap',
    file: 'PROPELL.OFT',
    quip: 'Если раскрутить, я на два пикселя ближе к небу.',
    paint(raster, x, y) {
      const stripes = ['x', 'h', 'l', 'S'];
      // The black dome is 1 larger in both radii than the striped one that follows, which leaves
      // an outline round it.
      raster.oval(x, y + 5, 17.4, 12.4, (_, down) => (down > 0.15 ? '' : '0'));
      // Cuts the width into four stripes: `across` of -0.3 gives floor(1.4) = 1 and so 'h', while
      // 0.6 gives floor(3.2) = 3 and so 'S'. At exactly 1 the index would be 4, past the end, and
      // the fallback repeats the last stripe.
      raster.oval(x, y + 5, 16.4, 11.4, (across, down) =>
        down > 0.05 ? '' : (stripes[Math.floor((across + 1) * 2)] ?? 'S'),
      );
      // Reaches 25 to the right but only 18 to the left, so the peak points right.
      shape(raster, x, y, 'X', [
        [-18, 4],
        [20, 4],
        [25, 7],
        [-18, 7],
      ]);
      // The dome's top is at 5 - 12.4 = -7.4, so a stem that starts at -7 leaves no gap.
      raster.line(
        moved(
          [
            [0, -7],
            [0, -11],
          ],
          x,
          y,
        ),
        '0',
      );
      // Lies at -12, just above the stem's end at -11, so that the two join.
      raster.wire(
        moved(
          [
            [-11, -12],
            [11, -12],
          ],
          x,
          y,
        ),
        2.2,
        ['0', 'H', 'h', 'y'],
      );
      // The hub comes last, or the blades would run across it.
      ball(raster, x, y - 12, 1.6, 1.6, ['X', 'x']);
    },
  },
  {
    id: 'cylinder',
    slot: 'head',
    name: 'Цилиндр',
    english: 'Top hat',
    file: 'TOPHAT.OFT',
    quip: 'Теперь я визитная скрепка.',
    paint(raster, x, y) {
      // Slightly wider at the top, 24 against 22 below.
      shape(raster, x, y, '2', [
        [-12, -20],
        [12, -20],
        [11, 3],
        [-11, 3],
      ]);
      // A streak of light down the left side, in keeping with the balls, which are lit from the
      // upper left.
      raster.line(
        moved(
          [
            [-8, -17],
            [-7, -3],
          ],
          x,
          y,
        ),
        '4',
      );
      shape(raster, x, y, 'X', [
        [-11, -3],
        [11, -3],
        [11, 1],
        [-11, 1],
      ]);
      // The brim follows the crown and the ribbon and hides the crown's lower edge at 3.
      raster.wire(
        moved(
          [
            [-18, 4],
            [18, 4],
          ],
          x,
          y,
        ),
        2.4,
        ['0', '1', '2', '3'],
      );
    },
  },
  {
    id: 'ushanka',
    slot: 'head',
    name: 'Ушанка',
    english: 'Fur hat with ear flaps',
    file: 'USHANKA.OFT',
    quip: 'В трее дует. Спасибо, что подумали.',
    paint(raster, x, y) {
      // The ear flaps go first, so that the cap and its band cover them wherever they meet.
      both((side) => ball(raster, x + side * 21, y + 13, 4.6, 11.4, ['U', 'N']));
      ball(raster, x, y - 1, 15.4, 9.4, ['N', 'n']);
      raster.wire(
        moved(
          [
            [-15, 4],
            [15, 4],
          ],
          x,
          y,
        ),
        5.4,
        ['0', 'N', 'n', 'u'],
      );
      // Centred at 3, on the band that runs along 4, and so painted after it.
      ball(raster, x, y + 3, 2.4, 2.4, ['X', 'x']);
    },
  },
  {
    id: 'winter',
    slot: 'head',
    name: 'Новогодний колпак',
    english: 'New Year cap',
    file: 'NEWYEAR.OFT',
    quip: 'Подарки лежат в C:\\TEMP. Только никому.',
    paint(raster, x, y) {
      // The corners on the right carry the tip over to 20, -16, which makes the cap droop to that
      // side.
      shape(raster, x, y, 'X', [
        [-15, 3],
        [15, 3],
        [13, -8],
        [20, -16],
        [16, -21],
        [3, -20],
        [-9, -10],
      ]);
      raster.line(
        moved(
          [
            [-8, -6],
            [2, -15],
          ],
          x,
          y,
        ),
        'x',
      );
      // The trim runs along 4 and covers the cap's straight lower edge at 3.
      raster.wire(
        moved(
          [
            [-15, 4],
            [15, 4],
          ],
          x,
          y,
        ),
        3.8,
        ['0', '7', '9', '9'],
      );
      // Hangs just below the drooping tip and covers it, which is why it is last.
      ball(raster, x + 20, y - 13, 4.4, 4.4, ['7', '9']);
    },
  },
  {
    id: 'cook',
    slot: 'head',
    name: 'Поварской колпак',
    english: 'Chef’s hat',
    file: 'CHEF.OFT',
    quip: 'Кто заказывал горячие клавиши?',
    paint(raster, x, y) {
      // The two side puffs come before the middle one, which stands 4 higher and overlaps them.
      both((side) => ball(raster, x + side * 9, y - 12, 8.4, 7.4, ['7', '9']));
      ball(raster, x, y - 16, 9.4, 8.4, ['8', '9']);
      // An oval without an edge, laid over the puffs to hide their black rims where they run into
      // each other above the band.
      raster.oval(x, y - 11, 14, 5, '9');
      shape(raster, x, y, '9', [
        [-13, -8],
        [13, -8],
        [13, 4],
        [-13, 4],
      ]);
      // Each fold runs from -5 to 2, inside the band's edges at -8 and 4.
      for (const fold of [-7, 0, 7])
        raster.line(
          moved(
            [
              [fold, -5],
              [fold, 2],
            ],
            x,
            y,
          ),
          '7',
        );
    },
  },
  {
    id: 'crown',
    slot: 'head',
    name: 'Корона',
    english: 'Crown',
    file: 'KING.OFT',
    quip: 'Подданные! То есть документы! Постройтесь по дате!',
    paint(raster, x, y) {
      // Goes along the base and back over the points: the tips are at 17, 0 and -17, the dips
      // between them at 8 and -8.
      shape(raster, x, y, 'h', [
        [-15, 4],
        [15, 4],
        [17, -12],
        [8, -4],
        [0, -15],
        [-8, -4],
        [-17, -12],
      ]);
      raster.line(
        moved(
          [
            [-13, 1],
            [13, 1],
          ],
          x,
          y,
        ),
        'O',
      );
      ball(raster, x, y - 2, 1.6, 2.4, ['X', 'x']);
      // The small stones sit just under the two dips, while the large one above takes the middle.
      both((side) => ball(raster, x + side * 9, y - 1, 1.4, 1.4, ['D', 'S']));
    },
  },
  {
    id: 'master',
    slot: 'head',
    name: 'Шапочка магистра',
    english: 'Graduation cap',
    file: 'MASTER.OFT',
    quip: 'Спросите меня про 1998 год. Любой вопрос. Да хоть про понедельник.',
    lock: 'quiz',
    paint(raster, x, y) {
      shape(raster, x, y, '2', [
        [-13, -4],
        [13, -4],
        [13, 4],
        [-13, 4],
      ]);
      // The board is painted over the cap and hides most of its upper edge.
      shape(raster, x, y, '3', [
        [-22, -8],
        [0, -15],
        [22, -8],
        [0, -1],
      ]);
      // The cord starts at 0, -8, the middle of the board, passes its edge near 16 and then hangs
      // down. The tassel is painted over its end at 17, 5.
      raster.line(
        moved(
          [
            [0, -8],
            [16, -5],
            [17, 5],
          ],
          x,
          y,
        ),
        'h',
      );
      ball(raster, x + 17, y + 7, 1.6, 2.6, ['H', 'h']);
    },
  },
];

/**
 * The fastening point is between the eyes. Lenses that stand alone are centred 10 to either side
 * of it: the monocle on the right of the picture, the patch on the left.
 */
const glasses: readonly Item[] = [
  {
    id: 'sunglasses',
    slot: 'eyes',
    name: 'Солнцезащитные очки',
    english: 'Sunglasses',
    file: 'SHADES98.OFT',
    quip: 'Монитор сегодня особенно ярок.',
    paint(raster, x, y) {
      // Both lenses and the bridge are one polygon; the corner at 0, -1 is the notch for the nose.
      shape(raster, x, y, '2', [
        [-21, -4],
        [21, -4],
        [19, 4],
        [12, 7],
        [4, 4],
        [0, -1],
        [-4, 4],
        [-12, 7],
        [-19, 4],
      ]);
      // The -4 is not multiplied by `side`, so both glints slant the same way, as from one light:
      // from -16 to -12 on the left and from 8 to 12 on the right.
      both((side) =>
        raster.line(
          moved(
            [
              [side * 12 - 4, 1],
              [side * 12, -2],
            ],
            x,
            y,
          ),
          '9',
        ),
      );
    },
  },
  {
    id: 'stereo',
    slot: 'eyes',
    name: 'Очки для 3D',
    english: '3D glasses',
    file: 'STEREO3D.OFT',
    quip: 'Ого. Теперь я вижу, что вы объёмный!',
    paint(raster, x, y) {
      shape(raster, x, y, '9', [
        [-22, -9],
        [22, -9],
        [21, 7],
        [3, 7],
        [0, 2],
        [-3, 7],
        [-21, 7],
      ]);
      // This lens and the next are laid over the frame and differ in colour. The 8 pixels between
      // -4 and 4 stay as the bridge.
      shape(raster, x, y, 'x', [
        [-18, -6],
        [-4, -6],
        [-5, 4],
        [-17, 4],
      ]);
      shape(raster, x, y, 'A', [
        [4, -6],
        [18, -6],
        [17, 4],
        [5, 4],
      ]);
    },
  },
  {
    id: 'round',
    slot: 'eyes',
    name: 'Круглые очки',
    english: 'Round glasses',
    file: 'LIBRARY.OFT',
    quip: 'Я всегда знал, что буквы маленькие, но что их столько!',
    paint(raster, x, y) {
      both((side) => {
        // A full circle as a wire, with nothing filled, so the eyes remain visible through it.
        // With the centre at 10 and a radius of 10.5 the two rings just cross in the middle.
        raster.wire(arc(x + side * 10, y, 10.5, 0, 360), 1.4, ['U', 'U', 'n', 'u']);
      });
      raster.line(
        moved(
          [
            [-1, -1],
            [1, -1],
          ],
          x,
          y,
        ),
        'U',
      );
    },
  },
  {
    id: 'monocle',
    slot: 'eyes',
    name: 'Монокль',
    english: 'Monocle',
    file: 'MONOCLE.OFT',
    quip: 'Позвольте-с взглянуть на ваш отчёт.',
    paint(raster, x, y) {
      // Painted once, without `both`, since there is only one glass.
      raster.wire(arc(x + 10, y, 11, 0, 360), 1.9, ['0', 'H', 'h', 'c']);
      // The chain begins on the ring: 20, 5 is about 11.2 from the ring's centre at 10, 0, whose
      // radius is 11.
      raster.line(
        moved(
          [
            [20, 5],
            [23, 14],
            [21, 26],
            [24, 34],
          ],
          x,
          y,
        ),
        'h',
      );
    },
  },
  {
    id: 'patch',
    slot: 'eyes',
    name: 'Повязка капитана',
    english: 'Captain’s eye patch',
    file: 'CAPTAIN.OFT',
    quip: 'Все на палубу! Только лицензионное!',
    paint(raster, x, y) {
      raster.line(
        moved(
          [
            [-20, -10],
            [20, 2],
          ],
          x,
          y,
        ),
        '0',
      );
      // The same strap again, one pixel lower, to make it thicker.
      raster.line(
        moved(
          [
            [-20, -9],
            [20, 3],
          ],
          x,
          y,
        ),
        '0',
      );
      // Comes after the strap, which has to pass behind the patch.
      ball(raster, x - 10, y, 9.4, 10.4, ['1', '3']);
    },
  },
];

const collars: readonly Item[] = [
  {
    id: 'bowtie',
    slot: 'neck',
    name: 'Бабочка',
    english: 'Bow tie',
    file: 'BOWTIE.OFT',
    quip: 'Я готов к вручению документов.',
    paint(raster, x, y) {
      // The wings are mirrored but take different shades, which tells the two halves apart.
      both((side) =>
        shape(raster, x, y, side < 0 ? 'X' : 'x', [
          [side * 2, 0],
          [side * 12, -6],
          [side * 12, 6],
        ]),
      );
      // The knot covers the inner points of the wings at -2 and 2.
      ball(raster, x, y, 2.4, 2.8, ['R', 'X']);
    },
  },
  {
    id: 'tie',
    slot: 'neck',
    name: 'Деловой галстук',
    english: 'Business tie',
    file: 'MANAGER.OFT',
    quip: 'Совещание окончено. Его можно было заменить запиской.',
    paint(raster, x, y) {
      shape(raster, x, y, 'D', [
        [-4, -4],
        [4, -4],
        [7, 14],
        [0, 20],
        [-7, 14],
      ]);
      // Each stripe climbs 4 pixels to the right: for 2 it goes from 4 at the left to 0 at the
      // right.
      for (const stripe of [2, 8, 14])
        raster.line(
          moved(
            [
              [-4, stripe + 2],
              [5, stripe - 2],
            ],
            x,
            y,
          ),
          'h',
        );
      // The knot is last because it overlaps the top of the blade.
      shape(raster, x, y, 'd', [
        [-4, -6],
        [4, -6],
        [3, 0],
        [-3, 0],
      ]);
    },
  },
  {
    id: 'scarf',
    slot: 'neck',
    name: 'Бабушкин шарф',
    english: 'Grandma’s scarf',
    file: 'GRANDMA.OFT',
    quip: 'Связан вручную. Я тоже, можно сказать, гнут вручную.',
    paint(raster, x, y) {
      // The hanging end is painted before the part round the neck, which then covers its upper end
      // at 9, 2.
      raster.wire(
        moved(
          [
            [9, 2],
            [12, 12],
            [11, 22],
          ],
          x,
          y,
        ),
        4.6,
        ['0', 'J', 'j', 'e'],
      );
      raster.wire(
        moved(
          [
            [-19, -2],
            [-8, 2],
            [8, 2],
            [19, -2],
          ],
          x,
          y,
        ),
        4.6,
        ['0', 'J', 'j', 'e'],
      );
      for (const stripe of [-12, -4, 4, 12])
        raster.line(
          moved(
            [
              [stripe, -2],
              [stripe, 4],
            ],
            x,
            y,
          ),
          '9',
        );
      // The threads are spread evenly about 11, where the hanging end stops.
      for (const thread of [8, 11, 14])
        raster.line(
          moved(
            [
              [thread, 26],
              [thread, 29],
            ],
            x,
            y,
          ),
          'J',
        );
    },
  },
  {
    id: 'badge',
    slot: 'neck',
    name: 'Бейдж участника',
    english: 'Visitor badge',
    file: 'EXPO98.OFT',
    quip: 'Тут написано «Гость». А я ведь живу здесь!',
    paint(raster, x, y) {
      raster.line(
        moved(
          [
            [-12, -8],
            [0, 3],
            [12, -8],
          ],
          x,
          y,
        ),
        'D',
      );
      // Repeats the ribbon one pixel lower for thickness. Both passes come before the card, which
      // covers the point of the V.
      raster.line(
        moved(
          [
            [-12, -7],
            [0, 4],
            [12, -7],
          ],
          x,
          y,
        ),
        'D',
      );
      shape(raster, x, y, '9', [
        [-9, 3],
        [9, 3],
        [9, 16],
        [-9, 16],
      ]);
      // The coloured strip shares the card's upper corners, so their edges fall together; the two
      // lines of writing fit in the space left below it.
      shape(raster, x, y, 'X', [
        [-9, 3],
        [9, 3],
        [9, 7],
        [-9, 7],
      ]);
      raster.line(
        moved(
          [
            [-6, 10],
            [6, 10],
          ],
          x,
          y,
        ),
        '0',
      );
      raster.line(
        moved(
          [
            [-6, 13],
            [2, 13],
          ],
          x,
          y,
        ),
        '4',
      );
    },
  },
];

/**
 * The fastening point lies between the feet, near the ground. The shoes point outwards, away from
 * it, on both sides.
 */
const shoes: readonly Item[] = [
  {
    id: 'valenki',
    slot: 'feet',
    name: 'Валенки',
    english: 'Felt boots',
    file: 'VALENKI.OFT',
    quip: 'Ног нет, а ногам тепло. Чудо.',
    paint(raster, x, y) {
      both((side) => {
        raster.wire(
          moved(
            [
              [side * 9, -10],
              [side * 9, -3],
            ],
            x,
            y,
          ),
          5.4,
          ['0', '3', '4', '5'],
        );
        // The foot runs outwards from 9 to 14 and goes over the lower end of the shaft.
        raster.wire(
          moved(
            [
              [side * 9, -2],
              [side * 14, -2],
            ],
            x,
            y,
          ),
          4.6,
          ['0', '3', '4', '5'],
        );
        raster.line(
          moved(
            [
              [side * 9 - 4, -12],
              [side * 9 + 4, -12],
            ],
            x,
            y,
          ),
          'X',
        );
      });
    },
  },
  {
    id: 'skates',
    slot: 'feet',
    name: 'Роликовые коньки',
    english: 'Roller skates',
    file: 'ROLLERS.OFT',
    quip: 'Где у вас тут тормоз? Ой. Панель задач.',
    paint(raster, x, y) {
      both((side) => {
        // Shaft and toe are one bent wire, so there is no seam at the ankle.
        raster.wire(
          moved(
            [
              [side * 9, -11],
              [side * 9, -6],
              [side * 13, -5],
            ],
            x,
            y,
          ),
          4.4,
          ['0', 'V', 'v', '9'],
        );
        // The wheel's offset is inside the brackets and so is mirrored: 6, 11 and 16 on the right,
        // -6, -11 and -16 on the left.
        for (const wheel of [-4, 1, 6]) ball(raster, x + side * (10 + wheel), y + 1, 1.6, 1.6, ['H', 'y']);
      });
    },
  },
  {
    id: 'slippers',
    slot: 'feet',
    name: 'Тапочки-зайцы',
    english: 'Bunny slippers',
    file: 'BUNNIES.OFT',
    quip: 'Один заяц смотрит на меня, другой на дверь.',
    paint(raster, x, y) {
      both((side) => {
        // The factor 1.4 spreads the ears towards their tips, from -3 to -4.2 and from 2 to 2.8.
        // They are painted before the head, which hides their roots.
        for (const ear of [-3, 2])
          raster.wire(
            moved(
              [
                [side * 12 + ear, -5],
                [side * 12 + ear * 1.4, -12],
              ],
              x,
              y,
            ),
            2.2,
            ['0', 'q', 'q', '9'],
          );
        ball(raster, x + side * 12, y - 2, 7.4, 4.4, ['7', '9']);
        // Eyes and nose are single dots and must follow the head, or it would paint over them.
        raster.dot(x + side * 12 - 2, y - 3, '0');
        raster.dot(x + side * 12 + 2, y - 3, '0');
        raster.dot(x + side * 12, y - 1, 'Q');
      });
    },
  },
  {
    id: 'flippers',
    slot: 'feet',
    name: 'Ласты',
    english: 'Flippers',
    file: 'DIVER.OFT',
    quip: 'Теперь можно и в сеть погрузиться.',
    paint(raster, x, y) {
      // Each fin starts 5 from the middle and reaches out to 25, which leaves a gap of 10 between
      // them.
      both((side) =>
        shape(raster, x, y, side < 0 ? 'L' : 'l', [
          [side * 5, -6],
          [side * 10, -6],
          [side * 25, 1],
          [side * 23, 3],
          [side * 5, 2],
        ]),
      );
    },
  },
];

/**
 * A new item gets in here by standing in one of the four lists. Nothing compares its `slot` with
 * the list it was put in.
 */
export const items: readonly Item[] = [...hats, ...glasses, ...collars, ...shoes];
