/*
 * Decides when advice is due and how it reaches the user. Opened windows and the running time call
 * `trigger`, which refuses unknown, muted, waiting or recent tips and passes the rest to
 * `deliver`; that opens a balloon or queues the tip under the bulb. `showNext` empties the queue
 * from the front, and `show` builds the balloon with its buttons. Times given, muted ids and the
 * last tip of the day are stored, whereas the queue and the counters start afresh with the page.
 */
import { pick } from '#lib/random.ts';
import { ownValue } from '#lib/records.ts';
import { layOver, readStored, writeStored } from '#lib/stored.ts';
import type { BalloonOption } from '#shell/neighbours/pinnet.ts';
import { winManager } from '#shell/windows.ts';
import type { TipsCompanion } from '../companions.ts';
import { appPinnet } from '../pinnet.ts';
import { buildCatalog, type Tip, windowTips } from '../tips/catalogue.ts';

/** A tip that waits under the light bulb. */
type Entry = Tip & { id: string };

/**
 * The part that outlasts the page; each change is followed by `save`.
 */
interface Kept {
  /** When each tip was last given. */
  seen: Record<string, number>;
  /** Tips that the user never wants to see again. */
  muted: string[];
  /** The day whose tip was given. */
  lastTipOfDay: string;
}

const storageKey = 'orvane_pinnet_tips';
const ofTheDay = 'tip-of-day';
const mostWaiting = 4;
const minute = 60_000;
/**
 * From this many open windows on, each further opening asks for 'many-windows', and the cooldown
 * limits how often it comes.
 */
const crowd = 6;

/** Games that a working day allows. */
const deskGames = new Set(['app_minesweeper', 'app_solitaire', 'app_pinball', 'app_greenmere', 'app_freecell']);

/** Advice that fits what the user is doing. It waits under a light bulb until somebody wants it. */
export class PinnetTips implements TipsCompanion {
  readonly catalog = buildCatalog();
  readonly pending: Entry[] = [];
  readonly counters = { games: 0, notepads: 0, longShown: false };
  /**
   * Openings for each window prefix in `windowTips`, not for each window id.
   */
  private readonly opened = new Map<string, number>();
  private deskGamesOpened = 0;
  private kept = this.load();

  load(): Kept {
    return readStored(storageKey, { seen: {}, muted: [] as string[], lastTipOfDay: '' }, (defaults, stored) => {
      const kept = layOver(defaults, stored);
      // `seen` is copied because `trigger` writes into it, and entries of `muted` that are not
      // strings are dropped.
      return { ...kept, seen: { ...kept.seen }, muted: kept.muted.filter((id) => typeof id === 'string') };
    });
  }

  save(): boolean {
    return writeStored(storageKey, this.kept);
  }

  /** Gives a tip, if it is its time; answers whether it is shown or waits. */
  trigger(id: string): boolean {
    const tip = ownValue(this.catalog, id);
    if (!tip || this.kept.muted.includes(id) || this.pending.some((entry) => entry.id === id)) return false;
    const now = Date.now();
    // A tip never given counts as given at time 0, so it passes. A missing cooldown, or one of 0,
    // means 60 minutes.
    if (now - (this.kept.seen[id] ?? 0) < (tip.cooldown || 60) * minute) return false;
    // The cooldown runs from this moment, not from when the user reads the tip.
    this.kept.seen[id] = now;
    this.save();
    return this.deliver({ id, ...tip });
  }

  deliver(entry: Entry): boolean {
    if (!appPinnet.running) return false;
    // A balloon opens at once only if balloons are wanted, the assistant is visible and not quiet,
    // and no other balloon is open. Otherwise the tip waits; a quiet or hidden assistant also
    // makes no sound.
    const popsUp = appPinnet.opt('tipsMode') === 'balloon' || appPinnet.annoyance === 'chaos';
    const isHeard = appPinnet.visible && appPinnet.annoyance !== 'quiet';
    if (popsUp && isHeard && !appPinnet.balloonOpen) {
      this.show(entry);
      return true;
    }
    this.pending.push(entry);
    // A fifth tip pushes out the one that has waited longest.
    if (this.pending.length > mostWaiting) this.pending.shift();
    appPinnet.setBulb(true);
    if (isHeard) appPinnet.sound('playPinnetBulb');
    return true;
  }

  show({ id, text, mood = '💡', action, anim }: Entry): boolean {
    // `showNext` has already removed this tip, so the number covers only those after it: with four
    // waiting, the button says 3.
    const waiting = this.pending.length;
    const options: BalloonOption[] = [
      ...(action ? [{ text: action.text, action: action.run }] : []),
      ...(waiting ? [{ text: `• Следующий совет (${waiting})`, action: () => this.showNext() }] : []),
      ...(id === ofTheDay ? [] : [{ text: '• Больше не показывать такой совет', action: () => this.mute(id) }]),
      { text: '• Спасибо' },
    ];
    // The text goes in as markup, so a tip may contain tags.
    return appPinnet.speak(`<strong>Совет</strong><br>${text}`, options, mood, 20_000, { anim });
  }

  /** The tip that has waited longest. Whoever asks for one by name gets one in any case. */
  showNext(force = false): boolean {
    const next = this.pending.shift();
    // Set after the removal, so the bulb goes out with the last tip.
    appPinnet.setBulb(this.pending.length > 0);
    if (next) return this.show(next);
    if (!force) return false;
    // A random tip has no id in the catalogue that could be muted; the id of the daily tip leaves
    // that button out.
    return this.show({ id: ofTheDay, text: pick(Math.random, appPinnet.tips) });
  }

  mute(id: string): void {
    if (!this.kept.muted.includes(id)) this.kept.muted.push(id);
    this.save();
    appPinnet.speak('Понял. Этот совет больше не покажу. Сбросить можно в «Параметрах помощника».', [], '👌', 5000);
  }

  resetMuted(): void {
    // The times go too, so that a tip muted a minute ago can come at once. The last tip of the day
    // is kept.
    this.kept = { ...this.kept, muted: [], seen: {} };
    this.save();
  }

  tipOfDay(now = new Date()): boolean {
    if (!appPinnet.running || appPinnet.opt('tipOfDay') === false) return false;
    const { pinnetTalk } = window;
    // The first start belongs to the introduction. If the talk is absent, nothing holds the tip
    // back.
    if (pinnetTalk && pinnetTalk.state.visits <= 1) return false;
    const today = now.toDateString();
    if (this.kept.lastTipOfDay === today) return false;
    this.kept.lastTipOfDay = today;
    this.save();
    if (!appPinnet.tips.length) return false;
    const text = `<em>Совет дня.</em> ${pick(Math.random, appPinnet.tips)}`;
    // Queued directly, without cooldown, sound or the limit in `deliver`.
    this.pending.push({ id: ofTheDay, text, mood: '💡' });
    appPinnet.setBulb(true);
    return true;
  }

  // ── What gives rise to them ──

  onWindowOpened(id: string): void {
    if (winManager.windows.size >= crowd) this.trigger('many-windows');
    // Desk games are counted apart and never lead to 'boss-key'.
    if (deskGames.has(id)) this.countDeskGame();
    else if (appPinnet.isGameWindow(id)) this.countGame();
    if (id.startsWith('app_notepad')) this.counters.notepads++;
    for (const { window, opened, tip } of windowTips) {
      if (!id.startsWith(window)) continue;
      const count = (this.opened.get(window) ?? 0) + 1;
      this.opened.set(window, count);
      // Equality makes the tip due at one certain opening, and later ones do not ask again.
      if (count === opened) this.trigger(tip);
    }
  }

  private countGame(): void {
    this.counters.games++;
    // Only the first game starts the timer, so the tip comes nine seconds into it.
    if (this.counters.games === 1) setTimeout(() => this.trigger('boss-key'), 9000);
  }

  private countDeskGame(): void {
    this.deskGamesOpened++;
    if (this.deskGamesOpened === 3) this.trigger('office-games-2');
  }

  tick(uptime: number, now = new Date()): void {
    // Any tick from 3600 on will do, and the flag keeps it to one attempt for each page.
    if (uptime >= 3600 && !this.counters.longShown) {
      this.counters.longShown = true;
      this.trigger('long-session');
    }
    // Asked at each tick before five o'clock while the user is active; the cooldown prevents
    // repeats.
    if (now.getHours() < 5 && appPinnet.idleSeconds < 120) this.trigger('night');
    // An exact match, so the caller has to pass whole seconds and must not skip this one.
    if (uptime === 600) this.trigger('ask-f1');
    // Without the app or its list there are no processes, and the tip is due as well.
    if (uptime === 1800 && !window.appFleecy?.processList?.().length) this.trigger('own-sheep');
  }
}

export const pinnetTips = new PinnetTips();
window.pinnetTips = pinnetTips;
