import { clamp, mix } from '#lib/numbers.ts';

/** Torque in newton metres, power in watts, engine speeds in turns a minute. */
export interface Engine {
  T: number;
  P: number;
  idle: number;
  /** Where torque and power are greatest, and where the engine is stopped from turning faster. */
  rpmT: number;
  rpmP: number;
  red: number;
}

/** A car as far as its engine and its gears go. */
export interface Driven {
  spec: Engine & {
    ratios: readonly number[];
    final: number;
    /** Seconds that a change of gear takes. */
    shift: number;
  };
  /** Torque lost in the engine, its inertia, and the radius of the wheels. */
  k: { fric: number; Ie: number; wr: number };
  assist: { auto: boolean };
  /** Metres a second, forwards. */
  u: number;
  rpm: number;
  limiter: boolean;
  /** From 1; −1 is reverse. */
  gear: number;
  shiftT: number;
}

const radians = (rpm: number) => (rpm * 2 * Math.PI) / 60;

/** Rises to a plateau, falls from its second half on, and never gives more than the greatest power. */
export function torque({ T, P, idle, rpmT, rpmP, red }: Engine, rpm: number): number {
  const curve = [
    [idle, 0.55 * T],
    [rpmT, T],
    [rpmT + 0.55 * (rpmP - rpmT), T],
    [rpmP, P / Math.max(1, radians(rpmP))],
    [red, (0.86 * P) / Math.max(1, radians(red))],
  ] as const;
  const before = curve.findLastIndex(([start]) => rpm > start);
  const [start, here] = curve[Math.max(0, before)]!;
  const [end, there] = curve[before + 1] ?? [start, here];
  const given = mix(here, there, clamp((rpm - start) / Math.max(1, end - start)));
  return rpm > 0 ? Math.min(given, P / radians(rpm)) : given;
}

/** Forward ratios from the first to the top gear; the lower ones lie further apart than the upper ones. */
export const gears = (n: number, first: number, top: number): number[] =>
  Array.from({ length: n }, (_, gear) => first * (top / first) ** ((n > 1 ? gear / (n - 1) : 1) ** 0.9));

/** Turns of the engine for each turn of the wheels; less than nothing in reverse. */
export const gearRatio = ({ spec: { ratios, final } }: Driven, gear: number): number =>
  final * (gear > 0 ? ratios[gear - 1]! : -ratios[0]!);

/** The engine turns by itself: clutch open, or between two gears. */
export function freeRev(car: Driven, seconds: number, throttle: number): void {
  const { spec, k, rpm } = car;
  const { idle, red } = spec;
  car.limiter = rpm >= red;
  let net = throttle * torque(spec, rpm) - k.fric * (0.2 + (0.8 * rpm) / red);
  if (car.limiter) net = Math.min(net, -k.fric);
  if (rpm < idle && throttle < 0.05) net += 2 * k.fric;
  const change = (net / k.Ie) * seconds * (60 / (2 * Math.PI));
  car.rpm = clamp(rpm + clamp(change, -7000 * seconds, 6000 * seconds), 0.9 * idle, 1.02 * red);
}

/** True when a change has begun that takes time; into and out of reverse it takes none. */
export function shift(car: Driven, direction: number): boolean {
  const { gear, spec, assist, u } = car;
  if (direction > 0 && gear < 0) car.gear = 1;
  else if (direction < 0 && gear <= 1) {
    if (!assist.auto && Math.abs(u) < 2) car.gear = -1;
  } else if (direction < 0 || gear < spec.ratios.length) {
    car.gear += Math.sign(direction);
    car.shiftT = spec.shift;
    return true;
  }
  return false;
}

/** What an automatic gearbox would do now: 1 up, −1 down, 0 nothing. */
export function wantedShift(car: Driven, throttle: number, brake: number): -1 | 0 | 1 {
  const { gear, spec, k, u } = car;
  const { idle, rpmT, red, ratios } = spec;
  const rpmIn = (other: number) => (Math.abs(u) / k.wr) * (60 / (2 * Math.PI)) * gearRatio(car, other);
  const rpm = rpmIn(gear);
  const isEasingOff = throttle < 0.15 && brake < 0.1;
  if (gear < ratios.length && ((rpm > 0.95 * red && throttle > 0.2) || (rpm > 0.8 * red && isEasingOff))) return 1;
  if (gear <= 1) return 0;
  const pulling = throttle > 0.6 ? Math.max(0.8 * rpmT, 1.8 * idle) : 1.7 * idle;
  const least = brake > 0.2 ? 0.95 * rpmT : pulling;
  return rpm < least && rpmIn(gear - 1) < 0.86 * red ? -1 : 0;
}
