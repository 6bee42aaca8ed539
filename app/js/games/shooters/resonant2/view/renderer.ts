/*
 * Turns the state of a game into WebGL frames. Solids, signs and water are baked into meshes that
 * stay on the card until a version number changes, while whatever moves is written into one batch
 * in each frame. A frame sets the shared uniforms, then paints the sky, solid things, cut-outs and
 * see-through things, and at last the player's hands under a camera of their own. Sky, moving
 * things and hands refill the same dynamic mesh, so the ranges of one upload must be drawn before
 * the next upload.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { Renderer as Card, type Texture } from '#lib/gpu/renderer.ts';
import { type OwnMesh, Tool } from '#lib/gpu/tool.ts';
import { eye } from '../rules/bodies.ts';
import type { Game } from '../rules/game.ts';
import { aimAt, distXZ, type Vec, vadd, vcross, vec, vnorm } from '../rules/math.ts';
import { NPCS } from '../rules/tables.ts';
import type { World } from '../rules/world.ts';
import { Batch, type Blend, type Eye, trs, vertexFloats } from './batch.ts';
import {
  drawButton,
  drawCharger,
  drawDecor,
  drawDoor,
  drawHazard,
  drawItem,
  drawNpc,
  drawProp,
  drawSurface,
  drawVehicle,
  groundAt,
  livingDecor,
} from './models.ts';
import { fragmentSource, vertexSource } from './shaders.ts';
import { buildSigns, buildSolids, buildWater, lightFnFor } from './solids.ts';
import { flags, painterOf, paintSign, paintSky, sizeOf } from './textures.ts';
import { drawViewModel } from './weapons.ts';

export interface ViewOptions {
  /**
   * Change this through setFilter, because the filter is stored in each texture. The other options
   * are read anew in each frame and can be set directly.
   */
  filter: 'point' | 'linear';
  dither: boolean;
  bright: number;
  fov: number;
  fogScale: number;
}
export interface Camera {
  eye: Vec;
  yaw: number;
  pitch: number;
  roll?: number;
  /** Without the player's hands. */
  isBare?: boolean;
}
/**
 * A run of vertices that share a texture and a blend mode. Both first and count are in vertices,
 * not in floats.
 */
interface Range {
  tex: string;
  blend: Blend;
  first: number;
  count: number;
}
/**
 * A range with a mesh of its own, which has to be freed when the part is dropped.
 */
interface Part extends Range {
  buf: OwnMesh;
}

/**
 * The order and sizes must match what Batch writes per vertex and what the vertex shader reads.
 * They add up to 12 floats, and vertexFloats has to agree.
 */
const inputs = [
  { name: 'aPos', size: 3 },
  { name: 'aUV', size: 2 },
  { name: 'aCol', size: 4 },
  { name: 'aN', size: 3 },
] as const;
/**
 * The order must match the sides in drawSky, which pairs them by index. There is no face for
 * below.
 */
const skyFaces = ['up', 'north', 'south', 'west', 'east'] as const;

/** Draws a running chapter and never changes it. */
export class View {
  readonly card: Card;
  readonly opts: ViewOptions = { filter: 'linear', dither: false, bright: 1, fov: 72, fogScale: 1 };
  readonly textures = new Map<string, Texture>();
  static: Part[] = [];
  private readonly tool: Tool;
  /**
   * Shared by sky, moving things and hands, one after the other within a frame.
   */
  private readonly dynamic: OwnMesh;
  private readonly batch = new Batch();
  private readonly hands = new Batch();
  /**
   * Scratch space in which uploadBatch joins the groups; it grows when needed and never shrinks.
   */
  private data = new Float32Array(vertexFloats * 4096);
  private shown: Game | undefined;
  private waterShown = -1;
  private lightShown = 0;
  /**
   * Finished decal vertices, kept between frames because they change only with the game's
   * decalVersion. Version -1 forces a rebuild.
   */
  private decals = { version: -1, batch: new Batch() };

  constructor(canvas: HTMLCanvasElement, onRestored: () => void) {
    this.card = new Card(canvas, { onRestored });
    this.tool = new Tool(this.card, vertexSource, fragmentSource);
    this.dynamic = this.tool.mesh(inputs, this.data);
  }

  destroy(): void {
    this.card.dispose();
  }

  // ── Textures ──

  tex(name: string): Texture {
    // Textures are made at first use and kept under their full name, so the name has to hold all
    // that shapes the picture.
    const known = this.textures.get(name);
    if (known) return known;
    const clamp = this.isClamped(name);
    let texture: Texture;
    if (name.startsWith('sign:')) {
      // The part before the first bar is ignored: "sign:a|EXIT" writes EXIT in #fff on #222.
      const [, text = '', bg = '#222', fg = '#fff'] = name.split('|');
      texture = this.card.texture(256, (pen) => paintSign(pen, text, bg, fg), { height: 64, clamp, mipmaps: true });
    } else if (name.startsWith('sky:')) {
      const [, kind = 'day', face = 'up'] = name.split(':');
      texture = this.card.texture(256, (pen, size) => paintSky(pen, size, kind, face), { clamp, mipmaps: true });
    } else texture = this.card.texture(sizeOf(name), painterOf(name), { clamp, mipmaps: true });
    // This has to come before applyFilter, which looks the texture up in the map.
    this.textures.set(name, texture);
    this.applyFilter(name);
    return texture;
  }

  private isClamped(name: string): boolean {
    // Signs and skies always clamp. If they repeated, linear filtering would mix in the opposite
    // edge and show seams between the faces of the sky.
    return flags[name]?.clamp === true || /^(sign:|sky:)/.test(name);
  }

  applyFilter(name: string): void {
    const { gl } = this.card;
    const isHard = this.opts.filter === 'point' && !name.startsWith('sign:'); // Hard pixels tear letters apart.
    gl.bindTexture(gl.TEXTURE_2D, this.textures.get(name)!);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, isHard ? gl.NEAREST : gl.LINEAR);
    // Both choices read mipmaps, so each texture needs them; tex asks for them in all its
    // branches.
    gl.texParameteri(
      gl.TEXTURE_2D,
      gl.TEXTURE_MIN_FILTER,
      isHard ? gl.NEAREST_MIPMAP_NEAREST : gl.LINEAR_MIPMAP_NEAREST,
    );
    const wrap = this.isClamped(name) ? gl.CLAMP_TO_EDGE : gl.REPEAT;
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, wrap);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, wrap);
  }

  setFilter(filter: ViewOptions['filter']): void {
    if (this.opts.filter === filter) return;
    this.opts.filter = filter;
    // Textures made later get the new filter from tex itself, so only those already in the map
    // need a visit.
    for (const name of this.textures.keys()) this.applyFilter(name);
  }

  // ── The world ──

  loadWorld(game: Game): void {
    // Also runs again for the same game when its lightVersion moves on, because light is baked
    // into the vertices. The old meshes are freed first, as nothing else would release them.
    for (const { buf } of this.static) this.tool.free(buf);
    this.shown = game;
    this.lightShown = game.world.lightVersion;
    // Another game may happen to carry the same decalVersion, and its decals must not be taken for
    // the old ones.
    this.decals.version = -1;
    const batch = buildSolids(game);
    const signs = new Batch();
    signs.shade = (x, y, z, nx, ny, nz, _col, out) => {
      const light = game.world.bakeLight(x, y, z, vec(nx, ny, nz));
      // Light may go a little over full but stops at 1.2, so a baked 1.5 becomes 1.2.
      for (let at = 0; at < 3; at++) out[at] = Math.min(1.2, light[at]!);
    };
    buildSigns(game.world, signs);
    // The list must be replaced before loadWater runs, since that frees the water meshes it finds
    // there, and the old ones are already gone.
    this.static = [...this.keep(batch), ...this.keep(signs)];
    this.loadWater(game.world);
  }

  private keep(batch: Batch): Part[] {
    // A group's array may be longer than what is in use, so only its first length floats go to the
    // card. Empty groups get no mesh.
    return [...batch.groups.values()]
      .filter(({ length }) => length > 0)
      .map(({ tex, blend, data, length }) => ({
        tex,
        blend,
        first: 0,
        count: length / vertexFloats,
        buf: this.tool.mesh(inputs, data.slice(0, length)),
      }));
  }

  /**
   * Replaces only the water and leaves the solids alone, so a change of water level doesn't cost a
   * new bake of the whole world.
   */
  private loadWater(world: World): void {
    this.waterShown = world.waterVersion;
    for (const { buf } of this.static.filter(({ blend }) => blend === 'water')) this.tool.free(buf);
    const water = new Batch();
    water.shade = (x, y, z, _nx, _ny, _nz, _col, out) => {
      // Light is taken half a unit above the surface. The floor of 0.25 keeps dark water visible,
      // and a light of 0.5 gives 0.65.
      const [r, g, b] = world.lightAt(x, y + 0.5, z);
      [out[0], out[1], out[2]] = [0.25 + r * 0.8, 0.25 + g * 0.8, 0.25 + b * 0.8];
    };
    buildWater(world, water);
    this.static = [...this.static.filter(({ blend }) => blend !== 'water'), ...this.keep(water)];
  }

  // ── A frame ──

  draw(game: Game, camera: Camera): void {
    // loadWorld loads the water as well and notes its version, so the check after it does nothing
    // right after a full load.
    if (game !== this.shown || game.world.lightVersion !== this.lightShown) this.loadWorld(game);
    if (game.world.waterVersion !== this.waterShown) this.loadWater(game.world);
    const { card, opts } = this;
    const { weather } = game.def;
    const t = game.time;
    const look = aimAt(camera.yaw, camera.pitch);
    const at = vadd(camera.eye, look);
    const cam = axes(camera);
    const { width, height } = card.canvas;
    const underwater = game.world.waterAt(camera.eye.x, camera.eye.z) > camera.eye.y;
    const fogCol = underwater ? [0.08, 0.2, 0.24] : weather.fogCol;
    // Under water the sight ends at 14, whatever fogScale says.
    const far = underwater ? 14 : weather.fog * opts.fogScale;
    // The screen is cleared to the fog colour, with the same brightness factor, so that far things
    // fade into the background.
    card.begin({ clear: [fogCol[0]! * opts.bright, fogCol[1]! * opts.bright, fogCol[2]! * opts.bright] }, null);
    // The height is at least 1 here, so a collapsed canvas doesn't divide by zero.
    const proj = M4.perspective(opts.fov, width / Math.max(1, height), 0.05, 400);
    const view = M4.lookAt(
      [camera.eye.x, camera.eye.y, camera.eye.z],
      [at.x, at.y, at.z],
      [cam.up.x, cam.up.y, cam.up.z],
    );
    // useCommon replaces the whole set of uniforms, so torch and glow have to be set after it.
    // With far at 100, fog starts at 35 and is full at 100.
    this.useCommon(proj, view, camera.eye, [underwater ? 0.5 : far * 0.35, far], fogCol);
    this.common.uTorch = [look.x, look.y, look.z, !camera.isBare && game.player.flashlight ? 1 : 0];
    const glow = game.glows.at(-1);
    // Only the newest glow lights the scene, and it fades evenly: 0.1 seconds into a glow of 0.4
    // leaves a strength of 0.75.
    const strength = glow ? 1 - glow.t / glow.dur : 0;
    this.common.uGlow = glow ? [glow.pos.x, glow.pos.y, glow.pos.z, glow.size] : [0, 0, 0, 0];
    this.common.uGlowCol = glow ? glow.col.map((value) => value * strength) : [0, 0, 0];
    if (!underwater) this.drawSky(weather.sky, camera.eye);
    this.fill(game, camera, cam, t, far);
    const ranges = this.uploadBatch(this.batch, this.dynamic);
    // Opaque and cut-out things come first because they fill the depth buffer, which then hides
    // the blended ones behind them. Within each step the static part goes before the moving one.
    this.drawStatic(['opaque'], t);
    this.drawRanges(ranges, this.dynamic, ['opaque'], t);
    this.drawStatic(['alphatest'], t);
    this.drawRanges(ranges, this.dynamic, ['alphatest'], t);
    this.drawStatic(['water', 'alpha'], t);
    // No 'water' here: water is drawn from the static parts alone, so a moving thing must not use
    // that blend.
    this.drawRanges(ranges, this.dynamic, ['alpha', 'add'], t);
    this.drawStatic(['add'], t);
    if (!camera.isBare && !game.player.dead && !game.player.vehicle)
      this.drawHands(game, t, width / Math.max(1, height));
  }

  /**
   * Uniforms that hold for many draws. show spreads them into each call and adds the values of the
   * single range.
   */
  private common: Record<string, number | ArrayLike<number>> = {};

  /**
   * Has to run before anything is drawn with show, which takes its matrices from here. Torch and
   * glow start switched off.
   */
  useCommon(proj: Matrix, view: Matrix, cam: Vec, fog: readonly number[], fogCol: readonly number[]): void {
    const { dither, bright } = this.opts;
    this.common = {
      uProj: proj,
      uView: view,
      uCam: [cam.x, cam.y, cam.z],
      uFog: fog,
      uFogCol: fogCol,
      uScroll: [0, 0],
      uDither: dither ? 1 : 0,
      uBright: bright,
      uAlphaTest: 0,
      uFull: 0,
      uTorch: [0, 0, 1, 0],
      uGlow: [0, 0, 0, 0],
      uGlowCol: [0, 0, 0],
    };
  }

  private drawSky(kind: string, eyePos: Vec): void {
    const sky = new Batch();
    const s = 60;
    // The box goes along with the eye, so the sky never comes nearer. Its corners, about 104 away,
    // lie well within the far plane of 400.
    const corner = (x: number, y: number, z: number) => vec(eyePos.x + x * s, eyePos.y + y * s, eyePos.z + z * s);
    const uv = [0, 1, 1, 1, 1, 0, 0, 0];
    const sides = [
      [corner(-1, 1, -1), corner(1, 1, -1), corner(1, 1, 1), corner(-1, 1, 1)],
      [corner(1, -1, 1), corner(-1, -1, 1), corner(-1, 1, 1), corner(1, 1, 1)],
      [corner(-1, -1, -1), corner(1, -1, -1), corner(1, 1, -1), corner(-1, 1, -1)],
      [corner(-1, -1, 1), corner(-1, -1, -1), corner(-1, 1, -1), corner(-1, 1, 1)],
      [corner(1, -1, -1), corner(1, -1, 1), corner(1, 1, 1), corner(1, 1, -1)],
    ] as const;
    for (const [index, [a, b, c, d]] of sides.entries())
      sky.quad(`sky:${kind}:${skyFaces[index]}`, a, b, c, d, uv, vec(0, 1, 0), undefined, { flat: true });
    const { uFog } = this.common;
    // Fog begins far beyond the box, or it would swallow the sky. The old value is put back at the
    // end for the rest of the frame.
    this.common.uFog = [1e6, 2e6];
    const { gl } = this.card;
    // The sky leaves no depth behind, so everything drawn later covers it, even things farther off
    // than the box.
    gl.depthMask(false);
    for (const range of this.uploadBatch(sky, this.dynamic)) this.show(range, this.dynamic, { noDepth: true });
    gl.depthMask(true);
    this.common.uFog = uFog!;
  }

  /** Everything that moves, anew in each frame. */
  private fill(game: Game, camera: Camera, cam: Eye, t: number, far: number): void {
    // Fills the batch that draw uploads next. Each thing gets its light by setting batch.shade
    // before its draw call, so the order of the two matters.
    const { batch } = this;
    const { world } = game;
    batch.clear();
    const look = aimAt(camera.yaw, camera.pitch);
    // A cheap cone test: it compares the squared distance from the line of sight with the squared
    // width of the cone. At 10 ahead, radius 1 passes up to 14.5 to the side. The first condition
    // also keeps the width positive, since squaring a negative one would let in things behind the
    // eye.
    const sees = (pos: Vec, radius: number) => {
      const [x, y, z] = [pos.x - camera.eye.x, pos.y - camera.eye.y, pos.z - camera.eye.z];
      const ahead = x * look.x + y * look.y + z * look.z;
      return (
        ahead > -radius &&
        ahead < far + radius &&
        x * x + y * y + z * z - ahead * ahead < (ahead * 1.25 + radius * 2) ** 2
      );
    };
    const light = (pos: Vec) => {
      batch.shade = lightFnFor(world, pos.x, pos.y, pos.z);
    };
    for (const npc of game.npcs)
      if (sees(npc.pos, (NPCS[npc.type].radius ?? 0.4) * 3 + 1)) {
        light(npc.pos);
        drawNpc(batch, npc, t, game);
      }
    // Besides the cone there is a limit on level distance, so small things far off cost nothing.
    for (const prop of game.props)
      if (!prop.dead && sees(prop.pos, 1.2) && distXZ(prop.pos, camera.eye) < 70) {
        light(prop.pos);
        drawProp(batch, prop, t);
      }
    for (const item of game.items)
      if (sees(item.pos, 0.6) && distXZ(item.pos, camera.eye) < 45) {
        light(item.pos);
        drawItem(batch, item, t);
      }
    for (const door of game.doors) {
      const { x1, x2, y1, z1, z2 } = door.box;
      const middle = vec((x1 + x2) / 2, y1 + 1, (z1 + z2) / 2);
      // The margin grows with the door: sides of 2 and 0.2 give 3 + 1.1 = 4.1.
      if (!sees(middle, 3 + (x2 - x1 + z2 - z1) / 2)) continue;
      // The light is read 0.8 to one side, across the thinner side of the door, and not from
      // inside the door itself.
      batch.shade = lightFnFor(
        world,
        middle.x + (x2 - x1 < z2 - z1 ? 0.8 : 0),
        y1 + 0.3,
        middle.z + (x2 - x1 < z2 - z1 ? 0 : 0.8),
      );
      drawDoor(batch, door, t);
    }
    for (const button of game.buttons)
      if (sees(button.pos, 0.5)) this.onWall(world, button, () => drawButton(batch, button));
    for (const charger of game.chargers)
      if (sees(charger.pos, 0.5)) this.onWall(world, charger, () => drawCharger(batch, charger, t));
    // These skip the cone test and are drawn in every frame.
    for (const surface of game.surfaces) {
      light(vec(surface.x, surface.yPivot + 0.2, surface.z));
      drawSurface(batch, surface);
    }
    for (const vehicle of game.vehicles)
      if (sees(vehicle.pos, 3)) {
        light(vehicle.pos);
        drawVehicle(batch, vehicle, t);
      }
    for (const hazard of game.hazards) {
      light(vec(hazard.box.x1, hazard.box.y1, hazard.box.z1));
      drawHazard(batch, hazard, t);
    }
    // Eye height stands in for decor.y, which may be NaN to mean "on the ground". NaN would fail
    // the comparisons in sees, and the thing would never show.
    for (const decor of game.def.decor)
      if (livingDecor.has(decor.model) && sees(vec(decor.x, camera.eye.y, decor.z), 6)) {
        light(vec(decor.x, Number.isNaN(decor.y) ? groundAt(game.world, decor.x, decor.z) : decor.y, decor.z));
        drawDecor(batch, decor, t, game);
      }
    this.fillEffects(game, cam);
  }

  private onWall(world: World, { pos, yaw }: { pos: Vec; yaw: number }, act: () => void): void {
    // Light is read 0.7 in front of the wall and 1 below the fixture, since its own position lies
    // against the wall. The shade has to be in place before act draws.
    this.batch.shade = lightFnFor(world, pos.x + Math.sin(yaw) * 0.7, pos.y - 1, pos.z + Math.cos(yaw) * 0.7);
    act();
  }

  private fillEffects(game: Game, cam: Eye): void {
    const { batch } = this;
    const { fx, world } = game;
    for (const { pos, size, col, blend, alpha, t, life, chunk } of fx.particles) {
      // Runs from 1 at birth down to 0. Alpha takes twice this, at most 1, so a puff stays at full
      // strength for half its life and fades over the rest.
      const left = 1 - t / life;
      // Additive particles shine by themselves and ignore the light of the world.
      const lit = blend === 'add' ? ([1, 1, 1] as const) : world.lightAt(pos.x, pos.y, pos.z);
      const colour = [col[0] * lit[0], col[1] * lit[1], col[2] * lit[2]] as const;
      // Chunks become small tumbling cubes, lifted by half their size; everything else is a flat
      // puff turned to the camera.
      if (chunk)
        batch.box(
          trs(pos.x, pos.y + size / 2, pos.z, t * 5, t * 7),
          -size / 2,
          -size / 2,
          -size / 2,
          size / 2,
          size / 2,
          size / 2,
          'white',
          { flat: true, col: colour },
        );
      else
        batch.billboard(
          pos,
          size,
          'puff',
          colour,
          blend === 'add' ? 'add' : 'alpha',
          cam,
          t,
          alpha * Math.min(1, left * 2),
        );
    }
    for (const { a, b, width, col, t, life } of fx.beams)
      batch.beam(a, b, width, 'white', col, 'add', cam, 1 - t / life);
    if (this.decals.version !== fx.decalVersion) {
      this.decals.version = fx.decalVersion;
      const own = this.decals.batch;
      own.clear();
      for (const { pos, n, kind, size, rot } of fx.decals) {
        // The helper axis must not run along the normal, or the cross product would shrink to
        // nothing. So on floors and ceilings x takes the place of y.
        const side = vnorm(vcross(n, Math.abs(n.y) > 0.9 ? vec(1, 0, 0) : vec(0, 1, 0)));
        const up = vcross(n, side);
        // Half the size, already turned by rot: size 0.4 with no turn gives c = 0.2 and s = 0, so
        // the corners lie 0.2 out along each axis.
        const [c, s] = [(Math.cos(rot) * size) / 2, (Math.sin(rot) * size) / 2];
        const at = (a: number, b: number) => vadd(vadd(pos, side, a * c - b * s), up, a * s + b * c);
        own.quad(
          `decal_${kind}`,
          at(-1, -1),
          at(1, -1),
          at(1, 1),
          at(-1, 1),
          [0, 1, 1, 1, 1, 0, 0, 0],
          n,
          [0.8, 0.8, 0.8],
          { flat: true, blend: 'alpha' },
        );
      }
    }
    // The batch is emptied in each frame, so the kept decals are copied in again. The copy starts
    // at the front of the group and overwrites what is there, so nothing else in this batch may
    // use the same texture and blend.
    for (const { tex, blend, data, length } of this.decals.batch.groups.values()) {
      const group = batch.group(tex, blend);
      if (group.data.length < length) group.data = new Float32Array(data.length);
      group.data.set(data.subarray(0, length));
      group.length = length;
    }
  }

  private drawHands(game: Game, t: number, aspect: number): void {
    const { hands, card } = this;
    const { player } = game;
    hands.clear();
    const [r, g, b] = game.world.lightAt(player.pos.x, player.pos.y + 1, player.pos.z);
    hands.shade = (_x, _y, _z, nx, ny, nz, col, out) => {
      // Faces pointing up get the most light, and one side gets a little more, which gives the
      // hands shape without real lamps. A face straight up gets 1.1.
      const by = 0.75 + 0.35 * Math.max(0, ny) + 0.2 * Math.max(0, nx * 0.5 - nz * 0.5);
      out[0] = (0.06 + r) * by * (col ? col[0] : 1);
      out[1] = (0.06 + g) * by * (col ? col[1] : 1);
      out[2] = (0.06 + b) * by * (col ? col[2] : 1);
    };
    const sway = player.bob * 0.8;
    // Lowers the hands while a weapon comes up, by 0.3 at a drawT of 0.45 and by nothing at 0.
    // Reloading adds a dip with a slight shake.
    const low = (player.drawT / 0.45) * 0.3 + (player.reloadT > 0 ? 0.12 + Math.sin(t * 6) * 0.02 : 0);
    // Before the first shot firedAt is missing, and -9 makes it look long past, so there is
    // neither kick nor blow.
    const since = t - (game.flags.firedAt ?? -9);
    // The recoil is gone after a seventh of a second. The crowbar has none and swings instead, out
    // and back along half a sine wave in about 0.31 seconds.
    const kick = Math.max(0, 1 - since * 7);
    const isCrowbar = player.cur === 'crowbar';
    const blow = isCrowbar ? Math.sin(Math.min(1, Math.max(0, since * 3.2)) * Math.PI) : 0;
    const isBig = player.held?.mode === 'use';
    const m = trs(
      (isBig ? 0 : -0.24 + blow * 0.16) + Math.sin(sway) * 0.008,
      -0.22 - low + Math.abs(Math.cos(sway)) * 0.008 + blow * 0.05,
      0.58 - kick * (isCrowbar ? 0 : 0.07) + blow * 0.12,
      isBig ? 0 : 0.04,
      -player.punch * 0.4 - kick * (isCrowbar ? 0 : 0.1),
    );
    drawViewModel(hands, game, m, t, blow);
    // The eye of the hands stands at nothing and looks along +z, where +x lies on its left.
    const proj = M4.perspective(58, aspect, 0.02, 5);
    const view = M4.lookAt([0, 0, 0], [0, 0, 1]);
    card.begin({}, null, null, true);
    // These values belong to the world's camera. They are kept here and put back after the hands
    // are drawn.
    const { uProj, uView, uCam, uGlow } = this.common;
    Object.assign(this.common, {
      uProj: proj,
      uView: view,
      uCam: [0, 0, 0],
      uTorch: [0, 0, 1, 0],
      uGlow: [0, 0, 0, 0],
    });
    const ranges = this.uploadBatch(hands, this.dynamic);
    // Cut-outs are not in this list, so a view model has to use one of these three blends.
    this.drawRanges(ranges, this.dynamic, ['opaque', 'alpha', 'add'], t);
    Object.assign(this.common, { uProj, uView, uCam, uGlow });
  }

  // ── To the card ──

  uploadBatch(batch: Batch, buf: OwnMesh): Range[] {
    // Joins all groups end to end and sends them to the card in one go. The ranges returned hold
    // only until the same mesh is filled again.
    let size = 0;
    for (const { length } of batch.groups.values()) size += length;
    // Twice the need, so a slowly growing scene doesn't ask for a new array in each frame. The old
    // content can go, as everything is written again below.
    if (this.data.length < size) this.data = new Float32Array(size * 2);
    const ranges: Range[] = [];
    let at = 0;
    for (const { tex, blend, data, length } of batch.groups.values()) {
      if (length === 0) continue;
      this.data.set(data.subarray(0, length), at);
      ranges.push({ tex, blend, first: at / vertexFloats, count: length / vertexFloats });
      at += length;
    }
    this.tool.refill(buf, this.data.subarray(0, at));
    return ranges;
  }

  drawRanges(ranges: readonly Range[], buf: OwnMesh, modes: readonly Blend[], time: number): void {
    // The modes form the outer loop, so their order in the list is the order of painting.
    for (const mode of modes) for (const range of ranges) if (range.blend === mode) this.show(range, buf, {}, time);
  }

  drawStatic(modes: readonly Blend[], time: number): void {
    for (const mode of modes)
      for (const part of this.static) if (part.blend === mode) this.show(part, part.buf, {}, time);
  }

  /**
   * The one place where a range reaches the card. It also makes a texture that is not there yet.
   */
  private show({ tex, blend, first, count }: Range, buf: OwnMesh, way: { noDepth?: boolean } = {}, time = 0): void {
    const { gl } = this.card;
    // Only solid things drop their back faces. Cut-outs and blended things are seen from both
    // sides, and so is the sky, which is looked at from inside its box.
    const isOpaque = blend === 'opaque' && !way.noDepth;
    if (isOpaque) gl.enable(gl.CULL_FACE);
    this.tool.draw(
      buf,
      {
        ...this.common,
        uTex: this.tex(tex),
        uAlphaTest: blend === 'alphatest' ? 1 : 0,
        uFull: blend === 'add' ? 1 : 0,
        uScroll: blend === 'water' ? [0.03 * time, 0.02 * time] : [0, 0],
      },
      {
        from: first,
        count,
        ...(blend === 'add' ? { additive: true } : blend === 'alpha' || blend === 'water' ? { blend: true } : {}),
        ...way,
      },
    );
    // Culling is off between draws, and the ranges that don't switch it on count on that.
    if (isOpaque) gl.disable(gl.CULL_FACE);
  }
}

function axes({ eye: at, yaw, pitch, roll = 0 }: Camera): Eye {
  const look = aimAt(yaw, pitch);
  // Taken from yaw alone, so it stays level and well defined even when looking straight up or
  // down. At yaw 0 it is -x, because +x lies on the left when looking along +z.
  const right = vec(-Math.cos(yaw), 0, Math.sin(yaw));
  const up = vcross(right, look);
  // Roll turns right and up about the line of sight and leaves that line as it is.
  const [c, s] = [Math.cos(roll), Math.sin(roll)];
  return {
    eye: at,
    right: vec(right.x * c - up.x * s, right.y * c - up.y * s, right.z * c - up.z * s),
    up: vec(up.x * c + right.x * s, up.y * c + right.y * s, up.z * c + right.z * s),
    back: vec(-look.x, -look.y, -look.z),
  };
}

/** Through the player's eyes, with all that shakes them. */
export function playerCamera(game: Game, shake: number): Camera {
  // The shaking uses sines of different speeds for yaw, pitch and roll, so it doesn't run along
  // one line, and a shake of 0 removes it. Death comes after the walking bob and replaces the eye
  // height with 0.35 above the player's position.
  const { player, time } = game;
  const at = eye(player);
  const { vehicle } = player;
  if (!vehicle) at.y += Math.sin(player.bob) * 0.018;
  if (player.dead) at.y = player.pos.y + 0.35;
  return {
    eye: at,
    yaw: player.yaw + Math.sin(time * 37) * shake * 0.02,
    pitch: player.pitch + player.punch * 0.35 + Math.sin(time * 43) * shake * 0.03,
    roll: player.dead ? 0.9 : vehicle ? vehicle.tilt.r * 0.4 : Math.sin(time * 29) * shake * 0.02,
  };
}
