/*
 * Finds an answer to what the user writes to the assistant: the sulking one first, then small
 * talk, then the help, and a shrug when nothing fits. converse() shows it in the balloon with a
 * field for the next message, and carries out a clear order before all else. answerInWriting()
 * takes a similar way but returns plain text. Both use the same FreeTalk for a talk, so what one
 * has heard the other knows.
 */
import { escape } from '../../../lib/escape.ts';
import { pick } from '../../../lib/random.ts';
import type { BalloonInput, BalloonOption } from '../../../shell/neighbours/pinnet.ts';
import type { PinnetTalk } from '../companions/talk.ts';
import type { HelpEntry } from '../help/entry.ts';
import { appPinnet } from '../pinnet.ts';
import { nextLine } from '../talk/in-turn.ts';
import { FreeTalk, type Reply } from './free-talk.ts';

const patience = 3;
const wallpaper = [
  'Меня нет. Это обои.',
  'Обои не разговаривают. Хотя одно слово обои бы послушали. Начинается на «из».',
  'Шуршу бумагой и ничего не слышу.',
] as const;
const offDesktop = 'Это надо видеть. Выпустите меня на рабочий стол: скрепка у часов, один щелчок.';

/**
 * Made at the first need and kept for as long as the talk itself exists; the weak key does not
 * hold a finished talk in memory.
 */
const known = new WeakMap<PinnetTalk, FreeTalk>();
function wordsOf(talk: PinnetTalk): FreeTalk {
  const words = known.get(talk) ?? new FreeTalk(talk);
  known.set(talk, words);
  return words;
}

/** The field in which a talk goes on. */
const nextMessage = (talk: PinnetTalk): BalloonInput => ({
  placeholder: 'Ваш ответ',
  button: 'Сказать',
  // The balloon is already closed when this runs, so an empty message simply ends the
  // conversation.
  submit: (text) => (text ? talk.converse(text) : undefined),
});

function reply(talk: PinnetTalk, { text, mood, anim, options = [], act }: Reply, more: readonly BalloonOption[] = []) {
  const words = wordsOf(talk);
  const offers = options.map((option) => ({ text: option.text, action: () => talk.choose(option) }));
  const news = talk.arcReady() ? [{ text: '▶ Вас что-то тревожит?', action: () => talk.tellStory() }] : [];
  // Escaped before the line breaks are put in; the other way round the break tags would be shown
  // as text.
  const markup = escape(text).replaceAll('\n', '<br>');
  // Zero milliseconds: the balloon waits for as long as the user types.
  appPinnet.speak(markup, [...offers, ...more, ...news], mood, 0, { anim, input: nextMessage(talk) });
  // Acts after speaking, so if the act says something itself, its words replace these and not the
  // reverse.
  act?.(talk, words);
  if (words.insults >= patience) talk.sulk();
}

/** Turned away, it hears nothing but an apology. */
function sulking(talk: PinnetTalk, message: string): Reply | undefined {
  // An apology is found anywhere in the message and gets an ordinary answer; this check does not
  // end the sulking itself.
  if (!talk.isSulking() || /прост|извин|sorry|мир/i.test(message)) return undefined;
  return { text: pick(Math.random, wallpaper), mood: '😒' };
}

/**
 * The verb must begin the message, with or without a "please", and something must follow it:
 * «открой калькулятор» counts, «открой» alone does not.
 */
const orders = /^(пожалуйста,? )?(открой|запусти|включи|покажи)(те)?\s/i;
const obeying = [
  'Открываю. Если что, я рядом.',
  'Пожалуйста! Дверь придержал.',
  'Уже несу. Осторожно, горячее.',
  'Готово. Быстро, правда?',
];

/** Whoever says "open the calculator" wants the calculator. */
function carryOut(talk: PinnetTalk, message: string, entry: HelpEntry): void {
  window.pinnetHelp?.run(entry);
  const other = { text: '• Не то, покажите остальное', action: () => window.pinnetHelp?.showResults(message) };
  appPinnet.speak(nextLine(talk, 'line:obeying', obeying), [other], '👌', 6000);
}

/** Small talk is answered as such, questions about the machine by the help, and everything else somehow. */
export function converse(talk: PinnetTalk, message: string): void {
  const words = wordsOf(talk);
  const { pinnetHelp } = window;
  words.listen(message);
  talk.countTalk();
  const found = pinnetHelp?.search(message) ?? [];
  const isKnown = found.length > 0;
  const answer = sulking(talk, message) ?? words.answer(message, isKnown);
  // Without the help this is undefined, and the empty default of reply() steps in.
  const elsewhere = ({ isQuestion }: Reply) => (isQuestion ? pinnetHelp?.elsewhere(message) : []);
  const wanted = orders.test(message) ? found[0]?.entry : undefined;
  // An order outranks sulking and small talk, but only if the first hit is exact and has something
  // to open. Otherwise it is treated like any other message.
  if (wanted?.isExact && wanted.go) carryOut(talk, message, wanted);
  else if (answer) reply(talk, answer, elsewhere(answer));
  else if (isKnown) pinnetHelp?.showResults(message);
  else {
    const shrug = words.shrug(message);
    reply(talk, shrug, elsewhere(shrug));
  }
}

/**
 * Breaks become spaces first, since textContent would join the words on both sides of them.
 */
const withoutMarkup = (markup: string): string =>
  new DOMParser().parseFromString(markup.replaceAll('<br>', ' '), 'text/html').body.textContent ?? '';

/** The same by letter: without choices, but what it promises happens on the desktop. */
export function answerInWriting(talk: PinnetTalk, message: string): string {
  const words = wordsOf(talk);
  words.listen(message);
  const [found] = window.pinnetHelp?.search(message) ?? [];
  const answer = sulking(talk, message) ?? words.answer(message, found !== undefined);
  if (!answer) {
    return found ? withoutMarkup(window.pinnetHelp?.answerText(found.entry) ?? '') : words.shrug(message).text;
  }
  // The deed is left undone while the figure is hidden, and the letter asks to let it out instead.
  if (answer.act && !appPinnet.visible) return offDesktop;
  answer.act?.(talk, words);
  return answer.text;
}
