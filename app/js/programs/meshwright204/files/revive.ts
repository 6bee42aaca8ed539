/*
 * Builds a Main from the text of a scene file. The data-blocks are made in two rounds, first as
 * bare objects that references can point to, then filled with their stored fields laid over those
 * of new data. Scenes and screens come after that, since they need the finished blocks. Whatever
 * throws on the way makes the whole result null, so a caller never gets half a file.
 */
import { ownValue } from '#lib/records.ts';
import * as defaults from '../data/defaults.ts';
import { LISTS, Main } from '../data/main.ts';
import type { Base, Id, Scene } from '../data/types.ts';
import { defaultScreen, Screen } from '../frame/screen.ts';
import { MW204 } from '../mw204.ts';
import { parse, type SceneDocument, type StoredScreen } from './format.ts';

type Fields = Record<string, unknown>;
type Refer = (reference: string) => Id | null;

const isRecord = (value: unknown): value is Fields =>
  value !== null && typeof value === 'object' && !Array.isArray(value);

/** As fine as the buttons allow: a surface that is cut finer would fill all memory before it is seen. */
const finest: Readonly<Record<string, number>> = {
  subdiv: 4,
  resolu: 128,
  resolv: 128,
  bevresol: 10,
  pntsu: 10_000,
  pntsv: 10_000,
  pntsw: 10_000,
};
/**
 * A `subdiv` of 9 becomes 4, while 2 stays 2; fields without a limit keep their value.
 */
const limited = (field: string, value: unknown) =>
  typeof value === 'number' ? Math.min(value, ownValue(finest, field) ?? value) : value;

/** A stored value with its references as the data-blocks they stand for. */
function revive(value: unknown, refer: Refer): unknown {
  // A reference gives the block itself and is not followed further, so blocks that point at each
  // other cause no endless loop. One that leads nowhere becomes null.
  if (Array.isArray(value)) return value.map((inner) => revive(inner, refer));
  if (!isRecord(value)) return value;
  if (typeof value.$ref === 'string') return refer(value.$ref);
  return Object.fromEntries(
    Object.entries(value).map(([field, inner]) => [field, limited(field, revive(inner, refer))]),
  );
}

/**
 * The array test is needed because typeof calls arrays and records both `object`.
 */
const sameKind = (own: unknown, value: unknown) =>
  value !== null && typeof value === typeof own && Array.isArray(value) === Array.isArray(own);

/** What a file does not say, because it is older or was written by hand, is as in new data. */
function layOver(fresh: Fields, stored: Fields): Fields {
  // Stored fields that new data does not have are kept. A value of the wrong kind gives way to the
  // fresh one: `{ w: 5 }` under `{ w: '9' }` stays 5, and so does a number that was written as
  // null for not being finite. Where the fresh value is null there is no kind to compare, so the
  // stored one stands. Records with a uid are data-blocks and are not merged.
  const record = { ...fresh, ...stored };
  for (const [field, own] of Object.entries(fresh)) {
    const value = stored[field];
    if (isRecord(own) && !('uid' in own) && isRecord(value)) record[field] = layOver(own, value);
    else if (own !== null && !sameKind(own, value)) record[field] = own;
  }
  return record;
}

const makers: Record<string, (main: Main) => object> = {
  SC: (main) => defaults.newScene(main, ''),
  OB: (main) => defaults.newObject(main, 'empty', ''),
  ME: (main) => defaults.newMesh(main, ''),
  MA: (main) => defaults.newMaterial(main, ''),
  TE: (main) => defaults.newTexture(main, ''),
  LA: (main) => defaults.newLamp(main, ''),
  CA: (main) => defaults.newCamera(main, ''),
  WO: (main) => defaults.newWorld(main, ''),
  TX: (main) => defaults.newText(main, ''),
};
/**
 * Each call gets a throwaway Main, so nothing a maker does to it touches the one being read. A
 * code without a maker starts from an empty record.
 */
const freshRecord = (code: string): Fields => (makers[code]?.(new Main()) ?? {}) as Fields;

function readScene(scene: Scene): void {
  // Bases whose object was not found go first, so that none of them can become the active one.
  scene.bases = scene.bases.filter(({ object }) => object);
  const active = scene.basact as Base | null;
  // Reviving made basact a separate copy, so the entry of `bases` with the same object takes its
  // place.
  scene.basact = scene.bases.find(({ object }) => object === active?.object) ?? null;
}

function readScreen(stored: StoredScreen, refer: Refer): Screen {
  const { name, w, h, verts, areas } = stored;
  const screen = new Screen(name, w, h, revive(stored.scene, refer) as Scene | null);
  for (const { v, type, headertype, spaces } of areas) {
    // Entries 0 and 2 of `v` are opposite corners, enough for the rectangle: with (0, 0) and (800,
    // 600) the area spans both. An index without a corner throws, and the file is refused.
    const [low, , high] = v.map((at) => verts[at]!);
    const area = screen.addArea(...low!, ...high!, MW204.SPACES[type] ? type : 'view3d');
    area.headertype = headertype as typeof area.headertype;
    area.spaces = revive(spaces, refer) as typeof area.spaces;
    // A browser that was open had somebody waiting for its answer, who is gone.
    const before = area.spaces.file?.restore;
    if (type === 'file' && before) Object.assign(area, before);
    delete area.spaces.file;
  }
  return screen;
}

function read(document: SceneDocument, width: number, height: number): Main {
  const main = new Main();
  const blocks = new Map<string, Id>();
  const refer: Refer = (reference) => blocks.get(reference) ?? null;
  // All blocks must be known before any is filled, because a block may refer to one that comes
  // later.
  for (const code of Object.keys(LISTS)) {
    for (const { uid, name } of (document.ids[code] ?? []) as unknown as Id[]) {
      const block = { code, uid: Number(uid), name: String(name), us: 0 };
      blocks.set(`${code}:${uid}`, block);
      (main.list(code) as Id[]).push(block);
    }
  }
  for (const code of Object.keys(LISTS)) {
    (main.list(code) as Id[]).forEach((block, at) => {
      const stored = revive(document.ids[code]![at], refer) as Fields;
      // Filling the same object keeps the references already handed out valid. Code, uid and name
      // come last, so that those of the fresh record cannot replace them.
      Object.assign(block, layOver(freshRecord(code), stored), { code, uid: block.uid, name: block.name });
    });
  }
  const scenes = main.list('SC');
  if (scenes.length === 0) throw new Error('a file without a scene');
  scenes.forEach(readScene);
  main.curscene = scenes.find(({ uid }) => uid === document.curscene) ?? scenes[0]!;
  // The counter never falls below a uid in use: a file that says 5 but holds blocks 3 and 9 gives
  // 9.
  main.uidCounter = Math.max(Number(document.uidCounter) || 0, ...[...blocks.values()].map(({ uid }) => uid));
  main.screensUI = (document.screens ?? []).map((screen) => readScreen(screen, refer));
  if (main.screensUI.length === 0) main.screensUI = [defaultScreen(width, height, main.curscene)];
  // fileText writes -1 for a screen that is not in the list; that becomes 0 here.
  main.curScreenIndex = Math.max(0, Number(document.curScreen) || 0);
  return main;
}

/** The content of a scene file for a canvas of this size, or null when the text is none. */
export function deserialize(text: unknown, width: number, height: number): Main | null {
  const document = parse(text);
  if (!document) return null;
  try {
    return read(document, width, height);
  } catch (error) {
    console.warn('A scene file could not be read', error);
    return null;
  }
}
