/*
 * Checks the small talk from two sides. Most tests speak to `FreeTalk` directly through the helper
 * `say`, which goes the same way as a real message: listen, answer, and shrug if there is no
 * answer. The two that need the balloon go through `PinnetTalk.converse` and read what is shown
 * there. The last table checks `sumIn` alone.
 */
import { expect, test } from 'vitest';
import { PinnetTalk } from '../companions/talk.ts';
import { appPinnet } from '../pinnet.ts';
import { FreeTalk, subjects } from './free-talk.ts';
import { sumIn } from './sums.ts';

function talking() {
  // The talk keeps its state here, so without this one test would know the names and pets of
  // another.
  localStorage.removeItem('orvane_pinnet_talk');
  const talk = new PinnetTalk();
  const words = new FreeTalk(talk);
  const say = (message: string, isHelpAtHand = false) => {
    words.listen(message);
    return (words.answer(message, isHelpAtHand) ?? words.shrug(message)).text;
  };
  return { talk, words, say };
}

/**
 * Where several lines may come, the pattern names something that they share.
 */
const heard = [
  ['Привет! Как дела?', /^Здравствуйте! .*А (вы как|у вас)/],
  ['ghbdtn', /^Здравствуйте/], // Typed in the other layout of the keyboard.
  ['Привет. Я больше не хочу жить', /шутить не буду.*112/],
  ["I don't want to live any more", /шутить не буду.*112/],
  ['У меня болит голова', /Чай, плед, лечь/],
  ['сколько будет 7 умножить на 8', /^56/],
  ['Что ты думаешь о собаках?', /^«Собаках»/],
  ['чай, кофе или какао?', /^(Кофе|Какао)|кофе|какао/i],
  ['я видел во сне паровоз', /./],
] as const;
test.each(heard)('«%s»', (message, answer) => expect(talking().say(message)).toMatch(answer));

test('it remembers what it was told', () => {
  const { say, talk } = talking();
  for (const message of ['Меня зовут Игорь', 'Я люблю старые паровозы', 'Я живу в Самаре', 'У меня есть кот', 'Барсик'])
    say(message);
  // The order of the facts is that of `recollection`, not that in which they were told.
  expect(say('что ты помнишь обо мне')).toContain(
    'вас зовут Игорь, вы любите старые паровозы, дома вас ждёт Барсик, вы живёте в Самаре',
  );
  // A new talk knows the name too, so it comes from what was saved and not from the object.
  expect(new FreeTalk(new PinnetTalk()).answer('как меня зовут')?.text).toContain('Игорь');
  expect(talk.state.facts.pet).toBe('Барсик');
});

test('a short answer belongs to its question', () => {
  const { say } = talking();
  say('завтра экзамен');
  expect(say('да')).toContain('Вот увидите');
  // The first «да» has used up the question; the second belongs to nothing and must not get the
  // same answer.
  expect(say('да')).not.toContain('Вот увидите');
});

test('asked again and again, it says something else each time, and notices', () => {
  const { say } = talking();
  // Case and punctuation differ on purpose: all four must count as the same message. Only the
  // third gets the remark, the fourth an ordinary line again.
  const answers = ['ты умный', 'Ты умный!', 'ты умный?', 'ты умный'].map((message) => say(message));
  expect(new Set(answers).size).toBe(4);
  expect(answers[2]).toMatch(/Трижды|третьего раза|Пластинку/);
});

test('small talk makes way for a question about the machine', () => {
  const { words } = talking();
  // With help at hand a mere greeting must not take the message away from it, but «как дела?» is
  // still small talk.
  expect(words.answer('Привет! Как сменить обои?', true)).toBeUndefined();
  expect(words.answer('как дела?', true)).toBeDefined();
  expect(words.answer('Какая самая новая игра?', true)).toBeUndefined();
});

test('a number is guessed', () => {
  const { say, words } = talking();
  say('загадай число');
  // The number is overwritten so that the three guesses have known outcomes: 3 is below 7, 9 above
  // it.
  words.secretNumber = 7;
  expect([say('3'), say('9'), say('7')]).toEqual([
    expect.stringMatching(/^Больше/),
    expect.stringMatching(/^Меньше/),
    expect.stringMatching(/^7!/),
  ]);
});

test('cities follow each other by their letters until somebody talks of something else', () => {
  const { say } = talking();
  const letterOf = (text: string) => /на «(.)»/.exec(text)?.[1];
  const begun = say('сыграем в города');
  // The game begins with a random city, so a city is picked here that cannot have the wanted
  // letter.
  expect(say(letterOf(begun) === 'М' ? 'Тула' : 'Мурманск')).toBe(
    `Нужно на «${letterOf(begun)}». Я слежу, мне доверили алфавит.`,
  );
  // Two words are no move, even if «М» is wanted. This ends the game, and «Мурманск» is then no
  // move either.
  expect(say('мне холодно')).not.toContain('алфавит');
  expect(say('Мурманск')).not.toContain('алфавит');
});

test('no two subjects are remembered under one name', () => {
  // The name is part of the key under which the turn of the lines is kept; two subjects sharing it
  // would disturb each other's order.
  const ids = subjects.map(({ id }) => id);
  expect(ids.filter((id, index) => ids.indexOf(id) !== index)).toEqual([]);
});

test('three insults and it turns away until somebody apologises', async () => {
  // The balloon is read below, so the assistant has to be shown first.
  appPinnet.show({ instant: true });
  const talk = new PinnetTalk();
  for (const message of ['дурак', 'идиот', 'болван']) await talk.converse(message);
  expect(talk.isSulking()).toBe(true);
  await talk.converse('как дела');
  // Each of the three lines of the wallpaper has one of these words.
  expect(appPinnet.balloon.textContent).toMatch(/обои|Шуршу/i);
  await talk.converse('прости');
  expect(talk.isSulking()).toBe(false);
  await talk.converse('как дела');
  expect(talk.isSulking()).toBe(false);
});

test('what was written comes back as text, not markup', async () => {
  appPinnet.show({ instant: true });
  await new PinnetTalk().converse('я люблю <img src=x>');
  expect(appPinnet.balloon.querySelector('.pinnet-text img')).toBeNull();
});

/**
 * Multiplication goes before addition, a comma may stand for the decimal point, and times, ranges
 * of days and bare numbers are no sums.
 */
const sums = [
  ['what is 12*12?', 144],
  ['2+2*2', 6],
  ['сколько будет 10 минус 3 плюс 1', 8],
  ['1,5 x 4', 6],
  ['10 разделить на 4', 2.5],
  ['в 3:47 звонит телефон', undefined],
  ['приду 10-12 числа', undefined],
  ['1998', undefined],
] as const;
test.each(sums)('%s', (text, value) => expect(sumIn(text)).toBe(value));
