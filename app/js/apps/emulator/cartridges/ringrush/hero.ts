/*
 * Moves the hero by one step. `stepHero` counts down his timers, then hands him to exactly one of
 * three motions: round a loop, along the ground or through the air. Each works on the same `Hero`,
 * and by setting `loop` and `ground` it decides which motion takes the next step. On the ground
 * `speed` runs along the slope, while in the air `vx` and `vy` hold the motion, so taking off and
 * landing turn one into the other.
 */
import type { Pad } from '../../kit/cartridge.ts';
import { flag, number, oneOf, type Shape, whole } from '../../kit/saved-state.ts';
import type { RingRush } from './ringrush.ts';

export interface Hero {
  /** The middle of his feet. */
  x: number;
  /**
   * Grows downwards, so a negative `vy` rises.
   */
  y: number;
  vx: number;
  vy: number;
  /** Along the ground. */
  speed: number;
  dir: 1 | -1;
  ground: boolean;
  /** Rolled up: whatever he touches breaks. */
  ball: boolean;
  duck: boolean;
  /** Wound up for a start from standing. */
  charge: number;
  /**
   * Steps left in which nothing hurts him.
   */
  safe: number;
  hurt: boolean;
  shield: boolean;
  /** Steps for which the fast shoes last. */
  shoes: number;
  /** The loop he runs in, and how far round he is. */
  loop: number;
  turn: number;
  /**
   * Distance covered so far, from which the painter picks the running picture.
   */
  pace: number;
  /**
   * Steps he has stood on the ground without moving.
   */
  still: number;
  /** 1 while a jump is held, 2 after a spring. */
  rise: number;
}

/**
 * Needs an entry for each field of `Hero`; a `loop` of -1 means that he is in none.
 */
export const heroShape: Shape = {
  x: number,
  y: number,
  vx: number,
  vy: number,
  speed: number,
  dir: oneOf(1, -1),
  ground: flag,
  ball: flag,
  duck: flag,
  charge: number,
  safe: number,
  hurt: flag,
  shield: flag,
  shoes: number,
  loop: whole(-1, 99),
  turn: number,
  pace: number,
  still: number,
  rise: number,
};
export const newHero = (x: number, y: number): Hero => ({
  x,
  y,
  vx: 0,
  vy: 0,
  speed: 0,
  dir: 1,
  ground: true,
  ball: false,
  duck: false,
  charge: 0,
  safe: 0,
  hurt: false,
  shield: false,
  shoes: 0,
  loop: -1,
  turn: 0,
  pace: 0,
  still: 0,
  rise: 0,
});

const gravity = 0.22;
/**
 * Pixels of rise that he takes in his stride; anything much higher is a wall.
 */
const climb = 14;

export function stepHero(game: RingRush, input: Pad): void {
  const hero = game.zephro;
  if (hero.safe > 0) hero.safe--;
  if (hero.shoes > 0) hero.shoes--;
  // Gives -1, 0 or 1; left and right held together cancel out.
  const way = Number(input.right) - Number(input.left);
  // The loop comes first, because `ground` stays true while he runs round it.
  if (hero.loop >= 0) runLoop(game, hero, way);
  else if (hero.ground) runGround(game, hero, way, input);
  else fly(game, hero, way, input);
  // During the boss fight he is shut in the arena: the picture scrolls 352 and shows 256, which
  // makes 608, less a margin of 12.
  const [left, right] = game.boss ? [game.zone.arena + 12, game.zone.arena + 596] : [12, game.zone.width - 12];
  if (hero.x < left || hero.x > right) {
    hero.x = Math.max(left, Math.min(right, hero.x));
    hero.speed = hero.vx = 0;
  }
  hero.pace += Math.abs(hero.ground ? hero.speed : hero.vx);
  hero.still = hero.speed === 0 && hero.ground ? hero.still + 1 : 0;
}

const topSpeed = (game: RingRush, hero: Hero) => (game.superZephro ? 8.5 : hero.shoes > 0 ? 8 : 6);

/**
 * The angle comes from the ground 4 pixels to either side and is positive where it falls to the
 * right: a difference of 8 over 8 pixels gives 45 degrees. Pits and steps of 14 or more count as
 * flat.
 */
export function slopeAt(game: RingRush, hero: Hero): number {
  if (game.surfaceAt(hero.x, hero.y) !== game.groundAt(hero.x)) return 0; // A platform is flat.
  const [before, after] = [game.groundAt(hero.x - 4), game.groundAt(hero.x + 4)];
  const rise = after - before;
  return Number.isFinite(rise) && Math.abs(rise) < 14 ? Math.atan2(rise, 8) : 0;
}

function runGround(game: RingRush, hero: Hero, way: number, input: Pad): void {
  const angle = slopeAt(game, hero);
  const downhill = Math.sin(angle) * hero.speed > 0;
  // Rolled up, he gains more downhill than he loses uphill, so hills pay off.
  const pull = hero.ball ? (downhill ? 0.19 : 0.06) : 0.1;
  if (Math.abs(angle) > 0.06 || hero.speed !== 0) hero.speed += Math.sin(angle) * pull;
  duckOrRoll(game, hero, input);
  if (!hero.duck) drive(game, hero, way);
  // Kept from before the move, for the wall, the fall and the loop below.
  const { x, y } = hero;
  hero.x += Math.cos(angle) * hero.speed;
  // Looks from 14 pixels above his feet, so that a low step in front of him is found and climbed.
  const surface = game.surfaceAt(hero.x, hero.y - climb);
  if (surface < y - climb - Math.abs(hero.speed) / 2) {
    Object.assign(hero, { x, speed: 0 }); // A wall.
    return;
  }
  // Where he would be if he kept straight on along the slope. At speed 6 the ground may lie up to
  // 6 pixels below that before he takes off.
  const flown = y + Math.sin(angle) * hero.speed;
  if (surface > flown + 3 + Math.abs(hero.speed) * 0.5) {
    // The ground falls away faster than he does.
    Object.assign(hero, { ground: false, vx: Math.cos(angle) * hero.speed, vy: Math.sin(angle) * hero.speed, rise: 0 });
    hero.y = flown;
    return;
  }
  hero.y = surface;
  enterLoop(game, hero, x);
}

function duckOrRoll(game: RingRush, hero: Hero, { down }: Pad): void {
  // Rolling needs more than 0.9 to begin but ends only below 0.5, so he does not flicker between
  // the two.
  if (down && Math.abs(hero.speed) > 0.9) {
    if (!hero.ball) game.sound?.sfx('spin');
    hero.ball = true;
    hero.duck = false;
  } else if (hero.duck && !down && hero.charge > 0) {
    // A full charge of 8 gives a start at 9.5, well above his running speed.
    hero.speed = hero.dir * (5.5 + hero.charge / 2);
    hero.ball = true;
    hero.duck = false;
    game.sound?.sfx('dash');
  } else {
    hero.duck = down && !hero.ball;
    if (hero.ball && Math.abs(hero.speed) < 0.5) hero.ball = false;
  }
  // Must follow the start above, which still needs the charge. It leaks a 48th each step and is
  // lost as soon as he gets up.
  hero.charge = hero.duck ? Math.max(0, hero.charge - hero.charge / 48) : 0;
  if (hero.duck) hero.speed = Math.abs(hero.speed) < 0.2 ? 0 : hero.speed * 0.8;
}

function drive(game: RingRush, hero: Hero, way: number): void {
  const top = topSpeed(game, hero);
  const boost = game.superZephro || hero.shoes > 0 ? 2 : 1;
  // Steering against the motion brakes, and does so much more weakly while he is rolled up.
  if (way !== 0 && hero.speed * way < 0) hero.speed += way * (hero.ball ? 0.12 : 0.42);
  else if (way !== 0 && !hero.ball) {
    hero.dir = way > 0 ? 1 : -1;
    // The top speed limits only what his legs add; speed won from a slope or a dash is kept.
    if (Math.abs(hero.speed) < top) hero.speed = Math.max(-top, Math.min(top, hero.speed + way * 0.055 * boost));
  } else {
    const friction = hero.ball ? 0.02 : 0.055;
    hero.speed = Math.abs(hero.speed) < friction ? 0 : hero.speed - Math.sign(hero.speed) * friction;
  }
  hero.speed = Math.max(-13, Math.min(13, hero.speed));
}

function fly(game: RingRush, hero: Hero, way: number, input: Pad): void {
  const top = topSpeed(game, hero);
  if (!hero.hurt && way !== 0) {
    // Tests only the direction he steers in, so he can always turn back, however fast he flies.
    if (hero.vx * way < top) hero.vx += way * 0.12;
    hero.dir = way > 0 ? 1 : -1;
  }
  // Letting go early caps the climb at 3, which makes a short jump. A spring sets 2 and is not
  // cut.
  if (hero.rise === 1 && !(input.a || input.b || input.c) && hero.vy < -3) hero.vy = -3;
  hero.vy = Math.min(9, hero.vy + gravity);
  const feet = hero.y;
  const before = hero.x;
  hero.x += hero.vx;
  // Stops him only when this step crosses into higher ground; had he been inside already, he could
  // not get out.
  if (game.groundAt(hero.x) < feet - climb && game.groundAt(before) >= feet - climb) {
    hero.x = before;
    hero.vx = 0;
  }
  hero.y += hero.vy;
  // Searches from the feet before the fall, so a fast drop cannot skip a platform. While he rises
  // he does not land, and so passes platforms from below.
  const surface = game.surfaceAt(hero.x, feet - 2);
  if (hero.vy < 0 || hero.y < surface) return;
  hero.y = surface;
  const angle = slopeAt(game, hero);
  // Part of the fall turns into speed on a slope: falling at 5 onto 45 degrees gives about 2.8.
  hero.speed = hero.vx * Math.cos(angle) + hero.vy * Math.sin(angle) * 0.8;
  Object.assign(hero, { ground: true, ball: false, hurt: false, vy: 0, rise: 0 });
}

// ── Loops ──

function enterLoop(game: RingRush, hero: Hero, before: number): void {
  const { loops } = game.zone;
  // True when this step carried him across the loop's lowest point, from either side.
  const index = loops.findIndex(({ x, y }) => Math.abs(hero.y - y) < 6 && before < x !== hero.x < x);
  if (index < 0 || Math.abs(hero.speed) < 3.6) return;
  hero.loop = index;
  hero.turn = 0;
}

/** `turn` runs from 0 at the bottom to a whole turn; to the left it is negative. */
function runLoop(game: RingRush, hero: Hero, way: number): void {
  const { x, y, radius } = game.zone.loops[hero.loop]!;
  // Gravity along the track: it slows him on the way up and drives him on the way down, whichever
  // way round he runs.
  hero.speed -= Math.sin(hero.turn) * 0.085 * (hero.ball ? 0.8 : 1);
  if (way !== 0 && hero.speed * way > 0 && Math.abs(hero.speed) < topSpeed(game, hero)) hero.speed += way * 0.05;
  hero.turn += hero.speed / radius;
  hero.x = x + Math.sin(hero.turn) * radius;
  // The loop's `y` is its lowest point, so its middle lies one radius higher.
  hero.y = y - radius + Math.cos(hero.turn) * radius;
  const isTop = Math.cos(hero.turn) < 0.2;
  if (isTop && Math.abs(hero.speed) < 1.4) {
    // Too slow: he falls off the track.
    Object.assign(hero, { loop: -1, ground: false, ball: true, vx: 0, vy: 1, speed: 0 });
  } else if (
    Math.abs(hero.turn) >= Math.PI * 2 ||
    (hero.turn !== 0 && hero.turn > 0 !== hero.speed > 0 && Math.abs(hero.turn) < 0.12)
  ) {
    // Set 3 pixels past the lowest point, or the next step would count as crossing it and start
    // the loop again.
    Object.assign(hero, { loop: -1, x: x + Math.sign(hero.speed) * 3, y });
  }
}
