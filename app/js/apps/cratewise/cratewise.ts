/*
 * Opens archives from the virtual file system, shows single files and unpacks whole archives.
 * `openFile` turns a file into an `Archive` and passes it to `open`, which loads the window's code
 * on demand; the window then calls back into `viewFile` and `extractFiles`. The class keeps no
 * state of its own, so the archive travels with each call.
 */
import './texts.ts';
import { escape, escapeLines } from '../../lib/escape.ts';
import { type ArchivedFile, filesOf } from '../../shell/files/archive.ts';
import { type FilePath, paths, vfs } from '../../shell/files.ts';
import { t } from '../../shell/texts.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';

export interface Archive {
  name: string;
  files: readonly ArchivedFile[];
}

/** Shows what is in archives, and takes it out. */
export class AppCratewise {
  async open(archive?: Archive): Promise<WindowRecord> {
    return (await import('./window.ts')).openCratewise(this, archive);
  }

  /** Answers whether the file is an archive; the user has been told if not. */
  openFile(folder: FilePath, key: string): boolean {
    const files = filesOf(vfs.resolvePath([...folder, key]));
    // An empty archive gives an empty list, which still counts as an archive. `open` is not
    // awaited, so the answer comes before the window does.
    if (files) this.open({ name: key, files });
    else {
      const message = escape(t('cratewise.notArchive', key));
      winManager.openDialog({ title: t('cratewise.title'), icon: 'error', message });
    }
    return files !== undefined;
  }

  viewFile({ name, content }: ArchivedFile): void {
    if (window.appNotepad?.open) {
      window.appNotepad.open(name, content, [...paths.documents]);
      return;
    }
    const style = 'max-height:200px;margin:0;overflow:auto;font:14px/16px var(--font-fixed)';
    winManager.openDialog({
      title: name,
      icon: 'notepad',
      message: `<pre class="cratewise-text" style="${style}">${escape(content)}</pre>`,
    });
  }

  /** Puts all files into My Documents; one of the same name there is replaced. */
  extractFiles(_window: WindowRecord, { name, files }: Archive): void {
    // A failed write does not stop the rest: with 3 of 5 written, the dialog warns and names both
    // numbers.
    const done = files.filter((file) => vfs.writeFile(paths.documents, file.name, file.content, 'notepad'));
    const isWhole = done.length === files.length;
    if (isWhole) window.soundSys?.playDing();
    const text = t(isWhole ? 'cratewise.extractSuccess' : 'cratewise.extractFailed', done.length, name, files.length);
    winManager.openDialog({
      title: t('cratewise.extractTitle'),
      icon: isWhole ? 'cratewise' : 'warning',
      message: escapeLines(text),
    });
    window.appExplorer?.refresh();
  }
}
