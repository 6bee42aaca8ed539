/*
 * Runs a flock of sheep over the desktop: it looks after their page elements, canvas, tray icon
 * and frame loop, while the base class Flock moves them. The first start switches everything on
 * under a fresh Lifetime; stop ends that Lifetime, and the layer, icon and listeners go with it.
 * In between, each frame steps the flock by the time that has passed, draws it and plans the next
 * frame, after a pause when nothing needs quick drawing. Commands, presses and changed settings
 * call wake, so as not to wait for the end of such a pause.
 */
import './fleecy.css';
import { Lifetime } from '#lib/lifetime.ts';
import { writeStored } from '#lib/stored.ts';
import { Icons } from '#shell/icons.ts';
import type { BackgroundProcess } from '#shell/neighbours/task-manager.ts';
import { soundSys } from '#shell/sound.ts';
import { addTrayPlace } from '#shell/taskbar/tray-icon.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { WalkerFrames } from '#shell/walker-frames.ts';
import { measureScreen, windowsInView } from '#shell/windows-in-view.ts';
import { Flock } from './flock.ts';
import { handleSheep } from './hand.ts';
import { isMotion, type MotionName } from './motions.ts';
import { SheepPainter } from './painter.ts';
import { defaultSettings, readSettings, type Settings, storageKey } from './settings.ts';
import type { Sheep } from './sheep.ts';
import { type SoundName, sounds } from './sounds.ts';
import type { Platform } from './surfaces.ts';

/** A frame lasts so many milliseconds, however late it comes. */
const longestFrame = 100;
const shortestFrame = 16;
/** On the ground, the steps of several sheep are drawn together; and the windows are looked at now and then. */
const shortestPause = 40;
const longestPause = 400;

const soundOf: Partial<Record<MotionName, SoundName>> = { rebound: 'boing', float: 'beam' };

/**
 * Reads a count from any value: '3.6' gives 4, while text that is no number gives the fallback.
 * Null does not, since Number turns it into 0.
 */
const countOf = (value: unknown, otherwise: number): number => {
  const number = Math.round(Number(value));
  return Number.isFinite(number) ? number : otherwise;
};

/** The sheep on the desktop. */
export class AppFleecy extends Flock {
  readonly storageKey = storageKey;
  enabled = false;
  layerEl: HTMLElement | null = null;
  trayEl: HTMLElement | null = null;
  lastTick = 0;
  readonly painter = new SheepPainter();
  /** The user holds a button down and may be moving a window: no frame is left out. */
  private isPressed = false;
  /** The length of a pause that was meant, in milliseconds: it is made up for. */
  private planned = 0;
  private readonly frames = new WalkerFrames((now) => this.onFrame(now));
  private life = new Lifetime();
  private control: { refresh(): void } | undefined;

  constructor() {
    super(readSettings());
  }

  get limit(): number {
    // A setting of 0 or one that cannot be read falls back to the default; a negative one gives a
    // limit of 1.
    return Math.max(1, countOf(this.settings.maxSheep, 0) || defaultSettings.maxSheep);
  }

  // ── The flock ──

  /** Another sheep; a full flock shows its properties instead. */
  open(): Sheep | undefined {
    if (this.enabled && this.sheepList.length >= this.limit) {
      void this.openSettings();
      return this.sheepList[0];
    }
    const sheep = this.spawnSheep();
    this.playSound('baa');
    return sheep;
  }

  start(initialCount: unknown = 1): void {
    if (!this.enabled) this.switchOn();
    const count = Math.max(1, countOf(initialCount, 1));
    // The limit is checked for each sheep, so a caller may ask for more than there is room for.
    for (let added = 0; added < count && this.sheepList.length < this.limit; added++)
      this.addToPage(this.createSheep());
    this.tellCount();
  }

  stop(): void {
    if (!this.enabled) return;
    // Cleared first, because scheduleNextFrame looks at it: a stop in the middle of a frame then
    // plans no further one.
    this.enabled = false;
    this.draggingSheep = null;
    // Takes away the layer with the sheep elements in it, the tray icon and the window listeners.
    this.life.end();
    this.sheepList = [];
    this.propsList = [];
    this.particles = [];
    this.prevWinRects = {};
    this.refreshControlPanel();
  }

  /** One more sheep; in a full flock, the youngest there is. */
  spawnSheep(): Sheep {
    this.start(1);
    return this.sheepList.at(-1)!;
  }

  removeSheep(sheepOrId: Sheep | number): boolean {
    const id = typeof sheepOrId === 'number' ? sheepOrId : sheepOrId.id;
    const sheep = this.sheepList.find((each) => each.id === id);
    if (!sheep) return false;
    if (this.draggingSheep === sheep) this.draggingSheep = null;
    sheep.el?.remove();
    this.dropPropsOf(sheep);
    // Builds a new list, so that a loop still running over the old one does not skip a sheep.
    this.sheepList = this.sheepList.filter((each) => each !== sheep);
    // The last sheep takes the layer and the tray icon with it. No tellCount follows in that case,
    // so settings.flock keeps the count from before.
    if (this.sheepList.length === 0) this.stop();
    else this.tellCount();
    return true;
  }

  setFlockSize(targetCount: unknown): void {
    const target = Math.min(this.limit, Math.max(0, countOf(targetCount, 0)));
    // Going from 5 to 2 removes the three youngest. A target of 0 stops everything, which empties
    // the list and leaves the loop below nothing to do.
    if (target === 0) this.stop();
    else if (target > this.sheepList.length) this.start(target - this.sheepList.length);
    while (this.sheepList.length > target) this.removeSheep(this.sheepList.at(-1)!);
  }

  /** Lets a sheep, or the first one, do one of the things in `motions`. */
  triggerCommand(cmd: string, targetSheep: Sheep | null = null): Sheep | null {
    if (!this.enabled || this.sheepList.length === 0) this.start(1);
    const sheep = targetSheep ?? this.sheepList[0] ?? null;
    if (!sheep) return null;
    // A name that is no motion leaves the sheep doing what it did, though a flock that was off has
    // been started by now.
    if (isMotion(cmd)) this.setAnim(sheep, cmd);
    this.syncSingleActor(sheep);
    this.refreshControlPanel();
    this.wake();
    return sheep;
  }

  override setAnim(sheep: Sheep, name: MotionName): void {
    super.setAnim(sheep, name);
    const sound = soundOf[name];
    if (sound) this.playSound(sound);
  }

  playSound(name: SoundName): void {
    if (this.settings.sound && Object.hasOwn(sounds, name)) soundSys.play(sounds[name]);
  }

  processList(): BackgroundProcess[] {
    if (!this.enabled) return [];
    // The load shown is 0.4 for each sheep up to 4.5, so 3 sheep show 1.2 and 12 reach the cap.
    const { length } = this.sheepList;
    return [
      {
        pid: 948,
        imageName: 'fleecy.exe',
        cpu: Math.min(4.5, Math.round(length * 4) / 10),
        mem: 1420 + 180 * length,
        priority: 'Normal',
        user: 'User',
        isCritical: false,
        isFleecy: true,
      },
    ];
  }

  // ── Its place on the page ──

  private switchOn(): void {
    this.enabled = true;
    // Needed before the layer and the tray icon are made, since both hang their removal on it.
    this.life = new Lifetime();
    this.ensureLayer();
    this.addTrayIcon();
    const { signal } = this.life;
    const press = (isPressed: boolean) => () => {
      this.isPressed = isPressed;
      this.wake(); // It may have closed a window, too.
    };
    // The capture phase sees the press even when an element further in stops the event.
    window.addEventListener('pointerdown', press(true), { capture: true, signal });
    for (const end of ['pointerup', 'pointercancel', 'blur']) {
      window.addEventListener(end, press(false), { capture: true, signal });
    }
    window.addEventListener('resize', () => this.ensureLayer(), { signal });
    // Otherwise the first frame would measure its time from the run before.
    this.lastTick = performance.now();
    this.frames.begin(this.life);
  }

  /** The layer over the desktop, its canvas as large as the screen. */
  ensureLayer(): void {
    if (!document.body) return;
    // Every resize comes through here again: the layer is built once, and only the measuring below
    // is repeated.
    if (!this.layerEl) {
      const layer = document.createElement('div');
      layer.id = 'fleecy-layer';
      layer.append(this.painter.canvas);
      document.body.append(layer);
      this.layerEl = layer;
      this.life.onEnd(() => {
        layer.remove();
        this.layerEl = null;
        this.painter.release();
      });
    }
    this.screen = measureScreen();
    this.painter.resize(window.innerWidth, window.innerHeight);
  }

  getTaskbarTop(): number {
    return measureScreen().ground;
  }

  private addTrayIcon(): void {
    const icon = addTrayPlace(
      () => this.open(),
      () => this.openSettings(),
      this.life,
    );
    if (!icon) return;
    icon.innerHTML = Icons.fleecy ?? '';
    this.trayEl = icon;
    showInLanguage(this.life, () => this.updateTrayTooltip());
    this.life.onEnd(() => {
      this.trayEl = null;
    });
  }

  updateTrayTooltip(): void {
    if (this.trayEl) this.trayEl.title = t('fleecy.tray', this.sheepList.length);
  }

  private tellCount(): void {
    // The count is always noted in the settings, but written to storage here only if the flock is
    // to come back by itself.
    this.settings.flock = this.sheepList.length;
    if (this.settings.autoStart) writeStored(storageKey, this.settings);
    this.updateTrayTooltip();
    this.refreshControlPanel();
  }

  private addToPage(sheep: Sheep): void {
    if (!this.layerEl) return;
    const element = document.createElement('div');
    element.className = 'fleecy-sheep';
    sheep.el = element;
    handleSheep(this, sheep, this.life);
    this.layerEl.append(element);
    this.syncSingleActor(sheep);
  }

  syncSingleActor(sheep: Sheep): void {
    const { el, x, y, offsetY, anim, frame } = sheep;
    if (!el) return;
    const place = `translate(${Math.round(x)}px, ${Math.round(y + offsetY)}px)`;
    // Each value is compared before it is set, so a sheep that stands still causes no writes to
    // the page.
    if (el.style.transform !== place) el.style.transform = place;
    if (el.dataset.anim !== anim) el.dataset.anim = anim;
    if (el.dataset.frame !== String(frame)) el.dataset.frame = String(frame);
    const size = `${this.spriteSize}px`;
    if (el.style.width !== size) el.style.width = el.style.height = size;
  }

  // ── Frames ──

  step(dt: number): void {
    this.screen = measureScreen();
    const { ground } = this.screen;
    const platforms = windowsInView().filter(({ top }) => top < ground);
    // On a window at the top of the screen a sheep would be out of view.
    for (const platform of platforms as Platform[]) platform.isCover = platform.top < this.spriteSize * 0.75;
    this.advance(dt, platforms);
  }

  render(): void {
    for (const sheep of this.sheepList) this.syncSingleActor(sheep);
    this.painter.draw(this);
  }

  private onFrame(now: number): void {
    // The time is capped at the planned pause, or at 100 if that is longer. After a planned 250
    // and a real 260 the flock moves 250, in steps of 100, 100 and 50; after five seconds that
    // nobody planned it moves only 100. The lower bound also covers a frame time that lies before
    // lastTick.
    let left = Math.min(Math.max(longestFrame, this.planned), Math.max(shortestFrame, now - this.lastTick));
    this.lastTick = now;
    this.planned = 0;
    for (; left > 0; left -= longestFrame) this.step(Math.min(longestFrame, left));
    this.render();
    window.pinnetSystem?.checkFleecet?.();
    this.scheduleNextFrame();
  }

  /** Only what flies is drawn with every frame of the screen; in between, a page that stands still costs nothing. */
  scheduleNextFrame(): void {
    if (!this.enabled) return;
    const quiet = this.isPressed ? 0 : this.quietFor;
    // A quiet time of 0 stays 0 and asks for the very next frame; 10 is raised to 40, 250 stays,
    // and 1000 is cut to 400. onFrame reads the same number to know how much time it may make up
    // for.
    this.planned = quiet && Math.min(longestPause, Math.max(shortestPause, quiet));
    this.frames.next(this.planned);
  }

  get animId(): number {
    return this.frames.id;
  }

  wake(): void {
    if (this.enabled) this.frames.wake();
  }

  // ── Properties ──

  async openSettings(): Promise<void> {
    const { openSettings } = await import('./settings-window.ts');
    // Keeps the handle it had when no new one is returned, so that refreshControlPanel still
    // reaches the window.
    this.control = openSettings(this) ?? this.control;
  }

  refreshControlPanel(): void {
    this.control?.refresh();
  }

  changeSettings(patch: Partial<Settings>): boolean {
    this.settings = { ...this.settings, ...patch };
    // A lowered limit sends the surplus away before the settings are written, so the new count is
    // saved with them.
    if (this.enabled && this.sheepList.length > this.limit) this.setFlockSize(this.limit);
    this.wake();
    return writeStored(storageKey, this.settings);
  }
}

export const appFleecy = new AppFleecy();
