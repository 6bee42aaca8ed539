import { torque } from '../../kit/drivetrain.ts';
import { clamp } from '../core/math.ts';
import { BY_ID, type EngineKind, gearSet, STARTER, UPGRADES } from './catalogue.ts';

export interface CarSpec {
  id: string;
  up: Readonly<Record<string, number>>;
  T: number;
  P: number;
  idle: number;
  rpmT: number;
  rpmP: number;
  red: number;
  ratios: readonly number[];
  final: number;
  wr: number;
  shift: number;
  mass: number;
  len: number;
  wid: number;
  eng: EngineKind;
  wing: string | null;
  base: number;
  track: number;
  /** Share of the weight, and of the torque, at the front. */
  front: number;
  split: number;
  grip: number;
  soft: number;
  brake: number;
  lock: number;
  /** Swings a second on its springs. */
  spring: number;
  cog: number;
  cda: number;
  /** How hard it is to turn, for each kilogram. */
  turn: number;
  diff: number;
}

const HP = 745.7;
const characters: Readonly<Record<EngineKind, { idle: number; early: number; late: number }>> = {
  i2: { idle: 750, early: 0.6, late: 0.88 },
  i4: { idle: 850, early: 0.56, late: 0.9 },
  i5: { idle: 820, early: 0.5, late: 0.9 },
  i6: { idle: 780, early: 0.56, late: 0.91 },
  v8: { idle: 700, early: 0.5, late: 0.86 },
  v12: { idle: 900, early: 0.62, late: 0.94 },
  rot: { idle: 950, early: 0.6, late: 0.9 },
  dsl: { idle: 700, early: 0.42, late: 0.84 },
};

/** With the engine on the driven wheels, one gets through sand and mud where others only dig. */
const REAR = 1.3;
const made = new Map<string, CarSpec>();

/** What a car can do, with whatever was built into it. */
export function spec(id: string, up: Readonly<Record<string, number>> = {}): CarSpec {
  const key = `${id}${JSON.stringify(up)}`;
  const known = made.get(key);
  if (known) return known;
  const car = BY_ID[id] ?? BY_ID[STARTER]!;
  const k = { power: 1, mass: 1, grip: 1, brake: 1, spring: 1, shift: 1, diff: 1, soft: 1, drag: 1 };
  for (const [name, level] of Object.entries(up)) {
    if (!level || !UPGRADES[name]) continue;
    for (const [what, by] of Object.entries(UPGRADES[name].change(level))) k[what as keyof typeof k] *= by;
  }
  const { idle, early, late } = characters[car.eng];
  const { sh, redline: red } = car;
  const ratios = gearSet(...car.gears);
  // The top gear reaches the red line a little above the greatest speed.
  const final = (((red * 2 * Math.PI) / 60) * (sh.wr / (car.vmax * 1.07))) / ratios.at(-1)!;
  const P = car.hp * HP * k.power;
  const base = (sh.axles[1] - sh.axles[0]) * sh.len;
  const result: CarSpec = {
    id: car.id,
    up,
    T: car.torque * k.power,
    P,
    idle,
    rpmT: red * early,
    rpmP: red * late,
    red,
    ratios,
    final,
    wr: sh.wr,
    shift: (car.year < 1970 ? 0.42 : car.year < 1990 ? 0.32 : 0.22) * k.shift,
    mass: car.mass * k.mass + 75,
    len: sh.len,
    wid: sh.wid,
    eng: car.eng,
    wing: up.wing ? 'high' : (sh.wing ?? null),
    base,
    track: sh.wid * 0.86,
    front: car.front,
    split: { fwd: 1, rwd: 0, awd: 0.42 }[car.drive],
    grip: car.grip * k.grip,
    soft: (sh.suv ? 1.28 : car.drive === 'awd' ? 1.16 : car.drive === 'rwd' && car.front < 0.45 ? REAR : 1) * k.soft,
    brake: (car.year < 1970 ? 0.92 : 1.08) * k.brake,
    lock: sh.len > 5.4 ? 0.62 : 0.58,
    spring: car.spring * k.spring,
    cog: sh.h * (sh.van || sh.suv ? 0.36 : 0.33),
    // Air and engine agree at the greatest speed.
    cda: ((P * 0.86) / car.vmax ** 3 / 0.6) * k.drag * (1 / k.power),
    turn: (base * base + sh.len * sh.len * 0.16) * 0.23 + 0.25,
    diff: (car.drive === 'awd' ? 0.7 : car.year > 1980 ? 0.45 : 0.12) * k.diff,
  };
  made.set(key, result);
  return result;
}
export const torqueAt = torque;

/** From standing to 100 km/h, and what the car is good for altogether. */
export function summary(own: CarSpec): { top: number; to100: number; pi: number } {
  let [v, t] = [0, 0];
  const limit =
    own.mass * 9.81 * own.grip * (own.split === 1 ? own.front * 0.9 : own.split === 0 ? (1 - own.front) * 1.18 : 0.98);
  for (; v < 27.8 && t < 60; t += 0.05) {
    const best = Math.max(
      ...own.ratios.map((ratio) => {
        const rpm = Math.max(own.rpmT * 0.7, (v / own.wr) * ratio * own.final * 9.549);
        return rpm > own.red ? 0 : (torqueAt(own, rpm) * ratio * own.final * 0.9) / own.wr;
      }),
    );
    v += ((Math.min(best, limit) - 0.6 * own.cda * v * v - own.mass * 0.11) / own.mass) * 0.05;
  }
  t *= 1.28; // Shifting, and wheels that spin.
  const car = BY_ID[own.id]!;
  const top = car.vmax * 3.6 * Math.cbrt(own.P / (car.hp * HP));
  const pi = clamp(top * 1.35 + (16 - Math.min(16, t)) * 26 + (own.grip - 0.8) * 560, 60, 999);
  return { top: Math.round(top), to100: Math.round(t * 10) / 10, pi: Math.round(pi) };
}
export const HORSE = HP;
