/*
 * Gives the dancer his body: proportions, colours, and builders for head, hair, arms and shoes,
 * which the dancer look carries in its pieces. The print on the shirt and the paint on his back
 * are separate layers that film.ts draws over the chest. Both read the outline of the torso from
 * D.chestAt, so they follow it when size changes. The script solves its poses with the same size,
 * so a change there moves the pose as well as the mesh.
 */
import { headPatch } from '#kits/films/head.ts';
import { letters } from '#kits/films/painters.ts';
import { torsoRows } from '#kits/films/person/cloth.ts';
import { headOf } from '#kits/films/person/heads.ts';
import type { PersonLook } from '#kits/films/person/look.ts';
import { type Size, sizeOf } from '#kits/films/person/sizes.ts';
import { loft } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { chestOf } from '../kit/pieces.ts';

export const LOOK = {
  skin: 0xdfa27e,
  hair: 0x1c1513,
  hairHi: 0x3c2a22,
  leather: 0x3a241c,
  leatherLapel: 0x55362a,
  shoe: 0xe8e4dc,
  sole: 0xc8342c,
  tee: 0xf0ece2,
};

export const size: Size = sizeOf({ base: 'man', chest: 0.176, waist: 0.136, arms: 1.06 });
const R = 0.0919;
export const D = { head: R * size.headScale, fore: size.fore, chestAt: chestOf(torsoRows(size)) };

export function buildHead(b: Builder): void {
  const { skin } = LOOK;
  b.ellipsoid(1.06 * R, R, R, 14, 10, skin);
  for (const side of [-1, 1])
    b.at(side * 1.02 * R, -0.05 * R, -0.04 * R, () =>
      b.ellipsoid(0.12 * R, 0.22 * R, 0.15 * R, 6, 4, shade(skin, 0.88)),
    );
  b.at(0, -0.08 * R, 0.98 * R, () => b.ellipsoid(0.18 * R, 0.19 * R, 0.15 * R, 6, 4, shade(skin, 0.95)));
}

/** A cap with a fringe, combed for the occasion. */
export function buildHair(b: Builder): void {
  // Where the hair ends, as an angle above the middle of the head: 0.43 straight in front, 0.2 at
  // the sides, and 0.38 below the middle at the back.
  const lower = (yaw: number) => {
    const a = Math.abs(yaw);
    return a < 0.95 ? 0.48 - 0.05 * Math.cos(2 * yaw) : a < 1.7 ? 0.2 : -0.38;
  };
  const place = (i: number, j: number) => {
    const yaw = (i / 18 - 0.5) * 2 * Math.PI;
    const low = lower(yaw);
    // Rows climb from that edge to a quarter turn, the crown. There the cosine is 0, so the top
    // corners of all columns meet in one point and close the cap.
    const p = low + ((Math.PI / 2 - low) * j) / 6;
    return [
      1.06 * R * Math.sin(yaw) * Math.cos(p),
      1.01 * R * Math.sin(p) + 0.015 * R,
      R * Math.cos(yaw) * Math.cos(p),
    ].map((part) => part * 1.032);
  };
  for (let i = 0; i < 18; i++)
    for (let j = 0; j < 6; j++) {
      const corners = [place(i, j), place(i + 1, j), place(i + 1, j + 1), place(i, j + 1)] as const;
      b.quad(...corners, (i + j) % 3 === 0 ? LOOK.hairHi : LOOK.hair, null, corners);
    }
  // What stands up of it.
  for (let lock = 0; lock < 7; lock++) {
    // One push of four matrices is undone by one pop. The remainder scatters the locks without
    // chance: the seven tilts are -0.24, 0.12, -0.12, 0.24, 0, -0.24 and 0.12.
    b.push(
      M4.rotY((lock - 3) * 0.24),
      M4.translate(0, 0.88 * R, 0.5 * R),
      M4.rotX(0.75),
      M4.rotZ(((lock * 3) % 5) * 0.12 - 0.24),
    );
    b.ellipsoid(0.2 * R, 0.17 * R, 0.5 * R, 8, 5, lock % 2 ? LOOK.hair : LOOK.hairHi).pop();
  }
}

/** Seen from the elbow. */
export function buildFore(b: Builder): void {
  const { leather, leatherLapel } = LOOK;
  b.ellipsoid(0.094, 0.08, 0.088, 8, 5, leather);
  loft(
    b,
    [
      { y: -D.fore + 0.02, rx: 0.072, rz: 0.068, col: leather },
      { y: -0.15, rx: 0.084, rz: 0.078, col: leather },
      { y: 0, rx: 0.09, rz: 0.084, col: leather },
    ],
    10,
    { capBottom: true },
  );
  // The cuff reaches from 0.008 to 0.048 above the end of the forearm, round the sleeve's last row
  // at 0.02, and so covers that edge.
  b.at(0, -D.fore + 0.028, 0, () => b.prism(10, 0.074, 0.07, -0.02, 0.072, 0.068, 0.02, leatherLapel));
}

const buildArm = (b: Builder) => {
  loft(
    b,
    [
      { y: -size.upper, rx: 0.084, rz: 0.08, col: LOOK.leather },
      { y: -0.1, rx: 0.082, rz: 0.08, col: LOOK.leather },
      { y: 0.03, rx: 0.074, rz: 0.076, col: LOOK.leather },
      { y: 0.075, rx: 0.04, rz: 0.05, col: LOOK.leather },
    ],
    12,
    { capTop: true },
  );
  b.at(0, -size.upper, 0, buildFore);
};

export function buildFoot(b: Builder): void {
  const { shoe, sole } = LOOK;
  // As high as all feet stand: else the sole would be in the floor.
  b.push(M4.translate(0, 0.024, 0));
  b.at(0, -0.04, 0.02, () => b.ellipsoid(0.07, 0.05, 0.082, 8, 4, shoe));
  b.at(0, -0.05, 0.075, () => {
    b.box(0.13, 0.068, 0.25, shoe);
    // Its underside lies 0.078 below the ankle: 0.024 up, then 0.05, 0.038 and half of 0.028 down.
    // The script puts a standing ankle at that height, so both have to change together.
    b.at(0, -0.038, 0.004, () => b.box(0.138, 0.028, 0.262, sole));
    b.at(0, 0, 0.105, () => b.ellipsoid(0.064, 0.036, 0.055, 7, 3, shoe));
  });
  b.pop();
}

/** Laid on the chest, a little over the shirt. */
export function buildTeeLogo(b: Builder): void {
  b.grid(10, 8, (u, v) => {
    const [x, y] = [-0.15 + 0.3 * u, -0.06 + 0.3 * v];
    const { rx, rz, cz } = D.chestAt(y);
    // For a point wider than the chest the root below would fail. The limit of 0.95 prevents that
    // and leaves a depth of at least 0.31.
    const k = clamp(x / rx, -0.95, 0.95);
    const depth = Math.sqrt(1 - k * k);
    return b.vertex([x, y, cz + rz * depth + 0.005], [k, 0, depth], [1, 1, 1, 0], u, v);
  });
}

export const texLogo: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  letters(pen, '40', w / 2, h * 0.42, h * 0.5, '#c8342c', { font: 'Impact, "Arial Black", Arial, sans-serif' });
  letters(pen, 'ПРИВЕТОВ', w / 2, h * 0.78, h * 0.14, '#2a2420');
};

/** What a freshly painted wall leaves on a back. */
export function buildBack(b: Builder): void {
  b.grid(12, 5, (u, v) => {
    const y = 0.09 + 0.17 * v;
    // Centred on the back and reaching 0.95 to either side. It starts on his left, which is also
    // the left of somebody behind him, so it is the texture alone that turns the name round. The
    // 0.024 below keeps the paint outside the torso.
    const angle = Math.PI + (u - 0.5) * 1.9;
    const { rx, rz, cz } = D.chestAt(y);
    return b.vertex(
      [Math.sin(angle) * (rx + 0.024), y, cz + Math.cos(angle) * (rz + 0.024)],
      [Math.sin(angle), 0, Math.cos(angle)],
      [1, 1, 1, 0.12],
      u,
      v,
    );
  });
}

const look: PersonLook = {
  size,
  skin: LOOK.skin,
  head: { rx: 1.06 * R, ry: R, rz: R, jaw: 0, gonion: 0, chinIn: 0, chinDrop: 0, back: 1, brow: 0, cheek: 0 },
  hair: ['short', LOOK.hair],
  face: { iris: 0x4a2c18, browSize: 1.3 },
  top: { colour: LOOK.tee, neck: 'round' },
  over: { kind: 'jacket', colour: LOOK.leather, trim: LOOK.leatherLapel, open: 0.085 },
  legs: { colour: 0x26303e, belt: 0x1a1412, flare: 0.02 },
};
export const dancer: PersonLook = {
  ...look,
  pieces: {
    head: {
      head: (b) => {
        buildHead(b);
        headPatch(b, headOf(look), 1.012, -1.4, 1.4, -1.3, 0.9, 26, 20, LOOK.skin);
        // The same radii as the nose from buildHead, but 0.02 R further forward, so its finer
        // front covers that one.
        b.at(0, -0.08 * R, R, () => b.ellipsoid(0.18 * R, 0.19 * R, 0.15 * R, 10, 7, shade(LOOK.skin, 0.97)));
      },
    },
    hair: { head: buildHair },
    arms: { armL: buildArm, armR: buildArm },
    feet: { footL: buildFoot, footR: buildFoot },
  },
};
