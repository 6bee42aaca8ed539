/*
 * Keeps the damage of one car as a log of records and derives its state from them. A blow is
 * turned into a record, pushed to the log and applied at once to parts, wheels and zones, after
 * which the multipliers for the driving are worked out anew. Winding back cuts the log and applies
 * what remains again, in replay mode, so that nothing is announced or taken from the engine twice.
 * Engine health, fire and swinging parts do not follow from the log alone, so snapshots carry them
 * separately.
 */
import type { Car } from '../cars/catalogue.ts';
import { Lines } from '../cars/profiles.ts';
import { approach, clamp, type Rng, rng } from '../core/math.ts';
import {
  type Blow,
  type DamageModel,
  type DamageRecord,
  type Mech,
  neutral,
  PART,
  PARTS,
  type PartName,
} from './damage.ts';

/**
 * In the car's own frame: x to the right, y up and z towards the tail, so the nose has a negative
 * z.
 */
type Spot = readonly [x: number, y: number, z: number];

export const DMG = {
  PART,
  PARTS,
  TUNE: {
    /** Below this speed nothing is dented, and above it so deep for each metre a second. */
    v0: 3,
    k: 0.021,
    maxDent: 0.36,
    radius: 0.34,
    spread: 1.5,
    land: 5.6,
    /** Below this health of the engine one may mend it at the roadside, and for how long. */
    fixHp: 0.4,
    fixT: 3,
  },
} as const;
const { TUNE } = DMG;
/** More records than these, and only what is worth noting is noted. */
const MANY = 600;
/**
 * Counts the whole log, blows and tears included, so a car that has been hit often stops
 * collecting scratches sooner.
 */
const MOST_SCRAPES = 320;
/** How long a fire burns until nothing is left to burn. */
const FIRE = 16;

/** Damage at which a part hangs loose, and at which it comes off. */
const limits: Partial<Record<PartName, readonly [loose: number, off: number]>> = {
  hood: [0.2, 0.62],
  trunk: [0.2, 0.66],
  bumperF: [0.14, 0.34],
  bumperR: [0.14, 0.34],
  glassF: [0.06, 0.3],
  glassB: [0.06, 0.24],
  glassL: [0.05, 0.18],
  glassR: [0.05, 0.18],
  lampFL: [0.07, 0.07],
  lampFR: [0.07, 0.07],
  lampRL: [0.07, 0.07],
  lampRR: [0.07, 0.07],
  wing: [0.16, 0.3],
};
export const LOOSE: readonly PartName[] = ['hood', 'trunk', 'bumperF', 'bumperR'];

export interface PartEvent {
  t: 'part';
  part: PartName;
  state: number;
  x: number;
  y: number;
  z: number;
  torn: boolean;
}
interface Segment {
  a: Spot;
  b: Spot;
  rear: boolean;
}
/**
 * For hood and trunk, the names with W hold the speed of the angle. Tear, dragF and dragR add up
 * over time, and past 1 the part comes off.
 */
const rest = () => ({
  hood: 0,
  hoodW: 0,
  tear: 0,
  trunk: 0,
  trunkW: 0,
  bumperF: 0,
  bumperFW: 0,
  bumperR: 0,
  bumperRW: 0,
  dragF: 0,
  dragR: 0,
});
interface Snapshot {
  log: DamageRecord[];
  n: number;
  hp: number;
  burning: boolean;
  fireT: number;
  misT: number;
  anim: ReturnType<typeof rest>;
}

/**
 * Here length is the squared length, which saves a root: t is the share of the way from a to b,
 * clamped to stay on the segment. Where a and b coincide, t is 0 and the distance is that to a.
 */
export function segDist3([x, y, z]: Spot, { a, b }: Pick<Segment, 'a' | 'b'>): number {
  const [dx, dy, dz] = [b[0] - a[0], b[1] - a[1], b[2] - a[2]];
  const length = dx * dx + dy * dy + dz * dz;
  const t = length ? clamp(((x - a[0]) * dx + (y - a[1]) * dy + (z - a[2]) * dz) / length, 0, 1) : 0;
  return Math.hypot(x - a[0] - dx * t, y - a[1] - dy * t, z - a[2] - dz * t);
}

/** Where the parts of a car are, each as a line in its own frame. */
function layout(lines: Lines, wing: string | null): Partial<Record<PartName, Segment>> {
  const { sh } = lines;
  const { ws, wt, rt, rb, nose, belt, tail, gc } = sh;
  const [front, back] = [lines.z(0), lines.z(1)];
  const w = sh.wid / 2;
  const glass = (belt + sh.h) / 2;
  const seg = (a: Spot, b: Spot, rear = false): Segment => ({ a, b, rear });
  // Spreading false adds nothing, so a part that this body lacks has no entry, and both wear and
  // detaching pass over it.
  return {
    ...(ws > 0.12 && { hood: seg([0, nose + 0.1, lines.z(0.05)], [0, lines.top(ws * 0.8), lines.z(ws * 0.85)]) }),
    ...(rb < 0.93 && { trunk: seg([0, tail[0], lines.z(rb + 0.02)], [0, tail[1], lines.z(0.97)], true) }),
    bumperF: seg([-w * 0.8, gc + 0.16, front], [w * 0.8, gc + 0.16, front]),
    bumperR: seg([-w * 0.8, gc + 0.18, back], [w * 0.8, gc + 0.18, back], true),
    glassF: seg([-w * 0.6, glass, lines.z((ws + wt) / 2)], [w * 0.6, glass, lines.z((ws + wt) / 2)]),
    ...(!sh.open && {
      glassB: seg([-w * 0.6, glass, lines.z((rt + rb) / 2)], [w * 0.6, glass, lines.z((rt + rb) / 2)], true),
    }),
    glassL: seg([-w, glass, lines.z(wt)], [-w, glass, lines.z(rt)]),
    glassR: seg([w, glass, lines.z(wt)], [w, glass, lines.z(rt)]),
    lampFL: seg([-w * 0.74, nose - 0.1, front], [-w * 0.7, nose - 0.1, front]),
    lampFR: seg([w * 0.74, nose - 0.1, front], [w * 0.7, nose - 0.1, front]),
    lampRL: seg([-w * 0.76, tail[1] - 0.2, back], [-w * 0.7, tail[1] - 0.2, back], true),
    lampRR: seg([w * 0.76, tail[1] - 0.2, back], [w * 0.7, tail[1] - 0.2, back], true),
    ...(wing && { wing: seg([-w * 0.8, tail[0] + 0.2, lines.z(0.97)], [w * 0.8, tail[0] + 0.2, lines.z(0.97)], true) }),
  };
}

/** What has happened to one car: a log of blows, and everything that follows from it. */
export class Damage implements DamageModel {
  readonly car: Car;
  readonly id: string;
  mechOn: boolean;
  readonly wing: string | null;
  readonly seed: number;
  readonly lay: Partial<Record<PartName, Segment>>;
  log: DamageRecord[] = [];
  ver = 0;
  out: PartEvent[] = [];
  mech: Mech = neutral();
  readonly amt = new Float32Array(PARTS.length);
  readonly st = new Uint8Array(PARTS.length);
  hang = { bumperF: 1, bumperR: -1 };
  bend = [0, 0, 0, 0];
  toeRaw = [0, 0, 0, 0];
  flat = [0, 0, 0, 0];
  /** Front, rear, left, right. */
  zone = [0, 0, 0, 0];
  hp = 1;
  burning = false;
  fireT = 0;
  burnt = false;
  misT = 0;
  fixing = 0;
  anim = rest();
  readonly rng: Rng;
  private readonly lines: Lines;

  constructor(car: Car, { mech = true, wing = null as string | null, seed = 1 } = {}) {
    this.car = car;
    this.id = car.id;
    this.mechOn = mech;
    this.wing = wing ?? car.sh.wing ?? null;
    this.seed = seed >>> 0;
    this.lines = new Lines(car.sh);
    this.lay = layout(this.lines, this.wing);
    this.rng = rng(this.seed * 977 + 13);
  }

  /**
   * The log is replaced and not emptied, because snapshots hold the old array and must still find
   * their blows in it. The version goes on counting, so that whoever compares it notices the
   * change.
   */
  reset(): void {
    this.log = [];
    this.out = [];
    this.hp = 1;
    this.burning = false;
    this.fireT = this.misT = this.fixing = 0;
    this.anim = rest();
    this.clear();
    this.refreshMech();
    this.ver++;
  }
  private clear(): void {
    this.amt.fill(0);
    this.st.fill(0);
    this.hang = { bumperF: 1, bumperR: -1 };
    for (const list of [this.bend, this.toeRaw, this.flat, this.zone]) list.fill(0);
    this.burnt = false;
  }

  // ── What strikes it ──

  hit({ x, y, z, nx, nz }: Blow, speed: number, [hard, wide]: readonly [number, number] = [1, 1]): DamageRecord | null {
    if (this.burnt) return null;
    // At 10 m/s and a hardness of 1 this is 7 * 0.021 = 0.147; the cap of 0.36 is reached at about
    // 20 m/s.
    const d = clamp((speed - TUNE.v0) * TUNE.k * hard, 0, TUNE.maxDent);
    if (d < 0.004) return null;
    const high = y ?? this.height(x, z);
    // Once the log is long, a shallow dent is dropped when a deeper one already covers its place.
    if (this.log.length >= MANY && d < 0.06 && this.isLost(x, high, z, d)) return null;
    // A normal of zero length is divided by 1, which keeps NaN out of the record.
    const length = Math.hypot(nx, nz) || 1;
    return this.note({
      x,
      y: high,
      z,
      nx: nx / length,
      nz: nz / length,
      d,
      r: (TUNE.radius + d * TUNE.spread) * wide,
      s: this.next(),
      kind: 'hit',
    });
  }
  /** A small dent beside a larger one: nobody would see it. */
  private isLost(x: number, y: number, z: number, d: number): boolean {
    return this.log.some((one) => one.d > d && Math.hypot(one.x - x, one.y - y, one.z - z) < one.r * 0.7);
  }
  scrape(x: number, z: number, nx: number, nz: number, speed: number): DamageRecord | null {
    if (this.burnt || this.log.length > MOST_SCRAPES) return null;
    // At 20 m/s this is 0.009, and from about 43 m/s it stays at 0.016. A scrape then goes through
    // the same steps as a blow, so many of them can wear a part loose.
    const d = Math.min(0.016, 0.003 + 0.0003 * speed);
    return this.note({ x, y: this.height(x, z), z, nx, nz, d, r: 0.24, s: this.next(), kind: 'scrape' });
  }
  land(impact: number): DamageRecord | null {
    if (this.burnt || impact < TUNE.land) return null;
    // An impact of 10.6 gives 0.1 and costs the engine 0.06. Health is taken here because applying
    // a landing only bends the wheels and returns before the engine's share.
    const d = Math.min(0.2, 0.02 * (impact - TUNE.land));
    if (this.mechOn) this.hp = Math.max(0, this.hp - 0.6 * d);
    return this.note({ x: 0, y: 0, z: 0, nx: 0, nz: 0, d, r: 0, s: this.next(), kind: 'hit', land: 1 });
  }
  /**
   * Depends on the log's length before the push and on the car's seed, not on the random stream,
   * so the same place in the log gets the same number.
   */
  private next(): number {
    return (this.log.length * 7919 + this.seed * 31) >>> 0;
  }
  /**
   * The multipliers come after the record is applied, since they read the bends, flats, part
   * states and health that it has just changed.
   */
  private note(record: DamageRecord): DamageRecord {
    this.log.push(record);
    this.apply(record, false);
    this.refreshMech();
    this.ver++;
    return record;
  }

  /** Where the skin is at this place of the plan. */
  private height(x: number, z: number): number {
    // Near the flanks and at both ends the height is 55% of the way from the ground clearance to
    // the belt; elsewhere it is just under the top line.
    const { lines } = this;
    const { sh } = lines;
    const f = clamp(z / sh.len + 0.5, 0, 1);
    const edge = Math.abs(x) > lines.wide(f) * 0.8 || f < 0.06 || f > 0.94;
    return edge ? sh.gc + (sh.belt - sh.gc) * 0.55 : lines.top(f) - 0.08;
  }

  detach(name: PartName): void {
    const at = PART[name];
    const part = this.lay[name];
    if (!part || this.st[at] === 2) return;
    // Just enough to pass the limit: a hood at 0.3 gets 0.3201 and stands at 0.6201, over its
    // 0.62. The record keeps the amount, so a replay arrives at the same sum.
    const add = (limits[name]?.[1] ?? 0.3) - this.amt[at]! + 0.0001;
    const [x, y, z] = [0, 1, 2].map((axis) => (part.a[axis]! + part.b[axis]!) / 2) as [number, number, number];
    this.amt[at]! += add;
    this.st[at] = 2;
    // Pushed directly and not through note(), which would apply the record and add the amount a
    // second time.
    this.log.push({ x, y, z, nx: 0, nz: 0, d: 0, r: 0, s: this.next(), kind: 'tear', part: at, add });
    this.out.push({ t: 'part', part: name, state: 2, x, y, z, torn: true });
    this.refreshMech();
    this.ver++;
  }

  // ── What follows from it ──

  private apply(record: DamageRecord, isReplay: boolean): void {
    if (record.boom) {
      this.burnt = true;
      return;
    }
    if (record.kind === 'tear') {
      this.amt[record.part!]! += record.add!;
      this.st[record.part!] = 2;
      return;
    }
    const { d } = record;
    if (record.land) {
      for (let at = 0; at < 4; at++) this.bend[at]! += d * 0.5;
      return;
    }
    const { x, y, z, nx, nz, r } = record;
    // The stronger axis of the normal decides between the ends and the flanks, the sign of the
    // position which of the two: 0 front, 1 rear, 2 left, 3 right.
    const side = Math.abs(nz) > Math.abs(nx) ? (z < 0 ? 0 : 1) : x < 0 ? 2 : 3;
    this.zone[side]! += d;
    for (const name of PARTS) {
      const part = this.lay[name];
      const limit = limits[name];
      if (!part || !limit || this.st[PART[name]] === 2) continue;
      const reach = r + 0.16;
      const away = segDist3([x, y, z], part);
      // Wear fades with the square of the distance. A dent of 0.2 has r = 0.64 and reaches 0.8; at
      // 0.4 away it adds 0.2 * 0.75 * 1.25 = 0.1875, which loosens a fresh bumper but not a hood.
      if (away < reach) this.wear(name, d * (1 - (away / reach) ** 2) * 1.25, limit, isReplay);
    }
    const { sh } = this.car;
    for (let at = 0; at < 4; at++) {
      // Wheels go front left, front right, rear left, rear right: the lowest bit is the side, the
      // next one the axle.
      const [wx, wz] = [(at % 2 ? 1 : -1) * sh.wid * 0.45, this.lines.z(sh.axles[at >> 1]!)];
      // 1 at the middle of the wheel, falling to 0 at 0.95 m in the plan; height does not count.
      const near = 1 - Math.hypot(x - wx, z - wz) / 0.95;
      if (near <= 0) continue;
      this.bend[at]! += near * d * 1.3;
      this.toeRaw[at]! += near * d * 0.07 * Math.sign(nx || x);
      // A dent of 0.3 bursts the tyre only within about 0.32 m of the wheel's middle.
      if (d * near > 0.2) this.flat[at] = 1;
    }
    // The engine sits in front, where one drives into things.
    if (!isReplay && this.mechOn) this.hp = Math.max(0, this.hp - d * [0.5, 0.16, 0.18, 0.18][side]!);
  }

  private wear(name: PartName, add: number, [loose, off]: readonly [number, number], isReplay: boolean): void {
    const at = PART[name];
    this.amt[at]! += add;
    // 0 is fixed, 1 loose, 2 gone. The lamps have equal limits, so they go from 0 to 2 without
    // hanging.
    const state = this.amt[at]! > off ? 2 : this.amt[at]! > loose ? 1 : 0;
    // A state only climbs, so each step is announced once.
    if (state <= this.st[at]!) return;
    this.st[at] = state;
    const part = this.lay[name]!;
    const [x, y, z] = [0, 1, 2].map((axis) => (part.a[axis]! + part.b[axis]!) / 2) as [number, number, number];
    if (!isReplay)
      this.out.push({ t: 'part', part: name, state, x, y, z, torn: state === 2 && !name.startsWith('glass') });
  }

  /**
   * Leaves the engine's health alone: it must already be right when this is called, because the
   * multipliers read it at the end.
   */
  recompute(): void {
    this.clear();
    for (const record of this.log) this.apply(record, true);
    // A part that no longer hangs loose after the replay must not keep the angle and speed of its
    // swing.
    for (const name of LOOSE)
      if (this.st[PART[name]] !== 1) {
        const key = name as 'hood';
        this.anim[key] = 0;
        this.anim[`${key}W`] = 0;
      }
    this.refreshMech();
  }

  refreshMech(): void {
    const mech = neutral();
    if (this.mechOn) {
      // The two branches meet: at 0.7 the formula gives 1.001. At 0.5 there is 0.835 of the power
      // left, and at 0 still 0.42.
      mech.power = this.burnt ? 0 : this.hp > 0.7 ? 1 : 0.42 + 0.83 * this.hp;
      for (let at = 0; at < 4; at++) {
        // Capped, so that the worst wheel, flat and fully bent, keeps 0.6 * 0.85 = 0.51 of its
        // grip.
        const bend = Math.min(0.5, this.bend[at]!);
        mech.toe[at] = clamp(this.toeRaw[at]!, -0.03, 0.03);
        mech.grip[at] = (this.flat[at] ? 0.6 : 1) * (1 - bend * 0.3);
        mech.rr[at] = 1 + bend * 1.5 + (this.flat[at] ? 4 : 0);
        mech.drop[at] = this.flat[at] ? 0.05 : 0;
        mech.sag[at] = bend * 0.06;
      }
      // A flapping hood costs 0.2 of extra drag, a missing one 0.1; the front bumper costs 0.05
      // for each state.
      mech.cda = 1 + 0.1 * (this.st[PART.hood] === 1 ? 2 : this.st[PART.hood]! / 2) + 0.05 * this.st[PART.bumperF]!;
      mech.cla = this.st[PART.wing] === 2 ? 0.6 : 1;
    }
    this.mech = mech;
  }

  severity(): number {
    if (this.burnt) return 1;
    // No side counts for more than 0.6, so hitting one end again and again does not fill the scale
    // by itself.
    const zones = this.zone.reduce((sum, one) => sum + Math.min(0.6, one), 0) / 1.6;
    const parts = this.st.reduce((sum, one, at) => sum + (at ? one : 0), 0) * 0.025;
    const flats = this.flat.reduce((sum, one) => sum + one, 0) * 0.04;
    const bends = this.bend.reduce((sum, one) => sum + Math.min(0.1, 0.2 * one), 0);
    return clamp(zones + parts + flats + bends + 0.45 * (1 - this.hp), 0, 1);
  }
  get damaged(): boolean {
    return this.log.length > 0 || this.hp < 1;
  }

  // ── Time ──

  /** Parts that swing, an engine that coughs, and a fire. Answers what one hears of it. */
  update(dt: number, speed: number, lonG: number): 'misfire' | 'fire' | 'boom' | null {
    // Comes before the early return, since loose parts swing on a burnt car too, and on one
    // without mechanical damage.
    this.swing(dt, speed, lonG);
    if (!this.mechOn || this.burnt) return null;
    if (this.burning) {
      this.fireT += dt;
      this.hp = Math.max(0, this.hp - dt / FIRE);
      if (this.fireT < FIRE) return null;
      this.burning = false;
      // The end of the fire goes into the log, so that a replay finds the car burnt, and winding
      // back before it undoes that.
      this.note({ x: 0, y: 0, z: 0, nx: 0, nz: 0, d: 0, r: 0, s: this.next(), kind: 'hit', boom: 1 });
      return 'boom';
    }
    if (this.hp <= 0.02) {
      this.burning = true;
      this.fireT = 0;
      return 'fire';
    }
    this.misT = Math.max(0, this.misT - dt);
    const before = this.misT;
    // At a health of 0.3 this is a chance of about 0.44 a second. None follows while the last
    // misfire still runs.
    if (this.hp < 0.45 && before === 0 && this.rng() < (0.5 - this.hp) * dt * 2.2) {
      this.misT = 0.12 + this.rng() * 0.25;
      return 'misfire';
    }
    return null;
  }

  /** A bonnet that the wind opens flaps first, and is gone when it has flapped enough. */
  private swing(dt: number, speed: number, lonG: number): void {
    const { anim, st } = this;
    if (st[PART.hood] === 1) {
      // Above 11 m/s the wind lifts, below it the weight closes. At 30 m/s the hood settles round
      // 9.5 / 14 = 0.68, wide enough to tear, and is gone in a little over three seconds.
      const lift = speed > 11 ? (speed - 11) * 0.5 : -6;
      anim.hoodW += (lift - anim.hood * 14 + (this.rng() - 0.5) * speed * 2.4 - anim.hoodW * 2.4 - lonG * 0.25) * dt;
      anim.hood = clamp(anim.hood + anim.hoodW * dt, 0, 1.25);
      if (anim.hood === 0 || anim.hood === 1.25) anim.hoodW *= -0.35;
      anim.tear += anim.hood > 0.4 && speed > 19 ? dt * (speed - 15) * 0.02 : 0;
      if (anim.tear > 1) this.detach('hood');
    }
    if (st[PART.trunk] === 1) {
      // The constant push of 2.2 against the spring of 8 leaves the lid ajar at about 0.28 when
      // nothing else moves it.
      anim.trunkW += (-anim.trunk * 8 + 2.2 + (this.rng() - 0.5) * speed - anim.trunkW * 1.6 + lonG * 0.5) * dt;
      anim.trunk = clamp(anim.trunk + anim.trunkW * dt, 0, 1);
      if (anim.trunk === 0 || anim.trunk === 1) anim.trunkW *= -0.4;
    }
    for (const name of ['bumperF', 'bumperR'] as const) {
      if (st[PART[name]] !== 1) continue;
      anim[name] = approach(anim[name], 0.2 + (this.rng() - 0.5) * Math.min(0.12, speed * 0.01), dt * 1.6);
      const drag = name === 'bumperF' ? 'dragF' : 'dragR';
      // Speed times time is distance, so a hanging bumper lasts for some 455 m, however fast they
      // are driven.
      anim[drag] += dt * speed * 0.0022;
      if (anim[drag] > 1) this.detach(name);
    }
  }

  /** Held at the roadside: answers true when the engine runs again. */
  fix(dt: number): boolean {
    if (this.burnt || this.hp >= TUNE.fixHp || !this.mechOn) {
      this.fixing = 0;
      return false;
    }
    this.fixing += dt;
    if (this.fixing < TUNE.fixT) return false;
    this.fixing = 0;
    this.burning = false;
    this.fireT = 0;
    // Above the limit for mending and above the range of misfires, with about 0.93 of the power;
    // the dents stay.
    this.hp = 0.62;
    this.refreshMech();
    this.ver++;
    return true;
  }
  /** So much that it drives on. */
  patch(floor: number): void {
    // Raises the health to the floor and never lowers it, but a burnt car stays burnt.
    if (this.burnt) return;
    this.burning = false;
    this.hp = Math.max(this.hp, floor);
    this.refreshMech();
  }
  repair(): void {
    this.reset();
  }
  /**
   * Hands over the list and begins a new one, so an event is delivered once and the caller owns
   * what it gets.
   */
  drain(): PartEvent[] {
    const { out } = this;
    this.out = [];
    return out;
  }

  // ── Winding back ──

  /** The log itself and its length: nobody copies six hundred blows twenty times a second. */
  snapshot(): Snapshot {
    // The log is shared, and its length tells later how much of it counted. The swing is copied,
    // because it is changed in place.
    const { log, hp, burning, fireT, misT, anim } = this;
    return { log, n: log.length, hp, burning, fireT, misT, anim: { ...anim } };
  }
  rewind(state: unknown): void {
    const { log, n, hp, burning, fireT, misT, anim } = state as Snapshot;
    const isChanged = log !== this.log || n !== log.length;
    this.log = log;
    // Drops the later blows from the shared array. Snapshots taken after this one are void from
    // here on: their length would stretch the log with empty places.
    this.log.length = n;
    // Must come before the replay, which reads the health and settles the parts that no longer
    // swing.
    Object.assign(this, { hp, burning, fireT, misT, anim: { ...anim } });
    if (!isChanged) return;
    // Events not yet fetched may belong to blows that are now undone.
    this.out = [];
    this.recompute();
    this.ver++;
  }
}
