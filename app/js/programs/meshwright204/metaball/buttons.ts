/*
 * Builds the panel of a meta object: cell sizes, threshold and update mode, and below those the
 * values of the selected elements while the object is being edited. The controls hold no values of
 * their own: their getters read the data and their setters write to it. The object's settings go
 * straight into its data, whereas element values go into the edit copy in ctx.G.editMball.
 */
import type { ObjectData, SceneObject } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import type { MetaBall, MetaElem } from './meta-data.ts';

const H = 18;
/**
 * Rows run downwards: row 0 lies at 92, row 3 at 32.
 */
const rowY = (row: number) => 92 - row * 20;

export function metaButtons(ctx: Ctx, block: Block, object: SceneObject): void {
  const meta = object.data as ObjectData & MetaBall;
  const number = (
    label: string,
    field: 'wiresize' | 'rendersize' | 'threshold',
    row: number,
    min: number,
    max: number,
    tip: string,
  ) => {
    const set = (value: number) => {
      meta[field] = value;
    };
    block.num({
      label,
      x: 100,
      y: rowY(row),
      w: 130,
      h: H,
      get: () => meta[field],
      set,
      min,
      max,
      step: 0.01,
      prec: 3,
      tip,
    });
  };
  number('Wiresize: ', 'wiresize', 0, 0.05, 1, 'Size of the cells on the screen');
  number('Rendersize: ', 'rendersize', 1, 0.05, 1, 'Size of the cells in pictures');
  number('Threshold: ', 'threshold', 2, 0.001, 5, 'The surface lies where the field has this value');
  const updates = { always: 'Always', half: 'Half Res', fast: 'Fast' } as const;
  // The buttons follow the order of the keys in updates and stand 58 apart: 100, 158, 216.
  (Object.keys(updates) as MetaBall['update'][]).forEach((update, at) => {
    const set = () => {
      meta.update = update;
    };
    const tip = `Cells on the screen: ${{ always: 'as they are', half: 'twice as large', fast: 'three times as large' }[update]}`;
    const fields = { label: updates[update], x: 100 + at * 58, y: rowY(3), w: 58, h: H, rowValue: update, set, tip };
    block.add('ROW', { ...fields, get: () => meta.update });
  });
  // Another object may be in edit mode at the same time; its elements must not show up in this
  // panel.
  if (ctx.G.obedit === object) elementButtons(ctx, block);
}

/** The selected elements; the first of them shows its values. */
function elementButtons(ctx: Ctx, block: Block): void {
  // The list is made once, when the panel is built, but holds the edited elements themselves, so
  // changes reach the edit copy directly. A different selection needs a newly built panel.
  const chosen = ctx.G.editMball?.elems.filter(({ sel }) => sel) ?? [];
  const [first] = chosen;
  if (!first) return;
  const change = (fields: Partial<MetaElem>) => {
    // The given fields are written to each chosen element, even where its value differed from the
    // one shown; the other fields stay as they were.
    for (const elem of chosen) Object.assign(elem, fields);
  };
  const types = { ball: 'Ball', tubex: 'TubeX', tubey: 'TubeY', tubez: 'TubeZ' } as const;
  (Object.keys(types) as MetaElem['type'][]).forEach((type, at) => {
    const fields = { label: types[type], x: 290 + at * 48, y: rowY(0), w: 48, h: H, rowValue: type };
    block.add('ROW', {
      ...fields,
      get: () => first.type,
      set: () => change({ type }),
      tip: `Make it a ${type === 'ball' ? 'ball' : `tube along ${type.slice(-1).toUpperCase()}`}`,
    });
  });
  block.num({
    label: 'Stiffness: ',
    x: 290,
    y: rowY(1),
    w: 94,
    h: H,
    get: () => first.s,
    set: (s) => change({ s }),
    min: 0,
    max: 10,
    step: 0.1,
    prec: 3,
    tip: 'How strong its field is',
  });
  block.num({
    label: 'Radius: ',
    x: 386,
    y: rowY(1),
    w: 96,
    h: H,
    // The minimum above zero matters beyond the panel: the transform points in edit-meta.ts divide
    // by twice the radius.
    get: () => first.rad,
    set: (rad) => change({ rad }),
    min: 0.01,
    max: 100,
    step: 0.1,
    prec: 3,
    tip: 'How far its field reaches',
  });
  // The field of a ball takes no account of len. Whether the control appears depends on the first
  // element alone, though it sets the length of the whole selection.
  if (first.type !== 'ball')
    block.num({
      label: 'Len: ',
      x: 290,
      y: rowY(2),
      w: 94,
      h: H,
      get: () => first.len,
      set: (len) => change({ len }),
      min: 0,
      max: 100,
      step: 0.1,
      prec: 3,
      tip: 'Half the length of the tube',
    });
  // Colours only the toggle below; grey is put back for whatever is added later.
  block.col = COL.GREEN;
  block.tog({
    label: 'Negative',
    x: 386,
    y: rowY(2),
    w: 96,
    h: H,
    get: () => first.negative,
    set: (negative) => change({ negative }),
    tip: 'Takes away instead of adding',
  });
  block.col = COL.GREY;
}
