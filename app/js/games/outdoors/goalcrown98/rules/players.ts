/*
 * Holds the state of each player and moves him by time steps. Other code writes a wish, wantX,
 * wantY and hurry, and movePlayer turns it into velocity, place, facing and stamina, or lets him
 * slide to a halt while he is down. Stamina feeds back into speedOf, so running slows later
 * running. Deeds started by act run beside this and mostly end by themselves.
 */
import type { Match } from './match.ts';
import { clamp, PITCH_HALF_H, PITCH_HALF_W, type Side } from './pitch.ts';
import type { Slot } from './tactics.ts';
import type { Team } from './teams.ts';

/** What a body is doing besides running; the view draws it by the time since it began. */
export type Deed = 'run' | 'kick' | 'head' | 'slide' | 'fall' | 'dive' | 'hold' | 'cheer' | 'throw' | 'mourn';

export interface Player {
  team: Side;
  index: number;
  number: number;
  name: string;
  role: Slot['role'];
  baseX: number;
  baseY: number;
  homeX: number;
  homeY: number;
  x: number;
  y: number;
  vx: number;
  vy: number;
  dirX: number;
  dirY: number;
  stamina: number;
  evadeTimer: number;
  /**
   * He stays in the list after a red card, so every search for players has to check this.
   */
  sentOff: boolean;
  /**
   * Once true, the next card is a red one.
   */
  isBooked: boolean;
  /** Strength in his part of the field, about 0.7 to 0.9. */
  skill: number;
  pace: number;
  /** Where he wants to be, and how fast. */
  wantX: number;
  wantY: number;
  /**
   * Up to 1 it scales the top speed; above 1 he sprints, and above 1.26 he tires fastest.
   */
  hurry: number;
  /** Seconds until he thinks again, may tackle again, and stands again. */
  think: number;
  wait: number;
  down: number;
  /** Seconds with the ball. */
  held: number;
  deed: Deed;
  deedTime: number;
  /** To which side a goalkeeper dives. */
  lean: number;
}

/**
 * Shirt numbers by place in the team list, for eleven names.
 */
const numbers = [1, 2, 4, 5, 3, 8, 6, 10, 7, 9, 11];
/** Some legs are younger. The same name runs the same every day. */
const paceOf = (name: string) => 0.95 + ([...name].reduce((sum, sign) => sum + sign.charCodeAt(0), 0) % 11) / 100;

/**
 * Everybody starts in the middle as MF, with places and roles to be filled in before kick-off.
 * Skill comes from the list place: the first five take the defence rating, the next four midfield,
 * the rest attack, so 82 becomes 0.82. The small steps in think keep players from all deciding at
 * the same moment.
 */
export const playersOf = (team: Side, { players, ratings }: Team): Player[] =>
  players.map((name, index) => ({
    team,
    index,
    name,
    number: numbers[index]!,
    role: 'MF',
    baseX: 0,
    baseY: 0,
    homeX: 0,
    homeY: 0,
    x: 0,
    y: 0,
    vx: 0,
    vy: 0,
    dirX: team === 'home' ? 1 : -1,
    dirY: 0,
    stamina: 100,
    evadeTimer: 0,
    sentOff: false,
    isBooked: false,
    pace: paceOf(name),
    wantX: 0,
    wantY: 0,
    hurry: 0.7,
    think: index * 0.013,
    wait: 0,
    down: 0,
    held: 0,
    deed: 'run',
    deedTime: 0,
    lean: 0,
    skill: (index < 5 ? ratings.def : index < 9 ? ratings.mid : ratings.att) / 100,
  }));

/**
 * Starts the clock anew even if the deed is the same as before.
 */
export function act(player: Player, deed: Deed): void {
  player.deed = deed;
  player.deedTime = 0;
}

/**
 * Seconds until a deed falls back to run. Those without an entry, such as hold or cheer, stay
 * until another replaces them.
 */
const lasts: Partial<Record<Deed, number>> = { kick: 0.32, head: 0.4, throw: 0.4, slide: 0.7, fall: 0.9, dive: 0.85 };
export const fullSpeed = 88;

export function speedOf(match: Match, player: Player, isSprinting: boolean): number {
  // Full speed down to stamina 55, then a steady loss to 84 percent at 0.
  const fresh = 0.84 + 0.16 * Math.min(1, player.stamina / 55);
  const sprint = isSprinting && player.stamina > 8 ? 1.26 : 1;
  const burden = match.ball.owner === player ? 0.93 : 1;
  // Difficulty touches the away side only: level 0.5 gives 0.92 of the speed.
  const level = player.team === 'away' ? 0.84 + 0.16 * (match.options.level ?? 1) : 1;
  return fullSpeed * player.pace * fresh * sprint * burden * level * match.bonus[player.team].speedMult;
}

export function movePlayer(match: Match, player: Player, seconds: number): void {
  player.evadeTimer = Math.max(0, player.evadeTimer - seconds);
  player.wait = Math.max(0, player.wait - seconds);
  player.deedTime += seconds;
  const end = lasts[player.deed];
  if (end !== undefined && player.deedTime > end) act(player, 'run');
  if (player.down > 0) {
    player.down -= seconds;
    // A fallen player cannot steer; he loses 3.4 times his speed per second, so a step of 0.1
    // keeps 66 percent. The floor stops a long step from reversing him.
    const left = Math.max(0, 1 - seconds * 3.4);
    player.vx *= left;
    player.vy *= left;
  } else steer(match, player, seconds);
  player.x = clamp(player.x + player.vx * seconds, -PITCH_HALF_W - 26, PITCH_HALF_W + 26);
  player.y = clamp(player.y + player.vy * seconds, -PITCH_HALF_H - 18, PITCH_HALF_H + 18);
}

function steer(match: Match, player: Player, seconds: number): void {
  const isOwn = match.controlledPlayer === player && !match.options.isWatched;
  const [x, y] = [player.wantX - player.x, player.wantY - player.y];
  const far = Math.hypot(x, y);
  const isSprinting = player.hurry > 1;
  const top = speedOf(match, player, isSprinting) * Math.min(1, player.hurry);
  // Slows down near the goal of the run: at a top speed of 88 braking begins 17.6 away. Within 1.5
  // he stops, which prevents trembling about the point.
  const wanted = far < 1.5 ? 0 : Math.min(top, far * 5);
  const pull = (isOwn ? 620 : 430) * match.weather.grip * seconds;
  const [dx, dy] = [
    far ? (x / far) * wanted - player.vx : -player.vx,
    far ? (y / far) * wanted - player.vy : -player.vy,
  ];
  const change = Math.hypot(dx, dy);
  // Limits the whole change of velocity, not each axis, so poor grip delays a turn without bending
  // it.
  const share = change > pull ? pull / change : 1;
  player.vx += dx * share;
  player.vy += dy * share;
  const speed = Math.hypot(player.vx, player.vy);
  // A sprint of one's own choice costs most; a quick run to one's place much less.
  const effort = player.hurry > 1.26 ? 4.2 : isSprinting ? 2.7 : 0.5;
  // Above a speed of 60 he tires, otherwise he recovers 0.75 per second. Heat raises only the
  // cost.
  const tired = speed > 60 ? effort : -0.75;
  player.stamina = clamp(player.stamina - tired * (tired > 0 ? match.weather.heat : 1) * seconds, 0, 100);
  // Nearly standing, he keeps his facing, as so small a velocity gives no steady direction.
  if (speed > 14) turnTo(player, player.vx / speed, player.vy / speed, seconds);
}

function turnTo(player: Player, x: number, y: number, seconds: number): void {
  const share = Math.min(1, seconds * 14);
  const [dx, dy] = [player.dirX + (x - player.dirX) * share, player.dirY + (y - player.dirY) * share];
  const length = Math.hypot(dx, dy) || 1;
  player.dirX = dx / length;
  player.dirY = dy / length;
}

/**
 * Turns at once, while turnTo takes several steps.
 */
export function face(player: Player, x: number, y: number): void {
  const length = Math.hypot(x - player.x, y - player.y) || 1;
  player.dirX = (x - player.x) / length;
  player.dirY = (y - player.y) / length;
}
