/*
 * Draws the material buttons: the preview with its shapes, the colours, the shading values, the
 * mode switches and the shared mapping. It stops early in two cases, when the active object cannot
 * have materials and when its active slot is empty. Values of the material are edited in place,
 * while the choice of preview shape and of the colour for the sliders lives in the space of the
 * area, so two areas can differ.
 */
import type { ButsSpace } from '../buttons/buts.ts';
import { column, panelKit, placed, split } from '../buttons/kit.ts';
import type { Material } from '../data/types.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { ICON } from '../raster/icons.ts';
import type { Raster } from '../raster/raster.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { MAPPING_WIDTH, mappingPanel } from './channels.ts';
import { drawPreview } from './draw-preview.ts';
import { activeMaterial, isOwnSlot, newMaterialFor, setOwnSlot, slotsOf } from './materials.ts';

/**
 * The keys are the values of space.matcolour, and each gives the three fields that the R, G and B
 * sliders edit.
 */
const colours = {
  colour: ['r', 'g', 'b'],
  specular: ['specr', 'specg', 'specb'],
  mirror: ['mirr', 'mirg', 'mirb'],
} as const;

/**
 * Eleven switches, which with the Of Object button fill the twelve cells of the third column.
 */
const modes: [keyof Material['mode'], string, string][] = [
  ['traceable', 'Casts', 'Throws shadows'],
  ['shadow', 'Shadow', 'Receives shadows'],
  ['shadeless', 'Shadeless', 'Keeps its color in any light'],
  ['wire', 'Wire', 'Only the edges are rendered'],
  ['halo', 'Halo', 'The vertices glow, faces are not rendered'],
  ['ztransp', 'ZTransp', 'What stands behind shows through; else the sky does'],
  ['onlyshadow', 'OnlyShad', 'Nothing but the shadows on it'],
  ['nomist', 'No Mist', 'The mist does not cover it'],
  ['vcolLight', 'VCol Light', 'Painted vertex colors shine'],
  ['vcolPaint', 'VCol Paint', 'Painted vertex colors are its color'],
  ['texface', 'TexFace', 'The pictures of texture faces are its color'],
];

/** The three icons beside a preview. */
export function shapeButtons(block: Block, space: ButsSpace, x: number): void {
  // The buttons stand below each other, 19 apart: y is 94, 75 and 56.
  for (const [at, [shape, icon, tip]] of (
    [
      ['sphere', 'previewSphere', 'Show it on a ball'],
      ['cube', 'previewCube', 'Show it on a cube'],
      ['plane', 'previewPlane', 'Show it flat'],
    ] as const
  ).entries()) {
    const set = (value: ButsSpace['shape']) => {
      // An empty value is ignored, so a shape that was set is not lost.
      if (value) space.shape = value;
    };
    const fields = { x, y: 94 - at * 19, w: 19, h: 19, get: () => space.shape ?? 'sphere', set, rowValue: shape, tip };
    block.add('ROW', { ...fields, icon: ICON(icon), quiet: true });
  }
}

/**
 * The mapping starts at 512, so the whole is 512 + 362 + 8 = 882 wide.
 */
export const MATERIAL_WIDTH = 512 + MAPPING_WIDTH + 8;

export function materialPanel(ctx: Ctx, area: Area, block: Block, r: Raster): void {
  const space = area.space as ButsSpace;
  // An object with an empty list of slots passes this test, as it can still be given a material;
  // only a missing object or data without slots ends here.
  if (!slotsOf(MW204.Buts.activeOb(ctx))) {
    block.label('Select an object that can have a material', 14, 98, 0, 14);
    return;
  }
  const material = activeMaterial(ctx);
  // Drawn before the test for a material, so an empty slot still shows the gray field in the
  // frame.
  drawPreview(r, block, [8, 6, 108, 108], 'MA', material, space.shape);
  if (!material) {
    block.col = COL.SALMON;
    block.but('ADD NEW MATERIAL', 126, 92, 150, 20, () => void newMaterialFor(ctx), 'Gives the object a material');
    return;
  }
  const kit = panelKit(ctx, block);
  shapeButtons(block, space, 119);

  block.col = COL.GREY;
  const first = column(142, 122);
  const which = space.matcolour ?? 'colour';
  // A throwaway object for the row to work on, made anew at each draw so that the right button
  // shows as picked. The lasting choice is stored in the space by button.func below.
  const choice = { which };
  const names = ['colour', 'specular', 'mirror'] as const;
  split(first(), 3).forEach((box, at) => {
    const button = kit.row(box, ['Col', 'Spec', 'Mir'][at]!, choice, 'which', names[at]!, 'Color for the sliders');
    button.quiet = true;
    button.func = () => {
      space.matcolour = names[at]!;
    };
  });
  // All three colour fields are shown at once, whichever the sliders edit, under the buttons of
  // the same order.
  split(first(), 3).forEach((box, at) => void kit.colour(box, material, colours[names[at]!]));
  // With 'specular' picked, the sliders below work on specr, specg and specb.
  const [red, green, blue] = colours[which];
  kit.sli(first(), 'R ', material, red, 0, 1, 'Red');
  kit.sli(first(), 'G ', material, green, 0, 1, 'Green');
  kit.sli(first(), 'B ', material, blue, 0, 1, 'Blue');
  kit.sli(first(), 'Alpha ', material, 'alpha', 0, 1, 'How solid it is');
  kit.num(first(), 'HaloSize: ', material, 'haloSize', 0.01, 100, 0.1, 2, 'How far its vertices glow');

  const second = column(268, 110);
  kit.sli(second(), 'Ref ', material, 'ref', 0, 1, 'How much light it sends back');
  kit.sli(second(), 'Spec ', material, 'spec', 0, 2, 'How strongly it shines');
  kit.num(second(), 'Hard: ', material, 'hard', 1, 255, 1, 0, 'A hard surface has a small bright shine');
  kit.sli(second(), 'Emit ', material, 'emit', 0, 1, 'Light of its own');
  kit.sli(second(), 'Amb ', material, 'amb', 0, 1, "How much of the world's ambient light it takes");
  kit.sli(second(), 'Add ', material, 'add', 0, 1, 'Halos add their light to what is behind them');
  kit.num(second(), 'Zoffs: ', material, 'zoffs', 0, 10, 0.1, 2, 'Comes so much nearer, in front of what it lies on');

  const third = column(382, 124);
  // Six rows of two make cells 0 to 11.
  const cells = Array.from({ length: 6 }, () => split(third(), 2)).flat();
  modes.forEach(([field, label, tip], at) => void kit.tog(cells[at]!, label, material.mode, field, tip));
  // slotsOf found slots at the top, so there is an active object here.
  const object = MW204.Buts.activeOb(ctx)!;
  // Turning it on puts the material seen so far into an empty slot of the object, so the look does
  // not jump.
  const own = (on: boolean) => setOwnSlot(ctx, object, on);
  const tip = 'The material belongs to this object alone, not to the mesh that others may share';
  // modes.length is 11, the last cell. One more mode would push this button past the end, so a row
  // has to be added with it.
  block.tog({ label: 'Of Object', ...placed(cells[modes.length]!), get: () => isOwnSlot(object), set: own, tip });

  mappingPanel(ctx, block, kit, material, 512, true);
}
