import type { Camera } from '#lib/gpu/camera.ts';
import type { World } from '../places/world.ts';
import type { Game } from '../rules/game.ts';
import type { Actor } from '../rules/records.ts';
import { sightline } from '../rules/strike.ts';

const trees: number[] = [];
const walls: number[] = [];

/** Whether a point lies in a trunk, a wall or under a gable: no place to look from. */
export function insideSolid(W: World, x: number, y: number, z: number): boolean {
  for (const tree of W.nearTrees(x, z, 1.4, trees))
    if (Math.hypot(x - W.tx[tree]!, z - W.tz[tree]!) < W.tr[tree]! + 0.25 && y < W.ty[tree]! + 0.75 * W.th[tree]!)
      return true;
  for (const index of W.nearColliders(x, z, 0.3, walls)) {
    const c = W.colliders[index]!;
    if (!W.colliderOn(c)) continue;
    if (c.roof) {
      const [dx, dz] = [x - c.x, z - c.z];
      const [lx, lz] = [dx * c.c + dz * c.s, dz * c.c - dx * c.s];
      const high = c.y0 + 2 * (c.y1 - c.y0) * (1 - Math.abs(lz) / c.hd);
      if (Math.abs(lx) < c.hw && Math.abs(lz) < c.hd && y > c.y0 && y < high) return true;
      continue;
    }
    const top = W.colTop(c, x, z);
    if (top !== undefined && y > c.y0 - 0.1 && y < top + 0.1) return true;
  }
  return isUnderCloth(W, x, y, z);
}

/** Awnings stop nobody, but one cannot look through them. */
function isUnderCloth(W: World, x: number, y: number, z: number): boolean {
  W.nearBuilding(x, z, 0); // It gathers the round parts when it is first asked.
  return (W.roundParts ?? []).some((part) => {
    if (part.solid || part.s !== 'prism' || y < part.y - 0.35 || y > part.y + part.h + 0.2) return false;
    const [dx, dz] = [x - part.x, z - part.z];
    if (Math.abs(dx) > 6 || Math.abs(dz) > 6) return false;
    const [c, s] = [Math.cos(part.rot), Math.sin(part.rot)];
    return Math.abs(dx * c + dz * s) < part.w / 2 + 0.2 && Math.abs(dz * c - dx * s) < part.d / 2 + 0.2;
  });
}

/** Over the hero's shoulder, as far back as nothing stands in between. */
export function cameraFor(g: Game, yaw: number, pitch: number): Camera {
  const { player: p, world } = g;
  const isAiming = p.slot === 'ranged' && p.drawn;
  const flat = Math.cos(pitch);
  const way = [Math.sin(yaw) * flat, Math.sin(pitch), -Math.cos(yaw) * flat] as const;
  const right = [Math.cos(yaw), 0, Math.sin(yaw)] as const;
  const up = isAiming ? sightline.up - 0.25 : 1.78;
  // Beside him, so that he does not hide whom he fights; closer where a wall stands there.
  let aside: number = isAiming ? sightline.aside : 0.72;
  while (!isAiming && aside > 0.2 && insideSolid(world, p.x + right[0] * aside, p.y + up, p.z + right[2] * aside))
    aside -= 0.2;
  const head = [p.x + right[0] * aside, p.y + up, p.z + right[2] * aside] as const;
  const back = isAiming ? 1.7 : 3.5;
  let far = 0.25;
  for (; far < back; far += 0.15) {
    const next = far + 0.3;
    const [x, y, z] = [head[0] - way[0] * next, head[1] - way[1] * next + 0.25, head[2] - way[2] * next];
    if (y < world.height(x, z) + 0.25 || insideSolid(world, x, y, z)) break;
  }
  const eye = [
    head[0] - way[0] * far,
    head[1] - way[1] * far + 0.25 * Math.min(1, far),
    head[2] - way[2] * far,
  ] as const;
  return { eye, at: [eye[0] + way[0], eye[1] + way[1], eye[2] + way[2]], fov: isAiming ? 50 : 62, near: 0.12 };
}

/** Whoever speaks shows his face. */
export function faceCamera(g: Game, a: Actor): Camera {
  const s = a.look.size;
  const { player } = g;
  const away = Math.hypot(player.x - a.x, player.z - a.z) || 1;
  const [dx, dz] = [(player.x - a.x) / away, (player.z - a.z) / away];
  a.yaw = Math.atan2(dx, -dz);
  const head = a.y + (a.wagonSeat === null ? 1.62 : 1.22) * s;
  const eye = [a.x + dx * 1.28 + dz * 0.3, head + 0.04, a.z + dz * 1.28 - dx * 0.3] as const;
  // The text lies below: the face is shown above it.
  return { eye, at: [a.x, head - 0.24, a.z], fov: 44, near: 0.08 };
}
