/*
 * Draws the texture channel part that the lamp and material panels share. mappingPanel lays out
 * the whole block: the channel buttons first, then what mtexPanel returns decides whether the
 * three columns of settings follow. The widgets read and write the owner's texact and the fields
 * of the active MTex directly, so nothing is kept here between two draws. Rows are handed out by
 * column functions, and each call takes the next one, so the order of the calls is the layout.
 */
import { type Box, column, type PanelKit, placed, split } from '../buttons/kit.ts';
import type { MTex } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { activeChannel, addTexture, setTexture, type TextureOwner } from './owners.ts';

/** One button for each channel, across the width of a box. */
export function texChannelButtons(block: Block, box: Box, owner: TextureOwner, count = owner.mtex.length): void {
  split(box, count).forEach(([x, y, w, h], at) => {
    // The place in the split is also the value of the button, so button 0 makes owner.mtex[0] the
    // active channel. Only texact changes here; a channel is first made when a texture is put into
    // it.
    const set = (value: number) => {
      owner.texact = value;
    };
    const button = block.add('ROW', { x, y, w, h, get: () => owner.texact, set, rowValue: at, tip: 'Texture channel' });
    // A channel may be null or have no texture, and both give a button without a name.
    button.label = owner.mtex[at]?.tex?.name ?? '';
    button.left = true;
    button.quiet = true;
  });
}

/** The active channel; an empty one shows how to fill it instead. */
export function mtexPanel(ctx: Ctx, block: Block, owner: TextureOwner, next: () => Box): MTex | null {
  // A channel without a texture counts as empty, so a caller that gets a result can rely on its
  // tex. Null means that the ways to fill the channel were drawn in its place, using one or two
  // boxes from next.
  const channel = activeChannel(owner);
  if (channel?.tex) return channel;
  // The colour belongs to the block and holds for whatever is added later, so it is put back after
  // this one button.
  const { col } = block;
  block.col = COL.SALMON;
  block.but('ADD NEW TEX', ...next(), () => void addTexture(ctx, owner), 'Add a new texture');
  block.col = col;
  const textures = ctx.main.list('TE');
  if (textures.length === 0) return null;
  // Each name carries its place in the list as its value: with two textures A and B the menu reads
  // TEXTURES %t|A %x0|B %x1, and picking B calls choose(1).
  const menu = `TEXTURES %t|${textures.map(({ name }, at) => `${name} %x${at}`).join('|')}`;
  const choose = (at: number) => textures[at] && setTexture(owner, textures[at]);
  // The values begin at 0, so -1 matches no entry and nothing is shown as picked.
  const button = block.menu({ menu, ...placed(next()), get: () => -1, set: choose, tip: 'Browse textures' });
  button.label = 'Browse textures';
  return null;
}

/**
 * The order is the order of the cells, three to a row. There are eight entries, which leaves the
 * ninth cell free for the name of an object.
 */
const places: [MTex['texco'], string, string][] = [
  ['orco', 'Orco', "The object's own room"],
  ['glob', 'Glob', 'Places in the world'],
  ['object', 'Object', 'The room of another object'],
  ['uv', 'UV', 'The coordinates of texture faces'],
  ['sticky', 'Stick', 'Where the vertices were seen when they were made sticky'],
  ['win', 'Win', 'The place in the picture'],
  ['nor', 'Nor', 'The direction of the surface'],
  ['refl', 'Refl', 'What the surface would reflect'],
];
/**
 * Nine entries fill the three rows of three cells that mappingPanel sets aside; a tenth would find
 * no cell.
 */
const targets: [keyof MTex['mapto'], string, string][] = [
  ['col', 'Col', 'Colour'],
  ['nor', 'Nor', 'Relief'],
  ['csp', 'Csp', 'Color of the shine'],
  ['cmir', 'Cmir', 'What is reflected'],
  ['ref', 'Ref', 'Reflectivity'],
  ['spec', 'Spec', 'Strength of the shine'],
  ['hard', 'Hard', 'Hardness of the shine'],
  ['alpha', 'Alpha', 'How solid it is'],
  ['emit', 'Emit', 'Light of its own'],
];
/**
 * The three columns end exactly here: the last begins at 264 and is 98 wide, which makes 362.
 * Panels add this to their own width.
 */
export const MAPPING_WIDTH = 362;

/** How a channel lies on what has it: from x on, beside and below its channel buttons. */
export function mappingPanel(
  ctx: Ctx,
  block: Block,
  kit: PanelKit,
  owner: TextureOwner,
  x: number,
  full: boolean,
): void {
  texChannelButtons(block, column(x, MAPPING_WIDTH)(), owner);
  const first = column(x, 128, 19);
  const channel = mtexPanel(ctx, block, owner, first);
  // Everything below edits the channel in place, so there is nothing to draw without one.
  if (!channel) return;
  block.col = COL.GREY;
  // Three rows of three make cells 0 to 8, with the places in 0 to 7.
  const rows = [first(), first(), first()].flatMap((box) => split(box, 3));
  places.forEach(([texco, label, tip], at) => void kit.row(rows[at]!, label, channel, 'texco', texco, tip));
  // Only this kind of coordinates needs an object, so cell 8 stays blank for the others.
  if (channel.texco === 'object') objectField(ctx, block, channel, rows[8]!);
  const kinds = [
    ['flat', 'Flat'],
    ['cube', 'Cube'],
    ['tube', 'Tube'],
    ['sphe', 'Sphe'],
  ] as const;
  split(first(), 4).forEach((box, at) => {
    const [mapping, label] = kinds[at]!;
    kit.row(box, label, channel, 'mapping', mapping, 'How the texture is wrapped');
  });
  const shift = split(first(), 3);
  const sizes = split(first(), 3);
  // ofs and size are indexed by axis, 0 to 2 for X to Z, so the two rows stand under each other
  // axis by axis.
  for (const axis of [0, 1, 2] as const) {
    const name = 'XYZ'[axis];
    kit.num(shift[axis]!, '', channel.ofs, axis, -10, 10, 0.05, 2, `Moves the texture along ${name}`);
    kit.num(
      sizes[axis]!,
      '',
      channel.size,
      axis,
      -100,
      100,
      0.1,
      2,
      `Size ${name}: larger numbers repeat it more often`,
    );
  }

  // The first column is 128 wide and a gap of 4 follows, hence 132; the third starts another 132
  // further on.
  const second = column(x + 132, 128, 19);
  // The rows are taken even when the targets are not drawn, so the blend buttons and all below
  // them keep their height in both kinds of panel.
  const cells = [second(), second(), second()].flatMap((box) => split(box, 3));
  // Lamps pass false for full and go without these switches.
  if (full) targets.forEach(([field, label, tip], at) => void kit.tog(cells[at]!, label, channel.mapto, field, tip));
  const blends = ['mix', 'mul', 'add', 'sub'] as const;
  split(second(), 4).forEach((box, at) => {
    kit.row(box, ['Mix', 'Mul', 'Add', 'Sub'][at]!, channel, 'blendtype', blends[at]!, 'How colors are laid over');
  });
  const [stencil, neg, grey] = split(second(), 3);
  kit.tog(stencil!, 'Stencil', channel, 'stencil', 'The next channels show only where this one is light');
  kit.tog(neg!, 'Neg', channel, 'neg', 'The other way round');
  kit.tog(grey!, 'NoRGB', channel, 'noRGB', 'Colors count as gray');
  const projection = split(second(), 3);
  // proj holds 0 for none and 1 to 3 for X to Z, one more than the index of the axis. Picking Z in
  // the first menu sets proj[0] to 3, so Z stands for X.
  for (const axis of [0, 1, 2] as const) {
    const menu = 'None%x0|X%x1|Y%x2|Z%x3';
    const set = (value: number) => {
      channel.proj[axis] = value;
    };
    kit.menu(projection[axis]!, menu, () => channel.proj[axis], set, `Which axis stands for ${'XYZ'[axis]}`);
  }

  const third = column(x + 264, 98, 19);
  kit.colour(third(), channel, ['r', 'g', 'b'], 'The color of textures that have none');
  kit.sli(third(), 'Col ', channel, 'colfac', 0, 1, 'How much it changes colors');
  kit.sli(third(), 'Nor ', channel, 'norfac', 0, 5, 'How deep the relief is');
  kit.sli(third(), 'Var ', channel, 'varfac', 0, 1, 'How much it changes other values');
  kit.sli(third(), 'DVar ', channel, 'def_var', 0, 1, 'What the other values become');
}

/** The name of the object whose room counts. */
function objectField(ctx: Ctx, block: Block, channel: MTex, box: Box): void {
  // The text is matched against whole object names, and one that no object has sets the link to
  // null.
  const set = (name: string) => {
    channel.object = ctx.main.list('OB').find((object) => object.name === name) ?? null;
  };
  block.text({
    label: '',
    ...placed(box),
    get: () => channel.object?.name ?? '',
    set,
    maxlen: 21,
    tip: 'Name of the object',
  });
}
