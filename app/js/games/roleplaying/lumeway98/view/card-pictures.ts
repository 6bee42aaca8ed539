/*
 * Makes the small pictures that cards, menus and ability views show, by two routes. Items, relics,
 * menu icons and painted cones are drawn at once through `picture`, under a key built from what is
 * asked for. Abilities, splashes and stored cones come from data modules imported at the first
 * request, so those calls give undefined until both the table and the image have arrived. Callers
 * therefore have to ask again on a later frame.
 */
import { Ink } from '../../kit/lumeway/figures/ink.ts';
import { CONE_PAINTERS } from '../art/cone-painters.ts';
import { paintCone } from '../art/cones.ts';
import { paintItem, paintRelic } from '../art/item-art.ts';
import { MENU_ART, paintIcon } from '../art/menu-art.ts';
import type { Slot } from '../data/relics.ts';
import { picture } from './pictures.ts';

export const itemPicture = (id: string, size = 26): HTMLCanvasElement =>
  picture(`item:${id}:${size}`, () => {
    const ink = new Ink(size, size, 32, 32);
    paintItem(ink, id);
    return ink.canvas();
  });
export const relicPicture = (set: string, slot: Slot, size = 26): HTMLCanvasElement =>
  picture(`relic:${set}:${slot}:${size}`, () => {
    const ink = new Ink(size, size, 32, 32);
    paintRelic(ink, set, slot);
    return ink.canvas();
  });
/**
 * The colour belongs to the key, because the same icon is painted in several colours.
 */
export const menuIcon = (id: string, colour: string, size = 44): HTMLCanvasElement =>
  picture(`menu:${id}:${colour}:${size}`, () => {
    const ink = new Ink(size, size, 32, 32);
    // An id without art leaves the canvas blank instead of reaching `paintIcon`.
    if (MENU_ART[id]) paintIcon(ink, id, colour);
    return ink.canvas();
  });

/** Stored pictures come a moment later: they are fetched when one is first wanted. */
const stored: {
  cones?: Readonly<Record<string, string>>;
  abilities?: Readonly<Record<string, string>>;
  splash?: Readonly<Record<string, string>>;
} = {};
const wanted = new Map<string, HTMLImageElement>();
/**
 * One promise for each table, kept after it settles. After a failed import the table stays absent
 * and is not asked for again.
 */
const loading: Partial<Record<keyof typeof stored, Promise<void>>> = {};
const load = {
  cones: async () => (await import('../data/cone-pix.ts')).CONE_PIX,
  abilities: async () => (await import('../data/abil-pix.ts')).ABIL_PIX,
  splash: async () => (await import('../data/splash-pix.ts')).SPLASH_PIX,
};

function storedPicture(table: keyof typeof stored, id: string): HTMLImageElement | undefined {
  loading[table] ??= load[table]().then((pictures) => {
    stored[table] = pictures;
  }, console.warn);
  const source = stored[table]?.[id];
  if (!source) return undefined;
  const key = `${table}:${id}`;
  let image = wanted.get(key);
  if (!image) {
    image = new Image();
    image.src = source;
    wanted.set(key, image);
  }
  // `complete` is also true for an image that failed to load; its width of 0 tells the two apart.
  return image.complete && image.naturalWidth > 0 ? image : undefined;
}

export const abilityPicture = (id: string, letter: 'q' | 'e' | 't' | 'r') =>
  storedPicture('abilities', `${id}-${letter}`);
export const splashPicture = (id: string) => storedPicture('splash', id);

/** The stored picture of a cone, else the painted one. */
export function conePicture(
  id: string,
  width: number,
  height: number,
): HTMLImageElement | HTMLCanvasElement | undefined {
  const image = storedPicture('cones', id);
  if (image) return image;
  const key = `cone:${id}:${width}`;
  const known = paintable(id);
  // The `!` rests on `paintable`: an id without a painter gives undefined here.
  return known ? picture(key, () => paintCone(id, width, height)!.canvas()) : undefined;
}

const paintable = (id: string): boolean => Object.hasOwn(CONE_PAINTERS, id);
