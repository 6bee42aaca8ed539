/*
 * Builds the headers of the material, texture, world and lamp buttons. Each one finds what is
 * active, hands idBrowse a set of callbacks that read and change the link, and gives back the x
 * where the next header button may start. When there is nothing to browse, x comes back unchanged
 * and nothing is drawn. The callbacks look up the active material, channel or lamp again when they
 * run, so they act on what is active at that moment.
 */
import { idUnlink, idUser, newLamp, newWorld } from '../data/defaults.ts';
import type { Lamp, Material, ObjectData, Texture, World } from '../data/types.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import type { Block } from '../ui/block.ts';
import {
  activeMaterial,
  addSlot,
  copyMaterial,
  newMaterialFor,
  removeSlot,
  setActiveMaterial,
  slotsOf,
} from './materials.ts';
import { activeChannel, activeLamp, addTexture, ownerOf, setTexture, unlinkTexture } from './owners.ts';
import { slotButton } from './slot-button.ts';

type Header = (ctx: Ctx, area: Area, block: Block, x: number) => number;

export const materialHeader: Header = (ctx, _area, block, x) => {
  const object = MW204.Buts.activeOb(ctx);
  const slots = slotsOf(object);
  if (!object || !slots) return x;
  const next = MW204.Buts.idBrowse<Material>(ctx, block, x, 'MA', {
    get: () => activeMaterial(ctx),
    set: (material) => setActiveMaterial(ctx, material),
    // With a material in the slot the new one starts as its copy and looks the same; only an empty
    // slot gets a fresh one. newMaterialFor links its material itself, so no set is needed.
    addNew() {
      const before = activeMaterial(ctx);
      if (before) setActiveMaterial(ctx, copyMaterial(ctx, before));
      else newMaterialFor(ctx);
    },
    unlink: () => setActiveMaterial(ctx, null),
    singleUser() {
      const material = activeMaterial(ctx);
      // A copy is only worth making when others use the material too. It starts with no users and
      // gains its first when it is linked to the slot.
      if (material && material.us > 1) setActiveMaterial(ctx, copyMaterial(ctx, material));
    },
  });
  // The three buttons are 80, 34 and 34 wide and stand edge to edge, which makes the 148 added at
  // the end.
  slotButton(block, [next, 3, 80, 22], object);
  // addSlot does nothing once there are 16 slots.
  block.but('New', next + 80, 3, 34, 22, () => addSlot(ctx, object), 'One more material for other faces');
  block.but('Del', next + 114, 3, 34, 22, () => removeSlot(ctx, object), 'Remove this material slot').quiet = true;
  return next + 148;
};

export const textureHeader: Header = (ctx, area, block, x) => {
  // The buttons area remembers in texfrom whose textures it shows; when it is unset, ownerOf takes
  // the material.
  const owner = ownerOf(ctx, area.space.texfrom);
  if (!owner) return x;
  return MW204.Buts.idBrowse<Texture>(ctx, block, x, 'TE', {
    get: () => activeChannel(owner)?.tex,
    set: (texture) => setTexture(owner, texture),
    addNew: () => void addTexture(ctx, owner),
    unlink: () => unlinkTexture(owner),
  });
};

export const worldHeader: Header = (ctx, _area, block, x) => {
  const { scene, main } = ctx;
  // All changes of the world go through here, so the old one is released before the new one is
  // linked and counted.
  const set = (world: World | null) => {
    idUnlink(scene.world);
    scene.world = idUser(world);
  };
  return MW204.Buts.idBrowse<World>(ctx, block, x, 'WO', {
    get: () => scene.world,
    set,
    addNew: () => set(newWorld(main, 'World')),
    unlink: () => set(null),
  });
};

export const lampHeader: Header = (ctx, _area, block, x) => {
  const object = MW204.Buts.activeOb(ctx);
  if (!object || !activeLamp(ctx)) return x;
  // The lamp is the object's data itself, so this swaps the data of this object alone; others that
  // share the old lamp keep it. No unlink is offered below, since a lamp object is read as having
  // a lamp.
  const set = (lamp: Lamp) => {
    idUnlink(object.data);
    object.data = idUser(lamp) as unknown as ObjectData;
  };
  return MW204.Buts.idBrowse<Lamp>(ctx, block, x, 'LA', {
    get: () => activeLamp(ctx),
    set,
    addNew: () => set(newLamp(ctx.main, 'Lamp')),
  });
};
