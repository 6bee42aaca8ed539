/*
 * Draws a mesh scene on a 2D canvas without the graphics card and lets vertices be picked with a
 * rectangle. Points pass from object space through the model's toWorld into world space, then
 * through a projection to pixels and a depth. The same rasterizer serves the window and the
 * camera's picture; only the projection handed to it differs. Turn, tilt, distance and target are
 * read afresh for each point, so changing them takes effect at the next draw.
 */
import type { MeshModeler, ModelObject } from './model.ts';
import { LOOKING } from './model.ts';
import { add, cross, dot, mean, normalize, scale, subtract, turned, type Vector } from './vectors.ts';

/** Where a point is seen: pixels from the upper left, and a depth that grows towards the eye. */
export interface Seen {
  x: number;
  y: number;
  /**
   * Under perspective this is one over the distance, which changes evenly across the screen, so
   * fill can step it linearly from pixel to pixel.
   */
  depth: number;
}
/**
 * Null stands for a point too close to the eye or behind it, which has no place in the picture.
 */
export type Projection = (point: Vector) => Seen | null;

/** Turn and tilt of the standard views. */
export const views = {
  front: [0, 0],
  right: [Math.PI / 2, 0],
  top: [0, Math.PI / 2],
  free: [0.55, 0.45],
} as const;

/**
 * Both colours are fractions from 0 to 1; rasterize brings them to 0 to 255 together with the
 * light.
 */
const plain: Vector = [0.68, 0.74, 0.79];
const chosen: Vector = [0.92, 0.63, 0.49];

export class Viewport3D {
  readonly canvas: HTMLCanvasElement;
  readonly model: MeshModeler;
  /** Filled faces, or only their sides. */
  solid = true;
  /** Without it, things keep their size however far they are. */
  perspective = true;
  turn: number = views.free[0];
  tilt: number = views.free[1];
  /**
   * World units from the eye to the target. Without perspective it only sets the scale.
   */
  distance = 9;
  target: Vector = [0, 0, 0];
  /** A frame that is being drawn around vertices. */
  frame: [Seen, Seen] | null = null;
  /** The filled faces by themselves: the floor lies behind them. */
  private readonly faces = document.createElement('canvas');

  constructor(canvas: HTMLCanvasElement, model: MeshModeler) {
    this.canvas = canvas;
    this.model = model;
  }

  /** To the right, upwards and away from the viewer. */
  axes(): [right: Vector, up: Vector, away: Vector] {
    // The tilt about x comes before the turn about z, so the floor never leans sideways. In the
    // top view the angles are -π/2, 0, 0: away becomes [0, 0, -1], straight down, and up becomes
    // [0, 1, 0].
    const angles: Vector = [-this.tilt, 0, this.turn];
    return [turned([1, 0, 0], angles), turned([0, 0, 1], angles), turned([0, 1, 0], angles)];
  }

  setView(name: keyof typeof views): void {
    [this.turn, this.tilt] = views[name];
    this.perspective = name === 'free';
  }

  private get focus(): number {
    // The focal length in pixels. On a 900 × 600 canvas it is 750, so at distance 9 one unit at
    // the target covers about 83 pixels.
    return Math.min(this.canvas.width, this.canvas.height) * 1.25;
  }

  project(point: Vector): Seen | null {
    const [right, up, away] = this.axes();
    const from = subtract(point, this.target);
    const far = dot(from, away) + this.distance;
    const size = this.focus / (this.perspective ? far : this.distance);
    // Near the eye the scale grows without bound and behind it the picture would be mirrored, so
    // such points are given up. Without perspective nothing is too near.
    if (this.perspective && far < 0.1) return null;
    return {
      x: this.canvas.width / 2 + dot(from, right) * size,
      y: this.canvas.height / 2 - dot(from, up) * size,
      depth: this.perspective ? 1 / far : (1 - dot(from, away) / 1000) / this.distance,
    };
  }

  /** How far in the world a movement of the pointer leads, at the depth of a point. */
  worldStep(dx: number, dy: number, near: Vector): Vector {
    const [right, up, away] = this.axes();
    const far = this.perspective ? dot(subtract(near, this.target), away) + this.distance : this.distance;
    // Undoes the scale of project: with a focus of 750 and a point 9 units away, 75 pixels are 0.9
    // units. Screen y grows downwards, hence the minus before dy.
    const size = far / this.focus;
    return add(scale(right, dx * size), scale(up, -dy * size));
  }

  /** Adds the vertices inside a rectangle to the selection; without `extend` they replace it. */
  borderSelect(a: { x: number; y: number }, b: { x: number; y: number }, extend: boolean): void {
    const { active, mesh, edit } = this.model;
    if (!edit || !active || !mesh) return;
    // This happens before any vertex is tested, so an empty rectangle clears the selection.
    if (!extend) active.selected.clear();
    const [left, right] = [Math.min(a.x, b.x), Math.max(a.x, b.x)];
    const [top, low] = [Math.min(a.y, b.y), Math.max(a.y, b.y)];
    mesh.vertices.forEach((point, at) => {
      // Only the place on the screen counts, not the depth, so vertices hidden behind faces are
      // selected too.
      const seen = this.project(this.model.toWorld(active, point));
      if (seen && seen.x >= left && seen.x <= right && seen.y >= top && seen.y <= low) active.selected.add(at);
    });
  }

  draw(): void {
    const { canvas, model } = this;
    const context = canvas.getContext('2d')!;
    context.fillStyle = '#5c6975';
    context.fillRect(0, 0, canvas.width, canvas.height);
    this.drawGrid(context);
    if (this.solid) {
      // Setting the size also empties the canvas, so nothing of the previous frame remains.
      Object.assign(this.faces, { width: canvas.width, height: canvas.height });
      const picture = this.rasterize(canvas.width, canvas.height, (point) => this.project(point));
      // putImageData replaces pixels, transparent ones included, and would wipe out the grid.
      // Going through a second canvas lets drawImage lay the faces over it.
      this.faces.getContext('2d')!.putImageData(picture, 0, 0);
      context.drawImage(this.faces, 0, 0);
    }
    for (const object of model.objects) this.drawLines(context, object);
    this.drawCursor(context);
    if (this.frame) {
      const [a, b] = this.frame;
      context.setLineDash([3, 3]);
      context.strokeStyle = '#fff';
      context.strokeRect(Math.round(a.x) + 0.5, Math.round(a.y) + 0.5, Math.round(b.x - a.x), Math.round(b.y - a.y));
      context.setLineDash([]);
    }
  }

  /**
   * Only adds to the current path; the caller begins and strokes it. A line with one end that
   * cannot be projected is dropped whole, not clipped.
   */
  private line(context: CanvasRenderingContext2D, a: Vector, b: Vector): void {
    const [from, to] = [this.project(a), this.project(b)];
    if (!from || !to) return;
    context.moveTo(from.x, from.y);
    context.lineTo(to.x, to.y);
  }

  private drawGrid(context: CanvasRenderingContext2D): void {
    // Seen from the front or the side, the floor is one line.
    for (const [colour, main] of [
      ['rgb(36 46 57 / 35%)', false],
      ['rgb(36 46 57 / 80%)', true],
    ] as const) {
      context.beginPath();
      for (let step = -8; step <= 8; step++) {
        // A path has one colour when it is stroked, so the two middle lines get a pass of their
        // own, after the fainter ones.
        if ((step === 0) !== main) continue;
        this.line(context, [step, -8, 0], [step, 8, 0]);
        this.line(context, [-8, step, 0], [8, step, 0]);
      }
      context.strokeStyle = colour;
      context.lineWidth = 1;
      context.stroke();
    }
  }

  private drawLines(context: CanvasRenderingContext2D, object: ModelObject): void {
    const { model } = this;
    const world = (point: Vector) => model.toWorld(object, point);
    const isActive = object === model.active;
    context.beginPath();
    if (object.type === 'camera') {
      const frame = [
        [-0.5, 1, -0.38],
        [0.5, 1, -0.38],
        [0.5, 1, 0.38],
        [-0.5, 1, 0.38],
      ] as const;
      for (const [at, corner] of frame.entries()) {
        // The camera is a pyramid with its tip at the object's origin, opening along its own y
        // axis, the way renderFrame looks.
        this.line(context, world([0, 0, 0]), world(corner));
        this.line(context, world(corner), world(frame[(at + 1) % 4]!));
      }
    }
    const editing = isActive && model.edit;
    // In solid view the other objects show through their faces alone; as wires, each one needs its
    // lines.
    if (object.mesh && (isActive || !this.solid))
      for (const [a, b] of this.seenSides(object))
        this.line(context, world(object.mesh.vertices[a]!), world(object.mesh.vertices[b]!));
    context.strokeStyle = editing ? '#1b242d' : isActive ? '#eaa17c' : '#1b242d';
    context.stroke();
    if (!editing || !object.mesh) return;
    for (const [at, point] of object.mesh.vertices.entries()) {
      const seen = this.project(world(point));
      if (!seen) continue;
      context.fillStyle = object.selected.has(at) ? '#ffd9a0' : '#68b2cb';
      context.fillRect(Math.round(seen.x) - 2, Math.round(seen.y) - 2, 4, 4);
    }
  }

  /** The sides of a mesh; on a solid one without those that only faces behind it have. */
  private seenSides(object: ModelObject): [number, number][] {
    const { mesh } = object;
    const sides = new Map<string, { side: [number, number]; users: number; front: boolean }>();
    const seen = mesh?.vertices.map((point) => this.project(this.model.toWorld(object, point))) ?? [];
    for (const face of mesh?.faces ?? []) {
      const corners = face.map((at) => seen[at] ?? { x: 0, y: 0 });
      // Twice the signed area on the screen. As y grows downwards, corners that run
      // counterclockwise to the eye give a negative sum: (0,0), (0,10), (10,10) make -100.
      const area = corners.reduce((sum, a, at) => {
        const b = corners[(at + 1) % corners.length]!;
        return sum + a.x * b.y - b.x * a.y;
      }, 0);
      face.forEach((a, at) => {
        const b = face[(at + 1) % face.length]!;
        // Neighbouring faces may run along a shared side in opposite directions; with the smaller
        // index first, 3 to 7 and 7 to 3 meet in one entry.
        const key = a < b ? `${a} ${b}` : `${b} ${a}`;
        const known = sides.get(key) ?? { side: [a, b], users: 0, front: false };
        sides.set(key, { ...known, users: known.users + 1, front: known.front || area < 0 });
      });
    }
    // Sides with a single face are the rim of an open mesh and stay even when that face is turned
    // away.
    return [...sides.values()].filter(({ users, front }) => !this.solid || front || users < 2).map(({ side }) => side);
  }

  private drawCursor(context: CanvasRenderingContext2D): void {
    const seen = this.project(this.model.cursor);
    if (!seen) return;
    const [x, y] = [Math.round(seen.x) + 0.5, Math.round(seen.y) + 0.5];
    context.strokeStyle = '#68b2cb';
    context.beginPath();
    for (const [dx, dy] of [
      [1, 0],
      [-1, 0],
      [0, 1],
      [0, -1],
    ] as const) {
      context.moveTo(x + dx * 4, y + dy * 4);
      context.lineTo(x + dx * 9, y + dy * 9);
    }
    context.stroke();
  }

  /** Every face of the model in flat light, nearer ones before others. */
  rasterize(width: number, height: number, project: Projection, back?: Vector): ImageData {
    const picture = new ImageData(width, height);
    // A second view of the picture's own bytes: one write sets all four channels of a pixel. On
    // little-endian machines red is the lowest byte, so [36, 46, 57] becomes 0xff392e24.
    const words = new Uint32Array(picture.data.buffer);
    const word = (colour: Vector) => (0xff000000 | (colour[2] << 16) | (colour[1] << 8) | colour[0]) >>> 0;
    if (back) words.fill(word(back));
    // Zero is the farthest depth, so the first face with a positive depth wins over the empty
    // background.
    const depths = new Float32Array(width * height);
    const light = normalize([-0.45, -0.7, 0.85]);
    for (const object of this.model.objects) {
      const points = object.mesh?.vertices.map((point) => this.model.toWorld(object, point)) ?? [];
      const seen = points.map(project);
      for (const face of object.mesh?.faces ?? []) {
        const corners = face.map((at) => seen[at]!);
        if (corners.includes(null as unknown as Seen)) continue;
        const [a, b, c] = face.map((at) => points[at]!) as [Vector, Vector, Vector];
        const middle = mean(face.map((at) => points[at]!));
        // With more than three corners the middle replaces the third one, so a face whose first
        // three corners lie in one line can still have a direction.
        const normal = normalize(cross(subtract(b, a), subtract(face.length > 3 ? middle : c, b)));
        // Runs from 0.35 facing away from the light, through 0.675 side on, to 1 facing it, so a
        // colour cannot exceed 255.
        const lit = 0.35 + 0.65 * Math.abs(0.5 + 0.5 * dot(normal, light));
        const isChosen = this.model.edit && object === this.model.active && face.every((at) => object.selected.has(at));
        const colour = scale(isChosen ? chosen : plain, lit * 255);
        // A fan around the first corner: a quad becomes 0, 1, 2 and 0, 2, 3. This covers a convex
        // face exactly.
        for (let at = 2; at < corners.length; at++)
          fill(words, depths, width, height, [corners[0]!, corners[at - 1]!, corners[at]!], word(colour));
      }
    }
    return picture;
  }

  /** What the scene's camera sees, 320 × 240 pixels large. */
  renderFrame(): ImageData {
    const camera = this.model.objects.find(({ type }) => type === 'camera');
    const eye: Vector = camera?.loc ?? [6, -8, 5];
    const angles = camera?.rot ?? LOOKING;
    const [forward, right, up] = (
      [
        [0, -1, 0],
        [1, 0, 0],
        [0, 0, 1],
      ] as const
    ).map((way) => turned(way, angles)) as [Vector, Vector, Vector];
    return this.rasterize(
      320,
      240,
      (point) => {
        const way = subtract(point, eye);
        // The sign makes points along the camera's own y axis count as in front. One 8 units ahead
        // and 2 to the right lands at x = 160 + 2 · 240 / 8 = 220.
        const distance = -dot(way, forward);
        if (distance < 0.1) return null;
        return {
          x: 160 + (dot(way, right) * 240) / distance,
          y: 120 - (dot(way, up) * 240) / distance,
          depth: 1 / distance,
        };
      },
      [36, 46, 57],
    );
  }
}

/** A triangle, where nothing nearer has been drawn. */
function fill(
  words: Uint32Array,
  depths: Float32Array,
  width: number,
  height: number,
  [a, b, c]: [Seen, Seen, Seen],
  word: number,
): void {
  const area = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
  if (!Number.isFinite(area) || Math.abs(area) < 1e-6) return;
  // How much the depth changes for one pixel to the right, and below for one down. Dividing by the
  // signed area makes both hold for either winding.
  const across = ((b.depth - a.depth) * (c.y - a.y) - (c.depth - a.depth) * (b.y - a.y)) / area;
  const down = ((c.depth - a.depth) * (b.x - a.x) - (b.depth - a.depth) * (c.x - a.x)) / area;
  const sides = [
    [a, b],
    [b, c],
    [c, a],
  ] as const;
  const last = Math.min(height - 1, Math.ceil(Math.max(a.y, b.y, c.y)) - 1);
  // Rows run from the top edge up to, but not including, the bottom one: from y = 2 to 5 they are
  // 2, 3 and 4. Row 5 belongs to the triangle below, so neighbours neither overlap nor leave a
  // gap.
  for (let y = Math.max(0, Math.ceil(Math.min(a.y, b.y, c.y))); y <= last; y++) {
    let [left, right] = [Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];
    for (const [from, to] of sides) {
      // Skips sides with both ends on the same side of this row. Level sides are among them, so
      // the division below never meets zero.
      if (from.y <= y === to.y <= y) continue;
      const x = from.x + ((y - from.y) * (to.x - from.x)) / (to.y - from.y);
      left = Math.min(left, x);
      right = Math.max(right, x);
    }
    const end = Math.min(width - 1, Math.ceil(right) - 1);
    for (let x = Math.max(0, Math.ceil(left)); x <= end; x++) {
      const depth = a.depth + (x - a.x) * across + (y - a.y) * down;
      // At equal depth the later triangle replaces the earlier one.
      if (depth < depths[y * width + x]!) continue;
      depths[y * width + x] = depth;
      words[y * width + x] = word;
    }
  }
}
