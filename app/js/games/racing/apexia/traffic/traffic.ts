/*
 * Keeps a stock of ordinary cars moving around a given point: each step drives them, slides the
 * wrecked ones, drops those too far off or too long stuck, and tries to spawn others while there
 * are too few. A car alternates between an edge, measured by t, and a curve across a junction,
 * measured by u, and carries a plan for the node ahead. In drive one wished acceleration is
 * lowered by bends, junction and gaps; the speed from it moves the path point in advance, and
 * follow then tows the body behind. Junction must run before advance, which reads the holding flag
 * it sets.
 */
import { BY_ID, CARS } from '../cars/catalogue.ts';
import { approach, clamp, hexRgb, lerp, type Rng, rng, wrap } from '../core/math.ts';
import type { Edge } from '../world/records.ts';
import type { World } from '../world/world.ts';
import { Accidents } from './accidents.ts';
import { bez, type Curve, curveOf } from './curves.ts';
import { type Spot, Streets } from './streets.ts';

const REACH = 300;
/** Nobody appears before the eyes of a driver, and nobody drives on where he never comes. */
const NEAREST = 110;
/**
 * New cars are placed no further out than 50 m short of this, so that a fresh one is not dropped
 * again at once.
 */
const FARTHEST = 340;

/**
 * What a car has settled about the node at the end of its edge. The curve cv leaves the edge inT
 * metres before its end and joins the next one outT metres after its start.
 */
export interface Plan {
  cv: Curve;
  node: number;
  inT: number;
  vTurn: number;
  /** Has made up his mind, and when. */
  go: boolean;
  /**
   * Infinity until commit, so that a car which has decided compares as earlier than one which has
   * not.
   */
  goAt: number;
  deg: number;
  minor: boolean;
  wait: number;
  stopT: number;
  end: boolean;
  /**
   * Null only together with end; code that has ruled out end may rely on it.
   */
  nx: { e: Edge; dir: 1 | -1 } | null;
  outT: number;
  laneOut: number;
  /** Places on the way across, x and z by turns. */
  points: number[];
}
/**
 * The path point (e, dir, t, off, or u on a curve) leads, and the body (x, z, yaw, tx, tz) is
 * worked out from it. t counts in the direction of travel, whichever way the edge itself runs, so
 * it grows for dir -1 too. off is the present sideways place, and lane the one it drifts towards.
 */
export interface TrafficCar {
  uid: number;
  id: string;
  x: number;
  y: number;
  z: number;
  yaw: number;
  pitch: number;
  roll: number;
  tx: number;
  tz: number;
  v: number;
  state: 'drive' | 'hit';
  vx: number;
  vz: number;
  spin: number;
  e: Edge;
  dir: 1 | -1;
  t: number;
  off: number;
  lane: number;
  seg: 'edge' | 'turn';
  u: number;
  plan: Plan;
  next: Plan | null;
  holding: boolean;
  brake: number;
  /**
   * Sideways acceleration the driver accepts, drawn once per car. It sets the speed in bends and
   * turns, and slightly the cruising speed too.
   */
  aLat: number;
  bMax: number;
  /**
   * Seconds of standing at the line before it may leave a minor street.
   */
  hold: number;
  L: number;
  rx: number;
  rz: number;
  steer: number;
  wheel: number;
  gone: boolean;
  paint1: [number, number, number];
  mass: number;
  len: number;
  /** How long something that is no traffic has stood in its way, and how long it has stood at all. */
  blocked: number;
  still: number;
  honk: number;
  /** Seconds for which it rolls, because somebody pushes. */
  shoved: number;
  a: number;
}
/** Whatever else drives about: the player, and his rivals. */
export interface Mover {
  x: number;
  z: number;
  vx: number;
  vz: number;
  len: number;
}
/**
 * Asks that the car be down to this speed after this distance. It can only take acceleration away,
 * so the order of the calls does not matter and the strictest wins.
 */
type Limit = (speed: number, distance: number) => void;
const people = CARS.filter(({ traffic, rarity }) => traffic || rarity === 'common').map(({ id }) => id);
const paints = ['#7c8f98', '#8b2f28', '#e8e4d8', '#2f4f74', '#3d4f45', '#c8b070', '#16181a', '#bcc4c8', '#5d6b46'];

/** Those who only want to get home. */
export class Traffic {
  readonly w: World;
  readonly cars: TrafficCar[] = [];
  readonly max: number;
  readonly rng: Rng;
  readonly streets: Streets;
  /**
   * Field initialisers run before the constructor body, so Accidents is built while w, rng and
   * streets are still unset; its constructor must not read them.
   */
  readonly accidents = new Accidents(this);
  density = 1;
  private uids = 0;
  private time = 0;

  constructor(world: World, { max = 24, seed = 99 } = {}) {
    this.w = world;
    this.max = max;
    this.rng = rng(seed);
    this.streets = new Streets(world);
  }

  clear(): void {
    this.cars.length = 0;
  }
  /** Whoever is put back on the road does not stand among wrecks. */
  makeRoom(x: number, z: number): void {
    // Backwards, because splice moves up whatever stands behind the removed car.
    for (let at = this.cars.length - 1; at >= 0; at--)
      if (Math.hypot(this.cars[at]!.x - x, this.cars[at]!.z - z) < 32) this.cars.splice(at, 1);
  }

  // ── Crossings ──

  /** What to do at the end of an edge, and where it leads. */
  makePlan(e: Edge, dir: 1 | -1, off: number): Plan {
    const end = dir > 0 ? 1 : 0;
    const node = this.w.nodes[e.nodes[end]];
    // The plan when there is nowhere to go on; advance marks the car as gone 3 m before the end of
    // the edge. It also supplies the starting values for a real plan.
    const none: Plan = {
      cv: curveOf({ x: 0, z: 0, tx: 1, tz: 0 }, { x: 1, z: 0, tx: 1, tz: 0 }),
      node: e.nodes[end],
      inT: 3,
      vTurn: 6,
      go: false,
      goAt: Infinity,
      deg: 1,
      minor: false,
      wait: 0,
      stopT: 0,
      end: true,
      nx: null,
      outT: 0,
      laneOut: 0,
      points: [],
    };
    if (!node) return none;
    const arms = this.streets.armsOf(node);
    // An arm that begins at this node is driven forwards, the others backwards. The edge one comes
    // from is left out, so nobody turns round on the spot.
    const ways = arms.flatMap((arm) => {
      if (arm === e) return [];
      const way = arm.nodes[0] === node.id ? 1 : -1;
      return [{ e: arm, dir: way as 1 | -1 }];
    });
    if (!ways.length) return none;
    const here = this.streets.at(e, dir, e.len, 0);
    // The dot product of the two headings favours going straight on, and the rank favours bigger
    // streets. Straight on into rank 2 weighs 1.35 * 1.5 = 2.025, a right angle into rank 1 weighs
    // 0.35, so about 85 in 100 go straight. Nearly doubling back keeps 0.01, so it remains
    // possible where nothing else leads on.
    const weights = ways.map(({ e: arm, dir: way }) => {
      const there = this.streets.at(arm, way, Math.min(8, arm.len / 2), 0);
      const straight = here.tx * there.tx + here.tz * there.tz;
      return straight < -0.75 ? 0.01 : (0.35 + Math.max(0, straight)) * (0.5 + arm.k.rank * 0.5);
    });
    // A draw by weight: r loses one weight after another, and the one that takes it below zero is
    // chosen. With weights 2 and 0.35, r = 2.1 leaves 0.1 after the first and falls to the second.
    // If rounding lets none take it below zero, findIndex gives -1 and the first way is used.
    let r = this.rng() * weights.reduce((sum, one) => sum + one, 0);
    const nx =
      ways[
        Math.max(
          0,
          weights.findIndex((weight) => (r -= weight) < 0),
        )
      ]!;
    // Two shares of 45 percent still leave a tenth of the edge between them, so the curves at its
    // two ends do not overlap. An edge of 20 m gives 9 m.
    const room = (edge: Edge) => Math.min(34, edge.len * 0.45);
    const deg = arms.length;
    const inT = deg < 3 ? Math.min(3, room(e)) : this.streets.stopLine(node, e, end, dir, off, room(e));
    const lanes = this.streets.lanes(nx.e);
    const a = this.streets.at(e, dir, e.len - inT, off);
    const straightOn = this.streets.at(nx.e, nx.dir, 6, 0);
    // The cross product of the headings: positive to the right, negative to the left. Beyond 0.5,
    // some 30 degrees, it counts as a turn and decides the lane.
    const turn = a.tx * straightOn.tz - a.tz * straightOn.tx;
    // To the right one stays at the kerb, to the left in the middle.
    const laneOut =
      lanes[turn > 0.5 ? lanes.length - 1 : turn < -0.5 ? 0 : Math.min(lanes.length - 1, off > 4 ? 1 : 0)]!;
    const outT =
      deg < 3
        ? Math.min(3, room(nx.e))
        : this.streets.stopLine(node, nx.e, nx.dir > 0 ? 0 : 1, nx.dir, laneOut, room(nx.e));
    const best = Math.max(...arms.map(({ k }) => k.rank));
    // With two arms there is nobody to yield to, so minor needs three or more, one of them above
    // the street one comes from.
    const plan: Plan = { ...none, end: false, nx, inT, outT, laneOut, deg, minor: deg > 2 && e.k.rank < best };
    this.bend(plan, a);
    return plan;
  }

  /**
   * Sets the curve and its samples together, since occupied, yields and comesBy compare the
   * samples while advance drives the curve. A curve of 10 m gives five places, that is ten
   * numbers.
   */
  private bend(plan: Plan, from: Spot | { x: number; z: number; tx: number; tz: number }): void {
    const { e, dir } = plan.nx!;
    plan.cv = curveOf(from, this.streets.at(e, dir, plan.outT, plan.laneOut));
    plan.points = [];
    for (let s = 0; s <= plan.cv.len; s += 2.5) {
      const { x, z } = bez(plan.cv, s);
      plan.points.push(x, z);
    }
  }

  /**
   * The curve is bent anew from where the car really is, as it may have drifted sideways since the
   * plan was made. The plan for the following node is made now as well, so that ahead and
   * leaveTurn know the way on.
   */
  enterTurn(car: TrafficCar, from?: { x: number; z: number; tx: number; tz: number }): void {
    const { plan } = car;
    this.bend(plan, from ?? this.streets.at(car.e, car.dir, car.e.len - plan.inT, car.off));
    // Speed from v * v * k = aLat: with aLat 3 and a radius of 10 m it is about 5.5 m/s. The small
    // floor keeps a straight curve from dividing by zero, and the clamp then holds it to 40.
    plan.vTurn = clamp(Math.sqrt(car.aLat / Math.max(plan.cv.kmax, 1e-4)), 2.2, 40);
    // Nodes with fewer than three arms never commit in junction, so here at the latest it is done.
    this.commit(plan);
    car.seg = 'turn';
    car.u = 0;
    car.next = this.makePlan(plan.nx!.e, plan.nx!.dir, plan.laneOut);
  }

  private leaveTurn(car: TrafficCar): void {
    const { nx, outT, laneOut } = car.plan;
    // The curve has already covered the first outT metres of the new edge, so t begins there. Off
    // must be laneOut, as that is where the curve ends and what the next plan was made for.
    Object.assign(car, { e: nx!.e, dir: nx!.dir, t: outT, off: laneOut, lane: laneOut, seg: 'edge', u: 0 });
    car.plan = car.next ?? this.makePlan(car.e, car.dir, car.off);
    car.next = null;
  }

  /**
   * Carries what is left of the distance over from edge to curve and on: with 0.4 m to the line
   * and ds = 1, the curve begins at u = 0.6. At most four changes are made in one call.
   */
  advance(car: TrafficCar, ds: number): void {
    let rest = ds;
    for (let change = 0; change < 4 && rest > 0; change++) {
      const { plan } = car;
      if (car.seg === 'edge') {
        const t0 = car.e.len - plan.inT;
        if (car.t + rest < t0) {
          car.t += rest;
          return;
        }
        rest = Math.max(0, car.t + rest - t0);
        car.t = t0;
        if (plan.end) {
          car.gone = true;
          return;
        }
        // Held at the line: the speed goes and the rest of the distance is dropped, so the car
        // stands exactly where the curve would begin.
        if (car.holding) {
          car.v = 0;
          return;
        }
        this.enterTurn(car);
      } else {
        if (car.u + rest < plan.cv.len) {
          car.u += rest;
          return;
        }
        rest -= plan.cv.len - car.u;
        this.leaveTurn(car);
      }
    }
  }

  /** Whether somebody who goes on like this comes too near to one of these places. */
  crossing(points: readonly number[], x: number, z: number, vx: number, vz: number): boolean {
    // Six looks, half a second apart. At 10 m/s they lie 5 m from each other and the circles of
    // 3.2 m still overlap; for faster movers comesBy fills the gaps.
    for (let t = 0; t <= 2.5; t += 0.5) {
      const [px, pz] = [x + vx * t, z + vz * t];
      for (let at = 0; at < points.length; at += 2)
        if (Math.hypot(points[at]! - px, points[at + 1]! - pz) < 3.2) return true;
    }
    return false;
  }

  /** Somebody races along, and would be met on the way across: he is seen in the mirror, too. */
  private comesBy(car: TrafficCar, { points }: Plan, { x, z, vx, vz }: Mover): boolean {
    const [dx, dz] = [x - car.x, z - car.z];
    if (Math.hypot(dx, dz) <= 4) return false;
    // Behind the car and moving the same way. Such a mover is ignored only while it is nearly in
    // line; off to one side it may be overtaking just as the car turns across.
    const isBehind = dx * car.tx + dz * car.tz < 0 && vx * car.tx + vz * car.tz > 0;
    // Who only follows does not want to cross.
    if (isBehind && Math.abs(dz * car.tx - dx * car.tz) < 1.7) return false;
    // The faster he is, the closer one must look, or he is here now and there at the next glance.
    const glance = Math.max(0.05, 4 / Math.max(8, Math.hypot(vx, vz)));
    // Asks crossing again from a place t seconds further on. At 40 m/s a glance is 0.1 s, so the
    // looks lie 4 m apart; the second question, two seconds later, stretches the view past four
    // seconds.
    const isMet = (t: number) => this.crossing(points, x + vx * t, z + vz * t, vx, vz);
    // It takes some four seconds from the line to the other side.
    for (let t = 0; t < 0.5; t += glance) if (isMet(t) || isMet(t + 2)) return true;
    return false;
  }

  /** Somebody is on the crossing, and our ways meet; or there is no room behind it. */
  private occupied(car: TrafficCar, plan: Plan, others: readonly TrafficCar[]): boolean {
    const { nx } = plan;
    // Wrecks count wherever they touch the way across. A slow car just behind the exit counts too:
    // with outT 8 and both cars 4.4 m long, one standing short of t = 14.6 keeps this car at the
    // line, or it would come to stand on the crossing.
    for (const other of others) {
      if (other === car) continue;
      if (other.state === 'hit') {
        if (near(plan.points, other.x, other.z, 2.6)) return true;
        continue;
      }
      // Whom one follows anyway is not in the way.
      if (other.e === car.e && other.dir === car.dir && Math.abs(other.off - car.off) < 1.6) continue;
      if (other.seg === 'turn' && other.plan.node === plan.node) {
        const { cv } = other.plan;
        // Only the rest of its curve matters, from a little behind its middle, so that its tail is
        // still counted and the part it has cleared is not.
        for (let s = Math.max(0, other.u - other.len * 0.6); s <= cv.len; s += 2) {
          const p = bez(cv, s);
          if (near(plan.points, p.x, p.z, 2.9)) return true;
        }
      } else if (other.seg === 'edge' && other.plan.node === plan.node && other.plan.goAt < plan.goAt) {
        // Whoever has made up his mind earlier goes first.
        const { points } = other.plan;
        // Strictly earlier, so two who are both undecided do not block each other here; who goes
        // first among them is left to yields.
        for (let at = 0; at < points.length; at += 2)
          if (near(plan.points, points[at]!, points[at + 1]!, 2.9)) return true;
      } else if (
        other.e === nx?.e &&
        other.dir === nx.dir &&
        other.seg === 'edge' &&
        other.t < plan.outT + other.len / 2 + car.len &&
        Math.abs(other.off - plan.laneOut) < 1.6 &&
        other.v < 3
      )
        return true;
    }
    return false;
  }

  /** Who must be let by: streets above one's own, whoever comes from the right, and the oncoming before one turns left. */
  private yields(car: TrafficCar, plan: Plan, others: readonly TrafficCar[]): boolean {
    for (const other of others) {
      if (other === car || other.state === 'hit' || other.seg !== 'edge' || other.plan.node !== plan.node) continue;
      if (other.e === car.e && other.dir === car.dir) continue;
      const away = other.e.len - other.t - other.plan.inT;
      // Whoever needs more than 3.2 seconds to the line, and at least 12 m, is too far to matter:
      // at 10 m/s that is 32 m. One who has stood for over 1.5 seconds is no longer waited for, or
      // cars that all yield to each other would stand on.
      if (away > Math.max(12, other.v * 3.2) || other.plan.stopT > 1.5) continue;
      const rank = other.e.k.rank - car.e.k.rank;
      // Negative when the other heads to our left. Heading (0, -1) against (-1, 0) gives -1, which
      // at equal rank means it must be let by.
      const side = car.tx * other.tz - car.tz * other.tx;
      const isFacing = car.tx * other.tx + car.tz * other.tz < -0.6;
      const out = plan.cv.end;
      const isLeft = car.tx * out.tz - car.tz * out.tx < -0.4;
      // Whoever drives to our left comes from the right.
      if (!(rank > 0 || (rank === 0 && (isFacing ? isLeft : side < -0.5)))) continue;
      const theirs = other.plan.points;
      // Precedence matters only where the two ways come close; otherwise both may go at once.
      for (let at = 0; at < theirs.length; at += 2)
        if (near(plan.points, theirs[at]!, theirs[at + 1]!, 2.6)) return true;
    }
    return false;
  }

  junction(
    car: TrafficCar,
    plan: Plan,
    d: number,
    dt: number,
    movers: readonly Mover[],
    others: readonly TrafficCar[],
    limit: Limit,
  ): void {
    if (plan.deg < 3) return;
    // The caller hands over d with 0.6 added, so this is the distance to where the curve begins.
    const stopAt = d - 0.6;
    const v2 = car.v * car.v;
    // Decided afresh at each call, or a car once held would never leave the line.
    car.holding = false;
    if (plan.go) {
      // Someone who has decided may still be stopped, but only with room to brake: at 10 m/s and
      // bMax 5 that takes more than 10 m. Closer than that he drives through. The decision itself
      // stays, and with it his turn among the others.
      const mayStop = stopAt > 0.1 && v2 < 2 * car.bMax * stopAt;
      if (mayStop && (this.occupied(car, plan, others) || movers.some((one) => this.comesBy(car, plan, one)))) {
        car.holding = true;
        limit(0, stopAt);
      }
      return;
    }
    if (car.v < 0.4 && d < 4) {
      plan.wait += dt;
      plan.stopT += dt;
    }
    const mustStop = plan.minor && plan.stopT < car.hold;
    // At 12 m/s the crossing is looked at from 63 m, at low speed from 35 m; further off the
    // costly tests are skipped.
    const isNear = d < Math.max(35, v2 / 3 + 15);
    // After nine seconds precedence no longer counts, and movers hold it back only when they are
    // on its way across. A crossing that is occupied still does.
    const isImpatient = plan.wait > 9;
    const isBlocked =
      isNear &&
      (this.occupied(car, plan, others) ||
        (!isImpatient && this.yields(car, plan, others)) ||
        movers.some((one) =>
          isImpatient
            ? Math.hypot(one.x - car.x, one.z - car.z) > 4 && near(plan.points, one.x, one.z, 3)
            : this.comesBy(car, plan, one),
        ));
    // With a free way it commits only once d is under v * v / 4 + 6, which is 31 m at 10 m/s;
    // before that the question is put again at the next step.
    if (mustStop || isBlocked) {
      // Too late to stop: at 10 m/s with bMax 5 and 6 m left, 100 is more than 60. Going through
      // is better than standing in the middle, so it commits.
      if (car.v > 3 && v2 > 2 * car.bMax * stopAt) this.commit(plan);
      else {
        car.holding = true;
        limit(0, stopAt);
      }
    } else if (d < v2 / 4 + 6) this.commit(plan);
  }
  private commit(plan: Plan): void {
    plan.go = true;
    // The first time counts. enterTurn commits again, and a later time would cost the car its
    // turn.
    plan.goAt = Math.min(plan.goAt, this.time);
  }

  /**
   * Asks for the fitting speed 2 m before each curved sample of the edge within reach. Curvature
   * up to 0.004, a radius of 250 m, is left out. With aLat 3 and k 0.02 it asks for about 12 m/s.
   */
  bends(car: TrafficCar, d: number, limit: Limit): void {
    const { e, dir, t } = car;
    const { k } = this.streets.frame(e);
    const most = Math.min(d, 70);
    for (let at = 0; at < k.length; at++) {
      if (k[at]! <= 0.004) continue;
      const away = (dir > 0 ? e.s[at]! : e.len - e.s[at]!) - t;
      if (away > 0 && away < most) limit(Math.sqrt(car.aLat / k[at]!), away - 2);
    }
  }

  /** Where the car will be so many metres on. */
  private ahead(car: TrafficCar, s: number): { x: number; z: number } {
    const { plan } = car;
    if (car.seg === 'turn') {
      if (car.u + s <= plan.cv.len) return bez(plan.cv, car.u + s);
      return this.streets.at(plan.nx!.e, plan.nx!.dir, plan.outT + car.u + s - plan.cv.len, plan.laneOut);
    }
    // The way on consists of the rest of the edge, the curve and the next edge. With 5 m left and
    // a curve of 10 m, s = 18 lies 3 m behind the exit, at outT + 3.
    const left = car.e.len - plan.inT - car.t;
    if (s <= left || plan.end) return this.streets.at(car.e, car.dir, car.t + s, car.off);
    if (s - left <= plan.cv.len) return bez(plan.cv, s - left);
    return this.streets.at(plan.nx!.e, plan.nx!.dir, plan.outT + s - left - plan.cv.len, plan.laneOut);
  }

  /** Whoever is in the way, and how fast he goes on along it. */
  private gaps(car: TrafficCar, movers: readonly Mover[], others: readonly TrafficCar[], limit: Limit): boolean {
    const far = Math.min(60, 10 + car.v * 2.6);
    type Body = { x: number; z: number; vx: number; vz: number; len: number; isOther: boolean };
    const bodies: Body[] = [];
    const add = (x: number, z: number, vx: number, vz: number, len: number, isOther: boolean) => {
      const [dx, dz] = [x - car.x, z - car.z];
      // Whoever is more than a metre behind the middle of the car is no obstacle, and is sorted
      // out before the costlier walk along the path.
      if (Math.hypot(dx, dz) < far + 8 && dx * car.tx + dz * car.tz > -1) bodies.push({ x, z, vx, vz, len, isOther });
    };
    for (const other of others)
      if (other !== car)
        add(
          other.x,
          other.z,
          other.state === 'hit' ? other.vx : other.tx * other.v,
          other.state === 'hit' ? other.vz : other.tz * other.v,
          other.len,
          other.state === 'hit',
        );
    for (const { x, z, vx, vz, len } of movers) add(x, z, vx, vz, len, true);
    let isBlocked = false;
    if (!bodies.length) return false;
    let before = this.ahead(car, 1.5);
    // Walks the path in steps of 2 m from near to far. A body is reported at the first place that
    // touches it and then taken out, so its nearest gap counts.
    for (let s = 3.5; s < far && bodies.length; s += 2) {
      const p = this.ahead(car, s);
      const [hx, hz] = [p.x - before.x, p.z - before.z];
      const length = Math.hypot(hx, hz) || 1;
      for (let at = bodies.length - 1; at >= 0; at--) {
        const { x, z, vx, vz, len, isOther } = bodies[at]!;
        if (Math.hypot(x - p.x, z - p.z) > (isOther ? 2.3 : 2)) continue;
        // The share of its speed along the path. Somebody oncoming gives a negative one and is
        // treated as standing.
        const along = (vx * hx + vz * hz) / length;
        // Both half lengths and 1.6 m of air come off: at s = 11.5 with two cars of 4.4 m the gap
        // is 5.5 m.
        const gap = s - (len + car.len) / 2 - 1.6;
        limit(Math.max(0, along), gap);
        // Only movers and wrecks wear down patience. Behind ordinary traffic one simply queues,
        // without a horn and without pulling out.
        if (isOther && gap < 5 && along < 1) isBlocked = true;
        bodies.splice(at, 1);
      }
      before = p;
    }
    return isBlocked;
  }

  // ── Driving ──

  drive(car: TrafficCar, dt: number, movers: readonly Mover[], others: readonly TrafficCar[]): void {
    const { plan } = car;
    // By the rank of the street, and between 0.98 and 1.036 of it by temper, as aLat runs from 2
    // to 3.4.
    const cruise = [0, 9, 12.5, 15.5][car.e.k.rank]! * (0.9 + car.aLat * 0.04);
    let a = clamp((cruise - car.v) * 0.9, -2.4, 2.1);
    const limit: Limit = (speed, distance) => {
      const room = Math.max(0.05, distance);
      if (distance <= 0.3) a = Math.min(a, car.v > speed ? -car.bMax * 1.2 : (speed - car.v) * 2);
      else if (car.v > speed) {
        // Softly from afar, and as hard as it takes when it is late.
        const need = (car.v * car.v - speed * speed) / (2 * room);
        if (need > 1.3 || room < 6) a = Math.min(a, -Math.min(car.bMax * 1.4, need * 1.08));
        else a = Math.min(a, 0.6);
      } else a = Math.min(a, (speed + room * 0.45 - car.v) * 1.4);
    };
    if (car.seg === 'edge') {
      const d = car.e.len - plan.inT - car.t;
      this.bends(car, 70, limit);
      if (!plan.end) {
        if (d < 60) limit(Math.max(2.2, Math.sqrt(car.aLat / Math.max(plan.cv.kmax, 1e-4))), d);
        this.junction(car, plan, d + 0.6, dt, movers, others, limit);
      }
    } else {
      car.holding = false;
      if (car.v > plan.vTurn) a = Math.min(a, (plan.vTurn - car.v) * 2);
    }
    const isBlocked = this.gaps(car, movers, others, limit);
    this.losePatience(car, isBlocked, dt);
    // As long as blocked is not back at zero, the lane chosen by losePatience stands; otherwise
    // the car would steer back into what it is passing.
    if (!car.blocked && car.seg === 'edge') car.lane = this.nearestLane(car) + this.aside(car, movers);
    car.a = a;
    car.v = Math.max(0, car.v + a * dt);
    car.brake = a < -0.8 || (car.holding && car.v < 0.3) ? 1 : 0;
    // Sideways at 0.9 m/s, and twice as fast after four seconds of being blocked, provided nobody
    // is where it wants to go.
    if (car.seg === 'edge' && Math.abs(car.lane - car.off) > 0.01 && this.isFree(car, others))
      car.off = approach(car.off, car.lane, 0.9 * dt * (car.blocked > 4 ? 2 : 1));
    this.advance(car, car.v * dt);
    car.wheel = (car.wheel + (car.v * dt) / 0.3) % (Math.PI * 2);
    car.still = car.v < 0.3 ? car.still + dt : 0;
    this.follow(car, dt);
  }

  /** A horn first, and then round whatever stands there. */
  private losePatience(car: TrafficCar, isBlocked: boolean, dt: number): void {
    // Blocked grows only while the car hardly moves, and runs down twice as fast once the way is
    // free. At zero it looks for a proper lane again.
    car.honk = Math.max(0, car.honk - dt);
    if (!isBlocked || car.v > 1.5) {
      if (car.blocked > 0 && !isBlocked) {
        car.blocked = Math.max(0, car.blocked - dt * 2);
        if (car.blocked === 0) car.lane = this.nearestLane(car);
      }
      return;
    }
    const before = car.blocked;
    car.blocked += dt;
    // Comparing before and after makes this happen once, on the step that passes the mark. Round
    // the obstacle it goes 3.2 m to the left, unless that leads too far over the middle; then 2.6
    // m to the right.
    if (before < 2.5 && car.blocked >= 2.5) car.honk = 1;
    if (before < 5 && car.blocked >= 5) car.lane = car.off - 3.2 > -car.e.hw * 0.6 ? car.off - 3.2 : car.off + 2.6;
  }
  /** Whoever is in such a hurry gets the middle of the road, from behind and from ahead. */
  private aside(car: TrafficCar, movers: readonly Mover[]): number {
    const isHurried = movers.some(({ x, z, vx, vz }) => {
      const [dx, dz] = [car.x - x, car.z - z];
      const away = Math.hypot(dx, dz);
      if (away > 170 || Math.hypot(vx, vz) < 17) return false;
      // How fast the distance shrinks. Somebody at 40 m/s behind a car at 12 closes at 28 and is
      // noticed within 112 m, four seconds away.
      const closing = ((vx - car.tx * car.v) * dx + (vz - car.tz * car.v) * dz) / (away || 1);
      return closing > 6 && away < closing * 4;
    });
    if (!isHurried) return 0;
    const lane = this.nearestLane(car);
    // A shift, added to the lane by drive. Near the kerb it stays 1.1 m inside the edge: with hw 5
    // and lane 3.2 only 0.7 m is left to give.
    return lane > car.e.hw * 0.4 ? Math.max(0, Math.min(1.1, car.e.hw - 1.1 - lane)) : 0.5;
  }
  nearestLane({ e, off }: TrafficCar): number {
    // toSorted makes a copy, so the lanes keep the order on which makePlan relies.
    return this.streets.lanes(e).toSorted((one, other) => Math.abs(one - off) - Math.abs(other - off))[0]!;
  }
  private isFree(car: TrafficCar, others: readonly TrafficCar[]): boolean {
    // Wrecks do not count, as they are what it wants to get round. Cars with the other dir need
    // 1.5 seconds of their own way on top: at 10 m/s that is 20.5 m.
    const target = this.streets.at(car.e, car.dir, car.t + 3, car.lane);
    return others.every(
      (other) =>
        other === car ||
        other.state === 'hit' ||
        Math.hypot(other.x - target.x, other.z - target.z) > 5.5 + (other.dir === car.dir ? 0 : other.v * 1.5),
    );
  }

  /** The rear axle is towed, as it is behind every front axle. */
  follow(car: TrafficCar, dt: number): void {
    // The path point is the front axle. The rear one is drawn along the line towards it until it
    // is L behind, so it cuts the inside of a bend, and the body sits halfway between the two.
    const path =
      car.seg === 'edge'
        ? this.streets.at(car.e, car.dir, car.t, car.off)
        : { ...bez(car.plan.cv, car.u), y: this.turnY(car) };
    const [dx, dz] = [path.x - car.rx, path.z - car.rz];
    const length = Math.hypot(dx, dz) || 1;
    // With both axles almost on one spot the line between them has no direction, so that of the
    // path is used.
    const [ax, az] = length < 0.05 ? [path.tx, path.tz] : [dx / length, dz / length];
    car.rx = path.x - ax * car.L;
    car.rz = path.z - az * car.L;
    car.x = car.rx + (ax * car.L) / 2;
    car.z = car.rz + (az * car.L) / 2;
    const yaw = Math.atan2(ax, -az);
    // Needs dt above zero. wrap keeps a step over the half circle from counting as nearly a whole
    // turn.
    const rate = wrap(yaw - car.yaw) / dt;
    car.yaw = yaw;
    car.tx = ax;
    car.tz = az;
    car.steer = clamp(wrap(Math.atan2(path.tx, -path.tz) - yaw), -0.6, 0.6);
    const slope = car.seg === 'edge' ? this.streets.at(car.e, car.dir, car.t - car.L, car.off).y : path.y;
    car.y = approach(car.y, (path.y + slope) / 2, 3 * dt);
    car.pitch = lerp(car.pitch, Math.atan2(path.y - slope, car.L) + clamp(car.a, -5, 3) * 0.006, 0.12);
    car.roll = lerp(car.roll, clamp(-rate * car.v * 0.007, -0.05, 0.05), 0.12);
  }
  /**
   * The curve is flat, so the height is blended between the middles of the two streets it joins.
   */
  private turnY({ plan, u, e, dir }: TrafficCar): number {
    const from = this.streets.at(e, dir, e.len - plan.inT, 0).y;
    const to = this.streets.at(plan.nx!.e, plan.nx!.dir, plan.outT, 0).y;
    return lerp(from, to, clamp(u / (plan.cv.len || 1), 0, 1));
  }

  // ── Who comes and who goes ──

  step(dt: number, x: number, z: number, movers: readonly Mover[]): void {
    // Must come before the driving, since commit stamps plans with this time.
    this.time += dt;
    const wanted = Math.round(this.max * this.density);
    for (const car of this.cars) {
      if (car.state === 'hit') this.accidents.slide(car, dt);
      else this.drive(car, dt, movers, this.cars);
      const away = Math.hypot(car.x - x, car.z - z);
      if (away > FARTHEST || (car.state === 'hit' && car.still > 14 && away > 70)) car.gone = true;
      // Nobody who stands for long is in the way of others for ever.
      if (car.still > 24 && car.state !== 'hit' && away > 90) car.gone = true;
    }
    // Only after all have been driven, because drive goes through the same list to look at the
    // others.
    for (let at = this.cars.length - 1; at >= 0; at--) if (this.cars[at]!.gone) this.cars.splice(at, 1);
    if (this.cars.length < wanted) this.spawn(x, z, this.cars.length < wanted * 0.5 ? 3 : 1);
    else if (this.cars.length > wanted + 2)
      this.cars.find((car) => Math.hypot(car.x - x, car.z - z) > 160)!.gone ||= true;
  }

  private spawn(x: number, z: number, tries: number): void {
    const near = this.streets.around(x, z, REACH);
    if (!near.length) return;
    // A try that fails is not made up for; the next step simply tries again.
    for (let k = 0; k < tries; k++) {
      const e = this.rng.pick(near);
      if (e.len < 30 || (e.k.rank < 2 && this.rng() < 0.6)) continue;
      const dir = this.rng() < 0.5 ? 1 : -1;
      const lane = this.rng.pick(this.streets.lanes(e));
      const t = this.rng.range(0.12, 0.6) * e.len;
      const spot = this.streets.at(e, dir, t, lane);
      const away = Math.hypot(spot.x - x, spot.z - z);
      // Between 110 and 290 m from the centre.
      if (away < NEAREST || away > FARTHEST - 50) continue;
      if (this.cars.some((car) => Math.hypot(car.x - spot.x, car.z - spot.z) < 13)) continue;
      this.put(e, dir, t, lane);
    }
  }

  /**
   * Takes the place as it is given: the distance to other cars is checked in spawn, not here.
   */
  put(e: Edge, dir: 1 | -1, t: number, lane: number, id = this.rng.pick(people)): TrafficCar {
    const spot = this.streets.at(e, dir, t, lane);
    const { sh, mass, col } = BY_ID[id]!;
    // The axles are given as shares of the length; 0.6 between them on 4.4 m makes a wheelbase of
    // 2.64 m.
    const L = (sh.axles[1] - sh.axles[0]) * sh.len;
    const car: TrafficCar = {
      uid: ++this.uids,
      id,
      x: spot.x,
      y: spot.y,
      z: spot.z,
      yaw: Math.atan2(spot.tx, -spot.tz),
      pitch: 0,
      roll: 0,
      tx: spot.tx,
      tz: spot.tz,
      v: 7,
      state: 'drive',
      vx: 0,
      vz: 0,
      spin: 0,
      e,
      dir,
      t,
      off: lane,
      lane,
      seg: 'edge',
      u: 0,
      plan: this.makePlan(e, dir, lane),
      next: null,
      holding: false,
      brake: 0,
      aLat: this.rng.range(2, 3.4),
      bMax: this.rng.range(4.5, 6.5),
      hold: this.rng.range(0.5, 1.4),
      L,
      rx: spot.x - spot.tx * L,
      rz: spot.z - spot.tz * L,
      steer: 0,
      wheel: 0,
      gone: false,
      paint1: hexRgb(BY_ID[id]!.traffic && this.rng() < 0.5 ? col : this.rng.pick(paints)),
      mass,
      len: sh.len,
      blocked: 0,
      still: 0,
      honk: 0,
      shoved: 0,
      a: 0,
    };
    this.cars.push(car);
    return car;
  }
}

/**
 * Comparing x first spares the root for most places that are far off. In spawn a local list of the
 * same name hides this function.
 */
const near = (points: readonly number[], x: number, z: number, reach: number): boolean => {
  for (let at = 0; at < points.length; at += 2)
    if (Math.abs(points[at]! - x) < reach && Math.hypot(points[at]! - x, points[at + 1]! - z) < reach) return true;
  return false;
};
