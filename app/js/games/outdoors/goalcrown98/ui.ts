/*
 * Runs the whole game on one stage: menus, matches, the championship and penalty series. A single
 * frame callback advances either the shown shoot-out or the current match in fixed steps and then
 * draws it, while panels lie on top and hold play up. The `screen` field says what the player is
 * doing and decides whether keys, sounds and the score display apply; the menu keeps a match of
 * its own moving in the background. When a match ends, its result goes to the scenario list or the
 * championship, and the next panel leads on from there. Championship progress is saved through a
 * bookmark, matches are not.
 */
import './goalcrown98.css';
import { Bookmark } from '#kits/games/bookmark.ts';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { Settings } from '#kits/games/saves.ts';
import { settingRows } from '#kits/games/setting-rows.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Between, Steps } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import { make } from '#lib/make.ts';
import { mulberry32 } from '#lib/random.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { nameOf, openCups } from './cups.ts';
import { Match, type MatchOptions } from './rules/match.ts';
import { isSolved, optionsOf, type Scenario, scenarios } from './rules/scenarios.ts';
import { PenaltyShootout } from './rules/shootout.ts';
import { FORMATIONS } from './rules/tactics.ts';
import { plans, STADIUMS, TEAMS, teamOf, WEATHERS } from './rules/teams.ts';
import { planOfDay, restore, Tournament, type TournamentRecord } from './rules/tournament.ts';
import { card, choiceRow, cupPicture, statsTable, tacticsBody, teamCard, tournamentPanel } from './screens.ts';
import { Audio, ShootoutSounds } from './sounds.ts';
import { Hud } from './view/hud.ts';
import { MatchView, type Zoom } from './view/match-view.ts';
import { ShootoutView } from './view/shootout-view.ts';

type Screen = 'menu' | 'match' | 'shootout' | 'tournament' | 'cup';
type Context = 'friendly' | 'scenario' | 'tournament';
const solvedKey = 'orvane_goalcrown98_solved';
/**
 * Handed to a match as its `level`, by the setting of the same key. A setting that is not in this
 * table counts as 1.
 */
const levels: Readonly<Record<string, number>> = { easy: 0.88, normal: 1.03, hard: 1.22 };

/**
 * Turns a table such as { snow: { name } } into { snow: name }, the form in which a choice row
 * takes its labels; the id stays the value that gets stored.
 */
const names = (table: Readonly<Record<string, { name: string }>>) =>
  Object.fromEntries(Object.entries(table).map(([id, { name }]) => [id, name]));

/** Goalcrown 98 on its root element. */
export class Goalcrown98App {
  readonly container: HTMLElement | undefined;
  /**
   * Stays undefined without a container. Once set it also marks the app as built, which is how
   * init knows a second call.
   */
  readonly root!: HTMLElement;
  screen: Screen = 'menu';
  /**
   * The player's choices, shared by friendly matches, penalties and the championship. Formation
   * and mentality planned before a championship match are written back here, so they carry over to
   * the next one.
   */
  readonly setupConfig = {
    homeTeam: 'RUS',
    awayTeam: 'FRA',
    homeFormation: '4-4-2',
    awayFormation: plans.FRA!,
    homeMentality: 'balanced',
    stadium: 'couronne',
    weather: 'clear',
    halfDuration: 120,
  };
  /**
   * Also holds the match that plays behind the menu, so its presence alone does not mean that
   * somebody is playing; `screen` has to be asked too.
   */
  match: Match | undefined;
  matchContext: Context = 'friendly';
  activeScenario: Scenario | undefined;
  tournament: Tournament | undefined;
  standaloneShootout: PenaltyShootout | undefined;
  audio!: Audio;
  private readonly host: Host | undefined;
  private stage!: Stage;
  private input!: Input<Action>;
  private panels!: Panels;
  private readonly steps = new Steps(60);
  /**
   * These two remember where players and ball were before the latest step, so that a frame falling
   * between two steps can be drawn in between.
   */
  private readonly bodies = new Between(['x', 'y'], { jump: 60 });
  private readonly balls = new Between(['x', 'y', 'z'], { jump: 90 });
  private readonly settings = new Settings('goalcrown98', { volume: 8, music: 6, zoom: 'usual', level: 'normal' });
  private view: MatchView | undefined;
  private hud: Hud | undefined;
  private shootoutView: ShootoutView | undefined;
  /**
   * The series now on the screen, either a standalone one or the one that decides a match. While
   * it is set, frames step and draw it in place of the match.
   */
  private shown: PenaltyShootout | undefined;
  private time = 0;
  private readonly cups = openCups();
  private bookmark!: Bookmark<Partial<TournamentRecord>>;
  private nerves!: ShootoutSounds;

  constructor(container: HTMLElement | undefined, host?: Host) {
    this.container = container;
    this.host = host;
    this.init();
  }

  /**
   * The order matters: the input needs the stage, the panels need the input, the bookmark needs
   * the panels, and showMenu at the end uses them all. Without a container, or on a second call,
   * nothing is built.
   */
  init(): void {
    if (!this.container || this.root) return;
    const { values } = this.settings;
    this.stage = new Stage(this.container, { className: 'goalcrown98', words: new Words(), widest: 1400 }, this.host);
    const { stage } = this;
    (this as { root: HTMLElement }).root = stage.element;
    stage.element.classList.add('gcr98-root');
    this.input = new Input(stage, { actions, keys, store: 'orvane_goalcrown98_keys', most: 3 });
    this.audio = new Audio({ all: values.volume / 10, music: values.music / 10 });
    this.nerves = new ShootoutSounds(this.audio);
    this.panels = new Panels(stage, {
      input: this.input,
      look: {
        back: '#0d1730f2',
        light: '#3a4f84',
        dark: '#050914',
        title: '#ffd76a',
        chosen: '#24407e',
        shade: 'rgb(4 8 20 / 42%)',
      },
      sound: (name) => this.audio.card.play(name === 'move' ? 'move' : 'choose'),
    });
    this.bookmark = new Bookmark(stage, {
      saves: this.cups,
      panels: this.panels,
      here: () => this.here(),
      open: (record) => this.enterTournament(restore(record)),
    });
    this.input.onPress((code) => this.press(code));
    // Typing this word during a match puts the wardrobe on the field, and typing it again takes it
    // away. On other screens it does nothing.
    this.input.onWord('shkaf', () => {
      const { match } = this;
      if (!match || this.screen !== 'match') return;
      match.wardrobe = match.wardrobe ? undefined : { x: -30, y: 40 };
      match.say(
        match.wardrobe
          ? 'Шкаф между линиями всё-таки поставили. Играют от шкафа.'
          : 'Шкаф унесли. Осталась моль, она в запасе.',
        4,
      );
    });
    stage.onRest(() => this.audio.card.rest(!stage.isActive));
    stage.life.onEnd(() => this.audio.card.destroy());
    stage.frames((seconds) => this.frame(seconds));
    this.showMenu();
  }

  /** What a page asks that wants to know whether somebody plays. */
  get state(): string {
    // Reads 'play' only while a match or series is really running. With the pause panel open the
    // same match reads 'match'.
    return (this.screen === 'match' || this.screen === 'shootout') && !this.panels.isOpen ? 'play' : this.screen;
  }

  /** A match is kept by no save. */
  get isPlaying(): boolean {
    return this.screen === 'match' && this.match !== undefined && this.match.state !== 'finished';
  }

  /** The menu remembers a series of penalties, a closed window does not. */
  mayClose(): boolean {
    const { standaloneShootout: series } = this;
    // A standalone series is worth asking about once the home side has a result in it and until it
    // is decided.
    const hasSeries = this.screen === 'shootout' && !!series && !series.isOver && series.results.home.length > 0;
    return this.panels.mayClose(this.isPlaying || hasSeries);
  }

  // ── Menus ──

  private showMenu(): void {
    this.screen = 'menu';
    // The result panel repeats the scenario whenever this field is set, whatever was played last.
    // Left standing, it would turn "again" after a friendly match into the old scenario.
    this.activeScenario = undefined;
    // Behind the menu two others play.
    const ids = Object.keys(TEAMS);
    // One side comes from the first eight teams and the other from the next eight, so no team
    // meets itself. This needs at least sixteen entries in TEAMS.
    const [one, other] = [ids[Math.floor(Math.random() * 8)]!, ids[8 + Math.floor(Math.random() * 8)]!];
    this.show(
      new Match({
        homeTeam: one,
        awayTeam: other,
        isWatched: true,
        stadium: 'phare',
        weather: 'clear',
        halfDuration: 400,
      }),
    );
    this.audio.card.music('menu');
    // The crowd and rain loops are looked after in `follow`, which does not run behind the menu,
    // so they have to be stopped here.
    this.audio.card.stopLoops();
    const { bookmark, cups } = this;
    // The slot 'auto' holds the championship that the first button continues; this entry appears
    // only if there are saves besides it.
    const hasOthers = cups.list.some(({ slot }) => slot !== 'auto');
    this.panels.close();
    this.panels.open({
      title: 'GOALCROWN 98',
      className: 'gcr98-title',
      escape: 'nothing',
      actions: [
        ...(bookmark.isThere ? [{ label: 'Продолжить чемпионат', stays: true, act: () => bookmark.goOn() }] : []),
        { label: 'Товарищеский матч', stays: true, act: () => this.showSetup() },
        { label: bookmark.isThere ? 'Новый чемпионат' : 'Чемпионат', stays: true, act: () => this.chooseTeam() },
        ...(hasOthers ? [{ label: 'Прежние чемпионаты', stays: true, act: () => this.chooseCup() }] : []),
        { label: 'Случаи', stays: true, act: () => this.showScenarios() },
        { label: 'Пенальти', act: () => this.startShootout() },
        { label: 'Настройки', stays: true, act: this.setUp },
        { label: 'Кто это сделал', stays: true, act: () => void this.panels.message(credits, 'Кто это сделал') },
        ...(this.stage.host.onExit ? [{ label: 'Выход', stays: true, act: () => this.stage.host.onExit!() }] : []),
      ],
    });
  }

  /**
   * An arrow function in a field, because the menus hand it over as a bare callback and it still
   * needs `this`. Volumes take effect at once through the callback, the camera with the next
   * frame, but the opponent's level only when the next match begins.
   */
  private readonly setUp = () => {
    const { settings, audio } = this;
    const { level, choice } = settingRows(settings, () =>
      audio.card.setVolumes({ all: settings.values.volume / 10, music: settings.values.music / 10 }),
    );
    this.panels.options('Настройки', [
      level('volume', 'Звук'),
      level('music', 'Музыка'),
      choice('zoom', 'Камера', { far: 'Всё поле', usual: 'Обычная', near: 'У бровки' }),
      choice('level', 'Соперник', { easy: 'Добрый', normal: 'Ровный', hard: 'Голодный' }),
    ]);
  };

  /** Nobody plays against himself. */
  private playAs(id: string): void {
    // If the chosen team was the opponent, the opponent changes along with his formation. Choosing
    // BRA against BRA brings FRA, and choosing FRA against FRA brings RUS.
    const config = this.setupConfig;
    config.homeTeam = id;
    if (config.awayTeam !== id) return;
    const awayTeam = id === 'FRA' ? 'RUS' : 'FRA';
    Object.assign(config, { awayTeam, awayFormation: plans[awayTeam] });
  }

  private showSetup(): void {
    const config = this.setupConfig;
    const body = () => {
      const start = make('button', 'gcr98-start', 'Начать матч');
      start.type = 'button';
      start.addEventListener('click', () => this.startFriendlyMatch());
      const choices = card(() => {
        // A new opponent brings his own usual formation, which replaces whatever was chosen for
        // the one before. The row further down can still change it afterwards.
        const away = (id: string) => Object.assign(config, { awayTeam: id, awayFormation: plans[id] });
        const plan = Object.fromEntries(Object.keys(FORMATIONS).map((id) => [id, id]));
        const row = (
          name: string,
          key: 'homeFormation' | 'awayFormation' | 'stadium' | 'weather',
          labels: Record<string, string>,
        ) => choiceRow({ name, value: config[key], labels, set: (value) => (config[key] = value) });
        return [
          teamCard(config.homeTeam, (id) => this.playAs(id), 'Вы'),
          teamCard(config.awayTeam, away, 'Соперник', config.homeTeam),
          row('Ваша схема', 'homeFormation', plan),
          row('Его схема', 'awayFormation', plan),
          row('Стадион', 'stadium', names(STADIUMS)),
          row('Погода', 'weather', names(WEATHERS)),
          choiceRow({
            name: 'Тайм',
            value: String(config.halfDuration),
            labels: { 60: '1 минута', 120: '2 минуты', 180: '3 минуты', 300: '5 минут' },
            // Row values are strings because they are object keys, so '120' has to become the
            // number 120 again before a match gets it.
            set: (value) => (config.halfDuration = Number(value)),
          }),
        ];
      }, 'is-setup');
      return make('div', '', start, choices);
    };
    this.panels.open({
      title: 'Товарищеский матч',
      className: 'gcr98-wide',
      body,
      actions: [{ label: 'Назад', act: () => {} }],
    });
  }

  private showScenarios(): void {
    // Maps scenario ids to true. Spreading Object(stored) gives a plain object even if a null or a
    // number was stored, so the lookups below cannot throw.
    const solved = readStored<Record<string, boolean>>(solvedKey, {}, (_, stored) => ({ ...Object(stored) }));
    const body = () =>
      make(
        'div',
        'gcr98-scenarios',
        ...scenarios.map((scenario) => {
          const made = make('button', '', make('b', '', `${solved[scenario.id] ? '★ ' : ''}${scenario.title}`));
          made.type = 'button';
          const { homeTeam, awayTeam, initialHomeScore: own, initialAwayScore: other, startMinute } = scenario;
          const sides = `${teamOf(homeTeam).name} – ${teamOf(awayTeam).name}, ${own} : ${other}, ${startMinute}-я минута. ${scenario.goal}.`;
          made.append(make('small', '', sides), make('span', '', scenario.task));
          made.addEventListener('click', () => this.startScenarioMatch(scenario));
          return made;
        }),
      );
    this.panels.open({ title: 'Случаи', className: 'gcr98-wide', body, actions: [{ label: 'Назад', act: () => {} }] });
  }

  /** The championship that is on changes places with the one that is taken up. */
  private chooseCup(): void {
    this.panels.load(this.cups, (record, slot) => {
      const tournament = restore(record); // What cannot be read stays where it is.
      // The current championship moves into the slot of the chosen one. If that move reports
      // false, the slot is removed instead, so that the chosen one is not listed there as well as
      // under 'auto'. Its record has already been restored by then, so nothing of it is lost.
      if (slot !== 'auto' && !this.cups.move('auto', slot)) this.cups.remove(slot);
      this.enterTournament(tournament);
      // This must follow enterTournament, because what gets saved is read from this.tournament.
      this.keep();
    });
  }

  private chooseTeam(): void {
    // Held apart from the setup until the championship begins, so that browsing teams and going
    // back changes nothing.
    let id = this.setupConfig.homeTeam;
    const begin = () => {
      this.playAs(id);
      this.enterTournament(new Tournament({ playerTeam: id }));
      this.bookmark.keep();
    };
    const body = () => {
      const start = make('button', 'gcr98-start', 'Ехать на чемпионат');
      start.type = 'button';
      start.addEventListener('click', () => this.bookmark.begin(begin));
      return make(
        'div',
        '',
        start,
        card(() => [teamCard(id, (next) => (id = next), 'Сборная')], 'is-single'),
      );
    };
    this.panels.open({ title: 'Чемпионат', body, actions: [{ label: 'Назад', act: () => {} }] });
  }

  // ── Matches ──

  private show(match: Match): void {
    // View and score display belong to one match, so they are replaced together with it, and a
    // series still on the screen is let go. Resetting the steps and forgetting presses keeps
    // leftover time and the key that chose the menu entry out of the new match.
    this.match = match;
    this.shown = undefined;
    this.view = new MatchView(match);
    this.hud = new Hud(match);
    this.steps.reset();
    this.input?.forgetPresses();
  }

  /**
   * The common start of friendly, scenario and championship matches. Level and random source come
   * after the spread, so they win over anything of that name in the options. The screen becomes
   * 'match' only after `show`, when the new match is in place.
   */
  private begin(context: Context, options: MatchOptions): void {
    this.matchContext = context;
    this.panels.close();
    this.show(
      new Match({ ...options, level: levels[this.settings.values.level] ?? 1, random: mulberry32(Date.now()) }),
    );
    this.screen = 'match';
    this.audio.card.music();
    this.audio.playWhistle(true);
  }

  startFriendlyMatch(): void {
    this.begin('friendly', { ...this.setupConfig, goldenGoal: true });
  }

  startScenarioMatch(scenario: Scenario): void {
    // Set before the match starts, since `finish` needs it to judge the outcome and to offer the
    // same scenario again.
    this.activeScenario = scenario;
    this.begin('scenario', optionsOf(scenario));
  }

  /** The board before a match of the championship: what one draws there is how one begins. */
  private planMatch(awayTeam: string): void {
    const { setupConfig, tournament } = this;
    const { homeFormation, homeMentality } = setupConfig;
    // This match is never stepped. It serves as something the tactics board can edit, and its
    // formation and mentality are copied out afterwards.
    const draft = new Match({
      homeTeam: tournament!.playerTeamId,
      awayTeam,
      awayFormation: plans[awayTeam]!,
      homeFormation,
      homeMentality,
    });
    // Both the button and Escape come here, so leaving the board keeps the plan.
    // startTournamentMatch later reads it from the setup.
    const keep = () => {
      Object.assign(setupConfig, { homeFormation: draft.homeFormation, homeMentality: draft.homeMentality });
      this.enterTournament(tournament!); // There the match is lit again.
    };
    this.panels.open({
      title: 'План на матч',
      className: 'gcr98-wide',
      body: () => tacticsBody(draft),
      escape: keep,
      actions: [{ label: 'Так и сыграем', act: keep }],
    });
  }

  private startTournamentMatch(): void {
    const { homeFormation, homeMentality } = this.setupConfig;
    // Without a tournament or a match for the day, nothing starts. Otherwise the player's own
    // formation and mentality replace those in the day's plan.
    const options = this.tournament && planOfDay(this.tournament);
    if (options) this.begin('tournament', { ...options, homeFormation, homeMentality });
  }

  // ── Keys ──

  /** Where the arrows point: −1, 0 or 1 each way. */
  getAimVector(): { x: number; y: number } {
    const { input } = this;
    // Opposite keys held together cancel out. Right and up give { x: 1, y: -1 }, left and right
    // together give x 0.
    const between = (minus: Action, plus: Action) => Number(input.isDown(plus)) - Number(input.isDown(minus));
    return { x: between('left', 'right'), y: between('up', 'down') };
  }

  /**
   * Returns whether the key was used up. The digits 1 to 4 set the home side's mentality in a
   * match; during standalone penalties they fall through to the pause check. With a panel open no
   * key is taken here.
   */
  private press(code: string): boolean {
    if (this.panels.isOpen || !['match', 'shootout'].includes(this.screen)) return false;
    const mood = ['Digit1', 'Digit2', 'Digit3', 'Digit4'].indexOf(code);
    if (mood >= 0 && this.screen === 'match') {
      this.match?.setMentality('home', ['defensive', 'balanced', 'attacking', 'pressing'][mood]!);
      return true;
    }
    if (!this.input.isPause(code)) return false;
    this.pause();
    return true;
  }

  /**
   * Nothing has to be stopped by hand: `frame` moves neither match nor series while a panel is
   * open, and play goes on as soon as it closes.
   */
  private pause(): void {
    const isMatch = this.screen === 'match';
    this.panels.open({
      title: 'Пауза',
      actions: [
        { label: 'Продолжить', act: () => {} },
        ...(isMatch ? [{ label: 'Тактика', stays: true, act: () => this.showTactics() }] : []),
        { label: 'Настройки', stays: true, act: this.setUp },
        { label: 'Клавиши', stays: true, act: () => this.panels.keys() },
        { label: 'В меню', stays: true, act: () => void this.panels.leave(this.isPlaying, () => this.goBack()) },
      ],
    });
  }

  private showTactics(): void {
    this.panels.open({
      title: 'Тактика',
      className: 'gcr98-wide',
      // The board works on the running match itself, so there is nothing to copy back as there is
      // with the draft before a championship match.
      body: () => tacticsBody(this.match!),
      actions: [{ label: 'На поле', act: () => {} }],
    });
  }

  private goBack(): void {
    // A championship match left halfway leads back to the tables without finishDay, so no result
    // is entered for it. That holds during its deciding penalties too, since the screen is still
    // 'match' then.
    if (this.matchContext === 'tournament' && this.tournament && this.screen === 'match')
      this.enterTournament(this.tournament);
    else this.showMenu();
  }

  /**
   * Turns the presses of a frame into orders, once per frame and before its steps. `take` uses a
   * press up, so holding a key does not repeat the order.
   */
  private command(match: Match): void {
    const { input, audio } = this;
    const aim = this.getAimVector();
    // The first test is needed when the ball is loose and nobody is controlled: undefined would
    // equal undefined and count as having the ball.
    const hasBall = match.ball.owner !== undefined && match.ball.owner === match.controlledPlayer;
    if (input.take('shoot')) {
      if (hasBall) match.chargeShot();
      else match.tackle();
    }
    // Letting go of the key shoots. A tap shorter than a frame is charged above and released here
    // in the same call, so it still becomes a weak shot.
    if (match.shotCharge.active && !input.isDown('shoot')) {
      audio.playKick(match.shotCharge.power);
      // Without a sideways arrow the shot goes towards positive x. With left held, aim.x is -1 and
      // is kept.
      match.releaseShot(aim.x || 1, aim.y, aim.y);
    }
    if (input.take('pass')) {
      if (hasBall) match.pass(aim.x, aim.y);
      else match.switchPlayer();
    }
    if (input.take('lob')) match.lob(aim.x, aim.y);
    // The press is taken before the ball is checked. Asked the other way round, a press without
    // the ball would wait and could set off a trick later.
    if (input.take('skill') && hasBall) match.skillMove(aim.x, aim.y);
  }

  // ── Time ──

  private frame(seconds: number): void {
    this.time += seconds;
    const { match, steps } = this;
    // The menu is itself an open panel, so it needs an exception for the match behind it to go on
    // moving.
    const isMoving = !this.panels.isOpen || this.screen === 'menu';
    const shootout = this.shown;
    if (shootout && isMoving) this.stepShootout(shootout, seconds);
    else if (match && isMoving) {
      const isOwn = this.screen === 'match';
      if (isOwn) this.command(match);
      // A frame may owe no step, one or several; each has the same fixed length, whatever the
      // frame rate. Positions are remembered right before a step, so the drawing has both ends to
      // go between.
      for (let due = steps.due(seconds); due > 0; due--) {
        this.bodies.remember(match.players);
        this.balls.remember([match.ball]);
        match.step(
          steps.length,
          isOwn ? { ...this.getAimVector(), isSprinting: this.input.isDown('sprint') } : undefined,
        );
        // Asked after each step and not once a frame, so that the sounds of an earlier step are
        // heard when a slow frame holds several.
        if (isOwn) this.listen(match);
      }
      if (isOwn) this.follow(match);
    }
    // Drawing goes on behind an open panel, but with zero seconds, so that whatever the view
    // animates by time stands still.
    this.draw(isMoving ? seconds : 0);
  }

  private draw(seconds: number): void {
    const { stage, match, view, hud } = this;
    const { view: canvas } = stage;
    const pen = canvas.getContext('2d')!;
    // Series and score display are drawn in stage units and scaled up, while the match view gets
    // the canvas size itself. A canvas 1720 wide on a stage of 860 gives 2; the lower bound of 1
    // avoids dividing by zero when the stage has no width.
    const ratio = canvas.width / Math.max(1, stage.width);
    if (this.shown && this.shootoutView) {
      pen.setTransform(ratio, 0, 0, ratio, 0, 0);
      this.shootoutView.draw(pen, stage.width, stage.height, seconds);
      return;
    }
    if (!match || !view) return;
    const zoom = this.screen === 'menu' ? 'usual' : (this.settings.values.zoom as Zoom);
    // The view has to draw inside both callbacks, because that is where the in-between positions
    // for players and ball apply.
    this.bodies.show(match.players, this.steps.share, () =>
      this.balls.show([match.ball], this.steps.share, () => view.draw(pen, canvas.width, canvas.height, seconds, zoom)),
    );
    if (this.screen !== 'match') return;
    pen.setTransform(ratio, 0, 0, ratio, 0, 0);
    hud!.draw(pen, stage.width, stage.height, this.time, match.half === 1 && match.clock > 3 && match.clock < 16);
  }

  private listen(match: Match): void {
    for (const { name, level } of match.sounds) {
      // Kicks go through playKick, which never falls below 0.35, while other sounds are played at
      // the level the match gave them.
      if (name === 'kick') this.audio.playKick(level);
      else this.audio.card.play(name, { level });
    }
  }

  /** The crowd wakes up where something may happen; panels come where the match pauses. */
  private follow(match: Match): void {
    // Beyond about 273 either way the crowd expects something and wants 0.55, after a goal 1,
    // otherwise 0.2.
    const near = Math.abs(match.ball.x) / 440;
    const wanted = match.state === 'goal' ? 1 : near > 0.62 ? 0.55 : 0.2;
    const view = this.view!;
    // Covers four hundredths of the gap per frame, so the noise swells and fades: from 0.2 towards
    // 1 the first frame reaches 0.232.
    view.noise += (wanted - view.noise) * 0.04;
    this.audio.card.loop('crowd', 0.1 + view.noise * 0.34);
    this.audio.card.loop('rain', match.options.weather === 'rain' ? 0.16 : 0);
    // The short waits let the moment be seen before a panel covers it. None of these branches
    // repeats: an open panel or a shown series keeps `follow` from being called, and `finish`
    // changes the screen.
    if (match.state === 'halftime' && match.since > 1.4) this.breakForTea(match);
    else if (match.state === 'shootout') this.showShootout(match.shootout!);
    else if (match.state === 'finished' && match.since > 2.6) this.finish(match);
  }

  private breakForTea(match: Match): void {
    this.panels.open({
      title: match.half === 1 ? 'Перерыв' : 'Дополнительное время',
      body: () => make('div', '', statsTable(match), make('p', 'gcr98-said', match.commentary)),
      // Escape has to start the half as well. If the panel merely closed, the match would still be
      // at half-time and the next frame would open it again.
      escape: () => match.startHalf(),
      actions: [
        { label: 'Дальше', act: () => match.startHalf() },
        { label: 'Тактика', stays: true, act: () => this.showTactics() },
      ],
    });
  }

  private finish(match: Match): void {
    this.screen = 'menu'; // Nothing more can be lost.
    const { matchContext, activeScenario, tournament } = this;
    const hasWon = match.winner === 'home';
    let verdict = hasWon ? 'Победа.' : match.winner === 'draw' ? 'Ничья.' : 'Поражение.';
    if (match.shootout) verdict += ` По пенальти ${match.shootout.score('home')} : ${match.shootout.score('away')}.`;
    if (matchContext === 'scenario' && activeScenario) {
      // For a scenario its own goal counts, so this verdict replaces the one made from the score:
      // a draw can be a success if the scenario says so.
      const isDone = isSolved(activeScenario, match);
      verdict = isDone
        ? `«${activeScenario.title}»: получилось.`
        : `«${activeScenario.title}»: не вышло. Случай никуда не денется.`;
      // The stored list is read afresh and spread first, so scenarios solved earlier keep their
      // star.
      if (isDone)
        writeStored(solvedKey, {
          ...readStored(solvedKey, {}, (_, stored) => ({ ...Object(stored) })),
          [activeScenario.id]: true,
        });
    }
    const isCup = matchContext === 'tournament' && tournament;
    if (isCup) {
      // The result has to be entered before saving, or the save would still have this match ahead
      // of it.
      tournament.finishDay(match.score.home, match.score.away, hasWon);
      this.keep();
    }
    const again = () => (activeScenario ? this.startScenarioMatch(activeScenario) : this.startFriendlyMatch());
    this.panels.open({
      title: 'Финальный свисток',
      body: () => make('div', '', statsTable(match), make('p', 'gcr98-said', verdict)),
      escape: () => (isCup ? this.enterTournament(tournament) : this.showMenu()),
      actions: isCup
        ? [{ label: 'К таблицам', act: () => this.enterTournament(tournament) }]
        : [
            { label: 'Ещё раз', act: again },
            { label: 'В меню', act: () => this.showMenu() },
          ],
    });
  }

  // ── The championship ──

  /** A match is lost with its window, the championship goes on before it. */
  private here() {
    // Supplies the bookmark with what to save; undefined means there is nothing to go on with. The
    // record is cloned so that later match days do not change data already handed over.
    const { tournament } = this;
    if (!tournament || tournament.isOver) return undefined;
    const data = structuredClone(tournament.record);
    return { data, name: nameOf(data) };
  }

  /** Nobody goes on with a championship that has its champion. */
  private keep(): void {
    if (this.tournament?.isOver) this.bookmark.finish();
    else this.bookmark.keep();
  }

  /**
   * The hub of the championship, entered after a match, a plan or a load. With a match ahead it
   * shows the tables and a play button; without one the player has either won the cup or been
   * knocked out. Clearing `shown` and the loops ends whatever was on before.
   */
  private enterTournament(tournament: Tournament): void {
    this.tournament = tournament;
    this.shown = undefined;
    this.screen = 'tournament';
    this.audio.card.music('menu');
    this.audio.card.stopLoops();
    this.panels.close();
    const { next } = tournament;
    const leave = { label: 'В меню', act: () => this.showMenu() };
    if (next) {
      const play = `Играть: ${teamOf(next.home).name} – ${teamOf(next.away).name}`;
      const rival = next.home === tournament.playerTeamId ? next.away : next.home;
      const actions = [
        { label: play, act: () => this.startTournamentMatch() },
        { label: 'План на матч', stays: true, act: () => this.planMatch(rival) },
        leave,
      ];
      this.panels.open(tournamentPanel(tournament, actions));
    } else if (tournament.knockout.champion === tournament.playerTeamId) this.showCup(tournament);
    else {
      // Plays the remaining rounds, saves, and comes back here. Now there is a champion, so the
      // title names him and the button to watch is gone.
      const watch = () => {
        tournament.playToEnd();
        this.keep();
        this.enterTournament(tournament);
      };
      const { champion } = tournament.knockout;
      const panel = tournamentPanel(
        tournament,
        champion ? [leave] : [{ label: 'Досмотреть с трибуны', act: watch }, leave],
      );
      const title = champion ? `Чемпион: ${teamOf(champion).name}` : 'Вы выбыли. Автобус подождёт';
      this.panels.open({ ...panel, title });
    }
  }

  private showCup(tournament: Tournament): void {
    // Replaces the menu tune that enterTournament has just started.
    this.audio.card.music('cup');
    const text = `${teamOf(tournament.playerTeamId).name} берёт Голкраун. Эдуард Ровный: «Кубок подняли над головой. Оттуда что-то выпало. Ключи».`;
    this.panels.open({
      title: 'Чемпионы',
      className: 'gcr98-champions',
      body: () => make('div', '', cupPicture(tournament.playerTeamId), make('p', '', text)),
      escape: () => this.showMenu(),
      actions: [
        {
          label: 'Турнирная сетка',
          stays: true,
          act: () => this.panels.open(tournamentPanel(tournament, [{ label: 'Назад', act: () => {} }])),
        },
        { label: 'В меню', act: () => this.showMenu() },
      ],
    });
  }

  // ── Penalties ──

  private startShootout(): void {
    this.panels.close();
    this.matchContext = 'friendly';
    this.audio.card.music();
    // The series must be stored as the standalone one before it is shown, because showShootout
    // compares the two to decide whether the screen changes. An undecided series is picked up
    // where it was left.
    this.showShootout(this.renderStandaloneShootoutScreen());
  }

  /** The shoot-out is kept while it is undecided; after its decision the next visit begins a new one. */
  renderStandaloneShootoutScreen(): PenaltyShootout {
    const { homeTeam = 'RUS', awayTeam = 'FRA' } = this.setupConfig;
    const kept = this.standaloneShootout;
    this.standaloneShootout = kept && !kept.isOver ? kept : new PenaltyShootout(homeTeam, awayTeam);
    return this.standaloneShootout;
  }

  private showShootout(shootout: PenaltyShootout): void {
    if (this.shown === shootout) return;
    this.shown = shootout;
    this.shootoutView = new ShootoutView(shootout);
    this.input.forgetPresses();
    // Penalties that decide a match leave the screen at 'match', so pausing, leaving and closing
    // the window still treat them as part of it.
    if (shootout === this.standaloneShootout) this.screen = 'shootout';
  }

  private stepShootout(shootout: PenaltyShootout, seconds: number): void {
    // Taken before the key press acts, so that a phase begun by the press itself is also heard as
    // a change.
    const before = shootout.phase;
    if (this.input.take('shoot')) shootout.act();
    for (let due = this.steps.due(seconds); due > 0; due--) shootout.step(this.steps.length, this.getAimVector());
    this.nerves.hear(shootout, before, seconds);
    if (!shootout.isOver) return;
    // Cleared first, so that the next frame goes back to the match. If the series belonged to that
    // match, finishMatch settles it and `follow` then opens the result as after any other;
    // otherwise the result is shown right here.
    this.shown = undefined;
    if (this.match?.shootout === shootout) {
      this.match.finishMatch();
      return;
    }
    // With the screen back at 'menu', the match behind it moves again under the result panel.
    this.screen = 'menu';
    const { home, away } = { home: shootout.score('home'), away: shootout.score('away') };
    const text = `${teamOf(shootout.homeTeamId).name} ${home} : ${away} ${teamOf(shootout.awayTeamId).name}`;
    this.panels.open({
      title: shootout.winner === 'home' ? 'Нервы ваши крепче' : 'Нервы сдали первыми. Расписки нет',
      body: text,
      escape: () => this.showMenu(),
      actions: [
        { label: 'Ещё раз', act: () => this.startShootout() },
        { label: 'В меню', act: () => this.showMenu() },
      ],
    });
  }

  destroy(): void {
    // The optional call covers an app without a container, which never built a stage. The sound
    // card is tied to the life of the stage in init.
    this.stage?.destroy();
  }
}

type Action = 'up' | 'down' | 'left' | 'right' | 'shoot' | 'pass' | 'lob' | 'skill' | 'sprint';
/**
 * Both this table and the keys must name each Action, which the Record type enforces. They stand
 * below the class, yet init reads them, so an app can be created only once this module has been
 * evaluated to its end.
 */
const actions: Readonly<Record<Action, string>> = {
  up: 'Вверх',
  down: 'Вниз',
  left: 'Влево',
  right: 'Вправо',
  shoot: 'Удар (держать), подкат',
  pass: 'Пас, другой игрок',
  lob: 'Навес',
  skill: 'Финт',
  sprint: 'Рывок',
};
/**
 * The digits 1 to 4 are not listed, because `press` deals with them itself; an action bound to one
 * of them would share that key with the mentality.
 */
const keys: Readonly<Record<Action, readonly string[]>> = {
  up: ['ArrowUp', 'KeyW', 'PadUp'],
  down: ['ArrowDown', 'KeyS', 'PadDown'],
  left: ['ArrowLeft', 'KeyA', 'PadLeft'],
  right: ['ArrowRight', 'KeyD', 'PadRight'],
  shoot: ['Space', 'KeyZ', 'Pad2'],
  pass: ['KeyX', 'Pad0'],
  lob: ['KeyC', 'Pad3'],
  skill: ['KeyV', 'Pad1'],
  sprint: ['ShiftLeft', 'ShiftRight', 'Pad7'],
};

const credits = `Все игроки, стадионы, мяч и кубок выдуманы. Трава настоящая, но далеко.

Голос за кадром: Эдуард Ровный. Он просил передать привет боковому судье Гаэтану.
Сетки: тётя Люся. Ворота: Лефевр.`;
