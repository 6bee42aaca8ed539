import './duskmire.css';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { Settings } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Between, Steps } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import { make } from '#lib/make.ts';
import { drawBackdrop } from './front/backdrop.ts';
import { type Control, createControl, drawControl } from './front/control.ts';
import { bookPanel, heroPanel, questPanel, spellMark, spellText } from './front/hero-panels.ts';
import { Keeping } from './front/keeping.ts';
import { beltBar, packPanel } from './front/pack-panel.ts';
import { itemPicture, onBoth } from './front/parts.ts';
import {
  showDeath,
  showGameMenu,
  showHelp,
  showStairsMenu,
  showText,
  showTitle,
  showVictory,
} from './front/screens.ts';
import { Tips } from './front/tips.ts';
import { type Dialog, dialogPanel, openDialog } from './front/town-dialog.ts';
import { Game } from './rules/game.ts';
import { attackFrom, cmdAttack, cmdInteract, cmdMove, cmdPickup, cmdStairs, cmdTalk } from './rules/orders.ts';
import { dropHeld } from './rules/pack.ts';
import { availableSpells, cmdCast, heroBusy } from './rules/spells.ts';
import { sell, shopBuys } from './rules/trade.ts';
import type { ClassId, Happening, Item, Monster, Ready } from './rules/types.ts';
import { useItem } from './rules/use.ts';
import { Audio, type Track } from './sound.ts';
import { whisperFor } from './tables/texts.ts';
import { drawAutomap } from './view/automap.ts';
import { react } from './view/flying.ts';
import { type Pick, panelTop, stageHeight, stageWidth } from './view/measures.ts';
import { pick } from './view/picking.ts';
import { Renderer } from './view/renderer.ts';

type Left = 'char' | 'quest' | null;
type Right = 'inv' | 'book' | null;
export type UiAction = 'char' | 'quest' | 'inv' | 'book' | 'map' | 'menu' | 'spells';

const keys: Readonly<Record<UiAction, readonly string[]>> = {
  char: ['KeyC'],
  quest: ['KeyQ'],
  inv: ['KeyI'],
  book: ['KeyB'],
  map: ['Tab', 'KeyM'],
  menu: ['Escape', 'KeyP'],
  spells: ['KeyS'],
};
const names: Readonly<Record<UiAction, string>> = {
  char: 'Герой',
  quest: 'Задания',
  inv: 'Вещи',
  book: 'Заклинания',
  map: 'Карта',
  menu: 'Меню',
  spells: 'Выбор заклинания',
};

/** F5 keeps a game, and F9 leads back to it. */
const spellKeys = /^F[234678]$/;

const moversOf = ({ hero, level }: Game) => [hero, ...level.monsters, ...level.npcs];

/** The game in its window: what the player sees, hears and clicks. */
export class UI {
  game: Game | null = null;
  state = 'title';
  dlg: Dialog | null = null;
  automap = false;
  screenBack: (() => void) | undefined;
  readonly mouse = { x: stageWidth / 2, y: 200 };
  readonly audio = new Audio();
  readonly settings = new Settings('duskmire', { music: 7, sfx: 8 });
  readonly onExit: (() => void) | undefined;
  /** Everything of the page's own elements, 640 × 480 whatever the window's size. */
  readonly overlay = make('div', 'mire98-stage');
  readonly stage: Stage;
  readonly panels: Panels;
  readonly keeping: Keeping;
  private readonly input: Input<UiAction>;
  private readonly renderer: Renderer;
  private readonly steps = new Steps(60);
  private readonly between = new Between<'x' | 'y'>(['x', 'y'], { jump: 1 });
  readonly tips = new Tips();
  private readonly bannerEl = make('div', 'mire98-banner');
  private readonly heldEl = make('div', 'mire98-held');
  private readonly panelsEl = make('div', 'mire98-panels');
  private readonly screenEl = make('div', 'mire98-screen');
  private readonly spellsel = make('div', 'mire98-spellsel');
  private readonly control: Control;
  private left: Left = null;
  private right: Right = null;
  private isChoosing = false;
  private quick: Record<string, Ready> = {};
  private heldButton: number | undefined;
  private heldPick: Pick = {};
  private sinceOrder = 0;
  /** Seconds since the hero fell. */
  private fallenFor = 0;
  private shownState = '';
  private backdropTime = 0;

  constructor(root: HTMLElement, host?: Partial<Host>) {
    const whole = host?.isActive ? (host as Host) : undefined;
    this.stage = new Stage(root, { className: 'mire98', words: new Words(), shape: 4 / 3 }, whole);
    this.onExit = host?.onExit && (() => host.onExit!());
    const { element, view, life } = this.stage;
    this.renderer = new Renderer(view.getContext('2d', { alpha: false })!);
    this.control = createControl(this, keys, names);
    this.overlay.append(
      this.control.element,
      this.bannerEl,
      this.panelsEl,
      this.spellsel,
      this.screenEl,
      this.tips.element,
      this.heldEl,
    );
    element.append(this.overlay);
    this.input = new Input(this.stage, { actions: names, keys });
    this.panels = new Panels(this.stage, {
      input: this.input,
      look: {
        back: '#2a1c18f6',
        light: '#a8803c',
        dark: '#0c0808',
        text: '#e8dcc4',
        title: '#d8b468',
        chosen: '#7a4c2c',
        font: '15px / 20px "Times New Roman", "Liberation Serif", serif',
      },
      sound: (name) => this.audio.play(name === 'choose' ? 'choose' : 'menu'),
    });
    this.keeping = new Keeping(this);
    this.input.onPress((code, event) => this.press(code, event));
    this.input.onWord('OBED', () =>
      this.cheat(({ hero }) => Object.assign(hero, { life: hero.stats.maxLife, mana: hero.stats.maxMana })),
    );
    this.input.onWord('GUSAK', () =>
      this.cheat((game) => {
        game.isBlessed = !game.isBlessed;
        game.say(game.isBlessed ? 'Га.' : '…');
      }),
    );
    this.input.onWord('POLUCHKA', () =>
      this.cheat(({ hero }) => {
        hero.gold += 1000;
      }),
    );
    element.addEventListener('pointermove', (event) => this.move(event), { signal: life.signal });
    const letGo = () => {
      this.heldButton = undefined;
    };
    for (const event of ['pointerup', 'blur'] as const) window.addEventListener(event, letGo, { signal: life.signal });
    this.screenEl.addEventListener('click', ({ target }) => {
      if ((target as Element).closest('button')) this.audio.play('choose');
    });
    element.addEventListener('pointerdown', () => this.audio.wake(), { signal: life.signal, capture: true });
    element.addEventListener('keydown', () => this.audio.wake(), { signal: life.signal, capture: true });
    life.onEnd(() => this.audio.destroy());
    this.audio.setVolumes({ music: this.settings.values.music / 10, sfx: this.settings.values.sfx / 10 });
    this.stage.onResize(() => this.resize());
    this.stage.onRest(() => {
      this.heldButton = undefined;
      if (!this.stage.isActive) this.uiAction('menu');
      this.audio.rest(!this.stage.isActive);
    });
    showTitle(this, false);
    void this.keeping.ready.then(() => this.stage.life.ended || showTitle(this));
    this.stage.lightOne(this.screenEl);
    this.stage.frames((seconds) => this.frame(seconds));
  }

  destroy(): void {
    this.stage.destroy();
  }

  /** Fits the stage of 640 × 480 into the window; the picture has one or two pixels for each of its own. */
  resize(): void {
    const { width, height } = this.stage;
    if (!width || !height) return;
    const scale = Math.min(width / stageWidth, height / stageHeight);
    this.overlay.style.transform = `scale(${scale})`;
    const ratio = Math.min(2, Math.ceil(scale * (devicePixelRatio || 1)));
    if (ratio !== this.renderer.R || this.stage.view.width !== stageWidth * ratio) {
      this.renderer.setResolution(ratio);
      this.stage.show({ lines: stageHeight * ratio, columns: stageWidth * ratio });
    }
  }

  // ── Frames ──

  private frame(seconds: number): void {
    const { game, renderer, steps } = this;
    if (!game || this.state === 'title') {
      this.backdropTime += seconds;
      drawBackdrop(renderer, this.backdropTime);
      return;
    }
    const isWaiting = this.state !== 'play' || this.panels.isOpen;
    if (!isWaiting) {
      this.followButton(seconds);
      for (let due = steps.due(seconds); due > 0 && this.state === 'play'; due--) {
        this.between.remember(moversOf(game));
        game.step(steps.length);
        this.tellEvents(game);
      }
      const isWell = game.hero.life > game.hero.stats.maxLife / 3; // Nobody wants to come back to his last breath.
      if (isWell) this.keeping.bookmark.step(seconds);
      this.fallenFor = game.hero.dead ? this.fallenFor + seconds : 0;
      if (this.fallenFor > 1.8) showDeath(this);
    }
    if (this.game !== game) return;
    renderer.hover = isWaiting || this.isOverPanel ? {} : pick(renderer, game, this.mouse.x, this.mouse.y);
    const middle = this.middle;
    this.between.show(moversOf(game), steps.share, () => renderer.draw(game, isWaiting ? 0 : seconds, middle));
    if (this.automap) drawAutomap(renderer, game);
    drawControl(renderer, game);
    this.control.follow(game, this.hoverText(game));
    this.refreshWhenChanged(game);
  }

  private get middle(): number {
    const isLeft = this.left !== null || this.dlg !== null;
    const isRight = this.right !== null;
    return isLeft === isRight ? stageWidth / 2 : isLeft ? stageWidth * 0.75 : stageWidth * 0.25;
  }

  private get isOverPanel(): boolean {
    const { x, y } = this.mouse;
    return y >= panelTop || (x < 320 && (this.left !== null || this.dlg !== null)) || (x >= 320 && this.right !== null);
  }

  private hoverText(game: Game): string {
    const { m, n, o, f, stairs } = this.renderer.hover;
    if (m) {
      const share = Math.ceil((m.life / m.maxLife) * 100);
      return `${m.name} · ${share}%`;
    }
    return this.control.nameOf(game, { n, o, f, stairs });
  }

  /** Panels are built anew when what they show has changed. */
  private refreshWhenChanged({ hero }: Game): void {
    const { life, mana } = hero;
    const shown = this.left === 'char' ? `${Math.ceil(life)} ${Math.floor(mana)}` : '';
    const belt = hero.belt.map((item) => item?.uid ?? 0).join();
    const now = [
      hero.gold,
      hero.xp,
      hero.points,
      hero.cursor?.uid,
      hero.inv.length,
      belt,
      hero.mode,
      hero.ready.id,
      hero.ready.src,
      shown,
    ].join('|');
    if (now === this.shownState) return;
    this.shownState = now;
    this.refresh();
  }

  // ── What the rules tell ──

  private tellEvents(game: Game): void {
    const { events } = game;
    game.events = [];
    for (const event of events) this.hear(event);
  }

  private hear({ kind, data }: Happening): void {
    react(this.renderer, kind, data);
    const game = this.game!;
    if (kind === 'sfx') this.audio.play(String(data.id), data);
    else if (kind === 'message') this.control.say(String(data.text));
    else if (kind === 'level') this.onLevel(Number(data.index));
    else if (kind === 'talk') openDialog(this, String(data.id));
    else if (kind === 'read') showText(this, String(data.title), String(data.text));
    else if (kind === 'stairsMenu') showStairsMenu(this, data.levels as number[]);
    else if (kind === 'victory') this.stage.life.after(2600, () => this.game === game && showVictory(this));
    else if (kind === 'death') this.closePanels();
    else if (kind === 'levelup') this.control.say(`Ты окреп: уровень ${String(data.level)}! Раздай пять очков (C).`);
    else if (kind === 'boss') this.showBanner((data.monster as Monster).name);
    else if (kind === 'quest') this.control.say('Летопись дополнена. Задания: Q.');
  }

  onLevel(index: number): void {
    const game = this.game!;
    const { theme } = game.level;
    const tracks: Partial<Record<string, Track>> = { town: 'town', basement: 'town', hell: 'hell', caves: 'caves' };
    this.audio.setMusic(tracks[theme.id] ?? 'dungeon');
    this.audio.place = theme.id;
    this.dlg = null;
    this.heldButton = undefined;
    this.showBanner(index === 0 ? 'Харроумир' : `${theme.name} · уровень ${index}`);
    const whisper = index > 0 && whisperFor(theme.id, index);
    if (whisper) this.control.say(whisper);
    if (game.time > 1) this.keeping.bookmark.keep();
    this.refresh();
  }

  private showBanner(text: string): void {
    this.bannerEl.textContent = text;
    this.bannerEl.classList.remove('is-shown');
    void this.bannerEl.offsetWidth; // The animation begins anew.
    this.bannerEl.classList.add('is-shown');
  }

  // ── Screens ──

  openScreen(content: HTMLElement, id: string, back?: () => void): void {
    this.state = id;
    this.screenBack = back;
    this.heldButton = undefined;
    this.tips.hide();
    this.screenEl.replaceChildren(content);
    this.screenEl.dataset.screen = id;
    this.screenEl.classList.add('is-open');
    this.stage.focus();
    const first = content.querySelector('input') ?? content.querySelector<HTMLElement>('button:not(:disabled)');
    if (this.stage.isActive) first?.focus();
    if (first instanceof HTMLInputElement) first.select(); // Whoever types a name of his own replaces ours.
  }

  /** The arrows lead from button to button. */
  private walkButtons(step: number): void {
    const buttons = [...this.screenEl.querySelectorAll<HTMLElement>('button:not(:disabled)')];
    const at = buttons.indexOf(document.activeElement as HTMLElement);
    buttons[(at + step + buttons.length) % buttons.length]?.focus();
  }

  closeScreen(): void {
    this.screenEl.classList.remove('is-open');
    this.screenEl.replaceChildren();
    this.screenBack = undefined;
    this.state = this.game ? 'play' : 'title';
    this.steps.reset();
    this.stage.focus();
    this.refresh();
  }

  /** Nothing of a game is left on the title screen. */
  toTitle(): void {
    this.game = null;
    this.left = this.right = this.dlg = null;
    this.isChoosing = false;
    this.automap = false;
    this.fallenFor = 0;
    this.bannerEl.classList.remove('is-shown');
    this.audio.setMusic('menu');
    this.refresh();
  }

  start(cls: ClassId, name: string): void {
    this.keeping.bookmark.begin(() => this.play(new Game({ cls, name })));
  }

  play(game: Game): void {
    this.toTitle();
    this.game = game;
    this.quick = {};
    this.control.clear();
    this.closeScreen();
    this.tellEvents(game);
    if (game.victory && !game.isEndingRead) showVictory(this);
  }

  say(text: string): void {
    this.control.say(text);
  }

  setVolume(key: 'music' | 'sfx', value: number): void {
    this.settings.change({ [key]: value });
    const { music, sfx } = this.settings.values;
    this.audio.setVolumes({ music: music / 10, sfx: sfx / 10 });
  }

  // ── Panels ──

  uiAction(action: UiAction): void {
    if (!this.game || this.state !== 'play' || this.game.hero.dead) return;
    this.audio.play('menu');
    this.tips.hide();
    if (action === 'char' || action === 'quest') {
      this.dlg = null;
      this.left = this.left === action ? null : action;
    } else if (action === 'inv' || action === 'book') this.right = this.right === action ? null : action;
    else if (action === 'map') this.automap = !this.automap;
    else if (action === 'spells') {
      this.isChoosing = !this.isChoosing;
      this.right = null;
    } else showGameMenu(this);
    this.refresh();
  }

  closePanels(): void {
    this.left = this.right = this.dlg = null;
    this.isChoosing = false;
    this.automap = false;
    this.tips.hide();
    this.refresh();
  }

  get hasPanels(): boolean {
    return this.left !== null || this.right !== null || this.dlg !== null || this.isChoosing;
  }

  refresh(): void {
    const { game } = this;
    const isPlaying = game !== null;
    // A pressed button that is built anew would take the keys with it.
    if (this.state === 'play' && this.overlay.contains(document.activeElement)) this.stage.focus();
    this.control.element.classList.toggle('is-shown', isPlaying);
    this.panelsEl.replaceChildren();
    this.heldEl.replaceChildren();
    this.spellsel.replaceChildren();
    if (!isPlaying) return;
    if (this.dlg) this.panelsEl.append(dialogPanel(this));
    else if (this.left) this.panelsEl.append(this.left === 'char' ? heroPanel(this) : questPanel(this));
    if (this.right) this.panelsEl.append(this.right === 'inv' ? packPanel(this) : bookPanel(this));
    this.control.showBelt(beltBar(this));
    if (game.hero.cursor) this.heldEl.append(itemPicture(game.hero.cursor));
    if (this.isChoosing) this.fillSelector(game);
    this.placeHeld();
  }

  private fillSelector(game: Game): void {
    const { ready } = game.hero;
    for (const entry of availableSpells(game)) {
      const mark = spellMark(entry.id);
      mark.classList.add(`is-${entry.src}`);
      if (entry.id === ready.id && entry.src === ready.src) mark.classList.add('is-ready');
      const [name, second] = spellText(this, entry);
      mark.addEventListener('pointerenter', () => this.tips.say(name, second, this.mouse));
      mark.addEventListener('pointerleave', () => this.tips.hide());
      onBoth(mark, () => {
        game.hero.ready = { id: entry.id, src: entry.src };
        this.isChoosing = false;
        this.tips.hide();
        this.refresh();
      });
      this.spellsel.append(mark);
    }
  }

  /** The right button on a thing of the pack: beside an open shop it is sold, else used. */
  useOrSell(item: Item): void {
    const game = this.game!;
    if (this.dlg?.view === 'sell' && shopBuys(this.dlg.npc, item)) sell(game, this.dlg.npc, item);
    else this.use(item);
    this.refresh();
  }

  /** Drinks, reads or puts on; what wants another thing opens the pack. */
  use(item: Item): void {
    const game = this.game!;
    useItem(game, item);
    this.openPackForMode(game);
    this.tips.hide();
    this.refresh();
  }

  private openPackForMode({ hero }: Game): void {
    if (hero.mode && hero.mode !== 'disarm') this.right = 'inv';
  }

  // ── Tips ──

  showTip(item: Item, price?: number): void {
    const hero = this.game?.hero;
    if (!hero?.cursor) this.tips.show(item, this.mouse, hero, price);
  }

  // ── Mouse and keys ──

  private move(event: PointerEvent): void {
    Object.assign(this.mouse, this.stage.pointOf(event, stageWidth, stageHeight));
    this.placeHeld();
  }

  private placeHeld(): void {
    const { x, y } = this.mouse;
    this.heldEl.style.transform = `translate(${x}px, ${y}px) translate(-50%, -50%)`;
  }

  private press(code: string, event?: Event): boolean {
    const { game } = this;
    if (this.panels.isOpen) return false;
    if (this.state !== 'play' || !game) {
      if (code === 'Escape') this.screenBack?.();
      if (code === 'F1') {
        // The same key leads back.
        if (this.state === 'help') this.screenBack?.();
        else if (this.state === 'title') showHelp(this, () => showTitle(this));
        else if (this.state === 'menu') showHelp(this, () => showGameMenu(this));
      }
      if (code === 'ArrowDown' || code === 'ArrowRight') this.walkButtons(1);
      if (code === 'ArrowUp' || code === 'ArrowLeft') this.walkButtons(-1);
      return true;
    }
    if (code.startsWith('Mouse')) return this.clickWorld(game, code, event as PointerEvent);
    if (code === 'Escape' && this.hasPanels) {
      this.closePanels();
      return true;
    }
    if (code === 'Space') {
      this.closePanels();
      return true;
    }
    const digit = /^(?:Digit|Numpad)([1-8])$/.exec(code)?.[1];
    const drink = digit && game.hero.belt[Number(digit) - 1];
    if (drink) this.use(drink);
    if (code === 'F1') showHelp(this, () => this.closeScreen());
    if (code === 'F5') void this.keeping.save();
    if (code === 'F9') void this.keeping.loadQuick();
    if (spellKeys.test(code)) {
      if (this.isChoosing || !this.quick[code]) {
        this.quick[code] = { ...game.hero.ready };
        this.control.say(`${code}: запомнено.`);
      } else game.hero.ready = { ...this.quick[code] };
    }
    const action = (Object.keys(keys) as UiAction[]).find((one) => keys[one].includes(code));
    if (action) this.uiAction(action);
    return true;
  }

  private clickWorld(game: Game, code: string, event: PointerEvent): boolean {
    Object.assign(this.mouse, this.stage.pointOf(event, stageWidth, stageHeight));
    if (this.isOverPanel || game.hero.dead) return true;
    const found = pick(this.renderer, game, this.mouse.x, this.mouse.y);
    if (this.isChoosing) this.isChoosing = false;
    if (code === 'Mouse2') {
      if (game.hero.mode) game.hero.mode = null;
      else this.castAt(found);
      this.heldButton = 2;
      this.heldPick = found;
    } else if (code === 'Mouse0') {
      if (game.hero.cursor) dropHeld(game);
      else if (event.shiftKey) {
        const at = this.aimOf(found);
        attackFrom(game, at.x, at.y);
      } else this.issue(found);
      this.heldButton = 0;
      this.heldPick = found;
      this.dlg = null;
    }
    this.sinceOrder = 0;
    this.refresh();
    return true;
  }

  /** While the button is held, the hero follows the pointer, or goes on with his blows. */
  private followButton(seconds: number): void {
    const { game, heldButton } = this;
    if (!game || heldButton === undefined) return;
    this.sinceOrder += seconds;
    if (this.sinceOrder < 0.18 || this.isOverPanel) return;
    this.sinceOrder = 0.01;
    if (heldButton === 2) {
      const { m } = this.heldPick;
      if (!game.hero.mode) this.castAt(m && !m.dead ? { m } : pick(this.renderer, game, this.mouse.x, this.mouse.y));
    } else if (this.heldPick.tile) {
      const { x, y } = this.renderer.toTile(this.mouse.x, this.mouse.y);
      cmdMove(game, x, y);
    }
  }

  /** The first that lies under the pointer is what the hero is told to do. */
  issue(pick: Pick): void {
    const game = this.game!;
    const { m, n, o, f, stairs, tile } = pick;
    if (m) {
      cmdAttack(game, m);
      if (game.hero.order) game.hero.order.hold = true;
    } else if (n) cmdTalk(game, n);
    else if (o) cmdInteract(game, o);
    else if (f) cmdPickup(game, f);
    else if (stairs) cmdStairs(game, stairs.x, stairs.y);
    else if (tile) cmdMove(game, tile.x, tile.y);
  }

  private aimOf({ m, tile, stairs, o, f }: Pick): { x: number; y: number } {
    if (m) return { x: m.tx, y: m.ty };
    return tile ?? stairs ?? o ?? f ?? this.renderer.toTile(this.mouse.x, this.mouse.y + 8);
  }

  castAt(pick: Pick): void {
    const game = this.game!;
    if (heroBusy(game)) return;
    const { x, y } = this.aimOf(pick);
    cmdCast(game, x, y, pick.m ?? null);
    this.openPackForMode(game);
  }

  private cheat(act: (game: Game) => void): void {
    if (this.state === 'menu') this.closeScreen(); // A word with a P has opened it on the way.
    if (!this.game || this.state !== 'play' || this.game.hero.dead) return;
    this.closePanels();
    act(this.game);
    this.audio.play('honk');
    this.refresh();
  }
}
