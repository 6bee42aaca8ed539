import type { Blocks } from '#kits/games/blocks.ts';
import type { Mouse } from './mouse.ts';

interface Front {
  readonly R: { readonly blocks: Blocks };
  readonly input: { readonly held: ReadonlySet<string> };
  readonly mouse: Mouse;
}

/** Arrows, Tab and Enter in whatever is drawn to be clicked; answers whether the key was meant for that. */
export function walkButtons({ R: { blocks }, input, mouse }: Front, code: string): boolean {
  if (!blocks.walk(code, { covers: ['veil'], isBackwards: input.held.has('ShiftLeft') })) return false;
  mouse.moveTo(blocks.pointer);
  return true;
}
