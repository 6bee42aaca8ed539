// Every file of the content folder, by its name.
import { birds, catSheet, coins, fishFrames, hounds, machines, yard } from './creatures.ts';
import { gif, type Raster } from './raster.ts';
import * as scenery from './scenery.ts';

const themes = ['meadow', 'mountain', 'site', 'neon'] as const;
/**
 * In the order `peaks` reads them: snow on the left flank, snow on the right, then rock on the
 * left and on the right.
 */
const snow = ['#ffffff', '#dce4f4', '#8c80b0', '#6c6294'] as const;

/**
 * Keys are paths below the content folder. The values are functions, so nothing is painted before
 * `files` calls them; those with arguments are wrapped for that reason.
 */
const pictures: Record<string, () => Raster> = {
  'Cat.png': catSheet,
  'Sprites1.png': hounds,
  'Sprites2.png': yard,
  'Birds.png': birds,
  '24-color.png': coins,
  'd2Uw9Pn.png': machines,
  'meadow/1.png': scenery.meadowSky,
  'meadow/2.png': scenery.meadowHills,
  'meadow/3.png': scenery.meadowFarms,
  'meadow/4.png': scenery.meadowWood,
  'meadow/Cloud1.png': () => scenery.cloud(16),
  'meadow/Cloud2.png': () => scenery.cloud(10),
  'meadow/Bush.png': scenery.bush,
  'meadow/Tree1.png': () => scenery.tree(1),
  'meadow/Tree2.png': () => scenery.tree(2),
  'meadow/Trunk.png': scenery.trunk,
  'meadow/Felled.png': scenery.felled,
  'meadow/Stones.png': scenery.stones,
  'meadow/Grass.png': scenery.grass,
  'meadow/Flowers.png': scenery.flowers,
  'meadow/Butterfly.png': scenery.butterfly,
  'meadow/Bubbles.png': scenery.bubbles,
  'meadow/Water.png': scenery.waterTop,
  'mountain/1.png': scenery.mountainSky,
  'mountain/2.png': () => scenery.peaks(3, 200, 60, 128, ['#f4e0ec', '#dcc0dc', '#a890bc', '#9480b0']),
  'mountain/3.png': () => scenery.peaks(9, 226, 40, 96, snow),
  'mountain/4.png': () => scenery.pines(4, 222, 14, ['#6a78a0', '#4c5a84', '#3a4670']),
  'mountain/5.png': () => scenery.pines(12, 240, 26, ['#4a5a80', '#2e3a60', '#1f2848']),
  'site/1.png': scenery.siteSky,
  'site/2.png': scenery.siteBlocks,
  'site/3.png': scenery.siteCranes,
  'site/4.png': scenery.siteFence,
  'neon/1.png': scenery.neonSky,
  'neon/2.png': scenery.neonBlocks,
  'neon/3.png': scenery.neonStreet,
  ...Object.fromEntries(
    themes.flatMap((theme) => [
      [`${theme}/Tiles.png`, () => scenery.tiles(theme)],
      [`${theme}/Entrance.png`, () => scenery.entrance(theme)],
    ]),
  ),
};

/**
 * Paints anew at each call and gives back names with finished bytes. The PNGs are compressed by
 * the function handed in, while `gif` packs its frames itself and so gets no compressor; its 20
 * hundredths show a frame for a fifth of a second.
 */
export const files = (deflate: (bytes: Uint8Array) => Uint8Array): [name: string, bytes: Uint8Array][] => [
  ...Object.entries(pictures).map(([name, paint]): [string, Uint8Array] => [name, paint().png(deflate)]),
  ['Fish.gif', gif(fishFrames(), 20)],
];
