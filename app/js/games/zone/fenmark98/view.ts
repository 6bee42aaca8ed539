import type { World } from './land/world.ts';
import { compose, GroundLook, type Lighting, Mirrors } from './light/compose.ts';
import { daylight } from './light/daylight.ts';
import { drawGround } from './light/ground.ts';
import { Renderer } from './light/renderer.ts';
import { Shadows } from './light/shadows.ts';
import { SkyPainter } from './light/sky.ts';
import { drawStructures } from './light/triangles.ts';
import { drawMirrors } from './light/water.ts';
import type { Scene } from './types.ts';

/** Paints scenes of one world. What depends on the size of the picture is the `renderer`. */
export class View {
  readonly world: World;
  renderer: Renderer;
  private readonly ground: GroundLook;
  private readonly shadows: Shadows;
  private readonly sky = new SkyPainter();
  private readonly mirrors = new Mirrors();
  private lastTime = Number.NaN;

  constructor(world: World, width = 480, height = 300) {
    this.world = world;
    this.renderer = new Renderer(width, height);
    this.renderer.textures = world.textures;
    this.ground = new GroundLook(world);
    this.shadows = new Shadows(world);
  }

  resize(width: number, height: number): void {
    if (width !== this.renderer.W || height !== this.renderer.H) this.renderer.setSize(width, height);
  }

  draw(scene: Scene): Uint32Array {
    const { renderer: r, world } = this;
    const light = daylight(scene.time, scene.sky, {
      ...(scene.emission !== undefined && { emission: scene.emission }),
      ...(scene.lightning !== undefined && { lightning: scene.lightning }),
    });
    const isJump = !(Math.abs(scene.time - this.lastTime) < 3);
    this.lastTime = scene.time;
    r.setupCamera(scene.camera);
    r.setupEnv(light.env);
    r.clear();
    this.sky.prepare(light, scene.sky, isJump);
    this.shadows.follow(light.sun);
    drawStructures(r, world.bins, light.sun);
    drawGround(r, world.terrain);
    const lighting: Lighting = {
      light,
      shadows: this.shadows,
      sky: this.sky,
      ground: this.ground,
      mirrors: this.mirrors,
      torch: scene.torch ? 1 : 0,
      room: 1 - (scene.zone?.dark ?? 0.3),
    };
    compose(r, lighting);
    this.sky.draw(r);
    drawMirrors(r, world, lighting, scene.seconds, scene.sky.rain, scene.sky.wind);
    return r.fb;
  }
}
