import { inStages } from '#lib/in-stages.ts';
import { figureOf } from './figures/cast.ts';
import { directionCode, type Figure, limb, paintLimbs, withHalves } from './figures/limbs.ts';
import { coverFigures, growCover, growTrees, treeFigures } from './figures/plants.ts';
import { paintTextures, type Texture } from './land/surfaces.ts';
import type { World } from './land/world.ts';
import { compose, GroundLook, type Lighting, Mirrors } from './light/compose.ts';
import { type Daylight, daylight } from './light/daylight.ts';
import {
  drawAnomaly,
  drawBirds,
  drawFire,
  drawFlashes,
  drawLeaves,
  drawParticles,
  drawRain,
  drawTracer,
  drawWires,
  shadeGround,
  weave,
} from './light/effects.ts';
import { drawGround } from './light/ground.ts';
import { groundTextures } from './light/ground-textures.ts';
import { type HandLight, HandsPainter } from './light/hands.ts';
import { glowLamps, type Lamp, lampsAround, shineLamps } from './light/lamps.ts';
import { Renderer } from './light/renderer.ts';
import { Shadows, tallest } from './light/shadows.ts';
import { SkyPainter } from './light/sky.ts';
import { drawCover, drawTrees, stamp, turnPictures } from './light/sprites.ts';
import { drawStructures } from './light/triangles.ts';
import { drawMirrors } from './light/water.ts';
import { footprint } from './rules/items.ts';
import { world as pictureOfThing } from './screens/icons/icons.ts';
import type { Scene, Vec } from './types.ts';

/** Pictures of which every scene is made, whatever the land is like. */
export interface Paints {
  textures: readonly Texture[];
  trees: Figure[][];
  cover: Figure[][];
  texels: Uint32Array;
}

/** What light and plants ask of one land. */
export interface Relief {
  ground: GroundLook;
  /** How high each cell reaches. */
  tall: Float32Array;
}

/** In pieces; yields the share that is done. */
export function* mixPaints(): Generator<number, Paints> {
  const textures: Texture[] = [];
  const grounds: Uint32Array[] = [];
  const stages = inStages([
    { name: 'краски', weight: 9, steps: () => paintTextures(textures) },
    { name: 'деревья', weight: 4, steps: growTrees },
    { name: 'травы', weight: 1, steps: growCover },
    { name: 'почвы', weight: 2, steps: () => [grounds.push(groundTextures())] },
  ]);
  for (const { share } of stages) yield share;
  return { textures, trees: treeFigures, cover: coverFigures, texels: grounds[0]! };
}

export const reliefOf = (world: World): Relief => ({ ground: new GroundLook(world), tall: tallest(world) });

/** Paints scenes of one world. What depends on the size of the picture is the `renderer`. */
export class View {
  readonly world: World;
  readonly renderer: Renderer;
  private readonly ground: GroundLook;
  private readonly texels: Uint32Array;
  private readonly shadows: Shadows;
  readonly sky = new SkyPainter();
  private readonly mirrors = new Mirrors();
  private readonly hands = new HandsPainter();
  private readonly things = new Map<string, Figure | undefined>();
  private lastTime = Number.NaN;
  private frame = 0;

  constructor(world: World, { textures, trees, cover, texels }: Paints, { ground, tall }: Relief) {
    this.world = world;
    this.renderer = new Renderer(480, 300);
    this.renderer.textures = textures;
    // Those of another thread stand in for growing them here.
    if (!treeFigures.length) treeFigures.push(...trees);
    if (!coverFigures.length) coverFigures.push(...cover);
    this.texels = texels;
    this.ground = ground;
    this.shadows = new Shadows(tall);
  }

  /** All of a picture, or that part of one which begins at `left`. */
  resize(width: number, height: number, left = 0, whole = width): void {
    const { W, H, left: before, whole: all } = this.renderer;
    if (width !== W || height !== H || left !== before || whole !== all)
      this.renderer.setSize(width, height, left, whole);
  }

  /** The finished picture: words with red in the lowest byte, ready for a canvas. */
  draw(scene: Scene): Uint32Array {
    const { renderer: r, world } = this;
    const { camera, sky, seconds } = scene;
    this.frame++;
    const light = daylight(scene.time, sky, { emission: scene.emission ?? 0, lightning: scene.lightning ?? 0 });
    const isJump = !(Math.abs(scene.time - this.lastTime) < 3);
    this.lastTime = scene.time;
    r.setupCamera(camera);
    r.setupEnv(light.env);
    r.clear();
    r.isDark = light.height < 0.03;
    this.sky.prepare(light, sky, isJump);
    this.shadows.follow(light.sun);

    drawStructures(r, world.bins, light.sun);
    drawGround(r, world.terrain);
    turnPictures(r, light.sun);
    this.drawActors(scene);
    this.drawThings(scene);
    drawTrees(r, world, seconds, sky.wind);
    drawCover(r, world, this.ground, seconds, sky.wind);

    const lamps = [...this.suddenLights(scene), ...lampsAround(r, world, light, seconds)];
    const lighting: Lighting = {
      light,
      shadows: this.shadows,
      sky: this.sky,
      ground: this.ground,
      texels: this.texels,
      mirrors: this.mirrors,
      torch: scene.torch ? 1 : 0,
      room: 1 - (scene.zone?.dark ?? 0.3),
      hasLamps: lamps.length > 0 || Boolean(scene.torch),
    };
    compose(r, lighting);
    this.sky.draw(r);
    if (scene.bolt) this.sky.drawBolt(r, scene.bolt);
    shineLamps(r, lamps);
    for (const { kind, x, y, z, anim } of scene.actors)
      shadeGround(r, x, y, z, kind === 'rat' ? 0.25 : anim === 'dead' ? 0.8 : 0.5, 0.42);
    drawMirrors(r, world, lighting, seconds, sky.rain, sky.wind);

    drawWires(r, world.wires, light.env.light as Vec);
    glowLamps(r, world, light, seconds, sky.fogK + sky.rain * 0.4);
    for (const { id, x, y, z } of scene.things) if (id === 'campfire') drawFire(r, x, y, z, seconds);
    for (const { x, y, z, flicker, indoor } of world.lights)
      if (flicker && !indoor) drawFire(r, x, y, z - 0.35, seconds);
    for (const each of scene.anomalies) drawAnomaly(r, each, seconds);
    drawParticles(r, scene.particles, light.env.light as Vec);
    for (const each of scene.tracers) drawTracer(r, each);
    drawFlashes(r, scene.flashes, this.frame);
    const tone = light.env.light as Vec;
    if (light.night < 0.5 && sky.rain < 0.3) drawBirds(r, seconds, tone);
    if (!scene.zone?.indoor) drawLeaves(r, seconds, sky.wind, tone, this.woodsAt(camera.x, camera.y));
    if (sky.rain > 0.02) drawRain(r, seconds, sky.rain, sky.wind, tone, camera.yaw);
    if (scene.hands) this.hands.draw(r, scene.hands, this.handLight(scene, light), seconds);
    if (r.dither) weave(r);
    return r.fb;
  }

  /** How much wood stands around, from 0 to 1. */
  private woodsAt(x: number, y: number): number {
    return Math.min(1, this.world.treesNear(x, y, 10).length / 16);
  }

  private drawActors({ actors, camera }: Scene): void {
    const { renderer: r } = this;
    const order = actors
      .map((actor) => ({ actor, away: Math.hypot(actor.x - camera.x, actor.y - camera.y) }))
      .filter(({ away, actor: { x, y } }) => away < r.far && !r.isBeside(x - camera.x, y - camera.y, 2))
      .sort((one, other) => one.away - other.away);
    const budget = { left: 2 };
    for (const { actor } of order) {
      const from = Math.atan2(actor.y - camera.y, actor.x - camera.x);
      const cells = actor.weapon ? footprint(actor.weapon)[0] : 0;
      const figure = figureOf(actor, from, cells, budget);
      if (figure) stamp(r, figure, actor.x, actor.y, actor.z, { visible: actor.visible ?? 1, nearer: 0.25 });
    }
  }

  private drawThings({ things }: Scene): void {
    for (const { id, x, y, z } of things) {
      const figure = this.thing(id);
      if (figure) stamp(this.renderer, figure, x, y, z, { nearer: 0.12, scale: 1.35 });
    }
  }

  private thing(id: string): Figure | undefined {
    if (!this.things.has(id)) this.things.set(id, thingFigure(id));
    return this.things.get(id);
  }

  /** Shots, sparks and fires that the rules have lit. */
  private suddenLights({ flashes, anomalies, things, hands, camera, seconds }: Scene): Lamp[] {
    const lamps: Lamp[] = flashes.map(({ x, y, z, yaw }) => ({
      x: x + Math.cos(yaw) * 0.7,
      y: y + Math.sin(yaw) * 0.7,
      z: z + 1.2,
      color: [1, 0.75, 0.4],
      reach: 8,
      power: 1.1,
      indoor: false,
    }));
    if (hands && !hands.melee && hands.weapon && hands.sinceShot < 0.05) {
      const [x, y] = [camera.x + Math.cos(camera.yaw), camera.y + Math.sin(camera.yaw)];
      lamps.push({ x, y, z: camera.z, color: [1, 0.75, 0.4], reach: 9, power: 0.9, indoor: false });
    }
    for (const { look, x, y, z, isActive, t } of anomalies) {
      if (!isActive || (look !== 'fire' && look !== 'electric')) continue;
      const color = look === 'fire' ? ([1, 0.5, 0.2] as const) : ([0.5, 0.65, 1] as const);
      const power = Math.max(0, 1.4 - t) * (0.7 + 0.3 * Math.sin(seconds * 37));
      lamps.push({ x, y, z: z + 1, color, reach: 9, power, indoor: false });
    }
    for (const { id, x, y, z } of things) {
      if (id !== 'campfire') continue;
      const power = 0.9 + 0.15 * Math.sin(seconds * 11 + x) + 0.1 * Math.sin(seconds * 23.7);
      lamps.push({ x, y, z: z + 0.6, color: [1, 0.55, 0.22], reach: 10, power, indoor: false });
    }
    return lamps.filter((each) => Math.hypot(each.x - camera.x, each.y - camera.y) < 60).slice(0, 8);
  }

  private handLight({ camera, zone, torch }: Scene, light: Daylight): HandLight {
    const { renderer: r, shadows } = this;
    const [sx, sy, sz] = light.sun;
    const lit = zone?.indoor ? 0 : shadows.isLit(camera.x, camera.y, camera.z);
    const dim = zone?.indoor ? 0.75 - 0.3 * (zone.dark ?? 0) : 1;
    const lamp = torch ? 0.12 : 0.03;
    return {
      sun: [sx * r.fx + sy * r.fy, -(sx * r.rx + sy * r.ry), sz],
      direct: light.direct.map((part) => part * lit * 0.8) as unknown as Vec,
      ambient: light.ambient.map((part) => part * dim + lamp) as unknown as Vec,
    };
  }
}

/** The picture of an item as it lies there, ready for any light. */
function thingFigure(id: string): Figure | undefined {
  if (id === 'bolt') {
    const ribbon = [0, 1, 2].map((k) =>
      limb([-0.05 - k * 0.07, 0, 0.06 + k * 0.02], [-0.12 - k * 0.07, 0, 0.08 - k * 0.01], 0.014, 0.012, 0xd8d0c0),
    );
    return withHalves(
      paintLimbs([limb([-0.04, 0, 0.05], [0.05, 0, 0.05], 0.022, 0.03, 0x8c8c90), ...ribbon], Math.PI / 2, 150),
    );
  }
  const sprite = pictureOfThing(id);
  if (!sprite) return undefined;
  const { w, h, data, ppm, ax, ay } = sprite;
  const code = directionCode(0, 0.6);
  const words = data.map((word) => (word >>> 24 > 100 ? ((code << 24) | (word & 0xffffff)) >>> 0 : 0));
  return withHalves({ w, h, data: words, ppm, ax, ay });
}
