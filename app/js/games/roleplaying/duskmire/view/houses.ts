/*
 * Paints the town's houses from flat polygons, and the smoke above them. `drawHouse` works around
 * the origin and goes from back to front: walls, posts, openings, gable, roof, then tower or
 * chimney, each covering part of what came before. `drawSmoke` is separate because it changes with
 * time, and it finds the chimney by repeating the numbers used in `drawHouse`. The two must
 * therefore be changed together.
 */
import type { House } from '../rules/level.ts';
import { additive, arc, box, glow, oval, type Pen, type Point, shade, shape, stroke } from './brush.ts';
import { ACROSS, DOWN } from './tiles.ts';

const walls: Readonly<Record<House['look'], readonly [wall: string, roof: string]>> = {
  cathedral: ['#8a8690', '#4c4a60'],
  smithy: ['#8a7660', '#54443c'],
  healer: ['#c8bc9c', '#9c4c38'],
  tavern: ['#b09468', '#8c4a30'],
  witch: ['#705c84', '#3c2c58'],
  home: ['#a89474', '#7c5c38'],
};

/** A house of the town, its middle at a point; drawn once into a picture of its own. */
export function drawHouse(pen: Pen, { look, w, h }: House): void {
  const [wall, roof] = walls[look];
  const high = look === 'cathedral' ? 92 : 44;
  const rise = look === 'cathedral' ? 74 : 34;
  // Turns an offset in tiles from the middle of the house, plus a height, into a point of the
  // picture. Equal `dx` and `dy` cancel across, so at(1, 1, 0) lies straight below the middle by
  // twice DOWN.
  const at = (dx: number, dy: number, up: number): Point => [(dx - dy) * ACROSS, (dx + dy) * DOWN - up];
  const [a, b] = [w / 2 - 0.08, h / 2 - 0.08];
  const face = (colour: string, points: readonly Point[]) => shape(pen, colour, points);
  // Only the walls at +b and +a face the viewer; the second is darker to mark the corner.
  face(wall, [at(-a, b, 0), at(a, b, 0), at(a, b, high), at(-a, b, high)]);
  face(shade(wall, -0.35), [at(a, b, 0), at(a, -b, 0), at(a, -b, high), at(a, b, high)]);
  // Timber or buttresses, windows with light behind them.
  const count = Math.round(w);
  // Runs up to and including `count`, so that both corners get a post.
  for (let part = 0; part <= count; part++) {
    const dx = -a + (2 * a * part) / count;
    stroke(pen, shade(wall, look === 'cathedral' ? 0.15 : -0.5), look === 'cathedral' ? 5 : 3, [
      at(dx, b, 0),
      at(dx, b, high),
    ]);
  }
  for (let part = 0; part < count; part++) {
    const [x, y] = at(-a + (2 * a * (part + 0.5)) / count, b, look === 'cathedral' ? 34 : 22);
    // Of four bays the third holds the door, of three the middle one.
    const isDoor = part === Math.floor(count / 2);
    const isGothic = look === 'cathedral';
    const [wide, tall] = isDoor ? [isGothic ? 22 : 14, isGothic ? 46 : 28] : [isGothic ? 12 : 11, isGothic ? 40 : 12];
    // The centre was lifted by 34 or 22, and a door takes that back to stand on the ground; a
    // window is centred on its height instead.
    const foot = isDoor ? y + (isGothic ? 34 : 22) : y + tall / 2;
    // Left and right edges differ by half the width in height, so the opening leans with the wall.
    // With `grow` at 0 a plain top is straight, while a gothic one peaks by 0.7 of its width.
    const frameOf = (grow: number, colour: string) =>
      shape(pen, colour, [
        [x - wide / 2 - grow, foot - wide / 4 + grow],
        [x + wide / 2 + grow, foot + wide / 4 + grow],
        [x + wide / 2 + grow, foot - tall + wide / 4],
        [x, foot - tall - (isGothic ? wide * 0.7 : grow)],
        [x - wide / 2 - grow, foot - tall - wide / 4],
      ]);
    frameOf(2, shade(wall, -0.55));
    frameOf(0, isDoor ? '#3c2412' : isGothic ? '#38507c' : '#f0c468');
    if (!isDoor && isGothic)
      stroke(pen, '#a0c0e8', 1.2, [
        [x, foot],
        [x, foot - tall - 4],
      ]);
  }
  const lift = high + rise;
  const over = 0.22;
  const ridge: readonly [Point, Point] = [at(-a - over, 0, lift), at(a + over, 0, lift)];
  // Slightly below the top of the walls, so the roof overlaps them without a gap.
  const eaves = high - 4;
  face(shade(wall, -0.25), [at(a, b, high), at(a, -b, high), at(a, 0, lift - 2)]);
  // The far slope goes first, because the near one has to cover it.
  face(shade(roof, -0.35), [at(-a - over, -b - over, eaves), at(a + over, -b - over, eaves), ridge[1], ridge[0]]);
  face(roof, [at(-a - over, b + over, eaves), at(a + over, b + over, eaves), ridge[1], ridge[0]]);
  // Six lines between eaves and ridge; the seventh step would be the ridge itself, drawn below.
  for (let row = 1; row < 7; row++) {
    const share = row / 7;
    const line = (dx: number) => at(dx, (b + over) * (1 - share), eaves + (lift - eaves) * share);
    stroke(pen, shade(roof, row % 2 ? -0.25 : 0.12), 1.4, [line(-a - over), line(a + over)]);
  }
  stroke(pen, shade(roof, 0.3), 2.4, ridge);
  if (look === 'cathedral') {
    const [x, y] = at(-a + 0.8, 0.2, lift - 20);
    box(pen, shade(wall, 0.05), x - 20, y - 62, 22, 74);
    box(pen, shade(wall, -0.35), x + 2, y - 62, 16, 74);
    shape(pen, roof, [
      [x - 24, y - 60],
      [x + 1, y - 118],
      [x + 1, y - 52],
    ]);
    shape(pen, shade(roof, -0.35), [
      [x + 22, y - 60],
      [x + 1, y - 118],
      [x + 1, y - 52],
    ]);
    box(pen, '#14101c', x - 14, y - 46, 9, 20);
    arc(pen, '#c8a850', 1.6, x + 1, y - 122, 4, 0, 2 * Math.PI);
    return;
  }
  const [x, y] = at(a * 0.5, -b * 0.3, lift - 6);
  box(pen, '#5c4c44', x - 5, y - 20, 10, 24);
  box(pen, '#40342e', x + 2, y - 20, 3, 24);
  if (look === 'smithy') additive(pen, () => glow(pen, at(0, b, 12)[0], at(0, b, 12)[1], 30, 'rgba(255,120,30,.5)'));
  if (look === 'witch') additive(pen, () => glow(pen, at(0, b, 20)[0], at(0, b, 20)[1], 30, 'rgba(160,90,255,.5)'));
}

/** What rises from the chimney of somebody who is at home; `x`, `y` is the middle of the house. */
export function drawSmoke(pen: Pen, { look, w, h }: House, { x, y }: { x: number; y: number }, time: number): void {
  if (look === 'cathedral') return;
  const [dx, dy] = [(w / 2 - 0.08) * 0.5, -(h / 2 - 0.08) * 0.3];
  // The top of the chimney: 44 + 34 - 6 for its foot and 20 for its height make 92.
  const [left, top] = [x + (dx - dy) * ACROSS, y + (dx + dy) * DOWN - 92];
  for (let puff = 0; puff < 6; puff++) {
    // Six puffs a sixth of a cycle apart. The tiny share of `x` keeps neighbouring houses out of
    // step.
    const rise = (time * 0.16 + puff / 6 + x * 0.0001) % 1;
    const colour = look === 'witch' ? '190,150,230' : '200,200,205';
    const sway = Math.sin(time * 0.7 + puff * 2) * 4 * rise;
    // A puff is fully transparent when its cycle ends, so its jump back to the chimney goes
    // unseen.
    oval(
      pen,
      `rgba(${colour},${0.32 * (1 - rise)})`,
      left + rise * 16 + sway,
      top - rise * 46,
      4 + rise * 9,
      3 + rise * 7,
    );
  }
}
