/*
 * Decides when a blow lands and what follows from it, for the hero and the mutants alike.
 * strikeWith starts a swing, and strike, called on later steps, tests it against the other fighter
 * and passes a hit to hurt. Planes and blots come to hurt directly, so they test for themselves
 * whether the target is safe. From there the harm goes on to health, push, pose, score and, at the
 * end of a fight, to the timer and the inkpot.
 */
import { pick } from '#lib/random.ts';
import type { Fighter, Mutant } from './fighters.ts';
import type { InkPanel } from './inkpanel.ts';

interface Blow {
  /** Steps of the whole movement, and when in it the blow can land. */
  length: number;
  /**
   * Steps from the start of the movement before the blow can land.
   */
  delay: number;
  reach: number;
  damage: number;
  push: number;
  throws?: boolean;
}

/** By the pose that shows them. */
export const blows: Readonly<Record<string, Blow | undefined>> = {
  punch: { length: 15, delay: 4, reach: 44, damage: 5, push: 1.4 },
  punch2: { length: 15, delay: 4, reach: 44, damage: 5, push: 1.4 },
  upper: { length: 26, delay: 6, reach: 36, damage: 10, push: 3.4, throws: true },
  kick: { length: 24, delay: 8, reach: 48, damage: 8, push: 2.6 },
};

export function strikeWith({ sound }: InkPanel, fighter: Fighter, pose: string): void {
  // The pose must be a key of blows. Clearing landed arms the new swing.
  Object.assign(fighter, { pose, poseTimer: blows[pose]!.length, landed: false });
  sound?.sfx('swing');
}

/** The blow in progress meets the other one at its moment. Later pages strike harder. */
export function strike(game: InkPanel, fighter: Fighter, other: Fighter): void {
  const blow = blows[fighter.pose];
  // One swing hits once: it could land on several steps, and landed stops the rest. A pose set
  // with landed already true, as when a plane is folded, hits nobody.
  if (!blow || fighter.landed || !isOut(blow, fighter.poseTimer) || !reaches(game, blow, fighter, other)) return;
  fighter.landed = true;
  // Mutants add 1 on pages 1 and 2, 2 on pages 3 to 5 and 3 on page 6, so their punch of 5 costs
  // 6, 7 and 8.
  const rage = fighter === game.hero ? 0 : 1 + Math.floor(game.page / 3);
  hurt(game, other, blow.damage + rage, fighter.dir * blow.push, blow.throws);
}

/**
 * The timer counts down. A punch of 15 steps with a delay of 4 can land while 11 to 5 steps are
 * left.
 */
const isOut = ({ length, delay }: Blow, left: number): boolean => left <= length - delay && left >= length / 3;

function reaches(game: InkPanel, { reach }: Blow, fighter: Fighter, other: Fighter): boolean {
  const ahead = (other.x - fighter.x) * fighter.dir;
  if (other.safe > 0 || ('alive' in other && !other.alive)) return false;
  // The hand is tall, and out of reach while it hovers.
  if (fighter === game.hero && game.isHandFight) return ahead >= -8 && ahead <= reach + 14 && other.y >= 60;
  // The 8 pixels behind let a blow land when the two stand nearly inside each other.
  return ahead >= -8 && ahead <= reach && Math.abs(other.y - fighter.y) <= 40;
}

export function hurt(game: InkPanel, target: Fighter, damage: number, push: number, throws = false): void {
  // A block works against a push towards the face: facing right, 1, and pushed left, -1.4, gives a
  // negative product. A blow from behind goes through.
  const isBlocked = target.pose === 'block' && target.dir * push < 0;
  // A blocked blow of 6 still costs 2, since the fifth is rounded up.
  target.health = Math.max(0, target.health - (isBlocked ? Math.ceil(damage / 5) : damage));
  game.sound?.sfx(isBlocked ? 'clang' : 'punch');
  target.vx = isBlocked ? push / 2 : push;
  if (isBlocked) return;
  showBurst(game, target);
  splash(game, target);
  if (target === game.hero) hurtHero(game, throws);
  else hurtMutant(game, target as Mutant, damage, throws);
}

const reel = (fighter: Fighter, throws: boolean) =>
  Object.assign(fighter, { pose: 'hit', poseTimer: throws ? 34 : 12 });

function hurtHero(game: InkPanel, throws: boolean): void {
  const { hero } = game;
  reel(hero, throws);
  if (throws) hero.vy = -3.6;
  hero.safe = 34;
  if (hero.health > 0) return;
  Object.assign(hero, { pose: 'fall', poseTimer: 0 });
  game.shout = 'AAARGH!';
  // watchPanel counts from here to the lost screen, so the fall can be seen first.
  game.timer = 0;
  game.sound?.sfx('lose');
}

/** Who has drawn back his arm is not stopped by a light blow, and a chief never is. */
function hurtMutant(game: InkPanel, mutant: Mutant, damage: number, throws: boolean): void {
  // A punch of 5 leaves a windup running; a kick of 8 or a plane of 9 breaks it.
  if (damage > 7 || (!mutant.isChief && mutant.pose !== 'windup')) reel(mutant, throws);
  if (throws && !mutant.isChief) Object.assign(mutant, { vy: -3.6, safe: 26 });
  game.score += damage * 10;
  // The exact test works because hurt stops health at 0.
  if (mutant.health === 0) kill(game, mutant);
}

const bursts = ['POW!', 'WHAM!', 'KRAK!', 'BOFF!', 'SPLAT!', 'THUD!'];

function showBurst(game: InkPanel, { x, y }: Fighter): void {
  game.burstTimer = 22;
  game.burstText = pick(game.random, bursts);
  // Kept away from the edges, so that the star stays on the screen: a fighter at x 10 would put it
  // at 26, and it goes to 40.
  game.burstAt = { x: Math.max(40, Math.min(216, x + 16)), y: Math.max(84, y - 12) };
}

function splash({ fx, hero, random }: InkPanel, target: Fighter): void {
  const [x, y, color] = [target.x + 16, target.y + 20, target === hero ? '#2c50c8' : '#14101c'];
  for (let drop = 0; drop < 7; drop++) {
    const [vx, vy] = [random() * 4 - 2, -1 - random() * 2.4];
    fx.push({ kind: 'debris', x, y, vx, vy, gravity: 0.2, maxTimer: 26, color });
  }
}

function kill(game: InkPanel, mutant: Mutant): void {
  Object.assign(mutant, { alive: false, pose: 'fall', poseTimer: 0 });
  game.score += mutant.isChief ? 3000 : 1000;
  game.sound?.sfx('voice');
  // This one is marked as beaten above, so the test finds others who still stand. While there are
  // some, neither timer nor pot is touched.
  if (game.mutants.some(({ alive }) => alive)) return;
  game.timer = 0;
  game.pot = game.isHandFight ? null : { x: 150, y: 178 };
  game.shout = game.isHandFight
    ? 'THE END? NO!'
    : pick(game.random, ['NEXT PANEL!', 'ERASED!', 'CUT!', 'TURN THE PAGE!']);
}
