/*
 * Runs a call from the first dialling to hanging up and keeps the one state that the windows, the
 * tray and other programs read. connect leads to dial, the modem reports stages to onStage, and
 * these end in a redial, in putBack or in makeConnection. A provider marked real also needs
 * consent and then waits for window.Orvanet to be online. Timers of a call hang on the Lifetime in
 * call, apart from the poll in etherTimer, so putBack has to stop both. Messages go to view, which
 * exists only while the dialling window is open.
 */
import './texts.ts';
import { escape } from '#lib/escape.ts';
import { Lifetime } from '#lib/lifetime.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { Icons } from '#shell/icons.ts';
import { isMachineOff } from '#shell/machine-off.ts';
import type { DialUpNeighbour } from '#shell/neighbours/dial-up.ts';
import { type CallStage, lineHolder, placeCall, takeLine } from '#shell/network/modem.ts';
import { putInTray } from '#shell/taskbar/tray-icon.ts';
import { i18n, inLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { type Provider, providers } from './providers.ts';
import { durationText, kilobytes } from './readings.ts';

/**
 * The way is disconnected, dialling, connected; "waiting" comes in between for a real provider
 * only. Each of them can fall back to disconnected.
 */
type DialUpState = 'disconnected' | 'dialling' | 'waiting' | 'connected';

export const storageKey = 'orvane_dialup';
const defaults = { provider: 'zarya', speaker: true, redial: true };

/**
 * Milliseconds. Looking every 500 during 12,000 gives 24 pauses and 25 looks, as the last one is
 * made with nothing remaining.
 */
const patience = 12_000;
const pollEvery = 500;
const showWelcome = 900;
const redialAfter = 3000;

/** What the dialling window lets one see of a call. */
interface DialView {
  say(markup: string): void;
  showStage(stage: CallStage | 'off'): void;
  close(): void;
}

/** Connects the machine, and owns the state of the connection that everybody else reads. */
export class AppDialUp implements DialUpNeighbour {
  state: DialUpState = 'disconnected';
  /**
   * True from makeConnection to hangUp; dialling and waiting do not count as online.
   */
  isOnline = false;
  connectionStartTime = 0;
  bytesSent = 0;
  bytesRecv = 0;
  /** The pending look at the network of friends. */
  etherTimer: ReturnType<typeof setTimeout> | undefined;
  readonly trayEl = document.createElement('span');
  options = readStored(storageKey, defaults);
  /**
   * Undefined while the dialling window is closed. A call goes on without it, hence the "?."
   * wherever it is used.
   */
  view: DialView | undefined;
  /** From picking up the receiver to hanging up. */
  private call = new Lifetime();
  /**
   * The number of the present try, starting at 1; the message about a busy line shows the next
   * one.
   */
  private attempt = 0;
  /**
   * Yields numbers from 0 up to 1; it decides on busy lines and on the traffic of each second, and
   * tests can fix it.
   */
  private readonly chance: () => number;

  constructor(chance: () => number = Math.random) {
    this.chance = chance;
    this.trayEl.className = 'tray-icon tray-dialup';
    this.trayEl.hidden = true;
    this.trayEl.addEventListener('click', () => this.open());
    this.trayEl.addEventListener('contextmenu', (event) => this.showTrayMenu(event));
    i18n.addListener(() => this.updateTrayTooltip());
  }

  provider(): Provider {
    // An id in storage that is not in the list falls back to the first provider.
    return providers.find(({ id }) => id === this.options.provider) ?? providers[0]!;
  }

  changeOptions(change: Partial<typeof defaults>): void {
    this.options = { ...this.options, ...change };
    writeStored(storageKey, this.options);
  }

  /** The dialling window, or the state of the connection that is there. */
  async open(): Promise<void> {
    // The window code is loaded on the first opening, so registering the program does not need it.
    const windows = await import('./window.ts');
    if (this.state === 'connected') windows.openStatus(this);
    else windows.openDialling(this);
  }

  /** The way to the machines of friends: over the line that is there, or over one of its own. */
  async joinFriends(): Promise<void> {
    // A line that only plays out on the screen can stay up: agreeing is all that is needed. During
    // dialling or waiting the provider is left as it is.
    if (this.state === 'connected' && !this.provider().real) {
      this.askConsent(() => {});
      return;
    }
    if (this.state === 'disconnected') this.changeOptions({ provider: 'orvanet' });
    await this.open();
  }

  /** Calls the provider; a real one only after the user has agreed. */
  connect(): void {
    if (this.state !== 'disconnected') return;
    // Without window.Orvanet there is nobody to ask consent for, so the call goes ahead and the
    // wait after the handshake decides.
    const needsConsent = this.provider().real && window.Orvanet && !window.Orvanet.hasConsent();
    if (needsConsent) this.askConsent(() => this.dial());
    else this.dial();
  }

  private askConsent(then: () => void): void {
    winManager.openDialog({
      title: t('orvanet.consentTitle'),
      icon: 'network',
      width: 460,
      message: t('orvanet.consent'),
      buttons: [
        {
          text: t('orvanet.agree'),
          onClick: () => {
            window.Orvanet?.setConsent(true);
            then();
          },
        },
        { text: t('orvanet.notNow'), primary: true, isCancel: true },
      ],
    });
  }

  private dial(attempt = 1): void {
    const provider = this.provider();
    // Each try has its own Lifetime, since one that has ended cannot carry the next call's timers.
    this.call = new Lifetime();
    if (!takeLine(t('app.dialup'), this.call)) {
      this.view?.say(escape(t('dialup.lineTaken', lineHolder())));
      return;
    }
    this.attempt = attempt;
    this.state = 'dialling';
    // A share of 0 is never busy, since no draw is below 0; with 0.6, a draw of 0.59 is busy and
    // 0.6 is answered.
    const answers = this.chance() < provider.busy ? 'busy' : 'modem';
    const { speaker } = this.options;
    placeCall({ number: provider.phone, answers, speaker, onStage: (stage) => this.onStage(stage) }, this.call);
  }

  private onStage(stage: CallStage): void {
    // The stage is shown before it is acted on. A busy line without redial ends in putBack, which
    // shows "off"; in the other order "busy" would come last and leave the connect button
    // disabled.
    this.view?.showStage(stage);
    if (stage === 'busy') this.onBusy();
    else if (stage === 'carrier') this.afterHandshake();
    else this.view?.say(escape(t(`dialup.${stage}`, this.provider().phone)));
  }

  private onBusy(): void {
    if (!this.options.redial) {
      this.putBack();
      this.view?.say(escape(t('dialup.busy')));
      return;
    }
    this.view?.say(escape(t('dialup.busyAgain', this.attempt + 1)));
    // The pause belongs to the call, so hanging up during it also cancels the redial.
    this.call.after(redialAfter, () => {
      // dial puts a new Lifetime in this.call, after which the old one could no longer be ended
      // from here.
      this.call.end();
      this.dial(this.attempt + 1);
    });
  }

  /** The modems have found each other. */
  afterHandshake(): void {
    if (this.state === 'disconnected') return;
    if (!this.provider().real) {
      this.view?.say(escape(t('dialup.verifying')));
      this.call.after(700, () => this.makeConnection());
      return;
    }
    this.state = 'waiting';
    this.view?.say(escape(t('dialup.etherWait')));
    this.waitForEther(patience);
  }

  private waitForEther(remaining: number): void {
    if (this.state === 'disconnected') return;
    // Tested before the remaining time, so a network that appears at the very last look still
    // connects.
    if (window.Orvanet?.state === 'online') this.makeConnection();
    else if (remaining > 0) {
      this.etherTimer = setTimeout(() => this.waitForEther(remaining - pollEvery), pollEvery);
    } else {
      this.putBack();
      this.view?.say(t('dialup.etherBusy'));
    }
  }

  /** The receiver lies on its hook again, and the modem is silent. */
  private putBack(): void {
    // This timer is not part of the call's Lifetime, so ending the call would leave it running.
    clearTimeout(this.etherTimer);
    this.state = 'disconnected';
    this.call.end();
    this.view?.showStage('off');
  }

  private makeConnection(): void {
    this.state = 'connected';
    // Counters and start time are set before setOnline, so whoever hears the event reads the
    // figures of this connection and not of the last.
    this.bytesSent = 0;
    this.bytesRecv = 0;
    this.connectionStartTime = Date.now();
    this.setOnline(true);
    // Held in a constant because the window may be closed, and app.view cleared, before the
    // welcome has been shown for its 900 ms. With no dialling window open, the status window does
    // not open by itself.
    const { view } = this;
    if (view) {
      view.say(t('dialup.welcome', this.lineText()));
      this.call.after(showWelcome, () => {
        view.close();
        void this.open();
      });
    }
    this.showTray();
    this.call.every(1000, () => this.passSecond());
  }

  /** The line as it is described while connected. */
  lineText(): string {
    const { real, speed } = this.provider();
    return real ? t('dialup.etherLine') : inLanguage(speed);
  }

  /** Even a quiet line carries something: clocks, greetings, advertisements. */
  private passSecond(): void {
    if (isMachineOff()) {
      this.hangUp();
      return;
    }
    const { flow } = this.provider();
    const isLively = this.chance() < 0.25;
    // A quiet second with every draw at 0.9 counts 20 + 54 = 74 bytes sent and 40 + 180 = 220
    // received. About one second in four is lively, and then up to 0.6 of the provider's flow is
    // added to the 40.
    this.count(20 + this.chance() * (isLively ? 400 : 60), 40 + this.chance() * (isLively ? flow * 0.6 : 200));
    this.updateTrayTooltip();
  }

  count(sent: number, received: number): void {
    // Traffic reported without a connection is dropped, so the totals belong to connected time
    // alone.
    if (!this.isOnline) return;
    this.bytesSent += Math.round(sent);
    this.bytesRecv += Math.round(received);
  }

  hangUp(): void {
    if (this.state === 'disconnected') return;
    // Has to be read before putBack, which sets the state to disconnected. A call broken off while
    // dialling was never announced as online, so its end is not announced either.
    const wasConnected = this.state === 'connected';
    this.putBack();
    this.trayEl.hidden = true;
    this.view?.say(escape(t('dialup.lost')));
    if (wasConnected) this.setOnline(false);
  }

  private setOnline(isOnline: boolean): void {
    // Both flags change before the event goes out, because listeners such as the status window
    // read window.isOnline.
    this.isOnline = isOnline;
    window.isOnline = isOnline;
    try {
      window.dispatchEvent(new CustomEvent('connectivity-changed', { detail: { isOnline } }));
    } catch (error) {
      console.warn('connectivity-changed', error); // The connection stands all the same.
    }
  }

  private showTray(): void {
    putInTray(this.trayEl);
    this.trayEl.innerHTML = Icons.dialup ?? '';
    this.trayEl.hidden = false;
    this.updateTrayTooltip();
  }

  updateTrayTooltip(): void {
    if (this.state !== 'connected') return;
    const { name, real } = this.provider();
    this.trayEl.title = [
      t('dialup.statusConnected', inLanguage(name)),
      t('dialup.duration', durationText(Date.now() - this.connectionStartTime)),
      real ? this.lineText() : t('dialup.speed', this.lineText()),
      `${t('dialup.bytesSent', kilobytes(this.bytesSent))}, ${t('dialup.bytesRecv', kilobytes(this.bytesRecv))}`,
    ].join('\n');
  }

  private showTrayMenu(event: MouseEvent): void {
    event.preventDefault();
    event.stopPropagation(); // The bar has a menu of its own.
    window.contextMenu?.show(event.clientX, event.clientY, [
      { label: t('dialup.status'), bold: true, action: () => this.open() },
      { label: t('dialup.hangUp'), action: () => this.hangUp() },
    ]);
  }
}
