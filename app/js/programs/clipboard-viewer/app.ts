// Shows what was copied last, text or picture, and keeps it in files.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { AppClipboardViewer } from './clipboard-viewer.ts';
import { icon } from './icon.ts';

export function register(): void {
  // Made at registration and not at the first opening, because its constructor starts listening
  // for copies and Print Screen. What was copied earlier is then there when the window opens.
  const appClipboardViewer = new AppClipboardViewer();
  window.appClipboardViewer = appClipboardViewer;
  addIcons({ 'clipboard-viewer': icon });
  registerProgram({
    id: 'clipboard-viewer',
    title: 'clipbrd.title',
    icon: 'clipboard-viewer',
    menu: 'accessories',
    file: 'CLIPBRD.EXE',
    commands: ['clipbrd'],
    open: () => appClipboardViewer.open(),
    // The file's key serves as the name of the source.
    openFile: ({ key, node }) => appClipboardViewer.openClip(key, node.content),
  });
}
