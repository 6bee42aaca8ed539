import type { PageOptions } from '../page-bridge.ts';
import { NoEngine } from './engine/engine.ts';
import { createPress, type Patience } from './engine/press.ts';
import { createRenderer } from './engine/skyglass-renderer.ts';
import { feedAsPage } from './markup/feed.ts';
import { htmlSnapshot } from './markup/skyglass-html.ts';
import { decodeText } from './outside/charset.ts';
import type { Door } from './outside/door.ts';
import { fetchOutside, readLimited } from './outside/fetch.ts';
import { documentShell, imageDocument, textDocument } from './period/documents.ts';
import { transcode } from './period/skyglass-web1.ts';
import type { Snapshot } from './tree.ts';
import { inRussian, type Speak } from './words.ts';

const largest = { document: 12 * 1024 * 1024, picture: 24 * 1024 * 1024 };
/** Some pages never end: those of live reports, and those of servers that have lost the thread. */
const longestReading = 6000;
const remembered = { pages: 24, milliseconds: 5 * 60_000 };

const isPage = (type: string) => /^(text\/html|application\/xhtml\+xml)/i.test(type);
const isText = (type: string) => /^(text\/|application\/(json|xml|javascript|[\w.-]+\+(json|xml))\b)/i.test(type);
/** Some hosts have given up the plain way, which an address typed without one takes first. */
const onlySecret = (target: string, error: unknown): boolean => {
  const { code, errors } = Object(error);
  return /^http:\/\/[^/:?#]+([/?#]|$)/i.test(target) && (code ?? errors?.[0]?.code) === 'ECONNREFUSED';
};
const pictureType = (type: string) => /^image\/[\w.+-]+/i.exec(type)?.[0];

/** How the page was made, for whoever wonders why it looks so. */
function gatewayNotes(snapshot: Snapshot, { javascript }: Pick<PageOptions, 'javascript'>): string[] {
  const { engine, renderError, truncated } = snapshot;
  const notes: string[] = [];
  if (engine === 'marlock-js') notes.push('Страница отрисована движком Marlock, JavaScript выполнен');
  else if (engine === 'marlock') notes.push('Страница отрисована движком Marlock, JavaScript отключён');
  else if (renderError) notes.push(`Движок Marlock недоступен: ${renderError}. Показан исходный HTML`);
  else if (javascript) notes.push('Движок Marlock не найден. Показан исходный HTML');
  if (truncated) notes.push('Страница слишком длинная и показана не полностью');
  return notes;
}

export function createPageBuilder(door: Door, patience?: Patience) {
  const renderer = createRenderer(createPress(door, patience));
  /** Going back shows the page as it was, and at once. */
  const pages = new Map<string, { readonly html: string; readonly until: number }>();

  async function takeSnapshot(target: string, url: string, markup: string, options: PageOptions, signal: AbortSignal) {
    try {
      return await renderer.render(target, { signal, javascript: options.javascript });
    } catch (error) {
      signal.throwIfAborted();
      const snapshot = htmlSnapshot(markup, url);
      if (!(error instanceof NoEngine)) snapshot.renderError = (error as Error).message;
      return snapshot;
    }
  }

  async function build(target: string, options: PageOptions, signal: AbortSignal, say: Speak): Promise<string> {
    const accept = 'text/html,application/xhtml+xml,text/plain;q=0.9,image/*;q=0.8,*/*;q=0.5';
    renderer.expect();
    const { response, url } = await fetchOutside(door, target, accept, signal);
    const type = response.headers.get('content-type') ?? 'text/html';
    const websafeImages = options.safeColors;
    if (pictureType(type)) {
      await response.body?.cancel();
      return imageDocument(url, undefined, { websafeImages });
    }
    if (!isText(type) && !isPage(type)) {
      await response.body?.cancel();
      throw new Error(`Это не страница, а файл (${type.split(';')[0]}): шлюз их не загружает`);
    }
    const markup = decodeText(
      type,
      await readLimited(response, largest.document, isPage(type) ? longestReading : undefined),
    );
    const look = { decorations: options.decorations, websafeImages, say };
    if (!isPage(type)) {
      const news = feedAsPage(markup);
      return news
        ? documentShell(transcode(htmlSnapshot(news, url), { ...look, notes: [] }))
        : textDocument(url, markup);
    }
    if (!markup.trim()) throw new Error(`Узел ответил пустой страницей (код ${response.status})`);
    const snapshot = await takeSnapshot(target, url, markup, options, signal);
    const notes = gatewayNotes(snapshot, options);
    return documentShell(transcode(snapshot, { ...look, notes }));
  }

  return {
    async buildPage(target: string, options: PageOptions, signal: AbortSignal, say = inRussian): Promise<string> {
      const { reload, ...look } = options;
      const key = JSON.stringify([target, look, say('Искать!')]);
      const known = pages.get(key);
      if (known && !reload && known.until > Date.now()) return known.html;
      const html = await build(target, options, signal, say).catch((error) => {
        if (!onlySecret(target, error)) throw error;
        return build(target.replace(/^http/i, 'https'), options, signal, say);
      });
      pages.delete(key);
      pages.set(key, { html, until: Date.now() + remembered.milliseconds });
      for (const oldest of pages.keys()) if (pages.size > remembered.pages) pages.delete(oldest);
      return html;
    },
    async fetchPicture(target: string, signal: AbortSignal): Promise<{ type: string; bytes: Uint8Array }> {
      const { response } = await fetchOutside(door, target, 'image/*', signal);
      const type = pictureType(response.headers.get('content-type') ?? '');
      if (type) return { type, bytes: await readLimited(response, largest.picture) };
      await response.body?.cancel();
      throw new Error('Это не картинка');
    },
    close: renderer.close,
  };
}
