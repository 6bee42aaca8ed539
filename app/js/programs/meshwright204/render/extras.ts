/*
 * Adds to a painted picture what the scene's triangles do not give: glows, light beams, stars,
 * contours, and loose edges made ready for the wire drawing. The functions share one convention:
 * depth is the positive distance ahead of the eye, rows count from the bottom, and an infinite
 * `zimg` means that nothing was painted there. They change `img` in place and only read `zimg`, so
 * the order in which they are called decides what lies over what.
 */
import { clamp } from '#lib/numbers.ts';
import { mulberry32 } from '#lib/random.ts';
import type { RenderSettings, World } from '../data/types.ts';
import { add, apply, type Mat4, scale, type Vec3 } from '../math.ts';
import type { Database, Glow } from './database.ts';
import type { Eye } from './eye.ts';
import { reachOf } from './light.ts';
import type { RenderResult } from './painter.ts';
import { type RenderLamp, shadowFactor } from './shadow.ts';
import type { ScreenPoint, Wire } from './wires.ts';

/** A world point as pixels and depth, or null before the nearest plane. */
export function toPicture({ viewmat, W, H, hx, hy, flat, near }: Eye, place: Vec3): ScreenPoint | null {
  const [x, y, z] = apply(viewmat, place);
  if (-z < near) return null;
  // In perspective the visible half width grows with distance, so x is divided by depth; a flat
  // eye divides by 1. The result runs from -1 to 1 across the picture and is then moved to 0 to W.
  const w = flat ? 1 : -z;
  return [(x / (w * hx) / 2 + 0.5) * W, (y / (w * hy) / 2 + 0.5) * H, -z];
}

/** The loose edges of the scene, cut at the nearest plane, as the wire drawing wants them. */
export function wiresOf({ edges }: Database, eye: Eye): { wires: Wire[]; verts: (ScreenPoint | null)[] } {
  const verts: (ScreenPoint | null)[] = [];
  const wires: Wire[] = [];
  const depth = (place: Vec3) => -apply(eye.viewmat, place)[2];
  for (let { a, b, material } of edges) {
    const [from, to] = [depth(a), depth(b)];
    // The cut lies slightly behind the nearest plane, because `toPicture` would give null if
    // rounding put the new end just before it.
    const edge = eye.near * 1.001;
    if (from < edge && to < edge) continue;
    // Equal depths divide by zero here, but then neither end is before the edge and `cut` stays
    // unused.
    const cut = add(a, scale([b[0] - a[0], b[1] - a[1], b[2] - a[2]], (edge - from) / (to - from)));
    if (from < edge) a = cut;
    else if (to < edge) b = cut;
    // `push` gives the new length, so one less is the index of the point just added. Edges do not
    // share points, since each may be cut differently.
    wires.push({ a: verts.push(toPicture(eye, a)) - 1, b: verts.push(toPicture(eye, b)) - 1, material });
  }
  return { wires, verts };
}

/** Points that shine: a round glow that is brightest in its middle. */
export function drawGlows(glows: readonly Glow[], eye: Eye, { W, H, img, zimg }: RenderResult): void {
  for (const { place, material } of glows) {
    const screen = toPicture(eye, place);
    if (!screen) continue;
    const [cx, cy, depth] = screen;
    // The size shrinks with distance as places do: a halo of 0.5 at depth 10, with `hx` 0.5 and W
    // 640, gets a radius of 32 pixels.
    const radius = (material.haloSize / ((eye.flat ? 1 : depth) * eye.hx) / 2) * W;
    const { r, g, b, alpha, hard, add: adds } = material;
    for (let y = Math.max(0, Math.floor(cy - radius)); y <= Math.min(H - 1, cy + radius); y++) {
      for (let x = Math.max(0, Math.floor(cx - radius)); x <= Math.min(W - 1, cx + radius); x++) {
        const away = Math.hypot(x + 0.5 - cx, y + 0.5 - cy) / radius;
        const at = y * W + x;
        if (away >= 1 || zimg[at]! < depth) continue;
        // A greater `hard` raises the exponent, which draws the light closer to the middle: 0
        // gives 0.5, 100 gives 3.
        const cover = alpha * (1 - away) ** (0.5 + hard / 40);
        // With `adds` at 0 the glow covers what is under it; at 1 the old colour stays whole and
        // the glow is added on top.
        const under = 1 - cover * (1 - adds);
        for (const [i, colour] of [r, g, b].entries())
          img[at * 4 + i] = Math.min(1, img[at * 4 + i]! * under + colour * cover);
        img[at * 4 + 3] = Math.min(1, img[at * 4 + 3]! + cover);
      }
    }
  }
}

/** Makes the light of a lamp seen on its way, with the shadows in it. One row a step. */
export function* drawBeams(source: RenderLamp, eye: Eye, { W, H, img, zimg }: RenderResult): Generator<void> {
  const { lamp, inverse } = source;
  // `spotsize` is the full opening in degrees, so dividing by 360 rather than 180 gives half of it
  // in radians. The squared tangent lets the cone test do without roots.
  const half = Math.tan((lamp.spotsize * Math.PI) / 360);
  const slope = half * half;
  const start = apply(inverse, [eye.viewinv[12]!, eye.viewinv[13]!, eye.viewinv[14]!]);
  const steps = 24;
  const way: Vec3 = [0, 0, 0];
  for (let y = 0; y < H; y++) {
    for (let x = 0; x < W; x++) {
      const sight = sightAt(eye, x + 0.5, y + 0.5);
      const from = eye.flat ? apply(inverse, sight.from) : start;
      // Both ends of the sight go into the lamp's space, so a place along the line has the same
      // number there as in the world. As one unit is also one unit of depth, the cone's limits can
      // be compared with `zimg` directly.
      const end = apply(inverse, add(sight.from, sight.along));
      const along: Vec3 = [end[0] - from[0], end[1] - from[1], end[2] - from[2]];
      const inside = throughCone(from, along, slope, lamp.dist);
      const last = inside && Math.min(inside[1], zimg[y * W + x]!);
      if (!inside || last! <= inside[0]) continue;
      const step = (last! - inside[0]) / steps;
      let sum = 0;
      // Each pixel begins elsewhere, or the steps would be seen.
      const first = inside[0] + step * (((x * 7 + y * 13) % 16) / 16);
      for (let k = 0; k < steps; k++) {
        const place = add(sight.from, scale(sight.along, first + k * step));
        const strength = reachOf(source, place, way) * fading(apply(inverse, place)[2] / -lamp.dist);
        if (strength > 0) sum += strength * (source.buffer ? shadowFactor(source, place) : 1);
      }
      // Steps count depth, and the length of `along` turns them into world distance. Sights near
      // the picture's edge are longer and gather accordingly more light.
      const light = sum * step * Math.hypot(...sight.along) * lamp.haint * 0.06;
      const at = (y * W + x) * 4;
      for (const [i, colour] of [lamp.r, lamp.g, lamp.b].entries())
        img[at + i] = Math.min(1, img[at + i]! + colour * light * (1 - img[at + i]! * 0.5));
      img[at + 3] = Math.min(1, img[at + 3]! + light);
    }
    yield;
  }
}

/** The light fades along its way, and is gone where the lamp's distance ends. */
const fading = (depth: number): number => Math.max(0, 1 - depth) ** 2;

/** The line of sight through a pixel; one length of `along` is one unit of depth. */
function sightAt({ W, H, hx, hy, flat, viewinv: m }: Eye, px: number, py: number): { from: Vec3; along: Vec3 } {
  const vx = ((px / W) * 2 - 1) * hx;
  const vy = ((py / H) * 2 - 1) * hy;
  const aside: Vec3 = [m[0]! * vx + m[4]! * vy, m[1]! * vx + m[5]! * vy, m[2]! * vx + m[6]! * vy];
  const eye: Vec3 = [m[12]!, m[13]!, m[14]!];
  const ahead: Vec3 = [-m[8]!, -m[9]!, -m[10]!];
  // Flat sights start side by side and run parallel; in perspective they all start at the eye and
  // spread.
  return flat ? { from: add(eye, aside), along: ahead } : { from: eye, along: add(ahead, aside) };
}

/** Where a line enters and leaves a cone that opens along −z, as far as `dist`. */
function throughCone([x, y, z]: Vec3, [dx, dy, dz]: Vec3, slope: number, dist: number): [number, number] | null {
  // Putting the line into the cone's equation gives a·t² + 2b·t + c = 0. As b is half the usual
  // factor, the roots are (-b ± √(b² - ac)) / a.
  const a = dx * dx + dy * dy - slope * dz * dz;
  const b = x * dx + y * dy - slope * z * dz;
  const c = x * x + y * y - slope * z * z;
  const root = b * b - a * c;
  // 0 keeps out what is behind the start of the line, and 1e6 closes the last stretch. The planes
  // through the tip and at `dist` are added as cuts below.
  const cuts = [0, 1e6];
  if (root > 0 && Math.abs(a) > 1e-9) for (const sign of [-1, 1]) cuts.push((-b + sign * Math.sqrt(root)) / a);
  if (dz !== 0) cuts.push(-z / dz, (-dist - z) / dz);
  const sorted = cuts.filter((t) => t >= 0).sort((one, other) => one - other);
  // The equation also describes a mirrored cone behind the lamp; only the demand for a positive
  // depth rules that out.
  const isInside = (t: number) => {
    const depth = -(z + dz * t);
    const aside = (x + dx * t) ** 2 + (y + dy * t) ** 2;
    return depth > 0 && depth < dist && aside < slope * depth * depth;
  };
  // Between two neighbouring cuts the line is wholly inside or wholly outside, so testing the
  // middle decides for the stretch. A cone is convex, so the first stretch found is enough.
  for (let at = 1; at < sorted.length; at++) {
    const [from, to] = [sorted[at - 1]!, sorted[at]!];
    if (to - from > 1e-6 && isInside((from + to) / 2)) return [Math.max(0.001, from), to];
  }
  return null;
}

/** Stars stand far away and always in the same places. */
export function drawStars(world: World | null, eye: Eye, { W, H, img, zimg }: RenderResult): void {
  if (!world?.stars.on) return;
  const { size, mindist, dist, colnoise } = world.stars;
  const random = mulberry32(98);
  // A `dist` of 15 gives 6000 stars and 30 gives 1500; small values stop at 40,000.
  const count = Math.min(40_000, Math.round(6000 * (15 / Math.max(2, dist)) ** 2));
  // The view's turning is kept and its movement dropped, so stars shift when the camera turns but
  // not when it travels.
  const turned: Mat4 = [...eye.viewmat.slice(0, 12), 0, 0, 0, 1];
  for (let star = 0; star < count; star++) {
    const up = random() * 2 - 1;
    const around = random() * 2 * Math.PI;
    const aside = Math.sqrt(1 - up * up);
    const far = 1 + random() * 9;
    // Every star takes its six random numbers before any `continue`. Drawing them later would make
    // the following stars depend on which ones are visible.
    const tint = [random(), random(), random()].map((value) => 1 - value * colnoise);
    const [x, y, z] = apply(turned, [aside * Math.cos(around), aside * Math.sin(around), up]);
    if (z >= 0 || far < mindist / 10) continue;
    const px = Math.floor((x / (-z * eye.hx) / 2 + 0.5) * W);
    const py = Math.floor((y / (-z * eye.hy) / 2 + 0.5) * H);
    if (px < 0 || py < 0 || px >= W || py >= H) continue;
    const at = py * W + px;
    if (Number.isFinite(zimg[at]!)) continue;
    // Alpha that is already in the pixel, from a glow or a beam for instance, dims the star.
    const light = clamp((size / 2) * (1.6 / far), 0, 1) * (1 - img[at * 4 + 3]!);
    for (let i = 0; i < 3; i++) img[at * 4 + i] = Math.min(1, img[at * 4 + i]! + tint[i]! * light);
  }
}

/** Draws a line where the depth breaks off, as a cartoon has it. */
export function drawContours(r: RenderSettings, { W, H, img, zimg }: RenderResult): void {
  const { edgeint, edgeR, edgeG, edgeB, mode } = r;
  const strength = clamp((edgeint || 100) / 100, 0, 1);
  const colour = [edgeR, edgeG, edgeB];
  // Beyond the edge the nearest pixel counts again. The limit of 1e4 keeps empty pixels finite, as
  // infinity minus infinity would be NaN and no outline against the background would be found.
  const depth = (x: number, y: number) => Math.min(1e4, zimg[clamp(y, 0, H - 1) * W + clamp(x, 0, W - 1)]!);
  const marks = new Uint8Array(W * H);
  for (let y = 0; y < H; y++) {
    for (let x = 0; x < W; x++) {
      const here = depth(x, y);
      // An even slope such as 10, 11, 12 bends by 0, while a break such as 10, 10, 20 bends by 10.
      // So slanted faces stay unmarked.
      const bend = Math.max(
        Math.abs(depth(x - 1, y) + depth(x + 1, y) - 2 * here),
        Math.abs(depth(x, y - 1) + depth(x, y + 1) - 2 * here),
      );
      // Only the nearer side of a step is marked, so that the line is one pixel wide.
      const step = Math.max(depth(x - 1, y), depth(x + 1, y), depth(x, y - 1), depth(x, y + 1)) - here;
      // The limit grows with depth: at depth 10 a bend must exceed 0.3, or 0.04 with `edgeAll`.
      const limit = mode.edgeAll ? 0.004 : 0.03;
      if (bend > limit * here && step > (limit * here) / 2) marks[y * W + x] = 1;
    }
  }
  const shift = mode.edgeShift ? 1 : 0;
  marks.forEach((mark, at) => {
    const to = at + shift * (W + 1);
    if (!mark || to >= W * H) return;
    for (let i = 0; i < 3; i++) img[to * 4 + i] = img[to * 4 + i]! * (1 - strength) + colour[i]! * strength;
    img[to * 4 + 3] = 1;
  });
}
