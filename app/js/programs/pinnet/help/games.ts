import { escape } from '#lib/escape.ts';
import { gameManager } from '#shell/catalogue.ts';
import { playDisc } from '../discs.ts';
import { appPinnet } from '../pinnet.ts';
import type { HelpEntry } from './entry.ts';

const installedText = (): string => {
  const titles = gameManager.state.installed
    .map((id) => gameManager.getGame(id))
    .filter((game) => game && !game.isApp)
    .map((game) => `«${escape(game?.title ?? game?.id ?? '')}»`);
  return titles.length
    ? ` Уже установлено: ${titles.slice(0, 4).join(', ')}${titles.length > 4 ? ' и другие' : ''}.`
    : '';
};

export const gameEntries: readonly HelpEntry[] = [
  {
    q: 'Где игры?',
    at: 'desktop app_gantry',
    answer: () =>
      `Настоящие большие продаются в магазине <strong>Gantry</strong>, деньги там ненастоящие. Маленькие ждут в «Пуске», в папке <b>Игры</b>.${installedText()}`,
    words: 'игры игра игру поигра game gantry |где скачать купить установить новые магазин',
    go: 'cmd:gantry',
    label: 'Открыть Gantry',
    program: 'gantry',
  },
  {
    q: 'Во что сыграть на работе?',
    at: 'game',
    answer:
      'Для этого есть диск <strong>«Офисные игры ’98»</strong>: восемь штук, и в каждой клавиша <b>F12</b> мгновенно показывает таблицу. Её придумал человек, который однажды не успел.',
    words: 'на_работ офис перерыв обед office |сыграть поиграть игры игру диск',
    go: () => playDisc('office_games_98'),
    label: 'Вставить диск и открыть',
  },
  {
    q: 'Как спрятать игру от начальника?',
    at: 'game',
    answer:
      'Щёлкните по мне правой кнопкой и выберите <b>Шеф идёт!</b> Я сверну все игры и открою отчёт. Дальше делайте лицо сами.',
    words: 'шеф начальник спрятать_игр босс boss |спрятать скрыть игру идет',
    go: () => appPinnet.triggerBossKey(),
    label: 'Учебная тревога',
  },
  {
    q: 'Что на диске журнала?',
    answer:
      'На диске <strong>Playmoor</strong> демоверсии игр, обзоры и письма читателей. Дойдите до рассказа номера, он короткий и со страховкой.',
    words: 'playmoor журнал демо |диск диске игры обзор',
    go: 'cmd:D:',
    label: 'Открыть диск D:',
  },
];
