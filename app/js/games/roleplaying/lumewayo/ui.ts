/*
 * Joins the simulated world to the page: keys, mouse and pad become commands in the world's queue,
 * and the events that come back from its steps are handed to hear. The stage calls frame, which
 * takes as many fixed steps as are due unless a menu pauses them, and then draws the view and the
 * hud. The helpers from front get the UI itself and share its state: mode, world, settings and
 * open windows. A hero who enters or changes zone gets a new World through begin, so neither the
 * world nor its hero may be held on to across that.
 */
import './lumewayo.css';
import { Panels } from '#kits/games/panels.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Steps } from '#kits/games/steps.ts';
import { make } from '#lib/make.ts';
import { layOver } from '#lib/stored.ts';
import { friends, isOn } from '#shell/network/friends.ts';
import { Aim } from './front/aim.ts';
import { ActionBar, type Slot } from './front/bar.ts';
import { Chat } from './front/chat.ts';
import { Controls } from './front/controls.ts';
import { Ears } from './front/ears.ts';
import { drawEnding } from './front/ending.ts';
import { hear } from './front/events.ts';
import { Gaze } from './front/gaze.ts';
import { Heads } from './front/heads.ts';
import { Hud } from './front/hud.ts';
import { Icons } from './front/icons.ts';
import { Keeper } from './front/keeper.ts';
import { KEY_ACTIONS, keyLabel, keyOf, rebind, type Settings, usualSettings } from './front/keys.ts';
import { Lobby } from './front/lobby.ts';
import { Pad } from './front/pad.ts';
import { drawPlayHud } from './front/play-hud.ts';
import { drawCreate, drawHelp, drawMenu, drawSelect, drawSettings } from './front/screens.ts';
import { drawSetup } from './front/setup.ts';
import { Signs } from './front/signs.ts';
import { HeroStore, type Store, safeStorage } from './front/storage.ts';
import { DENY, spoken } from './front/texts.ts';
import { drawChar, drawOverlays, type Win } from './front/windows.ts';
import { DT, flat, wrapAngle } from './rules/base.ts';
import { npcQuests } from './rules/quest-rules.ts';
import type { Command, Hero, Sheet } from './rules/records.ts';
import { isResting } from './rules/services.ts';
import { type Arrival, enterZone, restOffline, travelOf } from './rules/session.ts';
import { xpNeed } from './rules/sheet.ts';
import { World } from './rules/world.ts';
import { createSound } from './sound.ts';
import { COMPANIONS } from './tables/companions.ts';
import { type PathId, type RaceId, START_ZONE } from './tables/paths.ts';
import { ZONES, zoneName } from './tables/zones.ts';
import { content, loadTexture } from './view/models.ts';
import { Portraits } from './view/portraits.ts';
import { Renderer } from './view/renderer.ts';
import { Scene } from './view/scene.ts';
import { Sparks } from './view/sparks.ts';
import { Stand } from './view/stand.ts';

/**
 * The conditional type goes through the union member by member, so each command keeps its own
 * fields. A plain Omit on the union would leave only those that all commands share.
 */
type WithoutSeat<T> = T extends { seat: number } ? Omit<T, 'seat'> : never;
const settingsKey = 'orvane_lumewayo_settings';

/** The player's side: turns keys into commands, keeps heroes, and shows what the world says. */
export class UI {
  mode: 'world' | 'select' | 'create' = 'select';
  debug = false;
  world: World;
  /**
   * Seconds of all frames so far. It runs on while a menu pauses the world, and messages, banners
   * and leaving are stamped with it.
   */
  time = 0;
  readonly storage: Store;
  readonly store: HeroStore;
  settings: Settings;
  /**
   * Here t is the UI's time at which leaving was asked for, and exit tells whether onExit is
   * called at the end.
   */
  leaving: { t: number; exit: boolean } | undefined;
  denyMsg: { text: string; t: number } | undefined;
  banner: { text: string; under?: string; colour: string; t: number } | undefined;
  win: Win | undefined;
  charOpen = false;
  bagOpen = false;
  /** Where the hero himself stands beside what he wears. */
  private mirror: Slot | undefined;
  menu = false;
  help = false;
  /** The last errand is done, and everybody writes at once. */
  ending: { t: number } | undefined;
  /**
   * Undefined while closed and an empty object while merely open; wait holds the id of the action
   * that gets the next key pressed.
   */
  settingsWin: { wait?: string | undefined; msg?: { text: string; col: string } } | undefined;
  setup: { path: PathId; level: number; race: RaceId } = { path: 'bulwark', level: 1, race: 'human' };
  picked: string[] = [];
  readonly hud: Hud;
  readonly icons = new Icons();
  readonly chat = new Chat();
  readonly sparks = new Sparks();
  readonly audio = createSound();
  readonly opts: { onExit?: (() => void) | undefined };
  readonly glCanvas = make('canvas', 'lumewayo-view');
  readonly renderer: Renderer;
  readonly stand: Stand;
  private readonly portraits: Portraits;
  readonly stage: Stage;
  /**
   * Steps is given a rate, not a length: a DT of 0.05 would make 20 steps a second.
   */
  private readonly steps = new Steps(1 / DT);
  /**
   * Field initialisers run before the constructor's body, when stage, storage, settings, hud and
   * world are still unset. What is built here from the UI may keep the reference, but must not
   * read those fields in its own constructor.
   */
  readonly scene = new Scene(this);
  readonly controls = new Controls(this);
  readonly lobby = new Lobby(this);
  readonly aim = new Aim(this);
  readonly gaze = new Gaze(this);
  readonly bar = new ActionBar(this);
  readonly signs = new Signs(this);
  readonly heads = new Heads(this);
  readonly ears = new Ears(this);
  readonly panels: Panels;
  readonly keeper: Keeper;
  private readonly pad = new Pad(this);
  /**
   * Cut to an unsigned 32-bit number; chance adds one for each world, so worlds of one session
   * differ even within a millisecond.
   */
  private seed = Date.now() >>> 0;

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { className: 'lumewayo', hasView: false }, host);
    this.opts = { onExit: host?.onExit?.bind(host) };
    this.storage = safeStorage();
    this.store = new HeroStore(this.storage);
    this.panels = new Panels(this.stage, {
      look: { back: '#0c1030f4', light: '#8a7a50', title: '#f0d890', chosen: '#4a4a86', text: '#e8ecf4' },
    });
    this.keeper = new Keeper(this);
    // Needs the storage set above. The renderer does not exist yet, so the settings reach it only
    // with the empty set further down.
    this.settings = this.readSettings();
    const hudCanvas = make('canvas', 'lumewayo-hud');
    this.stage.element.append(this.glCanvas, hudCanvas);
    this.hud = new Hud(hudCanvas);
    this.renderer = new Renderer(this.glCanvas);
    this.stand = new Stand(this.renderer);
    this.portraits = new Portraits(this.renderer, this.stand, this.glCanvas);
    this.icons.portraits = this.portraits;
    // The stand was built on the renderer, so it goes first and the renderer last.
    this.stage.life.onEnd(() => {
      this.stand.destroy();
      this.audio.destroy();
      this.renderer.destroy();
    });
    // The lobby and the first frame both need a world to be there. This one is given no hero, so
    // the hero getter has nothing to return yet.
    this.world = new World({ zone: 'showroom' });
    // Not awaited: the first screen opens before the pictures arrive, and a failed load is logged
    // without stopping the game.
    this.loadPictures().catch(console.error);
    this.controls.listen();
    // Changes and saves nothing, but hands the loaded volumes and the dither choice to the audio
    // and the renderer.
    this.set({});
    this.lobby.enterFront('select');
    // A key let go while the game rests may report its release elsewhere, and without letGo it
    // would stay held.
    this.stage.onRest(() => {
      this.audio.rest(!this.stage.isActive);
      this.controls.letGo();
    });
    this.stage.frames((seconds) => this.frame(seconds));
  }
  destroy(): void {
    this.stage.destroy();
  }

  /** As every game tells whether somebody plays. */
  get screen(): string {
    return this.mode === 'world' ? 'play' : this.mode;
  }
  /**
   * Looked up in the current world at every call, so it follows a change of zone by itself. Use it
   * only when somebody sits in seat 0; the assertion hides an empty one.
   */
  get hero(): Hero {
    return this.world.heroAt(0)!;
  }

  private async loadPictures(): Promise<void> {
    const cellsOf = async (name: string) => (await fetch(`${content}${name}.json`)).json();
    // All five or none: if one fails, nothing is handed on. The names on the left must keep the
    // order of the calls.
    const [surfaces, effects, kit, fx, faces] = await Promise.all([
      cellsOf('surfaces'),
      cellsOf('fx'),
      loadTexture('tex/kit_station.png'),
      loadTexture('tex/fx_station.png'),
      loadTexture('tex/hero_faces.png'),
    ]);
    // The game may have been closed while the files were on their way, and the renderer is then
    // already destroyed.
    if (this.stage.life.ended) return;
    Object.assign(this.icons, { atlas: fx, cells: effects, faces });
    this.renderer.setFx(fx, effects);
    this.renderer.setSurfaces(kit, surfaces);
  }

  // Settings

  private readSettings(): Settings {
    try {
      return layOver(usualSettings, JSON.parse(this.storage.getItem(settingsKey) ?? 'null'));
    } catch {
      // A copy, because set writes into the settings and must not change the usual ones. Text that
      // cannot be parsed ends here too.
      return { ...usualSettings };
    }
  }
  set(changed: Partial<Settings>): void {
    Object.assign(this.settings, changed);
    const { sound, music, isDitherOff } = this.settings;
    this.audio.setVolumes({ all: 1, effects: sound, music });
    this.renderer.dither = !isDitherOff;
    // The constructor's empty call must not write, so only a real change is saved.
    if (Object.keys(changed).length) this.saveSettings();
  }
  saveSettings(): void {
    this.keeper.write(settingsKey, this.settings);
  }
  // Heroes

  enterWorld(kept: Sheet): void {
    const sheet = structuredClone(kept); // What waits for room on the disk stays as it was.
    // Works on the clone, and before enterZone, so that the hero is made from the sheet as changed
    // here.
    restOffline(sheet, xpNeed(sheet.lvl), Date.now());
    this.store.setLast(sheet.id ?? '');
    // A sheet without a place, or with a zone that ZONES does not have, starts in the zone of its
    // race. The coordinates on the next line are used only with their own zone; otherwise the
    // spawn point replaces them.
    const zone = sheet.at && ZONES[sheet.at.zone] ? sheet.at.zone : START_ZONE[sheet.race];
    const at = sheet.at?.zone === zone ? { ...sheet.at } : { zone, ...ZONES[zone]!.spawn };
    this.mode = 'world';
    this.begin(enterZone(sheet, at, this.chance()));
    const isFirst = !sheet.played;
    if (isFirst) {
      const { fwd, left, right } = { fwd: this.label('fwd'), left: this.label('left'), right: this.label('right') };
      this.chat.add(
        `${fwd} — идти, ${left} и ${right} — поворачивать. Поговорить: ${this.label('act')} или правая кнопка мыши`,
        '#a0ffb0',
        this.time,
      );
      this.chat.add('Над кем горит «!», тому что-то нужно. F1 — как играть', '#a0ffb0', this.time);
    }
    this.ears.play('join');
    this.keeper.bookmark.keep();
  }
  /**
   * A new seed for each world and the number of whole days since 1970 in UTC: 100,000,000
   * milliseconds give day 1.
   */
  private chance() {
    return { seed: ++this.seed, day: Math.floor(Date.now() / 86_400_000) };
  }
  /**
   * The common way into play for enterWorld, changeZone and newWorld. The world is set first,
   * since the hero read for the camera below comes from it; the helpers then forget what belonged
   * to the last one.
   */
  begin(world: World): void {
    this.world = world;
    this.stand.forget();
    this.steps.reset();
    this.bar.forget();
    this.controls.forget();
    this.aim.forget();
    this.win = undefined;
    this.hud.forgetFocus();
    this.scene.arrive({ yaw: this.hero.yaw, pitch: 0.24, dist: 6.5 });
    this.renderer.setZone(world.zone);
    this.announce({ text: zoneName(world.state.zone), under: 'Станция «Vessmark»', colour: '#f0d890' });
  }
  /** What is seen behind the first screen. */
  look(world: World): void {
    this.world = world;
    this.scene.arrive();
  }
  changeZone(at: Arrival): void {
    // Taken before begin replaces the world, so that enterZone sees the world and the hero being
    // left as well as the sheet.
    const before = { world: this.world, hero: this.hero };
    this.begin(enterZone(this.hero.sheet, at, this.chance(), before));
    this.keeper.bookmark.keep();
  }

  /** A room in which anything can be tried; nothing of it is kept. */
  newWorld(setup: Partial<UI['setup']> = {}): void {
    // The last setup is remembered, so newWorld({ level: 10 }) after a human bulwark gives the
    // same hero at level 10.
    Object.assign(this.setup, setup);
    const { path, level, race } = this.setup;
    Object.assign(this, { debug: true, mode: 'world' });
    const world = new World({ zone: 'greybox', level, ...this.chance() });
    world.addHero(0, { name: 'Проба', path, race, level });
    this.begin(world);
  }

  // Leaving

  logout(exit = false): void {
    this.menu = false;
    const { hero } = this;
    if (this.debug) {
      this.lobby.enterFront('select');
      return;
    }
    if (hero.dead || hero.ghost) {
      this.deny('Сначала вернитесь в сознание');
      return;
    }
    if (hero.inCombat) {
      this.deny(DENY.combat!);
      return;
    }
    // In a resting place the hero leaves at once. Elsewhere he has to sit for twenty seconds,
    // which leaveTick counts.
    if (isResting(this.world, hero)) {
      this.toSelect(exit);
      return;
    }
    // Only queued: he is still on his feet until the world steps, which is why leaveTick bears
    // with standing for 0.4 seconds.
    if (!hero.sit) this.cmd({ t: 'sit', on: true });
    this.leaving = { t: this.time, exit };
  }
  leaveTick(): void {
    const { leaving, hero, time } = this;
    if (!leaving) return;
    // Asked at 100, a hero still standing at 100.3 goes on leaving and one standing at 100.5 does
    // not; seated to the end, he is out at 120. Standing up later, a fight or death calls it off
    // as well.
    if (hero.inCombat || hero.dead || (!hero.sit && time - leaving.t > 0.4)) {
      this.leaving = undefined;
      this.deny('Выход отменён');
    } else if (time - leaving.t >= 20) this.toSelect(leaving.exit);
  }
  private toSelect(exit: boolean): void {
    this.leaving = undefined;
    // Comes before the lobby takes over, while the world is still the one this hero stands in.
    this.keeper.bookmark.keep();
    this.ears.play('leave');
    this.lobby.enterFront('select');
    if (exit) this.opts.onExit?.();
  }

  // Commands

  cmd(command: WithoutSeat<Command>): void {
    // Nothing has happened yet when this returns: the command waits for a world step, and none is
    // taken while a menu pauses the game. Seat 0 is the one the hero getter reads.
    this.world.queue.push({ ...command, seat: 0 } as Command);
  }
  /** A command after which its window has nothing more to say. */
  deed(command: WithoutSeat<Command>): void {
    this.cmd(command);
    if (command.t !== 'accept' && command.t !== 'turnIn') this.win = undefined;
  }
  deny(text: string): void {
    this.denyMsg = { text, t: this.time };
    this.ears.play('deny');
  }

  announce(banner: { text: string; under?: string; colour: string }): void {
    this.banner = { ...banner, t: this.time };
  }

  // Windows

  openWin(win: Pick<Win, 'type'> & Partial<Win>): void {
    // A uid of 0 marks a window that belongs to nobody in the world; press closes a window by the
    // act key only if its uid is another.
    this.win = { uid: 0, x: 0, y: 0, ...win };
    this.hud.forgetFocus();
  }
  closeWin(): void {
    this.win = undefined;
    this.hud.forgetFocus();
  }
  closeSide(which: 'bag' | 'char'): void {
    if (which === 'bag') this.bagOpen = false;
    else this.charOpen = false;
  }

  /**
   * There is one win at a time, so opening the map while the log is open replaces the log.
   */
  toggle(type: 'map' | 'log' | 'skills' | 'party'): void {
    const isOpen = this.win?.type === type;
    if (isOpen) this.closeWin();
    else this.openWin({ type });
    this.ears.play(isOpen ? 'close' : 'open');
  }
  openNpc(uid: number): void {
    const npc = this.world.byUid(uid);
    if (npc?.kind !== 'npc') return;
    const def = this.world.zone.npcs.find(({ id }) => id === npc.id);
    const offers = npcQuests(this.hero.sheet, npc.id);
    const urgent = offers.filter(({ state }) => state === 'ready' || state === 'offer');
    const trains = def?.trains && (def.trains === 'all' || def.trains === this.hero.path);
    // Somebody who sells and has no quest in any state for this hero goes straight to the wares.
    if (def?.stock && !offers.length) {
      this.openVendor(uid);
      return;
    }
    // The talk is skipped only when there is nothing to choose: no training for this path, no
    // wares, one quest to offer or take back, and none under way. One offer beside one active
    // quest opens the talk, where both can be shown.
    if (!trains && !def?.stock && urgent.length === 1 && !offers.some(({ state }) => state === 'active')) {
      this.openQuest(urgent[0]!.id, uid);
      return;
    }
    const said = spoken(this.chat.hello(npc.id), this.hero.sheet);
    this.openWin({ type: 'npc', uid, said });
  }
  openQuest(quest: string, uid = 0): void {
    this.openWin({ type: 'quest', uid, quest });
    this.ears.play('page');
  }
  openVendor(uid: number): void {
    this.openWin({ type: 'vendor', uid });
    this.bagOpen = true;
    this.charOpen = false;
  }
  openSkills(uid: number): void {
    this.openWin({ type: 'skills', uid });
  }
  closeMenu(): void {
    this.menu = false;
    this.hud.forgetFocus();
  }
  openHelp(): void {
    this.help = true;
    this.menu = false;
    this.hud.forgetFocus();
    this.controls.letGo();
  }
  closeHelp(): void {
    this.help = false;
    this.hud.forgetFocus();
  }
  showEnding(): void {
    this.ending = { t: this.time };
  }
  closeEnding(): void {
    this.ending = undefined;
    this.hud.forgetFocus();
  }
  openSettings(): void {
    this.settingsWin = {};
    this.menu = false;
    this.hud.forgetFocus();
  }
  closeSettings(): void {
    this.settingsWin = undefined;
    this.hud.forgetFocus();
  }
  settingsKey({ code }: Pick<KeyboardEvent, 'code'>): void {
    const open = this.settingsWin;
    if (!open) return;
    if (!open.wait) {
      if (code === 'Escape') this.closeSettings();
      return;
    }
    // While a key is awaited, Escape gives up the waiting and not the window, so Escape itself can
    // never be bound here.
    if (code === 'Escape') {
      this.settingsWin = {};
      return;
    }
    const { ok, swapped } = rebind(this.settings, open.wait, code);
    if (!ok) {
      // The same object keeps its wait, so after a refusal the next key is tried for the same
      // action.
      open.msg = { text: `${keyLabel(code)} занята отчётами об ошибках и меню, выберите другую`, col: '#ff8a7a' };
      return;
    }
    // If the key already had an owner, rebind names him as swapped. With fwd on W and sit on X,
    // giving X to fwd makes this sit, whose label is now W.
    const other = KEY_ACTIONS.find(({ id }) => id === swapped);
    this.settingsWin = other
      ? {
          msg: {
            text: `Клавиши поменялись местами: «${other.name}» теперь на ${this.label(other.id)}`,
            col: '#f0d890',
          },
        }
      : {};
    this.saveSettings();
  }

  /** In the hours in which a friend's machine is on, it is the friend who answers the notice. */
  friendNames(): Record<string, string> {
    const there = friends.filter((friend) => isOn(friend, new Date()));
    // Pairs companions and friends by position: with two friends on, the first two ids get their
    // names and the rest are left out.
    return Object.fromEntries(
      Object.keys(COMPANIONS)
        .slice(0, there.length)
        .map((id, at) => [id, there[at]!.name]),
    );
  }
  /**
   * A second pick of the same id takes it back. Three is the limit, and a fourth is dropped:
   * picking d after a, b and c leaves a, b and c.
   */
  pick(id: string): void {
    this.picked = this.picked.includes(id)
      ? this.picked.filter((other) => other !== id)
      : [...this.picked, id].slice(0, 3);
  }
  hire(): void {
    if (!this.picked.length) return;
    this.deed({ t: 'hire', ids: this.picked, names: this.friendNames() });
    // A new array instead of emptying the old one, which the queued command still holds.
    this.picked = [];
  }

  // Keys and mouse

  label(id: string): string {
    return keyLabel(keyOf(this.settings, id));
  }
  /** Whether arrows and Enter go through buttons. */
  get isMenu(): boolean {
    return Boolean(this.mode !== 'world' || this.menu || this.help || this.settingsWin || this.ending);
  }
  menuKey(code: string): boolean {
    const { hud } = this;
    const ways: Record<string, number> = { ArrowDown: 1, ArrowRight: 1, Tab: 1, ArrowUp: -1, ArrowLeft: -1 };
    if (code in ways) {
      hud.moveFocus(ways[code]!);
      return true;
    }
    if (code !== 'Enter' && code !== 'NumpadEnter' && code !== 'Space') return false;
    this.drawHud(); // What was lit on the screen before must not answer.
    this.ears.play('press');
    // In a window of the world, several lit buttons are first narrowed to one, and this press does
    // nothing more.
    if (this.win && !this.isMenu && hud.chooseOne()) return true;
    const button = hud.lit;
    button?.fn(false);
    // The key counts as used even when nothing was lit.
    return true;
  }
  /** One step back: the topmost window first, then the menu. */
  stepBack(): void {
    // One call undoes one thing, the first that is found. With a window open, a cast running and a
    // target taken, three presses clear them in that order and the fourth opens the menu.
    this.hud.forgetFocus();
    if (this.help) this.closeHelp();
    else if (this.settingsWin) this.closeSettings();
    else if (this.ending) this.closeEnding();
    else if (this.menu) this.closeMenu();
    else if (this.mode === 'create' && this.lobby.heroes.length) this.lobby.enterFront('select');
    else if (this.mode !== 'world') this.lobby.front.confirm = false;
    else if (this.bar.carried) this.bar.putBack();
    else if (this.win) this.win = undefined;
    else if (this.bagOpen || this.charOpen) Object.assign(this, { bagOpen: false, charOpen: false });
    else if (this.aim.isWalking) this.aim.stay();
    else if (this.hero.cast) this.cmd({ t: 'stopCast' });
    else if (this.hero.target) this.cmd({ t: 'target', uid: 0 });
    else {
      this.menu = true;
      this.controls.letGo();
    }
  }
  press(action: string): void {
    const { hero } = this;
    // Slots are named from one and counted from zero: bar3 uses slot 2.
    if (action.startsWith('bar')) {
      this.bar.useSlot(Number(action.slice(3)) - 1);
      return;
    }
    const deeds: Record<string, () => void> = {
      target: () => this.aim.tabTarget(),
      act: () => (this.win?.uid ? (this.win = undefined) : this.aim.actNearest()),
      jump: () => this.cmd({ t: 'jump' }),
      auto: () => this.cmd({ t: 'autorun', on: !hero.auto }),
      sit: () => this.cmd({ t: 'sit', on: !hero.sit }),
      bag: () => (this.bagOpen = !this.bagOpen),
      char: () => (this.charOpen = !this.charOpen),
      log: () => this.toggle('log'),
      map: () => this.toggle('map'),
      skills: () => this.toggle('skills'),
      party: () => this.showParty(),
    };
    if (deeds[action]) deeds[action]();
    else this.controls.held.add(action);
  }
  /** Before the door, where heroes are chosen and made, nothing of the world stays open. */
  comeToDoor(mode: 'select' | 'create'): void {
    this.hud.forgetFocus();
    Object.assign(this, { mode, menu: false, win: undefined, charOpen: false, bagOpen: false, leaving: undefined });
    // Once debug is off, the next hero's logout follows the usual rules again.
    Object.assign(this, { ending: undefined, debug: false });
  }
  private showParty(): void {
    // A board is known by its act in the zone's objects and matched by id to things in the world;
    // he must be nearer than 6. Whoever is already in a party can open the window anywhere.
    const isNear = this.world
      .things()
      .some(
        (thing) =>
          this.world.zone.objects.some(({ id, act }) => id === thing.id && act === 'board') &&
          flat(thing, this.hero) < 6,
      );
    if (this.world.state.party || isNear) this.toggle('party');
    else this.deny('Компанию ищут у доски объявлений');
  }

  // Time

  private frame(seconds: number): void {
    this.time += seconds;
    this.pad.read(seconds);
    // Windows of the world, the bag and the character sheet are not in this list, so the world
    // goes on behind them.
    const isPaused = this.menu || this.help || this.settingsWin || this.ending || this.panels.isOpen;
    if (this.mode === 'world') {
      if (!isPaused) {
        this.controls.sendInput();
        // A short frame may owe no step and a long one several; the share left over lets draw
        // place things between two steps.
        for (let due = this.steps.due(seconds); due > 0; due--) this.step();
        this.scene.share = this.steps.share;
      }
      // Asked again because a step may have led out of the world. It lies outside the pause, so
      // the twenty seconds run on under an open menu.
      if (this.mode === 'world') this.leaveTick();
    }
    this.ears.sound(seconds);
    this.draw(this.scene.share);
  }

  private step(): void {
    // An earlier step of the same frame may already have left the world.
    if (this.mode !== 'world') return;
    const { world } = this;
    // Has to come before the world moves, or the scene would have no former state to blend from.
    this.scene.remember();
    const { yaw } = this.hero;
    this.aim.walk();
    const isLooking = this.gaze.step();
    world.step();
    // Takes the events out of the world, so that each is heard once; travelOf reads the same list
    // afterwards.
    const events = world.events.splice(0);
    for (const event of events) hear(this, event);
    const { hero } = this;
    // The camera turns along with the hero unless the gaze or a mouse button has it. Wrapping
    // matters where the angle jumps: from 3.1 to -3.1 is a turn of about 0.08, not of -6.2.
    if (!isLooking && !this.controls.mouse.l && !this.controls.mouse.r) this.scene.follow(wrapAngle(hero.yaw - yaw));
    this.chat.tick(world, hero, this.time);
    this.ears.hum();
    const trip = travelOf(events, hero);
    if (trip) {
      this.changeZone(trip);
      // The world was replaced and the hero just kept, so the bookmark has nothing to count in
      // this step.
      return;
    }
    this.keeper.bookmark.step(DT);
  }

  resize(): void {
    const { clientWidth, clientHeight } = this.stage.element;
    // Setting the size of a canvas wipes it, even to the same value, so it is touched only when it
    // differs.
    const fit = (canvas: HTMLCanvasElement, w: number, h: number) => {
      if (canvas.width !== w || canvas.height !== h) Object.assign(canvas, { width: w, height: h });
    };
    const { ui, res } = this.settings;
    // At ui 1.5 an element 1200 wide gets a hud of 800 units; at least 1 is kept for an element
    // that has no size.
    fit(this.hud.canvas, Math.max(1, Math.round(clientWidth / ui)), Math.max(1, Math.round(clientHeight / ui)));
    // The setting res caps the width and the height follows the element's shape: 1920 by 1080 at a
    // res of 960 is rendered as 960 by 540.
    const width = Math.max(1, Math.min(res, clientWidth));
    fit(this.glCanvas, width, Math.max(1, Math.round((width * clientHeight) / Math.max(1, clientWidth))));
  }

  draw(alpha: number): void {
    this.scene.share = alpha;
    this.resize();
    this.renderer.gray = this.mode === 'world' && (this.hero.dead || this.hero.ghost) ? 1 : 0;
    // Portraits share the renderer and its canvas with the view, so they are taken before the view
    // is painted.
    this.portraits.take();
    this.renderer.render(this.scene.view());
    // The slot was measured when the hud was last drawn, so the inset appears one frame after the
    // sheet opens.
    if (this.mirror && this.charOpen) {
      const k = this.glCanvas.width / this.hud.w;
      const { x, y, w, h } = this.mirror;
      // Hud units become canvas pixels, and y is turned over because WebGL counts from the bottom.
      // With a hud 450 high and k 2, a slot at y 50 and 100 high starts at (450 - 50 - 100) * 2 =
      // 600.
      this.renderer.renderInset(this.scene.charView(), [x * k, (this.hud.h - y - h) * k, w * k, h * k]);
    }
    this.drawHud();
  }

  /**
   * Drawing also lays out the buttons that keys and pointer answer to, which is why menuKey calls
   * this before it presses one.
   */
  private drawHud(): void {
    const { hud } = this;
    const { w, h } = hud;
    hud.begin();
    if (this.mode === 'world') {
      drawPlayHud(this);
      if (this.debug) drawSetup(this);
      this.mirror = this.charOpen ? drawChar(this, h) : undefined;
      drawOverlays(this, w, h);
      const { carried } = this.bar;
      const { hx, hy, moved } = this.controls.mouse;
      // Shown only after more than 5 of movement, so a plain click carries no picture; 18 is half
      // of its 36, which centres it on the pointer.
      if (carried && moved > 5) this.icons.ability(hud, carried.id, hx - 18, hy - 18, 36);
    } else if (this.mode === 'create') drawCreate(this, w, h);
    else drawSelect(this, w, h);
    // Whatever lies under a menu cannot be pressed.
    const cover = (draw: (ui: UI, width: number, height: number) => void) => {
      hud.cover();
      draw(this, w, h);
    };
    // The order is the stacking: each cover shuts off what was drawn before it, so help, drawn
    // last, lies on top.
    if (this.ending) cover(drawEnding);
    if (this.menu) cover(drawMenu);
    if (this.settingsWin) cover(drawSettings);
    if (this.help) cover(drawHelp);
    hud.end();
  }
}
