/*
 * Paints walls, windows, a standing figure and text with a 2D canvas pen. The wall painters cover
 * the whole w by h area from its top-left corner, so a base such as bricks has to go down before
 * grime or weather shifts its pixels. The window painters lay a frame first, then glass, then
 * bars, and hand back the rectangle of the glass for later use. Shape helpers leave the pen's fill
 * style changed, while lettering restores the pen.
 */
import { clamp, hash2, noise2 } from '../core/math.ts';
import { eachPixel, type Pen } from './tex.ts';

/** Glass that was painted, in pixels: at night it may be lit. */
export type Glass = [x: number, y: number, w: number, h: number];

export const fillRect = (pen: Pen, colour: string, x: number, y: number, w: number, h: number): void => {
  pen.fillStyle = colour;
  pen.fillRect(x, y, w, h);
};

export function bricks(pen: Pen, w: number, h: number, colour: string, ppm: number, seed: number): void {
  fillRect(pen, colour, 0, 0, w, h);
  // A course is never under 3 pixels high, so brick and joint both survive at small scales. With
  // ppm 50, ch is 8 and bw is 21.
  const ch = Math.max(3, Math.round(0.16 * ppm));
  const bw = Math.round(2.6 * ch);
  for (let r = 0; r * ch < h; r++) {
    const y = r * ch;
    // Odd courses shift by half a brick. With bw 21, even rows start at -21 and odd rows at -10.5,
    // so the left edge is always covered.
    for (let k = 0, x = ((r % 2) * bw) / 2 - bw; x < w; k++, x += bw) {
      const v = hash2(k, r, seed);
      // Each brick is darkened or lightened by its own hash, so the same seed gives the same wall.
      // A v of 0.25 gives black at alpha 0.050.
      const tone =
        v < 0.5 ? `rgba(0,0,0,${((0.5 - v) * 0.2).toFixed(3)})` : `rgba(255,238,222,${((v - 0.5) * 0.16).toFixed(3)})`;
      fillRect(pen, tone, x, y, bw - 1, ch - 1);
      fillRect(pen, 'rgba(60,40,30,0.16)', x + bw - 1, y, 1, ch);
    }
    fillRect(pen, 'rgba(225,215,200,0.2)', 0, y + ch - 1, w, 1);
  }
}

export function grime(pen: Pen, w: number, h: number, amount: number, seed: number, drip: number): void {
  eachPixel(pen, w, h, (data, at, x, y) => {
    // Two noises add up: broad blotches about 24 pixels across, scaled by amount, and narrow
    // streaks stretched down the wall, scaled by drip. The offset seed keeps the two patterns from
    // matching.
    const n = (noise2(x / 24, y / 24, seed) - 0.5) * amount + (noise2(x / 2.5, y / 30, seed + 7) - 0.5) * drip;
    // The same shift goes to red, green and blue, which changes brightness rather than hue; alpha
    // is left alone.
    for (let k = 0; k < 3; k++) data[at + k] = clamp(Math.round(data[at + k]! + n), 0, 255);
  });
}
/** Sun and rain of three hundred years. */
export const weather = (pen: Pen, w: number, h: number, seed: number, amount: number): void =>
  eachPixel(pen, w, h, (data, at, x, y) => {
    // The second term fades down the wall: with amount 20 it adds 10 at the top row and takes away
    // nearly 10 at the bottom.
    const n = (noise2(x / 60, y / 90, seed) - 0.5) * amount * 3 + (y / h - 0.5) * -amount;
    for (let k = 0; k < 3; k++) data[at + k]! += n;
  });

export function siding(pen: Pen, w: number, h: number, P: number): void {
  fillRect(pen, '#f5f4ef', 0, 0, w, h);
  const bd = Math.max(4, 0.2 * P);
  // y keeps its fraction and is rounded only when drawn, so board heights such as 10.4 do not
  // drift over a tall wall.
  for (let y = 0; y < h; y += bd) {
    fillRect(pen, 'rgba(0,0,0,0.13)', 0, Math.round(y + bd - 2), w, 2);
    fillRect(pen, 'rgba(255,255,255,0.5)', 0, Math.round(y), w, 1);
  }
}

/** Sky above, a room below. */
export function glassStyle(pen: Pen, x: number, y: number, w: number, h: number): void {
  // Only the fill style is set here; the caller must fill its own shape afterwards. The gradient
  // uses the same coordinates as that shape, and the narrow step from 0.42 to 0.46 makes the
  // slanting edge of a reflection.
  const shine = pen.createLinearGradient(x, y, x + w * 0.35, y + h);
  shine.addColorStop(0, '#7f97a6');
  shine.addColorStop(0.42, '#4a5e6c');
  shine.addColorStop(0.46, '#3a4a56');
  shine.addColorStop(1, '#26323c');
  pen.fillStyle = shine;
}
export function glazed(pen: Pen, x: number, y: number, w: number, h: number): Glass {
  glassStyle(pen, x, y, w, h);
  pen.fillRect(x, y, w, h);
  return [x, y, w, h];
}

/**
 * The frame is a larger rectangle that the glass then covers, leaving a border of the given width
 * outside x, y, w, h. Without a frame colour the border is skipped and the bars turn pale.
 */
export function pane(pen: Pen, [x, y, w, h]: Glass, frame: string, width: number, cols: number, rows: number): Glass {
  if (frame) fillRect(pen, frame, x - width, y - width, w + 2 * width, h + 2 * width);
  glazed(pen, x, y, w, h);
  const bar = frame || '#e8e4dc';
  // Bars stand only between panes, so cols 1 draws none. With w 40 and cols 2 the bar is centred,
  // from x + 19 to x + 21.
  for (let i = 1; i < cols; i++) fillRect(pen, bar, x + (w * i) / cols - 1, y, 2, h);
  for (let j = 1; j < rows; j++) fillRect(pen, bar, x, y + (h * j) / rows - 1, w, 2);
  return [x, y, w, h];
}

export function lancet(
  pen: Pen,
  cx: number,
  y0: number,
  y1: number,
  w: number,
  frame?: string,
  tracery?: string,
): Glass {
  const r = w / 2;
  // Height at which the straight sides end and the curves to the point begin. It should lie above
  // y1, or the sides fold over.
  const top = y0 + 0.85 * w;
  // Traces the pointed window grown by p, so frame and glass share one shape. The tip rises by 2p
  // while sides and foot move by p.
  const outline = (p: number) => {
    pen.beginPath();
    pen.moveTo(cx - r - p, y1 + p);
    pen.lineTo(cx - r - p, top);
    pen.quadraticCurveTo(cx - r - p, y0 - 1.5 * p, cx, y0 - 2 * p);
    pen.quadraticCurveTo(cx + r + p, y0 - 1.5 * p, cx + r + p, top);
    pen.lineTo(cx + r + p, y1 + p);
    pen.closePath();
    pen.fill();
  };
  if (frame) {
    pen.fillStyle = frame;
    outline(Math.max(2, 0.14 * w));
  }
  // This must follow the frame, because it replaces the fill style that the next outline uses.
  glassStyle(pen, cx - r, y0, w, y1 - y0);
  outline(0);
  if (tracery) {
    fillRect(pen, tracery, cx - 1, top - 0.2 * w, 2, y1 - top + 0.2 * w);
    // Three crossbars at quarters of the straight part, where the opening has its full width and
    // they cannot stick out.
    for (let k = 1; k < 4; k++) fillRect(pen, tracery, cx - r, top + ((y1 - top) * k) / 4 - 1, w, 2);
  }
  // This is the bounding box, so its upper corners lie outside the pointed glass.
  return [cx - r, y0, w, y1 - y0];
}

export function arch(pen: Pen, cx: number, y0: number, y1: number, w: number, frame?: string): Glass {
  const r = w / 2;
  const outline = (p: number) => {
    pen.beginPath();
    pen.moveTo(cx - r - p, y1 + p);
    pen.lineTo(cx - r - p, y0 + r);
    // Going from PI to 0 in the default direction passes over the top, which joins the two
    // straight sides with a half circle.
    pen.arc(cx, y0 + r, r + p, Math.PI, 0);
    pen.lineTo(cx + r + p, y1 + p);
    pen.closePath();
    pen.fill();
  };
  if (frame) {
    pen.fillStyle = frame;
    outline(Math.max(2, 0.12 * w));
  }
  glassStyle(pen, cx - r, y0, w, y1 - y0);
  outline(0);
  return [cx - r, y0, w, y1 - y0];
}

export function oculus(pen: Pen, cx: number, cy: number, r: number, frame: string): Glass {
  const disc = (radius: number) => {
    pen.beginPath();
    // An end angle of 7 exceeds two PI, so the circle closes fully.
    pen.arc(cx, cy, radius, 0, 7);
    pen.fill();
  };
  pen.fillStyle = frame;
  disc(r + Math.max(2, 0.2 * r));
  glassStyle(pen, cx - r, cy - r, 2 * r, 2 * r);
  disc(r);
  // The returned square fits inside the round glass: its half diagonal is 0.7 times the root of 2,
  // about 0.99 of r.
  return [cx - r * 0.7, cy - r * 0.7, r * 1.4, r * 1.4];
}

export function figure(pen: Pen, cx: number, y0: number, y1: number, colour: string): void {
  const h = y1 - y0;
  const w = 0.28 * h;
  pen.fillStyle = colour;
  pen.beginPath();
  // Points are shares of width and height round cx. On an empty path the first lineTo acts as a
  // moveTo.
  for (const [x, y] of [
    [-0.5, 1],
    [-0.36, 0.3],
    [-0.5, 0.2],
    [-0.26, 0.15],
    [0.26, 0.15],
    [0.5, 0.2],
    [0.36, 0.3],
    [0.5, 1],
  ] as const)
    pen.lineTo(cx + x * w, y0 + y * h);
  pen.closePath();
  pen.fill();
  pen.beginPath();
  // The head reaches down to about 0.136 of the height, just clear of the shoulders at 0.15.
  pen.arc(cx, y0 + 0.08 * h, 0.2 * w, 0, 7);
  pen.fill();
  fillRect(pen, 'rgba(255,255,255,0.16)', cx - 0.3 * w, y0 + 0.2 * h, 0.16 * w, 0.62 * h);
}

/** Squeezed where it would be too wide. */
export function lettering(
  pen: Pen,
  what: string,
  [x, y]: readonly [number, number],
  size: number,
  colour: string,
  most?: number,
  family = 'Arial',
): void {
  pen.save();
  pen.font = `900 ${size}px ${family}`;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.translate(x, y);
  // The font must be set before measuring. Text 120 wide with most 90 is scaled to 0.75 sideways
  // only; shorter text is never stretched. Moving the origin first keeps it centred on the given
  // point.
  if (most) pen.scale(Math.min(1, most / pen.measureText(what).width), 1);
  pen.fillStyle = colour;
  pen.fillText(what, 0, 0);
  pen.restore();
}
