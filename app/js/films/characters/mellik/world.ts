/*
 * Builds the meshes of the props and draws them, each placed by its own matrix or by position and
 * angles. Every kind in the table becomes one mesh when the world is created, while textures are
 * painted at the first draw that needs them and then kept in the same world. Furniture is
 * assembled from boxes standing on the floor at y = 0, so desk, chair and easel can also be added
 * to a larger mesh. The magazine cover at the end is a flat painting for a canvas.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { type Pen, shape, solid, star, stroke } from './art.ts';
import type { Prop } from './shots.ts';

const WOOD = 0xc8c8c8;
const METAL = 0x3c3c3c;
const WOOD_DARK = 0x4a4a4a;
const CANVAS = 0xf4f2ec;

type Point = readonly number[];
/** From its middle and its full size, turned about it. */
const piece = (b: Builder, at: Point, size: Point, colour: number, turn: Matrix = M4.ident()) =>
  b
    .push(M4.translate(at[0]!, at[1]!, at[2]!), turn)
    .box(size[0]!, size[1]!, size[2]!, colour)
    .pop();
/**
 * Whatever `build` adds is placed relative to a spot on the floor and turned about the vertical
 * there. The push and the pop must stay paired, or later pieces would inherit this place.
 */
const standing = (b: Builder, x: number, z: number, yaw: number, build: () => void) => {
  b.push(M4.translate(x, 0, z), M4.rotY(yaw));
  build();
  b.pop();
};
/**
 * The two mirrored sides; nested loops over it give the four corners of a desk or a chair.
 */
const both = [-1, 1] as const;

export const deskInto = (b: Builder, x: number, z: number, yaw = 0): void =>
  standing(b, x, z, yaw, () => {
    piece(b, [0, 0.72, 0], [0.62, 0.03, 0.44], WOOD);
    piece(b, [0, 0.64, -0.02], [0.56, 0.1, 0.36], METAL);
    // A leg is 0.7 high around a middle of 0.35, so it stands exactly on the floor and ends just
    // under the top, whose lower face is at 0.705.
    for (const sx of both) for (const sz of both) piece(b, [0.28 * sx, 0.35, 0.19 * sz], [0.025, 0.7, 0.025], METAL);
    piece(b, [0, 0.12, 0.19], [0.56, 0.02, 0.02], METAL);
  });

export const chairInto = (b: Builder, x: number, z: number, yaw = 0): void =>
  standing(b, x, z, yaw, () => {
    piece(b, [0, 0.43, 0], [0.4, 0.025, 0.38], WOOD);
    piece(b, [0, 0.72, -0.18], [0.38, 0.2, 0.02], WOOD);
    for (const sx of both) {
      for (const sz of both) piece(b, [0.18 * sx, 0.215, 0.17 * sz], [0.022, 0.43, 0.022], METAL);
      // The posts reach from 0.42 to 0.82: they start inside the seat and end level with the upper
      // edge of the backrest.
      piece(b, [0.18 * sx, 0.62, -0.18], [0.02, 0.4, 0.02], METAL);
    }
  });

/**
 * Heights follow `H`, but the canvas keeps its 0.56 by 0.44, the same size as the `sketch` card.
 * At the usual 1.7 its middle is at 1.122.
 */
export const easelInto = (b: Builder, x: number, z: number, yaw = 0, H = 1.7): void =>
  standing(b, x, z, yaw, () => {
    for (const s of both) piece(b, [0.2 * s, H / 2, 0.05], [0.035, H, 0.035], WOOD_DARK, M4.rotZ(-0.1 * s));
    piece(b, [0, 0.48 * H, -0.32], [0.035, 0.98 * H, 0.035], WOOD_DARK, M4.rotX(-0.36));
    piece(b, [0, 0.45 * H, 0.08], [0.6, 0.04, 0.08], WOOD_DARK);
    piece(b, [0, 0.66 * H, 0.1], [0.56, 0.44, 0.02], CANVAS);
    piece(b, [0, 0.9 * H, 0.08], [0.22, 0.04, 0.05], WOOD_DARK);
  });

const card = (b: Builder, w: number, h: number) =>
  b.quad([-w / 2, -h / 2, 0], [w / 2, -h / 2, 0], [w / 2, h / 2, 0], [-w / 2, h / 2, 0], 0xffffff);

/**
 * The keys are the names a prop gives as its `kind`. The cover is 0.27 by 0.36, three to four like
 * the 384 by 512 drawing of `magCover`, so the picture is not stretched.
 */
const kinds: Readonly<Record<string, (b: Builder) => unknown>> = {
  cover: (b) => card(b, 0.27, 0.36),
  sketch: (b) => card(b, 0.56, 0.44),
  pencil(b) {
    // Three prisms end to end: the shaft from -0.07 to 0.08, the lead tapering on to 0.1, and a
    // slightly thicker cap behind.
    b.prism(6, 0.006, 0.006, -0.07, 0.006, 0.006, 0.08, 0xf0f0f0);
    b.prism(6, 0.006, 0.006, 0.08, 0.0008, 0.0008, 0.1, 0x202020);
    b.prism(6, 0.0066, 0.0066, -0.088, 0.0066, 0.0066, -0.07, 0x707070);
  },
  board: (b) => b.box(0.34, 0.25, 0.012, 0x404040),
  /** Held by a corner; it has a hem. */
  handkerchief(b) {
    b.grid(10, 10, (u, v) => {
      // The square hangs by the corner where u and v are both 0. There `down` is 0, so the fold
      // vanishes at the fingers and grows towards the opposite corner, which ends at 0.02 - 0.21 =
      // -0.19.
      const [across, down] = [u - v, u + v];
      const isHem = Math.min(u, v, 1 - u, 1 - v) < 0.05;
      const tone = isHem ? 0.5 : 1;
      const fold = Math.sin(across * 9) * 0.016 * down;
      const place = [across * 0.1 * (0.55 + 0.2 * down), 0.02 - down * 0.105, fold];
      return b.vertex(place, [Math.cos(across * 9) * 0.5, 0, 1], [tone, tone, tone, 0], u, v);
    });
  },
  /** The classroom of the last leaf. */
  room(b) {
    b.quad([-4, 0, -2.4], [4, 0, -2.4], [4, 0, 3], [-4, 0, 3], 0x808080);
    b.quad([-4, 0, -2.4], [4, 0, -2.4], [4, 3.2, -2.4], [-4, 3.2, -2.4], 0xd8d8d8);
    // Board and windows stand a little in front of the wall at -2.4, and the window bars in front
    // of their panes, so that no two faces share a plane and flicker.
    piece(b, [0.1, 1.55, -2.36], [2.7, 1.15, 0.05], 0x404040);
    piece(b, [0.1, 0.95, -2.3], [2.7, 0.04, 0.1], WOOD);
    for (const x of [-2.75, 2.9]) {
      piece(b, [x, 1.7, -2.37], [1.2, 1.5, 0.04], 0xffffff);
      piece(b, [x, 1.7, -2.33], [0.05, 1.5, 0.03], METAL);
      piece(b, [x, 1.7, -2.33], [1.2, 0.05, 0.03], METAL);
    }
  },
  furniture(b) {
    deskInto(b, -1.75, -1.2, 0.2);
    chairInto(b, -1.75, -1.75, 0.1);
    deskInto(b, 1.95, -1.45, -0.25);
    chairInto(b, 2.05, -0.75, 2.9);
    chairInto(b, 0.55, -0.35, -0.35);
  },
  easel: (b) => easelInto(b, 0, 0, 0),
};

export interface World {
  meshes: Map<string, Mesh>;
  textures: Map<string, Texture>;
}
export function createWorld(r: Renderer): World {
  const meshes = new Map(Object.entries(kinds).map(([kind, build]) => [kind, r.build(build)]));
  return { meshes, textures: new Map() };
}

const plain: DrawOptions = { rim: 0, spec: [0, 1] };

export function drawProp(r: Renderer, W: World, p: Prop, opts: { flat?: readonly number[] } = {}): void {
  const { kind, pos = [0, 0, 0], yaw = 0, roll = 0, scale = 1, tex } = p;
  const mesh = W.meshes.get(kind);
  if (!mesh) return;
  const own: DrawOptions = opts.flat ? { flat: opts.flat } : plain;
  // A ready matrix wins outright: position, angles and scale are then ignored.
  const matrix =
    p.matrix ?? M4.chain(M4.translate(pos[0]!, pos[1]!, pos[2]!), M4.rotY(yaw), M4.rotZ(roll), M4.scale(scale));
  // A flat colour also suppresses the prop's texture, and the texture is then not even painted.
  if (!tex || opts.flat) {
    r.draw(mesh, matrix, own);
    return;
  }
  // The key alone decides whether a picture is painted again. A prop whose drawing changes needs a
  // new key, otherwise the first picture stays.
  let texture = W.textures.get(tex.key);
  if (!texture) {
    texture = r.texture(tex.w, tex.draw, { height: tex.h, clamp: true });
    W.textures.set(tex.key, texture);
  }
  r.draw(mesh, matrix, { ...own, texture, glows: true });
}

/** «Chess today»: the knight on it has a cold, too. */
export function magCover(pen: Pen, w: number, h: number): void {
  // All numbers below are for a sheet of 384 by 512. The scale is not undone here, so it stays on
  // the pen afterwards.
  pen.scale(w / 384, h / 512);
  pen.fillStyle = '#ffe14a';
  pen.fillRect(0, 0, 384, 512);
  // Eight cells of 48 fill the width of 384, and eight rows starting at 128 end exactly at 512.
  const cell = 48;
  for (let row = 0; row < 8; row++)
    for (let column = 0; column < 8; column++) {
      pen.fillStyle = (row + column) % 2 ? '#2a2a6a' : '#f8f4ff';
      pen.fillRect(column * cell, 128 + row * cell, cell, cell);
    }
  pen.fillStyle = '#e8203a';
  pen.fillRect(0, 0, 384, 112);
  solid(pen, 'チェス', 150, 56, 82, '#ffffff', { outline: '#6a0018' });
  solid(pen, '№ 64', 326, 34, 34, '#ffe14a');
  solid(pen, 'e4 ?!', 326, 80, 32, '#ffffff');
  // Neck, muzzle, ear and mane.
  const knight = shape(
    '108,482 96,430 138,394 168,334 120,352 86,372 58,344 76,300 122,252 138,206 164,170 184,206 248,222 296,284 306,366 284,430 292,482',
  );
  // On an empty path the first `lineTo` only sets the starting point, so no `moveTo` is needed.
  pen.beginPath();
  for (const [x, y] of knight) pen.lineTo(x!, y!);
  pen.closePath();
  pen.fillStyle = '#ff5aa8';
  pen.fill();
  pen.strokeStyle = '#1a1040';
  pen.lineWidth = 9;
  pen.lineJoin = 'round';
  pen.stroke();
  stroke(pen, shape('186,224 226,258 246,312 244,380'), { color: '#1a1040', width: 7, amp: 0 });
  pen.fillStyle = '#1a1040';
  pen.beginPath();
  pen.arc(148, 266, 10, 0, 2 * Math.PI);
  pen.fill();
  pen.fillStyle = '#48d0ff';
  pen.beginPath();
  pen.ellipse(78, 384, 9, 18, 0.2, 0, 2 * Math.PI);
  pen.fill();
  star(pen, 312, 184, 46, { fill: '#e8203a', color: '#1a1040', width: 5, amp: 0 });
  solid(pen, '+1', 312, 186, 30, '#ffffff');
}
