// What every page of the desktop loads first, in five scripts instead of some four hundred: half of a picture's cost.
import { join } from 'node:path';
import { rolldown } from 'rolldown';
import { startGroups } from './start-groups.mjs';

/** Asked for by name whenever the desktop starts; the last two bring the texts of its disks. */
const asked = [
  '/js/main.ts',
  '/js/shell/shell.ts',
  '/js/shell/power-on.ts',
  '/js/shell/load-programs.ts',
  '/js/shell/later.ts',
  '/js/shell/files/furnishing.ts',
  '/js/shell/files/disc-contents.ts',
];

let count = 0;

/**
 * The modules as `server` gives them, packed into a folder of their own. `imports` leads the desktop's page, and only
 * that one, from the address of each to its new one: whoever asks for a module there finds the same one.
 */
export async function packStart(server) {
  const { root } = server.config;
  const folder = `packed/${++count}`; // Pages that were opened before still use the earlier ones.
  const groups = startGroups(root).map(({ test, ...group }) => ({ ...group, test: (id) => test(join(root, id)) }));
  groups.push({ name: 'later', priority: 0, test: (id) => !asked.includes(id) });
  const imports = {};
  const pack = await rolldown({
    input: asked,
    preserveEntrySignatures: 'allow-extension',
    treeshake: false,
    logLevel: 'silent',
    plugins: [
      {
        name: 'as-served',
        resolveId: (id) => ({ id, external: id.startsWith('/@') }),
        async load(id) {
          if (!id.includes('?')) {
            imports[id] = `/${folder}${id}`;
            this.emitFile({ type: 'chunk', id, fileName: folder + id, preserveSignature: 'allow-extension' });
          }
          const { code } = await server.transformRequest(id);
          const own = code
            .replaceAll('import.meta.url', `new URL(${JSON.stringify(id)}, location).href`)
            .replaceAll(/\bimport\((?=["']\/)/g, 'import(location.origin + '); // Packs nothing that is asked for later.
          return { code: own, moduleType: 'js' };
        },
      },
    ],
  });
  const { output } = await pack.generate({
    chunkFileNames: `${folder}/[name].js`,
    codeSplitting: { includeDependenciesRecursively: false, groups },
  });
  await pack.close();
  return { imports, files: new Map(output.map(({ fileName, code }) => [`/${fileName}`, code])) };
}
