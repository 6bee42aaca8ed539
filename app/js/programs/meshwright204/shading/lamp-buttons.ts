/*
 * Draws the lamp buttons in columns: preview, type and colour, falloff, spot settings, then the
 * shared texture mapping. The widgets are bound to fields of the active lamp, and what is drawn
 * depends on those fields, such as its type and its quad and halo switches. Without an active lamp
 * only a button to add one appears.
 */
import { column, panelKit, split } from '../buttons/kit.ts';
import type { Lamp } from '../data/types.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import type { Raster } from '../raster/raster.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { MAPPING_WIDTH, mappingPanel } from './channels.ts';
import { drawPreview } from './draw-preview.ts';
import { activeLamp } from './owners.ts';

/**
 * The first word is the value stored in lamp.type; the order fills two rows of two.
 */
const types = [
  ['lamp', 'Lamp', 'Shines to all sides'],
  ['spot', 'Spot', 'Shines in a cone and throws shadows'],
  ['sun', 'Sun', 'Shines everywhere in the same direction'],
  ['hemi', 'Hemi', 'Soft light from one half of the sky'],
] as const;

/**
 * The mapping starts at 508 and is 362 wide, and with a margin of 8 the panel comes to 878.
 */
export const LAMP_WIDTH = 508 + MAPPING_WIDTH + 8;

export function lampPanel(ctx: Ctx, _area: Area, block: Block, r: Raster): void {
  const lamp = activeLamp(ctx);
  if (!lamp) {
    block.label('Select a lamp, or add one:', 14, 98, 0, 14);
    block.col = COL.SALMON;
    block.but('ADD LAMP', 14, 72, 110, 20, () => void MW204.ObjectOps.addSimple(ctx, 'lamp'), 'At the 3D cursor');
    return;
  }
  const kit = panelKit(ctx, block);
  drawPreview(r, block, [8, 6, 108, 108], 'LA', lamp);
  block.col = COL.GREY;

  const first = column(122, 122);
  // flatMap puts both rows into one list of four boxes, so at runs from 0 to 3 and picks the entry
  // of types.
  for (const [at, box] of [first(), first()].flatMap((row) => split(row, 2)).entries()) {
    const [type, label, tip] = types[at]!;
    kit.row(box, label, lamp, 'type', type, tip);
  }
  kit.sli(first(), 'Energy ', lamp, 'energy', 0, 10, 'How strong the light is');
  kit.sli(first(), 'R ', lamp, 'r', 0, 1, 'Red');
  kit.sli(first(), 'G ', lamp, 'g', 0, 1, 'Green');
  kit.sli(first(), 'B ', lamp, 'b', 0, 1, 'Blue');
  kit.colour(first(), lamp, ['r', 'g', 'b'], 'Color of the light');

  // Each column begins 4 after the end of the one before: 122 + 122 + 4 = 248, and the spot column
  // at 248 + 122 + 4 = 374.
  const second = column(248, 122);
  kit.num(second(), 'Dist: ', lamp, 'dist', 0.01, 5000, 1, 2, 'At this distance half of the light is left');
  const toggles: [keyof Lamp['mode'], string, string][] = [
    ['quad', 'Quad', 'Fades with the square of the distance'],
    ['sphere', 'Sphere', 'Ends at its distance'],
    ['negative', 'Negative', 'Takes light away'],
    ['layer', 'Layer', 'Lights only objects on its own layers'],
  ];
  // Four boxes for four switches; another switch needs another row here.
  const cells = [second(), second()].flatMap((box) => split(box, 2));
  toggles.forEach(([field, label, tip], at) => void kit.tog(cells[at]!, label, lamp.mode, field, tip));
  // Rows are taken from second only when quad is on, so what follows in this column moves up by
  // two without it.
  if (lamp.mode.quad) {
    kit.sli(second(), 'Quad1 ', lamp, 'quad1', 0, 1, 'The part that fades evenly');
    kit.sli(second(), 'Quad2 ', lamp, 'quad2', 0, 1, 'The part that fades quickly');
  }
  // This must come after the quad sliders, because the halo slider takes the next free row of the
  // same column. The function can be called above its declaration, since function declarations are
  // hoisted.
  if (lamp.type === 'spot') spotButtons();
  // The mapping keeps its place at 508 for every type of lamp, so the spot column stays blank for
  // the others. The false leaves out the targets, which a lamp does not show.
  mappingPanel(ctx, block, kit, lamp, 508, false);

  // The check for a missing lamp at the top does not carry over into a hoisted function for the
  // type checker, hence the lamp! throughout; the call is only reached with a lamp.
  function spotButtons(): void {
    const third = column(374, 128);
    const [shadow, only] = split(third(), 2);
    kit.tog(shadow!, 'Shadow', lamp!.mode, 'shadow', 'Throws shadows, when the render buttons allow them');
    kit.tog(only!, 'OnlyShad', lamp!.mode, 'onlyshadow', 'Gives no light, only shadows');
    kit.num(third(), 'SpotSi: ', lamp!, 'spotsize', 1, 180, 1, 1, 'How wide the cone is, in degrees');
    kit.sli(third(), 'SpotBl ', lamp!, 'spotblend', 0, 1, 'How soft its edge is');
    const [halo, square] = split(third(), 2);
    kit.tog(halo!, 'Halo', lamp!.mode, 'halo', 'The light is seen on its way');
    kit.tog(square!, 'Square', lamp!.mode, 'square', 'A square cone');
    const [clipStart, clipEnd] = split(third(), 2);
    kit.num(clipStart!, 'Sta ', lamp!, 'clipsta', 0.1, 1000, 0.1, 1, 'Shadows begin at this distance');
    kit.num(clipEnd!, 'End ', lamp!, 'clipend', 1, 5000, 1, 0, 'Shadows end at this distance');
    const [size, samples] = split(third(), 2);
    kit.num(size!, 'Buf ', lamp!, 'bufsize', 128, 2560, 64, 0, 'Pixels of the shadow buffer: more are finer');
    kit.num(samples!, 'Samp ', lamp!, 'samp', 1, 14, 1, 0, 'Samples of a shadow edge: more are smoother');
    const [soft, bias] = split(third(), 2);
    kit.num(soft!, 'Soft ', lamp!, 'soft', 1, 100, 1, 1, 'How soft the shadows are');
    kit.num(bias!, 'Bias ', lamp!, 'bias', 0.01, 5, 0.1, 2, 'Distance between surfaces and their shadows');
    // Drawn in the second column, not the third: it is row 6 there with the quad sliders and row 4
    // without them.
    if (lamp!.mode.halo) kit.sli(second(), 'HaloInt ', lamp!, 'haint', 0, 5, 'How bright the light is on its way');
  }
}
