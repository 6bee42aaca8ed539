import { whereIs } from '../data/data.ts';
import { idUser } from '../data/defaults.ts';
import type { Id, SceneObject } from '../data/types.ts';
import { gather } from '../data/users.ts';
import type { Ctx } from '../hooks.ts';
import { readVFS } from './disk.ts';
import { parse } from './format.ts';
import { splitFile } from './paths.ts';
import { deserialize } from './revive.ts';

/** The names in a library file, by kind; null when it is missing or no scene file. */
export function libContents(path: string): Record<string, string[]> | null {
  const { dir, name } = splitFile(path);
  const document = parse(readVFS(dir, name)?.content);
  if (!document) return null;
  const kinds = Object.entries(document.ids).filter(([code, blocks]) => code !== 'SR' && blocks.length > 0);
  return Object.fromEntries(kinds.map(([code, blocks]) => [code, blocks.map((block) => String(block.name))]));
}

/** Copies data of another scene file, with all it needs, into this one; objects come into the scene. Gives how many. */
export function appendBlocks(ctx: Ctx, path: string, wanted: readonly { code: string; name: string }[]): number {
  const { dir, name } = splitFile(path);
  const library = deserialize(readVFS(dir, name)?.content, 1000, 700);
  if (!library) return 0;
  const chosen = wanted.flatMap(
    (one) => (library.list(one.code) as Id[]).find((block) => block.name === one.name) ?? [],
  );
  const met = new Map<Id, number>();
  for (const block of chosen) gather(block, met);
  const { main, scene } = ctx;
  for (const [block, users] of met) {
    block.uid = ++main.uidCounter;
    block.name = main.freeName(block.code, block.name);
    block.us = block.code === 'SC' ? 1 : users;
    (main.list(block.code) as Id[]).push(block);
  }
  const objects = [...met.keys()].filter(({ code }) => code === 'OB') as SceneObject[];
  // With a whole scene come its objects: they stay there.
  if (chosen.some(({ code }) => code === 'SC')) return chosen.length;
  if (objects.length > 0) for (const base of scene.bases) base.sel = false;
  for (const object of objects) {
    object.lay = scene.layact || scene.lay;
    scene.bases.push({ object: idUser(object), sel: true });
    whereIs(object);
  }
  if (objects.length > 0) scene.basact = scene.bases.at(-1)!;
  return chosen.length;
}
