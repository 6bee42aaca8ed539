/** The height of a header: its buttons are 22 high, with three dark rows below and two light ones above. */
export const HEADERY = 27;
/** An edge between areas is three pixels wide. */
export const EDGE = 2;
