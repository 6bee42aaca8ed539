/** Where a sound is, as the player hears it: how far, and −1 all left to 1 all right. */
export interface Whereabouts {
  distance: number;
  side?: number;
}
/** How a game's sounds fade with the distance, and how far they move aside. */
export interface Hearing {
  level(distance: number): number;
  pan: number;
}

const within = (share: number) => Math.max(0, Math.min(1, share));

/** Laws of distance; all numbers are in the game's own measure. */
export const hearing = {
  /** Full as far as `near`, then evenly down to nothing at `far`. */
  even: (near: number, far: number, pan = 0.75): Hearing => ({
    level: (distance) => within((far - distance) / (far - near)),
    pan,
  }),
  /** 1 / (1 + fall × distance): quick at first, then long; nothing from `far`. */
  natural: (fall: number, far = Number.POSITIVE_INFINITY, pan = 0.8): Hearing => ({
    level: (distance) => (distance >= far ? 0 : 1 / (1 + fall * Math.max(0, distance))),
    pan,
  }),
  /** (1 − distance / far) to a power. */
  curved: (far: number, power = 1.6, pan = 0.8): Hearing => ({
    level: (distance) => within(1 - distance / far) ** power,
    pan,
  }),
} as const;

/**
 * Distance and side of a point for a listener. `right` is the direction to his right hand, so that no game depends on
 * how another one turns its angles.
 */
export function whereabouts(dx: number, dy: number, right: readonly [x: number, y: number]): Required<Whereabouts> {
  const distance = Math.hypot(dx, dy);
  return { distance, side: distance > 0 ? (dx * right[0] + dy * right[1]) / distance : 0 };
}

/** The same for somebody who looks along +z when his yaw is 0. What has no place is heard as his own. */
export function heardBy(
  listener: Readonly<Record<'x' | 'z' | 'yaw', number>>,
  x: number | undefined,
  z: number | undefined,
): Partial<Whereabouts> {
  if (x === undefined || z === undefined) return {};
  const right = [-Math.cos(listener.yaw), Math.sin(listener.yaw)] as const;
  const { distance, side } = whereabouts(x - listener.x, z - listener.z, right);
  return { distance, side: distance > 0.5 ? side : 0 };
}
