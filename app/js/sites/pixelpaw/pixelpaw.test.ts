/*
 * Checks the site from outside: how addresses are read, what becomes of comments, votes and
 * guestbook entries, when subtitles show, and that each shot of each episode draws. It needs a
 * setting like a browser, with localStorage, a document and OffscreenCanvas.
 */
import { beforeEach, expect, test } from 'vitest';
import { cuesOf, paintMoment } from './film.ts';
import { episodes } from './scripts.ts';
import { PixelpawSite } from './site.ts';

// What one test keeps would otherwise change the counts in the next.
beforeEach(() => localStorage.clear());

test.each([
  ['http://www.pixelpaw.rec/video?ep=3', { section: 'episodes', ep: 3 }],
  ['/PIC?x=1&pic=2', { section: 'gallery', pic: 2 }],
  ['/news?id=Launch', { section: 'news', article: 'launch', ep: Number.NaN }],
  ['/mp3s', { section: 'music' }],
  ['/nothing', { section: 'news' }],
])('%s is read', (address, route) => expect(new PixelpawSite().parseUrl(address)).toMatchObject(route));

test('a comment comes before those that were there, and keeps them', () => {
  const site = new PixelpawSite();
  const before = site.commentsOn('news', 'russia').length;
  site.saveNewsComment('russia', ' Me ', ' Hi ');
  expect(site.commentsOn('news', 'russia')).toHaveLength(before + 1);
  expect(site.commentsOn('news', 'russia')[0]).toMatchObject({
    user: 'Me',
    text: 'Hi',
    date: expect.stringMatching(/^\d\d\.\d\d\.1999$/),
  });
  // The vote of 5 is counted in, so episode 4 stood at 48 votes and 236 before it.
  expect(site.saveVideoRating(4, 5)).toEqual({ count: 49, total: 241 });
});

test('a guest without a place is not written down', () => {
  const site = new PixelpawSite();
  const page = document.createElement('div');
  // A form submits on a click only while it is part of the document.
  document.body.append(page);
  page.innerHTML = site.renderSite('guestbook');
  site.attachEvents(page);
  const fill = (name: string, value: string) => {
    page.querySelector<HTMLInputElement>(`[name=${name}]`)!.value = value;
  };
  const count = () => page.querySelectorAll('.pxp-guests > *').length;
  const before = count();
  fill('name', 'Me');
  fill('msg', '<b>Ding');
  page.querySelector<HTMLElement>('.pxp-sign button')!.click();
  expect([count(), page.querySelector<HTMLTextAreaElement>('[name=msg]')!.value]).toEqual([before, '<b>Ding']);
  fill('loc', 'Here');
  page.querySelector<HTMLElement>('.pxp-sign button')!.click();
  expect([count(), page.querySelector<HTMLTextAreaElement>('[name=msg]')!.value]).toEqual([before + 1, '']);
  // textContent gives back the signs as typed, so the tag came out as text and not as markup.
  expect(page.querySelector('.pxp-guests')!.textContent).toContain('<b>Ding');
  expect(page.querySelector('.pxp-guests blockquote')!.textContent).toMatch(/^Hugh: DING/);
  page.remove();
});

test('subtitles stand until the very end of their time', () => {
  const site = new PixelpawSite();
  const [overlay, text] = [document.createElement('div'), document.createElement('span')];
  site.syncSubtitles(1, overlay, text);
  expect(text.textContent).toBe('');
  site.subsData = cuesOf();
  const [first] = site.subsData['01']!.english;
  // The end itself still counts. The next cue starts at least 0.4 seconds later, 0.15 before the
  // cut plus 0.25 after it, so 0.01 past the end falls into the gap.
  site.syncSubtitles(first!.end, overlay, text);
  expect([text.textContent, overlay.style.opacity]).toEqual([first!.text, '1']);
  site.syncSubtitles(first!.end + 0.01, overlay, text);
  expect([text.textContent, overlay.style.opacity]).toEqual(['', '0']);
});

test('every shot of every episode can be drawn, and is no empty picture', () => {
  const context = new OffscreenCanvas(192, 144).getContext('2d') as unknown as CanvasRenderingContext2D;
  expect(episodes).toHaveLength(16);
  episodes.forEach(({ title, shots }, index) => {
    let from = 0;
    for (const { seconds } of shots) {
      // The middle keeps clear of the fade from black in the first quarter second, which would
      // hide the picture.
      paintMoment(context, index + 1, from + seconds / 2);
      // One 32-bit number for the four bytes of a pixel, so the set counts colours and not bytes.
      const pixels = new Uint32Array(context.getImageData(0, 0, 192, 144).data.buffer);
      expect(new Set(pixels).size, `${title}, from ${from}`).toBeGreaterThan(4);
      from += seconds;
    }
  });
});
