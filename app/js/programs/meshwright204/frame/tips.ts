import type { SuiteEvent } from '../hooks.ts';
import type { App } from './app.ts';

/** The tip of the button under the pointer comes after it has rested there for a moment. */
export function updateTip(ctx: App, { x, y }: SuiteEvent): void {
  ctx.hideTip();
  const busy = () => ctx.modal !== null || ctx.overlays.length > 0;
  if (!ctx.prefs.tooltips || busy()) return;
  const area = ctx.screen.areaAt(x, y);
  const block = area?.inHdr(x, y) ? area.hdrBlock : area?.inWin(x, y) ? area.winBlock : null;
  const button = block?.find(x, y);
  if (!button?.tip) return;
  const { tip } = button;
  const { x1, y1 } = button.rect;
  ctx.cancelTip = ctx.life.after(700, () => {
    if (ctx.destroyed || busy()) return;
    ctx.tip = { x: x1, y: y1, text: tip };
    ctx.redrawAll();
  });
}
