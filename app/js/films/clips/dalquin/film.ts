/*
 * Draws the clip at any given time. `render` clamps the time, looks up the shot, the singer's pose
 * and her costume, and has `shoot` draw the scene, twice when one costume fades into another;
 * bloom and title come on top. `shoot` sets light and camera first, then draws the square, the
 * singer and the glows in the air. The class keeps resources, not a clock: its methods work out
 * what to draw from the time they are passed, and the hair mesh is filled again whenever it is
 * needed.
 */
import type { Film } from '#kits/films/film-player.ts';
import { FilmFrame, progressOf, rise, shotIn, within } from '#kits/films/frame.ts';
import { Lights } from '#kits/films/lights.ts';
import { Effects } from '#kits/films/sprites.ts';
import { TextureTable } from '#kits/films/textures.ts';
import { hash } from '#kits/films/tracks.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { Camera, DrawOptions, Lighting, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { Cast, type Parts } from '../kit/cast/cast.ts';
import { keyDir } from '../kit/key-light.ts';
import { Stock, snores } from '../kit/places.ts';
import { airAt } from './air.ts';
import { COSTUME_FORMS, HAIRS } from './cast.ts';
import { COSTUMES, CUT_TIMES, costumeAt } from './costumes.ts';
import { tailMesh } from './makers.ts';
import { TEXTURES } from './paint.ts';
import { bar, beatAt, DURATION, MIDNIGHT, music, SHOTS, STROKE, type Take } from './shots.ts';
import { dance, LIES, micPlace, type Singer, singerAt, THROWN } from './singer.ts';
import {
  awakeAt,
  build,
  CLOCK,
  glassAt,
  handsAt,
  LANTERNS,
  lampAt,
  lampOf,
  PANES,
  PURPLE,
  SMALL,
  stateAt,
  things,
  WALL_Z,
} from './square.ts';
import { cameraAt, isWindow } from './views.ts';

/**
 * clip.ts takes both the film and the music from this module.
 */
export { music };

const place = { build, things };

/** The lanterns go out with the strokes of the clock, one after the other. */
const lanternAt = (t: number, index: number) => lampAt(t, MIDNIGHT + (5 + index) * STROKE);
/** How much light there is on the square. */
const levelAt = (t: number): number => {
  // With the lanterns at 1 and `awakeAt` at 0 the level is 0.84; with the lanterns out it is 0.84
  // × 0.34, about 0.29, so the square darkens without going black.
  const lamps = LANTERNS.reduce((sum, _, index) => sum + lanternAt(t, index), 0) / LANTERNS.length;
  return (0.84 + 0.2 * awakeAt(t)) * (0.34 + 0.66 * lamps);
};

/** From the last window in a bow to where it strikes, and on to where it stays. */
function flightOf({ from, seconds, to, rest }: (typeof THROWN)[number], t: number): V | null {
  // Null tells `drawTown` that the thing has not been thrown yet.
  if (t < from) return null;
  const start = PANES[8]!.at;
  const u = (t - from) / seconds;
  // `4 * u * (1 - u)` is 0 at both ends and 1 half way, so the bow rises 1.6 above the straight
  // line and still ends exactly at `to`.
  if (u < 1) return V3.add(V3.lerp(start, to, u), [0, 1.6 * 4 * u * (1 - u), 0]);
  // A smaller hop of 0.45 seconds leads on to `rest`. Its height is 0.35 after a strike above 1,
  // and a quarter of that, about 0.09, after a lower one. The clamp then holds the thing where it
  // lies.
  const k = clamp((t - from - seconds) / 0.45);
  return V3.add(V3.lerp(to, rest, k), [0, 0.35 * 4 * k * (1 - k) * (to[1] > 1 ? 1 : 0.25), 0]);
}

/** Before they put out the light, the last three of the houses do as she has done. */
const answersAt = (t: number, index: number): boolean => {
  if (index < 5 || index > 7) return false;
  // Each of `window5` to `window7` needs a shot, or taking `start` from the result throws.
  const { start } = SHOTS.find(({ cam }) => cam === `window${index}`)!;
  return t > start + 0.75 && t < start + 6;
};

class Dalquin {
  private readonly r: Renderer;
  private readonly frame: FilmFrame;
  private readonly T: TextureTable;
  private readonly lights: Lights;
  private readonly fx: Effects;
  private readonly parts: Parts;
  private readonly stock: Stock;
  private readonly draw: ReturnType<Stock['drawer']>;
  private readonly hair = new Builder();
  /**
   * The last hair mesh, handed back to `r.mesh` together with the next geometry; undefined until a
   * form with tails is drawn.
   */
  private tails: Mesh | undefined;

  constructor(r: Renderer) {
    this.r = r;
    this.frame = new FilmFrame(r);
    this.T = new TextureTable(r, TEXTURES);
    this.lights = new Lights(r);
    this.fx = new Effects(r);
    this.parts = Cast.partsFor(r);
    this.stock = new Stock(r);
    this.draw = this.stock.drawer(place);
  }

  /**
   * Prepares in steps, so that the caller can do something else between them. The nine forms bring
   * the progress up to 0.6, the first of them to about 0.07; then four trial frames are drawn.
   * Each of those yields 1, so the work is done when the generator ends, not at the first 1.
   */
  *warm(): Generator<number> {
    dance.warm();
    const forms = Object.keys(COSTUME_FORMS);
    for (const [at, form] of forms.entries()) {
      this.parts.form(form);
      yield ((at + 1) / forms.length) * 0.6;
    }
    this.T.warm();
    for (const cam of ['wide', 'window0', 'square', 'far']) {
      const { start, end } = SHOTS.find((shot) => shot.cam === cam)!;
      this.render((start + end) / 2);
      yield 1;
    }
  }

  private lightFor(t: number, camera: Camera, { actor }: Singer): Lighting {
    const { x = 0, z = 0, ry = 0 } = actor.pose;
    // When she is turned away from the front, the two lamps that follow her change over in x and
    // z, so that they still stand before her face.
    const side = Math.cos(ry) < 0 ? -1 : 1;
    // The strength of the glass, which goes dark with the late strokes of the clock. `drawTown`
    // uses the same product, so the light on the square fits the panes it comes from.
    const g = glassAt(t) * lampAt(t, MIDNIGHT + 11 * STROKE);
    const k = levelAt(t);
    const air = airAt(t);
    const fog = V3.mul(air.fog, 0.35 + 0.65 * k);
    const last = lampOf(t, 8);
    return {
      sunDir: keyDir(camera),
      sunColor: V3.mul(air.sun, k),
      ambTop: V3.mul(air.top, 0.3 + 0.7 * k),
      ambBottom: V3.mul(air.low, 0.3 + 0.7 * k),
      fogColor: fog,
      clear: fog,
      fogNear: 30,
      fogFar: 160,
      points: [
        { pos: [0, 3.4, -3.8], color: [g, 0.4 * g, g] },
        { pos: [x + 0.6 * side, 2.6, z + 1.8 * side], color: V3.mul([0.32, 0.3, 0.38], 0.3 + 0.7 * k) },
        // Her face is the brightest thing on the square.
        { pos: [x - 0.5 * side, 1.55, z + 1.7 * side], color: V3.mul([0.4, 0.33, 0.33], 0.3 + 0.7 * k), fall: 0.3 },
        // What still comes out of the last window.
        ...(t > MIDNIGHT + 6.7 ? [{ pos: [1.5, 2.3, 2.6], color: [1.15 * last, 0.8 * last, 0.42 * last] }] : []),
      ],
    };
  }

  private drawTown(t: number): void {
    const { r, T, lights, draw, stock } = this;
    const g = glassAt(t) * lampAt(t, MIDNIGHT + 11 * STROKE);
    const k = levelAt(t);
    // The callback gives the draw options for a part of the room by its key, and an empty object
    // for parts that need none.
    stock.roomOf(place).draw(r, T, null, (key) => {
      if (key === 'sky')
        return {
          noFog: true,
          tint: [0.5 + 0.5 * k, 0.5 + 0.5 * k, 0.5 + 0.5 * k],
          glows: true,
          texture: T.get(airAt(t).sky),
        };
      if (key === 'purple')
        return { blend: true, glows: true, tint: V3.add([0.14, 0.1, 0.18], V3.mul([0.9, 0.9, 0.9], g)) };
      // The dial has a light of its own: with the glass dark and the clock lamp at 1 it stands at
      // 0.35 + 0.65 × 0.55, about 0.71, and it falls to 0.35 when that lamp is out.
      if (key === 'dial')
        return {
          tint: V3.mul([1, 0.94, 0.82], 0.35 + 0.65 * Math.max(g, lampAt(t, MIDNIGHT + 11 * STROKE) * 0.55)),
          glows: true,
        };
      if (key === 'floor') return { spec: [0.35, 24] };
      return {};
    });
    // The moon hangs some 137 units from the origin, deep in the fog that runs from 30 to 160, so
    // it has to be drawn without fog to be seen.
    r.draw(lights.plate, M4.chain(M4.translate(-34, 58, -120), M4.scale(15)), {
      texture: T.get('moon'),
      blend: true,
      glows: true,
      noFog: true,
    });
    // Each hand gets its own distance from the dial, 0.08 and 0.12, so that they pass over each
    // other without flicker.
    const [hour, minute] = handsAt(t);
    // The long hand jumps from second to second, as in a station.
    for (const [hand, turn, z] of [
      ['hour', hour, 0.08],
      ['minute', minute, 0.12],
    ] as const)
      draw(hand, M4.chain(M4.translate(CLOCK[0], CLOCK[1], CLOCK[2] + z), M4.rotZ(-turn)), { spec: [0.4, 20] });
    const isOdd = Math.floor(beatAt(t)) % 2;
    for (const [index, { place: at }] of PANES.entries()) {
      const lamp = lampOf(t, index);
      // The answer is asked for first because it replaces the usual picture for a while. Otherwise
      // windows 0 to 7 swap two pictures with the beat, `who:2.1` at beat 5.3 for instance, and
      // the last window follows `stateAt`.
      const key = answersAt(t, index) ? `answer:${index}` : index < 8 ? `who:${index}.${isOdd}` : `last:${stateAt(t)}`;
      const tint = V3.lerp([0.07, 0.06, 0.13], [0.86, 0.8, 0.74], lamp);
      r.draw(lights.plate, at, { texture: T.get(key), blend: true, glows: true, tint });
    }
    for (const { place: at, dark } of SMALL) {
      const lamp = lampAt(t, dark);
      r.draw(lights.plate, at, {
        texture: T.get('win'),
        blend: true,
        glows: true,
        tint: V3.lerp([0.06, 0.05, 0.12], [0.92, 0.92, 0.92], lamp),
      });
    }
    for (const [index, [x, y, z]] of LANTERNS.entries()) {
      // The 0.12 leaves a dim flame visible when the lantern is out.
      const lamp = 0.12 + 0.88 * lanternAt(t, index);
      draw('flame', M4.translate(x, y, z), { tint: [lamp, lamp, lamp], glows: true });
    }
    for (const thrown of THROWN) {
      const at = flightOf(thrown, t);
      if (!at) continue;
      // Above 1 the thing has landed, and the spin of 9 radians per flight gives way to a fixed
      // angle.
      const u = (t - thrown.from) / thrown.seconds;
      const isDown = u > 1;
      const turn = isDown ? (thrown.thing === 'slipper' ? 0.4 : 0) : u * 9;
      // The alarm clock shakes from its landing until 2.5 seconds after the throw.
      const ring = thrown.thing === 'alarm' && isDown && t < thrown.from + 2.5 ? 0.12 * Math.sin(t * 70) : 0;
      draw(
        thrown.thing,
        M4.chain(
          M4.translate(at[0], at[1], at[2]),
          M4.rotY(turn * 0.6 + 0.5),
          M4.rotX(isDown ? 0 : turn),
          M4.rotZ(ring),
        ),
      );
    }
  }

  private drawSinger({ actor, mic, tails }: Singer, form: string, sunDir: readonly number[]): void {
    const { r, hair, parts, draw } = this;
    const own = Cast.FORMS[form]!;
    // A copy, as a cross-fade draws the same `singer` in two forms within one frame.
    const dressed = { ...actor, form };
    // The hair is built anew on each call, because its curves move with time and its palette
    // depends on the form.
    if (own.tails) {
      hair.clear();
      for (const curve of tails.curves) tailMesh(hair, curve, tails.lat, HAIRS[own.tails.hair]!);
      this.tails = r.mesh(hair, this.tails);
    }
    // Serves both the shadow and the picture, so that the two have the same parts. `shadow` is
    // meant for `drawActor` and is taken out before the options go to `r.draw`.
    const all = (options?: DrawOptions & { shadow?: boolean }) => {
      Cast.drawActor(r, parts, dressed, options);
      const { shadow: _shadow, ...look } = options ?? {};
      // The curves are already given in the space of the scene, hence no matrix.
      if (own.tails && this.tails) r.draw(this.tails, null, look);
      draw('mic', micPlace(mic), look);
    };
    throwShadows(r, floorAt(0), { dir: sunDir }, (options) => all({ ...options, shadow: true }), 0.42);
    all();
  }

  /** Light in the air, and what glitters when she changes. */
  private drawAir(t: number, singer: Singer): void {
    const { lights, r, T } = this;
    const { lamps } = airAt(t);
    const g = lamps * glassAt(t) * lampAt(t, MIDNIGHT + 11 * STROKE);
    for (const [x, y, z, w, h] of PURPLE) lights.glow([x, y, WALL_Z + z + 0.2], (w + h) * 1.3, [0.9, 0.3, 1], 0.42 * g);
    for (const [index, at] of LANTERNS.entries())
      lights.glow(at, 1.1, [1, 0.72, 0.36], 0.55 * lamps * lanternAt(t, index));
    for (const [index, { at, out }] of PANES.entries())
      lights.glow(V3.add(at, V3.mul(out, 0.25)), 4.2, [1, 0.66, 0.3], 0.15 * lamps * lampOf(t, index));
    // The entry at time 0 is where she starts, not a change, so it brings no sparks.
    const change = COSTUMES.find(([time]) => time > 0 && Math.abs(time - t) < 0.8);
    if (!change) return;
    const [x, , z] = singer.actor.hips!;
    const since = t - change[0];
    // `hash` gives a spark the same values in every frame, so its path depends on the time alone
    // and nothing has to be stored.
    for (let spark = 0; spark < 26; spark++) {
      const angle = hash(spark, 1) * 2 * Math.PI + since * 2.2;
      const far = 0.34 + 0.5 * hash(spark, 2) + 0.25 * Math.max(0, since);
      const at = [x + far * Math.sin(angle), 0.15 + 1.7 * hash(spark, 3) + 0.4 * since, z + far * Math.cos(angle)];
      // A spark peaks within 0.15 seconds of the change and fades over 0.6, so it is gone 0.75
      // seconds away, inside the 0.8 allowed above. None of them pops in or out.
      const alpha = Math.max(0, 1 - Math.abs(since - 0.3 * (hash(spark, 4) - 0.5)) / 0.6);
      r.draw(lights.plate, lights.facing(at, 0.1 + 0.22 * hash(spark, 5) * alpha), {
        texture: T.get('spark'),
        additive: true,
        glows: true,
        noFog: true,
        alpha,
        tint: hash(spark, 6) < 0.5 ? [1, 0.8, 1] : [0.8, 0.95, 1],
      });
    }
  }

  private shoot(t: number, shot: Take, singer: Singer, form: string): void {
    const { frame, lights, fx, r, T } = this;
    const u = progressOf(shot, t);
    const camera: Camera = {
      near: 0.05,
      far: 420,
      ...cameraAt(shot.cam, t, u, singer.actor.head!),
      fx: { vignette: 0.36, grain: 0.02, time: t },
    };
    const light = this.lightFor(t, camera, singer);
    // Frame, glows and effects get the camera before anything is drawn, as the glows have to face
    // it.
    frame.begin(light, camera);
    lights.look(camera);
    fx.begin(camera, t);
    this.drawTown(t);
    if (!isWindow(shot.cam)) this.drawSinger(singer, form, light.sunDir!);
    this.drawAir(t, singer);
    if (t > LIES + 1.6 && singer.actor.head) {
      const [x, y, z] = singer.actor.head;
      snores({ r, T, lights, fx, draw: this.draw }, t, [x, y + 0.2, z], 'z', 0.13);
    }
    if (shot.cam === 'roofs' || shot.cam === 'alone') fx.draw();
  }

  render(time: number) {
    const { frame, T } = this;
    const t = clamp(time, 0, DURATION);
    const shot = shotIn(SHOTS, t);
    frame.clear();
    const singer = singerAt(t);
    const { form, prev, mix } = costumeAt(t, COSTUMES, CUT_TIMES);
    // She is not drawn in window shots, so a fade of her costumes there would draw the same scene
    // twice for nothing.
    if (prev && !isWindow(shot.cam))
      frame.crossFade(
        mix,
        () => this.shoot(t, shot, singer, prev),
        () => this.shoot(t, shot, singer, form),
      );
    else this.shoot(t, shot, singer, form);
    frame.bloom({ strength: 0.12 + 0.38 * airAt(t).lamps, gain: 2.2, add: -1.15 });
    const title = within(t, 2, bar(3) - 0.1, 0.5);
    if (title > 0) {
      frame.overlay(512, 288);
      frame.rect(16, 166, 470, 112, { texture: T.get('title'), blend: true, alpha: title });
    }
    // Falls from 1 to 0 in the first second and is back at 1 some 0.05 seconds before the end, so
    // the very last frames are fully faded.
    const fade = Math.max(1 - rise(t, 0, 1), rise(t, DURATION - 0.6, DURATION - 0.05));
    return { shot, polys: frame.polys, fade, overlay: null };
  }
}

export const film: Film = {
  duration: DURATION,
  create(r) {
    const clip = new Dalquin(r);
    return { warm: () => clip.warm(), render: (t) => clip.render(t) };
  },
};
