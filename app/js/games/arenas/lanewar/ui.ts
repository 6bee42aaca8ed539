import './lanewar.css';
import { typeInto } from '#kits/games/field.ts';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { Settings } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Steps } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import { pick as pickOf, type Random } from '#lib/random.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import type { TextPair } from '#shell/texts.ts';
import { confirmPick, newGame, planLoading, startLesson, startPick, updatePick } from './front/beginning.ts';
import { direct, moveView, unitUnder } from './front/camera.ts';
import { aim, clickMini, clickWorld, command } from './front/hands.ts';
import { clock, drawHud, mini, worldOfMini } from './front/hud.ts';
import { type Action, actions, goBack, keys, pressKey } from './front/keys.ts';
import { drawHelp, drawMenu, drawOptions, drawScore, drawShop, drawTalents } from './front/overlays.ts';
import { drawArmory, drawEnd, drawHeroes, drawLoading, drawLobby, drawPick, drawTitle } from './front/screens.ts';
import { drawTalk } from './front/talk.ts';
import { tellEvents } from './front/telling.ts';
import { ability, abRange, levelAbility, refusal } from './rules/abilities.ts';
import { type Collection, grantChest, normalize, type Opened, openChest } from './rules/cosmetics.ts';
import { buy, checkItem, itemIn, nearShop, swapItems } from './rules/economy.ts';
import type { Game } from './rules/game.ts';
import type { Lesson } from './rules/lesson.ts';
import type { GameMap } from './rules/map.ts';
import { order } from './rules/moving.ts';
import { glyph } from './rules/objectives.ts';
import { isTrueHero } from './rules/query.ts';
import type { Place, Unit } from './rules/types.ts';
import { Audio } from './sound.ts';
import { BY_ID, COSMETICS, type Cosmetic, SLOT_ORDER } from './tables/cosmetics.ts';
import { HEROES } from './tables/heroes.ts';
import { ITEMS } from './tables/items.ts';
import { sideNames, type TextKey, texts, tips, tournamentNames } from './tables/texts.ts';
import { buildIcons, type IconSet } from './view/ability-icons.ts';
import { heroModel, type Look } from './view/hero-art.ts';
import { H, hudTop, Renderer, W } from './view/renderer.ts';
import { drawWorld } from './view/world.ts';

type Screen = 'title' | 'lobby' | 'heroes' | 'armory' | 'pick' | 'loading' | 'game' | 'fatal';
type Overlay = 'menu' | 'options' | 'help' | 'shop' | 'talents';
const question: TextPair = ['Бросить своих посреди боя?', 'Desert your mates in the middle of a fight?'];
export const PROF_KEY = 'orvane_lanewar_profile';
export const SEL_KEY = 'orvane_lanewar_selection';
export const COL_KEY = 'orvane_lanewar_collection';

export interface PickSlot {
  team: number;
  bot: boolean;
  name: string;
  hero?: string;
  shown?: boolean;
  model?: string;
}
interface Targeting {
  kind: 'ability' | 'item' | 'scan' | 'amove';
  slot: number | 'tp';
}
interface Assets {
  tex?: HTMLCanvasElement;
  mini?: HTMLCanvasElement | undefined;
  icons?: IconSet;
}
export interface ChatLine {
  from: string;
  text: string;
  sys?: boolean;
  color?: string;
  at: number;
}

/** The whole game on a root element: screens, camera, hands and voice of the player. */
export class UI {
  readonly R: Renderer;
  readonly A: Assets = {};
  readonly audio = new Audio();
  readonly options = new Settings('lanewar', {
    sfx: 0.7,
    music: 0.5,
    edge: true,
    dmgnums: true,
    quickcast: false,
    creepHp: true,
    fps: false,
  });
  readonly words = new Words({});
  readonly stage: Stage;
  readonly canExit: boolean;
  screen: Screen = 'title';
  overlay: Overlay | undefined;
  g: Game | undefined;
  player: Unit | undefined;
  map0: GameMap | undefined;
  lesson: Lesson | undefined;
  profile = readStored(PROF_KEY, { name: 'Alexey_98', wins: 0, losses: 0, lessons: 0 });
  sel = readStored(SEL_KEY, { team: 0, mode: 0, hero: 'pyrelle', diff: 0, cheats: false });
  col: Collection = normalize(readStored<object>(COL_KEY, {}, (_, stored) => Object(stored)));
  chest: { phase: 'shake' | 'show'; t: number; res: Opened } | undefined;
  reward: { hero: string; granted: boolean; item?: Cosmetic } | undefined;
  toast: { text: string; color?: string | undefined; at: number } | undefined;
  banner: { text: string; color: string; t: number }[] = [];
  feed: { text: string; color: string; at: number }[] = [];
  chats: ChatLine[] = [];
  pings: { x: number; y: number; t: number; color: string }[] = [];
  mx = W / 2;
  my = H / 2;
  mouseIn = false;
  drag: { where: Place; i: number; x: number; y: number } | undefined;
  dragMini = false;
  targeting: Targeting | undefined;
  chatOpen = false;
  selected: Unit | undefined;
  hovered: Unit | undefined;
  follow = false;
  followUnit: Unit | undefined;
  pickSlots: PickSlot[] = [];
  pickTaken: Record<string, string> = {};
  pickTimer = 0;
  pickT = 0;
  picked = false;
  loadSteps: (() => void)[] = [];
  loadI = 0;
  loadK = 0;
  loadTip = 0;
  endShown = false;
  recorded = false;
  t = 0;
  fps = 0;
  error = '';
  private fpsN = 0;
  private fpsT = 0;
  isLesson = false;
  waitsToLoad = 0;
  sinceCut = 9;
  /** Seconds since the view was moved by hand. */
  sinceLook = 0;
  readonly looks = new Map<string, string>();
  readonly steps = new Steps(30, { longest: 0.25 });
  readonly input: Input<Action>;
  readonly panels: Panels;
  readonly chance: Random = Math.random;

  constructor(root: HTMLElement, opts?: Partial<Host>) {
    const host: Host | undefined = opts?.isActive
      ? { isActive: opts.isActive, ...(opts.onExit && { onExit: opts.onExit }) }
      : undefined;
    this.canExit = opts?.onExit !== undefined;
    this.stage = new Stage(
      root,
      { className: 'lanewar', words: this.words, shape: W / H, lines: H, columns: W, longestFrame: 0.25 },
      host,
    );
    const { element, view, life } = this.stage;
    this.R = new Renderer(view);
    this.input = new Input(this.stage, { actions, keys, store: 'orvane_lanewar_keys' });
    this.panels = new Panels(this.stage, {
      input: this.input,
      look: { title: '#f0d890' },
      sound: () => this.audio.play('click'),
    });
    this.input.onPress((code, event) => !this.panels.isOpen && (this.walkButtons(code) || pressKey(this, code, event)));
    const { signal } = life;
    element.addEventListener('pointermove', (event) => this.moved(event), { signal });
    element.addEventListener('pointerdown', (event) => this.down(event), { signal });
    element.addEventListener('pointerleave', () => void (this.mouseIn = false), { signal });
    element.addEventListener('wheel', (event) => event.preventDefault(), { signal, passive: false });
    window.addEventListener('pointerup', () => this.up(), { signal });
    life.onEnd(() => this.audio.destroy());
    this.applyVolumes();
    this.stage.inLanguage(() => {
      this.audio.language = this.words.language;
    });
    this.stage.onResize(() => this.resize());
    this.stage.onRest(() => this.audio.rest(!this.stage.isActive));
    this.stage.frames((seconds) => this.frame(seconds));
    this.audio.playTune('title');
  }

  destroy(): void {
    this.stage.destroy();
  }

  /** Half an hour of a life is not lost by a slip of the hand. */
  private get isUnderWay(): boolean {
    return this.screen === 'game' && this.g !== undefined && !!this.player && !this.g.isLesson && this.g.winner < 0;
  }

  mayClose(): boolean {
    return this.panels.mayClose(this.isUnderWay, question);
  }

  /** Arrows, Tab and Enter in whatever is drawn to be clicked, while nobody plays. */
  private walkButtons(code: string): boolean {
    const isMenu = this.overlay === 'menu' || this.overlay === 'options' || this.overlay === 'help';
    if (this.chatOpen || (this.screen === 'game' && !isMenu && !this.endShown)) return false;
    const { blocks } = this.R;
    if (!blocks.walk(code, { covers: ['veil'], isBackwards: this.input.held.has('ShiftLeft') })) return false;
    ({ x: this.mx, y: this.my } = blocks.pointer);
    this.audio.play('click');
    return true;
  }

  resize(): void {
    const isHard = this.stage.width / W >= 1.5;
    if (this.stage.view.classList.contains('is-hard') !== isHard) this.stage.show({ isHard });
  }

  // ── Words ──

  readonly S = (key: TextKey): string => this.words.say(texts[key]);
  readonly L = (pair: TextPair): string => this.words.say(pair);
  teamName(team: 0 | 1): string {
    const isWatched = this.pickSlots.every(({ bot }) => bot);
    return this.L(isWatched ? tournamentNames[team]! : sideNames[team]!);
  }

  // ── Frames ──

  frame(seconds: number): void {
    if (this.screen === 'fatal') return;
    this.t += seconds;
    this.fpsN++;
    this.fpsT += seconds;
    if (this.fpsT >= 1) {
      this.fps = this.fpsN;
      this.fpsN = this.fpsT = 0;
    }
    try {
      this.update(seconds);
      this.draw(seconds);
    } catch (error) {
      this.fatal(error);
    }
  }

  fatal(error: unknown): void {
    console.error(error);
    this.screen = 'fatal';
    this.error = error instanceof Error ? error.message : String(error);
    this.R.menuBg();
    this.R.stone(150, 220, 500, 120, this.S('fatal'));
    this.R.wrap(this.error, 170, 270, 460, { size: 12 });
  }

  private update(seconds: number): void {
    if (this.chest) {
      this.chest.t += seconds;
      if (this.chest.phase === 'shake' && this.chest.t > 1.3) {
        this.chest.phase = 'show';
        this.chest.t = 0;
        this.audio.play('chest_open');
      }
    }
    if (this.screen === 'pick') updatePick(this, seconds);
    else if (this.screen === 'loading') this.updateLoading();
    else if (this.screen === 'game' && this.g) this.updateGame(this.g, seconds);
  }

  private updateGame(game: Game, seconds: number): void {
    const isPaused =
      this.overlay === 'menu' || this.overlay === 'options' || this.overlay === 'help' || this.panels.isOpen;
    if (!isPaused) {
      for (let due = this.steps.due(seconds); due > 0; due--) {
        game.tick();
        tellEvents(this, game);
      }
      this.R.share = this.steps.share;
      if (this.lesson && game.winner < 0 && this.lesson.tick(seconds)) this.audio.play('lessonStep');
      if (this.lesson?.mark && this.pings.length === 0) this.ping(...this.lesson.mark, '#ffe060');
    }
    for (const ping of this.pings) ping.t += seconds;
    this.pings = this.pings.filter(({ t }) => t < 3);
    // One after the other: the next waits until the first has been read.
    if (this.banner[0]) this.banner[0].t += seconds * (this.banner.length > 1 ? 1.6 : 1);
    this.banner = this.banner.filter(({ t }) => t < 3.2);
    if (!this.player && this.follow) direct(this, game, seconds);
    this.camera(seconds);
    this.hovered = this.my < hudTop && !this.overlay ? this.unitAt(this.mx, this.my) : undefined;
  }

  camera(seconds: number): void {
    moveView(this, seconds);
  }

  isDown(action: Action): boolean {
    return !this.chatOpen && this.input.isDown(action);
  }

  private draw(seconds: number): void {
    const { R: r, g } = this;
    r.t += seconds;
    r.blocks.pointer.x = this.mx;
    r.blocks.pointer.y = this.my;
    r.blocks.begin(seconds);
    if (this.screen !== 'loading' && !this.A.icons) this.A.icons = buildIcons();
    if (this.screen !== 'game') r.sprites.begin(Number.POSITIVE_INFINITY);
    if (this.screen === 'title') drawTitle(this);
    else if (this.screen === 'lobby') drawLobby(this);
    else if (this.screen === 'heroes') drawHeroes(this);
    else if (this.screen === 'armory') drawArmory(this);
    else if (this.screen === 'pick') drawPick(this);
    else if (this.screen === 'loading') drawLoading(this);
    else if (g) {
      drawWorld(this, g, seconds);
      drawTalk(this, g);
      drawHud(this, g);
      if (this.isDown('score') && !this.endShown) drawScore(this, g, 70);
      if (this.endShown) drawEnd(this);
    }
    if (this.overlay === 'menu') drawMenu(this);
    else if (this.overlay === 'options') drawOptions(this);
    else if (this.overlay === 'help') drawHelp(this);
    else if (this.overlay === 'shop') drawShop(this);
    else if (this.overlay === 'talents') drawTalents(this);
    if (this.drag && Math.hypot(this.mx - this.drag.x, this.my - this.drag.y) > 6) {
      const item = this.player?.[this.drag.where][this.drag.i];
      if (item) r.icon(this.A.icons!.item[item.id], this.mx - 22, this.my - 16, 44, 32);
    }
    this.drawToast();
    if (!this.drag) r.blocks.drawTip();
    if (this.options.values.fps) r.text(`${this.fps}`, W - 8, 14, { align: 'right', size: 10 });
  }

  showToast(text: string, color?: string): void {
    this.toast = { text, color, at: performance.now() };
  }

  drawToast(): void {
    const { toast, R: r } = this;
    if (!toast) return;
    const age = (performance.now() - toast.at) / 1000;
    if (age > 2.8) {
      this.toast = undefined;
      return;
    }
    const width = Math.max(220, r.blocks.measure(toast.text, { size: 12, bold: true }) + 40);
    const y = this.screen !== 'game' ? 6 : this.lesson ? 168 : 60; // A lesson is not covered.
    r.pen.globalAlpha = age <= 2.3 ? 1 : Math.max(0, (2.8 - age) * 2);
    r.pen.fillStyle = 'rgba(14,10,6,0.94)';
    r.pen.fillRect(400 - width / 2, y, width, 30);
    r.pen.strokeStyle = '#c0985a';
    r.pen.lineWidth = 1;
    r.pen.strokeRect(400.5 - width / 2, y + 0.5, width - 1, 29);
    r.text(toast.text, 400, y + 20, { align: 'center', bold: true, size: 12, colour: toast.color ?? '#ffe0a0' });
    r.pen.globalAlpha = 1;
  }

  announce(text: string, color = '#ffe9a0'): void {
    this.banner.push({ text, color, t: 0 });
    if (this.banner.length > 3) this.banner.shift();
  }

  pushChat(line: Omit<ChatLine, 'at'>): void {
    this.chats.push({ ...line, at: this.t });
    if (this.chats.length > 60) this.chats.shift();
  }

  ping(x: number, y: number, color = '#80ff80'): void {
    this.pings.push({ x, y, t: 0, color });
  }

  // ── Hands ──

  private moved(event: PointerEvent): void {
    const { x, y } = this.stage.pointOf(event, W, H);
    this.mx = x;
    this.my = y;
    this.mouseIn = true;
    if (this.dragMini) this.look(...worldOfMini(x, y));
  }

  private down(event: PointerEvent): void {
    if (!(event.target instanceof HTMLCanvasElement)) return;
    this.moved(event);
    const { blocks } = this.R;
    const found = blocks.under(this.mx, this.my);
    // What somebody has is only read; the ground under it is meant.
    const region = found?.id.startsWith('status:') ? undefined : found;
    if (region?.id === 'mini' && this.screen === 'game') {
      clickMini(this, event.button);
      return;
    }
    if (region?.id === 'item' && event.button === 0) {
      const { where, i } = region.data as { where: Place; i: number };
      if (this.player?.[where][i]) this.drag = { where, i, x: this.mx, y: this.my };
      return;
    }
    if (region) {
      if (region.act && !region.isDisabled) this.audio.play('click');
      blocks.click(this.mx, this.my, event.button);
      return;
    }
    if (this.screen !== 'game' || !this.g) return;
    if (event.button === 2) {
      if (this.targeting) this.targeting = undefined;
      else command(this, ...this.R.worldAt(this.mx, this.my), this.unitAt(this.mx, this.my));
    } else if (event.button === 0) clickWorld(this);
  }

  private up(): void {
    this.dragMini = false;
    if (this.drag) this.drop();
  }

  look(x: number, y: number): void {
    this.sinceLook = 0;
    this.follow = false;
    this.followUnit = undefined;
    this.R.centerOn(x, y);
  }

  watch(unit: Unit): void {
    const isNew = this.selected !== unit;
    this.selected = unit;
    if (this.player && !this.g?.shows(this.viewTeam(), unit)) return;
    this.look(unit.x, unit.y);
    if (!this.player || !isNew) this.followUnit = unit;
  }

  beginTarget(kind: Targeting['kind'], slot: number | 'tp'): void {
    const { g, player } = this;
    if (!g || !player) return;
    if (kind === 'scan') {
      this.targeting = { kind, slot };
      return;
    }
    if (player.dead) return;
    if (kind === 'item') {
      if (!checkItem(g, player, slot)) {
        tellEvents(this, g);
        return;
      }
      const { tgt } = ITEMS[slot === 'tp' ? 'tp' : itemIn(player, slot)!.id]!;
      if (!tgt || tgt === 'none') {
        order(g, player, { type: 'item', slot, x: player.x, y: player.y });
        return;
      }
    }
    this.targeting = { kind, slot };
    if (this.options.values.quickcast && kind !== 'amove' && slot !== 'tp' && this.my < hudTop)
      aim(this, ...this.R.worldAt(this.mx, this.my), this.unitAt(this.mx, this.my));
  }

  /** A key or a picture of an ability. */
  press(slot: number): void {
    const { g, player } = this;
    if (!g || !player || player.dead) return;
    const reason = refusal(player, slot);
    if (reason) {
      if (ability(player, slot).tgt !== 'passive') this.refuse(reason);
      return;
    }
    if (ability(player, slot).tgt === 'none')
      order(g, player, { type: 'cast', slot, x: player.x, y: player.y, target: player });
    else this.beginTarget('ability', slot);
  }

  refuse(key: TextKey): void {
    this.showToast(this.S(key), '#ff9080');
    this.audio.play('fail');
  }

  targetRange(): { reach: number; area: number } | undefined {
    const { player, targeting } = this;
    if (!player || !targeting) return undefined;
    if (targeting.kind === 'ability') {
      const slot = targeting.slot as number;
      const one = ability(player, slot);
      return { reach: abRange(player, slot), area: one.tgt === 'point' ? (one.v.r?.at(-1) ?? 0) : 0 };
    }
    if (targeting.kind === 'scan') return { reach: 0, area: 900 };
    if (targeting.kind === 'amove' || targeting.slot === 'tp') return undefined;
    return { reach: ITEMS[player.items[targeting.slot]?.id ?? 'tp']!.range ?? 0, area: 0 };
  }

  unitAt(px: number, py: number, filter?: (unit: Unit) => boolean): Unit | undefined {
    return unitUnder(this, px, py, filter);
  }

  /** An item is let go. */
  drop(): void {
    const { drag, player, g } = this;
    this.drag = undefined;
    if (!drag || !player || !g) return;
    if (Math.hypot(this.mx - drag.x, this.my - drag.y) <= 6) {
      if (drag.where === 'items') this.beginTarget('item', drag.i);
      return;
    }
    const region = this.R.blocks.under(this.mx, this.my);
    if (region?.id !== 'item') return;
    const { where, i } = region.data as { where: Place; i: number };
    const isStash = where === 'stash' || drag.where === 'stash';
    if (isStash && where !== drag.where && !nearShop(g, player)) return;
    swapItems(g, player, drag.where, drag.i, where, i);
    this.audio.play('click');
  }

  escape(): void {
    goBack(this);
  }

  toggle(overlay: Overlay): void {
    if (!this.player) return;
    this.overlay = this.overlay === overlay ? undefined : overlay;
  }
  show(overlay: Overlay): void {
    this.overlay = overlay;
  }
  close(): void {
    this.overlay = undefined;
  }
  showKeys(): void {
    this.panels.keys();
  }

  learn(slot: number): void {
    const { g, player } = this;
    if (g && player) levelAbility(g, player, slot);
  }
  buy(id: string): void {
    const { g, player } = this;
    if (g && player) buy(g, player, id);
  }
  buyNext(): void {
    const region = this.R.blocks.regions.find(({ id }) => id === 'nextBuy');
    region?.act?.();
  }
  useGlyph(): void {
    const { g, player } = this;
    if (g && player && !glyph(g, player.team)) this.refuse('cooldown');
  }

  // ── Chat ──

  openChat(): void {
    if (!this.player || this.chatOpen) return;
    this.chatOpen = true;
    typeInto(this.stage, { x: 62 / W, y: 444 / H, width: 410 / W, height: 16 / H, most: 90 }, (text) => {
      if (text !== undefined) this.sendChat(text);
      this.chatOpen = false;
    });
  }

  sendChat(typed: string): void {
    const text = typed.trim();
    const { g } = this;
    this.chatOpen = false;
    if (!text || !g) return;
    if (text.startsWith('-') && !g.cheats) {
      this.pushChat({ from: '', text: this.S('cheatsRefused'), sys: true });
      return;
    }
    // Whoever only watches has no hero to speak from.
    if (this.player) g.chat(this.player, text);
    else this.pushChat({ from: this.profile.name, text });
  }

  rename(): void {
    typeInto(
      this.stage,
      { x: 280 / W, y: 98 / H, width: 354 / W, height: 20 / H, text: this.profile.name, most: 16 },
      (name) => {
        if (!name) return;
        this.profile = { ...this.profile, name };
        this.keep(PROF_KEY, this.profile);
      },
    );
  }

  // ── What is kept ──

  keep(key: string, value: unknown): void {
    if (!writeStored(key, value))
      this.showToast(this.L(['Компьютер не дал это записать', 'The computer refused to keep this']), '#ff9080');
  }
  setOption(part: Partial<typeof this.options.values>): void {
    this.options.change(part);
    this.applyVolumes();
  }
  private applyVolumes(): void {
    const { sfx, music } = this.options.values;
    this.audio.setVolumes(sfx, music);
  }
  select(part: Partial<typeof this.sel>): void {
    this.sel = { ...this.sel, ...part };
    this.keep(SEL_KEY, this.sel);
  }
  saveCol(): void {
    this.keep(COL_KEY, this.col);
  }

  // ── Looks and chests ──

  viewTeam(): number {
    return this.player ? this.player.team : -1;
  }
  lookOf(hero: string): Look {
    const worn = this.col.equipped[hero] ?? {};
    return Object.fromEntries(SLOT_ORDER.flatMap((slot) => (worn[slot] ? [[slot, BY_ID[worn[slot]]!.variant]] : [])));
  }
  lookModel(hero: string): string {
    return heroModel(hero, this.lookOf(hero));
  }
  skinOf(unit: Unit): string {
    return this.looks.get(unit.hid) ?? heroModel(unit.hid);
  }
  /** Bots open chests as well, and wear everything at once. */
  botModel(hero: string): string {
    const look: Look = {};
    for (const slot of SLOT_ORDER) {
      const list = COSMETICS.filter((one) => one.hero === hero && one.slot === slot);
      if (this.chance() < 0.4) look[slot] = pickOf(this.chance, list).variant;
    }
    return heroModel(hero, look);
  }
  equip(item: Cosmetic): void {
    const worn = (this.col.equipped[item.hero] ??= {});
    if (worn[item.slot] === item.id) delete worn[item.slot];
    else worn[item.slot] = item.id;
    this.saveCol();
  }
  grantChest(hero: string, src: 'match' | 'debug'): boolean {
    if (!grantChest(this.col, hero, src)) {
      this.showToast(this.S('collectionDone'), '#a89878');
      return false;
    }
    this.saveCol();
    this.showToast(`${this.S(src === 'debug' ? 'chestDebug' : 'chestGot')}: ${this.L(HEROES[hero]!.name)}`);
    this.audio.play('chest_rattle');
    return true;
  }
  startChest(fromReward: boolean): void {
    if (this.chest?.phase === 'shake') return;
    const isReward = fromReward && this.reward?.granted === true && !this.reward.item;
    const res = openChest(this.col, this.chance, isReward ? this.col.chests.length - 1 : 0);
    if (!res) {
      this.chest = undefined;
      return;
    }
    this.saveCol();
    this.chest = { phase: 'shake', t: 0, res };
    this.audio.play('chest_rattle');
    if (isReward) this.reward!.item = res.item;
  }
  endChest(): void {
    if (this.chest?.phase === 'show') this.chest = undefined;
  }

  // ── From the title to the horn ──

  go(screen: Screen): void {
    this.screen = screen;
    this.overlay = undefined;
    this.audio.playTune(screen === 'pick' || screen === 'loading' ? 'pick' : 'title');
  }
  exit(): void {
    this.stage.host.onExit?.();
  }

  startPick(): void {
    startPick(this);
  }

  confirmPick(): boolean {
    return confirmPick(this);
  }

  startLesson(): void {
    startLesson(this);
  }

  startLoading(): void {
    this.go('loading');
    this.loadI = this.loadK = 0;
    this.loadTip = Math.floor(this.chance() * tips.length);
    this.loadSteps = planLoading(this);
  }

  /** A step in a frame, each after the bar has been seen to move. */
  private updateLoading(): void {
    this.loadK += 0.34;
    if (this.loadK < 1) return;
    this.loadK = 0;
    this.loadSteps[this.loadI++]?.();
  }

  newGame(): void {
    newGame(this);
  }

  onVictory(game: Game, team: number): void {
    this.audio.stopTune();
    const { player } = this;
    this.audio.playTune(player && player.team !== team ? 'defeat' : 'victory');
    this.audio.speak(this.L([`${sideNames[team]![0]} победили`, `${sideNames[team]![1]} are victorious`]));
    if (!this.recorded && player) {
      this.recorded = true;
      const { wins, losses, lessons } = this.profile;
      const hasWon = player.team === team;
      this.profile = game.isLesson
        ? { ...this.profile, lessons: lessons + 1 }
        : { ...this.profile, wins: wins + (hasWon ? 1 : 0), losses: losses + (hasWon ? 0 : 1) };
      this.keep(PROF_KEY, this.profile);
      const granted = grantChest(this.col, player.hid, 'match');
      if (granted) this.saveCol();
      this.reward = { hero: player.hid, granted };
    }
    this.stage.life.after(2500, () => {
      if (this.g !== game) return;
      this.endShown = true;
      this.toast = undefined;
      this.overlay = undefined;
      this.targeting = undefined;
    });
  }

  again(): void {
    if (this.chest) return;
    this.stopMatch();
    this.go('lobby');
    this.startPick();
  }
  leave(): void {
    if (this.chest) return;
    const leave = () => {
      this.stopMatch();
      this.go('title');
    };
    void this.panels.leave(this.isUnderWay, leave, question);
  }
  private stopMatch(): void {
    this.g = this.player = this.lesson = undefined;
    this.endShown = false;
  }

  /** For tools and tests: how the match stands, in a line. */
  get report(): string {
    const { g } = this;
    return g
      ? `${clock(g.time)} ${g.heroes
          .filter(isTrueHero)
          .map((hero) => `${hero.hid} ${hero.level}`)
          .join(', ')}`
      : this.screen;
  }
  get miniSide(): number {
    return mini.side;
  }
}
