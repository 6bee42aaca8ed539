/*
 * Builds the buttons for a texture's colour band and draws the band beneath them. The buttons work
 * on the key that band.cur points to, so adding, removing and moving keys each set that index
 * again along with the list.
 */
import { clamp } from '#lib/numbers.ts';
import { type Box, column, type PanelKit, placed, split } from '../buttons/kit.ts';
import type { ColorBand, Texture } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { rgb, rgbf } from '../raster/colour.ts';
import type { Raster } from '../raster/raster.ts';
import { colorband, newColorBand } from '../textures/colour-band.ts';
import type { Block } from '../ui/block.ts';
import { okee } from '../ui/messages.ts';

/**
 * The new key goes halfway between the last two and becomes the current one: with keys at 0 and 1
 * it lands at 0.5, index 1. Its colour is read from the band before it is inserted. There must be
 * at least one key.
 */
function addKey(band: ColorBand): void {
  const last = band.keys.at(-1)!;
  const pos = Math.min(1, band.keys.length > 1 ? (last.pos + band.keys.at(-2)!.pos) / 2 : 0.5);
  band.keys.splice(band.keys.length - 1, 0, { pos, col: colorband(band, pos) });
  band.cur = Math.max(0, band.keys.length - 2);
}

async function removeKey(ctx: Ctx, band: ColorBand): Promise<void> {
  const key = band.keys[band.cur];
  // The last remaining key cannot be removed. The band may change while the question is open, so
  // the key is looked up again and nothing goes unless it is still the current one.
  if (band.keys.length < 2 || !(await okee(ctx, 'Remove this color')) || band.keys[band.cur] !== key) return;
  band.keys.splice(band.cur, 1);
  band.cur = Math.min(band.cur, band.keys.length - 1);
  ctx.changed();
}

/** Keys stay in the order of their places; the one being edited keeps its buttons. */
function moveKey(band: ColorBand, pos: number): void {
  const key = band.keys[band.cur]!;
  key.pos = pos;
  band.keys.sort((a, b) => a.pos - b.pos);
  band.cur = band.keys.indexOf(key);
}

/** The colour band of a texture, with the buttons of the key that is being edited. */
export function bandPanel(ctx: Ctx, block: Block, kit: PanelKit, r: Raster, texture: Texture, x: number): void {
  const next = column(x, 168);
  const [use, add, remove] = split(next(), 3);
  const toggle = kit.tog(use!, 'Colorband', texture, 'useColorband', 'Colors in place of light and dark');
  // A band that exists is kept, so switching it off and on again does not lose its colors.
  toggle.func = () => {
    texture.colorband ??= newColorBand();
  };
  const band = texture.colorband;
  if (!texture.useColorband || !band) return;
  kit.but(add!, 'Add', () => addKey(band), 'One more color');
  kit.but(remove!, 'Del', () => removeKey(ctx, band), 'Remove this color').quiet = true;
  const [cur, pos] = split(next(), 2);
  kit.num(cur!, 'Cur: ', band, 'cur', 0, band.keys.length - 1, 1, 0, 'The color that is changed').quiet = true;
  const key = band.keys[band.cur] ?? band.keys[0]!;
  block.num({
    label: 'Pos: ',
    ...placed(pos!),
    get: () => key.pos,
    set: (value) => moveKey(band, value),
    min: 0,
    max: 1,
    step: 0.01,
    prec: 2,
    tip: 'Its place',
  });
  const [swatch, alpha] = split(next(), 2);
  const [sx, sy, sw, sh] = swatch!;
  // Writes into the key's own array and leaves the fourth value, which the slider beside it
  // changes.
  const setColour = (colour: number[]) => {
    for (let i = 0; i < 3; i++) key.col[i] = colour[i]!;
  };
  block.add('COL', { x: sx, y: sy, w: sw, h: sh, get: () => key.col.slice(0, 3), set: setColour, tip: 'Its color' });
  kit.sli(alpha!, 'A ', key.col, 3, 0, 1, 'How solid it is');
  const kinds = ['linear', 'ease', 'constant'] as const;
  split(next(), 3).forEach((box, at) => {
    kit.row(box, ['Lin', 'Ease', 'Const'][at]!, band, 'ipo', kinds[at]!, 'How colors pass into each other');
  });
  const [bx, by, bw] = next();
  drawBand(r, block, [bx, by - 16, bw, 31], band);
}

/** One column a pixel, each key as a line. */
function drawBand(r: Raster, block: Block, [x, y, w, h]: Box, band: ColorBand): void {
  const [x1, y1, x2, y2] = [block.px(x), block.py(y), block.px(x + w) - 1, block.py(y + h) - 1];
  const black = rgb(0, 0, 0);
  for (let px = x1 + 1; px < x2; px++) {
    // The first column inside the frame shows place 0 and the last one place 1; the lower limit of
    // 1 avoids dividing by zero in a very narrow box.
    const [red, green, blue, alpha] = colorband(band, (px - x1 - 1) / Math.max(1, x2 - x1 - 2));
    const grey = 0.48 * (1 - alpha); // What is see-through shows the panel.
    r.vline(px, y1 + 1, y2 - 1, rgbf(red * alpha + grey, green * alpha + grey, blue * alpha + grey));
  }
  band.keys.forEach(({ pos }, at) => {
    // Uses the same scale as the columns, so a key's line stands on its own color.
    const px = clamp(Math.round(x1 + 1 + pos * (x2 - x1 - 2)), x1 + 1, x2 - 1);
    r.vline(px, y1 + 1, y2 - 1, at === band.cur ? rgb(255, 255, 255) : black);
  });
  r.frame(x1, y1, x2, y2, black);
}
