/*
 * Renders a scene as a chain of generators, so that the caller can show progress or stop between
 * steps. `renderJob` picks panorama, fields or a single moment; all of them come down to `still`,
 * which builds the triangles, then shadows, then paints and adds the extras. The outer generators
 * call it several times and join the results. Those that move the scene to another frame put it
 * back in a `finally`, which also runs when the job is ended early with `return()`.
 */
import type { Scene } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { BAND } from './bands.ts';
import { buildDatabase, type Database } from './database.ts';
import { drawBeams, drawContours, drawGlows, drawStars, wiresOf } from './extras.ts';
import { type Eye, eyeOf, type RenderOptions } from './eye.ts';
import { Lighting } from './light.ts';
import { type Offset, osaOffsets } from './osa.ts';
import { Painter, type RenderResult } from './painter.ts';
import { buildShadow, lampsOf } from './shadow.ts';
import { applyMist } from './sky.ts';
import { Sky } from './sky-light.ts';
import { drawWires } from './wires.ts';

/** What a job tells after each step: what it is doing, and the picture as far as it is. */
export interface Step {
  what: string;
  part?: RenderResult;
  /** Colours of earlier passes that belong to the same picture. */
  acc?: Float32Array;
}
/**
 * The finished picture is the generator's return value, which a `for...of` loop would discard. Use
 * `yield*`, or call `next` until `done`.
 */
export type RenderJob = Generator<Step, RenderResult>;

/** Renders a scene step by step; each step takes a few milliseconds. */
export function* renderJob(ctx: Ctx, scene: Scene, options: RenderOptions = {}): RenderJob {
  const { r } = scene;
  if (ctx.G.obedit) MW204.Edit.store(ctx, false);
  // The order matters: a panorama goes straight to `still`, without fields or blur, while each
  // field may itself be blurred.
  if (r.mode.panorama && r.xparts > 1 && !options.viewWin) return yield* panorama(ctx, scene, options);
  if (r.mode.fields && MW204.Anim) return yield* fields(ctx, scene, options);
  return yield* moment(ctx, scene, options, 0);
}

/** The scene so many frames after the current one, blurred or sharp. */
function* moment(ctx: Ctx, scene: Scene, options: RenderOptions, later: number): RenderJob {
  const { r } = scene;
  const passes = Math.max(1, r.osa);
  if (r.mode.mblur && MW204.Anim) return yield* blurred(ctx, scene, options, passes, later);
  // The current frame needs no evaluating, so this path also works without `MW204.Anim`.
  if (later === 0) return yield* still(ctx, scene, options, osaOffsets(r.mode.osa ? passes : 1));
  try {
    MW204.Anim!.evaluate(ctx, scene.cfra + later);
    return yield* still(ctx, scene, options, osaOffsets(r.mode.osa ? passes : 1));
  } finally {
    MW204.Anim!.evaluate(ctx, scene.cfra);
  }
}

/** As television shows it: every other row is half a frame later, so that movements are twice as smooth there. */
function* fields(ctx: Ctx, scene: Scene, options: RenderOptions): RenderJob {
  const { odd, notimediff } = scene.r.mode;
  const first = yield* quietly(moment(ctx, scene, options, 0), 'first field');
  const second = yield* quietly(moment(ctx, scene, options, notimediff ? 0 : 0.5), 'second field');
  const { W, H } = first;
  for (let y = 0; y < H; y++) {
    // Rows are stored from the bottom but fields count from the top, so the top row is even. With
    // `odd` set, the even rows come from the second field, otherwise the odd ones.
    const isEven = (H - 1 - y) % 2 === 0;
    if (isEven !== odd) continue;
    first.img.set(second.img.subarray(y * W * 4, (y + 1) * W * 4), y * W * 4);
    first.zimg.set(second.zimg.subarray(y * W, (y + 1) * W), y * W);
  }
  yield { what: 'fields', part: first };
  return first;
}

/** Several moments laid over each other, each with one sample of every pixel. */
function* blurred(ctx: Ctx, scene: Scene, options: RenderOptions, passes: number, later: number): RenderJob {
  let sum: RenderResult | undefined;
  try {
    for (const [pass, offset] of osaOffsets(passes).entries()) {
      // With `blurfac` 0.5 and 5 passes, pass 2 shows the scene 0.2 frames later.
      MW204.Anim!.evaluate(ctx, scene.cfra + later + (scene.r.blurfac * pass) / passes);
      const result = yield* quietly(still(ctx, scene, options, [offset]), `moment ${pass + 1} of ${passes}`);
      // Each pass is divided before it is added, so the sum is the mean and never needs scaling at
      // the end.
      for (let at = 0; at < result.img.length; at++) result.img[at]! /= passes;
      // This has to come before the sum is added: `part` is this pass alone and `acc` the earlier
      // ones, so adding both gives the picture so far. The depths that remain in the end are those
      // of the last pass.
      yield { what: 'blur', part: result, ...(sum && { acc: sum.img }) };
      if (sum) for (let at = 0; at < sum.img.length; at++) result.img[at]! += sum.img[at]!;
      sum = result;
    }
  } finally {
    MW204.Anim!.evaluate(ctx, scene.cfra);
  }
  return sum!;
}

/**
 * Passes on the steps of an inner job without their pictures, as those are only a field, a pass or
 * a part of the whole. The inner result is still returned.
 */
function* quietly(job: RenderJob, what: string): RenderJob {
  for (let step = job.next(); ; step = job.next()) {
    if (step.done) return step.value;
    yield { what };
  }
}

/** The camera turns, and each part of the picture is what it sees straight ahead. */
function* panorama(ctx: Ctx, scene: Scene, options: RenderOptions): RenderJob {
  const count = scene.r.xparts;
  const offsets = osaOffsets(scene.r.mode.osa ? scene.r.osa : 1);
  let whole: RenderResult | undefined;
  for (let part = 0; part < count; part++) {
    // Parts lie evenly around the middle: three get -1, 0 and 1, four get -1.5 to 1.5.
    const pan = part - (count - 1) / 2;
    const { W, H, img, zimg } = yield* quietly(still(ctx, scene, { ...options, pan }, offsets), `part ${part + 1}`);
    whole ??= {
      W: W * count,
      H,
      img: new Float32Array(W * count * H * 4),
      zimg: new Float32Array(W * count * H).fill(Number.POSITIVE_INFINITY),
    };
    for (let y = 0; y < H; y++) {
      const to = y * whole.W + part * W;
      whole.img.set(img.subarray(y * W * 4, (y + 1) * W * 4), to * 4);
      whole.zimg.set(zimg.subarray(y * W, (y + 1) * W), to);
    }
    yield { what: 'panorama', part: whole };
  }
  return whole!;
}

/** One look at the scene. */
function* still(ctx: Ctx, scene: Scene, options: RenderOptions, offsets: readonly Offset[]): RenderJob {
  const { r, world } = scene;
  const eye = eyeOf(scene, options);
  // Driven by hand, because the database is the return value and the yielded values are only
  // object names.
  const building = buildDatabase(ctx, scene);
  let built = building.next();
  for (; !built.done; built = building.next()) yield { what: built.value };
  const database = built.value as Database;
  const lamps = lampsOf(scene);
  for (const source of lamps) {
    const { type, mode, haint } = source.lamp;
    const seen = mode.halo && haint > 0;
    // A lamp with a visible beam gets a buffer even if it casts no shadows itself, since
    // `drawBeams` looks up the shadows within the beam there.
    if (type !== 'spot' || !(r.mode.shadow && (mode.shadow || seen))) continue;
    source.buffer = buildShadow(database, source);
    yield { what: 'shadows' };
  }
  const back = r.mode.backbuf && !r.mode.panorama ? ctx.main.list('IM').find(({ path }) => path === r.backbuf) : null;
  const sky = new Sky(world, eye, back ?? null);
  const withSky = r.alphamode === 'sky';
  const lighting = new Lighting(lamps, world);
  const painter = new Painter(database, eye, lighting, sky, {
    offsets,
    gamma: r.mode.gamma,
    withSky,
    key: r.alphamode === 'key',
  });
  yield { what: 'faces' };
  const { result } = painter;
  for (const { band, left, right } of regions(eye, scene)) {
    for (const _ of painter.paint(band, left, right)) yield { what: 'picture', part: result };
  }
  // From here on each step works on the finished faces. Stars come after glows and beams because
  // they fade by the alpha those leave, and mist comes last so that it follows everything drawn
  // before it.
  drawGlows(database.glows, eye, result);
  for (const source of lamps) {
    const { type, mode, haint } = source.lamp;
    if (type !== 'spot' || !mode.halo || haint === 0) continue;
    for (const _ of drawBeams(source, eye, result)) yield { what: 'light', part: result };
  }
  drawStars(withSky && !back ? world : null, eye, result);
  if (r.mode.edge) drawContours(r, result);
  const { wires, verts } = wiresOf(database, eye);
  if (wires.length > 0) drawWires({ wires }, verts, result.img, result.zimg, eye.W, eye.H);
  applyMist(world, result.img, result.zimg, eye.W, eye.H, painter, eye.hx, eye.hy, eye.viewinv);
  yield { what: 'picture', part: result };
  return r.mode.border && r.mode.crop ? cropped(result, scene.r.border) : result;
}

/** The parts of the picture in the order in which they are painted, from the top. */
function regions({ W, H }: Eye, { r }: Scene): { band: number; left: number; right: number }[] {
  const [x1, y1, x2, y2] = r.mode.border ? r.border : [0, 0, 1, 1];
  const columns = r.mode.panorama ? 1 : Math.max(1, r.xparts);
  const list: { band: number; left: number; right: number }[] = [];
  // Bands are counted from the bottom. With H 100 and the whole height, `top` is 6 and `low` 0;
  // two `yparts` make `tall` 4, giving bands 6 to 3 and then 2 to 0.
  const top = Math.ceil((y2 * H) / BAND) - 1;
  const low = Math.floor((y1 * H) / BAND);
  const tall = Math.ceil((top - low + 1) / Math.max(1, r.yparts));
  for (let from = top; from >= low; from -= tall) {
    for (let column = 0; column < columns; column++) {
      // A column's right side is computed exactly like the next one's left, so rounding leaves
      // neither gaps nor overlaps.
      const side = (at: number) => Math.round(W * (x1 + ((x2 - x1) * at) / columns));
      for (let band = from; band > from - tall && band >= low; band--)
        list.push({ band, left: side(column), right: side(column + 1) });
    }
  }
  return list;
}

/**
 * Copies the border's part into a smaller picture. At W 640, a border from 0.25 to 0.75 starts at
 * column 160 and is 320 wide; a very thin one still keeps one pixel.
 */
function cropped({ W, H, img, zimg }: RenderResult, [x1, y1, x2, y2]: readonly number[]): RenderResult {
  const [left, low] = [Math.round(W * x1!), Math.round(H * y1!)];
  const [w, h] = [Math.max(1, Math.round(W * x2!) - left), Math.max(1, Math.round(H * y2!) - low)];
  const result = { W: w, H: h, img: new Float32Array(w * h * 4), zimg: new Float32Array(w * h) };
  for (let y = 0; y < h; y++) {
    const from = (low + y) * W + left;
    result.img.set(img.subarray(from * 4, (from + w) * 4), y * w * 4);
    result.zimg.set(zimg.subarray(from, from + w), y * w);
  }
  return result;
}

/** Runs a job to its end at once. */
export function runSync(job: RenderJob): RenderResult {
  // Steps are thrown away and nothing else can run meanwhile, so a long render blocks until its
  // picture is returned.
  for (let step = job.next(); ; step = job.next()) if (step.done) return step.value;
}
