/** Somebody whose videos stand on the video site. Each has a file of its own in `films/channels`, named after `user`. */
export interface Channel {
  /** Its account, the end of its address, and the name of its pictures. */
  user: string;
  name: string;
  about?: string;
  subs: number;
  /** Since when it is there: `'октября 1999'`. */
  since: string;
  /** What its page tells of it. */
  story: string;
  /** Short news by its author, the newest first. */
  notes: readonly (readonly [date: string, text: string])[];
  /** A square out of a film: where its upper left corner lies and how wide it is, in shares of the picture's width. */
  avatar: Cut & { x: number; width: number };
  /** A strip out of a film: `y` is its upper edge, in shares of the picture's width. Left out, a drawn banner is there. */
  banner?: Cut;
}

interface Cut {
  film: string;
  at: number;
  y: number;
}
