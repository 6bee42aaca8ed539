/*
 * Builds the library window: a column of four sections, the chosen section's list and an
 * information panel that the sections share. openLibrary makes or finds the window, and contentOf
 * builds the frame and sets two module variables, showSection and drawLibrary, through which code
 * outside the frame reaches it. Each section is a View made anew when it is shown, with a lifetime
 * of its own that ends at the next switch. refreshLibrary passes through drawLibrary to the draw
 * of the current view, which may be called often and should leave unchanged parts alone.
 */
import './gantry.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { developerOf } from '#shell/catalogue/developer.ts';
import { createList, type List } from '#shell/controls/create-list.ts';
import { createSelect } from '#shell/controls/create-select.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make, picture, showPressed } from '#shell/controls/make.ts';
import { inLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { actPrimary, confirmUninstall, connectToServer, showGameMenu } from './actions.ts';
import { openChat } from './chat-window.ts';
import { openDetails } from './details-window.ts';
import { fillWindow } from './fill-window.ts';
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
import {
  languageNote,
  languageOf,
  priceText,
  primaryLabel,
  progressText,
  statusLabel,
  tellsLanguages,
} from './wording.ts';

/**
 * The names are also used as text keys, such as 'gantry.mine', and as keys of sections and views,
 * so a new section needs an entry in all three places.
 */
export type Section = 'mine' | 'store' | 'friends' | 'servers';

/** Each with its icon. */
const sections: Record<Section, string> = {
  mine: 'game-manager',
  store: 'gantry',
  friends: 'users',
  servers: 'network',
};

/**
 * The select offers them in this order, and each needs a text under 'gantry.sort.'.
 */
const sorts: readonly GamesSort[] = ['default', 'nameAsc', 'nameDesc', 'priceAsc', 'priceDesc'];
/** Only where somebody may not read the other language. */
const sortsInEnglish: readonly GamesSort[] = ['english', ...sorts];

/**
 * Set only while the window has contents; otherwise refreshLibrary does nothing, so callers need
 * not ask whether the library is open.
 */
let drawLibrary: (() => void) | undefined;
export const refreshLibrary = (): void => drawLibrary?.();

/**
 * All four texts are worked out before one is picked, so progressText and priceText are also
 * called for games that are neither downloading nor for sale.
 */
const shortState = (id: string) =>
  ({
    installed: t('gantry.installed'),
    downloading: progressText(id),
    owned: t('gantry.notDownloaded'),
    store: priceText(id),
  })[getGameState(id)];

export function openLibrary(wanted?: Section): WindowRecord {
  const library = winManager.createWindow({
    id: 'gantry_games',
    icon: 'gantry',
    width: 690,
    height: 440,
    minWidth: 540,
    minHeight: 320,
  });
  // A body with contents belongs to a window that is already open. It is kept as it is, and only
  // an explicitly wanted section is switched to.
  if (library.body.firstChild) {
    if (wanted) showSection(wanted);
    return library;
  }
  // Whoever has at least one game starts with their own games, others with the store. The variable
  // outlives the contents: the callback below keeps it up to date, so contents built again open at
  // the same section.
  let section = wanted ?? (storeGames().some((id) => getGameState(id) !== 'store') ? 'mine' : 'store');
  // Without this, a refresh after closing would go on drawing into elements that have left the
  // page.
  library.life.onEnd(() => {
    drawLibrary = undefined;
  });
  fillWindow(
    library,
    () => t('gantry.games'),
    (life) =>
      contentOf(life, section, (shown) => {
        section = shown;
      }),
  );
  return library;
}

/**
 * Sets both hooks for the frame it builds, so the latest contents are the ones that get refreshed.
 */
function contentOf(life: Lifetime, first: Section, onSection: (section: Section) => void): HTMLElement {
  const place = make('div', 'gantry-place');
  const info = make('div', 'gantry-info');
  const buttons = new Map<Section, HTMLElement>();
  const column = make('div', 'gantry-sections');
  for (const [section, icon] of Object.entries(sections) as [Section, string][]) {
    const entry = pushButton('', () => showSection(section), 'gantry-section');
    entry.append(picture(icon, 32), t(`gantry.${section}`));
    buttons.set(section, entry);
    column.append(entry);
  }
  const account = make('div', 'status-pane');
  const games = make('div', 'status-pane');
  const bar = make(
    'div',
    'gantry-bar',
    pushButton(t('gantry.downloads'), openMonitor),
    pushButton(t('gantry.purchases'), openOrders),
    pushButton(t('btn.settings'), () => openSettings(refreshLibrary)),
  );
  const status = make('div', 'status-bar', account, games);

  // Owns the controls and timers of the section in view. It is a child of the contents' lifetime,
  // so it ends with them as well as at a switch.
  let showing = life.child();
  let draw = () => {};
  showSection = (section) => {
    onSection(section);
    showing.end();
    showing = life.child();
    for (const [name, entry] of buttons) showPressed(entry, name === section);
    // Must come before the view is made, because showServers fills the panel at once. Emptying it
    // also makes renderGameInfo start afresh: its marks for game and state stay on the element,
    // but its test for a first child fails.
    info.replaceChildren();
    const view = views[section](info, showing, section);
    place.replaceChildren(...view.elements);
    // Has to be replaced before drawLibrary runs, or the section just left would be drawn.
    draw = view.draw;
    drawLibrary?.();
  };
  drawLibrary = () => {
    draw();
    account.textContent = t('gantry.accountOf', settings.account);
    // Counts whatever is not in the state 'store', so games still downloading or not yet
    // downloaded are included.
    games.textContent = t('gantry.gameCount', storeGames().filter((id) => getGameState(id) !== 'store').length);
  };
  // Comes after drawLibrary is set, since showSection draws the new view through it.
  showSection(first);
  return make('div', 'gantry', make('div', 'gantry-main', column, place, info), bar, status);
}

/**
 * Lives outside contentOf so that openLibrary can switch a window that is already open. Does
 * nothing until the first contents are built.
 */
let showSection: (section: Section) => void = () => {};

interface View {
  elements: HTMLElement[];
  draw(): void;
}

/** The game one was reading about stays chosen in another section and another language. */
let lastChosen: string | undefined;

/**
 * Serves both the player's own games and the store; the section decides the second column and
 * whether unbought games are listed.
 */
function showGames(info: HTMLElement, life: Lifetime, section: Section): View {
  let shown = '';
  // With the language column the widths add up to 155 + 100 + 65 = 320 here and 175 + 75 + 65 =
  // 315 in the store; without it they are 175 + 100 = 275.
  const isNarrow = tellsLanguages() && section === 'mine'; // "Not downloaded" is longer than a price.
  const list: List<string> = createList<string>(
    {
      columns: [
        { label: t('gantry.game'), text: titleOf, width: isNarrow ? 155 : 175 },
        {
          label: t(section === 'store' ? 'gantry.price' : 'gantry.state'),
          text: shortState,
          width: tellsLanguages() && !isNarrow ? 75 : 100,
        },
        ...(tellsLanguages() ? [{ label: t('gantry.language'), text: languageOf, width: 65 }] : []),
      ],
      icon: (id) => gameOf(id).icon ?? 'file-exe',
      // An empty choice leaves the panel and lastChosen as they were.
      onChoose: ([id]) => {
        if (!id) return;
        lastChosen = id;
        renderGameInfo(info, id);
      },
      // Opening a row acts only on an installed game. Others show their details, so nothing is
      // bought or fetched this way.
      onOpen: (id) => (getGameState(id) === 'installed' ? actPrimary(id) : openDetails(id)),
      onMenu: (id, x, y) => id && showGameMenu(id, x, y),
    },
    life,
  );
  const sort = createSelect(
    {
      items: (tellsLanguages() ? sortsInEnglish : sorts).map((value) => ({ value, label: t(`gantry.sort.${value}`) })),
      value: settings.gamesSort,
      width: 160,
      name: () => t('gantry.order'),
      onChange: (value) => {
        // One setting serves both game sections, so an order picked in the store also holds for
        // the player's own games.
        settings.gamesSort = value as GamesSort;
        saveSettings();
        draw();
      },
    },
    life,
  );
  const draw = () => {
    const ids = sortGameIds(storeGames().filter((id) => section === 'store' || getGameState(id) !== 'store'));
    // Holds the order as well as the texts in the list, so a new sorting, a purchase or a further
    // percent of a download each count as a change. Otherwise the rows are left alone.
    const state = JSON.stringify(ids.map((id) => [id, shortState(id)]));
    if (state !== shown) list.show(ids);
    shown = state;
    // What the list has chosen comes first, then the game last read about if this section has it,
    // then the first row. An empty section gives undefined and the panel says that there are no
    // games.
    const chosen = list.chosen[0] ?? ids.find((id) => id === lastChosen) ?? ids[0];
    if (chosen && !list.chosen.length) list.choose([chosen]);
    // Needed even when the choice is the same, because the state of the chosen game may have
    // changed.
    if (chosen) renderGameInfo(info, chosen);
    else info.replaceChildren(make('p', 'gantry-about', t('gantry.noGames')));
  };
  return { elements: [make('div', 'gantry-bar', t('gantry.order'), sort.element), list.element], draw };
}

/** Redrawn only where something changed, so that a button under the pointer stays the same button. */
function renderGameInfo(info: HTMLElement, id: string): void {
  const state = getGameState(id);
  // A download keeps the state 'downloading' while its percentage grows, so only the status line
  // is rewritten. When it becomes 'installed' the comparison fails and the panel gets its new
  // buttons.
  if (info.dataset.game === id && info.dataset.state === state && info.firstChild) {
    info.querySelector('.gantry-status')!.textContent = statusLabel(id);
    return;
  }
  info.dataset.game = id;
  info.dataset.state = state;
  const game = gameOf(id);
  // Only the first line of the description is shown. split gives at least one item, so the index
  // cannot miss.
  const about = game.about ? inLanguage(game.about).split('\n')[0]! : '';
  // Left out below when the description itself already speaks of Russian.
  const note = languageNote(id);
  info.replaceChildren(
    picture(game.icon, 32),
    make('h2', '', titleOf(id)),
    make('div', 'gantry-by', developerOf(game)),
    make('div', 'gantry-status', statusLabel(id)),
    make('p', 'gantry-about', about),
    ...(note && !about.includes('Russian') ? [make('p', 'gantry-about', note)] : []),
    pushButton(primaryLabel(id), () => actPrimary(id), 'is-default'),
    pushButton(t('gantry.details'), () => openDetails(id)),
    ...(state === 'installed' ? [pushButton(t('gantry.remove'), () => confirmUninstall(id))] : []),
  );
}

function showFriends(info: HTMLElement, life: Lifetime): View {
  let shown: readonly Friend[] = [];
  const list = createList<Friend>(
    {
      columns: [
        { label: t('gantry.name'), text: ({ name }) => name, width: 120 },
        { label: t('gantry.state'), text: friendStatus, width: 160 },
      ],
      icon: ({ status }) => (status === 'offline' || status === 'pending' ? 'user-offline' : 'user-online'),
      onOpen: ({ name }) => openChat(name),
      // Wrapped in a function because drawInfo is a const declared further down and cannot be read
      // yet.
      onChoose: () => drawInfo(),
    },
    life,
  );
  const add = () =>
    winManager.openPromptDialog({
      title: 'Gantry',
      icon: 'question',
      message: t('gantry.friendName'),
      onOk: (text) => {
        // Spaces at the ends go first, then the name is cut to 24 characters; a name of nothing
        // but spaces is ignored.
        const name = text.trim().slice(0, 24);
        if (!name) return;
        if (!shown.some((friend) => isSameName(friend.name, name))) {
          settings.extraFriends.push(name);
          saveSettings();
          // Must run before choose, which looks for the name in shown and would not find a friend
          // just added.
          draw();
        }
        choose(name); // Also whoever was a friend before.
      },
    });
  const remove = (name: string) => {
    settings.extraFriends = settings.extraFriends.filter((invited) => !isSameName(invited, name));
    saveSettings();
    draw();
  };
  // The status decides the buttons: one who is pending can only be withdrawn, others can be
  // written to, and one who is in a game can also be joined. Removal is offered just for names in
  // extraFriends, as remove changes nothing else.
  const drawInfo = () => {
    const friend = list.chosen[0];
    info.replaceChildren(
      make('h2', '', friend?.name ?? t('gantry.friends')),
      make('p', 'gantry-about', friend ? friendStatus(friend) : t('gantry.friendsHint')),
      ...(friend && friend.status !== 'pending'
        ? [pushButton(t('gantry.write'), () => openChat(friend.name), 'is-default')]
        : []),
      ...(friend?.status === 'game' ? [pushButton(t('gantry.join'), () => connectToServer(friend.game!))] : []),
      ...(friend && settings.extraFriends.some((invited) => isSameName(invited, friend.name))
        ? [
            pushButton(t(friend.status === 'pending' ? 'gantry.withdraw' : 'gantry.removeFriend'), () =>
              remove(friend.name),
            ),
          ]
        : []),
    );
  };
  // A name that is no longer listed, as after a removal, gives an empty choice.
  const choose = (name = '') => list.choose(shown.filter((friend) => isSameName(friend.name, name)));
  /** A download draws the window anew all the time: whoever is chosen stays so, and so do the buttons. */
  const draw = () => {
    const now = friends();
    // Compared by content, because a fresh list would never be the same object. Returning here is
    // what keeps rows and buttons in place.
    if (JSON.stringify(now) === JSON.stringify(shown)) return;
    // Remembered by name before the rows are replaced, since the new list may hold other objects
    // for the same people.
    const chosen = list.chosen[0]?.name;
    shown = now;
    list.show(shown);
    choose(chosen);
    drawInfo();
  };
  // The list of friends depends on the time of day, so it is looked at each minute even when
  // nothing else asks for a redraw.
  life.every(60_000, draw);
  return { elements: [make('div', 'gantry-bar', pushButton(t('gantry.addFriend'), add)), list.element], draw };
}

/**
 * Fills itself when made, when another game is picked and on refresh. Its draw is empty because
 * the progress of downloads changes nothing here.
 */
function showServers(info: HTMLElement, life: Lifetime): View {
  const ids = sortGameIds(storeGames(), 'nameAsc').filter((id) => gameOf(id).maps); // Whoever plays alone needs no server.
  let game = ids[0] ?? '';
  // Read once when the section is made, so the list does not change under the reader. 1,200,000 to
  // 1,799,999 ms all give 2, and 1,800,000 gives 3.
  let seed = Math.floor(Date.now() / 600_000); // The lists change every ten minutes, or when asked.
  const list = createList<GameServer>(
    {
      columns: [
        { label: t('gantry.server'), text: ({ name }) => name, width: 140 },
        { label: t('gantry.players'), text: ({ players }) => players, width: 52 },
        { label: t('gantry.map'), text: ({ map }) => map, width: 78 },
        {
          label: t('gantry.ping'),
          text: ({ ping }) => String(ping),
          width: 42,
          align: 'right',
          // As text, "100" would come before "40".
          compare: (a, b) => a.ping - b.ping,
        },
      ],
      // Whichever row is opened, only the game is passed on.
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
    // Without a game to play there are no rows, the panel says so and the connect button is
    // missing.
    const { maps } = gameOf(game);
    list.show(maps ? serverList(game, seed, maps) : []);
    info.replaceChildren(
      make('h2', '', game ? titleOf(game) : t('gantry.servers')),
      make('p', 'gantry-about', t(game ? 'gantry.serversHint' : 'gantry.noServers')),
      ...(game ? [pushButton(t('gantry.connect'), () => connectToServer(game), 'is-default')] : []),
    );
  };
  fill();
  const refresh = pushButton(t('menu.refresh'), () => {
    // The next seed gives the list that the following ten minutes would have brought.
    seed++;
    fill();
  });
  return { elements: [make('div', 'gantry-bar', choice.element, refresh), list.element], draw: () => {} };
}

/**
 * 'mine' and 'store' share a function, which tells them apart by its third argument; the other two
 * ignore it.
 */
const views: Record<Section, (info: HTMLElement, life: Lifetime, section: Section) => View> = {
  mine: showGames,
  store: showGames,
  friends: showFriends,
  servers: showServers,
};
