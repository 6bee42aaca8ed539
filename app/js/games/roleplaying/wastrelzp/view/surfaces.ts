/*
 * Paints the pictures for materials, house fronts, leaves and grounds with canvas calls and
 * numbers alone, then packs them as raw RGBA layers. Most painters lay down a noisy base colour
 * first and then put seams, stains and grain over it, so the order of their calls decides what
 * shows. The generator at the end picks the list of painters for one kind, hands each a sheet,
 * reads the pixels back and copies them into one buffer at the place of that layer. Opacity
 * carries meaning as well as coverage: fronts use it to mark glass, and leaves use it to cut out
 * the gaps. Seeds are written out as numbers, and painters that draw random values depend on the
 * order in which they draw them.
 */
import { hash2, rng, smooth } from '../rules/core.ts';
import { FACADE_KEYS, FOLIAGE_KEYS, MATERIALS, type MaterialName } from './materials.ts';
import {
  bricks,
  type Colour,
  modulate,
  noiseFill,
  type Pen,
  rgb,
  rgba,
  shade,
  sheet,
  soot,
  streaks,
  tfbm,
  tn,
  windowPane,
} from './painting.ts';

/**
 * Side in pixels of the sheets for materials, leaves and grounds. Many painters also write
 * positions out as plain numbers, such as 128 for the middle or 8 columns of 32, so changing this
 * value alone would leave those patterns covering the wrong part.
 */
const S = 256;
type Paint = (pen: Pen) => void;
/**
 * Gives back a painter and draws nothing until that painter gets a pen. The extra step runs after
 * the base fill because it darkens, tints or covers what is already there.
 */
const plain =
  (base: Colour, amplitude: number, scale: number, seed: number, more?: Paint): Paint =>
  (pen) => {
    noiseFill(pen, S, base, amplitude, scale, seed);
    more?.(pen);
  };

/**
 * Collects the segments in one path and strokes once, so a half-transparent colour does not get
 * darker where segments of the same call cross. The pen keeps the colour and width afterwards.
 */
function lines(
  pen: Pen,
  colour: string,
  width: number,
  each: readonly (readonly [number, number, number, number])[],
): void {
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.beginPath();
  for (const [x, y, tx, ty] of each) {
    pen.moveTo(x, y);
    pen.lineTo(tx, ty);
  }
  pen.stroke();
}
/**
 * Each crack is a chain of 7 steps that wander up to 16 pixels sideways but move down by 4 to 16,
 * so one crack falls between 28 and 112 pixels. The start of each chain depends on the draws made
 * before it, so an extra draw in the loop would move the later cracks too.
 */
const cracks = (pen: Pen, seed: number, count: number) => {
  const draw = rng(seed);
  for (let n = 0; n < count; n++) {
    let [x, y] = [draw() * S, draw() * S];
    const way: [number, number, number, number][] = [];
    for (let step = 0; step < 7; step++) {
      const [tx, ty] = [x + draw.range(-16, 16), y + draw.range(4, 16)];
      way.push([x, y, tx, ty]);
      [x, y] = [tx, ty];
    }
    lines(pen, 'rgba(30,26,22,0.42)', 1.2, way);
  }
};
/**
 * One seed feeds the base and the cracks, and the offsets 5 and 9 give the streaks and the bare
 * patches patterns of their own. The patches come last, so they swallow cracks and streaks as the
 * plaster falls away.
 */
const plaster = (base: Colour, seed: number): Paint =>
  plain(base, 0.14, 4, seed, (pen) => {
    streaks(pen, S, seed + 5, 0.16);
    cracks(pen, seed, 5);
    modulate(pen, S, (u, v, [r, g, b]) => {
      // The narrow step from 0.72 to 0.77 gives patches with a fairly sharp rim. The value is then
      // the share of the colour below: at 0.5 a red of 214 becomes 214 + (146 - 214) * 0.5 = 180.
      const bare = smooth(0.72, 0.77, tfbm(u * 4, v * 4, 4, 4, seed + 9));
      return bare > 0 ? [r + (146 - r) * bare, g + (92 - g) * bare, b + (68 - b) * bare] : undefined;
    });
  });
/** Threads one over the other. */
const woven = (pen: Pen, count: number, deep = 0.16) =>
  shade(pen, S, (u, v) => 1 - deep * (0.5 + 0.5 * Math.sin(u * count * 6.283) * Math.sin(v * count * 6.283)));

/**
 * The record type makes the compiler ask for a painter for each material name. The order of
 * entries here has no effect on the layers, because paintLayers walks MATERIALS and looks the
 * painters up by name.
 */
export const MATS: Readonly<Record<MaterialName, Paint>> = {
  glow: plain([255, 255, 255], 0, 1, 1),
  concrete: plain([156, 152, 144], 0.22, 4, 201, (pen) => {
    streaks(pen, S, 202, 0.22);
    cracks(pen, 203, 4);
    lines(pen, 'rgba(60,56,50,0.5)', 2, [
      [0, 1, S, 1],
      [0, 128, S, 128],
      [1, 0, 1, S],
    ]);
  }),
  plasterYellow: plaster([214, 184, 126], 204),
  plasterGrey: plaster([178, 172, 160], 205),
  plasterWhite: plaster([220, 214, 198], 206),
  panel: plain([186, 182, 170], 0.12, 6, 207, (pen) => {
    streaks(pen, S, 208, 0.2);
    lines(pen, 'rgba(70,66,60,0.75)', 3, [
      [0, 1, S, 1],
      [1, 0, 1, S],
    ]);
    // The factor on u comes back as the third argument, here 100 both times. The other noise calls
    // in this table do the same, and some with a different factor on v pass that one last, so
    // change such pairs together.
    shade(pen, S, (u, v) => 0.94 + 0.12 * tn(u * 100, v * 100, 100, 209));
  }),
  brickRed: (pen) => {
    // Bricks of 32 by 16 divide the sheet into 8 columns and 16 rows with nothing left over.
    bricks(pen, [0, 0, S, S], [150, 76, 54], [150, 140, 128], [32, 16], 210);
    streaks(pen, S, 211, 0.18);
  },
  brickWhite: (pen) => {
    bricks(pen, [0, 0, S, S], [204, 198, 184], [160, 156, 148], [32, 16], 212);
    streaks(pen, S, 213, 0.2);
  },
  asphalt: plain([92, 90, 88], 0.26, 8, 214, (pen) => {
    cracks(pen, 215, 9);
    shade(pen, S, (u, v) => 0.86 + 0.28 * tn(u * 128, v * 128, 128, 216));
  }),
  paving: (pen) => {
    bricks(pen, [0, 0, S, S], [168, 160, 146], [110, 104, 94], [64, 64], 217);
    shade(pen, S, (u, v) => 0.88 + 0.2 * tfbm(u * 8, v * 8, 8, 3, 217));
  },
  dirtRoad: plain([142, 118, 84], 0.36, 5, 221, (pen) =>
    shade(pen, S, (u, v) => 0.84 + 0.3 * tn(u * 60, v * 60, 60, 222)),
  ),
  roofTar: plain([74, 72, 70], 0.3, 5, 223, (pen) =>
    lines(pen, 'rgba(28,26,26,0.7)', 3, [
      [0, 40, S, 40],
      [0, 128, S, 128],
      [0, 214, S, 214],
    ]),
  ),
  roofTin: plain([128, 136, 132], 0.2, 4, 224, (pen) => {
    modulate(pen, S, (u, v, [r, g, b]) => {
      // At 0 the metal keeps its colour and at 1 it is wholly rust. A pixel of [128, 136, 132] at
      // 0.5 becomes [131, 108, 92], so green and blue fall while red hardly moves.
      const rust = smooth(0.55, 0.75, tfbm(u * 5, v * 5, 5, 4, 225));
      return [r + (134 - r) * rust, g + (80 - g) * rust, b + (52 - b) * rust];
    });
    lines(
      pen,
      'rgba(40,44,44,0.6)',
      3,
      [0, 64, 128, 192].map((x) => [x + 1, 0, x + 1, S] as const),
    );
  }),
  slate: plain([150, 146, 138], 0.2, 5, 226, (pen) =>
    shade(pen, S, (u, v) => (0.78 + 0.26 * Math.sin(u * 16 * 6.283)) * ((v * 4) % 1 < 0.04 ? 0.6 : 1)),
  ),
  thatch: plain([176, 146, 88], 0.3, 6, 227, (pen) =>
    shade(pen, S, (u, v) => 0.66 + 0.5 * tn(u * 120, v * 10, 120, 228, 10) * ((v * 5) % 1 < 0.1 ? 0.7 : 1)),
  ),
  wood: (pen) => {
    noiseFill(pen, S, [124, 94, 64], 0.25, 4, 218);
    modulate(pen, S, (u, v, [r, g, b]) => {
      // Rounding v * 8 down gives one number per board, so a whole board of 32 pixels shares a
      // brightness. The first 4 percent of each board, a little over one pixel, is halved further
      // down to draw the gap.
      const k = 0.82 + 0.3 * hash2(Math.floor(v * 8), 0, 219);
      const grain = 0.9 + 0.1 * Math.sin(u * 60 + 8 * tn(u * 4, v * 32, 4, 220));
      const all = k * grain * ((v * 8) % 1 < 0.04 ? 0.5 : 1);
      return [r * all, g * all, b * all];
    });
  },
  logs: (pen) => {
    for (let i = 0; i < 8; i++) {
      const k = 0.8 + 0.3 * hash2(i, 1, 272);
      // Gradient positions count from the corner of the sheet and not from the rectangle being
      // filled, so each log needs its own gradient starting at the same i * 32. Dark, light and
      // dark again across 32 pixels make the flat strip look round.
      const round = pen.createLinearGradient(i * 32, 0, i * 32 + 32, 0);
      round.addColorStop(0, rgb([60, 44, 30], k));
      round.addColorStop(0.5, rgb([130, 100, 70], k));
      round.addColorStop(1, rgb([60, 44, 30], k));
      pen.fillStyle = round;
      pen.fillRect(i * 32, 0, 32, S);
    }
    shade(pen, S, (u, v) => 0.85 + 0.3 * tn(u * 40, v * 160, 40, 273));
  },
  wallpaper: (pen) => {
    noiseFill(pen, S, [170, 156, 120], 0.08, 4, 240);
    pen.strokeStyle = 'rgba(110,90,60,0.45)';
    pen.lineWidth = 3;
    for (let y = 0; y < S; y += 48)
      for (let x = 0; x < S; x += 32) {
        pen.beginPath();
        pen.moveTo(x + 16, y + 6);
        // One curve bows out to the right on the way down and the other to the left on the way
        // back, closing a leaf shape 36 pixels tall.
        pen.quadraticCurveTo(x + 28, y + 24, x + 16, y + 42);
        pen.quadraticCurveTo(x + 4, y + 24, x + 16, y + 6);
        pen.stroke();
      }
    modulate(pen, S, (u, v, [r, g, b]) => {
      const s = smooth(0.6, 0.9, tfbm(u * 3, v * 3, 3, 3, 241));
      // Blue loses more than red, so a full stain leaves 0.65 of red, 0.62 of green and 0.6 of
      // blue and looks yellowed instead of merely darker.
      return [r * (1 - 0.35 * s), g * (1 - 0.38 * s), b * (1 - 0.4 * s)];
    });
  },
  parquet: (pen) => {
    // This dark ground is never painted over completely: the blocks laid on it leave gaps of a
    // pixel or two, and those are the joints.
    pen.fillStyle = 'rgb(60,40,24)';
    pen.fillRect(0, 0, S, S);
    for (let i = 0; i < 8; i++)
      for (let j = 0; j < 16; j++) {
        pen.fillStyle = rgb([150, 104, 62], 0.8 + 0.3 * hash2(i, j, 243));
        // Halving j first keeps the same kind of block for two rows running. In column 0, rows 0
        // and 1 get long strips and rows 2 and 3 get pairs of short blocks; the next column has it
        // the other way round.
        if ((i + Math.floor(j / 2)) % 2) {
          pen.fillRect(i * 32 + 1, j * 16 + 1, 15, 15);
          pen.fillRect(i * 32 + 17, j * 16 + 1, 14, 15);
        } else {
          pen.fillRect(i * 32 + 1, j * 16 + 1, 30, 7);
          pen.fillRect(i * 32 + 1, j * 16 + 9, 30, 6);
        }
      }
  },
  lino: plain([134, 118, 96], 0.12, 4, 244, (pen) => {
    for (let n = 0; n < 64; n++) {
      pen.fillStyle = n % 2 ? 'rgba(90,74,56,0.3)' : 'rgba(190,174,140,0.2)';
      // n counts through 8 columns and 8 rows, and odd rows move half a cell to the right. For n =
      // 9 that is column 1 of row 1, so x = 32 + 16 = 48 and y = 32.
      pen.fillRect((n % 8) * 32 + (Math.floor(n / 8) % 2) * 16, Math.floor(n / 8) * 32, 16, 16);
    }
  }),
  tile: plain([206, 212, 206], 0.08, 4, 245, (pen) => {
    lines(
      pen,
      'rgba(90,96,92,0.8)',
      2,
      Array.from(
        { length: 8 },
        (_, n) =>
          [
            [n * 32, 0, n * 32, S],
            [0, n * 32, S, n * 32],
          ] as const,
      ).flat(),
    );
    streaks(pen, S, 246, 0.14);
  }),
  carpet: plain([136, 44, 42], 0.2, 6, 247, (pen) => {
    pen.strokeStyle = 'rgb(206,166,96)';
    for (const [inset, width] of [
      [10, 5],
      [24, 2],
      [62, 3],
    ] as const) {
      pen.lineWidth = width;
      pen.strokeRect(inset, inset, S - 2 * inset, S - 2 * inset);
    }
    for (let n = 0; n < 12; n++) {
      const a = (n / 12) * 6.283;
      pen.fillStyle = n % 2 ? 'rgb(40,60,96)' : 'rgb(206,166,96)';
      pen.beginPath();
      // The angle a both places the petal on a ring of radius 34 and turns it to point outward.
      // The sweep from 0 to 7 is a little more than a full turn, which canvas draws as a whole
      // ellipse; other ellipses here use the same trick.
      pen.ellipse(128 + Math.cos(a) * 34, 128 + Math.sin(a) * 34, 12, 5, a, 0, 7);
      pen.fill();
    }
    woven(pen, 64, 0.2);
  }),
  corrugated: plain([150, 152, 146], 0.2, 4, 248, (pen) => {
    modulate(pen, S, (u, v, [r, g, b]) => {
      // 6.283 is about two pi, so there are 16 whole waves across the sheet and the ribs meet at
      // its edges. The factor runs from 0.5 to 1.02 and multiplies the colour after the rust is
      // mixed in, so rust gets the same light and shadow as bare metal.
      const k = 0.76 + 0.26 * Math.sin(u * 16 * 6.283);
      const rust = smooth(0.5, 0.8, tfbm(u * 4, v * 3, 4, 4, 249, 3)) * 0.8;
      return [(r + (140 - r) * rust) * k, (g + (84 - g) * rust) * k, (b + (54 - b) * rust) * k];
    });
  }),
  metalGrey: plain([150, 152, 154], 0.1, 4, 250, (pen) =>
    shade(pen, S, (u, v) => 0.92 + 0.14 * tn(u * 6, v * 120, 6, 251)),
  ),
  rust: plain([140, 82, 52], 0.5, 6, 252, (pen) => shade(pen, S, (u, v) => 0.8 + 0.4 * tn(u * 70, v * 70, 70, 253))),
  paintGreen: plain([128, 134, 122], 0.12, 4, 254, (pen) => chipped(pen, 255)),
  paintRed: plain([140, 134, 128], 0.1, 4, 256, (pen) => chipped(pen, 257)),
  robotPaint: plain([150, 148, 142], 0.12, 4, 258, (pen) => {
    chipped(pen, 259);
    lines(pen, 'rgba(40,36,32,0.5)', 2, [
      [0, 64, S, 64],
      [0, 192, S, 192],
      [64, 0, 64, S],
      [192, 0, 192, S],
    ]);
  }),
  gunMetal: plain([118, 120, 124], 0.1, 6, 260, (pen) =>
    shade(pen, S, (u, v) => 0.86 + 0.24 * tn(u * 90, v * 8, 90, 261, 8)),
  ),
  gunWood: plain([146, 112, 78], 0.2, 4, 262, (pen) =>
    shade(pen, S, (u, v) => 0.92 + 0.07 * Math.sin(v * 30 + 8 * tn(u * 5, v * 5, 5, 263))),
  ),
  leather: plain([130, 118, 106], 0.22, 8, 264, (pen) =>
    shade(pen, S, (u, v) => 0.8 + 0.36 * tn(u * 40, v * 40, 40, 265)),
  ),
  rubber: plain([126, 126, 126], 0.08, 4, 266),
  glass: plain([132, 150, 158], 0.14, 2, 267, (pen) => {
    pen.fillStyle = 'rgba(255,255,255,0.2)';
    pen.beginPath();
    // On an empty path the first lineTo only sets the starting point, so no moveTo is needed, and
    // fill closes the slanting band of light by itself.
    for (const [x, y] of [
      [20, S],
      [130, 0],
      [180, 0],
      [70, S],
    ] as const)
      pen.lineTo(x, y);
    pen.fill();
    lines(pen, 'rgba(70,78,80,0.8)', 5, [
      [0, 2, S, 2],
      [2, 0, 2, S],
      [128, 0, 128, S],
    ]);
  }),
  cloth: plain([138, 136, 132], 0.14, 6, 268, (pen) => woven(pen, 48)),
  canvas: plain([140, 138, 130], 0.16, 5, 269, (pen) => woven(pen, 64, 0.22)),
  awning: (pen) => {
    for (let n = 0; n < 8; n++) {
      pen.fillStyle = n % 2 ? 'rgb(214,206,190)' : 'rgb(128,126,124)';
      pen.fillRect(n * 32, 0, 32, S);
    }
    woven(pen, 48);
  },
  granite: plain([146, 132, 126], 0.2, 6, 270, (pen) => {
    shade(pen, S, (u, v) => 0.72 + 0.5 * tn(u * 96, v * 96, 96, 271));
    // The upright joint sits at the left edge in the upper half and in the middle in the lower
    // half, so the two courses are staggered.
    lines(pen, 'rgba(60,50,48,0.7)', 2, [
      [0, 1, S, 1],
      [0, 128, S, 128],
      [1, 0, 1, 128],
      [128, 128, 128, S],
    ]);
  }),
  debris: plain([140, 126, 112], 0.6, 10, 274, (pen) =>
    shade(pen, S, (u, v) => 0.6 + 0.7 * tn(u * 30, v * 30, 30, 275)),
  ),
  sandbag: (pen) => {
    pen.fillStyle = '#6e6046';
    pen.fillRect(0, 0, S, S);
    for (let r = 0; r < 4; r++)
      for (let c = -1; c < 4; c++) {
        // Odd rows move half a bag to the right, which is why c starts at -1: there the centre is
        // -80 + 40 + 40 = 0, and half a bag fills the left edge. In even rows that same bag lies
        // wholly outside the sheet.
        const shift = r % 2 ? 40 : 0;
        pen.fillStyle = rgb([150, 132, 96], 0.85 + 0.25 * hash2(c, r, 277));
        pen.beginPath();
        pen.ellipse(c * 80 + shift + 40, r * 64 + 32, 38, 28, 0, 0, 7);
        pen.fill();
      }
    shade(pen, S, (u, v) => 0.9 + 0.2 * tn(u * 64, v * 64, 64, 278));
  },
  bark: plain([126, 112, 96], 0.3, 5, 279, (pen) =>
    shade(pen, S, (u, v) => 0.6 + 0.7 * tn(u * 26, v * 6 + 2 * tn(u * 8, v * 8, 8, 281), 26, 280, 6)),
  ),
  skin: plain([128, 126, 125], 0.07, 6, 282),
  hair: plain([128, 126, 124], 0.14, 4, 283, (pen) =>
    shade(pen, S, (u, v) => 0.7 + 0.56 * tn(u * 90, v * 4, 90, 284, 4)),
  ),
  fur: plain([132, 128, 122], 0.26, 8, 285, (pen) =>
    shade(pen, S, (u, v) => 0.66 + 0.6 * tn(u * 100, v * 26, 100, 286, 26)),
  ),
  feather: plain([134, 130, 124], 0.16, 6, 287, (pen) => {
    for (let r = 0; r < 16; r++)
      for (let c = 0; c < 16; c++) {
        const [x, y] = [c * 16 + (r % 2) * 8, r * 16];
        pen.fillStyle = `rgba(${c % 3 ? 60 : 200},${c % 3 ? 54 : 190},${c % 3 ? 46 : 170},0.24)`;
        pen.beginPath();
        // As y grows downward, the angles from 0 to pi trace the lower half, so only the rounded
        // tip hanging below each row is drawn.
        pen.ellipse(x, y, 9, 12, 0, 0, Math.PI);
        pen.fill();
      }
  }),
  shell: plain([132, 126, 118], 0.16, 5, 288, (pen) => shade(pen, S, (u) => ((u * 8) % 1 < 0.36 ? 0.42 : 1.04))),
  slag: plain([96, 86, 80], 0.8, 9, 289),
  knit: plain([134, 130, 126], 0.1, 4, 290, (pen) =>
    shade(
      pen,
      S,
      (u, v) =>
        0.78 + 0.26 * Math.abs(Math.sin(u * 50 * Math.PI + (Math.floor(v * 50) % 2)) * Math.sin(v * 50 * Math.PI)),
    ),
  ),
  checked: plain([134, 132, 128], 0.08, 4, 291, (pen) => {
    for (let n = 0; n < 8; n++) {
      pen.fillStyle = n % 2 ? 'rgba(40,34,40,0.34)' : 'rgba(250,240,220,0.2)';
      // Both bands are half transparent, so the squares where they cross take the tint twice, and
      // that makes the check.
      pen.fillRect(n * 32, 0, 14, S);
      pen.fillRect(0, n * 32, S, 14);
    }
    woven(pen, 48, 0.1);
  }),
  striped: plain([206, 206, 204], 0.06, 4, 292, (pen) => {
    for (let n = 0; n < 12; n++) {
      pen.fillStyle = 'rgb(48,64,96)';
      // 21.34 is about a twelfth of 256. Rounding puts each stripe on whole pixels, for example at
      // 21 for n = 1 and 43 for n = 2, which keeps its edges crisp.
      pen.fillRect(0, Math.round(n * 21.34), S, 10);
    }
    woven(pen, 48, 0.1);
  }),
  embroidery: plain([216, 212, 200], 0.06, 4, 293, (pen) => {
    woven(pen, 64, 0.08);
    const draw = rng(293);
    // Only the left half of the motif and its middle column are drawn by lot, 9 rows of 5 cells,
    // and the whole table is fixed before any stitch is painted so that repeats are alike.
    const half = Array.from({ length: 9 }, () => Array.from({ length: 5 }, () => draw() < 0.5));
    for (let r = 0; r < 9; r++)
      for (let c = 0; c < 32; c++) {
        // Folds columns 5 to 8 back onto 3 to 0, so the nine columns read 0 1 2 3 4 3 2 1 0 and
        // the motif is symmetrical.
        const at = c % 9 > 4 ? 8 - (c % 9) : c % 9;
        if (!half[r]![at]) continue;
        pen.fillStyle = r % 4 === 0 ? 'rgb(34,30,34)' : 'rgb(176,34,36)';
        pen.fillRect(c * 8, 92 + r * 8, 7, 7);
      }
  }),
};
/**
 * Mixes in the colour below the paint, as the plaster does, with an even narrower step from 0.68
 * to 0.72 that gives the chips hard edges.
 */
function chipped(pen: Pen, seed: number): void {
  modulate(pen, S, (u, v, [r, g, b]) => {
    const k = smooth(0.68, 0.72, tfbm(u * 7, v * 7, 7, 4, seed));
    return k > 0 ? [r + (104 - r) * k, g + (70 - g) * k, b + (52 - b) * k] : undefined;
  });
}

// ── Fronts of houses: four variants in the quarters of one sheet ──

const F = 512;
/**
 * The second parameter is the side of the whole sheet, not of the quarter, and hides the constant
 * of the same name; painters halve it themselves. v is the variant from 0 to 3, and ox and oy are
 * the upper left corner of its quarter.
 */
type Front = (pen: Pen, S: number, v: number, ox: number, oy: number) => void;
const brickFront =
  (brick: Colour, mortar: Colour, frame: Colour, sill: Colour, seed: number): Front =>
  (pen, side, v, ox, oy) => {
    const M = side / 2;
    bricks(pen, [ox, oy, M, M], brick, mortar, [M / 8, M / 21], seed + v);
    // Fractions of the quarter, which is 256 pixels wide, so the window starts 66.56 pixels in.
    // The same four fractions stand in glassAt; if only one place changes, the lit area no longer
    // fits the panes.
    const [x, y, w, h] = [ox + 0.26 * M, oy + 0.26 * M, 0.48 * M, 0.46 * M];
    pen.fillStyle = rgb(sill);
    pen.fillRect(x - 4, y + h + 2, w + 8, 0.04 * M);
    windowPane(pen, [x, y, w, h], v, frame, { panes: [2, 2] });
    // Soot goes on after the window so that it also lies over frame and glass. Variant 3 is the
    // burnt one, and front() leaves its glass unmarked.
    if (v === 3) soot(pen, x, y, w, h, 0.8);
  };

/** Painted walls with windows of their own place, size and panes. */
const wallFront =
  (
    base: Colour,
    seed: number,
    [wx, wy, ww, wh]: readonly [number, number, number, number],
    frame: Colour,
    more: {
      panes?: readonly [number, number];
      /**
       * Runs after the wall is filled and before sill and window, so whatever it draws can be
       * covered by them but never covers them.
       */
      extra?: (pen: Pen, M: number, ox: number, oy: number, v: number) => void;
      glass?: Colour;
    } = {},
  ): Front =>
  (pen, side, v, ox, oy) => {
    const M = side / 2;
    noiseFill(pen, side, base, 0.13, 6, seed + v, [ox, oy, M, M]);
    streaks(pen, side, seed + 40 + v, v === 3 ? 0.4 : 0.18, [ox, oy, M, M]);
    more.extra?.(pen, M, ox, oy, v);
    const [x, y, w, h] = [ox + wx * M, oy + wy * M, ww * M, wh * M];
    // A window without width means a bare wall: sill, panes and soot are all left out, while the
    // extra drawing above has already been done.
    if (w <= 0) return;
    pen.fillStyle = rgb(base, 0.66);
    pen.fillRect(x - 5, y + h + 2, w + 10, 0.035 * M);
    windowPane(pen, [x, y, w, h], v, frame, {
      ...(more.panes && { panes: more.panes }),
      ...(more.glass && { glass: more.glass }),
    });
    if (v === 3) soot(pen, x, y, w, h, 0.55);
  };

export const FACADES: Readonly<Record<(typeof FACADE_KEYS)[number], Front>> = {
  morvelRed: brickFront([150, 74, 52], [150, 140, 128], [214, 210, 200], [120, 112, 104], 120),
  morvelWhite: brickFront([206, 202, 190], [160, 156, 148], [190, 150, 110], [140, 136, 128], 130),
  modern: (pen, side, v, ox, oy) => {
    const M = side / 2;
    noiseFill(pen, side, [206, 204, 196], 0.12, 5, 171 + v, [ox, oy, M, M]);
    // Variants 0 and 1 both pass 0 for the window, variant 2 passes 1 and variant 3 stays 3, so
    // the first two quarters are given different seeds for the wall but the same window value.
    windowPane(
      pen,
      [ox + 0.06 * M, oy + 0.22 * M, 0.88 * M, 0.52 * M],
      v === 3 ? 3 : v === 2 ? 1 : 0,
      [120, 124, 128],
      {
        panes: [3, 2],
        glass: [44, 58, 68],
      },
    );
    pen.fillStyle = rgba([150, 148, 140], 0.9);
    pen.fillRect(ox, oy + 0.8 * M, M, 0.04 * M);
  },
  panel: wallFront([190, 186, 172], 141, [0.22, 0.24, 0.56, 0.48], [222, 218, 206], {
    panes: [3, 1],
    extra: (pen, M, ox, oy) => {
      pen.fillStyle = 'rgba(66,62,56,0.85)';
      // Only the top and left edges get a joint. With equal panels side by side, the neighbour's
      // joint closes the other two.
      pen.fillRect(ox, oy, M, 3);
      pen.fillRect(ox, oy, 3, M);
    },
  }),
  balcony: wallFront([186, 184, 178], 146, [0.16, 0.16, 0.68, 0.42], [200, 196, 186], {
    panes: [4, 1],
    extra: (pen, M, ox, oy, v) => {
      // The variant picks the colour, so the table needs an entry for each v from 0 to 3. The cast
      // silences the compiler, which would therefore not notice a missing entry.
      pen.fillStyle = rgb(
        [
          [96, 130, 150],
          [168, 110, 76],
          [120, 140, 104],
          [130, 122, 112],
        ][v] as unknown as Colour,
      );
      pen.fillRect(ox + 0.08 * M, oy + 0.6 * M, 0.84 * M, 0.3 * M);
      pen.fillStyle = 'rgba(20,20,20,0.4)';
      // Fourteen bars start at 0.1 and end at 0.1 + 13 * 0.06 = 0.88, which keeps them inside the
      // panel that spans 0.08 to 0.92.
      for (let n = 0; n < 14; n++) pen.fillRect(ox + (0.1 + n * 0.06) * M, oy + 0.61 * M, 2, 0.28 * M);
      pen.fillRect(ox, oy, M, 3);
    },
  }),
  stalin: wallFront([220, 190, 134], 151, [0.3, 0.2, 0.4, 0.58], [226, 220, 204], {
    panes: [2, 3],
    extra: (pen, M, ox, oy) => {
      pen.fillStyle = 'rgb(232,216,178)';
      // The window spans 0.3 to 0.7, so the upright strips at 0.24 to 0.28 and 0.72 to 0.76 stand
      // clear on either side of it.
      pen.fillRect(ox + 0.23 * M, oy + 0.12 * M, 0.54 * M, 0.07 * M);
      pen.fillRect(ox + 0.24 * M, oy + 0.16 * M, 0.04 * M, 0.64 * M);
      pen.fillRect(ox + 0.72 * M, oy + 0.16 * M, 0.04 * M, 0.64 * M);
      pen.fillStyle = 'rgba(120,94,56,0.5)';
      pen.fillRect(ox, oy + 0.94 * M, M, 0.02 * M);
    },
  }),
  shop: wallFront([150, 140, 126], 156, [0.08, 0.22, 0.84, 0.62], [96, 84, 66], {
    panes: [2, 1],
    extra: (pen, M, ox, oy, v) => {
      pen.fillStyle = rgb(
        [
          [150, 60, 50],
          [60, 104, 120],
          [170, 130, 60],
          [84, 80, 76],
        ][v] as unknown as Colour,
      );
      pen.fillRect(ox, oy + 0.04 * M, M, 0.13 * M);
    },
  }),
  hata: wallFront([228, 224, 210], 161, [0.3, 0.26, 0.4, 0.42], [70, 116, 150], {
    panes: [2, 2],
    extra: (pen, M, ox, oy) => {
      pen.fillStyle = 'rgb(70,116,150)';
      // The shutters end at 0.28 and begin again at 0.72, just outside the window from 0.3 to 0.7,
      // and share the colour of its frame.
      pen.fillRect(ox + 0.18 * M, oy + 0.25 * M, 0.1 * M, 0.44 * M);
      pen.fillRect(ox + 0.72 * M, oy + 0.25 * M, 0.1 * M, 0.44 * M);
      pen.fillStyle = 'rgb(150,140,120)';
      pen.fillRect(ox, oy + 0.9 * M, M, 0.1 * M);
    },
  }),
  works: (pen, side, v, ox, oy) => {
    const M = side / 2;
    bricks(pen, [ox, oy, M, M], [146, 84, 62], [140, 128, 116], [M / 14, M / 30], 166 + v);
    // This rectangle is written again for the soot below and once more in glassAt, so the three
    // have to change together.
    windowPane(pen, [ox + 0.14 * M, oy + 0.14 * M, 0.72 * M, 0.56 * M], v, [90, 84, 76], {
      panes: [5, 5],
      glass: [66, 80, 84],
    });
    if (v === 3) soot(pen, ox + 0.14 * M, oy + 0.14 * M, 0.72 * M, 0.56 * M, 0.8);
  },
  // The one front with no entry in glassAt, so no part of it is marked to be lit.
  door: (pen, side, v, ox, oy) => {
    const M = side / 2;
    const col: Colour = [
      [110, 70, 46],
      [70, 96, 84],
      [124, 58, 48],
      [86, 80, 74],
    ][v] as unknown as Colour;
    noiseFill(pen, side, col, 0.2, 6, 176 + v, [ox, oy, M, M]);
    pen.fillStyle = 'rgba(20,14,10,0.45)';
    for (const [x, y, w, h] of [
      [0.1, 0.06, 0.8, 0.36],
      [0.1, 0.5, 0.8, 0.42],
    ] as const)
      pen.strokeRect(ox + x * M, oy + y * M, w * M, h * M);
    pen.fillStyle = 'rgb(206,176,96)';
    pen.fillRect(ox + 0.82 * M, oy + 0.48 * M, 0.08 * M, 0.035 * M);
  },
};

// ── Leaves ──

const leafColours: readonly (readonly [Colour, number, number])[] = [
  [[118, 140, 84], 2.2, 13],
  [[92, 122, 62], 4, 8],
  [[88, 110, 52], 6, 10],
  [[124, 146, 72], 3, 7],
  [[58, 88, 56], 1.2, 12],
  [[150, 126, 58], 7, 10],
  [[96, 118, 56], 6, 15],
  [[116, 136, 66], 4, 8],
  [[132, 134, 72], 1.5, 34],
  [[136, 130, 80], 2, 50],
];

/**
 * The index must mean the same plant in leafColours and in FOLIAGE_KEYS, since paintLayers passes
 * the position in the latter. The last two, 8 and 9, are drawn as blades of grass and the rest as
 * a round crown of leaves.
 */
function foliage(pen: Pen, at: number): void {
  const [colour, wide, long] = leafColours[at]!;
  const draw = rng(300 + at);
  const isGrass = at >= 8;
  const count = isGrass ? 90 : 620;
  for (let n = 0; n < count; n++) {
    // Brightness climbs from about 0.55 to 1.3 as the loop goes on, so dark leaves end up below
    // and light ones on top, which gives the crown depth. Halfway through it is 0.925, give or
    // take 0.12.
    const k = 0.55 + 0.75 * (n / count) + draw.range(-0.12, 0.12);
    pen.fillStyle = rgb([colour[0] + draw.range(-16, 16), colour[1] + draw.range(-12, 12), colour[2]], k);
    pen.beginPath();
    if (isGrass) {
      // Blades are rooted on the lower edge. Kind 9 grows 96 to 240 pixels tall, and kind 8 grows
      // 72 to 180.
      const [x, h] = [draw.range(10, 246), draw.range(0.4, 1) * (at === 9 ? 240 : 180)];
      const lean = draw.range(-36, 36);
      pen.moveTo(x - wide, S);
      pen.quadraticCurveTo(x, S - h * 0.6, x + lean, S - h);
      pen.quadraticCurveTo(x + wide * 2, S - h * 0.5, x + wide, S);
    } else {
      // The square root spreads leaves evenly over the disc; without it they would crowd in the
      // middle. A draw of 0.25 gives 0.5 * 112 = 56 pixels before the sine, which scales by 0.64
      // to 1 and makes the outline uneven.
      const [a, r] = [draw() * 6.283, Math.sqrt(draw()) * 112 * (0.82 + 0.18 * Math.sin(n * 0.7))];
      pen.ellipse(
        128 + Math.cos(a) * r,
        128 + Math.sin(a) * r,
        long * draw.range(0.7, 1.2),
        wide + 1.6,
        draw() * 6.283,
        0,
        7,
      );
    }
    pen.fill();
  }
}

// ── The ground ──

export const GROUNDS: readonly Paint[] = [
  plain([112, 122, 66], 0.4, 6, 401, (pen) =>
    blades(pen, 402, [
      [90, 110, 50],
      [150, 146, 84],
    ]),
  ),
  plain([160, 144, 92], 0.34, 6, 403, (pen) =>
    blades(pen, 404, [
      [178, 160, 104],
      [126, 120, 70],
    ]),
  ),
  plain([128, 106, 78], 0.44, 7, 405, (pen) => pebbles(pen, 406, 260)),
  plain([92, 84, 54], 0.5, 7, 407, (pen) =>
    blades(pen, 408, [
      [120, 92, 54],
      [76, 84, 44],
    ]),
  ),
  plain([200, 180, 136], 0.2, 5, 409, (pen) =>
    shade(pen, S, (u, v) => 0.9 + 0.12 * Math.sin(v * 50 + 4 * tn(u * 4, v * 4, 4, 410))),
  ),
  plain([140, 132, 124], 0.5, 6, 411, (pen) => cracks(pen, 412, 26)),
  plain([100, 86, 66], 0.3, 5, 413, (pen) => pebbles(pen, 414, 60)),
  plain([132, 118, 104], 0.6, 9, 415, (pen) => pebbles(pen, 416, 420)),
];
/**
 * Each blade is drawn three times: in place, one sheet to the left and one sheet down. A blade
 * from x = 254 to 258 thus comes in again from -2 to 2, and one that leaves over the top returns
 * at the bottom. The list of colours must not be empty, as the blades take them in turn.
 */
function blades(pen: Pen, seed: number, colours: readonly Colour[]): void {
  const draw = rng(seed);
  for (let n = 0; n < 1500; n++) {
    const [x, y] = [draw() * S, draw() * S];
    const [dx, dy] = [draw.range(-5, 5), draw.range(-9, -3)];
    lines(pen, rgba(colours[n % colours.length]!, 0.5), 1.2, [
      [x, y, x + dx, y + dy],
      [x - S, y, x - S + dx, y + dy],
      [x, y + S, x + dx, y + S + dy],
    ]);
  }
}
function pebbles(pen: Pen, seed: number, count: number): void {
  const draw = rng(seed);
  for (let n = 0; n < count; n++) {
    const [x, y, r] = [draw() * S, draw() * S, draw.range(1, 5)];
    const k = draw.range(0.7, 1.25);
    // Copies one sheet away on each of the four sides carry a stone over the edge. With x = 254
    // and r = 4 it reaches 258, and the copy centred on -2 shows the missing part up to 2.
    for (const [ox, oy] of [
      [0, 0],
      [S, 0],
      [-S, 0],
      [0, S],
      [0, -S],
    ] as const) {
      // The shadow lies 1.4 pixels lower and has to come before its stone, or it would darken the
      // stone instead of peeping out below it.
      pen.fillStyle = rgba([Math.round(70 * k), Math.round(62 * k), Math.round(54 * k)], 0.5);
      pen.beginPath();
      pen.ellipse(x + ox, y + oy + 1.4, r, r * 0.8, 0, 0, 7);
      pen.fill();
      pen.fillStyle = rgb([160, 146, 128], k);
      pen.beginPath();
      pen.ellipse(x + ox, y + oy, r, r * 0.75, 0, 0, 7);
      pen.fill();
    }
  }
}

/**
 * Layers lie end to end in bytes, each with side * side * 4 values in the order red, green, blue,
 * opacity, from the top row down. Layer n starts at n * side * side * 4.
 */
export interface Layers {
  side: number;
  count: number;
  bytes: Uint8Array;
}

/** Which part of a front's quarter is glass that may be lit at night. */
const glassAt: Readonly<Record<string, readonly [number, number, number, number]>> = {
  morvelRed: [0.26, 0.26, 0.48, 0.46],
  morvelWhite: [0.26, 0.26, 0.48, 0.46],
  modern: [0.06, 0.22, 0.88, 0.52],
  panel: [0.22, 0.24, 0.56, 0.48],
  balcony: [0.16, 0.16, 0.68, 0.42],
  stalin: [0.3, 0.2, 0.4, 0.58],
  shop: [0.08, 0.22, 0.84, 0.62],
  hata: [0.3, 0.26, 0.4, 0.42],
  works: [0.14, 0.14, 0.72, 0.56],
};

/**
 * Variants 0 and 1 fill the upper quarters, 2 and 3 the lower ones. The clip keeps sills, soot and
 * other overhang from spilling into a neighbour.
 */
function front(pen: Pen, key: (typeof FACADE_KEYS)[number]): void {
  const M = F / 2;
  for (let v = 0; v < 4; v++) {
    const [ox, oy] = [(v % 2) * M, Math.floor(v / 2) * M];
    // Clips only ever narrow, and restore is what lifts them. Without this pair the second quarter
    // would be cut by the first one's clip and nothing of it would show.
    pen.save();
    pen.beginPath();
    pen.rect(ox, oy, M, M);
    pen.clip();
    FACADES[key](pen, F, v, ox, oy);
    pen.restore();
    // The marking has to follow the painting, because opaque paint laid over the glass later would
    // bring its opacity back to full.
    const glass = glassAt[key];
    if (!glass) continue;
    const [x, y, w, h] = glass;
    // The shader reads from the opacity which part shines at night; broken windows stay dark.
    if (v < 3) modulate(pen, F, (_u, _v, [r, g, b]) => [r, g, b, 128], [ox + x * M, oy + y * M, w * M, h * M]);
  }
}

/** What lies between leaves has their colour, or soft edges would be black. */
function fillGaps(data: Uint8ClampedArray, [r, g, b]: Colour): void {
  // Pixels fainter than 8 of 255 become fully clear but keep a darker leaf colour: [118, 140, 84]
  // is stored as [94, 112, 67] with opacity 0. The array is changed in place.
  for (let i = 0; i < data.length; i += 4) if (data[i + 3]! < 8) data.set([r * 0.8, g * 0.8, b * 0.8, 0], i);
}

/** Paints one kind of layers after the other, and tells after each layer. */
export function* paintLayers(kind: 'mats' | 'fronts' | 'leaves' | 'grounds'): Generator<number, Layers> {
  const side = kind === 'fronts' ? F : S;
  const works: ((pen: Pen) => void)[] = {
    mats: () => MATERIALS.map((name) => MATS[name]),
    fronts: () => FACADE_KEYS.map((key) => (pen: Pen) => front(pen, key)),
    leaves: () => FOLIAGE_KEYS.map((_, at) => (pen: Pen) => foliage(pen, at)),
    grounds: () => [...GROUNDS],
  }[kind]();
  // Room for all layers is taken at once; the 8 grounds need 8 * 256 * 256 * 4 = 2097152 bytes.
  const bytes = new Uint8Array(side * side * 4 * works.length);
  for (const [at, work] of works.entries()) {
    const pen = sheet(side);
    work(pen);
    const { data } = pen.getImageData(0, 0, side, side);
    // The gaps are filled in the pixels read back and not on the canvas, which does not reliably
    // keep the colour of fully clear pixels.
    if (kind === 'leaves') fillGaps(data, leafColours[at]![0]);
    bytes.set(data, at * side * side * 4);
    // The caller may pause here between layers. With 8 layers the first value is 0.125 and the
    // last is 1.
    yield (at + 1) / works.length;
  }
  // The finished buffer comes only as the return value of the generator. A for...of loop would
  // drop it, so the caller has to call next() until done is true and take the value from there.
  return { side, count: works.length, bytes };
}
