import { parentEffect, whereIs } from '../data/data.ts';
import type { SceneObject } from '../data/types.ts';
import { identity, invert, type Mat4, multiply, sub } from '../math.ts';
import { decompose } from '../transform/items.ts';

/** Sets place, angles and sizes so that the object stands as the matrix says, whatever it hangs on. */
export function standAt(object: SceneObject, world: Mat4): void {
  const { loc, rot, size } = decompose(multiply(invert(parentEffect(object)), world));
  object.loc = sub(loc, object.dloc);
  object.rot = sub(rot, object.drot);
  object.size = sub(size, object.dsize);
  whereIs(object);
}

/** Hangs an object on another one, or on nothing, without moving it. */
export function reparentKeep(object: SceneObject, parent: SceneObject | null): void {
  const world = [...whereIs(object)];
  object.parent = parent;
  object.parentInv = parent ? invert(whereIs(parent)) : identity();
  standAt(object, world);
}
