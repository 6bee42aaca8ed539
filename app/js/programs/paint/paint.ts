/*
 * Opens picture windows and keeps what they share: palette, clipboard, and the file and folder
 * used last. `open` creates the window at once and returns it, while the drawing code is imported
 * and its session made in the background. Callers therefore hold a window that may not have a
 * session yet.
 */
import { type FilePath, paths } from '#shell/files.ts';
import { addTexts, t } from '#shell/texts.ts';
import { newWindowId } from '#shell/window-id.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { PaintSession } from './session.ts';

addTexts({
  'paint.title': ['Paint', 'Paint'],
  'paint.untitled': ['Безымянный.bmp', 'Untitled.bmp'],
  'paint.untitledName': ['Безымянный', 'Untitled'],
});

const firstColors =
  '#000000 #808080 #800000 #808000 #008000 #008080 #000080 #800080 #808040 #004040 #0080ff #004080 #8000ff #804000 ' +
  '#ffffff #c0c0c0 #ff0000 #ffff00 #00ff00 #00ffff #0000ff #ff00ff #ffff80 #00ff80 #80ffff #8080ff #ff0080 #ff8040';

/** The picture editor, and the way by which every other program shows a picture. Each call of `open` opens a window. */
export class AppPaint {
  /** The colour box of all windows, two rows of fourteen. */
  readonly paletteColors = firstColors.split(' ');
  /** The picture last opened or written. */
  currentFileName: string | null = null;
  /**
   * A copy, as in `open` and `remember`, so that changing one path array does not reach another
   * holder.
   */
  currentPath: FilePath = [...paths.documents];
  clipboard: HTMLCanvasElement | null = null;
  readonly sessions = new Set<PaintSession>();
  readonly t = t;

  open(fileName?: string | null, initialContent?: string | null, filePath?: FilePath | null): WindowRecord {
    // The translated untitled name means no file. `remember` stores that text for a missing name,
    // and this turns it back into `null`.
    const name = fileName && fileName !== t('paint.untitled') ? fileName : null;
    const path = [...(filePath ?? this.currentPath)];
    this.remember(name, path);
    const opened = winManager.createWindow({
      id: newWindowId('app_paint_'),
      title: this.titleFor({ fileName: name }),
      icon: 'paint',
      width: 600,
      height: 460,
      minWidth: 300,
      minHeight: 260,
    });
    // Not awaited, so the caller has its record before the picture is read.
    void this.show(opened, { fileName: name, path }, initialContent);
    return opened;
  }

  /** The tools come with the first window, which is there already. */
  private async show(
    opened: WindowRecord,
    shown: { fileName: string | null; path: FilePath },
    content?: string | null,
  ): Promise<void> {
    const { PaintSession } = await import('./session.ts');
    // The window may have been closed during the import; it then gets no session.
    if (!opened.life.ended) await new PaintSession(this, opened, { ...shown, shown: content }).load(content);
  }

  async addressOf(fileName: string, content: string): Promise<string> {
    return (await import('./picture-file.ts')).addressOf(fileName, content);
  }

  displayName({ fileName }: { fileName: string | null }): string {
    // `||` also covers a name that is nothing but an ending: `.bmp` leaves an empty string and is
    // shown as untitled.
    return fileName?.replace(/\.(bmp|png|jpe?g|gif)$/i, '') || t('paint.untitledName');
  }

  titleFor(shown: { fileName: string | null }): string {
    return `${this.displayName(shown)} - ${t('paint.title')}`;
  }

  remember(fileName: string | null, path: FilePath): void {
    this.currentFileName = fileName ?? t('paint.untitled');
    this.currentPath = [...path];
  }
}
