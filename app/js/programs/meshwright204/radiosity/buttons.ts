/*
 * Fills a block with the controls of the radiosity tool: actions, numeric settings, the choice of
 * drawing and a line of status. Numbers and choices write straight into the scene's settings
 * record, which the actions and the drawing read later. The actions work on the state kept in
 * `ctx.G.radio`, and its phase decides which of them can be pressed. `hook.ts` imports this module
 * in turn, which works because nothing here calls into it while loading.
 */
import { within } from '../buttons/kit.ts';
import type { Ctx } from '../hooks.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { okee } from '../ui/messages.ts';
import { advice, collect, free, go, type RadioSettings, settingsOf, state, subdivide, toMeshes } from './hook.ts';

const H = 18;
/**
 * Rows go downwards as y falls: row 0 lies at 92 and row 3 at 32. Buttons 18 high leave a gap of
 * 2.
 */
const rowY = (row: number) => 92 - row * 20;

export function radioButtons(ctx: Ctx, block: Block): void {
  const settings = settingsOf(ctx.scene);
  const { phase, info } = state(ctx);
  // Keeps only the names of numeric settings, so that `drawtype` cannot be given to a number
  // button by mistake.
  type Number = { [K in keyof RadioSettings]: RadioSettings[K] extends number ? K : never }[keyof RadioSettings];
  const number = (
    label: string,
    field: Number,
    x: number,
    row: number,
    range: [number, number, number, number],
    tip: string,
  ) => {
    const set = (value: number) => {
      settings[field] = value;
    };
    block.num({ label, x, y: rowY(row), w: 130, h: H, get: () => settings[field], set, ...within(range), tip });
  };
  const act = (label: string, x: number, row: number, func: () => unknown, tip: string, always = false) => {
    const button = block.but(label, x, rowY(row), 130, H, func, tip);
    // The phase is read when the panel is drawn, so a button changes its state only with the next
    // drawing; `collect` and `free` ask for one.
    button.disabled = !always && phase === 0;
    return button;
  };
  block.col = COL.SALMON;
  act(
    'Collect Meshes',
    20,
    0,
    () => collect(ctx),
    'Take the selected meshes; light falls on the side that their normals look to',
    true,
  );
  act('Subdivide', 160, 0, () => subdivide(ctx), 'Cut the patches so that light and shade have an edge');
  act('GO', 300, 0, () => go(ctx), 'Let the light spread (ESC stops)');
  act('Add New Meshes', 440, 0, () => toMeshes(ctx), 'Make meshes that carry their light');
  const replace = async () => {
    // Nothing happens until the question is answered with yes; only then are the collected objects
    // removed.
    if (await okee(ctx, 'Erase the old meshes')) toMeshes(ctx, true);
  };
  act('Replace Meshes', 440, 1, replace, 'The same, and erase the old ones').quiet = true;
  act('Free Radio Data', 20, 1, () => free(ctx), 'Back to the scene');
  block.col = COL.GREY;
  number('Patch size: ', 'size', 160, 1, [0.02, 100, 0.05, 3], 'No side of a patch is longer');
  number('Max patches: ', 'most', 160, 2, [100, 20_000, 100, 0], 'Cut no further when there are so many');
  // The value is in per cent and `go` divides it by 100: 1 stops the solver at a share of 0.01.
  number(
    'Convergence: ',
    'convergence',
    300,
    1,
    [0.1, 50, 0.1, 1],
    'Ready when so many per cent of the light are left',
  );
  number('Max steps: ', 'steps', 300, 2, [1, 20_000, 10, 0], 'How often a patch may send its light');
  number('Mult: ', 'radfac', 20, 3, [0.1, 1000, 1, 1], 'How bright the light is shown: 30 leaves it as it is');
  // The exponent is 1 / gamma: at 2, a brightness of 0.25 is shown as 0.5.
  number('Gamma: ', 'gamma', 160, 3, [0.2, 10, 0.1, 3], 'Lifts the dark parts');
  // The two halves lie at 300 and 365, together as wide as one number button.
  for (const [at, type] of (['wire', 'solid'] as const).entries()) {
    const set = () => {
      settings.drawtype = type;
    };
    const fields = {
      label: type === 'wire' ? 'Wire' : 'Solid',
      x: 300 + at * 65,
      y: rowY(3),
      w: 65,
      h: H,
      rowValue: type,
    };
    block.add('ROW', { ...fields, get: () => settings.drawtype, set, tip: 'How the patches are drawn' });
  }
  // `go` rewrites `info` and redraws after each slice of work, so this line shows its progress.
  // The advice stays empty until light has been spread.
  block.label(`${info}   ${advice(ctx)}`, 22, rowY(4) + 4, 500);
}
