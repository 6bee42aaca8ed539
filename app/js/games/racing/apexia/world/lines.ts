/*
 * Collects the street lines of the city and cuts them where they meet. The constructor adds the
 * mapped streets, then lays a warped grid of local streets over districts that have a plan,
 * keeping to free ground and off older streets. What is added is also filed segment by segment in
 * a shared grid, which later plans, the lengthening of ends and the cutting search. cut() comes
 * after that; it moves loose ends onto their neighbours before it splits the lines.
 */
import {
  catmull,
  Grid,
  hash2,
  inPoly,
  noise2,
  type Point,
  polyBox,
  resample,
  segDist,
  segIntersect,
} from '../core/math.ts';
import { STREETS, type Street } from '../map/arteries.ts';
import { DISTRICTS, type District } from '../map/districts.ts';
import type { RoadName } from '../map/kinds.ts';
import { PARKS } from '../map/places.ts';
import type { World } from './world.ts';

export interface Line {
  name: string;
  kind: RoadName;
  pts: Point[];
  bridge?: string;
  isOpen?: boolean;
  isClosed?: boolean;
  isLocal?: boolean;
  missing?: number;
}
/**
 * One segment of a line, from point i to i + 1, as the grid holds it. i lets a hit be turned back
 * into a position along the line.
 */
interface Piece {
  line: Line;
  i: number;
  ax: number;
  az: number;
  bx: number;
  bz: number;
}
const blank = 26;

/**
 * A closed curve gets its first point again at the end before resampling, so that the stretch back
 * to the start exists.
 */
const fromMap = ({ name, kind, pts, isCurved, isClosed, bridge, isOpen }: Street): Line => ({
  name,
  kind,
  pts: isCurved
    ? resample((catmull(pts, 10, isClosed) as unknown as Point[]).concat(isClosed ? [pts[0]!] : []), 22)
    : pts.map(([x, z]) => [x, z] as const),
  ...(bridge && { bridge }),
  ...(isOpen && { isOpen }),
  ...(isClosed && { isClosed }),
});

export class Lines {
  readonly all: Line[] = [];
  readonly grid = new Grid<Piece>(60);
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
    for (const street of STREETS) this.add(fromMap(street));
    // Order counts: a plan avoids and reaches for streets that are already in the grid, so the
    // mapped ones come first.
    for (const district of DISTRICTS) if (district.plan) this.plan(district);
  }

  private add(line: Line): void {
    this.all.push(line);
    for (let i = 0; i + 1 < line.pts.length; i++) {
      const [ax, az] = line.pts[i]!;
      const [bx, bz] = line.pts[i + 1]!;
      this.grid.add(
        { line, i, ax, az, bx, bz },
        Math.min(ax, bx),
        Math.min(az, bz),
        Math.max(ax, bx),
        Math.max(az, bz),
      );
    }
  }

  /** Both families of streets of a district, from one older street to the next. */
  private plan({ poly, plan }: District): void {
    const { bearing, gap, along, across, kind = 'str', missing = 0 } = plan!;
    const box = polyBox(poly);
    const [cx, cz] = [(box.x0 + box.x1) / 2, (box.z0 + box.z1) / 2];
    const half = Math.hypot(box.x1 - box.x0, box.z1 - box.z0) / 2;
    const angle = (bearing * Math.PI) / 180;
    // t points along the bearing, with -z as 0 degrees: 90 gives (1, 0). n is t turned by a right
    // angle.
    const t: Point = [Math.sin(angle), -Math.cos(angle)];
    const n: Point = [-t[1], t[0]];
    const found: Line[] = [];
    for (const [names, [dx, dz], [ox, oz], step] of [
      [along, t, n, gap[0]],
      [across, n, t, gap[1]],
    ] as const) {
      // Half the diagonal covers the box at whatever bearing. With half = 500 and a step of 90
      // there are rows -5 to 5.
      const count = Math.floor(half / step);
      let used = 0;
      for (let row = -count; row <= count; row++) {
        const name = names[used % names.length]!;
        const line: Point[] = [];
        for (let s = -half; s <= half; s += 20) {
          const x = cx + ox * row * step + dx * s;
          const z = cz + oz * row * step + dz * s;
          // Shifts the point by up to 40 in x and in z, with noise that changes slowly over the
          // ground, so neighbouring rows bend together.
          line.push([x + (noise2(x / 430, z / 430, 21) - 0.5) * 80, z + (noise2(x / 430, z / 430, 22) - 0.5) * 80]);
        }
        const runs = this.runs(line, poly);
        for (const pts of runs)
          found.push({ name, kind: row % 2 && kind === 'str' ? 'lane' : kind, pts, isLocal: true, missing });
        // Names move on only when a row left something on the ground, so an empty row uses none
        // up.
        if (runs.length) used++;
      }
    }
    // The new lines are lengthened before any is filed, so they reach for older streets and not
    // for one another.
    for (const line of found) this.reachOn(line);
    for (const line of found) this.add(line);
  }

  private isOpenGround(x: number, z: number): boolean {
    const { world } = this;
    if (world.isOutside(x, z) || world.shore[world.gi(x, z)]! < blank) return false;
    return !PARKS.some(({ poly, plaza }) => !plaza && inPoly(x, z, poly));
  }

  /** The parts of a line within its district that lie on free ground and not along an older street. */
  private runs(line: readonly Point[], poly: readonly Point[]): Point[][] {
    const runs: Point[][] = [];
    let run: Point[] = [];
    const end = () => {
      if (run.length > 3) runs.push(run);
      run = [];
    };
    for (const [at, [x, z]] of line.entries()) {
      // The last point has no successor, so its step is zero and isBeside() answers false for it.
      const [nx, nz] = line[Math.min(line.length - 1, at + 1)]!;
      const isGood = inPoly(x, z, poly) && this.isOpenGround(x, z) && !this.isBeside(x, z, nx - x, nz - z);
      if (isGood) run.push([x, z]);
      else end();
    }
    end();
    return runs;
  }

  /**
   * Beside means roughly parallel and nearer than 44. A cosine above 0.72 is an angle below about
   * 44 degrees, whichever way the street runs, so one that is crossed steeply does not count.
   */
  private isBeside(x: number, z: number, dx: number, dz: number): boolean {
    const length = Math.hypot(dx, dz) || 1;
    return this.grid.query(x - 46, z - 46, x + 46, z + 46).some(({ ax, az, bx, bz }) => {
      const own = Math.hypot(bx - ax, bz - az) || 1;
      const isAlong = Math.abs((dx * (bx - ax) + dz * (bz - az)) / (length * own)) > 0.72;
      return isAlong && segDist(x, z, ax, az, bx, bz).d < 44;
    });
  }

  /** Lengthens both ends to the next street. */
  private reachOn(line: Line): void {
    for (const isEnd of [true, false]) {
      const [x, z] = line.pts.at(isEnd ? -1 : 0)!;
      const [px, pz] = line.pts.at(isEnd ? -2 : 1)!;
      const length = Math.hypot(x - px, z - pz) || 1;
      const [tx, tz] = [x + ((x - px) / length) * 130, z + ((z - pz) / length) * 130];
      let best: { t: number; x: number; z: number } | null = null;
      const near = this.grid.query(Math.min(x, tx), Math.min(z, tz), Math.max(x, tx), Math.max(z, tz));
      for (const { line: other, ax, az, bx, bz } of near) {
        if (other.bridge || other.kind === 'track') continue;
        const met = segIntersect([x, z], [tx, tz], [ax, az], [bx, bz]);
        // t is the fraction along the probe of 130. Starting from 2 lets a first hit through, and
        // the smallest t is the nearest street.
        if (met && met.t < (best?.t ?? 2)) best = met;
      }
      if (!best || !this.isDry(x, z, best.x, best.z)) continue;
      if (isEnd) line.pts.push([best.x, best.z]);
      else line.pts.unshift([best.x, best.z]);
    }
  }

  private isDry(ax: number, az: number, bx: number, bz: number): boolean {
    const { world } = this;
    for (let t = 0; t <= 1; t += 0.2)
      if (world.shore[world.gi(ax + (bx - ax) * t, az + (bz - az) * t)]! < 14) return false;
    return true;
  }

  /** Every line cut where others cross or touch it. */
  cut(): { line: Line; pts: Point[] }[] {
    const cuts = new Map<Line, { at: number; p: Point }[]>(this.all.map((line) => [line, []]));
    this.joinEnds(cuts);
    for (const line of this.all) {
      if (line.bridge) continue;
      for (let i = 0; i + 1 < line.pts.length; i++) {
        const [ax, az] = line.pts[i]!;
        const [bx, bz] = line.pts[i + 1]!;
        const near = this.grid.query(Math.min(ax, bx), Math.min(az, bz), Math.max(ax, bx), Math.max(az, bz));
        for (const other of near) {
          if (other.line === line || other.line.bridge) continue;
          const met = segIntersect([ax, az], [bx, bz], [other.ax, other.az], [other.bx, other.bz]);
          // i + t is a position along the line: 2.5 lies halfway between points 2 and 3. The other
          // line gets its own cut when its turn comes.
          if (met) cuts.get(line)!.push({ at: i + met.t, p: [met.x, met.z] });
        }
      }
    }
    return this.all.flatMap((line) => pieces(line, cuts.get(line)!).map((pts) => ({ line, pts })));
  }

  /** An end that nearly touches another street is drawn to it. */
  private joinEnds(cuts: Map<Line, { at: number; p: Point }[]>): void {
    for (const line of this.all) {
      if (line.isClosed) continue;
      for (const isEnd of [false, true]) {
        const [x, z] = line.pts.at(isEnd ? -1 : 0)!;
        let best: (ReturnType<typeof segDist> & { piece: Piece }) | undefined;
        for (const piece of this.grid.query(x - 24, z - 24, x + 24, z + 24)) {
          if (piece.line === line || piece.line.bridge) continue;
          const found = segDist(x, z, piece.ax, piece.az, piece.bx, piece.bz);
          if (found.d < (best?.d ?? 22)) best = { ...found, piece };
        }
        if (!best) continue;
        const p: Point = [best.x, best.z];
        line.pts[isEnd ? line.pts.length - 1 : 0] = p;
        // The neighbour is cut at the same spot, so that both lines later share a node there.
        cuts.get(best.piece.line)!.push({ at: best.piece.i + best.t, p });
      }
    }
  }
}

/**
 * Sorts the cuts and walks the points, ending a run at a cut and starting the next from the same
 * spot. A cut at 2.5 falls in after point 2 and before point 3.
 */
function pieces({ pts }: Line, cuts: { at: number; p: Point }[]): Point[][] {
  cuts.sort((one, other) => one.at - other.at);
  const out: Point[][] = [];
  let run: Point[] = [pts[0]!];
  let next = 0;
  for (let i = 0; i + 1 < pts.length; i++) {
    for (; next < cuts.length && cuts[next]!.at <= i + 1; next++) {
      run.push(cuts[next]!.p);
      out.push(run);
      run = [cuts[next]!.p];
    }
    run.push(pts[i + 1]!);
  }
  out.push(run);
  // A cut at an end of the line leaves a piece without length; a piece whose steps all measure 0.5
  // or less goes.
  return out.filter((part) => part.slice(1).some(([x, z], at) => Math.hypot(x - part[at]![0], z - part[at]![1]) > 0.5));
}

/** Whether a piece of a plan is left out, so that blocks are not all alike. */
export const isMissing = (line: Line, [x, z]: Point): boolean =>
  (line.missing ?? 0) > 0 && hash2(Math.round(x), Math.round(z), 23) < line.missing!;
