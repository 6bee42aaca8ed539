/*
 * Draws one area of the game, frame by frame, on a WebGL 2 canvas, and single figures for
 * previews. A frame runs from solid to soft: ground, sky, walls, furniture, roofs, doors and
 * chests, figures, then blended shadows, marks, fields and water, with shots and particles last.
 * Depth writing, blending and the uniforms of the brush's main program are shared state, so each
 * step relies on what the one before it set or put back. The picked-out creatures come from the
 * game rules, and the leader has to be first among them.
 */
import { M4 } from '#lib/gpu/matrices.ts';
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import { Work } from '#lib/slices.ts';
import type { Game } from '../rules/game.ts';
import { sightLine } from '../rules/nav.ts';
import { isAlive } from '../rules/states.ts';
import type { Creature } from '../rules/types.ts';
import { PROPS } from '../tables/props.ts';
import { Air } from './air.ts';
import { Brush, cutOut, type DrawOptions, ownLight, type Uploaded, white } from './brush.ts';
import { type Camera, Eye, hingeOf, openTurn } from './eye.ts';
import { Figures } from './figures.ts';
import { placeOf, sightOfProps } from './furniture.ts';
import { Batches, type Rgb, rgb } from './geo.ts';
import { doorMesh } from './ground.ts';
import { Land } from './land.ts';
import { propMesh } from './props.ts';
import { Sky } from './sky.ts';

/** Whoever speaks is a little better lit than the room. */
const faceLight = [1.38, 1.34, 1.26] as const;
/** Whom one fights is told from a dark floor. */
const foeLight = [1.4, 1.32, 1.24] as const;

/** Shows an area and whoever walks there, with a drawing context of its own. */
export class Renderer {
  readonly canvas: HTMLCanvasElement;
  readonly gl: WebGL2RenderingContext;
  /**
   * Set before the constructor's body runs, which already needs it for antialiasing and for the
   * land; drawSoft asks it again before it lets the air breathe.
   */
  private readonly isSlow = isSlowMachine();
  private readonly brush: Brush;
  readonly view: Eye;
  readonly figures: Figures;
  readonly land: Land;
  private readonly dome: Sky;
  readonly air: Air;
  /**
   * Uploaded meshes by key, kept for the renderer's life. Doors, prop kinds, shots and the flat
   * plane share this one map, so a new key must not equal a prop kind.
   */
  private readonly loose = new Map<string, Uploaded[]>();
  private time = 0;
  private readonly work = new Work();

  constructor(canvas: HTMLCanvasElement, { keeps = false } = {}) {
    this.canvas = canvas;
    // With `keeps` the finished picture can still be read from the canvas after it was shown;
    // otherwise the browser may discard it. `alpha: false` keeps the page from showing through
    // where a shader writes an alpha below 1.
    const gl = canvas.getContext('webgl2', { antialias: !this.isSlow, preserveDrawingBuffer: keeps, alpha: false });
    if (!gl) throw new Error('The picture needs a graphics context');
    this.gl = gl;
    this.brush = new Brush(gl);
    this.view = new Eye(canvas);
    this.figures = new Figures(this.brush);
    this.land = new Land(this.brush, this.isSlow);
    this.dome = new Sky(this.brush);
    this.air = new Air(this.brush);
  }

  setArea(game: Game): void {
    if (!game.L) return;
    // Old particles hold places in the area just left and would hang in the new one.
    this.air.particles.list = [];
    this.land.set(game);
  }

  // ── A frame ──

  render(game: Game, cam: Camera, dt: number, marks: readonly Mark[] = []): void {
    const { brush, gl, land, view } = this;
    // Without an area the frame ends here, and neither the time nor the queued painting moves on.
    if (!land.L) return;
    const { theme } = land;
    this.time += dt;
    this.work.run({ ms: 3 });
    const { width, height } = this.canvas;
    this.view.camera(cam, width / Math.max(1, height));
    gl.viewport(0, 0, width, height);
    gl.clearColor(...theme.horizon, 1);
    gl.enable(gl.DEPTH_TEST);
    gl.depthFunc(gl.LEQUAL);
    // Clearing the depth buffer obeys the depth mask, so writing has to be on before `clear`.
    gl.depthMask(true);
    gl.disable(gl.BLEND);
    gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT);
    land.drawGround(view.VP, view.eye);
    // Uniform calls act on the program in use, and the fog and holes set from here on belong to
    // the main one.
    gl.useProgram(brush.main.p);
    land.light(view.VP, { isMapped: true, eye: view.eye, time: this.time });
    const { u } = brush.main;
    // The sky neither fades nor hides anything.
    gl.uniform1f(u.uFog!, 1e6);
    gl.depthMask(false);
    // The dome moves with the eye, so nobody comes nearer to it, and as it writes no depth, even
    // things farther off than its 300 units are drawn over it.
    this.dome.draw(M4.translate(...(view.eye as [number, number, number])), theme.top, theme.horizon);
    gl.depthMask(true);
    // The shader divides distance by `uFog`, so 1e6 left the dome clear. With the theme's value
    // back, a wall exactly `theme.fog` away takes (1 - exp(-0.7)) * 0.94, about 0.47, of the fog
    // colour.
    gl.uniform1f(u.uFog!, theme.fog);
    const seen = fighters(game);
    this.openView(game.combat ? seen : [...seen, ...company(game)]);
    const lit = { lit: true, sunC: theme.sun };
    land.drawWalls(lit);
    land.furniture.choose(cam);
    land.furniture.draw(lit);
    land.drawRoofs(seen, lit);
    this.drawThings(game, lit);
    // Figures are drawn whole: the holes are for what hides them. The zero also lasts into the
    // next frame, whose sky is drawn before openView runs.
    gl.uniform1i(u.uOpen!, 0);
    // The first tint that fits wins: frozen, then the face a close camera looks at, then a foe in
    // a fight. A frozen foe is therefore blue, not foeLight.
    for (const c of game.ents)
      if (!c.gone && this.isNear(c, cam) && !this.isInTheWay(c, cam))
        this.figures.draw(c, this.time, theme.sun, {
          tint: c.effects.some(({ st }) => st === 'freeze')
            ? [0.6, 0.85, 1.3]
            : cam.dist < 4.6 && Math.hypot(c.x - cam.tx, c.z - cam.tz) < 0.9
              ? faceLight
              : game.combat && c.faction === 'hostile'
                ? foeLight
                : white,
        });
    this.drawSoft(game, marks, dt);
    gl.bindVertexArray(null);
  }
  /** Whoever stands between the eye and a face that speaks. */
  private isInTheWay = ({ x, z }: { x: number; z: number }, { dist, tx, tz }: Camera): boolean =>
    dist < 4.6 && Math.hypot(x - tx, z - tz) > 0.9 && Math.hypot(x - this.view.eye[0], z - this.view.eye[2]) < 2.3;
  /**
   * Measured from the point the camera looks at, not from the eye, so zooming out makes nobody
   * vanish.
   */
  private isNear = ({ x, z }: { x: number; z: number }, { tx, tz }: Camera): boolean =>
    Math.hypot(x - tx, z - tz) < sightOfProps;

  /** The leader, who comes first, is never hidden, nor are those who fight or stand near him. */
  private openView(seen: readonly Creature[]): void {
    const { gl, view } = this;
    const { u } = this.brush.main;
    const [leader] = seen;
    if (!leader) return;
    const { VP, eye } = view;
    const { width, height } = this.canvas;
    // Surfaces closer to the eye than 0.62 of the way to the leader's chest open wherever they are
    // on the screen. With the leader 10 away `uNear` is 6.2: a wall at 3 gives 0.48 and goes
    // entirely, while between 4.34 and 6.2 it thins out in a dot pattern.
    gl.uniform1f(u.uNear!, Math.hypot(eye[0] - leader.x, eye[1] - leader.y - 1.1, eye[2] - leader.z) * 0.62);
    const holes = seen.flatMap(({ x, y, z }, at) => {
      const high = y + (at ? 0.5 : 1.1);
      // One component of VP times the point, the matrix being stored column by column: 0 to 3 give
      // x, y, z and w.
      const row = (column: number) => VP[column]! * x + VP[4 + column]! * high + VP[8 + column]! * z + VP[12 + column]!;
      const w = row(3);
      // At or behind the eye the division by w would mirror the point or throw it far off.
      if (w <= 0.1) return [];
      // Slightly nearer than the person, so that surfaces at the person's own depth stay closed.
      const nearer = row(2) / w - 0.0016;
      // The radius in pixels. The leader's is fixed at 0.3 of the height; others shrink with
      // distance, so w = 13 gives 0.2, or 200 pixels on a canvas 1000 high.
      const wide = height * (at ? Math.min(0.3, 2.6 / w) : 0.3);
      // From -1..1 to pixels and to depth 0..1, the units of `gl_FragCoord`. flatMap strings the
      // fours into the flat list that `uniform4fv` takes.
      return [((row(0) / w) * 0.5 + 0.5) * width, ((row(1) / w) * 0.5 + 0.5) * height, wide, nearer * 0.5 + 0.5];
    });
    gl.uniform1i(u.uOpen!, holes.length / 4);
    gl.uniform4fv(u['uHoles[0]']!, holes);
  }

  /**
   * `make` runs only at the first request; later calls with the same key get the first mesh,
   * whatever they would have made.
   */
  private thing(key: string, make: () => Batches): Uploaded[] {
    let found = this.loose.get(key);
    if (!found) {
      found = this.brush.uploadAll(make());
      this.loose.set(key, found);
    }
    return found;
  }
  /** What may open, go or come: doors, chests, things under conditions. */
  private drawThings(game: Game, lit: DrawOptions): void {
    const L = this.land.L!;
    for (const obj of game.objs) {
      const isProp = obj.t === 'prop' && (obj.if || obj.unless) && game.objOn(obj);
      if (obj.t === 'door') {
        const wanted = obj.open ? openTurn : 0;
        // A door met for the first time starts where it belongs and does not swing on arrival.
        const turn = this.turns.get(obj.sk) ?? wanted;
        // Each frame covers 14 % of what is left: a gap of 1 becomes 0.86, then 0.74. That alone
        // would never quite arrive, so below 0.02 it snaps.
        const next = Math.abs(turn - wanted) < 0.02 ? wanted : turn + (wanted - turn) * 0.14;
        this.turns.set(obj.sk, next);
        const [x, z, along] = hingeOf(obj);
        const matrix = M4.chain(M4.translate(x, L.nav.heightAt(obj.x, obj.z), z), M4.rotY(along + next));
        for (const { tex, mesh } of this.thing('door', doorMesh))
          this.brush.drawMesh(mesh, tex, matrix, { ...lit, tint: obj.lit ? [1.4, 1.3, 1.1] : white });
      } else if (obj.t === 'box' || isProp) {
        // A kind without an entry in PROPS, or none at all, is shown as a chest.
        const kind = obj.kind! in PROPS ? obj.kind! : 'chest';
        const matrix = placeOf(obj, L);
        for (const { tex, mesh } of this.thing(kind, () => propMesh(kind, 0)))
          this.brush.drawMesh(mesh, tex, matrix, {
            ...lit,
            cut: cutOut.has(tex),
            emis: ownLight.has(tex),
            tint: obj.lit ? [1.5, 1.4, 1.15] : obj.empty ? [0.72, 0.72, 0.74] : white,
          });
      }
    }
  }
  /**
   * The angle shown for each door, by its `sk`. The game knows only open or shut; the swing lives
   * here.
   */
  private readonly turns = new Map<string, number>();

  /** Shadows under feet, rings, water, things that fly, light and air. */
  private drawSoft(game: Game, marks: readonly Mark[], dt: number): void {
    const { brush, gl, land } = this;
    const { theme } = land;
    gl.enable(gl.BLEND);
    gl.blendFunc(gl.SRC_ALPHA, gl.ONE_MINUS_SRC_ALPHA);
    // Soft layers are still hidden by solid things but write no depth, so overlapping ones do not
    // cut pieces out of each other.
    gl.depthMask(false);
    const plane = this.thing('plane', () => {
      const on = new Batches();
      on.of('shadow').hplane(0, 0, 0, 1, 1);
      return on;
    })[0]!.mesh;
    const lay = (tex: string, x: number, z: number, size: number, options: DrawOptions) => {
      // The small lift keeps the plane from flickering against the ground at equal depth.
      const y = land.L!.nav.heightAt(x, z) + 0.03;
      brush.drawMesh(plane, tex, M4.mul(M4.translate(x, y, z), M4.scale(size, 1, size)), options);
    };
    for (const c of game.ents)
      if (!c.gone && !c.dead)
        lay(
          'shadow',
          c.x - theme.dir[0] * 0.1,
          c.z - theme.dir[2] * 0.1,
          1.15 * (c.look.size ?? 1) * (c.look.kind === 'ogre' ? 1.6 : 1),
          { alpha: 0.72 },
        );
    // The scale is a diameter: a mark with r 1.5 is laid at size 3.
    for (const { x, z, r, col, tex = 'ring', alpha = 0.9 } of marks)
      lay(tex, x, z, r * 2, { tint: rgb(col), alpha, emis: true });
    for (const field of game.fields)
      lay('disc', field.x, field.z, field.r * 2, {
        tint: fieldColours[field.area.el] ?? white,
        alpha: 0.6,
        emis: true,
      });
    land.drawWater(this.time);
    // Shots are solid again, so depth writing returns and blending ends before they are drawn.
    gl.depthMask(true);
    gl.disable(gl.BLEND);
    for (const shot of game.projectiles) {
      const kind = shot.kind;
      const mesh = this.thing(`shot_${kind}`, () => shotMesh(kind));
      // The turn about the upright axis that brings +z, along which shotMesh builds its arrow,
      // towards the target; a target straight along +x gives a quarter turn.
      const turn = Math.atan2(shot.tx - shot.x, shot.tz - shot.z);
      for (const one of mesh)
        brush.drawMesh(one.mesh, one.tex, M4.chain(M4.translate(shot.x, shot.y, shot.z), M4.rotY(turn)), {
          lit: true,
          sunC: theme.sun,
          emis: kind !== 'arrow' && kind !== 'bomb',
        });
      if (kind.startsWith('staff'))
        this.air.particles.burst(shot.x, shot.y, shot.z, 2, {
          speed: 0.4,
          life: 0.4,
          size: 0.16,
          col: elementColours[kind.slice(6)] ?? white,
        });
    }
    if (!this.isSlow) this.air.breathe(game, dt, { L: land.L!, lamps: land.lamps, theme });
    this.air.particles.step(dt);
    this.air.draw(this.view.camR, this.view.camU);
  }

  /** One figure alone: a face for a portrait, or the whole of it. */
  renderPreview(c: Creature, { head = false, bg = [0.1, 0.09, 0.08] as Rgb, turn = 0.35 } = {}): void {
    const { brush, gl, land, view } = this;
    const { width, height } = this.canvas;
    const model = this.figures.modelFor(c);
    const { tall } = model;
    const isMan = model.kind === 'humanoid';
    // The height looked at. A humanoid 1.8 tall gives 1.593 for the head and 0.936 for the whole
    // figure, then seen from 2.73 away.
    const top = head ? tall * (isMan ? 0.885 : 0.76) : tall * 0.52;
    const dist = head ? (isMan ? 0.86 * model.size : tall * 1.5) : tall * 1.35 + 0.3;
    this.view.camera(
      { tx: 0, ty: top, tz: 0, yaw: Math.PI - turn, pitch: head ? 0.03 : 0.12, dist, fov: 0.72 },
      width / height,
    );
    gl.viewport(0, 0, width, height);
    gl.clearColor(...bg, 1);
    gl.enable(gl.DEPTH_TEST);
    gl.depthMask(true);
    gl.disable(gl.BLEND);
    gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT);
    gl.useProgram(brush.main.p);
    // Unmapped light makes the shader use the ambient colour and no shadow map, and the fixed
    // direction keeps a portrait independent of the area's sun.
    land.light(view.VP, {
      isMapped: false,
      eye: view.eye,
      time: this.time,
      theme: { ...land.theme, dir: [0.45, 0.62, 0.64], fog: 1e6 },
    });
    // A copy at the origin, where this camera looks; the creature in the game keeps its place,
    // pose and effects.
    const still = { ...c, x: 0, y: 0, z: 0, face: 0, moving: false, dead: false, down: false, anim: '', effects: [] };
    // Time 0 gives a head the same pose in every portrait.
    this.figures.draw(still, head ? 0 : this.time, land.theme.sun, {
      amb: [0.62, 0.58, 0.56],
      sunC: [0.86, 0.76, 0.6],
    });
    this.time += 1 / 60;
    gl.bindVertexArray(null);
  }

  /** Paints textures ahead, a little in each frame. */
  prepare(names: readonly string[]): void {
    for (const name of names) this.work.add(name, () => void this.brush.texture(name));
  }
  runWork(ms: number): boolean {
    this.work.run({ ms });
    return this.work.isIdle;
  }

  destroy(): void {
    // Gives up the context at once instead of waiting for garbage collection, as browsers limit
    // how many may live. Nothing can be drawn afterwards.
    this.gl.getExtension('WEBGL_lose_context')?.loseContext();
  }
}

/** As many as the surfaces ask about. */
const mostHoles = 8;
/** The leader, and in a fight whoever has a part in it, the nearest first. */
function fighters({ leader, combat, ents }: Game): Creature[] {
  if (!leader) return [];
  if (!combat) return [leader];
  const away = (c: Creature) => Math.hypot(c.x - leader.x, c.z - leader.z);
  const others = ents.filter(
    (c) =>
      c !== leader && isAlive(c) && (c.faction === 'party' || (c.faction === 'hostile' && c.aware)) && away(c) < 16,
  );
  // The leader counts among the eight, so seven others at most. `filter` made a new array, so
  // sorting leaves the game's own order alone.
  return [leader, ...others.sort((a, b) => away(a) - away(b))].slice(0, mostHoles);
}

/** Whom the leader sees from near is not hidden from the player either. */
function company({ leader, ents, L }: Game): Creature[] {
  if (!leader || !L) return [];
  const away = ({ x, z }: Creature) => Math.hypot(x - leader.x, z - leader.z);
  const near = ents.filter((c) => c.kind === 'npc' && !c.gone && !c.dead && away(c) < 7);
  const seen = near.filter(({ x, z }) => sightLine(L.nav, leader.x, leader.z, x, z));
  // One place is left for the leader, whom render puts in front: 1 + 7 fills the eight holes of
  // the shader.
  return seen.sort((a, b) => away(a) - away(b)).slice(0, mostHoles - 1);
}

export interface Mark {
  x: number;
  z: number;
  r: number;
  col: string;
  tex?: string;
  alpha?: number;
}
export const elementColours: Readonly<Record<string, Rgb>> = {
  fire: [1, 0.55, 0.2],
  cold: [0.5, 0.8, 1],
  spirit: [0.75, 0.5, 1],
  nature: [0.6, 0.9, 0.35],
  phys: [0.8, 0.76, 0.68],
};
/**
 * Elements not listed here are laid in white.
 */
const fieldColours: Readonly<Record<string, Rgb>> = {
  fire: [1, 0.4, 0.12],
  cold: [0.6, 0.86, 1],
  phys: [0.85, 0.75, 0.5],
};

function shotMesh(kind: string): Batches {
  const on = new Batches();
  if (kind === 'arrow') {
    on.of('grain').rod([0, 0, -0.32], [0, 0, 0.32], 0.012, 0.012, { segs: 4, col: '#d8b888' });
    // The head starts at 0.3, inside the shaft that ends at 0.32, so no gap shows between them.
    on.of('metal').rod([0, 0, 0.3], [0, 0, 0.42], 0.025, 0.002, { segs: 4, col: '#c0c4cc' });
  } else if (kind === 'bomb') on.of('skin').ball(0, 0, 0, 0.13, 0.13, 0.13, { segs: 9, rows: 6, col: '#b8683e' });
  else on.of('plain').ball(0, 0, 0, 0.1, 0.1, 0.16, { segs: 8, rows: 6, col: elementColours[kind.slice(6)] ?? white });
  return on;
}
