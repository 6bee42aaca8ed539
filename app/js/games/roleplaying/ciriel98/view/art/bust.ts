/*
 * Paints a person's bust with canvas calls, in a space 300 wide and 400 high where nearly all
 * shapes of head, face and headgear are offsets from one fixed point. `paintBody` lays down the
 * back hair, neck and clothes; `paintHead` must follow on the same pen, because the face covers
 * the top of the neck. A face name and a frame number are merged into one set of expression
 * values, which steer brows, eyes and mouth. The painters keep nothing between calls, so the order
 * of painting alone decides what covers what. Personal height is applied only when the caller
 * wraps the painting in `inScale`.
 */
import { clothes } from './clothes.ts';
import { hairBack, hairFront } from './hair.ts';
import { blob, fade, line, many, oval, type Pen } from './paint.ts';
import type { Person } from './people.ts';

/** Size on the screen, and how far down it begins. */
export const BUST = { w: 300, h: 400, top: 80 };
/**
 * The far places lie nearer the middle than the plain ones: 212 is between 112 and 318, 424
 * between 318 and 530.
 */
export const SLOT_X: Readonly<Record<string, number>> = {
  left: 112,
  right: 530,
  middle: 318,
  farleft: 212,
  farright: 424,
};

interface Look {
  /** Inner ends of the brows: up is worry, down is anger. */
  tilt: number;
  /**
   * Raises the whole brow by this many units; below zero it sinks towards the eye.
   */
  lift: number;
  /**
   * Factor on the height of the eye: 1 is 10.5 units above its middle, and more than 1.15 changes
   * nothing.
   */
  open: number;
  mouth: 'line' | 'smile' | 'laugh' | 'down' | 'tight' | 'open' | 'smirk' | 'small';
  /**
   * Shift of iris, pupil and glints from the middle of the eye; a positive y looks down.
   */
  gaze: readonly [x: number, y: number];
  /** Eyes that are shut with joy. */
  isMerry?: boolean;
}
/**
 * The keys are the face names `paintHead` takes; any other name is shown as `calm`, so that entry
 * must stay.
 */
const looks: Readonly<Record<string, Look>> = {
  calm: { tilt: 0, lift: 0, open: 0.86, mouth: 'line', gaze: [1, 0] },
  smile: { tilt: 2, lift: 3, open: 0.72, mouth: 'smile', gaze: [1, 0] },
  laugh: { tilt: 2, lift: 5, open: 0.72, mouth: 'laugh', gaze: [1, 0], isMerry: true },
  sad: { tilt: 10, lift: 0, open: 0.56, mouth: 'down', gaze: [-1, 4] },
  angry: { tilt: -10, lift: -4, open: 0.68, mouth: 'tight', gaze: [1, 0] },
  afraid: { tilt: 10, lift: 6, open: 1.14, mouth: 'small', gaze: [0, 0] },
  surprised: { tilt: 1, lift: 11, open: 1.15, mouth: 'open', gaze: [1, 0] },
  tired: { tilt: 4, lift: -2, open: 0.36, mouth: 'line', gaze: [0, 3] },
  sly: { tilt: -4, lift: 3, open: 0.52, mouth: 'smirk', gaze: [4, 0] },
};

/** What a face does by itself. */
export const FRAMES = { blink: 2, speak: 3 } as const;
/**
 * Keyed by the numbers in `FRAMES`, and holding just the values that a frame replaces. A frame
 * without an entry, such as 0, leaves the face as it is.
 */
const moments: Readonly<Record<number, Partial<Look>>> = { 2: { open: 0.05 }, 3: { mouth: 'small' } };

/**
 * The origin of all face offsets; 150 is half of `BUST.w`. Moving it moves hair and headgear too.
 */
const [cx, cy] = [150, 118];

function head(pen: Pen, { skin, shadow, line: ink, jaw, age }: Person): void {
  // Half the width of the chin. A jaw of 1.2 gives 32.4 instead of 27, widens the cheeks from 38
  // to 41.04 and lowers the chin by 1.6.
  const chin = 27 * jaw;
  const points = [
    [cx - 41, cy - 26],
    [cx - 43, cy + 8],
    [cx - 38 * (0.6 + 0.4 * jaw), cy + 32],
    [cx - chin, cy + 52],
    [cx + 2, cy + 64 + (jaw - 1) * 8],
    [cx + chin, cy + 52],
    [cx + 38 * (0.6 + 0.4 * jaw), cy + 32],
    [cx + 42, cy + 8],
    [cx + 41, cy - 26],
    [cx + 22, cy - 56],
    [cx - 22, cy - 56],
  ] as const;
  // Ears come before the face, whose outline then hides their inner halves. The stroke relies on
  // `oval` leaving its path on the pen.
  for (const side of [-1, 1]) {
    oval(pen, cx + side * 42, cy + 10, 7, 13, skin);
    pen.strokeStyle = ink;
    pen.lineWidth = 2;
    pen.stroke();
    line(
      pen,
      [
        [cx + side * 43, cy + 4],
        [cx + side * 40, cy + 12],
      ],
      shadow,
      2,
    );
  }
  blob(pen, points, skin, ink, 2.5);
  pen.save();
  // Clips to the outline that `blob` has just left as the current path, so nothing may be drawn in
  // between. The shading below runs well past the face and is cut off here.
  pen.clip();
  // The side turned away lies in shade. The appended 66 is an alpha of 0.4, which needs `shadow`
  // to be a six-digit hex colour.
  blob(
    pen,
    [
      [cx + 16, cy - 60],
      [cx + 32, cy - 10],
      [cx + 24, cy + 34],
      [cx - 6, cy + 58],
      [cx + 10, cy + 80],
      [cx + 70, cy + 60],
      [cx + 70, cy - 50],
    ],
    `${shadow}66`,
  );
  blob(
    pen,
    [
      [cx - 50, cy - 60],
      [cx + 50, cy - 60],
      [cx + 44, cy - 24],
      [cx + 10, cy - 30],
      [cx - 40, cy - 22],
    ],
    `${shadow}88`,
  );
  pen.globalAlpha = 0.28;
  for (const side of [-1, 1]) oval(pen, cx + side * 25 + 3, cy + 27, 10, 6, '#e0604c');
  // Age sets how strongly the folds show: 0 gives 0.001, next to nothing, and 1 gives 0.301.
  // Canvas ignores an alpha above 1, which would leave the 0.28 of the cheeks in force.
  pen.globalAlpha = 0.3 * age + 0.001;
  for (const side of [-1, 1]) {
    line(
      pen,
      [
        [cx + side * 13 + 3, cy + 26],
        [cx + side * 19 + 3, cy + 38],
      ],
      ink,
      1.5,
    );
    line(
      pen,
      [
        [cx + side * 11 + 3, cy + 17],
        [cx + side * 22 + 3, cy + 20],
      ],
      ink,
      1.2,
    );
  }
  // Furrows on the forehead appear past the middle of the age scale, still under the alpha set
  // above.
  if (age > 0.5)
    many(2, (at) =>
      line(
        pen,
        [
          [cx - 16, cy - 34 + at * 7],
          [cx + 2, cy - 36 + at * 7],
          [cx + 20, cy - 34 + at * 7],
        ],
        ink,
        1.2,
      ),
    );
  // Ends both the clip and the faint alpha; without it the eyes and hair would be cut to the face
  // and hardly visible.
  pen.restore();
}

/**
 * `side` is -1 or 1 and mirrors the brow, so the inner end is the one nearer the nose. A tilt of
 * 10 raises that end by 9 and drops the outer one by 3; -10 does the reverse.
 */
function browOf(pen: Pen, side: number, { brow, hairDark }: Person, { tilt, lift }: Look): void {
  const x = cx + 3 + side * 20;
  const top = cy - 9 - lift;
  line(
    pen,
    [
      [x - side * 11, top - tilt * 0.9 + 2],
      [x, top - 2.5],
      [x + side * 13, top + 1.5 + tilt * 0.3],
    ],
    hairDark,
    brow,
  );
}

function eye(pen: Pen, side: number, person: Person, { open, gaze, isMerry }: Look): void {
  const { line: ink, eye: iris, lashes, shadow } = person;
  // The extra 3 shifts both eyes off the middle, as brows, mouth and nose are, which turns the
  // face to the right.
  const x = cx + 3 + side * 20;
  const y = cy + 8;
  if (isMerry) {
    line(
      pen,
      [
        [x - 11, y + 4],
        [x - 5, y - 4],
        [x + 5, y - 4],
        [x + 11, y + 4],
      ],
      ink,
      lashes ? 3.6 : 3,
    );
    // Leaves before `open` is read, so a merry face looks the same in the blink frame.
    return;
  }
  // Wide-eyed looks stop at 12.075 units; a blink at 0.05 leaves a slit of about half a unit.
  const high = 10.5 * Math.min(1.15, open);
  // The left eye is a little broader than the right, in keeping with the turned head.
  const wide = side < 0 ? 11.5 : 10.5;
  pen.save();
  pen.beginPath();
  pen.moveTo(x - wide, y + 2);
  pen.quadraticCurveTo(x - wide * 0.4, y - high * 1.15, x + wide * 0.3, y - high);
  pen.quadraticCurveTo(x + wide, y - high * 0.5, x + wide, y + 1);
  // The lower lid rises as the eye closes, but much less than the upper: from 0.75 upwards it
  // stays at its lowest, and in a blink its bend is still 2.55 deep.
  pen.quadraticCurveTo(x, y + 8.5 * Math.min(1, open + 0.25), x - wide, y + 2);
  pen.closePath();
  pen.fillStyle = '#f6f0e4';
  pen.fill();
  // Iris and pupil keep their full size however narrow the eye is; this clip to the white is what
  // lets the lids cover them.
  pen.clip();
  oval(pen, x + gaze[0], y + gaze[1] - 0.5, 7, 8.6, ink);
  // The gradient is tied to the eye and not to the gaze, so the iris stays dark under the upper
  // lid wherever it looks.
  oval(pen, x + gaze[0], y + gaze[1], 6, 7.6, fade(pen, [0, y - 7], [0, y + 8], [ink, iris, iris, '#f4f4d8']));
  oval(pen, x + gaze[0], y + gaze[1], 2.8, 3.8, '#140e14');
  oval(pen, x + gaze[0] - 2.6, y + gaze[1] - 3, 2.3, 2.6, '#ffffff');
  oval(pen, x + gaze[0] + 2.6, y + gaze[1] + 3.4, 1.2, 1.2, '#ffffffaa');
  // Shade cast by the lid, still inside the clip so that it falls on the eyeball alone.
  pen.fillStyle = `${shadow}88`;
  pen.fillRect(x - 14, y - high - 2, 28, 4);
  pen.restore();
  // The upper lid carries the face.
  pen.beginPath();
  // Drawn after the restore, since the clip would cut away the outer half of the stroke.
  pen.moveTo(x - wide - 0.5, y + 2.5);
  pen.quadraticCurveTo(x - wide * 0.4, y - high * 1.25, x + wide * 0.3, y - high * 1.05);
  pen.quadraticCurveTo(x + wide, y - high * 0.5, x + wide + 1, y + 1.5);
  pen.strokeStyle = ink;
  pen.lineWidth = lashes ? 3.4 : 2.5;
  pen.lineCap = 'round';
  pen.stroke();
  // Multiplying by `side` puts the flick at the outer corner of either eye.
  if (lashes)
    line(
      pen,
      [
        [x + side * wide, y],
        [x + side * (wide + 5), y - 4],
      ],
      ink,
      2.4,
    );
  line(
    pen,
    [
      [x - wide * 0.5, y + 7.4],
      [x + wide * 0.5, y + 7.2],
    ],
    `${ink}88`,
    1.2,
  );
}

/**
 * The last curve ends where the first began, so fill and stroke both get a closed shape without
 * `closePath`.
 */
function laughing(pen: Pen, x: number, y: number, ink: string): void {
  pen.beginPath();
  pen.moveTo(x - 13, y - 4);
  pen.quadraticCurveTo(x, y - 1, x + 14, y - 5);
  pen.quadraticCurveTo(x + 9, y + 12, x, y + 12);
  pen.quadraticCurveTo(x - 9, y + 11, x - 13, y - 4);
  pen.fillStyle = '#5c2028';
  pen.fill();
  pen.strokeStyle = ink;
  pen.lineWidth = 2;
  pen.stroke();
  oval(pen, x + 1, y + 8, 6, 3, '#c8645c');
}

function mouth(pen: Pen, { line: ink, shadow, lashes }: Person, kind: Look['mouth']): void {
  const [x, y] = [cx + 3, cy + 41];
  // `lashes` also decides the lips: a red of their own with them, the skin's shadow colour
  // without.
  const lip = lashes ? '#b8544c' : shadow;
  // One painter for each kind, of which a single one runs. The record type makes the compiler
  // demand an entry when a new kind is added to `Look`.
  const curves: Readonly<Record<Look['mouth'], () => void>> = {
    line: () =>
      line(
        pen,
        [
          [x - 10, y],
          [x, y + 1.5],
          [x + 10, y - 0.5],
        ],
        ink,
        2,
      ),
    smile: () => {
      line(
        pen,
        [
          [x - 13, y - 3],
          [x - 5, y + 3.5],
          [x + 6, y + 3.5],
          [x + 13, y - 4],
        ],
        ink,
        2.2,
      );
      line(
        pen,
        [
          [x + 13, y - 5],
          [x + 15, y - 7],
        ],
        ink,
        1.5,
      );
    },
    laugh: () => laughing(pen, x, y, ink),
    down: () =>
      line(
        pen,
        [
          [x - 11, y + 5],
          [x, y - 2],
          [x + 10, y + 5],
        ],
        ink,
        2.1,
      ),
    tight: () => {
      line(
        pen,
        [
          [x - 12, y + 1],
          [x, y - 1.5],
          [x + 12, y + 1],
        ],
        ink,
        2.8,
      );
      line(
        pen,
        [
          [x - 5, y + 7],
          [x + 5, y + 7],
        ],
        `${ink}66`,
        1.5,
      );
    },
    open: () => {
      oval(pen, x, y + 2, 6, 7.5, ink);
      oval(pen, x, y + 5, 4, 3.5, '#b8504c');
    },
    // Also the mouth of the speaking frame, whatever the face had before.
    small: () => oval(pen, x, y + 1, 4.5, 3.4, ink),
    smirk: () =>
      line(
        pen,
        [
          [x - 9, y + 2],
          [x + 3, y + 2.5],
          [x + 13, y - 5],
        ],
        ink,
        2.2,
      ),
  };
  curves[kind]();
  // A hint of the lower lip, for closed mouths that have nothing else drawn beneath them.
  if (kind === 'line' || kind === 'smile' || kind === 'smirk')
    line(
      pen,
      [
        [x - 5, y + 6.5],
        [x, y + 7.5],
        [x + 5, y + 6],
      ],
      `${lip}aa`,
      lashes ? 2.8 : 1.6,
    );
}

/**
 * Any kind other than the three tested here paints nothing.
 */
function beard(pen: Pen, { beard: kind, hair, hairDark, hairLight, line: ink }: Person): void {
  if (kind === 'full') {
    blob(
      pen,
      [
        [cx - 42, cy + 12],
        [cx - 40, cy + 48],
        [cx - 26, cy + 84],
        [cx + 2, cy + 98],
        [cx + 30, cy + 84],
        [cx + 42, cy + 48],
        [cx + 43, cy + 12],
        [cx + 34, cy + 30],
        [cx + 20, cy + 31],
        [cx + 3, cy + 28],
        [cx - 14, cy + 31],
        [cx - 30, cy + 30],
      ],
      hair,
      ink,
      2.2,
    );
    // Strands stand 7 apart at the top and 6 at the foot, so they draw together downwards while
    // light and dark alternate.
    many(9, (at) =>
      line(
        pen,
        [
          [cx - 28 + at * 7, cy + 52],
          [cx - 22 + at * 6, cy + 78],
        ],
        at % 2 ? hairDark : hairLight,
        1.8,
      ),
    );
    // Dark patch around the place of the mouth. It stands in for a resting mouth, which
    // `paintHead` leaves out here; other mouths are painted on top of it.
    blob(
      pen,
      [
        [cx - 9, cy + 39],
        [cx + 3, cy + 36],
        [cx + 15, cy + 39],
        [cx + 12, cy + 47],
        [cx - 6, cy + 47],
      ],
      hairDark,
    );
  }
  if (kind === 'moustache') {
    blob(
      pen,
      [
        [cx + 3, cy + 30],
        [cx - 14, cy + 34],
        [cx - 27, cy + 45],
        [cx - 9, cy + 40],
        [cx + 3, cy + 36],
        [cx + 15, cy + 40],
        [cx + 32, cy + 44],
        [cx + 19, cy + 34],
      ],
      hair,
      ink,
      1.8,
    );
  }
  // The hair colour at 0.3 lets the skin show through; save and restore keep that alpha from the
  // mouth and hair painted next.
  if (kind === 'stubble') {
    pen.save();
    pen.globalAlpha = 0.3;
    blob(
      pen,
      [
        [cx - 38, cy + 26],
        [cx - 27, cy + 52],
        [cx + 2, cy + 63],
        [cx + 28, cy + 52],
        [cx + 39, cy + 26],
        [cx + 20, cy + 33],
        [cx + 3, cy + 31],
        [cx - 16, cy + 33],
      ],
      hair,
    );
    pen.restore();
  }
}

/**
 * The nose is drawn for everybody, the rest by trait. `paintHead` calls this before the eyes, so
 * these marks lie beneath them.
 */
function marks(pen: Pen, { freckles, scar, glasses, shadow, line: ink, skin }: Person): void {
  line(
    pen,
    [
      [cx + 5, cy + 13],
      [cx + 9, cy + 25],
      [cx + 3, cy + 27],
    ],
    `${ink}bb`,
    1.8,
  );
  line(
    pen,
    [
      [cx + 3, cy + 8],
      [cx + 4, cy + 20],
    ],
    `${shadow}88`,
    2.5,
  );
  if (freckles) {
    for (const [x, y] of [
      [-26, 24],
      [-20, 28],
      [-14, 23],
      [-31, 29],
      [20, 23],
      [27, 27],
      [33, 23],
      [25, 31],
    ] as const)
      oval(pen, cx + x + 2, cy + y, 1.3, 1.2, shadow);
  }
  if (scar) {
    line(
      pen,
      [
        [cx - 30, cy - 18],
        [cx - 24, cy - 4],
        [cx - 27, cy + 26],
      ],
      '#8c4c44',
      2,
    );
    // A thin line of skin colour one unit to the right of the upper scar makes it look raised.
    line(
      pen,
      [
        [cx - 29, cy - 17],
        [cx - 23, cy - 4],
      ],
      `${skin}`,
      1,
    );
  }
  // Whatever is added below this return is painted only for those with glasses.
  if (!glasses) return;
  for (const side of [-1, 1]) {
    pen.beginPath();
    // Same centre across as the eyes, with room for their half width of 11.5 inside 15. An end
    // angle of 7 is more than a full turn of about 6.28, so the ring closes.
    pen.ellipse(cx + 3 + side * 20, cy + 9, 15, 13, 0, 0, 7);
    pen.fillStyle = '#e8f4ff22';
    pen.fill();
    pen.strokeStyle = '#b8924c';
    pen.lineWidth = 2.2;
    pen.stroke();
  }
  line(
    pen,
    [
      [cx - 3, cy + 7],
      [cx + 3, cy + 4],
      [cx + 9, cy + 7],
    ],
    '#b8924c',
    2.2,
  );
}

/** Where the head is, for what hangs from it. */
export const HEAD = { x: cx, y: cy };

/** Everybody has a height of his own. */
export function inScale(pen: Pen, { scale = 1 }: Person, paint: () => void): void {
  pen.save();
  // Scales about the middle of the lower edge, so people of different height stand on the same
  // line. At 0.9 the top of the face goes from 62 to 95.8, while 400 stays put.
  pen.translate(150, 400);
  pen.scale(scale, scale);
  pen.translate(-150, -400);
  paint();
  pen.restore();
}

/** Somebody from the breast up, looking to the right: all that lies behind the head-tails. */
export function paintBody(pen: Pen, person: Person, outfit: string): void {
  const { skin, shadow, line: ink, build } = person;
  // Has to come first: neck and clothes are laid over this hair.
  hairBack(pen, person, cx, cy);
  // Half the width of the neck: a build of 1 makes 20, thus a neck 40 across.
  const neck = 15 + build * 5;
  blob(
    pen,
    [
      [cx - neck, cy + 34],
      [cx - neck, cy + 68],
      [cx - neck - 26, cy + 92],
      [cx + neck + 26, cy + 92],
      [cx + neck, cy + 68],
      [cx + neck, cy + 34],
    ],
    skin,
    ink,
    2.5,
  );
  // Shadow under the chin; its upper part vanishes once the head is painted.
  blob(
    pen,
    [
      [cx - neck + 2, cy + 50],
      [cx + neck - 2, cy + 50],
      [cx + neck - 2, cy + 78],
      [cx + 2, cy + 70],
      [cx - neck + 2, cy + 68],
    ],
    shadow,
  );
  clothes(pen, person, outfit, cx, cy - 17);
}

/** Knitted, and worn to hide what will not be hidden. */
function cap(pen: Pen): void {
  blob(
    pen,
    [
      [cx - 50, cy - 12],
      [cx - 50, cy - 44],
      [cx - 32, cy - 76],
      [cx + 2, cy - 86],
      [cx + 34, cy - 74],
      [cx + 50, cy - 42],
      [cx + 49, cy - 12],
      [cx + 20, cy - 24],
      [cx - 20, cy - 24],
    ],
    '#a8553f',
    '#3c1c18',
    3,
  );
  // Ribs of the knitting, each from its foot to its top; the outer ones lean inwards as the cap
  // narrows.
  for (const [from, to] of [
    [-26, -18],
    [0, 1],
    [26, 20],
  ] as const)
    line(
      pen,
      [
        [cx + from, cy - 32],
        [cx + to, cy - 78],
      ],
      '#8a4030',
      2.5,
    );
  // The band is painted after the ribs to cover their lower ends.
  blob(
    pen,
    [
      [cx - 54, cy - 8],
      [cx - 53, cy - 26],
      [cx, cy - 40],
      [cx + 53, cy - 26],
      [cx + 54, cy - 8],
      [cx, cy - 21],
    ],
    '#d8a468',
    '#3c1c18',
    2.5,
  );
  oval(pen, cx + 14, cy - 62, 7, 5, '#2c6a74', -0.3); // One can see her hair through the hole.
}

/** Of everybody who is on duty. */
function peakedCap(pen: Pen, [base, dark, , trim]: Person['cloth'], ink: string): void {
  // Crown, band, peak and badge are painted in this order, each overlapping what came before.
  blob(
    pen,
    [
      [cx - 50, cy - 34],
      [cx - 62, cy - 62],
      [cx - 32, cy - 86],
      [cx + 34, cy - 88],
      [cx + 64, cy - 66],
      [cx + 51, cy - 34],
    ],
    base,
    ink,
    2.5,
  );
  blob(
    pen,
    [
      [cx - 51, cy - 24],
      [cx - 51, cy - 48],
      [cx, cy - 56],
      [cx + 52, cy - 48],
      [cx + 52, cy - 24],
      [cx, cy - 34],
    ],
    dark,
    ink,
    2.5,
  );
  blob(
    pen,
    [
      [cx - 42, cy - 28],
      [cx + 4, cy - 38],
      [cx + 52, cy - 28],
      [cx + 46, cy - 14],
      [cx + 6, cy - 19],
      [cx - 36, cy - 15],
    ],
    '#2c262c',
    ink,
    2,
  );
  oval(pen, cx + 4, cy - 50, 6, 7, trim);
}

export function paintHead(pen: Pen, person: Person, face: string, frame = 0, hasCap = false): void {
  // Later spreads win, so the frame overrides the face: `angry` while speaking keeps its tilt of
  // -10 but gets the small mouth. The copy leaves the shared tables unchanged.
  const look = { ...(looks[face] ?? looks.calm!), ...moments[frame] };
  head(pen, person);
  marks(pen, person);
  for (const side of [-1, 1]) {
    eye(pen, side, person, look);
    browOf(pen, side, person, look);
  }
  beard(pen, person);
  // In a full beard, a mouth at rest is not to be seen.
  if (person.beard !== 'full' || look.mouth !== 'line') mouth(pen, person, look.mouth);
  // Front hair goes over brows and beard, and headgear over the hair. `hat` and `hasCap` are
  // independent; with both, the knitted cap ends up on top.
  hairFront(pen, person, cx, cy);
  if (person.hat) peakedCap(pen, person.cloth, person.line);
  if (hasCap) cap(pen);
}
