/*
 * Checks the lock, the dossier and the limit on reports. Storage is emptied before each test, and
 * a second VeilcaseSite stands for a later visit, since the flag is read on creation.
 */
import { beforeEach, expect, test } from 'vitest';
import '#shell/icons.ts';
import { VeilcaseSite } from './site.ts';

beforeEach(() => localStorage.clear());
const page = (site: VeilcaseSite, path: string) => site.renderSite(`${site.baseUrl}${path}`);

test('a code word opens the archive for good; before that there is nothing under the stripes', () => {
  const site = new VeilcaseSite();
  // Both pages are joined, so one pattern proves that no secret is left in either markup.
  expect([page(site, '/case?id=floor'), page(site, '/case?id=urals')].join()).not.toMatch(/28½|Егор/);
  expect(site.tryCode('ROSWELL')).toBe(false);
  expect(site.decrypted).toBe(false);
  expect(site.tryCode('KAMPTUX')).toBe(true);
  const next = new VeilcaseSite();
  expect(next.decrypted).toBe(true);
  expect(page(next, '/case?id=urals')).toContain('Егор');
  expect(page(next, '/case?id=floor')).toContain('28½');
});

test('only the value true opens it, not a text', () => {
  // The inner quotes make this a JSON text, which must not pass for the boolean.
  localStorage.setItem('orvane_veilcase_decoded_v1', '"true"');
  expect(new VeilcaseSite().decrypted).toBe(false);
});

test('the dossier is plain text with one line end after its last paragraph', () => {
  const text = new VeilcaseSite().dossierText();
  expect(text).toMatch(/^\[СОВЕРШЕННО СЕКРЕТНО \/\/ АРХИВ «VEILCASE»\]\nДЕЛО №: 1947-URALS\nГРИФ: /);
  expect(text).toMatch(/[^\n]\n$/);
  expect(text).not.toMatch(/[<>\r]/);
});

test('forty reports are kept, blank ones are not', () => {
  const site = new VeilcaseSite();
  expect(site.addReport('x', ' \n ')).toEqual([]);
  for (let count = 0; count < 40; count++) site.addReport('', String(count));
  // With 40 already kept, the returned list shows the new report as the 41st, while the stored one
  // drops the oldest.
  expect(site.addReport(' ', 'last')).toHaveLength(41);
  expect(site.getReports()).toHaveLength(40);
  expect(site.getReports()[0]).toMatchObject({ name: 'Аноним', date: '28.11.1998', text: 'last' });
});
