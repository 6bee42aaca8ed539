import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { PageBridge } from '../page-bridge.ts';
import { refuse, serveFiles } from './files.ts';
import { passReport } from './report.ts';

/** Binds the server on loopback and answers the port; after a failure it may be asked again with another one. */
export function listenOn(server: Server, port: number): Promise<number> {
  return new Promise((resolve, reject) => {
    const fail = (error: Error) => {
      server.off('listening', succeed);
      reject(error);
    };
    const succeed = () => {
      server.off('error', fail);
      resolve((server.address() as AddressInfo).port);
    };
    server.once('error', fail);
    server.once('listening', succeed);
    server.listen(port, '127.0.0.1');
  });
}

/** Whether an address belongs to the application: the same scheme, host and port, compared as parsed. */
export function isAppUrl(address: string, origin: string): boolean {
  return URL.canParse(address) && /^https?:/.test(address) && new URL(address).origin === new URL(origin).origin;
}

export interface Site {
  /** The built desktop page and what belongs to it. */
  readonly pages: string;
  /** The built launcher page. */
  readonly launcher: string;
  /** Addresses under which the application may be asked for; the first one is the one its windows show. */
  readonly origins: () => readonly string[];
  readonly pageBridge?: () => Promise<PageBridge | undefined>;
  /** A second start of the application knocks here, and hears the answer, if there is one for it. */
  readonly onKnock?: (knock: string) => string | undefined;
}

export function createSite(site: Site): Server {
  const pages = serveFiles(site.pages);
  const launcher = serveFiles(site.launcher);

  async function answer(request: IncomingMessage, response: ServerResponse) {
    const address = ownAddress(request, site.origins());
    if (!address) {
      // People type `localhost`; the saved machine belongs to the number, so there they are led.
      const meant = `http://${request.headers.host}`.replace('//localhost:', '//127.0.0.1:');
      const isNickname = site.origins().includes(meant) && request.url?.startsWith('/');
      if (isNickname) return void response.writeHead(302, { Location: meant + request.url }).end();
      return refuse(response, 403, 'This address is not served here');
    }
    const path = decodePath(address.pathname);
    if (path === undefined) return refuse(response, 400, 'Malformed address');
    if (request.method === 'POST' && path === '/orvane/show') {
      const said = site.onKnock?.(String(request.headers['x-orvane-knock']));
      return said ? void response.end(said) : refuse(response, 403, 'Unknown caller');
    }
    const receiver = request.headers['x-orvane-receiver'];
    if (path === '/orvane/report' && receiver) return passReport(request, response, String(receiver));
    if (request.method !== 'GET' && request.method !== 'HEAD') return refuse(response, 405, 'Only GET is answered');
    if (path === '/skyglass/page') return passToPageBridge(address, request, response);
    if (path.startsWith('/orvane/empty/')) return void response.setHeader('Content-Type', 'text/html').end(emptyPage);
    const [send, file] = path.startsWith('/launcher/') ? [launcher, path.slice(10)] : [pages, path.slice(1)];
    return send(request, response, file === '' || file.endsWith('/') ? `${file}index.html` : file, address.origin);
  }

  async function passToPageBridge({ searchParams }: URL, request: IncomingMessage, response: ServerResponse) {
    const bridge = await site.pageBridge?.();
    if (!bridge) return refuse(response, 503, 'The gateway to other pages is not installed');
    if (searchParams.has('__sg_action')) return bridge.handleForm(response, searchParams);
    return bridge.handlePage(request, response, searchParams.get('url') ?? '', {
      javascript: searchParams.get('mode') !== 'static',
      decorations: searchParams.get('deco') !== '0',
      safeColors: searchParams.get('colors') !== 'full',
      reload: searchParams.get('reload') === '1',
    });
  }

  const server = createServer((request, response) => {
    answer(request, response).catch((error) => {
      console.error(error);
      if (response.headersSent) response.destroy();
      else refuse(response, 500, 'The request failed');
    });
  });
  // The browser ends connections that rest. If we did, it might just be asking there, and would get an empty answer.
  server.keepAliveTimeout = 0;
  return server;
}

/** A window opens on this page, gets its bridge, and only then goes to the page that uses it. */
const emptyPage = '<!doctype html><title>Orvane</title><style>html{background:#000}</style>';

/** The asked address, when it is one of ours: a page elsewhere must not reach us under a name of its own. */
function ownAddress(request: IncomingMessage, origins: readonly string[]): URL | undefined {
  const asked = request.url ?? '/';
  // The browser asks with a whole address when our old port is taken and it was told to come here instead.
  const address = asked.startsWith('/') ? `http://${request.headers.host}${asked}` : asked;
  if (!URL.canParse(address)) return undefined;
  const url = new URL(address);
  return origins.includes(url.origin) && origins.includes(`http://${request.headers.host}`) ? url : undefined;
}

function decodePath(path: string): string | undefined {
  try {
    return decodeURIComponent(path);
  } catch {
    return undefined;
  }
}
