/*
 * Checks the Lanternroom chat mostly through its shared site object: page titles, sign-ups, stored
 * rooms, the scripted talk and the answers of the regulars. The tests run in order on that one
 * object, so state such as the open room or the saved lines can reach a later test. A second
 * LanternroomSite is built where a test has to show that something was read back from storage.
 */
import { expect, test, vi } from 'vitest';
import { formatSmileys } from './smileys.ts';
import '#shell/icons.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { chatPeople } from './chat-page.ts';
import { LanternroomSite, lanternroomSite as site } from './site.ts';
import { answerTo, beat, beatAfter } from './talk.ts';

const title = (path: string) =>
  site.getPageTitle(siteAddress('lanternroom', path)).replace("Чат «Lanternroom '98» — ", '');

// The last path has no id, so its title comes from the open room, which is still the general one
// at this point.
test.each([
  ['/users', 'Обитатели и Анкеты постояльцев'],
  ['/zhurfix?city=spb', 'Пятничный Журфикс в реале'],
  ['/world', 'Устав, Кодекс Admin_Tarkun и Архитектура'],
  ['/room?id=kitchen', 'Кухня'],
  ['/room', 'Общий зал'],
])('%s is called %s', (path, expected) => expect(title(path)).toBe(expected));

test('smileys with and without a nose become pictures, numbers and escaped characters do not', () => {
  // Splitting at the class name gives one piece more than there are pictures, hence the minus one.
  // In the second string 8) closes a year and ;) ends an escaped ampersand, and neither may count.
  const pictures = (text: string) => formatSmileys(text).split('class="web-gif"').length - 1;
  expect([':) :-( :-D ;) 8-) B-) :p :-P', '(в 1998) x &amp;) ok'].map(pictures)).toEqual([8, 0]);
});

test('a sign-up needs a word, and goes to Moscow when nobody knows its city', () => {
  expect(site.addZhurfixRsvp('msk', 'A', 'торт', ' ')).toBe(false);
  // The unknown city becomes msk, the blank nick the visitor's own, and the empty gift the stock
  // one. The refused call before it leaves no entry.
  expect(site.addZhurfixRsvp('paris', ' ', '', 'приду')).toBe(true);
  expect(site.getZhurfixRsvps()).toEqual([
    { city: 'msk', nick: 'RetroUser98', bring: 'Хорошее настроение и термос с чаем', note: 'приду' },
  ]);
});

test('an empty stored room shows its first evening again', () => {
  const first = site.getRoomMessages('kitchen');
  localStorage.setItem('orvane_lanternroom_messages_kitchen', '[]');
  expect(site.getRoomMessages('kitchen')).toEqual(first);
  localStorage.setItem('orvane_lanternroom_messages_kitchen', '{broken');
  expect(site.getRoomMessages('kitchen')).toEqual(first);
  site.saveRoomMessages('kitchen', [{ nick: 'A', time: '', text: 'b' }]);
  expect(site.getRoomMessages('kitchen')).toHaveLength(1);
});

test('the story of the evening is told once, the talk after it goes round', () => {
  const said: string[] = [];
  for (let at = 0, count = 0; count < 300; count++, at = beatAfter(at)) said.push(beat(at, '').message.text);
  const [first] = said;
  // The opening line does not return in 300 beats, while the last line said was already heard
  // among the first 200.
  expect(said.lastIndexOf(first!)).toBe(0);
  expect(said.indexOf(said.at(-1)!)).toBeLessThan(200);
});

test('a regular who is spoken to answers what he is asked, and each time something else', () => {
  const ask = (to: string, text: string) => answerTo({ nick: 'Я', time: '', text, to }, 'general');
  const answers = ['Что делаешь?', 'Что делаешь?', 'Что делаешь?'].map((text) => ask('Tetya_Zina', text));
  expect(new Set(answers.map(({ text }) => text)).size).toBe(3);
  expect(answers.every(({ nick, to }) => nick === 'Tetya_Zina' && to === 'Я')).toBe(true);
  beat(0, '');
  expect(ask('Nemo_v_seti', 'привет').text).toBe('прив');
  beat(40, '');
  expect(ask('Nemo_v_seti', 'привет').text).toContain('шесть букв');
});

test('an answer comes also to whoever has closed the browser at once, and a nickname stays', () => {
  // Only Date is faked. An answer falls due less than 4000 ms after the message, so 4001 ms is
  // past it without waiting for a timer.
  vi.useFakeTimers({ toFake: ['Date'] });
  expect([site.speak('kitchen', ' '), site.speak('kitchen', 'Привет всем')]).toEqual([false, true]);
  // Saving the visible list must keep the answer still being written, which stays hidden behind
  // this line until it is due.
  site.saveRoomMessages('kitchen', [...site.getRoomMessages('kitchen'), { nick: 'A', time: '', text: 'b' }]);
  const last = () => new LanternroomSite().getRoomMessages('kitchen').at(-1);
  expect(last()?.nick).toBe('A');
  vi.setSystemTime(Date.now() + 4001);
  expect(last()).toMatchObject({ to: site.selfNick });
  vi.useRealTimers();
  // The number 5 is not a colour string, so the default colour stays while the stored nick is
  // taken over.
  localStorage.setItem('orvane_lanternroom_self_v1', '{"nick":"Лёха","color":5}');
  expect(new LanternroomSite()).toMatchObject({ selfNick: 'Лёха', selfColor: '#800080' });
});

test('whoever has spoken in a room is among those present', () => {
  site.activeRoom = 'attic';
  const isPresent = () => chatPeople(site).includes('data-address="Baron_56K"');
  expect(isPresent()).toBe(false);
  site.saveRoomMessages('attic', [{ nick: 'Baron_56K', time: '', text: 'рифма к слову «модем»?' }]);
  expect(isPresent()).toBe(true);
});
