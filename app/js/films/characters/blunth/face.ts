/*
 * Paints an expression as a transparent texture, from a handful of numbers for each name. The
 * table of looks feeds paintFace, which returns a painter for a canvas; cast.ts runs one for each
 * name and lays the result over the head. Sizes are nearly all fractions of the canvas, so the
 * drawing scales with the texture.
 */
import type { TexturePainter } from '#lib/gpu/renderer.ts';

/**
 * A lid of 0 is open and 1 is shut; below 0 it counts as open. Fields left out are taken as 0.
 */
interface Look {
  /** How far the lids come down. */
  lid: number;
  /** Where he looks, as seen by the viewer. */
  gaze: readonly [x: number, y: number];
  /** Brows: raised, and one of them more. */
  up: number;
  doubt?: number;
  /** How far and how wide the mouth is open. */
  open?: number;
  wide?: number;
  /**
   * Lifts the corners and lowers the middle, but only while the mouth is closed.
   */
  smile?: number;
}

/** His faces by name. He does not need many. */
export const faces = {
  shut: { lid: 1, gaze: [0, 0], up: 0 },
  calm: { lid: 0.34, gaze: [0, 0], up: 0 },
  hears: { lid: 0.1, gaze: [-0.7, 0], up: 0.5 },
  hearsRight: { lid: 0.1, gaze: [0.7, 0], up: 0.5 },
  up: { lid: 0.05, gaze: [0.1, 0.75], up: 0.9 },
  wide: { lid: -0.15, gaze: [0, 0], up: 1.2, open: 0.3, wide: -0.4 },
  think: { lid: 0.3, gaze: [0.6, 0.6], up: 0.2, doubt: 0.8 },
  thinkLeft: { lid: 0.3, gaze: [-0.6, 0.5], up: 0.2, doubt: 0.8 },
  lens: { lid: 0.24, gaze: [0, 0], up: 0.3, doubt: 0.3 },
  say1: { lid: 0.24, gaze: [0, 0], up: 0.4, open: 0.3 },
  say2: { lid: 0.24, gaze: [0, 0], up: 0.4, open: 0.62 },
  say3: { lid: 0.24, gaze: [0, 0], up: 0.5, open: 0.95, wide: 0.2 },
} as const satisfies Record<string, Look>;
export type FaceName = keyof typeof faces;

/**
 * The same colour as COL.skin in cast.ts: the lids are painted with it and must match the head
 * around them.
 */
const skin = '#e2a27c';

/** Eyes, brows and mouth on a clear ground; nose and moustache stand out of the head. */
export const paintFace =
  (name: FaceName): TexturePainter =>
  (pen, w, h) => {
    // The type Look is needed here, since the literal types of single faces lack the optional
    // fields.
    const { lid, gaze, up, doubt = 0, open = 0, wide = 0, smile = 0 }: Look = faces[name];
    const oval = (x: number, y: number, rx: number, ry: number, colour: string) => {
      pen.fillStyle = colour;
      pen.beginPath();
      pen.ellipse(x, y, rx, ry, 0, 0, 2 * Math.PI);
      pen.fill();
    };
    pen.clearRect(0, 0, w, h);
    pen.lineCap = 'round';
    for (const side of [-1, 1]) {
      const [x, y, rx, ry] = [w * (0.5 + side * 0.19), h * 0.3, w * 0.108, h * 0.1];
      oval(x, y + h * 0.035, rx * 1.2, ry * 1.2, 'rgba(120,60,40,0.22)');
      // Until restore, everything is cut to the shape of the eye, so iris and lid can be drawn as
      // plain ovals and boxes. The brow lies outside and has to come after it.
      pen.save();
      pen.beginPath();
      pen.ellipse(x, y, rx, ry, 0, 0, 2 * Math.PI);
      pen.clip();
      pen.fillStyle = '#fbf7ee';
      pen.fillRect(0, 0, w, h);
      // Canvas y grows downwards, so an upward gaze is subtracted. The small term with side turns
      // both eyes a little inwards.
      const [ix, iy] = [x + gaze[0] * rx * 0.5 - side * rx * 0.06, y - gaze[1] * ry * 0.42];
      oval(ix, iy, rx * 0.52, rx * 0.52, '#4a6a8a');
      oval(ix, iy, rx * 0.28, rx * 0.28, '#14100e');
      oval(ix - rx * 0.18, iy - rx * 0.2, rx * 0.14, rx * 0.14, '#ffffff');
      pen.fillStyle = skin;
      pen.fillRect(x - rx, y - ry, rx * 2, ry * 2 * Math.max(0, lid) + 0.5);
      pen.restore();
      pen.strokeStyle = '#4a2a20';
      pen.lineWidth = h * 0.014;
      pen.beginPath();
      // Height of the lid's edge. For calm, 0.34 puts it 0.32 ry above the middle, and the line
      // across is 0.947 rx to either side, exactly as wide as the eye is there.
      const low = y - ry + ry * 2 * Math.max(0, lid);
      // Three cases: a shut eye is a sagging arc, a lowered lid a straight line, and a wide open
      // eye just its upper rim.
      if (lid >= 1) pen.ellipse(x, y, rx, ry * 0.8, 0, 0.12 * Math.PI, 0.88 * Math.PI);
      else if (lid > 0.02) {
        const half = rx * Math.sqrt(Math.max(0, 1 - ((low - y) / ry) ** 2));
        pen.moveTo(x - half, low);
        pen.lineTo(x + half, low);
      } else pen.ellipse(x, y, rx, ry, 0, 1.06 * Math.PI, 1.94 * Math.PI);
      pen.stroke();
      // Doubt raises one brow and lowers the other by less: think gives 1.0 and -0.12.
      const raised = up + (side > 0 ? doubt : -doubt * 0.4);
      const brow = y - ry * 1.45 - raised * h * 0.03;
      pen.strokeStyle = '#5a4436';
      pen.lineWidth = h * 0.044;
      pen.beginPath();
      pen.moveTo(x - side * rx * 0.85, brow + h * 0.012);
      pen.quadraticCurveTo(x + side * rx * 0.2, brow - h * 0.035, x + side * rx * 1.15, brow + h * 0.025);
      pen.stroke();
    }
    const [mx, my] = [w * 0.5, h * 0.78];
    const half = w * 0.15 * (1 + wide * 0.5);
    // The opening grows downwards more than upwards, as a jaw does: at 0.95 its top is 0.048 h
    // above the line of the closed mouth and its bottom 0.114 h below.
    if (open > 0.05) {
      oval(mx, my + open * h * 0.035, half * 0.92, open * h * 0.085, '#4a1614');
      pen.save();
      pen.beginPath();
      pen.ellipse(mx, my + open * h * 0.035, half * 0.92, open * h * 0.085, 0, 0, 2 * Math.PI);
      pen.clip();
      // The tongue reaches below the edge of the mouth, so without the clip it would hang over the
      // chin.
      oval(mx, my + open * h * 0.12, half * 0.6, open * h * 0.06, '#c8605c');
      pen.restore();
    } else {
      pen.strokeStyle = '#8a4436';
      pen.lineWidth = h * 0.02;
      pen.beginPath();
      pen.moveTo(mx - half, my - smile * h * 0.02);
      pen.quadraticCurveTo(mx, my + smile * h * 0.04 + h * 0.004, mx + half, my - smile * h * 0.02);
      pen.stroke();
    }
  };
