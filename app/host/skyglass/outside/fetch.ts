import { request as askPlainly, type IncomingMessage } from 'node:http';
import { request as askSecretly } from 'node:https';
import { pipeline, Readable } from 'node:stream';
import type { ReadableStream } from 'node:stream/web';
import { urlToHttpOptions } from 'node:url';
import { createBrotliDecompress, createGunzip, createInflate } from 'node:zlib';
import { answerWith, type Door } from './door.ts';

interface Fetched {
  readonly response: Response;
  /** Where the redirects led. */
  readonly url: string;
}

const mostRedirects = 12;
const patience = 30_000;
/** Many servers answer only to what looks like a browser of today. */
export const userAgent =
  'Mozilla/5.0 (X11; Linux x86_64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/140.0.0.0 Safari/537.36';

const unpackers: Record<string, () => NodeJS.ReadWriteStream> = {
  br: createBrotliDecompress,
  gzip: createGunzip,
  'x-gzip': createGunzip,
  deflate: createInflate,
};

/** Gets a document of the public web; each address that a redirect names is judged like the first one. */
export async function fetchOutside(door: Door, address: string, accept: string, signal: AbortSignal): Promise<Fetched> {
  const cookies = new Map<string, string>();
  const limited = AbortSignal.any([signal, AbortSignal.timeout(patience)]);
  let url = readTarget(address);
  for (let redirects = 0; redirects <= mostRedirects; redirects++) {
    const message = await ask(door, url, { accept, cookie: cookies.get(url.host) ?? '' }, limited);
    const next = message.headers.location;
    if (![301, 302, 303, 307, 308].includes(message.statusCode!) || !next) {
      return { response: asResponse(message), url: url.href };
    }
    message.destroy();
    // Some send everybody round in a circle who does not bring back what was just given to him.
    const given = (message.headers['set-cookie'] ?? []).map((cookie) => cookie.split(';', 1)[0]);
    cookies.set(url.host, [cookies.get(url.host), ...given].filter(Boolean).join('; '));
    url = readTarget(next, url);
  }
  throw new Error('Узел без конца отсылает с адреса на адрес');
}

export function readTarget(address: string, base?: URL): URL {
  const url = URL.canParse(address, base?.href) ? new URL(address, base) : undefined;
  if (!url || !/^https?:$/.test(url.protocol)) throw new Error('Шлюз понимает только адреса http:// и https://');
  return url;
}

async function ask(door: Door, url: URL, headers: Record<string, string>, signal: AbortSignal) {
  const isSecret = url.protocol === 'https:';
  const addresses = await door.find(url.hostname, Number(url.port || (isSecret ? 443 : 80)));
  const options = {
    ...urlToHttpOptions(url),
    lookup: answerWith(addresses),
    signal,
    headers: {
      ...headers,
      'user-agent': userAgent,
      'accept-language': 'ru,en;q=0.7',
      'accept-encoding': 'gzip, deflate, br',
    },
  };
  return new Promise<IncomingMessage>((resolve, reject) => {
    const asked = (isSecret ? askSecretly : askPlainly)(options);
    let isAnswered = false;
    asked.once('response', (message) => {
      isAnswered = true;
      resolve(message);
    });
    asked.once('error', (error: NodeJS.ErrnoException) => {
      const isStale = asked.reusedSocket && error.code === 'ECONNRESET' && !isAnswered; // The host had just hung up.
      if (isStale) resolve(ask(door, url, headers, signal));
      else reject(error);
    });
    // Whoever answers with another protocol is left without a word.
    asked.once('close', () => reject(Object.assign(new Error('No answer'), { code: 'ECONNRESET' })));
    asked.end();
  });
}

function asResponse(message: IncomingMessage): Response {
  const headers = new Headers();
  for (const [name, value] of Object.entries(message.headers)) headers.set(name, String(value));
  const told = message.statusCode!;
  const status = told >= 200 && told <= 599 ? told : 500; // Some invent their own.
  if ([204, 205, 304].includes(status)) return new Response(null, { status, headers });
  const unpack = unpackers[message.headers['content-encoding']?.toLowerCase() ?? ''];
  const body = unpack ? (pipeline(message, unpack(), () => {}) as unknown as Readable) : message;
  return new Response(Readable.toWeb(body) as ReadableStream<Uint8Array> as BodyInit, { status, headers });
}

/**
 * The whole body, unless it is larger than allowed, whatever size was announced. With `patience`, one that does not end
 * by then is taken as far as it has come.
 */
export async function readLimited(response: Response, limit: number, patience?: number): Promise<Uint8Array> {
  const tooLarge = () => new Error('Документ слишком велик');
  if (Number(response.headers.get('content-length')) > limit) {
    await response.body?.cancel().catch(() => {});
    throw tooLarge();
  }
  const chunks: Uint8Array[] = [];
  let length = 0;
  const reader = response.body?.getReader();
  const end = () => void reader?.cancel().catch(() => {});
  const timer = patience === undefined ? undefined : setTimeout(() => length > 0 && end(), patience);
  try {
    for (let part = await reader?.read(); part?.value; part = await reader?.read()) {
      length += part.value.length;
      if (length > limit) throw tooLarge();
      chunks.push(part.value);
    }
  } finally {
    clearTimeout(timer);
    end(); // And with it the connection.
  }
  return Buffer.concat(chunks);
}
