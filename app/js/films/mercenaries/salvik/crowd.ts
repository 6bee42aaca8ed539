/*
 * Each draw collects before it sends: GlimmetCast draws the actors into a target that sorts
 * matrices by mesh, and afterwards every mesh that received any goes out in one call. The lists
 * outlive the frame and are refilled, so they must be emptied first.
 */
import type { Copies } from '#lib/gpu/copies.ts';
import type { DrawOptions, Mesh } from '#lib/gpu/renderer.ts';
import { GlimmetCast } from '../kit/cast.ts';
import type { Fx } from '../kit/fx.ts';
import type { Actor, Bones, CastParts, Point, PoseRecord } from '../kit/types.ts';

/** Draws many extras at once: a mesh that several of them wear is sent once, with all its places. */
export class Crowd {
  private readonly fx: Fx;
  private readonly places = new Map<Mesh, { copies: Copies; options: DrawOptions }>();

  /** Whoever lies still need not be solved again. */
  private readonly solved = new WeakMap<PoseRecord, Bones>();

  constructor(fx: Fx) {
    this.fx = fx;
  }

  draw(cast: CastParts, actors: readonly Actor[], tint?: Point): void {
    if (actors.length === 0) return;
    const { fx, places } = this;
    for (const { copies } of places.values()) copies.clear();
    const target = {
      draw: (mesh: Mesh, matrix?: ArrayLike<number> | null, options?: DrawOptions | null) => {
        // Blended parts and those without a matrix go straight through and are not gathered.
        if (!matrix || options?.blend) return fx.draw(mesh, matrix, options);
        let place = places.get(mesh);
        if (!place) {
          // Options are kept from the first call for a mesh, across frames too; later calls
          // contribute only their matrix and tint.
          place = { copies: fx.r.copies(), options: { ...options } };
          places.set(mesh, place);
        }
        place.copies.add(matrix, options?.tint);
      },
    };
    for (const actor of actors) GlimmetCast.draw(target, cast, actor, this.bonesOf(actor), tint ? { tint } : {});
    for (const [mesh, { copies, options }] of places) {
      if (copies.count === 0) continue;
      // Tint was stored with each copy, so the shared one is left out.
      const { tint: _, ...common } = options;
      fx.r.drawMany(mesh, copies, common);
      fx.polys += (mesh.count / 3) * copies.count;
    }
  }

  private bonesOf({ cls, pose }: Actor): Bones {
    // The key is the pose object itself, so a pose must not be altered after its first draw.
    let bones = this.solved.get(pose!);
    if (!bones) {
      bones = GlimmetCast.solve(cls, pose!);
      this.solved.set(pose!, bones);
    }
    return bones;
  }
}
