/** Metres of somebody of middle height. */
export const SIZE = {
  hips: 0.93,
  spine: 0.47,
  neck: 0.1,
  shoulder: 0.185,
  arm: 0.285,
  fore: 0.255,
  hand: 0.155,
  hip: 0.092,
  thigh: 0.43,
  shin: 0.43,
} as const;
