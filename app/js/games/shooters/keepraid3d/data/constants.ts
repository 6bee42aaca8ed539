/** Steps of the game in a second. */
export const TIC = 70;
export const DEG = Math.PI / 180;

export const PLAYER = {
  walk: 5.0,
  run: 9.4,
  /** Degrees a second. */
  turn: 122,
  runTurn: 220,
  radius: 0.34,
  maxHealth: 100,
  maxAmmo: 99,
  startAmmo: 8,
  lives: 3,
  maxLives: 9,
  extraLife: 40000,
  knifeReach: 1.5,
  /** Widening of the aiming cone for each tile of distance. */
  aimTan: 0.15,
} as const;

/** Share of its way that a door or a push-wall makes in one tic. */
export const DOOR_SPEED = 1 / 56;
export const PUSH_SPEED = 1 / 64;
/** Tics that a door stays open. */
export const DOOR_WAIT = 300;
