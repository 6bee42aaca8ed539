// A head under a hood that leaves eyes and mouth free: its seams are lines in the angles of the head.
import type { Colour } from '#lib/gpu/colours.ts';
import { type HeadForm, smoothstep } from './head.ts';
import { headForms } from './head-forms.ts';
import type { SkinPen } from './skin.ts';

/**
 * Both numbers are angles on the head: a goes sideways from the middle line of the face, so a
 * mirrored point has -a, and p grows upwards, which puts the eye hole above 0 and the mouth hole
 * below it.
 */
type Place = readonly [a: number, p: number];

/** How far a point of the head's angles is from the nearest edge of an outline, inside and outside alike. */
export function polyDist(outline: readonly Place[], a: number, p: number): number {
  // An outline without points has no edges and gives back this 1e9.
  let nearest = 1e9;
  outline.forEach(([a1, p1], at) => {
    // For the first point, at(-1) fetches the last one, so the outline closes itself and must not
    // repeat its first point.
    const [a0, p0] = outline.at(at - 1)!;
    const [da, dp] = [a1 - a0, p1 - p0];
    const long = da * da + dp * dp;
    // k is where the foot of the perpendicular falls on the edge, held to 0..1 so that beyond an
    // end the corner itself counts. Two equal points give an edge of length 0; without the test, 0
    // / 0 would make the whole distance NaN.
    const k = long ? Math.min(1, Math.max(0, ((a - a0) * da + (p - p0) * dp) / long)) : 0;
    nearest = Math.min(nearest, Math.hypot(a - a0 - k * da, p - p0 - k * dp));
  });
  return nearest;
}
function isWithin(outline: readonly Place[], a: number, p: number): boolean {
  let inside = false;
  outline.forEach(([a1, p1], at) => {
    const [a0, p0] = outline.at(at - 1)!;
    // Counts the edges crossed on the way towards larger a; an odd number means inside. An edge
    // counts when exactly one of its ends lies above p, so a level edge is skipped before its zero
    // height can divide, and a corner shared by two edges isn't counted twice.
    if (p1 > p !== p0 > p && a < a1 + ((p - p1) * (a0 - a1)) / (p0 - p1)) inside = !inside;
  });
  return inside;
}

/**
 * The mirrored half runs backwards, so the two halves join into one loop instead of crossing. The
 * eye hole thus spans both eyes, with a narrow bridge between a = -0.02 and 0.02.
 */
const bothSides = (half: readonly Place[]): Place[] => [...half, ...half.toReversed().map(([a, p]): Place => [-a, p])];
const eyeHole = bothSides([
  [0.02, 0.13],
  [0.11, 0.09],
  [0.2, 0.04],
  [0.36, 0.015],
  [0.52, 0.05],
  [0.64, 0.14],
  [0.69, 0.26],
  [0.65, 0.38],
  [0.52, 0.46],
  [0.32, 0.475],
  [0.14, 0.44],
  [0.02, 0.41],
]);
/**
 * An ellipse of 28 corners: a reaches 0.475 to each side, and p runs from -0.61 to -0.3.
 */
const mouthHole: readonly Place[] = Array.from({ length: 28 }, (_, at) => {
  const angle = (at / 28) * 2 * Math.PI;
  return [0.475 * Math.cos(angle), -0.455 + 0.155 * Math.sin(angle)];
});
export const HOLES = [eyeHole, mouthHole] as const;

/** 0 on bare skin, 1 where the hood lies. */
const hooded = (a: number, p: number): number => {
  // Saves the search through the edges. The holes reach no further than a = 0.69, so from 0.85 on
  // the distance is at least 0.16, well past the 0.045 at which the slope below is at 1 anyway.
  if (Math.abs(a) > 0.85) return 1;
  if (HOLES.some((hole) => isWithin(hole, a, p))) return 0;
  return smoothstep(0, 0.045, Math.min(...HOLES.map((hole) => polyDist(hole, a, p))));
};

/**
 * The order matters: the shadow goes on first, so the opaque wool hides its outer half and what is
 * left falls inside the holes; the seams come last and cover the cut edge of the wool.
 */
function paintHood(skin: SkinPen, colour: Colour, seam: Colour): void {
  const { pen, w, h } = skin;
  // Without the padding a dark colour would lose its leading zeros: 0x001a2b would become #1a2b.
  const hex = (value: Colour) => `#${Number(value).toString(16).padStart(6, '0')}`;
  const hole = (outline: readonly Place[]) => {
    outline.forEach(([a, p], at) => {
      if (at) pen.lineTo(...skin.at(a, p));
      else pen.moveTo(...skin.at(a, p));
    });
    pen.closePath();
  };
  const around = (outline: readonly Place[]) => [...outline, outline[0]!];
  // It throws a narrow shadow on the skin.
  for (const outline of HOLES) skin.line(around(outline), '#2a120c', 0.4, w * 0.014);
  pen.save();
  pen.beginPath();
  pen.rect(0, 0, w, h);
  for (const outline of HOLES) hole(outline);
  // By the even-odd rule the sheet counts once and a hole inside it twice, so wool, knitting and
  // blobs all stay out of the holes until restore.
  pen.clip('evenodd');
  pen.fillStyle = hex(colour);
  pen.fillRect(0, 0, w, h);
  // Knitted: rows of small arrows.
  pen.lineWidth = 1;
  for (let x = 0; x < w; x += 7) {
    pen.strokeStyle = 'rgba(0, 0, 0, 0.2)';
    pen.beginPath();
    for (let y = 0; y < h; y += 6) {
      pen.moveTo(x, y);
      pen.lineTo(x + 3.5, y + 4);
      pen.lineTo(x + 7, y);
    }
    pen.stroke();
    pen.fillStyle = 'rgba(255, 235, 220, 0.05)';
    pen.fillRect(x + 2, 0, 2, h);
  }
  skin.blob(0, -0.12, 0.2, 0.16, '#ffffff', 0.07);
  skin.blobs(0.7, -0.25, 0.3, 0.3, '#000000', 0.16);
  pen.restore();
  for (const outline of HOLES) {
    skin.line(around(outline), hex(seam), 1, w * 0.0085);
    skin.line(around(outline), '#ffffff', 0.1, w * 0.002);
  }
}

export const slinqueHead: HeadForm = {
  ...headForms.slinque,
  lips: 0.0026,
  chin: 0.017,
  cheek: 0.0075,
  // The hood stands 0.0034 proud of the skin and slopes down to nothing at the holes. The ears are
  // a soft bump around a = 1.6 and -1.6 at p = 0, which has sunk to 37 % at p = 0.24.
  relief: (a, p) => {
    const ear = 0.007 * Math.exp(-(((Math.abs(a) - 1.6) / 0.16) ** 2)) * Math.exp(-((p / 0.24) ** 2));
    return 0.0034 * hooded(a, p) + ear;
  },
  skin: {
    ...headForms.slinque.skin,
    brows: { colour: '#1c130e', thick: 0.026, up: 0.185, arch: 0.045, tail: 0.035 },
    stubble: { colour: '#3a2c26', alpha: 0.35, top: () => -0.2 },
  },
};

/** The picture over it: what one sees of him, and what one does not. */
export const hood = (colour: Colour, seam: Colour) => ({ more: (skin: SkinPen) => paintHood(skin, colour, seam) });
