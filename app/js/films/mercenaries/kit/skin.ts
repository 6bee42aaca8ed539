// The picture that lies around a head: skin, lips, brows, stubble, and whatever a hero paints on top.
import { type Pen, type SpotColour, sheer, softShape } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { HeadForm } from './head.ts';

/**
 * Yaw and pitch in radians: yaw 0 is straight ahead, and its sign picks the side.
 */
type Place = readonly [a: number, p: number];

export interface SkinPaint {
  base: SpotColour;
  /** Cheeks, nose and ears. */
  blush: SpotColour;
  lips: SpotColour;
  iris: string;
  brows?: {
    colour: SpotColour;
    /** Half its height, as a pitch. */
    thick?: number;
    /** From the nose outwards, as yaws. */
    from?: number;
    /**
     * Left out, it ends 0.27 beyond the yaw of the first eye.
     */
    to?: number;
    /** Pitch above the eye; how much it rises in its middle and falls at its end. */
    up?: number;
    arch?: number;
    tail?: number;
  };
  /** Where the beard is shaven: above this pitch nothing grows. */
  stubble?: { colour: SpotColour; alpha: number; top(a: number): number };
  /** Hair that is cropped to the skin: below this pitch nothing grows. */
  cropped?: { colour: SpotColour; alpha: number; edge(a: number): number };
  /** Anything else: scars, sideburns, soot. */
  more?(skin: SkinPen): void;
}

/** Where a point of the head lies in the picture: the face has most of it. */
export function skinPlace(a: number, p: number): [u: number, v: number] {
  // Yaw up to 1.6 fills 82% of each half, the rest of the way to the back only 18%. Yaw 0.8 gives
  // 0.41, so u is 0.705; both pieces meet at 0.82, which leaves no jump. Pitch is spread evenly,
  // from v 0 at -π/2 to v 1 at π/2.
  const A = Math.abs(a);
  const far = A < 1.6 ? (0.82 * A) / 1.6 : 0.82 + (0.18 * (A - 1.6)) / (Math.PI - 1.6);
  return [0.5 + 0.5 * Math.sign(a) * far, 0.5 + p / Math.PI];
}

/** Paints in the angles of a head. */
export class SkinPen {
  readonly pen: Pen;
  readonly w: number;
  readonly h: number;
  readonly form: HeadForm;
  /** Pixels for each radian, across the face and up. */
  readonly sx: number;
  readonly sy: number;

  constructor(pen: Pen, w: number, h: number, form: HeadForm) {
    this.pen = pen;
    this.w = w;
    this.h = h;
    this.form = form;
    // This is the slope of `skinPlace` within yaw 1.6. Behind that the picture is squeezed, so a
    // spot of the same `ra` covers more of the head there. Change both together.
    this.sx = (0.41 * w) / 1.6;
    this.sy = h / Math.PI;
  }

  /**
   * Rows of a canvas run downwards while pitch runs up, hence `1 - v`.
   */
  at(a: number, p: number): [x: number, y: number] {
    const [u, v] = skinPlace(a, p);
    return [u * this.w, (1 - v) * this.h];
  }

  /** A soft spot. */
  blob(a: number, p: number, ra: number, rp: number, colour: SpotColour, alpha: number): void {
    // The gradient is a circle of `ra * sx` pixels, and the scale squashes it to `rp * sy` in
    // height. Moving first keeps the centre in place, since the scale then works around the spot
    // itself. `ra` must not be 0, as the scale divides by it.
    const { pen, sx, sy } = this;
    const [x, y] = this.at(a, p);
    pen.save();
    pen.translate(x, y);
    pen.scale(1, (rp * sy) / (ra * sx));
    const fill = pen.createRadialGradient(0, 0, 0, 0, 0, ra * sx);
    fill.addColorStop(0, sheer(colour, alpha));
    fill.addColorStop(1, sheer(colour, 0));
    pen.fillStyle = fill;
    pen.fillRect(-ra * sx, -ra * sx, 2 * ra * sx, 2 * ra * sx);
    pen.restore();
  }
  /**
   * Mirrors a spot to both sides. A yaw of 0 would paint it twice in one place and so come out
   * stronger.
   */
  blobs(a: number, p: number, ra: number, rp: number, colour: SpotColour, alpha: number): void {
    for (const side of [-1, 1]) this.blob(side * a, p, ra, rp, colour, alpha);
  }

  fill(points: readonly Place[], colour: SpotColour, alpha = 1, soft = 0): void {
    const { pen } = this;
    pen.save();
    pen.fillStyle = sheer(colour, alpha);
    // Softness is a width in pixels, so callers give it as a share of `w`; 0 fills with a plain
    // edge.
    if (soft) {
      const places = points.map(([a, p]) => this.at(a, p));
      softShape(pen, soft, places);
    } else {
      this.outline(points);
      pen.fill();
    }
    pen.restore();
  }
  /**
   * Leaves a closed path on the pen for the caller to fill. The first `lineTo` on an empty path
   * just sets its start.
   */
  outline(points: readonly Place[]): void {
    this.pen.beginPath();
    for (const [a, p] of points) this.pen.lineTo(...this.at(a, p));
    this.pen.closePath();
  }

  /**
   * Nothing is saved here: colour, width and round caps stay on the pen afterwards.
   */
  line(points: readonly Place[], colour: SpotColour, alpha: number, width: number): void {
    const { pen } = this;
    pen.strokeStyle = sheer(colour, alpha);
    pen.lineWidth = width;
    pen.lineCap = 'round';
    pen.beginPath();
    for (const [a, p] of points) pen.lineTo(...this.at(a, p));
    pen.stroke();
  }

  /** Single hairs wherever `grows` says so (0 to 1), in a window of angles. */
  hairs(
    [a0, a1, p0, p1]: readonly [number, number, number, number],
    count: number,
    colour: SpotColour,
    alpha: number,
    grows: (a: number, p: number) => number,
    { length = 0.02, turn = 0, seed = 7 } = {},
  ): void {
    const { pen, sy } = this;
    const g = rand(seed);
    pen.save();
    pen.lineWidth = 1;
    pen.strokeStyle = sheer(colour, 1); // A colour of its own for each hair would take twice as long.
    for (let hair = 0; hair < count; hair++) {
      // All four numbers are drawn before the test, so a try that grows nothing uses up as many as
      // one that does, and changing `grows` does not shift the later hairs. `count` is therefore
      // the number of tries, not of hairs.
      const a = a0 + (a1 - a0) * g();
      const p = p0 + (p1 - p0) * g();
      const lean = g() - 0.5;
      const dark = g();
      const strength = grows(a, p);
      if (strength <= 0) continue;
      const [x, y] = this.at(a, p);
      // An angle of 0 points down the picture. `turn` is mirrored by the sign of the yaw: the
      // brows' 2.1 leads outwards and up on both sides.
      const way = turn * Math.sign(a) + lean * 0.7;
      // Each hair gets 35 to 100% of the strength. A canvas ignores an alpha above 1 and would
      // keep that of the hair before, hence the limit.
      pen.globalAlpha = Math.min(1, alpha * strength * (0.35 + 0.65 * dark));
      pen.beginPath();
      pen.moveTo(x, y);
      pen.lineTo(x + Math.sin(way) * length * sy, y + Math.cos(way) * length * sy);
      pen.stroke();
    }
    pen.restore();
  }
}

/**
 * Gives `count + 1` values with both ends included, and may run downwards. `count` must be at
 * least 1.
 */
const steps = (from: number, to: number, count: number) =>
  Array.from({ length: count + 1 }, (_, at) => from + ((to - from) * at) / count);

/**
 * Paints in layers, each over the last: base, mottling, blood and shade, folds, cropped hair,
 * stubble, lips, brows. Moving a step changes what covers what.
 */
export function paintSkin(pen: Pen, w: number, h: number, form: HeadForm, paint: SkinPaint): void {
  const skin = new SkinPen(pen, w, h, form);
  const { base, blush, lips, brows, stubble, cropped, more } = paint;
  const { mouth, droop, MW, nose, eyes } = form;
  // Height of the line between the lips. It is `mouth` in the middle and `droop` lower at yaw
  // `MW`; the cap stops it from sinking on and on across the cheek.
  const line = (a: number) => mouth - droop * Math.min(1.6, (a / MW) ** 2);
  // Only the first eye is read, and its place is mirrored; a form without eyes gets a default
  // place.
  const [eyeA, eyeP] = eyes[0] ? [eyes[0].a, eyes[0].p] : [0.34, 0.15];
  pen.fillStyle = sheer(base, 1);
  pen.fillRect(0, 0, w, h);
  const g = rand(31);
  for (let spot = 0; spot < 700; spot++) {
    const colour = g() < 0.5 ? '#ffe2c4' : blush;
    skin.blob((g() * 2 - 1) * 1.6, (g() * 2 - 1) * 1.4, 0.02 + 0.05 * g(), 0.02 + 0.05 * g(), colour, 0.07);
  }
  // Blood under the skin, and where light does not reach.
  skin.blobs(0.6, eyeP - 0.38, 0.34, 0.26, blush, 0.5);
  skin.blob(0, nose.tip, 0.2, 0.16, blush, 0.55);
  skin.blobs(1.5, eyeP - 0.1, 0.25, 0.3, blush, 0.5);
  skin.blob(0, line(0) - 0.4, 0.3, 0.16, blush, 0.25);
  skin.blobs(eyeA, eyeP, 0.24, 0.17, '#4a2018', 0.42);
  skin.blobs(eyeA * 0.5, eyeP + 0.05, 0.1, 0.16, '#4a2018', 0.22);
  skin.blob(0, nose.tip - 0.17, nose.wings * 1.5, 0.055, '#3a1810', 0.5);
  skin.blobs(nose.wings * 0.5, nose.tip - 0.135, nose.wings * 0.42, 0.032, '#200a06', 0.9);
  for (const side of [-1, 1]) {
    // Runs from beside the nose at `k` 0 to just outside the corner of the mouth at 1, where the
    // height comes out as `line(MW) + 0.03`.
    const fold = steps(0, 1, 10).map(
      (k): Place => [
        side * (nose.wings * 1.15 + (MW * 1.12 - nose.wings * 1.15) * k ** 0.8),
        nose.tip - 0.02 + (line(MW) + 0.03 - nose.tip + 0.02) * k,
      ],
    );
    // A wide faint stroke under a narrow darker one makes a crease with soft sides.
    skin.line(fold, '#5a261a', 0.2, w * 0.008);
    skin.line(fold, '#4a1c12', 0.3, w * 0.0025);
  }
  if (cropped) {
    // 0 at the edge and below it, full from 0.07 above: 0.035 above gives half strength.
    const grows = (a: number, p: number) => Math.min(1, Math.max(0, (p - cropped.edge(a)) / 0.07));
    skin.hairs([-Math.PI, Math.PI, -0.6, 1.57], 26000, cropped.colour, cropped.alpha, grows, { length: 0.016 });
  }
  if (stubble) {
    const grows = (a: number, p: number) => {
      // Keeps a band around the mouth bare, from 0.1 below its line to 0.08 above.
      const lip = Math.abs(a) < MW && p > line(a) - 0.1 && p < line(a) + 0.08 ? 0 : 1;
      return lip * Math.min(1, Math.max(0, (stubble.top(a) - p) / 0.08));
    };
    // Faint overlapping spots lay an even shadow first; the single hairs then go on top.
    for (const a of steps(-1.5, 1.5, 40))
      for (const p of steps(-1.4, 0.2, 22)) {
        const strength = grows(a, p);
        if (strength > 0) skin.blob(a, p, 0.09, 0.09, stubble.colour, 0.16 * stubble.alpha * strength);
      }
    skin.hairs([-1.9, 1.9, -1.5, 0.5], 15000, stubble.colour, stubble.alpha, grows, { length: 0.012, seed: 12 });
  }
  const upper = steps(-MW, MW, 24).map((a): Place => {
    // `k` is 1 in the middle and 0 at the corners, so the lip closes there. The exponential takes
    // a quarter off around yaw 0 for the dip: 0.062 becomes 0.0465.
    const k = 1 - (a / MW) ** 2;
    return [a, line(a) + 0.062 * k ** 0.7 * (1 - 0.25 * Math.exp(-((a / 0.05) ** 2)))];
  });
  // Goes back from right to left, so that both lips join into one outline that does not cross
  // itself.
  const lower = steps(MW, -MW, 24).map((a): Place => [a, line(a) - 0.088 * (1 - (a / MW) ** 2) ** 0.7]);
  skin.fill([...upper, ...lower], lips, 0.72, w * 0.004);
  skin.blob(0, line(0) - 0.05, MW * 0.6, 0.03, '#ffd8c8', 0.28);
  const between = steps(-MW * 1.04, MW * 1.04, 24).map((a): Place => [a, line(a)]);
  // Comes after the lips, since it covers the seam inside their single shape.
  skin.line(between, '#3a100c', 0.85, w * 0.005);
  skin.blobs(MW * 1.04, line(MW), 0.05, 0.05, '#3a100c', 0.5);
  if (brows) paintBrows(skin, brows, eyeA, eyeP);
  // Runs last, so what a hero adds lies over the brows too.
  more?.(skin);
}

function paintBrows(skin: SkinPen, brows: NonNullable<SkinPaint['brows']>, eyeA: number, eyeP: number): void {
  const { colour, thick = 0.036, from = 0.08, to = eyeA + 0.27, up = 0.215, arch = 0.03, tail = 0.05 } = brows;
  // The arch peaks at `k` near 0.43 and is spent by 0.87; the cubic `tail` hardly shows before the
  // outer end.
  const middle = (k: number) => eyeP + up + arch * Math.sin(Math.PI * Math.min(1, k * 1.15)) - tail * k ** 3;
  // With `thick` 0.036 this is about 0.035 at the nose and 0.006 at the tip, so the brow tapers
  // without closing to a point.
  const half = (k: number) => thick * (0.75 + 0.5 * Math.sin(Math.PI * (0.15 + 0.5 * k))) * (1 - k ** 5 * 0.85);
  for (const side of [-1, 1]) {
    const rim = steps(0, 1, 16);
    const along = (k: number) => side * (from + (to - from) * k);
    skin.fill(
      [
        ...rim.map((k): Place => [along(k), middle(k) + half(k)]),
        ...rim.toReversed().map((k): Place => [along(k), middle(k) - half(k)]),
      ],
      colour,
      0.8,
      skin.w * 0.0035,
    );
    // On the side of -1 the ends swap, so they are sorted into a window that runs upwards.
    const box = [Math.min(along(0), along(1)) - 0.02, Math.max(along(0), along(1)) + 0.02] as const;
    const grows = (a: number, p: number) => {
      const k = (Math.abs(a) - from) / (to - from);
      // The 1.15 lets hairs root a little outside the filled shape and fray its edge.
      return k >= 0 && k <= 1 && Math.abs(p - middle(k)) < half(k) * 1.15 ? 1 : 0;
    };
    skin.hairs([box[0], box[1], eyeP + 0.05, eyeP + 0.4], 2600, colour, 0.9, grows, {
      length: 0.03,
      turn: 2.1,
      seed: 3,
    });
  }
}

/** Iris and pupil in the middle, as the front of a ball shows them. */
export function paintEye(pen: Pen, w: number, iris: string): void {
  const middle = w / 2;
  const disc = (radius: number, colour: string | CanvasGradient) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.arc(middle, middle, radius * w, 0, 2 * Math.PI);
    pen.fill();
  };
  // Lays the white over the whole square; veins and discs come on top.
  pen.fillStyle = '#f2ece2';
  pen.fillRect(0, 0, w, w);
  const g = rand(5);
  pen.strokeStyle = 'rgba(190, 60, 50, 0.28)';
  for (let vein = 0; vein < 16; vein++) {
    const angle = g() * 6.3;
    pen.beginPath();
    pen.moveTo(middle + Math.cos(angle) * w * 0.5, middle + Math.sin(angle) * w * 0.5);
    // Veins stop at 0.33 of the width, clear of the dark ring at 0.255.
    pen.lineTo(middle + Math.cos(angle + 0.2 * g()) * w * 0.33, middle + Math.sin(angle + 0.2 * g()) * w * 0.33);
    pen.stroke();
  }
  // Discs go from large to small, each leaving a rim of the one below: at width 100 the radii are
  // 25.5, 23.5 and 11.5.
  disc(0.255, '#2a2420');
  // The bright centre sits a little below the middle and the pupil covers it, so the iris looks
  // lightest just under the pupil.
  const fill = pen.createRadialGradient(middle, middle * 1.1, w * 0.06, middle, middle, w * 0.24);
  fill.addColorStop(0, '#fff4c8');
  fill.addColorStop(0.35, iris);
  fill.addColorStop(1, '#1a1a1e');
  disc(0.235, fill);
  disc(0.115, '#060505');
  pen.fillStyle = '#fff';
  pen.beginPath();
  pen.arc(middle - w * 0.08, middle - w * 0.1, w * 0.04, 0, 2 * Math.PI);
  pen.fill();
}
