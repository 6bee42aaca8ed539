// Pictures that the films of the mercenaries share, and how a film paints its own:
//   export const ZippetArt = artOf({ poster: (pen, w, h) => { … } }, { poster: [512, 768] }, ['brick']);
//   const cache: TextureCache = new Map();
//   const T = (key: string) => ZippetArt.tex(r, cache, key);       // `glow`, `vardune2` … come from here
import { gradient } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import type { Art } from './types.ts';

type Pen = CanvasRenderingContext2D;

/** The game whose people these are. The emblem flies into the gap between the two parts. */
export const gameName = ['VARDUNE', 'QUARREL 2'] as const;
export const COND = '"Haettenschweiler", "Impact", "Oswald", "Arial Narrow", "Liberation Sans Narrow", sans-serif';
const SANS = 'Arial, "Liberation Sans", sans-serif';

/** A film's pictures. What it does not paint, `next` is asked for in turn, and last of all the common ones. */
export function artOf(
  DRAW: Art['DRAW'],
  SIZES: Art['SIZES'] = {},
  REPEAT: Art['REPEAT'] = [],
  ...next: readonly Art[]
): Art {
  // Named rather than returned directly, because `tex` compares it with `HulmarArt` to tell
  // whether it is the last resort itself. That constant is set further down, so `tex` must not be
  // asked for a fallback before the module has finished loading.
  const art: Art = {
    DRAW,
    SIZES,
    REPEAT,
    // The cache goes by key alone. Arts that share a cache therefore share pictures: whichever
    // paints `wall` first decides what the others get for that name.
    tex(r, cache, key) {
      const known = cache.get(key);
      // A key that nobody paints is stored as null, which is not undefined, so it returns here and
      // the warning is given once per cache instead of at every request.
      if (known !== undefined) return known;
      // Looks at own keys, so that a name such as `constructor` does not find something on the
      // prototype.
      const painter = Object.hasOwn(DRAW, key) ? DRAW[key] : undefined;
      if (painter) {
        const [width, height] = SIZES[key] ?? [256, 256];
        // Size and repetition come from the art that paints the picture, not from the one that was
        // asked. `planks` thus stays 512 by 512 and unclamped when another film borrows it.
        cache.set(key, r.texture(width, painter, { height, clamp: !REPEAT.includes(key) }));
      } else {
        // Looks into the `DRAW` of each neighbour but not into that neighbour's own `next`. An
        // unknown key ends at `HulmarArt`, which has nobody left to ask and gives the warning.
        const other = next.find((each) => Object.hasOwn(each.DRAW, key)) ?? (art === HulmarArt ? undefined : HulmarArt);
        if (!other) console.warn(`No mercenary paints ${key}`);
        cache.set(key, other?.tex(r, cache, key) ?? null);
      }
      return cache.get(key)!;
    },
  };
  return art;
}

// ── Emblem and word mark ──

/** A ring that is cut four times, around a dot. */
export function emblem(pen: Pen, x: number, y: number, R: number, col: string, bg: string): void {
  const disc = (radius: number, colour: string) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.arc(x, y, radius, 0, 2 * Math.PI);
    pen.fill();
  };
  disc(R, col);
  disc(0.36 * R, bg);
  // The cuts take the background colour left behind by the second disc. They run from 0.36 R to
  // 1.06 R, a little beyond the rim, so that no thin line of the ring remains at their ends.
  for (const degrees of [45, 135, 225, 315]) {
    pen.save();
    pen.translate(x, y);
    pen.rotate((degrees * Math.PI) / 180);
    pen.fillRect(0.36 * R, -0.09 * R, 0.7 * R, 0.18 * R);
    pen.restore();
  }
  disc(0.2 * R, col);
}

/** Bites small holes into the upper and lower edge of what is there. */
export function rough(
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  seed: number,
  n: number,
  size: number,
): void {
  const g = rand(seed);
  pen.save();
  // Holes are erased rather than painted, so this has to come after whatever it should wear down.
  // The fixed seed gives the same holes at every call, as long as the order of the draws below
  // stays the same.
  pen.globalCompositeOperation = 'destination-out';
  for (let hole = 0; hole < n; hole++) {
    const isTop = g() < 0.5;
    const px = x + g() * w;
    const py = isTop ? y + g() * 0.12 * h : y + h - g() * 0.12 * h;
    pen.beginPath();
    pen.arc(px, py, size * (0.4 + g()), 0, 2 * Math.PI);
    pen.fill();
  }
  pen.restore();
}

/**
 * Paints both words on the baseline `y` and returns their widths, so a caller can measure with a
 * transparent fill first. Font, alignment and fill stay changed afterwards. At h = 63 the gap is
 * 0.66 × 63 = 41.6 with room for the emblem and 13.9 without.
 */
export function vardune2Words(
  pen: Pen,
  x: number,
  y: number,
  h: number,
  fill: string,
  gapForEmblem: boolean,
): { wa: number; gap: number; total: number } {
  pen.font = `bold ${h}px ${COND}`;
  pen.textAlign = 'left';
  pen.textBaseline = 'alphabetic';
  pen.fillStyle = fill;
  // Measuring depends on the font set above; before that line the widths would belong to some
  // other font.
  const [wa, wb] = gameName.map((part) => pen.measureText(part).width) as [number, number];
  const gap = (gapForEmblem ? 0.66 : 0.22) * h;
  pen.fillText(gameName[0], x, y);
  pen.fillText(gameName[1], x + wa + gap, y);
  return { wa, gap, total: wa + gap + wb };
}

/** Where the emblem's gap is in the word mark, in shares of its width; known once `vardune2` has been painted. */
export const LOGO = { gap: 0.45 };

// ── Surfaces ──

/** Boards that differ a little, with dark seams between them. */
function boards(
  pen: Pen,
  w: number,
  h: number,
  {
    fill,
    seed,
    count,
    dark,
    light,
    alpha,
    seam,
  }: {
    fill: string;
    seed: number;
    count: number;
    dark: string;
    light: string;
    /**
     * Least opacity and how much chance may add: [0.08, 0.1] gives 0.08 to 0.18.
     */
    alpha: readonly [number, number];
    /**
     * Width in pixels, colour and opacity.
     */
    seam: readonly [number, string, number];
  },
): () => number {
  const g = rand(seed);
  pen.fillStyle = fill;
  pen.fillRect(0, 0, w, h);
  for (let board = 0; board < count; board++) {
    const x = (board * w) / count;
    pen.fillStyle = g() < 0.5 ? dark : light;
    pen.globalAlpha = alpha[0] + alpha[1] * g();
    pen.fillRect(x, 0, w / count, h);
    pen.fillStyle = seam[1];
    pen.globalAlpha = seam[2];
    // Each board has its seam at the left edge only. When the picture repeats, the seam at x = 0
    // also parts the last board from the first.
    pen.fillRect(x, 0, seam[0], h);
  }
  // Hands the generator on, so that the grain continues the same series instead of repeating the
  // draws that shaded the boards. The opacity is still that of the seam here; `grain` sets its own
  // and puts it back to 1.
  return g;
}
/**
 * Strokes stand upright, with a fixed width and a length of `least` plus up to `more`: 6 to 26
 * pixels for the planks.
 */
function grain(
  pen: Pen,
  w: number,
  h: number,
  g: () => number,
  [count, width, colour, alpha, least, more]: readonly [number, number, string, number, number, number],
): void {
  pen.fillStyle = colour;
  for (let stroke = 0; stroke < count; stroke++) {
    pen.globalAlpha = alpha * g();
    pen.fillRect(g() * w, g() * h, width, least + more * g());
  }
  pen.globalAlpha = 1;
}

/** A radial colour course over the whole picture. */
function radial(
  pen: Pen,
  w: number,
  h: number,
  [x0, y0, x1, y1, radius]: readonly [number, number, number, number, number],
  stops: readonly (readonly [number, string])[],
): void {
  // Places are shares of width and height, but the radius is a share of the width alone. Beyond
  // the outer circle the last colour goes on, so that stop also decides what the corners look
  // like.
  const fill = pen.createRadialGradient(x0 * w, y0 * h, 0, x1 * w, y1 * h, radius * w);
  for (const [at, colour] of stops) fill.addColorStop(at, colour);
  pen.fillStyle = fill;
  pen.fillRect(0, 0, w, h);
}
const black = (pen: Pen, w: number, h: number) => {
  pen.fillStyle = '#000';
  pen.fillRect(0, 0, w, h);
};

const cardboard: TexturePainter = (pen, w, h) => {
  const g = rand(61);
  pen.fillStyle = '#a8804f';
  pen.fillRect(0, 0, w, h);
  // Each stripe is half as wide as the step, which leaves bare ground between them: at 256 pixels,
  // 2 of every 4. Measures are shares of the picture, so `boxFront` gets the same cardboard at
  // twice the size.
  for (let x = 0; x < w; x += w / 64) {
    pen.fillStyle = g() < 0.5 ? '#8a663c' : '#c09a68';
    pen.globalAlpha = 0.1 + 0.12 * g();
    pen.fillRect(x, 0, w / 128, h);
  }
  for (let stain = 0; stain < 9; stain++) {
    pen.globalAlpha = 0.12;
    pen.fillStyle = '#5a3c1e';
    pen.beginPath();
    pen.ellipse(g() * w, g() * h, w * (0.03 + 0.08 * g()), h * (0.02 + 0.05 * g()), g() * 3, 0, 2 * Math.PI);
    pen.fill();
  }
  // The tape and the slit bring their opacity in their colours; the 0.12 of the stains would
  // otherwise thin them out further.
  pen.globalAlpha = 1;
  pen.fillStyle = 'rgba(222, 200, 150, 0.75)'; // The tape that holds the flaps.
  pen.fillRect(0.42 * w, 0, 0.16 * w, h);
  pen.fillStyle = 'rgba(60, 36, 14, 0.6)';
  pen.fillRect(0.497 * w, 0, 0.006 * w, h);
};

const boxFront: TexturePainter = (pen, w, h) => {
  cardboard(pen, w, h);
  pen.save();
  pen.translate(w / 2, h / 2);
  pen.rotate(-0.02);
  pen.fillStyle = '#f2ead6';
  pen.fillRect(-0.36 * w, -0.3 * h, 0.72 * w, 0.56 * h);
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillStyle = '#a82c1c';
  pen.font = `${0.2 * h}px ${COND}`;
  // The last argument is the greatest width. A wider substitute font is squeezed to 0.66 of the
  // picture and stays on the label, which measures 0.72.
  pen.fillText('HALVERN', 0, -0.17 * h, 0.66 * w);
  pen.fillStyle = '#2a2420';
  pen.font = `bold ${0.075 * h}px ${SANS}`;
  pen.fillText('FENCE POSTS, 40 PCS.', 0, 0, 0.66 * w);
  pen.fillText('THIS SIDE UP', 0, 0.1 * h, 0.66 * w);
  pen.fillStyle = '#a82c1c';
  for (const side of [-1, 1]) {
    pen.beginPath();
    pen.moveTo(side * 0.28 * w, 0.22 * h); // The arrows point down: nobody has read them.
    pen.lineTo(side * 0.28 * w - 0.04 * w, 0.13 * h);
    pen.lineTo(side * 0.28 * w + 0.04 * w, 0.13 * h);
    pen.fill();
  }
  pen.restore();
};

// ── End cards, laid out on 1280 by 720 ──

export const in1280 =
  (paint: (pen: Pen) => void): TexturePainter =>
  (pen, w, h) => {
    // Painters can use fixed coordinates at any size. A picture that is not 16 to 9 is stretched,
    // as both axes scale on their own.
    pen.save();
    pen.scale(w / 1280, h / 720);
    paint(pen);
    pen.restore();
  };

/**
 * Leaves the text centred and the font set, so whoever paints left-aligned text next must say so
 * again.
 */
export function centred(pen: Pen, text: string, x: number, y: number, font: string, colour: string): void {
  pen.font = font;
  pen.textAlign = 'center';
  pen.textBaseline = 'alphabetic';
  pen.fillStyle = colour;
  pen.fillText(text, x, y);
}

/** Five games in a tin that one cannot open. The lowest 60 lines are free for small print. */
const plumtin = in1280((pen) => {
  gradient(pen, 1280, 720, [
    [0, '#3a1c16'],
    [0.55, '#7c3a22'],
    [1, '#160c0a'],
  ]);
  pen.save();
  pen.translate(400, 352);
  // A gradient is placed by the transform in force when it is used for filling. It spans -150 to
  // 150, the width of the tin, and fits because the fills below share this translation.
  const tin = pen.createLinearGradient(-150, 0, 150, 0);
  for (const [at, colour] of [
    [0, '#6a6e72'],
    [0.2, '#f0f2f2'],
    [0.45, '#a8acb0'],
    [0.8, '#dfe2e2'],
    [1, '#54585c'],
  ] as const)
    tin.addColorStop(at, colour);
  pen.fillStyle = 'rgba(0, 0, 0, 0.45)';
  pen.beginPath();
  pen.ellipse(16, 222, 190, 30, 0, 0, 2 * Math.PI);
  pen.fill();
  pen.fillStyle = tin;
  pen.fillRect(-150, -190, 300, 400);
  pen.beginPath();
  pen.ellipse(0, 210, 150, 26, 0, 0, 2 * Math.PI);
  pen.fill();
  pen.fillStyle = '#5a2a6a';
  // Both edges of the label sag like the rim of the tin. A quadratic curve passes halfway to its
  // control point, so the upper edge goes from -140 down to -118 in the middle, the lower one from
  // 160 to 182.
  pen.beginPath();
  pen.moveTo(-150, -140);
  pen.quadraticCurveTo(0, -96, 150, -140);
  pen.lineTo(150, 160);
  pen.quadraticCurveTo(0, 204, -150, 160);
  pen.fill();
  pen.fillStyle = '#d4d8da';
  pen.strokeStyle = '#7a7e82';
  pen.lineWidth = 5;
  pen.beginPath();
  pen.ellipse(0, -190, 150, 26, 0, 0, 2 * Math.PI);
  pen.fill();
  pen.stroke();
  pen.beginPath();
  pen.ellipse(34, -194, 34, 8, 0.1, 0, 2 * Math.PI);
  pen.stroke();
  centred(pen, 'PLUMTIN', 0, -28, `76px ${COND}`, '#ffe9b0');
  centred(pen, '5 GAMES · 1 TIN', 0, 8, `bold 20px ${SANS}`, '#ffffff');
  // The emblem's background is the label's purple, which makes its cuts look open.
  emblem(pen, 0, 88, 52, '#ffe9b0', '#5a2a6a');
  pen.restore();
  pen.save();
  pen.translate(640, 268);
  vardune2Words(pen, 0, 0, 63, '#ffffff', false);
  pen.restore();
  const lines = ['and four other games that you', 'will also quarrel about.', '', 'Tin opener not included.'];
  lines.forEach((line, at) => {
    pen.textAlign = 'left';
    // The style goes by position: entry 3, at y = 326 + 3 × 37 = 437, is the one in italics.
    // Another line above it means changing both 3s.
    pen.font = `${at === 3 ? 'italic ' : ''}27px ${SANS}`;
    pen.fillStyle = at === 3 ? '#ffcf7a' : '#f0e4d8';
    pen.fillText(line, 642, 326 + at * 37);
  });
});

/** The maker's card. */
const ostler = in1280((pen) => {
  pen.fillStyle = '#0c0b0a';
  pen.fillRect(0, 0, 1280, 720);
  pen.strokeStyle = '#e8c88a';
  pen.lineWidth = 26;
  pen.beginPath();
  pen.arc(640, 270, 92, 0.75 * Math.PI, 2.25 * Math.PI); // A horseshoe, as it brings luck: open to the top it would be right.
  pen.stroke();
  pen.fillStyle = '#0c0b0a';
  for (let nail = 0; nail < 7; nail++) {
    // Seven nails from 0.85 π to about 2.15 π, which keeps them 0.1 π away from either end of the
    // arc. The fourth sits at the very top.
    const angle = (0.85 + nail * 0.2167) * Math.PI;
    pen.fillRect(640 + 92 * Math.cos(angle) - 4, 270 + 92 * Math.sin(angle) - 4, 8, 8);
  }
  centred(pen, 'OSTLER SOFTWARE', 640, 468, `64px ${COND}`, '#f4ead8');
  centred(pen, 'no horses were asked', 640, 512, `italic 24px ${SANS}`, '#8a7a62');
});

/**
 * Width, then height. Keys without an entry, such as `fan` and `flash`, are painted at 256 by 256.
 */
const SIZES: Art['SIZES'] = {
  vardune2: [1024, 128],
  sign: [512, 256],
  lineupWall: [1024, 512],
  planks: [512, 512],
  wall: [512, 512],
  wood: [512, 512],
  shaft: [64, 256],
  puff: [128, 128],
  glow: [128, 128],
  flame: [128, 128],
  boxFront: [512, 512],
  plumtin: [1280, 720],
  ostler: [1280, 720],
};

export const HulmarArt: Art = artOf(
  {
    vardune2(pen, w, h) {
      const size = 0.84 * h;
      // A transparent first pass, just to measure. The second is stretched sideways until the
      // words fill 98 % of the width, whatever font was found.
      const { wa, gap, total } = vardune2Words(pen, 0, 0, size, 'rgba(0, 0, 0, 0)', true);
      const s = (0.98 * w) / total;
      // The middle of the gap after stretching. Say 1024 wide, with wa = 500, gap = 71 and total =
      // 1200: s is 0.836, the middle lies at 10.2 + 0.836 × 535.5 = 458, and the share is 0.447.
      LOGO.gap = (0.01 * w + s * (wa + gap / 2)) / w;
      pen.save();
      pen.translate(0.01 * w, 0.9 * h);
      pen.scale(s, 1);
      vardune2Words(pen, 0, 0, size, '#ffffff', true);
      pen.restore();
      rough(pen, 0, 0.06 * h, w, 0.86 * h, 11, 220, 0.018 * h);
    },
    vardune2emblem(pen, w, h) {
      const R = 0.48 * w;
      emblem(pen, w / 2, h / 2, R, '#141212', '#ffffff');
      // What was painted white is taken out, without its seams: the shape once more, as a hole.
      pen.globalCompositeOperation = 'destination-out';
      pen.beginPath();
      pen.arc(w / 2, h / 2, 0.36 * R, 0, 2 * Math.PI);
      pen.fill();
      for (const degrees of [45, 135, 225, 315]) {
        pen.save();
        pen.translate(w / 2, h / 2);
        pen.rotate((degrees * Math.PI) / 180);
        // Slightly wider and longer than the cut in `emblem`, 0.1 R to either side instead of
        // 0.09, so that its pale, smoothed edges go too.
        pen.fillRect(0.3 * R, -0.1 * R, 0.8 * R, 0.2 * R);
        pen.restore();
      }
      // The hole has swallowed the dot as well, so it is painted again, and that needs normal
      // painting back.
      pen.globalCompositeOperation = 'source-over';
      pen.fillStyle = '#141212';
      pen.beginPath();
      pen.arc(w / 2, h / 2, 0.2 * R, 0, 2 * Math.PI);
      pen.fill();
    },
    fan(pen, w) {
      pen.translate(w / 2, w / 2);
      pen.fillStyle = '#1b1a1d';
      pen.beginPath();
      pen.arc(0, 0, 0.48 * w, 0, 2 * Math.PI);
      pen.fill();
      pen.strokeStyle = '#545058';
      pen.lineWidth = 0.03 * w;
      pen.beginPath();
      pen.arc(0, 0, 0.45 * w, 0, 2 * Math.PI);
      pen.stroke();
      pen.fillStyle = '#b8b4bc';
      for (let blade = 0; blade < 3; blade++) {
        // The turns add up: three of 120 degrees bring the axes back to where they began.
        pen.rotate((2 * Math.PI) / 3);
        pen.beginPath();
        pen.moveTo(0, 0);
        pen.quadraticCurveTo(0.3 * w, -0.08 * w, 0.4 * w, 0.04 * w);
        pen.quadraticCurveTo(0.25 * w, 0.16 * w, 0, 0);
        pen.fill();
      }
      pen.fillStyle = '#2a282c';
      pen.beginPath();
      pen.arc(0, 0, 0.07 * w, 0, 2 * Math.PI);
      pen.fill();
    },
    planks(pen, w, h) {
      const look = { fill: '#4a3a33', seed: 14, count: 8, dark: '#140c0a', light: '#785f50' };
      const g = boards(pen, w, h, { ...look, alpha: [0.08, 0.1], seam: [2, '#0f0a08', 0.6] });
      grain(pen, w, h, g, [400, 1, '#140e0c', 0.15, 6, 20]);
    },
    wall(pen, w, h) {
      const look = { fill: '#34282c', seed: 19, count: 12, dark: '#0a080c', light: '#5a4650' };
      const g = boards(pen, w, h, { ...look, alpha: [0.1, 0.08], seam: [3, '#080608', 0.45] });
      grain(pen, w, h, g, [600, 2, '#000', 0.12, 2, 10]);
    },
    wood(pen, w, h) {
      const look = { fill: '#7a5a4a', seed: 23, count: 16, dark: '#281914', light: '#967864' };
      const g = boards(pen, w, h, { ...look, alpha: [0.06, 0.1], seam: [2, '#281a14', 0.5] });
      grain(pen, w, h, g, [500, 1, '#322018', 0.12, 4, 16]);
    },
    sign(pen, w, h) {
      pen.globalAlpha = 0.92;
      centred(pen, 'HALVERN', w / 2, 0.46 * h, `900 ${0.42 * h}px "Arial Black", ${SANS}`, '#ece4d6');
      centred(pen, 'MINING CO.', w / 2, 0.86 * h, `bold ${0.3 * h}px ${SANS}`, '#ece4d6');
    },
    lineupWall(pen, w, h) {
      const g = rand(41);
      pen.fillStyle = '#a19c94';
      pen.fillRect(0, 0, w, h);
      for (let blotch = 0; blotch < 90; blotch++) {
        const [x, y, radius] = [g() * w, g() * 0.7 * h, w * (0.03 + 0.08 * g())];
        const isLight = g() < 0.4;
        const fill = pen.createRadialGradient(x, y, 0, x, y, radius);
        fill.addColorStop(0, isLight ? 'rgba(235, 232, 226, 0.5)' : 'rgba(70, 66, 62, 0.22)');
        // Fades to the same colour at zero opacity. Fading to transparent black would put a dark
        // fringe around the light blotches.
        fill.addColorStop(1, isLight ? 'rgba(235, 232, 226, 0)' : 'rgba(70, 66, 62, 0)');
        pen.fillStyle = fill;
        pen.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
      }
      pen.fillStyle = 'rgba(60, 58, 56, 0.5)';
      pen.fillRect(0, 0.82 * h, w, 0.18 * h);
    },
    shaft(pen, w, h) {
      gradient(
        pen,
        w,
        h,
        [
          [0, '#000'],
          [0.5, '#fff0d7'],
          [1, '#000'],
        ],
        true,
      );
      // Has to come second: it darkens through its transparent end, while the colours of the first
      // course are opaque and would cover it.
      gradient(pen, w, h, [
        [0, 'rgba(0, 0, 0, 0)'],
        [1, '#000'],
      ]);
    },
    flash(pen, w, h) {
      black(pen, w, h);
      pen.fillStyle = '#ffd646';
      pen.beginPath();
      for (let corner = 0; corner < 18; corner++) {
        // Even corners lie at 0.48 of the width and odd ones at 0.22, so 18 corners make nine
        // spikes. An odd number would put two outer corners side by side where the shape closes.
        const radius = (corner % 2 ? 0.22 : 0.48) * w;
        const angle = (corner / 18) * 2 * Math.PI;
        pen.lineTo(w / 2 + radius * Math.cos(angle), h / 2 + radius * Math.sin(angle));
      }
      pen.fill();
      radial(
        pen,
        w,
        h,
        [0.5, 0.5, 0.5, 0.5, 0.3],
        [
          [0, '#fffff0'],
          [1, 'rgba(255, 230, 120, 0)'],
        ],
      );
    },
    // Ends in transparent white, whereas `glow` and `flame` end in opaque black.
    puff: (pen, w, h) =>
      radial(
        pen,
        w,
        h,
        [0.5, 0.5, 0.5, 0.5, 0.5],
        [
          [0, '#fff'],
          [0.55, 'rgba(255, 255, 255, 0.85)'],
          [1, 'rgba(255, 255, 255, 0)'],
        ],
      ),
    glow: (pen, w, h) =>
      radial(
        pen,
        w,
        h,
        [0.5, 0.5, 0.5, 0.5, 0.5],
        [
          [0, '#fff'],
          [0.35, '#969696'],
          [1, '#000'],
        ],
      ),
    // The inner point lies at 0.58 of the height and the outer circle's centre at 0.52, which puts
    // the bright core low in the flame.
    flame: (pen, w, h) =>
      radial(
        pen,
        w,
        h,
        [0.5, 0.58, 0.5, 0.52, 0.5],
        [
          [0, '#fff6c8'],
          [0.25, '#ffbe46'],
          [0.55, '#d25014'],
          [1, '#000'],
        ],
      ),
    cardboard,
    boxFront,
    plumtin,
    ostler,
  },
  SIZES,
  ['planks', 'wall', 'wood', 'cardboard'],
);
