/*
 * Builds the city in small steps, so that the caller can go on drawing between them. The
 * constructor lines up the stages for world, pictures and scene, and run() takes steps from that
 * line until its time is used up, leaving the progress in share and stage. scene and chunks stay
 * undefined until the last stage sets them, which is before isReady turns true. Chunk meshes and
 * tiles are asked of Aside, from a worker or from work() on this thread.
 */
import { Aside } from '#lib/aside.ts';
import { inStages } from '#lib/in-stages.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import type { MeshPart } from '../scene/batch.ts';
import { type Answer, enterScene, type Order, work } from '../scene/order.ts';
import { type ChunkMesh, Scene } from '../scene/scene.ts';
import { sightsOf } from '../scene/sights.ts';
import { ChunkStore } from '../view/chunk-store.ts';
import type { Renderer } from '../view/renderer.ts';
import { worldStages } from '../world/build.ts';
import { World } from '../world/world.ts';

/**
 * The world here and the orders sent aside all carry this number; with different ones, meshes
 * would arrive for another city.
 */
export const SEED = 1201;

/** What the first pictures need: the city itself, its pictures, and the streets around. */
export class CityBuilder {
  readonly world = new World(SEED);
  share = 0;
  stage = '';
  isReady = false;
  scene: Scene | undefined;
  chunks: ChunkStore | undefined;
  private readonly aside: Aside<Order, Answer>;
  private readonly steps: Iterator<{ stage: string; share: number }>;
  private readonly renderer: Renderer;

  constructor(renderer: Renderer, life: Lifetime) {
    this.renderer = renderer;
    this.aside = new Aside<Order, Answer>(
      { start: () => new Worker(new URL('../scene/worker.ts', import.meta.url), { type: 'module' }), alone: work },
      life,
    );
    this.steps = inStages([
      ...worldStages(this.world),
      { name: 'pictures', weight: 9, steps: () => renderer.paintAll() },
      { name: 'scene', weight: 1, steps: () => this.enter() },
    ]);
    // The other thread begins with its own city at once.
    if (this.aside.threads) void this.aside.ask({ seed: SEED, tile: [0, 0] });
  }

  /**
   * Each yield hands control back to run() with the part of this stage that is done. The order is
   * fixed: the chunk store needs the scene, and the scene needs the world.
   */
  private *enter(): Generator<number> {
    const { world, renderer, aside } = this;
    renderer.enterWorld(world);
    yield 0.5;
    this.scene = new Scene(world);
    // Without threads the orders are answered here, so the scene just made is handed over for
    // them.
    if (!aside.threads) enterScene(this.scene);
    yield 0.75;
    this.chunks = new ChunkStore(
      renderer.gpu,
      this.scene.chunks,
      sightsOf(this.scene),
      (chunk) => aside.ask({ seed: SEED, chunk, broken: this.fallen(chunk) }) as Promise<ChunkMesh>,
    );
    yield 1;
  }

  /**
   * Places of the broken props within the chunk: if the second and fifth lie broken, [1, 4].
   * Called for each order, so a mesh asked for later leaves with the breakage of that moment. The
   * scene must exist.
   */
  private fallen(chunk: number): number[] {
    return this.scene!.chunks[chunk]!.props.flatMap(({ isBroken }, at) => (isBroken ? [at] : []));
  }

  /** Works for so many milliseconds. */
  run(ms: number): void {
    if (this.isReady) return;
    const until = performance.now() + ms;
    // At least one step is taken even for 0 milliseconds, so building can't stall. The clock is
    // read only between steps, and one long step may overrun the limit.
    do {
      const { done, value } = this.steps.next();
      if (done) {
        this.isReady = true;
        this.share = 1;
        return;
      }
      this.share = value.share;
      this.stage = value.stage;
    } while (performance.now() < until);
  }

  /**
   * Needs nothing from the stages, so it can be asked before isReady.
   */
  tile(ix: number, iz: number): Promise<MeshPart[]> {
    return this.aside.ask({ seed: SEED, tile: [ix, iz] }) as Promise<MeshPart[]>;
  }
}
