/*
 * Carries out attacks that land at once. The way is walked from the nearest crossing to the
 * farthest, with the height of the shot worked out at each one and the current sector kept in
 * `floor`. It ends at the first body, wall, floor or ceiling that stops it, leaving blood or a
 * puff there.
 */
import { damage } from './damage.ts';
import type { Game } from './game.ts';
import { spawn, spawnBlood } from './life.ts';
import { useSpecial } from './lines.ts';
import { MF } from './measures.ts';
import { SKY } from './moving.ts';
import type { Line, Thing } from './records.ts';
import { muzzleOf, opening, trace } from './sight.ts';

/** A shot, or a blow, along a line: hurts the first body in its way, or marks the wall. Answers whom it hit. */
export function lineAttack(
  game: Game,
  thing: Thing,
  angle: number,
  distance: number,
  slope: number,
  hurt: number,
): Thing | undefined {
  const from = muzzleOf(thing);
  // Puts the puff 4 units short of the surface, but never behind the shooter.
  const mark = (share: number) => {
    const away = Math.max(0, share * distance - 4);
    const height = from + slope * away;
    spawnPuff(game, thing.x + Math.cos(angle) * away, thing.y + Math.sin(angle) * away, height, distance);
  };
  let floor = game.L.sectors[thing.sector]!;
  for (const { share, line, thing: other } of trace(game, thing, angle, distance)) {
    const height = from + slope * share * distance;
    if (line) {
      // Comes before the tests that end the shot, so a wall that stops it can still be triggered.
      if (line.special?.on === 'shoot') useSpecial(game, line, thing);
      if (height < floor.floor || (height > floor.ceil && floor.ceilTex !== SKY)) {
        const plane = height < floor.floor ? floor.floor : floor.ceil;
        // The share at which the shot met the plane. From height 36 with slope -0.5 over 100
        // units, floor 0 is met at -36 / -50 = 0.72.
        mark((plane - from) / (slope * distance));
        return undefined;
      }
      if (stops(game, line, height)) {
        if (!(floor.ceilTex === SKY && height > floor.ceil)) mark(share);
        return undefined;
      }
      // The shot passed through, so the sector on the other side sets the limits up to the next
      // line.
      floor = game.L.sectors[line.front === floor.index ? line.back : line.front]!;
    } else if (other) {
      if (height > other.z + other.height || height < other.z) continue;
      const away = Math.max(0, share * distance - 8);
      const x = thing.x + Math.cos(angle) * away;
      const y = thing.y + Math.sin(angle) * away;
      if (other.flags & MF.NOBLOOD) spawnPuff(game, x, y, height, distance);
      else spawnBlood(game, x, y, height, hurt);
      damage(game, other, thing, thing, hurt);
      return other;
    }
  }
  return undefined;
}

function stops(game: Game, line: Line, height: number): boolean {
  // A line without a back sector is solid, and opening() needs both.
  if (line.back < 0) return true;
  const { top, bottom } = opening(game, line);
  return height > top || height < bottom;
}

function spawnPuff(game: Game, x: number, y: number, z: number, distance: number): void {
  const puff = spawn(game, 'puff', x, y, z + game.rng.sub() / 64);
  puff.momz = 1;
  puff.tics = Math.max(1, puff.tics - (game.rng.P() & 3));
  if (distance < 128) puff.frame = 'C'; // A blow raises dust, no sparks.
}
