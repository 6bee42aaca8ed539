/** Four steps in quarter-turn order: step i is faced at angle i · 90°. */
export const DIRS4: readonly (readonly [dx: number, dy: number])[] = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
];

/** Eight directions, each d at angle d · 45°; NODIR is none of them. */
export const DX8: readonly number[] = [1, 1, 0, -1, -1, -1, 0, 1, 0];
export const DY8: readonly number[] = [0, 1, 1, 1, 0, -1, -1, -1, 0];
export const NODIR = 8;

export const OPP = (direction: number): number => (direction === NODIR ? NODIR : (direction + 4) % 8);

/** The diagonal between one direction along x and one along y, in either order. */
export function diagonal(one: number, other: number): number {
  const [low, high] = one < other ? [one, other] : [other, one];
  if (low === 0 && high === 6) return 7;
  return low % 2 === 0 && high === low + 2 && high <= 6 ? low + 1 : NODIR;
}

/** An angle between −π and π. */
export function wrapAngle(angle: number): number {
  const turns = angle / (2 * Math.PI);
  return (turns - Math.round(turns)) * 2 * Math.PI;
}
