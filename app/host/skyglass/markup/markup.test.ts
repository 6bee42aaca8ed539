/*
 * Checks the markup readers from single values up to whole pages. Two tables hold most cases: one
 * compares finished values of the small functions, the other sends markup through htmlSnapshot and
 * compares the children of the page. Separate tests cover feeds, the cells of table rows and the
 * time that markup built to be slow may take.
 */
import { expect, test } from 'vitest';
import type { TreeNode } from '../tree.ts';
import { cssFontSize, parseColor, parseInlineStyle } from './css-values.ts';
import { decodeEntities } from './entities.ts';
import { feedAsPage } from './feed.ts';
import { findTagEnd, parseAttributes } from './parse.ts';
import { htmlSnapshot } from './skyglass-html.ts';

/**
 * The middle column is computed while this table is built, before the tests run, so a throw here
 * stops the whole file and not one case.
 */
const values: [name: string, found: unknown, expected: unknown][] = [
  ['a quoted >', findTagEnd('<a title="a>b" href=x>', 2), 21],
  ['an apostrophe in a plain value', findTagEnd(`<img alt=it's>`, 4), 13],
  ['a tag without an end', findTagEnd('<a href="x>', 2), -1],
  ['attributes', parseAttributes(` BGCOLOR=#fff bgcolor = 'red' nowrap`), { bgcolor: '#fff', nowrap: '' }],
  ['a colour by name', parseColor(' Teal '), '#008080'],
  ['a short colour', parseColor('#FA0'), '#ffaa00'],
  ['a colour without its sign', parseColor('c0ffee'), '#c0ffee'],
  ['a pale colour', parseColor('rgba(255,0,0,0.4)'), undefined],
  ['a half-transparent colour', parseColor('rgba(255, 0, 0, 50%)'), '#ff0000'],
  ['too much red', parseColor('rgb(300 0 0)'), '#ff0000'],
  ['a property of every object', parseColor('constructor'), undefined],
  ['points', cssFontSize('12pt', 10), 16],
  ['a share', cssFontSize('150%', 16), 24],
  ['a size of the parent', cssFontSize('2em', 13), 26],
  ['a larger one', cssFontSize('larger', 10), 12],
  ['no size', cssFontSize('calc(1px)', 10), undefined],
  ['a style', { ...parseInlineStyle('color: red !important; COLOR: blue; x; :y') }, { color: 'blue' }],
  ['entities', decodeEntities('&laquo;a&nbsp &#149;&#x41;&bogus;?x&copy=1 &rarr;'), '«a\u00a0 •A&bogus;?x&copy=1 →'],
];
// `toEqual` does not compare prototypes, so the bare record from parseAttributes equals a plain
// literal.
for (const [name, found, expected] of values) test(name, () => expect(found).toEqual(expected));

/**
 * The address fixes what relative links become: `../d` is `/d` on that host and `p.jpg` is
 * `/b/p.jpg`.
 */
const read = (markup: string) => htmlSnapshot(markup, 'http://a.example/b/c.html').root.k;
/**
 * Expected nodes name only what matters to the case: `toMatchObject` ignores further properties,
 * such as the link colour, but the number of children must agree.
 */
const trees: [name: string, markup: string, expected: unknown[]][] = [
  ['cells and rows end by themselves', '<table><tr><td>1<td>2<tr><td>3</table>4', [{ t: 'table' }, '4']],
  ['links', '<a href=../d?x=1&amp;y=2>d</a>', [{ t: 'a', a: { h: 'http://a.example/d?x=1&y=2' } }]],
  ['places on the page', '<a href="#%D1%8F">x</a><p id="я">y', [{ a: { h: '#%D1%8F' } }, { t: 'p', a: { id: 'я' } }]],
  ['links that lead nowhere', '<a href="javascript:x">a</a><a href="tel:1">b</a><a href="#">c</a>', ['abc']],
  [
    'pictures that come later',
    '<img src="data:image/gif;base64,R0" data-src="p.jpg">',
    [{ a: { src: 'http://a.example/b/p.jpg' } }],
  ],
  ['pictures that never come', '<img src="data:image/gif;base64,R0">text', ['text']],
  ['what is not shown', '<script>if (a<b) "</p>"</script><style>x</style><p hidden>h</p><!-- > -->t', ['t']],
  [
    'the labels of a form that is posted',
    '<form method=post action=/x><label>Name</label><p>Hi</p></form>',
    [{ k: [{ k: ['Hi'] }] }],
  ],
  ['a heading ended by another', '<h2>a</h3>b', [{ t: 'h2', k: ['a'] }, 'b']],
  ['a page cut off in a tag', 'text<a href="x', ['text']],
];
for (const [name, markup, expected] of trees) test(name, () => expect(read(markup)).toMatchObject(expected));

test('news for programs become a page for people', () => {
  const rss = `<?xml version="1.0"?><rss><channel><title>Лампы &amp; люди</title>
    <item><title><![CDATA[A < B]]></title><link>http://a.example/?x&amp;y</link><description>&lt;p&gt;Свет.&lt;/p&gt;</description></item>
    </channel></rss>`;
  // An Atom link has its address in an attribute and no content, so this takes the second way of
  // finding it.
  const atom = '<feed><title>T</title><entry><title>One</title><link rel="alternate" href="/1"/></entry></feed>';
  // The `s` flag lets `.*` cross lines; the pattern demands title, link, name and text in this
  // order.
  expect(feedAsPage(rss)).toMatch(
    /<h1>Лампы &amp; люди<.*href="http:\/\/a\.example\/\?x&amp;y"><b>A &lt; B<.*<dd>Свет\./s,
  );
  expect(feedAsPage(atom)).toContain('<a href="/1"><b>One</b>');
  expect(feedAsPage('<svg><title>x</title></svg>')).toBeUndefined();
});

test('rows of a table keep their cells', () => {
  const [table] = read('<table><tr><td>1<td>2<tr><td>3</table>') as TreeNode[];
  // The second `<tr>` must end the open cell and row; otherwise the `3` would land within the
  // first row.
  expect(table?.k?.map((row) => (row as TreeNode).k?.length)).toEqual([2, 1]);
});

test('markup made to be slow is read in a moment', () => {
  const parts = ['<a b="', '<', '<b>', '<p ', "<a b='>", '<!--', '<td><table>', '<li><ul>', '&', 'long<wbr> <wbr>'];
  // Repeated 20,000 times, `<td><table>` goes far beyond the depth the parser keeps open, and `<a
  // b="` has no `>` anywhere.
  const nasty = parts.map((part) => part.repeat(20_000));
  const begun = performance.now();
  for (const markup of nasty) htmlSnapshot(markup, 'http://a.example/');
  expect(performance.now() - begun).toBeLessThan(30_000); // Read the slow way, each would take minutes.
});
