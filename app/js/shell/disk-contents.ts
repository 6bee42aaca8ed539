// What lies on the disk and the discs when the machine is new. It comes after the desktop, in parts of its own.
import { loadDiscs } from './files/cd-rom.ts';
import { turnNote } from './files/note.ts';
import { vfs } from './files.ts';
import { i18n } from './texts.ts';

loadDiscs().then(() => window.appExplorer?.refresh?.());
const furnished = vfs.root.furnished
  ? Promise.resolve()
  : import('./files/furnishing.ts').then(({ furnish }) => furnish(vfs));
furnished.then(() => {
  turnNote(vfs);
  i18n.addListener(() => turnNote(vfs));
});
window.addEventListener('programs-ready', () => vfs.ensureIntegrity(), { once: true });
