/*
 * Answers questions about games: where to get them, what to play, how to save, leave or hide one.
 * The fixed entries stand in `gameEntries`, while those parts that depend on the installed games
 * or the date are functions, worked out when they are needed. `advice` and the button beneath it
 * both rely on `gameOfTheDay`, so text and action point to the same game. `helpWithGame` takes
 * another way in: it starts from the id of a window and not from words.
 */
import { escape } from '#lib/escape.ts';
import { gameManager } from '#shell/catalogue.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { inLanguage } from '#shell/texts.ts';
import { playDisc } from '../discs.ts';
import { appPinnet } from '../pinnet.ts';
import type { HelpEntry } from './entry.ts';

/**
 * Gives a sentence to append, with its own leading space, or nothing when no games are installed.
 * Ids that the catalogue does not know are passed over, and so are entries marked as apps.
 */
const installedText = (): string => {
  const titles = gameManager.state.installed
    .map((id) => gameManager.getGame(id))
    .filter((game) => game && !game.isApp)
    .map((game) => escape(game?.title ?? game?.id ?? ''))
    .map((title) => inLanguage([`«${title}»`, `“${title}”`]));
  // Four titles at the most are named. With five installed, the first four appear, followed by «и
  // другие»; with exactly four, nothing is added.
  return titles.length
    ? ` Уже установлено: ${titles.slice(0, 4).join(', ')}${titles.length > 4 ? ' и другие' : ''}.`
    : '';
};

/** Another one each day, of those that the user has not tried yet. */
const gameOfTheDay = () => {
  // A candidate needs something to launch and a description, and must not be installed. `about` is
  // written into the copy once more so that its type no longer allows undefined, which `advice`
  // relies on.
  const others = gameManager.getGantryGameIds().flatMap((id) => {
    const game = gameManager.getGame(id);
    return game?.launch && game.about && !gameManager.isInstalled(id) ? [{ ...game, about: game.about }] : [];
  });
  // Counts whole days since 1970 in UTC and wraps around the list: on day 10000 with seven
  // candidates the index is 4. The choice holds until midnight UTC unless the list itself changes,
  // for instance when a game is installed. With no candidates the remainder is NaN and the result
  // undefined.
  return others[Math.floor(Date.now() / 86_400_000) % others.length];
};
const advice = (): string => {
  // Undefined here means that no candidate is left, which has an answer of its own.
  const game = gameOfTheDay();
  if (!game) return 'В магазине вы уже всё перебрали. Вернитесь к той, которую бросили: она вас помнит.';
  // Only the first line of the description fits the advice. It is escaped because answers are
  // markup.
  const [first = ''] = inLanguage(game.about).split('\n');
  return `Сегодня советую <strong>«${escape(game.title ?? game.id)}»</strong>. ${escape(first)}`;
};

/** What whoever plays this game may want to know. */
export function helpWithGame(windowId: string): HelpEntry | undefined {
  // Accepts the bare id or the id followed by an underscore. For `brawlcrest3`, both
  // `app_brawlcrest3` and `app_brawlcrest3_2` fit, but `app_brawlcrest31` does not, as it would
  // with a plain comparison of beginnings.
  const id = gameManager
    .getGantryGameIds()
    .find((game) => windowId === `app_${game}` || windowId.startsWith(`app_${game}_`));
  // Windows that belong to no game of the store get no entry, so the caller has to expect
  // undefined.
  if (!id) return undefined;
  return {
    q: `Застряли в игре «${escape(gameManager.getGame(id)?.title ?? id)}»?`,
    answer:
      'На сайте <strong>Hintcrypt</strong> про неё отдельная страница: подсказки, коды, тайники. Читайте спокойно, игру я посторожу. Если кто-нибудь пройдёт её без вас, это не я.',
    words: '',
    go: `url:${siteAddress('hintcrypt', `/pc/${id}.html`)}`,
    label: 'Показать подсказки',
  };
}

/**
 * The addresses made with `siteAddress` are computed once, when the module loads; whatever depends
 * on the state of the machine therefore has to sit inside a function.
 */
export const gameEntries: readonly HelpEntry[] = [
  {
    q: 'Где игры?',
    at: 'desktop app_gantry',
    // Must be a function: as a plain string, the list of installed games would stay as it was at
    // loading.
    answer: () =>
      `Настоящие большие продаются в магазине <strong>Gantry</strong>, деньги там ненастоящие. Маленькие ждут в «Пуске», в папке <b>Игры</b>.${installedText()}`,
    words: 'игры игра игру поигра деньг game money gantry |где скачать купить установить новые магазин',
    go: 'cmd:gantry',
    label: 'Открыть Gantry',
    program: 'gantry',
  },
  {
    q: 'Во что поиграть вечером?',
    answer: advice,
    words: 'во_что_поигра во_что_сыгра посовету порекоменд |поигра сыгра игр вечер скучно',
    // Picks the game again at the click instead of keeping the one from the answer. Both agree as
    // long as the day has not turned and the candidates are the same; with none left, an empty id
    // is passed.
    go: () => gameManager.showInGantry(gameOfTheDay()?.id ?? ''),
    label: 'Показать в магазине',
    program: 'gantry',
  },
  {
    q: 'Какие игры самые новые?',
    answer:
      'Те, о которых ещё спорят. <strong>Playmoor</strong> каждую прошёл, поставил оценку и теперь не может спать. Рецензии у них на сайте, а сами игры в <strong>Gantry</strong>.',
    words:
      'новая_игр новые_игр новой_игр новинк новое_в_магазин нового_в_магазин рецензи new_game newest |самая новая новые игра игры игр магазин',
    go: `url:${siteAddress('playmoor', '/?tab=reviews')}`,
    label: 'Читать рецензии',
  },
  {
    q: 'Во что поиграть вдвоём?',
    answer:
      '<strong>Brawlcrest</strong> сажает двоих за одну клавиатуру, локти берите с собой. А на приставке <strong>Romstead</strong> есть «Acorn Duo»: один бросает другого через пропасть, и оба потом делают вид, что так задумано.',
    words:
      'во_что_поигра во_что_сыгра вдвоем вдвоём с_другом с_братом с_сестрой с_сыном с_женой two_players together |поиграть сыграть игра игры',
    // The id must be the one in the catalogue; the name in the answer is mere text and is not used
    // to find the game.
    go: () => gameManager.showInGantry('brawlcrest3'),
    label: 'Показать в магазине',
  },
  {
    q: 'Какие игры говорят по-английски?',
    answer:
      'На английской машине магазин <strong>Gantry</strong> пишет у каждой игры, на каком языке она говорит. Маленькие игры из «Пуска» говорят на языке машины, даже во сне.',
    words:
      'игры_на_английск игра_на_английск игры_по_английски game_in_english games_in_english english_game |игры english game язык',
    go: 'cmd:gantry',
    label: 'Открыть Gantry',
    program: 'gantry',
  },
  {
    q: 'Как выйти из игры?',
    at: 'game',
    answer:
      '<b>Esc</b> открывает меню игры, и там есть дверь. Если игра вас не отпускает, <b>Alt+F4</b> закрывает любое окно. Без обид.',
    words:
      'выйти_из_игр выход_из_игр закрыть_игр выйти leave_a_game leave_the_game leave quit exit_the_game close_the_game |игр game закрыть',
  },
  {
    q: 'Как сохранить игру?',
    answer:
      'Обычно <b>Esc</b>, там в меню есть «Сохранить». Во многих играх короче: <b>F5</b> сохраняет, <b>F9</b> возвращает. Если за дверью подозрительно тихо, самое время.',
    words: 'сохранить_игр сохранять_игр сохраняются_игр сохранения_игр |сохран игр',
  },
  {
    q: 'Где взять коды к играм?',
    answer:
      'На сайте <strong>Hintcrypt</strong>: коды, тайники и ответы для тех, кто третий вечер у одной двери. Я никому не скажу, я вообще не знаю, что такое пятый уровень.',
    words: '=код =коды =кодов =чит =читы =читов cheat застрял прохожд |игр пройти',
    go: `url:${siteAddress('hintcrypt')}`,
    label: 'Открыть Hintcrypt',
  },
  {
    q: 'Во что сыграть на работе?',
    at: 'game',
    answer:
      'Для этого есть диск <strong>«Офисные игры ’98»</strong>: восемь штук, и в каждой клавиша <b>F12</b> мгновенно показывает таблицу. Её придумал человек, который однажды не успел.',
    words: 'на_работ офис перерыв обед office |сыграть поиграть игры игру диск',
    // Wrapped in a function so that the disc is played on choosing the option and not while this
    // list is being built.
    go: () => playDisc('office_games_98'),
    label: 'Вставить диск и открыть',
  },
  {
    q: 'Как спрятать игру от начальника?',
    at: 'game',
    answer:
      'Щёлкните по мне правой кнопкой и выберите <b>Шеф идёт!</b> Я сверну все игры и открою отчёт. Дальше делайте лицо сами.',
    words: 'шеф начальник спрятать_игр босс boss |спрятать скрыть игру идет',
    // This calls the boss key itself and not a harmless imitation, so the drill has the full
    // effect on the open windows.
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
