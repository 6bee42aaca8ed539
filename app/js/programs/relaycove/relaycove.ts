/*
 * Keeps the state of the chat client and changes it through one class, leaving the conversation
 * itself to be drawn by `view`. What the user types enters through `say`, which either runs a
 * command or adds a chat line and tells the view, so that others can answer. Later lines reach a
 * tab through `addLine`, and the tab in front changes through `switchTab`. The nick, server and
 * colour are restored on construction and stored again when they change. The parts drawn here find
 * their elements by id on each call, so the methods also work while no window exists.
 */
import './texts.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { make, picture } from '#shell/controls/make.ts';
import type { RelaycoveNeighbour } from '#shell/neighbours/relaycove.ts';
import { i18n, inLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { englishJokes, jokes } from './jokes.ts';
import { whoisProfiles } from './profiles.ts';

/**
 * Only chat lines are given a nick and a colour here; the other two types carry text alone. The
 * colour is stored with the line, so choosing another one later leaves old lines as they were.
 */
export interface ChatLine {
  type: 'system' | 'chat' | 'whois';
  text: string;
  nick?: string;
  color?: string;
}
interface ChatTab {
  type: 'status' | 'channel' | 'private';
  topic: string;
  /** With `@` for operators and `+` for those who may speak when others may not. */
  nicks: string[];
  /**
   * Oldest first, and cut to `longestTab` by `addLine`.
   */
  lines: ChatLine[];
}
interface ChatColor {
  hex: string;
  code: string;
  name: string;
}

/** What the open window does for the client. */
interface ChatView {
  showTab(): void;
  /** The user has said something, and others may answer. */
  onSaid(tab: string, text: string): void;
  onJoined(channel: string): void;
}

export const storageKey = 'orvane_relaycove';
export const windowId = 'app_relaycove';
export const servers = ['moscow.birchnet.nom', 'piter.birchnet.nom', 'kaluga.birchnet.nom', 'core.birchnet.nom'];
const jokeChannel = '#ru.quipstack';
export const englishChannel = '#porch';
const longestTab = 300;

/**
 * Takes off one sign at most, so a nick compares equal with or without its rank.
 */
export const bare = (nick: string): string => nick.replace(/^[@+]/, '');
/**
 * A lower number stands higher in the list: operators 0, voiced 1, the rest 2.
 */
const rankOf = (nick: string): number => (nick.startsWith('@') ? 0 : nick.startsWith('+') ? 1 : 2);
const system = (text: string): ChatLine => ({ type: 'system', text });

/**
 * Keyed by the `code` of a colour in `colors`; a code without an entry here falls back to the
 * Russian name.
 */
const englishColours: Readonly<Record<string, string>> = {
  '01': 'black',
  '02': 'navy',
  '03': 'green',
  '04': 'red',
  '05': 'brick',
  '06': 'lilac',
  '07': 'ginger',
  '08': 'olive',
  '10': 'sea green',
  '12': 'cornflower',
  '13': 'pink',
  '14': 'grey',
};

/** A chat client on a network of its own: channels, people and answers live in this machine. */
export class AppRelaycove implements RelaycoveNeighbour {
  /**
   * The key is the name shown to the user: 'Status', a channel with its `#`, or a plain nick.
   * Names come from user input, so membership is tested with `Object.hasOwn`, which ignores
   * inherited keys such as 'constructor'.
   */
  readonly tabs: Record<string, ChatTab> = {};
  activeTab = 'Status';
  readonly unreadTabs = new Set<string>();
  nick: string;
  server: string;
  connected = true;
  selectedNick: string | null = null;
  selectedColor: string;
  readonly colors: ChatColor[] = [
    { hex: '#000000', code: '01', name: 'чёрный' },
    { hex: '#000080', code: '02', name: 'синий' },
    { hex: '#008000', code: '03', name: 'зелёный' },
    { hex: '#ff0000', code: '04', name: 'красный' },
    { hex: '#800000', code: '05', name: 'кирпичный' },
    { hex: '#800080', code: '06', name: 'сиреневый' },
    { hex: '#c05800', code: '07', name: 'рыжий' },
    { hex: '#808000', code: '08', name: 'оливковый' },
    { hex: '#008080', code: '10', name: 'морской' },
    { hex: '#0000ff', code: '12', name: 'васильковый' },
    { hex: '#c84080', code: '13', name: 'розовый' },
    { hex: '#606060', code: '14', name: 'серый' },
  ];
  /**
   * A copy, so that changing one client's list does not touch the imported one.
   */
  readonly jokes = [...jokes];
  /**
   * Counts the jokes told and does not wrap, because it is also the number printed before the
   * joke.
   */
  jokeIndex = 0;
  /**
   * Unset until something attaches a view, hence the optional calls throughout.
   */
  view: ChatView | undefined;
  private wasOpened = false;

  constructor() {
    const kept = readStored(storageKey, { nick: 'Alexey_98', server: servers[0] ?? '', color: '#000000' });
    this.nick = kept.nick;
    this.server = kept.server;
    this.selectedColor = kept.color;
    // The nick and server must be set by now, since the greetings in the first tabs contain them.
    this.enter();
    i18n.addListener(() => this.followLanguage());
  }

  /** The channels where one is from the beginning. */
  private enter(): void {
    this.tabs.Status = {
      type: 'status',
      topic: '',
      nicks: [],
      lines: [...t('relaycove.hello', this.server, this.nick).split('\n').map(system)],
    };
    // Joining also brings a channel to the front. The joke channel is therefore the active one at
    // the start, except in English, where the porch is joined after it.
    this.joinChannel(jokeChannel);
    if (i18n.getLanguage() === 'en') this.joinChannel(englishChannel);
  }

  /** Whoever chooses a language before he first comes here has never heard the other one. */
  private followLanguage(): void {
    if (!this.wasOpened) {
      // The record itself is readonly, so it is emptied key by key and then filled again in the
      // new language.
      for (const name of Object.keys(this.tabs)) delete this.tabs[name];
      this.enter();
    } else if (i18n.getLanguage() === 'en') this.joinChannel(englishChannel);
  }

  /**
   * Writes all three settings together, so call it after the field has been changed.
   */
  keepOptions(): void {
    writeStored(storageKey, { nick: this.nick, server: this.server, color: this.selectedColor });
  }

  /** Adds a line to a tab; a tab that is not looked at becomes unread. */
  addLine(name: string, line: ChatLine): void {
    const tab = this.tabs[name];
    if (!tab) return;
    tab.lines.push(line);
    // At 301 lines this removes one from the front. At 120 the count is -180, which `splice`
    // treats as zero.
    tab.lines.splice(0, tab.lines.length - longestTab);
    if (name === this.activeTab) this.view?.showTab();
    else {
      this.unreadTabs.add(name);
      this.renderSwitchbar();
    }
  }

  /**
   * Gives the nicks of a channel in display order with their signs, and undefined for other tabs.
   * The user is added only if not listed yet, compared without sign or case.
   */
  getFormattedNickInChannel(tab: ChatTab | undefined): string[] | undefined {
    if (tab?.type !== 'channel') return undefined;
    const own = this.nick.toLowerCase();
    const isListed = tab.nicks.some((nick) => bare(nick).toLowerCase() === own);
    // Copied in both cases, because `sort` works in place and would reorder the tab's own list.
    const nicks = isListed ? [...tab.nicks] : [...tab.nicks, this.nick];
    return nicks.sort((a, b) => rankOf(a) - rankOf(b) || bare(a).localeCompare(bare(b)));
  }

  // ── Parts of the window ──

  renderColorStrip(): void {
    const strip = document.getElementById('relaycove-color-strip');
    const swatches = this.colors.map(({ hex, code, name }) => {
      const swatch = make('span', 'relaycove-swatch');
      swatch.style.background = hex;
      swatch.title = `Relaycove Color ${code} (${inLanguage([name, englishColours[code] ?? name])})`;
      swatch.classList.toggle('is-chosen', hex === this.selectedColor);
      swatch.addEventListener('click', () => this.chooseColor(hex));
      return swatch;
    });
    strip?.replaceChildren(make('span', '', t('relaycove.textColour')), ...swatches);
  }

  /**
   * Redraws the strip so that the mark moves to the new swatch. Only lines said from now on take
   * the colour.
   */
  chooseColor(hex: string): void {
    this.selectedColor = hex;
    this.keepOptions();
    this.renderColorStrip();
  }

  /**
   * Rebuilds the buttons from `tabs`, so it must run after a tab is added, removed, shown or
   * becomes unread.
   */
  renderSwitchbar(): void {
    const buttons = Object.entries(this.tabs).map(([name, { type }]) => {
      // Made anew for each button, since a DOM node can stand in only one place.
      const signs = { status: picture('network-pc'), channel: make('i', '', '#'), private: picture('tool-mail') };
      const label = type === 'channel' ? name.replace(/^#/, '') : name;
      const button = make('button', 'relaycove-tab', signs[type], make('span', '', label));
      button.type = 'button';
      button.tabIndex = -1;
      button.dataset.tab = name;
      button.classList.toggle('is-pressed', name === this.activeTab);
      button.classList.toggle('is-unread', name !== this.activeTab && this.unreadTabs.has(name));
      button.addEventListener('click', () => this.switchTab(name));
      return button;
    });
    document.getElementById('relaycove-switchbar')?.replaceChildren(...buttons);
  }

  /**
   * The one way to change the tab in front. An unknown name is ignored, so `activeTab` is not set
   * to a tab that does not exist. The state is changed first, because the drawing calls below read
   * it.
   */
  switchTab(name: string): void {
    if (!Object.hasOwn(this.tabs, name)) return;
    this.activeTab = name;
    this.unreadTabs.delete(name);
    // The choice belonged to the nick list of the tab being left; kept, it would become the
    // default nick for whois here.
    this.selectedNick = null;
    this.renderSwitchbar();
    this.updateTitleAndStatus();
    this.view?.showTab();
  }

  updateTitleAndStatus(): void {
    const { activeTab, nick, server, connected } = this;
    winManager.setTitle(windowId, `Relaycove32 - [${activeTab} (${nick} on ${connected ? server : 'Disconnected'})]`);
    const button = document.getElementById('relaycove-connect');
    button?.replaceChildren(
      make('i', '', '⚡ '),
      make('span', '', t(connected ? 'relaycove.disconnect' : 'relaycove.connect')),
    );
    const status = document.getElementById('relaycove-status');
    if (!status) return;
    status.textContent = connected ? `Connected to ${server} as ${nick} [Lag: 142ms]` : t('relaycove.offline');
  }

  // ── What the buttons and commands do ──

  joinChannel(wanted = '#demoscene'): void {
    // Outer spaces go, inner ones become underscores, and the length is cut before `#` is added: '
    // demo scene ' becomes '#demo_scene'. Blank input ends as a lone '#' and is refused below.
    const trimmed = wanted.trim().replace(/\s+/g, '_').slice(0, 40);
    const name = trimmed.startsWith('#') ? trimmed : `#${trimmed}`;
    if (name === '#') return;
    if (!Object.hasOwn(this.tabs, name)) {
      const topic = t('relaycove.topic', name);
      this.tabs[name] = {
        type: 'channel',
        topic,
        nicks: ['@ChanServ', '@SysOp_98', 'DemoScener_98', 'TrackerFan_RU'],
        lines: [
          system(`*** Now talking in ${name}`),
          system(`*** Topic is '${topic}'`),
          {
            type: 'chat',
            nick: 'DemoScener_98',
            color: '#000080',
            text: t('relaycove.greeting', this.nick, name),
          },
        ],
      };
      // Called only for a new channel, when its tab already exists but is not yet in front.
      this.view?.onJoined(name);
    }
    this.switchTab(name);
  }

  /**
   * The status tab cannot be left, which guarantees that a tab remains to switch to. The last of
   * the remaining ones comes to the front.
   */
  leaveTab(name = this.activeTab): void {
    if (name === 'Status' || !Object.hasOwn(this.tabs, name)) return;
    delete this.tabs[name];
    this.unreadTabs.delete(name);
    this.switchTab(Object.keys(this.tabs).at(-1) ?? 'Status');
  }

  whoisNick(wanted: string | null = this.selectedNick): void {
    const nick = bare(wanted || this.selectedNick || 'Lexx_Kestrix');
    // The search runs over own keys and ignores case. The result is the key as it is spelled in
    // the profiles, which the next lookup needs.
    const own = Object.keys(whoisProfiles).find((known) => known.toLowerCase() === nick.toLowerCase());
    const { activeTab, server } = this;
    const isChannel = this.tabs[activeTab]?.type === 'channel';
    const profile = (own && whoisProfiles[own]) || {
      host: `${nick.toLowerCase()}@dialup-47.zarya-telecom.firm`,
      info: 'Quorvex Orvane SE Dial-Up User (Relaycove32 v5.41)',
      channels: isChannel ? activeTab : '#orvane',
      server,
    };
    const texts = [
      `*** [WHOIS] ${nick} is ~${profile.host} (${profile.info})`,
      `*** [WHOIS] ${nick} on channels: ${profile.channels}`,
      `*** [WHOIS] ${nick} using server ${profile.server} [Idle: 14 secs]`,
      '*** [WHOIS] End of /WHOIS list.',
    ];
    // The answer goes to the tab in front and to the status tab; when they are the same, it is
    // written once.
    const places = activeTab === 'Status' ? ['Status'] : [activeTab, 'Status'];
    for (const place of places) for (const text of texts) this.addLine(place, { type: 'whois', text });
  }

  postJoke(): void {
    const known = i18n.getLanguage() === 'en' ? englishJokes : this.jokes;
    // The index wraps around the list: with four jokes the fifth has index 4 and gives the first
    // again.
    const joke = known[this.jokeIndex % known.length] ?? '';
    this.jokeIndex++;
    const place = this.activeTab === 'Status' ? jokeChannel : this.activeTab;
    const text = `${t('relaycove.jokeNumber', this.jokeIndex)} ${joke}`;
    // The user may have left the joke channel. Without its tab `addLine` would drop the joke
    // silently, so the channel is joined again, which also brings it to the front.
    if (!Object.hasOwn(this.tabs, place)) this.joinChannel(place);
    this.addLine(place, { type: 'chat', nick: '@TovlinBot', color: '#008000', text });
  }

  toggleConnect(): void {
    this.connected = !this.connected;
    const { server, nick } = this;
    const text = this.connected ? `*** Reconnected to ${server} as ${nick}` : `*** Disconnected from ${server}`;
    this.addLine(this.activeTab, system(text));
    this.updateTitleAndStatus();
  }

  changeNick(wanted: string): void {
    const nick = wanted
      .trim()
      .replace(/\s+/g, '_')
      .replace(/^[@+#]+/, '')
      .slice(0, 24);
    if (!nick || nick === this.nick) return;
    // Must come before the assignment, as the line names the old nick.
    this.addLine(this.activeTab, system(`*** ${this.nick} is now known as ${nick}`));
    this.nick = nick;
    this.keepOptions();
    this.updateTitleAndStatus();
    this.view?.showTab();
  }

  changeServer(server: string): void {
    const wanted = server.trim();
    if (!wanted || wanted === this.server) return;
    // Disconnects while `server` is still the old one, so the line names the server being left.
    // The client is offline at this point in either case, so the toggle at the end connects, even
    // if the user was offline before.
    if (this.connected) this.toggleConnect();
    this.server = wanted;
    this.keepOptions();
    this.toggleConnect();
  }

  /** A talk with one person, beside the channels. */
  openPrivate(wanted: string): void {
    const nick = bare(wanted);
    // Refuses a talk with oneself, and a nick equal to the key of the status tab, whose place it
    // would take.
    if (!nick || nick.toLowerCase() === this.nick.toLowerCase() || nick === 'Status') return;
    this.tabs[nick] ??= {
      type: 'private',
      topic: '',
      nicks: [nick],
      lines: [system(t('relaycove.alone', nick))],
    };
    this.switchTab(nick);
  }

  /** Says something where the user is, or carries out a command that begins with a stroke. */
  say(text: string): void {
    const words = text.trim();
    if (!words) return;
    if (words.startsWith('/')) {
      this.command(words);
      return;
    }
    const { activeTab, nick, selectedColor } = this;
    if (!this.connected) this.addLine(activeTab, system('*** Not connected'));
    else if (activeTab === 'Status') this.addLine('Status', system(t('relaycove.nobody')));
    else {
      this.addLine(activeTab, { type: 'chat', nick, color: selectedColor, text: words });
      // Comes after the user's own line, so that answers stand below it. Nothing said offline or
      // on the status tab gets this far.
      this.view?.onSaid(activeTab, words);
    }
  }

  private command(line: string): void {
    // '/msg Mishka как дела' gives the name 'msg' and the rest 'Mishka как дела', which is split
    // below into the first word and the others. The `s` flag lets the rest run over line breaks.
    const [, name = '', rest = ''] = /^\/(\S*)\s*(.*)$/s.exec(line) ?? [];
    const [first = '', ...others] = rest.split(/\s+/);
    const tab = this.tabs[this.activeTab];
    const commands: Record<string, () => unknown> = {
      // An empty word is turned into undefined so that the default channel applies; an empty
      // string would be refused.
      join: () => this.joinChannel(first || undefined),
      part: () => this.leaveTab(),
      nick: () => this.changeNick(rest),
      whois: () => this.whoisNick(first || null),
      joke: () => this.postJoke(),
      msg: () => {
        // Opening the talk brings it to the front, and `say` speaks in the active tab, so the
        // order matters.
        this.openPrivate(first);
        if (others.length > 0) this.say(others.join(' '));
      },
      me: () => {
        this.addLine(this.activeTab, system(`* ${this.nick} ${rest}`));
        this.view?.onSaid(this.activeTab, rest);
      },
      list: async () => {
        const { channels } = await import('./channels.ts');
        // The active tab is read after the import has finished, so the list appears wherever the
        // user is by then.
        for (const [channel, { topic, members }] of Object.entries(channels))
          this.addLine(this.activeTab, system(`${channel}  ${members.length + 4}  ${topic}`));
      },
      clear: () => {
        if (tab) tab.lines = [];
        // The lines were replaced without `addLine`, so the view has to be told.
        this.view?.showTab();
      },
      // The check keeps a second /quit from connecting again.
      quit: () => this.connected && this.toggleConnect(),
      server: () => this.changeServer(first),
      help: () => {
        for (const text of t('relaycove.help').split('\n')) this.addLine(this.activeTab, system(text));
      },
    };
    // Case does not matter, so /JOIN works like /join. Inherited names such as 'constructor' count
    // as unknown commands.
    const act = Object.hasOwn(commands, name.toLowerCase()) ? commands[name.toLowerCase()] : undefined;
    if (act) act();
    else this.addLine(this.activeTab, system(t('relaycove.unknown', name)));
  }

  async open(): Promise<WindowRecord> {
    // Set before the import, so a language change while the window is loading no longer throws the
    // tabs away.
    this.wasOpened = true;
    return (await import('./window.ts')).openChatWindow(this);
  }

  /**
   * Shows a dialog with the server and the nick. The fields are read only on OK; cancelling closes
   * it and changes nothing.
   */
  openOptionsModal(): void {
    const id = 'relaycove_options';
    const server = make('input', 'field');
    const nick = make('input', 'field');
    Object.assign(server, { id: 'relaycove-opt-server', value: this.server });
    Object.assign(nick, { id: 'relaycove-opt-nick', value: this.nick, maxLength: 24 });
    const close = () => winManager.closeWindow(id);
    const ok = make('button', 'is-default', t('btn.ok'));
    const cancel = make('button', 'is-cancel', t('btn.cancel'));
    ok.addEventListener('click', () => {
      // The nick comes first, so the line about reconnecting already carries the new one. Both
      // methods ignore empty and unchanged values, so pressing OK without edits writes nothing.
      this.changeNick(nick.value);
      this.changeServer(server.value);
      close();
    });
    cancel.addEventListener('click', close);
    const fields = make('div', 'relaycove-fields', t('relaycove.server'), server, t('relaycove.nick'), nick);
    const content = make('div', 'relaycove-options', fields, make('div', 'dialog-buttons', ok, cancel));
    content.id = 'relaycove-options-modal';
    winManager.createWindow({
      id,
      title: t('relaycove.options'),
      icon: 'relaycove',
      width: 300,
      isDialog: true,
      resizable: false,
      content,
      parent: winManager.hasWindow(windowId) ? windowId : null,
    });
    // An input can take the focus only once it is in the document, hence after the window is
    // created.
    nick.focus();
  }
}
