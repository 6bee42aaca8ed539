import { inLanguage } from '#shell/texts.ts';
import { tips } from './small-talk/tips.ts';
import './pinnet.css';
import { between, pick } from '#lib/random.ts';
import { readStored, writeText } from '#lib/stored.ts';
import { type Label, make } from '#shell/controls/make.ts';
import { webThings } from '#shell/icons/web-things.ts';
import { px } from '#shell/icons.ts';
import type {
  BalloonOption,
  PinnetAccessory,
  PinnetAnimation,
  PinnetCharacter,
  SpeakOptions,
} from '#shell/neighbours/pinnet.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { animations, isAnimation } from './animations.ts';
import { Balloon } from './balloon.ts';
import { isGameWindow, triggerBossKey } from './boss-key.ts';
import { onScreen, placeKey, serveDragging } from './dragging.ts';
import { learnEnglish, say } from './english.ts';
import { Figure } from './figure/figure.ts';
import { Flight } from './flight.ts';
import { gazeToward, initEyeTracking, startClock } from './idling.ts';
import { noticeDismissal } from './manners.ts';
import { showMenu } from './menu.ts';
import { faceOf } from './moods.ts';
import { type Annoyance, annoyances, type PinnetSettings } from './options.ts';
import { noticeWork, stepAside } from './stepping-aside.ts';

type Timer = ReturnType<typeof setTimeout> | undefined;
/** Its own sounds; they fall silent with its option. */
type SoundCue =
  `playPinnet${'Tap' | 'Snore' | 'Whistle' | 'Victory' | 'Woosh' | 'Bulb' | 'Scribble'}` | 'playWoofinBark';

const glassesKey = 'orvane_pinnet_glasses';
const moveTime = 520;
/** Between two remarks that follow each other. */
const pause = 900;
const fidgets = ['lookAround', 'lookAround', 'stretch', 'think', 'spin'] as const;
const allButGreeting = Object.keys(animations).filter((name) => name !== 'greet') as PinnetAnimation[];
const cues: Partial<Record<PinnetAnimation, SoundCue>> = {
  congratulate: 'playPinnetVictory',
  mail: 'playPinnetWoosh',
  spin: 'playPinnetWoosh',
  writing: 'playPinnetScribble',
};

/**
 * The character on the desktop: its body, its states and its voice. What it says on which occasion stands in files of
 * their own, which answer the hooks of `PinnetHooks` (see `answer`).
 */
export class AppPinnet implements PinnetCharacter {
  running = false;
  visible = false;
  state: 'idle' | 'sleeping' = 'idle';
  isDragging = false;
  currentAnim: PinnetAnimation | null = null;
  readonly container = make('div', 'pinnet');
  readonly figure = new Figure();
  readonly charEl = this.figure.element;
  readonly speech = new Balloon();
  readonly balloon = this.speech.element;
  private readonly bulb = make('button', 'pinnet-bulb');
  private readonly flight = new Flight(this.container, this.charEl);
  annoyance: Annoyance = this.opt('annoyance') ?? 'normal';
  persistentGlasses = readText(glassesKey) === 'true';
  readonly activeAccessories = new Set<PinnetAccessory>();
  idleSeconds = 0;
  nextIdleAnimAt = 14;
  posX = 0;
  posY = 0;
  private readonly waiting: (() => void)[] = [];
  private animTimer: Timer;
  private moveTimer: Timer;
  private sleepsSoundlyUntil = 0;
  private flashTimer: Timer;
  private musicTimer: Timer;

  constructor() {
    this.container.id = 'pinnet';
    this.container.style.display = 'none';
    this.container.append(this.balloon, this.charEl, this.bulb);
    this.bulb.type = 'button';
    this.bulb.addEventListener('click', () => window.pinnetTips?.showNext());
    document.body.append(this.container);
    this.speech.onClose = () => {
      this.container.classList.remove('is-speaking');
      this.figure.keep({ mouth: undefined, browUp: undefined, browTilt: undefined, lid: undefined });
      if (this.waiting.length) setTimeout(() => this.sayWaiting(), pause);
    };
    this.speech.onFold = (isFolded) => {
      this.container.classList.toggle('is-speaking', !isFolded);
      this.updateBalloonPlacement();
    };
    this.speech.onRewrite = () => this.updateBalloonPlacement();
    this.speech.onDismiss = (shownFor) => noticeDismissal(this, shownFor);
    if (this.persistentGlasses) this.setAccessory('glasses', true);
    this.takePlace();
    serveDragging(this);
    noticeWork(this);
    this.charEl.addEventListener('contextmenu', (event) => showMenu(this, event));
    this.initEyeTracking();
    startClock(this);
  }

  // ── Coming and going ──

  open(): void {
    this.launch();
  }

  isRunning(): boolean {
    return this.running;
  }

  launch(reason: 'run' | 'tray' | 'ask' = 'run'): void {
    const wasRunning = this.running;
    this.state = 'idle';
    this.show();
    if (wasRunning) {
      if (reason !== 'ask') window.pinnetTalk?.onShown();
      return;
    }
    if (window.pinnetSystem?.onLaunched) window.pinnetSystem.onLaunched(reason);
    else if (reason !== 'ask') window.pinnetTalk?.onShown();
    this.updateTray();
  }

  kill(): void {
    this.running = false;
    this.visible = false;
    this.hideBalloon();
    this.flight.settle();
    this.container.style.display = 'none';
    window.pinnetActors?.removeWoofin();
    this.updateTray();
    window.pinnetSystem?.syncPingle?.();
  }

  show({ instant = false }: { instant?: boolean } = {}): void {
    const wasVisible = this.visible;
    this.running = true;
    this.visible = true;
    if (!wasVisible) this.figure.refresh();
    if (!wasVisible && !instant && this.flight.flyIn(() => this.updateBalloonPlacement()))
      this.sound('playPinnetWoosh');
    else this.container.style.display = 'flex';
    this.wakeUp(false);
    this.updateTray();
    window.pinnetSystem?.syncPingle?.();
  }

  hide({ instant = false }: { instant?: boolean } = {}): void {
    if (this.visible) window.pinnetTalk?.onHidden();
    this.visible = false;
    this.hideBalloon();
    if (window.pinnetActors?.woofinHere()) window.pinnetActors.woofinLeave();
    const finish = () => {
      this.flight.settle();
      if (!this.visible) this.container.style.display = 'none';
      this.updateTray();
      window.pinnetSystem?.syncPingle?.();
    };
    if (!instant && this.flight.flyOut(finish)) this.sound('playPinnetWoosh');
    else finish();
  }

  toggleVisible(): void {
    const talk = window.pinnetTalk;
    if (!this.running) this.launch('tray');
    else if (this.visible && talk?.arcReady() && !this.balloonOpen) talk.play('greetArc');
    else if (this.visible) this.hide();
    else {
      this.show();
      if (talk) talk.onShown();
      else this.speak('Я снова с вами! Готов помогать в любое время.');
    }
  }

  answerHelpKey(): boolean {
    const { pinnetHelp, pinnetTalk } = window;
    if (!this.running || this.opt('respondF1') === false || !pinnetHelp) return false;
    this.launch('ask');
    pinnetTalk?.countQuestion();
    pinnetHelp.openAsk();
    return true;
  }

  updateTray(): void {
    window.taskbar?.tray?.updateTrayTooltips();
    window.taskbar?.tray?.pinnetTrayEl.classList.toggle('is-away', !this.visible);
  }

  setEnabled(enabled: boolean, source = 'options'): void {
    window.pinnetOptions?.set('enabled', enabled);
    window.pinnetTalk?.onEnabled(enabled, source);
    if (enabled) this.launch();
    else if (this.visible) this.hide();
    else this.kill();
  }

  /** After the start of the desktop. */
  greetOnBoot(): void {
    const talk = window.pinnetTalk;
    if (!this.running) {
      talk?.registerVisit();
      this.updateTray();
      return;
    }
    if (talk) {
      talk.greet();
      this.updateTray();
      setTimeout(() => window.pinnetTips?.tipOfDay(), 9000);
    } else window.pinnetSmallTalk?.greet();
  }

  // ── Moving ──

  animate(name: PinnetAnimation, milliseconds?: number): boolean {
    if (!isAnimation(name)) return false;
    this.stopAnimation();
    const lasts = milliseconds || animations[name];
    this.currentAnim = name;
    this.container.classList.add(`pinnet-anim-${name}`);
    this.figure.play(name, lasts);
    this.animTimer = setTimeout(() => this.stopAnimation(), lasts);
    return true;
  }

  private stopAnimation(): void {
    clearTimeout(this.animTimer);
    if (this.currentAnim) this.container.classList.remove(`pinnet-anim-${this.currentAnim}`);
    this.currentAnim = null;
  }

  playRandomAnimation(): void {
    const name = pick(Math.random, allButGreeting);
    this.wakeUp(false);
    this.animate(name);
    this.sound(cues[name] ?? 'playPinnetTap');
  }

  idleFidget(): void {
    this.nextIdleAnimAt = this.idleSeconds + 14 + between(Math.random, 0, 11);
    if (!this.visible || this.state !== 'idle' || this.isDragging || this.currentAnim || this.balloonOpen) return;
    const fidget = pick(Math.random, fidgets);
    this.animate(fidget);
    if (fidget === 'lookAround' && Math.random() < 0.25) this.sound('playPinnetWhistle'); // As one does while waiting.
  }

  initEyeTracking(): void {
    initEyeTracking(this);
  }

  pointEyesAt(x: number, y: number): void {
    const { left, top, width, height } = this.charEl.getBoundingClientRect();
    const gaze = gazeToward(x - left - width / 2, y - top - height * 0.3);
    this.figure.look(gaze.lookX, gaze.lookY, gaze.squint);
  }

  blink(closed: boolean): void {
    this.charEl.classList.toggle('blinking', closed);
    if (this.visible) this.figure.blink(closed);
  }

  resetIdleTimer(): void {
    if (this.state === 'sleeping' && performance.now() > this.sleepsSoundlyUntil) this.wakeUp(true);
    this.idleSeconds = 0;
    this.nextIdleAnimAt = Math.min(this.nextIdleAnimAt, 25);
  }

  /** `soundly`: for so many milliseconds no mouse wakes it, only a voice. */
  fallAsleep(soundly = 0): void {
    if (!this.visible || this.balloonOpen || this.activeAccessories.has('headphones')) return;
    this.state = 'sleeping';
    this.sleepsSoundlyUntil = performance.now() + soundly;
    this.charEl.classList.add('sleeping');
    this.figure.keep({
      lid: 1,
      bend: 0.22,
      tall: 0.95,
      mouth: 'small',
      flying: [
        { thing: 'sleep-small', x: 30, up: 84 },
        { thing: 'sleep', x: 40, up: 94 },
      ],
    });
    this.sound('playPinnetSnore');
  }

  /** `startled`: it was the user who came back, so it stretches first. */
  wakeUp(startled = true): void {
    const slept = this.charEl.classList.contains('sleeping');
    this.state = 'idle';
    if (!slept) return;
    this.charEl.classList.remove('sleeping');
    this.figure.keep({ lid: undefined, bend: undefined, tall: undefined, mouth: undefined, flying: undefined });
    if (startled) this.animate('stretch');
  }

  moveTo(x: number, y: number): void {
    this.container.classList.add('is-custom-pos', 'is-moving');
    this.placeAt(x, y);
    this.animate('greet');
    clearTimeout(this.moveTimer);
    this.moveTimer = setTimeout(() => {
      this.container.classList.remove('is-moving');
      this.updateBalloonPlacement();
      window.pinnetActors?.woofinFollow();
    }, moveTime);
  }

  placeAt(x: number, y: number): void {
    this.posX = Math.round(x);
    this.posY = Math.round(y);
    this.container.style.left = `${this.posX}px`;
    this.container.style.top = `${this.posY}px`;
  }

  /** Where the user has put it, as far as that is still on the screen. */
  private takePlace(): void {
    const keep = () => {
      if (!this.container.classList.contains('is-custom-pos')) return;
      const to = onScreen(this.posX, this.posY, this.charEl);
      if (this.visible) this.placeAt(to.x, to.y);
    };
    window.addEventListener('resize', keep);
    const { x, y } = readStored(placeKey, { x: -1, y: -1 });
    if (x < 0) return;
    this.container.classList.add('is-custom-pos');
    this.placeAt(Math.min(x, innerWidth - 60), Math.min(y, innerHeight - 120));
  }

  stepAside(): void {
    stepAside(this);
  }

  tapScreen(): void {
    this.wakeUp(false);
    this.figure.gesture('tap');
    this.sound('playPinnetTap');
  }

  flash(effect: string, milliseconds: number): void {
    clearTimeout(this.flashTimer);
    this.charEl.classList.add(effect);
    if (effect === 'panic-shake') this.figure.gesture('shake');
    this.flashTimer = setTimeout(() => this.charEl.classList.remove(effect), milliseconds);
  }

  /** Nods to the music until it is told to stop. */
  setBobbing(on: boolean): void {
    this.charEl.classList.toggle('bobbing', on);
    this.figure.dance(on);
  }

  /** Puts on headphones and nods to the music for a while; 0 ends it. */
  enjoyMusic(milliseconds = 20_000): void {
    clearTimeout(this.musicTimer);
    this.setAccessory('headphones', milliseconds > 0);
    this.setBobbing(milliseconds > 0);
    if (milliseconds > 0) this.musicTimer = setTimeout(() => this.enjoyMusic(0), milliseconds);
  }

  /** Listens along while a clip plays. */
  syncListening(): void {
    this.enjoyMusic(window.poligonSite?.player?.state === 'playing' ? undefined : 0);
  }

  drinkCoffee(): void {
    this.setAccessory('coffee', true);
    setTimeout(() => this.figure.gesture('sip'), 2500);
    setTimeout(() => this.setAccessory('coffee', false), 7000);
  }

  // ── What it wears ──

  setAccessory(name: PinnetAccessory, on: boolean): void {
    this.container.classList.toggle(`has-${name}`, on);
    if (on) this.activeAccessories.add(name);
    else this.activeAccessories.delete(name);
    const has = (worn: PinnetAccessory) => this.activeAccessories.has(worn);
    const held = has('boss-sign') ? 'sign' : has('coffee') ? 'cup' : undefined;
    this.figure.keep({
      worn: (['glasses', 'headphones', 'halo'] as const).filter(has),
      blush: has('blush') || undefined,
      held,
      handX: held && -14,
      handY: held && 12,
    });
  }

  setGlasses(on: boolean): void {
    this.persistentGlasses = on;
    writeText(glassesKey, String(on));
    if (on) window.pinnetWardrobe?.clearEyesForGlasses();
    this.setAccessory('glasses', on);
    this.applyWardrobe();
  }

  toggleGlasses(): void {
    this.setGlasses(!this.persistentGlasses);
    if (this.persistentGlasses) {
      this.speak('Солнцезащитные очки надеты! Стиль 1998 года сохранен навсегда.', [], '🕶️');
    } else this.speak('Очки сняты.', [], '📎');
  }

  applyWardrobe(): void {
    const wardrobe = window.pinnetWardrobe;
    if (!wardrobe) return;
    for (const { id } of wardrobe.slots) {
      const worn = wardrobe.getEquippedId(id);
      this.figure.layers[id].innerHTML = worn && worn !== 'sunglasses' ? wardrobe.wornSvg(worn) : '';
    }
    this.container.classList.toggle('has-hat', Boolean(wardrobe.getEquippedId('head')));
    this.figure.refresh();
  }

  openWardrobeSite(): unknown {
    return this.openInVoyant(siteAddress('pinnet', '/wardrobe'));
  }

  /** The lamp that tells of a waiting tip. */
  setBulb(on: boolean): void {
    this.container.classList.toggle('has-bulb', on);
    this.bulb.ariaLabel = inLanguage(['Есть совет', 'There is a tip']);
    if (on && !this.bulb.firstChild) this.bulb.innerHTML = px(webThings['gif-bulb']?.frames.at(-1) ?? '');
  }

  // ── Speaking ──

  /** One that was put aside does not count: whatever comes next replaces it. */
  get balloonOpen(): boolean {
    return this.speech.isOpen && !this.speech.isFolded;
  }

  speak(
    html: Label,
    actions?: readonly BalloonOption[] | null,
    mood = '📎',
    milliseconds?: number,
    options: SpeakOptions = {},
  ): boolean {
    if (!this.visible) return false;
    this.wakeUp(false);
    this.speech.show(html, actions ?? [], mood, milliseconds, options);
    this.container.classList.add('is-speaking');
    this.updateBalloonPlacement();
    this.figure.keep({ mouth: undefined, browUp: undefined, browTilt: undefined, lid: undefined, ...faceOf(mood) });
    this.figure.talk(Math.min(2600, 400 + this.speech.textLength * 22));
    if (options.anim) this.animate(options.anim);
    return true;
  }

  hideBalloon(): void {
    this.speech.close();
  }

  /** The balloon opens toward the middle of the screen. */
  updateBalloonPlacement(): void {
    this.speech.placeBeside(this.charEl);
  }

  /** Does it as soon as no balloon is open. */
  whenBalloonFree(act: () => void): void {
    this.waiting.push(act);
    this.sayWaiting();
  }

  /** One after the other; an answer may have opened the next balloon in the meantime. */
  private sayWaiting(): void {
    while (this.waiting.length && !this.balloonOpen) this.waiting.shift()?.();
  }

  sound(cue: SoundCue): void {
    if (this.opt('sounds') !== false) window.soundSys?.[cue]();
  }

  opt<Key extends keyof PinnetSettings>(key: Key): PinnetSettings[Key] | undefined {
    return window.pinnetOptions?.get(key);
  }

  setAnnoyance(level: string): void {
    if (!annoyances.includes(level as Annoyance)) return;
    this.annoyance = level as Annoyance;
    window.pinnetOptions?.set('annoyance', this.annoyance);
    const lines = {
      normal: 'Установлен классический уровень подсказок Deskwell 97.',
      quiet: 'Буду говорить, только когда вы сами меня позовёте. Советы оставлю под лампочкой.',
      chaos: 'Хаос активирован! Теперь я комментирую буквально каждый ваш шаг!',
    };
    this.speak(lines[this.annoyance], [], level === 'chaos' ? '🤪' : '📎', 7000);
  }

  /** The user touched it. */
  onPoke(): void {
    if (this.state === 'sleeping') this.wakeUp(true);
    else this.figure.gesture('land');
    if (this.speech.isFolded) {
      this.speech.fold(false);
      return;
    }
    if (window.pinnetTalk) window.pinnetTalk.onPoke();
    else window.pinnetSmallTalk?.greet();
  }

  onMouseClicksRescued(blockedClicks = 0, disableCount = 1): unknown {
    const system = window.pinnetSystem;
    if (system?.onMouseClicksRescued) return system.onMouseClicksRescued(blockedClicks, disableCount);
    this.show();
    this.tapScreen();
    this.speak(
      'Тук-тук! Похоже, вы отключили щелчки мыши. Я снял эту галочку изнутри, мышь снова работает!',
      [],
      '📎',
      12_000,
    );
    return true;
  }

  // ── What it does for the user ──

  /** An outfit file was opened; the gallery answers it when it is there. */
  openOutfitFile(name: string): boolean {
    return window.pinnetActors?.openOutfitFile(name) ?? false;
  }

  /** Somebody would rather have another actor. */
  reactToSwitch(actor: string): void {
    const remark = window.pinnetActors?.find(actor)?.remark;
    const stay = { text: '• Оставайтесь вы', action: () => window.pinnetTalk?.adjustAffinity(1) };
    if (remark) this.speak(remark, [stay], '😕', 9000);
  }

  get tips(): readonly string[] {
    return tips ?? [];
  }

  sayRandomTip(): void {
    window.pinnetSmallTalk?.sayRandomTip();
  }

  showRandomTrick(): void {
    window.pinnetSmallTalk?.showRandomTrick();
  }

  startQuiz(): void {
    window.pinnetSmallTalk?.startQuiz();
  }

  isGameWindow(id: string): boolean {
    return isGameWindow(id);
  }

  triggerBossKey(): void {
    triggerBossKey(this);
  }

  async answerMessage(text: string): Promise<string | undefined> {
    if (!this.running || !window.pinnetTalk) return undefined;
    const { answerInWriting } = await import('./free-talk/converse.ts');
    await learnEnglish();
    return say(answerInWriting(window.pinnetTalk, text));
  }

  openInVoyant(address: string): unknown {
    return window.appVoyant?.open(address);
  }

  /** Starts a program of the catalogue, or failing that the one that stands on the page under this name. */
  launchProgram(catalogId: string, appName: string): void {
    const studio = window.brightworkSite;
    const program = studio?.programs?.find(({ id, gm }) => id === catalogId || gm === catalogId);
    if (program && studio?.launch?.(program.id)) return;
    const app = (window as unknown as Record<string, { open?: () => unknown } | undefined>)[appName];
    app?.open?.();
  }
}

export const appPinnet = new AppPinnet();
window.appPinnet = appPinnet;

function readText(key: string): string | null {
  try {
    return localStorage.getItem(key);
  } catch {
    return null;
  }
}
