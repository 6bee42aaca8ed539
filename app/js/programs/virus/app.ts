// A joke program: smileys that run about on the desktop until somebody removes them.
import { writeText } from '#lib/stored.ts';
import { paths, vfs } from '#shell/files.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';

const fileName = 'totally_not_a_virus.exe';
const placedKey = 'orvane_smileys_placed';

/** The program that everybody has downloaded once. */
export class AppVirus {
  async open(isDisinfected = false): Promise<void> {
    (await import('./window.ts')).openSmileys(isDisinfected);
  }
}

/** It lies among the downloads of a new machine. Whoever gets rid of it is rid of it. */
function placeFile(): void {
  if (localStorage.getItem(placedKey) !== null) return;
  const isPlaced = vfs.writeFile(paths.downloads, fileName, {
    type: 'executable',
    icon: 'file-virus',
    app: 'virus',
    size: '666 KB',
    date: '13.11.98 13:13',
  });
  if (isPlaced) writeText(placedKey, '1');
}

export function register(): void {
  const virus = new AppVirus();
  window.appVirus = virus;
  addTexts({ 'app.virus': ['FREE Smiley Screensaver 98', 'FREE Smiley Screensaver 98'] });
  registerSavedKeys('files', { title: ['Файлы и папки', 'Files and folders'], keys: [placedKey] });
  registerProgram({
    id: 'virus',
    title: 'app.virus',
    icon: 'file-virus',
    open: () => virus.open(),
    openFile: ({ node }) => virus.open(Boolean(node.disinfected)),
  });
  placeFile();
}

declare global {
  interface Window {
    appVirus?: AppVirus;
  }
}
