// Details of painted faces, in millimetres over the head: x towards its own left, y down from the height of its middle.
import { rand } from '#lib/gpu/chance.ts';
import type { Random } from '#lib/random.ts';
import { type Pen, soft } from '../painters.ts';
import type { PortraitHead } from './shape.ts';

/** Lays millimetres over a texture that goes once around a head, twice as wide as it is high. */
export interface FaceFrame {
  /** Pixels for each radian, and for each unit across and down. */
  ppr: number;
  /**
   * Pixels for each millimetre; the two differ as soon as the head is not as wide as it is high.
   */
  sx: number;
  sy: number;
  /**
   * From radians to millimetres. `Y` also turns the sign, since pitch grows upwards and the canvas
   * downwards.
   */
  X(yaw: number): number;
  Y(pitch: number): number;
  eyeX: number;
  eyeY: number;
  mouthY: number;
  cornerX: number;
  tipY: number;
  baseY: number;
  noseW: number;
  chinY: number;
  backX: number;
  topY: number;
  /** `shift` moves the whole frame aside, in pixels. */
  apply(pen: Pen, shift?: number): void;
}

/**
 * Angles become millimetres here and `apply` turns millimetres into pixels, so the head's radius
 * cancels out. With `rx` 0.08 and `w` 1024, `ppr` is about 163 and `sx` about 2.04: a yaw of 0.5
 * is 40 mm, or 81.5 pixels, which is again 0.5 * `ppr`.
 */
export function frame(head: PortraitHead, w: number, _h = w / 2): FaceFrame {
  const { rx, ry, eyeX, eyeY, mouth, corner, nose } = head;
  const ppr = w / (2 * Math.PI);
  const X = (yaw: number) => yaw * rx * 1000;
  const Y = (pitch: number) => -pitch * ry * 1000;
  const [sx, sy] = [ppr / (1000 * rx), ppr / (1000 * ry)];
  return {
    ppr,
    sx,
    sy,
    X,
    Y,
    eyeX: X(eyeX),
    eyeY: Y(eyeY),
    mouthY: Y(mouth),
    cornerX: X(corner),
    tipY: Y(nose.tip),
    baseY: Y(nose.base),
    noseW: X(nose.w),
    chinY: 0.98 * ry * 1000,
    backX: Math.PI * rx * 1000,
    topY: -(Math.PI / 2) * ry * 1000,
    // Replaces whatever transform the pen had. The origin comes to the middle of the texture, at
    // `w` / 2 across and `w` / 4 down, so painters count from the middle of the face.
    apply: (pen, shift = 0) => pen.setTransform(sx, 0, 0, sy, Math.PI * ppr + shift, (Math.PI / 2) * ppr),
  };
}

export interface FacePaint {
  /** A dark skin. */
  dark: boolean;
  brow: string;
  /** Height of the brow's arch and its thickness, in millimetres. */
  browArch: number;
  browW: number;
}

type Point = readonly [number, number];

/** Through three points a quadratic curve, through four a cubic one, else straight. */
export function line(pen: Pen, points: readonly Point[], w: number, colour: string): void {
  // With fewer than four points the last names are undefined; the checks of the length below keep
  // them from being used.
  const [a, b, c, d] = points as [Point, Point, Point, Point];
  pen.lineCap = 'round';
  pen.lineJoin = 'round';
  // The pen's transform scales strokes too, so after `apply` this width is in millimetres.
  pen.lineWidth = w;
  pen.strokeStyle = colour;
  pen.beginPath();
  pen.moveTo(...a);
  if (points.length === 3) pen.quadraticCurveTo(...b, ...c);
  else if (points.length === 4) pen.bezierCurveTo(...b, ...c, ...d);
  else for (const point of points.slice(1)) pen.lineTo(...point);
  pen.stroke();
}

/**
 * `count` is the number of tries, not of marks: places are thrown over x from -95 to 95 and y from
 * -40 to 100, and `inside` drops those beyond the beard. A dropped try takes two numbers from `g`,
 * a kept one four, so another `inside` moves the later marks as well.
 */
export function stubble(
  pen: Pen,
  g: Random,
  _frame: FaceFrame,
  inside: (x: number, y: number) => boolean,
  count: number,
  colour: string,
  length: number,
  dense = 1,
): void {
  pen.fillStyle = colour;
  for (let at = 0; at < count * dense; at++) {
    const x = (2 * g() - 1) * 95;
    const y = 140 * g() - 40;
    if (!inside(x, y)) continue;
    const w = length * (0.6 + 0.6 * g());
    pen.fillRect(x, y, w, length * (0.8 + 0.8 * g()));
  }
}

/** The eyebrow of a side, hair by hair. */
export function brow(pen: Pen, { eyeX, eyeY }: FaceFrame, paint: FacePaint, s: 1 | -1): void {
  // A fixed seed for each side: a brow comes out the same at every painting, yet left and right
  // are no mirror images.
  const g = rand(s > 0 ? 11 : 17);
  pen.lineCap = 'round';
  pen.lineWidth = 0.7;
  pen.strokeStyle = paint.brow;
  for (let at = 0; at <= 10; at++) {
    const t = at / 10;
    // Runs from 16 mm on the nose's side of the eye to 18 mm beyond it.
    const x = s * eyeX - 16 * s + 34 * s * t;
    // The arch is highest near `t` 0.6, and the last stretch bends down by up to 2.7 mm. With
    // `browArch` 4 the outer end is still lifted 1.8 mm by the sine, so it ends 0.9 mm lower than
    // the inner one.
    const y = eyeY - 13 - paint.browArch * Math.sin(0.85 * Math.PI * t) + (t > 0.85 ? 18 * (t - 0.85) : 0);
    const thick = paint.browW * (1.15 - 0.6 * t);
    for (let hair = 0; hair < 9; hair++) {
      pen.globalAlpha = 0.5 + 0.4 * g();
      const ox = 3 * (g() - 0.5);
      const oy = thick * (g() - 0.5);
      pen.beginPath();
      pen.moveTo(x + ox, y + oy);
      pen.lineTo(x + ox + 2.6 * s, y + oy - 0.8);
      pen.stroke();
    }
  }
  // Each hair has set its own alpha; without this, whatever is painted next would be faint too.
  pen.globalAlpha = 1;
}

/** Shadows and lights of the bones. */
export function structure(pen: Pen, frame: FaceFrame, { dark }: FacePaint): void {
  const { eyeX, eyeY, mouthY, tipY, baseY, noseW, chinY } = frame;
  // With its letter A this is no colour the canvas can read, so such strings go only to `soft`,
  // never to a fill or a stroke.
  const shadow = dark ? 'rgba(40,18,10,A)' : 'rgba(95,45,35,A)';
  const pale = (light: number, deep: number) => (dark ? deep : light);
  for (const s of [-1, 1]) {
    soft(pen, 1.1 * s * noseW, tipY - 6, 0.5 * noseW, 0.35 * (tipY - eyeY), shadow, 0.1);
    soft(pen, 44 * s, baseY + 4, 16, 20, shadow, 0.16);
    soft(pen, 52 * s, eyeY + 20, 22, 9, 'rgba(255,225,205,A)', pale(0.14, 0.06));
    soft(pen, 66 * s, mouthY + 26, 14, 34, shadow, 0.2);
    soft(pen, s * (eyeX + 10), eyeY - 22, 20, 8, 'rgba(255,230,210,A)', pale(0.1, 0.05));
  }
  soft(pen, 0, eyeY - 30, 34, 12, 'rgba(255,235,220,A)', pale(0.14, 0.06));
  soft(pen, 0, tipY - 3, 0.45 * noseW, 5, 'rgba(255,235,220,A)', pale(0.22, 0.1));
  soft(pen, 0, chinY - 10, 26, 12, 'rgba(255,225,205,A)', pale(0.1, 0.04));
  soft(pen, 0, chinY + 18, 70, 18, shadow, 0.35);
}

export function nose(pen: Pen, { tipY, baseY: by, noseW: w }: FaceFrame, { dark }: FacePaint): void {
  soft(pen, 0, tipY - 2, 0.9 * w, 9, dark ? 'rgba(120,60,40,A)' : 'rgba(200,90,80,A)', 0.18);
  for (const s of [-1, 1]) {
    pen.fillStyle = dark ? '#24140c' : '#4a2018';
    pen.beginPath();
    // The tilt changes its sign with the side, which keeps the nostrils mirrored.
    pen.ellipse(0.42 * s * w, by - 1.5, 0.24 * w, 1.8, 0.35 * s, 0, 2 * Math.PI);
    pen.fill();
    const crease: Point[] = [
      [0.95 * s * w, by - 7],
      [1.18 * s * w, by - 3],
      [0.9 * s * w, by + 0.5],
    ];
    // Three points make a quadratic curve, so the middle one only pulls: the crease swings out to
    // about 1.05 `w`, not to 1.18.
    line(pen, crease, 1.1, dark ? 'rgba(40,20,12,0.6)' : 'rgba(110,50,40,0.5)');
  }
  soft(pen, 0, by + 1.5, 0.7 * w, 2.5, 'rgba(90,40,30,A)', 0.25);
}

/** From the nose to the corners of the mouth; `k` is how deep, 0 light. */
export function folds(pen: Pen, frame: FaceFrame, _paint: FacePaint, k: number): void {
  const { noseW, baseY, cornerX, mouthY } = frame;
  for (const s of [-1, 1]) {
    const fold: Point[] = [
      [1.15 * s * noseW, baseY - 4],
      [s * (cornerX + 8), baseY + 6],
      [s * (cornerX + 5), mouthY + 4],
    ];
    // From `k` 0 to 1 the line grows from 1.6 to 2.6 mm and its alpha from 0.3 to 0.55.
    line(pen, fold, 1.6 + k, `rgba(100, 50, 40, ${0.3 + 0.25 * k})`);
    soft(pen, s * (cornerX + 9), baseY + 8, 7, 12, 'rgba(110,55,45,A)', 0.12 + 0.1 * k);
  }
}

/** Somebody has walked into something. */
export function bruise(pen: Pen, { eyeX, eyeY, mouthY }: FaceFrame): void {
  // One-sided on purpose of the signs: negative x is the head's own right, where eye and brow are
  // hurt, while cheek and lip are marked on its left.
  soft(pen, -eyeX - 4, eyeY + 4, 16, 13, 'rgba(110,50,90,A)', 0.45);
  soft(pen, -eyeX - 8, eyeY + 12, 14, 10, 'rgba(150,140,60,A)', 0.3);
  soft(pen, eyeX + 22, eyeY + 30, 12, 10, 'rgba(120,50,70,A)', 0.3);
  const cut: Point[] = [
    [-eyeX - 14, eyeY - 22],
    [-eyeX - 8, eyeY - 25],
    [-eyeX - 2, eyeY - 24],
  ];
  line(pen, cut, 1.2, 'rgba(140,30,30,0.7)');
  const lip: Point[] = [
    [8, mouthY + 3],
    [11, mouthY + 6],
  ];
  line(pen, lip, 1.4, 'rgba(130,30,30,0.6)');
}
