// What lies on the disk and the discs when the machine is new. It comes after the desktop, in parts of its own.
import { loadDiscs } from './files/cd-rom.ts';
import { vfs } from './files.ts';

loadDiscs().then(() => window.appExplorer?.refresh?.());
if (!vfs.root.furnished) import('./files/furnishing.ts').then(({ furnish }) => furnish(vfs));
window.addEventListener('programs-ready', () => vfs.ensureIntegrity(), { once: true });
