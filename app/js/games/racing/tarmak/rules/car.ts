import { clamp, mix, smooth } from '#lib/numbers.ts';
import { torque } from '../../kit/drivetrain.ts';
import type { Setup } from './setup.ts';
import type { Weather } from './weather.ts';

/** Feet from the beam to each light barrier; the last is the finish. */
export const marks = [60, 330, 660, 1000, 1320] as const;
export const stripLength = 1320;
/** The beam is left so far behind it. */
export const beamEnd = 1.1;

export interface CarState {
  name: string;
  isAI: boolean;
  /** Feet along the lane; the stage beam is at 0. */
  pos: number;
  /** Feet a second, and how much faster the tyres turn. */
  speed: number;
  spin: number;
  rpm: number;
  gear: number;
  throttle: number;
  lineLock: boolean;
  nitrousActive: boolean;
  /** What is left in the bottle, 0 to 1. */
  bottle: number;
  /** Degrees of the rear tyres. */
  heat: number;
  /** How high the front wheels are, 0 to 1. */
  lift: number;
  /** How warm the blower has made the motor: above 1 it loses power. */
  soak: number;
  shiftTime: number;
  hasLaunched: boolean;
  hasFinished: boolean;
  /** Seconds since the launch. */
  runTime: number;
  /** Seconds since the finish, and those after which the parachute came. */
  coasted: number;
  chuteAfter: number | undefined;
  /** On the clock of the race: when it left the beam and passed each mark, and how fast it was there. */
  leftAt: number;
  times: number[];
  speeds: number[];
  /** For the remark of the slip. */
  launchHeat: number;
  spinTime: number;
  limiterTime: number;
  shifts: number[];
  /** Where the bottle ran out; 0 while there is something in it. */
  emptyAt: number;
  dropped: boolean;
  targetReactionTime?: number;
  shiftRpm?: number;
  targetET?: number;
}

export const createCarState = (name: string, pos: number): CarState => ({
  name,
  isAI: false,
  pos,
  speed: 0,
  spin: 0,
  rpm: 1100,
  gear: 1,
  throttle: 0,
  lineLock: false,
  nitrousActive: false,
  bottle: 1,
  heat: 20,
  lift: 0,
  soak: 0,
  shiftTime: 0,
  hasLaunched: false,
  hasFinished: false,
  runTime: 0,
  coasted: 0,
  chuteAfter: undefined,
  leftAt: 0,
  times: [],
  speeds: [],
  launchHeat: 0,
  spinTime: 0,
  limiterTime: 0,
  shifts: [],
  emptyAt: 0,
  dropped: false,
});

/** Best temperature, how far from it grip is lost, grip, and how fast it warms. */
const rubber = {
  'Soft Slicks': { best: 85, width: 62, grip: 1, warms: 1.2 },
  'Medium Slicks': { best: 105, width: 74, grip: 0.985, warms: 1.05 },
  'Hard Slicks': { best: 125, width: 88, grip: 0.965, warms: 0.95 },
};
export const bestHeat = ({ tireCompound }: Setup): number => rubber[tireCompound].best;

export const wheelRadius = 1.52;
const gravity = 32.2;
const turnsPerFoot = 60 / (2 * Math.PI * wheelRadius);

/** Share of the greatest grip at this temperature. */
export function heatGrip({ tireCompound }: Setup, heat: number): number {
  const { best, width, grip } = rubber[tireCompound];
  return grip * (1 - 0.32 * Math.min(1.4, ((heat - best) / width) ** 2));
}

function gripOf(car: CarState, setup: Setup, weather: Weather): number {
  const { weightLbs, tirePressurePsi, wheelieBarHeight } = setup;
  // Ballast lies over the rear axle; a low bar carries what the tyres should.
  const load =
    weightLbs * (0.93 + (weightLbs - 2750) / 5200) * { Low: 0.945, Medium: 1, High: 1.015 }[wheelieBarHeight];
  const pressed = 1.012 - 0.0011 * (tirePressurePsi - 13) ** 2;
  // The wing presses more the faster it goes.
  return (
    (2.66 * load + 0.034 * car.speed ** 2) *
    pressed *
    heatGrip(setup, car.heat) *
    weather.grip *
    (car.dropped && car.lift > 0 ? 0.8 : 1)
  );
}

/** What the motor gives at its shaft, in pound-feet, with full throttle. */
export function engineTorque(setup: Setup, weather: Weather, rpm: number, soak = 0, shot = 0): number {
  const { baseHP, baseTorque, blowerBoostPsi, idleRpm, revLimiter } = setup;
  const boost = 1 + (blowerBoostPsi - 24) * 0.014;
  const power = boost * weather.air * (1 - 0.5 * clamp(soak - 1));
  const engine = { T: baseTorque * 1.356, P: baseHP * 745.7, idle: idleRpm, rpmT: 4700, rpmP: 7400, red: revLimiter };
  return (torque(engine, rpm) / 1.356) * power + (shot * 5252) / Math.max(3500, rpm);
}

function warm(car: CarState, setup: Setup, { track }: Weather, seconds: number): void {
  const { warms } = rubber[setup.tireCompound];
  const work = car.lineLock && !car.hasLaunched ? 34 * car.throttle : car.spin * 0.55 + (car.hasLaunched ? 2.5 : 0);
  car.heat += (work * warms - (car.heat - track) * 0.014) * seconds;
}

/** The front comes up under a hard pull; from too high it falls back, and the tyres let go for a moment. */
function liftNose(car: CarState, setup: Setup, pull: number, seconds: number): void {
  const highest = { Low: 0.12, Medium: 0.5, High: 1 }[setup.wheelieBarHeight];
  const light = (2750 - setup.weightLbs) / 900;
  const wanted = car.dropped ? 0 : highest * clamp((pull / gravity - 1.35 + light) * 1.25);
  car.lift += clamp(wanted - car.lift, -1.7 * seconds, 1.5 * seconds);
  if (car.lift > 0.74) car.dropped = true;
}

/** Holds the line or creeps towards it: nobody drives through the beam by accident. */
export function creep(car: CarState, setup: Setup, weather: Weather, seconds: number): void {
  const isSpinning = car.lineLock && car.throttle > 0.3;
  const wanted = car.lineLock ? 0 : car.throttle * clamp(-car.pos * 1.5 + 0.8, 0.8, 26);
  car.speed += clamp(wanted - car.speed, -60 * seconds, 22 * seconds);
  car.pos = Math.min(1, car.pos + car.speed * seconds);
  if (car.pos >= 1) car.speed = 0;
  const isAtLine = car.pos >= 0;
  car.spin = isSpinning && !isAtLine ? car.throttle * 70 : 0;
  const { idleRpm, launchRpm } = setup;
  const rpm = isSpinning
    ? isAtLine
      ? launchRpm
      : 6800
    : idleRpm + car.throttle * (isAtLine ? launchRpm - idleRpm : 1900);
  car.rpm += (rpm - car.rpm) * Math.min(1, seconds * 9);
  const { heat } = car;
  warm(car, setup, weather, seconds);
  if (isAtLine && car.heat > heat) car.heat = heat + (car.heat - heat) * 0.1; // Held, they only scrub.
}

/** One step of the run. Everything that the garage can turn is felt here. */
export function run(car: CarState, setup: Setup, weather: Weather, seconds: number): void {
  const { gearRatios, finalDrive, revLimiter, launchRpm, idleRpm, weightLbs, tirePressurePsi, nitrousShotHP } = setup;
  car.runTime += seconds;
  car.shiftTime = Math.max(0, car.shiftTime - seconds);
  const ratio = gearRatios[car.gear - 1]! * finalDrive;
  const wheels = (car.speed + car.spin) * turnsPerFoot * ratio;
  const stall = mix(idleRpm, launchRpm * 0.94, car.throttle) * (car.gear === 1 ? 1 : 0.8);
  car.rpm += (Math.max(wheels, stall) - car.rpm) * Math.min(1, seconds * 30);
  const isLimited = wheels >= revLimiter;
  if (isLimited) car.limiterTime += seconds;

  const hasShot = car.nitrousActive && car.bottle > 0 && car.throttle > 0.6 && nitrousShotHP > 0;
  if (hasShot) {
    car.bottle = Math.max(0, car.bottle - (nitrousShotHP / 1150) * seconds);
    if (car.bottle === 0) car.emptyAt = car.pos;
  }
  car.soak += car.throttle * (setup.blowerBoostPsi / 24) ** 3.2 * (0.1 + weather.track / 960) * seconds;

  // The clutch locks in the first second; a hard launch makes it bite.
  const bite = mix(0.5 + (launchRpm - 3500) / 11500, 0.88, smooth(0, 1.25, car.runTime));
  const isPulling = car.shiftTime === 0 && !isLimited;
  const pull = engineTorque(setup, weather, Math.min(car.rpm, revLimiter), car.soak, hasShot ? nitrousShotHP : 0);
  const force = isPulling ? (pull * car.throttle * bite * ratio) / wheelRadius : 0;
  const grip = gripOf(car, setup, weather);
  const slides = grip * (1 - 0.13 * Math.min(1, car.spin / 34));
  const onRoad = car.spin > 0.5 || force > grip ? Math.min(slides, force + car.spin * 300) : force;
  car.spin = clamp(car.spin + ((force - onRoad) / 24) * seconds, 0, 140);
  if (car.spin > 9) car.spinTime += seconds;

  const drag = 0.0102 * (car.speed + weather.wind) ** 2 + 45 + (26 - tirePressurePsi) * 11;
  const mass = (weightLbs + (nitrousShotHP > 0 ? 30 + nitrousShotHP / 12 : 0)) / gravity;
  const gain = (onRoad - drag) / (mass * 1.04);
  car.speed = Math.max(0, car.speed + gain * seconds);
  liftNose(car, setup, gain, seconds);
  warm(car, setup, weather, seconds);
  car.pos += car.speed * seconds;
}

/** Notes when a car left the beam and passed the marks, within the step. */
export function clockCar(car: CarState, before: number, now: number, seconds: number): void {
  const passed = (mark: number) => now - seconds * (1 - (mark - before) / Math.max(1e-9, car.pos - before));
  if (car.leftAt === 0 && car.pos >= beamEnd) car.leftAt = before >= beamEnd ? now : passed(beamEnd);
  while (car.times.length < marks.length && car.pos >= marks[car.times.length]!) {
    car.times.push(passed(marks[car.times.length]!));
    car.speeds.push(car.speed);
  }
  if (car.times.length === marks.length) car.hasFinished = true;
}
