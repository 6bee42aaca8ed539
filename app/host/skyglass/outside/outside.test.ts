/*
 * Checks the outside modules mostly through tables: each row is an input with its expected result
 * and becomes a test of its own. Addresses, character sets and error texts are judged without any
 * connection. The rows of broken answers start a raw TCP server on the loopback address and send
 * the same answer through both `fetchOutside` and the outlet, with a stub in place of the door.
 */
import { request } from 'node:http';
import { type AddressInfo, createServer } from 'node:net';
import { expect, test } from 'vitest';
import { isPrivateIp } from './addresses.ts';
import { decodeText, detectCharset } from './charset.ts';
import { fetchOutside, readLimited } from './fetch.ts';
import { openOutlet } from './outlet.ts';
import { explain } from './troubles.ts';

const refused =
  '0.0.0.0 10.1.2.3 100.64.0.0 100.127.255.255 127.0.0.2 169.254.1.1 172.16.0.0 172.31.255.255 192.168.0.1 224.0.0.0 ' +
  '255.255.255.255 ::1 :: [::1] fc00::1 fd12::1 fe80::1 FE80::1%eth0 febf::1 ff02::1 ::ffff:10.0.0.1 ::ffff:a00:1 ' +
  '::FFFF:127.0.0.1 ::ffff:0:127.0.0.1 64:ff9b::7f00:1 64:ff9b::192.168.1.1 2002:c0a8:101::1 2001::1';
const allowed =
  '1.1.1.1 100.63.255.255 100.128.0.0 169.253.1.1 172.15.255.255 172.32.0.0 192.0.2.1 223.255.255.255 2001:db8::1 ' +
  '::ffff:192.0.2.1 64:ff9b::808:808 2002:808:808::1 localhost';
for (const ip of refused.split(' ')) test(`${ip} is private`, () => expect(isPrivateIp(ip)).toBe(true));
for (const ip of allowed.split(' ')) test(`${ip} is not private`, () => expect(isPrivateIp(ip)).toBe(false));

/**
 * The spaces fill exactly the 4096 bytes that are searched, so the tag begins one byte too late
 * and UTF-8 is assumed.
 */
const late = `${' '.repeat(4096)}<meta charset=koi8-r>`;
const charsets: [type: string | null, page: string, charset: string][] = [
  ['text/html; charset="ISO-8859-5"', '<meta charset=koi8-r>', 'iso-8859-5'],
  ['text/html', '<title>x</title><META CHARSET="KOI8-R">', 'koi8-r'],
  ['text/html', '<meta http-equiv=Content-Type content="text/html; charset=windows-1251">', 'windows-1251'],
  ['text/html', `<meta name=a content='b > c; charset=koi8-u'>`, 'koi8-u'],
  [null, late, 'utf-8'],
];
for (const [type, page, charset] of charsets) {
  test(`${type} ${page.trim()} is in ${charset}`, () => expect(detectCharset(type, Buffer.from(page))).toBe(charset));
}

/**
 * An unknown name falls back to UTF-8. The label iso-8859-1 means windows-1252 to `TextDecoder`,
 * which is why 0x93 and 0x94 must come out as curly quotes.
 */
const texts: [type: string | null, bytes: number[], text: string][] = [
  ['text/html; charset=koi8-r', [0xf0, 0xd2], 'Пр'],
  ['text/html; charset=no-such-set', [0xd0, 0x9f], 'П'],
  ['text/html', [0xd0, 0x9f], 'П'],
  ['text/html', [0xcf, 0xf0, 0xe8], 'При'], // Nobody said what it is, and UTF-8 it is not.
  ['text/html; charset=iso-8859-1', [0x93, 0xe9, 0x94], '“é”'],
];
for (const [type, bytes, text] of texts) {
  test(`${type} ${bytes} reads ${text}`, () => expect(decodeText(type, Uint8Array.from(bytes))).toBe(text));
}

test('a body is read up to its limit, whatever length it announces', async () => {
  const refusal = 'Документ слишком велик';
  const body = (length: number, headers = {}) => new Response('x'.repeat(length), { headers });
  expect(await readLimited(body(10), 10)).toHaveLength(10);
  // The announced 0 passes the first check, so it is the counting of received bytes that must
  // refuse the eleventh.
  await expect(readLimited(body(11, { 'content-length': '0' }), 10)).rejects.toThrow(refusal);
  const announced = body(1, { 'content-length': '11' });
  await expect(readLimited(announced, 10)).rejects.toThrow(refusal);
  expect(announced.bodyUsed).toBe(true); // Given up, so that the connection ends.
});

test('a page that never ends is taken as far as it has come', async () => {
  // The stream is never closed; reading ends through the 20 ms given as patience.
  const endless = new ReadableStream({ start: (stream) => stream.enqueue(new TextEncoder().encode('begun')) });
  expect(Buffer.from(await readLimited(new Response(endless), 10, 20)).toString()).toBe('begun');
});

// Each of these once ended the whole application, or was waited for without end.
const nonsense: [answer: string, fetched: number | undefined, relayed: number | undefined][] = [
  ['HTTP/1.1 200 O\x01K\r\nContent-Length: 0\r\n\r\n', 200, 200],
  ['HTTP/1.1 000 X\r\nContent-Length: 0\r\n\r\n', 500, undefined],
  ['HTTP/1.1 999 X\r\nContent-Length: 0\r\n\r\n', 500, 999],
  ['HTTP/1.1 200 OK\r\nTrailer: a\r\nContent-Length: 0\r\n\r\n', 200, undefined],
  ['HTTP/1.1 101 X\r\nUpgrade: x\r\nConnection: upgrade\r\n\r\n', undefined, 502],
  ['', undefined, 502],
];
// `undefined` means that the request failed. A status may differ between the two ways:
// `fetchOutside` turns 999 into 500, as a `Response` takes none above 599, while the outlet passes
// the number on.
for (const [answer, fetched, relayed] of nonsense) {
  test(`a host that answers ${JSON.stringify(answer)} does no harm`, async () => {
    const host = createServer((socket) => socket.on('error', () => {}).once('data', () => socket.end(answer)));
    await new Promise<void>((resolve) => host.listen(0, '127.0.0.1', resolve));
    // The name a.example is never looked up, since this stub answers every host with the loopback
    // address.
    const door = { find: async () => [{ address: '127.0.0.1', family: 4 }] };
    const outlet = await openOutlet(door);
    const url = `http://a.example:${(host.address() as AddressInfo).port}/`;
    const { signal } = new AbortController();
    const own = fetchOutside(door, url, '*/*', signal).then(({ response }) => response.status);
    expect(await own.catch(() => undefined)).toBe(fetched);
    const status = new Promise((resolve) => {
      const asked = request({ port: outlet.port, path: url, agent: false }, (found) => resolve(found.statusCode));
      asked.once('error', () => resolve(undefined)).end();
    });
    expect(await status).toBe(relayed);
    outlet.close();
    host.close();
  });
}

const failed = (code: string, more = {}) => Object.assign(new Error('low-level words'), { code, ...more });
/**
 * The signs may lie deeper than the error itself: in the second row its own code is empty and the
 * first of `errors` decides, in the third it is the name of the cause.
 */
const troubles: [error: unknown, words: string | RegExp][] = [
  [failed('ENOTFOUND'), /^Узла с таким именем нет/],
  [failed('', { errors: [failed('ECONNREFUSED'), failed('ENETUNREACH')] }), 'Узел отказал в соединении'],
  [failed('ABORT_ERR', { cause: new DOMException('late', 'TimeoutError') }), 'Узел не ответил вовремя'],
  [failed('ERR_TLS_CERT_ALTNAME_INVALID'), 'Узел не смог доказать, что он настоящий'],
  [new Error('Документ слишком велик'), 'Документ слишком велик'],
  ['words', 'words'],
];
for (const [error, words] of troubles) test(`${words}`, () => expect(explain(error)).toMatch(words));
