import { expect, test } from 'vitest';
import { isEnglish, isQuestion, topicsAbout } from './small-talk.ts';
import { chooseTopics } from './talk.ts';

test.each([
  ['как дела', true],
  ['Где ты?', true],
  ['Какой хороший день!', false],
  ['Каков ответ, таков привет', false],
])('whether "%s" is a question', (text, answer) => expect(isQuestion(text)).toBe(answer));

test('English is known by its letters', () => {
  expect(['hello there', 'привет, Bob', ':)', 'http://a.rec'].map(isEnglish)).toEqual([true, false, false, false]);
});

test.each([
  ['Сколько вам лет?', 'age'],
  ['Расскажи о себе', 'who'],
  ['расскажи что-нибудь', 'story'],
  ['компьютер тормозит', 'trouble'],
  ['купил новый монитор', 'computer'],
  ['мне грустно', 'sad'],
  ['я рисую', undefined],
])('"%s" is about %s', (text, subject) => {
  const answers = { age: 'age', who: 'who', story: 'story', trouble: 'trouble', computer: 'computer', sad: 'sad' };
  const [topic] = chooseTopics(topicsAbout(answers), { flags: [], told: {} }, text, { most: 1 });
  expect(topic?.say[0]).toBe(subject);
});
