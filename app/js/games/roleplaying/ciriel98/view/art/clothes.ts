/*
 * Paints a person's clothing on a canvas 2D pen, from the collar down to the hem at y + 420. The
 * position, ink, colours and shoulder width are packed into one Cut, which goes to a routine
 * picked by name. Each routine paints the torso first and lays collars, straps and pockets over
 * it, so the order of calls is the order of layers. The pen is shared: its current path and clip
 * carry over between calls, and some steps depend on the path just drawn. Here x is the middle
 * line of the body and y a point above the collar.
 */
import { blob, line, many, oval, type Pen, shape } from './paint.ts';
import type { Person } from './people.ts';

type Point = readonly [x: number, y: number];
type Cloth = Person['cloth'];
interface Cut {
  pen: Pen;
  x: number;
  y: number;
  ink: string;
  cloth: Cloth;
  /** Half the width of the shoulders. */
  wide: number;
}

/**
 * Fills the torso and then shades it from inside. Only the first two colours are read; callers
 * with a set of their own fill the other two places to complete it. With wide at 70 the sides
 * swell to x ± 80 at y + 200 and the hem is x ± 76, while the neck stays at x ± 24 for every
 * build.
 */
function body({ pen, x, y, ink, wide }: Cut, [base, dark]: Cloth): void {
  const points: Point[] = [
    [x - 24, y + 84],
    [x - wide * 0.72, y + 98],
    [x - wide, y + 122],
    [x - wide - 10, y + 200],
    [x - wide - 6, y + 420],
    [x + wide + 6, y + 420],
    [x + wide + 10, y + 200],
    [x + wide, y + 122],
    [x + wide * 0.72, y + 98],
    [x + 24, y + 84],
    [x + 8, y + 106],
    [x - 8, y + 106],
  ];
  blob(pen, points, base, ink, 2.8);
  pen.save();
  // Clips to the path blob has just left on the pen, so nothing that starts a new path may come
  // between them. The shadow below runs out to x + wide + 40, well past the side at x + wide + 10,
  // and is cut off at the cloth's edge.
  pen.clip();
  // The added cc is an alpha of 204 out of 255, or 80%, so the base shows through. This needs dark
  // to be a six-digit hex colour; a named or three-digit one would become an invalid string.
  blob(
    pen,
    [
      [x + wide * 0.3, y + 90],
      [x + wide * 0.5, y + 160],
      [x + wide * 0.2, y + 300],
      [x + wide + 40, y + 310],
      [x + wide + 30, y + 90],
    ],
    `${dark}cc`,
  );
  line(
    pen,
    [
      [x - wide + 16, y + 140],
      [x - wide + 20, y + 200],
      [x - wide + 12, y + 300],
    ],
    dark,
    3,
  );
  line(
    pen,
    [
      [x + wide - 16, y + 140],
      [x + wide - 20, y + 200],
      [x + wide - 12, y + 300],
    ],
    dark,
    3,
  );
  // A canvas clip can only be narrowed, so restore is what ends it. Without it, collars, shoulder
  // plates and cloak panels painted later would be cut to the torso.
  pen.restore();
}

/** An open neck with two flaps. */
function lapels({ pen, x, y, ink }: Cut, tone: string, under: string, depth = 76): void {
  // The opening goes first and the flaps over its slanted edges. A depth of 60 ends the opening at
  // y + 148 and the flaps 4 lower, at y + 152. Keep depth above 26: the flaps' lower corners are
  // fixed at y + 118, and a smaller value would pull the tips above them.
  shape(
    pen,
    [
      [x - 22, y + 88],
      [x + 22, y + 88],
      [x + 2, y + 88 + depth],
    ],
    under,
  );
  blob(
    pen,
    [
      [x - 26, y + 82],
      [x - 42, y + 104],
      [x - 20, y + 118],
      [x + 1, y + 92 + depth],
      [x - 12, y + 108],
    ],
    tone,
    ink,
    2.3,
  );
  blob(
    pen,
    [
      [x + 26, y + 82],
      [x + 42, y + 104],
      [x + 22, y + 118],
      [x + 3, y + 92 + depth],
      [x + 14, y + 108],
    ],
    tone,
    ink,
    2.3,
  );
}
/**
 * A column of buttons 24 apart, moved sideways by off. With 164, 5 and 10 they sit at x + 10, from
 * y + 164 to y + 260.
 */
const buttons = ({ pen, x, y, ink }: Cut, tone: string, from: number, count: number, off = 0) =>
  many(count, (at) => {
    oval(pen, x + off, y + from + at * 24, 4, 4, ink);
    // Shifted up and left of the ink disc, so the dark rim is thicker at the lower right, like a
    // shadow.
    oval(pen, x + off - 0.6, y + from + at * 24 - 0.6, 2.8, 2.8, tone);
  });

/** It has reindeer on it, and one of them is not finished. */
function scarf({ pen, x, y, ink }: Cut): void {
  blob(
    pen,
    [
      [x - 46, y + 76],
      [x, y + 94],
      [x + 46, y + 76],
      [x + 48, y + 102],
      [x, y + 122],
      [x - 48, y + 102],
    ],
    '#b8483c',
    ink,
    2.5,
  );
  blob(
    pen,
    [
      [x + 18, y + 104],
      [x + 46, y + 98],
      [x + 52, y + 196],
      [x + 26, y + 198],
    ],
    '#a84034',
    ink,
    2.5,
  );
  // Each pair is the middle of one figure's back, as an offset from x and y. The first two lie on
  // the band around the neck, the last two on the hanging end. For 36, 130 the back runs from x +
  // 30 to x + 42 at y + 130, with two legs below and a neck slanting up to the right.
  for (const [px, py] of [
    [-26, 98],
    [4, 106],
    [36, 130],
    [38, 164],
  ] as const) {
    line(
      pen,
      [
        [x + px - 6, y + py],
        [x + px + 6, y + py],
      ],
      '#f0e4d0',
      3,
    );
    line(
      pen,
      [
        [x + px - 5, y + py],
        [x + px - 5, y + py + 6],
      ],
      '#f0e4d0',
      2,
    );
    line(
      pen,
      [
        [x + px + 5, y + py],
        [x + px + 5, y + py + 6],
      ],
      '#f0e4d0',
      2,
    );
    line(
      pen,
      [
        [x + px + 6, y + py],
        [x + px + 9, y + py - 6],
      ],
      '#f0e4d0',
      2,
    );
  }
  // The remainder by 3 gives threads 10, 14 and 18 long in turn, so the fringe looks uneven but
  // comes out the same on each redraw.
  many(6, (at) =>
    line(
      pen,
      [
        [x + 28 + at * 4, y + 196],
        [x + 27 + at * 4, y + 206 + (at % 3) * 4],
      ],
      '#b8483c',
      2,
    ),
  );
}

/**
 * Outfit names and the names of usual clothes are both looked up in this one table. Offsets built
 * on wide follow the person's build; plain numbers stay the same for everybody.
 */
const cuts: Readonly<Record<string, (cut: Cut) => void>> = {
  jacket: (cut) => {
    const { pen, x, y, ink, cloth, wide } = cut;
    body(cut, cloth);
    lapels(cut, cloth[2], cloth[3], 60);
    line(
      pen,
      [
        [x + 2, y + 150],
        [x + 2, y + 300],
      ],
      ink,
      2,
    );
    buttons(cut, '#d8b05c', 164, 5, 10);
    line(
      pen,
      [
        [x - wide + 12, y + 116],
        [x + 40, y + 300],
      ],
      '#6c4430',
      9,
    );
    line(
      pen,
      [
        [x - wide + 10, y + 114],
        [x + 38, y + 298],
      ],
      '#9c6c48',
      3,
    );
    blob(
      pen,
      [
        [x + 24, y + 178],
        [x + 56, y + 178],
        [x + 54, y + 208],
        [x + 26, y + 208],
      ],
      cloth[2],
      ink,
      2,
    );
  },
  apron: (cut) => {
    const { pen, x, y, ink, cloth } = cut;
    body(cut, cloth);
    shape(
      pen,
      [
        [x - 20, y + 90],
        [x + 20, y + 90],
        [x, y + 122],
      ],
      '#e8c8a8',
    );
    blob(
      pen,
      [
        [x - 44, y + 138],
        [x + 44, y + 138],
        [x + 60, y + 220],
        [x + 64, y + 320],
        [x - 64, y + 320],
        [x - 60, y + 220],
      ],
      cloth[3],
      ink,
      2.5,
    );
    line(
      pen,
      [
        [x - 40, y + 142],
        [x - 28, y + 96],
      ],
      cloth[3],
      9,
    );
    line(
      pen,
      [
        [x + 40, y + 142],
        [x + 28, y + 96],
      ],
      cloth[3],
      9,
    );
    many(3, (at) => oval(pen, x - 26 + at * 24, y + 170 + (at % 2) * 14, 5, 4, '#d8b88c'));
    line(
      pen,
      [
        [x - 34, y + 196],
        [x, y + 204],
        [x + 34, y + 196],
      ],
      '#b89c78',
      2,
    );
  },
  coat: (cut) => {
    const { pen, x, y, ink, cloth } = cut;
    body(cut, cloth);
    blob(
      pen,
      [
        [x - 30, y + 74],
        [x - 48, y + 98],
        [x - 4, y + 124],
        [x - 14, y + 96],
      ],
      cloth[2],
      ink,
      2.5,
    );
    blob(
      pen,
      [
        [x + 30, y + 74],
        [x + 48, y + 98],
        [x + 6, y + 124],
        [x + 16, y + 96],
      ],
      cloth[2],
      ink,
      2.5,
    );
    line(
      pen,
      [
        [x + 4, y + 122],
        [x + 6, y + 300],
      ],
      ink,
      2.2,
    );
    // The rows stand 19 to each side of x + 5, where the front seam runs, so they look even
    // although -14 and 24 do not.
    for (const off of [-14, 24]) buttons(cut, '#9ca4ac', 142, 6, off);
    for (const side of [-1, 1])
      many(2, (at) =>
        line(
          pen,
          [
            [x + side * (52 + at * 8), y + 112 + at * 3],
            [x + side * (50 + at * 8), y + 120 + at * 3],
          ],
          cloth[3],
          2,
        ),
      );
  },
  vest: (cut) => {
    const { pen, x, y, ink, cloth } = cut;
    // The torso serves as the shirt under the vest, so its base is the person's fourth colour
    // instead of the first.
    body(cut, [cloth[3], '#b8ac88', '#fff8dc', ink]);
    // Multiplying by side mirrors the outer points around x. The inner edges mirror around x + 2
    // instead: they land on x and x + 4, and the gap between them lets the shirt show.
    for (const side of [-1, 1]) {
      shape(
        pen,
        [
          [x + side * 26, y + 90],
          [x + side * 50, y + 108],
          [x + side * 54, y + 310],
          [x + 2 + side * 2, y + 310],
          [x + 2 + side * 2, y + 142],
        ],
        side < 0 ? cloth[0] : cloth[1],
      );
      // Strokes the path that shape left on the pen, so this has to come before anything starts
      // another path.
      pen.strokeStyle = ink;
      pen.lineWidth = 2.5;
      pen.stroke();
    }
    many(9, (at) => {
      // Turns one counter into a grid of three by three, 34 apart: the remainder is the column,
      // the whole part the row. For 5 that is column 2 and row 1, so x + 26 and y + 174. The
      // button colour below uses the same remainder, so a column shares one colour.
      const [px, py] = [x - 42 + (at % 3) * 34, y + 140 + Math.floor(at / 3) * 34];
      blob(
        pen,
        [
          [px - 10, py],
          [px + 12, py],
          [px + 10, py + 20],
          [px - 8, py + 20],
        ],
        cloth[2],
        ink,
        1.6,
      );
      oval(pen, px + 1, py + 5, 3.5, 3.5, ['#c8503c', '#5c9cb0', '#e8dcb4'][at % 3]!);
    });
  },
  fencing: (cut) => {
    const { pen, x, y, ink, cloth } = cut;
    body(cut, cloth);
    blob(
      pen,
      [
        [x - 26, y + 74],
        [x - 28, y + 100],
        [x, y + 110],
        [x + 28, y + 100],
        [x + 26, y + 74],
        [x, y + 84],
      ],
      cloth[2],
      ink,
      2.5,
    );
    // The gold line and the ink line that follow trace the right and left edges of this panel, so
    // they have to move along with its corners.
    shape(
      pen,
      [
        [x - 34, y + 104],
        [x - 6, y + 112],
        [x + 30, y + 310],
        [x - 56, y + 310],
      ],
      cloth[3],
    );
    line(
      pen,
      [
        [x - 6, y + 112],
        [x + 28, y + 300],
      ],
      '#d8b05c',
      3.5,
    );
    line(
      pen,
      [
        [x - 34, y + 106],
        [x - 52, y + 300],
      ],
      ink,
      2,
    );
    buttons(cut, '#d8b05c', 140, 5, 6);
  },
  leather: (cut) => {
    const { pen, x, y, ink, cloth, wide } = cut;
    body(cut, cloth);
    // The negative factor lifts the ends of the collar: the middle oval sits at y + 96 and the
    // outer two at y + 84. Odd ones take the person's colour and even ones a fixed tone, so both
    // ends and the middle match.
    many(9, (at) => oval(pen, x - 40 + at * 10, y + 96 + Math.abs(at - 4) * -3, 12, 10, at % 2 ? cloth[3] : '#ccbca0'));
    line(
      pen,
      [
        [x + 3, y + 106],
        [x + 5, y + 300],
      ],
      '#c8c4bc',
      3.5,
    );
    for (const side of [-1, 1])
      line(
        pen,
        [
          [x + side * wide * 0.62, y + 108],
          [x + side * wide * 0.5, y + 300],
        ],
        '#38302c',
        11,
      );
    oval(pen, x - 30, y + 160, 11, 11, '#d8b05c');
    oval(pen, x - 30, y + 160, 7, 7, '#8c3050');
    line(
      pen,
      [
        [x + 24, y + 150],
        [x + 46, y + 150],
      ],
      cloth[2],
      3,
    );
    line(
      pen,
      [
        [x + 24, y + 156],
        [x + 46, y + 156],
      ],
      ink,
      1.5,
    );
  },
  robe: (cut) => {
    const { pen, x, y, ink, cloth } = cut;
    body(cut, cloth);
    blob(
      pen,
      [
        [x - 30, y + 76],
        [x - 52, y + 100],
        [x - 6, y + 190],
        [x + 4, y + 176],
        [x - 16, y + 110],
      ],
      cloth[2],
      ink,
      2.4,
    );
    blob(
      pen,
      [
        [x + 30, y + 76],
        [x + 52, y + 100],
        [x + 14, y + 196],
        [x + 2, y + 182],
        [x + 18, y + 110],
      ],
      cloth[2],
      ink,
      2.4,
    );
    line(
      pen,
      [
        [x - 70, y + 244],
        [x, y + 256],
        [x + 70, y + 244],
      ],
      cloth[3],
      8,
    );
    blob(
      pen,
      [
        [x + 40, y + 170],
        [x + 62, y + 166],
        [x + 64, y + 190],
        [x + 42, y + 194],
      ],
      '#8c7c54',
      ink,
      1.8,
    );
    many(3, (at) =>
      line(
        pen,
        [
          [x + 44 + at * 7, y + 168],
          [x + 42 + at * 7, y + 174],
        ],
        '#e0d0a0',
        1.5,
      ),
    );
  },
  armour: (cut) => {
    const { pen, x, y, ink, cloth, wide } = cut;
    body(cut, cloth);
    // The lower plate is painted second and laps over the upper one. Both reach past the torso, to
    // wide + 20 and wide + 18, which works because body has already ended its clip.
    for (const side of [-1, 1]) {
      blob(
        pen,
        [
          [x + side * 34, y + 94],
          [x + side * (wide + 14), y + 96],
          [x + side * (wide + 20), y + 142],
          [x + side * 56, y + 134],
        ],
        cloth[2],
        ink,
        3,
      );
      blob(
        pen,
        [
          [x + side * 60, y + 128],
          [x + side * (wide + 16), y + 136],
          [x + side * (wide + 18), y + 168],
          [x + side * 66, y + 160],
        ],
        cloth[0],
        ink,
        2.5,
      );
    }
    blob(
      pen,
      [
        [x - 50, y + 126],
        [x, y + 142],
        [x + 50, y + 126],
        [x + 54, y + 220],
        [x, y + 246],
        [x - 54, y + 220],
      ],
      cloth[2],
      ink,
      2.8,
    );
    line(
      pen,
      [
        [x, y + 142],
        [x, y + 244],
      ],
      cloth[1],
      3,
    );
    blob(
      pen,
      [
        [x + 14, y + 166],
        [x + 32, y + 172],
        [x + 26, y + 190],
        [x + 12, y + 184],
      ],
      cloth[1],
    );
    // Comes last, because the hanging end lies over the breastplate.
    scarf(cut);
  },
  mantle: (cut) => {
    const { pen, x, y, ink, cloth, wide } = cut;
    body(cut, cloth);
    // The two halves hang outside the torso, 22 past wide at y + 310, and leave the middle open
    // from about x - 22 to x + 24. The seams, cord and cross lines below edge or span that
    // opening.
    blob(
      pen,
      [
        [x - 36, y + 66],
        [x - wide - 8, y + 104],
        [x - wide - 22, y + 310],
        [x - 26, y + 310],
        [x - 22, y + 130],
      ],
      cloth[1],
      ink,
      2.8,
    );
    blob(
      pen,
      [
        [x + 36, y + 66],
        [x + wide + 8, y + 104],
        [x + wide + 22, y + 310],
        [x + 30, y + 310],
        [x + 24, y + 130],
      ],
      cloth[1],
      ink,
      2.8,
    );
    line(
      pen,
      [
        [x - 30, y + 84],
        [x - 20, y + 140],
        [x - 24, y + 300],
      ],
      cloth[3],
      3,
    );
    line(
      pen,
      [
        [x + 30, y + 84],
        [x + 22, y + 140],
        [x + 28, y + 300],
      ],
      cloth[3],
      3,
    );
    line(
      pen,
      [
        [x - 22, y + 128],
        [x, y + 136],
        [x + 24, y + 128],
      ],
      cloth[3],
      4,
    );
    oval(pen, x + 1, y + 135, 8, 8, cloth[3]);
    oval(pen, x + 1, y + 135, 5, 5, '#5c94b8');
    many(5, (at) =>
      line(
        pen,
        [
          [x - 12, y + 160 + at * 22],
          [x + 14, y + 160 + at * 22],
        ],
        cloth[2],
        2,
      ),
    );
  },
  shawl: (cut) => {
    const { pen, x, y, ink, cloth, wide } = cut;
    body(cut, ['#8c7c64', '#64584a', '#b0a080', ink]);
    blob(
      pen,
      [
        [x - 28, y + 80],
        [x - wide - 12, y + 116],
        [x - wide - 8, y + 190],
        [x, y + 252],
        [x + wide + 8, y + 190],
        [x + wide + 12, y + 116],
        [x + 28, y + 80],
        [x, y + 140],
      ],
      cloth[0],
      ink,
      2.6,
    );
    // Each row lies 22 lower and 10 further in on both sides. At a wide of 70, row 0 starts at x -
    // 70, y + 130 and row 2 at x - 50, y + 174.
    for (const row of [0, 1, 2])
      line(
        pen,
        [
          [x - wide + row * 10, y + 130 + row * 22],
          [x, y + 184 + row * 22],
          [x + wide - row * 10, y + 130 + row * 22],
        ],
        row % 2 ? cloth[3] : cloth[2],
        3,
      );
    // The term 6 - Math.abs(at - 6) climbs from 0 to 6 and falls back, so the fringe hangs in a V
    // like the shawl's lower edge: it starts at y + 212 at the ends and y + 248 in the middle.
    many(13, (at) =>
      line(
        pen,
        [
          [x - 60 + at * 10, y + 212 + (6 - Math.abs(at - 6)) * 6],
          [x - 60 + at * 10, y + 226 + (6 - Math.abs(at - 6)) * 6],
        ],
        cloth[3],
        2,
      ),
    );
  },
  shirt: (cut) => {
    const { pen, x, y, ink, cloth } = cut;
    body(cut, cloth);
    lapels(cut, cloth[2], '#d89c74', 34);
    blob(
      pen,
      [
        [x - 38, y + 168],
        [x + 38, y + 168],
        [x + 50, y + 310],
        [x - 50, y + 310],
      ],
      cloth[3],
      ink,
      2.3,
    );
    line(
      pen,
      [
        [x - 36, y + 172],
        [x - 30, y + 112],
      ],
      cloth[3],
      6,
    );
    line(
      pen,
      [
        [x + 36, y + 172],
        [x + 32, y + 112],
      ],
      cloth[3],
      6,
    );
    line(
      pen,
      [
        [x + 20, y + 196],
        [x + 32, y + 178],
      ],
      '#c8c8c4',
      4,
    );
    oval(pen, x + 17, y + 202, 7, 9, '#c8c8c4', 0.6);
  },
  uniform: (cut) => {
    const { pen, x, y, ink, cloth, wide } = cut;
    body(cut, cloth);
    blob(
      pen,
      [
        [x - 28, y + 72],
        [x - 30, y + 100],
        [x, y + 110],
        [x + 30, y + 100],
        [x + 28, y + 72],
        [x, y + 86],
      ],
      cloth[1],
      ink,
      2.5,
    );
    line(
      pen,
      [
        [x - 28, y + 96],
        [x, y + 106],
        [x + 28, y + 96],
      ],
      cloth[3],
      2.5,
    );
    line(
      pen,
      [
        [x + 2, y + 108],
        [x + 2, y + 300],
      ],
      ink,
      2,
    );
    // The braids are centred on the seam at x + 2, not on x, and reach 32 to either side. They
    // come after the seam so as to cross it.
    many(4, (at) =>
      line(
        pen,
        [
          [x - 30, y + 134 + at * 26],
          [x + 2, y + 138 + at * 26],
          [x + 34, y + 134 + at * 26],
        ],
        cloth[3],
        3,
      ),
    );
    for (const side of [-1, 1]) {
      blob(
        pen,
        [
          [x + side * 40, y + 96],
          [x + side * (wide + 8), y + 106],
          [x + side * (wide + 4), y + 122],
          [x + side * 40, y + 112],
        ],
        cloth[3],
        ink,
        2,
      );
      // Fringe of the shoulder piece. The fifth thread lands at wide - 12 + 20, which is wide + 8,
      // exactly the piece's outer edge, so count and spacing belong together.
      many(5, (at) =>
        line(
          pen,
          [
            [x + side * (wide - 12 + at * 5), y + 118],
            [x + side * (wide - 12 + at * 5), y + 134],
          ],
          cloth[3],
          2.5,
        ),
      );
    }
    oval(pen, x - 40, y + 150, 8, 8, '#c8503c');
  },
  oilskin: (cut) => {
    const { pen, x, y, ink, cloth } = cut;
    body(cut, cloth);
    blob(
      pen,
      [
        [x - 34, y + 70],
        [x - 54, y + 100],
        [x, y + 132],
        [x + 54, y + 100],
        [x + 34, y + 70],
        [x, y + 104],
      ],
      cloth[2],
      ink,
      2.6,
    );
    line(
      pen,
      [
        [x + 2, y + 130],
        [x + 2, y + 300],
      ],
      ink,
      2,
    );
    many(4, (at) => {
      line(
        pen,
        [
          [x - 12, y + 150 + at * 34],
          [x + 14, y + 150 + at * 34],
        ],
        '#d8c8a0',
        4,
      );
      oval(pen, x + 16, y + 150 + at * 34, 4, 4, '#8c5c3c');
    });
    // Two falling runs of three streaks, at y + 190, 210 and 230. The ending 66 is an alpha of 102
    // out of 255, or 40%, so the coat's colour shows through.
    many(6, (at) =>
      line(
        pen,
        [
          [x - 60 + at * 22, y + 190 + (at % 3) * 20],
          [x - 62 + at * 22, y + 200 + (at % 3) * 20],
        ],
        '#ffffff66',
        2,
      ),
    );
  },
  miner: (cut) => {
    const { pen, x, y, ink, cloth, wide } = cut;
    body(cut, cloth);
    lapels(cut, cloth[2], '#6c6058', 44);
    for (const side of [-1, 1])
      line(
        pen,
        [
          [x + side * wide * 0.58, y + 104],
          [x + side * wide * 0.46, y + 300],
        ],
        '#40343c',
        10,
      );
    line(
      pen,
      [
        [x - 70, y + 200],
        [x + 70, y + 200],
      ],
      cloth[3],
      9,
    );
    // The same two points at width 3, which leaves 3 of the band's 9 in sight above and below.
    line(
      pen,
      [
        [x - 70, y + 200],
        [x + 70, y + 200],
      ],
      '#f4e8b0',
      3,
    );
    blob(
      pen,
      [
        [x + 18, y + 150],
        [x + 46, y + 150],
        [x + 44, y + 180],
        [x + 20, y + 180],
      ],
      cloth[2],
      ink,
      2,
    );
    // Starts 2 below the pocket's top edge and ends 12 above it, so it has to be painted after the
    // pocket to look tucked in.
    line(
      pen,
      [
        [x + 26, y + 152],
        [x + 24, y + 138],
      ],
      '#e8dcb4',
      3,
    );
  },
  lisse: (cut) => {
    const { pen, x, y, ink } = cut;
    // Neither this entry nor dance or shore reads the person's cloth: only the ink and the
    // shoulder width change with the wearer.
    body(cut, ['#d8cca8', '#a89c80', '#f0e8cc', ink]);
    blob(
      pen,
      [
        [x - 40, y + 134],
        [x + 40, y + 134],
        [x + 54, y + 310],
        [x - 54, y + 310],
      ],
      '#4c6470',
      ink,
      2.5,
    );
    for (const side of [-1, 1])
      line(
        pen,
        [
          [x + side * 36, y + 138],
          [x + side * 28, y + 92],
        ],
        '#4c6470',
        7,
      );
    blob(
      pen,
      [
        [x - 24, y + 180],
        [x + 26, y + 180],
        [x + 24, y + 214],
        [x - 22, y + 214],
      ],
      '#6c8894',
      ink,
      2,
    );
    line(
      pen,
      [
        [x - 10, y + 184],
        [x - 14, y + 162],
      ],
      '#c8b068',
      4,
    );
    line(
      pen,
      [
        [x + 6, y + 184],
        [x + 8, y + 160],
      ],
      '#a84c3c',
      4,
    );
    oval(pen, x + 17, y + 168, 7, 8, '#fff0b0');
  },
  dance: (cut) => {
    const { pen, x, y, ink, wide } = cut;
    body(cut, ['#a43c5c', '#702844', '#d0688c', ink]);
    blob(
      pen,
      [
        [x - wide * 0.7, y + 94],
        [x - 24, y + 82],
        [x, y + 130],
        [x + 24, y + 82],
        [x + wide * 0.7, y + 94],
        [x + 30, y + 118],
        [x, y + 142],
        [x - 30, y + 118],
      ],
      '#f0dcc8',
      ink,
      2.2,
    );
    shape(
      pen,
      [
        [x - 20, y + 90],
        [x + 20, y + 90],
        [x, y + 124],
      ],
      '#d9a583',
    );
    // Half a sine wave makes the beads hang. At 0 and 6 the sine is 0 and the bead sits at y + 94;
    // at 3 it is 1 and the bead sits at y + 111.
    many(7, (at) => oval(pen, x - 26 + at * 8.6, y + 94 + Math.sin((at / 6) * Math.PI) * 17, 3, 3, '#fff4d8'));
    many(5, (at) =>
      line(
        pen,
        [
          [x - 30 + at * 15, y + 170],
          [x - 40 + at * 20, y + 310],
        ],
        '#d0688c',
        2.5,
      ),
    );
  },
  shore: (cut) => {
    const { pen, x, y, ink } = cut;
    body(cut, ['#c8bca0', '#948a74', '#e8e0c8', ink]);
    blob(
      pen,
      [
        [x - 28, y + 72],
        [x - 36, y + 100],
        [x, y + 116],
        [x + 36, y + 100],
        [x + 28, y + 72],
        [x, y + 88],
      ],
      '#e0d8bc',
      ink,
      2.5,
    );
    // The first and last ribs start at y + 88 and the four between them at y + 92, because the
    // collar's upper edge dips towards the middle.
    many(6, (at) =>
      line(
        pen,
        [
          [x - 22 + at * 9, y + 88 + (at % 5 ? 4 : 0)],
          [x - 23 + at * 9, y + 104],
        ],
        '#948a74',
        2,
      ),
    );
    for (const row of [0, 1, 2, 3]) {
      // Each peak is 14 wide and begins where the one before ended, so nine of them join into a
      // single zigzag from x - 56 to x + 70.
      many(9, (at) =>
        line(
          pen,
          [
            [x - 56 + at * 14, y + 150 + row * 32],
            [x - 49 + at * 14, y + 142 + row * 32],
            [x - 42 + at * 14, y + 150 + row * 32],
          ],
          row % 2 ? '#4c7084' : '#948a74',
          2.5,
        ),
      );
    }
  },
};

/** What somebody wears: an outfit with a cut of its own, or the usual one. */
export function clothes(
  pen: Pen,
  { clothes: usual, cloth, line: ink, build }: Person,
  outfit: string,
  x: number,
  y: number,
): void {
  // An outfit without an entry falls back to the person's usual clothes. The exclamation mark only
  // quiets the type check: if the usual name has no entry either, the call below throws, so a new
  // name needs its routine here first.
  const cut = cuts[outfit] ?? cuts[usual]!;
  cut({ pen, x, y, ink, cloth, wide: 70 * build });
}
