/*
 * Checks the workshop site through its public methods and two of its drawings, without binding any
 * page events. One site object serves all the tests, which works because its visitor data lives in
 * localStorage and is emptied before each of them. Expected values are worked out from the catalog
 * and the limits in the site's code, so a change there has to be followed here.
 */
import { beforeEach, expect, test } from 'vitest';
import '#shell/icons.ts';
import { gameConsole, netstat } from './drawings.ts';
import { SolderhallSite } from './site.ts';

beforeEach(() => localStorage.clear());
const site = new SolderhallSite();

test('open ports are listed in their order, in columns', () => {
  // False means that the port has been left open. The flags are given in the reverse of the
  // expected order, and the first four lines of the output are skipped.
  const open = { ...site.getJumperState(), unbindNetbios139: false, closeTcp12345: false, closeUdp31337: false };
  expect(netstat(open).split('\n').slice(4, 9)).toEqual([
    '  Proto  Local Address      Foreign Address    State',
    '  TCP    10.0.98.14:1031    10.0.98.1:80       ESTABLISHED',
    '  TCP    0.0.0.0:139        0.0.0.0:0          LISTENING',
    '  TCP    0.0.0.0:12345      0.0.0.0:0          LISTENING',
    '  UDP    0.0.0.0:31337      *:*',
  ]);
});

test('the card has 79 contacts, and the 21st wears the tape', () => {
  const svg = site.renderFingersSvg();
  // 78 contacts in the bare colour and the taped one make 79.
  expect(svg.match(/#d4a52a/g)).toHaveLength(78);
  expect(svg).toContain('<rect x="194" y="8" width="6" height="16" fill="#ffff66"/>');
});

test('a rig is priced by slot and market', () => {
  // Both values are wrong on purpose: a memory id in the processor slot falls back to the first
  // processor, and the upper-case market falls back to mit.
  const rig = { cpu: 'ram64', market: 'SAV' };
  expect(site.calculateRig(rig).items[0]?.id).toBe('cindrel300a');
  expect(site.calculateRig(rig).market).toBe('mit');
  const { totalUsd, totalRub } = site.calculateRig({ market: 'sav' });
  // The sum is 691, times 17.12 is 11829.92, so 11830 roubles.
  expect([totalUsd, totalRub]).toEqual([96 + 131 + 78 + 129 + 205 + 52, Math.round(691 * 17.12)]);
});

test('comments are cut, answered and dated', () => {
  expect(site.addComment('b21', 'x', ' ')).toBeNull();
  const comment = site.addComment('b21', '  ', 'я'.repeat(700));
  expect(comment).toMatchObject({ author: 'Читатель_Стенда', date: '25.11.1998 19:55', text: 'я'.repeat(600) });
  expect(comment?.reply).not.toBe('');
  // Only the second comment is there, so the rejected blank one left nothing behind.
  expect(site.comments('b21')).toEqual([comment]);
});

test('letters join our threads at their place, and the duty engineer answers them', () => {
  const order = site.getThreads().map(({ id }) => id);
  expect(site.addThreadReply('cable', '', 'Разгон помог')).toBe(true);
  const own = site.createThread('oc', 'Тема', '', 'Текст');
  expect(site.addThreadReply(own!.id, 'Я', 'Ещё')).toBe(true);
  // The reply to a seed has not moved it, and the new thread stands at the end.
  expect(site.getThreads().map(({ id }) => id)).toEqual([...order, own!.id]);
  expect(
    site
      .getThreads('hw')[0]
      ?.posts.slice(-2)
      .map(({ from }) => from),
  ).toEqual(['Инженер_98', 'Дежурный инженер']);
  // Two letters from opening the thread and two from the reply.
  expect(site.getThreads('oc').at(-1)?.posts).toHaveLength(4);
});

test('a warning hides the results only where there are none', () => {
  const slow = site.computeBenchmark({ runs: 1, cpu: 'cindrel300a', video: 'vividane', mode: '640x480x16' });
  // A warning next to real figures must not hide them; the error below appears for a card that
  // cannot draw 32 bits.
  expect(gameConsole({ ...slow, warning: 'x' })).toContain(`demo1.dm2: ${slow.timedemoFps} fps`);
  const none = site.computeBenchmark({ runs: 1, cpu: 'cindrel300a', video: 'blazecard2', mode: '1024x768x32' });
  expect(gameConsole(none)).toContain('ERROR: 32-bit framebuffer not supported by this board');
});
