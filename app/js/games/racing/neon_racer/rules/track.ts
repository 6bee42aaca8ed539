import { Polyline, type Projection } from '#kits/games/polyline.ts';
import { clamp, smooth as eased, mix } from '#lib/numbers.ts';
import { type District, districts } from './districts.ts';

interface Corner {
  x: number;
  z: number;
  radius: number | undefined;
  /** Where the street is narrower than in the rest of the district. */
  half: number | undefined;
  name: string;
}
const nodeNames = 'ABCDEFGHIJ';

const readNode = (district: District, word: string): Corner => {
  const [, column = 'A', row = '0', dx = '0', dz = '0', radius, half] =
    /^([A-J])(\d)(?:\+(-?\d+),(-?\d+))?(?:r(\d+))?(?:w(\d+))?$/.exec(word) ?? [];
  const [x, , z] = district.node(nodeNames.indexOf(column), Number(row));
  const given = (text: string | undefined) => (text ? Number(text) : undefined);
  return { x: x + Number(dx), z: z + Number(dz), radius: given(radius), half: given(half), name: column + row };
};

/** Streets lead through all crossings that lie between two of a row or of a column. */
function corners(district: District, way: string): Corner[] {
  const words = way.split(' ');
  return words.flatMap((word, at) => {
    const next = words[(at + 1) % words.length]!;
    const here = readNode(district, word);
    if (word.includes('+') || next.includes('+')) return [here];
    const [column, row] = [nodeNames.indexOf(word[0]!), Number(word[1])];
    const [toColumn, toRow] = [nodeNames.indexOf(next[0]!), Number(next[1])];
    const steps = Math.max(Math.abs(toColumn - column), Math.abs(toRow - row));
    const isLine = column === toColumn || row === toRow;
    const isRing = Math.abs(toColumn - column) > 5;
    if (!isLine || isRing || steps < 2) return [here];
    const between = Array.from({ length: steps - 1 }, (_, step) => {
      const share = (step + 1) / steps;
      const name = nodeNames[Math.round(mix(column, toColumn, share))]! + Math.round(mix(row, toRow, share));
      return readNode(district, name);
    });
    return [here, ...between];
  });
}

/** Round bends in place of corners; points carry x, z, height and half the width. */
function smooth(district: District, list: readonly Corner[]): number[][] {
  const points: number[][] = [];
  const halfAt = (x: number, z: number) =>
    Math.min(
      ...list.map(({ half = district.half, ...corner }) =>
        mix(half, district.half, eased(16, 48, Math.hypot(x - corner.x, z - corner.z))),
      ),
    );
  const add = (x: number, z: number) => {
    const last = points.at(-1);
    if (last && Math.hypot(x - last[0]!, z - last[1]!) < 1.5) return;
    points.push([x, z, district.height(x, z), halfAt(x, z)]);
  };
  let from: readonly [number, number] | undefined;
  const straight = (x: number, z: number) => {
    if (from) {
      const pieces = Math.ceil(Math.hypot(x - from[0], z - from[1]) / 14);
      for (let piece = 1; piece < pieces; piece++)
        add(mix(from[0], x, piece / pieces), mix(from[1], z, piece / pieces));
    }
    add(x, z);
  };
  const length = list.length;
  for (let at = 0; at <= length; at++) {
    const [before, here, after] = [list[(at + length - 1) % length]!, list[at % length]!, list[(at + 1) % length]!];
    const [inX, inZ] = [here.x - before.x, here.z - before.z];
    const [outX, outZ] = [after.x - here.x, after.z - here.z];
    const [inLength, outLength] = [Math.hypot(inX, inZ), Math.hypot(outX, outZ)];
    const turn = Math.atan2(inX * outZ - inZ * outX, inX * outX + inZ * outZ);
    const bend = Math.tan(Math.abs(turn) / 2);
    // Slight bends are long ones.
    const wanted = here.radius ?? district.radius * (Math.abs(turn) < 0.9 ? 3.2 : 1);
    const radius = Math.min(wanted, (0.48 * Math.min(inLength, outLength)) / Math.max(0.01, bend));
    const cut = radius * bend;
    const start = [here.x - (inX / inLength) * cut, here.z - (inZ / inLength) * cut] as const;
    if (at === 0) from = undefined;
    if (at === length) {
      straight(start[0], start[1]);
      break;
    }
    straight(start[0], start[1]);
    if (Math.abs(turn) > 0.02) {
      const side = Math.sign(turn);
      const [nx, nz] = [(-inZ / inLength) * side, (inX / inLength) * side];
      const [cx, cz] = [start[0] + nx * radius, start[1] + nz * radius];
      // Points lie closer in tight bends: their barriers are round, too.
      const steps = Math.max(2, Math.ceil((Math.abs(turn) * radius) / Math.min(4.5, radius * 0.2)));
      for (let step = 1; step <= steps; step++) {
        const angle = (turn * step) / steps;
        const [c, s] = [Math.cos(angle), Math.sin(angle)];
        add(cx - nx * radius * c + nz * radius * s, cz - nz * radius * c - nx * radius * s);
      }
    }
    const last = points.at(-1)!;
    from = [last[0]!, last[1]!];
  }
  const [first, last] = [points[0]!, points.at(-1)!];
  if (Math.hypot(first[0]! - last[0]!, first[1]! - last[1]!) < 6) points.pop();
  return points;
}

export interface SecretWay {
  line: Polyline;
  /** Where it leaves the course and comes back. */
  from: number;
  to: number;
}
export interface Place {
  /** Along the course, also from within the yard. */
  progress: number;
  /** To the right of the middle. */
  offset: number;
  half: number;
  height: number;
  /** Where the way leads. */
  dx: number;
  dz: number;
  isSecret: boolean;
}

const planStep = 5;
/** One over the radius from which on the wheel alone is not enough. */
export const hairpinBend = 0.1;

/** A closed course through a district, one way round or the other. */
export class Track {
  readonly district: District;
  readonly line: Polyline;
  readonly name: string;
  readonly secret: SecretWay | undefined;
  readonly length: number;
  /** Where one flies: the end of a ramp. */
  readonly ramp: number;
  /** Where a bend begins that nobody gets round without a drift. */
  readonly hairpin: number | undefined;
  /** Metres of one round that are worth a drift. */
  readonly sharpMetres: number;
  /** The turn of the way for each metre, every five metres; to the right is positive. */
  readonly bends: number[] = [];

  constructor(district: District, course: number, isReversed = false) {
    const { name, way } = district.courses[course]!;
    this.district = district;
    this.name = name;
    const list = corners(district, way);
    const points = smooth(district, isReversed ? list.toReversed() : list);
    this.line = new Polyline(points, true);
    this.length = this.line.length;
    this.secret = this.findSecret(readNode(district, district.secret));
    for (let at = 0; at < this.length; at += planStep) {
      const [ax, az] = this.line.direction(at - 4);
      const [bx, bz] = this.line.direction(at + 4);
      this.bends.push(Math.atan2(ax * bz - az * bx, ax * bx + az * bz) / 8);
    }
    this.ramp = this.findRamp();
    let tight = this.bends.findIndex((bend) => Math.abs(bend) > hairpinBend);
    while (tight > 0 && Math.abs(this.bends[tight - 1]!) > 0.02) tight--;
    this.hairpin = tight < 0 ? undefined : tight * planStep;
    this.sharpMetres = planStep * this.bends.filter((bend) => Math.abs(bend) > 0.03).length;
  }

  /** Well into the longest straight, or on the back of a bridge; away from start and ramp. */
  get longest(): number {
    const { bends, length, line, ramp } = this;
    let [best, at, run] = [0, 0, 0];
    for (let step = 0; step < bends.length; step++) {
      const along = step * planStep;
      const isFree = along > 120 && along < length - 60 && Math.abs(along - ramp) > 45;
      run = isFree && Math.abs(bends[step]!) < 0.004 ? run + 1 : 0;
      const [, , y = 0] = line.at(along);
      const worth = this.name === 'Два моста' ? (isFree ? y * 100 : 0) : run;
      if (worth <= best) continue;
      [best, at] = [worth, this.name === 'Два моста' ? along : along - run * planStep * 0.35];
    }
    return at;
  }

  /** Through the yard from one street into the other, if the course bends there. */
  private findSecret({ x, z }: Corner): SecretWay | undefined {
    const { line, length } = this;
    const { progress, distance } = line.project(x, z);
    const away = 62;
    const [from, to] = [progress - away, progress + away];
    const [ax = 0, az = 0, ah = 0] = line.at(from);
    const [bx = 0, bz = 0, bh = 0] = line.at(to);
    if (distance > 25 || Math.hypot(ax - bx, az - bz) > away * 1.92) return undefined;
    const half = 3.8;
    return {
      line: new Polyline([
        [ax, az, ah, half],
        [mix(ax, bx, 0.5), mix(az, bz, 0.5), mix(ah, bh, 0.5), half],
        [bx, bz, bh, half],
      ]),
      from: (from + length) % length,
      to: (to + length) % length,
    };
  }

  /** On the longest straight. */
  private findRamp(): number {
    let [best, run, end] = [0, 0, 0];
    this.bends.forEach((bend, at) => {
      run = Math.abs(bend) < 0.003 ? run + 1 : 0;
      if (run > best) [best, end] = [run, at];
    });
    return (end - best * 0.45) * planStep;
  }

  /** The turn of the way there, as one over its radius. */
  bendAt(progress: number): number {
    const { bends } = this;
    const at = Math.floor((((progress % this.length) + this.length) % this.length) / planStep);
    return bends[Math.min(at, bends.length - 1)]!;
  }

  /** A bend that one has to steer round. */
  isCorner(progress: number): boolean {
    return Math.abs(this.bendAt(progress)) > 0.0215;
  }

  /** Where one begins to steer for the corner there; in a straight the place itself. */
  beforeCorner(progress: number): number {
    let at = progress;
    while (this.isCorner(at) && at > progress - 80) at -= planStep;
    return at === progress ? progress : at - 8;
  }

  /** How far `to` lies ahead of `from`, the short way round. */
  ahead(from: number, to: number): number {
    const { length } = this;
    return ((((to - from) % length) + length * 1.5) % length) - length / 2;
  }

  /** A ramp rises over 24 metres and ends in the air. */
  heightAt(progress: number, height: number): number {
    const on = this.ahead(this.ramp, progress);
    return on > -24 && on <= 0 ? height + ((on + 24) / 24) ** 1.4 * 1.9 : height;
  }

  at(progress: number, offset = 0): { x: number; z: number; y: number; yaw: number; half: number } {
    const [x = 0, z = 0, height = 0, half = 0] = this.line.at(progress);
    const [dx, dz] = this.line.direction(progress);
    return {
      x: x - dz * offset,
      z: z + dx * offset,
      y: this.heightAt(progress, height),
      yaw: Math.atan2(dx, dz),
      half,
    };
  }

  /** Beside the street, so far from its kerb. */
  beside(progress: number, side: number, away: number): ReturnType<Track['at']> {
    return this.at(progress, side * (this.at(progress).half + away));
  }

  /** Where somebody is who was near `last` a moment ago. */
  locate(x: number, z: number, last: number): Place {
    const found = this.line.project(x, z, { progress: last, window: 40 });
    const place = this.placeOn(this.line, found, x, z);
    const { secret } = this;
    if (!secret || Math.abs(place.offset) < place.half - 1.2) return place;
    const near = this.ahead(secret.from, found.progress);
    if (near < -30 || near > 170) return place;
    const within = secret.line.project(x, z);
    const yard = this.placeOn(secret.line, within, x, z);
    if (Math.abs(yard.offset) > yard.half + 1.5 || within.distance > yard.half + 1.5) return place;
    const share = clamp(within.progress / secret.line.length);
    const way = this.ahead(secret.from, secret.to);
    return { ...yard, progress: (secret.from + way * share) % this.length, isSecret: true };
  }

  private placeOn(line: Polyline, { progress, segment }: Projection, x: number, z: number): Place {
    const [px = 0, pz = 0, height = 0, half = 0] = line.at(progress);
    const [from, to] = [line.points[segment]!, line.points[segment + 1]!];
    const length = Math.hypot(to[0]! - from[0]!, to[1]! - from[1]!) || 1;
    const [dx, dz] = [(to[0]! - from[0]!) / length, (to[1]! - from[1]!) / length];
    const offset = (x - px) * -dz + (z - pz) * dx;
    return { progress, offset, half, height: this.heightAt(progress, height), dx, dz, isSecret: false };
  }
}

const made = new Map<string, Track>();
export function trackOf(district: number, course: number, isReversed = false): Track {
  const key = `${district} ${course} ${isReversed}`;
  const known = made.get(key);
  if (known) return known;
  const track = new Track(districts[district]!, course, isReversed);
  made.set(key, track);
  return track;
}
