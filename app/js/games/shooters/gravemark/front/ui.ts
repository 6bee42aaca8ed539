import './gravemark.css';
import { Input } from '#kits/games/input.ts';
import { Saves } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Steps } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import { Work } from '#lib/slices.ts';
import type { TextPair } from '#shell/texts.ts';
import { MAPS } from '../levels/maps.ts';
import { Game } from '../rules/game.ts';
import { DEG, MF, normAng, TICRATE } from '../rules/measures.ts';
import { placeThing } from '../rules/moving.ts';
import type { Command, GameEvent, GameMap, Key, WeaponId } from '../rules/records.ts';
import type { SavedGame } from '../rules/saving.ts';
import { Audio } from '../sound/audio.ts';
import { drawAutomap } from '../view/automap.ts';
import { drawBar, drawFullHud, drawWeapon } from '../view/hud.ts';
import { Renderer } from '../view/renderer.ts';
import { spriteWork } from '../view/sprites.ts';
import { drawSprites } from '../view/things.ts';
import { buildMenu, drawMenu, type Menu, menuClick, menuItemAt, menuKey } from './menus.ts';
import { type Action, actions, keys, type Options, storedOptions } from './options.ts';
import { drawFinale, drawLogo, TICS_A_LETTER, text } from './overlay.ts';
import { Controls, KEY_TURN } from './play.ts';
import { COMPLETE, drawTally, stepTally } from './tally.ts';
import { TEXTS } from './texts.ts';
import { texturesOf } from './textures.ts';

const CODE = 'vokrz';
const MESSAGE_MS = 3500;
const SPEECH_MS = 3000;
const FARTHEST = 1200;
const NEAREST = 160;
const still: Command = { forward: 0, side: 0, run: false, turn: 0, look: 0, fire: false, use: false };

/** Small saves: a level with all its monsters awake takes about 15,000 characters. */
const isSaved = (data: unknown): data is SavedGame =>
  typeof data === 'object' && data !== null && 'map' in data && 'mobjs' in data && 'player' in data;

/** The game in a window or on a page of its own: everything around the simulation. */
export class UI {
  readonly root: HTMLElement;
  readonly stage: Stage;
  readonly view: HTMLCanvasElement;
  readonly over: HTMLCanvasElement;
  readonly octx: CanvasRenderingContext2D;
  readonly saves = new Saves<SavedGame>('gravemark', { slots: 8, check: isSaved });
  readonly audio: Audio;
  readonly renderer = new Renderer(640, 400);
  img: ImageData | undefined;
  state: 'title' | 'play' | 'inter' | 'finale' = 'title';
  game: Game | undefined;
  demo: Game | undefined;
  demoAng = 0;
  /** How much of the tally is shown. */
  interStage = 0;
  nextId: string | undefined;
  finaleT = 0;
  menu: Menu | undefined;
  menuStack: Menu[] = [];
  quickSlot = -1;

  private readonly settings = storedOptions();
  private readonly input: Input<Action>;
  private readonly controls: Controls;
  private readonly steps = new Steps(TICRATE, { longest: 0.2 });
  private readonly work = new Work();
  /** Milliseconds since the page of now was opened. */
  private since = 0;
  private message = { words: '', left: 0 };
  private speech = { words: '', left: 0 };
  private isSpared = false;
  private isMapOpen = false;
  private isPaused = false;
  private zoom = 1;
  private typed = '';
  /** Where the shift begins again after a death. */
  private restart: SavedGame | undefined;

  constructor(root: HTMLElement, host?: Host) {
    this.root = root;
    const shape = {
      className: 'gravemark',
      words: new Words({}),
      shape: 4 / 3,
      lines: 400,
      columns: 640,
      isHard: true,
    };
    this.stage = new Stage(root, shape, host);
    this.view = this.stage.view;
    this.over = this.stage.hud;
    this.octx = this.over.getContext('2d')!;
    this.audio = new Audio({ sound: this.options.sound / 10, music: this.options.music / 10 });
    this.stage.life.onEnd(() => this.audio.destroy());
    this.input = new Input<Action>(this.stage, { actions, keys, store: 'orvane_gravemark_keys', most: 4 });
    this.controls = new Controls(this.input);
    this.listen();
    this.setupRenderer();
    this.audio.setMusic('title');
    for (const [at, job] of spriteWork(this.renderer.G).entries()) this.work.add(`sprites ${at}`, job);
    this.work.add('title', () => this.showTitle());
    this.stage.frames((seconds) => this.frame(seconds));
  }

  get options(): Options {
    return this.settings.values;
  }

  /** A text of the game in the language in use. */
  readonly t = (key: string): string => this.stage.words.say(TEXTS[key] ?? [key, key]);

  readonly mapName = ({ name }: GameMap): string => this.stage.words.say(name as TextPair);

  private listen(): void {
    const { element, life } = this.stage;
    const { signal } = life;
    this.input.onPress((code, event) => this.press(code, event), { repeats: true });
    element.addEventListener('keydown', ({ key, repeat }) => !repeat && this.hearLetter(key), { signal });
    element.addEventListener('pointermove', (event) => this.hover(event), { signal });
    this.stage.onRest(() => this.audio.rest(!this.stage.isActive));
    this.stage.inLanguage(() => {
      if (this.menu) this.openMenu('main', true);
    });
  }

  destroy(): void {
    if (!this.stage.life.ended && this.state === 'play' && this.game && !this.game.player.dead) this.keepShift();
    this.stage.destroy();
  }

  /** For the report of a problem. */
  reportState(): unknown {
    return { state: this.state, game: this.game?.serialize() };
  }

  // ── Picture ──

  setupRenderer(): void {
    const { renderer, options } = this;
    const [width, height] = options.detail ? [640, 400] : [320, 200];
    renderer.resize(width, height);
    renderer.hud = options.hud;
    renderer.freelook = options.freelook;
    renderer.gamma = options.gamma;
    renderer.cmKey = '';
    renderer.buildColormaps();
    this.stage.show({ lines: height, columns: width });
    this.img = new ImageData(new Uint8ClampedArray(renderer.fb.buffer as ArrayBuffer), width, height);
  }

  changeOptions(part: Partial<Options>): void {
    this.settings.change(part);
    this.setupRenderer();
    this.audio.volumes.sound = this.options.sound / 10;
    this.audio.volumes.music = this.options.music / 10;
    this.audio.applyVolumes();
  }

  // ── Title ──

  showTitle(): void {
    this.game = undefined;
    this.state = 'title';
    this.input.unlockPointer();
    this.startDemo();
    this.closeMenus();
    this.openMenu('main');
  }

  startDemo(): void {
    this.demo = new Game({ maps: MAPS, skill: 2, seed: 7 });
    const { player, info } = this.demo;
    const { x, y, angle } = info.demo ?? { x: 256, y: 200, angle: 90 };
    player.notarget = true;
    player.mo.flags &= ~MF.SHOOTABLE;
    placeThing(this.demo, player.mo, x, y);
    [player.mo.px, player.mo.py] = [x, y];
    this.demoAng = player.mo.angle = angle * DEG;
    this.audio.setMusic('title');
    this.prepare(this.demo);
  }

  /** Paints what the level shows before anybody sees it. */
  private prepare({ L }: Game): void {
    const { G } = this.renderer;
    for (const name of texturesOf(L, G)) if (!G.isPainted(name)) this.work.add(name, () => void G.texture(name));
  }

  // ── Flow ──

  newGame(skill: number, map?: string): void {
    this.game = new Game({ maps: MAPS, skill, map, seed: (Date.now() & 0xffff) + 1 });
    this.enterLevel();
  }

  enterLevel(): void {
    const { game } = this;
    if (!game) return;
    this.state = 'play';
    this.demo = undefined;
    this.since = 0;
    this.isMapOpen = this.isPaused = false;
    this.closeMenus();
    this.controls.forget();
    this.input.release();
    this.steps.reset();
    this.prepare(game);
    this.audio.setMusic(game.info.music);
    this.restart = game.serialize();
    this.showMsg(this.mapName(game.info));
  }

  /** The next step out of a tally or the last page. */
  advance(): void {
    if (this.state === 'inter') {
      if (this.interStage < COMPLETE) {
        this.interStage = COMPLETE;
        this.audio.play('barexp', 0.6);
      } else if (this.nextId === undefined) {
        this.state = 'finale';
        this.finaleT = 0;
        this.since = 0;
        this.audio.setMusic('finale');
      } else {
        this.game?.startMap(this.nextId);
        this.enterLevel();
        this.keepShift();
      }
    } else if (this.state === 'finale') {
      const full = this.finaleText.length * TICS_A_LETTER;
      if (this.finaleT < full) this.finaleT = full + 1;
      else this.showTitle();
    }
  }

  private get finaleText(): string {
    return this.t(this.isSpared ? 'e2text' : 'e1text');
  }

  private leaveLevel({ secret, spared }: Extract<GameEvent, { kind: 'exit' }>): void {
    if (!this.game || this.state !== 'play') return;
    const { info } = this.game;
    this.nextId = (secret && info.secretNext) || info.next;
    this.isSpared = spared;
    this.state = 'inter';
    this.interStage = 0;
    this.since = 0;
    this.isMapOpen = false;
  }

  private beginAgain(): void {
    if (!this.restart) return;
    this.game = Game.deserialize(this.restart, MAPS);
    this.enterLevel();
  }

  quit(): void {
    this.stage.host.onExit?.();
  }

  get canQuit(): boolean {
    return this.stage.host.onExit !== undefined;
  }

  // ── Saves ──

  nameOfSlot(slot: number): string | undefined {
    return this.saves.list.find((save) => save.slot === slot)?.name;
  }

  private nameNow({ info }: Game): string {
    const now = new Date();
    const two = (value: number) => String(value).padStart(2, '0');
    const day = `${two(now.getDate())}.${two(now.getMonth() + 1)}`;
    return `${this.mapName(info)} ${day} ${two(now.getHours())}:${two(now.getMinutes())}`;
  }

  /** Answers whether the game is really kept. */
  saveSlot(slot: number): boolean {
    const { game } = this;
    if (!game || this.state !== 'play' || game.player.dead) return false;
    const isKept = this.saves.save(slot, this.nameNow(game), game.serialize());
    if (isKept) this.quickSlot = slot;
    else console.warn(`Gravemark98 save ${slot + 1} was refused`);
    this.showMsg(this.t(isKept ? 'saved' : 'saveFailed'));
    return isKept;
  }

  loadSlot(slot: number): boolean {
    if (this.nameOfSlot(slot) === undefined) return false;
    if (!this.load(slot)) return false;
    this.quickSlot = slot;
    return true;
  }

  private load(slot: number | string): boolean {
    try {
      const data = this.saves.load(slot);
      if (!data) throw new Error('The record cannot be read');
      this.game = Game.deserialize(data, MAPS);
    } catch (error) {
      console.warn('Gravemark98 load failed', error);
      this.showMsg(this.t('loadFailed'));
      return false;
    }
    this.enterLevel();
    this.showMsg(this.t('loaded'));
    return true;
  }

  /** The game's own save, for "Continue". */
  private keepShift(): void {
    if (this.game) this.saves.auto(this.game.serialize(), this.nameNow(this.game));
  }

  get canContinue(): boolean {
    return this.saves.newest !== undefined;
  }

  continueGame(): void {
    const { newest } = this.saves;
    if (newest) this.load(newest.slot);
  }

  // ── Menus ──

  openMenu(id: string, isAlone = false): void {
    if (isAlone) this.menuStack = [];
    else if (this.menu) this.menuStack.push(this.menu);
    this.menu = buildMenu(this, id);
    this.input.release();
  }

  ask(question: string, yes: () => void): void {
    if (this.menu) this.menuStack.push(this.menu);
    this.menu = { id: question, items: [], selected: 0, question: { words: this.t(question), yes } };
  }

  /** The title never stands without its menu. */
  backMenu(): void {
    const before = this.menuStack.pop();
    if (before) this.menu = buildMenuAgain(this, before);
    else if (this.state !== 'title') this.closeMenus();
  }

  closeMenus(): void {
    this.menu = undefined;
    this.menuStack = [];
    this.input.release();
  }

  menuClick(event: MouseEvent): void {
    const { x, y } = this.stagePos(event);
    if (this.menu) menuClick(this, this.menu, event.button, x, y);
  }

  stagePos(event: MouseEvent): { x: number; y: number } {
    return this.stage.pointOf(event, 320, 200);
  }

  private hover(event: PointerEvent): void {
    const { menu } = this;
    if (!menu || menu.question || menu.page !== undefined) return;
    const { x, y } = this.stagePos(event);
    const row = menuItemAt(menu, x, y);
    if (row >= 0) menu.selected = row;
  }

  // ── Keys ──

  /** Hears every press first; `true` keeps it from becoming an action. */
  private press(code: string, event?: Event): boolean {
    this.audio.ensure();
    if (!this.work.isIdle) return true;
    const isRepeated = event instanceof KeyboardEvent && event.repeat;
    const isClick = event instanceof MouseEvent && code.startsWith('Mouse');
    if (this.menu) {
      if (isClick) this.menuClick(event);
      else if (!code.startsWith('Mouse')) menuKey(this, this.menu, code);
      return true;
    }
    if (isRepeated) return false;
    if (this.state !== 'play') {
      this.advance();
      return true;
    }
    return this.playKey(code, isClick);
  }

  private playKey(code: string, isClick: boolean): boolean {
    const deeds: Record<string, () => void> = {
      Escape: () => this.openMenu('main'),
      Pad9: () => this.openMenu('main'),
      F1: () => this.openMenu('help'),
      F2: () => this.openMenu('save'),
      F3: () => this.openMenu('load'),
      F4: () => this.openMenu('options'),
      F6: () => (this.quickSlot < 0 ? this.openMenu('save') : void this.saveSlot(this.quickSlot)),
      F9: () => (this.quickSlot < 0 ? this.showMsg(this.t('noQuick')) : void this.loadSlot(this.quickSlot)),
      KeyP: () => this.pause(!this.isPaused),
      Pause: () => this.pause(!this.isPaused),
      Tab: () => this.openMap(!this.isMapOpen),
      KeyM: () => this.openMap(!this.isMapOpen),
    };
    const deed = deeds[code];
    if (deed) {
      deed();
      return true;
    }
    if (this.isPaused) {
      this.pause(false);
      return true;
    }
    if (this.isMapOpen && (code === 'Equal' || code === 'Minus')) {
      this.zoom = Math.max(0.4, Math.min(4, this.zoom * (code === 'Equal' ? 1.3 : 1 / 1.3)));
      return true;
    }
    if (isClick && !this.input.isLocked && !this.input.isLockDenied) {
      this.input.lockPointer();
      return true;
    }
    return this.controls.pressDigit(code);
  }

  private pause(isPaused: boolean): void {
    this.isPaused = isPaused;
    this.input.release();
  }

  private openMap(isOpen: boolean): void {
    this.isMapOpen = isOpen;
  }

  /** The code is made of letters, not of keys: on a Russian keyboard nothing happens. */
  private hearLetter(letter: string): void {
    if (letter.length !== 1 || this.state !== 'play' || this.menu || !this.game) return;
    this.typed = (this.typed + letter.toLowerCase()).slice(-CODE.length);
    if (this.typed !== CODE) return;
    this.typed = '';
    this.disappoint(this.game);
  }

  private disappoint({ player }: Game): void {
    player.god = !player.god;
    this.showMsg(this.t(player.god ? 'godon' : 'godoff'));
    if (!player.god) return;
    for (const weapon of Object.keys(player.weapons) as WeaponId[]) player.weapons[weapon] = true;
    for (const key of Object.keys(player.keys) as Key[]) player.keys[key] = true;
    Object.assign(player.ammo, player.maxammo);
    player.health = player.mo.health = Math.max(100, player.health);
    this.audio.play('getpow');
  }

  // ── Time ──

  private frame(seconds: number): void {
    if (!this.work.isIdle) {
      this.work.run({ ms: 30 });
      this.drawLoading();
      return;
    }
    const milliseconds = seconds * 1000;
    this.since += milliseconds;
    this.message.left -= milliseconds;
    this.speech.left -= milliseconds;
    if (this.menu || this.state !== 'play') this.audio.warm();
    if (this.state === 'title') this.runDemo(seconds);
    else if (this.state === 'inter') stepTally(this, this.since);
    else if (this.state === 'finale') this.finaleT += this.steps.due(seconds);
    else if (!this.menu && !this.isPaused) this.runGame(seconds);
    this.draw();
  }

  private runDemo(seconds: number): void {
    const { demo } = this;
    if (!demo) return;
    for (let due = this.steps.due(seconds); due > 0; due--) {
      demo.tic(still);
      this.hearEvents(demo);
    }
    // Somebody who waits for his shift, and looks who else is there.
    demo.player.mo.angle = this.demoAng + Math.sin(this.since / 5200) * 0.9;
  }

  private runGame(seconds: number): void {
    this.controls.readMouse(this.options);
    for (let due = this.steps.due(seconds); due > 0 && this.game && this.state === 'play'; due--) {
      const { game } = this;
      game.tic(this.controls.command(this.options));
      this.hearEvents(game);
    }
  }

  private hearEvents(game: Game): void {
    const { events } = game;
    game.events = [];
    for (const event of events) {
      if (event.kind === 'sound') this.playSound(event);
      else if (game !== this.game) continue;
      else if (event.kind === 'msg') this.showMsg(this.t(event.text));
      else if (event.kind === 'speech') this.translate(event.text);
      else if (event.kind === 'exit') this.leaveLevel(event);
      else this.beginAgain();
    }
  }

  showMsg(words: string): void {
    this.message = { words, left: MESSAGE_MS };
  }

  private translate(key: string): void {
    const isImportant = key.startsWith('chief');
    if (this.options.subtitles && (isImportant || this.speech.left <= 0)) {
      this.speech = { words: this.t(key), left: SPEECH_MS + (isImportant ? 1000 : 0) };
    }
  }

  /** How loud and from which side a sound comes. */
  playSound({ name, origin, own }: Extract<GameEvent, { kind: 'sound' }>): void {
    const listener = (this.game ?? this.demo)?.player.mo;
    const id = origin && 'id' in origin ? origin.id : undefined;
    if (own || !listener || !origin || origin === listener) {
      this.audio.play(name, 1, 0, own ? undefined : id);
      return;
    }
    const distance = Math.hypot(origin.x - listener.x, origin.y - listener.y);
    if (distance >= FARTHEST) return;
    const volume = distance <= NEAREST ? 1 : (FARTHEST - distance) / (FARTHEST - NEAREST);
    const bearing = Math.atan2(origin.y - listener.y, origin.x - listener.x);
    this.audio.play(name, volume, -0.75 * Math.sin(normAng(bearing - listener.angle)), id);
  }

  // ── Drawing ──

  private draw(): void {
    this.clearOverlay();
    const { octx: pen, game, demo, state } = this;
    if (state === 'finale') {
      drawFinale(pen, this.since, this.finaleT, this.finaleText, this.t('skull_msg'));
      return;
    }
    const shown = game ?? demo;
    if (!shown) return;
    this.drawWorld(shown);
    if (state === 'title') drawLogo(pen, 8);
    else if (state === 'inter') drawTally(pen, this);
    else this.drawPlay(shown);
    if (this.menu) {
      drawMenu(pen, this, this.menu, this.since + performance.now());
      if (state === 'title') drawLogo(pen, 8);
    }
    if (this.message.left > 0) text(pen, this.message.words, 4, 4, { size: 8, colour: '#ffd080' });
  }

  private drawWorld(shown: Game): void {
    const { renderer, state } = this;
    const isPlaying = state === 'play';
    renderer.hud = isPlaying ? this.options.hud : 'none';
    const share = this.menu && isPlaying ? 1 : this.steps.share;
    renderer.renderView(shown, share, isPlaying && !shown.player.dead ? this.lookAhead(share) : undefined);
    drawSprites(renderer, shown);
    if (isPlaying) {
      drawWeapon(renderer, shown);
      if (this.isMapOpen) drawAutomap(renderer, shown, this.zoom);
      if (renderer.hud === 'bar') drawBar(renderer, shown);
      else if (renderer.hud === 'full') drawFullHud(renderer, shown);
    }
    if (this.img) this.view.getContext('2d', { alpha: false })!.putImageData(this.img, 0, 0);
  }

  /** Turning is shown at once, not with the next tic. */
  private lookAhead(share: number): { turn: number; look: number } {
    const { input, controls } = this;
    const keyTurn = (Number(input.isDown('turnLeft')) - Number(input.isDown('turnRight'))) * KEY_TURN * share;
    return { turn: controls.turn + keyTurn, look: controls.look };
  }

  private drawPlay({ player }: Game): void {
    const { octx: pen } = this;
    const height = this.renderer.hud === 'bar' ? 168 : 200;
    const tint = (colour: string) => {
      pen.fillStyle = colour;
      pen.fillRect(0, 0, 320, height);
    };
    if (player.damagecount > 0) tint(`rgba(200, 0, 0, ${Math.min(0.6, 0.08 + player.damagecount / 90)})`);
    else if (player.bonuscount > 0) tint(`rgba(230, 190, 60, ${player.bonuscount / 140})`);
    else if (player.powers.ironfeet > 128 || player.powers.ironfeet & 8) tint('rgba(60, 200, 40, 0.12)');
    if (this.speech.left > 0) text(pen, this.speech.words, 160, 150, { size: 8, colour: '#f0e8d8', align: 'center' });
    if (player.dead) text(pen, this.t('reborn'), 160, 70, { size: 10, colour: 'red', align: 'center' });
    if (this.isPaused) text(pen, this.t('paused'), 160, 70, { size: 18, colour: 'red', align: 'center' });
    if (!this.input.isLocked && !this.input.isLockDenied && this.since < 6000 && !this.menu) {
      text(pen, this.t('clickMouse'), 160, 136, { size: 7.5, colour: '#c0a080', align: 'center' });
    }
  }

  private clearOverlay(): void {
    const { octx: pen, over } = this;
    pen.setTransform(over.width / 320, 0, 0, over.height / 200, 0, 0);
    pen.clearRect(0, 0, 320, 200);
  }

  private drawLoading(): void {
    this.clearOverlay();
    const { octx: pen, work } = this;
    pen.fillStyle = '#0a0202';
    pen.fillRect(0, 0, 320, 200);
    drawLogo(pen, 56);
    text(pen, this.t('loading'), 160, 118, { size: 8, colour: '#c0a080', align: 'center' });
    pen.fillStyle = '#3a0a04';
    pen.fillRect(80, 134, 160, 5);
    pen.fillStyle = '#d04010';
    pen.fillRect(80, 134, 160 * work.done, 5);
  }
}

/** Its values may have changed since. */
function buildMenuAgain(ui: UI, before: Menu): Menu {
  return before.question ? before : { ...buildMenu(ui, before.id), selected: before.selected };
}
