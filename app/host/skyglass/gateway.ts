import type { IncomingMessage, ServerResponse } from 'node:http';
import type { PageBridge, PageOptions } from '../page-bridge.ts';
import { createPageBuilder } from './build-page.ts';
import type { Patience } from './engine/press.ts';
import { type Door, openDoor } from './outside/door.ts';
import { readTarget } from './outside/fetch.ts';
import { explain } from './outside/troubles.ts';
import { gatewayUrl } from './period/addresses.ts';
import { errorDocument } from './period/documents.ts';
import { speakerFor } from './words.ts';

/** Guests in the desktop's own origin: they may look as they like, and do nothing. */
const policy =
  "default-src 'none'; img-src 'self' data:; style-src 'unsafe-inline'; form-action 'self'; base-uri 'none'; frame-ancestors 'self'";

function sendHtml(response: ServerResponse, status: number, html: string): void {
  const body = Buffer.from(html);
  response.writeHead(status, {
    'Content-Type': 'text/html; charset=utf-8',
    'Content-Length': body.length,
    'Content-Security-Policy': policy,
    'X-Content-Type-Options': 'nosniff',
    'Referrer-Policy': 'no-referrer',
    'Cache-Control': 'no-store',
  });
  response.end(body);
}

/** Other pages of the user's own browser could ask us too, and look out through our window. */
const isStranger = ({ headers }: IncomingMessage): boolean =>
  !['same-origin', 'none', undefined].includes(headers['sec-fetch-site'] as string | undefined);

function sendPicture(response: ServerResponse, { type, bytes }: { type: string; bytes: Uint8Array }): void {
  response.writeHead(200, {
    'Content-Type': type,
    'Content-Length': bytes.length,
    'Content-Security-Policy': `${policy}; sandbox`,
    'X-Content-Type-Options': 'nosniff',
    'Cache-Control': 'private, max-age=600',
  });
  response.end(bytes);
}

export function createGateway(door: Door = openDoor(), patience?: Patience): Required<PageBridge> {
  const builder = createPageBuilder(door, patience);

  async function handlePage(
    request: IncomingMessage,
    response: ServerResponse,
    target: string,
    options: PageOptions,
  ): Promise<void> {
    const controller = new AbortController();
    const { signal } = controller;
    response.once('close', () => response.writableFinished || controller.abort());
    const say = speakerFor(request.headers.cookie);
    const isPicture = request.headers['sec-fetch-dest'] === 'image';
    try {
      if (isStranger(request)) throw new Error('Шлюз служит только этой машине');
      if (isPicture) sendPicture(response, await builder.fetchPicture(target, signal));
      else sendHtml(response, 200, await builder.buildPage(target, options, signal, say));
    } catch (error) {
      if (signal.aborted) return;
      // A picture that did not come shows its words, which it does for any answer that is none.
      sendHtml(response, 200, errorDocument(target, explain(error), say));
    }
  }

  function handleForm(response: ServerResponse, params: URLSearchParams): void {
    const action = params.get('__sg_action') ?? '';
    const say = speakerFor(response.req.headers.cookie);
    let destination: URL;
    try {
      destination = readTarget(action);
    } catch {
      return void sendHtml(response, 200, errorDocument(action, 'Некорректный адрес формы', say));
    }
    const fields = [...params].filter(([name]) => name !== '__sg_action');
    destination.search = new URLSearchParams(fields).toString();
    destination.hash = '';
    response.writeHead(302, { Location: gatewayUrl(destination.href) }).end();
  }

  return { handlePage, handleForm, close: builder.close };
}
