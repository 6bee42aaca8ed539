/*
 * Lays out the buttons of the scene's world, or a single button that makes one when there is none.
 * With a world, a preview stands at the left, followed by columns for colours, mist and stars, and
 * by the mapping panel. The controls are bound to fields of the world and its parts, so they edit
 * it directly. Each column hands out its boxes in turn, so the order of the calls is the order on
 * the screen.
 */
import { column, panelKit, split } from '../buttons/kit.ts';
import { idUser, newWorld } from '../data/defaults.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import type { Raster } from '../raster/raster.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { MAPPING_WIDTH, mappingPanel } from './channels.ts';
import { drawPreview } from './draw-preview.ts';

/**
 * The 508 is where the mapping panel begins and must agree with the call that draws it; 8 are left
 * as a margin.
 */
export const WORLD_WIDTH = 508 + MAPPING_WIDTH + 8;

export function worldPanel(ctx: Ctx, _area: Area, block: Block, r: Raster): void {
  const { world } = ctx.scene;
  if (!world) {
    block.col = COL.SALMON;
    const add = () => {
      // The new world goes through idUser as it is put into the scene, so that the scene counts as
      // its user.
      ctx.scene.world = idUser(newWorld(ctx.main, 'World'));
    };
    block.but('ADD NEW WORLD', 14, 90, 130, 20, add, 'A sky for this scene');
    return;
  }
  const kit = panelKit(ctx, block);
  drawPreview(r, block, [8, 6, 108, 108], 'WO', world);
  block.col = COL.GREY;

  const first = column(122, 122);
  const [blend, real, paper] = split(first(), 3);
  kit.tog(blend!, 'Blend', world.skytype, 'blend', 'From the horizon to the zenith color');
  kit.tog(real!, 'Real', world.skytype, 'real', 'The horizon stays where it is when the camera tilts');
  kit.tog(paper!, 'Paper', world.skytype, 'paper', 'The same from any camera');
  for (const [label, fields, tip] of [
    ['Horizon', ['horr', 'horg', 'horb'], 'Color of the horizon, and of the mist'],
    ['Zenith', ['zenr', 'zeng', 'zenb'], 'Color of the sky above'],
    ['Ambient', ['ambr', 'ambg', 'ambb'], 'Light that comes from everywhere'],
  ] as const) {
    // The box of 122 is divided by hand: 52 for the label, a gap of 2 and 68 for the colour.
    const [x, y, , h] = first();
    block.label(label, x, y, 52, h);
    kit.colour([x + 54, y, 68, h], world, fields, tip);
  }
  kit.sli(first(), 'Expos ', world, 'exposure', 0.2, 5, 'Brightness of the whole picture');
  kit.num(first(), 'Grav: ', world, 'grav', 0, 25, 0.1, 2, 'How heavy things are in real time');

  const second = column(248, 122);
  const { mist, stars } = world;
  kit.tog(second(), 'Mist', mist, 'on', 'The farther away, the more the horizon color covers');
  // Matched by position with the three labels, so both lists must keep the same order.
  const kinds = ['quad', 'lin', 'sqr'] as const;
  split(second(), 3).forEach((box, at) => {
    kit.row(box, ['Qua', 'Lin', 'Sqr'][at]!, mist, 'type', kinds[at]!, 'How quickly the mist thickens');
  });
  kit.num(second(), 'Sta: ', mist, 'sta', 0, 1000, 0.5, 2, 'The mist begins at this distance');
  kit.num(second(), 'Di: ', mist, 'dist', 0, 1000, 0.5, 2, 'It is thickest after this distance');
  kit.num(second(), 'Hi: ', mist, 'height', 0, 100, 0.5, 2, 'It ends at this height; 0: nowhere');
  kit.sli(second(), 'Misi ', mist, 'intensity', 0, 1, 'Mist that is everywhere');

  const third = column(374, 128);
  kit.tog(third(), 'Stars', stars, 'on', 'Stars in the sky');
  kit.num(third(), 'StarDist: ', stars, 'dist', 2, 100, 1, 1, 'How far they are from each other');
  kit.num(third(), 'MinDist: ', stars, 'mindist', 0, 100, 1, 1, 'No star is nearer');
  kit.num(third(), 'Size: ', stars, 'size', 0, 10, 0.1, 2, 'How bright they are');
  kit.sli(third(), 'Colnoise ', stars, 'colnoise', 0, 1, 'How different their colors are');

  mappingPanel(ctx, block, kit, world, 508, false);
}
