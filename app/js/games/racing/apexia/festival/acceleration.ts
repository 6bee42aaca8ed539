/*
 * Measures how hard a car accelerates at each speed by driving it at full throttle for 70
 * simulated seconds. The work is a generator that pauses every 300 steps, and accTable runs it
 * through in one go. Finished tables are kept by car and upgrades and shared, so nobody may write
 * into them.
 */
import { type CarSpec, summary } from '../cars/specs.ts';
import { idleInput, type Terrain, Vehicle } from '../drive/vehicle.ts';

/** Bins of 1.2 m/s, each with the best that a car accelerates there. */
export const BIN = 1.2;
const BINS = 120;
const STEPS = 4200;

export interface AccTable {
  acc: Float32Array;
  vmax: number;
}
const plain: Terrain = {
  ground: () => 0,
  waterDepth: () => 0,
  colliders: () => [],
  lastSurf: 2,
  lastEdge: null,
  wet: 0,
};
const known = new Map<string, AccTable>();
const keyOf = ({ id, up }: CarSpec) => id + JSON.stringify(up);

/** Drives a car for over a minute on an empty plain; in pieces, for whoever has a picture to draw meanwhile. */
export function* accSteps(spec: CarSpec): Generator<undefined, AccTable> {
  const key = keyOf(spec);
  const ready = known.get(key);
  if (ready) return ready;
  const car = new Vehicle(spec, { abs: true, tcs: true, stm: true, auto: true, steer: 'std' });
  car.place(0, 0, 0, plain);
  const acc = new Float32Array(BINS);
  const input = { ...idleInput, thr: 1 };
  for (let step = 0, before = 0; step < STEPS; step++) {
    car.step(1 / 60, input, plain);
    const bin = Math.floor(car.speed / BIN);
    const gain = (car.speed - before) * 60;
    // The best gain stays: 13 m/s falls into bin 10.
    if (bin < BINS && gain > 0 && car.shiftT <= 0) acc[bin] = Math.max(acc[bin]!, gain);
    before = car.speed;
    if (step % 300 === 299) {
      car.events = [];
      yield;
    }
  }
  // Speeds not reached get 0.97 of the bin below, which going upwards is already filled.
  for (let bin = 0; bin < BINS; bin++) if (acc[bin]! <= 0) acc[bin] = 0.97 * (bin ? acc[bin - 1]! : 3);
  // Cuts a spike to its lower neighbour: 5 above 3 becomes 3.
  for (let bin = BINS - 1; bin > 0; bin--) if (acc[bin]! > 1.5 * acc[bin - 1]!) acc[bin] = acc[bin - 1]!;
  const table = { acc, vmax: summary(spec).top / 3.6 };
  known.set(key, table);
  return table;
}

export function accTable(spec: CarSpec): AccTable {
  const steps = accSteps(spec);
  for (;;) {
    const { done, value } = steps.next();
    if (done) return value;
  }
}
/**
 * Speeds outside the table use its first or last bin.
 */
export const accAt = ({ acc }: AccTable, speed: number): number =>
  acc[Math.min(BINS - 1, Math.max(0, Math.floor(speed / BIN)))]!;
