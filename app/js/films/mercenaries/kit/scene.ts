// What the picture of every portrait is put together from: extras with their shadows, fire, beams of light, cards, layers.
//   const scene = new Scene(r, TinkrelArt);
//   const { fx, T } = scene;
//   fx.begin(st.env, st.camera); desert.draw(fx, T); scene.actors(st.actors); scene.fire(muzzle, axis, t); scene.layers(st);

import { Builder } from '#lib/gpu/builder.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { GlimmetCast } from './cast.ts';
import { type Fx, VossikFx } from './fx.ts';
import { LineUp } from './lineup.ts';
import type { Actor, Art, CastParts, Drawer, Point, Stage, TextureCache } from './types.ts';

/** Draws nothing, but has everything built that would be drawn. */
export const nowhere: Drawer = { draw() {} };

/** A set of several surfaces: each key is a texture, `brick#left` the same one once more; the empty key has none. */
export class SurfaceSet {
  private readonly meshes: readonly (readonly [key: string, mesh: Mesh])[];

  constructor(r: Renderer, build: (on: (key: string) => Builder) => void) {
    const builders = new Map<string, Builder>();
    build((key) => {
      const builder = builders.get(key) ?? new Builder();
      builders.set(key, builder);
      return builder;
    });
    this.meshes = [...builders].map(([key, builder]) => [key, r.mesh(builder)]);
  }

  draw(
    target: Drawer,
    T: (key: string) => Texture | null,
    place: ArrayLike<number> | null = null,
    options: DrawOptions = {},
  ): void {
    for (const [key, mesh] of this.meshes)
      target.draw(mesh, place, { rim: 0.08, ...(key && { texture: T(key.split('#')[0]!) }), ...options });
  }
}

const shines: DrawOptions = { additive: true, glows: true, noFog: true };

export class Scene {
  readonly fx: Fx;
  readonly cast: CastParts;
  private readonly art: Art;
  private readonly cache: TextureCache = new Map();
  private row?: LineUp;

  constructor(r: Renderer, art: Art) {
    this.fx = VossikFx.create(r);
    this.art = art;
    this.cast = GlimmetCast.build(r);
  }

  /** A picture by its name: the film's own, or a common one. */
  readonly T = (key: string): Texture | null => this.art.tex(this.fx.r, this.cache, key);

  /** The row of all nine, and the brute with his gun; built when it is first needed, which `warm` should do. */
  get lineUp(): LineUp {
    this.row ??= new LineUp(this.fx, { cast: this.cast, T: this.T });
    return this.row;
  }

  // ── People ──

  /** Soft and dark on the floor, under a point. */
  shadow([x, , z]: Point, size = 0.8, floor = 0): void {
    const { fx } = this;
    const place = M4.chain(
      M4.translate(x!, floor + 0.012, z!),
      M4.rotX(-Math.PI / 2),
      M4.scale(size, size, 1),
      M4.translate(-0.5, -0.5, 0),
    );
    fx.draw(fx.quad, place, { texture: this.T('puff'), tint: [0, 0, 0], blend: true, alpha: 0.42, glows: true });
  }

  actors(actors: readonly Actor[] = []): void {
    for (const actor of actors) {
      const bones = GlimmetCast.solve(actor.cls, actor.pose!);
      if (actor.shadow !== false && bones.pts.pelvis[1] < 1.6) this.shadow(bones.pts.pelvis);
      GlimmetCast.draw(this.fx, this.cast, actor, bones, actor.drawOpts);
    }
  }
  /** Builds the meshes of actors before they are seen. */
  warmActors(actors: readonly Actor[] = []): void {
    for (const actor of actors) GlimmetCast.draw(nowhere, this.cast, actor, GlimmetCast.solve(actor.cls, actor.pose!));
  }

  // ── Light ──

  glow(at: Point, size: number, tint: Point = [1, 1, 1], alpha = 1): void {
    const { fx } = this;
    fx.draw(fx.quad, fx.billboard(at, size), { ...shines, texture: this.T('glow'), tint, alpha });
  }

  /** A gun that fires without a pause: its star, its light, and what flies away from it. */
  fire(muzzle: Point, axis: Point, t: number, { size = 1, tracers = 4, colour = [1, 0.85, 0.4] as Point } = {}): void {
    const { fx, T } = this;
    const round = Math.floor(t * 24);
    const star = size * (0.55 + 0.06 * ((round * 7) % 5));
    const before = V3.add(muzzle, V3.mul(axis, 0.12 * size));
    fx.draw(fx.quad, fx.billboard(before, star, round * 1.3), { ...shines, texture: T('flash') });
    this.glow(muzzle, 1.9 * size, [1, 0.6, 0.2], 0.5);
    for (let at = 0; at < tracers; at++) {
      const from = V3.add(muzzle, V3.mul(axis, ((t * 31 + at * 4.3) % 17) + 1));
      const spread: V = [0.06 * Math.sin(at * 4 + round), 0.05 * Math.cos(at * 7 + round), 0];
      const to = V3.add(from, V3.mul(V3.add(axis, spread), 1.7));
      fx.draw(fx.quad, fx.streak(from, to, 0.05), { ...shines, texture: T('glow'), tint: colour });
    }
  }

  /** Light that falls in through a window: from where, to where. */
  shaft(from: Point, to: Point, width: number, alpha: number): void {
    const { fx } = this;
    fx.draw(fx.quad, fx.streak(to, from, width), { ...shines, texture: this.T('shaft'), alpha });
  }

  // ── Over the picture ──

  /** A picture that fills the frame; below it nothing is drawn. */
  card(texture: Texture | null, zoom = 1, alpha = 1): void {
    const { ov, r } = this.fx;
    const [w, h] = [960 * zoom, 540 * zoom];
    r.clear();
    ov.begin();
    ov.rect(480 - w / 2, 270 - h / 2, w, h, { texture, ...(alpha < 1 && { alpha, blend: true }) });
  }

  /** Darkness, flashes and tones that a stage asks for. */
  layers({ dark = 0, fade = 0, white = 0, whiteCol = [1, 1, 1], wash }: Partial<Stage>): void {
    const { ov } = this.fx;
    const black = clamp(Math.max(dark, fade));
    if (!wash && white <= 0 && black <= 0) return;
    const fill = (colour: Point) => ov.rect(0, 0, 960, 540, { flat: colour, blend: true });
    ov.begin();
    if (wash) fill(wash);
    if (white > 0) fill([...whiteCol.slice(0, 3), clamp(white)]);
    if (black > 0) fill([0, 0, 0, black]);
  }
}
