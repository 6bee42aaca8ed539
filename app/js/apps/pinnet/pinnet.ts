/*
 * Keeps the character on the desktop and switches its states: shown or hidden, flying, moving,
 * animated, speaking. running says that the program is on, visible that the figure can be seen;
 * hide() clears only the second, kill() both. Movements are classes and inline styles on the
 * container, taken off again by timers, and a new movement clears the timer of its own kind. Words
 * go through speak() to the Balloon, and answer() lets other modules hang their reactions on the
 * instance.
 */
import './pinnet.css';
import { between, pick } from '../../lib/random.ts';
import { readStored } from '../../lib/stored.ts';
import { make } from '../../shell/controls/make.ts';
import type {
  BalloonOption,
  PinnetAccessory,
  PinnetAnimation,
  PinnetCharacter,
  PinnetHooks,
  SpeakOptions,
} from '../../shell/neighbours/pinnet.ts';
import { animations, isAnimation } from './animations.ts';
import { Balloon } from './balloon.ts';
import { isGameWindow, triggerBossKey } from './boss-key.ts';
import { Figure } from './figure.ts';

type Timer = ReturnType<typeof setTimeout> | undefined;
type SoundCue = 'playPinnetTap' | 'playPinnetSnore' | 'playPinnetWhistle' | 'playPinnetVictory' | 'playPinnetWoosh';

/**
 * Milliseconds until the classes for flying and moving are taken off again.
 */
const flightTime = 480;
const moveTime = 520;
/**
 * lookAround holds two of the five places and so has two chances to be picked.
 */
const fidgets = ['lookAround', 'lookAround', 'stretch', 'think', 'spin'] as const;

/** The character on the desktop: its body, its states and its voice. What it says stands in files of their own. */
export class AppPinnet implements PinnetCharacter {
  running = false;
  visible = false;
  state: 'idle' | 'sleeping' = 'idle';
  isDragging = false;
  currentAnim: PinnetAnimation | null = null;
  readonly container = make('div', 'pinnet');
  readonly figure = new Figure();
  readonly charEl = this.figure.element;
  private readonly speech = new Balloon();
  readonly balloon = this.speech.element;
  readonly activeAccessories = new Set<string>();
  idleSeconds = 0;
  nextIdleAnimAt = 14;
  posX = 0;
  posY = 0;
  private animTimer: Timer;
  private flyTimer: Timer;
  private moveTimer: Timer;

  constructor() {
    this.container.id = 'pinnet';
    this.container.style.display = 'none';
    this.container.append(this.balloon, this.charEl);
    document.body.append(this.container);
  }

  // ── Coming and going ──

  open(): void {
    this.launch();
  }

  isRunning(): boolean {
    return this.running;
  }

  launch(reason: 'run' | 'tray' | 'ask' = 'run'): void {
    void reason;
    this.state = 'idle';
    this.show();
  }

  /**
   * No flight here. The flight timer is cleared so that nothing of it runs later, and settle()
   * removes the styles it may have left.
   */
  kill(): void {
    this.running = false;
    this.visible = false;
    this.hideBalloon();
    clearTimeout(this.flyTimer);
    this.settle();
    this.container.style.display = 'none';
    this.updateTray();
  }

  show({ instant = false }: { instant?: boolean } = {}): void {
    // Remembered before the flags change, because only a figure that was hidden flies in.
    const wasVisible = this.visible;
    this.running = true;
    this.visible = true;
    // flyIn() displays the container itself. If it is not tried or finds no icon to start from,
    // the figure simply appears.
    if (!wasVisible && !instant && this.flyIn()) this.sound('playPinnetWoosh');
    else this.container.style.display = 'flex';
    this.wakeUp(false);
    this.updateTray();
  }

  hide({ instant = false }: { instant?: boolean } = {}): void {
    // Cleared before the flight begins, so that speak() already refuses while the figure is on its
    // way.
    this.visible = false;
    this.hideBalloon();
    const finish = () => {
      this.settle();
      // Asked again at the end, since show() may have been called during the flight, and then the
      // figure has to stay.
      if (!this.visible) this.container.style.display = 'none';
      this.updateTray();
    };
    if (instant || !this.flyOut()) {
      finish();
      return;
    }
    this.sound('playPinnetWoosh');
    clearTimeout(this.flyTimer);
    this.flyTimer = setTimeout(finish, flightTime);
  }

  toggleVisible(): void {
    if (!this.running) this.launch('tray');
    else if (this.visible) this.hide();
    else {
      this.show();
      // Must come after show(), as speak() says nothing while the figure is hidden.
      this.speak('Я снова с вами! Готов помогать в любое время.');
    }
  }

  updateTray(): void {
    window.taskbar?.updateTrayTooltips();
  }

  /** From the middle of the figure to that of its icon beside the clock; none when either cannot be seen. */
  private trayDelta(): { x: number; y: number } | undefined {
    const icon = window.taskbar?.pinnetTrayEl;
    if (!icon) return undefined;
    // Called before measuring, since an icon without width calls the flight off.
    window.taskbar?.peekTaskbar(1200);
    const from = this.charEl.getBoundingClientRect();
    const to = icon.getBoundingClientRect();
    if (!from.width || !to.width) return undefined;
    // From middle to middle: a figure 100 wide at 800 and an icon 16 wide at 1000 give 1000 + 8 -
    // 800 - 50 = 158 to the right.
    return {
      x: Math.round(to.x + to.width / 2 - from.x - from.width / 2),
      y: Math.round(to.y + to.height / 2 - from.y - from.height / 2),
    };
  }

  private flyIn(): boolean {
    // What an earlier flight left in the transform would falsify the measurement, and a container
    // that is not displayed would measure zero. Both are put right before trayDelta() is asked.
    this.settle();
    this.container.style.display = 'flex';
    const delta = this.trayDelta();
    if (!delta) return false;
    // The jump to the tray comes before the class, so it is not part of the flight. Clearing the
    // styles below, with the class on, is what brings the figure home.
    this.placeAtTray(delta);
    void this.container.offsetWidth; // The flight begins there.
    this.container.classList.add('is-flying');
    this.container.style.transform = '';
    this.container.style.opacity = '';
    clearTimeout(this.flyTimer);
    this.flyTimer = setTimeout(() => this.container.classList.remove('is-flying'), flightTime);
    return true;
  }

  private flyOut(): boolean {
    const delta = this.trayDelta();
    if (!delta) return false;
    // The reverse of flyIn(): the class comes first, because here the way to the tray is the
    // flight itself.
    this.container.classList.add('is-flying');
    this.placeAtTray(delta);
    return true;
  }

  private placeAtTray({ x, y }: { x: number; y: number }): void {
    this.container.style.transform = `translate(${x}px, ${y}px) scale(0.2)`;
    this.container.style.opacity = '0';
  }

  private settle(): void {
    this.container.classList.remove('is-flying');
    this.container.style.transform = '';
    this.container.style.opacity = '';
  }

  // ── Moving ──

  animate(name: PinnetAnimation, milliseconds?: number): boolean {
    // An unknown name is turned down before anything is stopped, so the current animation goes on.
    if (!isAnimation(name)) return false;
    this.stopAnimation();
    this.currentAnim = name;
    void this.container.offsetWidth; // The same one started twice begins again.
    this.container.classList.add(`pinnet-anim-${name}`);
    // A duration of 0 counts as none and gets the usual one of that animation.
    this.animTimer = setTimeout(() => this.stopAnimation(), milliseconds || animations[name]);
    return true;
  }

  private stopAnimation(): void {
    clearTimeout(this.animTimer);
    if (this.currentAnim) this.container.classList.remove(`pinnet-anim-${this.currentAnim}`);
    this.currentAnim = null;
  }

  idleFidget(): void {
    // The next time is set even if nothing happens now, so a refused fidget waits its turn again.
    // At 20 idle seconds and a random 5 it is 39.
    this.nextIdleAnimAt = this.idleSeconds + 14 + between(Math.random, 0, 11);
    // Never disturbs a figure that is hidden, asleep, dragged, already animated or speaking.
    if (!this.visible || this.state !== 'idle' || this.isDragging || this.currentAnim || this.balloonOpen) return;
    this.animate(pick(Math.random, fidgets));
  }

  resetIdleTimer(): void {
    this.idleSeconds = 0;
  }

  wakeUp(_greeting: boolean): void {
    this.state = 'idle';
    this.charEl.classList.remove('sleeping');
  }

  moveTo(x: number, y: number): void {
    this.posX = Math.round(x);
    this.posY = Math.round(y);
    this.container.classList.add('is-custom-pos', 'is-moving');
    this.container.style.left = `${this.posX}px`;
    this.container.style.top = `${this.posY}px`;
    // Takes the place of whatever animation is running.
    this.animate('greet');
    clearTimeout(this.moveTimer);
    // On the way the figure is not yet where it will stand, so the balloon is placed only on
    // arrival. A second move restarts the wait.
    this.moveTimer = setTimeout(() => {
      this.container.classList.remove('is-moving');
      this.updateBalloonPlacement();
    }, moveTime);
  }

  tapScreen(): void {
    this.sound('playPinnetTap');
  }

  /**
   * The class gives the look and the set is the record of it; both change together, and repeating
   * a call changes nothing.
   */
  setAccessory(name: PinnetAccessory, on: boolean): void {
    this.container.classList.toggle(`has-${name}`, on);
    if (on) this.activeAccessories.add(name);
    else this.activeAccessories.delete(name);
  }

  // ── Speaking ──

  get balloonOpen(): boolean {
    return this.speech.isOpen;
  }

  speak(
    html: string,
    actions?: readonly BalloonOption[] | null,
    mood = '📎',
    milliseconds?: number,
    options: SpeakOptions = {},
  ): boolean {
    // Returning false tells the caller that nothing was said.
    if (!this.visible) return false;
    this.wakeUp(false);
    this.speech.show(html, actions ?? [], mood, milliseconds, options);
    // Chosen anew for each text, since the figure may have been moved since the last one.
    this.updateBalloonPlacement();
    if (options.anim) this.animate(options.anim);
    return true;
  }

  hideBalloon(): void {
    this.speech.close();
  }

  /** The balloon opens toward the middle of the screen. */
  updateBalloonPlacement(): void {
    const { top, left } = this.charEl.getBoundingClientRect();
    const { classList } = this.balloon;
    // All four go first, or an old direction would stay beside the new one. A figure at top 100
    // and left 900 gets below and right.
    classList.remove('balloon-above', 'balloon-below', 'balloon-left', 'balloon-right');
    classList.add(top < 220 ? 'balloon-below' : 'balloon-above', left < 260 ? 'balloon-left' : 'balloon-right');
  }

  sound(cue: SoundCue): void {
    // The cue is the name of the method to call; without a sound system it stays silent.
    window.soundSys?.[cue]();
  }

  /**
   * Inside the method the bare name means the imported function, so it does not call itself.
   */
  isGameWindow(id: string): boolean {
    return isGameWindow(id);
  }

  triggerBossKey(): void {
    triggerBossKey(this);
  }

  openInVoyant(address: string): unknown {
    return window.appVoyant?.open(address);
  }
}

/**
 * The default given here has the assistant enabled.
 */
export const isEnabled = (): boolean => readStored('orvane_pinnet_options', { enabled: true }).enabled;

/** Gives the assistant an ear: what it does when the machine tells it something. */
export function answer(pinnet: AppPinnet, hooks: Partial<PinnetHooks>): void {
  // The hooks become properties of this one instance. One that is named like a method of the class
  // hides it, even for calls the class makes through this, and a later hook replaces an earlier
  // one of the same name.
  Object.assign(pinnet, hooks);
}
