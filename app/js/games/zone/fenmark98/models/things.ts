/*
 * Maps item ids to functions that return a list of ShapeRow parts, the drawable pieces of one
 * small model. Families such as cartridge boxes, coats, tins and keys come from makers that take
 * colours and sizes and return a builder; one-off items spell out their parts in the table. The
 * numbers work out with z as up, labels and dials at negative y, and blocks given as a centre plus
 * half sizes. Parts that taper are written as raw 'cyl' rows, where top multiplies the base
 * radius. The makers run while the table is being created, so the const ones must stay above it,
 * but parts inside a builder are made only when it is called.
 */
import { ball, bent, block, box, can, hoop, ring, rod, tube } from './make.ts';
import { cartridge, type ShapeRow } from './shapes.ts';

/**
 * A recipe, not a result: calling it yields a fresh array, and nothing is cached between calls. An
 * id with no entry in the table gives undefined at run time whatever the index type says, so a
 * caller holding an arbitrary id has to check before calling.
 */
type Build = () => ShapeRow[];
/**
 * Joins single rows and lists of rows into one list, so an entry can mix ball(...) with a map(...)
 * without spreading each. It tells them apart by the first element: a row begins with a string
 * such as 'cyl', a list begins with another row, which is an array. A list passed in therefore
 * needs at least one row, because an empty one has no first element to test and would be taken for
 * a row.
 */
const flat = (...rows: (ShapeRow | ShapeRow[])[]): ShapeRow[] =>
  rows.flatMap((row) => (Array.isArray(row[0]) ? (row as ShapeRow[]) : [row as ShapeRow]));
/**
 * A quarter turn in radians, given as the first of a ring's three angles. An unturned ring runs
 * round the z axis, like the rims of a tin; with this turn it stands up and faces the viewer along
 * y, as the roll of tape does. The guitar strings subtract 0.4 from it to lean back a little.
 */
const quarter = Math.PI / 2;

// ── Rounds: a box of cardboard, and three that say what is inside ──

function rounds(cardboard: string, ink: string, cased: string, tip: string, long: number, r: number): Build {
  // Deferring the work keeps the table cheap to create, since cartridge is not called until the
  // model is wanted. The carton's front face lies at y 0.012 - 0.02 = -0.008; the ink stripe is
  // centred at -0.0085 and is 0.0006 deep each way, so it stands just clear of the card. Put level
  // with the face, the two surfaces would fight for the same pixels.
  return () => {
    // The y of the first cartridge, well ahead of the carton. Each following one stands 0.004
    // further back, so the three are at -0.052, -0.048 and -0.044, and their x gaps of 0.022 and
    // 0.024 differ too, which keeps the row from looking ruled. The third argument grows with the
    // length: for long = 0.034 it is 0.0187, for 0.013 it is 0.00715.
    const front = -0.052;
    return [
      block([0.004, 0.012, 0.02], [0.034, 0.02, 0.02], cardboard, { mat: 'print', ink }),
      block([0.004, 0.012, 0.0412], [0.0345, 0.0205, 0.0016], cardboard, 'paper'),
      block([0.004, -0.0085, 0.021], [0.0346, 0.0006, 0.006], ink, 'paper'),
      ...[-0.022, 0, 0.024].flatMap((x, at) => cartridge(x, front + at * 0.004, long * 0.55, cased, tip, long, r)),
    ];
  };
}
/**
 * Each shell is two cans that meet at z 0.012: a brass base from 0 and a coloured tube up to
 * 0.046. The base is 0.001 wider, so it shows as a rim. flatMap is needed because every x yields a
 * pair of rows. The shell colour doubles as the carton's ink, so box and contents match. The
 * backmost shell ends near y -0.013, leaving a gap before the carton's face at -0.008.
 */
const shells =
  (cardboard: string, colour: string): Build =>
  () => [
    block([0, 0.014, 0.024], [0.037, 0.022, 0.024], cardboard, { mat: 'print', ink: colour }),
    ...[-0.026, 0, 0.026].flatMap((x, at): ShapeRow[] => [
      can(x, -0.03 + at * 0.003, 0, 0.012, 0.0108, '#c8a050', 'brass'),
      can(x, -0.03 + at * 0.003, 0.012, 0.046, 0.0098, colour, 'plain'),
    ]),
  ];

// ── What people wear: half a coat, laid out flat ──

interface Cut {
  /**
   * Main colour, shared by the body, the shoulders, both sleeves and the hood when there is one.
   */
  colour: string;
  /**
   * Second colour, for the cuffs, pockets, front strip and collar. With camo it is also the ink of
   * the pattern, so changing it then alters the whole garment and not just the trim.
   */
  dark: string;
  /**
   * Left out, it counts as cloth. The front strip stays metal and the dark opening of a hood takes
   * no finish at all, whatever is chosen here.
   */
  mat?: 'cloth' | 'leather' | 'rubber' | 'camo' | 'metal';
  /**
   * Extra length at the hem, in the same units as the parts. It moves the body block and the front
   * strip only; the sleeves, pockets and collar keep their places.
   */
  long?: number;
  /**
   * Chooses between two heads for the coat: true gives a hood with a dark opening, false or absent
   * gives a tilted collar ring, never both. The diver and lab suits leave it off and supply their
   * own headgear through the extra rows, so they still have the collar underneath.
   */
  hood?: boolean;
  /**
   * Rows for what one garment has beyond the rest, such as buttons, a belt or plates. They are
   * made once, when the table is created, and added last. To be seen on the chest they must reach
   * further forward than the body's face at y -0.035, as the belt centred at -0.04 does.
   */
  more?: ShapeRow[];
}
/**
 * Lays the garment out from a body block, a flattened ball for the shoulders and mirrored halves.
 * The side factor of 1 or -1 flips only x, so one set of numbers serves both arms. A sleeve is two
 * rods sharing the elbow point (0.195, -0.01, -0.04); move that point in one rod and it must move
 * in the other, or the arm comes apart. The cuff starts just above the sleeve's end and so
 * overlaps it.
 */
function coat({ colour, dark, mat = 'cloth', long = 0, hood = false, more = [] }: Cut): Build {
  // Camo travels as an object because it carries a second colour, while the other materials go as
  // a bare name. The merc suit, for instance, ends up with { mat: 'camo', ink: '#2c343c' }. It is
  // worked out once per garment and reused by each call of the builder.
  const finish = mat === 'camo' ? ({ mat, ink: dark } as const) : mat;
  // Half of long lowers the body's centre and the other half adds to its half height, so the top
  // edge stays at 0.22 and only the hem drops. With long = 0.06 the centre is -0.01 and the half
  // height 0.23, giving a hem at -0.24 where the plain coat has -0.18. The hood's dark ball
  // reaches y -0.064, past the hood's own front at -0.05, which is why it shows as an opening. The
  // extra rows are the same objects on every call, so a caller should not alter them in place.
  return () => [
    block([0, 0, 0.02 - long / 2], [0.13, 0.035, 0.2 + long / 2], colour, finish),
    ball(0, 0, 0.2, [0.15, 0.045, 0.06], colour, finish),
    ...[1, -1].flatMap((side): ShapeRow[] => [
      rod([side * 0.125, 0, 0.2], [side * 0.195, -0.01, -0.04], 0.048, colour, finish, 0.8),
      rod([side * 0.195, -0.01, -0.04], [side * 0.17, -0.04, -0.18], 0.04, colour, finish, 0.86),
      rod([side * 0.171, -0.039, -0.175], [side * 0.167, -0.043, -0.2], 0.037, dark, finish),
      block([side * 0.07, -0.037, -0.08], [0.042, 0.005, 0.037], dark, finish),
      block([side * 0.07, -0.037, 0.1], [0.034, 0.005, 0.026], dark, finish),
    ]),
    block([0, -0.0365, 0.02 - long / 2], [0.005, 0.003, 0.19 + long / 2], dark, 'metal'),
    hood
      ? ball(0, 0.01, 0.27, [0.082, 0.06, 0.075], colour, finish)
      : ring([0, 0, 0.245], 0.05, 0.02, dark, finish, [0.4, 0, 0]),
    ...(hood ? [ball(0, -0.032, 0.262, [0.052, 0.032, 0.05], '#0c0c0c')] : []),
    ...more,
  ];
}

// ── Bottles, tins and boxes ──

const bottle =
  (glass: string, label: string, ink: string, cap: string): Build =>
  () => [
    can(0, 0, 0, 0.15, 0.034, glass, 'glass'),
    ['cyl', [0.034, 0.034, 0.02], [0, 0, 0.17], glass, undefined, { mat: 'glass', top: 0.42 }],
    can(0, 0, 0.19, 0.235, 0.0138, glass, 'glass'),
    can(0, 0, 0.232, 0.25, 0.0152, cap, 'metal'),
    can(0, 0, 0.035, 0.115, 0.0348, label, { mat: 'print', ink }),
  ];
/**
 * Height comes before radius, which is easy to swap: the conserva tin, at 0.034 and 0.046, is
 * wider than it is tall. Its label runs from z 0.005 to 0.029 at radius 0.0468, just outside the
 * steel so that it covers it. Each rim adds 0.0018 to r - 0.001 and so ends at the same 0.0468,
 * flush with the label. A height of 0.01 or less would leave the label no room.
 */
const tin =
  (label: string, ink: string, high = 0.052, r = 0.041): Build =>
  () => [
    can(0, 0, 0, high, r, '#b8bcbe', 'steel'),
    can(0, 0, 0.005, high - 0.005, r + 0.0008, label, { mat: 'print', ink }),
    ring([0, 0, high], r - 0.001, 0.0018, '#d0d4d6', 'steel'),
    ring([0, 0, 0.001], r - 0.001, 0.0018, '#d0d4d6', 'steel'),
  ];
/**
 * The inside colour is put on the glass body itself; there is no separate shape for the contents.
 * Fruit and labels come in through the extra rows and have to poke through the wall at radius
 * 0.04. The first kompot berry sits about 0.035 from the axis with radius 0.011, so it reaches
 * 0.046 and shows on the outside. Body, neck and lid stack end to end at 0.085 and 0.094, so a
 * change to one height must be carried to the next.
 */
const jar =
  (inside: string, lid: string, more: ShapeRow[] = []): Build =>
  () => [
    can(0, 0, 0, 0.085, 0.04, inside, 'glass'),
    can(0, 0, 0.085, 0.094, 0.034, '#b8c8c4', 'glass'),
    can(0, 0, 0.094, 0.108, 0.0375, lid, 'metal'),
    ...more,
  ];
/**
 * Body, neck and cap share their end heights, 0.056 and 0.066, so no gap opens between them. The
 * cap is wider than the neck and overhangs it. The label is a sleeve 0.0007 wider than the body
 * and stops short of both its ends, leaving bands of glass above and below.
 */
const vial =
  (glass: string, label: string, ink: string): Build =>
  () => [
    can(0, 0, 0, 0.056, 0.0195, glass, 'glass'),
    can(0, 0, 0.056, 0.066, 0.0095, glass, 'glass'),
    can(0, 0, 0.066, 0.085, 0.0125, '#e8e4d8', 'plain'),
    can(0, 0, 0.012, 0.044, 0.0202, label, { mat: 'print', ink }),
  ];
/**
 * The case stands on z 0 and ends at 0.048. The sign is a cross of two bars with their x and y
 * sizes swapped, centred at 0.0484 so that they sink slightly into the lid and rise to 0.0492.
 * That height matters to the army kit: its strap goes right round the case and tops out at 0.049,
 * a hair lower, so the cross still shows over it. Both bars have one colour, so their shared
 * middle cannot show a seam.
 */
const medkit =
  (colour: string, sign: string, more: ShapeRow[] = []): Build =>
  () => [
    block([0, 0, 0.024], [0.055, 0.038, 0.024], colour, 'plain'),
    block([0, 0, 0.0265], [0.0556, 0.0386, 0.0016], '#1c1c1a', 'plain'),
    block([0, 0, 0.0484], [0.02, 0.006, 0.0008], sign, 'plain'),
    block([0, 0, 0.0484], [0.006, 0.02, 0.0008], sign, 'plain'),
    block([0, -0.0385, 0.026], [0.009, 0.002, 0.006], '#b0b4b8', 'steel'),
    ...more,
  ];
/**
 * Here thick is half the depth of the pages, not the whole. The default 0.016 gives pages 0.032
 * deep, and the boards bring the book to 0.036. The spine's half depth is thick + 0.002, which
 * brings it level with the outer faces of both boards. The label is placed relative to thick as
 * well, just in front of the front board, so a thinner book such as the class journal needs no
 * other change.
 */
const book =
  (cover: string, ink: string, thick = 0.016): Build =>
  () => [
    block([0, 0, 0], [0.052, thick, 0.073], '#d8d0b8', 'paper'),
    block([0, -thick, 0], [0.055, 0.002, 0.076], cover, 'leather'),
    block([0, thick, 0], [0.055, 0.002, 0.076], cover, 'leather'),
    block([-0.054, 0, 0], [0.0025, thick + 0.002, 0.076], cover, 'leather'),
    block([0.004, -thick - 0.0023, 0.026], [0.034, 0.0006, 0.016], '#e0d8bc', { mat: 'print', ink }),
  ];
/**
 * The shank falls 0.04 while running 0.054 along x, a slope of about 0.64 radians, and the two
 * teeth are turned by that same 0.64 to line up with it. If either end of the shank moves, the
 * angle and the places of the teeth have to be worked out again. The tag's ink is fixed; only its
 * paper colour varies.
 */
const key =
  (colour: string, tag: string): Build =>
  () => [
    hoop(-0.03, 0.02, 0.013, 0.0038, colour, 'brass'),
    rod([-0.018, 0, 0.012], [0.036, 0, -0.028], 0.0035, colour, 'brass'),
    box(0.026, -0.027, 0.0032, 0.008, 0.002, colour, 'brass', 0.64),
    box(0.035, -0.033, 0.0032, 0.0065, 0.002, colour, 'brass', 0.64),
    block([-0.046, 0.004, -0.006], [0.014, 0.0018, 0.021], tag, { mat: 'print', ink: '#3a2c20' }, [0, 0.3, 0]),
  ];

/**
 * A ball with the glow material filled in and a white ink unless told otherwise. The radius is one
 * number, so stretched glowing shapes, like those of the ember, call ball directly. It gives back
 * a single row, to be listed as it is or mapped, and it must be defined before the table because
 * the lab medkit calls it while the table is created.
 */
const bulb = (x: number, y: number, z: number, r: number, colour: string, ink = '#ffffff') =>
  ball(x, y, z, r, colour, { mat: 'glow', ink });

/** Everything but arms. */
export const things: Readonly<Record<string, Build>> = {
  ammo_9x18: rounds('#b8a47c', '#6a2c20', '#c8a050', '#b87850', 0.013, 0.0065),
  'ammo_7.62': rounds('#8c8460', '#2c2a20', '#a8884c', '#b87048', 0.024, 0.0072),
  'ammo_5.45': rounds('#c0b488', '#3c4c2c', '#8c8c60', '#a87850', 0.028, 0.0058),
  'ammo_5.45ap': rounds('#5c6450', '#c8b050', '#8c8c60', '#2c2c30', 0.028, 0.0058),
  ammo_12x70: shells('#c8b890', '#3c6c3c'),
  ammo_12x76: shells('#b8a480', '#a83428'),
  ammo_9x39: rounds('#4c4c48', '#b8b8a8', '#9c8448', '#3c3c40', 0.022, 0.0082),
  'ammo_7.62x54': rounds('#a89468', '#5a1c18', '#c0984c', '#c08c60', 0.034, 0.0082),
  // Each flare is a printed tube with a brass base and a paper cap. The base overlaps the bottom
  // 0.012 of the tube, so it has to be the wider of the two, 0.0132 against 0.0125, or the tube
  // would hide it. The y shift of 0.004 per flare sets them back in turn: 0, 0.004, 0.008.
  ammo_flare: () =>
    [-0.03, 0, 0.03].flatMap((x, at): ShapeRow[] => [
      can(x, at * 0.004, 0, 0.09, 0.0125, '#b83428', { mat: 'print', ink: '#f0e8d0' }),
      can(x, at * 0.004, -0.003, 0.012, 0.0132, '#c8a050', 'brass'),
      can(x, at * 0.004, 0.09, 0.097, 0.011, '#e8e0c8', 'paper'),
    ]),
  // The rings shrink toward the poles to follow the egg-shaped body: at z 0.008 the radius is
  // about 0.029, at 0.022 about 0.025. The square root needs z to stay within 0.042 of the middle;
  // beyond that it gives NaN. The upright ribs do the same with a straight rule, their depth going
  // 0.018, 0.024, 0.03, 0.024, 0.018 across the body. Both groups arrive as arrays, hence flat.
  f1: () =>
    flat(
      ball(0, 0, 0, [0.03, 0.03, 0.04], '#4c5438', 'metal'),
      [-0.022, -0.008, 0.008, 0.022].map((z) =>
        ring([0, 0, z], 0.0295 * Math.sqrt(1 - (z / 0.042) ** 2), 0.0022, '#343a26', 'metal'),
      ),
      [0, 1, 2, 3, 4].map((at) =>
        box(-0.024 + at * 0.012, 0, 0.0012, 0.03, 0.03 - Math.abs(at - 2) * 0.006, '#343a26', 'metal'),
      ),
      can(0, 0, 0.036, 0.056, 0.0095, '#9c9484', 'steel'),
      rod([0.006, 0, 0.056], [0.034, -0.004, 0.012], 0.0042, '#a8a49a', 'steel'),
      hoop(-0.02, 0.05, 0.0125, 0.0018, '#d0d0c8', 'steel'),
    ),

  pea_coat: coat({ colour: '#2c3444', dark: '#1c2230', more: [1, -1].flatMap((side) => [0.13, 0.05, -0.03].map((z) => ball(side * 0.03, -0.038, z, [0.009, 0.004, 0.009], '#d0a848', 'brass'))) }), // biome-ignore format: buttons
  oilskin: coat({ colour: '#b8963c', dark: '#8c6c24', mat: 'rubber', long: 0.06, hood: true }),
  bliter: coat({ colour: '#5c5e44', dark: '#3c3e2c', hood: true, more: [block([0, -0.04, -0.15], [0.135, 0.006, 0.012], '#3a2a1c', 'leather'), block([0, -0.046, -0.15], [0.014, 0.002, 0.014], '#b89c50', 'brass')] }), // biome-ignore format: a belt
  bandit_coat: coat({ colour: '#33261e', dark: '#1e1612', mat: 'leather', long: 0.04 }),
  merc_suit: coat({ colour: '#4a5460', dark: '#2c343c', mat: 'camo', more: [block([0, -0.045, 0.05], [0.1, 0.013, 0.1], '#30343a', 'cloth'), ...[-0.06, 0, 0.06].map((x) => block([x, -0.066, 0.0], [0.024, 0.01, 0.035], '#3c424a', 'cloth'))] }), // biome-ignore format: a vest
  diver: coat({ colour: '#8a6a44', dark: '#4a3420', mat: 'rubber', more: [ball(0, 0, 0.31, 0.095, '#c08848', 'brass'), hoop(0, 0.315, 0.043, 0.01, '#a06c34', 'brass', -0.086), ball(0, -0.075, 0.315, [0.04, 0.016, 0.04], '#284048', 'glass'), ring([0, 0, 0.235], 0.098, 0.016, '#a06c34', 'brass')] }), // biome-ignore format: a helmet of copper
  lab_suit: coat({ colour: '#c87828', dark: '#8c4c18', mat: 'rubber', more: [ball(0, 0, 0.29, [0.08, 0.066, 0.085], '#c87828', 'rubber'), ball(0, -0.04, 0.29, [0.058, 0.035, 0.046], '#405c60', 'glass')] }), // biome-ignore format: a hood with a pane
  armor_suit: coat({ colour: '#4c5a50', dark: '#2c3630', mat: 'metal', more: [block([0, -0.05, 0.08], [0.1, 0.018, 0.085], '#5c6c60', 'metal'), block([0, -0.05, -0.07], [0.085, 0.016, 0.05], '#54645a', 'metal'), ...[1, -1].map((side) => ball(side * 0.165, -0.005, 0.2, [0.062, 0.058, 0.052], '#5c6c60', 'metal')), ball(0, 0, 0.29, [0.076, 0.076, 0.082], '#54645a', 'metal'), block([0, -0.068, 0.3], [0.05, 0.012, 0.012], '#c8b048', 'glass')] }), // biome-ignore format: plates

  otklik: () => [
    block([0, 0, 0], [0.036, 0.014, 0.07], '#5a5e50', 'plain'),
    block([0, -0.0145, 0.03], [0.027, 0.001, 0.022], '#1c3420', 'glass'),
    ...[0, 1, 2, 3].map((at) => bulb(-0.017 + at * 0.0115, -0.0155, 0.03 + (at % 2) * 0.006, 0.0032, '#60e070')),
    ...[-0.018, 0, 0.018].map((x) => ball(x, -0.0145, -0.02, [0.0062, 0.004, 0.0062], '#c0582c', 'plain')),
    block([0, -0.0145, -0.048], [0.024, 0.001, 0.01], '#26281f', 'metal'),
    rod([0.024, 0, 0.07], [0.03, 0, 0.128], 0.0028, '#b0b4b8', 'steel'),
    ball(0.03, 0, 0.13, 0.0052, '#c0582c'),
  ],
  // The dial is a flattened ball centred on the front face at y -0.05, so half of it is buried and
  // the rest bulges out to -0.056. The needle is at -0.0575 to clear that bulge; any nearer the
  // case and the dial would swallow it. The two handle posts end at z 0.096, inside the grip,
  // whose centre is at 0.098, and the grip runs 0.008 past each post.
  shmel: () => [
    block([0, 0, 0], [0.085, 0.05, 0.06], '#6c6a40', 'metal'),
    block([0, 0, 0.061], [0.08, 0.045, 0.004], '#3a3a28', 'metal'),
    ball(-0.036, -0.05, 0.012, [0.034, 0.006, 0.034], '#d8d0b0', { mat: 'print', ink: '#2a2418' }),
    hoop(-0.036, 0.012, 0.035, 0.004, '#2c2c26', 'metal', -0.051),
    box(-0.03, 0.022, 0.0016, 0.019, 0.001, '#b02c20', 'plain', 0.6, -0.0575),
    ...[0.024, 0.054].map((x) => ball(x, -0.052, -0.03, [0.0125, 0.012, 0.0125], '#1c1c1a', 'rubber')),
    bulb(0.04, -0.051, 0.022, 0.0085, '#f0a030'),
    rod([-0.06, 0, 0.066], [-0.06, 0, 0.096], 0.0062, '#2c2c26', 'metal'),
    rod([0.06, 0, 0.066], [0.06, 0, 0.096], 0.0062, '#2c2c26', 'metal'),
    tube(-0.068, 0.068, 0.098, 0.0085, '#1c1c1a', 'rubber'),
  ],

  // The artifacts from here to lullaby are built round the origin, mostly by small formulas. In
  // plumb, a cone of base radius 0.004 with top 8 widens to 0.032, exactly the radius of the ball
  // sitting on its upper end at z 0.03. In eel, ten points turn 0.72 radians each while the x
  // radius shrinks from 0.042 to 0.024, making a rising coil of just over one turn. In noon,
  // 0.5236 is a twelfth of a circle, so ray 3 points along x from 0.038 to 0.058.
  tetherball: () => [ball(0, 0, 0, [0.036, 0.036, 0.04], '#d04830', { mat: 'crystal', ink: '#ffe0b0' }), ball(0, 0, 0.012, [0.0365, 0.0365, 0.026], '#f0ece0', 'crystal'), rod([0, 0, 0.03], [0, 0, 0.07], 0.004, '#e8d8a0', 'glow'), ring([0, 0, -0.002], 0.047, 0.0026, '#9cd0ff', 'glow')], // biome-ignore format: an artifact
  plumb: () => [['cyl', [0.004, 0.004, 0.042], [0, 0, -0.012], '#8a90a8', undefined, { mat: 'crystal', top: 8, ink: '#d0e0ff' }], ball(0, 0, 0.03, [0.032, 0.032, 0.012], '#a0a8c0', 'crystal'), rod([0, 0, 0.04], [0.008, 0, 0.08], 0.0022, '#c0d0ff', 'glow'), ...[0.8, 2.8, 4.9].map((turn) => ball(Math.cos(turn) * 0.05, Math.sin(turn) * 0.03, Math.sin(turn * 2) * 0.03, 0.006, '#5c6070', 'crystal'))], // biome-ignore format: an artifact
  deepwater: () => [ball(0, 0, 0, 0.044, '#123c64', { mat: 'crystal', ink: '#40c0e0' }), ring([0, 0, 0], 0.045, 0.0032, '#60d8f0', 'glow', [0.5, 0.3, 0]), ring([0, 0, 0], 0.045, 0.0022, '#60d8f0', 'glow', [-0.7, 0.9, 0]), ball(-0.014, -0.035, 0.012, [0.011, 0.01, 0.011], '#d0f8ff', 'glow')], // biome-ignore format: an artifact
  spark_jar: () => [ball(0, 0, 0, [0.036, 0.036, 0.042], '#4c6c9c', { mat: 'crystal', ink: '#d0f0ff' }), ...bent([[-0.02, -0.035, 0.026], [0.004, -0.042, 0.006], [-0.01, -0.042, -0.004], [0.016, -0.035, -0.03]], 0.0032, '#f0fcff', 'glow'), ...bent([[0.03, -0.02, 0.03], [0.05, -0.02, 0.044], [0.046, -0.02, 0.058]], 0.0026, '#c0e8ff', 'glow')], // biome-ignore format: an artifact
  eel: () => flat(bent([0, 1, 2, 3, 4, 5, 6, 7, 8, 9].map((at) => [Math.cos(at * 0.72) * (0.042 - at * 0.002), Math.sin(at * 0.72) * 0.03, -0.026 + at * 0.0062]), 0.014, '#3c6c84', { mat: 'crystal', ink: '#90f0ff' }, 0.94), bulb(0.05, -0.012, -0.026, 0.0045, '#fff0a0')), // biome-ignore format: an artifact
  north: () => [block([0, 0, 0], [0.011, 0.008, 0.052], '#3c78d0', { mat: 'crystal', ink: '#ffffff' }, [0, 0.3, 0]), block([0, 0.001, 0], [0.009, 0.009, 0.03], '#d0e4ff', 'glow', [0, 1.87, 0]), ['cyl', [0.012, 0.01, 0.014], [0.019, 0, 0.061], '#e04838', [0, 0.3, 0], { mat: 'glow', top: 0.05 }], ring([0, 0, 0], 0.05, 0.0024, '#90b8f0', 'glow', [quarter, 0, 0])], // biome-ignore format: an artifact
  ember: () => [ball(0, 0, 0, [0.04, 0.034, 0.03], '#2c1a14', { mat: 'glow', ink: '#ffa030' }), ball(0.014, -0.018, 0.012, [0.021, 0.016, 0.016], '#ff6a1c', { mat: 'glow', ink: '#fff080' }), ball(-0.02, -0.016, -0.008, [0.014, 0.012, 0.012], '#e04414', 'glow'), ball(-0.012, 0, 0.022, [0.02, 0.02, 0.011], '#2c1c16')], // biome-ignore format: an artifact
  samovar: () => [ball(0, 0, 0, [0.04, 0.04, 0.037], '#d08030', { mat: 'crystal', ink: '#ffe890' }), ball(0, 0, 0.034, [0.018, 0.018, 0.011], '#e89a40', 'brass'), ball(0.04, -0.01, 0, 0.011, '#e89a40', 'brass'), ball(-0.044, 0, 0, 0.011, '#e89a40', 'brass'), ball(0.006, 0, 0.054, 0.0062, '#fff0d0', 'glow'), ball(-0.006, 0, 0.068, 0.0045, '#fff0d0', 'glow')], // biome-ignore format: an artifact
  noon: () => flat(bulb(0, 0, 0, 0.033, '#ffd850', '#ffffff'), [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11].map((at) => rod([Math.sin(at * 0.5236) * 0.038, 0, Math.cos(at * 0.5236) * 0.038], [Math.sin(at * 0.5236) * 0.058, 0, Math.cos(at * 0.5236) * 0.058], 0.0046, '#ffb020', 'glow', 0.2))), // biome-ignore format: an artifact
  pickle: () => flat(ball(0, 0, 0, [0.052, 0.021, 0.021], '#4c9c34', { mat: 'crystal', ink: '#d8ff70' }, [0, -0.3, 0]), [0, 1, 2, 3, 4, 5, 6].map((at) => ball(-0.036 + at * 0.012, -0.018 + Math.abs(at - 3) * 0.003, -0.008 + at * 0.004 + (at % 2) * 0.01, 0.0046, '#a0e860', 'glow'))), // biome-ignore format: an artifact
  amber: () => [ball(0, 0, 0, [0.042, 0.032, 0.034], '#d88a18', { mat: 'crystal', ink: '#ffe080' }), ball(0.02, 0, 0.018, [0.025, 0.022, 0.02], '#e8a030', 'crystal'), ball(-0.004, -0.032, 0.002, [0.009, 0.002, 0.004], '#1c1408'), ...[-0.008, -0.002, 0.004].flatMap((x) => [rod([x, -0.033, 0.002], [x - 0.004, -0.033, -0.012], 0.0008, '#1c1408'), rod([x, -0.033, 0.002], [x + 0.003, -0.033, 0.015], 0.0008, '#1c1408')])], // biome-ignore format: an artifact
  lullaby: () => [ball(0, 0, 0, [0.04, 0.03, 0.036], '#c8b0e0', { mat: 'crystal', ink: '#ffffff' }), ring([0.004, -0.022, 0], 0.022, 0.006, '#e8d8f8', 'glow', [quarter, 0, 0]), ring([0.006, -0.03, 0], 0.009, 0.0046, '#a080c8', 'glow', [quarter, 0, 0]), ball(0.034, 0, 0.03, 0.0085, '#f0e8ff', 'glow'), ball(0.05, 0, 0.05, 0.005, '#f0e8ff', 'glow')], // biome-ignore format: an artifact

  bandage: () => [tube(-0.032, 0.032, 0, 0.026, '#ece8dc', 'cloth'), tube(-0.0325, 0.0325, 0, 0.009, '#b8b0a0', 'cloth'), block([0.006, -0.024, -0.027], [0.026, 0.022, 0.0014], '#e4e0d2', 'cloth'), block([0, -0.026, 0.004], [0.003, 0.001, 0.011], '#c03028'), block([0, -0.0262, 0.004], [0.011, 0.001, 0.003], '#c03028')], // biome-ignore format: a bandage
  medkit: medkit('#d8d4c4', '#c03028'),
  medkit_army: medkit('#4c5434', '#e0dcc8', [block([0, 0, 0.024], [0.0562, 0.012, 0.025], '#343a24', 'cloth')]),
  medkit_lab: medkit('#3c74a8', '#f0f0ec', [
    bulb(0.04, -0.039, 0.034, 0.0045, '#70f0a0'),
    block([-0.03, -0.0387, 0.012], [0.016, 0.0008, 0.007], '#e8ecf0', { mat: 'print', ink: '#203040' }),
  ]),
  // The round mark is a ball squashed to 0.001 in y, which makes it a disc; it reaches y -0.0165,
  // in front of the packet's face at -0.015. The needle stands beside the packet, its glass
  // starting at x 0.039 where the packet ends at 0.034, so the two do not touch.
  antirad: () => [block([0, 0, 0.034], [0.034, 0.015, 0.034], '#e8c030', { mat: 'print', ink: '#2a2418' }), ball(0, -0.0155, 0.046, [0.0125, 0.001, 0.0125], '#1c1a14'), can(0.046, -0.014, 0, 0.05, 0.0068, '#c8d8d0', 'glass'), can(0.046, -0.014, 0.05, 0.06, 0.003, '#c0c4c8', 'steel')], // biome-ignore format: a packet and its needle
  iodine: vial('#5c2c10', '#e8dcc0', '#4a2410'),
  zelenka: vial('#0c5c34', '#d8ecd8', '#0c4c2c'),
  valerian: vial('#7a5020', '#f0e4c0', '#7a2c4c'),
  vodka: bottle('#b8d0d0', '#e8e4d4', '#1c3c7c', '#c0c4c8'),
  // The zigzag follows points at y -0.0275, half a thousandth outside the can's radius of 0.027,
  // so its line is partly sunk in the wall and looks attached. Its points stay within 0.01 of the
  // middle in x; further out the can curves away and the line would hang free. bent gives a list
  // of rows, so it is spread.
  energy: () => [can(0, 0, 0, 0.115, 0.027, '#1c50a0', { mat: 'print', ink: '#e0f048' }), can(0, 0, 0.115, 0.121, 0.0235, '#c0c4c8', 'steel'), can(0, 0, -0.004, 0.002, 0.0235, '#c0c4c8', 'steel'), ...bent([[0.01, -0.0275, 0.084], [-0.006, -0.0275, 0.058], [0.006, -0.0275, 0.056], [-0.008, -0.0275, 0.028]], 0.0032, '#f0f048')], // biome-ignore format: a can
  tea: () => [ball(0, 0, 0.045, [0.05, 0.024, 0.048], '#5a6840', 'cloth'), can(0, 0, 0.088, 0.108, 0.0115, '#a0a4a8', 'steel'), ball(0, 0, 0.045, [0.0505, 0.0245, 0.006], '#3c2c1c', 'leather'), ...bent([[-0.048, 0, 0.055], [-0.04, 0, 0.11], [0, 0, 0.126], [0.04, 0, 0.11], [0.048, 0, 0.055]], 0.003, '#3c2c1c', 'leather')], // biome-ignore format: a flask
  kompot: jar('#8c2c34', '#e0d0a0', [
    ball(0.01, -0.034, 0.03, 0.011, '#5a1c24', 'food'),
    ball(-0.016, -0.032, 0.05, 0.0095, '#b0682c', 'food'),
  ]),
  // Two overlapping balls make a pale top and a dark underside. The darker one is slightly larger
  // but lower: at z -0.01 it reaches 0.076 in x, where the pale one has narrowed to about 0.072,
  // while higher up the pale one is the wider and shows. The three slashes share one turn of 0.5,
  // so they run parallel.
  bread: () => flat(ball(0, 0, 0, [0.075, 0.04, 0.036], '#a8682c', 'food'), ball(0, 0, -0.01, [0.076, 0.041, 0.027], '#7a4418', 'food'), [-0.034, -0.006, 0.022].map((x) => ball(x, -0.012, 0.028, [0.005, 0.026, 0.0075], '#e0b878', 'food', [0, 0, 0.5]))), // biome-ignore format: a loaf
  sausage: () => [tube(-0.06, 0.052, 0, 0.024, '#c87c6c', 'food'), ball(-0.06, 0, 0, [0.014, 0.024, 0.024], '#c87c6c', 'food'), tube(0.052, 0.0535, 0, 0.0225, '#e8b0a0', 'food'), rod([-0.072, 0, 0], [-0.09, 0, 0.016], 0.0022, '#d8d0b8', 'cloth'), tube(-0.02, 0.012, 0, 0.0246, '#e8e0c8', { mat: 'print', ink: '#3c2c6c' })], // biome-ignore format: a sausage
  conserva: tin('#c84828', '#f4e8c0', 0.034, 0.046),
  // One value, tilt, both turns a tail lobe and places it: 0.4 puts it at z -0.0104 and -0.4 at
  // 0.0104, which forms the fork. Changing the angle therefore also spreads or closes the lobes.
  // There is an eye on the front side only.
  vobla: () => flat(ball(0, 0, 0, [0.062, 0.01, 0.023], '#a89468', 'metal'), ball(0.046, 0, 0, [0.02, 0.0105, 0.016], '#8c7850', 'metal'), ball(0.05, -0.01, 0.004, 0.0036, '#1c1810', 'glass'), [0.4, -0.4].map((tilt) => box(-0.072, tilt * -0.026, 0.017, 0.006, 0.0015, '#8c7040', 'paper', tilt)), box(0.0, 0.022, 0.018, 0.007, 0.001, '#8c7040', 'paper', 0.1)), // biome-ignore format: a dried fish
  sgushch: tin('#e8ecf0', '#1c50a8', 0.066, 0.036),
  pickles: jar('#7c9c50', '#c0b070', [ball(-0.012, -0.034, 0.04, [0.011, 0.008, 0.03], '#4c7428', 'food'), ball(0.015, -0.033, 0.036, [0.011, 0.008, 0.028], '#5c8430', 'food'), rod([0.03, -0.03, 0.01], [0.02, -0.036, 0.07], 0.002, '#b0b848')]), // biome-ignore format: a jar
  honey: jar('#4c2c0c', '#d8c898', [can(0, 0, 0.1, 0.112, 0.041, '#e8dcc0', 'cloth'), ring([0, 0, 0.098], 0.04, 0.0026, '#a08040', 'cloth'), block([0, -0.0405, 0.045], [0.02, 0.001, 0.014], '#e8dcb0', { mat: 'print', ink: '#4a2c10' })]), // biome-ignore format: a jar

  repair_kit: () => [block([0, 0, 0.03], [0.1, 0.045, 0.03], '#a03a28', 'metal'), block([0, 0, 0.062], [0.101, 0.046, 0.0035], '#802c1e', 'metal'), tube(-0.04, 0.04, 0.092, 0.006, '#2a2a28', 'rubber'), rod([-0.04, 0, 0.064], [-0.04, 0, 0.092], 0.004, '#90949a', 'steel'), rod([0.04, 0, 0.064], [0.04, 0, 0.092], 0.004, '#90949a', 'steel'), ...[-0.06, 0.06].map((x) => block([x, -0.047, 0.052], [0.01, 0.003, 0.013], '#b0b4b8', 'steel'))], // biome-ignore format: a box
  tape: () => [ring([0, 0, 0], 0.034, 0.012, '#2858b0', 'rubber', [quarter, 0, 0]), hoop(0, 0, 0.0225, 0.0022, '#c8a878', 'paper', -0.004), block([0.05, 0, -0.012], [0.0012, 0.011, 0.02], '#2858b0', 'rubber', [0, -0.3, 0])], // biome-ignore format: tape
  oil: () => [can(0, 0, 0, 0.052, 0.03, '#4c6c3c', { mat: 'print', ink: '#e8d890' }), ['cyl', [0.03, 0.03, 0.012], [0, 0, 0.064], '#4c6c3c', undefined, { mat: 'metal', top: 0.22 }], rod([0, 0, 0.074], [0.034, 0, 0.112], 0.0042, '#c8a050', 'brass', 0.4)], // biome-ignore format: an oil can
  rope: () => [0, 1, 2, 3, 4].map((at) => ring([(at % 2) * 0.003, 0, at * 0.0125], 0.062 - (at % 2) * 0.003, 0.0088, at % 2 ? '#b89860' : '#a88850', 'cloth')), // biome-ignore format: a coil
  wire: () => flat([0, 1, 2, 3].map((at) => ring([0, 0, -0.013 + at * 0.0085], 0.036 + (at % 2) * 0.003, 0.0048, '#c8713c', 'brass')), bent([[0.038, 0, 0.01], [0.058, 0, 0.026], [0.05, -0.01, 0.044]], 0.0036, '#c8713c', 'brass')), // biome-ignore format: a coil
  lens: () => [
    ball(0, 0, 0, [0.042, 0.014, 0.042], '#a8d8e0', { mat: 'crystal', ink: '#ffffff' }),
    hoop(0, 0, 0.044, 0.005, '#b89040', 'brass'),
  ],
  // The dome is a ball of the same radius as the glass can, centred on its upper edge at 0.066, so
  // the two join without a step and the top lands at 0.0815. The base is wider and overlaps the
  // glass by 0.002. The glow is set off-centre and reaches y -0.0227, beyond the glass at -0.0185,
  // so it shows whether or not the glass lets anything through. The pins hang below zero, so the
  // model extends down to -0.014.
  valve: () => [can(0, 0, 0.02, 0.066, 0.0185, '#9cb0a8', 'glass'), ball(0, 0, 0.066, [0.0185, 0.0185, 0.0155], '#9cb0a8', 'glass'), can(0, 0, 0, 0.022, 0.0195, '#2a2420', 'plain'), bulb(0, -0.0165, 0.042, 0.0062, '#ff9a40'), ...[-0.01, -0.003, 0.004, 0.011].map((x) => can(x, -0.006, -0.014, 0, 0.0018, '#c0c4c8', 'steel'))], // biome-ignore format: a valve
  spring_steel: () =>
    [0, 1, 2, 3, 4, 5, 6].map((at) => ring([0, 0, at * 0.0125], 0.02, 0.0032, '#9ca0a6', 'steel', [0.14, 0, 0])),
  // The lean is multiplied by 2.2 at the foot and -1.6 at the top, so the nails cross like a loose
  // bunch. For at = 2 the lean is 0.022: the foot is at x 0.0484 and the top at -0.0352, while the
  // middle nail stands upright. The head repeats the top's x, so both uses of -1.6 must change
  // together or the heads leave their nails.
  nails: () => [-2, -1, 0, 1, 2].flatMap((at): ShapeRow[] => { const lean = at * 0.011; return [rod([lean * 2.2, at * 0.004, -0.044], [lean * -1.6, 0, 0.036], 0.0028, '#8c8a86', 'steel'), ball(lean * -1.6, 0, 0.037, [0.0065, 0.0065, 0.002], '#a8a6a2', 'steel')]; }), // biome-ignore format: nails
  dog_tail: () => bent([[-0.045, 0, -0.03], [-0.02, 0, -0.036], [0.006, 0, -0.024], [0.026, 0, 0.002], [0.034, 0, 0.034]], 0.0155, '#6a5440', 'fur', 0.86), // biome-ignore format: a tail
  boar_hoof: () => [can(0, 0, 0.02, 0.08, 0.02, '#4a3828', 'fur'), ball(-0.011, -0.004, 0.012, [0.0135, 0.02, 0.021], '#1e1814', 'leather'), ball(0.0125, -0.004, 0.012, [0.0135, 0.02, 0.021], '#1e1814', 'leather'), ball(0, 0, 0.081, [0.019, 0.019, 0.005], '#a04840', 'food')], // biome-ignore format: a hoof
  flesh_eye: () => [ball(0, 0, 0, 0.034, '#e8dcd0', 'glass'), ball(0.006, -0.028, 0.006, [0.0155, 0.009, 0.0155], '#5ca0b0', 'glass'), ball(0.0072, -0.0358, 0.007, [0.0062, 0.003, 0.0075], '#0c0c0c', 'glass'), ...bent([[0, 0.02, -0.024], [0.012, 0.02, -0.046], [0.004, 0.01, -0.06]], 0.006, '#a04840', 'food')], // biome-ignore format: an eye
  chimera_claw: () => bent([[-0.04, 0, -0.03], [-0.018, 0, 0.006], [0.012, 0, 0.02], [0.044, 0, 0.012], [0.062, 0, -0.012]], 0.0165, '#2c2624', 'leather', 0.72), // biome-ignore format: a claw
  sucker_feeler: () => bent([[-0.046, 0, -0.034], [-0.034, 0, 0.0], [-0.006, 0, 0.012], [0.012, 0, -0.006], [0.034, 0, 0.002], [0.042, 0, 0.03]], 0.0125, '#a06860', 'food', 0.84), // biome-ignore format: a feeler
  rat_tail: () => bent([[-0.05, 0, -0.018], [-0.026, 0, 0.012], [0, 0, 0.01], [0.018, 0, -0.014], [0.05, 0, -0.008]], 0.007, '#c08c84', 'food', 0.8), // biome-ignore format: a tail
  heron_plume: () => flat(rod([-0.04, 0, -0.05], [0.04, 0, 0.05], 0.0018, '#e8e4dc'), [0, 1, 2, 3, 4, 5, 6].flatMap((at) => [1, -1].map((side) => box(-0.02 + at * 0.0085 + side * 0.0062, -0.022 + at * 0.0105 - side * 0.0046, 0.0085 - at * 0.0006, 0.0034, 0.0008, at > 4 ? '#30363e' : '#a8b0b8', 'paper', side > 0 ? -0.2 : 0.9)))), // biome-ignore format: a feather
  toad_gland: () => [ball(0, 0, 0, [0.034, 0.026, 0.028], '#8a9c3c', { mat: 'crystal', ink: '#d8f070' }), ball(0.022, -0.006, 0.018, 0.0145, '#a0b048', 'glass'), ball(-0.02, -0.01, 0.012, 0.0125, '#788c34', 'glass'), ball(0.004, -0.02, -0.012, 0.011, '#b8c860', 'glass'), ball(0, 0, -0.032, [0.0085, 0.0085, 0.01], '#70401c', 'food')], // biome-ignore format: a gland
  wader_knee: () => flat(bent([[-0.024, 0, -0.09], [0.016, 0, -0.01], [-0.014, 0, 0.05], [0.012, 0, 0.1]], 0.0105, '#5c6048', 'glass', 0.9), ball(0.016, 0, -0.01, 0.0165, '#7c8060', 'glass'), ball(-0.014, 0, 0.05, 0.0145, '#7c8060', 'glass')), // biome-ignore format: a knee

  kitehawk2_log: book('#2c4c34', '#2a2418'),
  // The cylinder on top has its axis at z 0.064 and radius 0.03, so its underside dips to 0.034,
  // below the block's top at 0.045, and the two look joined. The darker end piece starts at x
  // 0.02, where the cylinder stops. Labels on the items that follow keep to the habit used here: a
  // thin block at or just beyond the front face, at -0.0555 for a face at -0.055.
  blackbox: () => [block([0, 0, 0], [0.085, 0.055, 0.045], '#e0641c', { mat: 'rust', ink: '#a8481a' }), tube(-0.085, 0.02, 0.064, 0.03, '#e0641c', 'metal'), block([0, -0.0555, 0], [0.07, 0.001, 0.014], '#f0e8d0', { mat: 'print', ink: '#1c1814' }), tube(0.02, 0.028, 0.064, 0.024, '#2c2c2a'), ...[-0.07, 0.07].map((x) => ball(x, -0.055, -0.034, 0.0046, '#b0b4b8', 'steel'))], // biome-ignore format: a recorder
  accum: () => [block([0, 0, 0], [0.085, 0.044, 0.04], '#242628', 'plain'), block([0, 0, 0.043], [0.083, 0.042, 0.004], '#3a3c40', 'plain'), can(-0.056, 0, 0.045, 0.064, 0.0105, '#a0a4a8', 'steel'), can(0.056, 0, 0.045, 0.064, 0.0105, '#a0a4a8', 'steel'), can(0.056, 0, 0.046, 0.05, 0.0155, '#c03028'), can(-0.056, 0, 0.046, 0.05, 0.0155, '#2858b0'), block([0, -0.0445, 0], [0.056, 0.001, 0.02], '#e8c030', { mat: 'print', ink: '#1c1814' })], // biome-ignore format: a battery
  quillan_case: () => [block([0, 0, 0], [0.1, 0.05, 0.066], '#8a5c34', 'leather'), ...[-0.06, 0.06].map((x) => block([x, 0, 0], [0.009, 0.052, 0.068], '#4a2e1a', 'leather')), ...[-0.06, 0.06].map((x) => block([x, -0.053, 0.018], [0.012, 0.002, 0.011], '#d0a848', 'brass')), ...bent([[-0.034, 0, 0.068], [-0.028, 0, 0.092], [0.028, 0, 0.092], [0.034, 0, 0.068]], 0.0062, '#4a2e1a', 'leather'), block([0.0, -0.0515, -0.03], [0.026, 0.001, 0.016], '#e8dcb8', { mat: 'print', ink: '#2a1c10' })], // biome-ignore format: a case
  noah_letter: () => [block([0, 0, 0], [0.056, 0.0015, 0.037], '#e0d4b0', { mat: 'print', ink: '#3c4c8c' }, [0, 0.12, 0]), ball(0.028, -0.002, -0.012, [0.011, 0.0025, 0.011], '#a82c20', 'plain')], // biome-ignore format: a letter
  looter_pda: () => [block([0, 0, 0], [0.036, 0.009, 0.054], '#33352f', 'plain'), block([0, -0.0092, 0.014], [0.028, 0.0008, 0.031], '#7ca060', { mat: 'print', ink: '#1c2c14' }), ...[-0.018, 0, 0.018].map((x) => ball(x, -0.0095, -0.036, [0.006, 0.003, 0.0045], '#8c8c80')), block([0.022, -0.0098, 0.035], [0.0006, 0.0006, 0.016], '#d8ecd0', 'glass', [0, 0.8, 0]), block([0.02, 0, 0.058], [0.008, 0.007, 0.006], '#c8c0a0', 'paper')], // biome-ignore format: somebody's computer
  left_boot: () => [can(0.012, 0, 0.03, 0.16, 0.036, '#3a342c', 'leather'), ball(-0.026, 0, 0.026, [0.066, 0.032, 0.03], '#3a342c', 'leather'), block([-0.02, 0, 0.002], [0.07, 0.032, 0.008], '#1c1a18', 'rubber'), can(0.012, 0, 0.15, 0.164, 0.038, '#5a5044', 'leather'), can(0.012, 0, 0.162, 0.166, 0.03, '#12100e'), block([-0.03, -0.032, 0.07], [0.026, 0.0015, 0.018], '#d8d0b0', { mat: 'print', ink: '#3c4c8c' }, [0, 0.3, 0])], // biome-ignore format: the boot
  guitar_strings: () => flat([0, 1, 2].map((at) => ring([at * 0.004, 0, at * 0.003], 0.038 - at * 0.003, 0.0016, at ? '#d8b060' : '#c8ccd0', 'brass', [quarter - 0.4, 0, 0])), block([0, 0.004, -0.03], [0.03, 0.0015, 0.014], '#b83c2c', { mat: 'print', ink: '#f0e0b0' })), // biome-ignore format: strings
  ladle: () => [ball(0, -0.002, -0.07, [0.036, 0.03, 0.024], '#b8bcc0', 'steel'), ball(0, -0.006, -0.056, [0.03, 0.025, 0.012], '#5c6064', 'steel'), ...bent([[0.02, 0, -0.06], [0.012, 0, 0], [0.008, 0, 0.09], [-0.008, 0, 0.11], [-0.016, 0, 0.094]], 0.0055, '#c8ccd0', 'steel'), block([0.01, -0.006, 0.04], [0.005, 0.001, 0.02], '#d0a848', 'brass')], // biome-ignore format: a ladle
  buoy_lamp: () => [can(0, 0, 0, 0.014, 0.034, '#3a3c40', 'metal'), can(0, 0, 0.014, 0.062, 0.027, '#d83424', { mat: 'glow', ink: '#ffb090' }), ...[0, 1, 2, 3].map((at) => rod([Math.cos(at * 1.57 + 0.8) * 0.031, Math.sin(at * 1.57 + 0.8) * 0.031, 0.01], [Math.cos(at * 1.57 + 0.8) * 0.031, Math.sin(at * 1.57 + 0.8) * 0.031, 0.068], 0.0026, '#8c9096', 'steel')), can(0, 0, 0.064, 0.076, 0.034, '#3a3c40', 'metal'), ball(0, 0, 0.08, 0.0085, '#3a3c40', 'metal')], // biome-ignore format: a lamp
  bell_tongue: () => [can(0, 0, -0.05, 0.09, 0.0095, '#8c6c34', 'brass'), ball(0, 0, -0.066, [0.03, 0.03, 0.035], '#a07c3c', 'brass'), can(0, 0, -0.11, -0.09, 0.011, '#8c6c34', 'brass'), hoop(0, 0.106, 0.0165, 0.005, '#8c6c34', 'brass')], // biome-ignore format: a bell's tongue
  class_journal: book('#7a2c34', '#1c2c5c', 0.012),
  // The three spokes are about 2.1 radians apart, close to a third of a circle, and run from 0.011
  // beside the hub to 0.036 at the rim ring of radius 0.037. They are on the front side only, at y
  // -0.0105, ahead of the front rim at -0.008. The rims need the quarter turn to stand upright,
  // whereas hoop already stands in that plane and takes its y as the last argument.
  frog_tape: () => [tube(-0.007, 0.007, 0, 0.001, '#000000'), hoop(0, 0, 0.024, 0.0145, '#4a2c1c', 'plain'), ...[-0.008, 0.008].map((y) => ring([0, y, 0], 0.037, 0.0035, '#c0c4bc', 'steel', [quarter, 0, 0])), hoop(0, 0, 0.0085, 0.004, '#d8dcd4', 'steel', -0.008), ...[0.5, 2.6, 4.7].map((turn) => rod([Math.cos(turn) * 0.011, -0.0105, Math.sin(turn) * 0.011], [Math.cos(turn) * 0.036, -0.0105, Math.sin(turn) * 0.036], 0.0034, '#d8dcd4', 'steel'))], // biome-ignore format: a reel
  queen_bee: () => [block([0, 0, 0], [0.036, 0.026, 0.013], '#b88c54', 'wood'), block([0, 0, 0.0135], [0.028, 0.019, 0.001], '#2c2418'), ...[-0.018, -0.006, 0.006, 0.018].map((x) => rod([x, -0.02, 0.015], [x, 0.02, 0.015], 0.0011, '#d0d4d8', 'steel')), ball(-0.002, 0, 0.0165, [0.014, 0.006, 0.0055], '#d89a20', 'fur'), ball(0.013, 0, 0.0165, 0.0052, '#2a1c10')], // biome-ignore format: a queen
  rook: () => [can(0, 0, -0.042, -0.03, 0.024, '#e8e0c8', 'wood'), ['cyl', [0.0195, 0.0195, 0.027], [0, 0, -0.003], '#e8e0c8', undefined, { mat: 'wood', top: 0.7 }], can(0, 0, 0.022, 0.036, 0.019, '#e8e0c8', 'wood'), ...[0, 1, 2, 3, 4].map((at) => block([Math.cos(at * 1.2566 + 0.3) * 0.0145, Math.sin(at * 1.2566 + 0.3) * 0.0145, 0.042], [0.005, 0.005, 0.007], '#e8e0c8', 'wood'))], // biome-ignore format: a rook
  ferry_handle: () => [tube(-0.085, 0.085, 0, 0.0145, '#a06c3c', 'wood'), tube(-0.09, -0.074, 0, 0.0175, '#6c7076', 'steel'), tube(0.074, 0.09, 0, 0.0175, '#6c7076', 'steel'), rod([0.082, 0, 0], [0.1, 0, -0.056], 0.0085, '#6c7076', 'steel')], // biome-ignore format: a handle
  thermos: () => [can(0, 0, 0, 0.15, 0.029, '#b03428', { mat: 'print', ink: '#e8e0d0' }), can(0, 0, 0.148, 0.156, 0.03, '#c0c4c8', 'steel'), can(0, 0, 0.156, 0.196, 0.0245, '#d8dcd8', 'steel'), can(0, 0, -0.005, 0.006, 0.03, '#c0c4c8', 'steel'), ...bent([[0.03, 0, 0.03], [0.05, 0, 0.04], [0.05, 0, 0.11], [0.03, 0, 0.12]], 0.0042, '#2a2a28', 'rubber')], // biome-ignore format: a thermos
  spectacles: () => [...[-0.024, 0.024].flatMap((x): ShapeRow[] => [hoop(x, 0, 0.0185, 0.0024, '#3c2c1c', 'plain'), ball(x, 0, 0, [0.0178, 0.0025, 0.0178], '#b8d0d8', 'glass')]), ...bent([[-0.006, 0, 0.005], [0, -0.002, 0.0085], [0.006, 0, 0.005]], 0.0018, '#3c2c1c'), ...[1, -1].map((side) => rod([side * 0.043, 0, 0.004], [side * 0.036, 0.09, 0.006], 0.0017, '#3c2c1c'))], // biome-ignore format: spectacles
  grumlet_parcel: () => [block([0, 0, 0], [0.08, 0.06, 0.05], '#b08c5c', 'paper'), block([0, 0, 0], [0.006, 0.0612, 0.0512], '#7a5c34', 'cloth'), block([0, 0, 0], [0.0812, 0.006, 0.0512], '#7a5c34', 'cloth'), block([-0.036, -0.0608, -0.016], [0.028, 0.0008, 0.017], '#e8e0c8', { mat: 'print', ink: '#a02c20' }), ball(0.0, -0.012, 0.053, [0.014, 0.014, 0.006], '#7a5c34', 'cloth')], // biome-ignore format: a parcel
  serum: () => [block([0, 0, 0], [0.085, 0.044, 0.032], '#a8b4b8', 'metal'), ...[-0.056, -0.028, 0, 0.028, 0.056].flatMap((x): ShapeRow[] => [can(x, 0, 0.03, 0.062, 0.0105, '#50b8a8', 'glass'), can(x, 0, 0.062, 0.07, 0.0085, '#d0d4d8', 'steel')]), block([0, -0.0447, 0], [0.034, 0.0008, 0.015], '#f0f0ec', { mat: 'print', ink: '#2c5c9c' })], // biome-ignore format: a crate
  weather_log: book('#38546c', '#1c2c4c', 0.02),
  key_bunker: key('#8c8a7c', '#d0c498'),
  key_icehouse: key('#a8c0cc', '#d8e8f0'),
  key_tanks: key('#a08440', '#c87848'),
  // The picture is a stack of thin layers, each set further forward: paper at y 0, the dark pane
  // at -0.002, the shape on it at -0.003, the line at -0.0035 and the light at -0.0042. Keep that
  // order when editing, or a layer vanishes behind the one it belongs on. The blocks all share the
  // turn of -0.12, so paper, pane and line stay parallel.
  photo_plate: () => [block([0, 0, 0], [0.046, 0.0015, 0.046], '#ece8dc', 'paper', [0, -0.12, 0]), block([0.001, -0.002, 0.006], [0.038, 0.0008, 0.033], '#27343c', 'glass', [0, -0.12, 0]), ball(0.004, -0.003, 0.008, [0.018, 0.001, 0.0075], '#0c1014'), block([0.006, -0.0035, 0.018], [0.026, 0.0004, 0.0012], '#0c1014', 'plain', [0, -0.12, 0]), bulb(0.0145, -0.0042, 0.008, 0.0036, '#ffe070')], // biome-ignore format: a photograph
  anchor_tag: () => [ball(0, 0, 0, [0.037, 0.0035, 0.037], '#a88c4c', 'brass'), block([0, -0.0037, -0.004], [0.021, 0.0006, 0.0095], '#8c7038', { mat: 'print', ink: '#2a1c0c' }), hoop(0, 0.033, 0.0075, 0.0022, '#c8ccd0', 'steel'), ...bent([[0, 0, 0.041], [0.016, 0, 0.054], [0.03, 0, 0.05]], 0.0028, '#8c9096', 'steel')], // biome-ignore format: a tag
  pump_key: () => flat(hoop(0, 0, 0.04, 0.0072, '#b83c28', { mat: 'rust', ink: '#6a3a24' }), [0, 1, 2, 3].map((at) => rod([0, 0, 0], [Math.cos(at * 1.57 + 0.4) * 0.04, 0, Math.sin(at * 1.57 + 0.4) * 0.04], 0.0046, '#b83c28', { mat: 'rust', ink: '#6a3a24' })), ball(0, -0.004, 0, [0.012, 0.011, 0.012], '#6c7076', 'steel')), // biome-ignore format: a wheel
};
