/*
 * Draws a lattice, bakes its bend into child meshes and builds its panel of buttons. The point
 * list runs along u first, then v, then w, and drawing and resizing both take it from pointsOf.
 * Resizing and straightening build a new list and hand it to setPoints, which stores it, raises
 * the stamp and reloads edit mode if this lattice is open there. Applying goes the other way: it
 * reads the bent vertices, writes them into the mesh and then cuts the tie to the parent.
 */
import type { ObjectData, SceneObject } from '../data/types.ts';
import type { Ctx, DrawHook } from '../hooks.ts';
import { copy, multiply, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { reparentKeep } from '../object/parent.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { error, okee } from '../ui/messages.ts';
import { type Counts, deformMesh, pointsOf, sample, type Types } from './deform.ts';
import { type Interpolation, type Lattice, regularPoints } from './lattice-data.ts';

/** The points joined along the three axes. */
export function latticeLines(object: SceneObject, ctx: Ctx): [Vec3, Vec3][] {
  // A point's place in the list is u + pntsu * (v + pntsv * w). With 3 × 2 × 2 points, place 7 is
  // u 1, v 0, w 1, and it is joined to 8 (along u) and 10 (along v), but not along w, where it is
  // already last.
  const { pntsu, pntsv, pntsw } = object.data as unknown as Lattice;
  const points = pointsOf(object, ctx);
  return points.flatMap(({ co }, at) => {
    const [u, v, w] = [at % pntsu, Math.floor(at / pntsu) % pntsv, Math.floor(at / (pntsu * pntsv))];
    // A step is false at the last point of an axis. Looking only towards higher places gives each
    // line once.
    const next = [u + 1 < pntsu && 1, v + 1 < pntsv && pntsu, w + 1 < pntsw && pntsu * pntsv];
    return next.flatMap((step): [Vec3, Vec3][] => (step ? [[co, points[at + step]!.co]] : []));
  });
}

export const drawLattice: DrawHook = (ctx, r, view, { object }, colour, _drawType, editing) => {
  const { C } = MW204.View3D;
  const [line, dashes] = editing ? [C.WIRE, 0] : [colour, 0xcccc];
  // The points stay in the lattice's own space; the object's matrix acts first, then the view's.
  r.mvp = multiply(view.persmat, object.obmat);
  // Without the depth test the lattice shows through the meshes inside it; the last line turns the
  // test on again for whatever is drawn next.
  r.depthTest = false;
  for (const [from, to] of latticeLines(object, ctx)) r.line3(from, to, line, dashes);
  if (editing) for (const { co, sel } of pointsOf(object, ctx)) MW204.Edit.drawVert(r, co, sel ? C.VERTSEL : C.VERT);
  r.depthTest = true;
};

/** The selected meshes keep the shape that their lattice gives them, and leave it: it would bend them once more. */
export async function applyDeform(ctx: Ctx): Promise<void> {
  const bent = ctx.scene.bases
    .filter(({ object, sel }) => sel && object.type === 'mesh' && object.parent?.type === 'lattice')
    .map(({ object }) => object);
  if (bent.length === 0) return error(ctx, 'Select a mesh whose parent is a lattice');
  if (!(await okee(ctx, 'Apply deform'))) return;
  // Edit mode ends before the vertices are read and overwritten below.
  MW204.Edit.exit(ctx);
  for (const object of bent) {
    const mesh = object.data as unknown as Lattice & Parameters<typeof deformMesh>[1] & { key?: unknown };
    // A mesh with several users is passed over, since new vertices would change the other users
    // too; the loop goes on with the rest.
    if (mesh.us > 1) {
      error(ctx, "Can't do multi user mesh");
      continue;
    }
    // This needs the parent, so it has to come before reparentKeep. The result is matched to the
    // mesh by place in the list, so both must keep the same order.
    const { verts } = deformMesh(object, mesh, object.parent!);
    for (const [at, { co }] of verts.entries()) mesh.verts[at]!.co = copy(co);
    mesh.stamp++;
    if (mesh.key) MW204.Anim?.updateKeyFromEdit(ctx, object);
    reparentKeep(object, null);
  }
  ctx.changed();
}

/** Other numbers of points; the new ones lie where the lattice has bent their places to. */
function resizeLattice(ctx: Ctx, object: SceneObject, counts: Counts): void {
  const lattice = object.data as unknown as Lattice;
  // Counts, types and bent points are taken before the counts are overwritten: sample needs the
  // old grid, while regularPoints reads the new one.
  const before: Counts = [lattice.pntsu, lattice.pntsv, lattice.pntsw];
  const types: Types = [lattice.typeu, lattice.typev, lattice.typew];
  const old = pointsOf(object, ctx);
  [lattice.pntsu, lattice.pntsv, lattice.pntsw] = counts;
  const def = regularPoints(lattice);
  for (const point of def) point.co = sample(old, before, point.co, types, false);
  setPoints(ctx, object, def);
}

function setPoints(ctx: Ctx, object: SceneObject, def: Lattice['def']): void {
  const lattice = object.data as unknown as Lattice;
  lattice.def = def;
  lattice.stamp++;
  // The enter hook must run after def is replaced, or edit mode would go on with the former
  // points.
  if (ctx.G.obedit === object) MW204.EditExtra.lattice!.enter(ctx, object);
}

const H = 18;

export function latticeButtons(ctx: Ctx, block: Block, object: SceneObject): void {
  const lattice = object.data as ObjectData & Lattice;
  const kinds: Record<Interpolation, string> = { lin: 'Lin', card: 'Card', bspline: 'B' };
  (['u', 'v', 'w'] as const).forEach((way, row) => {
    const y = 92 - row * 20;
    const [count, type] = [`pnts${way}`, `type${way}`] as [`pnts${typeof way}`, `type${typeof way}`];
    const resize = (value: number) => {
      // The counts are read when the value is set, not when the panel is built, so the other two
      // axes keep their present numbers.
      const counts: [number, number, number] = [lattice.pntsu, lattice.pntsv, lattice.pntsw];
      counts[row] = value;
      resizeLattice(ctx, object, counts);
    };
    block.num({
      label: `${way.toUpperCase()}: `,
      x: 100,
      y,
      w: 80,
      h: H,
      get: () => lattice[count],
      set: resize,
      min: 1,
      max: 32,
      step: 1,
      prec: 0,
      tip: `Points along ${way.toUpperCase()}`,
    });
    (Object.keys(kinds) as Interpolation[]).forEach((kind, at) => {
      const set = () => {
        lattice[type] = kind;
      };
      const tip = { lin: 'Bends straight', card: 'Bends softly', bspline: 'Bends softly' }[kind];
      const fields = { label: kinds[kind], x: 186 + at * 40, y, w: 40, h: H, rowValue: kind, set, tip };
      block.add('ROW', { ...fields, get: () => lattice[type] });
    });
  });
  const outside = (on: boolean) => {
    lattice.outside = on;
  };
  block.tog({
    label: 'Outside',
    x: 100,
    y: 32,
    w: 80,
    h: H,
    get: () => lattice.outside,
    set: outside,
    tip: 'What lies outside the box is bent as the nearest cells go on',
  });
  // The colour holds for the buttons added from here on, until it goes back to grey at the end.
  block.col = COL.SALMON;
  const straighten = async () => {
    if (!(await okee(ctx, 'Make regular'))) return;
    setPoints(ctx, object, regularPoints(lattice));
    ctx.changed();
  };
  block.but('Make Regular', 186, 32, 120, H, straighten, 'Put the points back where they belong').quiet = true;
  block.but(
    'Apply Deform',
    312,
    92,
    110,
    H,
    () => applyDeform(ctx),
    'The selected meshes keep their shape and leave the lattice (CTRL+SHIFT+A)',
  );
  block.col = COL.GREY;
}
