import { afterEach, expect, test, vi } from 'vitest';
import { Builder } from '#lib/film/builder.ts';
import { M4, V3 } from '#lib/film/matrices.ts';
import { Lifetime } from '#lib/lifetime.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { castAt } from './films/skelvy/acting.ts';
import { rowAt } from './films/skelvy/garments.ts';
import { aimCamera, hermite, pushOut } from './films/skelvy/looking.ts';
import { propsAt, speechAt } from './films/skelvy/script.ts';
import { angOf, headPt } from './kit/head.ts';
import { K } from './kit/kit.ts';
import { motionAt, packMotion } from './kit/motion.ts';
import { applyMotion, ik, type Pose, solve } from './kit/rig.ts';
import { type SpokenFilm, ZevvoPlayer } from './player.ts';
import { playerMarkup } from './player-markup.ts';
import { ZevvoSite } from './site.ts';
import type { Video } from './video.ts';
import { readViewer, signIn, signOut } from './viewer.ts';

const near = (numbers: readonly number[]) => numbers.map((part) => Math.round(part * 1000) / 1000 + 0);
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
  await vi.waitFor(() => expect(player.state).toBe('playing'), 10_000);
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

// ── The kit ──

const body = {
  upper: 0.3,
  fore: 0.25,
  thigh: 0.42,
  shin: 0.42,
  hipX: 0.09,
  chestY: 0.15,
  shX: 0.17,
  neckY: 0.33,
  headY: 0.15,
};

test('a body reaches what it can, turned whichever way', () => {
  const stand: Pose = { p: [1, 1, 2], fwd: [1, 0, 0], up: [0, 1, 0], hLw: [1.3, 1.2, 2], fLw: [1, 0.2, 1.9] };
  const { pts, pelvis } = solve(stand, body);
  expect(near(M4.point(pelvis, [0, 0, 1]))).toEqual([2, 1, 2]);
  expect(pts.shoulderL[2]).toBeLessThan(pts.shoulderR[2]); // Facing +x, its left is −z.
  expect(near(pts.wristL)).toEqual([1.3, 1.2, 2]);
  expect(near(pts.ankleL)).toEqual([1, 0.2, 1.9]);
  const far = ik([0, 0, 0], [9, 0, 0], 0.3, 0.2, [0, -1, 0]);
  expect(near(far.end)).toEqual([0.5, 0, 0]);
  const bent = ik([0, 0, 0], [0.3, 0, 0], 0.3, 0.3, [0, -1, 0]);
  expect(bent.mid[1]).toBeLessThan(-0.2);
  expect(V3.len(bent.mid)).toBeCloseTo(0.3);
});

test('recorded movements come back as they were', () => {
  const frames = [0, 1, 2].map((step) => Array.from({ length: 39 }, (_, at) => step * 0.5 - at * 0.1));
  const take = { channels: 39, segs: [{ t0: 1, t1: 2, data: packMotion(frames) }] };
  expect(motionAt(take, 0.9)).toBeUndefined();
  const frame = motionAt(take, 1.75)!;
  expect(near(frame.slice(0, 3))).toEqual([0.75, 0.65, 0.55]);
  expect(Object.keys(applyMotion({}, frame, (key) => key !== 'p'))).toHaveLength(12);
});

test('shapes look outwards', () => {
  const b = new Builder();
  K.tube(
    b,
    [
      [0, 0, 0],
      [0, 1, 0],
      [1, 1.5, 0],
    ],
    [0.1, 0.2, 0.1],
    7,
    0xffffff,
  );
  K.discXY(b, 0, 0, 3, 1, 8, 0xffffff);
  b.at(5, 0, 0, () => K.spherePatch(b, 1, 2, 1, -1, 1, -0.5, 1, 5, 4, 0xffffff));
  const { vertexData: data, indexData } = b;
  const vertex = (at: number) => [...data.subarray(indexData[at]! * 12, indexData[at]! * 12 + 6)];
  for (let at = 0; at < indexData.length; at += 3) {
    const [p, q, r] = [vertex(at), vertex(at + 1), vertex(at + 2)] as [number[], number[], number[]];
    const face = V3.cross(V3.sub(q, p), V3.sub(r, p));
    if (V3.len(face) > 1e-9) expect(V3.dot(face, p.slice(3)), `triangle ${at / 3}`).toBeGreaterThan(0);
  }
  expect([K.ease(-2), K.ease(0.5), K.ease(7)]).toEqual([0, 0.5, 1]);
  expect(K.wobble(3, 0, 5).map(Math.abs)).toEqual([0, 0, 0]);
});

// ── The school of magic ──

test('heads, garments and curves follow their rules', () => {
  const head = {
    rx: 0.08,
    ry: 0.11,
    rz: 0.1,
    jaw: 0.3,
    gonion: 0.1,
    chinIn: 0.2,
    chinDrop: 0.1,
    back: 1,
    brow: 0.01,
    cheek: 0.1,
  };
  expect(near(headPt(head, 0, 0))).toEqual([0, 0, 0.1]);
  const [yaw, pitch] = angOf(head, 0.03, -0.05);
  expect(near(headPt(head, yaw, pitch)).slice(0, 2)).toEqual([0.03, -0.05]);
  const rows = [
    [0, 1, 2, 0],
    [1, 3, 4, 1],
  ] as const;
  expect([-1, 0.5, 9].map((y) => rowAt(rows, y))).toEqual([
    [-1, 1, 2, 0],
    [0.5, 2, 3, 0.5],
    [1, 3, 4, 1],
  ]);
  expect([0, 3].map((t) => hermite(0, 5, 7, 9, 1, 1, 2, 2, t))).toEqual([5, 7]);
});

test('voices, cameras and things keep to their times', () => {
  const lines = [
    [1, 'lad', 'ZZZ'],
    [1.05, 'girl', 'ZZZZZ'],
    [2, 'pal', '0Z?Z'],
  ] as const;
  const said = [0.9, 1.01, 1.12, 1.6, 2.025, 2.05].map((t) => speechAt(t, lines));
  expect(said.map(({ who }) => who)).toEqual(['', 'lad', 'girl', '', 'pal', 'pal']);
  expect(near(said.map(({ v }) => v))).toEqual([0, 1, 1, 0, 0.5, 1]);
  expect(near(aimCamera([0, 0, 0], [0, 0, 4], 0, 0, 0, 40).at)).toEqual([0, 0, 1]);
  const m = { pts: { pelvis: [0, 1, 0], chest: [0, 1.2, 0], head: [0, 1.6, 0] } } as never;
  expect(near(pushOut([0, 1.1, 0], { lad: { m } }))).toEqual([0, 1.1, 0.21]);
  expect(pushOut([0, 1.1, 0], { lad: { m, hidden: true } })).toEqual([0, 1.1, 0]);
  const things = (t: number) =>
    propsAt(t, { lad: { m: solve({}, body) }, warlock: { m: solve({}, body) } }).map(
      ({ item, letter }) => `${item}${letter ? '+' : ''}`,
    );
  expect([40, 42, 42.95, 43.1, 61, 104, 107.6].map((t) => things(t).join())).toEqual([
    '',
    'owl+',
    'owl',
    '',
    'letter',
    'letter,diary',
    'letter',
  ]);
});

test('in the school of magic nobody walks through anybody', () => {
  for (let t = 0; t < 137.5; t += 0.2) {
    const cast = castAt(t);
    const bodies = Object.entries(cast.acts).map(([who]) => [who, cast[who as 'lad']!.m!.pts.pelvis] as const);
    bodies.forEach(([who, [x, , z]], at) => {
      for (const [other, [otherX, , otherZ]] of bodies.slice(at + 1))
        expect(Math.hypot(x - otherX, z - otherZ), `${who} and ${other} at ${t.toFixed(1)}`).toBeGreaterThan(0.38);
    });
  }
});
