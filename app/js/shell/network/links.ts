/*
 * Turns a link node into its action and builds the windows that some of them open: a friend's
 * card, the user's own card and the list of friends. Both cards are laid out by `card` and put
 * into a window by `openDialogWith`, while the list opens a friend's card from its rows. Who is on
 * is worked out from the clock whenever something is drawn, not taken from the network layer; the
 * layer's event only tells the list when to draw again.
 */
import './network.css';
import { createList } from '../controls/create-list.ts';
import { pushButton } from '../controls/form.ts';
import { make, picture, setTip } from '../controls/make.ts';
import type { FileNode } from '../files/node.ts';
import type { NetworkAction, OrvanetShell } from '../network.ts';
import { showInLanguage, t } from '../texts.ts';
import { winManager } from '../windows.ts';
import { type Friend, friends, isOn, statusAt } from './friends.ts';

/** What the links of Network Neighborhood open. */
export function followLink(shell: OrvanetShell, node: FileNode): unknown {
  const uid = String(node.uid ?? '');
  const actions: Record<NetworkAction, () => unknown> = {
    connect: () => window.appDialUp?.joinFriends?.(),
    myProfile: () => openMyCard(shell),
    friends: openFriends,
    friendProfile: () => openCard(friends.find((friend) => friend.uid === uid)),
    visit: () => shell.openGame((ui) => ui.netVisit?.(uid)),
    table: () => shell.openGame((ui) => ui.netJoinTable?.(String(node.code), node.sim)),
  };
  // The cast checks nothing at run time, so a node without a known action ends here as undefined.
  return actions[node.action as NetworkAction]?.();
}

const isRunning = (friend: Friend) => isOn(friend, new Date());
const stateOf = (friend: Friend) => (isRunning(friend) ? statusAt(friend, new Date()) : t('orvanet.off'));

/**
 * A value may be a node as well as text, which is how the user's own card gets its input field.
 * Without `text` there is no paragraph.
 */
function card(icon: string, rows: readonly (readonly [label: string, value: string | Node])[], text = ''): HTMLElement {
  const table = make('div', 'network-card-rows');
  for (const [label, value] of rows) table.append(make('span', '', `${label}:`), make('span', '', value));
  return make('div', 'network-card', picture(icon, 32), make('div', '', table, ...(text ? [make('p', '', text)] : [])));
}

function openDialogWith(id: string, title: string, icon: string, content: HTMLElement, buttons: HTMLElement[]): void {
  const row = make('div', 'dialog-buttons', ...buttons);
  winManager.createWindow({
    id,
    title,
    icon,
    width: 380,
    isDialog: true,
    resizable: false,
    content: make('div', 'network-dialog', content, row),
  });
}

function openCard(friend: Friend | undefined): void {
  if (!friend) return;
  // One id for each friend, so cards of different friends do not share a window; `close` finds the
  // window by the same id.
  const id = `network_card_${friend.uid}`;
  const rows = [
    [t('orvanet.who'), friend.person],
    [t('orvanet.where'), friend.city],
    [t('orvanet.number'), friend.uid],
    [t('orvanet.state'), stateOf(friend)],
  ] as const;
  const close = () => winManager.closeWindow(id);
  const write = () => {
    close();
    window.appPostvane?.composeTo?.(`mailto:${friend.mail}`);
  };
  const visit = () => {
    close();
    window.appExplorer?.open(['Network Neighborhood', friend.name]);
  };
  // Looking in is offered only for a machine that is on, and this is decided once, when the card
  // opens.
  openDialogWith(id, `${friend.name} - ${t('orvanet.profile')}`, 'network-pc', card('network-pc', rows, friend.about), [
    ...(isRunning(friend) ? [pushButton(t('orvanet.lookIn'), visit)] : []),
    pushButton(t('orvanet.write'), write),
    pushButton(t('btn.close'), close, 'is-default is-cancel'),
  ]);
}

function openMyCard(shell: OrvanetShell): void {
  const id = 'network_my_card';
  const name = make('input');
  name.value = shell.computerName;
  name.maxLength = 15;
  const note = make('p', '', t('orvanet.nameRule'));
  const close = () => winManager.closeWindow(id);
  const keep = () => {
    const wanted = name.value.trim().toUpperCase();
    // The name is trimmed and put in capitals before the test: ` my-pc ` becomes `MY-PC` and
    // passes, while `MY PC` fails for its inner space. A refused name leaves the dialog open with
    // the text selected for another try.
    if (!/^[A-Z0-9-]{1,15}$/.test(wanted)) {
      window.soundSys?.playDing();
      name.select();
      name.focus();
      return;
    }
    if (wanted !== shell.computerName) shell.computerName = wanted;
    close();
  };
  const rows = [
    [t('orvanet.computerName'), name],
    [t('orvanet.number'), window.Orvanet?.uid() ?? ''],
  ] as const;
  const content = make('div', '', card('network-pc', rows), note);
  openDialogWith(id, t('orvanet.myProfile'), 'users', content, [
    pushButton(t('btn.ok'), keep, 'is-default'),
    pushButton(t('btn.cancel'), close, 'is-cancel'),
  ]);
  // An input can take the focus only when it stands in the document, so this follows the making of
  // the window.
  name.select();
  name.focus();
}

function openFriends(): void {
  const id = 'app_network_friends';
  const opened = winManager.createWindow({ id, title: t('orvanet.friends'), icon: 'users', width: 460, height: 240 });
  // A filled body means that the window was open already; going on would add a second list and a
  // second listener.
  if (opened.body.firstChild) return;
  const { life, body } = opened;
  const list = createList<Friend>(
    {
      columns: [
        { label: () => t('orvanet.who'), text: ({ person }) => person, width: 130 },
        { label: () => t('orvanet.computerName'), text: ({ name }) => name, width: 110 },
        { label: () => t('orvanet.state'), text: stateOf, width: 190 },
      ],
      items: friends,
      icon: (friend) => (isRunning(friend) ? 'network-pc' : 'screensaver'),
      onRow: (row, friend) => {
        row.classList.toggle('is-away', !isRunning(friend));
        setTip(row, friend.city);
      },
      onOpen: openCard,
    },
    life,
  );
  body.append(make('div', 'network-friends', list.element));
  // Sets the title along with the rows, since both hold texts that depend on the language.
  const show = () => {
    winManager.setTitle(id, t('orvanet.friends'));
    list.show(friends);
  };
  showInLanguage(life, show);
  // The signal ties the listener to the life of the window; without it, closed windows would go on
  // redrawing their lists.
  window.addEventListener('orvanet-changed', show, { signal: life.signal });
  list.element.focus();
}
