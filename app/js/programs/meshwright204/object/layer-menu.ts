import type { Ctx, SuiteEvent } from '../hooks.ts';
import { openBox } from '../ui/box.ts';
import { selectedBases } from './select.ts';

/** Moves the selected objects to other layers; what is no longer shown is deselected. */
export async function layerMenu(ctx: Ctx): Promise<void> {
  const chosen = selectedBases(ctx);
  if (chosen.length === 0) return;
  let lay = chosen.reduce((bits, { object }) => bits | object.lay, 0);
  const choose = (layer: number, shift: boolean) => {
    lay = shift ? lay ^ (1 << layer) || 1 << layer : 1 << layer;
  };
  /** As in the 3D window: the digits stand for the upper ten layers, with Alt for the lower ones. */
  const key = ({ key: name = '', shift, alt }: SuiteEvent) => {
    const digit = /^(?:PAD)?(\d)$/.exec(name)?.[1];
    if (digit) choose(((Number(digit) + 9) % 10) + (alt ? 10 : 0), shift);
    return digit !== undefined;
  };
  const accepted = await openBox(ctx, { width: 196, height: 46, title: 'Layers', key }, (block, close) => {
    for (let layer = 0; layer < 20; layer++) {
      const column = layer % 10;
      const set = (_on: boolean, event?: { shift: boolean }) => choose(layer, event?.shift ?? false);
      const on = () => (lay & (1 << layer)) !== 0;
      block.tog({
        label: '',
        x: 8 + column * 14 + (column >= 5 ? 4 : 0),
        y: layer < 10 ? 24 : 9,
        w: 14,
        h: 14,
        get: on,
        set,
      });
    }
    block.but('OK', 158, 9, 30, 29, () => close(true));
  });
  if (!accepted) return;
  for (const base of chosen) {
    base.object.lay = lay;
    if (!(lay & ctx.scene.lay)) base.sel = false;
  }
  ctx.changed();
}
