export const { PI } = Math;
export const TAU = PI * 2;
export const DEG = PI / 180;

/** Steps of the game in a second. */
export const TICRATE = 35;

// Map units.
export const VIEWHEIGHT = 41;
export const MAXSTEP = 24;
export const MELEERANGE = 72;
export const USERANGE = 64;
export const FLOATSPEED = 4;
export const GRAVITY = 1;
/** The farthest a shot flies. */
export const SHOTRANGE = 2048;
/** What is left of a speed on the ground after each tic. */
export const FRICTION = 0.906;

/** Tics before a pressed switch flips back. */
export const BUTTONTIME = 35;

/** The eight directions a monster walks in, from east counter-clockwise, and the one of standing still. */
export const NODIR = 8;
const slant = Math.SQRT1_2;
export const XSPEED = [1, slant, 0, -slant, -1, -slant, 0, slant] as const;
export const YSPEED = [0, slant, 1, slant, 0, -slant, -1, -slant] as const;

/** Brings an angle into the range from -π to π. */
export function normAng(angle: number): number {
  const turned = angle % TAU;
  if (turned > PI) return turned - TAU;
  return turned < -PI ? turned + TAU : turned;
}

/** What a thing is and may do. */
export const MF = {
  SOLID: 1,
  SHOOTABLE: 1 << 1,
  /** A pick-up. */
  SPECIAL: 1 << 2,
  NOCLIP: 1 << 3,
  /** On its way through a teleporter: steps and ceilings do not matter. */
  TELEPORT: 1 << 4,
  DROPOFF: 1 << 5,
  FLOAT: 1 << 6,
  INFLOAT: 1 << 7,
  MISSILE: 1 << 8,
  /** Partly invisible. */
  SHADOW: 1 << 9,
  NOBLOOD: 1 << 10,
  JUSTHIT: 1 << 11,
  JUSTATTACKED: 1 << 12,
  NOGRAVITY: 1 << 13,
  COUNTKILL: 1 << 14,
  COUNTITEM: 1 << 15,
  CORPSE: 1 << 16,
  /** Left by a dead monster: half the ammunition. */
  DROPPED: 1 << 17,
  /** Hurls itself at somebody. */
  CHARGING: 1 << 18,
  /** Waits until it sees the player, whatever it hears. */
  AMBUSH: 1 << 19,
  HANGING: 1 << 20,
} as const;
