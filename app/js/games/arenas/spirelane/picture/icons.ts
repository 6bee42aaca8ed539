/*
 * Draws square icon canvases for items, glyph-based spells, buffs and abilities, and small rarity
 * gems. Items take the longer path: itemIcon picks a background by category, finds a painter in
 * IT, lets it draw on a 32-unit grid on a transparent canvas, finishes that art and lays it over
 * the background. Glyph icons follow the same layering on a 16-unit grid. Most item painters come
 * from small factories that fix the colours first and draw later. The shared kept store serves the
 * three kinds under keys that start with "glyph", "item" or "gem", so they can't collide.
 */
import { Pictures, paint } from '#kits/games/pictures.ts';
import { ITEMS } from '../tables/items.ts';
import { crisp as crispGlyph, K, type Tools } from './gfx.ts';
import { glyphs } from './glyphs.ts';
import { blend, crisp, type FigureKit, kit, paintGlows, shade } from './kit.ts';

type Pen = CanvasRenderingContext2D;
type Painter = (k: FigureKit) => void;

/**
 * Pairs are [glow, base], in the order itemIcon unpacks them for glowBg. The basic entry has to
 * stay, because itemIcon falls back to it for a category with no pair here.
 */
const CAT_BG: Readonly<Record<string, readonly [string, string]>> = {
  basic: ['#7a88a8', '#1c2234'],
  cons: ['#70b088', '#10301c'],
  attack: ['#d87858', '#3c1014'],
  magic: ['#9068e0', '#1c0c44'],
  defence: ['#68a0c8', '#0c2438'],
  boots: ['#c8a058', '#38240c'],
};

/**
 * Expects an untransformed context, since sizes are in canvas pixels. It paints three layers in
 * order: solid base, off-centre light, then faint scanlines on top of both.
 */
export function glowBg(ctx: Pen, s: number, glow: string, base: string): void {
  ctx.fillStyle = base;
  ctx.fillRect(0, 0, s, s);
  // The bright spot sits up and left of the middle: for s = 32 it is at (13.44, 12.16), while the
  // outer circle is centred on (16, 16) with radius 24.96. The corners are about 22.6 from the
  // centre, so they still keep a trace of the glow.
  const light = ctx.createRadialGradient(0.42 * s, 0.38 * s, 0, 0.5 * s, 0.5 * s, 0.78 * s);
  light.addColorStop(0, glow);
  light.addColorStop(1, base);
  ctx.fillStyle = light;
  ctx.fillRect(0, 0, s, s);
  ctx.fillStyle = 'rgba(255,255,255,0.05)';
  // One-pixel lines at rows 0, 3, 6 and so on; a 32-pixel icon gets 11 of them, the last at y =
  // 30.
  for (let y = 0; y < s; y += 3) ctx.fillRect(0, y, s, 1);
}

/**
 * Paints a one-pixel frame inside the icon's edge. Call it after the art, or the art will cover
 * it.
 */
export function bevel(ctx: Pen, s: number, light: string, dark: string): void {
  ctx.fillStyle = light;
  ctx.fillRect(0, 0, s, 1);
  ctx.fillRect(0, 0, 1, s);
  // Dark goes on second, so it wins the top-right and bottom-left corners, where both colours
  // meet. With translucent colours the light shows through a little there.
  ctx.fillStyle = dark;
  ctx.fillRect(0, s - 1, s, 1);
  ctx.fillRect(s - 1, 0, 1, s);
}

/**
 * Builds a new canvas on each call without going through kept; byKey is the route that stores the
 * result. The glyph gets a pen scaled so that its square runs from 0 to 16 whatever the icon size.
 */
export const glyphIcon = (s: number, glyph: (k: Tools) => void, glow: string, base: string): HTMLCanvasElement =>
  paint(s, s, (ctx) => {
    glowBg(ctx, s, glow, base);
    // The glyph gets its own transparent canvas so that crispGlyph works on the glyph alone and
    // not on the background.
    const art = paint(s, s, (pen) => {
      // The margin is about 6% of the size but at least one pixel. For s = 32 it is 2, so the 16
      // units are scaled by 28 / 16 = 1.75; for s = 20 it is 1 and the scale is 1.125.
      const m = Math.max(1, Math.round(s * 0.06));
      pen.translate(m, m);
      pen.scale((s - 2 * m) / 16, (s - 2 * m) / 16);
      glyph(K(pen));
    });
    ctx.drawImage(crispGlyph(art, '#100808'), 0, 0);
    bevel(ctx, s, 'rgba(255,255,255,0.35)', 'rgba(0,0,0,0.55)');
  });

const kept = new Pictures();
/**
 * The key names both inputs of the picture, glyph and size. If another input is ever added to the
 * factory, it has to go into the key as well.
 */
const byKey = (key: string, s: number) =>
  kept.get(`glyph ${key} ${s}`, () => {
    // An unknown key is drawn as the dot glyph, with the dot's own colours, so glyphs must keep a
    // dot entry.
    const { glow, base, paint: glyph } = glyphs[key] ?? glyphs.dot!;
    return glyphIcon(s, glyph, glow, base);
  });
/**
 * The three exports below differ in name only: the same string and size passed to spell, buff or
 * ability lead to the same key in kept.
 */
export const spell = (id: string, s: number): HTMLCanvasElement => byKey(id, s);
export const buff = (key: string, s: number): HTMLCanvasElement => byKey(key, s);
export const ability = (glyph: string, s: number): HTMLCanvasElement => byKey(glyph, s);

// ── Things ──

const flat = { flat: true, noInk: true };

/**
 * Builds a star of n points from 2n vertices that alternate between radius r and r * inner. The
 * inner factor sets the look: 0.35 gives thin sparkles, 0.74 a scalloped disc.
 */
function star(
  k: FigureKit,
  x: number,
  y: number,
  r: number,
  n: number,
  inner: number,
  colour: string,
  options = {},
): void {
  const points: number[] = [];
  for (let at = 0; at < n * 2; at++) {
    // Subtracting a quarter turn puts the first point straight up. With n = 4, r = 10 and inner =
    // 0.4, vertex 0 is (x, y - 10) and vertex 1 is 45 degrees further on at radius 4, about (x +
    // 2.8, y - 2.8).
    const angle = (at / n) * Math.PI - Math.PI / 2;
    const reach = at % 2 ? r * inner : r;
    points.push(x + Math.cos(angle) * reach, y + Math.sin(angle) * reach);
  }
  k.poly(points, colour, options);
}

/**
 * Draws a sword from lower left to upper right. The point x, y is where blade and guard meet, not
 * the pommel; length runs from there to the tip, and width is half the blade's breadth.
 */
function sword(
  k: FigureKit,
  length: number,
  width: number,
  blade: string,
  edge: string,
  guard: string,
  grip: string,
  pommel: string,
  x = 8,
  y = 24,
): void {
  // Inside this frame the blade runs along negative y and the grip along positive y. With length
  // 23 from (8, 24), the 45-degree turn puts the tip near (24.3, 7.7) on the 32-unit grid.
  k.at(x, y, Math.PI / 4, () => {
    // The shoulders sit two widths below the tip, so length must be well above 2 * width or the
    // blade has no straight part.
    k.poly([-width, 0, -width, -length + width * 2, 0, -length, width, -length + width * 2, width, 0], blade, {
      sh: 0.6,
    });
    k.poly([0, -1, 0, -length + 1, width * 0.55, -length + width * 2, width * 0.55, -1], edge, flat);
    // The guard grows with the blade width, while grip and pommel below keep fixed sizes. At width
    // 2.8 the guard spans 6.72 units to each side.
    k.poly([-width * 2.4, 0, width * 2.4, 0, width * 2, 1.9, -width * 2, 1.9], guard, { sh: 0.4 });
    k.seg(0, 2, 0, 6.4, 1.1, 1.1, grip);
    k.circ(0, 7.4, 1.5, pommel, { sh: 0.3 });
  });
}

/**
 * Gives a path callback for a heart around x, y. It begins and ends at the lower tip, so no
 * closePath is needed. For (16, 17, 4) the tip is at y = 21.8 and the notch between the lobes at y
 * = 15.4.
 */
const heartPath = (x: number, y: number, r: number) => (pen: Pen) => {
  pen.moveTo(x, y + r * 1.2);
  pen.bezierCurveTo(x - r * 1.8, y, x - r * 1.2, y - r * 1.3, x, y - r * 0.4);
  pen.bezierCurveTo(x + r * 1.2, y - r * 1.3, x + r * 1.8, y, x, y + r * 1.2);
};

/**
 * The outer call only fixes the colours; the returned painter draws when itemIcon runs it. The
 * other factories below work the same way, so building IT at load time paints nothing.
 */
const wardIcon =
  (colour: string, light: string): Painter =>
  (k) => {
    k.poly([9, 12, 3, 6, 6, 14], light, { sh: 0.4 });
    k.poly([23, 12, 29, 6, 26, 14], light, { sh: 0.4 });
    k.seg(16, 29, 16, 14, 1.1, 1.1, '#8a5a2a');
    k.path(
      (pen) => {
        pen.moveTo(16, 3);
        pen.quadraticCurveTo(25, 11, 16, 17.6);
        pen.quadraticCurveTo(7, 11, 16, 3);
      },
      colour,
      { sh: 0.9 },
    );
    // The eye is sized to the leaf: the side curves bulge to x = 20.5 near the middle, and the eye
    // reaches x = 20.2. Widening it would push it past the edge.
    k.ell(16, 11, 4.2, 3, '#fbf8f4', flat);
    k.dot(16, 11, 2, shade(colour, 0.5));
    k.dot(16, 11, 1, '#101010');
    k.dot(15.2, 10.2, 0.6, '#ffffff');
    k.glow(16, 11, 10, colour, 0.45);
  };
const ring =
  (band: string, gem: string): Painter =>
  (k) => {
    k.path(
      (pen) => {
        pen.arc(16, 19.4, 9.2, 0, Math.PI * 2);
        pen.closePath();
        // Moving to (22, 19.4), where the inner circle starts, stops the path from drawing a
        // joining line across the band.
        pen.moveTo(22, 19.4);
        // The inner circle runs the opposite way round, so under the canvas's default nonzero fill
        // rule it cuts a hole. In the same direction it would be filled. The band is 9.2 - 6 = 3.2
        // units wide.
        pen.arc(16, 19.4, 6, 0, Math.PI * 2, true);
        pen.closePath();
      },
      band,
      { sh: 0.7 },
    );
    k.poly([11, 11.4, 21, 11.4, 23, 8, 9, 8], band, { sh: 0.4 });
    k.poly([16, 1.6, 21.6, 6.2, 16, 11.4, 10.4, 6.2], gem, { sh: 0.6 });
    k.poly([16, 2.6, 19, 6.2, 16, 6.2], 'rgba(255,255,255,0.7)', flat);
    k.glow(16, 6.4, 7, gem, 0.55);
  };
const roundShield =
  (wood: string, rim: string, gold: string): Painter =>
  (k) => {
    k.circ(16, 16.4, 12.6, rim, { sh: 0.9 });
    k.circ(16, 16.4, 10.4, wood, { sh: 0.7 });
    // Plank seams get shorter away from the middle to follow the round board: at x = 16 the line
    // runs from 7 to 25.8, at x = 8 from 9.4 to 23.4.
    for (const x of [8, 12, 16, 20, 24])
      k.line(x, 7 + Math.abs(x - 16) * 0.3, x, 25.8 - Math.abs(x - 16) * 0.3, shade(wood, 0.62), 0.6);
    k.circ(16, 16.4, 3.8, gold, { sh: 0.6 });
    // Eight rivets, an eighth of a turn apart (0.785 is about pi / 4). Radius 11.5 is midway
    // between the board's 10.4 and the rim's 12.6.
    for (let a = 0; a < 8; a++)
      k.dot(16 + 11.5 * Math.cos(a * 0.785), 16.4 + 11.5 * Math.sin(a * 0.785), 0.7, shade(rim, 0.6));
  };
const book =
  (cover: string, trim: string, rune: string): Painter =>
  (k) => {
    // The page block shares its upper edge with the cover's lower edge, so it shows as a strip
    // beneath the book.
    k.poly([9.6, 28.6, 26.6, 25.4, 27.4, 27.4, 10.4, 30.4], '#efe4c8', { sh: 0.3 });
    k.poly([6.4, 7, 23.4, 4, 26.6, 25.4, 9.6, 28.6], cover, { sh: 0.9 });
    k.poly([6.4, 7, 9.4, 6.4, 12.6, 28, 9.6, 28.6], shade(cover, 0.7), flat);
    k.circ(23.4, 4, 1.8, trim, { sh: 0.3 });
    k.circ(26.6, 25.4, 1.8, trim, { sh: 0.3 });
    star(k, 18, 16.4, 5, 6, 0.45, rune, flat);
    k.glow(18, 16.4, 9, rune, 0.6);
  };
/**
 * Shared garment outline for tunic, chainmail, sequins and sweater. Those painters place seams,
 * rings and patterns at fixed coordinates, so moving a point here means checking all four.
 */
const shirt = (pen: Pen) => {
  pen.moveTo(10, 5);
  pen.quadraticCurveTo(16, 9, 22, 5);
  pen.lineTo(28.6, 9.6);
  pen.lineTo(26, 15);
  pen.lineTo(23.4, 13.6);
  pen.lineTo(23.8, 28);
  pen.lineTo(8.2, 28);
  pen.lineTo(8.6, 13.6);
  pen.lineTo(6, 15);
  pen.lineTo(3.4, 9.6);
  pen.closePath();
};
const tunic =
  (colour: string, dark: string): Painter =>
  (k) => {
    k.path(shirt, colour, { sh: 0.9 });
    k.line(16, 7.4, 16, 28, dark, 0.6);
    for (const y of [10, 12.6, 15.2, 17.8]) k.line(14, y, 18, y + 0.8, shade(dark, 1.3), 0.6);
    // The belt's ends at 8.3 and 23.7 are matched to the sides of the shirt outline at this
    // height.
    k.poly([8.3, 21.4, 23.7, 21.4, 23.7, 23.8, 8.3, 23.8], dark, flat);
    k.poly([14, 20.9, 18, 20.9, 18, 24.3, 14, 24.3], '#c8a040', { sh: 0.3 });
  };
const cloakArt =
  (colour: string, glow: string): Painter =>
  (k) => {
    k.path(
      (pen) => {
        pen.moveTo(16, 2.4);
        pen.quadraticCurveTo(25, 4, 24, 15);
        pen.lineTo(28, 29);
        pen.lineTo(4, 29);
        pen.lineTo(8, 15);
        pen.quadraticCurveTo(7, 4, 16, 2.4);
      },
      colour,
      { sh: 1 },
    );
    k.ell(16, 11, 5.2, 6, '#160c22', flat);
    for (const x of [14, 18]) {
      k.dot(x, 11, 0.9, glow);
      k.glow(x, 11, 5, glow, 0.6);
    }
    star(k, 16, 21, 3, 4, 0.4, glow, flat);
    k.glow(16, 21, 6, glow, 0.4);
  };
/**
 * Besides sapphire and ruby, this draws the grey placeholder that itemIcon uses for ids without a
 * painter.
 */
const gem =
  (colour: string, light: string): Painter =>
  (k) => {
    k.poly([16, 2.4, 26, 11, 21.4, 29, 10.6, 29, 6, 11], colour, { sh: 1 });
    k.poly([16, 5, 21.4, 11, 18.6, 26, 13.4, 26, 10.6, 11], blend(colour, light, 0.45), flat);
    k.line(6, 11, 26, 11, shade(colour, 0.6), 0.6);
    k.line(16, 3, 16, 29, shade(colour, 0.7), 0.5);
    k.poly([12, 6, 14.6, 4.4, 12.6, 9.6], 'rgba(255,255,255,0.8)', flat);
    k.glow(15, 12, 9, light, 0.45);
  };
const glove =
  (colour: string, trim: string): Painter =>
  (k) => {
    k.ell(7.4, 17, 2.8, 5, colour, { rot: -0.5, sh: 0.5 });
    k.poly([9, 8, 24, 8, 24.6, 22, 9.6, 22], colour, { sh: 0.9 });
    for (const x of [10.8, 14.8, 18.8, 22.6]) k.ell(x, 7.4, 2, 3.6, shade(colour, 1.08), { sh: 0.4 });
    k.poly([8.6, 22, 25.4, 22, 26.4, 28, 8, 28], trim, { sh: 0.6 });
    for (const x of [11, 15, 19, 23]) k.dot(x, 25, 0.9, '#e8e0d0');
  };
const pickaxe: Painter = (k) => {
  k.seg(7, 28, 21, 9.4, 1.4, 1.2, '#8a5a2a');
  k.path(
    (pen) => {
      pen.moveTo(8.4, 4.4);
      pen.quadraticCurveTo(21, 1, 29.4, 16);
      pen.quadraticCurveTo(21, 7, 8.4, 4.4);
    },
    '#a8b2c0',
    { sh: 0.7 },
  );
  k.circ(20.4, 8.6, 2, '#6a6a74', { sh: 0.3 });
};
const staffArt =
  (wood: string, orb: string, light: string, wings = false): Painter =>
  (k) => {
    // Wings go down first so that the shaft and the orb overlap their inner ends.
    if (wings) {
      k.poly([18, 8, 8, 1.6, 12, 9, 17, 12], '#f4f8ff', { sh: 0.6 });
      k.poly([23, 13, 30, 22, 22, 19, 19, 14], '#f4f8ff', { sh: 0.6 });
    }
    k.seg(6.4, 29, 19.4, 11.4, 1.3, 1.2, wood);
    k.poly([17, 13, 15, 6, 19, 10], '#e8c050', { sh: 0.3 });
    k.poly([19.4, 15, 27, 15, 22, 11.6], '#e8c050', { sh: 0.3 });
    k.circ(21.4, 9.4, 5.6, orb, { sh: 0.9 });
    k.dot(19.6, 7.4, 1.4, '#ffffff');
    k.glow(21.4, 9.4, 11, light, 0.65);
  };
const wand: Painter = (k) => {
  k.seg(6.6, 28, 18, 13, 1.5, 1.1, '#7a3a1e');
  k.seg(16.4, 15, 18.4, 12.4, 1.9, 1.9, '#e8c050');
  k.path(
    (pen) => {
      pen.moveTo(18, 13);
      pen.quadraticCurveTo(16, 5, 25, 2.4);
      pen.quadraticCurveTo(28, 11, 20, 14);
      pen.closePath();
    },
    '#ff6a2a',
    { sh: 0.6 },
  );
  k.ell(21.4, 9.4, 2.4, 3, '#ffd070', { ...flat, rot: 0.7 });
  for (const [x, y] of [
    [12, 5],
    [28, 15],
    [15, 3],
  ] as const)
    k.dot(x, y, 0.9, '#ffb040');
  k.glow(21, 9, 10, '#ff7a30', 0.7);
};
const chainmail: Painter = (k) => {
  k.path(shirt, '#9aa2b0', { sh: 0.9 });
  // The rings are stroked on the raw context in the same 32-unit coordinates, because itemIcon has
  // already scaled it.
  const { ctx } = k;
  ctx.strokeStyle = '#5a6270';
  ctx.lineWidth = 0.45;
  for (let j = 0; j < 10; j++)
    for (let i = 0; i < 7; i++) {
      ctx.beginPath();
      // Odd rows shift left by 1.1, half the 2.2 spacing, which staggers the rings. Row 0 starts
      // at x = 10.8 and row 1 at 9.7. Radius 0.9 plus the stroke makes a ring about 2.25 wide, so
      // neighbours just touch.
      ctx.arc((j % 2 ? 9.7 : 10.8) + i * 2.2, 8 + 2.2 * j, 0.9, 0, Math.PI * 2);
      ctx.stroke();
    }
  // The belt is painted last, over the bottom two ring rows at y = 25.6 and 27.8.
  k.poly([8.2, 25.6, 23.8, 25.6, 23.8, 28, 8.2, 28], '#6a4a2a', { sh: 0.3 });
};
const beltArt: Painter = (k) => {
  const strap = (pen: Pen) => {
    pen.moveTo(2, 11);
    pen.quadraticCurveTo(16, 17, 30, 11);
    pen.lineTo(30, 20);
    pen.quadraticCurveTo(16, 26, 2, 20);
    pen.closePath();
  };
  k.path(strap, '#8a5a30', { sh: 0.9 });
  for (const y of [12.6, 18.6]) {
    k.line(3, y, 10, y + 1.8, '#c8a070', 0.5);
    k.line(22, y + 1.8, 29, y, '#c8a070', 0.5);
  }
  k.poly([10, 11, 22, 11, 22, 25, 10, 25], '#e8c050', { sh: 0.7 });
  k.poly([12.6, 13.8, 19.4, 13.8, 19.4, 22, 12.6, 22], '#6a4a1e', flat);
  k.seg(13, 18, 20, 18, 0.9, 0.9, '#c8c8d0');
};
const vampArt: Painter = (k) => {
  k.seg(8, 29, 18, 13, 1.4, 1.2, '#4a2a2a');
  k.poly([17, 11, 4, 4, 7, 9, 6, 13, 11, 12, 14, 15], '#5a1a2a', { sh: 0.6 });
  k.poly([22, 13, 29, 25, 29, 18, 31, 15, 25, 9], '#5a1a2a', { sh: 0.6 });
  k.poly([20.6, 3, 25, 9.4, 20.6, 16, 16.2, 9.4], '#d0202a', { sh: 0.7 });
  k.glow(20.6, 9.4, 10, '#ff3040', 0.6);
};
const sparkOrbArt: Painter = (k) => {
  for (let a = 0; a < 8; a++) {
    // The 0.2 offset keeps the eight rays off the exact horizontal and vertical. Each ray has its
    // base at radius 8 and its tip at 15.
    const t = 0.2 + a * 0.785;
    k.poly(
      [
        16 + 8 * Math.cos(t - 0.12),
        16 + 8 * Math.sin(t - 0.12),
        16 + 15 * Math.cos(t),
        16 + 15 * Math.sin(t),
        16 + 8 * Math.cos(t + 0.12),
        16 + 8 * Math.sin(t + 0.12),
      ],
      '#bfe8ff',
      flat,
    );
  }
  // Radius 8.4 covers the ray bases at radius 8, so the rays seem to come from behind the rim.
  // Drawn earlier, the disc would leave those bases visible.
  k.circ(16, 16, 8.4, '#c8a040', { sh: 0.6 });
  k.circ(16, 16, 6.2, '#3a8ae8', { sh: 0.8 });
  k.dot(14, 13.6, 1.5, 'rgba(255,255,255,0.85)');
  k.glow(16, 16, 13, '#80c8ff', 0.6);
};
/**
 * The ice flag changes three things together: the handle colour, the icicles under the head and
 * the glow strength, 0.55 instead of 0.3.
 */
const hammerArt =
  (headColour: string, light: string, ice = false): Painter =>
  (k) => {
    k.seg(7, 28.6, 19.6, 12.6, 1.4, 1.3, ice ? '#6a8aa8' : '#6a4a2a');
    k.at(21, 10.6, -Math.PI / 4, () => {
      // The icicles start at y = 4 and the head reaches y = 4.4, so the head drawn next hides
      // their tops.
      if (ice) for (const x of [-6, -2, 2, 6]) k.poly([x - 1.2, 4, x, 8.4, x + 1.2, 4], light, { sh: 0.2 });
      k.poly([-8.4, -3, -7, -4.4, 7, -4.4, 8.4, -3, 8.4, 3, 7, 4.4, -7, 4.4, -8.4, 3], headColour, { sh: 0.9 });
      k.poly([-1.6, -4.4, 1.6, -4.4, 1.6, 4.4, -1.6, 4.4], shade(headColour, 0.8), flat);
    });
    k.glow(21, 10.6, 10, light, ice ? 0.55 : 0.3);
  };
const clawGloveArt: Painter = (k) => {
  for (const x of [10, 15.6, 21.4]) k.poly([x - 1.8, 10, x + 0.4, 1.6, x + 1.8, 10], '#e8ecf4', { sh: 0.4 });
  k.poly([7.6, 9, 24, 9, 24.6, 22, 8.4, 22], '#e8b830', { sh: 0.9 });
  k.poly([7.4, 22, 25.4, 22, 26.4, 28, 6.8, 28], '#a86a18', { sh: 0.6 });
  k.circ(15.4, 16, 2.8, '#ff5a3a', { sh: 0.5 });
  k.glow(15.4, 16, 8, '#ffa030', 0.6);
};
const tripleGemArt: Painter = (k) => {
  k.path(
    (pen) => {
      pen.moveTo(16, 2.4);
      pen.lineTo(29.6, 27);
      pen.lineTo(2.4, 27);
      pen.closePath();
      // This inner triangle is wound against the outer one, which leaves the middle of the frame
      // open, as in ring.
      pen.moveTo(16, 10);
      pen.lineTo(8.6, 23.4);
      pen.lineTo(23.4, 23.4);
      pen.closePath();
    },
    '#e8c050',
    { sh: 0.7 },
  );
  for (const [x, y, colour] of [
    [16, 5.4, '#ff3a4a'],
    [6, 25, '#3a7aff'],
    [26, 25, '#ffe040'],
  ] as const) {
    k.circ(x, y, 3.2, colour, { sh: 0.5 });
    k.glow(x, y, 6.4, colour, 0.6);
  }
  star(k, 16, 19, 3.4, 3, 0.4, '#fff4c0', flat);
};
const hatArt: Painter = (k) => {
  k.ell(15, 25, 13, 4, '#5a2a9a', { sh: 0.6 });
  k.path(
    (pen) => {
      pen.moveTo(6.6, 24);
      pen.quadraticCurveTo(11, 7, 26, 4);
      pen.quadraticCurveTo(21, 12, 23.6, 24);
      pen.quadraticCurveTo(15, 27, 6.6, 24);
    },
    '#6a34b0',
    { sh: 1 },
  );
  k.line(7.6, 21.4, 23, 21.4, '#e8c050', 1.8);
  star(k, 16, 15, 3.6, 5, 0.45, '#ffe070', flat);
  k.circ(26, 4, 1.8, '#e8c050', { sh: 0.3 });
  k.glow(16, 15, 8, '#c080ff', 0.6);
};
const crystalStaff: Painter = (k) => {
  k.seg(6.4, 29, 18, 13.6, 1.3, 1.1, '#8aa8c8');
  for (const [x, y] of [
    [9, 22],
    [13, 17],
    [11, 25],
  ] as const)
    k.poly([x, y - 3, x + 1.4, y, x, y + 1.4, x - 1.4, y], '#c8f0ff', { sh: 0.2 });
  k.poly([24, 1.6, 28, 9, 21, 17, 15.4, 12], '#9ae0ff', { sh: 0.8 });
  k.poly([23.6, 3.6, 25.4, 9, 20.6, 14.6], '#e8faff', flat);
  k.glow(21.4, 9.4, 11, '#80e0ff', 0.6);
};
const capeArt =
  (colour: string, fire = false): Painter =>
  (k) => {
    k.poly([10, 5, 22, 5, 28.6, 26, 22, 28, 16, 26, 10, 28, 3.4, 26], colour, { sh: 1 });
    for (const [from, to] of [
      [13, 11],
      [19, 21],
    ] as const)
      k.line(from, 8, to, 26, shade(colour, 0.7), 0.7);
    k.poly([8.6, 3, 23.4, 3, 22.4, 6.4, 9.6, 6.4], '#e8c050', { sh: 0.4 });
    k.circ(16, 5, 1.9, '#ff4a2a', { sh: 0.3 });
    // A plain cape ends here; the flames and their glow belong to the fire variant.
    if (!fire) return;
    // Five flames stand 5 units apart and are 5.2 wide, so they overlap slightly. They run from x
    // = 3.4 to 28.6, the full width of the hem. Odd ones are yellow with tips at y = 20.6, even
    // ones orange with tips at 18.6.
    for (let at = 0; at < 5; at++)
      k.poly(
        [3.4 + at * 5, 27, 6 + at * 5, 18.6 + (at % 2) * 2, 8.6 + at * 5, 27],
        at % 2 ? '#ffd040' : '#ff7a20',
        flat,
      );
    k.glow(16, 22, 14, '#ff7020', 0.55);
  };
const spikyPlate =
  (colour: string, spike: string): Painter =>
  (k) => {
    // Seven spikes are drawn before the plate. The first two, at x = 6 and 26, point straight out
    // from the sides and appear in this list alone.
    for (const [x, y, a] of [
      [6, 10, Math.PI],
      [26, 10, 0],
      [10, 16, -2.4],
      [22, 16, -0.7],
      [16, 12, -Math.PI / 2],
      [11, 24, -2.6],
      [21, 24, -0.5],
    ] as const)
      k.at(x, y, a, () => k.poly([0, -1.4, 4.6, 0, 0, 1.4], spike, { sh: 0.3 }));
    k.poly([7, 7, 12, 5, 16, 8, 20, 5, 25, 7, 25.6, 18, 22, 28, 10, 28, 6.4, 18], colour, { sh: 1 });
    // The five spikes that sit on the plate are drawn again, since the plate has just covered most
    // of them. Their positions and angles repeat the list above, so a change to one has to be made
    // in both.
    for (const [x, y, a] of [
      [10, 16, -2.4],
      [22, 16, -0.7],
      [16, 12, -Math.PI / 2],
      [11, 24, -2.6],
      [21, 24, -0.5],
    ] as const)
      k.at(x, y, a, () => k.poly([0, -1.4, 4.6, 0, 0, 1.4], spike, { sh: 0.3 }));
  };
const heavyArmor =
  (colour: string, heart: string): Painter =>
  (k) => {
    k.poly([7, 8, 12, 5, 16, 8, 20, 5, 25, 8, 25, 19, 22, 28.6, 10, 28.6, 7, 19], colour, { sh: 1 });
    k.ell(6.6, 9.4, 4.6, 4, shade(colour, 1.15), { sh: 0.6 });
    k.ell(25.4, 9.4, 4.6, 4, shade(colour, 1.15), { sh: 0.6 });
    k.path(heartPath(16, 17, 4), heart, { sh: 0.5 });
    k.glow(16, 17, 8, heart, 0.55);
  };
const iceHeart: Painter = (k) => {
  k.path(heartPath(16, 15.6, 9), '#6ac8f4', { sh: 1 });
  k.path(heartPath(16, 15.6, 5), '#bfeaff', flat);
  k.line(8, 12, 24, 12, 'rgba(255,255,255,0.5)', 0.7);
  for (const [x, y] of [
    [5, 6],
    [27, 7],
    [6, 26],
    [26, 25],
  ] as const)
    star(k, x, y, 2.6, 4, 0.35, '#ffffff', flat);
  k.glow(16, 15, 12, '#a0e8ff', 0.6);
};
const crescentSword: Painter = (k) => {
  k.path(
    (pen) => {
      pen.arc(19, 13, 11, 0.4, 4.4);
      // The curve returns to (29, 17.4), almost where the arc began: 19 + 11 * cos 0.4 is 29.1 and
      // 13 + 11 * sin 0.4 is 17.3. That closes the crescent without a closePath.
      pen.quadraticCurveTo(9, 15, 29, 17.4);
    },
    '#8a7aff',
    { sh: 0.8 },
  );
  sword(k, 19, 1.9, '#d8d0ff', '#ffffff', '#6a5ab0', '#2a2040', '#6a5ab0', 9, 24);
  k.glow(17, 15, 12, '#a090ff', 0.55);
};
const bottle =
  (colour: string): Painter =>
  (k) => {
    k.poly([13, 3, 19, 3, 19, 10, 13, 10], '#d8e8f0', { sh: 0.4 });
    k.circ(16, 19, 9.4, '#e0f0f8', { sh: 0.7 });
    // The arc goes from just above the right side, through the bottom, to the same height on the
    // left. Filling joins its ends with a straight line, which becomes the liquid's surface at y =
    // 19 - 8 * sin 0.3, about 16.6.
    k.path((pen) => pen.arc(16, 19, 8, -0.3, Math.PI + 0.3), colour, { sh: 0.8 });
    k.poly([12.4, 1.6, 19.6, 1.6, 19.6, 4.4, 12.4, 4.4], '#a06830', { sh: 0.3 });
    k.dot(12.4, 16, 1.5, '#ffffff');
    k.glow(16, 20, 9, colour, 0.5);
  };
/**
 * Draws a pair from one outline. With heel set, the back of the sole is raised and a separate post
 * fills the space beneath it.
 */
const shoe =
  (colour: string, trim: string, heel = false): Painter =>
  (k) => {
    const paintOne = (x: number, y: number) => {
      if (heel) k.poly([x + 1, y + 8, x + 3.4, y + 8, x + 2.6, y + 15, x + 1.6, y + 15], trim, { sh: 0.3 });
      k.path(
        (pen) => {
          pen.moveTo(x, y);
          pen.lineTo(x + 7, y - 0.6);
          pen.quadraticCurveTo(x + 9, y + 7, x + 19, y + 9.6);
          pen.quadraticCurveTo(x + 21, y + 14.6, x + 19, y + 15);
          // A flat sole ends at the back corner (x, y + 15). With a heel it stops at (x + 8, y +
          // 13), and the post reaches down to y + 15, so both kinds stand at the same level.
          pen.lineTo(x + (heel ? 8 : 0), y + (heel ? 13 : 15));
          pen.lineTo(x, y + 8);
          pen.closePath();
        },
        colour,
        { sh: 0.9 },
      );
      k.line(x + 0.6, y + 2, x + 7.4, y + 1.6, trim, 1);
    };
    // The rear shoe comes first so that the nearer one, lower and to the left, overlaps it.
    paintOne(8, 3);
    paintOne(3, 12);
  };
/**
 * Short form of sword for IT: the grip colour is fixed, the guard colour is used for the pommel
 * too, and the position stays at sword's default.
 */
const blade =
  (length: number, width: number, colour: string, edge: string, guard: string): Painter =>
  (k) =>
    sword(k, length, width, colour, edge, guard, '#5a3020', guard);
const brooch =
  (frame: string, stone: string): Painter =>
  (k) => {
    star(k, 16, 16, 13, 8, 0.74, frame, { sh: 0.8 });
    k.circ(16, 16, 6.8, stone, { sh: 0.8 });
    k.dot(13.6, 13.4, 1.6, '#ffffff');
    k.glow(16, 16, 11, stone, 0.4);
  };
/**
 * With twice set, a second fan is opened from the lower right and leans left, and the first moves
 * slightly to cross in front of it.
 */
const fanArt =
  (one: string, other: string, twice = false): Painter =>
  (k) => {
    const open = (x: number, y: number, turn: number) => {
      for (let each = -3; each <= 3; each++) {
        // Seven slats 0.24 radians apart, each 0.26 wide, so neighbours overlap by 0.02 and leave
        // no gaps. The whole fan covers 0.85 radians to either side of turn.
        const angle = turn + each * 0.24;
        k.poly(
          [
            x,
            y,
            x + 20 * Math.cos(angle - 0.13),
            y + 20 * Math.sin(angle - 0.13),
            x + 20 * Math.cos(angle + 0.13),
            y + 20 * Math.sin(angle + 0.13),
          ],
          each % 2 ? one : other,
          { sh: 0.4 },
        );
      }
      k.circ(x, y, 1.6, '#e8c050', { sh: 0.3 });
    };
    if (twice) open(24, 27, -2.1);
    open(twice ? 9 : 10, 27, twice ? -1.1 : -0.9);
  };
const fangs: Painter = (k) => {
  k.path(
    (pen) => {
      pen.moveTo(4, 8);
      pen.quadraticCurveTo(16, 2, 28, 8);
      pen.quadraticCurveTo(28, 16, 16, 15);
      pen.quadraticCurveTo(4, 16, 4, 8);
    },
    '#e04860',
    { sh: 0.8 },
  );
  // The outer two teeth reach y = 27 and the inner two y = 17. The test compares against the
  // list's own numbers, so moving an outer tooth means changing both places.
  for (const x of [9, 13.4, 18.6, 23])
    k.poly([x - 2, 11, x + 2, 11, x, x === 9 || x === 23 ? 27 : 17], '#fff8e8', { sh: 0.4 });
};
const scissorsArt: Painter = (k) => {
  k.at(16, 17, 0.35, () => k.poly([-1.6, 0, -1, -15, 1.6, -11, 1.6, 0], '#e0e8f0', { sh: 0.5 }));
  k.at(16, 17, -0.35, () => k.poly([-1.6, 0, -1.6, -11, 1, -15, 1.6, 0], '#c8d4e0', { sh: 0.5 }));
  // Finger rings, with the hole cut by a reversed inner circle as in ring. They sit below the
  // pivot at (16, 17), around which the blades are turned by 0.35 radians each way.
  for (const x of [10, 22])
    k.path(
      (pen) => {
        pen.arc(x, 24, 4.8, 0, Math.PI * 2);
        pen.closePath();
        pen.moveTo(x + 2.4, 24);
        pen.arc(x, 24, 2.4, 0, Math.PI * 2, true);
        pen.closePath();
      },
      '#e04858',
      { sh: 0.5 },
    );
  k.circ(16, 17, 1.7, '#e8c050', { sh: 0.3 });
};
const whip: Painter = (k) => {
  const { ctx } = k;
  // The same curve is stroked twice, wide and dark, then narrower in red-brown. The difference,
  // (3.4 - 2.2) / 2 = 0.6 units, is left as a dark border on each side. Reversing the order would
  // hide the narrower stroke.
  for (const [colour, width] of [
    ['#2a1410', 3.4],
    ['#a84828', 2.2],
  ] as const) {
    ctx.beginPath();
    ctx.moveTo(9, 24);
    ctx.bezierCurveTo(30, 24, 30, 5, 17, 5);
    ctx.bezierCurveTo(6, 5, 9, 17, 18, 14);
    ctx.strokeStyle = colour;
    ctx.lineWidth = width;
    ctx.stroke();
  }
  k.seg(3.6, 28, 10, 23, 2, 1.6, '#e8c050');
};
const maskArt: Painter = (k) => {
  k.path(
    (pen) => {
      pen.moveTo(4, 6);
      pen.quadraticCurveTo(16, 2, 28, 6);
      pen.quadraticCurveTo(28, 24, 16, 30);
      pen.quadraticCurveTo(4, 24, 4, 6);
    },
    '#f0e8f8',
    { sh: 1 },
  );
  k.poly([16, 3.6, 28, 6, 26, 20, 16, 30], '#8040b0', flat);
  k.ell(10.4, 13, 3, 2, '#201028', { ...flat, rot: 0.2 });
  k.ell(21.6, 13, 3, 2, '#ff50a0', { ...flat, rot: -0.2 });
  k.line(11, 21, 16, 23, '#201028', 1);
  k.line(16, 23, 21, 19.6, '#ff90c0', 1);
  k.glow(21, 13, 7, '#ff50a0', 0.6);
};
const cup =
  (colour: string, filling: string): Painter =>
  (k) => {
    // The two handles are drawn before the bowl, which then covers the parts of them that reach
    // inside it.
    for (const x of [6, 26])
      k.path(
        (pen) => {
          pen.arc(x, 10, 4.4, 0, Math.PI * 2);
          pen.closePath();
          pen.moveTo(x + 2.6, 10);
          pen.arc(x, 10, 2.6, 0, Math.PI * 2, true);
          pen.closePath();
        },
        colour,
        { sh: 0.4 },
      );
    k.path(
      (pen) => {
        pen.moveTo(7, 4);
        pen.lineTo(25, 4);
        pen.quadraticCurveTo(25, 19, 16, 20);
        pen.quadraticCurveTo(7, 19, 7, 4);
      },
      colour,
      { sh: 0.9 },
    );
    k.ell(16, 4.6, 8.6, 2, filling, flat);
    k.poly([14.4, 19, 17.6, 19, 18.4, 25, 13.6, 25], colour, { sh: 0.4 });
    k.poly([9, 25, 23, 25, 24, 29, 8, 29], '#6a4028', { sh: 0.5 });
    k.glow(16, 5, 9, filling, 0.5);
  };
const hourglass: Painter = (k) => {
  k.poly([9, 5, 23, 5, 17, 16, 23, 27, 9, 27, 15, 16], '#d8f0ff', { sh: 0.7 });
  k.poly([12, 10, 20, 10, 16.4, 16, 15.6, 16], '#ffd050', flat);
  k.poly([16, 20, 21.6, 26.6, 10.4, 26.6], '#ffd050', flat);
  for (const y of [2.6, 26.4]) k.poly([6.6, y, 25.4, y, 25.4, y + 3, 6.6, y + 3], '#e8c050', { sh: 0.5 });
  k.glow(16, 16, 11, '#ffe080', 0.5);
};
const wingsArt: Painter = (k) => {
  // Both wings come from one outline; side mirrors the x offsets around 16. The offset 14, for
  // example, gives x = 2 on the left and x = 30 on the right.
  for (const side of [-1, 1])
    k.path(
      (pen) => {
        pen.moveTo(16, 22);
        pen.quadraticCurveTo(16 + side * 3, 4, 16 + side * 14, 4);
        pen.quadraticCurveTo(16 + side * 15, 11, 16 + side * 11, 13);
        pen.quadraticCurveTo(16 + side * 12, 18, 16 + side * 8, 19);
        pen.quadraticCurveTo(16 + side * 7, 25, 16, 25);
        pen.closePath();
      },
      '#fffaf0',
      { sh: 0.8 },
    );
  k.circ(16, 22, 3, '#ffd050', { sh: 0.4 });
  k.glow(16, 16, 14, '#ffe8a0', 0.5);
};
const locketArt: Painter = (k) => {
  k.line(8, 2, 16, 10, '#e8c050', 1);
  k.line(24, 2, 16, 10, '#e8c050', 1);
  k.ell(16, 19, 9, 10.6, '#e8c050', { sh: 0.8 });
  k.ell(16, 19, 6.8, 8.4, '#a0d8f0', flat);
  k.circ(16, 17, 3.2, '#f4c8a4', { sh: 0.4 });
  k.poly([10.6, 25.4, 12.6, 21, 19.4, 21, 21.4, 25.4], '#c84070', flat);
  k.ell(16, 14.6, 3.6, 1.7, '#8a4020', flat);
};
const bead =
  (colour: string): Painter =>
  (k) => {
    for (let at = 0; at < 9; at++)
      k.circ(
        16 + 10 * Math.cos(0.5 + at * 0.62),
        13 + 9 * Math.sin(0.5 + at * 0.62),
        2.5,
        at % 2 ? colour : shade(colour, 1.3),
        { sh: 0.5 },
      );
    k.circ(16, 25, 4.2, shade(colour, 1.2), { sh: 0.7 });
    k.glow(16, 25, 8, colour, 0.5);
  };
const sequins: Painter = (k) => {
  k.path(shirt, '#c050c8', { sh: 0.8 });
  // The remainders scatter 24 dots without random numbers, so the pattern is the same at each
  // draw. Dot 3 lands at x = 10 + 15.9 % 13 = 12.9 and y = 9 + 23.7 % 18 = 14.7. No dot centre
  // leaves x 10 to 23 or y 9 to 27.
  for (let at = 0; at < 24; at++)
    k.dot(10 + ((at * 5.3) % 13), 9 + ((at * 7.9) % 18), 1.1, ['#ffe070', '#ffffff', '#80f0ff'][at % 3]!);
  k.glow(16, 17, 12, '#ff90ff', 0.5);
};
const corset: Painter = (k) => {
  k.poly([7, 4, 14, 7, 18, 7, 25, 4, 21.6, 16, 25, 28, 7, 28, 10.4, 16], '#c83858', { sh: 1 });
  for (const y of [9, 13, 17, 21, 25]) {
    k.line(14, y, 18, y + 2.4, '#ffe0e8', 0.7);
    k.line(18, y, 14, y + 2.4, '#ffe0e8', 0.7);
  }
  k.line(10, 8, 12.6, 16, '#8a1838', 0.7);
  k.line(22, 8, 19.4, 16, '#8a1838', 0.7);
};
const collar: Painter = (k) => {
  k.path(
    (pen) => {
      pen.moveTo(3, 3);
      pen.quadraticCurveTo(9, 15, 16, 22);
      pen.quadraticCurveTo(23, 15, 29, 3);
      pen.lineTo(27, 24);
      pen.lineTo(16, 30);
      pen.lineTo(5, 24);
      pen.closePath();
    },
    '#a01028',
    { sh: 1 },
  );
  k.poly([5.6, 7, 16, 22, 9, 21], '#200810', flat);
  k.poly([26.4, 7, 16, 22, 23, 21], '#200810', flat);
  k.poly([16, 18.6, 19, 22.6, 16, 27, 13, 22.6], '#ff4050', { sh: 0.4 });
  k.glow(16, 22.6, 9, '#ff3040', 0.6);
};
const sweater: Painter = (k) => {
  k.path(shirt, '#4878c8', { sh: 0.9 });
  for (const y of [12, 17, 22])
    for (let x = 10; x < 22; x += 4) k.poly([x, y, x + 2, y - 2.4, x + 4, y], '#f0f0ff', flat);
  k.poly([23, 2, 18, 12, 21.4, 12, 19, 20, 27, 9, 23.4, 9], '#ffe850', { sh: 0.4 });
  k.glow(22, 11, 9, '#fff080', 0.7);
};
const bread: Painter = (k) => {
  k.at(8, 25, Math.PI / 4, () => {
    // Seven saw teeth, 3 units apart and 3 tall, form an unbroken row. Their bases at x = 1.8 slip
    // under the blade drawn next, whose edge is at x = 2.
    for (let at = 0; at < 7; at++) k.poly([1.8, -2 - at * 3, 4, -3.4 - at * 3, 1.8, -5 - at * 3], '#d0d8e4', flat);
    k.poly([-2.6, 0, -2.6, -23, 0, -25, 2, -22, 2, 0], '#e4eaf2', { sh: 0.6 });
    k.seg(-0.3, 1, -0.3, 7, 2, 1.8, '#a85828');
  });
  k.glow(17, 14, 8, '#ffb070', 0.3);
};

/**
 * Maps item ids to painters that draw in 32-unit coordinates. Its keys are also exported as
 * itemsWithPicture, so adding an entry extends that list too.
 */
const IT: Readonly<Record<string, Painter>> = {
  hpPot: bottle('#e83050'),
  manaPot: bottle('#3878f0'),
  tonic: bottle('#f0b030'),
  ward: wardIcon('#50c060', '#d8ffd0'),
  pinkWard: wardIcon('#ff60b0', '#ffe0f0'),
  briselRing: ring('#e8c050', '#4090ff'),
  briselBlade: blade(20, 1.9, '#d0d8e8', '#ffffff', '#e8c050'),
  briselShield: roundShield('#a06838', '#a8b0c0', '#e8c050'),
  briselBook: book('#b84878', '#ffe080', '#ffd0f0'),
  briselKnife: blade(13, 1.7, '#c8d8c8', '#f0fff0', '#70a050'),
  longSword: blade(21, 1.6, '#c0c8d8', '#f4f8ff', '#a88038'),
  pickaxe,
  greatsword: blade(23, 2.8, '#b8c4dc', '#f0f8ff', '#d04858'),
  dagger: (k) => {
    k.at(8, 25, Math.PI / 4, () => {
      k.poly([-2, 0, -2, -20, 0, -23, 2, -20, 2, 0], '#e8a0c0', { sh: 0.5 });
      for (let at = 1; at < 7; at++) k.line(-1.6, -at * 3, 1.6, -at * 3 - 1, '#a85080', 0.4);
      k.seg(0, 1, 0, 6, 1.8, 1.4, '#ffffff');
    });
  },
  recurve: glove('#48a8b8', '#e8c050'),
  brooch: brooch('#e8c050', '#48d080'),
  fangs,
  tome: book('#6848b8', '#e8c050', '#c0a0ff'),
  wand,
  bigRod: staffArt('#784828', '#f050c0', '#ff90e0'),
  sapphire: gem('#2858e0', '#80b0ff'),
  ruby: gem('#d82040', '#ff8898'),
  giantBelt: beltArt,
  clothArmor: tunic('#b08858', '#6a4828'),
  chainVest: chainmail,
  cloak: cloakArt('#5848a0', '#90f0ff'),
  charm: (k) => {
    k.glow(16, 15, 13, '#a0ffd0', 0.6);
    k.ell(10, 12, 6, 3.4, '#c0fff0', { rot: 0.6, sh: 0.4 });
    k.ell(22, 12, 6, 3.4, '#c0fff0', { rot: -0.6, sh: 0.4 });
    k.circ(16, 17, 4.6, '#60d0a0', { sh: 0.7 });
    k.dot(17.4, 16, 1, '#103020');
  },
  bead: bead('#e06040'),
  boots: shoe('#a06838', '#e8c050'),
  bootsFast: shoe('#e83070', '#ffd060', true),
  bootsMage: shoe('#282038', '#b080ff'),
  bootsHit: shoe('#f0f0f8', '#ff6080'),
  bootsArmor: shoe('#8090a8', '#e8c050'),
  bootsCalm: shoe('#70a8d8', '#ffffff'),
  sheen: sequins,
  phage: whip,
  zeal: fanArt('#f04878', '#ffd0e0'),
  glacier: (k) => {
    cup('#90c8e8', '#f0ffff')(k);
  },
  codex: book('#388878', '#ffffff', '#a0ffe0'),
  hood: cloakArt('#505868', '#ffd060'),
  mirrorEdge: (k) => {
    sword(k, 25, 2.6, '#a0f0ff', '#ffffff', '#e8c050', '#5a3020', '#ffe080');
    k.glow(18, 13, 13, '#80f0ff', 0.6);
  },
  thirst: collar,
  duet: fanArt('#f0b030', '#fff0c0', true),
  storm: sweater,
  reaper: scissorsArt,
  cleaver: bread,
  triad: tripleGemArt,
  ghostKnife: crescentSword,
  deathHat: hatArt,
  voidStaff: staffArt('#382048', '#181028', '#c040ff'),
  iceSceptre: crystalStaff,
  torment: maskArt,
  echo: sparkOrbArt,
  sandrel: hourglass,
  grail: cup('#e8c050', '#80e0ff'),
  thorns: spikyPlate('#708058', '#e8e0c0'),
  frostHeart: iceHeart,
  cape: capeArt('#a82838', true),
  warmog: corset,
  spirit: (k) => {
    heavyArmor('#4890a0', '#a0ffd0')(k);
  },
  angel: wingsArt,
  locket: locketArt,
};
/** Painters for things that no catalogue has yet. */
export const painters = { hammerArt, clawGloveArt, vampArt, capeArt };

/**
 * Returns the icon for an item id at s pixels. An unknown id still gets a picture: basic
 * background, grey gem and plain frame.
 */
export const itemIcon = (id: string, s: number): HTMLCanvasElement =>
  kept.get(`item ${id} ${s}`, () => {
    // A missing item counts as cost 0, and an item without a category as basic.
    const { cat = 'basic', cost } = ITEMS[id] ?? { cost: 0 };
    const [glow, base] = CAT_BG[cat] ?? CAT_BG.basic!;
    return paint(s, s, (ctx) => {
      glowBg(ctx, s, glow, base);
      const px = s / 32;
      const art = paint(s, s, (pen) => {
        pen.scale(px, px);
        // The last argument turns true once a unit covers at least 0.9 pixels: at s = 29 px is
        // 0.906, at s = 28 it is 0.875 and the flag is false.
        const k = kit(pen, px, px >= 0.9);
        // The own-key test matters because ids are plain strings: a name such as "toString" would
        // otherwise find a function inherited from Object and run it as a painter.
        (Object.hasOwn(IT, id) ? IT[id]! : gem('#888888', '#cccccc'))(k);
        // Drops the 32-unit scale, so the two finishing steps start with the pen in canvas pixels.
        pen.setTransform(1, 0, 0, 1, 0, 0);
        // This is the crisp from kit.ts, which takes the colour as three numbers. The one
        // glyphIcon uses comes from gfx.ts and takes a colour string.
        crisp(pen.canvas, [14, 8, 6]);
        // Glows go on after crisp, so the soft light is not part of the art that crisp processes.
        // This is also why a painter may call k.glow before its solid shapes, as charm does.
        paintGlows(pen, k.glows);
      });
      ctx.drawImage(art, 0, 0);
      // Items that cost 2500 or more get a gold frame; 2500 itself is included.
      if (cost >= 2500) bevel(ctx, s, 'rgba(255,220,120,0.7)', 'rgba(120,80,20,0.9)');
      else bevel(ctx, s, 'rgba(255,255,255,0.3)', 'rgba(0,0,0,0.6)');
    });
  });

/**
 * Draws a diamond from its size and colour, and both are part of the key. It works directly in
 * pixels, without the 32-unit grid or the crisp step.
 */
export const rarityGem = (s: number, colour: string): HTMLCanvasElement =>
  kept.get(`gem ${s} ${colour}`, () =>
    paint(s, s, (pen) => {
      const k = K(pen);
      const c = s / 2;
      k.poly([c, 0, s, c, c, s, 0, c], '#0a0a10');
      // The inset is a fixed 1.5 pixels, so the dark rim looks heavier on small gems. The size has
      // to be above 3 for any coloured area to remain.
      k.poly([c, 1.5, s - 1.5, c, c, s - 1.5, 1.5, c], colour);
      // Highlights the upper-left quarter: for s = 16 the triangle is (8, 1.5), (8, 8), (1.5, 8).
      k.poly([c, 1.5, c, c, 1.5, c], 'rgba(255,255,255,0.55)');
    }),
  );

/**
 * Lists the ids that have a painter of their own. itemIcon accepts other ids too, so this tells
 * real art from the grey placeholder.
 */
export const itemsWithPicture = Object.keys(IT);
export const Icons = { spell, buff, itemIcon, rarityGem, glyphIcon, glowBg, bevel };
