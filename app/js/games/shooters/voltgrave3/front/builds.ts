import { buildWorld, type MapId } from '../arenas/arenas.ts';
import { Nav } from '../minds/nav.ts';
import type { World } from '../rules/world.ts';
import { Baker } from '../view/light.ts';
import type { Renderer } from '../view/renderer.ts';

interface Build {
  world: World;
  nav: Nav;
  baker: Baker;
}

/** Arenas with all that depends on them alone. Each is built once and kept while the game is open. */
export class Builds {
  private readonly done = new Map<MapId, Build>();

  get(map: MapId): Build | undefined {
    return this.done.get(map);
  }

  /** Builds in pieces and tells how much is done. */
  *prepare(map: MapId, renderer?: Renderer): Generator<number> {
    if (this.done.has(map)) return;
    yield 0;
    const world = buildWorld(map);
    const nav = new Nav(world, true);
    for (const share of nav.build()) yield 0.05 + 0.4 * share;
    const baker = new Baker(world);
    for (const share of baker.slices()) yield 0.45 + 0.45 * share;
    const mats = [...new Set(world.faces.map(({ mat }) => mat))].filter((mat) => mat !== 'sky');
    for (const [at, mat] of mats.entries()) {
      renderer?.getTex(mat);
      yield 0.9 + (0.1 * (at + 1)) / mats.length;
    }
    this.done.set(map, { world, nav, baker });
  }
}
