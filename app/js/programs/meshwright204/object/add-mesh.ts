/*
 * Builds the basic mesh shapes and puts them in the scene at the 3D cursor. `addMesh` looks a
 * shape up in `primitives`, asks for its numbers if it has any, and gets points and faces in the
 * shape's own space. With a mesh in edit mode these are brought into the space of the edited
 * object and appended; otherwise they fill a new object, which then enters edit mode. The last
 * statement registers the mesh type in `MW204.ObTypes`, where `joinObjects` finds its `join`.
 */
import { whereIs } from '../data/data.ts';
import { fillMesh, newMesh } from '../data/defaults.ts';
import { cubeFaces, cubePoints } from '../data/first-file.ts';
import type { ObjectData } from '../data/types.ts';
import { changed, viewArea } from '../edit/commands.ts';
import { addVert } from '../edit/mesh-basics.ts';
import { enterEdit, exitEdit } from '../edit/mode.ts';
import type { Ctx } from '../hooks.ts';
import { apply, fromTurn, identity, invert, type Mat4, multiply, toEuler, translation } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { type NumberField, numButtons } from '../ui/box.ts';
import type { View } from '../view3d/view.ts';
import { addObject } from './duplicate.ts';
import { joinMeshes } from './join.ts';
import * as shapes from './primitives.ts';

interface Primitive {
  /**
   * Used in the title of the number box and as the name of both the new mesh and its object.
   */
  name: string;
  /** What is asked before it is made. */
  ask?: readonly NumberField[];
  /**
   * Gets the answers in the order of `ask`, or no numbers at all when nothing is asked.
   */
  make(...numbers: number[]): shapes.Shape;
}

/**
 * Shared by several entries below, so a change of range or default here reaches each of them.
 */
const vertices: NumberField = { label: 'Vertices: ', value: 32, min: 3, max: 100 };
const segments: NumberField = { label: 'Segments: ', value: 32, min: 3, max: 100 };
const rings: NumberField = { label: 'Rings: ', value: 16, min: 3, max: 100 };

/**
 * The keys are the `kind` that `addMesh` receives. An entry's fields must stand in the order of
 * its `make` parameters. The torus spreads `rings` into a new record to start at 12, which leaves
 * the shared default of 16 alone.
 */
export const primitives: Record<string, Primitive> = {
  plane: { name: 'Plane', make: shapes.plane },
  cube: { name: 'Cube', make: () => ({ points: cubePoints, faces: cubeFaces }) },
  circle: { name: 'Circle', ask: [vertices], make: shapes.circle },
  uvsphere: { name: 'Sphere', ask: [segments, rings], make: shapes.sphere },
  icosphere: {
    name: 'Sphere',
    ask: [{ label: 'Subdivision: ', value: 2, min: 1, max: 5 }],
    make: shapes.icosphere,
  },
  cylinder: { name: 'Cylinder', ask: [vertices], make: (count) => shapes.cylinder(count!, true) },
  tube: { name: 'Tube', ask: [vertices], make: (count) => shapes.cylinder(count!, false) },
  cone: { name: 'Cone', ask: [vertices], make: shapes.cone },
  grid: {
    name: 'Grid',
    ask: [
      { label: 'X res: ', value: 16, min: 2, max: 100 },
      { label: 'Y res: ', value: 16, min: 2, max: 100 },
    ],
    make: shapes.grid,
  },
  torus: { name: 'Torus', ask: [segments, { ...rings, value: 12 }], make: shapes.torus },
};

/** New shapes face a standard view, and stand upright in any other. */
export function turnOfView(ctx: Ctx): Mat4 {
  const area = viewArea(ctx);
  const view = area ? (ctx.spaceOf(area) as View) : null;
  // The view's rotation is inverted to turn a shape from facing the viewer into world space.
  // Without a 3D area, outside a standard view or with `persp` at 2, the shape keeps the world
  // axes.
  return view?.view && view.persp !== 2 ? invert(fromTurn(view.quat)) : identity();
}

/** Adds a shape at the 3D cursor: to the mesh being edited, else as a new object whose edit mode begins. */
async function addMesh(ctx: Ctx, kind = 'cube'): Promise<void> {
  const primitive = primitives[kind];
  if (!primitive) return;
  const { name, ask, make } = primitive;
  const numbers = ask ? await numButtons(ctx, `Add ${name}`, ask) : [];
  // Null means the box was given up; an empty list goes on, as for a plane or a cube.
  if (!numbers) return;
  const { points, faces } = make(...numbers);
  const turned = turnOfView(ctx);
  if (!ctx.G.editMesh) {
    exitEdit(ctx);
    const mesh = newMesh(ctx.main, name);
    const object = addObject(ctx, 'mesh', name, mesh as unknown as ObjectData);
    // `addObject` has already set the location to the cursor, so only the turn is left to give.
    object.rot = toEuler(turned);
    whereIs(object);
    fillMesh(mesh, points, faces);
    for (const vert of mesh.verts) vert.sel = true;
    enterEdit(ctx, object);
    MW204.Buts.activeChanged(ctx);
    changed(ctx);
    return;
  }
  const { editMesh, obedit } = ctx.G;
  // Read from right to left: turn the shape, move it to the cursor, then go from the world into
  // the edited object's space. With an unturned, unscaled object at (2,0,0) and the cursor at
  // (5,0,0), the point (1,0,0) stands at (6,0,0) in the world and is stored as (4,0,0).
  const place = multiply(invert(whereIs(obedit!)), multiply(translation(ctx.scene.cursor), turned));
  for (const vert of editMesh.verts) vert.sel = false;
  // Taken before the points are added, since the shape's faces count from 0: in a mesh of 8
  // vertices the face 0,1,2,3 becomes 8,9,10,11.
  const first = editMesh.verts.length;
  for (const point of points) addVert(editMesh, apply(place, point), true);
  for (const v of faces) editMesh.faces.push({ v: v.map((at) => at + first), mat: 0, smooth: false });
  changed(ctx);
}

MW204.ObTypes.mesh = { add: (ctx, kind) => void addMesh(ctx, kind), join: joinMeshes };
