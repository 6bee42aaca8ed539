/*
 * Puts a battle on the screen and leads it from deployment through the fight to the telling of its
 * outcome. Each update plays the queued beats; once none are left, the idle step tells the end,
 * shows a lesson, waits for the player or lets the computer choose. Clicks, keys and buttons
 * become one BattleAction, which the rules carry out on the shared battle object, and the events
 * they give back go to the stage to be shown. An open question, stack window, hint or outcome
 * holds the fight still. Deployment comes first and changes the battle directly, so begin must run
 * before the first action.
 */
import { choose } from '../battle/ai.ts';
import { act, begin, canRetreat, isDeploying, place, queue, ransomPrice, result } from '../battle/battle.ts';
import { fits, occupancy } from '../battle/field.ts';
import { BT } from '../battle/hex.ts';
import { canAlarm, canOrder, mirror, mirrorOkay, plant, plantOkay } from '../battle/powers.ts';
import { castBlock } from '../battle/spells.ts';
import { cellsAt, isMachine, unitOf } from '../battle/stacks.ts';
import type { Battle, BattleAction, BattleEvent, BattleResult, BattleStack, OrderKind } from '../rules/types.ts';
import { SPELLS } from '../tables/spells.ts';
import { center } from '../view/battle-art.ts';
import { drawEffect } from '../view/effects.ts';
import { INK, type Surface } from '../view/surface.ts';
import { BattleAim } from './battle-aim.ts';
import { BattlePainter } from './battle-painter.ts';
import { BattleStage } from './battle-stage.ts';
import { noteOf, orderAbout, orderName } from './battle-words.ts';
import { BookView } from './book-view.ts';
import type { Shell } from './shell.ts';
import { drawTip, Regions, Toasts, type View } from './views.ts';

/** What the screen must know of a battle that somebody else has set up. */
export interface BattleShow {
  /**
   * Changed in place by deployment, orders and the quick fight; done gets this same object back.
   */
  battle: Battle;
  name: string;
  /** The side of the human at the screen. */
  player: 0 | 1;
  /** Sides that people play; both in a duel on one screen. */
  humans?: readonly number[];
  /** Indices of the players' colours. */
  colors?: readonly [number, number];
  /** Called as soon as it is decided, before anybody has read how. */
  decided?(outcome: BattleResult): void;
  /** Called when the outcome has been read. */
  done(outcome: BattleResult, battle: Battle): void;
  /** Fights the same battle once more. */
  replay?(): void;
  /** Lessons: a text appears as soon as its moment has come. */
  hints?: readonly { when(battle: Battle): boolean; text: string }[];
  /** What the chronicle says of the end. */
  tale?(outcome: BattleResult): string;
  /** When it is not won by beating everybody. */
  goal?: { text: string; isMet(outcome: BattleResult): boolean };
}

export class BattleView implements View {
  /**
   * An open BookView takes this value over from its parent, so a book above a battle still counts
   * as play.
   */
  readonly isPlay = true;
  readonly theme: string;
  readonly ui: Shell;
  readonly show: BattleShow;
  readonly battle: Battle;
  /**
   * Whose orders, book and deployment are on show. In a duel it passes to the other side with the
   * turn; while the computer moves it keeps the last human side.
   */
  player: 0 | 1;
  readonly stage: BattleStage;
  readonly aim: BattleAim;
  deploying: boolean;
  /**
   * The stack lifted during deployment, waiting for a click on its new cell.
   */
  picked: BattleStack | null = null;
  quicked = false;
  /**
   * The question that lies over the field. While it is set, press does nothing and the computer
   * makes no move.
   */
  ask: 'flee' | 'ransom' | 'order' | null = null;
  private told: BattleStack | null = null;
  /**
   * Stays null until tell has run; after that it keeps idle from telling the end a second time.
   */
  outcome: BattleResult | null = null;
  hint: string | null = null;
  readonly regions = new Regions();
  readonly toasts = new Toasts();
  private readonly painter: BattlePainter;
  /**
   * Indices into show.hints, so that a lesson whose condition stays true is given once.
   */
  private readonly shownHints = new Set<number>();
  /**
   * Time the computer has seemed to think, in seconds already scaled by the chosen speed.
   */
  private thinking = 0;

  /** The stack whose window is open. */
  get info(): BattleStack | null {
    // Read from outside through info and set through tellOf; the next mouse press, key or back
    // closes the window again.
    return this.told;
  }
  tellOf(stack: BattleStack): void {
    this.told = stack;
  }

  /**
   * The order counts: the humans getter reads show and player, so both are set before the stage is
   * built, and startFight needs the stage and the aim.
   */
  constructor(ui: Shell, show: BattleShow) {
    this.ui = ui;
    this.show = show;
    this.battle = show.battle;
    this.player = show.player;
    this.theme = this.battle.siege ? 'siege' : 'field';
    this.stage = new BattleStage(ui, this.battle, this.humans);
    this.aim = new BattleAim(this);
    this.painter = new BattlePainter(this);
    ui.figures.prepare(this.battle.stacks.map(({ unit }) => unit));
    this.deploying = isDeploying(this.battle, this.player);
    // startFight sets the mode itself, so the choice is made only for a deployment. Plants come
    // before mirrors: with plantLeft 0 and mirrorLeft 1 the screen opens in 'mirror', with neither
    // in 'order'.
    if (this.deploying)
      this.aim.mode = (this.side.plantLeft ?? 0) > 0 ? 'plant' : (this.side.mirrorLeft ?? 0) > 0 ? 'mirror' : 'order';
    else this.startFight();
    this.checkHints();
  }

  get side() {
    return this.battle.sides[this.player];
  }
  /**
   * Without a list only the side at the screen is human, and the other one is played by choose.
   */
  get humans(): readonly number[] {
    return this.show.humans ?? [this.player];
  }
  get help(): readonly string[] {
    return [
      'Щелчок по земле: идти. По врагу: ударить, с той стороны, где курсор.',
      'Стрелок стреляет сам; с клавишей Shift идёт врукопашную.',
      'Правая кнопка по отряду: всё о нём.',
      'Полоса сверху показывает, кто ходит дальше.',
      'W ждать · D оборона · S умение · A набат · O приказ · C чары · Q быстрый бой',
      'Стрелки и Enter: то же самое без мыши. Пробел: скорость. Escape: отмена, потом меню.',
    ];
  }

  // ── The fight goes on ──

  private startFight(): void {
    // The flag must fall first, because mine gives no stack while it is set. The events of begin
    // are then played like those of any action.
    this.deploying = false;
    this.aim.mode = 'order';
    this.picked = null;
    this.stage.take(begin(this.battle));
  }

  /**
   * Effects and toasts age in real time, even under a hint; beats follow the chosen speed. A hint
   * returns before the beats, so the whole fight freezes until it is dismissed. Idleness is asked
   * again after the beats have run, so the frame that ends the last one can already go on.
   */
  update(dt: number): void {
    this.stage.age(dt);
    this.toasts.update(dt);
    this.ui.figures.paint(this.isIdle ? 4 : 2);
    if (this.hint) return;
    this.stage.beats.run(dt * this.ui.speed);
    if (this.isIdle) this.idle(dt);
  }

  /** Nothing is on show: whoever has the turn may act. */
  get isIdle(): boolean {
    return this.stage.beats.isIdle;
  }

  /** What happens when nothing moves: the end is told, lessons are given, the computer thinks. */
  private idle(dt: number): void {
    const { battle } = this;
    if (this.deploying || this.outcome || this.info || this.ask) return;
    // This is reached only when no beats are left, so the last blow is seen before the outcome
    // covers it.
    if (battle.winner !== -1) {
      this.tell();
      return;
    }
    if (this.checkHints()) return;
    const active = battle.stacks[battle.active];
    // An active index of -1, as winNow and quick leave it, finds no stack here.
    if (!active) return;
    if (this.humans.includes(active.side)) this.player = active.side;
    // The human must act. A machine that does not obey its human side gives null here and is moved
    // by the computer below.
    if (this.mine()) return;
    this.thinking += dt * this.ui.speed;
    // A short pause keeps the computer's moves apart. At speed 1 with frames of 0.05 s the fifth
    // frame passes it (0.25), at speed 2 the third (0.30).
    if (this.thinking < 0.22) return;
    this.thinking = 0;
    this.act(choose(battle));
  }

  /**
   * Shows the first lesson in list order that is due and not yet given, and says whether there was
   * one. When two are due at once, the second waits until the first is dismissed and idle comes
   * round again.
   */
  private checkHints(): boolean {
    const at = (this.show.hints ?? []).findIndex(
      (hint, index) => !this.shownHints.has(index) && hint.when(this.battle),
    );
    if (at < 0) return false;
    this.shownHints.add(at);
    this.hint = this.show.hints![at]!.text;
    return true;
  }

  /**
   * The outcome has to be stored before hasWon is asked, since a goal is judged by it.
   */
  private tell(): void {
    this.outcome = result(this.battle);
    this.show.decided?.(this.outcome);
    this.ui.sfx(this.hasWon ? 'victory' : 'defeat');
  }
  /**
   * A goal overrules the winner: a lost field may still count as won, and the other way round. In
   * a duel at one screen either winner counts, so with humans 0 and 1 the fanfare sounds whoever
   * wins.
   */
  get hasWon(): boolean {
    const { goal } = this.show;
    if (goal && this.outcome) return goal.isMet(this.outcome);
    return this.battle.winner === this.player || (this.humans.length > 1 && this.battle.winner !== -1);
  }

  /**
   * Every order of the player and every move of the computer outside the quick fight passes
   * through here. The bare act is the imported rule, not this method. An action the rules throw at
   * becomes a sound and a toast instead of stopping the screen.
   */
  act(action: BattleAction): void {
    try {
      this.stage.take(act(this.battle, action));
    } catch {
      this.ui.sfx('refuse');
      this.toasts.add('Так нельзя', INK.bad);
    }
    // The aim is reset after a refusal too, so a refused spell must be chosen again from the book.
    this.aim.mode = 'order';
    this.aim.spell = null;
    this.aim.spellFirst = null;
  }

  /** The acting stack when it waits for the player; machines obey only those who know them. */
  mine(): BattleStack | null {
    const stack = this.battle.stacks[this.battle.active];
    if (!stack || !this.humans.includes(stack.side) || this.battle.winner !== -1 || this.deploying) return null;
    // No hero, or a hero without the machines skill, counts as 0: the machine then acts on its own
    // through choose, though its side is human.
    const isAlone = isMachine(stack) && (this.battle.sides[stack.side].hero?.machines ?? 0) === 0;
    return isAlone ? null : stack;
  }

  // ── Orders of the player ──

  enabled(id: string): boolean {
    const { battle } = this;
    const stack = this.mine();
    // Asked before the stack, because the quick fight may also be started on the enemy's turn or
    // during deployment.
    if (id === 'quick') return battle.winner === -1;
    // Ids such as 'speed' and 'menu' need no acting stack; the listed ones do.
    if (!['wait', 'defend', 'skill', 'alarm', 'order', 'cast', 'flee', 'ransom'].includes(id)) return true;
    if (!stack) return false;
    const side = battle.sides[stack.side];
    if (id === 'wait') return !stack.waited;
    if (id === 'skill') return this.aim.skill(stack) !== null;
    if (id === 'alarm') {
      // The alarm button serves a second ability: a unit with both drag and saddle may use it
      // while it has shots left.
      const { drag, saddle } = unitOf(stack);
      return canAlarm(stack) || Boolean(drag && saddle && stack.shots > 0);
    }
    if (id === 'order') return this.orders().length > 0;
    if (id === 'cast') return (side.hero?.spells?.length ?? 0) > 0;
    if (id === 'flee' || id === 'ransom') return canRetreat(battle, stack.side, id);
    return true;
  }

  /**
   * The order of this list is also the order of the buttons and of the lines in the question
   * window.
   */
  private orders(): OrderKind[] {
    return (['warcry', 'high', 'flood'] as const).filter((kind) => canOrder(this.battle, kind));
  }

  /**
   * Quick, speed and menu are handled before the idle test, so they work while something still
   * moves. The rest need a stack that waits for the player and a quiet stage.
   */
  press(id: string): void {
    if (!this.enabled(id) || this.ask || this.outcome) return;
    if (id === 'quick') {
      this.quick();
      return;
    }
    if (id === 'speed') {
      this.ui.nextSpeed();
      return;
    }
    if (id === 'menu') {
      this.ui.openMenu();
      return;
    }
    const stack = this.mine();
    if (!stack || !this.isIdle) return;
    if (id === 'wait' || id === 'defend') {
      this.ui.sfx(id);
      this.act({ type: id });
    } else if (id === 'cast') this.openBook();
    else if (id === 'flee' || id === 'ransom') this.ask = id;
    else if (id === 'order') {
      // A single possible order is given at once; the question opens only when there is something
      // to choose.
      const [only, ...more] = this.orders();
      if (more.length > 0) this.ask = 'order';
      else if (only) this.act({ type: 'order', order: only });
    } else if (id === 'alarm') {
      // A true alarm needs no target and is carried out directly. The other ability needs one, so
      // the button switches the aim on, and a second press switches it off.
      if (canAlarm(stack)) this.act({ type: 'alarm' });
      else this.aim.mode = this.aim.mode === 'alarm' ? 'order' : 'alarm';
    } else if (id === 'skill') this.aim.mode = this.aim.mode === 'skill' ? 'order' : 'skill';
  }

  openBook(): void {
    const hero = this.side.hero;
    if (!hero) return;
    this.ui.show(
      new BookView(this.ui, this, {
        hero,
        board: this.battle,
        known: hero.spells ?? [],
        // Asks for this.player at each call, so the answer fits the battle as it stands when the
        // book is drawn.
        block: (id) => castBlock(this.battle, id, this.player),
        pick: (id) => this.chosen(id),
      }),
    );
  }

  /**
   * The book is the view on show at this moment, so the battle has to come back before anything is
   * cast or aimed. Spells of these three aims need no cell and are cast at once; the others wait
   * for a click, starting without a first target.
   */
  private chosen(id: string): void {
    this.ui.show(this);
    const { aim } = SPELLS[id]!;
    if (aim === 'none' || aim === 'foes' || aim === 'owns') {
      this.castNow({ type: 'cast', spell: id });
      return;
    }
    this.aim.mode = 'spell';
    this.aim.spell = id;
    this.aim.spellFirst = null;
  }

  private castNow(action: Extract<BattleAction, { type: 'cast' }>): void {
    this.act(action);
  }

  /**
   * Lets the computer play both sides to the end without showing the blows; only their log lines
   * are kept. The events of begin are dropped here for the same reason.
   */
  quick(): void {
    const { battle } = this;
    if (battle.winner !== -1) return;
    if (this.deploying) {
      this.deploying = false;
      begin(battle);
    }
    this.quicked = true;
    this.stage.clear();
    this.hint = null;
    const foe = this.player === 0 ? 1 : 0;
    // With no living foe the battle is decided on the spot instead of being played.
    if (!battle.stacks.some(({ count, side }) => count > 0 && side === foe)) {
      battle.winner = this.player;
      battle.active = -1;
    }
    // The round limit ends a fight in which neither side can finish the other.
    while (battle.winner === -1 && battle.round <= BT.lastRound) {
      for (const e of act(battle, choose(battle))) {
        const line = noteOf(battle, e);
        if (line) this.stage.write(line);
      }
    }
    this.stage.write(
      battle.winner === -1 ? 'Быстрый бой: за двести раундов никто не победил.' : 'Быстрый бой: ИИ довёл бой до конца.',
    );
    this.stage.sync();
    // idle tells an end only when there is a winner. An undecided battle must be told here, or the
    // turns would simply go on; a decided one is left to the next idle.
    if (battle.winner === -1) this.tell();
  }

  /** The key for those who only want to see what comes next. */
  winNow(): void {
    const { battle } = this;
    if (battle.winner !== -1) return;
    if (this.deploying) {
      this.deploying = false;
      begin(battle);
    }
    for (const stack of battle.stacks) if (stack.side !== this.player) stack.count = stack.hp = 0;
    battle.winner = this.player;
    battle.active = -1;
    // Beats still waiting would keep the stage from being idle, and the outcome is told only when
    // it is.
    this.stage.beats.drop();
    this.hint = null;
    this.stage.sync();
  }

  /** A window or a question lies over the field. */
  get isBusy(): boolean {
    return this.ask !== null || this.outcome !== null || this.hint !== null;
  }

  // ── Before the fight ──

  deployCell(column: number, row: number): boolean {
    const { picked, battle } = this;
    if (!picked) return false;
    const band = this.side.hero?.tactics ?? 0;
    // Every cell of a wide stack must lie in the band, not just its first. With tactics 2, side 0
    // may use columns 0 and 1, side 1 the last two; with tactics 0 the band is empty.
    const isInBand = cellsAt(picked, column, row).every(([c]) => (picked.side === 0 ? c < band : c >= BT.cols - band));
    return isInBand && fits(occupancy(battle, picked), picked, column, row);
  }

  /**
   * One click of the deployment, read by the aim's mode: plant, set a mirror, or move stacks. When
   * the last plant or mirror is used up, the mode falls back to moving.
   */
  private deploy([c, r]: [number, number], stack: BattleStack | undefined): void {
    const { battle, player, side } = this;
    if (this.aim.mode === 'plant') {
      if (!plantOkay(battle, player, c, r)) {
        this.ui.sfx('refuse');
        return;
      }
      plant(battle, player, c, r);
      this.ui.sfx('plant');
      if (!side.plantLeft) this.aim.mode = 'order';
    } else if (this.aim.mode === 'mirror') {
      if (!mirrorOkay(battle, player, stack)) {
        this.ui.sfx('refuse');
        return;
      }
      this.stage.take(mirrorEvents(battle, player, stack!.id));
      this.ui.sfx('mirror');
      if (!side.mirrorLeft) this.aim.mode = 'order';
    } else if (this.picked && this.deployCell(c, r)) {
      place(battle, this.picked.id, c, r);
      this.picked = null;
      this.stage.sync();
      this.ui.sfx('walk');
    } else if (stack?.side === player && !isMachine(stack) && (side.hero?.tactics ?? 0) > 0)
      this.picked = this.picked === stack ? null : stack;
  }

  // ── Mouse and keys ──

  private click(cell: [number, number]): void {
    const plan = this.aim.plan(cell);
    if (!plan) {
      // While the computer or the animation of its turn is in charge, a click without a plan is
      // passed over silently.
      if (!this.mine()) return;
      this.ui.sfx('refuse', 0.6);
      if (this.aim.isTooFar) this.toasts.add('Слишком далеко: сначала подойти', INK.bad, 2);
      return;
    }
    const { action } = plan;
    // A swap needs two targets. The first click only remembers its stack and sends nothing; on the
    // second spellFirst is set and the action goes out.
    if (action.type === 'cast' && SPELLS[action.spell]!.swap && this.aim.spellFirst === null) {
      this.aim.spellFirst = plan.target!.id;
      return;
    }
    this.act(action);
  }

  /**
   * The position is stored before anything can return, because tips and aiming read it later. Then
   * the first taker wins: the open stack window, which swallows the event, then a button, then the
   * windows that block the field, and last the field itself.
   */
  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    const { ui } = this;
    const { mouse } = this.aim;
    mouse.x = x;
    mouse.y = y;
    mouse.cell = this.aim.meant(x, y);
    if (this.info) {
      if (type === 'down') this.told = null;
      return;
    }
    const region = this.regions.at(x, y);
    if (region) {
      this.regions.pointer(ui.gfx, type, x, y, button);
      return;
    }
    // A leftover hot button would keep the turn strip showing the forecast for waiting and keep
    // Enter from starting the fight.
    this.regions.hot = null;
    if (this.ask || this.outcome || this.hint) {
      ui.gfx.cursor('arrow');
      return;
    }
    this.setCursor();
    if (type !== 'down' || !mouse.cell) return;
    const stack = this.aim.stackUnder(mouse.cell);
    if (button === 2) {
      // The right button first cancels an aim, and only the next press opens the stack's window.
      // During deployment the mode is kept and the window opens at once.
      if (this.aim.mode !== 'order' && !this.deploying) this.aim.mode = 'order';
      else if (stack) this.told = stack;
      return;
    }
    if (this.deploying) this.deploy(mouse.cell, stack);
    else if (this.isIdle) this.click(mouse.cell);
  }

  private setCursor(): void {
    const { gfx } = this.ui;
    if (this.deploying) {
      gfx.cursor(this.aim.mouse.cell ? 'hand' : 'arrow');
      return;
    }
    if (!this.isIdle || !this.mine()) {
      gfx.cursor('wait');
      return;
    }
    const plan = this.aim.plan(this.aim.mouse.cell);
    if (this.aim.mode === 'spell') {
      gfx.cursor(plan ? 'spell' : 'no');
      return;
    }
    if (!plan) {
      gfx.cursor(this.aim.stackUnder(this.aim.mouse.cell) ? 'info' : this.aim.mouse.cell ? 'no' : 'arrow');
      return;
    }
    // The cast is there for the type checker only: any action type may arrive, and one without a
    // picture of its own gets the hand.
    gfx.cursor(({ move: 'step', shoot: 'bow', attack: 'sword' } as const)[plan.action.type as 'move'] ?? 'hand');
  }

  /** Arrows lead the pointer from cell to cell, Enter clicks there. */
  private steer(code: string): boolean {
    const { mouse } = this.aim;
    const way = { ArrowLeft: [-1, 0], ArrowRight: [1, 0], ArrowUp: [0, -1], ArrowDown: [0, 1] }[code];
    if (code === 'Enter' && mouse.cell) {
      if (this.isIdle) this.click(mouse.cell);
      return true;
    }
    if (!way) return false;
    const stack = this.mine();
    // Starts from the cell under the pointer, else from the acting stack, else from a fixed cell.
    const [c, r] = mouse.cell ?? (stack ? [stack.c, stack.r] : [7, 5]);
    const next: [number, number] = [
      Math.max(0, Math.min(BT.cols - 1, c + way[0]!)),
      Math.max(0, Math.min(BT.rows - 1, r + way[1]!)),
    ];
    // A little on the side from which one comes: a blow falls from there.
    const [from, to] = [center(c, r), center(...next)];
    mouse.cell = next;
    // Stops three tenths of the way back towards the old cell: from x 100 to x 140 the pointer
    // stands at 128. At the border both cells are the same, and it lands on the centre.
    mouse.x = to[0] + (from[0] - to[0]) * 0.3;
    mouse.y = to[1] + (from[1] - to[1]) * 0.3;
    return true;
  }

  key(code: string): void {
    // Noted before any return below, so that an open window cannot swallow the Shift press.
    if (code === 'ShiftLeft' || code === 'ShiftRight') this.aim.mouse.shift = true;
    if (this.info) {
      this.told = null;
      return;
    }
    // Enter starts the fight only when no button is hot; otherwise the key goes on to the buttons.
    if (this.deploying && !this.hint && this.regions.hot === null && code === 'Enter') {
      this.beginFight();
      return;
    }
    if ((this.ask || this.outcome || this.hint || this.deploying) && this.regions.walk(code)) return;
    if (this.hint || this.outcome || this.steer(code)) return;
    const keys: Readonly<Record<string, string>> = {
      KeyW: 'wait',
      KeyD: 'defend',
      KeyS: 'skill',
      KeyA: 'alarm',
      KeyO: 'order',
      KeyC: 'cast',
      KeyB: 'cast',
      KeyQ: 'quick',
      Space: 'speed',
    };
    if (keys[code]) this.press(keys[code]);
  }
  keyUp(code: string): void {
    if (code.startsWith('Shift')) this.aim.mouse.shift = false;
  }

  /**
   * Takes away one layer at each call, the topmost first. False means that nothing was left to
   * cancel and the caller may do something else.
   */
  back(): boolean {
    if (this.info) this.told = null;
    else if (this.ask) this.ask = null;
    else if (this.hint) this.hint = null;
    else if (this.outcome && this.hasWon)
      this.leave(); // From the menu nobody would bring the victory back.
    else if (this.aim.mode !== 'order' && !this.deploying) this.aim.mode = 'order';
    else return false;
    return true;
  }

  // ── Pictures ──

  draw(g: Surface): void {
    // Buttons register themselves anew while they are drawn, so clicks are tested against the
    // latest picture.
    this.regions.clear();
    this.painter.draw(g);
    // An effect with a negative time has not begun yet.
    for (const effect of this.stage.effects) if (effect.t >= 0) drawEffect(g.ctx, effect);
    this.painter.drawOver(g);
    if (this.ask) this.drawAsk(g);
    this.toasts.draw(g, 104);
    if (!this.info)
      drawTip(
        g,
        this.regions.at(this.aim.mouse.x, this.aim.mouse.y)?.info?.() ?? this.aim.tip(),
        this.aim.mouse.x,
        this.aim.mouse.y,
      );
  }

  private askButtons(): [id: string, label: string, act: () => void][] {
    if (this.ask === 'order')
      return this.orders().map((kind) => [
        kind,
        orderName(kind === 'high' ? this.side.hero!.high! : kind),
        () => this.answer({ type: 'order', order: kind }),
      ]);
    const type = this.ask as 'flee' | 'ransom';
    return [
      ['yes', type === 'ransom' ? 'Заплатить' : 'Бежать', () => this.answer({ type })],
      ['no', 'Остаться', () => this.answer(null)],
    ];
  }
  /**
   * The question is closed before the action runs, since idle stands still as long as it is open.
   * Null means that the player stays.
   */
  private answer(action: BattleAction | null): void {
    this.ask = null;
    if (action) this.act(action);
  }

  drawAsk(g: Surface): void {
    const { ctx } = g;
    ctx.fillStyle = 'rgba(5,7,15,0.55)';
    ctx.fillRect(0, 0, 800, 600);
    // Throws out the buttons of the battle drawn beneath, and the veil takes the clicks that miss
    // the new ones.
    this.regions.clear();
    this.regions.add({ id: 'veil', x: 0, y: 0, w: 800, h: 600 });
    g.panel(220, 190, 360, 150);
    const titles = { flee: 'Бегство', ransom: 'Откуп', order: 'Приказ' } as const;
    g.text(titles[this.ask!], 400, 216, { serif: true, align: 'center', color: INK.gold });
    const later = 'Через день его можно нанять в таверне.';
    const lines =
      this.ask === 'ransom'
        ? [`Герой заплатит ${ransomPrice(this.battle, this.player)} золота и уйдёт с войском.`, later]
        : this.ask === 'flee'
          ? ['Войско погибнет, герой уйдёт живым.', later]
          : this.orders().map((kind) => orderAbout(kind === 'high' ? this.side.hero!.high! : kind));
    lines.forEach((line, at) => {
      g.text(line, 400, 246 + at * 16, { align: 'center' });
    });
    const buttons = this.askButtons();
    buttons.forEach(([id, label, press], at) => {
      // Centres the row: two buttons start at 288 and 400, three at 232, 344 and 456, with a gap
      // of 6 between them.
      const x = 400 - buttons.length * 56 + at * 112;
      this.regions.button(g, id, label, [x, 298, 106, 26], press);
    });
  }

  /** The next turns; with the pointer on «Ждать», as they would be after waiting. */
  get turns(): { id: number; round: number }[] {
    const isWaiting = this.regions.hot === 'wait' && this.enabled('wait');
    return queue(this.battle, 15, isWaiting ? BT.waitReady : null);
  }

  dismissHint(): void {
    this.hint = null;
  }
  beginFight(): void {
    this.startFight();
  }
  leave(): void {
    this.show.done(this.outcome!, this.battle);
  }
}

/**
 * mirror writes its events into a list it is given; this hands them back as a value the stage can
 * take.
 */
function mirrorEvents(battle: Battle, side: 0 | 1, id: number): BattleEvent[] {
  const events: BattleEvent[] = [];
  mirror(battle, side, id, events);
  return events;
}
