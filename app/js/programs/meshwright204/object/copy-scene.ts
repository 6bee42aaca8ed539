/*
 * Copies a scene together with the blocks that belong to it and leaves the rest shared.
 * `copyBlock` and `copyValue` call each other down through the fields, with `copies` mapping each
 * old block to its new one. User counts are worked out only at the end, once the whole copy
 * stands.
 */
import type { Main } from '../data/main.ts';
import type { Id, Scene } from '../data/types.ts';
import { gather, isBlock } from '../data/users.ts';

/** Copied along with a scene; pictures, texts and other scenes are shared. */
const ofScene = new Set('OB ME CU MB LT IK MA TE LA CA WO IP KE'.split(' '));
const worked = new Set(['disp', 'dispKey', 'listCache', 'geom']);

/** A scene like another one, in which nothing changes when the other does. */
export function copyScene(main: Main, scene: Scene): Scene {
  const copies = new Map<Id, Id>();
  const objects = new Set<Id>(scene.bases.map(({ object }) => object));
  const copyBlock = (block: Id): Id => {
    const { code, uid, us, ...fields } = block;
    const made = main.add(code, block.name, {}) as Id;
    const { name } = made;
    // Noted before the fields are copied, so that blocks pointing at each other find the copy
    // instead of recursing forever.
    copies.set(block, made);
    return Object.assign(made, copyValue(fields), { name });
  };
  const copyValue = (value: unknown): unknown => {
    if (value === null || typeof value !== 'object') return value;
    if (isBlock(value)) {
      // An object outside this scene, such as a parent shown elsewhere, stays shared.
      const isOurs = value.code === 'OB' ? objects.has(value) : ofScene.has(value.code);
      return copies.get(value) ?? (isOurs ? copyBlock(value) : value);
    }
    if (Array.isArray(value)) return value.map(copyValue);
    if (ArrayBuffer.isView(value)) return (value as Uint8Array).slice();
    if (Object.getPrototypeOf(value) !== Object.prototype) return value;
    const fields = Object.entries(value).filter(([field]) => !field.startsWith('_') && !worked.has(field));
    return Object.fromEntries(fields.map(([field, inner]) => [field, copyValue(inner)]));
  };
  const made = copyBlock(scene) as Scene;
  // Bases are no blocks and are missing from `copies`; the active one is found again by its index.
  made.basact = (scene.basact && made.bases[scene.bases.indexOf(scene.basact)]) ?? null;
  const users = new Map<Id, number>();
  gather(made, users, new Set(copies.values()));
  for (const [block, count] of users) block.us += count;
  made.us = 1;
  return made;
}
