/*
 * Adds the parts of a body to a builder, each part in the frame of its own bone: the joint is the
 * origin, limbs hang down along -y and the front is +z. The lengths come from the same `Size` and
 * `sole` by which `solve` places the bones, so neighbouring parts meet at the joints and overlap a
 * little there. Colours come from the look, with a coat covering the top and a dress covering the
 * trousers. The functions share nothing but the builder, so their order does not matter.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { loft } from '#lib/gpu/shapes.ts';
import { type Size, sole } from './bones.ts';
import type { Look } from './look.ts';

/**
 * The colour from the elbow down. Short sleeves leave it bare, whatever else is worn.
 */
const sleeveOf = ({ skin, sleeves, coat, top, shortSleeves }: Look): Colour =>
  shortSleeves ? skin : (sleeves ?? coat ?? top);

export function buildTorso(b: Builder, look: Look, d: Size): void {
  const { torso: height, chest, waist, depth, shoulder } = d;
  const colour = look.coat ?? look.top;
  loft(
    b,
    [
      { y: -0.05, rx: waist, rz: depth },
      { y: 0.1, rx: waist * 1.02, rz: depth * 1.04 },
      { y: 0.25, rx: chest, rz: depth * 1.2, cz: 0.006 },
      { y: height * 0.72, rx: shoulder * 0.92, rz: depth * 1.16 },
      { y: height * 0.88, rx: shoulder * 0.96, rz: depth * 0.94, cz: -0.005 },
      { y: height * 0.97, rx: shoulder * 0.66, rz: depth * 0.76, cz: -0.01 },
      { y: height * 1.03, rx: 0.062, rz: 0.058, cz: -0.01 },
    ],
    14,
    colour,
    { capBottom: false },
  );
  // Caps over the joints, so that no gap opens between torso and upper arm when an arm is raised.
  for (const side of [-1, 1])
    b.at(shoulder * side * 0.95, height * 0.9, 0, () => b.ellipsoid(0.06, 0.054, 0.06, 8, 6, colour));
  if (look.coat) {
    // The shirt shows where the coat is open.
    const front = (y: number, z: number, half: number) => [
      [-half, y, z],
      [half, y, z],
    ];
    const [low, high] = [front(0, depth * 1.12, 0.035), front(height * 0.92, depth * 1.02, 0.055)];
    // The chest stands out furthest near this height, so the shirt needs a bend here. With depth
    // 0.088 the chest reaches z 0.112 and this edge 0.120, whereas a single flat quad from low to
    // high would pass at about 0.093, inside the body.
    const bulge = front(0.27, depth * 1.2 + 0.014, 0.045);
    b.quad(low[0]!, low[1]!, bulge[1]!, bulge[0]!, look.top);
    b.quad(bulge[0]!, bulge[1]!, high[1]!, high[0]!, look.top);
  }
  look.extras?.torso?.(b, d);
}

export function buildHips(b: Builder, look: Look, d: Size): void {
  const colour = look.dress ?? look.pants ?? 0x2a3450;
  const fit = look.dress || look.coat ? 0.9 : 1; // Under a skirt there is less room.
  const [waist, depth] = [d.waist * fit, d.depth * fit];
  loft(
    b,
    [
      { y: -0.1, rx: waist * 0.7, rz: depth * 0.75 },
      { y: -0.04, rx: waist * 1.08, rz: depth * 1.12 },
      { y: 0.05, rx: waist * 1.06, rz: depth * 1.08 },
      { y: 0.1, rx: waist * 1.0, rz: depth * 1.0 },
    ],
    14,
    colour,
  );
  // Slightly further out than the belt, which ends at 1.1 of the depth. Both use the depth after
  // `fit`, so they shrink together with the hips.
  const buckle = depth * 1.13;
  b.prism(14, waist * 1.08, depth * 1.1, 0.055, waist * 1.08, depth * 1.1, 0.09, look.belt ?? shade(colour, 0.6));
  b.at(0, 0.072, buckle, () => b.box(0.045, 0.035, 0.01, [0.8, 0.74, 0.5, 0.1]));
  look.extras?.hips?.(b, d);
}

/** The tails of a coat, open at the front, or a dress. */
export function buildSkirt(b: Builder, look: Look, { waist, depth }: Size): void {
  // A coat wins over a dress; with neither, nothing is added.
  if (look.coat) {
    // Sides 0 and 9 of the ten are neighbours, so leaving out both makes one gap.
    const open = { capTop: false, capBottom: false, skip: [0, 9] };
    const [out, inside] = [look.coat, shade(look.coat, 0.7)];
    b.prism(10, 1.8 * waist, 1.8 * depth, -0.72, 1.12 * waist, 1.15 * depth, 0.1, out, open);
    // A second, slightly narrower layer gives the cloth a darker inside, seen through the gap.
    b.prism(10, 1.74 * waist, 1.74 * depth, -0.72, 1.08 * waist, 1.1 * depth, 0.1, inside, open);
  } else if (look.dress)
    b.prism(10, 2.3 * waist, 2.2 * depth, -0.6, 1.05 * waist, depth, 0.1, look.dress, { capTop: false });
}

export function buildUpperArm(b: Builder, look: Look, { upper }: Size): void {
  const sleeve = look.sleeves ?? look.coat ?? look.top;
  // With an upper arm of 0.265 a short sleeve ends at -0.146. The bare arm reaches up to -0.136,
  // so it ends 1 cm inside the wider sleeve.
  const cut = look.shortSleeves ? -upper * 0.55 : -upper;
  if (look.shortSleeves) {
    const skin = [
      { y: -upper, rx: 0.042 },
      { y: cut + 0.01, rx: 0.046 },
    ];
    loft(b, skin, 10, look.skin);
  }
  loft(
    b,
    [
      { y: cut, rx: look.shortSleeves ? 0.06 : 0.05 },
      { y: -upper * 0.3, rx: 0.055 },
      { y: 0.005, rx: 0.056 },
      { y: 0.035, rx: 0.036 },
    ],
    10,
    sleeve,
  );
  // Fills the bend of the elbow; the forearm's bone begins at this point.
  b.at(0, -upper, 0, () => b.ellipsoid(0.049, 0.049, 0.049, 8, 6, sleeveOf(look)));
}

export function buildForeArm(b: Builder, look: Look, { fore }: Size): void {
  b.prism(6, 0.04, 0.04, -fore, 0.05, 0.05, 0, sleeveOf(look), { capTop: false });
  // Must stay wider than the arm beneath: with a forearm of 0.25 that is 0.042 at the cuff's upper
  // edge, against 0.044 here.
  if (look.cuffs) b.prism(6, 0.044, 0.044, -fore + 0.01, 0.044, 0.044, -fore + 0.05, look.cuffs);
  b.at(0, -fore - 0.05, 0.005, () => b.box(0.06, 0.1, 0.03, look.skin));
  b.at(0, -fore - 0.035, 0.03, () => b.box(0.022, 0.05, 0.025, look.skin));
}

export function buildThigh(b: Builder, look: Look, { thigh }: Size): void {
  const colour = look.pants ?? 0x2a3450;
  const rings = [
    { y: -thigh, rx: 0.062 },
    { y: -thigh * 0.5, rx: 0.076 },
    { y: 0.03, rx: 0.084, rz: 0.088 },
  ];
  loft(b, rings, 10, colour);
  b.at(0, -thigh, 0, () => b.ellipsoid(0.061, 0.061, 0.061, 8, 6, colour));
}

export function buildShin(b: Builder, look: Look, { shin }: Size): void {
  const colour = look.pants ?? 0x2a3450;
  // The ankle lies at -shin + 0.04, so the lowest ring reaches 1 cm past it into the foot.
  const rings = [
    { y: -shin + 0.03, rx: 0.055, rz: 0.06 },
    { y: -shin * 0.45, rx: 0.058, rz: 0.062, cz: -0.008 },
    { y: 0.01, rx: 0.058 },
  ];
  loft(b, rings, 10, colour);
}

export function buildFoot(b: Builder, look: Look): void {
  const colour = look.shoes ?? 0x202024;
  // `stand` measures the same three numbers to put a figure on the floor. A shoe with lengths of
  // its own would sink in or float.
  const { down, heel, toe } = sole;
  const [length, middle] = [toe - heel, (toe + heel) / 2];
  b.push(M4.translate(0, 0, middle));
  b.at(0, -down, 0, () => b.box(0.094, 0.024, length, shade(colour, 1.9), { base: true }));
  b.pop();
  b.push(M4.translate(0, -down + 0.04, middle + 0.02));
  b.ellipsoid(0.047, 0.045, length * 0.46, 10, 6, colour);
  b.pop();
  b.at(0, -0.02, -0.01, () => b.ellipsoid(0.05, 0.055, 0.058, 8, 6, colour));
}
