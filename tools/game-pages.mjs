// Every game also runs on a page of its own, `lanewar98.html`, where it can be measured, photographed and tested alone.
import { existsSync, readFileSync } from 'node:fs';
import { nameOf, roomsOf } from './rooms.mjs';

const loading = /load: async \(\) => \(await import\('\.\/([\w./-]+)'\)\)\.((\w+)[\w.]*)/;

/** What stands around the game: nothing, or the frame of a window, as `page` in its `app.ts` wants it. */
function surroundings(source, title) {
  const [, page, wishes = ''] = /\bpage: ('framed'|\{([^}]*)\})/.exec(source) ?? [];
  if (!page) {
    return {
      style: 'html, body, #game { height: 100%; overflow: hidden; background: #000; }',
      body: '<div id="game"></div>',
    };
  }
  const [, bar = title] = /\bbar: '([^']+)'/.exec(wishes) ?? [];
  const atMost = (side) => {
    const [, pixels] = new RegExp(`\\b${side}: (\\d+)`).exec(wishes) ?? [];
    return pixels ? `${pixels}px` : 'none';
  };
  return {
    style: `html, body { height: 100%; overflow: hidden; background: #008080; }
      body { display: grid; place-items: center; }
      #window { display: flex; flex-direction: column; box-sizing: border-box; width: 98%; max-width: ${atMost('widest')}; height: 96%; max-height: ${atMost('highest')}; padding: 2px; border: 2px outset #dfdfdf; background: #c0c0c0; }
      #window > header { flex: none; padding: 3px 6px; background: linear-gradient(90deg, #000080, #1084d0); color: #fff; font: bold 11px "Orvane Interface", sans-serif; }
      #game { flex: 1; min-height: 0; background: #000; }`,
    body: `<div id="window">
      <header>${bar}</header>
      <div id="game"></div>
    </div>`,
  };
}

/** The page shows what the window shows, as the game's `app.ts` names it. It lies beside `index.html`. */
function pageOf(room) {
  const entry = `${room}/app.ts`;
  const source = existsSync(entry) ? readFileSync(entry, 'utf8') : '';
  const [, module, shown, exported] = loading.exec(source) ?? [];
  const id = nameOf(room);
  const hasOwnFile = existsSync(`app/${id}.html`); // Some want more around the game.
  if (!source.includes('addGame(') || !module || hasOwnFile) return undefined;
  const [, title = id] = /\btitle: '([^']+)'/.exec(source) ?? [];
  const { style, body } = surroundings(source, title);
  return {
    name: `${id}.html`,
    html: `<!doctype html>
<html lang="ru">
  <head>
    <meta charset="utf-8">
    <title>${title}</title>
    <link rel="icon" href="data:,">
    <link rel="stylesheet" href="./css/base.css">
    <style>
      ${style}
    </style>
  </head>
  <body>
    ${body}
    <script type="module">
      import { ${exported} } from '/${room.slice('app/'.length)}/${module}';
      import { startWithMachine } from '/js/shell/backup/at-start.ts';

      await startWithMachine();
      window.${id} = new ${shown}(document.getElementById('game'));
      addEventListener('pagehide', () => window.${id}.destroy(), { once: true });
    </script>
  </body>
</html>
`,
  };
}

export const gamePages = () =>
  roomsOf('games')
    .map(pageOf)
    .filter((page) => page !== undefined);

/** Serves and builds these pages as if they were files. @returns {import('vite').Plugin} */
export function ownGamePages(root) {
  const pageAt = (path) => gamePages().find(({ name }) => path === `${root}${name}`);
  return {
    name: 'own-game-pages',
    resolveId: (id) => (id.endsWith('.html') && pageAt(id) ? id : undefined),
    load: (id) => (id.endsWith('.html') ? pageAt(id)?.html : undefined),
    configureServer: (server) =>
      void server.middlewares.use(async (request, response, next) => {
        const [path = ''] = (request.url ?? '').split('?');
        const page = path.endsWith('.html') && pageAt(root + path.slice(1));
        if (!page) return next();
        response.setHeader('content-type', 'text/html');
        response.end(await server.transformIndexHtml(path, page.html));
      }),
  };
}
