import { cpSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { defineConfig, type Plugin } from 'vite';
import { pointerArt } from './app/js/shell/pointers/art.ts';
import { gamePages, ownGamePages } from './tools/game-pages.mjs';
import { startGroups } from './tools/start-groups.mjs';

const root = new URL('./app/', import.meta.url);

/** Every page that stands directly in `app` is built, the desktop and whatever also runs alone, and one for each game. */
const pages = [
  ...readdirSync(root).filter((name) => name.endsWith('.html')),
  ...gamePages().map(({ name }) => name),
].map((name) => new URL(name, root).pathname);

/** The name of an app's folder stays in the addresses of its scripts: problem reports find the program by it. */
const appOf = (module: string) => /\/js\/(?:programs|sites|(?:films|games)\/[^/]+)\/([^/]+)\//.exec(module)?.[1];

/** The machine draws its own pointers: `cursor: wait` in a style sheet means its hourglass. */
const ownPointers = {
  postcssPlugin: 'own-pointers',
  Declaration(declaration: { prop: string; value: string }) {
    const { prop, value } = declaration;
    if (prop === 'cursor' && Object.hasOwn(pointerArt, value)) declaration.value = `var(--cursor-${value}, ${value})`;
  },
};

/** Made content keeps its names: programs and files of the machine's disk know it by them. */
const madeContent: Plugin = {
  name: 'made-content',
  apply: 'build',
  writeBundle: ({ dir = '' }) => cpSync(new URL('content', root), join(dir, 'content'), { recursive: true }),
};

/** Whichever style sheet arrives first, the machine's controls win over its plain elements, and sites over both. */
const layerOrder: Plugin = {
  name: 'layer-order',
  transformIndexHtml: {
    order: 'post',
    handler: () => [{ tag: 'style', children: '@layer base, controls, web;', injectTo: 'head-prepend' }],
  },
};

/**
 * What the page will ask for by name is on its way before it knows: the self-test, or the desktop for those in a hurry.
 * Behind a self-test the desktop has time, and would only keep that from the screen. Web storage is opened meanwhile.
 */
const earlyStart: Plugin = {
  name: 'early-start',
  transformIndexHtml: {
    order: 'post',
    handler(_html, { path, bundle }) {
      if (path !== '/index.html' || !bundle) return [];
      const chunks = Object.values(bundle)
        .filter((output) => output.type === 'chunk')
        .filter(({ moduleIds }) => moduleIds.some((id) => id.includes('/js/shell/')));
      const addresses = (...names: string[]) =>
        JSON.stringify(chunks.filter(({ name }) => names.includes(name)).map(({ fileName }) => `./${fileName}`));
      const children = `for (const href of /[?&]start=desktop/.test(location.search)
  ? ${addresses('shared', 'firmware', 'desktop', 'shell')} : ${addresses('firmware', 'power-on')})
  document.head.append(Object.assign(document.createElement('link'), { rel: 'modulepreload', crossOrigin: '', href }));
localStorage.length;`;
      return [{ tag: 'script', children, injectTo: 'head-prepend' }];
    },
  },
};

export default defineConfig({
  root: root.pathname,
  base: './',
  publicDir: false,
  css: { postcss: { plugins: [ownPointers] } },
  plugins: [madeContent, layerOrder, earlyStart, ownGamePages(root.pathname)],
  build: {
    outDir: '../build/app',
    emptyOutDir: true,
    target: 'es2023',
    manifest: true,
    assetsInlineLimit: 2048,
    modulePreload: { polyfill: false }, // Every browser that reads these scripts knows it.
    rollupOptions: {
      input: pages,
      output: {
        entryFileNames: 'js/[name]-[hash].js',
        assetFileNames: 'assets/[name]-[hash][extname]',
        chunkFileNames: ({ name, facadeModuleId, moduleIds }) => {
          const app = name === 'programs' ? undefined : appOf(facadeModuleId ?? moduleIds.at(-1) ?? '');
          return app ? `js/apps/${app}/[name]-[hash].js` : 'js/[name]-[hash].js';
        },
        codeSplitting: { includeDependenciesRecursively: false, groups: startGroups(root.pathname) },
      },
    },
  },
});
