/** A solid of the world, its sides along the axes. A room adds what else it knows of it. */
export interface Box {
  x0: number;
  y0: number;
  z0: number;
  x1: number;
  y1: number;
  z1: number;
  /** Stops bodies, but nobody stands on it: the borders of the world. */
  invisible?: boolean;
  /** Left out of every question: an open door, a gate that has sunk. */
  off?: boolean;
}

/** A standing cylinder that moves. `y` is the height of its feet. */
export interface Body {
  x: number;
  y: number;
  z: number;
  /** Radius and height. */
  r: number;
  h: number;
  vx: number;
  vy: number;
  vz: number;
  onGround?: boolean;
  /** Something stopped it in the last step. */
  hitWall?: boolean;
  /** The speed with which it came down in the last step, for falls that hurt. */
  landed?: number;
}

/** The terrain's height where it has a hole. */
export const noGround = -1000;

export interface WorldOptions<Solid extends Box> {
  /** Whole metres. */
  bounds: readonly [x0: number, z0: number, x1: number, z1: number];
  boxes: readonly Solid[];
  /** Height of the terrain; `noGround` where it has a hole. */
  height?: (x: number, z: number) => number;
  /** The highest ledge that is climbed without a jump. */
  step?: number;
  gravity?: number;
  /** The steepest ground that can be walked up: metres for each metre. */
  slope?: number;
  /** Boxes that stop bodies and sight, but are no floor, such as doors. */
  isFloor?: (box: Solid) => boolean;
}

export interface Hit<Solid> {
  /** How far away, in lengths of the direction given. */
  t: number;
  /** Nothing when it is the ground. */
  box?: Solid;
  x: number;
  y: number;
  z: number;
  /** Which way the surface looks. */
  normal: readonly [x: number, y: number, z: number];
}

const side = 4;
const border = 8;

/** The solids of a level: what bodies stand on, run into and hide behind. Boxes are kept, so that they can change. */
export class BoxWorld<Solid extends Box = Box> {
  readonly bounds: readonly [x0: number, z0: number, x1: number, z1: number];
  readonly boxes: (Solid | Box)[];
  readonly step: number;
  readonly gravity: number;
  readonly slope: number;
  readonly height: (x: number, z: number) => number;
  private readonly isFloor: (box: Solid) => boolean;
  private readonly columns: number;
  private readonly rows: number;
  private readonly cells: number[][];
  private readonly stamps: Uint32Array;
  private stamp = 0;
  /** One list for each question that is asked while another is answered. */
  private readonly lists: Solid[][] = [];
  private depth = 0;

  constructor(options: WorldOptions<Solid>) {
    const { bounds, boxes, height = () => 0, step = 0.55, gravity = 20, slope = 1.4, isFloor = () => true } = options;
    const [x0, z0, x1, z1] = (this.bounds = bounds);
    this.height = height;
    this.step = step;
    this.gravity = gravity;
    this.slope = slope;
    this.isFloor = isFloor;
    const wall = (left: number, near: number, right: number, far: number): Box => ({
      x0: left,
      z0: near,
      x1: right,
      z1: far,
      y0: -200,
      y1: 500,
      invisible: true,
      off: false,
    });
    this.boxes = [
      ...boxes,
      wall(x0 - 5, z0 - 5, x0 + 0.5, z1 + 5),
      wall(x1 - 0.5, z0 - 5, x1 + 5, z1 + 5),
      wall(x0 - 5, z0 - 5, x1 + 5, z0 + 0.5),
      wall(x0 - 5, z1 - 0.5, x1 + 5, z1 + 5),
    ];
    this.columns = Math.ceil((x1 - x0 + border * 2) / side);
    this.rows = Math.ceil((z1 - z0 + border * 2) / side);
    this.cells = Array.from({ length: this.columns * this.rows }, () => []);
    this.stamps = new Uint32Array(this.boxes.length);
    this.boxes.forEach((box, index) => {
      const [left, right] = [this.columnOf(box.x0), this.columnOf(box.x1)];
      for (let row = this.rowOf(box.z0); row <= this.rowOf(box.z1); row++) {
        for (let column = left; column <= right; column++) this.cells[row * this.columns + column]!.push(index);
      }
    });
  }

  private columnOf(x: number): number {
    return Math.max(0, Math.min(this.columns - 1, Math.floor((x - this.bounds[0] + border) / side)));
  }

  private rowOf(z: number): number {
    return Math.max(0, Math.min(this.rows - 1, Math.floor((z - this.bounds[1] + border) / side)));
  }

  private nextStamp(): number {
    if (++this.stamp >= 0xfffffff0) {
      this.stamps.fill(0);
      this.stamp = 1;
    }
    return this.stamp;
  }

  /**
   * Every box that meets a rectangle of the ground, also one that only touches it, once and row by row, until `visit`
   * answers false. `visit` may ask again.
   */
  near(x0: number, z0: number, x1: number, z1: number, visit: (box: Solid) => boolean | void): void {
    const found = (this.lists[this.depth] ??= []);
    found.length = 0;
    const stamp = this.nextStamp();
    const [left, right, last] = [this.columnOf(x0), this.columnOf(x1), this.rowOf(z1)];
    for (let row = this.rowOf(z0); row <= last; row++) {
      for (let column = left; column <= right; column++) {
        for (const index of this.cells[row * this.columns + column]!) {
          if (this.stamps[index] === stamp) continue;
          this.stamps[index] = stamp;
          const box = this.boxes[index] as Solid;
          if (!box.off && box.x1 >= x0 && box.x0 <= x1 && box.z1 >= z0 && box.z0 <= z1) found.push(box);
        }
      }
    }
    this.depth++;
    try {
      for (let at = 0; at < found.length; at++) if (visit(found[at]!) === false) return;
    } finally {
      this.depth--;
    }
  }

  private floors(x: number, z: number, half: number, visit: (box: Solid) => void): void {
    this.near(x - half, z - half, x + half, z + half, (box) => {
      const overlaps = x + half > box.x0 && x - half < box.x1 && z + half > box.z0 && z - half < box.z1;
      if (overlaps && !box.invisible && this.isFloor(box)) visit(box);
    });
  }

  /** The highest floor under a body that does not lie above `most`. */
  floorAt(x: number, z: number, r: number, most: number): number {
    let floor = this.height(x, z);
    this.floors(x, z, r * 0.7, (box) => {
      if (box.y1 <= most && box.y1 > floor) floor = box.y1;
    });
    return floor;
  }

  /** The height on which a body ends up that climbs whatever is a step high, from the terrain or another height. */
  groundAt(x: number, z: number, r = 0.25, from = this.height(x, z)): number {
    const boxes: Solid[] = [];
    this.floors(x, z, r, (box) => void boxes.push(box));
    boxes.sort((a, b) => a.y0 - b.y0);
    let floor = from;
    if (floor <= noGround + 1 && boxes.length) floor = Math.min(...boxes.map(({ y1 }) => y1));
    for (const { y0, y1 } of boxes) if (y0 <= floor + this.step && y1 > floor) floor = y1;
    return floor;
  }

  /** Pushes a body out of the boxes that are higher than it may step. */
  resolve(body: Pick<Body, 'x' | 'y' | 'z' | 'r' | 'h' | 'hitWall'>, mayStep = this.step): void {
    for (let pass = 0; pass < 3; pass++) {
      let hasMoved = false;
      const { r } = body;
      this.near(body.x - r, body.z - r, body.x + r, body.z + r, (box) => {
        if (box.y1 <= body.y + mayStep || box.y0 >= body.y + body.h) return;
        const dx = body.x - Math.max(box.x0, Math.min(box.x1, body.x));
        const dz = body.z - Math.max(box.z0, Math.min(box.z1, body.z));
        const square = dx * dx + dz * dz;
        if (square >= r * r) return;
        if (square > 1e-9) {
          const away = Math.sqrt(square);
          body.x += (dx / away) * (r - away);
          body.z += (dz / away) * (r - away);
        } else leave(body, box);
        body.hitWall = hasMoved = true;
      });
      if (!hasMoved) return;
    }
  }

  /** Moves a body by its speed: it steps up and down, slides along walls, falls, and bumps its head. */
  move(body: Body, seconds: number): void {
    body.hitWall = false;
    body.landed = 0;
    const way = Math.hypot(body.vx, body.vz) * seconds;
    // In small steps nobody passes through a thin wall.
    const steps = Math.max(1, Math.ceil(way / Math.max(0.1, body.r * 0.8)));
    for (let step = 0; step < steps; step++) this.walk(body, seconds / steps);
    this.fall(body, seconds);
  }

  private walk(body: Body, seconds: number): void {
    const { x, z } = body;
    const mayStep = body.onGround ? this.step : 0.05;
    const go = (dx: number, dz: number) => {
      body.x = x + dx;
      body.z = z + dz;
      this.resolve(body, mayStep);
      return !this.isTooSteep(body, x, z);
    };
    const [dx, dz] = [body.vx * seconds, body.vz * seconds];
    if ((!dx && !dz) || go(dx, dz)) return;
    body.hitWall = true;
    if (!go(dx, 0) && !go(0, dz)) [body.x, body.z] = [x, z];
  }

  private isTooSteep(body: Body, x: number, z: number): boolean {
    const way = Math.hypot(body.x - x, body.z - z);
    const ground = this.height(body.x, body.z);
    if (way < 1e-6 || ground <= body.y) return false;
    return ground - Math.max(body.y, this.height(x, z)) > way * this.slope + 0.001;
  }

  private fall(body: Body, seconds: number): void {
    const { y } = body;
    body.vy -= this.gravity * seconds;
    body.y += body.vy * seconds;
    if (body.vy > 0) this.bumpHead(body, y);
    const floor = this.floorAt(body.x, body.z, body.r, y + this.step);
    const walksDown = body.onGround && body.vy <= 0 && body.y - floor <= this.step;
    if (body.y <= floor || walksDown) {
      body.landed = body.onGround ? 0 : Math.max(0, -body.vy);
      body.y = floor;
      body.vy = 0;
      body.onGround = true;
    } else body.onGround = false;
  }

  private bumpHead(body: Body, before: number): void {
    this.floors(body.x, body.z, body.r * 0.7, (box) => {
      if (box.y0 < before + body.h - 0.001 || box.y0 >= body.y + body.h) return;
      body.y = box.y0 - body.h;
      body.vy = 0;
    });
  }

  /** Whether a straight line is clear of boxes and of the ground. Touching an edge does not hide. */
  los(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number): boolean {
    return !this.cast([x0, y0, z0], [x1 - x0, y1 - y0, z1 - z0], 1, { isSight: true, ground: true });
  }

  /** The first thing on a way of at most `most` lengths of the direction; without `ground`, only boxes. */
  ray(
    [x, y, z]: readonly [number, number, number],
    direction: readonly [number, number, number],
    most: number,
    options: { ground?: boolean; ignores?: (box: Solid) => boolean } = {},
  ): Hit<Solid> | undefined {
    return this.cast([x, y, z], direction, most, { ground: true, ...options });
  }

  private cast(
    from: readonly [number, number, number],
    way: readonly [number, number, number],
    most: number,
    options: { isSight?: boolean; ground?: boolean; ignores?: (box: Solid) => boolean },
  ): Hit<Solid> | undefined {
    const [x, y, z] = from;
    const [dx, dy, dz] = way;
    const stamp = this.nextStamp();
    let t = most;
    let box: Solid | undefined;
    let axis = 1;
    this.alongCells(from, way, most, (cell, entered) => {
      if (entered > t) return false;
      for (const index of this.cells[cell]!) {
        if (this.stamps[index] === stamp) continue;
        this.stamps[index] = stamp;
        const other = this.boxes[index] as Solid;
        if (other.off || other.invisible || options.ignores?.(other)) continue;
        const found = meets(other, from, way, options.isSight ? 1e-9 : -1e-9);
        if (found && found.t < t) [t, box, axis] = [found.t, other, found.axis];
      }
      return !(box && options.isSight);
    });
    const ground = options.ground && !(box && options.isSight) ? this.meetsGround(from, way, t) : undefined;
    if (ground !== undefined) [t, box] = [ground, undefined];
    if (!box && ground === undefined) return undefined;
    const normal: [number, number, number] = [0, 0, 0];
    if (box) normal[axis] = way[axis]! > 0 ? -1 : 1;
    else normal[1] = 1;
    return { t, box, x: x + dx * t, y: y + dy * t, z: z + dz * t, normal };
  }

  /** The cells under a line in order; beyond the border its cells stand for all that lies outside. */
  private alongCells(
    [x, , z]: readonly [number, number, number],
    [dx, , dz]: readonly [number, number, number],
    most: number,
    visit: (cell: number, entered: number) => boolean,
  ): void {
    const edge = (at: number, origin: number, speed: number) => {
      const place = (at - origin + border) / side;
      const next = speed > 0 ? Math.floor(place) + 1 - place : place - Math.floor(place);
      return speed ? { first: (next * side) / Math.abs(speed), each: side / Math.abs(speed) } : undefined;
    };
    const [across, down] = [edge(x, this.bounds[0], dx), edge(z, this.bounds[1], dz)];
    let [nextX, nextZ] = [across?.first ?? Number.POSITIVE_INFINITY, down?.first ?? Number.POSITIVE_INFINITY];
    let last = -1;
    for (let t = 0; t <= most; ) {
      const leaves = Math.min(nextX, nextZ, most);
      const middle = (t + leaves) / 2;
      const cell = this.rowOf(z + dz * middle) * this.columns + this.columnOf(x + dx * middle);
      if (cell !== last && !visit(cell, t)) return;
      last = cell;
      if (leaves >= most) return;
      t = leaves;
      if (nextX <= nextZ) nextX += across!.each;
      else nextZ += down!.each;
    }
  }

  private meetsGround(
    [x, y, z]: readonly [number, number, number],
    [dx, dy, dz]: readonly [number, number, number],
    most: number,
  ): number | undefined {
    const length = Math.hypot(dx, dy, dz);
    const above = (t: number) => y + dy * t - this.height(x + dx * t, z + dz * t);
    const count = Math.min(2000, Math.max(1, Math.ceil(length * most)));
    let before = 0;
    for (let at = 1; at <= count; at++) {
      const t = (most * at) / count;
      if (above(t) < -0.001) {
        let [low, high] = [before, t];
        for (let half = 0; half < 8; half++) {
          const middle = (low + high) / 2;
          if (above(middle) < 0) high = middle;
          else low = middle;
        }
        return high;
      }
      before = t;
    }
    return undefined;
  }
}

/** Through the nearest side. */
function leave(body: { x: number; z: number; r: number }, box: Box): void {
  const { x, z, r } = body;
  const ways = [x - box.x0 + r, box.x1 - x + r, z - box.z0 + r, box.z1 - z + r];
  const least = Math.min(...ways);
  const way = ways.indexOf(least);
  if (way < 2) body.x += way === 0 ? -least : least;
  else body.z += way === 2 ? -least : least;
}

/** Where a line enters a box; a line that begins inside meets it at once. `least` is how long it must stay inside. */
function meets(
  box: Box,
  from: readonly [number, number, number],
  way: readonly [number, number, number],
  least: number,
): { t: number; axis: number } | undefined {
  let [enter, leaves, axis] = [0, Number.POSITIVE_INFINITY, 1];
  const low = [box.x0, box.y0, box.z0];
  const high = [box.x1, box.y1, box.z1];
  for (let at = 0; at < 3; at++) {
    const [start, speed] = [from[at]!, way[at]!];
    if (speed === 0) {
      const isOutside = least > 0 ? start <= low[at]! || start >= high[at]! : start < low[at]! || start > high[at]!;
      if (isOutside) return undefined;
      continue;
    }
    const [one, other] = [(low[at]! - start) / speed, (high[at]! - start) / speed];
    const first = Math.min(one, other);
    if (first > enter) [enter, axis] = [first, at];
    leaves = Math.min(leaves, Math.max(one, other));
  }
  return leaves - enter > least ? { t: enter, axis } : undefined;
}
