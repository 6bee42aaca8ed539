/*
 * Pins down how names are transliterated, how seconds become timecodes, and what the site object
 * returns for subtitles, advertisements, downloads, readers' entries and unknown addresses. The
 * site tests need no drawn page: they build a new InkreelSite and look at returned strings or the
 * reader's record. That record lives in localStorage, which the instances share, so it is emptied
 * before each test.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { romajiToCyr } from './romaji.ts';
import { InkreelSite } from './site.ts';
import { fmtTc } from './subtitles.ts';

beforeEach(() => localStorage.clear());

// In both spellings of 'matcha' the lone t gives т; ch then gives т with a softened vowel under
// polivanov (тя) and ч under popular (ча). In 'senpai' the n before p becomes м.
test.each([
  ['Shizuka', 'polivanov', 'Сидзука'],
  ['Shizuka', 'popular', 'Шизука'],
  ['Danjūrō no tenki', 'polivanov', 'Дандзюро но тэнки'],
  ["shin'yū sensei", 'polivanov', 'синъю сэнсэй'],
  ['matcha, gakkō, zasshi', 'polivanov', 'маття, гакко, дзасси'],
  ['matcha, Fuji, ryokan', 'popular', 'матча, Фуджи, рёкан'],
  ['kawaii senpai', 'polivanov', 'каваий сэмпай'],
  ['Neko-san', 'videosalon', 'Деко-сад'],
  ['Зонт, 5 yen', 'polivanov', 'Зонт, 5 ен'],
])('%s as %s writes it', (text, system, written) => expect(romajiToCyr(text, system)).toBe(written));

// 59.999 is rounded to hundredths before it is split, so it carries into the minute instead of
// showing 60.00 seconds. Negative time counts as zero.
test.each([
  [83.456, '0:01:23.46'],
  [59.999, '0:01:00.00'],
  [-3, '0:00:00.00'],
  [36000, '10:00:00.00'],
])('%d seconds are %s', (seconds, stamp) => expect(fmtTc(seconds)).toBe(stamp));

describe('the slang of the club', () => {
  // The same word stands in an attribute, at the start of the text, after « and inside a keep
  // span; of these, just the second may change.
  const markup = '<p title="спасибо">Спасибо, «спасибо» и <span class="ikr-keep">спасибо</span>, кошка</p>';
  test('leaves names, quotations and tags alone', () => {
    const site = new InkreelSite();
    expect(site.applyTranscription(markup)).toBe(markup);
    site.transcription = 'slang99';
    expect(site.applyTranscription(markup)).toBe(markup.replace('>Спасибо', '>Аригато').replace('кошка', 'неко'));
  });
});

test('only a long line of subtitles is squeezed', () => {
  const site = new InkreelSite();
  expect(site.subText(1, 2, 'х'.repeat(51))).toContain('textLength="700"');
  // Length is measured before escaping: fifty < signs count as 50, not as the longer entities, and
  // so stay unsqueezed.
  expect(site.subText(1, 2, '<'.repeat(50))).not.toMatch(/textLength|<</);
  expect(site.subText(1, 2, '')).toBe('');
  for (const page of Object.keys(site.data.frames))
    for (const { id } of [...site.data.tapes, ...site.data.articles])
      for (const line of site.frameLines({ page, parameters: { id } }).slice(1))
        expect(line.length).toBeLessThanOrEqual(50);
});

test('tabs can be torn off until none is left', () => {
  const site = new InkreelSite();
  expect([site.addAd({ offer: 'Кассету', tab: ' ' }), site.addAd({ offer: 'Кассету', tab: 'Я' })]).toEqual([
    false,
    true,
  ]);
  const [own] = site.allAds();
  expect(own).toMatchObject({ name: 'Гость', city: 'город не указан', want: 'что предложите', tabs: 8 });
  expect(Array.from({ length: 9 }, () => site.tear(own!.id)).filter(Boolean)).toHaveLength(8);
  expect(site.renderAd(own!)).not.toContain('data-ikr-tear');
  // Eight tabs with the same text leave one entry in the pocket.
  expect(site.loadUser().pocket).toEqual(['Я']);
});

test('packs become scripts, articles become texts', () => {
  const site = new InkreelSite();
  expect(site.buildPackSsa('starpost.zip')).toBeUndefined();
  const pack = site.buildPackSsa('STARPOST.ZIP')!;
  expect(pack.file).toBe('STARPOST.SSA');
  expect(pack.text).toContain(
    'Dialogue: Marked=0,0:01:23.46,0:01:26.06,Default,,0000,0000,0000,,Сидзука! Опять письмо без адреса.',
  );
  expect(site.buildPackSsa('UMBRELLA.ZIP')!.text).toContain('; Версия 1.0, Юля-тян, плакала');
  const lines = site.buildArticleTxt(site.data.articles[0]!).split('\r\n');
  expect(lines[1]).toBe("INKREEL '99, ВЫПУСК 14. ПЕРЕДОВИЦА");
  expect(lines.filter((line) => line.length > 70 || line.includes('`'))).toEqual([]);
});

test('what is written by a reader is kept, also over unreadable older records', () => {
  const site = new InkreelSite();
  // The 5 is dropped because it is no record, without losing the guest beside it; the 'x' below is
  // no list and counts as no comments.
  localStorage.setItem(site.legacyKeys.guestbook, '[{"name":"Старый","text":"Был"}, 5]');
  localStorage.setItem(site.legacyKeys.comments, '{"shi":"x"}');
  expect([site.addComment('shi', '', ' '), site.addComment('no', '', 'х'), site.addComment('shi', '', 'Си')]).toEqual([
    false,
    false,
    true,
  ]);
  expect(site.comments('shi')[0]).toEqual(['Гость', '21.08.1999', 'Си']);
  expect(site.addGuestbookEntry({ text: 'Привет' })).toBe(true);
  expect(
    site
      .allGuestbook()
      .slice(0, 2)
      .map(({ name }) => name),
  ).toEqual(['Гость', 'Старый']);
  // The record runs from old to new, so the new entry stands at index 1, behind the older one.
  expect(site.loadUser().guestbook[1]?.date).toMatch(/^21\.08\.1999 \d\d:\d\d$/);
});

test('an address that nobody has given out shows a page of its own', () => {
  const site = new InkreelSite();
  // The last two are names that plain objects inherit; a bare property lookup would take them for
  // pages.
  for (const path of ['/nowhere', '/constructor', '/__proto__']) {
    expect(site.renderSite(site.baseUrl + path)).toContain('ikr-paper');
    expect(site.getPageTitle(site.baseUrl + path)).toContain('Помехи');
  }
});
