import type { Ctx } from '../hooks.ts';
import { openBox } from './box.ts';

/** Three sliders for a colour (0 to 1 each); `show` tells each step, so that the caller can show it at once. */
export async function chooseColour(
  ctx: Ctx,
  colour: readonly [number, number, number],
  show: (colour: [number, number, number]) => void = () => {},
): Promise<[number, number, number] | null> {
  const before: [number, number, number] = [...colour];
  const now: [number, number, number] = [...colour];
  const accepted = await openBox(ctx, { width: 250, height: 74 }, (block, close) => {
    ['R ', 'G ', 'B '].forEach((label, at) => {
      const set = (value: number) => {
        now[at] = value;
        show([...now]);
      };
      block.slider({ label, x: 8, y: 50 - at * 21, w: 170, h: 20, get: () => now[at]!, set, min: 0, max: 1 });
    });
    block.add('COL', { x: 184, y: 29, w: 58, h: 41, get: () => now });
    block.but('OK', 184, 8, 58, 20, () => close(true));
  });
  if (accepted) return now;
  show(before);
  return null;
}
