/*
 * Stops play and starts it again. While play runs, judge looks at the ball and calls for a goal, a
 * rebound from the post, or a restart. The award function fixes place, taker and pause,
 * stepRestart brings ball and taker there and holds the others off, and then the taker gets the
 * ball. The restart stays in match.restart until a kick clears it, and judge is silent for so
 * long.
 */
import { settle } from './ball.ts';
import type { Match } from './match.ts';
import {
  ahead,
  circle,
  clamp,
  distance,
  goal,
  otherSide,
  PITCH_HALF_H,
  PITCH_HALF_W,
  type Side,
  spot,
} from './pitch.ts';
import { act, type Player } from './players.ts';

export type RestartType = 'kickoff' | 'throw' | 'corner' | 'goalkick' | 'freekick' | 'penalty';
export interface Restart {
  type: RestartType;
  side: Side;
  x: number;
  y: number;
  taker: Player;
  /** Seconds until he may, and then since he could. */
  timer: number;
  isReady: boolean;
}

const pauses: Record<RestartType, number> = {
  kickoff: 1.1,
  throw: 0.55,
  corner: 1.3,
  goalkick: 0.9,
  freekick: 1.2,
  penalty: 2,
};
/** How far everybody else has to stay away. */
const distances: Record<RestartType, number> = {
  kickoff: circle,
  throw: 24,
  corner: 76,
  goalkick: 60,
  freekick: 76,
  penalty: 96,
};

/** The ball goes to a side, at this place or where the rules want it. */
export function award(match: Match, type: RestartType, side: Side, place: { x: number; y: number }): void {
  const sign = ahead(side);
  // Every place is worked out and the type picks one. Throws lie 3 outside the side line and
  // corners 3 inside both lines. A y of 0 counts as the positive side for corners and goal kicks.
  const where = {
    kickoff: { x: 0, y: 0 },
    throw: { x: clamp(place.x, 20 - PITCH_HALF_W, PITCH_HALF_W - 20), y: Math.sign(place.y) * (PITCH_HALF_H + 3) },
    corner: { x: (PITCH_HALF_W - 3) * sign, y: (Math.sign(place.y) || 1) * (PITCH_HALF_H - 3) },
    goalkick: { x: (44 - PITCH_HALF_W) * sign, y: (Math.sign(place.y) || 1) * 40 },
    freekick: { x: clamp(place.x, 12 - PITCH_HALF_W, PITCH_HALF_W - 12), y: clamp(place.y, -270, 270) },
    penalty: { x: (PITCH_HALF_W - spot) * sign, y: 0 },
  }[type];
  const taker = takerOf(match, type, side, where);
  match.state = 'restart';
  match.shotCharge.active = false;
  // Near the goal one waits until the wall stands.
  const isNear = type === 'freekick' && PITCH_HALF_W - where.x * sign < 260;
  // A free kick less than 260 from the goal line waits 1.2 + 1.6 = 2.8 seconds.
  match.restart = { type, side, ...where, taker, timer: pauses[type] + (isNear ? 1.6 : 0), isReady: false };
  const { ball } = match;
  settle(ball);
  // Owner, speed and spin go at once, but the ball keeps its place; stepRestart rolls it to the
  // spot.
  Object.assign(ball, { owner: undefined, vx: 0, vy: 0, vz: 0, spinX: 0, spinY: 0 });
  if (type === 'corner') match.stats[side].corners++;
}

function takerOf(match: Match, type: RestartType, side: Side, where: { x: number; y: number }): Player {
  if (type === 'goalkick') return match.players.find(({ team, role }) => team === side && role === 'GK')!;
  if (type !== 'penalty') return match.findNearestTeammateToPoint(side, where.x, where.y) ?? match.players[0]!;
  const rested = match.players.filter(({ team, role, sentOff }) => team === side && role !== 'GK' && !sentOff);
  // Skill decides, and a later list place adds up to 0.1: a player with 0.80 at index 9 scores
  // 0.891 and beats 0.82 at index 6 with 0.881. Needs at least one field player on the pitch.
  return rested.reduce((best, one) => (one.skill + one.index / 99 > best.skill + best.index / 99 ? one : best));
}

export function kickOff(match: Match, side: Side): void {
  match.since = 0;
  for (const player of match.players) {
    const sign = ahead(player.team);
    // Pulls everybody back into his own half, 14 from the middle line at the least. A forward at
    // 100 would come to 82 - 40 = 42 and is set to -14; a defender at -200 goes to -204.
    player.x = Math.min(player.homeX * sign * 0.82 - 40, -14) * sign;
    player.y = player.homeY;
    if (player.role === 'GK') player.x = player.homeX;
    Object.assign(player, { vx: 0, vy: 0, dirX: sign, dirY: 0, down: 0, wantX: player.x, wantY: player.y });
    act(player, 'run');
  }
  Object.assign(match.ball, { x: 0, y: 0, z: 0 });
  award(match, 'kickoff', side, { x: 0, y: 0 });
  // Moved only after award, which has chosen him by his distance from the middle.
  match.restart!.taker.x = -8 * ahead(side);
  match.restart!.taker.y = 0;
}

/**
 * Call it only while a restart is set.
 */
export function stepRestart(match: Match, seconds: number): void {
  const restart = match.restart!;
  const { ball } = match;
  const { taker, x, y, type } = restart;
  restart.timer -= seconds;
  const share = Math.min(1, seconds * 5);
  // Once the taker has the ball it is no longer drawn to the spot, or he could not move it.
  if (!restart.isReady) {
    ball.x += (x - ball.x) * share;
    ball.y += (y - ball.y) * share;
    ball.z *= 1 - share;
  }
  const sign = ahead(restart.side);
  // The taker stands behind the ball as seen from where he plays it: outside the line for a throw,
  // 9 back otherwise.
  const behind =
    type === 'throw'
      ? { x, y: y + Math.sign(y) * 4 }
      : { x: x - 9 * sign, y: y + (type === 'corner' ? Math.sign(y) * 5 : 0) };
  // In the last 0.35 seconds he closes in four times as fast, so that he is in place when the
  // pause ends.
  const near = Math.min(1, seconds * (restart.timer < 0.35 ? 16 : 4));
  taker.x += (behind.x - taker.x) * near;
  taker.y += (behind.y - taker.y) * near;
  for (const player of match.players) if (player !== taker) keepAway(match, restart, player, seconds);
  // The timer runs on below zero after this, which counts how long the taker has waited.
  if (restart.isReady || restart.timer > 0) return;
  restart.isReady = true;
  match.givePossession(taker);
  Object.assign(ball, { x, y });
  Object.assign(taker, { vx: 0, vy: 0, dirX: sign, dirY: type === 'throw' ? -Math.sign(y) : 0, think: 0.35 });
  if (type === 'throw') act(taker, 'throw');
  if (type === 'kickoff') match.sound('whistle');
}

function keepAway(match: Match, { type, side, x, y }: Restart, player: Player, seconds: number): void {
  // At a penalty the taker's own mates must keep away too.
  const isTheirs = player.team !== side || type === 'penalty';
  // Goalkeepers may stay near, as the one facing a penalty or corner belongs on his line; only at
  // a goal kick is the other one pushed off.
  if (!isTheirs || (player.role === 'GK' && type !== 'goalkick')) return;
  const [dx, dy] = [player.x - x, player.y - y];
  const far = Math.hypot(dx, dy) || 1;
  const least = distances[type];
  if (far >= least) return;
  // At most 170 per second, so players are seen to retreat and do not jump.
  const push = Math.min(least - far, 170 * seconds);
  player.x += (dx / far) * push;
  player.y += (dy / far) * push;
  player.x = clamp(player.x, -PITCH_HALF_W, PITCH_HALF_W);
  if (match.half) player.y = clamp(player.y, -PITCH_HALF_H, PITCH_HALF_H);
}

/** Looks where the ball has gone. */
export function judge(match: Match): void {
  const { ball } = match;
  if (match.restart || match.state !== 'play') return;
  // The goal line goes first: a ball beyond both lines is a matter for atGoalLine, not a throw.
  if (Math.abs(ball.x) > PITCH_HALF_W) {
    atGoalLine(match);
    return;
  }
  if (Math.abs(ball.y) <= PITCH_HALF_H) return;
  const side = otherSide(match.lastTouchTeam);
  const place = { x: ball.x, y: ball.y };
  if (match.rng() < 0.14) match.tell('throw', match.lastTouchPlayer);
  award(match, 'throw', side, place);
}

function atGoalLine(match: Match): void {
  const { ball } = match;
  // The home side defends the goal at negative x.
  const defenders: Side = ball.x < 0 ? 'home' : 'away';
  const attackers = otherSide(defenders);
  const aside = Math.abs(ball.y);
  // Posts catch the ball within 2.6 to either side, the bar within 2.2. This comes before the goal
  // check, so a ball 1 inside the post bounces back.
  const isWood =
    (Math.abs(aside - goal.half) < 2.6 && ball.z < goal.height) ||
    (aside < goal.half && Math.abs(ball.z - goal.height) < 2.2);
  if (isWood && !ball.owner) {
    // Put back inside the line, or the next look would find it out again.
    ball.x = Math.sign(ball.x) * (PITCH_HALF_W - 1);
    ball.vx *= -0.6;
    ball.vy += (match.rng() - 0.5) * 120;
    match.sound('post');
    match.sound('sigh');
    match.pushEvent('post', { team: attackers });
    match.tell('post', match.lastTouchPlayer);
    return;
  }
  if (aside < goal.half && ball.z < goal.height) {
    scored(match, attackers);
    return;
  }
  const place = { x: ball.x, y: ball.y };
  // Only a shot by the attackers that passes within 130 of the middle counts as a near thing.
  if (ball.kind === 'shot' && match.lastTouchTeam === attackers && aside < 130) {
    match.sound('sigh');
    match.tell('miss', match.lastTouchPlayer);
  }
  if (match.lastTouchTeam === defenders) {
    match.pushEvent('corner', { team: attackers });
    if (match.rng() < 0.6) match.tell('corner', match.lastTouchPlayer);
    award(match, 'corner', attackers, place);
  } else award(match, 'goalkick', defenders, place);
}

/**
 * Only marks the goal; the next kick-off is not started here.
 */
function scored(match: Match, side: Side): void {
  match.score[side]++;
  match.scorers = side;
  match.state = 'goal';
  match.since = 0;
  match.ball.owner = undefined;
  match.shotCharge.active = false;
  const { lastTouchPlayer: scorer } = match;
  // Whoever touched the ball last is the scorer, so a touch by the conceding side makes it an own
  // goal.
  const isOwn = scorer?.team !== side;
  match.sound('whistle');
  match.sound(side === 'home' ? 'goal' : 'clap');
  match.pushEvent('goal', { team: side, player: scorer?.name, isOwn });
  match.tell(isOwn ? 'own' : 'goal', scorer);
  for (const player of match.players) {
    // Of the losing side only those within 160 of the ball mourn; the others go back to running.
    if (player.team !== side) act(player, distance(player, match.ball) < 160 ? 'mourn' : 'run');
    else if (player.role !== 'GK') act(player, 'cheer');
  }
}
