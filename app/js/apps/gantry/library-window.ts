/*
 * Builds the library window from a column of section buttons, the chosen section's list, an info
 * pane and a status bar. openLibrary makes the frame once and points the module variables
 * showSection and drawLibrary at closures over its elements. A change of section ends the lifetime
 * of the previous view, gets a new View from the `views` table and draws it. refreshLibrary
 * redraws the current section and the status bar from the shared settings and store, which the
 * settings window relies on after a save.
 */
import './gantry.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { createList, type List } from '../../shell/controls/create-list.ts';
import { createSelect } from '../../shell/controls/create-select.ts';
import { pushButton } from '../../shell/controls/form.ts';
import { make, picture } from '../../shell/controls/make.ts';
import { inLanguage } from '../../shell/texts.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';
import { actPrimary, confirmUninstall, connectToServer, primaryLabel, showGameMenu } from './actions.ts';
import { openChat } from './chat-window.ts';
import { openDetails } from './details-window.ts';
import { type Friend, friendStatus, friends, isSameName } from './friends.ts';
import { openMonitor } from './monitor-window.ts';
import { openOrders } from './orders-window.ts';
import { type GameServer, serverList } from './servers.ts';
import { openSettings } from './settings-window.ts';
import {
  type GamesSort,
  gameOf,
  getGameState,
  saveSettings,
  settings,
  sortGameIds,
  storeGames,
  titleOf,
} from './store.ts';
import { priceText, progressText, statusLabel } from './wording.ts';

export type Section = 'mine' | 'store' | 'friends' | 'servers';

const sections: Record<Section, { title: string; icon: string }> = {
  mine: { title: 'Мои игры', icon: 'game-manager' },
  store: { title: 'Магазин Gantry', icon: 'gantry' },
  friends: { title: 'Друзья', icon: 'users' },
  servers: { title: 'Серверы', icon: 'network' },
};

/**
 * The select offers these in the order written here, and its values are these keys, which is why
 * onChange in showGames can cast the value back to GamesSort.
 */
const sorts: Record<GamesSort, string> = {
  default: 'Сначала установленные',
  nameAsc: 'По названию (А–Я)',
  nameDesc: 'По названию (Я–А)',
  priceAsc: 'Сначала дешёвые',
  priceDesc: 'Сначала дорогие',
};

/**
 * Set while a library window is open and cleared when its life ends, so refreshLibrary may be
 * called at any time and does nothing without a window.
 */
let drawLibrary: (() => void) | undefined;
export const refreshLibrary = (): void => drawLibrary?.();

/**
 * The whole object is built before one entry is picked, so progressText and priceText both run in
 * any state. That works for a game without a download because progressText then returns an empty
 * text.
 */
const shortState = (id: string) =>
  ({ installed: 'Установлена', downloading: progressText(id), owned: 'Не загружена', store: priceText(id) })[
    getGameState(id)
  ];

export function openLibrary(wanted?: Section): WindowRecord {
  const library = winManager.createWindow({
    id: 'gantry_games',
    title: 'Игры - Gantry',
    icon: 'gantry',
    width: 690,
    height: 440,
    minWidth: 540,
    minHeight: 320,
  });
  // A filled body means that createWindow handed back a window built earlier. Building again would
  // append a second frame, so this just switches the section, and leaves it alone if none was
  // asked for.
  if (library.body.firstChild) {
    if (wanted) showSection(wanted);
    return library;
  }
  const place = make('div', 'gantry-place');
  const info = make('div', 'gantry-info');
  const buttons = new Map<Section, HTMLElement>();
  const column = make('div', 'gantry-sections');
  // Object.entries widens the keys to string, and the cast restores Section. The buttons stand in
  // the order of the `sections` literal.
  for (const [section, { title, icon }] of Object.entries(sections) as [Section, { title: string; icon: string }][]) {
    const entry = pushButton('', () => showSection(section), 'gantry-section');
    entry.append(picture(icon, 32), title);
    buttons.set(section, entry);
    column.append(entry);
  }
  const account = make('div', 'status-pane');
  const games = make('div', 'status-pane');
  const bar = make(
    'div',
    'gantry-bar',
    pushButton('Загрузки...', openMonitor),
    pushButton('Покупки...', openOrders),
    pushButton('Настройка...', openSettings),
  );
  const status = make('div', 'status-bar', account, games);
  library.body.append(make('div', 'gantry', make('div', 'gantry-main', column, place, info), bar, status));

  // Each view gets a child of the window's lifetime. Whatever it ties to that child, such as the
  // minute timer of the friends list, ends with the section instead of running until the window
  // closes.
  let life = library.life.child();
  let draw = () => {};
  showSection = (section) => {
    life.end();
    life = library.life.child();
    for (const [name, entry] of buttons) entry.classList.toggle('is-pressed', name === section);
    // Has to come before the view is made, because showServers fills the pane while it is being
    // built. Emptying it also forces renderGameInfo to rebuild: the data attributes may still name
    // the same game after a visit to the friends, but firstChild is gone.
    info.replaceChildren();
    const view = views[section](info, life, section);
    place.replaceChildren(...view.elements);
    draw = view.draw;
    drawLibrary?.();
  };
  drawLibrary = () => {
    draw();
    account.textContent = `Счёт: ${settings.account}`;
    // Downloading and owned games count as well as installed ones; just the state 'store' is left
    // out.
    games.textContent = `Игр в библиотеке: ${storeGames().filter((id) => getGameState(id) !== 'store').length}`;
  };
  library.life.onEnd(() => {
    drawLibrary = undefined;
  });
  // Runs after drawLibrary is assigned, since showSection does its first drawing through it. With
  // no wanted section, one game that is owned, downloading or installed is enough to open 'mine';
  // otherwise the store opens.
  showSection(wanted ?? (storeGames().some((id) => getGameState(id) !== 'store') ? 'mine' : 'store'));
  return library;
}

/**
 * Kept at module level so that a later openLibrary call, which returns early, can still reach the
 * closure made for the open window. openLibrary replaces the empty function when it builds the
 * frame.
 */
let showSection: (section: Section) => void = () => {};

/**
 * The elements are put in place once per change of section, while draw runs after that change and
 * again on each refresh, so it must cope with being repeated.
 */
interface View {
  elements: HTMLElement[];
  draw(): void;
}

/**
 * Serves both 'mine' and 'store'; the section decides the heading of the second column and whether
 * games not yet bought are listed.
 */
function showGames(info: HTMLElement, life: Lifetime, section: Section): View {
  let shown = '';
  const list: List<string> = createList<string>(
    {
      columns: [
        { label: 'Игра', text: titleOf, width: 175 },
        { label: section === 'store' ? 'Цена' : 'Состояние', text: shortState, width: 100 },
      ],
      icon: (id) => gameOf(id).icon ?? 'file-exe',
      onChoose: ([id]) => {
        if (id) renderGameInfo(info, id);
      },
      // An installed game gets its primary action at once. In the other states the details open
      // first, so opening a row does not go straight to buying or downloading.
      onOpen: (id) => (getGameState(id) === 'installed' ? actPrimary(id) : openDetails(id)),
      onMenu: (id, x, y) => id && showGameMenu(id, x, y),
    },
    life,
  );
  const sort = createSelect(
    {
      items: Object.entries(sorts).map(([value, label]) => ({ value, label })),
      value: settings.gamesSort,
      width: 160,
      // The order is kept in the settings, so 'mine' and 'store' share it and it is restored the
      // next time a view is built.
      onChange: (value) => {
        settings.gamesSort = value as GamesSort;
        saveSettings();
        draw();
      },
    },
    life,
  );
  const draw = () => {
    const ids = sortGameIds(storeGames().filter((id) => section === 'store' || getGameState(id) !== 'store'));
    // Ids and state texts in their order form a fingerprint of the list. A new sort order, a
    // purchase or a step from 41% to 42% changes it; a refresh that changes none of this leaves
    // the rows alone.
    const state = JSON.stringify(ids.map((id) => [id, shortState(id)]));
    if (state !== shown) list.show(ids);
    shown = state;
    // An existing choice is kept, otherwise the first game is taken. Both are missing when nothing
    // is chosen and the list is empty, and then the hint appears. The pane is rendered even if the
    // rows stayed the same, as its status text is finer than theirs.
    const chosen = list.chosen[0] ?? ids[0];
    if (chosen && !list.chosen.length) list.choose([chosen]);
    if (chosen) renderGameInfo(info, chosen);
    else
      info.replaceChildren(
        make('p', 'gantry-about', 'Здесь появятся игры, которые вы купите в разделе «Магазин Gantry».'),
      );
  };
  return { elements: [make('div', 'gantry-bar', 'Порядок:', sort.element), list.element], draw };
}

/** Redrawn only where something changed, so that a button under the pointer stays the same button. */
function renderGameInfo(info: HTMLElement, id: string): void {
  const state = getGameState(id);
  // Game and state are the key, stored on the pane itself. While a download goes from 10 to 11 MB
  // the state stays 'downloading', so just the status line is rewritten. The firstChild test
  // catches a pane that was emptied by a change of section but kept its attributes.
  if (info.dataset.game === id && info.dataset.state === state && info.firstChild) {
    info.querySelector('.gantry-status')!.textContent = statusLabel(id);
    return;
  }
  info.dataset.game = id;
  info.dataset.state = state;
  const game = gameOf(id);
  // Takes the first line of the description; split gives at least one element, so the index holds
  // even for a text without line breaks.
  const about = game.about ? inLanguage(game.about).split('\n')[0]! : '';
  info.replaceChildren(
    picture(game.icon, 32),
    make('h2', '', titleOf(id)),
    make('div', 'gantry-by', game.developer ?? ''),
    make('div', 'gantry-status', statusLabel(id)),
    make('p', 'gantry-about', about),
    pushButton(primaryLabel(id), () => actPrimary(id), 'is-default'),
    pushButton('Подробнее', () => openDetails(id)),
    ...(state === 'installed' ? [pushButton('Удалить', () => confirmUninstall(id))] : []),
  );
}

function showFriends(info: HTMLElement, life: Lifetime): View {
  const list = createList<Friend>(
    {
      columns: [
        { label: 'Имя', text: ({ name }) => name, width: 120 },
        { label: 'Состояние', text: friendStatus, width: 160 },
      ],
      // A pending invitation gets the same picture as a friend who is offline.
      icon: ({ status }) => (status === 'offline' || status === 'pending' ? 'user-offline' : 'user-online'),
      onOpen: ({ name }) => openChat(name),
      onChoose: () => drawInfo(),
    },
    life,
  );
  const add = () =>
    winManager.openPromptDialog({
      title: 'Gantry',
      icon: 'question',
      message: 'Имя друга в Gantry:',
      // The name is trimmed, then cut to 24 characters. A blank name, or one that isSameName
      // matches with a listed friend, is dropped without a message.
      onOk: (text) => {
        const name = text.trim().slice(0, 24);
        if (!name || friends().some((friend) => isSameName(friend.name, name))) return;
        settings.extraFriends.push(name);
        saveSettings();
        draw();
      },
    });
  const remove = (name: string) => {
    settings.extraFriends = settings.extraFriends.filter((invited) => !isSameName(invited, name));
    saveSettings();
    draw();
  };
  // Runs on a choice and after each draw. The buttons follow the friend: chatting needs an
  // accepted one, joining needs the status 'game' and relies on `game` being set with it, and
  // removal is offered just for names in extraFriends.
  const drawInfo = () => {
    const friend = list.chosen[0];
    info.replaceChildren(
      make('h2', '', friend?.name ?? 'Друзья'),
      make('p', 'gantry-about', friend ? friendStatus(friend) : 'Двойной щелчок открывает разговор.'),
      ...(friend && friend.status !== 'pending'
        ? [pushButton('Написать', () => openChat(friend.name), 'is-default')]
        : []),
      ...(friend?.status === 'game' ? [pushButton('Присоединиться', () => connectToServer(friend.game!))] : []),
      ...(friend && settings.extraFriends.some((invited) => isSameName(invited, friend.name))
        ? [
            pushButton(friend.status === 'pending' ? 'Отозвать приглашение' : 'Убрать из друзей', () =>
              remove(friend.name),
            ),
          ]
        : []),
    );
  };
  const draw = () => {
    list.show(friends());
    drawInfo();
  };
  // Reads friends() again each minute while this section is shown. The timer hangs on the
  // section's own life, so coming back does not leave two of them running.
  life.every(60_000, draw);
  return { elements: [make('div', 'gantry-bar', pushButton('Добавить друга...', add)), list.element], draw };
}

/**
 * Draws itself through fill: once while being built, then on a change of game or the refresh
 * button. The draw it returns is empty, so refreshLibrary does not disturb the list.
 */
function showServers(info: HTMLElement, life: Lifetime): View {
  const ids = sortGameIds(storeGames(), 'nameAsc');
  let game = ids[0] ?? '';
  // Read once per view. Leaving the section and returning within the same ten minutes gives the
  // first lists again, without the steps added by the refresh button.
  let seed = Math.floor(Date.now() / 600_000); // The lists change every ten minutes, or when asked.
  const list = createList<GameServer>(
    {
      columns: [
        { label: 'Сервер', text: ({ name }) => name, width: 140 },
        { label: 'Игроки', text: ({ players }) => players, width: 52 },
        { label: 'Карта', text: ({ map }) => map, width: 78 },
        {
          label: 'Пинг',
          text: ({ ping }) => String(ping),
          width: 42,
          align: 'right',
          // Compares numbers, because as text '100' would come before '42'.
          compare: (a, b) => a.ping - b.ping,
        },
      ],
      onOpen: () => connectToServer(game),
    },
    life,
  );
  const choice = createSelect(
    {
      items: ids.map((id) => ({ value: id, label: titleOf(id) })),
      value: game,
      width: 170,
      onChange: (id) => {
        game = id;
        fill();
      },
    },
    life,
  );
  const fill = () => {
    // A game without its own maps passes undefined, which makes serverList use its common maps.
    list.show(game ? serverList(game, seed, gameOf(game).maps) : []);
    info.replaceChildren(
      make('h2', '', game ? titleOf(game) : 'Серверы'),
      make(
        'p',
        'gantry-about',
        game ? 'Выберите сервер поближе: чем меньше пинг, тем честнее победа.' : 'Пока ни одной сетевой игры.',
      ),
      ...(game ? [pushButton('Подключиться', () => connectToServer(game), 'is-default')] : []),
    );
  };
  fill();
  const refresh = pushButton('Обновить', () => {
    seed++;
    fill();
  });
  return { elements: [make('div', 'gantry-bar', choice.element, refresh), list.element], draw: () => {} };
}

/**
 * Record makes the compiler ask for an entry when a Section is added. The functions for friends
 * and servers ignore the third argument, which TypeScript permits.
 */
const views: Record<Section, (info: HTMLElement, life: Lifetime, section: Section) => View> = {
  mine: showGames,
  store: showGames,
  friends: showFriends,
  servers: showServers,
};
