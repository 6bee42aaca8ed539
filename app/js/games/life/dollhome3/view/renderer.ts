/*
 * Turns the state of a running game into a picture on a WebGL canvas, and finds what lies under a
 * point of it. Most parts are handed the renderer itself and read its public fields, so those
 * fields are the state they share. `show` has to run before the first `frame`, because game and
 * world are unset until then. A frame settles time, camera, sky and lamps, renews the meshes in
 * sight, casts shadows, then draws solid things before see-through ones.
 */
import { speck } from '#lib/noise.ts';
import { type Colour, Geo, type Point, WALL_H } from '../../kit/geo.ts';
import type { Atlas } from '../../kit/surfaces.ts';
import type { Game } from '../rules/game.ts';
import type { Lot, Ob, Wall, World } from '../rules/world.ts';
import { Camera } from './camera.ts';
import { type Buffer, Card, type Program } from './card.ts';
import { CH, Ground, roadCell, tileCell, tileZ } from './ground.ts';
import { Lamps } from './lamps.ts';
import { mix, type Sky, skyAt, type WeatherLook, weatherLook } from './light.ts';
import { Lightning } from './lightning.ts';
import { type LotMeshes, Lots } from './lots.ts';
import { MovingParts } from './moving.ts';
import { People } from './people.ts';
import { type Pick, Picking, type PickOptions } from './picking.ts';
import { blob, type Scene } from './scene.ts';
import { Shadows } from './shadows.ts';
import { Things } from './things.ts';

interface FrameOptions {
  /**
   * Left out, the house of the frame before stays in focus, since `frame` writes its choice back
   * to the field.
   */
  focusLot?: number;
  lumgem?: boolean;
}

/** Draws the town as it stands, and never changes it. */
export class Renderer implements Scene {
  readonly cam = new Camera();
  readonly canvas: HTMLCanvasElement;
  readonly atlas: Atlas;
  game!: Game;
  world!: World;
  W = 0;
  H = 0;
  time = 0;
  focusLot = -1;
  fullView = false;
  viewLv = 0;
  wallMode: Scene['wallMode'] = 'cut';
  showRoofs = false;
  showCeil = false;
  noShadows = false;
  hoverSim = 0;
  sky!: Sky;
  /** What others add to each picture. */
  extra: ((geo: Geo) => void)[] = [];
  private readonly card: Card;
  private readonly texture: WebGLTexture;
  private readonly lamps: Lamps;
  private readonly shadows: Shadows;
  private readonly ground: Ground;
  private readonly things: Things;
  private readonly lots: Lots;
  private readonly people: People;
  private readonly moving: MovingParts;
  private readonly picking: Picking;
  private readonly marks: Geo;
  private readonly lightning = new Lightning();

  constructor(canvas: HTMLCanvasElement, atlas: Atlas) {
    this.canvas = canvas;
    this.atlas = atlas;
    // The order below is one of need: the card comes first, things before lots, and both before
    // moving parts and picking. Game and world are still unset here, so a part can keep the
    // renderer but not yet read the town.
    this.card = new Card(canvas);
    this.texture = this.card.makeTexture(atlas.canvas);
    this.lamps = new Lamps(this.card.gl);
    this.shadows = new Shadows(this.card);
    this.ground = new Ground(this, this.card);
    this.things = new Things(this, this.card);
    this.lots = new Lots(this, this.card, this.things);
    this.people = new People(this);
    this.moving = new MovingParts(this, this.things, this.lots);
    this.picking = new Picking(this, this.people, this.lots, this.things);
    this.marks = new Geo(atlas);
  }

  /** Another town, or the same one loaded again. */
  show(game: Game): void {
    // Has to be asked before `world` is overwritten, or the answer would be false each time and
    // the meshes of the old town would stay.
    const isNew = this.world !== game.world;
    this.game = game;
    this.world = game.world;
    this.W = game.world.W;
    this.H = game.world.H;
    if (isNew) this.forget();
    // Done even for the same world: the lamp key in `frame` holds nothing that names the game, so
    // two games could yield the same text.
    this.lamps.forget();
  }

  /** Everything is built anew. */
  forget(): void {
    for (const part of [this.ground, this.things, this.lots, this.people, this.shadows]) part.forget();
  }

  destroy(): void {
    this.card.destroy();
  }

  dirtyObjs(): void {
    // The tick is part of the lamp key in `frame`, so raising it changes that key as well.
    this.lots.thingsTick++;
  }

  lightsChanged(): void {
    this.lamps.forget();
  }

  // What is on the screen.

  visibleChunks(): [number, number][] {
    const found: [number, number][] = [];
    // Rounded up so that the rim is not lost: with chunks of 16, a town 40 wide gives 3 columns,
    // the last reaching past the edge.
    for (let cy = 0; cy < Math.ceil(this.H / CH); cy++)
      for (let cx = 0; cx < Math.ceil(this.W / CH); cx++) {
        const [x0, y0] = [cx * CH, cy * CH];
        if (this.cam.sees({ x0, y0, x1: x0 + CH, y1: y0 + CH, low: -1, high: 8 }, 40)) found.push([cx, cy]);
      }
    return found;
  }

  boxVisible(x0: number, y0: number, x1: number, y1: number, height: number): boolean {
    return this.cam.sees({ x0, y0, x1, y1, low: 0, high: height }, 0);
  }

  frame(seconds: number, { focusLot = this.focusLot, lumgem = true }: FrameOptions = {}): void {
    const { card, cam, world, game, canvas, shadows } = this;
    this.time += seconds;
    // Stored before any part is called, because they read the focus from the scene and not from
    // the options.
    this.focusLot = focusLot;
    cam.resize(canvas.width, canvas.height);
    const look = this.weatherVis();
    this.sky = skyAt(game.t, look);
    this.sky.sun = mix(this.sky.sun, [1.2, 1.2, 1.5], this.lightning.step(seconds, game.fxList));
    const { isNight } = this.sky;
    // The key joins what the lamplight hangs on. When a second fire starts, `true|4|7|0|1` becomes
    // `true|4|7|0|2`.
    this.lamps.renew(
      world,
      isNight,
      `${isNight}|${world.wallVersion}|${this.lots.thingsTick}|${world.changes.get(focusLot) ?? 0}|${game.fires.length}`,
    );
    this.things.renewOutside();
    const chunks = this.ground.renew(this.visibleChunks());
    const outside = this.things.outsideIn(chunks);
    const lots = world.lots
      .filter(({ x, y, w, h }) => cam.sees({ x0: x, y0: y, x1: x + w, y1: y + h, low: 0, high: 9 }, 30))
      .map((lot) => this.lots.meshesOf(lot));
    // Also sent to the shader as `uShadows`, so that a map left from an earlier frame is not read
    // when none was cast.
    const hasShadows = !this.noShadows && cam.zoom < 3;
    if (hasShadows) {
      // Walls, roofs and things cast shadows in the map. People are not in the list; their soft
      // shadows come in `drawThin`.
      const still = lots.flatMap(({ walls, roof, things }) => [walls, roof, things]);
      shadows.cast(this, this.lots.key, this.texture, [...still, ...outside]);
    }
    // Follows the cast because it reads the view and texture of the shadows.
    this.begin(look, hasShadows);
    this.ground.draw(chunks);
    for (const { walls, things, roof } of lots) card.draw(walls), card.draw(things), card.draw(roof);
    for (const buffer of outside) card.draw(buffer);
    this.people.gather(lumgem);
    // Moving parts go into the same array as the bodies, so one draw call shows both.
    this.moving.add(this.people.bodies);
    card.drawArray(this.people.bodies.data);
    this.drawThin(chunks, lots, look.rain);
  }

  /** An empty picture, and the light of the hour. */
  private begin({ wet }: WeatherLook, hasShadows: boolean): void {
    const { canvas, sky, shadows, time } = this;
    const { gl, prog } = this.card;
    gl.viewport(0, 0, canvas.width, canvas.height);
    gl.clearColor(...sky.clear, 1);
    gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT);
    gl.useProgram(prog.p);
    const { u } = prog;
    gl.uniformMatrix4fv(u.uView!, false, this.cam.matrix);
    gl.uniformMatrix4fv(u.uShadowView!, false, shadows.view);
    // The place in this list is the texture unit, and has to agree with the numbers 0, 1 and 2
    // given to the samplers below.
    for (const [at, texture] of [this.texture, this.lamps.texture, shadows.texture].entries()) {
      gl.activeTexture(gl.TEXTURE0 + at);
      gl.bindTexture(gl.TEXTURE_2D, texture);
    }
    gl.uniform1i(u.uAtlas!, 0);
    gl.uniform1i(u.uLamps!, 1);
    gl.uniform1i(u.uShadow!, 2);
    gl.uniform2f(u.uSize!, this.W, this.H);
    gl.uniform3f(u.uSunDir!, ...sky.sunDir);
    gl.uniform3f(u.uSun!, ...sky.sun);
    gl.uniform3f(u.uSky!, ...sky.sky);
    gl.uniform3f(u.uGround!, ...sky.ground);
    gl.uniform3f(u.uIndoors!, ...sky.indoors);
    gl.uniform1f(u.uWet!, wet);
    gl.uniform1f(u.uTime!, time);
    gl.uniform1f(u.uShadows!, hasShadows ? 1 : 0);
  }

  /** What one sees through: soft shadows, water, ghosts, rain, marks. */
  private drawThin(chunks: readonly number[], lots: readonly LotMeshes[], rain: number): void {
    const { card, marks, people } = this;
    const { gl } = card;
    gl.enable(gl.BLEND);
    // Thin things are still tested against the depth of solid ones but leave none themselves, so
    // one veil cannot blot out another behind it.
    gl.depthMask(false);
    if (!this.noShadows) {
      for (const { blobs } of lots) card.draw(blobs, 1, 3);
      card.drawArray(people.soft.data, 1, 3);
    }
    this.ground.drawWater(chunks);
    for (const { veil } of lots) card.draw(veil, 0.17);
    card.drawArray(people.ghosts.data, 1, 4);
    marks.clear();
    if (rain > 0.02 && this.cam.zoom < 3) this.rain(rain);
    for (const add of this.extra) add(marks);
    // Mode 2 takes its alpha from this number alone, so rain and the marks of others are all
    // equally thin.
    card.drawArray(marks.data, 0.72, 2);
    // Without this the next `gl.clear` would leave the old depth standing, as the mask holds for
    // clearing too.
    gl.depthMask(true);
    gl.disable(gl.BLEND);
  }

  private rain(much: number): void {
    const { cam, marks, time, world, viewLv, focusLot, fullView } = this;
    // The number of drops grows with the rain: at 0.5 the loop runs 165 times.
    for (let drop = 0; drop < 330 * much; drop++) {
      const [a, b] = [speck(drop, 1, 3), speck(drop, 2, 3)];
      // A drop keeps its column while time carries it round. With a = 0.4, b = 0.3 and time = 1,
      // the share of the height is (0.3 + 1.8) % 1 = 0.1.
      const [px, py] = [a * cam.w, ((b + time * (1.6 + 0.5 * a)) % 1) * cam.h];
      // The roof is only taken off for us.
      const isUnder = (high: number) => {
        const { x, y } = cam.ground(px, py, viewLv * WALL_H + high);
        const [tx, ty] = [Math.floor(x), Math.floor(y)];
        return world.lotAt(tx, ty) === focusLot && world.indoor(tx, ty, viewLv);
      };
      // One point on the screen meets other tiles at other heights, so four heights of the storey
      // are tried, and a single one indoors drops the streak. In full view nothing is cut away, so
      // the test is not needed.
      if (!fullView && [0, 1, 2, 2.9].some(isUnder)) continue;
      const from = cam.ray(px, py);
      const at: Point = [from[0] + cam.F[0] * 70, from[1] + cam.F[1] * 70, from[2] + cam.F[2] * 70];
      marks.beam(at, [at[0] + 0.04, at[1], at[2] + 0.55], 0.6 / cam.s, [0.75, 0.82, 0.92], { n: [0, 0, 1] });
    }
  }

  pick(px: number, py: number, options: PickOptions = {}): Pick {
    // Turns page pixels into canvas pixels: a canvas 1600 wide shown at 800 gives 2, so 100
    // becomes 200. A canvas with no layout width falls back to 1 instead of dividing by zero. The
    // ratio of the widths serves for `py` too, so both sides must be scaled alike.
    const ratio = this.canvas.width / (this.canvas.clientWidth || this.canvas.width);
    return this.picking.at(px * ratio, py * ratio, options);
  }

  // What its parts do for others.

  get prog(): Program {
    return this.card.prog;
  }
  get dyn(): WebGLBuffer {
    return this.card.dyn;
  }
  get heights(): Map<string, number> {
    return this.things.heights;
  }
  get heads(): Map<number, Point> {
    return this.people.heads;
  }
  program(vertex: string, fragment: string, attributes: readonly string[]): Program {
    return this.card.program(vertex, fragment, attributes);
  }
  makeTexture(canvas: HTMLCanvasElement): WebGLTexture {
    return this.card.makeTexture(canvas);
  }
  upload(geometry: Geo | Float32Array, previous?: Buffer): Buffer {
    return this.card.upload(geometry, previous);
  }
  bindMain(buffer: WebGLBuffer): void {
    this.card.bindMain(buffer);
  }
  draw(buffer: Buffer | undefined, alpha?: number, mode?: number, tint?: Colour): void {
    this.card.draw(buffer, alpha, mode, tint);
  }
  drawArray(
    array: Float32Array | readonly number[],
    alpha?: number,
    mode?: number,
    tint?: Colour,
    buffer?: WebGLBuffer,
  ): void {
    this.card.drawArray(array, alpha, mode, tint, buffer);
  }
  weatherVis(): WeatherLook {
    return weatherLook(this.game);
  }
  /**
   * The bare name inside is the imported function, so this does not call itself. The same holds
   * for `roadCell`, `tileZ` and `blob` below.
   */
  tileCell(x: number, y: number): string {
    return tileCell(this.world, x, y);
  }
  roadCell(x: number, y: number): string {
    return roadCell(this.world, x, y);
  }
  tileZ(x: number, y: number): number {
    return tileZ(this.world, x, y);
  }
  placeGeo(geo: Geo, ob: Ob, env?: { night?: boolean }): number | undefined {
    return this.things.placeGeo(geo, ob, env);
  }
  heightOf(type: string): number {
    return this.things.heightOf(type);
  }
  /**
   * A missing `z` is passed on as undefined, and the function's own default of 0 then applies.
   */
  blob(geo: Geo, x: number, y: number, rx: number, ry: number, opacity: number, z?: number): void {
    blob(geo, x, y, rx, ry, opacity, z);
  }
  wallHeight(wall: Wall, lotId: number): number {
    return this.lots.wallHeight(wall, lotId);
  }
  buildRoof(lot: Lot): Geo {
    return this.lots.buildRoof(lot);
  }
  showerWater(geo: Geo, ob: Ob): void {
    this.moving.showerWater(geo, ob);
  }
}
