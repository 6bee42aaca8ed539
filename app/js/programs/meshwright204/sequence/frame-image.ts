/*
 * Works out the picture of the film at one frame by taking the uppermost strip there and drawing
 * it, going down through effects to the strips they mix. Scene renders and fitted pictures pass
 * through a shared store, while plain colours and mixes are made anew each time. Rendering a scene
 * changes it for a while, so its settings and animation state are put back before the picture is
 * handed on.
 */
import { evaluate } from '../anim/evaluate.ts';
import type { Scene } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import type { Image } from '../raster/surface.ts';
import { fitImage, mixImages, plainImage } from './mix.ts';
import { type Effect, inputsOf, isEffect, type Strip, strEnd, stripsOf } from './strips.ts';

/** Rendered and fitted pictures, by strip, frame and size. */
const images = new Map<string, Image>();
const MOST = 400;
export const clearImages = (): void => images.clear();

/**
 * A Map keeps its keys in order of insertion and a hit does not move one, so at 400 entries the
 * picture stored first is dropped, however lately it was used.
 */
function keep(key: string, make: () => Image): Image {
  let image = images.get(key);
  if (image) return image;
  image = make();
  if (images.size >= MOST) images.delete(images.keys().next().value!);
  images.set(key, image);
  return image;
}

/** Of a picture; a fine one is for the finished film, others for the screen. */
interface Size {
  w: number;
  h: number;
  fine: boolean;
}

/** A scene as its camera sees it at a frame; afterwards everything is where it was. */
function sceneImage(ctx: Ctx, scene: Scene, frame: number, { w, h, fine }: Size): Image {
  const black = () => plainImage(w, h, [0, 0, 0]);
  const render = MW204.Render;
  if (!scene.camera || !render) return black();
  // Evaluation and rendering get a context of their own, whose redrawAll and changed do nothing,
  // so that drawing a strip sets off no redraw through it.
  const within = {
    ...ctx,
    main: ctx.main,
    scene,
    G: { ...ctx.G, scene },
    redrawAll() {},
    changed() {},
  } as unknown as Ctx;
  const { r, cfra } = scene;
  const mode = { ...r.mode, osa: fine && r.mode.osa, panorama: false, border: false };
  scene.r = { ...r, mode, xsch: w, ysch: h, xasp: 1, yasp: 1, size: 100, xparts: 1, yparts: 1 };
  evaluate(within, frame);
  try {
    return render.toImage(render.runSync(render.renderJob(within, scene)));
  } finally {
    scene.r = r;
    // The strip's scene goes back to its own frame first, then the open scene to its current one,
    // as evaluating the first may touch data that both use.
    evaluate(within, cfra);
    evaluate(ctx, ctx.scene.cfra);
  }
}

function stripImage(ctx: Ctx, strips: readonly Strip[], strip: Strip, frame: number, size: Size): Image {
  const { w, h, fine } = size;
  const at = frame - strip.start;
  const name = `${w}x${h}${fine ? ' fine' : ''}`;
  if (strip.type === 'colour') return plainImage(w, h, strip.colour);
  if (strip.type === 'scene' && strip.scene) {
    const shown = strip.first + at;
    return keep(`SC${strip.scene.uid} ${shown} ${name}`, () => sceneImage(ctx, strip.scene!, shown, size));
  }
  if (isEffect(strip)) {
    const [one, other] = inputsOf(strips, strip);
    if (!one || !other) return plainImage(w, h, [0, 0, 0]);
    // Runs from 0 on the first frame to 1 on the last: with start 11 and len 10, frame 11 gives 0
    // and frame 20 gives 9 / 9.
    const share = strip.len > 1 ? at / (strip.len - 1) : 1;
    const [from, to] = [one, other].map((input) => stripImage(ctx, strips, input, frame, size)) as [Image, Image];
    return mixImages(strip.type as Effect, from, to, share);
  }
  const { images: pictures, first } = strip;
  const turn = (first - 1 + at) % (pictures.length || 1); // Where the strip was cut, its pictures go on.
  const picture = pictures.at(turn);
  const { pix } = picture ?? {};
  // Until the pixels are there the strip is black, and that black is not stored, so the redraw
  // after decoding finds the real picture.
  if (picture && !pix) MW204.FileOps?.decodeImage(picture, () => ctx.redrawType('seq'));
  return pix ? keep(`IM${picture!.uid} ${name}`, () => fitImage(pix, w, h)) : plainImage(w, h, [0, 0, 0]);
}

/** What the film shows at a frame: the uppermost strip there. */
export function frameImage(ctx: Ctx, frame: number, w: number, h: number, fine = false): Image | null {
  const strips = stripsOf(ctx.scene);
  const here = strips.filter((strip) => frame >= strip.start && frame < strEnd(strip));
  if (here.length === 0) return null;
  const top = here.reduce((best, strip) => (strip.machine > best.machine ? strip : best));
  return stripImage(ctx, strips, top, frame, { w, h, fine });
}
