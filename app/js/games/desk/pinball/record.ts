import { clamp } from '#lib/numbers.ts';
import { layOver } from '#lib/stored.ts';
import { highestLevel, type PinballGame } from './game.ts';
import { drainLine, MISSIONS, PLUNGER_REST, RANKS, tableSize } from './table.ts';

const none = {
  state: '',
  score: 0,
  ballNumber: 1,
  extraBalls: 0,
  redeployArmed: false,
  /** Seconds for which a lost ball still comes back. */
  savedFor: 0,
  bonusEvents: 0,
  rank: 0,
  missionIndex: 0,
  /** What has been done for the mission; -1 without one. */
  missionCount: -1,
  bumperLevel: 1,
  lanes: [] as boolean[],
  targets: [] as boolean[],
  ramps: 0,
  tilted: false,
  ball: { ...PLUNGER_REST, vx: 0, vy: 0, inPlunger: true, way: -1, speed: 0 },
};

export function recordOf(game: PinballGame): typeof none {
  const { ramp, ...ball } = game.ball;
  return {
    ...layOver(none, game),
    savedFor: Math.max(0, game.ballSaveUntil - game.time),
    missionCount: game.mission?.count ?? -1,
    ball: layOver(none.ball, { ...ball, way: ramp?.dist, speed: ramp?.speed }),
  };
}

const whole = (value: number, most: number, least = 0) => clamp(Math.floor(value) || least, least, most);
const many = Number.MAX_SAFE_INTEGER;

const isState = (state: string): state is PinballGame['state'] => ['ready', 'play', 'drain'].includes(state);

/** Brings into bounds whatever is out of them; nothing when no game is on. */
export function readRecord(stored: unknown, { time, maxBalls }: PinballGame) {
  const kept = layOver(none, stored);
  if (!isState(kept.state)) return undefined;
  const missionIndex = whole(kept.missionIndex, MISSIONS.length - 1);
  const lights = (row: readonly unknown[]) => [0, 1, 2].map((index) => row[index] === true);
  const { way, speed, x, y, vx, vy, inPlunger } = layOver(none.ball, kept.ball);
  const isInside = clamp(x, 0, tableSize.width) === x && clamp(y, 0, drainLine + 20) === y;
  const isUnderWay = kept.state !== 'ready' && !inPlunger && isInside && Number.isFinite(vx + vy);
  const ramp = way < 0 ? null : { dist: way, speed: clamp(speed, 340, 620) };
  return {
    state: isUnderWay ? kept.state : 'ready', // What lies before the plunger waits for a hand.
    score: whole(kept.score, many),
    ballNumber: whole(kept.ballNumber, maxBalls, 1),
    extraBalls: whole(kept.extraBalls, many),
    redeployArmed: kept.redeployArmed,
    ballSaveUntil: time + clamp(kept.savedFor || 0, 0, 8),
    bonusEvents: whole(kept.bonusEvents, many),
    rank: whole(kept.rank, RANKS.length - 1),
    missionIndex,
    mission: kept.missionCount < 0 ? null : { def: MISSIONS[missionIndex]!, count: whole(kept.missionCount, many) },
    bumperLevel: whole(kept.bumperLevel, highestLevel, 1),
    lanes: lights(kept.lanes),
    targets: lights(kept.targets),
    ramps: whole(kept.ramps, many),
    tilted: kept.tilted,
    ball: isUnderWay
      ? { x, y, vx, vy, inPlunger, ramp, lost: kept.state === 'drain' }
      : { ...PLUNGER_REST, vx: 0, vy: 0, inPlunger: true, ramp: null, lost: false },
  };
}
