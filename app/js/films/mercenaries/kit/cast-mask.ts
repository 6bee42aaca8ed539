/*
 * Draws torchel's head in two parts: a cloth hood over the whole skull and a rubber mask that
 * shows feelings with moving parts. Everything is placed on the same skull shape and kept apart by
 * scale, from 1 for the hood to 1.05 for the band and lenses, so the layers do not cut into each
 * other. An expression first becomes a few numbers, the lid's height and slant and the filter's
 * tilt and reach, and the solids are then built from those.
 */
import { K } from '#kits/films/kit.ts';
import { skinOver } from '#kits/films/person/surface.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { readColour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { HEAD, type Palette } from './cast-measures.ts';
import { headPt, skullOf } from './cast-surface.ts';
import type { CastFace } from './types.ts';

const rubber = 0x2a2828;

/** The flame suit's hood; its mask is the face. */
export function buildHoodHead(b: Builder, p: Palette): void {
  const h = HEAD.torchel;
  skinOver(b, skullOf(h), {
    yaw: [-Math.PI, Math.PI],
    pitch: [-Math.PI / 2, Math.PI / 2],
    cells: [20, 14],
    colour: p.cloth,
  });
  const seam = Array.from({ length: 13 }, (_, at) => headPt(h, 0, 0.5 + (at / 12) * 2.9, 1.01));
  const over = seam.map(([x, y, z], at) => (0.5 + (at / 12) * 2.9 > Math.PI / 2 ? [x, y, z] : [x, y, z]));
  // These five points run from pitch 0.5 to about 1.47, just short of the crown at pi / 2; the
  // list of radii has to match their number.
  K.tube(b, over.slice(0, 5), [0.005, 0.005, 0.005, 0.005, 0.005], 5, shade(p.cloth, 0.7));
  // A short crest of reinforced cloth.
  skinOver(b, skullOf(h), {
    yaw: [-0.22, 0.22],
    pitch: [0.62, Math.PI / 2],
    cells: [4, 6],
    scale: 1.06,
    colour: shade(p.cloth, 0.72),
  });
}

/** A mask cannot smile, so its shutters and its filter do. */
export function buildMask(b: Builder, { mouth = 'shut', open = 0, eyes, brows }: CastFace, p: Palette): void {
  const h = HEAD.torchel;
  skinOver(b, skullOf(h), { yaw: [-1.15, 1.15], pitch: [-1.25, 0.56], cells: [16, 12], scale: 1.035, colour: rubber });
  // This band covers the mask's upper edge at 0.56.
  skinOver(b, skullOf(h), {
    yaw: [-1.2, 1.2],
    pitch: [0.5, 0.6],
    cells: [14, 1],
    scale: 1.05,
    colour: shade(p.cloth, 0.6),
  });
  const angry = eyes === 'angry' || brows === 'angry';
  // Share of the lens that is covered. Half, shut and wide eyes win over angry brows, which then
  // still slant the lid.
  const shutter =
    eyes === 'half' ? 0.5 : eyes === 'shut' ? 1 : eyes === 'wide' ? 0 : angry ? 0.42 : eyes === 'crazy' ? 0.1 : 0.2;
  const slant = angry ? 0.5 : brows === 'sad' ? -0.45 : brows === 'up' ? -0.12 : 0;
  for (const side of [-1, 1]) {
    const r = eyes === 'crazy' && side > 0 ? 0.043 : 0.037;
    const [x, y, z] = headPt(h, side * 0.43, 0.1, 1.05);
    // The last turn points the prisms' y axis out of the face, so heights below are distances from
    // it.
    b.push(M4.translate(x, y, z - 0.006), M4.rotY(side * 0.36), M4.rotX(Math.PI / 2));
    b.prism(14, r + 0.007, r + 0.007, -0.01, r + 0.004, r + 0.004, 0.014, 0x5c5850);
    b.prism(14, r, r, 0.01, r * 0.96, r * 0.96, 0.0155, [0.5, 0.66, 0.68, 0.32]);
    // Turning back makes x and y lie across the lens again and z point outward.
    b.push(M4.rotX(-Math.PI / 2), M4.translate(-side * r * 0.34, r * 0.34, 0.0162));
    b.box(r * 0.3, r * 0.3, 0.0012, [0.95, 1, 1, 0.9]);
    b.pop();
    // The lid: a plate that comes down from above, higher on one side when he is cross.
    const steps = 10;
    // The lid's lower edge, from 1 at the top of the lens to -1 at its bottom: a shutter of 0.2
    // gives 0.6. Multiplying by `side` mirrors the slant between the eyes.
    const edge = (u: number) => 1 - 2 * shutter - slant * side * u;
    const paint = readColour(0x3c3936);
    b.push(M4.rotX(-Math.PI / 2), M4.translate(0, 0, 0.0185));
    b.grid(steps, 1, (u, v) => {
      const across = u * 2 - 1;
      const arch = Math.sqrt(Math.max(0, 1 - across * across));
      // Clamped to the round lens. Where the edge would lie above the arch the lid has no height,
      // and with a shutter of 1 it covers the full circle.
      const low = Math.max(-arch, Math.min(arch, edge(across)));
      return b.vertex([across * r * 1.04, (v ? arch : low) * r * 1.04, 0], [0, 0.25, 1], paint, u, v);
    });
    b.pop();
    b.pop();
  }
  const [, y, z] = headPt(h, 0, -0.52, 1.04);
  // A negative tilt lifts the filter's tip and a positive one lowers it, so a grin points up and a
  // frown down.
  const tilt = {
    grin: -0.3,
    smile: -0.25,
    smirk: -0.16,
    frown: 0.4,
    scream: -0.1,
    teeth: 0,
    o: 0,
    open: 0,
    shut: 0.12,
  }[mouth];
  // How far the filter slides out: a scream with `open` at 1 gives 0.026.
  const out = 0.012 * open + (mouth === 'o' || mouth === 'scream' ? 0.014 : 0);
  b.push(
    M4.translate(0, y - 0.012 * open, z - 0.014),
    M4.rotZ(mouth === 'smirk' ? 0.35 : 0),
    M4.rotX(Math.PI / 2 + tilt),
  );
  b.prism(12, 0.046, 0.04, 0, 0.038, 0.034, 0.036, rubber);
  b.prism(12, 0.042, 0.042, 0.034 + out, 0.042, 0.042, 0.074 + out, 0x77756c);
  // This inner tube grows with `out` and fills the gap that opens between the base and the filter.
  b.prism(12, 0.035, 0.035, 0.03, 0.035, 0.035, 0.036 + out, 0x3a3836);
  b.prism(12, 0.033, 0.033, 0.074 + out, 0.033, 0.033, 0.077 + out, 0x26241f);
  for (const x of [-0.018, 0, 0.018]) b.at(x, 0.078 + out, 0, () => b.box(0.006, 0.003, 0.05, 0x8c897e));
  b.pop();
  // Cheek valves open when he shouts.
  for (const side of [-1, 1]) {
    const [vx, vy, vz] = headPt(h, side * 0.86, -0.46, 1.05);
    b.push(M4.translate(vx, vy, vz), M4.rotY(side * 0.95), M4.rotX(Math.PI / 2));
    b.prism(10, 0.022, 0.022, -0.004, 0.02, 0.02, 0.014 + (mouth === 'scream' ? 0.014 : 0), 0x77756c);
    b.pop();
  }
}
