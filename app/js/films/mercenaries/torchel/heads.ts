// Heads of the others without the rest of them: on babies, on floors, behind door frames.
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { Renderer } from '#lib/gpu/renderer.ts';
import { Guests, heroModelOf } from '../kit/guests.ts';
import type { Bones, ClassId, Drawer, HeroFace, Point, Team } from '../kit/types.ts';

export interface HeadShelf {
  guests: Guests;
}
/**
 * A matrix of scale zero stands for a missing bone: what is multiplied from it also shrinks to
 * nothing, and onlyPlaced can tell it by its size.
 */
const gone: Matrix = M4.scale(0);
const nowhere = Object.fromEntries(
  [
    'pelvis',
    'chest',
    'neck',
    'head',
    ...['upper', 'fore', 'hand', 'thigh', 'shin', 'foot'].flatMap((bone) => [`${bone}L`, `${bone}R`]),
  ].map((bone) => [bone, gone]),
);
/**
 * Answers any point name with the origin, so a model that reads joints while drawing does not
 * stumble over a figure that has none.
 */
const points = new Proxy({} as Bones['pts'], { get: () => [0, 0, 0] });

/** Lets through only what hangs on a bone that is there: coats that move by themselves have no matrix. */
const onlyPlaced = (target: Drawer): Drawer => ({
  draw(mesh, M, options) {
    if (!M) return;
    // Two axes of the matrix are enough to tell a shrunken bone from a placed one; position is
    // left out, since it says nothing about size.
    const size =
      Math.abs(M[0]!) + Math.abs(M[1]!) + Math.abs(M[2]!) + Math.abs(M[4]!) + Math.abs(M[5]!) + Math.abs(M[6]!);
    if (size > 1e-6) target.draw(mesh, M, options);
  },
});

interface HeadOptions {
  team?: Team;
  tint?: Point;
  noHat?: boolean;
}
function drawBones(
  target: Drawer,
  { guests }: HeadShelf,
  kind: ClassId,
  bones: Partial<Bones>,
  face: HeroFace,
  { team = 'red', tint, noHat }: HeadOptions,
): void {
  const parts = guests.partsOf(kind, team);
  // The bones given are spread after nowhere, so they replace the vanished ones and the rest stay
  // at scale zero. Without parts for this kind and team nothing is drawn.
  const m = { ...nowhere, ...bones, pts: points } as unknown as Bones;
  const opts = { ...(tint && { tint }), ...(noHat && { noHat }) };
  if (parts) heroModelOf(kind)!.draw(onlyPlaced(target), parts, { m, face, opts });
}

export const TorchelHeads = {
  build: (r: Renderer, fx: Drawer): HeadShelf => ({ guests: new Guests({ r, draw: (...all) => fx.draw(...all) }) }),
  draw(
    target: Drawer,
    shelf: HeadShelf,
    kind: ClassId,
    H: Matrix,
    face: HeroFace = {},
    options: HeadOptions = {},
  ): void {
    drawBones(target, shelf, kind, { head: H }, face, options);
  },
  /** Shoulders and neck. `M` lies at the collar. */
  drawBust(target: Drawer, shelf: HeadShelf, kind: ClassId, M: Matrix, team?: Team, tint?: Point): void {
    // M is the collar, but the chest bone lies lower, so it is moved down by neckY less 0.03: with
    // the default of 0.45 that is 0.42.
    const { neckY = 0.45 } = heroModelOf(kind)!.D;
    const chest = M4.mul(M, M4.translate(0, -neckY + 0.03, 0));
    drawBones(target, shelf, kind, { chest, neck: M }, {}, { ...(team && { team }), ...(tint && { tint }) });
  },
};
