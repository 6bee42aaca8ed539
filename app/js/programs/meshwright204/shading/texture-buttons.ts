/*
 * Lays out the buttons for textures, from the kind of owner to its channels and then to the
 * texture in use, stopping where one of these is absent. The texture's type decides whether
 * picture or pattern buttons appear, while tone and band buttons follow for every type. Most
 * buttons are bound to a field of the texture by its name and so edit it directly. Loading a
 * picture is the exception: it opens the file window and finishes later in a callback.
 */
import type { ButsSpace } from '../buttons/buts.ts';
import { type Box, column, type PanelKit, panelKit, split } from '../buttons/kit.ts';
import { idUnlink, idUser } from '../data/defaults.ts';
import type { Image, Texture } from '../data/types.ts';
import { isPicture } from '../files/pictures.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { ICON } from '../raster/icons.ts';
import type { Raster } from '../raster/raster.ts';
import { patterns } from '../textures/patterns.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { bandPanel } from './band-buttons.ts';
import { mtexPanel, texChannelButtons } from './channels.ts';
import { drawPreview } from './draw-preview.ts';
import { imageAspect } from './mesh-tools.ts';
import { ownerOf } from './owners.ts';

const sources = [
  ['MA', 'material', 'Textures of the material'],
  ['WO', 'world', 'Textures of the sky'],
  ['LA', 'lamp', 'Textures of the lamp'],
] as const;

export const TEXTURE_WIDTH = 880;

export function texturePanel(ctx: Ctx, area: Area, block: Block, r: Raster): void {
  const space = area.space as ButsSpace;
  const kit = panelKit(ctx, block);
  for (const [at, [from, icon, tip]] of sources.entries()) {
    const set = () => {
      space.texfrom = from;
    };
    const fields = {
      x: 122 + at * 24,
      y: 98,
      w: 24,
      h: 19,
      // A space without a choice counts as material, and nothing is stored until a button is
      // pressed.
      get: () => space.texfrom ?? 'MA',
      set,
      rowValue: from,
      tip,
    };
    block.add('ROW', { ...fields, icon: ICON(icon), quiet: true });
  }
  const owner = ownerOf(ctx, space.texfrom);
  // Everything further down needs an owner, so only an empty preview and a message are shown.
  if (!owner) {
    drawPreview(r, block, [8, 6, 108, 108], 'TE', null);
    const kind = { MA: 'material', WO: 'world', LA: 'lamp' }[space.texfrom ?? 'MA'];
    block.label(`There is no ${kind} that could have textures`, 122, 78, 0, 14);
    return;
  }
  texChannelButtons(block, [200, 100, 300, 15], owner);
  // Each call gives another box, so the order of calls is the layout: the channel's buttons come
  // first, then the types, then the variants of a pattern.
  const next = column(122, 180, 26);
  const texture = mtexPanel(ctx, block, owner, next)?.tex ?? null;
  drawPreview(r, block, [8, 6, 108, 108], 'TE', texture);
  // The preview has already been drawn empty; the remaining buttons would have nothing to edit.
  if (!texture) return;
  block.col = COL.GREY;
  const types = ['none', ...Object.keys(patterns), 'image'];
  // Three rows of three make nine cells, enough for seven patterns besides none and image. Further
  // patterns need another row.
  const cells = [next(), next(), next()].flatMap((box) => split(box, 3));
  types.forEach((type, at) => {
    const label = type === 'none' ? 'None' : type === 'image' ? 'Image' : patterns[type]!.label;
    const button = kit.row(cells[at]!, label, texture, 'type', type, 'What the texture shows');
    button.func = () => {
      // The variant is an index into the list of one pattern, so a number left from another type
      // could point past its end.
      texture.stype = 0;
    };
  });
  if (texture.type === 'image') imageButtons(ctx, block, kit, texture);
  else if (texture.type !== 'none') patternButtons(kit, texture, next);
  toneButtons(kit, texture);
  bandPanel(ctx, block, kit, r, texture, 648);
}

/**
 * Shows only what the pattern says it uses; the variants go on in the caller's column, the numbers
 * in one beside it.
 */
function patternButtons(kit: PanelKit, texture: Texture, next: () => Box): void {
  const pattern = patterns[texture.type];
  if (!pattern) return;
  const { variants, uses } = pattern;
  if (variants.length > 1) {
    // Up to three variants share a row. Five take two rows of three boxes, and the last box stays
    // empty.
    const rows = variants.length > 3 ? [next(), next()] : [next()];
    const boxes = rows.flatMap((box) => split(box, Math.ceil(variants.length / rows.length)));
    variants.forEach((label, at) => void kit.row(boxes[at]!, label, texture, 'stype', at, 'Variant'));
  }
  // A box is taken only when its button is shown, so unused settings leave no gaps.
  const beside = column(306, 130, 26);
  if (uses.includes('noisesize'))
    kit.num(beside(), 'NoiseSize: ', texture, 'noisesize', 0.0001, 10, 0.01, 4, 'How large its grains are');
  if (uses.includes('noisedepth'))
    kit.num(beside(), 'NoiseDepth: ', texture, 'noisedepth', 0, 6, 1, 0, 'How fine its details are');
  if (uses.includes('turbul')) kit.num(beside(), 'Turbulence: ', texture, 'turbul', 0, 200, 1, 2, 'How wild it is');
  if (uses.includes('noisetype')) {
    const [soft, hard] = split(beside(), 2);
    kit.row(soft!, 'Soft', texture, 'noisetype', 'soft', 'Soft noise');
    kit.row(hard!, 'Hard', texture, 'noisetype', 'hard', 'Noise with creases');
  }
  // This one depends on the type itself, not on the list of used settings.
  if (texture.type === 'blend') kit.tog(beside(), 'Flip XY', texture, 'flipXY', 'Upwards in place of sideways');
}

function toneButtons(kit: PanelKit, texture: Texture): void {
  const next = column(510, 130);
  kit.sli(next(), 'Bright ', texture, 'bright', 0, 2, 'Brightness');
  // Contrast stops at 0.01 and so cannot be set to zero here.
  kit.sli(next(), 'Contr ', texture, 'contrast', 0.01, 5, 'Contrast');
  kit.sli(next(), 'R ', texture, 'rfac', 0, 2, 'Share of red');
  kit.sli(next(), 'G ', texture, 'gfac', 0, 2, 'Share of green');
  kit.sli(next(), 'B ', texture, 'bfac', 0, 2, 'Share of blue');
}

/**
 * Returns at once; the texture changes only when the file window reports a choice. Without that
 * window nothing happens.
 */
function loadImage(ctx: Ctx, texture: Texture): void {
  MW204.FileSpace?.start(ctx, {
    mode: 'load',
    title: 'LOAD IMAGE',
    filter: isPicture,
    // Only the folder is taken from the path. The pictures come from the names, so an empty list
    // changes nothing.
    onOk(path, _blocks, names = []) {
      // Keeps the last backslash, so that a name can follow directly.
      const folder = path.slice(0, path.lastIndexOf('\\') + 1);
      // Names that give no image drop out: of three names with one unreadable, two frames remain.
      const [image, ...more] = names.flatMap((name) => MW204.FileOps?.imageFromPath(ctx, folder + name) ?? []);
      // When none can be read, the texture keeps its old picture.
      if (!image) return;
      // The old picture is unlinked before the field is overwritten, because afterwards the
      // texture no longer knows it.
      idUnlink(texture.image);
      texture.image = idUser(image);
      // Several pictures are a film.
      texture.imaflag.movie = more.length > 0;
      // The first picture stands in the texture and the others only add to the count, so a single
      // one gives 1.
      texture.frames = more.length + 1;
      MW204.Anim?.frameChanged(ctx);
      ctx.changed();
    },
  });
}

const extensions = [
  ['repeat', 'Repeat', 'Over and over'],
  ['extend', 'Extend', 'The border goes on'],
  ['clip', 'Clip', 'Nothing beside it'],
] as const;

function imageButtons(ctx: Ctx, block: Block, kit: PanelKit, texture: Texture): void {
  const next = column(306, 198, texture.frames > 1 ? 20 : 26); // A film has two rows more.
  const { image, imaflag } = texture;
  const [load, pack, unpack] = split(next(), 3);
  kit.but(load!, 'Load', () => loadImage(ctx, texture), 'A picture of the disk', COL.SALMON);
  // Both act on a picture, so without one their cells stay empty.
  if (image) {
    kit.tog(pack!, 'Pack', image as Image & { packed: boolean }, 'packed', 'Goes along in the scene file');
    kit.but(unpack!, 'Unpack', () => void MW204.FileOps?.advancedUnpack(ctx), 'Write packed pictures to the disk');
  }
  const [x, y, , h] = next();
  // The size appears only once the pixels are there; until then the name has to do.
  const size = image?.pix ? `${image.name}, ${image.w} x ${image.h}` : (image?.name ?? 'No picture');
  block.label(size, x, y, 198, h);
  // Boxes and extensions are matched by position, so the split must equal the length of the list.
  split(next(), 3).forEach((box, at) => {
    const [extend, label, tip] = extensions[at]!;
    kit.row(box, label, texture, 'extend', extend, tip);
  });
  const [across, up] = split(next(), 2);
  kit.num(across!, 'Xrepeat: ', texture, 'xrepeat', 1, 100, 1, 0, 'How often it stands beside itself');
  kit.num(up!, 'Yrepeat: ', texture, 'yrepeat', 1, 100, 1, 0, 'How often it stands on itself');
  // Settings of time make sense only for several pictures.
  if (image && texture.frames > 1) {
    // These settings bear on which picture belongs to the current frame, so each change goes
    // through frameChanged as a change of frame does.
    const shown = () => MW204.Anim?.frameChanged(ctx);
    const [movie, cyclic] = split(next(), 2);
    kit.tog(movie!, 'Movie', imaflag, 'movie', 'Shows its pictures one after another').func = shown;
    kit.tog(cyclic!, 'Cyclic', texture, 'cyclic', 'The film begins anew when it is over').func = shown;
    const [start, offset, fields] = split(next(), 3);
    kit.num(start!, 'Sta ', texture, 'sfra', 1, 18000, 1, 0, 'The film begins at this frame').func = shown;
    kit.num(offset!, 'Offs ', texture, 'offset', -18000, 18000, 1, 0, 'It begins with a later picture').func = shown;
    kit.num(fields!, 'Fie ', texture, 'fie_ima', 1, 200, 1, 0, 'Half frames that each picture lasts').func = shown;
  }
  const lower = column(122, 180, 26 + 48);
  // Two rows of three give six cells: five for the flags and the sixth for ImAspect.
  const flags = [lower(), lower()].flatMap((box) => split(box, 3));
  for (const [at, [field, label, tip]] of (
    [
      ['interpol', 'InterPol', 'Mixes neighboring pixels'],
      ['usealpha', 'UseAlpha', 'Its own transparency counts'],
      ['calcalpha', 'CalcAlpha', 'Dark parts are see-through'],
      ['negalpha', 'NegAlpha', 'See-through and solid change places'],
      ['rot90', 'Rot90', 'Turned by a quarter'],
    ] as const
  ).entries())
    kit.tog(flags[at]!, label, imaflag, field, tip);
  kit.but(flags[5]!, 'ImAspect', () => imageAspect(ctx), 'The selected objects take the proportions of the picture');
}
