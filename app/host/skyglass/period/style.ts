import type { Alignment, Box, Face, Style, TreeNode } from '../tree.ts';
import type { Speak } from '../words.ts';
import { readable } from './colors.ts';

/** The style in force at a point of the tree. */
export interface Context {
  readonly c: string;
  readonly fs: number;
  readonly fw: 0 | 1;
  readonly it: 0 | 1;
  readonly ff: Face;
  readonly ta: Alignment;
  readonly u?: 1;
  readonly x?: 1;
  readonly bg: string;
  readonly pre?: boolean;
  readonly inA?: boolean;
  readonly form?: FormState;
  /** The box around, on the drawn page. */
  readonly room: Box;
  readonly page: Page;
}

/** What holds for the whole document. */
export interface Page {
  readonly link: string;
  readonly say: Speak;
  /** What stands in a table cell before anything is said about it. */
  readonly base: Shown;
}

export interface FormState {
  readonly active: boolean;
  hasText: boolean;
  hasSubmit: boolean;
}

/** What the markup around already shows, so that no tag says it again. */
export interface Shown {
  readonly c: string;
  readonly fw: 0 | 1;
  readonly it?: boolean;
  readonly u?: boolean;
  readonly x?: boolean;
  readonly size: number;
  readonly face: Face;
  readonly ta: Alignment;
  readonly bg: string;
}

/** What the sizes 1 to 7 of the `font` element measure. */
export const SIZE_PX = [0, 10, 13, 16, 18, 24, 32, 48];
/** The size that a heading of each level has by itself. */
export const HEADING_SIZE = [0, 6, 5, 4, 3, 2, 1];
const sizeLimits = [11.5, 14.5, 17, 21, 28, 40];
export const sizeIndex = (px: number): number => 1 + sizeLimits.filter((limit) => px >= limit).length;

/** The level as which a short line of this size is written, if it is a heading at all. */
export function headingLevel(px: number, name: string): number | undefined {
  if (!/^h[1-6]$/.test(name) && (px < 24 || name === 'li')) return undefined;
  return HEADING_SIZE.indexOf(Math.min(6, sizeIndex(px)));
}

const fontNames: Record<Face, string> = {
  mono: 'Courier New, Courier',
  sans: 'Arial, Helvetica',
  serif: 'Times New Roman, Times',
};

export function applyStyle(ctx: Context, s: Style | undefined): Context {
  return s ? { ...ctx, ...s, bg: s.bg || ctx.bg } : ctx;
}
export const enter = (node: TreeNode, ctx: Context): Context => applyStyle(ctx, node.s);

interface Wrapping {
  readonly open: string;
  readonly close: string;
  readonly show: Shown;
}

/** The tags that bring what is shown to the style in force. */
export function wrap(ctx: Context, show: Shown): Wrapping {
  const size = sizeIndex(ctx.fs);
  const color = readable(ctx.c, show.bg);
  const font = [
    ctx.ff !== show.face && `face="${fontNames[ctx.ff]}"`,
    size !== show.size && `size="${size}"`,
    color !== show.c && `color="${color}"`,
  ].filter(Boolean);
  const tags: [name: string, attributes: string][] = [];
  if (font.length > 0) tags.push(['font', ` ${font.join(' ')}`]);
  if (ctx.fw && !show.fw) tags.push(['b', '']);
  if (ctx.it && !show.it) tags.push(['i', '']);
  if (ctx.u && !show.u) tags.push(['u', '']);
  if (ctx.x && !show.x) tags.push(['strike', '']);
  return {
    open: tags.map(([name, attributes]) => `<${name}${attributes}>`).join(''),
    close: tags
      .reverse()
      .map(([name]) => `</${name}>`)
      .join(''),
    show: {
      ...show,
      c: color,
      size,
      face: ctx.ff,
      fw: ctx.fw || show.fw,
      it: !!ctx.it || show.it,
      u: !!ctx.u || show.u,
      x: !!ctx.x || show.x,
    },
  };
}
