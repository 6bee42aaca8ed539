/*
 * Runs the flight as a machine of three states: title, flying and paused. Each frame moves the
 * flyer, by the player's wishes or by idle() behind the title, then asks whether that step went
 * through a frame not yet found, and finally updates light, lens, sound and picture. Photographs
 * are drawn on the same canvas as the flight and copied from it, so the flight has to be drawn
 * again afterwards. Only the ids of found frames are saved; their pictures are made anew a few at
 * a time. Timers, sound and renderer are released when the stage's life ends.
 */
import { saveDisplaySettings } from '#shell/display/settings.ts';
import './greenmere.css';
import { nextInOrder } from '#kits/games/focus.ts';
import { Input } from '#kits/games/input.ts';
import { Look } from '#kits/games/look.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import { make } from '#lib/make.ts';
import { clamp } from '#lib/numbers.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import type { TextPair } from '#shell/texts.ts';
import { Ambience } from './ambience.ts';
import { makeCamera, type Vec } from './core.ts';
import { Flyer, idle, type Wish } from './flight.ts';
import { crossed, type Frame, makeFrames, momentOf } from './frames.ts';
import { makeDrops } from './lens.ts';
import { QUALITY, Renderer } from './render.ts';
import { texts } from './texts.ts';
import { groundHeight } from './world.ts';

/**
 * Begins with the prefix that app.ts registers for saved keys, so the two have to change together.
 */
export const ALBUM_KEY = 'orvane_greenmere_album';
type State = 'title' | 'flying' | 'paused';
type Action = 'left' | 'right' | 'up' | 'down' | 'beat' | 'brake';

/**
 * print() recognises the small size by this very array, not by its numbers; a copy of it would
 * count as a large print.
 */
const pictureSize = [320, 240] as const;
const largePrint = [800, 600] as const;
/** Shares of the menu's height by which keys turn the album. */
const leaves: Readonly<Record<string, number>> = {
  ArrowUp: -0.3,
  ArrowDown: 0.3,
  PadUp: -0.3,
  PadDown: 0.3,
  PageUp: -0.9,
  PageDown: 0.9,
  Home: -100,
  End: 100,
};

/** Tells how long frames take, and when another quality would serve better. */
export class Pace {
  /**
   * An index into QUALITY: slow frames raise it, quick ones lower it, so 0 is the finest.
   */
  level: number;
  frameAvg = 16;
  slowFor = 0;
  fastFor = 0;
  constructor(level = 1) {
    this.level = level;
  }
  /** Answers whether the level has changed. */
  adaptQuality(frame: number, dt: number): boolean {
    // Each frame counts for a twentieth. One of 200 ms lifts an average of 16 to 25.2, but a few
    // quick ones bring it back under 24 long before two seconds have passed.
    this.frameAvg += (frame - this.frameAvg) * 0.05;
    this.slowFor = this.frameAvg > 24 ? this.slowFor + dt : 0;
    // At a steady 60 frames a second the average stays near 16.7, so quality rises again only on
    // faster screens. The gap between 12.5 and 24, and the longer wait here, keep the level from
    // swinging to and fro.
    this.fastFor = this.frameAvg < 12.5 ? this.fastFor + dt : 0;
    if (this.slowFor > 2 && this.level < QUALITY.length - 1) {
      this.level++;
      // Starting the count again gives the new level two seconds to show its worth before the next
      // step.
      this.slowFor = 0;
      return true;
    }
    if (this.fastFor > 6 && this.level > 0) {
      this.level--;
      this.fastFor = 0;
      return true;
    }
    return false;
  }
}

/** A flight over green hills with a camera. */
export class Greenmere {
  readonly stage: Stage;
  readonly frames: Frame[] = makeFrames();
  flyer = new Flyer();
  readonly pace = new Pace();
  state: State = 'title';
  resumeTo: State = 'title';
  /**
   * Where the light is heading: 0 for day, 1 for the gold that a full album brings. frame() moves
   * `golden` there by 0.12 a second, so the change takes a little over eight seconds.
   */
  goldenTarget = 0;
  private golden = 0;
  private wet = 0;
  private time = 0;
  private renderer: Renderer | undefined;
  private ambience: Ambience | undefined;
  private readonly input: Input<Action>;
  private readonly look: Look<Action>;
  /** Where mouse and keys have led the nose. */
  private wanted = { turn: 0, climb: 0 };
  /** The first frame after a pause is no measure of the machine's speed. */
  private isFirst = true;
  private lastFrame = 0;
  /** The picture was resized, or another one was drawn over it. */
  private isStale = false;
  /**
   * Timers still to come. end() clears them, so that none touches a game that is over.
   */
  private readonly waiting = new Set<ReturnType<typeof setTimeout>>();
  private readonly element: Record<
    'strip' | 'cards' | 'count' | 'flash' | 'polaroid' | 'toast' | 'hint' | 'lens' | 'menu' | 'start',
    HTMLElement
  >;

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { className: 'greenmere', words: new Words({}), widest: 1600 }, host);
    const { stage } = this;
    this.input = new Input<Action>(stage, {
      actions: {
        left: texts.left,
        right: texts.right,
        up: texts.up,
        down: texts.down,
        beat: texts.beat,
        brake: texts.brake,
      },
      keys: {
        left: ['KeyA', 'ArrowLeft', 'PadLeft'],
        right: ['KeyD', 'ArrowRight', 'PadRight'],
        up: ['KeyW', 'ArrowUp', 'PadUp'],
        down: ['KeyS', 'ArrowDown', 'PadDown'],
        beat: ['Space', 'Mouse0', 'Pad0'],
        brake: ['ShiftLeft', 'Mouse2', 'Pad1'],
      },
      most: 3,
    });
    this.look = new Look(this.input);
    const part = (name: string, tag: 'div' | 'button' = 'div') => make(tag, `gnm-${name}`);
    this.element = {
      strip: part('strip'),
      cards: part('cards'),
      count: part('count'),
      flash: part('flash'),
      polaroid: part('polaroid'),
      toast: part('toast'),
      hint: part('hint'),
      lens: part('lens'),
      menu: part('menu'),
      start: part('start', 'button'),
    };
    const { strip, cards, count, flash, polaroid, toast, hint, lens, menu, start } = this.element;
    start.addEventListener('click', () => this.go());
    lens.append(makeDrops());
    stage.element.append(lens, flash, strip, menu, polaroid, toast, hint);
    menu.append(make('h1', '', 'Greenmere'), make('p', 'gnm-about'), start, count, cards);
    this.input.onPress((code) => this.press(code));
    // Answers false in flight, where the same arrows steer. Repeats are wanted here so that a held
    // arrow goes on turning the album.
    this.input.onPress((code, event) => this.state !== 'flying' && this.leaf(code, event), { repeats: true });
    // The renderer comes first, since the texts depend on whether there is one; then the album, so
    // that the first words already know what was found.
    this.open();
    this.restore();
    this.input.hintWhile(() => this.state === 'flying');
    stage.inLanguage(() => this.tell());
    stage.onResize(() => {
      this.isStale = true;
    });
    // When the stage comes to life again, a paused game or the title stays silent until the player
    // goes on.
    stage.onRest(() => {
      if (stage.isActive) this.ambience?.pause(this.state !== 'flying');
      else this.pause(true);
      this.isFirst = true;
    });
    stage.life.onEnd(() => this.end());
    stage.frames((seconds, now) => this.frame(seconds, now));
    start.focus({ preventScroll: true });
  }

  private open(): void {
    // A restored context has lost all that was uploaded to it, so a whole new renderer is made by
    // the same way.
    const lost = { onRestored: () => this.open() };
    try {
      this.renderer = new Renderer(this.stage.view, lost);
      this.resize();
    } catch (error) {
      console.warn('Greenmere has no card to draw with', error);
      // Without a renderer frame() returns at once, and tell() hides the start button and says
      // why.
      this.renderer = undefined;
    }
  }
  /** What is shown, in the words that all games share. */
  get screen(): string {
    return this.state === 'flying' ? 'play' : this.state;
  }
  private say = (text: TextPair): string => this.stage.words.say(text);

  private tell(): void {
    const { menu, start } = this.element;
    const title = this.found < this.frames.length ? texts.about : texts.aboutFull;
    const about = this.renderer ? (this.state === 'paused' ? texts.paused : title) : texts.noCard;
    menu.querySelector('.gnm-about')!.textContent = this.say(about);
    start.textContent = this.say(this.state === 'paused' ? texts.resume : texts.start);
    start.hidden = !this.renderer;
    // The cards carry words too, so they are made anew whenever the language or the state changes.
    this.renderAlbum();
  }

  resize(): void {
    this.stage.show({ quality: QUALITY[this.pace.level]!.scale, widest: 1600 });
  }

  // ── Flying and pausing ──

  private go(): void {
    if (this.state === 'paused') {
      this.pause(false);
      return;
    }
    this.state = 'flying';
    this.flyer = new Flyer(); // While the title was read, it has flown on.
    // Made only now, after a click or key, because browsers keep sound silent until the player has
    // done something.
    this.ambience ??= this.createAmbience();
    this.ambience?.pause(false);
    this.stage.element.classList.add('is-flying');
    this.input.lockPointer();
    this.hint(texts.hintFly, 9);
    // The first hint stays for 9 s. Half a second later comes the one about frames, unless one was
    // found in the meantime.
    if (this.found === 0) this.later(() => this.found === 0 && this.hint(texts.hintFrames, 8), 9500);
    this.stage.focus();
  }
  private createAmbience(): Ambience | undefined {
    try {
      return new Ambience();
    } catch {
      return undefined; // A machine without sound flies as well.
    }
  }

  pause(isPaused: boolean): void {
    // Nothing happens if the game is already as asked, and the title cannot be paused. So
    // `resumeTo` is not overwritten with 'paused' by a second call, which would leave no way back.
    if (isPaused === (this.state === 'paused') || (isPaused && this.state === 'title')) return;
    this.isAsked = false;
    if (isPaused) {
      this.resumeTo = this.state;
      this.state = 'paused';
      // The menu tells the same, and needs its room.
      for (const told of [this.element.hint, this.element.toast]) told.classList.remove('is-shown');
      this.element.polaroid.classList.remove('go');
      this.input.unlockPointer();
    } else this.state = this.resumeTo;
    this.stage.element.classList.toggle('paused', isPaused);
    this.ambience?.pause(isPaused);
    // `lastFrame` stands still during a pause. Without this the whole pause would count as one
    // very slow frame and could lower the quality.
    this.isFirst = true;
    this.tell();
    if (this.state === 'flying') {
      this.input.lockPointer();
      this.stage.focus();
    } else this.element.start.focus({ preventScroll: true });
  }
  private press(code: string): boolean {
    if (code === 'F1') {
      this.explain();
      return true;
    }
    if (!['Escape', 'KeyP'].includes(code) || this.state === 'title') return false;
    this.pause(this.state !== 'paused');
    return true;
  }
  /** In the album Tab leads from button to button, and arrows turn the pages. */
  private leaf(code: string, event?: Event): boolean {
    const { menu } = this.element;
    const buttons = [...menu.querySelectorAll<HTMLElement>('button:not([hidden])')];
    const lit = buttons.find((button) => button === document.activeElement);
    if (code === 'Tab') nextInOrder(buttons, lit, event instanceof KeyboardEvent && event.shiftKey ? -1 : 1)?.focus();
    else if (code === 'Space') lit?.click();
    else if (code in leaves) menu.scrollTop += leaves[code]! * menu.clientHeight;
    else return false;
    return true;
  }
  /** F1 tells the keys, and once more leads back to where one was. */
  private explain(): void {
    if (this.state === 'flying') {
      this.pause(true);
      // Has to follow pause(true), which clears the mark.
      this.isAsked = true;
    }
    this.element.menu.scrollTop = 0;
    const about = this.element.menu.querySelector('.gnm-about')!;
    // The text itself tells whether the keys are being shown. If so, F1 goes back: into the air
    // when F1 had paused the flight, otherwise to the menu's usual words.
    const isTold = about.textContent === this.say(texts.hintFly);
    if (!isTold) about.textContent = this.say(texts.hintFly);
    else if (this.isAsked) this.pause(false);
    else this.tell();
  }
  private isAsked = false;

  private steer(seconds: number): Wish {
    const { input, wanted } = this;
    this.look.follow(seconds, { mouse: 5 });
    const moved = this.look.take();
    // Mouse movement adds up to a lasting wish, while keys and sticks count only as long as they
    // are held.
    wanted.turn = clamp(wanted.turn + moved.right * 1.5, -1, 1);
    wanted.climb = clamp(wanted.climb + moved.up * 1.2, -1, 1);
    const [turn, climb] = [input.axis('left', 'right'), input.axis('down', 'up')];
    // Hands off, and the wings level out by themselves.
    wanted.turn *= Math.exp(-1.5 * seconds);
    // Turning fades to half in about 0.46 s, climbing in 1.4 s, so a chosen slope holds longer
    // than a bend. The exponential makes this independent of the frame rate.
    wanted.climb *= Math.exp(-0.5 * seconds);
    const [stickX = 0, stickY = 0] = input.sticks;
    return {
      turn: clamp(wanted.turn + turn * 0.85 + stickX, -1, 1),
      climb: clamp(wanted.climb + climb * 0.62 - stickY, -1, 1),
      beat: input.isDown('beat'),
      brake: input.isDown('brake'),
    };
  }

  private frame(seconds: number, now = this.lastFrame + seconds * 1000): void {
    const { renderer, flyer, state } = this;
    if (!renderer) return;
    if (state === 'paused') {
      // No time passes here: neither the flyer nor the land moves on.
      this.rest(renderer);
      return;
    }
    // A step is never long, but a frame may be: the machine is measured by the clock.
    const took = now - this.lastFrame;
    this.lastFrame = now;
    if (!this.isFirst && this.pace.adaptQuality(took, took / 1000)) this.resize();
    this.isFirst = false;
    this.time += seconds;
    // step() puts a new array in `pos` and leaves the old one alone, so this stays the place
    // before the step, as crossed() needs it.
    const before = flyer.pos;
    flyer.step(seconds, state === 'flying' ? this.steer(seconds) : idle(this.time, flyer));
    if (state === 'flying')
      for (const frame of this.frames) if (!frame.found && crossed(frame, before, flyer.pos)) this.capture(frame);
    this.golden += clamp(this.goldenTarget - this.golden, -seconds * 0.12, seconds * 0.12);
    renderer.update(seconds, this.golden);
    // Like capture(), this may draw a photograph over the canvas, so both have to come before the
    // flight is drawn.
    this.retake();
    this.feel(seconds, renderer);
    this.draw(renderer);
  }

  /** Whoever sits on the grass looks at one picture, and the album goes on being put in order. */
  private rest(renderer: Renderer): void {
    const isRetaken = this.retake();
    // A still picture is drawn only when it was resized or drawn over, which spares the machine
    // while one reads the postcards.
    if (isRetaken || this.isStale) this.draw(renderer);
  }

  private draw(renderer: Renderer): void {
    const { width, height } = this.stage.view;
    const { pos, yaw, pitch, roll, speed } = this.flyer;
    // The view widens with speed, from 1.09 radians at a cruise of 31 to 1.24 at 74, which makes a
    // dive feel faster.
    const camera = makeCamera({
      pos,
      yaw,
      pitch,
      roll,
      fovY: 0.98 + speed * 0.0035,
      aspect: width / Math.max(1, height),
    });
    renderer.draw(camera, this.frames, QUALITY[this.pace.level]!);
    this.isStale = false;
  }
  /** Clouds wet the lens, which dries in the wind. */
  private feel(seconds: number, renderer: Renderer): void {
    const { flyer, element } = this;
    const cloud = renderer.cloudDensity(flyer.pos);
    // Above a density of 0.2 the lens gets wet, below it dries. A cloud of 0.5 adds 0.35 a second;
    // at a speed of 31 the wind takes 0.112, so drying is much slower.
    this.wet = clamp(this.wet + seconds * (cloud > 0.2 ? cloud * 0.7 : -0.05 - flyer.speed * 0.002));
    element.lens.style.opacity = String(Math.round(this.wet * 100) / 100);
    element.lens.style.setProperty('--mist', String(Math.round(cloud * 60) / 100));
    const height = flyer.pos[1] - groundHeight(flyer.pos[0], flyer.pos[2]);
    if (this.state === 'flying')
      this.ambience?.follow(seconds, { speed: flyer.speed, height, nearThermal: flyer.nearThermal, cloud });
  }

  // ── The album ──

  get found(): number {
    return this.frames.filter((frame) => frame.found).length;
  }

  capture(frame: Frame): void {
    // Set first, so that the next step does not take the same picture again, and so that the list
    // saved below includes it.
    frame.found = true;
    frame.thumb = this.thumb(frame);
    this.ambience?.shutter();
    const { flash, polaroid } = this.element;
    polaroid.replaceChildren(copyOf(frame.thumb), make('b', '', this.say(frame.name)));
    for (const once of [flash, polaroid]) {
      once.classList.remove('go');
      void once.offsetWidth; // So that it begins anew.
      once.classList.add('go');
    }
    this.openAlbum(); // Another window may have flown meanwhile.
    this.renderAlbum();
    // Written only after openAlbum() has added what is stored, or this window's list would wipe
    // out the finds of another.
    const isKept = writeStored(ALBUM_KEY, { found: this.frames.filter((one) => one.found).map(({ id }) => id) });
    const { found, frames } = this;
    this.toast(isKept ? `${this.say(frame.name)}: ${found} / ${frames.length}` : this.say(texts.notKept));
    if (found === 1) this.later(() => this.hint(texts.hintFrames, 8), 2200);
    // The last picture gets two seconds to be looked at before the chime and the golden light.
    if (found === frames.length)
      this.later(() => {
        this.ambience?.chime();
        this.toast(this.say(texts.albumDone));
        this.goldenTarget = 1;
      }, 2000);
  }

  /** What one sees through the frame: the land behind it, from a little before it, or from `ahead` metres behind it. */
  thumb(frame: Frame, [width, height]: readonly [number, number] = pictureSize): HTMLCanvasElement {
    const picture = make('canvas');
    Object.assign(picture, { width, height });
    const { renderer, stage } = this;
    // With no card the picture stays blank, but it is still a canvas, so callers need no other
    // case.
    if (!renderer) return picture;
    const { view } = stage;
    const { pos, yaw, pitch, ahead = -4 } = frame;
    // Forward is (−sin yaw, −cos yaw), so the usual −4 steps back before the frame, while the
    // cloud's 50 goes out beyond it.
    const back: Vec = [pos[0] - Math.sin(yaw) * ahead, pos[1] + 1.5, pos[2] - Math.cos(yaw) * ahead];
    // Has the proportions of the canvas it is drawn on, not of the print; the surplus is cut off
    // below. The steepest frame, at −1.42, is held to −1.35.
    const camera = makeCamera({
      pos: back,
      yaw,
      pitch: clamp(pitch, -1.35, 1.35),
      aspect: view.width / Math.max(1, view.height),
      fovY: 0.9,
    });
    const { time } = renderer;
    // Bus and birds are put where they belong in the picture. The clock is set back right after
    // drawing, or the whole land would jump.
    renderer.time = momentOf(frame) ?? time;
    // No frames are passed, so none hangs in the photograph. Small pictures are made at level 2 or
    // coarser, large prints at level 1.
    renderer.draw(camera, [], QUALITY[width > pictureSize[0] ? 1 : Math.max(2, this.pace.level)]!);
    renderer.time = time;
    this.isStale = true;
    // The larger scale fills the print and lets the rest hang over. A view of 1600 by 900 for 320
    // by 240 is scaled by 0.267 to 427 by 240, and loses about 53 on the left and on the right.
    const scale = Math.max(width / view.width, height / view.height);
    const pen = picture.getContext('2d')!;
    // Copied right after drawing, because a WebGL canvas may be empty once the browser has shown
    // it.
    pen.drawImage(
      view,
      (width - view.width * scale) / 2,
      (height - view.height * scale) / 2,
      view.width * scale,
      view.height * scale,
    );
    return picture;
  }

  /** Taken anew, in all the pixels that the window has. */
  private print(frame: Frame, size: readonly [number, number]): HTMLCanvasElement {
    if (size === pictureSize) return (frame.thumb ??= this.thumb(frame));
    const { level } = this.pace;
    // Level 0 gives the canvas its full size for one picture. The player's own level and size come
    // back before the next frame.
    this.pace.level = 0;
    this.resize();
    const picture = this.thumb(frame, size);
    this.pace.level = level;
    this.resize();
    return picture;
  }

  private openAlbum(): void {
    const { found } = readStored<{ found: string[] }>(ALBUM_KEY, { found: [] });
    // Only adds finds: what was found in this window stays so, even if the storage is empty or
    // could not be written.
    for (const frame of this.frames) frame.found ||= found.includes(frame.id);
  }
  private restore(): void {
    this.openAlbum();
    // Both are set, so a full album opens in golden light at once instead of fading into it.
    if (this.found === this.frames.length) this.goldenTarget = this.golden = 1;
  }
  /** The album keeps names only: its pictures are taken anew, one every few frames. */
  private retake(): boolean {
    const next = this.frames.find((frame) => frame.found && !frame.thumb);
    // In flight only the first 0.05 of every 0.6 s is open for this, about three frames at 60 a
    // second, so that it hardly stutters. During a pause `time` stands still and the gate might
    // stay shut for good, so there it is not asked.
    if (!next || (this.state !== 'paused' && this.time % 0.6 > 0.05)) return false;
    next.thumb = this.thumb(next);
    this.renderAlbum();
    return true;
  }

  renderAlbum(): void {
    const { strip, cards, count } = this.element;
    strip.replaceChildren(
      ...this.frames.map(({ found, thumb }) =>
        make('div', `gnm-slot${found ? ' found' : ''}`, thumb ? copyOf(thumb) : found ? '' : '?'),
      ),
    );
    cards.hidden = this.state === 'title' && this.found === 0;
    // The buttons are about to be replaced, so the focus is remembered by the frame's id and given
    // to the new button.
    const lit = cards.contains(document.activeElement) ? (document.activeElement as HTMLElement).dataset.id : undefined;
    cards.replaceChildren(...this.frames.map((frame) => this.card(frame)));
    // Pictures come one by one, and take the keyboard from nobody.
    if (lit) cards.querySelector<HTMLElement>(`[data-id="${lit}"]`)?.focus({ preventScroll: true });
    count.textContent = `${this.found} / ${this.frames.length}`;
  }
  private card(frame: Frame): HTMLElement {
    const { found, thumb, name, clue, id } = frame;
    if (!found)
      return make(
        'div',
        'gnm-card',
        make('div', 'gnm-empty', '?'),
        make('b', '', this.say(texts.notFound)),
        make('i', '', this.say(clue)),
      );
    // After a new start the pictures come one by one.
    const picture = thumb ? copyOf(thumb) : make('div', 'gnm-empty');
    const button = make('button', 'win-btn win-btn-sm', this.say(texts.setWallpaper));
    // renderAlbum() finds the button again by this id.
    button.dataset.id = id;
    button.addEventListener('click', () => this.useAsWallpaper(frame));
    return make('div', 'gnm-card found', picture, make('b', '', this.say(name)), button);
  }
  /** On a page of the game's own there is no desktop to change. */
  private useAsWallpaper(frame: Frame): void {
    const { appDialogs } = window;
    // A large print; if the settings have no room for it, the small one.
    for (const size of appDialogs ? [largePrint, pictureSize] : []) {
      const wallpaper = this.print(frame, size).toDataURL('image/jpeg', 0.82);
      const kept = saveDisplaySettings({ wallpaper, wallpaperMode: 'stretch' }, { quietly: true });
      // Nothing was stored, so the next and smaller print is tried; after the last one the player
      // is told that there is no room.
      if (!kept) continue;
      appDialogs!.applyDisplaySettings(kept);
      this.toast(this.say(texts.wallpaperSet));
      return;
    }
    this.toast(this.say(appDialogs ? texts.wallpaperTooLarge : texts.noDesktop));
  }

  // ── Short messages ──

  later(act: () => void, delay: number): void {
    // A timer that has run takes itself off the list, so `waiting` holds only those still to come.
    const timer = setTimeout(() => {
      this.waiting.delete(timer);
      act();
    }, delay);
    this.waiting.add(timer);
  }
  toast(text: string): void {
    this.showFor(this.element.toast, text, 3.2);
  }
  /** While one sits in the grass, the postcards lie there: who sees them needs no hint. */
  hint(text: TextPair, seconds: number): void {
    if (this.state !== 'paused') this.showFor(this.element.hint, this.say(text), seconds);
  }
  private showFor(element: HTMLElement, text: string, seconds: number): void {
    element.textContent = text;
    element.classList.add('is-shown');
    // Marks this message as the latest on its element. When an older message's timer runs out, it
    // finds another mark and leaves the newer text standing.
    const mine = String(performance.now());
    element.dataset.since = mine;
    this.later(() => {
      if (element.dataset.since === mine) element.classList.remove('is-shown');
    }, seconds * 1000);
  }

  private end(): void {
    for (const timer of this.waiting) clearTimeout(timer);
    this.waiting.clear();
    this.ambience?.close();
    this.renderer?.dispose();
    // A frame that still arrives finds no renderer and returns before it touches anything
    // released.
    this.renderer = undefined;
  }
  destroy(): void {
    this.stage.destroy();
  }
}

/**
 * An element can stand in one place only, but a thumb is shown in the strip, on its card and on
 * the polaroid. cloneNode would give an empty canvas, so the pixels are drawn over.
 */
function copyOf(picture: HTMLCanvasElement): HTMLCanvasElement {
  const copy = make('canvas');
  Object.assign(copy, { width: picture.width, height: picture.height });
  copy.getContext('2d')!.drawImage(picture, 0, 0);
  return copy;
}
