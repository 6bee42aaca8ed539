import type { Ctx, EditHook, SuiteEvent } from '../hooks.ts';
import { rgb } from '../raster/colour.ts';
import type { Raster } from '../raster/raster.ts';
import type { Curve } from './curve-data.ts';
import { layText } from './font/text-loops.ts';

/** The text of a text object while it is typed. */
interface EditedText {
  str: string;
  pos: number;
  stamp: number;
}
declare module '../hooks.ts' {
  interface GlobalState {
    editText?: EditedText | null;
  }
}

const LONGEST = 2000;
let stamps = 0;

function store(ctx: Ctx): void {
  const text = ctx.G.obedit?.data as unknown as Curve | undefined;
  const { editText } = ctx.G;
  if (!text || !editText) return;
  text.str = editText.str;
  text.pos = editText.pos;
  text.stamp++;
}

export function insertText(ctx: Ctx, typed: string): void {
  const { editText } = ctx.G;
  if (!editText || editText.str.length + typed.length > LONGEST) return;
  const { str, pos } = editText;
  editText.str = str.slice(0, pos) + typed + str.slice(pos);
  editText.pos += typed.length;
}

/** The place one line higher or lower, as far to the right as the cursor stands. */
function lineStep({ str, pos }: EditedText, step: 1 | -1): number {
  const start = str.lastIndexOf('\n', pos - 1) + 1;
  const column = pos - start;
  if (step < 0) {
    if (start === 0) return pos;
    const above = str.lastIndexOf('\n', start - 2) + 1;
    return Math.min(above + column, start - 1);
  }
  const next = str.indexOf('\n', pos) + 1;
  if (next === 0) return pos;
  const end = str.indexOf('\n', next);
  return Math.min(next + column, end < 0 ? str.length : end);
}

const moves: Record<string, (text: EditedText, far: boolean) => number> = {
  LEFTARROW: ({ pos }, far) => (far ? 0 : pos - 1),
  RIGHTARROW: ({ str, pos }, far) => (far ? str.length : pos + 1),
  UPARROW: (text) => lineStep(text, -1),
  DOWNARROW: (text) => lineStep(text, 1),
  HOME: ({ str, pos }) => str.lastIndexOf('\n', pos - 1) + 1,
  END: ({ str, pos }) => (str.indexOf('\n', pos) + 1 || str.length + 1) - 1,
};

/** Typing goes into the text; only Tab, which ends it, and the keys with Ctrl are left to the window. */
function textKey(ctx: Ctx, { key = '', char = '', shift, ctrl, alt, raw }: SuiteEvent): boolean {
  const { editText } = ctx.G;
  if (!editText || key === 'TAB' || ctrl || alt || /^F\d+$/.test(key)) return false;
  const typed = raw instanceof KeyboardEvent && char ? raw.key : char; // As it was typed, capitals included.
  const move = moves[key];
  const { str, pos } = editText;
  if (move) editText.pos = Math.max(0, Math.min(str.length, move(editText, shift)));
  else if (key === 'RET' || key === 'PADENTER') insertText(ctx, '\n');
  else if (key === 'BACKSPACE' && pos > 0) {
    editText.str = str.slice(0, pos - 1) + str.slice(pos);
    editText.pos--;
  } else if (key === 'DEL') editText.str = str.slice(0, pos) + str.slice(pos + 1);
  else if (key === 'SPACE') insertText(ctx, ' ');
  else if (typed) insertText(ctx, typed);
  else return key !== 'ESC';
  editText.stamp = ++stamps;
  ctx.touched = true;
  ctx.redrawAll();
  return true;
}

/** Edit mode of text objects: what is typed in the 3D window. */
export const EditText: EditHook = {
  enter(ctx, object) {
    const { str, pos } = object.data as unknown as Curve;
    ctx.G.editText = { str, pos: Math.min(pos, str.length), stamp: ++stamps };
  },
  exit(ctx, save) {
    if (save) store(ctx);
    ctx.G.editText = null;
  },
  store,
  key: (ctx, _area, event) => textKey(ctx, event),
};

/** A bar between two letters. The raster's `mvp` is the object's. */
export function drawTextCursor(ctx: Ctx, r: Raster): void {
  const text = ctx.G.obedit?.data as unknown as Curve;
  const { editText } = ctx.G;
  if (!editText) return;
  // A blank at the end stands where the next letter will.
  const placed = layText({ ...text, str: `${editText.str} ` })[editText.pos];
  if (!placed) return;
  const { x, y } = placed;
  const { fsize, shear } = text;
  const corner = (dx: number, dy: number): [number, number, number] => [
    x + (dx + dy * shear) * fsize,
    y + dy * fsize,
    0,
  ];
  r.polyClip([corner(-0.02, -0.2), corner(0.02, -0.2), corner(0.02, 0.8), corner(-0.02, 0.8)], rgb(40, 40, 160));
}
