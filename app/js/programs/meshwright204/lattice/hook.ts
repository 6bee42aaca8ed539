/*
 * Registers lattices and limb chains with the suite: how they are added, drawn, edited and
 * followed by their children. Loading it fills the tables of MW204, through which the rest of the
 * program reaches the functions of the neighbouring modules. A child of a chain hangs on one limb,
 * which takeChild chooses and parentMatrix then follows as the chain bends.
 */
import { whereIs } from '../data/data.ts';
import type { ObjectData, SceneObject } from '../data/types.ts';
import { enterEdit, exitEdit } from '../edit/mode.ts';
import type { Ctx } from '../hooks.ts';
import { apply, invert, mean, multiply, placeOf, toEuler } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { turnOfView } from '../object/add-mesh.ts';
import { addObject } from '../object/duplicate.ts';
import { deformMesh, sample, weights } from './deform.ts';
import { drawIka, EditIka, ikaButtons } from './edit-ika.ts';
import { EditLattice } from './edit-lattice.ts';
import { type Ika, ikaJoints, limbMatrix, newIka, poseIka, solveIka } from './ika.ts';
import { applyDeform, drawLattice, latticeButtons, latticeLines } from './lattice.ts';
import { type Lattice as LatticeData, newLattice, regularPoints } from './lattice-data.ts';

function add(ctx: Ctx, type: 'lattice' | 'ika'): SceneObject {
  exitEdit(ctx);
  const [name, data] = type === 'ika' ? ['Ika', newIka(ctx.main, 'Ika')] : ['Lattice', newLattice(ctx.main, 'Lattice')];
  const object = addObject(ctx, type, name as string, data as unknown as ObjectData);
  if (type === 'lattice')
    object.size = [2, 2, 2]; // As large as any other new object.
  else {
    // A chain is flat: it faces a standard view, and stands upright in any other.
    const turned = turnOfView(ctx);
    // An unturned view would leave the chain lying in the xy plane; the quarter turn about x
    // brings its y axis up along z.
    object.rot = turned[0] === 1 && turned[5] === 1 ? [Math.PI / 2, 0, 0] : toEuler(turned);
  }
  whereIs(object);
  MW204.Buts.activeChanged(ctx);
  ctx.changed();
  return object;
}

/** The limb whose middle lies nearest to an object. */
function nearestLimb(parent: SceneObject, child: SceneObject): number {
  const ika = parent.data as unknown as Ika;
  // Takes the child's place into the plane of the chain, where the joints are given. poseIka may
  // bend the limbs, so this comes before ikaJoints. With three limbs of length 1 along x, a child
  // at x 1.2 is nearest to the middle at 1.5 and gets limb 1.
  const place = apply(invert(multiply(whereIs(parent), poseIka(parent))), placeOf(whereIs(child)));
  const joints = ikaJoints(ika);
  const far = ika.limbs.map((_, at) => {
    const middle = mean([joints[at]!, joints[at + 1]!]);
    return Math.hypot(...middle.map((value, i) => value - place[i]!));
  });
  return far.indexOf(Math.min(...far));
}

MW204.ObTypes.lattice = {
  add: (ctx) => void add(ctx, 'lattice'),
  lines: latticeLines,
  deformMesh,
  editButtons: latticeButtons,
  applyMat(data, matrix) {
    for (const point of (data as ObjectData & LatticeData).def) point.co = apply(matrix, point.co);
  },
};
MW204.ObTypes.ika = {
  // A new chain goes straight into edit mode, while a lattice stays in object mode.
  add: (ctx) => void enterEdit(ctx, add(ctx, 'ika')),
  lines(object) {
    const pose = poseIka(object);
    const joints = ikaJoints(object.data as unknown as Ika).map((joint) => apply(pose, joint));
    // The slice shifts the index by one, so each joint is paired with the one before it, giving
    // one line for each limb.
    return joints.slice(1).map((joint, at) => [joints[at]!, joint]);
  },
  parentMatrix(parent, child) {
    const ika = parent.data as unknown as Ika;
    // Limbs may have been erased since the child was hung up: a parlimb of 3 on a chain of two
    // limbs falls back to 1.
    const limb = Math.min(child.parlimb ?? 0, ika.limbs.length - 1);
    return multiply(parent.obmat, multiply(poseIka(parent), limbMatrix(ika, limb)));
  },
  takeChild(parent, child) {
    // Chosen once and kept, so the child stays on its limb even when another comes nearer later.
    child.parlimb = nearestLimb(parent, child);
  },
  editButtons: ikaButtons,
};
MW204.EditExtra.lattice = EditLattice;
MW204.EditExtra.ika = EditIka;
MW204.DrawExtra.lattice = drawLattice;
MW204.DrawExtra.ika = drawIka;

/** Lattices and chains, as other modules call them. */
export const Lattice = {
  regularPoints,
  weights,
  sample,
  deformMesh,
  draw: drawLattice,
  applyDeform,
  solveIka,
  limbMatrix,
  drawIka,
  ikaButtons,
  ikaJoints,
};
MW204.Lattice = Lattice;

declare module '../mw204.ts' {
  interface Suite {
    /**
     * Optional, because it is set only once this module has run.
     */
    Lattice?: typeof Lattice;
  }
}
