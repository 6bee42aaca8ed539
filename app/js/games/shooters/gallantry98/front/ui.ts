import './ui.css';
import { Bookmark } from '#kits/games/bookmark.ts';
import { heardBy } from '#kits/games/hearing.ts';
import { Input } from '#kits/games/input.ts';
import { Look } from '#kits/games/look.ts';
import { type PanelAction, Panels } from '#kits/games/panels.ts';
import { Settings } from '#kits/games/saves.ts';
import { RES, shooterDefaults, shooterSettings } from '#kits/games/shooter-options.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Steps } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import { make } from '#lib/make.ts';
import { clamp } from '#lib/numbers.ts';
import { missions } from '../levels/missions.ts';
import { skills, weapons } from '../rules/arms.ts';
import { type Codes, Game } from '../rules/game.ts';
import { type Mark, markOf } from '../rules/mark.ts';
import { rateMission } from '../rules/rating.ts';
import type { Command, Happening, Text } from '../rules/records.ts';
import { createAudio, variants } from '../sound/audio.ts';
import type { ThemeName } from '../sound/themes.ts';
import { clearHud, drawHud, type Speech } from '../view/hud.ts';
import { rememberMotion, showMotion } from '../view/motion.ts';
import { View } from '../view/renderer.ts';
import { type Action, actions, keys } from './controls.ts';
import {
  better,
  type Campaign,
  campaignOf,
  createCampaigns,
  loadProgress,
  moveOldMark,
  type Progress,
  saveProgress,
} from './progress.ts';
import { briefingSheet, debriefSheet, epilogueSheet, goalList, missionRows, skillSheet, titleSheet } from './sheets.ts';
import { slides } from './slides.ts';
import { t } from './texts.ts';

/** In seconds: who has played longer is asked before it is lost. */
const wellBegun = 20;
const hasAims = ({ stats }: Mark) => stats.time > 0;

/** Gallantry 98 in a window or on a page of its own. */
export class UI {
  readonly options = new Settings('gallantry98', shooterDefaults);
  readonly audio = createAudio(this.volumes);
  readonly prog: Progress = loadProgress();
  state: 'menu' | 'play' | 'debrief' = 'menu';
  game: Game | undefined;
  demo: Game | undefined;
  view: View | undefined;
  /** The picture could not be had; nothing runs. */
  failed = false;
  private readonly words = new Words({});
  private readonly stage: Stage;
  private readonly input: Input<Action>;
  private readonly look: Look<Action>;
  private readonly panels: Panels;
  private readonly campaigns = createCampaigns();
  private readonly bookmark: Bookmark<Campaign>;
  /** The one that is being played. */
  private campaign: Campaign | undefined;
  private readonly codes: Codes = {};
  private readonly steps = new Steps(60);
  private crouchToggle = false;
  private speeches: Speech[] = [];
  private hurts: { dir: number | undefined; t: number }[] = [];
  private time = 0;
  private goalsT = 99;
  private hitT = 0;
  private hits = 0;
  private endT = 0;
  private codeLine: HTMLElement | undefined;

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { className: 'gallantry98', words: this.words, ...this.picture }, host);
    const { stage } = this;
    this.input = new Input<Action>(stage, { actions, keys, store: 'orvane_gallantry98_keys', most: 3 });
    this.look = new Look(this.input);
    this.input.hintWhile(() => this.state === 'play' && !this.panels.isOpen);
    this.panels = new Panels(stage, {
      input: this.input,
      look: {
        back: '#24211aee',
        light: '#6a6044',
        dark: '#0e0c08',
        title: '#e8c870',
        text: '#e0d8bc',
        chosen: '#4a4228',
        shade: 'rgb(0 0 0 / 22%)',
      },
      sound: () => void this.audio.play('ui_click'),
    });
    this.bookmark = new Bookmark(stage, {
      saves: this.campaigns,
      panels: this.panels,
      here: () => this.campaign && { data: this.campaign, name: this.nameOf(this.campaign) },
      open: (campaign) => this.goOn(campaign),
    });
    const { mark } = this.prog;
    if (mark) moveOldMark(this.prog, this.campaigns, this.nameOf(campaignOf(mark)));
    stage.life.onEnd(() => this.audio.destroy());
    stage.life.onEnd(() => this.view?.dispose());
    try {
      this.view = this.makeView();
    } catch (error) {
      console.warn('Gallantry 98 found no 3D picture', error);
      this.failed = true;
    }
    this.input.onPress((code) => this.pressed(code));
    // In a menu letters go to its panel, which keeps them from the game.
    stage.element.addEventListener('keydown', (event) => this.hearInMenu(event), {
      capture: true,
      signal: stage.life.signal,
    });
    stage.onRest(() => this.rest());
    stage.inLanguage(() => this.speak());
    stage.frames((seconds) => this.frame(seconds));
    if (this.failed) this.panels.open({ title: 'Gallantry 98', body: t.noPicture, escape: 'nothing' });
    else this.mainMenu();
  }

  private get volumes() {
    const { effects, music } = this.options.values;
    return { effects: effects / 10, music: music / 10 };
  }

  private get picture() {
    const quality = RES[this.options.values.res] ?? 0.75;
    return { quality, widest: isSlowMachine() ? 560 : 1600, isHard: quality < 0.6 };
  }

  /** The machine may take the picture away and give it back empty. */
  private makeView(): View {
    return new View(this.stage.view, () => {
      const game = this.view?.game;
      this.view?.dispose();
      this.view = this.makeView();
      if (game) this.view.setLevel(game);
    });
  }

  private speak(): void {
    const lang = this.words.language;
    if (this.game) this.game.lang = lang;
    if (this.demo) this.demo.lang = lang;
  }

  private rest(): void {
    const { isActive } = this.stage;
    this.audio.rest(!isActive);
    if (!isActive && this.state === 'play' && !this.panels.isOpen) this.pauseMenu();
  }

  // ── Each frame ──

  private frame(seconds: number): void {
    const { game, panels, view } = this;
    if (!view) return;
    this.time += seconds;
    const shown = game ?? this.demo;
    if (!shown) return;
    const isRunning = game ? !panels.isOpen : true;
    if (isRunning) this.advance(shown, seconds);
    showMotion(shown, isRunning ? this.steps.share : 1, () => this.draw(shown, isRunning ? seconds : 0));
    if (game && isRunning) this.follow(game, seconds);
  }

  private advance(shown: Game, seconds: number): void {
    if (shown === this.game) this.look.follow(seconds, { ...this.options.values, pace: 1 - 0.45 * shown.player.aim });
    for (let due = this.steps.due(seconds); due > 0; due--) {
      rememberMotion(shown);
      shown.tick(shown === this.game ? this.command() : undefined);
      const { events } = shown;
      shown.events = [];
      for (const event of events) {
        this.view!.show(event);
        if (shown === this.game) this.hear(event, shown);
      }
      if (this.panels.isOpen && shown === this.game) break;
    }
  }

  /** What the keys say in this step; each press reaches exactly one. */
  private command(): Command {
    const { input, steps } = this;
    const turn = this.look.take();
    const [lx, ly, rx, ry] = input.sticks as [number, number, number, number];
    if (input.take('creep')) this.crouchToggle = !this.crouchToggle;
    const cat = [1, 2, 3, 4, 5].find((number) => input.take(`cat${number}` as Action));
    const cycle = Number(input.take('next')) - Number(input.take('previous'));
    const command: Command = {
      fwd: Math.abs(ly) > 0.1 ? -ly : input.axis('back', 'forward'),
      strafe: Math.abs(lx) > 0.1 ? lx : input.axis('left', 'right'),
      walk: input.isDown('walk'),
      crouch: input.isDown('crouch') || this.crouchToggle,
      jump: input.wants('jump'),
      lean: input.axis('leanLeft', 'leanRight'),
      fire: input.wants('fire'),
      aim: input.isDown('aim'),
      cat,
      reload: input.take('reload') || undefined,
      use: input.take('use') || undefined,
      nade: input.take('nade') || undefined,
      cycle: cycle || undefined,
      // Looking along +z, the right hand lies at −x: a turn to the right makes the yaw smaller.
      turn: -turn.right - rx * 0.045 - input.axis('turnLeft', 'turnRight') * 2.2 * steps.length,
      look: turn.up - ry * 0.03 + input.axis('lookDown', 'lookUp') * 1.3 * steps.length,
    };
    if (input.take('goals')) this.goalsT = 0;
    return command;
  }

  private draw(shown: Game, seconds: number): void {
    const { view, stage, options } = this;
    const { light, shadows } = options.values;
    const isMenu = shown !== this.game;
    const brightness = (0.72 + light * 0.07) * (isMenu ? 1.45 : 1);
    const way = this.time * 0.03;
    const camera = isMenu
      ? {
          eye: [78 + Math.sin(way) * 16, 6.5, 40 + Math.cos(way) * 12],
          at: [80, 3.4, 72],
          fov: 56,
          near: 0.1,
          far: 280,
        }
      : undefined;
    view!.draw(seconds, { time: this.time, brightness, shadows, ...(camera && { camera }) });
    if (isMenu) {
      clearHud(stage.hud);
      return;
    }
    drawHud(stage.hud, shown, {
      words: this.words,
      useKey: this.input.keys.use[0] ?? 'KeyF',
      speeches: this.speeches,
      hurts: this.hurts,
      camera: view!.camera,
      goalsT: this.goalsT,
      hitT: this.hitT,
      hasLock: true,
    });
  }

  /** What a step has brought beside movement. */
  private follow(game: Game, seconds: number): void {
    this.goalsT += seconds;
    this.hitT = Math.max(0, this.hitT - seconds);
    if (game.stats.hits > this.hits) this.hitT = 0.18;
    this.hits = game.stats.hits;
    for (const speech of this.speeches) speech.t -= seconds;
    this.speeches = this.speeches.filter(({ t: left }) => left > 0);
    for (const one of this.hurts) one.t -= seconds;
    this.hurts = this.hurts.filter(({ t: left }) => left > 0);
    this.updateAudio(game);
    if (!game.done && !game.failed) return;
    this.endT += seconds;
    // Whoever waited at the end has something to say: no paper is held before that.
    const isTold = !game.done || this.endT > 5 || !game.notices.some(({ isHint }) => isHint);
    if (this.endT > (game.done ? 1.6 : 2.2) && isTold && this.state === 'play') {
      if (game.done) this.debrief(game);
      else this.failMenu(game.failed);
    }
  }

  // ── Ears ──

  private hear(event: Happening, game: Game): void {
    const { player } = game;
    if (event.t === 'sound') {
      const pitch = 0.94 + Math.random() * 0.12;
      this.audio.play(event.s, { ...heardBy(player, event.x, event.z), level: event.vol ?? 1, pitch });
    } else if (event.t === 'bark') {
      this.speeches = [
        ...this.speeches.filter(({ x, z }) => x !== event.x || z !== event.z),
        { ...event, t: 2.2 + event.text.length * 0.045 },
      ].slice(-4);
      if (this.options.values.voices) {
        const long = clamp(Math.floor(event.text.length / 12), 0, variants - 1);
        const pitch = 0.92 + (event.uid % 7) * 0.03;
        this.audio.play(`voice${event.voice}_${long}`, { ...heardBy(player, event.x, event.z), level: 1.5, pitch });
      }
    } else if (event.t === 'hurt') this.hurts.push({ dir: event.dir, t: 1.1 });
    else if (event.t === 'objective') this.reach(event, game);
    else if (event.t === 'page') this.read(event.title, event.lines);
  }

  /** Whoever leaves, or falls, goes on from the last aim that he has fulfilled. */
  private reach({ state }: { state: string }, game: Game): void {
    this.goalsT = 0;
    if (state !== 'done' || game.done || game.failed || game.player.dead || !this.campaign) return;
    this.campaign = { ...this.campaign, mark: markOf(game) };
    this.bookmark.keep();
    game.msg(this.words.say(t.marked), '#b8c8a0');
  }

  private updateAudio(game: Game): void {
    const { player, def, targets, tanks, mission } = game;
    const near = (places: readonly { x: number; z: number }[], reach: number) =>
      places.reduce((most, { x, z }) => Math.max(most, 1 - Math.hypot(x - player.x, z - player.z) / reach), 0);
    const down = targets.filter((one) => one.down);
    const shore = def.water.map(({ x0, z0, x1, z1 }) => ({ x: clamp(player.x, x0, x1), z: clamp(player.z, z0, z1) }));
    const levels = {
      wind: player.isIndoors ? 0.05 : def.env.snow ? 0.35 : 0.18,
      fire: Math.max(near(def.fires, 20), near(down, 25)),
      water: near(shore, 25),
      hum: mission.id === 'nordhausen' && player.isIndoors ? 1 : 0,
      tank:
        near(
          tanks.filter(({ dead, hidden }) => !dead && !hidden),
          45,
        ) * 0.8,
    };
    for (const [name, level] of Object.entries(levels)) this.audio.loop(name, level * 0.7);
    const theme: ThemeName = game.alarm ? (game.mi % 2 ? 'tense2' : 'tense') : game.mi % 2 ? 'quiet2' : 'quiet';
    this.audio.music(theme);
  }

  // ── Keys ──

  private pressed(code: string): boolean {
    if (this.panels.isOpen) return false;
    if (this.state !== 'play') return true;
    if (['F5', 'F9'].includes(code) && !this.input.isBound(code)) {
      this.game!.msg(this.words.say(t.keepsItself), '#b8c8a0', 'keeps', 4);
      return true;
    }
    if (!this.input.isPause(code)) return false;
    this.pauseMenu();
    return true;
  }

  private typed = '';
  private hearInMenu({ code }: KeyboardEvent): void {
    if (this.state !== 'menu' || !/^Key[A-Z]$/.test(code)) return;
    this.typed = (this.typed + code.slice(3)).slice(-12);
    for (const word of ['IRONSKINNED', 'ARMOURY'] as const) {
      if (!this.typed.endsWith(word)) continue;
      this.typed = '';
      this.enterCode(word);
    }
  }

  private enterCode(code: keyof Codes): void {
    if (this.state !== 'menu') return;
    this.codes[code] = !this.codes[code];
    this.audio.play('code');
    if (this.codeLine) this.codeLine.textContent = this.codeText;
  }

  private get codeText(): string {
    const { say } = this.words;
    const on = [this.codes.IRONSKINNED && say(t.ironskinned), this.codes.ARMOURY && say(t.armoury)];
    return on.filter(Boolean).join(' ');
  }

  // ── Menus ──

  private loadDemo(): void {
    if (this.failed) return;
    if (!this.demo) {
      this.demo = new Game({ mission: 0, skill: 0, seed: 7, lang: this.words.language });
      this.demo.events = [];
    }
    this.game = undefined;
    this.view!.setLevel(this.demo);
    this.audio.stopLoops();
    this.audio.music(Math.random() < 0.5 ? 'menu' : 'menu2');
  }

  mainMenu(): void {
    this.bookmark.keep();
    this.campaign = undefined;
    this.panels.close();
    this.input.unlockPointer();
    this.state = 'menu';
    this.loadDemo();
    const { prog, bookmark, campaigns } = this;
    const isBegun = prog.reached > 1 || Object.keys(prog.best).length > 0;
    // Earlier releases kept nothing between two missions.
    const isBetween = isBegun && !prog.best[missions.at(-1)!.id];
    const goOn = () => (bookmark.isThere ? bookmark.goOn() : this.briefing(prog.reached - 1));
    const load = () => this.panels.load(campaigns, (campaign) => this.goOn(campaign));
    const list: PanelAction[] = [
      ...(bookmark.isThere || isBetween ? [{ label: t.continue, stays: true, act: goOn }] : []),
      { label: t.newGame, stays: true, act: () => this.skillMenu() },
      ...(isBegun ? [{ label: t.missions, stays: true, act: () => this.missionList() }] : []),
      ...(campaigns.list.length > 1 ? [{ label: t.load, stays: true, act: load }] : []),
      { label: t.options, stays: true, act: () => this.optionsMenu() },
      { label: t.controls, stays: true, act: () => this.panels.keys() },
      ...(this.stage.host.onExit ? [{ label: t.exit, stays: true, act: () => this.stage.host.onExit!() }] : []),
    ];
    const body = () => {
      this.codeLine = make('p', 'gly98-code', this.codeText);
      return titleSheet(this.codeLine, this.words.say);
    };
    this.panels.open({ body, actions: list, className: 'gly98-menu', escape: 'nothing' });
  }

  private nameOf({ mission, mark }: Campaign): string {
    const { say } = this.words;
    const { name, aims } = missions[mission] ?? { name: t.theEnd, aims: [] };
    const done = Object.values(mark?.goals ?? {}).filter((state) => state === 'done').length;
    return say(name) + (done ? ` · ${done}/${aims.length}` : '');
  }

  private goOn(campaign: Campaign): void {
    const { mission, skill, past, mark } = campaign;
    Object.assign(this.prog, { skill, past });
    this.campaign = campaign;
    if (mark) this.travel(mission, mark);
    else if (mission < missions.length) this.briefing(mission);
    else this.epilogue();
  }

  private skillMenu(): void {
    const choose = (skill: number) => {
      this.prog.skill = skill;
      this.keep();
      this.campaign = { mission: 0, skill, past: this.prog.past };
      this.bookmark.keep();
      this.slides(0, () => this.briefing(0));
    };
    this.panels.open({
      title: t.difficulty,
      body: () => skillSheet(this.words.say),
      className: 'gly98-panel gly98-small',
      enter: this.prog.skill,
      actions: [
        ...skills.map(({ name }, skill) => ({ label: name, act: () => this.bookmark.begin(() => choose(skill)) })),
        { label: t.back, act: () => {} },
      ],
    });
  }

  private slides(at: number, then: () => void): void {
    const slide = slides[at];
    if (!slide) {
      then();
      return;
    }
    this.panels.open({
      title: slide.title,
      body: slide.text,
      className: 'gly98-panel',
      isRow: true,
      actions: [
        { label: t.next, act: () => this.slides(at + 1, then) },
        { label: t.skip, act: then },
      ],
    });
  }

  briefing(mission: number, begin = () => this.travel(mission)): void {
    const { name } = missions[mission]!;
    this.panels.open({
      title: [`${mission + 1}. ${name[0]}`, `${mission + 1}. ${name[1]}`],
      body: () => briefingSheet(mission, this.words.say),
      className: 'gly98-panel gly98-wide',
      isRow: true,
      actions: [
        { label: t.start, act: begin },
        { label: t.back, act: () => this.mainMenu() },
      ],
      escape: () => this.mainMenu(),
    });
  }

  /** Building a mission takes a moment: somebody should say so. */
  private travel(mission: number, mark?: Mark): void {
    this.panels.close();
    this.panels.open({ title: missions[mission]!.name, body: t.travelling, escape: 'nothing' });
    this.stage.life.after(60, () => this.startMission(mission, mark?.seed, mark));
  }

  startMission(mission: number, seed = Math.floor(Math.random() * 2 ** 31), mark?: Mark): void {
    this.panels.close();
    this.game = new Game({
      mission,
      skill: mark?.skill ?? this.prog.skill,
      lang: this.words.language,
      codes: this.codes,
      seed,
      past: mark?.past ?? this.prog.past,
      mark,
    });
    const { skill, past } = this.prog;
    const waitsAt = Math.max(this.campaign?.mission ?? 0, this.campaign?.waitsAt ?? 0);
    this.campaign = {
      mission,
      skill,
      past,
      mark: mark ?? markOf(this.game), // Whoever leaves before the first aim finds his mission again.
      ...(waitsAt > mission && { waitsAt }),
    };
    this.bookmark.keep();
    this.view!.setLevel(this.game);
    this.state = 'play';
    this.steps.reset();
    this.input.release();
    this.look.take();
    Object.assign(this, {
      crouchToggle: false,
      speeches: [],
      hurts: [],
      goalsT: 0,
      hits: this.game.stats.hits,
      endT: 0,
    });
    this.audio.stopLoops();
    this.stage.focus();
    this.input.lockPointer();
  }

  /** Chosen from the list: the campaign waits, in a record of its own if it is in the middle of a mission. */
  private replay(mission: number): void {
    const { newest } = this.campaigns;
    const waiting = newest && this.campaigns.load(newest.slot);
    const start = () => {
      this.campaign = waiting;
      this.travel(mission);
    };
    if (waiting?.mark && hasAims(waiting.mark)) this.bookmark.begin(start);
    else start();
  }

  private missionList(): void {
    this.panels.open({
      title: t.missions,
      body: () =>
        missionRows(this.prog, this.words.say, (mission) => this.briefing(mission, () => this.replay(mission))),
      className: 'gly98-panel',
      actions: [{ label: t.back, act: () => {} }],
    });
  }

  pauseMenu(): void {
    if (this.state !== 'play' || this.game?.done || this.game?.failed) return;
    this.panels.open({
      title: t.paused,
      className: 'gly98-panel gly98-small',
      actions: [
        { label: t.resume, act: () => {} },
        { label: t.objectives, stays: true, act: () => this.objectivesWin() },
        { label: t.restart, stays: true, act: () => this.restart() },
        { label: t.options, stays: true, act: () => this.optionsMenu() },
        { label: t.controls, stays: true, act: () => this.panels.keys() },
        { label: t.mainMenu, stays: true, act: () => this.leave() },
      ],
    });
  }

  private restart(): void {
    const { mi, stats } = this.game!;
    void this.panels.leave(
      stats.time > wellBegun,
      () => this.bookmark.begin(() => this.startMission(mi)),
      t.reallyRestart,
    );
  }

  private objectivesWin(): void {
    const { game } = this;
    if (!game) return;
    const actionsOf = [{ label: t.back, act: () => {} }];
    this.panels.open({
      title: game.mission.name,
      body: () => goalList(game, this.words.say),
      className: 'gly98-panel gly98-small',
      actions: actionsOf,
    });
  }

  private failMenu(reason: Game['failed']): void {
    this.state = 'debrief';
    const { game } = this;
    this.audio.stopLoops();
    this.audio.music('end2');
    const { mi } = game!;
    const mark = this.campaign?.mark;
    const isOnWay = mark !== undefined && hasAims(mark);
    const again = () => (isOnWay ? this.startMission(mi, mark.seed, mark) : this.startMission(mi));
    this.panels.open({
      title: game!.player.dead ? t.youDied : t.missionFailed,
      ...(Array.isArray(reason) && { body: reason as unknown as Text }),
      className: 'gly98-panel gly98-small gly98-bad',
      escape: 'nothing',
      actions: [
        { label: isOnWay ? t.fromMark : t.retry, act: again },
        ...(isOnWay ? [{ label: t.restart, act: () => this.bookmark.begin(() => this.startMission(mi)) }] : []),
        { label: t.briefing, act: () => this.briefing(mi, () => this.travel(mi, isOnWay ? mark : undefined)) },
        { label: t.mainMenu, act: () => this.mainMenu() },
      ],
    });
  }

  // ── The end of a mission ──

  private debrief(game: Game): void {
    this.state = 'debrief';
    this.audio.stopLoops();
    this.audio.music('end');
    const { stats, mission, mi, skill, objectives } = game;
    const { rating, acc, medals } = rateMission(stats, skill, objectives);
    const { prog } = this;
    const before = prog.best[mission.id];
    if (!stats.isIronskinned) prog.best[mission.id] = better(before, { rating, medals, time: Math.round(stats.time) });
    prog.reached = Math.max(prog.reached, Math.min(missions.length, mi + 2));
    // Whoever spared the reader of letters meets him again.
    if (mission.id === 'landing') {
      const isAlive = game.actors.some(({ id, dead }) => id === 'emil' && !dead);
      prog.past = [...prog.past.filter((one) => !one.startsWith('emil')), isAlive ? 'emil spared' : 'emil asleep'];
    }
    const isKept = this.keep();
    const next = Math.max(mi + 1, this.campaign?.waitsAt ?? 0);
    this.campaign = { mission: next, skill: prog.skill, past: prog.past };
    this.bookmark.keep();
    const done = { rating, acc, medals, before: before?.rating, isKept };
    const isLast = mi + 1 >= missions.length;
    this.panels.open({
      title: mission.name,
      body: () => debriefSheet(game, done, this.words.say),
      className: 'gly98-panel gly98-wide',
      escape: 'nothing',
      isRow: true,
      actions: [
        isLast
          ? { label: t.theEnd, act: () => this.epilogue() }
          : { label: t.nextMission, act: () => this.briefing(mi + 1) },
        { label: t.again, act: () => this.startMission(mi) },
        { label: t.mainMenu, act: () => this.mainMenu() },
      ],
    });
  }

  private epilogue(): void {
    const close = () => {
      this.bookmark.finish();
      this.campaign = undefined;
      this.mainMenu();
    };
    this.panels.open({
      title: t.theEnd,
      body: () => epilogueSheet(this.prog, this.words.say),
      className: 'gly98-panel',
      escape: close,
      actions: [{ label: t.mainMenu, act: close }],
    });
  }

  private read(title: Text, lines: readonly Text[]): void {
    const body = () => make('div', '', ...lines.map((line) => make('p', '', this.words.say(line))));
    this.panels.open({
      title,
      body,
      className: 'gly98-panel',
      actions: [{ label: t.close, act: () => {} }],
    });
  }

  private keep(): boolean {
    return saveProgress(this.prog);
  }

  private optionsMenu(): void {
    const settings = shooterSettings(this.options, {
      heard: () => this.audio.setVolumes(this.volumes),
      seen: () => this.stage.show(this.picture),
    });
    this.panels.options(t.options, settings, { keys: false });
  }

  /** For the report of a problem. */
  reportState(): unknown {
    const { game } = this;
    return {
      state: this.state,
      mission: game?.mission.id,
      stats: game?.stats,
      at: game && [game.player.x, game.player.y, game.player.z],
      weapon: game?.cur && weapons[game.cur].name[1],
    };
  }

  /** So much is done since the last aim that nobody wants to lose it by a slip of the hand. */
  get isPlaying(): boolean {
    const { state, game, campaign } = this;
    return state === 'play' && game !== undefined && game.stats.time - (campaign?.mark?.stats.time ?? 0) > wellBegun;
  }

  private get leaveText(): Text {
    const mark = this.campaign?.mark;
    return mark && hasAims(mark) ? t.leave : t.leaveEarly;
  }

  private leave(): void {
    void this.panels.leave(this.isPlaying, () => this.mainMenu(), this.leaveText);
  }

  mayClose(): boolean {
    const { game } = this;
    if (game?.done && this.state === 'play') this.debrief(game); // It counts, though its sum was not shown yet.
    if (this.isPlaying && !this.panels.isOpen) this.pauseMenu();
    return this.panels.mayClose(this.isPlaying, this.leaveText);
  }

  destroy(): void {
    this.state = 'menu';
    this.stage.destroy();
  }
}
