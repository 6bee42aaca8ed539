/*
 * Lays out the edit buttons for curves, surfaces and texts, and writes what is entered into the
 * curve's data. `editButtons` picks the panel by `cutype`, and the panel places its buttons on a
 * shared grid of rows. Settings of the curve as a whole are written directly and raise its
 * `stamp`. While the object itself is being edited and is no text, further buttons act on the
 * selected splines, through the functions of the commands module. The block's current colour is
 * shared state, so the order in which colours are set and buttons are added matters.
 */
import { within } from '../buttons/kit.ts';
import type { SceneObject } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { slotButton } from '../shading/slot-button.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { chosenSplines, forChosen, selectMaterial, setHandles, switchDirection } from './commands.ts';
import { convertSpline } from './convert.ts';
import type { Curve, KnotKind, Spline } from './curve-data.ts';
import { insertText } from './text-edit.ts';

/**
 * The fields of a curve that hold plain numbers, so that `number` can read and write any of them
 * by name.
 */
type NumberField =
  | 'width'
  | 'ext1'
  | 'ext2'
  | 'bevresol'
  | 'pathlen'
  | 'resolu'
  | 'resolv'
  | 'fsize'
  | 'linedist'
  | 'spacing'
  | 'shear'
  | 'xof'
  | 'yof';
/**
 * Rows are 20 units apart and buttons 18 high, which leaves a gap of 2. Row 0 begins at y 92 and
 * row 4 at y 12.
 */
const H = 18;
/** The top of row 0, 1, 2 and so on. */
const rowY = (row: number) => 92 - row * 20;

/** Buttons that write into a curve and have it drawn anew. */
class CurveButtons {
  readonly ctx: Ctx;
  readonly block: Block;
  readonly curve: Curve;

  constructor(ctx: Ctx, block: Block, curve: Curve) {
    this.ctx = ctx;
    this.block = block;
    this.curve = curve;
  }

  /**
   * `within` turns the range into button fields: [0, 2, 0.01, 3] gives min 0, max 2, step 0.01 and
   * prec 3.
   */
  number(
    label: string,
    field: NumberField,
    x: number,
    row: number,
    w: number,
    range: [min: number, max: number, step: number, prec: number],
    tip: string,
  ): void {
    const { block, curve } = this;
    const set = (value: number) => {
      curve[field] = value;
      // The stamp marks the curve as changed. A setter added here has to raise it as well, after
      // the field is written.
      curve.stamp++;
    };
    block.num({ label, x, y: rowY(row), w, h: H, get: () => curve[field], set, ...within(range), tip });
  }

  toggle(label: string, field: keyof Curve['flag'], x: number, row: number, w: number, tip: string): void {
    const { block, curve } = this;
    const set = (on: boolean) => {
      curve.flag[field] = on;
      curve.stamp++;
    };
    block.tog({ label, x, y: rowY(row), w, h: H, get: () => curve.flag[field], set, tip });
  }

  /** Another curve, by the name of its object. */
  object(label: string, field: 'bevobj' | 'textoncurve', x: number, row: number, w: number, tip: string): void {
    const { ctx, block, curve } = this;
    const set = (name: string) => {
      // The name must match exactly and belong to a curve object; the first such object is taken.
      const found = ctx.main.list('OB').find((object) => object.name === name && object.type === 'curve');
      // A curve cannot refer to itself. The data is compared, not the object, so a second object
      // that shares this curve is refused, too. A refused or unknown name clears the field, and
      // the button then shows an empty text.
      curve[field] = found && (found.data as unknown) !== curve ? found : null;
      curve.stamp++;
    };
    block.text({ label, x, y: rowY(row), w, h: H, get: () => curve[field]?.name ?? '', set, maxlen: 21, tip });
  }
}

/**
 * Five rows, 110 wide, that curves and texts share. Both put them at x 222, so they end at 332 and
 * the next column can begin at 344.
 */
function shapeButtons(b: CurveButtons, x: number): void {
  b.number('Width: ', 'width', x, 0, 110, [0, 2, 0.01, 3], 'How far the outline stands: 1 leaves it where it is');
  b.number('Ext1: ', 'ext1', x, 1, 110, [0, 100, 0.01, 3], 'Depth');
  b.number('Ext2: ', 'ext2', x, 2, 110, [0, 10, 0.01, 3], 'Size of the bevel');
  b.number('BevResol: ', 'bevresol', x, 3, 110, [0, 10, 1, 0], 'How round the bevel is');
  b.object('BevOb: ', 'bevobj', x, 4, 110, 'Name of a curve that serves as bevel');
}

function curveButtons(b: CurveButtons): void {
  b.number(
    'DefResolU: ',
    'resolu',
    100,
    0,
    110,
    [1, 128, 1, 0],
    'Steps from point to point, for splines without their own',
  );
  const { block, ctx, curve } = b;
  // The colour applies to buttons added from here on, which is why it is set back to grey right
  // after the button.
  block.col = COL.SALMON;
  const set = () => {
    // An edited curve has splines of its own beside the stored ones, so both lists are written.
    // With no edit curve the second list is empty.
    for (const spline of [...curve.nurbs, ...(ctx.G.editCurve?.nurbs ?? [])]) spline.resolu = curve.resolu;
    curve.stamp++;
  };
  block.but('Set all', 100, rowY(1), 110, H, set, 'Give every spline this resolution');
  block.col = COL.GREY;
  // Two toggles of 54 with a gap of 2 fill the same 110 units as the number above them.
  b.toggle('3D', 'd3', 100, 2, 54, 'Leaves the plane: closed outlines are not filled');
  b.toggle('Path', 'path', 156, 2, 54, 'Children travel along the curve');
  b.toggle('Front', 'front', 100, 3, 54, 'Fill the front');
  b.toggle('Back', 'back', 156, 3, 54, 'Fill the back');
  b.toggle('Follow', 'follow', 100, 4, 54, 'Children on the path look ahead');
  b.number('Len: ', 'pathlen', 156, 4, 54, [1, 9999, 1, 0], 'Frames from one end of the path to the other');
  shapeButtons(b, 222);
}

function surfaceButtons(b: CurveButtons): void {
  b.number(
    'DefResolU: ',
    'resolu',
    100,
    0,
    110,
    [1, 64, 1, 0],
    'Steps from point to point, for surfaces without their own',
  );
  b.number('DefResolV: ', 'resolv', 100, 1, 110, [1, 64, 1, 0], 'The same across');
  const { block, ctx, curve } = b;
  block.col = COL.SALMON;
  const set = () => {
    // As for curves, stored and edited splines are both written, here with the resolution of both
    // directions.
    for (const spline of [...curve.nurbs, ...(ctx.G.editCurve?.nurbs ?? [])]) {
      spline.resolu = curve.resolu;
      spline.resolv = curve.resolv;
    }
    curve.stamp++;
  };
  block.but('Set all', 100, rowY(2), 110, H, set, 'Give every surface this resolution');
  block.col = COL.GREY;
}

/** Of order 2, a surface has the flat faces of its net. */
function bend(spline: Spline, way: 'u' | 'v', round: boolean): void {
  // Works on one direction at a time. Going round changes only an order of 2, so a higher order
  // that was set by hand stays. The new order is 3 for bezier knots and 4 for others, but no more
  // than there are points: 3 points with uniform knots give 3.
  const order = `order${way}` as const;
  if (!round) spline[order] = 2;
  else if (spline[order] === 2)
    spline[order] = Math.min(spline[`knots${way}`] === 'bezier' ? 3 : 4, spline[`pnts${way}`]);
}

/** Type, order, knots and weights of the selected splines. */
function splineButtons(ctx: Ctx, block: Block, x: number, surface: boolean): void {
  // The buttons show the values of the first selected spline but change all the selected ones.
  // With nothing selected `first` is undefined, and the getters fall back to 0, false or no
  // choice.
  const [first] = chosenSplines(ctx);
  // Wraps a change into a handler that applies it to the selected splines. Buttons without a value
  // take the handler as it is; setters that receive a value build one and call it at once.
  const act = (change: (spline: Spline) => void) => () => forChosen(change)(ctx);
  block.col = COL.PURPLE;
  const types = { poly: 'Poly', bezier: 'Bezier', nurbs: 'Nurb' } as const;
  (Object.keys(types) as Spline['type'][]).forEach((type, at) => {
    // Surfaces get no Bezier button. The index still counts it, so Nurb keeps its place at x + 92
    // and a gap is left.
    if (surface && type === 'bezier') return;
    const convert = act((spline) => {
      // A spline with a single row of points is really converted. A net keeps its `type` and only
      // has its orders changed in both directions.
      if (spline.pntsv === 1) convertSpline(spline, type);
      else for (const way of ['u', 'v'] as const) bend(spline, way, type !== 'poly');
    });
    block.but(types[type], x + at * 46, rowY(0), 46, H, convert, `Make ${types[type]} splines of the selected ones`);
  });
  // A curve has one row of settings, for U; a surface gets a second one for V below it.
  const rows = (['u', 'v'] as const).slice(0, surface ? 2 : 1);
  const kinds = { uniform: 'Uniform', endpoint: 'Endpoint', bezier: 'Bezier' } as const;
  const knots = { u: 'knotsu', v: 'knotsv' } as const;
  const orders = { u: 'orderu', v: 'orderv' } as const;
  const counts = { u: 'pntsu', v: 'pntsv' } as const;
  block.col = COL.GREY;
  rows.forEach((way, row) => {
    const letter = way.toUpperCase();
    (Object.keys(kinds) as KnotKind[]).forEach((kind, at) => {
      const set = act((spline) => {
        spline[knots[way]] = kind;
      });
      const fields = { label: `${kinds[kind]}`, x: x + at * 46, y: rowY(1 + row), w: 46, h: H, rowValue: kind };
      block.add('ROW', { ...fields, get: () => first?.[knots[way]], set, tip: `Knots along ${letter}: ${kind}` });
    });
    const order = (value: number) =>
      act((spline) => {
        // The order may not exceed the number of points, and each spline is held to its own count:
        // 6 entered for splines of 4 and 8 points gives 4 and 6.
        spline[orders[way]] = Math.min(value, spline[counts[way]]);
      })();
    block.num({
      label: `Order${letter}: `,
      x: x + 144,
      y: rowY(1 + row),
      w: 76,
      h: H,
      get: () => first?.[orders[way]] ?? 0,
      set: order,
      min: 2,
      max: 6,
      step: 1,
      prec: 0,
      tip: `Smoothness along ${letter}`,
    });
    const cyclic = (on: boolean) =>
      act((spline) => {
        spline.cyclic[way] = on;
      })();
    block.tog({
      label: `Cyclic ${letter}`,
      x: x + 222,
      y: rowY(1 + row),
      w: 60,
      h: H,
      get: () => first?.cyclic[way] ?? false,
      set: cyclic,
      tip: `Closed along ${letter}`,
    });
  });
  // Takes the direction first and the value later, so one function serves as setter for both
  // buttons.
  const resolution = (way: 'resolu' | 'resolv') => (value: number) =>
    act((spline) => {
      spline[way] = value;
    })();
  block.num({
    label: 'ResolU: ',
    x: x + 144,
    y: rowY(0),
    w: 76,
    h: H,
    get: () => first?.resolu ?? 0,
    set: resolution('resolu'),
    min: 1,
    max: 128,
    step: 1,
    prec: 0,
    tip: 'Steps from point to point',
  });
  if (surface)
    block.num({
      label: 'ResolV: ',
      x: x + 222,
      y: rowY(0),
      w: 76,
      h: H,
      get: () => first?.resolv ?? 0,
      set: resolution('resolv'),
      min: 1,
      max: 128,
      step: 1,
      prec: 0,
      tip: 'The same across',
    });
  // The weights follow the last row of knots: row 2 for a curve, row 3 for a surface.
  weightButtons(ctx, block, x, 1 + rows.length);
  // Row 3 is taken by the weights on a surface, and the handle and direction buttons are for
  // curves only. The colour is grey at this point, so leaving early needs no reset.
  if (surface) return;
  const types2 = { auto: 'Auto', vector: 'Vector', align: 'Align', free: 'Free' } as const;
  block.col = COL.GREEN;
  (Object.keys(types2) as (keyof typeof types2)[]).forEach((type, at) => {
    block.but(types2[type], x + at * 46, rowY(3), 46, H, () => setHandles(ctx, type), `${types2[type]} handles`);
  });
  block.but('Switch Direction', x + 186, rowY(3), 96, H, () => switchDirection(ctx), 'Turn the selected splines round');
  block.col = COL.GREY;
}

function weightButtons(ctx: Ctx, block: Block, x: number, row: number): void {
  // Gathers the selected points of the selected splines. The fourth coordinate is the weight; the
  // button shows that of the first point, or 1 when none is selected.
  const chosen = chosenSplines(ctx).flatMap(({ bp }) => bp.filter(({ f }) => f));
  const set = (weight: number) =>
    forChosen(({ bp }) => {
      // Selected splines may hold points that are not selected, and those keep their weight.
      for (const point of bp) if (point.f) point.co[3] = weight;
    })(ctx);
  block.num({
    label: 'Weight: ',
    x,
    y: rowY(row),
    w: 138,
    h: H,
    get: () => chosen[0]?.co[3] ?? 1,
    set,
    min: 0.01,
    max: 100,
    step: 0.05,
    prec: 3,
    tip: 'How much the selected points attract the spline',
  });
  block.but('1.0', x + 144, rowY(row), 46, H, () => set(1), 'Weight 1');
  block.but(
    'sqrt(2)/2',
    x + 190,
    rowY(row),
    60,
    H,
    () => set(Math.SQRT1_2),
    'The weight of the corners of an exact circle',
  );
}

function textButtons(b: CurveButtons): void {
  const { block, curve, ctx } = b;
  b.number('Size: ', 'fsize', 100, 0, 110, [0.1, 10, 0.1, 3], 'Size of the letters');
  b.number('Linedist: ', 'linedist', 100, 1, 110, [0.1, 10, 0.05, 3], 'Distance between lines');
  b.number('Spacing: ', 'spacing', 100, 2, 110, [0.1, 10, 0.05, 3], 'Distance between letters');
  b.number('Shear: ', 'shear', 100, 3, 110, [-1, 1, 0.05, 3], 'Slant');
  b.number('X offset: ', 'xof', 100, 4, 110, [-50, 50, 0.1, 3], 'How far the text is moved to the side');
  shapeButtons(b, 222);
  const modes = { left: 'Left', middle: 'Middle', right: 'Right', flush: 'Flush' } as const;
  // Four buttons of 46 run from 344 to 528, the same right edge that the wider buttons below them
  // reach.
  (Object.keys(modes) as Curve['spacemode'][]).forEach((mode, at) => {
    const set = () => {
      curve.spacemode = mode;
      curve.stamp++;
    };
    const fields = { label: modes[mode], x: 344 + at * 46, y: rowY(0), w: 46, h: H, rowValue: mode, set };
    block.add('ROW', { ...fields, get: () => curve.spacemode, tip: `Alignment: ${mode}` });
  });
  b.object('TextOnCurve: ', 'textoncurve', 344, 1, 184, 'Name of a curve that carries the text');
  b.number('Y offset: ', 'yof', 344, 2, 91, [-50, 50, 0.1, 3], 'How far the text is moved upwards');
  b.number('Resol: ', 'resolu', 437, 2, 91, [1, 24, 1, 0], 'How round the letters are');
  const upper = () => {
    const { editText } = ctx.G;
    // While a text is edited, its working copy and the stored curve are both changed. Each is
    // judged by its own letters: "Abc" becomes "ABC", and a second press makes it "abc".
    for (const text of editText ? [editText, curve] : [curve]) {
      text.str = text.str.toUpperCase() === text.str ? text.str.toLowerCase() : text.str.toUpperCase();
      text.stamp++;
    }
  };
  block.col = COL.SALMON;
  block.but('To upper', 344, rowY(3), 91, H, upper, 'Capital letters, or small ones');
  const { editText } = ctx.G;
  // Pasting needs an edited text to insert into, so the button is left out when there is none.
  if (!editText) return;
  const paste = () => {
    insertText(ctx, MW204.textCutBuffer);
    editText.stamp++;
  };
  block.but('Paste', 437, rowY(3), 91, H, paste, 'Insert what was copied in the text editor');
  block.col = COL.GREY;
}

/** Which splines have which of the curve's materials. */
function materialButtons(ctx: Ctx, block: Block, object: SceneObject, x: number): void {
  // The slot is read when the button is pressed, so it is the one that is active then, not the one
  // at drawing time.
  const select = () => selectMaterial(ctx, object.actcol);
  // This only prepares the function; nothing is assigned until Assign calls it with `ctx`.
  const assign = forChosen((spline) => {
    spline.mat = object.actcol;
  });
  slotButton(block, [x, rowY(4), 92, H], object);
  // Without the shading part of the suite, pressing New does nothing.
  const add = () => MW204.Shading?.addSlot(ctx, object);
  block.but('New', x + 94, rowY(4), 44, H, add, 'One more material for other splines');
  block.but('Assign', x + 144, rowY(4), 68, H, () => assign(ctx), 'Give it to the selected splines');
  block.but('Select', x + 214, rowY(4), 68, H, select, 'Select the splines that have it').quiet = true;
}

/**
 * The cast below is not checked at run time, so callers must pass only objects whose data is a
 * curve, surface or text. Any `cutype` other than 'font' and 'surf' gets the curve panel.
 */
export function editButtons(ctx: Ctx, block: Block, object: SceneObject): void {
  const curve = object.data as unknown as Curve;
  const buttons = new CurveButtons(ctx, block, curve);
  if (curve.cutype === 'font') textButtons(buttons);
  else if (curve.cutype === 'surf') surfaceButtons(buttons);
  else curveButtons(buttons);
  // The remaining buttons act on selected splines, so they appear only while this very object is
  // being edited. Texts stop here even then.
  if (ctx.G.obedit !== object || curve.cutype === 'font') return;
  // A surface has no shape column, so its spline buttons move up to 222, where that column stands
  // for curves.
  const x = curve.cutype === 'surf' ? 222 : 344;
  splineButtons(ctx, block, x, curve.cutype === 'surf');
  materialButtons(ctx, block, object, x);
}
