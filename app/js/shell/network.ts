/*
 * Turns the state of `window.Orvanet` into the folders of Network Neighborhood and its invitations
 * into a tray icon. `children` builds the whole tree anew on each call, and an `orvanet-changed`
 * event tells that the name, the service or the shared files have changed. A timer drives `tick`,
 * which asks for tables, reports presence and shows or hides the icon; a slower one lets the layer
 * look for news. Opening a link goes through the registered program to `followLink`, which gets
 * the shell to act with.
 */
import './network/texts.ts';
import { readStored, writeStored } from '../lib/stored.ts';
import { appForName, iconForName } from './files/kinds.ts';
import type { Children, FileNode } from './files/node.ts';
import { freeName } from './files/node.ts';
import { Icons } from './icons.ts';
import type { LumewayInterface } from './neighbours/lumeway98.ts';
import type { Invitation, OrvanetFriend, OrvanetTable } from './neighbours/orvanet.ts';
import { Orvanet } from './network/layer.ts';
import { registerProgram } from './programs.ts';
import { registerSavedKeys } from './saved-keys.ts';
import { t } from './texts.ts';
import { winManager } from './windows.ts';

export type NetworkAction = 'connect' | 'myProfile' | 'friends' | 'friendProfile' | 'visit' | 'table';

/**
 * Contents by file name, by the number of the friend who shares them.
 */
type Shares = Readonly<Record<string, Readonly<Record<string, string>>>>;

const game = 'lumeway98';
/**
 * Milliseconds, as is `listEvery`: a tick comes every 5 seconds, but the tables are asked for at
 * most every 30.
 */
const stepEvery = 5000;
const listEvery = 30_000;
const nameKey = 'orvane_computer_name';
registerSavedKeys('orvanet', {
  title: ['Сеть друзей Orvanet', 'Orvanet, the network of friends'],
  group: 'internet',
  keys: [nameKey],
});

const link = (name: string, icon: string, action: NetworkAction, rest: Partial<FileNode> = {}): FileNode => ({
  type: 'action',
  name,
  icon,
  app: 'orvanet',
  isShortcut: true,
  action,
  ...rest,
});

const folder = (name: string, icon: string, comment: string, children: Children): FileNode => ({
  type: 'special',
  name,
  icon,
  comment,
  children,
});

/** Children under the names that are shown; a name that is taken gets a number. */
function named(nodes: readonly FileNode[]): Children {
  const children: Children = {};
  // Only the key gets the number; the node keeps its own name.
  for (const node of nodes) children[freeName(children, node.name ?? '')] = node;
  return children;
}

/** Makes the network of friends into the content of Network Neighborhood, and its invitations into a tray icon. */
export class OrvanetShell {
  private trayIcon: HTMLElement | undefined;
  /**
   * The invitation behind the icon as JSON, or empty while there is no icon.
   */
  private shownInvitation = '';
  private statusSent = false;
  private runs = true;
  /**
   * So the first tick that finds the folder open asks at once.
   */
  private listAskedAt = Number.NEGATIVE_INFINITY;
  /**
   * Undefined until somebody first looks, then empty while the files load.
   */
  private shares: Shares | undefined;

  /** The name by which this machine is seen. */
  get computerName(): string {
    return readStored(nameKey, { name: 'ALEXEY98' }).name;
  }
  set computerName(name: string) {
    writeStored(nameKey, { name });
    window.dispatchEvent(new Event('orvanet-changed'));
  }

  /** The user may stop the service that finds the neighbours. */
  get isRunning(): boolean {
    return this.runs;
  }
  set isRunning(isOn: boolean) {
    this.runs = isOn;
    window.dispatchEvent(new Event('orvanet-changed'));
  }

  /**
   * Each missing condition ends the tree earlier: no layer or a stopped service gives nothing, no
   * consent only the link to connect, no connection this computer and a link to try again.
   */
  children(): Children {
    const layer = window.Orvanet;
    if (!layer || !this.runs) return {};
    if (!layer.hasConsent()) {
      return named([link(t('orvanet.connect'), 'dialup', 'connect', { comment: t('orvanet.connectNote') })]);
    }
    const list = layer.friends?.list;
    if (layer.state !== 'online' || !list) {
      const note = { comment: t('network.msg') };
      return named([this.myComputer(), link(t('orvanet.unavailable'), 'dialup', 'connect', note)]);
    }
    const children = named([this.myComputer()]);
    for (const friend of list.filter(({ on }) => on)) {
      // A name already taken, by a friend or by this machine, is told apart by the friend's
      // number: a second SOVA with the number 3 becomes `SOVA-3`. `hasOwn` keeps inherited names
      // such as `toString` from counting as taken.
      const key = Object.hasOwn(children, friend.name) ? `${friend.name}-${friend.uid}` : friend.name;
      children[key] = this.friendComputer(friend, key);
    }
    const tables = this.tablesFolder();
    children[freeName(children, tables.name ?? '')] = tables;
    return children;
  }

  private myComputer(): FileNode {
    const uid = window.Orvanet?.uid() ?? '';
    const howTo: FileNode = {
      type: 'file',
      name: t('orvanet.howTo'),
      icon: 'file-txt',
      app: 'notepad',
      content: t('orvanet.howToText', uid),
    };
    const links = [link(t('orvanet.myProfile'), 'users', 'myProfile'), link(t('orvanet.friends'), 'users', 'friends')];
    return folder(this.computerName, 'network-pc', t('orvanet.thisPc', uid), named([...links, howTo]));
  }

  private friendComputer({ uid, status }: OrvanetFriend, name: string): FileNode {
    // A friend who hosts a table gets a link to it beside the profile and the visit.
    const table = window.Orvanet?.tables?.find(({ hostUid }) => hostUid === uid);
    const links = [
      link(t('orvanet.profile'), 'users', 'friendProfile', { uid }),
      link(t('orvanet.express'), 'game', 'visit', { uid }),
      ...(table ? [link(t('orvanet.rubezh'), 'game', 'table', { code: table.code, sim: table.sim })] : []),
    ];
    return folder(name, 'network-pc', t('orvanet.friendNote', uid, status), named([...links, ...this.sharedBy(uid)]));
  }

  /** The files that a friend lets everybody read. They are fetched when somebody first looks around. */
  private sharedBy(uid: string): FileNode[] {
    if (!this.shares) {
      // Set before the import starts, so that further calls meanwhile don't start another; they
      // see no files until the event below makes the tree worth reading again.
      this.shares = {};
      void import('./network/shares.ts').then(({ shares }) => {
        this.shares = shares;
        window.dispatchEvent(new Event('orvanet-changed'));
      });
    }
    const files = Object.entries(this.shares[uid] ?? {}).map(([name, content]): FileNode => {
      const app = appForName(name);
      return { type: 'file', name, icon: iconForName(name), ...(app && { app }), content };
    });
    if (files.length === 0) return [];
    return [folder(t('orvanet.shared'), 'folder', t('orvanet.sharedNote'), named(files))];
  }

  private tablesFolder(): FileNode {
    const tables = window.Orvanet?.tables ?? [];
    // Only codes of exactly four capitals or digits get a link: `AB12` does, `ab12` doesn't.
    const links = tables.filter(({ code }) => /^[0-9A-Z]{4}$/.test(code)).map((table) => this.tableLink(table));
    return folder(t('orvanet.tables'), 'network-group', t('orvanet.tablesNote'), named(links));
  }

  private tableLink({ code, host, sim, diff, seats }: OrvanetTable): FileNode {
    // Seats that are missing or not a number are shown as 0.
    const comment = t('orvanet.tableNote', host, t(`orvanet.diff.${diff}`), Number(seats) || 0);
    return link(t('orvanet.tableName', code, host), 'game', 'table', { code, sim, comment });
  }

  /**
   * Equal strings mean that nothing the tree is built from has changed in these points. The count
   * of shares goes up from 0 once the files have loaded, which changes the string too.
   */
  fingerprint(): string {
    const layer = window.Orvanet;
    if (!layer) return '';
    return JSON.stringify([
      this.runs,
      layer.hasConsent(),
      layer.state,
      this.computerName,
      layer.friends?.list,
      layer.tables,
      Object.keys(this.shares ?? {}).length,
    ]);
  }

  /** Opens the role-playing game, with its latest save if it has none loaded, and does something in it. */
  async openGame(act: (ui: LumewayInterface) => unknown): Promise<void> {
    // Without the game, its entry in the Gantry is shown if it can be launched from there;
    // otherwise a dialog says that it is missing.
    if (!window.gameManager?.isInstalled(game)) {
      if (window.gameManager?.getGame(game)?.launch) window.gameManager.showInGantry(game);
      else winManager.openDialog({ title: t('orvanet.title'), icon: 'info', message: t('orvanet.noGame') });
      return;
    }
    // The interface is read only after this, since opening the game may be what creates it.
    await window.appLumeway98?.open?.();
    const ui = window.appLumeway98?.ui;
    if (!ui) return;
    // A game in progress is left as it is. Only with none, or at the title, is the latest slot
    // loaded, and if that fails `act` doesn't run.
    if ((!ui.game || ui.mode === 'title') && !ui.loadGame?.(ui.latestSlot)) {
      winManager.openDialog({ title: t('orvanet.title'), icon: 'info', message: t('orvanet.noSave') });
      return;
    }
    act(ui);
  }

  showTray(invitation: Invitation): void {
    const same = JSON.stringify(invitation);
    const tray = window.taskbar?.tray?.trayEl;
    // `tick` passes the same invitation every few seconds; without this check the icon would be
    // rebuilt and the sound played each time.
    if (!tray || this.shownInvitation === same) return;
    this.hideTray();
    const icon = document.createElement('span');
    icon.className = 'tray-icon';
    icon.role = 'button';
    icon.innerHTML = Icons[game] ?? Icons.game ?? '';
    icon.title = t(invitation.kind === 'visit' ? 'orvanet.inviteVisit' : 'orvanet.inviteTable', invitation.name);
    icon.addEventListener('click', () => {
      this.hideTray();
      // Forgotten before the game opens, or the next tick could bring the icon back.
      orvanet.forget(invitation);
      void this.openGame((ui) => ui.netInviteAccept?.(invitation));
    });
    tray.insertBefore(icon, window.taskbar!.tray.clockEl);
    this.trayIcon = icon;
    this.shownInvitation = same;
    window.soundSys?.playDing();
  }

  private hideTray(): void {
    this.trayIcon?.remove();
    this.trayIcon = undefined;
    this.shownInvitation = '';
  }

  /** Called over and over: the list of tables, the word that somebody sits here, and the invitations. */
  tick(now = performance.now()): void {
    const layer = window.Orvanet;
    if (!layer?.hasConsent() || layer.state !== 'online') {
      this.rest();
      return;
    }
    const isSeen =
      winManager.hasWindow('app_explorer') && window.appExplorer?.currentPath[0] === 'Network Neighborhood';
    if (isSeen && now - this.listAskedAt >= listEvery) {
      this.listAskedAt = now;
      layer.send('tableList');
    }
    // While the game's interface exists, the desk counts as left: the icon goes, and the status
    // will be sent anew once the interface is gone.
    if (window.appLumeway98?.ui) {
      this.rest();
      return;
    }
    // A send that fails leaves this false, so the next tick tries again.
    if (!this.statusSent) this.statusSent = layer.send('status', { at: 'desk' });
    // Only the first invitation is shown; the next gets its turn when that one is no longer
    // active.
    const [invitation] = layer.activeInvites();
    if (invitation) this.showTray(invitation);
    else this.hideTray();
  }

  /** Nobody is at the desk, or nobody can be told. */
  private rest(): void {
    // Makes the next tick at the desk report the presence again.
    this.statusSent = false;
    this.hideTray();
  }
}

const orvanet = new Orvanet();
const orvanetShell = new OrvanetShell();
window.Orvanet = orvanet;
window.OrvanetShell = orvanetShell;
// The shell only reads invitations from the layer, while `look` below, once a minute, lets the
// layer make them.
setInterval(() => orvanetShell.tick(), stepEvery);
setInterval(() => orvanet.look(), 60_000);

/**
 * The link handling is loaded when a link is first followed; later imports get the same module.
 */
const follow = async (node: FileNode) => (await import('./network/links.ts')).followLink(orvanetShell, node);
registerProgram({
  id: 'orvanet',
  title: 'orvanet.title',
  icon: 'network',
  // Opened without a file, the program behaves as if the link to the friends had been followed.
  open: () => follow({ type: 'action', action: 'friends' }),
  openFile: ({ node }) => follow(node),
});
