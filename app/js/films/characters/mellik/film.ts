/*
 * Turns a moment of the film into a finished picture. `frameOf` looks up the entry of the
 * timeline, asks its shot what to show, and puts the picture together from back to front:
 * background, painted sheet, solid layers, front sheet and wash. Solid layers follow the exact
 * time, while painted sheets move in steps and are painted again only when their stamp changes.
 * `warm` and `render` share this path, along with the masks, sheets and meshes made in `create`.
 */
import { lerp } from '#kits/films/frame.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import type { Lighting, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { SHEET } from './art.ts';
import { Cast } from './cast.ts';
import { type CanvasTexture, channelsOf, Passes } from './fx.ts';
import { subtitles } from './lines.ts';
import { DURATION, entryAt, STEPS, timeline } from './script.ts';
import type { Layer, Painter } from './shots.ts';
import { turnLeaf } from './story.ts';
import { createWorld, drawProp } from './world.ts';

const white = [1, 1, 1, 1];
/** Light that lets skin, cloth and hair fall on inks of their own, and their shadows on the next. */
const lights: Record<'day' | 'room' | 'dark', Lighting> = {
  day: {
    sunDir: V3.norm([-0.55, -0.5, -0.75]),
    sunColor: [0.3, 0.3, 0.3],
    ambTop: [0.84, 0.84, 0.84],
    ambBottom: [0.82, 0.82, 0.82],
  },
  room: {
    sunDir: V3.norm([-0.4, -0.8, -0.5]),
    sunColor: [0.3, 0.3, 0.3],
    ambTop: [0.84, 0.84, 0.84],
    ambBottom: [0.74, 0.74, 0.74],
  },
  dark: {
    sunDir: V3.norm([0.9, -0.1, -0.35]),
    sunColor: [0.55, 0.55, 0.55],
    ambTop: [0.34, 0.34, 0.34],
    ambBottom: [0.16, 0.16, 0.16],
  },
};

/** A sheet over the whole picture, painted when its stamp changes. */
class Sheet {
  private readonly fx: Passes;
  private readonly canvas: HTMLCanvasElement;
  private readonly record: CanvasTexture;

  constructor(r: Renderer, fx: Passes) {
    this.fx = fx;
    // Takes the size of the renderer's canvas once; a later change of that size isn't followed.
    this.canvas = Object.assign(document.createElement('canvas'), { width: r.canvas.width, height: r.canvas.height });
    this.record = { tex: fx.texture2(r.gl.LINEAR) };
  }

  draw(paint: Painter, f: number, stamp: string): void {
    const { canvas, record, fx } = this;
    if (record.stamp !== stamp) {
      const pen = canvas.getContext('2d')!;
      // Clears the last painting and also its transform; without this the scale below would
      // multiply with each new stamp.
      pen.reset();
      pen.scale(canvas.width / SHEET[0], canvas.height / SHEET[1]);
      paint(pen, { f });
    }
    fx.upload(record, canvas, stamp);
    fx.drawTex(record.tex);
  }
}

export const film: SpokenFilm = {
  duration: DURATION,
  lines: subtitles,
  create(r) {
    const { gl, canvas } = r;
    const fx = new Passes(r);
    const cast = new Cast(r);
    const world = createWorld(r);
    const [back, front] = [new Sheet(r, fx), new Sheet(r, fx)];
    const masks: Texture[] = [];
    let polys = 0;

    const drawLayer = ({ props = [], cast: actors = [] }: Layer, flat?: readonly number[]) => {
      for (const prop of props) drawProp(r, world, prop, flat && { flat });
      for (const actor of actors) cast.draw(actor, flat);
      polys += r.polys;
    };
    const lens = ({ camera }: Layer) => ({ ...camera, near: 0.04, far: 60 });

    function frameOf(t: number): void {
      const index = entryAt(t);
      const { from, to, shot, flows, turned } = timeline[index]!;
      const ltOf = (time: number) => clamp((time - from) / (to - from));
      // The small addition keeps a time that rounding left just below a step from falling into the
      // step before.
      const f = Math.floor(t * STEPS + 1e-4);
      const isTurning = turned && t < from + 0.32;
      // What is painted belongs to a step, whichever of its pictures is asked for first.
      const rate = flows || isTurning ? 30 : STEPS;
      const step = Math.floor(t * rate + 1e-4);
      // The shot is asked twice, here at the start of the step and below at the exact time, so it
      // must depend on its arguments alone. At rate 30 a `t` of 1.05 falls in step 31 and is
      // painted as 1.033.
      const painted = shot(step / rate, ltOf(Math.max(from, step / rate)));
      const { bg, layers = [], wash, blur } = shot(t, ltOf(t));
      // The rate belongs in the stamp because it changes when a leaf has finished turning, and the
      // same step number then means another time.
      const stamp = `${index} ${rate} ${step}`;

      // Silhouettes are drawn on the canvas itself and copied from there, so this must come before
      // the clear that starts the real picture. A mask keeps the index of its layer, where
      // `fx.edge` looks for it.
      layers.forEach((each, at) => {
        if (!each.rim && !each.ink) return;
        r.begin(null, lens(each));
        drawLayer(each, white);
        r.grab((masks[at] ??= r.frameTexture()), 0, 0, canvas.width, canvas.height);
      });
      r.clear(channelsOf(bg));
      if (painted.back) back.draw(painted.back, f, stamp);
      layers.forEach((each, at) => {
        const { lut, rim, ink, wob, env = 'day' } = each;
        // Starts at 1, leaving 0 to the background. Each drawn pixel is marked with the number of
        // its layer, by which `applyLut` recolours that layer and spares the ones behind it.
        const ref = at + 1;
        r.begin(lights[env], lens(each), null, true);
        gl.enable(gl.STENCIL_TEST);
        gl.stencilFunc(gl.ALWAYS, ref, 255);
        gl.stencilOp(gl.KEEP, gl.KEEP, gl.REPLACE);
        drawLayer(each);
        gl.disable(gl.STENCIL_TEST);
        if (lut) fx.applyLut(lut, ref);
        if (rim || ink) fx.edge(masks[at]!, rim, ink, wob, f % 64);
      });
      // Blur is given for a width of 480 and grows with the canvas: at 960 it doubles. It comes
      // before the front sheet, so lettering stays sharp.
      if (blur) fx.blur((blur * canvas.width) / 480);
      const before = timeline[index - 1];
      const k = lerp(0, 1, (step / rate - from) / 0.32);
      const over: Painter = (pen, info) => {
        painted.front?.(pen, info);
        // The leaf carries the background that the previous entry has at its very end. The first
        // entry has none before it, so no leaf turns there.
        if (isTurning && before) turnLeaf(pen, clamp(k), before.shot(from, 1).bg);
      };
      if (painted.front || isTurning) front.draw(over, f, stamp);
      if (wash) fx.fill(...wash);
    }

    return {
      *warm() {
        for (const [index, { from, to }] of timeline.entries()) {
          r.clear();
          // Draws one picture from each entry, at 70% of its length, so that meshes and textures
          // used there exist before playing starts. The yields report progress up to 1.
          frameOf(from + (to - from) * 0.7);
          yield (index + 1) / timeline.length;
        }
      },
      render(time) {
        const t = clamp(time, 0, DURATION);
        // The count builds up over the layers, silhouettes included, so it has to start from zero
        // for each picture.
        polys = 0;
        r.clear();
        frameOf(t);
        return { polys: Math.round(polys), shot: { scene: 'leaf', cam: timeline[entryAt(t)]!.name } };
      },
    };
  },
};
