/*
 * Runs an action at once when the right disc is in the drive. Otherwise it opens a dialog whose OK
 * puts the disc in and then runs the action.
 */
import { vfs } from '#shell/files.ts';
import { insertedDisc, magazineDisc } from '#shell/music/discs.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { say } from './say.ts';
import type { Stage } from './stage.ts';

/** Goes on when the magazine's disc is in the drive; otherwise asks for it first. */
export function needDisc(stage: Stage, then: () => unknown): void {
  if (insertedDisc() === magazineDisc) {
    then();
    return;
  }
  // Stays a no-op unless OK swaps it, so a cancelled dialog drops the action.
  let answer = () => {};
  const insert = () => {
    vfs.insertCdRom('D:', magazineDisc);
    window.soundSys?.playCdSpinUp();
    then();
  };
  const asked = winManager.openDialog({
    title: 'playmoor',
    icon: 'drive-d',
    message: say(
      'Диск «Playmoor» № 9 сейчас не в дисководе D:.<br>Вставьте его и нажмите OK. Овца подождёт.',
      'The Playmoor disc No. 9 is not in drive D:.<br>Insert it and press OK. The sheep will wait.',
    ),
    parent: stage.window.id,
    buttons: [
      { text: t('btn.ok'), primary: true, onClick: () => (answer = insert) },
      { text: t('btn.cancel'), isCancel: true },
    ],
  });
  // The timeout lets the dialog finish ending before the action runs, which may open a window
  // itself.
  asked.life.onEnd(() => setTimeout(() => answer()));
}
