import { yesOrNo } from '../dialogs.ts';
import { t } from '../texts.ts';
import { winManager } from '../windows.ts';

const patience = 15;

/** Whoever cannot read the new screen size gets the former one back by waiting. */
export function keepOrReturn(former: string): void {
  let left = patience;
  let isKept = false;
  const dialog = winManager.openDialog({
    title: t('disp.keepTitle'),
    icon: 'question',
    message: t('disp.keepText', left),
    parent: null, // The properties may be closing already.
    buttons: yesOrNo(() => {
      isKept = true;
    }),
  });
  const text = dialog.body.querySelector('.message-text');
  dialog.life.every(1000, () => {
    left--;
    if (text) text.innerHTML = t('disp.keepText', left);
    if (left === 0) winManager.closeWindow(dialog.id);
  });
  dialog.life.onEnd(() => {
    if (!isKept) window.appDialogs.setDisplayEffects({ resolution: former }, 'dialog');
  });
}
