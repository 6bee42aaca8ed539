import { loadPrograms } from './shell/load-programs.ts';
import { t } from './shell/texts.ts';
import './shell/texts-common.ts';

// While the house is being built, a room that is not there yet is passed over.
const rooms = import.meta.glob('./shell/*.ts');
const order = [
  'icons',
  'sound',
  'firmware',
  'boot',
  'files',
  'windows',
  'dialogs',
  'catalogue',
  'wallpapers',
  'context-menu',
  'desktop',
  'taskbar',
  'tooltips',
  'display',
  'shutdown',
];
const toDesktop = new URLSearchParams(location.search).get('start') === 'desktop';
if (toDesktop) document.getElementById('bios-post-screen')?.classList.remove('active');

for (const name of order) {
  try {
    await rooms[`./shell/${name}.ts`]?.();
  } catch (error) {
    console.error(`shell/${name} did not start`, error);
  }
}
document.title = t('Quorvex Orvane');
if (!toDesktop) window.biosEngine?.startPost();
document.body.classList.add('desktop-ready');
loadPrograms();
