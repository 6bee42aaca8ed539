import { nextTowards } from '#kits/games/focus.ts';
import type { Line } from '#kits/games/words.ts';
import { escape } from '#lib/escape.ts';
import { make } from '#lib/make.ts';
import type { MapId } from '../arenas/arenas.ts';
import type { BotEntry, Gametype, Mod } from '../rules/game.ts';
import type { Award } from '../rules/records.ts';
import { type BotKey, botKeys } from '../texts/cast.ts';
import { peopleOf, type Server, serversOf } from '../texts/servers.ts';
import { sideOf, TIERS } from '../texts/tiers.ts';
import { drawCrosshair, medalIcon } from '../view/signs.ts';
import { Backdrop } from './backdrop.ts';
import { showOptions } from './option-rows.ts';
import { isOpen, nextMatch } from './progress.ts';
import { Screens } from './screens.ts';
import { texts as t } from './texts.ts';
import type { UI } from './ui.ts';

const hovered = '.vlt-item, .vlt-btn, .vlt-shotwrap, .vlt-skill, .vlt-row, .vlt-tab, .vlt-mod';

export interface Skirmish {
  map: MapId;
  gametype: Gametype;
  fraglimit: number;
  timelimit: number;
  bots: BotEntry[];
  team: 'red' | 'blue';
  mod: Mod;
}
interface DialogButton {
  t: string;
  fn?: () => void;
}
export type Screen = 'main' | 'sp' | 'skirmish' | 'servers' | 'arenas' | 'setup' | 'demos' | 'results' | 'paused';

/** Every menu, as elements over the picture. Where an element asks for it, the scene shows somebody in it. */
export class Menu {
  readonly el = make('div', 'vlt-layer vlt-menu');
  stack: { screen: Screen; arg: unknown }[] = [];
  cur: Screen = 'main';
  arg: unknown;
  selTier = 1;
  selMatch = 1;
  refresh = 0;
  skirm: Skirmish = {
    map: 'vltdm6',
    gametype: 'ffa',
    fraglimit: 20,
    timelimit: 10,
    team: 'red',
    mod: 'basevlt',
    bots: (['gruffjaw', 'chitterz', 'vixtra'] as const).map((bot) => ({ bot, skill: 3 })),
  };
  readonly ui: UI;
  readonly screens = new Screens(this);
  readonly backdrop: Backdrop;

  constructor(ui: UI) {
    this.ui = ui;
    this.backdrop = new Backdrop(this);
    ui.stage.hud.after(this.el);
    this.el.hidden = true;
    Object.assign(this, nextMatchOf(ui));
    this.el.addEventListener('pointerover', ({ target }) => {
      const over = (target as Element).closest(hovered);
      if (over && over !== this.over) this.sound('menu');
      this.over = over;
    });
    ui.stage.lightOne(this.el);
    this.el.addEventListener('click', (event) => this.clicked(event));
    this.el.addEventListener('change', ({ target }) => target instanceof HTMLInputElement && this.typed(target));
    this.el.addEventListener('keydown', ({ target, code }) => {
      if (target instanceof HTMLInputElement) this.leaveField(target, code);
    });
    this.el.addEventListener('pointerdown', (event) => event.stopPropagation());
  }
  private over: Element | null = null;

  private say(line: Line): string {
    return escape(this.ui.stage.words.say(line));
  }

  sound(key: 'menu' | 'menu_ok'): void {
    this.ui.audio.play(key, { vol: key === 'menu' ? 0.25 : 0.6 });
  }

  // ── Going from one screen to another ──

  render(screen: Screen, arg?: unknown): void {
    this.cur = screen;
    this.arg = arg;
    const isOver = this.ui.mode === 'paused';
    this.el.className = `vlt-layer vlt-menu vlt-s-${screen}${isOver ? ' vlt-over' : ''}`;
    this.el.hidden = false;
    this.el.innerHTML = this.screens.all[screen](arg);
    for (const canvas of this.el.querySelectorAll<HTMLCanvasElement>('canvas[data-award]')) this.paintMedal(canvas);
    for (const canvas of this.el.querySelectorAll<HTMLCanvasElement>('canvas[data-cross]')) this.paintCrosshair(canvas);
    this.focus();
  }

  /** The same screen again: its values or the language have changed. */
  redraw(): void {
    if (this.el.hidden) return;
    const at = this.places.indexOf(document.activeElement as HTMLElement);
    this.render(this.cur, this.arg);
    if (at > 0) this.places[at]?.focus({ preventScroll: true });
  }

  show(screen: Screen, arg?: unknown): void {
    if (screen === 'main' || screen === 'paused') this.stack = [];
    else if (!this.el.hidden && this.cur !== screen) this.stack.push({ screen: this.cur, arg: this.arg });
    this.render(screen, arg);
  }

  /** As if one had come there from another screen. */
  showFrom(base: Screen, screen: Screen, arg?: unknown): void {
    this.stack = [{ screen: base, arg: undefined }];
    this.render(screen, arg);
  }

  back(): void {
    const before = this.stack.pop();
    if (before) this.render(before.screen, before.arg);
    else if (this.ui.mode === 'paused') this.ui.resume();
  }

  hide(): void {
    this.el.hidden = true;
    this.el.replaceChildren();
  }

  private get places(): HTMLElement[] {
    const within = this.el.querySelector('.vlt-dialog') ?? this.el;
    return [...within.querySelectorAll<HTMLElement>('button:not(:disabled), input')];
  }

  private focus(): void {
    if (!this.ui.stage.isActive) return;
    const first = this.el.querySelector<HTMLElement>('[data-first]:not(:disabled)') ?? this.places[0];
    first?.focus({ preventScroll: true });
  }

  /** Keys and gamepad. Answers whether it has used the press up. */
  press(code: string): boolean {
    const dialog = this.el.querySelector('.vlt-dialog');
    if (code === 'Escape' || code === 'Pad1') {
      this.sound('menu_ok');
      if (dialog) dialog.remove();
      else this.back();
      return true;
    }
    const focused = document.activeElement as HTMLElement;
    if (code === 'Pad0') focused?.click();
    const way = {
      ArrowUp: [0, -1],
      ArrowDown: [0, 1],
      ArrowLeft: [-1, 0],
      ArrowRight: [1, 0],
      PadUp: [0, -1],
      PadDown: [0, 1],
      PadLeft: [-1, 0],
      PadRight: [1, 0],
    }[code];
    if (!way) return !this.ui.input.isHelp(code);
    const boxes = this.places.map((place) => {
      const { x, y, width, height } = place.getBoundingClientRect();
      return { place, x, y, width, height };
    });
    const next = nextTowards(
      boxes,
      boxes.find(({ place }) => place === focused),
      way[0]!,
      way[1]!,
    );
    next?.place.focus();
    next?.place.scrollIntoView({ block: 'nearest' });
    this.sound('menu');
    return true;
  }

  dialog(title: string, text: string, buttons: readonly DialogButton[] = [{ t: 'OK' }]): void {
    this.el.hidden = false;
    const box = make('div', 'vlt-dlg', make('h3', 'vlt-dlg-t', title), make('p', 'vlt-dlg-x', text));
    const row = make('div', 'vlt-dlg-b');
    const overlay = make('div', 'vlt-dialog', box);
    for (const { t: label, fn } of buttons) {
      const button = make('button', 'vlt-btn', label);
      button.addEventListener('click', (event) => {
        event.stopPropagation();
        this.sound('menu_ok');
        overlay.remove();
        fn?.();
      });
      row.append(button);
    }
    box.append(row);
    this.el.append(overlay);
    row.querySelector('button')?.focus();
  }

  // ── What is clicked ──

  private clicked({ target }: Event): void {
    const button = (target as Element).closest<HTMLElement>('button');
    if (!button || !this.el.contains(button)) return;
    const { go, back, model } = button.dataset;
    const deed = button.dataset.do;
    this.sound('menu_ok');
    if (go) {
      this.show(go as Screen);
      if (go === 'sp' && this.ui.progress.matches === 0) this.ui.audio.say('welcome');
    } else if (back !== undefined) this.back();
    else if (model) this.chooseModel(model as BotKey);
    else if (deed) {
      const [name = '', value = ''] = deed.split(':');
      this.deeds[name]?.(value);
    }
  }

  private typed({ name, value }: HTMLInputElement): void {
    if (name === 'name') this.ui.change({ name: value.trim().slice(0, 20) });
  }

  /** Games hear no keys from a field: it says itself when its name is done. */
  private leaveField(field: HTMLInputElement, code: string): void {
    if (!['Escape', 'Enter', 'NumpadEnter', 'ArrowDown'].includes(code)) return;
    field.blur();
    if (code === 'Escape') this.press(code);
    else this.focus();
  }

  private readonly deeds: Readonly<Record<string, (value: string) => void>> = {
    exit: () => {
      this.ui.audio.say('goodbye');
      this.ui.stage.host.onExit?.();
    },
    resume: () => this.ui.resume(),
    leave: () => void this.ui.panels.leave(this.ui.isPlaying, () => this.ui.backToMenu()),
    restart: () =>
      void this.ui.panels.leave(this.ui.isPlaying, () => this.ui.startMatch({ ...this.ui.cfg! }), t.reallyRestart),
    options: () => showOptions(this.ui),
    keys: () => this.ui.panels.keys(),
    tier: (value) => this.set({ selTier: Number(value), selMatch: 1 }),
    match: (value) => this.set({ selMatch: Number(value) }),
    skill: (value) => {
      this.ui.change({ skill: Number(value) });
      this.redraw();
    },
    fight: () => this.fight(),
    further: () => {
      Object.assign(this, nextMatchOf(this.ui));
      this.showFrom('main', 'sp');
    },
    again: () => this.fight(),
    map: (value) => this.setSkirmish({ map: value as MapId }),
    gametype: (value) => this.setSkirmish({ gametype: value as Gametype }),
    mod: (value) => this.setSkirmish({ mod: value as Mod }),
    frags: (value) => this.setSkirmish({ fraglimit: Number(value) }),
    minutes: (value) => this.setSkirmish({ timelimit: Number(value) }),
    team: (value) => this.setSkirmish({ team: value as 'red' | 'blue' }),
    bot: (value) => this.toggleBot(value as BotKey),
    botskill: (value) => this.nextSkill(value as BotKey),
    start: () => this.startSkirmish(),
    refresh: () => this.set({ refresh: this.refresh + 1 }),
    join: (value) => this.join(this.servers()[Number(value)]!),
    fly: (value) => this.fly(value as MapId),
    demo: (value) => void this.watch(value),
    forget: (value) => void this.ui.demos.remove(Number(value)).then(() => this.redraw()),
    cross: (value) => {
      this.ui.change({ crosshair: Number(value) });
      this.redraw();
    },
  };

  private set(part: Partial<Pick<Menu, 'selTier' | 'selMatch' | 'refresh'>>): void {
    Object.assign(this, part);
    this.redraw();
  }

  private setSkirmish(part: Partial<Skirmish>): void {
    Object.assign(this.skirm, part);
    this.redraw();
  }

  private toggleBot(bot: BotKey): void {
    const { bots } = this.skirm;
    const isThere = bots.some((one) => one.bot === bot);
    if (!isThere && bots.length >= 7) return;
    this.setSkirmish({ bots: isThere ? bots.filter((one) => one.bot !== bot) : [...bots, { bot, skill: 3 }] });
  }

  private nextSkill(bot: BotKey): void {
    this.setSkirmish({
      bots: this.skirm.bots.map((one) => (one.bot === bot ? { bot, skill: (one.skill % 5) + 1 } : one)),
    });
  }

  // ── Matches ──

  private fight(): void {
    const [tier, match] = [this.selTier, this.selMatch];
    const chosen = TIERS[tier - 1]!.matches[match - 1]!;
    if (!isOpen(this.ui.progress, tier, match)) return;
    const { map, gametype, fraglimit, bots } = chosen;
    // The middle difficulty is what each match says; the very first one is always easy.
    const skill = tier === 1 && match === 1 ? 1 : Math.max(1, Math.min(5, chosen.skill + this.ui.o.skill - 3));
    const team = gametype === 'team' ? 'red' : undefined;
    const entries = bots.map((bot, at): BotEntry => ({ bot, skill, ping: 12 + at * 7, team: team && sideOf(at) }));
    this.ui.startMatch({ map, gametype, fraglimit, timelimit: 15, bots: entries, team, sp: { tier, match } });
  }

  private startSkirmish(): void {
    const { map, gametype, fraglimit, timelimit, bots, team, mod } = this.skirm;
    if (bots.length === 0) {
      this.dialog(this.ui.stage.words.say(t.opponents), this.ui.stage.words.say(t.nobodyText));
      return;
    }
    const isTeam = gametype === 'team';
    const other = team === 'red' ? 'blue' : 'red';
    const entries = (gametype === 'tourney' ? bots.slice(0, 1) : bots).map(
      (one, at) => ({ ...one, team: isTeam ? (at % 2 === 0 ? other : team) : undefined }) as BotEntry,
    );
    this.ui.startMatch({ map, gametype, fraglimit, timelimit, mod, bots: entries, team: isTeam ? team : undefined });
  }

  servers(): Server[] {
    return serversOf(this.refresh);
  }

  join(server: Server): void {
    const { map, gt, mod, name } = server;
    this.ui.startMatch({
      map,
      gametype: gt,
      fraglimit: gt === 'tourney' ? 10 : 20,
      timelimit: 15,
      bots: peopleOf(server),
      mod,
      serverName: name,
      team: gt === 'team' ? 'red' : undefined,
    });
  }

  private fly(map: MapId): void {
    const bots = botKeys.slice(0, map.includes('tourney') ? 2 : 5).map((bot): BotEntry => ({ bot, skill: 4 }));
    this.ui.startMatch({ map, bots, fraglimit: 0, timelimit: 0, cine: true });
  }

  private async watch(slot: string): Promise<void> {
    const demo = await this.ui.demos.load(Number(slot));
    if (demo) this.ui.startMatch({ ...demo, demo });
    else this.redraw();
  }

  private chooseModel(model: BotKey): void {
    this.ui.change({ model });
    for (const button of this.el.querySelectorAll<HTMLElement>('[data-model]'))
      button.classList.toggle('sel', button.dataset.model === model);
    this.el.querySelector<HTMLElement>('[data-person]')!.dataset.person = model;
    this.el.querySelector('.vlt-mdesc')!.innerHTML = this.screens.describe(model);
  }

  private paintMedal(canvas: HTMLCanvasElement): void {
    medalIcon(canvas.getContext('2d')!, canvas.dataset.award as Award, 28, 28, 50);
  }

  private paintCrosshair(canvas: HTMLCanvasElement): void {
    drawCrosshair(canvas.getContext('2d')!, Number(canvas.dataset.cross), 20, 20, 1.2);
  }
}

const nextMatchOf = ({ progress }: UI) => {
  const { tier, match } = nextMatch(progress);
  return { selTier: tier, selMatch: match };
};
