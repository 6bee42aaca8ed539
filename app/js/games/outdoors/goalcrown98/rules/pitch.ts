/** The pitch is centred on the origin: x runs from goal to goal, y across. A unit is some twelve centimetres. */
export const PITCH_HALF_W = 440;
export const PITCH_HALF_H = 285;
export const PITCH_HEIGHT = 2 * PITCH_HALF_H;

export const goal = { half: 36, height: 32, depth: 24 };
export const box = { depth: 138, half: 169 };
export const smallBox = { depth: 46, half: 77 };
export const spot = 92;
export const circle = 77;

export type Side = 'home' | 'away';
export const otherSide = (side: Side): Side => (side === 'home' ? 'away' : 'home');
/** The home side attacks towards +x. */
export const ahead = (side: Side) => (side === 'home' ? 1 : -1);

/** Whether a place lies in the penalty area that this side defends. */
export const isInBox = (side: Side, x: number, y: number) =>
  -x * ahead(side) > PITCH_HALF_W - box.depth && Math.abs(x) <= PITCH_HALF_W && Math.abs(y) < box.half;

export const clamp = (value: number, least: number, most: number) => Math.max(least, Math.min(most, value));

export interface Place {
  x: number;
  y: number;
}
export const distance = (a: Place, b: Place) => Math.hypot(a.x - b.x, a.y - b.y);
