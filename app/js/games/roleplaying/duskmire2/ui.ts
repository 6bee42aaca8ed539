import './duskmire2.css';
import { Blocks } from '#kits/games/blocks.ts';
import { typeInto } from '#kits/games/field.ts';
import { Input } from '#kits/games/input.ts';
import { Settings } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import { Heroes, Newcomer } from './front/heroes.ts';
import { blessings, drawBar, inCircle, inR, L, mercPortrait, messages, type Rect } from './front/hud.ts';
import { drawHelp, drawMenu, drawSkillPick, obeyMenu } from './front/menu.ts';
import { drawMini } from './front/minimap.ts';
import { type Left, Pages, type Right } from './front/pages.ts';
import { PH, PW, PY, RX } from './front/panels/base.ts';
import { drawCharacter, drawQuests, drawSkills } from './front/panels/hero.ts';
import { drawInventory, drawStash } from './front/panels/pack.ts';
import {
  dealWith,
  drawGamble,
  drawHire,
  drawNpcMenu,
  drawTalk,
  drawTrade,
  drawWaypoints,
} from './front/panels/town.ts';
import { Hand, type Hold, musicOf, processEvents } from './front/play.ts';
import { deathOverlay, drawCursor, nameHovered } from './front/pointer.ts';
import { Questions } from './front/questions.ts';
import { Cine, Create, Credits, drawModal, loading, Menu, nightChoice, Select } from './front/screens.ts';
import { secrets } from './front/secrets.ts';
import { Audio } from './front/sound.ts';
import { Tips } from './front/tips.ts';
import { itemIcon } from './picture/icons.ts';
import { type Hit, type Overhead, Renderer } from './picture/renderer.ts';
import { type Pen, setDensity } from './picture/shapes.ts';
import { H, W } from './rules/core.ts';
import { beltPut, useBelt, useItem } from './rules/drinks.ts';
import { newGame, revive, update } from './rules/game.ts';
import { baseOf } from './rules/items.ts';
import { bindSkill } from './rules/learning.ts';
import { moveItem, swapWeapons, take } from './rules/pack.ts';
import { type NpcAction, stopTalking } from './rules/services.ts';
import type { AreaId, Character, Colour, Difficulty, Game, Item, Npc, NpcId } from './rules/types.ts';
import { AREAS } from './tables/areas.ts';

type Screen = 'menu' | 'select' | 'create' | 'credits' | 'cine' | 'loading' | 'game';

const panels = {
  char: drawCharacter,
  quests: drawQuests,
  waypoints: drawWaypoints,
  stash: drawStash,
  hire: drawHire,
  trade: drawTrade,
  gamble: drawGamble,
  inv: drawInventory,
  skills: drawSkills,
} as const;
/** The game in its window: what the player sees, hears and clicks. */
export class UI {
  // Read by the screens and panels.
  c: Pen;
  r: Renderer;
  readonly audio = new Audio();
  readonly hits: Blocks;
  g: Game | null = null;
  screen: Screen = 'menu';
  t = 0;
  loadT = 0;
  menu: 'main' | 'opts' | null = null;
  help = false;
  readonly pages = new Pages();
  mx = W / 2;
  my = H / 2;
  isDouble = false;
  hover: Hit | null = null;
  overheads: Overhead[] = [];
  msgs: { text: string; c: Colour; t: number }[] = [];
  areaTitle: { text: string; t: number } | null = null;
  creditsT = 0;
  cine: { id: string; t0: number } | null = null;
  private nextDiff: Difficulty | null = null;
  readonly tips = new Tips();
  readonly heroes: Heroes;
  readonly newcomer = new Newcomer();
  readonly settings = new Settings('duskmire2', { sfx: 0.8, music: 0.7, labels: true, lowLight: false });
  readonly onExit: (() => void) | undefined;

  readonly stage: Stage;
  readonly questions: Questions;
  private readonly hand = new Hand(this);
  private readonly input: Input<string>;
  private pending: (() => void) | null = null;
  private lastClick = { t: -1, x: 0, y: 0 };
  private density = 0;
  /** What a frame takes, on the whole. */
  private work = 0;
  private isSlow = false;

  constructor(root: HTMLElement, host?: Partial<Host>) {
    const whole = host?.isActive ? (host as Host) : undefined;
    this.onExit = host?.onExit;
    this.stage = new Stage(root, { className: 'mire2', words: new Words(), shape: W / H, lines: H, columns: W }, whole);
    const { view, element, life } = this.stage;
    this.c = view.getContext('2d', { alpha: false, willReadFrequently: true })!;
    this.r = new Renderer(this.c);
    this.hits = new Blocks(this.c, {}, W, H);
    this.input = new Input(this.stage, { actions: {}, keys: {} });
    this.input.onPress((code, event) => this.press(code, event));
    for (const [word, help] of Object.entries(secrets)) this.input.onWord(word, () => this.whisper(help));
    element.addEventListener('pointermove', (event) => this.point(event), { signal: life.signal });
    for (const event of ['pointerdown', 'keydown'] as const)
      element.addEventListener(event, () => this.audio.wake(), { signal: life.signal, capture: true });
    life.onEnd(() => this.audio.close());
    this.audio.setVolumes(this.settings.values.music, this.settings.values.sfx);
    this.audio.setTheme('title');
    this.stage.onResize(() => this.resize());
    this.stage.onRest(() => this.rest());
    this.questions = new Questions(this.stage.words);
    this.heroes = new Heroes(this);
    this.stage.frames((seconds) => {
      const begun = performance.now();
      this.update(seconds);
      this.draw(seconds);
      this.weigh(performance.now() - begun);
    });
  }

  private whisper(help: (game: Game) => string): void {
    if (this.screen !== 'game' || !this.g) return;
    this.msg(help(this.g), 'orange');
    this.audio.sfx('shrine');
  }

  destroy(): void {
    this.stage.destroy();
    this.g = null;
  }

  /** On large and on dense screens the picture has two pixels for each of its own. */
  private resize(): void {
    const wanted = (this.stage.width / W) * (devicePixelRatio || 1);
    const density = wanted > 1.45 && !this.isSlow ? 2 : 1;
    if (density === this.density) return;
    this.density = density;
    setDensity(density);
    this.stage.show({ lines: H * density, columns: W * density });
  }

  /** A machine that needs too long for fine pictures gets the plain ones. */
  private weigh(milliseconds: number): void {
    this.work += (milliseconds - this.work) * 0.02;
    if (this.density !== 2 || this.work < 12) return;
    this.isSlow = true;
    this.resize();
  }

  // ── Frames ──

  update(dt: number): void {
    this.t += dt;
    if (this.screen === 'loading' && this.pending && this.t - this.loadT > 0.45) {
      const { pending } = this;
      this.pending = null;
      pending();
    }
    const { g } = this;
    if (this.screen !== 'game' || !g) return;
    if (!this.menu && !this.help && !this.questions.now) {
      this.hand.goOn(g, dt);
      if (dt > 0) update(g, Math.min(0.1, dt));
    }
    processEvents(this, g);
    this.heroes.bookmark.step(dt);
    this.overheads = this.overheads.filter(({ t }) => this.t - t <= 2.2);
    if (this.msgs.length > 40) this.msgs.splice(0, 20);
  }

  draw(dt: number): void {
    const { c, stage } = this;
    this.hits.begin(dt);
    this.tips.begin();
    c.save();
    const scale = stage.view.width / W;
    c.setTransform(scale, 0, 0, scale, 0, 0);
    c.globalAlpha = 1;
    if (this.screen === 'game' && this.g) this.drawGame(c, this.g, dt);
    else if (this.screen === 'loading') loading(this, c);
    else
      ({ menu: Menu, select: Select, create: Create, credits: Credits, cine: Cine, game: Menu })[this.screen].draw(
        this,
        c,
      );
    if (this.menu) drawMenu(this, c);
    if (this.help) drawHelp(this, c);
    drawModal(this, c);
    const isHolding = this.screen === 'game' && this.g?.held && !this.menu && !this.help && !this.questions.now;
    if (!isHolding) drawCursor(c, this.mx, this.my, this.screen === 'game' && !!this.g?.cursorMode);
    c.restore();
  }

  private drawGame(c: Pen, g: Game, dt: number): void {
    const isPaused = this.menu !== null || this.help;
    this.computeHover();
    const isLeft = this.pages.left !== null;
    const isRight = this.pages.right !== null;
    this.r.draw(g, isPaused ? 0.0001 : dt, {
      hover: this.hover,
      overheads: this.overheads,
      middle: isLeft === isRight ? W / 2 : isLeft ? (W + PW) / 2 : RX / 2,
      labels: this.settings.values.labels || this.isHeld('AltLeft') || this.isHeld('AltRight'),
      lowLight: this.settings.values.lowLight,
    });
    nameHovered(c, g, this.hover, this.hand.target);
    messages(this, c);
    if (!isLeft) mercPortrait(this, c, g);
    blessings(this, c, g);
    if (this.pages.isMapOpen && !isRight) {
      drawMini(c, g);
      const { x, y, w, h } = L.mini;
      this.hits.hit({ x, y, width: w, height: h }, 'mini');
    }
    if (this.pages.left) panels[this.pages.left](this, c, g);
    if (this.pages.right) panels[this.pages.right](this, c, g);
    drawNpcMenu(this, c, g);
    drawTalk(this, c, g);
    drawBar(this, c, g);
    drawSkillPick(this, c, g);
    if (g.hero.dead) deathOverlay(c, g);
    if (isPaused || this.questions.now) return;
    if (g.held) {
      const { w, h } = baseOf(g.held);
      c.drawImage(itemIcon(g.held), this.mx - w * 14, this.my - h * 14, w * 28, h * 28);
      return;
    }
    this.tips.draw(c, g);
  }

  // ── Where the pointer is ──

  worldBlocked(x: number, y: number): boolean {
    if (y >= 553 || inCircle(x, y, L.lorb) || inCircle(x, y, L.rorb)) return true;
    if (this.pages.left && x < PW && y < PY + PH) return true;
    if (this.pages.right && x >= RX && y < PY + PH) return true;
    return this.pages.isMapOpen && inR(x, y, L.mini);
  }

  computeHover(): void {
    const isBusy =
      this.g?.held ||
      this.pages.skillPick ||
      this.pages.npcMenu ||
      this.pages.talk ||
      (this.holdMode === 'move' && this.isHeld('Mouse0'));
    const isFree = this.screen === 'game' && this.g && !this.worldBlocked(this.mx, this.my) && !isBusy && !this.menu;
    this.hover = isFree ? (this.r.pick(this.mx, this.my) ?? null) : null;
    if (this.hover?.kind === 'corpse') this.hover = null;
  }

  /** What a held button goes on with. */
  get holdMode(): Hold {
    return this.hand.mode;
  }

  private point(event: PointerEvent): void {
    const { x, y } = this.stage.pointOf(event, W, H);
    [this.mx, this.my] = [x, y];
    this.hits.pointer = { x, y };
  }

  isHeld(code: string): boolean {
    return this.input.held.has(code);
  }
  get isShift(): boolean {
    return this.isHeld('ShiftLeft') || this.isHeld('ShiftRight');
  }

  // ── Mouse and keys ──

  private press(code: string, event?: Event): boolean {
    if (code.startsWith('Mouse')) {
      if (event) this.point(event as PointerEvent);
      const { t, x, y } = this.lastClick;
      const isDouble = this.t - t < 0.5 && Math.hypot(this.mx - x, this.my - y) < 6;
      this.lastClick = { t: this.t, x: this.mx, y: this.my };
      this.down(Number(code.slice(5)), isDouble);
      return false; // It stays held.
    }
    if (code === 'Escape') this.escape();
    else if (code === 'F1' && (this.screen === 'menu' || this.help))
      this.help = !this.help; // In play it is a skill.
    else if (this.walkButtons(code)) return true;
    else if (this.questions.now) return false;
    else if (this.screen === 'create' && code === 'Enter') this.create();
    else if (this.screen === 'select' && code === 'Enter') this.heroes.goOn();
    else if (this.screen === 'cine' && (code === 'Space' || code === 'Enter')) Cine.click(this);
    else if (this.screen === 'game' && this.g && !this.menu && !this.help) this.gameKey(this.g, code);
    return false;
  }

  /** Arrows and Tab lead the pointer from button to button wherever nobody is playing. */
  private walkButtons(code: string): boolean {
    const isPlaying = this.screen === 'game' && !this.questions.now && !this.menu;
    const isAsked = isPlaying && this.pages.npcMenu !== null && !this.help && code !== 'Space'; // That closes everything.
    if ((isPlaying && !isAsked) || this.screen === 'cine' || this.screen === 'credits') return false;
    if (!this.hits.walk(code, { covers: ['modal', 'menu', 'help', 'npc-menu'], isBackwards: this.isShift }))
      return false;
    ({ x: this.mx, y: this.my } = this.hits.pointer);
    return true;
  }

  private gameKey(g: Game, code: string): void {
    const digit = /^(?:Digit|Numpad)([1-4])$/.exec(code)?.[1];
    if (digit) useBelt(g, Number(digit) - 1);
    else if (/^F[1-8]$/.test(code)) this.hotkey(g, code);
    else if (code === 'Space') {
      if (this.pages.talk) this.endTalk();
      else this.closePanels();
    } else if (code === 'Tab' || code === 'KeyM') this.pages.toggleMap();
    else if (code === 'KeyR') g.char.runOn = !g.char.runOn;
    else if (code === 'KeyW') this.swapHands();
    else if (code === 'KeyH') this.help = true;
    else if (code === 'KeyP' || code === 'Pause') this.openMenu();
    else {
      const pages: Readonly<Record<string, Left | Right>> = {
        KeyA: 'char',
        KeyC: 'char',
        KeyI: 'inv',
        KeyB: 'inv',
        KeyT: 'skills',
        KeyS: 'skills',
        KeyQ: 'quests',
      };
      if (pages[code]) this.togglePanel(pages[code]);
    }
  }

  /** Over a picture of a skill the key learns it, elsewhere it takes it into the right hand. */
  private hotkey({ char }: Game, code: string): void {
    const id = this.tips.pointedSkill;
    if (id && (this.pages.skillPick || this.pages.right === 'skills')) {
      for (const key of Object.keys(char.hot)) if (char.hot[key] === id) delete char.hot[key];
      char.hot[code] = id;
      this.audio.sfx('ui_click');
    } else if (char.hot[code] && this.g) bindSkill(this.g, 'right', char.hot[code]);
    else if (code === 'F1') this.help = true; // As everywhere, until a skill lies there.
  }

  private escape(): void {
    const { g } = this;
    if (this.questions.now) this.questions.refuse();
    else if (this.help) this.help = false;
    else if (this.menu) this.menu = this.menu === 'opts' && g ? 'main' : null;
    else if (this.screen === 'cine') Cine.finish(this);
    else if (this.screen === 'credits' || this.screen === 'select') this.go('menu');
    else if (this.screen === 'create') this.go(this.heroes.isEmpty ? 'menu' : 'select');
    else if (this.screen !== 'game' || !g) return;
    else if (g.hero.dead) {
      if (g.char.fallen || !revive(g)) this.exitToSelect();
    } else if (this.pages.talk) this.endTalk();
    else if (g.cursorMode) g.cursorMode = null;
    else if (this.pages.isAnyOpen) this.closePanels();
    else this.openMenu();
  }

  down(button: number, isDouble: boolean): void {
    this.isDouble = isDouble;
    if (this.questions.now || this.menu || this.help) this.hits.click(this.mx, this.my, button);
    else if (this.screen === 'credits') Credits.click(this);
    else if (this.screen === 'cine') Cine.click(this);
    else if (this.screen === 'game') this.gameDown(button);
    else if (button === 0) this.hits.click(this.mx, this.my);
  }

  private gameDown(button: number): void {
    const { g } = this;
    if (!g) return;
    this.hand.letGo();
    if (this.hits.click(this.mx, this.my, button)) return;
    if (this.pages.talk) this.endTalk();
    else if (!this.worldBlocked(this.mx, this.my)) this.hand.press(g, button);
  }

  // ── Panels ──

  togglePanel(id: Left | Right): void {
    this.audio.sfx('ui_click');
    this.pages.toggle(id);
  }
  closePanels(): void {
    this.pages.closeAll();
    if (this.g) stopTalking(this.g);
  }
  openTown(id: 'stash' | 'waypoints'): void {
    this.closePanels();
    this.pages.open(id);
    if (id === 'stash') this.pages.open('inv');
  }
  turnAway(): void {
    if (this.pages.npcMenu && this.g) stopTalking(this.g);
    this.pages.turnAway();
  }
  swapHands(): void {
    if (this.g) swapWeapons(this.g);
  }

  clickBelt(cell: number): void {
    const { g } = this;
    if (!g) return;
    const item = g.char.belt[cell];
    if (g.held) beltPut(g, cell);
    else if (item && this.isShift) moveItem(g, item, 'belt');
    else if (item) take(g, item, 'belt');
  }
  drinkFromBelt(item: Item): void {
    if (this.g) useItem(this.g, item, 'belt');
  }

  // ── Townsfolk ──

  meet(npc: NpcId): void {
    this.closePanels();
    if (this.g) this.g.talking = this.g.ents.find((one): one is Npc => one.kind === 'npc' && one.npc === npc) ?? null;
    this.pages.meet(npc);
    this.hand.letGo();
  }

  npcAction(npc: NpcId, action: NpcAction): void {
    if (this.g) dealWith(this, this.g, npc, action);
  }
  endTalk(): void {
    this.pages.listen(null);
    if (this.g && !this.pages.npcMenu) stopTalking(this.g);
  }

  msg(what: string, c: Colour = 'white'): void {
    this.msgs.push({ text: what, c, t: this.t });
  }

  arrive(id: AreaId): void {
    this.areaTitle = { text: AREAS[id].name, t: this.t };
    this.hand.letGo();
    this.pages.meet(null);
    this.pages.listen(null);
    this.pages.close('left');
    if (this.g) this.audio.setTheme(musicOf(this.g));
    this.heroes.bookmark.keep();
  }

  // ── The menu ──

  /** Who comes back from another window finds the menu, and not the middle of a fight. */
  private rest(): void {
    const { isActive } = this.stage;
    this.audio.rest(!isActive);
    if (isActive || this.screen !== 'game' || !this.g || this.g.hero.dead) return;
    if (!this.menu && !this.help && !this.questions.now) this.openMenu();
  }

  openMenu(page: 'main' | 'opts' = 'main'): void {
    this.menu = page;
    this.hand.letGo();
  }
  showHelp(): void {
    this.menu = null;
    this.help = true;
  }
  closeMenu(): void {
    this.menu = null;
    this.help = false;
  }

  obey(id: string): void {
    this.audio.sfx('ui_click');
    obeyMenu(this, id);
    this.audio.setVolumes(this.settings.values.music, this.settings.values.sfx);
  }

  // ── Characters ──

  go(screen: Screen): void {
    this.screen = screen;
    this.hits.pointer = { x: -1, y: -1 }; // Where the mouse was left, nobody has chosen anything on the next page.
    if (screen !== 'game' && screen !== 'loading' && screen !== 'cine') this.audio.setTheme('title');
    if (screen === 'create') this.newcomer.choose(this.newcomer.cls);
  }
  showCredits(): void {
    this.creditsT = this.t;
    this.go('credits');
  }

  typeName({ x, y, w, h }: Rect): void {
    const { newcomer } = this;
    const place = { x: x / W, y: y / H, width: w / W, height: h / H };
    typeInto(this.stage, { ...place, text: newcomer.name, most: 15 }, (name) => newcomer.rename(name?.trim() ?? ''));
  }

  create(): void {
    if (!this.heroes.isFull) this.heroes.join(this.newcomer.make());
  }

  /** Who has come far chooses a night first. */
  lead(char: Character): void {
    if (!char.reached) {
      this.begin(char, 0);
      return;
    }
    this.questions.ask(
      nightChoice(char, (diff) => {
        if (diff !== undefined) this.begin(char, diff);
      }),
    );
  }

  /** The gate is shown first, the land is made behind it. */
  private begin(char: Character, diff: Difficulty): void {
    const start = () => {
      this.g = newGame(char, diff, Math.floor(Math.random() * 2 ** 31));
      this.closePanels();
      this.pages.listen(null);
      this.pages.showTree(0);
      Object.assign(this, { msgs: [], overheads: [], hover: null });
      this.screen = 'game';
      this.areaTitle = { text: AREAS.town.name, t: this.t };
      this.audio.setTheme('town');
      this.heroes.bookmark.keep();
    };
    this.g = null;
    this.heroes.follow(char);
    this.screen = 'loading';
    this.loadT = this.t;
    this.pending = start;
    if (char.seen.film) return;
    char.seen.film = 1;
    this.startCine('start');
  }

  exitToSelect(): void {
    this.leave();
    this.go('select');
  }

  private leave(): void {
    this.heroes.bookmark.keep();
    this.g = null;
    this.closePanels();
    this.pages.listen(null);
    this.heroes.look();
  }

  // ── Films ──

  startCine(id: string): void {
    this.cine = { id, t0: this.t };
    this.screen = 'cine';
    this.audio.setTheme('title');
  }

  /** Into the next night, once the film is over. */
  goOnTo(diff: Difficulty): void {
    this.nextDiff = diff;
  }

  endCine(): void {
    const id = this.cine?.id;
    this.cine = null;
    const { g, nextDiff } = this;
    this.nextDiff = null;
    if (this.pending) {
      this.screen = 'loading';
      this.loadT = this.t;
    } else if (g && nextDiff !== null) {
      this.heroes.bookmark.keep();
      this.begin(g.char, nextDiff);
    } else if (id === 'end') {
      this.leave();
      this.showCredits();
    } else if (g) {
      this.screen = 'game';
      this.audio.setTheme(musicOf(g));
    } else this.go('menu');
  }
}
