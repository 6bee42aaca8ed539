import type { Player } from './players.ts';

export interface Ball {
  owner: Player | undefined;
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  spinX: number;
  spinY: number;
  /** Who kicked it last cannot take it again at once. */
  kicker: Player | undefined;
  lock: number;
  /** For whom it is meant. */
  receiver: Player | undefined;
  kind: 'pass' | 'shot' | 'lob' | 'loose';
  /** Team mates who stood offside when it was played. */
  offside: Player[];
  /** Shot from the spot: the goalkeeper can only guess. */
  isPenalty: boolean;
  /** Goalkeepers whom this shot has already beaten. */
  beaten: Player | undefined;
}

export const newBall = (): Ball => ({
  owner: undefined,
  x: 0,
  y: 0,
  z: 0,
  vx: 0,
  vy: 0,
  vz: 0,
  spinX: 0,
  spinY: 0,
  kicker: undefined,
  lock: 0,
  receiver: undefined,
  kind: 'loose',
  offside: [],
  beaten: undefined,
  isPenalty: false,
});

export const gravity = 250;
/** What the grass takes from a rolling ball, units a second squared. */
export const drag = 88;

export function settle(ball: Ball): void {
  Object.assign(ball, { receiver: undefined, kind: 'loose', offside: [], beaten: undefined, isPenalty: false });
}
