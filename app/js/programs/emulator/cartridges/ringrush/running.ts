/*
 * Moves the hero while he stands on something. The slope under him first changes his speed, then
 * ducking or rolling is settled, then the pad drives him unless he ducks, and last advance turns
 * the speed into a new place, a stop or a fall.
 */
import type { Pad } from '../../kit/cartridge.ts';
import { climb, type Hero, topSpeed } from './hero.ts';
import { enterLoop } from './loops.ts';
import type { RingRush } from './ringrush.ts';

export function slopeAt(game: RingRush, hero: Hero): number {
  if (game.surfaceAt(hero.x, hero.y) !== game.groundAt(hero.x)) return 0; // A platform is flat.
  // Heights 200 and 204 give a rise of 4 over 8, about 0.46. It is positive where the ground falls
  // to the right. Holes and steep steps count as flat.
  const [before, after] = [game.groundAt(hero.x - 4), game.groundAt(hero.x + 4)];
  const rise = after - before;
  return Number.isFinite(rise) && Math.abs(rise) < 14 ? Math.atan2(rise, 8) : 0;
}

export function runGround(game: RingRush, hero: Hero, way: number, input: Pad): void {
  const angle = slopeAt(game, hero);
  const isDownhill = Math.sin(angle) * hero.speed > 0;
  // A ball gains more downhill than it loses uphill.
  const pull = hero.ball ? (isDownhill ? 0.19 : 0.06) : 0.1;
  // At rest on nearly level ground he must not begin to creep.
  if (Math.abs(angle) > 0.06 || hero.speed !== 0) hero.speed += Math.sin(angle) * pull;
  duckOrRoll(game, hero, input);
  if (!hero.duck) drive(game, hero, way);
  advance(game, hero, angle);
}

/** Along the ground, against a wall, or over an edge into the air. */
function advance(game: RingRush, hero: Hero, angle: number): void {
  const { x, y, speed } = hero;
  const [vx, vy] = [Math.cos(angle) * speed, Math.sin(angle) * speed];
  const surface = game.surfaceAt(x + vx, y - climb);
  // Higher than he can climb, with a little more allowed at speed: he stops without moving.
  if (surface < y - climb - Math.abs(speed) / 2) {
    hero.speed = 0;
    return;
  }
  hero.x = x + vx;
  // At speed 6 on level ground, a drop of more than 6 sends him into the air with the direction of
  // the slope.
  if (surface > y + vy + 3 + Math.abs(speed) * 0.5) {
    Object.assign(hero, { ground: false, y: y + vy, vx, vy, rise: 0 });
    return;
  }
  hero.y = surface;
  enterLoop(game, hero, x);
}

function duckOrRoll(game: RingRush, hero: Hero, { down }: Pad): void {
  if (down && Math.abs(hero.speed) > 0.9) {
    if (!hero.ball) game.sound?.sfx('spin');
    hero.ball = true;
    hero.duck = false;
  } else if (hero.duck && !down && hero.charge > 0) {
    // Letting go of down turns the charge into speed: a charge of 4 gives 7.5.
    hero.speed = hero.dir * (5.5 + hero.charge / 2);
    hero.ball = true;
    hero.duck = false;
    game.sound?.sfx('dash');
  } else {
    hero.duck = down && !hero.ball;
    if (hero.ball && Math.abs(hero.speed) < 0.5) hero.ball = false;
  }
  // Held, the charge fades by a 48th each step; outside a crouch it is lost.
  hero.charge = hero.duck ? Math.max(0, hero.charge - hero.charge / 48) : 0;
  if (hero.duck) hero.speed = Math.abs(hero.speed) < 0.2 ? 0 : hero.speed * 0.8;
}

function drive(game: RingRush, hero: Hero, way: number): void {
  const top = topSpeed(game, hero);
  const boost = game.superZephro || hero.shoes > 0 ? 2 : 1;
  if (way !== 0 && hero.speed * way < 0) hero.speed += way * (hero.ball ? 0.12 : 0.42);
  else if (way !== 0 && !hero.ball) {
    hero.dir = way > 0 ? 1 : -1;
    // A speed already above top, from a slope or an arrow, is left as it is and not cut down.
    if (Math.abs(hero.speed) < top) hero.speed = Math.max(-top, Math.min(top, hero.speed + way * 0.055 * boost));
  } else {
    const friction = hero.ball ? 0.02 : 0.055;
    hero.speed = Math.abs(hero.speed) < friction ? 0 : hero.speed - Math.sign(hero.speed) * friction;
  }
  // The final limit, whatever slopes and boosts have added.
  hero.speed = Math.max(-13, Math.min(13, hero.speed));
}
