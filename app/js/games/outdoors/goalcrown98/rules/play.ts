/*
 * Turns a player's choice into motion of the ball or a contest for it. Passes, lobs and shots pick
 * a target, bend the angle by a random fault and end in kick, which writes the ball, clears any
 * restart and sets the match to play. Headers write the ball themselves. Tackles hand over
 * possession, miss, or become a foul, and fouls and offsides end in a restart through award.
 * Players who were sent off stay in match.players, so the searches here skip them by their flag.
 */
import { drag, gravity, settle } from './ball.ts';
import type { Match } from './match.ts';
import { ahead, clamp, distance, goal, isInBox, otherSide, PITCH_HALF_W, type Side } from './pitch.ts';
import { act, face, type Player } from './players.ts';
import { award } from './referee.ts';

interface Kick {
  vx: number;
  vy: number;
  vz?: number;
  kind: 'pass' | 'shot' | 'lob';
  to?: Player | undefined;
  spinY?: number;
}

/** The ball leaves a foot, or two hands. */
export function kick(match: Match, player: Player, { vx, vy, vz = 0, kind, to, spinY = 0 }: Kick): void {
  // The restart is read here because its type decides the hands, the offside rule and the penalty
  // mark, and it is cleared further down.
  const { ball, restart } = match;
  const isThrow = restart?.type === 'throw';
  const keepsOnside = isThrow || restart?.type === 'corner' || restart?.type === 'goalkick';
  face(player, player.x + vx, player.y + vy);
  act(player, isThrow ? 'throw' : 'kick');
  settle(ball);
  ball.isPenalty = restart?.type === 'penalty';
  // The offside list is fixed from where everybody stands at this moment, so a mate who runs on
  // after the kick is not on it.
  const offside = keepsOnside ? [] : offsideOf(match, player);
  Object.assign(ball, { owner: undefined, vx, vy, vz, spinY, kind, receiver: to, kicker: player, lock: 0.3, offside });
  // A throw leaves from height 16. Any other kick starts at 3 or lower, even if the ball was
  // higher when it was met.
  ball.z = isThrow ? 16 : Math.min(ball.z, 3);
  match.touch(player);
  match.restart = undefined;
  match.state = 'play';
  // Loudness grows with total speed and is full from 420 on; a ball at 210 sounds at 0.5.
  match.sound('kick', Math.min(1, Math.hypot(vx, vy, vz) / 420));
}

/** The line behind which attackers of a side must stay: the last but one defender, the ball or the middle. */
export function offsideLine(match: Match, side: Side): number {
  // Multiplied by the sign, x grows towards the goal this side attacks, so one comparison serves
  // both directions.
  const sign = ahead(side);
  // Keeps the two deepest opponents, goalkeeper included. With opponents at 300, 210 and 180 they
  // are 300 and 210, and 210 counts.
  let [last, next] = [Number.NEGATIVE_INFINITY, Number.NEGATIVE_INFINITY];
  for (const { team, sentOff, x } of match.players) {
    if (team === side || sentOff) continue;
    const deep = x * sign;
    if (deep > last) [last, next] = [deep, last];
    else if (deep > next) next = deep;
  }
  // The line never falls into the side's own half or behind the ball. With fewer than two
  // opponents left, next stays at minus infinity and the other two values decide.
  return Math.max(0, next, match.ball.x * sign);
}

function offsideOf(match: Match, passer: Player): Player[] {
  // Three units of tolerance, so whoever is level with the line is still onside.
  const line = offsideLine(match, passer.team) + 3;
  const sign = ahead(passer.team);
  return match.players.filter(
    (player) => player !== passer && player.team === passer.team && !player.sentOff && player.x * sign > line,
  );
}

/**
 * Does not test anything: it carries out a decision already made, and the other side gets a free
 * kick where the player stands now.
 */
export function isOffside(match: Match, player: Player): void {
  match.sound('whistle');
  match.pushEvent('offside', { team: player.team, player: player.name });
  match.tell('offside', player);
  award(match, 'freekick', otherSide(player.team), player);
}

/** How fast a pass must be to arrive with some life in it. */
const passSpeed = (far: number, roll: number) => Math.sqrt(165 ** 2 + (2 * drag * far) / roll);

/** Whose plan fits always finds somebody who stands right: his passes arrive. */
const faults = (match: Match, player: Player) =>
  ((match.rng() + match.rng() - 1) * (1.12 - player.skill)) / match.bonus[player.team].formationEdge ** 4;

/** Whom a pass in this direction finds: near the line of the hand, and free. */
export function mateTowards(match: Match, player: Player, dirX: number, dirY: number): Player | undefined {
  // Without a direction the search follows the way the player faces.
  const length = Math.hypot(dirX, dirY);
  const [ux, uy] = length ? [dirX / length, dirY / length] : [player.dirX, player.dirY];
  let best: Player | undefined;
  let most = Number.NEGATIVE_INFINITY;
  const line = offsideLine(match, player.team) + 3;
  for (const mate of match.players) {
    if (mate.team !== player.team || mate === player || mate.sentOff || mate.role === 'GK') continue;
    // Looks 0.3 seconds ahead along the mate's run, so a runner is rated by where he will be.
    const [x, y] = [mate.x + mate.vx * 0.3 - player.x, mate.y + mate.vy * 0.3 - player.y];
    const far = Math.hypot(x, y);
    const along = (x * ux + y * uy) / (far || 1);
    // The value along is the cosine of the angle, so 0.5 admits mates up to 60 degrees to either
    // side. Nearer than 24 is not worth a pass.
    if (along < 0.5 || far < 24) continue;
    const isTooFarOn = mate.x * ahead(player.team) > line ? 90 : 0;
    // Direction weighs most. A free mate 100 away straight ahead gets 260 - 62 + 30 = 228; at a
    // cosine of 0.8 he gets 176. Standing offside costs 90 but does not exclude, so such a mate
    // can still win if nobody better is there.
    const value = along * 260 - far * 0.62 + Math.min(50, openness(match, player, mate)) * 0.6 - isTooFarOn;
    if (value > most) [best, most] = [mate, value];
  }
  return best;
}

/** How far the nearest opponent is from the line between two places, as somebody who passes sees it. */
export function openness(match: Match, from: { x: number; y: number }, to: Player): number {
  // Measures from each opponent to the nearest point of the segment, not of the endless line,
  // hence the clamp below. The result is 90 at most and may be negative.
  const [x, y] = [to.x - from.x, to.y - from.y];
  const far = Math.hypot(x, y) || 1;
  let least = 90;
  for (const other of match.players) {
    if (other.team === to.team || other.sentOff) continue;
    const [ox, oy] = [other.x - from.x, other.y - from.y];
    const along = clamp((ox * x + oy * y) / far, 0, far);
    // An opponent farther along has more time to step in, so he counts as nearer: 20 off the line
    // at 100 along gives 12.
    const off = Math.hypot(ox - (x / far) * along, oy - (y / far) * along) - along * 0.08;
    // Opponents beside or behind the passer, up to 12 along, do not block the way.
    if (along > 12 && off < least) least = off;
  }
  return least;
}

export function passTo(match: Match, player: Player, dirX: number, dirY: number, chosen?: Player): boolean {
  // From the line nobody throws into the stands, wherever the arrows point.
  const nearest = () =>
    match.restart && match.findNearestTeammateToPoint(player.team, player.x, player.y * 0.7, player);
  // A chosen mate goes first, then one in the direction, and during a restart the nearest one,
  // searched from a point drawn towards the middle.
  const mate = chosen ?? mateTowards(match, player, dirX, dirY) ?? nearest();
  const { roll } = match.weather;
  if (!mate) {
    // The only case that returns false: no mate and no direction, so nothing is kicked and the
    // ball is untouched.
    if (!dirX && !dirY) return false;
    const length = Math.hypot(dirX, dirY);
    kick(match, player, { vx: (dirX / length) * 240, vy: (dirY / length) * 240, kind: 'pass' });
    return true;
  }
  const far = distance(player, mate);
  const speed = passSpeed(far, roll);
  // The ball slows on its way, so its mean speed is taken as 80 percent of the first one. The aim
  // then leads the mate by 80 percent of his run in that time.
  const time = far / (speed * 0.8);
  const [x, y] = [mate.x + mate.vx * time * 0.8 - player.x, mate.y + mate.vy * time * 0.8 - player.y];
  // The two draws in faults add up to between -1 and 1, with small errors likelier than large
  // ones. At skill 0.8 and a formationEdge of 1 the limit is 0.32 * 0.26 = 0.083 radians, about 5
  // degrees.
  const angle = Math.atan2(y, x) + faults(match, player) * 0.26;
  kick(match, player, { vx: Math.cos(angle) * speed, vy: Math.sin(angle) * speed, kind: 'pass', to: mate });
  return true;
}

/** A high ball, over whoever stands between. */
export function crossLob(match: Match, player: Player, dirX: number, dirY: number, chosen?: Player): boolean {
  const sign = ahead(player.team);
  // Wide means within 190 of the goal line and more than 90 from the middle. From there a ball not
  // directed backwards looks for mates at the goal instead of along the direction.
  const isWide = player.x * sign > PITCH_HALF_W - 190 && Math.abs(player.y) > 90;
  const mate = chosen ?? (isWide && dirX * sign >= 0 ? inBox(match, player) : mateTowards(match, player, dirX, dirY));
  const [aimX, aimY] = mate
    ? [mate.x + mate.vx * 0.5, mate.y + mate.vy * 0.5]
    : [player.x + (dirX || sign) * 210, player.y + dirY * 130];
  const far = Math.hypot(aimX - player.x, aimY - player.y);
  // The time in the air is chosen first and speed follows from it: 215 away takes 1 second, 100
  // away is held at 0.55, and 400 away at 1.35.
  const time = clamp(far / 215, 0.55, 1.35);
  const angle = Math.atan2(aimY - player.y, aimX - player.x) + faults(match, player) * 0.24;
  const speed = far / time;
  // Rising at half of gravity times time brings the ball back to its starting height just after
  // that time; the extra 12 keeps it up a little longer.
  kick(match, player, {
    vx: Math.cos(angle) * speed,
    vy: Math.sin(angle) * speed,
    vz: (gravity * time) / 2 + 12,
    kind: 'lob',
    to: mate,
  });
  return true;
}

/** Whoever stands best in front of the other goal. */
function inBox(match: Match, player: Player): Player | undefined {
  // Mates in the other box count, and so do those within 150 of the passer. The random 40 keeps
  // equal crosses from finding the same man each time. If nobody fits, the result is undefined and
  // crossLob aims at open space.
  const rated = match.players
    .filter((mate) => mate.team === player.team && mate !== player && !mate.sentOff && mate.role !== 'GK')
    .filter(({ x, y }) => isInBox(otherSide(player.team), x, y) || Math.hypot(x - player.x, y - player.y) < 150)
    .map((mate) => ({ mate, value: mate.x * ahead(player.team) - Math.abs(mate.y) * 0.7 + match.rng() * 40 }));
  return rated.sort((a, b) => b.value - a.value)[0]?.mate;
}

interface Shot {
  power: number;
  dirX: number;
  dirY: number;
  /** Up and down on the screen: to which post. */
  aimY: number;
}

export function shoot(match: Match, player: Player, { power, dirX, dirY, aimY }: Shot): void {
  const sign = ahead(player.team);
  const goalX = PITCH_HALF_W * sign;
  const far = Math.hypot(goalX - player.x, player.y);
  // Turned away from the goal or 400 and more from it, the kick is a clearance in the given
  // direction and does not count as a shot.
  const isAtGoal = dirX * sign >= 0 && far < 400;
  const speed = 265 + 235 * power;
  const { shotMult } = match.bonus[player.team];
  const pressure = nearestOpponent(match, player) < 20 ? 1.35 : 1;
  // Both restart checks must come before kick, which clears match.restart.
  const isPenalty = match.restart?.type === 'penalty';
  const isSetPiece = match.restart?.type === 'freekick';
  // Distance, pressure and power above 0.75 widen the spread. From 240 at power 0.5, unpressed and
  // with shotMult 1, it is 0.085 + 0.1 = 0.185, and skill 0.8 makes that at most 0.176 radians.
  const spread = isPenalty
    ? 0.05
    : (isSetPiece ? 0.13 : 0) + ((0.085 + far / 2400 + Math.max(0, power - 0.75) * 0.22) * pressure) / shotMult;
  const miss = (match.rng() + match.rng() - 1) * spread * (1.75 - player.skill);
  // An aimed shot goes 74 percent of the way to the chosen post. With aimY at 0 the side is drawn
  // and the ball goes only halfway out.
  const targetY = aimY ? aimY * goal.half * 0.74 : (match.rng() < 0.5 ? -1 : 1) * goal.half * 0.5;
  const angle = isAtGoal ? Math.atan2(targetY - player.y, goalX - player.x) : Math.atan2(dirY, dirX);
  const time = far / speed;
  // A full swing takes the ball over the bar, unless one is near.
  const rise = power * 20 * match.rng() + Math.max(0, power - 0.82) * 46 * match.rng();
  // For a shot at goal, vz is what lifts the ball by rise when it gets there, gravity included.
  // The floor of 0.2 seconds and the cap of 120 tame shots from very close.
  kick(match, player, {
    vx: Math.cos(angle + miss) * speed,
    vy: Math.sin(angle + miss) * speed,
    kind: 'shot',
    vz: isAtGoal ? clamp(rise / Math.max(0.2, time) + (gravity * time) / 2, 0, 120) : 40,
  });
  if (!isAtGoal) return;
  match.stats[player.team].shots++;
  match.pushEvent('shot', { team: player.team, player: player.name });
}

/**
 * Gives infinity when no opponent is left, which callers can compare like any distance.
 */
export function nearestOpponent(match: Match, player: Player): number {
  let least = Number.POSITIVE_INFINITY;
  for (const other of match.players)
    if (other.team !== player.team && !other.sentOff) least = Math.min(least, distance(player, other));
  return least;
}

/** A ball at the height of heads: at the goal, or away from the own one. */
export function headOn(match: Match, player: Player): void {
  const { ball } = match;
  const sign = ahead(player.team);
  const [toGoal, aside] = [PITCH_HALF_W - player.x * sign, Math.abs(player.y)];
  act(player, 'head');
  if (toGoal < 112 && aside < 84) {
    // Targets reach 1.45 times the half width of the goal to either side, so about three headers
    // in ten are aimed wide.
    const target = (match.rng() - 0.5) * goal.half * 2.9;
    const angle = Math.atan2(target - player.y, PITCH_HALF_W * sign - player.x);
    const speed = 225 + 60 * match.rng();
    settle(ball);
    Object.assign(ball, { vx: Math.cos(angle) * speed, vy: Math.sin(angle) * speed, vz: 30 * match.rng() - 20 });
    Object.assign(ball, { kind: 'shot', kicker: player, lock: 0.3 });
    match.stats[player.team].shots++;
    match.pushEvent('header', { team: player.team, player: player.name });
  } else {
    // Elsewhere the ball goes forward and outwards, away from the middle of the pitch, to a mate
    // if one is there.
    const mate = mateTowards(match, player, sign, player.y > 0 ? 0.5 : -0.5);
    const [x, y] = mate ? [mate.x - player.x, mate.y - player.y] : [sign * 100, player.y];
    const far = Math.hypot(x, y) || 1;
    settle(ball);
    const speed = Math.min(230, 120 + far * 0.4);
    Object.assign(ball, {
      vx: (x / far) * speed,
      vy: (y / far) * speed,
      vz: 45,
      receiver: mate,
      kicker: player,
      lock: 0.3,
    });
  }
  match.touch(player);
  match.sound('kick', 0.4);
}

/** A leg is put out for the ball. It finds it, finds nothing, or finds the other one's leg. */
export function tackle(match: Match, player: Player, isSliding = false): boolean {
  const { ball } = match;
  // False means that no attempt was made. True only says that a leg was put out, not that the ball
  // was won.
  if (player.wait > 0 || player.down > 0 || match.restart) return false;
  // Set before the outcome is known, so a miss costs the same wait.
  player.wait = isSliding ? 0.85 : 0.62;
  const carrier = ball.owner;
  if (isSliding) {
    act(player, 'slide');
    player.vx += player.dirX * 62;
    player.vy += player.dirY * 62;
  }
  const isNear = carrier && carrier.team !== player.team && distance(player, carrier) < (isSliding ? 25 : 15);
  // A carrier whose deed is hold cannot be robbed. A slide that reaches nobody still leaves the
  // player on the ground.
  if (!isNear || carrier.deed === 'hold') {
    if (isSliding) player.down = 0.42;
    return true;
  }
  // Both facing nearly the same way means that the tackler comes from behind.
  const fromBehind = player.dirX * carrier.dirX + player.dirY * carrier.dirY > 0.55;
  const evaded = carrier.evadeTimer > 0.12 ? 0.3 : 1;
  const { tackleMult } = match.bonus[player.team];
  const level = player.team === 'away' ? (match.options.level ?? 1) : 1;
  const plan = (match.bonus[player.team].formationEdge / match.bonus[carrier.team].formationEdge) ** 2.4;
  // With equal players and all factors at 1 a slide wins at 0.62 and a standing tackle at 0.34.
  // From behind the slide drops to 0.45; a carrier in the midst of a dodge cuts either to 0.3 of
  // its value.
  const chance = (isSliding ? 0.62 : 0.34) * (player.skill / carrier.skill) * tackleMult * evaded * level * plan;
  if (match.rng() < chance * (fromBehind ? 0.72 : 1)) {
    match.sound('tackle');
    carrier.down = isSliding ? 0.5 : 0.16;
    if (isSliding) act(carrier, 'fall');
    match.givePossession(player);
    if (match.rng() < 0.3) match.tell('tackle', player);
    return true;
  }
  // Drawn only after a failed tackle. A slide from behind is a foul at 0.6, or at 0.27 in the
  // tackler's own box.
  const foul = (isSliding ? 0.3 : 0.045) * (fromBehind ? 2 : 1) * (isInBox(player.team, player.x, player.y) ? 0.45 : 1);
  if (match.rng() < foul) commitFoul(match, player, carrier, isSliding && fromBehind);
  else if (isSliding) player.down = 0.55;
  else player.down = 0.2;
  return true;
}

function commitFoul(match: Match, player: Player, victim: Player, isRough: boolean): void {
  act(victim, 'fall');
  victim.down = 0.9;
  match.stats[player.team].fouls++;
  match.sound('whistle');
  match.sound('boo');
  // The victim's place decides on a penalty, not the tackler's.
  const isPenalty = isInBox(player.team, victim.x, victim.y);
  const fields = { team: player.team, player: player.name };
  // One draw settles both card and colour. A rough foul brings a card below 0.55 and a straight
  // red below 0.07; any other foul brings one below 0.16. For a booked player any card is red.
  const card = match.rng();
  if (card < (isRough ? 0.55 : 0.16)) {
    const isRed = player.isBooked || (isRough && card < 0.07);
    player.isBooked = true;
    if (isRed) player.sentOff = true;
    match.pushEvent(isRed ? 'red' : 'yellow', fields);
    match.tell(isRed ? 'red' : 'yellow', player);
    if (isRed && match.controlledPlayer === player) match.switchPlayer();
  } else {
    match.pushEvent('foul', fields);
    match.tell(isPenalty ? 'penalty' : 'foul', player);
  }
  award(match, isPenalty ? 'penalty' : 'freekick', victim.team, victim);
}
