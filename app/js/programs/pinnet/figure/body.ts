/*
 * Paints the figure for one pose from back to front, so that later strokes cover earlier ones.
 * Points are given as distance from the middle and height above the ground, and `placing` turns
 * them into picture pixels with bend, hop, stretch and turn applied. The memo lies between the two
 * parts of the wire.
 */
import { paintFace, paintMouth } from './face.ts';
import { groundX, groundY, type Place, type Pose, placing } from './pose.ts';
import { arc, type Point, type Raster, type Shades, straight } from './raster.ts';
import { paintThing } from './things.ts';
import { paintWorn } from './worn.ts';

const front: Shades = ['I', 'D', 'd', 's'];
const behind: Shades = ['I', 'I', 'D', 'd'];
const thickness = 3.4;

/** The wire as the factory bent it: from the hand down, around below, up, over the head and down again behind. */
const outerLoop = [
  ...arc(0, 18, 18, 180, 360),
  ...straight([18, 18], [18, 66]),
  ...arc(3, 66, 15, 0, 180),
  ...straight([-12, 66], [-12, 56]),
];
/**
 * Shares the stretch from height 66 to 56 with the end of the outer loop, so no gap opens where
 * the wire goes behind the memo.
 */
const innerLoop = [...straight([-12, 66], [-12, 26]), ...arc(-2.5, 26, 9.5, 180, 360), ...straight([7, 26], [7, 47])];

const all = (place: Place, points: readonly Point[]): Point[] => points.map(([x, up]) => place(x, up));

export function paintFigure(raster: Raster, pose: Pose): void {
  const place = placing(pose);
  raster.wire(all(place, innerLoop), thickness, behind);
  paintMemo(raster, pose, place);
  const arm = armOf(pose, place);
  raster.wire([...arm, ...all(place, outerLoop)], thickness, front);
  if (pose.turn > 0.3) paintFace(raster, pose, place);
  for (const worn of pose.worn) paintWorn(raster, worn, place, pose.turn > 0.3);
  const [handX, handY] = arm[0] as Point;
  if (pose.held) paintThing(raster, pose.held, handX, handY);
  // Counted from the fixed ground, so these neither hop nor bend with the figure.
  for (const { thing, x, up } of pose.flying) paintThing(raster, thing, groundX + x, groundY - up);
}

/** The free end bends away from the body the more, the further the hand goes. */
function armOf({ handX, handY }: Pose, place: Place): Point[] {
  const points: Point[] = [];
  // Counts down so that the hand is `arm[0]` and step 0 meets the start of the outer loop at (-18,
  // 18). Halfway, 0.5 ** 1.7 passes on about 0.31 of the hand's shift.
  for (let step = 10; step >= 0; step--) {
    const part = step / 10;
    points.push(place(-18 + handX * part ** 1.7, 18 + 26 * part + handY * part ** 1.7));
  }
  return points;
}

function paintMemo(raster: Raster, pose: Pose, place: Place): void {
  const edge = all(place, [
    [-24, 41],
    [26, 43],
    [26, 14],
    [19, 7],
    [-24, 6],
  ]);
  raster.polygon(edge, 'c');
  raster.line([...edge, edge[0] as Point], 'N');
  const fold = all(place, [
    [26, 14],
    [20, 13],
    [19, 7],
  ]);
  raster.polygon(fold, 'C');
  raster.line(fold, 'N');
  if (pose.turn < 0.3) return;
  [24, 18, 12].forEach((up, row) => {
    const end = row === 2 ? 8 : 14;
    raster.line(
      all(place, [
        [-11, up],
        [end, up + 0.5],
      ]),
      's',
    );
    // With 1.5 lines written, the rows get 1, 0.5 and 0, so the second scribble ends at -11 + 0.5
    // * 25 = 1.5.
    const written = Math.min(1, Math.max(0, pose.written - row));
    if (written) scribble(raster, place, up + 1, -11 + written * (end + 11));
  });
  paintMouth(raster, pose, place);
}

function scribble(raster: Raster, place: Place, up: number, end: number): void {
  const points: Point[] = [];
  for (let x = -11; x <= end; x += 1.5)
    points.push(place(x, up + (points.length % 2) * (points.length % 3 ? 1.5 : 2.6)));
  if (points.length > 1) raster.line(points, 'B');
}
