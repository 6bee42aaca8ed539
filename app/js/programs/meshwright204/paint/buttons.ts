/*
 * Fills the paint panel: with settings of the active face while faces are being selected,
 * otherwise with those of the brush. The buttons keep no values of their own; their get and set
 * functions read and write the brush or the face directly, so several buttons on one value agree.
 * Work on more than the active face is handed to setAll and copyToSelected, apart from the choice
 * of a picture, which is done here.
 */
import { capital } from '#lib/capital.ts';
import { within } from '../buttons/kit.ts';
import type { Image, Mesh } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import type { BlendMode } from './blend.ts';
import { copyToSelected } from './face-select.ts';
import { activeMeshOb, brushOf, setAll, type VertexPaint } from './vertex-paint.ts';

const H = 18;
/**
 * Rows count downwards while y grows upwards: row 0 lies at 92, row 4 at 12. With a height of 18
 * there is a gap of 2 between rows.
 */
const rowY = (row: number) => 92 - row * 20;

function brushButtons(ctx: Ctx, block: Block): void {
  const brush = brushOf(ctx);
  // These two types pick the fields of VertexPaint that hold a number or a boolean, so that a
  // slider can't be tied to the mode or a toggle to the size.
  type Number = { [K in keyof VertexPaint]: VertexPaint[K] extends number ? K : never }[keyof VertexPaint];
  type Switch = { [K in keyof VertexPaint]: VertexPaint[K] extends boolean ? K : never }[keyof VertexPaint];
  const slider = (label: string, field: Number, row: number, tip: string) => {
    const set = (value: number) => {
      brush[field] = value;
    };
    block.slider({ label, x: 20, y: rowY(row), w: 190, h: H, get: () => brush[field], set, min: 0, max: 1, tip });
  };
  slider('R ', 'r', 0, 'Red of the brush');
  slider('G ', 'g', 1, 'Green of the brush');
  slider('B ', 'b', 2, 'Blue of the brush');
  slider('Opacity ', 'a', 3, 'How much paint each dab leaves');
  // Stands beside the three colour sliders: from 52, the foot of row 2, up to 110, the top of row
  // 0.
  block.add('COL', {
    x: 216,
    y: rowY(2),
    w: 40,
    h: 58,
    get: () => [brush.r, brush.g, brush.b],
    // Writes into the same brush object that the sliders read, so they follow the chosen colour.
    set: ([r, g, b]) => Object.assign(brush, { r, g, b }),
    tip: 'Color of the brush',
  });
  const number = (
    label: string,
    field: Number,
    x: number,
    row: number,
    range: [number, number, number, number],
    tip: string,
  ) => {
    const set = (value: number) => {
      brush[field] = value;
    };
    // The tuple goes through within, and what comes back is spread into the options of the button.
    block.num({ label, x, y: rowY(row), w: 104, h: H, get: () => brush[field], set, ...within(range), tip });
  };
  number('Size ', 'size', 264, 0, [2, 64, 1, 0], 'Size of the brush in pixels');
  const toggles: [Switch, string, string][] = [
    ['area', 'Area', 'Paints everything under the brush, not only one face'],
    ['soft', 'Soft', 'Less paint towards the rim'],
    ['normals', 'Normals', 'Less paint where the surface turns away'],
  ];
  for (const [at, [field, label, tip]] of toggles.entries()) {
    const set = (on: boolean) => {
      brush[field] = on;
    };
    block.tog({ label, x: 264, y: rowY(1 + at), w: 104, h: H, get: () => brush[field], set, tip });
  }
  const modes: Record<BlendMode, string> = { mix: 'Mix', add: 'Add', sub: 'Sub', mul: 'Mul', filter: 'Filter' };
  // The order of the keys above sets the rows, from mix in row 0 to filter in row 4.
  for (const [at, mode] of (Object.keys(modes) as BlendMode[]).entries()) {
    const set = () => {
      brush.mode = mode;
    };
    // The buttons share one getter and differ in rowValue, which is how one choice is spread over
    // five buttons.
    const fields = { label: modes[mode], x: 376, y: rowY(at), w: 56, h: H, rowValue: mode, set };
    block.add('ROW', { ...fields, get: () => brush.mode, tip: 'How paint and color are mixed' });
  }
  number('Mul: ', 'mul', 440, 0, [0.1, 50, 0.1, 3], 'Set makes the color so many times as bright');
  number('Gamma: ', 'gamma', 440, 1, [0.1, 5, 0.1, 3], 'Set lifts the dark parts');
  // The colour holds for the buttons added after it, so it has to be put back to grey afterwards.
  block.col = COL.SALMON;
  block.but('Set', 440, rowY(2), 104, H, () => setAll(ctx), 'Paint every vertex with this color');
  block.col = COL.GREY;
}

/** What the real-time view makes of a face. */
const faceModes: Record<string, string> = {
  tex: 'Shows its picture',
  tiles: 'Its picture lies on it like tiles, two by two',
  light: 'Lit by the lamps',
  invisible: 'Not drawn',
  collision: 'Stops what moves',
  twoside: 'Seen from behind, too',
  obcolor: 'Takes the color of the material',
  halo: 'Always turned to the viewer',
};

function faceButtons(ctx: Ctx, block: Block): void {
  const mesh = activeMeshOb(ctx)?.data as unknown as Mesh | undefined;
  // A mesh without an active face counts as having face 0 active.
  const active = mesh?.faces[mesh.actface ?? 0];
  const { tf } = active ?? {};
  // Without a mesh or without texture settings on the active face there is nothing to edit, and
  // the panel stays empty.
  if (!mesh || !tf) return;
  const x = 20;
  block.label(`Face ${mesh.actface ?? 0}`, x, rowY(0) + 4);
  Object.entries(faceModes).forEach(([mode, tip], at) => {
    // Changes the active face alone; the other selected ones follow through Copy DrawMode.
    const set = (on: boolean) => {
      tf.mode[mode] = on;
      mesh.stamp++;
    };
    const label = capital(mode);
    block.tog({
      label,
      x: x + (at % 3) * 64,
      y: rowY(1 + Math.floor(at / 3)),
      w: 64,
      h: H,
      get: () => tf.mode[mode] ?? false,
      set,
      tip,
    });
  });
  // Row 4 is free because the eight modes above end in row 3.
  ['opaque', 'add', 'alpha'].forEach((transp, at) => {
    const set = () => {
      tf.transp = transp;
    };
    const fields = { label: capital(transp), x: x + at * 64, y: rowY(4), w: 64, h: H };
    const tip = {
      opaque: 'Covers what is behind',
      add: 'Adds its light',
      alpha: 'Shows what is behind its clear parts',
    }[transp];
    block.add('ROW', { ...fields, rowValue: transp, get: () => tf.transp, set, tip });
  });
  block.col = COL.SALMON;
  block.but(
    'Copy DrawMode',
    224,
    rowY(1),
    110,
    H,
    () => copyToSelected(ctx, 'mode'),
    'From the active face to the other selected ones',
  );
  block.but(
    'Copy UV+Tex',
    224,
    rowY(2),
    110,
    H,
    () => copyToSelected(ctx, 'uv'),
    'From the active face to the other selected ones',
  );
  block.but(
    'Copy VertCol',
    224,
    rowY(3),
    110,
    H,
    () => copyToSelected(ctx, 'col'),
    'From the active face to the other selected ones',
  );
  block.col = COL.GREY;
  const images = ctx.main.list('IM');
  // Reaches all selected faces, and the active one even if it is not selected. Faces without
  // texture settings are passed over.
  const setImage = (image: Image | null) => {
    for (const face of mesh.faces) if (face.tf && (face.sel || face === active)) face.tf.image = image;
    mesh.stamp++;
  };
  // The number after %x is the index in images, and -1 stands for no picture. The same numbers are
  // used by shown and by the setter.
  const menu = ['No picture %x-1', ...images.map(({ name }, at) => `${name} %x${at}`)].join('|');
  const shown = () => (tf.image ? images.indexOf(tf.image) : -1);
  block.menu({
    menu,
    x: 342,
    y: rowY(1),
    w: 150,
    h: H,
    get: shown,
    // Index -1 finds no image, so the picture is taken off with null.
    set: (at) => setImage(images[at] ?? null),
    tip: 'Picture on the selected faces',
  });
}

export function paintButtons(ctx: Ctx, block: Block): void {
  if (ctx.G.f.faceselect) faceButtons(ctx, block);
  else brushButtons(ctx, block);
}
