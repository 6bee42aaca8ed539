/*
 * Puts a running journey on the screen and turns keys, clicks and typed words into moves in it.
 * `start` builds the journey with its views; from then on `frame` moves the party, empties the
 * journey's queue of events through `follow` and `tell`, and draws whatever lies on top. Presses
 * reach `press` apart from the frames and go to the topmost thing that can use them. What is on
 * show follows from `journey`, `battleView` and `screens` together, so a change to one of them
 * also changes who gets the keys. Open panels come before all of these and hold the time of the
 * journey still.
 */
import { Bookmark } from '#kits/games/bookmark.ts';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { Settings } from '#kits/games/saves.ts';
import { settingRows } from '#kits/games/setting-rows.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import type { Invitation } from '#shell/neighbours/orvanet.ts';
import { TitleScene } from './art/title.ts';
import { DOCS } from './data/docs.ts';
import { PUZZLES } from './data/puzzles.ts';
import { QUESTS } from './data/quests.ts';
import type { Battle } from './rules/battle.ts';
import { beginDay, countErrand } from './rules/extras.ts';
import { Game } from './rules/game.ts';
import { Journey, type JourneyEvent } from './rules/journey.ts';
import { fixAscension } from './rules/progression.ts';
import { cycleLimit } from './rules/range.ts';
import type { Spoils } from './rules/spoils.ts';
import type { GameState } from './rules/state.ts';
import { creditsText, itemName } from './rules/talk.ts';
import { openSaves } from './saves.ts';
import { createSound, isSound } from './sound.ts';
import { Announcer } from './view/announcer.ts';
import { BattleView, floorAt } from './view/battle-view.ts';
import { type HubScreen, openBoard } from './view/board-screen.ts';
import { CrewButton } from './view/crew-button.ts';
import { EndingScreen } from './view/ending.ts';
import { MapView } from './view/map-view.ts';
import { MenuScreen } from './view/menu.ts';
import { TalkView } from './view/talk-view.ts';
import { makeBlocks, type Screen, screenSize } from './view/ui-kit.ts';
import { VisitScreen } from './view/visit.ts';

/**
 * None of these is handled in `press`. The four ways are polled by `walk` with `input.wants`, and
 * the others are taken with `input.take`, so an action has an effect just on the frames that ask
 * for it.
 */
export type Action = 'up' | 'down' | 'left' | 'right' | 'use' | 'menu' | 'tech' | 'quick' | 'load';

const words = new Words();
/** Everything that the player sees and touches. */
export class UI {
  game: Game | undefined;
  readonly stage: Stage;
  readonly input: Input<Action>;
  readonly panels: Panels;
  /**
   * Sound and music go in steps from which the volume is a tenth: 7 becomes 0.7. The fight changes
   * `speed` and `auto` through the accessors in `viewOf`, so they outlast a single fight.
   */
  readonly settings = new Settings('lumeway98', { sound: 7, music: 6, speed: 1, auto: false });
  readonly saves = openSaves();
  private readonly bookmark: Bookmark<GameState>;
  readonly sound;
  readonly blocks;
  journey: Journey | undefined;
  private map: MapView | undefined;
  private talk: TalkView | undefined;
  private battleView: BattleView | undefined;
  /**
   * What follows the fight on show. `viewOf` sets it, and its `finish` runs it after the fight has
   * been taken off the screen.
   */
  private afterBattle: (() => void) | undefined;
  /** What a fight has brought that is still being shown. */
  private spoils: Spoils | undefined;
  private readonly announcer = new Announcer();
  private readonly crewButton = new CrewButton();
  /**
   * A stack: the last one is drawn and gets the keys, the ones below wait.
   */
  private screens: Screen[] = [];
  /** Tables of «Рубеж» by their codes, the own one without; on each a game may be waiting. */
  readonly tables = new Map<string, HubScreen>();
  private time = 0;
  /**
   * Seconds for which the `use` action is still swallowed after a talk or a fight; it may run far
   * below zero.
   */
  private hushed = 0;
  /** Where the pointer was when something was chosen. */
  private pressed = { x: -1, y: -1 };
  /**
   * Oldest first, with the seconds that each still has to be shown.
   */
  private noticed: { text: string; left: number }[] = [];

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { className: 'lumeway98', words, shape: 4 / 3, lines: 480, columns: 640 }, host);
    this.blocks = makeBlocks(this.stage.view.getContext('2d')!);
    const { values } = this.settings;
    this.sound = createSound({ effects: values.sound / 10, music: values.music / 10 });
    this.input = new Input<Action>(this.stage, {
      actions: {
        up: 'Вверх',
        down: 'Вниз',
        left: 'Влево',
        right: 'Вправо',
        use: 'Говорить, открыть',
        menu: 'Меню отряда',
        tech: 'Техника на карте',
        quick: 'Быстрое сохранение',
        load: 'Загрузить',
      },
      keys: {
        up: ['KeyW', 'ArrowUp', 'PadUp'],
        down: ['KeyS', 'ArrowDown', 'PadDown'],
        left: ['KeyA', 'ArrowLeft', 'PadLeft'],
        right: ['KeyD', 'ArrowRight', 'PadRight'],
        use: ['KeyE', 'Space', 'Enter', 'Pad0'],
        menu: ['Tab', 'KeyM', 'Pad3'],
        tech: ['KeyT', 'Pad2'],
        quick: ['F5'],
        load: ['F9'],
      },
      store: 'orvane_lumeway98_keys',
      most: 4,
    });
    this.panels = new Panels(this.stage, {
      input: this.input,
      look: {
        back: '#1d1740f2',
        light: '#8a78d0',
        dark: '#0a0718',
        title: '#f8d878',
        chosen: '#4c3f96',
        text: '#f0e8ff',
      },
      sound: (name) => void this.sound.play(name),
      help: () => ({
        title: 'Как ехать',
        body: helpText,
        actions: [
          { label: 'Понятно', act: () => {} },
          { label: 'Клавиши', stays: true, act: () => this.panels.keys() },
        ],
      }),
    });
    this.bookmark = new Bookmark(this.stage, {
      saves: this.saves,
      panels: this.panels,
      here: () => this.here(),
      open: (state) => this.open(state),
    });
    // A key that is held down counts once here. Walking does not suffer from it, because `walk`
    // asks the input about held ways itself.
    this.input.onPress((code, event) => this.press(code, event), { repeats: false });
    const gifts = { CHAI: 'heal', VISHNI: 'give credits 1000', PROHODI: 'give pass 3' } as const;
    for (const [word, deed] of Object.entries(gifts))
      this.input.onWord(word, () => {
        // On the title the mode is `title`, so past this line there is a journey, and the `!`
        // below holds. In fights, on screens and in talks the word does nothing.
        if (this.mode !== 'play' || this.journey?.talk) return;
        this.journey!.do(deed);
        this.notice('Кто-то в соседнем купе сказал: «Ладно».', 'reward');
      });
    this.input.onWord('VOLNO', () => this.battleView?.cheer());
    // The pointer listener hangs on the signal of the stage's life and so goes away together with
    // the stage.
    const { signal } = this.stage.life;
    this.stage.element.addEventListener(
      'pointermove',
      (event) => {
        this.blocks.pointer = this.stage.pointOf(event, screenSize.width, screenSize.height);
      },
      { signal },
    );
    this.stage.onRest(() => this.sound.rest(!this.stage.isActive));
    this.stage.life.onEnd(() => this.sound.destroy());
    this.stage.frames((seconds) => this.frame(seconds));
    // Comes last, because the title needs the bookmark, the sound and the panels that are made
    // above.
    this.showTitle();
  }

  /** `title`, `play` on the map and in talks, `battle`, or `menu`. */
  get mode(): string {
    // The order of the tests decides: a fight counts before any screen, so with both present the
    // answer is `battle`. Open panels do not change the mode.
    if (!this.journey) return 'title';
    return this.battleView ? 'battle' : this.screens.length ? 'menu' : 'play';
  }
  get latestSlot(): string | undefined {
    const { newest } = this.saves;
    return newest && String(newest.slot);
  }

  // ── Title, saves, options ──

  showTitle(): void {
    // Has to come before the fields are emptied: once `journey` is undefined, `here` has nothing
    // left to give to the bookmark.
    this.bookmark.keep();
    Object.assign(this, {
      game: undefined,
      journey: undefined,
      map: undefined,
      talk: undefined,
      battleView: undefined,
    });
    // A table left in here with a game on it would keep `loss` asking about a journey that is
    // over.
    this.tables.clear();
    this.screens = [];
    this.time = 0;
    this.sound.music('title');
    this.panels.close();
    // Lines that may be missing are spread in from an array that is empty when they do not apply:
    // going on needs a bookmark, and leaving needs a host that offers `onExit`.
    this.panels.open({
      escape: 'nothing',
      className: 'lumeway-title',
      actions: [
        ...(this.bookmark.isThere ? [{ label: 'Продолжить', act: () => this.bookmark.goOn() }] : []),
        { label: 'Новая игра', act: () => this.bookmark.begin(() => this.begin()) },
        { label: 'Загрузить', stays: true, act: () => this.askLoad() },
        { label: 'Настройки', stays: true, act: () => this.setUp() },
        { label: 'Об игре', stays: true, act: () => void this.panels.message(credits, 'Stellane: Lumeway 98') },
        ...(this.stage.host.onExit ? [{ label: 'Выход', stays: true, act: () => this.stage.host.onExit!() }] : []),
      ],
    });
  }

  /**
   * Without a seed one is drawn from 1 to 1 000 000 000, so it is never 0: a random 0.25 gives 250
   * 000 001. Whoever passes a seed has it used as it is.
   */
  begin(seed = Math.floor(Math.random() * 1e9) + 1): void {
    this.panels.close();
    this.start(new Game({ seed }));
  }

  /**
   * Both a new game and a loaded one come through here, so whatever belongs to one journey has to
   * be made anew or emptied in this method. The map and the talk hold on to the journey they are
   * given and cannot be kept for the next one.
   */
  private start(game: Game): void {
    this.game = game;
    const journey = new Journey(game);
    this.journey = journey;
    this.battleView = undefined;
    this.tables.clear();
    this.screens = [];
    this.map = new MapView(this.blocks, journey);
    this.talk = new TalkView(this.blocks, journey, () => void this.sound.play('blip'));
    // These events come from the game itself and are told at once, unlike those of the journey,
    // which wait in its queue until `follow` takes them. A `battle` here opens a fight of the test
    // range.
    game.listeners.add((event) => {
      if (event.kind === 'level') this.notice(`Уровень ${event.level}: ${game.kitOf(String(event.who)).name}`, 'level');
      if (event.kind === 'trail') this.notice(`Уровень пути ${event.level}. Проводница прислала посылку.`, 'reward');
      if (event.kind === 'battle') this.rangeFight(event as unknown as { battle: Battle; bg: string; music: string });
      if (event.kind === 'errand') this.notice('Поручение выполнено: 20 нефрита', 'questDone');
    });
    // The map's music goes first. `follow` may find a fight waiting already, and the music of that
    // fight must have the last word.
    this.playMapMusic();
    this.follow();
  }

  /**
   * Slots come in as text, and one that reads as a number is turned back into it: "3" becomes 3,
   * while "abc" gives NaN and stays text. With no save at all the default is undefined and the
   * answer is false.
   */
  loadGame(slot = this.latestSlot): boolean {
    return slot !== undefined && this.bookmark.goOn(Number.isNaN(Number(slot)) ? slot : Number(slot)) === true;
  }
  private open(state: GameState): void {
    this.panels.close();
    const game = new Game({ state });
    // Done on the loaded state before the journey and the views are built upon it.
    fixAscension(game);
    this.start(game);
  }

  /** Wherever one is: a talk goes on at its page, a fight begins again. */
  private here() {
    const { journey } = this;
    if (!journey) return undefined;
    // Whoever leaves while the last blow is shown has won nevertheless.
    if (journey.battle?.over) this.spoils = journey.endFight();
    // The record is taken after a won fight has been closed above, so the save holds the victory
    // and not the fight. The spoils wait in `spoils` until `afterStoryFight` tells of them.
    return { data: journey.record(), name: `${journey.map.name}, уровень ${journey.game.avgLevel()}` };
  }

  /**
   * Name and state are handed over as functions, so each is read when the panel wants it and not
   * when it opens. The `!` needs a running journey.
   */
  askSave(): void {
    const place = () => this.here()!;
    this.panels.save(
      this.saves,
      () => place().name,
      () => place().data,
    );
  }
  /**
   * The question is asked when `loss` has a text; otherwise the first argument is false and there
   * is nothing to warn of.
   */
  private askLoad(): void {
    const load = () => this.panels.load(this.saves, (state) => this.open(state));
    void this.panels.leave(this.loss !== '', load, this.loss);
  }
  private async quickSave(): Promise<void> {
    // Chosen before the wait, since the fight may have ended by the time the save is written.
    const words = this.journey?.battle ? 'Записано: бой начнётся сначала' : 'Записано';
    if (await this.bookmark.quickSave()) this.notice(words);
  }
  private quickLoad(): void {
    const load = async () => this.notice((await this.bookmark.quickLoad()) ? 'Вы снова здесь' : 'Записи по F5 ещё нет');
    void this.panels.leave(this.loss !== '', () => void load(), this.loss);
  }

  /**
   * An arrow function in a field, because the panels get `this.setUp` itself as their action and
   * would otherwise call it without its `this`.
   */
  readonly setUp = (): void => {
    const { settings, sound } = this;
    const { level, flag } = settingRows(settings, () =>
      sound.setVolumes({ effects: settings.values.sound / 10, music: settings.values.music / 10 }),
    );
    this.panels.options('Настройки', [
      level('sound', 'Звук'),
      level('music', 'Музыка'),
      flag('auto', 'Отряд дерётся сам'),
    ]);
  };

  pause(): void {
    this.panels.open({
      title: this.journey?.map.name ?? '',
      actions: [
        { label: 'Продолжить', act: () => {} },
        { label: 'Меню отряда', act: () => this.openMenu() },
        { label: 'Сохранить', stays: true, act: () => this.askSave() },
        { label: 'Загрузить', stays: true, act: () => this.askLoad() },
        { label: 'Настройки', stays: true, act: this.setUp },
        { label: 'Клавиши', stays: true, act: () => this.panels.keys() },
        { label: 'В главное меню', stays: true, act: () => this.leave() },
      ],
    });
  }
  private leave(): void {
    void this.panels.leave(this.loss !== '', () => this.showTitle(), this.loss);
  }
  /** What no save tells: games at tables, and a fight that is not of the story. */
  private get loss(): string {
    // Tables are looked at before the fight, so if both would be lost the question speaks of the
    // table.
    if ([...this.tables.values()].some(({ isPlaying }) => isPlaying))
      return 'На столе осталась партия в «Рубеж», и она не запомнится. Уйти?';
    // A story fight is known to the journey and begins again from a save, so it costs nothing
    // here. A fight opened by `fightOf` has a view but no `journey.battle`. The `!` holds because
    // `showTitle` clears the view and the journey together.
    return this.battleView && !this.journey!.battle ? 'Этот бой не запомнится. Уйти?' : '';
  }
  mayClose(): boolean {
    return this.panels.mayClose(this.loss !== '', this.loss);
  }
  /** Whoever closes the whole machine, or loads its page anew, is asked as well. */
  get isPlaying(): boolean {
    return this.loss !== '';
  }

  // ── Screens ──

  show(screen: Screen): void {
    // Needs no test of what is open already: screens may lie on one another, and the new one goes
    // on top. Held keys are let go so that they do not carry over from the map.
    this.sound.play('open');
    this.screens.push(screen);
    this.input.release();
  }
  closeScreen(): void {
    this.sound.play('close');
    // The screen is off the stack before its own `close` runs, so whatever that calls already
    // finds the one below on top. On an empty stack nothing is closed.
    this.screens.pop()?.close?.();
    this.input.release();
  }
  closeScreens(): void {
    // From the top down, and without the sound of `closeScreen`. The length is read anew each
    // round, so a screen opened by some `close` is closed too.
    while (this.screens.length) this.screens.pop()?.close?.();
  }
  openMenu(): void {
    // May be called at any time: on the title, in a talk, in a fight or over another screen it
    // does nothing.
    if (this.journey && !this.journey.talk && !this.battleView && this.screens.length === 0)
      this.show(new MenuScreen(this));
  }

  notice(text: string, sound = ''): void {
    this.noticed.push({ text, left: 3.4 });
    // At most five stay: the sixth pushes out the oldest, even if its 3.4 seconds are not over. A
    // `sound` that is no known name, such as the default, leaves the notice silent.
    if (this.noticed.length > 5) this.noticed.shift();
    if (isSound(sound)) this.sound.play(sound);
  }
  /**
   * Takes any text and passes over names that are no sounds, so callers may put names together, as
   * a hit does from its element. It is an arrow because fights get it as a bare function.
   */
  play = (name: string): void => {
    if (isSound(name)) this.sound.play(name);
  };

  // ── Keys and pointer ──

  private press(code: string, event?: Event): boolean {
    // Answers whether the press was used up. With a panel open, or on the title, nothing is taken
    // here.
    if (this.panels.isOpen || !this.journey) return false;
    if (code === 'Mouse0' || code === 'Mouse2') {
      // The place is read from the press itself, because a finger can come down without a move
      // before it, and the pointer would still be where it was last.
      if (event instanceof MouseEvent)
        this.blocks.pointer = this.stage.pointOf(event, screenSize.width, screenSize.height);
      const { x, y } = this.blocks.pointer;
      this.pressed = { x, y };
      // Whatever the blocks have under the pointer comes first. A click that hits nothing sends
      // the party walking, but just on the map without a talk; where `goTo` finds no way, the
      // refusal sounds.
      if (this.blocks.click(x, y, code === 'Mouse2' ? 2 : 0)) this.play('choose');
      else if (this.mode === 'play' && !this.journey.talk && !this.map!.goTo(x, y)) this.play('no');
      return true;
    }
    // Choosing by key silences the hint under the resting pointer just as a click does; `drawTip`
    // compares with this place.
    if (['Enter', 'NumpadEnter', 'Space', 'Pad0'].includes(code)) this.pressed = { ...this.blocks.pointer };
    const screen = this.screens.at(-1);
    if (screen) {
      // The screen has the first say, so it may use even the pause key for itself. Otherwise that
      // key and Backspace lead one step back: by the screen's own `back` if it has one, else by
      // closing it.
      if (screen.key?.(code)) return true;
      if (this.input.isPause(code) || code === 'Backspace') {
        if (screen.back) screen.back();
        else this.closeScreen();
        return true;
      }
      return this.blocks.walk(code, { isBackwards: event instanceof KeyboardEvent && event.shiftKey });
    }
    if (this.battleView) {
      // The fight's own keys go before the pause key, and what neither takes moves the choice
      // among the buttons.
      if (this.battleView.key(code)) return true;
      if (this.input.isPause(code)) {
        this.panels.open({
          title: 'Бой идёт',
          actions: [
            { label: 'Драться дальше', act: () => {} },
            { label: 'Загрузить', stays: true, act: () => this.askLoad() },
            { label: 'Настройки', stays: true, act: this.setUp },
            { label: 'В главное меню', stays: true, act: () => this.leave() },
          ],
        });
        return true;
      }
      return this.blocks.walk(code);
    }
    if (this.journey.talk) {
      // If `next` answers false, the key is not spent: it runs on through the tests below and can
      // reach `blocks.walk`.
      if (['Enter', 'Space', 'KeyE', 'Pad0'].includes(code) && this.talk!.next()) return true;
      if (this.input.isPause(code)) {
        this.talk!.next();
        return true;
      }
      // Replies are counted from 1 on the keyboard and from 0 in the list: Digit3 answers with
      // index 2. A digit beyond the last reply is not taken here.
      const number = /^Digit([1-9])$/.exec(code)?.[1];
      if (number && this.journey.replies[Number(number) - 1]) {
        this.journey.answer(Number(number) - 1);
        return true;
      }
      return this.blocks.walk(code, { covers: ['talk'] });
    }
    if (this.input.isPause(code)) {
      this.pause();
      return true;
    }
    // On the open map, walking, talking and the rest are left to the input, and `walk` picks them
    // up on the next frame.
    return false;
  }

  // ── Frames ──

  private frame(seconds: number): void {
    const { blocks, journey } = this;
    blocks.begin(seconds);
    this.time += seconds;
    if (!journey || !this.map) {
      TitleScene.draw(blocks.pen, screenSize.width, screenSize.height, this.time);
      return;
    }
    // With a panel open the picture is still drawn, but with no time passing, so nothing behind
    // the panel goes on.
    const passing = this.panels.isOpen ? 0 : seconds;
    if (!this.panels.isOpen) {
      if (this.input.take('quick')) void this.quickSave();
      if (this.input.take('load')) this.quickLoad();
    }
    // Walking comes before `follow`, and `follow` before the drawing, so a fight or talk that this
    // step sets off is already told and drawn on the same frame.
    if (!this.battleView && this.screens.length === 0 && !this.panels.isOpen) this.walk(passing);
    this.follow();
    // Read after `follow`, because an event may just have opened a screen, as the ending does.
    const screen = this.screens.at(-1);
    // A screen hides a fight altogether. The map is drawn when nothing covers it, or under a
    // screen that says it is clear.
    if (this.battleView && !screen) this.battleView.draw(passing);
    else if (!screen || screen.isClear) this.map.draw();
    if (!this.battleView && !screen) this.talk!.draw(passing);
    if (this.mode === 'play' && !journey.talk) {
      if (this.announcer.step(passing, journey)) this.sound.play('announce');
      this.announcer.draw(blocks);
      if (!this.panels.isOpen) this.crewButton.draw(this, passing);
    }
    screen?.draw(passing);
    // Notices come after the screen so that they lie on top of it.
    this.drawNotices(passing);
    blocks.drawToast();
    if (!this.panels.isOpen) this.drawTip();
    this.game?.pass(passing);
    // The bookmark does not move on while a panel stands open.
    if (passing) this.bookmark.step(passing);
  }

  /** What was pressed says no more until the pointer goes elsewhere; in a fight all hints stand over its buttons. */
  private drawTip(): void {
    const { blocks, pressed } = this;
    const { x, y } = blocks.pointer;
    if (x === pressed.x && y === pressed.y) return;
    // Just in a fight, and just below `floorAt`, is the region looked up here; everywhere else the
    // blocks place the hint themselves. The hint is lifted by its own height: one that wraps to 40
    // begins 70 above the floor line.
    const region = this.battleView && y > floorAt ? blocks.under(x, y) : undefined;
    if (!region) blocks.drawTip();
    else if (region.label) blocks.tip(region.label, x, floorAt - 30 - blocks.wrapHeight(region.label, 220));
  }

  private walk(seconds: number): void {
    const { input, journey } = this;
    // The place in this list is the number that the map gets as its direction, so the order must
    // stay. With several ways held the first wins: down and left together give 0. No way gives -1.
    const order = ['down', 'left', 'right', 'up'] as const;
    const wanted = order.findIndex((way) => input.wants(way));
    this.map!.step(seconds, wanted);
    // The rest is set anew on each frame of a talk or fight and so begins to run when it ends.
    // Until 0.4 seconds are over, `use` is taken and thrown away below; merely leaving it alone
    // could let it begin the talk afterwards.
    if (journey!.talk || journey!.battle) this.hushed = 0.4;
    else this.hushed -= seconds;
    // While a step is under way nobody is spoken to and no menu opens.
    if (journey!.talk || journey!.battle || this.map!.isWalking) return;
    // Whoever clicked through a talk does not want to begin it again at once.
    if (this.hushed > 0) void input.take('use');
    // One of the three at most on a frame, and talking goes first.
    if (input.take('use')) journey!.interact();
    else if (input.take('menu')) this.openMenu();
    else if (input.take('tech')) this.useTech();
  }

  private useTech(): void {
    const { journey, game } = this;
    // The first of the party whose technique is not ready yet, so pressing again goes on to the
    // next. If nobody is found all are ready; if somebody is found but `useTech` refuses, strength
    // is lacking.
    const who = game!.state.party.find((id) => !journey!.techs.includes(id));
    if (who && journey!.useTech(who)) {
      const { tech } = game!.kitOf(who);
      this.notice(`${tech.name}. ${tech.text}`, 'tech');
    } else this.notice(who ? 'Сил на технику нет. Выпейте чаю.' : 'Все уже готовы.', 'no');
  }

  private drawNotices(seconds: number): void {
    const { blocks } = this;
    // The filter also does the counting down: it takes the time from each notice and drops those
    // that have run out.
    this.noticed = this.noticed.filter((one) => (one.left -= seconds) > 0);
    const top = this.mode === 'play' ? 110 : 52; // Above stands the name of a place that one enters.
    this.noticed.forEach(({ text, left }, index) => {
      // Boxes end at 634 on the right and grow to the left. A text 100 wide gets a box of 122 from
      // 512 on, with its letters starting at 523; above 420 the box grows no more and `most`
      // limits the text.
      const width = Math.min(420, blocks.measure(text) + 22);
      // Full until the last half second, then fading: with 0.25 seconds left it is half clear. The
      // pen is shared, so it is set back to 1 after each notice.
      blocks.pen.globalAlpha = Math.min(1, left * 2);
      blocks.pen.fillStyle = 'rgba(24,16,56,0.86)';
      blocks.pen.fillRect(634 - width, top + index * 24, width, 21);
      blocks.text(text, 645 - width, top + 15 + index * 24, { most: width - 20 });
      blocks.pen.globalAlpha = 1;
    });
  }

  // ── What has happened ──

  private follow(): void {
    // `take` hands over what has gathered; without a journey there is nothing to tell.
    for (const event of this.journey?.take() ?? []) this.tell(event);
  }

  private tell(event: JourneyEvent): void {
    switch (event.kind) {
      case 'toast': {
        // The sound hangs on how the text begins, so whoever rewords the toasts for things
        // received must change this as well.
        this.notice(event.text, event.text.startsWith('Получено') ? 'reward' : '');
        return;
      }
      case 'sound': {
        this.play(event.name);
        return;
      }
      case 'map':
        // A change of map during a fight leaves the fight's music alone; `finish` plays that of
        // the map afterwards.
        if (!this.battleView) this.playMapMusic();
        return;
      case 'quest': {
        // The id must stand in the table: an unknown one would throw here, as with papers and
        // puzzles below.
        const { name } = QUESTS[event.id]!;
        // Done goes before new, so a quest that begins and ends at once is told as done.
        this.notice(
          event.isDone ? `Выполнено: ${name}` : event.isNew ? `Новое: ${name}` : `Журнал: ${name}`,
          event.isDone ? 'questDone' : 'quest',
        );
        return;
      }
      case 'join': {
        this.notice(`${this.game!.kitOf(event.who).name} теперь едет с вами`, 'join');
        return;
      }
      case 'doc': {
        const { title, text } = DOCS[event.id]!;
        this.play('doc');
        void this.panels.message(text, title);
        return;
      }
      case 'puzzle': {
        const { name, about, hint } = PUZZLES[event.id]!;
        this.play('doc');
        void this.panels.message(`${about}\n\nОб этом здесь же: «${DOCS[hint]!.title}».`, name);
        return;
      }
      case 'fight':
        // Whether they came to an understanding is read when the fight is over, not now: the
        // function looks into `result` as it runs.
        this.battleView = this.viewOf(event.battle, event.bg, event.encounter, () =>
          this.afterStoryFight(event.battle.result.understood ?? false),
        );
        this.sound.music(event.music);
        return;
      case 'end':
        // Whatever was still being noticed would lie across the ending.
        this.noticed = [];
        this.show(new EndingScreen(this, event.ending));
        this.sound.music('title');
        return;
      default:
        return;
    }
  }

  private playMapMusic(): void {
    const { game, journey } = this;
    // A song set in the state goes before the one that belongs to the map.
    if (journey) this.sound.music(game!.state.song || journey.map.music);
  }

  // ── Fights ──

  private viewOf(battle: Battle, bg: string, encounter: string, finish: () => void): BattleView {
    const { settings, game } = this;
    // There is one place for this, so a second view made before the first has finished would
    // replace what was to follow it.
    this.afterBattle = finish;
    // Inside the accessors below `this` is the object they stand in, so the screen has to be
    // reached by a name.
    const ui = this;
    return new BattleView(
      this.blocks,
      battle,
      {
        game: game!,
        sound: this.play,
        finish: () => {
          // The order matters. The follow-up is read first and run last, because it may bring the
          // next fight, which sets both `afterBattle` and `battleView`; clearing the view later
          // would wipe that fight away. Counting needs the view, so it comes before the clearing.
          const after = this.afterBattle;
          this.count(this.battleView!);
          this.battleView = undefined;
          this.playMapMusic();
          after?.();
        },
        get speed() {
          return settings.values.speed;
        },
        set speed(speed: number) {
          settings.change({ speed });
        },
        get isAuto() {
          return ui.settings.values.auto;
        },
        set isAuto(auto: boolean) {
          settings.change({ auto });
        },
      },
      { bg, encounter },
    );
  }

  /** A fight outside the story: test range, halls, second meetings. The open screen waits behind it. */
  fightOf(
    { battle, bg, music }: { battle: Battle; bg: string; music: string },
    finish: (battle: Battle) => void = () => {},
  ): BattleView {
    // With a screen on the stack the fight would be neither drawn nor given keys, so the stack is
    // set aside. It is put back before `finish` runs, which can then work with the screens as they
    // were.
    const waiting = this.screens;
    this.screens = [];
    this.battleView = this.viewOf(battle, bg, '', () => {
      this.screens = waiting;
      finish(battle);
    });
    this.sound.music(music);
    return this.battleView;
  }

  /** What the test range does with a fight that has ended. */
  afterRange: ((battle: Battle) => void) | undefined;
  private rangeFight(fight: { battle: Battle; bg: string; music: string }): void {
    const view = this.fightOf(fight, (battle) => this.afterRange?.(battle));
    // On each turn the range gets its tick, until the clock reaches `cycleLimit`; from there the
    // fight is broken off instead.
    view.onTurn = () => {
      if (fight.battle.clock.cycle >= cycleLimit) view.breakOff();
      else this.game!.range.rangeTick(fight.battle);
    };
  }

  /** Errands count what happens in any fight. */
  private count({ battle, tally }: BattleView): void {
    const game = this.game!;
    // The day goes first, so that the counts below fall to the current one. The date is the local
    // calendar day.
    beginDay(game, new Date().toDateString());
    // A lost fight does not count as a fight, but the breaks, talks and great techniques in it do.
    countErrand(game, 'fights', battle.result.win ? 1 : 0);
    countErrand(game, 'breaks', battle.breaks);
    countErrand(game, 'talks', tally.talks);
    countErrand(game, 'ults', tally.ults);
  }

  private afterStoryFight(isUnderstood: boolean): void {
    // If `here` closed the fight while its last blow was shown, `endFight` has given its spoils
    // there, and they are found in `spoils`. The field is emptied so that they are told once.
    const spoils = this.journey!.endFight() ?? this.spoils;
    this.spoils = undefined;
    if (spoils) this.tellSpoils(spoils, isUnderstood);
    this.follow();
  }

  tellSpoils({ exp, credits: sum, items, levels }: Spoils, isUnderstood = false): void {
    this.notice(`${isUnderstood ? 'Договорились' : 'Победа'}: ${exp} опыта, ${creditsText(sum)}`);
    // A count is written just above one: two of a thing end in "× 2", a single one stands by its
    // name.
    const found = Object.entries(items).map(([id, count]) => `${itemName(id)}${count > 1 ? ` × ${count}` : ''}`);
    if (found.length) this.notice(found.join(', '));
    // One sound however many have risen; who it was is told by the game's `level` events.
    if (levels.length) this.play('level');
  }

  // ── The network of friends ──

  netVisit(uid: string): void {
    this.closeScreens();
    this.show(new VisitScreen(this, uid));
  }
  netJoinTable(code: string, simulation: unknown): void {
    this.closeScreens();
    openBoard(this, { code, simulation: String(simulation) });
  }
  netInviteAccept(invitation: Invitation): void {
    // Whatever is not a visit is taken for a table.
    if (invitation.kind === 'visit') this.netVisit(String(invitation.uid));
    else this.netJoinTable(String(invitation.code), invitation.sim);
  }

  reportState(): unknown {
    // On the title there is no game, and the answer is undefined.
    return this.game?.record();
  }

  destroy(): void {
    // The sound needs no word here: the constructor has hung its end on the life of the stage.
    this.stage.destroy();
  }
}

/**
 * Stands below the class, but is read just when the help is opened, long after the module has run;
 * a field initialised from it would come too early.
 */
const helpText = `Стрелки или WASD: идти; или нажать мышью туда, куда хочется. E, Пробел или Enter: говорить, открывать, читать.
Tab или M: отряд, вещи и всё остальное. T: техника на карте, она сработает в начале боя.
Esc: пауза и сохранения. F5 записывает, F9 возвращает к этой записи.

В бою: Q обычная атака, E навык, C поговорить, R или 1–4 абсолютная техника, F вдвоём, A и D выбрать врага, X пусть дерутся сами.`;

const credits = `Фирма Corvanth, 1999–2000.

Экспресс идёт по расписанию, которого никто не видел. Просим пассажиров говорить друг с другом.

Спасибо всем, кто вышел раньше и помахал.`;
