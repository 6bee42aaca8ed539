/*
 * Turns a moment of the film into one finished picture. The scene for that moment comes from the
 * timeline and is drawn in layers: the set with its props, actors and effects, then flat cards,
 * then timer, chat and bubbles, then zoom, flash and black. The camera matrix made while drawing
 * the world is handed on, so that bubbles can follow points in it. Meshes and textures are kept
 * between pictures, and a generator can walk the shots beforehand to build them piece by piece.
 * What leaves the module as the film is a description plus a pair of calls bound to one renderer.
 */
import { FilmFrame } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { linesOf } from '#kits/films/speech.ts';
import { Effects } from '#kits/films/sprites.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { axesOf, type Camera, cameraMatrix, facing } from '#lib/gpu/camera.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Lighting, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { GlimmetCast, warmFaces } from '../kit/cast.ts';
import type { Actor, CastParts, Drawer, Point, TextureCache } from '../kit/types.ts';
import { chat, hud, tex, valueCard } from './art.ts';
import { DURATION, speech } from './lines.ts';
import { LIGHT, type SetKey } from './places.ts';
import type { Scene, SceneBlast, SceneCard, SceneFx, SceneProp, ShotCamera } from './scene.ts';
import { THINGS } from './things.ts';
import { SHOTS, sceneAt, shotAt } from './timeline.ts';
import { draw as drawSet, newWorld } from './world.ts';

/**
 * The units in which cards, chat and projected bubbles are placed, whatever the size of the real
 * picture. Their ratio must agree with the 16 / 9 that the film announces.
 */
const [WIDTH, HEIGHT] = [960, 540];

/** A hand that sways turns the view as well as moving it. */
export function cameraOf({ shake, shakeT = 0, roll, ...shot }: ShotCamera): Camera & { eye: Point; at: Point } {
  // The shot is spread over the defaults, so it may bring its own near and far. The result is a
  // new object, and the shake below replaces eye and at without writing into the shot.
  const camera = { near: 0.05, far: 400, ...shot };
  if (shake) {
    const w = K.wobble(shakeT, shake, 3);
    // The eye takes the full sway and the target 0.6 of it. With a sway of 0.1 along x the target
    // moves 0.06, so the line of sight shifts by -0.04 and the view turns slightly.
    camera.eye = V3.add(camera.eye, w);
    camera.at = V3.add(camera.at, V3.mul(w, 0.6));
  }
  if (!roll) return camera;
  const view = V3.norm(V3.sub(camera.at, camera.eye));
  const across = V3.cross(view, [0, 1, 0]);
  // Looking straight up or down leaves no cross product with the vertical to normalise, so the x
  // axis stands in as the right-hand side.
  const right = V3.len(across) < 1e-4 ? [1, 0, 0] : V3.norm(across);
  const up = V3.cross(right, view);
  // A roll of 0 would give back the upright vector, and a quarter turn would lay it along the
  // right-hand side.
  return { ...camera, up: V3.add(V3.mul(up, Math.cos(roll)), V3.mul(right, Math.sin(roll))) };
}

/** Places the square from 0 to 1 around a point, facing the camera. */
export function billboard(centre: Point, size: number | readonly [number, number], camera: Camera, spin = 0): Matrix {
  const [w, h] = typeof size === 'number' ? [size, size] : size;
  // The shift by half comes first in effect, so the square is centred before it is sized, spun and
  // turned to the camera. Without it the point would be a corner.
  return M4.mul(facing(axesOf(camera), centre, w, h, spin), M4.translate(-0.5, -0.5, 0));
}

/** Where a point of the world lies in a frame of so many units; nowhere when it is behind the camera. */
export function project(
  m: ArrayLike<number>,
  [x, y, z]: Point,
  width: number,
  height: number,
): [number, number] | null {
  // The matrix is stored column by column, so one row is found at every fourth element.
  const row = (at: number) => m[at]! * x! + m[at + 4]! * y! + m[at + 8]! * z! + m[at + 12]!;
  const w = row(3);
  // The division by w brings the picture to -1 to 1, and y is flipped because frames count
  // downwards. Points beside the picture still get numbers, outside the frame; just those with w
  // up to 0.01 give null.
  return w <= 0.01 ? null : [(row(0) / w / 2 + 0.5) * width, (0.5 - row(1) / w / 2) * height];
}

/**
 * A ready matrix M beats all the other fields. Otherwise the prop is scaled, rolled, pitched,
 * yawed and moved, in that order. When sc is given, s has no effect.
 */
const propMatrix = ({
  M,
  at = [0, 0, 0],
  yaw = 0,
  pitch = 0,
  roll = 0,
  s = 1,
  sc = [s, s, s],
}: Omit<SceneProp, 'kind'>) =>
  M ??
  M4.chain(
    M4.translate(at[0]!, at[1]!, at[2]!),
    M4.rotY(yaw),
    M4.rotX(pitch),
    M4.rotZ(roll),
    M4.scale(sc[0]!, sc[1], sc[2]),
  );
/**
 * Centres the square, shrinks it to 0.45 and lays it down. It is the same for each shadow, so it
 * is worked out once and needs just a shift to the actor.
 */
const flatOnFloor = M4.chain(M4.rotX(-Math.PI / 2), M4.scale(0.45), M4.translate(-0.5, -0.5, 0));

/**
 * What stays here from one picture to the next is what was built for the renderer; what to show is
 * asked of the timeline afresh for each moment.
 */
class Montage {
  private readonly r: Renderer;
  private readonly frame: FilmFrame;
  private readonly cast: CastParts;
  /**
   * Shared by plain textures, value cards, the timer and chat lines, so their keys live in one
   * space and must not collide.
   */
  private readonly cache: TextureCache = new Map();
  private readonly world = newWorld();
  /**
   * Filled by drawThings on first use, one mesh for each name.
   */
  private readonly things = new Map<string, Mesh>();
  private readonly effects: Effects;

  constructor(r: Renderer) {
    this.r = r;
    this.frame = new FilmFrame(r, { width: WIDTH, height: HEIGHT });
    this.cast = GlimmetCast.build(r);
    this.effects = new Effects(r);
  }

  private texture(key: string): Texture | null {
    return tex(this.r, this.cache, key);
  }

  // ── In the world ──

  drawActors(target: Drawer, actors: readonly Actor[]): void {
    for (const actor of actors) {
      const { pose, shadow = true, drawOpts } = actor;
      // An actor may be listed without a pose; he is then neither drawn nor given a shadow.
      if (!pose) continue;
      const bones = GlimmetCast.solve(actor.cls, pose);
      GlimmetCast.draw(target, this.cast, actor, bones, drawOpts);
      const [x, y, z] = pose.p as [number, number, number];
      // The shadow lies at height 0.02, just above a floor at 0, however high the actor is. From
      // 2.5 upwards it is left out.
      if (!shadow || y >= 2.5) continue;
      const options = { texture: this.texture('puff'), tint: [0, 0, 0], blend: true, alpha: 0.28, noFog: true };
      target.draw(this.frame.square, M4.mul(M4.translate(x, 0.02, z), flatOnFloor), options);
    }
  }

  drawProps(target: Drawer, props: readonly SceneProp[]): void {
    const { cast } = this;
    for (const prop of props) {
      const { kind, tex: label, opts } = prop;
      const M = propMatrix(prop);
      // PROPS is asked before GUNS, so a name found in both is drawn as a prop. A kind found in
      // neither draws nothing and raises no error; the test of the timeline looks for such names.
      if (Object.hasOwn(GlimmetCast.PROPS, kind)) {
        if (!label) target.draw(GlimmetCast.propMesh(cast, kind), M, opts);
        else {
          // A labelled prop is two meshes under one matrix, so that the picture covers the label
          // alone. The options come last and may replace that texture.
          const parts = GlimmetCast.propParts(cast, kind);
          target.draw(parts.body, M, opts);
          target.draw(parts.label, M, { texture: this.texture(label), ...opts });
        }
      } else if (Object.hasOwn(GlimmetCast.GUNS, kind)) target.draw(GlimmetCast.gunMesh(cast, kind), M, opts);
    }
  }

  private drawThings(target: Drawer, { things = [] }: Scene): void {
    for (const thing of things) {
      let mesh = this.things.get(thing.thing);
      if (!mesh) {
        mesh = this.r.build(THINGS[thing.thing]);
        this.things.set(thing.thing, mesh);
      }
      target.draw(mesh, propMatrix(thing), thing.opts);
    }
  }

  private drawFx(fx: readonly SceneFx[], camera: Camera): void {
    for (const { kind, p, s, col, alpha, spin } of fx) {
      const options: DrawOptions = { texture: this.texture(kind), tint: col, alpha, noFog: true };
      // Puffs cover what is behind them; other kinds add their light to it and glow.
      const adds = kind !== 'puff';
      this.r.draw(
        this.frame.square,
        billboard(p, s, camera, spin),
        adds ? { ...options, additive: true, glows: true } : { ...options, blend: true },
      );
    }
  }

  private drawBlasts(blasts: readonly SceneBlast[], camera: Camera, t: number): void {
    const { effects } = this;
    // The calls in the loop come between begin, which gets the camera and the time, and the draw
    // at the end.
    effects.begin(camera, t);
    for (const { at, from, size = 1, kind = 'blast', seed = 0, colour } of blasts) {
      // Fire and smoke are not told when they started, so this check is what keeps them from
      // showing too early.
      if (t < from) continue;
      if (kind === 'blast') effects.blast(at, from, size, { seed });
      else if (kind === 'dust') effects.dust(at, from, size, colour);
      else if (kind === 'sparks') effects.sparks(at, from, { seed, size: 0.02 * size, ...(colour && { colour }) });
      else if (kind === 'fire') effects.fire(at, size, { seed });
      else effects.smoke(at, size, { seed, ...(colour && { colour }) });
    }
    effects.draw();
  }

  private lightOf({ set, envOver }: Scene): Lighting {
    const light = LIGHT[set as SetKey];
    if (!envOver) return light;
    // A changed fog colour also becomes the clear colour, even over one given in envOver, so the
    // background and the distance match.
    return { ...light, ...envOver, ...(envOver.fogColor && { clear: envOver.fogColor }) };
  }

  private drawWorld(scene: Scene, t: number): Matrix {
    const { r, frame } = this;
    const { grade, vignette = 0, grain = 0, actors = [], props = [], fx = [], blasts = [] } = scene;
    // Grade and fx are added when there is something to set; with vignette and grain both 0 the
    // camera carries no fx from here.
    const camera: Camera = {
      ...cameraOf(scene.camera!),
      ...(grade && { grade }),
      ...((vignette || grain) && { fx: { vignette, grain, time: t } }),
    };
    // Begin must come first, since it takes the light and camera for what follows. Effects come
    // after the actors because they blend with what is already there.
    frame.begin(this.lightOf(scene), camera);
    drawSet(r, this.world, scene.set!);
    this.drawProps(r, props);
    this.drawThings(r, scene);
    this.drawActors(r, actors);
    this.drawFx(fx, camera);
    if (blasts.length) this.drawBlasts(blasts, camera, t);
    // Made from the same camera as the picture, sway and roll included, so bubbles stay on their
    // points.
    return cameraMatrix(camera, frame.aspect);
  }

  // ── Over the picture ──

  card(texture: Texture | null, { x, y, w, h, rot, alpha = 1, additive, flat }: SceneCard): void {
    // A flat colour takes the place of the texture. A card blends if it has a texture or an alpha
    // below 1; a full flat colour is drawn opaque.
    const options: DrawOptions = {
      ...(flat ? { flat } : { texture }),
      noFog: true,
      ...(additive ? { additive, alpha } : (alpha < 1 || texture) && { blend: true, alpha }),
    };
    if (!rot) {
      this.frame.rect(x, y, w, h, options);
      return;
    }
    // Turns the card about its middle. For x 10, y 20, w 100, h 40 and hardly any turn, corner (0,
    // 0) of the square lands at (10, 60) and corner (1, 1) at (110, 20): the negative height turns
    // the upward square into a frame that counts down.
    const place = M4.chain(
      M4.translate(x + w / 2, y + h / 2, 0),
      M4.rotZ(-rot),
      M4.translate(-w / 2, h / 2, 0),
      M4.scale(w, -h, 1),
    );
    this.r.draw(this.frame.square, place, options);
  }

  /**
   * A display wins over a texture key. Cards of plain colour have neither and get null.
   */
  private pictureOf({ tex: key, display, value = 0 }: SceneCard): Texture | null {
    if (display) return valueCard(this.r, this.cache, display, value);
    return key ? this.texture(key) : null;
  }

  private drawHud({ hud: shown }: Scene, view: Matrix): void {
    if (!shown) return;
    const { r, cache } = this;
    const { timer, team = 'red', chat: lines = [], bubbles = [] } = shown;
    if (timer) this.card(hud(r, cache, timer, team), { x: 420, y: 6, w: 160, h: 40 });
    // On few lines the same letters would be dust: they grow around the place where they stand.
    const large = clamp(430 / this.frame.main.h, 1, 1.6);
    for (const [at, line] of lines.entries()) {
      // Lines are centred on 480. At normal size they are 400 by 24 and start at y 330, 348, 366;
      // the step grows with the letters.
      const [w, h] = [400 * large, 24 * large];
      this.card(chat(r, cache, line), { x: 480 - w / 2, y: 330 + 18 * large * at, w, h });
    }
    for (const { at, screen, kind = 'salvik', size = 34 } of bubbles) {
      // A fixed place on the screen wins over a point in the world. A bubble whose point is behind
      // the camera is skipped, and the others stand with their lower edge on the place.
      const place = screen ?? (at && project(view, at, WIDTH, HEIGHT));
      if (place) this.card(this.texture(kind), { x: place[0]! - size / 2, y: place[1]! - size, w: size, h: size });
    }
  }

  private drawPost({ post = {} }: Scene): void {
    const { frame, r } = this;
    const { zoom = 0, black = 0, flash = 0 } = post;
    if (zoom > 0) {
      const { x, y, w, h } = frame.main;
      // The picture drawn so far is copied, then laid over itself larger and fainter: at zoom 1 by
      // 1.09 with alpha 0.5 and by 1.18 with alpha 0.25. The copy must be taken before the veils,
      // or they would be smeared too.
      r.grab(frame.full, x, y, w, h);
      frame.cards([1, 2].map((step) => ({ texture: frame.full, zoom: 1 + 0.09 * zoom * step, alpha: 0.5 / step })));
      frame.overlay();
    }
    const veil = (colour: number, alpha: number) => {
      if (alpha > 0.003) frame.rect(0, 0, WIDTH, HEIGHT, { flat: [colour, colour, colour, clamp(alpha)], blend: true });
    };
    // Black goes on last, so a full black hides a flash of the same moment.
    veil(1, flash);
    veil(0, black);
  }

  render(t: number): { polys: number; shot: unknown } {
    const { frame } = this;
    const scene = sceneAt(t);
    frame.clear();
    let view = M4.ident();
    if (scene.set) view = this.drawWorld(scene, t);
    else if (scene.bg) frame.begin({ clear: scene.bg }, {});
    // Cards, hud and veils are placed in frame units, so this comes after the world and before
    // them.
    frame.overlay();
    for (const card of scene.cards ?? []) this.card(this.pictureOf(card), card);
    this.drawHud(scene, view);
    this.drawPost(scene);
    const shot = shotAt(t);
    return { polys: frame.polys, shot: { scene: SHOTS[shot]![2], cam: String(shot + 1) } };
  }

  /** Builds what will be seen, shot by shot, without drawing it. */
  *warm(): Generator<number> {
    // Takes the draw calls and drops them, while the lookups on the way still build meshes and
    // textures.
    const nowhere: Drawer = { draw() {} };
    const seen = new Set<SetKey>();
    for (const [start, end] of SHOTS) {
      // Samples a shot every 1.6: one that lasts 4 is visited at 0.05, 1.65 and 3.25 after its
      // start.
      for (let t = start + 0.05; t < end; t += 1.6) {
        const scene = sceneAt(t);
        this.drawActors(nowhere, scene.actors ?? []);
        this.drawProps(nowhere, scene.props ?? []);
        this.drawThings(nowhere, scene);
        for (const card of scene.cards ?? []) if (card.tex) this.texture(card.tex);
        if (scene.set && !seen.has(scene.set)) {
          seen.add(scene.set);
          // A set is met through a real render, once for each set, because the set is drawn
          // straight to the renderer and not to a given drawer.
          this.render(t);
        }
        // Faces change faster than the samples, so they are looked up every 0.1 until the next
        // sample or the end of the shot.
        for (let later = 0; later < 1.6 && t + later < end; later += 0.1)
          warmFaces(this.cast, sceneAt(t + later).actors ?? []);
        // Gives the share of the film done and lets the caller breathe between samples.
        yield t / DURATION;
      }
    }
  }
}

export const film: SpokenFilm = {
  duration: DURATION,
  lines: linesOf(speech),
  aspect: 16 / 9,
  // Each call builds a Montage of its own, so two renderers share no meshes or textures through
  // it.
  create(r) {
    const montage = new Montage(r);
    return { warm: () => montage.warm(), render: (t) => montage.render(t) };
  },
};
