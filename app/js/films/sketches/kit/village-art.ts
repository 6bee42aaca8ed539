// Painted surfaces of a village at the end of autumn: ground, walls, roofs, bark, twigs, cloth, things, and what a shooter
// lays over its picture.
//   const T = textures(r);                                 // or textures(r, own): a film's own table comes first
//   r.draw(wall, null, { texture: T.get('brick') });
import { type TextureEntries, TextureTable } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Renderer, TexturePainter } from '#lib/gpu/renderer.ts';
import { fire, flash, glove, hint, hit, smoke } from './village-art/effects.ts';
import { bark, branches, bush, dirt, grass, leaves, tuft, wireFence } from './village-art/nature.ts';
import { crosshair, label, pda } from './village-art/notes.ts';

import { loin, manFace, ogreFace, shirt, skinGreen, sleeve, suit } from './village-art/people.ts';
import { bricks, camo, canLid, canSide, metal, plaster, rust, slate, washer, wood } from './village-art/things.ts';

export { pdaStrip } from './village-art/notes.ts';

type Row = readonly [width: number, height: number, painter: TexturePainter];

/** Every surface by its key. */
export const DRAW: Readonly<Record<string, Row>> = {
  grass: [512, 512, grass],
  dirt: [256, 256, dirt],
  bark: [64, 128, bark],
  branches: [512, 512, branches],
  tuft: [128, 128, tuft],
  bush: [256, 256, bush],
  wire: [256, 128, wireFence],
  leavesGreen: [256, 256, leaves(['#5d6a32', '#6f7a3a', '#4d5a2c', '#84823c', '#8f7434'], 31)],
  leavesBrown: [256, 256, leaves(['#7a5430', '#8e6236', '#5e4428', '#9a7040'], 32, 620)],

  brick: [256, 256, bricks('#8d867c', ['#8a4a34', '#93523a', '#7c4230', '#9c5c40', '#84503c'], 13)],
  brickWhite: [256, 256, bricks('#8f8a82', ['#c9c4ba', '#bdb8ae', '#d2cec4', '#b4aea2'], 16)],
  plaster: [256, 256, plaster],
  slate: [256, 256, slate],
  wood: [128, 128, wood],
  boards: [256, 256, boards],
  rust: [128, 128, rust('#8c5a3c', 17)],
  rustMoss: [128, 128, rust('#7c6248', 19, true)],

  camo: [256, 256, camo],
  carWhite: [128, 128, metal('#dcdcd8', 20, ['120,110,90', '170,166,156', '90,84,70'])],
  khaki: [128, 128, metal('#6f7350', 21)],
  yellowMetal: [128, 128, metal('#d0a02c', 26, ['120,80,30', '210,180,90', '90,66,30'])],
  washer: [128, 160, washer],
  canLid: [128, 128, canLid],
  canSide: [768, 256, canSide],

  skinGreen: [128, 128, skinGreen],
  loin: [128, 128, loin],
  ogreFace: [128, 128, ogreFace],
  suit: [128, 128, suit],
  shirt: [64, 64, shirt],
  manFace: [128, 128, manFace],
  sleeve: [128, 128, sleeve],
  glove: [64, 64, glove],

  fire: [512, 128, fire],
  flash: [128, 128, flash],
  smoke: [128, 128, smoke],
  crosshair: [64, 64, crosshair],
  label: [512, 144, label],
  hint: [1344, 56, hint],
  pda: [1152, 80, pda],
  hit: [256, 64, hit],
};

/** Keys whose edges go on as they are; all others repeat. */
export const CLAMP: ReadonlySet<string> = new Set([
  ...['branches', 'tuft', 'bush', 'leavesGreen', 'leavesBrown', 'washer', 'canLid', 'ogreFace', 'shirt', 'manFace'],
  ...['flash', 'smoke', 'crosshair', 'label', 'hint', 'pda', 'hit'],
]);

/** A table of painters as `TextureTable` reads it. */
export const entriesOf = (draw: typeof DRAW, clamped: ReadonlySet<string> = new Set()): TextureEntries =>
  Object.fromEntries(
    Object.entries(draw).map(([key, [w, h, painter]]) => [key, [w, h, painter, { clamp: clamped.has(key) }]]),
  );

/** The village's pictures, painted on first use; `null` for a key that nobody knows. A film's own entries come first. */
export const textures = (r: Renderer, own: TextureEntries = {}): TextureTable =>
  new TextureTable(r, own, new TextureTable(r, entriesOf(DRAW, CLAMP)));

/** Old planks that stand side by side. */
function boards(pen: CanvasRenderingContext2D, w: number, h: number): void {
  const g = rand(48);
  wood(pen, w, h);
  pen.fillStyle = 'rgba(92,88,80,0.62)'; // Rain and sun take the colour out.
  pen.fillRect(0, 0, w, h);
  const planks = 8;
  for (let at = 0; at < planks; at++) {
    const [x, wide] = [(at * w) / planks, w / planks];
    pen.fillStyle = `rgba(${g() < 0.5 ? '20,16,12' : '190,180,160'},${0.05 + 0.14 * g()})`;
    pen.fillRect(x, 0, wide, h);
    for (let grain = 0; grain < 5; grain++) {
      pen.fillStyle = 'rgba(30,24,18,0.28)';
      pen.fillRect(x + g() * wide, g() * h * 0.5, 1, h * (0.3 + 0.5 * g()));
    }
    pen.fillStyle = 'rgba(16,12,8,0.85)';
    pen.fillRect(x, 0, 3, h);
    for (const y of [0.14, 0.86]) pen.fillRect(x + wide * 0.5, h * y, 3, 3);
  }
}
