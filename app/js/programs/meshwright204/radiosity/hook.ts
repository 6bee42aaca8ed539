import { clamp } from '#lib/numbers.ts';
import { whereIs } from '../data/data.ts';
import { fillMesh, idUser, newMaterial, newMesh } from '../data/defaults.ts';
import type { Material, ObjectData, Scene, SceneObject } from '../data/types.ts';
import { exitEdit } from '../edit/mode.ts';
import type { Ctx } from '../hooks.ts';
import { axisOf, dot, identity, sub as minus, placeOf, add as plus, scale, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { addObject, removeBase } from '../object/duplicate.ts';
import { rgbf } from '../raster/colour.ts';
import type { Raster } from '../raster/raster.ts';
import { error } from '../ui/messages.ts';
import type { View } from '../view3d/view.ts';
import { radioButtons } from './buttons.ts';
import { type Patch, patchesOf, subdivide as subdividePatches } from './patches.ts';
import { solve } from './solve.ts';

/** What the radiosity tool holds until it is freed. */
export interface RadioState {
  /** 1 as soon as patches are collected. */
  phase: 0 | 1;
  patches: Patch[];
  obs: SceneObject[];
  info: string;
  /** The light has been sent out. */
  spread?: boolean;
  /** The collected faces as they were: they stop the light. */
  solids?: Patch[];
}

export interface RadioSettings {
  drawtype: 'wire' | 'solid';
  radfac: number;
  gamma: number;
  /** Patches are cut until no side is longer. */
  size: number;
  most: number;
  /** The solver stops when so many per cent of the light are left, or after so many steps. */
  convergence: number;
  steps: number;
}

const defaults: RadioSettings = {
  drawtype: 'solid',
  radfac: 30,
  gamma: 1,
  size: 0.5,
  most: 4000,
  convergence: 1,
  steps: 2000,
};

/** The scene's own settings, always the same record: buttons hold it. What it has never been asked for is filled in. */
export function settingsOf(scene: Scene): RadioSettings {
  Object.assign(scene.radio, { ...defaults, ...scene.radio });
  return scene.radio as unknown as RadioSettings;
}

const nothing = (): RadioState => ({ phase: 0, patches: [], obs: [], info: '' });
export const state = (ctx: Ctx): RadioState => ctx.G.radio ?? nothing();
const countPatches = ({ patches }: Pick<RadioState, 'patches'>) => `Patches: ${patches.length}`;

export function collect(ctx: Ctx): void {
  exitEdit(ctx);
  const obs = ctx.scene.bases
    .filter(({ object, sel }) => sel && object.type === 'mesh' && object.lay & ctx.scene.lay)
    .map(({ object }) => object);
  const patches = obs.flatMap((object) => {
    whereIs(object);
    const mesh = MW204.displayMesh(object, ctx);
    return mesh ? patchesOf(object, mesh, (slot) => MW204.View3D.obMaterial(object, slot)) : [];
  });
  if (patches.length === 0) {
    error(ctx, 'No selected meshes');
    return;
  }
  ctx.G.radio = { phase: 1, patches, obs, info: countPatches({ patches }), solids: patches } satisfies RadioState;
  ctx.redrawAll();
}

export function subdivide(ctx: Ctx): void {
  const radio = state(ctx);
  const { size, most } = settingsOf(ctx.scene);
  radio.patches = subdividePatches(radio.patches, size, most);
  radio.info = countPatches(radio);
  ctx.redrawAll();
}

/** Lets the light spread, and shows it while it does; Esc stops it. */
export function go(ctx: Ctx): Promise<void> {
  const radio = state(ctx);
  const { convergence, steps } = settingsOf(ctx.scene);
  if (radio.patches.every(({ unshot }) => unshot.every((part) => part === 0)))
    return error(ctx, radio.phase ? 'No light: give a material some Emit' : 'No selected meshes');
  const run = solve(radio.patches, radio.solids ?? [], { rest: convergence / 100, steps });
  return new Promise((resolve) => {
    let step = 0;
    let timer = 0;
    const stop = () => {
      clearTimeout(timer);
      radio.info = countPatches(radio);
      radio.spread = true;
      resolve();
    };
    const modal = {
      key: ({ key }: { key?: string }) => {
        if (key !== 'ESC') return false;
        stop();
        ctx.redrawAll();
        return true;
      },
      cancel: stop,
    };
    const work = () => {
      const end = performance.now() + 40;
      let next = run.next();
      for (step++; !next.done && performance.now() < end; step++) next = run.next();
      radio.info = `${countPatches(radio)}   Step: ${step}   Left: ${((next.value ?? 0) * 100).toFixed(1)}%   ESC stops`;
      ctx.redrawAll();
      if (!next.done) timer = window.setTimeout(work, 0);
      else {
        if (ctx.modal === modal) ctx.modal = null;
        stop();
      }
    };
    ctx.modal = modal;
    work();
  });
}

/** A dark result has one of two reasons. */
export function advice(ctx: Ctx): string {
  const { patches, spread } = state(ctx);
  if (!spread) return '';
  const lit = patches.filter(({ emit }) => emit === 0);
  if (lit.length === 0) return '';
  if (lit.every(({ rad }) => rad.every((part) => part === 0)))
    return 'No face looks at the light: turn the normals round (CTRL+N, CTRL+SHIFT+N)';
  const brightest = Math.max(...lit.map((patch) => Math.max(...shownColour(patch, settingsOf(ctx.scene)))));
  return brightest < 0.3 ? 'The light is faint: raise Mult' : '';
}

/** How a patch looks: brighter by `radfac`, lifted by `gamma`. */
function shownColour({ rad }: Patch, { radfac, gamma }: RadioSettings): Vec3 {
  return rad.map((part) => clamp((part * radfac) / 30, 0, 1) ** (1 / (gamma || 1))) as Vec3;
}

export function draw(ctx: Ctx, r: Raster, view: View): void {
  const settings = settingsOf(ctx.scene);
  r.depthTest = true;
  r.mvp = view.persmat;
  const eye = placeOf(view.viewinv);
  const back = axisOf(view.viewinv, 2);
  for (const patch of state(ctx).patches) {
    // Surfaces with one side let one look into a room from outside.
    const towards = view.persp === 0 ? back : minus(eye, patch.center);
    if (patch.ob.data?.twoSided === false && dot(patch.n, towards) < 0) continue;
    const colour = shownColour(patch, settings);
    if (settings.drawtype === 'wire') MW204.View3D.drawLoop(r, patch.pts, rgbf(...colour));
    else r.polyClip(patch.pts, rgbf(...plus(colour, [0.05, 0.05, 0.05])));
  }
  r.depthTest = false;
}

/** One mesh for each collected object, its light painted onto the vertices; corners of one plane share their colour. */
export function toMeshes(ctx: Ctx, replace = false): void {
  const { patches, obs } = state(ctx);
  const settings = settingsOf(ctx.scene);
  for (const ob of obs) {
    const points: Vec3[] = [];
    const sums: { colour: Vec3; count: number }[] = [];
    const known = new Map<string, number>();
    const faces = patches
      .filter((patch) => patch.ob === ob)
      .map((patch) =>
        patch.pts.map((point) => {
          const key = [...point, ...patch.n].map((part) => Math.round(part * 1000)).join();
          const at = known.get(key) ?? points.push(point) - 1;
          known.set(key, at);
          const { colour, count } = (sums[at] ??= { colour: [0, 0, 0], count: 0 });
          sums[at] = { colour: plus(colour, shownColour(patch, settings)), count: count + 1 };
          return at;
        }),
      );
    const mesh = fillMesh(newMesh(ctx.main, ob.data!.name), points, faces);
    mesh.twoSided = ob.data!.twoSided !== false;
    mesh.vcols = sums.map(({ colour, count }) => scale(colour, 1 / count));
    mesh.mats = [idUser(lightMaterial(ctx))];
    const object = addObject(ctx, 'mesh', ob.name, mesh as unknown as ObjectData);
    Object.assign(object, { loc: [0, 0, 0], obmat: identity(), lay: ob.lay });
    const old = ctx.scene.bases.find((base) => base.object === ob);
    if (replace && old) removeBase(ctx, old);
  }
  free(ctx);
  // Painted colours show in shaded views.
  for (const { type, space } of ctx.screen.areas) if (type === 'view3d' && space) space.drawtype = 'shaded';
  MW204.Buts.activeChanged(ctx);
  ctx.changed();
}

/** Shows the painted light as it is, without any lamp. */
function lightMaterial({ main }: Ctx): Material {
  const material = newMaterial(main, 'Radio');
  material.mode.vcolPaint = material.mode.shadeless = true;
  return material;
}

export function free(ctx: Ctx): void {
  ctx.G.radio = null;
  ctx.redrawAll();
}

export const Radio = { state, collect, subdivide, go, draw, toMeshes, free };
MW204.Radio = Radio;
MW204.Buts.fill('radio', { draw: (ctx, _area, block) => radioButtons(ctx, block) });
