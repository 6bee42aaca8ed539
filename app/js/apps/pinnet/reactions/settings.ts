/*
 * Gives the assistant a spoken reply to two changes of settings: a saved power scheme, and an item
 * added to or a history cleared from the Start menu. Both handlers ask mayRemark first and stay
 * silent when it refuses. Names typed by the user go through escape, because the speech text
 * carries HTML markup.
 */
import { escape } from '../../../lib/escape.ts';
import { answer, mayRemark } from '../hooks.ts';
import { appPinnet } from '../pinnet.ts';
import { formatPowerMinutes } from '../system/power.ts';

answer({
  onPowerSchemeSaved(name, { monitorTimeout, diskTimeout }) {
    if (!mayRemark()) return;
    appPinnet.speak(
      `Схема <strong>«${escape(name)}»</strong> записана. Монитор засыпает ${formatPowerMinutes(monitorTimeout)}, диск ${formatPowerMinutes(diskTimeout)}, а я когда получится.`,
      [],
      '🔌',
      8000,
    );
  },

  onStartMenuChanged(...change) {
    if (!mayRemark()) return;
    if (change[0] === 'clear') {
      const { had } = change[1];
      const text = had
        ? 'История стёрта. Что вы открывали? Кто вы? Где я? Шучу. Я всё равно никому бы не сказал.'
        : 'История и так была пустой. Но теперь она пуста намеренно.';
      appPinnet.speak(text, [], '🤫', 7000);
      return;
    }
    // Whatever is not a clear is handled as an added item, so another kind of change needs its own
    // branch above.
    const { name, folder, command, inPrograms } = change[1];
    const place = inPrograms ? 'в «Программах»' : `в папке «${escape(folder)}»`;
    const open = {
      text: `▶ Запустить «${escape(name)}»`,
      action: () => window.taskbar?.runCommandLine?.(command, name),
    };
    appPinnet.speak(
      `«${escape(name)}» теперь ${place}. Меню «Пуск» стало длиннее, а путь короче.`,
      [open, { text: '• Спасибо' }],
      '📌',
      9000,
    );
  },
});
