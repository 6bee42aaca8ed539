/*
 * Joins this directory to the rest of the program when it is loaded. It fills the four button
 * windows with their header, panel and width, and publishes the shading functions as
 * MW204.Shading. MW204.Buts has to be there before this module runs, as it is read at once.
 */
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { texChannelButtons } from './channels.ts';
import { drawPreview } from './draw-preview.ts';
import { lampHeader, materialHeader, textureHeader, worldHeader } from './headers.ts';
import { LAMP_WIDTH, lampPanel } from './lamp-buttons.ts';
import { MATERIAL_WIDTH, materialPanel } from './material-buttons.ts';
import * as materials from './materials.ts';
import * as meshTools from './mesh-tools.ts';
import * as owners from './owners.ts';
import { renderPreview } from './preview.ts';
import { TEXTURE_WIDTH, texturePanel } from './texture-buttons.ts';
import { WORLD_WIDTH, worldPanel } from './world-buttons.ts';

const { Buts } = MW204;

/** I over the buttons sets keys for what they show. */
const keyed = (type: 'MA' | 'WO' | 'LA') => (ctx: Ctx, _area: unknown, event: { type: string; key?: string }) => {
  // The owner is looked up on each event, so the key goes to whatever is active then. MW204.Anim
  // is also read only now and may be set later than this module; without it, or without an owner,
  // the result is false.
  const owner = owners.ownerOf(ctx, type);
  if (event.type !== 'key' || event.key !== 'I' || !owner || !MW204.Anim) return false;
  MW204.Anim.insertKeyOf(ctx, owner as never, type);
  return true;
};

Buts.fill('material', { header: materialHeader, draw: materialPanel, width: MATERIAL_WIDTH, event: keyed('MA') });
Buts.fill('texture', { header: textureHeader, draw: texturePanel, width: TEXTURE_WIDTH });
Buts.fill('lamp', { header: lampHeader, draw: lampPanel, width: LAMP_WIDTH, event: keyed('LA') });
Buts.fill('world', { header: worldHeader, draw: worldPanel, width: WORLD_WIDTH, event: keyed('WO') });

/**
 * Names are merged from left to right, so an equal name in a later module would replace the
 * earlier one.
 */
export const Shading = { ...materials, ...meshTools, ...owners, texChannelButtons, drawPreview, renderPreview };
MW204.Shading = Shading;
