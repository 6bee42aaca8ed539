import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';

/** The office is an ellipse around the origin; its windows are at -z, its door at +z. */
export const ROOM = { x: 6.3, z: 5.2, high: 4.1 } as const;

/** A point on the wall: its angle from the door, its height, and how far it stands off. */
export const wallPoint = (angle: number, height: number, inset = 0): V => [
  Math.sin(angle) * (ROOM.x - inset),
  height,
  Math.cos(angle) * (ROOM.z - inset),
];
/** Where somebody looks who stands with his back to the wall. */
export const wallYaw = (angle: number): number => Math.atan2(-Math.sin(angle) / ROOM.x, -Math.cos(angle) / ROOM.z);

export const SHELF_TH = -1.18;
export const FIRE_TH = 1.07;
export const SPOTS = {
  chair: [0, -3.95],
  nut: [2.75, -2.3],
  eagle: [-3.9, -2.1],
  bell: [-4.1, -0.2],
  toy: [4.62, 1.22],
  globe: [3.3, -0.3],
} as const satisfies Record<string, readonly [x: number, z: number]>;

const partnerSpots = { close: [-2.12, -3.28], two: [-0.92, -3.72], final: [-1.45, -3.2] } as const;
export const partnerSpot = (name: keyof typeof partnerSpots): readonly [number, number] => partnerSpots[name];
export const shelfSpot = (): readonly [number, number] => {
  const [x, , z] = wallPoint(SHELF_TH + 0.11, 0, 1.5);
  return [x, z];
};

/** The yaw from one place of the floor to another. */
export const face = ([x0, z0]: readonly number[], [x1, z1]: readonly number[]): number =>
  Math.atan2(x1! - x0!, z1! - z0!);
export const place = (x: number, z: number, ry = 0): Matrix => M4.chain(M4.translate(x, 0, z), M4.rotY(ry));

/** Under the lid of the globe there is water. */
export const POOL = { r: 3, rim: 3.7, top: 0.9 } as const;
/** A wall of stars, with one picture on it. */
export const FLAG = { hero: [0, 2.25], z: -2.2 } as const;
export const WAR_LINE = [-2.7, -1.35, 0, 1.35, 2.7] as const;
/** Where the backdrop of the stage begins. */
export const frontZ = -2.6;

export const mixv = (a: readonly number[], b: readonly number[], k: number): V => V3.lerp(a, b, k);
/** A hand never holds a camera quite still. */
export const drift = (t: number, amount: number): V => [
  0.03 * amount * Math.sin(1.1 * t),
  0.02 * amount * Math.sin(1.6 * t + 1),
  0.02 * amount * Math.sin(0.9 * t + 2),
];
