/*
 * Draws the contact list with its two menu buttons and turns mouse and keyboard input into calls
 * on the app. The app object holds the lasting state: contacts, the selected contact, closed
 * groups and the switches. show() reads that state afresh and replaces all the rows, so a change
 * made elsewhere appears after a call to app.view.showContacts(). Rows carry a contact id or a
 * group name in their data attributes, and the handlers on the list use these to get from an event
 * target back to the contact or group.
 */
import './pingle.css';
import { announce } from '#shell/controls/announce.ts';
import { make, picture } from '#shell/controls/make.ts';
import { type MenuItem, openMenu } from '#shell/controls/open-menu.ts';
import type { PingleContact } from '#shell/neighbours/pingle.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { openDetails, openProfile } from './details.ts';
import { inOwnLanguage } from './english.ts';
import type { AppPingle } from './pingle.ts';
import { iconOfStatus, isReachable, type Status, statuses } from './statuses.ts';

const windowId = 'app_pingle';
const line: MenuItem = { separator: true };

export function openContacts(app: AppPingle): WindowRecord {
  const opened = winManager.createWindow({
    id: windowId,
    title: `${app.profile.nick} - Pingle`,
    icon: 'pingle-online',
    width: 210,
    height: 430,
    minWidth: 170,
    minHeight: 220,
    x: Math.max(0, window.innerWidth - 236),
    y: 40,
    maximizable: false,
  });
  // A body that already has content was built by an earlier call; a second ContactsWindow would
  // add another list and more listeners to it.
  if (!opened.body.firstChild) new ContactsWindow(app, opened);
  return opened;
}

/** Groups are kept by their Russian names. */
const groupTitles = new Map([
  ['Друзья', 'Friends'],
  ['Семья', 'Family'],
  ['Клуб', 'Club'],
  ['Неспящие', 'Awake at Night'],
  ['Новые знакомые', 'New Acquaintances'],
]);
/**
 * A group that is not in the map shows its own name in both languages.
 */
const titleOfGroup = (group: string) => inLanguage([group, groupTitles.get(group) ?? group]);

/** The list of contacts in groups that open and close; the keys walk over what is seen. */
class ContactsWindow {
  private readonly app: AppPingle;
  private readonly list = make('div', 'pingle-list sunken');
  private readonly mainButton = make('button', 'pingle-bar-button');
  private readonly statusButton = make('button', 'pingle-bar-button');
  private readonly window: WindowRecord;

  constructor(app: AppPingle, opened: WindowRecord) {
    this.app = app;
    this.window = opened;
    const { life, body } = opened;
    this.list.tabIndex = 0;
    this.list.role = 'listbox';
    const bar = make('div', 'pingle-bar', this.mainButton, this.statusButton);
    body.append(make('div', 'pingle', this.list, bar));
    this.dropMenu(this.mainButton, () => this.mainMenu());
    this.dropMenu(this.statusButton, () => this.statusMenu());
    this.list.addEventListener('pointerdown', (event) => this.press(event));
    this.list.addEventListener('dblclick', (event) => this.openAt(event));
    this.list.addEventListener('contextmenu', (event) => this.showMenu(event));
    this.list.addEventListener('keydown', (event) => this.pressKey(event));
    app.view = { showContacts: () => this.show() };
    // Without this the app would go on redrawing a list whose window has ended.
    life.onEnd(() => {
      app.view = undefined;
    });
    // Every text is read inside show(), so a change of language needs the whole redraw and not
    // just new labels.
    showInLanguage(life, () => this.show());
    this.list.focus();
  }

  /**
   * The items come as a function because labels and check marks must be read when the menu opens,
   * not when the button is wired up.
   */
  private dropMenu(button: HTMLButtonElement, items: () => MenuItem[]): void {
    button.type = 'button';
    button.addEventListener('pointerdown', () => openMenu({ items: items(), below: button }, this.window.life));
    button.addEventListener('keydown', (event) => {
      if (event.key !== 'Enter' && event.key !== ' ') return;
      event.preventDefault();
      openMenu({ items: items(), below: button, byKeyboard: true }, this.window.life);
    });
  }

  // ── The list ──

  private show(): void {
    const { app } = this;
    const { nick, status } = app.profile;
    // Only an explicit false counts as being offline; undefined leaves the status of the profile.
    // The profile is not changed, so the chosen status comes back with the connection.
    const shown = window.isOnline === false ? 'offline' : status;
    winManager.setTitle(windowId, `${nick} - Pingle`);
    this.mainButton.replaceChildren(picture('pingle-online'), make('span', '', t('pingle.menu')));
    this.statusButton.replaceChildren(
      picture(iconOfStatus(shown)),
      make('span', '', inLanguage(statuses[shown as Status] ?? statuses.online)),
    );
    // Hiding drops 'na' as well as 'offline', but a contact with something unread stays listed
    // whatever the status.
    const listed = app.contacts.filter(({ status, unread }) => !app.hideOffline || unread || isReachable(status));
    // A Set keeps the order of insertion, so groups stand in the order of their first listed
    // contact, and a group with nobody listed gets no title.
    const groups = new Set(listed.map(({ group }) => group));
    const rows = [...groups].flatMap((group) =>
      this.groupRows(
        group,
        listed.filter((contact) => contact.group === group),
      ),
    );
    this.list.replaceChildren(...rows);
    // Must follow the replacement of the rows, because it looks for the chosen row in the list.
    this.tellChosen();
    if (listed.length === 0) this.list.append(make('div', 'pingle-nobody', t('pingle.nobody')));
  }

  private groupRows(group: string, contacts: readonly PingleContact[]): HTMLElement[] {
    const isClosed = this.app.collapsedGroups.has(group);
    // The total counts listed contacts only. With two reachable contacts, one unread offline and
    // two other offline ones, the title says (2/5), or (2/3) while offline contacts are hidden.
    const here = contacts.filter(({ status }) => isReachable(status)).length;
    const title = make(
      'div',
      'pingle-group',
      make('i', isClosed ? 'is-closed' : ''),
      `${titleOfGroup(group)} (${here}/${contacts.length})`,
    );
    title.dataset.group = group;
    // Unread comes first, then reachable, then the rest, with ties settled by nick: an offline Zoe
    // with an unread message stands above an online Anna.
    const rank = (contact: PingleContact) => (contact.unread ? 0 : isReachable(contact.status) ? 1 : 2);
    const sorted = contacts.toSorted((a, b) => rank(a) - rank(b) || a.nick.localeCompare(b.nick));
    return [title, ...(isClosed ? [] : sorted.map((contact) => this.contactRow(contact)))];
  }

  private contactRow(contact: PingleContact): HTMLElement {
    const { id, nick, status, statusNote, unread } = contact;
    // An unread message takes precedence over the status icon; otherwise everyone looks offline
    // while the app itself is.
    const icon = unread ? 'mail-unread' : iconOfStatus(this.app.isOnline ? status : 'offline');
    const row = make('div', 'pingle-contact', picture(icon), make('span', 'pingle-nick', nick));
    row.dataset.contact = id;
    row.role = 'option';
    row.dataset.tooltip = [nick, inLanguage(statuses[status as Status] ?? statuses.online), inOwnLanguage(statusNote)]
      .filter(Boolean)
      .join('\n');
    row.classList.toggle('is-away', !isReachable(status));
    row.classList.toggle('is-unread', unread);
    row.classList.toggle('is-chosen', this.app.selectedContact?.id === id);
    return row;
  }

  /**
   * The event may start on the icon or the nick inside a row, so the search climbs to the nearest
   * marked element; on blank space it finds null.
   */
  private rowAt = (event: Event) => (event.target as Element).closest<HTMLElement>('[data-contact], [data-group]');
  private contactAt(event: Event): PingleContact | undefined {
    const id = this.rowAt(event)?.dataset.contact;
    return id === undefined ? undefined : this.app.contact(id);
  }

  /**
   * Marks the existing rows in place instead of calling show(), so no row is rebuilt. Null clears
   * the mark, since every row visited here has an id and none equals undefined.
   */
  private choose(contact: PingleContact | null): void {
    this.app.selectedContact = contact;
    for (const row of this.list.querySelectorAll<HTMLElement>('[data-contact]')) {
      row.classList.toggle('is-chosen', row.dataset.contact === contact?.id);
    }
    this.list.querySelector('.is-chosen')?.scrollIntoView({ block: 'nearest' });
    this.tellChosen();
  }

  private tellChosen(): void {
    // The selected contact may have no row, for instance inside a closed group, and then undefined
    // is announced.
    announce(this.list, this.list.querySelector('.is-chosen') ?? undefined);
  }

  private press(event: PointerEvent): void {
    const group = this.rowAt(event)?.dataset.group;
    // Only the main button opens or closes a group. A press with another button on a title, or any
    // press on blank space, clears the choice.
    if (group !== undefined && event.button === 0) this.toggleGroup(group);
    else this.choose(this.contactAt(event) ?? null);
  }

  private toggleGroup(group: string): void {
    const { collapsedGroups } = this.app;
    // Set.delete returns true if the group was there, so one call both tests for a closed group
    // and opens it.
    if (!collapsedGroups.delete(group)) collapsedGroups.add(group);
    this.show();
  }

  private openAt(event: Event): void {
    const contact = this.contactAt(event);
    if (contact) void this.app.openChat(contact);
  }

  private pressKey(event: KeyboardEvent): void {
    const { selectedContact } = this.app;
    // The ids are read from the drawn rows, so the keys follow the order on screen and skip closed
    // groups and hidden contacts.
    const ids = [...this.list.querySelectorAll<HTMLElement>('[data-contact]')].map(({ dataset }) => dataset.contact);
    // This is -1 when no visible row is selected, and both arrows then lead to row 0: -1 + 1 for
    // down, max(0, -2) for up.
    const at = ids.indexOf(selectedContact?.id);
    // Past the last row there is no id; if the lookup finds no contact, the present one stays
    // selected.
    const go = (index: number) => this.choose(this.app.contact(ids[index] ?? '') ?? selectedContact);
    const keys: Record<string, () => unknown> = {
      ArrowDown: () => go(at + 1),
      ArrowUp: () => go(Math.max(0, at - 1)),
      Home: () => go(0),
      End: () => go(ids.length - 1),
      Enter: () => selectedContact && this.app.openChat(selectedContact),
      Delete: () => selectedContact && this.app.deleteContact(selectedContact),
    };
    const act = keys[event.key];
    if (!act) return;
    // Reached for handled keys only, so Tab and the rest keep their usual effect.
    event.preventDefault();
    act();
  }

  // ── Menus ──

  private showMenu(event: MouseEvent): void {
    event.preventDefault();
    const pointed = this.contactAt(event);
    const contact = pointed ?? (event.button === 2 ? undefined : this.app.selectedContact); // The keyboard has its menu key.
    if (!contact) return;
    this.choose(contact);
    // The choice above has to come first, as it marks the row and scrolls it into view before it
    // is measured. A menu not opened over a contact is placed by that row, 16 pixels in from its
    // left edge; without a row the event's coordinates serve.
    const row = pointed ? undefined : this.list.querySelector('.is-chosen')?.getBoundingClientRect();
    const [x, y] = row ? [row.left + 16, row.bottom] : [event.clientX, event.clientY];
    const items: MenuItem[] = [
      { label: t('pingle.message'), bold: true, action: () => this.app.openChat(contact) },
      {
        label: t('pingle.mail'),
        disabled: !contact.email,
        action: () => window.appPostvane?.composeTo?.(`mailto:${contact.email}`),
      },
      { label: t('pingle.info'), action: () => openDetails(contact) },
      line,
      { label: t('pingle.delete'), action: () => this.app.deleteContact(contact) },
    ];
    window.contextMenu?.show(x, y, items, row !== undefined);
  }

  private mainMenu(): MenuItem[] {
    const { app } = this;
    return [
      { label: t('pingle.addUsers'), bold: true, action: async () => (await import('./wizard.ts')).openWizard(app) },
      { label: t('pingle.details'), action: () => openProfile(app) },
      line,
      {
        label: t('pingle.hideOffline'),
        checked: app.hideOffline,
        action: () => {
          app.hideOffline = !app.hideOffline;
          // The switch decides which rows are listed, so it needs a redraw; the sound switch below
          // does not.
          this.show();
        },
      },
      {
        label: t('pingle.sounds'),
        checked: app.soundEnabled,
        action: () => {
          app.soundEnabled = !app.soundEnabled;
        },
      },
      line,
      { label: t('btn.help'), action: () => window.appDialogs?.openHelp('messenger') },
      { label: t('pingle.about'), action: () => app.openAboutDialog() },
      { label: t('btn.close'), action: () => winManager.closeWindow(windowId) },
    ];
  }

  private statusMenu(): MenuItem[] {
    // The menu follows the order of the keys in statuses.
    return (Object.keys(statuses) as Status[]).map((status) => ({
      label: inLanguage(statuses[status]),
      icon: iconOfStatus(status),
      action: () => {
        // Dialling is started but not awaited: the status is set at once, while show() goes on
        // displaying offline until window.isOnline is no longer false.
        if (status !== 'offline' && window.isOnline === false) void window.appDialUp?.open?.();
        this.app.setStatus(status);
      },
    }));
  }
}
