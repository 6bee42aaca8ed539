import type { Blocks } from '#kits/games/blocks.ts';

interface Front {
  readonly R: { readonly blocks: Blocks };
  readonly input: { readonly held: ReadonlySet<string> };
  mx: number;
  my: number;
}

/** Arrows, Tab and Enter in whatever is drawn to be clicked; answers whether the key was meant for that. */
export function walkButtons(ui: Front, code: string): boolean {
  const { blocks } = ui.R;
  if (!blocks.walk(code, { covers: ['veil'], isBackwards: ui.input.held.has('ShiftLeft') })) return false;
  ({ x: ui.mx, y: ui.my } = blocks.pointer);
  return true;
}
