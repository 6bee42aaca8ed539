/*
 * Takes a message of the user and decides who answers it: the sulking assistant, its small talk,
 * an order carried out, the results of the help, or a shrug, in that order. `converse` answers in
 * the balloon, with choices and a field for the next message; `answerInWriting` returns only text.
 * Both use the same `FreeTalk` for one talk, so what is said in one way is remembered in the
 * other.
 */
import { escape } from '#lib/escape.ts';
import type { BalloonInput, BalloonOption } from '#shell/neighbours/pinnet.ts';
import type { PinnetTalk } from '../companions/talk.ts';
import type { HelpEntry } from '../help/entry.ts';
import { appPinnet } from '../pinnet.ts';
import { news } from '../talk/chat.ts';
import { nextLine } from '../talk/in-turn.ts';
import type { TalkOption } from '../talk/nodes.ts';
import { FreeTalk, type Reply } from './free-talk.ts';

const patience = 3;
const wallpaper = [
  'Меня нет. Это обои.',
  'Обои не разговаривают. Хотя одно слово обои бы послушали. Начинается на «из».',
  'Шуршу бумагой и ничего не слышу.',
] as const;
const offDesktop = 'Это надо видеть. Выпустите меня на рабочий стол: скрепка у часов, один щелчок.';

/**
 * One `FreeTalk` for each talk, kept only as long as the talk itself is in use.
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
  // Sending an empty field goes back to the hub.
  submit: (text) => (text ? talk.converse(text) : talk.openHub()),
});

function reply(
  talk: PinnetTalk,
  { text, mood, anim, options = [], act, ends }: Reply,
  more: readonly BalloonOption[] = [],
) {
  const words = wordsOf(talk);
  const offer = (option: TalkOption) => ({ text: option.text, action: () => talk.choose(option) });
  const choices = [...options.map(offer), ...more, ...news(talk).map(offer)];
  // Escaping has to come first; done the other way round, the line breaks would be escaped as well
  // and appear as text.
  const markup = escape(text).replaceAll('\n', '<br>');
  appPinnet.speak(markup, choices, mood, ends ? undefined : 0, { anim, input: ends ? undefined : nextMessage(talk) });
  act?.(talk, words);
  // The count has grown while the answer was made. At the third insult the usual answer is still
  // spoken, then the count starts anew and the sulking begins.
  if (words.insults < patience) return;
  words.insults = 0;
  talk.sulk();
}

/** Turned away, it hears nothing but an apology. */
function sulking(talk: PinnetTalk, message: string): Reply | undefined {
  // An apology is only let through here; it does not end the sulking by itself, but is answered
  // like any other message.
  if (!talk.isSulking() || /прости|извини|sorry|мирит|^мир\W*$/i.test(message)) return undefined;
  return { text: nextLine(talk, 'line:wallpaper', wallpaper), mood: '😒' };
}

const orders = /^((пожалуйста|please),? )?((открой|запусти|включи|покажи)(те)?|open|start|run|launch|show)\s/i;
const obeying = [
  'Открываю. Если что, я рядом.',
  'Пожалуйста! Дверь придержал.',
  'Уже несу. Осторожно, горячее.',
  'Готово. Быстро, правда?',
];

/** Whoever says "open the calculator" wants the calculator. Answers what it says to that, if it has obeyed. */
function obey(talk: PinnetTalk, message: string, entry?: HelpEntry): string | undefined {
  // The order must be followed by a space and a name, and the help must have found exactly that,
  // with somewhere to go. If it then does not run, the caller shows the search results instead.
  const isMeant = orders.test(message) && entry?.isExact && entry.go;
  if (!isMeant || !window.pinnetHelp?.run(entry)) return undefined;
  return nextLine(talk, 'line:obeying', obeying);
}

/** Small talk is answered as such, questions about the machine by the help, and everything else somehow. */
export function converse(talk: PinnetTalk, message: string): void {
  const words = wordsOf(talk);
  const { pinnetHelp } = window;
  // Before any answer is sought, because the count of repetitions includes the message itself.
  words.listen(message);
  talk.countTalk();
  const found = pinnetHelp?.search(message) ?? [];
  const isKnown = found.length > 0;
  // While it sulks, small talk is not asked at all, so further insults are not counted.
  const answer = sulking(talk, message) ?? words.answer(message, isKnown);
  const elsewhere = ({ isQuestion }: Reply) => (isQuestion ? pinnetHelp?.elsewhere(message) : []);
  const done = answer ? undefined : obey(talk, message, found[0]?.entry);
  if (answer) reply(talk, answer, elsewhere(answer));
  else if (done) {
    // The first result may be the wrong one, so the way to all the others is kept open.
    const others = { text: '• Не то, покажите остальное', action: () => pinnetHelp?.showResults(message) };
    appPinnet.speak(done, [others], '👌', 6000);
  } else if (isKnown) pinnetHelp?.showResults(message);
  else {
    const shrug = words.shrug(message);
    reply(talk, shrug, elsewhere(shrug));
  }
}

/**
 * A break becomes a space first, or the words on both sides of it would be joined.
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
    if (!found) return words.shrug(message).text;
    return obey(talk, message, found.entry) ?? withoutMarkup(window.pinnetHelp?.answerText(found.entry) ?? '');
  }
  // An answer that does something is replaced as a whole when the assistant is not on the desktop,
  // and nothing is done. Mood and choices are lost in writing in any case.
  if (answer.act && !appPinnet.visible) return offDesktop;
  answer.act?.(talk, words);
  return answer.text;
}
