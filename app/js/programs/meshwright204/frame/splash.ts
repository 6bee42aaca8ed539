/*
 * Shows a greeting picture as an overlay while the picture is still being worked out, a slice in
 * each frame. The frame loop and the overlay share `stop`, so closing or cancelling also ends the
 * remaining work.
 */
import type { SuiteEvent } from '../hooks.ts';
import { rgb } from '../raster/colour.ts';
import { splashPicture } from '../raster/splash.ts';
import { hasSamples } from '../samples/install.ts';
import type { App } from './app.ts';

/** The picture that greets the user; the first press takes it away, and so does a key, which is heard by the window below. */
export function openSplash(ctx: App): void {
  const hints = ['Right button: select and move      Space: tools      F12: render'];
  if (hasSamples()) hints.push('First steps and finished scenes: C:\\My Documents\\Meshwright');
  const { image: splash, work } = splashPicture(hints);
  ctx.splash = splash;
  const stop = ctx.life.frames(() => {
    // work gets a limit 10 ms ahead and the loop ends once it returns a false value; the redraw is
    // asked for in either case, so the last slice is shown too.
    if (!work(performance.now() + 10)) stop();
    ctx.schedule();
  });
  const close = () => {
    stop();
    ctx.closeOverlay(overlay);
  };
  const overlay = {
    draw() {
      const { raster: r, screen } = ctx;
      // Looked up at each drawing, so the picture stays centred when the areas change.
      const win = (screen.areas.find(({ type }) => type === 'view3d') ?? screen.areas[0])?.win;
      const middleX = win ? (win.x1 + win.x2) / 2 : r.w / 2;
      const middleY = win ? (win.y1 + win.y2) / 2 : r.h / 2;
      const x = Math.round(middleX - splash.w / 2);
      const y = Math.round(middleY - splash.h / 2);
      r.resetClip();
      r.blit(splash, x, y);
      r.frame(x - 1, y - 1, x + splash.w, y + splash.h, rgb(0, 0, 0));
    },
    down: close,
    lets({ type }: SuiteEvent) {
      // Events other than keys leave the picture open.
      if (type !== 'key') return false;
      close();
      return true;
    },
    cancel: stop,
  };
  ctx.openOverlay(overlay);
}
