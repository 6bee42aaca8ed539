/*
 * Gives each player still on the pitch his intent for one step: usually a wanted place with a
 * hurry factor, sometimes an act on the ball such as a pass, shot, tackle or dive. stepMinds sends
 * each man down one branch: restart taker, steered by hand, ball carrier, goalkeeper, hunter of
 * the ball, or keeper of the shape. These branches share the match and the players' own timers,
 * above all think, which counts down here and spaces out decisions. Much of the geometry uses x
 * multiplied by ahead(side), so that both sides reason as if attacking towards +x; such values
 * must be multiplied by the sign again before they become a wanted place.
 */
import type { Match } from './match.ts';
import {
  ahead,
  clamp,
  distance,
  goal,
  isInBox,
  PITCH_HALF_H,
  PITCH_HALF_W,
  type Place,
  type Side,
  smallBox,
} from './pitch.ts';
import { crossLob, nearestOpponent, offsideLine, openness, passTo, shoot, tackle } from './play.ts';
import { act, type Player } from './players.ts';
import type { Restart } from './referee.ts';

/** Everybody looks, decides, and says where he wants to be. */
export function stepMinds(match: Match, seconds: number): void {
  const { ball, restart, controlledPlayer, options } = match;
  if (match.state === 'goal') {
    celebrate(match);
    return;
  }
  // Both hunters are picked once, before anybody acts. A carrier who passes during the loop
  // changes the ball but not this choice, so hunt looks at the owner again for itself.
  const hunters = { home: hunterOf(match, 'home'), away: hunterOf(match, 'away') };
  for (const player of match.players) {
    if (player.sentOff) continue;
    player.think -= seconds;
    const isOwn = player === controlledPlayer && !options.isWatched;
    if (restart?.taker === player) {
      Object.assign(player, { wantX: player.x, wantY: player.y });
      if (restart.isReady) takeRestart(match, restart, isOwn);
      continue;
    }
    // When this returns false the player drops through to the branches below and is steered like
    // the others for this step.
    if (isOwn && followHand(match, player)) continue;
    if (player === ball.owner) carry(match, player, seconds);
    else if (player.role === 'GK') guard(match, player);
    else if (!restart && hunters[player.team] === player) hunt(match, player);
    else if (player.think <= 0) {
      // Looking for space or a man scans all players, so it happens only about seven times a
      // second. In between, the last wanted place stays valid. Carrying, guarding and hunting run
      // on every step instead.
      player.think = 0.14;
      holdShape(match, player, hunters[player.team]);
    }
  }
}

/** The hand on the keys. Without it, whoever waits for a pass still runs towards it. */
function followHand(match: Match, player: Player): boolean {
  const { x, y, isSprinting } = match.wish;
  const { ball } = match;
  const isOwner = ball.owner === player;
  if (player.role === 'GK') {
    // A steered goalkeeper stands still with the ball for about 219 calls (3.5 / 0.016). After
    // that the false result lets carry, and through it distribute, get rid of the ball. Without
    // the ball he is handed to guard at once.
    if (isOwner) player.held += 0.016;
    Object.assign(player, { wantX: player.x, wantY: player.y });
    return isOwner && player.held < 3.5;
  }
  // The hand still points where the pass went: he who waits for it runs to the ball first.
  const isReceiving = !ball.owner && ball.receiver === player && match.switched < 1.3;
  if (isReceiving) return false;
  if (!x && !y) {
    // With no key pressed and a loose ball in open play, he may be moved automatically; hunterOf
    // counts him in again in just that case. Otherwise, letting go of the keys means standing
    // still.
    if (!isOwner && !ball.owner && !match.restart) return false;
    Object.assign(player, { wantX: player.x, wantY: player.y });
    return true;
  }
  // The target is set anew from his present place on each call, so he keeps running as long as the
  // direction is held.
  player.wantX = player.x + x * 90;
  player.wantY = player.y + y * 90;
  player.hurry = isSprinting ? 1.3 : 1;
  // Whoever runs into the one with the ball also pokes at it.
  const { owner } = ball;
  if (owner && owner.team !== player.team && player.wait === 0 && distance(player, owner) < 13) tackle(match, player);
  return true;
}

/** Where the ball will be when somebody can get there. */
export function meetingPoint({ ball }: Match, player: Player): Place & { time: number } {
  const speed = 96 * player.pace;
  const slows = 88;
  const pace = Math.hypot(ball.vx, ball.vy) || 1;
  // Tries moments 0.16 seconds apart and takes the first at which the player, running at his speed
  // and with 8 units of reach, gets to the ball's place.
  for (let time = 0.1; time < 2; time += 0.16) {
    // A rolling ball loses 88 units of speed per second, so it stops after pace / slows seconds;
    // without this cap the formula below would make it roll back. At pace 176 it stops after 2
    // seconds. After 1 second the share is 1 - 88 / 352 = 0.75, which is 132 units of way. Above
    // height 4 no slowing is counted.
    const rolled = Math.min(time, pace / slows);
    const share = ball.z > 4 ? time : rolled - (slows * rolled * rolled) / (2 * pace);
    const [x, y] = [ball.x + ball.vx * share, ball.y + ball.vy * share];
    if (Math.hypot(x - player.x, y - player.y) < speed * time + 8) return { x, y, time };
  }
  // Out of reach within two seconds: he heads for a place a little in front of the ball, and the
  // time stays above 2 and grows with his distance.
  return { x: ball.x + ball.vx * 0.6, y: ball.y + ball.vy * 0.6, time: 2 + distance(player, ball) / speed };
}

/** The one of a side who goes for the ball. */
function hunterOf(match: Match, side: Side): Player | undefined {
  const { ball, controlledPlayer, options } = match;
  if (ball.owner?.team === side) return undefined;
  // A pass under way belongs to the man it was meant for, even if a teammate is nearer.
  if (ball.receiver?.team === side && !ball.owner) return ball.receiver;
  let best: Player | undefined;
  let least = Number.POSITIVE_INFINITY;
  const sign = ahead(side);
  for (const player of match.players) {
    if (player.team !== side || player.sentOff || player.role === 'GK' || player.down > 0.2) continue;
    // The user does his own hunting; somebody else covers him.
    if (player === controlledPlayer && !options.isWatched && (match.wish.x || match.wish.y)) continue;
    // Who is more than 20 units upfield of the ball has to turn back, so he counts as 34 units
    // farther away. A man 30 units ahead of the ball scores 64 and loses to one 60 units behind
    // it.
    const behind = (player.x - ball.x) * sign > 20 ? 34 : 0;
    const far = distance(player, ball) + behind;
    if (far < least) [best, least] = [player, far];
  }
  return best;
}

/**
 * Three cases: a goalkeeper holding the ball is left alone and the hunter returns to the shape, a
 * loose ball is met where it will be, and a carrier is pressed from the side of the hunter's own
 * goal.
 */
function hunt(match: Match, player: Player): void {
  const { ball } = match;
  const { owner } = ball;
  const isKeepers = owner?.role === 'GK' && owner.deed === 'hold';
  if (isKeepers) {
    holdShape(match, player, undefined);
    return;
  }
  if (!owner) {
    const { x, y } = meetingPoint(match, player);
    go(player, x, y, 1.2);
    return;
  }
  const sign = ahead(player.team);
  const far = distance(player, owner);
  const { pressRadius } = match.bonus[player.team];
  // Far from his goal he only shows him the way outside.
  const isDeep = owner.x * sign < 20;
  // The gap is 34 extra units unless the hunter is already within pressRadius or the carrier has
  // come into the hunter's half (up to 20 past the middle). For a home hunter and a carrier
  // standing at (100, 50), the full gap gives the target (57, 39.8): between him and the goal, and
  // a bit towards the middle.
  const give = far < pressRadius || isDeep ? 0 : 34;
  // Aims at where the carrier will be, up to 0.45 seconds ahead, which is reached at 85.5 units.
  // Close by, the lead shrinks so that he does not run past him.
  const lead = Math.min(0.45, far / 190);
  go(
    player,
    owner.x + owner.vx * lead - (9 + give) * sign,
    owner.y + owner.vy * lead - Math.sign(owner.y) * give * 0.3,
    far > 40 ? 1.2 : 1,
  );
  if (far < 14 && player.wait === 0) tackle(match, player, match.rng() < 0.06);
}

function go(player: Player, x: number, y: number, hurry: number): void {
  player.wantX = x;
  player.wantY = y;
  player.hurry = hurry;
}

/** A free kick near the goal: some stand close together between ball and net, and hold what they hold. */
function inWall(match: Match, player: Player): Place | undefined {
  const { restart } = match;
  // Indexes 4 to 7 of the defending side make the wall. Their places across it come out as -13.5,
  // -4.5, 4.5 and 13.5, so the wall is centred on the line from ball to goal.
  const isNear = restart?.type === 'freekick' && restart.side !== player.team && player.index >= 4 && player.index <= 7;
  if (!isNear) return undefined;
  const sign = ahead(player.team);
  const [dx, dy] = [-PITCH_HALF_W * sign - restart.x, -restart.y];
  const far = Math.hypot(dx, dy);
  if (far > 260) return undefined;
  const [ux, uy] = [dx / far, dy / far];
  const place = (player.index - 5.5) * 9;
  // Goes 79 units from the ball towards the middle of the goal, then sideways along the
  // perpendicular (-uy, ux). With the home side defending a ball at (-240, 0), the wall stands at
  // x = -319.
  return { x: restart.x + ux * 79 - uy * place, y: restart.y + uy * 79 + ux * place };
}

/** The picture on the coach's board, pulled along by the ball. */
function holdShape(match: Match, player: Player, hunter: Player | undefined): void {
  const { ball, bonus } = match;
  const wall = inWall(match, player);
  if (wall) {
    go(player, wall.x, wall.y, 1.2);
    return;
  }
  const side = player.team;
  const sign = ahead(side);
  // While nobody owns the ball, the side that touched it last counts as having it, so a pass under
  // way does not make both shapes flip.
  const hasBall = (ball.owner?.team ?? match.lastTouchTeam) === side;
  const ballX = ball.x * sign;
  // From here x is measured in the direction of attack until go turns it back. With the ball at
  // the centre, no shiftX and a homeX of -200 for the home side, a player stands at -66 when his
  // side has the ball and at -138 when it does not.
  const shift = ballX * (hasBall ? 0.6 : 0.62) + (hasBall ? 58 : -14) + bonus[side].shiftX * 0.7;
  let x = player.homeX * sign * 0.62 + shift;
  let y = player.homeY * (hasBall ? 0.98 : 0.7) + ball.y * (hasBall ? 0.12 : 0.32);
  // Without the ball, defenders stay at least 26 units behind it; with it, they go no farther than
  // 60 into the other half. mark may still move them afterwards, so these limits come first and
  // the pitch limits last.
  if (player.role === 'DF') x = Math.min(x, hasBall ? 60 : ballX - 26);
  if (player.role === 'FW') x = Math.max(x, -130);
  if (hasBall && player.role !== 'DF') ({ x, y } = findSpace(match, player, x, y));
  else if (!hasBall) ({ x, y } = mark(match, player, x, y));
  x = clamp(x, 46 - PITCH_HALF_W, PITCH_HALF_W - 24);
  const far = Math.hypot(x * sign - player.x, y - player.y);
  // Teammates near the ball hurry as well, but only when the side has a hunter; hunt passes
  // undefined, so a side facing a goalkeeper with the ball does not crowd him.
  const isSecond = !hasBall && hunter && distance(player, ball) < bonus[side].pressRadius * 0.7;
  go(
    player,
    x * sign,
    clamp(y, 14 - PITCH_HALF_H, PITCH_HALF_H - 14),
    far > 90 || isSecond ? 1.15 : far > 24 ? 0.92 : 0.6,
  );
}

/** Whoever attacks runs to where nobody stands, but not too early. */
function findSpace(match: Match, player: Player, x: number, y: number): Place {
  const sign = ahead(player.team);
  // The sine lets each forward drift around the offside line in his own rhythm. With skill 1 the
  // limit swings between 17 units short of it and 5 beyond; more skill moves the whole swing back.
  const line =
    offsideLine(match, player.team) + 6 - 12 * player.skill + 11 * Math.sin(match.clock * 1.3 + player.index);
  const reach = player.role === 'FW' ? 74 : 48;
  // Forwards lean on the last defender, and now and then fall over the line.
  if (player.role === 'FW') x = Math.max(x, Math.min(line + 3, match.ball.x * sign + 205));
  // Changes every 1.6 seconds of the clock, so the directions tried stay the same in between and
  // the runner does not change his mind on each look. The index keeps teammates from trying the
  // same directions together.
  const turn = Math.floor(match.clock / 1.6) + player.index * 3;
  let best = { x, y };
  let most = Number.NEGATIVE_INFINITY;
  // The first try has no offset and is the shape place itself, held back by the line; the other
  // four lie around it at the full reach. A tie keeps the earlier spot.
  for (let at = 0; at < 5; at++) {
    const angle = (turn + at) * 2.4;
    const spot = {
      x: Math.min(line, x + Math.cos(angle) * reach * (at ? 1 : 0)),
      y: y + Math.sin(angle) * reach * (at ? 1 : 0),
    };
    // Room beyond 80 units earns nothing more. Teammates count as a little nearer than they are,
    // which spreads the side out.
    let free = 80;
    for (const other of match.players) {
      if (other.sentOff || other === player) continue;
      const far = Math.hypot(other.x - spot.x * sign, other.y - spot.y);
      free = Math.min(free, other.team === player.team ? far * 0.9 : far);
    }
    const value = free + spot.x * (player.role === 'FW' ? 0.5 : 0.16) - Math.abs(spot.y) * 0.03;
    if (value > most) [best, most] = [spot, value];
  }
  return best;
}

/** In front of the own goal one stands beside a man, not on a spot. */
function mark(match: Match, player: Player, x: number, y: number): Place {
  if (player.role === 'FW') return { x, y };
  const sign = ahead(player.team);
  let man: Player | undefined;
  // The starting value doubles as search radius, measured from the place in the shape and not from
  // where the player is now.
  let least = player.role === 'DF' ? 92 : 58;
  for (const other of match.players) {
    if (other.team === player.team || other.sentOff || other.role === 'GK' || other === match.ball.owner) continue;
    const far = Math.hypot(other.x * sign - x, other.y - y);
    if (far < least) [man, least] = [other, far];
  }
  if (!man) return { x, y };
  const manX = man.x * sign;
  // How strongly the man pulls him out of the shape, by the man's distance from the goal: 0.1 from
  // 34 units into the other half onwards, about 0.23 at the middle line, and the full 0.86 at
  // -200.
  const close = clamp((60 - manX) / 260, 0.1, 0.86);
  // As long as the ball is far, the back line stays a line: whoever runs past it too early is offside.
  const holdsLine = player.role === 'DF' && match.ball.x * sign > -110;
  const goalSide = { x: holdsLine ? Math.max(x, manX - 15) : manX - 15, y: man.y * 0.955 };
  return { x: x + (goalSide.x - x) * close, y: y + (goalSide.y - y) * close };
}

// ── With the ball ──

function carry(match: Match, player: Player, seconds: number): void {
  player.held += seconds;
  if (player.role === 'GK') {
    distribute(match, player);
    return;
  }
  const sign = ahead(player.team);
  const isWise = player.team === 'away' ? (match.options.level ?? 1) : 1;
  if (player.think <= 0) {
    // Only the away side feels the level: at 1 it thinks again after 0.2 to 0.3 seconds, at 2
    // after 0.1 to 0.2.
    player.think = 0.2 / isWise + match.rng() * 0.1;
    // True means the ball was dealt with, so the steering below is skipped for this step.
    if (decide(match, player)) return;
  }
  let [x, y] = [(PITCH_HALF_W - 20) * sign - player.x, clamp(player.y, -190, 190) * 0.8 - player.y];
  if (player.x * sign > PITCH_HALF_W - 150) y = -player.y * 0.7;
  const far = Math.hypot(x, y) || 1;
  [x, y] = [x / far, y / far];
  for (const other of match.players) {
    if (other.team === player.team || other.sentOff) continue;
    const [dx, dy] = [player.x - other.x, player.y - other.y];
    const near = Math.hypot(dx, dy);
    // Opponents more than 12 units behind him are ignored; they would only push him forward.
    if (near > 70 || dx * sign > 12) continue;
    const push = ((70 - near) / 70) * 1.5;
    x += (dx / (near || 1)) * push * 0.5;
    // Sideways push counts twice as much as push along the pitch, so he goes round a man. If the
    // opponent is almost level in y there is hardly any sideways push, and the extra half sends
    // him towards the middle.
    y += (dy / (near || 1)) * push + (Math.abs(dy) < 4 ? (player.y > 0 ? -0.5 : 0.5) : 0);
  }
  if (Math.abs(player.y) > PITCH_HALF_H - 26) y -= Math.sign(player.y) * 0.9;
  const length = Math.hypot(x, y) || 1;
  const pressure = nearestOpponent(match, player);
  go(player, player.x + (x / length) * 60, player.y + (y / length) * 60, pressure > 60 || pressure < 22 ? 1.2 : 1);
  // The chance is scaled by the step's length, so it comes to about half a try per second at skill
  // 1, however fine the steps are.
  if (pressure < 17 && player.evadeTimer === 0 && match.rng() < seconds * 0.5 * player.skill)
    match.skillMove(0, player.dirY);
}

/** How likely a shot from here goes in, as the one who has the ball sees it. */
export function shotValue(match: Match, player: Player): number {
  const sign = ahead(player.team);
  const [deep, aside] = [PITCH_HALF_W - player.x * sign, Math.abs(player.y)];
  const far = Math.hypot(deep, aside);
  if (far > 235) return 0;
  // The angle under which he sees the goal between its posts. From 100 units straight in front it
  // is 0.69, which gives a value of 0.33 with nobody in the way and 0.21 with one opponent in the
  // line.
  const mouth = Math.atan2(goal.half + aside, deep) - Math.atan2(aside - goal.half, deep);
  let free = 1;
  for (const other of match.players) {
    if (other.team === player.team || other.sentOff || other.role === 'GK') continue;
    const along = (other.x - player.x) * sign;
    if (along < 4 || along > deep) continue;
    // Where the straight line to the middle of the goal passes at this opponent's depth; within 9
    // units of it he takes 38 percent off the value.
    const line = player.y * (1 - along / deep);
    if (Math.abs(other.y - line) < 9) free *= 0.62;
  }
  return clamp(mouth * 0.62 * free * Math.exp(-far / 400), 0, 0.8);
}

/**
 * Tries in order: shoot, cross from the wing, carry on while free, then lob or pass. False leaves
 * the ball with him and lets carry go on steering.
 */
function decide(match: Match, player: Player): boolean {
  const { rng, bonus } = match;
  const sign = ahead(player.team);
  const pressure = nearestOpponent(match, player);
  const value = shotValue(match, player);
  const greed = (pressure < 22 ? 1.35 : 0.8) * bonus[player.team].shotMult;
  if (value > 0.085 && rng() < value * greed * 0.95) {
    // Mostly aims at the post on the far side from where he stands; from the exact middle that
    // side is drawn by chance.
    const post = rng() < 0.62 ? -Math.sign(player.y || rng() - 0.5) : Math.sign(player.y || 1);
    shoot(match, player, { power: 0.45 + rng() * 0.42, dirX: sign, dirY: 0, aimY: post });
    return true;
  }
  const isWide = Math.abs(player.y) > 130 && player.x * sign > PITCH_HALF_W - 150;
  if (isWide && rng() < 0.42) return crossLob(match, player, sign, 0);
  if (pressure > 58 && player.held < 1.6 && rng() < 0.86) return false;
  const best = bestMate(match, player);
  // The score a pass must reach. It rises with the room he has and falls by 11 for each second on
  // the ball: with 50 units of room after one second it is 23, while a man under pressure accepts
  // even a poor pass.
  const stay = (pressure > 40 ? 34 : pressure > 24 ? 14 : -22) - player.held * 11;
  if (!best || best.value < stay) return false;
  if (best.free < 14 && distance(player, best.mate) > 110) return crossLob(match, player, 0, 0, best.mate);
  return passTo(match, player, 0, 0, best.mate);
}

/**
 * Scores each outfield teammate between 30 and 330 units away; undefined when none qualifies,
 * which all callers have to handle. A mate 100 units straight ahead with plenty of room gets 44 +
 * 20 - 9 - 32 = 23, before his own chance to shoot and up to 22 of luck are added.
 */
function bestMate(match: Match, player: Player): { mate: Player; value: number; free: number } | undefined {
  const sign = ahead(player.team);
  const line = offsideLine(match, player.team);
  let best: { mate: Player; value: number; free: number } | undefined;
  for (const mate of match.players) {
    if (mate.team !== player.team || mate === player || mate.sentOff || mate.role === 'GK') continue;
    const far = distance(player, mate);
    // The tolerance is drawn anew for each mate, from 2 to 24 units past the line, so some passes
    // do go to a man who stands too far forward.
    if (far < 30 || far > 330 || mate.x * sign > line + 2 + 22 * match.rng()) continue;
    const free = openness(match, player, mate);
    const forward = (mate.x - player.x) * sign;
    const value =
      Math.min(40, free) * 1.1 +
      clamp(forward, -120, 170) * 0.2 +
      shotValue(match, mate) * 95 -
      far * 0.09 +
      match.rng() * 22 -
      32;
    if (!best || value > best.value) best = { mate, value, free };
  }
  return best;
}

function takeRestart(match: Match, { type, taker, side, timer }: Restart, isOwn: boolean): void {
  // The user has some seconds; then somebody must.
  if (isOwn ? timer > -4.5 : taker.think > 0) return;
  const { rng } = match;
  const sign = ahead(side);
  const far = Math.hypot(PITCH_HALF_W - taker.x * sign, taker.y);
  // The cases fall through: a free kick closer than 215 that is not shot becomes a cross by the
  // next test, and a goal kick that is not lobbed is passed like any other restart.
  if (type === 'penalty' || (type === 'freekick' && far < 215 && rng() < 0.75)) {
    shoot(match, taker, { power: 0.5 + rng() * 0.35, dirX: sign, dirY: 0, aimY: rng() < 0.5 ? -1 : 1 });
    return;
  }
  if (type === 'corner' || (type === 'freekick' && far < 300)) {
    crossLob(match, taker, sign, 0);
    return;
  }
  if (type === 'goalkick' && rng() < 0.45) {
    crossLob(match, taker, sign, 0, match.findNearestTeammateToPoint(side, 40 * sign, (rng() - 0.5) * 300));
    return;
  }
  const best = bestMate(match, taker);
  // If bestMate finds nobody, the nearest teammate will do, so that play can still begin.
  const mate = best?.mate ?? match.findNearestTeammateToPoint(side, taker.x, taker.y, taker);
  if (mate) passTo(match, taker, 0, 0, mate);
}

// ── Goalkeepers ──

function distribute(match: Match, keeper: Player): void {
  go(keeper, keeper.x, keeper.y, 0.5);
  // The goalkeeper stands with the ball until think runs out; a save at a carrier's feet sets it
  // to 0.9 for this.
  if (keeper.think > 0) return;
  const best = bestMate(match, keeper);
  if (best && best.free > 22 && match.rng() < 0.7) passTo(match, keeper, 0, 0, best.mate);
  else {
    const sign = ahead(keeper.team);
    crossLob(
      match,
      keeper,
      sign,
      0,
      match.findNearestTeammateToPoint(keeper.team, 60 * sign, (match.rng() - 0.5) * 360),
    );
  }
}

/** Between ball and goal; out of it when somebody comes alone, and through the air when it is too late for walking. */
function guard(match: Match, keeper: Player): void {
  const { ball, restart } = match;
  const sign = ahead(keeper.team);
  const line = -PITCH_HALF_W * sign;
  // While he lies down he gets no new wish, so a dive runs its course and cannot be started again.
  if (keeper.down > 0) return;
  if (restart?.type === 'penalty' && restart.side !== keeper.team) {
    go(keeper, line + 4 * sign, 0, 0.9);
    return;
  }
  // Speed towards his own goal, positive for either side. Being over 120 here also means that the
  // divisions by ball.vx below never meet zero.
  const incoming = ball.vx * -sign;
  if (!ball.owner && incoming > 120) {
    const time = (ball.x - keeper.x) / (keeper.x - ball.x > 0 ? -ball.vx : -ball.vx || 1);
    const at = Math.abs(time);
    const y = ball.y + ball.vy * at;
    const isOnGoal = Math.abs(ball.y + ball.vy * Math.abs((line - ball.x) / ball.vx)) < goal.half + 12;
    if (isOnGoal && at < 1.2) {
      const isDazzled = match.options.dazzled === keeper.team;
      const late = (isDazzled ? 0.28 : 0.11) / keeper.skill;
      // Reads ball.lock as a countdown from 0.3 since the kick. With skill 1 he reacts after 0.11
      // seconds, dazzled after 0.28; once the lock is at zero he no longer waits, however low his
      // skill.
      const sinceKick = 0.3 - ball.lock;
      if (ball.lock > 0 && sinceKick < late) return;
      const off = y - keeper.y;
      // Dives only late and only for a ball 9 to 62 units beside him; nearer, farther or earlier
      // balls he meets on foot.
      if (Math.abs(off) > 9 && at < 0.42 && keeper.deed !== 'dive' && Math.abs(off) < 62) dive(keeper, off, at);
      else go(keeper, keeper.x, y, 1.25);
      return;
    }
  }
  const loose = !ball.owner && Math.hypot(ball.vx, ball.vy) < 200 && isInBox(keeper.team, ball.x, ball.y);
  const isAlone = ball.owner && ball.owner.team !== keeper.team && isFreeToGoal(match, keeper, ball.owner);
  if ((loose && isFirst(match, keeper)) || isAlone) {
    const { x, y } = isAlone
      ? { x: ball.owner!.x + ball.owner!.vx * 0.2, y: ball.owner!.y + ball.owner!.vy * 0.2 }
      : meetingPoint(match, keeper);
    go(keeper, x, y, 1.2);
    // He goes down at the carrier's feet. In 42 of 100 cases he gets up at once with the ball,
    // otherwise he stays down for 0.6 seconds; wait is set in both cases and bars the next try
    // until it is zero again.
    if (isAlone && keeper.wait === 0 && distance(keeper, ball) < 17) {
      keeper.wait = 1;
      keeper.down = 0.6;
      act(keeper, 'dive');
      if (match.rng() < 0.42) {
        keeper.down = 0;
        match.givePossession(keeper);
        act(keeper, 'hold');
        keeper.think = 0.9;
        match.sound('save');
        match.tell('save', keeper);
      }
    }
    return;
  }
  const far = distance({ x: line, y: 0 }, ball);
  // Comes out farther the more distant the ball is, between 7 units and the depth of the small
  // box: a ball 200 units away brings him 28 out. Sideways he keeps within 30, inside the posts at
  // 36.
  const out = clamp(far * 0.14, 7, smallBox.depth);
  const [dx, dy] = [ball.x - line, ball.y];
  const length = Math.hypot(dx, dy) || 1;
  go(
    keeper,
    line + Math.max(6, Math.abs((dx / length) * out)) * sign,
    clamp((dy / length) * out * 1.5, -30, 30),
    far < 240 ? 1 : 0.7,
  );
}

function dive(keeper: Player, off: number, time: number): void {
  act(keeper, 'dive');
  keeper.lean = Math.sign(off);
  keeper.down = 0.85;
  // Fast enough to cover the gap, less 6 units of reach, in the time left, plus 40 and at most
  // 185. A ball 40 units aside in 0.3 seconds gives about 153.
  keeper.vy = Math.sign(off) * Math.min(185, (Math.abs(off) - 6) / Math.max(0.12, time) + 40);
  keeper.vx *= 0.2;
}

const isFirst = (match: Match, keeper: Player) => {
  const own = distance(keeper, match.ball);
  // Opponents must be farther from the ball than 0.85 of his own distance: if he is 40 away, more
  // than 34. Teammates are not looked at, so he may go for a ball one of them is nearer to.
  return match.players.every(
    (other) => other.team === keeper.team || other.sentOff || distance(other, match.ball) > own * 0.85,
  );
};

/** Nobody but the goalkeeper is left between him and the goal. */
function isFreeToGoal(match: Match, keeper: Player, carrier: Player): boolean {
  // Within 170 units of the goal line, a defender blocks the way if he is at least slightly nearer
  // to the goal and within 46 of the carrier's y drawn in to 0.7, since the way to goal narrows
  // towards the middle.
  const sign = ahead(keeper.team);
  const deep = carrier.x * sign + PITCH_HALF_W;
  if (deep > 170 || Math.abs(carrier.y) > 150) return false;
  return !match.players.some(
    (other) =>
      other.team === keeper.team &&
      other !== keeper &&
      !other.sentOff &&
      other.x * sign < carrier.x * sign - 4 &&
      Math.abs(other.y - carrier.y * 0.7) < 46,
  );
}

function celebrate(match: Match): void {
  const side = match.scorers;
  const scorer = match.lastTouchPlayer;
  const flag = { x: (PITCH_HALF_W - 40) * ahead(side), y: (Math.sign(match.ball.y) || 1) * (PITCH_HALF_H - 50) };
  for (const player of match.players) {
    if (player.sentOff) continue;
    const isTheirs = player.team === side && player.role !== 'GK';
    // The scorer runs to the corner on the ball's side and his teammates run to him. If the last
    // touch came from the other side or from nobody, they all head for the corner.
    const target = player === scorer || !scorer || scorer.team !== side ? flag : scorer;
    // Stopping 17 units away keeps the teammates from running into one spot. Their goalkeeper and
    // the other side stay where they are.
    if (isTheirs && distance(player, target) > (player === scorer ? 6 : 17)) go(player, target.x, target.y, 1);
    else go(player, player.x, player.y, 0.4);
  }
}
