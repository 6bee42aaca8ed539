import { expect, test } from 'vitest';
import { linkedText } from './linked-text.ts';
import { chooseTopics, fitsRule, nameIn, type TalkRule, tellTopic, topic } from './talk.ts';

const text = 'Почему сам модем звонит? http://www.a.rec';
test.each<[rule: TalkRule | undefined, fits: boolean]>([
  [undefined, false],
  [{}, true],
  [{ k: ['=модем'] }, true],
  [{ k: ['=мод'] }, false],
  [{ k: ['мод'] }, true],
  [{ k: ['=нет', 'Звонит'] }, true],
  [{ need: 'met' }, true],
  [{ need: 'other' }, false],
  [{ not: 'met', k: ['модем'] }, false],
  [{ min: 41 }, false],
  [{ url: true }, true],
])('rule %j', (rule, fits) => {
  expect(fitsRule(rule, { flags: ['met'], length: 40 }, text)).toBe(fits);
});

test('ё and е are one letter', () => {
  expect(fitsRule({ k: ['=елка', 'ещё'] }, { flags: [], length: 0 }, 'Ёлка')).toBe(true);
});

test('nothing of a text becomes markup but its links', () => {
  const link = (found: string) => `<a>${found.length}</a>`;
  expect(linkedText('<b> http://a"<i> end', /https?:\/\/\S+/g, link)).toBe('&lt;b&gt; <a>12</a> end');
});

test('subjects are answered in the order of the questions, each answer once', () => {
  const memory = { flags: [], told: {} };
  const topics = [
    topic('fan', 'It hums.', 'Still.'),
    topic('sheep', 'It walks.'),
    topic('', 'Any.', { need: 'asked' }),
  ];
  const say = (text: string) => chooseTopics(topics, memory, text).map((each) => tellTopic(each, memory).text);
  expect(say('A sheep, and a fan?')).toEqual(['It walks.', 'It hums.']);
  expect(say('The sheep on the fan')).toEqual(['Still.']);
  expect(say('The sheep on the fan')).toEqual([undefined]);
  expect(say('Snow')).toEqual([]);
});

test.each([
  ['Привет, меня зовут игорь!', 'Игорь'],
  ['Меня зовут не так', undefined],
  ['my name is Ann', 'Ann'],
])('%s', (text, name) => expect(nameIn(text)).toBe(name));
