/*
 * Paints hair and headgear around a head whose middle is at x, y, in two passes chosen by the
 * person's style. The back pass can fill the whole area of the head, so it has to run before the
 * face is painted; the front pass lays fringe, caps and strands on top, so it has to run after.
 * Outlines are written as offsets from the middle of the head, with negative y upwards, and become
 * canvas points just before drawing. As with clothes, later calls cover earlier ones, and some
 * strokes reuse the path that the call before left on the pen.
 */
import { blob, line, many, oval, type Pen, shape } from './paint.ts';
import type { Person } from './people.ts';

type Point = readonly [x: number, y: number];
type Style = (pen: Pen, person: Person, x: number, y: number) => void;

/** Points around the middle of a head. */
const around = (x: number, y: number, points: readonly Point[]): Point[] => points.map(([px, py]) => [x + px, y + py]);
/**
 * The fill falls back to the person's own hair colour; pass a tone to shade back hair or to paint
 * ears and cloth with the same ink outline. around builds new points each time, so a shared list
 * such as cap is never changed.
 */
const mass = (pen: Pen, { hair, line: ink }: Person, x: number, y: number, points: readonly Point[], tone = hair) =>
  blob(pen, around(x, y, points), tone, ink, 2.5);
const strands = (pen: Pen, tone: string, x: number, y: number, rows: readonly (readonly Point[])[], width = 2) => {
  for (const row of rows) line(pen, around(x, y, row), tone, width);
};

/**
 * The outer edge of the hair, from the left side over the crown to the right side. It is open at
 * the bottom: a style that spreads it has to go on from right to left, so that its last point
 * joins up with -46, 4. Points added the other way round would make the edge cross itself.
 */
const cap: readonly Point[] = [
  [-46, 4],
  [-49, -30],
  [-32, -62],
  [0, -74],
  [32, -62],
  [49, -30],
  [46, 4],
];

const backs: Readonly<Record<string, Style>> = {
  bob: (pen, person, x, y) => {
    // Reaches down to y + 66 and straight across the face, in the darker tone so that the front
    // hair looks nearer.
    mass(
      pen,
      person,
      x,
      y,
      [
        [-50, -20],
        [-56, 20],
        [-50, 58],
        [-20, 66],
        [20, 66],
        [50, 58],
        [56, 20],
        [50, -20],
        [0, -70],
      ],
      person.hairDark,
    );
  },
  bun: (pen, person, x, y) => {
    oval(pen, x - 6, y - 74, 25, 21, person.hair);
    // Outlines the bun along the path oval left on the pen, so it has to come before the strands,
    // which draw paths of their own.
    pen.strokeStyle = person.line;
    pen.lineWidth = 2.5;
    pen.stroke();
    strands(pen, person.hairDark, x, y, [
      [
        [-24, -80],
        [-8, -88],
        [10, -82],
      ],
      [
        [-22, -70],
        [-6, -76],
        [12, -70],
      ],
    ]);
    // Goes over the bun and hides its lower part: the top edge at y - 74 is level with the bun's
    // centre.
    mass(
      pen,
      person,
      x,
      y,
      [
        [-48, 0],
        [-50, -40],
        [0, -74],
        [50, -40],
        [48, 0],
        [0, 20],
      ],
      person.hairDark,
    );
  },
  wild: (pen, person, x, y) => {
    const spikes: Point[] = [];
    many(15, (at) => {
      // Spreads 15 points over an arc from 0.85 to 2.15 times pi. Canvas y grows downwards, so 1.5
      // times pi, reached at 7, points straight up. Even points lie about 80 out and odd ones
      // about 58, which makes the spikes: 0 lands near -71, 21 and 7 at 0, -70.
      const angle = Math.PI * (0.85 + (at / 14) * 1.3);
      spikes.push([Math.cos(angle) * (at % 2 ? 58 : 80), -14 + Math.sin(angle) * (at % 2 ? 56 : 78)]);
    });
    // The last three points run from right to left along the bottom and close the outline. shape
    // gets only a fill here, so the ink is stroked by hand on the same path.
    shape(pen, around(x, y, [...spikes, [58, 46], [0, 30], [-58, 46]]), person.hairDark);
    pen.strokeStyle = person.line;
    pen.lineWidth = 2.5;
    pen.stroke();
  },
  braids: (pen, person, x, y) => {
    mass(
      pen,
      person,
      x,
      y,
      [
        [-48, 10],
        [-50, -40],
        [0, -72],
        [50, -40],
        [48, 10],
        [0, 20],
      ],
      person.hairDark,
    );
  },
  knot: (pen, person, x, y) => {
    mass(
      pen,
      person,
      x,
      y,
      [
        [-12, -62],
        [-18, -92],
        [6, -100],
        [22, -88],
        [12, -62],
      ],
      person.hair,
    );
    // Ties the knot at y - 70. The front part of this style reaches up to y - 68, so the band
    // stays in sight just above it.
    line(
      pen,
      around(x, y, [
        [-12, -70],
        [12, -70],
      ]),
      '#c8583c',
      5,
    );
  },
  veil: (pen, person, x, y) => {
    mass(
      pen,
      person,
      x,
      y,
      [
        [-50, -20],
        [-60, 60],
        [-52, 130],
        [-10, 140],
        [10, 140],
        [52, 130],
        [60, 60],
        [50, -20],
        [0, -72],
      ],
      person.hairDark,
    );
  },
  slick: (pen, person, x, y) => {
    mass(
      pen,
      person,
      x,
      y,
      [
        [-46, 20],
        [-50, -34],
        [0, -70],
        [50, -34],
        [46, 20],
        [0, 40],
      ],
      person.hairDark,
    );
  },
};

const fronts: Readonly<Record<string, Style>> = {
  bob: (pen, person, x, y) => {
    // Takes cap only as far as 32, -62 and then follows its own line down the right side to y +
    // 46. The rest runs back to the left as a ragged fringe and drops to y + 48 before it closes.
    mass(pen, person, x, y, [
      ...cap.slice(0, 5),
      [50, -26],
      [53, 24],
      [42, 46],
      [38, 10],
      [34, -18],
      [14, -30],
      [20, -18],
      [-4, -30],
      [-10, -16],
      [-26, -26],
      [-36, -8],
      [-40, 20],
      [-44, 48],
      [-54, 24],
    ]);
    strands(
      pen,
      person.hairLight,
      x,
      y,
      [
        [
          [-30, -52],
          [-12, -60],
          [8, -58],
        ],
        [
          [-36, -40],
          [-26, -48],
        ],
        [
          [20, -54],
          [34, -42],
        ],
      ],
      3,
    );
    strands(pen, person.hairDark, x, y, [
      [
        [-20, -30],
        [-8, -52],
        [6, -64],
      ],
      [
        [12, -32],
        [14, -50],
        [8, -66],
      ],
      [
        [34, -20],
        [30, -46],
      ],
    ]);
  },
  bun: (pen, person, x, y) => {
    // The five added points are the hairline, walked from right to left, which leaves a band of
    // hair above an open face.
    mass(pen, person, x, y, [...cap, [36, -14], [28, -34], [0, -42], [-26, -34], [-37, -14]]);
    // All four strands end near 0, -68, so the hair looks combed up towards the bun.
    strands(pen, person.hairDark, x, y, [
      [
        [-40, -16],
        [-28, -46],
        [-8, -68],
      ],
      [
        [40, -16],
        [28, -46],
        [2, -68],
      ],
      [
        [-8, -44],
        [-6, -68],
      ],
      [
        [12, -44],
        [4, -68],
      ],
    ]);
    strands(
      pen,
      person.hairLight,
      x,
      y,
      [
        [
          [-32, -30],
          [-20, -52],
        ],
        [
          [22, -38],
          [12, -58],
        ],
      ],
      3,
    );
    line(
      pen,
      around(x, y, [
        [44, -6],
        [50, 16],
        [46, 30],
      ]),
      person.hair,
      3,
    );
  },
  crop: (pen, person, x, y) => {
    // Seven points trace the outer edge from left to right and five more the hairline on the way
    // back.
    mass(pen, person, x, y, [
      [-45, 2],
      [-48, -34],
      [-30, -63],
      [0, -71],
      [30, -63],
      [48, -34],
      [45, 2],
      [39, -20],
      [26, -36],
      [0, -39],
      [-26, -36],
      [-39, -20],
    ]);
    strands(
      pen,
      person.hairLight,
      x,
      y,
      [
        [
          [-26, -54],
          [-18, -60],
        ],
        [
          [-6, -60],
          [2, -65],
        ],
        [
          [14, -60],
          [22, -56],
        ],
        [
          [-36, -38],
          [-32, -46],
        ],
      ],
      2,
    );
  },
  tuft: (pen, person, x, y) => {
    mass(pen, person, x, y, [
      [-40, -28],
      [-46, -56],
      [-28, -78],
      [-18, -70],
      [-8, -98],
      [4, -78],
      [22, -92],
      [24, -74],
      [44, -62],
      [38, -30],
      [20, -44],
      [4, -34],
      [-14, -46],
    ]);
    // The ears reuse mass with the skin colour. Multiplying x by side reverses the direction of
    // the points, which makes no difference to the fill of a simple outline.
    for (const side of [-1, 1]) {
      mass(
        pen,
        person,
        x,
        y,
        [
          [side * 40, -8],
          [side * 78, -30],
          [side * 70, 8],
          [side * 42, 22],
        ],
        person.skin,
      );
      line(
        pen,
        around(x, y, [
          [side * 46, 4],
          [side * 66, -14],
        ]),
        person.shadow,
        4,
      );
    }
    strands(
      pen,
      person.hairLight,
      x,
      y,
      [
        [
          [-20, -58],
          [-28, -74],
        ],
        [
          [-4, -62],
          [-5, -84],
        ],
        [
          [14, -62],
          [20, -76],
        ],
      ],
      3,
    );
  },
  swept: (pen, person, x, y) => {
    mass(pen, person, x, y, [
      [-45, 6],
      [-50, -30],
      [-38, -66],
      [0, -84],
      [40, -74],
      [56, -42],
      [50, 10],
      [42, -12],
      [36, -34],
      [10, -28],
      [-14, -40],
      [-30, -30],
      [-38, -10],
    ]);
    strands(pen, person.hairDark, x, y, [
      [
        [-30, -32],
        [-16, -62],
        [24, -76],
      ],
      [
        [-14, -40],
        [6, -60],
        [38, -64],
      ],
      [
        [10, -30],
        [26, -46],
        [48, -44],
      ],
    ]);
    strands(
      pen,
      person.hairLight,
      x,
      y,
      [
        [
          [-28, -48],
          [-10, -68],
          [14, -74],
        ],
        [
          [0, -48],
          [20, -58],
        ],
      ],
      3.4,
    );
  },
  wild: (pen, person, x, y) => {
    shape(
      pen,
      around(x, y, [
        [-46, 6],
        [-62, -6],
        [-50, -24],
        [-66, -42],
        [-44, -46],
        [-46, -74],
        [-22, -66],
        [-10, -92],
        [8, -70],
        [32, -86],
        [34, -60],
        [60, -60],
        [48, -34],
        [64, -14],
        [48, -6],
        [44, 14],
        [38, -12],
        [26, -34],
        [18, -16],
        [2, -36],
        [-10, -14],
        [-20, -34],
        [-34, -6],
      ]),
      person.hair,
    );
    pen.strokeStyle = person.line;
    pen.lineWidth = 2.5;
    // With the canvas default of mitred joins, the ink could shoot out far beyond the narrow tips;
    // round joins keep it close to them.
    pen.lineJoin = 'round';
    pen.stroke();
    strands(
      pen,
      person.hairLight,
      x,
      y,
      [
        [
          [-32, -40],
          [-36, -58],
        ],
        [
          [-8, -50],
          [-8, -74],
        ],
        [
          [18, -50],
          [26, -70],
        ],
        [
          [38, -34],
          [48, -48],
        ],
      ],
      3.4,
    );
    // The strap lies over the hair and the lenses over the strap, so both come after the strands.
    line(
      pen,
      around(x, y, [
        [-48, -40],
        [0, -54],
        [50, -38],
      ]),
      '#3c2c2c',
      5,
    );
    for (const side of [-1, 1]) {
      oval(pen, x + side * 18, y - 50, 15, 11, '#3c2c2c');
      oval(pen, x + side * 18, y - 50, 11, 8, '#8cd0d8');
      // Moved 4 to the left on both lenses and not mirrored by side, so the light seems to come
      // from one direction.
      oval(pen, x + side * 18 - 4, y - 53, 4, 2.5, '#e8ffff');
    }
  },
  bald: (pen, person, x, y) => {
    for (const side of [-1, 1])
      mass(pen, person, x, y, [
        [side * 40, -34],
        [side * 52, -14],
        [side * 48, 22],
        [side * 41, 14],
      ]);
    // The ending 88 is an alpha of 136 out of 255, a little over half, so the shine takes on the
    // colour of the skin that is already there.
    line(
      pen,
      around(x, y, [
        [-22, -46],
        [-8, -52],
      ]),
      '#ffffff88',
      5,
    );
  },
  knot: (pen, person, x, y) => {
    mass(pen, person, x, y, [
      [-44, -12],
      [-42, -44],
      [-16, -68],
      [16, -68],
      [42, -44],
      [44, -12],
      [28, -42],
      [0, -52],
      [-28, -42],
    ]);
    strands(
      pen,
      person.hairLight,
      x,
      y,
      [
        [
          [-26, -46],
          [-8, -64],
        ],
        [
          [24, -48],
          [8, -64],
        ],
      ],
      2.5,
    );
  },
  slick: (pen, person, x, y) => {
    // The hairline comes down to y - 32 in the middle and climbs to y - 44 on both sides, which
    // gives the pointed front.
    mass(pen, person, x, y, [
      [-45, 8],
      [-49, -32],
      [-30, -64],
      [0, -74],
      [30, -64],
      [49, -32],
      [45, 8],
      [37, -20],
      [26, -44],
      [2, -32],
      [-24, -44],
      [-37, -20],
    ]);
    strands(
      pen,
      person.hairLight,
      x,
      y,
      [
        [
          [-30, -42],
          [-18, -60],
          [0, -68],
        ],
        [
          [26, -46],
          [20, -60],
        ],
      ],
      2.6,
    );
  },
  veil: (pen, person, x, y) => {
    // One outline for crown and both falls, so no ink line parts them: down the right side to y +
    // 90, back up the inner edge to the parting at y - 46, and down and up again on the left.
    mass(pen, person, x, y, [
      ...cap.slice(0, 6),
      [52, 10],
      [58, 60],
      [48, 90],
      [46, 30],
      [38, -16],
      [4, -46],
      [-36, -16],
      [-44, 30],
      [-48, 90],
      [-58, 60],
      [-52, 10],
    ]);
    strands(pen, person.hairDark, x, y, [
      [
        [2, -46],
        [2, -72],
      ],
      [
        [-44, 10],
        [-38, -36],
        [-4, -66],
      ],
      [
        [46, 10],
        [38, -36],
        [8, -66],
      ],
    ]);
    strands(
      pen,
      person.hairLight,
      x,
      y,
      [
        [
          [-50, 60],
          [-48, 10],
        ],
        [
          [52, 60],
          [50, 10],
        ],
        [
          [-28, -44],
          [-10, -60],
        ],
      ],
      3,
    );
  },
  braids: (pen, person, x, y) => {
    for (const side of [-1, 1]) {
      // Six ovals 17 apart, from y + 12 to y + 97, shrinking from 11 to 7 in width. The counter
      // goes into the sine as radians and shifts each by 2 at most, so the braid is not quite
      // straight.
      many(6, (at) => {
        oval(
          pen,
          x + side * (50 + Math.sin(at) * 2),
          y + 12 + at * 17,
          11 - at * 0.8,
          10,
          at % 2 ? person.hair : person.hairLight,
        );
        // Inks this oval before the next is painted. A single stroke after the loop would reach
        // only the last one.
        pen.strokeStyle = person.line;
        pen.lineWidth = 2;
        pen.stroke();
      });
      line(
        pen,
        around(x, y, [
          [side * 44, 110],
          [side * 56, 110],
        ]),
        '#c8503c',
        6,
      );
      line(
        pen,
        around(x, y, [
          [side * 50, 114],
          [side * 52, 128],
        ]),
        person.hair,
        7,
      );
    }
    // Painted after the braids, so the crown lies on top where they meet.
    mass(pen, person, x, y, [...cap, [38, -10], [30, -26], [12, -34], [4, -22], [-10, -34], [-28, -26], [-38, -10]]);
    strands(pen, person.hairDark, x, y, [
      [
        [2, -34],
        [0, -72],
      ],
    ]);
    strands(
      pen,
      person.hairLight,
      x,
      y,
      [
        [
          [-32, -40],
          [-16, -60],
        ],
        [
          [32, -40],
          [18, -60],
        ],
      ],
      3,
    );
  },
  side: (pen, person, x, y) => {
    mass(pen, person, x, y, [
      [-45, 6],
      [-49, -30],
      [-32, -62],
      [0, -74],
      [34, -64],
      [50, -34],
      [45, 6],
      [38, -18],
      [32, -38],
      [0, -44],
      [-26, -48],
      [-38, -18],
    ]);
    strands(
      pen,
      person.hairLight,
      x,
      y,
      [
        [
          [-24, -52],
          [4, -62],
          [36, -50],
        ],
        [
          [-20, -60],
          [2, -68],
          [24, -62],
        ],
      ],
      2.4,
    );
    // The parting, a dark strand rising from the hairline. The light strands above all begin to
    // the right of it.
    strands(
      pen,
      person.hairDark,
      x,
      y,
      [
        [
          [-27, -48],
          [-22, -66],
        ],
      ],
      2.6,
    );
  },
  kerchief: (pen, person, x, y) => {
    mass(
      pen,
      person,
      x,
      y,
      [
        [-47, 18],
        [-52, -30],
        [-30, -66],
        [0, -76],
        [30, -66],
        [52, -30],
        [47, 18],
        [40, -14],
        [24, -34],
        [0, -40],
        [-24, -34],
        [-40, -14],
      ],
      '#c8603c',
    );
    // The sine lifts the dots along the curve of the head: 0 and 10 sit at y - 48, and 5 at y -
    // 64.
    many(11, (at) => oval(pen, x - 40 + at * 8, y - 48 - Math.sin((at / 10) * Math.PI) * 16, 2.4, 2.4, '#f0dcb0'));
    strands(
      pen,
      person.hairLight,
      x,
      y,
      [
        [
          [-26, -32],
          [-8, -38],
          [14, -35],
        ],
      ],
      4,
    );
  },
  helmet: (pen, person, x, y) => {
    mass(
      pen,
      person,
      x,
      y,
      [
        [-54, -22],
        [-50, -50],
        [-28, -78],
        [0, -86],
        [28, -78],
        [50, -50],
        [54, -22],
        [0, -32],
      ],
      '#d8a03c',
    );
    // The brim laps over the lower edge of the dome, so it comes second. It uses the same ink and
    // line width as mass.
    blob(
      pen,
      around(x, y, [
        [-62, -18],
        [0, -36],
        [62, -18],
        [56, -10],
        [0, -24],
        [-56, -10],
      ]),
      '#b8802c',
      person.line,
      2.5,
    );
    line(
      pen,
      around(x, y, [
        [-30, -66],
        [-10, -78],
      ]),
      '#f8dc8c',
      5,
    );
    oval(pen, x + 4, y - 52, 13, 12, '#4c443c');
    // Smaller than the dark oval on the same centre, which leaves a ring around the lamp.
    oval(pen, x + 4, y - 52, 9, 8.5, '#fff4c0');
  },
};

/**
 * A style with no entry gives undefined, and the question mark then skips the call. That is normal
 * for styles with only a front, such as crop or bald, but a misspelt style also raises no error
 * and shows up only as missing hair.
 */
export const hairBack: Style = (pen, person, x, y) => backs[person.style]?.(pen, person, x, y);
/**
 * Every style in backs has an entry in fronts too, so a new back part needs a front part to go
 * with it.
 */
export const hairFront: Style = (pen, person, x, y) => fronts[person.style]?.(pen, person, x, y);
