/*
 * Turns a look into a single mesh of a dressed person in which each vertex is tied to a bone, so
 * that the pieces can be moved separately. The body parts and then the head are appended to one
 * shared batch, and a list of owners is filled up to the new vertex count after each piece. The
 * head is laid out by angles on a skull measured from the look, with hair, beard, hat and glasses
 * set over the skin. What is worn on the head decides whether hair is built at all and how thick
 * it is.
 */
import { clamp, lerp } from '../core/math.ts';
import type { normFit } from '../festival/wear.ts';
import { Batch, type Colour, col, MAT, shade } from '../scene/batch.ts';
import { arm, type Cut, chest, cutOf, foot, fore, hand, hips, shin, thigh } from './body.ts';
import { HAT_LINE, Hatter, putHat } from './hats.ts';
import { BLANK, FACE, type Look, regionUv, STYLES } from './look.ts';
import { beard, blob, headPatch, onHead, ramp, type Skull, strand } from './shapes.ts';

/**
 * The order is the numbering: BONE gives each name its place in this list, and buildRig stores
 * that number per vertex, so hips is 0, head is 2 and footR is 14. Moving a name renumbers the
 * vertices of each rig built afterwards.
 */
export const BONES = [
  'hips',
  'chest',
  'head',
  'armL',
  'foreL',
  'handL',
  'armR',
  'foreR',
  'handR',
  'thighL',
  'shinL',
  'footL',
  'thighR',
  'shinR',
  'footR',
] as const;
export type Bone = (typeof BONES)[number];
export const BONE = Object.fromEntries(BONES.map((name, at) => [name, at])) as Record<Bone, number>;

export interface Rig {
  /** As it was built, each piece in the frame of its bone. */
  data: Uint8Array<ArrayBuffer>;
  idx: Uint16Array<ArrayBuffer>;
  ni: number;
  /** Indices before the head, which comes last. */
  head: number;
  /**
   * One bone number for each vertex, in the order in which the pieces were built.
   */
  bones: Uint8Array;
  /**
   * Scale for the whole person; it is only reported here and is not worked into data.
   */
  s: number;
}

const skullOf = ({ sex, build }: Look): Skull => ({
  rx: 0.077 + 0.004 * build,
  ry: 0.121,
  rz: 0.097,
  jaw: sex === 'f' ? 0.6 : 0.74 + 0.06 * build,
});

/** Down to where hair covers the skull, by how far round the head one looks. */
const hairline = (a: number): number => lerp(lerp(0.86, 1.3, ramp(0.55, 1.1, a)), 1.95, ramp(1.3, 2.5, a));
/**
 * An angle from the crown, like the cover. It lies below 1.9, where buildHead roots the locks, so
 * fully hanging hair starts from covered skull.
 */
const SKULL_END = 2.1;

/**
 * Gives, for an angle a away from the middle of the face (0 in front, π behind), how far down from
 * the crown hair covers the skull and how far it hangs below. The angle must not be negative, as
 * both sides share one plan. An unknown style yields zero for both.
 */
export function hairPlan(look: { hair: string; cover?: string }, a: number): { cover: number; drop: number } {
  const style = STYLES[look.hair];
  if (!style) return { cover: 0, drop: 0 };
  let cover = hairline(a) - (style.line ?? 0) * ramp(1, 0, a);
  // The sixth power keeps a fringe nearly level and drops it away only near its ends: it reaches
  // 0.92 + fringe at a = 0, still about 98% of the fringe at 0.4, and none at 0.8.
  if (style.fringe && a < 0.8) cover = Math.max(cover, 0.92 + style.fringe * (1 - (a / 0.8) ** 6));
  let drop = 0;
  if (style.drop) {
    const [, d1, d2] = style.drop;
    const from = style.dropFrom ?? 0.75;
    // Length grows from nothing at `from` to d1 at 1.2, then passes to d2 at 2.2 and stays there
    // round the back. Starting the second ramp at the later of 1.2 and `from` keeps it from
    // beginning before the hair does.
    if (a >= from)
      drop = a < 1.2 ? d1 * ramp(from, 1.2, a) : a < 2.2 ? d1 + (d2 - d1) * ramp(Math.max(1.2, from), 2.2, a) : d2;
    if (drop > 0.002) cover = lerp(cover, Math.max(cover, SKULL_END), ramp(from, from + 0.45, a));
  }
  // Hair has to reach a little past the line of the hat, or skin would show under its rim.
  if (look.cover === 'cap') cover = Math.max(cover, HAT_LINE + 0.05);
  return { cover, drop };
}

/** Builds somebody, dressed, in pieces that can be moved. */
export function buildRig(look: Look): Rig {
  const b = new Batch(4096);
  b.uvw = BLANK;
  const owners: number[] = [];
  // Whatever `build` appends belongs to this bone: the owners are topped up to the batch's vertex
  // count afterwards. Geometry added outside a piece would be credited to the next one.
  const piece = (bone: Bone, build: () => void) => {
    build();
    while (owners.length < b.n) owners.push(BONE[bone]);
  };
  const cut: Cut = { ...cutOf(look), b };
  piece('hips', () => hips(cut));
  piece('chest', () => chest(cut));
  for (const side of ['L', 'R'] as const) {
    piece(`arm${side}`, () => arm(cut));
    piece(`fore${side}`, () => fore(cut, side));
    piece(`hand${side}`, () => hand(cut, side));
    piece(`thigh${side}`, () => thigh(cut));
    piece(`shin${side}`, () => shin(cut));
    piece(`foot${side}`, () => foot(cut));
  }
  // ── The head comes last ──
  const head = b.ni;
  piece('head', () => buildHead(b, look, cut.fit, cut.skin));
  const { data, idx, ni } = b.finish()[0]!;
  // For example, height 1 gives 1.055, and with cut.f set 0.955 × 1.055, about 1.008.
  return { data, idx, ni, head, bones: Uint8Array.from(owners), s: (cut.f ? 0.955 : 1) * (1 + 0.055 * look.height) };
}

function buildHead(b: Batch, look: Look, fit: ReturnType<typeof normFit>, skin: Colour): void {
  const skull = skullOf(look);
  const white: Colour = [255, 255, 255, 255];
  const face = regionUv(FACE);
  // The face, from the hairline to the chin, and from ear to ear; its picture follows it.
  headPatch(
    b,
    skull,
    { columns: 18, rows: 14, around: [-Math.PI / 2, Math.PI / 2], from: () => 0.02, to: () => Math.PI - 0.05 },
    0,
    white,
    0,
    (u, v) => face(u, v),
  );
  // The back half shares its side edges with the face at ±π/2 and uses the same rows from crown to
  // chin; changing the rows or the angles of one alone would open a seam.
  headPatch(
    b,
    skull,
    { columns: 12, rows: 10, around: [Math.PI / 2, Math.PI * 1.5], from: () => 0.02, to: () => Math.PI - 0.05 },
    0,
    skin,
  );
  const nose = onHead(skull, 1.72, 0);
  blob(b, [0, nose[1] + 0.004, nose[2] - 0.004], [0.0115, 0.017, 0.014], 8, 6, shade(skin, 1.02));
  for (const side of [-1, 1]) {
    const ear = onHead(skull, 1.62, (side * Math.PI) / 2);
    blob(b, [ear[0] + 0.004 * side, ear[1], ear[2] + 0.008], [0.008, 0.026, 0.016], 8, 6, shade(skin, 0.96));
  }
  const hairCol = col(look.hairCol);
  const worn = fit.head?.item.kind;
  const isHelmet = worn === 'helmet' || worn === 'helmetFull';
  const style = STYLES[look.hair];
  if (style && !isHelmet) {
    const cover = worn === 'cap' || worn === 'flat' || worn === 'beanie' ? 'cap' : '';
    const plan = (ph: number) => hairPlan({ hair: look.hair, cover }, Math.abs(ph > Math.PI ? ph - 2 * Math.PI : ph));
    const thick = cover ? 0.006 : style.thick;
    headPatch(
      b,
      skull,
      { columns: 28, rows: 8, around: [-Math.PI, Math.PI], from: () => 0.01, to: (ph) => plan(ph).cover },
      (th, ph) => {
        // Thins the hair towards its lower edge. It is at full thickness from 1/7 of a radian
        // above the edge and at 12% on it, so 0.006 becomes about 0.0007 there, plus the constant
        // 0.0015 that holds it off the skin.
        const edge = clamp((plan(ph).cover - th) * 7, 0.12, 1);
        return thick * edge + 0.0015;
      },
      hairCol,
    );
    if (style.drop) {
      // What hangs below the skull, in locks.
      for (let at = -13; at <= 13; at++) {
        const ph = (at / 13) * Math.PI;
        const { drop } = plan(ph);
        if (drop < 0.012) continue;
        const p = onHead(skull, 1.9, ph, thick);
        strand(
          b,
          [p, [p[0] * 1.06, p[1] - drop * 0.5, p[2] * 1.04 + 0.004], [p[0] * 0.94, p[1] - drop, p[2] * 0.95 + 0.008]],
          [0.021, 0.022, 0.008],
          6,
          shade(hairCol, 0.9 + (at & 1) * 0.12),
        );
      }
    }
    const back = onHead(skull, 1.25, Math.PI, thick);
    if (style.bun) blob(b, [0, back[1] + 0.03, back[2] + 0.022], [0.038, 0.036, 0.034], 9, 7, hairCol);
    if (style.tail)
      strand(
        b,
        [
          back,
          [0, back[1] - 0.02, back[2] + 0.05],
          [0, back[1] - 0.12, back[2] + 0.045],
          [0, back[1] - 0.2, back[2] + 0.03],
        ],
        [0.014, 0.028, 0.026, 0.006],
        8,
        hairCol,
      );
  }
  if (worn !== 'helmetFull') beard(b, skull, look.beard, hairCol);
  if (fit.head) putHat(new Hatter(b, skull, col(fit.head.col)), fit.head.item.kind, fit.head.item.id);
  if (fit.eyes) glasses(b, skull, fit.eyes.item.kind, col(fit.eyes.col));
}

/**
 * Each lens is two curved patches on the skull, a larger one in the frame's colour and a smaller
 * one 0.003 further out, so that only a rim of the first remains visible. Beams then run back to
 * the ears and across the nose.
 */
function glasses(b: Batch, skull: Skull, kind: string, colour: Colour): void {
  const isDark = kind === 'shades' || kind === 'aviator';
  const lens = isDark ? col('#14181e') : col('#9fc0cc');
  for (const side of [-1, 1]) {
    const middle = 0.37 * side;
    const r = kind === 'goggles' ? 0.3 : kind === 'glasses' ? 0.21 : 0.25;
    const shape = (grow: number, out: number, own: Colour, mat: number) =>
      headPatch(
        b,
        skull,
        {
          columns: 8,
          rows: 5,
          around: [middle - r * grow, middle + r * grow],
          // Upper and lower edge meet at 1.5 at both ends of the lens and lie furthest apart in
          // its middle, 1.35 to 1.65 when grow is 1. The sixth power gives shades a flatter top,
          // and Math.max stops rounding at the ends from putting a negative number under the root.
          from: (ph) =>
            1.5 - 0.15 * grow * Math.sqrt(Math.max(0, 1 - ((ph - middle) / (r * grow)) ** (kind === 'shades' ? 6 : 2))),
          to: (ph) =>
            1.5 +
            (kind === 'aviator' ? 0.2 : 0.15) * grow * Math.sqrt(Math.max(0, 1 - ((ph - middle) / (r * grow)) ** 2)),
        },
        out,
        own,
        mat,
      );
    shape(1.16, 0.0135, colour, MAT.TRIM);
    shape(1, 0.0165, lens, isDark ? MAT.CHROME : MAT.TRIM);
    const [a, c] = [onHead(skull, 1.46, 0.68 * side, 0.015), onHead(skull, 1.5, 1.6 * side, 0.009)];
    b.beam(a, c, 0.005, colour, MAT.TRIM);
  }
  b.beam(onHead(skull, 1.47, -0.15, 0.018), onHead(skull, 1.47, 0.15, 0.018), 0.005, colour, MAT.TRIM);
}
