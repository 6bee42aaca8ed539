import { dialogs } from './dialogs.ts';
import { addTexts, t } from './texts.ts';

addTexts({
  'lost.title': ['Программа не загрузилась', 'The Program Did Not Load'],
  'lost.text': [
    'Orvane не может прочитать часть своих программ: возможно, она была закрыта или обновлена.\n\nСохраните открытые документы, запустите Orvane снова и обновите это окно.',
    'Orvane cannot read some of its programs: it may have been closed or updated.\n\nSave your open documents, start Orvane again and reload this window.',
  ],
});

let isTold = false;

/** Programs are loaded when they first open. Without the host that serves them, a click would do nothing at all. */
window.addEventListener('vite:preloadError', () => {
  if (isTold) return;
  isTold = true;
  const { life } = dialogs.alert(t('lost.text'), t('lost.title'), { icon: 'warning' });
  life.onEnd(() => {
    isTold = false;
  });
});
