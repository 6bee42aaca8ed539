export interface Blow {
  /** Steps of the whole movement, and when in it the blow can land. */
  length: number;
  delay: number;
  /** Steps for which it can land; without it, until a third of the movement is left. */
  lasts?: number;
  reach: number;
  damage: number;
  push: number;
  stun: number;
  /** Speed upwards of whom it hits. */
  lift?: number;
  /** Goes over the head of somebody who ducks. */
  isHigh?: boolean;
}

/** By the pose that shows them. */
export const blows: Readonly<Record<string, Blow | undefined>> = {
  punch: { length: 18, delay: 5, reach: 48, damage: 6, push: 2.2, stun: 16, isHigh: true },
  kick: { length: 26, delay: 9, reach: 56, damage: 9, push: 3.2, stun: 20, isHigh: true },
  sweep: { length: 30, delay: 10, reach: 54, damage: 8, push: 1.5, stun: 36, lift: -2.4 },
  uppercut: { length: 40, delay: 7, lasts: 8, reach: 42, damage: 16, push: 3, stun: 48, lift: -6 },
  flykick: { length: 40, delay: 2, reach: 46, damage: 11, push: 3.6, stun: 26 },
};
