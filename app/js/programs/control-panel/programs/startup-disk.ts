/*
 * Offers the page for making a startup disk and plays out the copying. After the user confirms,
 * `writeDisk` opens a progress window and writes the files to drive A: one after another, each
 * after a delay that grows with its size. It ends by closing the window, recording success,
 * calling back to the page and showing the result. The page reads the stored flag to say whether a
 * disk has been made before.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { createProgress } from '#shell/controls/create-progress.ts';
import { group, pushButton } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { iconForName } from '#shell/files/kinds.ts';
import { freeName, vfs } from '#shell/files.ts';
import { addTexts, inLanguage, type TextPair, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { loadAppWizState, saveAppWizState } from './state.ts';

addTexts({ 'appwiz.copying': ['Копируется: {0}', 'Copying: {0}'] });

const floppy = ['My Computer', 'A:'];
/**
 * `kilobytes` sets the size shown, the share of the progress and the waiting time; it is not
 * measured from `content`. Together they make 401 KB, which takes 8 × 250 + 401 × 12 = 6812 ms.
 */
const files: readonly { name: string; kilobytes: number; content: string | TextPair }[] = [
  { name: 'BOOT.SYS', kilobytes: 68, content: 'Orvane boot loader. It fits on one floppy disk and is proud of it.' },
  {
    name: 'BRENNIC.COM',
    kilobytes: 92,
    content: 'Brennic DOS 7.1. The part of the machine that never learned to smile.',
  },
  { name: 'CONFIG.SYS', kilobytes: 1, content: 'DEVICE=CDROM.SYS\r\nFILES=20\r\nREM Один COUNTRY на всех' },
  {
    name: 'AUTOEXEC.BAT',
    kilobytes: 1,
    content: '@ECHO OFF\r\nPROMPT $P$G\r\nECHO.\r\nECHO Машина жива. Это уже половина дела.\r\nVER',
  },
  { name: 'CDROM.SYS', kilobytes: 31, content: 'Asks the disc drive kindly. Then again, louder.' },
  { name: 'DISKTEST.EXE', kilobytes: 137, content: 'Looks at every sector and says what it thinks of it.' },
  { name: 'EDIT.COM', kilobytes: 69, content: 'Eighty columns, twenty-five rows, no paper clip.' },
  {
    name: 'README.TXT',
    kilobytes: 2,
    content: [
      'ЗАГРУЗОЧНЫЙ ДИСК ORVANE 98\r\n\r\n1. Вставьте диск в дисковод A: и включите машину.\r\n2. В настройках BIOS дисковод A: должен стоять раньше диска C:.\r\n3. Наберите DISKTEST и ждите. Можно с чаем.\r\n4. Если ничего не помогло, вы хотя бы увидели, как выглядит машина без рабочего стола.',
      'ORVANE 98 STARTUP DISK\r\n\r\n1. Put the disk into drive A: and switch the machine on.\r\n2. In the firmware setup drive A: must stand before drive C:.\r\n3. Type DISKTEST and wait. Tea helps.\r\n4. If nothing works, at least you have seen the machine without its desktop.',
    ],
  },
];

export function startupDiskPage(life: Lifetime): HTMLElement {
  const note = make('p');
  const showNote = () => {
    note.textContent = t(loadAppWizState().bootDiskCreated ? 'appwiz.diskAgain' : 'appwiz.diskLabel');
  };
  showNote();
  // Copying runs in a window of its own, so the page may have ended by the time it is done; the
  // note is then left alone.
  const create = pushButton(t('appwiz.createDisk'), () =>
    winManager.openDialog({
      title: t('appwiz.pageDisk'),
      icon: 'drive-floppy',
      message: `${t('appwiz.diskLabel')}<br><br>${t('appwiz.diskConfirm')}`,
      width: 360,
      buttons: [
        { text: t('btn.ok'), isDefault: true, onClick: () => writeDisk(() => life.ended || showNote()) },
        { text: t('btn.cancel'), isCancel: true },
      ],
    }),
  );
  return make(
    'div',
    'sheet-page',
    make('div', 'sheet-row', picture('drive-floppy', 32), make('p', '', t('appwiz.diskText'))),
    group(t('appwiz.pageDisk'), note, make('div', 'sheet-row is-right', create)),
  );
}

function writeDisk(onDone: () => void): void {
  const writing = winManager.createWindow({
    id: 'app_appwiz_disk',
    title: t('appwiz.diskWriting'),
    icon: 'drive-floppy',
    width: 300,
    height: 'auto',
    isDialog: true,
    parent: 'app_appwiz',
  });
  // A filled body means that a disk is being written already, and a second run is not started.
  if (writing.body.firstChild) return;
  const name = make('p');
  const progress = createProgress();
  const close = () => winManager.closeWindow(writing.id);
  writing.body.classList.add('property-sheet');
  writing.body.append(
    make('div', 'sheet-page', name, progress.element),
    make('div', 'dialog-buttons', pushButton(t('btn.cancel'), close, 'is-cancel')),
  );
  const total = files.reduce((sum, { kilobytes }) => sum + kilobytes, 0);
  let written = 0;
  const next = (index: number) => {
    const file = files[index];
    // Shows what was finished before this file: 68 / 401, about 17 %, when the second one begins.
    // Past the last file it reaches 1, and the missing entry ends the run.
    progress.value = written / total;
    if (!file) {
      finish(true);
      return;
    }
    const { name: key, kilobytes, content: text } = file;
    name.textContent = t('appwiz.copying', key);
    window.soundSys?.playFloppySeekSound?.();
    // Cancel merely closes the window, so stopping relies on this timer belonging to the window's
    // life. Files written by then stay on the disk. `BOOT.SYS` waits 250 + 68 × 12 = 1066 ms.
    writing.life.after(250 + kilobytes * 12, () => {
      const content = typeof text === 'string' ? text : inLanguage(text);
      const isCommand = /\.(com|exe)$/i.test(key);
      // Has to come before writing, which would otherwise take the place of the user's file.
      keepOldFile(key, content);
      if (
        !vfs.writeFile(floppy, key, {
          type: isCommand ? 'executable' : 'file',
          icon: isCommand ? 'dos-prompt' : iconForName(key),
          app: isCommand ? 'dos-prompt' : 'notepad',
          size: `${kilobytes} KB`,
          content,
        })
      )
        return finish(false);
      written += kilobytes;
      next(index + 1);
    });
  };
  const finish = (isWritten: boolean) => {
    close();
    // Saved before `onDone`, since the page's note reads this flag. A failed run leaves the flag
    // as it was.
    if (isWritten) saveAppWizState({ ...loadAppWizState(), bootDiskCreated: true });
    onDone();
    const message = t(isWritten ? 'appwiz.diskDone' : 'appwiz.diskFailed');
    winManager.openDialog({ title: t('appwiz.pageDisk'), icon: isWritten ? 'info' : 'error', message });
  };
  next(0);
}

/** Another file of that name on the user's disk steps aside. */
function keepOldFile(key: string, content: string): void {
  const old = vfs.readFile(floppy, key);
  // The same content means our own file from an earlier run, which may be overwritten. Making the
  // disk twice in one language therefore leaves no `.OLD` files.
  if (old === null || old === content) return;
  // `AUTOEXEC.BAT` becomes `AUTOEXEC.OLD`; `freeName` gets the names on the disk so as not to
  // clash with one of them.
  vfs.renameItem(floppy, key, freeName(vfs.resolvePath(floppy)?.children, key.replace(/\.\w+$/, '.OLD')));
}
