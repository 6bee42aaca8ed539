/*
 * Builds the meshes and textures of the hand props once, then places and draws them by name.
 * buildProps makes everything on the renderer, and its result has to be handed to the drawing
 * functions. A prop reaches drawItem in two ways: held finds its matrix from the solved body of
 * whoever holds it, and draw takes a place and turn given in the scene. The owl's wings are a
 * separate mesh, because drawWings moves them against the body.
 */
import { K } from '#kits/films/kit.ts';
import { basisM, type Solved } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { bookTex, furTex, owlTex, pageTex } from './painters.ts';

/** Each is a list of meshes with their pictures, drawn under one matrix. */
export type PropMeshes = Record<Item, readonly { mesh: Mesh; texture?: Texture }[]>;
/**
 * These names are the keys of PropMeshes, so a new one does not compile until buildProps gives it
 * meshes.
 */
export type Item = 'diary' | 'diaryOpen' | 'letter' | 'book' | 'pencil' | 'owl';

/**
 * The offset is measured in the frame of the hand, or of both hands together, and the turn is in
 * radians about the offset point.
 */
export interface Held {
  hand: 'L' | 'R' | 'both';
  item: Item;
  off?: readonly [number, number, number];
  rot?: readonly [number, number, number];
}
/**
 * Place and turn are in the scene's own space; the turn is in radians about x, y and z.
 */
export interface FreeProp {
  item: Item;
  pos: readonly number[];
  rot?: readonly number[];
  /** An owl with a letter in its beak. */
  letter?: boolean;
}

/**
 * Swapping left and right reverses the order of the corners, so the back page faces −z where the
 * front one faces +z.
 */
const page = (b: Builder, w: number, h: number, z: number, back = false) => {
  const [l, r] = back ? [w / 2, -w / 2] : [-w / 2, w / 2];
  b.quad([l, -h / 2, z], [r, -h / 2, z], [r, h / 2, z], [l, h / 2, z], 0xffffff);
};

function buildOwl(b: Builder): void {
  b.push(M4.translate(0, 0, -0.03), M4.rotX(0.75));
  b.ellipsoid(0.088, 0.16, 0.082, 16, 12, 0xffffff);
  b.pop();
  b.at(0, 0.175, 0.055, () => b.ellipsoid(0.082, 0.07, 0.068, 16, 10, 0xffffff));
  b.push(M4.translate(0, -0.09, -0.18), M4.rotX(0.25));
  b.ellipsoid(0.06, 0.014, 0.09, 10, 6, 0xffffff);
  b.pop();
}

/**
 * Kept apart from buildOwl because a texture covers a whole mesh, and the face is drawn without
 * the feathers. The discs of an eye lie 0.001 to 0.002 in front of one another, so that they do
 * not flicker through. The glint is not mirrored and sits on the same side in both eyes.
 */
function buildOwlFace(b: Builder): void {
  for (const side of [-1, 1]) {
    b.push(M4.translate(side * 0.03, 0.188, 0.112), M4.rotY(side * 0.35));
    K.discXY(b, 0, 0, 0, 0.024, 14, 0xe9e6dc);
    K.discXY(b, 0, 0, 0.002, 0.0165, 14, 0xf0b020);
    K.discXY(b, 0, 0, 0.004, 0.0085, 10, 0x100c08);
    K.discXY(b, 0.004, 0.004, 0.005, 0.0026, 6, [1, 1, 1, 1]);
    b.pop();
    K.tube(
      b,
      [
        [side * 0.03, -0.07, -0.03],
        [side * 0.032, -0.1, -0.06],
      ],
      [0.008, 0.006],
      5,
      0x4a4038,
    );
  }
  K.tube(
    b,
    [
      [0, 0.175, 0.115],
      [0, 0.165, 0.136],
      [0, 0.148, 0.134],
    ],
    [0.009, 0.006, 0.001],
    6,
    0x3a342e,
  );
}

/** One wing from the shoulder out; the other is its mirror. */
function buildWing(b: Builder): void {
  const feathers = 9;
  for (let at = 0; at < feathers; at++) {
    // Runs from 0 at the shoulder to 1 at the tip. The feathers fan out with it, from a turn of
    // 0.25 to one of 1.2 radians, and the sine makes those in the middle the longest: 0.14 against
    // 0.11 at the shoulder.
    const share = at / (feathers - 1);
    b.push(
      M4.translate(0.05 + share * 0.2, 0.004 * at, 0.05 - share * 0.05),
      M4.rotY(0.25 + share * 0.95),
      M4.rotZ(share * 0.1),
    );
    b.at(0.02, 0, -0.1, () =>
      b.ellipsoid(0.032, 0.006, 0.11 + 0.03 * Math.sin(share * 3), 6, 5, at % 2 ? 0xffffff : 0xece8e0),
    );
    b.pop();
  }
  K.tube(
    b,
    [
      [0.03, 0.01, 0.05],
      [0.16, 0.03, 0.075],
      [0.28, 0.035, 0.01],
    ],
    [0.03, 0.024, 0.009],
    8,
    0xffffff,
  );
}

export interface Props {
  PR: PropMeshes;
  wing: Mesh;
  feathers: Texture;
}

export function buildProps(r: Renderer): Props {
  const fur = r.texture(256, furTex);
  const writing = r.texture(256, pageTex, { height: 340, clamp: true });
  const feathers = r.texture(256, owlTex);
  const cover = r.texture(256, bookTex, { height: 340, clamp: true });
  const pages = K.mesh(r, (b) => b.box(0.142, 0.192, 0.022, 0xf4eee0));
  const pink = [1.14, 0.95, 1.04, 0.22];
  /** A cover of fur: fur knows no corners. */
  const buildCover = (b: Builder, w: number, h: number) => {
    b.box(w, h, 0.023, pink);
    const [x, y] = [w / 2, h / 2];
    // The first corner is repeated at the end, so that side n always runs from edge[n] to edge[n +
    // 1], for the fourth side too.
    const edge = [
      [-x, -y],
      [x, -y],
      [x, y],
      [-x, y],
      [-x, -y],
    ].map(([px, py]) => [px!, py!, 0]);
    for (const [at, corner] of edge.slice(1).entries()) K.tube(b, [edge[at]!, corner], [0.012, 0.012], 8, pink);
    const g = rand(12);
    for (let tuft = 0; tuft < 110; tuft++) {
      const side = Math.floor(g() * 4);
      const [from, to] = [edge[side]!, edge[side + 1]!];
      const root = V3.lerp(from, to, g());
      // The sum of a side's two corners points away from the middle. For the bottom of a cover
      // 0.21 high it is (0, −0.21), which gives 0.0105 outwards; the random part then bends the
      // tuft by up to 0.008 either way.
      const out = [from[0]! + to[0]!, from[1]! + to[1]!, 0].map((part) => part * 0.05 + (g() - 0.5) * 0.016);
      const tone = 0.9 + g() * 0.25;
      K.tube(b, [root, V3.add(root, [out[0]!, out[1]!, (g() - 0.5) * 0.02])], [0.0055, 0.0004], 3, [
        pink[0]! * tone,
        pink[1]! * tone,
        pink[2]! * tone,
        0.3,
      ]);
    }
  };
  const fluff = K.mesh(r, (b) => {
    for (const z of [0.019, -0.019]) b.at(0, 0, z, () => buildCover(b, 0.155, 0.21));
    b.at(-0.08, 0, 0, () => b.box(0.02, 0.21, 0.044, pink));
  });
  const lock = K.mesh(r, (b) => {
    b.at(0.088, 0, 0, () => b.box(0.016, 0.034, 0.05, 0xf0c850));
    // Two round lobes above a square standing on its corner make a heart.
    b.at(0, 0.01, 0.034, () => {
      for (const side of [-1, 1]) b.at(side * 0.013, 0.009, 0, () => b.ellipsoid(0.019, 0.019, 0.007, 10, 6, 0xe0406c));
      b.push(M4.translate(0, -0.006, 0), M4.rotZ(Math.PI / 4));
      b.box(0.03, 0.03, 0.01, 0xe0406c);
      b.pop();
    });
  });
  const openCover = K.mesh(r, (b) => {
    for (const side of [-1, 1]) {
      // Moved aside first and turned afterwards, each half swings about the spine at x = 0. The
      // pages below use the same angle of 0.22, or they would cut through their cover.
      b.push(M4.rotY(-side * 0.22), M4.translate(side * 0.084, 0, -0.01));
      buildCover(b, 0.16, 0.21);
      b.pop();
    }
  });
  const openPages = K.mesh(r, (b) => {
    for (const side of [-1, 1]) {
      b.push(M4.rotY(-side * 0.22), M4.translate(side * 0.08, 0, 0));
      page(b, 0.15, 0.2, 0.004);
      b.pop();
    }
  });
  // What carries a picture and what is plain must be separate meshes, since drawItem gives each
  // mesh one texture or none. The picture on the book stands at 0.0142, just in front of 0.014,
  // half the depth of its box.
  return {
    feathers,
    wing: K.mesh(r, buildWing),
    PR: {
      diary: [{ mesh: fluff, texture: fur }, { mesh: pages }, { mesh: lock }],
      diaryOpen: [
        { mesh: openCover, texture: fur },
        { mesh: openPages, texture: writing },
      ],
      letter: [
        { mesh: K.mesh(r, (b) => page(b, 0.17, 0.12, 0.001)), texture: writing },
        {
          mesh: K.mesh(r, (b) => {
            // The back lies 0.002 behind the written front and faces the other way, so that the
            // paper can be seen from both sides without the writing showing twice.
            page(b, 0.17, 0.12, -0.001, true);
            b.at(0, 0, -0.002, () => b.ellipsoid(0.017, 0.017, 0.005, 12, 4, 0xb02838));
          }),
        },
      ],
      book: [
        {
          mesh: K.mesh(r, (b) =>
            b.box(0.185, 0.245, 0.028, 0x3a5a8a, {
              faces: { front: null, right: 0xf0ead8, top: 0xf0ead8, bottom: 0xf0ead8 },
            }),
          ),
        },
        { mesh: K.mesh(r, (b) => page(b, 0.185, 0.245, 0.0142)), texture: cover },
      ],
      pencil: [
        {
          mesh: K.mesh(r, (b) => {
            // Shaft, point and rubber are three tubes that meet at y = −0.05 and y = 0.09. The
            // point looks down −y, so a change of length has to move the neighbouring tube too.
            K.tube(
              b,
              [
                [0, 0.09, 0],
                [0, -0.05, 0],
              ],
              [0.0042, 0.0042],
              6,
              0xe8b020,
            );
            K.tube(
              b,
              [
                [0, -0.05, 0],
                [0, -0.064, 0],
              ],
              [0.0042, 0.0006],
              6,
              0xd8b890,
            );
            K.tube(
              b,
              [
                [0, 0.09, 0],
                [0, 0.1, 0],
              ],
              [0.0046, 0.0046],
              6,
              0xd07078,
            );
          }),
        },
      ],
      owl: [{ mesh: K.mesh(r, buildOwl), texture: feathers }, { mesh: K.mesh(r, buildOwlFace) }],
    },
  };
}

/**
 * Turns about y, then x, then z, each in the frame left by the one before. Missing parts count as
 * 0, so no turn at all leaves the base as it is.
 */
const turned = (base: ArrayLike<number>, [x = 0, y = 0, z = 0]: readonly number[] = []): Matrix =>
  M4.chain(base, M4.rotY(y), M4.rotX(x), M4.rotZ(z));

export function drawItem(r: Renderer, PR: PropMeshes, item: string, matrix: ArrayLike<number>): void {
  // An unknown name draws nothing. Asking for an own key also keeps out inherited ones such as
  // toString, and makes the cast below hold.
  if (!Object.hasOwn(PR, item)) return;
  for (const { mesh, texture } of PR[item as Item]) r.draw(mesh, matrix, { texture: texture ?? null });
}

/** Where something is held: a thing in both hands stays upright, however the hands are crossed. */
export function heldM({ hand, off = [0, 0, 0], rot }: Held, m: Solved): Matrix {
  let base: Matrix;
  if (hand === 'both') {
    const [a, c] = [m.handL, m.handR].map((bone) => M4.point(bone, [0, -0.09, 0.03])) as [V, V];
    // Runs from the right hand to the left one, so it turns round when the hands cross.
    const x = V3.norm(V3.sub(a, c));
    const forward = V3.norm([m.chest[8]!, m.chest[9]!, m.chest[10]!]);
    let up = V3.norm(V3.cross(forward, x));
    // With the chest facing (0, 0, 1) and x = (1, 0, 0), up comes out as (0, 1, 0). Crossed hands
    // make x = (−1, 0, 0) and up = (0, −1, 0), which is turned back here. The third axis is then
    // taken from x and up, not from the chest, so that the frame stays square and right-handed.
    if (up[1] < 0) up = V3.mul(up, -1);
    base = basisM(V3.lerp(a, c, 0.5), x, up, V3.norm(V3.cross(x, up)));
  } else base = M4.mul(m[`hand${hand}`], M4.translate(0, -0.1, 0.03));
  return turned(M4.mul(base, M4.translate(...off)), rot);
}

export const held = (r: Renderer, PR: PropMeshes, h: Held, m: Solved): void => drawItem(r, PR, h.item, heldM(h, m));

export function draw(r: Renderer, PR: PropMeshes, props: readonly FreeProp[] = []): void {
  for (const { item, pos, rot, letter } of props) {
    const matrix = turned(M4.translate(pos[0]!, pos[1]!, pos[2]!), rot);
    drawItem(r, PR, item, matrix);
    if (item !== 'owl' || !letter) continue;
    // Hangs in the owl's own frame and so follows its turns. The middle of the letter is about
    // 0.04 below the tip of the beak, which ends at y = 0.148.
    drawItem(r, PR, 'letter', M4.chain(matrix, M4.translate(0, 0.11, 0.12), M4.rotX(-0.2), M4.rotZ(0.25)));
  }
}

/** The wings beat beside the owl's body. */
export function drawWings(r: Renderer, { wing, feathers }: Props, owl: FreeProp, beat: number): void {
  // The same placing as in draw, so body and wings stay together as long as both get the same
  // prop.
  const matrix = turned(M4.translate(owl.pos[0]!, owl.pos[1]!, owl.pos[2]!), owl.rot);
  for (const side of [1, -1]) {
    // The mirror has to stand before the beat in the chain. A positive beat then lifts both wings;
    // the other way round, one would rise while the other fell.
    r.draw(wing, M4.chain(matrix, M4.scale(side, 1, 1), M4.rotZ(beat)), { texture: feathers });
  }
}
