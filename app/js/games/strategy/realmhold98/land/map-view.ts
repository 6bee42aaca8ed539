/*
 * Runs the map screen of a strategy game: it holds the game state, shows it to the player at the
 * seat, and turns input into orders for the rules. The rules modules change the state and mostly
 * answer with events, which take() turns into notes, sounds, questions, town pages and battles. On
 * each update() the journey comes first, then the turn of a non-human player, and only when both
 * are idle settle() asks the next question that waits. Drawing reads vis and mini, which refresh()
 * rebuilds once ver no longer matches the state; setting ver to −1 forces that. With several
 * people at one screen, pid changes through takeSeat(), and a PassView stands between one player
 * and the next.
 */
import { create } from '../battle/battle.ts';
import { BattleView } from '../front/battle-view.ts';
import { howToPlay } from '../front/how-to-play.ts';
import type { GameView } from '../front/map-door.ts';
import type { UI } from '../front/ui.ts';
import { drawTip, Regions } from '../front/views.ts';
import * as Adventure from '../rules/adv.ts';
import { monsterNear, type PlannedWay, path } from '../rules/ground.ts';
import { dig } from '../rules/heart.ts';
import * as Heroes from '../rules/heroes.ts';
import * as Holdings from '../rules/holdings.ts';
import * as MapData from '../rules/map-data.ts';
import { newGame } from '../rules/new-game.ts';
import { isNewWeek, Moons, obj, resourceName } from '../rules/realm.ts';
import { unpack, write } from '../rules/save.ts';
import { advance } from '../rules/script.ts';
import { visible } from '../rules/sight.ts';
import type {
  BattleSide,
  GameEvent,
  GameState,
  Hero,
  MapObject,
  PlayDefinition,
  ResourceId,
  SiegePlan,
  Town,
} from '../rules/types.ts';
import { tell } from '../tables/chronicles.ts';
import { MAP, RARE, RESOURCES } from '../tables/constants.ts';
import { TownView } from '../towns/town-view.ts';
import { drawMoon } from '../view/art.ts';
import { INK, type Surface } from '../view/surface.ts';
import { CampaignsView, recordEnd } from './campaigns-view.ts';
import { EndView } from './end-view.ts';
import { Eye } from './eye.ts';
import { repaint } from './ground.ts';
import { HeroView } from './hero-view.ts';
import { Journey } from './journey.ts';
import { levelQuestion } from './level-up.ts';
import { MapHands } from './map-hands.ts';
import { foreignNews, type News, ownNews } from './news.ts';
import { OthersTurn } from './others-turn.ts';
import { drawCalendar, drawKingdom } from './overview.ts';
import { MapPainter } from './painter.ts';
import { drawPanel } from './panel.ts';
import { PassView } from './pass-view.ts';
import { Pendings } from './pendings.ts';
import { paintPictures, preparePlaces } from './pictures.ts';
import { type Choice, Questions } from './questions.ts';
import { RoadBook } from './road-book.ts';
import { ScenePage } from './scene-page.ts';
import { minimap, RES } from './sprites.ts';
import { Tips } from './tips.ts';

type BattleEvent = Extract<GameEvent, { t: 'battle' }>;

/**
 * Terrain ids that share the steppe music; any other ground plays the meadow theme.
 */
const steppe = ['steppe', 'saltflat', 'ash', 'highland'];

/** The land, seen by whoever sits at the screen. */
export class MapView implements GameView {
  readonly isPlay = true;
  readonly ui: UI;
  readonly state: GameState;
  /**
   * The player whose eyes, purse and heroes the screen shows. It may differ from state.turn, for
   * instance while a non-human player moves.
   */
  pid = 0;
  /** The chosen hero; −1 for nobody. */
  sel = -1;
  /**
   * The hero each seat had chosen when it was left, by player id, so that takeSeat() can give the
   * choice back.
   */
  readonly selOf: Record<number, number> = {};
  level = 0;
  ai: OthersTurn | null = null;
  /**
   * Sight of pid on the shown level, one entry per cell, indexed by MapData.idx. It is empty until
   * the first refresh().
   */
  vis: Uint8Array = new Uint8Array(0);
  mini: HTMLCanvasElement | null = null;
  /**
   * The state.ver for which vis and mini were made. A change of level or seat leaves state.ver as
   * it was, so such changes set this to −1 by hand.
   */
  ver = -1;
  kingdom = false;
  calendar = false;
  info: { text: string[] } | null = null;
  theme = 'meadow';
  readonly mouse = { x: 400, y: 240 };
  readonly regions = new Regions();
  readonly questions: Questions;
  readonly scenes: ScenePage;
  townTop = 0;
  readonly eye: Eye;
  /**
   * Field initialisers run before the constructor's body, so ui and state are not set yet when
   * Journey and RoadBook receive this view. Their constructors may keep the reference but must not
   * read the state through it.
   */
  readonly journey = new Journey(this);
  private readonly book = new RoadBook(this);
  readonly tips: Tips;
  private readonly hands: MapHands;
  private readonly pendings: Pendings;
  private readonly painter: MapPainter;
  time = 0;
  /**
   * Set by the first update(), which opens the first turn.
   */
  private hasBegun = false;
  /** Where several sit at one screen: what each will be told when he sits down. */
  private readonly unheard = new Map<number, News[]>();
  /** Somebody has stood up, and nobody has sat down yet. */
  private isEmpty = false;
  /**
   * True for a game made from a definition, false for one that was loaded. It decides whether the
   * first turn counts as fresh and whether it is bookmarked.
   */
  private readonly isNew: boolean;

  constructor(ui: UI, game: PlayDefinition | GameState) {
    this.ui = ui;
    // Only a PlayDefinition is expected to carry 'doc'; a GameState is taken over as it is,
    // without a copy and without opening events.
    this.isNew = 'doc' in game;
    const begun = 'doc' in game ? newGame(game) : { state: game, events: [] };
    this.state = begun.state;
    this.questions = new Questions(ui);
    this.eye = new Eye(this.state.map);
    this.tips = new Tips(this);
    this.hands = new MapHands(this);
    this.pendings = new Pendings(this.state, this.questions, this.tips, (events) => this.take(events));
    this.scenes = new ScenePage(ui, this.state, (choice) => this.take(advance(this.state, choice)));
    this.painter = new MapPainter(ui.figures);
    // The first human still in the game gets the seat, or player 0 if there is none. takeSeat()
    // below prefers the player whose turn it is, if he is human.
    this.pid = this.state.players.findIndex(({ human, out }) => human && !out);
    if (this.pid < 0) this.pid = 0;
    preparePlaces(this.state.map.objs);
    ui.figures.prepare([]);
    this.takeSeat(this.state.players[this.state.turn]?.human ? this.state.turn : this.pid);
    // Comes last because events can open questions, move the eye or start a battle, and all of
    // those parts must exist by then.
    this.take(begun.events);
  }

  readonly help = howToPlay;

  // ── Who plays ──

  get hero(): Hero | null {
    // With sel at −1 the lookup gives undefined, and a hero who has died or changed sides no
    // longer counts, so callers get null instead of a stale hero.
    const hero = this.state.heroes[this.sel];
    return hero?.alive && hero.owner === this.pid ? hero : null;
  }
  get isHotSeat(): boolean {
    return this.state.players.filter(({ human }) => human).length > 1;
  }
  /** The player may give orders. */
  get isFree(): boolean {
    const { state } = this;
    return (
      !this.ai &&
      !this.moving &&
      !this.questions.modal &&
      !state.scene &&
      !state.pending &&
      !state.over &&
      state.turn === this.pid
    );
  }
  /** A page of the story is open. */
  get isReading(): boolean {
    return this.state.scene !== null && !this.ai && !this.journey.ride;
  }
  /**
   * Steps are marked with the day on which they are reached. A plan whose first step has day 1
   * cannot start today, while plan.here needs no step at all.
   */
  get canGo(): boolean {
    return this.isFree && this.plan !== null && (this.plan.here || this.plan.steps[0]?.day === 0);
  }
  /** What a step has brought is told when the rider arrives; until then a fight would be forgotten. */
  canSave(): boolean {
    return !this.journey.ride && !this.ai && !this.state.battle && !(this.ui.view instanceof BattleView);
  }
  /** Whoever closes the page of a victory has won all the same, and may still fight anew while he reads it. */
  afterVictory(): GameState | undefined {
    const { view } = this.ui;
    const { battle } = this.state;
    if (!(view instanceof BattleView) || !view.outcome || !view.hasWon || !battle || this.ai) return undefined;
    // Writing and unpacking gives a separate state, so afterBattle() cannot touch the live one,
    // from which the same fight may be replayed. The battle is cloned for the same reason.
    const state = unpack(write({ ...this.state, battle: null }));
    const after = Adventure.afterBattle(state, structuredClone(view.battle), view.outcome, battle.from);
    return after.some(({ t }) => t === 'battle') ? undefined : state; // The next fight begins on this very spot.
  }
  get modal() {
    return this.questions.modal;
  }
  get modalQueue() {
    return this.questions.modalQueue;
  }

  /**
   * Takes the theme from the ground under the chosen hero, or from the player's faction if nobody
   * is chosen. Music changes only while the map itself is on screen, so a town or battle keeps its
   * own.
   */
  pickTheme(): void {
    const { hero, state, pid } = this;
    const ground = hero
      ? MapData.terrainAt(state.map, hero.l, hero.c, hero.r).id
      : state.players[pid]!.faction === 'barrows'
        ? 'steppe'
        : 'meadow';
    this.theme = steppe.includes(ground) ? 'steppe' : 'meadow';
    if (this.ui.view === this) this.ui.music(this.theme);
  }

  /**
   * Hands the turn to OthersTurn for a non-human player, or seats the human whose turn it is.
   * fresh marks a turn that has just begun, first the opening of this view.
   */
  beginTurn(fresh: boolean, first = false): void {
    const { state } = this;
    if (state.over) return;
    const t = state.players[state.turn]!;
    if (!t.human) {
      this.ai = new OthersTurn(this, t.id);
      return;
    }
    this.ai = null;
    // At a shared screen even the same player gets the pass page again on a fresh turn: in
    // between, others have moved. Going on with a turn that is neither fresh nor first needs no
    // page if he already sits there.
    const isHandedOver = this.isHotSeat && (fresh || first || t.id !== this.pid);
    if (t.id !== this.pid) this.takeSeat(t.id);
    if (!isHandedOver) {
      this.startTurn(first);
      return;
    }
    this.ui.hush();
    // The seat has already changed here, but notes, music and the bookmark wait in startTurn()
    // until the player has confirmed that he is there.
    this.ui.show(
      new PassView(this.ui, state, () => {
        this.ui.show(this);
        this.startTurn(first);
      }),
    );
  }

  /**
   * The old choice must be stored before pid changes, or it would land under the wrong player. The
   * kept hero is used only if he is still among the player's heroes; otherwise the first one is
   * chosen, or −1 if there are none.
   */
  takeSeat(pid: number): void {
    this.selOf[this.pid] = this.sel;
    this.pid = pid;
    const heroes = Heroes.heroesOf(this.state, pid);
    const kept = heroes.find(({ id }) => id === this.selOf[pid]);
    this.sel = (kept ?? heroes[0])?.id ?? -1;
    this.plan = null;
    this.kingdom = this.calendar = false;
    this.info = null;
    this.ver = -1;
    this.centre();
  }

  private startTurn(isFirst: boolean): void {
    const { state } = this;
    this.pickTheme();
    // Tells what was queued while nobody sat here. The queue is deleted afterwards, so nothing is
    // told twice.
    for (const news of this.unheard.get(this.pid) ?? []) this.ui.note(...news);
    this.unheard.delete(this.pid);
    this.isEmpty = false;
    // The chosen hero may have fallen during the others' turns; taking the same seat again picks
    // another.
    if (this.sel < 0 || !this.hero) this.takeSeat(this.pid);
    // endTurn() dropped the plan but kept its last cell as the goal. The way is sought anew
    // because the land may have changed overnight.
    this.plan =
      this.journey.goal && this.hero ? path(state, this.hero, this.journey.goal.c, this.journey.goal.r) : null;
    // A loaded game is not bookmarked again on its first turn; a new game is, and so is every
    // later turn.
    if (!isFirst || this.isNew) this.ui.wars.bookmark.keep();
    const moon = Moons.current(state);
    if (isFirst || !moon) return;
    this.ui.sfx('turn');
    // A new week gets a page that must be closed, other days just a note. Day 1 is left out.
    if (isNewWeek(state) && state.day > 1)
      this.questions.openModal(
        moon.name,
        [Moons.dateText(state), moon.about, 'В городах прибавилось желающих воевать.'],
        [['ok', 'Хорошо']],
        () => {},
      );
    else this.ui.note(Moons.dateText(state), INK.gold);
  }

  /**
   * Asks before ending the turn only on days 1 to 3, and only if some hero has not moved. An
   * unbuilt town adds a line to that question but does not raise it alone.
   */
  askEnd(): void {
    if (!this.isFree) return;
    const { state, pid } = this;
    // The margin of 0.01 lets a hero count as unmoved even when fractional step costs leave a
    // rounding error.
    const idle = Heroes.heroesOf(state, pid).filter((hero) => hero.steps >= Heroes.daySteps(state, hero) - 0.01);
    const unbuilt = Holdings.list(state, pid).some(({ today }) => !today);
    if (state.day > 3 || idle.length === 0) {
      this.endTurn();
      return;
    }
    this.questions.openModal(
      'Уже вечер?',
      [
        `${idle.map(({ name }) => name).join(', ')}: ещё ни шагу сегодня.`,
        unbuilt ? 'И в городе сегодня не строили.' : '',
      ],
      [
        ['end', 'Да, спать'],
        ['stay', 'Ещё нет'],
      ],
      (id) => {
        if (id === 'end') this.endTurn();
      },
    );
  }

  /**
   * The goal is read before the plan is cleared, and isEmpty is set before passOn(), so that at a
   * shared screen the news of the turn's end is queued for each seat.
   */
  endTurn(): void {
    if (!this.isFree) return;
    this.journey.goal = this.plan?.steps.at(-1) ?? null;
    this.plan = null;
    this.kingdom = this.calendar = false;
    this.isEmpty = this.isHotSeat;
    this.ui.wars.bookmark.keep(); // Whoever leaves while the others move comes back to this evening.
    this.passOn();
  }
  /** The next player's turn, whoever it is. */
  passOn(): void {
    // The day and turn events are kept from take(), since beginTurn() announces the new day
    // itself. The unfiltered list decides whether another turn begins: an empty one means that
    // nothing has moved on.
    const events = Adventure.endTurn(this.state);
    this.take(events.filter(({ t }) => t !== 'day' && t !== 'turn'));
    if (events.length > 0) this.beginTurn(true);
  }

  // ── What happens ──

  update(seconds: number): void {
    this.time += seconds;
    paintPictures(3);
    this.ui.figures.paint(2);
    // The first turn waits for the first update() because in the constructor this view is not on
    // screen yet: pickTheme() would start no music, and a PassView would come before the map.
    if (!this.hasBegun) {
      this.hasBegun = true;
      this.beginTurn(this.isNew, true);
      // beginTurn() may have put a PassView in front; the rest of this update is skipped then.
      if (this.ui.view !== this) return;
    }
    this.ui.wars.bookmark.step(seconds);
    // While a ride goes on, neither the other players nor the questions get their turn, so nothing
    // is asked before the hero arrives.
    if (!this.journey.update(seconds)) {
      if (this.ai && !this.state.over) this.ai.update(seconds);
      else this.settle();
    }
    this.hands.update(seconds, !this.questions.modal && !this.state.scene);
  }

  /** Whatever waits for an answer is asked; also after loading. */
  private settle(): void {
    // Asks one thing per call. The open modal stops the next calls here, and once it is answered
    // the following update goes on to whatever still waits.
    const { state, questions } = this;
    if (questions.modal || this.ui.view !== this) return;
    if (state.over) {
      this.finish();
      return;
    }
    if (state.scene) return;
    // A pending question goes to a person only if the hero's owner is human; otherwise it is
    // answered at once, and the pictures are made anew.
    if (state.pending) {
      const { owner } = state.heroes[state.pending.hero]!;
      if (state.players[owner]?.human) this.pendings.ask();
      else {
        this.pendings.answerForOthers();
        this.ver = -1;
      }
      return;
    }
    if (state.turn !== this.pid) {
      // A scene had come in between.
      this.passOn();
      return;
    }
    for (const hero of Heroes.heroesOf(state, this.pid)) {
      if (hero.collects) {
        questions.openModal(
          `${hero.name}: находка недели`,
          ['Собиратель принёс единицу редкого. Чего именно, решать вам.'],
          RARE.map((id) => [id, resourceName(id)]),
          (id) => Heroes.collect(state, hero, id as ResourceId),
        );
        return;
      }
      // Heroes without a question are passed over. The first who has one ends the loop, so several
      // level-ups are asked one after another.
      const question = levelQuestion(state, hero);
      if (!question) continue;
      if (hero.up?.step === 'card' || !hero.up?.cards.length) this.ui.sfx('levelup');
      questions.openModal(question.title, question.lines, question.buttons, question.pick);
      return;
    }
  }

  /**
   * Closes the books of the game first and then shows the end page; the way back to the menu runs
   * only when that page is left.
   */
  private finish(): void {
    const { ui, state, pid } = this;
    if (state.campaign) recordEnd(ui, state);
    ui.wars.end(this);
    const next = () => {
      ui.closeMap();
      ui.showMain();
      // ui.view is read after showMain(), so the campaigns page is given the main menu and not the
      // closed map.
      if (state.campaign) ui.show(new CampaignsView(ui, ui.view, state.campaign.id));
    };
    ui.show(new EndView(ui, state, pid, next, state.campaign ? 'Дальше' : 'В главное меню'));
  }

  /** Tells what a deed has brought, and lets it go on. */
  take(events: readonly GameEvent[]): void {
    const { state, ui, pid } = this;
    for (const event of events) {
      this.hear(event, ownNews);
      if (event.t === 'gain' && event.player === pid) ui.sfx('coins', 0.7);
      if (event.t === 'artifact') ui.sfx('lucky', 0.7);
      if (event.t === 'read')
        this.questions.openModal(event.title, event.text.split('\n'), [['ok', 'Понятно']], () => {});
      if (event.t === 'terrain') this.painter.chunks.clear();
      if (event.t === 'teleport' && event.hero === this.sel) this.centre();
      if (event.t === 'town' && state.heroes[event.hero]?.owner === pid) {
        // The town opens by itself on a visit, but not over a story page, an unanswered question
        // or another player's turn.
        const town = Holdings.byId(state, event.town);
        if (town && !state.scene && !state.pending && !this.ai) this.openTown(town, true);
      }
      if (event.t === 'battle') this.runBattle(event);
    }
    if (events.length > 0) this.ver = -1;
    // A deed may cost the chosen hero his life, so the choice is checked after all events. During
    // another player's turn it is left alone until startTurn().
    if (this.sel >= 0 && !this.hero && !this.ai) this.heroGone();
  }

  /** What is heard of the others' turn. */
  foreign(events: readonly GameEvent[]): void {
    for (const event of events) this.hear(event, foreignNews);
  }
  private hear(event: GameEvent, told: typeof ownNews): void {
    const { state, unheard, isEmpty } = this;
    // With nobody at the screen the event goes to each human still in the game, worded for that
    // seat and queued; otherwise only the present player is told.
    const seats = isEmpty ? state.players.filter(({ human, out }) => human && !out).map(({ id }) => id) : [this.pid];
    for (const seat of seats) {
      const news = told(event, state, seat);
      if (!news) continue;
      if (isEmpty) unheard.set(seat, [...(unheard.get(seat) ?? []), news]);
      else this.ui.note(...news);
    }
  }

  /** The chosen hero has left the game. */
  heroGone(): void {
    this.sel = Heroes.heroesOf(this.state, this.pid)[0]?.id ?? -1;
    this.plan = null;
    this.ver = -1;
  }

  /**
   * Opens the battle page for the side that a human plays and feeds the result back through
   * take(). done lets the caller receive the same events afterwards.
   */
  runBattle(event: BattleEvent, done?: (events: GameEvent[]) => void): void {
    const { state, ui, pid } = this;
    const { setup, from, name } = event;
    this.plan = null;
    this.moving = null;
    const attacker = state.heroes[from.hero]!;
    const defender = this.defenderOf(from);
    // Sides are 0 for the attacker and 1 for the defender. A human attacking a neutral guard gives
    // [0], since owner −1 finds no player; two humans give [0, 1].
    const humans = [attacker.owner, defender].flatMap((owner, side) => (state.players[owner]?.human ? [side] : []));
    // The seated player's own side comes first, then the first human side, then the attacker. If
    // pid is 2, player 1 is not human and attacks human 3, humans is [1] and player is 1, so seat
    // becomes 3.
    const player = (attacker.owner === pid ? 0 : defender === pid ? 1 : (humans[0] ?? 0)) as 0 | 1;
    const colors: [number, number] = [state.players[attacker.owner]?.color ?? 0, state.players[defender]?.color ?? 1];
    const seat = player === 0 ? attacker.owner : defender;
    const fight = () => {
      // The setup is cloned at each start because replay calls fight again and needs it untouched.
      const battle = create(structuredClone(setup));
      state.battle = { B: battle, name, player, humans, colors, seed: setup.seed, from };
      const people = state.players[seat]!.faction;
      const foe = state.players[player === 0 ? defender : attacker.owner]?.faction ?? null;
      ui.show(
        new BattleView(ui, {
          battle,
          name,
          player,
          humans,
          colors,
          tale: (outcome) => tell(people, foe, outcome.winner === player, setup.seed),
          replay: fight,
          decided: () => ui.wars.bookmark.keep(),
          done: (outcome, battle) => {
            // The old battle is cleared and the map shown before take(), because the aftermath may
            // open a town or start another fight. In the other order the map would cover the new
            // page and the new battle record would be wiped.
            state.battle = null;
            ui.show(this);
            const after = Adventure.afterBattle(state, battle, outcome, from);
            this.take(after);
            done?.(after);
          },
        }),
      );
    };
    // No change of seats is needed with one human, with the present player fighting, or with no
    // human in the battle.
    if (!this.isHotSeat || seat === pid || !state.players[seat]?.human) {
      fight();
      return;
    }
    // Somebody else has to sit down first: it is his army.
    ui.hush();
    ui.show(
      new PassView(
        ui,
        state,
        () => {
          this.takeSeat(seat);
          fight();
        },
        { seat, call: 'на вас напали!' },
      ),
    );
  }
  /**
   * Gives −1 when the target has no owner or is not found, which runBattle() reads as nobody's
   * army.
   */
  private defenderOf({ kind, target }: BattleEvent['from']): number {
    return kind === 'hero' ? (this.state.heroes[target]?.owner ?? -1) : (obj(this.state, target)?.owner ?? -1);
  }

  forecastText(side: BattleSide, siege: SiegePlan | null = null): string {
    return this.tips.forecastText(side, siege);
  }

  /** Who waits at the end of the plan, and how that would go. */
  get warning(): string {
    const { plan, hero } = this;
    if (!plan || !hero) return '';
    // Only an owned target that is no hero meeting and has no 'stacks' of its own is forecast
    // here. An empty forecast falls through to the guard near the last step.
    if (plan.target && plan.kind !== 'meet' && 'owner' in plan.target && !('stacks' in plan.target)) {
      const text = this.tips.forecastOf(plan.target);
      if (text) return text;
    }
    const guard = this.guardAhead;
    return guard ? this.tips.forecastOf(guard) : '';
  }
  /** The guard beside the end of the plan, if somebody sees him. */
  get guardAhead(): MapObject | null {
    const { plan, hero, state } = this;
    const end = plan?.steps.at(-1);
    const guard = end && hero && monsterNear(state, hero.l, end.c, end.r);
    // A guard on a cell out of sight stays unmentioned, so the warning gives away nothing that the
    // player cannot see.
    return guard && this.vis[MapData.idx(state.map, guard.c, guard.r)] ? guard : null;
  }

  // ── Questions ──

  openModal(title: string, lines: readonly string[], buttons: readonly Choice[], pick: (id: string) => void): void {
    this.questions.openModal(title, lines, buttons, pick);
  }

  // ── Ways ──

  get plan(): PlannedWay | null {
    // Plan, movement and hover path live in Journey alone; these accessors pass through, so there
    // is no second copy to keep in step.
    return this.journey.plan;
  }
  set plan(plan: PlannedWay | null) {
    this.journey.plan = plan;
  }
  get moving(): { stop: boolean } | null {
    return this.journey.moving;
  }
  set moving(moving: { stop: boolean } | null) {
    this.journey.moving = moving;
  }
  get hoverPath(): Journey['hoverPath'] {
    return this.journey.hoverPath;
  }
  set hoverPath(known: Journey['hoverPath']) {
    this.journey.hoverPath = known;
  }
  aim(c: number, r: number): PlannedWay | null {
    return this.journey.aim(c, r);
  }
  go(): void {
    this.journey.go();
  }

  // ── Orders ──

  clickHero(hero: Hero): void {
    // The first click chooses a hero, a second one on the same hero opens his page.
    if (this.sel === hero.id) this.openHero(hero);
    else this.select(hero);
  }
  select(hero: Hero): void {
    // sel must be set first, since centre() and pickTheme() both work on the hero it points to.
    this.sel = hero.id;
    this.plan = null;
    this.ui.sfx('click', 0.6);
    this.centre();
    this.pickTheme();
  }
  openHero(hero: Hero): void {
    if (this.isFree) this.ui.show(new HeroView(this.ui, this, hero));
  }
  openTown(town: Town, isVisit = false): void {
    // A visit opens the town even when the player is not free, because take() reports it in the
    // middle of a deed. Ownership is required either way.
    if (town.owner !== this.pid || !(this.isFree || isVisit)) return;
    this.ui.sfx('open');
    this.ui.show(new TownView(this.ui, this, town));
  }
  nextHero(): void {
    const { state, pid, sel } = this;
    const heroes = Heroes.heroesOf(state, pid);
    const at = heroes.findIndex(({ id }) => id === sel);
    // Starts behind the chosen hero and wraps round with him last: ids 4, 7, 9 with 7 chosen give
    // 9, 4, 7. With nobody chosen at is −1 and the order stays 4, 7, 9.
    const order = [...heroes.slice(at + 1), ...heroes.slice(0, at + 1)];
    // Heroes with at least 1.5 steps left are preferred; if none has them, the next in order is
    // taken.
    const next = order.find(({ steps }) => steps >= 1.5) ?? order[0];
    if (next) this.select(next);
  }
  toggle(what: 'kingdom' | 'calendar'): void {
    // Read before both pages are closed, so a second press closes the page, while opening one
    // closes the other.
    const isOpen = this[what];
    this.kingdom = this.calendar = false;
    this[what] = !isOpen;
    this.ui.sfx('page');
  }
  dig(): void {
    const { hero, state } = this;
    if (!hero || !this.isFree) return;
    const { ok, why, ev } = dig(state, hero);
    if (!ok) this.ui.note(why ?? '', INK.bad);
    else this.ui.sfx('build');
    this.take(ev);
  }

  openBook(): void {
    this.book.open();
  }
  castRoad(id: string, argument?: number): void {
    this.book.cast(id, argument);
  }

  // ── Looking ──

  centre(): void {
    const { hero, state, pid } = this;
    const town = Holdings.list(state, pid)[0];
    // Without a hero the first town is shown, with a small shift from its own cell; with neither,
    // the eye stays where it is.
    if (hero) this.lookAt(hero.c, hero.r, hero.l);
    else if (town) this.lookAt(town.c + 2, town.r + 1, town.l);
  }
  lookAt(c: number, r: number, level = this.level): void {
    if (level !== this.level) this.ver = -1;
    this.level = level;
    this.eye.lookAt(c, r);
  }
  turnLevel(): void {
    this.level = (this.level + 1) % this.state.map.levels;
    this.ver = -1;
  }
  /** Pictures that depend on the state are made anew when it has changed. */
  refresh(): void {
    const { state, pid, level } = this;
    // The length check covers the first call, when vis is still empty.
    if (this.ver === state.ver && this.vis.length > 0) return;
    this.vis = visible(state, pid, level);
    this.mini = minimap(state, level, pid, this.vis);
    this.ver = state.ver;
  }
  repaint(cells: Iterable<{ c: number; r: number }>, level: number): void {
    repaint(this.painter.chunks, cells, level);
  }

  /**
   * A small picture of the map as a PNG data URL. The longer side becomes 64 pixels: 72 by 36
   * cells give a scale of 64/72 and a canvas of 64 by 32.
   */
  thumb(): string {
    this.refresh();
    const { w, h } = this.state.map;
    const scale = 64 / Math.max(w, h);
    const canvas = document.createElement('canvas');
    canvas.width = Math.round(w * scale);
    canvas.height = Math.round(h * scale);
    const pen = canvas.getContext('2d')!;
    pen.imageSmoothingEnabled = false;
    pen.drawImage(this.mini!, 0, 0, canvas.width, canvas.height);
    return canvas.toDataURL('image/png');
  }

  // ── Drawing ──

  draw(g: Surface): void {
    // Has to come before anything reads vis. The regions are then emptied, so that none from the
    // last frame answers the mouse.
    this.refresh();
    this.regions.clear();
    const { ctx } = g;
    const { state, level, pid, vis, time, plan, hero } = this;
    const { ride } = this.journey;
    const { camera, view } = this.eye;
    this.painter.draw(ctx, {
      state,
      level,
      pid,
      inSight: vis,
      camera,
      view,
      time,
      selected: hero?.id ?? null,
      plan: hero?.l === level ? plan : null,
      ride,
      ...(this.ai && { placeOf: (one: Hero) => this.ai?.placeOf(one) ?? null }),
      text: (text, x, y) => void g.text(text, x, y, { size: 10, bold: true, color: '#ffffff' }),
    });
    if (this.ai) this.ai.draw(g);
    if (this.kingdom) drawKingdom(g, state, pid);
    if (this.calendar) drawCalendar(g, state);
    this.drawTop(g);
    drawPanel(g, this);
    // Later calls paint over earlier ones: the story covers map and panel, the modal covers the
    // story, and tips appear only when neither is open.
    if (this.isReading) this.scenes.draw(g, state.scene!, time);
    else if (this.scenes.sceneJournal) this.scenes.drawJournal(g);
    this.questions.drawModal(g);
    if (!this.questions.modal && !state.scene) this.drawInfo(g);
  }

  drawTop(g: Surface): void {
    const { state, pid } = this;
    const player = state.players[pid]!;
    g.panel(0, 0, 800, 24, 'plate');
    RESOURCES.forEach(({ id }, at) => {
      const x = 10 + 82 * at;
      // A black square of 12 pixels under a coloured one of 10 leaves a border one pixel wide.
      g.ctx.fillStyle = '#000000';
      g.ctx.fillRect(x - 1, 6, 12, 12);
      g.ctx.fillStyle = RES[id]!;
      g.ctx.fillRect(x, 7, 10, 10);
      g.text(player.res[id], x + 15, 12, { size: 10 });
    });
    if (player.hadTown && Holdings.list(state, pid).length === 0)
      g.text(`Без города: осталось ${MAP.townless - player.townless} дн.`, 590, 36, {
        align: 'right',
        bold: true,
        color: '#ff9080',
      });
    const moon = Moons.current(state);
    // The date moves from x 790 to 770 when there is a moon, which is drawn from x 775.
    g.text(Moons.dateText(state), 800 - (moon ? 30 : 10), 12, { align: 'right', bold: true });
    if (moon) drawMoon(g.ctx, moon, 775, 3, 18);
  }

  drawInfo(g: Surface): void {
    const region = this.regions.at(this.mouse.x, this.mouse.y);
    // What lies under the mouse wins over the opened info, and that over the hint. A region's tip
    // also waits until the mouse rests.
    const text = region?.info?.() ?? this.info?.text ?? this.hands.hint;
    if (!text || text.length === 0) return;
    if (region) {
      if (this.hands.rests) drawTip(g, text, this.mouse.x, this.mouse.y - 14 * text.length - 34);
      return;
    }
    // Each line is measured in the style it is drawn in, the first bold and the rest small;
    // otherwise long lines would run out of the box.
    const width = Math.max(...text.map((line, at) => g.measure(line, at ? { size: 10 } : { bold: true }))) + 20;
    const height = 15 * text.length + 12;
    const x = Math.round(Math.max(4, Math.min(796 - width, this.mouse.x + 14)));
    // Keeps the box between the top bar and y 468. Three lines make it 57 high, so with the mouse
    // at y 440 it starts at 411 instead of 454.
    const y = Math.round(Math.max(28, Math.min(468 - height, this.mouse.y + 14)));
    g.panel(x, y, width, height, 'tip');
    text.forEach((line, at) => {
      g.text(line, x + 10, y + 13 + at * 15, at ? { size: 10 } : { bold: true, color: INK.gold });
    });
  }
  drawModal(g: Surface): void {
    this.questions.drawModal(g);
  }

  // ── Mouse and keys ──

  scenePointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    this.scenes.scenePointer(type, x, y, button);
  }
  sceneKey(code: string): void {
    this.scenes.sceneKey(code);
  }
  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    this.hands.pointer(type, x, y, button);
  }
  key(code: string): void {
    this.hands.key(code);
  }
  /**
   * Closes one layer per call, first the open pages and then the plan. False tells the caller that
   * there was nothing to close here.
   */
  back(): boolean {
    const { questions } = this;
    if (this.kingdom || this.calendar || this.scenes.sceneJournal) {
      this.kingdom = this.calendar = this.scenes.sceneJournal = false;
      return true;
    }
    if (this.plan && !this.moving && !questions.modal) {
      this.plan = null;
      return true;
    }
    return false;
  }
}
