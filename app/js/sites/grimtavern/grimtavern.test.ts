/*
 * Checks the moving of chords between keys and what `GrimtavernSite` remembers for a visitor:
 * pages seen, comments, guestbook and poll. The site is tested through real `localStorage`, and a
 * second instance or a fresh `loadUser` shows what was really stored.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { transposeLines } from './chords.ts';
import { GrimtavernSite } from './site.ts';

// A new site picks up what an earlier one stored, so without this the pages seen in one test would
// show up in the next.
beforeEach(() => localStorage.clear());

// The scale wraps at twelve: H counts as B, number 11, and one step up gives 12, which is C again.
// `Cb` is in neither table of names and therefore stays.
test.each([
  ['Am C | F G', 3, 'Cm D# | G# Bb'],
  ['Hm E7', 1, 'Cm F7'],
  ['C F#', 1, 'C# G'],
  ['F#m C F#/C#', 1, 'Gm C# G/D'],
  ['Вступление: Am | Bb Cb', 2, 'Вступление: Bm | C Cb'],
  ['Am Dsus4', 2, 'Am Dsus4'], // Other Latin letters: no line of chords.
  ['Он ушёл в Em и не вернулся', 2, 'Он ушёл в Em и не вернулся'],
])('the line %s, %i half tones higher', (line, offset, expected) =>
  expect(transposeLines([line], offset)).toEqual([expected]),
);

// `transposeChordToken` does not ask whether the line is one of chords. Going down wraps too: C is
// 0, and -1 becomes 11, B. In `xC` the letter before the C keeps it from being read as a chord.
test('chords with endings are moved, those that nobody knows stay', () => {
  const { transposeChordToken } = new GrimtavernSite();
  expect(transposeChordToken('Am7 Cmaj7 C#m7 Asus4 xC', -1)).toBe('Am7 Bmaj7 Cm7 G#sus4 xC');
});

test('a saved sheet is in the chosen key', () => {
  const site = new GrimtavernSite();
  site.transposeSemis = 3;
  const lines = site.docFor('chord:guests')!.text.split('\r\n');
  expect(lines[0]).toBe(`ДВОРОВЫЙ ПЕСЕННИК «GRIMTAVERN '99»  ${site.baseUrl}`);
  expect(lines[7]).toBe('Вступление: Cm | Fm | G7 | Cm');
  // An unknown song and a request without an id both give `undefined` instead of an empty
  // document.
  expect([site.docFor('chord:none'), site.docFor('album')]).toEqual([undefined, undefined]);
});

test('a page is marked as seen once', () => {
  const site = new GrimtavernSite();
  const store = vi.spyOn(Storage.prototype, 'setItem');
  for (const path of ['/News', '/news/#top', '/news'])
    site.markSeen(site.baseUrl.toUpperCase().replace('HTTP', 'http') + path);
  site.markSeen();
  // Three spellings of the news address make one write and the home page makes the other. The spy
  // still calls the real `setItem`, which is why the new site below can read the pages back.
  expect(store).toHaveBeenCalledTimes(2);
  store.mockRestore();
  expect([...new GrimtavernSite().seen]).toEqual(['news', 'home']);
});

test('what visitors leave is kept, cut and answered; what cannot be read counts as empty', () => {
  const site = new GrimtavernSite();
  const before = site.comments('rules').length;
  // A blank name becomes the default one and the text is trimmed. The list grows by two because
  // the innkeeper's answer is added along with the comment.
  expect(site.addComment('rules', ' ', ' Хой ')).toHaveLength(before + 2);
  expect(site.addComment('rules', 'Я', '  ')).toHaveLength(before + 2);
  expect(site.addComment('nowhere', 'Я', 'Хой')).toEqual([]);
  expect(site.comments('rules').slice(0, 2)).toMatchObject([
    { author: 'Путник', text: 'Хой' },
    { author: 'Трактирщик' },
  ]);
  const [newest] = site.addGuestbookEntry({ text: 'а'.repeat(800), fav: 'none', name: 'x'.repeat(50) });
  expect(newest).toMatchObject({ name: 'x'.repeat(40), fav: '', text: 'а'.repeat(700) });
  expect(newest?.reply).toBeTruthy();
  // Spoils two fields and leaves the rest, to show that a bad field is reset by itself and the
  // comments survive.
  const stored = { ...JSON.parse(localStorage.getItem(site.userKey)!), guestbook: 'x', poll: 5 };
  localStorage.setItem(site.userKey, JSON.stringify(stored));
  expect(site.loadUser()).toMatchObject({ guestbook: [], poll: null });
  expect(site.comments('rules')).toHaveLength(before + 2);
});
