/*
 * Decides for both sides where the men push and when they shoot, pass or check. Once a step
 * `think` gives every player on the ice one role: goalkeeper, user's man, carrier, hunter or
 * holder of a place. The role sets his push, which `skate` later turns into speed; shots, passes
 * and checks go through the Match and take effect at once, so players later in the same round
 * already see them. `go` is the shared way of steering to a point, `freeMate` the shared choice of
 * a receiver.
 */
import type { Match, Skater } from './match.ts';
import { ahead, clamp, goalOf, net, otherTeam, rink, type Team } from './rink.ts';

const distance = (a: { x: number; y: number }, b: { x: number; y: number }) => Math.hypot(a.x - b.x, a.y - b.y);

/** How a side plays: the other one by its level, ours like people who know each other. */
const styleOf = ({ level }: Match, team: Team) =>
  team === 1 ? level : { pace: 1, think: 0.26, passes: 0.45, checks: 0.16, range: 235, hunters: 1, keeper: 1 };

export function think(match: Match, seconds: number): void {
  const { players, puck, selected, wish, isWatched } = match;
  // Chosen before anybody acts, so both lists hold for the whole round even if the puck changes
  // hands in it.
  const hunters = [huntersOf(match, 0), huntersOf(match, 1)] as const;
  players.forEach((player, index) => {
    if (player.penalty > 0) return;
    player.thought -= seconds;
    if (player.goalie) keep(match, player, index);
    else if (index === selected && !isWatched) {
      // A push longer than 1 is cut to 1, a shorter one is kept: (1, 1) becomes about (0.71,
      // 0.71), (0.5, 0) stays.
      const length = Math.hypot(wish.x, wish.y) || 1;
      player.pushX = wish.x / Math.max(1, length);
      player.pushY = wish.y / Math.max(1, length);
    } else if (puck.owner === index) carry(match, player, index);
    else if (hunters[player.team].includes(index)) hunt(match, player, index, seconds);
    else takePlace(match, player, index);
  });
}

/** After a goal some fall into each other's arms, and some look at the ice. */
export function celebrate(match: Match): void {
  const { players, lately } = match;
  const scorer = players[lately.owner ?? -1];
  for (const player of players) {
    player.pushX = player.pushY = 0;
    if (player.penalty > 0 || player.goalie) continue;
    const isHappy = scorer && player.deed === 'cheer' && scorer.team === player.team;
    if (isHappy && player !== scorer && distance(player, scorer) > 40) go(player, scorer.x, scorer.y);
  }
}

function go(player: Skater, x: number, y: number, hurry = 1): void {
  const [dx, dy] = [x - player.x, y - player.y];
  const far = Math.hypot(dx, dy);
  // Who arrives with all his speed slides on: he brakes in time.
  const [wantedX, wantedY] = [dx - player.vx * 0.3, dy - player.vy * 0.3];
  const want = Math.hypot(wantedX, wantedY) || 1;
  // Within 12 units he stops pushing. At 200 units a second straight towards a point 60 away the
  // wanted way is 60 − 60 = 0; nearer than that it turns round, and he brakes.
  const force = far < 12 ? 0 : Math.min(1, want / 40) * hurry;
  player.pushX = (wantedX / want) * force;
  player.pushY = (wantedY / want) * force;
}

function huntersOf(match: Match, team: Team): number[] {
  const { puck, players, selected, isWatched } = match;
  if (puck.owner !== undefined && players[puck.owner]!.team === team) return [];
  // Hides the imported function `ahead` in here: this is the point where the puck will be in 0.4
  // seconds.
  const ahead = { x: puck.x + puck.vx * 0.4, y: puck.y + puck.vy * 0.4 };
  return [0, 1, 2]
    .map((place) => team * 4 + place)
    .filter((index) => players[index]!.penalty <= 0 && players[index]!.stun <= 0 && (index !== selected || isWatched))
    .sort((a, b) => distance(players[a]!, ahead) - distance(players[b]!, ahead))
    .slice(0, styleOf(match, team).hunters);
}

function hunt(match: Match, player: Skater, index: number, seconds: number): void {
  const { puck, players, random } = match;
  const far = distance(player, puck);
  const lead = Math.min(0.6, far / 300);
  const { owner } = puck;
  const sign = ahead(player.team);
  // With an owner he steers 14 units to the side of his own goal, so that he gets in the way and
  // does not trail behind.
  go(player, puck.x + puck.vx * lead - (owner === undefined ? 0 : 14 * sign), puck.y + puck.vy * lead);
  if (owner === undefined || players[owner]!.goalie) return;
  const { checks } = styleOf(match, player.team);
  // Scaled by the step, so its length does not change how often he checks: 0.7 makes about 2.4 a
  // second within reach, or 4% in a step of 1/60.
  if (distance(player, players[owner]!) < 40 && random() < checks * seconds * 3.4) match.check(index);
}

/** Without the puck: one before the goal, one behind, as the picture on the bench says. */
function takePlace(match: Match, player: Skater, index: number): void {
  const { puck } = match;
  const sign = ahead(player.team);
  const place = index % 4;
  const hasPuck = puck.last === player.team;
  const goal = goalOf(hasPuck ? player.team : otherTeam(player.team));
  const upDown = place === 1 ? -1 : place === 2 ? 1 : puck.y > rink.middle.y ? -0.7 : 0.7;
  if (hasPuck) {
    const isBack = place === 2 || (place === 0 && match.players[puck.owner ?? -1]?.number === 24);
    const x = isBack ? clamp(puck.x - 130 * sign, 130, 770) : clamp(puck.x + 120 * sign, 150, 750);
    const open = Math.sin(match.clock * 0.9 + index * 2) * 46;
    go(player, x, rink.middle.y + upDown * 128 + open, 0.9);
  } else {
    // Measured from the puck to their own goal: the third man stands deeper, 72% of the way.
    const share = place === 2 ? 0.72 : 0.46;
    const between = { x: puck.x + (goal.x - puck.x) * share, y: puck.y + (goal.y - puck.y) * share };
    go(player, between.x + 20 * sign, between.y + upDown * 54, 0.95);
    // Now and then somebody leans on a man who has nothing.
    const { checks } = styleOf(match, player.team);
    const isTempted = match.random() < checks * 0.0011 && distance(player, puck) > 130;
    // He is more than 130 units from the puck, so whoever he hits within 48 is still over 82 away,
    // beyond the 74 that `check` calls near; this may cost a penalty.
    if (isTempted && pressureOn(match, player) < 40) match.check(index);
  }
}

function pressureOn(match: Match, player: Skater): number {
  const others = match.players.filter(
    ({ team, goalie, penalty, stun }) => team !== player.team && !goalie && penalty <= 0 && stun <= 0,
  );
  return Math.min(999, ...others.map((other) => distance(other, player)));
}

function carry(match: Match, player: Skater, index: number): void {
  const { players, random } = match;
  const style = styleOf(match, player.team);
  const sign = ahead(player.team);
  const goal = goalOf(player.team);
  const far = distance(player, goal);
  if (player.thought <= 0) {
    // He weighs shot and pass only now and then, but steers in nearly every step. On easy the wait
    // is 0.42 * 0.7 to 0.42 * 1.3, about 0.29 to 0.55 seconds.
    player.thought = style.think * (0.7 + random() * 0.6);
    const isInFront = (goal.x - player.x) * sign > 34;
    const wantsToShoot = far < style.range * 0.6 ? 0.62 : far < style.range ? 0.2 : 0;
    if (isInFront && player.cooldown === 0 && random() < wantsToShoot) {
      match.shoot(index, random() < 0.5 ? -1 : 1);
      return;
    }
    if (random() < style.passes && pressureOn(match, player) < 96) {
      const mate = freeMate(match, player, index);
      if (mate !== undefined) {
        match.passTo(index, mate);
        return;
      }
    }
  }
  const side = player.y > rink.middle.y ? 1 : -1;
  let [x, y] = [goal.x - 70 * sign - player.x, goal.y + side * 36 - player.y];
  const length = Math.hypot(x, y) || 1;
  [x, y] = [x / length, y / length];
  for (const other of players) {
    if (other.team === player.team || other.penalty > 0 || other.goalie) continue;
    const near = distance(player, other);
    if (near > 95 || (other.x - player.x) * sign < -20) continue;
    // The nearer, the harder: at 19 units the push is 0.8 * 1.5 = 1.2, against the 1 that draws
    // him to the goal. Only half of it goes into x, so he swerves more than he brakes.
    const push = ((95 - near) / 95) * 1.5;
    x += ((player.x - other.x) / near) * push * 0.5;
    y += ((player.y - other.y) / near || side) * push;
  }
  if (far < 80) [x, y] = [-sign, -side * 0.6];
  const size = Math.hypot(x, y) || 1;
  player.pushX = x / size;
  player.pushY = y / size;
}

/** Somebody further on to whom a pass would arrive; never the goalkeeper. */
function freeMate(match: Match, player: Skater, index: number): number | undefined {
  const { players } = match;
  const sign = ahead(player.team);
  let best: number | undefined;
  let most = -40;
  for (let mate = player.team * 4; mate < player.team * 4 + 3; mate++) {
    const one = players[mate]!;
    if (mate === index || one.penalty > 0 || one.stun > 0) continue;
    const far = distance(one, player);
    let free = 70;
    for (const other of players) {
      if (other.team === player.team || other.penalty > 0) continue;
      const along = clamp(
        ((other.x - player.x) * (one.x - player.x) + (other.y - player.y) * (one.y - player.y)) / far ** 2,
        0,
        1,
      );
      const [x, y] = [player.x + (one.x - player.x) * along, player.y + (one.y - player.y) * along];
      free = Math.min(free, Math.hypot(other.x - x, other.y - y));
    }
    // A mate 100 units straight ahead with 70 units of room is worth 98 + 25 − 12 = 111, the same
    // man straight behind 61. With 22 units or less beside the pass he is out at any value.
    const value = free * 1.4 + (one.x - player.x) * sign * 0.25 - far * 0.12;
    if (free > 22 && value > most) [best, most] = [mate, value];
  }
  return best;
}

/** Between the puck and the middle of the goal; with the puck in his glove he looks for somebody. */
function keep(match: Match, keeper: Skater, index: number): void {
  const { puck, random } = match;
  const sign = ahead(keeper.team);
  const line = keeper.team === 0 ? net.line : rink.width - net.line;
  if (puck.owner === index) {
    keeper.pushX = keeper.pushY = 0;
    // `isStopped` sets 0.7 seconds on a catch, so he holds the puck that long before he plays it.
    if (keeper.cooldown > 0) return;
    const mate = freeMate(match, keeper, index);
    if (mate !== undefined) match.passTo(index, mate);
    else match.release(index, rink.middle.x, random() < 0.5 ? 60 : 480, 430);
    match.tell('pass');
    return;
  }
  const quick = keeper.team === 1 ? match.level.keeper : 1;
  const isShot = puck.vx * -sign > 260;
  const time = isShot ? Math.min(0.7, Math.abs((puck.x - keeper.x) / (puck.vx || 1))) : 0;
  // A shot is met where it will cross his x, looking at most 0.7 seconds ahead. Otherwise he
  // follows 26% of the puck's way off the middle: 80 units give 21, and 25 is the most.
  const aimY = isShot ? puck.y + puck.vy * time : rink.middle.y + clamp((puck.y - rink.middle.y) * 0.26, -25, 25);
  const wantX = line + sign * (isShot ? 9 : clamp(Math.abs(puck.x - line) * 0.05, 8, 20));
  const wantY = clamp(aimY, rink.middle.y - 31, rink.middle.y + 31);
  keeper.pushX = clamp((wantX - keeper.x) / 9, -1, 1);
  keeper.pushY = clamp((wantY - keeper.y - keeper.vy * 0.05) / 8, -1, 1) * quick;
  keeper.dx = sign;
  keeper.dy = clamp((puck.y - keeper.y) / 240, -0.7, 0.7);
}
