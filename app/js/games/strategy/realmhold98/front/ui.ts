/*
 * Holds the whole game together: it owns the stage, picture, sound, settings, panels and saved
 * wars, and shows one view at a time. Each frame updates and draws the current view, while pointer
 * and key events go to it unless a panel is open; the editor, when open, takes over the frames.
 * The running map is kept apart from the view, so a battle can be shown while its war goes on.
 * Saving and loading wait for storage, so they check whether the UI was destroyed meanwhile.
 * destroy gives back what the constructor took.
 */
import '../realmhold98.css';
import { Panels } from '#kits/games/panels.ts';
import { type Save, Settings, type Slot } from '#kits/games/saves.ts';
import { settingRows } from '#kits/games/setting-rows.ts';
import { isSpared } from '#kits/games/spared.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { CampaignsView, retell } from '../land/campaigns-view.ts';
import { Editor } from '../maps/editor/editor.ts';
import { unpack } from '../rules/save.ts';
import type { GameState, PlayDefinition } from '../rules/types.ts';
import { Sound } from '../sound/sound.ts';
import type { SoundName } from '../sound/sounds.ts';
import { H, RESOURCES, W } from '../tables/constants.ts';
import { Figures } from '../view/figures.ts';
import { INK, Surface } from '../view/surface.ts';
import { BattleView } from './battle-view.ts';
import { readPage } from './chronicles.ts';
import { MainView } from './main-view.ts';
import { type GameView, mapDoor } from './map-door.ts';
import type { Shell } from './shell.ts';
import { TrialsView } from './trials-view.ts';
import { Toasts, type View } from './views.ts';
import { Wars } from './wars.ts';

/** What runs at this moment, over all windows of the game. */
export const live = { uis: 0, audio: 0 };

/**
 * The order in which nextSpeed goes round. The choices in openSettings list the same numbers and
 * must change with them.
 */
const speeds = [1, 2, 4];
const defaults = { battleSpeed: 1, sound: 7, music: 6 };
/** The player's own quick save. */
const quickSlot = 'q';
const progressKey = 'orvane_realmhold98_trials';

/** The shell: one view at a time on one picture, with sound, settings, quick save, and the function keys. */
export class UI implements Shell {
  readonly root: HTMLElement;
  readonly gfx: Surface;
  readonly figures = new Figures();
  /**
   * Set by showMain in the constructor, before frames are asked for; nothing may draw earlier.
   */
  view!: View;
  private map: GameView | null = null;
  speed = defaults.battleSpeed;
  sound: Sound | null;
  /** The map editor, while there is one. */
  editor: Editor | null = null;
  /**
   * Set once by destroy. Work that goes on after an await looks at it before touching panels or
   * views.
   */
  dead = false;
  readonly wars: Wars;
  private readonly stage: Stage;
  private readonly panels: Panels;
  private readonly kept = new Settings('realmhold98', defaults);
  private readonly toasts = new Toasts();
  private hasSound = false;
  private isHard = true;

  constructor(root: HTMLElement, host?: Host) {
    this.root = root;
    live.uis++;
    this.stage = new Stage(root, { className: 'realmhold98', shape: W / H, lines: H, columns: W, isHard: true }, host);
    this.gfx = new Surface(this.stage.view);
    // A stored speed that is not in the list falls back to 1.
    this.speed = speeds.includes(this.kept.values.battleSpeed) ? this.kept.values.battleSpeed : 1;
    this.sound = new Sound(this.kept.values);
    const look = {
      back: '#1e2444',
      light: '#5c5088',
      dark: '#0c0806',
      text: INK.text,
      title: INK.gold,
      chosen: '#5c4a86',
    };
    this.panels = new Panels(this.stage, { look, sound: () => this.sfx('click', 0.6), help: () => this.helpPanel() });
    this.wars = new Wars({
      stage: this.stage,
      panels: this.panels,
      // Passed as a function, because the map changes while the same Wars stays.
      game: () => this.game,
      open: (text, slot) => this.open(text, slot),
    });
    // The listeners hang on the stage's life, so they go with it and destroy need not remove them.
    const { signal } = this.stage.life;
    const { view: canvas, element } = this.stage;
    for (const type of ['pointerdown', 'pointerup', 'pointermove'] as const)
      canvas.addEventListener(type, this.onPointer, { signal });
    element.addEventListener('keydown', this.onKeyDown, { signal });
    element.addEventListener('keyup', this.onKeyUp, { signal });
    // The sound rests while the stage is not active and is woken when it is again.
    this.stage.onRest(() => this.sound?.card.rest(!this.stage.isActive));
    this.stage.onResize(() => this.keepStrokes());
    this.showMain();
    this.stage.frames((seconds) => this.frame(seconds));
  }

  /** Ends with the game; for whoever begins something on the side. */
  get life(): Stage['life'] {
    return this.stage.life;
  }
  get settings(): typeof defaults {
    return this.kept.values;
  }

  /** Between whole steps the picture is drawn twice as large and shown smaller: no letter loses a stroke. */
  private keepStrokes(): void {
    // Screen pixels for one line of the picture, with the device ratio counted up to 2. For 600
    // lines, a stage 900 high at ratio 1 gives 1.5: not a whole step, so the picture is drawn with
    // 1200 lines. At ratio 2 it gives 3, and 600 lines are enough.
    const factor = (this.stage.height * Math.min(2, devicePixelRatio || 1)) / H;
    const isHard = factor >= 1 && Math.abs(factor - Math.round(factor)) < 0.01;
    const scale = isHard || factor < 1 ? 1 : 2;
    // Leaves the canvas alone when both the kind of scaling and its height are already right.
    if (isHard === this.isHard && this.gfx.canvas.height === H * scale) return;
    this.isHard = isHard;
    this.stage.show({ lines: H * scale, columns: W * scale, isHard });
  }

  // ── Frames and input ──

  private frame(seconds: number): void {
    const { view, gfx, toasts } = this;
    // Asked in each frame because the audio context may appear long after the constructor has run.
    this.countAudio();
    // The view beneath is neither updated nor drawn while the editor is there; it goes on where it
    // stood.
    if (this.editor) {
      this.editor.frame(seconds);
      return;
    }
    toasts.update(seconds);
    // An open panel stops the view's time, but the view is still drawn behind it and notices still
    // run out.
    if (!this.panels.isOpen) view.update?.(seconds);
    gfx.begin();
    view.draw(gfx);
    toasts.draw(gfx, view.noticesAt ?? 446); // Below the headings of all windows.
  }

  private readonly onPointer = (event: PointerEvent): void => {
    if (this.panels.isOpen) return;
    // Cuts the first seven letters, so pointerdown becomes down.
    const type = event.type.slice('pointer'.length) as 'down' | 'up' | 'move';
    // Turned into picture coordinates of W by H, so views need not know the canvas's real size or
    // doubling.
    const { x, y } = this.stage.pointOf(event, W, H);
    this.view.pointer?.(type, x, y, event.button);
  };

  private readonly onKeyDown = (event: KeyboardEvent): void => {
    // Keys with Ctrl, Alt or Meta are left to the browser, and keys pressed in a panel to the
    // panel.
    if (event.defaultPrevented || this.panels.isOpen || event.ctrlKey || event.altKey || event.metaKey) return;
    const { code } = event;
    // Keeps the browser from reloading on F5, scrolling on arrows and Space, or moving the focus
    // on Tab. The view still gets those keys that the shell does not use itself.
    if (/^(F[5-9]|F1|Tab|Space|Arrow\w+|Enter|Escape|Backspace)$/.test(code)) event.preventDefault();
    if (code === 'F1') this.panels.help();
    else if (/^F[5-9]$/.test(code)) void this.functionKey(code);
    else if (code === 'Escape') this.leaveView();
    else this.view.key?.(code);
  };
  private readonly onKeyUp = ({ code }: KeyboardEvent): void => {
    if (this.view instanceof BattleView) this.view.keyUp(code);
  };

  private leaveView(): void {
    // The view has the first word: a true answer means it has gone back by itself. The main menu
    // has nowhere further to go, and any other view gets the shell's menu.
    if (this.view.back?.()) return;
    if (this.view instanceof MainView) return;
    this.openMenu();
  }

  // ── Views ──

  show(view: View): void {
    this.view = view;
    // A view without a theme leaves the music as it is; null counts as a theme and is passed on.
    if (view.theme !== undefined) this.music(view.theme);
  }

  /** For whoever looks from outside: `play` while something is fought or travelled. */
  get state(): 'play' | 'menu' {
    return this.view.isPlay ? 'play' : 'menu';
  }

  showMain(): void {
    this.show(
      new MainView(this, {
        settings: () => this.openSettings(),
        keys: () => void this.panels.help(),
        credits: () => void this.panels.message(credits, 'Realmhold 98'),
        exit: this.stage.host.onExit && (() => this.stage.host.onExit!()),
        load: () => this.openLoad(),
        // Looked up anew at each call, so the button comes alive as soon as there is a war to go
        // on with.
        resume: () => (this.wars.isThere ? () => this.wars.bookmark.goOn() : null),
      }),
    );
  }

  showTrials(): void {
    // Read from storage at each visit, so a new page begins with the wins that were written.
    const { won } = readStored(progressKey, { won: [] as string[] });
    const progress = {
      won,
      set: (list: string[]) => {
        // Changed before writing: if storage refuses, the star still shows on this page and the
        // player is told.
        progress.won = list;
        if (!writeStored(progressKey, { won: list })) this.note('Победа не записалась', INK.bad);
      },
    };
    this.show(new TrialsView(this, progress));
  }

  openEditor(): void {
    // A second call while the editor is open keeps the one that is there, with its unsaved map.
    this.editor ??= new Editor(this.root, this);
  }
  closeEditor(): void {
    this.editor?.destroy();
    this.editor = null;
    // Gives the keyboard back to the stage, whose element listens for keys.
    this.stage.focus();
  }

  startGame(definition: PlayDefinition): void {
    // The map comes first here, because the war begins with the state which the map made from the
    // definition. If no map could be opened, no war begins.
    const map = this.enter(definition);
    if (map) this.wars.begin(map.state);
  }
  resume(state: GameState): void {
    // The other way round from startGame: the state is already there, so the wars learn of it
    // before its map is shown.
    this.wars.enter(state);
    this.enter(state);
  }
  private enter(game: PlayDefinition | GameState): GameView | undefined {
    // The door is set by the land's own module; while it is unset nothing changes, and the caller
    // gets undefined.
    const map = mapDoor()?.open(this, game);
    if (!map) return undefined;
    this.map = map;
    this.show(map);
    return map;
  }

  /** The adventure map of the running game. */
  get game(): GameView | null {
    return this.map;
  }
  closeMap(): void {
    // Only forgets the map. The caller has to show another view, as leaveGame does.
    this.map = null;
  }

  // ── Sound ──

  /** The audio context; none on a machine without sound. */
  audio(): AudioContext | null {
    if (this.sound?.card.wake()) this.countAudio();
    return this.sound?.context ?? null;
  }
  private countAudio(): void {
    // Counts this UI's context once; destroy takes it off again only if it was counted here.
    if (this.hasSound || !this.sound?.context) return;
    this.hasSound = true;
    live.audio++;
  }

  music(theme: string | null): void {
    this.sound?.play(theme);
  }
  sfx(name: SoundName, level = 1, side = 0): void {
    this.sound?.sfx(name, level, side);
  }
  note(text: string, color: string = INK.text): void {
    this.toasts.add(text, color);
  }

  /** Another person sits down: nothing that was said before is for him. */
  hush(): void {
    this.toasts.clear();
  }

  /** A question of the shell's, before something is given up. */
  ask(text: string): Promise<boolean> {
    return this.panels.question(text, { enter: 1 });
  }

  // ── Settings and menus ──

  saveSettings(): void {
    // The values were already changed in place, so there is nothing to add, and the answer tells
    // whether they were kept. Even when they were not, they apply until the game is closed.
    if (!this.kept.change({})) this.note('Настройки не сохранились', INK.bad);
    this.applySettings();
  }
  private applySettings(): void {
    this.speed = this.settings.battleSpeed;
    this.sound?.setVolumes(this.settings);
  }
  nextSpeed(): void {
    // Goes 1, 2, 4 and back to 1. A speed outside the list has index -1, so the next one is 1.
    this.settings.battleSpeed = speeds[(speeds.indexOf(this.speed) + 1) % speeds.length]!;
    this.saveSettings();
  }

  private openSettings(): void {
    const { level } = settingRows(this.kept, () => this.saveSettings());
    const speed = {
      label: 'Скорость боёв',
      // The choices are keyed by text, so the number is turned into text here and back into a
      // number in set.
      get: () => String(this.settings.battleSpeed),
      set: (value: string) => {
        this.settings.battleSpeed = Number(value);
        this.saveSettings();
      },
      choices: { '1': 'Спокойно', '2': 'Быстро', '4': 'Очень быстро' },
    };
    this.panels.options('Настройки', [level('sound', 'Звук'), level('music', 'Музыка'), speed]);
  }

  private helpPanel() {
    return {
      title: 'Как играть',
      body: (this.view.help ?? ['Escape ведёт назад.']).join('\n'),
      actions: [{ label: 'Понятно', act: () => {} }],
    };
  }

  openMenu(): void {
    // Both are taken once, when the menu opens. A war on the map gets save and load, a battle gets
    // its name as the title and, if it can be replayed, a new start.
    const { game, view } = this;
    const isFight = view instanceof BattleView;
    this.panels.open({
      title: isFight ? view.show.name : 'Realmhold 98',
      actions: [
        { label: 'Продолжить', act: () => {} },
        ...(game && !isFight
          ? [
              { label: 'Сохранить', stays: true, act: () => this.openSave() },
              { label: 'Загрузить', stays: true, act: () => this.openLoad() },
            ]
          : []),
        { label: 'Настройки', stays: true, act: () => this.openSettings() },
        { label: 'Как играть', stays: true, act: () => void this.panels.help() },
        ...(isFight && view.show.replay ? [{ label: 'Начать бой заново', act: () => view.show.replay!() }] : []),
        {
          label: isFight && !game ? 'К списку боёв' : 'Главное меню',
          stays: true,
          act: () => this.leaveGame(),
        },
      ],
    });
  }
  closeMenu(): void {
    this.panels.close();
  }
  private leaveGame(): void {
    this.closeMenu();
    // Must be asked before the map is closed, since a battle counts as a trial just because no war
    // stands behind it.
    const wasTrial = this.view instanceof BattleView && !this.game;
    // The wars get the map while it is still known; after closeMap it could no longer be handed
    // over.
    if (this.game) this.wars.leave(this.game);
    this.closeMap();
    if (wasTrial) this.showTrials();
    else this.showMain();
  }

  /** Wars wait where they were left, and trials begin anew: only a map that is being drawn may be lost. */
  get isPlaying(): boolean {
    return this.editor?.dirty === true;
  }
  mayClose(): boolean {
    if (!this.editor?.dirty) return true;
    // The answer is false at once, and the editor asks the player. If he agrees, the callback
    // leaves through the host.
    this.editor.askToLeave(() => this.stage.host.onExit?.());
    return false;
  }

  // ── Saved games ──

  private openSave(): void {
    if (!this.wars.maySave) {
      this.note('Сейчас сохранить нельзя', INK.bad);
      return;
    }
    this.panels.open({
      title: 'Сохранить',
      actions: [
        ...Array.from({ length: this.wars.saves.slots }, (_, slot) => ({
          label: this.slotName(slot),
          // The slot is looked up when the button is pressed, not when the panel opens, so the
          // question is about what lies there then.
          act: () =>
            void this.saveOver(
              slot,
              this.wars.saves.list.find((save) => save.slot === slot),
            ),
        })),
        { label: 'Назад', act: () => {} },
      ],
    });
  }
  private slotName(slot: number | string): string {
    const save = this.wars.saves.list.find((one) => one.slot === slot);
    // Slots count from 0 and their names from 1: slot 0 reads as cell 1.
    if (!save) return `Ячейка ${Number(slot) + 1}: пусто`;
    // The order decides: the quick slot and spared slots are named first, numbered slots get no
    // prefix, and whatever else is left counts as saved by the game itself.
    const kind =
      slot === quickSlot ? 'Быстрое: ' : isSpared(slot) ? 'Отложено: ' : typeof slot === 'number' ? '' : 'Само: ';
    return `${kind}${save.name} · ${new Date(save.time).toLocaleDateString('ru')}`;
  }
  openLoad(): void {
    const { list } = this.wars.saves;
    this.panels.open({
      title: 'Загрузить',
      ...(list.length === 0 && { body: 'Сохранённых игр нет.' }),
      actions: [
        ...this.newestFirst.map(({ slot, isDamaged }) => ({
          label: this.slotName(slot),
          isDisabled: isDamaged === true,
          act: () => this.wars.bookmark.goOn(slot),
        })),
        ...(list.length > 0 ? [{ label: 'Забыть войну…', stays: true, act: () => this.openForget() }] : []),
        { label: 'Назад', act: () => {} },
      ],
    });
  }
  private get newestFirst() {
    // Sorts a copy, so the order in the saves' own list does not change.
    return this.wars.saves.list.toSorted((one, other) => other.time - one.time);
  }
  private openForget(): void {
    this.panels.open({
      title: 'Какую войну забыть?',
      actions: [
        ...this.newestFirst.map(({ slot }) => ({ label: this.slotName(slot), act: () => void this.forget(slot) })),
        { label: 'Никакую', act: () => {} },
      ],
    });
  }
  private async forget(slot: string | number): Promise<void> {
    // The question names the save, so the name has to be taken while the save still exists.
    if (!(await this.panels.question(`${this.slotName(slot)}. Забыть навсегда?`, { enter: 1 }))) return;
    await this.wars.saves.remove(slot);
    this.note('Забыто');
  }

  /** Nobody writes over an older war of his own without knowing it. */
  private async saveOver(slot: Slot, there: Save | undefined): Promise<void> {
    // No question when the slot is empty or damaged, nor when saving is not allowed now, since
    // saveTo then refuses with a note.
    const isFree = !this.wars.maySave || !there || there.isDamaged;
    if (isFree || (await this.ask(`Там лежит «${there.name}». Записать эту войну вместо той?`)))
      await this.saveTo(slot);
  }
  /** What the player saves himself; he hears what came of it. */
  private async saveTo(slot: Slot): Promise<void> {
    // Asked again here, because the war may have moved on while the question was open.
    if (!this.wars.maySave) {
      this.note('Сейчас сохранить нельзя', INK.bad);
      return;
    }
    const isKept = await this.wars.saveTo(slot);
    // Writing takes time, and the game may have been closed meanwhile; then there is nobody left
    // to tell.
    if (this.dead) return;
    if (isKept) this.note(slot === quickSlot ? 'Быстрое сохранение' : 'Сохранено', INK.gold);
    else void this.panels.message('Записать не удалось: нет места. Прежняя запись цела.');
  }

  /** A war, or the page of a campaign whose next mission waits. */
  private open(text: string, slot: Slot): void {
    if (this.dead) return;
    this.closeMenu();
    try {
      // Either a page or a war comes out of the text, never both. A page is known by how its text
      // begins; for other text readPage gives undefined and unpack reads it as a war.
      const page = readPage(text);
      const state = page ? null : unpack(text);
      // The campaign's story is set right first, before the view that builds on it is shown.
      retell(this, page ?? state!, isSpared(slot));
      if (state) this.resume(state);
      else this.show(new CampaignsView(this, this.view, page!.campaign));
    } catch {
      // Broken text, from either reader, ends here with a note. The menu is already closed, and if
      // reading failed the view is still the one from before.
      this.note('Сохранение повреждено', INK.bad);
    }
  }

  async functionKey(code: string): Promise<void> {
    // F5 writes the quick save and asks first when wars names another war there; F6 and F9 both
    // load it.
    if (code === 'F5') await this.saveOver(quickSlot, this.wars.otherIn(quickSlot));
    else if (code === 'F6' || code === 'F9') this.loadByKey();
    else if (code === 'F7') this.showAll();
    else if (code === 'F8') this.winNow();
  }

  private loadByKey(): void {
    if (this.wars.saves.list.some(({ slot }) => slot === quickSlot)) this.wars.bookmark.goOn(quickSlot);
    else this.note('Быстрого сохранения ещё нет', INK.bad);
  }

  private showAll(): void {
    const { game } = this;
    if (!game) return;
    const player = game.state.players[game.pid]!;
    // Adds to what the player has: 50000 gold and 100 of each other resource.
    for (const { id } of RESOURCES) player.res[id] += id === 'gold' ? 50000 : 100;
    for (const cells of player.seen) cells.fill(1);
    game.state.ver++;
    this.note('F7: ресурсы и вся карта');
  }

  private winNow(): void {
    // Works only in a battle of a running war; in a trial there is no map, and F8 does nothing.
    if (this.game && this.view instanceof BattleView) this.view.winNow();
  }

  destroy(): void {
    if (this.dead) return;
    // Set before the rest, so a second call returns at once and a save or load still under way
    // finds the UI closed.
    this.dead = true;
    this.closeMenu();
    this.editor?.destroy();
    this.editor = null;
    this.sound?.card.destroy();
    // Later calls for music or effects find null and stay silent.
    this.sound = null;
    if (this.hasSound) live.audio--;
    this.gfx.destroy();
    this.stage.destroy();
    void this.wars.saves.close();
    live.uis--;
  }
}

/**
 * Stands below the class that uses it; this works because it is read only when the credits are
 * opened, long after the module has loaded.
 */
const credits = [
  'Девятый замок, 1998',
  '',
  'Правила писали вшестером, по одному на народ, и до сих пор не помирились.',
  'Лось позировал бесплатно. Люстра просила аванс.',
  'Календарь сверяли с луной. Луна опоздала, календарь исправили.',
].join('\n');
