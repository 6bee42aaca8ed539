import { counted } from '#lib/counted.ts';
import { escape } from '#lib/escape.ts';
import { answer, isFirstTime, mayRemark } from '../hooks.ts';
import { appPinnet } from '../pinnet.ts';

interface SavedText {
  name: string;
  text: string;
}
interface Remark {
  key: string;
  fits: (saved: SavedText) => boolean;
  text: (saved: SavedText) => string;
  mood: string;
}

const wordsOf = (text: string): number => text.match(/[\p{L}\p{N}]+/gu)?.length ?? 0;
const linesOf = (text: string): number => text.split('\n').filter((line) => line.trim()).length;

/** The first that fits and has not been said yet. Nobody wants one after every save. */
const remarks: readonly Remark[] = [
  {
    key: 'empty',
    fits: ({ text }) => !text.trim(),
    text: ({ name }) => `Файл «${name}» сохранён. Он пустой, но теперь официально.`,
    mood: '💾',
  },
  {
    key: 'letter',
    fits: ({ text }) => /уважаем|дорог(ая|ой|ие)|здравствуй/i.test(text.slice(0, 200)),
    text: ({ name }) => `Это было письмо! Я видел обращение. «${name}» лежит на диске и ждёт смелости.`,
    mood: '✉️',
  },
  {
    key: 'list',
    fits: ({ text }) => /^\s*(\d+[.)]|[-*•])/m.test(text) && linesOf(text) >= 5,
    text: ({ text }) =>
      `Список из ${counted(linesOf(text), 'строки', 'строк', 'строк')}. Сохранить дела можно. Сделать, к сожалению, только вам.`,
    mood: '📝',
  },
  {
    key: 'final',
    fits: ({ name }) => /final|финал|оконч|послед|точно/i.test(name),
    text: ({ name }) => `«${name}». Я запомню это имя. Завтра сравним.`,
    mood: '🤫',
  },
  {
    key: 'long',
    fits: ({ text }) => wordsOf(text) >= 300,
    text: ({ text }) => `${counted(wordsOf(text), 'слово', 'слова', 'слов')}! Разомните пальцы. Я подержу страницы.`,
    mood: '⭐',
  },
  {
    key: 'first',
    fits: () => true,
    text: ({ name }) => `«${name}» сохранён. Обожаю это чувство.`,
    mood: '💾',
  },
];

answer({
  onDocumentDiscarded: (app, name) => window.pinnetLetters?.onDiscarded(app, name),

  onDocumentSaved(_app, name, text) {
    if (!appPinnet.visible || appPinnet.opt('appReactions') === false) return;
    if (!appPinnet.currentAnim && !appPinnet.balloonOpen) appPinnet.animate('save');
    if (!mayRemark()) return;
    const saved = { name: escape(name), text };
    const remark = remarks.find(({ key, fits }) => fits(saved) && isFirstTime(`saved:${key}`));
    if (!remark || !isFirstTime(`saved-file:${name}`)) return;
    appPinnet.speak(remark.text(saved), [], remark.mood, 7000);
    window.pinnetTalk?.countReaction('app');
  },
});
