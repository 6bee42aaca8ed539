import { nextTowards } from '#kits/games/focus.ts';
import type { Setting } from '#kits/games/panels.ts';
import type { Line } from '#kits/games/words.ts';
import { escape } from '#lib/escape.ts';
import { hashText } from '#lib/hash-text.ts';
import { make } from '#lib/make.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { ARENAS, MAPS, type MapId } from '../arenas/arenas.ts';
import type { BotEntry, Gametype, Mod } from '../rules/game.ts';
import type { Award, Team } from '../rules/records.ts';
import { BOTS, type BotKey, botKeys } from '../texts/cast.ts';
import { peopleOf, type Server, serversOf } from '../texts/servers.ts';
import { sideOf, TIERS } from '../texts/tiers.ts';
import { drawCrosshair, medalIcon } from '../view/signs.ts';
import { flightAt } from './flight.ts';
import { isOpen, nextMatch } from './progress.ts';
import { Screens } from './screens.ts';
import { texts as t } from './texts.ts';
import type { UI } from './ui.ts';

const shotsKey = 'orvane_voltgrave3_shots';
const oldShotsKey = 'vlta_shots_v1';
const shotSize = [192, 120] as const;
const backdropMs = 8;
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
  readonly shots = new Map<MapId, string>();
  readonly portraits = new Map<BotKey, string>();
  shotQueue: MapId[] = [];
  previewModel: BotKey | undefined;
  selTier = 1;
  selMatch = 1;
  selMap: MapId = 'vltdm6';
  refresh = 0;
  skirm: Skirmish = {
    ...{ map: 'vltdm6', gametype: 'ffa', fraglimit: 20, timelimit: 10, team: 'red', mod: 'basevlt' },
    bots: (['gruffjaw', 'chitterz', 'vixtra'] as const).map((bot) => ({ bot, skill: 3 })),
  };
  readonly ui: UI;
  private readonly screens = new Screens(this);
  private job: { map: MapId; steps: Iterator<number> } | undefined;
  private backdrop: MapId | undefined;
  time = 0;
  private restAt = 0;

  constructor(ui: UI) {
    this.ui = ui;
    localStorage.removeItem(oldShotsKey);
    const stored = readStored(shotsKey, {} as Record<string, string>, (_, kept) => Object(kept));
    for (const { map } of ARENAS) {
      const shot = stored[this.shotKey(map)];
      if (typeof shot === 'string' && shot.startsWith('data:image/')) this.shots.set(map, shot);
    }
    ui.stage.hud.after(this.el);
    this.el.hidden = true;
    Object.assign(this, nextMatchOf(ui));
    this.el.addEventListener('pointerover', ({ target }) => {
      const over = (target as Element).closest(hovered);
      if (over && over !== this.over) this.sound('menu');
      this.over = over;
    });
    this.el.addEventListener('click', (event) => this.clicked(event));
    this.el.addEventListener('change', ({ target }) => target instanceof HTMLInputElement && this.typed(target));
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
    this.previewModel = undefined;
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
    if (!way) return true;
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
      if (go === 'sp' && this.ui.progress.matches === 0) this.ui.say('welcome');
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

  private readonly deeds: Readonly<Record<string, (value: string) => void>> = {
    exit: () => {
      this.ui.say('goodbye');
      this.ui.stage.host.onExit?.();
    },
    resume: () => this.ui.resume(),
    leave: () => this.ui.backToMenu(),
    restart: () => this.ui.cfg && this.ui.startMatch({ ...this.ui.cfg }),
    options: () => this.options(),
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
      ...{ map, gametype: gt, fraglimit: gt === 'tourney' ? 10 : 20, timelimit: 15, bots: peopleOf(server), mod },
      ...{ serverName: name, team: gt === 'team' ? 'red' : undefined },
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
    this.previewModel = model;
    for (const button of this.el.querySelectorAll<HTMLElement>('[data-model]'))
      button.classList.toggle('sel', button.dataset.model === model);
    this.el.querySelector<HTMLElement>('[data-person]')!.dataset.person = model;
    this.el.querySelector('.vlt-mdesc')!.innerHTML = this.screens.describe(model);
  }

  private options(): void {
    const { ui } = this;
    const o = () => ui.o;
    const level = (
      key: 'sfx' | 'music' | 'brightness' | 'gamma' | 'contrast' | 'mouse' | 'fov',
      from: number,
      to: number,
      step: number,
    ): Setting => ({
      label: t[key],
      from,
      to,
      step,
      get: () => o()[key],
      set: (value: number) => ui.change({ [key]: value }),
    });
    const flag = (key: 'marks' | 'brass' | 'alwaysRun' | 'invert' | 'fps'): Setting => ({
      label: t[key],
      get: () => o()[key],
      set: (value: boolean) => ui.change({ [key]: value }),
    });
    ui.panels.options(t.options, [
      level('sfx', 0, 1, 0.05),
      level('music', 0, 1, 0.05),
      level('mouse', 1, 20, 1),
      level('fov', 80, 120, 5),
      level('brightness', 0.6, 1.8, 0.1),
      level('gamma', 0.7, 1.6, 0.05),
      level('contrast', 0.8, 1.4, 0.05),
      {
        label: t.video,
        choices: { 512: '512', 640: '640', 800: '800', 1024: '1024', full: t.full },
        get: () => o().video,
        set: (value: string) => ui.change({ video: value as typeof ui.o.video }),
      },
      {
        label: t.filter,
        choices: { smooth: t.smooth, hard: t.hard },
        get: () => o().filter,
        set: (value: string) => ui.change({ filter: value as 'smooth' | 'hard' }),
      },
      ...(['alwaysRun', 'invert', 'marks', 'brass', 'fps'] as const).map(flag),
    ]);
  }

  private paintMedal(canvas: HTMLCanvasElement): void {
    medalIcon(canvas.getContext('2d')!, canvas.dataset.award as Award, 28, 28, 50);
  }

  private paintCrosshair(canvas: HTMLCanvasElement): void {
    drawCrosshair(canvas.getContext('2d')!, Number(canvas.dataset.cross), 20, 20, 1.2);
  }

  // ── What moves behind and within them ──

  frame(seconds: number): void {
    const { ui } = this;
    const { renderer, scene } = ui;
    const before = Math.floor(this.time / 9);
    this.time += seconds;
    if (!renderer || !scene || ui.mode === 'paused') return;
    if (this.cur === 'main' && Math.floor(this.time / 9) !== before) this.changePerson();
    this.makePortraits();
    this.makeShots(seconds);
    const { view } = ui.stage;
    renderer.clear([0.07, 0.03, 0.03]);
    const { world } = renderer;
    if (world && this.backdrop) {
      const look = flightAt(this.backdrop, this.time * 0.55);
      const camera = renderer.camera({ w: view.width, h: view.height, fov: 90, ...look });
      renderer.drawWorld(camera, look.pos, [], this.time);
    }
    this.drawPeople();
  }

  private changePerson(): void {
    const hole = this.el.querySelector<HTMLElement>('[data-person]');
    const text = this.el.querySelector('.vlt-mdesc');
    const model = botKeys[Math.floor(this.time / 9) % botKeys.length]!;
    if (hole) hole.dataset.person = model;
    if (text) text.innerHTML = this.screens.describe(model);
  }

  private drawPeople(): void {
    const { stage, scene } = this.ui;
    const k = stage.view.width / (stage.width || 1);
    const frame = stage.element.getBoundingClientRect();
    const zoom = frame.width / (stage.width || 1) || 1; // The whole machine may be shown larger.
    for (const [at, hole] of this.el.querySelectorAll<HTMLElement>('[data-person]').entries()) {
      const box = hole.getBoundingClientRect();
      const [x, y, w, h] = [box.left - frame.left, box.top - frame.top, box.width, box.height].map(
        (part) => (part / zoom) * k,
      ) as [number, number, number, number];
      if (w < 8 || h < 8) continue;
      const model = hole.dataset.person as BotKey;
      const time = this.time + at * 1.7; // They do not all wave at once.
      const turn = Math.sin(time * 0.7) * 0.7;
      scene!.drawPerson(model, BOTS[model].fav, x, y, w, h, Math.PI + turn, time, {
        gestureT: time % 9,
        team: (hole.dataset.team || undefined) as Team | undefined,
      });
    }
  }

  /** The small pictures of all faces, one in each frame. */
  private makePortraits(): void {
    const bot = botKeys.find((one) => !this.portraits.has(one));
    if (!bot) return;
    const { stage, scene, renderer } = this.ui;
    const size = Math.min(96, stage.view.width, stage.view.height);
    renderer!.clear([0.2, 0.11, 0.08]);
    scene!.drawHead(bot, 0, 0, size, size, Math.PI - 0.35);
    this.portraits.set(bot, this.snap([0, 0, size, size], 64, 64));
    if (this.portraits.size === botKeys.length && this.cur !== 'main') this.redraw();
  }

  private snap(from: readonly [number, number, number, number], w: number, h: number): string {
    const canvas = make('canvas');
    Object.assign(canvas, { width: w, height: h });
    canvas.getContext('2d')!.drawImage(this.ui.stage.view, ...from, 0, 0, w, h);
    return canvas.toDataURL('image/jpeg', 0.75);
  }

  private shotKey(map: MapId): string {
    return `${map}:${hashText(String(MAPS[map]?.build ?? ''))}`;
  }

  /** Builds one arena after the other while somebody reads the menu; each is photographed once and kept. */
  private makeShots(seconds: number): void {
    if (this.time < this.restAt) return;
    if (!this.job) {
      const map = this.backdrop
        ? ARENAS.map((arena) => arena.map).find((one) => !this.shots.has(one))
        : firstBackdrop();
      if (!map) return;
      this.job = { map, steps: this.ui.builds.prepare(map, this.ui.renderer) };
    }
    // Where frames take long anyway, more is done in each.
    const until = performance.now() + Math.max(backdropMs, seconds * 350);
    while (performance.now() < until) {
      if (!this.job.steps.next().done) continue;
      this.photograph(this.job.map);
      this.job = undefined;
      this.restAt = this.time + 0.25;
      return;
    }
  }

  private photograph(map: MapId): void {
    const { renderer, stage } = this.ui;
    const { world, baker } = this.ui.builds.get(map)!;
    const { width: w, height: h } = stage.view;
    if (!this.shots.has(map)) {
      renderer!.loadWorld(world, baker);
      const look = flightAt(map, 0);
      renderer!.clear();
      renderer!.drawWorld(renderer!.camera({ w, h, ...look }), look.pos, [], 1);
      const wide = Math.min(w, (h * shotSize[0]) / shotSize[1]);
      const high = (wide * shotSize[1]) / shotSize[0];
      this.shots.set(map, this.snap([(w - wide) / 2, (h - high) / 2, wide, high], ...shotSize));
      const kept = Object.fromEntries([...this.shots].map(([one, shot]) => [this.shotKey(one), shot]));
      writeStored(shotsKey, kept); // Without room they are made anew next time.
      if (['sp', 'skirmish', 'arenas'].includes(this.cur) && !this.el.hidden) this.redraw();
    }
    this.backdrop ??= map;
    const shown = this.ui.builds.get(this.backdrop)!;
    if (renderer!.world !== shown.world) renderer!.loadWorld(shown.world, shown.baker);
  }

  /** After a match its arena stands behind the menu. */
  lookAt(map: MapId): void {
    this.backdrop = map;
  }
}

const firstBackdrop = (): MapId => (['vltdm4', 'vltdm6', 'vltdm1'] as const)[new Date().getDate() % 3]!;
const nextMatchOf = ({ progress }: UI) => {
  const { tier, match } = nextMatch(progress);
  return { selTier: tier, selMatch: match };
};
