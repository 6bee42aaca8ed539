import { vfs } from '#shell/files.ts';
import { insertedDisc, magazineDisc } from '#shell/music/discs.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import type { Stage } from './stage.ts';

/** Goes on when the magazine's disc is in the drive; otherwise asks for it first. */
export function needDisc(stage: Stage, then: () => unknown): void {
  if (insertedDisc() === magazineDisc) {
    then();
    return;
  }
  let answer = () => {};
  const insert = () => {
    vfs.insertCdRom('D:', magazineDisc);
    window.soundSys?.playCdSpinUp();
    then();
  };
  const asked = winManager.openDialog({
    title: 'playmoor',
    icon: 'drive-d',
    message: 'Диск «Playmoor» № 9 сейчас не в дисководе D:.<br>Вставьте его и нажмите OK. Овца подождёт.',
    parent: stage.window.id,
    buttons: [
      { text: t('btn.ok'), primary: true, onClick: () => (answer = insert) },
      { text: t('btn.cancel'), isCancel: true },
    ],
  });
  asked.life.onEnd(() => setTimeout(() => answer()));
}
