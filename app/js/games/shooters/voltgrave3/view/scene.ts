/*
 * Turns a running match into pictures: the whole scene as one player sees it, and small model
 * views for menus and signs. What is remembered between frames is one animation record per player
 * id, kept in a map that `animate` fills and `draw` only reads. So `animate` has to run before
 * `draw`, because a player without a record is skipped. `draw` goes from the world through models
 * to glowing sheets and ends with the weapon in the hand, which needs a fresh depth buffer. The
 * small pictures use the same model pass, but inside their own rectangle and with a fixed light.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { axesOf, clamp, vadd, vdist, vma, vnorm, vscale, wrapAng } from '../rules/core.ts';
import type { Game } from '../rules/game.ts';
import type { Corpse, DroppedItem, Player, Team, Vec } from '../rules/records.ts';
import { WP } from '../rules/tables.ts';
import type { BotKey } from '../texts/cast.ts';
import type { FX } from './effects.ts';
import { type CharState, partsOf, poseFigure } from './figures.ts';
import type { Mesh } from './mesh.ts';
import { brassMesh, gibMeshes, itemMesh, projectileMesh, weaponMesh } from './models.ts';
import {
  type Camera,
  type DynLight,
  type MeshDraw,
  type MeshLight,
  persp,
  type Renderer,
  type View,
  viewMatrix,
} from './renderer.ts';

const { chain, translate, rotX, rotY, rotZ, scale, mul } = M4;
/**
 * The shader takes the dot product of this with surface normals, so it has to be of unit length.
 */
const above: Vec = vnorm([0.35, 0.25, 0.9]);

/** What the picture remembers of somebody from one frame to the next. */
export interface AnimState {
  /**
   * An angle in the world, not relative to the shoulders, wrapped after each step.
   */
  legYaw: number;
  /**
   * Grows with the distance run and is not wrapped.
   */
  phase: number;
  back: boolean;
  landT: number;
  deathT: number;
  /**
   * Seconds since the last shot; a large number such as 9 stands for long ago.
   */
  attackT: number;
  gestureT: number;
  wasOnGround: boolean;
}

export interface IconOptions {
  /**
   * In radians, 30 degrees if left out.
   */
  fov?: number;
  dist?: number;
  z?: number;
  pitch?: number;
  offset?: Vec;
  scale?: number;
  draw?: MeshDraw;
}
export interface SceneView extends View {
  /** Through whose eyes it is seen: his body is not drawn, his weapon is. */
  who?: Player | undefined;
  /** How much the weapon sways and rises. */
  bob?: number;
}

const iconLight: MeshLight = { ambient: [0.55, 0.52, 0.5], col: [0.9, 0.85, 0.8], dir: vnorm([-0.6, 0.4, 0.7]) };

/** Brings a match into a picture. */
export class Scene {
  readonly r: Renderer;
  /**
   * Keyed by player id. Records of players who have left stay until `forget` empties the map.
   */
  private readonly anims = new Map<number, AnimState>();

  constructor(r: Renderer) {
    this.r = r;
  }

  forget(): void {
    // Until the next `animate` nobody has a record, so `draw` shows no living players.
    this.anims.clear();
  }

  // ── People ──

  charState(player: Player, pos: Vec, anim: AnimState, time: number): CharState {
    const { ps } = player;
    // Adding the id to the clock gives players different values of `t` at the same moment, so that
    // they need not move in step.
    return {
      pos,
      yaw: ps.yaw,
      pitch: ps.pitch,
      t: time + player.id,
      legYaw: anim.legYaw,
      phase: anim.phase,
      back: anim.back,
      moveSpeed: Math.hypot(ps.velocity[0], ps.velocity[1]),
      onGround: ps.onGround,
      crouch: ps.ducked,
      dead: !player.alive,
      deathAnim: player.deathAnim,
      landT: anim.landT,
      deathT: anim.deathT,
      attackT: anim.attackT,
      gestureT: anim.gestureT,
    };
  }

  /** Legs go where somebody goes, and follow his shoulders when he stands. */
  animate(game: Game, seconds: number): void {
    for (const player of game.players) {
      const { ps, id } = player;
      let anim = this.anims.get(id);
      // Somebody new starts with his legs under his shoulders and counts as standing, so his first
      // frame on the ground is not taken for a landing.
      if (!anim) {
        anim = {
          legYaw: ps.yaw,
          phase: 0,
          back: false,
          landT: 1,
          deathT: 0,
          attackT: 9,
          gestureT: 9,
          wasOnGround: true,
        };
        this.anims.set(id, anim);
      }
      const speed = Math.hypot(ps.velocity[0], ps.velocity[1]);
      let wanted = ps.yaw;
      // Slower than this the direction of the velocity says little, so the legs turn to the
      // shoulders; `back` keeps its last value.
      if (speed > 30) {
        const way = wrapAng(Math.atan2(ps.velocity[1], ps.velocity[0]) - ps.yaw);
        // Beyond about 109 degrees from the view he runs backwards, and the legs are turned by
        // half a circle. Straight back gives a `way` of π, which becomes 0, so the legs point
        // forward and step in reverse. Straight sideways gives 1.57, which is clamped to 1.1.
        anim.back = Math.abs(way) > 1.9;
        wanted = ps.yaw + clamp(anim.back ? wrapAng(way + Math.PI) : way, -1.1, 1.1);
      }
      // The inner wrap makes the legs take the shorter way round. At 60 frames a second they cover
      // a sixth of what is left in each frame; the limit of 1 keeps a frame longer than 0.1 s from
      // overshooting.
      anim.legYaw = wrapAng(anim.legYaw + wrapAng(wanted - anim.legYaw) * Math.min(1, seconds * 10));
      // Steps follow the ground covered, not the clock: at a speed of 320 the phase grows by about
      // 15 a second.
      anim.phase += speed * seconds * 0.047;
      // Has to be asked before `wasOnGround` is overwritten below, or no landing would ever be
      // noticed.
      if (ps.onGround && !anim.wasOnGround) anim.landT = 0;
      anim.landT += seconds;
      anim.wasOnGround = ps.onGround;
      anim.attackT = game.time - player.lastFired;
      anim.gestureT = game.time - player.gestureT;
      anim.deathT = game.time - player.deadTime;
    }
  }

  lightAt(pos: Vec): MeshLight {
    // Close to a lamp everybody would be white.
    const light = (this.r.baker?.at(pos) ?? [1, 1, 1]).map((part) => Math.min(1.05, part)) as Vec;
    // The constant part keeps figures visible where the baked light is black. Without a baker the
    // light counts as 1, which gives an ambient of about 0.9.
    return { ambient: vadd(vscale(light, 0.74), [0.16, 0.16, 0.17]), col: vscale(light, 0.9), dir: above };
  }

  figure(
    model: BotKey,
    team: Team | undefined,
    weapon: number,
    state: CharState,
    light: MeshLight,
    draw?: MeshDraw,
  ): void {
    // All parts of a figure share one light and one tint, so it is lit evenly even when it stands
    // across the edge of a shadow.
    poseFigure(model, team, weapon, state, (mesh, matrix) => this.r.drawMesh(mesh, matrix, light, draw));
  }

  private auraOf(p: Player, time: number): MeshDraw {
    // Swings between 0.25 and 0.65. Powerups hold the game time at which they end, so `time` must
    // be the game's clock. With several at once only the first in this order shows.
    const pulse = 0.45 + 0.2 * Math.sin(time * 9);
    if (p.powerups.quad > time) return { tint: [0.25, 0.4, 1.2, pulse] };
    if (p.powerups.battlesuit > time) return { tint: [1.1, 0.85, 0.2, pulse] };
    if (p.powerups.regen > time) return { tint: [1.1, 0.2, 0.2, pulse * 0.8] };
    return {};
  }

  // ── A whole picture ──

  draw(game: Game, fx: FX, view: SceneView, time: number): Camera {
    const { r } = this;
    const camera = r.camera(view);
    const axes = axesOf(view.yaw, view.pitch);
    const lights = fx.dynLights(view.pos, game);
    r.clear(r.world?.def.sky?.horizon ?? [0, 0, 0]);
    r.drawWorld(camera, view.pos, lights, time);
    // Every `drawMesh` up to `endModels` relies on the camera and lights set here.
    r.beginModels(camera, lights, view.pos);
    this.drawItems(game, view, time);
    for (const player of game.players) {
      // The dead are left out here because their corpses are drawn from `game.bodies`.
      if (!player.alive || player === view.who) continue;
      const anim = this.anims.get(player.id);
      if (!anim || !isAhead(player.ps.origin, view, 60)) continue;
      const state = this.charState(player, player.ps.origin, anim, time);
      this.figure(
        player.model,
        player.team,
        player.weapon,
        state,
        this.lightAt(player.ps.origin),
        this.auraOf(player, game.time),
      );
    }
    for (const body of game.bodies) if (!body.gibbed) this.drawBody(body, game.time);
    this.drawMissiles(game);
    this.drawPieces(fx);
    r.endModels();
    // Sheets come after the solid models, so that their glow is blended over what is already in
    // the picture.
    r.drawSheets(camera, [...this.gleam(game, axes), ...fx.sheets(view.pos, axes)]);
    if (view.who?.alive) this.drawHand(view, view.who, lights, game, time);
    return camera;
  }

  private drawItems(game: Game, view: View, time: number): void {
    const { r } = this;
    for (const item of [...game.items, ...game.dropped]) {
      if (!item.active || !isAhead(item.pos, view, 40)) continue;
      const { type } = item.def;
      const size = type === 'weapon' ? 1.5 : type === 'powerup' ? 1.3 : 1;
      // Moves between 1 and 7, which with the 4 taken off below is 3 up or down around the item's
      // place. The x coordinate shifts the rhythm, so neighbours do not bob together; ammo lies
      // still.
      const float = type === 'ammo' ? 0 : 4 + Math.sin(time * 2.4 + item.pos[0] * 0.05) * 3;
      const turn =
        type === 'ammo'
          ? item.pos[0] * 0.1
          : time * (type === 'health' ? 1.2 : 1.8) + ((item as Partial<DroppedItem>).spin ?? 0);
      const matrix = chain(translate(item.pos[0], item.pos[1], item.pos[2] - 4 + float), rotZ(turn), scale(size));
      r.drawMesh(itemMesh(item.key), matrix, this.lightAt(item.pos));
    }
  }

  private drawBody(body: Corpse, time: number): void {
    // From `sinkAt` on the body goes down 20 units a second, so after half a second it is 10
    // lower. Its light is still taken at the unsunk place, so it does not darken on the way.
    const sunk = Math.max(0, time - body.sinkAt) * 20;
    const state: CharState = {
      pos: [body.pos[0], body.pos[1], body.pos[2] - sunk],
      yaw: body.yaw,
      legYaw: body.yaw,
      pitch: 0,
      t: 0,
      phase: 0,
      back: false,
      moveSpeed: 0,
      onGround: true,
      crouch: false,
      landT: 9,
      dead: true,
      attackT: 9,
      gestureT: 9,
      deathT: time - body.t0,
      deathAnim: body.deathAnim,
    };
    this.figure(body.model, body.team, WP.GAUNTLET, state, this.lightAt(body.pos));
  }

  private drawMissiles({ projectiles, time }: Game): void {
    for (const { kind, pos, vel, born, resting } of projectiles) {
      // These two have no mesh; `gleam` draws them as sheets.
      if (kind === 'plasma' || kind === 'bfg') continue;
      const flat = Math.hypot(vel[0], vel[1]);
      // A rocket rolls about its own length, other missiles tumble end over end, and one that has
      // come to rest keeps a fixed tilt.
      const turn = kind === 'rocket' ? rotX((time - born) * 9) : rotY(resting ? 0.9 : (time - born) * 8);
      // The last matrix reaches the mesh first: spin, then the rise or fall of a rocket, then its
      // heading. A velocity of [300, 0, 300] gives a pitch of -π/4, which lifts the nose by 45
      // degrees.
      const matrix = chain(
        translate(...pos),
        rotZ(Math.atan2(vel[1], vel[0])),
        rotY(kind === 'rocket' ? Math.atan2(-vel[2], flat) : 0),
        turn,
      );
      this.r.drawMesh(projectileMesh(kind), matrix, this.lightAt(pos));
    }
  }

  private drawPieces(fx: FX): void {
    const gibs = gibMeshes();
    for (const { pos, rot, mesh, sc, age, life } of fx.gibs) {
      const shape = mesh === 'brass' ? brassMesh() : gibs[mesh]!;
      // Pieces shrink away over their last half second: with 0.25 s left they have half their
      // size.
      const size = sc * Math.min(1, (life - age) * 2);
      const matrix = chain(translate(...pos), rotZ(rot[2]), rotY(rot[1]), rotX(rot[0]), scale(size));
      this.r.drawMesh(shape, matrix, this.lightAt(pos));
    }
  }

  /** Balls of plasma are nothing but light. */
  private gleam({ projectiles }: Game, { right, up }: ReturnType<typeof axesOf>) {
    const data: number[] = [];
    for (const { kind, pos } of projectiles) {
      if (kind !== 'plasma' && kind !== 'bfg') continue;
      const size = kind === 'plasma' ? 9 : 24;
      const colour = kind === 'plasma' ? [0.75, 0.5, 1, 1] : [0.45, 1, 0.4, 1];
      // Corners are laid out along the viewer's own right and up, so the square always faces him.
      const at = (a: number, b: number) => vma(vma(pos, a * size, right), b * size, up);
      const corners = [at(-1, -1), at(1, -1), at(1, 1), at(-1, 1)] as const;
      const uv = [
        [0, 1],
        [1, 1],
        [1, 0],
        [0, 0],
      ] as const;
      // Two triangles sharing a diagonal. Each corner takes nine numbers, three of place, two of
      // texture and four of colour, so one ball adds 54.
      for (const corner of [0, 1, 2, 0, 2, 3]) data.push(...corners[corner]!, ...uv[corner]!, ...colour);
    }
    return [{ tex: 'energy', additive: true, data }];
  }

  /** The weapon in the hand of whoever looks, before everything else. */
  private drawHand(view: SceneView, who: Player, lights: readonly DynLight[], game: Game, time: number): void {
    const { r } = this;
    // A fixed field of view keeps the weapon the same size whatever the view itself uses.
    const camera = r.camera({ ...view, fov: 74, roll: 0 });
    // Without this, walls nearer than the weapon would cut into it. It also means nothing of the
    // world can be drawn correctly afterwards.
    r.clearDepth();
    r.beginModels(camera, lights, view.pos);
    const since = game.time - who.lastFired;
    // The recoil fades within a seventh of a second. A rocket launcher 0.05 s after its shot is
    // still pushed back by 0.65 * 3.4, about 2.2 units.
    const kick =
      Math.max(0, 1 - since * 7) * (who.weapon === WP.MACHINEGUN ? 1 : who.weapon === WP.LIGHTNING ? 0.5 : 3.4);
    // While weapons are being changed the new one rises from below: 0.2 s before the end it is
    // still 6.8 units down.
    const lowered = who.switchT > game.time ? (who.switchT - game.time) * 34 : 0;
    const bob = view.bob ?? 0;
    const speed = Math.min(1, Math.hypot(who.ps.velocity[0], who.ps.velocity[1]) / 320);
    const [sway, lift] = [Math.sin(bob) * 0.7 * speed, Math.abs(Math.cos(bob)) * 0.6 * speed];
    // Read from the end: the mesh is scaled, tilted by the kick and set 22 ahead, 8 aside and 8.8
    // down in the viewer's own space, and only then turned and moved with his eyes.
    const matrix = chain(
      translate(...view.pos),
      rotZ(view.yaw),
      rotY(view.pitch),
      translate(22 - kick, -8 + sway, -8.8 - lift - lowered + Math.sin(time * 1.4) * 0.12),
      rotY(-0.05 - kick * 0.02),
      rotZ(0.07),
      scale(0.84),
    );
    r.drawMesh(weaponMesh(who.weapon), matrix, this.lightAt(view.pos), this.auraOf(who, game.time));
    r.endModels();
  }

  // ── Small pictures ──

  /** Whatever `draw` shows stands in a rectangle of the picture; only its depth is begun anew. */
  inIcon(x: number, y: number, w: number, h: number, o: IconOptions, draw: () => void): void {
    const { r } = this;
    // The camera stands `dist` behind the origin on the x axis and looks along it, so things are
    // best built around the origin.
    const { fov = (30 * Math.PI) / 180, dist = 60, z = 0, pitch = 0 } = o;
    r.viewportRect(x, y, w, h);
    r.clearDepth();
    const proj = persp(fov, w / h, 1, 400);
    const vm = viewMatrix([-dist, 0, z], 0, pitch);
    // Opens a model pass of its own, so this must not be called between another `beginModels` and
    // its `endModels`.
    r.beginModels({ proj, vm, vp: mul(proj, vm), fovy: fov }, [], [-dist, 0, 0]);
    draw();
    r.endModels();
    r.resetViewport();
  }

  drawIcon(mesh: Mesh, x: number, y: number, w: number, h: number, yaw: number, o: IconOptions = {}): void {
    const { offset = [0, 0, 0], scale: size = 1 } = o;
    // The offset is applied before the turn, so a shifted mesh circles around the origin.
    const matrix: Matrix = chain(rotZ(yaw), translate(...offset), scale(size));
    this.inIcon(x, y, w, h, o, () => this.r.drawMesh(mesh, matrix, iconLight, o.draw));
  }

  drawHead(model: BotKey, x: number, y: number, w: number, h: number, yaw: number, team?: Team): void {
    const place = chain(rotZ(yaw), translate(0, 0, -6), scale(1.15));
    this.inIcon(x, y, w, h, { dist: 48 }, () => this.r.drawMesh(partsOf(model, team).head, place, iconLight));
  }

  /** Somebody from head to foot, as menus show him. */
  drawPerson(
    model: BotKey,
    weapon: number,
    x: number,
    y: number,
    w: number,
    h: number,
    yaw: number,
    time: number,
    o: Partial<CharState> & { team?: Team } = {},
  ): void {
    // Whatever the caller gives replaces these values. Giving another `yaw` in `o` leaves `legYaw`
    // at the parameter, so both are needed to turn the whole figure.
    const state: CharState = {
      pos: [0, 0, 0],
      yaw,
      legYaw: yaw,
      pitch: 0,
      t: time,
      phase: 0,
      back: false,
      moveSpeed: 0,
      onGround: true,
      crouch: false,
      landT: 9,
      dead: false,
      deathT: 0,
      deathAnim: 0,
      attackT: 9,
      gestureT: 9,
      ...o,
    };
    this.inIcon(x, y, w, h, { dist: 136, z: 6, pitch: 0.01 }, () =>
      this.figure(model, o.team, weapon, state, iconLight),
    );
  }
}

/** Whether something can be in the picture at all. */
function isAhead(pos: Vec, { pos: eye, yaw, pitch }: View, size: number): boolean {
  // Near things pass whatever the direction, since a large mesh may reach into view from beside or
  // behind.
  if (vdist(pos, eye) < size * 2) return true;
  const { fwd } = axesOf(yaw, pitch);
  // The distance along the line of sight. Only what lies more than `size` behind the eye is
  // dropped; things far off to the side still pass, so this is a cheap first sieve and not a test
  // of the whole frustum.
  const ahead = (pos[0] - eye[0]) * fwd[0] + (pos[1] - eye[1]) * fwd[1] + (pos[2] - eye[2]) * fwd[2];
  return ahead > -size;
}
