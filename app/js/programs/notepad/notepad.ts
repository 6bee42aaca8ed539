import './texts.ts';
import type { TextSearch } from '#lib/find-text.ts';
import { type FilePath, paths, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { newWindowId } from '#shell/window-id.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { Editor } from './editor.ts';

/** The text editor, and the way by which every other program shows a text. Each call of `open` opens a window. */
export class AppNotepad {
  /** The document last opened, loaded or saved. */
  currentFileName: string | null = null;
  currentPath: FilePath = [...paths.documents];
  /** The last search, shared by all windows. */
  findState: Required<TextSearch> = { text: '', matchCase: false, down: true };
  wordWrap = false;
  readonly t = t;

  /** Nothing is written: a document with a name and a folder gets its file when it is first saved. */
  open(fileName?: string | null, initialContent?: string | null, filePath?: FilePath | null): WindowRecord {
    const name = fileName && fileName !== t('notepad.untitled') ? fileName : null;
    const path = [...(filePath ?? this.currentPath)];
    this.remember(name, path);
    const opened = winManager.createWindow({
      id: newWindowId('app_notepad_'),
      title: this.titleFor({ fileName: name }),
      icon: 'notepad',
      width: 480,
      height: 340,
      minWidth: 200,
      minHeight: 120,
    });
    new Editor(this, opened, { fileName: name, path, text: String(initialContent ?? '') });
    return opened;
  }

  openWithContent(name: string, text: string, folder?: FilePath | null, fileName?: string | null): WindowRecord {
    return this.open(fileName ?? name, text, folder);
  }

  displayName({ fileName }: { fileName: string | null }): string {
    const name = fileName && vfs.getNodeDisplayName(undefined, fileName);
    return name?.replace(/\.txt$/i, '') || t('notepad.untitledName');
  }

  titleFor(shown: { fileName: string | null }): string {
    return `${this.displayName(shown)} - ${t('app.notepad')}`;
  }

  remember(fileName: string | null, path: FilePath): void {
    this.currentFileName = fileName ?? t('notepad.untitled');
    this.currentPath = [...path];
  }
}
