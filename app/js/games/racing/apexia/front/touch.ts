import { type Button, Controls, mm, type Pad, type Slider, type Stick } from '#lib/touch-controls.ts';
import type { Settings } from '../drive/profile.ts';
import type { DriveInput } from '../drive/vehicle.ts';
import { Phone } from './phone.ts';
import type { SettingsRow } from './screens/settings.ts';
import type { TouchLayer, UI } from './ui.ts';

interface PhoneSettings extends Settings {
  tsteer?: 'slider' | 'tilt' | 'buttons';
  tslide?: number;
  ttilt?: number;
  tauto?: boolean;
  fps?: number;
  tpreset?: 'weak' | 'phone';
  tpresetV?: number;
}
const TUNING = {
  weak: { gfx: 'low', res: 480, draw: 500, flora: 1, mirror: false, traffic: 0.5, fps: 30 },
  phone: { gfx: 'medium', res: 720, draw: 700, flora: 1, mirror: false, fps: 60 },
  weakPhoneMB: 3072,
  slideMm: [12, 15, 18, 22, 26],
  tiltDeg: [15, 20, 25, 30, 40],
  tiltDead: 2,
  stick: { x: 0, w: 0.4 },
  panelPx: 268,
} as const;
const usual = { tsteer: 'slider', tslide: 18, ttilt: 25, tauto: false, fps: 0 } as const;

/** Steering, pedals and a camera for those who play with their fingers; only the game's own page has them. */
export class Touch implements TouchLayer {
  readonly ui: UI;
  readonly tc = new Controls({ parent: document.body, cls: 'apxa-touch' });
  readonly ptc = new Controls({ parent: document.body, cls: 'apxa-touch' });
  readonly slider: Slider;
  readonly left: Button;
  readonly right: Button;
  readonly pedals: Pad;
  readonly hand: Button;
  readonly rewind: Button;
  readonly fix: Button;
  private readonly begin: Button;
  private readonly pStick: Stick;
  private readonly pLook;
  private readonly listening = new AbortController();
  private readonly phone: Phone;
  private scheme = '';
  private zero: number | undefined;
  private size = '';

  constructor(ui: UI) {
    this.ui = ui;
    const { tc, ptc } = this;
    this.phone = new Phone(this.listening.signal);
    this.slider = tc.slider({ place: { side: 'left', x: 30, y: 15 } });
    this.left = tc.button({ label: '◀', sizeMm: 15, place: { side: 'left', x: 14, y: 15 } });
    this.right = tc.button({ label: '▶', sizeMm: 15, place: { side: 'left', x: 33, y: 15 } });
    this.pedals = tc.pad({
      parts: [
        { key: 'brake', label: 'Тормоз' },
        { key: 'gas', label: 'Газ', flex: 1.3 },
      ],
      widthMm: 36,
      place: { side: 'right', x: 23, y: 15 },
    });
    this.hand = tc.button({ label: 'Р', sub: 'ручник', sizeMm: 10, place: { side: 'right', x: 11, y: 33 } });
    this.rewind = tc.button({ label: '⟲', sub: 'назад', sizeMm: 10, place: { side: 'right', x: 24, y: 33 } });
    this.fix = tc.button({ label: '✚', sub: 'чинить', sizeMm: 10, place: { side: 'right', x: 37, y: 33 } });
    this.begin = tc.button({ label: 'Сюда', sizeMm: 13, onTap: () => this.press('act') });
    tc.button({ label: '❚❚', sizeMm: 8, place: { side: 'left', x: 8, y: -8 }, onTap: () => ui.openPause() });
    tc.button({ label: '◉', sizeMm: 8, place: { side: 'left', x: 19, y: -8 }, onTap: () => this.press('camera') });
    tc.button({ label: '⋯', sizeMm: 8, place: { side: 'left', x: 30, y: -8 }, onTap: () => this.moreList() });
    this.pLook = ptc.look({ zone: { x: 0.5, w: 0.5 } });
    this.pStick = ptc.stick({ place: { side: 'right', x: 20, y: 20 }, radiusMm: 12 });
    ptc.show(false);
    const { signal } = this.listening;
    this.watchTyping(signal);
    history.pushState({ apexia: true }, '');
    const goBack = () => {
      this.backKey();
      history.pushState({ apexia: true }, '');
    };
    window.addEventListener('popstate', goBack, { signal });
    this.applyScheme();
    this.follow();
  }

  /** Whoever touches the picture gets the controls, and whoever takes a mouse loses them. */
  static offer(ui: UI): void {
    const attach = () => {
      if (!ui.touch && !ui.stage.life.ended) ui.takeTouch(new Touch(ui));
    };
    if (matchMedia('(pointer: coarse)').matches) attach();
    const heard = ({ pointerType }: PointerEvent) => {
      if (pointerType === 'touch') attach();
      else if (pointerType === 'mouse') ui.dropTouch();
    };
    window.addEventListener('pointerdown', heard, { signal: ui.stage.life.signal, capture: true });
  }

  private get own(): PhoneSettings {
    return this.ui.settings();
  }

  // ── Settings ──

  /** What is missing gets its usual value, and a telephone the picture that it can draw. */
  defaults(settings: PhoneSettings): void {
    for (const [key, value] of Object.entries(usual)) if (!(key in settings)) Object.assign(settings, { [key]: value });
    if (settings.tpreset === 'weak' && !settings.tpresetV)
      Object.assign(settings, { fps: TUNING.weak.fps, tpresetV: 2 });
    // A large screen that can also be touched keeps its picture.
    if (settings.tpreset || !matchMedia('(pointer: coarse)').matches) return;
    let memory: { totalMB?: number; lowRam?: boolean } = {};
    try {
      memory = JSON.parse(this.phone.memory()) as typeof memory;
    } catch {
      // Then it counts as any other.
    }
    const { totalMB = 0, lowRam = false } = memory;
    const tpreset = lowRam || (totalMB > 0 && totalMB < TUNING.weakPhoneMB) ? 'weak' : 'phone';
    Object.assign(settings, TUNING[tpreset], { tpreset, tpresetV: 2 });
    this.ui.applySettings();
  }
  settingsRows(): readonly SettingsRow[] {
    return [
      { label: 'Сенсорный экран', key: '', choices: [] },
      {
        label: 'Руль',
        key: 'tsteer',
        choices: [
          ['slider', 'Ползунок'],
          ['tilt', 'Наклон телефона'],
          ['buttons', 'Кнопки'],
        ],
      },
      { label: 'Ход ползунка до упора', key: 'tslide', choices: TUNING.slideMm.map((way) => [way, `${way} мм`]) },
      { label: 'Наклон до упора', key: 'ttilt', choices: TUNING.tiltDeg.map((turn) => [turn, `${turn}°`]) },
      {
        label: 'Автогаз',
        key: 'tauto',
        choices: [
          [false, 'Выкл'],
          [true, 'Вкл: газ нажат всегда'],
        ],
      },
      {
        label: 'Частота кадров',
        key: 'fps',
        choices: [...[30, 60, 90, 120].map((fps) => [fps, `${fps} кадров/с`] as const), [0, 'Как у экрана']],
      },
    ];
  }
  applyScheme(): void {
    const { own, tc } = this;
    this.defaults(own);
    this.scheme = own.tsteer!;
    this.slider.fullMm = own.tslide!;
    tc.setShown(this.slider, this.scheme === 'slider');
    for (const button of [this.left, this.right]) tc.setShown(button, this.scheme === 'buttons');
    if (this.scheme !== 'tilt') this.zero = undefined;
    tc.layout();
  }

  // ── A frame ──

  follow(): void {
    const { ui, tc, ptc, own } = this;
    if (own.tsteer !== this.scheme || own.tslide !== this.slider.fullMm) this.applyScheme();
    const isDriving = ui.mode === 'play' && !ui.menuOpen;
    if (tc.visible !== isDriving) tc.show(isDriving);
    const here = isDriving && ui.here() !== null;
    if (this.begin.shown !== here) tc.setShown(this.begin, here);
    const photo = ui.photoMode && ui.menus.top === ui.photoMode.scr ? ui.photoMode : undefined;
    if (photo) this.clipPhoto(photo.bare);
    if (ptc.visible !== !!photo) ptc.show(!!photo);
    if (photo) this.updatePhoto();
    const size = `${innerWidth} ${innerHeight}`;
    if (size === this.size) return;
    this.size = size;
    // The upper row hangs from the upper edge.
    const top = innerHeight / mm(1) - 8;
    for (const it of tc.items) if (it.kind === 'button' && it.sizeMm === 8) it.place = { ...it.place!, y: top };
    this.begin.place = { side: 'right', x: innerWidth / mm(2), y: 34 };
    tc.layout();
  }

  /** The page of settings keeps its place. */
  clipPhoto(bare: boolean): void {
    const { ptc, pLook } = this;
    const from = bare ? 0 : Math.max(TUNING.stick.x, (TUNING.panelPx + 8) / innerWidth);
    ptc.layer.style.clipPath = bare ? '' : `inset(0 0 0 ${TUNING.panelPx}px)`;
    pLook.zone = { x: from, w: 1 - from };
  }
  updatePhoto(): void {
    const { held } = this.ui.photoMode!;
    const { x, y } = this.pStick;
    for (const [key, isOn] of [
      ['KeyW', y < -0.3],
      ['KeyS', y > 0.3],
      ['KeyA', x < -0.3],
      ['KeyD', x > 0.3],
    ] as const)
      if (isOn) held.add(key);
      else held.delete(key);
    const { dx, dy } = this.ptc.takeLook(this.pLook);
    if (dx || dy) this.ui.photoMode!.drag(mm(dx), mm(dy));
  }

  // ── Driving ──

  steerValue(): { steer: number; analog: boolean } {
    const { slider, own } = this;
    if (this.scheme === 'slider') return { steer: slider.value, analog: slider.active };
    if (this.scheme === 'buttons') return { steer: Number(this.right.down) - Number(this.left.down), analog: false };
    const angle = this.phone.tilt();
    if (!Number.isFinite(angle)) return { steer: 0, analog: false };
    this.zero ??= angle;
    return { steer: Controls.tiltSteer(angle, this.zero, own.ttilt!, TUNING.tiltDead), analog: true };
  }
  level(): void {
    this.zero = undefined;
  }

  merge(input: DriveInput): DriveInput {
    const { tc, pedals, hand, rewind, fix } = this;
    if (!tc.visible || tc.userHidden) return input;
    const result = { ...input };
    const { steer, analog } = this.steerValue();
    if (analog || steer !== 0) Object.assign(result, { steer, analog });
    const isBraking = pedals.part === 'brake';
    const isAuto = this.own.tauto && !isBraking && !hand.down && !rewind.down;
    if (pedals.part === 'gas' || isAuto) result.thr = 1;
    if (isBraking) result.brk = 1;
    if (hand.down) result.hand = true;
    if (rewind.down) result.rewind = true;
    if (fix.down) result.fix = true;
    return result;
  }

  /** As if the key that does it had been pressed. */
  private press(action: 'lights' | 'horn' | 'radio' | 'map' | 'reset' | 'camera' | 'act'): void {
    const [code] = this.ui.input.keys[action];
    if (code) this.ui.press(code);
  }
  moreList(): void {
    const { ui, tc } = this;
    const options = [
      ...(this.scheme === 'tilt' ? [{ label: 'Выровнять руль', value: () => this.level() }] : []),
      { label: ui.lightsOn ? 'Фары: выкл' : 'Фары: вкл', value: () => this.press('lights') },
      { label: 'Гудок', value: () => this.press('horn') },
      { label: 'Радио', value: () => this.press('radio') },
      { label: 'Карта', value: () => this.press('map') },
      { label: 'На дорогу', value: () => this.press('reset') },
    ];
    tc.choose(options, (act) => (act as () => void)());
  }

  // ── The telephone itself ──

  private watchTyping(signal: AbortSignal): void {
    const { element } = this.ui.stage;
    const mark = () => element.classList.toggle('apxa-typing', document.activeElement instanceof HTMLInputElement);
    element.addEventListener('focusin', mark, { signal });
    element.addEventListener('focusout', () => element.classList.remove('apxa-typing'), { signal });
  }
  backKey(): true {
    const { ui, tc } = this;
    if (tc.closeBox()) return true;
    const isTitle = ui.mode === 'title';
    if (isTitle && ui.menus.stack.length <= 1 && !ui.panels.isOpen) {
      this.ui.dropTouch();
      this.phone.exit();
    } else if (ui.menuOpen) ui.menus.key({ code: 'Escape' });
    else ui.openPause();
    return true;
  }

  destroy(): void {
    this.listening.abort();
    this.tc.destroy();
    this.ptc.destroy();
  }
}
