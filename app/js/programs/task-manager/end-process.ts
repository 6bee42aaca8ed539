/*
 * Decides how a chosen process is ended, from the gentlest way to refusal. A window is closed, a
 * process with its own `end` runs that, and a few special ones ask first. `ended` lets the caller
 * react, and is called only on the paths that really set an ending in motion.
 */
import { escape } from '#lib/escape.ts';
import { yesOrNo } from '#shell/dialogs.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import type { Process } from './processes.ts';

function ask(message: string, icon: string, yes: () => void): void {
  winManager.openDialog({
    title: t('taskmgr.warning'),
    icon,
    message,
    width: 360,
    buttons: yesOrNo(yes, 'no'),
  });
}

const refuse = (name: string) =>
  winManager.openDialog({ title: t('taskmgr.warning'), icon: 'error', message: t('taskmgr.denied', name), width: 340 });

/** Ends a program: its window closes, and may still ask whether to save. */
export function endProcess(process: Process, ended: () => void): void {
  const { windowId, imageName, isCritical, end, question } = process;
  const name = escape(imageName);
  if (windowId !== undefined) {
    // A program may still be asking whether to save when `ended` runs, so the caller can't take
    // the window as gone.
    winManager.closeWindow(windowId);
    ended();
  } else if (end) {
    // Kept as one step, so that `ended` follows only if the question, where there is one, is
    // answered with yes.
    const act = () => {
      end();
      ended();
    };
    if (question) ask(t(question, name), 'question', act);
    else act();
  } else if (imageName === 'pinnet.exe') {
    ask(t('taskmgr.confirmPinnet', name), 'pinnet', () => {
      if (window.pinnetSystem?.endTaskConfirmed) window.pinnetSystem.endTaskConfirmed();
      else window.appPinnet?.kill?.();
      ended();
    });
  } else if (isCritical && window.appBSOD?.show && imageName !== '21cm.drv') {
    // Agreeing shows the crash screen instead of ending the process, so `ended` isn't called. One
    // driver is left out and falls through to the refusal.
    ask(t('taskmgr.confirmCritical', name), 'warning', () => window.appBSOD?.show?.());
  } else {
    refuse(name);
  }
}
