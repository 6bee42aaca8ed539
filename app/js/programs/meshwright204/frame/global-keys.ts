/*
 * Takes a key press that is still unused and tries it in a fixed order: the table of whole key
 * names first, then quitting, then the full-screen toggle, and last a step of the current frame.
 * The first match acts on the app and ends the search. The boolean result tells the caller whether
 * the press was used.
 */
import type { SuiteEvent } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import type { App } from './app.ts';
import { keyName } from './key-name.ts';
import type { Area } from './screen.ts';

/** Keys with their modifiers in front, in this order: "Ctrl ", "Shift ", "Alt ". */
const shortcuts: Record<string, (ctx: App) => void> = {
  F1: (ctx) => MW204.FileOps?.open(ctx),
  'Shift F1': (ctx) => MW204.FileOps?.append(ctx),
  F2: (ctx) => MW204.FileOps?.saveAs(ctx),
  'Shift F2': (ctx) => MW204.FileOps?.saveDXF(ctx),
  'Ctrl F2': (ctx) => MW204.FileOps?.saveVRML(ctx),
  F3: (ctx) => MW204.FileOps?.saveImage(ctx),
  'Ctrl W': (ctx) => MW204.FileOps?.save(ctx),
  'Ctrl S': (ctx) => MW204.FileOps?.save(ctx),
  'Alt W': (ctx) => MW204.FileOps?.saveVideoscape(ctx),
  'Ctrl O': (ctx) => MW204.FileOps?.reopen(ctx),
  'Ctrl X': (ctx) => MW204.FileOps?.eraseAll(ctx),
  'Ctrl U': (ctx) => MW204.FileOps?.saveUserDefaults(ctx),
  F4: (ctx) => ctx.setButsContext('lamp'),
  F5: (ctx) => ctx.setButsContext('material'),
  F6: (ctx) => ctx.setButsContext('texture'),
  F7: (ctx) => ctx.setButsContext('anim'),
  F8: (ctx) => ctx.setButsContext('game'),
  F9: (ctx) => ctx.setButsContext('edit'),
  F10: (ctx) => ctx.setButsContext('display'),
  ESC: (ctx) => MW204.Render?.escape(ctx),
  F11: (ctx) => MW204.Render?.toggleWindow(ctx),
  F12: (ctx) => MW204.Render?.render(ctx),
  'Ctrl F12': (ctx) => MW204.Render?.renderAnimation(ctx),
  'Alt A': (ctx) => MW204.Anim?.play(ctx),
};

/** Keys that the area under the pointer has left. */
export function lateKey(ctx: App, event: SuiteEvent, area: Area | undefined): boolean {
  const { key, ctrl, shift, alt } = event;
  // The name must match in full: Shift with F1 finds 'Shift F1', while Ctrl and Shift with S give
  // 'Ctrl Shift S', which has no entry.
  const act = shortcuts[keyName(event)];
  if (act) {
    // A found entry counts as used even when the MW204 member it needs is absent, since the
    // optional call then does nothing.
    act(ctx);
    return true;
  }
  // Shift is not looked at, so Q quits with or without it; over a text area the letter is left
  // alone.
  if (key === 'Q' && !ctrl && !alt && area?.type !== 'text') {
    ctx.quit();
    return true;
  }
  const full = ctx.screen.full !== null;
  // toggleFull flips either way, so the state is tested first: Down only enlarges and Up only
  // restores.
  if (area && ctrl && ((key === 'DOWNARROW' && !full) || (key === 'UPARROW' && full))) {
    ctx.toggleFull(area);
    return true;
  }
  return !ctrl && !alt && stepFrame(ctx, key, shift);
}

function stepFrame(ctx: App, key: string | undefined, shift: boolean): boolean {
  const { scene } = ctx;
  const steps: Record<string, [by: number, end: number]> = {
    LEFTARROW: [-1, scene.r.sfra],
    DOWNARROW: [-10, scene.r.sfra],
    RIGHTARROW: [1, scene.r.efra],
    UPARROW: [10, scene.r.efra],
  };
  const step = steps[key ?? ''];
  if (!step || !MW204.Anim) return false;
  // The lower bound is frame 1: from frame 5, DOWNARROW gives max(1, -5) = 1. Plain steps have no
  // upper bound and may pass efra; with Shift the frame jumps to sfra or efra instead.
  scene.cfra = Math.max(1, shift ? step[1] : scene.cfra + step[0]);
  MW204.Anim.frameChanged(ctx);
  return true;
}
