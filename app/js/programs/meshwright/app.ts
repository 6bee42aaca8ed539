// The old 3D modeller 1.60: meshes, extruding, rendering a picture.
import { Icons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { addTexts } from '#shell/texts.ts';
import { icon } from './icon.ts';
import type { MeshFile } from './window.ts';

/**
 * The window module is imported inside `open`, so its code is loaded at the first opening, not at
 * registration; later calls reuse the loaded module.
 */
export const appMeshwright = { open: async (file?: MeshFile) => (await import('./window.ts')).openModeler(file) };

export function register(): void {
  window.appMeshwright = appMeshwright;
  addTexts({ 'meshwright.title': ['Meshwright 1.60', 'Meshwright 1.60'] });
  Icons.meshwright = icon;
  registerProgram({
    id: 'meshwright',
    title: 'meshwright.title',
    purpose: ['Трёхмерные модели', '3D models'],
    icon: 'meshwright',
    menu: 'graphics',
    commands: ['meshwright160', 'mw160'],
    open: () => appMeshwright.open(),
    // Passes on `path` and `key` alone; the command above calls `open` with no file.
    openFile: ({ path, key }) => appMeshwright.open({ path, key }),
  });
}
