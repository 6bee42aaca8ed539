/*
 * Moves a camera round an arena on an endless loop of fixed stops. The position follows a smooth
 * curve through the stops while the aim glides from one target to the next, and the view angles
 * come from the difference of the two. Nothing is remembered between calls: the same arena and
 * time give the same view.
 */
import type { MapId } from '../arenas/arenas.ts';
import { pitchOf, vlerp, vsub, yawOf } from '../rules/core.ts';
import type { Vec } from '../rules/records.ts';

type Stop = readonly [x: number, y: number, z: number, atX: number, atY: number, atZ: number];

/** Where a camera flies over each arena, and what it looks at; the first place is also that of its photograph. */
export const flights: Readonly<Record<MapId, readonly Stop[]>> = {
  vltdm1: [
    [-800, -300, 330, 60, 40, 90],
    [-300, -250, 260, 200, 100, 80],
    [300, -200, 300, 0, 100, 150],
    [780, 260, 340, -80, -60, 90],
    [200, 250, 250, -300, -100, 100],
    [-300, 200, 360, 0, -60, 40],
  ],
  vltdm2: [
    [-700, -80, 260, 200, 120, -30],
    [-300, -420, 180, 200, 100, -40],
    [300, -420, 240, -100, 200, -40],
    [700, 40, 300, -100, 60, -40],
    [300, 520, 220, -60, 100, -40],
    [-320, 500, 160, 100, 0, -60],
  ],
  vltdm3: [
    [-640, -520, 420, 0, 0, 380],
    [520, -620, 620, 0, 0, 420],
    [640, 480, 880, 0, 0, 560],
    [-480, 620, 620, 0, 0, 420],
  ],
  vltdm4: [
    [-520, 0, 210, 700, 0, 190],
    [-100, -240, 200, 760, 40, 220],
    [460, 0, 240, -300, 0, 120],
    [200, 260, 300, -700, 0, 180],
  ],
  vltdm5: [
    [-230, -500, 330, 40, 60, 130],
    [230, -500, 320, -40, 60, 120],
    [240, 500, 330, -40, -40, 130],
    [-240, 500, 320, 40, 0, 140],
  ],
  vltdm6: [
    [-560, -620, 380, 40, 60, 130],
    [560, -600, 300, 0, 0, 140],
    [620, 560, 420, 0, 0, 120],
    [-600, 600, 320, 0, 0, 140],
  ],
  vlttourney1: [
    [-60, -520, 350, 20, 60, 70],
    [520, -40, 330, -60, 0, 80],
    [40, 520, 350, 0, -60, 70],
    [-520, 40, 330, 60, 0, 80],
  ],
  vlttourney2: [
    [-500, -60, 380, 60, 10, 190],
    [20, -300, 390, 0, 60, 170],
    [500, 60, 380, -60, 0, 190],
    [-20, 300, 390, 0, -60, 170],
  ],
};

/**
 * Sets the length of a loop: six stops take 42 seconds, four take 28.
 */
const secondsPerStop = 7;

/** A smooth way through four points, between the two in the middle. */
function curve(a: Vec, b: Vec, c: Vec, d: Vec, t: number): Vec {
  // A Catmull-Rom spline, worked out for each axis alone. At t = 0 it gives b and at t = 1 it
  // gives c, so neighbouring pieces meet without a jump; a and d only shape the bend.
  return [0, 1, 2].map((axis) => {
    const [p, q, r, s] = [a[axis]!, b[axis]!, c[axis]!, d[axis]!];
    return 0.5 * (2 * q + (r - p) * t + (2 * p - 5 * q + 4 * r - s) * t * t + (3 * q - p - 3 * r + s) * t * t * t);
  }) as Vec;
}

export interface Look {
  pos: Vec;
  yaw: number;
  pitch: number;
}

/** Where the camera is after so many seconds. */
export function flightAt(map: MapId, seconds: number): Look {
  const stops = flights[map];
  const whole = seconds / secondsPerStop;
  const from = Math.floor(whole);
  const t = whole - from;
  // The second remainder is for negative steps: with six stops, -1 % 6 is -1, and adding 6 gives
  // 5, the last stop. After 45 seconds the flight is 3 seconds past stop 0 again.
  const stop = (step: number) => stops[(((from + step) % stops.length) + stops.length) % stops.length]!;
  const place = (step: number): Vec => [stop(step)[0], stop(step)[1], stop(step)[2]];
  const aim = (step: number): Vec => [stop(step)[3], stop(step)[4], stop(step)[5]];
  const pos = curve(place(-1), place(0), place(1), place(2), t);
  // The easing makes the aim start and stop gently at each stop: a quarter of the way in time is
  // only about 0.16 of the way between targets.
  const look = vsub(vlerp(aim(0), aim(1), t * t * (3 - 2 * t)), pos);
  return { pos, yaw: yawOf(look), pitch: pitchOf(look) };
}
