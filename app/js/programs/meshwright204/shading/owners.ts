/*
 * Finds what owns texture channels, a material, world or lamp, and changes the texture in its
 * active channel. Panels and headers get an owner from ownerOf and pass it on to the other
 * functions, which all work on the slot that texact points to.
 */
import { idUnlink, idUser, newMTex, newTexture } from '../data/defaults.ts';
import type { Id, Lamp, Material, MTex, Texture, World } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { activeMaterial } from './materials.ts';

/** What has texture channels. */
export type TextureOwner = Id & { mtex: (MTex | null)[]; texact: number };

export const activeLamp = (ctx: Ctx): Lamp | null => {
  const object = MW204.Buts.activeOb(ctx);
  return object?.type === 'lamp' ? (object.data as unknown as Lamp) : null;
};

/**
 * These are functions and not values, so each lookup follows the scene and the active object of
 * that moment.
 */
const owners: Record<'MA' | 'WO' | 'LA', (ctx: Ctx) => Material | World | Lamp | null> = {
  MA: activeMaterial,
  WO: (ctx) => ctx.scene.world,
  LA: activeLamp,
};

export const ownerOf = (ctx: Ctx, from: 'MA' | 'WO' | 'LA' = 'MA'): TextureOwner | null => owners[from](ctx);

export const activeChannel = (owner: TextureOwner | null): MTex | null => owner?.mtex[owner.texact] ?? null;

/** Puts a texture into the active channel, which is made when it is missing. */
export function setTexture(owner: TextureOwner, texture: Texture): void {
  // A channel that is there is kept, so changing the texture keeps its mapping.
  const channel = (owner.mtex[owner.texact] ??= newMTex(null));
  idUnlink(channel.tex);
  channel.tex = idUser(texture);
}

export function addTexture(ctx: Ctx, owner: TextureOwner): Texture {
  const texture = newTexture(ctx.main, 'Tex');
  setTexture(owner, texture);
  return texture;
}

export function unlinkTexture(owner: TextureOwner): void {
  // The texture is released while the channel can still be reached. Then the whole channel goes,
  // its mapping too, and the next setTexture starts with a new one.
  idUnlink(activeChannel(owner)?.tex);
  owner.mtex[owner.texact] = null;
}
