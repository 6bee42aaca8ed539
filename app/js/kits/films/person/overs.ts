/*
 * Builds garments worn over a shirt as meshes on the bones of a person. The kind of garment picks
 * a builder, which cuts the shirt's own rows to the height it needs and lays cloth over them at a
 * small lift, so that the garment follows the trunk of each body size. Parts on the trunk go to
 * the spine, while tails, apron skirts and armour skirts get rows of their own and go to the hem.
 * Lifts decide what lies on top, so they have to be changed together.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { lerp } from '../frame.ts';
import { K } from '../kit.ts';
import { cloth, cutRows, openingAngle, type Row, rowAt, shellPoint, surfaceAt, trimStrip } from './cloth.ts';
import type { Over, PersonLook } from './look.ts';
import type { Size } from './sizes.ts';
import type { SkinBuilder } from './skin.ts';

/**
 * Makes one list of the three ways a look can give its garments: nothing gives an empty list, a
 * single one a list of one. The cast is needed because Array.isArray does not rule out a readonly
 * array in the last branch.
 */
export const oversOf = ({ over }: PersonLook): readonly Over[] =>
  over === undefined ? [] : Array.isArray(over) ? over : [over as Over];

const layer = 0.017;
/**
 * Angle 0 is the front: brightness is 1 there and 0.88 at the back. Only heights below 0 darken it
 * further, by 0.0225 at y = -0.15.
 */
const shaded = (colour: Colour) => (angle: number, y: number) =>
  shade(colour, 0.94 + 0.06 * Math.cos(angle) + Math.min(0, y) * 0.15);

/** What is worn over a shirt. */
export function buildOver(skin: SkinBuilder, over: Over, rows: readonly Row[], d: Size): void {
  if (over.kind === 'cape') buildCape(skin, over, d);
  else if (over.kind === 'apron') buildApron(skin, over, rows, d);
  else if (over.kind === 'braces') buildBraces(skin, over, rows, d);
  else if (over.kind === 'armour') buildArmour(skin, over, rows, d);
  else buildCoat(skin, over, rows, d);
}

/** Coats, jackets, robes and waistcoats: open at the front, with tails if they are long. */
function buildCoat(skin: SkinBuilder, over: Over, rows: readonly Row[], d: Size): void {
  const { kind, colour, trim, open = kind === 'vest' ? 0.03 : 0.045, buttons } = over;
  // The cast only satisfies the type of the index; the lookup uses the real kind. A length of 0 in
  // the look is kept, since ?? replaces only null and undefined.
  const length = over.length ?? { coat: 0.55, robe: 0.72, jacket: 0.06, vest: 0 }[kind as 'coat'];
  const collar = over.collar ?? { coat: 'lapels', robe: 'hood', jacket: 'lapels', vest: 'none' }[kind as 'coat'];
  const lift = kind === 'vest' ? 0.009 : layer;
  // Short garments end 0.035 lower because no tails follow. For a man a jacket reaches -0.185, and
  // a coat stops at -0.15, where its tails take over. The limit of 0.1 must match the early return
  // below.
  const low = -d.chestY - (length > 0.1 ? 0 : 0.035);
  const body = cutRows(rows, low, lerp(d.shY, d.neckY, 0.72));
  // Closed at the waist, open towards the neck.
  const opening = (y: number) =>
    kind === 'robe' ? open + 0.012 : 0.006 + open * Math.min(1.6, Math.abs(y + d.chestY * 0.2) * 7);
  const inner = shade(over.lining ?? colour, over.lining ? 0.9 : 0.5);
  skin.on('spine', (b) => {
    cloth(b, body, lift, opening, shaded(colour), 24);
    // The lining lies 0.006 further in and opens 0.002 wider, so its edges stay behind those of
    // the outer cloth.
    cloth(b, body, lift - 0.006, (y) => opening(y) + 0.002, inner, 16);
    if (trim !== undefined) trimStrip(b, body, lift, opening, 0.02, trim, low, d.neckY - 0.04);
    if (collar === 'lapels') buildLapels(b, body, lift, opening, d, shade(trim ?? colour, trim ? 1 : 0.8));
    if (collar === 'hood') {
      b.at(0, d.shY + 0.015, -d.depth * 1.05 - 0.008, () => b.ellipsoid(0.1, 0.08, 0.045, 12, 8, shade(colour, 1.1)));
      ruff(b, rows, d, shade(colour, 1.05), 0.02);
    }
    if (collar === 'fur') ruff(b, rows, d, trim ?? 0xe8dcc8, 0.034);
    if (collar === 'high') buildHighCollar(b, d, colour, over.lining ?? trim ?? shade(colour, 1.4));
    if (buttons !== undefined)
      for (let at = 0; at < 3; at++) {
        // For a man the three buttons sit at 0.06, -0.035 and -0.13.
        const y = lerp(0.06, -d.chestY + 0.02, at / 2);
        // The opening is measured from the middle line, so this puts a button 0.013 beyond the
        // edge of the cloth, on one side only.
        const x = opening(y) + 0.013;
        const [px, py, pz] = shellPoint(rowAt(body, y), openingAngle(rowAt(body, y), x, lift), lift + 0.003);
        b.at(px, py, pz, () => b.ellipsoid(0.009, 0.009, 0.005, 7, 4, buttons));
      }
  });
  if (length <= 0.1) return;
  const wide = kind === 'robe' ? 0.09 : 0.055;
  const steps = 8;
  // Rows run upwards from the lower edge: k is 1 at the bottom and 0 at the top. A man's coat is
  // 0.219 wide from the middle at y = -0.55 and 0.164 at the top.
  const tails = Array.from({ length: steps + 1 }, (_, at): Row => {
    const k = 1 - at / steps;
    return [lerp(0.012, -length, k), d.hips + 0.018 + wide * k, d.depth * 1.06 + 0.018 + wide * k, -0.006];
  });
  // Starts with the gap at the lower edge of the trunk, so that both openings meet, and widens on
  // the way down. For a man's coat it grows from about 0.044 to 0.121.
  const gap = (y: number) => opening(low) + Math.max(0, -y) * (kind === 'robe' ? 0.1 : 0.14);
  skin.on('hem', (b) => {
    // The folds are only painted: nine light and dark bands around the body, darker towards the
    // lower edge.
    cloth(b, tails, 0, gap, (angle, y) => shade(colour, (0.92 + 0.07 * Math.cos(angle * 9)) * (1 + y * 0.14)), 34);
    cloth(b, tails, -0.006, (y) => gap(y) + 0.002, inner, 20);
    if (trim !== undefined) trimStrip(b, tails, 0, gap, 0.02, trim, -length, 0.012);
  });
}

/** A thick ring around the neck, open at the front. */
function ruff(b: Builder, rows: readonly Row[], d: Size, colour: Colour, thick: number): void {
  const ring = Array.from({ length: 15 }, (_, at) => {
    // Leaves half a radian free on either side of the front. Below, only the front half sinks, by
    // up to 0.035, while the back stays level.
    const angle = 0.5 + (at / 14) * (2 * Math.PI - 1);
    const y = d.neckY - 0.03 - 0.035 * Math.max(0, Math.cos(angle));
    return surfaceAt(rows, y, angle, 0.018);
  });
  K.tube(
    b,
    ring,
    ring.map(() => thick),
    7,
    colour,
  );
}

/**
 * Two flaps along the edges of the opening, and a tube around the back of the neck that joins
 * them.
 */
function buildLapels(
  b: Builder,
  rows: readonly Row[],
  lift: number,
  opening: (y: number) => number,
  d: Size,
  colour: Colour,
): void {
  const paint = readColour(colour);
  const [low, high] = [0.02, d.neckY - 0.045];
  for (const side of [1, -1]) {
    b.grid(2, 7, (u, v) => {
      const y = lerp(low, high, v);
      const row = rowAt(rows, y);
      // Narrows a short stretch to 0.6 of its width, which cuts the notch between collar and
      // lapel.
      const notch = v > 0.66 && v < 0.8 ? 0.6 : 1;
      const width = 0.062 * Math.sin(Math.min(1, v * 1.25) * 1.7) * notch;
      // Runs u backwards on the mirrored side, so that the triangles of both flaps face the same
      // way. The flap starts 0.002 inside the edge, which leaves no slit.
      const x = opening(y) + width * (side > 0 ? u : 1 - u) - 0.002;
      const angle = openingAngle(row, x, lift) * side;
      return b.vertex(shellPoint(row, angle, lift + 0.007), [Math.sin(angle), 0.1, Math.cos(angle)], paint);
    });
  }
  const back = Array.from({ length: 13 }, (_, at) => {
    const angle = 0.75 + (at / 12) * (2 * Math.PI - 1.5);
    return surfaceAt(rows, d.neckY - 0.026 - 0.02 * Math.max(0, Math.cos(angle)), angle, 0.014);
  });
  K.tube(
    b,
    back,
    back.map(() => 0.015),
    6,
    colour,
  );
}

/** It wants to be noticed. */
function buildHighCollar(b: Builder, d: Size, colour: Colour, inside: Colour): void {
  for (const [shift, paint] of [
    [0, readColour(colour)],
    [-0.006, readColour(inside)],
  ] as const)
    b.grid(18, 3, (u, v) => {
      const away = u * 2 - 1;
      // Centred on the back and reaching 2.05 radians to either side, so the front stays open. The
      // rim is lowest behind, 0.05 above the neck, and rises to about 0.18 at the front ends.
      const angle = Math.PI + away * 2.05;
      const rise = 0.05 + 0.13 * Math.sin(Math.abs(away) * 1.4);
      const wide = lerp(0.085, 0.165, v) * (0.6 + d.chest * 2.4) + shift;
      const place = [Math.sin(angle) * wide, lerp(d.neckY - 0.045, d.neckY + rise, v), Math.cos(angle) * wide * 0.9];
      return b.vertex(place, [Math.sin(angle) * (shift ? -1 : 1), 0.2, Math.cos(angle) * (shift ? -1 : 1)], paint);
    });
}

/**
 * Two sheets hung around the back from neck to lower edge, the lining 0.007 further in with its
 * normals turned round, then a clasp on each side and a cord between them.
 */
function buildCape(
  skin: SkinBuilder,
  { colour, lining = shade(colour, 0.6), length = 0.75, trim }: Over,
  d: Size,
): void {
  const end = -d.chestY - length;
  skin.on('cape', (b) => {
    for (const [shift, paint] of [
      [0, colour],
      [0.007, lining],
    ] as const)
      b.grid(20, 9, (u, v) => {
        const k = 1 - v;
        const y = lerp(d.neckY - 0.03, end, k);
        const away = (u * 2 - 1) * lerp(1.75, 1.25, Math.min(1, k * 2));
        const angle = Math.PI + away;
        // The cape spreads from neck to shoulders within its top fifth. For a man the width goes
        // from 0.07 to 0.241 there, and then slowly to 0.313 at the bottom.
        const over = Math.min(1, k * 5);
        const wide = lerp(0.07, d.shX + 0.065, over) + 0.09 * k;
        const deep = lerp(0.068, d.depth + 0.035, over) + 0.12 * k;
        // Folds start from nothing at the neck and deepen downwards. The tone below uses the same
        // wave, so that ridges are lighter than hollows.
        const fold = 1 + 0.035 * Math.sin(u * 40) * k;
        const drop = y - (1 - over) * 0.01;
        const tone = readColour(shade(paint, (0.95 + 0.08 * Math.sin(u * 40) * Math.min(1, k * 2)) * (1 - k * 0.12)));
        const sign = shift ? -1 : 1;
        return b.vertex(
          [Math.sin(angle) * (wide * fold - shift), drop, Math.cos(angle) * (deep * fold - shift)],
          [Math.sin(angle) * sign, 0.15, Math.cos(angle) * sign],
          tone,
        );
      });
    const clasp = trim ?? [0.86, 0.74, 0.36, 0.1];
    for (const side of [-1, 1])
      b.at(side * 0.055, d.neckY - 0.05, d.depth * 0.86, () => b.ellipsoid(0.014, 0.014, 0.008, 8, 5, clasp));
    K.tube(
      b,
      [
        [-0.055, d.neckY - 0.05, d.depth * 0.88],
        [0, d.neckY - 0.062, d.depth * 0.98],
        [0.055, d.neckY - 0.05, d.depth * 0.88],
      ],
      [0.004, 0.004, 0.004],
      5,
      clasp,
    );
  });
}

/**
 * One strap of a pair, front and back. The angle is found for the front and mirrored to the back
 * as pi minus it; side then mirrors x.
 */
function strap(b: Builder, rows: readonly Row[], d: Size, side: number, colour: Colour, lift: number): void {
  const paint = readColour(colour);
  for (const back of [0, 1])
    b.grid(1, 9, (u, v) => {
      const y = lerp(-d.chestY + 0.04, lerp(d.shY, d.neckY, 0.45), v);
      const x = lerp(0.055, 0.08, v) + (u - 0.5) * 0.024;
      const row = rowAt(rows, y);
      const near = openingAngle(row, x, lift);
      const angle = back ? Math.PI - near : near;
      const [px, py, pz] = shellPoint(row, angle, lift);
      return b.vertex([px * side, py, pz], [0, 0.2, back ? -1 : 1], paint);
    });
}

/**
 * A length above 0 turns braces into dungarees; its amount does not matter here. Lifts grow from
 * strap (0.01) to bib (0.011) to pocket (0.015), so each covers the one before.
 */
function buildBraces(skin: SkinBuilder, { colour, trim, length = 0 }: Over, rows: readonly Row[], d: Size): void {
  skin.on('spine', (b) => {
    for (const side of [-1, 1]) strap(b, rows, d, side, colour, 0.01);
    // Dungarees have a bib.
    if (length > 0) {
      cloth(b, cutRows(rows, -d.chestY, d.shY * 0.62), 0.011, () => 0, shaded(colour), 10, { span: [-0.85, 0.85] });
      const pocket = cutRows(rows, 0.03, 0.1);
      cloth(b, pocket, 0.015, () => 0, shade(colour, 0.86), 4, { span: [-0.34, 0.34] });
    }
    for (const side of [-1, 1]) {
      const y = length > 0 ? d.shY * 0.56 : -d.chestY + 0.05;
      // Only the depth is taken from the surface; x is set by hand to sit on the strap.
      const [, , z] = surfaceAt(rows, y, 0.35, 0.014);
      b.at(side * 0.058, y, z, () => b.ellipsoid(0.011, 0.011, 0.006, 7, 4, trim ?? [0.86, 0.76, 0.42, 0.1]));
    }
  });
}

function buildApron(skin: SkinBuilder, { colour, trim, length = 0.34 }: Over, rows: readonly Row[], d: Size): void {
  skin.on('spine', (b) => {
    cloth(b, cutRows(rows, -d.chestY - 0.01, d.shY * 0.66), 0.012, () => 0, colour, 10, { span: [-0.9, 0.9] });
    for (const side of [-1, 1]) strap(b, rows, d, side, trim ?? shade(colour, 0.85), 0.011);
    // Without a span this band goes all around the waist, and its lift keeps it above bib and
    // straps.
    cloth(b, cutRows(rows, -d.chestY + 0.03, -d.chestY + 0.055), 0.014, () => 0, trim ?? shade(colour, 0.85), 20);
  });
  const fall = Array.from({ length: 6 }, (_, at): Row => {
    const k = 1 - at / 5;
    return [lerp(0.02, -length, k), d.hips + 0.018 + 0.05 * k, d.depth * 1.07 + 0.018 + 0.05 * k, 0];
  });
  // The span covers 1.15 radians to either side of the front, so the skirt is open behind.
  skin.on('hem', (b) =>
    cloth(
      b,
      fall,
      0,
      () => 0,
      (angle) => shade(colour, 0.95 + 0.05 * Math.cos(angle * 7)),
      14,
      { span: [-1.15, 1.15] },
    ),
  );
}

function buildArmour(
  skin: SkinBuilder,
  { colour, trim = shade(colour, 0.6), length = 0.14 }: Over,
  rows: readonly Row[],
  d: Size,
): void {
  // Twice the angle makes front and back bright (1.06) and the sides dark (0.66), like bent metal.
  const plate = (angle: number, y: number) => shade(colour, 0.86 + 0.2 * Math.cos(angle * 2) + y * 0.25);
  skin.on('spine', (b) => {
    cloth(b, cutRows(rows, -d.chestY + 0.05, lerp(d.shY, d.neckY, 0.5)), 0.02, () => 0, plate, 24);
    for (const y of [-d.chestY + 0.05, 0.01, d.shY]) cloth(b, cutRows(rows, y, y + 0.018), 0.024, () => 0, trim, 24);
    const [, , front] = surfaceAt(rows, d.shY * 0.55, 0, 0.02);
    b.at(0, d.shY * 0.55, front, () => b.ellipsoid(0.03, 0.036, 0.008, 8, 6, trim));
  });
  for (const [side] of [['L'], ['R']] as const)
    skin.on(`arm${side}`, (b) => {
      // Three plates per arm, each 0.034 below the last. They are 0.084 high, so they overlap; the
      // middle one has the colour of the trim.
      for (let at = 0; at < 3; at++)
        b.push(M4.translate(0, 0.024 - at * 0.034, 0))
          .ellipsoid(0.078 * d.arms - at * 0.004, 0.042, 0.08 * d.arms, 12, 6, shade(at % 2 ? trim : colour, 1))
          .pop();
    });
  const skirt = Array.from({ length: 4 }, (_, at): Row => {
    const k = 1 - at / 3;
    return [lerp(0.07, -length, k), d.hips + 0.02 + 0.035 * k, d.depth * 1.07 + 0.022 + 0.035 * k, 0];
  });
  // The sign of the sine gives hard stripes without blending, nine of each colour.
  skin.on('hem', (b) =>
    cloth(
      b,
      skirt,
      0,
      () => 0,
      (angle) => (Math.sin(angle * 9) > 0 ? shade(colour, 0.92) : readColour(trim)),
      36,
    ),
  );
}
