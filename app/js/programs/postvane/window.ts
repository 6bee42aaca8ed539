/*
 * Draws the mail program's main window and turns what the user does there into calls on `app`,
 * which holds the mailbox. The open folder and the selected letter live in `app`, and redraw()
 * asks it afresh for the letters. A choice in the tree runs through go() to redraw(), one in the
 * list through select() to preview(). In the other direction the program reaches the window
 * through `app.view`, set while the window lives. The list keeps its own choice of several
 * letters, whereas select() gives `app.selected` an id only when exactly one is chosen.
 */
import './postvane.css';
import { escape } from '#lib/escape.ts';
import { findText } from '#lib/find-text.ts';
import { createList, type List } from '#shell/controls/create-list.ts';
import { createToolbar } from '#shell/controls/create-toolbar.ts';
import { createTree } from '#shell/controls/create-tree.ts';
import { make, showName } from '#shell/controls/make.ts';
import { type MenuBarEntry, menuBar } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { yesOrNo } from '#shell/dialogs.ts';
import { fileDialog } from '#shell/file-dialog.ts';
import { paths, vfs } from '#shell/files.ts';
import { openFindDialog } from '#shell/find-dialog.ts';
import { showPrintNotice } from '#shell/print-notice.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { openBook } from './address-book.ts';
import { addressOf, nameOf } from './addresses.ts';
import { homePage } from './home-page.ts';
import { serveLinks, withLinks } from './mail-links.ts';
import type { AppPostvane } from './postvane.ts';
import { headersOf } from './quoting.ts';
import { dateText } from './state.ts';
import type { Folder, Mail } from './types.ts';

const windowId = 'app_postvane';
const line: MenuItem = { separator: true };
/**
 * In the order of the tree. The start page is not among them: it is the tree's root, with the
 * value 'home', and no letter can lie in it.
 */
const folders: readonly [Folder, icon: string][] = [
  ['inbox', 'tool-receive'],
  ['outbox', 'tool-send'],
  ['sent', 'mail'],
  ['deleted', 'recycle-bin'],
  ['drafts', 'tool-new'],
];

export function openMailWindow(app: AppPostvane): WindowRecord {
  const opened = winManager.createWindow({
    id: windowId,
    title: t('app.postvane'),
    icon: 'postvane',
    width: 720,
    height: 500,
    minWidth: 420,
    minHeight: 280,
  });
  // The window's id is fixed, so the record may be that of a window already filled. A second
  // MailWindow would append a second layout to it and take over `app.view`.
  if (!opened.body.firstChild) new MailWindow(app, opened);
  return opened;
}

class MailWindow {
  private readonly app: AppPostvane;
  /**
   * The program's own window. Plain `window` in these methods is the browser's global object.
   */
  private readonly window: WindowRecord;
  private readonly list: List<Mail>;
  private readonly home = make('div', 'postvane-home');
  private readonly letters = make('div', 'postvane-letters');
  private readonly headers = make('div', 'postvane-headers');
  private readonly text = make('div', 'postvane-text sunken');
  private readonly status = make('div', 'status-pane');
  private readonly line = make('div', 'status-pane postvane-line');
  private readonly tools: { refresh(): void };
  private readonly tree: ReturnType<typeof createTree<Folder | 'home'>>;
  /**
   * A message for the status bar. While it is not empty it stands in place of the letter count.
   */
  private said = '';
  /**
   * Shared with the find dialog, which gets this very object. Nothing in this class writes to it,
   * so F3 searches for whatever was entered there.
   */
  private readonly search = { text: '', matchCase: false, down: true };

  constructor(app: AppPostvane, opened: WindowRecord) {
    this.app = app;
    this.window = opened;
    const { life, body } = opened;
    // Menus are passed as functions because mailMenu() reads `this.list`, which is assigned
    // further down.
    const menus = menuBar({ shortcuts: true, menus: () => this.menus() }, life);
    const tools = createToolbar({ large: true, buttons: this.buttons() }, life);
    this.tools = tools;
    this.tree = createTree<Folder | 'home'>(
      { roots: () => [this.root()], onChoose: (folder) => this.go(folder) },
      life,
    );
    // Headings are functions, since the first and third depend on the open folder as well as on
    // the language.
    this.list = createList<Mail>(
      {
        multiple: true,
        columns: [
          { label: () => t(this.personKey), width: 150, text: (mail) => nameOf(this.personOf(mail)) },
          { label: () => t('postvane.subject'), width: 210, text: ({ subject }) => subject },
          {
            label: () => t(this.dateKey),
            width: 130,
            // The text follows the regional settings and would sort wrongly: "02.01.1999" comes
            // before "31.12.1998" as text. The comparison therefore goes by the time stamp.
            text: ({ ts }) => dateText(new Date(ts)),
            compare: (a, b) => a.ts - b.ts,
          },
        ],
        icon: ({ read }) => (read ? 'mail' : 'mail-unread'),
        onRow: (row, { read }) => {
          row.classList.toggle('is-unread', !read);
          row.setAttribute('aria-description', read ? '' : t('postvane.unread')); // Bold letters are not heard.
        },
        onChoose: (chosen) => this.select(chosen),
        onOpen: (mail) => this.openMail(mail),
        onMenu: (mail, x, y) => mail && window.contextMenu.show(x, y, this.mailMenu()),
      },
      life,
    );
    this.letters.append(this.list.element, this.headers, this.text);
    const panes = make('div', 'postvane-panes', this.tree.element, this.letters, this.home);
    const bar = make('div', 'status-bar', this.status, this.line);
    body.append(make('div', 'postvane', menus.element, tools.element, panes, bar));

    const write = (address: string) => void app.composeTo(address);
    // The links are served from the two containers, once. preview() replaces what is in them, not
    // the containers themselves.
    for (const part of [this.headers, this.text]) serveLinks(part, write);
    this.text.tabIndex = 0; // The arrows scroll it.
    showName(this.text, () => t('postvane.message'), life);
    window.addEventListener('connectivity-changed', () => this.redraw(), { signal: life.signal });
    // From here on the program can have the window redrawn or a message shown. It must be
    // withdrawn when the window ends, or later calls would reach elements that are gone from the
    // screen.
    app.view = { redraw: () => this.redraw(), say: (text) => this.say(text) };
    life.onEnd(() => {
      app.view = undefined;
    });
    showInLanguage(life, () => this.redraw());
    // go() finds the folder unchanged here, so it leaves `app.selected` as it is and goes straight
    // to drawing.
    this.tree.choose(app.folder);
    this.list.element.focus();
  }

  // ── What is shown ──

  private root() {
    const unread = (folder: Folder) => this.app.unreadIn(folder);
    // Three unread letters add " (3)" to the folder's name; none adds nothing.
    const count = (folder: Folder) => (unread(folder) > 0 ? ` (${unread(folder)})` : '');
    const children = folders.map(([value, icon]) => ({
      value,
      icon,
      label: `${t(`postvane.${value}`)}${count(value)}`,
    }));
    return { value: 'home' as const, label: t('app.postvane'), icon: 'postvane', open: true, children };
  }

  private isOutgoing(): boolean {
    // Decides whether the list shows recipients or senders. Deleted letters count as incoming,
    // even one the user wrote himself.
    return ['sent', 'drafts', 'outbox'].includes(this.app.folder);
  }
  private get personKey(): string {
    return this.isOutgoing() ? 'postvane.to' : 'postvane.from';
  }
  private get dateKey(): string {
    return this.app.folder === 'inbox' ? 'postvane.received' : 'postvane.written';
  }
  /** Each folder has its own. */
  private showHeadings(): void {
    // The keys must stand in the order of the list's columns, and each needs its title element,
    // for a missing one would throw at the assignment.
    const headings = this.list.element.querySelectorAll('.list-title-text');
    for (const [index, key] of [this.personKey, 'postvane.subject', this.dateKey].entries())
      headings[index]!.textContent = t(key);
  }
  private personOf = (mail: Mail) => (this.isOutgoing() ? mail.to : mail.from);

  private go(folder: Folder | 'home'): void {
    // Choosing the folder that is already open keeps the selected letter and the message in the
    // status bar; a real change clears both before anything is drawn.
    if (this.app.folder !== folder) {
      this.app.folder = folder;
      this.app.selected = undefined;
      this.said = '';
    }
    this.redraw();
    const [newest] = folder === 'home' ? [] : this.app.mailsIn(folder);
    // Other folders open with their first letter chosen. The inbox is left out, because choosing a
    // letter there would count as having looked at it.
    if (newest && this.app.selected === undefined && folder !== 'inbox') this.list.choose([newest]);
  }

  private redraw(): void {
    const { folder } = this.app;
    this.tree.refresh();
    // When the folder was changed from outside the tree, choosing it leads through go() back into
    // this method, with the tree now in agreement. Going on afterwards would draw everything
    // twice. If the tree refuses the choice, drawing continues here.
    if (this.tree.chosen !== folder && this.tree.choose(folder)) return; // Which has drawn it.
    const isHome = folder === 'home';
    this.home.hidden = !isHome;
    this.letters.hidden = isHome;
    if (isHome) this.home.replaceChildren(homePage(this.app, (next) => this.tree.choose(next)));
    else {
      this.showHeadings();
      this.list.show(this.app.mailsIn(folder));
    }
    winManager.setTitle(windowId, `${isHome ? '' : `${t(`postvane.${folder}`)} - `}${t('app.postvane')}`);
    this.preview();
    this.showStatus();
    this.tools.refresh();
  }

  private showStatus(): void {
    const { folder } = this.app;
    const count =
      folder === 'home' ? '' : t('postvane.count', this.app.mailsIn(folder).length, this.app.unreadIn(folder));
    // A message wins over the count until it is cleared, by a change of folder or by a look at an
    // unread letter.
    this.status.textContent = this.said || count;
    // Compared with false on purpose: while `isOnline` is still undefined, the program counts as
    // online.
    this.line.textContent = t(window.isOnline === false ? 'postvane.offline' : 'postvane.online');
  }

  private say(text: string): void {
    this.said = text;
    this.showStatus();
  }

  private select(chosen: readonly Mail[]): void {
    const [mail] = chosen;
    // With several letters chosen there is no single one to show or answer, so the id is cleared
    // and the preview empties.
    this.app.selected = chosen.length === 1 ? mail?.id : undefined;
    this.preview();
    this.tools.refresh();
    const selected = this.app.selectedMail;
    // A letter that is read but still marked fresh goes on as well, so that lookAt() gets to see
    // it.
    if (!selected || (selected.read && !selected.fresh)) return;
    this.app.lookAt(selected);
    // The one row is corrected in place, without handing the list its letters again. The tree and
    // the status bar follow, since their unread counts may have changed.
    const row = this.list.rowOf(selected);
    row?.classList.remove('is-unread');
    const picture = row?.querySelector('.picture');
    if (picture) picture.innerHTML = window.Icons.mail ?? '';
    this.tree.refresh();
    this.said = '';
    this.showStatus();
  }

  /** The letter below the list; nothing when none or several are chosen. */
  private preview(): void {
    const mail = this.app.selectedMail;
    // The id may still point to a letter that has been moved to another folder. Its text must not
    // stay below a list in which it no longer appears.
    const isShown = mail?.folder === this.app.folder;
    const row = (label: string, markup: string) => `<div><b>${t(label)}:</b> ${markup}</div>`;
    // These strings are parsed as markup, so the subject is escaped: a "<" in it would otherwise
    // begin a tag.
    this.headers.innerHTML =
      isShown && mail
        ? row('postvane.from', withLinks(mail.from)) +
          row('postvane.to', withLinks(mail.to)) +
          row('postvane.subject', escape(mail.subject))
        : '';
    this.text.innerHTML = isShown && mail ? withLinks(mail.body) : '';
    // Without this a letter would open at the place to which the previous one had been scrolled.
    // redraw() passes through here too and returns the reader to the top.
    this.text.scrollTop = 0;
  }

  // ── What is done ──

  private openMail(mail: Mail): void {
    // A draft goes back to the composer. The window for other letters is loaded when first needed;
    // later imports get the same module.
    if (mail.folder === 'drafts') void this.app.compose(mail);
    else void import('./letter-window.ts').then(({ openLetter }) => openLetter(this.app, mail));
  }

  private readonly delete = () => {
    const chosen = this.list.chosen;
    const mails = this.app.mailsIn(this.app.folder as Folder);
    // Worked out before deleting, while the letters still have their places. With the second and
    // third of five chosen, index 1 + 2 gives the fourth. With the last chosen, 4 + 1 finds
    // nothing and index 3 is taken. If the letters are scattered, the one found may be going as
    // well, and then nothing is chosen.
    const next = mails[mails.indexOf(chosen[0] as Mail) + chosen.length] ?? mails[mails.indexOf(chosen[0] as Mail) - 1];
    this.app.delete(chosen);
    this.list.choose(next && !chosen.includes(next) ? [next] : []);
  };

  /** Shows the way to the server and back, also when nothing comes of it. */
  private readonly sendReceive = () => {
    if (window.isOnline === false) {
      winManager.openDialog({
        title: t('app.postvane'),
        icon: 'question',
        message: t('postvane.goOnline'),
        buttons: yesOrNo(() => void window.appDialUp?.open?.()),
      });
      return;
    }
    this.say(t('postvane.checking'));
    // Read before receive(), which may add letters. addMail() raises `next` with each letter, so
    // an unchanged value after the wait means that none has come.
    const before = this.app.state.next;
    const coming = this.app.receive();
    // The wait grows with the number receive() returns: 1800 ms for none, 3900 ms for three.
    this.window.life.after(1800 + coming * 700, () => {
      if (this.app.state.next === before) this.say(t('postvane.nothingNew'));
    });
  };

  private readonly find = () => openFindDialog({ owner: this.window, search: this.search, findNext: this.findNext });

  /** The next letter of the folder, after the chosen one and then from the top, that holds the words. */
  private readonly findNext = () => {
    if (!this.search.text) {
      this.find();
      return;
    }
    const { folder, selectedMail } = this.app;
    if (folder === 'home') return;
    const mails = this.app.mailsIn(folder);
    const at = mails.findIndex((mail) => mail === selectedMail);
    const order = this.search.down ? mails : mails.toReversed();
    // Turns the list so that the search starts behind the chosen letter and reaches that letter
    // last. With five letters and index 1 chosen, downwards gives 2, 3, 4, 0, 1. Upwards, 5 - 1
    // cuts the reversed list before its last entry, giving 0, 4, 3, 2, 1. With none chosen, `at`
    // is -1 and the search begins at the top or at the bottom.
    const from = this.search.down ? at + 1 : mails.length - at;
    const found = [...order.slice(from), ...order.slice(0, from)].find(
      (mail) => findText(`${this.personOf(mail)}\n${mail.subject}\n${mail.body}`, this.search, 0) !== -1,
    );
    if (found) this.list.choose([found]);
    else this.say(t('postvane.notFound', this.search.text));
  };

  private readonly saveAsText = () => {
    const mail = this.app.selectedMail;
    if (!mail) return;
    const { subject, body } = mail;
    const text = `${headersOf(mail).join('\n')}\n\n${body}\n`;
    // Characters that Windows forbids in file names are dropped: "Re: a/b?" becomes "Re ab". A
    // subject of which nothing remains gives way to the general word for a message.
    fileDialog.show({
      mode: 'save',
      path: paths.documents,
      fileName: `${subject.replace(/[\\/:*?"<>|]/g, '').trim() || t('postvane.message')}.txt`,
      filters: [{ label: t('postvane.message'), exts: ['txt'] }],
      onOk: (path, name) => void vfs.writeFile(path, name, text),
    });
  };

  private readonly addSender = () => {
    const mail = this.app.selectedMail;
    if (!mail) return;
    const addr = addressOf(mail.from);
    // Must come before the look into the book. Taking up stored data puts a new array in
    // `state.book`, so it is read from the state each time and not kept in a variable.
    this.app.catchUp();
    if (this.app.state.book.some((entry) => entry.addr === addr)) return;
    this.app.state.book.push({ name: nameOf(mail.from), addr });
    this.app.save();
    this.redraw();
  };

  private selectAll(): void {
    // With more than one letter in the folder this leaves no single selection, so the preview
    // empties.
    if (this.app.folder !== 'home') this.list.choose(this.app.mailsIn(this.app.folder));
  }

  /**
   * Also true when several letters are chosen. The toolbar gets the function itself, to ask again
   * at each refresh; the menus call it while they are built.
   */
  private nothing = () => !this.app.selectedMail;

  private buttons() {
    const { app } = this;
    return [
      { icon: 'tool-mail-new', label: () => t('postvane.newMail'), action: () => app.compose() },
      { separator: true },
      { icon: 'tool-reply', label: () => t('postvane.reply'), disabled: this.nothing, action: () => app.reply() },
      {
        icon: 'tool-mail-forward',
        label: () => t('postvane.forward'),
        disabled: this.nothing,
        action: () => app.forward(),
      },
      {
        icon: 'tool-delete',
        label: () => t('postvane.delete'),
        // The toolbar is created before the list, hence the `?.`. Deleting goes by the list's
        // choice and so works for several letters, unlike replying.
        disabled: () => this.list?.chosen.length === 0 || app.folder === 'home',
        action: this.delete,
      },
      { separator: true },
      { icon: 'tool-receive', label: () => t('postvane.sendReceive'), action: this.sendReceive },
      { icon: 'tool-addresses', label: () => t('postvane.addresses'), action: () => openBook(app) },
    ];
  }

  /**
   * Serves both the context menu and the menu bar. `mail` is set for a single selection, `none` is
   * about the list's whole choice, so putting back and deleting also take several letters. Putting
   * back leads to the inbox, wherever the letter lay before.
   */
  private mailMenu(): MenuItem[] {
    const { app, list } = this;
    const mail = app.selectedMail;
    const none = list.chosen.length === 0;
    return [
      { label: t('btn.open'), bold: true, disabled: !mail, action: () => mail && this.openMail(mail) },
      line,
      { label: t('postvane.reply'), shortcut: 'Ctrl+R', disabled: !mail, action: () => app.reply() },
      { label: t('postvane.replyAll'), shortcut: 'Ctrl+Shift+R', disabled: !mail, action: () => app.reply(true) },
      { label: t('postvane.forward'), shortcut: 'Ctrl+F', disabled: !mail, action: () => app.forward() },
      line,
      { label: t('postvane.markUnread'), disabled: !mail, action: () => mail && app.markUnread(mail) },
      ...(app.folder === 'deleted'
        ? [{ label: t('postvane.putBack'), disabled: none, action: () => app.moveTo(list.chosen, 'inbox') }]
        : []),
      { label: t('postvane.addSender'), disabled: !mail, action: this.addSender },
      { label: t('postvane.delete'), shortcut: 'Del', disabled: none, action: this.delete },
    ];
  }

  private menus(): MenuBarEntry[] {
    const { app } = this;
    return [
      {
        label: t('menu.file'),
        // Built anew at each call, so that the disabled entries fit the selection of that moment.
        items: () => [
          { label: t('postvane.newMail'), shortcut: 'Ctrl+N', action: () => app.compose() },
          { label: t('postvane.saveAsText'), shortcut: 'Ctrl+S', disabled: this.nothing(), action: this.saveAsText },
          {
            label: t('menu.print'),
            shortcut: 'Ctrl+P',
            disabled: this.nothing(),
            action: () => showPrintNotice(t('app.postvane'), 'postvane', app.selectedMail?.subject ?? ''),
          },
          line,
          {
            label: t('postvane.emptyDeleted'),
            disabled: app.mailsIn('deleted').length === 0,
            action: () => app.emptyDeleted(),
          },
          line,
          { label: t('menu.exit'), action: () => winManager.closeWindow(windowId) },
        ],
      },
      {
        label: t('menu.edit'),
        // Ctrl+F already belongs to forwarding in mailMenu(), so finding has Ctrl+Shift+F.
        items: () => [
          { label: t('menu.selectAll'), shortcut: 'Ctrl+A', action: () => this.selectAll() },
          line,
          { label: t('postvane.find'), shortcut: 'Ctrl+Shift+F', action: this.find },
          { label: t('postvane.findNext'), shortcut: 'F3', action: this.findNext },
        ],
      },
      { label: t('postvane.message'), items: () => this.mailMenu() },
      {
        label: t('menu.tools'),
        items: () => [
          { label: t('postvane.sendReceive'), shortcut: 'F5', action: this.sendReceive },
          { label: t('postvane.book'), shortcut: 'Ctrl+Shift+B', action: () => openBook(app) },
        ],
      },
      {
        label: t('menu.help'),
        items: () => [
          { label: t('postvane.help'), action: () => window.appDialogs?.openHelp('mail') },
          line,
          {
            label: t('menu.about'),
            action: () =>
              winManager.openDialog({ title: t('app.postvane'), icon: 'postvane', message: t('postvane.about') }),
          },
        ],
      },
    ];
  }
}
