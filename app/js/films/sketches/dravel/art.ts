/*
 * Paints the pictures of a short film on 2D canvases: two close-ups of a man, the things held near
 * him, and a kindergarten at night with figures for its window. A close-up is built from a stage,
 * clothes with a collar, and a face whose eye openings are cut out, so that eyeballs and irises
 * show through from behind. It can be had whole, through paintClose, or as separate layers plus
 * small painters for eyes, lids, brows and lips. Measures of the face are fractions of the size s
 * in FACES, which lets one set of drawing functions serve both close-ups. Several callbacks read
 * constants declared further down, so painting must not start before the module has finished
 * loading.
 */
import { K } from '#kits/films/kit.ts';
import { gradient as fillGradient, type Pen, soft } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { inLanguage } from '#shell/texts.ts';

/** Size of the close-ups. */
export const [W, H] = [640, 360];

/**
 * The point x, y is the origin of face coordinates in picture pixels, and it lies between the eyes
 * and a little below them. A face coordinate v lands at x + v * s or y + v * s.
 */
export interface FacePlace {
  x: number;
  y: number;
  /** What everything of a face is measured by: somewhat more than its width. */
  s: number;
}
/**
 * The satisfies clause checks the shape but keeps the literal keys, and CloseUp is derived from
 * these. A new close-up added here therefore fails to compile until palettes has an entry for it
 * too.
 */
export const FACES = {
  closeA: { x: 306, y: 158, s: 138 },
  closeB: { x: 322, y: 164, s: 186 },
} as const satisfies Record<string, FacePlace>;
export type CloseUp = keyof typeof FACES;

/**
 * Both radii are in picture pixels: small is where the inner part of the disc ends, large is its
 * rim. Keep small at or below large, because their quotient becomes a gradient offset, and an
 * offset above 1 throws.
 */
type Light = readonly [x: number, y: number, small: number, large: number, strength: number];
interface Palette {
  bg: readonly [string, string, string];
  /**
   * Must contain the text 0.9 as its alpha. bokeh swaps that text for other alphas, and with a
   * different number the replacement would silently do nothing and the disc would lose its rim.
   */
  glow: string;
  lights: readonly Light[];
}
const palettes: Record<CloseUp, Palette> = {
  closeA: {
    bg: ['#41567a', '#27344e', '#141b2a'],
    glow: 'rgba(255,240,200,0.9)',
    lights: [
      [96, 100, 9, 22, 0.92],
      [168, 60, 6, 16, 0.55],
      [500, 90, 12, 26, 0.5],
      [566, 150, 8, 18, 0.7],
      [610, 60, 14, 30, 0.35],
      [40, 190, 7, 15, 0.45],
    ],
  },
  closeB: {
    bg: ['#4a6486', '#2c3d5c', '#161e2e'],
    glow: 'rgba(255,240,200,0.9)',
    lights: [
      [70, 70, 10, 24, 0.9],
      [150, 120, 7, 18, 0.55],
      [520, 70, 9, 22, 0.8],
      [596, 120, 14, 30, 0.45],
      [120, 220, 8, 16, 0.4],
      [560, 210, 6, 14, 0.5],
    ],
  },
};

/** Lamps that a lens has let go of: a bright disc with an edge, in a weak halo. */
function bokeh(pen: Pen, lights: readonly Light[], glow: string): void {
  for (const [x, y, small, large, strength] of lights) {
    // The halo reaches beyond the disc and is much weaker. The first lamp of closeA, with large 22
    // and strength 0.92, gets a halo radius of 41.8 and an alpha of 0.276.
    soft(pen, x, y, large * 1.9, large * 1.9, glow, 0.3 * strength);
    pen.save();
    pen.globalAlpha = strength;
    // Alpha rises outwards from 0.42 through 0.5 to 0.72 and drops to 0 over the last 8 percent of
    // the radius. This late peak makes the bright edge; for the lamp with radii 9 and 22 the
    // middle stop sits at about 0.41.
    const disc = pen.createRadialGradient(x, y, 0, x, y, large);
    disc.addColorStop(0, glow.replace('0.9', '0.42'));
    disc.addColorStop(small / large, glow.replace('0.9', '0.5'));
    disc.addColorStop(0.92, glow.replace('0.9', '0.72'));
    disc.addColorStop(1, glow.replace('0.9', '0'));
    pen.fillStyle = disc;
    pen.beginPath();
    pen.arc(x, y, large, 0, 2 * Math.PI);
    pen.fill();
    pen.restore();
  }
}

function paintStage(pen: Pen, palette: Palette): void {
  const [top, middle, low] = palette.bg;
  fillGradient(pen, W, H, [
    [0, top],
    [0.5, middle],
    [1, low],
  ]);
  bokeh(pen, palette.lights, palette.glow);
  // The dark veil goes on after the lamps, so it dims them together with the background and keeps
  // the stage behind the face.
  pen.fillStyle = 'rgba(8,10,18,0.28)';
  pen.fillRect(0, 0, W, H);
}

/**
 * Here w is half the width at the bottom, not the whole. The shoulders end 10 pixels below the
 * picture, which keeps the lower edge of the shape out of sight.
 */
function clothes(pen: Pen, o: { x: number; y: number; w: number; colour: string }): void {
  pen.beginPath();
  pen.moveTo(o.x - o.w, H + 10);
  pen.quadraticCurveTo(o.x - 0.8 * o.w, o.y + 20, o.x - 0.2 * o.w, o.y);
  pen.lineTo(o.x + 0.2 * o.w, o.y);
  pen.quadraticCurveTo(o.x + 0.8 * o.w, o.y + 20, o.x + o.w, H + 10);
  pen.closePath();
  pen.fillStyle = o.colour;
  pen.fill();
}
/**
 * For closeA the neck starts at y = 158 + 0.62 * 138, about 243.6, and the shoulders spread 262.2
 * to either side. For closeB they spread 353.4 and run out of the picture on both sides.
 */
const clothesOf = ({ x, y, s }: FacePlace) => ({ x, y: y + 0.62 * s, w: 1.9 * s, colour: '#10131c' });

// ── The face ──

/** Half sizes and places of what moves, in face sizes. */
export const EYE = { x: 0.172, y: -0.045, rx: 0.088, ry: 0.04 } as const;
/**
 * Unlike rx and ry of EYE, w is the full width; noseAndLips halves it. The beard in skin leaves a
 * gap for the mouth with numbers of its own, so moving the mouth means changing that gap as well.
 */
export const MOUTH = { y: 0.335, w: 0.25 } as const;

/**
 * The shape callback may only add to the current path: a beginPath inside it would be harmless at
 * its start but would drop whatever was traced before. The clip ends with restore, as do style
 * changes made in paint.
 */
const within = (pen: Pen, shape: () => void, paint: () => void) => {
  pen.save();
  pen.beginPath();
  shape();
  pen.clip();
  paint();
  pen.restore();
};

/**
 * Runs from the left temple down around the chin and back over the top, ending where it began. The
 * outline is about 0.83 units wide, so at s = 138 the head measures roughly 115 pixels across.
 */
function headShape(pen: Pen): void {
  pen.moveTo(-0.405, -0.3);
  pen.bezierCurveTo(-0.43, -0.06, -0.42, 0.14, -0.385, 0.28);
  pen.bezierCurveTo(-0.35, 0.46, -0.22, 0.62, -0.09, 0.655);
  pen.bezierCurveTo(-0.03, 0.67, 0.03, 0.67, 0.09, 0.655);
  pen.bezierCurveTo(0.22, 0.62, 0.35, 0.46, 0.385, 0.28);
  pen.bezierCurveTo(0.42, 0.14, 0.43, -0.06, 0.405, -0.3);
  pen.bezierCurveTo(0.39, -0.72, -0.39, -0.72, -0.405, -0.3);
}
/**
 * Passing -1 or 1 as side mirrors the eye about the middle of the face. The inner corner is at
 * 0.084 and the outer at 0.26, the outer one slightly higher. It adds a path without painting;
 * face uses it to cut the hole.
 */
const eyeShape = (pen: Pen, side: number) => {
  const { x, y, rx, ry } = EYE;
  pen.moveTo(side * (x - rx), y + 0.012);
  pen.quadraticCurveTo(side * (x - 0.2 * rx), y - 1.55 * ry, side * (x + rx), y - 0.004);
  pen.quadraticCurveTo(side * (x + 0.1 * rx), y + 1.35 * ry, side * (x - rx), y + 0.012);
};

function hairBehind(pen: Pen): void {
  pen.fillStyle = '#17110f';
  pen.beginPath();
  pen.moveTo(-0.45, 0.14);
  pen.bezierCurveTo(-0.56, -0.18, -0.53, -0.62, -0.26, -0.78);
  pen.bezierCurveTo(-0.06, -0.9, 0.28, -0.87, 0.42, -0.66);
  pen.bezierCurveTo(0.55, -0.46, 0.53, -0.1, 0.45, 0.14);
  pen.closePath();
  pen.fill();
}

/** Combed back by somebody who is paid for it. */
function hairBefore(pen: Pen): void {
  // Traces the hairline from left to right, then returns over the crown to the same point. The
  // same closed outline is filled first and then used as a clip, so loose strands cannot run down
  // over the forehead.
  const shape = () => {
    pen.moveTo(-0.425, 0.02);
    pen.bezierCurveTo(-0.44, -0.16, -0.4, -0.3, -0.33, -0.37);
    pen.bezierCurveTo(-0.2, -0.47, -0.04, -0.41, 0.06, -0.45);
    pen.bezierCurveTo(0.2, -0.5, 0.32, -0.4, 0.375, -0.3);
    pen.bezierCurveTo(0.41, -0.2, 0.43, -0.1, 0.425, 0.02);
    pen.bezierCurveTo(0.56, -0.3, 0.53, -0.62, 0.36, -0.74);
    pen.bezierCurveTo(0.14, -0.93, -0.2, -0.88, -0.36, -0.72);
    pen.bezierCurveTo(-0.53, -0.58, -0.54, -0.26, -0.425, 0.02);
  };
  pen.fillStyle = '#1c1512';
  pen.beginPath();
  shape();
  pen.fill();
  within(pen, shape, () => {
    const g = rand(31);
    for (let strand = 0; strand < 190; strand++) {
      const k = g();
      // k is the place across the head, from 0 at the left to 1 at the right, and it also decides
      // the colour. With k = 0.05 a strand starts at x = -0.36 and takes the grey of the temples;
      // k = 0.3 gives brown, k = 0.7 a cold blue.
      const x = -0.4 + 0.8 * k;
      const lift = 0.2 + 0.3 * g();
      const shine = 0.5 + 0.5 * Math.sin(k * 9 + 1);
      const light = k < 0.12 || k > 0.9 ? '170,170,176' : k < 0.55 ? '150,112,84' : '96,116,150';
      // About 62 of 100 strands are light and the rest nearly black. Both branches draw one
      // further random number, so the choice does not change how many numbers a strand uses up.
      pen.strokeStyle = g() < 0.62 ? `rgba(${light},${0.1 + 0.3 * shine * g()})` : `rgba(4,3,4,${0.3 + 0.4 * g()})`;
      pen.lineWidth = 0.004 + 0.007 * g();
      pen.beginPath();
      // The roots follow the arch of the hairline: y is -0.46 in the middle, at k = 0.5, and about
      // -0.34 at either end.
      pen.moveTo(x, -0.3 - 0.16 * Math.cos((k - 0.5) * 2.6));
      pen.quadraticCurveTo(x * 1.15 + 0.05, -0.6 - lift * 0.4, x * 1.05 + 0.16, -0.72 - 0.16 * g());
      pen.stroke();
    }
    soft(pen, -0.2, -0.66, 0.2, 0.08, '#c8a080', 0.22);
    soft(pen, 0.34, -0.5, 0.1, 0.2, '#6a90c8', 0.25);
  });
}

function skin(pen: Pen): void {
  const tone = pen.createLinearGradient(-0.42, -0.2, 0.42, 0.15);
  for (const [at, colour] of [
    [0, '#d89c78'],
    [0.25, '#edbc98'],
    [0.55, '#dba07c'],
    [0.8, '#aa6c54'],
    [1, '#6c4440'],
  ] as const)
    tone.addColorStop(at, colour);
  pen.fillStyle = tone;
  // Covers more than the head on purpose of the clip: face calls this inside headShape, which
  // trims the rectangle and the soft patches that follow. Called without that clip, it would paint
  // a block of skin.
  pen.fillRect(-0.6, -0.9, 1.2, 1.7);
  const shade = (x: number, y: number, rx: number, ry: number, colour: string, alpha: number) =>
    soft(pen, x, y, rx, ry, colour, alpha);
  // Light on brow, cheek and chin from the left, a blue lamp from behind on the right.
  shade(-0.12, -0.28, 0.3, 0.15, '#ffe0bc', 0.6);
  shade(-0.2, 0.13, 0.14, 0.1, '#ffd6b0', 0.55);
  shade(0, 0.55, 0.1, 0.06, '#ffd8b4', 0.45);
  shade(0.4, 0.02, 0.07, 0.4, '#7aa4e0', 0.5);
  // Hollows: sockets, temples, under cheekbones, under the lip and the jaw.
  for (const side of [-1, 1]) {
    shade(side * 0.165, -0.07, 0.135, 0.085, '#5a2c24', 0.5);
    shade(side * 0.16, 0.025, 0.1, 0.035, '#7a4238', 0.3);
    shade(side * 0.31, 0.28, 0.11, 0.17, '#5a3028', 0.4);
    shade(side * 0.4, -0.22, 0.08, 0.17, '#5a3028', 0.4);
  }
  shade(0, 0.43, 0.1, 0.026, '#5a2c24', 0.5);
  // Centred just below the chin, which ends near 0.67, so the clip leaves its upper part as a
  // shadow along the jaw.
  shade(0, 0.7, 0.4, 0.1, '#2c1614', 0.7);
  // Two days without a razor; it says so in his contract.
  const g = rand(12);
  for (let hair = 0; hair < 2600; hair++) {
    const [x, y] = [(g() - 0.5) * 0.82, 0.17 + 0.5 * g()];
    // Two areas count as beard. Near the middle, where |x| is below 0.15, hair starts at 0.235 as
    // a moustache. Further out it starts at 0.24, but the threshold is raised beside the mouth
    // while y is under 0.29: at x = 0.2, y = 0.28 the limit is 0.294 and the hair is dropped.
    const isBeard =
      y > 0.24 + 0.9 * Math.max(0, 0.26 - Math.abs(x)) * (y < 0.29 ? 1 : 0) || (y > 0.235 && Math.abs(x) < 0.15);
    // Leaves the lips bare. The half width of 0.125 equals half of MOUTH.w, and the band from 0.29
    // to 0.39 surrounds MOUTH.y.
    if (!isBeard || (Math.abs(x) < 0.125 && y > 0.29 && y < 0.39)) continue;
    // Cuts the cheeks along a slope that climbs towards the ears: at |x| = 0.25 hair starts below
    // 0.295, at 0.3 below 0.25.
    if (Math.abs(x) > 0.2 && y < 0.34 - (Math.abs(x) - 0.2) * 0.9) continue;
    pen.fillStyle = `rgba(38,22,18,${0.14 + 0.3 * g()})`;
    pen.fillRect(x, y, 0.0028, 0.009);
  }
}

function noseAndLips(pen: Pen): void {
  // The nose is what the light leaves of it.
  soft(pen, -0.012, 0.0, 0.026, 0.17, '#ffe2c4', 0.6);
  soft(pen, 0.05, 0.05, 0.032, 0.13, '#6a382c', 0.5);
  soft(pen, -0.004, 0.15, 0.042, 0.034, '#ffdcba', 0.75);
  soft(pen, 0.0, 0.215, 0.1, 0.026, '#4a201a', 0.55);
  for (const side of [-1, 1]) {
    // The nostril wings differ in colour because the light comes from the left, so this pair is
    // not a plain mirror image.
    soft(pen, side * 0.066, 0.168, 0.024, 0.03, side < 0 ? '#e8b08c' : '#8a5040', 0.8);
    pen.fillStyle = 'rgba(48,16,14,0.85)';
    pen.beginPath();
    pen.ellipse(side * 0.034, 0.198, 0.018, 0.0075, side * 0.3, 0, 2 * Math.PI);
    pen.fill();
    pen.strokeStyle = 'rgba(90,44,34,0.42)';
    pen.lineWidth = 0.009;
    pen.beginPath();
    pen.moveTo(side * 0.1, 0.18);
    pen.quadraticCurveTo(side * 0.17, 0.25, side * 0.172, 0.33);
    pen.stroke();
  }
  // Draws the upper lip and the dark line under it, which overhangs the corners by 0.006. The
  // lower lip has its own painter, lowerLip, so it can be moved apart from the face.
  const { y, w } = MOUTH;
  pen.fillStyle = '#a05e50';
  pen.beginPath();
  pen.moveTo(-w / 2, y);
  pen.bezierCurveTo(-0.07, y - 0.034, -0.025, y - 0.036, 0, y - 0.024);
  pen.bezierCurveTo(0.025, y - 0.036, 0.07, y - 0.034, w / 2, y);
  pen.quadraticCurveTo(0, y + 0.012, -w / 2, y);
  pen.fill();
  pen.strokeStyle = 'rgba(60,22,20,0.85)';
  pen.lineWidth = 0.008;
  pen.beginPath();
  pen.moveTo(-w / 2 - 0.006, y + 0.002);
  pen.quadraticCurveTo(0, y + 0.012, w / 2 + 0.006, y + 0.002);
  pen.stroke();
}

/** Everything of a face that stays where it is. Where the eyes are, it is open: they move behind it. */
function face(pen: Pen, { x, y, s }: FacePlace): void {
  // From here one unit equals s pixels, and line widths scale too: 0.013 is about 1.8 pixels at s
  // = 138. The back hair and the ears come before the head, which covers their inner parts.
  pen.save();
  pen.translate(x, y);
  pen.scale(s, s);
  hairBehind(pen);
  for (const side of [-1, 1]) {
    pen.fillStyle = side < 0 ? '#cf9070' : '#7c4c42';
    pen.beginPath();
    pen.ellipse(side * 0.43, 0.03, 0.05, 0.115, side * -0.14, 0, 2 * Math.PI);
    pen.fill();
    soft(pen, side * 0.44, 0.03, 0.024, 0.07, '#4a221c', 0.55);
  }
  within(
    pen,
    () => headShape(pen),
    () => {
      skin(pen);
      noseAndLips(pen);
      pen.strokeStyle = 'rgba(120,70,54,0.28)';
      pen.lineWidth = 0.006;
      for (const [height, bow] of [
        [-0.3, 0.02],
        [-0.25, 0.014],
      ] as const) {
        pen.beginPath();
        pen.moveTo(-0.2, height);
        pen.quadraticCurveTo(0, height - bow, 0.2, height);
        pen.stroke();
      }
    },
  );
  hairBefore(pen);
  for (const side of [-1, 1]) {
    // This mode erases whatever the canvas already holds, down to full transparency. The face
    // therefore needs a canvas of its own; painted straight onto the stage, it would cut holes in
    // the stage as well.
    pen.globalCompositeOperation = 'destination-out';
    pen.beginPath();
    eyeShape(pen, side);
    pen.fill();
    // Normal drawing has to return before the strokes below, or the lid lines would be erased
    // instead of drawn, and so would the other eye's surroundings.
    pen.globalCompositeOperation = 'source-over';
    pen.strokeStyle = 'rgba(34,16,14,0.92)';
    pen.lineWidth = 0.013;
    pen.lineCap = 'round';
    pen.beginPath();
    pen.moveTo(side * (EYE.x - EYE.rx), EYE.y + 0.012);
    // Repeats the upper curve of eyeShape, so the dark lid line sits exactly on the edge of the
    // hole. Change the two together.
    pen.quadraticCurveTo(side * (EYE.x - 0.2 * EYE.rx), EYE.y - 1.55 * EYE.ry, side * (EYE.x + EYE.rx), EYE.y - 0.004);
    pen.stroke();
    pen.strokeStyle = 'rgba(90,46,36,0.55)';
    pen.lineWidth = 0.007;
    pen.beginPath();
    pen.moveTo(side * (EYE.x - 0.8 * EYE.rx), EYE.y - 0.032);
    pen.quadraticCurveTo(side * EYE.x, EYE.y - 0.086, side * (EYE.x + 0.95 * EYE.rx), EYE.y - 0.035);
    pen.stroke();
  }
  pen.restore();
}

/** A whole close-up, as posters need it. */
function paintClose(pen: Pen, key: CloseUp, palette: Palette): void {
  paintStage(pen, palette);
  const place = FACES[key];
  clothes(pen, clothesOf(place));
  collar(pen, place);
  // The face is open at the eyes, so it is put together beside the picture.
  const man = document.createElement('canvas');
  // Takes the horizontal scale of the target, so the side canvas gets the same pixel density. At a
  // scale of 2 it becomes 1280 by 720 and is drawn back into 640 by 360 units without blur. This
  // assumes equal scaling both ways and no rotation.
  const size = pen.getTransform().a;
  [man.width, man.height] = [W * size, H * size];
  const own = man.getContext('2d')!;
  own.scale(size, size);
  face(own, place);
  // The eyes must be on the picture before the face is laid over it, since the openings shape
  // them. The brows come last because they lie on top of the skin.
  eyesBehind(pen, place);
  pen.drawImage(man, 0, 0, W, H);
  browsOf(pen, place);
}
function eyesBehind(pen: Pen, { x, y, s }: FacePlace): void {
  for (const side of [-1, 1]) {
    const [ex, ey] = [x + side * EYE.x * s, y + EYE.y * s];
    // The eyeball goes first, then the iris over it. The eyeball, 0.2 wide, exceeds the opening of
    // 0.176 and leaves no gap at the corners; the iris, 0.084 high, is taller than the opening, so
    // the lids cut it above and below.
    for (const [paint, w, h] of [
      [eyeball, 0.2, 0.12],
      [iris, 0.084, 0.084],
    ] as const) {
      pen.save();
      // The small painters draw from their top left corner, so the origin moves there from the
      // centre of the eye. For closeA the right one is centred near 329.7, 151.8.
      pen.translate(ex - (w * s) / 2, ey - (h * s) / 2);
      paint(pen, w * s, h * s);
      pen.restore();
    }
  }
}
function browsOf(pen: Pen, { x, y, s }: FacePlace): void {
  for (const side of [-1, 1]) {
    pen.save();
    pen.translate(x + side * BROW.x * s, y + BROW.y * s);
    // The flip happens at the centre of the brow, before the step to its corner. That keeps the
    // thick left end of the texture next to the nose on both sides.
    pen.scale(side, 1);
    pen.translate((-BROW.w * s) / 2, (-BROW.h * s) / 2);
    brow(pen, BROW.w * s, BROW.h * s);
    pen.restore();
  }
}

/** The high neck of a dark pullover, with its folds. */
function collar(pen: Pen, { x, y, s }: FacePlace): void {
  pen.save();
  pen.translate(x, y);
  pen.scale(s, s);
  pen.fillStyle = '#171b27';
  pen.beginPath();
  // The upper edge at 0.4 lies behind the jaw once the face is drawn over it, so no gap shows
  // between chin and pullover.
  pen.moveTo(-0.36, 0.66);
  pen.quadraticCurveTo(-0.3, 0.52, -0.27, 0.4);
  pen.lineTo(0.27, 0.4);
  pen.quadraticCurveTo(0.3, 0.52, 0.36, 0.66);
  pen.quadraticCurveTo(0, 0.86, -0.36, 0.66);
  pen.fill();
  pen.lineCap = 'round';
  for (let fold = 0; fold < 17; fold++) {
    // Spreads 17 folds evenly from -0.5 to 0.5, with k = 0 at the ninth. Lower ends follow the
    // curved hem: 0.75 in the middle and 0.70 at the outermost folds.
    const k = fold / 16 - 0.5;
    pen.strokeStyle = k < 0 ? 'rgba(120,130,160,0.2)' : 'rgba(110,150,215,0.24)';
    pen.lineWidth = 0.009;
    pen.beginPath();
    pen.moveTo(k * 0.58, 0.6);
    pen.lineTo(k * 0.7, 0.75 - 0.2 * k * k);
    pen.stroke();
  }
  // These two patches fall on the shoulders, outside the collar itself, so the clothes have to be
  // painted first.
  soft(pen, 0.62, 0.95, 0.34, 0.12, '#5a86c8', 0.28);
  soft(pen, -0.66, 0.95, 0.36, 0.12, '#c89a70', 0.2);
  pen.restore();
}

/**
 * A complete picture with eyes and brows in place. Its parts cannot move separately; for that, use
 * the stage, clothes and face layers below.
 */
export const paintCloseA: TexturePainter = K.textCanvas(W, H, (pen) => paintClose(pen, 'closeA', palettes.closeA));
export const paintCloseB: TexturePainter = K.textCanvas(W, H, (pen) => paintClose(pen, 'closeB', palettes.closeB));

// ── The same in layers, which can move ──

export const stagePainter = (key: CloseUp): TexturePainter =>
  K.textCanvas(W, H, (pen) => paintStage(pen, palettes[key]));
export const clothesPainter = (key: CloseUp): TexturePainter =>
  K.textCanvas(W, H, (pen) => {
    // Starts from transparency, so that the stage behind remains visible around the clothes. The
    // face layer does the same, while the stage fills its whole picture.
    pen.clearRect(0, 0, W, H);
    clothes(pen, clothesOf(FACES[key]));
    collar(pen, FACES[key]);
  });
export const facePainter = (key: CloseUp): TexturePainter =>
  K.textCanvas(W, H, (pen) => {
    pen.clearRect(0, 0, W, H);
    face(pen, FACES[key]);
  });

export const eyeball: TexturePainter = (pen, w, h) => {
  const white = pen.createLinearGradient(0, 0, 0, h);
  white.addColorStop(0, '#8a7a78');
  white.addColorStop(0.45, '#ece4dc');
  white.addColorStop(1, '#d8c4ba');
  pen.fillStyle = white;
  // Fills the entire rectangle: the rounded outline of the eye comes from the opening in the face.
  pen.fillRect(0, 0, w, h);
};
export const iris: TexturePainter = (pen, w, h) => {
  // The radius follows the width alone, so the texture should be square. Nothing is cleared here,
  // because eyesBehind paints the iris directly over the eyeball and clearing would wipe that out.
  const [x, y, r] = [w / 2, h / 2, w / 2];
  const colour = pen.createRadialGradient(x, y, r * 0.3, x, y, r * 0.98);
  colour.addColorStop(0, '#8ac0d8');
  colour.addColorStop(0.7, '#3c7896');
  colour.addColorStop(1, '#16303e');
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, r * 0.98, 0, 2 * Math.PI);
  pen.fill();
  pen.fillStyle = '#060608';
  pen.beginPath();
  pen.arc(x, y, r * 0.42, 0, 2 * Math.PI);
  pen.fill();
  pen.fillStyle = 'rgba(255,255,255,0.95)';
  pen.beginPath();
  pen.arc(x - r * 0.3, y - r * 0.34, r * 0.18, 0, 2 * Math.PI);
  pen.fill();
};
/** Comes down behind the opening of the face. */
export const lid: TexturePainter = (pen, w, h) => {
  // Colour jumps between 0.93 and 0.94, which draws a nearly sharp dark rim along the lower edge,
  // the one that comes down over the eye.
  fillGradient(pen, w, h, [
    [0, '#a86c56'],
    [0.8, '#d09a7c'],
    [0.93, '#b87c64'],
    [0.94, '#2a1210'],
    [1, '#2a1210'],
  ]);
};
/**
 * The point x, y is the centre and w, h are full sizes, in face units, whereas EYE holds half
 * sizes.
 */
export const BROW = { x: 0.18, y: -0.155, w: 0.27, h: 0.09 } as const;
/** Thick at the left end, which lies at the nose. */
export const brow: TexturePainter = (pen, w, h) => {
  const g = rand(5);
  pen.lineCap = 'round';
  for (let hair = 0; hair < 170; hair++) {
    const k = g();
    // Spread falls from 0.42 of the height at the nose, k = 0, to 0.08 at the outer end.
    const thick = 0.34 * (1 - k) ** 0.7 + 0.08;
    const x = w * (0.06 + 0.86 * k);
    const y = h * (0.62 - 0.3 * Math.sin(k * 2.5) + (g() - 0.5) * thick);
    pen.strokeStyle = `rgba(${22 + 22 * g()},${14 + 10 * g()},12,0.85)`;
    pen.lineWidth = w * 0.014;
    pen.beginPath();
    pen.moveTo(x, y);
    // Hairs point upwards near the nose, by 0.16 of the height at k = 0, lie flat at about k =
    // 0.62 and turn down beyond that, by 0.1 at k = 1.
    pen.lineTo(x + w * 0.06, y - h * (0.16 - 0.26 * k));
    pen.stroke();
  }
};
export const lowerLip: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  const colour = pen.createLinearGradient(0, 0, 0, h);
  colour.addColorStop(0, '#9a5448');
  colour.addColorStop(0.5, '#c88070');
  colour.addColorStop(1, 'rgba(190,120,100,0)');
  pen.fillStyle = colour;
  pen.beginPath();
  pen.moveTo(w * 0.04, h * 0.06);
  pen.quadraticCurveTo(w / 2, h * 0.3, w * 0.96, h * 0.06);
  // The control point lies below the texture, but the curve itself gets no lower than about 0.78
  // of the height, so nothing is cut off. Its colour is already fading there, which blends the lip
  // into the chin.
  pen.quadraticCurveTo(w / 2, h * 1.5, w * 0.04, h * 0.06);
  pen.fill();
};

// ── Mouth, card, logo ──

const ellipse = (
  pen: Pen,
  x: number,
  y: number,
  rx: number,
  ry: number,
  colour: string,
  from = 0,
  to = 2 * Math.PI,
) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, 0, from, to);
  pen.fill();
};

export const mouthDrawer: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  ellipse(pen, w / 2, h / 2, 0.46 * w, 0.46 * h, '#2a0f10');
  // Canvas angles run clockwise, so from PI to 2 PI is the upper half. The shape is flat at 0.78
  // of the height and rises to 0.58.
  ellipse(pen, w / 2, 0.78 * h, 0.3 * w, 0.2 * h, '#7a2a2c', Math.PI, 2 * Math.PI);
  pen.fillStyle = '#d8d0c4';
  pen.fillRect(0.22 * w, 0.1 * h, 0.56 * w, 0.14 * h);
};

const arial = 'Arial, "Liberation Sans", sans-serif';
/** As large as it was printed: 64 by 88. */
export const ratingDrawer: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  // Text is centred on the whole drawing rather than on the band, which agrees as long as bands
  // have equal margins. It also relies on the alignment set below, before the first call. At 64 by
  // 88 the lower band spans 73 to 84, with its text at 78.5.
  const band = (text: string, x: number, y: number, wide: number, high: number, middle: number) => {
    pen.fillStyle = '#fff';
    pen.fillRect(x, y, wide, high);
    pen.fillStyle = '#111';
    pen.font = `bold 8px ${arial}`;
    pen.fillText(text, w / 2, middle);
  };
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillStyle = '#fff';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#111';
  pen.fillRect(3, 3, w - 6, h - 6);
  band('MATURE 17+', 5, 5, w - 10, 12, 11);
  pen.fillStyle = '#fff';
  pen.font = `bold 44px ${arial}`;
  pen.fillText('M', w / 2, 0.55 * h);
  band('DAVO', 5, h - 15, w - 10, 11, h - 9.5);
};
function writeLogo(pen: CanvasRenderingContext2D): void {
  // Saving and restoring keeps the shadow and text settings from leaking into the caller's
  // drawing. The logo starts at the origin, so callers place and enlarge it through the transform;
  // the shadow blur does not grow with that scale.
  pen.save();
  pen.fillStyle = '#f4e43a';
  pen.shadowColor = 'rgba(0,0,0,0.6)';
  pen.shadowBlur = 3;
  pen.textAlign = 'left';
  pen.textBaseline = 'top';
  pen.font = `italic bold 17px ${arial}`;
  pen.fillText('VOLTRAVEN', 4, 2);
  pen.font = `bold 7px ${arial}`;
  pen.fillText('4 0 6 3', 62, 22);
  pen.restore();
}
export const logoDrawer: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  writeLogo(pen);
};
/** A small drawing made large: letters stay sharp. */
export const enlarged = (width: number, height: number, painter: TexturePainter): TexturePainter =>
  K.textCanvas(width, height, painter);

// ── In his hands, and beside him ──

export const CARD = { w: 260, h: 118 } as const;
/** What is written on it, turned to the viewer. */
export const cardPainter = (lines: readonly string[], isOfficial: boolean): TexturePainter =>
  K.textCanvas(CARD.w, CARD.h, (pen, w, h) => {
    fillGradient(pen, w, h, [
      [0, '#fbf8f0'],
      [1, '#d8d4cc'],
    ]);
    pen.textBaseline = 'middle';
    if (isOfficial) {
      pen.fillStyle = '#1c2740';
      pen.fillRect(8, 8, w - 16, h - 16);
      pen.save();
      // Puts the origin of the logo at 22, 29 on the card of 260 by 118. In this case the lines
      // argument is ignored.
      pen.translate(w / 2 - 108, h / 2 - 30);
      pen.scale(1.85, 1.85);
      writeLogo(pen);
      pen.restore();
      return;
    }
    lines.forEach((line, at) => {
      // The last line stands out in red and larger type. A single line is also the last one, and
      // an empty list leaves the card blank.
      pen.fillStyle = at === lines.length - 1 ? '#b02a24' : '#22242c';
      pen.font = `bold ${at === lines.length - 1 ? 17 : 15}px ${arial}`;
      pen.textAlign = 'left';
      // Rows are centred at 20, 45, 70 and 95, so four fit; a fifth would sit at 120, past the
      // lower edge at 118. Text wider than 230 is squeezed to fit.
      pen.fillText(line, 16, 20 + at * 25, w - 30);
    });
  });

/** Fingers of a left hand that holds a card by its edge. */
export const fingers: TexturePainter = K.textCanvas(60, 80, (pen) => {
  pen.clearRect(0, 0, 60, 80);
  for (const [x, y, w, h, turn] of [
    [4, 40, 34, 15, -0.1],
    [2, 56, 33, 15, 0.02],
    [4, 71, 28, 13, 0.12],
  ] as const) {
    pen.save();
    // The point x, y is the middle of a finger's left end, and the finger turns about it. The nail
    // sits 7 short of the tip, at 27 on the first finger.
    pen.translate(x, y);
    pen.rotate(turn);
    const tone = pen.createLinearGradient(0, -h / 2, 0, h / 2);
    tone.addColorStop(0, '#eab896');
    tone.addColorStop(0.6, '#cf9474');
    tone.addColorStop(1, '#7c4a3c');
    pen.fillStyle = tone;
    pen.beginPath();
    pen.roundRect(0, -h / 2, w, h, h / 2);
    pen.fill();
    pen.fillStyle = 'rgba(250,220,205,0.8)';
    pen.beginPath();
    pen.ellipse(w - 7, -1, 5, 4, 0, 0, 2 * Math.PI);
    pen.fill();
    pen.restore();
  }
});

/** It is held into the picture: the sleeve is longer than what is seen of it. */
export const microphone: TexturePainter = K.textCanvas(230, 230, (pen) => {
  pen.clearRect(0, 0, 230, 230);
  pen.save();
  // Origin moves to the centre of the microphone's head, and the x axis then runs down to the
  // right along the handle, at about 35 degrees. Later shapes cover earlier ones: hand over
  // handle, sleeve over hand, and the head over the start of the handle.
  pen.translate(52, 46);
  pen.rotate(0.62);
  const handle = pen.createLinearGradient(0, -11, 0, 11);
  handle.addColorStop(0, '#5a5e6a');
  handle.addColorStop(1, '#14161c');
  pen.fillStyle = handle;
  pen.fillRect(10, -10, 90, 20);
  // A hand in a yellow sleeve.
  pen.fillStyle = '#e8b494';
  pen.beginPath();
  pen.roundRect(64, -17, 40, 34, 14);
  pen.fill();
  for (const x of [70, 79, 88]) {
    pen.fillStyle = 'rgba(130,70,50,0.35)';
    pen.fillRect(x, -16, 1.6, 30);
  }
  pen.fillStyle = '#d8a83a';
  pen.beginPath();
  pen.roundRect(98, -23, 180, 48, 5);
  pen.fill();
  pen.fillStyle = 'rgba(110,70,10,0.4)';
  pen.fillRect(106, -23, 2, 48);
  pen.fillRect(98, 12, 180, 13);
  pen.fillStyle = '#2a2c34';
  pen.beginPath();
  pen.ellipse(0, 0, 25, 22, 0, 0, 2 * Math.PI);
  pen.fill();
  const g = rand(3);
  for (let hole = 0; hole < 150; hole++) {
    // The square root spreads the dots evenly over the disc; the plain random number would crowd
    // them at the centre. A radius of 20 stays inside the head of 25 by 22.
    const [angle, far] = [g() * 2 * Math.PI, Math.sqrt(g()) * 20];
    pen.fillStyle = g() < 0.5 ? 'rgba(120,126,144,0.5)' : 'rgba(0,0,0,0.5)';
    pen.fillRect(Math.cos(angle) * far, Math.sin(angle) * far, 1.6, 1.6);
  }
  pen.fillStyle = '#e8404a';
  pen.fillRect(22, -17, 30, 34);
  pen.fillStyle = '#fff';
  pen.font = `bold 19px ${arial}`;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillText('23', 37, 1);
  pen.restore();
});

// ── Where the film really ends ──

/** A kindergarten at half past seven. One window is lit. */
export const kindergarten: TexturePainter = K.textCanvas(W, H, (pen) => {
  fillGradient(pen, W, H, [
    [0, '#121a36'],
    [0.7, '#2c3860'],
    [1, '#3a4468'],
  ]);
  const g = rand(21);
  for (let star = 0; star < 60; star++) {
    pen.fillStyle = `rgba(255,255,240,${0.2 + 0.6 * g()})`;
    // Stars fall in the top 130 pixels, and those behind the roof or the wall are covered when the
    // building is painted.
    pen.fillRect(g() * W, g() * 130, 1.4, 1.4);
  }
  pen.fillStyle = '#ccd4ea';
  pen.beginPath();
  pen.moveTo(0, H);
  pen.lineTo(0, 300);
  pen.quadraticCurveTo(300, 280, W, 304);
  pen.lineTo(W, H);
  pen.fill();
  soft(pen, 352, 322, 130, 26, '#ffd890', 0.55);
  pen.fillStyle = '#4a4a70';
  pen.fillRect(90, 92, 460, 206);
  pen.fillStyle = '#dfe6f6';
  pen.fillRect(78, 84, 484, 11);
  for (let row = 0; row < 2; row++) {
    for (let column = 0; column < 5; column++) {
      const [x, y] = [116 + column * 88, 112 + row * 96];
      // Two places in the lower row stay free: the third, at 292, 208, for the lit window, and the
      // fifth, at 468, 208, for the door.
      if (row === 1 && (column === 2 || column === 4)) continue;
      pen.fillStyle = '#20264a';
      pen.fillRect(x, y, 58, 60);
      pen.strokeStyle = '#8088a8';
      pen.lineWidth = 3;
      pen.strokeRect(x, y, 58, 60);
      // Snowflakes that children have cut out of paper.
      pen.strokeStyle = 'rgba(220,230,255,0.5)';
      pen.lineWidth = 1.2;
      // Three lines through the centre, 60 degrees apart, give a star with six arms.
      for (let ray = 0; ray < 3; ray++) {
        const [dx, dy] = [Math.cos((ray * Math.PI) / 3) * 11, Math.sin((ray * Math.PI) / 3) * 11];
        pen.beginPath();
        pen.moveTo(x + 29 - dx, y + 30 - dy);
        pen.lineTo(x + 29 + dx, y + 30 + dy);
        pen.stroke();
      }
    }
  }
  pen.fillStyle = '#6a3a3e';
  pen.fillRect(474, 208, 52, 90);
  pen.fillStyle = '#f2e6c8';
  pen.fillRect(196, 62, 250, 26);
  pen.fillStyle = '#a02c30';
  pen.font = `bold 17px ${arial}`;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  // The language is asked for while painting, so a picture that is already painted keeps its sign
  // until it is painted again.
  pen.fillText(inLanguage(['ДЕТСКИЙ САД № 4063', 'KINDERGARTEN No. 4063']), 321, 75.5);
  // The lit one, larger than life.
  const [x, y, w, h] = LIT;
  // The glow goes on over the wall and before the pane, which then covers its middle and keeps a
  // clean edge.
  soft(pen, x + w / 2, y + h / 2, 110, 90, '#ffcf7a', 0.4);
  const light = pen.createLinearGradient(0, y, 0, y + h);
  light.addColorStop(0, '#ffe6a8');
  light.addColorStop(1, '#f8b85c');
  pen.fillStyle = light;
  pen.fillRect(x, y, w, h);
});
/**
 * Holds x, y, width and height in the kindergarten picture. windowFrame strokes a rectangle of the
 * same 84 by 78, set in by 8, so at the same scale its corner belongs at 276, 190.
 */
export const LIT = [284, 198, 84, 78] as const;
/** The frame of that window, over whoever stands in it. */
export const windowFrame: TexturePainter = K.textCanvas(100, 94, (pen) => {
  // The panes stay transparent, so a figure placed behind the frame can be seen through them.
  pen.clearRect(0, 0, 100, 94);
  pen.strokeStyle = '#8a8cac';
  pen.lineWidth = 5;
  pen.strokeRect(8, 8, 84, 78);
  pen.fillStyle = '#8a8cac';
  pen.fillRect(48.5, 8, 3, 78);
  pen.fillStyle = '#e8eefc';
  pen.fillRect(2, 84, 96, 7);
});
/**
 * One opaque colour for both figures, so overlapping head, hair and body merge into a single
 * outline.
 */
const silhouette = '#43263a';
export const child: TexturePainter = K.textCanvas(40, 60, (pen) => {
  pen.clearRect(0, 0, 40, 60);
  ellipse(pen, 20, 24, 10, 10, silhouette);
  ellipse(pen, 20, 7, 4.5, 4.5, silhouette);
  ellipse(pen, 20, 18, 11.5, 9, silhouette, Math.PI, 2 * Math.PI);
  pen.fillStyle = silhouette;
  pen.beginPath();
  // Reaches to 65 on a canvas 60 high, so the lower edge is cut off and the figure seems to
  // continue below the sill.
  pen.roundRect(8, 33, 24, 32, 9);
  pen.fill();
});
export const father: TexturePainter = K.textCanvas(50, 90, (pen) => {
  pen.clearRect(0, 0, 50, 90);
  ellipse(pen, 25, 20, 11, 13, silhouette);
  ellipse(pen, 26, 14, 13, 11, silhouette);
  pen.fillStyle = silhouette;
  pen.beginPath();
  pen.roundRect(5, 34, 40, 70, 13);
  pen.fill();
  // A short neck that bridges the head, which ends at 33, and the body, which starts at 34.
  pen.fillRect(18, 28, 13, 12);
});
