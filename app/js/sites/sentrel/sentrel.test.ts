/*
 * Exercises the site object mostly without a browser window: addresses, stored records, prices,
 * the laboratory, saved texts and the forum. A SentrelSite reads localStorage while it is being
 * constructed, so a test that needs a stored record writes it first and builds the site
 * afterwards. The catalogue, the file system and the sound object are shared modules; spies
 * replace single calls on them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import '#shell/icons.ts';
import { gameManager } from '#shell/catalogue.ts';
import { paths, vfs } from '#shell/files.ts';
import { soundSys } from '#shell/sound.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { articles } from './press.ts';
import { SentrelSite } from './site.ts';

// Without this, threads, votes and replies kept by one test would be loaded by the next site
// built.
beforeEach(() => localStorage.clear());

test.each([
  ['HTTP://WWW.SENTREL.FIRM/Lab/?a=1&b', '/Lab', { a: '1', b: '1' }],
  ['http://strainlog.firm', '/', {}],
  ['http://sentrel.firm/x?a=1=2?c=3', '/x', { a: '1=2' }],
  ['http://sentrel.firm.evil.nom/lab', '/http://sentrel.firm.evil.nom/lab', {}],
  ['/lab?id=%D0%BA%&ok=1', '/lab', { id: 'к%', ok: '1' }],
])('%s', (address, path, params) => {
  // The rows cover a key without a value (it becomes '1'), a second question mark (the rest is
  // dropped), a foreign host that merely begins like ours (it stays in the path) and a broken
  // percent sign (it stays as typed).
  const parsed = new SentrelSite().parseUrl(address);
  expect(parsed.path).toBe(path);
  // The params have no prototype, so they are copied into an ordinary object before the
  // comparison.
  expect({ ...parsed.params }).toEqual(params);
});

test('a damaged record keeps what is whole', () => {
  localStorage.setItem(
    'orvane_sentrel_site_v1',
    '{"downloadedAvc":"x","hits":5,"pollVotes":{"macro":1},"pollVoted":"macro"}',
  );
  // A text where a list belongs falls back to the empty list, and the one stored vote count
  // replaces 428 while the other three keep their defaults.
  expect(new SentrelSite().state).toMatchObject({
    downloadedAvc: [],
    hits: 5,
    pollVoted: 'macro',
    pollVotes: { tarvik: 614, macro: 1, trojan: 389, boot: 197 },
  });
});

test('spoiled threads and replies are passed over, and the forum stays open', () => {
  const stored = { customThreads: [null, { id: 'mine' }], threadReplies: { boot: [null], tape: null } };
  localStorage.setItem('orvane_sentrel_site_v1', JSON.stringify(stored));
  const { customThreads, threadReplies } = new SentrelSite().state;
  // The second thread falls out because it has no title or posts. A reply list that is null
  // becomes empty, but its key stays.
  expect([customThreads, threadReplies]).toEqual([[], { boot: [], tape: [] }]);
});

test('coupons, and what the program costs at least', () => {
  const site = new SentrelSite();
  gameManager.catalog.sentrel = { id: 'sentrel', price: 24.99 };
  site.applyPromoCode(' bexo53 ');
  expect(site.getSentrelGameState().finalPrice).toBe(19.99);
  gameManager.catalog.sentrel.price = 4.99;
  // 4.99 less the coupon's 5 would be below zero, so the floor of 5 takes over.
  expect(site.getSentrelGameState().finalPrice).toBe(5);
  site.applyPromoCode('');
  expect([site.promoDiscount, site.promoMessage]).toEqual([0, '']);
  expect(site.buy()).toBe(true);
  expect(gameManager.isPurchased('sentrel')).toBe(true);
});

test('the pig squeals from thirty on, and never for a sample', () => {
  const squeal = vi.spyOn(soundSys, 'playSentrelPigSqueal').mockImplementation(() => {});
  const site = new SentrelSite();
  const calm = { ring0: false, biosPort: false, normalDot: false, wsockHook: false, polyXor: false };
  site.chooseSample('sample_tarvik');
  // All five flags are passed, so nothing of the chosen sample leaks into the score.
  expect(site.analyse({ ...calm, ring0: true }).score).toBe(25);
  expect(squeal).not.toHaveBeenCalled();
  expect(site.analyse({ ...calm, normalDot: true }).score).toBe(30);
  expect(squeal).toHaveBeenCalledOnce();
});

test('a text is said to be saved only when it is there', () => {
  vi.spyOn(vfs, 'keepFile').mockReturnValueOnce(undefined);
  new SentrelSite().saveArticle('squeal');
  expect(document.body.textContent).toContain('записать не удалось');
});

test('the button under an article keeps that article', () => {
  const site = new SentrelSite();
  const page = document.createElement('div');
  page.innerHTML = site.renderSite('/article?id=squeal');
  site.attachEvents({} as WindowRecord, page);
  page.querySelector<HTMLElement>('.velderin-save')!.click();
  // The title ends with one line break, so the second piece is the article's first paragraph.
  const [title, first] = vfs.readFile(paths.documents, 'Sentrel_Article_squeal.txt')?.split('\r\n') ?? [];
  const article = articles.find(({ id }) => id === 'squeal');
  expect([title, first]).toEqual([article?.title, article?.body[0]]);
});

test('a new thread is answered by the laboratory at once', () => {
  const thread = new SentrelSite().addThread('treat', 'Пищит', 'Ира', 'Марфа пищит или это модем?');
  expect(thread?.posts.map(({ author }) => author)).toEqual(['Ира', 'Бухгалтерия']);
});

test('the laboratory goes on answering in a thread, and repeats nothing', () => {
  const site = new SentrelSite();
  const { id = '' } = site.addThread('treat', 'Тормозит', 'Ира', 'Всё медленно') ?? {};
  for (const text of ['Аппетит есть, вентилятор гудит', 'Не помогло', 'Тормозит!', 'Помогло!'])
    site.addReply(id, 'Ира', text);
  const posts = site.allThreads().find((thread) => thread.id === id)!.posts;
  // One answer to the opening post and one to each of the four replies.
  expect(posts.filter(({ author }) => author !== 'Ира')).toHaveLength(5);
  expect(new Set(posts.map(({ text }) => text)).size).toBe(posts.length);
});
