import { loadDiscs } from './files/cd-rom.ts';
import { vfs } from './files.ts';

loadDiscs();
window.addEventListener('programs-ready', () => vfs.ensureIntegrity(), { once: true });
