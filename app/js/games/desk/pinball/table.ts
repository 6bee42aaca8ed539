/** The table from above, in pixels of its picture; y grows towards the player. */
export interface Point {
  x: number;
  y: number;
}
export type Pair = readonly [x: number, y: number];

export const tableSize = { width: 372, height: 516 };
/** The ball is lost below this line. */
export const drainLine = 522;

export const R = 7;
export const STEP = 1 / 600;
export const gravity = 720;
export const FLIPPER_LEN = 52;
export const FLIP_REST = 0.42;
export const FLIP_UP = -0.52;
export const PLUNGER_REST: Readonly<Point> = { x: 354, y: 466 };

/** The middle between the side walls; most of the lower table is the same on both sides. */
const axis = 176;
const mirrored = ([x, y]: Pair): Pair => [2 * axis - x, y];

export const pivots: readonly Point[] = [
  { x: 112, y: 444 },
  { x: 2 * axis - 112, y: 444 },
];

export interface Wall {
  a: Point;
  b: Point;
  /** How much speed a ball keeps that meets it head on. */
  bounce: number;
  /** Pushes the ball away, as rubber with a coil behind it. */
  kick?: number;
  /** Only stops a ball on its left side, seen from `a` to `b`. */
  oneWay?: boolean;
  /** Which of the mission targets it is. */
  target?: number;
  /** Which of the slingshots it is. */
  sling?: number;
}

const steel = 0.35;
const rubber = 0.7;

/** One wall after the other through these points. */
function line(points: readonly Pair[], more: Partial<Wall> = {}): Wall[] {
  return points.slice(1).map(([x, y], index) => {
    const [fromX, fromY] = points[index]!;
    return { a: { x: fromX, y: fromY }, b: { x, y }, bounce: steel, ...more };
  });
}
const closed = (points: readonly Pair[], more?: Partial<Wall>) => line([...points, points[0]!], more);

/** The dome at the far end, from the left wall to the right one. */
export const dome = { x: 188, y: 132, width: 178, height: 120 };
export const domeLine: readonly Pair[] = Array.from({ length: 49 }, (_, step) => {
  const angle = Math.PI * (1 + step / 48);
  return [dome.x + dome.width * Math.cos(angle), dome.y + dome.height * Math.sin(angle)];
});

export const laneWall = { x: 342, top: 152, bottom: 516 };
export const laneGate: readonly [Pair, Pair] = [
  [342, 152],
  [366, 130],
];

/** The rails between the re-entry lanes; the first one hangs from the dome, with a gate above it. */
export const laneRails = [104, 138, 172, 206];
export const laneRail = { top: 62, bottom: 92 };

/** The reef beside the left lane carries the mission targets. */
export const reef: readonly Pair[] = [
  [53, 108],
  [62, 122],
  [62, 220],
  [55, 232],
  [46, 216],
  [44, 122],
];
export const targets: readonly { y: number; height: number }[] = [128, 159, 190].map((y) => ({ y, height: 26 }));
export const targetX = 65;

/** The mouth of the ramp: closed at its end, so that a slow ball comes back. */
export const mouth: readonly Pair[] = [
  [249, 264],
  [255, 238],
  [255, 210],
  [271, 194],
  [287, 210],
  [287, 238],
  [290, 264],
];

/** Rocks on the side walls keep most balls out of the outer lanes. */
export const rocks: readonly (readonly Pair[])[] = [
  [
    [10, 272],
    [28, 312],
    [24.5, 324],
    [10, 332],
  ],
  [
    [342, 276],
    [325, 313],
    [328, 324],
    [342, 332],
  ],
];

const leftSling: readonly Pair[] = [
  [66, 330],
  [66, 373],
  [98, 395],
];
export const slings = [leftSling, leftSling.map(mirrored)];

/** The rails between the inner and the outer lanes lead on to the flippers. */
const leftGuide: readonly Pair[] = [
  [38, 340],
  [38, 387],
  [108, 430],
];
export const guide = [leftGuide, leftGuide.map(mirrored)];

const slingWalls = (points: readonly Pair[], index: number): Wall[] => [
  ...line([points[0]!, points[1]!, points[2]!], { bounce: rubber }),
  ...line([points[2]!, points[0]!], { bounce: rubber, kick: 260, sling: index }),
];

export const walls: readonly Wall[] = [
  ...line(domeLine, { bounce: 0.2 }),
  ...line([
    [10, 132],
    [10, 540],
  ]),
  ...line([
    [366, 132],
    [366, 540],
  ]),
  ...line([
    [laneWall.x, laneWall.top],
    [laneWall.x, 540],
  ]),
  ...line(laneGate, { oneWay: true, bounce: 0.2 }),
  ...line(
    [
      [laneRails[0]!, 26],
      [laneRails[0]!, laneRail.top],
    ],
    { oneWay: true, bounce: 0.2 },
  ),
  ...laneRails.flatMap((x) =>
    line([
      [x, laneRail.top],
      [x, laneRail.bottom],
    ]),
  ),
  ...closed(reef),
  ...targets.flatMap(({ y, height }, target) =>
    closed(
      [
        [62, y],
        [targetX, y],
        [targetX, y + height],
        [62, y + height],
      ],
      { bounce: 0.6, target },
    ),
  ),
  ...line(mouth),
  ...rocks.flatMap((rock) => line(rock)),
  ...slings.flatMap(slingWalls),
  ...guide.flatMap((rail) => line(rail)),
];

/** Round posts with rubber around them. */
export const posts: readonly (Point & { r: number })[] = [
  { x: laneWall.x, y: laneWall.top, r: 2 },
  ...laneRails.map((x) => ({ x, y: laneRail.top, r: 3 })),
  ...[mouth[0]!, mouth.at(-1)!].map(([x, y]) => ({ x, y, r: 3 })),
  ...guide.map(([end]) => end!).map(([x, y]) => ({ x, y, r: 3 })),
  ...slings.flatMap((points) => points.map(([x, y]) => ({ x, y, r: 4 }))),
];

export const bumpers: readonly (Point & { r: number })[] = [
  { x: 112, y: 150, r: 20 },
  { x: 176, y: 136, r: 20 },
  { x: 240, y: 152, r: 20 },
  { x: 152, y: 212, r: 20 },
];

/** What a ball rolls over: each is told once when the ball comes. */
export interface Sensor extends Point {
  r: number;
  name: 'lane' | 'inlane' | 'outlane' | 'loop';
  index: number;
}
const laneMiddles = [121, 155, 189];
export const sensors: readonly Sensor[] = [
  ...laneMiddles.map((x, index): Sensor => ({ x, y: 78, r: 9, name: 'lane', index })),
  { x: 52, y: 362, r: 9, name: 'inlane', index: 0 },
  { x: 300, y: 362, r: 9, name: 'inlane', index: 1 },
  { x: 24, y: 372, r: 9, name: 'outlane', index: 0 },
  { x: 328, y: 372, r: 9, name: 'outlane', index: 1 },
  { x: 32, y: 98, r: 14, name: 'loop', index: 0 },
];

export const spinner = { left: 10, right: 44, y: 172 };

/** A ball that comes fast enough past the first point is carried along the wires to the right inlane. */
export const RAMP_PATH: readonly Point[] = (
  [
    [270, 238],
    [270, 200],
    [274, 166],
    [286, 142],
    [304, 132],
    [320, 138],
    [329, 154],
    [331, 180],
    [330, 250],
    [327, 292],
    [317, 318],
    [304, 338],
    [301, 350],
  ] as const
).map(([x, y]) => ({ x, y }));

/** How long the way is up to each point. */
export const rampLen: readonly number[] = RAMP_PATH.map((_, end) =>
  RAMP_PATH.slice(0, end).reduce((sum, { x, y }, index) => {
    const next = RAMP_PATH[index + 1]!;
    return sum + Math.hypot(next.x - x, next.y - y);
  }, 0),
);

export interface MissionDefinition {
  name: string;
  /** The event that counts for it. */
  ev: PinballEvent;
  need: number;
}
export type PinballEvent = 'bumper' | 'lane' | 'target' | 'spinner' | 'ramp' | 'loop' | 'sling';

export const MISSIONS: readonly MissionDefinition[] = [
  { name: 'Jellyfish Count', ev: 'bumper', need: 8 },
  { name: 'Light the Buoys', ev: 'lane', need: 3 },
  { name: 'Pearl Harvest', ev: 'target', need: 4 },
  { name: 'Read the Current', ev: 'spinner', need: 12 },
  { name: 'Mend the Pipeline', ev: 'ramp', need: 2 },
  { name: 'Whale Escort', ev: 'loop', need: 2 },
  { name: 'Coral Census', ev: 'sling', need: 10 },
  { name: 'Jellyfish Storm', ev: 'bumper', need: 25 },
  { name: 'Deep Descent', ev: 'ramp', need: 4 },
];

export const RANKS: readonly string[] = [
  'Cadet',
  'Deckhand',
  'Diver',
  'Sonar Mate',
  'Helmsman',
  'Navigator',
  'Captain',
  'Commodore',
  'Admiral',
];
