/*
 * Plays one cartridge at a time in a single console window and sees that its progress outlives the
 * window. Opening builds the window once and then picks a cartridge; loading that stores the game
 * before it, makes a new core and takes up the state in slot 0. From then on an animation loop
 * steps and draws the core while the window is in front, and the keys change the one `input` pad
 * that each step reads. `frameCounter`, `keptAt` and `unsaved` measure what would be lost, and
 * `met` tells whether another window has written slot 0 since.
 */
import { isPageAttended } from '#kits/games/attended.ts';
import { isAttended } from '#kits/games/desktop/game-window.ts';
import { Steps } from '#kits/games/steps.ts';
import { ownValue } from '#lib/records.ts';
import './texts.ts';
import './sound/engine.ts';
import './registries.ts';
import {
  type CartridgeEntry,
  type CartridgeSystem,
  cartridgeDump,
  cartridgeSystems,
  cartridges,
} from '#shell/cartridges.ts';
import { yesOrNo } from '#shell/dialogs.ts';
import { type FileNode, type FilePath, paths, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { keepTicks } from '#shell/ticks.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { ConsoleWindow } from './console-window.ts';
import { keyOf } from './keys.ts';
import { type Cartridge, emptyPad, type Pad, type PadKey } from './kit/cartridge.ts';
import {
  asideSlots,
  exportName,
  exportText,
  findSnapshot,
  forgetSnapshot,
  keepSnapshot,
  readExport,
  rememberSnapshots,
  type Snapshot,
  setAside,
  timeNow,
} from './save-states.ts';

/**
 * Only told to the player; the files themselves are written by way of `paths.downloads`.
 */
const downloads = 'C:\\My Documents\\Downloads';
/** Beside the slots of the player: where each game was when he left it. */
const ownSlot = 0;
/** Two minutes: nobody misses less of a game. */
const worthKeeping = 120 * 60;

/** The console: it runs the chosen cartridge, hands it the pad, and keeps its states. */
export class AppEmulator {
  /**
   * Null while no window is open, which also stops the music from starting and the answer to a
   * late question from counting.
   */
  winId: string | null = null;
  currentSys: string = 'vantor';
  shelfFilter = 'all';
  inspectorTab = 'cheats';
  selectedSlot = 1;
  crtEnabled = true;
  turboEnabled = false;
  paused = false;
  muted = false;
  activeRom: CartridgeEntry | null = null;
  activeCore: Cartridge | null = null;
  /**
   * Text of the file that the cartridge was opened from. A download prefers it to a newly made
   * dump.
   */
  rawDumpText = '';
  rafId: number | null = null;
  /**
   * Frames since the cartridge was loaded. Paused ones do not count, and a turbo frame counts once
   * although it takes two steps.
   */
  frameCounter = 0;
  fps = 60;
  /**
   * Changed in place by each press and handed to the core as it is, so a step sees what is held at
   * that moment.
   */
  input: Pad = emptyPad();
  keyDownHandler: ((event: KeyboardEvent) => void) | null = null;
  keyUpHandler: ((event: KeyboardEvent) => void) | null = null;
  /** What was played last, also on another evening. */
  lastRom = '';
  private screen: ConsoleWindow | null = null;
  /** A game that was taken up again waits for the first button. */
  private isWaiting = false;
  /** Frames since the game could last be had from a slot. */
  private unsaved = 0;
  /** Of `frameCounter`, when the moment was kept last. */
  private keptAt = 0;
  /** What this window has last read or written in the console's own slot. */
  private met: string | undefined;
  /**
   * Focus, storage and visibility can all report the same return; this keeps them from opening a
   * second question.
   */
  private isAsking = false;

  constructor() {
    keepTicks(this, 'emulator', ['crtEnabled', 'muted', 'lastRom']);
  }

  getConsoleDefs(): Record<string, CartridgeSystem> {
    return Object.fromEntries(cartridgeSystems.map((system) => [system.id, system]));
  }

  getCatalog(): readonly CartridgeEntry[] {
    return cartridges;
  }

  // ── The window ──

  open(fileName?: string | null, content?: string | null, folder?: FilePath | null): WindowRecord {
    // A window that is already there keeps its loop and listeners. Building again would step the
    // game twice as often.
    const record = winManager.hasWindow('app_emulator')
      ? winManager.createWindow({ id: 'app_emulator' })
      : this.build();
    this.insert(fileName, content, folder);
    return record;
  }

  private build(): WindowRecord {
    this.screen = new ConsoleWindow(this);
    const { record } = this.screen;
    this.winId = record.id;
    if (window.emuAudio) window.emuAudio.muted = this.muted;
    record.life.onEnd(() => this.close());
    this.listenToKeys(record);
    // The page outlasts this window, so its listeners hang on the signal of the window's life.
    const { signal } = record.life;
    for (const type of ['pagehide', 'blur']) window.addEventListener(type, () => this.keepNews(), { signal });
    // What the other one writes while it is being left arrives after this one is seen.
    for (const type of ['focus', 'storage']) window.addEventListener(type, () => this.comeBack(), { signal });
    document.addEventListener('visibilitychange', () => (document.hidden ? this.keepNews() : this.comeBack()), {
      signal,
    });
    // A crash or power cut gives no event to save on, so a running game loses about a minute at
    // most, unless another window has written the slot.
    record.life.every(60_000, () => this.keepNews());
    const pace = new Steps(60, { longest: 4 / 60, isWhole: true });
    let last: number | undefined;
    const next = (now: number) => {
      // Asked for before the work, so that an error in a cartridge's step does not end the loop.
      this.rafId = requestAnimationFrame(next);
      const seconds = last === undefined ? 0 : (now - last) / 1000;
      // Moves on while the window is covered too; otherwise the game would have to catch up on all
      // that time when it comes back.
      last = now;
      this.followMusic();
      if (this.isInFront()) for (let frames = pace.due(seconds); frames > 0; frames--) this.stepFrame();
    };
    this.rafId = requestAnimationFrame(next);
    record.life.onEnd(() => {
      if (this.rafId !== null) cancelAnimationFrame(this.rafId);
      this.rafId = null;
    });
    return record;
  }

  /** A forgotten window has nothing new to tell: another one may have played on. */
  private keepNews(): void {
    if (this.frameCounter !== this.keptAt) this.keepMoment();
  }

  /**
   * Serializes the core at each reading, so callers read it once. Its slot is the console's own;
   * `saveState` puts the player's number over it.
   */
  private get moment(): Snapshot | undefined {
    if (!this.activeRom || !this.activeCore) return undefined;
    const { id: romId, file, sys } = this.activeRom;
    return { romId, file, sys, slot: ownSlot, savedAt: timeNow(), state: this.activeCore.serializeState() };
  }

  /**
   * Nobody loses a running game by another cartridge, a closed window or a power cut. What another window of the machine
   * has played on stays there, unless this one `goesOn`, too: then that one waits aside.
   */
  private keepMoment(goesOn = this.frameCounter - this.keptAt >= worthKeeping): void {
    // Both are read before anything is written, because writing slot 0 would replace the very
    // state that may have to be set aside.
    const { moment, keptElsewhere } = this;
    const isTitle = this.activeCore?.mode === 'title';
    // A waiting game has not moved since it was read, so there is nothing to store. If another
    // window wrote the slot, 3600 frames here since `keptAt` leave its state alone, while 7200
    // (120 * 60) put it aside and store this one.
    if (!moment || this.isWaiting || (keptElsewhere && (isTitle || !goesOn))) return;
    if (keptElsewhere) {
      setAside(keptElsewhere);
      this.refreshInspector();
      this.showToast(t('emulator.apart'));
    }
    this.keptAt = this.frameCounter;
    // On the title screen no game is on; with the slot emptied, the next load begins there instead
    // of waiting in an old game.
    if (isTitle) forgetSnapshot(moment.romId, ownSlot);
    else rememberSnapshots(moment);
    // Read back from the slot, not taken from `moment`, so that the next comparison is with what
    // really lies there. After forgetting it is undefined.
    this.met = this.own?.text;
  }

  private get own(): { snapshot: Snapshot; text: string } | undefined {
    const snapshot = this.activeRom && findSnapshot(this.activeRom.id, ownSlot);
    return snapshot ? { snapshot, text: JSON.stringify(snapshot) } : undefined;
  }

  /** The game as another window has left it since. */
  private get keptElsewhere(): Snapshot | undefined {
    const { own } = this;
    return own && own.text !== this.met ? own.snapshot : undefined;
  }

  /** Another window of the machine may have played on while this one was covered. */
  private comeBack(): void {
    const { activeRom, activeCore, keptElsewhere } = this;
    if (!isPageAttended() || this.isAsking || !activeRom || !keptElsewhere) return;
    // What was played here since the slot was last met goes aside first if it is long enough,
    // since `takeUp` puts the other window's state over it.
    const takeUp = () => {
      if (this.frameCounter - this.keptAt >= worthKeeping) this.spareMoment();
      this.takeUp(activeRom.id);
      this.refreshUI();
    };
    // Nothing here can be lost, so the newer state is taken without a question.
    if (this.isWaiting || activeCore?.mode === 'title') {
      takeUp();
      return;
    }
    this.isAsking = true;
    // The button only notes the answer and the end of the dialog acts on it, so closing it without
    // an answer counts as no.
    let isWanted = false;
    const question = winManager.openDialog({
      title: t('emulator.title'),
      icon: 'question',
      message: t('emulator.elsewhere'),
      parent: this.winId,
      buttons: yesOrNo(() => {
        isWanted = true;
      }),
    });
    question.life.onEnd(() => {
      this.isAsking = false;
      // The window may have closed or the cartridge changed while the question stood; the answer
      // then belongs to a game that is gone.
      if (!this.winId || this.activeRom !== activeRom) return;
      if (isWanted) takeUp();
      else this.keepMoment(true);
    });
  }

  /** Before an older state takes the place of the game that is on. */
  private spareMoment(): void {
    const { moment } = this;
    // Less than 7200 frames beyond the last save are let go, so short tries do not fill the places
    // aside. The count begins anew either way.
    if (moment && this.activeCore?.mode !== 'title' && this.unsaved >= worthKeeping) setAside(moment);
    this.unsaved = 0;
  }

  /** Puts the game back to where it was left, and holds it there. */
  private takeUp(romId: string): void {
    const state = findSnapshot(romId, ownSlot)?.state;
    // Noted even if there is no state to restore: the slot as it is now counts as seen, and no
    // frame as news.
    this.met = this.own?.text;
    this.keptAt = this.frameCounter;
    this.isWaiting = state !== undefined && this.activeCore?.accepts(state) === true;
    // Also lifts a pause left from the cartridge before, if this one has nothing to wait for.
    this.paused = this.isWaiting;
    if (!this.isWaiting) return;
    this.activeCore?.restoreState(state);
    this.unsaved = worthKeeping; // Nobody knows how long it was played on other evenings.
    this.showToast(t('emulator.goesOn'));
  }

  private stopWaiting(): void {
    // A pause that the player chose himself stays; only the one set by `takeUp` ends here.
    if (!this.isWaiting) return;
    this.isWaiting = false;
    this.paused = false;
    this.refreshUI();
  }

  askToReset(): void {
    const reset = () => {
      // Comes first, because `keepMoment` stores nothing while the game still counts as waiting.
      this.stopWaiting();
      this.activeCore?.reset();
    };
    if (this.activeCore?.mode === 'title') {
      reset();
      return;
    }
    winManager.openDialog({
      title: t('emulator.title'),
      icon: 'question',
      message: t('emulator.askReset'),
      parent: this.winId,
      buttons: yesOrNo(reset, 'no'),
    });
  }

  private close(): void {
    // Before the screen is dropped, since keeping may show a message on it. Cartridge and core
    // stay, so opening the window again goes on with the same game.
    this.keepNews();
    window.emuAudio?.stopMusic();
    this.winId = null;
    this.screen = null;
    // The key listeners end with the window, so a button still held would never be let go.
    this.input = emptyPad();
  }

  /** While another window is worked in, the game waits. */
  private isInFront(): boolean {
    return this.winId !== null && isAttended(this.winId);
  }

  private listenToKeys({ life, element }: WindowRecord): void {
    // Fields and tabs need the arrows, space and letters for themselves.
    const isTyping = ({ target }: Event) =>
      target instanceof Element && target.matches('input, select, textarea, .tab');
    this.keyDownHandler = (event) => {
      const key = keyOf(event);
      if (!key || !this.isInFront() || isTyping(event) || event.ctrlKey || event.altKey || event.metaKey) return;
      event.preventDefault();
      event.stopPropagation();
      // Repeats are still kept from the page, so a held arrow does not scroll it, but they are no
      // new press.
      if (!event.repeat) this.pressPadButton(key, true);
    };
    this.keyUpHandler = (event) => {
      const key = keyOf(event);
      // Asks neither for focus nor for typing: a button pressed in the game must come up even if
      // the key is released elsewhere.
      if (key && this.input[key]) this.pressPadButton(key, false);
    };
    // Once the focus is gone the release of a key may never arrive here, and the player would walk
    // on by himself.
    const releaseAll = () => {
      for (const key of Object.keys(this.input) as PadKey[]) if (this.input[key]) this.pressPadButton(key, false);
    };
    const { signal } = life;
    document.addEventListener('keydown', this.keyDownHandler, { capture: true, signal }); // Before a focused button.
    document.addEventListener('keyup', this.keyUpHandler, { signal });
    window.addEventListener('blur', releaseAll, { signal });
    element.addEventListener('focusout', releaseAll, { signal });
    life.onEnd(() => {
      this.keyDownHandler = this.keyUpHandler = null;
    });
  }

  /** What was opened: a cartridge's file, a saved state, an emulator program of one system, or nothing. */
  private insert(fileName?: string | null, content?: string | null, folder?: FilePath | null): void {
    if (fileName && /\.sta$/i.test(fileName) && content) {
      if (!this.importStateFromText(content)) this.showToast(t('emulator.unreadable', fileName));
      return;
    }
    const upper = fileName?.toUpperCase();
    // A line `ROM=tankyard` anywhere in the text gives `tankyard`, so a renamed file still finds
    // its cartridge. A known file name goes before the label.
    const label = /^ROM=(\w+)/m.exec(content ?? '')?.[1];
    const entry =
      this.getCatalog().find(({ file }) => file === upper) ?? this.getCatalog().find(({ id }) => id === label);
    const node =
      fileName && folder ? (vfs.resolvePath([...folder, fileName]) as (FileNode & { core?: unknown }) | null) : null;
    if (entry) {
      // Set before loading, because `loadCartridge` throws the text away if it does not name the
      // new cartridge.
      this.rawDumpText = content ?? '';
      this.loadCartridge(entry.id);
    } else if (typeof node?.core === 'string') this.switchSystem(node.core);
    // Only when nothing is loaded yet: first what was played last, then the first cartridge of the
    // current system. An empty `lastRom` matches no entry and falls through.
    if (!this.activeRom) this.loadCartridge(this.lastRom);
    if (!this.activeRom) this.switchSystem(this.currentSys);
    if (fileName && !entry && node?.type !== 'app') this.showToast(t('emulator.noCartridge', fileName));
  }

  refreshUI(): void {
    this.screen?.refresh();
  }

  refreshInspector(): void {
    this.screen?.refreshInspector();
  }

  showToast(message: string): void {
    this.screen?.showToast(message);
  }

  // ── Cartridges ──

  switchSystem(sysId: string): void {
    if (!ownValue(this.getConsoleDefs(), sysId)) return;
    this.currentSys = sysId;
    const first = this.getCatalog().find(({ sys }) => sys === sysId);
    // Choosing the system that is already running must not swap the player's game for its first
    // cartridge.
    if (first && this.activeRom?.sys !== sysId) this.loadCartridge(first.id);
    else this.refreshUI();
  }

  loadCartridge(romId: string): void {
    const entry = this.getCatalog().find(({ id }) => id === romId);
    if (!entry) return;
    // Must come before `activeRom` and `activeCore` change, as it reads both to store the game
    // that is leaving.
    this.keepMoment();
    if (this.activeRom !== entry && this.rawDumpText && !this.rawDumpText.includes(`ROM=${romId}`))
      this.rawDumpText = '';
    this.activeRom = entry;
    this.currentSys = entry.sys;
    this.activeCore = this.createCoreInstance(romId);
    // Both counters are cleared before `takeUp`, which copies the one into `keptAt` and may raise
    // the other to 7200.
    this.frameCounter = 0;
    this.unsaved = 0;
    this.lastRom = romId;
    this.takeUp(romId);
    if (this.winId) window.emuAudio?.startMusic(this.songNow());
    this.refreshUI();
  }

  createCoreInstance(romId: string): Cartridge | null {
    // An id found in neither table gets the core of `tankyard`; null is left only if that is
    // missing too.
    const Core =
      ownValue(window.EmuVantorCores, romId) ??
      ownValue(window.Emu16BitCores, romId) ??
      ownValue(window.EmuVantorCores, 'tankyard');
    return Core ? new Core(window.emuAudio ?? null) : null;
  }

  /** Files on the machine by their names in capitals, with the folder of each. */
  getDownloadedFilesMap(): Map<string, { item: FileNode; path: FilePath }> {
    const files = new Map<string, { item: FileNode; path: FilePath }>();
    const folders = [paths.downloads, ['Desktop'], [...paths.programs, 'Romstead98']];
    if (!window.vfs?.list) return files;
    for (const path of folders) {
      // The same name in a later folder replaces the earlier one.
      for (const item of window.vfs.list(path)) if (item.name) files.set(item.name.toUpperCase(), { item, path });
    }
    return files;
  }

  downloadCurrentRomToVfs(): string | null {
    if (!this.activeRom) return null;
    const { file } = this.activeRom;
    // Both ways end in a name or something falsy: a failed write gives false instead of `file`.
    const name = window.romsteadSite?.downloadRom
      ? window.romsteadSite.downloadRom(this.activeRom.id)
      : this.writeDownload(file, this.rawDumpText || cartridgeDump(this.activeRom)) && file;
    this.refreshUI();
    if (!name) return null;
    this.showToast(t('emulator.romSaved', name, downloads));
    return name;
  }

  private writeDownload(name: string, content: string): boolean {
    return window.vfs?.writeFile?.(paths.downloads, name, content, 'emulator') ?? false;
  }

  // ── Saved states ──

  saveState(slot = this.selectedSlot): Snapshot | false {
    const { moment } = this;
    if (!moment) return false;
    // These slots are filled by `setAside`; the player may load from them but not save there.
    if (asideSlots.includes(slot)) {
      this.showToast(t('emulator.notAside'));
      return false;
    }
    const snapshot = { ...moment, slot };
    if (!keepSnapshot(snapshot)) {
      this.showToast(t('emulator.noRoom', slot));
      return false;
    }
    // Only after the write has succeeded: from here the game can be had from a slot, so loading
    // another state need not set it aside.
    this.unsaved = 0;
    this.selectedSlot = slot;
    window.emuAudio?.sfx('coin');
    this.refreshInspector();
    this.showToast(t('emulator.saved', slot, snapshot.file));
    return snapshot;
  }

  loadState(slot = this.selectedSlot): boolean {
    if (!this.activeRom || !this.activeCore) return false;
    // Read before `spareMoment`, which may itself write to the slots aside, perhaps the one being
    // loaded.
    const snapshot = findSnapshot(this.activeRom.id, slot);
    if (!snapshot?.state || !this.activeCore.accepts(snapshot.state)) {
      this.showToast(t('emulator.slotIsEmpty', slot));
      return false;
    }
    this.spareMoment();
    this.activeCore.restoreState(snapshot.state);
    this.stopWaiting();
    this.selectedSlot = slot;
    window.emuAudio?.sfx('powerup');
    this.refreshInspector();
    this.showToast(t('emulator.loaded', slot, snapshot.savedAt));
    return true;
  }

  /** What lies in the slot; an empty one takes the game that is on. */
  exportStateToVfs(slot = this.selectedSlot): string | null {
    // `saveState` answers false when it cannot store, and then no file is written.
    const snapshot = (this.activeRom && findSnapshot(this.activeRom.id, slot)) ?? this.saveState(slot);
    if (!snapshot) return null;
    const name = vfs.keepFile(paths.downloads, exportName(snapshot), exportText(snapshot), 'emulator');
    if (!name) {
      this.showToast(t('emulator.fileNotWritten', exportName(snapshot)));
      return null;
    }
    this.showToast(t('emulator.fileWritten', name));
    return name;
  }

  importStateFromText(text: unknown): boolean {
    // Text that cannot be read leaves all three undefined and ends at the next check.
    const { romId, file, state } = readExport(text) ?? {};
    if (!romId || !state || !this.getCatalog().some(({ id }) => id === romId)) return false;
    if (!this.createCoreInstance(romId)?.accepts(state)) return false; // The running game has not changed yet.
    this.loadCartridge(romId);
    // Loading may just have taken up the game from slot 0 with `unsaved` at 7200; that one goes
    // aside before the imported state covers it.
    this.spareMoment();
    this.activeCore?.restoreState(state);
    this.stopWaiting();
    this.refreshInspector();
    this.showToast(t('emulator.imported', file ?? this.activeRom?.file));
    return true;
  }

  unlockCheat(): void {
    const told = this.activeCore?.activateCheat();
    this.refreshInspector();
    if (told) this.showToast(told);
  }

  // ── Pad and frames ──

  pressPadButton(padKey?: PadKey | null, isDown = false): void {
    if (!padKey) return;
    const wasDown = this.input[padKey];
    this.input[padKey] = isDown;
    this.screen?.showPadButton(padKey, isDown);
    // The first press only wakes the game. The core gets no `onButtonPress` for it, though the
    // button counts as held in the next step.
    if (isDown && this.isWaiting) {
      this.stopWaiting();
      return;
    }
    if (!isDown || wasDown || !this.activeCore?.onButtonPress) return;
    this.activeCore.onButtonPress(padKey, this.input);
    this.refreshInspector();
  }

  stepFrame(): void {
    const core = this.activeCore;
    if (!core) return;
    // A paused game is still drawn, so the picture stays right after a restore or a change of the
    // window.
    if (!this.paused) {
      for (let steps = this.turboEnabled ? 2 : 1; steps > 0; steps--) core.step(this.input);
      this.frameCounter++;
      this.unsaved++;
    }
    const surface = this.screen?.surface;
    if (!surface) return;
    // Set for each picture, because resizing a canvas turns smoothing on again.
    surface.imageSmoothingEnabled = false;
    core.render(surface);
  }

  private songNow(): string {
    const { id = '' } = this.activeRom ?? {};
    return this.activeCore?.tune ? `${id}/${this.activeCore.tune}` : id;
  }

  /** The tune goes with the game: it stops with a pause and changes when the cartridge wants another. */
  private followMusic(): void {
    const audio = window.emuAudio;
    if (!audio || !this.activeCore) return;
    // Three kinds of pause: the console's own, a flag of the cartridge, or its pause screen.
    const isHeld = this.paused || this.activeCore.paused === true || this.activeCore.mode === 'pause';
    audio.musicEnabled = this.isInFront() && !isHeld;
    if (!audio.musicEnabled) return;
    const song = this.songNow();
    // This runs at every screen refresh, so a tune is started only when it differs or its timer
    // has stopped. While muted, a stopped timer is left alone.
    if (audio.currentSong !== song || (audio.timer === null && !audio.muted)) audio.startMusic(song);
  }

  setMuted(muted: boolean): void {
    this.muted = muted;
    if (window.emuAudio) window.emuAudio.muted = muted;
    this.refreshUI();
  }
}

export const appEmulator = new AppEmulator();
window.appEmulator = appEmulator;
