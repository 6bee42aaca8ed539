/*
 * Opens, views, extracts and packs archives kept in the virtual file system. Extraction always
 * goes through extractTo, which asks about names already taken and then hands over to unpackAll;
 * that method writes the files and reports the count. Reading and writing single entries is left
 * to the packing module, and the window's code is loaded only when open is called.
 */
import './texts.ts';
import { escape, escapeLines } from '#lib/escape.ts';
import { writeFileDate } from '#lib/file-date.ts';
import { askToSave } from '#shell/dialogs.ts';
import { type ArchivedFile, archiveNode, filesOf } from '#shell/files/archive.ts';
import { appForName } from '#shell/files/kinds.ts';
import { type FilePath, type FolderItem, freeName, paths, vfs } from '#shell/files.ts';
import { findProgram } from '#shell/programs.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { isTaken, pack, unpack } from './packing.ts';

/** More than these would hide the question. */
const mostNamed = 8;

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
    // Undefined means no archive. An empty archive still gives a list and opens. The window comes
    // up asynchronously, so the answer is returned before it is there.
    const files = filesOf(vfs.resolvePath([...folder, key]));
    if (files) this.open({ name: key, files });
    else {
      const message = escape(t('cratewise.notArchive', key));
      winManager.openDialog({ title: t('cratewise.title'), icon: 'error', message });
    }
    return files !== undefined;
  }

  /**
   * Data content goes to the program named by the entry or found by its file name. Text, and data
   * that no program takes, goes to Notepad, or to a plain dialog if there is none.
   */
  viewFile({ name: wholeName, content, node }: ArchivedFile): void {
    const name = wholeName.split('\\').at(-1) ?? wholeName;
    const program = content.startsWith('data:') ? findProgram(node?.app ?? appForName(name) ?? '') : undefined;
    if (program?.openFile) {
      // The entry's own type wins over the default, but the bare name and the content come last
      // and override it.
      program.openFile({ path: [...paths.documents], key: name, node: { type: 'file', ...node, name, content } });
      return;
    }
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

  /** Puts all files into My Documents. */
  extractFiles(_window: WindowRecord, archive: Archive): void {
    this.extractTo(paths.documents, archive);
  }

  /** Before somebody's own files are replaced, he is asked. */
  extractTo(folder: FilePath, archive: Archive): void {
    const taken = archive.files.filter((file) => isTaken(file, folder)).map(({ name }) => name);
    if (taken.length === 0) {
      this.unpackAll(folder, archive);
      return;
    }
    // Ten taken names show the first eight and three dots; exactly eight show no dots.
    const shown = taken.slice(0, mostNamed).join('\n') + (taken.length > mostNamed ? '\n...' : '');
    askToSave({
      title: t('cratewise.extractTitle'),
      message: t('cratewise.taken', shown),
      parent: winManager.activeWindowId,
      words: [t('cratewise.keepBoth'), t('cratewise.replace'), t('btn.cancel')],
      // Keep Both takes the save role and writes beside the existing files; Replace takes the
      // discard role and overwrites. Cancel gets no callback.
      save: () => this.unpackAll(folder, archive, true),
      discard: () => this.unpackAll(folder, archive),
    });
  }

  private unpackAll(folder: FilePath, { name, files }: Archive, beside = false): void {
    let done = 0;
    // The callback answers true even if single files failed, so the ones that succeeded stay and
    // the count tells of the rest.
    const isKept = vfs.together(() => {
      done = files.filter((file) => unpack(file, folder, beside)).length;
      return true;
    });
    if (!isKept) done = 0; // The disk was full, and has taken everything back.
    // An empty archive also counts as whole, since 0 equals 0.
    const isWhole = done === files.length;
    if (isWhole) window.soundSys?.playDing();
    const text = isWhole ? 'cratewise.extractSuccess' : 'cratewise.extractFailed';
    const place = vfs.getNodeDisplayName(vfs.resolvePath(folder) ?? undefined, folder.at(-1)) ?? '';
    winManager.openDialog({
      title: t('cratewise.extractTitle'),
      icon: isWhole ? 'cratewise' : 'warning',
      message: escapeLines(t(text, done, name, files.length, place)),
    });
  }

  packItems(items: readonly FolderItem[], folder: FilePath): string | undefined {
    const [first] = items;
    if (!first) return undefined;
    // Several items take the name of their folder if it lies deep enough, otherwise the first item
    // gives the name. Only the last extension is cut: run.exe becomes run.zip.
    const stem = (items.length > 1 && folder.length > 2 ? folder.at(-1) : first.name) ?? first.key;
    const name = freeName(vfs.resolvePath(folder)?.children, `${stem.replace(/\.[^.]*$/, '')}.zip`);
    const archive = { ...archiveNode(name, pack(items)), date: writeFileDate(new Date()) };
    // The name may differ from the expected one if that was taken, so callers need the returned
    // value; undefined means nothing was written.
    return vfs.writeFile(folder, name, archive) ? name : undefined;
  }
}
