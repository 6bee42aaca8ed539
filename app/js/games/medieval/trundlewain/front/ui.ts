/*
 * Joins the game to its window: stage, keys, sound, saves, menus and the 3D picture. A frame turns
 * elapsed time into steps of the game; after each step its events go out as sounds, hints and
 * windows, and then one picture is drawn. The town behind the menu and the played game use the
 * same world in turn, so one is dropped before the other starts. That world is built in slices,
 * and new or resumed games wait for it in ready(). An open panel stops the steps of a played game
 * but not the picture.
 */
import './ui.css';
import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { Input } from '#kits/games/input.ts';
import { keyLabel } from '#kits/games/key-label.ts';
import { Look } from '#kits/games/look.ts';
import { Panels } from '#kits/games/panels.ts';
import { createSaves, Settings } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Between, Steps } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import type { Camera } from '#lib/gpu/camera.ts';
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { World } from '../places/world.ts';
import { usePotion } from '../rules/bag.ts';
import { Game } from '../rules/game.ts';
import { type Command, selectSlot, swapWeapon } from '../rules/player.ts';
import type { Actor, Happening, Happenings, Side } from '../rules/records.ts';
import { isSavedGame, restore, type SavedGame, serialize } from '../rules/saves.ts';
import { HOMES, STARTS, ZONES } from '../rules/tables.ts';
import { Audio } from '../sound/audio.ts';
import { Ears } from '../sound/ears.ts';
import { cur, orders } from '../story/quests.ts';
import { Renderer } from '../view/render.ts';
import { cameraFor, faceCamera } from './camera.ts';
import { type Action, actions, keys, settleWheel, store } from './controls.ts';
import { Hud } from './hud.ts';
import { Menus } from './menus.ts';
import { Screens } from './screens.ts';

/**
 * `res` is an index into `qualities`, so 2 means a share of 0.8.
 */
const defaults = { effects: 8, music: 6, mouse: 5, light: 5, invert: false, res: 2, hardness: 1 };
/** Shares of the screen's pixels, by the step that the player has set. */
const qualities = [0.4, 0.6, 0.8, 1] as const;
const widest = 1500;
const good = '#c8e0a0';
const bad = '#ff8060';

const sides: Readonly<Record<Side, string>> = { elf: 'Партизаны', emp: 'Солдаты дворца', evil: 'Войско Злого' };

/** Trundlewain in a window or on a page of its own. */
export class UI {
  readonly options = new Settings('trundlewain', defaults);
  readonly words = new Words();
  readonly stage: Stage;
  readonly input: Input<Action>;
  readonly panels: Panels;
  readonly audio: Audio;
  readonly saves = createSaves<SavedGame>('trundlewain', { slots: 8, check: isSavedGame });
  readonly bookmark: Bookmark<SavedGame>;
  /**
   * These four get this object before the constructor body has made stage, input, panels and
   * audio, so their own constructors must not reach for them.
   */
  readonly S = new Screens(this);
  readonly menus = new Menus(this);
  readonly hud = new Hud(this);
  readonly ears = new Ears(this);
  renderer: Renderer | undefined;
  state: 'title' | 'loading' | 'play' = 'title';
  world: World | undefined;
  game: Game | undefined;
  /** The town goes about its business behind the menu. */
  demo: Game | undefined;
  yaw = 0;
  pitch = -0.12;
  /** Who talks to the hero: the picture shows his face. */
  speaker: Actor | undefined;
  /** From where the last picture was taken. */
  shown: Camera = {};
  /**
   * Set while the valley is still being built. Whoever goes on with it, buildOn() or ready(), must
   * be alone, as both pull the same generator.
   */
  private work: Generator<number, void> | undefined;
  private readonly look: Look<Action>;
  private readonly steps = new Steps(30);
  private readonly between = new Between<'x' | 'y' | 'z' | 'yaw'>(['x', 'y', 'z', 'yaw'], { angles: ['yaw'], jump: 3 });
  private readonly betweenWagons = new Between<'x' | 'z' | 'yaw'>(['x', 'z', 'yaw'], { angles: ['yaw'], jump: 3 });
  private time = 0;
  private readonly taught = new Set<string>();
  private finale = '';
  private deadT = 0;
  private destroyed = false;

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { className: 'trundlewain', words: this.words, ...this.picture }, host);
    const { stage } = this;
    settleWheel();
    this.input = new Input<Action>(stage, { actions, keys, store, most: 3 });
    this.look = new Look(this.input);
    this.input.hintWhile(() => this.state === 'play' && !this.panels.isOpen && !this.game?.player.dead);
    this.audio = new Audio(this.volumes);
    this.panels = new Panels(stage, {
      input: this.input,
      look: {
        back: '#3a2818f2',
        light: '#b08a4c',
        dark: '#1a0f06',
        title: '#ffd98a',
        text: '#f2e6c8',
        chosen: '#7a4a20',
        shade: 'rgb(20 12 4 / 24%)',
        font: '13px/18px Verdana, "DejaVu Sans", sans-serif',
      },
      sound: () => this.audio.play('ui'),
    });
    stage.life.onEnd(() => this.audio.destroy());
    stage.life.onEnd(() => this.renderer?.destroy());
    stage.life.onEnd(() => void this.saves.close());
    this.bookmark = new Bookmark(stage, {
      saves: this.saves,
      panels: this.panels,
      here: () => this.here(),
      wasQuickNumbered: true,
      open: (data) => this.resume(data),
    });
    // Without a renderer the constructor stops at a panel that cannot be escaped. Keys, frames and
    // menus are hooked up only below, so none of them has to cope with a picture that was never
    // made.
    try {
      this.renderer = this.makeRenderer();
    } catch (error) {
      console.warn('Trundlewain found no 3D picture', error);
      this.panels.open({
        title: 'TRUNDLEWAIN',
        body: 'Картина не поехала! Машине нужна трёхмерная графика!',
        escape: 'nothing',
      });
      return;
    }
    this.input.onPress((code) => this.pressed(code));
    this.input.onWord('KASHA', () => this.state === 'play' && this.feast());
    stage.onRest(() => this.rest());
    // A generator does nothing until it is pulled: frame() pulls it while the title is shown, and
    // ready() hands it on when a game is wanted sooner.
    this.work = this.build();
    stage.frames((seconds) => this.frame(seconds));
    this.title();
    // The saves may be ready later than the title is drawn, so it is drawn again once a bookmark
    // turns out to be there, unless the player has moved on meanwhile.
    void this.saves.ready.then(
      () => !this.destroyed && this.state === 'title' && this.bookmark.isThere && this.title(),
    );
  }

  private get volumes() {
    const { effects, music } = this.options.values;
    // A curve instead of a straight line: step 5 of 10 gives about 0.33, while 0 and 10 stay
    // silence and full volume.
    return { sfx: (effects / 10) ** 1.6, music: (music / 10) ** 1.6 };
  }

  private get picture() {
    const quality = qualities[this.options.values.res] ?? 0.8;
    // An index beyond the list falls back to 0.8. The two lowest steps, 0.4 and 0.6, are below 0.7
    // and so count as hard.
    return { quality, widest: isSlowMachine() ? 480 : widest, isHard: quality < 0.7 };
  }

  /** The machine may take the picture away, and give it back empty. */
  private makeRenderer(): Renderer {
    return new Renderer(this.stage.view, () => {
      // The new renderer brings its own callback, so this works for each further loss as well.
      // Before the valley is built there is no world to hand over.
      this.renderer?.destroy();
      this.renderer = this.makeRenderer();
      if (this.world) this.renderer.setWorld(this.world);
    });
  }

  /** The valley, in slices behind the menu. */
  private *build(): Generator<number, void> {
    const world = new World(1998, true);
    for (const share of world.build()) yield share * 0.5;
    for (const share of this.renderer!.prepare(world)) yield 0.5 + share * 0.5;
    // Set last, so a world in this field is always complete and known to the renderer.
    this.world = world;
  }

  // ── Menus ──

  title(): void {
    this.state = 'title';
    this.game = undefined;
    this.speaker = undefined;
    this.input.unlockPointer();
    this.menus.title();
    if (this.world && !this.demo) this.startDemo();
  }

  applySettings(): void {
    const { sfx, music } = this.volumes;
    this.audio.setVolumes(sfx, music);
    this.stage.show(this.picture);
    if (this.game) this.game.hardness = this.options.values.hardness;
  }

  leave(): void {
    // Has to come before title(): here() gives no place once the game is dropped.
    this.bookmark.keep();
    this.title();
  }

  // ── Games ──

  newGame(fac: Side, name: string): void {
    this.panels.close();
    void this.ready().then(() => {
      if (this.destroyed || !this.world) return;
      // The town behind the menu or an earlier game may have used this world, so it is renewed
      // before the new game is built on it.
      this.world.renew();
      this.enterGame(
        new Game({
          faction: fac,
          name,
          world: this.world,
          seed: Date.now() % 1e9,
          hardness: this.options.values.hardness,
        }),
      );
      this.S.note(cur(this.game!) ? 'Начало' : '', `${STARTS[fac].desc}\n\n${STARTS[fac].hint}`);
      this.toast('Идти: {forward} {left} {back} {right}! Бежать: {run}! Смотреть: мышью!', '#ffe08a');
    });
  }

  /** Waits for the valley, if it is still being made. */
  private async ready(): Promise<void> {
    // This state keeps frame() from building or drawing meanwhile; the generator is also taken out
    // of the field, so only the loading panel pulls it. With the valley ready, the wait ends at
    // once.
    this.state = 'loading';
    if (!this.work) return;
    const { work } = this;
    this.work = undefined;
    await this.panels.loading('Собираем отряды...', work);
  }

  resume(data: SavedGame): void {
    this.panels.close();
    void this.ready().then(() => {
      if (!this.destroyed && this.world) this.enterGame(restore(data, this.world));
    });
  }

  enterGame(game: Game): void {
    // The demo shares the world with the game and must not step it any more.
    this.demo = undefined;
    this.game = game;
    game.orders = orders;
    this.yaw = game.player.yaw;
    this.pitch = -0.12;
    this.deadT = 0;
    this.hud.toasts.length = 0;
    this.renderer!.fires.particles.length = 0;
    this.stage.view.style.transition = 'none'; // Whoever plays sees at once.
    this.stage.element.classList.add('is-there');
    this.steps.reset();
    this.state = 'play';
    this.speaker = undefined;
    this.stage.focus();
    this.input.lockPointer();
  }

  private nameOfGame(game: Game): string {
    const zone = ZONES.find(({ id }) => id === game.world.zoneAt(game.player.x, game.player.z))?.name ?? '';
    // Time is in minutes and days count from one: 1500 is day 2.
    return `${game.player.name}: ${cur(game)?.title ?? 'своя долина'}. ${zone}, день ${Math.floor(game.time / 1440) + 1}`;
  }

  /** Whoever has fallen goes on from where he still stood. */
  private here(): Place<SavedGame> | undefined {
    const { game } = this;
    if (!game || game.player.dead || this.state !== 'play') return undefined;
    return { data: serialize(game), name: this.nameOfGame(game) };
  }

  private async quickSave(): Promise<void> {
    if (await this.bookmark.quickSave()) this.toast('Игра сохранена.', good);
  }

  private async quickLoad(): Promise<void> {
    if (!(await this.bookmark.quickLoad())) this.toast('Сохранять нечего было! Теперь есть чему!', bad);
  }

  keepInSlot(): void {
    const { game } = this;
    if (!game || game.player.dead) return;
    this.panels.save(
      this.saves,
      () => this.nameOfGame(game),
      () => serialize(game),
    );
  }

  // ── Keys ──

  private pressed(code: string): boolean | undefined {
    if (this.state !== 'play' || this.panels.isOpen || !this.game) return undefined;
    if (this.input.isPause(code)) this.menus.pause();
    else if (code === 'F5') void this.quickSave();
    else if (code === 'F9') void this.quickLoad();
    else return undefined;
    return true;
  }

  /** Names the keys in a text: `{use}` stands for the one that the player has chosen. */
  withKeys(text: string): string {
    return text.replace(/\{(\w+)\}/g, (_, action: Action) => `[${this.keyName(action)}]`);
  }
  keyName(action: Action): string {
    // The first of the bound keys is named; with none bound a question mark stands in.
    const [code] = this.input.keys[action] ?? [];
    return code ? this.words.say(keyLabel(code)) : '?';
  }

  private deeds(game: Game): void {
    const { input, S } = this;
    const { player } = game;
    if (input.take('use')) S.interact(this.hud.prompt);
    if (input.take('potion')) usePotion(game, player);
    if (input.take('swap')) swapWeapon(game, player);
    if (input.take('melee')) selectSlot(game, player, 1);
    if (input.take('ranged')) selectSlot(game, player, 2);
    if (input.take('torch')) selectSlot(game, player, 3);
    if (input.take('bag')) S.bag();
    if (input.take('map')) S.chart.open();
    if (input.take('order')) this.command(game);
  }

  /** The whole band waits, or comes along. */
  private command(game: Game): void {
    const band = game.actors.filter((a) => !a.dead && a.ai.follow === game.player.id);
    if (band.length === 0) {
      this.toast('Командовать некем! Командуйте собой!', '#e0a080');
      return;
    }
    // One follower is enough to stop them all. Only when nobody follows does the key call the
    // whole band along, so a mixed band needs two presses to move together.
    const holds = band.some((a) => a.ai.order === 'follow');
    for (const a of band)
      Object.assign(a.ai, holds ? { order: 'hold', holdAt: { x: a.x, z: a.z } } : { order: 'follow' });
    this.toast(holds ? 'Отряд: стоять!' : 'Отряд: за мной!', '#d0c0ff');
  }

  private feast(): void {
    const { player } = this.game!;
    player.hp = player.maxHp;
    player.stamina = 100;
    player.gold += 50;
    this.toast('Каша! Солдатская! Ложка в комплекте!', '#ffe08a');
  }

  // ── Frames ──

  private frame(seconds: number): void {
    const { renderer, panels } = this;
    if (!renderer) return;
    this.time += seconds;
    if (this.state === 'title') this.audio.music('title');
    if (this.work && this.state === 'title') this.buildOn();
    if (!panels.isOpen) this.speaker = undefined;
    const game = this.game ?? this.demo;
    if (!game || this.state === 'loading') return;
    const isDemo = !this.game;
    // Worked out before the steps; the panels are asked again at the end, because a step may have
    // opened one.
    const isRunning = isDemo || (this.state === 'play' && !panels.isOpen);
    if (isRunning) this.advance(game, isDemo, seconds);
    const share = isRunning ? this.steps.share : 1;
    // The picture is drawn inside both callbacks, while actors and wagons stand at their share of
    // the way between two steps; drawn outside, they would move in jerks. While paused the share
    // is 1, which means the newest positions.
    this.between.show(game.actors, share, () =>
      this.betweenWagons.show(game.wagons, share, () => this.draw(game, isDemo, isRunning ? seconds : 0)),
    );
    if (isDemo) return;
    this.ears.listen(game, isRunning ? seconds : 0);
    if (isRunning && !panels.isOpen) this.follow(game, seconds); // Whoever reads is not interrupted.
  }

  private buildOn(): void {
    // Spends about 11 milliseconds of a frame on the valley. The clock is read between slices, so
    // a long slice can overrun it.
    const until = performance.now() + 11;
    while (this.work && performance.now() < until) {
      if (!this.work.next().done) continue;
      this.work = undefined;
      this.startDemo();
    }
  }

  private startDemo(): void {
    const world = this.world!;
    world.renew();
    this.demo = new Game({ faction: 'emp', name: '', world, seed: 7 });
    const { x, z } = world.spots.town_square!;
    Object.assign(this.demo.player, { x, z, y: world.height(x, z) });
    // In minutes, so 17:40. refresh() comes after both place and time are set.
    this.demo.time = 1060;
    this.demo.refresh();
    this.stage.element.classList.add('is-there');
  }

  private advance(game: Game, isDemo: boolean, seconds: number): void {
    if (!isDemo) {
      // The view turns once a frame, outside the steps, so it follows the hand even when no step
      // is due. A drawn bow slows it to 0.55.
      this.look.follow(seconds, {
        ...this.options.values,
        pace: game.player.slot === 'ranged' && game.player.draw > 0 ? 0.55 : 1,
      });
      const turn = this.look.take();
      const [, , rx, ry] = this.input.sticks as [number, number, number, number];
      this.yaw +=
        turn.right +
        (rx * 2.6 + Number(this.input.isDown('turnRight')) * 2 - Number(this.input.isDown('turnLeft')) * 2) * seconds;
      this.pitch = clamp(this.pitch + turn.up - ry * 1.7 * seconds, -1.1, 0.85);
      this.deeds(game);
    }
    for (let due = this.steps.due(seconds); due > 0; due--) {
      // Positions are noted before the step moves them, which gives the picture its two ends. A
      // panel opened by a step or a key ends the loop after the step at hand, so the remaining
      // ones are not played behind it.
      this.between.remember(game.actors);
      this.betweenWagons.remember(game.wagons);
      game.step(this.steps.length, isDemo ? undefined : this.wishes());
      this.hear(game, isDemo);
      if (this.panels.isOpen && !isDemo) break;
    }
  }

  private wishes(): Command {
    const { input } = this;
    // Sticks count past 0.15 of their way; below that the keys decide. Pushing up is negative,
    // hence the turned sign for `ahead`. `jump` and `kick` are taken, not just read, so several
    // steps in one frame make one jump out of one press.
    const [lx, ly] = input.sticks as [number, number, number, number];
    return {
      ahead: Math.abs(ly) > 0.15 ? -ly : input.axis('back', 'forward'),
      right: Math.abs(lx) > 0.15 ? lx : input.axis('left', 'right'),
      yaw: this.yaw,
      pitch: this.pitch,
      runs: input.isDown('run'),
      jump: input.take('jump'),
      attack: input.wants('attack'),
      block: input.isDown('block'),
      kick: input.take('kick'),
    };
  }

  private draw(game: Game, isDemo: boolean, seconds: number): void {
    const { renderer, stage, speaker } = this;
    const { light } = this.options.values;
    const face = speaker && !speaker.dead ? speaker : undefined;
    const camera = isDemo ? this.flight() : face ? faceCamera(game, face) : cameraFor(game, this.yaw, this.pitch);
    this.shown = camera;
    renderer!.hidesHero = isDemo || face !== undefined; // His own shoulder would hide whom he talks to.
    // A paused picture passes 0 seconds, and the renderer gets a tiny time instead. Light 5 gives
    // 0.78 + 0.25 = 1.03.
    renderer!.draw(game, camera, seconds || 0.0001, 0.78 + light * 0.05);
    const { hud } = stage;
    // The layer is wiped when nothing is drawn on it, or the last signs would stay over the menu
    // or the talk.
    if (isDemo || this.state !== 'play' || speaker) hud.getContext('2d')!.clearRect(0, 0, hud.width, hud.height);
    else this.hud.draw(hud, game, seconds);
  }

  /** A slow walk over the roofs of the town. */
  private flight(): Camera {
    // A circle of 44 around the point 0, 110, between 16 and 22 high; one round takes about 224
    // seconds.
    const way = this.time * 0.028 + 0.9;
    return {
      eye: [Math.cos(way) * 44, 19 + Math.sin(way * 1.7) * 3, 110 + Math.sin(way) * 44],
      at: [0, 10, 110],
      fov: 58,
    };
  }

  /** What has to be told or kept, whether anybody pressed a key or not. */
  private follow(game: Game, seconds: number): void {
    // The ending waits here until no panel is open, so a note opened at the same time can be read
    // first.
    if (this.finale) {
      this.menus.sumUp(game, this.finale);
      this.finale = '';
      return;
    }
    this.bookmark.step(seconds);
    if (!game.player.dead) return;
    this.deadT += seconds;
    if (this.deadT <= 2.2) return;
    // If the menu is closed while the hero still lies there, it comes back after another 2.2
    // seconds.
    this.deadT = 0;
    this.menus.fallen(game);
  }

  /** Each hint is shouted once, when it is wanted. */
  private teach(what: string, text: string): void {
    // Kept for the life of the window, so a second game does not repeat the hints.
    if (this.taught.has(what)) return;
    this.taught.add(what);
    this.toast(text, '#ffe08a');
  }

  // ── Ears ──

  toast(text: string, color: string): void {
    this.hud.toast(this.withKeys(text), color);
  }

  private hear(game: Game, isDemo: boolean): void {
    const { events, messages } = game;
    // Fresh arrays go in before the old ones are worked through: what a handler emits or says
    // meanwhile is kept for the next round instead of being thrown away or read in this loop.
    game.events = [];
    game.messages = [];
    for (const event of events) {
      this.renderer!.fires.show(game, event);
      if (isDemo) continue;
      if (event.type === 'sfx') this.audio.play(event.d.s, event.d);
      else (this.hears[event.type] as ((d: Happening['d']) => void) | undefined)?.(event.d);
    }
    if (!isDemo) for (const { text, color } of messages) this.toast(text, color);
  }

  private readonly hears: { [Type in keyof Happenings]?: (d: Happenings[Type]) => void } = {
    note: ({ text, title }) => this.S.note(title ?? '', text),
    arrest: () => this.S.arrest(),
    raid: (d) => this.raidNotice(d),
    hurt: ({ id, amount }) => {
      const { player } = this.game!;
      if (id !== player.id) return;
      // A blow of 11 adds a half, and 1 is the most.
      this.hud.pain = Math.min(1, this.hud.pain + amount / 22);
      if (player.dead) return; // Too late for advice: it waits for the next fight.
      this.teach('block', 'Больно? Закрывайтесь: {block}! В последний миг, и враг откроется!');
      if (player.hp < 60) this.teach('potion', 'Пейте: {potion}! Пока не вытекло!');
    },
    blocked: ({ id }) => {
      const { player, byId } = this.game!;
      if (byId.get(id)?.ai.target === player.id)
        this.teach('kick', 'Спрятался за щит? Пните! {kick}! Щит обидится и откроется!');
    },
    quest: ({ state }) => {
      if (state === 'active' && this.game!.quest.step > 0 && this.game!.player.equip.ranged)
        this.teach('bow', 'Лук: {ranged}! Тянуть: {attack}! Отпустить вовремя! Обратно к мечу: {melee}!');
      if (state === 'active') this.teach('map', 'Карта: {map}! Сумка: {bag}! Жёлтый ромб знает дорогу!');
      if (state === 'active' && this.game!.player.gold > 90)
        this.teach('shop', 'Кошелёк звенит? Лавка рядом! Меч звенит полезнее!');
      if (state === 'offer' && Object.keys(this.game!.flags.seen).length > 1)
        this.teach('travel', 'Далеко? Откройте карту {map} и щёлкните по знакомому месту! Довезут!');
      this.audio.play(state === 'done' || state === 'finished' ? 'victory' : 'quest');
      this.bookmark.keep();
    },
    gatebroken: () => this.audio.play('crash'),
    ignite: () => this.audio.play('ignite'),
    reprimand: () => this.audio.play('reprimand'),
    ending: ({ fac }) => {
      const last = {
        elf: 'Лес шумит! Не от ветра! От радости!',
        emp: 'Король машет! Обеими руками! Нашёл вторую!',
        evil: 'Злой главный! Теперь ему ничего нельзя! Сам запретил!',
      }[fac];
      this.finale = last;
    },
  };

  raidNotice({ target, fac, tag }: Happenings['raid']): void {
    const game = this.game!;
    if (target !== HOMES[game.pf] || fac === game.pf || tag) return;
    this.audio.play('horn');
    this.toast(`${sides[fac]} идут на ${game.world.places[target]!.name}!`, '#ff9060');
  }

  private rest(): void {
    const { isActive } = this.stage;
    this.audio.rest(!isActive);
    // Sound rests whenever the window does; the pause menu comes only to a living hero with no
    // panel open, so it does not cover a choice such as the arrest.
    if (!isActive && this.state === 'play' && !this.panels.isOpen && !this.game?.player.dead) this.menus.pause();
  }

  destroy(): void {
    if (this.destroyed) return;
    // Set before the stage ends, so that promises still waiting find it and do not start a game in
    // a closed window.
    this.destroyed = true;
    this.stage.destroy();
  }
}
