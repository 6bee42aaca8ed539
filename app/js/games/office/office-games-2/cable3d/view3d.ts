/*
 * Renders the office in perspective on a plain 2D canvas. `place` sets the eye and must come
 * before `draw` or `project`, which use its position and heading. Points pass through `look` into
 * camera space, are cut at the near plane, projected and filled in one colour that fades into fog
 * with distance. As there is no depth buffer, order alone hides things: air, floor, walls, the
 * beacon, all shadows, then the things from far to near. The point buffer `seen` is shared by
 * these steps, so its contents last only until the next face or projection.
 */
import { type Cell, directions, floorSize, type Og2Cable3dEngine } from './engine.ts';
import { type Colour, type Face, models, type Point } from './models.ts';

/** Camera space: `x` to the right, `y` up, `z` the distance ahead of the eye. */
export const NEAR = 0.25;
export const FOG_COLOR: Colour = [34, 46, 62];

/** The eye stands so far above and behind the cable's head, and looks a little ahead of it. */
const eye = { height: 2.7, behind: 3.3, pitch: 0.46 };
const wallHeight = 3;

/**
 * Shades first, then blends towards the fog: a red of 200 at shade 1 and fog 0.5 becomes 200 + (34
 * - 200) * 0.5 = 117. A shade above 1 may pass 255, which CSS clamps.
 */
export function rgb(color: Colour, shade: number, fog: number): string {
  const mixed = color.map((channel, index) => {
    const lit = channel * shade;
    return Math.round(lit + (FOG_COLOR[index]! - lit) * fog);
  });
  return `rgb(${mixed.join(',')})`;
}

/** The part of a polygon that lies before the eye: what is behind it cannot be projected. */
export function clipToNear(points: readonly Point[]): Point[] {
  const kept: Point[] = [];
  for (const [index, start] of points.entries()) {
    const end = points[(index + 1) % points.length]!;
    // Each edge gives its start when that is in front, and a new corner where it crosses the
    // plane. From z = 1 to z = -0.5, t is (0.25 - 1) / -1.5 = 0.5, halfway. The divisor cannot be
    // 0, as the ends lie on different sides. With all corners behind, the result is empty.
    if (start.z >= NEAR) kept.push(start);
    if (start.z >= NEAR === end.z >= NEAR) continue;
    const t = (NEAR - start.z) / (end.z - start.z);
    kept.push({ x: start.x + (end.x - start.x) * t, y: start.y + (end.y - start.y) * t, z: NEAR });
  }
  return kept;
}

interface Thing {
  faces: readonly Face[];
  x: number;
  z: number;
  /** How far it floats above the floor. */
  y: number;
  /** Radians to the right. */
  turn: number;
  /**
   * Distance ahead of the eye along the floor, without the pitch; it decides the painting order
   * and the fog of the shadow.
   */
  depth: number;
  /**
   * Radius in cells; 0 means no shadow.
   */
  shadow: number;
  /** How many times as long it is, along its own way ahead. */
  length: number;
  /** Shines through the fog. */
  isBright: boolean;
}

export class View3d {
  private readonly context: CanvasRenderingContext2D;
  private x = 0;
  private z = 0;
  private sin = 0;
  private cos = 1;
  private readonly focus: number;
  private readonly middle: { x: number; y: number };
  /** Reused for each face, so that a frame leaves nothing behind. */
  private readonly seen: Point[] = Array.from({ length: 8 }, () => ({ x: 0, y: 0, z: 0 }));
  private things: Thing[] = [];

  constructor(context: CanvasRenderingContext2D) {
    this.context = context;
    const { width, height } = context.canvas;
    // Read once, so a canvas that changes size needs a new view. A focus of 0.62 widths shows
    // about 78 degrees from left to right.
    this.focus = width * 0.62;
    this.middle = { x: width / 2, y: height / 2 };
  }

  /** Puts the eye behind a point of the floor. */
  place(x: number, z: number, heading: number): void {
    // Sine and cosine come first, as the position is worked out from them. At heading 0 the eye
    // stands 3.3 cells towards -z from the point.
    this.sin = Math.sin(heading);
    this.cos = Math.cos(heading);
    this.x = x - this.sin * eye.behind;
    this.z = z - this.cos * eye.behind;
  }

  private look(x: number, y: number, z: number, into: Point): Point {
    // Turns by the heading first, then tilts by the pitch. For the floor under the followed point,
    // ahead is 3.3 and up is -2.7, which gives y of about -0.95 and z of about 4.16: a little
    // below the middle of the canvas.
    const ahead = (x - this.x) * this.sin + (z - this.z) * this.cos;
    const up = y - eye.height;
    into.x = (x - this.x) * this.cos - (z - this.z) * this.sin;
    into.y = up * pitchCos + ahead * pitchSin;
    into.z = ahead * pitchCos - up * pitchSin;
    return into;
  }

  /** Where a point of the room is on the canvas; nothing behind the eye is. */
  project(x: number, y: number, z: number): { x: number; y: number; scale: number } | undefined {
    const point = this.look(x, y, z, this.seen[0]!);
    // Guards the division below. A point in front but beyond the canvas edge still gets a
    // position.
    if (point.z < NEAR) return undefined;
    const scale = this.focus / point.z;
    return { x: this.middle.x + point.x * scale, y: this.middle.y - point.y * scale, scale };
  }

  /** Paths the polygon whose points stand in `seen`; answers its distance, or 0 when nothing of it is before the eye. */
  private outline(count: number): number {
    const { context, focus, middle } = this;
    let depth = 0;
    let isCut = false;
    for (let index = 0; index < count; index++) {
      depth += this.seen[index]!.z / count;
      if (this.seen[index]!.z < NEAR) isCut = true;
    }
    // `seen` may hold leftovers of a larger face past `count`, so the uncut case must go by
    // `count` and not by the array's length.
    const points = isCut ? clipToNear(this.seen.slice(0, count)) : this.seen;
    const corners = isCut ? points.length : count;
    if (corners < 3) return 0;
    context.beginPath();
    for (let index = 0; index < corners; index++) {
      const { x, y, z } = points[index]!;
      context.lineTo(middle.x + (x * focus) / z, middle.y - (y * focus) / z);
    }
    // At least NEAR, so that 0 can only mean that nothing was pathed. The mean counts corners
    // behind the eye too.
    return Math.max(NEAR, depth);
  }

  private fill(count: number, colour: Colour, shade: number, isSeamless = false, isBright = false): void {
    const depth = this.outline(count);
    if (depth === 0) return;
    const { context } = this;
    // One fog value for the whole face, from its mean distance.
    context.fillStyle = rgb(colour, shade, isBright ? 0 : fogAt(depth));
    context.fill();
    if (!isSeamless) return;
    context.strokeStyle = context.fillStyle; // Else the background shines through between two tiles.
    context.stroke();
  }

  private quad(
    points: readonly (readonly [number, number, number])[],
    colour: Colour,
    shade: number,
    isSeamless = false,
  ) {
    for (const [index, [x, y, z]] of points.entries()) this.look(x, y, z, this.seen[index]!);
    this.fill(points.length, colour, shade, isSeamless);
  }

  // ── The scene ──

  draw(engine: Og2Cable3dEngine, fraction: number, time: number): void {
    this.drawAir();
    this.drawFloor();
    this.drawWalls();
    this.things = [];
    for (const { kind, x, z } of engine.furniture) {
      // Worked out from the cell, so a piece keeps its turn in every frame: x = 5, z = 2 gives 17
      // % 4 = 1, a quarter turn.
      const turn = ((x * 3 + z) % 4) * (Math.PI / 2);
      this.add(models[kind], x, z, { turn, shadow: 0.46 });
    }
    const { x, z } = engine.letter;
    const hover = 0.32 + 0.1 * Math.sin(time * 4);
    this.drawBeacon(x, z, time);
    this.add(models.letter, x, z, { y: hover, turn: time * 2, shadow: 0.25, isBright: true });
    if (engine.coffee) {
      // With fewer than 12 steps left the coffee blinks, left out along with its shadow for 0.15
      // of every 0.4.
      const isCold = engine.coffee.stepsLeft < 12 && time % 0.4 < 0.15;
      const look = { y: 0.08 + 0.05 * Math.sin(time * 3), turn: time, shadow: 0.22, isBright: true };
      if (!isCold) this.add(models.coffee, engine.coffee.x, engine.coffee.z, look);
    }
    this.addCable(engine, fraction);
    // Farthest first, so that nearer things paint over them.
    this.things.sort((one, other) => other.depth - one.depth);
    // All shadows come before any thing, else the shadow of a near thing would darken one behind
    // it.
    for (const thing of this.things) this.drawShadow(thing);
    for (const thing of this.things) this.drawThing(thing);
  }

  private add(faces: readonly Face[], x: number, z: number, look: Partial<Thing> = {}): void {
    const depth = (x - this.x) * this.sin + (z - this.z) * this.cos;
    // Things up to one cell behind the eye stay in, as parts of them may reach in front; `outline`
    // cuts the rest.
    if (depth < -1) return;
    // `look` is spread between the defaults and the computed fields, so it can replace the former
    // but not the latter.
    this.things.push({ y: 0, turn: 0, shadow: 0, length: 1, isBright: false, ...look, faces, x, z, depth });
  }

  /** Links glide along a cord that lies where the plug has been. */
  private addCable({ snake, prevSnake, direction }: Og2Cable3dEngine, fraction: number): void {
    let ahead: Cell | undefined;
    for (const [index, cell] of snake.entries()) {
      // A link that has no earlier place stands still in its cell. Otherwise, from x = 4 to x = 5
      // at fraction 0.25, it is at 4.25.
      const before = prevSnake[index] ?? cell;
      const x = before.x + (cell.x - before.x) * fraction;
      const z = before.z + (cell.z - before.z) * fraction;
      if (index === 0) {
        this.add(models.plug, x, z, { turn: (direction * Math.PI) / 2, shadow: 0.3 });
        ahead = { x, z };
        continue;
      }
      this.add(index % 3 === 0 ? models.darkLink : models.link, x, z, { shadow: 0.3 });
      // Cords join the settled cells, not the gliding links, so they keep to the corners of the
      // route. Only the two ends glide: the first cord starts at the moving plug, and an extra one
      // runs from the last cell to the moving last link.
      this.addCord(ahead!, cell);
      ahead = cell;
      if (index === snake.length - 1) this.addCord(cell, { x, z });
    }
  }

  private addCord(from: Cell, to: Cell): void {
    // Both ends must share a row or a column, so this sum is their distance. The exact comparison
    // below works because gliding leaves the unchanged coordinate untouched.
    const length = Math.abs(from.x - to.x) + Math.abs(from.z - to.z);
    const turn = from.x === to.x ? 0 : Math.PI / 2;
    if (length > 0.01) this.add(models.cord, (from.x + to.x) / 2, (from.z + to.z) / 2, { turn, length });
  }

  /** A ring of light on the floor shows from afar where the letter is. */
  private drawBeacon(x: number, z: number, time: number): void {
    const place = this.project(x, 0.01, z);
    if (!place) return;
    const { context } = this;
    const pulse = (time * 0.9) % 1;
    // The ring grows from 0.25 to 0.65 of a cell, before flattening, while its colour fades out,
    // then starts again.
    const reach = (0.25 + 0.4 * pulse) * place.scale;
    context.strokeStyle = `rgba(255,244,170,${0.9 * (1 - pulse)})`;
    context.lineWidth = 2;
    context.beginPath();
    context.ellipse(place.x, place.y, reach * 1.2, reach * 0.6, 0, 0, 2 * Math.PI);
    context.stroke();
  }

  private drawAir(): void {
    const { context, middle } = this;
    const { width, height } = context.canvas;
    const horizon = middle.y - this.focus * Math.tan(eye.pitch);
    // The gradient ends 40 pixels below the horizon in the colour of the fog. The lower bound of 1
    // keeps its length above zero when the horizon lies above the canvas. Filling the whole canvas
    // also wipes the last frame.
    const air = context.createLinearGradient(0, 0, 0, Math.max(1, horizon + 40));
    air.addColorStop(0, rgb([58, 66, 78], 1, 0));
    air.addColorStop(1, rgb(FOG_COLOR, 1, 0));
    context.fillStyle = air;
    context.fillRect(0, 0, width, height);
  }

  private drawFloor(): void {
    // Set anew in each frame, as the beacon leaves 2 behind; the seams of floor and walls are
    // stroked with it.
    this.context.lineWidth = 1;
    for (let z = 0; z < floorSize; z++) {
      for (let x = 0; x < floorSize; x++) {
        const colour: Colour = (x + z) % 2 === 0 ? [66, 112, 122] : [58, 96, 104];
        const [left, near] = [x - 0.5, z - 0.5];
        const ahead = (x - this.x) * this.sin + (z - this.z) * this.cos;
        // A tile reaches at most 0.71 from its middle, so one more than 1 behind has no corner
        // ahead of the eye.
        if (ahead < -1) continue;
        this.quad(
          [
            [left, 0, near],
            [left + 1, 0, near],
            [left + 1, 0, near + 1],
            [left, 0, near + 1],
          ],
          colour,
          1,
          true,
        );
      }
    }
  }

  /** Only walls that show their inner side: from behind, one looks through them. */
  private drawWalls(): void {
    for (const [side, [dx, dz]] of directions.entries()) {
      // Walls stand on the outer edge of the cells: at floorSize - 0.5 where `dx` is 1, at -0.5
      // where it is -1.
      const wallX = (floorSize - 1) / 2 + (dx * floorSize) / 2;
      const wallZ = (floorSize - 1) / 2 + (dz * floorSize) / 2;
      // The left side is the eye's distance to the wall, negative once the eye is outside. That
      // happens because the eye trails 3.3 cells behind the point it follows.
      if ((wallX - this.x) * dx + (wallZ - this.z) * dz <= 0.05) continue;
      const shade = side % 2 ? 0.86 : 1;
      for (let at = 0; at < floorSize; at++) this.drawPanel(side, wallX, wallZ, at, shade);
    }
  }

  private drawPanel(side: number, wallX: number, wallZ: number, at: number, shade: number): void {
    const [dx, dz] = directions[side]!;
    const piece = (
      from: number,
      to: number,
      bottom: number,
      top: number,
      colour: Colour,
      light = shade,
      seamless = false,
    ) => {
      // `from` and `to` are parts of one panel; `along` is measured from the middle of the wall
      // and grows to the right as seen from inside.
      const start = at + from - floorSize / 2;
      const end = at + to - floorSize / 2;
      const corner = (along: number, y: number) => [wallX + along * dz, y, wallZ - along * dx] as const;
      this.quad(
        [corner(start, bottom), corner(end, bottom), corner(end, top), corner(start, top)],
        colour,
        light,
        seamless,
      );
    };
    // The pieces share one plane, so each later one covers those before it.
    piece(0, 1, 0, wallHeight, [176, 168, 140], shade, true);
    piece(0, 1, 0, 0.25, [92, 74, 58]);
    const isDoor = side === 2 && (at === 7 || at === 8);
    if (isDoor) {
      // The two halves of the door meet between panels 7 and 8, from 0.1 in the first to 0.9 in
      // the second, 1.8 cells in all.
      piece(at === 7 ? 0.1 : 0, at === 7 ? 1 : 0.9, 0, 2.2, [126, 84, 50]);
      if (at === 7) piece(0.8, 0.9, 1, 1.1, [240, 200, 80], 1);
      piece(at === 7 ? 0.4 : 0, at === 7 ? 1 : 0.6, 2.4, 2.75, [40, 170, 90], 1.2);
    } else if (at % 4 === 1 || at % 4 === 2) this.drawWindow(piece, at, side);
    else if (side % 2 === 0 && at % 8 === 3) {
      piece(0.15, 0.85, 1.2, 2.2, [70, 60, 54]);
      piece(0.22, 0.78, 1.27, 2.13, at > 8 ? [200, 120, 70] : [110, 150, 190]);
      piece(0.3, 0.7, 1.3, 1.6, at > 8 ? [90, 60, 80] : [70, 110, 80]);
    }
  }

  /** The evening town, with a light here and there. */
  private drawWindow(
    piece: (from: number, to: number, bottom: number, top: number, colour: Colour, light?: number) => void,
    at: number,
    side: number,
  ): void {
    // Windows come in pairs over two panels; the glass stops 0.03 short of the shared edge on each
    // side, which leaves a bar of frame.
    const isLeft = at % 4 === 1;
    const [from, to] = isLeft ? [0.15, 0.97] : [0.03, 0.85];
    piece(from - 0.07, to + 0.07, 0.93, 2.47, [226, 222, 208]);
    piece(from, to, 1, 2.4, [92, 96, 150], 1);
    piece(from, to, 1, 1.75, [190, 120, 110], 1);
    // Depends on the place alone, so the houses stay the same from frame to frame. At panel 2 the
    // left roof is at 1.65 and the right one at 1.2 + 0.15 = 1.35.
    const roof = 1.25 + (((at * 7 + side * 5) % 5) / 5) * 0.5;
    piece(from, from + 0.45, 1, roof, [44, 44, 70], 1);
    piece(from + 0.45, to, 1, 1.2 + (roof % 0.3), [36, 36, 60], 1);
    piece(from + 0.1, from + 0.17, 1.08, 1.16, [255, 220, 130], 1.1);
    piece(from + 0.28, from + 0.35, 1.08, 1.16, [255, 220, 130], 1.1);
  }

  private drawShadow({ x, z, shadow, depth }: Thing): void {
    if (shadow === 0 || depth < 0.4) return;
    const place = this.project(x, 0.01, z);
    if (!place) return;
    const { context } = this;
    // Fades with the fog, else a far shadow would stand out from the hazy floor.
    context.fillStyle = `rgba(10,20,26,${0.4 * (1 - fogAt(depth))})`;
    context.beginPath();
    context.ellipse(place.x, place.y, shadow * 1.25 * place.scale, shadow * 0.62 * place.scale, 0, 0, 2 * Math.PI);
    context.fill();
  }

  private drawThing({ faces, x, y, z, turn, length, isBright }: Thing): void {
    const sin = Math.sin(turn);
    const cos = Math.cos(turn);
    for (const { points, normal, colour, light } of faces) {
      const normalX = normal.x * cos + normal.z * sin;
      const normalZ = normal.z * cos - normal.x * sin;
      const [first] = points as [Point];
      const toEyeX = this.x - (x + first.x * cos + first.z * length * sin);
      const toEyeZ = this.z - (z + first.z * length * cos - first.x * sin);
      // Skips faces whose normal points away from the eye. One corner is enough for the test, as
      // all corners lie in one plane.
      if (normalX * toEyeX + normal.y * (eye.height - y - first.y) + normalZ * toEyeZ <= 0) continue;
      for (const [index, point] of points.entries()) {
        this.look(x + point.x * cos + point.z * sin, y + point.y, z + point.z * cos - point.x * sin, this.seen[index]!);
      }
      // The normal is already turned with the thing, so the light stays fixed in the room: a top
      // gets 1.08, a side towards +x 0.68 and one towards -x 0.96.
      const shade = light ?? 0.82 + 0.26 * normal.y - 0.14 * normalX + 0.06 * normalZ;
      this.fill(points.length, colour, shade, false, isBright);
    }
  }
}

/**
 * Evaluated after the class body, which is fine as long as no view draws or projects while this
 * module is still loading.
 */
const pitchSin = Math.sin(eye.pitch);
const pitchCos = Math.cos(eye.pitch);

/**
 * Clear up to 5 cells, 0.5 at 13.5, and capped at 0.82 from about 19, so that far things never
 * vanish entirely.
 */
const fogAt = (depth: number): number => Math.min(0.82, Math.max(0, (depth - 5) / 17));
