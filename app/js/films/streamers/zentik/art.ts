// Walls, cloth, landscapes, and what a television channel lays over them.

import type { Pen } from '#kits/films/painters.ts';
import type { TextureEntries } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { outlined } from '../kit/pieces.ts';
import { headTable } from './labels.ts';

/**
 * Covers the whole surface and leaves fillStyle set to paint, so callers choose their own colour
 * again before the next shape.
 */
const fill = (pen: Pen, w: number, h: number, paint: string | CanvasGradient) => {
  pen.fillStyle = paint;
  pen.fillRect(0, 0, w, h);
};
/**
 * The gradient always starts at the origin, and the point given sets its direction: [w, 0] runs
 * across, [0, h] down and [w, h] from corner to corner. Stops must lie between 0 and 1, or the
 * canvas throws.
 */
const fade = (pen: Pen, to: readonly [number, number], stops: readonly (readonly [number, string])[]) => {
  const paint = pen.createLinearGradient(0, 0, ...to);
  for (const [at, colour] of stops) paint.addColorStop(at, colour);
  return paint;
};
/**
 * Paints with whatever fillStyle is current. The radii are half widths, and turn is in radians
 * about the oval's own centre.
 */
const oval = (pen: Pen, x: number, y: number, rx: number, ry: number, turn = 0) => {
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, 2 * Math.PI);
  pen.fill();
};
/**
 * The path is empty at the first lineTo, which therefore acts as a moveTo, so no point needs
 * special treatment.
 */
const shape = (pen: Pen, points: readonly (readonly [number, number])[]) => {
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.closePath();
  pen.fill();
};
/**
 * Colour, alignment and baseline come from the pen's current state. The font stays set afterwards,
 * and the chat plate relies on that to measure a name it has just written. An empty style gives
 * normal weight.
 */
const word = (pen: Pen, text: string, x: number, y: number, size: number, style = 'bold') => {
  pen.font = `${style} ${Math.round(size)}px Arial, sans-serif`;
  pen.fillText(text, x, y);
};

// ── Two kinds of dirt ──

export function speckle(pen: Pen, w: number, h: number, seed: number, amount: number, density = 0.25): void {
  // The number of dots follows the area: 256 by 256 at the default density gives 16384. Each dot
  // is black or white, one or two pixels wide, with an opacity anywhere up to amount. All the
  // values come from one seeded sequence, so an extra call to g in the loop would shift every
  // later dot.
  const g = rand(seed);
  for (let dot = Math.floor(w * h * density); dot > 0; dot--) {
    const tone = g() < 0.5 ? 0 : 255;
    pen.fillStyle = `rgba(${tone}, ${tone}, ${tone}, ${(amount * g()).toFixed(3)})`;
    const size = 1 + Math.floor(g() * 2);
    pen.fillRect(Math.floor(g() * w), Math.floor(g() * h), size, size);
  }
}
export function mottle(
  pen: Pen,
  w: number,
  h: number,
  seed: number,
  colour: string,
  count: number,
  size: number,
  alpha: number,
): void {
  // colour must be a bare "r,g,b" triplet, because it is pasted into rgba() with two different
  // alphas. Radii run from 0.4 to 1.4 times size, so a size of 50 gives blots of 20 to 70.
  const g = rand(seed);
  for (let blot = 0; blot < count; blot++) {
    const [x, y, r] = [g() * w, g() * h, size * (0.4 + g())];
    const paint = pen.createRadialGradient(x, y, 0, x, y, r);
    paint.addColorStop(0, `rgba(${colour}, ${alpha * (0.4 + 0.6 * g())})`);
    // The outer stop repeats the same colour at zero alpha, so a blot thins out without changing
    // hue. Beyond its radius the gradient stays at this stop, which is why filling the entire
    // surface for each blot leaves the rest untouched; the cost is one full fill per blot.
    paint.addColorStop(1, `rgba(${colour}, 0)`);
    fill(pen, w, h, paint);
  }
}

// ── Surfaces ──

const streamWall: TexturePainter = (pen, w, h) => {
  fill(
    pen,
    w,
    h,
    fade(
      pen,
      [w, 0],
      [
        [0, '#a8a254'],
        [0.6, '#c4bc64'],
        [1, '#b4ac5a'],
      ],
    ),
  );
  // Dirt goes on after the base, broad blots first and fine grain over them. The two passes take
  // different seeds so that their patterns don't follow each other.
  mottle(pen, w, h, 4, '90,84,40', 30, 0.1 * w, 0.18);
  speckle(pen, w, h, 5, 0.08, 0.2);
};
const satin: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#1c4a4c');
  const g = rand(8);
  for (let stroke = 0; stroke < 26; stroke++) {
    pen.strokeStyle = g() < 0.5 ? 'rgba(140, 210, 205, 0.35)' : 'rgba(6, 26, 28, 0.5)';
    pen.lineWidth = 3 + 10 * g();
    const [x, y] = [g() * w, g() * h];
    // Draws a fresh random offset at every call, up to 0.15 of the width to either side of the
    // stroke's start. The curve below calls it three times, so both control points and the end
    // wander separately while the fold still runs downwards.
    const aside = () => x + (g() - 0.5) * 0.3 * w;
    pen.beginPath();
    pen.moveTo(x, y);
    pen.bezierCurveTo(aside(), y + 0.13 * h, aside(), y + 0.27 * h, aside(), y + 0.4 * h);
    pen.stroke();
  }
};
export const floral =
  (base: string, petal: string, seed: number): TexturePainter =>
  (pen, w, h) => {
    // The outer call fixes the colours and the seed, and the inner function is the painter, so one
    // recipe serves both floral surfaces.
    fill(pen, w, h, base);
    const g = rand(seed);
    for (let flower = 0; flower < 24; flower++) {
      const x = g() * w;
      const y = g() * h;
      const r = w * (0.04 + 0.05 * g());
      // A fraction of a full turn. Together with k / 5 it spaces the petals a fifth of a circle
      // apart, starting at a random angle for each flower.
      const turn = g();
      pen.fillStyle = petal;
      for (let k = 0; k < 5; k++) {
        const a = (k / 5 + turn) * 2 * Math.PI;
        // The petal's centre lies r from the middle and its long axis points outwards, so it spans
        // 0.2 r to 1.8 r. The inner ends are hidden by the centre, painted afterwards with a
        // radius of 0.35 r.
        oval(pen, x + Math.cos(a) * r, y + Math.sin(a) * r, 0.8 * r, 0.5 * r, a);
      }
      pen.fillStyle = '#8a5a34';
      oval(pen, x, y, 0.35 * r, 0.35 * r);
    }
    speckle(pen, w, h, seed + 3, 0.08, 0.15);
  };
const stickers: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#16120e');
  const g = rand(21);
  const colours = ['#e8e4dc', '#c83030', '#3a7ac8', '#e8c040', '#f0f0f0'];
  for (let at = 0; at < 9; at++) {
    // Save and restore keep each sticker's shift and tilt to itself; without them the transforms
    // would pile up from one sticker to the next.
    pen.save();
    pen.translate(w * (0.1 + 0.8 * g()), h * (0.1 + 0.8 * g()));
    pen.rotate((g() - 0.5) * 0.4);
    pen.fillStyle = colours[at % 5]!;
    const [wide, high] = [w * (0.12 + 0.12 * g()), h * (0.08 + 0.08 * g())];
    // Drawn around the origin, so the rotation turns the sticker about its own middle.
    pen.fillRect(-wide / 2, -high / 2, wide, high);
    pen.restore();
  }
  pen.save();
  pen.translate(0.12 * w, 0.42 * h);
  pen.rotate(-0.12);
  pen.fillStyle = '#ffffff';
  word(pen, 'ЖМИ!', 0, 0, 0.07 * h);
  pen.restore();
};
const limoCeiling: TexturePainter = (pen, w, h) => {
  fill(
    pen,
    w,
    h,
    fade(
      pen,
      [w, h],
      [
        [0, '#1a2ad8'],
        [0.35, '#8a2ad0'],
        [0.65, '#d0287a'],
        [1, '#2a3ae0'],
      ],
    ),
  );
  mottle(pen, w, h, 31, '255,200,240', 10, 0.15 * w, 0.3);
  const g = rand(32);
  pen.lineCap = 'round';
  for (let arc = 0; arc < 9; arc++) {
    pen.strokeStyle = arc % 3 ? '#ffffff' : '#a8ffe0';
    pen.lineWidth = 3 + 3 * g();
    pen.beginPath();
    // Every arc sweeps 3.6 radians, a little over half a circle, from a random start, so it stays
    // an open hook and never closes into a ring.
    const from = g() * 6;
    pen.arc(g() * w, g() * h, w * (0.05 + 0.08 * g()), from, from + 3.6);
    pen.stroke();
  }
};
const snow: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#dfe4ea');
  mottle(pen, w, h, 41, '160,170,182', 40, 0.1 * w, 0.35);
  const g = rand(42);
  for (let line = 0; line < 26; line++) {
    pen.strokeStyle = 'rgba(150, 160, 172, 0.2)';
    pen.lineWidth = 2 + 5 * g();
    const y = g() * h;
    pen.beginPath();
    pen.moveTo(0, y);
    pen.lineTo(w, y + (g() - 0.5) * 0.1 * h);
    pen.stroke();
  }
  speckle(pen, w, h, 43, 0.06, 0.15);
};
const livery: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#eef0f4');
  pen.fillStyle = '#2a3a8a';
  pen.fillRect(0, 0.82 * h, w, 0.18 * h);
  pen.fillStyle = '#d83a2a';
  pen.fillRect(0, 0.78 * h, w, 0.04 * h);
  pen.fillStyle = '#3a4250';
  // Windows are 0.009 of the width at steps of 0.022. On the 1024 pixel surface that is about 9
  // pixels in every 22.5, and 33 windows fit before 0.86.
  for (let x = 0.14; x < 0.86; x += 0.022) pen.fillRect(x * w, 0.42 * h, 0.009 * w, 0.1 * h);
  pen.fillStyle = '#2a3a8a';
  word(pen, 'АЭРО 98', 0.4 * w, 0.34 * h, 0.16 * h);
};
const sand: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#c2aa84');
  mottle(pen, w, h, 51, '120,96,64', 30, 0.1 * w, 0.4);
  // The dashes have to follow the opaque base and the blots, or those would cover them; the fine
  // grain then goes over everything.
  grains(pen, w, h, 52, 600, ['rgba(90, 70, 44, 0.3)', 'rgba(246, 232, 204, 0.35)'], 3);
  speckle(pen, w, h, 53, 0.15, 0.4);
};
/** Small dashes that lie anyhow. */
function grains(pen: Pen, w: number, h: number, seed: number, count: number, colours: readonly string[], long: number) {
  // Only the first two colours are ever picked, so colours needs at least two entries. A dash is
  // between long and twice long, in pixels and not as a share of the surface: 3 gives 3 to 6,
  // whatever the size of the canvas.
  const g = rand(seed);
  for (let at = 0; at < count; at++) {
    pen.save();
    pen.translate(g() * w, g() * h);
    pen.rotate(g() * Math.PI);
    pen.fillStyle = colours[g() < 0.5 ? 0 : 1]!;
    pen.fillRect(0, 0, long + g() * long, 1.4);
    pen.restore();
  }
}
const sea: TexturePainter = (pen, w, h) => {
  fill(
    pen,
    w,
    h,
    fade(
      pen,
      [0, h],
      [
        [0, '#5c8aa8'],
        [1, '#7aaab8'],
      ],
    ),
  );
  const g = rand(61);
  for (let glint = 0; glint < 260; glint++) {
    pen.fillStyle = g() < 0.6 ? 'rgba(232, 246, 250, 0.4)' : 'rgba(34, 70, 96, 0.4)';
    // Glints are wide and flat, up to 0.04 of the width but less than 3 pixels high, which makes
    // them read as light on level water.
    pen.fillRect(g() * w, g() * h, w * (0.01 + 0.03 * g()), 1 + 2 * g());
  }
};
const headland: TexturePainter = (pen, w, h) => {
  // Everything outside the outline must stay transparent, because film.ts draws this surface with
  // blending and the sky shows through.
  pen.clearRect(0, 0, w, h);
  pen.fillStyle = '#8a7a5a';
  pen.beginPath();
  pen.moveTo(0, h);
  pen.lineTo(0, 0.2 * h);
  pen.quadraticCurveTo(0.15 * w, 0.1 * h, 0.4 * w, 0.3 * h);
  pen.quadraticCurveTo(0.7 * w, 0.5 * h, w, 0.85 * h);
  pen.lineTo(w, h);
  pen.fill();
  // With source-atop the green strip lands only where land is already painted. A plain fill would
  // colour the sky above the slope. The mode is put back afterwards so that later drawing is not
  // clipped in the same way.
  pen.globalCompositeOperation = 'source-atop';
  pen.fillStyle = '#5a6a3a';
  pen.fillRect(0, 0.25 * h, 0.5 * w, 0.1 * h);
  pen.globalCompositeOperation = 'source-over';
};
const foliage: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  const g = rand(91);
  const greens = ['#4a6a34', '#5e8040', '#3a5628'];
  for (let leaf = 0; leaf < 900; leaf++) {
    // The three values are drawn before the test, so a rejected leaf uses up as many random
    // numbers as a kept one, and changing the limit doesn't move the leaves that remain.
    const [x, y, turn] = [g(), g(), g() * Math.PI];
    pen.fillStyle = greens[leaf % 3]!;
    // Keeps leaf centres in a circle of radius 0.469, the root of 0.22. A leaf reaches at most
    // 0.03 further, to 0.499, so the crown stops just short of the edges and no leaf is cut off.
    if ((x - 0.5) ** 2 + (y - 0.5) ** 2 < 0.22) oval(pen, x * w, y * h, 0.03 * w, 0.014 * w, turn);
  }
};
const juiceWall: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#9a8c5c');
  grains(pen, w, h, 101, 3000, ['rgba(60, 50, 24, 0.25)', 'rgba(240, 228, 180, 0.25)'], 4);
};
const juicePack: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#4a2a5a');
  const g = rand(111);
  for (let grape = 0; grape < 60; grape++) {
    pen.fillStyle = grape % 2 ? '#7a4a94' : '#5e3a74';
    // Centres start at 0.25 of the height. On the 128 by 256 surface the radius is under 8 pixels,
    // or 0.03 of the height, so the grapes stay below the white top, which ends at 0.2.
    oval(pen, g() * w, h * (0.25 + 0.75 * g()), 0.06 * w, 0.06 * w);
  }
  pen.fillStyle = '#ffffff';
  pen.fillRect(0, 0, w, 0.2 * h);
  pen.fillStyle = '#c81e3a';
  pen.fillRect(0.08 * w, 0, 0.06 * w, h);
  pen.fillStyle = '#ffffff';
  pen.fillRect(0.2 * w, 0.42 * h, 0.74 * w, 0.13 * h);
  pen.fillStyle = '#4a2a5a';
  // The smaller of the two limits wins, so the word fits both the height of its label and its
  // width. At 128 by 256 they are 17.9 and 16.6, and the width decides.
  word(pen, 'ВИНОГРАД', 0.22 * w, 0.51 * h, Math.min(0.07 * h, 0.13 * w));
};
const hill: TexturePainter = (pen, w, h) => {
  fill(
    pen,
    w,
    h,
    fade(
      pen,
      [0, h],
      [
        [0, '#b4a690'],
        [0.6, '#9a8e76'],
        [1, '#6a6a4a'],
      ],
    ),
  );
  const g = rand(141);
  for (let stone = 0; stone < 140; stone++) {
    pen.fillStyle = g() < 0.5 ? 'rgba(230, 220, 200, 0.22)' : 'rgba(80, 70, 50, 0.2)';
    oval(pen, g() * w, g() * h, w * (0.01 + 0.03 * g()), h * (0.01 + 0.015 * g()));
  }
  for (let shrub = 0; shrub < 170; shrub++) {
    // y also sets the size: the factor 0.5 + 2 y goes from 1.2 at the highest shrubs to 2.5 at the
    // bottom, so lower ones look nearer. None grow above 0.35.
    const y = 0.35 + 0.65 * g();
    pen.fillStyle = g() < 0.5 ? '#5a6a3a' : '#4a5a30';
    oval(pen, g() * w, y * h, w * 0.008 * (0.5 + 2 * y), w * 0.006 * (0.5 + 2 * y));
  }
};
const balustrade: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  pen.fillStyle = '#f2f0ec';
  pen.fillRect(0, 0, w, 0.16 * h);
  pen.fillRect(0, 0.84 * h, w, 0.16 * h);
  // Posts stand a twelfth of the width apart. The last, at 0.947, is also a twelfth away from the
  // first post of a copy laid alongside, so the rhythm holds where the surface repeats. Their
  // height runs from 0.16 to 0.84 and just meets both rails.
  for (let at = 0; at < 12; at++) oval(pen, w * (0.03 + at / 12), 0.5 * h, w / 60, 0.34 * h);
};
const ripple: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#9ad0d8');
  const g = rand(151);
  for (let stroke = 0; stroke < 70; stroke++) {
    pen.strokeStyle = g() < 0.5 ? 'rgba(255, 255, 255, 0.35)' : 'rgba(26, 90, 104, 0.3)';
    pen.lineWidth = 2 + 6 * g();
    const [x, y, long] = [g() * w, g() * h, w * (0.1 + 0.2 * g())];
    pen.beginPath();
    pen.moveTo(x, y);
    // One control point sits 12 pixels above the line and the other 12 below, which bends each
    // stroke into a flat S that ends at the height where it began.
    pen.bezierCurveTo(x + long / 3, y - 12, x + (2 * long) / 3, y + 12, x + long, y);
    pen.stroke();
  }
};
const towelWall: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#ddd6c8');
  const g = rand(161);
  pen.strokeStyle = 'rgba(150, 130, 100, 0.3)';
  for (let loop = 0; loop < 70; loop++) {
    pen.lineWidth = 1.5;
    pen.beginPath();
    // Start and end angles are drawn separately, so some loops close and others stay open like
    // pulled threads.
    pen.arc(g() * w, g() * h, 3 + 5 * g(), g() * 6, g() * 6 + 4);
    pen.stroke();
  }
  speckle(pen, w, h, 162, 0.08, 0.3);
};
export const door =
  (colour: string, panel: string): TexturePainter =>
  (pen, w, h) => {
    // A factory like floral: the painter it returns carries its two colours, and the light and
    // brown doors differ in nothing else.
    fill(pen, w, h, colour);
    pen.strokeStyle = panel;
    pen.lineWidth = 0.03 * w;
    pen.strokeRect(0.15 * w, 0.06 * h, 0.7 * w, 0.4 * h);
    pen.strokeRect(0.15 * w, 0.52 * h, 0.7 * w, 0.42 * h);
    pen.fillStyle = '#c8b890';
    // The handle's height of 0.5 falls in the gap between the panels, which end at 0.46 and begin
    // again at 0.52.
    oval(pen, 0.8 * w, 0.5 * h, 0.04 * w, 0.015 * h);
  };
const sign: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#f4f4f0');
  pen.fillStyle = '#c82020';
  word(pen, 'ΕΙΣΟΔΟΣ', 0.1 * w, 0.3 * h, 0.14 * h);
  pen.fillStyle = '#8a8c90';
  for (let bar = 0; bar < 4; bar++)
    pen.fillRect(0.1 * w, h * (0.45 + bar * 0.12), w * (bar % 2 ? 0.75 : 0.5), 0.05 * h);
};
const poster: TexturePainter = (pen, w, h) => {
  fill(
    pen,
    w,
    h,
    fade(
      pen,
      [w, 0],
      [
        [0, '#c87a9a'],
        [0.5, '#e8b4c4'],
        [1, '#a86a8a'],
      ],
    ),
  );
  // Dark blots come first and light ones over them, so the light ones stay bright where they meet.
  mottle(pen, w, h, 181, '60,20,40', 14, 0.15 * w, 0.4);
  mottle(pen, w, h, 182, '255,240,246', 14, 0.12 * w, 0.5);
};
const paisley: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#7a6a52');
  const g = rand(191);
  for (let drop = 0; drop < 40; drop++) {
    pen.fillStyle = g() < 0.5 ? 'rgba(226, 208, 168, 0.5)' : 'rgba(50, 38, 26, 0.45)';
    oval(pen, g() * w, g() * h, 0.06 * w, 0.03 * w, g() * Math.PI);
  }
};
const quilt: TexturePainter = (pen, w, h) => {
  const colours = ['#c8743a', '#e0a860', '#8a4a2a', '#f0d0a0', '#b45a30', '#d89a54'];
  for (let x = 0; x < 6; x++)
    for (let y = 0; y < 6; y++) {
      // Since 7 x leaves the same remainder as x, the index is (x + 3 y) % 6. A step sideways
      // changes it by one and a step down by three, so neighbouring patches never share a colour,
      // not even across the edges when the quilt repeats.
      pen.fillStyle = colours[(7 * x + 3 * y) % 6]!;
      // 256 / 6 is not a whole number, so each patch is one pixel larger than its cell to cover
      // the seam; the next patch paints over the surplus.
      pen.fillRect((x / 6) * w, (y / 6) * h, w / 6 + 1, h / 6 + 1);
    }
  speckle(pen, w, h, 201, 0.1, 0.2);
};

/** The wall of the channel's studio: its band, and the cube of whoever pays for it. */
const tulmWall: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#f6f4f2');
  pen.save();
  // The band and the cubes are drawn in the plates' frame of 960 by 540, so this wall scales that
  // frame to its own size and can share them. The restore below drops the scale again.
  pen.scale(w / 960, h / 540);
  pinkBand(pen);
  for (const [x, y] of [
    [40, 60],
    [700, 330],
    [800, 60],
  ] as const)
    cube(pen, x, y, 90);
  pen.restore();
};

/** Cloth with a landscape on it, and the hooks by which it hangs. */
const backdrop: TexturePainter = (pen, w, h) => {
  fill(
    pen,
    w,
    h,
    fade(
      pen,
      [0, h],
      [
        [0, '#6ab0e0'],
        [0.5, '#c8e4f0'],
        [1, '#d8c8a0'],
      ],
    ),
  );
  pen.fillStyle = '#9a8e76';
  // The last two points are the bottom corners, which close the ridge into a solid piece reaching
  // the lower edge. The houses are painted after it and stand in front.
  shape(pen, [
    [0, 0.62 * h],
    [0.3 * w, 0.36 * h],
    [0.62 * w, 0.5 * h],
    [w, 0.3 * h],
    [w, h],
    [0, h],
  ]);
  for (const [x, y, size] of [
    [0.12, 0.6, 0.1],
    [0.26, 0.54, 0.09],
    [0.42, 0.62, 0.13],
    [0.66, 0.58, 0.11],
    [0.82, 0.52, 0.1],
  ] as const) {
    pen.fillStyle = '#f6f4ee';
    pen.fillRect(x * w, y * h, size * w, size * h * 1.4);
    pen.fillStyle = '#3a6ab0';
    // The door starts 0.6 of size below the top and is 0.8 high, so it ends level with the house,
    // whose height is 1.4 of size.
    pen.fillRect((x + size * 0.35) * w, (y + size * 0.6) * h, size * 0.3 * w, size * h * 0.8);
  }
  pen.fillStyle = '#2a3a5a';
  word(pen, 'ГРЕЦИЯ, 2 × 3 м', 0.03 * w, 0.95 * h, 0.06 * h);
};
export const banner =
  (text: string, ground = '#f4f0e4', ink = '#c8202a'): TexturePainter =>
  (pen, w, h) => {
    fill(pen, w, h, ground);
    pen.fillStyle = ink;
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    let size = 0.62 * h;
    pen.font = `bold ${size}px Arial, sans-serif`;
    // Text is measured at the size that suits the height and shrunk only if it is wider than 0.92
    // of the surface; short text is never enlarged. On 512 by 64 the start is 39.68 and the limit
    // 471: a text measuring 589 is scaled by 0.8 to about 31.7, which word rounds to 32.
    size *= Math.min(1, (0.92 * w) / pen.measureText(text).width);
    word(pen, text, w / 2, 0.53 * h, size);
  };

/**
 * Each entry gives width, height, painter and, where needed, options. The satisfies check leaves
 * the key names exact, so SurfaceKey is a union of them and not just string. film.ts asks for
 * surfaces by these keys, so a renamed key must be changed there too.
 */
export const surfaces = {
  streamWall: [512, 256, streamWall],
  satin: [256, 256, satin],
  floral: [256, 256, floral('#d8c8b4', '#b85a6a', 11)],
  floralBlue: [256, 256, floral('#b8c8d4', '#4a6ab0', 13)],
  stickers: [256, 256, stickers],
  limoCeiling: [256, 256, limoCeiling],
  snow: [256, 256, snow],
  livery: [1024, 128, livery, { clamp: true }],
  sand: [256, 256, sand],
  sea: [256, 256, sea],
  headland: [512, 128, headland, { clamp: true }],
  foliage: [256, 256, foliage, { clamp: true }],
  juiceWall: [256, 256, juiceWall],
  juicePack: [128, 256, juicePack, { clamp: true }],
  hill: [512, 256, hill],
  balustrade: [512, 64, balustrade],
  ripple: [256, 256, ripple],
  towelWall: [256, 256, towelWall],
  door: [128, 256, door('#e8e0d0', '#c4b89c'), { clamp: true }],
  doorBrown: [128, 256, door('#7a4a2a', '#5a3218'), { clamp: true }],
  sign: [256, 128, sign, { clamp: true }],
  poster: [128, 256, poster, { clamp: true }],
  paisley: [256, 256, paisley],
  quilt: [256, 256, quilt],
  tulmWall: [256, 256, tulmWall, { clamp: true }],
  backdrop: [512, 256, backdrop, { clamp: true }],
  welcome: [512, 64, banner('ДРОМИК, ПРИВЕТ!', '#ffd23a', '#1a4a9a'), { clamp: true }],
  bottom: [512, 64, banner('ДОБРО ПОЖАЛОВАТЬ НА ДНО', '#f0e8c8', '#1a5a78'), { clamp: true }],
  bag: [256, 128, banner('кв. 12', '#f4ecd8', '#c8202a'), { clamp: true }],
  carton: [256, 128, banner('ВСЁ СРАЗУ', '#c89a64', '#5a3418'), { clamp: true }],
} satisfies TextureEntries;
export type SurfaceKey = keyof typeof surfaces;

// ── Plates, in a frame of 960 × 540 ──

function cube(pen: Pen, x: number, y: number, s: number): void {
  // The side face goes first and reaches 0.18 s past the square, so a cube of 90 takes up about
  // 106 across. The front then covers the shared edge. Both callers leave room on the right for
  // this.
  pen.fillStyle = '#a8141a';
  shape(pen, [
    [x + s, y],
    [x + 1.18 * s, y + 0.14 * s],
    [x + 1.18 * s, y + 1.12 * s],
    [x + s, y + s],
  ]);
  pen.fillStyle = '#d81e24';
  pen.fillRect(x, y, s, s);
  pen.fillStyle = '#ffffff';
  word(pen, 'Mivra', x + 0.08 * s, y + 0.42 * s, 0.3 * s);
}
function pinkBand(pen: Pen): void {
  pen.fillStyle = '#e8404e';
  pen.beginPath();
  pen.moveTo(352, 92);
  // Rounds off the upper left corner. The outline is never closed by hand; fill joins the last
  // point, 330 by 120, back to the start.
  pen.quadraticCurveTo(360, 76, 388, 76);
  for (const [x, y] of [
    [420, 76],
    [600, 330],
    [560, 400],
    [330, 400],
    [330, 120],
  ] as const)
    pen.lineTo(x, y);
  pen.fill();
  pen.fillStyle = '#f8b4bc';
  shape(pen, [
    [430, 76],
    [500, 76],
    [668, 320],
    [600, 330],
  ]);
  pen.strokeStyle = '#8a1622';
  pen.lineWidth = 12;
  pen.beginPath();
  // Canvas angles run clockwise with y pointing down, so going from 1.08 to 1.9 of pi passes over
  // the top and draws an arch.
  pen.arc(460, 400, 118, 1.08 * Math.PI, 1.9 * Math.PI);
  pen.stroke();
}
function tulmPlate(pen: Pen): void {
  pen.fillStyle = '#9a1418';
  shape(pen, [
    [84, 84],
    [318, 78],
    [328, 90],
    [340, 92],
    [322, 102],
    [332, 112],
    [300, 120],
    [92, 124],
    [98, 104],
  ]);
  for (let streak = 0; streak < 6; streak++) {
    pen.fillStyle = 'rgba(255, 210, 200, 0.16)';
    // Each streak starts 9 further right and 5 lower and is 4 shorter than the one before: the
    // first covers 250 to 310, the last 295 to 335. This lets them follow the slanting, torn end
    // of the strip.
    pen.fillRect(250 + streak * 9, 86 + streak * 5, 60 - streak * 4, 1.6);
  }
  pen.fillStyle = '#ffffff';
  pen.font = 'bold 19px "Arial Narrow", Arial, sans-serif';
  pen.fillText('НЕУДАЧНИКОВ ГОДА', 116, 109);
  pen.globalAlpha = 0.85;
  word(pen, 'Ж98', 778, 108, 30, 'italic bold');
  // Full opacity has to come back here, because the donate and chat plates go on painting over
  // this one in the same pen state.
  pen.globalAlpha = 1;
}

const { labels, rules: lines, chat: messages } = headTable;
const plates = {
  rules(pen: Pen) {
    // The positions and sizes in the table are in units of the 960 by 540 frame, like all the
    // numbers in these plates.
    for (const [text, x, y, colour, size] of labels)
      outlined(pen, text, x, y, `bold ${size}px Arial, sans-serif`, [colour, '#1a1420', 2.4]);
    // Set again after the outlined labels, so that the text below is placed from its left end and
    // baseline whatever state they left behind.
    pen.textBaseline = 'alphabetic';
    pen.textAlign = 'left';
    pen.globalAlpha = 0.82;
    pen.fillStyle = '#7a2ad8';
    word(pen, 'Я АКТЁР И ЭТО ПОСТАНОВКА', 14, 66, 24);
    pen.globalAlpha = 1;
    pen.font = '11px Arial, sans-serif';
    pen.lineWidth = 2;
    pen.strokeStyle = '#000000';
    pen.fillStyle = '#ffffff';
    for (const [i, line] of lines.entries()) {
      // A bracket as the second character means a one-digit number, which starts 6 units further
      // right than a two-digit one. That is about the width of a digit at 11 pixels, so the words
      // after the numbers line up. Rows are 14.5 apart: the fourth has its baseline at 335.5.
      const place = [line[1] === ')' ? -5 : -11, 292 + 14.5 * i] as const;
      // The outline goes down before the fill; the other way round, the black stroke would eat
      // into such small letters.
      pen.strokeText(line, ...place);
      pen.fillText(line, ...place);
    }
  },
  news: tulmPlate,
  donate(pen: Pen) {
    // The channel's strip and mark come first, and this plate adds its own lines on top.
    tulmPlate(pen);
    pen.fillStyle = '#e8281e';
    word(pen, 'донат 25р, ссылка в описании', 510, 30, 22, '');
    pen.strokeStyle = '#b4b4b0';
    pen.lineWidth = 3;
    pen.beginPath();
    pen.arc(764, 493, 10, 0, 2 * Math.PI);
    pen.stroke();
    pen.fillStyle = '#b4b4b0';
    word(pen, 'стрим-касса', 780, 498, 15);
  },
  /** People who were not asked. */
  chat(pen: Pen) {
    tulmPlate(pen);
    pen.fillStyle = 'rgba(16, 14, 24, 0.62)';
    pen.fillRect(640, 300, 300, 200);
    for (const [at, [who, says, colour]] of messages.entries()) {
      // Rows are 27 apart from a baseline of 326, inside a panel that ends at 500. The seventh
      // lands at 488; an eighth, at 515, would fall below the panel.
      const y = 326 + at * 27;
      pen.fillStyle = colour;
      word(pen, who, 654, y, 15);
      // Must come between the two calls to word: the font is still the bold one the name was
      // written in. The two added spaces are measured with it and make the gap before the message.
      const wide = pen.measureText(`${who}  `).width;
      pen.fillStyle = '#f4f2f0';
      word(pen, says, 654 + wide, y, 15, '');
    }
  },
  tvbug(pen: Pen) {
    pen.fillStyle = '#c81e24';
    pen.fillRect(760, 40, 150, 34);
    pen.fillStyle = '#ffffff';
    word(pen, 'СРОЧНО', 776, 65, 24);
    word(pen, 'Ж98', 778, 108, 30, 'italic bold');
  },
  /** The studio has only one set of letters left. */
  greek(pen: Pen) {
    pen.fillStyle = 'rgba(20, 40, 90, 0.88)';
    pen.fillRect(60, 420, 560, 70);
    pen.fillStyle = '#f4d070';
    pen.fillRect(60, 420, 8, 70);
    pen.fillStyle = '#ffffff';
    word(pen, 'ΔΡΟΜΙΚ', 86, 452, 28);
    word(pen, 'νευδατσνικ γοδα, κβ. 21', 86, 479, 19, '');
    pen.globalAlpha = 0.85;
    word(pen, 'Ж98', 778, 108, 30, 'italic bold');
    pen.globalAlpha = 1;
  },
  /** Who has done all this. */
  card(pen: Pen) {
    // Unlike the other plates this one begins with an opaque ground over the full frame, so
    // nothing drawn beneath it shows.
    pen.fillStyle = '#f6f4f2';
    pen.fillRect(0, 0, 960, 540);
    pen.save();
    // Shifts the shared band to the right, clear of the text. The restore afterwards matters,
    // since the cube and the words are placed in unshifted coordinates.
    pen.translate(420, 60);
    pinkBand(pen);
    pen.restore();
    cube(pen, 820, 410, 70);
    pen.fillStyle = '#20181c';
    word(pen, 'Репортаж о Дромике', 70, 150, 34);
    pen.fillStyle = '#9a1418';
    for (const [at, line] of ['придумал', 'снял', 'осудил', 'и сыграл'].entries())
      word(pen, line, 70, 212 + at * 40, 30, '');
    pen.fillStyle = '#20181c';
    word(pen, 'ДРОМИК', 70, 400, 62);
    pen.fillStyle = '#6a6268';
    word(pen, 'Одежда: кв. 12. Вернём в субботу.', 70, 450, 22, '');
  },
} satisfies Record<string, (pen: Pen) => void>;
export type PlateName = keyof typeof plates;
/**
 * Object.keys is typed as string[], so the cast gives the names their exact type back. The list
 * follows plates, and a new plate joins the warm-up in film.ts without further changes.
 */
export const plateNames = Object.keys(plates) as PlateName[];

export const plate =
  (name: PlateName): TexturePainter =>
  (pen, w, h) => {
    // Clearing leaves the canvas transparent wherever a plate paints nothing, so the scene stays
    // visible around it. The scale maps the 960 by 540 frame to any canvas size, and save and
    // restore keep that scale and leftover styles from outliving the plate.
    pen.clearRect(0, 0, w, h);
    pen.save();
    pen.scale(w / 960, h / 540);
    pen.textAlign = 'left';
    pen.textBaseline = 'alphabetic';
    plates[name](pen);
    pen.restore();
  };
