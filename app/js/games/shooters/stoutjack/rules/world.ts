import { BoxWorld } from '#kits/games/box-world.ts';
import type { Desert } from './desert.ts';
import { Flow, linksOf, noRoute } from './flow.ts';
import type { Level, Solid } from './records.ts';

export const PHYS = { STEP: 0.65, GRAVITY: 22 } as const;

/** Half the side of the square that must be free around the middle of a cell, and the headroom. */
const [probe, headroom] = [0.8, 2.2];
/** Where no box is so near, nobody needs to look for one. */
const freeAround = 3.2;

interface Walker {
  x: number;
  y: number;
  z: number;
  r: number;
  h: number;
  vx: number;
  vy: number;
  vz: number;
  onGround?: boolean;
  hitWall?: boolean;
}

/** The solids of a level, the ways over it, and its gates. */
export class World extends BoxWorld<Solid> {
  readonly land: Desert;
  readonly nw: number;
  readonly nh: number;
  readonly navH: Float32Array;
  readonly navOK: Uint8Array;
  readonly links: Uint8Array;
  /** The cell the flow field was built for; −1 when it is stale. */
  flowCell = -1;
  readonly gates = new Map<string, Solid[]>();
  private readonly isFree: Uint8Array;
  private readonly ways: Flow;
  private target = -1;
  private highest: number | undefined;

  constructor({ bounds, boxes, land }: Pick<Level, 'bounds' | 'boxes' | 'land'>) {
    // Gates sink: the level keeps how they were laid out.
    const solids = boxes.map((box): Solid => (box.gate ? { ...box, src: box, navState: 0 } : box));
    super({
      bounds,
      height: land.height,
      step: PHYS.STEP,
      gravity: PHYS.GRAVITY,
      slope: 1.6,
      boxes: solids.filter(({ collide }) => collide),
    });
    this.land = land;
    for (const box of solids) if (box.gate) this.gates.set(box.gate, [...(this.gates.get(box.gate) ?? []), box]);
    const [x0, z0, x1, z1] = bounds;
    this.nw = x1 - x0;
    this.nh = z1 - z0;
    const size = this.nw * this.nh;
    this.navH = new Float32Array(size);
    this.navOK = new Uint8Array(size);
    this.links = new Uint8Array(size);
    this.isFree = new Uint8Array(size);
    this.ways = new Flow(this);
    this.buildNav();
  }

  get flow(): Uint16Array {
    return this.ways.far;
  }

  terrainAt(x: number, z: number): number {
    return this.land.surface(x, z);
  }

  /** The highest ground; looked for once, by the first who flies. */
  get hmMax(): number {
    this.highest ??= this.findHighest();
    return this.highest;
  }
  private findHighest(): number {
    const [x0, z0, x1, z1] = this.bounds;
    let highest = Number.NEGATIVE_INFINITY;
    for (let x = x0; x <= x1; x++) for (let z = z0; z <= z1; z++) highest = Math.max(highest, this.terrainAt(x, z));
    return highest;
  }

  // ── The grid of those who walk ──

  /** −1 outside the grid. */
  cellOf(x: number, z: number): number {
    const [i, j] = [Math.floor(x - this.bounds[0]), Math.floor(z - this.bounds[1])];
    return i < 0 || j < 0 || i >= this.nw || j >= this.nh ? -1 : j * this.nw + i;
  }

  pointOf(cell: number): [x: number, z: number] {
    return [this.bounds[0] + (cell % this.nw) + 0.5, this.bounds[1] + Math.floor(cell / this.nw) + 0.5];
  }

  buildNav(): void {
    for (let row = 0; row < this.nh; row++) for (let column = 0; column < this.nw; column++) this.navCell(column, row);
    for (let cell = 0; cell < this.links.length; cell++) this.links[cell] = linksOf(this, cell);
    this.flow.fill(noRoute);
    this.flowCell = -1;
  }

  navCell(column: number, row: number): void {
    const cell = row * this.nw + column;
    const [x, z] = this.pointOf(cell);
    const found: Solid[] = [];
    let isFree = true;
    this.near(x - freeAround, z - freeAround, x + freeAround, z + freeAround, (box) => {
      isFree = false;
      if (x + probe > box.x0 && x - probe < box.x1 && z + probe > box.z0 && z - probe < box.z1) found.push(box);
    });
    found.sort((one, other) => one.y0 - other.y0);
    let floor = this.height(x, z);
    let isOpen = true;
    for (const { y0, y1, invisible } of found) {
      if (invisible) isOpen = false;
      else if (y0 <= floor + PHYS.STEP) floor = Math.max(floor, y1);
      else if (y0 < floor + headroom) isOpen = false;
      if (!isOpen) break;
    }
    this.navH[cell] = floor;
    this.navOK[cell] = isOpen ? 1 : 0;
    this.isFree[cell] = isFree ? 1 : 0;
  }

  refreshNav(x0: number, z0: number, x1: number, z1: number): void {
    const [left, near] = this.bounds;
    const each = (more: number, visit: (column: number, row: number) => void) => {
      const last = Math.min(this.nh - 1, Math.ceil(z1 - near) + more);
      const right = Math.min(this.nw - 1, Math.ceil(x1 - left) + more);
      for (let row = Math.max(0, Math.floor(z0 - near) - more); row <= last; row++)
        for (let column = Math.max(0, Math.floor(x0 - left) - more); column <= right; column++) visit(column, row);
    };
    each(2, (column, row) => this.navCell(column, row));
    each(3, (column, row) => {
      const cell = row * this.nw + column;
      this.links[cell] = linksOf(this, cell);
    });
    this.flowCell = -1;
  }

  /**
   * The cell of somebody who stands there at that height. Beside a wall a cell lies on top of it, since it is wider than
   * he is: then the nearest one counts that does not.
   */
  cellUnder(x: number, y: number, z: number): number {
    const cell = this.cellOf(x, z);
    // Somebody may be in the air, but never inside a wall.
    const isHis = (other: number) => {
      const above = other < 0 || !this.navOK[other] ? Number.NaN : this.navH[other]! - y;
      return above < 1.3 && above > -3.5;
    };
    if (cell < 0 || isHis(cell)) return cell;
    let [best, least] = [cell, Number.POSITIVE_INFINITY];
    for (let i = -2; i <= 2; i++) {
      for (let j = -2; j <= 2; j++) {
        const other = this.cellOf(x + i, z + j);
        if (!isHis(other)) continue;
        const [toX, toZ] = this.pointOf(other);
        const away = Math.hypot(toX - x, toZ - z);
        if (away < least) [best, least] = [other, away];
      }
    }
    return best;
  }

  /** Where everybody wants to go. */
  aimFlow(x: number, y: number, z: number): void {
    this.target = this.cellUnder(x, y, z);
  }

  private freshFlow(): Flow {
    if (this.flowCell !== this.target) {
      // Whoever stands on something that only he can jump onto is besieged from below.
      if (this.ways.fill(this.target) < 60) this.ways.fill(this.below(this.target));
      this.flowCell = this.target;
    }
    return this.ways;
  }

  /** The nearest lower floor around a cell. */
  private below(cell: number): number {
    let [found, least] = [cell, Number.POSITIVE_INFINITY];
    const [x, z] = this.pointOf(cell);
    for (let i = -5; i <= 5; i++) {
      for (let j = -5; j <= 5; j++) {
        const other = this.cellOf(x + i, z + j);
        const isLower = other >= 0 && this.navOK[other] === 1 && this.navH[other]! < this.navH[cell]! - 0.5;
        if (isLower && i * i + j * j < least) [found, least] = [other, i * i + j * j];
      }
    }
    return found;
  }

  hasRoute(x: number, z: number, y?: number): boolean {
    const cell = y === undefined ? this.cellOf(x, z) : this.cellUnder(x, y, z);
    return cell >= 0 && this.freshFlow().far[cell] !== noRoute;
  }

  /** The unit direction along the field, or nothing where no way leads. */
  flowDir(x: number, z: number, y?: number): [dx: number, dz: number] | undefined {
    const cell = y === undefined ? this.cellOf(x, z) : this.cellUnder(x, y, z);
    const next = cell < 0 ? -1 : this.freshFlow().next(cell);
    return next < 0 ? undefined : this.towards(x, z, next);
  }

  towards(x: number, z: number, cell: number): [dx: number, dz: number] {
    const [toX, toZ] = this.pointOf(cell);
    const away = Math.hypot(toX - x, toZ - z) || 1;
    return [(toX - x) / away, (toZ - z) / away];
  }

  /** Whether one can run straight on to a place. What lies close to either end is left to whoever stands there. */
  isStraight(x0: number, z0: number, x1: number, z1: number): boolean {
    const away = Math.hypot(x1 - x0, z1 - z0);
    let before = -1;
    for (let at = 1.1; at < away - 1.1; at += 0.7) {
      const cell = this.cellOf(x0 + ((x1 - x0) * at) / away, z0 + ((z1 - z0) * at) / away);
      if (cell < 0 || !this.navOK[cell]) return false;
      if (before >= 0 && Math.abs(this.navH[cell]! - this.navH[before]!) > 0.78) return false;
      before = cell;
    }
    return true;
  }

  /** As `move`, but quick on open ground, where most of a horde runs. */
  run(body: Walker, seconds: number): void {
    const cell = this.cellOf(body.x, body.z);
    if (cell < 0 || !this.isFree[cell]) {
      this.move(body, seconds);
      return;
    }
    body.x += body.vx * seconds;
    body.z += body.vz * seconds;
    body.vy -= this.gravity * seconds;
    body.y += body.vy * seconds;
    body.hitWall = false;
    const floor = this.height(body.x, body.z);
    if (body.y > floor && !(body.onGround && body.vy <= 0)) {
      body.onGround = false;
      return;
    }
    body.y = floor;
    body.vy = 0;
    body.onGround = true;
  }

  // ── Gates ──

  /** 0 closed, 1 open: a gate sinks into the ground. The ways are looked at again only when that changes something. */
  setGate(id: string, openT: number): void {
    for (const gate of this.gates.get(id) ?? []) {
      const { src } = gate;
      if (!src) continue;
      const sunk = (src.y1 - src.y0) * openT;
      gate.y0 = src.y0 - sunk;
      gate.y1 = src.y1 - sunk;
      gate.off = openT >= 0.999;
      const state = openT >= 0.999 ? 2 : openT <= 0.001 ? 0 : openT > 0.5 ? 1.5 : 1;
      if (state === gate.navState) continue;
      gate.navState = state;
      this.refreshNav(gate.x0, gate.z0, gate.x1, gate.z1);
    }
  }
}
