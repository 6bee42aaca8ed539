// Shows pictures: zoom, rotation, slide show, setting one as wallpaper.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { icon } from './icon.ts';
import { AppImageViewer } from './image-viewer.ts';

export function register(): void {
  const appImageViewer = new AppImageViewer();
  // Put on the global window, where other programs can reach the viewer without importing it.
  window.appImageViewer = appImageViewer;
  addIcons({ imaging: icon });
  registerProgram({
    id: 'image-viewer',
    title: 'imaging.title',
    icon: 'imaging',
    menu: 'graphics',
    file: 'IMAGING.EXE',
    commands: ['imaging'],
    open: () => appImageViewer.open(),
    // The arguments change places here: the key of the file becomes the name, its content the
    // image source, and the path stays the folder, which stepping needs.
    openFile: ({ path, key, node }) => appImageViewer.open(key, node.content, path),
  });
}

declare global {
  interface Window {
    appImageViewer?: AppImageViewer;
  }
}
