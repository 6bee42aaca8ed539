/*
 * Turns the projected triangles of a scene into pixels, one horizontal band at a time. The
 * constructor splits the triangles into solid and see-through ones, drops hidden backs and sorts
 * the rest into buckets by band. `paint` then finds the nearest solid triangle for the samples of
 * a band, collects the see-through ones before it, and has `pixel` shade and mix them into
 * `result`. The sample buffers hold a single band and are refilled at the start of `paint`, so one
 * such generator has to finish before another of the same painter starts.
 */
import type { Vec3 } from '../math.ts';
import { BAND, Buckets, scanBand } from './bands.ts';
import type { Database } from './database.ts';
import type { Eye } from './eye.ts';
import type { Lighting } from './light.ts';
import type { Offset } from './osa.ts';
import { projectAll, type ScreenTriangles } from './project.ts';
import type { Sky } from './sky-light.ts';
import { PointShader } from './tracer.ts';

/** Colours from the bottom row up, four numbers a pixel, and how far away each pixel is. */
export interface RenderResult {
  W: number;
  H: number;
  img: Float32Array;
  /**
   * Stays at infinity where no face was found.
   */
  zimg: Float32Array;
}

interface PaintSettings {
  offsets: readonly Offset[];
  /** Soft edges are mixed as bright as they look. */
  gamma: boolean;
  /** What is behind everything shows; else the picture is see-through there. */
  withSky: boolean;
  /** See-through pixels keep their full colour, for cutting out; else they are as dark as they are clear. */
  key?: boolean;
}

/** A see-through triangle before a sample: which one, how near, and the next one of the same sample. */
interface Layers {
  /**
   * The latest entry of a sample's slot, or -1 for none; `next` leads on from there to the older
   * ones. The three lists run in step, one place for each entry.
   */
  head: Int32Array;
  next: number[];
  source: number[];
  near: number[];
}

/** Paints the faces of the scene, band by band. */
export class Painter {
  readonly result: RenderResult;
  /** Pixels that the mist leaves clear. */
  readonly clear: Uint8Array;
  private readonly solid: ScreenTriangles;
  private readonly solidBuckets: Buckets;
  private readonly glass: ScreenTriangles | null;
  private readonly glassBuckets: Buckets | null;
  private readonly near: Float32Array;
  private readonly ids: Int32Array;
  private readonly shader: PointShader;
  private readonly samples: Float64Array;
  private readonly eye: Eye;
  private readonly sky: Sky;
  private readonly settings: PaintSettings;

  constructor(database: Database, eye: Eye, lighting: Lighting, sky: Sky, settings: PaintSettings) {
    const { W, H } = eye;
    this.eye = eye;
    this.sky = sky;
    this.settings = settings;
    this.result = {
      W,
      H,
      img: new Float32Array(W * H * 4),
      zimg: new Float32Array(W * H).fill(Number.POSITIVE_INFINITY),
    };
    this.clear = new Uint8Array(W * H);
    this.shader = new PointShader(database, eye, lighting);
    const { surfaces } = database;
    const offsets = surfaces.map(({ material }) => material.zoffs);
    const project = (wanted: (surface: number) => boolean) =>
      this.withoutBacks(
        projectAll(database, { ...eye, matrix: eye.viewmat, sx: eye.hx, sy: eye.hy, offsets }, wanted),
        database,
      );
    const isGlass = surfaces.map(({ material }) => material.mode.ztransp);
    this.solid = project((surface) => !isGlass[surface]);
    this.solidBuckets = new Buckets(this.solid, H);
    // Left null when no surface is see-through, which spares `paint` the second scan and `pixel`
    // the overlay.
    this.glass = isGlass.includes(true) ? project((surface) => isGlass[surface]!) : null;
    this.glassBuckets = this.glass && new Buckets(this.glass, H);
    // One slot for each sample, row and column: sample s of column x in row y lies at (s * BAND +
    // y - from) * W + x, where `from` is the band's first row.
    const count = settings.offsets.length * W * BAND;
    this.near = new Float32Array(count);
    this.ids = new Int32Array(count);
    this.samples = new Float64Array(settings.offsets.length * 4);
  }

  /** Surfaces with one side show only that. */
  private withoutBacks(triangles: ScreenTriangles, database: Database): ScreenTriangles {
    const { corners: c, source } = triangles;
    if (database.surfaces.every(({ twoSided }) => twoSided)) return triangles;
    let kept = 0;
    for (let t = 0; t < triangles.count; t++) {
      const at = t * 9;
      const surface = database.surfaces[database.surface[source[t]!]!]!;
      // Twice the signed area on the screen, positive when the corners run anticlockwise with y
      // upwards: (0, 0), (10, 0), (0, 10) gives 100.
      const area =
        (c[at + 3]! - c[at]!) * (c[at + 7]! - c[at + 1]!) - (c[at + 6]! - c[at]!) * (c[at + 4]! - c[at + 1]!);
      // Mirroring turns the winding round, so a mirrored surface shows its outside where the area
      // is negative.
      if (!surface.twoSided && area < 0 !== surface.mirrored) continue;
      // Packs the kept triangles in place. `kept` never runs ahead of `t`, so nothing is
      // overwritten before it was read.
      c.copyWithin(kept * 9, at, at + 9);
      source[kept++] = source[t]!;
    }
    // The arrays keep their old tail, so from here on `count` alone says where the triangles end.
    // The buckets have to be built after this.
    triangles.count = kept;
    return triangles;
  }

  /** Paints the rows of a band from column `left` up to, not including, `right`; yields after each row. */
  *paint(band: number, left: number, right: number): Generator<void> {
    const { W, H } = this.eye;
    const { offsets } = this.settings;
    const from = band * BAND;
    // Both ends are included here and in `columns`, and the last band may be cut short by the top
    // of the picture.
    const rows = [from, Math.min(H, from + BAND) - 1] as const;
    const columns = [left, right - 1] as const;
    const { near, ids, solid } = this;
    near.fill(Number.NEGATIVE_INFINITY);
    ids.fill(-1);
    const members = this.solidBuckets.of(band);
    offsets.forEach((offset, sample) => {
      const start = (sample * BAND - from) * W;
      scanBand(solid, members, rows, columns, offset, (t, y, scan) => {
        const source = solid.source[t]!;
        let n = scan.near;
        const last = start + y * W + scan.last;
        for (let at = start + y * W + scan.first; at <= last; at++, n += scan.step) {
          // On a tie the triangle scanned first stays. Stepping `n` by a fixed amount works
          // because nearness changes evenly across a triangle.
          if (n <= near[at]!) continue;
          near[at] = n;
          ids[at] = source;
        }
      });
    });
    // Has to come after the solid scan, since `layersOf` compares against the finished `near`.
    const layers = this.glass ? this.layersOf(band, rows, columns) : null;
    yield;
    // Row 0 is the bottom of the picture, so a band is finished from its top row downwards.
    for (let y = rows[1]; y >= rows[0]; y--) {
      for (let x = left; x < right; x++) this.pixel(x, y, (y - from) * W + x, layers);
      yield;
    }
  }

  private layersOf(band: number, rows: readonly [number, number], columns: readonly [number, number]): Layers {
    const { W } = this.eye;
    const glass = this.glass!;
    const layers: Layers = { head: new Int32Array(this.ids.length).fill(-1), next: [], source: [], near: [] };
    const members = this.glassBuckets!.of(band);
    this.settings.offsets.forEach((offset, sample) => {
      const start = (sample * BAND - rows[0]) * W;
      scanBand(glass, members, rows, columns, offset, (t, y, scan) => {
        let n = scan.near;
        for (let x = scan.first; x <= scan.last; x++, n += scan.step) {
          const at = start + y * W + x;
          // What lies behind a solid face, or exactly on it, can't be seen and gets no entry.
          if (n <= this.near[at]!) continue;
          // Puts the new entry at the front of the slot's chain. The chain is in scan order, not
          // by depth; `overlay` sorts it.
          layers.next.push(layers.head[at]!);
          layers.source.push(glass.source[t]!);
          layers.near.push(n);
          layers.head[at] = layers.next.length - 1;
        }
      });
    });
    return layers;
  }

  /**
   * The shader writes here for every call, so a result has to be copied out before the next one.
   */
  private readonly out = new Float64Array(4);

  private pixel(x: number, y: number, local: number, layers: Layers | null): void {
    const { ids, near, samples, shader, out, result, sky } = this;
    const { offsets, gamma, withSky, key } = this.settings;
    const { W } = this.eye;
    const stride = W * BAND;
    const count = offsets.length;
    const at = y * W + x;
    let nearest = Number.NEGATIVE_INFINITY;
    let front = -1;
    let behind: Vec3 | null = null;
    for (let s = 0; s < count; s++) {
      const id = ids[s * stride + local]!;
      if (id < 0) {
        samples.fill(0, s * 4, s * 4 + 4);
        continue;
      }
      if (near[s * stride + local]! > nearest) {
        nearest = near[s * stride + local]!;
        front = id;
      }
      // Samples of the same triangle lie close together: one is shaded in their middle for all, or for two when textured.
      const fine = shader.surfaceOf(id).fine;
      // An earlier sample that already holds the colour for this one, or -1 if it must be shaded
      // now.
      let twin = -1;
      let [px, py, same] = [offsets[s]![0], offsets[s]![1], 1];
      if (fine) {
        // Neighbours are paired as 0 and 1, 2 and 3, and so on. With an odd count the last sample
        // has no partner, hence the check against `count`.
        const pair = s ^ 1;
        if (pair < count && ids[pair * stride + local] === id) {
          if (pair < s) twin = pair;
          px += offsets[pair]![0];
          py += offsets[pair]![1];
          same = 2;
        }
      } else {
        // With ids 7, 7, 3, 7 the first sample is shaded in the middle of samples 0, 1 and 3, and
        // samples 1 and 3 then copy it.
        for (let other = 0; other < count; other++) {
          if (other === s || ids[other * stride + local] !== id) continue;
          if (other < s) {
            twin = other;
            break;
          }
          px += offsets[other]![0];
          py += offsets[other]![1];
          same++;
        }
      }
      if (twin >= 0) {
        samples.copyWithin(s * 4, twin * 4, twin * 4 + 4);
        continue;
      }
      shader.shade(id, x + px / same, y + py / same, out);
      samples.set(out, s * 4);
    }
    if (layers) nearest = Math.max(nearest, this.overlay(x, y, local, layers));
    let [red, green, blue, alpha] = [0, 0, 0, 0];
    for (let s = 0; s < count * 4; s += 4) {
      const cover = samples[s + 3]!;
      // The sky is looked up at most once for a pixel, in its middle, and not at all when the
      // samples cover it fully.
      if (cover < 1 && withSky) behind ??= sky.at(x + 0.5, y + 0.5);
      const rest = behind && withSky ? 1 - cover : 0;
      const r = clampOne(samples[s]!) * cover + (rest ? behind![0] * rest : 0);
      const g = clampOne(samples[s + 1]!) * cover + (rest ? behind![1] * rest : 0);
      const b = clampOne(samples[s + 2]!) * cover + (rest ? behind![2] * rest : 0);
      // The colours already carry their cover, so squaring counts it twice; this takes one out
      // again. White at cover 0.5 gives 0.25 * 2 = 0.5, and dividing by the summed alpha of 0.5
      // brings back a full 1.
      const weight = key && cover > 0 ? 1 / cover : 1;
      red += gamma ? r * r * weight : r;
      green += gamma ? g * g * weight : g;
      blue += gamma ? b * b * weight : b;
      alpha += cover;
    }
    // A keyed pixel is averaged over its covered part, an ordinary one over all its samples.
    const share = 1 / (key && alpha > 0 ? alpha : count);
    const { img, zimg } = result;
    // Mixing squares and taking the root brightens edges: half white and half black gives 0.71
    // instead of 0.5.
    img[at * 4] = gamma ? Math.sqrt(red * share) : red * share;
    img[at * 4 + 1] = gamma ? Math.sqrt(green * share) : green * share;
    img[at * 4 + 2] = gamma ? Math.sqrt(blue * share) : blue * share;
    img[at * 4 + 3] = alpha / count;
    // Undoes the nearness of `projectAll`, so a surface's offset is still contained in the
    // distance.
    if (nearest > Number.NEGATIVE_INFINITY) zimg[at] = this.eye.flat ? -nearest : 1 / nearest;
    // `front` comes from the solid samples, so a see-through face doesn't clear a pixel of mist.
    if (front >= 0 && shader.surfaceOf(front).material.mode.nomist) this.clear[at] = 1;
  }

  /** Lays the see-through faces over the samples, the farthest first; gives how near the nearest is. */
  private overlay(x: number, y: number, local: number, { head, next, source, near }: Layers): number {
    const { samples, shader, out } = this;
    const { offsets } = this.settings;
    const stride = this.eye.W * BAND;
    // An untextured triangle is shaded once, in the middle of the pixel, and shared by the samples
    // it covers; a fine one is shaded at each sample.
    const shaded = new Map<number, number[]>();
    let nearest = Number.NEGATIVE_INFINITY;
    for (let s = 0; s < offsets.length; s++) {
      const order: number[] = [];
      for (let at = head[s * stride + local]!; at >= 0; at = next[at]!) order.push(at);
      if (order.length === 0) continue;
      // Nearness grows towards the eye, so ascending order starts with the farthest.
      order.sort((a, b) => near[a]! - near[b]!);
      for (const at of order) {
        const t = source[at]!;
        const fine = shader.surfaceOf(t).fine;
        let colour = fine ? undefined : shaded.get(t);
        if (!colour) {
          const [px, py] = fine ? offsets[s]! : [0.5, 0.5];
          shader.shade(t, x + px, y + py, out);
          colour = [...out];
          shaded.set(t, colour);
        }
        nearest = Math.max(nearest, near[at]!);
        const cover = colour[3]!;
        // Colours are kept undimmed beside their alpha. Red 1 at cover 0.5 over opaque black gives
        // alpha 1 and red 0.5; over an empty sample it gives alpha 0.5 and red still 1.
        const under = samples[s * 4 + 3]! * (1 - cover);
        const all = cover + under;
        for (let i = 0; i < 3; i++)
          samples[s * 4 + i] = all > 0 ? (colour[i]! * cover + samples[s * 4 + i]! * under) / all : 0;
        samples[s * 4 + 3] = all;
      }
    }
    return nearest;
  }
}

const clampOne = (value: number) => Math.min(1, Math.max(0, value));
