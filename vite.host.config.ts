import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vite';

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));

/** The host's parts are built one by one: `start` must stand alone, whatever the others share. */
export default defineConfig(({ mode }) =>
  mode === 'launcher'
    ? {
        root: here('./app/host/launcher'),
        base: './',
        publicDir: false,
        build: { outDir: here('./build/host/launcher'), emptyOutDir: true, target: 'es2023', manifest: true },
      }
    : {
        publicDir: false,
        ssr: { noExternal: true },
        build: {
          ssr: here(`./app/host/${mode}.ts`),
          outDir: here('./build/host'),
          emptyOutDir: false,
          target: 'node20',
          minify: false,
          rollupOptions: {
            output: { entryFileNames: '[name].mjs', chunkFileNames: `${mode}/[name].mjs` },
          },
        },
      },
);
