// Every picture of the film. What stands on black is drawn by adding it, what stands on nothing is cut out.
import { type Pen, soft } from '#kits/films/painters.ts';
import { signs, strokesOf } from '#kits/films/signs.ts';
import type { TextureEntries, TextureEntry } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

const { PI, sin, cos, floor } = Math;
const LAT = 'Georgia, "Liberation Serif", serif';

const fill = (pen: Pen, w: number, h: number, colour: string): void => {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, w, h);
};
/**
 * Paints in whatever fillStyle is set. With part of the angles the fill closes along the chord,
 * which is how burger gets the half for its top.
 */
function ellipse(pen: Pen, x: number, y: number, rx: number, ry: number, turn = 0, from = 0, to = 2 * PI): void {
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, from, to);
  pen.fill();
}
/** A colour with so much more of red, green and blue, 0 to 255. */
export function shadeHex(base: string, v: number): string {
  // Reads two hex digits at 1, 3 and 5, so the colour must be written as #rrggbb; the short #rgb
  // would give NaN. Example: '#a8703e' with 13 more becomes rgb(181,125,75). Results are held
  // within 0 to 255.
  const channel = (at: number) =>
    Math.max(0, Math.min(255, Math.round(Number.parseInt(base.slice(at, at + 2), 16) + v)));
  return `rgb(${channel(1)},${channel(3)},${channel(5)})`;
}
function radial(
  pen: Pen,
  w: number,
  h: number,
  x: number,
  y: number,
  from: number,
  to: number,
  stops: readonly (readonly [number, string])[],
): void {
  // The gradient is painted over the whole picture, so the colour of the last stop also fills
  // everything beyond the outer radius, corners included.
  const paint = pen.createRadialGradient(x, y, from, x, y, to);
  for (const [at, colour] of stops) paint.addColorStop(at, colour);
  pen.fillStyle = paint;
  pen.fillRect(0, 0, w, h);
}

// ── Surfaces ──

export const speckle =
  (base: string, cols: readonly string[], seed: number, n: number, size = 6): TexturePainter =>
  (pen, w, h) => {
    // The seed makes the surface the same each time it is painted. Every spot takes seven draws in
    // a fixed order; one more or one fewer would move all the spots after it.
    const g = rand(seed);
    fill(pen, w, h, base);
    for (let at = 0; at < n; at++) {
      pen.fillStyle = cols[floor(g() * cols.length)]!;
      pen.globalAlpha = 0.35 + 0.5 * g();
      // Half axes: the long one is 0.3 to 1.3 of `size`, the other 0.4 to 1 of the long one. So a
      // spot gets flatter but never reversed, and its random turn does the rest.
      const s = size * (0.3 + g());
      const [x, y] = [g() * w, g() * h];
      const low = s * (0.4 + 0.6 * g());
      ellipse(pen, x, y, s, low, g() * PI);
    }
    // Put back, or whatever is painted next with this pen would be translucent.
    pen.globalAlpha = 1;
  };

export const bricks =
  (base: string, mortar: string, seed: number, rows: number, cols: number, jitter = 24): TexturePainter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, w, h, mortar);
    const [rh, bw] = [h / rows, w / cols];
    for (let r = 0; r < rows; r++)
      for (let c = -1; c <= cols; c++) {
        // Odd rows are shifted by half a brick. That is why the columns start at -1: the extra
        // brick fills the gap this leaves at the left edge.
        const x = c * bw + (r % 2 ? bw / 2 : 0);
        pen.fillStyle = shadeHex(base, (g() - 0.5) * (jitter || 24));
        // Two pixels are left free on each side, so four pixels of mortar show between neighbours.
        // The pale strip of three pixels afterwards is the light on the upper edge.
        pen.fillRect(x + 2, r * rh + 2, bw - 4, rh - 4);
        pen.fillStyle = 'rgba(255,255,255,0.08)';
        pen.fillRect(x + 2, r * rh + 2, bw - 4, 3);
      }
  };

export const tiles =
  (base: string, edge: string, seed: number): TexturePainter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, w, h, edge);
    const [rh, cw] = [h / 10, w / 8];
    for (let r = 0; r < 10; r++)
      for (let c = -1; c <= 8; c++) {
        const [x, top] = [c * cw + (r % 2 ? cw / 2 : 0), r * rh];
        pen.fillStyle = shadeHex(base, (g() - 0.5) * 30);
        pen.beginPath();
        pen.moveTo(x + 1, top);
        pen.lineTo(x + cw - 1, top);
        pen.lineTo(x + cw - 1, top + 0.8 * rh);
        // The control point lies at 1.05 of the row's height, but the curve only goes half way to
        // it: the tile hangs to 0.925 in the middle and 0.8 at its sides. What stays free below
        // shows the edge colour as the shadow between the rows.
        pen.quadraticCurveTo(x + cw / 2, top + 1.05 * rh, x + 1, top + 0.8 * rh);
        pen.fill();
        pen.fillStyle = 'rgba(255,255,255,0.12)';
        pen.fillRect(x + 2, top + 1, cw - 4, 3);
      }
  };

export const water =
  (base: string, light: string, seed: number): TexturePainter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, w, h, base);
    pen.strokeStyle = light;
    pen.lineCap = 'round';
    for (let at = 0; at < 90; at++) {
      const [x, y] = [g() * w, g() * h];
      const l = 10 + 40 * g();
      pen.globalAlpha = 0.3 + 0.5 * g();
      pen.lineWidth = 1 + 2 * g();
      pen.beginPath();
      pen.moveTo(x, y);
      // A control point 3 above the ends lifts the middle by 1.5 pixels, just enough for a ripple.
      pen.quadraticCurveTo(x + l / 2, y - 3, x + l, y);
      pen.stroke();
    }
    pen.globalAlpha = 1;
  };

export const darkFloor: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#07080c');
  for (let row = 0; row < 4; row++)
    for (let column = 0; column < 4; column++) {
      // The sum of row and column decides the shade, which gives a chequered floor. Both sides of
      // a square are measured by the width, so the picture is expected to be square.
      pen.fillStyle = (row + column) % 2 ? '#0e1016' : '#15171f';
      pen.fillRect((column * w) / 4, (row * w) / 4, w / 4, w / 4);
    }
  const g = rand(97);
  for (let at = 0; at < 600; at++) {
    // Faint specks first, then forty long scratches, on top of the squares, so that the dark floor
    // has something that catches light.
    pen.fillStyle = `rgba(200,220,255,${0.05 + 0.2 * g()})`;
    const [x, y] = [g() * w, g() * h];
    pen.fillRect(x, y, 1 + 3 * g(), 1);
  }
  pen.strokeStyle = 'rgba(160,190,230,0.18)';
  pen.lineWidth = 2;
  for (let at = 0; at < 40; at++) {
    const [x, y] = [g() * w, g() * h];
    pen.beginPath();
    pen.moveTo(x, y);
    const end = x + 10 + 50 * g();
    pen.lineTo(end, y + (g() - 0.5) * 4);
    pen.stroke();
  }
};

/** Planks with dark joints. */
const planks =
  (base: string, seed: number): TexturePainter =>
  (pen, w, h) => {
    const g = rand(seed);
    for (let board = 0; board < 6; board++) {
      const [x, wide] = [(board * w) / 6, w / 6];
      // Every board gets its own shade, up to 13 lighter or darker. Veins come next and joints
      // last, so that no vein runs across the dark line at the board's left or the single cross
      // joint.
      pen.fillStyle = shadeHex(base, (g() - 0.5) * 26);
      pen.fillRect(x, 0, wide, h);
      for (let vein = 0; vein < 9; vein++) {
        pen.fillStyle = `rgba(40,20,8,${0.05 + 0.12 * g()})`;
        pen.fillRect(x + g() * wide, 0, 1 + g() * 2, h);
      }
      pen.fillStyle = 'rgba(30,14,6,0.55)';
      pen.fillRect(x, 0, 2, h);
      pen.fillRect(x, g() * h, wide, 2);
    }
  };

/** What lies on tables. */
const cloth: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#fbf6ea');
  pen.fillStyle = 'rgba(200,44,44,0.62)';
  // Stripes an eighth wide, every quarter, down and across. They are translucent, so where two
  // cross the red covers 1 - 0.38 * 0.38, about 0.86 instead of 0.62: that makes the check of
  // woven cloth.
  for (let at = 0; at < 4; at++) {
    pen.fillRect((at * w) / 4, 0, w / 8, h);
    pen.fillRect(0, (at * h) / 4, w, h / 8);
  }
};

// ── Cut out ──

export const lilyPad: TexturePainter = (pen, w, h) => {
  const [x, y, r] = [w / 2, h / 2, 0.47 * w];
  const pie = (colour: string, radius: number, from: number, to: number) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.moveTo(x, y);
    pen.arc(x, y, radius, from, to);
    pen.fill();
  };
  // Angles run clockwise from the right, so -PI / 2 is the top. Leaving out 0.22 on either side
  // cuts the notch, 0.44 radians wide, about 25 degrees.
  pie('#5cae3e', r, -PI / 2 + 0.22, 1.5 * PI - 0.22);
  pie('#7cc850', 0.8 * r, 0.2 * PI, 1.1 * PI);
  pen.strokeStyle = '#3e8a2e';
  pen.lineWidth = 2;
  for (let vein = 0; vein < 12; vein++) {
    // The veins keep 0.4 away from the top on the side where they begin. The last has 11/12 of the
    // span behind it, so it also ends before the notch.
    const angle = -PI / 2 + 0.4 + (vein / 12) * (2 * PI - 0.8);
    pen.beginPath();
    pen.moveTo(x, y);
    pen.lineTo(x + cos(angle) * 0.95 * r, y + sin(angle) * 0.95 * r);
    pen.stroke();
  }
};

type Blob = readonly [x: number, y: number, r: number];
const blobs = (pen: Pen, list: readonly Blob[], colour: string, dx: number, dy: number, k: number): void => {
  pen.fillStyle = colour;
  // The shift is counted in the blob's own radius, so large blobs move further than small ones and
  // shade and light keep their proportion.
  for (const [x, y, r] of list) ellipse(pen, x + dx * r, y + dy * r, r * k, r * k);
};

export const treeBill =
  (top: string, mid: string, dark: string, trunk: string, seed: number): TexturePainter =>
  (pen, w, h) => {
    const g = rand(seed);
    pen.fillStyle = trunk;
    pen.fillRect(0.46 * w, 0.55 * h, 0.08 * w, 0.45 * h);
    // Drawn once and used for all three layers, so that shade and light sit on the same leaves.
    const list = Array.from(
      { length: 18 },
      (): Blob => [w * (0.2 + 0.6 * g()), h * (0.12 + 0.5 * g()), w * (0.1 + 0.12 * g())],
    );
    // One layer is finished over all blobs before the next begins; blob by blob, dark rims would
    // cut through the lit parts. Dark lies 6 pixels lower, the top colour is half as large and
    // moved up and left, so the light comes from there.
    for (const [colour, dx, dy, k] of [
      [dark, 0, 6, 1],
      [mid, -2, 0, 0.9],
      [top, -6, -6, 0.5],
    ] as const) {
      pen.fillStyle = colour;
      for (const [x, y, r] of list) ellipse(pen, x + dx, y + dy, r * k, r * k);
    }
  };

export const bladeStrip =
  (col: string, tip: string, seed: number, dense = 220): TexturePainter =>
  (pen, w, h) => {
    const g = rand(seed);
    for (let blade = 0; blade < dense; blade++) {
      const x = g() * w;
      const bh = h * (0.35 + 0.65 * g());
      // The tip leans at most 15 pixels to either side, while the root stays on the lower edge,
      // from x - bw to x + bw. The strip can therefore stand on the ground without a gap.
      const lean = (g() - 0.5) * 30;
      const bw = 3 + 6 * g();
      pen.fillStyle = g() < 0.3 ? tip : col;
      pen.beginPath();
      pen.moveTo(x - bw, h);
      // One curve up to the tip and one back. The second bends a little further to the right,
      // which gives the blade its thickness and lets it end in a point.
      pen.quadraticCurveTo(x + 0.3 * lean, h - 0.6 * bh, x + lean, h - bh);
      pen.quadraticCurveTo(x + 0.3 * lean + 0.3 * bw, h - 0.5 * bh, x + bw, h);
      pen.fill();
    }
  };

export const puffSprite =
  (top: string, shade: string, seed: number): TexturePainter =>
  (pen, w, h) => {
    const g = rand(seed);
    const list = Array.from(
      { length: 9 },
      (): Blob => [w * (0.25 + 0.5 * g()), h * (0.3 + 0.4 * g()), w * (0.14 + 0.12 * g())],
    );
    // Shade first, a fifth of a radius lower, then the lighter colour at 0.82 of the size, up and
    // to the left. What remains uncovered is the shadowed underside.
    blobs(pen, list, shade, 0, 0.2, 1);
    blobs(pen, list, top, -0.15, -0.1, 0.82);
  };

export const feather: TexturePainter = (pen, w, h) => {
  // Everything up to the restore is drawn round the middle of the picture and turned by half a
  // radian, so the numbers describe an upright feather.
  pen.save();
  pen.translate(w / 2, h / 2);
  pen.rotate(-0.5);
  pen.fillStyle = '#fff';
  pen.beginPath();
  pen.moveTo(0, -0.46 * h);
  pen.quadraticCurveTo(0.2 * w, -0.1 * h, 0.06 * w, 0.36 * h);
  pen.lineTo(-0.04 * w, 0.36 * h);
  pen.quadraticCurveTo(-0.16 * w, -0.05 * h, 0, -0.46 * h);
  pen.fill();
  const line = (colour: string, width: number, x0: number, y0: number, x1: number, y1: number) => {
    pen.strokeStyle = colour;
    pen.lineWidth = width;
    pen.beginPath();
    pen.moveTo(x0, y0);
    pen.lineTo(x1, y1);
    pen.stroke();
  };
  line('#c8d4e4', 3, 0, -0.4 * h, 0.01 * w, 0.46 * h);
  for (let barb = 0; barb < 9; barb++) {
    const y = -0.3 * h + 0.07 * h * barb;
    // Odd barbs go to the right, even ones to the left, each rising a little from the quill.
    line('#dde6f0', 2, 0, y, (barb % 2 ? 0.12 : -0.12) * w, y - 0.05 * h);
  }
  pen.restore();
};

export const burger: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#d89a48';
  // From PI to 2 * PI is the upper half, since y points down. Its flat side lies at 0.35 of the
  // height, exactly where the first band begins; each band starts where the one before ends.
  ellipse(pen, w / 2, 0.35 * h, 0.42 * w, 0.25 * h, 0, PI, 2 * PI);
  for (const [from, to, colour] of [
    [0.35, 0.45, '#78c040'],
    [0.45, 0.55, '#d8382a'],
    [0.55, 0.68, '#6a3a1e'],
    [0.68, 0.74, '#f0c030'],
    [0.74, 0.88, '#d89a48'],
  ] as const) {
    pen.fillStyle = colour;
    pen.fillRect(0.1 * w, from * h, 0.8 * w, (to - from) * h);
  }
};

export const speedLines: TexturePainter = (pen, w, h) => {
  const g = rand(1701);
  pen.fillStyle = '#fff';
  for (let wedge = 0; wedge < 60; wedge++) {
    const [y, x] = [g() * h, g() * w];
    const long = w * (0.2 + 0.5 * g());
    const th = 1 + 3 * g();
    // The wedge is a point on its left and opens to between 2 and 8 pixels on its right, so the
    // lines look as if they came out of nothing.
    pen.beginPath();
    pen.moveTo(x, y);
    pen.lineTo(x + long, y - th);
    pen.lineTo(x + long, y + th);
    pen.fill();
  }
};

// ── On black ──

export const glow: TexturePainter = (pen, w, h) =>
  radial(pen, w, h, w / 2, h / 2, 0, w / 2, [
    [0, '#fff'],
    [0.25, 'rgba(255,255,255,0.6)'],
    [1, '#000'],
  ]);
/** The same on nothing: `black` would be left around what shines through the first. */
const glowOnBlack: TexturePainter = (pen, w, h) => {
  // The middle stop of the glow is only 0.6 opaque. On black it becomes a solid grey of 153; with
  // nothing behind it the picture itself would stay translucent there.
  fill(pen, w, h, '#000');
  glow(pen, w, h);
};

export const spark: TexturePainter = (pen, w, h) => {
  glowOnBlack(pen, w, h);
  pen.fillStyle = '#fff';
  pen.beginPath();
  for (let corner = 0; corner < 8; corner++) {
    // Eight corners, an eighth of a turn apart, far and near in turn: a star of four points,
    // right, down, left and up. The first lineTo of an empty path only sets the starting place.
    const r = (corner % 2 ? 0.06 : 0.5) * w;
    pen.lineTo(w / 2 + cos((corner * PI) / 4) * r, h / 2 + sin((corner * PI) / 4) * r);
  }
  pen.fill();
};

export const bubble: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#000');
  const [x, y, r] = [w / 2, h / 2, 0.46 * w];
  // The gradient starts at half the radius, so the inside is one even colour and the brightening
  // is kept for the rim.
  const paint = pen.createRadialGradient(x, y, 0.5 * r, x, y, r);
  paint.addColorStop(0, 'rgba(40,120,140,1)');
  paint.addColorStop(0.85, 'rgba(110,210,230,1)');
  paint.addColorStop(1, 'rgba(220,255,255,1)');
  pen.fillStyle = paint;
  ellipse(pen, x, y, r, r);
  pen.fillStyle = '#fff';
  ellipse(pen, x - 0.4 * r, y - 0.45 * r, 0.2 * r, 0.12 * r, -0.6);
};

export const streak: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#000');
  const paint = pen.createLinearGradient(0, 0, w, 0);
  paint.addColorStop(0, '#000');
  paint.addColorStop(0.5, '#fff');
  paint.addColorStop(1, '#000');
  pen.fillStyle = paint;
  // The gradient fades the band at both ends, but across it the edge is hard. The thinner strip
  // afterwards is the bright core.
  pen.fillRect(0, 0.35 * h, w, 0.3 * h);
  pen.fillStyle = 'rgba(255,255,255,0.9)';
  pen.fillRect(0.2 * w, 0.46 * h, 0.6 * w, 0.08 * h);
};
/** For bands in the world, which run upwards through their picture. */
const uprightStreak: TexturePainter = (pen, w, h) => {
  // The quarter turn maps the streak's length onto the height, so it is painted with h and w
  // exchanged: for a picture of 64 by 256 it sees 256 by 64. Without the shift by w everything
  // would land left of the picture.
  pen.translate(w, 0);
  pen.rotate(PI / 2);
  streak(pen, h, w);
};

export const crossStar: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#000');
  pen.globalAlpha = 0.6;
  ['#ff3060', '#ff9a20', '#f8f040', '#40f070', '#30c8ff', '#8a60ff'].forEach((colour, at) => {
    // Runs from -7.5 to 7.5 pixels in steps of 3. In a picture of 256 the bars are about 10 wide,
    // so they overlap and the colours run into each other like a rainbow.
    const shift = (at - 2.5) * 3;
    pen.fillStyle = colour;
    pen.fillRect(0, 0.48 * h + shift, w, 0.04 * h);
    pen.fillRect(0.48 * w + shift, 0, 0.04 * w, h);
  });
  // Back to full before the white centre, which would otherwise let the coloured bars through.
  pen.globalAlpha = 1;
  radial(pen, w, h, w / 2, h / 2, 0, 0.2 * w, [
    [0, '#fff'],
    [1, 'rgba(255,255,255,0)'],
  ]);
};

export const lightRays: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#000');
  const g = rand(1409);
  // Adds light instead of covering. Where two rays cross it gets brighter, and the black end of a
  // gradient adds nothing; painted normally, that end would darken the rays below it.
  pen.globalCompositeOperation = 'lighter';
  for (let ray = 0; ray < 9; ray++) {
    const x = w * (0.1 + 0.8 * g());
    const bw = w * (0.03 + 0.08 * g());
    const paint = pen.createLinearGradient(0, 0, 0, h);
    paint.addColorStop(0, `rgba(255,250,220,${0.5 + 0.4 * g()})`);
    paint.addColorStop(1, '#000');
    pen.fillStyle = paint;
    pen.beginPath();
    pen.moveTo(x, 0);
    pen.lineTo(x + bw, 0);
    // A ray leans to the right by 0.15 of the width and spreads to 2.5 times its breadth on the
    // way down.
    pen.lineTo(x + 2.5 * bw + 0.15 * w, h);
    pen.lineTo(x + 0.15 * w, h);
    pen.fill();
  }
  pen.globalCompositeOperation = 'source-over';
};

export const fireTex: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#000');
  // The two circles have different centres: the small hot one sits at 0.75 of the height, the
  // large one at 0.6. That pulls the pale core down towards the foot of the flame.
  const paint = pen.createRadialGradient(w / 2, 0.75 * h, 2, w / 2, 0.6 * h, 0.5 * w);
  for (const [at, colour] of [
    [0, 'rgba(255,250,200,1)'],
    [0.3, 'rgba(255,170,40,1)'],
    [0.7, 'rgba(200,50,10,1)'],
    [1, '#000'],
  ] as const)
    paint.addColorStop(at, colour);
  pen.fillStyle = paint;
  pen.beginPath();
  pen.moveTo(0.15 * w, h);
  // Control point and end of each curve. The ends are the three tongues, the middle one touching
  // the upper edge, and last the right foot; fill then closes the flame along the bottom.
  for (const [cx, cy, x, y] of [
    [0.05, 0.5, 0.35, 0.35],
    [0.4, 0.6, 0.5, 0],
    [0.62, 0.55, 0.68, 0.3],
    [0.98, 0.6, 0.85, 1],
  ] as const)
    pen.quadraticCurveTo(cx * w, cy * h, x * w, y * h);
  pen.fill();
};

export const dome: TexturePainter = (pen, w, h) => {
  radial(pen, w, h, w / 2, h / 2, 0, w / 2, [
    [0, 'rgba(255,255,230,1)'],
    [0.45, 'rgba(255,220,90,1)'],
    [0.8, 'rgba(255,120,20,1)'],
    [1, 'rgba(120,20,0,1)'],
  ]);
  // Paler flakes over the finished gradient, so that the surface isn't perfectly smooth. They may
  // be cut off at the edges.
  const g = rand(1511);
  pen.fillStyle = 'rgba(255,255,255,0.6)';
  for (let at = 0; at < 30; at++) {
    const [x, y] = [g() * w, g() * h];
    const [rx, ry] = [6 + 20 * g(), 3 + 6 * g()];
    ellipse(pen, x, y, rx, ry, g() * PI);
  }
};

export const ribbon: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#000');
  const paint = pen.createLinearGradient(0, 0.1 * h, 0, 0.9 * h);
  paint.addColorStop(0, 'rgba(255,170,230,1)');
  paint.addColorStop(0.5, 'rgba(255,120,200,1)');
  paint.addColorStop(1, 'rgba(160,110,255,1)');
  pen.fillStyle = paint;
  // A tenth stays black above and below, which is invisible when the picture is added, so the
  // band's edges lie inside the picture.
  pen.fillRect(0, 0.1 * h, w, 0.8 * h);
};

// ── Letters ──

/** Signs from left to right, beginning at a place; those without strokes are as wide as the others. */
const written = (
  pen: Pen,
  text: string,
  left: number,
  middle: number,
  size: number,
  colour: string,
  outline?: string,
): void =>
  signs(pen, text, left + ([...text].length * size * 1.08) / 2, middle, size, colour, {
    weight: 0.12,
    ...(outline && { outline }),
  });

export const cardLetter =
  (ch: string, col: string, label?: string): TexturePainter =>
  (pen, w, h) => {
    const size = 0.86 * h;
    // The grey copy, a twentieth of the width to the right and slightly lower, is the letter's
    // shadow and so has to come first.
    signs(pen, ch, 0.55 * w, 0.5 * h, size, 'rgba(150,150,160,1)', { weight: 0.17 });
    signs(pen, ch, 0.5 * w, 0.46 * h, size, col, { weight: 0.17 });
    // The name under the letter is optional; without it the card is finished here.
    if (!label) return;
    pen.fillStyle = '#7a2626';
    pen.font = `bold ${0.09 * h}px ${LAT}`;
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    pen.fillText(label, 0.5 * w, 0.95 * h);
  };

export const episodeNumber = '第2話';
export const episodeTitle = '「オベードハドコダー！」';
export const episode: TexturePainter = (pen, w, h) => {
  for (const [text, x, base, size] of [
    [episodeNumber, 0.02 * w, 0.36 * h, 0.27 * h],
    [episodeTitle, 0, 0.86 * h, 0.3 * h],
  ] as const) {
    pen.shadowColor = 'rgba(80,200,255,1)';
    pen.shadowBlur = 0.25 * size;
    // `base` is the foot of the line and the signs are placed by their middle, hence 0.42 of the
    // size upwards. This first pass, pale and outlined, throws the blue glow.
    written(pen, text, x, base - size * 0.42, size, '#eaf8ff', '#eaf8ff');
    // The shadow is switched off before the second pass, or the blue signs would glow again over
    // the pale outline.
    pen.shadowBlur = 0;
    pen.shadowColor = 'transparent';
    written(pen, text, x, base - size * 0.42, size, '#1e9cf0');
  }
};

/** Read aloud, they are a thin horse, an appetite, a canteen and a fly. */
export const copyrightText = '©1999 クリャーチャ・アペチート／スタローヴァヤ／ムーハ';
export const copyright: TexturePainter = (pen, w, h) => {
  // The smaller of two sizes: by height, and by width at 1.08 per sign, the same step that
  // `written` uses. For 30 signs at 880 by 44 that is 27.3 against 26.3, so here the width
  // decides.
  const size = Math.min(0.62 * h, (0.97 * w) / (copyrightText.length * 1.08));
  // A dark copy slightly right and down keeps the white line readable on bright pictures.
  written(pen, copyrightText, 0.012 * w, 0.56 * h, size, 'rgba(40,40,40,0.8)');
  written(pen, copyrightText, 0.01 * w, 0.52 * h, size, '#fff');
};

export const ulmiSign: TexturePainter = (pen, w, h) => {
  // Only lays the path. The caller fills or strokes it, and can do both with the same oval, as the
  // board and its rim do.
  const oval = (rx: number, ry: number) => {
    pen.beginPath();
    pen.ellipse(w / 2, h / 2, rx * w, ry * h, 0, 0, 2 * PI);
  };
  oval(0.48, 0.44);
  pen.fillStyle = '#c8783a';
  pen.fill();
  pen.strokeStyle = '#5a2a10';
  pen.lineWidth = 0.06 * h;
  pen.stroke();
  oval(0.4, 0.34);
  pen.strokeStyle = '#f0c890';
  pen.lineWidth = 0.025 * h;
  pen.stroke();
  const text = 'ᚢᛚᛗᛁ ✦ ᛊᚺᛟᛈ';
  signs(pen, text, w / 2, h / 2, Math.min(0.34 * h, (0.76 * w) / (text.length * 1.08)), '#4a1e0c', { weight: 0.13 });
};

/** A line of the credits with its two corners, in the pixels of a picture 1920 wide. */
export type CreditLine = readonly [text: string, x1: number, y1: number, x2: number, y2: number];
/**
 * `x0` and `y0` are the corner of the cutout, in the pixels of the 1920 wide picture; `scale`
 * turns those pixels into the pixels of the texture.
 */
interface LineStyle {
  col: string;
  edge: string;
  x0: number;
  y0: number;
  scale: number;
}
export const textLines =
  (lines: readonly CreditLine[], { col, edge, x0, y0, scale }: LineStyle): TexturePainter =>
  (pen) => {
    for (const [text, x1, y1, x2, y2] of lines) {
      // As high as its box unless the signs would then be too wide. Ten signs in a box of 400 by
      // 50 get 400 / 10.8, about 37; a scale of 0.5 makes that 18.5. The signs are counted by code
      // points, so none counts twice.
      const size = Math.min(y2 - y1, (x2 - x1) / ([...text].length * 1.08)) * scale;
      written(pen, text, (x1 - x0) * scale, ((y1 + y2) / 2 - y0) * scale, size, col, edge);
    }
  };

/** A board on a wall: a word in kana, with its edge. */
const plaque =
  (text: string, ground: string, colour: string, edge: string): TexturePainter =>
  (pen, w, h) => {
    // The whole board takes the edge colour first and the ground is laid inside it; what stays
    // uncovered is the frame, at 512 by 160 about 15 pixels at the sides and 13 above and below.
    fill(pen, w, h, edge);
    pen.fillStyle = ground;
    pen.fillRect(0.03 * w, 0.08 * h, 0.94 * w, 0.84 * h);
    // Short words are limited by the height, long ones by the width: three signs at 512 by 160 get
    // 96, nine signs at 256 by 72 only about 22.6.
    const size = Math.min(0.6 * h, (0.86 * w) / ([...text].length * 1.08));
    signs(pen, text, w / 2, h / 2, size, colour, { weight: 0.13 });
  };

/** A word alone, as large as its picture allows. */
const word =
  (text: string, colour: string, outline: string): TexturePainter =>
  (pen, w, h) => {
    // Nothing is filled behind the signs, so the word is cut out. The margins are smaller than on
    // a plaque because there is no frame to keep clear of.
    const size = Math.min(0.8 * h, (0.96 * w) / ([...text].length * 1.08));
    signs(pen, text, w / 2, h / 2, size, colour, { weight: 0.14, outline });
  };

/** Whoever dances gets what is painted here. */
const notice: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#f2e4c0');
  const g = rand(5);
  // Soft brown stains, laid before the signs and the burger so that they age the paper and not the
  // print.
  for (let at = 0; at < 40; at++) soft(pen, g() * w, g() * h, 30, 20, '#b08a50', 0.12);
  signs(pen, 'タンツィ', w / 2, 0.12 * h, 0.13 * h, '#8a2a2a', { weight: 0.14 });
  pen.save();
  // The burger fills whatever size it is given, beginning at the origin. So the origin is moved
  // first, and restored for the signs below, which use places of the whole sheet.
  pen.translate(0.14 * w, 0.2 * h);
  burger(pen, 0.72 * w, 0.56 * h);
  pen.restore();
  signs(pen, 'オベード', w / 2, 0.87 * h, 0.15 * h, '#8a2a2a', { weight: 0.15 });
};

// ── Circles ──

/** A plate with its fork and its knife; whoever believes in magic sees magic. */
const circle =
  (ground: string | null, colour: string): TexturePainter =>
  (pen, w, h) => {
    if (ground) fill(pen, w, h, ground);
    pen.save();
    pen.translate(w / 2, h / 2);
    // From here on all numbers belong to a plate 512 wide with its centre at 0, 0, whatever the
    // size of the picture.
    pen.scale(w / 512, h / 512);
    pen.strokeStyle = colour;
    pen.fillStyle = colour;
    pen.lineCap = 'round';
    for (const [r, wide] of [
      [248, 7],
      [232, 2],
      [184, 5],
      [176, 2],
      [112, 3],
    ] as const) {
      pen.lineWidth = wide;
      pen.beginPath();
      pen.arc(0, 0, r, 0, 2 * PI);
      pen.stroke();
    }
    const runes = [...'ᛟᛒᛖᛞᛟᛒᛖᛞᛟᛒᛖᛞᛟᛒᛖᛞ'];
    runes.forEach((rune, at) => {
      pen.save();
      // Sixteen signs, 22.5 degrees apart. Each is drawn at the top after turning the pen, so its
      // foot points to the centre. 208 is the middle between the rings of 184 and 232, which
      // leaves room for a size of 34.
      pen.rotate((at / runes.length) * 2 * PI);
      signs(pen, rune, 0, -208, 34, colour, { weight: 0.12 });
      pen.restore();
    });
    for (let corner = 0; corner < 2; corner++) {
      pen.lineWidth = 3;
      pen.beginPath();
      // Four points for three corners: the fourth falls on the first and closes the outline. The
      // second triangle is turned by 60 degrees, so the two make a star whose corners touch the
      // ring of 176.
      for (let at = 0; at < 4; at++) {
        const angle = (at / 3) * 2 * PI + corner * (PI / 3);
        pen.lineTo(sin(angle) * 176, cos(angle) * 176);
      }
      pen.stroke();
    }
    const line = (wide: number, ...points: readonly number[]) => {
      pen.lineWidth = wide;
      pen.beginPath();
      for (let at = 0; at < points.length; at += 2) pen.lineTo(points[at]!, points[at + 1]!);
      pen.stroke();
    };
    // The fork: its handle, three tines, and the bow that joins them, which begins where the tines
    // end.
    line(11, -36, 84, -36, -20);
    for (const tine of [-58, -36, -14]) line(7, tine, -78, tine, -34);
    line(8, -58, -34, -50, -18, -22, -18, -14, -34);
    // The knife: a stroke for the handle, then a filled blade with a straight back and a curved
    // edge, starting at the same height.
    line(11, 36, 84, 36, 10);
    pen.beginPath();
    pen.moveTo(28, 10);
    pen.lineTo(28, -84);
    pen.quadraticCurveTo(66, -50, 50, 10);
    pen.fill();
    pen.restore();
  };

const ring: TexturePainter = (pen, w, h) => {
  pen.save();
  pen.translate(w / 2, h / 2);
  pen.strokeStyle = '#e8a23a';
  for (const [r, wide] of [
    [0.46, 0.035],
    [0.4, 0.012],
  ] as const) {
    pen.lineWidth = wide * w;
    pen.beginPath();
    pen.arc(0, 0, r * w, 0, 2 * PI);
    pen.stroke();
  }
  pen.fillStyle = '#e8a23a';
  for (let mark = 0; mark < 24; mark++) {
    // The turns add up, so each mark is drawn at the same place and lands 15 degrees further on.
    // Even marks are twice as long as odd ones, and all grow inwards from 0.385.
    pen.rotate((2 * PI) / 24);
    pen.fillRect(-0.006 * w, -0.385 * h, 0.012 * w, (mark % 2 ? 0.03 : 0.06) * h);
  }
  pen.restore();
};

// ── Sky and mountains ──

const skyOf =
  (
    stops: readonly (readonly [number, string])[],
    { light, dark, clouds, seed }: { light: string; dark: string; clouds: number; seed: number },
  ): TexturePainter =>
  (pen, w, h) => {
    // Runs from the lower edge upwards, so the stop at 0 is the horizon and the one at 1 the
    // zenith.
    const paint = pen.createLinearGradient(0, h, 0, 0);
    for (const [at, colour] of stops) paint.addColorStop(at, colour);
    pen.fillStyle = paint;
    pen.fillRect(0, 0, w, h);
    const g = rand(seed);
    for (let cloud = 0; cloud < clouds; cloud++) {
      const [x, y, size] = [g() * w, h * (0.3 + 0.5 * g()), 14 + 26 * g()];
      // Nine puffs side by side, largest in the middle at 0.76 of the size and about 0.3 at the
      // ends. They are drawn before the loop over the turns, because its three copies have to be
      // identical.
      const list = Array.from(
        { length: 9 },
        (_, at): Blob => [
          x + (at - 4) * size * 0.62,
          y - Math.sin((at / 8) * PI) * size * 0.5 * g(),
          size * (0.1 + 0.66 * Math.sin(((at + 1) / 10) * PI)),
        ],
      );
      // The cloud is painted three times, one width apart. What sticks out on one side comes in on
      // the other, so clouds have no cut where the picture meets itself.
      for (const turn of [-w, 0, w]) {
        const moved = list.map(([bx, by, r]): Blob => [bx + turn, by, r]);
        pen.save();
        pen.beginPath();
        // The clip gives the cloud a flat underside. It must sit between save and restore: clips
        // only ever narrow, and the next cloud would be cut by this one.
        pen.rect(0, 0, w, y + size * 0.28);
        pen.clip();
        blobs(pen, moved, dark, 0, 0.2, 1);
        blobs(pen, moved, light, -0.1, -0.08, 0.88);
        pen.restore();
      }
    }
    // The picture repeats: without this the horizon would take on the colour of the zenith.
    pen.fillStyle = stops[0]![1];
    pen.fillRect(0, 0, w, 2);
  };
const nightSky: TexturePainter = (pen, w, h) => {
  skyOf(
    [
      [0, '#2c3a66'],
      [0.2, '#1c2a58'],
      [1, '#080c24'],
    ],
    { light: '#24346a', dark: '#18244e', clouds: 5, seed: 77 },
  )(pen, w, h);
  const g = rand(78);
  for (let star = 0; star < 260; star++) {
    pen.fillStyle = `rgba(230,238,255,${0.3 + 0.7 * g()})`;
    // The third power makes most stars small: a draw of 0.5 gives about 0.79, the largest come
    // near 2.1.
    const size = 0.6 + 1.5 * g() ** 3;
    // y stops at 0.86 of the height, so no star is centred in the haze at the horizon.
    ellipse(pen, g() * w, g() * h * 0.86, size, size);
  }
};

/** The line of mountains, from one edge of the picture to the other. */
export function ridge(g: () => number, w: number, base: number, amp: number, rough: number): [number, number][] {
  // Whole numbers of waves, 1 to 3 and 3 to 7. Only so does the line end at the height where it
  // began, apart from the roughness, and the mountains close round the horizon.
  const [f1, f2] = [1 + floor(3 * g()), 3 + floor(5 * g())];
  const [p1, p2] = [6 * g(), 6 * g()];
  return Array.from({ length: floor(w / 4) + 1 }, (_, at) => {
    const u = (at * 4) / w;
    // Lies between 0.1 and 1. With a base of 89.6 and an amp of 64, the far row of panoDay, the
    // ridge runs between y 25.6 and 83.2, and its roughness of 3 adds up to 1.5 either way.
    const wave = 0.55 + 0.3 * sin(2 * PI * u * f1 + p1) + 0.15 * sin(2 * PI * u * f2 + p2);
    return [at * 4, base - amp * wave - rough * (g() - 0.5)];
  });
}
const pano =
  (seed: number, rows: readonly (readonly [base: number, amp: number, rough: number, colour: string])[]) =>
  (pen: Pen, w: number, h: number): void => {
    const g = rand(seed);
    // From the farthest row to the nearest, each filled down to the lower edge and covering the
    // one before. All rows draw from one g, so changing an early row reshapes the later ones.
    // Above the ridges the picture stays empty.
    for (const [base, amp, rough, colour] of rows) {
      pen.fillStyle = colour;
      pen.beginPath();
      pen.moveTo(0, h);
      for (const [x, y] of ridge(g, w, base * h, amp * h, rough)) pen.lineTo(x, y);
      pen.lineTo(w, h);
      pen.fill();
    }
  };

// ── By their names ──

const plain = (side: number, painter: TexturePainter, height = side): TextureEntry => [side, height, painter];
/**
 * For pictures that stand alone, cut out or added. Their edges are held, so that nothing from the
 * opposite side shows at the border; `plain` leaves this out for surfaces that repeat.
 */
const cut = (side: number, painter: TexturePainter, height = side): TextureEntry => [
  side,
  height,
  painter,
  { clamp: true },
];

/**
 * The keys are the names by which shots ask for a picture, such as 'streakTex' or 'skyDay', so
 * renaming one means renaming it there too. Each entry gives width, height and painter; the
 * painters measure in parts of that size, but pixel details such as joints and line widths don't
 * grow with it.
 */
export const ART: TextureEntries = {
  grass: plain(256, speckle('#7cba52', ['#68a842', '#8ccc5e', '#5c9a3c', '#a0d86c'], 11, 900)),
  dry: plain(256, speckle('#c89a62', ['#b4864e', '#d8ac74', '#a87840', '#e0b884'], 12, 800)),
  gold: plain(256, speckle('#e4b444', ['#d09c30', '#f4cc60', '#c08a28', '#ffdc7c'], 13, 1200, 5)),
  rock: plain(256, speckle('#9a8a7a', ['#86786a', '#aa9a88', '#78695c'], 14, 500, 10)),
  cobbles: plain(256, bricks('#b8a48c', '#7a6a58', 21, 10, 7)),
  stones: plain(256, bricks('#8c90a4', '#5a5e70', 23, 9, 5)),
  roofs: plain(256, tiles('#c85a3c', '#7a2e1e', 31)),
  blueRoofs: plain(256, tiles('#4a7aa8', '#28486a', 32)),
  planks: plain(256, planks('#a8703e', 41)),
  redPlanks: plain(256, planks('#b84a36', 42)),
  darkPlanks: plain(256, planks('#6a442c', 43)),
  cloth: plain(256, cloth),
  pond: plain(256, water('#4aa0b8', '#c8f0f4', 51)),
  darkFloor: plain(256, darkFloor),
  lilyPad: cut(128, lilyPad),
  tree: cut(256, treeBill('#b8e070', '#6cb24c', '#3f7f3c', '#6a4a30', 61)),
  blades: [512, 128, bladeStrip('#5c9e3c', '#b8e070', 62)],
  wheat: [512, 128, bladeStrip('#d8a434', '#fff0a0', 63, 260)],
  feather: cut(128, feather),
  burger: cut(256, burger),
  speed: cut(512, speedLines),
  glow: cut(128, glowOnBlack),
  spark: cut(128, spark),
  bubble: cut(128, bubble),
  cross: cut(256, crossStar),
  smoke: cut(128, puffSprite('#fff', '#b8b4b0', 71)),
  dust: cut(128, puffSprite('#f4e2c4', '#d0b088', 72)),
  streakTex: cut(64, uprightStreak, 256),
  streak2d: cut(256, streak, 64),
  glow2d: cut(128, glowOnBlack),
  cross2d: cut(256, crossStar),
  rays: cut(256, lightRays),
  fire: cut(128, fireTex),
  dome: plain(256, dome),
  ribbon: cut(128, ribbon, 64),
  circleTex: cut(512, circle('#000', '#fff')),
  ring: cut(256, ring),
  letterO: cut(256, cardLetter('オ', '#e2562e', 'TOBIRU')),
  letterBe: cut(256, cardLetter('ベ', '#e87a9a', 'NIMBETH')),
  letterLong: cut(256, cardLetter('ー', '#8a4a9a', 'KABOOMA')),
  letterDo: cut(256, cardLetter('ド', '#3a6ab0', 'GARVELLE')),
  episode: cut(1000, episode, 256),
  copyright: cut(880, copyright, 44),
  continued: cut(512, word('つづく', '#ffe9b0', '#a03a1c'), 136),
  next: cut(512, word('ウージン', '#ffffff', '#2a4a8a'), 124),
  ulmiSign: cut(512, ulmiSign, 192),
  gateSign: cut(512, plaque('ゴロド', '#3a2a4a', '#f4d48a', '#e0b45a'), 160),
  guildSign: cut(512, plaque('メニュー', '#4a2a1c', '#f4e2b0', '#c8903c'), 160),
  stallSign: cut(256, plaque('ブーロチカ', '#f4e2b0', '#8a3a1c', '#8a5a30'), 80),
  noForks: cut(256, plaque('ヴィーロクニェート', '#fff4d8', '#8a2a1c', '#c89a5a'), 72),
  notice: cut(256, notice, 320),
  skyDawn: plain(
    512,
    skyOf(
      [
        [0, '#f0a070'],
        [0.2, '#e88a88'],
        [0.4, '#7a6aa8'],
        [1, '#26305c'],
      ],
      { light: '#f8b898', dark: '#a87898', clouds: 7, seed: 81 },
    ),
    256,
  ),
  skyDay: plain(
    512,
    skyOf(
      [
        [0, '#e8f4f8'],
        [0.16, '#bfe4f4'],
        [0.5, '#5cb0ea'],
        [1, '#2a78c8'],
      ],
      { light: '#fff', dark: '#c4dcec', clouds: 8, seed: 82 },
    ),
    256,
  ),
  skyBright: plain(
    512,
    skyOf(
      [
        [0, '#fffbe8'],
        [0.3, '#d4f2fa'],
        [0.7, '#8ad4f4'],
        [1, '#4aa8e8'],
      ],
      { light: '#fff', dark: '#dcecf4', clouds: 12, seed: 83 },
    ),
    256,
  ),
  skyNight: plain(512, nightSky, 256),
  skyStorm: plain(
    512,
    skyOf(
      [
        [0, '#c86a4a'],
        [0.2, '#7a3a4a'],
        [0.6, '#3a2444'],
        [1, '#1a1228'],
      ],
      { light: '#7a4458', dark: '#3c2440', clouds: 16, seed: 84 },
    ),
    256,
  ),
  panoDay: [
    1024,
    128,
    pano(91, [
      [0.7, 0.5, 3, '#a8c8dc'],
      [0.86, 0.4, 4, '#7cae9c'],
      [0.98, 0.3, 3, '#5a9a64'],
    ]),
  ],
  panoWaste: [
    1024,
    128,
    pano(92, [
      [0.7, 0.6, 5, '#d8b8a0'],
      [0.9, 0.5, 7, '#b88a68'],
    ]),
  ],
  panoNight: [
    1024,
    128,
    pano(93, [
      [0.7, 0.5, 5, '#1c2a54'],
      [0.9, 0.4, 4, '#101a3a'],
    ]),
  ],
  panoStorm: [
    1024,
    128,
    pano(94, [
      [0.7, 0.6, 6, '#5a3048'],
      [0.9, 0.5, 7, '#301c34'],
    ]),
  ],
};

/** Everything that is written has strokes, or is a sign that every machine has. */
export const hasStrokes = (text: string): boolean =>
  [...text].every((sign) => /[\s0-9©／✦]/.test(sign) || strokesOf(sign) !== null);
