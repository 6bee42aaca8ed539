/*
 * Builds each piece of furniture as a plain list of coloured solids, which a caller gets by
 * looking up a name and calling the function found there. In these coordinates z rises from the
 * floor at 0, x runs sideways and negative y is the front, where drawers, oven door and eye
 * sockets sit. Most pieces are written out as numbers with small helpers for legs, flames and
 * hoops, while the statue and the armour pose a humanoid and add to it. Nothing is kept between
 * calls: the list is built anew each time.
 */
import { humanoid, standPose } from './figures.ts';
import { type Primitive, transformModel, type Vector } from './model.ts';
import { box, cap, disc, ell, GOLD, glowing, IRON, ring, SILVER, STEEL, shiny } from './parts.ts';
import { SPEC } from './specs.ts';

type Parts = readonly Primitive[];

const WOOD = '#8a5a2c';
const DARK_WOOD = '#5c3818';
const STONE = '#9c9ca4';
/**
 * An orange cap tapers around a shorter yellow one. Height and base radius grow with size, but the
 * tip radii and the forward shift of the yellow core do not. At size 0.7 the core reaches 1.63 in
 * front of the axis and the orange base only 1.05, so the core shows.
 */
const flame = (x: number, y: number, z: number, size: number): Primitive[] => [
  cap([x, y, z], [x, y, z + 4 * size], 1.5 * size, glowing('#ff8418'), 0.3),
  cap([x, y - 1, z], [x, y - 1, z + 2.2 * size], 0.9 * size, glowing('#ffe070'), 0.2),
];

/**
 * Both signs of x and y give the four corners. Legs start on the floor, and z should end inside
 * the top they carry: the table's legs reach 18, and its top begins at 19 - 1.3 = 17.7.
 */
const legs4 = (x: number, y: number, z: number): Primitive[] =>
  [-1, 1].flatMap((side) => [-1, 1].map((end) => cap([side * x, end * y, 0], [side * x, end * y, z], 1.1, DARK_WOOD)));

const plate = (x: number, y: number, z: number): Primitive => disc([x, y, z], 3, 0.6, '#e4e4e0');

/**
 * A flat ellipsoid through the whole body, of which only the rim shows; r therefore has to exceed
 * the body's radius at that height. The barrel is about 9.5 wide at z 7, and its hoop there is
 * 10.4.
 */
const hoop = (z: number, r: number): Primitive => ell([0, 0, z], [r, r, 1.1], IRON);

/** Shows parts from another side. */
const turnedParts = (angle: number, prims: Primitive[]): Parts => {
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  // Turns a point about the upright axis through the origin and leaves z alone: a quarter turn
  // takes [0, 16, z] to [-16, 0, z].
  const turn = ([x, y, z]: Vector): Vector => [x * cos - y * sin, x * sin + y * cos, z];
  // The empty marks only complete the model that transformModel expects; just the solids are taken
  // back out.
  return transformModel({ prims, marks: {} }, turn, angle).prims;
};

/** Furniture and scenery of the castle, in the same units as its people. */
export const furniture: Readonly<Record<string, () => Parts>> = {
  // Boxes are given by centre and half size. A chair stands at either end, its seat at z 12 and
  // its back on the outer side, so the piece is wider than the table top: it reaches 24.3 to each
  // side.
  table: () => [
    box([0, 0, 19], [17, 9, 1.3], WOOD),
    ...legs4(14, 7, 18),
    box([-20, 0, 12], [4, 4, 0.9], DARK_WOOD),
    box([-23.5, 0, 20], [0.8, 4, 8], DARK_WOOD),
    box([20, 0, 12], [4, 4, 0.9], DARK_WOOD),
    box([23.5, 0, 20], [0.8, 4, 8], DARK_WOOD),
    ...[-23, -17, 17, 23].map((x) => cap([x, -3, 0], [x, -3, 12], 0.8, DARK_WOOD)),
    cap([6, -1, 20], [6, -1, 25], 1.4, shiny('#3c7c48')),
    ell([-5, -2, 21], [1.6, 1.6, 1.4], GOLD),
  ],
  // The second box is the cloth hanging down in front, which hides most of the front legs. Plates
  // and roast are set by the top of the table, 18 + 2.2 = 20.2, and have to move with it.
  feast: () => [
    box([0, 0, 18], [24, 10, 2.2], '#e8e0d0'),
    box([0, -10, 14], [24, 0.6, 5], '#d4c8b4'),
    ...legs4(20, 7, 17),
    ell([0, 0, 23.5], [6.5, 4.5, 3.4], shiny('#b86828', 0.4)),
    cap([5, -2, 24], [10, -4, 26], 1.5, '#e8c898', 0.9),
    plate(-15, -4, 20.4),
    plate(15, -4, 20.4),
    cap([-9, 2, 20], [-9, 2, 28], 0.8, GOLD),
    cap([11, 3, 20], [11, 3, 28], 0.8, GOLD),
    ...flame(-9, 2, 29, 0.7),
    ...flame(11, 3, 29, 0.7),
    ell([-16, 3, 22], [2.4, 2.4, 2.2], '#b82820'),
  ],
  // Two rows times two pedestals make four drawers. Their fronts lie at y -8.8, beyond the
  // pedestals' -8, and the knobs stand out further still; at equal depth they would not show as
  // separate parts.
  desk: () => [
    box([0, 0, 19.5], [19, 9, 1.4], shiny('#70401c', 0.3)),
    box([-12, 0, 9], [6, 8, 9], DARK_WOOD),
    box([12, 0, 9], [6, 8, 9], DARK_WOOD),
    ...[5, 11].flatMap((z) => [-12, 12].map((x) => box([x, -8.3, z], [4.6, 0.5, 2.4], WOOD))),
    ...[5, 11].flatMap((z) => [-12, 12].map((x) => ell([x, -9.2, z], [0.9, 0.9, 0.9], GOLD))),
    box([-3, -2, 21.2], [5, 3.4, 0.3], '#f0ead8', [0, 0, 0.3]),
    cap([12, 2, 21], [12, 2, 29], 0.8, GOLD),
    ell([12, 1, 31], [4, 4, 3], shiny('#2c7048', 0.6)),
    ell([12, -0.5, 28.6], [2.2, 2.2, 0.8], glowing('#fff0a8')),
  ],
  // Laid out lengthwise along y with the pillow at positive y, then turned by 1.15 radians. The
  // headboard's centre moves from [0, 16] to about [-14.6, 6.5], so the bed is seen mostly from
  // its side.
  bed: () =>
    turnedParts(1.15, [
      box([0, 0, 8], [13, 16, 1.6], DARK_WOOD),
      box([0, 0, 11], [12, 15, 2], '#b0a890'),
      box([0, -5, 12.6], [12.4, 11, 1.4], '#6c2c2c'),
      ell([0, 10.5, 14.4], [8, 3.6, 2.2], '#e8e4dc'),
      box([0, 16, 14], [13.4, 0.8, 13], WOOD),
      box([0, -16, 9], [13.4, 0.8, 8], WOOD),
    ]),
  // The oven door is layered towards the viewer: body to y -9, dark opening to -10, glow to -10.4,
  // and the bars in front of that. Moving one layer back would bury it in the one behind.
  stove: () => [
    box([0, 0, 14], [14, 9, 12], IRON),
    box([0, 0, 27], [15.5, 10, 1.2], STEEL),
    box([0, -9.4, 12], [8, 0.6, 5.5], '#181418'),
    box([0, -9.9, 11], [6.6, 0.5, 3.6], glowing('#ff7018')),
    ...[-5, 0, 5].map((x) => cap([x, -10.4, 7.4], [x, -10.4, 15], 0.5, IRON)),
    cap([9, 4, 28], [9, 4, 66], 3, IRON),
    cap([-5, 0, 30], [-5, 0, 34], 5, shiny('#b06030', 0.7)),
    disc([-5, 0, 38.4], 4.6, 0.9, shiny('#c88048')),
  ],
  // Two caps meet at z 14 with the same radius of 10.6 and narrow to 9.2 at their far ends, which
  // gives the belly. Keep the two radii at the joint equal, or a step appears there.
  barrel: () => [
    cap([0, 0, 5], [0, 0, 14], 9.2, '#8c5c30', 10.6),
    cap([0, 0, 14], [0, 0, 25], 10.6, '#8c5c30', 9.2),
    hoop(7, 10.4),
    hoop(23, 10.6),
    disc([0, 0, 31.5], 8.4, 1.4, '#a87440'),
    ...ring(10, 10.3, (x, y) => cap([x, y, 8], [x, y, 22], 0.5, '#54341a')),
  ],
  // The square label is turned by an eighth of a circle about the y axis, so it stands on its
  // corner as a diamond while still facing the front.
  drum: () => [
    cap([0, 0, 10], [0, 0, 24], 10, shiny('#4c7c34', 0.4)),
    disc([0, 0, 31.5], 10, 1.6, shiny('#64944c')),
    hoop(12, 10.6),
    hoop(22, 10.6),
    box([0, -9.8, 17], [3.6, 0.9, 3.6], '#e8c828', [0, Math.PI / 4, 0]),
    cap([6, -8, 28], [8, -9, 16], 1.4, glowing('#80f040'), 0.8),
    ell([4, -2, 33], [3, 2.4, 1], glowing('#98ff50')),
  ],
  // The slanting brace reaches y -10.8 and the planks around it -11 and -11.2, so its ends pass
  // behind them instead of cutting through.
  crate: () => [
    box([0, 0, 12.5], [12.5, 10, 12], '#9c7038'),
    ...[2.2, 23].map((z) => box([0, -10.3, z], [12.9, 0.7, 2], WOOD)),
    ...[-11, 11].map((x) => box([x, -10.5, 12.5], [2, 0.7, 12.4], WOOD)),
    box([0, -10.2, 12.5], [12, 0.6, 1.6], WOOD, [0, 0.75, 0]),
  ],
  // The ribs lean inwards by the factor 0.93, from 6.8 to about 6.3, to follow a shaft that
  // narrows from 7 to 6.4. With upright ribs they would come loose from the shaft towards the top.
  pillar: () => [
    box([0, 0, 2.5], [10, 10, 2.5], STONE),
    cap([0, 0, 7], [0, 0, 56], 7, '#a8a8b0', 6.4),
    ...ring(9, 6.8, (x, y) => cap([x, y, 8], [x * 0.93, y * 0.93, 55], 0.9, '#c0c0c8')),
    box([0, 0, 61], [10.5, 10.5, 3.4], STONE),
    disc([0, 0, 57], 9, 1.8, '#b4b4bc'),
  ],
  column: () => [
    box([0, 0, 2.5], [10, 10, 2.5], shiny('#c8a040')),
    cap([0, 0, 7], [0, 0, 56], 7, shiny('#e0dcd4', 0.35)),
    disc([0, 0, 8], 9, 2, GOLD),
    disc([0, 0, 55], 9, 2.4, GOLD),
    ...[-5, 5].map((x) => ell([x, -6, 57.5], [3.4, 2.4, 2.8], GOLD)),
    box([0, 0, 62], [10.5, 10.5, 3], shiny('#d8d4cc')),
  ],
  statue: () => {
    // Later keys win in a spread, so the figure keeps the shape given by its SPEC entry while the
    // colours named here and below turn to stone.
    const figure = { ...SPEC.tyrannor, coat: '#a8a8b0', trousers: '#94949c', boots: '#84848c', trim: '#b8b8c0' };
    // An explicit undefined also overrides the spread value, which empties both hands.
    const grey = {
      ...figure,
      skin: '#b0b0b8',
      beard: '#8c8c94',
      cape: '#9c9ca4',
      held: undefined,
      heldLeft: undefined,
    };
    const parts = humanoid({ ...grey, size: 0.66, hair: '#909098', eyes: '#707078' }, standPose()).prims;
    // Lifts the figure by 19 onto the plinth, whose top is at 11.5 + 6.5 = 18. New objects are
    // made, so the parts from humanoid stay as they were.
    const raised = parts.map((part): Primitive => {
      // A cap has two end points, a and b, while the other solids have one centre, c. A solid with
      // yet other coordinates would need a branch of its own here.
      if (part.t !== 'cap') return { ...part, c: [part.c[0], part.c[1], part.c[2] + 19] };
      return { ...part, a: [part.a[0], part.a[1], part.a[2] + 19], b: [part.b[0], part.b[1], part.b[2] + 19] };
    });
    return [
      box([0, 0, 3], [11, 9, 3], STONE),
      box([0, 0, 11.5], [8.6, 7, 6.5], '#888890'),
      box([0, -7.2, 12], [5, 0.4, 2], GOLD),
      ...raised,
    ];
  },
  armour: () => {
    // The nearly black skin makes whatever the suit leaves uncovered look like an empty hollow.
    const suit = { skin: '#181820', coat: '#a4acb8', trousers: '#8c94a0', boots: '#848c98', trim: '#c09838' } as const;
    const parts = humanoid({ ...suit, headgear: 'helmet', hat: '#a8b0bc', armour: true }, standPose()).prims;
    return [
      ...parts,
      box([0, -5.6, 49.5], [5, 0.8, 2.6], shiny('#98a0ac')),
      box([0, -6.5, 50.3], [3.8, 0.4, 0.5], '#08080c'),
      cap([0, 1, 57], [0, 6, 62], 1.8, '#b02028', 2.4),
      cap([-11, -6, 0], [-11, -6, 58], 0.9, WOOD),
      ell([-11, -6, 54], [4.2, 0.9, 4.6], SILVER),
    ];
  },
  // Each piece leans back from y -1 at its foot to 3.4 at its tip and so rests against the upper
  // bar. The iron begins at z 17, one below the end of the wood, to leave no gap.
  rack: () => [
    box([0, 2, 6], [15, 5, 1.6], DARK_WOOD),
    box([0, 4, 30], [15, 1, 1.6], DARK_WOOD),
    ...[-14, 14].map((x) => cap([x, 4, 0], [x, 4, 34], 1.3, DARK_WOOD)),
    ...[-9, -3, 3, 9].flatMap((x) => [
      cap([x, -1, 8], [x, 1.6, 18], 1.5, WOOD, 1.1),
      cap([x, 1.4, 17], [x, 3.4, 38], 1, IRON, 0.8),
    ]),
  ],
  // The remainder of i varies the leaves without random numbers: tips of the upper ring differ in
  // height by steps of 6, those of the lower ring by 5.
  plant: () => [
    cap([0, 0, 3], [0, 0, 10], 5, '#b05c30', 6.6),
    disc([0, 0, 14], 6.6, 1, '#382010'),
    ...ring(9, 9, (x, y, i) =>
      cap([x * 0.1, y * 0.1, 14], [x, y, 32 + (i % 3) * 6], 1.5, i % 2 ? '#3c8c38' : '#56a844', 0.5),
    ),
    ...ring(6, 12, (x, y, i) => cap([x * 0.3, y * 0.3, 20], [x, y, 22 + (i % 2) * 5], 1.8, '#2c7430', 0.4)),
  ],
  // Each tuft sits 2 higher than the one before, so they wind up around the lower crown instead of
  // forming a level ring.
  tree: () => [
    cap([0, 0, 2], [0, 0, 8], 6, '#7c7c84', 7),
    cap([0, 0, 10], [0, 0, 22], 1.4, DARK_WOOD),
    ell([0, 0, 28], [9.5, 9.5, 9], '#2c7034'),
    ell([0, 0, 43], [7.5, 7.5, 7.4], '#348040'),
    ell([0, 0, 54], [5, 5, 5.6], '#40904a'),
    ...ring(7, 8, (x, y, i) => ell([x, y, 24 + i * 2], [2.4, 2.4, 2.2], i % 2 ? '#4ca050' : '#246030')),
  ],
  vase: () => [
    cap([0, 0, 3], [0, 0, 6], 4, shiny('#2c5ca0')),
    ell([0, 0, 16], [8.4, 8.4, 10], shiny('#3468b0', 0.7)),
    cap([0, 0, 25], [0, 0, 30], 3.8, shiny('#2c5ca0'), 4.8),
    disc([0, 0, 31], 5.8, 1, GOLD),
    ell([0, 0, 17], [8.7, 8.7, 1.4], GOLD),
    ...[-1, 1].map((side) => cap([side * 5, 0, 28], [side * 9.6, 0, 21], 1.1, GOLD)),
  ],
  // Each stone is turned by its own angle around the centre, so its sides follow the circle. The
  // two roof halves tilt by opposite angles and overlap above the middle: each reaches about 7.8
  // sideways from a centre only 6.6 away.
  well: () => [
    ...ring(12, 11.5, (x, y, i) =>
      box([x, y, 5 + (i % 2) * 0.6], [4, 4, 5], i % 2 ? '#90909a' : '#80808a', [0, 0, Math.atan2(y, x)]),
    ),
    disc([0, 0, 9], 9, 0.8, shiny('#204c78', 0.8)),
    ...[-1, 1].map((side) => cap([side * 12, 0, 8], [side * 12, 0, 40], 1.3, DARK_WOOD)),
    cap([-12, 0, 32], [12, 0, 32], 1.5, WOOD),
    box([-6.6, 0, 44], [9.4, 9, 0.9], '#983c28', [0, -0.6, 0]),
    box([6.6, 0, 44], [9.4, 9, 0.9], '#a84830', [0, 0.6, 0]),
    cap([1, 0, 31], [1, 0, 20], 0.5, '#c8b078'),
    cap([1, 0, 16], [1, 0, 18], 2.4, WOOD, 2.8),
  ],
  // Each jet consists of two caps. The first ends 0.62 * 11 = 6.8 from the middle and the second
  // starts at 0.55 * 13 = 7.2, both at z 33. Both rings need the same count, or the jets break
  // apart there. The water lands at 13, well inside the basin's 17.4.
  fountain: () => [
    disc([0, 0, 3], 19, 3.4, STONE),
    disc([0, 0, 6], 17.4, 1.4, shiny('#3c88c0', 0.8)),
    cap([0, 0, 4], [0, 0, 24], 3.4, '#b0b0b8', 2.4),
    disc([0, 0, 24], 8.6, 2, STONE),
    disc([0, 0, 25.6], 7.4, 1, shiny('#58a8d8', 0.8)),
    ...ring(8, 11, (x, y) => cap([x * 0.1, y * 0.1, 36], [x * 0.62, y * 0.62, 33], 0.7, shiny('#b8e4ff'), 0.7)),
    ...ring(8, 13, (x, y) => cap([x * 0.55, y * 0.55, 33], [x, y, 8], 0.7, shiny('#90d0f8'), 0.9)),
  ],
  // The bars run from the lower disc to the upper one, so their ends at z 12 and 47 depend on
  // where those discs lie.
  cage: () => [
    cap([0, 0, 50], [0, 0, 64], 0.7, IRON),
    disc([0, 0, 48], 8.6, 1.8, IRON),
    disc([0, 0, 12], 9, 1.4, IRON),
    ell([0, 0, 38], [3.4, 3.4, 3.9], '#e0d8c0'),
    ...[-1.3, 1.3].map((x) => ell([x, -3, 38.4], [0.9, 0.9, 1], '#181014')),
    cap([0, 1, 33], [0, 1, 21], 1, '#d0c8ac'),
    ...[31, 28.6, 26.2].map((z) => ell([0, 0, z], [3.7, 2.6, 0.7], '#d8d0b4')),
    cap([2, 0, 20], [4, -4, 13], 1, '#d0c8ac'),
    cap([-2, 0, 20], [-4, -2, 13], 1, '#d0c8ac'),
    ...ring(9, 8.6, (x, y) => cap([x, y, 12], [x, y, 47], 0.6, IRON)),
  ],
  // Five slanting caps stand side by side as folds. Odd ones lie further forward, which makes the
  // cloth wavy, and the lower end climbs from z 32 to 37.6 away from the pole. The middle fold
  // alone is golden.
  flag: () => [
    disc([0, 0, 1.6], 6, 1.6, GOLD),
    cap([0, 0, 2], [0, 0, 60], 1, GOLD),
    ell([0, 0, 61], [1.8, 1.8, 1.8], GOLD),
    ...[0, 1, 2, 3, 4].map((fold) =>
      cap(
        [2 + fold * 3.4, fold % 2 ? -1.6 : 0.6, 55],
        [3 + fold * 3, fold % 2 ? -2 : 1, 32 + fold * 1.4],
        2.3,
        fold === 2 ? '#e0b040' : '#a02030',
      ),
    ),
  ],
  lamp: () => [
    disc([0, 0, 1.6], 6.4, 1.6, IRON),
    cap([0, 0, 2], [0, 0, 40], 1.1, GOLD),
    cap([0, 0, 42], [0, 0, 48], 6.4, glowing('#ffe898'), 3.6),
    disc([0, 0, 38.6], 4, 0.8, GOLD),
  ],
  // The legs lean in to half their radius, 3.5 at z 17, where the bowl of radius 5 covers their
  // ends.
  brazier: () => [
    ...ring(3, 7, (x, y) => cap([x, y, 0], [x * 0.5, y * 0.5, 17], 1, IRON)),
    cap([0, 0, 17], [0, 0, 20], 5, IRON, 7.6),
    disc([0, 0, 26], 7.4, 1.4, glowing('#f06010')),
    ...flame(-3.6, 0, 27, 1.5),
    ...flame(3.4, 1, 27, 1.7),
    ...flame(0, -1, 27, 2.6),
  ],
  // Arms, candles and flames come from three rings that must share count and radius; otherwise the
  // candles no longer stand on the arms.
  chandelier: () => [
    cap([0, 0, 58], [0, 0, 66], 0.7, GOLD),
    ell([0, 0, 56], [3, 3, 3], GOLD),
    ...ring(8, 13, (x, y) => cap([0, 0, 55], [x, y, 52], 0.8, GOLD)),
    ...ring(8, 13, (x, y) => cap([x, y, 52], [x, y, 55.5], 1.1, '#f4ecd8')),
    ...ring(8, 13, (x, y) => ell([x, y, 58], [1.3, 1.3, 2], glowing('#ffe480'))),
  ],
  lantern: () => [
    cap([0, 0, 58], [0, 0, 66], 0.8, IRON),
    cap([0, 0, 57], [0, 0, 59], 2.4, shiny('#2c6440', 0.5)),
    ell([0, 0, 55.5], [8, 8, 2.4], shiny('#2c6440', 0.5)),
    ell([0, 0, 52.6], [4.8, 4.8, 3.2], glowing('#fff4b8')),
  ],
  // Every hook ends at z 52, and each vessel's centre is chosen so that its top touches that
  // height: 47 + 5, 46 + 6 and 48 + 4.
  pots: () => [
    cap([-18, 0, 58], [18, 0, 58], 0.9, IRON),
    ...[-13, 0, 13].map((x) => cap([x, 0, 58], [x, 0, 52], 0.5, IRON)),
    ell([-13, 0, 47], [5, 4, 5], shiny('#c07038', 0.7)),
    ell([0, 0, 46], [6, 1.6, 6], IRON),
    cap([0, 0, 52], [0, 0, 54], 0.9, IRON),
    ell([13, 0, 48], [4.2, 4, 4], shiny('#b0b8c0', 0.7)),
  ],
  // Links are 5 tall but only 4 apart, so they interlock. Wide and narrow ones alternate, as if
  // each were turned a quarter against the last. The chains have 7, 6 and 5 links.
  chains: () =>
    [-9, 0, 8].flatMap((x, index) =>
      Array.from({ length: 7 - index }, (_, link) => ell([x, 0, 62 - link * 4], [link % 2 ? 0.9 : 1.9, 1, 2.5], IRON)),
    ),
  bones: () => [
    ell([-7, -2, 4], [4, 4, 4], '#ded4b8'),
    ...[-8.6, -5.4].map((x) => ell([x, -5.6, 4.4], [1, 0.8, 1.1], '#1c1410')),
    cap([0, -4, 1.4], [12, 0, 1.6], 1.3, '#d4caac'),
    cap([2, 3, 1.4], [13, -5, 1.8], 1.2, '#c8bc9c'),
    ...[3, 6, 9].map((x) => cap([x, 4, 1], [x + 2, 5, 5.4], 0.8, '#d0c6a8', 0.5)),
  ],
  // Hangs from the wrists: the chains end at z 44, where the arms begin, and the arms lead down to
  // the shoulders at 35. The feet stop at 8, clear of the floor.
  skeleton: () => [
    cap([-8, 0, 64], [-7, 0, 44], 0.6, IRON),
    cap([8, 0, 64], [7, 0, 44], 0.6, IRON),
    ell([0, -2, 42], [3.8, 3.8, 4.4], '#e0d8c0'),
    ...[-1.5, 1.5].map((x) => ell([x, -5.4, 42.4], [1, 0.8, 1.1], '#181014')),
    cap([-7, 0, 44], [-5, 0, 35], 1, '#d0c8ac'),
    cap([7, 0, 44], [5, 0, 35], 1, '#d0c8ac'),
    cap([0, 1, 37], [0, 1, 20], 1.1, '#d0c8ac'),
    ...[34.5, 31.8, 29, 26.4].map((z, i) => ell([0, 0, z], [5.4 - i * 0.5, 3, 0.8], '#d8d0b4')),
    ell([0, 0, 19], [4.6, 2.6, 2], '#d0c8ac'),
    cap([-3, 0, 18], [-3.6, -1, 8], 1.1, '#d0c8ac'),
    cap([3, 0, 18], [3.4, -1, 8], 1.1, '#d0c8ac'),
  ],
};
