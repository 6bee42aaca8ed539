/*
 * Moves the men and the puck through one step. `skate` turns the pushes set in minds.ts into speed
 * and place and then parts bodies that overlap. `glide` runs after it: a carried puck is drawn to
 * its owner's stick, while a free one travels in small steps, meeting goal, goalkeeper, boards and
 * nets in that order, and may then be picked up. Goals and catches are handed to the Match, which
 * keeps the score and the owner.
 */
import type { Match, Skater } from './match.ts';
import { ahead, box, goalOf, meetBoards, meetNets, net, rink } from './rink.ts';

const topSpeed = 212;
const reach = 24;

/** Ice: one is fast, and one is not where one wanted to be. */
export function skate(match: Match, seconds: number): void {
  const { players, puck, level } = match;
  players.forEach((player, index) => {
    if (player.penalty > 0) {
      Object.assign(player, { x: box.x + (player.team ? 34 : -34), y: box.y, vx: 0, vy: 0, dx: 0, dy: -1 });
      return;
    }
    // The factors slow both push and top speed: our man with the puck tops out at 212 * 0.92 =
    // 195, so a chaser of ordinary pace can catch him.
    const pace = (player.team === 1 ? level.pace : 1) * (puck.owner === index ? 0.92 : 1) * (player.goalie ? 0.8 : 1);
    const push = player.stun > 0 ? 0 : 560 * pace;
    player.vx += player.pushX * push * seconds;
    player.vy += player.pushY * push * seconds;
    const isCoasting = !player.pushX && !player.pushY;
    // As a power of e, the loss over a second is the same for any length of step.
    const drag = Math.exp(-seconds * (player.goalie ? 5 : player.stun > 0 ? 2.4 : isCoasting ? 1.5 : 2.3));
    player.vx *= drag;
    player.vy *= drag;
    const speed = Math.hypot(player.vx, player.vy);
    const most = topSpeed * pace;
    if (speed > most) {
      player.vx *= most / speed;
      player.vy *= most / speed;
    }
    player.x += player.vx * seconds;
    player.y += player.vy * seconds;
    // The goalkeeper meets neither boards nor nets here, and `keep` has already set where he
    // looks.
    if (player.goalie) return;
    const hit = meetBoards(player, 16, 0.25);
    if (hit > 175 && player.stun === 0) match.tell('board');
    // With a radius of 13 even the open front is closed to him; the puck with its 4 gets in.
    meetNets(player, 13, 0.2);
    turn(player, seconds);
  });
  keepApart(players);
}

function turn(player: Skater, seconds: number): void {
  const length = Math.hypot(player.pushX, player.pushY);
  if (length < 0.2 || player.stun > 0) return;
  const share = Math.min(1, seconds * 11);
  const [x, y] = [
    player.dx + (player.pushX / length - player.dx) * share,
    player.dy + (player.pushY / length - player.dy) * share,
  ];
  const size = Math.hypot(x, y) || 1;
  player.dx = x / size;
  player.dy = y / size;
}

function keepApart(players: readonly Skater[]): void {
  for (const [index, one] of players.entries()) {
    for (const other of players.slice(index + 1)) {
      if (one.penalty > 0 || other.penalty > 0) continue;
      const [dx, dy] = [other.x - one.x, other.y - one.y];
      const far = Math.hypot(dx, dy) || 1;
      if (far >= 25) continue;
      const push = (25 - far) / 2;
      const [x, y] = [(dx / far) * push, (dy / far) * push];
      if (!one.goalie) [one.x, one.y] = [one.x - x, one.y - y];
      if (!other.goalie) [other.x, other.y] = [other.x + x, other.y + y];
    }
  }
}

/** The puck on a stick, or on its own. */
export function glide(match: Match, seconds: number): void {
  const { puck, players } = match;
  puck.lock = Math.max(0, puck.lock - seconds);
  if (puck.owner !== undefined) {
    const { x, y, dx, dy, vx, vy, stun } = players[puck.owner]!;
    if (stun > 0) {
      match.lately = { owner: puck.owner, ago: 0 };
      Object.assign(puck, { owner: undefined, vx: vx * 1.1, vy: vy * 1.1, lock: 0.1 });
      return;
    }
    const share = Math.min(1, seconds * 20);
    const sway = Math.sin(match.clock * 13) * 4;
    puck.x += (x + dx * 19 - dy * sway - puck.x) * share;
    puck.y += (y + dy * 19 + dx * sway - puck.y) * share;
    Object.assign(puck, { vx, vy });
    meetBoards(puck, 5, 0);
    return;
  }
  const drag = Math.exp(-seconds * 0.42);
  puck.vx *= drag;
  puck.vy *= drag;
  // Small steps, or a hard shot goes through a post.
  const steps = Math.max(1, Math.ceil((Math.hypot(puck.vx, puck.vy) * seconds) / 5));
  // A speed of 600 at 1/60 second makes 10 units, so two steps of 5; a puck at rest still gets
  // one.
  for (let at = 0; at < steps; at++) {
    puck.x += (puck.vx * seconds) / steps;
    puck.y += (puck.vy * seconds) / steps;
    if (isIn(match) || isStopped(match)) return;
    if (meetBoards(puck, 5, 0.78) > 240) match.tell('board');
    if (meetNets(puck, 4, 0.5)) match.tell('post');
  }
  if (puck.lock === 0) pickUp(match);
}

function isIn(match: Match): boolean {
  const { puck } = match;
  const off = Math.abs(puck.y - rink.middle.y);
  if (off > net.half - 3) return false;
  for (const team of [0, 1] as const) {
    const deep = (puck.x - goalOf(team).x) * ahead(team);
    // Past the line by more than 3 units and moving inwards, so a puck on its way out of the net
    // does not count.
    if (deep > 3 && deep < net.depth && puck.vx * ahead(team) > 0) {
      match.scored(team);
      return true;
    }
  }
  return false;
}

/** The goalkeeper stands in the way, with all that he has. */
function isStopped(match: Match): boolean {
  const { puck, players, level, random } = match;
  // A fresh release has a lock of 0.16 and is let by for 0.06 seconds, or the goalkeeper could
  // catch his own pass.
  if (puck.lock > 0.1) return false;
  for (const index of [3, 7]) {
    const keeper = players[index]!;
    const isTheirs = keeper.team === 1;
    const width = 18 * (isTheirs ? level.keeper : 1);
    const [dx, dy] = [puck.x - keeper.x, puck.y - keeper.y];
    if (Math.abs(dx) > 9 || Math.abs(dy) > width) continue;
    const speed = Math.hypot(puck.vx, puck.vy);
    const isShot = speed > 240 && puck.last !== keeper.team;
    if (isShot) match.tell('save');
    // Between the pads there is room for a puck, now and then.
    if (isShot && Math.abs(dy) < 5 && random() < 0.08) continue;
    // What did not slip through is always caught below 330; harder, it is caught in 45 of 100
    // cases and otherwise bounces off.
    if (speed < 330 || random() < 0.45) {
      match.take(index);
      keeper.cooldown = 0.7;
      return true;
    }
    const out = ahead(keeper.team);
    puck.x = keeper.x + out * 11;
    puck.vx = out * (70 + 130 * random());
    puck.vy = Math.sign(dy || random() - 0.5) * (90 + 150 * random());
    puck.last = keeper.team;
    puck.lock = 0.12;
    return true;
  }
  return false;
}

function pickUp(match: Match): void {
  const { puck, players } = match;
  let best: number | undefined;
  let least = reach;
  players.forEach((player, index) => {
    if (player.goalie || player.stun > 0 || player.penalty > 0) return;
    // Whoever let it go waits until his 0.4 seconds are down to 0.12, so that he does not take his
    // own pass back at once.
    if (match.lately.owner === index && player.cooldown > 0.12) return;
    const far = Math.hypot(player.x + player.dx * 8 - puck.x, player.y + player.dy * 8 - puck.y);
    if (far < least) [best, least] = [index, far];
  });
  if (best === undefined) return;
  const speed = Math.hypot(puck.vx, puck.vy);
  // Passes leave at about 370 and can be cut off; shots leave at about 520 or more and fly past
  // the other side until the ice has slowed them to 430.
  const isOwn = players[best]!.team === puck.last;
  // A hard shot is not caught by a stick in passing.
  if (speed > 430 && !isOwn) return;
  match.take(best);
}
