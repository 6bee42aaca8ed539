/*
 * Steps the scene through its frame range by elapsed time, while a modal handler waits for input
 * that ends the run and brings back the earlier frame.
 */
import type { Ctx } from '../hooks.ts';
import { setFrame } from './evaluate.ts';

/** Runs the animation in the windows, over and over, until a press or a key. */
export function playAnimation(ctx: Ctx): void {
  const { scene, G } = ctx;
  // Has to come before `back` is read, since stopping an earlier run puts its own starting frame
  // back.
  G.playing?.stop();
  const back = scene.cfra;
  const { sfra, efra, frs_sec } = scene.r;
  const count = Math.max(1, efra - sfra + 1);
  let seconds = 0;
  const endFrames = ctx.life.frames((passed) => {
    seconds += passed;
    // From 1 to 10 at 25 frames a second, half a second gives 12, then 12 % 10 = 2, so frame 3.
    const frame = sfra + (Math.floor(seconds * frs_sec) % count);
    if (frame !== scene.cfra) setFrame(ctx, frame);
  });
  const playing = {
    stop() {
      endFrames();
      // A run that is no longer the current one must not reset the frame or clear the state of its
      // successor.
      if (G.playing !== playing) return;
      G.playing = null;
      if (ctx.modal === modal) ctx.modal = null;
      setFrame(ctx, back);
    },
  };
  const stop = () => {
    playing.stop();
    return true;
  };
  const modal = { down: stop, key: stop, cancel: playing.stop };
  G.playing = playing;
  ctx.modal = modal;
}
