import { afterEach, expect, test, vi } from 'vitest';
import type { SpokenFilm, Video } from '#kits/films/video.ts';
import { Lifetime } from '#lib/lifetime.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { ZevvoPlayer } from './player.ts';
import { playerMarkup } from './player-markup.ts';
import { ZevvoSite } from './site.ts';
import { readViewer, signIn, signOut } from './viewer.ts';

const life = new Lifetime();

afterEach(() => {
  document.body.replaceChildren();
  localStorage.clear();
});

const newSite = () => new ZevvoSite();

// ── The site ──

test('addresses lead to pages, and what visitors typed is text', () => {
  const site = newSite();
  const routes: [string, string][] = [
    ['', 'home'],
    ['/watch?v=kQ7Slon4Zvo', 'watch'],
    ['/user/harnel', 'user'],
    ['/login?next=a', 'login'],
    ['/constructor', 'missing'],
  ];
  for (const [path, page] of routes) expect(site.route(site.baseUrl + path).page).toBe(page);
  const found = site.renderSite(`${site.baseUrl}/search?q=${encodeURIComponent('<b>"x')}`);
  expect(found).toContain('«&lt;b&gt;&quot;x»');
  expect(found).not.toContain('&amp;lt;');
  expect(site.renderSite(`${site.baseUrl}/watch?v=constructor`)).toContain('Такого видео нет');
});

test('searching, sorting and stars', () => {
  const site = newSite();
  const titles = (videos: readonly Video[]) => videos.map(({ title }) => title);
  expect(site.search('  ')).toEqual([]);
  expect(titles(site.search('ЛОНЫ харнел'))).toEqual(['Я и слоны']);
  expect(site.search('слоны дневник')).toEqual([]);
  expect(site.sorted('toString')).toEqual(site.sorted('mr'));
  expect(site.sorted('mp')[0]!.views).toBe(Math.max(...site.videos.map(({ views }) => views)));
  const kinds = (rating: number) => [...site.stars(rating).matchAll(/zv-star-(\w)/g)].map(([, kind]) => kind).join('');
  expect([3.5, 3.4, 5, 0].map(kinds)).toEqual(['fffhe', 'fffee', 'fffff', 'eeeee']);
  expect(site.stars(3.44)).toContain('Рейтинг 3.4 из 5');
});

test('a stored viewer of a wrong kind falls back field by field', () => {
  const nobody = { user: '', rated: {}, favorites: [], subs: [], comments: {}, views: {} };
  for (const stored of [null, 7, 'x', []]) expect(readViewer(stored)).toEqual(nobody);
  const odd = {
    user: 'Ира',
    rated: [1],
    favorites: 'all',
    subs: ['harnel', 4],
    comments: { a: 'no' },
    views: { a: 2, b: 'x' },
    later: 1,
  };
  expect(readViewer(odd)).toEqual({ ...nobody, user: 'Ира', subs: ['harnel'], views: { a: 2 }, later: 1 });
});

test('accounts: a new name is opened, a wrong password and names of others are refused', async () => {
  const state = readViewer({});
  const taken = (name: string) => name === 'harnel';
  expect(await signIn(state, 'harnel', 'x', taken)).toBe('taken');
  expect(await signIn(state, ' Ира ', 'секрет', taken)).toBeUndefined();
  expect(state.user).toBe('Ира');
  state.favorites = ['kQ7Slon4Zvo'];
  expect(signOut(state)).toBe(true);
  expect(state).toMatchObject({ user: '', favorites: [] });
  expect(await signIn(state, 'ира', 'другой', taken)).toBe('wrong-password');
  expect(await signIn(state, 'ира', 'секрет', taken)).toBeUndefined();
  expect(state).toMatchObject({ user: 'Ира', favorites: ['kQ7Slon4Zvo'] });
  expect(JSON.stringify(localStorage)).not.toContain('секрет');
});

test('rating, favourites and comments need an account, and stay', () => {
  const site = newSite();
  const container = document.body.appendChild(document.createElement('div'));
  const navigate = vi.fn();
  const browser = { navigate } as never;
  const address = `${site.baseUrl}/watch?v=kQ7Slon4Zvo`;
  const [video] = site.videos as [Video];
  const show = () => {
    container.innerHTML = site.renderSite(address);
    container.querySelector('.zv-player')?.remove(); // The film itself is not what is tested here.
    site.attachEvents({} as WindowRecord, container, browser);
  };
  const press = (name: string) => container.querySelector<HTMLElement>(name)!.click();
  show();
  press('.zv-rate[data-stars="2"]');
  expect(navigate.mock.lastCall?.[1]).toBe(`${site.baseUrl}/login?next=${encodeURIComponent(address)}`);
  site.state.user = 'Ира';
  show();
  const before = site.rating(video);
  press('.zv-rate[data-stars="2"]');
  press('.zv-rate[data-stars="1"]');
  expect(site.rating(video).count).toBe(before.count + 1);
  press('.zv-favorite');
  container.querySelector<HTMLTextAreaElement>('.zv-comment-text')!.value = '<i>Ух</i> & ты';
  press('.zv-comment-form button');
  expect(container.querySelector('.zv-comment')!.textContent).toContain('<i>Ух</i> & ты');
  const again = newSite();
  expect(again.state).toMatchObject({ rated: { [video.id]: 1 }, favorites: [video.id] });
  again.state.favorites = ['gone', video.id];
  expect(again.renderFavorites().match(/class="zv-row"/g)).toHaveLength(1);
});

test('whoever signs in comes back, also where the address was typed without www', async () => {
  const site = newSite();
  const container = document.body.appendChild(document.createElement('div'));
  const navigate = vi.fn();
  const cases: [string, string][] = [
    ['http://zevvo.rec/watch?v=a', 'http://zevvo.rec/watch?v=a'],
    ['http://elsewhere.rec/', site.baseUrl],
  ];
  for (const [next, reached] of cases) {
    site.state.user = '';
    container.innerHTML = site.renderSite(`${site.baseUrl}/login?next=${encodeURIComponent(next)}`);
    site.attachEvents({} as WindowRecord, container, { navigate } as never);
    container.querySelector<HTMLInputElement>('.zv-login-user')!.value = 'Вера';
    container.querySelector<HTMLInputElement>('.zv-login-pass')!.value = 'тайна';
    container.querySelector<HTMLButtonElement>('.zv-login button')!.click();
    await vi.waitFor(() => expect(navigate.mock.lastCall?.[1]).toBe(reached));
  }
});

// ── The player ──

const film: SpokenFilm = {
  duration: 20,
  aspect: 4 / 3,
  create: (r) => ({
    render(t) {
      r.begin(null, null);
      r.clear([t / 20, 0, 0]);
      return { polys: 0 };
    },
  }),
};

function openPlayer() {
  const site = { player: undefined as ZevvoPlayer | undefined, countView: vi.fn() };
  const [video] = newSite().videos as [Video];
  const meta: Video = {
    ...video,
    duration: 20,
    chapters: [
      [2, 'Раз'],
      [9, 'Два'],
    ],
  };
  delete meta.sound;
  document.body.innerHTML =
    `<div class="zv-cols">${playerMarkup(meta, '', '')}` +
    `<button class="zv-chap" data-t="2"></button><button class="zv-chap" data-t="9"></button></div>`;
  const player = new ZevvoPlayer(document.querySelector('.zv-player')!, film, meta, site, life.child());
  site.player = player;
  player.start();
  return { player, site, meta };
}

test('the player seeks, marks chapters, ends, and lets go of everything', async () => {
  const { player, site, meta } = openPlayer();
  const onZevvoEnded = vi.fn();
  window.appPinnet = { onZevvoEnded } as never;
  const chapterNow = () => document.querySelector<HTMLElement>('.zv-chap-now')?.dataset.t;
  expect([player.state, chapterNow()]).toEqual(['loading', '2']);
  await vi.waitFor(() => expect(player.state).toBe('playing'));
  expect(site.countView).toHaveBeenCalledTimes(1);
  player.pause();
  const cases: [number, number][] = [
    [-3, 0],
    [9.5, 9.5],
    [1e9, 19.95],
  ];
  for (const [asked, reached] of cases) {
    player.seek(asked);
    expect(player.time).toBeCloseTo(reached);
  }
  expect(chapterNow()).toBe('9');
  player.seek(2);
  player.screen.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowLeft', bubbles: true }));
  expect(player.time).toBe(0);
  player.bars[2]!.dispatchEvent(new KeyboardEvent('keydown', { key: ' ', bubbles: true }));
  expect(player.state).toBe('paused');
  player.big.click();
  document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key: ' ', bubbles: true }));
  expect(player.state).toBe('paused'); // The large button has gone; the keys go on working.
  player.muteBtn.click();
  expect([player.volume, player.muteBtn.getAttribute('aria-label')]).toEqual([0, 'Включить звук']);
  player.muteBtn.click();
  expect(player.volume).toBeGreaterThan(0);
  player.finish();
  expect([player.state, player.endEl.hidden, player.big.hidden]).toEqual(['ended', false, true]);
  expect(onZevvoEnded).toHaveBeenCalledExactlyOnceWith(meta);
  player.seek(3);
  expect([player.state, player.endEl.hidden]).toEqual(['paused', true]);
  player.destroy();
  expect([player.state, player.renderer, site.player]).toEqual(['broken', null, undefined]);
  delete window.appPinnet;
});
