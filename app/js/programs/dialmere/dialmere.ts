/*
 * Runs a make-believe modem: a line of text goes to the station while a call is on, and otherwise
 * is read as a modem command. A dial command takes the shared phone line, lets the modem play its
 * stages, and then either starts a session with the station or prints why nobody answered. The
 * Lifetime in `line` ties together what belongs to one call, so ending it is how a call is
 * dropped. The window must be open before a call can connect, since the session writes to
 * `screen`.
 */
import { formatClock } from '#lib/clock-text.ts';
import './texts.ts';
import { escape } from '#lib/escape.ts';
import { Lifetime } from '#lib/lifetime.ts';
import { make } from '#shell/controls/make.ts';
import { paths, vfs } from '#shell/files.ts';
import type { DialmereNeighbour } from '#shell/neighbours/dialmere.ts';
import { type CallStage, lineHolder, placeCall, takeLine } from '#shell/network/modem.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { plainText } from './colours.ts';
import type { Screen } from './screen.ts';
import { Call, type QuickKey, type Station } from './session.ts';

const defaultSession = 'Moonwick_BBS';
/**
 * The keys are functions, not constants, so that their labels are translated when they are drawn.
 */
const dialKey = (): QuickKey => ({ cmd: 'DIAL', label: t('dialmere.dialKey') });
const freeKey = (): QuickKey => ({ cmd: 'FREE', label: t('dialmere.freeKey') });
const hangUpKey = (): QuickKey => ({ cmd: 'ATH0', label: t('dialmere.hangUpKey') });

/** The modem terminal: typed commands, and stations that answer them. */
export class AppDialmere implements DialmereNeighbour {
  readonly winId = 'app_dialmere';
  connected = false;
  activeStationId = 'moonwick';
  selectedIcon = 'file-dm';
  speaker = true;
  screen: Screen | undefined;
  /** Whether a typed line is answered at once. */
  readonly isAwaited = (): boolean => this.call?.isWaiting ?? true;
  /**
   * Empty until `open` has loaded the stations.
   */
  private stations: readonly Station[] = [];
  /**
   * Set while a station is being served. It decides who hears typed text, and it tells a late
   * ending of an old call from the present one.
   */
  private call: Call | undefined;
  /** From picking up the receiver to hanging up. */
  private line = new Lifetime();
  private lastCommand = '';
  /**
   * Kept as a key and its words, not as finished text, so that `repeatStatus` can translate it
   * again.
   */
  private status: [key: string, ...words: string[]] = ['dialmere.off'];

  async open(): Promise<WindowRecord> {
    const [{ stations }, { openTerminal }] = await Promise.all([import('./stations/index.ts'), import('./window.ts')]);
    this.stations = stations;
    return openTerminal(this);
  }

  /** Opens a saved session and dials its station. */
  async openSession(name: string, stationId: unknown): Promise<void> {
    await this.open();
    // The id may be anything, so it must match a known station before it is taken over. Otherwise
    // nothing is dialled and the active station stays as it was.
    if (!this.stations.some(({ id }) => id === stationId)) {
      winManager.openDialog({ title: t('app.dialmere'), icon: 'error', message: t('dialmere.unknown', escape(name)) });
      return;
    }
    this.activeStationId = String(stationId);
    this.process('DIAL');
  }

  private part = (ending: string) => document.getElementById(`${this.winId}${ending}`);
  private print(...lines: string[]): void {
    for (const line of lines) this.screen?.print(line);
  }
  private showStatus(key: string, ...words: string[]): void {
    this.status = [key, ...words];
    this.repeatStatus();
  }
  /** In the language of now. */
  repeatStatus(): void {
    const status = this.part('-st-conn');
    if (status) status.textContent = t(...this.status);
  }

  renderQuickKeys(keys: readonly QuickKey[]): void {
    const buttons = keys.map(({ cmd, label }) => {
      const button = make('button', 'dialmere-key', label);
      button.type = 'button';
      button.tabIndex = -1;
      // A click goes through `enter` like typed text, so a key can do nothing that a command
      // can't. The focus then goes back to the line.
      button.addEventListener('click', () => {
        this.screen?.enter(cmd);
        this.screen?.focus();
      });
      return button;
    });
    this.part('-qkeys')?.replaceChildren(...buttons);
  }

  /** What the user has typed or pressed: for the station when there is one, else for the modem. */
  process(text: string): void {
    // ATH0 is the one command that still reaches the modem during a call; something like ATZ is
    // heard by the station as an ordinary answer.
    if (this.call && text.trim().toUpperCase() !== 'ATH0') this.call.hear(text);
    else this.command(text.trim());
  }

  private command(text: string): void {
    const line = text.toUpperCase().replace(/\s+/g, ' ');
    if (!line) return;
    // Handled before `lastCommand` is set. If A/ were remembered itself, repeating it would never
    // end.
    if (line === 'A/') {
      this.command(this.lastCommand || 'AT');
      return;
    }
    this.lastCommand = text;
    // `numbers` is undefined when this is no dial command, and empty when it names no number.
    // "ATX3DT 555-18-47" gives "555-18-47", while "ATDT" gives "" and so dials the active station.
    // D is left out of the first class, so that it can begin the dialling part.
    const [, numbers] = /^AT(?:[A-CE-Z&]\d?)*D[TP]? ?([\d\- ()]*)$/.exec(line) ?? [];
    const own = this.stations.find(({ id }) => id === this.activeStationId)?.number ?? '';
    if (line === 'DIAL') void this.dial(own);
    else if (line === 'FREE') {
      window.appDialUp?.hangUp?.();
      this.print('|10OK', `|07${t('dialmere.lineFree')}`);
      this.renderQuickKeys([dialKey()]);
    } else if (numbers !== undefined) void this.dial(numbers.trim() || own);
    else if (/^(\+\+\+)?ATH0?$/.test(line)) this.disconnectStation();
    else this.answer(line);
  }

  /** The commands that dial nobody. */
  private answer(line: string): void {
    // Looked up before the general AT pattern below, which would answer a bare OK to ATI3 as well.
    // Built anew for each command, so the texts are in the present language.
    const answers: Record<string, string[]> = {
      AT: ['OK'],
      ATZ: ['OK'],
      'AT&F': ['OK'],
      '+++': ['OK'],
      ATO: ['NO CARRIER'],
      ATA: [t('dialmere.ata'), 'NO CARRIER'],
      ATI: [t('dialmere.ati'), 'OK'],
      ATI3: [t('dialmere.ati3'), 'OK'],
      ATI9: [t('dialmere.ati9'), 'OK'],
      HELP: [...t('dialmere.help').split('\n'), 'OK'],
    };
    // The setting is handed to the modem when the next call is placed.
    if (line === 'ATM0' || line === 'ATM1') {
      this.speaker = line === 'ATM1';
      this.print('|10OK');
    } else if (line === 'BOOK') this.showBook();
    else if (Object.hasOwn(answers, line)) this.print(...answers[line]!.map((each) => `|10${each}`));
    else if (/^AT([A-Z&]\d*)+$/.test(line)) this.print('|10OK');
    else this.print('|12ERROR', `|08${t('dialmere.error')}`);
  }

  showBook(): void {
    // This station gets a crossed-out row of its own and no key.
    const listed = this.stations.filter(({ id }) => id !== '1420');
    this.print(
      `|14${t('dialmere.bookTitle')}`,
      ...listed.map(({ name, number }) => `  |15${number.padEnd(14)}|07${name}`),
      `|08  ${'1420'.padEnd(14)}${t('dialmere.crossedOut')}`,
      '',
    );
    // The keys send a full dial command, so a station's number may hold only digits, hyphens,
    // spaces and brackets, or `command` would not recognise it.
    this.renderQuickKeys(listed.map(({ number, name }) => ({ cmd: `ATDT ${number}`, label: name })));
  }

  private async dial(number: string): Promise<void> {
    const [{ digitsOf, stationAt }, { wrongNumbers }] = await Promise.all([
      import('./stations/index.ts'),
      import('./stations/odd-numbers.ts'),
    ]);
    // Checked after the wait, because another call may have connected while the modules were
    // loading.
    if (this.call) return;
    // A call still being placed is tied to the old line, so that line ends before a new one is
    // asked for.
    this.line.end();
    this.line = new Lifetime();
    if (!takeLine(t('app.dialmere'), this.line)) {
      this.print('|12BUSY', `|07${plainText(t('dialmere.lineTaken', lineHolder()))}`);
      if (window.appDialUp?.state !== 'disconnected') this.renderQuickKeys([freeKey(), dialKey()]);
      return;
    }
    const station = stationAt(number);
    // Undefined means that the station answers. For an unknown number the reason is drawn from the
    // wrong numbers.
    const silence = station ? station.silence?.(Math.random) : this.pick(wrongNumbers);
    // Set even if the station stays silent, so that DIAL tries the same number again.
    if (station) this.activeStationId = station.id;
    this.showStatus('dialmere.calling', number);
    this.renderQuickKeys([hangUpKey()]);
    const notes: Partial<Record<CallStage, string>> = {
      tone: `|08${t('dialmere.tone')}`,
      dialling: `|08${number}`,
      ringing: '|08RING... RING...',
      handshake: `|08${t('dialmere.shaking')}`,
    };
    // A voice station can be there too: it answers with 'voice' instead of 'modem', but is
    // connected just the same. So the last stage alone does not tell success from failure.
    const isThere = station && silence === undefined;
    placeCall(
      {
        number: digitsOf(number),
        answers: isThere && !station.isVoice ? 'modem' : 'voice',
        speaker: this.speaker,
        onStage: (stage) => {
          if (notes[stage]) this.print(notes[stage]);
          if (stage !== 'carrier' && stage !== 'voice') return;
          if (isThere) this.connect(station);
          else this.loseLine(...(silence ?? '').split('\n'));
        },
      },
      this.line,
    );
  }

  private pick = (texts: readonly string[]): string | undefined => texts[Math.floor(Math.random() * texts.length)];

  /**
   * Unlike `disconnectStation`, this leaves the screen as it is, so the reason can still be read.
   */
  private loseLine(...reasons: string[]): void {
    this.line.end();
    this.print(...reasons, '|12NO CARRIER');
    this.showStatus('dialmere.off');
    this.renderQuickKeys([dialKey()]);
  }

  private connect(station: Station): void {
    // The call keeps the line it began with; `this.line` is replaced at the next dialling.
    const { screen, line } = this;
    if (!screen) return;
    this.connected = true;
    this.print(`|10${station.connect}`, '');
    this.showStatus('dialmere.connected', station.name);
    const start = Date.now();
    // Counts from the starting time, not by ticks, so late ticks do not make the clock lag. It
    // stops with the line.
    line.every(1000, () => {
      const clock = this.part('-clock');
      if (clock) clock.textContent = formatClock((Date.now() - start) / 1000, true);
    });
    const call = new Call(station, screen, line, (keys) => this.renderQuickKeys([...keys, hangUpKey()]));
    this.call = call;
    // A session may settle after the user has hung up and dialled again. The comparison keeps that
    // old ending from cutting off the new call.
    station.serve(call).then(
      () => this.call === call && this.disconnectStation(),
      (reason) => this.call === call && console.error(`${station.name} failed`, reason),
    );
  }

  /**
   * Also works without a call. The screen is cleared first, so the closing lines stand at its top,
   * and a question the station left open goes with the prompt.
   */
  disconnectStation(): void {
    this.connected = false;
    this.call = undefined;
    this.line.end();
    this.showStatus('dialmere.off');
    this.screen?.clear();
    this.screen?.setPrompt('');
    this.print('|14ATH0', t('dialmere.ended'), '', t('dialmere.again'));
    this.renderQuickKeys([dialKey()]);
  }

  /** Into My Documents, beside another session of that name. */
  saveSessionFile(): string | undefined {
    // A missing input and a blank one both give the default name. An ending already typed is kept
    // in its own case: "Board.DM" stays, "Board" becomes "Board.dm".
    const typed = (this.part('-nw-name') as HTMLInputElement | null)?.value.trim() || defaultSession;
    const name = /\.dm$/i.test(typed) ? typed : `${typed}.dm`;
    const { activeStationId: stationId, selectedIcon: icon } = this;
    return vfs.keepFile(paths.documents, name, {
      type: 'file',
      icon: 'file-dm',
      app: 'dialmere',
      stationId,
      content: `Dialmere Session\nStation=${stationId}\nIcon=${icon}`,
    });
  }

  copyScreenToClipboard(): void {
    const text = this.screen?.text ?? '';
    window.appClipboardViewer?.setText?.(text, 'Dialmere ANSI Screen');
    void navigator.clipboard?.writeText(text).catch(() => {}); // The real one may be out of reach.
  }

  /** The window has closed: nobody talks to an empty room. */
  leave(): void {
    // Set directly and nothing is printed, as the window that would show it is gone.
    this.status = ['dialmere.off'];
    this.connected = false;
    this.call = undefined;
    this.screen = undefined;
    this.line.end();
  }
}
