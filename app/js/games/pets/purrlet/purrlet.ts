/*
 * Puts the cat on the page: a canvas for the pictures, a small element that takes the pointer, a
 * tray icon and the basket window. The start method makes a new lifetime and ties layer,
 * listeners, icon and frames to it, and stop ends that lifetime, so the same object can come and
 * go many times. Each frame lets the inherited cat live for as many steps as are due, then moves
 * the element and paints. Input changes the same position and state between frames and calls wake,
 * so that a resting cat reacts at once.
 */
import './purrlet.css';
import { Lifetime } from '#lib/lifetime.ts';
import { writeStored } from '#lib/stored.ts';
import { Icons } from '#shell/icons.ts';
import type { BackgroundProcess } from '#shell/neighbours/task-manager.ts';
import { soundSys } from '#shell/sound.ts';
import { addTrayPlace } from '#shell/taskbar/tray-icon.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { WalkerFrames } from '#shell/walker-frames.ts';
import { winManager } from '#shell/windows.ts';
import { measureScreen, windowsInView } from '#shell/windows-in-view.ts';
import type { Coat } from './coats.ts';
import { DressedCat } from './dressed-cat.ts';
import type { CatPainter } from './painter.ts';
import { type Anchor, distance, type Point, type WindowEdges } from './places.ts';
import { memoryKey, readMemory, readSettings, storageKey, usualSpeed } from './settings.ts';
import { type SoundName, sounds } from './sounds.ts';

/** From the middle of the cat to the edges of the box that takes the pointer. */
const reach = 18;

/** The cat on the desktop. */
export class AppPurrlet extends DressedCat {
  readonly storageKey = storageKey;
  layerEl: HTMLElement | null = null;
  canvas: HTMLCanvasElement | null = null;
  ctx: CanvasRenderingContext2D | null = null;
  /** The cat's box on the page: it takes the pointer. */
  actorEl: HTMLElement | null = null;
  trayEl: HTMLElement | null = null;

  isDragging = false;
  dragMoved = false;
  /** From the middle of the cat to where it was taken hold of. */
  dragOffsetX = 0;
  dragOffsetY = 0;
  lastMouseX = 0;
  lastMouseY = 0;

  basketAnimId = 0;

  /**
   * Ended by stop and replaced by start; whatever must vanish with the cat is registered on the
   * current one.
   */
  private life = new Lifetime();
  private painter: CatPainter | undefined;
  /**
   * Unset until the drawings are loaded, and kept from then on, even through stop.
   */
  private faceOf: ((coat: Coat) => string) | undefined;
  private refreshBasket: (() => void) | undefined;
  private readonly frames = new WalkerFrames((now) => this.onFrame(now));
  private lastFrame = 0;
  /** Frames of its life since it was last drawn. */
  private undrawn = 0;

  constructor() {
    super(readSettings(), readMemory());
  }

  // ── Coming and going ──

  toggle(): void {
    if (this.enabled) this.stop();
    else {
      this.start();
      this.playSound('meow');
      if (this.stats.petted > 0) return; // Whoever has stroked it knows how.
    }
    const message = t(this.enabled ? 'purrlet.runMsg' : 'purrlet.sleepMsg');
    winManager.openDialog({ title: 'Purrlet 98', icon: 'purrlet', message });
  }

  start(): void {
    if (this.enabled) return;
    this.enabled = true;
    // Has to be new before the layer and the tray icon are made, because both register their
    // removal on it.
    this.life = new Lifetime();
    this.idleTime = 0;
    this.become('sitting');
    // Comes before ensureLayer, which already puts the element at the cat's position.
    this.leaveTray();
    this.ensureLayer();
    this.addTrayIcon();
    const { signal } = this.life;
    window.addEventListener('resize', () => this.fitCanvas(), { signal });
    const follow = ({ clientX, clientY, buttons }: PointerEvent) => {
      this.pointer.x = clientX;
      this.pointer.y = clientY;
      this.pointer.movedAt = this.now();
      // A pointer moved with a button down may be dragging the window the cat sits on. Each pass
      // extends the ride to 400 ms from now, and the check lets the next one through only after
      // 300 ms, so not every move wakes the cat.
      if (!buttons || !this.perch || this.now() < this.ridesUntil - 100) return;
      this.ridesUntil = this.now() + 400;
      this.wake();
    };
    window.addEventListener('pointermove', follow, { capture: true, passive: true, signal });
    // Not waited for: the cat lives and takes the pointer from the first frame, and is painted
    // once the drawings are there.
    void this.loadPictures();
    this.updateBasket();
    this.lastFrame = performance.now();
    this.frames.begin(this.life);
  }

  /** It comes from where its icon will be; before the assistant's paper nobody would see it. */
  private leaveTray(): void {
    const { width, ground } = this.screen;
    const y = ground - 16;
    // Without an assistant the bottom is 0, which on a screen of usual height makes the test below
    // false.
    const { left = width, right = width, bottom = 0 } = this.getPinnetAnchor() ?? {};
    // With a width of 1024 and the ground at 740 the cat would stand at 954, 724. An assistant
    // from 942 to 998 that reaches down to 732 overlaps its box, so the cat starts at 942 - 36 =
    // 906 instead.
    const isHidden = bottom > y - reach && left < width - 70 + reach && right > width - 70 - reach;
    this.x = this.targetX = isHidden ? left - 2 * reach : width - 70;
    this.y = this.targetY = y;
    this.perch = null;
  }

  stop(): void {
    if (!this.enabled) return;
    this.enabled = false;
    // With this cleared, a finishDragging that still arrives returns at once. Otherwise it could
    // reach pet, which would start the cat again.
    this.isDragging = false;
    this.prop = null;
    this.sleepZzz = [];
    this.particles = [];
    this.pawprints = [];
    // Runs after enabled is cleared, so that nothing called from here on takes the cat for a live
    // one.
    this.life.end();
    this.updateBasket();
  }

  processList(): BackgroundProcess[] {
    if (!this.enabled) return [];
    const isBusy = this.state === 'running' || this.state === 'pouncing';
    return [
      {
        pid: 1998,
        imageName: 'purrlet.exe',
        cpu: isBusy ? 0.6 : this.state === 'sleeping' ? 0 : 0.2,
        mem: 960,
        priority: 'Normal',
        user: 'User',
        isPurrlet: true,
      },
    ];
  }

  /** The drawings come when the cat is first called. */
  private async loadPictures(): Promise<void> {
    const { CatPainter, faceOf } = await import('./drawing.ts');
    this.faceOf = faceOf;
    // The context is null if the cat was stopped while the drawings were loading. Each start comes
    // through here again, as each has a new canvas.
    if (this.ctx) this.painter = new CatPainter(this.ctx);
    this.updateTrayTooltip();
  }

  // ── Its place on the page ──

  private ensureLayer(): void {
    const layer = document.createElement('div');
    layer.id = 'purrlet-layer';
    const canvas = document.createElement('canvas');
    const actor = document.createElement('div');
    actor.className = 'purrlet-cat';
    layer.append(canvas, actor);
    document.body.append(layer);
    this.layerEl = layer;
    this.canvas = canvas;
    this.ctx = canvas.getContext('2d');
    this.actorEl = actor;
    this.fitCanvas();
    this.keepInView();
    this.bindActorEvents();
    this.syncActorElement();
    // The painter goes together with its canvas; a later start must not paint on the old one.
    this.life.onEnd(() => {
      layer.remove();
      canvas.width = canvas.height = 0; // Gives the memory of the picture back.
      this.layerEl = this.canvas = this.ctx = this.actorEl = null;
      this.painter = undefined;
    });
  }

  private fitCanvas(): void {
    if (!this.canvas) return;
    // Setting the size of a canvas wipes it, even if the size is the same, so the painter has to
    // forget what it drew.
    this.canvas.width = window.innerWidth;
    this.canvas.height = window.innerHeight;
    this.painter?.forget();
    this.keepInView();
  }

  private keepInView(): void {
    const { width, ground } = this.screen;
    // On a screen 1024 wide with the ground at 740, x stays within 18 to 1006 and y within 18 to
    // 724.
    this.x = Math.max(reach, Math.min(width - reach, this.x));
    this.y = Math.max(reach, Math.min(ground - 16, this.y));
  }

  syncActorElement(): void {
    const { actorEl, state, direction, settings } = this;
    if (!actorEl) return;
    const place = `translate(${Math.round(this.x) - reach}px, ${Math.round(this.y) - reach}px)`;
    // The page is written to only where a value differs, since this runs with nearly every painted
    // frame.
    if (actorEl.style.transform !== place) actorEl.style.transform = place;
    for (const [name, value] of Object.entries({ state, direction, coat: settings.coat })) {
      if (actorEl.dataset[name] !== value) actorEl.dataset[name] = value;
    }
  }

  private addTrayIcon(): void {
    const icon = addTrayPlace(
      () => this.pet(),
      ({ clientX, clientY }) => this.openContextMenu(clientX, clientY),
      this.life,
    );
    if (!icon) return;
    icon.classList.add('purrlet-tray');
    this.trayEl = icon;
    showInLanguage(this.life, () => this.updateTrayTooltip());
    this.life.onEnd(() => {
      this.trayEl = null;
    });
  }

  updateTrayTooltip(): void {
    if (!this.trayEl) return;
    const coat = this.getCurrentCoat();
    const verb = t(coat.secret ? 'purrlet.toPraise' : 'purrlet.toPet');
    const name = inLanguage([coat.nameRu, coat.nameEn]);
    const tooltip = t('purrlet.tray', name, this.getStateLabel(), verb);
    if (this.trayEl.title !== tooltip) this.trayEl.title = tooltip;
    const face = this.faceOf?.(coat) ?? Icons.purrlet ?? '';
    // The coat is noted on the icon only once a real face was drawn. The general icon shown before
    // that is therefore replaced as soon as the drawings arrive, and later calls leave the same
    // face alone.
    if (this.trayEl.dataset.coat === coat.id && this.faceOf) return;
    this.trayEl.innerHTML = face;
    if (this.faceOf) this.trayEl.dataset.coat = coat.id;
  }

  getStateLabel(): string {
    return t(`purrlet.state.${this.enabled ? this.state : 'off'}`);
  }

  // ── What it sees and says ──

  override get screen(): { width: number; ground: number } {
    return measureScreen();
  }

  override getWindowEdges(): WindowEdges[] {
    // Windows narrower than 60 or lower than 40 pixels are no place for the cat and are left out.
    return windowsInView()
      .filter(({ left, top, right, bottom }) => right - left >= 60 && bottom - top >= 40)
      .map(({ id, left, top, right, bottom }) => ({
        id,
        left: Math.round(left),
        top: Math.round(top),
        right: Math.round(right),
        bottom: Math.round(bottom),
      }));
  }

  override getPinnetAnchor(): Anchor | null {
    const { visible, charEl } = window.appPinnet ?? {};
    if (!visible || !charEl) return null;
    const { left, top, right, bottom, width, height } = charEl.getBoundingClientRect();
    // An element that is not laid out has an empty box, which counts as no assistant at all.
    if (width === 0 || height === 0) return null;
    return {
      x: Math.round(left + width / 2),
      y: Math.round(top + height / 2),
      left: Math.round(left),
      top: Math.round(top),
      right: Math.round(right),
      bottom: Math.round(bottom),
    };
  }

  override getWool(): Point | null {
    const { sheepList = [], spriteSize = 40 } = window.appFleecy ?? {};
    // The bed is a point on the sheep's back where the cat's middle goes: with a size of 40, a
    // sheep at 682, 699 gives 700, 710.
    const beds = sheepList
      .filter(({ anim }) => anim === 'sleep')
      .map(({ x, y }) => ({ x: Math.round(x + spriteSize * 0.45), y: Math.round(y + spriteSize * 0.55 - 11) }));
    return beds.sort((one, other) => distance(this, one) - distance(this, other))[0] ?? null;
  }

  override playSound(name: SoundName): void {
    if (this.settings.sound && Object.hasOwn(sounds, name)) soundSys.play(sounds[name]);
  }

  /** At once: the machine may be switched off while the cat is out. */
  protected override remember(): void {
    writeStored(memoryKey, this.stats);
  }

  // ── Under the hand ──

  bindActorEvents(): void {
    const { actorEl } = this;
    if (!actorEl) return;
    const { signal } = this.life;
    const own = (type: 'pointerdown' | 'dblclick' | 'contextmenu', act: (event: PointerEvent) => void) =>
      actorEl.addEventListener(
        type,
        (event) => {
          event.preventDefault();
          event.stopPropagation(); // The desktop below has menus and icons of its own.
          act(event as PointerEvent);
        },
        { signal },
      );
    own('pointerdown', (event) => {
      if (event.button === 0) this.pickUp(event);
    });
    own('dblclick', () => void this.openBasket());
    own('contextmenu', ({ clientX, clientY }) => void this.openContextMenu(clientX, clientY));
  }

  private pickUp({ clientX, clientY, pointerId }: PointerEvent): void {
    const actor = this.actorEl!;
    this.isDragging = true;
    this.dragMoved = false;
    // Keeps the grip: the cat stays under the pointer at the spot where it was taken, without
    // jumping to its middle.
    this.dragOffsetX = clientX - this.x;
    this.dragOffsetY = clientY - this.y;
    this.lastMouseX = clientX;
    this.lastMouseY = clientY;
    this.become('dragging');
    this.idleTime = 0;
    this.sleepZzz = [];
    actor.classList.add('is-dragging');
    // With the capture, moves and the release reach the element even when the pointer is quicker
    // than the cat.
    actor.setPointerCapture(pointerId);
    const held = this.life.child();
    const { signal } = held;
    actor.addEventListener('pointermove', (event) => this.carry(event), { signal });
    // The browser sends this after a release and after a cancelled pointer alike, so one listener
    // ends every drag.
    actor.addEventListener(
      'lostpointercapture',
      () => {
        held.end();
        this.finishDragging();
      },
      { signal },
    );
    this.wake();
  }

  private carry({ clientX, clientY }: PointerEvent): void {
    const moved = Math.hypot(clientX - this.lastMouseX, clientY - this.lastMouseY);
    // Below three pixels the press still counts as a stroke. The last place is not updated until
    // then, so a slow pull adds up and gets through.
    if (!this.dragMoved && moved < 3) return;
    this.dragMoved = true;
    // A running average that is positive when the hand goes left: from rest, ten pixels to the
    // left give 2. Its sign chooses the picture of the held cat.
    this.swing = this.swing * 0.8 + (this.lastMouseX - clientX) * 0.2;
    this.lastMouseX = clientX;
    this.lastMouseY = clientY;
    this.x = clientX - this.dragOffsetX;
    this.y = clientY - this.dragOffsetY;
    this.keepInView();
  }

  finishDragging(): void {
    if (!this.isDragging) return;
    this.isDragging = false;
    this.actorEl?.classList.remove('is-dragging');
    // A press without a real move is a stroke, not a drop.
    if (!this.dragMoved) this.pet();
    else {
      this.feelings.lifted(this.now());
      if (!this.checkDroppedOnPinnet()) {
        this.become('sitting');
        this.idleTime = 0;
        // The target follows the cat to where it was put down, or it would set off for its old
        // goal.
        this.targetX = this.x;
        this.targetY = this.y;
        this.playSound('pounce');
      }
    }
    this.syncActorElement();
    this.updateBasket();
  }

  checkDroppedOnPinnet(): boolean {
    const anchor = this.getPinnetAnchor();
    const spot = this.besidePinnet(22);
    // A distance of exactly 88 still counts. Returning false leaves the cat unchanged, and
    // finishDragging then sets it down as usual.
    if (!anchor || !spot || distance(this, anchor) > 88) return false;
    this.x = this.targetX = spot.x;
    this.y = this.targetY = spot.y;
    this.direction = 'e';
    this.become('purring', 110);
    this.idleTime = 0;
    this.sleepLockUntil = this.now() + 5000;
    this.stats.pinnetVisits++;
    this.remember();
    this.spawnParticle(this.x, this.y - 16, '♥', '#ff5878');
    this.playSound('purr');
    window.pinnetSystem?.onPurrkinDroppedOnPinnet?.(this);
    return true;
  }

  pet(): void {
    // A stroke from the tray or a test may come while the cat is away. Starting makes it sit
    // first, and the lines below turn that into purring.
    if (!this.enabled) this.start();
    this.become('purring', 95);
    this.idleTime = 0;
    this.sleepLockUntil = this.now() + 3500;
    this.targetX = this.x;
    this.targetY = this.y;
    this.stats.petted++;
    // Stored right after counting, before sounds and particles, so the stroke is kept whatever
    // follows.
    this.remember();
    this.feelings.petted(this.now());
    this.playSound('purr');
    const isPembo = this.getCurrentCoat().secret;
    this.spawnParticle(this.x - 6, this.y - 18, '♥', '#ff5878');
    this.spawnParticle(this.x + 8, this.y - 22, isPembo ? '✻' : '♪', isPembo ? '#d97757' : '#60a8f0');
    const anchor = this.getPinnetAnchor();
    if (anchor && distance(this, anchor) < 120) window.pinnetSystem?.onPurrkinEvent?.('purr', this);
    this.updateBasket();
    this.wake();
  }

  async openContextMenu(x: number, y: number): Promise<void> {
    (await import('./menu.ts')).openMenu(this, x, y);
  }

  async openBasket(): Promise<void> {
    // If opening gives back no new function, the one from the earlier opening stays in use.
    this.refreshBasket = (await import('./basket.ts')).openBasket(this) ?? this.refreshBasket;
  }

  updateBasket(): void {
    this.updateTrayTooltip();
    // The function outlives the window it was made for, so it is called only while that window
    // exists.
    if (winManager.hasWindow(this.basketWinId)) this.refreshBasket?.();
  }

  // ── Settings ──

  override setMode(mode: unknown): boolean {
    // The inherited method judges the value; if it refuses, nothing is stored and the cat is not
    // woken.
    if (!super.setMode(mode)) return false;
    this.saveSettings();
    this.wake();
    return true;
  }

  saveSettings(): void {
    writeStored(storageKey, this.settings);
    // A speed that is missing, zero or not a number becomes the usual one.
    this.speed = Number(this.settings.speed) || usualSpeed;
    this.updateBasket();
  }

  // ── Frames ──

  private onFrame(now: number): void {
    // The state is taken before the steps, to see afterwards whether they changed it. The pace is
    // fixed too, so that the sum below uses one value throughout.
    const { pace, state } = this;
    // At a pace of 16, a gap of 35 ms gives two steps and moves the last frame on by 32, so the
    // other 3 ms count next time. After a long pause only four steps are made and the rest is
    // dropped, so the cat does not race to catch up.
    const due = Math.min(4, Math.round((now - this.lastFrame) / pace));
    this.lastFrame = due === 4 ? now : this.lastFrame + due * pace;
    for (let frame = 0; frame < due; frame++) this.live();
    this.undrawn += due;
    // Half the frames are enough for a cat that runs by itself; under a hand it keeps up with the pointer.
    const isLed = this.isDragging || this.perch !== null || this.pace > 30;
    if (this.undrawn >= (isLed ? 1 : 2)) {
      this.undrawn = 0;
      this.syncActorElement();
      this.painter?.draw(this, this.getCurrentCoat().palette);
    }
    // The tooltip names the state, so it is renewed only when the steps have changed that.
    if (this.state !== state) this.updateTrayTooltip();
    // A cat at rest is looked after a few times a second, and drawn only when it moves an ear.
    if (this.enabled) this.frames.next(this.pace < 30 ? 0 : this.pace);
  }

  get animId(): number {
    return this.frames.id;
  }

  /**
   * Cuts short the long wait of a resting cat; does nothing for one that is not out.
   */
  wake(): void {
    if (this.enabled) this.frames.wake();
  }
}

/**
 * The one cat of the desktop. Importing this reads the stored settings and memory, but nothing is
 * put on the page until start is called.
 */
export const appPurrlet = new AppPurrlet();
