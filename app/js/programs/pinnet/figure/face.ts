/*
 * Paints eyes, brows and nose on the head, and the mouth with its blush on the memo. Anchor points
 * go through `place`, but the shapes around them keep their size in pixels, so they move with the
 * pose without being squeezed or tilted by it.
 */
import { mouths } from './mouths.ts';
import type { Place, Pose } from './pose.ts';
import type { Point, Raster } from './raster.ts';

const eyeApart = 9.5;
const eyesUp = 60;

/** The head of a pin. */
const nose = `
..0000..
.0xxXX0.
0xqxXXX0
0xxXXXX0
0XXXXXR0
0XXXXRR0
.0XRRR0.
..0000..`;

export function paintFace(raster: Raster, pose: Pose, place: Place): void {
  for (const side of [-1, 1]) {
    paintEye(raster, place(3 + side * eyeApart, eyesUp), pose, side);
    paintBrow(raster, place(3 + side * eyeApart, eyesUp + 14 + pose.browUp), side * pose.browTilt);
  }
  const [x, y] = place(3, eyesUp - 11);
  raster.art(nose, x - 3.5, y - 3.5);
}

function paintEye(raster: Raster, [x, y]: Point, { lookX, lookY, squint, lid }: Pose, side: number): void {
  const middleX = Math.round(x);
  const middleY = Math.round(y);
  raster.oval(middleX, middleY, 9.4, 11.4, '0');
  if (lid > 0.8) {
    const lashes = (across: number, down: number) => Math.abs(down - 0.45 + 0.5 * across * across) < 0.12;
    raster.oval(middleX, middleY, 8.4, 10.4, (across, down) => (lashes(across, down) ? '0' : 'd'));
    return;
  }
  // Half closed, 0.5, gives 0, the middle of the eye. Wide awake takes -2 instead of -1, because a
  // lid right at the rim would still cut the top row of a pupil that looks up.
  const edge = lid ? 2 * lid - 1 : -2; // Where the lid ends, from -1 above to 1 below.
  raster.oval(middleX, middleY, 8.4, 10.4, (_, down) => (down > edge ? '9' : down > edge - 0.12 ? 'I' : 'd'));
  // `side` turns the squint toward the nose for both eyes. The limit comes before the factor 3, so
  // look and squint together shift the pupil by 3 pixels at most.
  const pupilX = middleX + Math.round(Math.min(1, Math.max(-1, lookX - side * squint)) * 3);
  const pupilY = middleY + Math.round(lookY * 4);
  const lidLine = middleY + edge * 10.4;
  raster.oval(pupilX, pupilY, 5.2, 6.2, (_, down) => (pupilY + down * 6.2 < lidLine + 1 ? '' : '0'));
  if (pupilY - 4 > lidLine) raster.oval(pupilX + 1.5, pupilY - 2.5, 1.6, 1.6, '9');
}

function paintBrow(raster: Raster, [x, y]: Point, tilt: number): void {
  const points: Point[] = [
    [x - 5, y + 1 - tilt * 2],
    [x, y - 1],
    [x + 5, y + 1 + tilt * 2],
  ];
  raster.line(points, '0');
  raster.line(
    points.map(([px, py]) => [px, py + 1] as const),
    '0',
  );
}

/** On the memo, below the nose. */
export function paintMouth(raster: Raster, pose: Pose, place: Place): void {
  // The drawing must begin with a line break and have a second one after its first row: with rows
  // of 7, that break is at 8, and (8 - 1) / 2 centres the mouth.
  const drawing = mouths[pose.mouth];
  const [x, y] = place(3, 36);
  raster.art(drawing, x - (drawing.indexOf('\n', 1) - 1) / 2, y - 3);
  if (!pose.blush) return;
  for (const side of [-1, 1]) {
    const [cheekX, cheekY] = place(3 + side * 11, 39);
    raster.oval(cheekX, cheekY, 3, 2, 'q');
  }
}
