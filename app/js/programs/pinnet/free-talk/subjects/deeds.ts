/*
 * Holds requests that are answered with a deed as well as words: jokes, riddles, games, dances,
 * moving about, hiding, sleeping and changing clothes. Each entry goes through `subject`, which
 * compiles its phrases for `hear` and takes the id from the first phrase, so rewording or moving
 * that phrase also changes the name under which progress is remembered. The spoken line and the
 * deed are separate: `says` supplies the text, while `act` or `anim` moves the figure. State that
 * must outlast one answer, such as the secret number, is kept on the `FreeTalk` object and not in
 * this module.
 */
import { between } from '#lib/random.ts';
import type { PinnetTalk } from '../../companions/talk.ts';
import { appPinnet } from '../../pinnet.ts';
import { nextJoke } from '../../talk/chat.ts';
import type { FreeTalk } from '../free-talk.ts';
import { type Subject, subject } from '../subject.ts';

/**
 * Used both for drawing the number and for the sentence that announces the range, so the two
 * cannot drift apart.
 */
const highest = 20;

/**
 * Serves as a `Line`, which is why it takes all three arguments though it needs only the last. It
 * runs when the answer is worked out, so asking again draws a new number over the old one.
 */
function beginGuessing(_talk: PinnetTalk, _rest: string, words: FreeTalk): string {
  words.secretNumber = between(Math.random, 1, highest);
  return `Загадал число от 1 до ${highest}. Записал, свернул, держу. Угадывайте!`;
}

/** Jumps to another part of the screen, whichever is farther away. */
function goElsewhere(): void {
  // Measured at the moment of the request, since the figure may have been moved and the browser
  // window resized since the last time.
  const { left } = appPinnet.charEl.getBoundingClientRect();
  // From the right half it goes to the left edge, from anywhere else to the right. In a window
  // 1024 by 768, a left edge at 700 is above 512 and gives x = 110, while 300 gives x = 934; y is
  // 628 both times.
  appPinnet.moveTo(left > innerWidth / 2 ? 110 : innerWidth - 90, innerHeight - 140);
}

function wearSomething(): void {
  const { pinnetWardrobe } = window;
  // Only what is owned and not worn at present can be chosen, so the change is visible. Without a
  // wardrobe on `window` the result is undefined instead of a list.
  const other = pinnetWardrobe?.items.filter(({ id }) => pinnetWardrobe.isOwned(id) && !pinnetWardrobe.isWorn(id));
  // With an empty list the index is 0 and the item undefined, just as when there is no wardrobe;
  // the check below then leaves the clothes as they are.
  const item = other?.[Math.floor(Math.random() * other.length)];
  if (item) pinnetWardrobe?.equip(item.id);
}

/** What one may ask it to do. */
export const deeds: readonly Subject[] = [
  subject('анекдот, шутк, пошути, рассмеши, насмеши, joke', [nextJoke], {
    mood: '😂',
    yes: 'Тогда я его запомню. Он у меня и так записан, но теперь с вашей подписью.',
    no: 'Бывает. Часы тоже не смеялись. Скажите «ещё», и я попробую другой.',
  }),
  subject('загадк, загадай, riddle', ['Загадываю. Думайте не торопясь, я отвернусь.'], {
    mood: '❓',
    // In `hear`, «загадай» alone weighs 7 and «загадай число» 12, which is what tells a riddle
    // from the guessing game further down.
    act: (talk) => talk.play('riddle'),
  }),
  subject('викторин, =тест, проверь меня, задай вопрос, quiz', ['Тогда серьёзно: 1998 год, семь вопросов.'], {
    yields: true,
    mood: '❓',
    // `pinnetSmallTalk` is looked up on `window` only when the deed is done; as long as it is not
    // there, the call is skipped and the spoken line stands alone.
    act: () => window.pinnetSmallTalk?.startQuiz(),
  }),
  subject('фокус', ['Следите за рукой. Она у меня одна, не запутаетесь.'], {
    mood: '✨',
    act: () => window.pinnetSmallTalk?.showRandomTrick(),
  }),
  subject('камень ножниц, ножницы бумаг, камень', ['Бумага у меня с собой.'], {
    yields: true,
    mood: '🎲',
    act: (talk) => talk.play('rps'),
  }),
  subject(
    'загадай число, угадаю число, угадай число, угадать число, угадывать число, think of a number, guess .. number',
    [beginGuessing],
    { mood: '🎲' },
  ),
  subject('в города, игра города', [(_talk, _rest, words) => words.playCities()], { mood: '🌐' }),
  subject(
    'станцуй, потанцуй, =танцуй, танец, давай танцевать, =dance',
    [
      'Музыку! А, у меня своя. Раз, два, поворот, не помять листок.',
      'Показываю «проволочный вальс». Его танцуют вдвоём, но вы пока можете сидеть.',
    ],
    { mood: '🎵', act: () => appPinnet.enjoyMusic(9000) },
  ),
  subject(
    'спой, =споем, =пой, песенк, напой, =sing',
    [
      'Пш-ш-ш, биу-биу, тр-р-р... Это «Песня о соединении». Припев ещё длиннее.',
      'Ля-ля-ля, Ctrl+S, ля-ля-ля, Ctrl+S. Простая мелодия, зато спасает.',
    ],
    { mood: '🎵', act: () => appPinnet.enjoyMusic(6000) },
  ),
  subject('прыг, подпрыгн', ['Оп! Выше не могу, там окно.'], { mood: '😀', anim: 'congratulate' }),
  subject(
    'отвернись, покрутись, повернись, покружи, крутани, сальто',
    ['Смотрите, сзади я такой же, только без лица.', 'Оп! Голова не кружится, у меня в ней ничего не плещется.'],
    {
      mood: '😀',
      anim: 'spin',
    },
  ),
  subject('помаши, махни', ['Машу. Вас там двое или это отражение?'], { mood: '😀', anim: 'wave' }),
  subject('потянись, разомнись, зарядк, разминк', ['И раз, и выше, и листок не роняем. Теперь вы.'], {
    mood: '😀',
    anim: 'stretch',
  }),
  subject(
    'отойди, подвинься, перейди, встань, подойди, иди сюда, иди в угол, перейдите, отойдите, подвиньтесь',
    ['Иду, иду. Ног нет, поэтому скольжу.', 'Так лучше видно? А то я могу и обратно.'],
    {
      yields: true,
      mood: '👌',
      act: goElsewhere,
    },
  ),
  subject(
    'спрячься, исчезни, скройся, спрячьтесь',
    ['Растворяюсь у часов. Щёлкните по значку, и я соберусь обратно.'],
    {
      ends: true,
      mood: '👌',
      // Hiding is handed over as a callback, so `whenBalloonFree` settles the moment. Called
      // directly, `hide` would not wait for the balloon that carries the farewell.
      act: () => appPinnet.whenBalloonFree(() => appPinnet.hide()),
    },
  ),
  subject('поспи, иди спать, ложись спать, засни, =спи', ['Приказ понял. Глаза закрываю по одному.'], {
    ends: true,
    mood: '😴',
    act: () => appPinnet.whenBalloonFree(() => appPinnet.fallAsleep(20_000)),
  }),
  subject(
    'переоденься, надень, нарядись, принаряди, оденься, =шляпу, =шляпа',
    ['Минуту... Как вам? Сзади не смотрите, там всё на скрепке.', 'Переоделся. Чувствую себя новой версией.'],
    {
      mood: '✨',
      act: wearSomething,
      options: [{ text: '• Открыть гардероб', run: () => appPinnet.openWardrobeSite() }],
    },
  ),
  subject(
    'обними, обнимаш, пожми руку, дай пять, дай лапу, дай петлю',
    ['Обнимаю аккуратно, петлёй. Так обнимают важные бумаги.', 'Дзынь! Это было рукопожатие.'],
    {
      mood: '😊',
      anim: 'wave',
      affinity: 1,
    },
  ),
  subject(
    'мне скучн, скучно, нечего делать, чем заняться, =bored, boring',
    [
      'Скука — это когда все окна закрыты. Откроем какое-нибудь?',
      'Тогда выбирайте, кто кого развлекает. Чур, вы меня во вторую очередь.',
    ],
    {
      mood: '🎲',
      options: [
        { text: '• Развлеките меня', to: 'fun' },
        { text: '• Что тут интересного?', to: 'discovery' },
      ],
    },
  ),
];
