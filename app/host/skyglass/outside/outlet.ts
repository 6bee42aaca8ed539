/*
 * Runs an HTTP proxy on a local port that the system picks. Plain requests are relayed one by one,
 * and CONNECT requests become raw tunnels. Both ways first ask the door for addresses and then
 * connect with a lookup that gives back just those, so a name is not resolved again in between.
 * When the door refuses, the client gets a 403.
 */
import { request as ask, createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import { connect, type Socket } from 'node:net';
import { pipeline } from 'node:stream';
import { urlToHttpOptions } from 'node:url';
import { listenOn } from '../../server/server.ts';
import { answerWith, type Door } from './door.ts';

interface Outlet {
  readonly port: number;
  close(): void;
}

/** A proxy on this machine, which is all that the engine can reach: so each of its connections goes through the door. */
export async function openOutlet(door: Door): Promise<Outlet> {
  const server = createServer((request, response) => {
    relay(door, request, response).catch(() => response.writeHead(403).end());
  });
  // After CONNECT the server lets go of the socket, and `closeAllConnections` no longer reaches
  // it; hence this list for `close`.
  const tunnels = new Set<Socket>();
  server.on('connect', (request, client: Socket) => {
    tunnels.add(client.once('close', () => tunnels.delete(client)));
    tunnel(door, request.url ?? '', client).catch(() => client.end('HTTP/1.1 403 Forbidden\r\n\r\n'));
  });
  const port = await listenOn(server, 0);
  return {
    port,
    close() {
      server.close();
      server.closeAllConnections();
      for (const client of tunnels) client.destroy();
    },
  };
}

async function relay(door: Door, request: IncomingMessage, response: ServerResponse): Promise<void> {
  const url = new URL(request.url ?? ''); // A proxy is asked with whole addresses.
  if (url.protocol !== 'http:') throw new Error('Only http is relayed');
  const addresses = await door.find(url.hostname, Number(url.port || 80));
  const { 'proxy-connection': _, ...headers } = request.headers;
  const asked = ask({
    ...urlToHttpOptions(url),
    method: request.method,
    headers,
    setHost: false,
    lookup: answerWith(addresses),
  });
  asked.once('response', (answer) => {
    try {
      response.writeHead(answer.statusCode!, answer.rawHeaders);
    } catch {
      return void response.destroy(); // No server may say what this one has said.
    }
    pipeline(answer, response, () => {}); // Either side may go away.
  });
  asked.on('error', () => {}); // Its end follows.
  // A host that leaves without an answer, or switches protocols, gives no 'response'; without this
  // the client would wait on. An answer already begun is left alone.
  asked.once('close', () => response.headersSent || response.destroyed || response.writeHead(502).end());
  pipeline(request, asked, () => {});
  response.once('close', () => asked.destroy());
}

async function tunnel(door: Door, wanted: string, client: Socket): Promise<void> {
  client.on('error', () => client.destroy());
  // CONNECT names just host and port. `URL` drops a port that is the default of its scheme, so
  // `a.example:80` comes out with an empty one, and the next line puts 80 back.
  const { hostname, port: written } = new URL(`http://${wanted}`);
  const port = Number(written || 80);
  const addresses = await door.find(hostname, port);
  const host = connect({ host: hostname.replace(/[[\]]/g, ''), port, lookup: answerWith(addresses) });
  host.once('connect', () => client.write('HTTP/1.1 200 Connection established\r\n\r\n'));
  pipeline(client, host, client, () => {});
}
