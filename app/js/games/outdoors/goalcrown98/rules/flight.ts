/*
 * Moves the ball for one step and settles who gets it. rollBall either carries it along with its
 * owner or lets it fly, bounce and roll, after which the net and the wardrobe may change its
 * course. While the match is in play, takeBall then looks for whoever can reach it, and a
 * goalkeeper in his own box is dealt with by keepBall. The outcome is written into the one ball of
 * the match, and givePossession makes it owned again.
 */
import { type Ball, drag, gravity, settle } from './ball.ts';
import type { Match } from './match.ts';
import { ahead, distance, goal, isInBox, PITCH_HALF_H, PITCH_HALF_W, type Place } from './pitch.ts';
import { headOn, isOffside } from './play.ts';
import { act, face, type Player } from './players.ts';

export function rollBall(match: Match, seconds: number): void {
  const { ball, weather } = match;
  // While this is above zero, whoever kicked last is passed over in takeBall; otherwise he would
  // catch his own pass at once.
  ball.lock = Math.max(0, ball.lock - seconds);
  const { owner } = ball;
  if (owner) {
    // The ball swings to and fro before a running player: 7 units ahead when he stands, between 7
    // and 9 at speed 60, at most 11.
    const reach = 7 + Math.min(4, Math.hypot(owner.vx, owner.vy) / 30) * (1 + Math.sin(match.since * 15)) * 0.5;
    // At 60 steps a second the ball closes 0.3 of its gap and shares his movement for the rest.
    // The cap keeps a long step from overshooting him.
    const share = Math.min(1, seconds * 18);
    ball.x += (owner.x + owner.dirX * reach - ball.x) * share + owner.vx * seconds * (1 - share);
    ball.y += (owner.y + owner.dirY * reach - ball.y) * share + owner.vy * seconds * (1 - share);
    ball.z = owner.deed === 'hold' ? 9 : owner.deed === 'throw' ? 17 : 0;
    return;
  }
  const isHigh = ball.z > 0.5 || ball.vz > 1;
  if (isHigh) {
    ball.vz -= gravity * seconds;
    ball.vx += ball.spinX * seconds;
    ball.vy += (ball.spinY + weather.wind * Math.sin(match.since * 0.7)) * seconds;
  } else {
    const speed = Math.hypot(ball.vx, ball.vy);
    // A ball at speed 100 on ordinary grass (roll 1) loses 88 / 60 = 1.47 in a step, leaving 0.985
    // of it. The test for zero avoids a division by nothing.
    const left = speed > 0 ? Math.max(0, speed - (drag / weather.roll) * seconds) / speed : 0;
    ball.vx *= left;
    ball.vy *= left;
  }
  ball.x += ball.vx * seconds;
  ball.y += ball.vy * seconds;
  ball.z += ball.vz * seconds;
  if (ball.z < 0) {
    ball.z = 0;
    // Falling at 100 it rises again at 52; slower than 36 it stays down, so it does not tremble
    // for ever.
    ball.vz = ball.vz < -36 ? -ball.vz * 0.52 : 0;
    ball.vx *= 0.86;
    ball.vy *= 0.86;
  }
  stopInNet(ball);
  if (match.wardrobe) meetWardrobe(ball, match.wardrobe);
  if (match.state === 'play') takeBall(match);
}

function stopInNet(ball: Ball): void {
  const deep = Math.abs(ball.x) - PITCH_HALF_W;
  if (deep < 2 || Math.abs(ball.y) > goal.half + 4) return;
  if (deep > goal.depth - 4) ball.vx *= -0.06;
  ball.vx *= 0.92;
  ball.vy *= 0.9;
}

/** Somebody said that there is room for it between the lines. */
function meetWardrobe(ball: Ball, { x, y }: Place): void {
  const [dx, dy] = [ball.x - x, ball.y - y];
  if (Math.abs(dx) > 18 || Math.abs(dy) > 11 || ball.z > 50) return;
  // The offsets are measured against its half sizes to find the face that was struck: 12 across
  // and 5 along give 0.67 against 0.45, so vx is turned.
  if (Math.abs(dx) / 18 > Math.abs(dy) / 11) ball.vx = Math.sign(dx) * Math.abs(ball.vx) * 0.7;
  else ball.vy = Math.sign(dy) * Math.abs(ball.vy) * 0.7;
  ball.x = x + Math.sign(dx) * Math.max(Math.abs(dx), 14);
}

/** Who comes to the ball first: he stops it, heads it, blocks it, or lets it pass. */
function takeBall(match: Match): void {
  const { ball } = match;
  const speed = Math.hypot(ball.vx, ball.vy);
  let best: Player | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const player of match.players) {
    if (player.sentOff || (ball.lock > 0 && player === ball.kicker)) continue;
    const far = distance(player, ball);
    // Outside his own box a goalkeeper is treated like anybody else, with a reach of 13 and no
    // hands.
    const isKeeper = player.role === 'GK' && isInBox(player.team, player.x, player.y);
    if (isKeeper ? far > 34 : player.down > 0 || far > 13) continue;
    if (isKeeper) {
      if (keepBall(match, player, far, speed)) return;
      continue;
    }
    if (ball.z > 31 || player === ball.beaten) continue;
    if (far < least) [best, least] = [player, far];
  }
  if (!best) return;
  if (ball.offside.includes(best)) {
    isOffside(match, best);
    return;
  }
  if (ball.z > 13) {
    // What was just headed flies out of the crowd first: two heads would play it to and fro.
    if (ball.lock <= 0 || ball.kicker?.deed !== 'head') headOn(match, best);
    return;
  }
  const isMeant = best === ball.receiver || (best.team === match.lastTouchTeam && ball.kind !== 'shot');
  // A hard ball that was not meant for him only hits him.
  if (speed > 250 && !isMeant && match.rng() > 0.34 * best.skill) {
    // Set before the draw, so a player whom the ball passes gets no second chance in the next
    // step.
    ball.beaten = best;
    if (match.rng() > 0.52) return;
    const turn = (match.rng() - 0.5) * 2.4;
    const [vx, vy] = [ball.vx, ball.vy];
    ball.vx = -(vx * Math.cos(turn) - vy * Math.sin(turn)) * 0.34;
    ball.vy = (vx * Math.sin(turn) + vy * Math.cos(turn)) * 0.42;
    ball.vz = 30 * match.rng();
    Object.assign(ball, { kind: 'loose', receiver: undefined, offside: [] });
    match.touch(best);
    match.sound('kick', 0.5);
    return;
  }
  if (best.team !== match.lastTouchTeam && ball.kind === 'pass' && match.rng() < 0.3) match.tell('steal', best);
  settle(ball);
  match.givePossession(best);
}

/** A goalkeeper holds what he can reach, or at least gets it away. Answers whether he touched it. */
function keepBall(match: Match, keeper: Player, far: number, speed: number): boolean {
  const { ball } = match;
  const reach = keeper.deed === 'dive' ? 28 : 16;
  if (far > reach || ball.z > 33 || ball.beaten === keeper) return false;
  const isShot = speed > 170 && ball.kind !== 'pass';
  if (isShot) {
    const isDazzled = match.options.dazzled === keeper.team;
    const level = keeper.team === 'away' ? 0.65 + 0.35 * (match.options.level ?? 1) : 1;
    // With skill 0.5 at level 1, 19 units away and speed 330: 0.66 − 0.1 = 0.56. From the spot
    // only 0.34 of that counts, about 0.19.
    const safe =
      (0.44 + 0.44 * keeper.skill) * level - far / 190 - Math.max(0, speed - 330) / 1300 - (isDazzled ? 0.24 : 0);
    if (match.rng() > safe * (ball.isPenalty ? 0.34 : 1)) {
      ball.beaten = keeper;
      return false;
    }
    match.stats[keeper.team].saves++;
    match.sound('save');
    match.tell('save', keeper);
    if (speed > 270 && match.rng() < 0.5) {
      // Away from the middle, and often over the line.
      const side = Math.sign(ball.y - keeper.y) || 1;
      Object.assign(ball, {
        vx: ball.vx * -0.12,
        vy: side * (90 + 80 * match.rng()),
        vz: 60,
        kind: 'loose',
        beaten: keeper,
      });
      // Sent back towards his own goal line, which usually means a corner.
      if (match.rng() < 0.4) ball.vx = -ahead(keeper.team) * 130;
      match.touch(keeper);
      return true;
    }
  }
  settle(ball);
  match.givePossession(keeper);
  face(keeper, 0, keeper.y * 0.5);
  act(keeper, 'hold');
  keeper.think = 0.9;
  if (Math.abs(ball.y) > PITCH_HALF_H) ball.y = keeper.y;
  return true;
}
