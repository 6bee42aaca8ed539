/*
 * Answers what somebody can hear and see of others: how far a step carries, where chest and eyes
 * are, and whether a line between two points is open. The sight test samples the line against land
 * and boxes first and asks the flora last.
 */
import { METRICS } from '../core.ts';
import type { Beast, Kit, Movement, Person, Place, Player, ProsKind } from '../types.ts';
import type { away, World } from './world.ts';

type Someone = { mv: Movement; kit?: object } & Partial<
  Pick<Person, 'frames'> & Pick<Player, 'gear'> & Pick<Beast, 'beast'>
>;

/** What a leg adds to careful steps: iron rings, a peg knocks, a hinge creaks. */
const clatter: Readonly<Partial<Record<ProsKind, number>>> = { iron: 6, peg: 4, hinge: 2 };
const rattle = (kit: object = {}): number => {
  const { lShin, rShin } = (kit as Partial<Kit>).pros ?? {};
  // The louder leg counts; the two are not added up.
  return Math.max(clatter[lShin!] ?? 0, clatter[rShin!] ?? 0);
};

/** Metres, for the ear of a beast times 1.6. */
export function loudness({ mv, kit }: Someone): number {
  // Crouching at speed 1 with an iron leg gives 2.5 + 1 + 6 = 9.5 metres.
  if (mv.speed < 0.15) return 1.2;
  if (mv.crouch || mv.crawl) return 2.5 + mv.speed + rattle(kit);
  return mv.speed < 2 ? 6 : mv.speed < 4 ? 13 : 24;
}

export function chest({ mv }: Someone): Place {
  const up = mv.crawl ? 0.25 : mv.crouch ? 0.75 : 1.2;
  return [mv.pos[0], mv.pos[1] + up, mv.pos[2]];
}

/** Whether nothing stands between two points: no hill, no wall, no trunk and no bush. */
export function clear(W: World, from: ArrayLike<number>, to: ArrayLike<number>): boolean {
  const [dx, dy, dz] = [to[0]! - from[0]!, to[1]! - from[1]!, to[2]! - from[2]!];
  const far = Math.hypot(dx, dz);
  if (far < 0.5) return true;
  // Samples lie at most 1.2 m apart; the search radius of 0.7 m covers the gaps between them.
  const n = Math.ceil(far / 1.2);
  for (let k = 1; k < n; k++) {
    const [x, y, z] = [from[0]! + (dx * k) / n, from[1]! + (dy * k) / n, from[2]! + (dz * k) / n];
    if (W.terrain.meshHeightAt(x, z) > y) return false;
    let isWall = false;
    W.each(x, z, 0.7, (box) => {
      isWall ||= box.y0 < y && box.y1 > y && crosses(box, from, dx, dz);
    });
    if (isWall) return false;
  }
  // The lower of both ends above the land decides how much the plants hide.
  const eye = Math.min(from[1]! - W.terrain.heightAt(from[0]!, from[2]!), to[1]! - W.terrain.heightAt(to[0]!, to[2]!));
  return W.flora.sight(from[0]!, from[2]!, Math.max(0.3, eye), dx, dz, far - 0.4) >= far - 0.4;
}

/** Whether a line on the ground goes through a box. */
function crosses(box: Parameters<typeof away>[0], from: ArrayLike<number>, dx: number, dz: number): boolean {
  const [px, pz] = [from[0]! - box.x, from[2]! - box.z];
  // Turned into the box's own axes, so its sides lie at plus and minus half its size.
  const [u, v] = [px * box.cos + pz * box.sin, -px * box.sin + pz * box.cos];
  const [du, dv] = [dx * box.cos + dz * box.sin, -dx * box.sin + dz * box.cos];
  let [enter, leave] = [0, 1];
  for (const [at, way, half] of [
    [u, du, box.w / 2],
    [v, dv, box.d / 2],
  ] as const) {
    if (Math.abs(way) < 1e-9) {
      if (Math.abs(at) > half) return false;
      continue;
    }
    const [a, b] = [(-half - at) / way, (half - at) / way];
    // Narrows the stretch of the line, 0 to 1, that lies between both pairs of sides; if nothing
    // is left, the line misses.
    enter = Math.max(enter, Math.min(a, b));
    leave = Math.min(leave, Math.max(a, b));
  }
  return enter < leave;
}

export const eyeOf = ({ mv }: Someone): Place => [mv.pos[0], mv.pos[1] + (mv.eye || METRICS.eyeStand), mv.pos[2]];
