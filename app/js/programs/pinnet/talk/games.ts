/*
 * Holds the nodes for rock, paper, scissors and for the riddles, with the moves and questions they
 * use. The nodes only show and offer: a press calls playRps or answerRiddle on the talk, and the
 * result texts read the last round, the score and the reply back from it. Those must therefore be
 * set before a result node is shown. For riddles the text asks the talk for the next one, and the
 * options then list the answers of the current one.
 */
import { counted } from '#lib/counted.ts';
import type { PinnetTalk } from '../companions/talk.ts';
import { close, type NodeTable, type TalkOption } from './nodes.ts';

export type Move = 'rock' | 'scissors' | 'paper';
/**
 * The key beats the value. With rock against scissors, beats.rock is scissors, so rock wins; read
 * the other way, beats.scissors is paper, so scissors do not. Equal moves match in neither
 * direction and are a draw.
 */
export const beats: Readonly<Record<Move, Move>> = { rock: 'scissors', scissors: 'paper', paper: 'rock' };

/**
 * Used in the sentence made by shown(), where the nominative is needed: «У вас камень, у меня
 * бумага.»
 */
const names: Readonly<Record<Move, string>> = { rock: 'камень', scissors: 'ножницы', paper: 'бумага' };

/**
 * Shared by the opening node, the cheating node and the list below, so a change here shows in all
 * of them.
 */
const moves: readonly TalkOption[] = [
  { text: '• Камень', run: (talk) => talk.playRps('rock') },
  { text: '• Ножницы', run: (talk) => talk.playRps('scissors') },
  { text: '• Бумага', run: (talk) => talk.playRps('paper') },
];
/**
 * After a round the same three moves are offered at once, and a way out is added, so one can play
 * on without going back to the opening node.
 */
const again: readonly TalkOption[] = [...moves, close('Хватит')];

/**
 * Reads the round just played, so lastRps has to be filled in before a node that uses this is
 * shown.
 */
const shown = ({ lastRps }: PinnetTalk): string => `У вас ${names[lastRps.user]}, у меня ${names[lastRps.pinnet]}.`;
/**
 * Begins with a space because it is joined straight onto a finished sentence. The user's points
 * come first: two against one reads « Счёт 2:1.»
 */
const score = ({ rpsScore }: PinnetTalk): string => ` Счёт ${rpsScore.user}:${rpsScore.pinnet}.`;

/**
 * Whether an answer is right travels with the answer itself and does not depend on its place, so
 * code that uses a riddle should test the flag and not the index.
 */
export interface Riddle {
  question: string;
  answers: readonly { text: string; correct: boolean; affinity?: number; reply: string }[];
}

/** A riddle whose first answer is the right one. */
const riddle = (question: string, ...answers: (readonly [text: string, reply: string])[]): Riddle => ({
  question,
  answers: answers.map(([text, reply], index) => ({
    text,
    reply,
    correct: index === 0,
    affinity: index === 0 ? 1 : 0,
  })),
});

/**
 * Write the right answer first in each entry: riddle() marks index 0 as correct and gives it one
 * point of affinity, the others none. In the number riddle 8 stands first, as 3 + 5 follows 1, 1,
 * 2, 3, 5, and 6 comes after it as a wrong guess.
 */
export const riddles: readonly Riddle[] = [
  riddle(
    'Без рук, без ног, а бумагу держит. Кто это?',
    ['Скрепка', 'Это я! Обожаю эту загадку. Она про меня.'],
    ['Клей', 'Клей держит раз и навсегда. А я с уважением к чужой свободе.'],
    ['Степлер', 'У него есть нога! Одна! И он ею щёлкает! Простите, наболело.'],
  ),
  riddle(
    'Два кольца, два конца, а посередине спор до утра. Что это?',
    ['Модем и телефон', 'Верно. А утром звонит бабушка, и спор выигрывает она.'],
    ['Ножницы', 'Ножницы не спорят. Они режут по-живому.'],
    ['Наушники', 'Близко. Но наушники молчат, пока их не распутаешь.'],
  ),
  riddle(
    'Сидит на столе, хвост до стены, а сыра не ест. Кто?',
    ['Мышь', 'Точно! Кот Байт поймал её четыре раза и разочаровался.'],
    ['Кот Байт', 'Он на мониторе. И сыр ест.'],
    ['Монитор', 'У монитора хвостов два. И оба куда-то за шкаф.'],
  ),
  riddle(
    'Чем больше из неё берёшь, тем больше места. Что это?',
    ['Корзина', 'Правильно. А если ничего не брать, она однажды обидится и распухнет.'],
    ['Яма', 'Классический ответ! Но у нас на рабочем столе ямы не предусмотрены.'],
    ['Дискета', 'С дискеты сколько ни бери, места 1,44. Проверено страданием.'],
  ),
  riddle(
    'Её нажимают, когда сделать уже ничего нельзя. Какая это клавиша?',
    ['F1', 'Да. И тогда прихожу я! Не надо так вздыхать.'],
    ['Reset', 'Это уже не клавиша, это характер.'],
    ['Пробел', 'Пробел нажимают, когда сказать нечего. Тоже глубоко.'],
  ),
  riddle(
    'Зимой и летом одним цветом, а как посинеет, все расстраиваются. Что это?',
    ['Экран', 'Верно. Синий ему не к лицу. Хотя белые буквы читаются прекрасно.'],
    ['Ёлка', 'Синяя ёлка никого не расстроит. Она дороже.'],
    ['Кот', 'Байт белый. Если посинеет, звоните мне сразу.'],
  ),
  riddle(
    'Что можно открыть, но нельзя закрыть, если не сохранил?',
    ['Документ', 'Молодец! Ctrl+S и чистая совесть.'],
    ['Форточку', 'Закрыть можно. Просто все ждут, пока это сделает кто-то другой.'],
    ['Америку', 'Её, говорят, открыли и тоже не сразу поняли, под каким именем сохранить.'],
  ),
  riddle(
    'По краю окна гуляет, шерсть не даёт, «бе» говорит. Кто?',
    ['Овца с рабочего стола', 'Она! Шерсть, кстати, обещала к следующей версии.'],
    ['Администратор', 'Администратор говорит «нет». И не гуляет.'],
    ['Курсор', 'Курсор молчит. Я с ним пробовал подружиться.'],
  ),
  riddle(
    'Сколько будет 1, 1, 2, 3, 5, а дальше?',
    ['8', 'Правильно. И если это говорит модем, лучше просто послушать.'],
    ['6', 'Логично. Но вселенная считает иначе. Особенно ночью.'],
    ['Гудки', 'Тоже бывает. Перезвоните ближе к четырём.'],
  ),
  riddle(
    'Пять букв, все их придумывают, а через минуту никто не помнит. Что это?',
    ['Пароль... а, там шесть', 'Точно, шесть! Загадка тоже забыла. Но мысль верная.'],
    ['Обед', 'Обед помнят все. Особенно кот.'],
    ['Отчёт', 'Отчёт и не придумывают. Его сочиняют.'],
  ),
  riddle(
    'Лежит кружок, дырка посередине, а внутри целый город. Что это?',
    ['Компакт-диск', 'Да! Вставьте его в D: и ходите в гости.'],
    ['Бублик', 'В бублике город не поместится. Максимум деревня с маком.'],
    ['Кольцо', 'Одно кольцо, чтоб всех собрать? Это уже веб-ринг.'],
  ),
];

/**
 * Made at showing time, since the answers belong to whichever riddle is current. An answer without
 * an affinity counts as 0.
 */
const riddleOptions = (talk: PinnetTalk): TalkOption[] =>
  talk.currentRiddle.answers.map((answer) => ({
    text: `• ${answer.text}`,
    affinity: answer.affinity ?? 0,
    // Hands over the whole answer, so the reply and the correct flag go with it and nothing has to
    // be looked up again.
    run: () => talk.answerRiddle(answer),
  }));

export const games: NodeTable = {
  rps: { text: 'Камень, ножницы, бумага! Предупреждаю: бумага у меня всегда с собой.', mood: '🎲', options: moves },
  rpsCheat: {
    // Does not use shown(), because a paper clip is not one of the three moves and has no entry in
    // names. The score is still read from the talk.
    text: (talk) =>
      `А я показал скрепку! Скрепка держит бумагу, не боится ножниц и лежит под камнем. Это старинное правило, ему уже три секунды.${score(talk)}`,
    mood: '🤫',
    options: [...moves, { text: '• Это нечестно!', to: 'rpsCaught' }],
  },
  rpsCaught: { text: 'Немного. Но очко уже записано ручкой.', mood: '😇', options: again },
  rpsDraw: {
    // Leaves the score out, unlike the nodes for a win and a loss.
    text: (talk) => `${shown(talk)} Ничья! Мы думаем одинаково. Надеюсь, это я про вас.`,
    mood: '😀',
    options: again,
  },
  rpsWin: { text: (talk) => `${shown(talk)} Вы победили!${score(talk)}`, mood: '✨', options: again },
  rpsLose: {
    text: (talk) => `${shown(talk)} Моя взяла!${score(talk)} Я тренировался на громкости.`,
    mood: '😀',
    options: again,
  },
  rpsChampion: {
    // Two different tallies: score() prints rpsScore, while the sentence after it gives rpsWins
    // from the state. The three word forms follow Russian counting: 1 раз, 2 раза, 5 раз.
    text: (talk) =>
      `${shown(talk)} Вы чемпион рабочего стола!${score(talk)} А всего вы обыграли меня ${counted(talk.state.rpsWins, 'раз', 'раза', 'раз')}. Кубок нарисован, распечатайте сами.`,
    mood: '🏆',
    anim: 'congratulate',
    options: again,
  },

  riddle: {
    // Asks for a new riddle at each call, so «Ещё загадку» can simply lead back here. The buttons
    // come from currentRiddle, so this has to run before riddleOptions for question and answers to
    // match.
    text: (talk) => talk.nextRiddle().question,
    mood: '❓',
    anim: 'think',
    options: riddleOptions,
  },
  riddleAnswer: {
    // Before any riddle has been answered there may be no reply, and the text is then empty
    // instead of failing.
    text: ({ riddleReply }) => riddleReply?.reply ?? '',
    mood: '💡',
    options: [{ text: '• Ещё загадку', to: 'riddle' }, close('Спасибо')],
  },
};
