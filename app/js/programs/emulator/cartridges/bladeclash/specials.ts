/*
 * Carries out each fighter's special move, either as a shot that flies across the arena or as a
 * step through shadow that ends in an uppercut. beginSpecial puts the shot into game.projectiles,
 * stepProjectiles moves it and tests it against the target, and land passes the hit to hurt like
 * an ordinary blow. The effect peculiar to a shot, its seize, comes after hurt, because hurt sets
 * pose and freeze itself and would undo it.
 */
import type { BladeClash } from './bladeclash.ts';
import type { Special } from './fighters.ts';
import { type Fighter, floor, keepInside, setPose, sideTo } from './stance.ts';
import { beginBlow, hurt } from './strikes.ts';

/**
 * A shot in flight. It holds no reference to its owner; fromPlayer is enough to find both sides
 * again.
 */
export interface Projectile {
  kind: Special;
  x: number;
  y: number;
  vx: number;
  fromPlayer: boolean;
  timer: number;
}

/**
 * Speed is in pixels a step and sets only the pace; the direction comes from the side the target
 * stands on.
 */
interface Shot {
  speed: number;
  damage: number;
  sound: string;
  push?: number;
  lift?: number;
  /** What it does to whom it hits, besides the blow. */
  seize?(game: BladeClash, owner: Fighter, target: Fighter, side: number): void;
}

const shots: Record<Special, Shot> = {
  harpoon: {
    speed: 5,
    damage: 8,
    sound: 'shoot',
    // Pulls the target to 36 pixels before the owner: from x 100, facing right, it lands at 136.
    seize(_game, owner, target, side) {
      target.x = keepInside(owner.x + side * 36);
      setPose(target, 'dizzy', 42);
    },
  },
  ice: {
    speed: 3,
    damage: 4,
    sound: 'freeze',
    seize(game, _owner, target) {
      target.freeze = 80;
      setPose(target, 'idle', 0);
      game.sound?.sfx('freeze');
    },
  },
  net: { speed: 2.4, damage: 6, sound: 'shoot', seize: (_game, _owner, target) => setPose(target, 'dizzy', 70) },
  shadow: { speed: 0, damage: 0, sound: 'shoot' },
  hammer: { speed: 3.2, damage: 12, sound: 'blast', push: 2, lift: -3.4 },
};

export function beginSpecial(game: BladeClash, fighter: Fighter, other: Fighter): void {
  const fromPlayer = fighter === game.player;
  const { special } = fromPlayer ? game.playerDef : game.opponentDef;
  // Each side may have one shot in the air; another try does nothing, not even the pose.
  if (game.projectiles.some((shot) => shot.fromPlayer === fromPlayer)) return;
  setPose(fighter, 'cast', 34);
  if (special === 'shadow') {
    stepThroughShadow(game, fighter, other);
    return;
  }
  const { speed, sound } = shots[special];
  const side = sideTo(fighter, other);
  // The hammer starts at a fixed height near the ground, wherever its owner is.
  const y = special === 'hammer' ? floor + 70 : fighter.y + 28;
  game.projectiles.push({ kind: special, x: fighter.x + 28 + side * 24, y, vx: side * speed, fromPlayer, timer: 0 });
  game.sound?.sfx(sound);
}

/** To the other one's back. */
function stepThroughShadow(game: BladeClash, fighter: Fighter, other: Fighter): void {
  // Taken before the move: from 60 with the other at 100, side is 1 and he comes out at 140,
  // behind him. Near a wall keepInside shortens the step.
  const side = sideTo(fighter, other);
  puff(game, fighter);
  fighter.x = keepInside(other.x + side * 40);
  puff(game, fighter);
  beginBlow(game, fighter, 'uppercut');
}

function puff({ fx }: BladeClash, fighter: Fighter): void {
  for (let piece = 0; piece < 14; piece++) {
    // Spreads 14 pieces evenly round a circle, all at speed 1.6.
    const angle = (piece / 14) * Math.PI * 2;
    const [vx, vy] = [Math.cos(angle) * 1.6, Math.sin(angle) * 1.6];
    const color = piece % 2 ? '#383848' : '#101018';
    fx.push({ kind: 'smoke', x: fighter.x + 28, y: fighter.y + 40, vx, vy, maxTimer: 20, color });
  }
}

export function stepProjectiles(game: BladeClash): void {
  for (const shot of game.projectiles) {
    shot.timer++;
    shot.x += shot.vx;
    const [owner, target] = game.sideOf(shot.fromPlayer ? 0 : 1);
    // Outside the fight phase shots fly on but strike nobody.
    if (game.phase !== 'fight' || target.safe > 0 || !meets(shot, target)) continue;
    // Marks the shot as spent; the filter below drops it, so the list does not change while it is
    // being walked through.
    shot.timer = 999;
    land(game, shot, owner, target);
  }
  game.projectiles = game.projectiles.filter(({ x, timer }) => timer < 130 && x > -10 && x < 266);
}

/** The hammer's wave runs along the ground, all others fly over whoever ducks. */
function meets({ kind, x, y }: Projectile, target: Fighter): boolean {
  if (Math.abs(target.x + 28 - x) >= 18) return false;
  // Jumping clears the wave once the target is at least 12 pixels off the floor.
  if (kind === 'hammer') return target.y > floor - 12;
  return y > target.y - 4 && y < target.y + 76 && target.pose !== 'crouch';
}

function land(game: BladeClash, { kind, vx }: Projectile, owner: Fighter, target: Fighter): void {
  const { damage, push = 0, lift = 0, seize } = shots[kind];
  const side = Math.sign(vx);
  const isBlocked = target.pose === 'block';
  hurt(game, owner, target, { length: 0, delay: 0, reach: 0, damage, push, stun: 34, lift }, side);
  if (!isBlocked) seize?.(game, owner, target, side);
}
