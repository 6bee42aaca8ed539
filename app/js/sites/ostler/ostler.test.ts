/*
 * Checks the laboratory's arithmetic and the site's handling of comments, votes, routes and saved
 * texts. The rules of damage run from a table, while the rest build a new OstlerSite and look at
 * its state or markup.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { unitFor } from './lab.ts';
import '#shell/icons.ts';
import { vfs } from '#shell/files.ts';
import { press } from './data.ts';
import { damageRule, type Target, type Weapon } from './lab.ts';
import { OstlerSite } from './site.ts';

// Emptied before each test so that a vote or comment saved by one is not found by the next.
beforeEach(() => localStorage.clear());

const rocket = { damage: 150, rocket: true };
const bullet = { damage: 8, bullet: true };
/**
 * Name, weapon, target, then the expected damage and note. The first row sets both immunity and
 * rocketOnly, which proves that immunity is tested first.
 */
const damages: [string, Partial<Weapon> & { damage: number }, Partial<Target>, number, string][] = [
  ['a rocket on a friend', rocket, { immuneNote: 'нет', rocketOnly: true }, 0, 'нет'],
  ['a rocket on a ship', rocket, { rocketOnly: true }, 1, 'Каждая ракета считается за одно попадание'],
  ['a bullet on a ship', bullet, { rocketOnly: true }, 0, 'Не пробивает: берут только ракеты'],
  [
    'the overcharge on a soldier',
    { damage: 60, concordKill: true },
    { concord: true },
    1000,
    'Сверхзаряд: солдат погибает в захвате',
  ],
  ['a bullet on a shell', bullet, { bulletMult: 0.35 }, 3, 'Пули наносят 35% урона'],
  ['a rocket on a shell', rocket, { bulletMult: 0.35 }, 150, 'Полный урон'],
];
test.each(damages)('%s', (_name, weapon, target, damage, note) =>
  expect(damageRule(weapon, target)).toEqual({ damage, note }),
);

test('numbers take their form of the word', () => {
  const forms = (...counts: number[]) =>
    counts.map((count) => unitFor({ unitForms: ['one', 'two', 'many'] }, count)).join();
  // Here 21 goes with 1 and 24 with 3, as the last digit decides. The sign is dropped, so -2
  // counts as 2.
  expect(forms(1, 21, 3, 24, -2)).toBe('one,one,two,two,two');
  // Numbers ending in 11, 12 or 14 take the third form in spite of their last digit, as do 0 and
  // 5.
  expect(forms(11, 12, 14, 111, 0, 5)).toBe('many,many,many,many,many,many');
  expect(unitFor({}, 1)).toBe('HP');
});

test('seven rooms are a row of four and a row of three, joined by one bend', () => {
  const route = document.createElement('div');
  // Spreading the string gives six rooms of one letter, seven with the first. That one looks like
  // a tag, so the last check can tell whether names are escaped.
  route.innerHTML = new OstlerSite().renderRoute(['<b>', ...'bcdefg'], 0);
  // Cuts the seven characters of the prefix 'ostler-' from each class name.
  const rows = [...route.querySelectorAll('tr')].map((row) =>
    [...row.cells].map(({ className }) => className.slice(7)),
  );
  expect(rows).toEqual([
    ['room', 'pipe', 'room', 'pipe', 'room', 'pipe', 'room', 'pipe-end'],
    ['room', 'pipe', 'room', 'pipe', 'room'],
  ]);
  expect(route.querySelector('td')?.textContent).toBe('1 <b>');
});

test('comments are cut, blank ones refused, and what could not be kept is not said to be', () => {
  const site = new OstlerSite();
  expect(site.submitComment('shelf', 'x', '  ')).toBe(false);
  expect(site.noticeMessage).toBe('Отзыв пустой. Напишите хотя бы одно предложение.');
  expect(site.submitComment('shelf', 'x'.repeat(45), 'text')).toBe(true);
  // The name of 45 characters is cut to 40, and the refused blank comment has left nothing behind.
  expect(site.comments('shelf')).toEqual([{ author: 'x'.repeat(40), date: '28.11.1998', text: 'text' }]);
  // Only the next write fails, as on a full disk.
  vi.spyOn(vfs, 'writeFile').mockReturnValueOnce(false);
  site.saveTextFileToMyDocs('мой файл.TXT', '');
  // The seven Cyrillic letters and the space of the name become eight underscores, while the
  // extension stays.
  expect(site.noticeMessage).toBe('Файл ________.TXT не сохранился: на диске нет места.');
});

test('a reader has one vote', () => {
  const site = new OstlerSite();
  const { total } = site.getPollState();
  // The second vote replaces the first and an unknown id changes nothing, so the total rises by
  // one only.
  for (const id of ['cat', 'barrel', 'nothing']) site.votePoll(id);
  expect(site.getPollState()).toMatchObject({ total: total + 1, votedId: 'barrel' });
});

test('a press release fits a sheet of 72 columns', () => {
  const lines = new OstlerSite().buildArticleText(press.find(({ id }) => id === 'no-boxes')!).split('\r\n');
  expect(lines[1]).toHaveLength(66);
  // The code is padded to 56, and a date of eight characters brings the line to 64.
  expect(lines[2]).toBe(`${'ПРЕСС-РЕЛИЗ OS-98-31'.padEnd(56)}24.11.98`);
  expect(Math.max(...lines.map(({ length }) => length))).toBe(72);
});
