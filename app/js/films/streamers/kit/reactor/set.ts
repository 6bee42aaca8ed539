import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import * as body from './body.ts';
import { drawFace } from './face.ts';
import { buildChair, buildPink, buildPurple, buildWall } from './room.ts';

const { R } = body;
/** How far the painted face reaches around the head, and from where to where it goes down. */
const FACE_YAW = 1.27;
const FACE_BOTTOM = -1.43;
const FACE_TOP = 0.562;

const meshes = {
  head: body.buildHead,
  hair: body.buildHair,
  beard: body.buildBeard,
  face: (b: Builder) =>
    K.spherePatch(b, 0.955 * R, 1.085 * R, 1.006 * R, -FACE_YAW, FACE_YAW, FACE_BOTTOM, FACE_TOP, 14, 14, [1, 1, 1, 0]),
  headset: body.buildHeadset,
  neck: body.buildNeck,
  torso: body.buildTorso,
  printMesh: body.buildPrintSurface,
  hand: body.buildHand,
  grip: body.buildGripHand,
  upperArm: (b: Builder) => body.buildArm(b, 0.5),
  foreArm: (b: Builder) => body.buildArm(b, 0),
  mug: body.buildMug,
  mugLabel: body.buildMugLabel,
  chair: buildChair,
  wall: buildWall,
  pink: buildPink,
} as const;

export type ReactorSet = Record<keyof typeof meshes | 'purple', Mesh> & {
  print: Texture;
  mugWords: Texture;
  /** The same key always gives the same texture. */
  faceTex(key: string): Texture;
};

/** The man with the headset and his room. `keepsakes` things stand on his shelf. */
export function build(r: Renderer, keepsakes = 0): ReactorSet {
  const faces = new Map<string, Texture>();
  const built = Object.fromEntries(Object.entries(meshes).map(([name, fill]) => [name, K.mesh(r, fill)]));
  return {
    ...(built as Record<keyof typeof meshes, Mesh>),
    purple: K.mesh(r, (b) => buildPurple(b, keepsakes)),
    print: r.texture(128, body.printTex, { clamp: true }),
    mugWords: r.texture(160, body.mugWords, { height: 110, clamp: true }),
    faceTex(key) {
      let face = faces.get(key);
      if (!face) faces.set(key, (face = r.texture(256, drawFace(key), { clamp: true })));
      return face;
    },
  };
}
