/*
 * Checks the MP3 sums and what TunepostSite keeps: votes, comments, forum posts and the text of a
 * sheet. Storage is emptied before each test and each test that needs a site makes its own, so the
 * expected counts start from the built-in ones.
 */
import { beforeEach, expect, test } from 'vitest';
import { calculateMp3 } from './calculator.ts';
import { TunepostSite } from './site.ts';

beforeEach(() => localStorage.clear());

// Only the listed fields are compared. In the first row 45 minutes at 128 kbit/s is 43,200 KB,
// which divided by 1024 gives 42.2 MB. The other rows cover unusable input, which falls back to
// defaults, and the upper limit of 300 minutes.
test.each([
  [[45, 128, 33.6], { sizeMb: '42.2', downloadMins: 238, pocketSongs: 8, cdAlbums: 15 }],
  [[0, 'x', undefined], { mins: 45, bitrate: 128, modem: 33.6 }],
  [[500, 128, 56], { mins: 300 }],
  [[1, 128, 56], { mins: 1, sizeMb: '0.9', pocketSongs: 34 }],
])('%j as MP3', ([minutes, bitrate, modem], sums) => expect(calculateMp3(minutes, bitrate, modem)).toMatchObject(sums));

test('votes: any number for a track, one verdict for a clip, one carrier', () => {
  const site = new TunepostSite();
  const before = site.getChart().find(({ id }) => id === 'busy')!.votes;
  site.voteChartTrack('busy');
  expect(site.voteChartTrack('busy')?.votes).toBe(before + 2);
  expect(site.voteChartTrack('none')).toBeUndefined();
  site.voteClip('moon', 'trash');
  // An unknown verdict is taken as a hit and replaces the earlier one.
  expect(site.voteClip('moon', 'x')).toEqual({ hits: 299, trash: 104, userChoice: 'hit' });
  // This id names an inherited member of every plain object, so a careless lookup would find a
  // function instead of the default counts.
  expect(site.getClipVotes('constructor')).toEqual({ hits: 100, trash: 20, userChoice: '' });
  expect([site.votePoll('vinyl'), site.getPollState().voted]).toEqual([false, '']);
  site.votePoll('cd');
  expect(site.getPollState()).toEqual({ mp3: 418, cd: 285, cassette: 162, minidisc: 64, voted: 'cd' });
});

test('comments keep their order and are cut', () => {
  const site = new TunepostSite();
  site.addComment('kiosk', ' ', 'а'.repeat(700));
  expect(site.addComment('kiosk', 'Я', ' ')).toEqual([
    { author: 'Гость_98', date: '25.11.1998 21:45', text: 'а'.repeat(600) },
  ]);
});

test('a topic of a reader can be answered', () => {
  const site = new TunepostSite();
  expect(site.addForumPost('', '', 'Текст')).toBe(false);
  expect(site.addForumPost('', 'Тема', 'Текст')).toBe(true);
  const [own] = site.getTopics();
  expect(site.addForumPost('Я', '', 'Ответ', own?.id)).toBe(true);
  expect(site.addForumPost('Я', '', 'Ответ', 'nowhere')).toBe(false);
  const { subject, posts = [] } = site.getTopics()[0] ?? {};
  expect([subject, posts[0]?.author, posts[2]?.text]).toEqual(['Тема', 'Меломан_98', 'Ответ']);
  // Each post draws one reply: one for the topic, one for the first answer and twenty here make
  // 22.
  for (let count = 0; count < 20; count++) site.addForumPost('Я', '', 'Минидиск?', own?.id);
  const said = site.getTopics()[0]?.posts.filter(({ author }) => !['Я', 'Меломан_98'].includes(author)) ?? [];
  expect(said).toHaveLength(22);
  expect(said.filter(({ text }, index) => text === said[index + 1]?.text)).toEqual([]);
});

test('a sheet is written between rules', () => {
  const site = new TunepostSite();
  const lines = site.tabText({
    id: '',
    file: '',
    artist: 'А',
    title: 'Б',
    tuning: 'В',
    strumming: 'Г',
    chords: ['Am  C'],
  });
  expect(lines.split('\r\n').slice(2)).toEqual([
    '='.repeat(68),
    'ИСПОЛНИТЕЛЬ: А',
    'ПЕСНЯ: Б',
    'СТРОЙ: В',
    'БОЙ / РИТМ: Г',
    '-'.repeat(68),
    'Am  C',
    '='.repeat(68),
  ]);
  expect([site.tabText(), site.saveTabToVfs('none')]).toEqual(['', undefined]);
});
