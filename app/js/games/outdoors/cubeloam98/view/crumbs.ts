/*
 * Keeps the small flying pieces of broken blocks and the smoke of explosions, and draws them as
 * little faces turned to the player. burst throws pieces with random places and speeds into one
 * list; add, called with the seconds that have passed, ages and moves them and then puts four
 * vertices for each one into the builder. Both sorts share that list, and a `smoke` other than 0
 * changes weight, size and light.
 */
import { BLOCKS } from '../rules/blocks.ts';
import type { Game } from '../rules/game.ts';
import { lightAt } from '../rules/world.ts';
import { atlasSize, uvOf } from './atlas.ts';
import { texturesOf } from './chunk-mesh.ts';
import type { MeshBuilder } from './mesh-builder.ts';

interface Crumb {
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  left: number;
  u: number;
  v: number;
  /** How bright a piece of smoke is, 0 for all else: it is large, weighs nothing, and glows at first. */
  smoke: number;
}

/** Crumbs of what was broken, and the smoke of what has exploded. */
export class Crumbs {
  private all: Crumb[] = [];

  clear(): void {
    this.all = [];
  }

  burst(x: number, y: number, z: number, id: number, count: number): void {
    const [u0, v0, u1, v1] = uvOf(texturesOf(BLOCKS[id]!).side);
    for (let one = 0; one < count; one++) {
      const any = (spread: number) => (Math.random() - 0.5) * spread;
      // More than 30 pieces count as an explosion: they start and fly more widely, and smoke
      // follows.
      const wide = count > 30 ? 3 : 0.9;
      // The picture corner stays within the first three quarters of the tile, so that a piece 3
      // pixels wide does not reach into the next one.
      this.all.push({
        x: x + 0.5 + any(wide),
        y: y + 0.5 + any(wide),
        z: z + 0.5 + any(wide),
        vx: any(3 * wide),
        vy: 1 + Math.random() * 2.5 * wide,
        vz: any(3 * wide),
        left: 0.4 + Math.random() * 0.5,
        u: u0 + Math.random() * (u1 - u0) * 0.75,
        v: v0 + Math.random() * (v1 - v0) * 0.75,
        smoke: 0,
      });
    }
    if (count > 30) this.smoke(x, y, z);
  }

  private smoke(x: number, y: number, z: number): void {
    const [u, v] = uvOf('cloud');
    for (let one = 0; one < 46; one++) {
      const [turn, rise, speed] = [Math.random() * 6.3, Math.random() * 2 - 0.6, 1 + Math.random() * 11];
      const [vx, vy, vz] = [Math.cos(turn) * speed, rise * speed * 0.7, Math.sin(turn) * speed];
      this.all.push({
        x,
        y,
        z,
        vx,
        vy,
        vz,
        left: 0.7 + Math.random() * 0.9,
        u,
        v,
        smoke: 0.3 + Math.random() * 0.5,
      });
    }
  }

  /** Moves all of them and adds their faces. */
  add(builder: MeshBuilder, { world, player: { yaw } }: Game, seconds: number): void {
    // Half the width of a piece, along the player's right, so faces turn with the yaw but stay
    // upright.
    const [rx, rz] = [Math.cos(yaw) * 0.05, -Math.sin(yaw) * 0.05];
    const piece = 3 / atlasSize.width;
    const [tallPiece] = [3 / atlasSize.height];
    this.all = this.all.filter((crumb) => (crumb.left -= seconds) > 0);
    for (const crumb of this.all) {
      const { smoke } = crumb;
      crumb.vy -= (smoke ? -0.6 : 14) * seconds;
      // The brake stops at 1, or a long frame would turn the smoke around: 0.5 seconds would give
      // 1.2.
      if (smoke) for (const way of ['vx', 'vy', 'vz'] as const) crumb[way] *= 1 - Math.min(1, seconds * 2.4);
      // Only the step up or down is tested. What meets a solid block loses all its speed and lies
      // still.
      const isFree = !world.kindAt(Math.floor(crumb.x), Math.floor(crumb.y + crumb.vy * seconds), Math.floor(crumb.z))
        .solid;
      if (isFree) crumb.y += crumb.vy * seconds;
      else crumb.vx = crumb.vz = crumb.vy = 0;
      crumb.x += crumb.vx * seconds;
      crumb.z += crumb.vz * seconds;
      const { x, y, z, u, v } = crumb;
      const [sky, lamp] = lightAt(world, x, y, z);
      // Smoke keeps its full size until 0.625 seconds are left, then shrinks to nothing.
      const size = smoke ? 7 * Math.min(1, crumb.left * 1.6) : 1;
      // With 1 second left the glow is 6.4; from 0.6 on only the lamps count.
      const glow = smoke ? Math.max(lamp, (crumb.left - 0.6) * 16) : lamp;
      const corner = (side: number, up: number) =>
        builder.vertex(
          x + rx * side * size,
          y + 0.05 * up * size,
          z + rz * side * size,
          u + (side > 0 ? piece : 0),
          v + (up < 0 ? tallPiece : 0),
          sky,
          glow,
          smoke || 0.9,
        );
      corner(-1, -1);
      corner(1, -1);
      corner(1, 1);
      corner(-1, 1);
    }
  }
}
