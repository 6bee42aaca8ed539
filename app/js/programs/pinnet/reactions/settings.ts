import { escape } from '#lib/escape.ts';
import { runCommandLine } from '#shell/start-menu/commands.ts';
import { inLanguage } from '#shell/texts.ts';
import { answer, mayRemark, remark } from '../hooks.ts';
import { appPinnet } from '../pinnet.ts';
import { formatPowerMinutes } from '../system/power.ts';

answer({
  onPowerSchemeSaved(name, { monitorTimeout, diskTimeout }) {
    const words = (): string => {
      const [scheme, monitor, disk] = [
        escape(name),
        formatPowerMinutes(monitorTimeout),
        formatPowerMinutes(diskTimeout),
      ];
      return inLanguage([
        `Схема <strong>«${scheme}»</strong> записана. Монитор засыпает ${monitor}, диск ${disk}, а я когда получится.`,
        `The scheme <strong>“${scheme}”</strong> is on paper. The monitor dozes off ${monitor}, the disk ${disk}, and I whenever I can.`,
      ]);
    };
    remark(words, '🔌', 8000);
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
    const { name, folder, command, inPrograms } = change[1];
    const place = inPrograms ? 'в «Программах»' : `в папке «${escape(folder)}»`;
    const open = {
      text: `▶ Запустить «${escape(name)}»`,
      action: () => runCommandLine(command, name),
    };
    appPinnet.speak(
      `«${escape(name)}» теперь ${place}. Меню «Пуск» стало длиннее, а путь короче.`,
      [open, { text: '• Спасибо' }],
      '📌',
      9000,
    );
  },
});
