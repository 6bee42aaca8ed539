import { estimate } from '../battle/ai.ts';
import { create } from '../battle/battle.ts';
import { BattleView } from '../front/battle-view.ts';
import { BookView } from '../front/book-view.ts';
import type { GameView } from '../front/map-door.ts';
import type { UI } from '../front/ui.ts';
import { drawTip, Regions } from '../front/views.ts';
import * as Adventure from '../rules/adv.ts';
import { resolve } from '../rules/ai/turn.ts';
import { armyValue, slotsOf } from '../rules/armies.ts';
import { heroSide, siegeOf, splitNeutral, townDefenders } from '../rules/fights.ts';
import { foeAt, grid, heroAt, monsterNear, type PlannedWay, path, stepCost } from '../rules/ground.ts';
import * as Heroes from '../rules/heroes.ts';
import * as Holdings from '../rules/holdings.ts';
import * as MapData from '../rules/map-data.ts';
import { newGame } from '../rules/new-game.ts';
import { isFoe, isNewWeek, Moons, obj } from '../rules/realm.ts';
import { advance } from '../rules/script.ts';
import { visible } from '../rules/sight.ts';
import type {
  BattleSide,
  GameEvent,
  GameState,
  Hero,
  MapObject,
  PlayDefinition,
  SiegePlan,
  Town,
} from '../rules/types.ts';
import { answer, dig } from '../rules/visits.ts';
import { tell } from '../tables/chronicles.ts';
import { MAP, RESOURCES } from '../tables/constants.ts';
import { OBJ } from '../tables/objects.ts';
import { SPELLS } from '../tables/spells.ts';
import { TownView } from '../towns/town-view.ts';
import { drawMoon } from '../view/art.ts';
import { INK, type Surface } from '../view/surface.ts';
import { CampaignsView } from './campaigns-view.ts';
import { EndView } from './end-view.ts';
import { ExchangeView } from './exchange-view.ts';
import { type Camera, type Rect, repaint, T } from './ground.ts';
import { HeroView } from './hero-view.ts';
import { levelQuestion } from './level-up.ts';
import { foreignNews, ownNews } from './news.ts';
import { OthersTurn } from './others-turn.ts';
import { drawCalendar, drawKingdom } from './overview.ts';
import { MapPainter, type Ride } from './painter.ts';
import { drawPanel, panelTop } from './panel.ts';
import { PassView } from './pass-view.ts';
import { paintPictures, preparePlaces } from './pictures.ts';
import { type Choice, Questions } from './questions.ts';
import { ScenePage } from './scene-page.ts';
import { minimap, RES } from './sprites.ts';
import { armyLine, groundLines, heroLines, placeLines } from './words.ts';

type BattleEvent = Extract<GameEvent, { t: 'battle' }>;

const stepSeconds = 0.13;
const steppe = ['steppe', 'saltflat', 'ash', 'highland'];

/** The land, seen by whoever sits at the screen. */
export class MapView implements GameView {
  readonly isPlay = true;
  readonly ui: UI;
  readonly S: GameState;
  pid = 0;
  /** The chosen hero; −1 for nobody. */
  sel = -1;
  readonly selOf: Record<number, number> = {};
  level = 0;
  plan: PlannedWay | null = null;
  moving: { stop: boolean } | null = null;
  ai: OthersTurn | null = null;
  hoverPath: { key: string; path: PlannedWay | null } | null = null;
  vis: Uint8Array = new Uint8Array(0);
  mini: HTMLCanvasElement | null = null;
  ver = -1;
  kingdom = false;
  calendar = false;
  info: { text: string[] } | null = null;
  theme = 'meadow';
  readonly mouse = { x: 400, y: 240 };
  readonly camera: Camera = { x: 0, y: 0 };
  readonly view: Rect = { x: 0, y: 24, w: 800, h: panelTop - 24 };
  readonly regions = new Regions();
  readonly questions: Questions;
  readonly scenes: ScenePage;
  townTop = 0;
  private readonly painter: MapPainter;
  private time = 0;
  private hasBegun = false;
  private readonly isNew: boolean;
  private ride: (Ride & { left: number; events: readonly GameEvent[] }) | null = null;
  private goal: { c: number; r: number } | null = null;
  private still = 0;
  private isPressed = false;
  private isInfoHeld = false;
  private sinceSaved = 0;
  private readonly forecasts = new Map<string, string>();

  constructor(ui: UI, game: PlayDefinition | GameState) {
    this.ui = ui;
    this.isNew = 'doc' in game;
    const begun = 'doc' in game ? newGame(game) : { state: game, events: [] };
    this.S = begun.state;
    this.questions = new Questions(ui);
    this.scenes = new ScenePage(ui, this.S, (choice) => this.take(advance(this.S, choice)));
    this.painter = new MapPainter(ui.figures);
    this.pid = this.S.players.findIndex(({ human, out }) => human && !out);
    if (this.pid < 0) this.pid = 0;
    preparePlaces(this.S.map.objs);
    ui.figures.prepare([]);
    this.takeSeat(this.S.players[this.S.turn]?.human ? this.S.turn : this.pid);
    this.take(begun.events);
  }

  readonly help = [
    'Щелчок по земле показывает путь, второй отправляет героя. Жёлтые следы: завтра и позже.',
    'Щелчок по своему герою или городу открывает его. Правая кнопка рассказывает о месте.',
    'Края экрана и стрелки двигают карту, малая карта переносит сразу.',
    'Enter в путь · N следующий герой · E конец хода · B чары · D копать',
    'K держава · C луны · L список дел · T город · H герой · цифры справа: шаг',
    'F5 сохраняет, F9 загружает. Игра и сама помнит каждое утро.',
  ];

  // ── Who plays ──

  get hero(): Hero | null {
    const hero = this.S.heroes[this.sel];
    return hero?.alive && hero.owner === this.pid ? hero : null;
  }
  get isHotSeat(): boolean {
    return this.S.players.filter(({ human }) => human).length > 1;
  }
  /** The player may give orders. */
  get isFree(): boolean {
    const { S } = this;
    return (
      !this.ai && !this.moving && !this.questions.modal && !S.scene && !S.pending && !S.over && S.turn === this.pid
    );
  }
  get canGo(): boolean {
    return this.isFree && this.plan !== null && (this.plan.here || this.plan.steps[0]?.day === 0);
  }
  canSave(): boolean {
    return !this.moving && !this.ai && !this.S.battle && this.ui.view !== null && !(this.ui.view instanceof BattleView);
  }
  get modal() {
    return this.questions.modal;
  }
  get modalQueue() {
    return this.questions.modalQueue;
  }

  pickTheme(): void {
    const { hero, S, pid } = this;
    const ground = hero
      ? MapData.terrainAt(S.map, hero.l, hero.c, hero.r).id
      : S.players[pid]!.faction === 'barrows'
        ? 'steppe'
        : 'meadow';
    this.theme = steppe.includes(ground) ? 'steppe' : 'meadow';
    if (this.ui.view === this) this.ui.music(this.theme);
  }

  beginTurn(fresh: boolean, first = false): void {
    const { S } = this;
    if (S.over) return;
    const t = S.players[S.turn]!;
    if (!t.human) {
      this.ai = new OthersTurn(this, t.id);
      return;
    }
    this.ai = null;
    const isHandedOver = this.isHotSeat && (fresh || first || t.id !== this.pid);
    if (t.id !== this.pid) this.takeSeat(t.id);
    if (!isHandedOver) {
      this.startTurn(first);
      return;
    }
    this.ui.show(
      new PassView(this.ui, S, () => {
        this.ui.show(this);
        this.startTurn(first);
      }),
    );
  }

  takeSeat(pid: number): void {
    this.selOf[this.pid] = this.sel;
    this.pid = pid;
    const heroes = Heroes.heroesOf(this.S, pid);
    const kept = heroes.find(({ id }) => id === this.selOf[pid]);
    this.sel = (kept ?? heroes[0])?.id ?? -1;
    this.plan = null;
    this.kingdom = this.calendar = false;
    this.info = null;
    this.ver = -1;
    this.centre();
  }

  private startTurn(isFirst: boolean): void {
    const { S } = this;
    this.pickTheme();
    if (this.sel < 0 || !this.hero) this.takeSeat(this.pid);
    this.plan = this.goal && this.hero ? path(S, this.hero, this.goal.c, this.goal.r) : null;
    if (!isFirst || this.isNew) this.keep();
    const moon = Moons.current(S);
    if (isFirst || !moon) return;
    this.ui.sfx('turn');
    if (isNewWeek(S) && S.day > 1)
      this.questions.openModal(
        moon.name,
        [Moons.dateText(S), moon.about, 'В городах прибавилось желающих воевать.'],
        [['ok', 'Хорошо']],
        () => {},
      );
    else this.ui.note(Moons.dateText(S), INK.gold);
  }

  /** The game remembers by itself, each morning and each minute. */
  private keep(): void {
    this.sinceSaved = 0;
    if (this.canSave()) void this.ui.saveTo('auto');
  }

  askEnd(): void {
    if (!this.isFree) return;
    const { S, pid } = this;
    const idle = Heroes.heroesOf(S, pid).filter((hero) => hero.steps >= Heroes.daySteps(S, hero) - 0.01);
    const unbuilt = Holdings.list(S, pid).some(({ today }) => !today);
    if (S.day > 3 || idle.length === 0) {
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

  endTurn(): void {
    if (!this.isFree) return;
    this.goal = this.plan?.steps.at(-1) ?? null;
    this.plan = null;
    this.kingdom = this.calendar = false;
    this.passOn();
  }
  /** The next player's turn, whoever it is. */
  passOn(): void {
    const events = Adventure.endTurn(this.S);
    this.take(events.filter(({ t }) => t !== 'day' && t !== 'turn'));
    if (events.length > 0) this.beginTurn(true);
  }

  // ── What happens ──

  update(seconds: number): void {
    this.time += seconds;
    paintPictures(3);
    this.ui.figures.paint(2);
    if (!this.hasBegun) {
      this.hasBegun = true;
      this.beginTurn(this.isNew, true);
      if (this.ui.view !== this) return;
    }
    this.still += seconds;
    if (this.S.turn === this.pid && (this.sinceSaved += seconds) > 60) this.keep();
    if (this.ride) this.rideOn(seconds);
    else if (this.moving) this.stepOn();
    else if (this.ai && !this.S.over) this.ai.update(seconds);
    else this.settle();
    if (!this.questions.modal && !this.S.scene) this.scroll(seconds);
  }

  /** Whatever waits for an answer is asked; also after loading. */
  private settle(): void {
    const { S, questions } = this;
    if (questions.modal || this.ui.view !== this) return;
    if (S.over) {
      this.finish();
      return;
    }
    if (S.scene) return;
    if (S.pending) {
      const { owner } = S.heroes[S.pending.hero]!;
      if (S.players[owner]?.human) this.askPending();
      else this.answerForOthers();
      return;
    }
    if (S.turn !== this.pid) {
      // A scene had come in between.
      this.passOn();
      return;
    }
    for (const hero of Heroes.heroesOf(S, this.pid)) {
      const question = levelQuestion(S, hero);
      if (!question) continue;
      if (hero.up?.step === 'card' || !hero.up?.cards.length) this.ui.sfx('levelup');
      questions.openModal(question.title, question.lines, question.buttons, question.pick);
      return;
    }
  }

  private finish(): void {
    const { ui, S, pid } = this;
    const next = () => {
      ui.game = null;
      ui.showMain();
      if (S.campaign) ui.show(CampaignsView.after(ui, S));
    };
    ui.show(new EndView(ui, S, pid, next, S.campaign ? 'Дальше' : 'В главное меню'));
  }

  /** Tells what a deed has brought, and lets it go on. */
  take(events: readonly GameEvent[]): void {
    const { S, ui, pid } = this;
    for (const event of events) {
      const news = ownNews(event, S, pid);
      if (news) ui.note(...news);
      if (event.t === 'gain' && event.player === pid) ui.sfx('coins', 0.7);
      if (event.t === 'artifact') ui.sfx('lucky', 0.7);
      if (event.t === 'read')
        this.questions.openModal(event.title, event.text.split('\n'), [['ok', 'Понятно']], () => {});
      if (event.t === 'terrain') this.painter.chunks.clear();
      if (event.t === 'teleport' && event.hero === this.sel) this.centre();
      if (event.t === 'town' && S.heroes[event.hero]?.owner === pid) {
        const town = Holdings.byId(S, event.town);
        if (town && !S.scene && !S.pending && !this.ai) this.openTown(town, true);
      }
      if (event.t === 'battle') this.runBattle(event);
    }
    if (events.length > 0) this.ver = -1;
    if (this.sel >= 0 && !this.hero && !this.ai) this.heroGone();
  }

  /** What is heard of the others' turn. */
  foreign(events: readonly GameEvent[]): void {
    for (const event of events) {
      const news = foreignNews(event, this.S, this.pid);
      if (news) this.ui.note(...news);
    }
  }

  /** The chosen hero has left the game. */
  heroGone(): void {
    this.sel = Heroes.heroesOf(this.S, this.pid)[0]?.id ?? -1;
    this.plan = null;
    this.ver = -1;
  }

  runBattle(event: BattleEvent, done?: (events: GameEvent[]) => void): void {
    const { S, ui, pid } = this;
    const { setup, from, name } = event;
    this.plan = null;
    this.moving = null;
    const attacker = S.heroes[from.hero]!;
    const defender = this.defenderOf(from);
    const humans = [attacker.owner, defender].flatMap((owner, side) => (S.players[owner]?.human ? [side] : []));
    const player = (attacker.owner === pid ? 0 : defender === pid ? 1 : (humans[0] ?? 0)) as 0 | 1;
    const colors: [number, number] = [S.players[attacker.owner]?.color ?? 0, S.players[defender]?.color ?? 1];
    const fight = () => {
      const B = create(structuredClone(setup));
      S.battle = { B, name, player, humans, colors, seed: setup.seed, from };
      const people = S.players[pid]!.faction;
      const foe = S.players[player === 0 ? defender : attacker.owner]?.faction ?? null;
      ui.show(
        new BattleView(ui, {
          B,
          name,
          player,
          humans,
          colors,
          tale: (outcome) => tell(people, foe, outcome.winner === player, setup.seed),
          replay: fight,
          done: (outcome, battle) => {
            S.battle = null;
            ui.show(this);
            const after = Adventure.afterBattle(S, battle, outcome, from);
            this.take(after);
            done?.(after);
          },
        }),
      );
    };
    fight();
  }
  private defenderOf({ kind, target }: BattleEvent['from']): number {
    return kind === 'hero' ? (this.S.heroes[target]?.owner ?? -1) : (obj(this.S, target)?.owner ?? -1);
  }

  forecastText(side: BattleSide, siege: SiegePlan | null = null): string {
    const { hero, S } = this;
    if (!hero) return '';
    const { win, lost } = estimate([heroSide(S, hero, slotsOf(hero.army)), side], Moons.battle(S), siege);
    return win ? `Оценка боя: победа, потери около ${Math.round(lost[0] * 100)} %` : 'Оценка боя: скорее поражение';
  }
  /** The forecast for whoever stands there; the same question is not reckoned twice. */
  private forecastOf(target: MapObject | Hero): string {
    const { S, hero } = this;
    if (!hero) return '';
    const key = `${S.ver} ${hero.id} ${'army' in target ? 'h' : 'o'}${target.id}`;
    let text = this.forecasts.get(key);
    if (text === undefined) {
      if (this.forecasts.size > 50) this.forecasts.clear();
      if ('army' in target) text = this.forecastText(heroSide(S, target, slotsOf(target.army)));
      else if (OBJ[target.t]?.kind === 'monster' && !isFoe(S, this.pid, target.owner)) text = '';
      else if (OBJ[target.t]?.kind === 'monster')
        text = this.forecastText({ hero: null, stacks: splitNeutral(target) });
      else if (Holdings.isTown(target) && isFoe(S, this.pid, target.owner)) {
        const guest = Holdings.visitor(S, target);
        const side = townDefenders(S, target, guest, guest ? slotsOf(guest.army) : [], slotsOf(target.garrison));
        const worth = armyValue(target.garrison) + (guest ? armyValue(guest.army) : 0);
        text = side.stacks.length > 0 ? this.forecastText(side, siegeOf(target, worth)) : 'Ворота открыты';
      } else text = '';
      this.forecasts.set(key, text);
    }
    return text;
  }

  /** Who waits at the end of the plan, and how that would go. */
  get warning(): string {
    const { plan, hero, S } = this;
    if (!plan || !hero) return '';
    if (plan.target && plan.kind !== 'meet' && 'owner' in plan.target && !('stacks' in plan.target)) {
      const text = this.forecastOf(plan.target);
      if (text) return text;
    }
    const end = plan.steps.at(-1);
    const guard = end && monsterNear(S, hero.l, end.c, end.r);
    return guard && this.vis[MapData.idx(S.map, guard.c, guard.r)] ? this.forecastOf(guard) : '';
  }

  // ── Questions ──

  openModal(title: string, lines: readonly string[], buttons: readonly Choice[], pick: (id: string) => void): void {
    this.questions.openModal(title, lines, buttons, pick);
  }

  /** A scene had come between a computer's hero and his answer. */
  private answerForOthers(): void {
    const { S } = this;
    const { pending } = S;
    const events =
      pending?.kind === 'town'
        ? Adventure.answerTown(S, false)
        : answer(S, pending?.kind === 'choice' ? pending.ai : 'gold');
    for (const event of events) if (event.t === 'battle') resolve(S, event);
    this.ver = -1;
  }

  private askPending(): void {
    const { S } = this;
    const { pending } = S;
    if (!pending) return;
    if (pending.kind === 'town') {
      const place = obj(S, pending.obj)!;
      this.openModal(
        place.name ?? OBJ[place.t]!.name,
        [`Защитники: ${armyLine(place.garrison ?? []) || 'никого'}`, this.forecastOf(place)].filter(Boolean),
        [
          ['yes', 'На приступ'],
          ['no', 'Отойти'],
        ],
        (id) => this.take(Adventure.answerTown(S, id === 'yes')),
      );
    } else if (pending.kind === 'chest')
      this.openModal(
        'Сундук',
        ['Внутри золото. Можно оставить себе, а можно раздать людям: запомнят.'],
        [
          ['gold', `Золото ${pending.gold}`],
          ['xp', `Опыт ${pending.xp}`],
        ],
        (id) => this.take(answer(S, id)),
      );
    else
      this.openModal(
        pending.title,
        pending.lines,
        pending.options.map(({ key, label, off }) => [key, label, off]),
        (id) => this.take(answer(S, id)),
      );
  }

  // ── Ways ──

  /** The way to a cell, as far as this player may know; nobody is betrayed whom he cannot see. */
  aim(c: number, r: number): PlannedWay | null {
    const { hero, S, level, pid } = this;
    if (!hero || hero.l !== level || this.moving || !MapData.inside(S.map, c, r)) return null;
    const cell = MapData.idx(S.map, c, r);
    if (!S.players[pid]!.seen[level]![cell]) return null;
    this.refresh();
    if (foeAt(S, hero, level, c, r) && !this.vis[cell]) return null;
    const key = `${c} ${r} ${S.ver} ${hero.id} ${hero.steps}`;
    if (this.hoverPath?.key !== key) this.hoverPath = { key, path: path(S, hero, c, r) };
    return this.hoverPath.path;
  }

  go(): void {
    const { plan, hero, S } = this;
    if (!plan || !hero || this.moving || S.pending || !this.isFree) return;
    if (plan.here && plan.target) {
      this.plan = null;
      if (plan.kind === 'meet') this.meet(hero, plan.target as Hero);
      else this.take(Adventure.engage(S, hero, plan.target, plan.kind));
      return;
    }
    if (plan.steps[0]?.day !== 0) {
      this.ui.sfx('refuse');
      this.ui.note('На сегодня хватит', INK.bad);
      return;
    }
    this.moving = { stop: false };
  }

  private meet(hero: Hero, other: Hero): void {
    this.ui.show(new ExchangeView(this.ui, this, hero, other, { allied: other.owner !== hero.owner }));
  }

  /** The next step of the plan: the rules take it at once, the picture follows. */
  private stepOn(): void {
    const { plan, hero, S, moving } = this;
    const next = plan?.steps[0];
    if (!plan || !hero || !next || next.day > 0 || moving?.stop) {
      this.arrive();
      return;
    }
    const { c, r, l } = hero;
    const done = Adventure.step(S, hero, next.c, next.r);
    if (!done.ok) {
      if (done.why) this.ui.note(done.why, INK.bad);
      this.plan = null;
      this.arrive();
      return;
    }
    plan.steps.shift();
    this.ui.sfx(hero.boat !== null ? 'planks' : 'walk', 0.35);
    if (hero.l !== l || Math.max(Math.abs(hero.c - c), Math.abs(hero.r - r)) > 1) {
      // Gates throw one elsewhere.
      this.plan = null;
      this.take(done.ev);
      this.centre();
      this.arrive();
      return;
    }
    this.ride = { hero: hero.id, dc: c - hero.c, dr: r - hero.r, frame: 1, left: 1, events: done.ev };
  }

  private rideOn(seconds: number): void {
    const { ride, hero } = this;
    if (!ride) return;
    const before = ride.left;
    ride.left -= seconds / stepSeconds / (ride.dc && ride.dr ? 1.3 : 1);
    if (ride.left > 0 && hero) {
      const share = ride.left / before;
      ride.dc *= share;
      ride.dr *= share;
      ride.frame = 1 + (Math.floor(this.time * 11) % 4);
      this.follow((hero.c + 0.5 + ride.dc) * T, (hero.r + 0.5 + ride.dr) * T);
      return;
    }
    this.ride = null;
    const { events } = ride;
    const isHeldUp = events.some(({ t }) => ['battle', 'pending', 'town', 'read'].includes(t)) || this.S.scene !== null;
    if (isHeldUp && this.moving) {
      this.moving = null;
      if (events.some(({ t }) => t === 'battle') || this.plan?.steps.length === 0) this.plan = null;
    }
    this.take(events);
  }

  /** The walk is over: whoever stands there is met, and the rest of the way waits for tomorrow. */
  private arrive(): void {
    const { plan, hero, S, moving } = this;
    this.moving = null;
    this.pickTheme();
    if (!plan || !hero) return;
    if (plan.steps.length > 0) {
      const end = plan.steps.at(-1)!;
      const goal = plan.target && 'army' in plan.target ? plan.target : end;
      this.plan = moving?.stop ? null : path(S, hero, goal.c, goal.r);
      return;
    }
    this.plan = null;
    const { target, kind } = plan;
    if (!target || kind === 'visit' || kind === 'walk') return;
    if (Math.max(Math.abs(target.c - hero.c), Math.abs(target.r - hero.r)) > 1) return;
    if (kind === 'meet') this.meet(hero, target as Hero);
    else this.take(Adventure.engage(S, hero, target, kind));
  }

  // ── Orders ──

  clickHero(hero: Hero): void {
    if (this.sel === hero.id) this.openHero(hero);
    else this.select(hero);
  }
  select(hero: Hero): void {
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
    if (town.owner !== this.pid || !(this.isFree || isVisit)) return;
    this.ui.sfx('open');
    this.ui.show(new TownView(this.ui, this, town));
  }
  nextHero(): void {
    const { S, pid, sel } = this;
    const heroes = Heroes.heroesOf(S, pid);
    const at = heroes.findIndex(({ id }) => id === sel);
    const order = [...heroes.slice(at + 1), ...heroes.slice(0, at + 1)];
    const next = order.find(({ steps }) => steps >= 1.5) ?? order[0];
    if (next) this.select(next);
  }
  toggle(what: 'kingdom' | 'calendar'): void {
    const isOpen = this[what];
    this.kingdom = this.calendar = false;
    this[what] = !isOpen;
    this.ui.sfx('page');
  }
  dig(): void {
    const { hero, S } = this;
    if (!hero || !this.isFree) return;
    const { ok, why, ev } = dig(S, hero);
    if (!ok) this.ui.note(why ?? '', INK.bad);
    else this.ui.sfx('build');
    this.take(ev);
  }

  openBook(): void {
    const { hero, ui } = this;
    if (!hero || !this.isFree) return;
    this.plan = null;
    const road = Adventure.roadSpells(hero);
    ui.show(
      new BookView(ui, this, {
        hero: { ...Heroes.battleHero(hero), mana: hero.mana },
        known: Heroes.knownSpells(hero),
        road,
        startTab: 'road',
        block: (id) => {
          const spell = SPELLS[id]!;
          if (spell.school !== 'road') return 'Только в бою';
          return hero.mana < spell.mana ? 'Не хватает маны' : '';
        },
        pick: (id) => {
          ui.show(this);
          this.castRoad(id);
        },
      }),
    );
  }

  castRoad(id: string, argument?: number): void {
    const { hero, S, ui } = this;
    if (!hero) return;
    if (id === 'moongate' && argument === undefined) {
      const towns = Holdings.list(S, this.pid).slice(0, 5);
      if (towns.length === 0) {
        ui.note('Нет своего города', '#ff9080');
        return;
      }
      this.openModal(
        'Лунные врата',
        ['Куда отправить героя?'],
        towns.map((town) => [String(town.id), town.name]),
        (town) => this.castRoad(id, Number(town)),
      );
      return;
    }
    const { ok, why = '', ev } = Adventure.castRoad(S, hero, id, argument);
    if (!ok) {
      ui.note(why, '#ff9080');
      ui.sfx('refuse');
      return;
    }
    ui.sfx(id as 'farsight');
    ui.note(SPELLS[id]!.name, '#a0e0ff');
    this.plan = null;
    this.ver = -1;
    this.take(ev);
    this.centre();
  }

  // ── Looking ──

  centre(): void {
    const { hero, S, pid } = this;
    const town = Holdings.list(S, pid)[0];
    if (hero) this.lookAt(hero.c, hero.r, hero.l);
    else if (town) this.lookAt(town.c + 2, town.r + 1, town.l);
  }
  lookAt(c: number, r: number, level = this.level): void {
    if (level !== this.level) this.ver = -1;
    this.level = level;
    this.moveCamera((c + 0.5) * T - this.view.w / 2, (r + 0.5) * T - this.view.h / 2);
  }
  turnLevel(): void {
    this.level = (this.level + 1) % this.S.map.levels;
    this.ver = -1;
  }
  private moveCamera(x: number, y: number): void {
    const { S, view, camera } = this;
    const fit = (at: number, size: number, room: number) =>
      size <= room ? (size - room) / 2 : Math.max(-T, Math.min(size - room + T, at));
    camera.x = Math.round(fit(x, S.map.w * T, view.w));
    camera.y = Math.round(fit(y, S.map.h * T, view.h));
  }
  /** Keeps a point well inside the picture. */
  follow(x: number, y: number): void {
    const { camera, view } = this;
    const [mx, my] = [190, 120];
    const px = Math.min(Math.max(camera.x, x - view.w + mx), x - mx);
    const py = Math.min(Math.max(camera.y, y - view.h + my), y - my);
    this.moveCamera(px, py);
  }
  private readonly held = new Set<string>();
  private scroll(seconds: number): void {
    const { mouse, camera } = this;
    const step = 760 * seconds;
    const isMouse = this.still < 3 && !this.moving;
    const dx = (isMouse && mouse.x >= 794 ? 1 : 0) - (isMouse && mouse.x <= 5 ? 1 : 0);
    const dy = (isMouse && mouse.y >= 595 ? 1 : 0) - (isMouse && mouse.y <= 3 ? 1 : 0);
    if (dx || dy) this.moveCamera(camera.x + dx * step, camera.y + dy * step);
  }

  /** Pictures that depend on the state are made anew when it has changed. */
  refresh(): void {
    const { S, pid, level } = this;
    if (this.ver === S.ver && this.vis.length > 0) return;
    this.vis = visible(S, pid, level);
    this.mini = minimap(S, level, pid, this.vis);
    this.ver = S.ver;
  }
  repaint(cells: Iterable<{ c: number; r: number }>, level: number): void {
    repaint(this.painter.chunks, cells, level);
  }

  thumb(): string {
    this.refresh();
    const { w, h } = this.S.map;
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
    this.refresh();
    this.regions.clear();
    const { ctx } = g;
    const { S, level, pid, vis, camera, view, time, ride, plan, hero } = this;
    this.painter.draw(ctx, {
      S,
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
    if (this.kingdom) drawKingdom(g, S, pid);
    if (this.calendar) drawCalendar(g, S);
    this.drawTop(g);
    drawPanel(g, this);
    if (S.scene && !this.ai && !this.ride) this.scenes.draw(g, S.scene, time);
    else if (this.scenes.sceneJournal) this.scenes.drawJournal(g);
    this.questions.drawModal(g);
    if (!this.questions.modal && !S.scene) this.drawInfo(g);
  }

  drawTop(g: Surface): void {
    const { S, pid } = this;
    const player = S.players[pid]!;
    g.panel(0, 0, 800, 24, 'plate');
    RESOURCES.forEach(({ id }, at) => {
      const x = 10 + 82 * at;
      g.ctx.fillStyle = '#000000';
      g.ctx.fillRect(x - 1, 6, 12, 12);
      g.ctx.fillStyle = RES[id]!;
      g.ctx.fillRect(x, 7, 10, 10);
      g.text(player.res[id], x + 15, 12, { size: 10 });
    });
    if (player.hadTown && Holdings.list(S, pid).length === 0)
      g.text(`Без города: осталось ${MAP.townless - player.townless} дн.`, 590, 36, {
        align: 'right',
        bold: true,
        color: '#ff9080',
      });
    const moon = Moons.current(S);
    g.text(Moons.dateText(S), 800 - (moon ? 30 : 10), 12, { align: 'right', bold: true });
    if (moon) drawMoon(g.ctx, moon, 775, 3, 18);
  }

  /** Whoever keeps the mouse still is told what lies there. */
  private get hint(): string[] {
    const { mouse, still, plan } = this;
    if (this.scenes.sceneJournal || this.kingdom || this.calendar) return [];
    if (still < 0.9 || plan || this.ai || this.moving || mouse.y < 24 || mouse.y >= panelTop) return [];
    const { c, r } = this.cellAt(mouse.x, mouse.y);
    const key = `${c} ${r} ${this.S.ver}`;
    if (this.hinted.key !== key) {
      const lines = this.linesAt(c, r);
      this.hinted = { key, lines: lines.length > 1 ? lines : [] };
    }
    return this.hinted.lines;
  }
  private hinted = { key: '', lines: [] as string[] };

  drawInfo(g: Surface): void {
    const region = this.regions.at(this.mouse.x, this.mouse.y);
    const text = region?.info?.() ?? this.info?.text ?? this.hint;
    if (!text || text.length === 0) return;
    if (region) {
      if (this.still > 0.35) drawTip(g, text, this.mouse.x, this.mouse.y - 14 * text.length - 34);
      return;
    }
    const width = Math.max(...text.map((line, at) => g.measure(line, at ? { size: 10 } : { bold: true }))) + 20;
    const height = 15 * text.length + 12;
    const x = Math.round(Math.max(4, Math.min(796 - width, this.mouse.x + 14)));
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

  cellAt(x: number, y: number): { c: number; r: number } {
    const { camera, view } = this;
    return { c: Math.floor((x - view.x + camera.x) / T), r: Math.floor((y - view.y + camera.y) / T) };
  }

  setCursor(): void {
    const { mouse, ui, S, pid, level } = this;
    const { gfx } = ui;
    if (mouse.y < 24 || mouse.y >= panelTop || this.questions.modal) {
      gfx.cursor('arrow');
      return;
    }
    if (this.ai) {
      gfx.cursor('wait');
      return;
    }
    const { c, r } = this.cellAt(mouse.x, mouse.y);
    if (!MapData.inside(S.map, c, r)) {
      gfx.cursor('arrow');
      return;
    }
    if (heroAt(S, level, c, r)?.owner === pid || this.townUnder(c, r)) {
      gfx.cursor('info');
      return;
    }
    const way = this.aim(c, r);
    const isKnown = S.players[pid]!.seen[level]![MapData.idx(S.map, c, r)] === 1;
    if (!way) {
      gfx.cursor(isKnown ? 'no' : 'arrow');
      return;
    }
    const days = (way.steps.at(-1)?.day ?? 0) + 1;
    if (['attack', 'duel', 'caravan'].includes(way.kind)) gfx.cursor('sword', 0, days > 1 ? days : 0);
    else if (way.kind === 'visit' || way.kind === 'meet') gfx.cursor('hand', 0, days > 1 ? days : 0);
    else gfx.cursor('step', 0, days);
  }

  /** The player's own town whose walls lie on the cell; its gate is a place to walk to. */
  private townUnder(c: number, r: number): Town | null {
    const { S, level, pid } = this;
    const id = grid(S, level, pid).block[MapData.idx(S.map, c, r)] ?? 0;
    const town = id ? Holdings.byId(S, id) : null;
    return town?.owner === pid ? town : null;
  }

  scenePointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    this.scenes.scenePointer(type, x, y, button);
  }
  sceneKey(code: string): void {
    this.scenes.sceneKey(code);
  }

  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    if (type !== 'move' || Math.abs(x - this.mouse.x) + Math.abs(y - this.mouse.y) > 1) this.still = 0;
    Object.assign(this.mouse, { x, y });
    if (this.questions.modal) {
      this.questions.pointer(type, x, y, button);
      return;
    }
    if (this.S.scene && !this.ai && !this.ride) {
      this.scenePointer(type, x, y, button);
      return;
    }
    if (type === 'up') this.isPressed = this.isInfoHeld = false;
    if (type === 'up' && button === 2) this.info = null;
    if (this.scenes.sceneJournal && type === 'down') {
      this.scenes.sceneJournal = false;
      return;
    }
    if (y < 24 || y >= panelTop) {
      if (!this.isInfoHeld) this.info = null;
      const region = this.regions.pointer(this.ui.gfx, type, x, y, button);
      if (type === 'down' && region?.drag) this.isPressed = true;
      if (this.isPressed) this.regions.list.find(({ drag }) => drag)?.drag?.(x, y);
      return;
    }
    this.regions.hot = null;
    this.setCursor();
    const { c, r } = this.cellAt(x, y);
    if (type === 'move' && !this.isInfoHeld) this.info = null;
    if (type !== 'down') return;
    if (this.kingdom || this.calendar) {
      this.kingdom = this.calendar = false;
      return;
    }
    if (button === 2) {
      this.isInfoHeld = true;
      this.info = { text: this.linesAt(c, r) };
    } else if (button === 0) this.clickCell(c, r);
  }

  private linesAt(c: number, r: number): string[] {
    const { S, level, pid, hero } = this;
    if (!MapData.inside(S.map, c, r) || !S.players[pid]!.seen[level]![MapData.idx(S.map, c, r)])
      return ['Неизвестная земля', 'Здесь ещё никто из ваших не был'];
    const cell = MapData.idx(S.map, c, r);
    const other = this.vis[cell] ? heroAt(S, level, c, r) : null;
    if (other) return [...heroLines(S, other, pid), ...(isFoe(S, pid, other.owner) ? [this.forecastOf(other)] : [])];
    const { entry, block } = grid(S, level, pid);
    const object = obj(S, entry[cell] || block[cell]);
    if (!object) return groundLines(S, level, c, r);
    const forecast = this.forecastOf(object);
    return [...placeLines(S, object, hero), ...(forecast ? [forecast] : [])];
  }

  private clickCell(c: number, r: number): void {
    const { S, level, pid } = this;
    if (this.moving) {
      this.moving.stop = true;
      return;
    }
    if (!this.isFree || !MapData.inside(S.map, c, r)) return;
    const other = heroAt(S, level, c, r);
    const town = this.townUnder(c, r);
    if (town) {
      this.openTown(town);
      return;
    }
    if (other?.id === this.sel) {
      const home = Holdings.list(S, pid).find((one) => Holdings.visitor(S, one) === other);
      if (home) this.openTown(home);
      else this.openHero(other);
      return;
    }
    const last = this.plan?.target && 'army' in this.plan.target ? this.plan.target : this.plan?.steps.at(-1);
    const isAgain = this.goal?.c === c && this.goal.r === r && this.plan !== null;
    if (isAgain || (last && last.c === c && last.r === r && this.plan)) {
      this.go();
      return;
    }
    const way = this.aim(c, r);
    if (!way && other?.owner === pid) {
      this.select(other);
      return;
    }
    this.goal = way ? { c, r } : null;
    this.plan = way && { ...way, steps: [...way.steps] };
    this.ui.sfx(way ? 'click' : 'refuse', 0.5);
    if (way?.here) this.go();
  }

  private stepTo(dc: number, dr: number): void {
    const { hero, S } = this;
    if (!hero || !this.isFree) return;
    const way = path(S, hero, hero.c + dc, hero.r + dr);
    if (
      !way ||
      way.steps.length > 1 ||
      (way.steps.length === 1 &&
        stepCost(S, hero, grid(S, hero.l), hero.l, hero.c + dc, hero.r + dr) <= 0 &&
        way.kind === 'walk')
    )
      return;
    this.plan = way;
    this.go();
  }

  key(code: string): void {
    if (this.questions.modal) {
      this.questions.key(code);
      return;
    }
    if (this.S.scene && !this.ai && !this.ride) {
      this.sceneKey(code);
      return;
    }
    const pads: Readonly<Record<string, readonly [number, number]>> = {
      Numpad8: [0, -1],
      Numpad2: [0, 1],
      Numpad4: [-1, 0],
      Numpad6: [1, 0],
      Numpad7: [-1, -1],
      Numpad9: [1, -1],
      Numpad1: [-1, 1],
      Numpad3: [1, 1],
    };
    const arrows: Readonly<Record<string, readonly [number, number]>> = {
      ArrowUp: [0, -1],
      ArrowDown: [0, 1],
      ArrowLeft: [-1, 0],
      ArrowRight: [1, 0],
    };
    const { camera } = this;
    if (pads[code]) this.stepTo(...(pads[code] as [number, number]));
    else if (arrows[code]) this.moveCamera(camera.x + arrows[code][0] * T * 2, camera.y + arrows[code][1] * T * 2);
    else if (this.moving) this.moving.stop = true;
    else if (code === 'KeyL') this.scenes.sceneJournal = !this.scenes.sceneJournal;
    else this.orders[code]?.();
  }
  private readonly orders: Readonly<Record<string, () => void>> = {
    Enter: () => this.go(),
    Space: () => this.go(),
    KeyG: () => this.go(),
    KeyN: () => this.nextHero(),
    Tab: () => this.nextHero(),
    KeyE: () => this.askEnd(),
    KeyB: () => this.openBook(),
    KeyD: () => this.dig(),
    KeyK: () => this.toggle('kingdom'),
    KeyC: () => this.toggle('calendar'),
    KeyH: () => this.hero && this.openHero(this.hero),
    KeyU: () => this.S.map.levels > 1 && this.turnLevel(),
    KeyT: () => {
      const [town] = Holdings.list(this.S, this.pid);
      if (town) this.openTown(town);
    },
  };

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
