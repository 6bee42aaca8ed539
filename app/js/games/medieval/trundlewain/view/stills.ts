/*
 * Holds the meshes that keep their place and draws those in sight. add wraps a mesh in a sphere
 * and stores it; draw tests the spheres against the shared Sight, reads fires and gates from the
 * world and sets the shader values to suit. The Sight must have looked from the current eye before
 * draw is called. Stills are drawn in the order in which they were added.
 */
import type { OwnMesh, Tool } from '#lib/gpu/tool.ts';
import type { World } from '../places/world.ts';
import { FL, type Mesh } from './mesh.ts';
import type { Pictures } from './pictures.ts';
import type { Sight } from './sight.ts';
import type { Env } from './sky.ts';

interface Still {
  mesh: OwnMesh;
  mat: string;
  burn: string | null;
  gate: string | null;
  x: number;
  y: number;
  z: number;
  r: number;
  tex?: WebGLTexture;
}

/** What stands still: houses, roads, signs; some of it burns, opens or falls. */
export class Stills {
  private all: Still[] = [];
  private readonly lit: Tool;
  private readonly pictures: Pictures;
  private readonly sight: Sight;
  private readonly makeMesh: (mesh: Mesh) => OwnMesh;

  constructor(lit: Tool, pictures: Pictures, sight: Sight, makeMesh: (mesh: Mesh) => OwnMesh) {
    this.lit = lit;
    this.pictures = pictures;
    this.sight = sight;
    this.makeMesh = makeMesh;
  }

  add(mesh: Mesh, about: { mat: string; burn: string | null; gate: string | null; tex?: WebGLTexture }): void {
    // The box starts inside out, so the first vertex sets both ends. A mesh of 4 by 2 by 4 gets r
    // = hypot(2, 1, 2) = 3.
    const [low, high] = [
      [1e9, 1e9, 1e9],
      [-1e9, -1e9, -1e9],
    ];
    for (let at = 0; at < mesh.nv; at++)
      for (let axis = 0; axis < 3; axis++) {
        const value = mesh.v[at * FL + axis]!;
        low[axis] = Math.min(low[axis]!, value);
        high[axis] = Math.max(high[axis]!, value);
      }
    const [x, y, z] = low.map((value, axis) => (value + high[axis]!) / 2) as [number, number, number];
    this.all.push({
      ...about,
      mesh: this.makeMesh(mesh),
      x,
      y,
      z,
      r: Math.hypot(high[0]! - x, high[1]! - y, high[2]! - z),
    });
  }

  draw(plain: Record<string, number | ArrayLike<number>>, world: World, env: Env): void {
    const { lit, pictures, sight } = this;
    let values: Parameters<Tool['draw']>[1] = plain;
    // The near edge of the sphere counts, not its middle: a still with r = 2 goes at 92 metres,
    // one with r = 10 at 630.
    const byMat = this.all.filter(
      ({ x, y, z, r }) => sight.sees(x, y, z, r) && sight.away(x, z) - r < (r < 3 ? 90 : 620),
    );
    for (const one of byMat) {
      const { mat, burn, gate, mesh, tex } = one;
      // All of these are set for each still, so no tint, cut or shift carries over from the one
      // before.
      const own: Record<string, number | ArrayLike<number> | WebGLTexture> = {
        uTex: tex ?? pictures.get(mat),
        uAlphaTest: mat === 'dirt' ? 0.03 : 0,
        uGlow: mat === 'window' ? env.night * 0.55 : mat === 'embers' ? 1.2 : 0,
        uTint: [0, 0, 0, 0],
        uCut: 1e6,
        uMove: [0, 0, 0],
        uBlend: 0,
      };
      if (mat === 'window' && env.night > 0.2) own.uTint = [1, 0.74, 0.34, 0.62 * env.night];
      if (burn) {
        const { state, fire, x, z } = world.burn[burn]!;
        // The tint grows with the fire: 35 gives 0.5, and from 59.5 on it stays at 0.85.
        if (state === 'fire') own.uTint = [0.09, 0.06, 0.05, Math.min(0.85, fire / 70)];
        if (state === 'ruin') Object.assign(own, { uTint: [0.1, 0.09, 0.09, 0.88], uCut: world.height(x, z) + 1.3 });
      }
      if (gate) {
        const { closed, hp } = world.gates[gate]!;
        // A broken gate is skipped before the draw, so the shared values still wait for the first
        // still that is really drawn.
        if (hp <= 0) continue;
        if (!closed) own.uMove = [0, 2.6, 0];
      }
      if (mat === 'dirt') own.uBlend = 1;
      lit.draw(mesh, { ...values, ...own }, mat === 'dirt' ? { blend: true } : {});
      // The shared values go along with the first draw only; the later ones rely on them still
      // being set.
      values = {};
    }
  }

  free(): void {
    // Only textures handed to add are given up here; those looked up by material stay with the
    // pictures.
    for (const { tex } of this.all) if (tex) this.pictures.forget(tex);
    this.all = [];
  }
}
