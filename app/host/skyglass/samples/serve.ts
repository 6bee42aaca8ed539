/*
 * Serves sample pages over HTTP, with pictures drawn from the address and a list of posts as JSON.
 * Pages are kept as UTF-8 and recoded on the way out when their name has an entry in the table of
 * character sets. The server is returned without listening, which is left to the caller.
 */
import { readFileSync } from 'node:fs';
import { createServer, type Server } from 'node:http';

/** Pages as they are found out there, each in the character set of its time. */
const charsets: Record<string, string> = {
  'old-shop': 'windows-1251',
  frames: 'koi8-r',
  'frames-menu': 'koi8-r',
  'frames-page': 'koi8-r',
  homepage: 'iso-8859-5',
};

const posts = [
  { name: 'Мария', time: '5 мин', text: 'Испекла пирог.\nОн получился квадратным.', likes: 41 },
  { name: 'Дед Пихто', time: '2 ч', text: 'Кто там? Я там.', likes: 17 },
  { name: 'Оркестр «Скрепка»', time: 'вчера', text: 'Репетиция в 19:00, тромбон сегодня с нами!', likes: 230 },
];

/** The letters of an old character set, found by reading each of its bytes. */
function encode(text: string, charset: string): Buffer {
  // Index and byte value agree only because each byte decodes to one letter, so this suits
  // single-byte sets: in windows-1251 the letter А is found at 192. A letter the set lacks gives
  // -1, which is raised to byte 0.
  const letters = new TextDecoder(charset).decode(Uint8Array.from({ length: 256 }, (_, code) => code));
  return Buffer.from(Array.from(text, (letter) => Math.max(0, letters.indexOf(letter))));
}

/** Hills under a sky, in the size and colour that the address names. */
function drawPicture(path: string): string {
  // `/picture/300/200/120` splits into an empty part, `picture` and three numbers; parts left out
  // take the defaults.
  const [, , width = 100, height = 100, hue = 0] = path.split('/').map(Number);
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 100 100" preserveAspectRatio="none">
<rect width="100" height="100" fill="hsl(${hue} 60% 75%)"/><circle cx="70" cy="28" r="12" fill="hsl(${hue + 60} 90% 85%)"/>
<path d="M0 70Q25 40 50 65T100 60V100H0z" fill="hsl(${hue} 45% 45%)"/><path d="M0 88Q40 65 100 85V100H0z" fill="hsl(${hue} 50% 28%)"/></svg>`;
}

export function createSampleSite(): Server {
  return createServer((request, response) => {
    const { pathname } = new URL(request.url!, 'http://site');
    if (pathname.startsWith('/picture/')) {
      response.setHeader('Content-Type', 'image/svg+xml');
      return void response.end(drawPicture(pathname));
    }
    // The answer waits 200 milliseconds, so a page that asks for it gets its posts late.
    if (pathname === '/data/posts.json') return void setTimeout(() => response.end(JSON.stringify(posts)), 200);
    const name = pathname.slice(1).replace(/\.html$/, '');
    try {
      const text = readFileSync(new URL(`./${name}.page`, import.meta.url), 'utf8');
      const charset = charsets[name];
      // When the page names its character set itself, the header stays silent and the reader has
      // to look inside.
      const isNamedInside = /charset=/i.test(text);
      response.setHeader('Content-Type', `text/html${charset && !isNamedInside ? `; charset=${charset}` : ''}`);
      response.end(charset ? encode(text, charset) : text);
    } catch {
      response.writeHead(404, { 'Content-Type': 'text/html' }).end('<h1>404</h1><p>No such page.');
    }
  });
}
