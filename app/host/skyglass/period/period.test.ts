/*
 * Checks the writer from outside: small trees are built by hand, transcoded, and the HTML that
 * results is compared as text. The helpers at the top make nodes, boxes and a page around them;
 * tables of cases then feed one assertion each, and the behaviour that needs its own arrangement
 * has tests of its own. Files, counters, film addresses and tidying are called directly, without a
 * page.
 */
import { expect, test } from 'vitest';
import { checkSnapshot } from '../check-snapshot.ts';
import type { Box, Child, Snapshot, TreeNode } from '../tree.ts';
import { hash32, hitCounter } from './decorations.ts';
import { baseCss, imageDocument, textDocument } from './documents.ts';
import { transcode } from './skyglass-web1.ts';
import { tidy } from './tidy.ts';
import { videoLinkId } from './video-links.ts';

/**
 * Decorations and the colour filter are off, so that the results hold little besides the tree
 * itself.
 */
const plain = { decorations: false, websafeImages: false, notes: [] };
const style = { c: '#000000', fs: 16, fw: 0, it: 0, ff: 'serif', ta: '' } as const;
/**
 * The body is 900 pixels wide and set in black 16-pixel serif on white; the boxes and styles in
 * the cases are to be read against that.
 */
const page = (...k: Child[]): Snapshot => ({
  title: 'Page',
  url: 'http://a.example/',
  bg: '#ffffff',
  text: '#000000',
  link: '#0000ee',
  root: { t: 'body', s: style, b: [0, 0, 900, 2000], k },
});
/**
 * Cuts off the rule and the empty centre block that end the body when decorations are off, so that
 * a case can expect the whole output.
 */
const write = (...k: Child[]) => transcode(page(...k), plain).body.replace(/<hr>\n<center><\/center>\n$/, '');
const node = (t: string, k: Child[], more: Partial<TreeNode> = {}): TreeNode => ({ t, k, ...more });
const at = (top: number, height = 20, left = 0, width = 900): { b: Box } => ({ b: [left, top, width, height] });
/**
 * The colour is the link colour of the page above, so a link made here has no colour of its own to
 * be written.
 */
const link = (text: string, h = `http://a.example/${text}`) => node('a', [text], { a: { h }, s: { c: '#0000ee' } });
/**
 * Spelled out here and not imported, so that a change in how addresses are made shows up as a
 * failing test.
 */
const gateway = (url: string) => `/skyglass/page?url=${encodeURIComponent(url)}`;

/**
 * Clearly larger than the 16 pixels of the page. The cases that use it to tell headings add 360
 * characters of ordinary text, which keeps 16 the dominant size.
 */
const large = { s: { fs: 26 } };
/**
 * The expected text is only a part of the output, so it may stop in the middle of a tag. Several
 * cases stand in pairs on both sides of a limit: 200 characters make a heading and 201 do not, 180
 * stay a line and 181 become a paragraph, and a gap of 30 pixels gets a line break where 17 gets
 * none.
 */
const written: [name: string, tree: Child[], expected: string][] = [
  ['a short large line is a heading', [node('div', ['x'.repeat(200)], large), node('p', ['text'.repeat(90)])], '<h2>x'],
  [
    'a long one is none',
    [node('div', ['x'.repeat(201)], large), node('p', ['text'.repeat(90)])],
    '<p><font size="5">x',
  ],
  ['a line', [node('div', ['x'.repeat(180)])], '<div>x'],
  [
    'a term that is linked to',
    [node('dl', [node('dt', ['a'], { a: { id: 'x' } }), node('dd', ['b'])])],
    '<dt><a name="x"></a><div>a',
  ],
  [
    'a row that is linked to',
    [node('table', [node('tr', [node('td', ['a']), node('td', ['b'])], { a: { id: 'x' } })])],
    '<td><a name="x"></a><div>a',
  ],
  ['a line as long as a paragraph', [node('div', ['x'.repeat(181)])], '<p>x'],
  ['boxes apart', [node('div', ['a'], at(0)), node('div', ['b'], at(50))], '<div>a</div>\n<br>\n<div>b</div>\n'],
  ['boxes hardly apart', [node('div', ['a'], at(0)), node('div', ['b'], at(37))], '<div>a</div>\n<div>b</div>\n'],
  ['paragraphs apart', [node('p', ['a'], at(0)), node('p', ['b'], at(50))], '<p>a</p>\n<p>b</p>\n'],
  [
    'links side by side in the middle',
    ['a', 'b', 'c'].map((name, index) => node('div', [link(name)], at(0, 20, 300 + index * 100, 100))),
    `<div align="center">${['a', 'b', 'c'].map((name) => `<a href="${gateway(`http://a.example/${name}`)}">${name}</a>`).join(' | ')}</div>\n`,
  ],
  ['a menu without marks', [node('ul', [node('li', ['a']), node('li', ['b'])])], '<div>a</div>\n<div>b</div>\n'],
  [
    'a list',
    [node('ol', [node('li', ['a'], { mk: 1, a: { id: '"x' } })], { a: { start: 3 } })],
    '<ol start="3">\n<li><a name="&quot;x"></a>a\n</ol>\n',
  ],
  ['a drawing that is a link', [node('p', [node('a', [], { a: { h: 'http://b/', al: 'Up' } })])], '>[Up]</a></p>'],
  [
    'a link of the search engine',
    [node('p', [link('a', 'https://duckduckgo.com/l/?uddg=http%3A%2F%2Fa.example%2F%3Fb%26c&rut=1')])],
    `href="${gateway('http://a.example/?b&c')}"`,
  ],
  ['a link that shows nothing', [node('p', ['a', node('a', [' '], { a: { h: 'http://b/' } })])], '<p>a </p>\n'],
  ['white on a picture that is gone', [node('p', ['a'], { s: { c: '#ffffff' } })], '<p>a</p>\n'],
  ['little pictures', [node('p', ['Ура😂😂🔥 \u2764\ufe0f 5\ufe0f\u20e3 © ₽'])], '<p>Ура :D ♥ 5 © ₽</p>'],
  [
    'a number above its word',
    [0, 200].map((left) => node('div', [node('div', ['7']), 'lamps'], at(0, 40, left, 100))),
    '7 lamps &nbsp; 7 lamps',
  ],
  ['the sign beside a heading', [node('h2', [node('a', ['#'], { a: { h: '#x' } }), 'a'], large)], '<h2>a</h2>'],
  ['lines that are kept', [node('pre', ['a\n   b <i>'])], '<pre>a\n   b &lt;i&gt;</pre>\n'],
];
for (const [name, tree, expected] of written) test(name, () => expect(write(...tree)).toContain(expected));

test('a row with a larger picture becomes a table', () => {
  // At 60 pixels the picture is over the 48 that isInlineRow allows, so the row cannot be written
  // as a line of text. Its 60 of 900 pixels are 6.7 per cent and the other 840 are 93.3, hence 7
  // and 93.
  const picture = node('img', [], { a: { src: 'http://b/i.png' }, ...at(0, 60, 0, 60) });
  expect(write(node('div', [picture], at(0, 60, 0, 60)), node('div', ['a'], at(0, 60, 60, 840)))).toMatch(
    /<table width="100%".*<td width="7%">.*<td width="93%">/s,
  );
});

test('columns as in a newspaper stand side by side', () => {
  // The order is that of the document: the whole left column first, then the right one, which
  // begins again at the top. When that fourth box arrives, the three rows cut so far have to be
  // gathered into one column.
  const texts = [0, 300].flatMap((left) =>
    [0, 200, 400].map((top) => node('p', [`${left}-${top}`], at(top, 180, left, 280))),
  );
  // The piece before the first cell is skipped; each one after it holds a single cell, whose
  // labels show what was put there and in which order.
  const [, ...cells] = write(node('div', texts, at(0, 600, 0, 580))).split('<td');
  expect(cells.map((cell) => cell.match(/\d+-\d+/g))).toEqual([
    ['0-0', '0-200', '0-400'],
    ['300-0', '300-200', '300-400'],
  ]);
});

test('boxes with the same columns one under another become one table', () => {
  // Two short texts at 40 and 600 pixels, small enough for a line of text; only the repetition of
  // the same columns makes a table of them.
  const row = (top: number) =>
    node(
      'div',
      [node('div', ['lamp'], at(top, 20, 40, 100)), node('div', [`${top} kB`], at(top, 20, 600, 80))],
      at(top),
    );
  const [first, ...cells] = write(...[0, 20, 40].map(row)).split('<td');
  expect(first).toMatch(/^<table/);
  // Three rows of two cells. The next line shows the other side of the limit: two such rows are
  // not enough.
  expect(cells).toHaveLength(6);
  expect(write(row(0), row(20))).not.toContain('<table');
});

/**
 * Used by all the forms below. It is a text field, and a form with one but no button is the case
 * that gets a button added.
 */
const field = node('input', [], { a: { name: 'q', type: 'text' } });
/**
 * The second pattern allows no letter f anywhere, which rules out a form tag while the text "a"
 * must remain. The third looks ahead through the whole output, line breaks included, for the same
 * tag.
 */
const forms: [name: string, form: TreeNode, expected: RegExp][] = [
  [
    'a search without a button gets one',
    node('form', [field], { a: { action: 'http://a.example/s?x="1' } }),
    /^<form action="\/skyglass\/page" method="get"><input type="hidden" name="__sg_action" value="http:\/\/a\.example\/s\?x=&quot;1">\n.*name="q".* <input type="submit" value="Искать!"><\/form>\n$/,
  ],
  [
    'a form that is posted',
    node('form', ['a', field], { a: { action: 'http://a/', method: 'post' } }),
    /^<?[^f]*a[^f]*$/,
  ],
  ['a form for scripts', node('form', ['a', field], { a: { action: 'javascript:x' } }), /^(?!.*<form)/s],
];
for (const [name, form, expected] of forms) test(name, () => expect(write(form)).toMatch(expected));

test('tidying leaves preformatted text alone', () => {
  // The empty bold pair goes but its space stays, or a and c would run together; the same kind of
  // pair inside pre is left as it is.
  expect(tidy('a<b> </b>c<div align="left"><font size="2"></font></div>\n \n  d<pre>  <b></b>\n\n</pre>')).toBe(
    'a c\nd<pre>  <b></b>\n\n</pre>',
  );
});

test('the counter of a page never changes', () => {
  // Worked out with the same formula as the counter, so this checks that the digits arrive
  // complete and in order, not that the hash has a certain value.
  const digits = String(hash32('http://a/') % 1_000_000).padStart(6, '0');
  expect(hitCounter('http://a/').replace(/<[^>]+>/g, '')).toBe(digits);
});

test('files are titled by their names, however those are written', () => {
  // In turn: an encoded name with a query behind it, a percent sign that encodes nothing, and an
  // address without a file name, which falls back to the host.
  const titles = ['http://a.example/b/%D1%8F.txt?x', 'http://a.example/100%.txt', 'http://a.example/'].map(
    (url) => /<title>(.*)<\/title>/.exec(textDocument(url, ''))?.[1],
  );
  expect(titles).toEqual(['я.txt', '100%.txt', 'a.example']);
  // At least 1000 in a row are asked for, because single letters x also occur in the markup of the
  // shell.
  expect(textDocument('http://a/', 'x'.repeat(500_000)).match(/x{1000,}/)?.[0]).toHaveLength(400_000);
  expect(imageDocument('http://a/50%.gif')).toContain(`src="${gateway('http://a/50%.gif')}" border="0" alt="50%.gif"`);
});

test('the style sheet has its three lines', () => {
  // The filter stands in the second line only because the last argument is true.
  expect(baseCss('mono', 13, '#000000', true).split('\n')).toEqual([
    expect.stringMatching(/^body, td, th \{ font-family: "Courier New".*; font-size: 13px; color: #000000; \}$/),
    'img { max-width: 100%; height: auto; filter: url(#sg216); }',
    'input, select, textarea { font-size: 13px; }',
  ]);
});

/**
 * Undefined means that the address is not taken for a film: here an id of two letters, a host that
 * merely begins like the known one, and a word that is no absolute address.
 */
const films: [url: string, id: string | undefined][] = [
  ['https://www.youtube.com/watch?v=abc_123-XYZ&t=5', 'abc_123-XYZ'],
  ['https://youtu.be/abc123?t=1', 'abc123'],
  ['https://www.youtube-nocookie.com/embed/abc123', 'abc123'],
  ['https://m.youtube.com/shorts/ab', undefined],
  ['https://youtube.com.evil.example/watch?v=abc123', undefined],
  ['watch', undefined],
];
for (const [url, id] of films) test(`${url} shows ${id}`, () => expect(videoLinkId(url)).toBe(id));

test('whatever a page tells about itself, it writes no markup', () => {
  // Begins by closing an attribute and its tag, so it would turn into markup wherever a value was
  // written without being escaped.
  const evil = '"><script>alert(1)</script>';
  // The text also stands where numbers are expected, as in the box, the font size and the width,
  // so the conversion of numbers is tried as well.
  const everything = {
    t: evil,
    b: [0, evil, 1, 1],
    s: { c: evil, fs: evil, bg: evil, ff: evil, ta: evil, fw: evil },
    a: Object.fromEntries(
      [
        'h',
        'al',
        'w',
        'src',
        'alt',
        'start',
        'id',
        'action',
        'name',
        'type',
        'value',
        'cols',
        'size',
        'fl',
        'va',
        'pad',
      ].map((name) => [name, evil]),
    ),
  };
  const names = [
    'a',
    'img',
    'input',
    'select',
    'table',
    'td',
    'ol',
    'li',
    'form',
    'iframe',
    'video',
    'button',
    evil,
    'pre',
  ];
  // Every tag of the list is put into every other and into itself: 14 nodes with 14 children each,
  // 210 in all.
  const nest = (depth: number): object[] =>
    names.map((t) => ({ ...everything, t, k: [evil, ...(depth ? nest(depth - 1) : [])] }));
  const told = { title: evil, url: evil, bg: evil, text: evil, link: evil, root: { t: 'body', k: nest(1) } };
  // The snapshot is checked before it is written, as two steps in a row; the result says something
  // about both together.
  const { body, bodyAttrs, css, url } = transcode(checkSnapshot(told), plain);
  // Without this the test would also pass if all the text had simply been left out.
  expect(body).toContain('&lt;script&gt;');
  expect([body, bodyAttrs, css, url].filter((text) => text.includes('<script'))).toEqual([]);
  // Something that is no snapshot at all still gives a root that can be written, an empty div.
  expect(checkSnapshot(null).root).toEqual({ t: 'div' });
});

test('a line that begins with very much space is written in a moment', () => {
  const begun = performance.now();
  // A search that starts anew at each of the 390,000 spaces and runs to their end takes about 76
  // billion steps, one that passes them once only 390,000. The bound lies far from both, so the
  // speed of the machine hardly matters.
  write(node('div', [node('div', ['a']), 'b']), `${'\u00a0'.repeat(390_000)}c`, node('div', ['d']));
  expect(performance.now() - begun).toBeLessThan(30_000); // The slow way takes many minutes.
});
