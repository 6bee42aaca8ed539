// The 3D suite 2.04: modelling, materials, animation, rendering, sequences, games.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { icon } from './icon.ts';
import type { SceneFile } from './window.ts';

export const appMeshwright204 = {
  // The window module is imported when a window is first wanted, so registering the program does
  // not load it; the `SceneFile` import above is only a type.
  open: async (file?: SceneFile) => (await import('./window.ts')).openMeshwright(file),
  /** Finished scenes as pictures and files, without a window. */
  studio: async () => (await import('./studio.ts')).studio,
};

/**
 * Puts the app object on `window` and adds the title text and the icon before the program, whose
 * entry refers to both by key.
 */
export function register(): void {
  window.appMeshwright204 = appMeshwright204;
  addTexts({ 'meshwright204.title': ['Meshwright 2.04', 'Meshwright 2.04'] });
  addIcons({ meshwright204: icon });
  registerSavedKeys('meshwright204', { title: ['Meshwright 2.04', 'Meshwright 2.04'], prefixes: ['mw204_'] });
  registerProgram({
    id: 'meshwright204',
    title: 'meshwright204.title',
    purpose: ['Трёхмерные модели и анимация', '3D models and animation'],
    icon: 'meshwright204',
    menu: 'graphics',
    commands: ['meshwright', 'meshwright204'],
    // The arrow passes nothing on, so whatever the caller hands over is not mistaken for a file.
    open: () => appMeshwright204.open(),
    openFile: ({ path, key }) => appMeshwright204.open({ path, key }),
  });
}
