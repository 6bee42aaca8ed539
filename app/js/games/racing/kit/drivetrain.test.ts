import { expect, test } from 'vitest';
import { type Driven, freeRev, gearRatio, gears, shift, torque, wantedShift } from './drivetrain.ts';

const engine = { T: 200, P: 90_000, idle: 800, rpmT: 3000, rpmP: 5500, red: 6500 };
const car = (changes: Partial<Driven> = {}): Driven => ({
  spec: { ...engine, ratios: gears(5, 3.5, 0.8), final: 4, shift: 0.2 },
  k: { fric: 25, Ie: 0.15, wr: 0.3 },
  assist: { auto: true },
  u: 0,
  rpm: 800,
  limiter: false,
  gear: 1,
  shiftT: 0,
  ...changes,
});

test.each([
  [0, 110],
  [800, 110],
  [1900, 155],
  [3000, 200],
  [4000, 200],
  [4300, 199.9],
  [5500, 156.3],
  [6500, 113.7],
  [9000, 95.5],
])('at %i turns a minute the engine pulls with %f', (rpm, expected) => {
  expect(torque(engine, rpm)).toBeCloseTo(expected, 1);
});

test('the lower gears lie further apart', () => {
  const ratios = gears(5, 3.5, 0.8);
  const steps = ratios.slice(1).map((ratio, gear) => Number((ratios[gear]! / ratio).toFixed(3)));
  expect(steps).toEqual([1.528, 1.444, 1.417, 1.4]);
  expect(gears(1, 3.5, 0.8)).toEqual([0.8]);
});

test.each([
  ['up from reverse', 1, { gear: -1 }, 1, false],
  ['up in the middle', 1, { gear: 2 }, 3, true],
  ['up in top gear', 1, { gear: 5 }, 5, false],
  ['down in the middle', -1, { gear: 3 }, 2, true],
  ['down from the first by itself', -1, { gear: 1 }, 1, false],
  ['down from the first by hand, rolling', -1, { gear: 1, u: 2, assist: { auto: false } }, 1, false],
  ['down from the first by hand, at rest', -1, { gear: 1, assist: { auto: false } }, -1, false],
])('a shift %s', (_, direction, changes, gear, takesTime) => {
  const shifted = car(changes);
  expect([shift(shifted, direction), shifted.gear, shifted.shiftT > 0]).toEqual([takesTime, gear, takesTime]);
});

test('an engine that turns by itself finds its idle speed, and no more than the limiter lets it', () => {
  const revved = car({ rpm: 5000 });
  const rev = (throttle: number) => {
    for (let step = 0; step < 600; step++) freeRev(revved, 1 / 120, throttle);
    return revved.rpm;
  };
  expect(Math.abs(rev(0) - 800)).toBeLessThan(80);
  expect(Math.abs(rev(1) - 6500)).toBeLessThan(130);
});

test('the automatic gearbox takes each gear once on the way up and on the way down', () => {
  const driven = car();
  const drive = (acceleration: number, throttle: number, brake: number) => {
    const taken = [driven.gear];
    for (let step = 0; step < 2000; step++) {
      driven.u = Math.min(60, Math.max(0, driven.u + acceleration / 60));
      const wanted = wantedShift(driven, throttle, brake);
      if (wanted && shift(driven, wanted)) taken.push(driven.gear);
    }
    return taken;
  };
  expect(drive(3, 1, 0)).toEqual([1, 2, 3, 4, 5]);
  expect(drive(-6, 0, 1)).toEqual([5, 4, 3, 2, 1]);
  expect(gearRatio(driven, -1)).toBeLessThan(0);
});
