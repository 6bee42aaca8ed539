import { Blocks } from '#kits/games/blocks.ts';
import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { Pops } from '#kits/games/pops.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Steps } from '#kits/games/steps.ts';
import type { Line } from '#kits/games/words.ts';
import { Parade } from '../kit/parade.ts';
import { listen } from './hands.ts';
import { Journey } from './journey.ts';
import { runAITurnForPlayer, runAllAITurnsUntilHuman } from './rules/ai.ts';
import { settleBattle } from './rules/battles.ts';
import type { Combat } from './rules/combat.ts';
import { joinChronicles, type NewGame, newGame, recordResult } from './rules/new-game.ts';
import { clamp, statNames } from './rules/rules.ts';
import type { Hero, MapObject } from './rules/types.ts';
import { type Chronicle, type Sighting, World } from './rules/world.ts';
import { adventure } from './screens/adventure.ts';
import { ask, battleReport, chooseWar, drawModal, endOfGame, infoBox } from './screens/boxes.ts';
import { combatScreen } from './screens/combat.ts';
import { Fair, hintOf, tellWeek } from './screens/fair.ts';
import { type MenuState, menu, rules } from './screens/menu.ts';
import { promptFor, thievesReport } from './screens/prompts.ts';
import { StatusLine } from './screens/status-line.ts';
import { tellVisit } from './screens/telling.ts';
import { townScreen } from './screens/town.ts';
import { TownDesk } from './screens/town-desk.ts';
import { wrapText } from './screens/wrap.ts';
import { nameOfWar, savedText, Wars } from './shelf.ts';
import { GameAudio } from './sound.ts';
import { BOX_LINE, HOMELESS_DAYS, VIEW_TILES } from './tables/constants.ts';
import { BattleView } from './view/battle-view.ts';
import { TILE } from './view/ground.ts';

export const screenSize = { width: 640, height: 480 };

export interface ModalButton {
  x: number;
  y: number;
  w: number;
  h: number;
  label: string;
  primary?: boolean;
  onClick(): void;
}

export interface Modal {
  w: number;
  h: number;
  title: string;
  lines: string[];
  /** Draws into the box, whose corner it is given. */
  customDraw: ((pen: CanvasRenderingContext2D, x: number, y: number) => void) | null;
  buttons: ModalButton[];
  /** What the keys do that its buttons name. */
  keys?: Readonly<Record<string, () => void>>;
}

const faces = { face: 'Tahoma, "Orvane Interface", sans-serif', serif: 'Georgia, serif' };

export type ScreenName = 'menu' | 'adventure' | 'town' | 'combat';

/** What a screen hears and shows; each lies in a file of its own. */
export interface GameScreen {
  draw(ui: GameUI): void;
  click?(ui: GameUI, x: number, y: number, button: number): void;
  move?(ui: GameUI, x: number, y: number): void;
  /** Answers whether it used the key. */
  key?(ui: GameUI, code: string): boolean;
}

const screens: Readonly<Record<ScreenName, GameScreen>> = {
  menu,
  adventure,
  town: townScreen,
  combat: combatScreen,
};

const mostAIActions = 100;
const mostRounds = 60;

type NewWar = Omit<NewGame, 'seed' | 'chronicle'> & { seed?: number };

/** The whole game on one canvas: its loop, its four screens, the boxes over them, and the war that goes on. */
export class GameUI {
  readonly stage: Stage;
  readonly canvas: HTMLCanvasElement;
  readonly ctx: CanvasRenderingContext2D | null;
  readonly blocks: Blocks | null;
  readonly audio = new GameAudio();
  readonly pops = new Pops({ font: 'bold {size}px Tahoma, "Orvane Interface", sans-serif' });
  world: World | null = null;
  screen: ScreenName = 'menu';
  modal: Modal | null = null;
  readonly status = new StatusLine();
  camX = 0;
  camY = 0;
  readonly journey = new Journey(this);
  private readonly fair = new Fair();
  tick = 0;
  private runs = false;
  activeCombat: Combat | null = null;
  /** Where the pointer rests, in pixels of the picture. */
  pointer = { x: -1, y: -1 };
  battleView: BattleView | null = null;
  town = new TownDesk();
  menu: MenuState = { page: 'title', mapId: 'neighbour', difficulty: 'easy', faction: 'knight' };
  /** What was reached so far, also before any game is loaded. */
  chronicle: Chronicle;
  /** While the neighbours have their turns. */
  isThinking = false;
  private parade: Parade<Sighting> | null = null;
  /** Something happened that the player has not saved himself. */
  private isChanged = false;
  private waiting: Modal[] = [];
  private readonly steps = new Steps(60, { isWhole: true });
  private isEndTold = false;
  readonly wars = new Wars();
  readonly bookmark: Bookmark<string>;

  constructor(root: HTMLElement, host?: Host) {
    const { width, height } = screenSize;
    const picture = { shape: width / height, lines: height, columns: width, isHard: true, isWhole: true };
    this.stage = new Stage(root, { className: 'realmhold1', ...picture }, host);
    const { life, view } = this.stage;
    this.chronicle = this.wars.readChronicle();
    this.canvas = view;
    this.ctx = view.getContext('2d');
    this.blocks = this.ctx && new Blocks(this.ctx, faces, width, height);
    listen(this, screenSize, life.signal);
    const rest = () => this.audio.card.rest(document.hidden || !this.stage.isActive);
    this.stage.onRest(rest);
    document.addEventListener('visibilitychange', rest, { signal: life.signal }); // No frame tells of a hidden page.
    life.onEnd(() => this.audio.card.destroy());
    this.bookmark = new Bookmark(this.stage, {
      saves: this.wars,
      panels: {
        message: async (line) => {
          this.audio.card.play('refuse');
          this.showInfoModal('Писарь докладывает', this.stage.words.say(line));
        },
        question: (line, { enter = 0 } = {}) => this.agree(line, enter === 0),
      },
      here: (isAsked) => this.here(isAsked),
      open: (text) => this.takeUp(text),
    });
    this.audio.card.music('menu');
  }

  // ── The loop ──

  /** Steps last a sixtieth of a second on every screen; a display that is slower sees several at once. */
  startLoop(): void {
    this.runs = true;
    this.stage.frames((seconds) => {
      this.bookmark.step(seconds);
      for (let due = this.steps.due(seconds); due > 0; due--) this.advance();
      this.render();
    });
  }

  /** Otherwise everything happens at once. */
  get isRunning(): boolean {
    return this.runs;
  }

  private advance(): void {
    this.tick++;
    this.status.step();
    this.pops.step(1 / 60);
    if (this.screen === 'combat') this.fight();
    if (this.parade?.rider) this.followParade(this.parade);
    else if (this.isThinking) this.think();
    this.journey.tick();
  }

  private fight(): void {
    this.battleView?.run(1 / 60);
    if (this.battleView?.isIdle && this.combat) this.afterAction();
  }

  render(): void {
    const { ctx, blocks } = this;
    if (!ctx || !blocks) return;
    blocks.begin(1 / 60);
    blocks.pointer = this.pointer;
    if (this.screen === 'menu' || this.world) screens[this.screen].draw(this);
    if (this.modal) drawModal(this, this.modal);
    blocks.drawTip();
  }

  destroy(): void {
    this.stage.destroy();
  }

  // ── Input ──

  /** Where the mouse points; after a press, what was pressed. */
  pointAt(x: number, y: number, button?: number): void {
    this.pointer = { x, y };
    const isFree = !this.modal && (this.world !== null || this.screen === 'menu');
    if (button === undefined) {
      if (isFree && this.world && x >= 0) screens[this.screen].move?.(this, x, y);
      return;
    }
    const isHit = this.blocks?.click(x, y, button) ?? false;
    if (!isHit && isFree) screens[this.screen].click?.(this, x, y, button);
    if (!this.isRunning) this.render();
  }

  /** Answers whether the key did something. */
  pressKey(code: string): boolean {
    if (!this.stage.isActive || !this.press(code)) return false;
    if (!this.isRunning) this.render();
    return true;
  }

  private press(code: string): boolean {
    if ((this.modal || this.screen === 'menu') && this.blocks?.walk(code, { covers: ['modal'] })) {
      this.pointer = this.blocks.pointer;
      return true;
    }
    if (this.modal) {
      const { buttons, keys = {} } = this.modal;
      if (Object.hasOwn(keys, code)) {
        keys[code]!();
        return true;
      }
      const main = buttons.find(({ primary }) => primary) ?? buttons[0];
      if (code === 'Enter' || code === 'NumpadEnter' || code === 'Space') main?.onClick();
      else if (code === 'Escape') buttons.at(-1)?.onClick();
      else return code === 'F5' || code === 'F9';
      return true;
    }
    if (code === 'F5') this.saveByKey();
    else if (code === 'F9') this.loadByKey();
    else if (code === 'F1' && this.screen !== 'menu') this.showInfoModal('Война за десять минут', rules.join('\n'));
    else if (code === 'KeyM') this.audio.toggle();
    else return screens[this.screen].key?.(this, code) ?? false;
    return true;
  }

  // ── The camera ──

  centerCameraOnSelectedHero(): void {
    const { world } = this;
    if (!world) return;
    const { x, y } = world.getHero(world.selectedHeroId) ?? world.getTown(world.selectedTownId) ?? { x: 7, y: 7 };
    this.lookAt(x, y);
  }

  lookAt(x: number, y: number): void {
    const { w, h } = this.world!.map;
    const half = Math.floor(VIEW_TILES / 2);
    this.camX = clamp(x - half, 0, Math.max(0, w - VIEW_TILES));
    this.camY = clamp(y - half, 0, Math.max(0, h - VIEW_TILES));
  }

  // ── Saving ──

  /** What is won leads on, too: to the box that names the next map. */
  private here(isAsked = false): Place<string> | undefined {
    const { world } = this;
    const isLost = world?.gameOver && world.winner !== 'blue';
    if (!world || isLost || this.isThinking) return undefined;
    // Whoever only looks at what he has saved himself needs no other record of it.
    const isNew = isAsked || this.isChanged || this.wars.isKept('auto');
    return isNew ? { data: world.serialize(), name: nameOfWar(world) } : undefined;
  }

  private agree(line: Line, isSafe: boolean): Promise<boolean> {
    const lines = wrapText(this.stage.words.say(line), BOX_LINE);
    return new Promise((answer) => ask(this, 'Писарь спрашивает', lines, { yes: 'Да', no: 'Нет', isSafe }, answer));
  }

  /** What the player saves himself takes the place of the evening. Resolves with whether it is kept. */
  async saveGame(): Promise<boolean> {
    if (!this.world || !(await this.bookmark.quickSave())) return false;
    this.bookmark.finish();
    this.status.tell(savedText);
    this.isChanged = false;
    return true;
  }

  get canGoOn(): boolean {
    return this.isOn || this.bookmark.isThere;
  }

  /** The war in this window can be gone on with. */
  private get isOn(): boolean {
    return this.world !== null && (!this.world.gameOver || this.world.winner === 'blue');
  }

  private takeUp(text: string): void {
    const world = World.deserialize(text);
    this.chronicle = world.chronicle = joinChronicles(this.chronicle, world.chronicle);
    this.enter(world, 'Сохранённая кампания загружена.');
    this.isChanged = text !== this.wars.load('quick');
    this.goOnWithBattle();
  }

  private enter(world: World, status: string): void {
    world.interactiveCombat = true;
    world.interactivePrompts = true;
    this.world = world;
    this.forget();
    this.screen = 'adventure';
    this.journey.forget();
    this.centerCameraOnSelectedHero();
    this.status.tell(status);
    this.playOwnMusic();
  }

  /** What belonged to the game before. */
  private forget(): void {
    this.modal = null;
    this.waiting = [];
    this.activeCombat = null;
    this.battleView = null;
    this.isThinking = false;
    this.parade = null;
    this.isEndTold = false;
    this.isChanged = false;
    this.pops.list = [];
  }

  /** The war that is on waits in the list until somebody comes back to it. */
  beginWar(game: NewWar): void {
    if ((this.world ?? this.wars.read('auto'))?.gameOver) {
      this.world = null; // What was won stands in the chronicle.
      this.bookmark.finish();
    }
    this.bookmark.begin(() => this.startGame(game));
  }

  get hasNews(): boolean {
    return this.isChanged;
  }
  /** Something has happened that is worth being kept. */
  noteChange(): void {
    this.isChanged = true;
  }

  saveByKey(): void {
    if (!this.world || this.isThinking) return;
    if (this.combat?.winner) {
      this.battleView?.skip(); // What has been decided is written down as decided.
      this.concludeCombatIfFinished();
    }
    const other = this.wars.read('quick');
    const { map, totalDays } = this.world;
    const isOther = other && !other.gameOver && (other.map.id !== map.id || other.totalDays > totalDays);
    if (!isOther) void this.saveGame();
    else {
      const lines = [`Там лежит «${other.map.name}», день ${other.totalDays}.`, 'Записать эту войну вместо той?'];
      ask(this, 'Сохранение одно', lines, { yes: 'Записать' }, (isWanted) => void (isWanted && this.saveGame()));
    }
  }

  /** Back to what the player has saved himself, or to where the evening began. */
  loadByKey(): void {
    if (this.isThinking) return;
    const isOwn = this.wars.isKept('quick');
    if (isOwn || this.wars.isKept('auto')) this.bookmark.goOn(isOwn ? 'quick' : 'auto');
  }

  /** From a menu: which of the wars that were written down? */
  load(): void {
    const { list } = this.wars;
    if (list.length > 1) chooseWar(this, list, (slot) => this.bookmark.goOn(slot));
    else this.loadByKey();
  }

  /** A battle that was saved in the middle waits behind a box. */
  private goOnWithBattle(): void {
    if (!this.world?.activeCombat) {
      this.checkWorldEndState();
      return;
    }
    this.showInfoModal('Бой ещё не окончен', 'Вы сохранились посреди сражения. Войска построились заново.', () =>
      this.enterCombat(),
    );
  }

  // ── A new game ──

  startGame(game: NewWar): void {
    const world = newGame({ seed: Math.floor(Math.random() * 2 ** 31), ...game, chronicle: this.chronicle });
    this.enter(world, hintOf(world) ?? world.aim.text);
    this.isChanged = true;
  }

  playOwnMusic(): void {
    const hero = this.world?.getHero(this.world.selectedHeroId);
    this.audio.card.music(hero?.inBoat ? 'sea' : 'land');
  }

  /** Into the war that still goes on, or into the one that was saved. */
  goOn(): void {
    if (!this.isOn) {
      this.bookmark.goOn();
      return;
    }
    if (this.combat) {
      this.screen = 'combat';
      this.playBattleMusic(this.combat);
      return;
    }
    this.leaveTown();
    this.isEndTold = false;
    this.checkWorldEndState();
  }

  goToMenu(): void {
    this.bookmark.keep();
    this.screen = 'menu';
    this.menu.page = 'title';
    this.journey.halt();
    this.audio.card.music('menu');
  }

  /** To what is told before a map of the campaign. */
  showStory(mapId: string, difficulty: string): void {
    this.menu = { ...this.menu, page: 'story', mapId, difficulty };
    this.screen = 'menu';
  }

  // ── Heroes ──

  get selectedHero(): Hero | undefined {
    return this.world?.getHero(this.world.selectedHeroId);
  }

  selectHero(hero: Hero): void {
    const { world } = this;
    if (!world || this.journey.isWalking) return;
    world.selectedHeroId = hero.id;
    this.journey.forget();
    this.journey.resume();
    this.centerCameraOnSelectedHero();
    this.playOwnMusic();
  }

  /** A few words that rise over a place of the map. */
  rise(x: number, y: number, text: string): void {
    this.status.tell(text);
    const above = 14 * Math.min(4, this.pops.list.length); // Who gathers quickly wants to read everything.
    this.pops.text(text, 4 + (x - this.camX) * TILE + 16, (y - this.camY) * TILE - above, {
      colour: '#ffe888',
      size: 12,
      seconds: 1.8,
    });
  }

  // ── Towns ──

  enterTown(townId: string): void {
    const town = this.world?.getTown(townId);
    if (!town || town.owner !== this.world!.currentPlayer) return;
    this.world!.selectedTownId = townId;
    this.town = new TownDesk();
    this.screen = 'town';
    this.status.tell('');
    this.audio.card.play('town');
    this.audio.card.music(town.faction === 'parish' ? 'night' : 'town');
  }

  leaveTown(): void {
    this.screen = 'adventure';
    this.centerCameraOnSelectedHero();
    this.playOwnMusic();
  }

  // ── Battles ──

  get combat(): Combat | null {
    return this.activeCombat ?? this.world?.activeCombat ?? null;
  }

  enterCombat(): void {
    const { combat } = this;
    if (!combat) return;
    this.journey.halt();
    this.screen = 'combat';
    this.battleView = new BattleView(combat, (name) => this.audio.card.play(name));
    this.playBattleMusic(combat);
    this.afterAction();
  }
  private playBattleMusic({ siege }: Combat): void {
    this.audio.card.music(siege ? 'siege' : 'battle');
  }

  /** Whoever is next: the computer's stacks act at once, and the view shows it in its own time. */
  afterAction(): void {
    const { combat, battleView } = this;
    if (!combat) return;
    if (combat.round > mostRounds) combat.callOff(); // Wounds that heal faster than they are dealt.
    if (battleView?.isAuto && !combat.winner && combat.activeStack?.side === 'attacker') combat.stepAI();
    this.advanceAICombatTurns();
  }

  advanceAICombatTurns(): void {
    const { combat } = this;
    if (!combat) return;
    for (
      let actions = 0;
      actions < mostAIActions && !combat.winner && combat.activeStack?.side === 'defender';
      actions++
    )
      combat.stepAI();
    this.concludeCombatIfFinished();
  }

  concludeCombatIfFinished(): void {
    const { combat, world, battleView } = this;
    if (!combat || !world) return;
    battleView?.take();
    if (!combat.winner || (this.isRunning && battleView && !battleView.isIdle)) return; // Seen to its end first.
    const hero = world.getHero(world.battle?.heroId);
    const wasOwn = combat === world.activeCombat;
    this.activeCombat = null;
    this.battleView = null;
    this.screen = 'adventure';
    this.isChanged = true;
    const result = wasOwn ? settleBattle(world, combat) : null;
    this.audio.card.play(combat.winner === 'attacker' ? 'victory' : 'defeat');
    this.playOwnMusic();
    this.centerCameraOnSelectedHero();
    this.journey.arrive(hero);
    if (!hero) return;
    battleReport(this, combat, hero, () => {
      if (result?.visit) tellVisit(this, hero, result.visit);
      this.checkWorldEndState();
    });
  }

  // ── Days ──

  endPlayerTurn(): void {
    const { world } = this;
    if (!world || world.gameOver || this.isThinking || this.journey.isWalking) return;
    this.isChanged = true;
    this.journey.forget();
    this.bookmark.keep();
    world.endTurn();
    if (this.isRunning) {
      this.isThinking = true;
      return;
    }
    runAllAITurnsUntilHuman(world);
    world.sightings = [];
    this.beginDay();
  }

  /** One neighbour a frame, so that the picture never stands still for all of them. */
  private think(): void {
    const { world } = this;
    const player = world?.getPlayer(world.currentPlayer);
    if (!world || world.gameOver || !player || player.isHuman) {
      this.isThinking = false;
      this.beginDay();
      return;
    }
    runAITurnForPlayer(world, player.id);
    this.parade = new Parade(world.sightings.splice(0));
    if (!world.gameOver) world.endTurn();
  }

  /** The neighbours' heroes on their way, as far as one can see them. */
  get riders(): Pick<Parade<Sighting>, 'rider' | 'placeOf'> | null {
    return this.parade;
  }
  /** Who has seen enough need not wait. */
  skipRiders(): void {
    this.parade = null;
  }

  private followParade(parade: Parade<Sighting>): void {
    const { x, y } = parade.rider!;
    const isSeen = x >= this.camX && y >= this.camY && x < this.camX + VIEW_TILES && y < this.camY + VIEW_TILES;
    if (!isSeen) this.lookAt(x, y);
    parade.step();
  }

  private beginDay(): void {
    const world = this.world!;
    this.centerCameraOnSelectedHero();
    this.audio.card.play('day');
    const { homeless } = world.getPlayer('blue')!;
    const date = hintOf(world) ?? `День ${world.day}, неделя ${world.week}, месяц ${world.month}.`;
    const left = HOMELESS_DAYS - homeless;
    this.status.tell(homeless ? `Без города войско разойдётся. Осталось дней: ${left}.` : date);
    for (const { title, lines } of world.reports.splice(0))
      this.showInfoModal(
        title,
        lines.flatMap((line) => wrapText(line, BOX_LINE)),
      );
    if (world.day === 1 && !world.gameOver) tellWeek(this, world);
    this.fair.tell(this, world);
    this.journey.resume();
    this.checkWorldEndState();
  }

  checkWorldEndState(): void {
    const { world } = this;
    if (!world?.gameOver || this.isEndTold) return;
    this.isEndTold = true;
    recordResult(world);
    this.chronicle = world.chronicle;
    const isWon = world.winner === 'blue';
    // What was won stays won, and a chronicle that finds no room stands in it, too; who has lost may go back to his save.
    this.wars.keepChronicle(this.chronicle);
    if (isWon) this.bookmark.keep();
    else this.bookmark.finish();
    this.isChanged = false;
    this.audio.card.play(isWon ? 'victory' : 'defeat');
    this.audio.card.music(isWon ? 'glory' : 'night');
    endOfGame(this, world);
  }

  // ── Boxes ──

  openModal(modal: Modal): void {
    if (this.modal) this.waiting.push(modal);
    else this.modal = modal;
  }

  /** Takes the place of the box that is open. */
  askInstead(modal: Modal): void {
    this.modal = modal;
  }

  closeModal(): void {
    this.modal = this.waiting.shift() ?? null;
  }

  showInfoModal(
    title: string,
    lines: string | readonly string[],
    onClose?: () => void,
    customDraw?: Modal['customDraw'],
  ): void {
    const all = typeof lines === 'string' ? wrapText(lines, BOX_LINE) : [...lines];
    const close = () => {
      this.closeModal();
      onClose?.();
    };
    this.openModal(infoBox(title, all, close, customDraw));
  }

  formatLevelUpLines(hero: Pick<Hero, 'name'>, levelUps: readonly { level: number; stat: string }[]): string[] {
    return levelUps.map(
      ({ level, stat }) => `${hero.name} достигает ${level}-го уровня (+1 ${statNames[stat] ?? stat})!`,
    );
  }

  openInteractiveObjectPrompt(hero: Hero, object: MapObject): void {
    promptFor(this, hero, object);
  }

  openThievesGuildModal(): void {
    this.showInfoModal('Гильдия Воров: Разведсводка', thievesReport(this.world!));
  }
}
