/** Half the width of the hall. */
export const WALL = 6.4;
/** Where its fuses are. */
export const PANEL = [WALL - 0.06, 0.42, 4.4] as const;
