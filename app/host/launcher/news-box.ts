/*
 * Fills a list of entries and a text pane, and keeps count of what is unread. `show` rebuilds the
 * entries from new texts and picks one of them, while a key press or a pick in the list goes
 * through `choose`. Both ways end in `select`, which marks the entry as read, tells the host and
 * redraws list, text and count together.
 */
import type { FeedTexts } from '../update/texts.ts';
import { chooseFirst, type Entry, listEntries } from './entries.ts';
import { showList, showText, stepThrough } from './feed.ts';
import type { LauncherBridge, StartRecord } from './host.ts';
import { say } from './language.ts';
import { make } from './make.ts';

/** The lower group of the page: releases and news, and the text of the chosen one. */
export class NewsBox {
  private readonly host: LauncherBridge;
  private readonly start: StartRecord;
  private readonly read: Set<string>;
  private entries: Entry[] = [];
  private selected: Entry | undefined;
  /** The user went to an entry; until then the most interesting one is shown. */
  private hasChosen = false;

  private readonly list = make('div', { className: 'sunken launcher-list', tabIndex: 0, role: 'listbox' });
  private readonly text = make('div', { className: 'sunken launcher-text', tabIndex: 0 });
  readonly element = make('div', { className: 'launcher-feed' }, this.list, this.text);
  /** How much is unread, for the status bar. */
  readonly unread = make('div', { className: 'status-pane launcher-unread' });

  constructor(host: LauncherBridge, start: StartRecord) {
    this.host = host;
    this.start = start;
    // A working copy that `select` adds to. The start record keeps what was read before this
    // session.
    this.read = new Set(start.settings.read);
    this.list.addEventListener('keydown', (event) => {
      const target = stepThrough(this.entries, this.selected, event.key);
      if (!target) return;
      event.preventDefault();
      this.choose(target);
    });
  }

  show(texts: FeedTexts, offered: string | undefined): void {
    const { local, after, settings } = this.start;
    this.entries = listEntries(texts, local?.version, offered);
    // The entries are built anew at each call, so the earlier selection is found by its id.
    const known = this.entries.find(({ id }) => id === this.selected?.id);
    // `read` comes from the start record and not from `this.read`, which already holds what this
    // session has shown. Otherwise a second `show` could pass over the entry that the first one
    // opened by itself.
    const first = chooseFirst(this.entries, {
      read: new Set(settings.read),
      installed: local?.version,
      justInstalled: after?.version,
    });
    // An entry the user went to stays selected while it is still listed; if it has gone, the
    // choice falls back to `first`.
    this.select((this.hasChosen ? known : undefined) ?? first);
  }

  private choose(entry: Entry): void {
    this.hasChosen = true;
    this.select(entry);
  }

  private select(entry: Entry | undefined): void {
    this.selected = entry;
    // Marked before the drawing and counting below, so the open entry no longer counts: of three
    // entries with one read, opening another leaves 1. An id already in the set is not reported to
    // the host again.
    if (entry && !this.read.has(entry.id)) {
      this.read.add(entry.id);
      void this.host.read([entry.id]);
    }
    showList(this.list, this.entries, entry, this.read, (chosen) => this.choose(chosen));
    showText(this.text, entry, (address) => void this.host.openUrl(address));
    const count = this.entries.filter(({ id }) => !this.read.has(id)).length;
    this.unread.textContent = count ? say([`Не прочитано: ${count}`, `Unread: ${count}`]) : '';
  }
}
