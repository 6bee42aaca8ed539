import { Face, type FaceLook } from '#kits/films/face.ts';
import type { HeadShape } from '#kits/films/head.ts';
import { faceOf } from '#kits/films/person/moods.ts';
import { type Acting, type Expression, handMesh } from '#kits/films/person/person.ts';
import { type Bone, loft, type Ring, type Solved } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';

/** Something that goes with a bone. */
export interface Part {
  bone: Bone;
  mesh: Mesh;
  texture?: Texture;
  tint?: readonly number[];
}

/** Sections of a limb or a trunk: height, half width, half depth, how far forward, and a colour of its own. */
export type Section = readonly [y: number, rx: number, rz: number, cz?: number, colour?: Colour];
export const ringsOf = (rows: readonly Section[], colour: Colour): Ring[] =>
  rows.map(([y, rx, rz, cz = 0, col = colour]) => ({ y, rx, rz, cz, col }));
export const limb = (b: Builder, rows: readonly Section[], colour: Colour, uv = false): void =>
  loft(b, ringsOf(rows, colour), 10, { capBottom: true, uv });

/** What the face of a head needs: the surface on which it lies. */
export const flesh = (r: Renderer, shape: HeadShape, look: FaceLook, hands: number): Flesh => ({
  face: new Face(r, shape, look),
  skin: look.skin,
  hands,
});
export interface Flesh {
  face: Face;
  skin: number;
  hands: number;
}

const expressionOf = ({ mood, blink = 0, grips: _, hide: __, ...own }: Acting): Expression => {
  const base = typeof mood === 'object' ? mood : mood ? faceOf(mood) : {};
  const open = Math.max(own.open ?? 0, (base.open ?? 0) * 0.6);
  // Nobody speaks through clenched teeth, unless it is said.
  const speaks = (own.open ?? 0) > 0.08 ? { teeth: own.teeth ?? 0, tongue: own.tongue ?? 0 } : {};
  return { ...base, ...own, ...speaks, open, lids: Math.max(own.lids ?? base.lids ?? 0, blink) };
};

/** Draws somebody whose parts each hang on a bone. */
export function drawJointed(
  r: Renderer,
  m: Solved,
  parts: readonly Part[],
  { face, skin, hands }: Flesh,
  acting: Acting,
  options: DrawOptions = {},
  isHidden: (bone: Bone) => boolean = () => false,
): void {
  const cloth: DrawOptions = { rim: 0.16, ...options };
  for (const { bone, mesh, texture, tint } of parts) {
    if (isHidden(bone)) continue;
    const own = options.flat ? {} : { ...(texture && { texture }), ...(tint && { tint }) };
    r.draw(mesh, m[bone], { ...cloth, ...own });
  }
  for (const side of ['L', 'R'] as const) {
    if (isHidden(`hand${side}`)) continue;
    const grip = typeof acting.grips === 'string' ? acting.grips : (acting.grips?.[side] ?? 'relax');
    r.draw(handMesh(r, side, grip, skin, hands), m[`hand${side}`], cloth);
  }
  if (!options.flat) face.draw(m.head, expressionOf(acting), { rim: 0.1, ...options });
}
