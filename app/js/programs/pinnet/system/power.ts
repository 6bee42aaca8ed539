import { escape } from '#lib/escape.ts';
import type { PowerSettings, PowerTimers } from '#shell/neighbours/control-panel.ts';
import type { Reaction } from '#shell/neighbours/pinnet.ts';
import { inLanguage, type TextPair, t } from '#shell/texts.ts';

/** «через 15 мин.», "after 2 hours"; nothing, 0 and less are never. */
export function formatPowerMinutes(value?: unknown): string {
  const minutes = Number(value);
  if (!(minutes > 0)) return inLanguage(['никогда', 'never']);
  if (minutes === 1) return inLanguage(['через 1 минуту', 'after 1 minute']);
  if (minutes < 60) return inLanguage([`через ${minutes} мин.`, `after ${minutes} mins`]);
  const hours = Math.round(minutes / 60);
  return hours === 1
    ? inLanguage(['через 1 час', 'after 1 hour'])
    : inLanguage([`через ${hours} ч.`, `after ${hours} hours`]);
}

const schemeKeys: Readonly<Record<string, string>> = {
  home_office: 'powercfg.schemeHomeOffice',
  portable: 'powercfg.schemePortable',
  always_on: 'powercfg.schemeAlwaysOn',
};

/** The name and the timers of the scheme in use. */
function schemeOf({ scheme, schemes, customSchemes }: PowerSettings): { name: string } & PowerTimers {
  const [, own] = /^custom:(.*)$/s.exec(scheme) ?? [];
  const timers = own === undefined ? schemes[scheme] : customSchemes[own];
  return { monitorTimeout: 0, diskTimeout: 0, ...timers, name: own ?? t(schemeKeys[scheme] ?? scheme) };
}

function describe(before: PowerSettings, after: PowerSettings): TextPair {
  const [was, is] = [schemeOf(before), schemeOf(after)];
  const isSame = was.monitorTimeout === is.monitorTimeout && was.diskTimeout === is.diskTimeout;
  if (isSame && before.showTrayIcon !== after.showTrayIcon) {
    return after.showTrayIcon
      ? [
          'У часов поселилась вилка от розетки. Щёлкните по ней, и она усыпит монитор или диск.',
          'A power plug has moved in beside the clock. Click it, and it puts the monitor or the disk to sleep.',
        ]
      : ['Вилка от часов переехала обратно в стену.', 'The plug has moved from the clock back into the wall.'];
  }
  const [monitor, disk] = [formatPowerMinutes(is.monitorTimeout), formatPowerMinutes(is.diskTimeout)];
  const name = escape(is.name);
  const asleep: TextPair = [
    `Распорядок <strong>«${name}»</strong>: монитор засыпает ${monitor}, диск ${disk}, свет в коридоре гашу я.`,
    `The timetable <strong>“${name}”</strong>: the monitor goes to sleep ${monitor}, the disk ${disk}, and I turn off the light in the corridor.`,
  ];
  const awake: TextPair = [
    'Теперь ни монитор, ни диск никогда не спят. Я им сочувствую. Хотите, спою им колыбельную модемом?',
    'From now on neither the monitor nor the disk ever sleeps. I feel for them. Shall I hum them a modem lullaby?',
  ];
  return is.monitorTimeout > 0 || is.diskTimeout > 0 ? asleep : awake;
}

export function powerReaction(before: PowerSettings, after: PowerSettings, restored: () => void): Reaction {
  const undo = () => {
    window.appCPanel?.setPowerSettings?.(before, { silent: true });
    restored();
  };
  return {
    mood: '🔌',
    text: () => inLanguage(describe(before, after)),
    actions: [
      { text: () => inLanguage(['• Верните прежние настройки', '• Restore the previous settings']), action: undo },
      { text: () => inLanguage(['• Всё верно', '• That is right']) },
    ],
  };
}

const helpTexts: Readonly<Record<string, TextPair>> = {
  'tab-power-schemes': [
    '<strong>Схема питания</strong> говорит, через сколько минут без дела погаснет монитор и остановится диск. Выберите готовую или поправьте минуты внизу, а кнопка <b>Сохранить как</b> запомнит их под вашим именем. Двиньте мышью, и всё проснётся.',
    'A <strong>power scheme</strong> says after how many idle minutes the monitor goes dark and the disk stops. Choose a ready one, or change the minutes below; <b>Save As</b> keeps them under a name of yours. Move the mouse, and everything wakes up.',
  ],
  'tab-power-advanced': [
    'Здесь одна галочка. Поставьте её, и у часов появится <strong>вилка</strong>: щелчок по ней усыпит монитор или диск сразу, без ожидания.',
    'There is one check box here. Tick it, and a <strong>plug</strong> appears beside the clock: one click on it puts the monitor or the disk to sleep at once.',
  ],
};

/** The answer to the applet's help button. */
export function powerHelp(page: string): Reaction {
  const text = helpTexts[page] ?? (helpTexts['tab-power-schemes'] as TextPair);
  const show = {
    text: () => inLanguage(['▶ Показать, как спит монитор', '▶ Show how the monitor sleeps']),
    action: () => window.appCPanel?.enterMonitorStandby?.('pinnet'),
  };
  return {
    mood: '🔌',
    text: () => inLanguage(text),
    actions: [show, { text: () => inLanguage(['• Понятно', '• I see']) }],
  };
}
