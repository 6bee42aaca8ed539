/*
 * Switches between scenes, adds new ones and deletes them. The current scene is noted in several
 * places, so both adding and deleting go through setScene, which keeps these in step, leaves edit
 * mode and redraws. Adding fills the new scene completely before switching to it; deleting
 * switches away first and then clears what still refers to the scene.
 */
import { idUnlink, idUser, newScene } from '../data/defaults.ts';
import type { Scene, SceneObject } from '../data/types.ts';
import { exitEdit } from '../edit/mode.ts';
import { copyRecord } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { copy } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { settle, stripsOf } from '../sequence/strips.ts';
import { copyScene } from './copy-scene.ts';
import { duplicateObject, releaseObject } from './duplicate.ts';

export function setScene(ctx: Ctx, scene: Scene): void {
  // Returns before anything else, so edit mode stays on if the scene is already the current one.
  if (scene === ctx.scene) return;
  exitEdit(ctx);
  ctx.G.scene = scene;
  ctx.main.curscene = scene;
  ctx.screen.scene = scene;
  // The frame is set first, and the places of the objects are worked out after it.
  MW204.Anim?.setFrame(ctx, scene.cfra, true);
  for (const { object } of scene.bases) MW204.Data.whereIs(object);
  MW204.Buts.activeChanged(ctx);
  ctx.redrawAll();
}

/** 0: empty. 1: the same objects. 2: objects of its own with the same data. 3: a copy of everything. */
export function addScene(ctx: Ctx, kind: number): Scene {
  exitEdit(ctx);
  const old = ctx.scene;
  if (kind === 3) {
    const scene = copyScene(ctx.main, old);
    setScene(ctx, scene);
    ctx.changed();
    return scene;
  }
  const scene = newScene(ctx.main, old.name);
  scene.r = copyRecord(old.r);
  const { lay, layact, cfra } = old;
  Object.assign(scene, { lay, layact, cfra, cursor: copy(old.cursor), radio: copyRecord(old.radio) });
  if (kind > 0) scene.world = idUser(old.world);
  const copies = new Map<SceneObject, SceneObject>();
  if (kind === 1) {
    for (const { object, sel } of old.bases) scene.bases.push({ object: idUser(object), sel });
  } else if (kind === 2) {
    // Without this the copies would land in old.bases, the very list that the next loop walks.
    ctx.G.scene = scene; // Copies go into the current scene.
    for (const { object } of old.bases) copies.set(object, duplicateObject(ctx, object, true));
    // Selection is matched by position, which relies on one new base per copy, in the same order.
    scene.bases.forEach((base, at) => {
      base.sel = old.bases[at]?.sel ?? false;
    });
    // Put back because setScene does nothing for a scene that is already current.
    ctx.G.scene = old;
    // A second pass, as a parent may be copied later than its child. A parent or track target
    // outside the scene has no copy and is kept.
    for (const made of copies.values()) {
      made.parent = (made.parent && copies.get(made.parent)) ?? made.parent;
      made.track = (made.track && copies.get(made.track)) ?? made.track;
    }
  }
  if (kind > 0) {
    // For kind 1 the map is empty, so the scene shares the old camera.
    scene.camera = (old.camera && copies.get(old.camera)) ?? old.camera;
    // Without an active base the index is -1, which finds nothing and gives null.
    const active = old.basact ? old.bases.indexOf(old.basact) : -1;
    scene.basact = scene.bases[active] ?? null;
  }
  setScene(ctx, scene);
  ctx.changed();
  return scene;
}

/** The last scene stays. */
export function deleteScene(ctx: Ctx, scene: Scene): void {
  const { main } = ctx;
  const scenes = main.list('SC');
  if (scenes.length < 2) return;
  // Done first, so that ctx.scene is a remaining scene by the time the screens below fall back on
  // it.
  if (scene === ctx.scene) setScene(ctx, scenes.find((other) => other !== scene)!);
  for (const { object } of scene.bases) releaseObject(main, object);
  idUnlink(scene.world);
  main.remove(scene);
  for (const other of main.list('SC')) {
    // Strips in other scenes may show the deleted one and have to go with it.
    other.strips = stripsOf(other).filter((strip) => strip.scene !== scene);
    settle(other.strips);
  }
  for (const screen of main.screensUI) if (screen.scene === scene) screen.scene = ctx.scene;
  ctx.changed();
}

export const SceneOps = { setScene, addScene, deleteScene };
MW204.SceneOps = SceneOps;

declare module '../mw204.ts' {
  interface Suite {
    SceneOps: typeof SceneOps;
  }
}
