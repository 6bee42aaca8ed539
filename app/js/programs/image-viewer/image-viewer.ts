/*
 * Opens a window for each picture and remembers what was shown last. The window is there at once,
 * while the code that fills it is loaded on demand; that code then writes name, folder, zoom and
 * rotation back to this object.
 */
import './texts.ts';
import { type FilePath, paths } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { newWindowId } from '#shell/window-id.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';

export interface ShownFile {
  name: string;
  path: FilePath;
}

export const defaultName = 'orvane_clouds.bmp';

/** Shows one picture in each window, and leads through the pictures of its folder. */
export class AppImageViewer {
  /** The picture last shown, its folder, and how it is shown. */
  currentFileName = defaultName;
  currentPath: FilePath = [...paths.pictures];
  zoomLevel = 1;
  rotation = 0;

  open(fileName?: string | null, imageSrc?: string | null, path?: FilePath | null): WindowRecord {
    this.currentFileName = fileName || defaultName;
    // Copied, so later changes to the caller's array do not reach the viewer. Without a path the
    // folder of the last picture stays in force.
    if (path) this.currentPath = [...path];
    this.zoomLevel = 1;
    this.rotation = 0;
    const opened = winManager.createWindow({
      id: newWindowId('app_img_'),
      title: this.titleFor(this.currentFileName),
      icon: 'imaging',
      width: 580,
      height: 440,
      minWidth: 380,
      minHeight: 220,
    });
    void this.show(opened, { name: this.currentFileName, path: [...this.currentPath] }, imageSrc ?? undefined);
    return opened;
  }

  private async show(opened: WindowRecord, file: ShownFile, address: string | undefined): Promise<void> {
    const { Viewer } = await import('./viewer.ts');
    // The window may have been closed while the module was loading; then there is nothing left to
    // fill.
    if (!opened.life.ended) new Viewer(this, opened, file, address);
  }

  titleFor(name: string): string {
    return `${name} - ${t('imaging.title')}`;
  }
}
